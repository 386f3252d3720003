// Places of the shop, as wide as a portrait window (720): a beach in the evening, a theatre, the way to the till.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, put, sheet, thing, waves } from "./core.js";
import { light } from "./light.js";
import { palm } from "./plants.js";
import { make } from "./sculpt.js";
import { stored } from "./stored.js";

/**
 * Paints the backdrops of the shop on flat canvases: an evening beach with its foam, half a
 * curtain, a valance, a podium and a small planet. Each function opens its own sheet, paints from
 * back to front so that later strokes cover earlier ones, and returns the canvas with the point
 * that counts as its zero. The beach and the planet also place modelled pictures, which they wait
 * for, so they return promises. In these two a single random source feeds one loop after another,
 * so an added or dropped draw changes what the later loops receive. Where a sheet is opened with a
 * scale, the same number must go into the returned thing.
 */
const WIDE = 720;

/** Sky, sea and sand, and apart from them the foam that comes and goes. The water's edge lies at about 470. */
export async function washedAshore() {
    const s = sheet(WIDE, 1280, 1.5), random = chance(12), edge = waves(5, 3), horizon = 322;
    s.fillStyle = gradient(s, 0, 0, 0, horizon, [0, "#35237e"], [0.34, "#7a3fb0"], [0.66, "#f0749a"], [1, "#ffd49a"]);
    // Two units further than the horizon, so no gap can show where the sea begins.
    s.fillRect(0, 0, WIDE, horizon + 2);
    for (let i = 0; i < 70; i++) {
        s.fillStyle = alpha("#ffffff", random.range(0.2, 0.8));
        // The power crowds the stars towards the top: 0.5 becomes about 0.33 and lands at 63, not
        // 95. An end angle of 7 is more than a full turn, which the canvas draws as a closed
        // circle; the other circles here rely on this too.
        s.beginPath(); s.arc(random.range(0, WIDE), random() ** 1.6 * 190, random.range(0.6, 1.5), 0, 7); s.fill();
    }
    glow(s, 360, horizon - 18, 340, "#ffde8c", 0.85);
    s.fillStyle = gradient(s, 0, 190, 0, horizon, "#fff6cc", "#ffdc94");
    // The middle lies just above the horizon; the sea painted later covers the lower half.
    s.beginPath(); s.arc(360, horizon - 4, 130, 0, 7); s.fill();
    const hills = waves(3, 4);
    // The farther and paler row goes first, so the nearer one stands before it.
    for (const [y, high, tone] of [[horizon - 10, 22, "#c06aae"], [horizon - 2, 16, "#8a4aa4"]]) {
        s.fillStyle = tone; s.beginPath(); s.moveTo(-5, horizon + 3);
        // The height falls evenly to 0 at x = 330, with half of it left at 165, so the hills run
        // out into the horizon.
        for (let x = -5; x <= 350; x += 5)
            s.lineTo(x, y - Math.max(0, 1 - x / 330) * (high + hills(x / 60 + high) * high * 0.6));
        s.lineTo(345, horizon + 3); s.fill();
    }
    s.fillStyle = gradient(s, 0, horizon, 0, 500, [0, "#ffc48a"], [0.08, "#3fa4c8"], [0.5, "#2bb6cc"], [1, "#9ae8dc"]);
    // Reaches down to 532, below the shore's middle line of 472, so the sand overlaps it without a
    // gap.
    s.fillRect(0, horizon, WIDE, 210);
    for (let i = 0; i < 150; i++) { // the sun's road and small waves
        // near is 0 at the horizon and 1 at 130 below it. It widens the glints and the road as
        // they come closer: the road's half width grows from 60 to 170.
        const y = horizon + 4 + random() ** 1.5 * 130, near = (y - horizon) / 130, road = random() < 0.5;
        const x = road ? 360 + random.range(-1, 1) * (60 + 110 * near) : random.range(0, WIDE);
        s.fillStyle = alpha(road ? "#fff0b8" : "#d8fbff", random.range(0.15, road ? 0.85 : 0.4));
        s.beginPath(); s.ellipse(x, y, (8 + 30 * near) * random.range(0.4, 1), 0.8 + 1.6 * near, 0, 0, 7); s.fill();
    }
    // The water's edge at x: small waves on a bow that rises by 26 in the middle of the window.
    // Sand and foam both use it, which keeps them together.
    const shore = x => 472 + edge(x / 120) * 13 - 26 * Math.sin(x / WIDE * Math.PI);
    // Fills everything below the shore line moved down by `down`.
    const sand = (down, fill) => {
        s.fillStyle = fill; s.beginPath(); s.moveTo(-5, 1290);
        for (let x = -5; x <= WIDE + 5; x += 6)
            s.lineTo(x, shore(x) + down);
        s.lineTo(WIDE + 5, 1290); s.fill();
    };
    // The wet sand goes first; the dry sand begins 40 lower and leaves a dark strip of it along
    // the water.
    sand(0, gradient(s, 0, 450, 0, 560, "#b88a78", "#d8a884"));
    sand(40, gradient(s, 0, 500, 0, 1280, [0, "#ffe2a8"], [0.3, "#fcc888"], [0.72, "#e89a6a"], [1, "#b8645a"]));
    glow(s, 380, 620, 420, "#fff4c8", 0.5, 0.5);
    for (let i = 0; i < 900; i++) { // grains and little hollows
        // near runs from about 0.12 at 530 to 1 at 1280, so the grains grow from 0.62 to 1.5 times
        // their drawn size towards the viewer.
        const y = random.range(530, 1280), near = (y - 430) / 850;
        s.fillStyle = alpha(random() < 0.55 ? "#a85a48" : "#fff2cc", random.range(0.1, 0.42));
        s.beginPath(); s.ellipse(random.range(0, WIDE), y, random.range(0.8, 4.4) * (0.5 + near), random.range(0.5, 1.5) * (0.5 + near), 0, 0, 7); s.fill();
    }
    const evening = light({ from: [-0.5, 0.55, 0.5], key: "#ffd8b0", sky: "#e0a8d8", ground: "#b07a5a", rim: "#fff0b8", rimShare: 2, low: "#8a3a60", lowShare: 0.4 });
    const tree = make(palm, { color: "#7fbf4e", trunk: "#b8705a", tall: 1, lean: -16, seed: 4 }, evening, { size: 1.5 });
    // The shadow has to be down before the palm is put over it.
    layer(s, { blur: 7, opacity: 0.4 }, own => { own.fillStyle = "#7a3050"; own.beginPath(); own.ellipse(640, 506, 74, 9, 0, 0, 7); own.fill(); });
    put(s, tree, 664, 506);
    for (const [code, x, y, size, turn] of [["1f980", 58, 604, 58, 0.12], ["2b50", 640, 612, 44, 0.3], ["1f41a", 660, 690, 40, -0.4]]) {
        // The shadow lies 0.4 of the size below the point where the find is put: for size 58 at
        // 604 that is about 627.
        layer(s, { blur: 4, opacity: 0.45 }, own => { own.fillStyle = "#8a4048"; own.beginPath(); own.ellipse(x, y + size * 0.4, size * 0.5, size * 0.12, 0, 0, 7); own.fill(); });
        put(s, await stored(code, evening, { size, stands: false, low: 0.1 }), x, y, 1, { turn });
    }
    // The foam: a thin sheet of water with its bright edge, wider than the window so that it can come and go.
    const f = sheet(WIDE + 40, 120, 1.5);
    // Shifts the sheet so that the beach's own coordinates hold here: x = -20 and y = 430 fall on
    // its upper left corner, and shore can be used unchanged.
    f.translate(20, -430);
    // Begins a new path along the shore and leaves it open, so that it can be closed to a surface
    // or drawn as an edge. On an empty path the first lineTo acts as a moveTo.
    const line = down => { f.beginPath(); for (let x = -20; x <= WIDE + 20; x += 6) f.lineTo(x, shore(x) + down + Math.sin(x / 31) * 2.5); };
    // Back along the top at 436, where the water's colour begins fully clear, so the upper rim of
    // the sheet does not show.
    line(8); f.lineTo(WIDE + 20, 436); f.lineTo(-20, 436); f.closePath();
    f.fillStyle = gradient(f, 0, 436, 0, 490, alpha("#7fe0dc", 0), alpha("#a8f0e8", 0.75)); f.fill();
    for (const [down, wide, share] of [[-8, 3, 0.5], [3, 5, 0.65], [9, 8, 1]]) {
        line(down); f.lineWidth = wide; f.lineJoin = "round"; f.strokeStyle = alpha("#ffffff", share); f.stroke();
    }
    for (let i = 0; i < 170; i++) {
        const x = random.range(-20, WIDE + 20);
        f.fillStyle = alpha("#ffffff", random.range(0.4, 0.95));
        f.beginPath(); f.arc(x, shore(x) + random.range(-14, 11), random.range(0.8, 3), 0, 7); f.fill();
    }
    // Zero of the foam is the beach's left edge, 20 inside its sheet; its top stands for y = 430
    // on the beach.
    return { ground: thing(s.canvas, 0, 0, 1.5), foam: thing(f.canvas, 20, 0, 1.5) };
}

