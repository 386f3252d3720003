// What stands in the trophy cabinet. Each reads as a shape alone, too: a missing trophy is only its outline. Feet at zero.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/**
 * Shared by the mounts of many pieces, so that the cabinet looks like one set. A change here
 * reaches the plinths, rods and rings below.
 */
const BRASS = "#f0b444", WOOD = "#6a3f86";
/** The foot that museums put under things that can't stand. */
const plinth = (body, wide = 26, post = 0) => {
    // The wooden foot is 9 high and the brass plate starts at 8, inside it, so no gap can show
    // between them. The plate's top is at 11.4.
    body.cone([0, 0, 0], 9, wide, wide * 0.9, { color: lighter(WOOD, 0.1), to: darker(WOOD, 0.2), round: 2.4 });
    body.cone([0, 8, 0], 3.4, wide * 0.86, wide * 0.8, { color: BRASS, round: 1, wet: 0.6 });
    // `post` is the height of the rod's upper end above the ground, not its length; zero means no
    // rod. Both ways give back the same body, so a builder can go on from there.
    return post ? body.tube([[0, 9, 0, 2.8], [0, post, 0, 2.4]], { color: BRASS, wet: 0.7, steps: 1 }) : body;
};
/** Stone with a flat front. */
const slab = (color, { wide = 50, high = 42, seed = 1 } = {}) => {
    const body = new Body(), random = chance(seed);
    // The block reaches `high` and `wide` to either side of its middle: 100 wide, 84 high and 22
    // thick by default. Its front lies at z 11, which the pieces made of a slab rely on.
    body.block([0, high, 0], [wide, high, 11], { color: lighter(color, 0.14), to: color, round: 7 });
    // Chips along the edges, each moved by up to 3. At 30 deep to either side they go right
    // through the stone, so they change its outline too.
    for (const [x, y] of [[-wide, high * 2], [wide, high * 1.9], [-wide, 4], [wide, high * 0.9], [wide * 0.3, high * 2.06], [-wide * 0.5, -2]])
        body.cut([x + random.range(-3, 3), y, 0], [random.range(9, 15), random.range(7, 12), 30], { color: darker(color, 0.12), k: 5, angle: random.range(-0.6, 0.6) });
    return body;
};

/** It fell from the sky, and missed. */
export function meteorite({ color = "#6a5470", hot = "#ff8a2a" } = {}) {
    const body = plinth(new Body(), 28, 26), random = chance(6);
    body.ball([0, 60, 0], [39, 33, 30], { color: lighter(color, 0.16), to: color }).ball([20, 70, 4], [22, 20, 22], { color, k: 14 }).ball([-22, 52, 4], [20, 18, 20], { color, k: 14 });
    for (let i = 0; i < 13; i++) { // thumbprints of the air
        // Steps of 2.4 radians are close to the golden angle, so the pits wind outwards without
        // lining up in rows. Several pieces below scatter their parts the same way.
        const a = i * 2.4, x = Math.cos(a) * (8 + i * 2.4), y = 60 + Math.sin(a) * (6 + i * 2);
        // The middle of the cut lies 4 in front of the surface, so a radius of 6 to 10 leaves a
        // pit 2 to 6 deep. skin() is asked anew each time and takes earlier pits into account.
        body.cut([x, y, (body.skin(x, y) ?? 20) + 4], random.range(6, 10), { color: darker(color, 0.28), k: 4 });
    }
    for (const line of [[[-34, 62], [-20, 66], [-8, 58], [6, 64]], [[2, 40], [10, 50], [22, 48], [32, 58]], [[-6, 84], [4, 76], [16, 80]]])
        body.stripe(line.map(([x, y]) => [x, y, body.skin(x, y) ?? 20, 2.2]), { color: hot, glow: 0.9, k: 1.6, steps: 1 });
    for (const side of [-1, 1])
        body.tube([[4 * side, 24, 6, 2.4], [20 * side, 34, 18, 2.4], [22 * side, 42, 24, 2]], { color: BRASS, wet: 0.7, k: 1 });
    return body;
}
// The view is kept on the builder itself, so the two travel together. A piece names just the
// angles it needs.
meteorite.view = { yaw: 0.2, pitch: 0.1 };

/** Made for warmth. */
export function feather({ color = "#ff7a3a", to = "#ffd06a", tip = "#2a9aa8" } = {}) {
    // Where the shaft runs: from -8, 14 at t 0 it bends over to 22, 118 at t 1. The barbs and the
    // shaft itself use it, so they can't drift apart.
    const body = plinth(new Body(), 20, 16), line = t => [-8 + 30 * t * t, 14 + 104 * t];
    for (let i = 0; i < 34; i++) {
        // The barbs are 27 long near t 0.59 and about 12 at both ends. The limit of 1 keeps the
        // sine from falling below zero, where the power of 0.6 would give NaN. Above t 0.72 all of
        // them take the colour of the tip.
        const t = 0.2 + 0.78 * i / 33, [x, y] = line(t), wide = 27 * Math.sin(Math.PI * Math.min(1, (t - 0.12) * 1.06)) ** 0.6, tone = t > 0.72 ? tip : mix(color, to, (i % 5) / 7);
        for (const side of [-1, 1])
            body.tube([[x, y, 0, 3], [x + wide * side, y + 13 + (side > 0 ? -3 : 3), 0, 2.2]], { color: tone, to: lighter(tone, 0.3), flat: 2, k: 1.2, steps: 1 });
    }
    // The shaft thins from 2.6 to about 0.9 and lies 1.4 in front, so that it shows over the
    // barbs.
    return body.tube([0, 0.3, 0.6, 0.95].map(t => [...line(t), 1.4, 2.6 - 1.8 * t]), { color: "#fff6e4", k: 0.8 });
}
feather.view = { yaw: 0.2, pitch: 0.05 };

