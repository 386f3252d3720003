// What was built, frozen or piled up: plans like those in plants.js, with their foot at zero.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/** A chimney of the deep sea with a glowing mouth; smoke is painted over it. */
export function smoker({ color = "#5a4a68", glow = "#ffb04a", tall = 1, seed = 1 } = {}) {
    // The heights are shares of up while the radii are fixed numbers, so tall stretches the
    // chimney without thickening it: tall 2 gives a height of 220 on the same foot of 26.
    const random = chance(seed), up = 110 * tall, body = new Body();
    body.tube([[0, 0, 0, 26], [4, up * 0.4, 0, 17], [-2, up * 0.8, 0, 13], [0, up, 0, 11]], { color: darker(color, 0.25), to: color });
    // Each side vent starts at half its x and leans outwards, with its mouth cut 6 above the tip.
    // At tall 1 the first goes from x -12 on the ground to x -24 at height 39.6, and its cut is
    // centred at 45.6.
    for (const [x, high] of [[-24, 0.36], [22, 0.5], [12, 0.28]])
        body.tube([[x * 0.5, 0, 6, 13], [x, up * high, 8, 7]], { color: darker(color, 0.2), to: lighter(color, 0.08), k: 7, steps: 1 }).cut([x * 1.05, up * high + 6, 8], [4.6, 6, 4.6], { color: glow, k: 1.4 });
    // The lumps take their numbers in the order x, y, z, radius; one more draw in between would
    // change the lumps that follow.
    for (let i = 0; i < 9; i++)
        body.ball([random.range(-19, 19), random.range(4, up * 0.7), random.range(6, 15)], random.range(4, 8), { color, k: 6 });
    return body.cut([0, up + 9, 0], [8.5, 9, 8.5], { color: glow, k: 2 }).paint([0, up + 10, 0], [15, 8, 15], { color: glow, glow: 0.9, k: 6 });
}
smoker.view = { pitch: 0.25, bump: 2.4, bumpSize: 8 };

/** A stromatolite: a pillow of layers. */
export function stromatolite({ color = "#b8907a", top = "#6fae7a", wide = 1, tall = 1 } = {}) {
    const body = new Body();
    // tall moves the layers apart but leaves each 7 thick on both sides of its middle, so
    // neighbours overlap only while 6 * tall is less than 14.
    for (let i = 0; i < 6; i++)
        body.ball([0, i * 6 * tall, 0], [(30 - i * 1.6) * wide, 7, 26 - i * 1.5], { color: i % 2 ? lighter(color, 0.14) : color, to: darker(color, 0.25), k: 1.5 });
    return body.ball([0, 33 * tall, 0], [23 * wide, 9, 20], { color: lighter(top, 0.15), to: top, k: 3 });
}
stromatolite.view = { pitch: 0.25, bump: 1.2, bumpSize: 6 };

/** An iceberg or a floe (tall 0.2); what lies under water is painted with low. */
export function iceberg({ color = "#e8f6ff", to = "#8fc4f0", wide = 1, tall = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < 5; i++) {
        // The jitter is added before Math.abs, so it can lower a block but not lift it above 90.
        // At tall 1 the middle block gets 72 to 90 and an outer one 12 to 48, which keeps up above
        // zero.
        const x = (i - 2) * 25 * wide, up = (90 - Math.abs(i - 2 + random.range(-0.6, 0.6)) * 30) * tall;
        // A middle at 0.42 and a half height of 0.55 sink the block below zero: with up 72 it
        // spans about -9 to 70 before it is tilted. Blocks stand 25 apart and are 38 broad, both
        // times wide, so no gap opens at another width.
        body.block([x, up * 0.42, random.range(-6, 6)], [19 * wide, up * 0.55, 20], { color, to, round: 5, angle: random.range(-0.35, 0.35), yaw: random.range(0.3, 1.1), k: 4 });
    }
    return body;
}
iceberg.view = { pitch: 0.15 };

/** A hollow log or a stump (tall). */
export function log({ color = "#9a6a52", wood = "#e8c090", long = 1, stump = false } = {}) {
    const body = new Body();
    if (stump) {
        body.tube([[0, 0, 0, 24], [0, 14, 0, 18], [0, 38, 0, 17]], { color: darker(color, 0.15), to: color });
        // i serves as an angle in radians, not as a sixth of a turn: the roots are 1 apart and the
        // last gap is about 1.28, so the ring is slightly uneven.
        for (let i = 0; i < 6; i++)
            body.tube([[Math.cos(i) * 14, 10, Math.sin(i) * 14, 7], [Math.cos(i) * 31, 2, Math.sin(i) * 31, 4]], { color: darker(color, 0.1), k: 5, steps: 1 });
        body.block([0, 62, 0], [30, 14, 30], { color: wood });
        body.cut([0, 56, 0], [40, 14, 40], { color: wood, k: 1 });
        body.prims.splice(-2, 1);
        // Height 42 is the lower side of the cut (56 - 14), which puts the darker spot on the sawn
        // face.
        return body.paint([0, 42, 0], [9, 4, 9], { color: darker(wood, 0.2), k: 1 });
    }
    body.tube([[-42 * long, 13, 0, 13], [0, 14, 0, 14], [42 * long, 13, 0, 13]], { color, to: lighter(color, 0.08) });
    return body.tube([[10, 22, 4, 4.5], [20, 37, 6, 3.4]], { color, k: 3, steps: 1 }).cut([58 * long, 13, 0], [14, 9.5, 9.5], { color: wood, k: 1.5 });
}
log.view = { yaw: 0.5, pitch: 0.2 };

