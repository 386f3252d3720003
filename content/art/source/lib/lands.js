// Land for the lower edge of a screen: hills with woods and houses, transparent above. Zero is the middle of its lower edge.
import { chance, darker, glow, lighter, put, sheet, thing } from "./core.js";
import * as animals from "./creatures.js";
import { light } from "./light.js";
import * as plants from "./plants.js";
import * as props from "./props.js";
import * as scene from "./scene.js";
import { Body, make, sculpt } from "./sculpt.js";
import { stored } from "./stored.js";
import { LAND } from "./world.js";

/** As wide as the widest column; the middle 720 are complete in themselves. */
export const WIDE = 960;
/**
 * The sheet and the thing made from it both get this number. They have to agree, or the land would
 * be placed at a wrong size.
 */
const SCALE = 1.5;

/** A sheet in which the painters of worlds can paint: x from the middle, y as there, down to `foot`. */
function strip(high, paint, foot = LAND) {
    // The shift puts y = foot on the lower edge of the sheet, so the painters keep the coordinates
    // of a whole world while only the lowest `high` units are kept. The paint function must finish
    // before it returns: its result is not awaited and the canvas is taken at once.
    const context = sheet(WIDE, high, SCALE);
    context.translate(WIDE / 2, high - foot);
    paint(context);
    return thing(context.canvas, WIDE / 2, high, SCALE);
}

/**
 * Four trees are built once and handed to forest as a list to plant from. They need the lamp of
 * the picture they will stand in.
 */
function woods(lamp, green, pine) {
    return [make(plants.roundTree, { color: green, seed: 3 }, lamp, {}), make(plants.roundTree, { color: green, seed: 5, tall: 0.7, wide: 1.2 }, lamp, {}),
        make(plants.conifer, { color: pine }, lamp, {}), make(plants.conifer, { color: pine, slim: 0.8, tiers: 5 }, lamp, {})];
}

/** The village that the post comes from, at sunset. */
export function village() {
    const lamp = light({ from: [0, 0.8, 0.42], key: "#ffe4c4", sky: "#c8b0f8", ground: "#5a6a90", rim: "#ffe0a0", rimShare: 2.4, low: "#4a3a88", lowShare: 0.32 });
    return strip(320, land => {
        // The order is the depth: what is painted later covers what came before, from the
        // mountains down to the grass.
        scene.range(land, { y: 385, high: 26, seed: 4, wide: 300, colour: "#a078c8", mist: "#e8a0b4", rim: "#ffd8c0" });
        const far = woods(lamp, "#8a68b8", "#6e58a8"), near = woods(lamp, "#58a870", "#3a8c6a");
        // hill also gives back the line of its upper edge, a function from x to y, on which forest
        // and grass then stand. A plain function such as () => 462 does as well.
        const hills = scene.hill(land, { y: 412, high: 12, seed: 6, top: "#9a78b8", bottom: "#6a6aa0", rim: "#ffd0b0" });
        scene.forest(land, far, hills, [[0.3, 0.34, 4, 60], [0.1, 0.44, 12, 44]], { air: "#c88ab8", gap: x => Math.abs(x) < 60 });
        const middle = scene.hill(land, { y: 438, high: 12, seed: 12, wide: 300, top: "#6aa888", bottom: "#3f7a70", rim: "#ffe0b0" });
        const homes = [make(props.house, { roof: "#e8566a" }, lamp, {}), make(props.house, { roof: "#5a7ae0", wall: "#fff0d8" }, lamp, {}), make(props.house, { roof: "#f0904a", wide: 1.2 }, lamp, {})];
        // The gaps keep trees away from the middle and from 200 to 324 on either side, where the
        // houses at -286, -232 and 268 stand. The outer houses at 420 and -430 have no gap; being
        // painted later, they stand before the trees.
        scene.forest(land, near, middle, [[0.2, 0.5, 4, 26]], { air: "#7a6ab0", gap: x => Math.abs(x) < 130 || Math.abs(Math.abs(x) - 262) < 62 });
        for (const [which, x, y, size, mirror] of [[0, -286, 446, 0.62, false], [1, -232, 450, 0.54, true], [2, 268, 450, 0.64, true], [0, 420, 452, 0.6, true], [1, -430, 452, 0.66, false]]) {
            // The glow comes before its house, so that it shines around the walls and not over
            // them.
            glow(land, x, y - 14, 46, "#ffd070", 0.4);
            put(land, scene.shadow(homes[which], [[0, 44]]), x, y, size, { mirror });
        }
        // These trees stand on a level line at 462. The meadow is painted right after them and
        // covers their feet.
        scene.forest(land, near, () => 462, [[0, 0.66, 0, 12]], { gap: x => Math.abs(x) < 300 });
        const meadow = scene.hill(land, { y: 468, high: 5, seed: 9, top: "#68c080", bottom: "#2c7a68", rim: "#e8f8b0" });
        scene.grass(land, meadow, { colours: ["#2c7a58", "#48a068", "#88d888"], count: 3400, flowers: ["#ffe070", "#ffffff", "#ff9ac0"] });
        glow(land, 0, 476, 300, "#fff0a0", 0.4, 0.16);
        glow(land, 0, 505, 62, "#12203a", 0.6, 0.18); // below the mailbox
    });
}

