// What is too small to see, drawn so that it can be seen: sparks in the water, cells and bubbles; and falling stars.
import { alpha, chance, glow, gradient, lighter, mix, put, sheet, thing } from "./core.js";
import { Body, make } from "./sculpt.js";

/** A little cloud of sparks: one picture stands for many. */
export function sparks(colour, seed = 1, { count = 7, wide = 150, high = 80, size = 1 } = {}) {
    const s = sheet(wide, high), random = chance(seed);
    s.translate(wide / 2, high / 2);
    for (let i = 0; i < count; i++) {
        const x = ((i + 0.5) / count - 0.5) * (wide - 30) + random.range(-6, 6), y = random.range(-0.3, 0.3) * high, r = random.range(0.5, 1.1) * size;
        glow(s, x, y, 14 * r, colour, 0.7);
        glow(s, x, y, 5 * r, lighter(colour, 0.7), 1);
    }
    return thing(s.canvas, wide / 2, high / 2);
}

/** A thing with its own light around it. */
export function shining(made, colour, radius, strength = 0.55) {
    const s = sheet(2 * radius, 2 * radius);
    s.translate(radius, radius);
    glow(s, 0, 0, radius, colour, strength);
    put(s, made, 0, 0);
    return thing(s.canvas, radius, radius);
}

/** The skin of a cell or a bubble, drawn over what is in it. */
export function skin(s, r, colour, { wall = 0.045, strength = 1 } = {}) {
    const inner = s.createRadialGradient(0, 0, r * 0.35, 0, 0, r);
    for (const [at, share] of [[0, 0], [0.55, 0.08], [0.85, 0.35], [1, 0.8]])
        inner.addColorStop(at, alpha(colour, share * strength));
    s.fillStyle = inner;
    s.beginPath(); s.arc(0, 0, r, 0, 7); s.fill();
    s.strokeStyle = alpha(lighter(colour, 0.75), 0.95);
    s.lineWidth = Math.max(1, r * wall);
    s.beginPath(); s.arc(0, 0, r, 0, 7); s.stroke();
    s.lineCap = "round";
    s.strokeStyle = alpha("#ffffff", 0.85);
    s.lineWidth = r * 0.1;
    s.beginPath(); s.arc(0, 0, r * 0.8, 3.55, 4.25); s.stroke();
    s.beginPath(); s.arc(0, 0, r * 0.8, 4.5, 4.56); s.stroke();
    s.strokeStyle = alpha("#ffffff", 0.35);
    s.lineWidth = r * 0.06;
    s.beginPath(); s.arc(0, 0, r * 0.82, 0.5, 1.2); s.stroke();
}

/** A round cell: clear, with a heart that has a face, and beads around it; rings: radii of the waves it sends out. */
export function cell(light, { r = 60, colour = "#7ff0e0", heart = "#ffb43a", beads = ["#ff9ad0", "#b08aff", "#ffd070", "#ff8a7a"], rings = [], halo = r * 2, seed = 1, face = true } = {}) {
    const reach = Math.max(halo, ...rings.map(ring => ring + 3)), s = sheet(2 * reach, 2 * reach), random = chance(seed);
    s.translate(reach, reach);
    glow(s, 0, 0, halo, colour, 0.6);
    rings.forEach((ring, i) => {
        s.strokeStyle = alpha(lighter(colour, 0.35), 0.5 * (1 - i / (rings.length + 0.5)));
        s.lineWidth = 2.4 - i * 0.5;
        s.beginPath(); s.arc(0, 0, ring, 0, 7); s.stroke();
    });
    const fill = s.createRadialGradient(0, -r * 0.2, 0, 0, 0, r);
    fill.addColorStop(0, alpha(lighter(colour, 0.6), 0.75)); fill.addColorStop(1, alpha(colour, 0.5));
    s.fillStyle = fill;
    s.beginPath(); s.arc(0, 0, r, 0, 7); s.fill();
    const inside = new Body(), count = beads.length * 2;
    for (let i = 0; i < count; i++) {
        const a = (i + random.range(-0.2, 0.2)) / count * Math.PI * 2 + 0.3, far = r * random.range(0.6, 0.7), tone = beads[i % beads.length];
        inside.ball([Math.cos(a) * far, Math.sin(a) * far, 0], r * random.range(0.06, 0.125), { color: lighter(tone, 0.2), to: tone, wet: 0.5 });
    }
    inside.ball([0, 0, 0], r * 0.34, { color: lighter(heart, 0.25), to: mix(heart, "#f0506a", 0.3), wet: 0.4 });
    if (face) {
        for (const side of [-1, 1]) {
            inside.eye([r * 0.13 * side, r * 0.05, r * 0.3], r * 0.052);
            inside.paint([r * 0.2 * side, -r * 0.06, r * 0.28], r * 0.06, { color: "#ff6a7a", k: r * 0.03, share: 0.6 });
        }
        inside.stripe([[-r * 0.06, -r * 0.07, r * 0.33, r * 0.013], [0, -r * 0.1, r * 0.33, r * 0.013], [r * 0.06, -r * 0.07, r * 0.33, r * 0.013]], { color: "#7a2a3a", k: r * 0.01 });
    }
    put(s, make(() => inside, {}, light, { low: 0, scale: 2 }), 0, 0);
    skin(s, r, colour);
    return thing(s.canvas, reach, reach);
}

