// What a world's sheets are painted with, from the sky to the sea bed. All work on World.back or World.front:
// x from -1280 to 1280, y from 0 to 1280; colours are "#rrggbb".
import { alpha, canvas, chance, darker, glow, gradient, layer, lighter, mix, over, put, sheet, thing, waves } from "./core.js";
import { cloud } from "./plants.js";
import { make } from "./sculpt.js";
import { HEIGHT, LAND, WATER, WIDTH } from "./world.js";

export { over };

const L = -WIDTH / 2, R = WIDTH / 2;

// ---- changes to things

/** A thing in the haze: `share` of the haze's colour, a little more at its foot. */
export function haze(what, colour, share, foot = share) {
    return over(what, context => {
        // `source-atop` lets the colour fall on the thing's own pixels and nowhere else, so its
        // outline stays. The gradient runs over its whole height, from -y to height - y around its
        // zero.
        context.globalCompositeOperation = "source-atop";
        context.fillStyle = gradient(context, 0, -what.y, 0, what.height - what.y, alpha(colour, share), alpha(colour, foot));
        context.fillRect(-what.x, -what.y, what.width, what.height);
    });
}
/** A soft shadow under a foot (feet: their places and half widths). */
export function shadow(what, feet, { colour = "#12203a", strength = 0.42 } = {}) {
    const grown = over(what, (context, own) => {
        // `destination-over` paints behind what is there: the shadow shows beside the feet, not on
        // them. The glow is squeezed to 0.17 of its width, as if it lay on the ground, and growing
        // the sheet by 14 makes room for it.
        context.globalCompositeOperation = "destination-over";
        for (const [x, half, y = 0] of feet)
            glow(context, x, y, half, colour, strength, 0.17);
    }, { grow: 14 });
    return grown;
}
/** The picture of what stands at the water: upside down, squeezed and broken by small waves. */
export function reflection(what, { squeeze = 0.22, strength = 0.5, tint = "#3a8fa8", share = 0.35, seed = 1 } = {}) {
    // The new sheet counts in pixels of the thing's own scale. What stands 200 above zero becomes
    // 200 * 0.22 = 44 high. It is 24 pixels wider, 12 on each side, for the sideways shift of the
    // strips.
    const scale = what.scale, height = Math.ceil(what.y * squeeze * scale), out = canvas(what.canvas.width + 24, height).getContext("2d"), random = chance(seed);
    const step = 4, phase = random.range(0, 6);
    for (let y = 0; y < height; y += step) {
        // Strips are read from the foot upwards and laid downwards, which turns the picture over;
        // inside a strip it stays upright. A strip of 4 takes 4 / 0.22, about 18 pixels, of the
        // thing. The shift swings by at most 8 and 2 around 12, so it stays within the margin.
        const from = (what.y * scale) - (y + step) / squeeze, shift = 12 + Math.sin(y * 0.33 + phase) * (2 + y / height * 6) + random.range(-2, 2);
        out.globalAlpha = strength * (1 - 0.6 * y / height);
        out.drawImage(what.canvas, 0, Math.max(0, from), what.canvas.width, step / squeeze, shift, y, what.canvas.width, step);
    }
    out.globalAlpha = 1;
    out.globalCompositeOperation = "source-atop";
    out.fillStyle = alpha(tint, share);
    out.fillRect(0, 0, out.canvas.width, height);
    return thing(out.canvas, what.x + 12 / scale, 0, scale);
}

// ---- sky

