// Those whom the player collects, each with what it is known for. Plans like those in creatures.js, looking to the right.
import * as animals from "./creatures.js";
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/**
 * The z of a point mainly picks the side: body.skin looks up the surface at x and y there, and the
 * given z is used only if it finds none. Zero counts as the positive side. Call it after the parts
 * it should lie on have been added.
 */
const smile = (body, points, color) => body.stripe(points.map(([x, y, z, r]) => [x, y, body.skin(x, y, z < 0 ? -1 : 1) ?? z, r]), { color, k: 0.5, share: 0.8 });
/**
 * A wide, low patch, one on either side of the body; z is given for the positive side and its sign
 * is turned for the other.
 */
const cheek = (body, x, y, z, r) => body.both(side => body.paint([x, y, z * side], [r * 1.3, r * 0.9, r * 1.6], { color: "#ff8a90", k: r * 0.6, share: 0.45 }));
/** A place on a line of points, t from 0 to 1. */
const along = (line, t) => {
    // Points count as evenly spaced, whatever their real distance. With four points, t = 0.5 gives
    // at = 1.5, halfway between the second and the third. Holding t below 1 keeps line[i + 1]
    // inside the list, so t = 1 ends a hair before the last point.
    const at = Math.min(t, 0.9999) * (line.length - 1), i = Math.floor(at);
    return line[i].map((value, n) => value + (line[i + 1][n] - value) * (at - i));
};

// ---- microbes and the first large life

/** A virus that lands on bacteria: a head full of genes on six legs. */
export function virus({ color = "#8a6af4", to = "#c8b0ff", leg = "#ffb24a" } = {}) {
    // In these plans x runs to the right, y up from the ground at about zero, and z towards the
    // viewer. Parts are added one by one to a Body, whose methods can be chained.
    const body = new Body();
    for (let i = 0; i < 6; i++) {
        // Six legs, 60 degrees apart. The extra 0.35 turns the ring so that no leg points straight
        // along x.
        const a = i / 6 * Math.PI * 2 + 0.35, x = Math.cos(a), z = Math.sin(a);
        body.tube([[x * 7, 17, z * 7, 3], [x * 29, 36, z * 29, 2.6], [x * 44, 2, z * 44, 2]], { color: leg, to: darker(leg, 0.12), k: 1.4, steps: 1 });
        // A ball on the knee and one on the foot. The foot is 3 high from its middle and stands at
        // y = 3, so it just touches the ground.
        body.ball([x * 29, 36, z * 29], 4, { color: lighter(leg, 0.3), k: 1 }).ball([x * 44, 3, z * 44], [4, 3, 4], { color: leg, k: 1 });
    }
    body.cone([0, 11, 0], 8, 13, 10, { color: leg, round: 3, k: 2 });
    body.tube([[0, 18, 0, 8.5], [0, 52, 0, 8.5]], { color: to, to: color, steps: 1 });
    // Thin rings from y = 22 to 49, inside the length of the stalk (18 to 52). Their radius of 14
    // is wider than the stalk's 8.5, so the colour goes all the way round.
    for (let i = 0; i < 6; i++)
        body.paint([0, 22 + i * 5.4, 0], [14, 1.1, 14], { color: darker(color, 0.25), k: 0.8, share: 0.7 });
    body.ball([0, 54, 0], [15, 3.6, 15], { color: leg, k: 1 });
    // Three cones make the head: widening from 8 to 30, straight, then narrowing to 7. Each upper
    // one starts 2 below the end of the one under it, so no gap opens at the seams.
    body.cone([0, 56, 0], 18, 8, 30, { color, to: darker(color, 0.12), round: 3, k: 1 }).cone([0, 72, 0], 20, 30, 30, { color: lighter(color, 0.08), round: 3, k: 1 }).cone([0, 90, 0], 20, 30, 7, { color: lighter(to, 0.2), to: color, round: 3, k: 1 });
    for (let i = 0; i < 6; i++) {
        // The lines on the head follow its outline from y = 110 down to 57. Their own turn of 0.26
        // is independent of the legs' 0.35.
        const a = i / 6 * Math.PI * 2 + 0.26, [x, z] = [Math.cos(a), Math.sin(a)];
        body.stripe([[x * 9, 110, z * 9, 0.9], [x * 30, 90, z * 30, 0.9], [x * 30, 73, z * 30, 0.9], [x * 9, 57, z * 9, 0.9]], { color: lighter(to, 0.5), k: 0.7, share: 0.55, steps: 1 });
    }
    // This one faces the viewer, so left and right lie along x. That is why it loops over the
    // sides by itself instead of using body.both, which serves the plans with sides along z.
    for (const side of [-1, 1]) {
        body.eye([9.5 * side, 83, 28], 4.4);
        body.paint([17 * side, 76, 26], [4, 2.6, 8], { color: "#ff8ac0", k: 2, share: 0.6 });
    }
    return smile(body, [[-4, 76, 30, 0.9], [0, 74, 30, 0.9], [4, 76, 30, 0.9]], "#3a1a6a");
}
// Turned only a little, because the face already looks out along z.
virus.view = { yaw: 0.1, pitch: 0.12 };

/** Red threads of one row of cells each; the swollen tips are the parents. */
export function redThreads({ color = "#e8405c", to = "#ff9a8a", stone = "#8a7a9a", seed = 3 } = {}) {
    // The random source starts from the seed. Each thread draws its height, depth and bend in that
    // order, so an added draw would change all the numbers after it.
    const body = new Body(), random = chance(seed);
    body.ball([0, 5, 0], [26, 9, 18], { color: lighter(stone, 0.15), to: stone });
    for (let i = 0; i < 11; i++) {
        // side goes from -1 to 1 over eleven threads. The outermost lose 26 of their height: the
        // middle one is 78 to 112 tall, the outer ones 52 to 86.
        const side = (i - 5) / 5, tall = 78 + random.range(0, 34) - 26 * Math.abs(side), z = random.range(-9, 9), bend = random.range(-7, 7);
        const line = [[side * 14, 8, z], [side * 22 + bend, tall * 0.4, z], [side * 34 - bend, tall * 0.75, z], [side * 52, tall, z]], beads = 15;
        for (let n = 0; n < beads; n++) {
            // Only x and y come from the line, as z is the same along a thread. Threads 1, 4, 7
            // and 10 are ripe, and there t > 0.72 holds for the last four of the fifteen beads (11
            // / 14 = 0.79), which become larger and yellow.
            const t = n / (beads - 1), [x, y] = along(line, t), ripe = i % 3 === 1 && t > 0.72;
            body.ball([x, y, z], ripe ? 4.6 : 3.3, { color: ripe ? "#ffd27a" : mix(color, to, t), k: 1.2, wet: 0.4 });
        }
    }
    return body;
}
redThreads.view = { yaw: 0.2, pitch: 0.1 };

/** Flat on the sea bed, quilted, without a mouth. */
export function quilt({ color = "#f07a92", to = "#ffd2b4", ribs = 17 } = {}) {
    const body = new Body();
    body.ball([0, 3, 0], [60, 5, 40], { color });
    for (let i = 0; i < ribs; i++) {
        // t goes from -1 to 1 along the body, so ribs must be at least 2. The middle rib reaches
        // 48 to the side. The factor 0.93 keeps the ends from shrinking to nothing, and the last
        // bracket makes one end broader: about 14.2 at t = 1 against 11.2 at t = -1.
        const t = i / (ribs - 1) * 2 - 1, x = t * 58, wide = 48 * Math.sqrt(1 - t * t * 0.93) * (1 + 0.12 * t);
        // Ribs bend outwards from the middle by up to 9, towards the end they are nearer to, so
        // they fan out. They also sink from 8.4 to 3.4, which gives the flat body its slight dome.
        body.both(side => body.tube([[x * 0.94, 8.4, 1.5 * side, 4], [x + t * 3, 7, wide * 0.55 * side, 4.4], [x + t * 9, 3.4, wide * side, 3]], { color: i % 2 ? color : mix(color, to, 0.35), to, k: 1.6, steps: 2 }));
    }
    return body.stripe([[-58, 11, 0, 1], [0, 13.5, 0, 1.3], [60, 11, 0, 1]], { color: darker(color, 0.3), k: 1, share: 0.7 });
}
// Seen from well above, since a body this flat would show little of its ribs from the side.
quilt.view = { yaw: 0.45, pitch: 0.72 };

/** Five eyes, and a trunk with a hand at its end. */
export function fiveEyes({ color = "#28b8a0", belly = "#d8ffc8", flap = "#ffb03a", dark = "#0f5a6a" } = {}) {
    const body = new Body();
    // Counts down so that segments are added from the tail, at x = -78.4, to the front at 14. slim
    // shrinks them backwards to about half, and the sine lays a gentle wave through the body.
    for (let i = 11; i >= 0; i--) {
        const x = 14 - i * 8.4, y = 3 * Math.sin(i * 0.55), slim = 1 - i * 0.045;
        // One flap on either side of a segment, shortened by the same slim. The axis points almost
        // straight up, so the flap is thin in height and broad along the body. The second sine,
        // with another rhythm than the body's, moves the tips up and down.
        body.both(side => body.tube([[x, y - 1, 9 * slim * side, 5], [x - 7, y - 7 + 3 * Math.sin(i * 0.9), 30 * slim * side, 3.4]], { color: flap, to: lighter(flap, 0.35), flat: 2, axis: [0.2, 1, 0], k: 1.5, steps: 1 }));
        body.ball([x, y, 0], [6.6, 10.5 * slim, 13 * slim], { color: i % 2 ? color : lighter(color, 0.16), to: mix(color, belly, 0.4), k: 1.6 });
    }
    for (const [up, out] of [[26, 4], [18, 12], [6, 15]])
        body.both(side => body.tube([[-78, 1, 2 * side, 4.4], [-98, up, out * side, 3.4]], { color: flap, to: lighter(flap, 0.4), flat: 2, axis: [0.3, 0.3, 1], k: 2, steps: 1 }));
    body.ball([26, 3, 0], [15, 13, 15], { color: lighter(color, 0.1), to: mix(color, belly, 0.5), k: 4 });
    body.tube([[34, -3, 0, 6.4], [52, -20, 0, 5.2], [74, -22, 0, 4.6], [90, -4, 0, 4.4], [92, 12, 0, 5]], { color: lighter(color, 0.1), to: flap, k: 3 });
    for (let i = 0; i < 9; i++) {
        // These points follow the middle of the trunk drawn just above, so a change to the trunk
        // has to be made here too. Nine bands are laid along them and tilted by hand: the first
        // three one way, the last two the other, those between upright.
        const [x, y] = along([[42, -12], [56, -22], [74, -22], [88, -8], [92, 8]], i / 8);
        body.paint([x, y, 0], [1.2, 7, 9], { color: dark, k: 0.8, share: 0.4, angle: i < 3 ? -0.8 : i > 6 ? 1.3 : 0 });
    }
    // Two tubes leave the trunk's end at the same point and close again towards y = 33, which
    // makes the gripping hand.
    body.tube([[92, 12, 0, 4.6], [84, 24, 4, 4], [92, 33, 3, 1]], { color: flap, k: 1.4 }).tube([[92, 12, 0, 4.6], [104, 20, 4, 4], [100, 33, 3, 1]], { color: flap, k: 1.4 });
    for (const [x, y, z, r] of [[14, 26, -10, 5.4], [22, 29, 4, 5.4], [30, 27, -14, 5.8], [38, 24, -2, 6], [32, 21, 14, 6.4]]) {
        // The stalks start close together on the head: the distance from x = 24 is reduced to 0.4
        // and z to 0.6. The eye at x = 38 thus has its stalk rooted at 29.6.
        body.tube([[24 + (x - 24) * 0.4, 10, z * 0.6, 3], [x, y - 3, z, 2.6]], { color: lighter(color, 0.1), k: 1.6, steps: 1 });
        body.ball([x, y, z], r, { color: "#fffaf0", wet: 1 });
        // Pupil and glint are placed by shares of the eye's radius, moved towards the viewer and
        // not mirrored, so that all five eyes look the same way whatever their size.
        body.ball([x + r * 0.3, y + r * 0.05, z + r * 0.55], [r * 0.62, r * 0.68, r * 0.6], { color: "#1b1430", wet: 1 }).ball([x + r * 0.1, y + r * 0.4, z + r * 1.06], r * 0.2, { color: "#ffffff", glow: 1 });
    }
    return body;
}
fiveEyes.view = { yaw: 0.3, pitch: 0.12 };

