// Market stalls: an awning, a wall of planks under warm lamps, and boards for the goods; and the mirror of a dressing room.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, sheet, thing } from "./core.js";

const WIDE = 720, POST = 22, EDGE = 10;

function box(s, x, y, w, h, r) {
    s.beginPath();
    s.roundRect(x, y, w, h, r);
}

/** One board with its bright upper edge; it throws a shadow on what lies below. */
export function board(s, y, high, wood) {
    s.save();
    s.shadowColor = "rgba(20, 4, 20, 0.75)"; s.shadowBlur = 26; s.shadowOffsetY = 20;
    s.fillStyle = gradient(s, 0, y, 0, y + high, [0, lighter(wood, 0.1)], [0.2, wood], [0.72, darker(wood, 0.22)], [0.74, darker(wood, 0.44)], [1, darker(wood, 0.5)]);
    box(s, EDGE, y, WIDE - 2 * EDGE, high, 12);
    s.fill();
    s.restore();
    s.fillStyle = gradient(s, 0, y, 0, y + 6, lighter("#f0a878", 0.1), alpha("#f0a878", 0.5));
    box(s, EDGE + 6, y + 1.5, WIDE - 2 * EDGE - 12, 4, 2);
    s.fill();
}

/**
 * A whole stall, 720 wide, its zero in the middle of its upper edge. rows: boards of goods; cloth: the awning's two colours; wood;
 * lamp: the colour of the light; foot: what stands free below the last board for buttons.
 */
export function stall({ rows = 2, cloth = ["#ee5a78", "#fbb53c"], wood = "#a05c40", lamp = "#ffd090", foot = 195, seed = 5 } = {}) {
    const first = 305, step = 229, high = first + (rows - 1) * step + foot, s = sheet(WIDE, high, 1.5), random = chance(seed);
    // The wall: planks, each a little different, dark below the goods where the buttons hang.
    const dark = mix("#2a1038", wood, 0.1);
    s.fillStyle = dark;
    s.fillRect(EDGE, 12, WIDE - 2 * EDGE, high - 12);
    const planks = 10, broad = (WIDE - 2 * (EDGE + POST)) / planks;
    for (let row = 0; row < rows; row++) {
        const top = row ? first + (row - 1) * step + 44 : 90, bottom = first + row * step;
        for (let i = 0; i < planks; i++) {
            const x = EDGE + POST + i * broad, tone = mix(mix(wood, "#5a3a38", 0.5), "#a8784a", random.range(0, 0.3));
            s.fillStyle = gradient(s, 0, top, 0, bottom, darker(tone, 0.42), mix(tone, "#c89878", 0.1));
            s.fillRect(x, top, broad + 0.5, bottom - top);
            s.fillStyle = alpha("#1a0820", 0.34);
            s.fillRect(x, top, 1.6, bottom - top);
            s.fillStyle = alpha("#ffd8b0", 0.06);
            s.fillRect(x + 1.6, top, 1.4, bottom - top);
            s.strokeStyle = alpha("#2a1020", 0.13);
            s.lineWidth = 1.1;
            for (let grain = 0; grain < 3; grain++) { // the years in the wood
                const gx = x + random.range(8, broad - 8), bend = random.range(-5, 5);
                s.beginPath(); s.moveTo(gx, top); s.bezierCurveTo(gx + bend, top + 60, gx - bend, bottom - 60, gx + bend / 2, bottom); s.stroke();
            }
        }
        // A lamp over each good: its light falls down the wall and lies on the board.
        layer(s, { blur: 11, mode: "screen" }, own => {
            for (const x of [130, 360, 590]) {
                const from = row ? top - 20 : top + 10;
                own.fillStyle = gradient(own, 0, from, 0, bottom, alpha(lamp, 0.1), alpha(lamp, 0.42));
                own.beginPath(); own.moveTo(x - 46, from); own.lineTo(x + 46, from); own.lineTo(x + 96, bottom); own.lineTo(x - 96, bottom); own.fill();
            }
        });
        for (const x of [130, 360, 590])
            glow(s, x, bottom - 4, 108, lamp, 0.4, 0.24);
        s.fillStyle = gradient(s, 0, top, 0, top + 70, alpha("#1c0828", row ? 0.72 : 0.8), alpha("#1c0828", 0));
        s.fillRect(EDGE, top, WIDE - 2 * EDGE, 70);
        for (const [x, to] of [[EDGE + POST, 1], [WIDE - EDGE - POST, -1]]) {
            s.fillStyle = gradient(s, x, 0, x + 46 * to, 0, alpha("#1c0828", 0.6), alpha("#1c0828", 0));
            s.fillRect(Math.min(x, x + 46 * to), top, 46, bottom - top);
        }
    }
    // Below the last board stands the counter's own dark wood.
    const last = first + (rows - 1) * step + 44;
    for (let i = 0; i < planks; i++) {
        s.fillStyle = gradient(s, 0, last, 0, high, darker(dark, 0.3), i % 2 ? mix(dark, "#6a3a6a", 0.1) : mix(dark, "#6a3a6a", 0.22));
        s.fillRect(EDGE + POST + i * broad, last, broad + 0.5, high - last);
    }
    // The posts.
    for (const x of [EDGE, WIDE - EDGE - POST]) {
        s.fillStyle = gradient(s, x, 0, x + POST, 0, [0, darker(wood, 0.2)], [0.3, lighter(mix(wood, "#d88a58", 0.6), 0.06)], [0.7, mix(wood, "#c87a50", 0.5)], [1, darker(wood, 0.34)]);
        s.fillRect(x, 40, POST, high - 40);
    }
    for (let row = 0; row < rows; row++)
        board(s, first + row * step, 44, wood);
    awning(s, cloth);
    return thing(s.canvas, WIDE / 2, 0, 1.5);
}