/** The left half of a curtain, gathered at its cord; zero is its upper left corner. The right half is its mirror image. */
export function curtain({ wide = 168, high = 640, colour = "#e8486a", gold = "#ffc23e" } = {}) {
    // The cord hangs at 350 whatever the height.
    const s = sheet(wide + 12, high + 6), cord = 350, folds = 6;
    // The edge towards the stage swings in to the cord and out again.
    const edge = y => {
        // t rises from 0 at the top to 1 at the cord and falls back to 0 at the lower end. The
        // width follows: all of 168 at the top, 0.42 of it or about 71 at the cord.
        const t = y < cord ? y / cord : (high - y) / (high - cord);
        return wide * (0.42 + 0.58 * Math.sin(Math.max(0, 1 - t) ** (y < cord ? 1 : 0.8) * Math.PI / 2));
    };
    // From the fold at the stage inwards. Each is one unit wider than its share, and the next one
    // painted covers that seam.
    for (let i = folds - 1; i >= 0; i--) {
        const from = i / folds, to = (i + 1) / folds;
        s.beginPath();
        for (let y = 0; y <= high; y += 8) s.lineTo(edge(y) * from, y);
        for (let y = high; y >= 0; y -= 8) s.lineTo(edge(y) * to + 1, y);
        s.closePath();
        const tone = i % 2 ? darker(colour, 0.2) : colour;
        s.fillStyle = gradient(s, wide * from, 0, wide * to, 0, darker(tone, 0.42), lighter(tone, 0.12), tone, darker(tone, 0.5));
        s.fill();
    }
    // From here paint lands only where the curtain already is, so the shading does not fill the
    // empty part of the sheet. The mode must go back before the cord, which sticks out past the
    // edge.
    s.globalCompositeOperation = "source-atop";
    s.fillStyle = gradient(s, 0, 0, 0, high, [0, "rgba(60,5,50,0.55)"], [0.2, "rgba(60,5,50,0)"], [0.5, "rgba(60,5,50,0.16)"], [0.56, "rgba(60,5,50,0.4)"], [0.68, "rgba(60,5,50,0)"], [1, "rgba(60,5,50,0.5)"]);
    s.fillRect(0, 0, wide + 12, high);
    s.globalCompositeOperation = "source-over";
    const cordWide = edge(cord) + 8;
    s.lineCap = "round";
    // Dark, gold and a thin bright line, each a little higher than the last, make the cord look
    // round.
    for (const [offset, tone, thick] of [[2, darker(gold, 0.4), 23], [0, gold, 19], [-5, lighter(gold, 0.55), 5]]) {
        s.strokeStyle = tone; s.lineWidth = thick;
        s.beginPath(); s.moveTo(-12, cord + offset); s.lineTo(cordWide - 12, cord + offset); s.stroke();
    }
    s.strokeStyle = darker(gold, 0.3); s.lineWidth = 10; s.beginPath(); s.moveTo(cordWide - 16, cord + 6); s.quadraticCurveTo(cordWide - 2, cord + 34, cordWide - 8, cord + 66); s.stroke();
    s.strokeStyle = gold; s.lineWidth = 7; s.beginPath(); s.moveTo(cordWide - 17, cord + 5); s.quadraticCurveTo(cordWide - 4, cord + 33, cordWide - 9, cord + 64); s.stroke();
    return thing(s.canvas, 0, 0);
}