/** An eel with large eyes, and teeth that became famous without it. */
export function toothEel({ color = "#8a78f0", belly = "#ffe0ec", fin = "#ff9ac8" } = {}) {
    // The line runs from the neck to the tail as x, y, z and radius. It shapes the body and is
    // walked again for the muscle marks, so the two stay together.
    const body = new Body(), line = [[50, 22, 0, 14], [30, 12, 0, 14], [4, 4, 0, 12.5], [-24, 8, 0, 10.5], [-46, 20, 0, 8], [-62, 38, 0, 4]];
    body.tube([[-30, 16, 0, 6], [-54, 34, 0, 9], [-66, 54, 0, 6], [-60, 66, 0, 1.5]], { color: fin, to: lighter(fin, 0.4), flat: 3.4, k: 1 });
    body.tube(line, { color: lighter(color, 0.08), to: color, k: 3 });
    body.ball([58, 26, 0], [16, 14, 14], { color: lighter(color, 0.12), to: mix(color, belly, 0.4), k: 6 });
    // The mouth is cut once the head is there, and the teeth are set into it afterwards.
    body.cut([75, 19, 0], [11, 5, 16], { color: "#8a2450", k: 2, angle: -0.1 });
    for (const [x, y, z] of [[70, 21, 5], [67, 21, 8.4], [63, 21.4, 10.6]])
        body.cone([x, y - 3, z], 6, 0.4, 1.5, { color: "#ffd77a", round: 0.2, k: 0.4 });
    for (let i = 0; i < 9; i++) { // its muscles lie like arrows
        // The radius is interpolated along with the place, so the marks get smaller as the body
        // thins. The z is skipped because it is zero all along. The middle point lies 6 further
        // forward than the ends, so each arrow points to the head. They are laid on the near side
        // only.
        const [x, y, , r] = along(line, 0.18 + i * 0.08);
        body.stripe([[x - 4, y + r * 0.8, r * 0.5, 0.8], [x + 2, y, r, 0.9], [x - 4, y - r * 0.7, r * 0.6, 0.8]], { color: darker(color, 0.32), k: 0.6, share: 0.6, steps: 1 });
    }
    body.both(side => body.eye([59, 31, 12 * side], 5.8, { side, white: "#ffffff" }));
    return cheek(body, 50, 21, 13, 4);
}
toothEel.view = { yaw: 0.32, pitch: 0.06 };

/** One centimetre long, with its children on threads behind it, like kites. */
export function kiteCarrier({ color = "#f08a4a", dark = "#8a3a3a" } = {}) {
    const body = new Body(), kites = ["#ff5a7a", "#ffd23e", "#3ec8e8", "#8a6af4", "#58d078", "#ff9ad0", "#ffffff"];
    // Remainders scatter the kites without chance, so they hang the same way each time. For i = 3:
    // x = -38 - 39 + 27 = -50, y = 48 + 69 % 38 = 79, and z = -12. The threads start 7 further
    // back along the body for each kite.
    kites.forEach((tone, i) => {
        const x = -38 - (i % 4) * 13 + i * 9, y = 48 + (i * 23 % 38), z = (i % 3 - 1) * 12, from = 10 - i * 7;
        // The thread ends 7 below the middle of its kite, which is 9.5 high from there, so the end
        // is hidden inside it.
        body.tube([[from, 15, 0, 0.9], [from - 12, 34, z * 0.5, 0.8], [x + 4, y - 7, z, 0.8]], { color: "#fff4d8", steps: 3 });
        body.ball([x, y, z], [6, 9.5, 5], { color: lighter(tone, 0.2), to: tone, angle: 0.35, k: 0.5, wet: 0.5 }).cone([x + 2.6, y - 13, z], 6, 0.4, 2.4, { color: tone, k: 1 });
    });
    // Six pairs of legs, each set a little further back than the last, and one pair of feelers at
    // the head.
    body.both(side => {
        for (let i = 0; i < 6; i++)
            body.tube([[14 - i * 8, 7, 8 * side, 2], [15 - i * 9, 5, 20 * side, 1.6], [13 - i * 9, 0.8, 25 * side, 0.8]], { color: dark, steps: 1 });
        body.tube([[30, 9, 5 * side, 1.6], [52, 22, 12 * side, 1.2], [70, 16, 16 * side, 0.6]], { color: dark });
    });
    // From the tail forwards. Width shrinks faster than height: the last segment keeps 0.44 of its
    // width but 0.52 of its height, so the body flattens less towards the rear than it narrows.
    for (let i = 8; i >= 0; i--)
        body.ball([10 - i * 6.6, 9, 0], [5.4, 8 * (1 - i * 0.06), 13 * (1 - i * 0.07)], { color: i % 2 ? color : lighter(color, 0.2), to: darker(color, 0.2), k: 1 });
    body.tube([[-44, 9, 0, 3], [-66, 12, 0, 0.7]], { color: dark, k: 1, steps: 1 });
    body.ball([22, 11, 0], [17, 11, 17], { color: lighter(color, 0.15), to: color, k: 2 });
    body.both(side => body.eye([29, 14, 13 * side], 3.6, { side, white: "#fff8ec" }));
    // Comes after the head, since the mouth is laid on the skin found there. All z are positive,
    // so it shows on the near side only.
    return smile(body, [[37, 9, 5, 0.7], [33, 7, 10, 0.7], [28, 8, 14, 0.7]], dark);
}
kiteCarrier.view = { yaw: 0.42, pitch: 0.2 };

/** Pale, and complete down to the scales. */
export function ghostFish({ color = "#c4dcff", belly = "#ffffff", fin = "#8ab4ff" } = {}) {
    const body = new Body();
    // The radius grows from 12 at the snout to 21 and falls to 8 at the tail. Fins, scales and
    // mouth are all placed against this shape.
    body.tube([[44, 0, 0, 12], [22, 1, 0, 21], [-10, 2, 0, 19], [-44, 5, 0, 8]], { color, k: 0 });
    body.tube([[-40, 5, 0, 7], [-64, 26, 0, 5], [-76, 38, 0, 1.4]], { color: fin, to: lighter(fin, 0.5), flat: 3, k: 3 }).tube([[-42, 4, 0, 6], [-62, -12, 0, 4], [-68, -18, 0, 1.4]], { color: fin, to: lighter(fin, 0.5), flat: 3, k: 3 });
    body.tube([[4, 18, 0, 8], [-12, 34, 0, 4], [-24, 36, 0, 1.4]], { color: fin, to: lighter(fin, 0.5), flat: 3, k: 4 });
    body.paint([0, -20, 0], [60, 12, 40], { color: belly, k: 8, share: 0.8 });
    for (let row = 0; row < 5; row++)
        for (let i = 0; i < 9; i++) {
            // Scales are 6 apart, and odd rows are shifted by 3, half of that, so that they
            // interlock.
            const x = 10 - i * 6 + (row % 2) * 3, y = 14 - row * 6.4, half = 2.8;
            // Leaves out scales that would miss the narrowing body. In the top row y - 2 is 12,
            // which is more than 15 - 3.3 from the fourth place on, so three scales remain; the
            // middle row keeps all nine.
            if (Math.abs(y - 2) > 15 - i * 1.1)
                continue;
            // Without a side given, the depth is looked up as it is on the near side; 12 stands in
            // where no skin is found. Each scale is a small bow that is open towards the head.
            const z = body.skin(x, y) ?? 12;
            body.stripe([[x + 1.6, y + half, z, 0.5], [x - 1.8, y, z, 0.6], [x + 1.6, y - half, z, 0.5]], { color: "#6a8ae0", k: 0.5, share: 0.75 });
        }
    body.both(side => {
        // A fin low on the side, the line of the gill and the eye, mirrored on both sides.
        body.tube([[16, -6, 17 * side, 5], [0, -22, 30 * side, 2.4]], { color: fin, to: lighter(fin, 0.5), flat: 2, k: 3, steps: 1 });
        body.stripe([[22, 17, 12 * side, 0.9], [17, 4, 21 * side, 0.9], [22, -14, 14 * side, 0.9]], { color: "#5a78d0", k: 0.8 });
        body.eye([37, 5, 14 * side], 5.4, { side, white: "#ffffff" });
    });
    return smile(body, [[55, -3, 3, 0.8], [46, -7, 9, 0.8], [38, -5, 13, 0.8]], "#3a4a90");
}
ghostFish.view = { yaw: 0.34, pitch: 0.06 };

/** A sea lily that grew its own buoy and hangs from it. */
export function balloonLily({ color = "#ff7ab8", to = "#ffe07a", buoy = "#b88aff", arms = 13 } = {}) {
    const body = new Body();
    // Seven balls in a ring of radius 15. Each reaches 21 from its own middle, so they also meet
    // over the centre and read as one buoy. Everything else hangs below: the stem from 128 to 70,
    // then the cup, then the arms.
    for (let i = 0; i < 7; i++) {
        const a = i / 7 * Math.PI * 2 + 0.2;
        body.ball([Math.cos(a) * 15, 152, Math.sin(a) * 15], [21, 27, 21], { color: lighter(buoy, 0.35), to: buoy, k: 3, wet: 0.6 });
    }
    body.ball([0, 176, 0], [13, 6, 13], { color: lighter(buoy, 0.5), k: 4 });
    body.tube([[0, 128, 0, 5], [5, 108, 0, 3.6], [-3, 86, 0, 3.6], [0, 70, 0, 5]], { color: lighter(color, 0.5), to: color, k: 4 });
    for (let i = 0; i < 9; i++)
        body.paint([1, 76 + i * 6, 0], [9, 1.1, 9], { color: darker(color, 0.2), k: 0.7, share: 0.5 });
    body.ball([0, 63, 0], [15, 13, 15], { color, k: 4 });
    for (let i = 0; i < arms; i++) {
        // The arms are spread evenly round the cup. The sine of the index makes their length vary
        // between 0.86 and 1.14 without chance.
        const a = i / arms * Math.PI * 2 + 0.1, x = Math.cos(a), z = Math.sin(a), long = 1 + 0.14 * Math.sin(i * 2.3);
        const line = [[x * 10, 57, z * 10], [x * 40, 52, z * 32], [x * 62, 26 * long, z * 46], [x * 58, 2, z * 44], [x * 44, -12 * long, z * 34]];
        // The radius is added here as a fourth value, from 5.4 down to 1.4 at the tip. The line
        // itself stays without radii, as it is needed again for the side twigs.
        body.tube(line.map((at, n) => [...at, 5.4 - n]), { color, to, k: 2, steps: 4 });
        // Arms that point well away from the viewer go without twigs, where they would hardly be
        // seen.
        if (z > -0.4)
            for (let n = 0; n < 8; n++) {
                const [px, py, pz] = along(line, 0.28 + n * 0.085);
                // Two twigs leave from the same point to either side and hang 7 lower. The extra 4
                // keeps them apart even on arms that point straight at the viewer, where x is
                // close to zero.
                body.tube([[px, py, pz, 1.6], [px + x * 7 + 4, py - 7, pz, 0.8]], { color: to, k: 0.8, steps: 1 }).tube([[px, py, pz, 1.6], [px - x * 7 - 4, py - 7, pz, 0.8]], { color: to, k: 0.8, steps: 1 });
            }
    }
    return body;
}
balloonLily.view = { yaw: 0.1, pitch: 0.08 };

// ---- six legs and more

