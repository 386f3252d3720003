// Canvases, colours, chance and files: what every painter needs.

/** Pixels a unit of single things; whole worlds have 1.25. */
export const SHARP = 2;

export function canvas(width, height) {
    const made = document.createElement("canvas");
    made.width = Math.max(1, Math.ceil(width));
    made.height = Math.max(1, Math.ceil(height));
    return made;
}

/** A canvas context whose coordinates are units. */
export function sheet(width, height, scale = SHARP) {
    const context = canvas(width * scale, height * scale).getContext("2d", { willReadFrequently: false });
    context.scale(scale, scale);
    context.imageSmoothingQuality = "high";
    return context;
}

// ---- chance: the same seed always paints the same picture

export function chance(seed) {
    let state = (seed * 2654435761) >>> 0 || 1;
    const next = () => {
        state = (state + 0x6D2B79F5) >>> 0;
        let t = state;
        t = Math.imul(t ^ (t >>> 15), t | 1);
        t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
        return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
    };
    next.range = (least, most) => least + (most - least) * next();
    next.pick = list => list[Math.floor(next() * list.length)];
    next.sign = () => next() < 0.5 ? -1 : 1;
    return next;
}

/** Smooth hills between -1 and 1 along x. */
export function waves(seed, octaves = 4) {
    const random = chance(seed);
    const parts = Array.from({ length: octaves }, (_, i) => [2 ** i * random.range(0.8, 1.25), random.range(0, 7), 0.5 ** i]);
    const sum = parts.reduce((all, part) => all + part[2], 0);
    return x => parts.reduce((all, [f, p, a]) => all + a * Math.sin(x * f + p), 0) / sum;
}

// ---- colours: "#rrggbb"

export function rgb(colour) {
    const value = parseInt(colour.slice(1, 7), 16);
    return [value >> 16, (value >> 8) & 255, value & 255];
}
const hex = parts => "#" + parts.map(part => Math.max(0, Math.min(255, Math.round(part))).toString(16).padStart(2, "0")).join("");
export function mix(one, other, share) {
    const a = rgb(one), b = rgb(other);
    return hex(a.map((part, i) => part + (b[i] - part) * share));
}
export const lighter = (colour, share) => mix(colour, "#ffffff", share);
export const darker = (colour, share) => mix(colour, "#0a0820", share);
export function alpha(colour, share) {
    const [r, g, b] = rgb(colour);
    return `rgba(${r},${g},${b},${share})`;
}

/** A gradient from stops [place, colour]..., or evenly from colours. */
export function gradient(context, x0, y0, x1, y1, ...stops) {
    const made = context.createLinearGradient(x0, y0, x1, y1);
    stops.forEach((stop, i) => Array.isArray(stop) ? made.addColorStop(stop[0], stop[1]) : made.addColorStop(i / (stops.length - 1), stop));
    return made;
}
export function glow(context, x, y, radius, colour, strength = 1, flat = 1) {
    context.save();
    context.translate(x, y);
    context.scale(1, flat);
    const made = context.createRadialGradient(0, 0, 0, 0, 0, radius);
    for (const [at, share] of [[0, 1], [0.25, 0.72], [0.5, 0.34], [0.75, 0.1], [1, 0]])
        made.addColorStop(at, alpha(colour, share * strength));
    context.fillStyle = made;
    context.fillRect(-radius, -radius, 2 * radius, 2 * radius);
    context.restore();
}

// ---- layers

/** Paints on a sheet of its own, then lays it on `context` with a filter, an opacity or a way of mixing. */
export function layer(context, { blur = 0, opacity = 1, mode = "source-over", filter = "" }, paint) {
    // What lies beyond the edge is painted too: without it a blur would fade there.
    const scale = context.getTransform().a, beyond = Math.ceil(3 * blur * scale);
    const own = canvas(context.canvas.width + 2 * beyond, context.canvas.height + 2 * beyond).getContext("2d");
    own.setTransform(new DOMMatrix().translate(beyond, beyond).multiply(context.getTransform()));
    own.imageSmoothingQuality = "high";
    paint(own);
    context.save();
    context.resetTransform();
    context.globalAlpha = opacity;
    context.globalCompositeOperation = mode;
    context.filter = [blur ? `blur(${blur * scale}px)` : "", filter].join(" ").trim() || "none";
    context.drawImage(own.canvas, -beyond, -beyond);
    context.restore();
    return own;
}

