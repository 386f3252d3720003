// The Silurian: a rose morning, and the tower fungi rising out of the fog.
import { alpha, chance, glow, gradient, layer, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { light, seaLight } from "../lib/light.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { Body, make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

export default async function (job) {
    // Two ways lead into the picture: what stays put is painted straight onto the back and front
    // sheets in the order of the code, and what appears or moves later is handed over with
    // world.add.
    const world = new World("silurian", job), { back, front } = world;
    // The sun's place is used by the glow, the disc, the light on the meadow and the glitter on
    // the water, so they move together. `air` is the colour into which things on land fade with
    // distance.
    const sunX = -128, sunY = 322, air = "#f4bcc0";
    const land = light({ from: [-0.55, 0.62, 0.6], key: "#fff0dc", sky: "#f2c4dc", ground: "#a07f9c", rim: "#fff2d4", rimShare: 2.4, low: "#b07a9c", lowShare: 0.26 });
    // Two lights for the water: this one is for the animals that are added to the world, the next
    // for the plants and corals painted into the sheet, with a smaller share of the low colour.
    const sea = seaLight("#5a78b8", { key: "#fffaf2", sky: "#d8e8f4", ground: "#8a7ab8", rim: "#fff4ec", lowShare: 0.3 });
    const reefLight = seaLight("#7a78b8", { key: "#fff8f0", sky: "#e4e0f4", ground: "#9a88b8", rim: "#fffaf0", lowShare: 0.18 });

    // ---- the back sheet: a veiled sun over banks of fog
    scene.sky(back, [[0, "#8f86c4"], [0.16, "#b498cc"], [0.36, "#e0a6c4"], [0.56, "#fabcbc"], [0.76, "#ffd8c4"], [1, "#fff0dc"]]);
    glow(back, sunX, sunY, 430, "#fff0d0", 0.75);
    scene.sun(back, { x: sunX, y: sunY, r: 88, colour: "#fffaea", halo: "#fff0c8", reach: 560, rays: 0, strength: 0.4 });
    scene.streaks(back, { colour: "#fff0ea", top: 190, bottom: 430, strength: 0.55, count: 34 });
    scene.streaks(back, { colour: "#d890b4", top: 150, bottom: 360, strength: 0.28, count: 18, seed: 9 });

    // The strips are drawn into one layer and blurred together, so they run into each other as a
    // bank and not as separate ovals.
    layer(back, { blur: 3 }, own => [[-190, 352, 150, "#f8b8bc"], [-60, 374, 130, "#ffccc0"], [-250, 300, 90, "#f4a8ba"], [-40, 268, 70, "#ffd8c8"], [-150, 396, 190, "#ffd4c4"]].forEach(([x, y, half, colour]) => glow(own, x, y, half, colour, 0.95, 0.075)));

    // ---- land: worn domes of granite, each further one paler
    const dome = seed => make(() => {
        // The generator starts afresh with each seed, so a dome comes out the same each time. The
        // three balls are fixed and chance places just the five green patches; that is why the
        // domes are varied further by size and mirroring when they are set down.
        const random = chance(seed), body = new Body().ball([0, 0, 0], [112, 74, 60], { color: "#d8a4b0", to: "#a8788e" });
        body.ball([-74, 0, 14], [74, 46, 44], { color: "#e0b0b4", to: "#a8788e", k: 12 }).ball([82, 0, 18], [66, 34, 40], { color: "#d8a8b8", to: "#a8788e", k: 12 });
        for (let i = 0; i < 5; i++)
            body.paint([random.range(-110, 110), random.range(20, 66), 40], [random.range(22, 44), random.range(7, 13), 60], { color: "#8fc0a0", k: 9, share: 0.8 });
        return body;
    }, {}, land, { stands: true, bump: 3, bumpSize: 22, pitch: 0.1 });
    const domes = [dome(2), dome(5), dome(9)];
    scene.range(back, { y: 452, high: 15, seed: 12, wide: 420, colour: "#eaa8b8", mist: "#ffe0d0", rim: "#fff0e0" });
    // The further row: a share of 0.62 to 0.7 of air colour, against 0.34 to 0.4 in the row that
    // follows. Each entry is [which dome, x, y, size, share].
    for (const [which, x, y, size, share] of [[0, 196, 474, 0.8, 0.66], [1, -292, 476, 0.72, 0.7], [2, -560, 478, 1, 0.66], [0, 640, 478, 1.15, 0.62], [1, 1010, 476, 1, 0.66], [2, -960, 478, 1.2, 0.64], [0, -1250, 478, 0.9, 0.7]])
        put(back, scene.haze(domes[which], air, share, 0.94), x, y, size, { mirror: which === 1 });
    // Mist is painted between the two rows and again after the second, so it covers the feet of
    // the domes behind it and leaves those painted later clear. Moving it would lose the steps in
    // depth.
    scene.mist(back, { y: 474, colour: "#fff0e4", strength: 0.75, count: 22, flat: 0.1 });
    for (const [which, x, y, size, share] of [[2, 318, 508, 0.78, 0.34], [0, -350, 510, 0.86, 0.36], [1, 560, 510, 0.9, 0.36], [0, 880, 512, 1.1, 0.34], [2, 1180, 512, 1, 0.4], [1, -700, 512, 1.05, 0.34], [0, -1080, 512, 1.1, 0.36]])
        put(back, scene.haze(domes[which], air, share, 0.86), x, y, size, { mirror: which === 2 });
    scene.mist(back, { y: 508, colour: "#ffeee6", strength: 0.7, count: 20, flat: 0.09, seed: 4 });
    // Paints the hill and gives back its line as a function of x, so that whatever stands on it
    // can be set at the right height.
    const meadow = scene.hill(back, { y: 530, high: 7, seed: 9, wide: 300, top: "#c4c8a4", bottom: "#8f8490", rim: "#fff4d8" });
    // Painted into the meadow by the hundred; the first of them serves again further down as the
    // moss that is added to the world.
    const cushions = [make(old.moss, { color: "#84c896" }, land, {}), make(old.moss, { color: "#a4d08a", seed: 4, tall: 0.8 }, land, {}), make(old.moss, { color: "#6ab49a", seed: 7 }, land, {})];
    // Each cushion is an x and a depth from 0 to 1. Sorting by depth has the far ones painted
    // first and overlapped by the near ones.
    const soft = chance(8), bed = Array.from({ length: 210 }, () => [soft.range(-1280, 1280), soft()]).sort((one, other) => one[1] - other[1]);
    // Depth drives everything at once: at 0 a cushion has 0.42 of haze, lies 5 below the hill's
    // line and has size 0.35; at 1 it has no haze, lies 35 below and has size 0.85.
    for (const [x, depth] of bed)
        put(back, scene.haze(soft.pick(cushions), air, 0.42 * (1 - depth)), x, meadow(x) + 5 + depth * 30, 0.35 + 0.5 * depth, { mirror: soft() < 0.5 });
    // Painted after the cushions so that the sun's warmth lies over them, and before the stones,
    // which stay untouched by it.
    glow(back, sunX, 540, 360, "#fff0c8", 0.5, 0.12);
    const stone = make(plants.rock, { color: "#c8a0b0", moss: "#8fc49a" }, land, {});
    // The stones share one baseline at 567, and those right of the middle are mirrored, so one
    // sculpture does for the whole shore.
    for (const [x, size] of [[-214, 0.5], [20, 0.42], [-480, 1], [470, 0.9], [830, 1.2], [-880, 1.1], [1120, 1], [-1190, 1.1]])
        put(back, scene.shadow(stone, [[0, 40]], { colour: "#6a3a5a" }), x, 567, size, { mirror: x > 0 });
    scene.shore(back, { sand: "#eec4b8", wet: "#a07a94" });
    scene.mirror(back, { tint: "#e8a8bc", share: 0.16, sunX, glitter: "#fffbe8" });

    // ---- the sea: milky, with meadows of sea lilies
    scene.sea(back, { stops: [[0, "#c4f0e0"], [0.14, "#86d8d0"], [0.42, "#62acc8"], [0.72, "#7088c4"], [1, "#8070b0"]], beam: "#fff4e8", strength: 0.5, lean: -0.12, beams: 9 });
    // The seed is also the index, less one, into the lists of heights and leanings: seed 2 gets
    // height 1 and leaning -9. A fifth lily needs a fifth value in both lists.
    const lily = [["#ff9a86", 1], ["#ffc46a", 2], ["#f4809e", 3], ["#c890e8", 4]].map(([color, seed]) => make(old.seaLily, { color, seed, tall: [1.3, 1, 1.5, 0.8][seed - 1], lean: [12, -9, 14, 8][seed - 1] }, reefLight, {}));
    const comb = [make(plants.brain, { color: "#f0b48a" }, reefLight, {}), make(plants.brain, { color: "#a8a0e8", wide: 0.8 }, reefLight, {})];
    const fan = [make(plants.coral, { color: "#e8608a", to: "#ffb0b0", seed: 3, levels: 6, thick: 7 }, reefLight, {}), make(plants.coral, { color: "#9a7ae0", seed: 8, levels: 6 }, reefLight, {})];
    const vase = [make(plants.tubes, { color: "#f0d08a", seed: 2, count: 3 }, reefLight, {}), make(plants.tubes, { color: "#e88a9a", seed: 9, count: 4, tall: 0.7 }, reefLight, {})];
    const red = [make(plants.kelp, { color: "#b8405a", to: "#f08a7a", tall: 0.7, wide: 1.3, leaves: 11, seed: 3 }, reefLight, {}), make(plants.kelp, { color: "#a84a7a", to: "#f09aa0", tall: 0.5, wide: 1.4, leaves: 9, seed: 6 }, reefLight, {})];
    // From here to the end of the painted sea one generator is shared, so an entry added to an
    // early list shifts the mirroring, places and sizes of all that draws from it later.
    const deep = chance(23);
    // The test for the gap is true between -110 and 70, a strip left of the middle that is kept
    // free of lilies so the view goes into the depth.
    scene.forest(back, lily, () => 1016, [[0.82, 0.62, 10, 64], [0.62, 0.8, 26, 44]], { air: "#6f92c8", seed: 3, gap: x => Math.abs(x + 20) < 90 });
    const floor = scene.seabed(back, { y: 1036, high: 11, seed: 6, top: "#b8b0d8", bottom: "#8a80b8", light: "#fff4f0", strength: 0.4, grains: 200 });
    // The middle ground, also open between -150 and 118. Haze comes before the shadow, so the
    // shadow keeps its full colour, and the feet go 14 below the floor's line so that none seems
    // to float.
    for (const [what, x, size] of [[lily[0], -306, 1], [lily[1], -258, 0.85], [lily[2], 264, 0.95], [lily[3], 306, 1], [comb[1], -150, 0.8], [vase[1], 118, 0.7], [red[0], -346, 0.9], [red[1], 206, 0.8],
        [lily[2], -480, 1], [lily[0], -540, 1.1], [comb[0], -640, 1], [lily[1], -760, 1.1], [lily[3], -830, 1.1], [red[0], -930, 1], [lily[2], -1060, 1.1], [vase[0], -1180, 0.9], [lily[0], 450, 1.1], [lily[1], 520, 1], [red[0], 600, 1], [comb[1], 720, 1], [lily[2], 820, 1.1], [lily[3], 900, 1.1], [vase[0], 1000, 0.9], [lily[0], 1120, 1.1], [lily[1], 1200, 1.1]])
        put(back, scene.shadow(scene.haze(what, "#7f90c8", 0.26, 0.36), [[0, 30]], { colour: "#3a2a6a" }), x, floor(x) + 14, size, { mirror: deep() < 0.5 });
    const sand = scene.seabed(back, { y: 1092, high: 9, seed: 3, top: "#ffdccc", bottom: "#b48cac", strength: 0.7, size: 150 });
    // Entries are [what, x, size, how far below the sand's line]. This list is set by hand for the
    // middle; the loops below add to it, and all are painted together at the end.
    const near = [[lily[2], -322, 1.15, 44], [lily[0], 326, 1.2, 46], [fan[0], -248, 0.72, 60], [vase[0], 258, 0.8, 66], [comb[0], -160, 0.9, 84], [comb[1], 178, 0.92, 86], [red[1], -96, 0.62, 66], [red[1], 92, 0.56, 60], [fan[1], 338, 0.7, 84], [vase[1], -330, 0.8, 88]];
    for (let i = 0; i < 30; i++) {
        // Goes outwards on both sides in turn, even numbers to the left: -420, 420, -480, 480 and
        // so on up to 1260. It begins where the places set by hand end.
        const x = (i % 2 ? 1 : -1) * (420 + Math.floor(i / 2) * 60);
        // Steps of 7 through eleven plants: 0, 7, 3, 10, 6 and so on. As 7 and 11 have no common
        // factor, each plant comes once before any returns, and neighbours differ.
        near.push([[lily[0], fan[0], comb[0], lily[2], vase[0], red[0], fan[1], lily[3], comb[1], vase[1], lily[1]][i * 7 % 11], x + deep.range(-14, 14), deep.range(0.9, 1.25), deep.range(50, 130)]);
    }
    const small = [make(plants.blades, { color: "#b85a80", to: "#ffb0a8", tall: 0.6 }, reefLight, {}), make(plants.rock, { color: "#b8a0c8", moss: "#e0909a" }, reefLight, {}), make(plants.coral, { color: "#ffc07a", levels: 5, seed: 5, size: 0.55 }, reefLight, {}), make(old.seaLily, { color: "#ffd0b0", tall: 0.3, arms: 9, seed: 5 }, reefLight, { size: 0.7 })];
    // Seventy small things at steps of 37, from -1270 to 1283. Every third goes to the low strip
    // from 130 to 180, the others between 12 and 74, which leaves the part between to the larger
    // plants.
    for (let i = 0; i < 70; i++)
        near.push([deep.pick(small), -1270 + i * 37 + deep.range(-14, 14), deep.range(0.4, 0.8), i % 3 ? deep.range(12, 74) : deep.range(130, 180)]);
    for (let i = 0; i < 26; i++) // below the portrait window's menu
        near.push([[comb[0], fan[0], vase[1], lily[3], comb[1], red[1], fan[1]][i * 3 % 7], -1260 + i * 100 + deep.range(-30, 30), deep.range(0.7, 1), deep.range(150, 186)]);
    // Sorted by how low they stand, so that nearer ones are painted over those behind, whichever
    // loop they came from.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 44]], { colour: "#5a2a5a", strength: 0.5 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#d8fff0" });
    // The same two weeds as on the reef, much enlarged, blurred and darkened. They stand at 334 or
    // more from the middle to either side, so nothing on the front sheet covers the centre of the
    // sea.
    scene.closeUp(front, [[red[0], -356, 1290, 1.4], [red[1], -334, 1296, 1.3], [red[1], 350, 1290, 1.5], [red[0], 372, 1290, 1.5], [red[0], -660, 1290, 1.9], [red[1], 668, 1290, 2.2], [red[0], 960, 1290, 1.8], [red[1], -980, 1290, 2], [red[0], -1266, 1290, 2.2], [red[0], 1262, 1290, 2.2]], { blur: 3.6, colour: "#5a2a6a", share: 0.55, opacity: 0.9 });

    // ---- the towers of the Silurian, behind and between the banks of fog
    const tower = (tall, lean, seed) => make(old.towerFungus, { tall, lean, seed }, land, {});
    // Three sculptures make up all the towers: the group, the far ones and the single ones that
    // stand along the shore.
    const great = tower(1.98, 7, 3), middle = tower(1.42, -6, 5), young = tower(0.86, 4, 7);
    // Painted from back to front: the middle tower slightly hazed, the great one, then the young
    // one twice, the second mirrored and smaller to hide that it is the same.
    const group = together([[scene.haze(middle, air, 0.12, 0.3), 84, -5, 0.98], [great, 0, 0], [young, -72, 3, 0.92], [young, 128, 4, 0.6, { mirror: true }]]);
    const far = scene.over(together([[middle, 0, 0], [young, -42, 1], [young, 38, -2, 0.8, { mirror: true }]]), own => {
        own.globalCompositeOperation = "source-atop";
        // With source-atop the colour reaches just those pixels where a tower is. It covers half
        // at the top and 0.98 at the foot, as fog grows thicker towards the ground.
        own.fillStyle = gradient(own, 0, -220, 0, 6, alpha("#f0a8b4", 0.5), alpha("#ffe8dc", 0.98));
        own.fillRect(-200, -300, 400, 320);
        own.globalCompositeOperation = "destination-out"; // its foot is lost in the fog
        // From here the alpha says how much is erased: nothing at -74, half at -39, all from -4
        // downwards. The colour has to be laid on first, since after this step the foot is no
        // longer there to take it.
        own.fillStyle = gradient(own, 0, -74, 0, -4, "rgba(0,0,0,0)", "rgba(0,0,0,1)");
        own.fillRect(-200, -74, 400, 100);
    });
    // In each entry that has both, the second number of Count equals the number of Places, so a
    // place added or removed needs the other changed too. The first places lie near the middle and
    // later ones mostly further out.
    world.add("tower-far", far, { X: 0, Y: 500, Depth: 2, Research: 505, Count: [9, 9], Places: [[-236, 0, 0.74], [-36, -16, 0.46], [250, -4, 0.86], [-330, -12, 0.5], [520, 0, 1], [760, -12, 0.7], [-620, 0, 1], [-900, -8, 0.8], [1080, 0, 0.9]] });
    world.add("towers", scene.shadow(group, [[0, 60], [84, 46], [-72, 36]], { colour: "#6a3a5a" }), { X: 92, Y: 556, Depth: 4, Research: 505 });
    // The reflection is taken from the group without its shadow. It shares X, Depth and Research
    // with the towers and hangs 21 lower; move one and the other has to follow.
    world.add("towers-mirror", scene.reflection(group, { strength: 0.75, share: 0.24, tint: "#e8a8bc" }), { X: 92, Y: 577, Depth: 4, Research: 505 });
    world.add("tower", scene.shadow(young, [[0, 34]], { colour: "#6a3a5a" }), { X: 0, Y: 556, Depth: 4, Research: 505, Family: 5, Count: [2, 10], Places: [[-268, 0, 0.8], [298, 4, 0.62], [-322, 6, 0.5], [480, 0, 1.3], [-470, 0, 1.2], [560, 4, 0.8], [-560, 4, 0.75], [900, 0, 1.4], [-860, 0, 1.4], [-1130, 0, 1.1]] });
    const spores = tiny.sparks("#fff0a0", 12, { count: 9, wide: 130, high: 170, size: 0.62 });
    // X and Y are 0, so the places hold the full position, with heights of their own beside the
    // towers.
    world.add("spores", spores, { X: 0, Y: 0, Depth: 5, Motion: "Hover", Range: [12, 16], Seconds: 14, Research: 505, Family: 5, Count: [1, 6], Places: [[96, 300, 1], [176, 372, 0.8], [-236, 400, 0.8], [540, 330, 1], [-560, 340, 1], [900, 330, 1]] });
    const bank = (() => {
        // The sheet is just large enough: a glow of 136 set 170 off the middle ends at 306 of 310,
        // and flattened by 0.22 and set 12 off it ends near 42 of 45. Wider ones would show a
        // straight edge.
        const s = sheet(620, 90), random = chance(4);
        s.translate(310, 45);
        for (let i = 0; i < 15; i++)
            glow(s, random.range(-170, 170), random.range(-12, 12), random.range(80, 136), "#fff2ea", 0.32, 0.22);
        return thing(s.canvas, 310, 45);
    })();
    // One bank is used at two depths. At 3 it drifts behind the towers at 4 and before the far
    // ones at 2; the one at 5 passes in front. Their times of 44 and 58 seconds differ, so they
    // don't drift in step.
    world.add("fog", bank, { X: 0, Y: 512, Depth: 3, Motion: "Hover", Range: [46, 4], Seconds: 44, Count: [5, 5], Places: [[-180, 0, 1], [230, 6, 0.9], [700, 0, 1.2], [-720, 4, 1.2], [1120, 0, 1.2]] });
    world.add("fog", bank, { X: 40, Y: 546, Depth: 5, Motion: "Hover", Range: [60, 3], Seconds: 58, Count: [3, 3], Places: [[0, 0, 0.8], [-640, 0, 1], [640, 0, 1]] });

    // ---- a shower, and the smell of it
    const shower = (() => {
        const cloud = scene.smoke({ lit: "#fff4f0", color: "#dcc4e4", to: "#9478b8", fire: null, high: 60, sun: [-0.4, -0.9], seed: 6, shape: [[-78, 0.1, 13], [80, 0.12, 13], [-56, 0.24, 19], [58, 0.22, 18], [-6, 0.86, 24], [-32, 0.56, 23], [26, 0.6, 25], [-14, 0.3, 22], [16, 0.24, 22], [40, 0.14, 17], [-40, 0.12, 17], [0, 0.1, 18]] }), s = sheet(300, 460), random = chance(6);
        s.translate(150, 96);
        s.filter = "blur(0.8px)";
        for (let i = 0; i < 130; i++) {
            // Each drop slants by 0.14 of its height: 100 down it is 14 further left. The strokes
            // fade on the way, with the factor falling from about 1 at the cloud to 0.12 at 300,
            // so the shower has no hard lower end.
            const x = random.range(-86, 80), y = random.range(-6, 300), long = random.range(14, 34);
            s.strokeStyle = alpha(random() < 0.5 ? "#ffffff" : "#a8a0e0", random.range(0.25, 0.6) * (1 - y / 340));
            s.lineWidth = random.range(1, 2);
            s.beginPath(); s.moveTo(x - y * 0.14, y); s.lineTo(x - (y + long) * 0.14, y + long); s.stroke();
        }
        // The slight blur is for the rain alone. It is switched off before the cloud, which comes
        // last and covers the upper ends of the strokes.
        s.filter = "none";
        put(s, cloud, 0, 6);
        return thing(s.canvas, 150, 96);
    })();
    world.add("shower", shower, { X: 246, Y: 212, Depth: 1, Motion: "Hover", Range: [16, 3], Seconds: 50, Research: 207, Count: [3, 3], Places: [[0, 0, 0.78], [-820, 40, -1.1], [700, 16, 0.95]] });
    const soil = (() => {
        const heap = make(() => {
            const random = chance(3), body = new Body().ball([0, 0, 0], [44, 17, 26], { color: "#8a5a4a", to: "#5a3440" });
            // Twelve crumbs over the heap; with i % 3 every third one is dark, four in all. The
            // small k keeps them as separate lumps instead of melting them into the mound.
            for (let i = 0; i < 12; i++)
                body.ball([random.range(-38, 38), random.range(2, 10), random.range(4, 20)], random.range(3, 7), { color: i % 3 ? "#9a6650" : "#6a4048", k: 2 });
            return body;
        }, {}, land, { stands: true, bump: 1.6, bumpSize: 4 });
        const maker = make(animals.microbe, { kind: "rod", color: "#c8a0f0", to: "#f0d0ff", hair: 0 }, land, { size: 0.62 });
        const s = sheet(120, 110);
        s.translate(60, 92);
        s.lineCap = "round";
        // Three wavy lines up to y -78, which leaves 14 to the upper edge of the sheet. They are
        // drawn before the heap and the microbes, and so lie behind both.
        for (const [x, tone] of [[-18, "#ffffff"], [2, "#e8d0ff"], [20, "#ffffff"]]) { // scent
            s.strokeStyle = alpha(tone, 0.75);
            s.lineWidth = 3;
            s.beginPath(); s.moveTo(x, -26); s.bezierCurveTo(x - 12, -38, x + 12, -48, x, -60); s.bezierCurveTo(x - 7, -67, x + 3, -74, x + 5, -78); s.stroke();
        }
        put(s, heap, 0, 0);
        put(s, maker, -16, -16, 1, { turn: -0.25 });
        put(s, maker, 15, -15, 0.9, { turn: 0.2 });
        return thing(s.canvas, 60, 92);
    })();
    // Carries the same research number as the shower, so both belong to one step.
    world.add("soil", scene.shadow(soil, [[0, 50]], { colour: "#5a2a4a" }), { X: 0, Y: 564, Depth: 6, Research: 207, Family: 2, Count: [1, 7], Places: [[-176, 0, 0.86], [258, 2, 0.72], [-420, 0, 1], [620, 0, 1.1], [-760, 0, 1], [980, 0, 1], [-1040, 0, 1.1]] });

    // ---- moss from the start, the first stems after their research
    world.add("moss", scene.shadow(cushions[0], [[0, 44]], { colour: "#5a3a5a" }), { X: 0, Y: 566, Depth: 5, Family: 4, Count: [2, 10], Places: [[-296, 0, 1], [216, 2, 0.9], [-72, 0, 0.72], [326, 2, 1], [-520, 0, 1.2], [540, 0, 1.1], [-700, 0, 1], [760, 0, 1.2], [-960, 0, 1.2], [1060, 0, 1.1]] });
    const shoots = [make(old.stems, { color: "#74c486", cap: "#ff9a5a", tall: 1.25 }, land, {}), make(old.stems, { color: "#8ccc74", cap: "#f4718a", count: 5, seed: 4 }, land, {})];
    // The two kinds of stems share Research and Family; these sway and are a depth further back
    // than the red ones, which are added without motion.
    world.add("stems", scene.shadow(shoots[0], [[0, 34]], { colour: "#5a3a5a" }), { X: 0, Y: 568, Depth: 6, Motion: "Sway", Seconds: 7, Research: 404, Family: 4, Count: [2, 10], Places: [[-312, 2, 0.8], [224, 0, 0.66], [-30, 3, 0.5], [322, 3, 0.82], [-560, 0, 1.2], [520, 0, 1.3], [-800, 0, 1.2], [800, 0, 1.2], [-1120, 0, 1.3], [1150, 0, 1.3]] });
    world.add("stems-red", shoots[1], { X: 0, Y: 572, Depth: 7, Research: 404, Family: 4, Count: [2, 7], Places: [[-250, 0, 0.62], [186, 0, 0.56], [-86, 0, 0.5], [440, 0, 1], [-440, 0, 1.1], [700, 0, 1], [-680, 0, 1]] });

    // ---- fungi: root partners, and lichens on bare stone
    const cup = make(plants.mushroom, { color: "#f0c0a8", dots: null, wide: 0.6, tall: 0.7 }, land, { size: 0.55 });
    // One cup laid down three times at sizes 1, 0.7 and 0.6 makes the cluster, joined so that a
    // single shadow serves for all.
    world.add("partner", scene.shadow(together([[cup, 0, 0], [cup, 14, 1, 0.7], [cup, -12, 1, 0.6]]), [[2, 20]], { colour: "#5a2a4a" }), { X: 0, Y: 570, Depth: 6, Family: 5, Count: [2, 8], Places: [[-216, 0, 1], [300, 0, 0.9], [-136, 2, 0.8], [20, 2, 0.7], [-620, 0, 1.1], [660, 0, 1.1], [-900, 0, 1], [900, 0, 1]] });
    // Calls the rock's plan directly to get its body and paints the lichens onto it before it is
    // made. Since the plan given to `make` is then this function and not the rock, the rock's own
    // view has to be spread into the settings by hand.
    const lichen = make(() => {
        const body = plants.rock({ color: "#b8a4bc", wide: 1.15, tall: 1.3 }), random = chance(12);
        // Forty-six small patches with little softening, so they read as crusts with an edge,
        // unlike the broad soft green on the domes.
        for (let i = 0; i < 46; i++)
            body.paint([random.range(-34, 30), random.range(2, 42), random.range(10, 24)], [random.range(3, 9), random.range(2.4, 6), 12], { color: random.pick(["#ff9a2a", "#ffb84a", "#ff7a3a", "#f4e070", "#c8e0b0"]), k: 1.4 });
        return body;
    }, {}, land, { ...plants.rock.view, stands: true });
    world.add("lichen", scene.shadow(lichen, [[0, 42]], { colour: "#5a2a4a" }), { X: 0, Y: 563, Depth: 5, Research: 506, Family: 5, Count: [2, 8], Places: [[-246, 0, 1], [276, 0, 0.9], [4, 2, 0.56], [480, 0, 1.3], [-500, 0, 1.2], [860, 0, 1.4], [-840, 0, 1.3], [1180, 0, 1.2]] });
    world.add("slime", scene.shadow(make(old.slime, {}, land, {}), [[4, 42]], { colour: "#5a2a4a" }), { X: 0, Y: 570, Depth: 7, Motion: "Walk", Range: [14, 0], Seconds: 30, Research: 606, Family: 6, Count: [1, 5], Places: [[-112, 0, 0.95], [218, 2, 0.66], [560, 0, 1.1], [-600, 0, 1.1], [-940, 0, 1]] });

    // ---- the sea
    const scorpion = make(old.seaScorpion, { color: "#7a4cc4", claw: "#ff8a7a", oar: "#ffb05a", belly: "#f0c8ff", dark: "#3f2a86" }, sea, { size: 1.3 });
    world.add("scorpion", scorpion, { X: 0, Y: 826, Depth: 7, Motion: "Swim", Path: [-20, 10, -24], Seconds: 58, Research: 305 });
    world.add("scorpion-small", make(old.seaScorpion, { color: "#f07a5a", claw: "#ffb070", oar: "#ffd080" }, sea, { size: 0.38 }), { X: 0, Y: 960, Depth: 6, Motion: "Swim", Range: [40, 12], Seconds: 34, Research: 305, Count: [3, 3], Places: [[-196, 0, 1], [640, -60, 1.3], [-720, -40, 1.3]] });
    const fish = make(old.shieldFish, { color: "#2fb0a8", shield: "#6ae0c8", fin: "#1f7f98" }, sea, { size: 0.86 });
    world.add("fish", fish, { X: 110, Y: 716, Depth: 6, Motion: "School", Range: [80, 16], Seconds: 46, Family: 3, Count: [3, 11], Places: places(chance(3), 11, 170, 44, 62, { sizes: [0.7, 1] }) });
    // Two more schools for the wide view, left and right. Adding 900 gives the seeds 120 and 1660,
    // so each school is arranged differently, and stays so from run to run.
    for (const X of [-780, 760])
        world.add("fish", fish, { X, Y: 770, Depth: 6, Motion: "School", Range: [140, 30], Seconds: 52, Family: 3, Count: [3, 9], Places: places(chance(X + 900), 9, 170, 80, 66, { sizes: [0.8, 1.1] }) });
    const minnow = make(old.shieldFish, { color: "#7f9ad0" }, sea, { size: 0.34 });
    // Eighteen minnows are joined into one hazed picture, so they swim as a single body and cost
    // one thing per school, unlike the fish above, which are placed one by one.
    world.add("far-school", scene.haze(together(places(chance(5), 18, 130, 28, 24, { sizes: [0.7, 1] }).map(([x, y, size]) => [minnow, x, y, size])), "#6f98c8", 0.5), { X: -190, Y: 790, Depth: 5, Motion: "Swim", Range: [50, 8], Seconds: 70, Count: [3, 3], Places: [[0, 0, 1], [-760, 40, 1], [980, 20, 1]] });
    const squid = make(animals.octopus, { shell: "#ffd08a", arms: 9, long: 0.4, color: "#e86a9a", to: "#d8588a" }, sea, { size: 0.86 });
    // Joined alone just to bake the turn of -1.12 into the picture, as the entry itself gives no
    // angle.
    world.add("squid", together([[squid, 0, 0, 1, { turn: -1.12 }]]), { X: -256, Y: 704, Depth: 7, Motion: "Hover", Range: [18, 10], Seconds: 9, Count: [3, 3], Places: [[0, 0, 1], [900, 60, 1.2], [-640, 160, 1.2]] });
    const bell = make(animals.jellyBell, { color: "#ffb0c8" }, sea, { glass: 0.35 }), arms = make(animals.jellyArms, { color: "#ffc8a8" }, sea, {});
    // Arms first, bell over them at the same zero point, so the arms seem to come out from under
    // it.
    world.add("jelly", together([[arms, 0, 0], [bell, 0, 0]]), { X: 296, Y: 870, Depth: 6, Motion: "Hover", Range: [8, 18], Seconds: 9, Count: [3, 3], Places: [[0, 0, 0.9], [260, -90, 1], [-840, 20, 1]] });
    const bug = make(animals.shelled, { kind: "trilobite", color: "#c88ad8", dark: "#6a4aa0" }, sea, { size: 1.15, pitch: 0.75, yaw: 0.6 });
    world.add("trilobite", scene.shadow(bug, [[0, 30]], { colour: "#5a2a5a" }), { X: 0, Y: 1156, Depth: 8, Motion: "Walk", Range: [18, 0], Seconds: 23, Family: 3, Count: [1, 6], Places: [[-30, 0, 1], [44, -34, 0.72], [-110, -40, 0.6], [560, 0, 1.1], [-600, 0, 1.1], [900, 0, 1]] });
    const lamp = make(animals.microbe, { kind: "star", color: "#ffb08a", to: "#fff0c8" }, sea, { size: 0.9, low: 0.1 });
    // With destination-over the glow goes behind what is already drawn, so it surrounds the
    // creature without veiling it. `grow` widens the picture, as a glow of 40 would otherwise be
    // cut off at its edge.
    world.add("lamp", scene.over(lamp, own => { own.globalCompositeOperation = "destination-over"; glow(own, 0, 0, 40, "#ffe8b0", 0.6); }, { grow: 18 }), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [14, 12], Seconds: 10, Family: 6, Count: [1, 6], Places: [[20, 950, 0.8], [206, 780, 0.7], [560, 900, 1], [-560, 880, 1], [900, 800, 1], [-980, 820, 1]] });
    old.drift(world, { archeans: ["#ffc060", 1070, 1120], bacteria: ["#f0a0ff", 1000, 1050], protists: ["#d0fff0", 760, 980] });
    // Last of all, after both sheets are painted and everything has been added to the world.
    await world.finish();
}
