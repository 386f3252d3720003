// Land for the lower edge of a screen: hills with woods and houses, transparent above. Zero is the middle of its lower edge.
import { glow, put, sheet, thing } from "./core.js";
import * as animals from "./creatures.js";
import { light } from "./light.js";
import * as plants from "./plants.js";
import * as props from "./props.js";
import * as scene from "./scene.js";
import { make } from "./sculpt.js";
import { LAND } from "./world.js";

/** As wide as the widest column; the middle 720 are complete in themselves. */
export const WIDE = 960;
const SCALE = 1.5;

/** A sheet in which the painters of worlds can paint: x from the middle, y as there, down to `foot`. */
function strip(high, paint, foot = LAND) {
    const context = sheet(WIDE, high, SCALE);
    context.translate(WIDE / 2, high - foot);
    paint(context);
    return thing(context.canvas, WIDE / 2, high, SCALE);
}

function woods(lamp, green, pine) {
    return [make(plants.roundTree, { color: green, seed: 3 }, lamp, {}), make(plants.roundTree, { color: green, seed: 5, tall: 0.7, wide: 1.2 }, lamp, {}),
        make(plants.conifer, { color: pine }, lamp, {}), make(plants.conifer, { color: pine, slim: 0.8, tiers: 5 }, lamp, {})];
}

/** The village that the post comes from, at sunset. */
export function village() {
    const lamp = light({ from: [0, 0.8, 0.42], key: "#ffe4c4", sky: "#c8b0f8", ground: "#5a6a90", rim: "#ffe0a0", rimShare: 2.4, low: "#4a3a88", lowShare: 0.32 });
    return strip(320, land => {
        scene.range(land, { y: 385, high: 26, seed: 4, wide: 300, colour: "#a078c8", mist: "#e8a0b4", rim: "#ffd8c0" });
        const far = woods(lamp, "#8a68b8", "#6e58a8"), near = woods(lamp, "#58a870", "#3a8c6a");
        const hills = scene.hill(land, { y: 412, high: 12, seed: 6, top: "#9a78b8", bottom: "#6a6aa0", rim: "#ffd0b0" });
        scene.forest(land, far, hills, [[0.3, 0.34, 4, 60], [0.1, 0.44, 12, 44]], { air: "#c88ab8", gap: x => Math.abs(x) < 60 });
        const middle = scene.hill(land, { y: 438, high: 12, seed: 12, wide: 300, top: "#6aa888", bottom: "#3f7a70", rim: "#ffe0b0" });
        const homes = [make(props.house, { roof: "#e8566a" }, lamp, {}), make(props.house, { roof: "#5a7ae0", wall: "#fff0d8" }, lamp, {}), make(props.house, { roof: "#f0904a", wide: 1.2 }, lamp, {})];
        scene.forest(land, near, middle, [[0.2, 0.5, 4, 26]], { air: "#7a6ab0", gap: x => Math.abs(x) < 130 || Math.abs(Math.abs(x) - 262) < 62 });
        for (const [which, x, y, size, mirror] of [[0, -286, 446, 0.62, false], [1, -232, 450, 0.54, true], [2, 268, 450, 0.64, true], [0, 420, 452, 0.6, true], [1, -430, 452, 0.66, false]]) {
            glow(land, x, y - 14, 46, "#ffd070", 0.4);
            put(land, scene.shadow(homes[which], [[0, 44]]), x, y, size, { mirror });
        }
        scene.forest(land, near, () => 462, [[0, 0.66, 0, 12]], { gap: x => Math.abs(x) < 300 });
        const meadow = scene.hill(land, { y: 468, high: 5, seed: 9, top: "#68c080", bottom: "#2c7a68", rim: "#e8f8b0" });
        scene.grass(land, meadow, { colours: ["#2c7a58", "#48a068", "#88d888"], count: 3400, flowers: ["#ffe070", "#ffffff", "#ff9ac0"] });
        glow(land, 0, 476, 300, "#fff0a0", 0.4, 0.16);
    });
}