/** One small piece for a shelf. */
export function moonRock({ color = "#d8d4ec" } = {}) {
    const body = plinth(new Body(), 30);
    body.ball([0, 46, 0], [40, 37, 36], { color: lighter(color, 0.3), to: color });
    // Each crater's middle lies half its radius in front of the surface, so it is half a radius
    // deep: 6.5 for the largest.
    for (const [x, y, r] of [[-14, 58, 13], [14, 46, 10], [-8, 32, 8], [22, 66, 8], [4, 74, 6], [-30, 42, 7], [28, 30, 7], [-24, 74, 5], [6, 56, 4]])
        body.cut([x, y, (body.skin(x, y) ?? 20) + r * 0.5], r, { color: mix(color, "#7a70a8", 0.55), k: 2.6 });
    return body;
}
moonRock.view = { yaw: 0.1, pitch: 0.08 };

/** Everything is made of these. */
export function atom({ core = ["#ff5a6a", "#4a9af0"], way = BRASS, small = "#7af0d0" } = {}) {
    const body = plinth(new Body(), 24, 50), y = 74;
    // A point on an orbit: an ellipse of 44 by 14, turned in the picture and 30 deep to the front
    // and the back. That depth lets one half of the ring pass before the core and the other half
    // behind it.
    const on = (turn, a) => {
        const [u, v] = [Math.cos(a) * 44, Math.sin(a) * 14];
        return [u * Math.cos(turn) - v * Math.sin(turn), y + u * Math.sin(turn) + v * Math.cos(turn), Math.sin(a) * 30];
    };
    for (const turn of [0, 1.047, 2.094]) {
        // Twenty-five points for 24 steps: the last falls on the first and closes the ring. The
        // three turns are a sixth of a circle apart.
        body.tube(Array.from({ length: 25 }, (_, i) => [...on(turn, i / 24 * Math.PI * 2), 1.9]), { color: way, wet: 0.8, steps: 1 });
        body.ball(on(turn, 0.5 + turn), 6.4, { color: small, wet: 1, glow: 0.3 });
    }
    for (let i = 0; i < 13; i++) {
        // Spreads 13 balls evenly over a sphere: `up` goes down in equal steps from 0.92 to -0.92,
        // r is the sphere's width at that height, and the angle moves on by 2.4.
        const up = 1 - 2 * (i + 0.5) / 13, r = Math.sqrt(1 - up * up), a = i * 2.4;
        body.ball([Math.cos(a) * r * 11, y + up * 11, Math.sin(a) * r * 11], 7, { color: core[i % 2], wet: 0.8 });
    }
    return body;
}
atom.view = { pitch: 0.05 };

/** It points to where the pole used to be. */
export function compass({ case: shell = BRASS, face = "#fff6e0", red = "#f0404a", blue = "#3a6ad0" } = {}) {
    // The option is called `case`, a reserved word that can't name a variable, so it is taken as
    // `shell`.
    const body = new Body();
    body.ring([0, 97, 0], 8, 2.6, { color: shell, wet: 0.8 }).ball([0, 89, 0], [6, 5, 5], { color: shell, wet: 0.7, k: 2 });
    body.ball([0, 44, 0], [45, 45, 13], { color: lighter(shell, 0.25), to: darker(shell, 0.1), wet: 0.7 }).ball([0, 44, 8], [36, 36, 7], { color: face, wet: 0.3 });
    for (let i = 0; i < 12; i++) {
        // Every third mark is longer: it starts at 24 from the middle instead of 27, and all of
        // them end at 30.
        const a = i / 12 * Math.PI * 2, r = i % 3 ? 31 : 28;
        body.stripe([[Math.sin(a) * (r - 4), 44 + Math.cos(a) * (r - 4), 12, 1.5], [Math.sin(a) * 30, 44 + Math.cos(a) * 30, 11, 1.5]], { color: i % 3 ? "#a87a5a" : "#5a3a5a", k: 0.4, steps: 1 });
    }
    // One half of the needle is the other turned round the middle: the red tip is at 14, 65 and
    // the blue one at -14, 23. Both start at z 17, clear of the face.
    for (const [side, tone] of [[1, red], [-1, blue]])
        body.tube([[0, 44, 17, 6], [14 * side, 44 + 21 * side, 15, 0.8]], { color: tone, to: darker(tone, 0.1), flat: 1.8, wet: 0.5, steps: 1 });
    return body.ball([0, 44, 20], 4.4, { color: shell, wet: 1 });
}
compass.view = { yaw: 0.18, pitch: 0.06 };

/** It ruled the seas; now it is in a stone. */
export function fossil({ stone = "#d8b088", color = "#7a4a4a" } = {}) {
    const body = slab(stone, { seed: 3 });
    body.ball([0, 62, 9], [29, 17, 9], { color: lighter(color, 0.2), to: color, k: 1.5, wet: 0.4 });
    for (let i = 0; i < 10; i++) {
        // The ribs shorten from 26 to about 13.5. Dividing by 13 and not by their number of 10
        // keeps the last ones from shrinking to nothing.
        const y = 50 - i * 4.2, wide = 26 * (1 - (i / 13) ** 2), tone = i % 2 ? color : lighter(color, 0.14);
        for (const side of [-1, 1])
            body.tube([[3 * side, y, 12, 3.6], [wide * side, y - 5, 9, 2.2]], { color: tone, k: 0.8, wet: 0.4, steps: 1 });
        body.ball([0, y, 13], [7 * (1 - i * 0.045), 3, 6], { color: lighter(color, 0.24), k: 0.8, wet: 0.4 });
    }
    for (const side of [-1, 1])
        body.ball([14 * side, 65, 15], [5.4, 6.4, 4], { color: lighter(color, 0.4), wet: 0.9 }).tube([[26 * side, 56, 9, 4], [31 * side, 34, 9, 1.2]], { color, k: 2, steps: 1 });
    return body.ball([0, 62, 15], [9, 11, 6], { color: lighter(color, 0.3), k: 3, wet: 0.5 });
}
fossil.view = { yaw: 0.18, pitch: 0.06 };

