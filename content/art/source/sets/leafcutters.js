// The guild's harvest: ants, the evening above their meadow, and the earth below it.
import { queen } from "../lib/burrow.js";
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, sheet, thing } from "../lib/core.js";
import { ant } from "../lib/crafters.js";
import { light } from "../lib/light.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Draws a harvest scene in separate pieces: evening sky, turf, earth, the hollow of the queen, and
 * the figures that move in them. The backgrounds are painted directly on a canvas, from back to
 * front, with scattered details taken from a random source that each function makes with its own
 * seed. Ants and queen come from plans through make and share this one light. The export calls the
 * painters and adds their results one by one to a single set, which it finishes at the end.
 */
const evening = light({ from: [0.5, 0.75, 0.5], key: "#fff0d8", sky: "#c0a8ff", ground: "#b06a80", rim: "#ffd8a0", rimShare: 1.2, low: "#6a2050", lowShare: 0.16 });

/** Blades as an ant sees them: taller than the window. */
function blades(s, wide, foot, { count, high, tones, seed, blur = 0 }) {
    // One random source serves all the blades, so an extra draw, or another order of draws,
    // changes each blade after it.
    const random = chance(seed);
    layer(s, { blur }, own => {
        for (let i = 0; i < count; i++) {
            // Lean is a share of the height, so tall blades bend further: at 250 high the tip
            // moves between 40 to the left and 50 to the right. Starting 20 outside both edges
            // keeps the sides from looking bare.
            const x = random.range(-20, wide + 20), up = high * random.range(0.45, 1), lean = random.range(-0.16, 0.2) * up, half = random.range(4, 9);
            own.fillStyle = gradient(own, 0, foot, 0, foot - up, tones[0], tones[1]);
            // Both edges of a blade meet in one point at x + lean; fill closes the path along the
            // foot.
            own.beginPath(); own.moveTo(x - half, foot); own.quadraticCurveTo(x - half + lean * 0.2, foot - up * 0.6, x + lean, foot - up);
            own.quadraticCurveTo(x + half + lean * 0.3, foot - up * 0.5, x + half, foot); own.fill();
        }
    });
}

/** The sky between the blades. */
function evenings(high, foot, glowAt) {
    // Foot is the line where sky and land meet, not the lower edge: it may lie above that edge
    // (572 of 580) or below it (1290 of 1280).
    const wide = 720, s = sheet(wide, high, 1), random = chance(3);
    s.fillStyle = gradient(s, 0, 0, 0, foot, [0, "#1d1158"], [0.36, "#4b2c9a"], [0.68, "#a04e9c"], [0.88, "#e88a80"], [1, "#ffc488"]);
    s.fillRect(0, 0, wide, high);
    for (let i = 0; i < 90; i++) {
        const y = random.range(0, foot * 0.5);
        // Stars fade towards the land: at the lowest place, half of foot, the factor is 0.5, so
        // the strongest is 0.45 there.
        s.fillStyle = alpha("#ffffff", random.range(0.25, 0.9) * (1 - y / foot));
        // An end angle of 7 is more than a full turn of about 6.28, so the arc closes to a whole
        // circle.
        s.beginPath(); s.arc(random.range(0, wide), y, random.range(0.6, 1.9), 0, 7); s.fill();
    }
    // Comes before the hills and blades, so that they stand in front of the glow.
    glow(s, 560, glowAt, 380, "#ffd49a", 0.55, 0.8);
    s.fillStyle = alpha("#6a3f96", 0.75);
    s.beginPath(); s.moveTo(0, foot); s.lineTo(0, foot - 52); s.bezierCurveTo(160, foot - 100, 260, foot - 10, 400, foot - 30); s.bezierCurveTo(540, foot - 60, 620, foot - 70, wide, foot - 44); s.lineTo(wide, foot); s.fill();
    // The far row is higher, paler and more blurred, and must be painted before the near one. With
    // foot at 572, the 8 added here puts the blades on 580, the lower edge of the meadow.
    blades(s, wide, foot + 8, { count: 22, high: 250, tones: [alpha("#2a5a78", 0.85), alpha("#5a5aa0", 0.1)], seed: 6, blur: 2.5 });
    blades(s, wide, foot + 8, { count: 26, high: 170, tones: [alpha("#1f6a5c", 0.95), alpha("#3f8a78", 0.35)], seed: 11, blur: 1 });
    return s;
}

