// The guild's pot, the fire under it, and those who stand around it.
import { alpha, chance, darker, glow, gradient, layer, lighter, over, put, sheet, thing, together } from "./core.js";
import { light } from "./light.js";
import { eye, faced } from "./npcs.js";
import { Body } from "./sculpt.js";
import { stored } from "./stored.js";

/** Of the rim, from its middle. */
const RIM = [204, 49], SOUP = [184, 37];

/**
 * Paints on a sheet just large enough for the given box, with the origin moved so that the painter
 * can use coordinates around its own zero. The box of the soup, -210, -70 to 210, 60, gives a
 * sheet of 420 by 130 whose zero lies at 210, 70; that point goes to thing() as the anchor. What
 * paint falls outside the box is lost.
 */
function drawn(left, top, right, bottom, paint) {
    const context = sheet(right - left, bottom - top);
    context.translate(-left, -top);
    context.lineJoin = context.lineCap = "round";
    const painting = paint(context), finished = () => thing(context.canvas, -left, -top);
    // A painter that awaits pictures returns a promise, and then the caller gets a promise too; a
    // plain painter gives its result at once. A painter must therefore return nothing or a
    // promise, since any other truthy value would fail at then().
    return painting ? painting.then(finished) : finished();
}

/**
 * Only adds to the current path. Canvas angles run clockwise with y pointing down, so 0 to PI is
 * the lower, near half of an oval and PI to 0 the upper, far half.
 */
const oval = (context, x, y, wide, high, from = 0, to = Math.PI * 2, back = false) => context.ellipse(x, y, wide, high, 0, from, to, back);

/**
 * The path function is handed the context and must not begin a path itself; that is done here,
 * which also discards whatever path was open before.
 */
function fill(context, style, path) {
    context.beginPath();
    path(context);
    context.fillStyle = style;
    context.fill();
}

/** The far half of the rim and the soup, in which a few good things swim already; water: before anybody has thrown anything in. Zero is the middle of the opening. */
export async function soup(light, { water = false } = {}) {
    // The first three colour the liquid from top to bottom, the fourth is the glow in its middle,
    // and the last is the shadow under the far wall.
    const [deep, full, pale, shine, shade] = water ? ["#3f7cc8", "#86c8ee", "#d4f4ff", "#ffffff", "#142a78"] : ["#c83c6c", "#f4707c", "#ffa468", "#ffe08a", "#5a1030"];
    // The pictures are fetched before drawn() is called, so the painter below can run in one go.
    // Each entry is picture, x, y and turn. In here the parameter hides the imported light().
    const swimming = water ? [] : [[await stored("1f34c", light, { size: 44 }), -112, 4, 0.5], [await stored("1f347", light, { size: 52 }), -54, 6, 0.1],
        [await stored("1f344", light, { size: 52 }), 60, 6, -0.2], [await stored("1f955", light, { size: 48 }), 116, 4, 0.3]];
    return drawn(-210, -70, 210, 60, context => {
        // Three ovals, each smaller than the last, leave rings of each other visible: 204 wide for
        // the edge, 200 for the bright face, 188 for the dark inside. The soup itself, at 184,
        // leaves a thin dark line around it.
        fill(context, gradient(context, -204, 0, 204, 0, "#8a4a10", "#f0a838", "#ffd878", "#f0a838", "#8a4a10"), c => oval(c, 0, 0, ...RIM));
        fill(context, gradient(context, 0, -49, 0, 30, "#fff0b0", "#f0a030", "#b86414"), c => oval(c, 0, -1, 200, 46));
        fill(context, "#5a2410", c => oval(c, 0, 3, 188, 40));
        context.save();
        context.beginPath();
        oval(context, 0, 4, ...SOUP);
        // From here to restore() nothing can spill over the rim, so the rectangle, the glow and
        // the shadow may be larger than the opening.
        context.clip();
        context.fillStyle = gradient(context, 0, -34, 0, 42, deep, full, pale);
        context.fillRect(-200, -50, 400, 110);
        glow(context, 0, 18, 150, shine, 0.85, 0.28);
        context.lineWidth = 3;
        // Ripples are open arcs along the lower side of flat ovals: a width of 90 gives half axes
        // of 45 and 8.1.
        for (const [x, y, wide] of [[-30, 24, 90], [70, 30, 60], [-100, 20, 40], [20, -8, 70]]) {
            context.strokeStyle = alpha(water ? "#ffffff" : "#fff0c0", 0.55);
            context.beginPath();
            oval(context, x, y, wide / 2, wide * 0.09, 0.3, 2.6);
            context.stroke();
        }
        // The film of soup has to follow its own picture, because it is what hides the lower part
        // of it.
        for (const [what, x, y, turn] of swimming) {
            put(context, what, x, y + 8, 1, { turn });
            fill(context, alpha("#f4807c", 0.8), c => oval(c, x, y + 14, 28, 7)); // half of it is under
        }
        // The seed is fixed, so the bubbles lie in the same places on every run. Each takes three
        // draws in the order x, y, radius; one more draw in between would move all that follow.
        const random = chance(8);
        for (let i = 0; i < (water ? 5 : 16); i++) {
            const [x, y, r] = [random.range(-150, 150), random.range(-18, 34), random.range(2, 7)];
            // An end angle of 7 is more than a full turn of about 6.28, which canvas draws as a
            // closed circle.
            fill(context, alpha(water ? "#ffffff" : "#ffd0a0", water ? 0.3 : 0.5), c => c.arc(x, y, r, 0, 7));
            fill(context, alpha("#ffffff", 0.8), c => c.arc(x - r * 0.3, y - r * 0.3, r * 0.3, 0, 7));
        }
        // Comes last so that it also darkens the swimming things. The stroke follows the far half,
        // and the part of its 16 that lies beyond the soup is cut off by the clip.
        layer(context, { blur: 6 }, own => { // the far wall throws its shadow on it
            own.strokeStyle = alpha(shade, 0.65);
            own.lineWidth = 16;
            own.beginPath();
            oval(own, 0, 6, 190, 42, Math.PI, 0);
            own.stroke();
        });
        context.restore();
    });
}

