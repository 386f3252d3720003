// Whoever has a wish sits on a branch before the moon; what is reached hangs as a star on its thread.
import { alpha, chance, darker, glow, gradient, lighter, mix, over, put, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { Body, make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/** A full moon, soft as a lamp. */
function moon(radius = 212) {
    // With the default radius of 212 the sheet is 428 on a side, and the shift by 214 puts zero in
    // the middle of the disc with a margin of 2 around it. The same radius + 2 goes to thing at
    // the end, so the picture's zero is the moon's centre.
    const context = sheet(2 * radius + 4, 2 * radius + 4), random = chance(12);
    context.translate(radius + 2, radius + 2);
    const disc = new Path2D();
    disc.arc(0, 0, radius, 0, Math.PI * 2);
    // The small inner circle sits up and to the left, so the lightest colour lies there and the
    // shading grows towards the lower right. As the outer circle is 1.04 of the radius, the rim
    // falls just short of the last stop.
    const face = context.createRadialGradient(-radius * 0.3, -radius * 0.34, radius * 0.1, 0, 0, radius * 1.04);
    [[0, "#fffbe6"], [0.45, "#ffefc4"], [0.8, "#fbd38e"], [1, "#f0b468"]].forEach(([at, colour]) => face.addColorStop(at, colour));
    context.fillStyle = face;
    context.fill(disc);
    // The specks below are strewn over a square, and its corners lie outside the disc; the clip
    // cuts off what misses the moon. It lasts until the restore after them.
    context.save();
    context.clip(disc);
    // Seas first, wide and faint; then craters with a bright lower lip.
    for (const [x, y, r] of [[-96, 60, 84], [60, 96, 70], [108, -40, 64], [-40, -120, 58]])
        glow(context, x, y, r, "#e0a868", 0.3, 0.8);
    for (const [x, y, r] of [[-30, -162, 17], [146, -76, 22], [180, 22, 13], [-134, 64, 23], [-172, -40, 12], [118, 118, 26], [-84, 146, 14], [86, -150, 9], [-118, -100, 10], [30, 178, 11], [168, 78, 8]]) {
        const hollow = context.createRadialGradient(x - r * 0.2, y - r * 0.25, 0, x, y, r);
        [[0, alpha("#d99a58", 0.62)], [0.75, alpha("#e2aa68", 0.5)], [1, alpha("#e8b474", 0)]].forEach(([at, colour]) => hollow.addColorStop(at, colour));
        context.fillStyle = hollow;
        context.beginPath();
        context.arc(x, y, r, 0, Math.PI * 2);
        context.fill();
        context.strokeStyle = alpha("#fff8dc", 0.75);
        // Small craters keep a visible lip: a radius of 13 would give 1.17 and is raised to 1.2,
        // while a radius of 26 gives 2.34.
        context.lineWidth = Math.max(1.2, r * 0.09);
        context.beginPath();
        // Angles grow clockwise on a canvas, so 0.15 to 0.85 of a half turn runs through the
        // bottom.
        context.arc(x, y, r * 0.94, 0.15 * Math.PI, 0.85 * Math.PI);
        context.stroke();
    }
    for (let i = 0; i < 340; i++)
        glow(context, random.range(-radius, radius), random.range(-radius, radius), random.range(2, 7), random() < 0.5 ? "#fffbe8" : "#dca060", 0.13);
    context.restore();
    return thing(context.canvas, radius + 2, radius + 2);
}

/** A long bough with a fork and leaves; its zero is where one sits. */
function bough() {
    const bark = "#8a5548", body = new Body();
    // Points are x, y, z and thickness, with y upwards: from 19 at the left end down to 3 at the
    // right tip. The fourth point is the zero where one sits.
    body.tube([[-420, -10, 0, 19], [-260, 2, 0, 17], [-120, -3, 3, 15.5], [0, 0, 0, 14.5], [130, 3, 2, 13], [250, -2, 0, 9.5], [336, 6, 0, 3]], { color: lighter(bark, 0.08), to: bark, steps: 10 });
    // The fork begins inside the bough, where that is thicker than the 8 it starts with, so the
    // joint doesn't show. The twig on the left is set in the same way.
    body.tube([[176, 2, 0, 8], [236, 26, 4, 6], [290, 42, 4, 3], [322, 56, 2, 1.6]], { color: bark, k: 8, steps: 6 });
    body.tube([[-250, 2, 4, 7], [-284, 26, 8, 4.5], [-306, 40, 8, 2]], { color: bark, k: 8, steps: 5 });
    for (const [x, y] of [[-196, 6], [-40, 4], [92, 0]])
        body.ball([x, y, 13], [11, 6, 5], { color: darker(bark, 0.25), k: 5 });
    const random = chance(5);
    for (let i = 0; i < 74; i++) { // lines along the bark
        const x = random.range(-400, 280);
        body.paint([x, random.range(-13, 13), 12], [random.range(18, 46), 0.9, 12], { color: random() < 0.6 ? darker(bark, 0.4) : lighter(bark, 0.22), k: 1, share: 0.55 });
    }
    return body;
}
// Seen straight from the front, x and y of the bough are those of the picture. The leaf positions
// further down count on this; a tilted view would part them from their twigs.
bough.view = { pitch: 0, yaw: 0 };

function leaf({ color = "#4fc07a", long = 44 } = {}) {
    // The stem is at zero and the leaf runs along x, so a turn swings it around its stem. At the
    // default length of 44 it is thickest at about 24.
    const body = new Body().tube([[0, 0, 0, 1.6], [long * 0.22, 3, 0, 8], [long * 0.55, 5, 2, 11], [long * 0.85, 2, 1, 5.5], [long, -2, 0, 0.8]], { color: lighter(color, 0.16), to: color, flat: 3.4, axis: [0, 0.35, 1], steps: 6 });
    // The pale vein is a second thin tube laid a little further forward. tube gives back its body,
    // which is why the calls can be chained and returned.
    return body.tube([[0, 0, 3, 1], [long * 0.5, 4.5, 6, 0.9], [long * 0.94, 0, 3, 0.5]], { color: lighter(color, 0.5), k: 0.6, steps: 4 });
}
leaf.view = { pitch: 0, yaw: 0 };

/** A twisted cord that hangs down, wound four times around the bough. */
function cord(long) {
    const context = sheet(40, long + 46);
    context.translate(20, 34);
    context.lineCap = "round";
    // Each short slanted stroke is one strand of the twist. For a length of 128 they run from 12
    // to 131.6; the first ones vanish under the windings, which must therefore be painted later.
    for (let y = 12; y < long + 8; y += 5.2) {
        context.strokeStyle = gradient(context, -4, 0, 4, 0, "#fff0c0", "#e2ae62", "#a8703c");
        context.lineWidth = 4.6;
        context.beginPath();
        context.moveTo(-2.6, y + 2);
        context.lineTo(2.6, y - 1.4);
        context.stroke();
    }
    for (let i = 0; i < 5; i++) {
        context.strokeStyle = gradient(context, -11, 0, 11, 0, "#d8a058", "#fff0c4", "#f0c27c", "#9a6434");
        context.lineWidth = 7.6;
        context.beginPath();
        // The windings lie 8.2 apart, with their left ends from -19 down to 13.8, so that they
        // reach across the bough when zero is on its middle.
        context.moveTo(-9, -19 + i * 8.2);
        context.quadraticCurveTo(0, -15 + i * 8.2, 9, -20.5 + i * 8.2);
        context.stroke();
    }
    return thing(context.canvas, 20, 34);
}

/** A plump star with five round points. */
function star(radius, paint) {
    // The sheet leaves room for the outline: at radius 80 it reaches 100 each way, the tips lie at
    // 75.2, and the widest stroke used here adds 10.4.
    const context = sheet(2.5 * radius, 2.5 * radius), path = new Path2D();
    context.translate(1.25 * radius, 1.25 * radius);
    for (let i = 0; i < 10; i++) {
        // Ten corners, 36 degrees apart, starting straight up: even ones are tips, odd ones the
        // notches between them.
        const a = -Math.PI / 2 + i * Math.PI / 5, r = radius * (i % 2 ? 0.53 : 0.94);
        path[i ? "lineTo" : "moveTo"](Math.cos(a) * r, Math.sin(a) * r);
    }
    path.closePath();
    // Set before the painter is called, since the thick stroke with round joins is what makes the
    // points plump.
    context.lineJoin = "round";
    paint(context, path, radius);
    return thing(context.canvas, 1.25 * radius, 1.25 * radius);
}

function golden(context, path, r) {
    // Stroke and fill share one colour, so the star grows by half the stroke's width on each side.
    const draw = (colour, wide) => {
        context.fillStyle = context.strokeStyle = colour;
        context.lineWidth = wide;
        context.stroke(path);
        context.fill(path);
    };
    // The wider pass goes first. The second covers it except for a rim of 0.055 of the radius,
    // which is 4.4 at radius 80.
    draw(gradient(context, 0, -r, 0, r, "#ffe58a", "#f9ab2c", "#d8760c"), r * 0.26);
    draw(gradient(context, -r * 0.4, -r, r * 0.3, r, "#fff2a8", [0.34, "#ffdc5c"], [0.72, "#fcb338"], [1, "#f4921e"]), r * 0.15);
    // Facets meet in the middle, as on a star of glass.
    context.save();
    context.clip(path);
    for (let i = 0; i < 10; i++) {
        // The two factors swap from facet to facet because one edge ends on a tip and the next in
        // a notch. They must stay equal to those in star, or the facets leave the outline.
        const a = -Math.PI / 2 + i * Math.PI / 5, b = a + Math.PI / 5, [p, q] = i % 2 ? [0.53, 0.94] : [0.94, 0.53];
        // Brightest towards the upper left. The facet at -144 degrees gets 0.97 and so white at
        // 0.19; the one opposite, at 36 degrees, gets -0.97 and so orange at 0.15.
        const shade = Math.cos((a + b) / 2 + Math.PI * 0.72);
        context.fillStyle = shade > 0 ? alpha("#ffffff", shade * 0.2) : alpha("#e0700a", -shade * 0.16);
        context.beginPath();
        context.moveTo(0, 0);
        context.lineTo(Math.cos(a) * r * p, Math.sin(a) * r * p);
        context.lineTo(Math.cos(b) * r * q, Math.sin(b) * r * q);
        context.fill();
    }
    context.restore();
    context.strokeStyle = "#ffffff";
    context.lineCap = "round";
    context.lineWidth = r * 0.11;
    context.beginPath();
    context.moveTo(-r * 0.36, -r * 0.02);
    context.quadraticCurveTo(-r * 0.2, -r * 0.2, -r * 0.13, -r * 0.4);
    context.stroke();
}

function dark(context, path, r) {
    // As with the golden star, a wide pale pass under a narrower dark one leaves a thin rim, here
    // violet.
    for (const [colour, wide] of [["#7f66dc", 0.24], ["#150b3e", 0.13]]) {
        context.fillStyle = context.strokeStyle = colour;
        context.lineWidth = r * wide;
        context.stroke(path);
        context.fill(path);
    }
    context.fillStyle = gradient(context, 0, -r, 0, r, "#2a1a68", "#150b3e");
    context.fill(path);
}

export default async function (job) {
    const set = new Things("quests", job);
    await set.add("moon", moon());
    const night = light({ from: [-0.1, 0.85, 0.5], key: "#ffe6bc", sky: "#c8a8e8", ground: "#5a3a78", rim: "#ffdc9a", rimShare: 1.5, low: "#2a1a5a", lowShare: 0.4 });
    // Each row holds x, y, turn, size and colour. The places are the twig ends of the bough, where
    // y points up, hence the minus when they are handed on: a y of 40 becomes -40. Whoever moves a
    // twig must move its leaves too.
    const leaves = [[-304, 40, -2.55, 1.1, "#3fae72"], [-302, 40, -1.3, 1, "#5cc87e"], [-300, 38, 2.75, 0.86, "#46b878"], [-252, -10, 2.3, 0.95, "#4fbe78"], [-246, -10, 1.1, 0.78, "#3fa86c"],
        [316, 54, -1.5, 0.9, "#52c47c"], [320, 56, -0.35, 1.05, "#42b274"], [288, 40, -2.2, 0.7, "#5ccc82"], [330, 6, 0.35, 0.66, "#46b474"]]
        .map(([x, y, turn, big, color]) => [make(leaf, { color }, night, { size: 1 }), x, -y, big, { turn }]);
    const wood = make(bough, {}, night, { size: 1 });
    const shadow = over(wood, own => { // what the sitter's weight and the cords darken
        // Paints just where there is wood already, so the shade doesn't spill into the air around
        // the bough.
        own.globalCompositeOperation = "source-atop";
        glow(own, 0, -12, 70, "#3a1a3e", 0.5, 0.3);
    });
    // The cords come after the wood, so that their windings lie over the bark.
    await set.add("branch", together([[shadow, 0, 0], ...leaves, [cord(128), -194, 0], [cord(128), 194, 0]]));
    await set.add("star", star(80, golden));
    // Same radius and same path as the golden one, so either can take the other's place without a
    // shift.
    await set.add("star-dark", star(80, dark));
    await set.finish();
}
