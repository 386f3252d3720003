// What an event is about, in one look: pieces of its own scene without any text.
import { alpha, chance, glow, gradient, mix, put, sheet, thing } from "./core.js";
import { ant, beaver, gnawed } from "./crafters.js";
import { light } from "./light.js";
import { otto } from "./npcs.js";
import { dove, horse, leaps } from "./racers.js";
import { make } from "./sculpt.js";
import { stored } from "./stored.js";
import { reward } from "./treasures.js";

/**
 * Many painters below write the numbers out as -172 and 344 instead of using WIDE, so a new width
 * here has to be carried into them too.
 */
const WIDE = 344, HIGH = 210, TURN = Math.PI * 2;

/** @param paint works from the middle of the upper edge. */
async function poster(paint) {
    // After the shift x runs from -172 to 172 and y from 0 to 210. The anchor given to thing
    // counts from the sheet's upper left corner, so the middle is WIDE / 2 there and not 0.
    const context = sheet(WIDE, HIGH);
    context.translate(WIDE / 2, 0);
    context.lineCap = context.lineJoin = "round";
    // Painters wait for stored pictures between strokes, so the poster may only be handed on once
    // the whole painter has finished. What is painted later lies on top, which makes the order of
    // the steps the order of the layers.
    await paint(context);
    return thing(context.canvas, WIDE / 2, HIGH / 2);
}

/**
 * Fills the poster's area under whatever transform and clip are in force, which is how dig and
 * workshop reuse it for a sky inside a smaller frame.
 */
const all = (context, ...stops) => {
    context.fillStyle = gradient(context, 0, 0, 0, HIGH, ...stops);
    context.fillRect(-WIDE / 2, 0, WIDE, HIGH);
};

/**
 * With a line width it draws a ring, otherwise a disc. A ring lies half inside and half outside
 * its radius: 198 with a line of 17 covers 189.5 to 206.5. Canvas ignores a lineWidth of 0, so a
 * disc leaves the earlier width in place.
 */
function round(context, x, y, radius, style, line = 0) {
    context.beginPath();
    context.arc(x, y, radius, 0, TURN);
    context[line ? "strokeStyle" : "fillStyle"] = style;
    context.lineWidth = line;
    context[line ? "stroke" : "fill"]();
}

function slice(context, x, y, inner, outer, from, to, style) {
    context.beginPath();
    context.arc(x, y, outer, from, to);
    // The inner arc runs backwards, so the path goes once around the piece of ring. Run forwards,
    // the outline would cross itself.
    context.arc(x, y, inner, to, from, true);
    context.closePath();
    context.fillStyle = style;
    context.fill();
}

function stars(context, count, seed, low = HIGH * 0.6) {
    // Each star takes four draws in a fixed order: x, y, radius, opacity. Another draw in between
    // would move all the stars after it.
    const random = chance(seed);
    for (let i = 0; i < count; i++)
        round(context, random.range(-WIDE / 2, WIDE / 2), random.range(4, low), random.range(0.5, 1.6), alpha("#ffffff", random.range(0.3, 0.9)));
}

/** A sparkle with four points. */
export function spark(context, x, y, size, colour = "#fffbe8") {
    context.fillStyle = colour;
    context.beginPath();
    // Eight corners, 45 degrees apart and starting at the top, are in turn at the full size and at
    // 0.18 of it, which pulls the sides in. The first lineTo on the empty path only sets the
    // starting point.
    for (let i = 0; i < 8; i++) {
        const [a, r] = [i * Math.PI / 4, i % 2 ? size * 0.18 : size];
        context.lineTo(x + Math.sin(a) * r, y - Math.cos(a) * r);
    }
    context.fill();
}

/** Sunk into the light of its place, with a soft shadow behind it. */
/** A painted thing, what the player gets ("~gem") or a stored picture. */
async function lay(context, code, x, y, size, lit, { turn = 0, shadow = 0.5, ...own } = {}) {
    // "~gem" asks reward for "gem", any other string goes to stored, and anything else is taken as
    // already painted. Only stored pictures use lit and the extra options; for the rest both are
    // ignored. The wait comes before save, so the shadow settings are never left on while a
    // picture loads.
    const what = typeof code !== "string" ? code : code[0] === "~" ? await reward(code.slice(1), size) : await stored(code, lit, { size, stands: false, ...own });
    context.save();
    context.shadowColor = `rgba(12,4,40,${shadow})`;
    context.shadowBlur = 18;
    // Canvas does not turn shadow offsets with the drawing, so the shadow falls straight down
    // however the piece is turned.
    context.shadowOffsetY = 8;
    // For a string, size has already gone into making the picture, so it is put at scale 1. For a
    // painted thing, size is the scale itself: 1 keeps it as it is, and 116 would enlarge it 116
    // times.
    put(context, what, x, y, typeof code === "string" ? 1 : size, { turn });
    context.restore();
}

