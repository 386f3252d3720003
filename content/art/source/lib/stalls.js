// Market stalls: an awning, a wall of planks under warm lamps, and boards for the goods; and the mirror of a dressing room.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, sheet, thing } from "./core.js";

/**
 * Measures in this module are units on a sheet 720 wide. POST is the width of a side post and also
 * the margin where wall, shade and lamp light begin; EDGE keeps a board off the sheet's sides.
 */
const WIDE = 720, POST = 18, EDGE = 4;

/**
 * Only lays the path, replacing the one before it; the caller fills, strokes or clips. The path
 * outlives a fill, and `mirror` relies on that for its glass.
 */
function box(s, x, y, w, h, r) {
    s.beginPath();
    s.roundRect(x, y, w, h, r);
}

/** One board with its bright upper edge; it throws a shadow on what lies below. */
export function board(s, y, high, wood) {
    s.save();
    s.shadowColor = "rgba(20, 4, 20, 0.75)"; s.shadowBlur = 26; s.shadowOffsetY = 20;
    // Two stops almost on one spot make a hard line: on a board 30 high, 0.72 and 0.74 fall at
    // 21.6 and 22.2, so the lowest quarter looks like an edge turned from the light.
    s.fillStyle = gradient(s, 0, y, 0, y + high, [0, lighter(wood, 0.1)], [0.2, wood], [0.72, darker(wood, 0.22)], [0.74, darker(wood, 0.44)], [1, darker(wood, 0.5)]);
    box(s, EDGE, y, WIDE - 2 * EDGE, high, 12);
    s.fill();
    s.restore();
    s.fillStyle = gradient(s, 0, y, 0, y + 6, lighter("#f0a878", 0.1), alpha("#f0a878", 0.5));
    box(s, EDGE + 6, y + 1.5, WIDE - 2 * EDGE - 12, 4, 2);
    s.fill();
}

/** Where the goods of a row stand, and its lamps hang between them. */
const GOODS = [130, 360, 590], LAMPS = [245, 475];
/**
 * A shelf takes TOP + FRONT = 96 of each STEP, which leaves 120 open between one shelf and the
 * next. `stall` and `lamps` both count with these.
 */
const TOP = 24, FRONT = 72, STEP = 216;

/** A shelf: one sees its top, and prices lie in the hollows of its front. */
function shelf(s, y, wood, random) {
    s.save();
    s.shadowColor = "rgba(20, 4, 20, 0.75)"; s.shadowBlur = 26; s.shadowOffsetY = 16;
    // The crease between top and front is painted by the stops 0.24 and 0.26, at 23 and 25 of 96,
    // on either side of TOP = 24. Change TOP or FRONT and these stops must move too.
    s.fillStyle = gradient(s, 0, y, 0, y + TOP + FRONT, [0, mix(wood, "#e0a070", 0.45)], [0.24, mix(wood, "#e0a070", 0.25)], [0.26, mix(wood, "#c87850", 0.2)], [0.9, darker(wood, 0.22)], [1, darker(wood, 0.4)]);
    box(s, 4, y, WIDE - 8, TOP + FRONT, 12);
    s.fill();
    s.restore();
    s.fillStyle = alpha("#ffd0a0", 0.75);
    box(s, 8, y + TOP - 1.5, WIDE - 16, 3, 1.5);
    s.fill();
    s.strokeStyle = alpha("#3a1420", 0.2); s.lineWidth = 1.4;
    for (let i = 0; i < 9; i++) {
        const gy = y + TOP + random.range(8, FRONT - 6), x = random.range(10, WIDE - 180);
        s.beginPath(); s.moveTo(x, gy); s.bezierCurveTo(x + 50, gy + 4, x + 100, gy - 4, x + random.range(120, 170), gy + 1); s.stroke();
    }
    for (const x of GOODS) {
        s.fillStyle = gradient(s, 0, y + TOP + 4, 0, y + TOP + 68, darker(wood, 0.66), darker(wood, 0.5));
        box(s, x - 107, y + TOP + 5, 214, 62, 22);
        s.fill();
        s.strokeStyle = gradient(s, 0, y + TOP + 40, 0, y + TOP + 67, alpha("#ffc090", 0), alpha("#ffc090", 0.5)); s.lineWidth = 1.6;
        box(s, x - 107, y + TOP + 5, 214, 62, 22);
        s.stroke();
    }
}