/** Where rankings are held: who didn't make it looks on. night: the guilds' turn, by lantern light. */
export function arena({ night = false } = {}) {
    const lamp = night ? light({ from: [0, 0.8, 0.42], key: "#d8c8ff", sky: "#8a80e0", ground: "#4a4a90", rim: "#ffd8a0", rimShare: 2.2, low: "#2a2070", lowShare: 0.42 })
        : light({ from: [0, 0.8, 0.42], key: "#ffe4c4", sky: "#c8b0f8", ground: "#5a6a90", rim: "#ffe0a0", rimShare: 2.4, low: "#4a3a88", lowShare: 0.3 });
    const [range, mist, back, deep, top, bottom] = night ? ["#5a4ab0", "#9a70c0", "#5c4ea8", "#443c90", "#3f9080", "#205a68"] : ["#a878c8", "#f0a8b4", "#9a78b8", "#6a6aa0", "#68c080", "#2c7a68"];
    return strip(360, land => {
        scene.range(land, { y: 344, high: 46, seed: 7, peaks: 0.7, wide: 210, colour: range, mist, rim: "#ffd8c0" });
        const far = woods(lamp, back, deep), near = woods(lamp, night ? "#3f8f80" : "#58a870", night ? "#2f7078" : "#3a8c6a");
        const hills = scene.hill(land, { y: 398, high: 12, seed: 3, top: back, bottom: deep, rim: "#ffd0b0" });
        scene.forest(land, far, hills, [[0.3, 0.36, 4, 60], [0.08, 0.48, 12, 44]], { air: mist });
        const meadow = scene.hill(land, { y: 446, high: 8, seed: 5, top, bottom, rim: night ? "#b0e0c0" : "#e8f8b0" });
        scene.forest(land, near, meadow, [[0.1, 0.62, 6, 16]], { air: mist, gap: x => Math.abs(x) < 330 });
        scene.grass(land, meadow, { colours: night ? ["#1f5a60", "#2f7a70", "#5aa888"] : ["#2c7a58", "#48a068", "#88d888"], count: 3400, flowers: ["#ffe070", "#ffffff", "#ff9ac0"] });
        const watch = (plan, own, x, y, size, left = false) => put(land, scene.shadow(make(plan, own, lamp, { left }), [[0, 46]]), x, y, size);
        watch(animals.longneck, { color: "#4fc08a" }, -262, 486, 0.62);
        watch(animals.biped, { color: "#5a9af0" }, -168, 500, 0.5);
        watch(animals.beast, { color: "#f0a050" }, 186, 500, 0.62, true);
        watch(animals.biped, { color: "#f07a9a" }, 268, 494, 0.66, true);
        watch(animals.longneck, { color: "#9a80e8" }, 410, 486, 0.6, true);
        watch(animals.beast, { color: "#c88ae0" }, -410, 496, 0.6);
    });
}

/** Where one sits in the evening: tents before a wood, stars' light and a warm meadow. */
export function camp() {
    const lamp = light({ from: [-0.3, 0.6, 0.55], key: "#ffc8a0", sky: "#8a70d0", ground: "#5a4a90", rim: "#ffc080", rimShare: 2, low: "#2c2070", lowShare: 0.45 });
    return strip(320, land => {
        scene.range(land, { y: 372, high: 52, seed: 11, peaks: 0.8, wide: 240, colour: "#7a58a8", mist: "#d88898", rim: "#ffc0a0" });
        const far = woods(lamp, "#6a5098", "#5a4890"), near = woods(lamp, "#3f8a78", "#2f7070");
        const hills = scene.hill(land, { y: 424, high: 10, seed: 4, top: "#7a5a9c", bottom: "#4a4880", rim: "#ffb898" });
        scene.forest(land, far, hills, [[0.35, 0.4, 4, 64], [0.1, 0.54, 12, 46]], { air: "#b06a90" });
        const meadow = scene.hill(land, { y: 476, high: 7, seed: 8, top: "#4f8f70", bottom: "#1f5660", rim: "#ffd8a0" });
        scene.forest(land, near, meadow, [[0.1, 0.78, 6, 22]], { air: "#8a5a90", gap: x => Math.abs(x) < 250 });
        scene.grass(land, meadow, { colours: ["#1f5a58", "#3a8068", "#8ab878"], count: 3200, flowers: ["#ffe070", "#ffd0a0"] });
    });
}

/** The bay that profiles look out on; its horizon lies 96 above the lower edge. */
export function bay() {
    const lamp = light({ from: [0, 0.85, 0.45], key: "#f0e8ff", sky: "#a0b0ff", ground: "#4a70b0", rim: "#fff0c8", rimShare: 2, low: "#2a4a98", lowShare: 0.36 });
    return strip(300, land => {
        scene.range(land, { y: 520, high: 42, seed: 3, peaks: 0.5, wide: 220, colour: "#6a78c0", mist: "#a8b0e0", rim: "#e8e8ff", bottom: LAND });
        scene.range(land, { y: 548, high: 22, seed: 9, wide: 260, colour: "#5468b0", mist: "#7a90c8", bottom: LAND });
        const palms = [make(plants.palm, { seed: 2 }, lamp, {}), make(plants.palm, { seed: 7, tall: 0.8, lean: -14 }, lamp, {})], cliff = make(plants.cliff, { color: "#a890a8" }, lamp, {});
        for (const [x, size, mirror] of [[-352, 0.4, false], [-452, 0.56, true], [362, 0.36, true], [456, 0.5, false]])
            put(land, cliff, x, 582, size, { mirror });
        for (const [which, x, y, size] of [[0, -322, 556, 0.46], [1, -286, 580, 0.44], [1, 330, 560, 0.44], [0, 296, 581, 0.38]])
            put(land, palms[which], x, y, size);
        scene.mirror(land, { tint: "#38a8d0", share: 0.5, from: 380, glitter: "#fff4d0", bottom: LAND + 100 });
        const sail = make(props.boat, {}, lamp, {});
        put(land, sail, -150, 606, 0.8);
        put(land, make(props.boat, { hull: "#5a7ae0", sail: "#fff4ff" }, lamp, { left: true }), 178, 596, 0.5);
    }, LAND + 96);
}