/** As large as a grain of sand, with a spring under its tail. */
export function springtail({ color = "#6a8cf4", to = "#b8ccff", spot = "#ffe07a" } = {}) {
    const body = new Body(), dark = darker(color, 0.4);
    body.both(side => {
        // The front legs reach forwards, the middle ones go almost straight out and the hind ones
        // reach back.
        for (const [x, reach] of [[20, 8], [10, 1], [0, -7]])
            body.tube([[x, 16, 8 * side, 3], [x + reach, 14, 18 * side, 2.4], [x + reach + 2, 1.4, 21 * side, 1.8]], { color: dark, k: 1, steps: 1 });
        // The two prongs of the spring start under the rear and run backwards along the ground,
        // drifting apart from 3 to 9.
        body.tube([[-36, 16, 3 * side, 3.4], [-52, 5, 6 * side, 2.6], [-70, 1.4, 9 * side, 1.2]], { color: spot, to: lighter(spot, 0.4), k: 2 });
        body.tube([[40, 36, 6 * side, 2.4], [52, 50, 10 * side, 2.2], [68, 54, 15 * side, 1.6]], { color: dark, to: color, k: 1 });
    });
    // Six segments, added from the rear. The sines lift and swell the ones in the middle, which
    // rounds the back.
    for (let i = 5; i >= 0; i--)
        body.ball([18 - i * 10, 23 + 2.5 * Math.sin(i * 0.7), 0], [9.5, 12 + 2.5 * Math.sin(i * 0.6), 12 + 2 * Math.sin(i * 0.6)], { color: i % 2 ? color : lighter(color, 0.14), to: mix(color, to, 0.4), k: 2.5 });
    body.ball([34, 28, 0], [14, 13, 13], { color: lighter(color, 0.1), to, k: 3 });
    // The spots use the same step of 10 as the segments, shifted by 4, and lie high on either
    // side.
    for (let i = 0; i < 5; i++)
        body.both(side => body.paint([14 - i * 10, 32, 8 * side], [3.2, 3, 6], { color: spot, k: 1.4, share: 0.9 }));
    body.both(side => body.eye([39, 31, 10 * side], 4, { side, white: "#ffffff" }));
    smile(body, [[47, 25, 3, 0.7], [43, 22.5, 7, 0.7], [37, 23, 11, 0.7]], dark);
    return cheek(body, 33, 24, 12, 2.6);
}
springtail.view = { yaw: 0.45, pitch: 0.16 };

/** Here before everybody else, and not impressed. */
export function cockroach({ color = "#b8522e", shield = "#ffc27a", dark = "#4a2030" } = {}) {
    const body = new Body();
    body.both(side => {
        // out is how far the foot stands before or behind the hip. The knee gets half of it, so
        // front legs reach forwards and hind legs back.
        for (const [x, out] of [[18, 14], [2, -4], [-14, -22]]) {
            body.tube([[x, 9, 12 * side, 3.4], [x + out * 0.5, 13, 28 * side, 2.8], [x + out, 1.2, 40 * side, 1.4]], { color: dark, k: 1, steps: 1 });
            // Two bristles on the shin, at 0.3 and 0.6 of the way from knee to foot. The terms
            // repeat the knee and foot of the tube above: for the front leg, t = 0.6 gives x = 18
            // + 14 * 0.8 = 29.2, y = 5.8, z = 35.2. If the leg changes, they must change too.
            for (const t of [0.3, 0.6])
                body.tube([[x + out * (0.5 + t * 0.5), 13 - 12 * t, (28 + 12 * t) * side, 1], [x + out * (0.5 + t * 0.5) - 5, 14 - 12 * t, (29 + 12 * t) * side, 0.4]], { color: dark, steps: 1 });
        }
        body.tube([[44, 12, 4 * side, 1.5], [66, 28, 16 * side, 1.2], [56, 40, 34 * side, 0.9], [34, 44, 44 * side, 0.6]], { color: dark });
    });
    body.ball([-10, 11, 0], [42, 10.5, 23], { color: lighter(color, 0.12), to: darker(color, 0.1), wet: 0.85 });
    body.stripe([[22, 23, 0, 0.9], [-16, 24, 0, 1], [-50, 17, 0, 0.8]], { color: dark, k: 0.8 });
    // Four veins on each wing. They start close together behind the shield, spread towards the
    // middle of the back and draw together again at the end.
    body.both(side => [0, 1, 2, 3].forEach(i => body.stripe([[14 - i * 3, 20, (4 + i * 3) * side, 0.5], [-20 - i * 2, 20, (7 + i * 4) * side, 0.5], [-46 + i * 3, 15, (3 + i * 3) * side, 0.4]], { color: dark, k: 0.5, share: 0.5 })));
    // The shield lies over the front of the wings, with a darker patch on top; the head, added
    // next, looks out lower down and in front.
    body.ball([25, 14, 0], [17, 9.5, 20], { color: shield, to: darker(shield, 0.15), k: 1, wet: 0.7 }).paint([24, 23, 0], [9, 8, 11], { color, k: 2 });
    body.ball([41, 10, 0], [9, 8.6, 10], { color, k: 1.6 });
    return body.both(side => body.eye([44, 12, 7.4 * side], 3.6, { side, white: "#fff4dc" }));
}
// From fairly high up, so that shield and wings can be seen.
cockroach.view = { yaw: 0.5, pitch: 0.46 };

/** A shield with three eyes, in a puddle. */
export function tadpoleShrimp({ color = "#a8bc4a", to = "#e8ec9a", tail = "#e88a4a" } = {}) {
    const body = new Body();
    body.both(side => {
        // Nine pairs of legs. They reach farthest at i = 3, with 36, and shorten in both
        // directions, to 28 at the last pair, so their tips follow the curve of the shield.
        for (let i = 0; i < 9; i++)
            body.tube([[22 - i * 6, 5, 18 * side, 2], [20 - i * 7, 1.6, (36 - Math.abs(i - 3) * 1.6) * side, 1]], { color: tail, k: 0.6, steps: 1 });
        body.tube([[38, 6, 8 * side, 1.6], [54, 12, 16 * side, 1.2], [64, 9, 22 * side, 0.6]], { color: tail });
    });
    // The shield gets its notch at the rear first. The tail segments are added afterwards, because
    // they lie in that same space.
    body.ball([10, 9, 0], [38, 13, 31], { color: to, to: color, wet: 0.6 }).cut([-34, 14, 0], [18, 20, 13], { color: darker(color, 0.2), k: 4 });
    for (let i = 9; i >= 0; i--)
        body.ball([-14 - i * 5.4, 9, 0], [4.6, 7.6 - i * 0.4, 10 - i * 0.75], { color: i % 2 ? tail : lighter(tail, 0.22), k: 1 });
    // The two threads of the tail start near its last segment, at x = -62, and part from 3 to 18
    // on either side.
    body.both(side => body.tube([[-62, 9, 3 * side, 1.9], [-80, 14, 12 * side, 1.4], [-98, 9, 18 * side, 0.6]], { color: darker(tail, 0.15) }));
    body.stripe([[34, 19, 0, 1], [10, 22, 0, 1.2], [-12, 20, 0, 1]], { color: darker(color, 0.3), k: 1, share: 0.6 });
    body.both(side => body.stripe([[30, 16, 16 * side, 0.8], [6, 18, 20 * side, 0.9], [-18, 12, 22 * side, 0.8]], { color: darker(color, 0.25), k: 0.8, share: 0.5 }));
    for (const [x, z, r] of [[32, -9, 5.6], [32, 9, 5.6], [22, 0, 4]]) {
        // Works out the height of an eye on the sloping shield: lower towards the front and a
        // little lower to the sides. The small eye at x = 22 sits at 22, the two large ones at 22
        // - 4.2 - 0.9 = 16.9.
        const y = 22 - (x - 22) * 0.42 - Math.abs(z) * 0.1;
        // Pupil and glint move forwards and upwards, since this animal is looked at from above.
        body.ball([x, y, z], [r, r * 0.9, r], { color: "#fffbe8", wet: 1 }).ball([x + r * 0.5, y + r * 0.35, z + r * 0.2], r * 0.66, { color: "#1b1430", wet: 1 }).ball([x + r * 0.8, y + r * 0.85, z + r * 0.1], r * 0.22, { color: "#ffffff", glow: 1 });
    }
    return body;
}
tadpoleShrimp.view = { yaw: 0.5, pitch: 0.5 };

// ---- in the water

/** A shark. board: it carries one on its back, with bristles. jaws 0..1: how wide its mouth is open. */
export function shark({ color = "#6a8cd8", belly = "#f4f8ff", fin = darker(color, 0.18), bulk = 1, board = null, jaws = 0 } = {}) {
    // bulk thickens the body, with height and width multiplied by it and lengths along x left
    // alone. The colour of the fins, if none is given, is derived from the body colour that was
    // passed.
    const body = new Body(), b = bulk;
    body.tube([[92, 12, 0, 8 * b], [68, 9, 0, 19 * b], [30, 4, 0, 28 * b], [-14, 2, 0, 27 * b], [-62, 4, 0, 14 * b], [-108, 10, 0, 5.5]], { color, k: 0 });
    // Zero counts as shut: then there is no lower jaw, no cut and no teeth, and a smile is drawn
    // further down instead.
    if (jaws) {
        // The lower jaw keeps its rear end in place and drops more towards the front: with jaws =
        // 1 the tip sinks by 10, the middle by 6.
        body.tube([[40, -22 * b, 0, 13 * b], [62, -25 * b - 6 * jaws, 0, 10 * b], [76, -21 * b - 10 * jaws, 0, 5 * b]], { color: mix(color, belly, 0.7), to: belly, k: 7 });
        // The cut grows and sinks together with the jaw. Its tilt aside, it reaches from 2 * jaws
        // at the top to -18 * bulk - 8 * jaws at the bottom, so opening wider works mostly
        // downwards.
        body.cut([86, -9 * b - 3 * jaws, 0], [40, 9 * b + 5 * jaws, 50], { color: "#a82a50", k: 3, angle: 0.16 });
    }
    // The belly is painted after jaw and cut, so it covers the lower jaw as well.
    body.paint([6, -38 * b, 0], [112, 31 * b, 60], { color: belly, k: 5 });
    if (jaws)
        body.both(side => {
            for (let i = 0; i < 7; i++) {
                // From the front tooth backwards: z widens from 7 to about 18, following the
                // muzzle, with the square term easing the curve. The teeth shrink from 8.5 to 4.9.
                const x = 87 - i * 6, z = (7 + i * 2.2 - i * i * 0.06) * b * side, big = 8.5 - i * 0.6;
                // The upper teeth have the thin end at the bottom. Those below have it on top,
                // stand 8 further back and sink with the jaw by 7 * jaws. The lower row leaves out
                // the foremost place.
                body.cone([x, 0.5 * b - i * 0.7 - big, z], big + 2, 0.3, 2.7, { color: "#ffffff", round: 0.2, k: 0.4 });
                if (i)
                    body.cone([x - 8, -20.5 * b - 7 * jaws + i * 0.6, z * 0.86], big, 2.6, 0.3, { color: "#ffffff", round: 0.2, k: 0.4 });
            }
        });
    // The board takes the place of the back fin: a stem, a plate on top, fifteen pairs of bristles
    // on the plate and seven single ones along the head. Without a board the ordinary fin is
    // built.
    if (board) {
        body.tube([[16, 24, 0, 12], [8, 44, 0, 8], [6, 58, 0, 9]], { color, to: board, flat: 1.5, k: 6 });
        body.tube([[-22, 64, 0, 8], [8, 62, 0, 9], [38, 66, 0, 8]], { color: board, flat: 1.3, k: 3 });
        // The bristles are 4.8 apart, which takes them from x = -26 to 41 along the plate. Every
        // second one is 2 taller, which makes the row look rough.
        for (let i = 0; i < 15; i++)
            body.both(side => body.tube([[-26 + i * 4.8, 68, 3 * side, 1.8], [-27 + i * 4.8, 80 + (i % 2) * 2, 4 * side, 0.9]], { color: lighter(board, 0.6), k: 0.4, steps: 1 }));
        for (let i = 0; i < 7; i++)
            body.tube([[54 + i * 5, 29 - i * 1.7, 0, 2.4], [52 + i * 5, 37 - i * 1.9, 0, 0.8]], { color: lighter(board, 0.6), k: 0.6, steps: 1 });
    } else
        body.tube([[10, 24 * b, 0, 14], [-8, 50 * b, 0, 7], [-22, 64 * b, 0, 2.4]], { color, to: fin, flat: 2.8, k: 8 });
    body.tube([[-60, 14, 0, 7], [-76, 28, 0, 2]], { color, to: fin, flat: 2.4, k: 4, steps: 1 });
    // Two tubes from the root of the tail, the upper one twice as long as the lower or nearly so.
    body.tube([[-104, 10, 0, 8], [-124, 36, 0, 6], [-142, 60, 0, 2]], { color, to: fin, flat: 2.6, k: 5 }).tube([[-104, 9, 0, 7], [-118, -14, 0, 5], [-130, -28, 0, 2]], { color, to: fin, flat: 2.6, k: 5 });
    body.both(side => {
        body.tube([[22, -13 * b, 23 * b * side, 11], [2, -34 * b, 42 * b * side, 7], [-16, -46 * b, 56 * b * side, 3]], { color, to: fin, flat: 2.4, k: 6 });
        // Four gill slits, 7 apart. The middle of each lies 3 further back than its ends, so they
        // bow towards the tail.
        for (const i of [0, 1, 2, 3])
            body.stripe([[28 - i * 7, 14 * b, 25 * b * side, 1], [25 - i * 7, 4, 28 * b * side, 1], [28 - i * 7, -7 * b, 27 * b * side, 1]], { color: darker(color, 0.4), k: 0.8 });
        body.eye([65, 15 * b, 17 * b * side], jaws ? 4.6 : 5.2, { side, white: jaws ? null : "#ffffff" });
        // An open mouth goes with a heavy brow, a shut one with the smile. The smile is asked for
        // once per side with the sign of z turned, so that it finds the skin on that side.
        if (jaws)
            body.tube([[56, 22 * b, 18 * b * side, 2], [66, 21.5 * b, 18 * b * side, 2.6], [74, 18 * b, 15 * b * side, 1.6]], { color: darker(color, 0.3), k: 2 });
        else
            smile(body, [[95, 4, 5 * side, 1], [84, -3, 12 * side, 1], [70, -5, 19 * side, 1]], darker(color, 0.55));
    });
    return body;
}
shark.view = { yaw: 0.36, pitch: 0.06 };

