// The mailbox on its post, open: with its flag up, and with nothing in it.
import { gradient, put, sheet, thing } from "../lib/core.js";
import { light } from "../lib/light.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

export default async function (job) {
    const set = new Things("mailbox", job);
    const sun = light({ from: [0, 0.8, 0.5], key: "#fff0c8", rim: "#ffe8b8", low: "#4a3890" });
    for (const [name, code] of [["mailbox", "1f4ec"], ["mailbox-empty", "1f4ed"]]) {
        const box = await stored(code, sun, { size: 236 });
        const context = sheet(260, 300);
        put(context, box, 130, 236);
        context.fillStyle = gradient(context, 108, 0, 152, 0, "#a8684a", "#8a4e3c", "#5a2c34");
        context.beginPath();
        context.roundRect(110, 191, 39, 61, [0, 0, 6, 6]);
        context.fill();
        await set.add(name, thing(context.canvas, 130, 252));
    }
    await set.finish();
}