/** The belly with its golden handles and the near half of the rim. */
export function pot() {
    return drawn(-250, -20, 250, 250, context => {
        // The handles are painted first because the belly then covers their inner sides: each
        // reaches from 177 to 229, while the belly is about 200 wide there.
        for (const side of [-1, 1]) { // handles
            // Three strokes over one another make a round bar: 26 dark and 21 golden leave an
            // outline of 2.5 on both sides, and the thin shine is moved up by 5.
            for (const [wide, style] of [[26, "#7a3c08"], [21, gradient(context, 0, 30, 0, 110, "#ffe08a", "#f0a02c", "#a85a10")], [6, alpha("#fff4c0", 0.7)]]) {
                context.strokeStyle = style;
                context.lineWidth = wide;
                context.beginPath();
                oval(context, side * 203, 68 - (wide === 6 ? 5 : 0), 26, 33);
                context.stroke();
            }
        }
        // Runs down the left side, through the bottom at 226 and up the right, then returns along
        // the near half of the opening, which dips to 52 in the middle. That leaves the opening
        // free, so the pot can be laid over the soup without hiding it. It is a function because
        // it serves both as a filling and as a clip.
        const belly = c => {
            c.moveTo(-196, 6);
            c.bezierCurveTo(-206, 60, -206, 110, -172, 154);
            c.bezierCurveTo(-136, 204, -80, 226, 0, 226);
            c.bezierCurveTo(80, 226, 136, 204, 172, 154);
            c.bezierCurveTo(206, 110, 206, 60, 196, 6);
            oval(c, 0, 6, 196, 46, 0, Math.PI);
            c.closePath();
        };
        fill(context, gradient(context, 0, 40, 0, 226, "#3c2a86", "#33227a", "#2a1a60", "#50285a", "#a0503c"), belly);
        context.save();
        context.beginPath();
        belly(context);
        context.clip();
        // These strokes run along the outline and partly outside it; the clip keeps the inner
        // part, so the light seems to come round the edge. The lower end at 236 is already below
        // the belly.
        layer(context, { blur: 12 }, own => {
            for (const side of [-1, 1]) { // the fire's light climbs up its sides
                own.strokeStyle = gradient(own, 0, 30, 0, 226, alpha("#d87a50", 0.5), "#ff9a50", "#ffc060");
                own.lineWidth = 30;
                own.beginPath();
                own.moveTo(side * 204, 40);
                own.bezierCurveTo(side * 210, 110, side * 170, 190, side * 40, 236);
                own.stroke();
            }
            own.fillStyle = alpha("#ffa050", 0.65);
            own.beginPath();
            oval(own, 0, 232, 150, 26);
            own.fill();
        });
        layer(context, { blur: 9 }, own => { // a window's worth of evening on the left, and the rim's shadow
            own.strokeStyle = alpha("#a898ff", 0.55);
            own.lineWidth = 24;
            own.beginPath();
            own.moveTo(-142, 70);
            own.quadraticCurveTo(-148, 112, -122, 146);
            own.stroke();
            own.strokeStyle = alpha("#120830", 0.85);
            own.lineWidth = 20;
            own.beginPath();
            oval(own, 0, 14, 204, 48, 0, Math.PI);
            own.stroke();
        });
        // The clip must end before the rim is drawn: with half its width of 25 the rim reaches
        // 206.5 to the side, farther than the belly's 196 at that height.
        context.restore();
        // The near half of the rim lies before everything that swims.
        for (const [wide, shift, style] of [
            [25, 3, "#7a3c08"], [20, 1, gradient(context, -204, 0, 204, 0, "#a85c12", "#f0a02c", "#ffcf60", "#ffe490", "#ffc04a", "#f0a02c", "#a85c12")], [5, -3, alpha("#fff6cc", 0.8)]]) {
            context.strokeStyle = style;
            context.lineWidth = wide;
            context.beginPath();
            // Stops a little short of both ends, since the round caps set in drawn() add to the
            // length of the stroke.
            oval(context, 0, shift, 194, 44, 0.02, Math.PI - 0.02);
            context.stroke();
        }
    });
}

