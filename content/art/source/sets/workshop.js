// The first workshop with a window: the beaver, its work and the wall behind them.
import { alpha, chance, darker, glow, gradient, lighter, mix, over, put, sheet, thing, together } from "../lib/core.js";
import { beaver, gnawed } from "../lib/crafters.js";
import { light } from "../lib/light.js";
import { conifer } from "../lib/plants.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * The beavers, the trunk and the lantern share this light, so they are shaded alike when they
 * stand together. The trees outside the window get a light of their own in porthole().
 */
const lamp = light({ from: [0.55, 0.75, 0.45], key: "#ffe6c0", sky: "#d0b0e8", ground: "#8a5a80", rim: "#ffc880", rimShare: 1.4, low: "#4a2458", lowShare: 0.22 });

/** Logs, one on the other, in the light of one lamp; the lower ones grow dark. */
function wall() {
    // A log is 64 high. The first begins at -20 and the last at 1260, so the upper and lower edges
    // of the sheet cut through wood and show no gap.
    const wide = 720, high = 1280, s = sheet(wide, high, 1), random = chance(4), log = 64;
    for (let y = -20, i = 0; y < high; y += log, i++) {
        // Nearness is 1 at y 190 and falls to 0 at a distance of 620. The log at 172 gets 0.97 and
        // a mix share of 0.80; the one at 812 and all below it stay at 0.2.
        const near = Math.max(0, 1 - Math.abs(y - 190) / 620), tone = mix("#33193f", "#8a5244", 0.2 + 0.62 * near);
        s.fillStyle = gradient(s, 0, y, 0, y + log, [0, darker(tone, 0.42)], [0.1, lighter(tone, 0.12)], [0.45, tone], [0.86, darker(tone, 0.32)], [1, darker(tone, 0.7)]);
        s.fillRect(0, y, wide, log);
        for (let grain = 0; grain < 9; grain++) {
            // Grain may begin 60 left of the sheet, so some strokes run in over the edge. Its
            // height keeps 12 away from both seams of the log.
            const x = random.range(-60, wide), gy = y + random.range(12, log - 12), long = random.range(30, 120);
            s.strokeStyle = alpha(random() > 0.4 ? "#1c0a28" : lighter(tone, 0.3), 0.22); s.lineWidth = random.range(1.2, 2.4); s.lineCap = "round";
            s.beginPath(); s.moveTo(x, gy); s.quadraticCurveTo(x + long / 2, gy + random.range(-2, 2), x + long, gy); s.stroke();
        }
        if (i % 2) { // a knot
            const x = random.range(60, wide - 60);
            // An arc from 0 to 7 is longer than a full turn, and canvas then draws the whole
            // ellipse, closed. The same 7 serves every full circle below.
            for (const r of [11, 7, 3]) { s.strokeStyle = alpha("#1c0a28", 0.32); s.lineWidth = 1.8; s.beginPath(); s.ellipse(x, y + log / 2, r * 1.5, r, 0, 0, 7); s.stroke(); }
        }
    }
    glow(s, 446, 176, 330, "#ffb060", 0.42);
    // The darkness begins with alpha 0 at y 380, so the rectangle shows no upper edge, and reaches
    // 0.72 at the floor.
    s.fillStyle = gradient(s, 0, 380, 0, high, alpha("#160a30", 0), alpha("#160a30", 0.72));
    s.fillRect(0, 380, wide, high - 380);
    return thing(s.canvas, 0, 0, 1);
}

/** A board that carries things; it throws a shadow on the wall. Its zero is the upper left corner of the wood. */
function board() {
    // The sheet has 20 more on each side, as room for the shadow. The translate below and the zero
    // given to thing() must use the same number, or the wood sits off its place.
    const wide = 692, high = 32, grow = 20, s = sheet(wide + 2 * grow, high + 2 * grow), random = chance(9);
    s.translate(grow, grow);
    // The shadow is confined between save and restore; otherwise each line of grain would throw
    // one too.
    s.save();
    s.shadowColor = "rgba(14, 4, 30, 0.85)"; s.shadowBlur = 26; s.shadowOffsetY = 16;
    // The stops at 0.6 and 0.64 lie so close that they make an edge, at about 19 of 32: the lit
    // top above, the dark front below. The grain ends at 18.8 at the lowest and so stays on the
    // top.
    s.fillStyle = gradient(s, 0, 0, 0, high, [0, "#ffc98e"], [0.12, "#dd9158"], [0.6, "#b8683c"], [0.64, "#7c3f34"], [1, "#5a2c30"]);
    s.beginPath(); s.roundRect(0, 0, wide, high, 9); s.fill();
    s.restore();
    s.lineCap = "round"; s.lineWidth = 1.6;
    for (let i = 0; i < 26; i++) {
        const x = random.range(8, wide - 90), y = random.range(6, 18);
        s.strokeStyle = alpha("#7a3a28", 0.5);
        s.beginPath(); s.moveTo(x, y); s.lineTo(x + random.range(18, 80), y + random.range(-0.8, 0.8)); s.stroke();
    }
    return thing(s.canvas, grow, grow);
}