const hills = (context, colour, y, height, seed) => {
    const random = chance(seed);
    context.fillStyle = colour;
    context.beginPath();
    context.moveTo(-WIDE / 2, HIGH);
    let last = y;
    context.lineTo(-WIDE / 2, last);
    // Six humps of 60 start at -172 and end at 188, beyond the right edge at 172. Each begins at
    // the height where the last one ended, so the ridge has no gaps.
    for (let x = -WIDE / 2; x < WIDE / 2; x += 60) {
        const next = y + random.range(-height, height);
        // The control point lies above the higher of the two ends, so each stretch bulges upwards
        // even where the ridge falls.
        context.quadraticCurveTo(x + 30, Math.min(last, next) - height * 0.6, x + 60, next);
        last = next;
    }
    // Goes down at x = 212, so that this closing side stays off the poster.
    context.lineTo(WIDE / 2 + 40, HIGH);
    context.fill();
};

/**
 * The same light goes to make for figures and to lay for stored pictures, which keeps the shading
 * of one scene together. Night has its x on the other side from pale and evening.
 */
const night = light({ from: [-0.3, 0.85, 0.45], key: "#fff2dc", rim: "#ffe8b0", low: "#4a2a8a", lowShare: 0.16 });
const pale = light({ from: [0.5, 0.7, 0.45], key: "#fff8ee", sky: "#f4ecff", ground: "#c8a8d8", rim: "#ffffff", low: "#a884d8", lowShare: 0.16 });
const evening = light({ from: [0.5, 0.7, 0.45], key: "#fff0d8", rim: "#ffe0a0", low: "#8a3a80", lowShare: 0.16 });

export const wheel = () => poster(async context => {
    all(context, "#3a2470", "#6a4a9a", "#4a2c80");
    glow(context, 0, 214, 210, "#f0b080", 0.75);
    // The centre lies 4 below the lower edge, so only the upper half of the wheel shows. Its
    // angles run from Math.PI on the left over the top to twice that on the right, and the six
    // skies share this half in steps of 30 degrees.
    const [x, y] = [0, 214], skies = ["#2a6a9a", "#3c3aa0", "#5a3ab0", "#8a2a4a", "#2a6aa8", "#2f8a6a"];
    skies.forEach((sky, i) => {
        const from = Math.PI + i * Math.PI / 6, shade = context.createRadialGradient(x, y, 60, x, y, 186);
        shade.addColorStop(0, "#f0a8a0"); shade.addColorStop(0.35, sky); shade.addColorStop(1, "#150c40");
        slice(context, x, y, 40, 188, from, from + Math.PI / 6, shade);
    });
    const prizes = [["1f50b", 44], ["1f52e", 52], ["~gift", 52], ["~gem", 60], ["~speed", 48], ["1f36a", 46]];
    for (const [i, [code, size]] of prizes.entries()) {
        // The half step puts a prize in the middle of its slice: the first is at 195 degrees,
        // about (-135, 178). The added quarter turn in lay points its top away from the hub.
        // Prizes and skies match by index, so both lists need six entries.
        const a = Math.PI + (i + 0.5) * Math.PI / 6;
        await lay(context, code, x + Math.cos(a) * 140, y + Math.sin(a) * 140, size, night, { turn: a + Math.PI / 2 });
    }
    // Six slices have seven borders, hence <=. The spokes run out to 190, and the rim drawn next
    // covers their ends.
    for (let i = 0; i <= 6; i++) {
        const a = Math.PI + i * Math.PI / 6;
        context.strokeStyle = gradient(context, 0, 20, 0, 200, "#ffe08a", "#c87a20");
        context.lineWidth = 3.4;
        context.beginPath(); context.moveTo(x + Math.cos(a) * 70, y + Math.sin(a) * 70); context.lineTo(x + Math.cos(a) * 190, y + Math.sin(a) * 190); context.stroke();
    }
    // The band covers 189.5 to 206.5, and the two gold lines at 189 and 207 lie over its edges.
    round(context, x, y, 198, "#6a3fb8", 17);
    round(context, x, y, 207, "#ffc860", 4);
    round(context, x, y, 189, "#ffc860", 4);
    // The 25 lamps are 7.5 degrees apart. Even ones are larger and glow, and every fourth sits at
    // the end of a spoke.
    for (let i = 0; i <= 24; i++) {
        const a = Math.PI + i * Math.PI / 24, [lx, ly] = [x + Math.cos(a) * 198, y + Math.sin(a) * 198];
        if (i % 2 === 0) glow(context, lx, ly, 15, "#fff0b0", 0.7);
        round(context, lx, ly, i % 2 ? 3.4 : 4.6, i % 2 ? "#b08040" : "#fffbe8");
    }
    await lay(context, "1f30b", -22, 122, 40, night, {});
    await lay(context, "1f333", 24, 124, 36, night, {});
    await lay(context, "1f3e0", -54, 138, 34, night, { turn: -0.5 });
    // Laid after the three small pictures, so that it covers their lower parts and they seem to
    // stand on its curve.
    await lay(context, "1f30d", 0, 214, 176, night, { turn: 0.2 });
    // The pointer.
    context.fillStyle = gradient(context, -16, 0, 16, 0, "#ff8a98", "#f0485c", "#b02440");
    // Starts above the poster's edge, so no upper end shows, and is painted last to lie over the
    // rim. Its tip at y = 48 reaches into the slices beside the upright middle spoke.
    context.beginPath(); context.moveTo(-20, -4); context.quadraticCurveTo(-16, 26, 2, 48); context.quadraticCurveTo(18, 24, 20, -4); context.fill();
    round(context, 0, 9, 7, "#ffe08a");
});

