// The stalls of the game's own shops, the bots in their heaps, and the mirrors of the dressing room.
import { over, put, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { lamps, mirror, stall, street } from "../lib/stalls.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * Collects stalls with their lamps, a street, a mirror and heaps of bots in one set. Stalls and
 * lamps are drawn separately but from the same measures, and the heaps reuse a single bot picture
 * that carries its own shadow.
 */
export default async function (job) {
    const set = new Things("market", job);
    // Shared by both small stalls and their lamps; a change made in only one of them would part
    // the lights from the stall.
    const small = { rows: 1, first: 300, counter: 0 };
    await set.add("goods", stall());
    await set.add("goods-light", lamps(), { whole: true });
    await set.add("tickets", stall({ ...small, cloth: ["#3a8fe0", "#f4f0ff"], wood: "#7a5a80", seed: 8 }));
    await set.add("gems", stall({ ...small, cloth: ["#28b08a", "#ffd86a"], wood: "#8a6a48", seed: 11 }));
    await set.add("small-light", lamps(small), { whole: true });
    await set.add("street", street());
    await set.add("mirror", mirror());

    const lamp = light({ from: [-0.3, 0.85, 0.45], key: "#ffffff", rim: "#ffffff", low: "#4a3a9a", lowShare: 0.16 });
    const one = await stored("1f916", lamp, { size: 100, rim: 0.8, low: 0.1 });
    // Each throws a shadow on those behind it.
    const bot = over(one, own => {
        // The second copy goes behind the first, so only its shadow shows around the edge; grow
        // leaves room for the blur.
        own.globalCompositeOperation = "destination-over";
        own.filter = "drop-shadow(0 3px 7px rgba(20, 8, 60, 0.75))";
        put(own, one, 0, 0);
    }, { grow: 12 });
    await set.add("bots-1", bot);
    await set.add("bots-3", together([[bot, -58, -3, 0.84], [bot, 58, -3, 0.84], [bot, 0, 0, 0.98]]));
    // Listed from the back row to the front, so that shadows fall on those behind.
    await set.add("bots-7", together([[bot, -46, -66, 0.72], [bot, 46, -66, 0.72], [bot, 0, -74, 0.86], [bot, -78, -4, 0.78], [bot, 78, -4, 0.78], [bot, -32, 0, 0.86], [bot, 34, 0, 0.86]]));
    await set.finish();
}