/** stops: [place from 0 (top) to 1 (the land), colour]... */
export function sky(context, stops) {
    context.fillStyle = gradient(context, 0, 0, 0, LAND, ...stops);
    context.fillRect(L, 0, WIDTH, LAND + 5);
}
export function stars(context, { count = 260, until = 330, colour = "#fff4ff", seed = 1, strength = 1 } = {}) {
    const random = chance(seed);
    for (let i = 0; i < count; i++) {
        // The power of 1.5 draws the stars upwards: half of them are above 0.35 of `until`. They
        // also fade on the way down and are gone at `until`, so no edge shows.
        const x = random.range(L, R), y = random() ** 1.5 * until, r = random.range(0.5, 1.5), share = (1 - y / until) * random.range(0.35, 1) * strength;
        context.fillStyle = alpha(colour, share);
        context.beginPath();
        context.arc(x, y, r, 0, 7);
        context.fill();
        if (r > 1.3)
            glow(context, x, y, 7, colour, share * 0.45);
    }
}
/** The sun: its glow, its disc and rays that fade. */
export function sun(context, { x = 0, y = 400, r = 46, colour = "#fff6c8", halo = "#ffcf7a", reach = 620, rays = 22, strength = 0.5, flat = 0.8, seed = 2 } = {}) {
    glow(context, x, y, reach, halo, strength, flat);
    glow(context, x, y, reach * 0.45, lighter(halo, 0.35), strength, flat);
    const random = chance(seed);
    if (rays)
        layer(context, { blur: 5, mode: "screen" }, own => {
            for (let i = 0; i < rays; i++) {
                // Rays fill the upper half, from left over the top to right. Every one has its own
                // slot of 180 / 22, about 8 degrees, and moves within it, so they are irregular
                // without bunching up.
                const a = Math.PI * (1 + (i + random.range(0.2, 0.8)) / rays), wide = random.range(0.018, 0.05), long = reach * random.range(1.1, 1.9);
                const fade = own.createRadialGradient(x, y, r, x, y, long);
                for (const [at, share] of [[0, 0.3], [0.4, 0.22], [1, 0]])
                    fade.addColorStop(at, alpha(halo, share * strength));
                own.fillStyle = fade;
                own.beginPath();
                own.moveTo(x, y);
                own.lineTo(x + Math.cos(a - wide) * long, y + Math.sin(a - wide) * long);
                own.lineTo(x + Math.cos(a + wide) * long, y + Math.sin(a + wide) * long);
                own.fill();
            }
        });
    glow(context, x, y, r * 2.6, colour, 0.75);
    context.fillStyle = colour;
    context.beginPath();
    context.arc(x, y, r, 0, 7);
    context.fill();
}
/** A moon with dark seas and craters; phase 1 is full, less a crescent. */
export function moon(context, { x = 0, y = 200, r = 60, colour = "#fff0cc", dark = "#d8a890", halo = colour, craters = 9, phase = 1, seed = 3 } = {}) {
    glow(context, x, y, r * 2.6, halo, 0.4);
    // The moon needs a sheet of its own: the crescent is cut away at the end, and on `context`
    // that would cut a hole in the sky.
    layer(context, {}, own => {
        own.fillStyle = gradient(own, x - r, y - r, x + r, y + r, lighter(colour, 0.4), colour, dark);
        own.beginPath();
        own.arc(x, y, r, 0, 7);
        own.fill();
        own.globalCompositeOperation = "source-atop";
        const random = chance(seed);
        if (craters) {
            own.filter = `blur(${r * 0.035}px)`;
            for (const [dx, dy, half] of [[-0.34, -0.36, 0.3], [-0.52, -0.02, 0.26], [0.06, -0.3, 0.2], [0.32, -0.14, 0.22], [0.46, 0.12, 0.15], [-0.3, 0.26, 0.2], [0.7, -0.3, 0.1]])
                for (let i = 0; i < 4; i++) {
                    own.fillStyle = alpha(dark, 0.3);
                    own.beginPath(); own.ellipse(x + r * (dx + random.range(-0.09, 0.09)), y + r * (dy + random.range(-0.07, 0.07)), r * half * random.range(0.6, 1), r * half * random.range(0.5, 0.85), random.range(0, 3), 0, 7); own.fill();
                }
            own.filter = "none";
        }
        for (let i = 0; i < craters; i++) {
            // The angle of 2.4 with a square root for the distance spreads craters evenly up to
            // 0.9 of the radius. A pale disc goes first, a little down and to the right; the dark
            // one over it leaves a pale rim on that side.
            const a = i * 2.4 + 1, d = r * 0.9 * Math.sqrt((i + 0.4) / craters), c = r * random.range(0.03, 0.085), cx = x + Math.cos(a) * d, cy = y + Math.sin(a) * d;
            own.fillStyle = alpha(lighter(colour, 0.6), 0.75);
            own.beginPath(); own.arc(cx + c * 0.16, cy + c * 0.18, c, 0, 7); own.fill();
            own.fillStyle = gradient(own, cx - c, cy - c, cx + c, cy + c, alpha(darker(dark, 0.12), 0.75), alpha(dark, 0.25));
            own.beginPath(); own.arc(cx, cy, c * 0.92, 0, 7); own.fill();
        }
        if (phase < 1) {
            own.globalCompositeOperation = "destination-out";
            own.fillStyle = "#000";
            own.beginPath();
            // A disc slightly larger than the moon is taken away, further left the larger `phase`
            // is. With 0.5 and r 60 its middle is 60 to the left and 15 up, and the right part of
            // the moon stays.
            own.arc(x - r * 2 * phase, y - r * 0.25, r * 1.02, 0, 7);
            own.fill();
        }
    });
}
/**
 * Clouds with volume. list: [x, y (lower edge), size, { wide, tall, opacity, mirror }]; shapes: how many different ones.
 * base: colour of the lower side, into which they fade.
 */
export function clouds(context, light, list, { colour = "#ffffff", base = "#d8b8d8", shapes = 4, seed = 1, blur = 1, foot = 0.92 } = {}) {
    const known = [];
    for (let i = 0; i < shapes; i++) {
        // Four builds take turns; a fifth shape has the proportions of the first with another
        // seed. They are made once here, and the list can draw them as often as it likes.
        const made = make(cloud, { color: colour, to: base, seed: seed + i, wide: [1.15, 0.8, 1.5, 1][i % 4], tall: [1.15, 0.85, 0.55, 1.5][i % 4], puffs: [15, 11, 17, 13][i % 4] }, light, { scale: 2, low: 0 });
        known.push(over(made, own => {
            own.globalCompositeOperation = "destination-out";
            // The cloud dissolves downwards: nothing is taken in the upper 35%, then more and
            // more, up to `foot`, 92%, at its lower edge.
            own.fillStyle = gradient(own, 0, -made.y + made.height * 0.35, 0, -made.y + made.height, [0, "rgba(0,0,0,0)"], [1, `rgba(0,0,0,${foot})`]);
            own.fillRect(-made.x, -made.y, made.width, made.height);
        }));
    }
    // An entry's own `shape` has to be below `shapes`, as nothing is kept beyond; without one the
    // shapes take turns by place in the list.
    layer(context, { blur }, own => list.forEach(([x, y, size, options = {}], i) => put(own, known[options.shape ?? i % shapes], x, y, size, options)));
}
/** Long thin streaks of cloud. */
export function streaks(context, { colour = "#ffd8c8", count = 22, top = 180, bottom = 440, seed = 4, strength = 0.3 } = {}) {
    const random = chance(seed);
    layer(context, { blur: 4 }, own => {
        for (let i = 0; i < count; i++)
            glow(own, random.range(L, R), random.range(top, bottom), random.range(90, 260), colour, strength * random.range(0.4, 1), random.range(0.025, 0.06));
    });
}

// ---- land

const outline = (context, line, bottom, step = 4) => {
    context.beginPath();
    // The path goes 10 beyond the world on both sides, which hides its upright edges when it is
    // stroked. It is left current: callers go on with fill, clip or stroke.
    context.moveTo(L - 10, bottom);
    for (let x = L - 10; x <= R + 10; x += step)
        context.lineTo(x, line(x));
    context.lineTo(R + 10, bottom);
    context.closePath();
};

/**
 * A range far away. y: its middle height; high: how far it rises; peaks 0 (hills) to 1 (sharp); colour above, mist below;
 * sun: side of the bright flanks (x of the sun). Returns its line.
 */
