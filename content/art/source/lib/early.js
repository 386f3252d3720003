// Life before and just after the first animals: plans like those in creatures.js, looking to the right.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/**
 * Builds a face around one point: eyes and cheeks are set to both sides along x, and every size
 * follows from r. The middle of the mouth is lowest, which makes the smile: with r = 2 its corners
 * lie 3 below y and its middle 4. It returns the body, so a plan can go on adding to it.
 */
const faced = (body, x, y, z, { r = 2.2, apart = 4.4, colour = "#5a2038", cheek = "#ff7a8a" } = {}) => {
    for (const side of [-1, 1]) {
        body.eye([x + apart * side, y + r * 0.5, z], r);
        body.paint([x + (apart + r * 1.3) * side, y - r * 1.3, z], [r * 1.2, r * 0.8, r * 2.4], { color: cheek, k: r * 0.5, share: 0.55 });
    }
    return body.stripe([[x - r * 0.9, y - r * 1.5, z + 1, r * 0.3], [x, y - r * 2, z + 1, r * 0.3], [x + r * 0.9, y - r * 1.5, z + 1, r * 0.3]], { color: colour, k: 0.4 });
};

/** A cell that cannot keep its shape; paint it with glass to see what it has swallowed. */
export function blob({ color = "#ff9a6a", to = "#ffc890", arms = 9, seed = 1, face = true } = {}) {
    // The two colours are swapped between calls: the body goes from "to" to "color", as the arms
    // do. All later draws share this one generator, so adding or moving a draw changes every shape
    // after it.
    const random = chance(seed), body = new Body().ball([0, 0, 0], [32, 28, 14], { color: to, to: color });
    for (let i = 0; i < arms; i++) {
        // Each arm may stray by a quarter of a step at most, so neighbours keep at least half a
        // step between their roots. With nine arms a step is 40 degrees and the smallest gap 20.
        // The bend moves only the tip.
        const a = (i + random.range(-0.25, 0.25)) / arms * Math.PI * 2, r = random.range(28, 52), bend = random.range(-0.28, 0.28);
        body.tube([[Math.cos(a) * 14, Math.sin(a) * 12, 0, 13], [Math.cos(a) * r * 0.75, Math.sin(a) * r * 0.7, 0, 9], [Math.cos(a + bend) * r * 1.04, Math.sin(a + bend) * r * 0.96, 0, 6.4]], { color: to, to: color, k: 13, steps: 3 });
    }
    for (let i = 0; i < 16; i++) {
        // The specks lie on a spiral: 2.4 radians further each time, and from 13 out to 30.25 for
        // the last one. The height is squeezed by 0.85 because the body is lower than it is wide.
        const a = i * 2.4, d = 13 + i * 1.15;
        body.paint([Math.cos(a) * d, Math.sin(a) * d * 0.85, 12], [random.range(1, 2.4), random.range(1, 2.4), 12], { color: lighter(to, 0.55), k: 0.8, share: 0.8 });
    }
    // The option has three outcomes: "high" puts two raised eyes on bumps of their own, true gives
    // the usual face, and false leaves the cell bare.
    if (face === "high") // above what it carries
        for (const side of [-1, 1])
            body.ball([6 + 9 * side, 19, 6], [6.5, 7, 6], { color: to, k: 4 }).eye([6 + 9 * side, 21, 11], 2.8, { white: "#fffaf0", look: 0.1 });
    // The strict comparison matters: "high" counts as true in a plain test and would get a second
    // face.
    return face === true ? faced(body, 5, 9, 12, { r: 3, apart: 6 }) : body;
}
/** A rower with a whip at its front, green, with a red spot for the light. */
export function flagellate({ color = "#3fb84e", to = "#b8ec5a" } = {}) {
    const body = new Body().tube([[-27, -2, 0, 1.6], [-14, -1, 0, 7.5], [4, 1, 0, 10.5], [17, 2, 0, 7.5]], { color, to });
    for (const [x, y] of [[-12, 3], [-4, -4], [-16, -3], [-5, 5]])
        body.paint([x, y, 9], [3.4, 2.4, 8], { color: darker(color, 0.25), k: 1, share: 0.8 });
    // The whip starts at x 22, still inside the rounded front of the body, which ends at 17 with a
    // thickness of 7.5, so no gap shows.
    body.tube([[22, 3, 0, 1.6], [32, 10, 0, 1.3], [40, 2, 0, 1.2], [50, 9, 0, 0.7]], { color: lighter(to, 0.4), k: 1 });
    return faced(body, 10, 2, 9, { r: 2, apart: 3.8 }).paint([18, 8, 5], 2.6, { color: "#ff4a3a", k: 0.8 });
}
/** Yeast: a ball that grows the next ball. */
export function yeast({ color = "#ffd47a", to = "#f0a050" } = {}) {
    const body = new Body().ball([0, 0, 0], [15, 13.5, 13], { color: lighter(color, 0.2), to });
    // Each bud is set so that it overlaps its parent: the centres of the first two buds are about
    // 9.9 apart, while their radii add up to about 12.
    body.ball([15, 10, 2], [8, 7.6, 7.5], { color: lighter(color, 0.25), to, k: 2.4 }).ball([22, 17, 3], 4.2, { color: lighter(color, 0.3), to, k: 1.6 }).ball([-14, 8, 0], 5.4, { color: lighter(color, 0.25), to, k: 2 });
    return faced(body, 0, 1, 12);
}
/** Beads on a string: blue-green algae. */
export function beads({ color = "#1fb0b8", to = "#7af0d0", count = 9, seed = 1, face = true } = {}) {
    // The string is centred on zero: nine beads run from x -46 to 46. Here the seed draws nothing
    // at random; it only shifts the phase of the wave.
    const body = new Body(), at = i => [(i - (count - 1) / 2) * 11.5, Math.sin(i * 0.75 + seed) * 8, 0];
    // Every fifth bead, beginning with number 3, is larger and paler. In a string of nine these
    // are 3 and 8, so the last bead, the one with the face, is a big one.
    for (let i = 0; i < count; i++)
        body.ball(at(i), i % 5 === 3 ? 8.6 : 7.2, { color: i % 5 === 3 ? lighter(to, 0.4) : to, to: color, k: 1.2, wet: 0.2 });
    const [x, y] = at(count - 1);
    return face ? faced(body, x + 1, y, 7, { r: 1.5, apart: 2.8 }) : body;
}
/** A salt lover: flat and square. */
export function square({ color = "#ff7ab0", to = "#ffc0d4" } = {}) {
    return faced(new Body().block([0, 0, 0], [14, 14, 5], { color: to, to: color, round: 4 }), 0, 1, 5);
}
/** Threads that feel their way over the mud. */
export function threads({ color = "#fff0d8", to = "#e8b8a0", count = 9, seed = 1, size = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < count; i++) {
        // The directions are evenly spread, and only length and height are drawn at random. Depth
        // is squeezed to 0.7, which makes the web an oval.
        const a = i / count * Math.PI * 2 + 0.2, x = Math.cos(a), z = Math.sin(a) * 0.7, l = random.range(30, 52) * size, up = random.range(6, 34);
        // Each thread climbs outwards and sways 5 to one side in depth, then 5 to the other. With
        // x = 1, l = 40 and up = 20 it passes through heights 2, 10, 11 and 23 at distances 0, 16,
        // 30 and 40.
        const points = [[0, 2, 0, 3.6], [x * l * 0.4, 4 + up * 0.3, z * l * 0.4 + 5, 3], [x * l * 0.75, 3 + up * 0.4, z * l * 0.75 - 5, 2.7], [x * l, 3 + up, z * l, 2.6]];
        body.tube(points, { color: to, to: color, k: 2, steps: 3 });
        // The slice drops the fourth number, the thickness, because a ball takes a bare position.
        body.ball(points[3].slice(0, 3), 3.8, { color: lighter(color, 0.3), k: 1 });
        const [bx, by, bz] = points[2];
        // A short twig leaves the third point. The pair -z, x is the thread's direction turned by
        // a quarter, so the twig goes mostly sideways.
        body.tube([[bx, by, bz, 2.4], [bx + x * 9 - z * 12, by + 7, bz + x * 12, 1.8]], { color: to, to: color, k: 1, steps: 1 });
    }
    return body;
}
// The view sits on the function itself, so it comes along with the plan when that is imported.
threads.view = { pitch: 0.4, stands: true };
/** A ball of green cells that travel together; its skin is painted with glass. */
export function globe({ color = "#58c850", cells = 54 } = {}) {
    const body = new Body();
    for (let i = 0; i < cells; i++) {
        // Cells are spread over a sphere: heights fall in equal steps, r is the width of the
        // sphere at that height, and the turn keeps neighbours from lining up. The half step keeps
        // cells off the poles: with 54 of them y runs from 0.98 to -0.98.
        const y = 1 - 2 * (i + 0.5) / cells, r = Math.sqrt(1 - y * y), a = i * 2.39996;
        body.ball([r * Math.cos(a) * 22, y * 22, r * Math.sin(a) * 22], 2.5, { color: lighter(color, 0.25), to: color });
    }
    // Three darker balls inside: none reaches further than about 14 from the centre, while the
    // cells sit at 22, so they stay clear of the skin.
    for (const [x, y, r] of [[-6, -5, 6], [7, 4, 5], [3, -10, 3.6]])
        body.ball([x, y, 0], r, { color: darker(color, 0.05), to: darker(color, 0.3) });
    return body;
}