/**
 * Made once when the module loads and shared by all the flames.
 */
const FIRE = light({ from: [0, -0.8, 0.5], key: "#ffe08a", rim: "#fff0b0", low: "#fff0a0" });

/** Flames [x, height, lean] with their feet on the ground, the last one in front. */
async function flames(context, list) {
    // One picture serves for every flame of a list; size, lean and mirroring make them differ.
    const one = await stored("1f525", FIRE, { size: 128, rim: 0, low: 0.28, saturate: 1.08 });
    // The order of the list is the order of painting. The scale is the wanted height over the
    // height of the picture, and every second flame is mirrored so that neighbours don't look
    // alike.
    for (const [index, [x, high, lean]] of list.entries())
        put(context, one, x, 14, high / one.height, { turn: lean, mirror: index % 2 === 1 });
}

/**
 * Two logs whose tops lean towards each other: a positive turn is clockwise, which moves the top
 * of the left one about 9 to the right. Glowing changes only the colours of the cut ends.
 */
function logs(context, glowing) {
    for (const [x, turn] of [[-74, 0.24], [74, -0.24]]) {
        // Without save and restore the second log would be placed and turned from where the first
        // one stands.
        context.save();
        context.translate(x, -8);
        context.rotate(turn);
        fill(context, gradient(context, -17, 0, 17, 0, "#b06a44", "#7a4430", "#4a2430"), c => c.roundRect(-16, -38, 32, 68, 9));
        fill(context, glowing ? "#ffb060" : "#d89a68", c => oval(c, 0, -36, 16, 7));
        fill(context, glowing ? "#ff7a3c" : "#b0704a", c => oval(c, 0, -36, 9, 4));
        context.restore();
    }
}

/** Both as a small sign, with a cream edge: it stands among words, on dark ground. */
export function sign(soup, pot) {
    // Soup and pot share their zero, the middle of the opening, so both go in at 0, 0, the pot
    // last. With source-in the cream stays only where the picture has something, which turns it
    // into a silhouette.
    const whole = together([[soup, 0, 0], [pot, 0, 0]]), edge = over(whole, context => {
        context.globalCompositeOperation = "source-in";
        context.fillStyle = "#fff0c8";
        context.fillRect(-400, -200, 800, 600);
    });
    // Twenty-eight silhouettes stand in a ring of radius 15 under the picture and so form an edge
    // of that width. Neighbours are about 3.4 apart, close enough for the outline to look smooth.
    return together([...Array.from({ length: 28 }, (_, i) => [edge, Math.cos(i / 28 * Math.PI * 2) * 15, Math.sin(i / 28 * Math.PI * 2) * 15]), [whole, 0, 0]]);
}

