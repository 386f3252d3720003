// What the two games of skill are painted with: soft inflated shapes, hills that repeat, fruit and coins in heaps.
import { alpha, canvas, chance, darker, glow, gradient, layer, lighter, put, sheet, thing } from "./core.js";
import { Body } from "./sculpt.js";

/** Strips repeat after so many units, and are one unit longer, so that no seam shows. */
export const PERIOD = 1080;

/** A sheet whose right end goes on where its left end begins. */
export function strip(height, paint, scale = 1.5) {
    // The sheet holds 1082 units while the pattern repeats after 1080, so its last two units show
    // the beginning again and strips laid 1080 apart overlap. This needs a painter that repeats
    // too, as hills() and around() do.
    const context = sheet(PERIOD + 2, height, scale);
    paint(context);
    return thing(context.canvas, 0, 0, scale);
}

/** Puts something on a strip; what reaches over one end comes in again at the other. */
export function around(context, what, x, y, size = 1, options = {}) {
    // A thing of half width 50 at x 1070 is put at -10, 1070 and 2150; the first copy brings in
    // the 40 units that went over the right end.
    for (const turn of [-PERIOD, 0, PERIOD])
        put(context, what, x + turn, y, size, options);
}

/** A line of hills that ends as high as it began. */
export function hills(seed, middle, high, parts = [1, 2, 3]) {
    // Each wave has a number of swings per period, a random start and a weight of one divided by
    // that number, so quick waves stay low. The entries of parts must be whole and above zero, or
    // the line's end doesn't meet its beginning.
    const random = chance(seed), waves = parts.map(times => [times, random.range(0, 7), 1 / times]), sum = waves.reduce((all, wave) => all + wave[2], 0);
    // Dividing by the sum of the weights, 1.833 for the default parts, keeps the line within
    // `high` of `middle`, however the waves add up.
    return x => middle - high * waves.reduce((all, [times, start, part]) => all + part * Math.sin(x / PERIOD * times * 2 * Math.PI + start), 0) / sum;
}

/**
 * Fills the ground below `line`, a function from x to y such as hills() returns. `top` and `foot`
 * are the colours of the gradient, not heights; `foot` is reached `depth` units below the highest
 * crest.
 */
export function land(context, line, bottom, top, foot, { rim = null, depth = 200 } = {}) {
    context.beginPath();
    context.moveTo(-4, bottom);
    // The outline runs from -4 to 1088, past both ends of a strip, so that its upright sides and
    // the ends of the blurred rim stay out of the picture.
    for (let x = -4; x <= PERIOD + 8; x += 4)
        context.lineTo(x, line(x));
    context.lineTo(PERIOD + 8, bottom);
    context.closePath();
    // Fifty samples, 21.6 units apart, find the smallest y, which is close to the highest crest.
    // The gradient starts there for the whole strip, so equal heights get equal tones.
    const start = Math.min(...Array.from({ length: 50 }, (_, i) => line(i * PERIOD / 50)));
    context.fillStyle = gradient(context, 0, start, 0, start + depth, top, foot);
    context.fill();
    if (!rim)
        return;
    context.save();
    // Clips to the ground that was just filled, so this has to come before the next beginPath().
    // Of the 5 units of the rim's stroke, the half above the line is cut away.
    context.clip();
    context.strokeStyle = alpha(rim, 0.55);
    context.lineWidth = 5;
    context.filter = "blur(2px)";
    // The line is traced anew without the corners, or the rim would run along the sides and the
    // bottom as well.
    context.beginPath();
    for (let x = -4; x <= PERIOD + 8; x += 4)
        context.lineTo(x, line(x));
    context.stroke();
    context.restore();
}

/** Thin long clouds, drawn as the wind would: straight, in pairs. */
export function wind(context, list, colour = "#ffffff", strength = 0.16) {
    context.fillStyle = alpha(colour, strength);
    for (const [x, y, long] of list)
        for (const turn of [-PERIOD, 0, PERIOD]) {
            // Each cloud needs a path of its own: in a shared one, every fill would paint the
            // earlier clouds again and make them denser.
            context.beginPath();
            context.roundRect(x + turn, y, long, 8, 4);
            context.fill();
        }
}

