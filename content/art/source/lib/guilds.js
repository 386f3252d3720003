// What guilds are made of: the parts of their emblems, the fruits of their tree, the door that their guests stand at.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, put, sheet, thing, together } from "./core.js";
import { castle } from "./heaven.js";
import { light } from "./light.js";
import { leafy } from "./mesozoic.js";
import { conifer, palm, roundTree } from "./plants.js";
import { Body, make, sculpt } from "./sculpt.js";

const INK = "#2a1a44";

/** A sheet whose zero lies in the middle, `paint(context)` in units. */
export function drawn(width, height, paint, scale) {
    // Afterwards (0, 0) is the middle and y grows downwards, as on any canvas. Bodies have y
    // upwards, so a place taken from a body needs its y negated here, as the door does with its
    // arch.
    const context = sheet(width, height, scale);
    context.translate(width / 2, height / 2);
    paint(context);
    return thing(context.canvas, width / 2, height / 2, scale);
}

/**
 * The first point is where the pen starts; after that the length of each entry picks the curve: 2
 * numbers a line, 4 a quadratic curve, anything else a cubic one with 6. It only lays the path and
 * drops the one before; filling and stroking are up to the caller.
 */
function shape(context, points, closed = true) {
    context.beginPath();
    context.moveTo(...points[0]);
    for (const part of points.slice(1))
        part.length === 2 ? context.lineTo(...part) : part.length === 4 ? context.quadraticCurveTo(...part) : context.bezierCurveTo(...part);
    if (closed)
        context.closePath();
}

// ---- emblems: ground, symbol and frame lie on each other, so all have the same sheet

export const EMBLEM = [300, 330];

function shield(context, size = 1) {
    // Scaling keeps y -10 in place, so shields of different sizes lie inside each other. At 0.9
    // the tip goes from -143 to -129.7 and the foot from 145 to 129.5. The outline itself is
    // repeated in edge(), and the two have to change together.
    const s = (x, y) => [x * size, y * size + (1 - size) * -10];
    shape(context, [s(0, -143), [...s(34, -126), ...s(76, -117), ...s(118, -117)], [...s(133, -117), ...s(133, -102)], [...s(136, -14), ...s(112, 88), ...s(0, 145)],
        [...s(-112, 88), ...s(-136, -14), ...s(-133, -102)], [...s(-133, -117), ...s(-118, -117)], [...s(-76, -117), ...s(-34, -126), ...s(0, -143)]]);
}

/** Rays of light on a shield. colours: above, middle, below. */
export function ground(colours, ray = "#ffffff", { stars = 0 } = {}) {
    return drawn(...EMBLEM, context => {
        shield(context, 0.9);
        // Saved before clipping, so that the restore below takes the clip away again; rays, glow
        // and stars may all run past the edge until then.
        context.save();
        context.clip();
        context.fillStyle = gradient(context, 0, -130, 0, 132, ...colours);
        context.fillRect(-140, -150, 280, 300);
        layer(context, { blur: 0.5 }, own => {
            // Eighteen rays, one every 20 degrees and each nearly 10 wide, so ray and gap are
            // about equal. They are 220 long, more than the shield needs, and the clip ends them.
            for (let i = 0; i < 18; i++) {
                const a = i / 18 * Math.PI * 2 + 0.1, wide = 0.085;
                const fade = own.createRadialGradient(0, -4, 20, 0, -4, 170);
                fade.addColorStop(0, alpha(ray, 0.62));
                fade.addColorStop(0.6, alpha(ray, 0.3));
                fade.addColorStop(1, alpha(ray, 0.1));
                own.fillStyle = fade;
                shape(own, [[0, -4], [Math.cos(a - wide) * 220, Math.sin(a - wide) * 220 - 4], [Math.cos(a + wide) * 220, Math.sin(a + wide) * 220 - 4]]);
                own.fill();
            }
        });
        // A colour may be plain text or a pair with the colour in second place. "#rrggbb" has 7
        // characters, so a length of 2 can only mean the pair. At least two colours are needed, or
        // there is nothing to read here.
        glow(context, 0, -4, 92, lighter(colours[1].length === 2 ? colours[1][1] : colours[1], 0.5), 0.7);
        // The number of stars is also the seed, so changing it moves them all. With 0 the seed is
        // 1 and the loop draws none.
        const random = chance(stars || 1);
        for (let i = 0; i < stars; i++)
            glow(context, random.range(-110, 110), random.range(-112, 90), random.range(2, 6), "#ffffff", 1);
        context.restore();
        layer(context, { blur: 5 }, own => { // the frame throws its shadow on it
            // The clip outlives this path: the second shield replaces the path but is still cut by
            // the first. Its stroke of 22 is centred just outside the clip, so only the inner part
            // is left, as a dark band along the rim.
            shield(own, 0.9);
            own.clip();
            own.strokeStyle = alpha(INK, 0.75);
            own.lineWidth = 22;
            shield(own, 0.92);
            own.stroke();
        });
    });
}

