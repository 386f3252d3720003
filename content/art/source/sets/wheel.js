// The wheel: the world as a small planet, around it eight skies of eight eons with what lived in each.
import { alpha, chance, glow, gradient, layer, lighter, mix, put, sheet, thing } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { globe } from "../lib/globe.js";
import { light } from "../lib/light.js";
import { tyrant } from "../lib/mesozoic.js";
import * as paleozoic from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import { horse } from "../lib/racers.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Paints the wheel as separate pictures. All but the pointer have their zero in the middle of the
 * world and share these radii: ground at 102, skies out to 316, rim to 346. The disc is the
 * backdrop, and one routine sets figures on the ground from lists of angle and height. Each sky
 * takes 45 degrees, the first centred on the top, so the lists of skies and guests must keep eight
 * entries in the same order.
 */
const ROUND = Math.PI * 2, FIELDS = 8, PLANET = 102, SKY = 316, RIM = 346;

/** From the ground up to the upper air, clockwise from the top. */
const SKIES = [
    ["#ffb45a", "#d2452f", "#6a1634", "#2c0b2c"],
    ["#d8f8e0", "#5fc0b8", "#1f6c9c", "#10305e"],
    ["#c8f0a0", "#4fae7c", "#15645c", "#0b3540"],
    ["#ffc08a", "#e0708e", "#7a3aa0", "#37206e"],
    ["#d0d8ff", "#7f92ec", "#3c4fae", "#1e2a70"],
    ["#ffe0a4", "#8cb8d8", "#2f6aa8", "#15396e"],
    ["#f0f8ff", "#94cdea", "#2f78a8", "#123a66"],
    ["#ffb8c8", "#b878d8", "#4a3cb0", "#1e1c66"],
];

/** Who stands where, in degrees clockwise from the top, and how high. */
const LIFE = [
    [-1, 88, plants.volcano, { color: "#6a3a6e", lava: "#ff6a2a" }], [17, 32, plants.rock, { color: "#b0a8c8" }], [-16, 27, plants.rock, { color: "#8a5a7a", seed: 3 }],
    [34, 56, plants.conifer, { color: "#58b86a" }], [47, 66, plants.scaleTree, {}], [61, 41, plants.fern, {}],
    [80, 68, plants.roundTree, { color: "#5cc04a" }], [98, 61, plants.puzzleTree, {}], [111, 32, plants.mushroom, {}],
    [134, 95, animals.longneck, { color: "#35c58a" }], [157, 61, plants.palm, {}],
    [179, 81, tyrant, {}], [199, 39, plants.fern, { color: "#7ac85a", seed: 4 }],
    [212, 32, plants.flower, {}], [228, 80, horse, {}], [246, 29, plants.blades, { color: "#d8a84a" }],
    [272, 83, recent.elephant, { fur: 1 }], [291, 34, plants.conifer, { color: "#8ad0c0" }],
    [306, 41, plants.conifer, {}], [321, 61, props.house, {}], [337, 41, animals.human, { up: 1 }],
];

/**
 * Who comes to look when a sky opens: likewise, but seen from its middle. First what stays, then who hops. From the volcanoes to the
 * houses, as the skies.
 */
