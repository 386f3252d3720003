// What waits on the day of the return: a wicker basket, full of bolts, that floats before the shore.
import { alpha, high, load, over, put, sheet, thing, together, trim } from "../lib/core.js";
import { light } from "../lib/light.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import { basket, HIGH, PITCH, wide } from "../lib/wicker.js";

/** In the water up to a height: what is below shows through it, and rings lie around. */
function afloat(basket, size, depth = 40) {
    // Heights on the basket shrink by the cosine of the pitch, and a level circle becomes an
    // ellipse, flattened by the sine. Up is negative, so y is the water line; rx is the basket's
    // half width there and 3 more.
    const y = -depth * Math.cos(PITCH) * size, rx = (wide(depth) + 3) * size, ry = rx * Math.sin(PITCH);
    const wet = over(basket, own => {
        own.beginPath();
        own.moveTo(-rx - 20, y);
        own.lineTo(-rx, y);
        // Anticlockwise from pi to zero runs through the lower half, the side nearer to us. So the
        // clip holds what lies below the near edge of the water, and the basket above it stays
        // dry.
        own.ellipse(0, y, rx, ry, 0, Math.PI, 0, true);
        own.lineTo(rx + 20, y);
        own.lineTo(rx + 20, 60); own.lineTo(-rx - 20, 60);
        own.closePath();
        own.clip();
        own.globalCompositeOperation = "source-atop";
        own.fillStyle = alpha("#2f8fc0", 0.5);
        own.fillRect(-200, -200, 400, 400);
        // Now only the alpha counts, not the black: it takes away 30 percent at the water line and
        // 95 percent lower down, so the background shows through the part under water.
        own.globalCompositeOperation = "destination-out";
        const deep = own.createLinearGradient(0, y, 0, 24 * size);
        [[0, 0.3], [0.5, 0.6], [1, 0.95]].forEach(([at, share]) => deep.addColorStop(at, alpha("#000000", share)));
        own.fillStyle = deep;
        own.fillRect(-200, y, 400, 300);
    });
    const own = sheet(460, 120);
    own.translate(230, 60);
    const ring = (reach, width, share, from, to) => {
        own.strokeStyle = alpha("#ffffff", share);
        own.lineWidth = width; own.lineCap = "round";
        own.beginPath(); own.ellipse(0, 0, rx * reach, ry * reach, 0, from, to); own.stroke();
    };
    // Both calls paint on the same sheet, so each result is copied out; without that, the second
    // call would wipe the rings that the first one handed back.
    const behind = (paint) => { own.clearRect(-230, -60, 460, 120); paint(); const copy = sheet(460, 120); copy.drawImage(own.canvas, 0, 0, 460, 120); return thing(copy.canvas, 230, 60); };
    // Angles from pi to two pi are the far half, which the basket must cover; the near half comes
    // in `front`.
    const back = behind(() => { ring(1.06, 4, 0.5, Math.PI, Math.PI * 2); ring(1.34, 3, 0.34, Math.PI * 1.06, Math.PI * 1.9); ring(1.66, 2.5, 0.2, Math.PI * 1.2, Math.PI * 1.7); });
    const front = behind(() => { own.filter = "blur(0.6px)"; ring(1.03, 5, 0.92, -0.06, Math.PI + 0.06); own.filter = "none"; ring(1.34, 3.4, 0.5, 0.1, Math.PI * 0.94); ring(1.68, 2.6, 0.28, 0.3, Math.PI * 0.8); });
    return together([[back, 0, y], [wet, 0, 0], [front, 0, y]]);
}

/** The bolt that the player knows from everywhere else. */
async function jule() {
    const own = sheet(200, 200);
    own.drawImage(await load("/art/things/rewards/bolt.webp"), 0, 0, 200, 200);
    return high(trim(thing(own.canvas, 100, 100)), 90);
}

export default async function (job) {
    const set = new Things("return", job);
    const day = light({ from: [-0.4, 0.72, 0.62], key: "#fff2dc", sky: "#d8c8ff", ground: "#a87a68", rim: "#fff0c0", rimShare: 2, low: "#5a3a6a", lowShare: 0.26 });
    // afloat needs the same size as make, or the water line would not fit the basket.
    const size = 1.02, empty = make(basket, {}, day, { size });
    const one = await jule();
    await set.add("basket", afloat(empty, size));

    // The heap: from the back to the front, the basket's own front before all of them.
    const glowing = over(one, own => {
        own.globalCompositeOperation = "destination-over";
        own.filter = "drop-shadow(0 0 1.5px #7a2c2a) drop-shadow(0 0 1px #7a2c2a) drop-shadow(0 2px 4px rgba(90, 30, 50, 0.8))";
        put(own, one, 0, 0);
    }, { grow: 8 });
    const top = (HIGH * Math.cos(PITCH)) * size, ring = wide(HIGH) * size, deep = ring * Math.sin(PITCH);
    const heap = [];
    // Where each bolt lies: x, height above the middle of the rim, turn and size. A height of 78
    // ends up 78 * 0.82 - 2, about 62, above the rim, and -8 about 8.6 below it.
    for (const [x, y, turn, big] of [[-34, 62, -0.2, 0.9], [30, 66, 0.34, 0.9], [0, 78, 0.06, 0.92], [-62, 34, -0.62, 0.94], [60, 36, 0.7, 0.94], [-20, 40, -0.3, 1.02], [24, 38, 0.46, 1], [-72, 8, -0.95, 0.9], [74, 8, 1, 0.9],
        [-46, 14, -0.34, 1.06], [48, 14, 0.5, 1.04], [2, 16, 0.12, 1.1], [-24, -8, -0.5, 0.95], [28, -8, 0.62, 0.95], [-66, -12, -0.8, 0.8], [66, -12, 0.9, 0.8]])
        heap.push([glowing, x, -top - y * 0.82 + 2, big, { turn }]);
    // What is left is the wall below the near edge of the rim: the box takes away all above the
    // rim's middle, the half ellipse the opening. Laid over the heap, it makes the lower bolts
    // look as if they were inside.
    const front = over(empty, own => {
        own.globalCompositeOperation = "destination-out";
        own.beginPath();
        own.rect(-200, -400, 400, 400 - top);
        own.ellipse(0, -top, ring - 6, deep - 5, 0, 0, Math.PI);
        own.fill();
    });
    await set.add("basket-bolts", afloat(together([[empty, 0, 0], ...heap, [front, 0, 0]]), size));
    await set.finish();
}