export const archery = () => poster(async context => {
    all(context, "#8ab8f0", "#e0ecff");
    const [x, y] = [0, 88];
    // Eight sectors of 45 degrees, shifted by 0.28 of a sector: the first runs from -12.6 to 32.4
    // degrees. The outer radius must stay above 211, the distance from the centre to the lower
    // corners; 230 does.
    for (let i = 0; i < 8; i++)
        slice(context, x, y, 60, 230, (i - 0.28) * TURN / 8, (i + 0.72) * TURN / 8, i % 2 ? gradient(context, 0, 0, 0, HIGH, "#fff2d8", "#f0dcb8") : gradient(context, 0, 0, 0, HIGH, "#f4745c", "#d84a48"));
    // This ring covers 51 to 79 and so hides the inner ends of the sectors at 60. The disc of 53
    // after it hides the ring's inner edge.
    round(context, x, y, 65, gradient(context, 0, 20, 0, 160, "#7a58dc", "#4a2cae"), 28);
    round(context, x, y, 53, gradient(context, 0, 40, 0, 140, "#ffe48a", "#f4a832"));
    const mammoth = await stored("1f9a3", night, { size: 78, stands: false, rim: 0, tint: "#6a2416", share: 1, low: 0 });
    // Put directly and not through lay, so it gets no shadow and looks flat on the disc.
    put(context, mammoth, x, y + 1);
    for (const [code, px, py, size, turn] of [["1f52e", -118, 22, 58, -0.3], ["~gem", 10, -2, 54, 0.1], ["~gift", 120, 40, 58, 0.4], ["~speed", 110, 152, 56, 0.9], ["1f344", -116, 150, 52, -0.5]])
        await lay(context, code, px, py, size, night, { turn });
    for (const [px, py, turn] of [[112, 56, 0.2], [-94, 100, 0.5]]) { // arrows that have hit
        context.save();
        // The origin is the point of the hit, and the arrow is drawn upwards from it. Moving
        // before turning makes the arrow lean around that point.
        context.translate(px, py); context.rotate(turn);
        // Offsets do not turn with the arrow, so both shadows fall to the lower right although the
        // arrows lean differently.
        context.shadowColor = "rgba(30,10,40,0.5)"; context.shadowBlur = 7; context.shadowOffsetX = 7; context.shadowOffsetY = 7;
        context.strokeStyle = gradient(context, -3, 0, 3, 0, "#c88a50", "#6a3a20"); context.lineWidth = 6;
        context.beginPath(); context.moveTo(0, -48); context.lineTo(0, 0); context.stroke();
        context.fillStyle = gradient(context, -14, 0, 14, 0, "#7ad8ff", "#2a8ae0");
        context.beginPath(); context.moveTo(0, -64); context.lineTo(13, -76); context.lineTo(13, -46); context.lineTo(0, -34); context.lineTo(-13, -46); context.lineTo(-13, -76); context.fill();
        context.restore();
    }
});