/**
 * A finished thing: its canvas, pixels a unit, and where its own zero (the foot of what stands, the middle of what floats)
 * lies in the canvas, in units.
 */
export function thing(source, x, y, scale = SHARP) {
    return { canvas: source, x, y, scale, width: source.width / scale, height: source.height / scale };
}

/** The same thing, so many units high. */
export function high(what, units) {
    const by = units / what.height;
    return thing(what.canvas, what.x * by, what.y * by, what.scale / by);
}

/** Draws a thing with its zero at x, y. */
export function put(context, what, x, y, size = 1, { mirror = false, turn = 0, opacity = 1 } = {}) {
    context.save();
    context.translate(x, y);
    context.rotate(turn);
    context.scale(mirror ? -size : size, size);
    context.globalAlpha *= opacity;
    context.drawImage(what.canvas, -what.x, -what.y, what.width, what.height);
    context.restore();
}

/** The thing painted over: `paint(context, thing)` works in units from its zero. */
export function over(what, paint, { grow = 0 } = {}) {
    const context = sheet(what.width + 2 * grow, what.height + 2 * grow, what.scale);
    context.translate(what.x + grow, what.y + grow);
    put(context, what, 0, 0);
    paint(context, what);
    return thing(context.canvas, what.x + grow, what.y + grow, what.scale);
}

/** Several things in one: parts [thing, x, y, size, options], from back to front. */
export function together(parts, scale = SHARP) {
    let left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (const [what, x, y, size = 1, { mirror = false, turn = 0 } = {}] of parts) {
        const reach = turn ? Math.hypot(what.width, what.height) : 0;
        const l = mirror ? what.width - what.x : what.x;
        left = Math.min(left, x - Math.max(l * size, reach * size));
        right = Math.max(right, x + Math.max((what.width - l) * size, reach * size));
        top = Math.min(top, y - Math.max(what.y * size, reach * size));
        bottom = Math.max(bottom, y + Math.max((what.height - what.y) * size, reach * size));
    }
    const context = sheet(right - left, bottom - top, scale);
    context.translate(-left, -top);
    for (const [what, x, y, size, options] of parts)
        put(context, what, x, y, size, options);
    return trim(thing(context.canvas, -left, -top, scale));
}

export function trim(what, least = 3) {
    const { width, height } = what.canvas;
    const data = what.canvas.getContext("2d").getImageData(0, 0, width, height).data;
    let left = width, top = height, right = 0, bottom = 0;
    for (let y = 0, i = 3; y < height; y++)
        for (let x = 0; x < width; x++, i += 4)
            if (data[i] > least) {
                if (x < left) left = x;
                if (x > right) right = x;
                if (y < top) top = y;
                bottom = y;
            }
    if (right < left)
        throw new Error("an empty picture");
    // Even sizes: the picture then has whole units.
    const w = Math.ceil((right - left + 1) / 2) * 2, h = Math.ceil((bottom - top + 1) / 2) * 2;
    const cut = canvas(w, h);
    cut.getContext("2d").drawImage(what.canvas, -left, -top);
    return thing(cut, what.x - left / what.scale, what.y - top / what.scale, what.scale);
}

// ---- files

const encode = (source, quality) => new Promise(done => source.toBlob(done, "image/webp", quality));

/** Saves a canvas as webp under content/art; the quality gives way until the file is small enough. */
export async function save(path, source, quality = 0.88, most = 395_000) {
    let blob = await encode(source, quality);
    while (blob.size > most && quality > 0.5)
        blob = await encode(source, quality -= 0.04);
    await saveBytes(path, blob);
    return blob.size;
}
export async function saveBytes(path, body) {
    const answer = await fetch(`/save?path=${encodeURIComponent(path)}`, { method: "POST", body });
    if (!answer.ok)
        throw new Error(`${path} could not be saved`);
}

export async function load(path) {
    const image = new Image();
    image.src = path;
    await image.decode();
    return image;
}
