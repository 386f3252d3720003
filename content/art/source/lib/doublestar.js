// A lake at dusk where everybody has come in pairs. The sky over it is painted without its star, which floats; the lake is the sky upside down.
import { alpha, chance, glow, gradient, high, put, sheet, thing } from "./core.js";
import { longneck } from "./creatures.js";
import { light } from "./light.js";
import { turtle } from "./mesozoic.js";
import * as plants from "./plants.js";
import { spark } from "./posters.js";
import { make } from "./sculpt.js";
import { stored } from "./stored.js";

const WIDE = 720, HIGH = 490, SHARP = 1.5, STAR = [360, 224];

/**
 * Paints from back to front, since each layer covers the last: sky, glows, dots, bars, sparks,
 * then shores and guests. The star is not drawn here, but both glows are centred on STAR, so a
 * star placed over this picture belongs at 360, 224.
 */
export async function sky() {
    const context = sheet(WIDE, HIGH, SHARP), random = chance(6);
    context.fillStyle = gradient(context, 0, 0, 0, HIGH, "#22156c", [0.35, "#50309a"], [0.62, "#9a4c98"], [0.85, "#dc7c88"], [1, "#f8a880"]);
    context.fillRect(0, 0, WIDE, HIGH);
    glow(context, ...STAR, 330, "#ffec96", 0.6);
    glow(context, ...STAR, 240, "#fff0b4", 0.85);
    for (let i = 0; i < 60; i++) {
        context.fillStyle = alpha("#fff4e0", random.range(0.3, 0.9));
        // An end angle of 7 is more than a full turn of about 6.28 radians, so the canvas closes
        // the circle. The shores rely on the same thing.
        context.beginPath(); context.arc(random.range(0, WIDE), random.range(10, 290), random.range(0.6, 1.7), 0, 7); context.fill();
    }
    context.fillStyle = alpha("#ffe8f0", 0.22);
    // Some bars start at -20 or end past 720 (566 + 180 = 746), so the edge cuts them. The radius
    // 4.5 is half the height 9, which makes round ends.
    for (const [x, y, long] of [[-20, 62, 190], [20, 80, 150], [540, 102, 200], [600, 120, 140], [-20, 322, 180], [566, 338, 180], [600, 356, 140]]) { context.beginPath(); context.roundRect(x, y, long, 9, 4.5); context.fill(); }
    for (const [x, y, size] of [[292, 40, 12], [168, 152, 18], [560, 114, 24], [196, 304, 13], [514, 322, 14]]) spark(context, x, y, size, "#ffffff");
    const low = light({ from: [0, 0.8, 0.5], key: "#fff0c8", rim: "#ffe8a0", low: "#3a3a90", lowShare: 0.2 });
    const shore = (x, y, rx, ry, colour) => { context.fillStyle = colour; context.beginPath(); context.ellipse(x, y, rx, ry, 0, 0, 7); context.fill(); };
    const [palm, neck, slow] = [high(make(plants.palm, {}, low, {}), 150), high(make(longneck, {}, low, {}), 138), high(make(turtle, {}, low, {}), 34)];
    for (const left of [true, false]) {
        // Positions are written for the left shore only: 44 stays 44 there and becomes 676 on the
        // right, where the figures are also mirrored to face their partners.
        const at = x => left ? x : WIDE - x, mirror = !left;
        shore(at(60), 500, 190, 100, gradient(context, 0, 400, 0, 490, "#7a3aa8", "#4a2c90"));
        shore(at(150), 512, 150, 78, "#5a36a0");
        shore(at(70), 512, 180, 50, "#2c3a7c");
        put(context, palm, at(44), 462, 1, { mirror });
        put(context, neck, at(134), 476, 1, { mirror });
        put(context, slow, at(206), 490, 1, { mirror });
    }
    context.fillStyle = gradient(context, 0, HIGH - 14, 0, HIGH, alpha("#ffe0b0", 0), alpha("#ffe0b0", 0.5));
    context.fillRect(0, HIGH - 14, WIDE, 14);
    return thing(context.canvas, 0, 0, SHARP);
}

export const star = async () => stored("2b50", light({ from: [-0.2, 0.85, 0.45], key: "#fff8d0", rim: "#fffbe0", low: "#f4a020", lowShare: 0.06 }), { size: 272, stands: false });

/**
 * Flips the picture and its anchor together: with a height of 490, an anchor at 0 moves to 490.
 */
export function upsideDown(what) {
    const context = sheet(what.width, what.height, what.scale);
    // Without the shift, the negative scale would put the whole picture above the sheet.
    context.translate(0, what.height); context.scale(1, -1);
    context.drawImage(what.canvas, 0, 0, what.width, what.height);
    return thing(context.canvas, what.x, what.height - what.y, what.scale);
}