/** A small floating island, `wide` across; zero is the middle of its ground. */
export function isle(wide, { seed = 1, deep = 1, earth = "#e0885a" } = {}) {
    const lamp = light({ from: [0.15, 0.55, 0.85], key: "#fff0dc", sky: "#e0d0ff", ground: "#a080b0", rim: "#f0ffc0", rimShare: 0.35, low: "#6a4494", lowShare: 0.34 });
    // One seeded sequence shapes the whole isle, so a further random call changes everything that
    // is drawn after it.
    const random = chance(seed), half = wide / 2 - 6, body = new Body();
    body.ball([0, -2, 0], [half * 0.93, 92 * deep, 54], { color: lighter(earth, 0.12), to: darker(earth, 0.3) });
    for (let i = 0; i < 7; i++) {
        // The lumps run from -0.62 to 0.62 of the half width. They hang 64 deep in the middle and
        // about 39 at the ends, before the random part, which gives the underside its taper.
        const x = (i - 3) / 3 * half * 0.62;
        body.ball([x, -64 * deep * (1 - (x / half) ** 2) - random.range(0, 10), random.range(-8, 16)], [random.range(22, 34), random.range(18, 28), 24], { color: earth, to: darker(earth, 0.35), k: 9 });
    }
    // The cut reaches down to 104 - 100 = 4 and takes off the upper half of the earth. The turf
    // has to be added afterwards, or it would be cut away as well.
    body.cut([0, 104, 0], [wide * 2, 100, 400], { color: earth });
    for (const [y, tone] of [[-26, "#c06478"], [-58, "#8c5a9c"]])
        body.patch([0, y * deep, 0], [wide, 9, 90], { color: tone, k: 7, share: 0.55 });
    for (let i = 0; i < 13; i++) {
        const x = random.range(-0.8, 0.8) * half, y = -random.range(22, 70) * deep * (1 - (x / half) ** 2);
        // The stones are set 1 unit into the surface; where the body has no skin at that spot, a
        // depth of 40 is assumed.
        body.ball([x, y, (body.skin(x, y) ?? 40) - 1], [random.range(4, 8), random.range(3, 5), 3], { color: random() < 0.5 ? "#e8c0a0" : "#8a5a78", k: 1 });
    }
    body.block([0, 3, 0], [half, 9, 56], { color: "#6cce6c", to: "#3fa866", round: 9 });
    // The header has no step, because x moves on by the size of the tuft. As x stays below half -
    // 8, r is more than 4, so every round moves on by more than 5.8 and the loop ends.
    for (let x = -half + 6; x < half - 8;) {
        const r = Math.min(random.range(9, 15), half - x - 4);
        body.ball([x + r * 0.6, -5, 50], [r, random.range(9, 17), 9], { color: "#6cd074", to: "#2f9460", k: 4 });
        x += r * 1.45;
    }
    return sculpt(body, lamp, { pitch: 0.16, bump: 1.2, bumpSize: 12 });
}