/** What burns behind the pot, wide and tall. Zero is the ground below its middle. */
export const blaze = () => drawn(-230, -190, 230, 24, async context => {
    // The glow has to be there before the flames, or it would veil them. As the painter is async,
    // the caller gets a promise.
    glow(context, 0, -60, 226, "#ff9a40", 0.8, 0.75);
    await flames(context, [[-156, 178, -0.06], [156, 184, 0.06], [-52, 128, -0.05], [52, 128, 0.05], [-108, 140, -0.06], [108, 144, 0.06]]);
});

/** The small flames and the logs before it. */
export const embers = () => drawn(-130, -110, 130, 24, async context => {
    // The logs are painted before the flames are fetched, so the fire burns in front of them.
    logs(context, false);
    await flames(context, [[-50, 78, -0.06], [50, 82, 0.06], [0, 94, 0]]);
});

/** What is left of them when the evening is over. */
export const coals = () => drawn(-130, -110, 130, 24, context => {
    // Nothing is awaited here, so unlike the two fires above this gives its picture directly.
    glow(context, 0, 4, 120, "#ff8a3c", 0.75, 0.3);
    logs(context, true);
    const random = chance(6);
    for (let i = 0; i < 26; i++) {
        // The heap is higher in the middle: at x 0 a coal may lie anywhere from 12 up to -4, at x
        // 92 only from 12 to about 9.4.
        const x = random.range(-92, 92), size = random.range(7, 13), y = 12 - random() * 16 * (1 - Math.abs(x) / 110);
        fill(context, gradient(context, 0, y - size, 0, y + size, random.pick(["#5a3440", "#6e3c3c", "#ff9a48"]), "#2c1a34"), c => oval(c, x, y, size, size * 0.72));
        // Drawn apart from the colour, so a dark coal can glow as well as a bright one.
        if (random() < 0.5)
            glow(context, x, y, size * 1.2, "#ffb050", 0.8, 0.6);
    }
});

/** A guest with the fire's light on the side that looks to it. */
export const guest = (code, fire, own) => stored(code, fire, { rim: 1.4, low: 0.3, ...own });

/** Somebody has to: the penguin dries the ladle when all the others have gone. Zero is the foot. */
export function dryer({ closed = false, color = "#5440a0", pale = "#fbf6ff", beak = "#ff9a2e", cloth = "#ff5878", metal = "#c8c4ea" } = {}) {
    // Here y points up and z towards the viewer. The head is built as a Body of its own around its
    // own zero, handed complete to faced(), and only then set on the body at a height of 142.
    const body = new Body(), deep = darker(color, 0.24);
    // The three toes of a foot start from one heel and spread to 12, 21 and 30 from the middle;
    // the middle one reaches 4 farther forward.
    for (const side of [-1, 1])
        for (const toe of [-1, 0, 1])
            body.tube([[21 * side, 7, 14, 8], [(21 + toe * 9) * side, 5, 42 - Math.abs(toe) * 4, 6]], { color: lighter(beak, 0.1), to: beak, k: 3, steps: 1 });
    body.ball([0, 62, 0], [54, 60, 45], { color, to: deep, k: 8 });
    // Narrower than the body but moved forward, so it comes out only in front: its surface reaches
    // 51 there, the body's only 45.
    body.ball([0, 56, 15], [43, 50, 36], { color: pale, to: "#d8c8f4", k: 3 });
    // The ladle is as long as he is high.
    body.tube([[-66, 26, 50, 4.6], [-30, 54, 62, 4.6], [44, 96, 60, 4.6]], { color: lighter(metal, 0.3), to: metal, k: 0.8, steps: 3, wet: 0.9 });
    // The bowl is a ball hollowed by a smaller one that sits higher and nearer to the viewer, so
    // its dark inside can be seen.
    body.ball([62, 112, 58], [27, 24, 22], { color: lighter(metal, 0.35), to: darker(metal, 0.2), k: 1.5, wet: 0.9, angle: 0.5 }).cut([57, 124, 66], [21, 19, 20], { color: darker(metal, 0.32), angle: 0.5, k: 1.4 });
    body.ball([-68, 25, 50], [8, 8, 6], { color: metal, k: 1.5, wet: 0.9 });
    // Points are x, y, z and radius, with x mirrored by the side. The arms differ on purpose: one
    // hand ends at the lower part of the handle, the other up beside the bowl.
    for (const [side, ...arm] of [[-1, [46, 92, 2, 15], [64, 70, 26, 14], [46, 48, 56, 11], [34, 48, 68, 7]], [1, [46, 94, 2, 15], [72, 84, 22, 14], [74, 92, 54, 11], [66, 100, 74, 7]]])
        body.tube(arm.map(([x, y, z, r]) => [x * side, y, z, r]), { color: lighter(color, 0.07), to: color, k: 5 });
    // Six hanging strips, 7.4 apart and at least 11.2 thick, overlap into one striped cloth. The
    // sines give them uneven lengths and let the lower ends sway.
    for (let i = 0; i < 6; i++) { // the cloth, over his wing and half around the bowl
        const x = 50 + i * 7.4, long = 46 + 7 * Math.sin(i * 1.7), tone = i % 2 ? "#fff4f0" : cloth;
        body.tube([[x, 108 - Math.abs(i - 2.5) * 2, 76, 5.6], [x + 1, 90, 82, 6], [x + 3 * Math.sin(i * 2), 108 - long, 78, 6.6]], { color: lighter(tone, 0.12), to: tone, k: 2.6, steps: 3 });
    }
    const head = new Body();
    head.ball([0, 0, 0], [45, 41, 40], { color: lighter(color, 0.05), to: color, k: 10 });
    for (const side of [-1, 1])
        head.ball([14 * side, -5, 21], [21, 24, 25], { color: pale, to: "#e8dcfc", k: 2 });
    head.tube([[0, -8, 38, 11], [0, -11, 54, 4.5]], { color: lighter(beak, 0.16), to: beak, k: 2, steps: 1, wet: 0.5 });
    for (const side of [-1, 1]) {
        eye(head, [17 * side, 4, 41], 7.8, { white: "#2a1640", iris: "#2a1640", size: 0.9, lid: closed ? 1 : 0, skin: pale });
        head.paint([26 * side, -11, 34], [7, 4.6, 12], { color: "#ff8aa8", k: 3, share: 0.6 });
    }
    // The three feathers fan out, since the tip goes to 1.9 times x: -9.5, 5.7 and 19.
    for (const [x, y] of [[-5, 46], [3, 50], [10, 45]])
        head.tube([[x * 0.5, 36, 0, 6], [x, y, -2, 3.6], [x * 1.9, y + 6, -4, 1.2]], { color, k: 4 });
    faced(head, 0.22);
    return body.add(head, [-4, 142, 6]);
}
dryer.view = { pitch: 0.06 };

