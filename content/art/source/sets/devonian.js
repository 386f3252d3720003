// The Devonian: a late morning, and the first walker on its beach.
import { alpha, chance, glow, gradient, layer, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { leaves, needles } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Paints one prehistoric coast, from sky to sea floor, and sets its separate pieces on it. The
 * fixed scenery goes straight onto the back sheet from far to near, so each stroke covers what was
 * painted before it and the order of the blocks matters. Hills and sea beds hand back functions
 * that give their height at an x, and later plants and trees stand on those. Models are made once,
 * then stamped many times at different sizes. Pieces that move or carry their own settings go
 * through world.add, and the finish comes last, when everything has been added.
 */
export default async function (job) {
    const world = new World("devonian", job), { back, front } = world;
    // The sun's x is used twice, for the disc in the sky and for the glitter on the water, so both
    // shift together. The land light also comes from the left, with -0.42 as its first number,
    // which suits a sun at -178.
    const sunX = -178, sunY = 208;
    const land = light({ from: [-0.42, 0.84, 0.52], key: "#fff8e0", sky: "#b8dcff", ground: "#86a870", rim: "#fffbd8", rimShare: 1.7, low: "#2f7a5c", lowShare: 0.26 });
    // Two lights serve the water: this one for the swimmers, the tall kelp and the rock with its
    // dwellers, the next for the fixed reef and the blurred fronds on the front sheet.
    const sea = seaLight("#1474b0", { from: [-0.2, 0.95, 0.45], key: "#fbffee", rim: "#e4fff0" });
    const reefLight = seaLight("#1f7aa8", { from: [-0.2, 0.95, 0.45], key: "#fffdf0", sky: "#c8f4f0", ground: "#4a88a8", rim: "#f4fff0", lowShare: 0.22 });

    // ---- the back sheet: a washed sky with towers of cloud
    scene.sky(back, [[0, "#1c54b4"], [0.2, "#2f7cd4"], [0.44, "#6cb4ec"], [0.64, "#b4e0ee"], [0.8, "#e8f8dc"], [1, "#fffbd0"]]);
    scene.sun(back, { x: sunX, y: sunY, r: 40, colour: "#fffef0", halo: "#fff4b8", reach: 620, rays: 19, strength: 0.55 });
    const day = light({ from: [-0.4, 0.75, 0.5], key: "#ffffff", sky: "#dceaff", ground: "#b8cce8", rim: "#ffffff", rimShare: 1.4, lowShare: 0 });
    // The clouds are painted on a layer of their own, so the brightness filter reaches them and
    // not the sky or the sun already on the sheet. They come after the sun and can therefore pass
    // in front of it.
    layer(back, { filter: "brightness(1.12)" }, own => scene.clouds(own, day, [
        [272, 352, 1.6, { shape: 3 }], [-356, 388, 1.2, { shape: 0 }], [110, 398, 0.85, { shape: 2 }], [60, 178, 0.42, { shape: 2, opacity: 0.85 }], [-96, 404, 0.7, { shape: 1 }],
        [-640, 360, 1.7, { shape: 3, mirror: true }], [-920, 394, 1.4, { shape: 0 }], [-1130, 344, 1.1, { shape: 3 }], [560, 390, 1.2, { shape: 0, mirror: true }], [800, 350, 1.7, { shape: 3, mirror: true }], [1060, 394, 1.5, { shape: 2 }], [1150, 330, 0.9, { shape: 0 }],
        [-820, 190, 0.6, { shape: 2, opacity: 0.8 }], [620, 180, 0.6, { shape: 2, opacity: 0.8 }], [1010, 214, 0.5, { shape: 1, opacity: 0.8 }],
    ], { colour: "#ffffff", base: "#c0d4ec" }));

    // ---- land: rolling hills, greener and greener towards the beach
    scene.range(back, { y: 428, high: 32, seed: 21, wide: 460, colour: "#7cb8d0", mist: "#d8f0d8", rim: "#f4ffe8" });
    scene.range(back, { y: 452, high: 24, seed: 14, wide: 360, colour: "#78c0a4", mist: "#d4f0b8", rim: "#f8ffd8" });
    scene.mist(back, { y: 462, colour: "#fbffe0", strength: 0.45 });
    // Both hills are kept as functions of x, because the far and the near strip of forest are
    // planted along them much further down. Changing a hill's height or seed moves its trees too.
    const high = scene.hill(back, { y: 482, high: 17, seed: 11, wide: 330, top: "#8cd080", bottom: "#4a9a6c", rim: "#f4ffc0" });
    const middle = scene.hill(back, { y: 508, high: 15, seed: 16, wide: 380, top: "#74c468", bottom: "#358a5c", rim: "#ecffb0" });
    scene.grass(back, middle, { colours: ["#3a9458", "#58b060", "#84cc70"], count: 1500, size: 8, bottom: 545 });
    // Each number shifts the same river course sideways. The nearer strip of forest reads this
    // list as well, to keep trees off the water, so a new stream gets its clearing without further
    // work.
    const streams = [-136, -960, 800];
    const river = (points, shift = 0) => { // from the hills to the beach: [x, y, half width]
        // The first pass is 2.2 wider on each side and leaves a sandy bank; the second, with null
        // for its colour, falls through to the water gradient. At the source, with a half width of
        // 1.5, that makes 3 of water inside 7.4 of sand.
        for (const [grow, colour] of [[2.2, "#f4e8a8"], [0, null]]) {
            back.fillStyle = colour ?? gradient(back, 0, points[0][1], 0, points.at(-1)[1], "#f4fff0", "#a8e8f0", "#50bce0", "#3aa8d0");
            back.beginPath();
            // The outline runs down the left bank and back up the right one. The points are copied
            // before reversing, since reverse works in place and the next pass and the glints need
            // them in their first order.
            const side = points.map(([x, y, half]) => [x + shift - half - grow, y]).concat([...points].reverse().map(([x, y, half]) => [x + shift + half + grow, y]));
            side.forEach(([x, y], i) => {
                // The outline's points act as control points and the curve ends halfway to the
                // next one, which rounds every bend. The remainder makes the last point look ahead
                // to the first. With no moveTo, the canvas starts the path at the first control
                // point.
                const [nx, ny] = side[(i + 1) % side.length];
                back.quadraticCurveTo(x, y, (x + nx) / 2, (y + ny) / 2);
            });
            back.fill();
        }
        // The generator starts again from the same seed at each call, so the streams share one
        // pattern of glints. The two end points are left out, which gives 8 points with 4 glints
        // each.
        const random = chance(5);
        for (const [x, y, half] of points.slice(1, -1))
            for (let i = 0; i < 4; i++) {
                back.fillStyle = alpha("#ffffff", 0.6);
                // An end angle of 7 is more than a full turn of about 6.28, so the canvas draws
                // the whole ellipse. The same shortcut is used for the grains of the beach.
                back.beginPath(); back.ellipse(x + shift + random.range(-0.6, 0.6) * half, y + random.range(-3, 3), half * 0.3, 0.8, 0, 0, 7); back.fill();
            }
    };
    // With these shifts the last point of the course, x 160, lands at 24, -800 and 960. Each of
    // these lies within one of the three beaches painted further down.
    for (const shift of streams)
        river([[52, 470, 1.5], [74, 478, 3], [118, 486, 5], [126, 495, 8], [80, 504, 12], [30, 514, 17], [34, 526, 23], [96, 538, 30], [150, 552, 38], [160, 572, 46]], shift);
    // The meadow is painted after the rivers and lies over whatever part of them it fills. Its
    // height function then places the cushions of moss.
    const meadow = scene.hill(back, { y: 544, high: 7, seed: 7, wide: 300, top: "#66bc5c", bottom: "#2f8450", rim: "#e4ffa0" });
    scene.grass(back, meadow, { colours: ["#2a7a48", "#44a056", "#70c464", "#a8dc74"], count: 3200, size: 12 });
    // Two models are enough for sixty cushions, because size and mirroring vary with each stamp.
    const cushions = [make(old.moss, { color: "#6cc07a" }, land, {}), make(old.moss, { color: "#98d268", seed: 4, tall: 0.8 }, land, {})], sow = chance(8);
    for (let i = 0; i < 60; i++) {
        // All the choices for a cushion come from one generator in a fixed order: x, model, drop
        // below the meadow line, size, mirroring. One more draw in between would rearrange every
        // cushion after it.
        const x = sow.range(-1280, 1280);
        put(back, sow.pick(cushions), x, meadow(x) + sow.range(8, 26), sow.range(0.3, 0.62), { mirror: sow() < 0.5 });
    }
    // This model is used again for the shoots added to the world later, so a change of colour here
    // shows in both places.
    const shoots = make(old.stems, { color: "#7cc85c", cap: "#f4b04a" }, land, {});
    for (const [x, y, size] of [[-206, 546, 0.5], [196, 548, 0.55], [-60, 542, 0.4], [-520, 550, 0.7], [560, 550, 0.7], [900, 552, 0.8], [-860, 552, 0.8], [1180, 552, 0.7], [-1160, 552, 0.8]])
        put(back, shoots, x, y, size);
    const stone = make(plants.rock, { color: "#a8a8b4", moss: "#78c06a" }, land, {});
    for (const [x, size] of [[-334, 0.9], [334, 0.62], [-560, 1.1], [505, 0.9], [940, 1.2], [-900, 0.9], [1210, 1.1]])
        put(back, scene.shadow(stone, [[0, 40]]), x, 568, size);
    scene.shore(back, { sand: "#f8dc98", wet: "#a8946a", high: 16 });
    scene.mirror(back, { tint: "#58bcb0", share: 0.14, sunX, glitter: "#fffde0" });

    // The beach on which it happens: a tongue of sand.
    const beach = (x, half, low, seed) => {
        // The path takes the middle, the half width and the lowest y of the sand. Growing it
        // pushes the lower edge down but leaves both ends at y 568, 60 beyond the half width,
        // where the tongue meets the shore.
        const random = chance(seed), shape = grow => {
            back.beginPath();
            back.moveTo(x - half - 60, 568);
            back.bezierCurveTo(x - half * 0.96, 574, x - half * 0.9, low + grow, x - half * 0.28, low + grow);
            back.bezierCurveTo(x + half * 0.2, low + grow, x + half * 0.4, low + grow + 7, x + half * 0.66, low - 7 + grow);
            back.bezierCurveTo(x + half * 0.9, low - 19 + grow, x + half, 574, x + half + 60, 568);
            back.closePath();
        };
        // The bands go from the largest to the smallest and the sand covers the middle, so only a
        // margin of each stays visible. At the lowest edge that is 5 of pale water, 4 of green and
        // 4 of foam.
        for (const [grow, tone, share] of [[13, "#fffbe0", 0.3], [8, "#a8f0dc", 0.5], [4, "#ffffff", 0.9]]) { // shallow water, then foam
            shape(grow);
            back.fillStyle = alpha(tone, share);
            back.fill();
        }
        // The path is built once more without growth, then used twice: to fill the sand and, since
        // filling does not clear it, as the clip below. A beginPath between the two would lose the
        // clip.
        shape(0);
        back.fillStyle = gradient(back, 0, 566, 0, low, [0, "#ffe8a8"], [0.6, "#fbd490"], [0.86, "#dcae74"], [1, "#bc9468"]);
        back.fill();
        // The clip keeps the soft patches and the grains on the sand. Without the matching
        // restore, everything painted on the back sheet afterwards would be cut to this beach.
        back.save();
        back.clip();
        for (let i = 0; i < 16; i++)
            glow(back, x + random.range(-half, half), random.range(570, low), random.range(40, 90), random() < 0.5 ? "#fff6cc" : "#e0a868", 0.4, 0.12);
        // The half width also sets the number of grains, 270 on the middle beach and 190 and 210
        // on the others, so they lie about equally dense.
        for (let i = 0; i < half; i++) {
            const gy = random.range(568, low), gx = x + random.range(-half, half);
            back.fillStyle = alpha(random() < 0.5 ? "#fffbe8" : "#a87848", 0.5);
            back.beginPath(); back.ellipse(gx, gy, random.range(0.7, 2), random.range(0.5, 1.2), 0, 0, 7); back.fill();
        }
        back.restore();
    };
    // The walker and its followers stand on these three tongues at fixed places of their own, so
    // moving a beach means moving them too.
    beach(-4, 270, 605, 3);
    beach(-800, 190, 598, 5);
    beach(860, 210, 600, 6);
    // The table below gives model, x, y, size and turn. Its x values must stay on the sand: -840
    // and -720, for example, lie inside the beach at -800 with its half width of 190.
    const shell = make(plants.coil, { color: "#fff0d8", to: "#e8907a", size: 0.42 }, land, {}), star = make(plants.starfish, {}, land, {});
    for (const [what, x, y, size, turn] of [[shell, -176, 588, 0.8, 0.2], [star, 178, 590, 0.4, 0.3], [shell, 214, 582, 0.6, -0.2], [star, -840, 590, 0.5, 0], [shell, 900, 592, 0.9, 0], [shell, -720, 586, 0.7, 0.3]])
        put(back, scene.shadow(what, [[0, 14]], { colour: "#7a4a2a" }), x, y, size, { turn });

    // ---- the sea: clear and sunny, dark only in the caves below
    scene.sea(back, { stops: [[0, "#74ecd8"], [0.14, "#30c4d0"], [0.42, "#1c94c8"], [0.76, "#1a64a8"], [1, "#16407c"]], beam: "#f4ffd8", strength: 0.5, lean: 0.2, beams: 12 });
    // The models of the reef are kept in small lists and picked by index in the tables below. A
    // new one belongs at the end, since putting it in front would change what grows at every
    // listed place.
    const reef = [["#ff8a3a", 3], ["#ffd03a", 8], ["#f0506a", 12], ["#3a8af0", 15]].map(([color, seed]) => make(plants.coral, { color, seed, thick: 9.5 }, reefLight, {}));
    const sponge = [make(plants.tubes, { color: "#ffb02e", seed: 2 }, reefLight, {}), make(plants.tubes, { color: "#3fc8a0", seed: 5, count: 3 }, reefLight, {}), make(plants.tubes, { color: "#ff7a5a", seed: 9 }, reefLight, {})];
    const horns = [make(plants.anemone, { color: "#ffd86a", base: "#c87a3a", arms: 30, long: 0.7 }, reefLight, {}), make(plants.anemone, { color: "#6af0c0", base: "#2f8a9a", arms: 34 }, reefLight, {}), make(plants.anemone, { color: "#ff8a6a", base: "#b8446a", arms: 34, long: 0.85 }, reefLight, {})];
    const comb = [make(plants.brain, { color: "#f0a83a" }, reefLight, {}), make(plants.brain, { color: "#38b8a8" }, reefLight, {})];
    const weed = [make(plants.blades, { color: "#3fae68" }, reefLight, {}), make(plants.blades, { color: "#9ac84a", seed: 4, tall: 0.7 }, reefLight, {})];
    // This generator is shared by everything strewn on the sea floor from here on, first for
    // mirroring and then for the scatter in front. Adding or removing a draw changes all that
    // follows it.
    const deep = chance(21), cave = make(plants.rock, { color: "#3f6a98", wide: 2.2, tall: 3.4, moss: "#3fa08a", seed: 2 }, reefLight, { size: 1.25 });
    // The last number is the share of blue haze laid over the rock. The small rock near the middle
    // gets the most, 0.78, and so sinks furthest into the water. Rocks right of the centre are
    // mirrored.
    for (const [x, y, size, share] of [[-318, 1052, 0.9, 0.66], [322, 1056, 1, 0.62], [40, 1040, 0.5, 0.78], [-520, 1060, 1.2, 0.6], [-900, 1060, 1.4, 0.6], [-1210, 1060, 1.2, 0.6], [600, 1060, 1.3, 0.6], [980, 1060, 1.2, 0.6], [1250, 1060, 1.3, 0.6]])
        put(back, scene.haze(cave, "#1b62a4", share), x, y, size, { mirror: x > 0 });
    scene.forest(back, [...reef, sponge[0]], () => 1016, [[0.8, 0.52, 12, 34], [0.62, 0.64, 28, 26]], { air: "#1c68ac", seed: 3 });
    const floor = scene.seabed(back, { y: 1034, high: 12, seed: 4, top: "#4a9cb8", bottom: "#2a6a98", light: "#d0fff0", strength: 0.45, grains: 200 });
    // The sea bed's function gives the ground at each x, and 16 more sets the foot a little below
    // that line. The haze keeps this middle row paler than the row in front, which gets none.
    for (const [what, x, size] of [[reef[1], -196, 0.66], [reef[0], -286, 0.74], [comb[1], -36, 0.9], [sponge[1], 84, 0.82], [reef[3], 226, 0.72], [reef[2], 312, 0.7], [reef[0], -470, 0.8], [sponge[0], -640, 0.8], [comb[0], -760, 1], [reef[1], -860, 0.8], [reef[3], -1080, 0.9], [sponge[2], -1200, 0.9], [reef[2], 470, 0.8], [comb[1], 570, 0.9], [reef[1], 740, 0.8], [sponge[1], 880, 0.9], [reef[0], 1100, 0.9], [reef[2], 1220, 0.8]])
        put(back, scene.shadow(scene.haze(what, "#2478b0", 0.24, 0.36), [[0, 46]], { colour: "#0a2a5a" }), x, floor(x) + 16, size, { mirror: deep() < 0.5 });
    const sand = scene.seabed(back, { y: 1088, high: 9, seed: 9, top: "#ffe8ac", bottom: "#a89488", strength: 0.85, size: 140 });
    // Each row holds model, x, size and how far below the sand's line the piece stands. The three
    // loops below add to the same list, so that everything can be sorted together before it is
    // painted.
    const near = [[reef[0], -322, 1.08, 60], [sponge[2], -238, 0.9, 74], [horns[0], -150, 0.95, 88], [comb[0], -66, 0.8, 80], [horns[1], 138, 1, 90], [comb[1], 214, 0.92, 84], [reef[1], 312, 1.05, 58], [sponge[0], 342, 0.95, 84]];
    const kinds = [reef[2], sponge[0], horns[2], reef[3], comb[0], reef[0], horns[1], sponge[1], reef[1], comb[1], horns[0], sponge[2]];
    for (let i = 0; i < 30; i++)
        near.push([kinds[i * 5 % 12], (i % 2 ? 1 : -1) * (424 + Math.floor(i / 2) * 60) + deep.range(-14, 14), deep.range(0.95, 1.2), deep.range(56, 130)]);
    const small = [...weed, make(plants.coral, { color: "#ff9a6a", levels: 5, seed: 5, size: 0.6 }, reefLight, {}), make(plants.rock, { color: "#8aa0b8", moss: "#7ac88a" }, reefLight, {}), make(plants.starfish, { color: "#ff8a4a" }, reefLight, {})];
    for (let i = 0; i < 70; i++)
        near.push([deep.pick(small), -1270 + i * 37 + deep.range(-14, 14), deep.range(0.4, 0.75), i % 3 ? deep.range(12, 70) : deep.range(130, 180)]);
    for (let i = 0; i < 26; i++) // below the portrait window's menu
        near.push([kinds[i * 7 % 12], -1260 + i * 100 + deep.range(-30, 30), deep.range(0.7, 1), deep.range(152, 188)]);
    // Pieces standing higher on the sand are painted first, so that nearer ones overlap them. The
    // sort goes by the distance below the sand's line, without the small waves of the sand itself,
    // and it reorders the list in place.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 54]], { colour: "#3a3a5a", strength: 0.5 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#98f8e0" });
    const frond = [make(plants.kelp, { color: "#7a8a3a", to: "#c8b84a", wide: 1.3, seed: 1 }, reefLight, {}), make(plants.kelp, { color: "#5a8a4a", to: "#a8b84a", wide: 1.3, seed: 4, tall: 0.8 }, reefLight, {})];
    scene.closeUp(front, [[frond[0], -352, 1290, 1], [frond[1], -368, 1290, 1.1], [frond[1], 352, 1290, 1.15], [frond[0], 370, 1290, 1.1], [frond[0], -654, 1290, 1.5], [frond[1], -680, 1290, 1.5], [frond[1], 660, 1290, 1.6], [frond[0], -1262, 1290, 1.7], [frond[0], 1262, 1290, 1.7], [frond[1], -960, 1290, 1.3], [frond[1], 980, 1290, 1.5]], { blur: 3.4, colour: "#0d4a66", share: 0.5, opacity: 0.92 });

    // ---- the first forest: strips of it on the hills, single trees before them
    const fir = needles(make(plants.conifer, { color: "#3aa060", trunk: "#7a5a50", tiers: 5, slim: 0.86 }, land, { scale: 2 }), 9), leafy = leaves(make(plants.roundTree, { color: "#58b45c", seed: 3 }, land, { scale: 2 }));
    const brush = [leaves(make(old.brushTree, { color: "#74c458" }, land, {})), leaves(make(old.brushTree, { color: "#5cb870", tall: 0.76, seed: 4, trunk: "#a8806a" }, land, {}))];
    const strips = (name, line, share, size, apart, gap, seed) => {
        // The four trees are hazed once for each strip and then reused. A share of 0.5 passes 0.65
        // as the second strength, a share of 0.2 passes 0.26.
        const random = chance(seed), hazed = [fir, leafy, ...brush].map(tree => scene.haze(tree, "#b8e4c8", share, share * 1.3));
        // The middle part comes first and gets the letter a, the left one b and the right one c.
        // They draw from one generator in turn, so a change in the middle also changes both sides.
        [[-360, 360], [-1280, -360], [360, 1280]].forEach(([from, to], part) => {
            const trees = [];
            // The step varies by 30 percent either way: with 19 between trees it lies from 13.3 to
            // 24.7. A tree that falls into a gap is skipped before its own numbers are drawn, but
            // the step still moves on.
            for (let x = from + apart / 2; x < to; x += apart * random.range(0.7, 1.3))
                if (!gap(x))
                    trees.push([random.pick(hazed), x, line(x) + random.range(2, 7), size * random.range(0.78, 1.2), { mirror: random() < 0.5 }]);
            // The trees already carry their coordinates in the scene, so the group is set at 0, 0.
            // Sorting by y first makes lower trees overlap higher ones.
            world.add(name + "-" + "abc"[part], together(trees.sort((one, other) => one[2] - other[2]), 1.25), { X: 0, Y: 0, Depth: 1, Research: 406 });
        });
    };
    strips("wood-far", high, 0.5, 0.3, 19, () => false, 5);
    // The clearing runs from -16 to 178 around each stream's shift. For the shift of -136 no trunk
    // stands between -152 and 42, which leaves the bends of the river open.
    strips("wood", middle, 0.2, 0.48, 34, x => streams.some(shift => x > -16 + shift && x < 178 + shift), 9);
    // Places holds x, y and size, with x and y counted from X and Y: the second fir stands at 316,
    // 552. Wherever Count appears, its second number equals the number of places, so a new place
    // calls for both to change.
    world.add("fir", scene.shadow(fir, [[0, 34]]), { X: 0, Y: 550, Depth: 2, Research: 406, Family: 4, Count: [2, 9], Places: [[-300, 0, 1.2], [316, 2, 1.3], [-238, -4, 0.8], [-480, 0, 1.3], [560, 0, 1.2], [-760, 0, 1.3], [790, 0, 1.3], [1090, 0, 1.2], [-1090, 0, 1.3]] });
    world.add("brush-tree", scene.shadow(brush[0], [[0, 34]]), { X: 0, Y: 552, Depth: 3, Research: 406, Family: 4, Count: [2, 9], Places: [[-348, 4, 1.16], [258, 0, 0.9], [350, 3, 1.2], [-560, 0, 1.25], [650, 0, 1.2], [-880, 0, 1.2], [900, 0, 1.25], [-1200, 0, 1.2], [1200, 0, 1.2]] });

    // ---- ferns, and smaller green from the start
    const fern = scene.shadow(make(plants.fern, { color: "#4cb04e", to: "#b4e464" }, land, {}), [[0, 30]]);
    const curl = make(() => { // still rolled up
        const body = new old.Body();
        for (const [x, up, size] of [[-9, 34, 1], [3, 48, 1.15], [14, 28, 0.85]]) {
            // The stalk starts on the ground at half its sideways offset, which makes the three of
            // them spread from a common root.
            const points = [[x * 0.5, 0, 0, 2.6]];
            for (let i = 0; i <= 13; i++) {
                // The angle starts at half a turn, on the left of the coil, and winds over the top
                // and inwards. Thirteen steps of 0.62 make about 1.3 turns. For size 1 the radius
                // shrinks from 9.5 to about 1.3 and never reaches zero, so the tip stays open.
                const a = Math.PI - i * 0.62, r = 9.5 * size * (1 - i / 15);
                points.push([x + 9 * size + Math.cos(a) * r, up + Math.sin(a) * r, 0, 2.8 * size * (1 - i / 24)]);
            }
            body.tube(points, { color: "#5aa84a", to: "#c8ec7a", steps: 3 });
        }
        return body;
    }, {}, land, { stands: true });
    world.add("shoots", scene.shadow(shoots, [[0, 34]]), { X: 0, Y: 566, Depth: 5, Family: 4, Count: [2, 8], Places: [[-248, 0, 0.62], [276, 0, 0.66], [-310, 2, 0.6], [430, 0, 0.9], [-450, 0, 0.9], [700, 0, 0.9], [-700, 0, 0.9], [1000, 0, 0.9]] });
    world.add("fern", fern, { X: 0, Y: 564, Depth: 5, Research: 405, Family: 4, Count: [3, 12], Places: [[-282, 0, 1.05], [300, 2, 1.1], [-214, -4, 0.66], [226, -4, 0.66], [-350, 4, 1.1], [520, 0, 1.2], [-540, 0, 1.2], [760, 0, 1.1], [-800, 0, 1.1], [1020, 0, 1.2], [-1020, 0, 1.1], [1180, 0, 1.2]] });
    world.add("curl", scene.shadow(curl, [[4, 22]]), { X: 0, Y: 570, Depth: 6, Research: 405, Count: [6, 6], Places: [[-322, 0, 1], [262, 0, -0.86], [-246, 0, 0.7], [470, 0, 1], [-640, 0, 1], [840, 0, -1]] });

    // ---- the hero
    const walker = make(old.walker, { color: "#52c458" }, land, { size: 1.42 });
    // Five patches of shadow spread from -120 to 62 follow the long body, where most pieces need
    // just one under the middle. They belong to this model at this size and must be set anew if
    // either changes.
    world.add("walker", scene.shadow(walker, [[62, 40, -4], [40, 34, -10], [-66, 34, -4], [-120, 60, -4], [0, 84, -6]], { colour: "#6a3a1a", strength: 0.5 }), { X: 4, Y: 597, Depth: 6, Motion: "Hover", Range: [9, 1], Seconds: 7, Research: 306 });
    const follower = make(old.walker, { color: "#e8a84a", belly: "#fff0b8", fin: "#d8705a" }, land, { size: 0.5 });
    // The six places lie on the three beaches: -196 and 182 on the middle one, -800 and -700 on
    // the left, 860 and 960 on the right. The range of 14 to each side leaves them on the sand.
    world.add("follower", scene.shadow(follower, [[20, 18, -2], [-24, 18, -2]], { colour: "#6a3a1a" }), { X: 0, Y: 588, Depth: 5, Motion: "Walk", Range: [14, 0], Seconds: 21, Research: 306, Family: 3, Count: [1, 6], Places: [[-196, -2, 1], [182, -10, 0.8], [-800, 0, 1.3], [860, 0, 1.3], [-700, -8, 1], [960, -8, 1]] });

    // ---- fungi: small caps and lichens on the stones
    const cap = make(plants.mushroom, { color: "#f8b070", dots: "#fff4d8", wide: 0.7 }, land, { size: 0.6 });
    // One model makes the whole cluster, with two smaller copies beside it. The shadow is added
    // after they are joined, so the group has a single one.
    world.add("cap", scene.shadow(together([[cap, 0, 0], [cap, 14, 1, 0.66], [cap, -12, 1, 0.6]]), [[2, 22]]), { X: 0, Y: 570, Depth: 6, Family: 5, Count: [2, 10], Places: [[-264, 0, 0.9], [246, 0, 0.9], [-340, 0, 1], [334, 0, 1], [480, 0, 1], [-480, 0, 1], [680, 0, 1], [-660, 0, 1], [1060, 0, 1], [-980, 0, 1]] });
    const tower = make(old.towerFungus, { color: "#f0a880", dark: "#a0604e", tall: 1.1, seed: 5 }, land, { size: 0.8 });
    world.add("tower", scene.shadow(tower, [[0, 34]]), { X: 0, Y: 548, Depth: 2, Family: 5, Count: [1, 5], Places: [[-186, 0, 0.6], [500, 0, 1.15], [-420, 0, 1.1], [980, 0, 1.2], [-980, 0, 1.2]] }); // the last towers
    const lichen = make(() => {
        // The rock's builder is called directly, because the spots must be painted on its body
        // before the model is made. Its own view settings are passed on below so that it is seen
        // like the other rocks; stands comes after them and wins.
        const body = plants.rock({ color: "#a8a8b8", tall: 1.2 }), random = chance(12);
        for (let i = 0; i < 40; i++)
            body.paint([random.range(-34, 30), random.range(2, 42), random.range(10, 24)], [random.range(3, 8), random.range(2.4, 6), 12], { color: random.pick(["#ff9a2a", "#ffc04a", "#ff7a4a", "#d8ec7a"]), k: 1.4 });
        return body;
    }, {}, land, { ...plants.rock.view, stands: true });
    world.add("lichen", scene.shadow(lichen, [[0, 40]]), { X: 0, Y: 566, Depth: 4, Family: 5, Count: [1, 7], Places: [[-186, -4, 0.56], [206, -6, 0.5], [440, 0, 1.1], [-420, 0, 1.1], [720, 0, 1.1], [-740, 0, 1], [1120, 0, 1.2]] });

    // ---- archeans in the cracks of the rock
    const bare = make(plants.rock, { color: "#6a7ca0", wide: 1.8, tall: 2, seed: 4 }, sea, {});
    const rock = scene.over(bare, own => {
        // New paint lands only where the rock already has some, so neither the veins nor their
        // blurred glow spill past its outline.
        own.globalCompositeOperation = "source-atop";
        own.lineJoin = "round";
        // The strokes go from wide to narrow, each leaving an edge of the one before. The dark
        // line of 6.4 under the orange one of 4, for instance, shows 1.2 on each side.
        for (const [width, colour, blur] of [[13, alpha("#ff8a2a", 0.55), 4], [6.4, "#5a2a2a", 0], [4, "#ffb03a", 0], [1.6, "#fff4b0", 0]]) {
            own.strokeStyle = colour;
            own.lineWidth = width;
            // The filter has to be set back to none for the sharp strokes, as the canvas would
            // otherwise keep the blur of the first one.
            own.filter = blur ? `blur(${blur}px)` : "none";
            // The three short cracks each begin at a point of the long one, such as -20, -20, so
            // that they branch off without a gap. Moving such a point means moving it in both
            // lines.
            for (const line of [[[-44, -40], [-26, -32], [-20, -20], [-2, -26], [12, -14], [34, -18], [46, -8]], [[-20, -20], [-28, -8], [-20, 4]], [[-2, -26], [4, -42], [16, -52]], [[12, -14], [14, 2]]]) {
                own.beginPath();
                // On an empty path the first lineTo only sets the starting point, so no moveTo is
                // needed.
                line.forEach(([x, y]) => own.lineTo(x, y));
                own.stroke();
            }
        }
    });
    const dweller = make(animals.microbe, { kind: "rod", color: "#ff9a3a", to: "#ffe07a", hair: 6 }, sea, { size: 0.5, low: 0 });
    // The rock sits at 0, 0 of the group, so the dwellers share the coordinates of the cracks: the
    // one at 5, -38 lies beside the crack point 4, -42. If the cracks are redrawn, these must
    // follow.
    world.add("rock-dwellers", scene.shadow(together([[rock, 0, 0], [dweller, -21, -24], [dweller, 32, -17, 0.9, { turn: 0.3 }], [dweller, 5, -38, 0.8, { turn: -0.9 }]]), [[0, 60]], { colour: "#3a2a4a" }), { X: 0, Y: 1168, Depth: 8, Research: 107, Family: 1, Count: [1, 3], Places: [[36, 0, 0.92], [760, 0, -1.2], [-1000, 0, 1.15]] });

    // ---- giant kelp
    const strand = [[1.95, 2, "#6f8f34", "#e4cc4a"], [1.66, 5, "#5c8a44", "#c8cc50"], [1.2, 7, "#7a9a3a", "#dcd85a"]].map(([tall, seed, color, to]) => make(plants.kelp, { color, to, tall, seed, wide: 1.3, leaves: Math.round(16 * tall) }, sea, { scale: 1.5 }));
    const hold = make(() => { // how it holds on to the ground
        const body = new old.Body().ball([0, 4, 0], [11, 8, 10], { color: "#8a7a3a" });
        // Nine roots at steps of 0.7 go almost once round, since the last stands at 5.6 of about
        // 6.28. Each drops from 8 to the ground while it thins from 4 to 2, and the smaller reach
        // in depth flattens the ring.
        for (let i = 0; i < 9; i++)
            body.tube([[0, 8, 0, 4], [Math.cos(i * 0.7) * 14, 5, Math.sin(i * 0.7) * 12, 3], [Math.cos(i * 0.7) * 22, 0, Math.sin(i * 0.7) * 17, 2]], { color: "#a8904a", to: "#7a6a3a", k: 2, steps: 2 });
        return body;
    }, {}, sea, { stands: true, pitch: 0.2 });
    // The holdfast is added last, so it covers the lower ends of the stalks and hides where they
    // meet.
    const clump = parts => scene.shadow(together([...parts, [hold, 0, 2]], 1.5), [[0, 34]], { colour: "#3a3a5a" });
    // Tall and low ones, some of them turned: no two neighbours alike.
    const amber = [[0.86, 3, 12], [0.66, 8, 10], [0.5, 11, 8]].map(([tall, seed, leaves]) => make(plants.kelp, { color: "#8a5a2c", to: "#f0b04a", tall, seed, wide: 1.7, leaves }, sea, { scale: 1.5 }));
    // The tallest clump takes 11 seconds to sway, the young one 9 and the low one 8, so they do
    // not move in step.
    world.add("kelp", clump([[strand[1], 8, 0, 1, { mirror: true }], [strand[0], -4, 0]]), { X: 0, Y: 1120, Depth: 5, Motion: "Sway", Seconds: 11, Research: 607, Family: 6, Count: [2, 6], Places: [[-300, 0, 1], [300, 0, -0.84], [596, 0, 1], [-700, 0, -0.95], [-1040, 0, 1.05], [1010, 0, -0.9]] });
    world.add("kelp-young", clump([[strand[2], 7, 0, 0.9, { mirror: true }], [strand[2], -5, 0]]), { X: 0, Y: 1110, Depth: 5, Motion: "Sway", Seconds: 9, Research: 607, Family: 6, Count: [1, 4], Places: [[-232, 0, -0.8], [-500, 0, 1.15], [820, 0, -1.1], [-880, 0, 0.9]] });
    world.add("kelp-low", clump([[amber[2], 16, 0, 1, { turn: 0.2 }], [amber[1], -14, 0, 1, { mirror: true, turn: -0.16 }], [amber[0], 2, 0]]), { X: 0, Y: 1116, Depth: 5, Motion: "Sway", Seconds: 8, Research: 607, Family: 6, Count: [2, 7], Places: [[344, 6, 1], [-352, 10, -1.1], [470, 0, -0.8], [-610, 0, 0.9], [700, 0, 1.05], [1180, 0, 1], [-1180, 0, -1]] });

    // ---- animals of the sea
    const shark = make(animals.fish, { shark: true, long: 2.6, tall: 1.2, color: "#8fa4c4", belly: "#f0f8ff", fin: "#6f88b0", jaw: true }, sea, { size: 1.06 });
    world.add("shark", shark, { X: -190, Y: 742, Depth: 6, Motion: "Swim", Range: [70, 16], Seconds: 44, Count: [3, 3], Places: [[0, 0, 1], [900, 60, 1.2], [-560, 130, 1.3]] });
    // The same shark model serves again behind a strong blue haze. Its lower depth, smaller range
    // and longer time, 66 seconds against 44, make it seem further off.
    world.add("far-shark", scene.haze(shark, "#1f80c0", 0.68), { X: 210, Y: 872, Depth: 4, Motion: "Swim", Range: [60, 10], Seconds: 66, Count: [2, 2], Places: [[0, 0, 0.8], [-980, -30, 1]] });
    world.add("armoured", make(animals.armoured, { color: "#2f9ec4", plate: "#f4a868" }, sea, { size: 1.28 }), { X: 60, Y: 856, Depth: 7, Motion: "Swim", Path: [-30, 12, -20], Seconds: 56 });
    const gold = make(animals.fish, { color: "#ffb42a", fin: "#ff7a2a", long: 1.15, tall: 0.9 }, sea, { size: 0.82 });
    // The number handed to places must match the upper number of Count, here 11, as with the
    // hand-written lists.
    world.add("goldfish", gold, { X: 110, Y: 726, Depth: 6, Motion: "School", Range: [80, 18], Seconds: 42, Family: 3, Count: [3, 11], Places: places(chance(3), 11, 150, 48, 46, { sizes: [0.72, 1] }) });
    const blue = make(animals.fish, { color: "#3a6af0", bands: ["#fff4d8", "#ffd03a"], tall: 1.1, fin: "#ffb43a" }, sea, { size: 0.72 });
    world.add("banded", blue, { X: -110, Y: 972, Depth: 7, Motion: "School", Range: [60, 18], Seconds: 38, Family: 3, Count: [2, 6], Places: places(chance(9), 6, 110, 36, 42, { sizes: [0.8, 1] }) });
    for (const X of [-780, 760])
        world.add("goldfish", gold, { X, Y: 800, Depth: 7, Motion: "School", Range: [140, 30], Seconds: 50, Family: 3, Count: [3, 9], Places: places(chance(X + 900), 9, 150, 70, 48, { sizes: [0.8, 1.1] }) });
    const tentacles = make(animals.octopus, { color: "#ffb07a", to: "#f0806a", arms: 7 }, sea, { size: 0.62, pitch: 0 });
    // The arms go in before the shell, which then covers their root. They are turned by -1.5,
    // close to a quarter turn, to reach out sideways.
    world.add("ammonite", together([[tentacles, 16, -11, 1, { turn: -1.5 }], [make(plants.coil, { color: "#fff0d0", to: "#d8704a" }, sea, { size: 1.05 }), 0, 0]]), { X: 236, Y: 1004, Depth: 7, Motion: "Swim", Range: [24, 12], Seconds: 32, Count: [3, 3], Places: [[0, 0, 0.8], [330, -160, 1.1], [-900, 10, 1.1]] });
    const scorpion = make(old.seaScorpion, { color: "#b86ac8", claw: "#e08ac8", oar: "#ffb0a0" }, sea, { size: 0.36 });
    world.add("scorpion", scene.shadow(scorpion, [[0, 44, 18]], { colour: "#3a2a5a" }), { X: 0, Y: 1130, Depth: 8, Motion: "Hover", Range: [10, 3], Seconds: 16, Count: [3, 3], Places: [[-176, 0, 1], [500, 0, 1.3], [-640, -30, 1.3]] });

    // ---- little lanterns: shining bacteria, and the fish that rent them
    const glowing = tiny.shining(together([[make(animals.microbe, { kind: "rod", color: "#4af0a8", to: "#e0ff9a", hair: 8 }, sea, { size: 0.9, low: 0 }), 0, 0, 1, { turn: -0.3 }]]), "#6affb0", 50, 0.85);
    world.add("lantern", glowing, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [14, 12], Seconds: 10, Research: 208, Family: 2, Count: [2, 10], Places: [[-56, 1034, 0.8], [176, 1048, 0.72], [-230, 1040, 0.62], [60, 1084, 0.56], [560, 1000, 1], [-560, 1010, 1], [820, 1030, 1], [-860, 1000, 1], [1100, 1010, 1], [-1120, 1010, 1]] });
    const lamp = (() => {
        const s = sheet(120, 90), own = make(animals.fish, { color: "#3a4a9a", fin: "#5a5ac0", belly: "#7a8ad8", tall: 1.25, jaw: true, eye: 1.3 }, sea, { size: 0.95 });
        // The origin moves to 56, 52, and the same pair is handed over as the anchor at the end.
        // Both must change together, or the fish would sit beside its place.
        s.translate(56, 52);
        put(s, own, 0, 0);
        s.strokeStyle = "#8a94e0"; s.lineWidth = 2; s.lineCap = "round";
        s.beginPath(); s.moveTo(6, -12); s.quadraticCurveTo(14, -32, 32, -22); s.stroke();
        // The light, 26 in radius around x 33, ends at 59, and the sheet reaches to 64 on this
        // side. A light more than 5 larger would be cut off at the edge.
        glow(s, 33, -20, 26, "#a0ffc0", 1);
        glow(s, 33, -20, 8, "#ffffff", 1);
        return thing(s.canvas, 56, 52);
    })();
    world.add("lantern-fish", lamp, { X: 40, Y: 1040, Depth: 7, Motion: "Swim", Range: [60, 10], Seconds: 36, Research: 208, Count: [3, 3], Places: [[0, 0, 0.9], [700, -20, 1.2], [-760, -20, 1.2]] });
    old.drift(world, { archeans: ["#ffc84a", 1070, 1120], bacteria: ["#a0ffb0", 1000, 1050], protists: ["#c8ffe8", 760, 960] });
    await world.finish();
}
