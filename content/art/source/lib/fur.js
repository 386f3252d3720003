// Hair, needles and leaves, drawn one by one over a body's picture in the colours of the skin beneath them.
import { chance, over } from "./core.js";

const green = (_1, _2, [r, g, b]) => g > r * 0.92 && g > b + 8;

/** Places on the skin, the lower ones first, so that they lie like tiles. Each has the colour a little below it: the bright edge stays out. */
function places(what, count, random, wanted) {
    const { width, height } = what.canvas, skin = what.canvas.getContext("2d").getImageData(0, 0, width, height).data, all = [];
    const colourAt = at => [skin[at], skin[at + 1], skin[at + 2]];
    for (let i = 0; i < count * 6 && all.length < count; i++) {
        const px = Math.floor(random() * width), py = Math.floor(random() * height), at = (py * width + px) * 4;
        const x = px / what.scale - what.x, y = py / what.scale - what.y, share = skin[at + 3] > 230 && wanted(x, -y, colourAt(at));
        const inner = (Math.min(height - 1, py + 12) * width + px) * 4, from = skin[inner + 3] > 230 ? inner : at;
        if (share && wanted(x, -y, colourAt(from)))
            all.push({ x, y, share, colour: colourAt(from) });
    }
    return all.sort((one, other) => other.y - one.y);
}
const toned = (colour, tone) => `rgb(${colour.map((part, i) => tone > 0 ? part + ([255, 226, 176][i] - part) * tone : part * (1 + tone * 1.25)).join()})`;

/**
 * A coat. `long(x, y, colour)` tells how far a lock hangs at a place (units from the thing's zero, y upwards) and on a skin
 * [r, g, b]; 0 leaves it bare. lean: how far its tip lies to the side, as a share of that; light: how much the locks differ.
 */
export function coat(what, long, { locks = 4200, lean = -0.35, wide = 2.4, light = 0.22, seed = 1 } = {}) {
    const random = chance(seed), all = places(what, locks, random, long);
    return over(what, own => {
        for (const { x, y, share, colour } of all) {
            const far = share * random.range(0.7, 1.25), half = wide * random.range(0.6, 1.2) * Math.min(1, 0.45 + far / 26), side = far * (lean + random.range(-0.16, 0.16)), bend = far * random.range(-0.12, 0.12);
            own.fillStyle = toned(colour, random.range(-light, light));
            own.beginPath();
            own.moveTo(x - half, y);
            own.quadraticCurveTo(x - half + bend, y + far * 0.6, x + side, y + far);
            own.quadraticCurveTo(x + half + bend, y + far * 0.6, x + half, y);
            own.quadraticCurveTo(x, y - half, x - half, y);
            own.fill();
        }
    }, { grow: 24 });
}

/** Needles or blades on everything green that lies higher than `from`; far: how long they are. */
export const needles = (what, far, { from = 0, ...how } = {}) => coat(what, (x, y, colour) => y > from && green(x, y, colour) ? far : 0, { locks: 2600, lean: 0, wide: 1.1, light: 0.3, ...how });

/** Leaves on everything green that lies higher than `from`. */
export function leaves(what, size = 3.4, { from = 0, count = 2600, light = 0.26, seed = 1 } = {}) {
    const random = chance(seed), all = places(what, count, random, (x, y, colour) => y > from && green(x, y, colour));
    return over(what, own => {
        for (const { x, y, colour } of all) {
            const half = size * random.range(0.6, 1.2);
            own.fillStyle = toned(colour, random.range(-light, light));
            own.beginPath(); own.ellipse(x, y, half, half * 0.45, random.range(-0.9, 0.9), 0, 7); own.fill();
        }
    }, { grow: 4 });
}
