// What waits on the day of the return: a wicker basket, full of bolts.
import { chance, darker, lighter, mix, over, put, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { Body, make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

const HIGH = 102, PITCH = 0.26;
const wide = y => 66 + 24 * y / HIGH; // the basket's radius at a height

/** Rods around upright stakes, a plaited rim and, where asked for, the bow to carry it by. */
function basket({ color = "#d89a58", dark = "#7a4630", bow = true, seed = 3 } = {}) {
    const random = chance(seed), body = new Body().cone([0, 0, 0], HIGH, wide(0) - 4, wide(HIGH) - 4, { color: mix(dark, color, 0.25), to: dark, round: 4 });
    body.cut([0, HIGH + 12, 0], [wide(HIGH) - 9, 66, wide(HIGH) - 9], { color: darker(dark, 0.2), k: 2 });
    const rows = 9, stakes = 30;
    for (let i = 0; i < stakes; i++) {
        const a = i / stakes * Math.PI * 2, x = Math.cos(a), z = Math.sin(a);
        if (z > -0.25)
            body.tube([[x * (wide(2) - 1), 3, z * (wide(2) - 1), 3], [x * (wide(HIGH) - 1), HIGH - 2, z * (wide(HIGH) - 1), 3]], { color: darker(color, 0.22), to: darker(color, 0.1), k: 1, steps: 1 });
    }
    for (let row = 0; row < rows; row++) {
        const y = 8 + row * (HIGH - 14) / (rows - 1), r = wide(y) + 1.5;
        for (let i = row % 2; i < stakes; i += 2) { // a rod shows before every other stake, in turn
            const a = i / stakes * Math.PI * 2, x = Math.cos(a), z = Math.sin(a), along = 2 * Math.PI / stakes * 0.86, tone = mix(color, random() < 0.5 ? "#f4c488" : "#b8743e", random.range(0, 0.45));
            if (z > -0.25)
                body.tube([-1, 0, 1].map(s => [Math.cos(a + s * along) * (r - Math.abs(s) * 4.5), y, Math.sin(a + s * along) * (r - Math.abs(s) * 4.5), 5.2]), { color: tone, to: lighter(tone, 0.06), k: 0.8, steps: 2 });
        }
    }
    const plait = (from, to, count, at, thick, tone) => {
        for (let strand = 0; strand < 2; strand++)
            body.tube(Array.from({ length: count + 1 }, (_, i) => at(from + (to - from) * i / count, i / count * count * 0.9 + strand * Math.PI, thick)), { color: strand ? tone : lighter(tone, 0.22), k: 0.8, steps: 2 });
    };
    if (bow)
        plait(0, Math.PI, 34, (a, turn) => [Math.cos(a) * (wide(HIGH) - 6 + Math.cos(turn) * 2.8), HIGH - 4 + Math.sin(a) ** 0.85 * 84 + Math.sin(a) * Math.cos(turn) * 2.8, Math.sin(turn) * 2.8, 4.6], 4.6, color);
    plait(0, Math.PI * 2, 60, (a, turn) => [Math.cos(a) * (wide(HIGH) + Math.cos(turn) * 3), HIGH + Math.sin(turn) * 3, Math.sin(a) * (wide(HIGH) + Math.cos(turn) * 3), 5.4], 5.4, color);
    plait(0, Math.PI, 30, (a, turn) => [Math.cos(a) * (wide(0) + Math.cos(turn) * 2), 5 + Math.sin(turn) * 2, Math.sin(a) * (wide(0) + Math.cos(turn) * 2), 4.6], 4.6, darker(color, 0.12));
    return body;
}
basket.view = { pitch: PITCH, yaw: 0 };

export default async function (job) {
    const set = new Things("return", job);
    const day = light({ from: [-0.4, 0.72, 0.62], key: "#fff2dc", sky: "#d8c8ff", ground: "#a87a68", rim: "#fff0c0", rimShare: 2, low: "#5a3a6a", lowShare: 0.26 });
    const size = 1.02, empty = make(basket, {}, day, { size });
    const one = await stored("26a1", day, { size: 94, saturate: 1.15, rim: 1.6, low: 0.04, stands: false });
    await set.add("bolt", one);
    await set.add("basket", empty);

    // The heap: from the back to the front, the basket's own front before all of them.
    const glowing = over(one, own => {
        own.globalCompositeOperation = "destination-over";
        own.filter = "drop-shadow(0 0 1.5px #7a2c2a) drop-shadow(0 0 1px #7a2c2a) drop-shadow(0 2px 4px rgba(90, 30, 50, 0.8))";
        put(own, one, 0, 0);
    }, { grow: 8 });
    const top = (HIGH * Math.cos(PITCH)) * size, ring = wide(HIGH) * size, deep = ring * Math.sin(PITCH);
    const heap = [];
    for (const [x, y, turn, big] of [[-34, 62, -0.2, 0.9], [30, 66, 0.34, 0.9], [0, 78, 0.06, 0.92], [-62, 34, -0.62, 0.94], [60, 36, 0.7, 0.94], [-20, 40, -0.3, 1.02], [24, 38, 0.46, 1], [-72, 8, -0.95, 0.9], [74, 8, 1, 0.9],
        [-46, 14, -0.34, 1.06], [48, 14, 0.5, 1.04], [2, 16, 0.12, 1.1], [-24, -8, -0.5, 0.95], [28, -8, 0.62, 0.95], [-66, -12, -0.8, 0.8], [66, -12, 0.9, 0.8]])
        heap.push([glowing, x, -top - y * 0.82 + 2, big, { turn }]);
    const front = over(empty, own => {
        own.globalCompositeOperation = "destination-out";
        own.beginPath();
        own.rect(-200, -400, 400, 400 - top);
        own.ellipse(0, -top, ring - 6, deep - 5, 0, 0, Math.PI);
        own.fill();
    });
    await set.add("basket-bolts", together([[empty, 0, 0], ...heap, [front, 0, 0]]));
    await set.finish();
}