/** Nobody knows what it is: eyes on a bar, and a trunk with teeth. */
export function tullyMonster({ color = "#e86ab0", belly = "#ffd8c8", dark = "#7a2a70", band = "#ffb04a" } = {}) {
    const body = new Body(), trunk = [[44, 2, 0, 7], [66, 14, 0, 5], [84, 4, 0, 4.6], [100, -8, 0, 4.6], [116, 2, 0, 4.4]];
    body.tube([[48, 2, 0, 8], [22, 0, 0, 16], [-16, 0, 0, 17], [-54, 3, 0, 9], [-72, 4, 0, 5]], { color, k: 0 });
    body.paint([-8, -18, 0], [70, 11, 30], { color: belly, k: 6, share: 0.85 });
    // Nine bands, 10 apart, alternating between the band colour and a darker body colour. They are
    // far wider than the body, so they run right round it.
    for (let i = 0; i < 9; i++)
        body.paint([26 - i * 10, 4, 0], [2.2, 26, 40], { color: i % 2 ? darker(color, 0.2) : band, k: 1.6, share: 0.5, angle: 0.12 });
    body.tube([[-62, 4, 0, 9], [-84, 22, 0, 6], [-94, 34, 0, 2]], { color: band, to: lighter(band, 0.4), flat: 2.6, k: 4 }).tube([[-62, 4, 0, 9], [-84, -14, 0, 6], [-94, -24, 0, 2]], { color: band, to: lighter(band, 0.4), flat: 2.6, k: 4 });
    body.tube(trunk, { color, to: lighter(color, 0.25), k: 4 });
    // The trunk ends at x = 116, and both jaws start just inside it, at 114, from one shared
    // point.
    body.tube([[114, 0, 0, 4.8], [128, 14, 0, 5], [144, 10, 0, 1.6]], { color: lighter(color, 0.25), k: 2 }).tube([[114, 0, 0, 4.8], [128, -10, 0, 5], [144, -4, 0, 1.6]], { color: lighter(color, 0.25), k: 2 });
    for (const x of [127, 133, 139]) {
        // The upper tooth tapers downwards and ends at y = 4, the lower one upwards and ends at y
        // = 0, so a gap of 4 stays open between the rows.
        body.cone([x, 4, 1], 6, 0.3, 1.5, { color: "#ffffff", round: 0.1 }).cone([x, -6, 1], 6, 1.5, 0.3, { color: "#ffffff", round: 0.1 });
    }
    // The bar passes through the back at x = 22, slightly lower in the middle. The eyes are put on
    // its ends, 2 beyond the last points.
    body.tube([[22, 22, -34, 2.8], [22, 20, 0, 3.6], [22, 22, 34, 2.8]], { color: dark, k: 3 });
    for (const side of [-1, 1]) {
        const [x, y, z] = [22, 23, 36 * side];
        // Built by hand for both sides, with the pupil moved towards the viewer on each, so the
        // far eye looks the same way as the near one.
        body.ball([x, y, z], 9, { color: "#fffaf0", wet: 1 }).ball([x + 3, y + 0.6, z + 4.6], [5.8, 6.2, 5], { color: "#1b1430", wet: 1 }).ball([x + 1.4, y + 3.4, z + 9], 1.7, { color: "#ffffff", glow: 1 });
    }
    return body;
}
tullyMonster.view = { yaw: 0.42, pitch: 0.2 };

/** A salamander whose head is a wing. */
export function boomerang({ color = "#4fb4a0", belly = "#ffe8b0", edge = "#ff9a4a" } = {}) {
    // The body comes finished from crawler. Head and eyes are then placed by fixed numbers, so
    // they have to be checked whenever the proportions passed here change.
    const body = animals.crawler({ color, belly, spot: darker(color, 0.3), tail: 0.6, thick: 1.15, snout: 0.6 });
    // The head is a single tube laid across the body from z = -60 to 60. Its tips lie 38 further
    // back than its middle, and the upright axis makes it thin in height.
    body.tube([[10, 25, -60, 3], [30, 25, -36, 9], [48, 25, -12, 13], [48, 25, 12, 13], [30, 25, 36, 9], [10, 25, 60, 3]], { color: lighter(color, 0.06), flat: 1.5, axis: [0, 1, 0], k: 5 });
    // The bright edge follows the same sweep about 10 further forwards in the middle and slightly
    // above the head.
    body.stripe([[16, 33, 56, 2], [38, 34, 34, 2.4], [58, 31, 10, 2.4], [58, 31, -10, 2.4], [38, 34, -34, 2.4], [16, 33, -56, 2]], { color: edge, k: 2.4, share: 0.75 });
    for (const side of [-1, 1]) {
        const [x, y, z] = [50, 36, 9 * side];
        body.ball([x, y - 1, z], [6, 5, 6], { color, k: 2 }).ball([x + 1.6, y + 2, z + 1.6], 5, { color: "#fffaf0", wet: 1 }).ball([x + 3.8, y + 3, z + 3.4], 3.3, { color: "#1b1430", wet: 1 }).ball([x + 4.6, y + 5.4, z + 5], 1.1, { color: "#ffffff", glow: 1 });
    }
    return body;
}
// Turned far and seen from above; from the side the wing would be seen end on.
boomerang.view = { yaw: 1, pitch: 0.62 };

/** The largest fish of all, on a diet of shrimps. */
export function greatFish({ color = "#3f7ad8", belly = "#fff0e0", fin = "#ff9a5a", shrimp = "#ff7a90" } = {}) {
    const body = new Body();
    body.tube([[74, 2, 0, 25], [36, 2, 0, 36], [-16, 4, 0, 31], [-70, 6, 0, 13], [-98, 7, 0, 6]], { color, k: 0 });
    // The lower jaw comes forward to x = 92, farther than the upper body's last point at 74, which
    // makes the mouth stand open in front.
    body.tube([[48, -22, 0, 18], [78, -30, 0, 13], [92, -26, 0, 8]], { color: mix(color, belly, 0.7), to: belly, k: 10 });
    // The cut reaches from about x = 68 forwards past the snout, so the mouth is open at the front
    // and not just hollow.
    body.cut([104, -7, 0], [36, 15, 27], { color: "#8a2a58", k: 4, angle: 0.1 });
    body.paint([0, -42, 0], [100, 26, 60], { color: belly, k: 9 });
    // Five thin bars stand in the opened mouth, side by side from z = -14 to 14. They come after
    // the cut because they fill part of its space.
    for (let i = 0; i < 5; i++)
        body.tube([[84 - i * 2, 6, -14 + i * 7, 1.4], [82 - i * 2, -20, -14 + i * 7, 1.4]], { color: "#ffd8c8", steps: 1 });
    body.tube([[-92, 7, 0, 9], [-116, 36, 0, 8], [-128, 62, 0, 2]], { color, to: fin, flat: 3, k: 5 }).tube([[-92, 7, 0, 9], [-114, -20, 0, 8], [-124, -44, 0, 2]], { color, to: fin, flat: 3, k: 5 });
    body.tube([[4, 32, 0, 12], [-18, 52, 0, 7], [-38, 54, 0, 2]], { color, to: fin, flat: 3, k: 7 });
    body.both(side => {
        body.tube([[28, -20, 31 * side, 11], [0, -40, 52 * side, 8], [-26, -52, 66 * side, 2.4]], { color, to: fin, flat: 2.6, k: 6 });
        for (const i of [0, 1, 2])
            body.stripe([[46 - i * 8, 22, 25 * side, 1.2], [41 - i * 8, 2, 36 * side, 1.4], [46 - i * 8, -18, 30 * side, 1.2]], { color: darker(color, 0.4), k: 1 });
        // Spots as x, y and radius. They reach 14 in depth around z = 26, which lets them meet the
        // skin where the body is narrower as well.
        for (const [x, y, r] of [[14, 22, 4.6], [-4, 18, 5.6], [-22, 22, 4.2], [-38, 14, 4.6], [2, 6, 3.6], [-20, 6, 3.8], [-54, 15, 3]])
            body.paint([x, y, 26 * side], [r * 1.2, r, 14], { color: lighter(color, 0.45), k: 1.8, share: 0.75 });
        body.eye([72, 13, 22 * side], 5.2, { side, white: "#ffffff" });
    });
    // Four shrimps before the open mouth. Each is a bent tube with one eye on the side of the
    // viewer, placed around its own x, y and z.
    for (const [x, y, z] of [[124, 8, 6], [132, -12, 0], [118, -26, 10], [144, -2, 8]]) {
        body.tube([[x - 6, y - 2, z, 1], [x - 2, y + 2.6, z, 2.3], [x + 3, y + 1.6, z, 2.6], [x + 6, y - 3, z, 1.4]], { color: shrimp, to: lighter(shrimp, 0.3) });
        body.ball([x + 4.4, y + 2, z + 2], 0.9, { color: "#2a1430" });
    }
    return body;
}
greatFish.view = { yaw: 0.42, pitch: 0.06 };

// ---- on land and in the air

