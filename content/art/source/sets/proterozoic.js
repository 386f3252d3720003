// The Proterozoic: noon over red table mountains. The sky is stale, until somebody makes fresh air.
import { alpha, chance, glow, gradient, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import * as early from "../lib/early.js";
import { light, seaLight } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as stones from "../lib/stones.js";
import * as tiny from "../lib/tiny.js";
import { HEIGHT, WATER, WIDTH, World } from "../lib/world.js";

/**
 * Paints a desert coast with a sea floor full of pillars, first under a stale sky and then once
 * more under a blue one. The land goes on a sheet of its own because both versions need it: it is
 * laid on the back sheet, and later cut out of the fresh sky. Once the sea is finished, a copy of
 * the whole back sheet with the fresh sky over it becomes a piece of the world under its own
 * Research number. The living things follow as separate entries, and world.finish is awaited last.
 */
export default async function (job) {
    const world = new World("proterozoic", job), { back, front } = world, random = chance(2);
    const land = light({ from: [-0.5, 0.78, 0.5], key: "#fff2d0", sky: "#e8d0a8", ground: "#c06a50", rim: "#fff0c0", rimShare: 1.2, low: "#7a2c3c", lowShare: 0.3 });
    const sea = seaLight("#2f6a62", { key: "#fffbe8", sky: "#c8f0c0", ground: "#8a6a50", rim: "#f4ffd8" });
    const reefLight = seaLight("#5a5068", { key: "#fff6e0", sky: "#d0f0c8", ground: "#a8685a", rim: "#fbffe0", lowShare: 0.26 });

    // ---- the back sheet: a sky that nobody has breathed yet
    const sunX = -214, sunY = 196;
    scene.sky(back, [[0, "#4e5a34"], [0.22, "#7f8442"], [0.48, "#bda856"], [0.72, "#e6c87c"], [1, "#f6dfa8"]]);
    // Both suns and both mirrors take sunX, so the glitter on the water stays beneath the sun in
    // either sky, and the sun does not jump when one picture covers the other.
    scene.sun(back, { x: sunX, y: sunY, r: 34, colour: "#fff8d8", halo: "#f0e09a", reach: 420, rays: 0, strength: 0.55 });
    scene.streaks(back, { colour: "#fff0b8", top: 150, bottom: 430, strength: 0.34, count: 34 });
    scene.streaks(back, { colour: "#8a7a34", top: 120, bottom: 380, strength: 0.3, count: 24, seed: 9 });

    // ---- land, on a sheet of its own: behind it the sky will change
    const ground = sheet(WIDTH, HEIGHT, 1.25);
    // Moves x = 0 to the middle of the sheet. Whoever wraps or copies this canvas has to allow for
    // it, hence the anchor WIDTH / 2 and the repeated 1.25, which is the sheet's pixel scale.
    ground.translate(WIDTH / 2, 0);
    const table = make(stones.mesa, { wide: 0.86 }, land, { scale: 2 }), low = make(stones.mesa, { wide: 1.4, tall: 0.62, seed: 3 }, land, { fine: 1 }), slim = make(stones.mesa, { wide: 0.5, tall: 0.92, seed: 5, color: "#c8543c" }, land, { fine: 1 });
    const bow = make(stones.arch, {}, land, { fine: 1 }), hats = make(stones.needles, {}, land, { fine: 1 });
    // A share of 0 draws the rock as it is; otherwise it is hazed towards the air colour. The
    // second haze value is one and a half times the first but stops at 0.9: 0.34 gives 0.51, while
    // the far rocks with 0.62 would come to 0.93 and are held back.
    const air = "#e8b87c", rock = (what, x, y, size, share, options) => put(ground, share ? scene.haze(what, air, share, Math.min(0.9, share * 1.5)) : what, x, y, size, options);
    // The farthest rocks come before the hill at 484, which is then painted over their feet. The
    // same alternation of rocks and ground is repeated twice more towards the front, with less
    // haze each time.
    for (const [what, x, size] of [[low, -300, 0.42], [slim, -110, 0.5], [low, 250, 0.5], [slim, 336, 0.4], [low, -620, 0.5], [slim, -480, 0.52], [slim, -840, 0.6], [low, -1060, 0.55], [low, 560, 0.44], [slim, 760, 0.6], [low, 980, 0.5], [slim, 1190, 0.56]])
        rock(what, x, 486, size, 0.62, { mirror: x > 0 });
    scene.hill(ground, { y: 484, high: 5, seed: 4, top: "#e8a468", bottom: "#d07a4c", rim: "#fff0c0" });
    for (const [what, x, y, size, share] of [[low, -262, 506, 0.86, 0.34], [slim, 318, 504, 0.92, 0.32], [slim, -590, 506, 1.1, 0.34], [low, 610, 506, 0.9, 0.34], [hats, 470, 508, 0.6, 0.34], [slim, 1010, 506, 1.3, 0.3], [low, -1180, 508, 1.1, 0.3]])
        rock(what, x, y, size, share);
    scene.mist(ground, { y: 506, colour: "#ffdca0", strength: 0.3 });
    scene.hill(ground, { y: 518, high: 6, seed: 7, top: "#dc7a48", bottom: "#a8443a", rim: "#ffe0a0" });
    rock(table, 66, 536, 1.62, 0);
    // Most entries leave out the last value; mirror is then undefined and counts as not mirrored.
    for (const [what, x, y, size, mirror] of [[bow, -800, 548, 1.35], [table, 800, 540, 1.3, true], [hats, -470, 546, 0.95], [low, 1150, 546, 1.25, true], [hats, 560, 548, 0.9, true], [slim, -1050, 542, 1.4]])
        rock(what, x, y, size, 0.04, { mirror });
    const dunes = scene.hill(ground, { y: 546, high: 5, seed: 11, wide: 260, top: "#e0825a", bottom: "#94403c", rim: "#ffd8a0" });
    for (let i = 0; i < 240; i++) { // ripples and pebbles
        // A single draw d sets both depth and size. At 0 a ripple lies 4 below the dune line at
        // half size, at 1 it lies 26 below at one and a half times the size, so nearer ripples are
        // larger.
        const x = random.range(-1280, 1280), d = random(), y = dunes(x) + 4 + d * 22;
        ground.fillStyle = alpha(random() < 0.5 ? "#ffc890" : "#6a2434", 0.32);
        ground.beginPath(); ground.ellipse(x, y, random.range(3, 15) * (0.5 + d), random.range(0.8, 2) * (0.5 + d), 0, 0, 7); ground.fill();
    }
    const boulder = [make(plants.rock, { color: "#c4644c" }, land, {}), make(plants.rock, { color: "#b0503f", wide: 1.4, seed: 4 }, land, {})];
    for (const [which, x, size] of [[0, -330, 1], [1, -120, 0.5], [0, 196, 0.46], [1, 338, 0.95], [0, -640, 1], [1, -930, 1.2], [0, 470, 0.9], [1, 700, 1.1], [0, 1010, 1], [1, -1200, 1.2], [0, 1230, 1.2], [1, -560, 0.5], [0, 890, 0.5]])
        put(ground, scene.shadow(boulder[which], [[0, 42]], { colour: "#4a1628" }), x, 567, size);
    scene.shore(ground, { sand: "#f0b884", wet: "#a8644c" });
    // The ground sheet has to be complete here. It is wrapped again further down for the fresh
    // picture, so anything painted on it after this line would turn up there and not on the back
    // sheet.
    put(back, thing(ground.canvas, WIDTH / 2, 0, 1.25), 0, 0);
    // The seed is the same as for the fresh picture's mirror, so the two differ in colour and not
    // in the seed of their pattern.
    scene.mirror(back, { tint: "#b08a50", share: 0.16, sunX, glitter: "#fff8d0", seed: 6 });

    // ---- 204: the same land under a blue sky, and clearer water
    const fresh = sheet(WIDTH, HEIGHT, 1.25);
    fresh.translate(WIDTH / 2, 0);
    scene.sky(fresh, [[0, "#1c62c8"], [0.3, "#3f9cec"], [0.62, "#8ad2fa"], [1, "#e8f8ff"]]);
    scene.sun(fresh, { x: sunX, y: sunY, r: 36, colour: "#fffdf0", halo: "#fff4c0", reach: 480, rays: 17, strength: 0.5 });
    const white = light({ from: [-0.5, 0.8, 0.5], key: "#ffffff", sky: "#e0f0ff", ground: "#b8d0f0", rim: "#ffffff", lowShare: 0 });
    scene.clouds(fresh, white, [
        [262, 330, 0.95, { shape: 0 }], [-96, 384, 0.6, { shape: 2, opacity: 0.9 }], [-330, 400, 1, { shape: 3 }], [350, 200, 0.5, { shape: 2, opacity: 0.85 }], [-20, 176, 0.42, { shape: 2, opacity: 0.7 }],
        [-600, 330, 0.9, { shape: 1 }], [-900, 300, 1.2, { shape: 0 }], [-1180, 390, 1.3, { shape: 3 }], [620, 360, 1.1, { shape: 3, mirror: true }], [960, 300, 1.1, { shape: 0, mirror: true }], [1200, 380, 1.2, { shape: 1 }],
    ], { colour: "#ffffff", base: "#cfe4fa" });
    const landOnly = thing(ground.canvas, WIDTH / 2, 0, 1.25);
    // The fresh water needs a reflection of the blue sky with the land in front of it. That is
    // built on a helper sheet, and it has to copy the sky now, before the land is cut out of it.
    // The shift of -WIDTH / 2 undoes the moved origin, and the given size brings the 1.25 pixels
    // back to units.
    const reflected = sheet(WIDTH, HEIGHT, 1.25);
    reflected.translate(WIDTH / 2, 0);
    reflected.drawImage(fresh.canvas, -WIDTH / 2, 0, WIDTH, HEIGHT);
    put(reflected, landOnly, 0, 0);
    scene.mirror(reflected, { tint: "#4aa0d0", share: 0.16, sunX, glitter: "#ffffff", seed: 6 });
    // Destination-out erases the fresh sky wherever the land is. At opacity 0.94 about 6 percent
    // of the blue stays over solid land as a thin veil, and the land of the back sheet shows
    // through the rest. The mode must be set back before the next drawing, or that would erase
    // too.
    fresh.globalCompositeOperation = "destination-out";
    put(fresh, landOnly, 0, 0, 1, { opacity: 0.94 });
    fresh.globalCompositeOperation = "source-over";
    // Only the strip from 575 to 637 is taken from the helper sheet. The source rectangle counts
    // in canvas pixels, hence the factor 1.25 on its numbers (718.75 and 77.5), while the target
    // counts in units from the middle.
    fresh.drawImage(reflected.canvas, 0, 575 * 1.25, WIDTH * 1.25, 62 * 1.25, -WIDTH / 2, 575, WIDTH, 62);
    // The blue tint is strongest just under the surface and is gone at 1060, so the lower sea
    // floor looks the same in both pictures.
    fresh.fillStyle = gradient(fresh, 0, WATER + 2, 0, 1060, [0, alpha("#4fdcec", 0.72)], [0.3, alpha("#1fb0d8", 0.62)], [0.75, alpha("#1f90c0", 0.4)], [1, alpha("#2080b0", 0)]);
    fresh.fillRect(-WIDTH / 2, WATER + 2, WIDTH, 1060 - WATER);

    // ---- the sea: green with iron, over a red floor full of living stones
    scene.sea(back, { stops: [[0, "#d4dc94"], [0.1, "#9cc484"], [0.36, "#5a9c78"], [0.7, "#3f7a70"], [1, "#4a6468"]], beams: 12, beam: "#fffbd0", strength: 0.42, lean: 0.12, dim: "#245a50", bright: "#c8dc8a", motes: 260 });
    // Each row gives body colour, top colour, width and height. These four pillars are the whole
    // stock; the towns and the group in front reuse them at other sizes, mirrored or hazed.
    const pillars = [["#d8a088", "#6fb06a", 1, 1], ["#c88a84", "#a884c0", 0.8, 1.9], ["#e0b090", "#e09a50", 0.75, 2.7], ["#c4907e", "#5fa88a", 1.25, 0.8]].map(([color, top, wide, tall]) => make(props.stromatolite, { color, top, wide, tall }, reefLight, {}));
    const deep = chance(12);
    // Sets a row of pillars along a ground line, from edge to edge. lower is the range of depth
    // below that line, from and to the range of sizes, and share the haze. All three calls draw
    // from the same deep, so changing one of them also changes the towns after it.
    const town = (line, count, lower, from, to, share, gap) => {
        // The width is divided into equal slots and each pillar stays within the middle 80 percent
        // of its own, which spreads them without an even grid. With 44 pillars a slot is about 58
        // wide and the first one lands between about -1274 and -1228. Sorting by depth makes
        // nearer pillars cover farther ones.
        const all = Array.from({ length: count }, (_, i) => [-1280 + 2560 * (i + deep.range(0.1, 0.9)) / count, deep.range(...lower), deep.range(from, to)]).sort((one, other) => one[1] - other[1]);
        // The four pillars are hazed once per town rather than once per stone.
        const hazed = pillars.map(pillar => scene.haze(pillar, "#5a9a80", share));
        // Without a gap function every pillar is drawn. A pillar in the gap is skipped before its
        // kind and mirroring are drawn from deep, so a wider gap also changes the choices for
        // those after it.
        for (const [x, y, size] of all)
            if (!gap?.(x))
                put(back, scene.shadow(hazed[Math.floor(deep() * 4)], [[0, 40]], { colour: "#3a2038", strength: 0.4 }), x, line(x) + y, size, { mirror: deep() < 0.5 });
    };
    const ridge = scene.seabed(back, { y: 1010, high: 12, seed: 5, top: "#88a880", bottom: "#6a8a78", light: "#f8ffd0", strength: 0.34, grains: 160 });
    // Each floor is painted, then its pillars, then the next floor in front. Haze falls from 0.5
    // over 0.2 to 0 and sizes grow, which gives the depth.
    town(ridge, 44, [4, 26], 0.5, 0.95, 0.5);
    const middle = scene.seabed(back, { y: 1054, high: 10, seed: 9, top: "#c89a70", bottom: "#9a7068", light: "#fff8d0", strength: 0.5, grains: 300 });
    town(middle, 30, [4, 20], 0.8, 1.25, 0.2, x => Math.abs(x) < 110);
    const floor = scene.seabed(back, { y: 1098, high: 9, seed: 14, top: "#f0a872", bottom: "#8a4a58", light: "#fff4d8", strength: 0.7, size: 130 });
    // This list is not sorted, so its written order decides which pillar overlaps another. It
    // fills the middle, which is why the last town leaves out everything within 385 of the centre.
    for (const [which, x, lower, size] of [[2, -316, 22, 1.5], [1, -252, 36, 1.5], [0, -190, 52, 1.2], [3, -300, 74, 1.1], [2, 322, 26, 1.35], [1, 262, 44, 1.3], [3, 318, 76, 1.2], [0, 204, 72, 0.9], [3, -96, 78, 0.7], [0, 92, 80, 0.62]])
        put(back, scene.shadow(pillars[which], [[0, 46]], { colour: "#4a2038", strength: 0.5 }), x, floor(x) + lower, size);
    town(floor, 46, [20, 150], 0.8, 1.6, 0, x => Math.abs(x) < 385);

    // The whole sheet once more, for it lies over the old one; beyond the edge it goes on like that.
    const blue = sheet(WIDTH, HEIGHT, 1.25);
    // Takes a snapshot of the back sheet, so sky, land, sea and floor must all be finished by now.
    // The fresh sheet goes over it, and where that is clear the old picture remains. This sheet
    // keeps its origin at the top left, so both copies start at 0.
    blue.drawImage(back.canvas, 0, 0, WIDTH, HEIGHT);
    blue.drawImage(fresh.canvas, 0, 0, WIDTH, HEIGHT);
    world.add("fresh-air", thing(blue.canvas, WIDTH / 2, 0, 1.25), { X: 0, Y: 0, Depth: 0, Research: 204 });

    // ---- the front sheet
    scene.edge(front, { colour: "#fffef0", below: "#c8ecb0" });
    const weed = make(plants.kelp, { color: "#5f9a4a", to: "#a8c860", wide: 0.9 }, reefLight, {});
    // Each side has a tall weed and a shorter one close by, and a larger pair farther out, while
    // the middle stays open.
    scene.closeUp(front, [[weed, -352, 1292, 0.92], [weed, 358, 1292, 1.02], [weed, 372, 1292, 0.76], [weed, -650, 1292, 1.4], [weed, -674, 1292, 1.1], [weed, 654, 1292, 1.4], [weed, 676, 1292, 1.2]], { blur: 3.4, colour: "#2c4a50", share: 0.6 });

    // ---- on land. 104: a salt lake in pink
    const crust = make(() => {
        // The salt crystals are added to the spring's own body, so they are modelled and lit as
        // one piece with it. As make is given an arrow function, the view of props.spring has to
        // be spread into the options by hand.
        const body = props.spring({ color: "#fff0ea", water: "#ff5a9e", shallow: "#ffb0cc", deep: "#e8307e", ring: "#fff8f4", steps: 2, wide: 2.1 }), own = chance(5);
        for (let i = 0; i < 16; i++) {
            // A step of 2.4 radians is about 137.5 degrees, the golden angle, so sixteen cubes go
            // round the rim without forming rows. The radius varies only sideways, from 74 to 100;
            // in depth it is a fixed 26.
            const a = i * 2.4, size = own.range(3, 7);
            body.block([Math.cos(a) * own.range(74, 100), 3 + size * 0.5, Math.sin(a) * 26 + 6], [size, size, size], { color: "#fffaf6", to: "#ffc8d8", round: 0.8, yaw: own.range(0, 1.5), angle: own.range(-0.3, 0.3) });
        }
        return body;
    }, {}, land, { ...props.spring.view, low: 0.06 });
    world.add("salt-lake", scene.shadow(crust, [[0, 110]], { colour: "#4a1628" }), { X: 0, Y: 572, Depth: 3, Research: 104, Count: [4, 4], Places: [[-214, 0, 0.92], [720, 0, 1.2], [-700, 0, 1.1], [1160, 0, 1]] });
    const salty = make(early.square, {}, sea, { size: 0.9, low: 0.1 });
    // One model serves three times. Different sizes and turns keep the copies from looking alike,
    // and as a group they hover as one.
    world.add("salt-lover", together([[salty, 0, 0, 1, { turn: 0.2 }], [salty, 30, 12, 0.7, { turn: -0.3 }], [salty, -22, 20, 0.62, { turn: 0.5 }]]), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [12, 7], Seconds: 9, Research: 104, Family: 1, Count: [1, 5], Places: [[-262, 704, 1], [282, 800, 0.8], [545, 720, 1.4], [-605, 730, 1.4], [1060, 730, 1.4]] });
    // 501: threads in the mud of shore and sea floor
    const felt = make(early.threads, {}, land, { low: 0.1 }), feltDeep = make(early.threads, { color: "#fff4e0", to: "#f0b0a8", seed: 3, count: 11 }, reefLight, { size: 1.2 });
    // The threads exist twice because the shore and the sea floor have different lights: these use
    // the land light, the deep ones the reef light.
    world.add("mud-threads", scene.shadow(felt, [[0, 44]], { colour: "#4a1628" }), { X: 0, Y: 571, Depth: 5, Research: 501, Family: 5, Count: [2, 9], Places: [[-52, 0, 0.8], [264, 0, 0.86], [-316, 1, 0.7], [430, 0, 1], [-460, 0, 1], [900, 0, 1], [-900, 0, 1], [1090, 0, 1], [-1130, 0, 1]] });
    world.add("deep-threads", scene.shadow(feltDeep, [[0, 54]], { colour: "#4a2038" }), { X: 0, Y: 1166, Depth: 6, Research: 501, Family: 5, Count: [1, 7], Places: [[-14, 0, 1], [-230, 6, 0.7], [-520, 6, 1.1], [560, 10, 1.1], [900, 6, 1.1], [-880, 8, 1.1], [1180, 8, 1]] });
    // 502: yeast and its bubbles
    const bun = make(early.yeast, {}, sea, { size: 0.95, low: 0.08 });
    // The bubbles are listed first and so rise behind the cells, while the small mirrored bud
    // comes last and lies in front of its neighbour.
    world.add("yeast", together([[tiny.bubbles({ high: 76, wide: 40, count: 10, colour: "#fff2c0", seed: 4 }), 6, -46], [bun, 0, 0], [bun, -30, 14, 0.62, { mirror: true }]]), { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [9, 8], Seconds: 7, Research: 502, Family: 5, Count: [2, 6], Places: [[-180, 1014, 0.95], [256, 1000, 0.85], [-655, 990, 1.54], [655, 990, 1.54], [-1150, 950, 1.4], [1240, 980, 1.54]] });

    // ---- 601: the guest. The hero of the sea
    const body = make(early.blob, { color: "#ff5f6a", to: "#ffb05a", face: "high", arms: 9, seed: 12 }, sea, { size: 2.2, low: 0.12 });
    const guest = make(animals.microbe, { kind: "rod", color: "#3fb868", to: "#b8f07a", hair: 0 }, sea, { size: 1.25, low: 0 });
    // The order of painting puts the guest inside: halo, body, pale disc, guest, and the skin
    // last, over it. Disc and skin share the centre 14, 14 and the radius 39 and must be changed
    // together. The halo of 150 uses the full half height of the sheet.
    const hero = (() => {
        const s = sheet(330, 300);
        s.translate(165, 150);
        glow(s, 0, 0, 150, "#ffd09a", 0.62);
        put(s, scene.over(body, own => { // its middle lets the light through
            // Keeps the light within the outline of the body; otherwise it would spill over the
            // gaps between the arms.
            own.globalCompositeOperation = "source-atop";
            glow(own, 4, 10, 92, "#fff0b8", 0.62);
        }), 0, 0);
        s.fillStyle = alpha("#fff2c8", 0.5);
        s.beginPath(); s.arc(14, 14, 39, 0, 7); s.fill();
        put(s, guest, 14, 15, 1.14, { turn: -0.16 });
        // bubble is declared at the very end of the function. Function declarations are hoisted,
        // so it can be called from here.
        bubble(s, 14, 14, 39);
        return thing(s.canvas, 165, 150);
    })();
    world.add("host", hero, { X: 0, Y: 838, Depth: 7, Motion: "Hover", Range: [9, 9], Seconds: 8, Research: 601 });
    const blob = make(early.blob, { color: "#ff8a6a", to: "#ffc49a", seed: 3, arms: 8 }, sea, { size: 0.66, low: 0.1 });
    world.add("amoeba", blob, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [12, 9], Seconds: 9, Research: 601, Family: 6, Count: [1, 5], Places: [[168, 936, 0.9], [485, 890, 1.82], [-515, 870, 1.82], [-1120, 860, 1.68], [980, 950, 1.82]] });
    // 602 and 603
    const slipper = make(animals.microbe, { kind: "slipper", color: "#3a9ae8", to: "#a8ecff" }, sea, { size: 1.06, low: 0.05 });
    world.add("slipper", slipper, { X: 0, Y: 0, Depth: 7, Motion: "Swim", Range: [44, 10], Seconds: 22, Research: 602, Family: 6, Count: [3, 9], Places: [[-206, 900, 1], [190, 742, 0.86], [-164, 776, 0.7], [256, 884, 0.8], [-300, 846, 0.72], [-445, 700, 1.54], [655, 820, 1.54], [-1020, 770, 1.54], [1240, 770, 1.54]] });
    const rower = make(early.flagellate, {}, sea, { low: 0.05 });
    world.add("flagellate", rower, { X: 0, Y: 0, Depth: 7, Motion: "Swim", Range: [34, 14], Seconds: 19, Research: 603, Family: 6, Count: [2, 7], Places: [[116, 692, 0.8], [-90, 968, 0.9], [-314, 756, 0.66], [425, 990, 1.4], [-525, 690, 1.4], [-960, 920, 1.4], [1120, 860, 1.4]] });

    // ---- 204, 205: strings that breathe out, and rust that rains
    const string = make(early.beads, {}, sea, { size: 0.92, low: 0.05 });
    world.add("blue-green", together([[tiny.bubbles({ high: 56, wide: 70, count: 12, colour: "#e8ffff", size: 0.7, seed: 3 }), 0, -36], [string, 0, 0]]), { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [14, 5], Seconds: 10, Research: 204, Family: 2, Count: [2, 6], Places: [[-60, 712, 0.95], [276, 708, 0.7], [425, 744, 1.25], [-655, 744, 1.25], [-1160, 744, 1.25], [880, 744, 1.25]] });
    // The drawing starts at the top edge of the sheet, but the anchor given to thing is half way
    // down, at 210. With Y at 860 the rain therefore covers about 650 to 1070.
    const rust = (() => {
        const s = sheet(250, 420), own = chance(8);
        s.translate(125, 0);
        for (let i = 0; i < 9; i++)
            glow(s, own.range(-50, 50), own.range(90, 330), own.range(44, 70), "#c8402e", 0.16, 1.8);
        s.lineCap = "round";
        for (let i = 0; i < 190; i++) { // each flake and the line it draws
            // y is drawn first because the other values depend on it. The spread narrows and
            // widens with the sine: about 92 to each side near y 94, but only 37 near 283. share
            // fades flakes in over the first 90 units and out over the last 110, so y 45 has half
            // strength before the random factor and the sheet shows no hard edge.
            const y = own.range(20, 400), x = own.range(-92, 92) * (0.7 + 0.3 * Math.sin(y / 60)), share = Math.min(1, y / 90, (415 - y) / 110) * own.range(0.4, 1), long = own.range(8, 34), r = own.range(0.9, 2.5), tone = own.pick(["#ff8a4a", "#e0502e", "#b83028"]);
            // The trail is clear at its upper end and strongest at the flake, so it reads as the
            // way the flake has fallen.
            s.strokeStyle = gradient(s, 0, y - long, 0, y, alpha(tone, 0), alpha(tone, share * 0.7));
            s.lineWidth = r;
            s.beginPath(); s.moveTo(x + long * 0.05, y - long); s.lineTo(x, y); s.stroke();
            s.fillStyle = alpha(tone, share);
            s.beginPath(); s.ellipse(x, y, r * 1.2, r, own.range(0, 3), 0, 7); s.fill();
        }
        return thing(s.canvas, 125, 210);
    })();
    world.add("rust", rust, { X: 0, Y: 860, Depth: 5, Motion: "Hover", Range: [5, 12], Seconds: 14, Research: 205, Count: [5, 5], Places: [[-262, 0, 1], [232, 20, 0.9], [-435, 0, 1], [595, 0, 1], [870, 0, 1]] });
    const eater = make(animals.microbe, { kind: "rod", color: "#c8402e", to: "#ff9a5a", hair: 10 }, sea, { size: 0.8, low: 0.05 });
    world.add("iron-eater", eater, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [10, 12], Seconds: 8, Research: 205, Family: 2, Count: [2, 6], Places: [[-286, 962, 0.9], [300, 944, 0.9], [425, 960, 1.26], [-645, 900, 1.4], [-1080, 990, 1.4], [1100, 990, 1.4]] });

    // ---- 401: green! On the shore, on the floor, and as globes on their way
    const ball = make(early.globe, {}, sea, { size: 1.1, low: 0.05 });
    // The glow lies behind the ball and the skin over it. tiny.skin takes no position and draws
    // around the origin, which here is already the middle of the sheet.
    const globe = (() => {
        const s = sheet(80, 80);
        s.translate(40, 40);
        glow(s, 0, 0, 40, "#a0f07a", 0.5);
        put(s, ball, 0, 0);
        tiny.skin(s, 29, "#b8f48a", { strength: 0.7 });
        return thing(s.canvas, 40, 40);
    })();
    world.add("green-globe", globe, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [10, 14], Seconds: 11, Research: 401, Family: 4, Count: [2, 6], Places: [[-240, 992, 0.7], [304, 836, 0.8], [485, 700, 1.4], [-565, 790, 1.54], [-1200, 800, 1.4], [1160, 710, 1.54]] });
    const lettuce = [make(plants.blades, { color: "#3fb04a", to: "#c0f06a", wide: 1.3, tall: 0.8 }, reefLight, {}), make(plants.fern, { color: "#4cc050", to: "#c8f478", fronds: 8, long: 0.8 }, reefLight, {})];
    // Both plants are joined before the shadow is made, so they share one. Its centre at 6 lies
    // midway between the plants at -14 and 26.
    world.add("green-algae", scene.shadow(together([[lettuce[1], -14, 0], [lettuce[0], 26, 3]]), [[6, 46]], { colour: "#4a2038" }), { X: 0, Y: 1150, Depth: 6, Research: 401, Family: 4, Count: [3, 12], Places: [[-148, 6, 1], [150, 14, 1], [336, 20, 0.9], [-340, 20, 0.9], [60, 28, 0.7], [460, 10, 1.2], [-480, 10, 1.2], [740, 10, 1.2], [-740, 20, 1.2], [1010, 10, 1.2], [-1010, 10, 1.2], [1230, 10, 1.2]] });
    const mat = (() => {
        const s = sheet(240, 34), own = chance(11);
        s.translate(120, 26);
        for (let i = 0; i < 46; i++) {
            // Tufts get narrower towards the ends, to about 0.47 of their width at 100, so the mat
            // tapers off. The outermost reaches about 111 and the lowest exactly 8 below the
            // origin, both within the sheet.
            const x = own.range(-100, 100), wide = own.range(9, 24) * (1 - Math.abs(x) / 190);
            s.fillStyle = gradient(s, 0, -6, 0, 6, own.pick(["#9ae85a", "#7ad84e", "#b8f070"]), "#2f8a48");
            s.beginPath(); s.ellipse(x, own.range(-5, 3), wide, own.range(2.4, 5), 0, 0, 7); s.fill();
        }
        return thing(s.canvas, 120, 26);
    })();
    world.add("green-shore", mat, { X: 0, Y: 576, Depth: 4, Research: 401, Count: [7, 7], Places: [[26, 0, 1], [308, 1, 0.8], [-330, 0, 0.8], [560, 0, 1.2], [-560, 0, 1.2], [960, 0, 1.2], [-1010, 0, 1.2]] });

    // ---- who was here before
    world.add("cell", tiny.cell(sea, { r: 21, colour: "#84f4e0", halo: 36, beads: ["#ff9ad0", "#b08aff"], seed: 4 }), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [14, 12], Seconds: 9, Family: 1, Count: [2, 4], Places: [[116, 992, 0.9], [-120, 676, 0.66], [-485, 750, 1.4], [655, 700, 1.4]] });
    const rod = make(animals.microbe, { kind: "rod", color: "#8a4ae0", to: "#f09af0", hair: 0 }, sea, { size: 0.8, low: 0.05 });
    world.add("purple", rod, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [16, 8], Seconds: 8, Family: 2, Count: [2, 4], Places: [[206, 816, 0.8], [-308, 690, 0.8], [425, 820, 1.4], [-655, 700, 1.4]] });
    // Each group of sparks has a seed of its own, so a change to one row leaves the others where
    // they are. The last two numbers limit its height in the sea: archeans lie between 1060 and
    // 1110.
    for (const [name, colour, family, seed, y0, y1] of [["archeans", "#ffc04a", 1, 31, 1060, 1110], ["bacteria", "#d8a0ff", 2, 32, 960, 1030], ["animals", "#ff9ac0", 3, 33, 900, 950], ["plants", "#b0f870", 4, 34, 1000, 1060], ["fungi", "#fff0d0", 5, 35, 1110, 1150], ["protists", "#8af0ff", 6, 36, 740, 900]]) {
        const own = chance(seed);
        // The first place falls near the middle, 110 to 250 to one side chosen by sign; the other
        // three lie farther out. All are shifted by up to 70 and rounded to whole numbers, and the
        // four of them match the upper Count.
        world.add(name, tiny.sparks(colour, seed), { X: 0, Y: 0, Depth: 8, Motion: "Hover", Range: [10, 12], Seconds: 12, Family: family, Count: [1, 4], Places: [own.sign() * 180, -640, 680, 1060].map(x => [x + Math.round(own.range(-70, 70)), Math.round(own.range(y0, y1)), 1]) });
    }
    await world.finish();

    // The skin is drawn around the origin, so the origin is moved to x, y for the call. save and
    // restore keep that shift from reaching whatever the caller draws next.
    function bubble(s, x, y, r) {
        s.save();
        s.translate(x, y);
        tiny.skin(s, r, "#fff6c0", { strength: 0.6 });
        s.restore();
    }
}