/**
 * The keys are the names that frame() accepts. Each one draws around (0, 0) with y downwards, and
 * frame() moves it to its place. Only the rivet takes its colours from the frame's tone.
 */
const ornaments = {
    rivet(context, tone) {
        context.fillStyle = gradient(context, 0, -9, 0, 9, lighter(tone, 0.85), lighter(tone, 0.45));
        context.strokeStyle = darker(tone, 0.45);
        context.lineWidth = 2.4;
        // An angle of 7 is more than a full turn, which the canvas draws as a whole circle.
        context.beginPath(); context.arc(0, 0, 9, 0, 7); context.fill(); context.stroke();
    },
    leaf(context) {
        for (const turn of [-0.9, 0.9]) {
            context.save();
            context.rotate(turn);
            leafShape(context, 34, 11, "#9be86a", "#3fae4a", "#1d6436");
            context.restore();
        }
    },
    wave(context) {
        context.fillStyle = gradient(context, 0, -16, 0, 14, "#e8fcff", "#4fc4f0");
        context.strokeStyle = "#1a5fa8";
        context.lineWidth = 2.4;
        shape(context, [[-20, 10], [-16, -16, 6, -18], [16, -18, 18, -6], [8, -12, 4, -2], [8, 10, 22, 10]]);
        context.fill(); context.stroke();
    },
    crystal(context) {
        // The long middle crystal comes last so that it covers the feet of the two at its sides.
        // Turning comes before the gradient, so each one's light side turns along.
        for (const [turn, long] of [[-0.7, 20], [0.7, 20], [0, 28]]) {
            context.save();
            context.rotate(turn);
            context.fillStyle = gradient(context, -6, 0, 6, 0, "#ffffff", "#8fc6ff");
            context.strokeStyle = "#4a7fd4";
            context.lineWidth = 2;
            shape(context, [[0, -long], [7, -8], [4, 6], [-4, 6], [-7, -8]]);
            context.fill(); context.stroke();
            context.restore();
        }
    },
    flame(context) {
        // The small flame is drawn over the big one. Both shrink towards (0, 8), so they share a
        // foot while their tips differ: -28 outside, -12.9 inside. Only the outer one has an edge
        // colour and gets a line.
        for (const [size, colour, edge] of [[1, "#ff6a3a", "#a3281c"], [0.58, "#ffd35a", null]]) {
            context.save();
            context.translate(0, 8);
            context.scale(size, size);
            context.fillStyle = gradient(context, 0, -36, 0, 6, lighter(colour, 0.3), colour);
            shape(context, [[0, 6], [-18, 4, -16, -12], [-14, -22, -4, -36], [0, -24, 6, -24], [18, -8, 16, 0, 0, 6]]);
            context.fill();
            if (edge) {
                context.strokeStyle = edge;
                context.lineWidth = 2.4;
                context.stroke();
            }
            context.restore();
        }
    },
    star(context) {
        context.fillStyle = gradient(context, 0, -18, 0, 16, "#fff6c0", "#ffc23a");
        context.strokeStyle = "#8a4a14";
        context.lineWidth = 2.6;
        context.lineJoin = "round";
        // Ten points, 36 degrees apart, take turns between radius 18 and 8. The first is a tip
        // that points straight up, at (0, -18).
        shape(context, Array.from({ length: 10 }, (_, i) => [Math.sin(i * Math.PI / 5) * (i % 2 ? 8 : 18), -Math.cos(i * Math.PI / 5) * (i % 2 ? 8 : 18)]));
        context.fill(); context.stroke();
    },
};

/**
 * Where ornaments sit, with y downwards as on the canvas: tip, both shoulders, both flanks, foot.
 * frame() draws them in to 0.97 of this.
 */
const PLACES = [[0, -127], [-118, -101], [118, -101], [-113, 12], [113, 12], [0, 125]];

