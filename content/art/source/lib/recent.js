// The last three eons: umbrella trees, apes, elephants and mammoths, the small people of the ice, the great kelp; plans like those in creatures.js.
import { chance, darker, gradient, lighter, mix, sheet, thing } from "./core.js";
import { coat } from "./fur.js";
import { Body } from "./sculpt.js";

/** An umbrella tree of the savanna: a forked trunk under flat pillows of leaves. */
export function umbrellaTree({ color = "#7a9a3a", trunk = "#8a5c46", tall = 1, wide = 1, seed = 1 } = {}) {
    const random = chance(seed), up = 150 * tall, body = new Body();
    body.tube([[0, 0, 0, 19], [2, 16, 0, 13], [-3, up * 0.36, 0, 10.5], [2, up * 0.52, 0, 10]], { color: darker(trunk, 0.1), to: trunk });
    for (let i = 0; i < 5; i++)
        body.tube([[Math.cos(i * 1.3) * 10, 10, Math.sin(i * 1.3) * 10, 7], [Math.cos(i * 1.3) * 27, 1, Math.sin(i * 1.3) * 20, 4]], { color: darker(trunk, 0.1), k: 6, steps: 1 });
    // A pad is [x, height as a multiple of `up`, half width, z]. `wide` stretches x and half
    // width, `tall` lifts the heights through `up`; branches and pads read the same list and so
    // stay together.
    const pads = [[-98, 1.2, 50, -8], [90, 1.24, 54, 6], [-44, 1.36, 58, 14], [42, 1.4, 56, -12], [-4, 1.5, 44, 2], [136, 1.1, 34, 10], [-142, 1.06, 32, 0]];
    for (const [x, high, half, z] of pads) {
        const px = x * wide, py = up * high;
        body.tube([[0, up * 0.44, 0, 7.5], [px * 0.34, up * (0.5 + high * 0.12), z * 0.4, 5.6], [px * 0.82, py - 9, z, 3.6]], { color: trunk, to: darker(trunk, 0.15), k: 5 });
    }
    for (const [x, high, half, z] of pads) {
        const px = x * wide, py = up * high, count = Math.round(half / 3.4);
        body.ball([px, py, z], [half * wide, 14, half * 0.7], { color, to: darker(color, 0.42), k: 5 });
        for (let i = 0; i < count; i++) {
            // Steps of 2.4, close to the golden angle, with a square root for the distance spread
            // the tufts evenly over the pad instead of crowding them in the middle.
            const a = i * 2.4, r = Math.sqrt((i + 0.5) / count);
            body.ball([px + Math.cos(a) * r * half * wide, py + 4 + (1 - r) * 9 + random.range(-2, 3), z + Math.sin(a) * r * half * 0.7], [random.range(9, 14), random.range(7, 10), 11], { color: lighter(mix(color, "#e8c850", random.range(0, 0.3)), 0.06), to: darker(color, 0.34), k: 4 });
        }
    }
    return body;
}

