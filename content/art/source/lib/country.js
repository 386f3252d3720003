// The country that guilds live in, from light to dark only: the game lays each guild's own colours on it, then the flowers. Zero lies on the nearer hill's top.
import { alpha, chance, glow, gradient, layer, put, sheet, thing, waves } from "./core.js";
import { light } from "./light.js";
import { conifer, flower, mushroom, roundTree } from "./plants.js";
import { haze } from "./scene.js";
import { make } from "./sculpt.js";

/**
 * All measures are units, with y growing downwards. far() makes a sheet of 760 by 250 units, 1140
 * by 375 pixels at SCALE 1.5. near() and flowers() make 760 by 370: 40 above zero plus BELOW, so
 * the ground runs exactly to the lower edge.
 */
const HALF = 380, ABOVE = 190, BELOW = 330, SCALE = 1.5;

/** The sun stands low behind the middle, where the guild's hero is. */
const sun = side => light({ from: [side * 0.62, 0.62, 0.42], key: "#ffffff", sky: "#d0d0d0", ground: "#606060", rim: "#ffffff", low: "#303030", lowShare: 0.3 });
/**
 * Takes 0 to 1: 0.5 becomes 128, so #808080. Nothing is clamped here, and a share above 1 can give
 * three digits for a channel, which is no colour.
 */
const grey = share => "#" + Math.round(share * 255).toString(16).padStart(2, "0").repeat(3);

/** The top of the nearer hill. */
export const brow = x => 36 * (x / 360) ** 2;

/**
 * Fills all from line(x) down to BELOW. The step of 4 divides the width of 760 evenly, so the last
 * point falls exactly on HALF and the right side closes upright.
 */
function below(context, line, style) {
    context.beginPath();
    context.moveTo(-HALF, BELOW);
    for (let x = -HALF; x <= HALF; x += 4)
        context.lineTo(x, line(x));
    context.lineTo(HALF, BELOW);
    context.closePath();
    context.fillStyle = style;
    context.fill();
}

/** One row of hills: it rises to both sides and leaves the middle to the light. */
function ridge(context, { rise, middle, seed, tone, foot, edge }) {
    // Apart from the short wave, y is -middle at x 0 and about -rise from 330 outwards. For the
    // farthest row that means -22 and -96, and at the sides the long wave shifts it by up to about
    // 16 units. The nearest row's negative middle puts its crest 12 units below zero.
    const wave = waves(seed, 3), line = x => -middle - (rise - middle) * Math.min(1, Math.abs(x) / 330) ** 1.5 * (1 + 0.22 * wave(x / 90 + seed)) - 5 * wave(x / 70);
    below(context, line, gradient(context, 0, -rise, 0, 30, grey(tone), grey(foot)));
    // source-atop keeps the sky transparent: the upper half of this bright edge shows only where
    // something farther off is already painted.
    layer(context, { blur: 1.2, mode: "source-atop" }, own => {
        own.strokeStyle = gradient(own, -HALF, 0, HALF, 0, alpha("#ffffff", 0.05), alpha("#ffffff", edge), alpha("#ffffff", 0.05));
        own.lineWidth = 5;
        own.beginPath();
        for (let x = -HALF; x <= HALF; x += 4)
            own.lineTo(x, line(x));
        own.stroke();
    });
    return line;
}

/**
 * Gives the same four trees twice: index 0 with the light's x at -0.62, index 1 with 0.62. far()
 * takes index 1 left of the middle and index 0 right of it.
 */
function trees() {
    const look = { color: grey(0.62), trunk: grey(0.4) };
    return [-1, 1].map(side => [
        make(roundTree, { ...look, puffs: 11, tall: 1.2, seed: 2 }, sun(side), { size: 0.8 }), make(roundTree, { ...look, puffs: 9, tall: 0.8, seed: 5, wide: 1.15 }, sun(side), { size: 0.8 }),
        make(conifer, { ...look, tiers: 4 }, sun(side), { size: 0.8 }), make(roundTree, { ...look, puffs: 10, tall: 1.5, seed: 9, wide: 0.9 }, sun(side), { size: 0.8 }),
    ]);
}

/** The hills behind, with their woods. */
export function far() {
    const context = sheet(HALF * 2, ABOVE + 60, SCALE), random = chance(4), woods = trees();
    context.translate(HALF, ABOVE);
    for (const [row, air, size, count, inner] of [
        [{ rise: 96, middle: 22, seed: 3, tone: 0.86, foot: 0.8, edge: 0.5 }, 0.62, 0.42, 17, 120], [{ rise: 62, middle: 10, seed: 8, tone: 0.66, foot: 0.56, edge: 0.55 }, 0.3, 0.66, 11, 170],
        [{ rise: 30, middle: -12, seed: 5, tone: 0.46, foot: 0.36, edge: 0.5 }, 0, 0.98, 7, 236]]) {
        // Rows go from the farthest to the nearest, so a nearer hill covers what stands behind it.
        // A row with no air takes the trees as they are.
        const line = ridge(context, row), hazed = woods.map(side => side.map(tree => air ? haze(tree, grey(row.tone), air, air * 1.2) : tree));
        for (const side of [-1, 1])
            for (let i = 0; i < count; i++) {
                // One tree for each of count slots. In the nearest row a slot is 154 / 7 = 22
                // units wide, so the first tree stands between 238 and 256.
                const x = side * (inner + (HALF + 10 - inner) * (i + random.range(0.1, 0.9)) / count), y = line(x) + random.range(4, 12) * size;
                glow(context, x, y, 26 * size, "#000000", 0.3, 0.2);
                put(context, random.pick(hazed[side < 0 ? 1 : 0]), x, y, size * random.range(0.72, 1.12), { mirror: random() < 0.5 });
            }
    }
    return thing(context.canvas, HALF, ABOVE, SCALE);
}