/** Points along the shield's edge, y up. */
function edge(size, steps = 12) {
    // The same scaling as in shield(), with y turned over: the tip at size 0.9 is at 129.7 here
    // and at -129.7 there. That makes the sculpted rim fit the painted ground.
    const s = (x, y) => [x * size, -y * size + (1 - size) * 10], side = [];
    const along = (from, control, to) => {
        for (let i = 0; i < steps; i++) {
            // A Bézier curve summed up by hand, with weights 1 2 1 for one control point and 1 3 3
            // 1 for two. t stops short of 1, because the next curve begins with that very point
            // and a double one would be left in the tube.
            const t = i / steps, all = [from, ...control, to], n = all.length - 1, share = k => (n === 2 ? [1, 2, 1] : [1, 3, 3, 1])[k] * t ** k * (1 - t) ** (n - k);
            side.push(s(...[0, 1].map(axis => all.reduce((sum, point, k) => sum + point[axis] * share(k), 0))));
        }
    };
    along([0, -143], [[34, -126], [76, -117]], [118, -117]);
    along([118, -117], [[133, -117]], [133, -102]);
    along([133, -102], [[136, -14], [112, 88]], [0, 145]);
    side.push(s(0, 145));
    // Only the right half is calculated. The mirrored half runs back up without the two points on
    // the axis, which would otherwise come twice, and the first point closes the ring. With 12
    // steps that is 37 + 35 + 1 = 73 points.
    return [...side, ...side.slice(1, -1).reverse().map(([x, y]) => [-x, y]), side[0]];
}

const GOLDSMITH = light({ from: [-0.5, 0.75, 0.5], key: "#fff6e0", sky: "#e8e4ff", ground: "#a07090", rim: "#ffffff", low: "#5a2a50", lowShare: 0.26 });

/** The rim of the shield, a thick round bar; its ornaments say what it is. */
export function frame(tone, ornament = "rivet") {
    const bar = new Body().tube(edge(0.9).map(([x, y]) => [x, y, 0, 14]), { steps: 1, color: tone, to: tone, wet: 0.35 });
    // A groove runs along it, so that it catches the light twice.
    bar.tube(edge(0.955).map(([x, y]) => [x, y, 8, 6]), { steps: 1, color: lighter(tone, 0.22), k: 3, wet: 0.5 });
    const cast = sculpt(bar, GOLDSMITH, { ao: 12, shade: 0 });
    return drawn(...EMBLEM, context => {
        layer(context, {}, own => { // a dark line keeps it clear of any sky
            // Sixteen copies in a circle of 2.4 units make the rim that much wider all round.
            // "source-in" then paints them in one dark tone; it needs the layer of its own, or it
            // would wipe and recolour all that is on the sheet. The real rim goes on top and
            // leaves only the outline visible.
            for (let i = 0; i < 16; i++)
                put(own, cast, Math.cos(i / 8 * Math.PI) * 2.4, Math.sin(i / 8 * Math.PI) * 2.4);
            own.globalCompositeOperation = "source-in";
            own.fillStyle = darker(tone, 0.62);
            own.fillRect(-200, -200, 400, 400);
        });
        put(context, cast, 0, 0);
        for (const [x, y] of PLACES) {
            context.save();
            context.translate(x * 0.97, y * 0.97);
            // The name is looked up unchecked, so an ornament that is not in the list above makes
            // this call throw.
            ornaments[ornament](context, tone);
            context.restore();
        }
    });
}

// ---- plants

function leafShape(context, long, half, light, dark, edge) {
    // The leaf grows from (0, 0) upwards to -long, and callers turn the context to aim it. The
    // control points lie 1.7 and 1.1 times `half` away, but the curve itself bulges only to about
    // `half`. Line widths follow the length, with a minimum that keeps small leaves readable.
    context.fillStyle = gradient(context, -half, 0, half, 0, light, dark);
    context.strokeStyle = edge;
    context.lineWidth = Math.max(1.6, long / 22);
    context.lineJoin = "round";
    shape(context, [[0, 0], [-half * 1.7, -long * 0.3, -half * 1.1, -long * 0.78, 0, -long], [half * 1.1, -long * 0.78, half * 1.7, -long * 0.3, 0, 0]]);
    context.fill(); context.stroke();
    context.strokeStyle = alpha("#ffffff", 0.5);
    context.lineWidth = Math.max(1.2, long / 30);
    context.beginPath(); context.moveTo(0, -long * 0.14); context.quadraticCurveTo(-half * 0.15, -long * 0.5, 0, -long * 0.84); context.stroke();
}

