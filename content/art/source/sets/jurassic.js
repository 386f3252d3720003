// The Jurassic: a violet evening, and the long-neck before the low sun.
import { alpha, chance, glow, lighter, mix, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { leaves, needles } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { places, World } from "../lib/world.js";

/**
 * Paints one wide landscape, sky above and sea below, and fills it with things that move or can be
 * owned. Scenery that stands still is painted straight onto the back sheet from far to near, so
 * the order of the calls decides what covers what; a few close weeds go on the front sheet. What
 * moves, comes in numbers or carries a Research number is handed to world.add as a picture with
 * its place. Pictures are made once and placed many times, and the randomness comes from seeded
 * generators. world.finish has to come last, after the final add.
 */
export default async function (job) {
    const world = new World("jurassic", job), { back, front } = world, random = chance(10);
    // The sun's place is shared by the far range, the mirror, the glow on the meadow and the light
    // on the long-neck's back, so moving it here moves them together.
    const sunX = 96, sunY = 418;
    const land = light({ from: [0.32, 0.72, 0.6], key: "#ffe6c8", sky: "#c8a8f0", ground: "#4f6a80", rim: "#ffe2a0", rimShare: 3, low: "#35507a", lowShare: 0.3 });
    const sea = seaLight("#1f5cb0", { key: "#f4fbff", rim: "#d0f6ff" });
    // What grows on the reef is made under this light, while the animals of the sea, and the
    // starfish and coils on the sand, take the plain sea light.
    const reefLight = seaLight("#3a5ab8", { key: "#fffaf0", sky: "#c4e0ff", ground: "#7a78b8", rim: "#f0fcff", lowShare: 0.2 });
    // The spread comes first so that the weaker rim of 0.7 replaces the 3 of the land light. The
    // volcano is made with it.
    const far = light({ ...land, rimShare: 0.7 });
    const air = "#d88aa4";

    // ---- the back sheet: sky
    scene.sky(back, [[0, "#2c1c62"], [0.2, "#5a3490"], [0.42, "#a0559c"], [0.6, "#e67f95"], [0.74, "#ffb088"], [0.86, "#ffdc9c"], [1, "#ffe8b8"]]);
    scene.stars(back, { count: 420, until: 330, seed: 4 });
    scene.sun(back, { x: sunX, y: sunY, r: 62, colour: "#fff8d0", halo: "#ffbe78", reach: 640, rays: 21, strength: 0.55 });
    scene.streaks(back, { colour: "#ffc0b0", top: 230, bottom: 400, strength: 0.4 });
    const clouds = light({ from: [0.1, 0.55, 0.5], key: "#ffd8c0", sky: "#e0a8d0", ground: "#c87aa8", rim: "#fff0c8", rimShare: 1.6, lowShare: 0 });
    scene.clouds(back, clouds, [
        [-60, 318, 0.62, { shape: 2, opacity: 0.8 }], [196, 292, 0.5, { shape: 2, opacity: 0.75, mirror: true }], [318, 352, 1.15, { shape: 0 }], [-330, 372, 1.1, { shape: 3 }],
        [-610, 300, 0.9, { shape: 1 }], [-820, 372, 1.4, { shape: 0 }], [-1130, 330, 1.2, { shape: 3, mirror: true }], [640, 330, 0.8, { shape: 2 }], [860, 376, 1.4, { shape: 3, mirror: true }], [1150, 340, 1.25, { shape: 0, mirror: true }], [1010, 236, 0.6, { shape: 2, opacity: 0.7 }], [-960, 214, 0.55, { shape: 2, opacity: 0.7 }],
    ], { colour: "#ffd4c4", base: "#c878b0" });

    // ---- land, from the far ranges to the shore
    scene.range(back, { y: 436, high: 44, seed: 5, peaks: 0.75, wide: 230, colour: "#b070a8", mist: "#ffb894", sunX, rim: "#ffd8b8" });
    const cone = scene.haze(make(plants.volcano, { color: "#6c3f86", lava: "#ff7050" }, far, {}), air, 0.16, 0.5);
    put(back, cone, -186, 462, 0.92);
    put(back, scene.haze(scene.smoke({ lit: "#ffe0dc", color: "#d8a0cc", to: "#80508c", seed: 3 }), "#d890b8", 0.14), -186, 330, 1.1);
    // cone already carries the haze from its making, and this adds a second layer, as does the
    // next line. The two farther volcanoes are therefore paler as well as smaller than the first.
    put(back, scene.haze(cone, air, 0.2, 0.3), 760, 458, 0.7);
    put(back, scene.haze(cone, air, 0.3, 0.4), -1010, 456, 0.5);
    scene.range(back, { y: 455, high: 20, seed: 8, wide: 330, colour: "#a8638c", mist: "#e89a98", rim: "#ffcfa8" });
    scene.mist(back, { y: 462, colour: "#ffd8b0", strength: 0.4 });
    // The order matters: the two conifers come first, and the row of single trees further down
    // takes just them with slice(0, 2).
    const trees = [
        needles(make(plants.conifer, { color: "#3f9468" }, land, { scale: 2 }), 9), needles(make(plants.conifer, { color: "#4a9a60", slim: 0.8, tiers: 5 }, land, { scale: 2 }), 9),
        leaves(make(plants.roundTree, { color: "#4f9f62", seed: 3 }, land, { scale: 2 })), leaves(make(plants.roundTree, { color: "#5fa865", seed: 5, tall: 0.7, wide: 1.2 }, land, { scale: 2 })),
    ];
    const treeFern = make(plants.palm, { nuts: null, tall: 0.8, leaves: 11, seed: 4 }, land, { scale: 2 });
    const dusk = [make(plants.conifer, { color: "#8a5aa8", trunk: "#6a3a78" }, land, {}), make(plants.roundTree, { color: "#8f5fae", trunk: "#6a3a78", seed: 3 }, land, {}), make(plants.roundTree, { color: "#a0649e", trunk: "#6a3a78", seed: 5, tall: 0.7, wide: 1.2 }, land, {})];
    // The hill's result is kept because the forest needs it as its ground. The same argument is
    // elsewhere a plain function such as () => 545, which gives one height for any x.
    const hills = scene.hill(back, { y: 474, high: 9, seed: 2, top: "#a8688e", bottom: "#6a7a88", rim: "#ffc8a0" });
    scene.forest(back, dusk, hills, [[0.5, 0.27, 3, 150], [0.22, 0.36, 9, 110]], { air: "#d07a9c" });
    const middle = scene.hill(back, { y: 498, high: 10, seed: 6, top: "#5f9a78", bottom: "#357060", rim: "#ffd8a0" });
    scene.mist(back, { y: 492, colour: "#ffc8a8", strength: 0.26 });
    // The gap runs from -70 to 240, round the sun at 96. It is tested against x in the scene's own
    // units, so it has to follow if the sun or the long-neck is moved.
    scene.forest(back, [...trees, treeFern], middle, [[0.2, 0.5, 5, 60]], { air: "#4a5aa0", gap: x => x > -70 && x < 240 });
    const meadow = scene.hill(back, { y: 520, high: 8, seed: 9, top: "#4fa070", bottom: "#26604f", rim: "#d8e0a0" });
    scene.grass(back, meadow, { colours: ["#256a50", "#3a8a62", "#5fae70", "#8cc87c"], count: 3600 });
    // && binds before ||, so the gap is the stretch from -286 to 420 plus everything left of
    // -1180.
    scene.forest(back, trees.slice(0, 2), () => 545, [[0.06, 0.95, 0, 14]], { air: "#7a5a80", gap: x => x > -286 && x < 420 || x < -1180 });
    const cliffs = make(plants.cliff, { color: "#a8708c" }, land, { scale: 2 });
    // One cliff picture serves three times, each with its own share of haze. Of the three, the one
    // at -1010 is the one that passes the mirror test.
    for (const [x, y, size, share] of [[-930, 548, 1.5, 0.3], [-1010, 556, 1.15, 0.1], [930, 538, 0.86, 0.44]])
        put(back, scene.haze(cliffs, "#b0689a", share), x, y, size, { mirror: x < -1000 });
    // The fall has to come after the cliffs to lie on top of them, and its x of -936 belongs to
    // the cliff at -930; move the two together.
    scene.waterfall(back, -936, 326, 566, 30, { colour: "#ffe4ec", shade: "#a890d0" });
    glow(back, sunX, 512, 420, "#ffd080", 0.4, 0.13); // the sun's light on the meadow
    const palms = [make(plants.palm, { seed: 2 }, land, {}), make(plants.palm, { seed: 7, tall: 0.8, lean: -14 }, land, {})];
    for (const [which, x, y, size] of [[1, 243, 548, 0.9], [0, 322, 556, 1.18], [0, 700, 552, 1.05], [1, 780, 556, 0.9], [1, -620, 552, 1], [0, -1190, 554, 1.1], [0, 1180, 552, 1.15]])
        put(back, scene.shadow(palms[which], [[0, 34]]), x, y, size);
    const stone = make(plants.rock, { color: "#9a8cae", moss: "#5f9a68" }, land, {});
    for (const [x, size] of [[-318, 0.62], [-560, 1.1], [505, 0.9], [940, 1.2], [-900, 0.8]])
        put(back, scene.shadow(stone, [[0, 40]]), x, 568, size);
    scene.shore(back, { sand: "#d8ae90", wet: "#7a6a80" });
    scene.mirror(back, { tint: "#9a78c8", share: 0.14, sunX, glitter: "#ffe8b0" });

    // ---- the sea
    scene.sea(back, { stops: [[0, "#5ad4d8"], [0.16, "#32a8d4"], [0.45, "#2678c4"], [0.8, "#2456a4"], [1, "#24468c"]], strength: 0.42 });
    const reef = [make(plants.coral, { color: "#ff5f96", seed: 3 }, reefLight, {}), make(plants.coral, { color: "#8a64f0", seed: 8 }, reefLight, {}), make(plants.coral, { color: "#ff9448", seed: 12 }, reefLight, {})];
    const sponge = [make(plants.tubes, { color: "#ffb02e", seed: 2 }, reefLight, {}), make(plants.tubes, { color: "#f0609a", seed: 5, count: 3 }, reefLight, {}), make(plants.tubes, { color: "#c88ae0", seed: 9 }, reefLight, {})];
    const brains = [make(plants.brain, { color: "#3fc0a0" }, reefLight, {}), make(plants.brain, { color: "#ff8a6a" }, reefLight, {})];
    const weeds = [make(plants.kelp, { seed: 1 }, reefLight, {}), make(plants.kelp, { seed: 4, color: "#3f8f70" }, reefLight, {}), make(plants.kelp, { seed: 6, tall: 0.75 }, reefLight, {})];
    const flowers = [make(plants.anemone, { color: "#ff5aa4" }, reefLight, {}), make(plants.anemone, { color: "#4fe0c0" }, reefLight, {}), make(plants.anemone, { color: "#ffc04a", arms: 36 }, reefLight, {})];
    // One generator serves the weeds, the mirroring of the middle reef, the small tufts and the
    // second row. Each call moves it on, so adding, removing or reordering a call changes the look
    // of all that comes after it on the sea floor.
    const deep = chance(21);
    // These stand at 1010 and are painted before the sea floor at 1030, so the floor covers their
    // feet.
    scene.forest(back, [...reef, sponge[0], weeds[2]], () => 1010, [[0.84, 0.55, 14, 30], [0.7, 0.66, 30, 24]], { air: "#2a68b4", seed: 3 });
    const floor = scene.seabed(back, { y: 1030, high: 10, seed: 4, top: "#5a94c4", bottom: "#3a68a8", light: "#c0e8ff", strength: 0.4, grains: 200 });
    for (const [x, count] of [[-122, 4], [166, 5], [-560, 5], [620, 4], [-960, 5], [1000, 5]])
        for (let i = 0; i < count; i++)
            put(back, scene.haze(weeds[i % 3], "#2a70b0", 0.38), x + i * 13 - count * 6, floor(x) + 6 + deep.range(0, 6), deep.range(0.62, 0.95), { mirror: deep() < 0.5 });
    const middles = [[reef[2], -206, 0.62], [reef[0], -300, 0.72], [brains[0], -22, 0.9], [sponge[2], 78, 0.82], [reef[1], 236, 0.7], [reef[0], 318, 0.66], [reef[1], -470, 0.8], [sponge[0], -640, 0.8], [brains[1], -760, 1], [reef[0], -860, 0.8], [reef[2], -1080, 0.9], [sponge[1], -1200, 0.9], [reef[2], 470, 0.8], [brains[1], 570, 0.9], [reef[1], 740, 0.8], [sponge[2], 880, 0.9], [reef[0], 1100, 0.9], [reef[2], 1220, 0.8]];
    for (const [what, x, size] of middles)
        put(back, scene.shadow(scene.haze(what, "#3a78b8", 0.24, 0.34), [[0, 46]], { colour: "#0c2a60" }), x, floor(x) + 16, size, { mirror: deep() < 0.5 });
    const sand = scene.seabed(back, { y: 1084, high: 9, seed: 7, top: "#ffe2b4", bottom: "#b894a4", strength: 0.8, size: 130 });
    // An entry is the picture, its x, its size and how far below the line of the sand it stands.
    // That last number also decides the order of painting further down.
    const near = [[reef[0], -318, 1.08, 60], [sponge[0], -236, 0.98, 72], [brains[0], -166, 1.04, 86], [flowers[0], -94, 1.02, 90], [brains[1], 144, 1.06, 88], [flowers[1], 222, 1.06, 90], [reef[1], 300, 1.08, 58], [sponge[1], 336, 1, 84],
        [reef[2], -470, 1.1, 60], [flowers[2], -560, 1, 88], [sponge[1], -660, 1, 70], [reef[1], -790, 1.2, 64], [brains[1], -890, 1.1, 86], [flowers[1], -990, 1, 90], [reef[0], -1120, 1.2, 60], [sponge[0], -1220, 1.1, 80],
        [brains[0], 450, 1, 84], [reef[2], 540, 1.1, 60], [flowers[0], 650, 1.05, 90], [sponge[0], 760, 1, 72], [reef[0], 880, 1.2, 60], [brains[1], 980, 1, 88], [flowers[2], 1070, 1, 90], [reef[1], 1200, 1.2, 62]];
    const tuft = [make(plants.blades, { color: "#3fae88" }, reefLight, {}), make(plants.blades, { color: "#7ac860", seed: 4, tall: 0.7 }, reefLight, {}), make(plants.coral, { color: "#ffd04a", levels: 5, seed: 5, size: 0.62 }, reefLight, {}), make(plants.rock, { color: "#8a88b8", moss: "#6ab898" }, reefLight, {})];
    // The 64 steps of 40 run from -1270 to 1250, so the small plants cover the whole width, with
    // up to 14 of play either way.
    for (let i = 0; i < 64; i++) {
        const x = -1270 + i * 40 + deep.range(-14, 14);
        near.push([deep.pick(tuft), x, deep.range(0.42, 0.75), deep.range(10, 64)]);
        // Outside the middle 760 units each step gets a second plant; inside, just the odd steps
        // do. Its depth of 150 to 190 keeps it out of the shift below, which stops at 140.
        if (i % 2 || Math.abs(x) > 380)
            near.push([deep.pick([...tuft, brains[i % 2]]), x + 20, deep.range(0.7, 1), deep.range(150, 190)]);
    }
    for (const one of near) // beside the portrait window the reef reaches lower
        if (Math.abs(one[1]) > 380 && one[3] < 140)
            [one[2], one[3]] = [one[2] * 1.12, one[3] + 34 + Math.abs(one[1] * 7 % 40)];
    // Sorting by depth paints the plants standing higher first, so that those lower down, nearer
    // to the viewer, cover them.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 60]], { colour: "#3a2a5a", strength: 0.5 }), x, sand(x) + lower, size);
    const star = make(plants.starfish, {}, sea, {}), ammonite = make(plants.coil, {}, sea, {});
    // These lie at fixed heights and do not ask the sand for its line, so changing the seabed's y
    // leaves them where they are. They come after the reef so that no plant covers them.
    for (const [what, x, y, size, turn] of [[star, 88, 1178, 0.9, 0.2], [ammonite, -30, 1172, 0.62, -0.2], [star, -720, 1180, 1, 0.5], [ammonite, 500, 1180, 0.8, 0.2], [star, 930, 1182, 1, 1], [ammonite, -1050, 1180, 0.9, 0]])
        put(back, scene.shadow(what, [[0, 26]], { colour: "#3a2a5a" }), x, y, size, { turn });

    // ---- the front sheet
    scene.edge(front, { below: "#8cecec" });
    // The weeds stand in near-mirrored groups at about 360, 665, 970 and 1262 on both sides, the
    // first of them just inside the 380 that marks the portrait window.
    scene.closeUp(front, [[weeds[0], -350, 1290, 1.06], [weeds[1], -366, 1290, 0.86], [weeds[1], 354, 1290, 1.02], [weeds[2], 368, 1290, 1.2], [weeds[0], -654, 1290, 1.5], [weeds[1], -676, 1290, 1.3], [weeds[1], 656, 1290, 1.5], [weeds[0], 676, 1290, 1.2], [weeds[0], -1262, 1290, 1.7], [weeds[1], 1262, 1290, 1.7], [weeds[2], -960, 1290, 1.3], [weeds[2], 980, 1290, 1.3]], { blur: 3.4, colour: "#0d3f66", share: 0.62, opacity: 0.92 });

    // ---- in the sky
    const ringed = (() => {
        const ball = make(() => new (animals.Body)().ball([0, 0, 0], 25, { color: "#ffb070", to: "#e0607a" }).paint([0, 6, 0], [40, 2.6, 40], { color: "#ffd8a0", k: 2, angle: 0.3 }).paint([0, -8, 0], [40, 3.4, 40], { color: "#c8507a", k: 2, angle: 0.3 }).ring([0, 0, 0], 38, 3.4, { color: "#ffe09a", flat: 3.4, angle: 0, yaw: 0 }), {}, land, { pitch: 1.2, yaw: 0, shade: 0.4 });
        // Joining a single picture is a way to turn it after it has been made: the shading and the
        // ring tilt as one. The squid is turned the same way.
        return together([[ball, 0, 0, 1, { turn: -0.45 }]]);
    })();
    put(back, scene.haze(ringed, "#b070b0", 0.12), 262, 212);
    const meteor = (() => {
        const s = sheet(120, 90);
        // The drawing's origin is moved to 20, 70 and the same point is given to thing below, so
        // the head of the meteor is what gets placed at X and Y. Change both or neither.
        s.translate(20, 70);
        // A negative turn lifts the tail up to the right: its end, 100 units out, lands at about
        // 102, 14 on the sheet, still inside the 120 by 90.
        s.rotate(-0.6);
        const tail = s.createLinearGradient(0, 0, 100, 0);
        tail.addColorStop(0, alpha("#fff0c0", 0.95)); tail.addColorStop(0.3, alpha("#ff9a8a", 0.55)); tail.addColorStop(1, alpha("#ff9ac0", 0));
        s.fillStyle = tail;
        // The tail narrows from 12 units to 2, and the arc closes the path with a half circle on
        // the side away from the tail, which gives the head its round front.
        s.beginPath(); s.moveTo(0, -6); s.lineTo(100, -1); s.lineTo(100, 1); s.lineTo(0, 6); s.arc(0, 0, 6, Math.PI / 2, Math.PI * 1.5); s.fill();
        glow(s, 0, 0, 18, "#fff0c0", 0.9);
        return thing(s.canvas, 20, 70);
    })();
    // The range of -170 across and 116 down has the slope of the tail, 116 / 170 = 0.68 and tan
    // 0.6 = 0.68, so the meteor falls along its own line. A new angle above needs a new range
    // here.
    world.add("meteor", meteor, { X: -60, Y: 150, Depth: 0, Motion: "Fall", Range: [-170, 116], Every: 11 });
    const wings = scene.haze(make(animals.flyer, { color: "#7a4a86", wing: "#b06a98" }, land, { size: 0.8 }), "#b8609a", 0.2);
    world.add("flyer", wings, { X: 60, Y: 214, Depth: 1, Motion: "Fly", Path: [-16, 14, -30], Seconds: 54 });
    world.add("flyer", wings, { X: -60, Y: 196, Depth: 1, Motion: "Fly", Range: [120, 12], Seconds: 46, Count: [4, 4], Places: [[0, 0, 0.62], [58, 30, 0.46], [-700, 20, 0.8], [760, -10, 0.8]] });

    // ---- plants: more of them, the more are owned
    const fern = scene.shadow(make(plants.fern, { color: "#4fae5a", to: "#a8dc70" }, land, {}), [[0, 30]]);
    const cycad = scene.shadow(make(plants.fern, { color: "#4a9a6a", to: "#9ccf7a", trunk: 16, fronds: 12, seed: 3, long: 0.9 }, land, {}), [[0, 24]]);
    const shoot = make(plants.sprout, {}, land, {});
    // Places holds an offset from X and Y and a size for each one. Wherever an entry in this
    // function gives Places, the second number of Count equals their length, here 14; add or
    // remove a place and Count must follow. Those inside the portrait window come first in the
    // list.
    world.add("fern", fern, { X: 0, Y: 562, Depth: 5, Family: 4, Count: [3, 14], Places: [[-232, 0, 0.9], [252, 3, 1], [-20, 6, 0.6], [-350, 0, 1.15], [330, 4, 0.85], [-96, -6, 0.66], [560, 2, 1.1], [-520, 0, 1], [820, 0, 1.1], [-780, 4, 1.1], [1020, 0, 1], [-1000, 0, 1], [1180, 2, 1.2], [-1190, 2, 1.1]] });
    world.add("cycad", cycad, { X: 0, Y: 546, Depth: 3, Family: 4, Count: [1, 8], Places: [[-292, 0, 0.95], [208, -8, 0.6], [-116, -12, 0.6], [420, 0, 1], [-460, 0, 1.1], [660, 0, 0.9], [-840, 0, 1], [960, 0, 1.1]] });
    world.add("shoot", shoot, { X: 0, Y: 572, Depth: 6, Family: 4, Count: [2, 8], Places: [[-334, 2, 1.15], [318, 2, 1.2], [268, 0, -0.85], [-500, 0, 1], [470, 0, -1], [-720, 2, 1.2], [880, 0, 1.1], [-1080, 0, -1.1]] });
    const puzzle = scene.shadow(make(plants.puzzleTree, {}, land, {}), [[0, 36]]);
    world.add("puzzle-tree", puzzle, { X: 0, Y: 548, Depth: 2, Research: 410, Count: [8, 8], Places: [[-248, 0, 0.92], [284, -4, 1.06], [-332, 5, 1.14], [-470, -4, 0.9], [560, 2, 1.1], [880, 0, 1], [-760, 0, 1.15], [-1060, 2, 1]] });

    // ---- animals of the land
    const hero = make(animals.longneck, { color: "#2fbf86", belly: "#a8e8b0" }, land, { size: 1.13, left: true });
    // The low sun shines around its back.
    const lit = scene.over(hero, own => {
        // With source-atop the glow colours just the pixels the animal already has, so no light
        // spills into the sky around it.
        own.globalCompositeOperation = "source-atop";
        // The drawing is in the animal's own coordinates, so its place is taken off the sun's: 96
        // - 84 = 12 and 418 - 563 = -145. The 84 and 563 repeat the X and Y of the entry
        // "longneck" below and must change with them.
        glow(own, sunX - 84, sunY - 563, 92, "#ffe7a0", 0.45);
    });
    const heroFeet = [[-46, 34, -2], [-24, 30, -1], [50, 34, -2], [70, 30, -1]];
    world.add("longneck", scene.shadow(lit, heroFeet, { strength: 0.6 }), { X: 84, Y: 563, Depth: 4, Motion: "Breathe", Seconds: 4, Research: 310 });
    // The reflection is made from the unlit picture without the shadow and is an entry of its own,
    // 14 lower. It has no Motion, but shares X and Research with the animal; keep these in step.
    world.add("longneck-mirror", scene.reflection(hero, { strength: 0.8, share: 0.2 }), { X: 84, Y: 577, Depth: 4, Research: 310 });
    const calf = scene.shadow(make(animals.longneck, { color: "#5fcf7a", neck: 0.72 }, land, { size: 0.42 }), [[-18, 18], [20, 18]]);
    world.add("calf", calf, { X: -76, Y: 564, Depth: 4, Motion: "Walk", Range: [12, 0], Seconds: 26, Research: 310, Family: 3, Count: [1, 5], Places: [[0, 0, 1], [34, -18, 0.8], [520, 0, 1.2], [-470, -4, 1.2], [566, -12, 0.8]] });
    const hunter = scene.shadow(make(animals.biped, { color: "#4a9af0", crest: "#ffb070" }, land, { size: 0.74 }), [[0, 22], [12, 20]]);
    world.add("hunter", hunter, { X: -182, Y: 552, Depth: 3, Motion: "Walk", Range: [22, 0], Seconds: 22, Family: 3, Count: [1, 6], Places: [[0, 0, 1], [-66, -9, 0.78], [-500, 0, 1.1], [1270, 0, 1], [-1000, 2, 1.1], [1390, 4, 0.8]] });
    const plated = scene.shadow(make(animals.beast, { color: "#e0a050", plates: "#f0605a", tail: "thick", ears: 0, head: 0.72, neck: 0, bulk: 1.25 }, land, { size: 0.95, left: true }), [[-26, 26], [26, 26]]);
    // The offsets reach across the whole scene: 880 - 1700 = -820 puts the third one far to the
    // left.
    world.add("plated", plated, { X: 880, Y: 560, Depth: 4, Motion: "Breathe", Seconds: 5, Count: [3, 3], Places: [[0, 0, 1.1], [-112, -8, 0.66], [-1700, 0, -1]] });
    const violet = make(animals.bird, { color: "#9a63f0", belly: "#ff9ac0", wing: "#3f8ff0" }, land, { size: 0.8, left: true }), green = make(animals.bird, { color: "#2fa88f", belly: "#ffd080", wing: "#3a4a9a", crest: "#ff8a5a" }, land, { size: 0.66 });
    // On refers to the entry added above by its name, as for the green bird and the guests, so
    // renaming "longneck" means changing it there too.
    world.add("bird-violet", violet, { X: 70, Y: 418, Depth: 5, On: "longneck", Research: 311 });
    world.add("bird-green", green, { X: 108, Y: 419, Depth: 5, On: "longneck", Research: 311 });
    world.add("bird-flying", make(animals.bird, { color: "#e86a9a", belly: "#ffe0a0", wing: "#8a5af0", open: 1, legs: 0.3 }, land, { size: 0.72 }), { X: -196, Y: 330, Depth: 5, Motion: "Fly", Range: [72, 14], Seconds: 24, Research: 311, Count: [3, 3], Places: [[0, 0, 1], [620, -20, 1], [-600, 10, 1]] });

    // ---- fungi on the shore
    const cup = scene.shadow(together([[make(plants.mushroom, { color: "#d8a880", dots: null, wide: 0.7 }, land, { size: 0.6 }), 0, 0], [make(plants.mushroom, { color: "#e8b890", dots: null, wide: 0.7 }, land, { size: 0.42 }), 15, 1]]), [[4, 22]]);
    world.add("brown-cap", cup, { X: 0, Y: 568, Depth: 6, Family: 5, Count: [2, 12], Places: [[-196, 0, 0.9], [196, 0, 0.9], [-68, 2, 0.7], [296, 3, 0.8], [-420, 0, 1], [440, 0, 1], [620, 0, 1], [-600, 0, 1], [-820, 0, 1], [840, 0, 1], [1060, 0, 1], [-1040, 0, 1]] });
    const hats = scene.shadow(together([[make(plants.mushroom, { tall: 1.1 }, land, { size: 0.94 }), 0, 0], [make(plants.mushroom, { color: "#ff6a4a" }, land, { size: 0.56 }), -28, 2], [make(plants.mushroom, {}, land, { size: 0.5 }), 27, 3]]), [[0, 46]]);
    world.add("hat", hats, { X: 0, Y: 570, Depth: 6, Research: 509, Family: 5, Count: [2, 8], Places: [[-262, 0, 1], [232, 2, -0.72], [540, 0, 1.1], [-560, 0, 1.1], [-860, 0, 1], [780, 0, -1], [1120, 0, 1], [-1160, 0, -1.1]] });

    // ---- archeans: guests of the giants, in a bubble that lets us see how small they are
    const guests = bubble(land, ["rod", "amoeba", "rod"], ["#ffb040", "#ff7a8a", "#ffd860"]);
    world.add("guests", guests, { X: 84, Y: 506, Width: 60, Height: 60, Depth: 5, On: "longneck", Motion: "Hover", Range: [5, 5], Seconds: 7, Every: 30, Seen: 6, Research: 110, Family: 1 });

    // ---- the sea
    world.add("far-reptile", scene.haze(make(animals.seaReptile, { color: "#5a7ad8" }, sea, { size: 0.62 }), "#2a74c0", 0.66), { X: -250, Y: 872, Depth: 5, Motion: "Swim", Range: [70, 12], Seconds: 60 });
    const tiny = make(animals.fish, { color: "#4aa0e8", tall: 0.8 }, sea, { size: 0.42 });
    // These are 22 triples of x, y and size. The next line uses them to lay tiny fish into one
    // picture, so a whole school moves as a single thing; the goldfish instead hand such triples
    // over as Places and stay separate.
    const cloudOf = places(chance(5), 22, 150, 30, 20, { sizes: [0.7, 1] });
    world.add("far-school", scene.haze(together(cloudOf.map(([x, y, size]) => [tiny, x, y, size])), "#2f8fd4", 0.5), { X: 120, Y: 712, Depth: 5, Motion: "Swim", Range: [60, 8], Seconds: 70, Count: [3, 3], Places: [[0, 0, 1], [-760, 30, 1], [800, 20, 1]] });
    const gold = make(animals.fish, { color: "#ffae2a", fin: "#ff7a3a" }, sea, { size: 0.98 });
    world.add("goldfish", gold, { X: -120, Y: 880, Depth: 7, Motion: "School", Range: [90, 26], Seconds: 44, Family: 3, Count: [3, 12], Places: places(chance(3), 12, 176, 80, 50, { sizes: [0.72, 1] }) });
    const banded = make(animals.fish, { color: "#3f7ff0", bands: ["#fff4e0", "#ffb43a"], tall: 1.15, fin: "#2a4fc0" }, sea, { size: 0.8 });
    world.add("banded", together(places(chance(9), 4, 80, 40, 42, { sizes: [0.8, 1] }).map(([x, y, size]) => [banded, x, y, size])), { X: 240, Y: 970, Depth: 7, Motion: "Swim", Range: [40, 12], Seconds: 52, Family: 3, Count: [1, 1] });
    // The seeds become 140 and 1660, so the two outer schools do not stand in the same pattern.
    for (const X of [-760, 760])
        world.add("goldfish", gold, { X, Y: 840, Depth: 7, Motion: "School", Range: [140, 30], Seconds: 50, Family: 3, Count: [3, 8], Places: places(chance(X + 900), 8, 140, 70, 48, { sizes: [0.72, 1] }) });
    world.add("reptile", make(animals.seaReptile, { color: "#8a5cf0", spot: "#e8d0ff", belly: "#d8b8ff" }, sea, { size: 1.14 }), { X: 0, Y: 800, Depth: 7, Motion: "Swim", Path: [-20, 10, -30], Seconds: 56 });
    const squid = make(animals.octopus, { long: 0.8, color: "#e05ab8", to: "#b83aa0" }, sea, { size: 0.82, turn: 0.5 });
    world.add("squid", together([[squid, 0, 0, 1, { turn: -0.6 }]]), { X: -268, Y: 722, Depth: 6, Motion: "Hover", Range: [14, 12], Seconds: 8, Count: [2, 2], Places: [[0, 0, 1], [860, 40, -1]] });
    const bell = make(animals.jellyBell, { color: "#5a9aff" }, sea, { glass: 0.35 }), arms = make(animals.jellyArms, { color: "#b08aff" }, sea, {});
    // The arms are laid down first so that the bell, made with some glass, covers their upper ends
    // and lets them shine through.
    world.add("jelly", together([[arms, 0, 0], [bell, 0, 0]]), { X: 300, Y: 905, Depth: 6, Motion: "Hover", Range: [8, 18], Seconds: 9, Count: [3, 3], Places: [[0, 0, 0.95], [250, -60, 1], [-860, 20, 1]] });
    const tentacles = make(animals.octopus, { color: "#ff9a7a", to: "#e8607a", arms: 7 }, sea, { size: 0.62, pitch: 0 });
    // The arms come from the octopus, turned by 1.5, close to a quarter circle, so that they point
    // sideways. The shell goes on last and hides where they begin.
    world.add("ammonite", together([[tentacles, 16, -11, 1, { turn: -1.5 }], [make(plants.coil, { color: "#ffc890", to: "#c0587a" }, sea, { size: 1.1 }), 0, 0]]), { X: 196, Y: 824, Depth: 6, Motion: "Swim", Range: [26, 14], Seconds: 30, Count: [3, 3], Places: [[0, 0, 0.72], [330, -60, 1.1], [-720, 90, 1.1]] });
    const octopus = scene.shadow(make(animals.octopus, { color: "#ffb04a", to: "#f0568a" }, sea, { size: 1.06 }), [[0, 44, 14]], { colour: "#3a2a5a" });
    world.add("octopus", octopus, { X: 34, Y: 1158, Depth: 8, Motion: "Breathe", Seconds: 5 });
    world.add("crab", scene.shadow(make(animals.shelled, { kind: "crab", color: "#f0486a" }, sea, { size: 0.86 }), [[0, 24]], { colour: "#3a2a5a" }), { X: -34, Y: 1180, Depth: 8, Motion: "Walk", Range: [16, 0], Seconds: 19, Count: [3, 3], Places: [[0, 0, 1], [640, 0, 1], [-600, 0, 1]] });

    // ---- what is too small to see, as sparks: a picture is a little cloud of them
    const wide = (y0, y1, seed) => { const r = chance(seed); return [-150, 190, -560, 620, -900, 940, -1180, 1190, -720, 760].map(x => [x + Math.round(r.range(-60, 60)), Math.round(r.range(y0, y1)), 1]); };
    // One seed serves twice, for the sparks and for their places, but each use starts its own
    // generator, so neither disturbs the other. X and Y are 0, which makes the places absolute;
    // the heights give each kind its own band of water.
    for (const [name, colour, family, seed, y0, y1] of [["archeans", "#ffc04a", 1, 31, 1060, 1110], ["bacteria", "#b0f070", 2, 32, 1000, 1050], ["protists", "#7ae0ff", 6, 33, 760, 980]])
        world.add(name, sparks(colour, seed), { X: 0, Y: 0, Depth: 8, Motion: "Hover", Range: [10, 12], Seconds: 12, Family: family, Count: [2, 10], Places: wide(y0, y1, seed) });
    const knight = (() => {
        const made = make(animals.microbe, { kind: "whip", color: "#3aa0e8", to: "#8af0ff" }, sea, { size: 1.05, low: 0.1 }), s = sheet(110, 110);
        s.translate(55, 55);
        // The glow has to come before the microbe, or it would lie over it as a veil.
        glow(s, 0, 0, 50, "#6ae8ff", 0.55);
        put(s, made, 0, 3);
        return thing(s.canvas, 55, 55);
    })();
    world.add("knight", knight, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [16, 12], Seconds: 9, Research: 610, Family: 6, Count: [3, 8], Places: [[-40, 776, 1], [-104, 716, 0.72], [300, 740, 0.76], [560, 800, 1], [-560, 790, 1], [900, 760, 1], [-900, 780, 1], [1120, 820, 1]] });
    // The two functions below are still usable above, since function declarations exist from the
    // start of the surrounding function.
    await world.finish();

    function sparks(colour, seed) {
        const s = sheet(150, 80), r = chance(seed);
        s.translate(75, 40);
        for (let i = 0; i < 7; i++) {
            // The steps of 19 keep the seven sparks apart: they run from -57 to 57 with 6 of play,
            // less than half a step. The same size scales the soft halo and the bright core.
            const x = (i - 3) * 19 + r.range(-6, 6), y = r.range(-24, 24), size = r.range(0.5, 1.1);
            glow(s, x, y, 14 * size, colour, 0.7);
            glow(s, x, y, 5 * size, lighter(colour, 0.7), 1);
        }
        return thing(s.canvas, 75, 40);
    }
    function bubble(own, kinds, colours) {
        const s = sheet(84, 84);
        s.translate(42, 42);
        glow(s, 0, 0, 42, "#ffe0a0", 0.6);
        s.fillStyle = alpha("#fff0d0", 0.34);
        // An end angle of 7 is more than a full turn of about 6.28, so the circle closes.
        s.beginPath(); s.arc(0, 0, 33, 0, 7); s.fill();
        // Colour, place and turn are picked by index from lists of three, so a fourth kind would
        // need an entry in each of them.
        kinds.forEach((kind, i) => put(s, make(animals.microbe, { kind, color: colours[i], hair: 7 }, own, { size: 0.58, low: 0 }), [-11, 12, 0][i], [-9, -5, 15][i], 1, { turn: [-0.3, 0.2, 0.1][i] }));
        s.lineWidth = 2.4;
        s.strokeStyle = alpha("#ffffff", 0.85);
        s.beginPath(); s.arc(0, 0, 33, 0, 7); s.stroke();
        s.lineWidth = 4; s.lineCap = "round";
        // With y pointing down, the angles 3.5 to 4.3 lie at the upper left, so this short stroke
        // reads as a highlight inside the rim.
        s.beginPath(); s.arc(0, 0, 27, 3.5, 4.3); s.stroke();
        return thing(s.canvas, 42, 42);
    }
}