/** A flat shape that looks blown up: lit from above left, dark at its lower edges. */
export function puff(context, path, colour, { soft = 16, shine = 0.5, shade = 0.55, low = null } = {}) {
    // The shape is built on a canvas of its own, as large in pixels and with the same transform.
    // The shading below uses "source-atop", which on the target itself would also stain what was
    // painted there before.
    const own = canvas(context.canvas.width, context.canvas.height).getContext("2d"), move = context.getTransform();
    own.setTransform(move);
    own.fillStyle = colour;
    own.fill(path);
    // Lets a colour seep in from the edge: a sheet full of paint gets a hole in the form of the
    // path, moved by dx and dy, and is laid blurred over the shape. Paint shows on the side that
    // the hole has moved away from.
    const inside = (dx, dy, blur, paint, share) => {
        const edge = canvas(own.canvas.width, own.canvas.height).getContext("2d");
        edge.fillStyle = paint;
        edge.fillRect(0, 0, edge.canvas.width, edge.canvas.height);
        edge.globalCompositeOperation = "destination-out";
        edge.setTransform(move);
        edge.translate(dx, dy);
        edge.fill(path);
        own.save();
        own.resetTransform();
        own.globalCompositeOperation = "source-atop";
        own.globalAlpha = share;
        // A filter's blur is measured in pixels and ignores the transform, so units are multiplied
        // by the horizontal scale. In a turned context move.a shrinks with the cosine: 0.99 of the
        // scale for the legs in manger(), which lean by 0.14.
        own.filter = `blur(${blur * move.a}px)`;
        own.drawImage(edge.canvas, 0, 0);
        own.restore();
    };
    // With soft at 16 the first hole moves 8 left and 12.8 up, which darkens the lower right; the
    // second moves 5.6 right and 7.2 down, which lights the upper left. The last one stays in
    // place and gives a thin dark edge all round.
    inside(-soft * 0.5, -soft * 0.8, soft * 0.9, low ?? darker(colour, 0.45), shade);
    inside(soft * 0.35, soft * 0.45, soft * 0.5, lighter(colour, 0.65), shine);
    inside(0, 0, 2.5, darker(colour, 0.25), 0.45);
    context.save();
    context.resetTransform();
    context.drawImage(own.canvas, 0, 0);
    context.restore();
}

/** A long neck that looks to the left: 99 units thick, its head 182 long and 90 high. Its zero is the middle of the neck at the top of the head. */
export function neck({ color = "#4fd390", mouth = darker(color, 0.55), asleep = false } = {}) {
    // front() finds the depth of the surface at x, y and falls back on 40 where there is none. It
    // sees what has been built so far, so the tubes of neck and head must come before its first
    // use.
    const body = new Body(), random = chance(4), front = (x, y) => [x, y, body.skin(x, y) ?? 40];
    body.tube([[0, -1000, 0, 49.5], [0, -52, 0, 49.5]], { color, steps: 1 });
    body.tube([[-2, -47, 0, 47], [-88, -45, 0, 44.5]], { color: lighter(color, 0.05), to: color, k: 24, steps: 1 });
    body.paint([-44, -560, 20], [26, 470, 60], { color: lighter(color, 0.38), k: 22, share: 0.55 });
    // Fourteen spots from -130 down to -988. Each moves up or down by 12 at most, so neighbours
    // keep at least 42 units between their middles.
    for (let y = -130; y > -1000; y -= 66) {
        const [x, r] = [random.range(4, 32), random.range(8, 13)];
        body.paint([x, y + random.range(-12, 12), 44], [r, r * 1.25, 30], { color: darker(color, 0.34), k: 2, share: 0.65 });
    }
    body.paint(front(-54, -59), [11, 7, 14], { color: "#ff9aa0", k: 5, share: 0.75 });
    body.paint(front(-116, -28), [3, 4.6, 12], { color: mouth, k: 1 });
    const smile = [[-123, -55], [-112, -65], [-96, -69], [-80, -67], [-68, -58]].map(([x, y]) => [...front(x, y), 2.2]);
    body.stripe(smile, { color: mouth, k: 0.8 });
    // The two versions differ in the eye alone, and it takes no random numbers. So a closed eye
    // cut out with piece() fits over the open one.
    if (asleep)
        body.stripe([[-54, -31], [-49, -38], [-42, -40], [-35, -38], [-30, -31]].map(([x, y]) => [...front(x, y), 2.2]), { color: "#241a48", k: 0.8 });
    else
        body.eye([-42, -33, 40], 9, { white: "#fffaf2", look: -0.16 });
    return body;
}
neck.view = {};