export function range(context, { y = 430, high = 60, seed = 1, peaks = 0, wide = 260, colour = "#8a6aa8", mist = "#e8a8b0", bottom = LAND, rim = null, snow = null, sunX = 0 } = {}) {
    const wave = waves(seed, 5), fine = waves(seed + 7, 5);
    // One tooth for each `wide`: the whole part i picks a height between 0.1 and 1, the rest f
    // goes up to its summit at 0.5 and back. Teeth meet at 0, so the line has no jumps even though
    // the heights differ.
    const tooth = x => { const t = x / wide + seed * 0.37, i = Math.floor(t), f = t - i, h = 0.55 + 0.45 * Math.sin(i * 12.9 + seed); return h * (1 - Math.abs(f * 2 - 1)); };
    // `peaks` blends soft waves with teeth. y points down, so height is taken away: with peaks 1
    // and high 60 a tooth of 1 gives 1.5 - 0.4 = 1.1, a summit 66 above y, before the fine
    // roughness.
    const line = x => y - high * ((1 - peaks) * wave(x / wide * 1.6) + peaks * (tooth(x) * 1.5 - 0.4 + 0.1 * fine(x / wide * 9)));
    outline(context, line, bottom);
    context.fillStyle = gradient(context, 0, y - high * 1.1, 0, bottom, [0, colour], [0.75, mix(colour, mist, 0.75)], [1, mist]);
    context.fill();
    context.save();
    context.clip();
    if (peaks > 0.3) // the flanks away from the sun lie in shadow
        for (let i = Math.floor(L / wide) - 2; i < R / wide + 2; i++) {
            // The x at which `tooth` has f = 0.5. For seed 1 and wide 260: (0 + 0.5 - 0.37) * 260,
            // about 34, and 34 / 260 + 0.37 is 0.5 again. Whoever changes the offset there has to
            // change it here, or the shadows slip off the summits.
            const x = (i + 0.5 - seed * 0.37 % 1) * wide, top = line(x), side = x < sunX ? -1 : 1;
            context.fillStyle = gradient(context, 0, top, 0, top + high * 1.8, alpha(darker(colour, 0.5), 0.24), alpha(colour, 0));
            context.beginPath();
            context.moveTo(x, top - 4);
            for (let s = 0; s <= 6; s++)
                context.lineTo(x + (s % 2 ? 1 : -1) * wide * 0.035 * (s / 6 + 0.3), top + high * 0.32 * s);
            context.lineTo(x + side * wide, top + high * 2);
            context.lineTo(x + side * wide * 0.6, top);
            context.fill();
            if (snow) {
                context.fillStyle = snow;
                context.beginPath();
                context.moveTo(x, top - 6);
                for (let s = -5; s <= 5; s++)
                    context.lineTo(x + s * wide * 0.045, top + high * (0.42 + (s % 2 ? 0.12 : -0.05)));
                context.fill();
            }
        }
    context.restore();
    // Outside the clip, or half of the line would be lost. The 0.8, half its width, sets its upper
    // edge on the range's line.
    if (rim) {
        context.strokeStyle = alpha(rim, 0.7);
        context.lineWidth = 1.6;
        context.beginPath();
        for (let x = L; x <= R; x += 4)
            context.lineTo(x, line(x) + 0.8);
        context.stroke();
    }
    return line;
}

/** A hill or a meadow: light from above, soft patches, a bright edge. Returns its line. */
export function hill(context, { y = 480, high = 16, seed = 1, wide = 420, top = "#5aa870", bottom = "#2f6a58", foot = LAND + 5, rim = null, patches = 40, tilt = 0 } = {}) {
    // `tilt` lowers the land towards both sides: by nothing at x 0, half of it at 640, all of it
    // at the world's edge.
    const wave = waves(seed, 3), line = x => y - high * wave(x / wide * 2) + tilt * Math.abs(x) / R;
    outline(context, line, foot);
    context.fillStyle = gradient(context, 0, y - high, 0, foot, top, bottom);
    context.fill();
    context.save();
    context.clip();
    const random = chance(seed + 3);
    for (let i = 0; i < patches; i++) {
        const x = random.range(L, R), depth = random();
        glow(context, x, line(x) + 6 + depth * (foot - y) * 0.9, random.range(60, 170), random() < 0.5 ? lighter(top, 0.25) : darker(bottom, 0.3), 0.28, 0.13);
    }
    // Here the clip still holds, so just the lower half of the 4 wide line shows; `restore` ends
    // the blur along with the clip.
    if (rim) {
        context.strokeStyle = alpha(rim, 0.75);
        context.lineWidth = 4;
        context.filter = "blur(1px)";
        context.beginPath();
        for (let x = L; x <= R; x += 6)
            context.lineTo(x, line(x));
        context.stroke();
    }
    context.restore();
    return line;
}

/** Tufts of grass all over a meadow, smaller further up. */
export function grass(context, line, { bottom = LAND, count = 2600, colours = ["#2f7a56", "#4fa06a", "#7cc07a"], seed = 5, size = 13, flowers = null } = {}) {
    // Sorted from far to near, as a nearer tuft has to be drawn over one behind it.
    const random = chance(seed), all = Array.from({ length: count }, () => [random.range(L, R), random()]).sort((one, other) => one[1] - other[1]);
    context.save();
    context.lineCap = "round";
    for (const [x, depth] of all) {
        // Depth 0 is just under the hill's line, 1 at `bottom`. Size 13 becomes about 4 up there
        // and 13 below, before chance changes it; opacity and line width grow the same way.
        const top = line(x), y = top + 2 + (bottom - top - 2) * depth, high = size * (0.3 + 0.7 * depth) * random.range(0.6, 1.2);
        context.strokeStyle = alpha(random.pick(colours), 0.35 + 0.5 * depth);
        context.lineWidth = 0.8 + 1.1 * depth;
        context.beginPath();
        for (const lean of [-0.55, -0.15, 0.2, 0.6]) {
            context.moveTo(x + lean * 4, y);
            context.quadraticCurveTo(x + lean * high * 0.5, y - high * 0.7, x + lean * high * 1.1, y - high * random.range(0.7, 1.05));
        }
        context.stroke();
        // Without `flowers` no number is drawn here, so adding them changes the heights and
        // colours of the tufts that follow, though not their places.
        if (flowers && random() < 0.1) {
            context.fillStyle = random.pick(flowers);
            context.beginPath();
            context.arc(x, y - high, 0.9 + 1.5 * depth, 0, 7);
            context.fill();
        }
    }
    context.restore();
}

/**
 * A forest along a line. trees: things; rows from back to front, each [share of haze, size, lower by, how many]; the haze's
 * colour is that of the air there.
 */
