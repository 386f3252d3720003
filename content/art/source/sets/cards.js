// The big dig: outside each stone it is night and a fossil, inside it is daylight.
import { alpha, chance, glow, gradient, over, put, sheet, thing } from "../lib/core.js";
import { light } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * The size of one card side, shared by back and face. Both also anchor their picture at half of
 * it, so the two sides lie exactly over each other. The ground has its own measure.
 */
const WIDE = 214, HIGH = 276;

/**
 * Eight points, 45 degrees apart, alternate between the full radius and 0.3 of it, which gives
 * four long tips with the first one pointing up. For r = 11 the inner corners lie at 3.3. The
 * first lineTo on an empty path only sets the start, so no moveTo is needed.
 */
function star(own, x, y, r, colour = "#ffd888") {
    own.beginPath();
    for (let i = 0; i < 8; i++) { const a = i / 8 * Math.PI * 2, q = i % 2 ? r * 0.3 : r; own.lineTo(x + Math.sin(a) * q, y - Math.cos(a) * q); }
    own.closePath(); own.fillStyle = colour; own.fill();
}

/** A shell wound up, chamber by chamber, from its mouth to its heart. */
function ammonite(own, x, y, size) {
    own.save(); own.translate(x, y); own.scale(size, size);
    const chambers = [];
    for (let i = 0; i < 74; i++) {
        // The angle winds back through 2.75 turns while shrink falls from 1 towards 0. Halfway, at
        // i = 37, shrink is about 0.4, so the chamber sits 22 from the centre and has a radius
        // near 12. The added 1.4 keeps the innermost chambers from shrinking to nothing.
        const t = i / 74, a = -0.62 - t * Math.PI * 2 * 2.75, shrink = (1 - t) ** 1.32;
        chambers.push([Math.cos(a) * 56 * shrink, Math.sin(a) * 52 * shrink, 27 * shrink + 1.4, a]);
    }
    own.save(); own.translate(3, 9); own.filter = "blur(7px)"; own.fillStyle = alpha("#120830", 0.6);
    // Only the first 34 chambers cast the shadow. They cover about one and a quarter turns, which
    // is the whole outline; the rest lie inside it. An end angle of 7 is more than a full turn, so
    // the arc closes.
    for (const [cx, cy, r] of chambers.slice(0, 34)) { own.beginPath(); own.arc(cx, cy, r, 0, 7); own.fill(); }
    // Drops the blur and the offset, which would otherwise soften the shell itself.
    own.restore();
    // Runs from the mouth inwards, so each smaller chamber overlaps the one before it and the
    // edges show as ribs. The bright spot sits up and to the left within each circle.
    for (const [cx, cy, r] of chambers) {
        const body = own.createRadialGradient(cx - r * 0.35, cy - r * 0.45, r * 0.08, cx, cy, r);
        [[0, "#fff0c0"], [0.35, "#fbcb78"], [0.75, "#dc9442"], [0.93, "#a8602a"], [1, "#7a4020"]].forEach(([at, colour]) => body.addColorStop(at, colour));
        own.beginPath(); own.arc(cx, cy, r, 0, 7); own.fillStyle = body; own.fill();
    }
    own.restore();
}

function back() {
    const own = sheet(WIDE, HIGH), random = chance(6);
    // The clip stays on for the rest of the function, so the corners remain transparent.
    own.beginPath(); own.roundRect(0, 0, WIDE, HIGH, 22); own.clip();
    own.fillStyle = gradient(own, 0, 0, 0, HIGH, "#4a34a0", "#3a2688", "#251660"); own.fillRect(0, 0, WIDE, HIGH);
    for (let i = 0; i < 42; i++) { // layers of stone
        own.fillStyle = alpha(random() < 0.5 ? "#c8b4ff" : "#120840", random.range(0.05, 0.13)); own.beginPath(); own.ellipse(random.range(0, WIDE), random.range(0, HIGH), random.range(6, 30), random.range(1, 2.6), random.range(-0.2, 0.2), 0, 7); own.fill();
    }
    glow(own, WIDE / 2, HIGH * 0.5, 110, "#b89aff", 0.34);
    // The line runs along the clipped edge, so its outer half is cut away and 5 of the 10 units
    // show.
    own.lineWidth = 10; own.strokeStyle = gradient(own, 0, 0, WIDE, HIGH, "#ffe0a0", "#e8a44a", "#b87428"); own.beginPath(); own.roundRect(0, 0, WIDE, HIGH, 22); own.stroke();
    own.lineWidth = 1.8; own.strokeStyle = alpha("#ffc870", 0.62); own.beginPath(); own.roundRect(13, 13, WIDE - 26, HIGH - 26, 12); own.stroke();
    for (const [x, y] of [[31, 31], [WIDE - 31, 31], [31, HIGH - 31], [WIDE - 31, HIGH - 31]]) star(own, x, y, 11);
    ammonite(own, WIDE / 2 - 4, HIGH * 0.52, 0.98);
    return thing(own.canvas, WIDE / 2, HIGH / 2);
}

