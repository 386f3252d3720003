// The Cretaceous: a spring forenoon before blue peaks, the first flowers, white chalk, and the king of the tyrants.
import { alpha, chance, glow, layer, put, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { leaves, needles } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as own from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Paints the back sheet from the sky through hills and sea to the white sand, then the blurred
 * weeds of the front sheet, and afterwards adds the things that live and move in the scene. Later
 * paint covers earlier paint, so the order of the steps is the order of depth. The functions
 * returned by scene.hill and scene.seabed give the height of the ground at an x, and the loops use
 * them to plant trees, reefs and corals. The last step is world.finish, after the final add.
 */
export default async function (job) {
    const world = new World("cretaceous", job), { back, front } = world;
    const sunX = -196, sunY = 186;
    const land = light({ from: [-0.5, 0.76, 0.5], key: "#fff8e8", sky: "#cce0ff", ground: "#a0b070", rim: "#fffcec", rimShare: 1.7, low: "#3a6a8a", lowShare: 0.2 });
    const sea = seaLight("#3a90d8", { from: [-0.2, 0.95, 0.45], key: "#ffffff", sky: "#d8f4ff", ground: "#a0c0f0", rim: "#ffffff", lowShare: 0.28 });
    // A second light for the water: the reef and its plants use this one, with a smaller lowShare,
    // while the animals are made with sea.
    const reefLight = seaLight("#6aa0e0", { from: [-0.2, 0.95, 0.45], key: "#ffffff", sky: "#ecf6ff", ground: "#b8c0f0", rim: "#ffffff", lowShare: 0.16 });

    // ---- the back sheet: a pale sky, still cool
    scene.sky(back, [[0, "#4f9cec"], [0.2, "#7cbcf6"], [0.42, "#b4dafa"], [0.62, "#e4effa"], [0.8, "#fff2ec"], [1, "#ffe4e4"]]);
    scene.sun(back, { x: sunX, y: sunY, r: 38, colour: "#fffff4", halo: "#fff8d8", reach: 560, rays: 17, strength: 0.5 });
    // This light serves only the clouds. They are drawn through a layer of their own, so that the
    // brightening is meant for them and not for the sky already painted.
    const day = light({ from: [-0.4, 0.7, 0.5], key: "#ffffff", sky: "#e8f0ff", ground: "#d0d4f4", rim: "#ffffff", rimShare: 1.3, lowShare: 0 });
    layer(back, { filter: "brightness(1.1)" }, sheet => scene.clouds(sheet, day, [
        [190, 196, 0.8, { shape: 2 }], [-40, 250, 0.5, { shape: 2, opacity: 0.9 }], [330, 262, 0.6, { shape: 2, opacity: 0.9 }], [-350, 290, 0.6, { shape: 2, opacity: 0.9 }],
        [-620, 216, 1, { shape: 2 }], [-980, 270, 0.9, { shape: 1 }], [620, 240, 1, { shape: 2, mirror: true }], [960, 190, 0.9, { shape: 2 }], [1200, 260, 0.8, { shape: 1 }],
    ], { colour: "#ffffff", base: "#dce4fa" }));

    // ---- land: blue peaks, soft green hills, a meadow
    own.alps(back, [[-300, 130, 150], [20, 150, 170], [330, 134, 160], [-620, 150, 190], [-1000, 140, 180], [640, 156, 190], [960, 130, 170], [1230, 150, 190]], { y: 470, lit: "#c4dcfa", shade: "#98bcf0", mist: "#f4f0f6", seed: 3 });
    // The second range stands lower, at 486 against 470, and has deeper blues. Painted after the
    // pale one, it reads as the nearer of the two.
    own.alps(back, [[-170, 206, 176], [196, 236, 204], [-440, 160, 150], [-800, 226, 210], [-1160, 180, 190], [470, 150, 140], [800, 232, 210], [1110, 176, 170]], { y: 486, lit: "#94bcf6", shade: "#5a86dc", mist: "#e4ecf8", seed: 7 });
    scene.mist(back, { y: 478, colour: "#ffffff", strength: 0.6 });
    // The three trees are shared by both rows of forest below, which differ in their scale numbers
    // and in the colour of the air.
    const green = [leaves(make(plants.roundTree, { color: "#5ab868", seed: 3 }, land, { scale: 2 })), leaves(make(plants.roundTree, { color: "#84cc6a", seed: 5, tall: 0.7, wide: 1.2 }, land, { scale: 2 })), needles(make(plants.conifer, { color: "#3f9a78", slim: 0.8 }, land, { scale: 2 }), 8)];
    const high = scene.hill(back, { y: 498, high: 13, seed: 21, wide: 360, top: "#a4dc98", bottom: "#5cb080", rim: "#ffffd8" });
    scene.forest(back, green, high, [[0.42, 0.34, 3, 90]], { air: "#c4dcf0" });
    const middle = scene.hill(back, { y: 522, high: 10, seed: 5, wide: 420, top: "#94d470", bottom: "#48a060", rim: "#f8ffc0" });
    // The test is true between -270 and 270, the part of the meadow's backdrop where the large
    // animals and the chalk arch are placed later.
    scene.forest(back, green, middle, [[0.14, 0.56, 5, 40]], { air: "#b8d8e8", gap: x => x > -270 && x < 270 });
    const meadow = scene.hill(back, { y: 542, high: 6, seed: 9, wide: 330, top: "#84cc58", bottom: "#348a4c", rim: "#f0ffa8" });
    scene.grass(back, meadow, { colours: ["#3a9248", "#5cb450", "#8cd060", "#b8e474"], count: 3600, size: 12 });
    const stone = make(plants.rock, { color: "#f4eee8", moss: "#8cd068" }, land, {});
    for (const [x, size] of [[-326, 0.5], [318, 0.45], [-540, 0.9], [505, 0.8], [940, 1], [-900, 0.8], [1200, 0.9]])
        put(back, scene.shadow(stone, [[0, 40]]), x, 567, size);
    scene.shore(back, { sand: "#fff2dc", wet: "#b8a8a8" });
    scene.mirror(back, { tint: "#7ac4e0", share: 0.16, sunX, glitter: "#ffffff" });

    // ---- the sea: bright as milk glass over white dunes
    scene.sea(back, { stops: [[0, "#dcfffc"], [0.12, "#98ecf4"], [0.36, "#5cc4f2"], [0.7, "#6cace8"], [1, "#a8bcf0"]], beam: "#ffffff", strength: 0.55, dim: "#3c90dc", bright: "#c0f8ff" });
    // The stream deep is used only for the bits on the near sand. The dune object holds the two
    // light colours that the four seabed calls spread into their options.
    const deep = chance(41), dune = { light: "#ffffff", edge: "#ffffff" };
    scene.seabed(back, { y: 968, high: 26, seed: 4, wide: 560, top: "#a8d0f4", bottom: "#98b8ec", ...dune, strength: 0.3, grains: 60, ripples: 0.2 });
    // Painted now because the mounds below need its height function. The same bed is painted a
    // second time after them.
    const far = scene.seabed(back, { y: 1032, high: 22, seed: 11, wide: 470, top: "#d4e8fa", bottom: "#b0bcec", ...dune, strength: 0.4, grains: 120, ripples: 0.4 });
    const mound = [make(own.reefWall, { color: "#d8d4e8", tones: ["#ffb0a8", "#ffd8a0", "#c8b0f0", "#ffffff"], seed: 12, high: 0.7, wide: 1.3 }, reefLight, {}), make(own.reefWall, { color: "#d8d4e8", tones: ["#ffb0a8", "#ffd8a0", "#c8b0f0", "#ffffff"], seed: 21, high: 0.9 }, reefLight, {})];
    // The last number is the strength of the haze. Its partner is 0.24 higher but stops at 0.9, so
    // 0.5 gives 0.74 while 0.72 would give 0.96 and is capped. The two small mounds near the
    // middle have the strongest haze and so look farthest away. Those on the right are mirrored,
    // which hides that there are only two shapes.
    for (const [which, x, size, share] of [[1, -150, 0.6, 0.72], [0, 130, 0.56, 0.74], [0, -330, 1, 0.5], [1, 318, 0.92, 0.52], [1, -620, 1.1, 0.5], [0, 600, 1.1, 0.5], [0, -930, 1.2, 0.5], [1, 900, 1.1, 0.5], [1, -1180, 1, 0.6], [0, 1160, 1.1, 0.55]])
        put(back, scene.haze(mound[which], "#8cc8f4", share, Math.min(0.9, share + 0.24)), x, far(x) + 14, size, { mirror: x > 0 });
    // Same options and same seed as the call that gave far, so the same dune is laid over the feet
    // of the mounds, which were set 14 below its line. If one of the two calls changes, the other
    // must change with it, or the mounds and corals will stand beside the visible edge.
    scene.seabed(back, { y: 1032, high: 22, seed: 11, wide: 470, top: "#d4e8fa", bottom: "#b0bcec", ...dune, strength: 0.4, grains: 120, ripples: 0.4 });
    const horn = [make(plants.tubes, { color: "#ff9a8a", to: "#ffe0d0", count: 4, seed: 2, dark: "#a84a6a" }, reefLight, {}), make(plants.tubes, { color: "#ffc46a", to: "#fff0c8", count: 5, seed: 7, dark: "#a8604a" }, reefLight, {}), make(plants.tubes, { color: "#c88af0", to: "#f0dcff", count: 3, seed: 9, dark: "#6a3a9a" }, reefLight, {})];
    const lily = [make(old.seaLily, { color: "#ff8ab0", tall: 0.8 }, reefLight, {}), make(old.seaLily, { color: "#ffb86a", tall: 0.62, seed: 4 }, reefLight, {})];
    const fans = [make(plants.coral, { color: "#ff7aa8", seed: 6, levels: 6, thick: 7 }, reefLight, {}), make(plants.blades, { color: "#6ac8b0", tall: 1.2 }, reefLight, {})];
    // In this list x and size come before the picture, unlike in near below. These corals stand on
    // the repainted dune and keep a light haze, so they fall between the mounds and the bright
    // foreground.
    for (const [x, size, what] of [[-250, 0.62, lily[0]], [-190, 0.5, horn[0]], [262, 0.6, horn[1]], [206, 0.6, lily[1]], [-30, 0.4, horn[2]], [-560, 0.8, lily[1]], [-700, 0.8, horn[2]], [-960, 0.8, lily[0]], [-1140, 0.7, horn[1]], [500, 0.8, horn[0]], [640, 0.8, lily[0]], [860, 0.8, lily[1]], [1020, 0.7, horn[2]], [1200, 0.8, lily[0]]])
        put(back, scene.shadow(scene.haze(what, "#a8c8f0", 0.4), [[0, 40]], { colour: "#6a78c0", strength: 0.3 }), x, far(x) + 14, size);
    const sand = scene.seabed(back, { y: 1098, high: 16, seed: 17, wide: 430, top: "#ffffff", bottom: "#c0c0ec", ...dune, strength: 0.6, size: 150, grains: 500 });
    // Entries are picture, x, size and distance below the sand line. The first group stays within
    // 350 of the middle and leaves it open between -150 and 150; the second begins at 470 and
    // fills the sides.
    const near = [[horn[0], -290, 1.05, 50], [fans[0], -338, 0.8, 40], [horn[2], -216, 0.66, 70], [horn[1], 306, 1.1, 56], [fans[0], 350, 0.7, 40], [lily[1], 248, 0.62, 50], [horn[0], 214, 0.55, 78], [fans[1], -150, 0.6, 76], [fans[1], 150, 0.6, 80],
        [lily[0], -470, 1, 40], [horn[1], -560, 1.2, 90], [fans[0], -700, 1, 50], [horn[2], -820, 1.2, 100], [lily[1], -930, 1, 50], [horn[0], -1040, 1.2, 90], [fans[0], -1180, 1, 60], [lily[0], 480, 1, 40], [horn[2], 580, 1.2, 96], [fans[0], 730, 1, 50], [horn[0], 840, 1.2, 100], [lily[1], 960, 1.1, 40], [horn[1], 1080, 1.2, 90], [fans[0], 1220, 1, 60]];
    const bits = [make(plants.rock, { color: "#f0ecfa" }, reefLight, {}), fans[1], make(plants.starfish, { color: "#ff8a7a" }, reefLight, {}), make(plants.coil, { color: "#ffe0c0", to: "#c87a9a" }, reefLight, {})];
    for (let i = 0; i < 62; i++) {
        // Steps of 41 lead from -1270 to about 1231, and the jitter breaks the even rhythm.
        const x = -1270 + i * 41 + deep.range(-14, 14);
        near.push([deep.pick(bits), x, deep.range(0.3, 0.55), deep.range(26, 74)]);
        // Outside the middle, each odd turn adds a second, larger piece at the same x but at least
        // 130 below the line. The middle keeps only the small bits. As i is odd, i % 3 still walks
        // through the three horns: 1, 0, 2 for i = 1, 3, 5.
        if (Math.abs(x) > 380 && i % 2)
            near.push([deep.pick([...bits, horn[i % 3]]), x, deep.range(0.6, 1), deep.range(130, 176)]);
    }
    // Smaller distances are farther up the beach and are painted first, so a coral at 40 is
    // overlapped by one at 90. The sort must follow the loop above, which still adds to the list.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 46]], { colour: "#5a58a8", strength: 0.4 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#d0fffc" });
    const weed = [make(plants.kelp, { seed: 1, color: "#3aa898" }, reefLight, {}), make(plants.kelp, { seed: 4, color: "#4ab08a", tall: 0.8 }, reefLight, {})];
    // The foot of each weed lies at 1290, lower than the 1280 units of picture height, so the
    // stems seem to come from below the frame.
    scene.closeUp(front, [[weed[0], -356, 1290, 0.9], [weed[1], 356, 1290, 0.9], [weed[0], -664, 1290, 1.3], [weed[1], 664, 1290, 1.4], [weed[1], -1262, 1290, 1.5], [weed[0], 1262, 1290, 1.5]], { blur: 3.4, colour: "#2a70b8", share: 0.6, opacity: 0.85 });

    // ---- chalk: the white cliffs and those who made them
    const bright = light({ ...land, ground: "#c8cce8", lowShare: 0 });
    // Works from the inside out: the arch is sculpted, weathered, given its shadow and only then
    // hazed, so the shadow pales along with the stone.
    const arch = scene.haze(scene.shadow(own.weathered(make(own.chalkArch, {}, bright, {})), [[-90, 130], [88, 30], [148, 30]], { strength: 0.3 }), "#e4f0ff", 0.16, 0.06);
    world.add("chalk-cliffs", arch, { X: 0, Y: 0, Depth: 2, Research: 611, Count: [5, 5], Places: [[-203, 554, 0.66], [570, 557, -1.2], [-800, 557, 1.2], [1010, 557, -1.1], [-1200, 557, 1.1]] });
    const maker = tiny.shining(scene.haze(make(own.chalkMaker, {}, sea, { low: 0, size: 1.2 }), "#ffffff", 0.22), "#ffffff", 38, 0.8);
    world.add("chalk-maker", maker, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [12, 16], Seconds: 11, Research: 611, Family: 6, Count: [3, 11], Places: [[-70, 748, 1], [56, 716, 0.62], [-190, 920, 0.6], [230, 728, 0.74], [-540, 760, 1], [560, 740, 1], [-860, 780, 1], [880, 760, 1], [-306, 760, 0.6], [120, 960, 0.6], [1130, 800, 1]] });
    const flakes = (() => {
        // A flat disc with a hole: the cut reaches 6 in depth while the disc has only 2.4, so it
        // goes right through. One such shield is made and hazed once, then drawn again and again.
        const shield = make(() => new own.Body().ball([0, 0, 0], [7, 7, 2.4], { color: "#ffffff", to: "#e0e0f8" }).cut([0, 0, 0], [2.2, 2.2, 6], { color: "#b0b8e0", k: 0.6 }), {}, sea, { low: 0, yaw: 0.5, pitch: 0.6 }), random = chance(6), pale = scene.haze(shield, "#ffffff", 0.45);
        // Height comes from the index and the rest by chance: i = 0 lies at -160 and i = 25 at
        // 165. The steps of 13 spread the flakes evenly down the column, which pure chance would
        // not do.
        return together(Array.from({ length: 26 }, (_, i) => [pale, random.range(-80, 80), i * 13 - 160, random.range(0.34, 1), { turn: random.range(0, 6) }]));
    })();
    world.add("chalk-rain", flakes, { X: 0, Y: 900, Depth: 4, Motion: "Hover", Range: [8, 20], Seconds: 11, Research: 611, Count: [9, 9], Places: [[-230, 0, 1], [-20, 20, -0.9], [200, -10, 1], [-500, 0, 1], [500, 10, -1], [-800, 0, 1], [800, 0, 1], [-1090, 0, -1], [1100, 0, 1]] });

    // ---- plants, and the first flowers
    const fern = scene.shadow(make(plants.fern, { color: "#4fae5a", to: "#a8dc70" }, land, {}), [[0, 30]]);
    world.add("fern", fern, { X: 0, Y: 560, Depth: 5, Family: 4, Count: [3, 12], Places: [[-300, 0, 0.9], [296, 3, 0.9], [-20, -6, 0.5], [-170, -8, 0.5], [560, 2, 1.1], [-520, 0, 1], [820, 0, 1.1], [-780, 4, 1.1], [1020, 0, 1], [-1000, 0, 1], [1180, 2, 1.2], [-1190, 2, 1.1]] });
    // Both trees are built by the same steps from a colour and a seed. The seed shapes the tree
    // and also scatters its dabs.
    const blossom = [["#ff9cc4", 3], ["#ffc0d8", 5]].map(([color, seed]) => {
        const random = chance(seed), tree = make(plants.roundTree, { color, trunk: "#9a6a62", seed, wide: 1.1 }, land, { size: 1.16 });
        return scene.shadow(scene.over(tree, context => { // every blossom is a dab
            // With "source-atop" paint lands only where the tree already is. Dabs that fall
            // outside the crown disappear and the outline of the tree stays as it was.
            context.globalCompositeOperation = "source-atop";
            for (let i = 0; i < 260; i++) {
                const r = random.range(1, 2.6), x = random.range(-52, 52), y = random.range(-128, -56);
                // About seven dabs in ten are nearly white and the others a strong pink, with
                // varying opacity so that the crown does not look printed.
                context.fillStyle = alpha(random() < 0.7 ? "#fff4f8" : "#f0609a", random.range(0.5, 0.95));
                context.beginPath(); context.ellipse(x, y, r * 1.2, r * 0.9, random.range(0, 3), 0, 7); context.fill();
            }
        }), [[0, 34]]);
    });
    world.add("blossom", blossom[0], { X: 0, Y: 552, Depth: 3, Motion: "Sway", Seconds: 9, Research: 411, Count: [7, 7], Places: [[300, 0, 1.06], [-430, 0, 1.1], [450, -4, 0.9], [760, 0, 1.2], [-660, 0, 1.2], [-1080, 0, 1.1], [1200, 0, 1.1]] });
    world.add("blossom-pale", blossom[1], { X: 0, Y: 546, Depth: 3, Research: 411, Count: [7, 7], Places: [[232, -4, 0.72], [-344, -4, 0.7], [-96, -8, 0.5], [860, 0, 1], [-560, 0, 0.9], [-940, 0, 1], [1120, 0, 0.9]] });
    // The orange flower gets a brown heart because the yellow of the others would hardly show on
    // its petals. The six heads are made once and shared by both beds.
    const tones = ["#ff6aa0", "#ffffff", "#ffb03a", "#a86af0", "#ff5a5a", "#ffd0e4"], heads = tones.map(color => make(plants.flower, { color, heart: color === "#ffb03a" ? "#a84a2a" : "#ffd24a" }, land, { size: 0.66 })), bed = seed => {
        const random = chance(seed);
        // Steps of 5 through six heads use each one before any returns: seed 3 begins 3, 2, 1, 0,
        // 5, 4. The flowers stand about 10 apart from -70 to 70. Sorting by the third value, the
        // height, paints the upper ones first, so the lower ones stand in front.
        return together(Array.from({ length: 15 }, (_, i) => [heads[(i * 5 + seed) % 6], -70 + i * 10 + random.range(-4, 4), random.range(-9, 5), random.range(0.62, 1.1), { mirror: random() < 0.5 }]).sort((one, other) => one[2] - other[2]));
    };
    const rows = [-344, -190, 190, 344, -500, -655, -810, -965, -1120, 500, 655, 810, 965, 1120, 1250, -1250];
    // One bed in the middle and the sixteen rows make the 17 in Count, so a longer rows list needs
    // new counts in both calls. The factor 0.9 draws the far beds inwards, -500 to -450 for
    // instance, so they do not hide exactly behind the near ones.
    world.add("flowers-far", bed(3), { X: 0, Y: 546, Depth: 3, Research: 411, Count: [17, 17], Places: [[0, 0, 0.6], ...rows.map((x, i) => [x * 0.9, i % 3 * 2, 0.62])] });
    // Odd entries sit 2 lower with size 0.9, even ones get -0.9, so the single picture is less
    // easy to recognise from bed to bed.
    world.add("flowers", bed(8), { X: 0, Y: 569, Depth: 6, Research: 411, Family: 4, Count: [6, 16], Places: rows.map((x, i) => [x, i % 2 * 2, i % 2 ? 0.9 : -0.9]) });
    world.add("butterfly", make(animals.insect, { kind: "butterfly", color: "#ff6a4a" }, land, { size: 0.8 }), { X: 0, Y: 0, Depth: 7, Motion: "Fly", Range: [26, 16], Seconds: 14, Research: 411, Count: [4, 4], Places: [[-214, 486, 1], [286, 500, 0.8], [620, 480, 1], [-700, 480, 1]] });
    world.add("bee", make(animals.insect, { kind: "bee" }, land, { size: 0.72 }), { X: 0, Y: 0, Depth: 7, Motion: "Fly", Range: [26, 10], Seconds: 10, Research: 411, Family: 3, Count: [2, 7], Places: [[-110, 520, 1], [250, 470, 0.8], [-300, 440, 0.8], [520, 500, 1], [-520, 500, 1], [880, 500, 1], [-900, 500, 1]] });
    const roots = scene.shadow(make(own.rootWorkshop, {}, land, { size: 0.9 }), [[0, 44]]);
    world.add("root-workshop", roots, { X: 0, Y: 574, Depth: 7, Research: 210, Family: 2, Count: [1, 5], Places: [[-58, 0, 0.92], [470, 0, 1.1], [-600, 0, 1.1], [900, 0, 1.1], [-1010, 0, 1.1]] });

    // ---- ghost lights in a hollow trunk, where it is dark by day
    const ghost = make(plants.mushroom, { color: "#4affa0", stem: "#c8ffd8", dots: null, glow: 0.75, wide: 0.8 }, land, { size: 0.62, low: 0 }), trunk = make(own.hollow, {}, land, { size: 0.86 });
    const lit = scene.over(trunk, context => {
        // The first glow is held inside the shape of the trunk, so the hollow is lit and no light
        // spills past its outline.
        context.globalCompositeOperation = "source-atop";
        glow(context, 0, -24, 46, "#3affa0", 0.75, 1.1);
        // Back to normal painting before the mushrooms, because some stand beside the trunk, at
        // -38, 40 and 52, and would otherwise be cut off.
        context.globalCompositeOperation = "source-over";
        for (const [x, y, size] of [[-9, -20, 0.6], [9, -15, 0.75], [-3, -6, 1], [12, -4, 0.6], [-15, -5, 0.5], [-38, -2, 0.7], [40, -1, 0.8], [52, 1, 0.5]]) {
            // The light lies under its mushroom and is centred a little above the foot, scaled
            // with it. At size 0.6 and y -20 the centre is at -28.4 and the radius 14.4.
            glow(context, x, y - 14 * size, 24 * size, "#5affb0", 0.6);
            put(context, ghost, x, y, size);
        }
    }, { grow: 12 });
    world.add("ghost-lights", scene.shadow(lit, [[0, 56]]), { X: 0, Y: 566, Depth: 6, Research: 510, Count: [4, 4], Places: [[306, 0, 0.92], [-450, 0, 1.1], [700, 0, 1.1], [-880, 0, 1.1]] });
    const cap = make(plants.mushroom, { color: "#e0a070", dots: null, wide: 0.7 }, land, { size: 0.6 });
    world.add("cap", scene.shadow(together([[cap, 0, 0], [cap, 14, 1, 0.7]]), [[4, 18]]), { X: 0, Y: 571, Depth: 7, Family: 5, Count: [2, 10], Places: [[226, 0, 0.9], [-262, 0, 0.9], [26, 2, 0.7], [-130, 2, 0.8], [-420, 0, 1], [440, 0, 1], [620, 0, 1], [-680, 0, 1], [-820, 0, 1], [840, 0, 1]] });

    // ---- the king and his subjects
    const king = make(own.tyrant, {}, land, { size: 2.5, left: true });
    // The tyrant has no Places: there is one of it, set by X and Y alone.
    world.add("tyrant", scene.shadow(king, [[-10, 70, -2], [6, 60, 0]], { strength: 0.6 }), { X: 96, Y: 561, Depth: 4, Motion: "Breathe", Seconds: 4.5, Research: 312 });
    const horned = scene.shadow(make(animals.beast, { color: "#f0905a", belly: "#ffe0b0", frill: "#ff5f6a", horns: 1, horn: 0.5, ears: 0, tail: "thick", head: 1.3, neck: 0 }, land, { size: 0.86 }), [[-26, 26], [26, 26]]);
    // Places are offsets from X and Y, so 860 puts an animal at 656. The smaller ones with 0.6 and
    // 0.7 stand 80 to 90 to the side of a large one, as young beside a parent. Moving X moves the
    // whole group.
    world.add("three-horns", horned, { X: -204, Y: 556, Depth: 4, Motion: "Breathe", Seconds: 5, Family: 3, Count: [1, 7], Places: [[0, 0, 1], [-90, -8, 0.6], [860, 0, 1.2], [-420, 0, -1.2], [940, -6, 0.7], [-500, -6, -0.7], [1280, 0, 1.1]] });
    const runner = scene.shadow(make(animals.biped, { color: "#c070f0", belly: "#fff0ff", crest: "#ffd04a", bite: 0.5 }, land, { size: 0.5 }), [[0, 20]]);
    world.add("runner", runner, { X: 264, Y: 556, Depth: 5, Motion: "Walk", Range: [16, 0], Seconds: 17, Family: 3, Count: [1, 5], Places: [[0, 0, 1], [-720, 0, 1.2], [380, 0, 1.2], [-790, -6, 1], [-1080, 0, 1.2]] });
    const wings = make(animals.flyer, { color: "#e86a5a", wing: "#ffd0a0", flap: 0.35 }, land, { size: 1.25 });
    world.add("flyer", wings, { X: 0, Y: 200, Depth: 1, Motion: "Fly", Path: [-10, 26, -20], Seconds: 50 });
    // The same picture under the same name, this time small and in three places, to serve as
    // distant company for the one that follows a path.
    world.add("flyer", wings, { X: 0, Y: 0, Depth: 1, Motion: "Fly", Range: [90, 12], Seconds: 48, Count: [3, 3], Places: [[260, 250, 0.34], [-700, 230, 0.6], [720, 250, 0.6]] });

    // ---- in the sea
    world.add("mosasaur", make(own.mosasaur, {}, sea, { size: 1.05 }), { X: 0, Y: 850, Depth: 6, Motion: "Swim", Path: [-30, 20, -10], Seconds: 56 });
    world.add("turtle", make(own.turtle, {}, sea, { size: 1.1 }), { X: 150, Y: 840, Depth: 7, Motion: "Swim", Range: [84, 24], Seconds: 48, Count: [3, 3], Places: [[0, 0, 1], [-760, 20, 1], [700, -20, 1.1]] });
    // Less than half the size of the turtle above and mixed half with the water colour, so it
    // reads as far off.
    world.add("far-turtle", scene.haze(make(own.turtle, {}, sea, { size: 0.46 }), "#8cd0f4", 0.5), { X: -240, Y: 846, Depth: 3, Motion: "Swim", Range: [50, 10], Seconds: 60 });
    const gold = make(animals.fish, { color: "#ff9a3a", fin: "#ff5a6a", belly: "#fff0c8" }, sea, { size: 0.86 });
    // places is asked for 10 fish, the same number that closes Count.
    world.add("fish", gold, { X: -130, Y: 1000, Depth: 6, Motion: "School", Range: [70, 18], Seconds: 40, Family: 3, Count: [4, 10], Places: places(chance(3), 10, 160, 56, 46, { sizes: [0.72, 1] }) });
    for (const X of [-700, 760])
        world.add("fish", gold, { X, Y: 900, Depth: 6, Motion: "School", Range: [130, 30], Seconds: 50, Family: 3, Count: [3, 8], Places: places(chance(X + 900), 8, 140, 70, 44, { sizes: [0.72, 1] }) });
    const arms = make(animals.octopus, { color: "#ffd0a0", to: "#f07a9a", arms: 7 }, sea, { size: 0.6, pitch: 0 });
    // The arms are listed first so that the shell covers the end where they join. The turn of -1.5
    // is almost a quarter circle and lays them sideways, out of the mouth of the shell.
    world.add("ammonite", together([[arms, 16, -11, 1, { turn: -1.5 }], [make(plants.coil, { color: "#8ad0f0", to: "#4a5ac8" }, sea, { size: 1.1 }), 0, 0]]), { X: 280, Y: 996, Depth: 6, Motion: "Hover", Range: [16, 14], Seconds: 9, Count: [3, 3], Places: [[0, 0, 0.8], [-830, -160, 1.1], [330, -140, 1.1]] });
    old.drift(world, { archeans: ["#ff9a3a", 1090, 1130], bacteria: ["#7ae06a", 1010, 1060], protists: ["#ffffff", 740, 960] });
    // Nothing may be added after this. The await passes a failure on to whoever called the
    // function.
    await world.finish();
}
