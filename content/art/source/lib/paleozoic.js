// Life from the first stems to the great heat: plans like those in creatures.js and plants.js, looking to the right.
import { alpha, chance, darker, gradient, lighter, mix, put, sheet, thing, trim } from "./core.js";
import { Body, make } from "./sculpt.js";
/**
 * Body passes straight through, so a module that takes its plans from here can build with the same
 * class without a second import.
 */
export { Body };
import { sparks } from "./tiny.js";

/**
 * Lays a line on the surface instead of trusting the given depth. For each point it asks body.skin
 * for the z at that x and y, on the near side (1) when z is zero or more and on the far side (-1)
 * when it is negative. The given z is the fallback when skin returns null or undefined; a returned
 * 0 is kept. The parts under the mouth must be in place before this runs, so the plans call it
 * last, and its result is what they return as the finished body.
 */
const smile = (body, points, color) => body.stripe(points.map(([x, y, z, r]) => [x, y, body.skin(x, y, z < 0 ? -1 : 1) ?? z, r]), { color, k: 0.5, share: 0.8 });

// ---- in the sea

/** A sea scorpion as long as a boat: plates, oars, a flat tail and claws. */
export function seaScorpion({ color = "#e8805a", belly = lighter(color, 0.45), dark = darker(color, 0.35), claw = lighter(color, 0.12), oar = mix(color, "#ffd070", 0.45) } = {}) {
    const body = new Body();
    for (let i = 0; i < 12; i++) {
        // The square term lets the plates close up towards the tail: x runs from 24 at i = 0 to
        // about -104 at i = 11, with the step shrinking from 13.24 to 10.04. The height climbs
        // from 3 to 15 with the square of t, so the tail curls up late.
        const t = i / 11, x = 24 - i * 13.4 + i * i * 0.16, y = 3 + 12 * t * t;
        // The extra width grows 0, 1.2, 2.4, 3.6 over the first four plates and then stays at 4,
        // so there is no jump where the case changes. It also keeps the last plate wide: 38 * 0.22
        // + 4 is about 12.4.
        body.ball([x, y, 0], [11.5, 18 * (1 - 0.66 * t), 38 * (1 - 0.78 * t) + (i < 4 ? i * 1.2 : 4)], { color: i % 2 ? color : lighter(color, 0.14), to: dark, k: 1.4, angle: -0.18 });
    }
    // The tail paddle is centred 30 behind the last plate at -104, so a change to the spacing in
    // the loop above has to move this x as well.
    body.ball([-134, 19, 0], [20, 4, 17], { color: oar, to: color, k: 4, angle: -0.25 });
    body.ball([50, 4, 0], [32, 21, 39], { color: lighter(color, 0.1), to: belly, k: 3 });
    for (const side of [-1, 1]) {
        // The viewer is on the side where z is positive, so the limbs at negative z get a darker
        // tone to set them behind the body.
        const tone = side < 0 ? darker(color, 0.15) : color;
        for (const [x, reach, back] of [[54, 26, 12], [42, 30, 2], [30, 32, -8]])
            body.tube([[x, -6, 26 * side, 5], [x + back * 0.6, -12, (34 + reach * 0.4) * side, 3.6], [x + back, -26, (30 + reach) * side, 1.4]], { color: tone, to: dark, k: 2, steps: 3 });
        // The swimming limb ends at x -10 and z 68, and the blade below is centred further out and
        // back at -26 and 76. Its yaw takes the sign of side, so the two blades mirror each other.
        body.tube([[20, -3, 30 * side, 7], [6, -6, 54 * side, 6], [-10, -10, 68 * side, 6]], { color: tone, k: 3, steps: 3 });
        body.ball([-26, -14, 76 * side], [22, 4.6, 13], { color: lighter(oar, 0.12), to: oar, k: 5, angle: 0.22, yaw: 0.5 * side });
        // The arm ends at x 114 and z 36, where both fingers of the claw begin. The upper finger
        // arches through y 24 and the lower one dips through y 0, which leaves the gap for the
        // teeth. Move these three tubes together.
        body.tube([[72, -2, 20 * side, 7], [94, 4, 38 * side, 6.6], [114, 10, 36 * side, 8]], { color: tone, to: claw, k: 3, steps: 4 });
        body.tube([[114, 11, 36 * side, 9], [136, 24, 32 * side, 7.5], [156, 17, 26 * side, 1.4]], { color: claw, to: lighter(claw, 0.25), k: 3 });
        body.tube([[114, 8, 36 * side, 8], [134, 0, 34 * side, 5.6], [152, 6, 28 * side, 1.2]], { color: claw, to: lighter(claw, 0.25), k: 2 });
        for (const [x, y, up] of [[130, 15, -1], [140, 15, -1], [148, 13, -1]])
            body.cone([x, up < 0 ? y - 4 : y, 32 * side], 6, 0.3, 1.9, { color: "#fff6e4", round: 0.2, k: 0.4 });
    }
    for (const [x, z, r] of [[34, 0, 4], [46, 14, 3], [46, -14, 3], [20, 18, 3.4], [20, -18, 3.4], [4, 0, 4], [-10, 16, 3], [-24, 0, 3], [-40, 8, 2.6]])
        body.paint([x, 22, z], [r * 1.3, 14, r], { color: lighter(color, 0.5), k: 1.4, share: 0.65 });
    // The two eyes are built differently. The near one is a body.eye; the far one is stacked by
    // hand from a white, a pupil and a glint. Their centres step towards the viewer, z -24, -19,
    // -15, and upwards, y 17, 19, 22, so that each shows on top of the one before.
    body.both(side => {
        if (side > 0)
            body.eye([64, 13, 27], 6.4, { white: "#fff6e4" });
        else // seen from above, looking forwards
            body.ball([62, 17, -24], [8, 8, 8], { color: "#fff6e4", wet: 1 }).ball([66, 19, -19], [5, 6, 5], { color: "#1b1430", wet: 1 }).ball([67, 22, -15], 1.7, { color: "#ffffff", glow: 1 });
        body.paint([70, -1, 30 * side], [6, 4, 8], { color: "#ff6f6a", k: 3, share: 0.5 });
    });
    // All three points have a positive z, so the mouth is laid on the near side.
    return smile(body, [[80, -4, 12, 1.1], [76, -7, 22, 1.1], [68, -5, 30, 1.1]], darker(color, 0.6));
}
// The view hangs on the plan function itself, so whoever holds the plan also holds its settings.
// They are of the same kind as those dragonfly hands to make directly.
seaScorpion.view = { yaw: 0.5, pitch: 0.42 };