export function forest(context, trees, line, rows, { air = "#c88aa8", seed = 6, from = L, to = R, gap = () => false } = {}) {
    const random = chance(seed);
    for (const [share, size, lower, count] of rows) {
        // Haze is laid once per row and tree, not for every tree planted; a share of 0 uses the
        // tree as it is. The foot gets a quarter more, up to 1.
        const hazed = trees.map(tree => share ? haze(tree, air, share, Math.min(1, share * 1.25)) : tree);
        for (let i = 0; i < count; i++) {
            const x = from + (to - from) * (i + random.range(0.1, 0.9)) / count;
            if (!gap(x, size))
                put(context, random.pick(hazed), x, line(x) + lower + random.range(-2, 2), size * random.range(0.75, 1.2), { mirror: random() < 0.5 });
        }
    }
}

/** Water that falls from `top` to `bottom`, with spray at its foot. */
export function waterfall(context, x, top, bottom, wide, { colour = "#d8f0ff", shade = "#7ab0d8", seed = 7 } = {}) {
    const random = chance(seed);
    context.fillStyle = gradient(context, 0, top, 0, bottom, colour, mix(colour, shade, 0.6), colour);
    context.beginPath();
    context.moveTo(x - wide * 0.42, top);
    context.quadraticCurveTo(x, top - 5, x + wide * 0.42, top);
    context.lineTo(x + wide * 0.6, bottom);
    context.lineTo(x - wide * 0.6, bottom);
    context.fill();
    context.lineCap = "round";
    for (let i = 0; i < wide * 1.6; i++) {
        const at = random.range(-0.42, 0.42), y = random.range(top, bottom - 20), long = random.range(16, 50);
        context.strokeStyle = alpha(random() < 0.6 ? "#ffffff" : shade, random.range(0.3, 0.75));
        context.lineWidth = random.range(0.8, 2.2);
        context.beginPath();
        // The threads spread like the water: at the foot 0.42 * 1.35 = 0.57, which stays inside
        // the 0.6 of its edge. Their ends are held at `bottom`.
        context.moveTo(x + at * wide * (1 + 0.35 * (y - top) / (bottom - top)), y);
        context.lineTo(x + at * wide * (1 + 0.35 * Math.min(1, (y + long - top) / (bottom - top))), Math.min(bottom, y + long));
        context.stroke();
    }
    for (let i = 0; i < 9; i++)
        glow(context, x + random.range(-0.9, 0.9) * wide, bottom - random.range(-4, 12), random.range(0.4, 0.9) * wide, "#ffffff", 0.5, 0.5);
}

/** Mist over the land: soft flat banks. */
export function mist(context, { y = 470, colour = "#ffd0c0", strength = 0.35, count = 14, seed = 8, size = 260, flat = 0.12 } = {}) {
    const random = chance(seed);
    for (let i = 0; i < count; i++)
        glow(context, random.range(L, R), y + random.range(-14, 14), random.range(0.6, 1.3) * size, colour, strength * random.range(0.5, 1), flat);
}

/** The beach: a strip of sand that gets wet towards the water. */
export function shore(context, { sand = "#d8b48a", wet = "#8a7a78", high = 12, seed = 9 } = {}) {
    const wave = waves(seed, 4), line = x => LAND - high * (0.55 + 0.4 * wave(x / 130));
    outline(context, line, LAND + 3);
    context.fillStyle = gradient(context, 0, LAND - high, 0, LAND + 2, lighter(sand, 0.15), sand, wet);
    context.fill();
    context.strokeStyle = alpha(lighter(sand, 0.5), 0.5);
    context.lineWidth = 1.2;
    context.stroke();
    const random = chance(seed);
    for (let i = 0; i < 420; i++) {
        const x = random.range(L, R), y = random.range(line(x) + 1, LAND);
        context.fillStyle = alpha(random() < 0.5 ? lighter(sand, 0.6) : darker(sand, 0.45), 0.5);
        context.beginPath();
        context.ellipse(x, y, random.range(0.8, 2.4), random.range(0.6, 1.3), 0, 0, 7);
        context.fill();
    }
}

// ---- water

/** Between shore and sea lies the land upside down, squeezed, each row shifted a little; the sun's way glitters on it. */
export function mirror(context, { tint = "#4f9fb0", share = 0.28, glitter = "#fff2c8", sunX = 0, from = 330, seed = 10, strength = 1, bottom = WATER + 4 } = {}) {
    // This reads the sheet back, so everything that is to be reflected has to be on it already.
    // `scale` comes from the transform, as the copy counts in pixels and the world in its own
    // units.
    const random = chance(seed), scale = context.getTransform().a, full = context.canvas, high = bottom - LAND;
    const land = canvas(full.width, (LAND - from) * scale);
    land.getContext("2d").drawImage(full, 0, -from * scale);
    context.save();
    context.resetTransform();
    const rows = Math.ceil(high * scale / 2);
    for (let i = 0; i < rows; i++) {
        // At t 0 the source is the last 3 rows above the water, towards 1 the top of the copy: the
        // land turned over and pressed into the strip. The sideways swing grows from 1.5 to 8.5
        // units towards the viewer.
        const t = i / rows, source = land.height * (1 - t) - 3, shift = Math.sin(i * 0.9 + Math.sin(i * 0.37) * 2) * (1.5 + 7 * t) * scale + random.range(-1, 1) * 2.2 * scale * t;
        // 24 pixels wider than the sheet, so a row can slide by 12 without baring a side; 2.6 high
        // at steps of 2, so rows overlap and no seams show.
        context.drawImage(land, 0, Math.max(0, source), land.width, 3, shift - 12, LAND * scale + i * 2, full.width + 24, 2.6);
    }
    context.restore();
    context.fillStyle = gradient(context, 0, LAND, 0, bottom, [0, alpha(darker(tint, 0.45), share * 1.2)], [0.25, alpha(tint, share)], [1, alpha(lighter(tint, 0.25), share * 1.9)]);
    context.fillRect(L, LAND, WIDTH, high);
    const line = (x, y, half, colour, thick) => {
        context.fillStyle = colour;
        context.beginPath();
        context.ellipse(x, y, half, thick, 0, 0, 7);
        context.fill();
    };
    for (let i = 0; i < 1500; i++) {
        const t = random() ** 0.8, y = LAND + 3 + t * (high - 5), x = random.range(L, R), bright = random() < 0.55;
        line(x, y, random.range(5, 26) * (0.4 + t), alpha(bright ? lighter(tint, 0.75) : darker(tint, 0.35), random.range(0.08, 0.3) * strength), 0.5 + 0.9 * t);
    }
    for (let i = 0; i < 330; i++) {
        // Three numbers added up and less 1.5 fall mostly near 0 and never beyond 1.5, so the
        // glitter is densest under the sun. It spreads from at most 105 at the shore to 330 in
        // front.
        const t = random(), y = LAND + 2 + t * (high - 4), x = sunX + (random() + random() + random() - 1.5) * (70 + 150 * t);
        line(x, y, random.range(3, 17) * (0.5 + t), alpha(glitter, random.range(0.25, 0.85) * strength), 0.6 + 0.9 * t);
    }
    context.fillStyle = gradient(context, 0, LAND - 1, 0, LAND + 7, alpha(darker(tint, 0.7), 0.5), alpha(tint, 0));
    context.fillRect(L, LAND - 1, WIDTH, 8);
}