/** As large as a hand. */
export function sharkTooth({ color = "#fff4e0", to = "#b8c4d8", root = "#8a6a5a" } = {}) {
    const body = plinth(new Body(), 26, 30);
    // Thirteen flat strands stand side by side in the root and all end in one point at 7, 112.
    // That makes the blade taper and lean to the right.
    for (let i = -6; i <= 6; i++)
        body.tube([[i * 5.6, 32 - Math.abs(i) * 0.8, 0, 8 - Math.abs(i) * 0.5], [i * 3 + 3, 74, 0, 7 - Math.abs(i) * 0.5], [7, 112, 0, 1]], { color: mix(color, to, 0.5), to: color, flat: 1.5, k: 5, wet: 0.8, steps: 3 });
    body.tube([[-37, 22, 0, 8], [-20, 32, 0, 12], [0, 36, 0, 11], [20, 32, 0, 12], [37, 22, 0, 8]], { color: lighter(root, 0.1), to: root, flat: 1.2, k: 3 });
    for (let i = 0; i < 9; i++)
        for (const side of [-1, 1])
            body.ball([side * (35 - i * 3.4) + i * 0.8, 42 + i * 7.6, 0], [2.2, 2.2, 2.2], { color: to, k: 1 });
    return body;
}
sharkTooth.view = { yaw: 0.14, pitch: 0.04 };

/** He knew how to make fire, and he knew it. */
export function skull({ color = "#fff0d4", dark = "#3a2038" } = {}) {
    const body = new Body(), shade = mix(color, "#c89a7a", 0.4);
    body.ball([0, 62, -6], [38, 33, 42], { color: lighter(color, 0.2), to: color }).ball([0, 38, 14], [27, 22, 24], { color, to: shade, k: 8 });
    for (const side of [-1, 1])
        body.ball([25 * side, 38, 14], [9, 8, 15], { color: shade, k: 5 });
    body.tube([[-29, 56, 24, 7], [0, 59, 33, 8], [29, 56, 24, 7]], { color, k: 5 });
    // The sockets are cut after skull, cheeks and brow are joined, so that they go through all
    // three. The jaw and teeth come later and stay whole.
    for (const side of [-1, 1])
        body.cut([14.5 * side, 45, 38], [10.5, 9.5, 17], { color: dark, k: 2.4 });
    body.cut([0, 33, 42], [5.4, 8, 12], { color: dark, k: 2 });
    body.block([0, 13, 15], [21, 9, 19], { color, to: shade, round: 7, k: 4 });
    // Seven teeth in each of two rows. They curve back with the square of i, from z 35 in the
    // middle to 26.9 at the sides.
    for (let i = -3; i <= 3; i++)
        for (const y of [23, 15.5])
            body.block([i * 5.4, y, 35 - i * i * 0.9], [2.4, 3.6, 2.6], { color: "#ffffff", round: 1.4 });
    return body;
}
skull.view = { yaw: 0.3, pitch: 0.06 };

/** A hunt, or a menu. */
export function cavePainting({ stone = "#e0a878", ochre = "#a83a24", dark = "#4a2430" } = {}) {
    // All of the picture lies at z 11, the front of the slab. It is painted on and adds no shape,
    // so the stone's outline stays as it is.
    const body = slab(stone, { wide: 54, seed: 8 }), on = (x, y) => [x, y, 11];
    for (const [x, y, a, b, angle] of [[-2, 48, 21, 11, 0.1], [13, 53, 11, 12, 0], [25, 48, 8, 7, -0.3]])
        body.paint(on(x, y), [a, b, 6], { color: ochre, k: 1.4, angle });
    for (const line of [[[-19, 44], [-21, 28]], [[-12, 40], [-11, 27]], [[9, 42], [10, 27]], [[16, 42], [19, 29]], [[27, 54], [34, 58], [33, 64]], [[-22, 52], [-30, 46], [-31, 38]]])
        body.stripe(line.map(([x, y]) => [x, y, 11, 2.4]), { color: dark, k: 1, steps: 2 });
    for (const [x, y] of [[-36, 66], [-26, 72]]) // the hunter, who draws himself small
        body.stripe([[x, y, 11, 1.6], [x + 1, y - 9, 11, 1.6]], { color: dark, k: 0.8, steps: 1 }).paint(on(x, y + 3), [2.6, 2.6, 6], { color: dark, k: 0.8 });
    body.paint(on(35, 18), [7, 7, 6], { color: "#fff0dc", k: 1 });
    for (let i = 0; i < 5; i++) {
        // The five strokes start 6 from the middle of a spot with a radius of 7, so they grow out
        // of it without a gap.
        const a = -0.9 + i * 0.42;
        body.stripe([[35 + Math.sin(a) * 6, 18 + Math.cos(a) * 6, 11, 1.9], [35 + Math.sin(a) * 15, 18 + Math.cos(a) * 14, 11, 1.6]], { color: "#fff0dc", k: 0.8, steps: 1 });
    }
    return body;
}
cavePainting.view = { yaw: 0.18, pitch: 0.06 };

/** The sky as it was. */
export function starGlobe({ color = "#2a3aa8", to = "#6a3ac8", star = "#ffe07a" } = {}) {
    const body = plinth(new Body(), 28, 24), random = chance(9), y = 64;
    body.ball([0, y, 0], 36, { color, to, wet: 0.9 });
    // Places are measured from the middle of the globe, and the pairs below are indexes into this
    // list. A star taken out or moved within the list would change what the lines join.
    const stars = [[-16, 16], [-4, 22], [9, 14], [20, 20], [14, -2], [-8, 2], [-22, -6], [0, -18], [16, -20]];
    const lines = [[0, 1], [1, 2], [2, 3], [2, 4], [5, 6], [5, 7], [7, 8]];
    // Lifts a star onto the front of the ball. For -16, 16 the depth is the root of 1296 - 256 -
    // 256, which is 28. The limit of 1 catches places outside the ball, where the root would fail.
    const on = i => [stars[i][0], y + stars[i][1], Math.sqrt(Math.max(1, 36 * 36 - stars[i][0] ** 2 - stars[i][1] ** 2))];
    for (const [a, b] of lines)
        body.stripe([[...on(a), 0.8], [...on(a).map((value, n) => (value + on(b)[n]) / 2 * 1.02), 0.8], [...on(b), 0.8]], { color: "#a8c0ff", k: 0.5, steps: 1, share: 0.8 });
    stars.forEach((_, i) => body.paint(on(i), random.range(2, 3.4), { color: star, glow: 0.9, k: 0.7 }));
    // With a radius of 42 and a thickness of 2.8, the ring stays some 3 units clear of the globe.
    body.ring([0, y, 0], 42, 2.8, { color: BRASS, wet: 0.8, yaw: 0.5 });
    return body.ball([0, y + 43, 0], 4.4, { color: BRASS, wet: 0.9 });
}
starGlobe.view = { pitch: 0.06 };