/** A sea lily: a stalk of beads and a crown of feathers; foot at zero. */
export function seaLily({ color = "#ffb08a", tip = lighter(color, 0.5), stalk = lighter(color, 0.25), tall = 1, arms = 11, open = 1, lean = 10, seed = 1 } = {}) {
    // at(t) is the centre line of the stalk, with t from 0 at the foot to 1 at the crown. at(0) is
    // exactly zero, which keeps the foot in place for every lean. Stalk, joints and crown all read
    // this one curve, so they bend together.
    const random = chance(seed), up = 120 * tall, at = t => [Math.sin(t * 2.4) * lean, up * t, 0], body = new Body();
    body.tube([0, 0.25, 0.5, 0.75, 1].map(t => [...at(t), 4.6 - 0.8 * t]), { color: darker(stalk, 0.22), to: stalk });
    // Joints come every 7 units of height, whatever the value of tall: at 120 high, i runs from 1
    // to 17. Dividing i * 7 by up turns the height back into t, so the ring sits on the bent
    // stalk.
    for (let i = 1; i < up / 7; i++)
        body.paint([at(i * 7 / up)[0], i * 7, 0], [8, 1, 8], { color: darker(stalk, 0.4), k: 1, share: 0.5 });
    // The crown starts from the top of the curve. With the default lean, sin(2.4) * 10 puts it
    // about 6.8 to the right of the foot, at height 120.
    const [x0, y0] = at(1);
    body.ball([x0, y0 + 5, 0], [9.5, 9.5, 9.5], { color, to: darker(color, 0.2), k: 4 });
    for (let i = 0; i < arms; i++) {
        // Arms are spread evenly round a circle, with a small turn so that none points exactly
        // along an axis. Those with negative z are at the back and get darker. The random stretch
        // changes their height but not their reach.
        const a = i / arms * Math.PI * 2 + 0.2, x = Math.cos(a), z = Math.sin(a), long = random.range(0.9, 1.12), tone = z < 0 ? darker(color, 0.18) : color;
        // Each arm swings out and closes again: its distance along x goes 7, 24, 36, 27 times the
        // direction. The first point ignores open, so the arm stays rooted in the cup while the
        // rest spreads or gathers; at open = 0 the upper points would stand straight over the
        // crown.
        const points = [[x0 + x * 7, y0 + 9, z * 7, 4], [x0 + x * 24 * open, y0 + 26 * long, z * 22 * open, 4.8], [x0 + x * 36 * open, y0 + 50 * long, z * 32 * open, 4.4], [x0 + x * 27 * open, y0 + 68 * long, z * 24 * open, 2.4]];
        body.tube(points, { color: tone, to: tip, k: 1.4, steps: 5 });
        for (let n = 1; n < 7; n++) { // the feathers
            // t walks the first two stretches of the arm in straight lines, half of it for each.
            // For n = 2, t * 2 is 0.57, a bit over halfway from the first point to the second; for
            // n = 5, t * 2 - 1 is 0.43 of the way from the second to the third. The last stretch
            // stays bare.
            const t = n / 7, p = t < 0.5 ? points[1].map((value, c) => points[0][c] + (value - points[0][c]) * t * 2) : points[2].map((value, c) => points[1][c] + (value - points[1][c]) * (t * 2 - 1));
            body.tube([[p[0], p[1], p[2], 1.8], [p[0] + x * 9 + 3, p[1] + 5, p[2] + z * 9, 0.7]], { color: tip, k: 1, steps: 1 });
        }
    }
    return body;
}

/** A jawless fish: a shield for a head, a round mouth. */
export function shieldFish({ color = "#5ac8b0", shield = lighter(color, 0.25), belly = lighter(color, 0.55), fin = darker(color, 0.15) } = {}) {
    const body = new Body();
    body.tube([[12, 0, 0, 11], [-6, 1, 0, 9.5], [-26, 3, 0, 4], [-36, 7, 0, 1.6]], { color, k: 3 });
    body.ball([15, 1, 0], [16, 10.5, 15], { color: shield, to: belly, k: 2 });
    body.both(side => body.tube([[10, -2, 12 * side, 4], [-8, -3, 19 * side, 1]], { color: shield, to: darker(shield, 0.2), k: 3, steps: 1 }));
    // The calls chain because the building methods hand the body back. In these plans flat is
    // given to fins, tails and the skin of the sail, not to limbs.
    body.tube([[-32, 5, 0, 3], [-46, 15, 0, 2.4]], { color: fin, to: lighter(fin, 0.3), flat: 2, k: 2, steps: 1 }).tube([[-32, 4, 0, 3], [-44, -4, 0, 2]], { color: fin, flat: 2, k: 2, steps: 1 });
    body.tube([[-8, 9, 0, 3], [-16, 16, 0, 2]], { color: fin, to: lighter(fin, 0.3), flat: 2, k: 2, steps: 1 });
    for (const [x, y] of [[2, 7], [-6, 6], [-14, 6], [-21, 6]])
        body.both(side => body.paint([x, y, 8 * side], [2, 1.6, 7], { color: fin, k: 0.8, share: 0.6 }));
    body.both(side => body.eye([18, 6, 9 * side], 2.8, { side, white: "#ffffff" }));
    // The mouth is cut at x 31, just where the shield ends in front (15 + 16). If the shield moves
    // or grows, the cut has to go with it.
    return body.cut([31, -3, 4], [3, 2.6, 4], { color: darker(color, 0.6), k: 1 });
}
shieldFish.view = { yaw: 0.42, pitch: 0.16 };