/** An ape: near, far: where its hands are; sit: its knees drawn up; banana: in the near hand. */
export function ape({ color = "#a05a38", face = "#ffd0a0", near = [26, 44], far = [18, 40], sit = false, banana = false, stride = 0.4 } = {}) {
    const body = new Body(), dark = darker(color, 0.16);
    for (const side of [-1, 1]) {
        // Side -1 is the far one and gets the darker tone and the `far` hand. As `step` takes the
        // sign of the side, the legs swing in opposite directions: with a stride of 0.4 one foot
        // is 4 ahead, the other 4 behind.
        const tone = side < 0 ? dark : color, step = side * stride * 10, [hx, hy] = side < 0 ? far : near;
        if (sit)
            body.tube([[-2, 36, 9 * side, 10], [17, 42, 13 * side, 8], [19, 22, 13 * side, 6]], { color: tone, k: 4 }).ball([24, 17, 13 * side], [9, 4, 5], { color: face, k: 2 });
        else
            body.tube([[-1, 36, 8 * side, 10.5], [5 + step * 0.6, 19, 10 * side, 7.6], [-1 + step, 7, 10 * side, 5.6]], { color: tone, k: 4 }).ball([4 + step, 3.4, 10.5 * side], [9, 3.6, 5], { color: face, k: 2 });
        // The elbow lies halfway between the shoulder and the hand, then back and down a little.
        // For a hand at 26, 44 that is 9, 55; a hand above 70 counts as raised, and its elbow is
        // not lowered.
        const mx = (2 + hx) / 2 - (hy > 70 ? 2 : 5), my = (72 + hy) / 2 - (hy > 70 ? 0 : 3);
        body.tube([[1, 71, 14 * side, 8], [mx, my, 20 * side, 6.4], [hx, hy, 17 * side, 5]], { color: tone, k: 4 });
        body.ball([hx + 1, hy + (hy > 70 ? 5 : -4), 17 * side], [5, 5.4, 4.6], { color: face, k: 1.6 });
    }
    body.tube([[-2, 36, 0, 17], [0, 54, 0, 19.5], [3, 71, 0, 14.5]], { color, k: 5 });
    body.paint([15, 50, 0], [11, 19, 14], { color: lighter(color, 0.3), k: 6, share: 0.7 });
    body.ball([8, 92, 0], [17.5, 17, 16.5], { color, k: 4 });
    for (const x of [-3, 2, 7])
        body.tube([[x, 105, 0, 5], [x - 3, 113, 0, 1.4]], { color, k: 3, steps: 1 });
    body.both(side => body.ball([3, 92, 16.5 * side], [4.4, 6.4, 3.4], { color: face, k: 1 }));
    body.ball([16, 94, 0], [10, 9.5, 12.5], { color: face, k: 2 }).ball([20, 84.5, 0], [9.5, 8, 11], { color: lighter(face, 0.12), k: 4 });
    body.both(side => {
        body.eye([22, 95, 6.4 * side], 2.7, { side: 1, white: "#ffffff" });
        body.paint([29, 88, 2 * side], [1.4, 1, 1.1], { color: darker(face, 0.6), k: 0.4 });
    });
    body.stripe([[26, 82, -7, 0.8], [29.5, 80, 0, 0.8], [26, 82, 7, 0.8]], { color: darker(face, 0.6), k: 0.6 });
    // Its points hang on `near`, so the fruit follows the hand; `apeCoat` knows it by its yellow.
    if (banana)
        body.tube([[near[0] - 6, near[1] - 4, 22, 2], [near[0] + 3, near[1] + 3, 23, 4.6], [near[0] + 6, near[1] + 14, 23, 4.4], [near[0] + 3, near[1] + 24, 22, 1.6]], { color: "#ffd83a", to: "#ffe87a", k: 0.5 });
    return body;
}

/** The coat of an ape; its face, its hands and feet and what it eats stay bare. */
export function apeCoat(bare, size, { left = false, seed = 1 } = {}) {
    return coat(bare, (x, y, [r, g, b]) => {
        // The numbers below are those of the plan, so the scale is taken out first, and a picture
        // that looks left is turned back.
        [x, y] = [left ? -x / size : x / size, y / size];
        // The small ellipse is for an ear: modelled at x 3, z 16.5, it comes to about -9 when
        // turned by the view's yaw of 0.75. Fruit is known by its colour alone: for #ffd83a green
        // 216 is above 0.72 of red 255 and blue 58 below 0.56 of green, while the default fur,
        // 160, 90, 56, fails the first test.
        const isFace = y > 76 && y < 106 && (x > 1 || ((x + 9) / 6) ** 2 + ((y - 93) / 8) ** 2 < 1), isFruit = g > r * 0.72 && b < g * 0.56;
        return y < 9 || isFace || isFruit ? 0 : size * (y > 76 ? 5 : 9);
    }, { locks: 2600 * size, lean: left ? 0.15 : -0.15, wide: 1.3 * size, seed });
}