/** Forty thousand winters in one tube. */
export function iceCore({ color = "#d8f6ff", to = "#6ab8f0" } = {}) {
    const body = plinth(new Body(), 29), random = chance(2);
    body.cone([0, 10, 0], 92, 21, 21, { color: lighter(color, 0.4), to: color, round: 3, wet: 0.9 });
    let y = 16;
    // The height ends this loop, not i. Each round goes up by at least 4 units, so it does come to
    // an end; i just picks every fourth layer for the grey.
    for (let i = 0; y < 96; i++) {
        const high = random.range(1, 4.4);
        // A layer reaches 30 from the middle while the ice has a radius of 21, so it goes all the
        // way round and through.
        body.paint([0, y, 0], [30, high, 30], { color: i % 4 === 3 ? "#8a86a8" : mix(to, color, random.range(0, 0.6)), k: 1.4, share: 0.85 });
        y += high * 2 + random.range(2, 7);
    }
    return body.cone([0, 99, 0], 7, 23, 23, { color: BRASS, wet: 0.7, round: 2 });
}
iceCore.view = { pitch: 0.16 };

/** Two feet, one direction. */
export function footprints({ color = "#c8b4dc", dark = "#6a4a8a" } = {}) {
    const body = new Body();
    body.block([0, 9, 0], [58, 9, 40], { color: lighter(color, 0.24), to: color, round: 5 });
    for (const [x, z, turn] of [[-20, 15, 0.08], [20, -14, -0.08]]) {
        // A place on a footprint, counted from the middle of the foot. `turn` slants the foot by
        // moving it sideways: at 20 along, 0.08 makes 1.6. The height of 18.5 is just above the
        // block's top at 18, so the cuts press into it from above.
        const at = (along, aside) => [x + along, 18.5, z + aside + along * turn];
        body.cut(at(-10, 0), [9, 6, 7.4], { color: dark, k: 2 }).cut(at(1, 0.5), [11, 4.4, 6], { color: dark, k: 3 }).cut(at(9, 0), [8, 6, 9], { color: dark, k: 2.4 });
        for (let i = 0; i < 5; i++)
            body.cut(at(20 - Math.abs(i - 1) * 1.2, -8 + i * 4), [i ? 2.6 : 3.8, 4.6, i ? 2 : 3], { color: dark, k: 1 });
    }
    return body;
}
// Tilted far more than the other pieces, because the prints lie in the upper side.
footprints.view = { yaw: 0.3, pitch: 0.85 };

/** A gnat sat down for a moment. */
export function amber({ color = "#ffa41e", to = "#d8560a", dark = "#3a1420" } = {}) {
    // on() reads the surface as it is when called, so the three lumps must be joined before the
    // gnat and the gleams are painted.
    const body = plinth(new Body(), 24), on = (x, y) => [x, y, body.skin(x, y) ?? 20];
    body.ball([0, 50, 0], [33, 38, 24], { color: "#ffd25a", to: color, wet: 1, glow: 0.28 }).ball([8, 76, 0], [18, 20, 17], { color: "#ffdf7a", k: 16, wet: 1, glow: 0.28 }).ball([0, 26, 0], [25, 17, 20], { color, to, k: 10, wet: 1, glow: 0.2 });
    body.paint(on(-2, 50), [4.4, 10, 9], { color: dark, k: 1.2, angle: 0.5 }).paint(on(5, 62), [4.4, 4.4, 9], { color: dark, k: 1 });
    for (const [x, y, angle] of [[-14, 58, 1.1], [10, 47, -0.2]])
        body.paint(on(x, y), [5, 12, 9], { color: "#fff4c0", k: 1.4, share: 0.6, angle });
    for (const line of [[[-6, 46], [-16, 42], [-20, 34]], [[-3, 43], [-6, 34], [-13, 28]], [[2, 45], [8, 36], [6, 28]], [[7, 66], [14, 72], [20, 71]], [[6, 66], [8, 75], [14, 80]]])
        body.stripe(line.map(([x, y]) => [...on(x, y), 1]), { color: dark, k: 0.5, steps: 2 });
    for (const [x, y, r] of [[-16, 70, 2.4], [18, 34, 2], [-18, 26, 1.8], [20, 58, 1.6]])
        body.paint(on(x, y), r, { color: "#fff6c8", k: 0.6 });
    return body;
}
amber.view = { yaw: 0.12, pitch: 0.06 };

/** The first tool that somebody refused to lend. */
export function boneKnife({ color = "#fff2d4", leather = "#9a4a34", cord = "#ffce7a" } = {}) {
    const body = new Body();
    body.cone([-4, 0, 0], 10, 34, 30, { color: lighter(WOOD, 0.1), to: darker(WOOD, 0.2), round: 3 });
    // The rods end inside the handle and the blade, so they seem to carry the knife. They stand 6
    // behind its middle.
    for (const [x, high] of [[-22, 22], [12, 50]])
        body.tube([[x, 8, -6, 3], [x, high, -6, 2.6]], { color: BRASS, wet: 0.7, steps: 1 });
    body.tube([[-12, 36, 0, 9.4], [16, 62, 0, 10], [40, 88, 0, 6.6], [56, 110, 0, 0.9]], { color: mix(color, "#d8a878", 0.25), to: color, flat: 2.6, wet: 0.6 });
    body.tube([[-46, 8, 0, 8], [-34, 17, 0, 7], [-10, 38, 0, 8.4]], { color: darker(leather, 0.1), to: lighter(leather, 0.12), k: 1 });
    // The windings go 4.8 right and 4.3 up at each step, along the handle, and their angle of 0.72
    // is about its slope. A change to the handle has to be made here, too.
    for (let i = 0; i < 6; i++)
        body.paint([-36 + i * 4.8, 15.5 + i * 4.3, 0], [1.5, 14, 14], { color: cord, k: 0.7, angle: 0.72 });
    return body.ball([-48, 7, 0], [9, 8, 8], { color, k: 2 }).ball([-42, 2, 0], [7, 6, 7], { color, k: 3 });
}
boneKnife.view = { yaw: 0.1, pitch: 0.06 };