/** A sheet of light as it dances on a sea bed: white, with the light's strength as its opacity. */
export function caustics(width, height, { size = 190, seed = 1, sharp = 1, flat = 1 } = {}) {
    const made = canvas(width, height), context = made.getContext("2d"), image = context.createImageData(made.width, made.height), t = 20 + seed * 3.7;
    for (let y = 0, i = 0; y < made.height; y++)
        for (let x = 0; x < made.width; x++, i += 4) {
            // One turn of the sines per `size` pixels across, and `flat` times as many downwards,
            // which presses the pattern flat. The -250 keeps px and py away from 0; both near it
            // would let the division below grow without bound. At a size of 190, px gets there
            // after some 7500 pixels.
            const px = x / size * Math.PI * 2 - 250, py = y * flat / size * Math.PI * 2 - 250;
            let a = px, b = py, c = 1;
            for (let n = 0; n < 4; n++) {
                const s = t * (1 - 3.5 / (n + 1));
                // Both new values come from the old a and b, which is why they are named before
                // they are assigned.
                const [u, v] = [px + Math.cos(s - a) + Math.sin(s + b), py + Math.sin(s - b) + Math.cos(s + a)];
                [a, b] = [u, v];
                // A sine or cosine of 0 makes the quotient infinite, and then nothing is added.
                c += 1 / Math.hypot(px / (Math.sin(a + s) / 0.005), py / (Math.cos(b + s) / 0.005));
            }
            c = 1.17 - (c / 4) ** 1.4;
            // The eighth power leaves thin bright lines on near darkness: 0.9 becomes 0.43, 0.5
            // just 0.004. `sharp` may push the result over 1, where it is cut off.
            const light = Math.min(1, Math.abs(c) ** 8 * sharp);
            image.data[i] = image.data[i + 1] = image.data[i + 2] = 255;
            image.data[i + 3] = 255 * light;
        }
    context.putImageData(image, 0, 0);
    return made;
}

/** The sea from its edge to the ground: colours from above, beams of light, the rippled underside of its surface, motes. */
export function sea(context, { stops = ["#58d0dc", "#2f9fd0", "#2468b8", "#1c4590"], beams = 11, beam = "#d8fbff", strength = 0.4, lean = 0.16, motes = 240, dim = "#0e3a80", bright = "#48c0e0", seed = 11 } = {}) {
    const random = chance(seed), high = HEIGHT - WATER;
    context.fillStyle = gradient(context, 0, WATER, 0, HEIGHT, ...stops);
    context.fillRect(L, WATER, WIDTH, high);
    for (let i = 0; i < 16; i++) // the water is not the same everywhere
        glow(context, random.range(L, R), random.range(WATER + 60, HEIGHT - 120), random.range(200, 380), random() < 0.5 ? dim : bright, 0.16, 0.5);
    layer(context, { blur: 9, mode: "screen" }, own => {
        for (let i = 0; i < beams * 3; i++) {
            // A beam widens downwards to between 1.7 and 3 times its upper width and leans: 400
            // long with 0.16 goes 64 to the right. x * 0.05 lets the beams fan out, 50 further at
            // x 1000.
            const x = L + (i + random.range(0.1, 0.9)) * WIDTH / beams / 3, top = random.range(8, 34), low = top * random.range(1.7, 3), long = random.range(260, 560), shift = lean * long + random.range(-20, 20) + x * 0.05;
            own.fillStyle = gradient(own, 0, WATER, 0, WATER + long, [0, alpha(beam, strength * random.range(0.5, 1))], [0.45, alpha(beam, strength * 0.34)], [1, alpha(beam, 0)]);
            own.beginPath();
            own.moveTo(x - top, WATER - 10);
            own.lineTo(x + top, WATER - 10);
            own.lineTo(x + shift + low, WATER + long);
            own.lineTo(x + shift - low, WATER + long);
            own.fill();
        }
    });
    // The underside of the surface.
    const ripples = caustics(1280, 90, { size: 210, flat: 3, seed: seed + 1, sharp: 1.2 });
    // On a sheet of its own, as `destination-in` keeps what lies under the gradient and removes
    // all else; on `context` it would wipe out the world. `globalAlpha` goes back to 1 first, or
    // the fade would be halved as well.
    layer(context, { mode: "screen" }, own => {
        own.globalAlpha = 0.5;
        own.drawImage(ripples, L, WATER + 2, WIDTH, 66);
        own.globalAlpha = 1;
        own.globalCompositeOperation = "destination-in";
        own.fillStyle = gradient(own, 0, WATER, 0, WATER + 66, [0, "rgba(0,0,0,0.9)"], [1, "rgba(0,0,0,0)"]);
        own.fillRect(L, WATER, WIDTH, 70);
    });
    context.fillStyle = gradient(context, 0, WATER, 0, WATER + 46, alpha(beam, 0.5), alpha(beam, 0));
    context.fillRect(L, WATER, WIDTH, 46);
    for (let i = 0; i < motes; i++) {
        const x = random.range(L, R), y = random.range(WATER + 20, HEIGHT - 90), r = random.range(0.6, 2);
        context.fillStyle = alpha(beam, random.range(0.15, 0.55));
        context.beginPath();
        context.arc(x, y, r, 0, 7);
        context.fill();
    }
}