/** Bulbs on a string, from one mast to the next; `lit` of one colour each, or all dark. */
export const lights = lit => drawn(-8, -8, 648, 44, context => {
    // Five spans of 128 make 640, and the box adds 8 on either side. Only whether lit is truthy
    // counts.
    const colours = ["#ffb83c", "#ff7ab0", "#5ad8e8", "#7ae08a", "#ff8ad0"];
    for (let i = 0; i < 5; i++) {
        // A parabola for the hanging string: 2 at both masts and, with 17 of sag, 19 in the
        // middle.
        const at = share => [i * 128 + share * 128, 2 + 4 * 17 * share * (1 - share)];
        context.strokeStyle = lit ? "#8a78d8" : "#5a48a0";
        context.lineWidth = 2.5;
        context.beginPath();
        context.moveTo(...at(0));
        // The limit lies between 1 and 1.1 because adding 0.1 over and over isn't exact; the
        // string is sure to reach the next mast and not to pass it.
        for (let s = 0.1; s < 1.05; s += 0.1)
            context.lineTo(...at(s));
        context.stroke();
        for (let b = 0; b < 6; b++) {
            // Bulbs sit in the middle of each sixth, so none hangs on a mast and the spacing stays
            // even from span to span. The colours run on too: thirty bulbs use up the five colours
            // six times.
            const [x, y] = at((b + 0.5) / 6), colour = colours[(i * 6 + b) % 5];
            if (lit)
                glow(context, x, y + 9, 19, colour, 0.85);
            fill(context, lit ? gradient(context, 0, y, 0, y + 16, lighter(colour, 0.6), colour) : "#4a3a90", c => c.arc(x, y + 9, 7, 0, 7));
            fill(context, lit ? alpha("#ffffff", 0.8) : "#6a58b0", c => c.arc(x - 2, y + 6, 2, 0, 7));
            // The socket goes over the top of the bulb and the string, so it is painted last.
            fill(context, lit ? darker(colour, 0.5) : "#3a2a78", c => c.roundRect(x - 3, y - 1, 6, 5, 1.5));
        }
    }
});