/** A million years without a new model. */
export function handAxe({ color = "#a894b0", dark = "#5a4a70" } = {}) {
    const body = plinth(new Body(), 26), random = chance(4);
    body.tube([[0, 38, 0, 31], [1, 66, 0, 23], [3, 92, 0, 12], [4, 110, 0, 3]], { color: lighter(color, 0.1), to: color, flat: 2.1, wet: 0.35 });
    for (let i = 0; i < 26; i++) { // where a stone has struck it
        // The blows alternate between right and left and climb from 16 to about 101. `wide`
        // shrinks with the stone, and the random part brings some of them in from the edge.
        const side = i % 2 ? 1 : -1, t = i / 26, y = 16 + t * 88, wide = 29 * (1 - t * 0.82) * (0.35 + 0.65 * random());
        const x = side * wide;
        // The depth is worked out from the stone's own taper instead of skin(), so earlier cuts
        // don't move later ones. For t 0.5 and x 17 it is 8.3 + 4 - 4.1, about 8.2.
        body.cut([x, y, (31 - t * 27) / 2.1 + 4 - Math.abs(x) * 0.24], [random.range(8, 13), random.range(6, 10), 7], { color: random() < 0.3 ? lighter(color, 0.35) : mix(color, dark, random.range(0.2, 0.8)), k: 0.8, angle: side * random.range(0.2, 0.9) });
    }
    return body;
}
handAxe.view = { yaw: 0.2, pitch: 0.04 };

/** Every plant, asleep. */
export function seeds({ lid = "#d88a4a" } = {}) {
    const body = new Body(), tones = ["#ffce5a", "#c86a3a", "#8ac85a", "#fff0c8", "#7a4a8a", "#f0705a"], random = chance(5);
    for (let layer = 0; layer < 9; layer++)
        for (let i = 0; i < 13; i++) {
            // Each layer is turned by 0.24, half the distance between two seeds, so the seeds sit
            // over the gaps of the layer below.
            const a = i / 13 * Math.PI * 2 + layer * 0.24;
            // Two layers share a tone: 0 and 1 take the first, 2 and 3 the second, and the ninth
            // layer has the fifth to itself.
            body.ball([Math.cos(a) * 25, 10 + layer * 7.2, Math.sin(a) * 25], [5, 4.4, 5], { color: lighter(tones[(layer >> 1) % 6], random.range(0, 0.3)), wet: 0.4 });
        }
    // The brown core fills the ring of seeds, or one could look through between them. The lid
    // starts at 84, the default height of jar().
    body.cone([0, 3, 0], 66, 23, 23, { color: "#8a5a4a" }).cone([0, 84, 0], 15, 26, 29, { color: lighter(lid, 0.15), to: darker(lid, 0.15), round: 3 });
    body.tube([[0, 98, 0, 2.4], [2, 108, 0, 2]], { color: "#5aa84a", steps: 1 });
    return body.ball([9, 112, 0], [9, 4.6, 5], { color: "#8ae05a", angle: 0.5, k: 1 }).ball([-6, 110, 0], [8, 4.2, 5], { color: "#6cc84a", angle: -0.5, k: 1 });
}
seeds.view = { pitch: 0.14 };
/** Its glass, and that of everything else in bottles. */
export function jar({ high = 84, wide = 33, neck = 0.86 } = {}) {
    // A body apart from the contents, so that the glass can be treated on its own. The lowest
    // point sits one radius up, which brings the rounded bottom to zero.
    return new Body().tube([[0, wide, 0, wide], [0, high - 14, 0, wide], [0, high + 2, 0, wide * neck]], { color: "#e8fbff", wet: 1, k: 2 });
}
jar.view = { pitch: 0.14 };

/** Where it all began, bottled. */
export function springWater({ color = "#3ad0e8", to = "#1a6ac8", cork = "#d8965a" } = {}) {
    const body = new Body(), random = chance(7);
    body.tube([[0, 28, 0, 28], [0, 58, 0, 28]], { color: to, to: color, wet: 0.9, steps: 1, glow: 0.2 });
    for (let i = 0; i < 24; i++) {
        // The bubbles sit 26 from the middle in water with a radius of 28. As they measure at
        // least 2, even the smallest reaches its surface.
        const a = i * 2.4, y = 12 + random.range(0, 66), r = random.range(2, 5.4);
        body.ball([Math.cos(a) * 26, y, Math.sin(a) * 26], r, { color: "#e8ffff", wet: 1, glow: 0.35 });
    }
    for (const [x, z, r] of [[-10, 8, 8], [6, -2, 9], [15, 10, 6], [-2, 14, 6]])
        body.ball([x, 86, z], r, { color: "#f4ffff", k: 2, wet: 0.8, glow: 0.3 });
    return body.cone([0, 93, 0], 16, 16, 19, { color: lighter(cork, 0.12), to: cork, round: 3 });
}
springWater.view = { pitch: 0.14 };

/** It grew overnight, and is still growing. */
export function culture({ color = "#5af07a", to = "#b8ff7a", glass = "#c8f0ff" } = {}) {
    const body = new Body(), random = chance(3);
    body.cone([0, 3, 0], 52, 43, 17, { color: to, to: color, round: 8, wet: 0.9, glow: 0.45 });
    for (let i = 0; i < 13; i++) {
        // The flask narrows by half a unit for each unit of height, and so does r, which keeps the
        // blobs at the wall. At y 20 they sit 31 from the middle.
        const a = i * 2.4, y = 10 + random.range(0, 28), r = (43 - y * 0.5) * 0.94;
        body.ball([Math.cos(a) * r, y, Math.sin(a) * r], random.range(4, 8), { color: lighter(to, 0.35), k: 2, glow: 0.5, wet: 0.6 });
    }
    body.cone([0, 52, 0], 38, 15, 14, { color: glass, to: lighter(color, 0.5), round: 2, wet: 1 }).cone([0, 88, 0], 6, 18, 18, { color: lighter(glass, 0.4), round: 3, wet: 1 });
    for (const [x, y, r] of [[-3, 100, 7], [7, 108, 5], [-2, 117, 3.6]])
        body.ball([x, y, 0], r, { color: to, glow: 0.5, wet: 0.6 });
    for (const side of [-1, 1])
        body.eye([9 * side, 24, 34], 4);
    return body.stripe([[-5, 16, 38, 1], [0, 13.6, 38, 1], [5, 16, 38, 1]], { color: "#14603a", k: 0.6 });
}
culture.view = { pitch: 0.12 };

