// The Triassic: the rain has just passed, and the longest neck of all goes fishing under the rainbow.
import { alpha, chance, put, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { needles } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as own from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Paints the still back sheet from far to near, first sky, then land, then sea, because whatever
 * comes later covers what is already there. After that come the blurred front sheet and the
 * separate things that are added to the world by name. Three lists of places tie the halves
 * together: the dead trunks, the stumps and the corals are painted into the back sheet and added
 * again later at the same spots in another state, so a change to a list moves both. The world is
 * finished after the last thing is added.
 */
export default async function (job) {
    const world = new World("triassic", job), { back, front } = world;
    // The sun stands behind us, warm again; far away it is still raining.
    const land = light({ from: [-0.5, 0.6, 0.62], key: "#ffeec0", sky: "#b8c4f0", ground: "#c07a5a", rim: "#fff4c8", rimShare: 1.8, low: "#5a3450", lowShare: 0.24 });
    // Swimmers and the wet half of the hero use this light; corals, rocks and weeds use the paler
    // one below it.
    const sea = seaLight("#0c7a70", { from: [-0.2, 0.95, 0.45], key: "#fcffe8", sky: "#b0f4dc", ground: "#3a9a8a", rim: "#f0ffd8" });
    const reefLight = seaLight("#1a8078", { from: [-0.2, 0.95, 0.45], key: "#fffdea", sky: "#c8f8e0", ground: "#5a9a90", rim: "#f8ffe0", lowShare: 0.2 });

    // ---- the back sheet: a washed sky the colour of pearls, and the last clouds on their way
    scene.sky(back, [[0, "#3a4cb4"], [0.2, "#5468c8"], [0.42, "#8094dc"], [0.58, "#b0b8ea"], [0.7, "#e4cce4"], [0.8, "#ffdcc4"], [1, "#fff0c8"]]);
    const storm = light({ from: [-0.55, 0.6, 0.5], key: "#ffe2b8", sky: "#d4d8ff", ground: "#9a94dc", rim: "#fff8e0", rimShare: 1.5, lowShare: 0 });
    // The clouds come in two lots, with the rain curtains and the rainbow painted in between. This
    // high bank therefore lies behind the bow, and the low one further down passes in front of it.
    scene.clouds(back, storm, [
        [-318, 186, 1.1, { shape: 2 }], [330, 170, 1, { shape: 2, mirror: true }], [-130, 128, 0.6, { shape: 1 }],
        [-640, 236, 1.7, { shape: 0 }], [-1060, 216, 1.9, { shape: 3, mirror: true }], [690, 230, 1.7, { shape: 3 }], [1110, 216, 1.8, { shape: 0, mirror: true }], [-860, 330, 1, { shape: 2 }], [900, 340, 1, { shape: 2 }],
    ], { colour: "#ffeae6", base: "#9c9ce0", foot: 0.85 });
    own.curtains(back, [[-660, 200, 260], [-1090, 180, 260], [700, 200, 260], [1130, 180, 280]], { colour: "#8a94dc", bottom: 476 });
    own.rainbow(back, { x: 24, y: 592, r: 330, wide: 50, strength: 0.78, second: 0.34, foot: 566, mode: "source-over", colours: ["#ff4a5a", "#ff8a3a", "#ffdc4a", "#5ae08a", "#4ac0ff", "#6a6aff", "#b85aff"] });
    scene.clouds(back, storm, [[-330, 424, 0.8, { shape: 2 }], [318, 410, 0.7, { shape: 1 }], [-560, 432, 1.1, { shape: 3 }], [-900, 440, 1.3, { shape: 0 }], [560, 436, 1.2, { shape: 0 }], [900, 430, 1.3, { shape: 3 }], [1220, 436, 1.1, { shape: 2 }]], { colour: "#fff0dc", base: "#c8b0b0", seed: 6 });

    // ---- land: layers of red rock, all tilted the same way
    const haze = "#dcc4b4";
    // The far ledges are duller and get a veil of mist before the nearer, redder row is painted.
    // The other way round, the mist would dull the near rocks as well.
    own.ledges(back, [[-1120, 478, 300, 74], [-800, 478, 280, 92], [-430, 476, 300, 66], [-110, 478, 250, 54], [180, 478, 250, 72], [520, 478, 290, 60], [840, 478, 280, 90], [1200, 478, 320, 70]], { colour: "#b87070", mist: haze, light: "#ffe8c8", seed: 4 });
    scene.mist(back, { y: 474, colour: "#fff0d0", strength: 0.5 });
    own.ledges(back, [[-960, 516, 340, 112], [-540, 516, 300, 84], [-238, 514, 240, 58], [340, 514, 260, 82], [700, 516, 300, 118], [1090, 516, 330, 96]], { colour: "#cc5c3c", light: "#ffe2a0", green: "#8ab84a", seed: 9 });
    scene.mist(back, { y: 508, colour: "#ffe8c8", strength: 0.3 });
    // Two trees are made once and handed to the forest as its whole stock, so a third kind needs
    // nothing but another entry here.
    const firs = [needles(make(plants.conifer, { color: "#4a9a5a", trunk: "#7a4a44", tiers: 6, slim: 0.62 }, land, { scale: 2 }), 8), needles(make(plants.conifer, { color: "#68aa4e", trunk: "#7a4a44", tiers: 5, slim: 0.55 }, land, { scale: 2 }), 8)];
    const rise = scene.hill(back, { y: 520, high: 6, seed: 12, wide: 320, top: "#c8704a", bottom: "#9a4238", rim: "#ffdca0" });
    // The gap test is true for x between -330 and 190, the stretch in which the hero stands at X
    // -150.
    scene.forest(back, firs, rise, [[0.3, 0.42, 5, 54], [0.12, 0.56, 9, 26]], { air: "#c89a90", gap: x => x > -330 && x < 190 });
    const flat = scene.hill(back, { y: 538, high: 4, seed: 3, wide: 380, top: "#d87a4c", bottom: "#8a3a38", rim: "#ffe4a8" });
    // The puddles are painted on the flat ground before the grass, so blades that reach them stand
    // in front of the water.
    own.puddles(back, [[-40, 548, 74], [150, 554, 46], [262, 546, 54], [-250, 550, 38], [-470, 552, 90], [-700, 547, 60], [-900, 555, 70], [-1150, 549, 90], [430, 553, 60], [640, 548, 90], [860, 555, 54], [1060, 549, 80], [1230, 554, 40]], { sky: ["#8c9cc4", "#fff0c8"] });
    scene.grass(back, flat, { colours: ["#4a9a48", "#7cc04e", "#b4dc5a"], count: 700, size: 12 });
    const trunks = make(props.log, { color: "#a89aa0", wood: "#d8c8c0" }, land, {}), stump = make(props.log, { stump: true, color: "#a89aa0", wood: "#d8c8c0" }, land, {});
    // Each entry is x, y and size on the sheet. The bare wood is painted from these lists right
    // below, and the clean-up crew takes the same lists as its places, so the trunk with fungi
    // falls exactly on the bare one. The crew's counts are written as 5 and 4, the lengths of
    // these lists, and have to follow when an entry is added or removed.
    const dead = [[262, 563, 0.72], [-540, 564, 0.9], [600, 564, 0.95], [-1010, 564, 0.9], [1000, 564, 0.9]], stumps = [[-318, 561, 0.7], [420, 560, 0.8], [-760, 561, 0.9], [830, 561, 0.9]];
    for (const [what, list] of [[trunks, dead], [stump, stumps]])
        for (const [x, y, size] of list)
            put(back, scene.shadow(what, [[0, 48]]), x, y, size);
    const stone = make(plants.rock, { color: "#c0605a", moss: "#90c050" }, land, {});
    for (const [x, size] of [[196, 0.4], [-200, 0.35], [-640, 0.9], [505, 0.7], [720, 0.9], [1130, 1.1], [-880, 0.8], [-1180, 1]])
        put(back, scene.shadow(stone, [[0, 40]]), x, 567, size);
    scene.shore(back, { sand: "#e09468", wet: "#7a3e48" });
    scene.mirror(back, { tint: "#6a9a98", share: 0.16, sunX: 40, glitter: "#fff4d0" });

    // ---- the sea: green as jade, between the walls of the first coral reefs
    scene.sea(back, { stops: [[0, "#b8f4c0"], [0.13, "#62d8ac"], [0.4, "#1fa890"], [0.75, "#0c7a78"], [1, "#0a5c68"]], beam: "#f4ffd0", strength: 0.5, lean: -0.2, dim: "#06565e", bright: "#70e8b0" });
    // The last number of each place below picks one of these two walls: 0 for the first, 1 for the
    // lower and wider one.
    const wall = [make(own.reefWall, { seed: 4 }, reefLight, {}), make(own.reefWall, { seed: 9, high: 0.8, wide: 1.25 }, reefLight, {})];
    // The far row comes first with haze from 0.7 to 0.9, then the near row with 0.4 to 0.6, so the
    // near walls stand out clearer and cover the far ones. Walls right of the middle are mirrored,
    // which hides that there are just two of them.
    for (const [share, list] of [[0.7, [[-250, 1062, 1, 1], [210, 1062, 0.9, 0], [-640, 1062, 1.3, 0], [600, 1062, 1.2, 1], [-960, 1062, 1.2, 1], [960, 1062, 1.3, 0], [1180, 1062, 1, 1]]], [0.4, [[-372, 1076, 1.36, 0], [366, 1076, 1.26, 1], [-800, 1076, 1.4, 1], [780, 1076, 1.5, 0], [-1150, 1076, 1.5, 0], [1110, 1076, 1.4, 1]]]])
        for (const [x, y, size, kind] of list)
            put(back, scene.haze(wall[kind], "#148c84", share, share + 0.2), x, y, size, { mirror: x > 0 });
    // Both scatter loops below draw from this one source, one after the other. An additional draw
    // in the first loop would shift everything that the second one places.
    const deep = chance(31);
    // Besides painting the ground, this hands back a function that tells the height of the floor
    // at a given x. The loop below needs it to set plants on the uneven line.
    const floor = scene.seabed(back, { y: 1048, high: 12, seed: 9, top: "#8ac8a8", bottom: "#3a8a84", light: "#e8ffd8", strength: 0.4, grains: 200 });
    const weed = [make(plants.blades, { color: "#3aa878" }, reefLight, {}), make(plants.brain, { color: "#b8d0a8" }, reefLight, {}), make(plants.tubes, { color: "#ffb46a", seed: 3 }, reefLight, {})];
    // Steps of 59 lead from -1270 to 1267, and up to 18 either way breaks the regular spacing.
    for (let i = 0; i < 44; i++) {
        const x = -1270 + i * 59 + deep.range(-18, 18);
        // Because y grows downwards, the 6 to 20 added to the floor put the foot of the plant a
        // little below the edge of the ground, so that it doesn't float above a dip.
        put(back, scene.haze(deep.pick(weed), "#2a9488", 0.35), x, floor(x) + deep.range(6, 20), deep.range(0.5, 0.85), { mirror: deep() < 0.5 });
    }
    // The nearer ground is painted after the far weeds and covers whatever of them reaches down to
    // it. Its own height function then seats the tufts.
    const sand = scene.seabed(back, { y: 1100, high: 10, seed: 15, top: "#fff0c0", bottom: "#b0b088", strength: 0.8, size: 140 });
    // The reef is pale until its lodgers come; then the same corals stand there in all colours.
    const kinds = [["coral", { seed: 3 }, "#ff5f7a"], ["coral", { seed: 8, spread: 0.6 }, "#ffb02e"], ["brain", { wide: 1.1 }, "#ff7ab8"], ["anemone", { arms: 40 }, "#b06af0"], ["tubes", { seed: 6 }, "#3a9af0"]];
    // Makes a coral either pale or in its own colour, with the shape options the same both times,
    // so the coloured one has the outline of the pale one and can cover it. The anemone needs a
    // pale tip as well. The options come last, so a colour among them would win over the pale one.
    const grow = (name, more, colour, pale) => make(plants[name], { color: pale ? "#e4e4d0" : colour, ...(pale && name === "anemone" ? { tip: "#f4f4e8" } : {}), ...more }, reefLight, {});
    // The keys are positions in "kinds": the list under 2 belongs to the brain coral. Each entry
    // is x, y and size. These lists serve twice, for the pale corals painted into the sheet and
    // for the coloured ones added later with X and Y at 0, which is why the numbers are places on
    // the sheet and not offsets.
    const reef = { 0: [[-296, 1132, 1.12], [318, 1138, 1.06], [-560, 1136, 1.2], [610, 1140, 1.2], [-1010, 1138, 1.2], [1050, 1138, 1.2], [-800, 1246, 1.2], [880, 1248, 1.2]], 1: [[-196, 1150, 0.76], [236, 1152, 0.9], [-760, 1144, 1.1], [820, 1140, 1.1], [-1220, 1140, 1.1], [-480, 1240, 1.1], [520, 1238, 1.1], [1190, 1240, 1.2], [38, 1140, 0.42]], 2: [[-112, 1170, 0.8], [170, 1172, 0.72], [-440, 1172, 1], [480, 1174, 1], [-880, 1174, 1.1], [920, 1174, 1.1], [-640, 1250, 1.2], [700, 1250, 1.2], [-1120, 1250, 1.2], [4, 1156, 0.4]], 3: [[-336, 1178, 0.85], [292, 1180, 0.8], [-660, 1180, 1], [720, 1180, 1], [1180, 1178, 1], [-950, 1252, 1.2], [1030, 1254, 1.2]], 4: [[-240, 1180, 0.7], [350, 1180, 0.74], [-1120, 1176, 1], [1130, 1170, 0.9], [-380, 1256, 1], [404, 1256, 1], [-1230, 1256, 1.1], [790, 1250, 1]] };
    // A row of "kinds" fills the first three parameters of grow, and the true after it asks for
    // the pale look.
    for (const [i, list] of Object.entries(reef))
        for (const [x, y, size] of list)
            put(back, scene.shadow(grow(...kinds[i], true), [[0, 56]], { colour: "#3a5a5a", strength: 0.4 }), x, y, size);
    const tufts = [make(plants.blades, { color: "#5ab87a" }, reefLight, {}), make(plants.rock, { color: "#b0a890", moss: "#7ac080" }, reefLight, {}), make(plants.blades, { color: "#a8c85a", seed: 5, tall: 0.7 }, reefLight, {})];
    // Steps of 37 lead from -1275 to 1278, and each step can set two tufts: a small one along the
    // edge of the sand and a larger one further down.
    for (let i = 0; i < 70; i++) {
        const x = -1275 + i * 37 + deep.range(-12, 12);
        // Within 90 of the middle just every third step sets a small tuft, which keeps the centre
        // open. The larger one below is set at every step.
        if (Math.abs(x) > 90 || i % 3 === 0)
            put(back, scene.shadow(deep.pick(tufts), [[0, 26]], { colour: "#4a5a4a" }), x, sand(x) + deep.range(14, 40), deep.range(0.35, 0.6));
        put(back, scene.shadow(deep.pick(tufts), [[0, 30]], { colour: "#4a5a4a" }), x + 18, 1200 + deep.range(0, 40), deep.range(0.6, 1));
    }

    // ---- the front sheet
    scene.edge(front, { colour: "#fffff0", below: "#b0ffd8" });
    const near = [make(plants.blades, { color: "#2a8a6a", tall: 2, count: 15 }, reefLight, {})];
    // One picture of tall blades is used six times, at different sizes and beyond both sides of
    // the middle, blurred and darkened as things close to the eye are.
    scene.closeUp(front, [[near[0], -346, 1290, 1.6], [near[0], 350, 1290, 1.5], [near[0], -980, 1290, 2], [near[0], 1000, 1290, 2], [near[0], 1270, 1290, 1.9], [near[0], -1270, 1290, 1.9]], { blur: 3.4, colour: "#06484e", share: 0.62, opacity: 0.92 });

    // ---- the hero: half of its neck is in the air, the other end in the sea
    const deepest = 196, surface = 72, look = { deep: deepest }, dry = make(own.fisher, look, land, {}), wet = make(own.fisher, look, sea, { low: 0 });
    const hero = scene.over(dry, (context, what) => {
        context.save();
        // The clip limits everything up to the restore to the part below the water line, so the
        // dry head and body above it stay untouched.
        context.beginPath(); context.rect(-what.x, surface, what.width, what.height); context.clip();
        // The dry neck has to go first. The wet one is shifted by 5, so the dry edge would
        // otherwise show beside it.
        context.clearRect(-what.x, surface, what.width, what.height);
        // The clip is already set and doesn't move along, so the picture shifts while the water
        // line stays where it is.
        context.translate(-5, 0); // water bends the light
        put(context, scene.haze(wet, "#3ac8a0", 0.04, 0.16), 0, 0);
        // Takes back the clip and the shift before the rings are drawn. They lie around y 63, and
        // the widest reaches about 9 up and down, from 54 to 72: with the clip still in force,
        // hardly anything of them would be seen.
        context.restore();
        for (const [half, share] of [[22, 0.95], [38, 0.55], [56, 0.3]]) { // rings around it
            context.strokeStyle = alpha("#fffff0", share);
            context.lineWidth = 1.8;
            context.beginPath(); context.ellipse(233, surface - 9, half, half * 0.16, 0, 0, 7); context.stroke();
        }
    });
    world.add("fisher", scene.shadow(hero, [[-44, 52, 0], [36, 50, 0]], { strength: 0.6 }), { X: -150, Y: 562, Depth: 5, Motion: "Breathe", Seconds: 5 });

    // ---- in the sky and on land
    world.add("flyer", make(animals.flyer, { color: "#7a4a5a", wing: "#f0a070" }, land, { size: 0.7 }), { X: 140, Y: 260, Depth: 1, Motion: "Fly", Range: [110, 16], Seconds: 40, Count: [3, 3], Places: [[0, 0, 0.8], [-760, 20, 1], [640, 30, 1]] });
    const runner = scene.shadow(make(animals.biped, { color: "#3a9ad0", belly: "#fff0c0", spot: "#1f5aa0", bite: 0.6, crest: "#ff7a4a" }, land, { size: 0.56 }), [[0, 20], [10, 18]]);
    // Places are offsets from X and Y, each with a size of its own: [94, -8, 0.78] stands at 250,
    // 538. The second number of Count is the number of places, here 8, so a new place needs a
    // higher count too.
    world.add("runner", runner, { X: 156, Y: 546, Depth: 3, Motion: "Walk", Range: [26, 0], Seconds: 26, Family: 3, Count: [1, 8], Places: [[0, 0, 1], [94, -8, 0.78], [-172, -10, 0.66], [-720, 0, 1.2], [380, 0, 1.2], [-790, -8, 1], [456, -8, 1], [860, 0, 1.2]] });
    const horsetail = scene.shadow(make(old.horsetail, { color: "#6ac85a", stem: "#a0b04e", tall: 0.5, rings: 7 }, land, {}), [[0, 14]]), fern = scene.shadow(make(plants.fern, { color: "#58b84a", to: "#c8e85a" }, land, {}), [[0, 28]]);
    world.add("fern", fern, { X: 0, Y: 567, Depth: 6, Family: 4, Count: [3, 14], Places: [[-326, 0, 0.9], [318, 2, 0.9], [120, 2, 0.56], [-70, 2, 0.55], [216, 0, 0.62], [-236, 3, 0.5], [560, 2, 1], [-500, 0, 1], [820, 0, 1], [-780, 4, 1], [1020, 0, 1], [-1000, 0, 1], [1180, 2, 1], [-1190, 2, 1]] });
    world.add("horsetail", horsetail, { X: 0, Y: 556, Depth: 4, Motion: "Sway", Seconds: 7, Family: 4, Count: [2, 9], Places: [[344, 0, 0.9], [-346, 0, 0.9], [324, -10, 0.7], [-440, 0, 1.1], [470, 0, 1.1], [690, 0, 1.2], [-690, 0, 1.2], [-920, 0, 1], [950, 0, 1.1]] });
    const palms = scene.shadow(make(own.palmFern, {}, land, {}), [[0, 36]]), small = scene.shadow(make(own.palmFern, { tall: 0.5, seed: 4, cone: "#ff6a4a", color: "#3fa860" }, land, { size: 0.8 }), [[0, 30]]);
    // Both numbers of Count are the same here, so the palm ferns come as a full set, and the small
    // ones below carry the same Research number.
    world.add("palm-fern", palms, { X: 0, Y: 556, Depth: 4, Research: 409, Count: [9, 9], Places: [[286, -4, 1.1], [28, -10, 0.62], [356, 6, 0.7], [-470, 0, 1.3], [540, 0, 1.3], [760, 0, 1.2], [-700, 0, 1.2], [-1080, 0, 1.3], [1120, 0, 1.3]] });
    world.add("palm-fern-small", small, { X: 0, Y: 562, Depth: 5, Research: 409, Count: [8, 8], Places: [[232, -4, 0.8], [-16, -12, 0.5], [-318, 2, 0.7], [-590, 0, 1.1], [640, 0, 1.1], [900, 0, 1.1], [-840, 0, 1.1], [1230, 0, 1]] });
    const shrew = scene.shadow(make(own.shrew, { color: "#8a5a4a" }, land, { size: 0.9 }), [[0, 26]]);
    world.add("first-mammal", shrew, { X: 0, Y: 571, Depth: 7, Motion: "Walk", Range: [14, 0], Seconds: 15, Research: 309, Family: 3, Count: [3, 9], Places: [[150, 1, 1], [4, 2, 0.8], [196, 2, 0.6], [-440, 0, 1], [470, 0, 1], [760, 0, 1], [-700, 0, 1], [-960, 0, 1], [980, 0, 1]] });

    // ---- the clean-up crew: every dead trunk gets its fungi
    const shelf = make(own.shelves, {}, land, { size: 0.9 }), cap = make(plants.mushroom, { color: "#ffb83a", dots: null, wide: 0.7 }, land, { size: 0.6 });
    // The trunk is part of this picture again, under its fungi, and lies over the bare one in the
    // back sheet. X and Y are 0 because the list already holds places on the sheet.
    world.add("clean-up", scene.shadow(together([[trunks, 0, 0], [shelf, -12, -4], [shelf, 14, -16, 0.7], [cap, 30, -24, 0.8], [cap, -24, -26, 0.6]]), [[0, 48]]), { X: 0, Y: 0, Depth: 5, Research: 508, Count: [5, 5], Places: dead });
    world.add("clean-up-stump", scene.shadow(together([[stump, 0, 0], [shelf, 2, -6, 0.85], [shelf, -4, -22, 0.7], [cap, 4, -36, 0.9], [cap, -12, -36, 0.6]]), [[0, 44]]), { X: 0, Y: 0, Depth: 5, Research: 508, Count: [4, 4], Places: stumps });
    world.add("cap", scene.shadow(together([[cap, 0, 0], [cap, 13, 1, 0.7]]), [[4, 16]]), { X: 0, Y: 569, Depth: 6, Family: 5, Count: [2, 12], Places: [[242, 0, 0.9], [-270, 0, 0.9], [96, 2, 0.7], [300, 3, 0.8], [-420, 0, 1], [440, 0, 1], [620, 0, 1], [-600, 0, 1], [-820, 0, 1], [840, 0, 1], [1060, 0, 1], [-1040, 0, 1]] });

    // ---- in the sea
    Object.entries(reef).forEach(([i, list]) => world.add(`reef-${kinds[i][0]}${i}`, scene.shadow(grow(...kinds[i], false), [[0, 56]], { colour: "#3a5a5a", strength: 0.4 }), { X: 0, Y: 0, Depth: 4, Research: 609, Count: [list.length, list.length], Places: list }));
    // The figure is built by the function given to make, which has to return the finished body;
    // its last line does so at the end of a chain.
    const lodger = tiny.shining(make(() => {
        // A golden seed with a helmet, a belt and two whips: one round the belt, one behind it.
        const body = new own.Body().ball([0, 6, 0], [14, 13, 13], { color: "#ffe08a", to: "#f0a83a", wet: 0.5 }).ball([0, -8, 0], [12, 14, 11], { color: "#f0a03a", to: "#b86a2a", wet: 0.4, k: 1 });
        // The belt runs from one side to the other and comes forward from depth 4 to 13 in
        // between, so it passes in front of the body and not through it.
        body.tube([[-15, 0, 4, 2], [-6, -1.5, 13, 2], [6, -1.5, 13, 2], [15, 0, 4, 2]], { color: "#8ae07a", to: "#4ab88a", k: 0.6 });
        // The second whip starts at -20, inside the helmet, whose top is at -22, so no gap opens
        // at its root. The last number of each point shrinks from 1.8 to 0.8 and lets it taper.
        body.tube([[0, -20, 0, 1.8], [-7, -29, 0, 1.4], [2, -37, 0, 1.2], [-5, -46, 0, 0.8]], { color: "#ffe8a8", k: 1 });
        for (const [x, y] of [[-6, -9], [1, -14], [7, -8]])
            body.paint([x, y, 10], [2.6, 3.4, 6], { color: "#8a4a2a", k: 1 });
        return body.ball([0, 20, 0], [3, 4, 3], { color: "#fff0b0", k: 3 }).eye([3, 8, 12.4], 2.6, {});
    }, {}, sea, { low: 0 }), "#ffe8a0", 52, 0.36);
    // They carry the same Research number as the coloured corals, and their places are again
    // points on the sheet, since X and Y are 0.
    world.add("lodger", lodger, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [9, 9], Seconds: 7, Research: 609, Family: 6, Count: [3, 9], Places: [[-222, 986, 0.66], [252, 996, 0.6], [-180, 1036, 0.5], [208, 1040, 0.46], [-490, 1000, 0.8], [540, 1010, 0.8], [-930, 1010, 0.8], [970, 1010, 0.8], [760, 1030, 0.7]] });
    world.add("ichthyosaur", make(animals.seaReptile, { neck: 0, color: "#5a5ad8", belly: "#ffd8e0", spot: "#a8b8ff" }, sea, { size: 1.1 }), { X: 0, Y: 900, Depth: 6, Motion: "Swim", Path: [-30, 20, -20], Seconds: 50 });
    // Distance is made of three things here: half the size of the near one, a greenish haze over
    // it and a lower Depth.
    world.add("far-ichthyosaur", scene.haze(make(animals.seaReptile, { neck: 0, color: "#3a8a9a" }, sea, { size: 0.55 }), "#1f9c8c", 0.55), { X: -210, Y: 800, Depth: 3, Motion: "Swim", Range: [80, 14], Seconds: 56, Count: [3, 3], Places: [[0, 0, 1], [-600, 30, 1], [860, -20, 1]] });
    const silver = make(animals.fish, { color: "#ff7a6a", fin: "#ffc04a", belly: "#fff0d8", long: 1.15, tall: 0.85 }, sea, { size: 0.8 });
    // They know that neck by now, and keep away from its end.
    world.add("fish", silver, { X: 214, Y: 806, Depth: 6, Motion: "School", Range: [44, 20], Seconds: 40, Family: 3, Count: [4, 12], Places: places(chance(3), 12, 130, 74, 42, { sizes: [0.72, 1] }) });
    // Two more schools, far out on either side, go in under the same name with the same picture. X
    // + 900 gives 140 and 1700, so each school gets a seed of its own and the two don't swim in
    // the same pattern.
    for (const X of [-760, 800])
        world.add("fish", silver, { X, Y: 840, Depth: 6, Motion: "School", Range: [130, 30], Seconds: 50, Family: 3, Count: [3, 8], Places: places(chance(X + 900), 8, 140, 70, 44, { sizes: [0.72, 1] }) });
    // Put together like the shell of today's squid relatives would be seen from the side: the arms
    // are turned and come first in the list, so that the coil covers their root.
    const arms = make(animals.octopus, { color: "#ffd08a", to: "#f08a6a", arms: 7 }, sea, { size: 0.6, pitch: 0 });
    world.add("ammonite", together([[arms, 16, -11, 1, { turn: -1.5 }], [make(plants.coil, { color: "#fff0d0", to: "#b84a8a" }, sea, { size: 1.1 }), 0, 0]]), { X: -250, Y: 724, Depth: 6, Motion: "Hover", Range: [16, 14], Seconds: 9, Count: [4, 4], Places: [[0, 0, 0.8], [60, 190, 0.56], [790, 0, 1.1], [-480, 30, 1.1]] });
    world.add("crab", scene.shadow(make(animals.shelled, { kind: "crab", color: "#f05a4a" }, sea, { size: 0.8 }), [[0, 24]], { colour: "#4a5a4a" }), { X: 30, Y: 1176, Depth: 8, Motion: "Walk", Range: [26, 0], Seconds: 26, Count: [3, 3], Places: [[0, 0, 1], [560, 0, 1], [-620, 0, 1]] });
    old.drift(world, { archeans: ["#ffb04a", 1080, 1130], bacteria: ["#f4ff8a", 980, 1050], protists: ["#a0fff0", 740, 960] });
    await world.finish();
}