/** An elephant's kin: fur makes a mammoth of it, locks model its coat (without them `coat` can draw it); lower: a second pair of tusks; reach: how far the tusks go. */
export function elephant({ color = "#8a5a4a", belly = lighter(color, 0.14), tusk = "#fff0d0", fur = 0, locks = fur, dome = fur ? 1 : 0.3, hump = fur ? 1 : 0.2, reach = 1, lower = false, ears = fur ? 0.6 : 1.1, up = 0, seed = 2, stride = 0.3 } = {}) {
    // `fur` alone sets the defaults of locks, dome, hump and ears and picks the shape of the
    // tusks. Passing `locks: 0` with it keeps the mammoth's build for `mammothCoat`.
    const body = new Body(), random = chance(seed), dark = darker(color, 0.2);
    for (const side of [-1, 1])
        for (const [x, r] of [[-34, 14], [34, 14.5]]) {
            // Front and hind leg of a side move against each other, and so do the two sides;
            // diagonal legs go together. With 0.3 the near front foot and the far hind foot are
            // 2.7 ahead.
            const tone = side < 0 ? dark : color, step = side * stride * (x < 0 ? -9 : 9);
            body.tube([[x, 66, 15 * side, r * 1.35], [x + step * 0.5, 36, 17 * side, r], [x + step, 8, 17 * side, r * 0.98]], { color: tone, to: darker(tone, 0.08), k: 7 });
            // The middle nail, at 1, stands out furthest; the outer two are set back by 7 * 0.6 =
            // 4.2, so the row follows the round of the foot. The far legs have theirs towards the
            // viewer as well.
            for (const nail of [-6, 1, 8])
                body.ball([x + step + nail + 3, 4.4, 17 * side + 11 - Math.abs(nail - 1) * 0.6], [3.6, 3.6, 3], { color: "#f4dcc0", k: 1 });
        }
    body.ball([-4, 78, 0], [52, 32, 30], { color, to: belly, k: 10 }).ball([-34, 74, 0], [27, 29, 27], { color, k: 10 }).ball([28, 86 + hump * 6, 0], [27, 26 + hump * 5, 25], { color, k: 12 });
    body.tube([[-58, 80, 0, 5], [-67, 62, 0, 3.4], [-66, 42, 0, 2.6], [-68, 34, 0, 4]], { color, to: dark, k: 4 });
    body.ball([66, 100, 0], [23, 25, 21], { color, k: 10 }).ball([60, 116, 0], [15, 9 + dome * 12, 14], { color, k: 8 });
    // `up` lifts the outer half of the trunk more and more: at 1 its last three points rise by 30,
    // 60 and 64, while the root stays put.
    body.tube([[82, 94, 0, 13], [93, 74, 0, 10], [95, 50, 0, 7.6], [100, 32 + up * 30, 0, 6.2], [114, 26 + up * 60, 0, 5], [121, 34 + up * 64, 0, 4.4]], { color, k: 9 });
    for (let i = 0; i < 7; i++)
        body.paint([94 + i * 0.7, 76 - i * 7, 0], [16, 0.9, 16], { color: darker(color, 0.4), k: 1.2, share: 0.45 });
    body.both(side => {
        body.ball([50, 101, 20 * side], [13 * ears + 3, 17 * ears + 4, 4], { color: side < 0 ? dark : color, to: darker(color, 0.1), k: 3, angle: 0.2, yaw: -0.35 * side });
        // `reach` moves the front points alone. It has to stay above 104 / 134, about 0.78, or a
        // plain tusk's tip would come to lie behind its middle; with fur the limit is 120 / 139,
        // about 0.86.
        body.tube(fur ? [[80, 84, 11 * side, 5.6], [95, 58, 21 * side, 5.6], [120, 46 + 3 * side, 23 * side, 5], [139 * reach, 62, 15 * side, 3.8], [140 * reach, 82, 6 * side, 1.4]] : [[80, 82, 11 * side, 5], [104, 68, 16 * side, 4.4], [134 * reach, 64, 15 * side, 1.5]], { color: darker(tusk, 0.08), to: tusk, k: 1, wet: 0.5 });
        if (lower)
            body.tube([[82, 74, 8 * side, 4], [104, 52, 9 * side, 3.6], [122 * reach, 44, 8 * side, 1.6]], { color: tusk, k: 1, wet: 0.5 });
        body.eye([80, 105, 15 * side], 3.6, { side, white: "#fff4e4" });
    });
    if (locks) // they hang in rows, the lower ones first
        for (const [row, y, long] of [[0, 60, 34], [1, 73, 30], [2, 86, 27], [3, 98, 23], [4, 109, 18]])
            for (let x = -57 + row * 3 + row % 2 * 3.6; x < 50; x += 7.4) {
                // `skin` gives the depth of the body's surface at this point, so the body has to
                // be built before the locks. From x 8 to 38 the rows climb by up to 9, towards the
                // hump; behind -46 the locks are a third shorter.
                const px = x + random.range(-1.4, 1.4), top = y + random.range(-2.5, 2.5) + (x > 8 ? Math.min(9, (x - 8) * 0.3) : 0), z = body.skin(px, top), drop = long * random.range(0.85, 1.15) * (x < -46 ? 0.65 : 1);
                // No skin at this point means a miss beside the body, and a depth of 2 or less
                // lies close to its outline; a lock there would hang in the air.
                if (z !== null && z > 2)
                    body.tube([[px, top + 3, z - 5, 4.6], [px - 2.5, top - drop * 0.55, z - 0.4, 4], [px - 6, top - drop, z - 2, 0.5]], { color: darker(color, 0.06 - row * 0.02), to: mix(lighter(color, 0.2), "#f0b070", random.range(0.05, 0.5)), k: 2, steps: 2 });
            }
    if (locks)
        for (const [x, y] of [[52, 126], [58, 131], [65, 131], [71, 127]])
            body.tube([[x, y - 6, 3, 6], [x + 7, y - 13, 15, 2]], { color: lighter(color, 0.12), k: 3, steps: 1 });
    return body;
}

