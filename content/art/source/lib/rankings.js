// Blocks cut out of the ground, on which the best stand, and what belongs into a soup seen from above.
import { alpha, chance, gradient, layer, put, sheet, thing, waves } from "./core.js";
import { stored } from "./stored.js";

/**
 * Each colour goes with the depth its band reaches, as a share of the block's height. The shares
 * have to rise, because `block` paints from the last to the first; the last one is above 1, so the
 * lowest band runs on past the block's lower edge.
 */
const BANDS = [["#f0c078", 0.13], ["#d07c4c", 0.3], ["#a85468", 0.5], ["#7c4c8c", 0.74], ["#4c4496", 1.05]];

/** A block `wide` and `high`, grass on top; zero is the middle of its lower edge. Who dug it out has left a few things in it. */
export async function block(wide, high, seed, light, finds) {
    const context = sheet(wide + 16, high + 8), left = 8, random = chance(seed);
    context.beginPath();
    // The shape runs on to high + 30, past the sheet's end at high + 8, so its lower corners are
    // cut away and the block stands on a straight edge.
    context.roundRect(left, 10, wide, high + 20, 10);
    context.save();
    context.clip();
    // Every band is filled from the very top down to its own edge, so the deepest has to come
    // first; the other way round it would cover all the others.
    for (let i = BANDS.length - 1; i >= 0; i--) {
        const [colour, until] = BANDS[i], wave = waves(seed * 7 + i, 2), edge = x => 10 + high * until + 7 * wave(x / 40);
        context.beginPath();
        context.moveTo(0, 0);
        context.lineTo(0, edge(0));
        for (let x = 0; x <= wide + 16; x += 4)
            context.lineTo(x, edge(x));
        context.lineTo(wide + 16, 0);
        context.fillStyle = gradient(context, 0, 0, 0, 10 + high * until, colour, colour);
        context.fill();
        context.strokeStyle = alpha("#ffe4c0", 0.4);
        context.lineWidth = 2.5;
        context.stroke();
    }
    for (let i = 0; i < wide * high / 1500; i++) {
        const [x, y, r] = [random.range(left + 6, left + wide - 6), random.range(40, high), random.range(3, 8)];
        context.fillStyle = random() < 0.5 ? alpha("#fff0d8", 0.16) : alpha("#2a1450", 0.16);
        context.beginPath();
        context.ellipse(x, y, r * 1.5, r * 0.7, 0, 0, 7);
        context.fill();
    }
    // Places are shares of the block, and the clip still holds, so a find near the side is cut off
    // there. Awaiting one after another keeps the order of the list: later finds lie over earlier
    // ones.
    for (const [code, x, y, size, turn] of finds)
        put(context, await stored(code, light, { size, stands: false, saturate: 0.25, tint: "#cbb6d8", share: 0.35 }), left + wide * x, high * y, 1, { turn, opacity: 0.6 });
    // Round to the left and right, like a column.
    context.fillStyle = gradient(context, left, 0, left + wide, 0, [0, alpha("#1a0c40", 0.42)], [0.09, alpha("#1a0c40", 0)], [0.2, alpha("#fff4e0", 0.1)], [0.72, alpha("#1a0c40", 0)], [1, alpha("#1a0c40", 0.5)]);
    context.fillRect(0, 0, wide + 16, high + 20);
    // The clip has to go before the grass, which spans the whole sheet and hangs over the block by
    // 8 on either side.
    context.restore();
    grass(context, wide + 16, random);
    return thing(context.canvas, wide / 2 + 8, high + 8);
}