/** The first big hunter (Anomalocaris): eyes on stalks, flaps along both sides, two jointed arms in front of its mouth. */
export function hunter({ color = "#f0563e", belly = "#ffc08a", flap = "#ff8038", tip = "#ffd452", mark = "#8a2440", wave = 0.5 } = {}) {
    const body = new Body(), n = 11;
    // The inner blade stands steepest and the outer one lies flattest: the tips go from height 52
    // at depth 12 to height 26 at depth 48.
    for (let i = 0; i < 3; i++) // the fan of its tail
        body.both(side => body.tube([[-70, 3, 3 * side, 5], [-88 - 5 * i, 14 + 9 * (2 - i), (8 + 13 * i) * side, 6], [-104 - 3 * i, 26 + 13 * (2 - i), (12 + 18 * i) * side, 2.4]], { color: flap, to: tip, flat: 2.4, axis: [0.3, 1, 0.3 * side], k: 2, steps: 3 }));
    for (let i = n - 1; i >= 0; i--) {
        // t is 0 at the head and 1 at the tail. The sine makes the flaps swell and shrink: about
        // 37 long at the front, 42 at the fourth, 22 at the last. The second sine lifts them in
        // turn like a ripple, which a wave of 0 lays flat.
        const t = i / (n - 1), x = 40 - 108 * t, long = 15 + 27 * Math.sin(Math.PI * (0.3 + 0.62 * t)), up = 7 * Math.sin(i * 0.9) * wave;
        body.both(side => body.tube([[x, 0, 9 * side, 7.5], [x - 7, -3 + up * 0.6, (9 + long * 0.6) * side, 8], [x - 17, -7 + up, (9 + long) * side, 3]], { color: side < 0 ? darker(flap, 0.14) : flap, to: tip, flat: 3, axis: [0.1, 1, 0.2 * side], k: 2, steps: 3 }));
    }
    for (let i = 0; i < n; i++) {
        // The same t tapers the trunk: from x 44 to -70 the height falls from 14.5 to 6 and the
        // width from 18 to 6.5. The last segment lands where the tail fan is rooted, so the two
        // must be moved together.
        const t = i / (n - 1);
        body.ball([44 - 114 * t, 1 + 2 * t, 0], [9.5, 14.5 - 8.5 * t, 18 - 11.5 * t], { color: i % 2 ? color : lighter(color, 0.14), to: belly, k: 2.4 });
    }
    body.ball([58, 4, 0], [25, 16, 20], { color: lighter(color, 0.06), to: belly, k: 5 });
    for (const x of [40, 47])
        body.paint([x, 16, 0], [1.8, 16, 18], { color: mark, k: 1.4, share: 0.5 });
    body.both(side => {
        // The arm reaches forward to x 123, then drops and curls back to 108. The spikes and dark
        // bands below use coordinates copied from this path, not computed from it, so a change
        // here has to be carried over by hand.
        const joint = [[74, -2, 8 * side, 7.5], [93, 5, 11 * side, 7], [112, 2, 11 * side, 6], [123, -13, 9 * side, 5], [119, -29, 7 * side, 3.6], [108, -36, 5 * side, 2.4]];
        body.tube(joint, { color: side < 0 ? darker(belly, 0.12) : lighter(color, 0.2), to: tip, k: 4, steps: 3 });
        for (const [x, y, dx, dy] of [[90, 0, -1, -13], [103, 0, -4, -13], [114, -7, -11, -9], [118, -19, -13, -4]])
            body.tube([[x, y, 10 * side, 2.4], [x + dx, y + dy, 9 * side, 0.6]], { color: tip, k: 1.4, steps: 1 });
        // Past x 110 the arm bends downwards, so the last two bands are turned to keep crossing
        // it.
        for (const [x, y] of [[84, 3], [99, 5], [115, -2], [122, -17]])
            body.paint([x, y, 12 * side], [1.2, 9, 9], { color: mark, k: 1, share: 0.45, angle: x > 110 ? 1 : 0 });
        body.tube([[56, 14, 13 * side, 5], [60, 24, 20 * side, 4.4]], { color, k: 3, steps: 1 });
        body.ball([61, 29, 22 * side], [10, 10.5, 9], { color: lighter(color, 0.1), k: 1.5 });
        // The near eye is an ordinary one. The far eye is built by hand from white, pupil and
        // glint, each further forward and nearer the middle than the one before (x 65.5, 69.6,
        // 72.4), which turns its look ahead.
        if (side > 0)
            body.eye([64, 30, 29], 5.2, { side, white: "#fffaf0", look: 0.12 });
        else // the far eye looks ahead
            body.ball([65.5, 31, -19], [7, 8, 7.4], { color: "#fffaf0", wet: 1 }).ball([69.6, 32, -16], [4.4, 5.6, 4.8], { color: "#1b1430", wet: 1 }).ball([72.4, 34.4, -13.4], 1.4, { color: "#ffffff", glow: 1 });
    });
    // The mouth is drawn on the side of positive z only.
    body.stripe([[82, -3, 6, 0.9], [76, -8, 13, 0.9], [66, -7, 18, 0.9]], { color: mark, k: 0.6 });
    return body;
}
/** A trilobite: three lobes, a shield for the head with crystal eyes, and spines at its corners. */
export function trilobite({ color = "#f08a4a", to = lighter(color, 0.35), dark = darker(color, 0.35), n = 9 } = {}) {
    const body = new Body();
    for (let i = 0; i < 3; i++)
        body.both(side => body.tube([[12 - i * 14, 3, 16 * side, 2], [10 - i * 15, 1.4, 27 * side, 1.3]], { color: dark, steps: 1 }));
    body.ball([-38, 4, 0], [13, 5.4, 14], { color: to, to: dark });
    for (let i = n - 1; i >= 0; i--) {
        // Plates are 5.4 apart whatever n is, so n sets the length: nine end at x -37.2, just at
        // the tail shield, which stays at -38. Squaring t keeps the front broad: the width is 24,
        // then 21.25 halfway, then 13. One plate alone would divide zero by zero.
        const t = i / (n - 1), x = 6 - i * 5.4, w = 24 - 11 * t * t;
        body.ball([x, 4.6, 0], [3.9, 5.2, w], { color: i % 2 ? color : lighter(color, 0.1), to: dark, k: 0.5 });
        // A narrower, higher ball on each plate forms the middle lobe. It tapers along with the
        // plate, from 6.8 to 4.2.
        body.ball([x, 8, 0], [4.2, 4.8, 6.8 - 2.6 * t], { color: i % 2 ? to : lighter(to, 0.2), to: color, k: 0.6 });
    }
    body.ball([17, 5, 0], [17, 7.4, 27], { color: lighter(color, 0.06), to: dark, k: 1 });
    body.ball([19, 9.6, 0], [11, 6.6, 8], { color: lighter(to, 0.12), to: color, k: 2.4 });
    return body.both(side => {
        body.tube([[12, 4, 24 * side, 3.4], [-10, 3.4, 29 * side, 2.2], [-28, 3, 27 * side, 0.6]], { color: to, k: 2 });
        body.ball([17, 11, 14 * side], [6, 6, 5], { color: to, k: 1.6 });
        // The 2.5 is added after the side is applied, so it doesn't mirror: both eyes move towards
        // positive z, to 18 and -13.
        body.eye([18.5, 14.6, 15.5 * side + 2.5], 3.2, { white: "#fff8e8", look: 0.15 });
    });
}
trilobite.view = { yaw: 0.5, pitch: 0.62, stands: true };
/** A worm on stilts with a row of spines (Hallucigenia). */
export function spined({ color = "#ff8ac0", spine = "#ffe8a0", leg = mix(color, "#8a5af0", 0.35) } = {}) {
    const body = new Body();
    for (let i = 0; i < 7; i++)
        body.both(side => {
            const x = -30 + i * 10;
            // The knee shifts by 2 in x, forwards on one side and backwards on the other, so the
            // legs of a pair don't hide each other exactly. The far legs are darker for the same
            // separation.
            body.tube([[x, 22, 4 * side, 2.6], [x + 2 * side, 11, 10 * side, 2], [x + 4, 1.5, 12 * side, 1.8]], { color: side < 0 ? darker(leg, 0.15) : leg, k: 1.6 });
            // The spines form an arch: the middle pair reaches 50, and each step outwards takes
            // off 2, down to 44 at both ends.
            body.tube([[x, 27, 3 * side, 2.4], [x - 4, 50 - Math.abs(i - 3) * 2, 8 * side, 0.5]], { color: spine, k: 1, steps: 1 });
        });
    body.tube([[-46, 24, 0, 3], [-30, 25, 0, 6], [0, 26, 0, 6.6], [30, 26, 0, 6], [44, 32, 0, 5]], { color, to: lighter(color, 0.2) });
    body.ball([50, 35, 0], [9.5, 8.5, 8.5], { color: lighter(color, 0.2), to: color, k: 3 });
    body.both(side => body.eye([53, 37, 8 * side], 2.2, { side }));
    return body.stripe([[58, 33, 4, 0.6], [55, 31.6, 7, 0.6], [51, 32.6, 8.5, 0.6]], { color: darker(color, 0.5), k: 0.4 });
}
spined.view = { yaw: 0.42, pitch: 0.16, stands: true };
/** A dome of scales with two rows of blades (Wiwaxia). */
export function scaled({ color = "#5ab8d8", to = "#c890f0", blade = "#fff0b0" } = {}) {
    const body = new Body().ball([0, 5, 0], [31, 19, 22], { color, to: darker(to, 0.2) });
    for (let row = 0; row < 5; row++)
        for (let i = 0; i < 9; i++) {
            // Odd rows are shifted by 3.3, half the spacing, so that scales cover the gaps like
            // roof tiles. a climbs the dome row by row, and half narrows the rows towards front
            // and back: 1 in the middle, about 0.47 at x 29.1. The maximum with 0 protects the
            // root should x pass 33.
            const x = -27 + i * 6.6 + (row % 2 ? 3.3 : 0), a = 0.15 + row * 0.28, half = Math.sqrt(Math.max(0, 1 - (x / 33) ** 2));
            body.ball([x, 5 + Math.sin(a + 0.2) * 19 * half, Math.cos(a + 0.2) * 22 * half], [5, 3.6, 2], { color: mix(color, to, i / 8), to: darker(mix(color, to, i / 8), 0.2), k: 0.4, wet: 0.3 });
        }
    // With six blades the middle falls between two of them, so the third and fourth are equally
    // tall at 41.5 and the outermost reach 35.5.
    for (let i = 0; i < 6; i++)
        body.both(side => body.tube([[-20 + i * 8, 20, 7 * side, 2.6], [-26 + i * 9, 43 - Math.abs(i - 2.5) * 3, 13 * side, 0.8]], { color: blade, to: lighter(blade, 0.4), flat: 1.8, k: 0.8, steps: 1 }));
    return faced(body, 22, 7, 16, { r: 2, apart: 3.6 });
}
scaled.view = { yaw: 0.45, pitch: 0.24, stands: true };
/** A quilted leaf on a stalk, neither plant nor animal. */
export function frond({ color = "#f08ab0", to = lighter(color, 0.4), tall = 1, ribs = 13, lean = 8 } = {}) {
    // Squaring t lets the stalk leave the ground upright and lean more the higher it gets: with
    // the defaults it is 2 aside at half its length and 8 at the tip. Ribs use the same function,
    // so they follow any lean.
    const body = new Body().ball([0, 2, 0], [15, 6, 12], { color: darker(color, 0.2), k: 2 }), up = 150 * tall, at = t => [lean * t * t, 12 + up * t, 0];
    body.tube([[0, 0, 0, 5], [...at(0.3), 4], [...at(0.7), 3], [...at(1), 1.4]], { color: darker(color, 0.12), to: color, k: 3 });
    for (let i = 0; i < ribs; i++) {
        // Ribs cover the stalk from 0.16 to 0.98 and are longest a little below the middle: about
        // 18 at the bottom, 38 at most, 6 at the top. The root of tall widens the leaf more slowly
        // than it grows: four times as tall is twice as wide. At least two ribs are needed, or the
        // division is by zero.
        const t = 0.16 + 0.82 * i / (ribs - 1), [x, y] = at(t), long = (4 + 34 * Math.sin(Math.PI * (0.14 + 0.84 * i / (ribs - 1)))) * Math.sqrt(tall);
        for (const side of [-1, 1])
            body.tube([[x, y, 0, 4.4 * tall], [x + side * long * 0.6, y + 9 * tall, 4, 5.6 * tall], [x + side * long, y + 21 * tall, 1, 3]], { color: mix(color, to, i / ribs * 0.5), to: lighter(to, 0.1), flat: 1.5, k: 1.2, steps: 3 });
    }
    return body;
}
frond.view = { pitch: 0.06, yaw: 0.2, stands: true };
/** Mould: a fur of hairs with dark heads. */
export function mould({ color = "#c8d4e4", head = "#5a7aa8", hairs = 100, size = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body().ball([0, 2, 0], [26 * size, 15, 19], { color: lighter(color, 0.2), to: darker(color, 0.2) });
    for (let i = 0; i < hairs; i++) {
        // The root spreads the hairs evenly over the area; a plain fraction would crowd them in
        // the middle. y is the height of the dome there, and the 0.9 keeps it above 0.3 even at
        // the rim.
        const t = Math.sqrt((i + 0.5) / hairs), a = i * 2.39996, x = Math.cos(a) * t, z = Math.sin(a) * t, y = Math.sqrt(1 - t * t * 0.9), long = random.range(7, 14);
        // Hairs are rooted just under the skin, at 25 where the cushion has 26, and point
        // outwards. Those in the middle rise by 1.2 times their length, those at the rim by about
        // 0.8.
        const from = [x * 25 * size, 3 + y * 12, z * 18], to = [x * (25 * size + long), 3 + y * 12 + long * (0.6 + y * 0.6), z * (18 + long * 0.7)];
        // Every third hair, from the first on, carries the larger dark head; the others end in a
        // small pale one.
        body.tube([[...from, 1.1], [...to, 0.9]], { color, to: lighter(color, 0.4), steps: 1 }).ball(to, i % 3 ? 1.9 : 2.6, { color: i % 3 ? lighter(color, 0.5) : head });
    }
    return body;
}
mould.view = { pitch: 0.25, stands: true };
/** A swimmer with a screw behind it. */
export function screw({ color = "#ffb43a", to = "#ff6a8a", tail = "#fff4d0" } = {}) {
    const body = new Body();
    // The tail is a helix round the x axis: fifteen points, 1.15 radians apart, make about two and
    // a half turns. Backwards it widens from 3 to about 6.9 and thins from 1.5 to 0.8.
    const points = Array.from({ length: 15 }, (_, i) => [-14 - i * 3.6, Math.sin(i * 1.15) * (3 + i * 0.28), Math.cos(i * 1.15) * (3 + i * 0.28), 1.5 - i * 0.05]);
    body.tube(points, { color: tail, steps: 2 });
    // A quarter turn sets the ring around the long axis, where it covers the place at which the
    // tail leaves the body.
    body.ring([-14, 0, 0], 4.6, 1.9, { color: lighter(to, 0.3), yaw: Math.PI / 2 });
    body.tube([[-9, 0, 0, 8], [10, 0, 0, 9.4]], { color: to, to: color, steps: 1 });
    return faced(body, 11, 1, 8.6, { r: 2, apart: 3.5 });
}

/** The long straight shell (Orthoceras and its giant cousins), afloat: its head in front. */
export function straightShell({ shell = "#ffb45a", bands = "#d8484a", tipped = "#fff0c8", color = "#ff7aa0", arms = 10, long = 1, eye = "#ffd84a" } = {}) {
    // The shell runs backwards from the head, so its end is negative; long stretches only the
    // shell, not the head or the arms.
    const body = new Body(), end = -190 * long;
    body.tube([[end, 15, 0, 1.6], [end * 0.45, 7, 0, 13], [14, 0, 0, 26]], { color: tipped, to: shell });
    for (let i = 0; i < 13; i++) { // bands, closer towards the tip
        // The power below 1 shrinks the gaps: t grows by about 0.095 between the first two bands
        // and 0.067 between the last two. Bands also rise by 15 * t with the shell and get
        // narrower, to about 0.4 of their width. Their size of 40 exceeds the shell, so the colour
        // goes all the way round.
        const t = ((i + 0.5) / 13) ** 0.86;
        body.paint([6 + (end + 14) * t, 15 * t, 0], [(i % 2 ? 1.5 : 4) * (1 - 0.62 * t), 40, 40], { color: i % 2 ? darker(bands, 0.2) : bands, k: 1, angle: 0.1, share: 0.9 });
    }
    body.ring([14, 0, 0], 23.5, 4.6, { color: lighter(shell, 0.35), yaw: Math.PI / 2, k: 2 });
    for (let i = 0; i < arms; i++) {
        // The remainder gives four lengths in turn, 66, 82, 76.7 and 71.3, so neighbours differ
        // without chance. Odd arms curl up and even ones down, which keeps them apart.
        const a = (i + 0.5) / arms * Math.PI * 2, y = Math.sin(a), z = Math.cos(a), l = 66 + 16 * ((i * 3) % 4) / 3, curl = i % 2 ? 15 : -13;
        // All arms begin at x 38, inside the head that is added below, so their roots are hidden.
        body.tube([[38, y * 9, z * 10, 8], [62, y * 17, z * 19, 6.4], [62 + l * 0.45, y * 21 + curl * 0.6, z * 20, 4.6], [48 + l, y * 19 + curl * 1.6, z * 15, 3.2], [56 + l, y * 12 + curl * 2.2, z * 12, 1.8]], { color, to: lighter(color, 0.45), k: 4, steps: 3 });
    }
    body.ball([33, 1, 0], [25, 23, 22], { color: lighter(color, 0.08), to: darker(color, 0.06), k: 5 });
    body.both(side => {
        body.ball([37, 8, 17 * side], [9.5, 10, 7], { color: lighter(color, 0.2), k: 2.5 });
        body.eye([39, 9, 23 * side], 5.6, { side, white: eye, look: 0.14 });
        body.paint([48, -4, 18 * side], [5, 3.4, 7], { color: "#ff5a70", k: 2.6, share: 0.6 });
    });
    return body.stripe([[52, -3, 17, 0.8], [47, -7, 19.5, 0.8], [41, -6, 21, 0.8]], { color: darker(color, 0.55), k: 0.5 });
}
straightShell.view = { yaw: 0.42, pitch: 0.12 };
/** A fish without jaws: eyes in front, an astonished mouth, a shield and a tail of scales. */
export function jawless({ color = "#5ab0e8", shield = "#ffe0a0", fin = "#ff9a6a" } = {}) {
    const body = new Body().tube([[20, 0, 0, 12], [2, 1, 0, 13], [-20, 2, 0, 8.5], [-44, 4, 0, 3]], { color, k: 0 });
    body.ball([14, 1, 0], [21, 15, 14], { color: lighter(shield, 0.15), to: darker(shield, 0.12), k: 2 });
    // The marks stop at x -37, before the tail fins begin at -42.
    for (let i = 0; i < 6; i++)
        body.paint([-10 - i * 5.4, 3, 0], [0.9, 16, 16], { color: darker(color, 0.28), k: 0.9, share: 0.6, angle: 0.25 });
    // The spots lie at depth 12 and reach 6 either way, so they colour only the side of positive
    // z.
    for (const [x, y] of [[6, 11], [-2, 6], [10, 7], [0, -3], [5, 1]])
        body.paint([x, y, 12], [1.5, 1.5, 6], { color: darker(shield, 0.25), k: 0.6, share: 0.7 });
    for (const up of [1, -1])
        body.tube([[-42, 4, 0, 3.2], [-55, 4 + 11 * up, 0, 3]], { color: fin, to: lighter(fin, 0.3), flat: 2.2, k: 2, steps: 1 });
    body.both(side => body.eye([28, 6, 7.4 * side], 2.7, { side, white: "#ffffff", look: 0.2 }));
    // This mouth is a hollow cut into the front of the shield, which ends at x 35, and not a
    // painted line as on the other faces.
    return body.cut([35.5, -3.4, 3], [3.6, 3.2, 4], { color: "#8a2a48", k: 1 });
}
jawless.view = { yaw: 0.62, pitch: 0.06 };
/** A sea lily: an animal on a stalk, with a crown of feathers. */
export function lily({ color = "#ff8ab8", to = "#ffe0a0", stalk = "#e8c0b0", tall = 1, arms = 11, lean = 8, seed = 1, open = 1 } = {}) {
    const random = chance(seed), body = new Body(), up = 118 * tall;
    // Five roots, 1.26 radians apart, about a fifth of a turn each.
    for (let i = 0; i < 5; i++)
        body.tube([[0, 4, 0, 4], [Math.cos(i * 1.26) * 14, 2, Math.sin(i * 1.26) * 12, 2]], { color: darker(stalk, 0.15), k: 2, steps: 1 });
    body.tube([[0, 0, 0, 4.6], [-lean * 0.5, up * 0.4, 0, 3.8], [lean * 0.4, up * 0.75, 0, 3.6], [lean, up, 0, 4.4]], { color: darker(stalk, 0.1), to: stalk });
    // A ring every 8 units up to the cup, fourteen at the default height. The marks are much wider
    // than the stalk because they stay at x 0 while it sways.
    for (let y = 8; y < up; y += 8)
        body.paint([0, y, 0], [22, 0.9, 12], { color: darker(stalk, 0.32), k: 1, share: 0.55 });
    body.ball([lean, up + 6, 0], [10, 11, 10], { color: lighter(color, 0.1), to: darker(color, 0.15), k: 4 });
    for (let i = 0; i < arms; i++) {
        const a = i / arms * Math.PI * 2 + 0.2, x = Math.cos(a), z = Math.sin(a), out = (22 + 20 * open) * random.range(0.9, 1.08), high = 52 * random.range(0.92, 1.08);
        // The path of one arm for t from 0 to 1. The sine peaks near 0.92, so the tip just starts
        // to turn inwards, and the cubed term bends it down late: with a height of 52 and open at
        // 1 it loses 1.6 halfway but 13 at the end. An open of 0 leaves a narrow, upright crown.
        const at = t => [lean + x * out * Math.sin(t * 1.7), up + 12 + high * t - 13 * open * t * t * t, z * out * Math.sin(t * 1.7)];
        body.tube([0, 0.35, 0.7, 1].map(t => [...at(t), 3.4 - 2 * t]), { color, to, k: 2, steps: 2 });
        // Feathers start a quarter of the way up, clear of the cup, and shorten from 7.8 to 4.8.
        // Each asks the same path for its root, so it stays attached however the arm bends.
        for (let n = 2; n < 8; n++)
            for (const side of [-1, 1]) {
                const [px, py, pz] = at(n / 8), l = 9 - n * 0.6;
                body.tube([[px, py, pz, 1.7], [px - z * l * side + x * 2, py + 5, pz + x * l * side, 1]], { color: mix(color, to, n / 8), to: lighter(to, 0.2), k: 0.6, steps: 1 });
            }
    }
    return body;
}
lily.view = { pitch: 0.1, stands: true };
/** Cushions of moss with the first little stalks. */
export function moss({ color = "#4fc06a", to = "#c8f47a", wide = 1, seed = 1, stalks = 7 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < 9; i++) {
        // Cushions shrink by a tenth for each step from the middle, so the outermost are at 0.6
        // and the whole patch makes a low mound.
        const x = (i - 4) * 11 * wide + random.range(-3, 3), r = random.range(10, 17) * (1 - Math.abs(i - 4) * 0.1);
        body.ball([x, 1, random.range(-9, 9)], [r * 1.1, r, r], { color: mix(color, to, random.range(0.1, 0.6)), to: darker(color, 0.35), k: 3 });
    }
    for (let i = 0; i < stalks; i++) {
        // foot estimates the height of the mound under the stalk from a half ellipse 13 high: 13
        // in the middle, about 9.1 at x 40. Planting the stalk 3 lower hides its root in the moss.
        const x = random.range(-40, 40) * wide, z = random.range(0, 12), foot = Math.sqrt(Math.max(0, 1 - (x / 56 / wide) ** 2)) * 13, up = foot + random.range(9, 17);
        body.tube([[x, foot - 3, z, 1], [x + 1, up, z, 0.9]], { color: lighter(to, 0.1), steps: 1 }).ball([x + 1, up + 1.6, z], [1.9, 3, 1.9], { color: mix(to, "#ffb45a", 0.6) });
    }
    return body;
}
moss.view = { bump: 1.6, bumpSize: 3.4, pitch: 0.18, stands: true };

// These seven share one nearly frontal view, yet each gets an object of its own, so changing one
// later leaves the others alone. Unlike the plans that grow or walk on the ground, they have no
// "stands".
for (const plan of [blob, flagellate, yeast, beads, square, globe, screw])
    plan.view = { yaw: 0.1, pitch: 0.1 };
hunter.view = { yaw: 0.5, pitch: 0.42 };