const GUESTS = [
    [[[-2, 80, plants.volcano, { color: "#6a3a6e", lava: "#ff6a2a" }], [-40, 46, props.smoker, {}], [-24, 20, plants.rock, { color: "#b0a8c8" }], [46, 26, plants.rock, { color: "#8a5a7a", seed: 3 }]],
        [[-30, 30, animals.microbe, { kind: "amoeba", color: "#7af0c0" }], [26, 34, animals.microbe, { kind: "star", color: "#ffd06a" }], [38, 20, animals.microbe, { kind: "rod", color: "#ff9ac0" }]]],
    [[[-41, 92, plants.scaleTree, {}], [39, 74, paleozoic.horsetail, {}], [18, 27, plants.fern, {}], [-24, 30, plants.fern, { seed: 4 }], [47, 44, plants.fern, { color: "#58b86a" }]],
        [[-8, 27, paleozoic.newt, {}], [28, 17, paleozoic.millipede, {}]]],
    [[[-42, 84, plants.puzzleTree, {}], [43, 66, plants.roundTree, { color: "#5cc04a" }], [14, 24, plants.mushroom, {}], [-27, 22, plants.fern, {}]],
        [[-8, 62, paleozoic.sailback, {}], [27, 30, paleozoic.walker, {}]]],
    [[[-44, 62, plants.palm, {}], [47, 46, plants.puzzleTree, {}], [-13, 26, plants.fern, {}], [34, 24, plants.fern, { seed: 4 }]],
        [[-29, 96, animals.longneck, { color: "#35c58a" }], [5, 38, animals.beast, { color: "#48b86a", plates: "#ff9a3c", tail: "thick", ears: 0, head: 0.72, neck: 0 }], [26, 84, animals.longneck, { color: "#5aa8f0" }, true]]],
    [[[-44, 64, plants.palm, {}], [45, 46, plants.fern, { color: "#7ac85a", seed: 4 }], [4, 24, plants.flower, {}], [-32, 26, plants.fern, {}]],
        [[-25, 86, tyrant, {}], [28, 56, animals.beast, { color: "#f0a05a", frill: "#f0605a", horns: 1, horn: 0.5, ears: 0, tail: "thick", head: 1.3, neck: 0 }, true]]],
    [[[-42, 78, recent.umbrellaTree, {}], [2, 25, plants.flower, {}], [46, 34, plants.blades, { color: "#d8a84a" }], [36, 20, plants.flower, { seed: 3 }]],
        [[-24, 84, horse, {}], [27, 66, horse, { color: "#e8c08a", dark: "#8a5a3a" }, true]]],
    [[[-43, 72, plants.conifer, { color: "#8ad0c0" }], [42, 58, plants.conifer, { color: "#8ad0c0" }], [48, 38, plants.conifer, { color: "#a8e0d8" }]],
        [[-23, 88, recent.elephant, { fur: 1 }], [20, 34, recent.auk, {}, true], [31, 24, recent.auk, {}, true]]],
    [[[-24, 74, props.house, {}], [-44, 56, plants.conifer, {}], [42, 60, plants.roundTree, { color: "#5cc04a" }], [30, 20, plants.flower, {}]],
        [[0, 46, animals.human, { up: 1 }], [13, 42, animals.human, { long: true, shirt: "#f0b040" }, true], [26, 26, animals.beast, { color: "#e8b070", tail: "bushy" }, true]]],
];