/** A square piece of a thing around x, y, such as a closed eye to lay over the open one. */
export function piece(what, x, y, size) {
    const own = sheet(size, size, what.scale);
    // The source is given in pixels of the other canvas, the target in units. With what.x 150, x
    // -42, size 30 and scale 2, the cut starts at pixel (150 - 42 - 15) * 2 = 186. The piece's
    // zero is its middle, so it belongs at the same x, y from the zero of the whole.
    own.drawImage(what.canvas, ...[what.x + x - size / 2, what.y + y - size / 2, size, size].map(value => value * what.scale), 0, 0, size, size);
    return thing(own.canvas, size / 2, size / 2, what.scale);
}

function leaf(long, wide, colour) {
    const context = sheet(wide + 8, long + 8);
    context.translate(wide / 2 + 4, 4);
    const path = new Path2D();
    path.moveTo(0, 0);
    // The curves reach about 0.44 of `wide` to either side, so a leaf of 34 is some 30 across. It
    // hangs down from its stem, which is the zero.
    path.bezierCurveTo(wide * 0.62, long * 0.22, wide * 0.56, long * 0.68, 0, long);
    path.bezierCurveTo(-wide * 0.56, long * 0.68, -wide * 0.62, long * 0.22, 0, 0);
    context.fillStyle = gradient(context, 0, 0, 0, long, darker(colour, 0.42), colour, lighter(colour, 0.22));
    context.fill(path);
    context.save();
    context.clip(path);
    // The rectangle begins at the midrib, so the shade falls on the right half alone.
    context.fillStyle = alpha(darker(colour, 0.5), 0.22);
    context.fillRect(0, 0, wide, long);
    context.restore();
    context.strokeStyle = alpha(lighter(colour, 0.6), 0.6);
    context.lineWidth = 1.8;
    context.beginPath(); context.moveTo(0, long * 0.12); context.lineTo(0, long * 0.86); context.stroke();
    return thing(context.canvas, wide / 2 + 4, 4);
}

/** A vine that hangs down, `long` units of it. Its zero is the tip. */
export function vine(long = 1000) {
    const context = sheet(176, long + 10), random = chance(12), greens = ["#3f9a52", "#54b45c", "#6cc866", "#347f52"], leaves = greens.map(colour => leaf(78, 34, colour));
    context.translate(88, long);
    context.strokeStyle = "#5c4038";
    context.lineWidth = 9;
    context.beginPath(); context.moveTo(0, -long); context.lineTo(0, -50); context.stroke();
    // Five leaves every 30 units, the widest spread first and the nearly upright one last, on top.
    // A vine of 1000 has 31 such rows; they stop above -70 to leave room for the tuft at the tip.
    for (let y = -long; y < -70; y += 30)
        for (const [side, lean] of [[-1, 0.98], [1, 0.98], [-1, 0.5], [1, 0.5], [1, 0.06]])
            put(context, random.pick(leaves), side * 4, y + random.range(-6, 6), random.range(0.9, 1.14), { turn: -side * (lean + random.range(-0.1, 0.1)) });
    for (const [turn, size] of [[0.75, 0.95], [-0.75, 0.95], [0.36, 1], [-0.36, 1], [0, 1.05]])
        put(context, leaves[2], 0, -78, size * 0.92, { turn });
    return thing(context.canvas, 88, long);
}

