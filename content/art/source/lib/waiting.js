// What waits over the world and on its ground: the balloon with the pot, what hangs on the string, and the finds of the events.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";
export { Body };

/**
 * GOLD has the same value as in treasures.js but is a constant of its own; a change there does not
 * reach this one.
 */
const GOLD = "#ffc23e", CORD = "#7a5444";

/** A ring that lies flat. */
function hoop(body, [x, y, z], radius, thick, style, deep = radius) {
    // There are 25 points for 24 steps, so that the last falls on the first and closes the ring.
    // With another `deep` than `radius` it becomes an ellipse. The style is spread last and may
    // therefore replace `steps`.
    const points = Array.from({ length: 25 }, (_, i) => [x + Math.cos(i / 24 * Math.PI * 2) * radius, y, z + Math.sin(i / 24 * Math.PI * 2) * deep, thick]);
    return body.tube(points, { steps: 1, ...style });
}

/** A hot air balloon of twelve puffed strips; zero is its mouth, it is 100 wide. */
export function envelope({ colours = ["#ff4468", "#ffe8b8"], gold = GOLD } = {}) {
    const body = new Body(), outline = [[0, 12], [11, 23], [26, 37], [44, 47], [62, 50], [80, 45], [93, 32], [100, 15], [102, 2]];
    for (let i = 0; i < 12; i++) {
        // Half a strip is added to the angle, so a seam and not a strip faces the front. The
        // colours repeat in order; if their number does not divide 12, the pattern breaks where
        // the last strip meets the first.
        const a = (i + 0.5) / 12 * Math.PI * 2, tone = colours[i % colours.length];
        // The strip's line is drawn in by its own thickness, so that its outside lies on the
        // outline: for a radius of 50 the thickness is 14 and the line runs at 36. The least
        // thickness of 1.6 keeps the strip from vanishing at the top.
        body.tube(outline.map(([y, r]) => { const thick = Math.max(1.6, r * 0.28); return [Math.sin(a) * (r - thick), y, Math.cos(a) * (r - thick), thick]; }), { color: darker(tone, 0.1), to: lighter(tone, 0.1), wet: 0.5, steps: 4, k: 0.4 });
    }
    // The strips leave the inside empty; this ball fills it behind the seams.
    body.ball([0, 58, 0], [39, 41, 39], { color: colours[0] });
    return hoop(body, [0, 0, 0], 11.4, 2.6, { color: gold, wet: 0.6 }).ball([0, 102, 0], [7, 3, 7], { color: gold, wet: 0.7, k: 1 });
}
envelope.view = { pitch: 0.08 };

/** The pot that is its basket, dark enough for words; zero is the middle of its rim. */
export function pot({ color = "#33206e", gold = GOLD, soup = ["#ff9ac8", "#c890ff", "#ffd0e8"] } = {}) {
    const body = new Body(), random = chance(4);
    // The cut's lower end is at zero, so it takes away the upper half of the ball and leaves the
    // rim at zero. The soup is added after it, or it would be cut away too.
    body.ball([0, 0, 0], [45, 42, 30], { color: lighter(color, 0.1), to: darker(color, 0.2), wet: 0.4 }).cut([0, 30, 0], [80, 30, 60], { color: darker(color, 0.3), k: 1 });
    for (let i = 0; i < 13; i++)
        body.ball([random.range(-32, 32), random.range(0, 5), random.range(-18, 16)], random.range(6, 10), { color: soup[i % 3], k: 3 });
    // The ring needs its own depth of 30, because the pot is an ellipse of 45 by 30.
    hoop(body, [0, 0, 0], 45, 3.6, { color: lighter(gold, 0.12), wet: 0.6 }, 30);
    return body.both(side => body.ring([49 * side, -8, 2], 7.4, 2.6, { color: gold, wet: 0.6 }));
}
pot.view = { pitch: 0.2 };

/** A wooden peg with a loop of cord. */
export function peg({ wood = "#c07a48" } = {}) {
    const body = new Body().tube([[3, -4, 0, 5], [-2, 26, 0, 6.4]], { color: darker(wood, 0.2), to: lighter(wood, 0.1), steps: 1 }).ball([-2.4, 29, 0], [8, 4.4, 8], { color: lighter(wood, 0.3), k: 2 });
    for (const y of [12, 16])
        hoop(body, [0.6, y, 0], 6.4, 1.9, { color: "#f0d0a0" });
    return body;
}
peg.view = { stands: true, pitch: 0.2 };

