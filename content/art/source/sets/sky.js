// Clouds that drift over every world.
import { light } from "../lib/light.js";
import { cloud } from "../lib/plants.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

export default async function (job) {
    const set = new Things("sky", job);
    const day = light({ from: [0.1, 0.7, 0.5], key: "#ffffff", sky: "#e8ecff", ground: "#b9b4e0", rim: "#ffffff", rimShare: 1.2, lowShare: 0 });
    const shapes = [{ wide: 1.2, tall: 0.8, puffs: 15 }, { wide: 1.7, tall: 0.5, puffs: 17 }, { wide: 0.9, tall: 1, puffs: 12 }];
    for (const [i, shape] of shapes.entries())
        await set.add(`cloud-${i + 1}`, make(cloud, { color: "#ffffff", to: "#e2ddf6", seed: i + 3, ...shape }, day, { scale: 2, low: 0 }));
    await set.finish();
}