/** The coat of a mammoth made without locks: long at its belly, short on its dome, none on trunk, tusks and feet. */
export function mammothCoat(bare, size, { left = false, seed = 1 } = {}) {
    return coat(bare, (x, y) => {
        [x, y] = [left ? -x / size : x / size, y / size];
        // Bare are, in order: all below 44, the trunk with the tusks, the face under a line that
        // falls gently from 116, everything in front of 66, and an ellipse around the ear. `&&`
        // binds before `||`, so each pair stands for itself.
        if (y < 44 || x > 40 && y < 72 || x > 37 && y < 116 - (x - 37) * 0.1 || x > 66 || ((x - 34) / 10) ** 2 + ((y - 99) / 17) ** 2 < 1)
            return 0;
        // At `size` 1: 8 on the head, 25 below 66, 19 up to 88 and 12 on the back. The head is
        // tested first, as its heights would otherwise count as back.
        return size * (x > 34 ? 8 : y < 66 ? 25 : y < 88 ? 19 : 12);
    }, { locks: 2600 * Math.max(1, size), lean: left ? 0.35 : -0.35, wide: 1.5 * size, seed });
}

/** A great auk, which stood like a penguin. */
export function auk({ color = "#2f3a5e", belly = "#ffffff", beak = "#ffb040", wing = 0.2 } = {}) {
    const body = new Body();
    body.both(side => body.ball([5, 2, 6 * side], [7, 2.6, 4.4], { color: beak, k: 0.6 }));
    body.tube([[-1, 14, 0, 13], [0, 28, 0, 13], [2, 42, 0, 9]], { color, k: 3 }).ball([4, 51, 0], [10.5, 10, 10], { color, k: 4 });
    body.paint([13, 22, 0], [13, 21, 12], { color: belly, k: 1.6 });
    body.tube([[-10, 9, 0, 4], [-18, 3, 0, 1.6]], { color, k: 3, steps: 1 });
    body.both(side => {
        // `wing` 0 lays the wings against the body, 1 swings them out: the tip goes from 15 to 33
        // from the middle and stays at height 16.
        body.tube([[0, 38, 10 * side, 4], [-4 - wing * 6, 26, (14 + wing * 12) * side, 4.4], [-6, 16, (15 + wing * 18) * side, 1.8]], { color: lighter(color, 0.08), k: 1.6, flat: 1.6, axis: [0, 0, 1] });
        body.paint([11, 56, 5 * side], [2.6, 3.4, 3], { color: belly, k: 0.8 });
        body.eye([11, 52, 6.8 * side], 1.9, { side });
    });
    return body.tube([[12, 49, 0, 3.6], [24, 46, 0, 1.1]], { color: beak, to: darker(beak, 0.15), k: 0.8, steps: 1 });
}