/** Sunrise over dunes; what was found floats before it. */
function face() {
    const own = sheet(WIDE, HIGH);
    own.beginPath(); own.roundRect(0, 0, WIDE, HIGH, 22); own.clip();
    own.fillStyle = gradient(own, 0, 0, 0, HIGH, [0, "#7a4cc0"], [0.35, "#c878b8"], [0.62, "#f89a94"], [0.82, "#ffc07a"]); own.fillRect(0, 0, WIDE, HIGH);
    own.save(); own.translate(WIDE / 2, HIGH * 0.47);
    for (let i = 0; i < 14; i++) {
        // Fourteen turns of a seventh of pi make one full circle. The turns add up, so each ray
        // starts from the one before. A ray is about 10 degrees wide in a step of about 26, which
        // leaves sky between them.
        own.rotate(Math.PI / 7); own.beginPath(); own.moveTo(0, 0); own.lineTo(-24, -260); own.lineTo(24, -260); own.closePath();
        own.fillStyle = gradient(own, 0, 0, 0, -220, alpha("#fff4d8", 0.42), alpha("#ffe8f0", 0.06)); own.fill();
    }
    own.restore();
    glow(own, WIDE / 2, HIGH * 0.47, 108, "#fff0c8", 0.72);
    // The second dune starts lower and is painted later, so it stands in front of the first.
    for (const [y, high, phase, top, bottom] of [[220, 7, 0.4, "#e88a94", "#b8669a"], [238, 8, 2.6, "#a8609c", "#7a4a90"]]) {
        own.beginPath(); own.moveTo(0, HIGH);
        for (let x = 0; x <= WIDE; x += 4) own.lineTo(x, y + high * Math.sin(x / 34 + phase));
        own.lineTo(WIDE, HIGH); own.closePath(); own.fillStyle = gradient(own, 0, y - high, 0, HIGH, top, bottom); own.fill();
    }
    own.lineWidth = 11; own.strokeStyle = gradient(own, 0, 0, 0, HIGH, "#fff6dc", "#f4d8b0"); own.beginPath(); own.roundRect(0, 0, WIDE, HIGH, 22); own.stroke();
    return thing(own.canvas, WIDE / 2, HIGH / 2);
}

/** Deep in the ground, with those who were not found yet. */
async function ground(lamp) {
    // The same 1.25 goes to thing at the end, and the two must agree. Drawing itself is done in
    // units of 720 by 1280.
    const own = sheet(720, 1280, 1.25), random = chance(14);
    own.fillStyle = gradient(own, 0, 0, 0, 1280, [0, "#2c1d6c"], [0.5, "#22155a"], [1, "#140a3c"]); own.fillRect(0, 0, 720, 1280);
    glow(own, 360, 600, 560, "#6a48c8", 0.42, 1.1);
    for (let i = 0; i < 13; i++) { // layers of the earth
        const y = 60 + i * 100, phase = random.range(0, 6), tone = random() < 0.5 ? "#8a6ae0" : "#0c0630";
        own.beginPath(); own.moveTo(0, y + 60);
        // The two waves together move the edge by at most 20 from y, and the band then fades out
        // at y + 60.
        for (let x = 0; x <= 720; x += 8) own.lineTo(x, y + 15 * Math.sin(x / 120 + phase) + 5 * Math.sin(x / 43 + phase));
        own.lineTo(720, y + 60); own.closePath(); own.fillStyle = gradient(own, 0, y - 16, 0, y + 60, alpha(tone, 0.16), alpha(tone, 0)); own.fill();
        own.lineWidth = 1.6; own.strokeStyle = alpha("#a088f0", 0.13); own.stroke();
    }
    // "source-in" keeps new paint only where the figure already is, so the rectangle turns it into
    // a flat silhouette.
    const buried = what => over(what, top => { top.globalCompositeOperation = "source-in"; top.fillStyle = "#8468d8"; top.fillRect(-900, -900, 1800, 1800); });
    const [bone, skull, mammoth, fern] = [buried(await stored("1f9b4", lamp, { size: 130, stands: false })), buried(await stored("1f480", lamp, { size: 96, stands: false })), buried(make(recent.elephant, { fur: 1 }, lamp, {})), buried(make(plants.fern, {}, lamp, {}))];
    for (const [what, x, y, high, turn] of [[bone, 58, 1098, 90, 0.1], [skull, 62, 1238, 84, -0.25], [mammoth, 660, 1118, 74, 0.1], [bone, 652, 1238, 90, 0.9], [fern, 690, 178, 70, 0.3], [bone, 30, 150, 60, 1.2], [fern, 360, 1262, 50, -0.1]])
        put(own, what, x, y, high / what.height, { turn, opacity: 0.3 });
    return thing(own.canvas, 0, 0, 1.25);
}

/**
 * Builds and adds the three pictures one after another, then finishes the set. Only the ground
 * needs the lamp, since it holds sculpted figures; the two card sides are drawn flat. Each step is
 * awaited, so a failure stops the ones after it.
 */
export default async function (job) {
    const set = new Things("cards", job);
    const lamp = light({ from: [-0.4, 0.7, 0.6], key: "#fff4e0", sky: "#d0c8ff", ground: "#8a6ab0", rim: "#fff0c8", low: "#4a2a86" });
    await set.add("ground", await ground(lamp), { whole: true });
    await set.add("back", back(), { whole: true });
    await set.add("face", face(), { whole: true });
    await set.finish();
}