/** A nest with eggs. */
export function nest({ color = "#b08058", egg = "#8fe0e0", eggs = 3 } = {}) {
    const body = new Body();
    for (let ring = 0; ring < 3; ring++)
        for (let i = 0; i < 12; i++) {
            // A twig spans 0.8 radians while the next one starts after 0.52, so they overlap; ring
            // * 0.3 keeps the starts of the three rings from lining up.
            const a = i / 12 * Math.PI * 2 + ring * 0.3, b = a + 0.8, r = 22 + ring * 1.5;
            body.tube([[Math.cos(a) * r, 3 + ring * 4, Math.sin(a) * r, 3], [Math.cos(b) * r, 5 + ring * 4, Math.sin(b) * r, 2]], { color: i % 2 ? color : lighter(color, 0.2), k: 0.6, steps: 1 });
        }
    // The row is centred for any number of eggs: three lie at x -13, 0 and 13. The tilt is counted
    // from the second egg, so it is symmetrical for three.
    for (let i = 0; i < eggs; i++)
        body.ball([(i - (eggs - 1) / 2) * 13, 17, i % 2 ? 5 : -3], [8, 10.5, 8], { color: lighter(egg, 0.3), to: egg, wet: 0.4, angle: (i - 1) * -0.2 });
    return body;
}
nest.view = { pitch: 0.4 };

/** A house. */
export function house({ wall = "#ffe4c0", roof = "#f0604e", door = "#8a5040", light = "#ffd86a", wide = 1 } = {}) {
    const w = 34 * wide, body = new Body().block([0, 22, 0], [w, 22, 24], { color: wall, to: darker(wall, 0.12), round: 2 });
    for (const side of [-1, 1])
        body.block([side * w * 0.52, 56, 0], [w * 0.78, 4, 29], { color: lighter(roof, 0.1), to: roof, round: 2, angle: side * -0.62 });
    // Boards in steps fill the gable under the roof. Their share of w falls from 0.84 to 0.08; a
    // sixth board would get -0.11, a negative width.
    for (let i = 0; i < 5; i++)
        body.block([0, 46 + i * 4.6, 0], [w * (0.84 - i * 0.19), 4, 23], { color: wall, round: 0.6 });
    body.block([w * 0.5, 72, -6], [5, 12, 5], { color: darker(roof, 0.2), round: 1 });
    body.block([-w * 0.4, 13, 24], [7.5, 13, 1.6], { color: door, round: 1 });
    // The places scale with w but the panes do not: they are 11.2 broad and 0.4 * w apart, so they
    // touch once w falls to 28, at a wide of about 0.82.
    for (const x of [0.25, 0.65])
        body.block([w * x, 23, 24], [5.6, 7, 1.4], { color: light, glow: 0.9, round: 1 });
    return body;
}
house.view = { yaw: 0.4, pitch: 0.14 };

/** A high house; lit: share of the windows that are bright. */
export function skyscraper({ color = "#7a6ac0", dark = darker(color, 0.4), light = "#ffe08a", tall = 1, wide = 1, lit = 0.65, mast = true, seed = 1 } = {}) {
    // The grid is rounded first and the walls are derived from it, so no window is cut off at an
    // edge. The defaults give 13 rows and 4 columns, hence up 207 and w 32.
    const random = chance(seed), rows = Math.round(13 * tall), columns = Math.round(4 * wide), up = rows * 15 + 12, w = columns * 7 + 4;
    const body = new Body().block([0, up / 2, 0], [w, up / 2, 18], { color: lighter(color, 0.08), to: darker(color, 0.15), round: 3 });
    for (let y = 0; y < rows; y++)
        for (let x = 0; x < columns; x++) {
            // A lit window calls random a second time for its tint, so another value of lit can
            // also change which later windows are bright.
            const on = random() < lit;
            body.patch([(x - (columns - 1) / 2) * 14, 13 + y * 15, 18], [4.3, 4.8, 3], { color: on ? mix(light, "#ffffff", random.range(0, 0.4)) : dark, glow: on ? 1 : 0, k: 0.5 });
        }
    if (mast)
        body.tube([[0, up, 0, 1.4], [0, up + 34, 0, 0.7]], { color: dark, steps: 1 }).ball([0, up + 35, 0], 2, { color: "#ff6a6a", glow: 1 });
    return body;
}
skyscraper.view = { yaw: 0.3, pitch: 0.04 };