/** Where rankings are held: who didn't make it looks on. night: the guilds' turn, by lantern light. */
export function arena({ night = false } = {}) {
    const lamp = night ? light({ from: [0, 0.8, 0.42], key: "#d8c8ff", sky: "#8a80e0", ground: "#4a4a90", rim: "#ffd8a0", rimShare: 2.2, low: "#2a2070", lowShare: 0.42 })
        : light({ from: [0, 0.8, 0.42], key: "#ffe4c4", sky: "#c8b0f8", ground: "#5a6a90", rim: "#ffe0a0", rimShare: 2.4, low: "#4a3a88", lowShare: 0.3 });
    // Both lists must keep the order of the names on the left; top and bottom go into the meadow
    // by these names.
    const [range, mist, back, deep, top, bottom] = night ? ["#5a4ab0", "#9a70c0", "#5c4ea8", "#443c90", "#3f9080", "#205a68"] : ["#a878c8", "#f0a8b4", "#9a78b8", "#6a6aa0", "#68c080", "#2c7a68"];
    return strip(360, land => {
        scene.range(land, { y: 344, high: 46, seed: 7, peaks: 0.7, wide: 210, colour: range, mist, rim: "#ffd8c0" });
        const far = woods(lamp, back, deep), near = woods(lamp, night ? "#3f8f80" : "#58a870", night ? "#2f7078" : "#3a8c6a");
        const hills = scene.hill(land, { y: 398, high: 12, seed: 3, top: back, bottom: deep, rim: "#ffd0b0" });
        scene.forest(land, far, hills, [[0.3, 0.36, 4, 60], [0.08, 0.48, 12, 44]], { air: mist });
        const meadow = scene.hill(land, { y: 446, high: 8, seed: 5, top, bottom, rim: night ? "#b0e0c0" : "#e8f8b0" });
        scene.forest(land, near, meadow, [[0.1, 0.62, 6, 16]], { air: mist, gap: x => Math.abs(x) < 330 });
        scene.grass(land, meadow, { colours: night ? ["#1f5a60", "#2f7a70", "#5aa888"] : ["#2c7a58", "#48a068", "#88d888"], count: 3400, flowers: ["#ffe070", "#ffffff", "#ff9ac0"] });
        // Those to the right of the middle are passed left = true and those to the left are not,
        // so that all of them look inwards.
        const watch = (plan, own, x, y, size, left = false) => put(land, scene.shadow(make(plan, own, lamp, { left }), [[0, 46]]), x, y, size);
        watch(animals.longneck, { color: "#4fc08a" }, -262, 486, 0.62);
        watch(animals.biped, { color: "#5a9af0" }, -168, 500, 0.5);
        watch(animals.beast, { color: "#f0a050" }, 186, 500, 0.62, true);
        watch(animals.biped, { color: "#f07a9a" }, 268, 494, 0.66, true);
        watch(animals.longneck, { color: "#9a80e8" }, 410, 486, 0.6, true);
        watch(animals.beast, { color: "#c88ae0" }, -410, 496, 0.6);
    });
}

/** A tent with its door open. */
function tent({ color }) {
    const body = new Body();
    // Nine slabs make the dark inside. They are 6.4 high but only 5.4 apart, so they overlap
    // without gaps, while their half width shrinks from 38 to 4.4 under the slanting roof.
    for (let i = 0; i < 9; i++)
        body.block([0, 3 + i * 5.4, 0], [38 - i * 4.2, 3.2, 27], { color: darker(color, 0.35), round: 0.6 });
    for (const side of [-1, 1])
        body.block([side * 21, 26, 0], [33, 2.6, 31], { color: lighter(color, 0.14), to: darker(color, 0.1), round: 2, angle: side * -0.9 });
    body.cone([0, 0, 26], 40, 15, 1, { color: "#ffd890", glow: 0.55, round: 0.5 });
    return body;
}
tent.view = { yaw: 0.45, pitch: 0.12 };

/** Where one sits in the evening. On a clearing above what is said in front, others have their own fire. */
export async function camp() {
    const lamp = light({ from: [-0.3, 0.6, 0.55], key: "#ffc8a0", sky: "#8a70d0", ground: "#5a4a90", rim: "#ffc080", rimShare: 2, low: "#2c2070", lowShare: 0.45 });
    // The fire has to be loaded before strip is called, since strip doesn't wait for its painter.
    // This is why camp returns a promise while the other lands return a thing.
    const tents = ["#f0704e", "#f0b040"].map(color => make(tent, { color }, lamp, {})), fire = await stored("1f525", lamp, { size: 46, low: 0, rim: 0 });
    return strip(480, land => {
        scene.range(land, { y: 226, high: 66, seed: 11, peaks: 0.85, wide: 230, colour: "#6a4ea0", mist: "#c88098", rim: "#ffc0a0" });
        const far = woods(lamp, "#6a5098", "#5a4890"), near = woods(lamp, "#3f8a78", "#2f7070");
        const hills = scene.hill(land, { y: 286, high: 8, seed: 4, top: "#80609c", bottom: "#4a4880", rim: "#ffb898" });
        scene.forest(land, far, hills, [[0.35, 0.4, 4, 64], [0.1, 0.54, 12, 46]], { air: "#b06a90" });
        const clearing = scene.hill(land, { y: 314, high: 7, seed: 14, top: "#5a8a7c", bottom: "#2c5668", rim: "#ffc8a0" });
        // The gap from -20 to 400 holds both tents, the fire at 227 and those who sit beside it.
        scene.forest(land, near, clearing, [[0.25, 0.6, 4, 24]], { air: "#6a4a90", gap: x => x > -20 && x < 400 });
        scene.grass(land, clearing, { bottom: 440, colours: ["#2c5f68", "#4a8078"], count: 1300, size: 8 });
        // This wide light falls on the ground before the tents and the sitters are put on it. The
        // smaller glow further down comes after the log, so that it lights the wood as well.
        glow(land, 226, 342, 230, "#ffa850", 0.75, 0.3);
        for (const [which, x, y, size, mirror] of [[0, 100, 336, 0.92, false], [1, 338, 333, 0.8, true]])
            put(land, scene.shadow(tents[which], [[0, 50]]), x, y, size, { mirror });
        // All sit on the line y = 350, on either side of the fire: the one at 174 looks right and
        // the one at 280 is turned left.
        const sit = (plan, own, x, size, left = false) => put(land, scene.shadow(make(plan, own, lamp, { left }), [[0, 40]]), x, 350, size);
        sit(animals.biped, { color: "#5a9af0" }, 174, 0.42);
        sit(animals.beast, { color: "#f0a050" }, 280, 0.42, true);
        put(land, make(props.log, {}, lamp, { size: 0.36 }), 227, 353);
        glow(land, 227, 328, 70, "#ffd070", 0.8);
        put(land, fire, 227, 348);
        // Trees grow here only at the outer edges, so the view of the clearing stays open. The
        // meadow that follows covers their feet.
        scene.forest(land, near, () => 400, [[0.12, 1.15, 0, 15]], { air: "#4a3a88", gap: x => x > -300 && x < 400 });
        const meadow = scene.hill(land, { y: 440, high: 9, seed: 8, top: "#4a8870", bottom: "#1f5660", rim: "#ffd8a0" });
        scene.grass(land, meadow, { colours: ["#1f5a58", "#3a8068", "#8ab878"], count: 3600, flowers: ["#ffe070", "#ffd0a0"] });
    });
}

