// Hair, drawn lock by lock over a body's picture.
import { chance, over } from "./core.js";

/**
 * A coat in the colours of the skin beneath it. `long(x, y, colour)` tells how far a lock hangs at a place (units from the thing's
 * zero, y upwards) and on a skin [r, g, b]; 0 leaves it bare; lean: how far its tip lies to the side, as a share of that. The lower locks lie beneath the upper ones.
 */
export function coat(what, long, { locks = 4200, lean = -0.35, wide = 2.4, light = 0.22, seed = 1 } = {}) {
    const random = chance(seed), { width, height } = what.canvas, skin = what.canvas.getContext("2d").getImageData(0, 0, width, height).data, all = [];
    for (let i = 0; i < locks * 6 && all.length < locks; i++) {
        const px = Math.floor(random() * width), py = Math.floor(random() * height), at = (py * width + px) * 4;
        const inner = (Math.min(height - 1, py + 12) * width + px) * 4, from = skin[inner + 3] > 230 ? inner : at; // beneath the bright edge
        const x = px / what.scale - what.x, y = py / what.scale - what.y, far = skin[at + 3] > 230 ? long(x, -y, [skin[at], skin[at + 1], skin[at + 2]]) : 0;
        if (far > 0)
            all.push({ x, y, far: far * random.range(0.7, 1.25), colour: [skin[from], skin[from + 1], skin[from + 2]] });
    }
    all.sort((one, other) => other.y - one.y);
    return over(what, own => {
        for (const { x, y, far, colour } of all) {
            const half = wide * random.range(0.6, 1.2) * Math.min(1, 0.45 + far / 26), tone = random.range(-light, light), side = far * (lean + random.range(-0.16, 0.16)), bend = far * random.range(-0.12, 0.12);
            const [r, g, b] = colour.map((part, i) => tone > 0 ? part + ([255, 226, 176][i] - part) * tone : part * (1 + tone * 1.25));
            own.fillStyle = `rgb(${r}, ${g}, ${b})`;
            own.beginPath();
            own.moveTo(x - half, y);
            own.quadraticCurveTo(x - half + bend, y + far * 0.6, x + side, y + far);
            own.quadraticCurveTo(x + half + bend, y + far * 0.6, x + half, y);
            own.quadraticCurveTo(x, y - half, x - half, y);
            own.fill();
        }
    }, { grow: 24 });
}