/** The scallops above the stage. */
export function valance({ colour = "#e8486a", gold = "#ffc23e", count = 6 } = {}) {
    const s = sheet(WIDE, 112), step = WIDE / count;
    for (let i = 0; i < count; i++) {
        // The outline of one scallop, as a function because it is filled twice. With ends at 56
        // and both control points at 112, the lowest point is 56 / 4 + 112 * 3 / 4 = 98, which
        // leaves room for the gold.
        const x = i * step, bow = () => { s.beginPath(); s.moveTo(x, -5); s.lineTo(x, 56); s.bezierCurveTo(x + step * 0.16, 112, x + step * 0.84, 112, x + step, 56); s.lineTo(x + step, -5); s.closePath(); };
        // This first fill is there to throw the shadow. save and restore keep the shadow off the
        // folds and the gold that follow.
        s.save(); s.shadowColor = "rgba(40,0,50,0.6)"; s.shadowBlur = 14; s.shadowOffsetY = 8; bow(); s.fillStyle = colour; s.fill(); s.restore();
        bow();
        s.fillStyle = gradient(s, x, 0, x + step, 0, [0, darker(colour, 0.5)], [0.14, darker(colour, 0.14)], [0.34, lighter(colour, 0.16)], [0.52, colour], [0.7, lighter(colour, 0.1)], [0.88, darker(colour, 0.16)], [1, darker(colour, 0.5)]);
        s.fill();
        for (const [thick, tone, down] of [[8, darker(gold, 0.35), 2], [6, gold, 0], [2, lighter(gold, 0.6), -1.5]]) {
            s.strokeStyle = tone; s.lineWidth = thick;
            s.beginPath(); s.moveTo(x, 56 + down); s.bezierCurveTo(x + step * 0.16, 112 + down, x + step * 0.84, 112 + down, x + step, 56 + down); s.stroke();
        }
    }
    s.fillStyle = gradient(s, 0, 0, 0, 60, "rgba(50,0,50,0.42)", "rgba(50,0,50,0)");
    s.fillRect(0, 0, WIDE, 60);
    return thing(s.canvas, 0, 0);
}