/** Coiled up in seven turns of ribs. */
export function ammonite(size = 104) {
    const context = sheet(size * 1.5, size * 1.5);
    context.translate(size * 0.75, size * 0.75);
    // Distance from the centre grows with the angle and is half the size at t = 19. The minus sign
    // makes the coil run anticlockwise on screen.
    const at = t => [Math.cos(t) * size * 0.5 * Math.pow(t / 19, 1.7), -Math.sin(t) * size * 0.5 * Math.pow(t / 19, 1.7)];
    // The shell is a row of overlapping discs, painted from the inside out so that outer coils lie
    // over inner ones. The angle covers 18.2 radians, just under three turns. At the end, distance
    // and disc radius add up to about 0.69 of the size, within the sheet's 0.75; a longer coil
    // needs a larger sheet.
    for (let t = 1.4; t < 19.6; t += 0.02) {
        // The factor 19 gives 19 ribs to a turn, each about 16 discs long. The value swings
        // between 0 and 1 and mixes each dark colour with its lighter one.
        const [x, y] = at(t), r = size * 0.155 * Math.pow(t / 19, 1.5), rib = Math.sin(t * 19) * 0.5 + 0.5;
        const body = context.createRadialGradient(x - r * 0.4, y - r * 0.5, 0, x, y, r);
        body.addColorStop(0, mix("#f0b45c", "#ffe6a8", rib)); body.addColorStop(0.6, mix("#d88a38", "#f4bc66", rib)); body.addColorStop(1, mix("#8a4a1c", "#c8803a", rib));
        round(context, x, y, r, body);
    }
    return thing(context.canvas, size * 0.75, size * 0.75);
}

const stone = async (context, x, turn) => {
    context.save();
    // The slab reaches from y = -16 to 214, so its upper and lower ends lie outside the poster.
    context.translate(x, 96); context.rotate(turn);
    context.shadowColor = "rgba(10,4,40,0.6)"; context.shadowBlur = 18; context.shadowOffsetY = 8;
    context.fillStyle = gradient(context, 0, -110, 0, 120, "#5a3ea8", "#2c1a68");
    context.beginPath(); context.roundRect(-66, -112, 132, 230, 16); context.fill();
    // Without this the gold line would cast a shadow of its own onto the slab.
    context.shadowColor = "transparent";
    context.strokeStyle = gradient(context, 0, -100, 0, 100, "#ffd890", "#b87830"); context.lineWidth = 3;
    context.beginPath(); context.roundRect(-57, -103, 114, 212, 11); context.stroke();
    context.restore();
    await lay(context, ammonite(), x, 92, 1, night, { turn });
};

export const dig = () => poster(async context => {
    all(context, "#34207a", "#1e1250");
    glow(context, 0, 90, 210, "#f0c080", 0.44);
    // Both slabs come first, as the panel in the middle covers about 10 units of their inner
    // sides.
    await stone(context, -142, -0.05);
    await stone(context, 142, 0.05);
    context.save();
    context.shadowColor = "rgba(10,4,40,0.7)"; context.shadowBlur = 26; context.shadowOffsetY = 10;
    context.translate(0, 96); context.rotate(-0.03);
    context.fillStyle = "#fff0d0";
    context.beginPath(); context.roundRect(-86, -118, 172, 250, 18); context.fill();
    context.shadowColor = "transparent";
    // The clip is 7 smaller on each side than the pale card, and what stays uncovered is the
    // frame. The shadow is switched off before it, or the sky and the glows would cast one too.
    context.beginPath(); context.roundRect(-79, -111, 158, 236, 13); context.clip();
    // Undoes the shift but keeps the tilt, so that all and glow can use poster coordinates inside
    // the clip.
    context.translate(0, -96);
    all(context, "#7a58c8", "#e888a8", "#ffc890");
    glow(context, 0, 82, 210, "#fff0d0", 0.66);
    glow(context, 0, 82, 90, "#fffbe0", 0.7);
    // Ends the clip as well as the tilt; otherwise the gem and its shadow would be cut off at the
    // frame.
    context.restore();
    await lay(context, "~gem", 0, 84, 124, night, {});
    for (const [x, y, size] of [[-94, 18, 15], [102, 8, 19], [92, 120, 11], [-70, 132, 9]]) spark(context, x, y, size);
});