/**
 * A whole stall, 720 wide, its zero in the middle of its upper edge. rows: shelves of goods; first: where the first one is; counter: where
 * its keeper leans out, if it has one; cloth: the awning's two colours; wood. Its lamps are out: `lamps` lights them.
 */
export function stall({ rows = 2, first = 422, counter = 276, cloth = ["#ee5a78", "#fbb53c"], wood = "#a05c40", seed = 5 } = {}) {
    // With the defaults the height is 422 + 216 + 96 + 18 = 752. `lamps` repeats this sum, and
    // both must agree or the light won't fit its stall. One random source serves the planks and
    // then the shelves, so a draw added early alters what follows.
    const high = first + (rows - 1) * STEP + TOP + FRONT + 18, s = sheet(WIDE, high, 1.5), random = chance(seed), dark = mix("#2a1038", wood, 0.14);
    s.fillStyle = dark;
    s.fillRect(4, 12, WIDE - 8, high - 12);
    // The wall: planks, each a little different.
    const planks = 8, broad = (WIDE - 2 * POST) / planks;
    for (let i = 0; i < planks; i++) {
        const x = POST + i * broad, tone = mix(mix(wood, "#5a3a38", 0.55), "#a8784a", random.range(0, 0.26));
        s.fillStyle = tone;
        s.fillRect(x, 40, broad + 0.5, high - 58);
        s.fillStyle = alpha("#1a0820", 0.4);
        s.fillRect(x, 40, 2, high - 58);
        s.fillStyle = alpha("#ffd8b0", 0.07);
        s.fillRect(x + 2, 40, 1.6, high - 58);
        s.strokeStyle = alpha("#2a1020", 0.15); s.lineWidth = 1.3;
        for (let grain = 0; grain < 4; grain++) { // the years in the wood
            let gx = x + random.range(8, broad - 8);
            s.beginPath(); s.moveTo(gx, 60);
            // Arguments are worked out from left to right: both control points hang on the old gx,
            // and only the end point moves it on, to where the next piece begins.
            for (let y = 60; y < high; y += 90)
                s.bezierCurveTo(gx + random.range(-4, 4), y + 30, gx + random.range(-4, 4), y + 60, gx += random.range(-3, 3), y + 90);
            s.stroke();
        }
    }
    // Shadows fall below the awning, the counter's board and each shelf; by default at 118, 306,
    // 518 and 734. At 118 the rounds of the awning have just ended.
    const edges = [118, ...counter ? [counter + 30] : [], ...Array.from({ length: rows }, (_, i) => first + i * STEP + TOP + FRONT)];
    for (const y of edges) {
        s.fillStyle = gradient(s, 0, y, 0, y + 90, alpha("#1c0828", 0.72), alpha("#1c0828", 0));
        s.fillRect(POST, y - 30, WIDE - 2 * POST, 120);
    }
    for (const [x, to] of [[POST, 1], [WIDE - POST, -1]]) {
        s.fillStyle = gradient(s, x, 0, x + 70 * to, 0, alpha("#1c0828", 0.62), alpha("#1c0828", 0));
        s.fillRect(Math.min(x, x + 70 * to), 40, 70, high - 40);
    }
    for (const x of [0, WIDE - POST]) {
        s.fillStyle = gradient(s, x, 0, x + POST, 0, [0, darker(wood, 0.2)], [0.3, lighter(mix(wood, "#d88a58", 0.6), 0.06)], [0.7, mix(wood, "#c87a50", 0.5)], [1, darker(wood, 0.34)]);
        s.fillRect(x, 40, POST, high - 40);
    }
    // Zero or null means no counter; leaving it undefined brings back 276.
    if (counter)
        board(s, counter, 30, wood);
    for (let row = 0; row < rows; row++) {
        shelf(s, first + row * STEP, wood, random);
        // The underside from which this row's lamps hang: for the first row 306 under the counter,
        // or 108 under the awning if there is none; for the second row 518, under the first shelf.
        // `lamps` has to pick the same cases.
        const y = row || !counter ? (row ? first + (row - 1) * STEP + TOP + FRONT : 108) : counter + 30;
        for (const [i, x] of LAMPS.entries()) {
            s.strokeStyle = "#2a1030"; s.lineWidth = 2.5;
            s.beginPath(); s.moveTo(x, y); s.lineTo(x, y + 12); s.stroke();
            s.fillStyle = "#a898b8";
            s.beginPath(); s.arc(x, y + 28, 7.5, 0, 7); s.fill();
            const shade = cloth[i % 2];
            s.fillStyle = gradient(s, x - 16, 0, x + 16, 0, lighter(shade, 0.25), shade, darker(shade, 0.25));
            s.beginPath(); s.moveTo(x - 6, y + 9); s.lineTo(x + 6, y + 9); s.lineTo(x + 17, y + 26); s.quadraticCurveTo(x, y + 30, x - 17, y + 26); s.closePath(); s.fill();
        }
    }
    awning(s, cloth);
    return thing(s.canvas, WIDE / 2, 0, 1.5);
}