/** The watch of the offers without its hand; zero is the middle of its face, the face has a radius of 30. */
export function watch({ gold = GOLD, face = "#fff4dc" } = {}) {
    const body = new Body();
    body.block([0, 49, 0], [8, 7, 6], { color: gold, to: darker(gold, 0.15), round: 3, wet: 0.7 }).ball([0, 41, 0], [5, 5, 5], { color: gold, wet: 0.6 });
    for (const side of [-1, 1])
        body.tube([[27 * side, 27, 0, 4], [32 * side, 32, 0, 4.6]], { color: gold, to: lighter(gold, 0.2), wet: 0.6, steps: 1 });
    // The face is set forward and reaches z 14.6, past the case at 13; otherwise the case would
    // swallow it.
    body.ball([0, 0, 0], [39, 39, 13], { color: lighter(gold, 0.25), to: darker(gold, 0.1), wet: 0.7 }).ball([0, 0, 8], [30, 30, 6.6], { color: face, wet: 0.1 });
    for (let i = 0; i < 12; i++) {
        // Mark 0 is at the top. Those at every quarter are longer, starting at 22.5 instead of 25,
        // and darker.
        const a = i / 12 * Math.PI * 2, r = i % 3 ? 25 : 22.5;
        body.stripe([[Math.sin(a) * r, Math.cos(a) * r, 13, 1.3], [Math.sin(a) * 27, Math.cos(a) * 27, 12, 1.3]], { color: i % 3 ? "#b08a6a" : "#5a3450", k: 0.4, steps: 1 });
    }
    return body;
}

/** Its hand; it points up, zero is where it turns. */
export const hand = () => new Body().tube([[0, -7, 0, 2.6], [0, 20, 0, 1.8]], { color: "#2e1a5e", steps: 1, wet: 0.4 }).ball([0, 0, 1], 4.6, { color: "#2e1a5e", wet: 0.6 }).ball([0, 0, 4.4], 1.8, { color: GOLD, wet: 0.8 });

/** A seat on two cords; zero is where it hangs, its seat is 112 lower and 86 wide. */
export function swing({ wood = "#d08a4e" } = {}) {
    const body = new Body();
    body.both(side => {
        body.tube([[0, 0, 0, 1.7], [35 * side, -34, 0, 1.7], [36 * side, -112, 0, 1.7]], { color: CORD, steps: 1 });
        body.ball([36 * side, -111, 0], [3.2, 2.6, 3.2], { color: "#f0d0a0" });
    });
    return body.tube([[-41, -116, 0, 4.4], [41, -116, 0, 4.4]], { color: lighter(wood, 0.12), to: lighter(wood, 0.04), steps: 1, wet: 0.2 }).ball([0, 0, 0], 3, { color: GOLD, wet: 0.7 });
}

/** Two cords around a chest that is 82 wide, tied above it; zero is their knot. */
export function sling() {
    const body = new Body();
    for (const x of [-33, 33])
        body.tube([[0, 0, 2, 1.6], [x, -30, 2, 1.6]], { color: CORD, steps: 1 });
    return body.ring([0, 3, 0], 4.4, 1.7, { color: GOLD, wet: 0.7 }).ball([0, -1, 2], [4, 3, 3], { color: "#9a6a54" });
}

// ---- what lies about for an event, about 50 high, its foot at zero: the pictures of the inventory, grown up

/** It has landed; its tail has not yet. */
export function comet() {
    const body = new Body();
    // `far` scales the whole streak, so all four keep one direction and differ in length: the
    // first ends 32 to the right and 36 up from its start, the last at 0.62 of that.
    for (const [x, y, far, r, tone] of [[6, 18, 1, 10, "#ffd0d8"], [-2, 24, 0.8, 7, "#ffe4ec"], [14, 12, 0.78, 7, "#ffc8d8"], [2, 22, 0.62, 8, "#ffffff"]])
        body.tube([[x, y, -4, r], [x + 15 * far, y + 17 * far, -4, r * 0.74], [x + 32 * far, y + 36 * far, -4, 0.9]], { color: tone, to: "#6ae0ff", glow: 0.45, k: 2 });
    body.ball([0, 14, 0], 14.6, { color: "#ff7a8a", to: "#e02a5a", wet: 0.5, glow: 0.15 });
    for (const [x, y, r] of [[-5, 19, 3.4], [5, 10, 4], [-7, 8, 2.4], [6, 21, 2]])
        body.paint([x, y, 13], [r, r, 6], { color: "#b8123e", k: 1 });
    return body;
}

