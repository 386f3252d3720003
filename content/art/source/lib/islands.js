// Pieces of the eons, torn out of the earth: turf above, teeth of violet rock below, lit by the fire that they fly out of.
import { chance, darker, glow, lighter, mix, over, put, sheet, thing } from "./core.js";
import { coat } from "./fur.js";
import { light } from "./light.js";
import { Body, make } from "./sculpt.js";

/** What lives on an island is lit from above; the warm light from below reaches its feet. */
export const above = light({ from: [0.25, 0.85, 0.6], key: "#fff2dc", sky: "#e8b8ff", ground: "#ff9a5a", rim: "#fff0c0", rimShare: 1.3, low: "#ff9a3a", lowShare: 0.22 });
const below = light({ from: [0.1, -0.72, 0.62], key: "#8a5ad8", sky: "#3a1c78", ground: "#5a2a90", rim: "#ffd27a", rimShare: 2.6, low: "#ff8a3a", lowShare: 0.16 });

/** All islands have one shape: the picture is 1.14 times as wide and 1.5 times as high as the land, whose surface lies at 0.92. */
const WIDE = 544;
export const SCALE = 1.5;

/** The torn underside, 100 wide to each side, its surface at zero. */
function torn({ color = "#74308e", pale = "#a058c8", dark = "#4a2470", seed = 1 } = {}) {
    const body = new Body(), random = chance(seed);
    for (let i = 0; i < 11; i++) {
        const x = -78 + i * 15.6 + random.range(-3, 3), edge = Math.abs(x) / 90, down = 24 + 74 * (1 - edge ** 1.3) * random.range(0.7, 1.12);
        body.cone([x * 0.8, -8 - down, random.range(-6, 26) * (1 - 0.6 * edge)], down, 3.5, random.range(25, 34) * (1 - 0.4 * edge), { color: mix(color, pale, random.range(0, 0.45)), to: dark, round: 2.5, angle: x * 0.0022, k: 1 });
    }
    return body;
}
torn.view = { pitch: 0.3, bump: 0.7, bumpSize: 7 };

/** What lies on it and hangs over its edge; drip: how far, hot: the colour of every fourth one, which glows. */
function turf({ ground = "#5cc85a", edge = darker(ground, 0.12), drip = 13, hot = null, seed = 1 } = {}) {
    const body = new Body(), random = chance(seed);
    body.ball([0, -5, 0], [100, 8, 60], { color: lighter(ground, 0.12), to: edge, k: 2 });
    for (let i = 0; i < 27; i++) {
        const a = (i + 0.5) / 27 * Math.PI, x = Math.cos(a) * 95, z = Math.sin(a) * 55, long = random.range(0.15, 1) * drip, glowing = hot && i % 4 === 1;
        body.tube([[x, -5, z, 7.4], [x * 1.01, -11 - long, z * 1.01, 3.4]], { color: glowing ? hot : ground, to: glowing ? hot : edge, glow: glowing ? 0.85 : 0, k: 4, steps: 1 });
    }
    return body;
}
turf.view = { pitch: 0.3 };

/** Where a thing touches the ground: from, to (units from its zero). */
function foot(what) {
    const { width, height } = what.canvas, deep = Math.max(4, Math.round(height * 0.07)), low = Math.min(height - deep, Math.round(what.y * what.scale) - deep);
    const data = what.canvas.getContext("2d").getImageData(0, Math.max(0, low), width, deep).data;
    let from = width, to = 0;
    for (let i = 3, at = 0; i < data.length; i += 4, at = (at + 1) % width)
        if (data[i] > 120) {
            from = Math.min(from, at);
            to = Math.max(to, at);
        }
    return from < to ? [from / what.scale - what.x, to / what.scale - what.x] : [-what.x * 0.5, what.x * 0.5];
}

/**
 * An island: its ground (see turf; grass: how long its blades are, bump: how rough it is, shade: the colour of shadows), then who is on it,
 * [thing, x, y, { floats, near, mirror, turn }] in units of the picture, y downwards from the middle of its surface; the lower ones stand in front,
 * whatever floats where `near` says.
 */
export function island({ grass = 0, bump = 0.9, bumpSize = 4, shade = "#1c2a3a", rock = {}, ...ground }, living) {
    const s = sheet(620, 816, SCALE), size = WIDE / 200;
    s.translate(310, 500);
    put(s, make(torn, { seed: ground.seed, ...rock }, below, { size, scale: SCALE }), 0, 0);
    const top = make(turf, ground, above, { size, low: 0.1, scale: SCALE, bump, bumpSize });
    const grown = grass ? coat(top, (x, y) => grass * (y > -34 ? 0.5 : 1), { locks: 5200, lean: 0.1, wide: 1.7, light: 0.2, seed: ground.seed }) : top;
    put(s, over(grown, own => { // away from the light and dark right below whoever stands there
        own.globalCompositeOperation = "source-atop";
        for (const [who, x, y, { floats = false, mirror = false } = {}] of living)
            if (!floats) {
                const [from, to] = foot(who).map(at => mirror ? -at : at), half = Math.abs(to - from) / 2, middle = x + (from + to) / 2;
                glow(own, middle - half * 0.3 - 4, y - 1, half * 1.5 + 8, shade, 0.55, 0.2);
                glow(own, middle, y, half * 1.12 + 3, shade, 0.6, 0.14);
            }
    }), 0, 0);
    const depth = ([, , y, { near = y } = {}]) => near;
    for (const [who, x, y, options] of [...living].sort((one, other) => depth(one) - depth(other)))
        put(s, who, x, y, 1, options);
    return thing(s.canvas, 310, 500, SCALE);
}
export const blank = () => thing(sheet(620, 816, SCALE).canvas, 310, 500, SCALE);

/** A plan as high as wanted. */
export function tall(plan, own, units, how = {}) {
    const size = units / make(plan, own, above, { scale: 0.4, ...how, size: 1 }).height;
    return make(plan, own, above, { scale: SCALE, ...how, size });
}
