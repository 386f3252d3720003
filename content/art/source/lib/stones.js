// Land that stands out: plans like those in plants.js, with their foot at zero.
import { chance, darker, lighter } from "./core.js";
import { Body } from "./sculpt.js";

/**
 * Lays bands upwards, starting at `from` and stopping 4 short of `up`. After each one y moves by
 * twice its thickness and a gap of 3 to 12, so by 9 at least, and the loop must end. The stripes
 * draw from a source of their own, apart from the one that shapes the rock. The same body comes
 * back, so a plan can return the call directly.
 */
const strata = (body, up, from, colours, seed) => {
    const random = chance(seed + 40);
    for (let y = from, i = 0; y < up - 4; i++) {
        const thick = random.range(3, 9);
        body.patch([0, y + thick, 0], [600, thick, 600], { color: colours[i % colours.length], k: 2.4, share: 0.55, round: 0.5 });
        y += 2 * thick + random.range(3, 12);
    }
    return body;
};

/** A table mountain: a fluted wall over a skirt of scree, striped by its layers. */
export function mesa({ color = "#d8603c", bands = ["#f8b070", "#a83432", "#f09058", "#7a2c38"], wide = 1, tall = 1, seed = 1 } = {}) {
    const random = chance(seed), w = 84 * wide, up = 176 * tall, body = new Body();
    body.cone([0, 0, 0], up * 0.46, w * 1.62, w * 0.98, { color: lighter(color, 0.12), to: darker(color, 0.12), round: 10 });
    body.block([0, up * 0.62, 0], [w * 0.92, up * 0.37, w * 0.62], { color: lighter(color, 0.08), to: color, round: 10, k: 6 });
    // The angles stay within half a turn, so z is positive for each flute: only the side towards
    // +z gets them.
    for (let i = 0; i < 11; i++) {
        const a = Math.PI * (i + 0.5) / 11, x = Math.cos(a) * w * 0.96, z = Math.sin(a) * w * 0.66, r = random.range(0.13, 0.19) * w;
        body.tube([[x * 1.04, up * 0.3, z, r * 1.15], [x, up * random.range(0.86, 0.95), z, r]], { color, to: lighter(color, 0.1), k: 5, steps: 1 });
    }
    // Stripes begin at 0.34 of the height, about 60 of 176; the scree below stays plain.
    return strata(body, up, up * 0.34, bands, seed);
}
mesa.view = { pitch: 0.06, bump: 2.2, bumpSize: 15 };

/** A bow of rock. */
export function arch({ color = "#d8603c", bands = ["#f8b070", "#a83432", "#f09058"], wide = 1, tall = 1, seed = 1 } = {}) {
    const body = new Body().tube([[-74 * wide, 0, 0, 34], [-66 * wide, 60 * tall, 0, 25], [-24 * wide, 112 * tall, 0, 19], [26 * wide, 110 * tall, 0, 17], [62 * wide, 66 * tall, 0, 20], [70 * wide, 0, 0, 30]], { color, to: lighter(color, 0.08) });
    body.tube([[-100 * wide, 0, 0, 30], [-92 * wide, 74 * tall, 0, 22]], { color, k: 12, steps: 1 });
    return strata(body, 150 * tall, 12, bands, seed);
}
arch.view = { bump: 2.4, bumpSize: 14, yaw: 0.3 };

/** Needles of rock, each with a hat. */
export function needles({ color = "#d8603c", bands = ["#f8b070", "#a83432"], count = 4, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < count; i++) {
        // Needles stand 32 apart and evenly about zero: four of them at -48, -16, 16 and 48.
        const x = (i - (count - 1) / 2) * 32, up = random.range(60, 128), z = random.range(-14, 14);
        body.tube([[x, 0, z, 19], [x + 2, up * 0.45, z, 11], [x, up * 0.8, z, 8.5]], { color: darker(color, 0.06), to: lighter(color, 0.08), k: 6 });
        body.ball([x, up * 0.94, z], [17, 10, 15], { color: lighter(color, 0.16), to: darker(color, 0.12), k: 2 });
    }
    // 150 lies above the tallest needle, 128, so the bands can reach the hats as well.
    return strata(body, 150, 10, bands, seed);
}
needles.view = { bump: 2, bumpSize: 11, pitch: 0.08 };

/** Smooth round rocks, one leaning on the next: an island or a cape. */
export function domes({ color = "#7a78b8", count = 6, wide = 1, tall = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < count; i++) {
        // t runs from -1 to 1, and the outermost rocks keep a quarter of their drawn height; of
        // six, the two in the middle (t = -0.2 and 0.2) keep 0.97. A single rock takes t = 0, as
        // its division would be by zero.
        const t = count > 1 ? i / (count - 1) * 2 - 1 : 0, high = (1 - t * t * 0.75) * random.range(34, 62) * tall;
        body.ball([t * 70 * wide + random.range(-8, 8), high * 0.24, random.range(-14, 14)], [random.range(20, 31) * wide, high, 26], { color: lighter(color, random.range(0.05, 0.2)), to: darker(color, 0.25), angle: random.range(-0.3, 0.3), k: 2 });
    }
    return body;
}
domes.view = { bump: 1.4, bumpSize: 16, pitch: 0.06 };

// Runs once on loading and must come after the views above are set. `stands` is written last, so
// it wins over one in a view.
for (const plan of [mesa, arch, needles, domes])
    plan.view = { ...plan.view, stands: true };