function grass(context, wide, random) {
    const drops = [];
    for (let x = 0; x < wide;) {
        const step = random.range(14, 24);
        drops.push([Math.min(wide, x + step), random.range(22, 34)]);
        x += step;
    }
    const path = own => {
        own.beginPath();
        own.moveTo(0, 12);
        own.quadraticCurveTo(0, 2, 12, 2);
        own.lineTo(wide - 12, 2);
        own.quadraticCurveTo(wide, 2, wide, 12);
        own.lineTo(wide, 18);
        let right = wide;
        // The outline comes back from right to left. The last drop ends at `wide`, where the pen
        // already is, so it is left out.
        for (const [x, deep] of drops.slice(0, -1).reverse()) {
            // A curve's middle lies halfway between its level ends at 18 and its control point, so
            // this control makes it hang exactly to `deep`: for 30 it is 42, and (18 + 42) / 2 =
            // 30.
            own.quadraticCurveTo((x + right) / 2, 2 * deep - 18, x, 18);
            right = x;
        }
        own.quadraticCurveTo(right / 2, 44, 0, 18);
        own.closePath();
    };
    layer(context, { blur: 3, opacity: 0.5 }, own => {
        own.translate(0, 5);
        path(own);
        own.fillStyle = "#3a1840";
        own.fill();
    });
    path(context);
    context.fillStyle = gradient(context, 0, 0, 0, 34, "#86e07c", "#4cb866", "#2f9a62");
    context.fill();
    context.fillStyle = alpha("#e8ffc8", 0.5);
    context.beginPath();
    context.roundRect(8, 4, wide - 16, 5, 3);
    context.fill();
}

/** Whoever has helped most wears it; zero is the middle of its brim. */
export function hat() {
    const context = sheet(124, 112);
    context.lineJoin = "round";
    const outline = own => {
        own.beginPath();
        own.moveTo(34, 98);
        own.lineTo(30, 62);
        own.bezierCurveTo(2, 60, 2, 24, 32, 24);
        own.bezierCurveTo(40, 2, 82, 2, 92, 24);
        own.bezierCurveTo(122, 24, 122, 60, 94, 62);
        own.lineTo(90, 98);
        own.quadraticCurveTo(62, 106, 34, 98);
        own.closePath();
    };
    outline(context);
    // Stroked before it is filled: the fill covers the inner half, and 3.5 of the 7 remain as a
    // contour.
    context.lineWidth = 7;
    context.strokeStyle = "#4a2050";
    context.stroke();
    context.fillStyle = gradient(context, 0, 10, 0, 100, "#ffffff", "#ffffff", "#e0d4f4");
    context.fill();
    context.save();
    outline(context);
    context.clip();
    context.fillStyle = "#d0c0ee";
    context.beginPath();
    context.moveTo(30, 80);
    context.quadraticCurveTo(62, 90, 94, 80);
    context.lineTo(94, 110);
    context.lineTo(30, 110);
    context.fill();
    context.strokeStyle = "#c4b4e4";
    context.lineWidth = 3;
    context.lineCap = "round";
    for (const x of [50, 74]) {
        context.beginPath();
        context.moveTo(x, 44);
        context.lineTo(x + (x < 60 ? 2 : -2), 70);
        context.stroke();
    }
    context.restore();
    return thing(context.canvas, 62, 100);
}

/** Something that swims; the lower half is under. Zero is the middle of its waterline. */
export async function swimming(code, light, turn) {
    const what = await stored(code, light, { size: 74, stands: false }), context = sheet(110, 80);
    context.save();
    context.beginPath();
    // Both shapes add up to one clip: all above the waterline at 50, and in the middle a bulge
    // down to 58, so the body ends in a curve rather than a straight cut.
    context.rect(0, 0, 110, 50);
    context.ellipse(55, 50, 36, 8, 0, 0, 7);
    context.clip();
    put(context, what, 55, 44, 1, { turn });
    context.restore();
    context.strokeStyle = alpha("#fff0c8", 0.5);
    context.lineWidth = 2.5;
    context.beginPath();
    // From 0.2 to 2.9 is the lower half of the ellipse, as y points down: the ring lies in front
    // of the swimmer.
    context.ellipse(55, 52, 42, 10, 0, 0.2, 2.9);
    context.stroke();
    return thing(context.canvas, 55, 50);
}