/** A seal, on its belly (up 1: its head raised) or swimming (up 0). */
export function seal({ color = "#a8b4cc", belly = lighter(color, 0.5), spot = darker(color, 0.25), up = 1 } = {}) {
    // Head, neck and eyes hang on `hx` and `hy`, so `up` moves them together: from 16 in the water
    // to 41 on land. Values between are possible.
    const body = new Body(), hx = 40, hy = 16 + 25 * up;
    body.tube([[hx - 6, hy - 5, 0, 11], [24, 15 + 4 * up, 0, 15], [0, 13, 0, 17], [-26, 11, 0, 12], [-48, 8 + 4 * (1 - up), 0, 5.5]], { color, k: 3 });
    body.ball([hx + 1, hy, 0], [13, 12, 12], { color, k: 6 }).ball([hx + 11, hy - 4, 0], [7.5, 6, 8], { color: belly, k: 4 }).ball([hx + 18, hy - 1, 0], [2.4, 1.9, 2.6], { color: "#2a2438", wet: 1, k: 0.6 });
    body.paint([6, -2, 0], [48, 13, 24], { color: belly, k: 5, share: 0.85 });
    body.both(side => {
        body.tube([[16, 9, 14 * side, 6], [10, 2.5, 25 * side, 4], [2, 2, 30 * side, 2]], { color: darker(color, 0.1), k: 3, flat: 1.6, axis: [0, 1, 0] });
        body.tube([[-46, 8, 3 * side, 5], [-62, 8 + 7 * (1 - up), 12 * side, 4]], { color: darker(color, 0.1), k: 3, flat: 1.6, axis: [0, 1, 0], steps: 1 });
        body.eye([hx + 8, hy + 3, 8.6 * side], 2.8, { side });
        for (const [x, y, r] of [[-12, 25, 3], [4, 27, 2.4], [-26, 19, 2.6], [16, 27, 2], [-4, 21, 2]])
            body.paint([x, y, 8 * side], [r * 1.3, r, r * 2.4], { color: spot, k: 1.2, share: 0.6 });
    });
    return body;
}

/** A sea otter that floats on its back with a shell on its belly. */
export function otter({ color = "#9a6a4e", face = "#f4d8b8", shell = "#ff8ab0" } = {}) {
    const body = new Body().tube([[-34, 2, 0, 10], [-8, 3, 0, 14], [18, 5, 0, 11.5]], { color, k: 3 });
    body.tube([[-36, 1, 0, 6], [-58, 0, 0, 4.4], [-72, 4, 0, 1.8]], { color: darker(color, 0.12), k: 4 });
    body.ball([32, 12, 0], [12.5, 11.5, 12], { color: face, k: 5 }).ball([36, 19, 0], [7, 4.6, 6.6], { color: lighter(face, 0.2), k: 3 }).ball([36, 24, 0], [2, 1.8, 2.4], { color: "#3a2430", k: 0.6 });
    body.both(side => {
        body.eye([31, 18, 7.6 * side], 2.2, { side });
        body.ball([41, 9, 10 * side], [2.6, 3, 2.2], { color, k: 1 });
        // Both forepaws end at height 20, 4 to either side, against the shell, whose middle is at
        // 22.
        body.tube([[14, 12, 9 * side, 4.6], [6, 19, 8 * side, 4], [2, 20, 4 * side, 3.2]], { color, k: 3 });
        body.tube([[-36, 6, 7 * side, 4.6], [-44, 15, 9 * side, 3.6]], { color: darker(color, 0.15), k: 3, steps: 1 });
    });
    return body.ball([1, 22, 0], [8, 5.6, 8], { color: lighter(shell, 0.2), to: shell, wet: 0.5 });
}