/** A fruit with room for a picture in its middle. */
export function fruit(colour) {
    // Ground, rim and low light are mixed from the fruit's own colour, so one call with another
    // colour gives a fruit that still looks lit as a whole.
    const sun = light({ from: [-0.5, 0.8, 0.6], key: "#fff8e4", sky: "#f0ecff", ground: mix(colour, "#c0a0a0", 0.5), rim: lighter(colour, 0.5), rimShare: 0.35, low: darker(colour, 0.2), lowShare: 0.2 });
    const body = new Body().ball([0, -10, 0], [138, 114, 114], { color: lighter(colour, 0.12), to: colour, wet: 0.5 }).ball([0, -66, 0], [106, 96, 96], { color: colour, to: darker(colour, 0.06), k: 60, wet: 0.5 });
    body.cut([0, 124, 0], [46, 40, 60], { color: darker(colour, 0.35), k: 60 });
    body.tube([[0, 60, 0, 8], [-4, 110, 4, 8], [10, 156, 8, 10]], { color: "#6a4030", to: "#9a6848" });
    body.ball([66, 138, 16], [64, 27, 7], { color: "#a8ec70", to: "#4cb858", angle: -0.12, yaw: 0.2, k: 1 });
    body.stripe([[12, 140, 24, 1.6], [66, 144, 24, 2], [112, 136, 16, 1.2]], { color: "#e0ffb0", k: 1.5 });
    const whole = sculpt(body, sun, { ao: 26 });
    return drawn(330, 360, context => {
        // The shadow is the fruit itself, shifted by 3 and 9, then painted over in one colour
        // within its layer. It must come before the fruit, which covers most of it.
        layer(context, { blur: 7, opacity: 0.6 }, own => { // on the leaves behind it
            put(own, whole, 3, 9);
            own.globalCompositeOperation = "source-in";
            own.fillStyle = "#0c2a3a";
            own.fillRect(-200, -200, 400, 400);
        });
        put(context, whole, 0, 0);
        // The gradient starts around (0, 0) but ends around (0, 30), the middle of the disc, so
        // the clearest spot sits above the centre. The disc of 92 is what the picture lies on, and
        // the two arcs below keep to the same centre.
        const hollow = context.createRadialGradient(0, 0, 10, 0, 30, 100); // it is clear there, and dark behind
        hollow.addColorStop(0, alpha(lighter(colour, 0.35), 0.3));
        hollow.addColorStop(1, alpha(darker(colour, 0.5), 0.52));
        context.fillStyle = hollow;
        context.beginPath(); context.arc(0, 30, 92, 0, 7); context.fill();
        layer(context, { blur: 1.6 }, own => { // a window shines on its shoulder
            own.strokeStyle = alpha("#ffffff", 0.8);
            own.lineWidth = 13;
            own.lineCap = "round";
            // Canvas angles run clockwise from the right, so 3.5 to 4.3 is the upper left, roughly
            // 200 to 246 degrees. At radius 113 the stroke stays outside the disc.
            own.beginPath(); own.arc(2, 30, 113, 3.5, 4.3); own.stroke();
        });
        layer(context, { blur: 2 }, own => {
            own.lineWidth = 5;
            // Dark at the top, clear in the middle, bright at the bottom: the reverse of a ball in
            // the same light, which makes the disc look sunk in. The gradient spans just the ring,
            // 30 - 91 to 30 + 91.
            own.strokeStyle = gradient(own, 0, -62, 0, 122, alpha(darker(colour, 0.6), 0.7), alpha("#ffffff", 0), alpha("#ffffff", 0.6));
            own.beginPath(); own.arc(0, 30, 91, 0, 7); own.stroke();
        });
    }, 1.5);
}

