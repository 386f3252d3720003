// The first cells, seen through a lens: five colours that also differ in outline, each with four faces.
import { alpha, darker, glow, gradient, layer, lighter, mix, sheet, SHARP, thing } from "./core.js";

/**
 * Half the side of a sheet. Drawings shift their zero by this much, so on the 120 by 120 canvas
 * anything farther than 60 from zero is cut off. The same number is then handed to thing as the
 * place of that zero.
 */
const ROOM = 60;

/** Distance of the rim from the middle at an angle (0 is to the right, growing downwards), and how deep and light the colour is. */
export const cells = {
    pink: { low: "#e03672", high: "#ff8ab4", rim: "#ff9dc2", under: "#a01d50", out: a => 35.5 + 3.8 * Math.cos(5 * (a - Math.PI / 2)) + 0.8 * Math.cos(10 * (a - Math.PI / 2)) },
    blue: { low: "#1673c4", high: "#62c6ff", rim: "#6cc8ff", under: "#0d4a8c", out: a => 34.4 + 1.6 * Math.sin(a) ** 2 + (Math.sin(a) < 0 ? 4.4 * Math.sin(a) ** 8 : -1 * Math.sin(a) ** 2) },
    violet: { low: "#6e45cc", high: "#a988fa", rim: "#b093fb", under: "#40258c", out: a => Math.min(43, 32.6 / (Math.abs(Math.cos(a)) ** 5 + Math.abs(Math.sin(a)) ** 5) ** 0.2) },
    yellow: { low: "#f29a1c", high: "#ffdf70", rim: "#ffdd70", under: "#a0540c", out: a => 34.8 + 4.0 * Math.cos(3 * (a - Math.PI / 2)) + 0.6 * Math.cos(6 * (a - Math.PI / 2)) },
    green: { low: "#23a04a", high: "#7fe68a", rim: "#7de58c", under: "#0f6a32", out: a => 34.8 + 1.7 * Math.cos(15 * a) },
};

/**
 * Only lays the path; the caller fills, strokes or clips it. It takes 180 steps of two degrees,
 * and the first lineTo on an empty path acts as a moveTo. grow is added to the distance from the
 * middle, so it moves the rim by that many units instead of scaling it. Pink straight down (a =
 * π/2) gives 35.5 + 3.8 + 0.8 = 40.1.
 */
function outline(context, { out }, grow = 0) {
    context.beginPath();
    for (let i = 0; i < 180; i++) {
        const a = i / 90 * Math.PI, r = out(a) + grow;
        context.lineTo(Math.cos(a) * r, Math.sin(a) * r);
    }
    context.closePath();
}

/**
 * Each face draws around zero and expects the body to be there already. The order of the keys is
 * also the order of moods.
 */