/** Low on its feet, with the tail of a beaver. */
export function swimmer({ color = "#a8663e", belly = "#ffd8a8", tail = "#6a5a7a" } = {}) {
    const body = new Body(), deep = darker(color, 0.2);
    // The upright axis flattens the tail from above into a paddle. Its colour starts as a mixture
    // with the fur, so that the join does not show as a hard edge.
    body.tube([[-34, 14, 0, 11], [-58, 10, 0, 16], [-88, 8, 0, 15], [-102, 8, 0, 7]], { color: mix(color, tail, 0.6), to: tail, flat: 2.6, axis: [0, 1, 0], k: 4 });
    // Two lines per step, leaning opposite ways. Each runs from one edge of the tail to the other
    // while moving 22 forwards, so that they cross into a net. At i = 0 they go from x = -74 to
    // -52.
    for (let i = -3; i <= 3; i++)
        for (const lean of [-1, 1])
            body.stripe([[-62 + i * 9 - 12, 14, -14 * lean, 0.9], [-62 + i * 9 + 10, 15, 14 * lean, 0.9]], { color: darker(tail, 0.35), k: 0.6, share: 0.6, steps: 1 });
    body.both(side => {
        for (const [x, toe] of [[24, 7], [-20, 8]]) {
            // Legs on the far side are darker, which keeps them apart from the near ones in the
            // picture. Other plans with legs do the same.
            body.tube([[x, 14, 11 * side, 8.5], [x + 2, 5, 17 * side, 5.4]], { color: side < 0 ? deep : color, k: 4, steps: 1 });
            // Three toes start from one point of the foot and spread by 4 to either side.
            for (const out of [-4, 0, 4])
                body.tube([[x + 3, 3.4, 17 * side, 3], [x + toe + 4, 2, 17 * side + out, 1.7]], { color: tail, k: 1, steps: 1 });
        }
    });
    body.tube([[42, 30, 0, 13], [24, 23, 0, 16], [-8, 20, 0, 19], [-34, 16, 0, 12]], { color, k: 5 });
    body.ball([49, 35, 0], [16, 13.5, 14], { color: lighter(color, 0.06), k: 6 }).ball([62, 31, 0], [9.5, 7.4, 8.6], { color: belly, k: 5 }).ball([70, 33.4, 0], [3.2, 2.8, 3.6], { color: "#3a1a2a", wet: 0.9 });
    body.paint([6, 4, 0], [52, 11, 24], { color: belly, k: 5, share: 0.8 });
    body.both(side => {
        body.ball([42, 46, 8.6 * side], [3.4, 4.4, 4.4], { color: deep, k: 1.4 });
        body.eye([55, 39, 10.6 * side], 3.4, { side });
        // Whiskers share a root and end at heights 27, 30.5 and 34, far out to the side.
        for (const up of [-2, 1.5, 5])
            body.tube([[64, 30, 7 * side, 0.6], [66, 29 + up, 20 * side, 0.3]], { color: "#fff4e0", steps: 1 });
    });
    return cheek(body, 50, 31, 13, 3);
}
swimmer.view = { yaw: 0.52, pitch: 0.2 };

/** Two tusks, a beak, and a friendly barrel between four short legs. */
export function barrel({ color = "#d8789a", belly = "#ffe0d0", dark = "#8a3a68" } = {}) {
    const body = new Body();
    // The hips lie further in than the feet, at 0.7 of their distance, so that the legs come out
    // from under the belly. The body is added after them.
    for (const side of [-1, 1])
        for (const [x, out] of [[-30, 22], [32, 24]]) {
            const tone = side < 0 ? darker(color, 0.18) : color;
            body.tube([[x, 38, out * 0.7 * side, 19], [x + 3, 20, out * side, 13], [x + 3, 9, out * side, 11]], { color: tone, k: 7 });
            // The outer toes stand 1.8 further back than the middle one, which rounds the front of
            // the foot.
            for (const toe of [-6, 0, 6])
                body.ball([x + 13 - Math.abs(toe) * 0.3, 4, out * side + toe], [4, 3.4, 3], { color: "#fff0d8", k: 1 });
        }
    body.ball([-2, 50, 0], [54, 33, 34], { color, to: mix(color, belly, 0.4), k: 10 });
    body.tube([[-48, 54, 0, 13], [-66, 44, 0, 7], [-76, 40, 0, 2.4]], { color, k: 8 });
    // A short, thick neck reaches from inside the barrel into the head, so the two balls are
    // joined without a waist.
    body.tube([[34, 56, 0, 27], [60, 66, 0, 24]], { color, k: 12, steps: 1 });
    body.ball([66, 70, 0], [27, 25, 26], { color: lighter(color, 0.06), k: 8 });
    // The beak bends downwards from the head, ending at y = 42. The nostrils painted on it further
    // down depend on this place.
    body.tube([[80, 64, 0, 17], [92, 52, 0, 12], [93, 42, 0, 6]], { color: mix(color, dark, 0.3), to: dark, k: 7 });
    body.paint([0, 22, 0], [50, 11, 44], { color: belly, k: 8, share: 0.8 });
    // Spots as x, y and radius, set on both sides. They are 14 deep around z = 27, so they reach
    // the skin although the barrel curves away.
    for (const [x, y, r] of [[-30, 70, 7], [-8, 76, 8], [14, 74, 7], [-20, 56, 5.5], [4, 58, 6], [-42, 58, 5], [26, 60, 5]])
        body.both(side => body.paint([x, y, 27 * side], [r * 1.2, r, 14], { color: darker(color, 0.26), k: 2.6, share: 0.5 }));
    body.both(side => {
        // The tusks run from beside the beak down to y = 29, thinning from 5.4 to 1.2.
        body.tube([[82, 56, 15 * side, 5.4], [87, 42, 18 * side, 4.4], [88, 29, 18 * side, 1.2]], { color: "#fffaf0", to: "#ffe8c0", k: 1.2, wet: 0.6 });
        body.eye([74, 78, 21 * side], 6, { side, white: "#ffffff" });
        body.paint([97, 60, 6 * side], [3, 2, 5], { color: darker(dark, 0.3), k: 0.8 });
    });
    return cheek(body, 66, 62, 25, 5);
}
barrel.view = { yaw: 0.46, pitch: 0.06 };

/** Three horns and a shield, for nothing but salad. */
export function threeHorns({ color = "#f09a4a", belly = "#ffe8b8", frill = "#ff5a6a", stud = "#ffe08a", horn = "#fff6e0" } = {}) {
    const body = new Body();
    for (const side of [-1, 1])
        for (const [x, out, up] of [[-34, 21, 48], [30, 20, 42]]) {
            const tone = side < 0 ? darker(color, 0.18) : color;
            body.tube([[x, up, out * 0.7 * side, 20], [x + 2, 24, out * side, 13], [x + 1, 9, out * side, 11.5]], { color: tone, k: 7 });
            for (const toe of [-6, 0, 6])
                body.ball([x + 11 - Math.abs(toe) * 0.3, 4, out * side + toe], [4, 3.4, 3], { color: horn, k: 1 });
        }
    body.ball([-6, 62, 0], [54, 34, 32], { color, to: mix(color, belly, 0.4), k: 10 });
    body.tube([[-46, 64, 0, 20], [-78, 50, 0, 10], [-104, 46, 0, 2.6]], { color, k: 10 });
    body.tube([[34, 62, 0, 24], [58, 64, 0, 20]], { color, k: 10, steps: 1 });
    // The frill is a ball squeezed to 9 along x and tilted back by 0.42. The studs below repeat
    // that tilt in numbers.
    body.ball([54, 84, 0], [9, 38, 43], { color: frill, to: mix(frill, color, 0.5), k: 5, angle: 0.42 });
    for (let i = 0; i < 11; i++) {
        // Eleven studs run along the upper edge, going 0.25 past a half circle at both ends. The
        // factors 0.4 and 0.92 are close to the sine and cosine of 0.42, the tilt of the frill.
        // The middle stud has y = 37 and z = 0 and so lands at x = 39.2, height 118. A new tilt
        // needs new factors.
        const a = -0.25 + i / 10 * (Math.PI + 0.5), y = Math.sin(a) * 37, z = Math.cos(a) * 42;
        body.ball([54 - y * 0.4, 84 + y * 0.92, z], 5, { color: stud, k: 1.4 });
    }
    body.ball([76, 68, 0], [25, 19, 19], { color: lighter(color, 0.06), k: 7 });
    body.tube([[92, 63, 0, 14], [106, 56, 0, 9], [109, 47, 0, 4]], { color: mix(color, horn, 0.4), to: darker(horn, 0.2), k: 6 });
    // The nose horn stands alone in the middle; the two long ones over the eyes are added in the
    // mirrored part below.
    body.tube([[98, 72, 0, 6.4], [108, 90, 0, 1]], { color: horn, k: 2, steps: 1 });
    body.paint([-2, 33, 0], [50, 12, 44], { color: belly, k: 8, share: 0.8 });
    for (const [x, y, r] of [[-32, 82, 6], [-10, 88, 7], [12, 86, 6], [-22, 68, 5], [2, 70, 5.4], [-46, 68, 4.4]])
        body.both(side => body.paint([x, y, 26 * side], [r * 1.2, r, 14], { color: darker(color, 0.26), k: 2.6, share: 0.5 }));
    body.both(side => {
        body.tube([[78, 82, 10 * side, 7], [94, 104, 15 * side, 5], [116, 118, 17 * side, 0.9]], { color: lighter(horn, 0.3), to: horn, k: 2.4 });
        body.eye([82, 73, 16 * side], 4.6, { side, white: "#fffbe8" });
        // Drawn on both sides, after the beak and head whose skin it needs.
        smile(body, [[106, 52, 4 * side, 1], [96, 52, 10 * side, 1], [84, 56, 17 * side, 1]], darker(color, 0.55));
    });
    return cheek(body, 80, 61, 17, 3.6);
}
threeHorns.view = { yaw: 0.5, pitch: 0.06 };

/** Plates on its back, four spikes at the end of its tail, and a very small head. */
export function plated({ color = "#4aa86a", belly = "#e8f0a0", plate = "#ff6a3e", tip = "#ffd45a" } = {}) {
    // The spine gives the line on which the plates stand, from the neck to the tail. It is
    // separate from the tubes of the body, so moving the back means changing both.
    const body = new Body(), spine = [[78, 50], [56, 70], [28, 92], [-4, 102], [-34, 96], [-62, 78], [-88, 66]];
    for (let i = 0; i < 15; i++) {
        // Plates grow from 0.42 to 1.04 near the middle and shrink again. Math.min stops the angle
        // at π: beyond it the sine turns negative, and a negative number to the power 1.2 is NaN.
        // Odd and even plates stand on opposite sides of the spine, and lean tips them forwards by
        // 7 at the neck and back by 7 at the tail.
        const t = i / 14, [x, y] = along(spine, t), big = 0.42 + 0.62 * Math.sin(Math.PI * Math.min(1, t * 1.04)) ** 1.2, z = i % 2 ? 7 : -7, lean = (0.5 - t) * 14;
        body.tube([[x, y - 6, z, 7 * big], [x + lean * 0.4, y + 13 * big, z * 1.3, 12.5 * big], [x + lean, y + 38 * big, z * 1.5, 1.2]], { color: darker(plate, 0.1), to: tip, flat: 3.4, k: 1.4 });
    }
    for (const side of [-1, 1]) {
        const tone = side < 0 ? darker(color, 0.18) : color;
        // The hind leg starts at 62 and is thicker; the front leg starts at 50. This lets the back
        // slope down towards the small head.
        body.tube([[-28, 62, 17 * side, 23], [-22, 34, 21 * side, 14], [-28, 10, 21 * side, 11.5]], { color: tone, k: 8 });
        body.tube([[36, 50, 15 * side, 17], [34, 26, 19 * side, 11.5], [36, 9, 19 * side, 10]], { color: tone, k: 8 });
        for (const x of [-28, 36])
            for (const toe of [-5, 1, 7])
                body.ball([x + toe + 4, 4, 21 * side + 6 - Math.abs(toe)], [3.6, 3.2, 3.6], { color: "#fff0c8", k: 1 });
    }
    body.ball([-4, 66, 0], [52, 34, 30], { color, to: mix(color, belly, 0.35), k: 10 });
    // The tail ends higher than its middle, at 62 against 54, and carries the spikes set on it
    // below.
    body.tube([[-40, 70, 0, 24], [-76, 56, 0, 13], [-112, 54, 0, 7], [-138, 62, 0, 3.4]], { color, k: 12 });
    body.tube([[36, 60, 0, 23], [64, 42, 0, 13], [82, 36, 0, 10]], { color, k: 12 });
    body.ball([92, 35, 0], [17, 11.5, 11], { color: lighter(color, 0.06), k: 6 }).ball([105, 31, 0], [10, 7, 8], { color: mix(color, belly, 0.55), k: 5 });
    body.paint([4, 34, 0], [54, 13, 40], { color: belly, k: 8, share: 0.75 });
    // Two places on the tail with one spike on each side make the four. They point back and
    // outwards, and the second pair sits 3 higher because the tail rises there.
    for (const [x, up] of [[-122, 0], [-134, 3]])
        body.both(side => body.tube([[x, 58 + up, 3 * side, 3.4], [x - 14, 82 + up, 24 * side, 0.8]], { color: "#fff4d8", k: 1, steps: 1 }));
    for (const [x, y, r] of [[-30, 80, 6], [-8, 84, 7], [14, 78, 6], [-48, 68, 5], [34, 66, 5], [-18, 66, 4.4], [4, 66, 4.4]])
        body.both(side => body.paint([x, y, 24 * side], [r * 1.2, r, 13], { color: darker(color, 0.28), k: 2.4, share: 0.6 }));
    body.both(side => {
        body.eye([95, 39, 9.6 * side], 3.9, { side, white: "#fffbe8" });
        smile(body, [[114, 30, 3 * side, 0.9], [105, 27, 8 * side, 0.9], [95, 29, 11 * side, 0.9]], darker(color, 0.55));
    });
    return cheek(body, 98, 31, 10, 3);
}
plated.view = { yaw: 0.4, pitch: 0.08 };