/** A giant newt that swims like an eel; it could walk if it had to. */
export function newt({ color = "#e8904a", belly = "#ffe8a8", spot = darker(color, 0.35), fin = lighter(color, 0.25) } = {}) {
    const body = new Body(), far = darker(color, 0.15);
    body.both(side => {
        // Each row is a pair of legs: where it leaves the body, how far out, and how far the foot
        // trails. A negative last value puts the foot behind the shoulder, from x 38 to 26, and
        // the toes run 9 further back, as in swimming.
        for (const [x, z, back] of [[38, 15, -12], [-28, 13, -14]]) {
            body.tube([[x, -6, z * side, 8], [x - 6, -16, (z + 12) * side, 5.6], [x + back, -24, (z + 16) * side, 4.4]], { color: side < 0 ? far : color, k: 5 });
            for (const toe of [-1, 0, 1])
                body.tube([[x + back, -24, (z + 16) * side, 3.4], [x + back - 9, -28 + toe * 3, (z + 17 + toe * 4) * side, 1.6]], { color: lighter(color, 0.15), k: 1.4, steps: 1 });
        }
    });
    // The z values swing 3, -4, -9, 2, 8, 2 along the body, which is the wave of the swimming
    // stroke. The tail fins in the next two tubes repeat nearly the same z at nearby x, for
    // example 8 at -134 against 8 at -136. Change the wave in one and the fins come off the back.
    body.tube([[58, 2, 0, 16], [34, 0, 0, 19], [4, 3, 3, 19], [-30, 4, -4, 15.5], [-66, -2, -9, 11], [-102, 2, 2, 7.5], [-136, 14, 8, 4], [-158, 20, 2, 1.4]], { color, k: 5 });
    body.tube([[-20, 20, -2, 4], [-56, 15, -8, 8], [-96, 15, 0, 11], [-134, 25, 8, 8], [-162, 25, 2, 2]], { color: fin, to: lighter(fin, 0.25), flat: 4, k: 4 });
    body.tube([[-70, -10, -9, 3], [-104, -9, 2, 7], [-138, 4, 8, 4]], { color: fin, flat: 4, k: 3 });
    body.ball([70, 4, 0], [24, 13, 22], { color, k: 8 });
    body.ball([88, 1, 0], [16, 8.6, 17], { color, to: belly, k: 7 });
    body.paint([20, -19, 0], [84, 12, 30], { color: belly, k: 7, share: 0.85 });
    // Rows give one flank, and multiplying z by side sets the same spot on the other. The spots
    // are stretched along and across the body, so one r per row is enough.
    for (const [x, y, z, r] of [[44, 16, 9, 4.6], [26, 17, 12, 5.4], [8, 20, 9, 5], [-10, 18, 12, 5.4], [-28, 17, 8, 4.4], [-46, 10, 5, 4], [18, 6, 19, 3.8], [-4, 6, 20, 4.4], [-24, 5, 16, 3.6], [-66, 4, 4, 3.4], [58, 13, 12, 3.4]])
        body.both(side => body.paint([x, y, z * side], [r * 1.4, r, r * 1.7], { color: spot, k: 1.5, share: 0.85 }));
    body.both(side => { // gills like feathers
        for (const [x, y] of [[-10, 11], [-14, 4], [-12, -3]])
            body.tube([[54, 5, 18 * side, 3], [54 + x * 0.6, 5 + y * 0.8, 26 * side, 2.6], [52 + x, 7 + y * 1.5, 31 * side, 1.2]], { color: "#ff7a7a", to: "#ffb0a0", k: 1.5, steps: 3 });
        // This ball raises a bump in the skin colour for the eye to sit on. The eye positions
        // below are written out as numbers, so they do not follow if the bump is moved.
        body.ball([74, 14, 11 * side], [7, 6.6, 6.4], { color, k: 3 });
        // As with the sea scorpion, the near eye is a body.eye and the far one is a white with a
        // pupil, nudged towards the viewer (z -12 to -9) so that it peeps over the head.
        if (side > 0)
            body.eye([77, 15, 16], 4.4, { white: "#fffbe8" });
        else
            body.ball([76, 17.5, -12], [6, 6, 5.4], { color: "#fffbe8", wet: 1 }).ball([79.5, 19, -9], [3.8, 4.2, 4], { color: "#1b1430", wet: 1 });
        body.paint([86, 3, 16 * side], [4.6, 3, 6], { color: "#ff8078", k: 3, share: 0.6 });
    });
    return smile(body, [[104, -2, 4, 0.9], [98, -4.4, 11, 0.9], [86, -5, 17, 0.9], [74, -2, 21, 0.9]], darker(color, 0.6));
}
newt.view = { yaw: 0.42, pitch: 0.2 };

/** A shark with its teeth rolled up into a wheel. */
export function wheelShark({ color = "#4a62b8", belly = "#f0f4ff", fin = darker(color, 0.2), wheel = "#ff9ab0" } = {}) {
    const body = new Body();
    body.tube([[92, 13, 0, 7], [66, 10, 0, 19], [30, 4, 0, 29], [-14, 2, 0, 28], [-62, 3, 0, 15], [-108, 8, 0, 5.5]], { color, k: 0 });
    body.tube([[44, -17, 0, 14], [68, -20, 0, 10], [84, -17, 0, 5]], { color: mix(color, belly, 0.5), to: belly, k: 6 });
    // The gap between the jaws reaches from about x 54 to 122 and takes in the middle of the wheel
    // at x 74. The cut is made first and the wheel and teeth are set into it afterwards; keep that
    // order.
    body.cut([88, -5, 0], [34, 6.5, 40], { color: "#8a2448", k: 3, angle: 0.14 });
    body.paint([6, -34, 0], [110, 27, 60], { color: belly, k: 5 });
    body.ball([74, -9, 0], [12, 12, 5], { color: wheel, to: darker(wheel, 0.15), k: 1 });
    for (let i = 0; i < 12; i++) {
        // Twelve teeth stand 30 degrees apart. Their roots lie at 11 from the centre, just inside
        // the disc of 12, so no gap shows, and the tips reach 19. The tip takes an angle 0.25
        // smaller than its root, which makes the teeth lean like those of a saw.
        const a = i / 12 * Math.PI * 2 + 0.2, r = 11;
        body.tube([[74 + Math.cos(a) * r, -9 + Math.sin(a) * r, 0, 3.6], [74 + Math.cos(a - 0.25) * (r + 8), -9 + Math.sin(a - 0.25) * (r + 8), 0, 0.5]], { color: "#fffdf4", k: 0.8, steps: 1 });
    }
    for (let i = 0; i < 16; i++) { // the spiral
        // Sixteen dots wind inwards: each turns 0.7 further and comes 0.55 closer, from 9 down to
        // 0.75, in a little over one and a half turns. More than 16 steps would take r below zero
        // and lead the dots out again on the other side. They sit at z 5, the near face of the
        // disc.
        const a = i * 0.7, r = 9 - i * 0.55;
        body.paint([74 + Math.cos(a) * r, -9 + Math.sin(a) * r, 5], [1.7, 1.7, 6], { color: "#b83a5e", k: 0.6 });
    }
    body.tube([[4, 26, 0, 13], [-20, 60, 0, 3]], { color, to: fin, flat: 2.8, k: 8, steps: 1 });
    body.tube([[-62, 14, 0, 7], [-78, 28, 0, 2]], { color, to: fin, flat: 2.4, k: 4, steps: 1 });
    body.tube([[-104, 8, 0, 8], [-138, 52, 0, 2.6]], { color, to: fin, flat: 2.6, k: 5, steps: 1 }).tube([[-104, 8, 0, 7], [-126, -26, 0, 2.4]], { color, to: fin, flat: 2.6, k: 5, steps: 1 });
    body.both(side => {
        body.tube([[22, -14, 24 * side, 11], [-10, -44, 54 * side, 3.4]], { color, to: fin, flat: 2.4, k: 6, steps: 1 });
        // The four gill slits are one bent line moved back by 7 each time, so their upper ends lie
        // at x 26, 19, 12 and 5.
        for (const i of [0, 1, 2, 3])
            body.stripe([[26 - i * 7, 12, 27 * side, 1], [23 - i * 7, 2, 29 * side, 1], [26 - i * 7, -8, 28 * side, 1]], { color: darker(color, 0.4), k: 0.8 });
        body.eye([63, 17, 17 * side], 5.2, { side, white: "#ffffff" });
        body.paint([52, 5, 24 * side], [6, 4, 7], { color: "#ff8aa0", k: 3, share: 0.35 });
    });
    return body;
}
wheelShark.view = { yaw: 0.34, pitch: 0.06 };

