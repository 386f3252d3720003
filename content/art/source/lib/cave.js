// Somebody has explained each event before, on the wall of a cave and with two kinds of earth.
import { gradient, put, sheet, thing } from "./core.js";
import { light } from "./light.js";
import { stored } from "./stored.js";

/**
 * The rim, low and key colours of the light all repeat the value of EARTH as literals, so a new
 * EARTH has to be changed here as well.
 */
const WIDE = 580, HIGH = 316, EARTH = "#78301f", OCHRE = "#c8723c", plain = light({ key: "#78301f", rim: "#78301f", low: "#78301f", lowShare: 0 });

/**
 * The caller's own settings are spread last and so win over the flat defaults; `left` reaches
 * `stored` this way. The tint is taken out first, because it needs EARTH when none is given.
 */
const shape = (code, size, { tint = EARTH, ...own } = {}) => stored(code, plain, { size, stands: false, rim: 0, low: 0, tint, share: 1, ...own });

/**
 * Leaves its colour, width and round caps on the context, so whoever strokes afterwards sets what
 * it needs. The first index, 0, is falsy and therefore moves instead of drawing.
 */
function line(context, width, ...points) {
    context.strokeStyle = EARTH; context.lineWidth = width; context.lineCap = context.lineJoin = "round";
    context.beginPath();
    points.forEach(([x, y], i) => i ? context.lineTo(x, y) : context.moveTo(x, y));
    context.stroke();
}

/** Looks to the left; `hands` are what he reaches for. */
function man(context, x, y, size, hands = [[-34, -2], [24, 12]]) {
    context.save();
    context.translate(x, y); context.scale(size, size);
    // An angle of 7 is more than a full turn of about 6.28, which the canvas draws as a closed
    // circle.
    context.fillStyle = EARTH; context.beginPath(); context.arc(0, -50, 13, 0, 7); context.fill();
    line(context, 11, [0, -30], [4, 14]);
    line(context, 9, [4, 14], [-16, 54]); line(context, 9, [4, 14], [26, 50]);
    for (const hand of hands) line(context, 8, [0, -22], hand);
    context.restore();
}

/**
 * The man restores the context when he is done, so the same shift and scale are set again for the
 * bow, string and arrow to fit his hands.
 */
function archer(context, x, y, size) {
    man(context, x, y, size, [[-42, -18], [26, 0]]);
    context.save();
    context.translate(x, y); context.scale(size, size);
    // The arc passes through the angle of pi, so the bow bulges to the left, as far as x = -12 -
    // 44 = -56.
    context.strokeStyle = EARTH; context.lineWidth = 7; context.beginPath(); context.arc(-12, -18, 44, Math.PI * 0.72, Math.PI * 1.28); context.stroke();
    line(context, 3, [-48, -56], [-34, -18], [-48, 22]);
    line(context, 6, [-96, -18], [-36, -18]); line(context, 6, [-84, -28], [-97, -18], [-84, -8]);
    context.restore();
}

/**
 * Moves the origin to the middle of the top edge: paintings count x from -290 to 290 and y from 0
 * to 316.
 */
async function wall(paint) {
    const context = sheet(WIDE, HIGH);
    context.translate(WIDE / 2, 0);
    put(context, await shape("1f590-fe0f", 62, { tint: OCHRE }), -238, 32, 1, { turn: -0.1 });
    put(context, await shape("1f590-fe0f", 72, { tint: OCHRE }), 178, 40, 1, { turn: 0.45 });
    // Paintings pause while shapes load, so without this wait the ground would be stroked and the
    // sheet handed on before they were finished. The ground comes last and lies over their feet.
    await paint(context);
    context.strokeStyle = "#8a3c28"; context.lineWidth = 8; context.lineCap = "round";
    context.beginPath(); context.moveTo(-260, 300); context.quadraticCurveTo(-40, 314, 262, 296); context.stroke();
    return thing(context.canvas, WIDE / 2, HIGH / 2);
}

/**
 * Lighter than EARTH, so they show only when drawn after the body they lie on. A mark at [-150,
 * 88] runs from (-145, 88) down to (-150, 118).
 */
const scratches = (context, list) => {
    context.strokeStyle = "#e0a06a"; context.lineWidth = 4.5; context.lineCap = "round";
    for (const [x, y] of list) { context.beginPath(); context.moveTo(x + 5, y); context.quadraticCurveTo(x - 4, y + 14, x, y + 30); context.stroke(); }
};

/**
 * Nothing is drawn until an entry is called, and a call paints a new sheet. Within an entry the
 * order of the lines is the order of the layers.
 */
