// The Pleistocene: northern lights over a mile of ice, the mammoths' coats, and icebergs from below.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, over, put, sheet, thing, together, waves } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { light, seaLight } from "../lib/light.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as recent from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { Body, make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { dwarfWillow } from "../lib/windows.js";
import { places, World } from "../lib/world.js";

/**
 * Paints a still winter landscape with the sea beneath it, then hands the moving pieces to the
 * world. The back sheet is filled from far to near, first sky, then land, water and sea floor,
 * because later paint covers what is already there. The front sheet gets only an edge and blurred
 * growth along the bottom. After that the animals, plants and lights are modelled, mostly given a
 * shadow, and registered through world.add with a position and usually a motion. The awaited
 * world.finish comes last, when both sheets and all pieces are ready.
 */
export default async function (job) {
    // random feeds only the glows and crystals on the snow; the ice, the cave, the sea floor, the
    // snowfall and the sparkle each open a chance of their own. Draws come in sequence, so an
    // extra draw in one loop shifts what follows from that source and leaves the others alone.
    const world = new World("pleistocene", job), { back, front } = world, random = chance(14);
    const air = "#8088cc", night = "#1c2460";
    const land = light({ from: [-0.35, 0.78, 0.55], key: "#eef2ff", sky: "#9ad8f0", ground: "#7468b4", rim: "#b4ffe4", rimShare: 3, low: "#3a3f94", lowShare: 0.3 });
    // Spreads the finished land light and then overrides parts of it. The overrides stand after
    // the spread, so they win; from, rim and low are not named here and can come only from land,
    // which keeps both lights on one direction when land is changed.
    const snow = light({ ...land, key: "#f2f6ff", sky: "#a8e4f4", ground: "#7f84d8", rimShare: 1.6, lowShare: 0.2 });
    const sea = seaLight("#2050b8", { key: "#f8ffff", sky: "#c4f0ff", ground: "#4a68d0", rim: "#dcffff", lowShare: 0.36 });
    const reefLight = seaLight("#3048b0", { key: "#f0f8ff", sky: "#c0e0ff", ground: "#6a70d0", rim: "#e8fbff", lowShare: 0.26 });

    // ---- the back sheet: the light of the north
    scene.sky(back, [[0, "#0a0f38"], [0.26, "#141f5c"], [0.5, "#26408c"], [0.7, "#5468b4"], [0.84, "#a898d4"], [0.93, "#ecbcd8"], [1, "#ffd8dc"]]);
    scene.stars(back, { count: 620, until: 420, seed: 6 });
    /** A curtain of light: it hangs from a line and fades upwards. */
    const curtain = (own, line, from, to, { high = 190, foot = "#6affb8", middle = "#3fd8d8", top = "#9a5af0", strength = 1, seed = 1 } = {}) => {
        // fold bends slowly and sets the broad folds, fine runs about eight times as fast along x
        // and gives the narrow rays. The seed offset of 3 gives the two waves different seeds.
        const fold = waves(seed, 5), fine = waves(seed + 3, 6);
        // One upright strip is painted every 2 units, but each is 2.4 wide, so neighbours overlap
        // and no dark hairlines open between them.
        for (let x = from; x <= to; x += 2) {
            // share is the strength of this strip. The last factor runs from 0 at either end to 1
            // at 160 units inwards, so a curtain from -1280 is at half strength at -1200. With
            // both waves at 0 and strength 1 the middle gets 1.3 * 0.58 * 0.72, about 0.54.
            // Math.max keeps a deep trough of the wave from making the strength negative.
            const share = 1.3 * strength * Math.max(0, 0.58 + 0.42 * fold(x / 90)) * (0.72 + 0.28 * fine(x / 11)) * Math.min(1, (x - from) / 160, (to - x) / 160), y = line(x), long = high * (0.75 + 0.35 * fold(x / 140 + 3) + 0.14 * fine(x / 17));
            // The brightest stop sits at 0.9, just above the line: with long at 190 the gradient
            // is 206 tall and peaks about 5 units over y, then dies out 16 below it. Only the foot
            // needs Math.min, since share can reach 1.3 while the waves stay within 1, and 0.95 *
            // 1.3 would be more than full opacity.
            own.fillStyle = gradient(own, 0, y - long, 0, y + 16, [0, alpha(top, 0)], [0.32, alpha(top, 0.34 * share)], [0.62, alpha(middle, 0.6 * share)], [0.9, alpha(foot, Math.min(1, 0.95 * share))], [1, alpha(foot, 0)]);
            own.fillRect(x, y - long, 2.4, long + 16);
        }
    };
    // Screen can only lighten, so where the three curtains cross they add up over the night sky
    // instead of hiding each other.
    layer(back, { blur: 1.6, mode: "screen" }, own => {
        curtain(own, x => 318 + 46 * Math.sin(x / 210 + 0.4) + 20 * Math.sin(x / 83), -1280, 1280, { high: 250, seed: 3 });
        curtain(own, x => 236 + 60 * Math.sin(x / 300 + 2.4), -1280, 1280, { high: 210, seed: 8, foot: "#4ae8e0", middle: "#6a7af8", top: "#f060c8", strength: 0.75 });
        curtain(own, x => 386 + 16 * Math.sin(x / 170 + 1.2), -1280, 1280, { high: 120, seed: 12, strength: 0.4 });
    });
    layer(back, { mode: "screen", blur: 20 }, own => { for (let x = -1200; x < 1280; x += 240) glow(own, x, 330 + 40 * Math.sin(x), 250, "#2ad0a0", 0.3, 0.5); });
    scene.moon(back, { x: 292, y: 176, r: 25, colour: "#fff4d0", dark: "#e8c8a8", phase: 0.42, craters: 5 });

    // ---- land: peaks, the front of the ice, snow
    scene.range(back, { y: 424, high: 84, seed: 6, peaks: 0.95, wide: 250, colour: "#5c6cc0", mist: "#c8b0e0", snow: "#e4ecff", sunX: -500, rim: "#d8fff0" });
    scene.mist(back, { y: 470, colour: "#f0c8e4", strength: 0.5, count: 20 });
    // share mixes the wall towards the air colour and also weakens its highlights and cracks. line
    // lowers both ends by up to 70 and lets the crest climb over 190 units: with top 424 it starts
    // near 494, stands near 447 at 95 units in, and is at full height from 190 on, give or take
    // the wave. Math.max is needed for the power as well, for a negative base with exponent 1.6
    // gives NaN.
    const ice = (from, to, top, foot, seed, share) => { // a wall of ice, split from top to bottom
        const own = chance(seed), edge = waves(seed, 5), line = x => top - 13 * edge(x / 130) + 70 * Math.max(0, 1 - Math.min(x - from, to - x) / 190) ** 1.6;
        // The header has no step because each slab draws its own width and moves x on by it at the
        // end of the body. The last slab begins before to but may reach up to 30 units past it.
        for (let x = from; x < to;) {
            const wide = own.range(9, 30), y = line(x + wide / 2) + own.range(-5, 5), tone = mix("#d0f4ff", "#6aa8ec", own.range(0, 0.62));
            back.fillStyle = gradient(back, 0, y, 0, foot, mix("#f4fdff", air, share), mix(tone, air, share), mix("#4f7ad0", air, share * 0.8));
            // The right side goes 0.6 beyond the slab's width, so the next slab overlaps it and no
            // background shows through the joint.
            back.beginPath(); back.moveTo(x, foot); back.lineTo(x + own.range(-2, 2), y + 3); back.lineTo(x + wide * 0.5, y - 2); back.lineTo(x + wide + 0.6, y + own.range(0, 5)); back.lineTo(x + wide + 0.6, foot); back.fill();
            back.fillStyle = alpha("#ffffff", 0.5 * (1 - share)); back.fillRect(x, y + 4, 1.5, (foot - y) * own.range(0.3, 0.8));
            back.fillStyle = alpha("#2a50b0", 0.32 * (1 - share)); back.fillRect(x + wide - 1.6, y + 6, 1.8, (foot - y) * own.range(0.4, 0.9));
            x += wide;
        }
        // The bright crest follows the smooth line, not the jittered slab tops, and ties them
        // together; it therefore has to come after the slabs. The path needs no moveTo, since the
        // first lineTo on an empty canvas path only sets the starting point.
        back.strokeStyle = alpha("#d8fff0", 0.8); back.lineWidth = 3; back.beginPath();
        for (let x = from; x <= to; x += 5) back.lineTo(x, line(x) - 1);
        back.stroke();
    };
    // The two walls leave the stretch from -60 to 470 open, where the painted peaks stay visible.
    ice(-860, -60, 424, 500, 5, 0.16);
    ice(470, 1220, 414, 500, 9, 0.14);
    const fir = [make(plants.conifer, { color: "#dcebff", trunk: "#5a4a7a", slim: 0.9 }, snow, { scale: 1.6 }), make(plants.conifer, { color: "#cfe2fa", trunk: "#5a4a7a", tiers: 5, slim: 0.72 }, snow, { scale: 1.6 })];
    const hills = scene.hill(back, { y: 496, high: 11, seed: 3, top: "#c8d4f8", bottom: "#8c96dc", rim: "#eafff8", patches: 60 });
    // scene.hill hands back the ground line as a function of x, and the forest takes it to find
    // the height for its trees. The gap test is true between -110 and 190 except in three strips
    // of about 20 units, around -80, 80 and 170, where the remainder by 90 is 70 or more.
    scene.forest(back, fir, hills, [[0.5, 0.2, 4, 90], [0.3, 0.3, 9, 56]], { air: "#7a86d0", gap: x => x > -110 && x < 190 && Math.abs(x) % 90 < 70 });
    const field = scene.hill(back, { y: 520, high: 9, seed: 8, top: "#e2eaff", bottom: "#98a4e4", rim: "#ffffff", patches: 80 });
    scene.forest(back, fir, field, [[0.1, 0.72, 8, 16]], { air: "#7a86d0", gap: x => x > -330 && x < 345 });
    layer(back, { blur: 5 }, own => { for (let i = 0; i < 60; i++) glow(own, random.range(-1280, 1280), random.range(530, 566), random.range(50, 140), i % 3 ? "#7f8ad8" : "#c8fff0", 0.34, 0.06); });
    for (let i = 0; i < 900; i++) { // crystals in the snow
        const x = random.range(-1280, 1280), y = random.range(526, 566);
        back.fillStyle = alpha(i % 4 ? "#ffffff" : "#a8ffe8", random.range(0.4, 0.95));
        back.fillRect(x, y, random.range(0.8, 1.9), random.range(0.8, 1.6));
    }
    // Each block is centred at 0.42 of up with a half height of 0.56, so it tops out at 0.98 of
    // up, exactly where the snow cap is set, and its foot goes a little below 0. For up 104 that
    // is a top near 102 and a foot near -15.
    const cave = make(() => { // a rock with a hollow, and somebody's fire in it
        const body = new Body(), r = chance(5);
        for (const [x, up, half] of [[-52, 60, 30], [-16, 104, 36], [26, 92, 34], [60, 52, 28]])
            body.block([x, up * 0.42, r.range(-8, 4)], [half, up * 0.56, 30], { color: "#8a7cc0", to: "#5a4c94", round: 12, angle: r.range(-0.2, 0.2), yaw: r.range(-0.4, 0.4), k: 8 }).ball([x, up * 0.98, 0], [half * 1.1, 11, 32], { color: "#f4f8ff", to: "#c4d0fc", k: 5 });
        // The hollow is cut once all four blocks stand, so it goes through whichever of them are
        // in its way. The warm paint follows the cut in order to land on the new inner walls.
        return body.cut([4, 10, 46], [33, 44, 44], { color: "#ff9a4a", k: 6 }).paint([4, 12, 20], [40, 48, 46], { color: "#ffa050", k: 16, share: 0.75, glow: 0.55 });
    }, {}, land, { stands: true, bump: 3, bumpSize: 15 });
    // The fire is painted on the finished picture of the rock. Source-atop holds the glow to
    // pixels the rock already covers; the mode is then set back, or flames and logs would be
    // clipped in the same way. Flames go from broad red to small pale ones so that the hot core
    // ends up on top, and y is negative because up is minus here.
    const lit = scene.shadow(over(cave, own => {
        own.globalCompositeOperation = "source-atop";
        glow(own, 4, -10, 56, "#ffd070", 0.7, 0.9);
        own.globalCompositeOperation = "source-over";
        for (const [x, half, long, tone] of [[-4, 9, 27, "#ff6a2a"], [12, 9, 31, "#ff7a2a"], [4, 9, 36, "#ff9a30"], [4, 6, 23, "#ffd84a"], [4, 3.6, 13, "#fffbd0"]]) {
            own.fillStyle = tone; own.beginPath(); own.moveTo(x - half, -3); own.bezierCurveTo(x - half * 1.2, -long * 0.5, x - 1, -long * 0.6, x + 1, -long); own.bezierCurveTo(x + half * 0.6, -long * 0.6, x + half * 1.3, -long * 0.4, x + half, -3); own.fill();
        }
        own.strokeStyle = "#5a3040"; own.lineWidth = 5; own.lineCap = "round";
        own.beginPath(); own.moveTo(-12, -2); own.lineTo(20, -6); own.moveTo(-10, -7); own.lineTo(20, -1); own.stroke();
    }), [[4, 90]], { colour: night });
    for (const [x, y, size] of [[306, 554, 0.86], [-690, 552, 1], [930, 552, 1.05]]) {
        put(back, lit, x, y, size);
        glow(back, x, y + 6, 110 * size, "#ffb060", 0.6, 0.14);
    }
    const stone = make(plants.rock, { color: "#7a74b8", moss: "#f4f8ff" }, land, {});
    for (const [x, size] of [[-510, 1], [470, 0.9], [-980, 1.2], [720, 1], [1180, 1.1]])
        put(back, scene.shadow(stone, [[0, 40]], { colour: night }), x, 566, size);
    scene.shore(back, { sand: "#dfe8ff", wet: "#7f8ccc" });
    // The mirror is given only the sheet and its colours, so the land and sky it reflects must
    // already be painted. For the same reason it stands before the sea.
    scene.mirror(back, { tint: "#4a7cc8", share: 0.16, sunX: 0, glitter: "#a8ffe0", from: 250 });

    // ---- the sea: clear and cold, the ice hangs into it
    scene.sea(back, { stops: [[0, "#c4fbff"], [0.08, "#86dcf8"], [0.28, "#3f9ce4"], [0.58, "#2a5cc4"], [1, "#223a94"]], beam: "#e4ffff", strength: 0.5, beams: 8, lean: -0.1, dim: "#10288a", bright: "#58c8f0" });
    const whole = recent.berg(land, {}), tables = [3, 5, 9].map(seed => recent.berg(land, { seed, flat: true, wide: 0.9, deep: 0.6 }));
    // Local y 0 is the water line: the fill begins there, and ice above it keeps its colour. share
    // says how far the water swallows the rest. At 0 the three stops have alpha 0.3, 0.55 and 0.8,
    // at 0.86 about 0.73, 0.91 and 0.97, while the light spots shrink with 1 - share. It has to
    // stay between 0 and 1.
    const afloat = (one, share, tone = "#2f7fd8") => over(one, own => { // what is under water takes its colour
        own.globalCompositeOperation = "source-atop";
        own.fillStyle = gradient(own, 0, 0, 0, 250, alpha("#8ae4fc", 0.3 + share * 0.5), alpha(tone, 0.55 + share * 0.42), alpha("#2448b0", 0.8 + share * 0.2));
        own.fillRect(-300, 0, 600, 400);
        for (const [x, y, r] of [[-40, 40, 60], [30, 90, 70], [-6, 150, 60]])
            glow(own, x, y, r, "#d8ffff", 0.34 * (1 - share), 0.8);
    });
    layer(back, { blur: 0.8 }, own => { // tables of ice far out, the farthest first
        // One share drives both the water colour and the haze, so distance stays consistent: 0.86
        // also gives haze values of 0.43 and about 0.26. Y is 634 for every table, the same water
        // line as the moving icebergs below.
        for (const [which, x, size, share] of [[0, 40, 0.34, 0.86], [1, 330, 0.46, 0.8], [2, -96, 0.44, 0.82], [2, 640, 0.7, 0.7], [1, -640, 0.74, 0.68], [0, 176, 0.64, 0.68], [1, 880, 0.6, 0.78], [0, -1130, 0.9, 0.6], [2, 1090, 0.9, 0.6]])
            put(own, scene.haze(afloat(tables[which], share), "#8ab4f0", share * 0.5, share * 0.3), x, 634, size, { mirror: which === 1 });
    });
    const soft = [make(plants.coral, { color: "#f08ad0", to: "#ffe0f4", seed: 3, levels: 6, thick: 9 }, reefLight, {}), make(plants.coral, { color: "#8ab0ff", to: "#ffffff", seed: 8, levels: 6, thick: 8 }, reefLight, {})];
    const glass = [make(plants.tubes, { color: "#d8f0ff", to: "#ffffff", dark: "#3a5ac0", seed: 2, count: 4, tall: 0.9 }, reefLight, {}), make(plants.tubes, { color: "#b8a8ff", to: "#f0e8ff", dark: "#4a3a9a", seed: 9, count: 3, tall: 0.7 }, reefLight, {})];
    const pale = [make(plants.anemone, { color: "#f4f8ff", tip: "#ffb0dc", base: "#b8a0f0" }, reefLight, {}), make(plants.anemone, { color: "#7ae8f0", tip: "#ffffff", base: "#4a90d8", arms: 36 }, reefLight, {})];
    const boulder = make(plants.rock, { color: "#6a80d0", moss: "#a8d0ff", wide: 1.3 }, reefLight, {}), star = make(plants.starfish, { color: "#ff6a9a" }, reefLight, {}), urchin = make(recent.urchin, { color: "#5a4ae0", tip: "#c8d0ff" }, reefLight, {}), weed = make(plants.blades, { color: "#5a9ad8", to: "#c0f0ff", tall: 0.7 }, reefLight, {});
    const deep = chance(21);
    // Here the ground line is just a constant, since this farthest growth stands before the floor
    // exists. The floor is painted next and can overlap its lower ends.
    scene.forest(back, [boulder, soft[1], glass[0]], () => 1030, [[0.8, 0.6, 10, 30]], { air: "#2a50b4", seed: 3 });
    const floor = scene.seabed(back, { y: 1040, high: 13, seed: 9, top: "#5a84d4", bottom: "#3a54b0", light: "#c8f8ff", strength: 0.4, grains: 300 });
    // Each piece is set 14 below the edge of the floor so that it stands in the ground and not on
    // its rim. Haze is applied before the shadow, which keeps the shadow's own colour.
    for (const [what, x, size] of [[soft[1], -286, 0.7], [boulder, -200, 1], [glass[0], 216, 0.7], [soft[0], 300, 0.66], [boulder, 92, 0.6], [boulder, -500, 1.2], [soft[1], -640, 0.9], [glass[0], -840, 0.9], [soft[0], -1040, 0.9], [boulder, 500, 1.2], [glass[1], 660, 1], [soft[1], 860, 0.9], [boulder, 1060, 1.3]])
        put(back, scene.shadow(scene.haze(what, "#3460c4", 0.32, 0.42), [[0, 44]], { colour: "#10206a" }), x, floor(x) + 14, size);
    const sand = scene.seabed(back, { y: 1096, high: 9, seed: 4, top: "#c8d8ff", bottom: "#6a78c8", light: "#ffffff", strength: 0.7, size: 150 });
    // Each entry holds what to draw, x, size and how far below the sand's edge it stands. The ones
    // placed by hand fill the middle; the two loops add to the same list so that everything can be
    // sorted together.
    const near = [[soft[0], -308, 0.95, 54], [pale[0], -228, 0.8, 74], [star, -150, 0.8, 78], [boulder, -336, 1, 84], [glass[1], 240, 0.8, 66], [soft[1], 322, 0.95, 54], [pale[1], 176, 0.76, 78], [urchin, 112, 0.8, 66], [urchin, -104, 0.6, 52], [star, 60, 0.6, 82], [boulder, 20, 0.5, 50]];
    // Stepping by 5 through nine kinds visits all nine before one repeats, because 5 and 9 share
    // no divisor. Places alternate left and right and move out by 45 per pair: i = 3 gives index
    // 6, the second anemone, near x 455, and i = 39 ends near 1265. The middle within about 400 is
    // left to the entries above.
    for (let i = 0; i < 40; i++)
        near.push([[soft[0], pale[0], glass[0], boulder, soft[1], urchin, pale[1], glass[1], star][i * 5 % 9], (i % 2 ? 1 : -1) * (410 + Math.floor(i / 2) * 45) + deep.range(-14, 14), deep.range(0.85, 1.2), deep.range(40, 150)]);
    // Small pieces go across the whole width, one every 58 units or so from -1260 to about 1234.
    // Every third stands 140 to 180 down and the others at most 60, which leaves the band between
    // them free of this small growth.
    for (let i = 0; i < 44; i++)
        near.push([[weed, boulder, star, weed, urchin][i % 5], -1260 + i * 58 + deep.range(-16, 16), deep.range(0.34, 0.6), i % 3 ? deep.range(10, 60) : deep.range(140, 180)]);
    // Standing lower means standing nearer, so sorting by the last number paints near things over
    // far ones. The sort changes near itself, and entries of equal depth keep the order in which
    // they were added.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 42]], { colour: "#1c2a78", strength: 0.5 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#d8ffff" });
    // The same corals as on the floor, enlarged and blurred. They stand in pairs to the left and
    // right, and nothing is set between -356 and 358, so the view into the sea stays open.
    scene.closeUp(front, [[soft[1], -356, 1296, 1.5], [soft[0], 358, 1296, 1.4], [soft[1], -660, 1300, 1.8], [soft[0], 664, 1300, 1.8], [soft[0], -1264, 1300, 2], [soft[1], 1262, 1300, 2]], { blur: 3.8, colour: "#16308c", share: 0.6, opacity: 0.9 });

    // ---- the sky moves: two curtains before the still ones
    const veil = sheet(560, 300, 1);
    // The origin must match the anchor given to thing below, both 280 and 260. The curtain reaches
    // 276 to either side and, while its waves stay within 1, about 250 up and 30 down, which just
    // fits a sheet of 560 by 300.
    veil.translate(280, 260);
    // A canvas filter works on drawing that comes after it, so it has to be set before the curtain
    // is painted.
    veil.filter = "blur(2.4px)";
    curtain(veil, x => 14 * Math.sin(x / 70), -276, 276, { high: 190, seed: 21, strength: 0.62, foot: "#7affc4", middle: "#48e0e0", top: "#c060f0" });
    const light1 = thing(veil.canvas, 280, 260, 1);
    // Places are offsets from X and Y with a size as third number. In each entry of this function
    // that has a Count, its second number equals the length of Places, so a place added or removed
    // means changing both.
    world.add("veil", light1, { X: 0, Y: 0, Depth: 0, Motion: "Hover", Range: [46, 12], Seconds: 26, Count: [6, 6], Places: [[-130, 330, 1], [210, 262, 0.9], [-620, 300, 1.2], [660, 320, 1.2], [-1050, 280, 1.2], [1080, 270, 1.1]] });
    world.add("meteor", tiny.meteor({ colour: "#a8e8ff", heart: "#ffffff", long: 110 }), { X: -120, Y: 150, Depth: 0, Motion: "Fall", Range: [150, 100], Every: 17 });
    const flake = sheet(300, 240), fall = chance(3);
    flake.translate(150, 120);
    // The widest halo is 2.2 * 2.4, about 5.3, and the ranges stop at 144 and 112, so no flake is
    // cut off by the edge of the 300 by 240 sheet. An arc from 0 to 7 is a full circle, as 7 is
    // more than two pi.
    for (let i = 0; i < 24; i++) { const x = fall.range(-144, 144), y = fall.range(-112, 112), r = fall.range(0.8, 2.2); glow(flake, x, y, r * 2.4, "#ffffff", 0.5); flake.fillStyle = alpha("#ffffff", 0.85); flake.beginPath(); flake.arc(x, y, r, 0, 7); flake.fill(); }
    world.add("snow", thing(flake.canvas, 150, 120), { X: 0, Y: 440, Depth: 7, Motion: "Hover", Range: [16, 26], Seconds: 15, Count: [6, 6], Places: [[-180, 0, 1], [170, 10, 1.1], [-560, 0, 1.2], [560, 0, 1.2], [-940, 0, 1.2], [960, 0, 1.2]] });

    // ---- the iceberg, small above and large below, and floes with guests
    const great = afloat(whole, 0);
    world.add("iceberg", great, { X: 0, Y: 634, Depth: 7, Motion: "Hover", Range: [7, 2.4], Seconds: 13, Count: [3, 3], Places: [[-316, 0, 0.86], [-900, 0, 1.1], [720, 0, 1.1]] });
    const floe = make(() => new Body().ball([0, 0, 0], [62, 7, 26], { color: "#ffffff", to: "#8ac4f4" }).ball([-22, 1, 6], [38, 7, 22], { color: "#ffffff", to: "#8ac4f4", k: 5 }).ball([30, 1, -3], [34, 6, 20], { color: "#ffffff", to: "#8ac4f4", k: 5 }), {}, snow, { pitch: 0.25 });
    const pup = make(recent.seal, { color: "#c4cce4" }, land, { size: 0.62 });
    // The pup gets its shadow before it is joined to the floe, so the shadow lies on the ice and
    // travels with both as one piece.
    const raft = together([[floe, 0, 0], [scene.shadow(pup, [[0, 34]], { colour: "#3a58b0" }), 0, -3]]);
    world.add("raft", raft, { X: 0, Y: 610, Depth: 6, Motion: "Hover", Range: [8, 1.6], Seconds: 10, Count: [3, 3], Places: [[222, 4, -1], [-520, 0, 1.1], [1040, 0, -1.1]] });
    world.add("floe", floe, { X: 0, Y: 600, Depth: 5, Motion: "Hover", Range: [6, 1.2], Seconds: 12, Count: [5, 5], Places: [[-70, 6, 0.62], [96, -8, 0.42], [-680, 0, 1], [480, 0, 0.9], [1200, 6, 1]] });

    // ---- the mammoths
    const hero = recent.mammothCoat(make(recent.elephant, { color: "#b0603e", fur: 1, locks: 0 }, land, { size: 1.5 }), 1.5);
    world.add("mammoth", scene.shadow(hero, [[-50, 70], [50, 64]], { colour: night, strength: 0.6 }), { X: -26, Y: 561, Depth: 4, Motion: "Breathe", Seconds: 5, Research: 315 });
    // The reflection is made from the mammoth without its shadow and stands 16 lower at the same
    // X, Depth and Research number. If the mammoth is moved, this entry has to move too.
    world.add("mammoth-mirror", scene.reflection(hero, { strength: 0.8, share: 0.2, tint: "#4a6cc0" }), { X: -26, Y: 577, Depth: 4, Research: 315 });
    // Size, side and seed are given twice, once to the animal and once to the coat. They have to
    // agree, or the hair would no longer lie on the body it was made for.
    const calf = recent.mammothCoat(make(recent.elephant, { color: "#c0704a", fur: 1, locks: 0, reach: 0.86, seed: 5 }, land, { size: 0.6, left: true }), 0.6, { left: true, seed: 5 });
    world.add("calf", scene.shadow(calf, [[-20, 30], [20, 28]], { colour: night }), { X: 0, Y: 562, Depth: 5, Motion: "Breathe", Seconds: 4, Research: 315, Family: 3, Count: [1, 9], Places: [[202, 0, 1], [-500, 0, -1.7], [560, 0, 1.8], [-600, 4, -0.9], [660, 2, -1], [-1090, 0, 2], [1130, 0, 1.9], [-980, 0, 1], [1010, 0, -1]] });
    const tiger = make(animals.beast, { color: "#f0a04a", belly: "#fff0d8", stripes: "#8a4a3a", fangs: 1.2, tail: "short", head: 1.1, legs: 0.85 }, land, { size: 0.56, left: true });
    world.add("sabre-tooth", scene.shadow(tiger, [[-14, 16], [14, 16]], { colour: night }), { X: 0, Y: 568, Depth: 6, Motion: "Breathe", Seconds: 4, Count: [3, 3], Places: [[-150, -22, -0.74], [-780, 0, -1.2], [860, 0, 1.2]] });
    const auk = make(recent.auk, {}, land, { size: 0.62 });
    world.add("auk", scene.shadow(auk, [[2, 13]], { colour: night }), { X: 0, Y: 570, Depth: 6, Motion: "Walk", Range: [9, 0], Seconds: 17, Family: 3, Count: [3, 10], Places: [[126, 1, 1], [152, -3, 0.8], [-92, 0, 0.9], [440, 0, 1.1], [470, -3, 1], [-430, 0, 1.1], [-456, -3, 1], [800, 0, 1.1], [-820, 0, 1.1], [-850, 0, 1]] });

    // ---- what grows lies down
    const willow = make(dwarfWillow, { bark: "#8a5468", leaf: "#7ac890", catkin: "#fff4d0" }, land, { size: 0.74 });
    world.add("willow", scene.shadow(willow, [[0, 44]], { colour: night }), { X: 0, Y: 568, Depth: 6, Research: 414, Family: 4, Count: [3, 10], Places: [[-146, 1, 0.86], [258, 2, 0.86], [-20, 3, 0.6], [-400, 0, 1.2], [420, 0, 1.2], [620, 0, 1.2], [-640, 0, 1.2], [900, 0, 1.2], [-900, 0, 1.2], [1120, 0, 1.2]] });
    world.add("fir", scene.shadow(fir[0], [[0, 34]], { colour: night }), { X: 0, Y: 552, Depth: 3, Family: 4, Count: [2, 7], Places: [[-330, 0, 0.95], [-196, -10, 0.66], [-440, 0, 1], [450, 0, 1.1], [-820, 0, 1.1], [800, 0, 1], [1220, 0, 1.1]] });
    const hat = make(plants.mushroom, { color: "#f0405a", tall: 0.9, wide: 0.8 }, land, { size: 0.44 }), circle = [];
    // Eleven mushrooms stand on a flat ellipse, 50 wide and 12 deep to each side of the centre.
    // Size follows the same sine as y, from about 0.68 at the back to 1.04 in front.
    for (let i = 0; i < 11; i++) { const a = i / 11 * Math.PI * 2 + 0.2; circle.push([hat, Math.cos(a) * 50, Math.sin(a) * 12, 0.86 + Math.sin(a) * 0.18]); }
    circle.sort((one, other) => one[2] - other[2]);
    const dance = tiny.sparks("#fff0a0", 5, { count: 9, wide: 84, high: 34, size: 0.5 });
    // After sorting by y, five mushrooms lie behind the centre and one almost on it. Index 6 puts
    // the sparks in front of those six and behind the other five. The number belongs to a ring of
    // eleven and needs another look when the count or the starting angle changes.
    circle.splice(6, 0, [dance, 0, -12, 1]);
    // Destination-over slips the glow behind mushrooms and sparks although it is painted last.
    world.add("fairy-ring", scene.over(together(circle), own => { own.globalCompositeOperation = "destination-over"; glow(own, 0, 0, 62, "#ffe07a", 0.55, 0.3); }, { grow: 10 }), { X: 0, Y: 562, Depth: 5, Research: 513, Family: 5, Count: [1, 5], Places: [[-62, 4, 1], [-560, 0, 1.2], [500, 0, 1.2], [780, 0, 1.2], [-1050, 0, 1.2]] });
    // The rock is called directly here so that spots can be added to its body. make then sees only
    // this arrow function, and the rock's view settings have to be passed on by hand. The snow cap
    // is joined after the painting, so the coloured spots do not land on it.
    const lichen = make(() => {
        const body = plants.rock({ color: "#7a74b4", wide: 0.9, tall: 0.9 }), r = chance(12);
        for (let i = 0; i < 26; i++)
            body.paint([r.range(-28, 24), r.range(2, 28), r.range(10, 22)], [r.range(3, 7), r.range(2.4, 5), 12], { color: r.pick(["#ffb84a", "#ff8a5a", "#c8f0a0"]), k: 1.4 });
        return body.ball([0, 27, 0], [24, 6, 16], { color: "#ffffff", k: 4 });
    }, {}, land, { ...plants.rock.view, stands: true });
    world.add("lichen", scene.shadow(lichen, [[0, 34]], { colour: night }), { X: 0, Y: 568, Depth: 6, Family: 5, Count: [1, 5], Places: [[210, 2, 0.66], [-460, 0, 1.1], [540, 0, 1.1], [940, 0, 1.1], [-1140, 0, 1.1]] });
    // Three pictures are stacked: a solid block at the back, the sleeper, and a glassy block in
    // front through which it shows. The back block is smaller, 23 against 25, so that it stays
    // inside the outline of the front one.
    const cube = (() => { // asleep in the ice
        const guest = make(old.sleeper, { color: "#ffa84a", shell: "#ffe0a8" }, land, { size: 0.62, low: 0 });
        const block = make(() => new Body().block([0, 25, 0], [25, 25, 21], { color: "#c4f0ff", to: "#8ad0ff", round: 6, yaw: 0.5 }), {}, snow, { glass: 0.62, pitch: 0.16, low: 0 });
        return together([[make(() => new Body().block([0, 25, 0], [23, 23, 16], { color: "#9adcff", to: "#5aa0e8", round: 6, yaw: 0.5 }), {}, snow, { pitch: 0.16 }), 0, 0], [guest, 0, -27], [block, 0, 0]]);
    })();
    world.add("ice-sleeper", scene.shadow(cube, [[0, 36]], { colour: night }), { X: 0, Y: 572, Depth: 7, Research: 113, Family: 1, Count: [2, 6], Places: [[82, 2, 0.8], [336, 1, 0.8], [520, 0, 1.1], [-500, 0, 1.1], [840, 0, 1.1], [-740, 0, 1.1]] });

    // ---- the sea
    const large = make(animals.whale, { color: "#3f86e8", belly: "#e8f6ff", song: 0.5 }, sea, { size: 1.5 }), little = make(animals.whale, { color: "#5aa4f4", belly: "#f0faff", song: 0.3 }, sea, { size: 0.6 });
    world.add("whales", together([[large, 0, 0], [little, -96, 104]]), { X: 70, Y: 850, Depth: 7, Motion: "Swim", Path: [-20, 14, -26], Seconds: 60 });
    const hunter = make(recent.seal, { color: "#b0bcdc", up: 0 }, sea, { size: 0.86 });
    // A group of one is used only because a group entry accepts a turn, which tilts the seal.
    world.add("seal", together([[hunter, 0, 0, 1, { turn: -0.35 }]]), { X: 0, Y: 742, Depth: 7, Motion: "Swim", Range: [90, 30], Seconds: 38, Count: [3, 3], Places: [[110, 0, 1], [-640, 20, 1.1], [560, 20, 1.1]] });
    const cod = make(animals.fish, { color: "#a8c8f0", fin: "#5a8ae0", belly: "#ffffff", long: 1.3, tall: 0.8 }, sea, { size: 0.7 });
    world.add("cod", cod, { X: 60, Y: 966, Depth: 7, Motion: "School", Range: [80, 20], Seconds: 46, Family: 3, Count: [4, 13], Places: places(chance(3), 13, 200, 50, 52, { sizes: [0.7, 1] }) });
    // The seed comes from X, which gives the two shoals different patterns, 120 and 1660. The 10
    // in places has to match the upper Count.
    for (const X of [-780, 760])
        world.add("cod", cod, { X, Y: 900, Depth: 7, Motion: "School", Range: [120, 30], Seconds: 52, Family: 3, Count: [3, 10], Places: places(chance(X + 900), 10, 180, 80, 56, { sizes: [0.8, 1.1] }) });
    const krill = make(animals.fish, { color: "#ff9a8a", tall: 0.5 }, sea, { size: 0.26 });
    // The 34 krill are fused into one picture and hazed together, so the swarm swims as a single
    // piece, unlike the cod, whose places are handed over one by one.
    world.add("krill", scene.haze(together(places(chance(5), 34, 120, 34, 13, { sizes: [0.7, 1] }).map(([x, y, size]) => [krill, x, y, size])), "#8ac0f8", 0.25), { X: 190, Y: 860, Depth: 5, Motion: "Swim", Range: [40, 8], Seconds: 60, Count: [3, 3], Places: [[0, 0, 1], [-700, 0, 1.2], [620, 20, 1.2]] });
    const bell = make(animals.jellyBell, { color: "#ff9ad8" }, sea, { glass: 0.35 }), arms = make(animals.jellyArms, { color: "#ffc8f0", long: 1.4 }, sea, {});
    // The arms come first so that the half clear bell lies over them and lets them show through.
    world.add("jelly", together([[arms, 0, 0], [bell, 0, 0]]), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [8, 18], Seconds: 10, Count: [3, 3], Places: [[318, 770, 0.8], [-1020, 800, 1.1], [960, 820, 1.1]] });
    const sparkle = (() => { // the wave answers in blue light
        const s = sheet(300, 90), r = chance(9);
        s.translate(150, 34);
        glow(s, 0, 4, 146, "#1ab0ff", 0.75, 0.2);
        glow(s, 10, 2, 96, "#6af0ff", 0.8, 0.13);
        for (let i = 0; i < 60; i++) {
            // Two draws added and shifted by 1 gather the sparks near the middle and thin them out
            // towards 136 on either side. The height shrinks along with it: at x = 136 only 0.15
            // of the range is left, so the streak ends in points.
            const x = (r() + r() - 1) * 136, y = r.range(-9, 12) * (1 - Math.abs(x) / 160), size = r.range(0.4, 1);
            glow(s, x, y, 8 * size, "#3ad0ff", 0.9); glow(s, x, y, 3 * size, "#f0ffff", 1);
        }
        return thing(s.canvas, 150, 34);
    })();
    world.add("sparkle", sparkle, { X: 0, Y: 612, Depth: 5, Motion: "Hover", Range: [16, 2], Seconds: 9, Research: 614, Family: 6, Count: [2, 9], Places: [[40, 2, 1], [300, -10, 0.7], [-120, -6, 0.66], [520, 0, 1.1], [-520, 0, 1.1], [-760, 0, 1.1], [920, 0, 1.1], [-1080, 0, 1.1], [1160, 0, 1.1]] });
    old.drift(world, { archeans: ["#ffc070", 1070, 1120], bacteria: ["#ff9ae0", 1000, 1050], protists: ["#8affff", 740, 980] });
    await world.finish();
}