/** A shell like a grain of rice: a single cell built it. */
export function riceShell({ color = "#fff0dc", line = "#d8909a", face = true } = {}) {
    const body = new Body().tube([[-27, 0, 0, 2.5], [-15, 0, 0, 9.5], [0, 0, 0, 12.5], [15, 0, 0, 9.5], [27, 0, 0, 2.5]], { color: lighter(color, 0.15), to: color });
    // With a face, the middle line is left out because it would run straight through it, and the
    // others move 2 outwards: the first pair goes from 6.8 to 8.8, which leaves 17.6 clear for
    // eyes and mouth. Without a face there are seven even lines, from -20.4 to 20.4.
    for (let i = -3; i <= 3; i++)
        if (i || !face)
            body.paint([i * 6.8 + (face ? Math.sign(i) * 2 : 0), 0, 0], [0.8, 18, 18], { color: line, k: 0.9, share: 0.75 });
    if (face) {
        // This face looks at the viewer, so the eyes lie side by side along x at one depth, unlike
        // the animals that look to the right and have one eye on each flank.
        for (const side of [-1, 1])
            body.eye([4 * side, 2, 11], 1.9);
        smile(body, [[-2, -2.4, 12, 0.6], [0, -3.4, 12, 0.6], [2, -2.4, 12, 0.6]], darker(line, 0.5));
    }
    return body;
}

// ---- on land