/** As tall as a giraffe, folded up on its wrists. */
export function tallFlyer({ color = "#e8703e", pale = "#fff0d0", wing = "#8a4a9a", crest = "#ff3e5a", beak = "#ffc84a" } = {}) {
    const body = new Body();
    for (const side of [-1, 1]) {
        // Both the fur and the wing skin get a darker tone on the far side.
        const tone = side < 0 ? darker(color, 0.2) : color, skin = side < 0 ? darker(wing, 0.15) : wing;
        for (let i = 0; i < 9; i++) { // the folded skin of the wing
            const t = i / 8;
            // Nine flat strips stand for the folded skin. Their upper ends climb from (34, 60) to
            // (-36, 116), close along the finger that is added next; their lower ends stay by the
            // body. Moving the finger means moving these ends.
            body.tube([[34 - t * 70, 60 + t * 56, 19 * side, 5], [12 - t * 40, 50 + t * 34, 13 * side, 5]], { color: skin, to: lighter(skin, 0.2), flat: 2.4, k: 2, steps: 1 });
        }
        body.tube([[36, 56, 19 * side, 4.6], [2, 88, 21 * side, 3.6], [-48, 128, 17 * side, 1.2]], { color: tone, k: 2 });
        // The arm goes from the shoulder down to the wrist and on to the ground at x = 37. The
        // long wing finger starts near the same wrist, at height 56, and points back and up.
        body.tube([[22, 96, 12 * side, 10], [40, 74, 19 * side, 7], [35, 54, 19 * side, 6], [37, 6, 18 * side, 4]], { color: tone, k: 4, steps: 3 });
        for (const out of [-7, 0, 7])
            body.tube([[37, 4, 18 * side, 3.2], [48, 2, 18 * side + out, 1.6]], { color: darker(color, 0.3), k: 1, steps: 1 });
        body.tube([[-18, 74, 9 * side, 11], [-8, 44, 12 * side, 6.4], [-20, 6, 11 * side, 4]], { color: tone, k: 5, steps: 3 });
        body.tube([[-20, 4, 11 * side, 4], [-8, 2.4, 12 * side, 2.4]], { color: darker(color, 0.3), k: 1, steps: 1 });
    }
    body.tube([[-30, 74, 0, 10], [-4, 86, 0, 18], [22, 100, 0, 16]], { color, k: 6 });
    // The neck carries the head up to nearly 200, more than twice the height of the trunk's
    // middle.
    body.tube([[20, 102, 0, 15], [40, 132, 0, 10.5], [46, 168, 0, 9.5], [54, 190, 0, 10]], { color, to: pale, k: 8 });
    body.ball([60, 198, 0], [17, 13, 12], { color: pale, to: lighter(pale, 0.3), k: 6 });
    // Two tubes make the beak. The lower one is 10 shorter and darker, so the line between them
    // stays visible.
    body.tube([[62, 203, 0, 10], [100, 198, 0, 7], [150, 184, 0, 1.2]], { color: beak, to: darker(beak, 0.14), k: 3, steps: 3, flat: 1.3 }).tube([[62, 193, 0, 7], [100, 186, 0, 5], [140, 176, 0, 1]], { color: darker(beak, 0.06), to: darker(beak, 0.2), k: 1, steps: 3, flat: 1.3 });
    body.tube([[56, 208, 0, 9], [42, 226, 0, 8], [22, 238, 0, 2]], { color: crest, to: lighter(crest, 0.25), flat: 2.4, k: 5 });
    // Bands on the neck at points picked along its tube; they must follow if the neck is bent
    // differently.
    for (const [x, y] of [[36, 124], [42, 138], [44, 152], [45, 166]])
        body.paint([x, y, 0], [14, 2.6, 14], { color: darker(color, 0.25), k: 1.6, share: 0.55, angle: 0.2 });
    return body.both(side => body.eye([65, 202, 10.6 * side], 4, { side, white: "#ffffff" }));
}
tallFlyer.view = { yaw: 0.42, pitch: 0.04 };

/** A wing before the viewer: from the shoulder along the arm, down to an edge between its fingers. */
function spread(body, side, arm, edge, count, style) {
    // Counts up to and including count, so 21 gives 22 strips, with one at each end of the wing.
    for (let i = 0; i <= count; i++) {
        // Arm and edge are walked with the same share, though they may have different numbers of
        // points. In the bat, t = 0.5 is the third arm point (52, 74), and on the edge the middle
        // between (52, 24) and (62, 14), which is (57, 19).
        const t = i / count, [ax, ay] = along(arm, t), [ex, ey] = along(edge, t);
        // side mirrors x only, as the wings are spread across the picture. The tips lie 2 behind
        // the arm.
        body.tube([[ax * side, ay, 0, style.root], [ex * side, ey, -2, style.tip]], { color: style.color, to: style.to, flat: style.flat, k: style.k, steps: 1 });
    }
}

/** It can fly already; hearing in the dark comes later. */
export function firstBat({ color = "#9a62c8", belly = "#ffd0d8", skin = "#ff8ab0" } = {}) {
    // Only x and y, from the shoulder to the tip. Skin and arm bone share these points, and each
    // side mirrors them.
    const body = new Body(), arm = [[10, 46], [32, 66], [52, 74], [74, 70], [92, 58]];
    for (const side of [-1, 1]) {
        // The edge goes up and down, which gives the scalloped hem. Its low points at x = 34, 62
        // and 92 are where the fingers end.
        spread(body, side, arm, [[10, 18], [26, 22], [34, 10], [52, 24], [62, 14], [76, 32], [92, 32], [97, 52]], 21, { color: mix(skin, color, 0.35), to: skin, root: 3.6, tip: 3, flat: 2, k: 1.4 });
        // Three fingers from the wrist at (50, 74), ending 2 above the low points of the edge.
        // Change both together.
        for (const [x, y] of [[34, 12], [62, 16], [92, 34]])
            body.tube([[50 * side, 74, 1, 2.2], [x * side, y, 0, 1.2]], { color, k: 1, steps: 1 });
        // The bone lies 1 nearer to the viewer than the skin and thins from 5.4 to 1.4.
        body.tube(arm.map(([x, y], i) => [x * side, y, 1, 5.4 - i]), { color, k: 2 });
        body.tube([[50 * side, 74, 2, 2.6], [52 * side, 83, 4, 1]], { color: "#fff0d8", k: 1, steps: 1 });
        body.tube([[6 * side, 14, 2, 3], [8 * side, 3, 5, 1.6]], { color: darker(color, 0.3), k: 1, steps: 1 });
    }
    // The trunk covers the inner ends of both wings, which start at x = 10 while it is 17 wide.
    body.ball([0, 34, 2], [17, 23, 15], { color, k: 4 }).paint([0, 30, 17], [11, 17, 12], { color: belly, k: 5 });
    body.ball([0, 65, 6], [20, 18, 17], { color: lighter(color, 0.06), k: 5 });
    // Ears, eyes, cheeks and fangs are mirrored along x, because the bat faces the viewer. The
    // angle inside the ear changes its sign with the side.
    for (const side of [-1, 1]) {
        body.tube([[11 * side, 76, 4, 7], [18 * side, 96, 2, 5], [20 * side, 104, 1, 1.4]], { color, flat: 1.6, k: 3 }).paint([17 * side, 91, 10], [4, 11, 9], { color: skin, k: 2, angle: -0.2 * side });
        body.eye([8 * side, 67, 20], 5, { white: "#ffffff" });
        body.paint([14 * side, 58, 18], [4.4, 3, 8], { color: "#ff8a90", k: 2, share: 0.6 });
        // The thin end is at the bottom, so the fangs point down from the mouth.
        body.cone([3.4 * side, 50.5, 22], 4.6, 0.3, 1.4, { color: "#ffffff", round: 0.1 });
    }
    body.ball([0, 60, 23], [4, 2.8, 3], { color: "#5a2048", wet: 0.8, k: 0.6 });
    return smile(body, [[-6, 56, 22, 0.7], [0, 54, 23, 0.7], [6, 56, 22, 0.7]], "#4a1a40");
}
firstBat.view = { yaw: 0.12, pitch: 0.02 };

/** Six metres of wings. */
export function greatBird({ color = "#4a3a6a", pale = "#fff4ea", skin = "#ff6a70", beak = "#ffc048" } = {}) {
    // Shared by both rows of feathers and by the arm laid over them.
    const body = new Body(), arm = [[12, 58], [40, 80], [70, 88], [98, 84]];
    for (const side of [-1, 1]) {
        // Long, dark feathers, 17 on each side, with an edge that sweeps up towards the tip.
        spread(body, side, arm, [[16, 20], [40, 22], [66, 26], [92, 34], [116, 48], [128, 68], [130, 88]], 16, { color, to: darker(color, 0.25), root: 7, tip: 4.4, flat: 2.2, k: 0.8 });
        // A second, lighter row of 13 from the same arm. Its edge ends higher, so the long
        // feathers show below it.
        spread(body, side, arm, [[15, 42], [42, 54], [72, 62], [100, 68], [112, 82]], 12, { color: lighter(color, 0.3), to: mix(color, pale, 0.55), root: 6.6, tip: 4.6, flat: 1.3, k: 0.8 });
        body.tube(arm.map(([x, y], i) => [x * side, y, 2, 8 - i * 1.6]), { color: lighter(color, 0.14), k: 4 });
        body.tube([[9 * side, 16, 4, 6], [10 * side, 6, 6, 3.4]], { color: pale, to: beak, k: 2, steps: 1 });
        // Three toes from one point. The outer ones come 2.8 less far forwards, which rounds the
        // foot.
        for (const out of [-7, 0, 7])
            body.tube([[10 * side, 4.4, 6, 3], [10 * side + out, 2, 16 - Math.abs(out) * 0.4, 1.8]], { color: beak, k: 1, steps: 1 });
    }
    // Five tail feathers behind the body: close together at the root, 3 apart, and spread to 9
    // apart at the end.
    for (const x of [-2, -1, 0, 1, 2])
        body.tube([[x * 3, 22, -8, 6], [x * 9, 2, -16, 4]], { color: darker(color, 0.15), flat: 1.6, k: 1, steps: 1 });
    body.ball([0, 42, 2], [22, 30, 19], { color: lighter(color, 0.1), to: color, k: 5 });
    for (let i = 0; i < 9; i++) {
        // A collar of nine balls around the neck. Each is about 8 in size on a ring of 13 by 12,
        // so neighbours run into each other, and the sine makes the upper edge uneven.
        const a = i / 9 * Math.PI * 2;
        body.ball([Math.cos(a) * 13, 70 + 2 * Math.sin(i * 2), 4 + Math.sin(a) * 12], [8, 7.4, 8], { color: pale, k: 2 });
    }
    // The bare neck rises out of the collar and leans to the right, which puts the head at x = 5.
    body.tube([[0, 70, 6, 10], [4, 88, 12, 10]], { color: skin, k: 3, steps: 1 }).ball([5, 95, 14], [13.5, 12.5, 14], { color: lighter(skin, 0.1), to: skin, k: 4 });
    body.tube([[9, 93, 24, 7], [15, 91, 36, 6], [18, 82, 41, 2]], { color: beak, to: darker(beak, 0.2), k: 2 });
    for (const side of [-1, 1]) {
        // The eyes are spread around x = 6 and not around zero, because the head is off the
        // middle. The brows use the same 6.
        body.eye([6 + 8 * side, 99, 24], 3.8, { white: "#ffffff" });
        body.tube([[6 + 3 * side, 104, 25, 1.5], [6 + 12 * side, 105.5, 20, 1.6]], { color: darker(skin, 0.3), k: 1, steps: 1 });
    }
    return body;
}
greatBird.view = { yaw: 0.2, pitch: 0.04 };

