// Friends: the small islands that they live on.
import { island } from "../lib/guilds.js";
import { Things } from "../lib/things.js";

export default async function (job) {
    const set = new Things("friends", job);
    for (const [index, seed] of [4, 9, 15].entries())
        await set.add(`island-${index + 1}`, island(312, 104, { seed, round: 0.62 + index * 0.05 }));
    await set.finish();
}
