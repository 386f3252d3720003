// The archery range: a winter evening, a painted mammoth, a fire, and two who watch.
import { alpha, chance, darker, glow, gradient, lighter, over, put, sheet, thing } from "../lib/core.js";
import { light } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * Draws the pieces of the archery range as separate pictures: a whole background of 720 by 1280,
 * the target disc, the bow, two arrows and the fire. The export at the end makes one evening
 * light, hands it to the pieces that need it and adds each result to a Things set before finishing
 * it. Within a piece, later strokes cover earlier ones, so the order of the drawing is the order
 * of depth. R is the disc's outer radius and FIELDS the number of wedges on it.
 */
const ROUND = Math.PI * 2, FIELDS = 8, R = 289;

/** Round hills of snow, one behind the other. */
function snow(own, y, high, wide, seed, top, bottom) {
    // The path runs 10 past the sheet at the left, right and bottom, so the white outline shows
    // only along the crest.
    own.beginPath(); own.moveTo(-10, 1290);
    const random = chance(seed), [a, b] = [random.range(0, 6), random.range(0, 6)];
    // Two waves added together, shifted by the seed so that the hills differ. The crest strays at
    // most 1.4 * high from y: for 838 and 10 it stays between 824 and 852.
    const line = x => y + high * (Math.sin(x / wide + a) + 0.4 * Math.sin(x / wide * 2.3 + b));
    for (let x = -10; x <= 730; x += 6) own.lineTo(x, line(x));
    own.lineTo(730, 1290); own.closePath();
    own.fillStyle = gradient(own, 0, y - high, 0, 1280, top, bottom); own.fill();
    own.lineWidth = 3; own.strokeStyle = alpha("#ffffff", 0.45); own.stroke();
    return line;
}

