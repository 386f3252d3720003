// The small windows to where each being lives, by the picture's number in researches.json: its place, then who is in it.
// 132 x 108 units, filled to the edges. The game also shows the middle 108 x 108 in a circle, and lays a number over the lower
// right corner and a sign over the upper left one: what matters is in the middle.
import * as animals from "../lib/creatures.js";
import { alpha, glow, gradient, lighter, put, save, SHARP } from "../lib/core.js";
import * as early from "../lib/early.js";
import * as mesozoic from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import * as windows from "../lib/windows.js";

/**
 * Two sorts of helper come out of here. water, land, rings, soil, wood and wall each make a place
 * and open an entry in the tables, while float, stand and seen make one of the parts after it; all
 * of these are called without a sheet, and their result goes into the list as it is. bubbles, dune
 * and spots want the sheet first, so in the tables they sit inside a function that is handed one.
 * germ is neither: it is a plan, passed on uncalled to float or make together with its options.
 */
const { float, stand, seen, water, land, rings, soil, wood, wall, germ, bubbles, dune, spots } = windows;
/**
 * Gives back a function, so nothing is painted until the window's sheet is there and the part's
 * turn has come. Where it stands in the list matters: in 105 the wide orange shine comes before
 * the smoker and lies behind it, while the small pale one comes after the smoke, so that the smoke
 * does not cover it.
 */
const shine = (x, y, r, colour, strength = 0.7) => s => glow(s, x, y, r, colour, strength);
/**
 * Takes the bubbles as separate arguments, each of them x, y and size, and gathers them into the
 * one list that bubbles expects. It is listed before the creature in the windows that use it, so
 * the creature covers the bubbles it overlaps.
 */
const air = (...list) => s => bubbles(s, list);
/**
 * Each entry of the list is one stroke, written flat: the starting x and y, then four numbers for
 * every curve, its control point and its end. A stroke therefore has 2 + 4n numbers, 6 for one
 * curve and 10 for two. All strokes of a call share colour, width and opacity. The result is a
 * painter like the other parts, so inside another painter it must be called at once with the
 * sheet, as the (s) after the veins in 104 does; without it nothing is drawn and nothing
 * complains.
 */
const lines = (list, colour, wide = 2, share = 0.8) => s => {
    // These settings stay on the sheet afterwards, since there is no save and restore here. Code
    // that strokes by itself has to set its own colour and width, as the ice in 113 does. The
    // round caps hide the joints where a branch begins on another stroke, such as the veins in 104
    // that meet at 34, 34.
    s.lineCap = s.lineJoin = "round"; s.strokeStyle = alpha(colour, share); s.lineWidth = wide;
    // The corner gleam in 113, [36, 40, 36, 28, 48, 27], starts at 36, 40 and leaves 36, 28, 48,
    // 27 in more: one curve that is pulled towards 36, 28 and ends at 48, 27.
    for (const [x, y, ...more] of list) {
        // A fresh path for each stroke. Without it every stroke() would paint the earlier strokes
        // again, and those drawn with a share below 1 would grow denser each time.
        s.beginPath(); s.moveTo(x, y);
        // Every curve goes on from where the last one ended, so only the control point and the new
        // end are given. With ten numbers in the entry, more holds eight and i takes 0 and 4,
        // which makes two curves. An entry whose length is not 2 + 4n leaves a last group too
        // short for quadraticCurveTo.
        for (let i = 0; i < more.length; i += 4)
            s.quadraticCurveTo(...more.slice(i, i + 4));
        // Once for the whole entry, so its curves join without a denser patch between them. Where
        // two entries cross, a colour with a share below 1 does build up.
        s.stroke();
    }
};
/** A thing that is drawn, not sculpted: made(light), its middle at x, y. */
const drawn = (made, x, y, size = 1, how) => (s, light) => put(s, made(light), x, y, size, how);

/**
 * A later part is meant to cover an earlier one. 113 depends on it: first the block of ice, then
 * the sleeper, then a thinner pane with its rim and gleams, so that the germ seems shut in. The
 * block is 74 wide from 27, 18, and the pane repeats its far corner as plain numbers, 27 + 74 =
 * 101 and 18 + 74 = 92; move one and the other must follow. In 107 the same cracks are drawn three
 * times, 13, 5 and 2 wide, each inside the one before. In 114 the skin is moved to 60, 50, the
 * germ's own place.
 */