/** The tree that all skills grow on: as wide as the screen, light from above left. */
export function tree() {
    const random = chance(5), sun = light({ from: [-0.55, 0.75, 0.45], key: "#fff4d0", sky: "#b8d8ff", ground: "#3a5a80", rim: "#f0ffc0", low: "#123a58", lowShare: 0.5 });
    const body = new Body().tube([[0, -336, -90, 62], [-4, -290, -90, 46], [0, -200, -90, 42]], { color: "#8a5a48", to: "#b47a58" });
    for (const side of [-1, 1])
        body.tube([[side * 20, -350, -70, 26], [side * 82, -384, -60, 14]], { color: "#8a5a48", k: 16, steps: 1 });
    body.ball([0, 40, -40], [270, 270, 90], { color: "#2f9a6c", to: "#1c6a60" });
    for (let i = 0; i < 64; i++) { // puffs in a spiral, those at the edge stand back
        // The root spreads the puffs evenly over the area, and 2.39996 is the golden angle in
        // radians, so no rows show. Tone goes by y - x: at (-200, 210) it reaches the light end,
        // at (200, -100) it is 0.13. That follows the light from above left.
        const out = Math.sqrt((i + 0.5) / 64), a = i * 2.39996, x = Math.cos(a) * out * 284, y = 40 + Math.sin(a) * out * 292, tone = mix("#1f7a62", "#7cd870", Math.max(0, Math.min(1, 0.5 + (y - x) / 820)));
        body.ball([x, y, 50 - out * out * 90 + random.range(-16, 16)], random.range(50, 74), { color: lighter(tone, 0.08), to: darker(tone, 0.2), k: 13 });
    }
    // A second ring, further back, that fills the gaps between the outermost puffs. Its tone uses
    // the same formula, so it does not stand out.
    for (let i = 0; i < 20; i++) {
        const a = i / 20 * Math.PI * 2 + 0.1, x = Math.cos(a) * 272, y = 40 + Math.sin(a) * 282, tone = mix("#1f7a62", "#7cd870", Math.max(0, Math.min(1, 0.5 + (y - x) / 820)));
        body.ball([x, y, -34], random.range(52, 66), { color: tone, to: darker(tone, 0.2), k: 13 });
    }
    const whole = leafy(sculpt(body, sun, { scale: 1.4, fine: 1, ao: 40, bump: 1.6, bumpSize: 16 }), { tones: ["#1c6a62", "#2f9468", "#5cc070", "#98e47c"], from: -300, count: 1300, size: 8, seed: 4 });
    return drawn(740, 850, context => put(context, whole, 0, -5), 1.4);
}

/** The bough that holds one fruit before the player's eyes; its end is where the fruit hangs. */
export function branch() {
    const bark = { color: "#8a5640", to: "#b87c56" }, body = new Body().tube([[-250, 6, 0, 17], [-120, 28, 0, 15], [20, 20, 0, 14], [152, -34, 0, 11]], bark);
    // Each twig: its root on the bough, its tip, the direction and half length of its leaf, and
    // which way the leaf is yawed. Angles have y upwards, so -2.2 points down to the left.
    for (const [x, y, tx, ty, turn, long, to] of [[-110, 26, -98, 66, 0.75, 42, 1], [40, 14, 56, 52, 0.35, 38, 1], [-30, 22, -10, -26, -2.2, 32, 1], [-186, 16, -192, -22, -2, 28, -1]]) {
        body.tube([[x, y, 4, 6], [(x + tx) / 2 - 3, (y + ty) / 2, 8, 4.5], [tx, ty, 12, 4]], { ...bark, k: 6 });
        // The leaf's middle lies one `long` beyond the tip. For the first twig that is (-98 +
        // 30.7, 66 + 28.6), about (-67, 95). The leaf's half length is 1.1 times that, so it laps
        // over the twig and no gap can open between them.
        const [lx, ly] = [tx + Math.cos(turn) * long, ty + Math.sin(turn) * long];
        body.ball([lx, ly, 15], [long * 1.1, long * 0.42, 6], { color: "#a8ec70", to: "#4cb858", angle: turn, yaw: 0.2 * to });
        // The vein runs from the tip through the middle to the point opposite, lx * 2 - tx, which
        // is about x -37 for the first leaf.
        body.stripe([[tx + 4, ty, 22, 1.2], [lx, ly, 22, 1.6], [lx * 2 - tx, ly * 2 - ty, 18, 1]], { color: "#e0ffb0", k: 1.2 });
    }
    return sculpt(body, light({ from: [0.3, 0.75, 0.6], key: "#fff0d0", rim: "#ffe8a0", low: "#4a2a50" }), { ao: 14 });
}

/** Where runes are carved: a standing stone with moss at its foot. */
export function stone() {
    const body = new Body().tube([[0, -30, 0, 40], [3, 6, 0, 37], [-3, 34, 0, 26]], { color: "#a49cc8", to: "#d4cef0", flat: 1.5, steps: 3 });
    body.ball([0, 2, 24], [27, 29, 8], { color: "#bcb4dc", k: 5 }); // smooth where the rune goes
    for (const [x, r] of [[-30, 13], [-14, 10], [12, 11], [30, 14]])
        body.ball([x, -47, 16], [r, r * 0.8, 10], { color: "#6cc86c", to: "#2f8a58", k: 5 });
    const rock = sculpt(body, light({ from: [-0.5, 0.8, 0.5], key: "#fff0e0", rim: "#ffe0d0", low: "#3a2a70", lowShare: 0.4 }), { ao: 16, bump: 2, bumpSize: 13 });
    return drawn(110, 124, context => {
        // A dark pool at the foot, painted first so that the stone stands on it.
        glow(context, 0, 52, 52, "#10102e", 0.7, 0.16);
        put(context, rock, 0, -2);
    });
}