/** A floor of sand, rock or mud with dancing light. Returns its line. */
export function seabed(context, { y = 1085, high = 14, seed = 12, wide = 380, top = "#e8d2b0", bottom = "#a08a90", light = "#ffffff", strength = 0.34, edge = null, grains = 900, ripples = 0.6, size = 170 } = {}) {
    const wave = waves(seed, 3), line = x => y - high * wave(x / wide * 2), random = chance(seed);
    outline(context, line, HEIGHT + 5);
    context.fillStyle = gradient(context, 0, y - high, 0, HEIGHT, [0, top], [0.6, mix(top, bottom, 0.6)], [1, bottom]);
    context.fill();
    context.save();
    context.clip();
    for (let i = 0; i < 46; i++)
        glow(context, random.range(L, R), random.range(y, HEIGHT), random.range(70, 220), random() < 0.5 ? lighter(top, 0.35) : darker(bottom, 0.25), 0.26, 0.16);
    context.strokeStyle = alpha(darker(bottom, 0.25), 0.16 * ripples);
    for (let i = 0; i < 90 * ripples; i++) {
        const x = random.range(L, R), d = random(), ry = y + 12 + d * (HEIGHT - y), half = random.range(30, 90);
        context.lineWidth = 1 + 2.2 * d;
        context.beginPath();
        context.moveTo(x - half, ry);
        context.quadraticCurveTo(x - half / 2, ry - 5 - 4 * d, x, ry);
        context.quadraticCurveTo(x + half / 2, ry + 5 + 4 * d, x + half, ry);
        context.stroke();
    }
    const dance = caustics(1600, 120, { size, flat: 2.4, seed });
    // What the light leaves out is a little darker.
    context.fillStyle = alpha(darker(bottom, 0.15), strength * 0.22);
    context.fillRect(L, y - high, WIDTH, HEIGHT - y + high);
    // `overlay` strengthens the ground's own colours but leaves black black, so `screen` adds
    // light there as well. The strength is held at 1, as a canvas ignores a `globalAlpha` above it
    // and would keep the old value.
    context.globalCompositeOperation = "overlay";
    context.globalAlpha = Math.min(1, strength);
    context.drawImage(dance, L, y - high, WIDTH, HEIGHT - y + high);
    context.globalCompositeOperation = "screen";
    context.globalAlpha = Math.min(1, strength * 0.7);
    context.drawImage(dance, L, y - high, WIDTH, HEIGHT - y + high);
    context.globalCompositeOperation = "source-over";
    context.globalAlpha = 1;
    for (let i = 0; i < grains; i++) {
        const d = random(), gx = random.range(L, R), gy = y + d * (HEIGHT - y);
        context.fillStyle = alpha(random() < 0.6 ? darker(bottom, 0.2) : lighter(top, 0.6), random.range(0.2, 0.5));
        context.beginPath();
        context.ellipse(gx, gy, random.range(0.6, 1.4) * (1 + 1.6 * d), random.range(0.5, 1) * (1 + d), 0, 0, 7);
        context.fill();
    }
    context.restore();
    // After `restore`, as the clip would cut the line's upper part.
    context.strokeStyle = alpha(edge ?? lighter(top, 0.55), 0.5);
    context.lineWidth = 1.8;
    context.beginPath();
    for (let x = L; x <= R; x += 6)
        context.lineTo(x, line(x) + 0.6);
    context.stroke();
    return line;
}
// ---- front sheet

/** The bright edge of the water. */
export function edge(context, { colour = "#ffffff", below = "#7fe8f0", seed = 13, high = 4.5 } = {}) {
    const wave = waves(seed, 4), line = x => WATER - high * wave(x / 95);
    // Leaves an open path: once it is closed 34 below for the coloured band, and then it is
    // stroked as it is.
    const along = (shift, step = 4) => {
        context.beginPath();
        for (let x = L - 5; x <= R + 5; x += step)
            context.lineTo(x, line(x) + shift);
    };
    context.save();
    along(0);
    context.lineTo(R + 5, WATER + 34);
    context.lineTo(L - 5, WATER + 34);
    context.closePath();
    context.fillStyle = gradient(context, 0, WATER - high, 0, WATER + 34, [0, alpha(below, 0.85)], [0.3, alpha(below, 0.42)], [1, alpha(below, 0)]);
    context.fill();
    context.lineJoin = "round";
    for (const [shift, width, share, blur] of [[1, 13, 0.3, 4], [0, 5, 0.55, 1.5], [0, 2.6, 1, 0]]) {
        context.filter = blur ? `blur(${blur}px)` : "none";
        context.strokeStyle = alpha(colour, share);
        context.lineWidth = width;
        along(shift);
        context.stroke();
    }
    context.filter = "none";
    const random = chance(seed);
    for (let i = 0; i < 46; i++) { // small gleams just above and below it
        const x = random.range(L, R), under = random() < 0.6;
        context.strokeStyle = alpha(colour, random.range(0.25, 0.6));
        context.lineWidth = random.range(0.8, 1.8);
        context.beginPath();
        const half = random.range(10, 46), y = line(x) + (under ? random.range(8, 24) : -random.range(5, 9));
        context.moveTo(x - half, y);
        context.quadraticCurveTo(x, y + random.range(-4, 4), x + half, y);
        context.stroke();
    }
    context.restore();
}
/** Blurred things close to the eye: [thing, x, y, size, options]. None lies across the world's edge, where it would meet its mirror image. */
export function closeUp(context, list, { blur = 5, colour = "#0f4a5e", share = 0.5, opacity = 0.85 } = {}) {
    const dark = new Map();
    layer(context, { blur, opacity }, own => {
        for (const [what, x, y, size, options] of list) {
            if (!dark.has(what))
                dark.set(what, haze(what, colour, share));
            // Half the thing's width and 16 more are kept from the world's edge: 300 wide at size
            // 1 may go to 1114. This takes its zero for its middle, and width times size has to
            // stay below 2528.
            const most = R - 16 - what.width * size / 2;
            put(own, dark.get(what), Math.max(-most, Math.min(most, x)), y, size, options);
        }
    });
}

// ---- fire and water on land