/** Nine strips of cloth on a pole; they widen to the front and end in rounds. */
export function awning(s, cloth) {
    const count = 9, top = 15, long = 84, round = 24, back = 12, front = -8;
    const at = (i, t) => back + (front - back) * t + i * (WIDE - 2 * (back + (front - back) * t)) / count;
    s.save();
    s.shadowColor = "rgba(24, 4, 30, 0.8)"; s.shadowBlur = 34; s.shadowOffsetY = 22;
    s.fillStyle = darker(cloth[0], 0.5);
    s.fillRect(8, top, WIDE - 16, long);
    s.restore();
    for (let i = 0; i < count; i++) {
        const colour = cloth[i % 2], [a, b, c, d] = [at(i, 0), at(i + 1, 0), at(i + 1, 1), at(i, 1)], y = top + long;
        const shape = () => { s.beginPath(); s.moveTo(a, top); s.lineTo(b, top); s.lineTo(c, y - 4); s.bezierCurveTo(c, y + round * 1.1, d, y + round * 1.1, d, y - 4); s.closePath(); };
        s.save();
        s.shadowColor = "rgba(40, 6, 30, 0.5)"; s.shadowBlur = 8; s.shadowOffsetY = 5;
        s.fillStyle = gradient(s, 0, top, 0, y + round, [0, lighter(colour, 0.3)], [0.2, lighter(colour, 0.14)], [0.68, colour], [0.7, darker(colour, 0.05)], [1, darker(colour, 0.13)]);
        shape(); s.fill();
        s.restore();
        s.save();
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
    s.clip();
    s.fillStyle = alpha("#ffffff", 0.13);
    for (const [x, broad] of [[wide * 0.16, 26], [wide * 0.38, 9]]) {
        s.beginPath(); s.moveTo(x + 44, 0); s.lineTo(x + 44 + broad, 0); s.lineTo(x - 44 + broad, high); s.lineTo(x - 44, high); s.fill();
    }
    s.restore();
    const bulbs = [];
    for (let i = 0; i < 5; i++)
        bulbs.push([9 + (wide - 18) * (0.14 + 0.18 * i), 9]);
    for (let i = 0; i < 4; i++)
        bulbs.push([9, 36 + i * (high - 72) / 3], [wide - 9, 36 + i * (high - 72) / 3]);
    for (const [x, y] of bulbs) {
        glow(s, x, y, 21, "#fff0b0", 0.6);
        s.fillStyle = "#fffbe8";
        s.beginPath(); s.arc(x, y, 4.6, 0, 7); s.fill();
    }
    return thing(s.canvas, grow + wide / 2, grow + high);
}
