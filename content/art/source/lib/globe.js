// The world as a ball, sharp enough to be looked at from near: coasts with a beach and an edge, shallow water, relief.
import { canvas, rgb } from "./core.js";

const DEGREE = Math.PI / 180;

function hash(x, y, z) {
    let h = (x * 374761393 + y * 668265263 + z * 2147483647 * 3) | 0;
    h = Math.imul(h ^ (h >>> 13), 1274126177);
    return ((h ^ (h >>> 16)) >>> 0) / 4294967296;
}

/** Soft hills in space, between -1 and 1. */
function noise(x, y, z) {
    const [X, Y, Z] = [x, y, z].map(Math.floor), soft = t => t * t * (3 - 2 * t), u = soft(x - X), v = soft(y - Y), w = soft(z - Z), between = (a, b, t) => a + (b - a) * t;
    const line = (b, c) => between(hash(X, b, c), hash(X + 1, b, c), u), side = c => between(line(Y, c), line(Y + 1, c), v);
    return between(side(Z), side(Z + 1), w) * 2 - 1;
}

/** The same with finer hills on it. */
function rough(x, y, z, octaves) {
    let sum = 0;
    for (let i = 0, high = 0.5; i < octaves; i++, high /= 2) {
        sum += high * noise(x, y, z);
        [x, y, z] = [x * 2.03 + 7, y * 2.03 + 3, z * 2.03 + 5];
    }
    return sum;
}

/** Continents as soft ellipses: longitude, latitude, half width, half height, lean. */
const LAND = [
    [8, 19, 25, 14], [20, 4, 17, 13], [24, -14, 13, 17], [41, 8, 9, 6], [47, -20, 3.5, 7, 0.2], [-4, 41, 7, 5], [8, 48, 12, 6], [28, 53, 20, 9], [16, 64, 5, 9, 0.4], [-3, 55, 3.5, 5.5],
    [13, 43, 3, 6, -0.5], [47, 25, 11, 9], [60, 40, 18, 10], [70, 58, 40, 14], [100, 48, 40, 20], [78, 20, 8, 13], [105, 15, 7, 13], [-100, 52, 28, 15], [-90, 64, 26, 9], [-95, 38, 20, 10],
    [-102, 23, 7, 10, -0.5], [-85, 14, 8, 3, -0.4], [-62, -6, 17, 12], [-52, -9, 15, 9], [-60, -22, 12, 13], [-68, -40, 6, 16], [-42, 73, 14, 11], [-19, 65, 5, 2.5], [-75, 20, 6, 1.8],
];

/** Above 0 is land, the higher the farther from its coast. */
function heightAt(longitude, latitude, [x, y, z]) {
    let best = -3;
    const aside = 5 * rough(x * 2.6, y * 2.6, z * 2.6, 3), up = 5 * rough(x * 2.6 + 9, y * 2.6, z * 2.6, 3);
    for (const [east, north, wide, high, lean = 0] of LAND) {
        const way = ((longitude - east + 540) % 360 - 180) * Math.cos(north * DEGREE * 0.7) + aside, rise = latitude - north + up;
        const cos = Math.cos(lean), sin = Math.sin(lean), inside = (1 - Math.hypot((way * cos + rise * sin) / wide, (rise * cos - way * sin) / high)) * Math.min(wide, high) / 9;
        const melt = Math.max(0.16 - Math.abs(best - inside), 0) / 0.16;
        best = Math.max(best, inside) + melt * melt * 0.04;
    }
    // Ice in the far south.
    best = Math.max(best, (-latitude - 71 + 4 * rough(x * 3, y * 3, z * 3, 3)) / 9);
    return best + 0.34 * rough(x * 6, y * 6, z * 6, 4);
}

const step = (from, to, value) => { const t = Math.max(0, Math.min(1, (value - from) / (to - from))); return t * t * (3 - 2 * t); };
const mixed = (a, b, t) => a.map((part, i) => part + (b[i] - part) * t);
const [DEEP, SEA, SHALLOW, FOAM, BEACH, LOW, MID, HIGH, DRY, SNOW] =
    ["#1d5fd6", "#2f8df0", "#6fdcf4", "#d8fbff", "#ffe6a0", "#6fdc74", "#35b865", "#1f8f5e", "#ffd873", "#ffffff"].map(rgb);