/** Streams of lava (or anything that shines), each through points [x, y, half width]. */
export function lava(context, streams, { hot = "#fff0a0", colour = "#ff9a2e", halo = "#ff4a1e", strength = 1, flat = 1 } = {}) {
    const side = (points, sign) => points.map(([x, y, half], i) => {
        // The direction at a point is that from its neighbour before to the one after; the ends
        // use themselves. The bank lies square to it, `half` away, on the side of `sign`.
        // Neighbours that coincide would give length 0, so 1 is used.
        const [ax, ay] = points[Math.max(0, i - 1)], [bx, by] = points[Math.min(points.length - 1, i + 1)], l = Math.hypot(bx - ax, by - ay) || 1;
        return [x - (by - ay) / l * half * sign, y + (bx - ax) / l * half * sign * flat];
    });
    const trace = (own, share) => points => {
        const middle = points.map(([x, y]) => [x, y]), edge = [...side(points, 1), ...side(points, -1).reverse()].map(([x, y], i) => {
            // The edge runs along one bank and back along the other, so the index is mirrored:
            // with 3 points 3, 4, 5 belong to the middles 2, 1, 0. `share` then sets the width
            // around that middle.
            const [mx, my] = middle[i < points.length ? i : 2 * points.length - 1 - i];
            return [mx + (x - mx) * share, my + (y - my) * share];
        });
        own.beginPath();
        edge.forEach(([x, y], i) => {
            const [nx, ny] = edge[(i + 1) % edge.length];
            // Edge points serve as control points and the curve passes halfway between them, which
            // rounds off the corners, also at the ends.
            own.quadraticCurveTo(x, y, (x + nx) / 2, (y + ny) / 2);
        });
        own.closePath();
        own.fill();
    };
    // Four coats from the outside in: a halo 3.4 times as wide, a narrower one, the stream itself
    // and a hot core of 0.45. The wider coats would cover the narrower ones if the order were
    // turned.
    for (const [share, blur, tone, part, mode] of [[3.4, 9, halo, 0.55, "screen"], [1.5, 2.4, halo, 0.9, "source-over"], [1, 0.7, colour, 1, "source-over"], [0.45, 1.2, hot, 0.95, "source-over"]])
        layer(context, { blur, mode, opacity: part * strength }, own => {
            own.fillStyle = tone;
            streams.forEach(trace(own, share));
        });
}

/**
 * Smoke over a crater (its zero), billow before billow: lit: where the sun is on it, color, to: in its own shadow, fire: the light from
 * below; high, wide, lean: how far it rises, spreads and drifts; sun: towards it, y downwards;
 * shape: other billows than those of a crater, [x, height as a share of high, radius]: a cloud.
 */
export function smoke({ lit = "#ffe4dc", color = "#d8a8c0", to = "#7a4a84", fire = "#ff8a3a", high = 100, wide = 1, lean = 0, sun = [0.55, -0.83], shape = null, seed = 1, scale = 2 } = {}) {
    const random = chance(seed), half = 100 * wide + Math.abs(lean), s = sheet(2 * half, high * 1.3 + 50, scale);
    s.translate(half, high * 1.3 + 36);
    const billow = (x, y, r) => { // many soft puffs, light on the side of the sun
        for (let i = 0; i < 46; i++) {
            const a = random.range(0, 7), out = Math.sqrt(random()) * r * 0.86, dx = Math.cos(a) * out, dy = Math.sin(a) * out * 0.9, own = r * random.range(0.24, 0.5);
            // How far a puff lies towards the sun, from its offset along `sun` and a bit of
            // chance: above 0 it is mixed towards `lit`, otherwise towards `to`. As y points down,
            // a sun above has a negative y.
            const light = (dx * sun[0] + dy * sun[1]) / r + random.range(-0.16, 0.16), tone = light > 0 ? mix(color, lit, Math.min(1, light * 1.1)) : mix(color, to, Math.min(1, -light * 1.1));
            const fill = s.createRadialGradient(x + dx + sun[0] * own * 0.3, y + dy + sun[1] * own * 0.3, 0, x + dx, y + dy, own);
            fill.addColorStop(0, mix(tone, lit, 0.12)); fill.addColorStop(0.6, tone); fill.addColorStop(1, alpha(mix(tone, to, 0.16), 0));
            s.fillStyle = fill;
            s.beginPath(); s.arc(x + dx, y + dy, own, 0, 7); s.fill();
        }
    };
    // With `lean`, 17 billows from the top down to the crater, their radius falling from 27 to 8,
    // so the lower ones lie over the upper. Without it a fixed plume is used.
    shape ??= lean ? Array.from({ length: 17 }, (_, i) => [random.range(-7, 7), 1 - i / 16, 27 - 19 * i / 16])
        : [[-54, 0.66, 16], [58, 0.7, 15], [-34, 0.84, 22], [36, 0.88, 20], [2, 1, 26], [-20, 0.64, 22], [26, 0.62, 21], [2, 0.76, 24], [-6, 0.5, 17], [6, 0.4, 14], [0, 0.3, 12], [2, 0.2, 11], [-1, 0.1, 10], [0, 0, 9]];
    // The power of 1.5 bends the column: with a lean of 40 it has drifted 14 at half height and 40
    // at the top.
    for (const [x, t, r] of shape)
        billow(x * wide + lean * t ** 1.5 + random.range(-3, 3), -high * t, r * (0.5 + 0.5 * wide) * random.range(0.9, 1.12));
    if (fire) {
        s.globalCompositeOperation = "source-atop";
        glow(s, 0, 0, high * 0.5, fire, 0.7, 0.9);
    }
    return thing(s.canvas, half, high * 1.3 + 36, scale);
}