/** A board with room for words. */
export function sign() {
    const body = new Body().block([-112, 0, -12], [15, 46, 6], { color: "#7a4838" }).block([112, 0, -12], [15, 46, 6], { color: "#7a4838" }).block([0, 0, -12], [160, 8, 3], { color: "#5a3038" }), random = chance(4);
    for (const [y, tone, lean] of [[26, "#c88258", 0.006], [-26, "#b87450", -0.006]]) {
        body.block([0, y, 0], [170, 25, 10], { color: lighter(tone, 0.1), to: darker(tone, 0.12), round: 8, angle: lean });
        for (let i = 0; i < 6; i++) {
            // The grain begins at 40 at most and is up to 110 long, so it ends by 150, inside the
            // board's half width of 170. Its depth of 10 is the front of the board.
            const x = random.range(-150, 40), at = y + random.range(-17, 17);
            body.stripe([[x, at, 10, 1.3], [x + 40, at + random.range(-1.5, 1.5), 10, 1.8], [x + random.range(70, 110), at, 10, 1.1]], { color: darker(tone, 0.28), k: 1.4, share: 0.6 });
        }
    }
    for (const x of [-150, 150])
        for (const y of [28, -28])
            body.ball([x, y, 10], [7, 7, 5], { color: "#ffd88a", to: "#b07830", wet: 0.8 });
    return sculpt(body, light({ from: [-0.3, 0.85, 0.5], key: "#fff0d0", rim: "#ffe0b0", low: "#4a2048" }), { ao: 14 });
}

const WOOD = { color: "#e0986a", to: "#a4603f" };
const EVENING = light({ from: [-0.4, 0.75, 0.6], key: "#ffeed4", sky: "#c8b8ff", ground: "#7a5078", rim: "#ffe0b0", low: "#3a1c50", lowShare: 0.3 });

/** The guild's cart without its roof, goods, and wheels. Zero is the middle of its upper edge. */
export function cart() {
    const wall = new Body(), posts = new Body(), random = chance(7);
    // Boards are 76 wide and stand 78 apart, which leaves gaps of 2. From -273 to 273 they cover
    // -311 to 311, and the posts at 313 hide both outer edges.
    for (let i = 0; i < 8; i++) {
        const tone = mix("#2c2070", "#382a80", random());
        wall.block([-273 + i * 78, -330, 0], [38, 272, 8], { color: tone, to: darker(tone, 0.3), round: 4 });
        for (let n = 0; n < 5; n++) {
            const x = -273 + i * 78 + random.range(-28, 28), y = random.range(-560, -140);
            wall.stripe([[x, y, 8, 1.2], [x + random.range(-2, 2), y - 30, 8, 1.8], [x, y - random.range(50, 90), 8, 1]], { color: darker(tone, 0.35), k: 1.4, share: 0.5 });
        }
    }
    for (const x of [-313, 313])
        posts.tube([[x, -112, 20, 15], [x, -604, 20, 15]], { ...WOOD, steps: 1 }).tube([[x, -574, 20, 18], [x, -590, 20, 18]], { color: "#ffc860", to: "#e09038", steps: 1, wet: 0.7 });
    const [boards, bars] = [sculpt(wall, EVENING, { ao: 12 }), sculpt(posts, EVENING, { ao: 12 })];
    // Zero is the cart's upper edge, but drawn() puts it in the middle of the sheet. So the sheet
    // is 1300 high for a cart that reaches down to about 604, and its upper half stays empty.
    return drawn(712, 1300, context => {
        // A dark backing, slightly smaller than the wall, so that it is seen only through the gaps
        // between the boards.
        context.fillStyle = "#150b3c";
        context.fillRect(-304, 66, 608, 530);
        put(context, boards, 0, 0);
        // "source-atop" colours only what is already painted, so lamp and shadow stay on the wall.
        // The posts come after this and keep their own light.
        layer(context, { mode: "source-atop" }, own => { // a lamp hangs under the roof, which throws its shadow on the wall
            glow(own, 0, 210, 420, "#ff9a60", 0.2, 0.8);
            own.fillStyle = gradient(own, 0, 110, 0, 220, alpha("#120838", 0.85), alpha("#120838", 0));
            own.fillRect(-356, 0, 712, 230);
        });
        put(context, bars, 0, 0);
    }, 1.5);
}