/** Dried, labelled, and flatter than planned. */
export function herbarium({ cover = "#7a3a5a", page = "#fff4dc", green = "#5a9a4a", petal = "#e8608a" } = {}) {
    const body = new Body();
    body.block([0, 48, -6], [58, 46, 3], { color: lighter(cover, 0.1), to: cover, round: 3 });
    for (const side of [-1, 1])
        body.block([28 * side, 49, 0], [26, 42, 5], { color: lighter(page, 0.3), to: page, round: 3, yaw: 0.13 * side });
    // Both helpers take their depth from the pages, which are turned by 0.13 to either side, so
    // that stems and leaves lie flat on them. The pages have to be built first.
    const line = (points, color, r) => body.stripe(points.map(([x, y]) => [x, y, body.skin(x, y) ?? 5, r]), { color, k: 0.7, steps: 2 });
    const spot = (x, y, a, b, angle, color) => body.paint([x, y, body.skin(x, y) ?? 5], [a, b, 5], { color, k: 0.8, angle });
    line([[-30, 16], [-28, 44], [-26, 70]], darker(green, 0.1), 1.7);
    for (let i = 0; i < 4; i++)
        for (const side of [-1, 1])
            spot(-28.6 + side * 9 + i * 0.8, 26 + i * 10, 9, 3.8, 0.5 * side, i % 2 ? green : lighter(green, 0.2));
    for (let i = 0; i < 6; i++)
        spot(-26 + Math.cos(i * 1.05) * 7, 76 + Math.sin(i * 1.05) * 7, 4.6, 4.6, 0, petal);
    spot(-26, 76, 3.6, 3.6, 0, "#ffd25a");
    spot(30, 62, 14, 17, 0.2, "#e8a04a");
    line([[24, 36], [29, 58], [36, 76]], "#a85a2a", 1.5);
    for (let i = 0; i < 3; i++)
        line([[14, 28 - i * 6], [42 - i * 6, 28 - i * 6]], "#a88a9a", 1.1);
    return body.tube([[0, 92, 2, 2], [3, 60, 7, 2], [1, 0, 8, 2]], { color: "#ff4a5a", flat: 2 });
}
herbarium.view = { yaw: 0.06, pitch: 0.1 };

/** Plain outside. */
export function geode({ stone = "#8a7a92", crystal = "#a04af0", to = "#ffb8ff" } = {}) {
    const body = plinth(new Body(), 28), random = chance(8);
    // The cut reaches back to z 3 and makes the hollow. It has to come before the crystals, or it
    // would take them away.
    body.ball([0, 50, 0], [44, 39, 32], { color: lighter(stone, 0.2), to: stone }).cut([2, 50, 30], [33, 28, 27], { color: mix(crystal, "#3a1a6a", 0.5), k: 2 });
    body.ring([2, 50, 12], 33, 3.4, { color: "#fff0ff", k: 2 });
    for (let i = 0; i < 34; i++) {
        // The root of i spreads the crystals evenly over the hollow, from 4 to about 31 away from
        // the middle. The factor 0.84 fits them to its oval.
        const a = i * 2.4, r = 4 + Math.sqrt(i) * 4.7, x = 2 + Math.cos(a) * r, y = 50 + Math.sin(a) * r * 0.84, long = random.range(13, 25);
        // Crystals near the rim start farther forward, as the hollow's wall does. Their tips are
        // drawn in to 0.8 of the distance, so that all of them lean towards the middle.
        body.tube([[x, y, 4 + r * 0.4, random.range(4, 6.4)], [x * 0.8, 50 + (y - 50) * 0.8, 4 + r * 0.3 + long, 0.6]], { color: mix(crystal, to, random.range(0, 0.4)), to, wet: 1, glow: 0.12, steps: 1 });
    }
    return body;
}
geode.view = { yaw: 0.16, pitch: 0.05 };

/** Water that stays for a while, with a light in it. */
export function iceLantern({ color = "#c8f2ff", to = "#5aa8f0", flame = "#ffb02e" } = {}) {
    const body = new Body();
    body.cone([0, 0, 0], 88, 37, 31, { color: lighter(color, 0.4), to: mix(color, to, 0.5), round: 9, wet: 1 });
    for (const [x, y, r] of [[-30, 20, 7], [31, 56, 6], [-27, 72, 6], [28, 18, 6]])
        body.cut([x, y, 20], r, { color: to, k: 3 });
    // Hollows out a window whose walls glow. The candle and its flame stand inside the space that
    // it removes, so they must be added afterwards.
    body.cut([0, 42, 30], [19, 27, 26], { color: "#ffd88a", k: 4, glow: 0.7 });
    body.cone([0, 16, 14], 16, 8, 7.4, { color: "#fff4e0", round: 2, glow: 0.3 }).tube([[0, 34, 15, 7.4], [0, 44, 15, 5.4], [2, 58, 15, 0.7]], { color: "#fff6b0", to: flame, glow: 1 });
    body.tube([[-25, 88, 0, 2], [-16, 112, 0, 2], [16, 112, 0, 2], [25, 88, 0, 2]], { color: BRASS, wet: 0.7 });
    return body;
}
iceLantern.view = { pitch: 0.1 };