async function ground(evening) {
    // The scale 1.5 is given again to thing at the end. Keep the two alike. The same holds for the
    // target.
    const own = sheet(720, 1280, 1.5), random = chance(3);
    own.fillStyle = gradient(own, 0, 0, 0, 800, [0, "#1b2466"], [0.25, "#3a4a9c"], [0.55, "#7a86cc"], [0.78, "#d8a8c8"], [0.92, "#ffcfae"], [1, "#ffe2c4"]);
    own.fillRect(0, 0, 720, 1280);
    for (let i = 0; i < 150; i++) {
        // The power crowds the stars towards the top: a draw of 0.5 gives y 198 instead of 280.
        // They also fade on the way down, and since y stays below 620 the strength never drops
        // under zero.
        const y = 560 * random() ** 1.5;
        own.fillStyle = alpha("#ffffff", random.range(0.2, 0.9) * (1 - y / 620)); own.beginPath(); own.arc(random.range(0, 720), y, random.range(0.6, 1.9), 0, 7); own.fill();
    }
    for (let i = 0; i < 12; i++) { // long thin clouds
        const y = random.range(250, 690), wide = random.range(120, 330);
        own.fillStyle = alpha("#ffe4ee", random.range(0.08, 0.2)); own.beginPath(); own.roundRect(random.range(-80, 660), y, wide, random.range(5, 13), 6); own.fill();
    }
    glow(own, 640, 216, 150, "#ffe6a0", 0.5);
    put(own, await stored("1f319", evening, { size: 96, rim: 1, low: 0, stands: false }), 640, 216, 1, { turn: -0.1 });
    // Two rows of peaks as [x, top, half width], the paler and more transparent one first. Their
    // flat base at 900 vanishes under the snow, whose hills start higher and are filled to the
    // bottom.
    for (const [peaks, tone, snowy, share] of [[[[60, 640, 190], [300, 610, 220], [560, 640, 200], [730, 660, 170]], "#9aa8e0", "#dfe6ff", 0.75], [[[-20, 690, 190], [170, 660, 190], [430, 700, 150], [640, 660, 210]], "#8796d8", "#eef2ff", 0.95]])
        for (const [x, top, half] of peaks) {
            own.globalAlpha = share;
            own.beginPath(); own.moveTo(x - half, 900); own.lineTo(x, top); own.lineTo(x + half, 900); own.closePath();
            own.fillStyle = gradient(own, 0, top, 0, 880, tone, "#d4cdf2"); own.fill();
            own.beginPath(); own.moveTo(x, top); own.lineTo(x + half * 0.36, top + 88); own.lineTo(x + half * 0.16, top + 74); own.lineTo(x + 2, top + 104); own.lineTo(x - half * 0.14, top + 72); own.lineTo(x - half * 0.34, top + 86); own.closePath();
            own.fillStyle = snowy; own.fill();
            // Back to full strength, or the trees and everything after them would be see-through
            // too.
            own.globalAlpha = 1;
        }
    const tree = (seed, size) => make(plants.conifer, { color: "#4fa887", trunk: "#6a4a5a", tiers: 4 + seed % 2 }, evening, { size });
    // source-atop keeps the snow to the tree's own pixels. The gradient runs from the top, at
    // minus the height, to the foot at 0: mostly white above, a faint blue below. The rectangle
    // has to cover the whole tree.
    const covered = what => over(what, top => {
        top.globalCompositeOperation = "source-atop";
        top.fillStyle = gradient(top, 0, -what.height, 0, 0, [0, alpha("#ffffff", 0.75)], [0.4, alpha("#e8f0ff", 0.25)], [1, alpha("#6a78c0", 0.25)]); top.fillRect(-200, -300, 400, 320);
    });
    const [tall, small] = [covered(tree(1, 1)), covered(tree(2, 1))];
    // high is the height wanted on the sheet. Dividing by the picture's height gives the scale, so
    // 108 comes out 108 high whatever size the tree was made in. The shadow goes down first.
    const stand = (what, x, y, high) => { glow(own, x + 6, y, high * 0.45, "#5a68b0", 0.5, 0.16); put(own, what, x, y, high / what.height); };
    snow(own, 838, 10, 150, 4, "#d6d8fa", "#b4b8ee");
    for (const [x, y, high] of [[96, 852, 62], [160, 858, 48], [566, 856, 46], [604, 850, 58]]) stand(small, x, y, high);
    // Hills and trees take turns: each row is planted after its own hill and before the next one,
    // which can then cover its feet.
    snow(own, 872, 12, 190, 7, "#e8eaff", "#a8aeea");
    for (const [x, y, high] of [[34, 872, 108], [104, 878, 74], [690, 876, 118], [638, 884, 66]]) stand(tall, x, y, high);
    snow(own, 934, 10, 170, 12, "#f4f6ff", "#8088d4");
    // The feet of the target; the disc itself turns above them.
    for (const side of [-1, 1]) {
        // Each post is drawn from its foot, at x 214 and 506, and leans 38 inwards over a height
        // of 330. restore at the end stops the shift from adding up for the second post.
        own.save(); own.translate(360 + side * 146, 976);
        own.fillStyle = alpha("#4a58a8", 0.35); own.beginPath(); own.ellipse(8, 6, 62, 12, 0, 0, 7); own.fill();
        own.beginPath(); own.moveTo(-15, 0); own.lineTo(15, 0); own.lineTo(side * -38 + 15, -330); own.lineTo(side * -38 - 15, -330); own.closePath();
        own.fillStyle = "#4a2a26"; own.fill(); own.lineWidth = 5; own.strokeStyle = "#4a2a26"; own.lineJoin = "round"; own.stroke();
        // Filling the same path again hides the inner half of the 5 wide stroke and leaves a dark
        // outline of 2.5. The snow heap comes later still, to bury the foot.
        own.fillStyle = gradient(own, -20, 0, 20, 0, "#d8946a", "#b06c48", "#8a4c36"); own.fill();
        own.lineWidth = 1.6; own.strokeStyle = alpha("#6a3628", 0.55);
        for (const k of [-5, 1, 7]) { own.beginPath(); own.moveTo(k, -6); own.lineTo(k + side * -36, -320); own.stroke(); }
        own.fillStyle = "#ffffff"; own.beginPath(); own.ellipse(0, 0, 46, 12, 0, 0, 7); own.fill();
        own.fillStyle = alpha("#a8b4ee", 0.6); own.beginPath(); own.ellipse(0, 7, 44, 6, 0, 0, 7); own.fill();
        own.restore();
    }
    // Fire and guests.
    glow(own, 96, 962, 190, "#ff9a4a", 0.55, 0.7);
    own.fillStyle = alpha("#6a5ab0", 0.4); own.beginPath(); own.ellipse(96, 980, 46, 9, 0, 0, 7); own.fill();
    put(own, await stored("1fab5", evening, { size: 76, rim: 1.2, low: 0.1 }), 96, 986);
    const penguin = await stored("1f427", evening, { size: 92, rim: 1.4, low: 0.08 });
    // One picture serves for both guests, the second at two thirds and mirrored. The shadow takes
    // the same size, so it shrinks along.
    for (const [x, y, size, mirror] of [[640, 974, 1, false], [697, 984, 0.66, true]]) {
        own.fillStyle = alpha("#5a68b8", 0.4); own.beginPath(); own.ellipse(x, y - 2, 34 * size, 7 * size, 0, 0, 7); own.fill();
        put(own, penguin, x, y, size, { mirror });
    }
    // Drawn last, so it darkens everything at the lower edge, from nothing at 1060 to nearly solid
    // at 1280.
    own.fillStyle = gradient(own, 0, 1060, 0, 1280, [0, alpha("#2a2a7c", 0)], [1, alpha("#1a1456", 0.95)]); own.fillRect(0, 1060, 720, 220);
    return thing(own.canvas, 0, 0, 1.5);
}

