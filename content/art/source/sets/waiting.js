// What waits for the player over his world, in the sizes in which it hangs there, and what events leave on the ground.
import { alpha, over, put, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { minerva } from "../lib/npcs.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import { chest } from "../lib/treasures.js";
import * as waiting from "../lib/waiting.js";

const SCALE = 2;
const day = light({ from: [-0.42, 0.74, 0.56], key: "#fff6e4", sky: "#dcd4ff", ground: "#9a78b0", rim: "#fff4d0", rimShare: 1.2, low: "#4a2a7a", lowShare: 0.16 });

/** A thin dark edge: it is read before a bright sky and before a dark wood. */
const edged = (what, width = 0.7) => over(what, own => {
    own.globalCompositeOperation = "destination-over";
    const blur = width * SCALE;
    own.filter = `drop-shadow(0 0 ${blur}px ${alpha("#1e0c40", 0.8)}) drop-shadow(0 ${blur * 0.5}px ${blur * 0.6}px ${alpha("#1e0c40", 0.5)})`;
    put(own, what, 0, 0);
}, { grow: 4 });
const part = (plan, own = {}, how = {}) => make(plan, own, day, { scale: SCALE, ...how });

export default async function (job) {
    const set = new Things("waiting", job);
    // The pot hangs below the balloon; its front is free for the time.
    const cords = part(() => { const body = new waiting.Body(); for (const [x, z] of [[-1, -0.5], [-0.4, 1], [0.4, 1], [1, -0.5]]) body.tube([[x * 10, 0, z * 6, 0.9], [x * 30, -15, z * 14, 0.9]], { color: "#7a5444", steps: 1 }); return body; });
    await set.add("balloon", edged(together([[cords, 0, -48], [part(waiting.pot, {}, { size: 0.8 }), 0, -33], [part(waiting.envelope, {}, { size: 0.8 }), 0, -48]], SCALE)));
    await set.add("peg", edged(part(waiting.peg, {}, { size: 0.8 })));
    const box = part(chest, {}, { size: 0.2 });
    await set.add("chest", edged(together([[part(waiting.sling), 0, 0], [box, 0, 64]], SCALE)));
    await set.add("watch", edged(part(waiting.watch, {}, { size: 0.78 })));
    await set.add("watch-hand", part(waiting.hand, {}, { size: 0.78 }));
    await set.add("swing", edged(part(waiting.swing)));
    for (const closed of [false, true])
        await set.add(closed ? "owl-blink" : "owl", edged(part(minerva, { closed }, { size: 0.43 })));
    for (const find of ["comet", "bow", "pickaxe", "shell", "feather", "wood", "leaf", "root", "apple"])
        await set.add(find, edged(part(waiting[find], {}, { size: 0.84 }), 0.6));
    await set.finish();
}