/** It rolled the sun across the sky. */
export function scarab({ color = "#ffbe32", inlay = "#1fa8b8", red = "#f0503a" } = {}) {
    const body = new Body(), deep = darker(color, 0.2);
    for (const side of [-1, 1])
        for (const [y, out, up] of [[62, 42, 84], [44, 46, 40], [26, 42, 4]])
            body.tube([[20 * side, y, 2, 5], [out * side, (y + up) / 2 + 6, 2, 4], [(out + 2) * side, up, 2, 2.4]], { color: deep, to: color, wet: 0.8, steps: 1, k: 1 });
    body.ball([0, 38, 4], [31, 35, 17], { color: lighter(color, 0.25), to: color, wet: 0.9 }).stripe([[0, 62, 20, 1.4], [0, 36, 22, 1.4], [0, 4, 10, 1.2]], { color: darker(color, 0.45), k: 0.8 });
    for (const side of [-1, 1])
        for (const [y, tone] of [[50, inlay], [36, red], [22, inlay]])
            body.paint([15 * side, y, 20], [9 - Math.abs(y - 38) * 0.1, 4.6, 12], { color: tone, k: 0.8, angle: -0.2 * side });
    body.ball([0, 70, 4], [25, 13, 15], { color: lighter(color, 0.3), to: color, k: 1, wet: 0.9 }).paint([0, 71, 18], [14, 5, 8], { color: inlay, k: 0.8 }).ball([0, 84, 5], [13, 9, 11], { color, k: 1, wet: 0.9 });
    return body.ball([0, 106, 4], [16, 16, 10], { color: "#ff7a4a", to: "#f03a3a", wet: 0.9 }).ring([0, 106, 4], 16.4, 2.6, { color: lighter(color, 0.2), wet: 0.9 });
}
scarab.view = { yaw: 0.14, pitch: 0.04 };

/** The whole kitchen, for 400,000 years. */
export function emberJar({ clay = "#c8683e", dark = "#5a2430", hot = "#ff9a2a" } = {}) {
    const body = new Body();
    body.tube([[0, 26, 0, 27], [0, 46, 0, 39], [0, 66, 0, 30]], { color: lighter(clay, 0.12), to: clay, k: 4 }).cone([0, 0, 0], 12, 22, 24, { color: darker(clay, 0.15), round: 3, k: 3 });
    // The rim is put on first and then hollowed from above down to y 78. The coals, at 84 to 88,
    // fill that hollow, and so come after the cut.
    body.cone([0, 74, 0], 12, 26, 31, { color: lighter(clay, 0.1), round: 3, k: 3 }).cut([0, 92, 0], [25, 14, 25], { color: dark, k: 2 });
    for (let i = 0; i < 12; i++) {
        const a = i * 2.4, r = 4 + Math.sqrt(i) * 5;
        body.ball([Math.cos(a) * r, 84 + (i % 3) * 2, Math.sin(a) * r], [8, 6, 8], { color: i % 3 ? hot : "#ffe07a", to: "#d83a2a", glow: 0.85, k: 0.6 });
    }
    for (const [x, y, long] of [[-8, 94, 16], [6, 94, 24], [14, 92, 12]])
        body.tube([[x, y - 8, 2, 6], [x + 2, y + long * 0.4, 2, 4], [x - 1, y + long, 2, 0.7]], { color: "#fff0a0", to: hot, glow: 1, k: 2 });
    for (let i = 0; i < 9; i++) {
        const a = -1.3 + i * 0.325, x = Math.sin(a) * 39, z = Math.cos(a) * 39;
        body.stripe([[x, 52, z, 1.8], [x + 3, 44, z, 1.8], [x + 6.5, 52, z, 1.8]], { color: "#fff0d0", k: 0.8, steps: 1 });
    }
    return body;
}
emberJar.view = { pitch: 0.18 };

/** For a party that people still talk about. */
export function goblet({ color = "#ffc440", gem = ["#f0405a", "#3a9af0", "#3ac87a"] } = {}) {
    const body = new Body(), bright = lighter(color, 0.25);
    body.cone([0, 0, 0], 7, 28, 20, { color: bright, to: color, round: 2.4, wet: 0.9 }).tube([[0, 6, 0, 9], [0, 22, 0, 4.6], [0, 40, 0, 7]], { color, wet: 0.9, k: 3 }).ball([0, 24, 0], [8.6, 5, 8.6], { color: bright, wet: 0.9, k: 1 });
    // The first cut is wide and flat and trims the top of the cup at about 98. The second is
    // narrower and hollows it down to 81; its red is what shows as the wine.
    body.tube([[0, 56, 0, 20], [0, 74, 0, 30], [0, 92, 0, 32]], { color, to: bright, wet: 0.9, k: 3 }).cut([0, 118, 0], [60, 20, 60], { color: bright, k: 1 }).cut([0, 99, 0], [27, 18, 27], { color: "#a82a5a", k: 1 });
    for (let i = 0; i < 9; i++) {
        // Nine stones from -1.5 to 1.54 radians, which is the front half; their distance of 30 is
        // the cup's radius at that height.
        const a = -1.5 + i * 0.38;
        body.ball([Math.sin(a) * 30, 74, Math.cos(a) * 30], [4.6, 5.6, 4.6], { color: gem[i % 3], wet: 1 });
    }
    for (const side of [-1, 1])
        body.tube([[28 * side, 86, 0, 3.6], [46 * side, 84, 0, 3.4], [42 * side, 62, 0, 3.2], [21 * side, 56, 0, 3]], { color: bright, wet: 0.9, k: 1 });
    return body;
}
goblet.view = { pitch: 0.16 };

