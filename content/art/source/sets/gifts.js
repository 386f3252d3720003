// What flies by as a gift, and what may be in it: a wing of white feathers, boxes, chests and the egg with the spots.
import { alpha, gradient, over, put, sheet, thing, trim } from "../lib/core.js";
import { light } from "../lib/light.js";
import { Body, make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import { chest, lid, openBox, tied, warmNest } from "../lib/treasures.js";

/** One feather from its quill at zero along x, a blade with a round tip; `bend` lifts its end. */
function feather(context, length, width, bend) {
    // Canvas y grows downwards, so taking bend away lifts a point. The points at the quill have no
    // bend and those near the tip nearly all of it, which curves the blade instead of tilting it.
    const half = width / 2, shape = new Path2D();
    shape.moveTo(0, -half * 0.3);
    shape.bezierCurveTo(length * 0.3, -half * 1.1, length * 0.66, -half * 1.12 - bend * 0.3, length * 0.9, -half * 0.62 - bend * 0.8);
    shape.bezierCurveTo(length * 1.01, -half * 0.34 - bend, length * 1.03, half * 0.24 - bend, length * 0.94, half * 0.5 - bend * 0.86);
    shape.bezierCurveTo(length * 0.76, half * 1.16 - bend * 0.4, length * 0.34, half * 1.16, 0, half * 0.3);
    shape.closePath();
    context.save();
    // The shadow belongs to this one white fill. The restore after it drops the shadow settings,
    // or each shading layer would cast its own.
    context.shadowColor = alpha("#7a64c8", 0.75);
    context.shadowBlur = 8;
    context.shadowOffsetY = 4;
    context.fillStyle = "#ffffff";
    context.fill(shape);
    context.restore();
    context.save();
    // All shading is held inside the blade. The rectangles can therefore be far larger than the
    // feather, which they must be, as bend moves the tip out of its plain height.
    context.clip(shape);
    context.fillStyle = gradient(context, 0, -half, 0, half, [0, "#ffffff"], [0.6, "#ffffff"], [0.84, "#f3eeff"], [1, "#dcd1f8"]);
    context.fillRect(-4, -width * 2, length * 1.1, width * 4);
    context.fillStyle = gradient(context, 0, 0, length, 0, [0, alpha("#c4b4f0", 0.55)], [0.5, alpha("#e2d8fb", 0.16)], [0.72, alpha("#ffffff", 0)]);
    context.fillRect(-4, -width * 2, length * 1.1, width * 4);
    // The vane's fine lines run from the quill to the edge.
    context.lineWidth = 0.8;
    context.strokeStyle = alpha("#a893e0", 0.07);
    for (let x = length * 0.5; x < length * 0.98; x += 7) {
        // The lines follow the bend with the square of the way along: with a bend of 12 a line at
        // half the length is lifted by 3.
        const up = -bend * (x / length) ** 2;
        context.beginPath();
        context.moveTo(x, up);
        context.quadraticCurveTo(x + half * 0.5, up + half * 0.3, x + half * 0.8, up + half * 1.1);
        context.stroke();
    }
    context.restore();
}

/** The right wing, spread; its zero is the shoulder. Rows from the long ones behind to the down before them. */
function wing() {
    const context = sheet(300, 300);
    context.translate(60, 210);
    // Each row gives count, length, width, first and last angle in degrees, and the share by which
    // the last feather is shorter. The long row is drawn first, so the shorter ones lie over it.
    for (const [count, length, width, from, to, shorter] of [[8, 186, 45, 88, -32, 0.34], [7, 128, 39, 82, -34, 0.3], [5, 80, 32, 76, -36, 0.2]])
        for (let i = count - 1; i >= 0; i--) {
            // Share runs from 0 at the first angle to 1 at the last. A row needs at least two
            // feathers, since a single one would divide zero by zero. Counting down puts feather 0
            // on top of its row.
            const share = i / (count - 1);
            context.save();
            // A positive canvas turn goes clockwise, hence the minus: 88 points almost straight up
            // and -32 points below the horizontal.
            context.rotate(-(from + (to - from) * share) * Math.PI / 180);
            // In the long row the last feather is 186 × 0.66, about 123, and 36 wide. The first is
            // cut to 0.93, about 173, so that its neighbour with about 182 forms the tip of the
            // wing.
            feather(context, length * (1 - shorter * share ** 1.4) * (i === 0 ? 0.93 : 1), width * (1 - 0.2 * share), 12 * (1 - share * 0.6) * length / 186);
            context.restore();
        }
    const spread = thing(context.canvas, 60, 210);
    return over(spread, own => {
        // The wing is put once more behind itself only for the filter's two shadows, a thin violet
        // outline and a soft drop. The added edge of 14 gives them room.
        own.globalCompositeOperation = "destination-over";
        own.filter = "drop-shadow(0 0 1.5px rgba(126, 106, 200, 0.9)) drop-shadow(0 4px 6px rgba(60, 40, 130, 0.34))";
        put(own, spread, 0, 0);
    }, { grow: 14 });
}

/** Green, with darker spots all around; zero is its middle. */
function egg() {
    // Two half ellipses of the same width meet at y 0, one 118 high and one 92. The radius of each
    // ball is worked out so that it touches them: at y 63 it is 55, which ends exactly at 118, and
    // at -22 it is 70, which ends at -92. Centres much further out would no longer touch the
    // curve, and the root would in the end have no value.
    const wide = 80, high = y => y > 0 ? 118 : 92, body = new Body();
    // Balls that touch its curve from within.
    body.tube([-22, -12, 0, 16, 32, 46, 56, 63].map(y => [0, y, 0, wide * Math.sqrt(1 - y * y / (high(y) ** 2 - wide ** 2))]), { color: "#7ed040", to: "#c4f268", steps: 1, wet: 0.75 });
    for (const [x, y, size] of [[-32, 62, 17], [24, 84, 12], [44, 34, 21], [-6, 14, 26], [-60, 12, 15], [-42, -36, 22], [22, -40, 18], [64, -16, 12], [54, -58, 15], [-8, -78, 14], [-10, 104, 9], [8, 56, 8], [24, -6, 7]]) {
        // The depth is solved from the egg's surface, so a spot sits on the side of positive z: at
        // 44, 34 it is about 63. The lower limit of 0.04 keeps the root real for a spot placed
        // outside the outline, which would get a depth of 16.
        const z = wide * Math.sqrt(Math.max(0.04, 1 - (x / wide) ** 2 - (y / high(y)) ** 2));
        body.paint([x, y, z], [size, size * 1.06, size], { color: "#24a04e", to: "#127a44", k: 1.5, wet: 0.7 });
    }
    return body;
}

/** With a clear edge, which stays smooth when the picture is turned. */
const airy = what => over(trim(what), () => { }, { grow: 2 });

/** Narrower towards its foot, from the rim's lower edge on. */
function tapered(box, rim, by) {
    // The rim is measured from the box's zero, so adding box.y and multiplying by scale turns it
    // into a pixel row. Rows above it are copied unchanged.
    const { canvas: source, scale } = box, own = sheet(box.width, box.height, scale), from = Math.round((box.y + rim) * scale);
    // From here on the work is in whole pixels of the canvas, so any scale set on the new sheet
    // must go.
    own.resetTransform();
    own.drawImage(source, 0, 0, source.width, from, 0, 0, source.width, from);
    for (let y = from; y < source.height; y++) {
        // Each pixel row is drawn a little narrower than the last, down to nearly 0.915 of the
        // width for a share of 0.085. It shrinks about the middle of the sheet, so the box's zero
        // should lie there too, or the foot drifts sideways.
        const wide = source.width * (1 - by * (y - from) / (source.height - from));
        own.drawImage(source, 0, y, source.width, 1, (source.width - wide) / 2, y, wide, 1);
    }
    return thing(own.canvas, box.x, box.y, scale);
}

/** The window's box: light in its mouth, shade under its rim, and paper with dots. */
function shine(box) {
    return over(box, own => {
        own.globalCompositeOperation = "source-atop";
        // Odd rows are moved by 28, half the step of 56, which sets the dots in a staggered
        // pattern. Each dot is mirrored to the other side, and the middle between -104 and 104
        // stays free.
        for (let row = 0; row < 8; row++)
            for (let x = 104 + row % 2 * 28; x < 282; x += 56)
                for (const side of [-1, 1]) {
                    own.fillStyle = alpha("#fff2c0", 0.3);
                    own.beginPath(); own.arc(x * side, -262 + row * 38, 8, 0, 7); own.fill();
                }
        own.fillStyle = gradient(own, 0, -288, 0, -236, alpha("#8a3a10", 0.6), alpha("#8a3a10", 0));
        own.fillRect(-284, -286, 568, 60);
        // Unlike source-atop, this mode also leaves colour where the sheet is empty. That is why
        // the box has to cut the result at the end.
        own.globalCompositeOperation = "soft-light";
        own.fillStyle = gradient(own, -310, 0, 310, 0, [0, alpha("#a03c00", 0.5)], [0.2, alpha("#ffffff", 0.5)], [0.4, alpha("#ffffff", 0.2)], [0.6, alpha("#ffffff", 0.2)], [0.72, alpha("#ffffff", 0.6)], [1, alpha("#a03c00", 0.55)]);
        own.fillRect(-312, -380, 624, 400);
        own.globalCompositeOperation = "source-atop";
        own.fillStyle = gradient(own, 0, -374, 0, -344, alpha("#ffffff", 0.95), alpha("#fff0b0", 0.9));
        own.fillRect(-287, -370, 574, 21);
        own.globalCompositeOperation = "destination-in"; // the light stays on the box
        put(own, box, 0, 0);
    });
}

export default async function (job) {
    const set = new Things("gifts", job);
    await set.add("wing", wing());
    const lamp = light({ from: [-0.4, 0.75, 0.55], key: "#fff8e0", sky: "#e0f0ff", ground: "#5a8a60", rim: "#fffbd0", rimShare: 1.5, low: "#145a50", lowShare: 0.22 });
    await set.add("spotted-egg", airy(make(egg, {}, lamp, {})), { whole: true });
    const warm = light({ from: [-0.4, 0.75, 0.55], key: "#fff4e0", sky: "#d8ccff", ground: "#8a6ab0", rim: "#fff0c8", rimShare: 1.4, low: "#4a2a86", lowShare: 0.18 });
    // The numbers differ because the plans come out at different sizes; high is an option of the
    // tied boxes alone.
    for (const [name, plan, own, size] of [["small-box", tied, { color: "#d09a62", ribbon: "#e8365c", high: 88 }, 1], ["big-box", tied, { color: "#3a8cf0", ribbon: "#ffc83a", high: 116 }, 1], ["golden-box", tied, { color: "#ffc22e", ribbon: "#a83ae0", high: 104 }, 1],
        ["nest", warmNest, {}, 1.1], ["treasure-chest", chest, {}, 0.62], ["memory-box", chest, { wood: "#3f6ad8", gold: "#dfe6ff" }, 0.62]])
        await set.add(name, airy(make(plan, own, warm, { size })), { whole: true });
    // The keys after the spread replace those of the warm light, and the rest is carried over.
    const day = light({ ...warm, key: "#fffaf0", sky: "#fff4e0", ground: "#e0a050", low: "#d8741a", lowShare: 0.1 });
    // The order matters: shine uses the measures of the straight box, and the taper afterwards
    // narrows dots and shading together with the walls. It starts at -285, above the first row of
    // dots at -262.
    await set.add("open-box", tapered(shine(make(openBox, { color: "#ffaa34" }, day, {})), -285, 0.085));
    await set.add("lid", airy(make(lid, { color: "#ffae38" }, day, {})), { whole: true });
    await set.finish();
}