/** Giant kelp: a cord with long blades, each on its own float; tall enough to reach the light. */
export function greatKelp({ color = "#a8a03a", to = "#e8d05a", float = "#ffd870", tall = 1, seed = 1, wind = 1 } = {}) {
    // Taking away sin(phase) * 11 keeps the foot at x 0 for any phase. The number of leaves grows
    // with the height, so a taller plant is no barer than a short one.
    const random = chance(seed), up = 470 * tall, phase = random.range(0, 6), at = t => [Math.sin(t * 5.2 + phase) * 11 - Math.sin(phase) * 11, up * t, 0], leaves = Math.round(34 * tall);
    const body = new Body().tube([0, 0.17, 0.33, 0.5, 0.67, 0.83, 1].map(t => [...at(t), 3.2 - 1.4 * t]), { color: darker(color, 0.3), to: color });
    for (let i = 1; i <= leaves; i++) {
        // Leaves change sides, but about one in seven breaks the rule. `t` comes to neither 0 nor
        // 1: for 34 leaves it goes from 0.04 to 0.98.
        const t = (i + 0.4) / (leaves + 1), [x, y] = at(t), side = random() < 0.86 ? i % 2 ? 1 : -1 : i % 2 ? -1 : 1, long = random.range(34, 60) * (1 - 0.25 * t), rise = random.range(0.25, 1.15), tone = mix(color, i % 3 ? to : darker(color, 0.3), random.range(0.1, 0.7));
        // The length is split along the slope: 50 long with a rise of 0.75 gives 50 / 1.25 = 40
        // outwards and 30 up. `wind` acts on the outward part alone; above 1 it makes the blade
        // longer as well.
        const bx = x + side * 6, by = y + 5, out = wind * side * long / Math.hypot(1, rise), up2 = long * rise / Math.hypot(1, rise), curl = random.range(-9, 5);
        body.tube([[bx, by, side * 3, 2.2], [bx + out * 0.3, by + up2 * 0.42 + 4, side * 6, 5.6], [bx + out * 0.68, by + up2 * 0.7, side * 5, 5.2], [bx + out, by + up2 + curl, side * 3, 0.8]], { color: tone, to: lighter(tone, 0.14), flat: 2.6, axis: [0, 0.3, 1], k: 0.6, steps: 2 });
        body.ball([bx, by, side * 3 + 2], [3.6, 4.6, 3.6], { color: float, k: 1, wet: 0.5 });
    }
    return body;
}

/**
 * An iceberg whole, as a picture: a small part above the water at zero, a large one below; its facets are drawn, not modelled.
 * wide, high, deep: sizes; flat: a table of ice instead of peaks; dark, pale: colours of the facets away from the light and towards it.
 */