function colourAt(height, latitude, [x, y, z]) {
    if (height < 0) {
        const water = mixed(mixed(DEEP, SEA, step(-1.3, -0.3, height)), SHALLOW, step(-0.34, -0.05, height) * 0.85);
        return mixed(water, FOAM, step(-0.06, -0.035, height) * 0.9);
    }
    const woods = rough(x * 9, y * 9, z * 9, 3), dry = step(0.15, 0.45, 1 - Math.abs(Math.abs(latitude) - 22) / 15 + 0.35 * woods) * step(-40, 10, x * 40 + 30);
    let land = mixed(mixed(LOW, MID, step(-0.15, 0.2, woods)), HIGH, step(0.55, 1.3, height + 0.5 * woods) * 0.8);
    land = mixed(mixed(land, DRY, dry * 0.85), SNOW, step(60, 70, Math.abs(latitude) + 9 * woods));
    return mixed(BEACH, land, step(0.045, 0.075, height));
}

/**
 * A canvas of `size` pixels. longitude, latitude: what lies in its middle; sun: towards it (x right, y up, z to the viewer). A ball that
 * will turn is lit from where we stand, and gets its shade from a picture that stands still above it.
 */
export function globe(size, { longitude = -14, latitude = 14, sun = [0, 0.1, 1] } = {}) {
    const own = canvas(size, size).getContext("2d"), image = own.createImageData(size, size), radius = size / 2 - 1;
    const lean = latitude * DEGREE, long = Math.hypot(...sun), light = sun.map(part => part / long);
    const heights = new Float32Array(size * size).fill(-9), places = [];
    const each = paint => {
        for (let j = 0, k = 0; j < size; j++)
            for (let i = 0; i < size; i++, k++) {
                const x = (i + 0.5 - size / 2) / radius, y = -(j + 0.5 - size / 2) / radius, out = x * x + y * y;
                if (out <= 1.01) paint(k, i, j, x, y, Math.sqrt(Math.max(0, 1 - out)));
            }
    };
    each((k, i, j, x, y, z) => {
        const up = y * Math.cos(lean) + z * Math.sin(lean), near = z * Math.cos(lean) - y * Math.sin(lean);
        const east = Math.atan2(x, near) / DEGREE + longitude, north = Math.asin(Math.max(-1, Math.min(1, up))) / DEGREE;
        const place = [Math.cos(north * DEGREE) * Math.sin(east * DEGREE), up, Math.cos(north * DEGREE) * Math.cos(east * DEGREE)];
        places[k] = [place, north];
        heights[k] = heightAt(east, north, place);
    });
    // Land stands a little higher than the sea: its edge is lit on one side and throws a shadow on the other.
    const rise = height => step(0, 0.07, height) * 0.55 + Math.max(0, height) * 0.28, fine = Math.max(1, Math.round(size / 300));
    const at = (i, j) => heights[Math.min(size - 1, Math.max(0, j)) * size + Math.min(size - 1, Math.max(0, i))];
    each((k, i, j, x, y, z) => {
        const [place, north] = places[k], height = heights[k], isSea = height < 0, colour = colourAt(height, north, place);
        const slope = [(rise(at(i + fine, j)) - rise(at(i - fine, j))) * 1.15, (rise(at(i, j + fine)) - rise(at(i, j - fine))) * 1.15];
        // The edge is always lit from above left, whatever the ball is lit from.
        const relief = Math.max(-0.3, Math.min(0.42, -slope[0] * 0.28 - slope[1] * 0.5));
        let shade = 0.66 + 0.42 * Math.max(0, x * light[0] + y * light[1] + z * light[2]) + relief * z;
        if (isSea && at(i - 2 * fine, j - 3 * fine) > 0.02) shade *= 0.78;
        let seen = colour.map(part => part * shade);
        seen = mixed(seen, [150, 222, 255], Math.min(0.5, (1 - z) ** 3 * 0.6));
        const edge = Math.max(0, Math.min(1, (1 - Math.hypot(x, y)) * radius + 0.5));
        seen.forEach((part, c) => { image.data[k * 4 + c] = part; });
        image.data[k * 4 + 3] = 255 * edge;
    });
    own.putImageData(image, 0, 0);
    return own.canvas;
}