/** A bow that leans on its arrow. */
export function bow() {
    // This is the archer's bow, while treasures.js exports a ribbon under the same name; a module
    // that takes both has to rename one.
    const body = new Body().tube([[6, 1, 0, 2], [15, 9, 0, 2.9], [17, 20, 0, 3], [12, 29, 0, 3], [17, 38, 0, 3], [15, 49, 0, 2.9], [6, 57, 0, 2]], { color: "#8a4e3a", to: "#a8623e" });
    body.tube([[15.4, 23, 0, 3.7], [12, 29, 0, 3.8], [15.4, 35, 0, 3.7]], { color: "#ffc83a", wet: 0.4 });
    // The string joins the first and last points of the wood, so it must follow when those are
    // moved.
    body.tube([[6, 1, 0, 0.9], [6, 57, 0, 0.9]], { color: "#fff4ff", steps: 1 });
    body.tube([[-15, 1, 5, 1.7], [-1, 43, 5, 1.7]], { color: "#f0b070", steps: 1 });
    for (const side of [-1, 1])
        body.tube([[-4 + 1.6 * side, 36, 5, 2.6], [-1.6 + 5.6 * side, 45 - side, 5, 4.2], [1.4 + 4.4 * side, 54 - side, 5, 2]], { color: "#9a5af0", to: "#c89aff", flat: 1.8, k: 1 });
    return body;
}

export function pickaxe() {
    const body = new Body().tube([[-7, 31, 0, 3.4], [25, 3, 0, 3.9]], { color: "#c07a4e", to: "#8a4e3a", steps: 1 }).tube([[17, 10, 0, 4.6], [25, 3, 0, 4.8]], { color: "#f0405a", to: "#c82848", steps: 1 });
    body.tube([[-23, 2, 0, 0.7], [-20, 16, 0, 4], [-11, 33, 0, 5.4], [6, 45, 0, 3.8], [21, 49, 0, 0.8]], { color: "#c8d0ec", to: "#eef2ff", flat: 1.3, wet: 0.7 });
    // The angle is the slope of the handle, which falls 28 over a width of 32: the arc tangent of
    // that is 0.72.
    return body.block([-8, 32, 0], [6.4, 6.4, 5.6], { color: "#8a90b8", to: "#6a6e98", round: 2, angle: -0.72, wet: 0.5 });
}

export function shell() {
    const body = new Body().ball([4, 17, 0], [19, 17, 16], { color: "#ffffff", to: "#c8a0f0", wet: 0.5 });
    // The turns of the spire shrink from 12.5 to 3.6 while moving up and to the left, each
    // overlapping the one before.
    for (const [x, y, r] of [[-7, 28, 12.5], [-13, 36, 9], [-17.6, 42, 6], [-20.4, 46, 3.6]])
        body.ball([x, y, 0], [r, r * 0.86, r * 0.9], { color: "#ffffff", to: "#dcc0f8", wet: 0.5, angle: -0.6, k: 0.8 });
    body.ball([17, 12, 9], [8, 12, 8], { color: "#fff0f8", k: 2, angle: -0.2 }).ball([18.4, 12, 14], [4.8, 8.6, 4.6], { color: "#ff9ab8", to: "#c84a8a", angle: -0.2, wet: 0.5 });
    return body;
}

export function feather() {
    // The curve of the shaft, for t from 0 at the foot to 1 at the tip: [-9, 0] to [18, 56]. Barbs
    // and quill both use it, so they stay together when it is bent otherwise.
    const body = new Body(), line = t => [-9 + 27 * t * t, 56 * t];
    for (let i = 0; i < 26; i++) {
        // The power of 0.6 makes the sides fuller than a plain sine. A negative number to a broken
        // power is NaN, so the limit of 1 keeps the sine from passing half a turn if t is ever
        // taken further.
        const t = 0.24 + 0.74 * i / 25, [x, y] = line(t), wide = 13.5 * Math.sin(Math.PI * Math.min(1, (t - 0.14) * 1.08)) ** 0.6, tone = t > 0.74 ? "#3ab8d0" : mix("#ff7a2e", "#ffc050", (i % 5) / 7);
        for (const side of [-1, 1])
            body.tube([[x, y, 0, 1.7], [x + wide * side, y + 6.5 - 1.6 * side, 0, 1.2]], { color: tone, to: lighter(tone, 0.3), flat: 1.6, k: 0.8, steps: 1 });
    }
    return body.tube([0, 0.3, 0.6, 0.95].map(t => [...line(t), 1, 1.5 - t]), { color: "#fff6e4", k: 0.5 });
}