/** A gold coin with a leaf on it. */
export function coin(size = 92) {
    const context = sheet(size + 6, size + 10), r = size / 2;
    context.translate(r + 3, r + 3);
    const disc = (y, radius, ...colours) => {
        context.fillStyle = gradient(context, -radius * 0.5, -radius, radius * 0.5, radius, ...colours);
        // An arc that ends at 7 goes beyond a full turn of 6.28, which a canvas draws as a closed
        // circle. The other round shapes here do the same.
        context.beginPath(); context.arc(0, y, radius, 0, 7); context.fill();
    };
    // From below upwards: the coin's thickness, 4 units lower; its face; a ring whose gradient
    // runs from dark to light, so that it looks sunk; and the inner face.
    disc(4, r, "#d07a18", "#a85a10");
    disc(0, r, "#ffe27a", "#f5a524");
    disc(0, r * 0.82, "#f0a020", "#ffd860");
    disc(0, r * 0.76, "#ffd45c", "#f8ae2c");
    context.strokeStyle = "#c47a14";
    context.fillStyle = alpha("#ffe79a", 0.55);
    context.lineWidth = size * 0.036;
    context.lineCap = context.lineJoin = "round";
    context.save();
    context.rotate(0.62);
    context.beginPath();
    context.moveTo(0, -r * 0.56);
    context.bezierCurveTo(r * 0.42, -r * 0.2, r * 0.3, r * 0.26, 0, r * 0.34);
    context.bezierCurveTo(-r * 0.3, r * 0.26, -r * 0.42, -r * 0.2, 0, -r * 0.56);
    context.fill(); context.stroke();
    context.beginPath();
    context.moveTo(0, -r * 0.34); context.lineTo(0, r * 0.58);
    for (const y of [-0.12, 0.08]) {
        context.moveTo(r * 0.19, r * (y - 0.13)); context.lineTo(0, r * y); context.lineTo(-r * 0.19, r * (y - 0.13));
    }
    context.stroke();
    context.restore();
    context.strokeStyle = alpha("#fffbe0", 0.9);
    context.lineWidth = size * 0.05;
    context.beginPath(); context.arc(0, 0, r * 0.9, -2.5, -1.75); context.stroke();
    return thing(context.canvas, r + 3, r + 3);
}

/** Things heaped up over an opening: `rows` of them, the highest first. Its zero is the middle of the opening. */
export function heap(what, { rows, wide, size, seed = 3, step = 33 }) {
    const height = rows * step + 110, context = sheet(wide + 120, height), random = chance(seed);
    context.translate(wide / 2 + 60, height - 50);
    // The top row is painted first, so that the lower rows lie in front of it.
    for (let row = rows - 1; row >= 0; row--) {
        // Rows get shorter towards the top. With 4 rows and wide 300, the lowest has a half width
        // of 132 and six things, the highest about 62 and three. The 0.5 keeps the top row from
        // shrinking to nothing before the 18 is taken off.
        const half = wide / 2 * (1 - (row / (rows + 0.5)) ** 1.5) ** 0.8 - 18, count = Math.max(1, Math.round(half * 2 / 50));
        for (let i = 0; i <= count; i++) {
            const x = count ? -half + 2 * half * i / count : 0, sag = (1 - (x / wide * 2) ** 2) * 12;
            put(context, what, x + random.range(-10, 10), -row * step + sag + random.range(-6, 6), size * random.range(0.92, 1.06), { turn: random.range(-0.6, 0.6) });
        }
    }
    return thing(context.canvas, wide / 2 + 60, height - 50);
}

