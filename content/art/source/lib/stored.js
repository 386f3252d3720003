// The stored object pictures (content/node_modules/@lobehub/fluent-emoji-3d), lit like the rest of a world.
import { alpha, canvas, gradient, load, put, rgb, SHARP, sheet, thing, trim } from "./core.js";

/**
 * A stored picture by its code point ("1f9ad"), `size` units wide, foot or middle at zero.
 * tint, share: a colour laid over it; hue, saturate, bright: filters in degrees and factors; low: share of the surroundings'
 * colour on its lower half; rim: width of the bright edge on the sun's side in units; stands: zero is its foot.
 */
export async function stored(code, light, { size = 60, tint = null, share = 0.3, hue = 0, saturate = 1, bright = 1, low = light.lowShare, rim = 1.5, stands = true, left = false } = {}) {
    const image = await load(`/node_modules/@lobehub/fluent-emoji-3d/assets/${code}.webp`);
    const context = sheet(size, size);
    context.filter = `hue-rotate(${hue}deg) saturate(${saturate}) brightness(${bright})`;
    if (left) {
        context.translate(size, 0);
        context.scale(-1, 1);
    }
    context.drawImage(image, 0, 0, size, size);
    const shape = canvas(context.canvas.width, context.canvas.height);
    shape.getContext("2d").drawImage(context.canvas, 0, 0);
    context.resetTransform();
    context.scale(SHARP, SHARP);
    context.filter = "none";
    context.globalCompositeOperation = "source-atop";
    if (tint) {
        context.fillStyle = alpha(tint, share);
        context.fillRect(0, 0, size, size);
    }
    context.fillStyle = gradient(context, 0, 0, 0, size * 0.6, alpha(light.key, 0.28), alpha(light.key, 0));
    context.fillRect(0, 0, size, size);
    context.fillStyle = gradient(context, 0, size * 0.45, 0, size, alpha(light.low, 0), alpha(light.low, Math.min(1, low * 1.6)));
    context.fillRect(0, 0, size, size);
    if (rim) { // what a copy moved away from the sun leaves uncovered
        const edge = canvas(shape.width, shape.height).getContext("2d"), long = Math.hypot(light.from[0], light.from[1]) || 1;
        edge.drawImage(shape, 0, 0);
        edge.globalCompositeOperation = "source-in";
        edge.fillStyle = `rgb(${rgb(light.rim)})`;
        edge.fillRect(0, 0, shape.width, shape.height);
        edge.globalCompositeOperation = "destination-out";
        edge.filter = `blur(${rim * 0.5}px)`;
        edge.drawImage(shape, -light.from[0] / long * rim * SHARP, light.from[1] / long * rim * SHARP);
        context.globalAlpha = 0.8;
        context.drawImage(edge.canvas, 0, 0, size, size);
    }
    const cut = trim(thing(context.canvas, size / 2, stands ? 0 : size / 2));
    return stands ? thing(cut.canvas, cut.width / 2, cut.height) : thing(cut.canvas, cut.width / 2, cut.height / 2);
}
