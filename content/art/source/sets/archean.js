// The Archean: an evening of lava under a huge moon, and one cell in an empty sea.
import { alpha, chance, glow, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { light, seaLight } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { Body, make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { World } from "../lib/world.js";

/**
 * Paints the Archean world on two shared sheets and lists the things that move or stand in it.
 * Later strokes cover earlier ones, so the back sheet is built from far to near: sky, land and
 * shore, then the sea down to its floor. The line functions that scene.hill and scene.seabed give
 * back tell later steps where to set rocks, smokers and lava. After the sheets come the things,
 * each a picture with an entry handed to world.add. Saving comes last, as world.finish writes out
 * whatever the sheets and the list hold at that moment.
 */
export default async function (job) {
    const world = new World("archean", job), { back, front } = world, random = chance(1);
    // Three lights for one world: land for what stands above the water, sea for the cells and
    // microbes, deep for the rocks, smokers and stones on the sea floor. A picture is made under
    // one of them, so moving a thing from shore to sea floor means making it again.
    const land = light({ from: [0.45, 0.5, 0.62], key: "#ffd2b0", sky: "#b46aa8", ground: "#b04a38", rim: "#ffb46a", rimShare: 2.2, low: "#3a1a3c", lowShare: 0.35 });
    const sea = seaLight("#12404c", { key: "#f0fff4", sky: "#8ae8d0", ground: "#2f6070", rim: "#c8fff0" });
    const deep = light({ from: [0.1, 0.9, 0.45], key: "#a8e8dc", sky: "#5aa8a8", ground: "#a84a30", rim: "#ffb070", rimShare: 1.4, low: "#141c30", lowShare: 0.45 });

    // ---- the back sheet: the sky
    scene.sky(back, [[0, "#1c0f3c"], [0.16, "#451a56"], [0.36, "#8c2c5a"], [0.54, "#cf4c4c"], [0.7, "#f58040"], [0.84, "#ffb85a"], [1, "#ffd486"]]);
    scene.stars(back, { count: 460, until: 330, seed: 2 });
    scene.streaks(back, { colour: "#ff9a6a", top: 250, bottom: 440, strength: 0.42 });
    // The 128 comes back as sunX for the far range and for the mirror on the water, so moving the
    // moon means changing those two as well.
    const moonX = 128, moonY = 262, r = 132;
    glow(back, moonX, moonY, 460, "#ffb078", 0.55);
    glow(back, moonX, moonY, 190, "#ffe8c0", 0.5);
    // Each crater is [x, y, size], counted from the moon's middle. x and y must stay inside the
    // radius, or the square root below gives NaN. The outermost, [66, -104], leaves 17424 - 15172
    // = 2252, so z is about 47.
    const craters = [[-52, 44, 30], [44, 12, 38], [-22, -66, 27], [40, -74, 22], [18, 84, 19], [-34, 96, 13], [80, 62, 15], [-84, -28, 16], [6, 24, 10], [86, -32, 12], [-92, 28, 11], [-60, -92, 12], [4, -20, 8], [66, -104, 10]];
    const moon = make(() => {
        const body = new Body().ball([0, 0, 0], r, { color: "#fff0d0", to: "#f0b090" });
        for (const [x, y, size] of craters) {
            // z lifts the point onto the ball's surface, then the factor pushes it outwards by
            // about 0.55 of the crater's size, since 132 * 0.0042 = 0.55. For size 38 the middle
            // of the cut lies some 21 outside the ball, which leaves a shallow bowl instead of
            // half a sphere.
            const z = Math.sqrt(r * r - x * x - y * y), at = [x, y, z].map(value => value * (1 + size * 0.0042));
            body.cut(at, [size, size, size * 0.8], { color: "#e0a088", k: 7 });
        }
        return body;
    }, {}, light({ from: [-0.35, 0.6, 0.75], key: "#fffaf0", sky: "#ffd0c0", ground: "#e88a68", rim: "#fffaf0", rimShare: 0.8, low: "#f0784a", lowShare: 0.4 }), { shade: 0.5, gloss: 0.03, bump: 0.9, bumpSize: 14 });
    // source-atop paints only where the moon already has pixels, so this glow brightens its face
    // without spilling past the edge.
    const bright = scene.over(moon, own => {
        own.globalCompositeOperation = "source-atop";
        glow(own, -46, -52, 190, "#fff6da", 0.72);
    });
    put(back, scene.haze(bright, "#f57c48", 0, 0.66), moonX, moonY);
    const clouds = light({ from: [0.1, 0.3, 0.6], key: "#ffb08a", sky: "#a84a70", ground: "#ff9a5a", rim: "#ffe0a0", rimShare: 1.5, lowShare: 0 });
    scene.clouds(back, clouds, [
        [-10, 420, 0.62, { shape: 2, opacity: 0.8 }], [300, 430, 1.05, { shape: 0 }], [-372, 436, 1.2, { shape: 3 }], [-640, 400, 0.8, { shape: 2 }], [-930, 430, 1.3, { shape: 0 }], [-1200, 410, 1.1, { shape: 3 }], [560, 410, 0.8, { shape: 2 }], [860, 436, 1.35, { shape: 3, mirror: true }], [1180, 420, 1.2, { shape: 0, mirror: true }],
    ], { colour: "#e87a6a", base: "#ff9a5a" });

    // ---- land: fire mountains, black rock and lava down to the sea
    scene.range(back, { y: 462, high: 40, seed: 3, peaks: 0.5, wide: 170, colour: "#c4504a", mist: "#ffa45a", rim: "#ffd090", sunX: 128 });
    // Three volcano shapes are made once and drawn again at several sizes. fire falls back on cone
    // when no shape is named.
    const cone = make(plants.volcano, { color: "#54289a", lava: "#ff6a26" }, land, { scale: 2.5 }), low = make(plants.volcano, { color: "#5a2a8a", lava: "#ff6a26", wide: 1.5 }, land, {}), steep = make(plants.volcano, { color: "#582a92", lava: "#ff6a26", wide: 0.72 }, land, {}), ash = scene.smoke({ lit: "#ffe0c8", color: "#c89ab0", to: "#6a3a72" });
    // x and y are the mountain's foot, and the glows and smoke are measured up from it by size: at
    // y 500 and size 0.74 the wide glow sits at 500 - 108 = 392. share is the haze, so a larger
    // one looks further off. The order matters: glows over the mountain, smoke over the glows. The
    // mountain is mirrored from x 300 and its smoke from 0, so the one at 282 turns only its
    // smoke.
    const fire = (x, y, size, share, what = cone, smoke = 1) => {
        put(back, scene.haze(what, "#f08048", share, share * 1.7), x, y, size, { mirror: x > 300 });
        glow(back, x, y - 146 * size, 130 * size, "#ff7a2e", 0.6, 0.7);
        glow(back, x, y - 138 * size, 46 * size, "#fff0a0", 0.75, 0.6);
        put(back, scene.haze(ash, "#e8785a", 0.08 + share * 0.8), x, y - 134 * size, smoke * size * 0.86, { mirror: x > 0 });
    };
    fire(282, 500, 0.66, 0.3);
    fire(600, 500, 0.74, 0.3, steep, 0.6);
    fire(-540, 498, 0.7, 0.36, low, 0.5);
    fire(900, 508, 1.36, 0.14, low, 0.5);
    fire(-1090, 502, 1.3, 0.2, steep, 0.6);
    scene.mist(back, { y: 486, colour: "#ffb070", strength: 0.42 });
    // The main volcano comes after the mist and with hardly any haze, so it stands clear in front
    // of the five before it.
    fire(-186, 524, 1.5, 0.03);
    scene.hill(back, { y: 506, high: 9, seed: 5, wide: 300, top: "#6a2c50", bottom: "#3a1a3c", rim: "#ff9a5a" });
    scene.mist(back, { y: 512, colour: "#ff8a4a", strength: 0.22, seed: 3 });
    // ground(x) gives the height of this hill's line at x. The crusts below need it to lie on the
    // slope instead of floating over it.
    const ground = scene.hill(back, { y: 532, high: 8, seed: 8, wide: 260, top: "#4c2448", bottom: "#1e0f28", rim: "#ff8a4a" });
    const slag = make(plants.rock, { color: "#6a4068" }, land, {}), slab = make(plants.rock, { color: "#58365e", wide: 1.5, tall: 1.4, seed: 4 }, land, {}), spire = make(plants.rock, { color: "#644062", wide: 0.9, tall: 2.3, seed: 6 }, land, {});
    for (let i = 0; i < 120; i++) { // crusts of cooled lava
        // d is nearness. At 0 a crust lies 8 under the hill line at half size, at 1 it lies 40
        // under it at one and a half times the size, so the slope seems to come towards the
        // viewer.
        const x = random.range(-1280, 1280), d = random(), y = ground(x) + 8 + d * 32;
        back.fillStyle = alpha(random() < 0.5 ? "#7a3a58" : "#160a20", 0.4);
        // An end angle of 7 is more than a full turn, which canvas draws as one closed ellipse.
        // The same trick is used for the other round shapes here.
        back.beginPath(); back.ellipse(x, y, random.range(6, 20) * (0.5 + d), random.range(1.4, 3.2) * (0.5 + d), 0, 0, 7); back.fill();
    }
    // Each stream runs from top to bottom as points of [x, y, half width]. The last point must be
    // the one at the shore, at y 576, because the steam is placed from it.
    const streams = [[[-96, 520, 2.5], [-60, 527, 4], [-84, 538, 5], [-34, 549, 7], [-52, 560, 9], [-16, 576, 15]], [[246, 508, 1.5], [262, 520, 3], [244, 532, 3.5], [268, 546, 5], [250, 560, 7], [262, 576, 10]], [[-300, 526, 1.5], [-316, 540, 3], [-296, 554, 4], [-310, 576, 7]],
        [[600, 508, 2], [640, 522, 3], [612, 536, 5], [654, 552, 6], [640, 576, 11]], [[1100, 510, 3], [1060, 524, 4], [1094, 538, 6], [1040, 554, 8], [1056, 576, 14]], [[-1080, 510, 2], [-1120, 526, 4], [-1086, 542, 5], [-1130, 576, 10]], [[-560, 506, 2], [-530, 524, 3], [-556, 542, 4], [-520, 576, 8]]];
    // Widened by half for drawing only. The steam further down still reckons with the widths as
    // listed.
    scene.lava(back, streams.map(stream => stream.map(([x, y, half]) => [x, y, half * 1.5])));
    // A wall of basalt at the left, where the lava falls into the sea.
    const wall = make(plants.cliff, { color: "#5e3a60", grass: "#7a4a6a", seed: 4 }, land, { scale: 2 });
    // Two copies of one wall: the hazier one behind, then a mirrored, clearer one nearer. The lava
    // falls over both at x -842, and its glow and the middle steam cloud use the same x.
    put(back, scene.haze(wall, "#d0604a", 0.16), -880, 560, 1.35);
    put(back, scene.haze(wall, "#d0604a", 0.04), -770, 572, 1.05, { mirror: true });
    scene.waterfall(back, -842, 398, 574, 26, { colour: "#ffd05a", shade: "#ff5a1e", seed: 3 });
    glow(back, -842, 480, 130, "#ff7a2e", 0.5, 1.2);
    // Rocks along the shore as [picture, x, y, size]. The two smallest, at y 560 and 566, sit a
    // little higher than the others and so read as further back.
    for (const [what, x, y, size] of [[slab, -338, 574, 1.25], [slag, -168, 573, 0.8], [slag, 106, 572, 0.78], [spire, 322, 576, 1.0], [slab, 348, 578, 1.2], [slag, 206, 566, 0.5], [slag, -236, 560, 0.44], [slab, -640, 574, 1.2], [spire, -690, 572, 0.9], [slag, -450, 572, 1], [slag, 460, 572, 1.1], [spire, 520, 574, 1.1], [slab, 740, 574, 1.3], [slab, 1190, 576, 1.4], [spire, 1240, 576, 1.2], [slag, 980, 572, 1], [slab, -1210, 576, 1.4], [slag, -1000, 572, 0.9]])
        put(back, scene.shadow(what, [[0, 44]], { colour: "#12061c" }), x, y, size);
    scene.mirror(back, { tint: "#a8483c", share: 0.12, sunX: 128, glitter: "#ffe0a0", seed: 4 });
    // The sea boils where they meet.
    const steam = light({ from: [0.35, 0.7, 0.6], key: "#fff4ea", sky: "#f0b0b8", ground: "#ff9a70", rim: "#fff0d0", rimShare: 1.2, lowShare: 0 });
    // Two puffs for each stream, with different shapes because the second takes the next number
    // modulo 4, then three fixed ones at the foot of the lava fall.
    scene.clouds(back, steam, [...streams.flatMap((stream, i) => {
        // The first stream ends at x -16 with half width 15, so its puffs stand at -16 - 9 = -25
        // and -16 + 27 = 11, the larger at size 0.525.
        const [x, , half] = stream.at(-1);
        return [[x - half * 0.6, 592, half * 0.035, { shape: i % 4 }], [x + half * 1.8, 594, half * 0.026, { shape: (i + 1) % 4, mirror: true }]];
    }), [-842, 596, 0.8, { shape: 0 }], [-780, 598, 0.6, { shape: 1 }], [-910, 598, 0.55, { shape: 3 }]], { colour: "#fff0e8", base: "#f0a8a0", seed: 7, foot: 0.8 });

    // ---- the sea: green, clear above and dark below
    scene.sea(back, { stops: [[0, "#9adcc0"], [0.1, "#62bca8"], [0.34, "#2c8288"], [0.62, "#1c5668"], [0.86, "#1b3850"], [1, "#1c2540"]], beams: 9, beam: "#e4ffe8", strength: 0.36, lean: -0.14, dim: "#0c3a4c", bright: "#5ad0b0", motes: 300 });
    // The order counts: smoker picks a chimney by its index and looks up the mouth's height under
    // the same index.
    const chimney = [make(props.smoker, { color: "#84567c", glow: "#ffb84a" }, deep, {}), make(props.smoker, { color: "#7a4e7a", glow: "#ffb84a", tall: 1.3, seed: 3 }, deep, {}), make(props.smoker, { color: "#74506a", glow: "#ffc05a", tall: 0.8, seed: 5 }, deep, {})];
    // Twenty dark puffs that rise, widen and fade. Puff 0 has radius 17 * size at the mouth; puff
    // 19 is 247 * size higher with radius 66 * size and a twentieth of the strength. The sideways
    // sway grows with i, so the column starts narrow and loosens.
    const plume = (x, y, size, dark = 0.5) => {
        // Seeded from x, so a smoker keeps its plume when others are added or moved. The 2000
        // keeps the seed above zero down to the world's left edge at -1280.
        const puffs = chance(x + 2000);
        for (let i = 0; i < 20; i++)
            glow(back, x + Math.sin(i * 0.5 + x) * i * 1.6 * size + puffs.range(-4, 4), y - i * 13 * size, (17 + i * 2.6) * size, "#1a2036", dark * 0.8 * (1 - i / 20), 1.1);
    };
    const smoker = (which, x, y, size, share) => {
        // Heights of the mouth for tall 1, 1.3 and 0.8: 110, 143 and 88. Change a chimney's tall
        // and its number here has to follow, or smoke and glow leave the mouth.
        const up = [110, 143, 88][which] * size;
        // Smoke and glow go behind the chimney, and a second small glow goes over its mouth
        // afterwards. A larger share hazes the stone and weakens all of these: at 0.46 the plume
        // gets 0.55 * 0.54, about 0.3.
        plume(x, y - up, size, 0.55 * (1 - share));
        glow(back, x, y - up + 4, 84 * size, "#ff9a3a", 0.75 * (1 - share * 0.6));
        put(back, scene.shadow(scene.haze(chimney[which], "#27687a", share), [[0, 46]], { colour: "#0a1020" }), x, y, size);
        glow(back, x, y - up - 1, 26 * size, "#ffe8a0", 0.8 * (1 - share * 0.5));
    };
    const ridge = scene.seabed(back, { y: 1046, high: 16, seed: 6, top: "#2f6474", bottom: "#204456", light: "#a0f0e0", strength: 0.22, grains: 160, edge: "#6ac0b8" });
    // One random stream feeds the far boulders, the small stones and the last row at the sides, in
    // that order. One draw more or less in an early loop moves everything after it.
    const deepRandom = chance(9);
    // The far smokers stand 10 below the ridge line and are painted before the near floor, which
    // may then cover their feet.
    for (const [which, x, size] of [[1, -268, 0.8], [0, 286, 0.74], [2, -420, 0.8], [1, 560, 0.9], [0, 690, 0.7], [1, -660, 0.85], [0, -900, 0.8], [2, 900, 0.9], [1, 1130, 0.9], [0, -1160, 0.8]])
        smoker(which, x, ridge(x) + 10, size, 0.46);
    const boulders = [make(plants.rock, { color: "#7a5494" }, deep, {}), make(plants.rock, { color: "#684684", wide: 1.5, tall: 1.3, seed: 3 }, deep, {}), make(plants.rock, { color: "#8a5a90", tall: 2, seed: 7 }, deep, {})];
    for (let i = 0; i < 24; i++) {
        // Steps of 109 carry 24 boulders from -1250 to 1257. The shift of at most 30 either way is
        // less than half a step, so they stay in order and spread out.
        const x = -1250 + i * 109 + deepRandom.range(-30, 30);
        put(back, scene.haze(boulders[i % 3], "#27606e", 0.4), x, ridge(x) + 14, deepRandom.range(0.5, 1));
    }
    const floor = scene.seabed(back, { y: 1128, high: 10, seed: 3, top: "#6a4876", bottom: "#24142e", light: "#ffe0c0", strength: 0.2, grains: 700, edge: "#ff9a6a", ripples: 0.3 });
    // Cracks of glowing lava as [start x, number of points, slope]. Points are 22 apart and begin
    // about 30 under the floor line.
    scene.lava(back, [[-250, 6, 0.1], [-20, 7, -0.06], [190, 5, 0.12], [-560, 7, 0], [520, 7, 0.1], [840, 6, -0.1], [-860, 7, 0.1], [1120, 6, 0], [-1130, 6, -0.08]].map(([x, count, turn]) => {
        const own = chance(x + 5000);
        // The sine makes the crack thin at both ends and thick in the middle: with 6 points the
        // first is 1.2 and the third 3.0. The added 0.5 keeps the ends from vanishing.
        return Array.from({ length: count }, (_, i) => [x + i * 22, floor(x) + 30 + turn * i * 22 + own.range(-7, 7), 2.6 * Math.sin((i + 0.5) / count * Math.PI) + 0.5]);
    }), { flat: 0.7, strength: 0.95 });
    // lower is how far below the floor line the foot stands, so a larger number brings the smoker
    // nearer to the viewer.
    for (const [which, x, size, lower] of [[0, -164, 1.42, 14], [2, 206, 1.3, 20], [1, -520, 1.3, 20], [0, 440, 1.3, 14], [2, 610, 1.2, 50], [1, 800, 1.35, 20], [0, 1010, 1.2, 40], [1, -760, 1.4, 30], [2, -640, 1.1, 60], [0, -1010, 1.4, 20], [1, 1210, 1.3, 26], [2, -1200, 1.4, 40]])
        smoker(which, x, floor(x) + lower, size, 0.02);
    for (const [which, x, size, lower] of [[1, -340, 1.3, 44], [0, -86, 0.6, 40], [0, 60, 0.9, 52], [2, 330, 1.3, 44], [1, 300, 0.8, 60]])
        put(back, scene.shadow(boulders[which], [[0, 52]], { colour: "#080614", strength: 0.6 }), x, floor(x) + lower, size);
    for (let i = 0; i < 44; i++) {
        // Within 380 of the middle the stones stay small and close to the floor line, 8 to 50
        // under it at size 0.25 to 0.5. Further out they reach down to 140 and gain 0.4 in size.
        const x = -1270 + i * 59 + deepRandom.range(-20, 20), lower = Math.abs(x) > 380 ? deepRandom.range(20, 140) : deepRandom.range(8, 50);
        put(back, scene.shadow(deepRandom.pick(boulders), [[0, 40]], { colour: "#080614", strength: 0.5 }), x, floor(x) + lower, deepRandom.range(0.25, 0.5) + (Math.abs(x) > 380 ? 0.4 : 0));
    }

    // Wider cracks, 104 under the floor line instead of 30, so they look nearer. The starting
    // points leave the middle free, between -320 and 430.
    scene.lava(back, [-1180, -960, -700, -470, 430, 660, 930, 1150].map(x => Array.from({ length: 7 }, (_, i) => [x + i * 25, floor(x) + 104 + Math.sin(i * 1.7 + x) * 9, 4.4 * Math.sin((i + 0.5) / 7 * Math.PI) + 0.6])), { flat: 0.7 });
    for (let i = 0; i < 26; i++) { // beside the portrait window one sees further down
        // Odd numbers go right and even ones left, each pair further out, from about 420 to 1245.
        // Even with the shift they stay beyond 400.
        const x = (i % 2 ? 1 : -1) * (420 + i * 33 + deepRandom.range(-14, 14));
        // i * 31 % 82 is worked out before it is added, so the depths jump about instead of
        // forming a slope: 0, 31, 62, 11 and so on, on top of 70.
        put(back, scene.shadow(deepRandom.pick(boulders), [[0, 50]], { colour: "#080614", strength: 0.55 }), x, floor(x) + 70 + i * 31 % 82, deepRandom.range(0.7, 1.3), { mirror: i % 3 === 0 });
    }

    // ---- the front sheet
    scene.edge(front, { colour: "#fff4e0", below: "#b8f0d0" });

    // ---- in the sky
    const stone = tiny.meteor({ long: 150, angle: 0.62 }), small = tiny.meteor({ long: 90, angle: 0.62, size: 0.6 });
    // The fall of 150 across and 107 down has the angle 0.62 given to both meteors, as 150 *
    // tan(0.62) is about 107. Change one and the meteor no longer flies along its tail. The
    // repeated names share one saved picture and differ only in their entries.
    for (const [picture, X, Y, Every] of [["meteor", -330, 110, 7], ["meteor-small", -140, 120, 9], ["meteor-small", 230, 130, 11], ["meteor", -900, 120, 8], ["meteor", 620, 120, 10], ["meteor-small", 1000, 130, 6]])
        world.add(picture, picture === "meteor" ? stone : small, { X, Y, Depth: 0, Motion: "Fall", Range: [150, 107], Every });

    // ---- 101: a bubble with a spark, then the first cell around it
    const X = 0, Y = 836;
    // Zero lies in the middle of the 220 sheet, so the widest glow, of radius 110, just reaches
    // the edges.
    const spark = (() => {
        const s = sheet(220, 220);
        s.translate(110, 110);
        glow(s, 0, 0, 110, "#ffcf7a", 0.7);
        glow(s, 0, 0, 26, "#fff4c8", 1);
        glow(s, 0, 0, 12, "#ffffff", 1);
        tiny.skin(s, 31, "#ffe0a0");
        s.strokeStyle = alpha("#fff0c8", 0.4);
        s.lineWidth = 1.8;
        s.beginPath(); s.arc(0, 0, 62, 0, 7); s.stroke();
        return thing(s.canvas, 110, 110);
    })();
    // Spark and cell have the same X, Y, Range and Seconds, so both are given the same movement
    // and the spark stays in the cell's middle. Its lower Depth puts it first in the list.
    world.add("spark", spark, { X, Y, Depth: 6, Motion: "Hover", Range: [6, 8], Seconds: 7 });
    world.add("cell", tiny.cell(sea, { r: 68, colour: "#84f4e0", rings: [104, 140, 176], halo: 150 }), { X, Y, Depth: 7, Motion: "Hover", Range: [6, 8], Seconds: 7, Research: 101 });
    const small1 = tiny.cell(sea, { r: 21, colour: "#84f4e0", halo: 36, beads: ["#ff9ad0", "#b08aff"], seed: 4 });
    // Places are [x, y, size] counted from X and Y. Both are 0 here, so these are full world
    // coordinates, while the hot springs have Y 570 and places close to 0. The 9 in Count matches
    // the nine places.
    world.add("small-cell", small1, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [14, 12], Seconds: 9, Research: 101, Family: 1, Count: [2, 9], Places: [[150, 934, 1], [-128, 744, 0.8], [110, 716, 0.66], [-210, 900, 1.1], [262, 820, 0.8], [565, 760, 1.35], [-585, 820, 1.76], [-1060, 780, 1.62], [1040, 780, 1.76]] });

    // ---- 102: hot springs, and those who love them
    const pool = scene.shadow(make(props.spring, { color: "#d8a498", water: "#4ff0dc", ring: "#ffa02e" }, land, {}), [[0, 62]], { colour: "#12061c" });
    const steaming = together([[pool, 0, 0], [wisp(), 0, -22]]);
    // With no Motion, world.add reckons from the foot instead of the middle, so Y is the ground
    // the spring stands on.
    world.add("hot-spring", steaming, { X: 0, Y: 570, Depth: 4, Research: 102, Count: [6, 6], Places: [[-244, 0, 0.95], [172, -4, 0.62], [-420, 0, 1.1], [560, 0, 1.1], [940, 0, 1], [-1060, 0, 1.1]] });
    const warm = tiny.shining(make(animals.microbe, { kind: "amoeba", color: "#ff8a2e", to: "#ffd060" }, sea, { size: 0.8, low: 0.05 }), "#ffa040", 44, 0.6);
    world.add("heat-lover", warm, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [8, 7], Seconds: 6, Research: 102, Family: 1, Count: [2, 8], Places: [[-176, 946, 0.95], [216, 988, 0.8], [-258, 920, 0.6], [270, 940, 0.6], [-445, 990, 1.35], [655, 990, 1.35], [-1010, 940, 1.35], [1240, 985, 1.35]] });

    // ---- 103: methane bubbles from the ground, with those who make them
    const column = tiny.bubbles({ high: 250, wide: 34, count: 17, colour: "#ffe6b0", seed: 2 });
    const maker = make(animals.microbe, { kind: "rod", color: "#f0b03a", to: "#ffe07a", hair: 9 }, sea, { size: 0.72, low: 0.1 });
    // The bubbles go in first, so both microbes lie over the column. They are one picture, the
    // upper one smaller and turned the other way.
    world.add("methane", together([[column, 0, 0], [maker, 4, 112, 1, { turn: -0.2 }], [maker, -12, 22, 0.6, { turn: 0.4 }]]), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [5, 14], Seconds: 8, Research: 103, Count: [4, 4], Places: [[-70, 1010, 0.72], [116, 1006, 0.86], [445, 990, 1.35], [-655, 990, 1.49]] });
    world.add("bubbles", tiny.bubbles({ high: 230, wide: 26 }), { X: 0, Y: 0, Depth: 5, Motion: "Hover", Range: [4, 12], Seconds: 9, Count: [5, 5], Places: [[-288, 800, 0.9], [296, 850, 0.8], [-196, 830, 0.7], [425, 840, 1.15], [-445, 840, 1.15]] });

    // ---- 201 and 202: walls, and a taste for light
    const rod = make(animals.microbe, { kind: "rod", color: "#3ac07a", to: "#a8f08a", hair: 0 }, sea, { size: 1 });
    // Three round-ended strokes on one line, 36, 32 and 28 wide, leave rings that read as a wall
    // around the rod.
    const walled = (() => {
        const s = sheet(76, 56);
        s.translate(38, 28);
        s.rotate(-0.22);
        s.lineCap = "round";
        for (const [width, tone] of [[45, alpha("#eaffd0", 0.9)], [40, alpha("#3f9a78", 0.75)], [35, alpha("#d8ffc0", 0.5)]]) {
            s.strokeStyle = tone;
            s.lineWidth = width * 0.8;
            s.beginPath(); s.moveTo(-13, 0); s.lineTo(13, 0); s.stroke();
        }
        // Undoes the tilt of the wall, so the rod is put down at its own angle and not turned as
        // well.
        s.rotate(0.22);
        put(s, rod, 0, 0, 0.94);
        return thing(s.canvas, 38, 28);
    })();
    world.add("rod", walled, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [18, 10], Seconds: 8, Research: 201, Family: 2, Count: [3, 9], Places: [[-252, 706, 0.9], [218, 716, 0.95], [-196, 764, 0.7], [276, 768, 0.66], [-296, 800, 0.62], [-655, 700, 1.49], [655, 850, 1.08], [-960, 730, 1.35], [1240, 715, 1.49]] });
    const purple = make(animals.microbe, { kind: "spiral", color: "#a03af0", to: "#ff7ae0" }, sea, { size: 0.9, low: 0.05 });
    // The haze of colour is laid first and the four spirals over it. A glow reaches at most 100 +
    // 44 = 144 from the middle, inside the half width of 150.
    const bloom = (() => {
        const s = sheet(300, 90), own = chance(6);
        s.translate(150, 45);
        for (let i = 0; i < 26; i++)
            glow(s, own.range(-100, 100), own.range(-16, 16), own.range(18, 44), own() < 0.5 ? "#b04af8" : "#ff6ad8", 0.3, 0.42);
        for (const [x, y, size, turn] of [[-86, 4, 0.62, 0.2], [-34, -10, 0.8, -0.1], [26, 8, 0.95, 0.12], [88, -6, 0.7, -0.24]])
            put(s, purple, x, y, size, { turn });
        return thing(s.canvas, 150, 45);
    })();
    world.add("purple", bloom, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [16, 4], Seconds: 11, Research: 202, Family: 2, Count: [2, 7], Places: [[-62, 672, 1], [206, 668, 0.8], [-300, 676, 0.8], [-565, 672, 1.49], [655, 672, 1.49], [-1180, 672, 1.35], [880, 672, 1.49]] });

    // ---- 203: living stones, the first skyline
    const stones = [make(props.stromatolite, { color: "#c88a70", top: "#8a9a4e" }, land, { size: 0.62 }), make(props.stromatolite, { color: "#b87a74", top: "#7aa05a", tall: 1.5, wide: 0.8 }, land, { size: 0.62 })];
    // Grouped from back to front by their y, and shaded after grouping, so the cluster is handled
    // as one picture.
    const town = scene.shadow(together([[stones[1], -36, -4, 1], [stones[0], 34, -4, 1.1], [stones[0], -4, 1, 1.25], [stones[1], 62, 1, 0.8], [stones[0], -62, 2, 0.8]]), [[0, 84, 1]], { colour: "#12061c" });
    world.add("living-stones", town, { X: 0, Y: 576, Depth: 5, Research: 203, Family: 2, Count: [2, 9], Places: [[58, 0, 1.05], [-108, 1, 0.72], [304, 2, 0.9], [430, 0, 1.2], [-400, 0, 1.1], [820, 0, 1.2], [-700, 2, 1.1], [1130, 0, 1.2], [-1180, 0, 1.2]] });
    const below = [make(props.stromatolite, { color: "#8a7288", top: "#7ab088" }, deep, {}), make(props.stromatolite, { color: "#7c6a84", top: "#8ac08a", tall: 1.6, wide: 0.8 }, deep, {})];
    const reef = scene.shadow(together([[below[1], -40, -6, 0.9], [below[0], 30, -6, 1], [below[0], -8, 4, 0.8], [below[1], 64, 4, 0.62]]), [[0, 90]], { colour: "#080614" });
    world.add("sunken-stones", reef, { X: 0, Y: 1160, Depth: 6, Research: 203, Count: [6, 6], Places: [[4, 0, 0.95], [296, 0, 0.8], [-620, 20, 1.2], [700, 20, 1.2], [-920, 10, 1.1], [1100, 20, 1.2]] });

    // ---- sparks: more of them, the more are owned
    for (const [name, colour, family, seed, y0, y1] of [["archeans", "#ffb84a", 1, 31, 1050, 1130], ["bacteria", "#a8f47a", 2, 32, 960, 1040], ["animals", "#ff8ab0", 3, 33, 880, 940], ["plants", "#7af0a0", 4, 34, 700, 760], ["fungi", "#f0c8a0", 5, 35, 1090, 1150], ["protists", "#7ae0ff", 6, 36, 760, 880]]) {
        // Each kind has its own seed, so changing one leaves the places of the others alone.
        const own = chance(seed);
        // Ten fixed x values are shifted by up to 70 and given a height between y0 and y1, so each
        // kind keeps to its own band of the sea.
        world.add(name, tiny.sparks(colour, seed), { X: 0, Y: 0, Depth: 8, Motion: "Hover", Range: [10, 12], Seconds: 12, Family: family, Count: family < 3 ? [2, 8] : [1, 2], Places: [-170, 200, -580, 640, -900, 940, -1180, 1190, -720, 760].map(x => [x + Math.round(own.range(-70, 70)), Math.round(own.range(y0, y1)), 1]) });
    }
    await world.finish();

    // A declared function is ready before the body runs, which is why the hot spring can call it
    // far above.
    function wisp() {
        const s = sheet(110, 130), own = chance(3);
        s.translate(55, 125);
        // The top puff is 92 up with radius 25, so it ends within the 125 above zero. By then its
        // strength has dropped from 0.3 to about 0.04.
        for (let i = 0; i < 15; i++)
            glow(s, Math.sin(i * 0.6) * (3 + i * 0.9) + own.range(-7, 7), -i * 6.6, 12 + i * 0.9, "#fff0e6", 0.3 * (1 - i / 16), 1.3);
        return thing(s.canvas, 55, 125);
    }
}