export function wheel() {
    const body = new Body().ring([0, 0, 0], 63, 10, { ...WOOD }).ring([0, 0, 0], 70, 5, { color: "#8a7ab0", to: "#5a4a80", k: 1, wet: 0.5 });
    for (let i = 0; i < 10; i++) {
        const a = i / 10 * Math.PI * 2;
        // Spokes start at 14, inside the hub of 19, and end at 60, inside the rim, so both of
        // their ends are hidden.
        body.tube([[Math.cos(a) * 14, Math.sin(a) * 14, 0, 5.4], [Math.cos(a) * 60, Math.sin(a) * 60, 0, 4.4]], { ...WOOD, steps: 1, k: 2 });
    }
    return sculpt(body.ball([0, 0, 0], [19, 19, 13], { color: "#b4704c", to: "#7c4430", k: 2 }).ball([0, 0, 10], [11, 11, 8], { color: "#ffd46b", to: "#e09a38", wet: 0.8 }), EVENING, { ao: 9 });
}

/** An arch of stones whose door stands open, and the light behind it. */
export function door() {
    const evening = light({ from: [0.35, 0.75, 0.55], key: "#fff0d8", sky: "#c0b0ff", ground: "#6a4a90", rim: "#ffe0a0", low: "#2a1458", lowShare: 0.4 });
    // x0 and y0 are the middle of the arch, r the radius on which the stones are centred. Bodies
    // take y0 as it is, the canvas takes -y0. Each call of stone() draws a new tone, so the order
    // of calls decides which stone gets which.
    const random = chance(3), stones = new Body(), [x0, y0, r] = [-8, 62, 127], stone = () => { const tone = mix("#8a74cc", "#b09ae8", random()); return { color: lighter(tone, 0.08), to: darker(tone, 0.14), round: 9 }; };
    for (let i = 0; i < 9; i++) {
        // The half step puts the stones at 10, 30 and so on to 170 degrees, the same on both
        // sides. Twenty degrees at radius 127 are 44.3 along the arc and a stone takes 43 of them,
        // so a narrow joint is left.
        const a = (i + 0.5) / 9 * Math.PI;
        stones.block([x0 + Math.cos(a) * r, y0 + Math.sin(a) * r, random.range(-3, 3)], [26, 21.5, 26], { ...stone(), angle: a });
    }
    for (const side of [-1, 1])
        for (let y = 60, i = 0; y > -240; i++) {
            const high = random.range(20, 30);
            stones.block([x0 + side * r, y - high, random.range(-3, 3)], [26 + i % 2 * 3, high - 0.8, 26], stone());
            y -= high * 2;
        }
    // out(d) gives x and z at a distance d from the hinge along the opened door. At 1.13 radians,
    // about 65 degrees, the far edge at 200 comes to x -191 and z 181: to the left and towards us.
    // Boards, bands and knob all go through it, so the door swings by changing `turn` alone.
    const leaf = new Body(), turn = 1.13, out = d => [-106 - d * Math.cos(turn), d * Math.sin(turn)];
    for (let i = 0; i < 5; i++) { // boards, as high as the arch is there
        // The top follows a circle of radius 100 over the door's width, 4 lower for clearance: 118
        // for the first and last board, 158 for the middle one. All end at -238, so the block's
        // middle and half height are half the sum and half the difference of its ends.
        const d = 20 + i * 40, top = y0 + Math.sqrt(Math.max(0, 100 ** 2 - (d - 100) ** 2)) - 4, [x, z] = out(d);
        leaf.block([x, (top - 238) / 2, z], [20, (top + 238) / 2, 7], { color: i % 2 ? "#a8684a" : "#945840", to: "#6a3c38", round: 4, yaw: turn });
    }
    for (const y of [60, -150])
        leaf.tube([[...out(2), 0], [...out(196), 0]].map(([x, z]) => [x + 3, y, z + 8, 7]), { color: "#5a4a78", to: "#8a7ab0", steps: 1, wet: 0.5 });
    leaf.ball([out(176)[0] + 10, -50, out(176)[1] + 12], 11, { color: "#ffd46b", to: "#d8903a", wet: 0.9 });
    const [wall, wood] = [sculpt(stones, evening, { ao: 16, bump: 1.2, bumpSize: 12 }), sculpt(leaf, evening, { ao: 16 })];
    return drawn(420, 480, context => {
        // The light is painted first, 110 to each side, while the stones begin 101 from the
        // middle. It reaches under them and leaves no gap at the edge.
        context.fillStyle = gradient(context, 0, -166, 0, 240, "#fff4cc", "#ffd478", "#ffb84e", "#ffe6a8");
        context.beginPath(); context.arc(x0, -y0, 110, Math.PI, 0); context.lineTo(x0 + 110, 240); context.lineTo(x0 - 110, 240); context.fill();
        glow(context, -4, 60, 150, "#fffbe4", 0.9);
        // A band of 42 on the stones' own centre line covers 106 to 148, less than the 101 to 153
        // of the stones. It shows only in the joints.
        context.strokeStyle = "#4a3488"; // what holds the stones together
        context.lineWidth = 42;
        context.beginPath(); context.moveTo(x0 - r, 240); context.arc(x0, -y0, r, Math.PI, 0); context.lineTo(x0 + r, 240); context.stroke();
        put(context, wall, 0, 0);
        // The glow is centred on the stones' inner edge and stays on what is already painted. The
        // wood follows later, so the shine does not fall on the door.
        layer(context, { blur: 10, mode: "source-atop" }, own => { // it shines on the stones' inner sides
            own.strokeStyle = alpha("#ffd080", 0.75);
            own.lineWidth = 16;
            own.beginPath(); own.moveTo(x0 - 102, 240); own.arc(x0, -y0, 102, Math.PI, 0); own.lineTo(x0 + 102, 240); own.stroke();
        });
        put(context, wood, 0, 0);
    });
}