/** The best guild party of a whole season. */
export function crown({ color = "#ffc232", velvet = "#d8304a", gem = ["#3a9af0", "#3ac87a", "#f0405a"] } = {}) {
    const body = new Body(), bright = lighter(color, 0.28);
    body.ball([0, 34, 0], [41, 34, 37], { color: lighter(velvet, 0.15), to: velvet });
    for (let i = 0; i < 24; i++) {
        // Each piece of the band ends where the next begins, and the last one meets the first
        // after a full turn. The band is an ellipse, 47 wide and 43 deep.
        const a = i / 24 * Math.PI * 2, b = (i + 1) / 24 * Math.PI * 2;
        body.tube([[Math.cos(a) * 47, 12, Math.sin(a) * 43, 10], [Math.cos(b) * 47, 12, Math.sin(b) * 43, 10]], { color, to: color, k: 3, wet: 0.9, steps: 1 });
    }
    for (let i = 0; i < 8; i++) {
        // The half step leaves the middle of the front free, with a point on either side of it.
        // Eight stones in three colours also never put two alike next to each other, not even
        // where the circle closes.
        const a = (i + 0.5) / 8 * Math.PI * 2, [x, z] = [Math.cos(a), Math.sin(a)];
        body.tube([[x * 47, 16, z * 43, 10], [x * 50, 44, z * 46, 6], [x * 54, 68, z * 50, 2.6]], { color, to: bright, k: 6, wet: 0.9 });
        body.ball([x * 54.6, 73, z * 50.6], 6.4, { color: bright, wet: 1 });
        body.ball([x * 56, 13, z * 52], [5.6, 6.4, 5.6], { color: gem[i % 3], wet: 1 });
    }
    return body;
}
crown.view = { pitch: 0.16 };

/** Hangs on its ribbon over a small post. */
export function medal({ color = "#ffc232", ribbon = ["#d8304a", "#fff0dc"], place = 1 } = {}) {
    const body = plinth(new Body(), 24), bright = lighter(color, 0.3);
    // The stand isn't plinth's own rod, because it has to be 6 behind the middle to leave room for
    // ribbon and medal.
    body.tube([[0, 9, -6, 2.8], [0, 112, -6, 2.6]], { color: BRASS, wet: 0.7, steps: 1 }).tube([[-24, 112, -3, 3], [24, 112, -3, 3]], { color: BRASS, wet: 0.7, steps: 1 });
    for (const side of [-1, 1])
        for (let i = -2; i <= 2; i++)
            body.tube([[(17 + i * 4.4) * side * 0.86, 111, 1, 3], [i * 3.4 * side + 2 * side, 74, 3, 3]], { color: ribbon[Math.abs(i) % 2 ? 1 : 0], flat: 2, k: 0.6, steps: 1 });
    body.ball([0, 46, 5], [32, 32, 7], { color: bright, to: color, wet: 0.9 }).cut([0, 46, 13.5], [24, 24, 6], { color: darker(color, 0.12), k: 1.2 });
    // One upright bar for each place, centred as a group: a second place has them at -5.5 and 5.5,
    // a third at -11, 0 and 11.
    for (let i = 0; i < place; i++)
        body.tube([[(i - (place - 1) / 2) * 11, 35, 9, 3.6], [(i - (place - 1) / 2) * 11, 57, 9, 3.6]], { color: lighter(color, 0.5), wet: 0.9, steps: 1 });
    return body;
}
medal.view = { yaw: 0.14, pitch: 0.05 };

/** For the five best of a season. */
export function partyLantern({ color = "#ff4a3a", to = "#ffb03a" } = {}) {
    const body = plinth(new Body(), 25);
    body.tube([[0, 9, -8, 3], [-34, 40, -10, 3], [-30, 106, -8, 3], [0, 122, 0, 2.6]], { color: BRASS, wet: 0.7 }).tube([[0, 122, 0, 1.4], [0, 104, 0, 1.4]], { color: BRASS, steps: 1 });
    for (let i = 0; i < 9; i++) {
        // t runs from -1 to 1. The ribs measure 34 in the middle and 18 at both ends, which is the
        // radius of the brass caps where they meet.
        const t = i / 8 * 2 - 1;
        body.ball([0, 66 + t * 27, 0], [34 * Math.sqrt(1 - t * t * 0.72), 5.6, 34 * Math.sqrt(1 - t * t * 0.72)], { color: mix(to, color, Math.abs(t)), k: 2, glow: 0.35 });
    }
    body.cone([0, 94, 0], 9, 18, 15, { color: BRASS, wet: 0.7, round: 2 }).cone([0, 29, 0], 8, 15, 18, { color: BRASS, wet: 0.7, round: 2 });
    for (const x of [-5, 0, 5])
        body.tube([[x, 29, 2, 1.8], [x * 1.3, 13, 2, 1.2]], { color: to, steps: 1 });
    return body;
}
partyLantern.view = { pitch: 0.06 };

/** Swept up, and kept. */
export function confetti({ color = "#8a5af0", band = "#ffd04a" } = {}) {
    const body = new Body(), random = chance(12), tones = ["#ff5a7a", "#ffd23e", "#3ec8e8", "#58d078", "#ff9a3a", "#ffffff"];
    body.tube([[-34, 8, 0, 5], [4, 50, 0, 24]], { color: darker(color, 0.1), to: lighter(color, 0.15), wet: 0.6, steps: 1 });
    // The bands lie on the axis of the cone, which goes 38 right and 42 up; 0.835 is the angle of
    // that slope. If the cone changes, all of these numbers must follow.
    for (const t of [0.3, 0.56, 0.82])
        body.paint([-34 + 38 * t, 8 + 42 * t, 0], [3, 30, 40], { color: band, k: 1, angle: 0.835 });
    body.cut([17, 65, 0], [22, 22, 22], { color: "#3a1a70", k: 1.6 });
    for (let i = 0; i < 30; i++) {
        // The pieces fly within 0.62 radians of the cone's direction and up to 66 away from a
        // point in its mouth.
        const far = random.range(0.1, 1), a = 0.84 + random.range(-0.62, 0.62), x = 8 + Math.cos(a) * far * 66, y = 54 + Math.sin(a) * far * 66;
        body.block([x, y, random.range(-20, 20)], [random.range(3, 5.4), random.range(2, 3.4), 1], { color: tones[i % 6], angle: random.range(0, 3), yaw: random.range(-0.7, 0.7), round: 0.8 });
    }
    for (const [turn, tone] of [[0.5, "#ff5a7a"], [1.25, "#3ec8e8"]])
        body.tube(Array.from({ length: 9 }, (_, i) => [12 + Math.cos(turn) * i * 8 + Math.sin(i * 1.7) * 5, 58 + Math.sin(turn) * i * 8 + Math.cos(i * 1.7) * 5, 6, 2]), { color: tone, steps: 3 });
    return body.ball([-36, 6, 0], [8, 6, 8], { color: band, wet: 0.7 });
}
confetti.view = { pitch: 0.04 };
