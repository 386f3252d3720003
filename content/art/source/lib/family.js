// One toy box: whatever the player can own has the same weight and the same light, wherever its shape comes from. The dark edge is
// no part of the picture: the game draws it as wide as the size needs.
import { canvas, load, rgb } from "./core.js";

const WEIGHT = 0.75, LONGEST = 0.98;
const LIGHT = { from: [-0.62, -0.78], warm: rgb("#fff6d6"), cool: rgb("#3a1680"), up: 0.42, down: 0.62, colours: 1.16 };

/** A stored picture by its code point; hue and tint as in pictures.json, `filled` is the colour of what is green in it. */
export async function stored(code, { hue = 0, light = 1, tint = null, filled = null, mirrored = false } = {}) {
    const image = await load(`/node_modules/@lobehub/fluent-emoji-3d/assets/${code}.webp`), own = canvas(image.width, image.height), s = own.getContext("2d");
    s.filter = `hue-rotate(${hue}deg) brightness(${tint ? 1 : light})`;
    if (mirrored)
        s.setTransform(-1, 0, 0, 1, image.width, 0);
    s.drawImage(image, 0, 0);
    if (tint)
        change(own, pixel => {
            const grey = (0.36 * pixel[0] + 0.72 * pixel[1] + 0.13 * pixel[2]) * light;
            return rgb(tint).map(part => Math.min(255, grey * part / Math.max(...rgb(tint))));
        });
    if (filled)
        change(own, ([red, green, blue]) => {
            const share = Math.max(0, Math.min(1, (green - Math.max(red, blue * 0.96)) / 40)), bright = green / 230;
            return [red, green, blue].map((part, i) => part + (Math.min(255, rgb(filled)[i] * bright + 24) - part) * share);
        });
    return own;
}

/** A painted picture by its path in content/art. */
export async function painted(path) {
    const image = await load(`/art/${path}.webp`), own = canvas(image.width, image.height);
    own.getContext("2d").drawImage(image, 0, 0);
    return own;
}

function change(own, by) {
    const s = own.getContext("2d"), all = s.getImageData(0, 0, own.width, own.height), { data } = all;
    for (let i = 0; i < data.length; i += 4)
        if (data[i + 3])
            data.set(by([data[i], data[i + 1], data[i + 2]], i / 4), i);
    s.putImageData(all, 0, 0);
}

/** The thing in the middle of a square, as heavy as all others: not its height counts but how much there is of it. */
export function weigh(source, size, weight = WEIGHT, longest = LONGEST) {
    const { width, height } = source, data = source.getContext("2d").getImageData(0, 0, width, height).data;
    let left = width, top = height, right = 0, bottom = 0, area = 0;
    for (let i = 3, y = 0; y < height; y++)
        for (let x = 0; x < width; x++, i += 4) {
            area += data[i] / 255;
            if (data[i] > 24)
                [left, right, top, bottom] = [Math.min(left, x), Math.max(right, x + 1), Math.min(top, y), Math.max(bottom, y + 1)];
        }
    const wide = right - left, high = bottom - top, by = size * Math.min(weight / Math.sqrt(area), longest / Math.max(wide, high));
    const own = canvas(size, size), s = own.getContext("2d");
    s.imageSmoothingQuality = "high";
    s.drawImage(source, left, top, wide, high, (size - wide * by) / 2, (size - high * by) / 2, wide * by, high * by);
    return own;
}

/** Light from the upper left: the blurred shape is the thing's height, and its slopes turn warm towards the light and cool away from it. */
export function light(own) {
    const { width, height } = own, soft = canvas(width, height), s = soft.getContext("2d");
    s.filter = `blur(${width * 0.04}px)`;
    s.drawImage(own, 0, 0);
    const data = s.getImageData(0, 0, width, height).data, at = (x, y) => data[4 * (Math.max(0, Math.min(height - 1, y)) * width + Math.max(0, Math.min(width - 1, x))) + 3] / 255;
    const steep = width * 0.06;
    change(own, (pixel, i) => {
        const x = i % width, y = (i - x) / width;
        const slope = ((at(x + 1, y) - at(x - 1, y)) * -LIGHT.from[0] + (at(x, y + 1) - at(x, y - 1)) * -LIGHT.from[1]) / 2 * steep * 2;
        const grey = 0.213 * pixel[0] + 0.715 * pixel[1] + 0.072 * pixel[2], share = Math.min(1, Math.abs(slope));
        const [to, most] = slope > 0 ? [LIGHT.warm, LIGHT.up] : [LIGHT.cool, LIGHT.down];
        return pixel.map((part, k) => {
            const full = Math.max(0, Math.min(255, grey + (part - grey) * LIGHT.colours));
            return full + (to[k] - full) * share * most;
        });
    });
    return own;
}

/** A second thing before the first, with a dark edge only where it lies on it: around both the game draws one. */
export function signed(thing, sign, { size = 0.56, x = 0.71, y = 0.71, edge = 0.034 } = {}) {
    const wide = thing.width, own = canvas(wide, wide), s = own.getContext("2d"), place = [(x - size / 2) * wide, (y - size / 2) * wide, size * wide, size * wide];
    s.imageSmoothingQuality = "high";
    s.drawImage(thing, 0, 0);
    const dark = canvas(wide, wide), d = dark.getContext("2d");
    for (let i = 0; i < 32; i++)
        d.drawImage(sign, place[0] + Math.cos(i * Math.PI / 16) * edge * wide, place[1] + (Math.sin(i * Math.PI / 16) + 0.2) * edge * wide, place[2], place[3]);
    d.globalCompositeOperation = "source-in";
    d.fillStyle = "#1d0f3c";
    d.fillRect(0, 0, wide, wide);
    s.globalCompositeOperation = "source-atop";
    s.drawImage(dark, 0, 0);
    s.globalCompositeOperation = "source-over";
    s.drawImage(sign, ...place);
    return own;
}