/** Clouds of chance between 0 and 1 over u, v. */
export function field(seed = 1, octaves = 4) {
    // A number from 0 up to 1 for a grid point, without any memory: the same point and seed give
    // the same number, in whatever order they are asked for.
    const at = (x, y) => { const value = Math.sin(x * 127.1 + y * 311.7 + seed * 74.7) * 43758.5453; return value - Math.floor(value); };
    // Level at 0 and 1, so that no creases show along the grid.
    const smooth = t => t * t * (3 - 2 * t);
    const one = (u, v) => {
        const x = Math.floor(u), y = Math.floor(v), s = smooth(u - x), t = smooth(v - y), top = at(x, y) + (at(x + 1, y) - at(x, y)) * s, low = at(x, y + 1) + (at(x + 1, y + 1) - at(x, y + 1)) * s;
        return top + (low - top) * t;
    };
    return (u, v) => {
        let sum = 0, share = 0.5, all = 0;
        // Each round is finer and counts half as much. 2.03 instead of 2, with an offset, keeps
        // the grids from lying on one another. The sum is divided by all shares, 0.9375 for 4
        // rounds, and so stays between 0 and 1; at least one round is needed, or it is 0 / 0.
        for (let i = 0; i < octaves; i++, share /= 2, u = u * 2.03 + 17, v = v * 2.03 + 5) {
            sum += share * one(u, v);
            all += share;
        }
        return sum / all;
    };
}
/**
 * A plain that runs to the horizon, or a sheet of clouds above it: `shade(u, v, t)` gives [r, g, b, opacity 0..1] for each point of the plain;
 * t is 0 at the horizon and 1 at the other edge `to`.
 */
export function plain(context, { horizon = 480, to = LAND + 3, reach = 1, shade }) {
    const scale = context.getTransform().a, width = Math.round(WIDTH * scale), high = Math.round(Math.abs(to - horizon) * scale), made = canvas(width, high), own = made.getContext("2d"), image = own.createImageData(width, high);
    for (let row = 0; row < high; row++) {
        // Depth grows towards the horizon: with `reach` 1 it is about 29 there and 1 at the other
        // edge, so u spans 200 far off and 7 close by; the 0.035 keeps it finite. If `to` lies
        // above the horizon, rows are filled from below, so t is 0 at the horizon either way.
        const t = (row + 0.5) / high, depth = 1 / (t + 0.035 * reach), y = to > horizon ? row : high - 1 - row;
        for (let x = 0, i = y * width * 4; x < width; x++, i += 4) {
            const [r, g, b, a] = shade((x / width - 0.5) * depth * 7, depth * 2.2, t);
            image.data[i] = r; image.data[i + 1] = g; image.data[i + 2] = b; image.data[i + 3] = 255 * a;
        }
    }
    own.putImageData(image, 0, 0);
    // Drawn as a picture, since `putImageData` straight onto `context` would replace what is there
    // and ignore the transform.
    context.drawImage(made, L, Math.min(to, horizon), WIDTH, Math.abs(to - horizon));
}

/** A ring of dust around the planet, as a bow in the sky: middle, half axes, width as a share of them; shadow: where the planet's own begins and ends. */
export function dustRing(context, { x = 0, y = 900, rx = 900, ry = 760, wide = 0.13, colours = ["#fff0c8", "#ffc8a8", "#c8b0f0", "#8ac0f0"], halo = "#a8b8ff", strength = 0.8, foot = 500, shadow = [R, R + 1], seed = 1 } = {}) {
    const random = chance(seed), grain = field(seed, 3), lines = 120;
    const dim = own => {
        // Keeps all before shadow[0] and nothing after shadow[1]. The default begins at the
        // world's right edge, which means no shadow. It acts on the whole sheet and so has to come
        // last.
        own.globalCompositeOperation = "destination-in";
        own.fillStyle = gradient(own, shadow[0], 0, shadow[1], 0, [0, "rgba(0,0,0,1)"], [0.5, "rgba(0,0,0,0.3)"], [1, "rgba(0,0,0,0)"]);
        own.fillRect(L, 0, WIDTH, HEIGHT);
        own.clearRect(L, foot, WIDTH, HEIGHT - foot);
    };
    layer(context, { blur: 0.5 }, own => {
        own.lineWidth = ry * wide / lines * 1.9;
        for (let i = 0; i < lines; i++) {
            // t goes from the inner to the outer rim. `gap` falls to 0 at 0.3, 0.66 and 0.86,
            // which makes three dark divisions; the sine thins out both rims.
            const t = i / (lines - 1), at = 1 + (t - 0.5) * wide, gap = Math.min(1, Math.abs(t - 0.66) * 24, Math.abs(t - 0.3) * 44, Math.abs(t - 0.86) * 60), share = (0.12 + 1.5 * Math.max(0, grain(t * 26, 3) - 0.26)) * gap * Math.sin(Math.PI * (0.06 + 0.88 * t)) ** 0.6;
            // With four colours t 0.5 comes to 1.5, halfway between the second and the third; at t
            // 1 the last one is mixed with itself.
            own.strokeStyle = alpha(mix(colours[Math.floor(t * (colours.length - 1))], colours[Math.min(colours.length - 1, Math.floor(t * (colours.length - 1)) + 1)], t * (colours.length - 1) % 1), 0.62 * share * strength);
            own.beginPath();
            own.ellipse(x, y, rx * at, ry * at, 0, Math.PI, 2 * Math.PI);
            own.stroke();
        }
        for (let i = 0; i < 900; i++) { // grains that catch the light
            const a = Math.PI * (1 + random()), at = 1 + (random() + random() - 1) * wide * 0.62, r = random.range(0.5, 1.5);
            own.fillStyle = alpha("#ffffff", random.range(0.3, 1));
            own.beginPath();
            own.arc(x + Math.cos(a) * rx * at, y + Math.sin(a) * ry * at, r, 0, 7);
            own.fill();
        }
        own.globalCompositeOperation = "destination-in";
        own.fillStyle = gradient(own, 0, 0, 0, foot, [0, "rgba(0,0,0,1)"], [0.72, "rgba(0,0,0,0.85)"], [1, "rgba(0,0,0,0.12)"]);
        own.fillRect(L, 0, WIDTH, foot);
        dim(own);
    });
    layer(context, { mode: "screen" }, own => { // no blur here: it would fade at the edge of the sheet
        // A glow built from 22 faint bows, from 0.6 to 2.4 times the ring's width, one on another,
        // so it is brightest where all of them overlap, in the middle.
        for (let i = 1; i <= 22; i++) {
            own.strokeStyle = alpha(halo, 0.012 * strength);
            own.lineWidth = ry * wide * (0.5 + i * 0.085);
            own.beginPath();
            own.ellipse(x, y, rx, ry, 0, Math.PI, 2 * Math.PI);
            own.stroke();
        }
        dim(own);
    });
}