/** Zero is the middle of its upper side. */
export function podium({ colour = "#8a55dc" } = {}) {
    const s = sheet(380, 96), x = 190, y = 32;
    s.shadowColor = "rgba(20,0,60,0.6)"; s.shadowBlur = 22; s.shadowOffsetY = 10;
    s.fillStyle = gradient(s, 14, 0, 366, 0, darker(colour, 0.45), lighter(colour, 0.05), darker(colour, 0.1), darker(colour, 0.5));
    // The lower half of an ellipse, 26 below the top, drawn from right to left. The lines up to 14
    // and across to 366 close it into the side wall.
    s.beginPath(); s.ellipse(x, y + 26, 176, 27, 0, 0, Math.PI); s.lineTo(14, y); s.lineTo(366, y); s.fill();
    // Switched off before the top is painted, or the top would throw a shadow on its own side
    // wall.
    s.shadowColor = "transparent";
    const top = s.createRadialGradient(x, y, 10, x, y, 180);
    top.addColorStop(0, lighter(colour, 0.5)); top.addColorStop(1, lighter(colour, 0.08));
    s.fillStyle = top; s.beginPath(); s.ellipse(x, y, 176, 27, 0, 0, 7); s.fill();
    s.strokeStyle = "#e8d4ff"; s.lineWidth = 2.5; s.stroke();
    layer(s, { blur: 7 }, own => { own.fillStyle = "rgba(40,8,90,0.55)"; own.beginPath(); own.ellipse(x, y + 4, 92, 11, 0, 0, 7); own.fill(); }); // below whoever stands there
    return thing(s.canvas, x, y);
}