/** The light of a stall's lamps, to be laid over it. */
export function lamps({ rows = 2, first = 422, counter = 276, lamp = "#ffc878" } = {}) {
    // Rows, first and counter must be those given to `stall`. The sheet then has the same size in
    // units and the same zero, though it is made at scale 1 and not 1.5.
    const s = sheet(WIDE, first + (rows - 1) * STEP + TOP + FRONT + 18, 1);
    for (let row = 0; row < rows; row++) {
        const y = row ? first + (row - 1) * STEP + TOP + FRONT : counter ? counter + 30 : 108, foot = first + row * STEP;
        s.save();
        // The wide light is kept between the underside above and the top of the shelf, 306 to 446
        // for the first row, so it spills neither on the posts nor on the shelf's front.
        s.beginPath(); s.rect(POST, y, WIDE - 2 * POST, foot + TOP - y); s.clip();
        for (const x of LAMPS) {
            glow(s, x, y + 30, 230, lamp, 0.62, 0.8);
            glow(s, x, foot + 6, 190, lamp, 0.3, 0.2);
        }
        s.restore();
        // The bulbs wait until the clip is gone: a halo of 34 around y + 29 reaches 5 above y and
        // would be cut off there.
        for (const x of LAMPS) {
            glow(s, x, y + 29, 34, "#fff0c0", 0.9);
            s.fillStyle = "#fffbe4";
            s.beginPath(); s.arc(x, y + 29, 7, 0, 7); s.fill();
        }
    }
    return thing(s.canvas, WIDE / 2, 0, 1);
}

