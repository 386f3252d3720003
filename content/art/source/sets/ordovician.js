// The Ordovician: the hour before dawn under a ring of dust, and a giant with a straight shell.
import { alpha, chance, glow, put, rgb, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import * as early from "../lib/early.js";
import { light, seaLight } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as stones from "../lib/stones.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * `blend` mixes two lists part by part and doesn't limit t itself; `limit` holds a number between
 * 0 and 1 for that purpose.
 */
const blend = (one, other, t) => one.map((part, i) => part + (other[i] - part) * t), limit = t => Math.max(0, Math.min(1, t));

/**
 * Paints the still picture first, from the sky over the islands and the bank down to the sea
 * floor, and then adds what moves as entries of the world. The back sheet depends on its order:
 * the ring and the glow are laid over the stars, the plain of water over their lower ends, and the
 * islands over the water. `land` lights what stands in the air, `sea` what swims, and `reefLight`
 * what grows or rests on the floor. Ground painters return a height function, and the things set
 * on that ground use it.
 */
export default async function (job) {
    const world = new World("ordovician", job), { back, front } = world;
    // The place of the coming sun is shared by both glows and the glitter on the water, and the
    // horizon by the ring, the plain and the glows. Islands carry their own heights and don't
    // follow a change of `horizon`.
    const dawnX = -236, horizon = 506;
    const land = light({ from: [-0.4, 0.5, 0.5], key: "#d8dcff", sky: "#8a98f0", ground: "#5a4a9a", rim: "#ffe0c0", rimShare: 2.2, low: "#1c1c54", lowShare: 0.36 });
    const sea = seaLight("#1f2a80", { from: [0.25, 0.9, 0.5], key: "#f4f4ff", sky: "#9ab8ff", ground: "#6a58c8", rim: "#c0f4ff", rimShare: 1.5, lowShare: 0.3 });
    const reefLight = seaLight("#2c2470", { from: [0.25, 0.9, 0.45], key: "#e0e4ff", sky: "#8aa0ff", ground: "#6a50b0", rim: "#b0f0ff", rimShare: 1.3, lowShare: 0.3 });

    // ---- the back sheet: the last stars, the ring, the first light
    scene.sky(back, [[0, "#0b0930"], [0.22, "#171a5c"], [0.46, "#27408e"], [0.64, "#3f78ac"], [0.76, "#74b4bc"], [0.83, "#c8d8b8"], [0.88, "#ffd0a4"], [1, "#ffb08a"]]);
    scene.stars(back, { count: 900, until: 420, seed: 8, strength: 1.2 });
    glow(back, dawnX, horizon, 620, "#ffd0a0", 0.55, 0.3);
    // The centre at y = 985 is far below the horizon, so only an upper arc shows, with its top
    // near 185. The foot is 2 below the horizon, and the plain painted afterwards covers that end
    // without a gap.
    scene.dustRing(back, { x: 800, y: 985, rx: 1290, ry: 800, wide: 0.14, foot: horizon + 2, shadow: [760, 1240], seed: 3, strength: 1.55, halo: "#ffb870", colours: ["#e89a70", "#ffe4a8", "#ffc880", "#fff4d0", "#f0a888", "#b890d0"] });
    const clouds = light({ from: [-0.3, 0.1, 0.6], key: "#ffc8a8", sky: "#4a5aa8", ground: "#e0a090", rim: "#ffd8b0", rimShare: 1.8, lowShare: 0 });
    scene.clouds(back, clouds, [[-290, 470, 0.7, { shape: 2 }], [250, 478, 0.62, { shape: 2, mirror: true }], [-620, 474, 0.9, { shape: 2 }], [-980, 470, 1, { shape: 0 }], [640, 476, 0.9, { shape: 2, mirror: true }], [980, 474, 0.8, { shape: 1 }], [1210, 476, 1, { shape: 2 }]], { colour: "#6a78b8", base: "#c09aa8", seed: 3 });

    // ---- a calm sea with islands of round rock
    const swell = scene.field(5, 4), tones = ["#ffd8b0", "#8ab8c0", "#3f62a4", "#27347c"].map(rgb);
    scene.plain(back, {
        horizon, shade: (u, v, t) => {
            // `at` picks a spot among the four tones. The factor 2.999 instead of 3 keeps i at 2
            // or less, so tones[i + 1] always exists. With t = 0.4 and no ripple, at is 1.8: four
            // fifths of the way from the second tone to the third. v is scaled ten times as much
            // as u, which stretches ripples into flat streaks, and sparks appear only where the
            // field exceeds 0.68.
            const ripple = swell(u * 1.6, v * 16) - 0.5, at = limit(t * 1.5 + ripple * 0.55 * (0.3 + t)) * 2.999, i = Math.floor(at), colour = blend(tones[i], tones[i + 1], at - i), spark = limit((swell(u * 3, v * 30) - 0.68) * 14) * (0.2 + 0.5 * t);
            return [...blend(colour, [255, 236, 214], spark), 1];
        },
    });
    // Follows the plain, which would otherwise paint over this light on the water.
    glow(back, dawnX, horizon + 4, 330, "#ffe0b0", 0.75, 0.1);
    const isle = [make(stones.domes, { color: "#5c60a8" }, land, {}), make(stones.domes, { color: "#54589c", count: 4, tall: 1.25, wide: 0.8, seed: 4 }, land, {}), make(stones.domes, { color: "#6466ac", count: 8, wide: 1.35, tall: 0.8, seed: 7 }, land, {})];
    // Sets an island and its reflection with the same haze, size and mirroring. The reflection
    // goes first and one unit higher, so the island covers the seam and no line of water shows
    // between them.
    const island = (which, x, y, size, share, mirror = false) => {
        const own = scene.haze(isle[which], "#6a9ab8", share, share * 1.4);
        put(back, scene.reflection(own, { strength: 0.75, tint: "#27407c", share: 0.4, squeeze: 0.5 }), x, y - 1, size, { mirror });
        put(back, own, x, y, size, { mirror });
    };
    // The far islands, around y = 511, come first with a haze share of 0.55 or more; the nearer
    // ones, from 524 on, are larger and clearer and may cover them.
    for (const [which, x, y, size, share, mirror] of [[2, -70, 510, 0.22, 0.6], [1, 148, 511, 0.34, 0.55], [0, -420, 511, 0.3, 0.58], [2, 330, 511, 0.3, 0.55, true], [1, 560, 511, 0.4, 0.55], [0, 830, 511, 0.36, 0.55], [2, -760, 511, 0.36, 0.55], [1, -1060, 511, 0.42, 0.55], [0, 1120, 511, 0.4, 0.55],
        [0, 244, 524, 0.78, 0.28], [1, -326, 526, 0.9, 0.26], [2, 700, 526, 1, 0.28], [1, 1000, 524, 0.9, 0.3, true], [0, -620, 526, 1.05, 0.26, true], [2, -930, 524, 0.8, 0.3], [1, -1210, 528, 1.15, 0.24]])
        island(which, x, y, size, share, mirror);
    scene.mist(back, { y: 518, colour: "#a8c8d8", strength: 0.16, seed: 5 });
    const bank = scene.hill(back, { y: 562, high: 7, seed: 4, wide: 240, top: "#5a5ca8", bottom: "#2c2860", rim: "#ffd8c0", patches: 70 });
    // The pebbles have a stream of their own, so changing their number leaves the other scattered
    // things where they are.
    const pebbles = chance(12);
    for (let i = 0; i < 260; i++) {
        // Each pebble lies 3 to 14 below the edge of the bank at its own x, and so never rises
        // above the ground line.
        const x = pebbles.range(-1280, 1280), y = bank(x) + pebbles.range(3, 14);
        back.fillStyle = alpha(pebbles() < 0.5 ? "#a8a8e8" : "#1c1a4c", 0.5);
        back.beginPath(); back.ellipse(x, y, pebbles.range(1.5, 6), pebbles.range(1, 2.4), 0, 0, 7); back.fill();
    }
    // The three rock shapes of the islands serve again as boulders on the near bank, this time
    // without haze and with dark shadows.
    for (const [which, x, y, size, mirror] of [[1, -330, 574, 1.15], [0, 344, 575, 1.1, true], [2, -176, 572, 0.4], [1, 92, 571, 0.34], [0, -560, 575, 1.3], [2, -760, 575, 1.1], [1, 520, 574, 1], [2, 780, 576, 1.4], [0, 1090, 575, 1.3], [1, -1010, 574, 1.1], [0, -1210, 576, 1.5, true]])
        put(back, scene.shadow(isle[which], [[0, 90]], { colour: "#0c0c34" }), x, y, size, { mirror });
    scene.mirror(back, { tint: "#3f5aa8", share: 0.2, sunX: dawnX, glitter: "#ffe8d0", seed: 12, from: 330 });

    // ---- the sea: night, and whatever shines in it
    scene.sea(back, { stops: [[0, "#86cce4"], [0.05, "#4f92d4"], [0.2, "#2f58b4"], [0.48, "#2a3a94"], [0.78, "#2c2c78"], [1, "#30266c"]], beams: 9, beam: "#c8dcff", strength: 0.32, lean: -0.3, dim: "#141450", bright: "#3f8ae0", motes: 420, seed: 31 });
    // The order here is tied to the names rose, gold and blue further down, where the same
    // drawings sway as entries.
    const lilies = [make(early.lily, {}, reefLight, {}), make(early.lily, { color: "#ffb040", to: "#fff0a0", tall: 1.25, lean: -10, seed: 3 }, reefLight, {}), make(early.lily, { color: "#8a7aff", to: "#a0f0ff", tall: 0.8, lean: 5, seed: 6, open: 0.7 }, reefLight, {})];
    const bryozoan = [make(plants.coral, { color: "#4fb8d8", levels: 6, size: 0.8, seed: 4, spread: 0.4 }, reefLight, {}), make(plants.coral, { color: "#d870c8", levels: 6, size: 0.7, seed: 9, spread: 0.36 }, reefLight, {}), make(plants.brain, { color: "#6a78e0" }, reefLight, {}), make(plants.tubes, { color: "#f09a6a", seed: 2, tall: 0.7 }, reefLight, {}), make(plants.tubes, { color: "#7a9af0", seed: 6, tall: 0.6, count: 4 }, reefLight, {})];
    // `deep` feeds the three scatter loops that follow, one after the other, so a change in the
    // first also alters the other two.
    const deep = chance(41), ridge = scene.seabed(back, { y: 1022, high: 16, seed: 11, top: "#4a5cb8", bottom: "#3a409c", light: "#a8d8ff", strength: 0.34, grains: 120, edge: "#8ac0ff" });
    for (let i = 0; i < 58; i++) {
        // One plant every 44, moved by at most 18, so neighbours keep their order. The lilies are
        // listed twice and make up six of nine choices, or two in three.
        const x = -1270 + i * 44 + deep.range(-18, 18), what = deep.pick([...lilies, ...lilies, ...bryozoan.slice(0, 3)]);
        put(back, scene.haze(what, "#3448a4", 0.58), x, ridge(x) + deep.range(4, 18), deep.range(0.42, 0.74), { mirror: deep() < 0.5 });
    }
    // Painted over the feet of the hazed garden, which therefore has to be finished before this
    // line.
    const sand = scene.seabed(back, { y: 1086, high: 12, seed: 19, wide: 320, top: "#a89ae0", bottom: "#4c3c94", light: "#e0f0ff", strength: 0.6, size: 140, edge: "#e0d8ff" });
    const stone = make(plants.rock, { color: "#7a74c0" }, reefLight, {});
    // Each entry is a kind, x, the distance below the sand line, and a size. Kinds 0 to 4 are
    // places in `bryozoan`; 5 is past its end and stands for a plain stone.
    const near = [[0, -318, 20, 0.8], [3, -240, 52, 0.84], [2, -316, 84, 0.8], [1, 326, 20, 0.85], [4, 262, 56, 0.86], [2, 180, 84, 0.62]];
    for (let i = 0; i < 62; i++) {
        // Beyond 380 on either side things may stand further down and are 1.9 times as large, 0.57
        // to 0.95 instead of 0.3 to 0.5. The middle stays low, so the animals there are not
        // hidden.
        const x = -1270 + i * 42 + deep.range(-15, 15), wide = Math.abs(x) > 380;
        near.push([deep.pick([0, 1, 2, 3, 4, 5, 5, 5]), x, deep.range(10, wide ? 170 : 90), deep.range(0.3, 0.5) * (wide ? 1.9 : 1)]);
    }
    for (let i = 0; i < 34; i++) { // beside the portrait window one sees further down
        // Goes outward on alternate sides: -410, 436, -462 and so on to about 1268, give or take
        // 12.
        const x = (i % 2 ? 1 : -1) * (410 + i * 26 + deep.range(-12, 12));
        near.push([deep.pick([0, 1, 2, 2, 3, 4]), x, deep.range(120, 185), deep.range(0.85, 1.2)]);
    }
    // Sorted by the distance below the sand line, so nearer things cover those behind. Kind 5
    // finds nothing in the list, and ?? then puts the stone in its place.
    for (const [which, x, lower, size] of near.sort((one, other) => one[2] - other[2]))
        put(back, scene.shadow(bryozoan[which] ?? stone, [[0, 52]], { colour: "#1c1450", strength: 0.55 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { colour: "#f0f6ff", below: "#8ad0f0" });
    scene.closeUp(front, [[bryozoan[0], -360, 1290, 1.2], [bryozoan[1], 368, 1290, 1.3], [bryozoan[1], -650, 1290, 1.7], [bryozoan[0], 660, 1290, 1.7]], { blur: 3.4, colour: "#14124a", share: 0.6 });

    // ---- in the sky: the ring loses a stone now and then
    const star = tiny.meteor({ long: 120, colour: "#a8c8ff", heart: "#ffffff", size: 0.55, angle: 0.5 });
    // One drawing serves four places. Their values for Every all differ, so the stars don't keep
    // falling together.
    for (const [X, Y, Every] of [[-250, 140, 9], [60, 130, 14], [-860, 150, 8], [760, 260, 11]])
        world.add("falling-star", star, { X, Y, Depth: 0, Motion: "Fall", Range: [150, 82], Every });

    // ---- what lives here already: lilies, trilobites, lamps of glass
    const foot = { colour: "#1c1450", strength: 0.55 };
    // The outer position selects the lily, its name and its tempo of 8, 9 or 10 seconds, so the
    // three lists of spots must stay in this order. Count is taken from the number of spots, so
    // adding a spot needs no other change.
    for (const [i, spots] of [[[-276, 4, 1.15], [306, 0, -1.05], [520, 10, 1.4], [-560, 10, 1.4], [1090, 0, 1.4]], [[-336, -8, 1.1], [-820, 10, 1.3], [820, 10, 1.35]], [[250, -4, 1.05], [-210, -14, 0.8], [-1060, 10, 1.5], [660, 20, 1.3]]].entries())
        world.add(`lily-${["rose", "gold", "blue"][i]}`, scene.shadow(lilies[i], [[0, 26]], foot), { X: 0, Y: 1130, Depth: 5, Motion: "Sway", Seconds: 8 + i, Count: [spots.length, spots.length], Places: spots });
    const trilobite = scene.shadow(make(early.trilobite, { color: "#f0905a" }, reefLight, { size: 1 }), [[0, 32]], foot);
    world.add("trilobite", trilobite, { X: 0, Y: 1166, Depth: 7, Motion: "Walk", Range: [15, 0], Seconds: 23, Family: 3, Count: [1, 5], Places: [[-70, 0, 1], [130, -22, 0.75], [-480, 10, 1.4], [620, 20, 1.4], [960, 10, 1.3]] });
    // The glass creature is wrapped in its own light, so the halo moves with it.
    const lamp = tiny.shining(make(animals.microbe, { kind: "star", color: "#ffb85a", to: "#fff0c0" }, sea, { size: 0.9, low: 0 }), "#ffd88a", 56, 0.75);
    world.add("glass-house", lamp, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [10, 14], Seconds: 10, Family: 6, Count: [1, 5], Places: [[312, 672, 0.85], [-306, 826, 0.8], [615, 730, 1.49], [-615, 850, 1.49], [1040, 730, 1.49]] });
    const sea1 = make(plants.starfish, { color: "#ff8a6a" }, reefLight, {});
    world.add("starfish", scene.shadow(sea1, [[0, 22]], foot), { X: 0, Y: 1178, Depth: 7, Count: [5, 5], Places: [[34, -6, 0.95], [-190, 0, 0.8], [460, 0, 1.2], [-700, 10, 1.3], [880, 20, 1.3]] });

    // Lanterns with soft arms, high over the lilies.
    const bell = make(animals.jellyBell, { color: "#8ab8ff" }, sea, { glass: 0.4, size: 1.25 }), arms = make(animals.jellyArms, { color: "#d0b0ff", long: 1.5 }, sea, { size: 1.2 });
    // The arms are listed before the bell and hang behind it. destination-over then paints both
    // glows behind the finished figure, the small warm one even behind the blue one. `grow` widens
    // the sheet by 44, to give the halo room.
    world.add("lantern", scene.over(together([[arms, 0, 0], [bell, 0, 0]]), own => { own.globalCompositeOperation = "destination-over"; glow(own, 0, -8, 74, "#8ad0ff", 0.7); glow(own, 0, -4, 30, "#fff0d0", 0.7); }, { grow: 44 }), { X: 0, Y: 0, Depth: 5, Motion: "Hover", Range: [12, 20], Seconds: 14, Count: [5, 5], Places: [[-96, 960, 1], [120, 762, 0.62], [-232, 770, 0.5], [-900, 850, 1.3], [830, 960, 1.3]] });

    // ---- 303: a backbone
    const fish = make(early.jawless, {}, sea, { size: 0.86, low: 0.1 });
    world.add("jawless", fish, { X: -50, Y: 704, Depth: 6, Motion: "School", Range: [110, 14], Seconds: 48, Research: 303, Family: 3, Count: [4, 11], Places: places(chance(4), 11, 200, 36, 62, { sizes: [0.75, 1.05] }) });
    // The seeds become 180 and 1730, so the two outer schools are arranged differently. Eight
    // places are made because Count goes up to 8.
    for (const X of [-720, 830])
        world.add("jawless", fish, { X, Y: 800, Depth: 6, Motion: "School", Range: [130, 30], Seconds: 52, Research: 303, Family: 3, Count: [3, 8], Places: places(chance(X + 900), 8, 170, 70, 74, { sizes: [1, 1.3] }) });

    // ---- 304: eight arms and a plan
    const hero = make(early.straightShell, {}, sea, { size: 1.42, low: 0.16 });
    // Gives the large shell a pool of light that travels with it. The anchor stays at the centre
    // of the glow while the shell sits 30 to the right of it, slightly tilted; the radius of 300
    // fits into the 310 units on the narrower side.
    const lit = (() => {
        const s = sheet(640, 360);
        s.translate(330, 180);
        glow(s, 0, 0, 300, "#7ab0ff", 0.42, 0.55);
        put(s, hero, 30, 0, 1, { turn: -0.1 });
        return thing(s.canvas, 330, 180);
    })();
    world.add("straight-shell", lit, { X: 0, Y: 862, Depth: 7, Motion: "Hover", Range: [20, 12], Seconds: 9, Research: 304 });
    // Smaller, hazed towards the deep blue and set at Depth 4 against 7 for the large one, so it
    // reads as swimming far behind.
    const cousin = scene.haze(make(early.straightShell, { shell: "#9ad0ff", bands: "#5a5ad8", color: "#c88aff" }, sea, { size: 0.6 }), "#2f4aa8", 0.4);
    world.add("cousin", cousin, { X: 0, Y: 0, Depth: 4, Motion: "Swim", Range: [50, 12], Seconds: 46, Research: 304, Family: 3, Count: [1, 4], Places: [[196, 1010, 0.85], [-610, 940, 1.5], [626, 946, 1.5], [1010, 930, 1.6]] });

    // ---- 605: drifting gardens
    const bits = [make(animals.microbe, { kind: "star", color: "#7af0c0", to: "#e0fff0", face: false }, sea, { size: 0.5, low: 0 }), make(early.beads, { color: "#3fd08a", to: "#c0ffa0", count: 6 }, sea, { size: 0.52, low: 0 }), make(early.globe, { color: "#6af070" }, sea, { size: 0.5, low: 0 }), make(animals.microbe, { kind: "slipper", color: "#3ac0e8", to: "#c0ffff" }, sea, { size: 0.62, low: 0 }), make(early.flagellate, {}, sea, { size: 0.52, low: 0 })];
    // Composed in three layers: soft coloured clouds, then eight small creatures, then forty
    // bright specks on top. The garden becomes a single drawing and drifts as a whole.
    const garden = (() => {
        const s = sheet(280, 150), own = chance(14);
        s.translate(140, 75);
        for (let i = 0; i < 22; i++)
            glow(s, own.range(-84, 84), own.range(-24, 24), own.range(20, 46), own.pick(["#3ff0c0", "#4ab8ff", "#a0ff8a"]), 0.24, 0.7);
        // The first number picks from `bits`, so the order of that list matters. Kinds 0, 2 and 3
        // appear twice, the second time smaller and, for two of them, turned.
        for (const [which, x, y, size, turn] of [[0, -88, -8, 1, 0], [1, -44, 18, 1, -0.3], [2, -30, -22, 1, 0], [3, 8, 6, 1.1, 0.2], [4, 44, -22, 1, -0.2], [0, 56, 20, 0.8, 0.4], [2, 90, -4, 0.8, 0], [3, -74, 30, 0.7, -0.2]])
            put(s, bits[which], x, y, size, { turn });
        for (let i = 0; i < 40; i++)
            glow(s, own.range(-115, 115), own.range(-48, 48), own.range(2.5, 5), "#e0fff0", 0.95);
        return thing(s.canvas, 140, 75);
    })();
    world.add("drifting-garden", garden, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [22, 8], Seconds: 13, Research: 605, Family: 6, Count: [2, 5], Places: [[236, 764, 0.95], [84, 1000, 0.8], [-455, 690, 1.49], [655, 910, 1.38], [940, 985, 1.49]] });

    // ---- on land. 403: the first moss, 504: who lends it his roots, 106: a pool of acid
    const cushion = [scene.shadow(make(early.moss, {}, land, { size: 0.8, low: 0.14 }), [[0, 46]], { colour: "#0c0c34" }), scene.shadow(make(early.moss, { color: "#3fae7a", to: "#a8f08a", wide: 0.7, seed: 5, stalks: 8 }, land, { size: 0.8, low: 0.14 }), [[0, 34]], { colour: "#0c0c34" })];
    world.add("moss", cushion[0], { X: 0, Y: 572, Depth: 4, Research: 403, Family: 4, Count: [4, 14], Places: [[-262, 0, 1.15], [284, 0, 1.15], [-24, 2, 0.8], [-352, -58, 0.9], [360, -50, 0.9], [150, 3, 0.62], [-460, 0, 1.3], [450, 0, 1.3], [690, 0, 1.3], [-680, 0, 1.3], [950, 0, 1.3], [-900, 0, 1.3], [1160, -20, 1.3], [-1130, 0, 1.3]] });
    world.add("moss-small", cushion[1], { X: 0, Y: 574, Depth: 5, Research: 403, Family: 4, Count: [3, 10], Places: [[-306, -2, 0.9], [24, 1, 0.8], [328, 0, 0.8], [-140, 1, 0.7], [500, 0, 1.1], [-520, 0, 1.1], [840, 0, 1.1], [-800, 0, 1.1], [1050, 0, 1.1], [-1040, 0, 1.1]] });
    const root = make(early.threads, { color: "#fff2b0", to: "#ffb83a", count: 10, size: 1.1 }, land, { size: 0.84, low: 0 }), friend = make(early.moss, { wide: 0.55, seed: 8, stalks: 5 }, land, { size: 0.74, low: 0.05 });
    // The glow goes first, then the threads, then the moss 5 higher, so the plant seems to sit on
    // top of its partner.
    const partners = (() => {
        const s = sheet(150, 100);
        s.translate(75, 84);
        glow(s, 0, -14, 72, "#ffc85a", 0.75, 0.7);
        put(s, root, 0, 0);
        put(s, friend, 0, -5);
        return thing(s.canvas, 75, 84);
    })();
    world.add("root-partners", partners, { X: 0, Y: 577, Depth: 5, Research: 504, Family: 5, Count: [2, 8], Places: [[-92, 0, 1], [216, 1, 0.85], [-400, 0, 1.2], [420, 0, 1.2], [760, 0, 1.2], [-740, 0, 1.2], [1110, 0, 1.2], [-1090, 0, 1.2]] });
    const acid = (() => {
        const s = sheet(230, 170), own = chance(2), pool = make(props.spring, { color: "#a890c0", water: "#b8ff3a", shallow: "#f4ffa0", deep: "#5ae04a", ring: "#ffa83a", steps: 3 }, land, { low: 0.1 });
        s.translate(115, 150);
        glow(s, 0, -22, 108, "#b8ff4a", 0.6, 0.7);
        put(s, pool, 0, 0);
        // The vapour: 17 puffs climb from -30 to -126 while they widen from 12 to 28 and swing
        // further out. Their strength falls from 0.2 to about 0.02; dividing by 18 rather than 16
        // keeps the last puff just visible.
        for (let i = 0; i < 17; i++)
            glow(s, Math.sin(i * 0.55) * (4 + i) + own.range(-10, 10), -30 - i * 6, 12 + i, "#d8ff8a", 0.2 * (1 - i / 18), 1.3);
        return thing(s.canvas, 115, 150);
    })();
    world.add("acid-bath", acid, { X: 0, Y: 571, Depth: 3, Research: 106, Family: 1, Count: [1, 5], Places: [[76, 0, 0.86], [-620, 0, 1.1], [620, 0, 1.1], [-980, 0, 1], [1000, 0, 1.1]] });

    // ---- sparks: the sea at night
    for (const [name, colour, family, seed, y0, y1] of [["archeans", "#ffc04a", 1, 31, 1060, 1130], ["bacteria", "#ff9ae0", 2, 32, 960, 1040], ["animals", "#ffe0b0", 3, 33, 1000, 1060], ["plants", "#a0ff9a", 4, 34, 1030, 1090], ["fungi", "#fff0d0", 5, 35, 1100, 1150], ["protists", "#7ae8ff", 6, 36, 700, 960]]) {
        // A fresh stream for each row means that rows can be added or reordered without moving the
        // others. Families 2 and 6 get more sparks and more places.
        const own = chance(seed), many = family === 6 || family === 2;
        // Six places are drawn in either case, then cut to six or three, matching the upper Count.
        // The first three are one near the middle, at 180 on a random side, and one far out at
        // each side, so even the short list covers the width.
        world.add(name, tiny.sparks(colour, seed, many ? { count: 11, wide: 210, high: 120 } : {}), { X: 0, Y: 0, Depth: 8, Motion: "Hover", Range: [10, 12], Seconds: 12, Family: family, Count: many ? [2, 6] : [1, 3], Places: [own.sign() * 180, -640, 680, -220, 1060, -1060].map(x => [x + Math.round(own.range(-70, 70)), Math.round(own.range(y0, y1)), 1]).slice(0, many ? 6 : 3) });
    }
    await world.finish();
}