/** Thirteen metres of snake, most of it asleep. */
export function greatSnake({ color = "#3fa45a", belly = "#fff0a0", mark = "#1f5a4a", edge = "#ffc04a" } = {}) {
    const body = new Body(), coil = [];
    for (let i = 0; i <= 34; i++) {
        // The coil winds about two and a half turns (34 * 0.47 = 16 radians) while its radius
        // shrinks from 66 to 40 and it climbs from 12 to 58. Depth is pressed to 0.72. The tail
        // tip at i = 0 is 3 thick, the next point 10, and from i = 6 on the body is 15.
        const a = i * 0.47 + 0.4, t = i / 34, wide = 66 - 26 * t;
        coil.push([Math.cos(a) * wide, 12 + 46 * t, Math.sin(a) * wide * 0.72, i ? 9 + 6 * Math.min(1, i / 6) : 3]);
    }
    // The last point of the coil is where the neck starts. Three more points lead from it to the
    // middle and up to y + 62, so the neck follows if the coil gets higher.
    const [x, y, z] = coil.at(-1);
    coil.push([x * 0.6 + 10, y + 20, z + 10, 14], [10, y + 42, 12, 13], [26, y + 62, 12, 12]);
    body.tube(coil, { color, steps: 2 });
    // Skips the thin tip of the tail and the last point, which is under the head.
    for (let i = 2; i < coil.length - 1; i++) {
        const [px, py, pz, r] = coil[i];
        // A bright patch first and a smaller dark one over it, which leaves a bright border. Both
        // are sized by the radius at that point.
        body.paint([px, py + r * 0.75, pz], [r * 0.62, r * 0.5, r * 0.62], { color: edge, k: 1.4 }).paint([px, py + r * 0.8, pz], [r * 0.42, r * 0.5, r * 0.42], { color: mark, k: 1 });
        // A second mark further from the axis of the coil: stretching x and z moves it to the
        // outer side of the body.
        body.paint([px * 1.18, py, pz * 1.3], [r * 0.3, r * 0.36, r * 0.5], { color: mark, k: 1, share: 0.8 });
    }
    // With the coil ending at y = 58, h is 128. Everything on the head is measured from it and
    // from the middle depth of 13.
    const h = y + 70;
    body.ball([40, h, 13], [25, 13.5, 18], { color: lighter(color, 0.08), k: 8, angle: -0.08 }).ball([58, h - 3, 13], [13, 8.6, 13], { color: lighter(color, 0.1), to: belly, k: 6 });
    body.paint([42, h - 12, 13], [32, 7, 24], { color: belly, k: 3 });
    // A stem and two thin tips that share the point (84, h - 8), where the tongue forks.
    body.tube([[68, h - 6, 14, 1.7], [84, h - 8, 16, 1.5]], { color: "#ff3e6a", steps: 1 }).tube([[84, h - 8, 16, 1.5], [93, h - 3, 20, 0.7]], { color: "#ff3e6a", steps: 1 }).tube([[84, h - 8, 16, 1.5], [94, h - 11, 14, 0.7]], { color: "#ff3e6a", steps: 1 });
    for (const side of [-1, 1]) {
        body.eye([46, h + 6, 13 + 15 * side], 5, { side, white: "#fff0a0" });
        smile(body, [[70, h - 6, 13 + 3 * side, 0.9], [58, h - 8, 13 + 12 * side, 0.9], [42, h - 5, 13 + 18 * side, 0.9]], mark);
    }
    return body;
}
greatSnake.view = { yaw: 0.24, pitch: 0.24 };

/** It screws itself into the ground. The screw stands beside it. */
export function digger({ color = "#b8764a", belly = "#ffe0b8", earth = "#f0b870" } = {}) {
    const body = new Body(), deep = darker(color, 0.25);
    const screw = [];
    for (let i = 0; i <= 26; i++)
        screw.push([-36 + Math.cos(i * 0.72) * 14, 6 + i * 3.5, Math.sin(i * 0.72) * 14, 7.6 - i * 0.08]);
    // About three turns around x = -36, starting at y = 6 and rising to 97, slightly thinner
    // towards the top. A flat mound of earth hides its foot.
    body.tube(screw, { color: darker(earth, 0.2), to: lighter(earth, 0.25), steps: 2, k: 1 }).ball([-36, 3, 0], [30, 6, 24], { color: earth, to: darker(earth, 0.2), k: 5 });
    body.tube([[6, 10, -8, 6], [-8, 5, -14, 3]], { color: deep, k: 2, steps: 1 });
    body.ball([22, 27, 0], [21, 25, 19], { color, to: deep, k: 4 }).paint([32, 26, 6], [14, 19, 18], { color: belly, k: 5 });
    body.both(side => {
        body.ball([28, 8, 13 * side], [13, 8, 8], { color, k: 3 }).ball([40, 4, 13 * side], [8, 3.6, 5], { color: "#e88a8a", k: 1.5 });
        // The arms come forwards and inwards, so the hands meet before the chest, at z = 9 on
        // either side. The claws start from that same point.
        body.tube([[28, 40, 14 * side, 6], [42, 34, 14 * side, 5], [50, 38, 9 * side, 3.6]], { color, k: 3 });
        for (const up of [-3, 0, 3])
            body.tube([[50, 38 + up, 9 * side, 1.8], [58, 40 + up, 8 * side, 0.7]], { color: "#fff0d8", steps: 1 });
    });
    body.ball([32, 64, 0], [20, 18, 18], { color: lighter(color, 0.06), k: 5 }).ball([47, 58, 0], [10, 8.5, 10.5], { color: belly, k: 5 }).ball([56, 62, 0], [3.4, 3, 4], { color: "#4a2030", wet: 0.9 });
    body.both(side => {
        // Two front teeth below the nose, one on each side of the middle.
        body.block([53.5, 49, 2.7 * side], [1.6, 5.4, 2.5], { color: "#ffffff", round: 1.2 });
        body.ball([22, 79, 11 * side], [4.4, 6, 5], { color: deep, to: "#ff9a9a", k: 1.4 });
        body.eye([41, 68, 14 * side], 4.4, { side });
    });
    return cheek(body, 38, 58, 17, 3.6);
}
digger.view = { yaw: 0.5, pitch: 0.1 };

/** An antelope with a nose that heats the air. */
export function saiga({ color = "#e0a860", belly = "#fff0d0", horn = "#ffce7a" } = {}) {
    // beast makes the whole body; the lines below add only what sets this animal apart, its nose
    // and horns.
    const body = animals.beast({ color, belly, bulk: 0.86, legs: 1.3, head: 0.96, neck: 0.7, snout: 0.7, ears: 0.5, tail: "short" });
    // The place on the head from which nose, horns and wrinkles are measured. It is a fixed number
    // and does not come from beast, so other legs, neck or head sizes above call for a new one.
    const [hx, hy] = [43, 85];
    // The nose goes forwards and then bends down by 22 from its start. The nostrils sit near its
    // lower end.
    body.tube([[hx + 4, hy + 3, 0, 10], [hx + 19, hy + 1, 0, 10.5], [hx + 27, hy - 9, 0, 9.6], [hx + 27, hy - 19, 0, 7]], { color: lighter(color, 0.14), to: lighter(belly, 0.2), k: 5 });
    body.both(side => {
        body.ball([hx + 31, hy - 22, 3.6 * side], [2.6, 3.4, 2.4], { color: "#4a2030", k: 0.6 });
        // The horns lean back by 9 and come forwards again at the tip. The tube and its rings use
        // the same points.
        const points = [[hx - 2, hy + 10, 5 * side, 3.6], [hx - 11, hy + 24, 10 * side, 3], [hx - 11, hy + 38, 11 * side, 2.4], [hx - 3, hy + 50, 7 * side, 0.8]];
        body.tube(points, { color: horn, to: lighter(horn, 0.5), k: 1 });
        for (let i = 0; i < 6; i++) {
            // Rings from 0.1 to 0.7 of the way up, so the tips stay smooth. The radius along the
            // line is not needed and is dropped.
            const [x, y, z] = along(points, 0.1 + i * 0.12);
            body.paint([x, y, z], [6, 0.9, 6], { color: darker(horn, 0.35), k: 0.6, share: 0.7 });
        }
        for (const i of [0, 1, 2])
            body.stripe([[hx + 14, hy + 7 - i * 4, 9 * side, 0.7], [hx + 24, hy + 2 - i * 5, 9.6 * side, 0.7]], { color: darker(color, 0.25), k: 0.6, share: 0.5, steps: 1 });
    });
    return body;
}
saiga.view = { yaw: 0.5, pitch: 0.06 };