export async function market() {
    // The final size is set here, so lay below gets a scale of 1 and does not resample the painted
    // figure.
    const keeper = make(otto, {}, night, { size: 0.94 });
    return poster(async context => {
        all(context, "#1c1250", "#2c1c70", "#34207c");
        context.strokeStyle = alpha("#0e0838", 0.6); context.lineWidth = 2.5;
        for (let x = -150; x < 172; x += 44) { context.beginPath(); context.moveTo(x, 0); context.lineTo(x, HIGH); context.stroke(); }
        glow(context, 128, 62, 100, "#ff9ae0", 0.6);
        glow(context, -66, 90, 150, "#ffb080", 0.5);
        context.fillStyle = alpha("#0c0630", 0.5); context.fillRect(-172, 196, 344, 14);
        context.fillStyle = gradient(context, 0, 180, 0, 200, "#e8a070", "#b06840", "#6a3228"); context.fillRect(-172, 180, 344, 20);
        // The middle is raised by half the size: 182 - 29 = 153. The lower end thus comes to 182,
        // just over the counter's upper edge at 180.
        for (const [code, x, size] of [["~gem", 72, 58], ["1f4e6", 134, 58]]) await lay(context, code, x, 182 - size / 2, size, night, {});
        await lay(context, keeper, -58, 194, 1, night, {});
        for (let i = 0; i < 8; i++) { // the awning
            const x = -172 + i * 43;
            context.fillStyle = i % 2 ? gradient(context, 0, 0, 0, 26, "#fff4e0", "#e8d0b8") : gradient(context, 0, 0, 0, 26, "#ff7a88", "#d83a54");
            // Eight flaps of 43 fill the 344 exactly. The half circle starts where the line ends,
            // at (x + 43, 5), and runs through the bottom at 26.5.
            context.beginPath(); context.moveTo(x, 0); context.lineTo(x + 43, 0); context.lineTo(x + 43, 5); context.arc(x + 21.5, 5, 21.5, 0, Math.PI); context.fill();
        }
    });
}

/**
 * Each entry is the left end, the upper edge and the length. A streak ends flush with the right
 * edge when x and length add up to 172, as 60 and 112 do.
 */
const wind = (context, colour, list) => {
    context.fillStyle = alpha(colour, 0.28);
    for (const [x, y, long] of list) { context.beginPath(); context.roundRect(x, y, long, 6, 3); context.fill(); }
};

/** A coin with a leaf on it. */
export function coin(size = 64) {
    const context = sheet(size + 4, size + 4), r = size / 2;
    context.translate(r + 2, r + 2);
    round(context, 0, 0, r, gradient(context, 0, -r, 0, r, "#ffd860", "#c8780c"));
    // The face is smaller than the coin and moved up, so the dark edge shows 0.03 of the radius
    // above and 0.13 below, like the thickness of a coin seen from slightly above.
    round(context, 0, -r * 0.05, r * 0.92, gradient(context, -r, -r, r, r, "#ffe88a", "#ffc83a", "#f09a1c"));
    // Dark above and light below, the reverse of the coin's edge, so the ring looks pressed in.
    round(context, 0, -r * 0.03, r * 0.72, gradient(context, 0, -r, 0, r, "#e8941c", "#ffe08a"), r * 0.07);
    const leaf = new Path2D("M -0.32 0.36 C -0.5 -0.1 -0.1 -0.46 0.4 -0.44 C 0.44 0.06 0.16 0.42 -0.32 0.36 Z");
    // The leaf is drawn in units of the radius, including its line width of 0.07, so it grows with
    // the coin. The scale is taken back before the highlight, which multiplies by r itself.
    context.scale(r, r);
    context.fillStyle = alpha("#c87810", 0.55); context.fill(leaf);
    context.strokeStyle = "#b8680c"; context.lineWidth = 0.07; context.lineCap = "round"; context.stroke(leaf);
    context.beginPath(); context.moveTo(-0.44, 0.48); context.lineTo(0.2, -0.24); context.moveTo(-0.1, 0.1); context.lineTo(0.14, 0.1); context.moveTo(-0.1, 0.1); context.lineTo(-0.1, -0.14); context.stroke();
    context.scale(1 / r, 1 / r);
    context.strokeStyle = alpha("#ffffff", 0.85); context.lineWidth = r * 0.08;
    context.beginPath(); context.arc(0, 0, r * 0.84, Math.PI * 1.06, Math.PI * 1.36); context.stroke();
    return thing(context.canvas, r + 2, r + 2);
}

