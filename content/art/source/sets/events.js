// The posters of the events, the lake of the double star, and what stands in the world for them.
import { sky, star, upsideDown } from "../lib/doublestar.js";
import { paintings } from "../lib/cave.js";
import * as posters from "../lib/posters.js";
import { Things } from "../lib/things.js";

/**
 * Gathers posters, cave paintings and single pieces into one set, waiting for each before the next
 * is added. Full pictures are added with whole set, the separate pieces without it.
 */
export default async function (job) {
    const set = new Things("events", job);
    for (const [name, poster] of [["wheel", posters.wheel], ["archery", posters.archery], ["dig", posters.dig], ["market", posters.market], ["flight", posters.flight],
        ["gallop", posters.gallop], ["workshop", posters.workshop], ["leafcutters", posters.leafcutters], ["double-star", posters.star]])
        await set.add(name, await poster(), { whole: true });
    await set.add("leaf-coin", posters.coin(128));
    // Sky and star are painted once and each used twice, as they are and upside down, so the
    // reflections always match.
    const [above, hero] = [await sky(), await star()];
    await set.add("star-sky", above, { whole: true });
    await set.add("star-lake", upsideDown(above), { whole: true });
    await set.add("star", hero);
    await set.add("star-below", upsideDown(hero));
    await set.add("rocket", await posters.rocket());
    await set.add("bottle", posters.bottle());
    // Each name in the list of paintings becomes a picture with cave- before it.
    for (const [name, painting] of Object.entries(paintings))
        await set.add("cave-" + name, await painting(), { whole: true });
    await set.finish();
}