/** Skies, hills and rim. Those who live there and the globe are pictures of their own. */
function disc() {
    // One source of chance feeds stars, clouds and hills in turn, so a single draw more or less in
    // an early step changes everything painted after it.
    const own = sheet(RIM * 2 + 8, RIM * 2 + 8, 1.5), random = chance(5);
    // The 4 units of margin are needed: the outer ring is centred on 343 and 8.4 wide, so it
    // reaches 347.2, just beyond the rim's 346.
    own.translate(RIM + 4, RIM + 4);
    const ring = (r, wide, fill) => { own.beginPath(); own.arc(0, 0, r, 0, ROUND); own.lineWidth = wide; own.strokeStyle = fill; own.stroke(); };
    SKIES.forEach((colours, i) => {
        own.save();
        // Every sky is painted as if it stood at the top and is turned into its place, so angles
        // below count from its own middle.
        own.rotate(i / FIELDS * ROUND);
        // The wedge is 0.004 wider on both sides than its eighth, about 1.3 units at the outer
        // edge, so that neighbours overlap and no hairline shows between them. The clip also holds
        // back glow, stars and clouds until the restore.
        own.beginPath(); own.moveTo(0, 0); own.arc(0, 0, SKY, -Math.PI / 2 - Math.PI / FIELDS - 0.004, -Math.PI / 2 + Math.PI / FIELDS + 0.004); own.closePath(); own.clip();
        const air = own.createRadialGradient(0, 0, PLANET - 10, 0, 0, SKY);
        [0, 0.3, 0.68, 1].forEach((at, k) => air.addColorStop(at, colours[k]));
        own.fillStyle = air; own.fillRect(-SKY, -SKY, SKY * 2, SKY * 2);
        glow(own, 0, -PLANET - 10, 92, lighter(colours[0], 0.4), 0.5, 0.7);
        for (let k = 0; k < 34; k++) { // stars, more of them farther up
            // The power draws most values toward zero and so toward the outer edge: a draw of 0.5
            // becomes about 0.33 and lands at 270, where an even spread would give 247. No star
            // comes lower than 178.
            const a = random.range(-0.38, 0.38), r = SKY - 138 * random() ** 1.6;
            own.fillStyle = alpha("#ffffff", random.range(0.25, 0.95)); own.beginPath(); own.arc(Math.sin(a) * r, -Math.cos(a) * r, random.range(0.5, 1.6), 0, 7); own.fill();
        }
        for (let k = 0; k < 5; k++) { // thin clouds that follow the ground's curve
            // A cloud grows clockwise from its start by up to 0.2, which is why the range leans to
            // the left. The farthest end, 0.4, lies just past the border at 0.393, and the clip
            // cuts it.
            const a = random.range(-0.34, 0.2), r = PLANET + random.range(44, 96);
            own.strokeStyle = alpha(lighter(colours[0], 0.55), random.range(0.14, 0.3)); own.lineWidth = random.range(2, 5); own.lineCap = "round";
            own.beginPath(); own.arc(0, 0, r, -Math.PI / 2 + a, -Math.PI / 2 + a + random.range(0.08, 0.2)); own.stroke();
        }
        own.restore();
    });
    layer(own, { mode: "multiply" }, shade => { // each sky is a little deeper at its borders
        for (let i = 0; i < FIELDS; i++) {
            // The half step turns to the border between two skies, not to the middle of one; the
            // spokes below use the same angle and cover the darkest part of this band.
            shade.save(); shade.rotate((i + 0.5) / FIELDS * ROUND);
            shade.fillStyle = gradient(shade, -16, 0, 16, 0, [0, "rgba(40,20,80,0)"], [0.5, "rgba(40,20,80,0.5)"], [1, "rgba(40,20,80,0)"]);
            shade.fillRect(-16, -SKY, 32, SKY); shade.restore();
        }
    });
    // Hills behind those who live here.
    SKIES.forEach((colours, i) => {
        const tone = mix(colours[2], "#3a7a6a", 0.35);
        for (let k = -1; k <= 1; k++) {
            // Three hills to a sky, at 13.5 degrees left of its middle, on it, and 13.5 right.
            // Their centres lie 6 below the ground, so with radii of 19 to 30 they rise 13 to 24
            // above it.
            const a = (i + k * 0.3) / FIELDS * ROUND;
            own.fillStyle = alpha(tone, 0.75); own.beginPath(); own.arc(Math.sin(a) * (PLANET - 6), -Math.cos(a) * (PLANET - 6), random.range(19, 30), 0, 7); own.fill();
        }
    });
    // Spokes of gold.
    for (let i = 0; i < FIELDS; i++) {
        own.save(); own.rotate((i + 0.5) / FIELDS * ROUND);
        // The spoke starts at the outer edge and ends 4 above the ground. The gold laid over it is
        // narrower and leaves 1.2 of dark on either side.
        own.fillStyle = "#5a2a1e"; own.fillRect(-3.6, -SKY, 7.2, SKY - PLANET - 4);
        own.fillStyle = gradient(own, -2.4, 0, 2.4, 0, "#ffe08a", "#ffb43c", "#d8801e"); own.fillRect(-2.4, -SKY, 4.8, SKY - PLANET - 4);
        own.restore();
    }
    glow(own, 0, 0, PLANET * 1.34, "#a8e0ff", 0.85);
    // The rim: violet between two rings of gold.
    const violet = own.createRadialGradient(0, 0, SKY, 0, 0, RIM);
    [[0, "#3f1f86"], [0.5, "#7a3fc8"], [1, "#44208e"]].forEach(([at, colour]) => violet.addColorStop(at, colour));
    // A stroke spreads evenly to both sides of its radius: 30 wide around 331, it fills exactly
    // 316 to 346. The gold rings come afterwards and cover both of its edges.
    ring((SKY + RIM) / 2, RIM - SKY, violet);
    for (const r of [SKY, RIM - 3]) {
        ring(r, 8.4, "#5a2a1e");
        ring(r, 5.6, gradient(own, 0, -r, 0, r, "#ffe49a", "#ffb84a", "#f09a2e"));
    }
    return thing(own.canvas, RIM + 4, RIM + 4, 1.5);
}