const faces = {
    awake(context) {
        for (const x of [-9.5, 9.5]) {
            context.fillStyle = INK;
            context.beginPath();
            // The sweep from 0 to 7 is more than a full turn (about 6.28), which canvas draws as a
            // closed ellipse. The other arcs here use the same shortcut.
            context.ellipse(x, 2, 3.9, 5, 0, 0, 7);
            context.fill();
            context.fillStyle = "#ffffff";
            context.beginPath();
            // The glint is shifted to the right in both eyes instead of being mirrored, so the two
            // look lit from one side.
            context.arc(x + 1.2, 0, 1.5, 0, 7);
            context.fill();
        }
        // The middle point is a control point that the curve does not reach: the mouth hangs down
        // to (9.6 + 15) / 2 = 12.3, not to 15.
        line(context, 2.6, [-5.6, 9.6, 0, 15, 5.6, 9.6]);
    },
    blink(context) {
        for (const x of [-9.5, 9.5])
            line(context, 2.8, [x - 4, 2.4, x, 4.4, x + 4, 2.4]);
        line(context, 2.6, [-5.6, 9.6, 0, 15, 5.6, 9.6]);
    },
    laugh(context) {
        for (const x of [-11, 11]) {
            // The control point lies above the ends, as y grows downwards, so these eyes arch up;
            // in asleep it lies below them and the lids sag.
            line(context, 3.2, [x - 5.4, 4.4, x, -4.6, x + 5.4, 4.4]);
            context.fillStyle = "rgba(255,90,130,0.62)";
            context.beginPath();
            context.ellipse(x * 1.66, 9, 4.6, 2.9, 0, 0, 7);
            context.fill();
        }
        context.fillStyle = "#7c1838";
        context.beginPath();
        context.moveTo(-5.6, 8.4);
        context.quadraticCurveTo(0, 10.2, 5.6, 8.4);
        context.quadraticCurveTo(4.4, 16.4, 0, 16.4);
        // The last curve ends where the first began, so the mouth is closed without closePath.
        context.quadraticCurveTo(-4.4, 16.4, -5.6, 8.4);
        context.fill();
    },
    asleep(context) {
        for (const x of [-11, 11])
            line(context, 3, [x - 6, 2, x, 8, x + 6, 2]);
        context.fillStyle = INK;
        context.beginPath();
        context.arc(0, 14, 3.3, 0, 7);
        context.fill();
    },
};
/**
 * Taken from the keys, so a face added above becomes a mood without a second list to keep in step.
 */
export const moods = Object.keys(faces);
/**
 * Declared after the faces that use it. That works because they read it only when they are called,
 * after the module has been evaluated.
 */
const INK = "#241436";

/**
 * One curve from start to end, bent towards the middle pair. It leaves its stroke colour, width
 * and round cap set on the context.
 */
function line(context, width, [x0, y0, x1, y1, x2, y2]) {
    context.strokeStyle = INK;
    context.lineWidth = width;
    context.lineCap = "round";
    context.beginPath();
    context.moveTo(x0, y0);
    context.quadraticCurveTo(x1, y1, x2, y2);
    context.stroke();
}

/** A cell with a face; its middle is zero. */
export function cell(name, mood) {
    // The name must be a key of cells and the mood a key of faces. The layers go from back to
    // front: shade, underside, body, inside, rim, glint, face.
    const own = cells[name], context = sheet(2 * ROOM, 2 * ROOM);
    context.translate(ROOM, ROOM);
    layer(context, { blur: 2.4, opacity: 0.42 }, shade => {
        shade.translate(0, 6.5);
        outline(shade, own, -0.5);
        shade.fillStyle = "#080420";
        shade.fill();
    });
    // The underside is the same outline 4.6 lower. The body then covers all but a strip at the
    // bottom, which reads as thickness. The restore keeps the shift away from the body.
    context.save();
    context.translate(0, 4.6);
    outline(context, own);
    context.fillStyle = own.under;
    context.fill();
    context.restore();

    outline(context, own);
    // The inner circle sits off the middle at (5, -4), so the light patch lies up and to the
    // right. Beyond the outer circle the low colour simply goes on.
    const body = context.createRadialGradient(5, -4, 4, 0, 2, 42);
    body.addColorStop(0, own.high);
    body.addColorStop(0.55, mix(own.high, own.low, 0.48));
    body.addColorStop(1, own.low);
    context.fillStyle = body;
    context.fill();
    context.save();
    // Clips to the outline laid before the body was filled; neither the fill nor save has cleared
    // that path. What follows may therefore spill over the rim.
    context.clip();
    // What it has drunk lies at the bottom.
    context.fillStyle = alpha(lighter(own.high, 0.2), 0.36);
    context.beginPath();
    context.ellipse(0, 36, 30, 15, 0, 0, 7);
    context.fill();
    for (const [x, y, r, share] of [[21, 20, 7.4, 0.34], [-23, 15, 4.2, 0.3], [20, -21, 4, 0.36], [27, -6, 2.4, 0.3], [-14, 27, 3, 0.26]]) {
        context.fillStyle = alpha(lighter(own.high, 0.25), share);
        context.beginPath();
        context.arc(x, y, r, 0, 7);
        context.fill();
    }
    // Clear down to y = 10, then darker towards 40. The rectangle covers the whole sheet and the
    // clip trims it to the cell.
    context.fillStyle = gradient(context, 0, 10, 0, 40, alpha(own.low, 0), alpha(darker(own.low, 0.2), 0.3));
    context.fillRect(-ROOM, -ROOM, 2 * ROOM, 2 * ROOM);
    context.restore();
    // The clip is gone by now, or it could cut into this stroke. The line is 2.6 wide and its path
    // lies 1.3 further in, so its outer edge falls about on the outline.
    outline(context, own, -1.3);
    context.strokeStyle = alpha(own.rim, 0.85);
    context.lineWidth = 2.6;
    context.stroke();
    context.save();
    context.translate(-13.5, -17.5);
    context.rotate(-0.6);
    context.fillStyle = gradient(context, 0, -7, 0, 7, "rgba(255,255,255,0.95)", "rgba(255,255,255,0.5)");
    context.beginPath();
    context.ellipse(0, 0, 9.6, 5.6, 0, 0, 7);
    context.fill();
    context.restore();
    // The face sits one lower than the body. Nothing is drawn after it, so the shift is not
    // undone.
    context.translate(0, 1);
    faces[mood](context);
    return thing(context.canvas, ROOM, ROOM, SHARP);
}

