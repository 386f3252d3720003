// The glutton in parts, and the meadow on which he is fed.
import { arm, change, glutton, pupil } from "../lib/glutton.js";
import { chance, glow, gradient, layer, put, save, sheet } from "../lib/core.js";
import { light } from "../lib/light.js";
import { roundTree } from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Builds a painted background and a figure split into parts that can be swapped. The whole figure
 * is made first and serves as the base for every mouth and lid, which are made again in full and
 * passed through change together with it. This one size goes to all parts and the same light falls
 * on figure and meadow, so a new part should use both.
 */
const SIZE = 1.96;

/** Seen from the front, with room for him in the middle. */
function meadow(day) {
    const s = sheet(720, 800, 1.5), random = chance(9);
    // From here x 0 is the middle of the picture. Everything is painted from the farthest to the
    // nearest.
    s.translate(360, 0);
    s.fillStyle = gradient(s, 0, 0, 0, 560, [0, "#2c2478"], [0.2, "#54399c"], [0.45, "#a860a8"], [0.68, "#f08a9c"], [0.86, "#ffb88e"], [1, "#ffd8a0"]);
    s.fillRect(-360, 0, 720, 800);
    scene.stars(s, { count: 420, until: 250, seed: 4 });
    glow(s, 0, 500, 420, "#ffe2a0", 0.55, 0.8);
    glow(s, 0, 330, 330, "#ffd8a0", 0.5, 1); // he has the sun behind him
    scene.streaks(s, { colour: "#ffd0c0", count: 40, top: 170, bottom: 400, seed: 8, strength: 0.32 });
    scene.range(s, { y: 462, high: 30, seed: 5, wide: 300, colour: "#8e5cb0", mist: "#f0a0a8", bottom: 600 });
    // The hill gives back its ridge as a function of x, which then tells each tree where to stand.
    const far = scene.hill(s, { y: 484, high: 20, seed: 3, wide: 340, top: "#7450a8", bottom: "#6a4a98", foot: 640, rim: "#ffc8b0", patches: 20 });
    const trees = [1, 2, 3].map(seed => scene.haze(make(roundTree, { color: "#6a4aa0", trunk: "#4a3880", seed, wide: 1.15 }, day, { size: 0.72 }), "#7c55a8", 0.72));
    // No tree stands between -246 and 216, which leaves the middle open. Three made trees serve
    // seven places, varied by size and mirroring.
    for (const [x, size] of [[-340, 0.9], [-292, 1.1], [-246, 0.8], [216, 0.8], [262, 1.05], [312, 0.92], [350, 1.1]])
        put(s, random.pick(trees), x, far(x) + 4, size, { mirror: random() < 0.5 });
    const line = scene.hill(s, { y: 548, high: 40, seed: 2, wide: 300, top: "#58b07c", bottom: "#1f6a5c", foot: 800, rim: "#ffe6b0", patches: 60, tilt: -30 });
    scene.grass(s, line, { bottom: 800, count: 2600, colours: ["#2c8260", "#46a072", "#62b87e", "#8ad08c"], seed: 3, size: 40, flowers: ["#ffe08a", "#ff9ac0", "#ffffff"] });
    layer(s, { mode: "multiply", blur: 16 }, own => glow(own, 0, 716, 290, "#2a5a68", 0.85, 0.2)); // where he sits
    return s.canvas;
}

export default async function (job) {
    const set = new Things("glutton", job);
    const evening = light({ from: [-0.36, 0.8, 0.58], key: "#fff0dc", sky: "#d8ccff", ground: "#b87aa0", rim: "#ffe6b4", rimShare: 1.7, low: "#5a4a90", lowShare: 0.16 });
    await save("things/glutton/meadow.webp", meadow(evening));
    // Everything but the plan and its options is fixed here, so that the parts agree with the
    // body.
    const part = (plan, own = {}) => make(plan, own, evening, { size: SIZE });
    const body = part(glutton);
    await set.add("body", body);
    for (const mouth of ["smile", "half", "open", "left", "right", "sad"])
        await set.add(`mouth-${mouth}`, change(body, part(glutton, { mouth })));
    // The same option gives both pairs of lids: 1 for closed and -1 for sad.
    await set.add("lids-closed", change(body, part(glutton, { lids: 1 })));
    await set.add("lids-sad", change(body, part(glutton, { lids: -1 })));
    await set.add("arm", part(arm));
    await set.add("pupil", part(pupil));
    await set.finish();
}