const archeans = {
    101: [water("#1f7fa8", "#0c1c50", { halo: "#5ae0e0", beams: 0.12 }), shine(66, 108, 60, "#ff9a4a", 0.5), drawn(light => tiny.cell(light, { r: 17, halo: 24, seed: 4, face: false }), 105, 30), drawn(light => tiny.cell(light, { r: 37, halo: 62 }), 62, 56)],
    102: [rings(["#1c56c8", "#2aa0e0", "#4fe0c0", "#d8ec5a", "#ffb43a", "#e8643a", "#a83c38"], { reach: 104 }), float(germ, { shape: "star", color: "#f0503a", to: "#ffb85a", hairs: 7 }, 65, 52, 74, 70, { halo: "#ffffff" })],
    103: [water("#54408a", "#160e38", { beams: 0, floor: "#3a2a5c", halo: "#8a6ad0" }), air([30, 30, 5], [40, 14, 7], [98, 24, 8], [108, 46, 5], [90, 8, 4], [24, 52, 3]), float(germ, { shape: "pill", color: "#e89a1e", to: "#ffe46a", hairs: 11, long: 9 }, 64, 58, 92, 70, { turn: -0.16, halo: "#ffd070" })],
    104: [wall("#ffc4d4", s => lines([[0, 30, 20, 26, 34, 34, 44, 22, 50, 0], [34, 34, 36, 56, 22, 72, 10, 82, 0, 84], [22, 72, 40, 92, 46, 110], [50, 10, 84, 22, 96, 20, 112, 20, 134, 34], [96, 20, 108, 52, 112, 66, 124, 70, 134, 68], [112, 66, 104, 84, 88, 90, 90, 100, 92, 110], [88, 90, 64, 88, 43, 100]], "#ffffff", 5, 0.85)(s), { deep: "#e87aa4", halo: "#fff0f0" }),
        float(germ, { shape: "cube", color: "#e0307a", to: "#ff7ab0" }, 112, 82, 22, 22, { turn: 0.4 }), float(germ, { shape: "cube", color: "#d82874", to: "#ff7ab4", r: 3.8 }, 60, 51, 68, 68, { turn: -0.14, dark: 0.3 })],
    105: [water("#182a5c", "#050818", { beams: 0, floor: "#1c1a3a", halo: "#2a3a80" }), shine(98, 30, 52, "#ff7a2a", 0.8), stand(props.smoker, { color: "#5a4470", tall: 1.1 }, 100, 104, 50, 78), (s) => { for (let i = 0; i < 7; i++) glow(s, 99 + Math.sin(i) * 4, 24 - i * 5, 9 + i * 2.4, "#0c0a20", 0.7); }, shine(100, 28, 13, "#ffe8a0", 0.9),
        float(germ, { shape: "saucer", color: "#e8304a", to: "#ff9a7a", hairs: 9, long: 13, knobs: true }, 54, 56, 82, 70, { halo: "#ff5a4a" })],
    106: [water("#e4f45a", "#4a9a1e", { beams: 0, halo: "#ffffc0" }), air([20, 84, 9], [106, 78, 7], [112, 34, 10], [30, 22, 7], [92, 96, 5], [42, 96, 6], [90, 14, 4]), float(germ, { shape: "drop", color: "#7a34c8", to: "#d88af8" }, 64, 54, 76, 80, { halo: "#f8ffb0" })],
    107: [wall("#6a7a9c", s => { for (const [tone, wide] of [["#1a1c38", 13], ["#ff8a2a", 5], ["#ffe49a", 2]]) lines([[0, 22, 18, 34, 34, 40, 50, 48, 66, 54], [66, 54, 86, 48, 98, 34, 112, 22, 134, 16], [66, 54, 84, 72, 98, 78, 114, 88, 134, 90], [66, 54, 48, 74, 40, 88, 36, 100, 26, 110], [98, 34, 94, 14, 84, -2]], tone, wide, tone === "#1a1c38" ? 0.75 : 0.95)(s); }, { deep: "#2e3458" }), shine(66, 54, 50, "#ff9a3a", 0.9),
        s => { s.fillStyle = "#2a1c3c"; s.beginPath(); s.ellipse(65, 54, 42, 29, -0.1, 0, 7); s.fill(); glow(s, 65, 54, 42, "#ff9a3a", 0.55, 0.7); }, float(germ, { shape: "bean", color: "#f08a2a", to: "#ffe08a", r: 3.8 }, 65, 54, 70, 46, { turn: -0.1 })],
    108: [wood("#8ab870", "#2c5a44", "#2a4a30", { shine: "#e4f8a0" }), s => { s.fillStyle = gradient(s, 0, 82, 0, 108, "#4a8a6a", "#163a38"); s.fillRect(0, 82, 132, 26); lines([[8, 90, 24, 92, 40, 90], [80, 96, 100, 98, 124, 95]], "#d8f8b0", 1.6, 0.6)(s); }, air([22, 76, 6], [106, 68, 8], [110, 28, 5], [28, 40, 4]),
        drawn(light => tiny.lens([[make(germ, { shape: "pill", color: "#12a0a8", to: "#7af0dc", hairs: 7, long: 7 }, light, { size: 0.82 }), 0, 0, 1, { turn: -0.2 }]], { r: 37, colour: "#d8ffb0" }), 64, 52)],
    109: [land(["#4a1030", "#c83a30", "#ff9a4a"], [[74, "#6a2440"], [90, "#3a1a34"]], { sun: null, low: "#4a1a34" }), shine(98, 28, 44, "#ff9a3a", 0.8), stand(plants.volcano, { color: "#5a2450", lava: "#ff6a2a" }, 98, 88, 72, 58), s => spots(s, "#ffd08a", { count: 26, least: 0.6, most: 1.6, strength: 1, seed: 5 }),
        float(germ, { shape: "ball", color: "#f0901e", to: "#fff08a", hairs: 9, long: 8 }, 54, 62, 70, 64, { halo: "#ffb04a" })],
    110: [rings(["#ffb0a0", "#f28a8a", "#e06a78", "#c84e68", "#a83a5c", "#7c2850"], { reach: 108, seed: 4 }), float(germ, { shape: "pill", color: "#0f9a8a", to: "#6af0cc", hairs: 6 }, 108, 30, 26, 20, { turn: 0.7 }), float(germ, { shape: "pill", color: "#0f9a8a", to: "#6af0cc", hairs: 6 }, 28, 84, 26, 20, { turn: -0.6 }), float(germ, { shape: "bean", color: "#0c9484", to: "#74f4d0", hairs: 10, long: 9, r: 3.8 }, 64, 52, 84, 62, { turn: -0.2 })],
    111: [water("#2468a8", "#081c48", { beams: 0.08, floor: "#2a4a80" }), stand(props.iceberg, { color: "#d8f8ff", to: "#6ac0f0", tall: 0.5, wide: 0.6 }, 66, 100, 116, 42), shine(66, 56, 52, "#ff9a4a", 0.6), float(germ, { shape: "bean", color: "#f0784a", to: "#ffd08a", asleep: true, r: 4 }, 64, 58, 74, 46, { turn: 0.08 })],
    112: [land(["#7ac8f0", "#fff0b8"], [[70, "#d8b850"], [90, "#b88a34"]], { clouds: 2 }), seen("neogene/horse", 27, 90, 42, 42, { stands: true }), s => { for (const [x, y, r] of [[46, 64, 4], [54, 60, 6]]) { glow(s, x, y, r * 1.6, "#d8f08a", 1); } },
        s => windows.puff(s, [[56, 58, 15], [68, 40, 19], [88, 36, 19], [104, 52, 17], [90, 66, 18], [72, 66, 16]], "#fbffd0", "#a8d058"), shine(80, 50, 26, "#f8ffd0", 0.8), float(germ, { shape: "pill", color: "#e86a2a", to: "#ffb86a", r: 4 }, 79, 52, 52, 36, { turn: -0.1 })],
    113: [land(["#2a3a80", "#8aa8e8", "#e8e0ff"], [[80, "#c8dcff"], [94, "#f0f8ff"]], { sun: [104, 20, 8, "#fff8e0"], stars: 18, low: "#5a7ac8" }),
        (s, light) => { const side = 74, x = 27, y = 18; glow(s, 64, 56, 66, "#ffffff", 0.4); s.fillStyle = gradient(s, x, y, x + side, y + side, alpha("#c8f4ff", 0.85), alpha("#5a9ce8", 0.92)); s.beginPath(); s.roundRect(x, y, side, side, 12); s.fill(); },
        float(germ, { shape: "ball", color: "#7a4ad8", to: "#c8a4ff", hairs: 8, long: 6, asleep: true, r: 4 }, 64, 56, 56, 54),
        s => { s.fillStyle = gradient(s, 27, 18, 101, 92, alpha("#ffffff", 0.5), alpha("#ffffff", 0.05), alpha("#bfe8ff", 0.35)); s.beginPath(); s.roundRect(27, 18, 74, 74, 12); s.fill(); s.strokeStyle = alpha("#ffffff", 0.85); s.lineWidth = 2.4; s.stroke(); lines([[36, 40, 36, 28, 48, 27], [88, 84, 94, 83, 94, 74]], "#ffffff", 3.6, 0.95)(s); }],
    114: [wall("#241a5c", s => { spots(s, "#ffffff", { count: 60, least: 0.4, most: 1.1, strength: 1, seed: 2 }); glow(s, 20, 20, 60, "#8a3ac8", 0.5); glow(s, 126, 118, 90, "#ff7a4a", 0.7); const f = s.createRadialGradient(104, 92, 6, 118, 110, 54); f.addColorStop(0, "#ffb07a"); f.addColorStop(0.6, "#e0603a"); f.addColorStop(1, "#8a2a3a"); s.fillStyle = f; s.beginPath(); s.arc(118, 112, 46, 0, 7); s.fill(); }, { deep: "#0c0828", halo: "#4a3ab0" }),
        float(germ, { shape: "ball", color: "#10a890", to: "#8af4c8", hairs: 7, long: 7, r: 4 }, 60, 50, 52, 50, { turn: -0.15 }), (s) => { s.save(); s.translate(60, 50); tiny.skin(s, 36, "#a8d8ff", { strength: 0.5 }); s.restore(); }],
    901: [water("#3a3aa0", "#120c40", { beams: 0.1, halo: "#7a8aff" }), float(germ, { shape: "pair", color: "#e8783a", to: "#ffd08a", r: 3.6 }, 65, 53, 94, 60, { turn: -0.12, halo: "#ffb070" })],
};