/** Each stands upright on the globe, whose middle is the zero. */
function crowd(list, day, reach, isLively = false) {
    // The reach must hold the ground and the tallest figure on it. For the full ring that is 99 +
    // 95 = 194 of 200, for the small one 99 + 53.2 = 152.2 of 156; a taller entry needs a larger
    // reach.
    const own = sheet(reach * 2, reach * 2, 3);
    own.translate(reach, reach);
    for (const [at, high, plan, options, isMirrored] of list) {
        // The angle is meant for the middle of the picture, not for its zero. If the zero lies 30
        // from the left in a width of 100, the middle is 20 to the right of it, so the figure
        // moves 20 left, times its size. Mirrored, the shift turns round as well.
        const who = make(plan, options, day, {}), size = high / who.height, aside = (who.x - who.width / 2) * size;
        // Long bodies stand with both ends on the curved ground, and what floats rests on it.
        const up = isLively ? 0.2 * (who.width * size / 2) ** 2 / (2 * PLANET) + (who.height - who.y) * size : 0;
        // Turning comes before moving, so "up" points away from the world's middle at every angle.
        // Feet sink 3 into the ground to leave no gap. Lively figures are raised by whatever their
        // picture has below its zero: 10 units there, at size 0.5, lift them by 5.
        own.save(); own.rotate(at / 360 * ROUND); own.translate(0, -PLANET + 3 - up);
        put(own, who, isMirrored ? -aside : aside, 0, size, { mirror: isMirrored });
        own.restore();
    }
    return thing(own.canvas, reach, reach, 3);
}

/** What stands still over the turning globe: light from above left, shade opposite, and a thin rim of air. */
function gloss() {
    const reach = PLANET + 12, own = sheet(reach * 2, reach * 2);
    own.translate(reach, reach);
    const air = own.createRadialGradient(0, 0, PLANET - 3, 0, 0, reach);
    [[0, 1], [0.26, 0.85], [0.36, 0.22], [1, 0]].forEach(([at, share]) => air.addColorStop(at, alpha("#b8ecff", share)));
    // The inner circle runs the other way round and so cuts a hole: the air fills just a ring from
    // 100 to 114 and doesn't veil the globe.
    own.beginPath(); own.arc(0, 0, reach, 0, ROUND); own.arc(0, 0, PLANET - 2, 0, ROUND, true); own.fillStyle = air; own.fill();
    // This clip stays on to the end, so the air, which lies outside it, has to be painted first.
    // The squares filled below come out round because of it.
    own.beginPath(); own.arc(0, 0, PLANET - 1, 0, ROUND); own.clip();
    // Both circles sit up and to the left of the middle, which leaves the lower right farthest
    // along the gradient and therefore darkest.
    const shade = own.createRadialGradient(-34, -42, PLANET * 0.62, -20, -26, PLANET * 1.36);
    [[0, 0], [0.5, 0.16], [0.8, 0.4], [1, 0.62]].forEach(([at, share]) => shade.addColorStop(at, alpha("#1a1468", share)));
    own.fillStyle = shade; own.fillRect(-reach, -reach, reach * 2, reach * 2);
    glow(own, -28, -38, 62, "#ffffff", 0.62, 0.86);
    const edge = own.createRadialGradient(0, 0, PLANET * 0.86, 0, 0, PLANET);
    edge.addColorStop(0, alpha("#a8e8ff", 0)); edge.addColorStop(1, alpha("#c8f2ff", 0.6));
    own.fillStyle = edge; own.fillRect(-reach, -reach, reach * 2, reach * 2);
    return thing(own.canvas, reach, reach);
}