export const paintings = {
    wheel: () => wall(async context => {
        context.strokeStyle = EARTH; context.lineWidth = 12; context.beginPath(); context.arc(-70, 156, 118, 0, 7); context.stroke();
        // 0.785 is about an eighth of a turn. Spokes end at radius 116, hidden in the ring, which
        // covers 112 to 124; the one for i = 2 runs from y = 198 to 272.
        for (let i = 0; i < 8; i++) line(context, 6, [-70 + Math.cos(i * 0.785) * 42, 156 + Math.sin(i * 0.785) * 42], [-70 + Math.cos(i * 0.785) * 116, 156 + Math.sin(i * 0.785) * 116]);
        put(context, await shape("1f30d", 84), -70, 156);
        man(context, 120, 232, 1.1, [[-54, -30], [-50, -6]]);
        put(context, await shape("2604-fe0f", 66), 216, 170);
    }),
    archery: () => wall(async context => {
        put(context, await shape("1f9a3", 300), -98, 150, 1, { mirror: true });
        scratches(context, [[-150, 88], [-118, 86], [-168, 132], [-140, 150], [-112, 134], [-86, 152]]);
        line(context, 7, [44, 74], [96, 74]); line(context, 7, [58, 62], [43, 74], [58, 86]);
        archer(context, 196, 150, 1.1);
        archer(context, 246, 236, 0.78);
    }),
    dig: () => wall(async context => {
        // The radius grows by 6.2 per radian, so neighbouring turns lie about 39 apart, more than
        // the widest stroke of nearly 22, and the spiral stays open.
        const at = t => [-90 + Math.cos(t) * 6.2 * t, 160 + Math.sin(t) * 6.2 * t];
        context.strokeStyle = EARTH; context.lineCap = "round";
        // A path has a single width, so the growing line is made of short strokes; each reaches
        // 0.12 ahead while t advances by 0.1, and the overlap closes the joints.
        for (let t = 1; t < 18.6; t += 0.1) { context.lineWidth = 4 + t * 0.95; context.beginPath(); context.moveTo(...at(t)); context.lineTo(...at(t + 0.12)); context.stroke(); }
        man(context, 150, 228, 1.2, [[-40, -36], [-34, -22]]);
        put(context, await shape("26cf-fe0f", 84), 88, 178);
        put(context, await shape("1f9b4", 60), 226, 262);
    }),
    market: () => wall(async context => {
        put(context, await shape("1f419", 230), -90, 160);
        for (const [x, y, size] of [[96, 210, 74], [168, 240, 60], [226, 196, 66], [140, 150, 54]]) put(context, await shape("1f41a", size), x, y);
    }),
    flight: () => wall(async context => {
        put(context, await shape("1f54a-fe0f", 190, { left: true }), -70, 110);
        put(context, await shape("1f995", 190, { left: true }), 150, 196, 1, { mirror: true });
        for (const [x, y] of [[-190, 220], [-150, 250], [-204, 262]]) { context.fillStyle = OCHRE; context.beginPath(); context.arc(x, y, 13, 0, 7); context.fill(); }
    }),
    gallop: () => wall(async context => {
        put(context, await shape("1f40e", 230, { left: true }), -96, 172, 1, { turn: -0.08 });
        put(context, await shape("1f40e", 150, { left: true }), 120, 214, 1, { turn: -0.08 });
        put(context, await shape("1f34e", 58, { tint: OCHRE }), 214, 128);
    }),
    workshop: () => wall(async context => {
        put(context, await shape("1f9ab", 210), -110, 182, 1, { mirror: true });
        put(context, await shape("1fab5", 120), 46, 232);
        put(context, await shape("1f333", 190), 178, 188);
    }),
    leafcutters: () => wall(async context => {
        // The steps in x equal the size, 104, so a change of one calls for the other to keep the
        // row even.
        for (const [x, size] of [[-180, 104], [-76, 104], [28, 104], [132, 104]]) put(context, await shape("1f41c", size, { left: true }), x, 236);
        put(context, await shape("1f343", 190, { tint: OCHRE }), -26, 120, 1, { turn: 0.9 });
    }),
    "double-star": () => wall(async context => {
        put(context, await shape("2b50", 130), 0, 72);
        // Half a turn sets this one upside down below the first; the line at 148 runs about midway
        // between their heights, 72 and 222.
        put(context, await shape("2b50", 130, { tint: OCHRE }), 0, 222, 1, { turn: Math.PI });
        line(context, 5, [-230, 148], [230, 148]);
        put(context, await shape("1f995", 120, { left: true }), -180, 94); put(context, await shape("1f995", 120, { left: true }), 182, 94, 1, { mirror: true });
    }),
};