export const flight = () => poster(async context => {
    all(context, "#6a4cb0", "#c86aa8", "#ffa890");
    stars(context, 24, 4, 60);
    wind(context, "#ffe0f0", [[-172, 12, 90], [60, 34, 112], [-40, 118, 60], [110, 92, 62], [-172, 92, 40]]);
    hills(context, alpha("#7a3a98", 0.5), 158, 12, 6);
    hills(context, alpha("#5a2a80", 0.7), 182, 9, 3);
    const neck = await stored("1f995", evening, { size: 100, stands: false, low: 0.2 });
    put(context, neck, 120, 168, 1, { mirror: true });
    glow(context, -78, 78, 110, "#fff0e0", 0.35);
    // The dove already has its pale light from make; the evening passed to lay has no effect on a
    // painted thing.
    await lay(context, make(dove, { wing: 0.8 }, pale, { size: 0.72, shade: 0.3 }), -82, 96, 1, evening, { shadow: 0.35 });
    // Here size is a scale for the coin of 64, giving about 60 and 40, and the glow shrinks with
    // it.
    for (const [x, y, size] of [[78, 74, 0.94], [136, 52, 0.62]]) {
        glow(context, x, y, 62 * size, "#ffe08a", 0.75);
        await lay(context, coin(), x, y, size, evening, { shadow: 0.3 });
    }
});

export const gallop = () => poster(async context => {
    all(context, "#8a78c8", "#ffb890", "#ffd8a0");
    glow(context, -28, 92, 170, "#fff0c0", 0.9);
    round(context, -28, 92, 88, gradient(context, 0, 0, 0, 180, "#fffbe8", "#ffdc90"));
    wind(context, "#ffffff", [[-172, 30, 74], [62, 26, 110], [90, 116, 82]]);
    hills(context, alpha("#b06a88", 0.6), 156, 10, 2);
    // Painted before the grass, which starts at 170 and covers anything that reaches below it. The
    // horse comes after the grass and stands in front of it.
    for (const [x, size] of [[96, 46], [128, 36]]) put(context, await stored("1f992", evening, { size, stands: true, tint: "#a8607a", share: 0.6 }), x, 168, 1, { mirror: true });
    context.fillStyle = gradient(context, 0, 168, 0, HIGH, "#5ab848", "#2a7a40"); context.fillRect(-172, 170, 344, 40);
    await lay(context, make(horse, { legs: leaps[0], lean: 0.8, hop: null }, evening, { size: 0.66 }), -36, 178, 1, evening, { turn: -0.16, shadow: 0.4 });
    await lay(context, "1f34e", 112, 62, 58, evening, {});
    for (const [x, y, size] of [[146, 30, 12], [78, 92, 9], [150, 88, 7]]) spark(context, x, y, size);
});

/**
 * The value of dark is taken off the opacity of each board's light upper edge, so it has to stay
 * at or below 0.55.
 */
const timber = (context, dark = 0) => {
    all(context, "#6a4434", "#4a2c2a");
    // Seven boards of 28 stand 30 apart, and the 2 left between them show the background as a
    // joint.
    for (let y = 0; y < HIGH; y += 30) {
        context.fillStyle = gradient(context, 0, y, 0, y + 30, alpha("#b87a50", 0.55 - dark), alpha("#7a4a34", 0.2), alpha("#1c0c18", 0.6));
        context.fillRect(-172, y, 344, 28);
    }
};

