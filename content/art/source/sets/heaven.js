// Heaven: above the clouds, where the soul of the world rests and everything that lives sends its sparks up to it.
import { alpha, chance, glow, gradient, layer, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import * as high from "../lib/heaven.js";
import { light } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { World } from "../lib/world.js";

/**
 * Paints a wide back sheet and a front sheet, then fills a World with pieces that have a place, a
 * depth and a motion. The cloud shapes are made once and used again: hazed in the rows, faded for
 * the high drifts and plain in the front veil. The islands share another pair of cloud parts,
 * between which their building or figure stands. Adding is not awaited, only the finish, which
 * must come last.
 */
export default async function (job) {
    const world = new World("heaven", job), { back, front } = world, random = chance(77);
    // The glows on the back sheet, the soul and its cloud all use this point, so they move
    // together when it is changed.
    const soulX = 0, soulY = 352;
    const land = light({ from: [-0.05, 0.86, 0.5], key: "#fff4dc", sky: "#dccaff", ground: "#d890d8", rim: "#ffeeb0", rimShare: 2, low: "#9a60d8", lowShare: 0.2 });

    // ---- the back sheet: from the stars down to the glow over the clouds
    back.fillStyle = gradient(back, 0, 0, 0, 1280, [0, "#2a1a80"], [0.16, "#4a2cb0"], [0.34, "#7c48d4"], [0.5, "#b86ae0"], [0.62, "#f08cc8"], [0.7, "#ffb8b0"], [0.78, "#ffdcae"], [1, "#ffe8d0"]);
    back.fillRect(-1280, 0, 2560, 1280);
    scene.stars(back, { count: 620, until: 520, seed: 21, colour: "#fff4ff" });
    glow(back, soulX, soulY, 900, "#ffbe64", 0.5);
    glow(back, soulX, soulY, 560, "#ffb45a", 0.6);
    glow(back, soulX, soulY, 270, "#fff0b0", 0.75);

    // ---- a sea of clouds, higher and whiter towards us; the light of the soul lies on all of them
    const shine = light({ from: [0, 0.9, 0.36], key: "#fff8e8", sky: "#f4e4ff", ground: "#e08ad8", rim: "#fff4c0", rimShare: 2.2, lowShare: 0 });
    const bright = made => scene.over(made, own => { // white above, violet in its folds
        // Overlay also colours the empty part of the sheet, so the cloud itself is used afterwards
        // to cut the result to its outline.
        own.globalCompositeOperation = "overlay";
        own.fillStyle = gradient(own, 0, -made.y, 0, made.height - made.y, [0, "rgba(255,255,255,0.75)"], [0.5, "rgba(255,214,240,0.4)"], [1, "rgba(150,80,220,0.45)"]);
        own.fillRect(-made.x, -made.y, made.width, made.height);
        own.globalCompositeOperation = "destination-in";
        put(own, made, 0, 0);
    });
    const shapes = [[1, 1.5, 0.5, 17], [4, 1.2, 0.9, 15], [7, 1, 1.3, 13], [12, 1.4, 1.1, 17]].map(([seed, wide, tall, puffs]) => bright(make(plants.cloud, { color: "#ffffff", to: "#f0c4f4", seed, wide, tall, puffs }, shine, { scale: 2, low: 0 })));
    const soft = shapes.map(made => scene.over(made, own => {
        // The lower half is erased step by step, from nothing at mid height to everything at the
        // bottom, so these clouds have no hard foot.
        own.globalCompositeOperation = "destination-out";
        own.fillStyle = gradient(own, 0, -made.y + made.height * 0.5, 0, -made.y + made.height, [0, "rgba(0,0,0,0)"], [1, "rgba(0,0,0,1)"]);
        own.fillRect(-made.x, -made.y, made.width, made.height);
    }));
    for (const [x, y, size, kind, share] of [[-300, 250, 0.8, 0, 0.6], [316, 220, 0.7, 0, 0.6], [-620, 330, 1.3, 1, 0.5], [640, 350, 1.2, 1, 0.5], [-980, 230, 1.1, 0, 0.6], [1000, 240, 1.2, 0, 0.6], [-1210, 420, 1.2, 1, 0.5], [1200, 430, 1.3, 2, 0.5], [-350, 520, 0.9, 1, 0.4], [360, 540, 0.9, 0, 0.4]])
        put(back, scene.haze(soft[kind], "#9a5ad8", share), x, y, size, { mirror: x > 0, opacity: 0.8 });
    glow(back, 0, 820, 1200, "#fff0b0", 0.8, 0.17);
    // Row before row: each stands in the mist of the one behind it.
    for (const [y, size, count, colour, share, mist, seed] of [[838, 0.3, 60, "#ffc49c", 0.55, "#ffe0c0", 1], [866, 0.46, 46, "#ffb4b4", 0.4, "#ffd0cc", 2], [908, 0.68, 36, "#fcaed0", 0.28, "#ffc8e4", 3], [966, 0.96, 28, "#f0a0e8", 0.18, "#f4bcf4", 4], [1046, 1.3, 23, "#d898fc", 0.1, "#e0b0fc", 5], [1146, 1.65, 19, "#c088fc", 0.06, "#cc9cfa", 6], [1262, 2, 16, "#b080fc", 0.02, "#b888f8", 7]]) {
        // Each row has its own generator, so a change in one row leaves the others as they are.
        // Every puff stays within its own slot: 60 puffs over 2640 units give slots of 44, and the
        // row reaches 40 past both sides. The second share of haze is 0.3 higher; the limit of 0.9
        // is not reached by these rows.
        const chosen = chance(seed * 13), hazed = shapes.map(made => scene.haze(made, colour, share, Math.min(0.9, share + 0.3)));
        // The mist rises to full strength just below the row's line and covers all beneath it,
        // hiding the feet of the row before. For the first row it runs from 820 to 844.
        back.fillStyle = gradient(back, 0, y - 60 * size, 0, y + 6, alpha(mist, 0), mist);
        back.fillRect(-1280, y - 60 * size, 2560, 1280 - y + 60 * size);
        for (let i = 0; i < count; i++)
            put(back, chosen.pick(hazed), -1320 + 2640 * (i + chosen.range(0.1, 0.9)) / count, y + chosen.range(0, 34) * size, size * chosen.range(0.7, 1.2), { mirror: chosen() < 0.5 });
    }
    layer(back, { mode: "soft-light" }, own => { glow(own, soulX, 900, 620, "#fff4c0", 0.9, 0.7); });
    for (let i = 0; i < 90; i++) { // sparks that rest on the clouds
        // These draws come from the shared generator, not from that of a row.
        const x = random.range(-1280, 1280), y = random.range(860, 1240);
        high.star(back, x, y, random.range(2, 6), random() < 0.6 ? "#fffbe0" : "#ffe0a0");
    }

    // ---- the front sheet: a veil of cloud close to the eye
    layer(front, { blur: 7, opacity: 0.95 }, own => {
        for (const [x, y, size, kind] of [[-340, 1336, 1.4, 1], [340, 1326, 1.5, 0], [-700, 1318, 1.8, 0], [-1060, 1322, 1.9, 1], [-1290, 1318, 1.7, 2], [700, 1318, 1.8, 1], [1060, 1322, 1.9, 0], [1290, 1318, 1.7, 2]])
            put(own, shapes[kind], x, y, size);
    });

    // ---- islands of cloud, each with its own
    const [base, fringe] = [false, true].map(front => [3, 8].map(seed => bright(make(high.platform, { seed, front }, shine, { scale: 2, low: 0 }))));
    const stand = (what, feet) => scene.shadow(what, feet, { colour: "#7a40b8", strength: 0.5 });
    // The fringe comes last, a little lower and 3 percent wider, so it covers the feet of what
    // stands on the base. With size 1.04 it lies about 7.3 lower. The option wide stretches only
    // the two cloud parts, and kind picks one of the two seeds for both.
    const island = (what, size = 1, { y = 14, kind = 0, wide = 1 } = {}) => together([[base[kind], 0, 0, size * wide], [what, 0, y], [fringe[kind], 0, 7 * size, size * wide * 1.03]]);
    const throne = together([[base[0], 0, 0, 1.3], [fringe[1], 0, 9, 1.34]]);
    world.add("soul-cloud", scene.over(throne, own => {
        // The glow falls only on the cloud's own pixels and leaves the air around it clear.
        own.globalCompositeOperation = "source-atop";
        glow(own, 0, -2, 130, "#ffbe4a", 0.9, 0.24);
    }), { X: soulX, Y: 530, Depth: 4, Motion: "Hover", Range: [0, 4], Seconds: 7 });
    world.add("soul", high.soul({ r: 98 }), { X: soulX, Y: soulY, Depth: 5, Motion: "Hover", Range: [0, 7], Seconds: 6 });
    world.add("glutton", island(stand(make(high.glutton, {}, land, { size: 1.12 }), [[0, 62]]), 1.04), { X: -204, Y: 838, Depth: 6, Motion: "Hover", Range: [2, 6], Seconds: 6 });
    world.add("castle", island(stand(make(high.castle, {}, land, { size: 1.04 }), [[0, 96]]), 1.14, { kind: 1, y: 10 }), { X: 206, Y: 778, Depth: 5, Motion: "Hover", Range: [2, 6], Seconds: 7 });
    // In each call with Places, both numbers of Count equal the number of places; keep them in
    // step when one is added.
    world.add("temple", island(stand(make(high.temple, {}, land, { size: 1.2 }), [[0, 100]]), 1.24, { kind: 1, y: 18 }), { X: -690, Y: 690, Depth: 5, Motion: "Hover", Range: [3, 6], Seconds: 7, Count: [2, 2], Places: [[0, 0, 1], [1790, 120, 0.9]] });
    world.add("gate", island(stand(make(high.gate, {}, land, { size: 1.3 }), [[-68, 30], [68, 30]]), 1.2, { y: 10 }), { X: 690, Y: 720, Depth: 5, Motion: "Hover", Range: [3, 6], Seconds: 6, Count: [3, 3], Places: [[0, 0, 1], [-686, 344, 0.72], [-1790, 90, 0.9]] });
    const golden = stand(make(plants.roundTree, { color: "#ffb83a", trunk: "#e8c8d8", seed: 5, fruit: "#ff5a8a", wide: 1.1 }, land, { size: 1.3 }), [[0, 34]]);
    // X and Y are zero, so the places alone say where the trees stand.
    world.add("golden-tree", island(golden, 0.8, { kind: 1 }), { X: 0, Y: 0, Depth: 4, Motion: "Hover", Range: [2, 5], Seconds: 5, Count: [6, 6], Places: [[-470, 540, 0.74], [470, 520, 0.74], [-900, 470, 0.66], [900, 460, 0.66], [-520, 1010, 1], [1010, 1040, 1]] });

    // ---- what flies up here
    const dove = make(animals.bird, { color: "#ffffff", belly: "#fff0f8", wing: "#f0e0ff", beak: "#ffa04a", open: 1, legs: 0.3 }, land, { size: 0.7 });
    world.add("dove", dove, { X: 0, Y: 0, Depth: 7, Motion: "Fly", Range: [64, 18], Seconds: 24, Count: [7, 7], Places: [[-220, 590, 1], [210, 500, 0.8], [-150, 640, 0.66], [-560, 480, 1], [620, 460, 1], [-960, 640, 1], [960, 640, 1]] });
    const rising = (() => { // sparks on their way to the soul
        // A generator of its own keeps this drawing apart from the shared draws.
        const s = sheet(150, 520), own = chance(8);
        s.translate(75, 260);
        for (let i = 0; i < 46; i++) {
            // Each spark gets its own slice of the height, so no gaps open. The column is 10 to
            // either side at the top and 62 at the bottom, which makes the sparks gather on their
            // way up.
            const t = (i + own()) / 46, wide = 10 + 52 * t, x = own.range(-1, 1) * wide, y = -240 + 480 * t;
            // Every third spark is a star, 16 of the 46, and the others are soft glows.
            if (i % 3) glow(s, x, y, own.range(4, 9), "#ffe890", 0.8);
            else high.star(s, x, y, own.range(4, 10));
        }
        return thing(s.canvas, 75, 260);
    })();
    world.add("rising-sparks", rising, { X: 6, Y: 826, Depth: 4, Motion: "Hover", Range: [5, 16], Seconds: 7 });
    world.add("sparks", tiny.sparks("#ffe08a", 4, { count: 9, wide: 200, high: 130, size: 0.8 }), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [12, 14], Seconds: 9, Count: [8, 8], Places: [[-210, 420, 1], [216, 330, 1], [0, 1010, 1], [-560, 620, 1], [560, 620, 1], [-900, 800, 1], [900, 800, 1], [240, 990, 0.8]] });
    world.add("falling-star", tiny.meteor({ colour: "#c8a0ff", heart: "#ffffff", long: 110, size: 0.7 }), { X: -240, Y: 150, Depth: 1, Motion: "Fall", Range: [170, 116], Every: 9 });
    await world.finish();
}