/** The street before the stall, at night. Zero is the middle of its upper edge. */
export function street({ high = 344, stone = "#33206e", seed = 4 } = {}) {
    const s = sheet(WIDE, high, 1.5), random = chance(seed);
    s.fillStyle = "#170b40";
    s.fillRect(0, 0, WIDE, high);
    // Rows grow towards us, and all joints meet far away.
    let y = 18, row = 0;
    // `deep` grows before y is moved by it, so the following row starts exactly at `next`: 18,
    // then 18 + 9 * 1.19 = 28.71. Both factors must stay the same, or the rows gape or overlap.
    for (let deep = 9; y < high; deep *= 1.19, y += deep, row++) {
        const share = y / high, wide = 62 + 120 * share, next = y + deep * 1.19, spread = at => 0.55 + 0.75 * at / high;
        for (let i = -9; i <= 9; i++) {
            // Dividing by the spread at the row's upper edge cancels the one in `at`, so a stone
            // takes wide * 1.1 there and broadens below it. Odd rows move by half a stone. The
            // spread would be zero at 0.73 of the height above the sheet, and that is the point at
            // which the joints aim.
            const left = (i + row % 2 * 0.5) * wide / spread(y), right = left + wide / spread(y), gap = 1.6 + 2.2 * share, at = (x, t) => WIDE / 2 + x * spread(t) * 1.1;
            const tone = mix(mix(stone, "#5a3a9a", random.range(0, 0.3)), "#170b40", 0.62 - 0.5 * share);
            s.fillStyle = gradient(s, 0, y, 0, next, lighter(tone, 0.07), tone);
            s.beginPath();
            s.moveTo(at(left, y) + gap, y + gap * 0.7); s.lineTo(at(right, y) - gap, y + gap * 0.7); s.lineTo(at(right, next) - gap, next - gap * 0.7); s.lineTo(at(left, next) + gap, next - gap * 0.7);
            s.closePath();
            s.fill();
        }
    }
    s.fillStyle = gradient(s, 0, 0, 0, 90, alpha("#12062e", 0.95), alpha("#12062e", 0));
    s.fillRect(0, 0, WIDE, 90);
    return thing(s.canvas, WIDE / 2, 0, 1.5);
}

/** Nine strips of cloth on a pole; they widen to the front and end in rounds. */
export function awning(s, cloth) {
    const count = 9, top = 15, long = 84, round = 24, back = 12, front = -8;
    // The x of seam i, at the pole for t = 0 and at the front for t = 1. The outer seams go from
    // 12 inside the sheet to 8 outside it, so a strip widens from 77.3 to 81.8. The context's zero
    // must be the sheet's upper left corner.
    const at = (i, t) => back + (front - back) * t + i * (WIDE - 2 * (back + (front - back) * t)) / count;
    s.save();
    s.shadowColor = "rgba(24, 4, 30, 0.8)"; s.shadowBlur = 34; s.shadowOffsetY = 22;
    s.fillStyle = darker(cloth[0], 0.5);
    s.fillRect(8, top, WIDE - 16, long);
    s.restore();
    for (let i = 0; i < count; i++) {
        const colour = cloth[i % 2], [a, b, c, d] = [at(i, 0), at(i + 1, 0), at(i + 1, 1), at(i, 1)], y = top + long;
        // The curve gets three quarters of the way to its control points: from 95 it sinks 0.75 *
        // 30.4 and ends at 117.8.
        const shape = () => { s.beginPath(); s.moveTo(a, top); s.lineTo(b, top); s.lineTo(c, y - 4); s.bezierCurveTo(c, y + round * 1.1, d, y + round * 1.1, d, y - 4); s.closePath(); };
        s.save();
        s.shadowColor = "rgba(40, 6, 30, 0.5)"; s.shadowBlur = 8; s.shadowOffsetY = 5;
        s.fillStyle = gradient(s, 0, top, 0, y + round, [0, lighter(colour, 0.3)], [0.2, lighter(colour, 0.14)], [0.68, colour], [0.7, darker(colour, 0.05)], [1, darker(colour, 0.13)]);
        shape(); s.fill();
        s.restore();
        s.save();
        // The clip holds shading and fold inside the strip, and leaves only the inner half of the
        // hem's stroke, 2.2 of 4.4.
        shape(); s.clip();
        s.fillStyle = gradient(s, d, 0, c, 0, [0, alpha("#500828", 0.26)], [0.14, alpha("#500828", 0)], [0.42, alpha("#ffffff", 0.13)], [0.8, alpha("#ffffff", 0)], [1, alpha("#500828", 0.16)]);
        s.fillRect(d - 20, top, c - d + 40, long + 2 * round);
        s.fillStyle = gradient(s, 0, y - 12, 0, y - 5, alpha("#500828", 0), alpha("#500828", 0.2)); // the fold where it begins to hang
        s.fillRect(d - 20, y - 12, c - d + 40, 7);
        s.strokeStyle = alpha("#fff4e0", 0.85); s.lineWidth = 4.4; // a hem
        s.beginPath(); s.moveTo(d, y - 4); s.bezierCurveTo(d, y + round * 1.1, c, y + round * 1.1, c, y - 4); s.stroke();
        s.restore();
    }
    s.fillStyle = gradient(s, 0, 0, 0, 17, [0, "#f0b07a"], [0.3, "#d88a58"], [1, "#8a4a38"]);
    box(s, 0, 0, WIDE, 17, 7);
    s.fill();
    s.fillStyle = alpha("#ffe8c8", 0.6);
    box(s, 8, 2.5, WIDE - 16, 3, 1.5);
    s.fill();
}