/** A row of turf with the earth below it; zero lies on the grass, in the middle. */
function turf() {
    // The 34 above the grass line must hold the longest blade: 24 * 1.2 = 28.8, and half of its
    // line width.
    const wide = 720, up = 34, s = sheet(wide, 96), random = chance(2);
    s.translate(0, up);
    s.fillStyle = gradient(s, 0, 0, 0, 52, [0, "#a8ec6a"], [0.12, "#5cc45c"], [0.6, "#2f8f52"], [1, "#1f6a48"]);
    s.beginPath(); s.moveTo(0, 0); s.lineTo(wide, 0); s.lineTo(wide, 38);
    // Thirty scallops of 24 run from right to left and end exactly at 0. A quadratic curve goes
    // only half way to its control point, so they hang 6 to 11 below 38.
    for (let x = wide; x > 0; x -= 24) s.quadraticCurveTo(x - 12, 38 + random.range(12, 22), x - 24, 38);
    s.fill();
    s.lineCap = "round";
    for (let i = 0; i < 210; i++) {
        // One blade in nine is tall, 8.4 to 28.8; the others reach 4.2 to 14.4.
        const x = random.range(0, wide), long = random.range(7, 24) * (i % 9 ? 0.6 : 1.2), lean = random.range(-7, 7);
        s.strokeStyle = random.pick(["#8fe06a", "#5cc45c", "#b8f47a", "#3fa85c"]); s.lineWidth = random.range(1.8, 3.4);
        s.beginPath(); s.moveTo(x, 3); s.quadraticCurveTo(x, -long * 0.5, x + lean, -long); s.stroke();
    }
    return thing(s.canvas, 0, up);
}

/** Earth with stones and roots, from the turf down. */
function soil() {
    const wide = 720, high = 720, s = sheet(wide, high, 1), random = chance(8);
    s.fillStyle = gradient(s, 0, 0, 0, high, [0, "#8a4c42"], [0.3, "#5f3252"], [0.7, "#33205c"], [1, "#1c1250"]);
    s.fillRect(0, 0, wide, high);
    for (let i = 0; i < 120; i++) {
        // Stones take the colour of their depth: at 360 the share of violet is 0.6, and from 648
        // down it is full.
        const x = random.range(0, wide), y = random.range(10, high), r = random.range(3, 11), tone = mix("#b8806a", "#4a3a80", Math.min(1, y / high + 0.1));
        // The dark ellipse lies 2 lower and is a little larger, so it shows below the light one as
        // a shadow.
        s.fillStyle = alpha(darker(tone, 0.5), 0.4); s.beginPath(); s.ellipse(x, y + 2, r * 1.4, r, 0, 0, 7); s.fill();
        s.fillStyle = alpha(lighter(tone, 0.08), 0.5); s.beginPath(); s.ellipse(x, y, r * 1.3, r * 0.9, 0, 0, 7); s.fill();
    }
    s.lineCap = "round";
    for (let i = 0; i < 16; i++) {
        let x = random.range(0, wide), y = -4; const long = random.range(60, 190);
        s.strokeStyle = alpha("#e0a880", 0.28);
        for (let t = 0; t < 1; t += 0.1) {
            const to = x + random.range(-9, 9), down = y + long / 10;
            // One stroke has one width, so each piece is stroked alone to let the root thin out
            // from 5.2 to about 0.8.
            s.lineWidth = 4.4 * (1 - t) + 0.8; s.beginPath(); s.moveTo(x, y); s.lineTo(to, down); s.stroke();
            [x, y] = [to, down];
        }
    }
    return thing(s.canvas, 0, 0, 1);
}

