// The mailbox on its post, open: with its flag up, and with nothing in it. And who brings what was sent long ago.
import { alpha, gradient, put, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import * as scene from "../lib/scene.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * Builds two mailboxes and a snail with a letter from stored pictures, which are fetched by code
 * and lit here. Each box gets a painted post, and zero moves down to the foot of that post; trail,
 * letter and snail are joined first, so that the shadow is made for the group.
 */
export default async function (job) {
    const set = new Things("mailbox", job);
    const sun = light({ from: [0, 0.8, 0.5], key: "#fff0c8", rim: "#ffe8b8", low: "#4a3890" });
    for (const [name, code] of [["mailbox", "1f4ec"], ["mailbox-empty", "1f4ed"]]) {
        const box = await stored(code, sun, { size: 236 });
        const context = sheet(260, 300);
        put(context, box, 130, 236);
        context.fillStyle = gradient(context, 108, 0, 152, 0, "#a8684a", "#8a4e3c", "#5a2c34");
        context.beginPath();
        // Painted after the box, the post covers it from 45 above the box's own zero. It ends at
        // 252, the zero of the finished picture.
        context.roundRect(110, 191, 39, 61, [0, 0, 6, 6]);
        context.fill();
        await set.add(name, thing(context.canvas, 130, 252));
    }
    const evening = light({ from: [0.35, 0.8, 0.5], key: "#fff0d0", rim: "#ffe8b0", low: "#3a2a80", lowShare: 0.2 });
    const snail = await stored("1f40c", evening, { size: 176, left: true, rim: 1.4 }), letter = await stored("1f48c", evening, { size: 84, stands: false, rim: 1.2 });
    const trail = sheet(300, 24);
    // Zero is the head of the trail; the 10 to its right leave room for the round end of the line.
    trail.translate(290, 12);
    trail.lineCap = "round";
    // A broad faint line, then a thin bright one 2 higher as its gleam; both fade out towards the
    // far end.
    for (const [wide, strong, y] of [[11, 0.4, 0], [3, 0.8, -2]]) {
        trail.strokeStyle = gradient(trail, -280, 0, 0, 0, alpha("#e0f4ff", 0), alpha("#e0f4ff", strong));
        trail.lineWidth = wide;
        trail.beginPath();
        trail.moveTo(-280, y);
        trail.bezierCurveTo(-200, y - 4, -100, y + 4, 0, y);
        trail.stroke();
    }
    await set.add("snail", scene.shadow(together([[thing(trail.canvas, 290, 12), -40, -5], [letter, -34, -142, 1, { turn: -0.16 }], [snail, 0, 0]]), [[0, 84], [0, 50]], { colour: "#10103c", strength: 0.5 }));
    await set.finish();
}
