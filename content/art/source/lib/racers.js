// Who plays the games of skill, in every pose of their movement: a horse and a dove, both on their way to the right.
import { darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/** From x, y on by `long` in a direction: 0 is down, positive is forward. */
const reach = ([x, y], angle, long) => [x + Math.sin(angle) * long, y - Math.cos(angle) * long];

/** Each leg of a pose: how far its upper half is swung forward, and how far its lower half is folded back. */
const standing = [[0.06, 0.1], [-0.1, -0.1], [0.04, 0.04], [-0.02, 0]];

/** Step 0..1 of a gallop: the hind legs push off one after the other, then the front legs reach and land. */
export function galloping(step) {
    return [[0.02, 0.86, 0.2], [0.12, 0.86, 0.2], [0.52, 0.92, 0.1], [0.64, 0.92, 0.1]].map(([late, wide, middle], i) => {
        const turn = (step - late) * 2 * Math.PI, swing = Math.sin(turn), forward = Math.max(0, Math.cos(turn));
        return [middle * 0.6 + swing * wide, (i < 2 ? 0.25 : 0.1) + forward * (i < 2 ? 1.35 : 1.75)];
    });
}

/** How it rises, hangs over what lay in its way, and comes down. */
export const leaps = [
    [[-0.95, 0.1], [-0.75, 0.15], [0.75, 1.8], [0.95, 1.9]],
    [[-0.6, 1.2], [-0.35, 1.15], [0.85, 1.85], [1.05, 1.6]],
    [[-0.75, 1], [-0.45, 1], [0.55, 0.25], [0.85, 0.15]],
];

/** It would rather begin. */
export const pawing = [standing[0], standing[1], standing[2], [0.85, 1.6]];

/**
 * A horse; its zero is the ground below its middle. legs: for the far and near hind leg and the far and near front leg [swing, fold];
 * hop: how far it is above the ground, or null for legs that hang below a body as high as a standing one's;
 * lean: its head goes forward and its mane and tail fly.
 */
export function horse({ legs = standing, hop = 0, lean = 0, asleep = false, color = "#b5613c", dark = "#3a2440", sock = "#ffe6cc" } = {}) {
    const steps = legs.map(([swing, fold], i) => {
        const knee = reach([0, 6], swing, i > 1 ? 52 : 54), foot = reach(knee, swing - fold, 46);
        return reach(foot, swing - fold + 0.1, 9)[1];
    });
    const body = new Body(), up = hop === null ? 112 : hop + 11 - Math.min(...steps), deep = darker(color, 0.26), hair = lighter(dark, 0.1);
    for (const [i, [swing, fold]] of legs.entries()) {
        const far = i % 2 === 0, front = i > 1, side = far ? -1 : 1, tone = far ? darker(color, 0.2) : color, z = side * 19;
        const hip = [front ? 42 : -44, up + 6], knee = reach(hip, swing, front ? 52 : 54), foot = reach(knee, swing - fold, 46), toe = reach(foot, swing - fold + 0.1, 9);
        body.tube([[...hip, z, front ? 20 : 27], [...knee, z, 11.5]], { color: tone, k: 9, steps: 1 });
        body.tube([[...knee, z, 11.5], [...foot, z, 9.5]], { color: tone, to: far ? darker(sock, 0.22) : sock, k: 4, steps: 1 });
        body.tube([[...foot, z, 10.4], [...toe, z, 12.4]], { color: dark, to: darker(dark, 0.2), k: 2, steps: 1, wet: 0.3 });
    }
    body.ball([0, up + 18, 0], [64, 37, 33], { color, to: deep, k: 12 });
    body.ball([-44, up + 22, 0], [36, 37, 34], { color, to: deep, k: 14 }).ball([44, up + 20, 0], [34, 37, 32], { color, to: deep, k: 14 });
    // The neck rises from the chest; the faster it runs, the further forward it goes.
    const hx = 92 + 14 * lean, hy = up + 112 - 22 * lean;
    body.tube([[40, up + 30, 0, 32], [64 + 5 * lean, up + 66 - 6 * lean, 0, 25], [hx - 8, hy - 8, 0, 20]], { color, k: 12 });
    for (let i = 0; i < 9; i++) {
        const t = i / 8, x = hx - 12 - t * 46, y = hy + 21 - t * (hy - up - 38), fly = 12 + 20 * lean + 5 * Math.sin(i * 2.4);
        body.tube([[x + 7, y - 4, 0, 11], [x - 8, y + 6, 0, 10], [x - 10 - fly, y + 3 - fly * 0.12 * (1 + t), i % 2 ? 5 : -3, 3.5]], { color: dark, to: hair, k: 4, steps: 3 });
    }
    body.tube([[-72, up + 40, 0, 9], [-92, up + 50 + 8 * lean, 0, 14], [-116 - 14 * lean, up + 34 + 26 * lean, 0, 15], [-128 - 34 * lean, up + 2 + 44 * lean, 0, 4]], { color: dark, to: hair, k: 5 });
    body.tube([[-76, up + 40, 4, 8], [-98, up + 42 + 8 * lean, 6, 11], [-112 - 14 * lean, up + 16 + 28 * lean, 6, 9], [-114 - 30 * lean, up - 14 + 44 * lean, 4, 2.6]], { color: dark, to: hair, k: 5 });
    body.ball([hx, hy, 0], [29, 26, 23], { color: lighter(color, 0.05), to: color, k: 8 });
    body.tube([[hx + 8, hy - 5, 0, 22], [hx + 44, hy - 25, 0, 17.5]], { color: lighter(color, 0.05), to: lighter(mix(color, sock, 0.72), 0.05), k: 8, steps: 1 });
    body.both(side => {
        body.tube([[hx - 8, hy + 20, 11 * side, 8], [hx - 13 - 4 * lean, hy + 41, 14 * side, 3]], { color, to: deep, k: 3, steps: 1 });
        body.paint([hx + 54, hy - 20, 12 * side], [3, 4, 8], { color: darker(color, 0.5), k: 1 });
        body.stripe([[hx + 55, hy - 34, 8 * side, 1.7], [hx + 44, hy - 38, 14 * side, 1.7], [hx + 34, hy - 32, 18 * side, 1.5]], { color: darker(color, 0.5), k: 1 });
        body.paint([hx + 18, hy - 12, 22 * side], [9, 6, 12], { color: "#ff8a78", k: 4, share: 0.5 });
        if (asleep)
            body.stripe([[hx + 1, hy + 5, 24 * side, 1.9], [hx + 9, hy - 1, 24 * side, 1.9], [hx + 18, hy + 3, 23 * side, 1.9]], { color: "#2a1430", k: 1 });
        else
            body.eye([hx + 9, hy + 5, 20 * side], 6.2, { side, white: "#fffaf2", look: 0.25 });
    });
    // A tuft between its ears, and the white of its brow.
    body.tube([[hx - 8, hy + 26, 0, 9], [hx + 8, hy + 24, 4, 8], [hx + 18 - 14 * lean, hy + 12 + 12 * lean, 10, 3]], { color: dark, to: hair, k: 4 });
    return body;
}
horse.view = { yaw: 0.3, pitch: 0.05 };

/**
 * A dove with the first branch; its zero is the middle of its body. wing: 1 is up, -1 is down.
 */
export function dove({ wing = 0.7, asleep = false, color = "#ffffff", low = "#d9cdf6", beak = "#ffb52e", leaf = "#58b04a" } = {}) {
    const body = new Body(), soft = mix(color, low, 0.4);
    // Its tail: five feathers in a fan.
    for (let i = -2; i <= 2; i++)
        body.tube([[-48, -10, i * 4, 15], [-92, -24 - i * 7, i * 11, 13], [-122 + Math.abs(i) * 5, -32 - i * 12, i * 16, 8]], { color: soft, to: i % 2 ? low : soft, flat: 1.9, axis: [0.3, 1, 0], k: 4, steps: 2 });
    const feathers = side => {
        const rise = wing * 1.15, far = side < 0;
        for (let i = 0; i < 7; i++) {
            // The first feather is the longest; all start on the arm of the wing.
            const t = i / 6, long = 132 - t * 56, back = 0.35 + t * 0.95, out = Math.cos(rise) * long * Math.cos(back * 0.8), high = Math.sin(rise) * long * Math.cos(back * 0.62);
            const x = 14 - t * 34, tip = [x - Math.sin(back) * long * 0.82, 20 + high, side * (20 + out * 0.8)];
            body.tube([[x, 16, side * 18, 17], [(x + tip[0]) / 2 + 5, 18 + high * 0.55, side * (22 + out * 0.46), 18 - t * 3], [...tip, 9]],
                { color: far ? darker(soft, 0.05) : color, to: far ? low : mix(color, low, 0.25 + 0.3 * (i % 2)), flat: 1.7, axis: [0.2, Math.cos(rise), -side * Math.sin(rise)], k: 5, steps: 3 });
        }
    };
    feathers(-1);
    body.ball([0, 0, 0], [62, 41, 38], { color, to: low, k: 10, angle: 0.22 });
    body.ball([30, 12, 0], [38, 37, 33], { color, to: soft, k: 14 });
    body.tube([[34, 20, 0, 29], [54, 46, 0, 25]], { color, k: 12, steps: 1 });
    const hx = 60, hy = 56;
    body.ball([hx, hy, 0], [29, 27.5, 26], { color, k: 8 });
    feathers(1);
    body.tube([[hx + 23, hy - 3, 0, 9], [hx + 45, hy - 10, 0, 2.4]], { color: lighter(beak, 0.15), to: beak, k: 1.5, steps: 1, wet: 0.3 });
    body.both(side => {
        body.paint([hx + 10, hy - 9, 24 * side], [8, 6, 12], { color: "#ff9aa8", k: 4, share: 0.6 });
        if (asleep)
            body.stripe([[hx + 4, hy + 6, 25 * side, 1.8], [hx + 11, hy + 1, 25 * side, 1.8], [hx + 19, hy + 5, 23 * side, 1.8]], { color: "#2a1c40", k: 1 });
        else
            body.eye([hx + 12, hy + 6, 23 * side], 5.8, { side });
    });
    // The branch in its beak.
    body.tube([[hx + 42, hy + 20, 8, 2.2], [hx + 38, hy - 8, 8, 2.8], [hx + 26, hy - 34, 16, 3], [hx + 6, hy - 56, 22, 2.6]], { color: darker(leaf, 0.3), k: 1 });
    for (const [x, y, angle, long] of [[hx + 46, hy + 27, 1.2, 13], [hx + 48, hy - 32, -0.35, 17], [hx + 8, hy - 33, 0.35, 14], [hx + 30, hy - 58, -1, 16], [hx - 8, hy - 66, 0.5, 15]])
        body.ball([x, y, 15], [long, 7.6, 3.6], { color: lighter(leaf, 0.15), to: leaf, k: 1, angle });
    return body;
}
dove.view = { yaw: 0.34, pitch: 0.08 };