/** Four tonnes of sloth, on its hind legs, at dinner. */
export function groundSloth({ color = "#b87a50", belly = "#f0c088", face = "#ffe6c4", claw = "#fff4dc" } = {}) {
    const body = new Body(), deep = darker(color, 0.2), leaf = "#5cc05a";
    // The tail lies on the ground behind, so the upright body rests on it and the two feet.
    body.tube([[-22, 34, 0, 22], [-50, 14, 0, 14], [-78, 8, 0, 7]], { color, to: deep, k: 10 });
    for (const side of [-1, 1]) {
        const tone = side < 0 ? deep : color;
        body.tube([[-6, 46, 19 * side, 24], [4, 24, 24 * side, 17], [2, 12, 24 * side, 13]], { color: tone, k: 8 });
        body.ball([12, 7, 24 * side], [18, 7, 10], { color: deep, k: 3 });
        // Three claws on each foot, side by side and pointing forwards.
        for (const out of [-6, 0, 6])
            body.tube([[26, 6, 24 * side + out, 3.4], [38, 3, 24 * side + out, 1]], { color: claw, k: 1, steps: 1 });
    }
    body.tube([[-4, 48, 0, 34], [2, 88, 0, 30], [12, 122, 0, 21]], { color, k: 8 });
    // The paint reaches deep into the front of the trunk from x = 30, so the back keeps the darker
    // fur.
    body.paint([30, 74, 0], [22, 44, 34], { color: belly, k: 12, share: 0.75 });
    body.ball([22, 142, 0], [23, 20, 20], { color, k: 8 }).ball([31, 139, 0], [16, 14.5, 16.5], { color: face, k: 3 }).ball([45, 133, 0], [9, 7.4, 9], { color: face, k: 5 }).ball([53, 136, 0], [3.8, 3.2, 4.8], { color: "#4a2a30", wet: 0.9 });
    body.tube([[74, 96, 10, 2.6], [80, 140, 8, 2.4], [76, 178, 4, 1.6]], { color: "#8a5a4a", to: leaf });
    // Nine leaves climb the stem, 8 apart from y = 112 to 176, by turns on the right and on the
    // left, each tilted to its own side.
    for (let i = 0; i < 9; i++)
        body.ball([78 + (i % 2 ? 11 : -9), 112 + i * 8, 8 + (i % 3) * 2], [10, 5, 2.6], { color: lighter(leaf, 0.25), to: leaf, angle: i % 2 ? 0.6 : -0.6, k: 1 });
    for (const side of [-1, 1]) {
        const tone = side < 0 ? deep : lighter(color, 0.05);
        // The far arm reaches higher than the near one, by 12 at the elbow and 14 at the hand. The
        // claws below add the same 14; both have to change together or the claws leave the hand.
        body.tube([[14, 112, 20 * side, 14], [40, 98 + (side < 0 ? 12 : 0), 30 * side, 11.5], [62, 116 + (side < 0 ? 14 : 0), 18 * side, 9.5]], { color: tone, k: 5 });
        for (const up of [-6, 0, 6])
            body.tube([[66, 118 + up + (side < 0 ? 14 : 0), 17 * side, 3], [80, 124 + up + (side < 0 ? 14 : 0), 14 * side, 2.4], [87, 117 + up + (side < 0 ? 14 : 0), 12 * side, 0.8]], { color: claw, k: 1 });
        // The dark patch is painted first, so that the eye lies on top of it.
        body.paint([36, 143, 15 * side], [8, 4.6, 9], { color: darker(color, 0.4), k: 1.8, angle: -0.3 });
        body.eye([38, 144, 13 * side], 3.6, { side });
        body.ball([12, 153, 17 * side], [4, 5, 4], { color: deep, k: 2 });
    }
    return smile(body, [[53, 130, 3, 0.9], [46, 126.5, 7, 0.9], [39, 128, 12, 0.9]], "#6a3a3a");
}
groundSloth.view = { yaw: 0.42, pitch: 0.04 };

/** A cat. fangs 0..1; bob: a short tail and strong shoulders; stripes or spots in a colour. */
export function cat({ color = "#f0a04a", belly = "#fff0d4", mark = darker(color, 0.4), fangs = 0, bob = false, spotted = false, iris = "#5ac86a" } = {}) {
    // strong multiplies the thickness of trunk and legs and how far apart they stand, but not the
    // length of the body. With bob it is 1.2, otherwise 1.
    const body = new Body(), strong = bob ? 1.2 : 1, deep = darker(color, 0.16);
    for (const side of [-1, 1]) {
        const tone = side < 0 ? deep : color;
        body.tube([[28, 50, 9 * strong * side, 14 * strong], [32, 28, 12 * strong * side, 8.4 * strong], [31, 9, 12 * strong * side, 7.2 * strong]], { color: tone, k: 6 });
        // The hind leg has four points: the third goes back to x = -31 before the foot comes
        // forwards, which gives the bend of a cat's heel.
        body.tube([[-28, 48, 9 * strong * side, 15 * strong], [-22, 30, 12 * strong * side, 9 * strong], [-31, 18, 12 * strong * side, 6.2 * strong], [-27, 8, 12 * strong * side, 6.2 * strong]], { color: tone, k: 6, steps: 3 });
        // The paws lie 4 and 5 ahead of the lower ends of the front and hind legs. Two short
        // stripes on each part the toes.
        for (const x of [35, -22]) {
            body.ball([x, 5, 12 * strong * side], [9.5 * strong, 5.4, 7.6 * strong], { color: mix(tone, belly, 0.75), k: 3 });
            for (const toe of [-2.6, 2.6])
                body.stripe([[x + 8.6 * strong, 7, 12 * strong * side + toe, 0.6], [x + 9.4 * strong, 3, 12 * strong * side + toe, 0.6]], { color: deep, k: 0.4, share: 0.7 });
        }
    }
    body.tube([[32, 58 + 3 * strong, 0, 17 * strong], [4, 55, 0, 17 * strong], [-28, 56, 0, 16 * strong]], { color, k: 8 });
    body.paint([0, 38, 0], [46, 8, 30], { color: belly, k: 5, share: 0.85 });
    // Centre and radius of the head: (54, 82) and 19, or with bob (54.8, 82.4) and 20. The face is
    // placed by shares of this radius, so it moves and grows with the head.
    const [hx, hy, r] = [50 + 4 * strong, 80 + 2 * strong, bob ? 20 : 19];
    body.tube([[32, 62, 0, 16 * strong], [hx - 4, hy - 6, 0, 13 * strong]], { color, k: 8, steps: 1 });
    body.ball([hx, hy, 0], [r, r * 0.92, r * 0.98], { color: lighter(color, 0.05), k: 6 });
    body.both(side => {
        // Ordinary ears rise to 1.34 radii and end in a point; with bob they stop at 1.05 and stay
        // round.
        body.tube([[hx - 3, hy + r * 0.6, r * 0.56 * side, bob ? 6 : 6.6], [hx - 5, hy + r * (bob ? 1.05 : 1.34), r * 0.74 * side, bob ? 4.4 : 1.3]], { color, k: 2, steps: 1, flat: 1.4, axis: [1, 0, 0] });
        body.paint([hx + 1, hy + r * 0.98, r * 0.7 * side], [5, 5.4, 3.6], { color: "#ff9a9a", k: 1.4 });
        body.ball([hx + r * 0.62, hy - r * 0.36, r * 0.3 * side], [r * 0.46, r * 0.36, r * 0.42], { color: belly, k: 3 });
        body.ball([hx + r * 0.4, hy - r * 0.42, r * 0.66 * side], [r * 0.4, r * 0.36, r * 0.34], { color: mix(color, belly, 0.5), k: 4 });
        // Whiskers share one root beside the nose and fan out to 1.5 radii.
        for (const up of [-2, 1, 4])
            body.tube([[hx + r * 0.9, hy - r * 0.4, r * 0.5 * side, 0.6], [hx + r * 0.8, hy - r * 0.4 + up * 1.4, r * 1.5 * side, 0.3]], { color: "#fffaf0", steps: 1 });
        // Zero means no long teeth at all. The tip goes down to 1.1 + 0.8 * fangs radii below the
        // middle of the head: with fangs = 1 and a radius of 20 that is 38. The middle point bends
        // the tooth slightly.
        if (fangs)
            body.tube([[hx + r * 0.86, hy - r * 0.5, r * 0.34 * side, 3.4], [hx + r * 0.92, hy - r * (0.9 + 0.4 * fangs), r * 0.36 * side, 2.8], [hx + r * 0.74, hy - r * (1.1 + 0.8 * fangs), r * 0.34 * side, 0.6]], { color: "#fffdf2", k: 0.6, wet: 0.6 });
        const eyeAt = [hx + r * 0.62, hy + r * 0.14, r * 0.64 * side];
        body.eye(eyeAt, r * 0.2, { side, white: iris });
    });
    body.ball([hx + r * 1.04, hy - r * 0.12, 0], [r * 0.15, r * 0.13, r * 0.2], { color: "#e8607a", wet: 0.7, k: 0.5 });
    // Spots as x, y and size. For a striped cat the list is empty, so the loop does nothing and
    // the stripes further down are painted instead.
    const paints = spotted
        ? [[-30, 64, 5], [-16, 68, 5.6], [0, 67, 5.4], [16, 70, 5.4], [30, 70, 5], [-22, 54, 4.4], [-6, 55, 4.6], [10, 56, 4.4], [26, 56, 4.2], [-34, 50, 4], [33, 44, 3.6], [-28, 38, 3.4]]
        : [];
    for (const [x, y, s] of paints)
        body.both(side => body.paint([x, y, 18 * strong * side], [s * 1.15, s * 0.85, 12], { color: mark, k: 1.6, share: 0.75 }));
    // Seven stripes over the back, 10.5 apart from x = -34 to 29. They are 40 wide from the
    // middle, so they cover both flanks.
    if (!spotted)
        for (let i = 0; i < 7; i++)
            body.paint([-34 + i * 10.5, 72, 0], [2, 12, 40], { color: mark, k: 1.2, share: 0.8, angle: 0.14 });
    // Three short lines on the forehead, for spotted and striped cats alike.
    for (const z of [-5, 0, 5])
        body.paint([hx + 6, hy + r * 0.86, z], [7, 4, 1.2], { color: mark, k: 0.8, share: 0.8 });
    // Both tails start inside the rear of the trunk. The short one has three points and ends
    // thick; the long one bends up to y = 112.
    const tail = bob ? [[-42, 64, 0, 8], [-56, 66, 0, 6.4], [-64, 74, 0, 4.4]] : [[-40, 62, 0, 6.4], [-58, 66, 0, 5.4], [-68, 84, 0, 5], [-62, 104, 0, 5], [-52, 112, 0, 4]];
    body.tube(tail, { color, to: mark, k: 4 });
    return body;
}
cat.view = { yaw: 0.52, pitch: 0.06 };

/** A cousin of the tyrants. */
export function hen({ color = "#fff2e0", wing = "#f0a860", tail = "#2f8a88", comb = "#ff3e50", beak = "#ffb42e" } = {}) {
    const body = new Body();
    // Six pairs of feathers fan upwards: the tip moves from (-60, 58) at i = 0 to (-25, 103) at i
    // = 5. Pairs also stand further out one after the other, so they do not fall into one another.
    for (let i = 0; i < 6; i++)
        body.both(side => body.tube([[-20, 44, 2 * side, 8], [-44 + i * 3, 58 + i * 7, (3 + i) * side, 7], [-60 + i * 7, 58 + i * 9, (4 + i * 1.4) * side, 2.4]], { color: i % 2 ? tail : lighter(tail, 0.25), flat: 1.7, k: 1.6 }));
    body.both(side => {
        body.tube([[0, 24, 8 * side, 6], [2, 14, 8 * side, 2.6], [0, 3, 8 * side, 2.4]], { color: beak, k: 1.5, steps: 1 });
        // Three toes leave the foot at one point and spread by 6 to either side.
        for (const out of [-6, 0, 6])
            body.tube([[0, 3, 8 * side, 2.4], [13, 1.8, 8 * side + out, 1.5]], { color: beak, k: 0.8, steps: 1 });
    });
    body.ball([-2, 40, 0], [30, 24, 21], { color, to: mix(color, wing, 0.4), k: 6, angle: 0.14 });
    body.tube([[14, 46, 0, 18], [24, 68, 0, 11.5]], { color, k: 8, steps: 1 }).ball([27, 78, 0], [13.5, 13, 12.4], { color: lighter(color, 0.4), k: 5 });
    body.both(side => {
        // Four wing feathers in steps, each 3 further back and 4 lower at its root, in two tones
        // by turns so that they stay apart.
        for (let i = 0; i < 4; i++)
            body.tube([[10 - i * 3, 47 - i * 4, 18 * side, 8], [-20 - i * 2, 42 - i * 5, 20 * side, 4]], { color: i % 2 ? wing : lighter(wing, 0.3), flat: 1.6, k: 1.4, steps: 1 });
        body.ball([36, 66, 4 * side], [3.4, 6.4, 3], { color: comb, k: 1 });
        body.eye([33, 80, 10 * side], 3.4, { side });
    });
    // Three lobes of the comb, the middle one largest. They are only 2.8 deep from the middle, so
    // the comb is a thin ridge along the head.
    for (const [x, y, r] of [[20, 91, 5], [27, 95, 6.4], [34, 92, 5]])
        body.ball([x, y, 0], [r, r * 1.15, 2.8], { color: comb, k: 2 });
    // The beak starts inside the head, so no gap shows. both, ball and tube hand back the body,
    // which is why the last call can be returned.
    return body.tube([[38, 77, 0, 5], [50, 73, 0, 1]], { color: beak, to: darker(beak, 0.1), k: 1, steps: 1 });
}
hen.view = { yaw: 0.48, pitch: 0.06 };