/** Evening on the pond that it has made itself. */
function porthole() {
    const shore = light({ from: [0.4, 0.5, -0.2], key: "#ffc890", rim: "#ffd890", low: "#3a2a6a", lowShare: 0.4 });
    // Each row is x, size and tallness. All trees share one foot line, and put() later sets it at
    // y 38, a little below the far edge of the water.
    const trees = together([[-54, 0.62, 1], [-74, 0.5, 1.1], [62, 0.66, 1], [44, 0.4, 0.9]].map(([x, size, tall]) => [make(conifer, { color: "#3f7a6a", tall }, shore, { size: 0.8 }), x, 0, size]));
    const r = 98, s = sheet(2 * r + 24, 2 * r + 24);
    s.translate(r + 12, r + 12);
    s.save();
    s.shadowColor = "rgba(14, 4, 30, 0.75)"; s.shadowBlur = 22; s.shadowOffsetY = 12;
    s.fillStyle = gradient(s, 0, -r, 0, r, "#ffc488", "#c8763e", "#8a4834");
    s.beginPath(); s.arc(0, 0, r, 0, 7); s.fill();
    s.restore();
    s.save();
    // From here to the restore everything is cut to a circle of 82, which leaves the wooden ring
    // of 16 untouched. Within it the order counts: sky, sun, hills, water, then the trees and the
    // lodge.
    s.beginPath(); s.arc(0, 0, r - 16, 0, 7); s.clip();
    s.fillStyle = gradient(s, 0, -r, 0, 34, "#4a2f8a", "#b0528e", "#ff9a72", "#ffd28a");
    s.fillRect(-r, -r, 2 * r, 2 * r);
    glow(s, 14, 20, 74, "#fff0b0", 0.9);
    s.fillStyle = "#fff3c0"; s.beginPath(); s.arc(14, 20, 18, 0, 7); s.fill();
    s.fillStyle = "#5c3f8c"; s.beginPath(); s.moveTo(-r, 30); s.quadraticCurveTo(-50, 4, -10, 30); s.quadraticCurveTo(46, 8, r, 28); s.lineTo(r, 44); s.lineTo(-r, 44); s.fill();
    s.fillStyle = gradient(s, 0, 32, 0, r, "#ffb98a", "#b0669e", "#4a4a96");
    // The water begins at 32 and covers the lower part of the hills, which reach down to 44, so no
    // sky shows between them.
    s.fillRect(-r, 32, 2 * r, r);
    put(s, trees, 0, 38);
    s.lineCap = "round"; s.strokeStyle = alpha("#fff0c0", 0.8); s.lineWidth = 3;
    // Each glint is centred on x 14, under the sun: the one at y 51 runs from -18 to 46.
    for (const [y, half] of [[42, 22], [51, 32], [61, 16], [70, 24]]) { s.beginPath(); s.moveTo(14 - half, y); s.lineTo(14 + half, y); s.stroke(); }
    // The lodge, with a light on.
    s.fillStyle = "#5a3848"; s.beginPath(); s.moveTo(-44, 46); s.quadraticCurveTo(-22, 14, 0, 46); s.fill();
    s.fillStyle = "#ffe08a"; s.beginPath(); s.arc(-22, 40, 4, 0, 7); s.fill();
    s.restore();
    s.strokeStyle = alpha("#3a1830", 0.6); s.lineWidth = 3; s.beginPath(); s.arc(0, 0, r - 16, 0, 7); s.stroke();
    // The same cross is drawn three times, each time thinner and brighter, which leaves a rim of 2
    // on both sides of each step and looks round. Its ends reach 83, one unit past the glass, so
    // they meet the frame.
    for (const [line, lit] of [[10, "#8a4834"], [6, "#d68a52"], [2, "#ffc48a"]]) {
        s.strokeStyle = lit; s.lineWidth = line;
        s.beginPath(); s.moveTo(0, -r + 15); s.lineTo(0, r - 15); s.moveTo(-r + 15, 0); s.lineTo(r - 15, 0); s.stroke();
    }
    s.strokeStyle = alpha("#fff0d0", 0.7); s.lineWidth = 3; s.beginPath(); s.arc(0, 0, r - 5, 3.5, 5.4); s.stroke();
    return thing(s.canvas, r + 12, r + 12);
}

/** One curl of wood. */
function shaving(turns, tone) {
    const s = sheet(60, 44);
    s.translate(30, 22);
    s.lineCap = s.lineJoin = "round";
    for (const [line, colour, up] of [[8, darker(tone, 0.35), 2], [6.4, tone, 0], [2, lighter(tone, 0.5), -1.4]]) {
        s.strokeStyle = colour; s.lineWidth = line; s.beginPath();
        // A circle drawn while x moves from -19 to 19 gives the curl. The first lineTo of an empty
        // path only sets its start, so no moveTo is needed. At 1 turn the line barely runs back on
        // itself, at 1.5 it makes clear loops.
        for (let t = 0; t <= 1; t += 0.02)
            s.lineTo(-19 + 38 * t + 7 * Math.sin(t * turns * 6.28), up + 9 * Math.cos(t * turns * 6.28));
        s.stroke();
    }
    return thing(s.canvas, 30, 22);
}

export default async function (job) {
    const set = new Things("workshop", job);
    await set.add("wall", wall(), { whole: true });
    await set.add("board", board(), { whole: true });
    await set.add("window", porthole());
    await set.add("beaver", make(beaver, {}, lamp, { size: 1.3 }));
    await set.add("beaver-gnawing", make(beaver, { gnaw: 1 }, lamp, { size: 1.3 }));
    await set.add("beaver-blink", make(beaver, { closed: true }, lamp, { size: 1.3 }));
    await set.add("trunk", make(gnawed, {}, lamp, { size: 0.98, bump: 0.5, bumpSize: 7 }));
    await set.add("lantern", over(await stored("1f3ee", lamp, { size: 92, stands: false, rim: 0, low: 0 }), own => {
        // This paints the glow behind what is already there; in the usual mode it would lie over
        // the lantern.
        own.globalCompositeOperation = "destination-over";
        glow(own, 0, 4, 96, "#ffb050", 0.75);
    }, { grow: 60 }));
    await set.add("shaving-1", shaving(1.5, "#ffd9a0"));
    await set.add("shaving-2", shaving(1, "#f8c488"));
    await set.finish();
}