/** Twigs laid round and round: the lower half of a nest, or of a basket. Its zero is the middle of the opening. */
export function bowl({ wide = 500, high = 118, open = 46, colours = ["#6b4430", "#8a5a3a", "#a8744a", "#c8935c"], front = true, seed = 8 }) {
    const context = sheet(wide + 40, high + open + 60), random = chance(seed), half = wide / 2;
    context.translate(half + 20, open + 24);
    context.lineCap = "round";
    // Both versions have the same size and zero. The back is the dark inside with twigs along its
    // far rim, so contents can be put between it and the front at one and the same place.
    if (!front) {
        context.fillStyle = "#3a2230";
        context.beginPath(); context.ellipse(0, 0, half - 6, open, 0, 0, 7); context.fill();
        for (let i = 0; i < 90; i++) {
            const a = Math.PI + random.range(0.02, Math.PI - 0.02), ring = random.range(0.95, 1.05);
            context.strokeStyle = random.pick(colours);
            context.lineWidth = random.range(3, 6);
            context.beginPath(); context.ellipse(0, 0, half * ring, open * ring, random.range(-0.02, 0.02), a - 0.16, a + 0.16); context.stroke();
        }
        return thing(context.canvas, half + 20, open + 24);
    }
    const body = new Path2D();
    // The outline follows the near rim from right to left and comes back along the bottom. The
    // opening itself stays free: in the middle, the defaults fill from 46 down to 132.
    body.ellipse(0, 0, half, open, 0, 0, Math.PI);
    body.bezierCurveTo(-half * 0.9, high * 0.9, -half * 0.45, high + 14, 0, high + 14);
    body.bezierCurveTo(half * 0.45, high + 14, half * 0.9, high * 0.9, half, 0);
    context.fillStyle = gradient(context, 0, 0, 0, high + 14, "#8a5a3a", "#4a2c30");
    context.fill(body);
    context.save();
    context.clip(body);
    for (let i = 0; i < 330; i++) {
        // Twigs lie on ellipses that narrow with depth: halfway down they reach 0.88 of the half
        // width, at the bottom 0.34. The limit of 0.05 keeps the root from a negative number.
        const depth = random(), y = depth * high, reach = half * Math.sqrt(Math.max(0.05, 1 - (depth * 0.94) ** 2)), a = random.range(0.06, Math.PI - 0.06), long = random.range(0.1, 0.3);
        context.strokeStyle = alpha(random.pick(colours), 0.9 - depth * 0.35);
        context.lineWidth = random.range(2.5, 5.5);
        context.beginPath(); context.ellipse(0, y, reach, open, random.range(-0.02, 0.02), a - long, a + long); context.stroke();
    }
    context.fillStyle = gradient(context, 0, 0, 0, high + 20, alpha("#2a1440", 0), alpha("#2a1440", 0.55));
    context.fillRect(-half, -open, wide, high + open + 40);
    context.restore();
    return thing(context.canvas, half + 20, open + 24);
}

/** A bird's or a beast's wind-up key, its shaft to the right. Its zero is where the shaft enters. */
export function key() {
    const context = sheet(210, 170);
    context.translate(196, 92);
    const shaft = new Path2D();
    shaft.roundRect(-108, -8, 112, 16, 5);
    puff(context, shaft, "#f0a830", { soft: 5 });
    const ring = new Path2D();
    ring.roundRect(-58, -15, 15, 30, 6);
    puff(context, ring, "#ffc84c", { soft: 5 });
    const bow = new Path2D();
    bow.moveTo(-100, 0);
    bow.bezierCurveTo(-106, -18, -104, -30, -100, -46);
    bow.bezierCurveTo(-96, -88, -176, -92, -172, -46);
    bow.bezierCurveTo(-170, -20, -150, -18, -142, 0);
    bow.bezierCurveTo(-150, 18, -170, 20, -172, 46);
    bow.bezierCurveTo(-176, 92, -96, 88, -100, 46);
    bow.bezierCurveTo(-104, 30, -106, 18, -100, 0);
    const holes = new Path2D(bow);
    context.strokeStyle = "#b8680e";
    context.lineWidth = 5;
    // Stroked before the bow is laid over it, so just the outer half of the line is left as an
    // edge.
    context.stroke(holes);
    puff(context, holes, "#ffbe3c", { soft: 12, shine: 0.8, low: "#c86a10" });
    for (const side of [-1, 1]) {
        context.fillStyle = "#b8680e";
        context.beginPath(); context.ellipse(-137, side * 46, 18, 21, 0, 0, 7); context.fill();
    }
    // Erases ovals 3 units smaller than the brown ones, down to nothing, so a brown edge stays and
    // the background shows through. This must be the last step, since the mode isn't set back.
    context.globalCompositeOperation = "destination-out";
    for (const side of [-1, 1]) {
        context.beginPath(); context.ellipse(-137, side * 46, 15, 18, 0, 0, 7); context.fill();
    }
    return thing(context.canvas, 196, 92);
}