export async function workshop() {
    const [master, trunk] = [make(beaver, {}, night, { size: 0.86 }), make(gnawed, {}, night, { size: 0.62 })];
    return poster(async context => {
        timber(context);
        context.save(); // the round window
        round(context, 104, 72, 56, "#8a5434"); round(context, 104, 72, 48, "#5a3020");
        // The clip is 2 smaller than the brown disc, which leaves a thin inner frame. The sky call
        // fills the whole poster area and only the clip keeps it in the window, so the restore
        // below must come before anything else is painted.
        context.beginPath(); context.arc(104, 72, 46, 0, TURN); context.clip();
        all(context, "#5a8ad0", "#ffc890", "#3a7aa0");
        glow(context, 104, 82, 40, "#fff4c0", 0.9);
        put(context, await stored("1f332", evening, { size: 34 }), 78, 98); put(context, await stored("1f332", evening, { size: 26 }), 132, 96);
        context.fillStyle = "#3a80a8"; context.fillRect(50, 94, 110, 40);
        context.restore();
        context.strokeStyle = "#8a5434"; context.lineWidth = 6;
        // The bars reach 48 from the centre, past the clip of 46, and so have to be drawn after
        // the restore to meet the frame.
        context.beginPath(); context.moveTo(104, 24); context.lineTo(104, 120); context.moveTo(56, 72); context.lineTo(152, 72); context.stroke();
        glow(context, -20, 24, 130, "#ffb868", 0.55);
        await lay(context, "1f3ee", -6, 26, 46, night, {});
        context.fillStyle = gradient(context, 0, 178, 0, HIGH, "#d89060", "#8a4c30"); context.fillRect(-172, 178, 344, 32);
        await lay(context, trunk, 44, 182, 1, night, {});
        await lay(context, master, -58, 184, 1, night, {});
        context.strokeStyle = "#ffd8a0"; context.lineWidth = 3.6;
        // The x of a curl is also its starting angle in radians, so moving one sideways turns it
        // too. Each sweeps 4.6 radians and leaves about a quarter of the circle open.
        for (const [x, y, r] of [[36, 76, 6], [56, 66, 5], [66, 84, 7], [28, 60, 5]]) { context.beginPath(); context.arc(x, y, r, x, x + 4.6); context.stroke(); }
    });
}

export async function leafcutters() {
    // One figure is made and laid three times.
    const carrier = make(ant, { step: 1 }, evening, { size: 1.12 });
    return poster(async context => {
        all(context, "#1d1158", "#6a3a9c", "#e08a8a");
        stars(context, 30, 9, 90);
        glow(context, 80, 60, 130, "#b0f0c0", 0.35);
        const leaf = (x, y, long, turn) => {
            context.save();
            context.translate(x, y); context.rotate(turn);
            context.shadowColor = "rgba(4,20,30,0.5)"; context.shadowBlur = 12; context.shadowOffsetY = 6;
            context.fillStyle = gradient(context, 0, -34, 0, 34, "#6adc70", "#2a9a50", "#146a3c");
            // Two curves from tip to tip. Their control points lie 40 to 44 away, but such a curve
            // reaches only three quarters of that, about 32, so the gradient from -34 to 34 spans
            // the whole leaf.
            context.beginPath(); context.moveTo(-long / 2, 0); context.bezierCurveTo(-long * 0.3, -44, long * 0.25, -42, long / 2, 0); context.bezierCurveTo(long * 0.25, 40, -long * 0.3, 42, -long / 2, 0); context.fill();
            context.shadowColor = "transparent";
            context.strokeStyle = alpha("#b8ffb0", 0.7); context.lineWidth = 3;
            context.beginPath(); context.moveTo(-long / 2, 0); context.quadraticCurveTo(0, -6, long / 2, 0);
            // Five pairs of veins a seventh of the length apart: with 330 they start at about -94,
            // -47, 0, 47 and 94.
            for (let i = -2; i < 3; i++) { context.moveTo(i * long / 7, -3); context.lineTo(i * long / 7 + 15, -22); context.moveTo(i * long / 7, -3); context.lineTo(i * long / 7 + 15, 18); }
            context.stroke();
            context.restore();
        };
        leaf(4, 74, 330, -0.04);
        context.fillStyle = gradient(context, 0, 172, 0, HIGH, "#8fe06a", "#2f8f52", "#1e5a3c"); context.fillRect(-172, 174, 344, 40);
        for (const x of [-122, 0, 122]) await lay(context, carrier, x - 4, 182, 1, evening, { shadow: 0.4 });
    });
}