function target(evening) {
    // Zero is the disc's centre, with 4 to spare around the rim. The circles go from large to
    // small, each covering the middle of the one before.
    const own = sheet(R * 2 + 8, R * 2 + 8, 1.5), random = chance(8);
    own.translate(R + 4, R + 4);
    const circle = (r, fill) => { own.beginPath(); own.arc(0, 0, r, 0, ROUND); own.fillStyle = fill; own.fill(); };
    circle(R, "#4a2418");
    circle(R - 3, gradient(own, 0, -R, 0, R, "#d89468", "#a8643e", "#7a4028"));
    for (let i = 0; i < 44; i++) { // rope around the wood
        own.save(); own.rotate(i / 44 * ROUND); own.lineCap = "round";
        // A wide dark stroke with a narrower light one over it gives each turn of rope its own
        // outline.
        own.lineWidth = 6; own.strokeStyle = "#6a3a24"; own.beginPath(); own.moveTo(-4, -R + 2); own.lineTo(5, -R + 19); own.stroke();
        own.lineWidth = 3.6; own.strokeStyle = "#ffe8b8"; own.beginPath(); own.moveTo(-4, -R + 3); own.lineTo(5, -R + 18); own.stroke(); own.restore();
    }
    circle(R - 18, "#5a2c1e");
    for (let i = 0; i < FIELDS; i++) {
        // The half step back centres field 0 at the top, from -112.5 to -67.5 degrees, with odd
        // fields red. FIELDS must stay even, or two pale ones would meet.
        const from = (i - 0.5) / FIELDS * ROUND - Math.PI / 2, red = i % 2, air = own.createRadialGradient(0, 0, 110, 0, 0, R - 20);
        (red ? ["#ff9a76", "#f06a5c", "#d8444e"] : ["#fff8e4", "#fdebc4", "#f0cf9a"]).forEach((colour, k) => air.addColorStop(k / 2, colour));
        // The extra 0.004 laps each wedge over the next, so no thin seam shows between them.
        own.beginPath(); own.moveTo(0, 0); own.arc(0, 0, R - 20, from, from + ROUND / FIELDS + 0.004); own.closePath(); own.fillStyle = air; own.fill();
    }
    for (let i = 0; i < 900; i++) { // straw
        // The straws start outside the centre disc and inside the rim. Ends that still reach
        // inwards are covered by the circles that follow.
        const a = random.range(0, ROUND), r = random.range(126, R - 26);
        own.save(); own.rotate(a); own.translate(0, -r); own.rotate(random.range(-0.5, 0.5));
        own.fillStyle = alpha(random() < 0.5 ? "#ffffff" : "#a04a30", random.range(0.05, 0.14)); own.fillRect(-random.range(5, 13), 0, random.range(10, 26), 1.2); own.restore();
    }
    circle(124, "#3c2690");
    circle(120, gradient(own, 0, -120, 0, 120, "#8a64ea", "#5a3cc0"));
    circle(84, "#9a5a1c");
    circle(80, gradient(own, 0, -80, 0, 80, "#ffe28a", "#ffc04a", "#f09c2e"));
    const mammoth = make(recent.elephant, { fur: 1 }, evening, {}), shape = over(mammoth, top => {
        // source-in keeps the animal's outline and swaps its colours for one brown. It also clears
        // whatever the rectangle misses, so that has to be larger than the picture.
        top.globalCompositeOperation = "source-in"; top.fillStyle = "#7a2c1e"; top.fillRect(-900, -900, 1800, 1800);
    }), size = 118 / shape.width;
    // The mammoth is always 118 wide and so fits the gold circle, 160 across. The shift puts its
    // middle on the centre, wherever its own zero lies: width 200 with zero at 90 gives size 0.59
    // and x -5.9, so it spans -59 to 59.
    put(own, shape, (shape.x - shape.width / 2) * size, 46, size);
    return thing(own.canvas, R + 4, R + 4, 1.5);
}