export function berg({ from }, { wide = 1, high = 1, deep = 1, seed = 1, flat = false, dark = "#4a80dc", pale = "#e4f8ff", scale = 2 } = {}) {
    // The sheet is cut close: with `high` 1 the tallest peak, 138, and its jitter of 5.5 just fit
    // into the 145 above zero, and the foot at 252 has 275 below it. Taller profiles need a larger
    // sheet.
    const random = chance(seed), s = sheet(260 * wide, 150 * high + 270 * deep, scale), columns = 8, long = Math.hypot(...from);
    s.translate(130 * wide, 145 * high);
    s.lineJoin = "round";
    const crystal = (profile, rough = 1) => {
        const rows = profile.map(([y, middle, half], row) => Array.from({ length: columns + 1 }, (_, i) => {
            // Nine points over half a turn, the side towards the viewer: at the middle the sine is
            // 0 and the depth greatest, at the rims the depth is 0. Outer points and the first and
            // last row get half the jitter, which keeps the outline calmer than the inside.
            const a = (i / columns * 2 - 1) * Math.PI / 2, inner = i && i < columns && row && row < profile.length - 1 ? 1 : 0.5;
            return [(middle + half * Math.sin(a) + random.range(-0.14, 0.14) * half * inner) * wide, (y < 0 ? y * high : y * deep) + random.range(-11, 11) * inner * rough, half * 0.75 * Math.cos(a) + random.range(-0.32, 0.32) * half * inner];
        }));
        const fallOf = (p, q, r) => {
            const u = q.map((value, n) => value - p[n]), v = r.map((value, n) => value - p[n]);
            // The normal is turned to the viewer whichever way the corners run, so their order
            // doesn't matter. `from` counts y upwards, the sheet downwards, hence the minus. A
            // triangle without area has length 0, which must not be divided by, so 1 is used.
            const normal = [u[1] * v[2] - u[2] * v[1], u[2] * v[0] - u[0] * v[2], u[0] * v[1] - u[1] * v[0]], size = Math.hypot(...normal) || 1, side = normal[2] < 0 ? -1 : 1;
            // A facet turned fully to the light gets 1.04, held at 1, and one edge on to it 0.42,
            // so facets in shade keep some brightness.
            return Math.max(0, Math.min(1, 0.42 + 0.62 * side * (normal[0] * from[0] - normal[1] * from[1] + normal[2] * from[2]) / size / long));
        };
        // From a share of 0.8 the tone runs on towards white: 0.9 is 30% white.
        const tone = share => mix(mix(dark, pale, share), "#ffffff", Math.max(0, Math.min(1, (share - 0.8) * 3)));
        for (let row = 0; row + 1 < rows.length; row++)
            for (let i = 0; i < columns; i++) {
                const [a, b, c, d] = [rows[row][i], rows[row][i + 1], rows[row + 1][i], rows[row + 1][i + 1]];
                // The diagonal changes from cell to cell like a chessboard, or all facets would
                // lean the same way.
                for (const [p, q, r] of (row + i) % 2 ? [[a, b, c], [b, d, c]] : [[a, b, d], [a, d, c]]) {
                    const share = fallOf(p, q, r), x = (q[0] + r[0]) / 2, y = (q[1] + r[1]) / 2;
                    // Light wanders into the ice: every facet fades from one corner to the edge across.
                    s.fillStyle = s.strokeStyle = gradient(s, p[0], p[1], x, y, tone(Math.min(1.1, share + 0.17)), tone(Math.max(0, share - 0.13)));
                    s.lineWidth = 0.9;
                    // The thin stroke in the facet's own colours closes the hairline gaps that
                    // smoothing leaves between neighbours.
                    s.beginPath(); s.moveTo(p[0], p[1]); s.lineTo(q[0], q[1]); s.lineTo(r[0], r[1]); s.closePath(); s.fill(); s.stroke();
                    if (random() < 0.3) { // an edge that catches the light
                        s.strokeStyle = gradient(s, p[0], p[1], q[0], q[1], "rgba(255, 255, 255, 0.85)", "rgba(255, 255, 255, 0)");
                        s.lineWidth = 1.2;
                        s.beginPath(); s.moveTo(p[0], p[1]); s.lineTo(q[0], q[1]); s.stroke();
                    }
                }
            }
    };
    if (flat)
        crystal([[-34, 6, 56], [-25, 2, 74], [-8, 0, 82], [24, 0, 84]], 0.3);
    else {
        // Two lesser peaks first, then the main one over them. All three end a little under water,
        // where the last crystal is painted over their feet.
        crystal([[-92, -46, 3], [-70, -50, 15], [-34, -52, 27], [20, -46, 42]]);
        crystal([[-58, 62, 4], [-40, 58, 17], [-12, 54, 32], [22, 46, 42]]);
        crystal([[-138, -8, 4], [-116, -12, 17], [-74, -2, 31], [-32, 4, 52], [0, 0, 78], [24, 0, 88]]);
    }
    // Below, the sea has rounded it: broad shoulders, and a foot that leans to one side.
    crystal([[0, 0, 84], [34, -6, 99], [78, -8, 101], [122, 2, 88], [164, 16, 68], [202, 30, 46], [232, 38, 25], [252, 42, 7]]);
    return thing(s.canvas, 130 * wide, 145 * high, scale);
}

/** A sea urchin. */
export function urchin({ color = "#8a4ad0", tip = "#f0a0ff" } = {}) {
    const body = new Body().ball([0, 9, 0], [12, 9, 12], { color });
    for (let i = 0; i < 44; i++) {
        // Spines start at the top and wind down to -0.14, just under the widest part, so none
        // point at the ground. Their tips lie between about 6 and 30.
        const y = 1 - 1.15 * (i + 0.5) / 44, r = Math.sqrt(Math.max(0, 1 - y * y)), a = i * 2.4, long = 24;
        body.tube([[r * Math.cos(a) * 9, 9 + y * 7, r * Math.sin(a) * 9, 1.8], [r * Math.cos(a) * long, Math.max(1, 9 + y * 21), r * Math.sin(a) * long, 0.5]], { color, to: tip, steps: 1, k: 0.5 });
    }
    return body;
}

// The view is kept on the plan itself. `berg` has none, as it is painted and not made of a `Body`.
for (const [plan, yaw, pitch] of [[umbrellaTree, 0, 0.02], [ape, 0.75, 0.05], [elephant, 0.5, 0.06], [auk, 0.6, 0.06], [seal, 0.45, 0.14], [otter, 0.4, 0.3], [greatKelp, 0, 0], [urchin, 0, 0.3]])
    plan.view = { yaw, pitch };
// Needs the loop above: `view` does not exist before it.
for (const plan of [umbrellaTree, greatKelp, urchin])
    plan.view.stands = true;
