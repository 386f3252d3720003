// Rankings: the blocks on which the three best stand, and the cooks' soup.
import { light } from "../lib/light.js";
import * as ranking from "../lib/rankings.js";
import { Things } from "../lib/things.js";

/**
 * By name: a code and a turn. The name is what the picture is added under; the turn goes to
 * swimming as its last argument, and mushroom's -0.1 is the one with the opposite sign.
 */
const SWIMMERS = { banana: ["1f34c", 0.5], carrot: ["1f955", 0.3], mushroom: ["1f344", -0.1], grapes: ["1f347", 0.2] };

export default async function (job) {
    const set = new Things("rankings", job);
    const sun = light({ from: [0, 0.9, 0.4], key: "#ffe8c0", rim: "#fff4d8", low: "#4a2a70" });
    await set.add("block-1", await ranking.block(240, 330, 3, sun, [["1fab2", 0.11, 0.8, 44, 0.2], ["1f9b7", 0.88, 0.78, 42, -0.1], ["1f41a", 0.16, 0.58, 30, 0.5]]));
    await set.add("block-2", await ranking.block(212, 260, 5, sun, [["1f41a", 0.14, 0.66, 46, 0.3]]));
    await set.add("block-3", await ranking.block(212, 230, 8, sun, [["1f9b4", 0.84, 0.68, 44, 0.2]]));
    await set.add("hat", ranking.hat());
    // Each picture is awaited before the next begins, so they are added in the order above, after
    // the blocks.
    for (const [name, [code, turn]] of Object.entries(SWIMMERS))
        await set.add(name, await ranking.swimming(code, sun, turn));
    await set.finish();
}