/** A small world with all that stands on the way to the till; zero is its middle. It turns. */
export async function planet(lamp, { r = 168 } = {}) {
    // reach leaves 116 around the ball for grass and things, the tallest of which has size 92.
    // With r = 168 the sheet is 568 wide.
    const reach = r + 116, s = sheet(2 * reach, 2 * reach, 1.6), random = chance(21);
    s.translate(reach, reach);
    for (let i = 0; i < 120; i++) { // grass
        // Angles beyond a full turn wrap round, so any number from 0 to 7 is good. The blades
        // begin 4 inside the edge, and the ball painted later hides their roots.
        const a = random.range(0, 7), long = random.range(6, 15);
        s.strokeStyle = mix("#3fbf6a", "#b8f08a", random()); s.lineWidth = 2.6; s.lineCap = "round";
        s.beginPath(); s.moveTo(Math.cos(a) * (r - 4), Math.sin(a) * (r - 4)); s.lineTo(Math.cos(a + 0.03) * (r + long), Math.sin(a + 0.03) * (r + long)); s.stroke();
    }
    // Who hops round it in twelve leaps comes down between them.
    const things = [["1f3ea", 1, 86], ["1f333", 3, 84], ["1f30b", 4, 84], ["1f335", 6, 66], ["1f3e0", 7, 74], ["1f334", 9, 92], ["1f344", 10, 42], ["1f33b", 2, 46]];
    for (const [code, place, size] of things) {
        // Half a place further than the leaps: place 1 stands at 1.5 / 12 of a turn, or 45
        // degrees. The foot goes 5 into the ground, where the ball covers it.
        s.save(); s.rotate((place + 0.5) / 12 * Math.PI * 2); s.translate(0, -r + 5);
        put(s, await stored(code, lamp, { size, rim: 1.2, low: 0.1 }), 0, 0);
        s.restore();
    }
    // A disc with an uneven edge, coloured from the middle outwards. The tones are spread evenly
    // and there must be at least two, since their number less one is the divisor.
    const ball = (radius, rough, seed, ...tones) => {
        const bumps = waves(seed, 3);
        s.beginPath();
        // The bumps depend on the sine and cosine of the angle, so the outline meets itself after
        // a full turn without a jump.
        for (let i = 0; i <= 180; i++) { const a = i / 180 * Math.PI * 2, q = radius + rough * bumps(Math.sin(a) * 2.4 + Math.cos(a) * 1.7); s.lineTo(Math.cos(a) * q, Math.sin(a) * q); }
        const fill = s.createRadialGradient(0, 0, radius * 0.3, 0, 0, radius * 1.05);
        tones.forEach((tone, i) => fill.addColorStop(i / (tones.length - 1), tone));
        s.fillStyle = fill; s.fill();
    };
    // From the largest to the smallest, since each layer covers the middle of the one before and
    // leaves a ring of it.
    ball(r, 0, 1, "#3fa860", "#48bf70", "#7fe08a");
    ball(r * 0.86, 7, 2, "#a8583e", "#c87850");
    ball(r * 0.68, 8, 3, "#7a3f78", "#a05a88");
    ball(r * 0.48, 7, 4, "#3a2a88", "#5a3fa0");
    for (let i = 0; i < 16; i++) { // stones
        const a = random.range(0, 7), q = r * random.range(0.54, 0.8);
        s.fillStyle = alpha("#ffe0c8", 0.4); s.beginPath(); s.ellipse(Math.cos(a) * q, Math.sin(a) * q, random.range(4, 8), random.range(3, 5), a, 0, 7); s.fill();
    }
    // The glow goes under the core, so its light spreads over the layers and the core keeps a
    // clear edge.
    glow(s, 0, 0, r * 0.5, "#ffb04a", 0.8);
    const core = s.createRadialGradient(0, 0, 4, 0, 0, r * 0.26);
    core.addColorStop(0, "#fff4c0"); core.addColorStop(0.6, "#ffb040"); core.addColorStop(1, "#f0702a");
    s.fillStyle = core; s.beginPath(); s.arc(0, 0, r * 0.26, 0, 7); s.fill();
    return thing(s.canvas, reach, reach, 1.6);
}
