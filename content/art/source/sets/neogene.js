// The Neogene: gold grass under a wall of rain, an umbrella tree in the last sun, and a forest of kelp below.
import { alpha, chance, glow, gradient, layer, lighter, mix, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { leaves } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import { drift } from "../lib/paleozoic.js";
import * as recent from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { Body, make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Builds the set in two stages: the still picture is painted on the back and front sheets, then
 * separate things are handed to world.add with a position, a depth and often a motion. On the back
 * sheet later strokes cover earlier ones, so painting runs from far to near: sky, rain, clouds,
 * fields, shore, then the sea with its kelp and floor. The hill and seabed painters return a
 * function giving the ground height at x, and what stands there asks it. Drawings such as the
 * umbrella tree and the kelp serve both stages, so changing one changes both. world.finish is
 * awaited last, after all entries.
 */
export default async function (job) {
    // `random` is one stream shared by the beams, the rain and the patches on the fields, in that
    // order. One more or one fewer draw in an earlier loop shifts all the later ones.
    const world = new World("neogene", job), { back, front } = world, random = chance(13);
    // The sun's x feeds the large glow and the beams, which start 160 further left, at -630.
    // `dusk` is the shadow colour of the land, so stones, trees and animals keep one tone.
    const sunX = -470, air = "#8c8a98", dusk = "#4a3a3a";
    // The light comes from the left, negative x, the side on which the sun is painted. Plants and
    // animals of the land share this light, so turning it means moving sunX too.
    const land = light({ from: [-0.72, 0.5, 0.55], key: "#ffeab4", sky: "#93a6d0", ground: "#a8803c", rim: "#ffe690", rimShare: 3.2, low: "#6a4a3a", lowShare: 0.24 });
    const storm = light({ from: [-0.6, 0.62, 0.5], key: "#dcc4b4", sky: "#7a90bc", ground: "#4a5c84", rim: "#ffe2a4", rimShare: 0.25, lowShare: 0 });
    const sea = seaLight("#145a5a", { key: "#fffbe0", sky: "#a8ecd8", ground: "#3a8078", rim: "#f8ffd0", lowShare: 0.36 });
    const deepLight = seaLight("#1a5c5a", { key: "#fff8d0", sky: "#b4ecd0", ground: "#4a8a78", rim: "#fcffd0", lowShare: 0.24 });

    // ---- the back sheet: the rain comes from the right, the sun still shines from the left
    scene.sky(back, [[0, "#2e3c60"], [0.24, "#44587e"], [0.5, "#6c7f9c"], [0.68, "#b0aa98"], [0.78, "#f0c874"], [0.84, "#ffe08a"], [1, "#ffe8a8"]]);
    // Warm on the left, nearly clear in the middle, dark blue on the right. The stops sit at -900
    // and 900, and a canvas gradient holds its end colours beyond them, so the outer 380 units at
    // each side stay even.
    back.fillStyle = gradient(back, -900, 0, 900, 0, alpha("#ffd070", 0.42), alpha("#a08a80", 0.05), alpha("#22304e", 0.5));
    back.fillRect(-1280, 0, 2560, 580);
    glow(back, sunX, 440, 560, "#ffe08a", 0.8, 0.5);
    // Screen blending can only lighten what is below, so the beams never leave a dull wedge on the
    // bright part of the sky.
    layer(back, { blur: 7, mode: "screen" }, own => { // the last beams under the edge of the cloud
        for (let i = 0; i < 13; i++) {
            // The centre angles step from -0.42 to about 0.32 radians, before a jitter of 0.02.
            // Canvas y grows downward, so the first beams rise to the right and the last ones
            // fall. The light fades out at radius 1250.
            const a = -0.42 + i * 0.062 + random.range(-0.02, 0.02), wide = random.range(0.008, 0.022), fade = own.createRadialGradient(sunX - 160, 470, 60, sunX - 160, 470, 1250);
            fade.addColorStop(0, alpha("#ffe69a", 0.5)); fade.addColorStop(1, alpha("#ffd070", 0));
            own.fillStyle = fade;
            // Each beam is a thin triangle from the common origin, closed by fill itself. Its
            // sides are 1300 long, past the 1250 where the fade ends, so the far edge is already
            // transparent and can't be seen.
            own.beginPath(); own.moveTo(sunX - 160, 470); own.lineTo(sunX - 160 + Math.cos(a - wide) * 1300, 470 + Math.sin(a - wide) * 1300); own.lineTo(sunX - 160 + Math.cos(a + wide) * 1300, 470 + Math.sin(a + wide) * 1300); own.fill();
        }
    });
    layer(back, { blur: 5 }, own => { // curtains of rain
        // Each curtain is a centre, a width and a share that scales its opacity. The first one
        // scatters 26 strands between 175 and 325 and reaches an opacity of 0.5 * 0.3 = 0.15 in
        // the middle of the fall.
        for (const [x, wide, share] of [[250, 150, 0.5], [520, 240, 0.62], [880, 300, 0.66], [1180, 260, 0.7], [60, 60, 0.22]])
            for (let i = 0; i < 26; i++) {
                const at = x + random.range(-0.5, 0.5) * wide, half = random.range(4, 16);
                own.fillStyle = gradient(own, 0, 250, 0, 486, alpha("#38486c", 0), alpha(random() < 0.7 ? "#4a5c80" : "#7c8ca4", share * 0.3), alpha("#5a6a88", share * 0.22));
                // The foot lies 44 to the left of the top, so the rain slants away from the right.
                // The top at 250 starts transparent and shows no edge; the foot at 486 meets the
                // height of the first field, which is painted later.
                own.beginPath(); own.moveTo(at - half, 250); own.lineTo(at + half, 250); own.lineTo(at - 44 + half, 486); own.lineTo(at - 44 - half, 486); own.fill();
            }
    });
    scene.clouds(back, storm, [
        [-1120, 196, 1.5, { shape: 2 }], [-700, 176, 1.7, { shape: 2, mirror: true }], [1010, 220, 2.4, { shape: 0 }], [600, 190, 2.2, { shape: 3 }], [-300, 168, 1.7, { shape: 2 }],
        [70, 184, 1.9, { shape: 0, mirror: true }], [330, 214, 2, { shape: 2 }], [760, 262, 2.2, { shape: 2, mirror: true }], [1200, 276, 2.1, { shape: 2 }], [180, 262, 1.3, { shape: 2, opacity: 0.95 }], [430, 286, 1.5, { shape: 2, mirror: true }],
    ], { colour: "#7c8cb0", base: "#36456c", foot: 0.4, blur: 3.4 });
    // Comes after the clouds because it darkens them: broad blurred patches, mostly on the right,
    // where the rain falls.
    layer(back, { blur: 14 }, own => { for (const [x, y, r] of [[300, 268, 330], [800, 290, 460], [1220, 290, 360], [20, 236, 260]]) glow(own, x, y, r, "#2a3858", 0.6, 0.16); });

    // ---- land: the plain, as far as the eye can see
    scene.range(back, { y: 474, high: 12, seed: 4, wide: 420, colour: "#8a7f90", mist: "#e8c080", rim: "#ffe8a8" });
    // `fields`, `stalks` and `rows` run in step, one entry for each strip of plain from far to
    // near. A new strip needs an entry in all three, and also a haze value in the loop below. A
    // field holds its top colour, bottom colour, height and seed.
    const fields = [["#ffd060", "#e0a038", 486, 4], ["#ffcc4a", "#dc9428", 503, 7], ["#f8b83a", "#c88024", 524, 9]], stalks = [["#e0a03c", "#ffdc78", "#fff4b0"], ["#d08c2c", "#ffcc50", "#fff0a0"], ["#b87828", "#f4b43a", "#ffe484", "#a8983a"]];
    const umbrella = leaves(make(recent.umbrellaTree, { color: "#87a03a" }, land, {}), 3.4, { from: 150 });
    const small = [umbrella, leaves(make(recent.umbrellaTree, { color: "#8a9a40", tall: 0.8, wide: 0.72, seed: 4 }, land, { scale: 1.25 }), 4, { from: 120 })];
    // Each tree is an x and a size. The sizes grow from row to row, about 0.1 to 0.2, then 0.34 to
    // 0.48, then 0.7 to 0.9, which gives the plain its depth.
    const rows = [
        [[-60, 0.17], [44, 0.13], [-330, 0.19], [-262, 0.12], [350, 0.16], [300, 0.11], [-520, 0.2], [-700, 0.15], [520, 0.18], [640, 0.13], [840, 0.2], [-900, 0.18], [1010, 0.14], [-1130, 0.2], [1190, 0.18]],
        [[-344, 0.4], [330, 0.34], [-560, 0.46], [-820, 0.36], [560, 0.44], [790, 0.34], [1100, 0.48], [-1080, 0.44]],
        [[-680, 0.84], [690, 0.9], [-1190, 0.8], [1020, 0.7]],
    ];
    // Order matters within a strip: the hill first, since it returns the ground line, then the
    // trees on that line, then grass over their feet, and last the patches of light. The next,
    // nearer hill is painted over the lower part of this one.
    for (const [i, [top, bottom, y, seed]] of fields.entries()) {
        const line = scene.hill(back, { y, high: 3 + i * 2, seed, wide: 360, top, bottom, rim: "#fff0a8", patches: 70 });
        for (const [x, size] of rows[i]) {
            // Haze thins towards the viewer: 0.5, 0.24, then 0.04 for the nearest row.
            const tree = scene.haze(small[Math.round(Math.abs(x)) % 2], "#d0a868", [0.5, 0.24, 0.04][i]);
            // Only the nearest row gets shadows. The trunk is set 5 below the ground line, so the
            // grass painted next closes over its foot.
            put(back, i < 2 ? tree : scene.shadow(tree, [[20, 90]], { colour: dusk }), x, line(x) + 5, size);
        }
        // Nearer grass is denser and longer: 2600, 3500 and 4400 blades at sizes 7, 13 and 19. The
        // lower limit moves from 506 over 537 to 572, so the strips overlap.
        scene.grass(back, line, { bottom: y + 20 + i * 14, colours: stalks[i], count: 2600 + i * 900, size: 7 + i * 6, seed: 5 + i });
        layer(back, { blur: 5 }, own => { // shadows of clouds and lanes of sun on it
            // Every third patch, n = 0, 3, 6 and 9, is a bright lane; the other eight are brown
            // shadows at about half the strength.
            for (let n = 0; n < 12; n++)
                glow(own, random.range(-1280, 1280), y + random.range(8, 24), random.range(100, 220), n % 3 ? "#a8682c" : "#fff6b0", n % 3 ? 0.24 : 0.5, 0.045);
        });
    }
    // A stream of its own for the stones here and, much further down, for the plants and animals
    // scattered on the sand. Adding a stone takes one more draw and so moves that whole scatter.
    const ground = chance(4);
    const stone = make(plants.rock, { color: "#b08a70", moss: "#a8a048" }, land, {});
    for (const [x, size] of [[-500, 1], [-880, 1.1], [470, 0.9], [860, 1.2], [1220, 1], [-1210, 1.2], [312, 0.5]])
        put(back, scene.shadow(stone, [[4, 44]], { colour: dusk }), x, 566, size, { mirror: ground() < 0.5 });
    scene.shore(back, { sand: "#d8a65e", wet: "#7a5f48" });
    // The glitter has its own x of -220 and does not follow `sunX`. Tree and giant are not on the
    // back sheet; they bring reflections of their own further down.
    scene.mirror(back, { tint: "#b89c60", share: 0.16, sunX: -220, glitter: "#ffe69a" });

    // ---- the sea: a cathedral of kelp, gold in green
    scene.sea(back, { stops: [[0, "#b8e0a0"], [0.1, "#6cc0a0"], [0.34, "#2f9088"], [0.68, "#1a6470"], [1, "#164858"]], beam: "#fff6b8", strength: 0.62, beams: 8, lean: 0.24, dim: "#0a4048", bright: "#7cc89a" });
    // Two plants are enough for the whole forest. They are reused in the three painted rows and in
    // the blurred close-up of the front sheet, and the first also sways as an entry of its own.
    const kelp = [make(recent.greatKelp, { seed: 1 }, deepLight, { scale: 1.6, fine: 1.5 }), make(recent.greatKelp, { seed: 5, color: "#94983a", tall: 0.92, wind: 0.85 }, deepLight, { scale: 1.6, fine: 1.5 })];
    // `open` marks the clearings where animals should be seen: from -160 to 140, and from 700 to
    // 900 on both sides. For x = 100 the first test gives 110 < 150, so it is open; x = 200 fails
    // both tests and may carry kelp.
    const sway = chance(6), open = x => Math.abs(x + 10) < 150 || Math.abs(Math.abs(x) - 800) < 100;
    // Three rows from far to near, each with its haze share, size, number of plants and foot
    // height. The share also sets the blur: 0.86 gives 1.6, 0.7 gives 0.8, and 0.46 stays sharp.
    for (const [share, size, count, foot] of [[0.86, 0.9, 70, 1058], [0.7, 0.96, 48, 1070], [0.46, 1.02, 34, 1086]])
        layer(back, { blur: share > 0.8 ? 1.6 : share > 0.6 ? 0.8 : 0 }, own => {
            // The plants reach high above their feet. The clip keeps their crowns below 637, so
            // none is painted over the land.
            own.beginPath(); own.rect(-1280, 637, 2560, 643); own.clip();
            // Hazing happens once for each row and plant, not once for each of the up to 70
            // copies.
            const hazed = kelp.map(one => scene.haze(one, "#4fa890", share * 0.9, share));
            for (let i = 0; i < count; i++) {
                // The width is cut into `count` slots with one plant in each, kept away from the
                // slot's edges. With 70 plants a slot is about 37 wide, so the row looks random
                // but has no large holes or heaps.
                const x = -1290 + 2580 * (i + sway.range(0.1, 0.9)) / count;
                // The far row ignores the clearings, the middle row fills them at a chance of
                // 0.35, and the near row leaves them empty. Because && binds before ||, a number
                // is drawn for this test only in the middle row inside a clearing, so changing
                // `open` also changes the plants that follow.
                if (share > 0.8 || !open(x) || share > 0.6 && sway() < 0.35)
                    put(own, hazed[i % 2], x, foot, size * sway.range(0.94, 1.06), { mirror: sway() < 0.5 });
            }
        });
    // The far floor comes before the sand at 1100, whose strip then covers the lower part of what
    // stands here.
    const floor = scene.seabed(back, { y: 1046, high: 12, seed: 8, top: "#5f9a88", bottom: "#3a7078", light: "#f0ffc0", strength: 0.4, grains: 200 });
    const rocks = [make(plants.rock, { color: "#7a8a90", moss: "#e07a9a", wide: 1.4, tall: 1.3 }, deepLight, {}), make(plants.rock, { color: "#8a8098", moss: "#ff9a5a", seed: 5 }, deepLight, {})];
    const orange = make(plants.coral, { color: "#ff7a3a", to: "#ffc070", seed: 4, levels: 6, thick: 7 }, deepLight, {}), flowers = [make(plants.anemone, { color: "#ff6a7a", tip: "#ffe0c0" }, deepLight, {}), make(plants.anemone, { color: "#e8f0a0", tip: "#ffffff", arms: 36 }, deepLight, {})];
    const urchin = [make(recent.urchin, {}, deepLight, {}), make(recent.urchin, { color: "#d03a5a", tip: "#ffb090" }, deepLight, {})], star = make(plants.starfish, { color: "#ff8a2a" }, deepLight, {}), tuft = make(plants.blades, { color: "#a85a50", to: "#f0a070", tall: 0.7 }, deepLight, {});
    // Set 14 below the floor line so that nothing seems to float, and hazed towards the water
    // colour so that it stays behind the sharp things on the sand.
    for (const [what, x, size] of [[rocks[0], -296, 1], [orange, -214, 0.6], [rocks[1], 190, 0.9], [flowers[1], 250, 0.6], [rocks[0], 336, 1.1], [rocks[1], -620, 1.1], [orange, -760, 0.8], [rocks[0], 640, 1.2], [orange, 900, 0.8], [rocks[1], 1100, 1.2], [rocks[0], -1050, 1.3]])
        put(back, scene.shadow(scene.haze(what, "#3f8a84", 0.34, 0.44), [[0, 44]], { colour: "#0a3a40" }), x, floor(x) + 14, size);
    const sand = scene.seabed(back, { y: 1100, high: 10, seed: 5, top: "#ffe4a0", bottom: "#b09c74", light: "#ffffd0", strength: 0.8, size: 140 });
    // Each entry is what, x, size and how far below the sand line it stands. These ten are placed
    // by hand in the middle; the two loops below add to the same list before it is sorted and
    // painted.
    const near = [[rocks[0], -318, 1.3, 40], [flowers[0], -250, 0.8, 62], [urchin[0], -186, 1, 74], [urchin[0], -140, 0.7, 60], [urchin[1], 120, 0.9, 72], [orange, 330, 0.95, 46], [rocks[1], 262, 1.2, 56], [flowers[1], 208, 0.72, 74], [star, -60, 0.8, 80], [star, 56, 0.6, 50]];
    for (let i = 0; i < 40; i++) {
        // Pairs go outward on alternate sides: i = 0 gives -410, 1 gives 410, 2 gives -455, up to
        // 1265 for the last one. The middle stays as arranged by hand.
        const x = (i % 2 ? 1 : -1) * (410 + Math.floor(i / 2) * 45);
        // Stepping by 5 through nine kinds visits all nine before one repeats, since 5 and 9 share
        // no factor: 0, 5, 1, 6, 2 and so on. A list whose length is a multiple of 5 would lose
        // most of its kinds.
        near.push([[rocks[0], orange, urchin[0], flowers[0], rocks[1], urchin[1], flowers[1], tuft, star][i * 5 % 9], x + ground.range(-14, 14), ground.range(0.9, 1.3), ground.range(40, 150)]);
    }
    for (let i = 0; i < 44; i++)
        near.push([[tuft, urchin[0], rocks[1], tuft, star, urchin[1]][i % 6], -1260 + i * 58 + ground.range(-16, 16), ground.range(0.35, 0.62), i % 3 ? ground.range(10, 60) : ground.range(140, 180)]);
    // Painted in order of `lower`, so what stands further down, and thus nearer, covers what is
    // behind it.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 42]], { colour: "#2a3a3a", strength: 0.5 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#f4ffb8" });
    // The feet start at -374 and 372 and go outward, which keeps the middle of the picture clear
    // of blurred kelp.
    scene.closeUp(front, [[kelp[0], -374, 1310, 1.1], [kelp[1], 372, 1310, 1.16], [kelp[0], -664, 1310, 1.4], [kelp[1], 668, 1310, 1.4], [kelp[0], 1240, 1310, 1.4], [kelp[1], -1236, 1310, 1.4]], { blur: 3.6, colour: "#0c3a40", share: 0.6, opacity: 0.9 });

    // ---- the sky: a glow inside the cloud now and then, birds before the rain
    const flash = sheet(420, 220);
    // Moves zero to the middle of the sheet. The same 210 and 110 go to `thing` as the anchor, so
    // all three numbers pairs must change together; the other hand-made sheets here follow the
    // same rule.
    flash.translate(210, 110);
    glow(flash, 0, -10, 200, "#fff0c8", 0.7, 0.5);
    glow(flash, 30, 0, 90, "#ffffff", 0.8, 0.5);
    world.add("flash", thing(flash.canvas, 210, 110), { X: 220, Y: 220, Depth: 0, Motion: "Fall", Range: [6, 2], Every: 29, Count: [2, 2], Places: [[0, 0, 1], [700, 10, 1.4]] });
    const stork = scene.haze(make(animals.bird, { color: "#ffffff", belly: "#ffffff", wing: "#4a4a68", beak: "#ff8a4a", open: 1, neck: 0.4, legs: 0.3 }, land, { size: 0.62 }), "#a0a0b0", 0.1);
    world.add("stork", stork, { X: -180, Y: 350, Depth: 1, Motion: "School", Range: [110, 12], Seconds: 60, Count: [5, 5], Places: [[0, 0, 0.8], [52, 22, 0.66], [-38, 30, 0.6], [-620, 0, 1], [700, 40, 1]] });

    // ---- the tree, which stands alone
    const tree = scene.shadow(scene.over(umbrella, own => { own.globalCompositeOperation = "source-atop"; glow(own, -150, -190, 130, "#fff0a0", 0.4); }), [[26, 130, -2]], { colour: dusk, strength: 0.5 });
    world.add("tree", tree, { X: 116, Y: 558, Depth: 4 });
    // Made from the plain `umbrella`, not from the shadowed tree. It shares the X of 116 with the
    // entry above, so both have to be moved together.
    world.add("tree-mirror", scene.reflection(umbrella, { strength: 0.7, share: 0.2, tint: "#7c8a78" }), { X: 116, Y: 577, Depth: 4 });

    // ---- the sea of grass
    const tall = (seed, half, high) => {
        const s = sheet(half * 2 + 40, high + 20), r = chance(seed);
        s.translate(half + 20, high + 14);
        s.lineCap = "round";
        for (let i = 0; i < half * 1.5; i++) {
            // Later stalks lie in front and are up to a quarter shorter and yellower, so the tuft
            // gains depth. The root term rounds its outline: 1 in the middle, 0.97 halfway out,
            // and 0.22 at the rim, where the floor of 0.05 keeps stalks from shrinking to nothing.
            const t = i / (half * 1.5), x = r.range(-half, half), up = high * r.range(0.55, 1) * Math.sqrt(Math.max(0.05, 1 - (x / half) ** 4)) * (0.75 + 0.25 * (1 - t)), lean = up * r.range(0.12, 0.4), tone = mix(r.pick(["#d08a24", "#f0a82e", "#ffc840"]), "#ffe88a", r.range(0, 0.5) * t);
            s.strokeStyle = gradient(s, 0, 0, 0, -up, mix(tone, "#9a6420", 0.5), tone, lighter(tone, 0.25));
            s.lineWidth = r.range(1.5, 2.8);
            s.beginPath(); s.moveTo(x, 2); s.quadraticCurveTo(x + lean * 0.1, -up * 0.6, x + lean, -up); s.stroke();
            // Every third stalk gets an ear, which begins at 86 percent of the height and ends
            // past the tip, at 1.16 of the lean, so it seems to nod.
            if (i % 3 === 0) { // its ear
                s.strokeStyle = mix(tone, "#fff4c0", 0.55);
                s.lineWidth = 3.8;
                s.beginPath(); s.moveTo(x + lean * 0.72, -up * 0.86); s.quadraticCurveTo(x + lean * 0.9, -up * 0.98, x + lean * 1.16, -up * 1.02); s.stroke();
            }
        }
        return thing(s.canvas, half + 20, high + 14);
    };
    const wave = tall(3, 150, 46), clump = tall(7, 56, 66);
    world.add("grass-far", wave, { X: 0, Y: 546, Depth: 3, Research: 413, Count: [10, 10], Places: [[-250, 0, 0.9], [10, 0, 0.8], [270, 0, 0.9], [-520, 0, 1], [540, 0, 1], [-790, 0, 1.1], [810, 0, 1.1], [-1060, 0, 1], [1080, 0, 1], [1260, 0, 1]] });
    // The upper number in Count equals the number of Places, here 16. Keep them in step when
    // adding or removing a tuft.
    world.add("grass", clump, { X: 0, Y: 571, Depth: 6, Motion: "Sway", Seconds: 5, Research: 413, Family: 4, Count: [4, 16], Places: [[-322, 0, 1.05], [318, 0, 1.05], [-226, 2, 0.6], [224, 2, 0.66], [-10, 2, 0.45], [-420, 0, 1.2], [420, 0, 1.2], [-560, 0, 1.1], [570, 0, 1.2], [-700, 0, 1.2], [740, 0, 1.1], [900, 0, 1.2], [-860, 0, 1.2], [1060, 0, 1.2], [-1040, 0, 1.2], [1210, 0, 1.2]] });
    const bush = scene.shadow(make(plants.fern, { color: "#a8a83c", to: "#e8d868", fronds: 11, long: 0.8, seed: 6 }, land, {}), [[0, 24]], { colour: dusk });
    world.add("bush", bush, { X: 0, Y: 566, Depth: 5, Family: 4, Count: [2, 8], Places: [[-292, 0, 0.7], [276, 0, 0.62], [-480, 0, 1], [510, 0, 1], [-760, 0, 1], [660, 0, 0.9], [980, 0, 1.1], [-1120, 0, 1.1]] });

    // ---- animals of the land
    const giant = make(recent.elephant, { color: "#c89a94", lower: true }, land, { size: 0.92 });
    // The giant gets its shadow only here; the reflection below is made from the bare figure. The
    // first place and the reflection share X = -234.
    world.add("giant", scene.shadow(giant, [[-24, 50], [34, 42]], { colour: dusk }), { X: -234, Y: 560, Depth: 4, Motion: "Breathe", Seconds: 5, Count: [3, 3], Places: [[0, 0, 1], [-560, 0, 1.05], [1130, 0, -1.1]] });
    world.add("giant-mirror", scene.reflection(giant, { strength: 0.7, share: 0.2, tint: "#7c8a8c" }), { X: -234, Y: 577, Depth: 4 });
    const horse = make(animals.beast, { color: "#fff0dc", belly: "#ffffff", dark: "#4a3848", mane: "#5a4658", neck: 0.9, snout: 1.4, head: 1.04, tail: "thin", legs: 1.2, ears: 0.2, stripes: "#6a5464" }, land, { size: 0.62 });
    world.add("horse", scene.shadow(horse, [[-14, 16], [16, 16]], { colour: dusk }), { X: 0, Y: 544, Depth: 3, Motion: "Walk", Range: [18, 0], Seconds: 27, Research: 112, Family: 3, Count: [4, 13], Places: [[-84, -6, 0.72], [254, -8, 0.72], [316, -14, 0.56], [-46, -14, 0.54], [480, 0, 1.1], [560, -8, 0.9], [640, 0, 1.1], [-450, 0, 1], [-380, -6, 0.9], [-860, 0, 1.1], [-940, -6, 1], [860, 0, 1], [960, 0, 1.1]] });
    const burp = (() => { // a small cloud with somebody in it
        // Four large balls melt into a cloud, and two small ones of radius 4 and 2.4 trail off to
        // the left. The microbe is listed after the puff and so lies on top of it.
        const puff = make(() => { const body = new Body(); for (const [x, y, r] of [[-13, 0, 11], [0, 5, 14], [14, 0, 11], [2, -6, 11], [-24, -12, 4], [-30, -18, 2.4]]) body.ball([x, y, 0], r, { color: "#f4ffb0", to: "#b8d860", k: 4 }); return body; }, {}, land, { glass: 0.2, low: 0 });
        return together([[puff, 0, 0], [make(animals.microbe, { kind: "rod", color: "#ff9a3a", to: "#ffd070", hair: 0 }, land, { size: 0.42, low: 0 }), 1, -2]]);
    })();
    // Stands at -88, 466, some 70 above the foot of the first horse at -84, 538. If that horse
    // moves, this has to follow.
    world.add("burp", burp, { X: 0, Y: 0, Depth: 5, Motion: "Hover", Range: [6, 7], Seconds: 6, Research: 112, Family: 1, Count: [1, 1], Places: [[-88, 466, 0.8]] });
    const friends = tiny.lens([["#ff8ab0", -11, -9, -0.3], ["#7ae0b0", 12, -4, 0.2], ["#ffc04a", -1, 14, 0.1]].map(([color, x, y, turn]) => [make(animals.microbe, { kind: "rod", color, hair: 7 }, land, { size: 0.56, low: 0 }), x, y, 1, { turn }]), { colour: "#ffe8b0" });
    // `On` repeats the name of the entry "giant", so renaming that entry means changing it here as
    // well.
    world.add("belly-friends", friends, { X: -240, Y: 492, Depth: 5, On: "giant", Motion: "Hover", Range: [3, 3], Seconds: 7, Every: 30, Seen: 6, Research: 211, Family: 2 });

    // ---- apes: one of them stands up to see further
    const rise = scene.shadow(make(plants.rock, { color: "#b8846a", moss: "#c8a84a", wide: 1.5, tall: 1.2 }, land, {}), [[4, 60]], { colour: dusk });
    // The ape below shares this Depth and stands on the rock: its foot is at 538, which is 29
    // above the rock's own foot at 567.
    world.add("lookout", rise, { X: 8, Y: 567, Depth: 5 });
    // The size is given twice, to `make` and to `apeCoat`. All three apes keep the two equal, so
    // that the coat fits the figure.
    const first = recent.apeCoat(make(recent.ape, { color: "#b0603a", banana: true, near: [43, 56], far: [13, 40] }, land, { size: 1.12 }), 1.12);
    world.add("ape", first, { X: -8, Y: 538, Depth: 5, Motion: "Breathe", Seconds: 4, Research: 314 });
    // With X and Y at 0 the Places carry the full position. The first ape belongs to the tree at
    // 116; the others sit near the large trees at 690 and -680, which are painted on the back
    // sheet and don't move with them.
    world.add("ape-sitting", recent.apeCoat(make(recent.ape, { color: "#94503a", sit: true, near: [24, 50] }, land, { size: 0.62 }), 0.62), { X: 0, Y: 0, Depth: 5, Motion: "Breathe", Seconds: 5, Research: 314, Family: 3, Count: [1, 3], Places: [[196, 350, -1], [726, 342, -1], [-660, 352, -1]] });
    world.add("ape-hanging", recent.apeCoat(make(recent.ape, { color: "#c87848", near: [12, 130], far: [14, 40] }, land, { size: 0.56 }), 0.56), { X: 0, Y: 0, Depth: 5, Motion: "Sway", Seconds: 5, Research: 314, Count: [1, 1], Places: [[186, 512, 1]] });

    // ---- treasure below the ground, and who finds it
    const truffle = (() => {
        // The knobs turn by 2.4 radians each, close to the golden angle, so 26 of them spread
        // around the lump without lining up.
        const lump = make(() => { const r = chance(5), body = new Body().ball([0, 10, 0], [16, 13, 14], { color: "#5a3a3a", to: "#30202c" }); for (let i = 0; i < 26; i++) { const a = i * 2.4, y = r.range(2, 20); body.ball([Math.cos(a) * 13, y, Math.sin(a) * 11], 4, { color: "#6e4844", to: "#3a2430", k: 1.6 }); } return body; }, {}, land, { pitch: 0.2 });
        // The cut face is a pale ball set 5 forward. It reaches 11 to the front where the dark one
        // reaches 9, yet is 2 narrower at each side, which leaves a dark rind. The veins lie at
        // depth 11, right on that face.
        const half = make(() => { const body = new Body().ball([0, 10, 0], [15, 13, 9], { color: "#4a3034" }).ball([0, 10, 5], [13, 11, 6], { color: "#f4d0a0", k: 0.6 }); for (const [x, y, a] of [[-6, 13, 0.6], [4, 15, -0.4], [1, 7, 0.2], [-5, 5, -0.8], [8, 8, 0.9]]) body.stripe([[x - 4 * Math.cos(a), y - 4 * Math.sin(a), 11, 1], [x + 4 * Math.cos(a), y + 4 * Math.sin(a), 11, 1]], { color: "#b07858", k: 0.8 }); return body; }, {}, land, { yaw: -0.3 });
        const heap = make(() => { const r = chance(3), body = new Body().ball([0, 0, 0], [36, 11, 20], { color: "#8a5a38", to: "#5a3828" }); for (let i = 0; i < 10; i++) body.ball([r.range(-32, 32), r.range(1, 7), r.range(6, 16)], r.range(3, 6), { color: i % 2 ? "#a06c44" : "#6a4430", k: 2 }); return body; }, {}, land, { stands: true });
        const s = sheet(110, 90);
        s.translate(55, 80);
        s.lineCap = "round";
        for (const [x, tone] of [[-12, "#fff4c0"], [6, "#ffffff"]]) { // it smells very, very good
            s.strokeStyle = alpha(tone, 0.75); s.lineWidth = 2.8;
            s.beginPath(); s.moveTo(x, -30); s.bezierCurveTo(x - 11, -40, x + 11, -50, x, -62); s.stroke();
        }
        // The heap of earth goes last, so it covers the lower parts of both truffles and they look
        // half dug out.
        put(s, lump, -13, -5); put(s, half, 15, -4); put(s, heap, 0, 4);
        return thing(s.canvas, 55, 80);
    })();
    world.add("truffle", truffle, { X: 0, Y: 570, Depth: 7, Research: 512, Family: 5, Count: [2, 8], Places: [[-96, 0, 0.95], [268, 0, 0.9], [440, 0, 1.1], [-460, 0, 1.1], [700, 0, 1.1], [-660, 0, 1.1], [960, 0, 1.1], [-940, 0, 1.1]] });
    const boar = make(animals.beast, { color: "#c86a5a", belly: "#ffb8a0", dark: "#6a3440", mane: "#6a3440", snout: 1.5, head: 1.1, legs: 0.72, bulk: 0.95, neck: 0.05, tail: "short", ears: 0.7, fangs: 0 }, land, { size: 0.66 });
    // Each boar has a truffle close by: 196 beside 268, 640 beside 700, and -620 beside -660. Move
    // them as pairs.
    world.add("boar", scene.shadow(boar, [[-16, 18], [16, 18]], { colour: dusk }), { X: 0, Y: 569, Depth: 6, Motion: "Walk", Range: [12, 0], Seconds: 21, Research: 512, Count: [3, 3], Places: [[196, 0, 1], [640, 0, 1.2], [-620, 0, 1.2]] });
    const cap = make(plants.mushroom, { color: "#e8a850", dots: null, tall: 0.8, wide: 0.7 }, land, { size: 0.62 });
    // The three caps are joined before the shadow is added, so they share a single one.
    world.add("mushroom", scene.shadow(together([[cap, 0, 0], [cap, 15, 1, 0.7], [cap, -13, 1, 0.6]]), [[0, 20]], { colour: dusk }), { X: 0, Y: 571, Depth: 7, Family: 5, Count: [1, 6], Places: [[-150, 0, 1], [330, 0, 1], [-540, 0, 1.2], [540, 0, 1.2], [820, 0, 1.2], [-820, 0, 1.2]] });

    // ---- the sea
    world.add("kelp", kelp[0], { X: 0, Y: 1120, Depth: 6, Motion: "Sway", Seconds: 11, Family: 6, Count: [4, 10], Places: [[-312, 0, 1], [286, 6, 1.01], [-244, -8, 0.94], [344, 0, 1], [-560, 0, 1.02], [540, 0, 1.02], [-470, 10, 1], [960, 0, 1.02], [-980, 0, 1.02], [1160, 0, 1.02]] });
    const shark = make(animals.fish, { shark: true, long: 3.4, tall: 1.9, color: "#5f8a9a", belly: "#f4fff0", fin: "#4a7284", jaw: true, eye: 1.2 }, sea, { size: 1.3 });
    world.add("shark", shark, { X: 23, Y: 836, Depth: 5, Motion: "Swim", Path: [-20, 16, -30], Seconds: 58 });
    const gold = make(animals.fish, { color: "#ff7a1e", fin: "#ffb03a", belly: "#ffc060", tall: 1.25 }, sea, { size: 0.9 });
    world.add("garibaldi", gold, { X: 20, Y: 950, Depth: 7, Motion: "School", Range: [60, 22], Seconds: 44, Family: 3, Count: [3, 10], Places: places(chance(3), 10, 170, 62, 56, { sizes: [0.7, 1] }) });
    // Adding 900 turns the two positions into the seeds 120 and 1680, so the schools at the sides
    // differ in shape although they share all other numbers.
    for (const X of [-780, 780])
        world.add("garibaldi", gold, { X, Y: 880, Depth: 7, Motion: "School", Range: [110, 30], Seconds: 50, Family: 3, Count: [3, 9], Places: places(chance(X + 900), 9, 160, 90, 56, { sizes: [0.8, 1.1] }) });
    const silver = make(animals.fish, { color: "#c8e8d8", fin: "#8ac0b0", tall: 0.6 }, sea, { size: 0.4 });
    // The 26 fish become one drawing that is hazed once and moves as a whole, unlike the
    // garibaldis, which are placed one by one.
    world.add("far-school", scene.haze(together(places(chance(5), 26, 150, 34, 20, { sizes: [0.7, 1] }).map(([x, y, size]) => [silver, x, y, size])), "#6cb8a0", 0.3), { X: 30, Y: 716, Depth: 5, Motion: "Swim", Range: [60, 8], Seconds: 70, Count: [3, 3], Places: [[0, 0, 1], [-760, 40, 1], [800, 20, 1]] });
    const diver = make(recent.seal, { color: "#9a6a4a", belly: "#f0d0a8", spot: "#9a6a4a", up: 0 }, sea, { size: 0.9 });
    // `together` is used here for a single figure because it can turn it: the sea lion is tilted
    // by -0.3 before it becomes an entry.
    world.add("sea-lion", together([[diver, 0, 0, 1, { turn: -0.3 }]]), { X: -110, Y: 776, Depth: 7, Motion: "Swim", Range: [120, 34], Seconds: 42, Count: [3, 3], Places: [[0, 0, 1], [760, 0, 1.1], [-700, 20, 1.1]] });
    const otter = make(recent.otter, {}, land, { size: 0.86 });
    // Lit by `land` rather than `sea`: at 622 the otter floats above 637, where the painted kelp
    // begins.
    world.add("otter", otter, { X: 0, Y: 622, Depth: 8, Motion: "Hover", Range: [8, 2], Seconds: 6, Count: [5, 5], Places: [[-196, 0, 1], [246, 2, -0.86], [-640, 0, 1.1], [620, 0, 1.1], [980, 0, -1.1]] });
    drift(world, { archeans: ["#ffb04a", 1080, 1130], bacteria: ["#ffa0c8", 1010, 1050], protists: ["#f0ffa0", 760, 980] });
    // Awaited, so that a failure while finishing reaches whoever runs the job.
    await world.finish();
}