/**
 * Some parts here share a place and a tilt and have to be changed together. In 201 the capsule,
 * the germ and the gleam all sit at 65, 53 and turn by -0.2; the capsule starts at -50, -31
 * because it is 100 by 62 about that point, and its corner radius of 31 makes the ends fully
 * round. Each save needs its restore, or the next part would be moved and turned too. The streaks
 * in 206 lean by the same -0.3 as the swimmer. In 203 and 209 the far ones are smaller, stand
 * higher and come first, so the near ones overlap them.
 */
const bacteria = {
    201: [water("#5a4ac0", "#1c1258", { halo: "#a08aff", beams: 0.14 }), s => { s.save(); s.translate(65, 53); s.rotate(-0.2); s.beginPath(); s.roundRect(-50, -31, 100, 62, 31); s.fillStyle = alpha("#b8ffd0", 0.3); s.fill(); s.strokeStyle = alpha("#e4ffe8", 0.9); s.lineWidth = 4; s.stroke(); s.restore(); }, float(germ, { shape: "pill", color: "#1fa85a", to: "#a4f088", r: 3.8 }, 65, 53, 80, 50, { turn: -0.2 }),
        s => { s.save(); s.translate(65, 53); s.rotate(-0.2); lines([[-42, -6, -40, -22, -24, -24]], "#ffffff", 4, 0.9)(s); s.restore(); }],
    202: [water("#ffe98a", "#2aa8b0", { beams: 0.5, halo: "#fffbe0" }), float(animals.microbe, { kind: "spiral", color: "#8a2ad0", to: "#e08af8", face: false }, 26, 84, 38, 20, { turn: 0.3, opacity: 0.75 }), float(germ, { shape: "comma", color: "#7a24c8", to: "#e48cff", r: 3.8 }, 64, 50, 102, 62, { turn: -0.12 })],
    203: [land(["#ff9a7a", "#ffd09a", "#fff0c0"], [[60, "#c87a9a"]], { sun: [92, 34, 13, "#fff4c8"], low: "#3a6a8a" }), s => { s.fillStyle = gradient(s, 0, 66, 0, 108, "#ffc8a0", "#4aa8b0", "#1f6484"); s.fillRect(0, 66, 132, 42); lines([[70, 73, 92, 72, 114, 74], [78, 79, 92, 78, 106, 80], [4, 86, 14, 87, 24, 86]], "#fff4d0", 1.8, 0.8)(s); },
        stand(props.stromatolite, { color: "#b88478", top: "#5cb070", wide: 0.8 }, 106, 90, 38, 30), stand(props.stromatolite, { color: "#c89078", top: "#6cc070", tall: 1.2 }, 24, 95, 42, 38), stand(props.stromatolite, { color: "#d09a80", top: "#6cc870", tall: 1.6 }, 64, 102, 58, 68)],
    204: [water("#e8fff4", "#4ac0d8", { beams: 0.5, halo: "#ffffff" }), air([24, 28, 8], [40, 14, 5], [98, 18, 10], [112, 38, 5], [78, 12, 4], [18, 50, 4]), float(early.beads, { color: "#0f8a9a", to: "#3ad8b8", count: 6, face: false }, 40, 92, 70, 24, { opacity: 0.45, turn: 0.15 }), float(germ, { shape: "chain", color: "#0a8494", to: "#4ae0b8", r: 4 }, 64, 56, 106, 62, { turn: -0.14 })],
    205: [wall("#8a3440", s => { const tones = ["#a84438", "#5c2438", "#c8603c", "#6a3a4c", "#98382e", "#4a1e34"]; tones.forEach((tone, i) => dune(s, -2 + i * 19, tone, { seed: 3 + i % 2, high: 4, rim: 0.25, tilt: 0.08, bottom: tone })); glow(s, 62, 50, 66, "#ff9a5a", 0.55); }, { deep: "#4a1a2c" }), float(germ, { shape: "pill", color: "#4a6a9a", to: "#c4e0f8", hairs: 9, long: 8, r: 3.8, wet: 0.8 }, 64, 52, 94, 68, { turn: -0.16, halo: "#ffb07a" })],
    206: [wall("#2f8ae8", s => { s.save(); s.translate(66, 54); s.rotate(-0.3); for (const [x, y, l, w] of [[-90, -34, 70, 4], [-70, 30, 66, 5], [-96, 8, 56, 3], [-20, -44, 50, 3], [10, 42, 60, 3], [-60, -16, 40, 2.4], [-84, 46, 40, 3]]) { s.fillStyle = gradient(s, x, 0, x + l, 0, alpha("#ffffff", 0), alpha("#d8f4ff", 0.75)); s.beginPath(); s.roundRect(x, y, l, w, w / 2); s.fill(); } s.restore(); }, { deep: "#1a3a9a", halo: "#8ae0ff" }), float(early.screw, { color: "#ff9a2a", to: "#ff5a6a", tail: "#fff0c0" }, 62, 54, 108, 70, { turn: -0.3 })],
    207: [soil("#7a4a36", { sky: ["#7a9ac8", "#d0e4f0"], seed: 3 }), lines([[36, 46, 28, 38, 36, 30, 44, 22, 36, 12], [96, 46, 88, 38, 96, 30, 104, 22, 96, 12]], "#f0e0ff", 3.6, 0.7), float(germ, { shape: "ball", color: "#8a5ad0", to: "#e0b8ff", hairs: 5, long: 12, knobs: true }, 66, 62, 76, 66, { halo: "#d89a7a" })],
    208: [water("#12306a", "#030618", { beams: 0, halo: "#1a4a8a" }), seen("devonian/lantern-fish", 94, 76, 66, 50, { opacity: 0.55, mirror: true }), shine(56, 48, 62, "#3affd8", 0.75), float(germ, { shape: "pill", color: "#16c8a0", to: "#d0fff0", hairs: 8, long: 8, r: 3.6, wet: 0.6 }, 56, 48, 72, 56, { turn: 0.2, halo: "#8affe8" })],
    209: [land(["#5a3a8a", "#e87a8a", "#ffc89a"], [[68, "#c8708a"], [86, "#e8a078"]], { sun: [100, 26, 10, "#fff0d8"], stars: 12, low: "#7a4a7a" }), stand(old.sleeper, { color: "#5a8af0", shell: "#f0e4ff" }, 106, 84, 26, 22), stand(old.sleeper, { color: "#5a8af0", shell: "#f4e8ff" }, 58, 95, 76, 66)],
    210: [soil("#8a5640", { seed: 6, turf: 18, more: s => { lines([[66, 14, 66, 30, 64, 44, 60, 64, 66, 96], [65, 36, 44, 44, 32, 58, 26, 72, 14, 80], [65, 40, 88, 48, 100, 58, 110, 72, 122, 78], [40, 52, 42, 66, 36, 86], [94, 54, 90, 74, 100, 92]], "#f4dcb0", 4.6, 1)(s); } }), stand(plants.sprout, { color: "#7ad05a", leaves: 5 }, 66, 24, 34, 32),
        float(germ, { shape: "ball", color: "#2aa04a", to: "#b8f07a" }, 22, 80, 22, 20), float(germ, { shape: "ball", color: "#2aa04a", to: "#b8f07a" }, 110, 74, 22, 20), float(germ, { shape: "bean", color: "#1f9444", to: "#c0f480", hairs: 7, long: 7, r: 3.8 }, 65, 63, 72, 46, { turn: -0.1, halo: "#d8f0a0" })],
    211: [wall("#f0908a", s => { for (let i = 0; i < 6; i++) dune(s, 2 + i * 19, ["#ffb8a4", "#f49a90", "#e88484"][i % 3], { seed: 2 + i, high: 7, rim: 0.5, bottom: "#c85a6c" }); glow(s, 64, 50, 60, "#ffe0c0", 0.7); }, { deep: "#a83a5a" }), float(germ, { shape: "pill", color: "#d83a7a", to: "#ffa0c0" }, 30, 84, 36, 24, { turn: 0.3 }), float(germ, { shape: "pill", color: "#e87a1e", to: "#ffd07a" }, 100, 22, 36, 24, { turn: 0.2 }), float(germ, { shape: "pill", color: "#3a9ad8", to: "#b0f0ff", hairs: 8, long: 7, r: 3.9 }, 64, 53, 86, 56, { turn: -0.18 })],
    212: [wall("#ffd878", s => { dune(s, 84, "#f0a04a", { high: 0, rim: 0.6 }); glow(s, 40, 20, 60, "#ffffff", 0.6); }, { deep: "#e8944a", halo: "#fff4c8" }), stand(windows.yoghurt, {}, 65, 104, 80, 66), float(germ, { shape: "pair", color: "#7a5ae0", to: "#d8c4ff", r: 4 }, 66, 38, 66, 42, { turn: -0.08 })],
    213: [water("#4ad0c0", "#0f4a78", { beams: 0.2, floor: "#5a9a9a" }), float(windows.bottle, {}, 74, 66, 112, 58, { turn: -0.35, glass: 0.55 }), float(germ, { shape: "ball", color: "#e83a7a", to: "#ffa8b8", hairs: 9, long: 7, r: 3.9 }, 50, 48, 62, 58)],
    902: [water("#ffb08a", "#c83a6a", { beams: 0.15, halo: "#fff0d0" }), float(germ, { shape: "pill", color: "#1a8ac0", to: "#8ae8f8" }, 40, 30, 44, 28, { turn: 0.2 }), float(germ, { shape: "pill", color: "#1a8ac0", to: "#8ae8f8" }, 96, 34, 44, 28, { turn: -0.25 }), float(germ, { shape: "pair", color: "#1580b8", to: "#90ecf8", r: 3.8 }, 64, 68, 84, 46, { turn: 0.06 })],
};