/** A pin in the map; its zero is where it hangs, its point shows down. */
function pointer() {
    const own = sheet(90, 130);
    own.translate(45, 38);
    // The tip is at 78 below the zero, the round head has a radius of 33 about it. Shadow, edge,
    // face and inner light all use this one path and so keep the same shape.
    const drop = new Path2D("M0 78 C-6 50 -33 26 -33 0 A33 33 0 0 1 33 0 C33 26 6 50 0 78 Z");
    // The restore ends the blur too; without it everything that follows would be blurred.
    own.fillStyle = alpha("#2a0a30", 0.4); own.save(); own.translate(2, 6); own.filter = "blur(5px)"; own.fill(drop); own.restore();
    // Half of this stroke lies inside the shape and is covered by the fill that follows, so 3.5 of
    // dark edge remain.
    own.lineWidth = 7; own.lineJoin = "round"; own.strokeStyle = "#6a1430"; own.stroke(drop);
    own.fillStyle = gradient(own, -28, -30, 26, 60, "#ff8a9a", "#f0465e", "#b81e46"); own.fill(drop);
    // Moved right and down under a clip of the same shape, the light line shows along the upper
    // left edge, while on the lower right it falls outside and vanishes.
    own.save(); own.clip(drop); own.lineWidth = 5; own.strokeStyle = alpha("#ffd0d8", 0.7); own.translate(2.5, 3); own.stroke(drop); own.restore();
    own.beginPath(); own.arc(0, 0, 14, 0, 7); own.fillStyle = "#9a5a10"; own.fill();
    own.beginPath(); own.arc(0, 0, 11.5, 0, 7); own.fillStyle = gradient(own, -8, -10, 8, 10, "#fff4b8", "#ffcf5a"); own.fill();
    own.beginPath(); own.ellipse(-15, -16, 8, 4.5, -0.7, 0, 7); own.fillStyle = alpha("#ffffff", 0.75); own.fill();
    return thing(own.canvas, 45, 38);
}

export default async function (job) {
    const set = new Things("wheel", job);
    const day = light({ from: [-0.3, 0.8, 0.55], key: "#fff2dc", sky: "#d0c8ff", ground: "#8a5a90", rim: "#fff0c0", rimShare: 1.5, low: "#3a2a6a", lowShare: 0.2 });
    await set.add("disc", disc(), { whole: true });
    // The picture is 760 across, so its middle is at 380. Dividing by the planet's radius makes
    // those pixels 204 units wide, and the globe meets the ground on which the figures stand.
    await set.add("globe", thing(globe(760), PLANET, PLANET, 380 / PLANET), { whole: true });
    await set.add("gloss", gloss(), { whole: true });
    await set.add("ring", crowd(LIFE, day, 200), { whole: true });
    // Seen from near the world is larger than those who live on it.
    await set.add("ring-small", crowd(LIFE.map(([at, high, ...who]) => [at, high * 0.56, ...who]), day, 156), { whole: true });
    // Numbers in the names start at 1 and follow the order of the skies. What stays and what hops
    // are kept as two pictures with the same zero and reach, so they fit over each other.
    for (const [i, [still, lively]] of GUESTS.entries()) {
        await set.add(`land-${i + 1}`, crowd(still, day, 210));
        await set.add(`life-${i + 1}`, crowd(lively, day, 210, true));
    }
    await set.add("pointer", pointer());
    await set.finish();
}