/** A sailing boat. */
export function boat({ hull = "#d8604a", sail = "#ffe8b8" } = {}) {
    const body = new Body().tube([[-28, 12, 0, 6], [0, 8, 0, 11], [30, 13, 0, 4]], { color: hull, to: lighter(hull, 0.1) }).cut([0, 26, 0], [34, 12, 12], { color: "#f0c890", k: 1 });
    body.tube([[2, 10, 0, 1.4], [2, 74, 0, 1]], { color: "#8a5a40", steps: 1 });
    // The strips shorten towards the top to make a triangle: the lowest ends at x 34, the last at
    // 6.8, still just right of its start at 5. The second sail mirrors this on the other side of
    // the mast.
    for (let i = 0; i < 9; i++)
        body.tube([[5, 22 + i * 5.4, 0, 3.4], [34 - i * 3.4, 21 + i * 5.4, 5, 3.2]], { color: sail, flat: 2, k: 3, steps: 1 });
    for (let i = 0; i < 7; i++)
        body.tube([[-1, 22 + i * 5, 0, 3], [-21 + i * 2.8, 21 + i * 5, 4, 3]], { color: lighter(sail, 0.3), flat: 2, k: 3, steps: 1 });
    return body;
}
boat.view = { yaw: 0.3, pitch: 0.08 };

/** A rocket; its nose points up. */
export function rocket({ color = "#f4f0ff", accent = "#f0506a", glass = "#6ac8ff" } = {}) {
    const body = new Body().tube([[0, 16, 0, 12], [0, 44, 0, 17], [0, 78, 0, 12], [0, 100, 0, 1.5]], { color }).paint([0, 102, 0], [26, 22, 26], { color: accent, k: 1 });
    for (let i = 0; i < 4; i++) {
        // The turn of 0.5 keeps the fins off the window, which looks along positive z at 1.57
        // radians; the nearest fin stands at 2.07.
        const a = i * Math.PI / 2 + 0.5;
        body.tube([[Math.cos(a) * 11, 32, Math.sin(a) * 11, 6], [Math.cos(a) * 27, 8, Math.sin(a) * 27, 4.5]], { color: accent, k: 2, steps: 1 });
    }
    // The dark disc is wider than the glass (8 against 6) but the glass stands out further (18.8
    // against 17.6), so a dark frame stays visible around it.
    body.ball([0, 56, 13.6], [8, 8, 4], { color: darker(color, 0.3) });
    return body.ball([0, 56, 15.4], [6, 6, 3.4], { color: glass, wet: 1 });
}

/** A spring or a pool on a terrace of its own stone; water: its colour, ring: the colour of what lives at its edge. */
export function spring({ color = "#e8c8b0", water = "#4fe0d8", shallow = mix(water, "#fff07a", 0.65), deep = mix(water, "#1f5ad8", 0.5), ring = "#ff9a3a", steps = 3, wide = 1 } = {}) {
    const body = new Body(), up = steps * 5;
    for (let i = 0; i < steps; i++)
        for (let n = 0; n < 7; n++) {
            const a = n / 7 * Math.PI * 2 + i * 0.5, out = 15 + (steps - i) * 6;
            body.ball([Math.cos(a) * out * 1.2 * wide, 2 + i * 5, Math.sin(a) * out * 0.8], [20 * wide, 5, 16], { color: mix(color, ring, i % 2 ? 0.28 : 0.08), to: darker(color, 0.25), k: 3 });
        }
    body.ball([0, up - 3, 0], [38 * wide, 8, 28], { color: lighter(color, 0.1), to: color, k: 4 });
    // The hollow is narrower than the stone (34 against 38) and wider than the water put in next
    // (31), which leaves a strip in the ring colour along the edge.
    body.cut([0, up + 9, 0], [34 * wide, 10, 25], { color: ring, k: 1.5 });
    body.ball([0, up - 0.5, 0], [31 * wide, 2.6, 22.5], { color: shallow, wet: 0.3, glow: 0.3 });
    // The colours are nested from 31 to 25 to 15, so the deep one has to be painted last.
    return body.paint([0, up + 2, 0], [25 * wide, 9, 17.5], { color: water, glow: 0.25, k: 4 }).paint([0, up + 2, 0], [15 * wide, 9, 10], { color: deep, glow: 0.25, k: 7 });
}
spring.view = { pitch: 0.55, bump: 0.8, bumpSize: 6 };

// This has to run after the view assignments above, because a later assignment would replace the
// object and lose stands.
for (const plan of [smoker, stromatolite, log, nest, house, skyscraper, spring])
    plan.view = { ...plan.view, stands: true };