/**
 * In 306 the ?? works because the libraries are imported whole: a name that plants does not have
 * is just undefined there, and old's horsetail is taken, whereas importing that name directly
 * would stop the module from loading. The branch in 311 is drawn twice, broad and dark, then thin
 * and pale two units higher as its lit edge; both run from -4 to 136, past the window's 0 and 132,
 * so that no round end shows. In 903 the nest comes first and the largest chick last, in front of
 * the two beside it.
 */
const beasts = {
    301: [water("#4ad8e0", "#125aa0", { floor: "#f0d0a0" }), stand(plants.tubes, { color: "#ff8ab0", count: 3, tall: 0.6, seed: 4 }, 110, 98, 34, 40), stand(plants.tubes, { color: "#ffae2a", count: 4, tall: 0.95, seed: 2, dark: "#7a2a3e" }, 60, 102, 78, 88)],
    302: [water("#8a6ae8", "#2a1a6a", { floor: "#8a6ac0", halo: "#c8a8ff" }), stand(early.trilobite, { color: "#ff9a3a" }, 64, 92, 108, 74)],
    303: [water("#b8e88a", "#1f8a7a", { floor: "#5aa880", halo: "#f0ffc0" }), float(early.jawless, { color: "#2f7ae0", shield: "#fff0c0", fin: "#ff7a5a" }, 64, 52, 108, 64, { turn: -0.08 })],
    304: [water("#2a6ad0", "#0a1250", { halo: "#5aa0f0" }), float(early.straightShell, { long: 0.62 }, 64, 54, 122, 90, { turn: 0.35, left: false })],
    305: [water("#2a5a5a", "#08141e", { floor: "#2a4a4a", halo: "#5ab0a0", beams: 0.12 }), float(old.seaScorpion, { color: "#e0503a", claw: "#ff9a5a" }, 62, 54, 120, 78, { turn: -0.12 })],
    306: [land(["#8ad8f0", "#f4f8d0"], [[56, "#7ac0a0"], [72, "#e8c88a"]], { clouds: 2, low: "#7a6a4a" }), s => { s.fillStyle = gradient(s, 0, 90, 0, 108, "#7ae0e0", "#2a90b0"); s.fillRect(0, 94, 132, 14); lines([[0, 94, 34, 91, 66, 94, 100, 97, 134, 93]], "#ffffff", 2.4, 0.9)(s); }, stand(plants.horsetail ?? old.horsetail, {}, 112, 76, 26, 52), stand(old.walker, { color: "#3cb45a" }, 60, 92, 112, 66)],
    307: [wood("#a8d890", "#2f6a4a", "#3a7a48", { shine: "#f8ffd0" }), drawn(light => old.dragonfly(light, { size: 0.36, color: "#ff5a2a" }), 68, 50, 1)],
    308: [land(["#ff8a5a", "#ffd08a"], [[66, "#c8584a"], [84, "#8a3448"]], { sun: [62, 44, 25, "#fff4b8"], low: "#7a2a44" }), stand(old.sailback, { color: "#1f8a9a", belly: "#fff0c0", sail: "#f03048", stripe: "#ffd23e", spot: "#1a4a78", high: 1.2 }, 64, 96, 114, 80)],
    309: [land(["#141a4a", "#3a4a8a"], [[78, "#2a5a5a"], [93, "#1f4440"]], { sun: [26, 22, 9, "#fff4d0"], stars: 22, low: "#1a2a4a" }), stand(mesozoic.shrew, { color: "#d08858" }, 66, 96, 92, 60), s => { s.save(); s.translate(76, 40); s.rotate(-0.12); s.beginPath(); s.moveTo(-62, 12); s.quadraticCurveTo(-20, -44, 58, -6); s.quadraticCurveTo(2, 20, -62, 12); s.fillStyle = gradient(s, 0, -26, 0, 14, "#7ae07a", "#1f7a5a"); s.fill(); lines([[-60, 12, 0, -10, 56, -6]], "#d0ffb0", 1.8, 0.8)(s); s.restore(); }],
    310: [land(["#6ac8f8", "#e0f8f0"], [[70, "#8ad0a8"], [90, "#4aa85a"]], { clouds: 3 }), stand(plants.puzzleTree, {}, 112, 90, 40, 62), stand(animals.longneck, { color: "#ff8a4a", spot: "#c84a2a", tail: 0.8 }, 58, 101, 100, 94)],
    311: [land(["#ffc8e0", "#fff4d8"], [[92, "#b8d08a"]], { sun: [28, 24, 12, "#fffbe0"], clouds: 1 }), lines([[-4, 88, 50, 78, 136, 92]], "#8a5a48", 9, 1), lines([[-4, 86, 50, 76, 136, 90]], "#c88a68", 2.4, 0.8), stand(animals.bird, { color: "#3a6ae0", belly: "#ffd07a", wing: "#12a890", tail: 1.6, crest: "#ff5a5a", open: 0.9 }, 62, 86, 92, 76)],
    312: [land(["#7a5ad0", "#ffb0b0", "#ffe0b0"], [[74, "#a86aa0"], [92, "#5a7a5a"]], { sun: [30, 32, 13, "#fff4d0"], low: "#4a4a5a" }), stand(mesozoic.tyrant, {}, 64, 103, 112, 96)],
    313: [water("#5ac0f0", "#0a2a78", { beams: 0.35 }), air([22, 24, 4], [28, 14, 3], [112, 80, 4], [106, 92, 3]), float(animals.whale, { color: "#4a6ad8" }, 64, 54, 116, 76, { turn: -0.1 })],
    314: [wood("#e8e07a", "#6a8a3a", "#5a9a3a", { shine: "#fffbd0" }), stand(recent.ape, { banana: true, near: [32, 66], color: "#b05a34" }, 64, 106, 84, 98)],
    315: [land(["#2a3a8a", "#6ae0c8", "#e0f4ff"], [[80, "#b0c8f0"], [93, "#f4f8ff"]], { sun: null, stars: 16, low: "#4a5a9a" }), stand(recent.elephant, { fur: 1 }, 64, 101, 118, 90), s => spots(s, "#ffffff", { count: 40, least: 0.7, most: 1.8, strength: 0.95, seed: 5 })],
    316: [land(["#0c1040", "#3a2a80", "#a85a9a"], [[82, "#3a2a5a"], [96, "#241a40"]], { sun: null, stars: 46, low: "#2a1a4a" }), shine(30, 100, 60, "#ff9a3a", 0.75), stand(animals.human, { up: 1, shirt: "#e8a04a", trousers: "#8a5a3a", long: true }, 70, 102, 70, 90), s => { for (const [x, y, r, tone] of [[28, 92, 9, "#ff6a2a"], [28, 94, 6, "#ffc04a"], [28, 96, 3.4, "#fff4b0"]]) { s.fillStyle = tone; s.beginPath(); s.moveTo(x, y - r * 2); s.quadraticCurveTo(x + r * 1.5, y, x, y + r); s.quadraticCurveTo(x - r * 1.5, y, x, y - r * 2); s.fill(); } lines([[16, 103, 28, 99, 40, 104], [16, 99, 28, 103, 40, 99]], "#7a4a3a", 4, 1)(s); glow(s, 28, 90, 26, "#ffb04a", 0.5); }],
    903: [land(["#8ad8ff", "#f4fce0"], [[72, "#b0e08a"], [90, "#6cc060"]], { clouds: 2 }), stand(props.nest, { egg: "#fff0d0" }, 64, 100, 84, 36), stand(animals.bird, { color: "#ffd23a", belly: "#fff4b0", wing: "#ffb02a", beak: "#ff7a3a", tail: 0.2 }, 38, 82, 34, 40), stand(animals.bird, { color: "#ffd23a", belly: "#fff4b0", wing: "#ffb02a", beak: "#ff7a3a", tail: 0.2 }, 88, 82, 34, 40, { left: true }), stand(animals.bird, { color: "#ffda4a", belly: "#fff4b0", wing: "#ffb02a", beak: "#ff7a3a", tail: 0.2 }, 63, 86, 46, 56)],
};

/**
 * The argument itself must be given, even if it is an empty object, because only the field has a
 * default. With only left out or empty every window is painted. The tables are built when the
 * module is loaded, whatever is asked for, but the painters in them do not run until their window
 * is made.
 */
export default async function ({ only = "" }) {
    // A list with commas and no spaces, such as "104,901": the pieces are not trimmed, so " 901"
    // would match nothing. null stands for no choice at all, which the test below keeps apart from
    // a choice that fits no window; an unknown number is passed over without a word.
    const chosen = only ? only.split(",") : null;
    // The three tables are laid into one object, so a number may be used once across all of them;
    // a second use would silently replace the first. Keys that are whole numbers come out in
    // rising order, not as written: 101 to 114, 201 to 213, 301 to 316, and then 901, 902 and 903
    // from the ends of the three tables. They also come out as strings, which is why they compare
    // directly with the pieces of only.
    for (const [id, [place, ...parts]] of Object.entries({ ...archeans, ...bacteria, ...beasts }))
        if (!chosen || chosen.includes(id))
            await save(`beings/${id}.webp`, await windows.framed(place, parts), 0.9);
}
