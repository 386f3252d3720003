// Otto's stall on the sea bed: what stands still, and the lamp that does not.
import { alpha, chance, darker, glow, gradient, layer, lighter, over, put, sheet, thing, together } from "../lib/core.js";
import { jellyArms, jellyBell, shelled } from "../lib/creatures.js";
import { seaLight } from "../lib/light.js";
import { anemone, coral, starfish, tubes } from "../lib/plants.js";
import { make } from "../lib/sculpt.js";
import { awning, board } from "../lib/stalls.js";
import { Things } from "../lib/things.js";

/**
 * The posts stand EDGE in from each side and are POST wide, so the wall between them is 720 - 2 *
 * (18 + 26) = 632 wide. Front, shelf and plain wall all take these numbers, which keeps planks and
 * posts in line when they stand one above another.
 */
const WIDE = 720, POST = 26, EDGE = 18, WOOD = "#b8704a", sea = seaLight("#2a50b0", { lowShare: 0.24 });

/** The water around the stall, with the sun in it. */
function water() {
    const high = 1280, s = sheet(WIDE, high, 1), random = chance(5);
    s.fillStyle = gradient(s, 0, 0, 0, high, [0, "#3fd0e4"], [0.25, "#2296d8"], [0.62, "#2a5cc0"], [1, "#283a94"]);
    s.fillRect(0, 0, WIDE, high);
    layer(s, { blur: 10, mode: "screen" }, own => {
        for (let i = 0; i < 11; i++) {
            const x = random.range(-80, WIDE + 40), wide = random.range(14, 52);
            own.fillStyle = gradient(own, 0, 0, 0, 1050, alpha("#d8ffff", 0.34), alpha("#d8ffff", 0));
            // A beam widens and leans to the left on its way down: 14 wide above becomes 2.4 * 14
            // + 20 = 53.6 below. Its colour has faded out at 1050, before the shape ends at 1100,
            // so no lower edge shows.
            own.beginPath(); own.moveTo(x, -20); own.lineTo(x + wide, -20); own.lineTo(x + wide * 2.4 - 130, 1100); own.lineTo(x - 150, 1100); own.fill();
        }
    });
    for (let i = 0; i < 46; i++) {
        // Two of the three candidates lie in the strips 24 wide at the sides, so bubbles gather
        // there and fewer cross the middle. All three are drawn whichever is picked.
        const x = random.pick([random.range(0, 24), random.range(WIDE - 24, WIDE), random.range(0, WIDE)]), y = random.range(60, high), r = random.range(2, 7);
        // Seven is more than two pi, which canvas takes as the whole circle.
        s.strokeStyle = alpha("#e8ffff", 0.65); s.lineWidth = 1.4; s.beginPath(); s.arc(x, y, r, 0, 7); s.stroke();
        s.fillStyle = alpha("#ffffff", 0.7); s.beginPath(); s.arc(x - r * 0.35, y - r * 0.35, r * 0.26, 0, 7); s.fill();
    }
    return thing(s.canvas, 0, 0, 1);
}

/** The stall's dark wall between its posts, with a pool of light behind each of three goods. */
function wall(s, high, lights) {
    const planks = 12, inside = WIDE - 2 * (EDGE + POST), broad = inside / planks, random = chance(7);
    for (let i = 0; i < planks; i++) {
        const tone = random.pick(["#33217c", "#2f1e74", "#382583"]);
        s.fillStyle = tone;
        // The extra 0.6 laps over the border, since 632 / 12 is about 52.67 and such a fraction
        // could leave a faint seam. The next plank covers it, and the right post the last.
        s.fillRect(EDGE + POST + i * broad, 0, broad + 0.6, high);
        s.fillStyle = alpha("#140a40", 0.55);
        s.fillRect(EDGE + POST + i * broad, 0, 2, high);
        s.fillStyle = alpha("#a890ff", 0.09);
        s.fillRect(EDGE + POST + i * broad + 2, 0, 1.4, high);
    }
    for (const [x, y, r, tone, share] of lights)
        glow(s, x, y, r, tone, share);
    // The pair is the inner edge of a post and the direction away from it. On the right that is
    // 676 and -1, so Math.min starts the strip at 636 and the dark still fades towards the middle.
    for (const [x, to] of [[EDGE + POST, 1], [WIDE - EDGE - POST, -1]]) {
        s.fillStyle = gradient(s, x, 0, x + 40 * to, 0, alpha("#0e0634", 0.6), alpha("#0e0634", 0));
        s.fillRect(Math.min(x, x + 40 * to), 0, 40, high);
    }
    for (const x of [EDGE, WIDE - EDGE - POST]) {
        s.fillStyle = gradient(s, x, 0, x + POST, 0, [0, darker(WOOD, 0.2)], [0.3, lighter("#d88a58", 0.12)], [0.7, "#b46c46"], [1, darker(WOOD, 0.36)]);
        s.fillRect(x, 0, POST, high);
    }
}