/** The first thing that stood up: bare stems that fork, with a ball at each end. */
export function stems({ color = "#7fc47a", cap = "#f0a060", tall = 1, count = 7, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    // Draws one piece of stem and then calls itself for the two that fork from its end. lean is an
    // angle from upright, so sine gives the way sideways and cosine the way up. Level 2 ends in a
    // ball and stops the recursion, so each stem has 1 + 2 + 4 = 7 pieces and 4 balls; the default
    // seven stems make 49 and 28.
    const grow = (x, y, z, lean, long, r, level) => {
        const ex = x + Math.sin(lean) * long, ey = y + Math.cos(lean) * long;
        // A piece narrows to 0.86 of its thickness and the next starts at 0.85, so the joint shows
        // no step. Change one of these factors and the other has to follow.
        body.tube([[x, y, z, r], [ex, ey, z, r * 0.86]], { color: level ? color : darker(color, 0.15), to: lighter(color, 0.1 * level), k: 0.8, steps: 1 });
        if (level === 2)
            return void body.ball([ex, ey + 2, z], [4.2, 3.4, 4.2], { color: lighter(cap, 0.2), to: cap, k: 1, wet: 0.3 });
        // The two branches turn to opposite sides by 0.25 to 0.45 and part by 1 in depth, so they
        // do not merge at the fork. Lengths shrink by 0.72 a level: 20, 14.4, then about 10.4.
        grow(ex, ey, z + 1, lean - random.range(0.25, 0.45), long * 0.72, r * 0.85, level + 1);
        grow(ex, ey, z - 1, lean + random.range(0.25, 0.45), long * 0.72, r * 0.85, level + 1);
    };
    // Stems are centred on x zero for every count: with 7 they stand from -25.5 to 25.5. The same
    // offset leans the outer ones outwards by up to 0.15, so the clump opens like a fan.
    for (let i = 0; i < count; i++)
        grow((i - (count - 1) / 2) * 8.5, 0, random.range(-7, 7), (i - (count - 1) / 2) * 0.05 + random.range(-0.08, 0.08), random.range(17, 28) * tall, 2.1, 0);
    return body;
}

/** A cushion of moss. */
export function moss({ color = "#7fc88a", wide = 1, tall = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    // Centres lie 13 apart and each cushion reaches at least 13 to either side, so neighbours
    // overlap. wide scales both distance and reach and cannot tear the clump apart; tall changes
    // the height alone.
    for (let i = 0; i < 6; i++)
        body.ball([(i - 2.5) * 13 * wide, 1, random.range(-6, 8)], [random.range(13, 19) * wide, random.range(9, 17) * tall, 14], { color: lighter(color, random.range(0.05, 0.22)), to: darker(color, 0.22), k: 5 });
    return body;
}
moss.view = { bump: 2.2, bumpSize: 3.4, stands: true, pitch: 0.12 };

/** A fungus as high as a house: a blunt tower that grows ring on ring, moss at its foot. */
export function towerFungus({ color = "#f08a74", dark = "#8a3c60", tall = 1, lean = 5, seed = 1 } = {}) {
    const random = chance(seed), up = 150 * tall, body = new Body();
    body.tube([[0, 0, 0, 40], [0, 18, 0, 30], [lean * 0.3, up * 0.4, 0, 26], [lean * 0.8, up * 0.8, 0, 23], [lean, up, 0, 18]], { color: dark, to: color });
    // The rings climb in random steps of 19 to 34 and stop 6 below the top, so a tower of the
    // default 150 gets four to seven. When tall is 0.2 or less, the start at 24 is already past
    // the end and no ring is made.
    for (let y = 24; y < up - 6; y += random.range(19, 34)) {
        // r follows the taper of the trunk so that the rings stand out by 1.3. Both formulas give
        // 26 at t = 0.4, the thickness of the trunk there, and the second gives 23 at 0.8, again
        // as in the tube. If the tube above changes, these numbers must change with it.
        const t = y / up, r = (t < 0.4 ? 30 - 10 * t : 29 - 7.5 * t) + 1.3;
        body.ball([lean * t * 0.95, y, 0], [r, 5, r], { color: mix(lighter(dark, 0.08), lighter(color, 0.15), t), k: 9 });
    }
    // The moss gets a positive z, so it grows on the viewer's side of the foot.
    for (let i = 0; i < 4; i++)
        body.ball([random.range(-32, 32), 2, random.range(6, 22)], [random.range(9, 15), random.range(7, 13), 11], { color: "#94c89a", to: "#5a9a8a", k: 5 });
    return body;
}
towerFungus.view = { stands: true, bump: 0.7, bumpSize: 9 };

/** Thousands of cells that went for a walk as one. */
export function slime({ color = "#ffd23a", seed = 1 } = {}) {
    const random = chance(seed), body = new Body().ball([8, 6, 0], [20, 13, 15], { color: lighter(color, 0.2), to: darker(color, 0.1), wet: 0.5 });
    for (let i = 0; i < 9; i++) {
        // Arms that point left (negative cosine) reach 1.2 times as far and the others 0.8 times,
        // so the slime trails behind as it creeps to the right: 36 to 55 at the back, 24 to 37 in
        // front.
        const a = i / 9 * Math.PI * 2, far = random.range(30, 46) * (Math.cos(a) < 0 ? 1.2 : 0.8), x = Math.cos(a), z = Math.sin(a);
        body.tube([[8 + x * 10, 4, z * 9, 6], [4 + x * far * 0.7, 2.6, z * far * 0.6, 3.8], [2 + x * far + random.range(-5, 5), 1.4, z * far * 0.8, 2.4]], { color, to: lighter(color, 0.25), k: 5, steps: 3, wet: 0.5 });
    }
    body.ball([16, 15, 3], [11, 10, 10], { color: lighter(color, 0.25), to: color, k: 7, wet: 0.5 });
    // The eyes are placed around x 17, and so is the mouth below; both belong to the hump centred
    // at x 16 and move with it.
    for (const side of [-1, 1])
        body.eye([17 + 4.6 * side, 17, 12], 2.5);
    return smile(body, [[14.6, 12.4, 12, 0.7], [17, 11, 12, 0.7], [19.4, 12.4, 12, 0.7]], "#8a4a1a");
}
slime.view = { pitch: 0.4, stands: true };

/** The first walker: it pushes itself up on its arms; its tail still has a fin. */
export function walker({ color = "#5cc45e", belly = "#e8f0a0", spot = darker(color, 0.32), fin = mix(color, "#2f9fa0", 0.55) } = {}) {
    const body = new Body(), far = darker(color, 0.15);
    for (const side of [-1, 1]) {
        const tone = side < 0 ? far : color;
        body.tube([[30, 30, 13 * side, 11], [38, 22, 25 * side, 8], [42, 8, 27 * side, 6.6]], { color: tone, k: 6 });
        // Five toes fan out from the hand. The middle one reaches furthest, to x 55, and the next
        // ones end at 53.4 and 51.8. They point forwards, while the three on the hind foot point
        // back, so the arms push and the legs trail.
        for (const toe of [-2, -1, 0, 1, 2])
            body.tube([[43, 5, 27 * side, 4.4], [55 - Math.abs(toe) * 1.6, 2.6, 27 * side + toe * 4.6, 2.5]], { color: tone, to: lighter(tone, 0.14), k: 1.4, steps: 1 });
        body.tube([[-34, 16, 12 * side, 9], [-40, 12, 26 * side, 6.4], [-52, 5, 32 * side, 5]], { color: tone, k: 5 });
        for (const toe of [-1, 0, 1])
            body.tube([[-52, 4, 32 * side, 4], [-62, 2.4, 32 * side + toe * 5, 2.2]], { color: tone, to: lighter(tone, 0.14), k: 1.4, steps: 1 });
    }
    // The line of the back falls from y 50 at the shoulders to 14 at the root of the tail, which
    // is what lifts the chest off the ground. Head, spots, belly and tail fin are placed by hand
    // to fit this slope.
    body.tube([[52, 50, 0, 14], [32, 38, 0, 19], [4, 26, 0, 20], [-28, 19, 0, 17], [-62, 14, 0, 10], [-98, 14, 0, 5.5], [-130, 24, 0, 1.8]], { color, k: 6 });
    body.tube([[-44, 27, 0, 5], [-74, 27, 0, 10], [-106, 27, 0, 10], [-134, 32, 0, 3]], { color: fin, to: lighter(fin, 0.25), flat: 4, k: 4 });
    body.ball([66, 57, 0], [21, 14.5, 18], { color, k: 8, angle: 0.1 });
    body.ball([83, 54, 0], [16, 9.6, 14], { color, to: belly, k: 7, angle: 0.05 });
    body.paint([30, 14, 0], [60, 17, 16], { color: belly, k: 7, share: 0.85, angle: 0.35 });
    body.paint([74, 45, 0], [30, 7, 22], { color: belly, k: 5, share: 0.85 });
    for (const [x, y, z, r] of [[36, 55, 6, 4], [22, 48, 9, 5], [6, 44, 6, 4.4], [-8, 39, 9, 5], [-24, 34, 6, 4.2], [-40, 28, 6, 3.4], [14, 36, 17, 3.6], [-14, 28, 16, 3.8], [-34, 20, 13, 3], [46, 62, 7, 3]])
        body.both(side => body.paint([x, y, z * side], [r * 1.3, r, r * 1.8], { color: spot, k: 1.5, share: 0.7 }));
    body.both(side => {
        body.ball([64, 68, 9.5 * side], [7.6, 7.6, 7], { color, k: 3.5 });
        // The far eye is set by hand again, with the pupil 3 nearer to the viewer and 2 higher
        // than the white, so it can be seen over the skull.
        if (side > 0)
            body.eye([66.5, 69.5, 15], 5, { white: "#fffbe8" });
        else
            body.ball([66, 71.5, -11], [7, 7.4, 6], { color: "#fffbe8", wet: 1 }).ball([70, 73.5, -8], [4.4, 5, 4.6], { color: "#1b1430", wet: 1 });
        body.paint([76, 54, 15 * side], [5, 3.4, 6], { color: "#ff8f86", k: 3, share: 0.6 });
        body.paint([96, 59, 5 * side], 1.4, { color: darker(color, 0.55), k: 0.5 });
    });
    return smile(body, [[98, 51, 4, 0.9], [90, 48.6, 10, 0.9], [78, 48, 14, 0.9], [66, 51, 17, 0.9]], darker(color, 0.6));
}
walker.view = { yaw: 0.42, pitch: 0.14 };

/** A reptile with a sail of skin on long spines. */
export function sailback({ color = "#c98a4a", belly = "#ffe0a8", sail = "#ff6a4a", stripe = "#ffd060", spot = darker(color, 0.35), high = 1 } = {}) {
    const body = new Body(), far = darker(color, 0.16);
    const back = x => 50 + 6 * Math.cos(x / 34);
    for (let i = 0; i < 17; i++) { // skin between the spines
        // t runs from -1 at the rear to 1 at the front, and the root gives the sail its arch. The
        // factor 0.93 keeps the ends from sinking to nothing: sqrt(0.07) leaves 22 of the full 84.
        // Strips with an even i fall exactly on the nine spines below; the odd ones between them
        // are 5 percent lower, so the rim sags between the spines.
        const t = i / 16 * 2 - 1, top = 84 * high * Math.sqrt(1 - t * t * 0.93) * (i % 2 ? 0.95 : 1), x = t * 50 - 2;
        // The foot of the strip at y 44 is buried in the trunk, which is added later. The tip
        // moves out by t * 15, so the sail spreads like a fan.
        body.tube([[x, 44, 0, 5], [x + t * 7, 46 + top * 0.5, 0, 5.6], [x + t * 15, 46 + top, 0, 3.2]], { color: mix(color, sail, 0.55), to: sail, flat: 2.6, k: 4.5, steps: 2 });
    }
    for (const h of [0.42, 0.68])
        for (let i = 0; i < 8; i++) {
            // Half steps put the eight patches midway between the nine spines. The term 15 * h in
            // the paint below follows the spread of the skin: at share h of the height, the sail
            // has moved out by about that much of its 15.
            const t = (i + 0.5) / 8 * 2 - 1, top = 84 * high * Math.sqrt(1 - t * t * 0.93);
            body.paint([t * (50 + 15 * h) - 2, 46 + top * h, 0], [5.4, 5, 20], { color: stripe, k: 3, share: 0.8 });
        }
    for (let i = 0; i < 9; i++) {
        // The same arch with slightly larger numbers, 86 and 48 against 84 and 46, so that the
        // spine tips stand about 4 above the skin in the middle. The arch formula appears three
        // times and must stay equal, or spines, patches and skin part company.
        const t = i / 8 * 2 - 1, top = 86 * high * Math.sqrt(1 - t * t * 0.93), x = t * 50 - 2;
        body.tube([[x, 46, 0, 3.2], [x + t * 15.5, 48 + top, 0, 1.7]], { color: mix(color, sail, 0.3), to: lighter(sail, 0.35), k: 1.8, steps: 1 });
    }
    for (const side of [-1, 1]) {
        const tone = side < 0 ? far : color;
        // The second value in each row is the reach of the toes, so the front foot is 1 longer
        // than the hind one.
        for (const [x, toe] of [[36, 10], [-38, 9]]) {
            body.tube([[x, 34, 13 * side, 13], [x + 4, 24, 28 * side, 9.4], [x + 3, 8, 30 * side, 7.6]], { color: tone, k: 6 });
            for (const n of [-1, 0, 1])
                body.tube([[x + 4, 5, 30 * side, 5], [x + 5 + toe, 3, 30 * side + n * 5.6, 3]], { color: tone, to: lighter(tone, 0.3), k: 1.5, steps: 1 });
        }
    }
    body.tube([[56, 42, 0, 17], [26, 38, 0, 22], [-14, 37, 0, 22], [-46, 36, 0, 17], [-84, 26, 0, 9], [-120, 17, 0, 4.6], [-150, 17, 0, 1.6]], { color, k: 6 });
    body.ball([76, 50, 0], [23, 18, 17], { color, k: 9 });
    body.ball([97, 46, 0], [20, 11.5, 12.5], { color, k: 8, angle: -0.08 });
    body.ball([90, 36.5, 0], [23, 6.4, 11], { color: mix(color, belly, 0.5), to: belly, k: 3 });
    body.paint([4, 14, 0], [74, 14, 26], { color: belly, k: 8, share: 0.85 });
    for (const [x, y, z, r] of [[44, 54, 12, 4], [-58, 42, 9, 4], [-74, 34, 7, 3.4], [-90, 28, 5, 3], [26, 44, 20, 4.4], [4, 46, 20, 5], [-18, 44, 20, 4.6], [-38, 42, 17, 4], [-106, 23, 4, 2.4], [14, 34, 22, 3.4], [-8, 33, 22, 3.4]])
        body.both(side => body.paint([x, y, z * side], [r * 1.3, r, r * 1.8], { color: spot, k: 1.5, share: 0.6 }));
    body.both(side => {
        // Five teeth on each side go back in steps of 8, from x 110 to 78, while z widens from 7.4
        // to 12.2 to follow the snout.
        for (let i = 0; i < 5; i++)
            body.cone([110 - i * 8, 36.5, (7.4 + i * 1.2) * side], 5, 0.3, 1.7, { color: "#fffaf0", round: 0.2 });
        body.eye([80, 57, 15 * side], 5, { side, white: "#fff8e4" });
        body.paint([88, 45, 14 * side], [5, 3.4, 6], { color: "#ff7a6a", k: 3, share: 0.5 });
        body.paint([113, 51, 5 * side], 1.5, { color: darker(color, 0.55), k: 0.5 });
    });
    return smile(body, [[115, 41, 5, 0.9], [104, 39.6, 10, 0.9], [90, 40.4, 14, 0.9], [76, 43, 17, 0.9]], darker(color, 0.6));
}
sailback.view = { yaw: 0.36, pitch: 0.08 };

/** A millipede as long as a sofa. */
export function millipede({ color = "#c8664a", band = "#ffc060", legs = darker(color, 0.35), parts = 15 } = {}) {
    // at(i) is the centre of ring i, counted from the head. The first three are lifted by 7.2, 4.8
    // and 2.4, so the front rears up, and the two sines give a slight ripple in height and a
    // winding path on the ground.
    const body = new Body(), at = i => [46 - i * 9.4, 9 + (i < 3 ? (3 - i) * 2.4 : 0) + Math.sin(i * 0.9) * 0.8, Math.sin(i * 0.45) * 9];
    // The rings are laid from the tail to the head, so each front ring comes after the one behind
    // it.
    for (let i = parts - 1; i >= 0; i--) {
        // The cube keeps the body broad and narrows it near the tail: of 15 rings the middle one
        // still measures 14.4 and the last 9.4. i stays below parts, so the root never falls under
        // 0.25 and the width never under 7.5.
        const [x, y, z] = at(i), w = 15 * Math.sqrt(1 - (i / parts) ** 3 * 0.75);
        body.ball([x, y, z], [6.4, 7, w], { color: i % 2 ? color : lighter(color, 0.12), to: darker(color, 0.25), k: 1 });
        // The foot has a fixed height of 1.2 while the hip follows the ring, so the feet stay on
        // the ground even where the front is raised.
        body.both(side => body.tube([[x, y - 3, z + w * 0.7 * side, 1.8], [x + 2, 1.2, z + (w + 7) * side, 1]], { color: legs, k: 0.6, steps: 1 }));
        body.paint([x - 4, y + 5, z], [1.5, 6, w * 0.8], { color: band, k: 1, share: 0.75 });
    }
    // Head, feelers, eyes and mouth are offsets from the first ring, so they follow any change to
    // at.
    const [x, y, z] = at(0);
    body.ball([x + 8, y + 2, z], [9, 8.4, 10], { color: lighter(color, 0.15), to: color, k: 2 });
    body.both(side => {
        body.tube([[x + 13, y + 8, z + 4 * side, 1], [x + 24, y + 18, z + 9 * side, 1.3]], { color: legs, k: 0.5, steps: 1 });
        body.eye([x + 12, y + 5, z + 7 * side], 2.6, { side, white: "#fff6e0" });
    });
    return smile(body, [[x + 17, y - 1, z + 2, 0.7], [x + 14, y - 2.4, z + 6, 0.7], [x + 10, y - 1, z + 9, 0.7]], darker(color, 0.65));
}
millipede.view = { yaw: 0.45, pitch: 0.4 };

/** A giant dragonfly: its body is modelled, its wings are drawn, clear as glass. beat: how high the wings stand. */
export function dragonfly(light, { color = "#ff6a3c", dark = "#a82a4a", eyes = "#1f9a8a", wing = "#c8f4ff", vein = "#4a90b0", size = 1, beat = 1 } = {}) {
    // The body is built inside a callback because make turns it into a picture, with light and
    // view, before the wings are drawn around it.
    const body = make(() => {
        const own = new Body();
        own.tube([[2, 0, 0, 8], [-16, 1, 0, 9], [-36, -1, 0, 6.6], [-80, -4, 0, 5.6], [-122, -12, 0, 6.4], [-134, -15, 0, 2.4]], { color, to: dark, k: 2 });
        for (let i = 0; i < 9; i++)
            own.paint([-28 - i * 10.8, -1 - i * 0.9, 0], [1.8, 14, 14], { color: i % 3 ? "#ffb05a" : darker(dark, 0.25), k: 1.2, share: 0.75, angle: 0.1 });
        own.ball([2, 3, 0], [20, 15, 14], { color: lighter(color, 0.12), to: color, k: 4 });
        own.paint([4, 10, 0], [3, 10, 20], { color: "#ffd070", k: 1.6 }).paint([-7, 9, 0], [2, 10, 20], { color: "#ffd070", k: 1.6 });
        own.ball([26, 2, 0], [12, 11, 13], { color, to: "#ffd070", k: 3 });
        own.both(side => {
            own.ball([28, 7, 9 * side], [10, 10.6, 8.8], { color: lighter(eyes, 0.25), to: darker(eyes, 0.15), wet: 1, k: 0.6 });
            own.ball([32, 11, 15.4 * side], 2.6, { color: "#ffffff", glow: 1 });
            for (const [x, to] of [[12, 20], [6, 9], [-1, -4]])
                own.tube([[x, -6, 5 * side, 1.6], [to, -15, 10 * side, 1.3], [to - 3, -23, 9 * side, 0.8]], { color: darker(dark, 0.35), k: 1, steps: 2 });
        });
        return smile(own, [[37, -2, 3, 0.9], [34, -5, 7, 0.9], [29, -4, 11, 0.9]], "#6a1a2a");
    }, {}, light, { yaw: 0.4, pitch: 0.24, size });
    // The sheet grows with size and the scale below matches it, so everything after that is
    // written in units of 400 by 380. The origin then moves to the middle, and the negative turn
    // lifts the nose, since y points down on a canvas.
    const s = sheet(400 * size, 380 * size);
    s.scale(size, size);
    s.translate(200, 190);
    s.rotate(-0.34);
    // Draws one wing with its root at x, y. The wing is laid out along its own x axis, long units
    // to the tip, and the transform puts it in place; the outer save and restore keep turn, flip
    // and transparency away from the next wing.
    const one = (x, y, long, wide, angle, share) => {
        s.save();
        s.translate(x, y);
        s.rotate(angle);
        s.scale(1, -1); // the strong edge lies in front
        s.globalAlpha = share;
        // The outline is a function because it is needed twice: the veins and cross lines replace
        // the current path, and restore does not bring a path back.
        const shape = () => { // narrow at the root, a notch in the leading edge, round at the tip
            s.beginPath();
            s.moveTo(0, -3);
            s.bezierCurveTo(long * 0.2, -wide * 0.34, long * 0.42, -wide * 0.3, long * 0.52, -wide * 0.32);
            s.bezierCurveTo(long * 0.74, -wide * 0.42, long * 0.95, -wide * 0.36, long, -wide * 0.04);
            s.bezierCurveTo(long * 1.01, wide * 0.34, long * 0.72, wide * 0.62, long * 0.44, wide * 0.58);
            s.bezierCurveTo(long * 0.2, wide * 0.54, long * 0.05, wide * 0.3, 0, 4);
            s.closePath();
        };
        shape();
        s.fillStyle = gradient(s, 0, -wide * 0.4, long, wide * 0.5, [0, alpha(mix(wing, color, 0.22), 0.9)], [0.22, alpha(wing, 0.66)], [0.55, alpha(lighter(wing, 0.5), 0.62)], [0.8, alpha(mix(wing, "#c8b0ff", 0.45), 0.66)], [1, alpha(lighter(wing, 0.6), 0.85)]);
        s.fill();
        s.save();
        // The clip takes the outline still current after the fill. It cuts off veins that run past
        // the rim, such as the first, which ends at 1.02 of the length. The restore further down
        // lifts it, so the rim is stroked at full width.
        s.clip();
        s.lineCap = "round";
        for (let i = 0; i < 6; i++) { // long veins fan out, short ones join them
            const to = -0.3 + i * 0.17;
            s.strokeStyle = alpha(vein, 0.42);
            s.lineWidth = 1.1;
            s.beginPath(); s.moveTo(0, 0); s.bezierCurveTo(long * 0.3, wide * to * 0.5, long * 0.6, wide * to, long * (1.02 - 0.05 * i), wide * to * 1.25); s.stroke();
            s.strokeStyle = alpha(vein, 0.2);
            s.lineWidth = 0.8;
            for (let n = 2; n < 13; n++) {
                // Cross lines join vein i to the next, 0.17 further back. On odd veins they shift
                // by half a step, so the cells are staggered like bricks.
                const t = (n + (i % 2) * 0.5) / 13;
                s.beginPath(); s.moveTo(long * t, wide * to * t * 1.1); s.lineTo(long * (t + 0.012), wide * (to + 0.17) * t * 1.1); s.stroke();
            }
        }
        // Each row is a band of light: its place along the wing, half its width, and its strength.
        // The first shines from 0.26 to 0.46 of the length. The gradient is clear at both ends, so
        // filling the whole wing leaves a mark just in the band.
        for (const [at, half, strong] of [[0.36, 0.1, 0.55], [0.7, 0.06, 0.75], [0.82, 0.025, 0.6]]) { // light on glass
            s.fillStyle = gradient(s, long * (at - half), 0, long * (at + half), wide * 0.2, [0, "rgba(255,255,255,0)"], [0.5, `rgba(255,255,255,${strong})`], [1, "rgba(255,255,255,0)"]);
            s.fillRect(0, -wide, long * 1.1, 2 * wide);
        }
        s.restore();
        s.strokeStyle = alpha("#ffffff", 0.75);
        s.lineWidth = 1.5;
        shape();
        s.stroke();
        s.strokeStyle = alpha(mix(dark, vein, 0.4), 0.85); // the leading edge carries it
        s.lineWidth = 1.9;
        // This repeats the front curve of the outline up to the notch and then stops at 0.88,
        // short of the tip. If the outline changes, change it here too.
        s.beginPath(); s.moveTo(0, -3); s.bezierCurveTo(long * 0.2, -wide * 0.34, long * 0.42, -wide * 0.3, long * 0.52, -wide * 0.32); s.bezierCurveTo(long * 0.66, -wide * 0.38, long * 0.8, -wide * 0.4, long * 0.88, -wide * 0.33); s.stroke();
        s.fillStyle = alpha(dark, 0.85);
        // An end angle of 7 is more than a full turn, so the ellipse closes.
        s.beginPath(); s.ellipse(long * 0.8, -wide * 0.34, long * 0.045, 2.2, 0.03, 0, 7); s.fill();
        s.restore();
    };
    // Order makes the depth: the far wings first, then the body, then the near ones. beat
    // multiplies angles measured from the nose, so this pair stands at about 64 and 113 degrees at
    // 1, and at 32 and 57 at 0.5.
    one(2, -9, 134, 36, -1.12 * beat, 0.86);
    one(-12, -8, 128, 44, -1.98 * beat, 0.86);
    // The picture was already made at size and the sheet is scaled by size as well, so 1 / size
    // undoes one of the two. At size 2 the body would otherwise come out four times as large.
    put(s, body, 0, 0, 1 / size);
    s.save();
    // The mirror turns the upward angles downwards and leaves left and right alone, so the strong
    // edge still faces forwards.
    s.scale(1, -1); // the near pair, below
    one(-2, -1, 122, 36, -1.14 * beat, 0.95);
    one(-14, 0, 122, 44, -2.2 * beat, 0.95);
    s.restore();
    // The anchor is the origin used for drawing, 200 and 190, now counted in pixels of the sheet.
    return trim(thing(s.canvas, 200 * size, 190 * size));
}

// ---- forests

/** A tree of the first forests: a bare trunk with a brush of branches on top. */
export function brushTree({ color = "#6fbf5a", trunk = "#a07a5a", tall = 1, arms = 13, seed = 1 } = {}) {
    const random = chance(seed), up = 150 * tall, body = new Body().tube([[0, 0, 0, 15], [0, 12, 0, 9.5], [3, up * 0.55, 0, 7.6], [0, up, 0, 8]], { color: darker(trunk, 0.1), to: lighter(trunk, 0.15) });
    for (let i = 1; i < 15; i++)
        body.paint([1, up * i / 15, 0], [18, 1.1, 18], { color: darker(trunk, 0.4), k: 1.4, share: 0.55 });
    for (let i = 0; i < arms; i++) {
        // Each arm turns by the golden angle, about 137.5 degrees, so that no two line up for any
        // number of arms. Early arms rise steeply (44 up, 26 out); the last of 13 lie flat (about
        // 13 up, 44 out). Front arms are mixed with a light green and back ones with a dark green.
        const a = i * 2.39996, t = i / arms, x = Math.cos(a), z = Math.sin(a), rise = 44 - 34 * t + random.range(-4, 4), out = 26 + 20 * t, tone = mix(color, z > 0 ? "#d8ec7a" : "#1f6a5a", z > 0 ? 0.15 : 0.28);
        body.tube([[0, up - 4, 0, 4], [x * out * 0.6, up + rise * 0.8, z * out * 0.6, 7.5], [x * out, up + rise, z * out, 8.6], [x * out * 1.3, up + rise * 0.72, z * out * 1.3, 4]], { color: darker(tone, 0.18), to: lighter(tone, 0.12), k: 3, steps: 4 });
    }
    return body;
}
/** A horsetail as high as a tree: rings of needles around a jointed stem. */
export function horsetail({ color = "#6fc47a", stem = "#8fae6a", tall = 1, rings = 8, seed = 1 } = {}) {
    const random = chance(seed), up = 170 * tall, body = new Body().tube([[0, 0, 0, 6.5], [0, up * 0.6, 0, 5], [0, up, 0, 2]], { color: darker(stem, 0.15), to: stem });
    for (let i = 0; i < rings; i++) {
        // The rings spread from 0.2 to 0.98 of the height, and the needles shorten from 30 to 11
        // on the way up. rings has to be 2 or more, since t divides by rings - 1.
        const t = i / (rings - 1), y = up * (0.2 + 0.78 * t), long = (30 - 19 * t) * random.range(0.92, 1.08), count = 10;
        body.paint([0, y - 2, 0], [9, 1.6, 9], { color: darker(stem, 0.45), k: 1, share: 0.7 });
        for (let n = 0; n < count; n++) {
            // Adding i * 0.3 turns each ring a little against the one below, so the needles do not
            // stand in columns.
            const a = n / count * Math.PI * 2 + i * 0.3, x = Math.cos(a), z = Math.sin(a), tone = z < 0 ? darker(color, 0.25) : color;
            body.tube([[x * 3, y, z * 3, 2], [x * long * 0.6, y + long * 0.3, z * long * 0.6, 2.6], [x * long, y + long * 0.62, z * long, 0.9]], { color: tone, to: lighter(tone, 0.22), k: 1, steps: 2 });
        }
    }
    return body;
}

// ---- salt and sleep

/** Crystals of salt. */
export function salt({ color = "#ffffff", to = "#ffc8d8", count = 7, seed = 1, tall = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < count; i++) {
        // The first three crystals are the large ones, 7.8 to 18.2, and the rest measure 4.8 to
        // 11.2. As x follows i, the large ones stand on the left of the group.
        const r = random.range(6, 14) * (i < 3 ? 1.3 : 0.8), x = (i - (count - 1) / 2) * 9.5;
        body.block([x, r * 0.7 * tall, random.range(-8, 10)], [r * 0.8, r * tall, r * 0.8], { color, to, round: 1.4, angle: random.range(-0.4, 0.4), yaw: random.range(0.2, 1.3), wet: 0.4 });
    }
    return body;
}
salt.view = { pitch: 0.2, stands: true };

/** A spore that sleeps until the world is better: a thick shell, closed eyes. */
export function sleeper({ color = "#8fa8ff", shell = "#e8d8ff" } = {}) {
    const body = new Body().ball([0, 15, 0], [20, 16, 17], { color: lighter(shell, 0.3), to: shell });
    // Seven steps of 0.9 make 6.3, almost exactly one full turn, so the dots close into an oval
    // ring around the shell. Another count needs another step.
    for (let i = 0; i < 7; i++)
        body.paint([Math.cos(i * 0.9 + 0.3) * 15, 17 + Math.sin(i * 0.9 + 0.3) * 12, 8], [2.4, 2.4, 9], { color, k: 1, share: 0.7 });
    body.ball([2, 14, 8], [13, 10.5, 11], { color: lighter(color, 0.2), to: color, k: 0.8, wet: 0.3 });
    for (const side of [-1, 1]) {
        const x = 2 + 5.4 * side;
        // A closed lid is a short line that sags in the middle, from 16 to 14.4. Like smile, it
        // takes its depth from the surface and falls back on the given z, so it has to come after
        // the inner ball it lies on.
        body.stripe([[x - 2.6, 16, 18, 0.75], [x, 14.4, 19, 0.75], [x + 2.6, 16, 18, 0.75]].map(([px, py, pz, r]) => [px, py, body.skin(px, py) ?? pz, r]), { color: "#3a2a6a", k: 0.4 });
        body.paint([2 + 8.6 * side, 12, 17], [2.2, 1.5, 4], { color: "#ff8ab0", k: 1, share: 0.6 });
    }
    return smile(body, [[0.6, 11.4, 19, 0.55], [2, 10.6, 19, 0.55], [3.4, 11.4, 19, 0.55]], "#3a2a6a");
}
sleeper.view = { pitch: 0.14, stands: true };

// These four grow upwards from y zero and need no other setting. The literal is inside the loop,
// so each plan gets its own object and can be changed alone.
for (const plan of [seaLily, stems, brushTree, horsetail])
    plan.view = { stands: true };

/** The three families that are too small to see, as little clouds of sparks in the water: { archeans, bacteria, protists: [colour, top, bottom] }. */
export function drift(world, families, { depth = 8 } = {}) {
    // families must hold all three names, because a missing one cannot be taken apart and throws.
    // The index also sets the seeds 31, 32 and 33, so the order of the names here decides which
    // cloud gets which scatter.
    Object.entries({ archeans: 1, bacteria: 2, protists: 6 }).forEach(([name, family], i) => {
        const [colour, top, bottom] = families[name], random = chance(31 + i);
        // Ten fixed x positions are shifted by up to 60 either way, so -150 lands between -210 and
        // -90, and each gets a height between top and bottom. Both are rounded to whole numbers.
        const Places = [-150, 190, -560, 620, -900, 940, -1180, 1190, -720, 760].map(x => [x + Math.round(random.range(-60, 60)), Math.round(random.range(top, bottom)), 1]);
        world.add(name, sparks(colour, 31 + i), { X: 0, Y: 0, Depth: depth, Motion: "Hover", Range: [10, 12], Seconds: 12, Family: family, Count: [2, 10], Places });
    });
}
