// The four mines, and what is used in all of them.
import { mole } from "../lib/burrow.js";
import { light } from "../lib/light.js";
import * as mine from "../lib/mine.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Makes the same twenty pictures for each entry of mine.mines, named after its key, then the
 * tools, jars, fireflies and moles that are made just once. A new entry therefore gets its full
 * set without a change here. Seed counts the entries, so their order matters to the drawings.
 */
export default async function (job) {
    const set = new Things("mine", job);
    let seed = 1;
    for (const [name, colours] of Object.entries(mine.mines)) {
        await set.add(`${name}-cave`, mine.cave(colours, 40 + seed));
        await set.add(`${name}-pit`, mine.pit(colours, 60 + seed));
        // Four seeds for each mine, without overlap: 5 to 8 for the first, 9 to 12 for the second.
        for (const kind of [1, 2, 3, 4])
            await set.add(`${name}-slab-${kind}`, mine.slab(colours, kind + 4 * seed));
        // Three sizes with none to three crystals give twelve stones for each mine.
        for (const size of [1, 2, 3])
            for (const crystals of [0, 1, 2, 3])
                await set.add(`${name}-stone-${size}-${crystals}`, mine.stone(colours, size, crystals));
        await set.add(`${name}-lantern`, mine.lantern(colours));
        await set.add(`${name}-cluster`, mine.cluster(colours));
        seed++;
    }
    await set.add("ladder", mine.ladder());
    await set.add("pickaxe", mine.pickaxe());
    await set.add("jar-inside", mine.jarInside());
    await set.add("jar-glass", mine.jarGlass());
    await set.add("firefly", mine.firefly(true));
    await set.add("firefly-asleep", mine.firefly(false));
    const lamp = light({ from: [0.3, 0.8, 0.55], key: "#fff0d0", sky: "#d8b8f0", ground: "#a86a60", rim: "#ffd8a0", rimShare: 1.3, low: "#3a1838", lowShare: 0.2 });
    for (const [name, own] of [["mole", {}], ["mole-blink", { closed: true }], ["mole-asleep", { asleep: true }]])
        await set.add(name, make(mole, own, lamp, {}));
    await set.finish();
}