export const star = () => poster(async context => {
    all(context, "#4a34a0", "#e08098", "#ffc088");
    glow(context, 0, 72, 210, "#fff0c0", 0.57);
    glow(context, 0, 72, 130, "#fff4c0", 0.85);
    const own = await stored("2b50", evening, { size: 116, stands: false, low: 0.05 });
    await lay(context, own, 0, 66, 1, evening, { shadow: 0.25 });
    // Both shores come from the same numbers; side flips the positions, and mirror flips the
    // pictures on the right.
    for (const side of [-1, 1]) {
        context.fillStyle = "#4a2a80"; context.beginPath(); context.ellipse(side * 172, 142, 104, 26, 0, 0, TURN); context.fill();
        put(context, await stored("1f995", evening, { size: 74, left: true }), side * 122, 136, 1, { mirror: side > 0 });
        put(context, await stored("1f334", evening, { size: 66 }), side * 160, 136, 1, { mirror: side > 0 });
    }
    // The lake is the sky upside down, in strips that the waves have moved.
    const above = context.canvas, shore = 140;
    // A snapshot of all painted so far, so the sparkles added at the end have no reflection. Its
    // origin is the upper left corner, unlike the poster's.
    const copy = sheet(WIDE, HIGH);
    copy.drawImage(above, 0, 0, WIDE, HIGH);
    for (let y = 0; y < HIGH - shore; y += 2) {
        // The quick wave grows from 1 at the shore to 4.4 at the lower edge, so near water moves
        // more than far water. The slow one adds up to 2.
        const shift = Math.sin(y * 0.5) * (1 + y * 0.05) + Math.sin(y * 0.17 + 1) * 2;
        // The source is counted in canvas pixels, two to a unit, so the factors and the 6 depend
        // on the sheet's density. Each step down by 2 reads 3 units further up: the first strip
        // shows 137 to 140, the next 134 to 137. This squeezes the reflection. A height of 2.4
        // overlaps the next strip and avoids seams.
        context.drawImage(copy.canvas, 0, (shore - y * 1.5 - 3) * 2, WIDE * 2, 6, -WIDE / 2 + shift, shore + y, WIDE, 2.4);
    }
    context.fillStyle = gradient(context, 0, shore, 0, HIGH, alpha("#6a3aa0", 0.2), alpha("#2a1870", 0.55)); context.fillRect(-172, shore, 344, HIGH - shore);
    // Covers the seam where picture and reflection meet.
    context.fillStyle = alpha("#fff0d0", 0.85); context.fillRect(-172, shore - 1, 344, 2);
    for (const [x, y, size] of [[-96, 34, 13], [92, 24, 17], [70, 96, 8]]) spark(context, x, y, size);
});

const dusk = light({ from: [-0.4, 0.8, 0.45], key: "#fff4e0", rim: "#ffe8b0", low: "#3a3a80", lowShare: 0.14 });

/** Upright, with its stick. */
export async function rocket() {
    const context = sheet(84, 140), own = await stored("1f680", dusk, { size: 92, stands: false });
    context.translate(42, 52);
    context.strokeStyle = gradient(context, -3, 0, 3, 0, "#e8c080", "#8a5a30"); context.lineWidth = 4; context.lineCap = "round";
    // The stick comes before the picture, which hides its upper end. It ends at 52 + 84 = 136 on
    // the sheet, and the round cap adds 2, which gives the anchor of 138: the rocket is placed by
    // the tip of its stick.
    context.beginPath(); context.moveTo(0, 20); context.lineTo(0, 84); context.stroke();
    put(context, own, 0, 0, 1, { turn: -Math.PI / 4 });
    return thing(context.canvas, 42, 138);
}

export function bottle() {
    const context = sheet(44, 78);
    // The origin is the middle of the base and also the anchor, so a bottle is placed by where it
    // stands.
    context.translate(22, 76);
    const shape = new Path2D("M -15 0 Q -18 -1 -18 -6 L -18 -34 Q -18 -46 -9 -52 L -9 -68 L 9 -68 L 9 -52 Q 18 -46 18 -34 L 18 -6 Q 18 -1 15 0 Z");
    context.fillStyle = gradient(context, -18, 0, 18, 0, "#1f8a5a", "#6ae09a", "#2aa86a", "#0f5a40"); context.fill(shape);
    // The label is as wide as the body and needs no clip, because the sides are straight from -34
    // to -6. Moved higher, it would stick out at the shoulders.
    context.fillStyle = "#e8f8e0"; context.fillRect(-18, -32, 36, 16);
    context.fillStyle = gradient(context, 0, -74, 0, -64, "#8af0b0", "#1f8a5a"); context.beginPath(); context.roundRect(-11, -73, 22, 7, 3); context.fill();
    context.strokeStyle = alpha("#ffffff", 0.7); context.lineWidth = 3; context.lineCap = "round";
    // Drawn last, so that the shine runs over the label as well as the glass.
    context.beginPath(); context.moveTo(-12, -36); context.lineTo(-12, -8); context.stroke();
    return thing(context.canvas, 22, 76);
}
