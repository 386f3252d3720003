// Friends: the small islands that they live on, and one that is still free.
import { together } from "../lib/core.js";
import { isle } from "../lib/lands.js";
import { light } from "../lib/light.js";
import * as scene from "../lib/scene.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * Adds three islands and a fourth with a chair and tea to one set, then finishes it.
 */
export default async function (job) {
    const set = new Things("friends", job);
    // The position gives name and depth: seed 4 is island-1 with deep 0.94, seed 9 island-2 with
    // 1, seed 15 island-3 with 1.06.
    for (const [index, seed] of [4, 9, 15].entries())
        await set.add(`island-${index + 1}`, isle(312, { seed, deep: 0.94 + index * 0.06 }));
    // The tea is ready.
    const dusk = light({ from: [-0.4, 0.75, 0.5], key: "#fff0e0", rim: "#ffe0c8", low: "#5a3a90", lowShare: 0.18 });
    const [chair, tea] = [await stored("1fa91", dusk, { size: 124, rim: 1.2 }), await stored("1fad6", dusk, { size: 66, rim: 1.2 })];
    // The island comes first in the list, so that the chair and the tea lie on it.
    await set.add("free", together([[isle(312, { seed: 21, deep: 1 }), 0, 0], [scene.shadow(chair, [[0, 40]]), -34, 6], [scene.shadow(tea, [[0, 28]]), 58, 8]]));
    await set.finish();
}