/** Bubbles that rise in a column, larger further up; zero is its middle. */
export function bubbles({ high = 200, wide = 26, count = 13, colour = "#c8fff4", size = 1, seed = 1 } = {}) {
    const s = sheet(wide + 24, high + 24), random = chance(seed);
    s.translate(wide / 2 + 12, high / 2 + 12);
    for (let i = 0; i < count; i++) {
        const t = (i + random.range(0, 0.7)) / count, r = (2 + 5 * t) * random.range(0.6, 1.15) * size, x = (Math.sin(t * 9 + seed) * 0.32 + random.range(-0.16, 0.16)) * wide, y = high * (0.5 - t);
        s.fillStyle = alpha(colour, 0.14);
        s.strokeStyle = alpha(colour, 0.75);
        s.lineWidth = 1.3;
        s.beginPath(); s.arc(x, y, r, 0, 7); s.fill(); s.stroke();
        s.fillStyle = alpha("#ffffff", 0.9);
        s.beginPath(); s.arc(x - r * 0.35, y - r * 0.4, r * 0.22, 0, 7); s.fill();
    }
    return thing(s.canvas, wide / 2 + 12, high / 2 + 12);
}

/** A falling star; it comes from the upper left and its head is at zero. */
export function meteor({ long = 130, colour = "#ffb070", heart = "#fff0c0", size = 1, angle = 0.6 } = {}) {
    const s = sheet(2 * long + 40, 2 * long + 40);
    s.translate(long + 20, long + 20);
    s.rotate(angle);
    s.fillStyle = gradient(s, 0, 0, -long, 0, [0, alpha(heart, 0.95)], [0.25, alpha(colour, 0.6)], [1, alpha(colour, 0)]);
    s.beginPath(); s.moveTo(0, -7 * size); s.lineTo(-long, -1); s.lineTo(-long, 1); s.lineTo(0, 7 * size); s.arc(0, 0, 7 * size, Math.PI / 2, -Math.PI / 2, true); s.fill();
    glow(s, 0, 0, 20 * size, colour, 0.9);
    glow(s, 0, 0, 9 * size, heart, 1);
    return thing(s.canvas, long + 20, long + 20);
}

/** A large bubble that lets us see who is in it: parts [thing, x, y, size, options] around its middle. */
export function lens(parts, { r = 33, colour = "#fff0d0", halo = colour } = {}) {
    const half = r + 9, s = sheet(2 * half, 2 * half);
    s.translate(half, half);
    glow(s, 0, 0, half, halo, 0.6);
    s.fillStyle = alpha(colour, 0.34);
    s.beginPath(); s.arc(0, 0, r, 0, 7); s.fill();
    for (const part of parts)
        put(s, ...part);
    s.lineWidth = 2.4;
    s.strokeStyle = alpha("#ffffff", 0.85);
    s.beginPath(); s.arc(0, 0, r, 0, 7); s.stroke();
    s.lineWidth = 4; s.lineCap = "round";
    s.beginPath(); s.arc(0, 0, r * 0.82, 3.5, 4.3); s.stroke();
    return thing(s.canvas, half, half);
}
