// A basket of rods around stakes.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/**
 * The pitch from which the basket is seen, handed on through basket.view below.
 */
export const HIGH = 102, PITCH = 0.26;
/**
 * Rods, stakes, rim and foot take their distance from here, so they move together: 66 at the
 * bottom, 78 at half height, 90 at the top.
 */
export const wide = y => 66 + 24 * y / HIGH; // the basket's radius at a height

/** Rods around upright stakes, a plaited rim and, where asked for, the bow to carry it by. */
export function basket({ color = "#d89a58", dark = "#7a4630", bow = true, seed = 3 } = {}) {
    const random = chance(seed), body = new Body().cone([0, 0, 0], HIGH, wide(0) - 4, wide(HIGH) - 4, { color: mix(dark, color, 0.25), to: dark, round: 4 });
    // The hollow is centred 12 above the rim and reaches 66 down, so its floor lies at 48.
    body.cut([0, HIGH + 12, 0], [wide(HIGH) - 9, 66, wide(HIGH) - 9], { color: darker(dark, 0.2), k: 2 });
    const rows = 9, stakes = 30;
    for (let i = 0; i < stakes; i++) {
        const a = i / stakes * Math.PI * 2, x = Math.cos(a), z = Math.sin(a);
        // Stakes far behind are left out; the rods below use the same limit.
        if (z > -0.25)
            body.tube([[x * (wide(2) - 1), 3, z * (wide(2) - 1), 3], [x * (wide(HIGH) - 1), HIGH - 2, z * (wide(HIGH) - 1), 3]], { color: darker(color, 0.22), to: darker(color, 0.1), k: 1, steps: 1 });
    }
    for (let row = 0; row < rows; row++) {
        const y = 8 + row * (HIGH - 14) / (rows - 1), r = wide(y) + 1.5;
        for (let i = row % 2; i < stakes; i += 2) { // a rod shows before every other stake, in turn
            // The tone is drawn before the test for the back, so a rod left out still uses up its
            // numbers and the others keep their colours.
            const a = i / stakes * Math.PI * 2, x = Math.cos(a), z = Math.sin(a), along = 2 * Math.PI / stakes * 0.86, tone = mix(color, random() < 0.5 ? "#f4c488" : "#b8743e", random.range(0, 0.45));
            // A rod's ends lie 4.5 deeper than its middle, which makes the weave.
            if (z > -0.25)
                body.tube([-1, 0, 1].map(s => [Math.cos(a + s * along) * (r - Math.abs(s) * 4.5), y, Math.sin(a + s * along) * (r - Math.abs(s) * 4.5), 5.2]), { color: tone, to: lighter(tone, 0.06), k: 0.8, steps: 2 });
        }
    }
    // A step winds a strand 0.9 radians on, and the second strand is half a turn away from the
    // first.
    const plait = (from, to, count, at, thick, tone) => {
        for (let strand = 0; strand < 2; strand++)
            body.tube(Array.from({ length: count + 1 }, (_, i) => at(from + (to - from) * i / count, i / count * count * 0.9 + strand * Math.PI, thick)), { color: strand ? tone : lighter(tone, 0.22), k: 0.8, steps: 2 });
    };
    // The angle must stay between 0 and half a turn: a negative sine to the power of 0.85 would be
    // NaN.
    if (bow)
        plait(0, Math.PI, 34, (a, turn) => [Math.cos(a) * (wide(HIGH) - 6 + Math.cos(turn) * 2.8), HIGH - 4 + Math.sin(a) ** 0.85 * 84 + Math.sin(a) * Math.cos(turn) * 2.8, Math.sin(turn) * 2.8, 4.6], 4.6, color);
    plait(0, Math.PI * 2, 60, (a, turn) => [Math.cos(a) * (wide(HIGH) + Math.cos(turn) * 3), HIGH + Math.sin(turn) * 3, Math.sin(a) * (wide(HIGH) + Math.cos(turn) * 3), 5.4], 5.4, color);
    plait(0, Math.PI, 30, (a, turn) => [Math.cos(a) * (wide(0) + Math.cos(turn) * 2), 5 + Math.sin(turn) * 2, Math.sin(a) * (wide(0) + Math.cos(turn) * 2), 4.6], 4.6, darker(color, 0.12));
    return body;
}
basket.view = { pitch: PITCH, yaw: 0 };