/** A block of ice with so many hits left: the fewer, the more it is cracked. */
export function ice(left) {
    const context = sheet(2 * ROOM, 2 * ROOM);
    context.translate(ROOM, ROOM);
    // Kept as a function because the cracks replace the current path; the block has to be laid
    // again before its edge is stroked.
    const block = () => {
        context.beginPath();
        context.roundRect(-41, -41, 82, 82, 17);
    };
    block();
    context.fillStyle = gradient(context, -30, -41, 30, 41, "rgba(214,242,255,0.8)", "rgba(134,202,246,0.56)", "rgba(176,222,252,0.72)");
    context.fill();
    context.save();
    context.clip();
    context.lineCap = context.lineJoin = "round";
    for (const [x, y, long, width] of [[-33, -12, 20, 5], [-31, 4, 26, 4], [-8, -36, 9, 3]]) {
        context.strokeStyle = "rgba(255,255,255,0.86)";
        context.lineWidth = width;
        context.beginPath();
        context.moveTo(x, y);
        context.lineTo(x + long * 0.72, y - long * 0.7);
        context.stroke();
    }
    // Three hits left show one crack, two show two, one shows three, and four or more show none.
    // Without Math.max, five left would give slice(0, -1), which keeps two cracks. They start at
    // 42, just outside the block's 41, so that the clip ends them at the edge.
    const cracks = [[9, -42, 4, -14, 20, 2, 8, 22], [42, -20, 20, 2, 40, 16], [-42, 22, -16, 12, -6, 30, -20, 42]].slice(0, Math.max(0, 4 - left));
    // The dark pass runs over all cracks first and the white pass second, so no shadow falls on a
    // white line where cracks meet.
    for (const [colour, width, off] of [["rgba(30,90,150,0.35)", 3, 1.4], ["rgba(255,255,255,0.95)", 2.4, 0]])
        for (const crack of cracks) {
            context.strokeStyle = colour;
            context.lineWidth = width;
            context.beginPath();
            for (let i = 0; i < crack.length; i += 2)
                context.lineTo(crack[i] + off, crack[i + 1] + off);
            context.stroke();
        }
    context.restore();
    block();
    context.strokeStyle = "rgba(240,250,255,0.95)";
    context.lineWidth = 3.4;
    context.stroke();
    return thing(context.canvas, ROOM, ROOM, SHARP);
}