const NOON = light({ from: [-0.45, 0.8, 0.55], key: "#fff4dc", sky: "#c8c8ff", ground: "#8a6a90", rim: "#fff0c8", low: "#4a2a70", lowShare: 0.34 });

/** Earth that floats, with grass on it. Its zero is the middle of the grass. */
export function island(wide, deep, { seed = 3, pitch = 0.1 } = {}) {
    const half = wide / 2, random = chance(seed), body = new Body();
    body.cone([0, -deep, 0], deep, half * 0.34, half * 0.92, { color: "#d08a5c", to: "#6a4a80", round: 14 });
    for (let i = 0; i < 34; i++) { // it is broken off, not turned
        // Angles from 0 to half a turn keep the lumps on the front, the side that is seen. r
        // shrinks with the depth t as the cone does, from 0.74 of `half` near the top to 0.345
        // near the bottom, and the colour goes from brown to violet the same way.
        const a = random.range(0, Math.PI), t = random.range(0.16, 0.95), r = half * (0.82 - 0.5 * t);
        body.ball([Math.cos(a) * r, -deep * t, Math.sin(a) * r * 0.94], [random.range(0.05, 0.085) * wide, deep * random.range(0.12, 0.24), wide * 0.05], { color: mix("#c88058", "#6a4a80", t), to: mix("#a8684c", "#54387a", t), k: 9 });
    }
    for (const t of [0.3, 0.62])
        body.paint([0, -deep * t, 0], [wide, deep * 0.04, wide], { color: "#8a4a6a", k: 5, share: 0.4 });
    body.cone([0, -9, 0], 18, half, half * 0.985, { color: "#7ee07c", to: "#3fa85e", round: 8 });
    // Tufts hang over the front edge only. Both ends are included, 27 in all, so the fringe
    // reaches the outline at left and right.
    for (let i = 0; i <= 26; i++) {
        const a = i / 26 * Math.PI;
        body.ball([Math.cos(a) * half * 0.975, -9, Math.sin(a) * half * 0.975], [wide * 0.028, random.range(12, 22), 9], { color: "#4cb866", to: "#2f8a52", k: 6 });
    }
    // The scene's light with another rimShare; the spread makes a copy, so NOON stays unchanged
    // for the trees and the castle that share it.
    return sculpt(body, { ...NOON, rimShare: 0.12 }, { pitch, ao: 18, bump: 1.4, bumpSize: 12, scale: 2 });
}

/** Where a guild is at home: a castle, its trees, and room for guests before them. */
export function home() {
    // Every part is made under NOON and placed relative to the middle of the grass. Offsets of -4
    // to -12 set the trees and the castle on slightly different depths of the tilted ground.
    const ground = island(600, 190, { seed: 8, pitch: 0.09 });
    return together([
        [ground, 0, 0], [make(roundTree, { tall: 1.2, puffs: 12, seed: 4, color: "#4fae5e" }, NOON, { size: 1.12 }), -212, -6], [make(conifer, { color: "#3f9a63" }, NOON, { size: 0.94 }), 236, -4],
        [make(conifer, { color: "#4aa86a" }, NOON, { size: 0.66 }), 190, -12], [make(castle, {}, NOON, { size: 1.5 }), 0, -4],
    ]);
}

/** A small island with a palm, for one who looks out. */
export const outlook = () => together([[island(430, 58, { seed: 5, pitch: 0.12 }), 0, 0], [make(palm, { tall: 1.1, lean: -14 }, NOON, { size: 1.35 }), -134, 4]]);