/** A trough on four legs: what lies in it stands behind its front. Its zero is the middle of the opening. */
export function manger({ wide = 480, front = true, seed = 5 }) {
    const context = sheet(wide + 60, 200), random = chance(seed), half = wide / 2;
    context.translate(half + 30, 50);
    const board = (y, high, left, right, colour) => {
        const path = new Path2D();
        path.roundRect(-half + left, y, wide - left - right, high, 9);
        puff(context, path, colour, { soft: 8, shine: 0.3 });
        context.save();
        context.clip(path);
        for (let i = 0; i < 7; i++) {
            const line = y + random.range(4, high - 4), from = random.range(-half, half - 90);
            context.strokeStyle = alpha(darker(colour, 0.45), 0.4);
            context.lineWidth = 2;
            context.beginPath(); context.moveTo(from, line); context.quadraticCurveTo(from + 50, line + random.range(-5, 5), from + random.range(70, 150), line); context.stroke();
        }
        context.restore();
    };
    // The back is one board and the dark inside. The front has the same zero and paints its legs
    // first, so that its boards cover their upper ends.
    if (!front) {
        board(-30, 44, 22, 22, "#7a4c38");
        context.fillStyle = "#3a2230";
        context.fillRect(-half + 26, 0, wide - 52, 30);
        return thing(context.canvas, half + 30, 50);
    }
    for (const side of [-1, 1]) {
        context.save();
        context.translate(side * (half - 46), 0);
        // The minus sign turns the feet outwards on both sides.
        context.rotate(-side * 0.14);
        const leg = new Path2D();
        leg.roundRect(-15, -36, 30, 172, 9);
        puff(context, leg, "#8a5640", { soft: 8, shine: 0.3 });
        context.restore();
    }
    board(4, 42, 6, 6, "#b47a50");
    board(46, 42, 18, 18, "#a46c48");
    return thing(context.canvas, half + 30, 50);
}

/** A post with a golden ball. Its zero is its foot. */
export function post(high = 490) {
    const context = sheet(60, high + 20);
    context.translate(30, high + 10);
    const wood = new Path2D();
    wood.roundRect(-16, -high + 30, 32, high - 30, 9);
    context.fillStyle = gradient(context, -16, 0, 16, 0, "#6a3c30", "#b87850", "#a86c48", "#5c3430");
    context.fill(wood);
    context.fillStyle = "#b8680e";
    context.beginPath(); context.arc(0, -high + 22, 22, 0, 7); context.fill();
    context.fillStyle = "#ffd264";
    context.beginPath(); context.arc(0, -high + 22, 18.5, 0, 7); context.fill();
    context.strokeStyle = alpha("#ffffff", 0.85);
    context.lineWidth = 4;
    context.lineCap = "round";
    context.beginPath(); context.arc(0, -high + 22, 12, -2.8, -1.9); context.stroke();
    return thing(context.canvas, 30, high + 10);
}

/** A chequered cloth that hangs between two posts. Its zero is the upper left corner. */
export function cloth(wide = 598, high = 80, sag = 32, columns = 20) {
    // How far the upper edge hangs at x: nothing at both ends and `sag` in the middle. With the
    // defaults that is 24 at a quarter of the width and 32 at half.
    const context = sheet(wide + 8, high + sag + 14), line = x => sag * (1 - (x / wide * 2 - 1) ** 2);
    context.translate(4, 6);
    for (let row = 0; row < 3; row++)
        for (let i = 0; i < columns; i++) {
            // Squares reach half a unit into the next column and row, or fine gaps would show
            // between them.
            const left = i * wide / columns, right = (i + 1) * wide / columns + 0.5, top = row * high / 3, bottom = top + high / 3 + 0.5;
            context.fillStyle = (row + i) % 2 ? "#fff8e8" : "#3c2278";
            context.beginPath();
            context.moveTo(left, line(left) + top); context.lineTo(right, line(right) + top);
            context.lineTo(right, line(right) + bottom); context.lineTo(left, line(left) + bottom);
            context.fill();
        }
    // The folds may darken just the cloth. The mode has to go back to "source-over" before the
    // cord, half of which lies above the cloth's edge.
    context.globalCompositeOperation = "source-atop";
    for (let i = 0; i < 5; i++) {
        const x = (i + 0.6) * wide / 5;
        context.fillStyle = gradient(context, x - 60, 0, x + 60, 0, alpha("#1a1050", 0), alpha("#1a1050", 0.2), alpha("#1a1050", 0));
        context.fillRect(x - 60, -10, 120, high + sag + 20);
    }
    context.globalCompositeOperation = "source-over";
    for (const [colour, thick] of [["#b8680e", 7], ["#ffc64c", 4]]) {
        context.strokeStyle = colour;
        context.lineWidth = thick;
        context.beginPath();
        for (let x = 0; x <= wide; x += 6)
            context.lineTo(x, line(x));
        context.stroke();
    }
    return thing(context.canvas, 4, 6);
}