/** A dressing room's mirror with its bulbs; whoever stands before it is seen in the glass. Zero is its foot. */
export function mirror({ wide = 176, high = 168, frame = "#f4b04a", glass = ["#8a6ad8", "#4a3298"] } = {}) {
    // The margin gives room to the shadow and to the glow of the bulbs, which reaches 12 beyond
    // the frame (9 - 21). Drawing counts from the frame's corner after the translate, but `thing`
    // gets sheet measures, so `grow` is added again at the end.
    const grow = 26, s = sheet(wide + 2 * grow, high + 2 * grow);
    s.translate(grow, grow);
    s.save();
    s.shadowColor = "rgba(16, 4, 40, 0.7)"; s.shadowBlur = 22; s.shadowOffsetY = 14;
    s.fillStyle = gradient(s, 0, 0, 0, high, [0, lighter(frame, 0.4)], [0.25, frame], [1, darker(mix(frame, "#b0502a", 0.5), 0.06)]);
    box(s, 0, 0, wide, high, 34);
    s.fill();
    s.restore();
    s.strokeStyle = alpha("#fff6d8", 0.7); s.lineWidth = 2;
    box(s, 2.5, 2.5, wide - 5, high - 5, 32);
    s.stroke();
    s.fillStyle = darker(frame, 0.5);
    box(s, 17, 17, wide - 34, high - 34, 22);
    s.fill();
    const made = s.createRadialGradient(wide / 2, high * 0.42, 8, wide / 2, high * 0.5, wide * 0.6);
    made.addColorStop(0, lighter(glass[0], 0.16)); made.addColorStop(0.55, glass[0]); made.addColorStop(1, glass[1]);
    s.fillStyle = made;
    box(s, 19, 19, wide - 38, high - 38, 20);
    s.fill();
    s.save();
    // Clips to the glass that was just filled, as its path is still the current one. A path laid
    // in between would change where the streaks are cut.
    s.clip();
    s.fillStyle = alpha("#ffffff", 0.13);
    for (const [x, broad] of [[wide * 0.16, 26], [wide * 0.38, 9]]) {
        s.beginPath(); s.moveTo(x + 44, 0); s.lineTo(x + 44 + broad, 0); s.lineTo(x - 44 + broad, high); s.lineTo(x - 44, high); s.fill();
    }
    s.restore();
    const bulbs = [];
    for (let i = 0; i < 5; i++)
        bulbs.push([9 + (wide - 18) * (0.14 + 0.18 * i), 9]);
    // Four down each side, at 36, 68, 100 and 132 for a height of 168; the foot stays without
    // bulbs.
    for (let i = 0; i < 4; i++)
        bulbs.push([9, 36 + i * (high - 72) / 3], [wide - 9, 36 + i * (high - 72) / 3]);
    for (const [x, y] of bulbs) {
        glow(s, x, y, 21, "#fff0b0", 0.6);
        s.fillStyle = "#fffbe8";
        s.beginPath(); s.arc(x, y, 4.6, 0, 7); s.fill();
    }
    return thing(s.canvas, grow + wide / 2, grow + high);
}