/** Where the queen lives: a hollow with a way up, eggs, and the garden of fungi that all the leaves are for. Zero is the middle of its floor. */
function chamber() {
    const half = 300, up = 232, way = 70, s = sheet(2 * half + 20, up + way + 30), random = chance(9);
    s.translate(half + 10, up + way + 4);
    // Only lays the path; the caller fills it or clips to it. Grow pushes the outline outwards,
    // sealed leaves out the way up. The waves use whole multiples of the angle, so the outline
    // meets itself without a step.
    const edge = (grow, sealed = false) => {
        s.beginPath();
        for (let i = 0; i <= 90; i++) { // flatter below than above
            const a = Math.PI * 2 * i / 90 + Math.PI / 2, y = Math.sin(a), wild = 1 + 0.022 * Math.sin(a * 5 + 1) + 0.014 * Math.sin(a * 9);
            s.lineTo(Math.cos(a) * (half + grow) * wild, y > 0 ? -34 + y * (34 + grow) * wild : -34 + y * (up - 34 + grow) * wild);
        }
        if (!sealed) {
            // The way up starts 14 inside the hollow, so no gap opens between them. Both outlines
            // run clockwise, which keeps their overlap filled.
            s.moveTo(-24 - grow, -up + 14); s.quadraticCurveTo(-28 - grow, -up - way / 2, -22 - grow, -up - way); s.lineTo(26 + grow, -up - way); s.quadraticCurveTo(20 + grow, -up - way / 2, 24 + grow, -up + 14);
        }
    };
    // The larger shape goes first; the dark one on top leaves 3 of it as a rim.
    s.fillStyle = "#9a6a78"; edge(3); s.fill();
    s.fillStyle = gradient(s, 0, -up - way, 0, 0, [0, "#120a28"], [0.4, "#1c0e3a"], [1, "#4a1f58"]); edge(0); s.fill();
    // The clip holds floor, glow and heaps inside the hollow and out of the way up. It must be
    // restored before the way up is faded, or that fading would not reach it.
    s.save(); edge(0, true); s.clip();
    glow(s, 0, -84, 300, "#ff9a5a", 0.62, 0.62);
    s.fillStyle = gradient(s, 0, -52, 0, 6, "#c8705c", "#6a3458");
    s.beginPath(); s.moveTo(-half - 10, 10); s.lineTo(-half - 10, -58); s.bezierCurveTo(-160, -22, 160, -22, half + 10, -58); s.lineTo(half + 10, 10); s.fill();
    for (let i = 0; i < 70; i++) {
        // The limit follows the floor, which rises to the sides: 26 in the middle, 48 at the
        // walls.
        const x = random.range(-half, half), y = -random.range(2, 26 + 22 * (x / half) ** 2), r = random.range(2, 6);
        s.fillStyle = alpha(random.pick(["#ffb890", "#4a2048"]), random.range(0.15, 0.4)); s.beginPath(); s.ellipse(x, y, r * 1.5, r * 0.8, 0, 0, 7); s.fill();
    }
    const pearl = (x, y, rx, ry, turn, tones) => {
        // The bright centre sits to the upper left of the middle, which makes the flat ellipse
        // look round.
        const shine = s.createRadialGradient(x - rx * 0.35, y - ry * 0.4, 0, x, y, Math.max(rx, ry) * 1.1);
        tones.forEach((tone, i) => shine.addColorStop(i / (tones.length - 1), tone));
        s.fillStyle = shine; s.beginPath(); s.ellipse(x, y, rx, ry, turn, 0, 7); s.fill();
    };
    for (const [middle, tones, count, high] of [[-214, ["#ffffff", "#f4d8ff", "#a878d8"], 46, 62], [212, ["#ffffff", "#fff0d8", "#d8907c"], 17, 42]]) {
        glow(s, middle, -62, 110, middle < 0 ? "#d8a0ff" : "#ffd8a0", 0.5, 0.7);
        // The first ones lie high and close together, within 28 of the middle; the last lie low
        // and up to about 61 away, in front.
        for (let i = count; i > 0; i--) { // a heap, from behind to the front
            const t = i / count, x = middle + random.range(-1, 1) * (62 - 34 * t), y = -34 - high * t * random.range(0.7, 1) + 8 * (1 - t);
            if (middle < 0) { const r = random.range(7, 13); pearl(x, y, r, r, 0, tones); }
            else pearl(x, y, 16, 11, random.range(-0.6, 0.6), tones);
        }
    }
    s.restore();
    s.globalCompositeOperation = "destination-out"; // nobody knows where it leads
    // Erases fully at the top and not at all at -238, which is also where the rectangle ends, so
    // no edge shows.
    s.fillStyle = gradient(s, 0, -up - way, 0, -up - 6, "#000000", alpha("#000000", 0)); s.fillRect(-60, -up - way - 10, 120, way + 4);
    return thing(s.canvas, half + 10, up + way + 4);
}

/**
 * Ants are named by their place in the walk, so there is no ant-2: whoever plays the steps must
 * turn to ant-0 or mirror its legs.
 */
export default async function (job) {
    const set = new Things("leafcutters", job);
    await set.add("meadow", thing(evenings(580, 572, 470).canvas, 0, 0, 1), { whole: true });
    await set.add("dusk", thing(evenings(1280, 1290, 1090).canvas, 0, 0, 1), { whole: true });
    await set.add("turf", turf(), { whole: true });
    await set.add("soil", soil(), { whole: true });
    // Four steps make a walk; the third is the first with the other legs.
    for (const [i, step] of [0, 1, 0, -1].entries())
        if (i !== 2)
            await set.add(`ant-${i}`, make(ant, { step }, evening, { size: 1 }));
    await set.add("chamber", chamber());
    for (const [name, closed] of [["queen", false], ["queen-blink", true]])
        await set.add(name, make(queen, { closed }, evening, {}));
    await set.finish();
}