/** A cogwheel seen from the front; zero is its middle. */
export function cog({ colour, teeth = 12, r = 92 }) {
    const lamp = light({ from: [0.3, 0.7, 0.7], key: "#fff4e0", sky: "#d0d8ff", ground: "#8a88b8", rim: "#ffffff", rimShare: 0.8, low: "#4a4a90", lowShare: 0.25 });
    const body = new Body();
    for (let i = 0; i < teeth; i++) {
        const a = i / teeth * Math.PI * 2;
        // The block turns with its tooth, so its longer side points outwards. With r = 92 a tooth
        // is centred at 90.2 and reaches 104.9: the wheel is wider than r, which counts when
        // wheels are set side by side.
        body.block([Math.cos(a) * r * 0.98, Math.sin(a) * r * 0.98, 0], [r * 0.16, r * 0.125, 10], { color: colour, round: 6, angle: a, k: 3 });
    }
    body.ring([0, 0, 0], r * 0.78, r * 0.17, { color: lighter(colour, 0.08), to: darker(colour, 0.08), k: 3 });
    for (let i = 0; i < 5; i++) {
        // The spokes end at 0.7 r, inside the rim, which spans 0.61 r to 0.95 r. They are turned
        // by 0.3 so that none points straight to the right.
        const a = i / 5 * Math.PI * 2 + 0.3;
        body.tube([[0, 0, 0, r * 0.12], [Math.cos(a) * r * 0.7, Math.sin(a) * r * 0.7, 0, r * 0.1]], { color: darker(colour, 0.06), k: 5, steps: 1 });
    }
    return sculpt(body.ball([0, 0, 0], [r * 0.26, r * 0.26, 16], { color: lighter(colour, 0.3), k: 2 }), lamp, {});
}

/** Morning over the wheels that turn the world. */
export function works() {
    const lamp = light({ from: [0.3, 0.8, 0.5], key: "#fff4dc", sky: "#c0e0ff", ground: "#5a8a90", rim: "#fff4c0", rimShare: 1.6, low: "#2f6a88", lowShare: 0.28 });
    // This strip is only 200 high, but the painters still use the coordinates of a whole world,
    // hence hills at 470 and 512.
    return strip(200, land => {
        const far = woods(lamp, "#6ab0b0", "#4f98a8"), near = woods(lamp, "#62b868", "#3a9468");
        const hills = scene.hill(land, { y: 470, high: 16, seed: 6, wide: 330, top: "#8ad0b0", bottom: "#5aa8a0", rim: "#f4ffd8" });
        scene.forest(land, far, hills, [[0.3, 0.34, 4, 44], [0.1, 0.44, 10, 26]], { air: "#a8dce0" });
        const meadow = scene.hill(land, { y: 512, high: 7, seed: 9, top: "#7cd07c", bottom: "#3a9a70", rim: "#f4ffc0" });
        scene.forest(land, near, meadow, [[0, 0.62, 4, 12]], { gap: x => Math.abs(x) < 250 });
        scene.grass(land, meadow, { colours: ["#3a9868", "#58b870", "#a0e890"], count: 2800, flowers: ["#ffe070", "#ffffff", "#ff9ac0"] });
    });
}