/** Drawn without its string, which swings. Its zero is the grip. */
function bow() {
    const own = sheet(600, 150);
    own.translate(300, 40);
    const limb = new Path2D("M-262 66 C-250 36 -216 40 -170 28 C-110 14 -64 -8 0 -8 C64 -8 110 14 170 28 C216 40 250 36 262 66");
    own.lineCap = "round"; own.lineJoin = "round";
    // The soft shadow is the limb itself, moved down and blurred. Without restore the blur would
    // stay on for all the strokes below.
    own.save(); own.translate(0, 9); own.filter = "blur(6px)"; own.strokeStyle = alpha("#2a2a78", 0.5); own.lineWidth = 24; own.stroke(limb); own.restore();
    // The same curve four times, each thinner and the last two moved up: outline, wood, then two
    // highlights along the upper side.
    for (const [wide, colour, up] of [[30, "#4a2418", 0], [23, "#b06a42", 0], [13, "#cf8a5c", -2.5], [4, "#f0bc8c", -6]]) {
        own.save(); own.translate(0, up); own.lineWidth = wide; own.strokeStyle = colour; own.stroke(limb); own.restore();
    }
    for (const side of [-1, 1]) for (let i = 0; i < 3; i++) {
        own.lineWidth = 4.4; own.strokeStyle = "#ffd05a"; own.beginPath(); own.moveTo(side * (212 + i * 9), 24 + i * 2); own.lineTo(side * (216 + i * 9), 50 + i * 2); own.stroke();
    }
    // The windings are 13 wide but only 11 apart, so they overlap and no wood shows between the
    // colours.
    for (let i = 0; i < 8; i++) { // the grip, wound in two colours
        own.lineWidth = 13; own.strokeStyle = i % 2 ? "#ffc84a" : "#f0566e"; own.beginPath(); own.moveTo(-39 + i * 11, -20); own.lineTo(-35 + i * 11, 8); own.stroke();
    }
    return thing(own.canvas, 300, 40);
}

/** Shows up; its zero is the point. */
function arrow({ long = 210, feather = "#f0506a", edge = "#8a1c3e", head = true } = {}) {
    const own = sheet(90, long + 16);
    own.translate(45, 8); own.lineJoin = "round";
    // With a head the shaft starts at 40, the notch of the flint; without one it starts at the
    // zero point itself. The lighter shaft on top is narrower and leaves a dark edge.
    own.fillStyle = "#4a2a20"; own.fillRect(-5, head ? 40 : 0, 10, long - (head ? 50 : 10));
    own.fillStyle = gradient(own, -3, 0, 3, 0, "#f0b888", "#b87448"); own.fillRect(-3, head ? 40 : 2, 6, long - (head ? 52 : 14));
    for (const side of [-1, 1]) {
        // The feathers hang from the rear end, so they keep their size at any length: top is 124
        // for a long of 210 and 26 for 112. A much shorter arrow would push them past the point.
        const vane = new Path2D(); const top = long - 86;
        vane.moveTo(side * 4, top); vane.lineTo(side * 29, top + 28); vane.lineTo(side * 29, top + 84); vane.lineTo(side * 4, top + 60); vane.closePath();
        own.lineWidth = 5; own.strokeStyle = edge; own.stroke(vane); own.fillStyle = gradient(own, 0, top, 0, top + 84, lighter(feather, 0.35), feather, darker(feather, 0.12)); own.fill(vane);
        own.lineWidth = 1.6; own.strokeStyle = alpha("#ffffff", 0.5);
        for (let i = 0; i < 4; i++) { own.beginPath(); own.moveTo(side * 6, top + 14 + i * 13); own.lineTo(side * 26, top + 36 + i * 13); own.stroke(); }
    }
    if (head) {
        // Painted last, over the front of the shaft, with its tip exactly on zero.
        const flint = new Path2D("M0 0 L20 50 L0 40 L-20 50 Z");
        own.lineWidth = 6; own.strokeStyle = "#3a3f78"; own.stroke(flint); own.fillStyle = gradient(own, -16, 0, 16, 0, "#ffffff", "#c8d4f8", "#8c9ad8"); own.fill(flint);
    }
    return thing(own.canvas, 45, 8);
}

/**
 * The light is made first because ground, target and fire need it, and finish comes after the last
 * add. Ground and fire wait for stored pictures, hence the awaits inside the calls.
 */
export default async function (job) {
    const set = new Things("archery", job);
    const evening = light({ from: [-0.4, 0.7, 0.6], key: "#fff0e0", sky: "#d0d8ff", ground: "#8a90d8", rim: "#ffe4c8", rimShare: 1.5, low: "#4a58a8", lowShare: 0.2 });
    await set.add("ground", await ground(evening), { whole: true });
    await set.add("target", target(evening), { whole: true });
    await set.add("bow", bow());
    await set.add("arrow", arrow());
    // The same drawing as the arrow above, but short, blue and without a flint, so its zero is the
    // bare front end of the shaft.
    await set.add("stuck", arrow({ long: 112, feather: "#3ab4e8", edge: "#1c4a86", head: false }));
    await set.add("fire", await stored("1f525", evening, { size: 104, rim: 0, low: 0 }));
    await set.finish();
}