export function wood() {
    const body = new Body().tube([[0, 0, 0, 15.6], [0, 8, 0, 14], [0, 38, 0, 13.6]], { color: "#8a5244", to: "#a8644c" });
    body.tube([[-10, 16, 2, 3.6], [-21, 25, 3, 3.4]], { color: "#a8644c", k: 3, steps: 1 }).tube([[10, 24, 2, 3.4], [19, 33, 3, 3.2]], { color: "#a8644c", k: 3, steps: 1 });
    for (const [x, y] of [[-6, 12], [4, 20], [-2, 28], [7, 8]])
        body.stripe([[x, y - 3, 13, 0.9], [x, y + 4, 13, 0.9]], { color: "#d8946a", k: 0.4, steps: 1 });
    body.cone([0, 39, 0], 6, 14, 13.6, { color: "#ffce88", round: 1.6 });
    // The year rings lie at 45, the upper face of the pale top piece (39 + 6).
    for (const r of [9.6, 5])
        hoop(body, [0, 45, 0], r, 0.8, { color: "#d08a50" });
    return body.ball([17, 27.6, 6], [3.6, 3, 2], { color: "#8ad05a", angle: 0.5 });
}

export function leaf() {
    const body = new Body();
    const one = (x, lean, long, tone) => {
        for (let i = 0; i < 20; i++) {
            // The lean grows with the square of t, so a leaf starts upright and bends towards its
            // tip. Over the range of t, 0.18 to 0.98, the sine stays positive, which the power of
            // 0.7 requires. The widest place is near 0.59.
            const t = 0.18 + 0.8 * i / 19, px = x + lean * t * t, y = long * t, wide = long * 0.29 * Math.sin(Math.PI * (t - 0.16) / 0.86) ** 0.7;
            body.tube([[px - wide, y + 3, -wide * 0.2, 1.6], [px, y, 2, 2.2], [px + wide, y + 3, -wide * 0.2, 1.6]], { color: tone, to: lighter(tone, 0.16), k: 2.4, steps: 2 });
        }
        // The vein repeats the curve of the blade and lies further forward, at z 4 against 2;
        // change both formulas together.
        body.tube([0, 0.3, 0.6, 0.92].map(t => [x + lean * t * t, long * t, 4, 1.7 - 1.1 * t]), { color: "#d8ffb0", k: 0.5 });
    };
    one(9, 17, 36, "#28a868");
    one(-2, -12, 54, "#34c872");
    return body;
}

/** A carrot that somebody has begun to pull. */
export function root() {
    const body = new Body().tube([[0, 0, 0, 10.4], [0, 12, 0, 12.8], [0, 25, 0, 13.2], [0, 31, 0, 8]], { color: "#ff7a1e", to: "#ffa23a", wet: 0.4 });
    for (const [x, y] of [[-8, 20], [7, 13], [-5, 8]])
        body.stripe([[x - 4, y + 0.6, 12, 0.9], [x + 4, y - 0.6, 12, 0.9]], { color: "#c8501a", k: 0.4, steps: 1 });
    for (const [x, y, r] of [[-12, 43, 6.6], [0, 51, 8], [12, 44, 6.8], [-6, 38, 5], [7, 38, 5]])
        body.tube([[x * 0.2, 30, 0, 2.4], [x * 0.7, y - 5, 2, r * 0.7], [x, y, 2, r]], { color: "#5cb82e", to: "#98e04a", k: 1.4, steps: 2 });
    // An oval of clods around the foot hides where the carrot ends.
    for (let i = 0; i < 15; i++) {
        const a = i / 15 * Math.PI * 2;
        body.ball([Math.cos(a) * 15, 0.6, Math.sin(a) * 11], [5.4, 4, 5], { color: "#9a6248", to: "#6a3e3a", k: 2 });
    }
    return body;
}

export function apple() {
    const body = new Body();
    for (let i = 0; i < 5; i++) {
        const a = i / 5 * Math.PI * 2 + 0.3;
        // Five balls set 7.4 from the middle melt into one fruit with soft ribs.
        body.ball([Math.cos(a) * 7.4, 18, Math.sin(a) * 7.4], [14, 17, 14], { color: "#ff5a4a", to: "#d01e48", k: 6, wet: 0.6 });
    }
    // The dent is cut before the stalk is added, which starts at 29, below the dent's floor at 31,
    // and so is rooted in the fruit.
    return body.cut([0, 39, 0], [9, 8, 9], { color: "#b8183a", k: 5 }).tube([[0, 29, 0, 1.7], [2, 40, 0, 1.7]], { color: "#7a4a34", steps: 1 }).ball([10, 39, 2], [9, 4, 3], { color: "#a8e84a", to: "#58b030", angle: 0.35 });
}

// Flat things with a clear outline are shown straight from the front, the others turned a little.
for (const plan of [comet, bow, pickaxe, shell, feather, wood, leaf, root, apple])
    plan.view = { stands: true, pitch: 0.12, yaw: plan === bow || plan === pickaxe || plan === leaf ? 0 : 0.12 };
// This has to follow the loop, which would overwrite it. It replaces the whole view, so the wood
// has no yaw; the steeper pitch shows the rings on top.
wood.view = { stands: true, pitch: 0.36 };