/** The meadow before them. */
export function near() {
    // One generator serves the whole meadow, so a call more or less changes the random values
    // after it.
    const context = sheet(HALF * 2, 40 + BELOW, SCALE), random = chance(9);
    context.translate(HALF, 40);
    below(context, brow, gradient(context, 0, 0, 0, BELOW, [0, grey(0.74)], [0.16, grey(0.58)], [0.5, grey(0.36)], [1, grey(0.16)]));
    layer(context, { mode: "source-atop" }, own => {
        for (let i = 0; i < 60; i++) { // soft rises and hollows
            // The power draws depth towards 0, so more of these lie near the brow: a random 0.5
            // gives 0.38.
            const x = random.range(-HALF, HALF), depth = random() ** 1.4;
            glow(own, x, brow(x) + 14 + depth * 260, random.range(50, 120) * (0.6 + depth), random() < 0.5 ? "#ffffff" : "#000000", 0.13, 0.16);
        }
        glow(own, 0, 6, 260, "#ffffff", 0.42, 0.13);
        own.strokeStyle = gradient(own, -HALF, 0, HALF, 0, alpha("#ffffff", 0.25), alpha("#ffffff", 0.85), alpha("#ffffff", 0.25));
        own.lineWidth = 4;
        // Filter lengths are canvas pixels, so SCALE pixels make one unit. Set only now, it leaves
        // the glows above unblurred.
        own.filter = `blur(${SCALE}px)`;
        own.beginPath();
        for (let x = -HALF; x <= HALF; x += 4)
            own.lineTo(x, brow(x) + 1);
        own.stroke();
    });
    context.lineCap = "round";
    // Sorted by depth so that nearer tufts cover farther ones.
    for (const [x, depth] of Array.from({ length: 900 }, () => [random.range(-HALF, HALF), random() ** 1.3]).sort((one, other) => one[1] - other[1])) {
        // Nearer grass is taller and darker: 3 to 6 units at depth 0, 12 to 24 at depth 1.
        const y = brow(x) + 4 + depth * 270, high = (5 + 15 * depth) * random.range(0.6, 1.2), tone = Math.max(0.2, 0.86 - depth * 0.75) * random.range(0.7, 1.12);
        context.strokeStyle = alpha(grey(Math.min(1, tone)), 0.6);
        context.lineWidth = 1 + 1.2 * depth;
        context.beginPath();
        for (const lean of [-0.6, -0.15, 0.2, 0.6]) {
            context.moveTo(x + lean * 4, y);
            context.quadraticCurveTo(x + lean * high * 0.5, y - high * 0.7, x + lean * high * 1.1, y - high * random.range(0.7, 1.05));
        }
        context.stroke();
    }
    return thing(context.canvas, HALF, 40, SCALE);
}

/** What blooms on the meadow, on a sheet of the same size. */
export function flowers() {
    // Size, scale and zero equal those of near(), so the two sheets fit on each other.
    const context = sheet(HALF * 2, 40 + BELOW, SCALE), random = chance(21), noon = light({ from: [0, 0.8, 0.6], key: "#fff4e0", low: "#2a5a58" });
    context.translate(HALF, 40);
    const blooms = [["#ff7fae"], ["#ffffff", "#ffc83a"], ["#ffd24a", "#f0803a"], ["#b08aff", "#fff0a0"]].map(([color, heart]) => make(flower, { color, heart, tall: 0.7, size: 1.15 }, noon, {}));
    const hat = make(mushroom, {}, noon, {}), all = [];
    // Each entry is middle, depth and count. The bloom is picked once, in the loop's first clause,
    // so a patch is of one kind. The first patch has five flowers between x -348 and -288.
    for (const [middle, depth, count] of [[-318, 0.1, 5], [-236, 0.32, 4], [-150, 0.06, 3], [172, 0.1, 4], [262, 0.3, 5], [336, 0.08, 4], [-330, 0.6, 4], [318, 0.66, 4], [40, 0.5, 3], [-90, 0.72, 3]])
        for (let i = 0, bloom = random.pick(blooms); i < count; i++)
            all.push([bloom, middle + random.range(-30, 30), Math.max(0.02, depth + random.range(-0.06, 0.06))]);
    all.push([hat, -278, 0.2], [hat, -262, 0.24], [hat, 300, 0.17]);
    for (const [what, x, depth] of all.sort((one, other) => one[2] - other[2])) {
        const size = (what === hat ? 0.46 : 0.4) * (0.8 + depth) * random.range(0.85, 1.15), y = brow(x) + 12 + depth * 230;
        glow(context, x, y, 16 * size * 1.6, "#0a2a3a", 0.4, 0.3);
        put(context, what, x, y, size, { mirror: random() < 0.5 });
    }
    return thing(context.canvas, HALF, 40, SCALE);
}
