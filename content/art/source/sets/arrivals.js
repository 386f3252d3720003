// How the families come into the world when somebody has bought them; zero is the middle of what flies.
import { chance, glow, sheet, thing } from "../lib/core.js";
import { light } from "../lib/light.js";
import { Body, make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import { twinkle } from "../lib/treasures.js";

const day = light({ from: [-0.4, 0.74, 0.56], key: "#fff8e8", sky: "#dce4ff", ground: "#a08a90", rim: "#fffbe0", rimShare: 1.2, low: "#4a3a6a", lowShare: 0.12 });

/** A plump seed that could not wait. */
function seed() {
    const body = new Body().ball([0, -7, 0], [14, 11, 11], { color: "#d8945a", to: "#8a4e38", wet: 0.5, angle: 0.2 }).paint([-4, -3, 9], [5, 3, 5], { color: "#ffd8a0", k: 2 });
    body.tube([[1, 2, 0, 2.2], [0, 9, 0, 2], [1, 15, 0, 1.8]], { color: "#7ac84a", k: 1 });
    // The side flips x alone, so both leaves leave the stem at x = 1 and end at x = 25 and x =
    // -25.
    for (const side of [-1, 1])
        body.tube([[1, 14, 0, 1.6], [9 * side, 20, 3, 5.6], [19 * side, 21, 2, 4.4], [25 * side, 18, 0, 0.8]], { color: "#6cc83e", to: "#c0f070", flat: 2.4, axis: [0, 1, 0.3], k: 1 });
    return body;
}
/** A spore with its hat on. */
function spore() {
    const body = new Body().ball([0, 5, 0], [19, 14, 18], { color: "#ff7a5a", to: "#e0364e", wet: 0.5 }).cut([0, -9, 0], [22, 11, 22], { color: "#ffe0c8", k: 1 });
    for (const [x, y, r] of [[-8, 9, 4], [6, 12, 3.4], [12, 3, 3], [-1, 3, 2.6], [-15, 2, 2.4]])
        body.paint([x, y, 14], [r, r, 9], { color: "#fff6e4", k: 0.8 });
    // The stem has to come after the cut: the cut reaches from y -20 to 2, right over the stem's y
    // -16 to -2.
    return body.tube([[0, -16, 0, 8], [0, -2, 0, 6.4]], { color: "#fff0dc", to: "#f0d4c8", k: 1, steps: 1 });
}
/**
 * Each spot is x, height and radius. The whole egg and both halves take them from here, so the
 * pattern still matches when the shell opens.
 */
const SPOTS = [[-9, 8, 4.4], [7, 14, 3.6], [11, -2, 4.2], [-4, -8, 4.6], [2, 3, 3], [-14, -4, 3]];
const shell = (body, y = 0) => { for (const [x, up, r] of SPOTS) body.paint([x, up + y, 16], [r, r, 12], { color: "#8a6af0", k: 0.8, share: 0.85 }); return body; };
const egg = () => shell(new Body().tube([[0, -5, 0, 18], [0, 4, 0, 16.4], [0, 11, 0, 12.4]], { color: "#fff6e4", to: "#fffdf4", steps: 4, wet: 0.5 }));
/** The two halves of it; whoever was in it comes out between them. */
function half(top) {
    // The same profile as egg, number for number; change one alone and the halves no longer fit
    // the whole.
    const body = shell(new Body().tube([[0, -5, 0, 18], [0, 4, 0, 16.4], [0, 11, 0, 12.4]], { color: "#fff6e4", to: "#fffdf4", steps: 4, wet: 0.5 })), random = chance(3);
    // Either cut ends at y = 2 in the middle: -27 + 29 for the top, which loses what is below, and
    // 31 - 29 for the foot, which loses what is above.
    body.cut([0, top ? -27 : 31, 0], [60, 29, 60], { color: "#ffd8a8", k: 0.6 });
    if (!top)
        body.cut([0, 5, 0], [14.6, 14, 14.6], { color: "#f0c090", k: 0.6 });
    for (let i = 0; i < 9; i++) { // the jagged edge
        // Nine teeth, 40 degrees apart. At 15.4 from the middle the cut has curved away by about
        // one unit, to y 1 on the top and 3 on the foot, and there the teeth are rooted.
        const a = i / 9 * Math.PI * 2 + (top ? 0.3 : 0), y = top ? 1 : 3;
        body.cone([Math.cos(a) * 15.4, y, Math.sin(a) * 15.4], random.range(4, 7), 4.4, 0.4, { color: "#fff6e4", round: 0.4, angle: top ? Math.PI : 0 });
    }
    return body;
}
const drop = () => new Body().ball([0, -5, 0], [15, 14, 14], { color: "#c8f8ff", to: "#2a9af0", wet: 1 }).tube([[0, 2, 0, 12], [0, 13, 0, 6], [1, 23, 0, 1]], { color: "#b0f0ff", to: "#ffffff", k: 6, wet: 1 }).ball([-5, 0, 12], [3, 4.4, 2], { color: "#ffffff", glow: 1, angle: 0.4 });
/** A spark of the first life, which will divide. */
function spark() {
    // 38 is half of 76 and also the widest glow's radius, so the light just reaches the edges;
    // translate and thing must name the same middle.
    const s = sheet(76, 76);
    s.translate(38, 38);
    for (const [r, colour, share] of [[38, "#4ae8b0", 0.75], [22, "#a8ffd8", 0.8], [13, "#ffffff", 1], [8, "#ffffff", 1]])
        glow(s, 0, 0, r, colour, share);
    twinkle(s, 0, 0, 19);
    return thing(s.canvas, 38, 38);
}
for (const plan of [seed, spore, egg, half, drop])
    plan.view = { pitch: 0.14 };

export default async function (job) {
    const set = new Things("arrivals", job);
    // The functions' own names become the names of the pictures, so renaming one renames its
    // picture.
    for (const [name, plan] of Object.entries({ seed, spore, egg, drop }))
        await set.add(name, make(plan, {}, day, {}));
    await set.add("egg-top", make(half, true, day, {}));
    await set.add("egg-foot", make(half, false, day, {}));
    await set.add("spark", spark());
    await set.finish();
}