/** A clam that keeps shut until it has been knocked at often enough. */
export function clam() {
    const context = sheet(2 * ROOM, 2 * ROOM);
    // The clam is drawn 3 lower, yet thing still gets ROOM as its zero, so it sits a little lower
    // than a cell does.
    context.translate(ROOM, ROOM + 3);
    const fan = (drop, grow) => {
        context.beginPath();
        context.moveTo(-9, 30 + drop);
        for (let i = 0; i <= 60; i++) {
            // The angle runs 0.13π past a half turn at either end, so the shell reaches below its
            // widest place. The sine's absolute value makes scallops up to 1.9 high along the rim.
            const a = Math.PI * (1.13 - 1.26 * i / 60), r = 39 + grow + 1.9 * Math.abs(Math.sin(i / 60 * Math.PI * 6.5));
            context.lineTo(-Math.cos(a) * -r, 4 + drop - Math.sin(a) * r * 0.92);
        }
        context.lineTo(9, 30 + drop);
        context.quadraticCurveTo(0, 35 + drop, -9, 30 + drop);
        context.closePath();
    };
    layer(context, { blur: 2.6, opacity: 0.45 }, shade => {
        shade.fillStyle = "#080420";
        shade.beginPath();
        shade.ellipse(0, 27, 30, 11, 0, 0, 7);
        shade.fill();
    });
    fan(5, 0);
    context.fillStyle = "#6a3a68";
    context.fill();
    fan(0, 0);
    const shell = context.createRadialGradient(0, 30, 4, 0, 26, 68);
    [[0, "#c87ca6"], [0.35, "#f3b6c6"], [0.6, "#ffdccf"], [0.8, "#f0a9b8"], [1, "#c97a9e"]].forEach(stop => shell.addColorStop(...stop));
    context.fillStyle = shell;
    context.fill();
    context.save();
    context.clip();
    // Seven ribs spread from the hinge, 0.38 apart in angle, a dark line and then a light one 3 to
    // its left. The middle one ends at y = 6 - 44 = -38, above the rim, and relies on the clip to
    // stop it.
    for (let i = -3; i <= 3; i++) {
        const a = i * 0.38;
        for (const [colour, width, off] of [["rgba(140,60,100,0.45)", 3.4, 0], ["rgba(255,255,255,0.5)", 2, -3]]) {
            context.strokeStyle = colour;
            context.lineWidth = width;
            context.beginPath();
            context.moveTo(off * 0.2, 30);
            context.quadraticCurveTo(Math.sin(a) * 22 + off, 2, Math.sin(a * 1.12) * 44 + off, 6 - Math.cos(a) * 44);
            context.stroke();
        }
    }
    context.restore();
    context.fillStyle = "rgba(255,255,255,0.7)";
    context.beginPath();
    context.ellipse(-17, -16, 8, 4, -0.7, 0, 7);
    context.fill();
    // The shut eyes and the mouth are the cells' own blink, drawn around the clam's shifted zero.
    faces.blink(context);
    return thing(context.canvas, ROOM, ROOM, SHARP);
}

/** A thing that shines by itself: what the player can set off. */
export function shining(what, colour) {
    // Twelve units are added on all sides as room for the light, and the zero moves with them: a
    // cell with its zero at 60 comes back with it at 72.
    const room = 12, context = sheet(what.width + 2 * room, what.height + 2 * room);
    context.translate(what.x + room, what.y + room);
    layer(context, { blur: 3.2, opacity: 0.95 }, light => {
        for (const [x, y] of [[-1.4, 0], [1.4, 0], [0, -1.4], [0, 1.4]])
            light.drawImage(what.canvas, x - what.x, y - what.y, what.width, what.height);
        // The four shifted copies make a slightly fatter silhouette. With source-in the fill
        // colours only what they cover, so it must come after them.
        light.globalCompositeOperation = "source-in";
        light.fillStyle = colour;
        light.fillRect(-200, -200, 400, 400);
    });
    glow(context, 0, 0, 40, colour, 0.2);
    context.drawImage(what.canvas, -what.x, -what.y, what.width, what.height);
    return thing(context.canvas, what.x + room, what.y + room, what.scale);
}