/** Where the keeper sits: the awning, the wall behind him, and his counter. */
function front() {
    const high = 300, s = sheet(WIDE, high, 1.5);
    wall(s, 282, [[150, 210, 190, "#ff9a70", 0.3], [618, 150, 150, "#ff70e0", 0.42]]);
    s.fillStyle = gradient(s, 0, 90, 0, 180, alpha("#0e0634", 0.75), alpha("#0e0634", 0));
    s.fillRect(EDGE + POST, 90, WIDE - 2 * (EDGE + POST), 90);
    board(s, 254, 30, WOOD);
    awning(s, ["#f0566e", "#fff0d4"]);
    return thing(s.canvas, 0, 0, 1.5);
}

/** The same wall where nothing stands; it may be as high as need be. */
function plain() {
    const s = sheet(WIDE, 40, 1.5);
    // Without lights nothing in the wall changes from top to bottom, so 40 are enough to be
    // repeated or drawn out to any height.
    wall(s, 40, []);
    return thing(s.canvas, 0, 0, 1.5);
}

/** One row of goods: light, a board at 126, and the dark below it where prices hang. */
function shelf() {
    const high = 290, s = sheet(WIDE, high, 1.5);
    wall(s, high, [150, 360, 570].map(x => [x, 96, 92, "#ffb890", 0.42]));
    s.fillStyle = gradient(s, 0, 150, 0, 226, alpha("#0e0634", 0.72), alpha("#0e0634", 0));
    s.fillRect(EDGE + POST, 150, WIDE - 2 * (EDGE + POST), 78);
    board(s, 124, 28, WOOD);
    return thing(s.canvas, 0, 0, 1.5);
}

/** The sea bed before the stall. Zero is its lower left corner. */
function bed() {
    const grown = [[coral, { color: "#ff6a1a", to: "#ffb45a", seed: 3 }, 0.66, 16, -12], [coral, { color: "#ff5a9a", seed: 5 }, 0.36, 62, -8], [tubes, { color: "#ffc04a" }, 0.4, 84, -4],
        [coral, { color: "#ff5a2a", to: "#ffa050", seed: 8 }, 0.68, 706, -12], [anemone, { color: "#c07aff" }, 0.36, 646, -8]].map(([plan, own, size, x, y]) => [make(plan, own, sea, { size }), x, y]);
    const star = make(starfish, { color: "#ff9a4e" }, sea, { size: 0.5 }), crab = make(shelled, { kind: "crab", color: "#ff5a5a" }, sea, { size: 0.8 });
    const high = 210, s = sheet(WIDE, high, 1.5);
    s.translate(0, high);
    // The two waves add up to at most 13, so the gradient, which starts 14 above `up`, has begun
    // before the highest crest: a dune of 24 stays between 11 and 37. Steps of 8 go into 720
    // exactly 90 times, so the line ends on the right edge.
    const dune = (up, tone, deep, wave) => {
        s.fillStyle = gradient(s, 0, -up - 14, 0, 0, tone, deep);
        s.beginPath(); s.moveTo(0, 0);
        for (let x = 0; x <= WIDE; x += 8) s.lineTo(x, -up - 9 * Math.sin(x / 104 + wave) - 4 * Math.sin(x / 41 + wave));
        s.lineTo(WIDE, 0); s.fill();
    };
    dune(24, "#f0c898", "#b88a86", 1);
    for (const [what, x, y] of grown)
        put(s, what, x, y);
    // The nearer dune comes after the plants, so that it buries their feet; star and crab come
    // after that, so that they lie on top of it.
    dune(9, "#ffdcae", "#d8a490", 3.2);
    put(s, star, 196, -10, 1, { turn: 0.3 });
    put(s, crab, 548, -6);
    return thing(s.canvas, 0, high, 1.5);
}

export default async function (job) {
    const set = new Things("reef", job);
    await set.add("water", water(), { whole: true });
    await set.add("front", front(), { whole: true });
    await set.add("shelf", shelf(), { whole: true });
    await set.add("wall", plain(), { whole: true });
    await set.add("bed", bed(), { whole: true });
    const bell = make(jellyBell, { color: "#ff4ad0" }, sea, { glass: 0.3, size: 1.35 }), arms = make(jellyArms, { color: "#ff70e0" }, sea, { size: 1.3 });
    // Bell over arms, and with destination-over the glow falls behind both, though it is painted
    // last.
    await set.add("lamp", over(together([[arms, 0, 0], [bell, 0, 0]]), own => {
        own.globalCompositeOperation = "destination-over";
        glow(own, 0, -8, 92, "#ff70e8", 0.7);
    }, { grow: 50 }));
    await set.finish();
}
