// The Carboniferous: green mist among the scale trees, and a dragonfly as large as a seagull.
import { alpha, chance, glow, gradient, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { needles } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Paints the fixed back sheet from the far sky down to the near mud, then the blurred plants of
 * the front sheet, and then registers the movable pictures through world.add. Painting runs from
 * far to near, because on a canvas a later stroke covers an earlier one. The hill and seabed
 * painters hand back functions of x, and later steps call these to stand plants on the same line.
 * Some random streams are shared between loops, so the order of the loops is part of the picture.
 * The call to world.finish comes once the last picture is added.
 */
export default async function (job) {
    const world = new World("carboniferous", job), { back, front } = world;
    // The glow, the sun and the mirror on the water share sunX, so the three move together. The
    // mist colour is shared by the far scale trees and the golden dragonfly, which fade towards
    // the same tone.
    const sunX = 62, sunY = 232, mist = "#d4ecb4";
    const land = light({ from: [0.25, 0.82, 0.5], key: "#fff8cc", sky: "#c4ecc0", ground: "#5a8a62", rim: "#fbffc8", rimShare: 1.9, low: "#2c6a50", lowShare: 0.34 });
    const sea = seaLight("#1c5a4c", { from: [0.15, 0.95, 0.45], key: "#fbffd8", sky: "#c8f0c0", ground: "#4a7a5a", rim: "#f0ffc8", lowShare: 0.36 });
    // Three lights, three places: land for what stands in the air, sea for what swims or floats,
    // and mud for the plants, logs and roots of the swamp floor. A picture made with the wrong one
    // would not match its neighbours.
    const mud = seaLight("#1f5248", { from: [0.15, 0.95, 0.45], key: "#f8f8d0", sky: "#b8e0b0", ground: "#4f6a4a", rim: "#ecffc0", lowShare: 0.34 });

    // ---- the back sheet: no horizon, only mist and ever paler trunks
    scene.sky(back, [[0, "#3f8a78"], [0.18, "#63ac8c"], [0.42, "#a4d49c"], [0.66, "#dcf0b0"], [1, "#f8fac8"]]);
    glow(back, sunX, sunY, 520, "#fffbd0", 0.85);
    scene.sun(back, { x: sunX, y: sunY, r: 54, colour: "#fffee0", halo: "#fff8b0", reach: 620, rays: 17, strength: 0.7 });
    const fern = make(plants.palm, { nuts: null, tall: 0.9, leaves: 11, seed: 4, color: "#5ab85c" }, land, { scale: 2 }), jointed = [make(old.horsetail, {}, land, {}), make(old.horsetail, { tall: 1.35, rings: 11, seed: 5, color: "#5cb46c" }, land, {})];
    const brush = make(old.brushTree, { color: "#62b85a", tall: 1.2 }, land, {});
    // The third argument gives the ground height for an x. Here it is the constant 492; further
    // down the function returned by scene.hill takes its place, so that trunks follow the slope.
    scene.forest(back, [brush, fern, jointed[1]], () => 492, [[0.86, 1.05, 0, 40]], { air: "#cfe8b0", seed: 2 });
    scene.mist(back, { y: 478, colour: "#f8fcd4", strength: 0.6, count: 26, flat: 0.2 });
    // The gap test is true between -40 and 130, which takes in the sun at x 62. The nearer row
    // below uses a wider span, -80 to 170, around the same spot.
    scene.forest(back, [fern, jointed[0], jointed[1], brush], () => 512, [[0.66, 0.86, 0, 34]], { air: "#bcdca0", seed: 7, gap: x => x > -40 && x < 130 });
    scene.mist(back, { y: 500, colour: "#f4facc", strength: 0.6, count: 22, flat: 0.13, seed: 3 });
    const bank = scene.hill(back, { y: 522, high: 6, seed: 5, wide: 260, top: "#8cc884", bottom: "#3a7a58", rim: "#f4ffc0" });
    scene.forest(back, [fern, jointed[0], jointed[1]], bank, [[0.36, 0.62, 3, 34]], { air: "#9cc890", seed: 12, gap: x => x > -80 && x < 170 });
    scene.mist(back, { y: 526, colour: "#f0f8c4", strength: 0.4, count: 18, flat: 0.08, seed: 9 });
    const meadow = scene.hill(back, { y: 544, high: 5, seed: 9, wide: 240, top: "#5aa864", bottom: "#1f5a44", rim: "#d8f090" });
    scene.grass(back, meadow, { colours: ["#1c5a40", "#2f7a4c", "#54a05a", "#8cc864"], count: 3800, size: 13 });
    const bush = [make(plants.fern, { color: "#3f9a50", to: "#a0dc68" }, land, {}), make(plants.fern, { color: "#4aa868", to: "#b8e47a", seed: 5, long: 0.8, fronds: 11 }, land, {})], sow = chance(8);
    for (let i = 0; i < 46; i++) {
        // Bushes start at -1270 and step by 56, so the last stands near 1250; the jitter of 20
        // either way hides the even spacing. Each bush takes four draws from sow: x, depth below
        // the meadow line, size and mirroring. One more draw in the loop would shift the bushes
        // after it.
        const x = -1270 + i * 56 + sow.range(-20, 20);
        put(back, scene.haze(bush[i % 2], "#7ab880", 0.22), x, meadow(x) + sow.range(6, 16), sow.range(0.36, 0.6), { mirror: sow() < 0.5 });
    }
    const trunk = make(props.log, { color: "#8a6a52", wood: "#e0bc84" }, land, {});
    for (const [x, y, size, turn] of [[-168, 566, 0.62, 0.05], [520, 564, 1, -0.03], [-620, 566, 1, 0.04], [1060, 566, 1, 0], [-1100, 566, 1, 0.04]])
        put(back, scene.shadow(trunk, [[0, 46]]), x, y, size, { turn });
    scene.shore(back, { sand: "#8a9a5c", wet: "#3f5a44", high: 9 });
    scene.mirror(back, { tint: "#6ab088", share: 0.15, sunX, glitter: "#fffed0" });

    // ---- the water of the swamp: green gold above, dark as tea below
    scene.sea(back, { stops: [[0, "#c0eca0"], [0.1, "#7cc88c"], [0.34, "#3f9a7c"], [0.66, "#236a62"], [1, "#184a4c"]], beam: "#fbffb8", strength: 0.62, lean: 0.1, beams: 10, motes: 420 });
    // This tint has to come after the sea and before the weeds: earlier it would be painted over,
    // later it would recolour the plants too.
    back.save(); // the sea's own blue gives way
    // The "color" blend takes hue and saturation from the new paint but keeps the brightness
    // already on the sheet, so the beams stay light and the deep stays dark. A plain fill at this
    // opacity would flatten both.
    back.globalCompositeOperation = "color";
    back.fillStyle = gradient(back, 0, 636, 0, 1280, alpha("#8cd08c", 0.55), alpha("#3a8a68", 0.75));
    // The fill begins at 637 and is 643 high, so it ends at 1280. In width it runs from -1280 to
    // 1280, with x 0 in the middle of the sheet.
    back.fillRect(-1280, 637, 2560, 643);
    // Puts the blend mode and the fill back. Without it the later drawing on this sheet would
    // start out in "color" mode and only tint what lies below.
    back.restore();
    const weed = [make(plants.kelp, { color: "#5a9a48", to: "#b8dc6a", wide: 1.1, seed: 1 }, mud, {}), make(plants.kelp, { color: "#3f8a58", to: "#90cc70", seed: 4, tall: 0.75, wide: 1.2 }, mud, {})];
    const reed = [make(old.horsetail, { color: "#6ab860", stem: "#7a9a50", tall: 0.6, rings: 6, seed: 3 }, mud, {}), make(plants.blades, { color: "#5aa050", to: "#c0e070", tall: 1.5, count: 15 }, mud, {}), make(plants.fern, { color: "#4f9a4a", to: "#b8d860", long: 0.8 }, mud, {})];
    const sunk = [make(props.log, { color: "#7a5c44", wood: "#c8a06a", long: 1.5 }, mud, {}), make(props.log, { stump: true, color: "#7a5a48", wood: "#d0a870" }, mud, { size: 1.2 })];
    // Returns a finished picture for a seed. The random stream is created inside the builder, so
    // running the builder again grows the same roots. Points are x, y, z and thickness, with y
    // growing upwards: the trunk piece runs from 60 to 110, and the roots leave it at 74.
    const tangle = seed => make(() => { // roots that stand in the water
        const random = chance(seed), body = new old.Body().tube([[0, 60, 0, 16], [0, 110, 0, 13]], { color: "#7a6048", to: "#8a6c50" });
        // Nine roots at steps of 40 degrees. Each starts 10 thick inside the trunk and thins to
        // 4.4 at y -4, a little under the base line. With i at 0 and a reach of 50, x goes 0,
        // 27.5, 45, 50 while z stays 0. The z factors stop at 38 although the reach may be 74, so
        // a wide tangle is flatter from front to back than from side to side.
        for (let i = 0; i < 9; i++) {
            const a = i / 9 * Math.PI * 2, out = random.range(34, 74);
            body.tube([[0, 74, 0, 10], [Math.cos(a) * out * 0.55, random.range(46, 66), Math.sin(a) * 20, 7.5], [Math.cos(a) * out * 0.9, 20, Math.sin(a) * 34, 5.6], [Math.cos(a) * out, -4, Math.sin(a) * 38, 4.4]], { color: "#86684c", to: "#5c4a3c", k: 4 });
        }
        return body;
    }, {}, mud, { stands: true, bump: 0.9, bumpSize: 6 });
    // The stream deep serves the mirroring of the far plants and then the three loops that fill
    // the near mud. A new entry in the far list therefore also changes the near plants.
    const roots = [tangle(3), tangle(8)], deep = chance(21);
    // Painted before the first seabed, so the feet of this row can vanish behind it.
    scene.forest(back, [...weed, reed[0], roots[0]], () => 1014, [[0.82, 0.8, 10, 60], [0.62, 0.86, 28, 36]], { air: "#2f7466", seed: 3, gap: x => Math.abs(x) < 60 });
    const floor = scene.seabed(back, { y: 1036, high: 12, seed: 4, top: "#6a9a70", bottom: "#2f5c50", light: "#f0ffb0", strength: 0.4, grains: 200 });
    // Entries are picture, x and size. The first group stays within 334 of the middle and leaves
    // the span from -96 to 84 open; the second group begins at 450 and fills the wide sides. Each
    // stands 14 below the line given by floor(x), so it does not hover over a dip.
    for (const [what, x, size] of [[weed[0], -292, 0.9], [roots[0], -226, 0.8], [weed[1], -322, 1], [reed[1], -96, 0.9], [sunk[0], 84, 0.8], [reed[0], 180, 0.8], [weed[0], 262, 0.85], [weed[1], 288, 1], [roots[1], 334, 0.9],
        [weed[0], -470, 1], [roots[1], -600, 1.1], [reed[0], -720, 1], [weed[1], -840, 1.2], [sunk[1], -960, 0.9], [weed[0], -1080, 1], [roots[0], -1200, 1.1], [weed[0], 450, 1], [sunk[1], 560, 0.9], [weed[1], 660, 1.2], [roots[0], 800, 1.1], [reed[0], 920, 1], [weed[0], 1040, 1], [roots[1], 1180, 1.1]])
        put(back, scene.shadow(scene.haze(what, "#2f7466", 0.3, 0.42), [[0, 44]], { colour: "#10302c" }), x, floor(x) + 14, size, { mirror: deep() < 0.5 });
    const peat = scene.seabed(back, { y: 1092, high: 9, seed: 7, top: "#b8b07a", bottom: "#5a5a48", light: "#fbffc0", strength: 0.7, size: 150 });
    const sponge = make(plants.tubes, { color: "#b8c85a", seed: 2, count: 4, tall: 0.7 }, mud, {}), moss = [make(old.moss, { color: "#6cb058" }, mud, {}), make(old.moss, { color: "#a8c050", seed: 4 }, mud, {})];
    const amber = [make(plants.sprout, { color: "#f0a83e", stem: "#a85a3a", tall: 1.5, leaves: 13, lean: 9 }, mud, {}), make(plants.sprout, { color: "#e8704a", stem: "#8a3a3a", tall: 1.15, leaves: 11, lean: -12, seed: 4 }, mud, {})];
    // Entries are picture, x, size and the distance below the peat line. That last number sets
    // both the height on the sheet and, in the sort further down, the painting order.
    const near = [[amber[1], -328, 1.05, 50], [amber[0], -286, 1, 74], [reed[1], -232, 1, 60], [sunk[0], -138, 1, 88], [reed[2], 116, 0.8, 66], [sunk[1], 206, 0.95, 84], [amber[0], 290, 1.1, 60], [amber[1], 336, 1, 80], [sponge, 250, 0.7, 96]];
    const kinds = [amber[0], sunk[1], reed[0], roots[0], reed[1], sponge, amber[1], sunk[0], reed[2], roots[1]];
    // Since 7 and 10 share no factor, ten turns in a row use each kind once: 0, 7, 4, 1, 8, 5, 2,
    // 9, 6, 3. Even turns go left and odd ones right, beginning at 424 and moving out by 60 for
    // each pair, so i = 3 lands near 484. The jitter of 14 never brings them closer to the middle
    // than 410, which is left to the hand-set list.
    for (let i = 0; i < 30; i++)
        near.push([kinds[i * 7 % 10], (i % 2 ? 1 : -1) * (424 + Math.floor(i / 2) * 60) + deep.range(-14, 14), deep.range(0.9, 1.2), deep.range(56, 130)]);
    const small = [...moss, reed[1], reed[2], make(plants.rock, { color: "#8a8a70", moss: "#6aa850" }, mud, {})];
    // Small things every 31 units. Where i divides by three they go to the low strip, 130 to 180
    // under the line; the other two thirds stay between 10 and 76. The last one has its centre
    // near 1303, past the right edge of the water fill, so the row does not stop short.
    for (let i = 0; i < 84; i++)
        near.push([deep.pick(small), -1270 + i * 31 + deep.range(-14, 14), deep.range(0.4, 0.74), i % 3 ? deep.range(10, 76) : deep.range(130, 180)]);
    for (let i = 0; i < 26; i++) { // below the portrait window's menu
        const x = -1260 + i * 100 + deep.range(-30, 30);
        // Within 390 of the middle the choice is limited to one log, the sponge and one fern;
        // outside it the steps of 3 walk through the ten kinds without an early repeat. For
        // example, i = 12 gives x near -60 and the lying log, since 12 % 3 is 0.
        near.push([Math.abs(x) < 390 ? [sunk[0], sponge, reed[2]][i % 3] : kinds[i * 3 % 10], x, deep.range(0.7, 1), deep.range(160, 190)]);
    }
    // Sorting by the distance below the line paints the higher, farther things first, so the
    // nearer ones overlap them. An entry at 50 goes down before one at 88. The sort changes the
    // list in place, and the list must be complete by now.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 50]], { colour: "#2a2a20", strength: 0.55 }), x, peat(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#d8ffb0" });
    // Each plant is planted at y 1290, ten units under the 1280 where the water fill ends, so its
    // foot is cut off instead of floating in view.
    scene.closeUp(front, [[weed[0], -352, 1290, 1.15], [reed[0], -330, 1290, 1.6], [weed[1], 350, 1290, 1.4], [weed[0], 372, 1290, 1.2], [weed[0], -660, 1290, 1.5], [reed[0], -690, 1290, 2], [weed[1], 664, 1290, 1.8], [weed[0], -1262, 1290, 1.7], [weed[0], 1262, 1290, 1.7], [weed[1], -960, 1290, 1.6], [reed[0], 980, 1290, 2.2]], { blur: 3.6, colour: "#123c34", share: 0.6, opacity: 0.92 });

    // ---- scale trees: near ones as high as the picture, far ones lost in the mist
    const great = needles(make(plants.scaleTree, { color: "#3f9a5c", trunk: "#a0705a", tall: 1.02 }, land, { size: 1.5 }), 22, { from: 380, locks: 4200, wide: 1.7 }), slim = needles(make(plants.scaleTree, { color: "#54a862", trunk: "#9a7a64", tall: 1.15, seed: 4 }, land, {}), 15, { from: 285 });
    // One number drives the whole fading. With 0.7 the second haze value reaches 1 and the foot is
    // wiped out fully, since 0.7 * 1.6 is capped at 1. With 0.38 they are 0.68 and about 0.61, so
    // some of the foot still shows.
    const pale = share => scene.over(scene.haze(slim, mist, share, Math.min(1, share + 0.3)), own => {
        // This mode removes what is already there according to the opacity of the new paint; its
        // black colour plays no part.
        own.globalCompositeOperation = "destination-out"; // the mist takes its foot
        own.fillStyle = gradient(own, 0, -70, 0, 0, "rgba(0,0,0,0)", `rgba(0,0,0,${Math.min(1, share * 1.6)})`);
        // The wipe grows from nothing at y -70 to its full strength at 0. The rectangle goes on to
        // 20, where the gradient holds its last value, so whatever hangs below the base line fades
        // as well.
        own.fillRect(-120, -70, 240, 90);
    });
    // The offsets repeat after 5, the sizes after 7 and the sign after 2, so no combination
    // returns within the twenty trees. The tree at -420 has i = 7: offset 6 and size -0.78. In
    // these calls the last number of Count equals the length of Places, so adding a place means
    // changing both.
    world.add("scale-far", pale(0.7), { X: 0, Y: 500, Depth: 1, Research: 407, Count: [20, 20], Places: [-300, -214, -132, 150, 232, 322, -30, -420, -530, -650, -760, -880, -1010, -1140, 430, 560, 680, 800, 940, 1090].map((x, i) => [x, [0, -10, 6, -6, 4][i % 5], [0.78, 0.6, 0.7, 0.66, 0.82, 0.72, 0.5][i % 7] * (i % 2 ? -1 : 1)]) });
    world.add("scale-mid", pale(0.38), { X: 0, Y: 532, Depth: 2, Research: 407, Count: [12, 12], Places: [[-246, 0, 0.98], [262, 2, -1.04], [-156, -8, 0.76], [-480, 0, 1.1], [-700, 0, -1], [-940, 0, 1.1], [-1180, 0, 1], [440, 0, -1.1], [640, 0, 1], [860, 0, -1.1], [1080, 0, 1], [190, -8, 0.74]] });
    world.add("scale-tree", scene.shadow(great, [[0, 60]], { colour: "#12302a", strength: 0.55 }), { X: 0, Y: 561, Depth: 3, Research: 407, Family: 4, Count: [2, 9], Places: [[-306, 0, 0.86], [322, 2, -0.9], [-590, 0, -1], [600, 0, 1], [-860, 0, 1.02], [880, 0, -1], [1130, 0, 1], [-1120, 0, -1], [-450, -6, 0.86]] });

    const veil = (() => {
        const s = sheet(620, 100), random = chance(4);
        s.translate(310, 50);
        // The glows must fade out before the rim of the small sheet, or the mist would show a
        // straight cut. At worst a centre at 170 with a radius of 136 reaches 306, just inside the
        // half width of 310.
        for (let i = 0; i < 15; i++)
            glow(s, random.range(-170, 170), random.range(-14, 14), random.range(80, 136), "#f4fbd0", 0.3, 0.26);
        // The anchor repeats the translate above, so what was drawn around 0, 0 lies around the
        // place where the veil is set.
        return thing(s.canvas, 310, 50);
    })();
    world.add("mist", veil, { X: 0, Y: 506, Depth: 2, Motion: "Hover", Range: [50, 5], Seconds: 46, Count: [4, 4], Places: [[-190, 0, 1], [220, 4, 1], [760, 0, 1.2], [-760, 0, 1.2]] });
    // The same veil again, under the same name, but nearer and with 58 seconds instead of 46, so
    // the two banks drift out of step.
    world.add("mist", veil, { X: 40, Y: 552, Depth: 4, Motion: "Hover", Range: [60, 3], Seconds: 58, Count: [3, 3], Places: [[0, 0, 0.7], [-640, 0, 0.9], [640, 0, 0.9]] });

    // ---- plants of the bank
    world.add("fern", scene.shadow(bush[0], [[0, 30]]), { X: 0, Y: 564, Depth: 5, Family: 4, Count: [3, 14], Places: [[-258, 0, 1.1], [270, 2, 1.15], [-76, 0, 0.62], [-346, 4, 1.3], [346, 4, 1.2], [206, 0, 0.76], [540, 0, 1.2], [-540, 0, 1.2], [780, 0, 1.2], [-780, 0, 1.2], [1020, 0, 1.2], [-1020, 0, 1.2], [1200, 0, 1.2], [-1200, 0, 1.2]] });
    const shoot = make(plants.sprout, { color: "#a4dc54", stem: "#6aa048" }, land, {});
    world.add("shoot", shoot, { X: 0, Y: 570, Depth: 6, Family: 4, Count: [1, 8], Places: [[-326, 2, 1.15], [314, 2, -1.15], [-232, 2, 0.8], [-520, 0, 1.2], [500, 0, -1.2], [-740, 2, 1.2], [760, 0, 1.1], [-1080, 0, -1.1]] });
    world.add("horsetail", scene.shadow(jointed[0], [[0, 20]]), { X: 0, Y: 560, Depth: 4, Motion: "Sway", Seconds: 12, Family: 4, Count: [1, 7], Places: [[-204, 0, 0.84], [232, 0, 0.9], [-420, 0, 1.1], [440, 0, 1.1], [-700, 0, 1.1], [700, 0, 1.1], [980, 0, 1.1]] });

    // ---- fungi: small ones at first, then those that eat wood
    const cap = make(plants.mushroom, { color: "#f0b070", dots: null, wide: 0.7 }, land, { size: 0.6 });
    // One mushroom drawn three times at different sizes makes the group, so a change to cap
    // reaches all of them.
    world.add("cap", scene.shadow(together([[cap, 0, 0], [cap, 14, 1, 0.66], [cap, -12, 1, 0.6]]), [[2, 22]]), { X: 0, Y: 570, Depth: 6, Family: 5, Count: [2, 10], Places: [[-292, 0, 1], [238, 0, 1], [-48, 0, 0.7], [334, 0, 1], [480, 0, 1], [-480, 0, 1], [680, 0, 1], [-660, 0, 1], [1060, 0, 1], [-980, 0, 1]] });
    const stump = make(props.log, { stump: true, color: "#96684e", wood: "#f0c88c" }, land, { size: 1.05, pitch: 0.28 }), hat = make(plants.mushroom, { color: "#f0503e" }, land, { size: 0.56 }), shelf = make(() => {
        const body = new old.Body();
        // Three flat discs, one over the other and smaller towards the top. Each is 3.4 thick to
        // either side of its centre, so the first ends at 3.4 and the next begins at 6.6, which
        // leaves air between the shelves.
        for (const [x, y, r] of [[0, 0, 12], [5, 10, 10], [-4, 19, 8]])
            body.ball([x, y, 0], [r, 3.4, r], { color: "#ffb84a", to: "#e8703a", k: 0.6 });
        return body;
    }, {}, land, { pitch: 0.35 });
    // Unlike in the sculpted bodies, a negative y here means higher up. The stump comes first, so
    // the hats near -40 sit on its top and the shelves cling to its sides, while the hats with y 3
    // or 4 stand on the ground beside it.
    const eaten = together([[stump, 0, 0], [hat, -7, -40, 1], [hat, 9, -38, 0.7], [shelf, 19, -14, 0.9], [shelf, -20, -10, 0.7], [hat, 32, 3, 1.05], [hat, 45, 4, 0.66], [hat, -34, 4, 0.8]]);
    world.add("wood-eaters", scene.shadow(eaten, [[0, 60]], { colour: "#12302a" }), { X: 0, Y: 567, Depth: 5, Research: 507, Family: 5, Count: [1, 6], Places: [[-142, 0, 0.98], [420, 0, 1.15], [-430, 0, 1.15], [820, 0, -1.15], [-880, 0, -1.15], [1160, 0, 1.15]] });
    // Two logs lie side by side and the third rests on them at -22. The fungi follow in the list,
    // because they have to cover the bark.
    const pile = together([[trunk, -30, 0], [trunk, 42, 2, 0.95], [trunk, 6, -22, 0.95], [hat, -36, -24, 0.9], [hat, -20, -25, 0.6], [hat, 40, -42, 0.85], [hat, 4, -46, 0.62], [shelf, 56, -14, 0.7]]);
    world.add("wood-pile", scene.shadow(pile, [[0, 90]], { colour: "#12302a" }), { X: 0, Y: 568, Depth: 5, Research: 507, Count: [4, 4], Places: [[160, 0, 0.62], [-680, 0, 1], [640, 0, 1], [-1180, 0, 1]] });

    // ---- animals of the land
    const crawl = make(old.millipede, { color: "#d8684a", parts: 18 }, land, { size: 0.92 });
    world.add("millipede", scene.shadow(crawl, [[0, 70]], { colour: "#12302a" }), { X: 0, Y: 566, Depth: 7, Motion: "Walk", Range: [22, 0], Seconds: 24, Family: 3, Count: [1, 5], Places: [[52, 0, 1], [-560, 0, 1.2], [560, 0, 1.2], [920, 0, 1.2], [-940, 0, 1.2]] });
    const newt = make(animals.crawler, { color: "#f0a83a", spot: "#c8503a" }, land, { size: 0.56 });
    world.add("salamander", scene.shadow(newt, [[0, 44]], { colour: "#12302a" }), { X: 0, Y: 572, Depth: 7, Motion: "Walk", Range: [16, 0], Seconds: 19, Family: 3, Count: [1, 5], Places: [[-248, 0, 1], [268, 0, 0.9], [-760, 0, 1.2], [740, 0, 1.2], [1090, 0, 1.2]] });

    // ---- the hero and its like
    const hero = old.dragonfly(land, { size: 1.4 });
    // With "destination-over" the glow goes only behind the dragonfly. Drawn the usual way it
    // would veil the wings and the body.
    world.add("dragonfly", scene.over(hero, own => { own.globalCompositeOperation = "destination-over"; glow(own, -10, 0, 190, "#fffde0", 0.5); }, { grow: 30 }), { X: 22, Y: 322, Depth: 6, Motion: "Hover", Range: [14, 11], Seconds: 8, Research: 307 });
    const lesser = [old.dragonfly(land, { size: 0.5, color: "#4a8af0", dark: "#4a3aa0", eyes: "#f0a03a" }), scene.haze(old.dragonfly(land, { size: 0.34, color: "#f0b03a", dark: "#b8603a" }), mist, 0.3)];
    // X and Y are 0 here, so the places hold full sheet positions instead of small offsets from a
    // shared base line.
    world.add("dragonfly-blue", lesser[0], { X: 0, Y: 0, Depth: 5, Motion: "Fly", Range: [46, 16], Seconds: 22, Research: 307, Family: 3, Count: [1, 6], Places: [[-206, 306, 1], [216, 482, 0.8], [600, 330, 1.3], [-620, 360, 1.3], [940, 380, 1.3], [-960, 320, 1.3]] });
    world.add("dragonfly-gold", lesser[1], { X: 0, Y: 0, Depth: 2, Motion: "Fly", Range: [60, 14], Seconds: 30, Research: 307, Count: [4, 4], Places: [[196, 210, 1], [-110, 180, 0.8], [760, 240, 1.2], [-800, 220, 1.2]] });

    // ---- bubbles of the swamp: they rise from the mud and shine above the water
    const swimmer = make(animals.microbe, { kind: "rod", color: "#3ac8e8", to: "#a0f4ff", hair: 7 }, sea, { size: 0.8, low: 0 });
    const bubble = tiny.lens([[swimmer, 0, 0, 1, { turn: -0.3 }]], { r: 30, colour: "#d8ffa0", halo: "#c8ff7a" });
    world.add("bubble", bubble, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [8, 16], Seconds: 8, Research: 108, Family: 1, Count: [2, 9], Places: [[-66, 950, 1], [176, 846, 0.72], [-200, 808, 0.6], [560, 900, 1.1], [-560, 880, 1.1], [820, 800, 1], [-860, 820, 1], [1100, 900, 1], [-1120, 900, 1]] });
    world.add("bubbles", tiny.bubbles({ high: 330, wide: 34, count: 19, colour: "#e4ffb0", size: 1.15 }), { X: 0, Y: 880, Depth: 6, Motion: "Hover", Range: [3, 10], Seconds: 6, Research: 108, Count: [7, 7], Places: [[-84, 0, 1], [166, -20, 0.9], [-500, 0, 1], [520, 0, 1], [-900, 0, 1], [860, 0, 1], [1160, 0, 1]] });
    const wisp = (() => {
        const s = sheet(110, 110);
        s.translate(55, 55);
        // The wide green light comes first and the small white core over it. The radius of 54 just
        // fits the half width of 55.
        glow(s, 0, 0, 54, "#d8ff8a", 0.8);
        glow(s, 0, 0, 18, "#ffffff", 0.95);
        return thing(s.canvas, 55, 55);
    })();
    world.add("wisp", wisp, { X: 0, Y: 0, Depth: 5, Motion: "Hover", Range: [12, 10], Seconds: 9, Research: 108, Count: [8, 8], Places: [[-110, 520, 0.5], [138, 508, 0.42], [-284, 480, 0.4], [480, 510, 0.6], [-480, 500, 0.6], [760, 490, 0.6], [-760, 510, 0.6], [1020, 500, 0.6]] });

    // ---- the palaces of single cells
    const grain = make(old.riceShell, {}, sea, { size: 0.82, low: 0.15 }), plain = make(old.riceShell, { face: false, color: "#ffe4c8", line: "#c88a7a" }, sea, { size: 0.66, low: 0.15 });
    // The plain shells are listed first and lie higher, so the two grains at the bottom are
    // painted in front and their faces stay uncovered.
    const heap = together([[plain, -46, -9, 0.9, { turn: -0.5 }], [plain, 44, -10, 0.95, { turn: 0.42 }], [plain, -16, -15, 1, { turn: 0.35 }], [plain, 20, -16, 0.9, { turn: -0.62 }], [plain, 2, -6, 1, { turn: 0.1 }], [grain, 34, 0, 0.8, { turn: -0.2 }], [grain, -30, -1, 1, { turn: 0.16 }]]);
    world.add("rice-shells", scene.shadow(heap, [[0, 52]], { colour: "#2a2a20" }), { X: 0, Y: 1164, Depth: 8, Research: 608, Family: 6, Count: [2, 10], Places: [[8, 0, 1.05], [-216, -6, 0.8], [132, -34, 0.66], [286, 6, 0.8], [560, 0, 1.2], [-560, 0, 1.2], [820, 0, 1.2], [-800, 0, 1.2], [1080, 0, 1.2], [-1060, 0, 1.2]] });

    // ---- animals of the water
    world.add("newt", make(old.newt, { color: "#f08a3a" }, sea, { size: 1.22 }), { X: 0, Y: 806, Depth: 7, Motion: "Swim", Path: [-20, 16, -24], Seconds: 56 });
    const thorn = make(animals.fish, { shark: true, long: 2.3, tall: 1.1, color: "#8a7ad0", belly: "#e8dcff", fin: "#6a5ab0" }, sea, { size: 0.86 });
    world.add("shark", thorn, { X: 210, Y: 940, Depth: 6, Motion: "Swim", Range: [70, 14], Seconds: 46, Count: [3, 3], Places: [[0, 0, 1], [640, -100, 1.3], [-980, -60, 1.3]] });
    const gold = make(animals.fish, { color: "#ffc83a", fin: "#ff8a3a", long: 1.3, tall: 0.85 }, sea, { size: 0.78 });
    // The 11 given to places has to agree with the 11 in Count.
    world.add("goldfish", gold, { X: -110, Y: 716, Depth: 6, Motion: "School", Range: [80, 18], Seconds: 42, Family: 3, Count: [3, 11], Places: places(chance(3), 11, 150, 44, 52, { sizes: [0.72, 1] }) });
    for (const X of [-780, 760])
        world.add("goldfish", gold, { X, Y: 780, Depth: 7, Motion: "School", Range: [140, 30], Seconds: 50, Family: 3, Count: [3, 9], Places: places(chance(X + 900), 9, 150, 70, 52, { sizes: [0.9, 1.2] }) });
    const shadowy = make(animals.fish, { color: "#5aa080", long: 1.4 }, sea, { size: 0.4 });
    // places yields x, y and size for each fish. The eighteen are joined into one picture before
    // the haze, so they swim as a single thing and cost one entry in the world.
    world.add("far-school", scene.haze(together(places(chance(5), 18, 130, 28, 26, { sizes: [0.7, 1] }).map(([x, y, size]) => [shadowy, x, y, size])), "#4a9a80", 0.5), { X: 170, Y: 726, Depth: 5, Motion: "Swim", Range: [50, 8], Seconds: 70, Count: [3, 3], Places: [[0, 0, 1], [-900, 40, 1], [980, 20, 1]] });
    old.drift(world, { archeans: ["#ffd04a", 1070, 1120], bacteria: ["#d0ff7a", 1000, 1050], protists: ["#c8fff0", 760, 960] });
    // Has to stay behind the last add. Because it is awaited, a failure in it also fails this
    // function.
    await world.finish();
}
