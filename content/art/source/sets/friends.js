// Friends: the small islands that they live on.
import { isle } from "../lib/lands.js";
import { Things } from "../lib/things.js";

export default async function (job) {
    const set = new Things("friends", job);
    for (const [index, seed] of [4, 9, 15].entries())
        await set.add(`island-${index + 1}`, isle(312, { seed, deep: 0.94 + index * 0.06 }));
    await set.finish();
}
