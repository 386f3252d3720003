// The small windows to the place where a being lives: their grounds, how a body fits into them, and who is seen nowhere else.
import { alpha, chance, darker, glow, gradient, lighter, load, mix, put, SHARP, sheet, thing, trim, waves } from "./core.js";
import { light } from "./light.js";
import { Body, make } from "./sculpt.js";

/**
 * Many places below are plain numbers for this size, such as 66 and 54 for the middle, so a new
 * size means going through them as well.
 */
export const WIDE = 132, HIGH = 108;

// ---- grounds: each paints the whole window and knows the colour that lies on all lower halves

const ground = (low, paint, own = {}) => ({ paint, light: light({ from: [-0.42, 0.78, 0.6], key: "#fff8ea", sky: lighter(low, 0.72), ground: lighter(low, 0.35), rim: "#fff6e0", low, lowShare: 0.22, ...own }) });
const fill = (s, ...stops) => {
    s.fillStyle = gradient(s, 0, 0, 0, HIGH, ...stops);
    s.fillRect(0, 0, WIDE, HIGH);
};
/**
 * An angle of 7 is more than a full turn, so the circle closes.
 */
const disc = (s, x, y, r, colour) => {
    s.fillStyle = colour;
    s.beginPath(); s.arc(x, y, r, 0, 7); s.fill();
};

/** Soft land from edge to edge; its upper edge catches the light. */
export function dune(s, y, colour, { high = 5, seed = 1, rim = 0.3, bottom = darker(colour, 0.3), tilt = 0 } = {}) {
    // Height of the edge at x. As y grows downwards, a positive tilt lets the land sink towards
    // the right, turning about the middle.
    const wave = waves(seed, 2), line = x => y + high * wave(x / 34) + tilt * (x - WIDE / 2);
    // Runs from 2 before the left edge to 2 past the right one, so that the ends of the stroke
    // fall outside the window.
    const path = down => {
        s.beginPath();
        s.moveTo(-2, line(-2) + down);
        for (let x = 0; x <= WIDE + 2; x += 2)
            s.lineTo(x, line(x) + down);
    };
    path(0);
    s.lineTo(WIDE + 2, HIGH + 2); s.lineTo(-2, HIGH + 2); s.closePath();
    // The lower colour is reached 44 below y, or at the window's foot if that comes first: for y
    // 86 it is 108.
    s.fillStyle = gradient(s, 0, y - high, 0, Math.min(HIGH, y + 44), colour, bottom);
    s.fill();
    s.strokeStyle = alpha(lighter(colour, 0.6), rim);
    s.lineWidth = 1.6;
    // The edge is laid anew, since the first path was closed along the sides and the bottom and a
    // stroke would have run there too. Lowered by 0.8, half the line's width, it stays on the
    // land.
    path(0.8); s.stroke();
    return line;
}
/** Soft spots out of focus. */
export function spots(s, colour, { count = 12, seed = 1, least = 2, most = 7, strength = 0.22, top = 0, bottom = HIGH } = {}) {
    // The shifted seed keeps the spots off the row of numbers a caller draws from the same seed,
    // as water does for its beams.
    const random = chance(seed + 70);
    for (let i = 0; i < count; i++)
        disc(s, random.range(0, WIDE), random.range(top, bottom), random.range(least, most), alpha(colour, strength * random.range(0.4, 1)));
}
/** Circles that are one cloud. */
export function puff(s, list, colour, to = colour, share = 1) {
    // One gradient spans the circles together. The list needs at least one circle, or these bounds
    // are infinite.
    const top = Math.min(...list.map(([, y, r]) => y - r)), bottom = Math.max(...list.map(([, y, r]) => y + r));
    s.fillStyle = gradient(s, 0, top, 0, bottom, alpha(colour, share), alpha(to, share));
    s.beginPath();
    for (const [x, y, r] of list) {
        // Without this move a straight line would join one circle to the next. The single fill at
        // the end keeps overlaps from growing denser when share is below 1.
        s.moveTo(x + r, y);
        s.arc(x, y, r, 0, 7);
    }
    s.fill();
}
/** Bubbles with a glint: [x, y, r]... */
export function bubbles(s, list, colour = "#ffffff") {
    for (const [x, y, r] of list) {
        disc(s, x, y, r, alpha(colour, 0.2));
        // The rim grows with the bubble from a radius of about 5.7; smaller ones keep 0.8.
        s.strokeStyle = alpha(colour, 0.7); s.lineWidth = Math.max(0.8, r * 0.14);
        s.beginPath(); s.arc(x, y, r, 0, 7); s.stroke();
        disc(s, x - r * 0.36, y - r * 0.4, r * 0.2, alpha("#ffffff", 0.9));
    }
}

/** Water: bright above, deep below; floor: colour of the sea bed or null. */
export const water = (top, deep, { beams = 0.2, floor = null, halo = lighter(top, 0.3), motes = "#ffffff", seed = 1, more = null } = {}) => ground(deep, s => {
    fill(s, [0, top], [0.55, mix(top, deep, 0.6)], [1, deep]);
    glow(s, 62, 46, 74, halo, 0.42);
    const random = chance(seed);
    // With beams at 0 the loop ends before its first round.
    for (let i = 0; i < 5 && beams; i++) {
        const x = i * 30 - 6 + random.range(-6, 6), wide = random.range(5, 11);
        s.fillStyle = gradient(s, 0, 0, 0, 92, alpha(lighter(top, 0.75), beams), alpha(lighter(top, 0.75), 0));
        // A beam drifts 16 to the left on its way down and spreads to 2.9 times its width: 10
        // above, 29 below. Its colour has faded out at 92, before the shape ends at 96, so no
        // lower edge shows.
        s.beginPath(); s.moveTo(x, -2); s.lineTo(x + wide, -2); s.lineTo(x + wide * 1.9 - 16, 96); s.lineTo(x - wide - 16, 96); s.fill();
    }
    spots(s, motes, { seed, count: 16, least: 0.5, most: 1.6, strength: 0.6 });
    spots(s, lighter(top, 0.5), { seed: seed + 1, count: 7, least: 4, most: 9, strength: 0.13 });
    if (floor) {
        dune(s, 86, mix(floor, deep, 0.5), { seed: seed + 4, high: 6, rim: 0.15 });
        dune(s, 95, floor, { seed, high: 4 });
    }
    // Runs last and so paints over the water and its bed, but under the parts that framed adds.
    more?.(s);
}, { from: [-0.2, 0.9, 0.5], lowShare: 0.28 });

/** Land: sky, a soft sun ([x, y, r, colour] or null), hills from far to near as [y, colour]; bushes, tufts: their colours or null. */
export const land = (sky, hills, { sun = [30, 26, 11, "#fffbe0"], clouds = 0, stars = 0, bushes = null, tufts = null, seed = 1, more = null, low = hills.at(-1)[1], ...own } = {}) => ground(low, s => {
    fill(s, ...sky);
    if (stars) {
        // Stars have a row of numbers of their own, so turning them on moves neither clouds nor
        // bushes.
        const random = chance(seed + 9);
        for (let i = 0; i < stars; i++)
            disc(s, random.range(2, WIDE - 2), random.range(2, hills[0][0] - 6), random.range(0.4, 1.1), alpha("#fff8e8", random.range(0.4, 1)));
    }
    if (sun) {
        const [x, y, r, colour] = sun;
        glow(s, x, y, r * 4.6, colour, 0.6);
        disc(s, x, y, r, alpha(lighter(colour, 0.4), 0.95));
    }
    // Clouds, bushes and tufts share this row in that order, so another number of clouds also
    // shifts the bushes and tufts.
    const random = chance(seed + 30);
    for (let i = 0; i < clouds; i++) {
        // Clouds share out 96 units: three of them start at 18, 50 and 82, before chance moves
        // them.
        const x = 18 + i * 96 / clouds + random.range(-8, 12), y = random.range(14, 40), size = random.range(0.7, 1.1);
        puff(s, [[-11, 2, 5], [-3, -2, 7.5], [6, 0, 6.5], [13, 3, 4]].map(([dx, dy, r]) => [x + dx * size, y + dy * size, r * size]), "#ffffff", "#ffffff", 0.66);
    }
    // The sky's colour at the horizon. The last stop may be a pair or a bare colour: in [1,
    // "#e4f6e0"] the entry at 1 is a long string and is taken, while in "#e4f6e0" it is the single
    // sign "e", so the whole string is taken instead.
    const far = sky.at(-1)[1]?.length > 1 ? sky.at(-1)[1] : sky.at(-1);
    hills.forEach(([y, colour, how], i) => {
        const last = i + 1 === hills.length;
        if (last && bushes) // on the hill behind the last one
            for (let n = 0; n < 11; n++) {
                // Bushes stand 13.6 apart from edge to edge. They are painted before the last
                // hill, which then hides their feet.
                const x = n * 13.6 + random.range(-4, 4), r = random.range(5, 9.5), foot = y - 3 + random.range(-2, 2);
                puff(s, [[x, foot - r * 0.7, r], [x - r * 0.8, foot - r * 0.3, r * 0.7], [x + r * 0.8, foot - r * 0.3, r * 0.72]], lighter(bushes, 0.22), bushes);
            }
        // Nearer hills are flatter: 7, then 5.6, then 4.2. Those further back fade at the bottom
        // towards the sky's colour. What a hill brings as its third entry overrules these values.
        const line = dune(s, y, colour, { seed: seed + i * 3, high: 7 - i * 1.4, bottom: last ? darker(colour, 0.28) : mix(colour, far, 0.45), ...how });
        if (last && tufts)
            for (let n = 0; n < 46; n++) {
                // depth runs from 0 at the hill's edge to 1 near the window's foot. It makes a
                // tuft taller, from 3 to 8, and its blades thicker, as if it were closer.
                const x = random.range(0, WIDE), depth = random(), foot = line(x) + 3 + depth * (HIGH - y), up = 3 + 5 * depth;
                s.strokeStyle = alpha(random() < 0.6 ? lighter(tufts, 0.3) : darker(tufts, 0.15), 0.7); s.lineWidth = 0.9 + depth; s.lineCap = "round";
                for (const lean of [-0.5, 0, 0.5]) {
                    s.beginPath(); s.moveTo(x + lean * 2, foot); s.quadraticCurveTo(x + lean * 2.4, foot - up * 0.6, x + lean * up, foot - up * (1 - Math.abs(lean) * 0.4)); s.stroke();
                }
            }
    });
    more?.(s);
}, own);

/** Rings round the middle, from the inside out: a stomach, a spring from above. */
export const rings = (colours, { wobble = 1, x = 66, y = 54, reach = 96, seed = 1, more = null, low = colours.at(-1) } = {}) => ground(low, s => {
    fill(s, colours.at(-1), colours.at(-1));
    // From the outside in, so that a smaller ring lies over a larger one.
    for (let i = colours.length - 1; i >= 0; i--) {
        // The power above 1 pulls the inner rings towards the middle: with four colours and a
        // reach of 96 the radii are about 19.5, 43, 69 and 96.
        const wave = waves(seed + i, 2), r = reach * ((i + 1) / colours.length) ** 1.15, path = share => {
            s.beginPath();
            for (let n = 0; n <= 72; n++) {
                // The waves are read at the cosine and sine of the angle, not at the angle itself,
                // so the last point meets the first without a jump.
                const a = n / 72 * Math.PI * 2, far = r * share * (1 + 0.045 * wobble * wave(Math.cos(a) * 2 + seed) + 0.045 * wobble * wave(Math.sin(a) * 2.4));
                s.lineTo(x + Math.cos(a) * far, y + Math.sin(a) * far * 0.86);
            }
            s.closePath();
        };
        const made = s.createRadialGradient(x, y, r * 0.5, x, y, r);
        made.addColorStop(0, darker(colours[i], 0.1)); made.addColorStop(1, lighter(colours[i], 0.1));
        path(1);
        s.fillStyle = made; s.fill();
        s.strokeStyle = alpha(lighter(colours[i], 0.55), 0.35); s.lineWidth = 1.5; s.stroke();
    }
    more?.(s);
});

/** Below the grass: sky, turf, and earth with stones and what else `more` paints. */
export const soil = (earth, { sky = ["#9fd8f4", "#e4f6e0"], grass = "#6cc04e", turf = 20, deep = darker(earth, 0.42), stones = 16, seed = 1, more = null } = {}) => ground(deep, s => {
    fill(s, [0, sky[0]], [0.2, sky[1]], [1, sky[1]]);
    dune(s, turf + 5, earth, { high: 1.6, seed, bottom: deep, rim: 0 });
    glow(s, 66, 58, 56, lighter(earth, 0.45), 0.35);
    const random = chance(seed);
    for (let i = 0; i < stones; i++) {
        const x = random.range(0, WIDE), y = random.range(turf + 16, HIGH), r = random.range(1.6, 5);
        s.fillStyle = alpha(random() < 0.5 ? lighter(earth, 0.22) : deep, 0.5);
        s.beginPath(); s.ellipse(x, y, r * 1.3, r, random.range(-0.5, 0.5), 0, 7); s.fill();
    }
    s.lineCap = "round";
    // The blades are 2.2 apart and 2.4 thick and so close into a strip from edge to edge. Their
    // roots lie 5 to 9 below turf, over the seam where the earth begins.
    for (let i = 0; i < 62; i++) {
        const x = i * 2.2 - 2, up = random.range(4, 9);
        s.strokeStyle = random.pick([grass, lighter(grass, 0.25), darker(grass, 0.18)]); s.lineWidth = 2.4;
        s.beginPath(); s.moveTo(x, turf + random.range(5, 9)); s.quadraticCurveTo(x, turf, x + random.range(-3, 3), turf + 3 - up); s.stroke();
    }
    more?.(s);
});

/** Between trees: trunks from far to near in the mist, light from above, a floor. */
export const wood = (mist, tree, floor, { trunks = 9, seed = 1, shine = lighter(mist, 0.5), more = null, ...own } = {}) => ground(darker(floor, 0.2), s => {
    fill(s, [0, mix(mist, tree, 0.25)], [0.5, mist], [1, lighter(mist, 0.2)]);
    const random = chance(seed);
    for (let i = 0; i < trunks; i++) {
        // t goes from 0 for the farthest trunk to 1 for the nearest, so at least two are needed:
        // one alone would divide 0 by 0. Steps of 0.618, wrapped at 1, scatter the trunks; number
        // 2 lands at 0.336 of the width, about 44.
        const t = i / (trunks - 1), x = (i * 0.618 + 0.1) % 1 * WIDE, wide = 4 + 9 * t;
        // Nearer trunks leave the middle free for the being. With nine trunks, counted from 0,
        // this drops number 7, at about 56, and keeps 5, 6 and 8.
        if (t > 0.5 && x > 34 && x < 98)
            continue;
        const tone = mix(mist, tree, 0.2 + 0.7 * t);
        s.fillStyle = gradient(s, x - wide / 2, 0, x + wide / 2, 0, lighter(tone, 0.18), tone, darker(tone, 0.16));
        // Trunks stop at 92; the strips of floor painted later cover their ends.
        s.beginPath(); s.moveTo(x - wide / 2, -2); s.lineTo(x + wide / 2, -2); s.lineTo(x + wide * 0.62, 92); s.lineTo(x - wide * 0.62, 92); s.fill();
    }
    for (let i = 0; i < 9; i++)
        glow(s, i * 17, random.range(-6, 5), 18, mix(mist, tree, 0.8), 0.75, 0.7);
    glow(s, 60, 42, 60, shine, 0.6);
    dune(s, 86, mix(floor, mist, 0.4), { seed: seed + 2, high: 5 });
    dune(s, 95, floor, { seed, high: 3 });
    more?.(s);
}, own);

/** A wall of anything, lit in its middle. */
export const wall = (colour, more = null, { deep = darker(colour, 0.45), halo = lighter(colour, 0.4), ...own } = {}) => ground(deep, s => {
    fill(s, [0, mix(colour, deep, 0.2)], [1, deep]);
    glow(s, 62, 48, 80, halo, 0.7);
    more?.(s);
}, own);

// ---- who is in it: parts are functions of the window and its light

const middle = made => thing(made.canvas, made.width / 2, made.height / 2, made.scale);
/**
 * The point that lands on x, y is the middle of the lower edge, so that a picture can stand on its
 * foot.
 */
const below = made => thing(made.canvas, made.width / 2, made.height, made.scale);
function place(s, made, x, y, wide, high, { turn = 0, mirror = false, opacity = 1, halo = null, dark = 0, blur = 0, stands = false } = {}) {
    // The smaller ratio wins, so the picture keeps its shape and fits both ways: 60 x 40 in a
    // field of 30 x 30 gets 0.5 and becomes 30 x 20.
    const size = Math.min(wide / made.width, high / made.height), half = made.width * size / 2, far = Math.max(half, made.height * size / 2);
    if (halo)
        glow(s, x, stands ? y - made.height * size / 2 : y, far * 1.75, halo, 0.75);
    // The shadow comes before the picture and so lies beneath it. A dark of 0 counts as not given
    // and yields 0.5.
    if (stands)
        glow(s, x, y - 1, half * 1.15, "#140a24", dark || 0.5, 0.2);
    // Saved and restored around the drawing, or the blur would stay on for later parts.
    s.save();
    // A canvas filter counts in real pixels and ignores the scale of the sheet, hence the factor.
    if (blur)
        s.filter = `blur(${blur * SHARP}px)`;
    put(s, stands ? below(made) : middle(made), x, y, size, { turn, mirror, opacity });
    s.restore();
}
/** The plan, painted as large as wide x high lets it be. */
function fitted(plan, own, shine, how, wide, high) {
    // A rough model at half scale is made first, to learn its size. The second takes the scale
    // that the field needs, rounded up to the next twentieth: 1.23 becomes 1.25. Both overrule a
    // scale given in how.
    const rough = make(plan, own, shine, { ...how, scale: 0.5 });
    return make(plan, own, shine, { ...how, scale: Math.ceil(SHARP * 20 * Math.min(wide / rough.width, high / rough.height)) / 20 });
}
/** Afloat: x, y is its middle. how: what sculpt and place know. */
export const float = (plan, own, x, y, wide, high = wide, how = {}) => (s, shine) => place(s, fitted(plan, own, shine, how, wide, high), x, y, wide, high, how);
/** On the ground: x, y is its foot. */
export const stand = (plan, own, x, y, wide, high = wide, how = {}) => (s, shine) => place(s, fitted(plan, own, shine, how, wide, high), x, y, wide, high, { stands: true, ...how });
/** A finished picture of a world ("jurassic/longneck"). */
export const seen = (path, x, y, wide, high = wide, how = {}) => async s => {
    // Pixels divided by SHARP give the units of a sheet. If loading fails, the error passes on
    // through framed and no window is returned.
    const image = await load(`/art/worlds/${path}.webp`), own = sheet(image.width / SHARP, image.height / SHARP);
    own.drawImage(image, 0, 0, image.width / SHARP, image.height / SHARP);
    // trim comes before place, because the size in the field is worked out from the width and
    // height of what trim returns.
    place(s, trim(thing(own.canvas, 0, 0)), x, y, wide, high, how);
};

/** The whole window. */
export async function framed(place, parts) {
    // Here place is the ground chosen for the window, with its paint and light, and hides the
    // function of that name.
    const s = sheet(WIDE, HIGH);
    place.paint(s);
    // Parts wait for one another, as some load pictures first; their order in the list is their
    // order from back to front.
    for (const part of parts)
        await part(s, place.light);
    // The corners are a little darker: one looks in from outside.
    const edge = s.createRadialGradient(66, 52, 56, 66, 52, 92);
    // Clear up to 56 from the centre, then darker up to 92. The corners are 84 to 87 away and so
    // get about 0.26 to 0.29 of the dark colour.
    edge.addColorStop(0, alpha(place.light.low, 0)); edge.addColorStop(1, alpha(darker(place.light.low, 0.25), 0.34));
    s.fillStyle = edge;
    s.fillRect(0, 0, WIDE, HIGH);
    // Small and seen for a moment: a little clearer than the worlds.
    const clear = sheet(WIDE, HIGH);
    // A filter works on what is drawn after it is set, so the finished window is copied once onto
    // a second sheet.
    clear.filter = "saturate(1.16) brightness(1.05) contrast(1.05)";
    clear.drawImage(s.canvas, 0, 0, WIDE, HIGH);
    return clear.canvas;
}

// ---- plans

/** A face that is read from afar; asleep: closed eyes. */
export function face(body, x, y, z, { r = 3, apart = 6.4, asleep = false, colour = "#3a1a3a", cheek = "#ff7a9a" } = {}) {
    // Lays points on the body's surface and falls back to z where there is none. So the body has
    // to be built before its face.
    const on = points => points.map(([px, py, wide]) => [px, py, body.skin(px, py) ?? z, wide]);
    for (const side of [-1, 1]) {
        if (asleep)
            body.stripe(on([[x + apart * side - r, y + r * 0.3, r * 0.3], [x + apart * side, y - r * 0.45, r * 0.3], [x + apart * side + r, y + r * 0.3, r * 0.3]]), { color: colour, k: 0.4 });
        else
            body.eye([x + apart * side, y, z], r);
        // A cheek sits outside and below its eye: with the usual sizes 9.1 from the centre line
        // and 4.65 down.
        body.paint([x + (apart + r * 0.9) * side, y - r * 1.55, body.skin(x + (apart + r * 0.9) * side, y - r * 1.55) ?? z], [r * 0.85, r * 0.55, r * 2], { color: cheek, k: r * 0.4, share: 0.65 });
    }
    // The middle of the mouth is half of r lower than its corners, which makes a smile.
    return body.stripe(on([[x - r * 0.8, y - r * 1.3, r * 0.25], [x, y - r * 1.8, r * 0.25], [x + r * 0.8, y - r * 1.3, r * 0.25]]), { color: colour, k: 0.4 });
}

/**
 * A microbe as a character. shape: ball, bean, pill, star, drop, cube, chain, pair, comma, saucer; hairs: how many, long: their length,
 * knobs: a ball at each end.
 */
export function germ({ shape = "ball", color = "#ff9a4a", to = lighter(color, 0.45), hairs = 0, long = 10, hair = lighter(to, 0.25), knobs = false, asleep = false, seed = 1, dots = null, wet = 0.35, r = 3.4, cheek = "#ff6a8a" } = {}) {
    const body = new Body(), random = chance(seed), skin = { color: to, to: color, wet };
    // edge is the half width and half height from which hairs grow, at the place of the face. A
    // shape with another edge has to set it before it calls hairy.
    let edge = [19, 17], at = [0, 1, 15], apart = 6.6;
    // ball, bean, pill, drop and saucer call this. star reads hairs as its number of arms, and the
    // other shapes take no notice of it.
    const hairy = () => {
        for (let i = 0; i < hairs; i++) {
            const a = (i + 0.5) / hairs * Math.PI * 2 + 0.2, [w, h] = edge, x = Math.cos(a), y = Math.sin(a), l = long * random.range(0.8, 1.15), bend = random.range(-0.25, 0.25);
            // The tip goes out by l and sideways by l times bend: a hair pointing right from an
            // edge of 19, with l 10 and bend 0.2, ends at 29, -2.
            const end = [x * (w + l) + y * l * bend, y * (h + l) - x * l * bend, 0];
            // The root starts at 0.86 of the edge, inside the body, so that no gap shows.
            body.tube([[x * w * 0.86, y * h * 0.86, 0, 2.1], [x * (w + l * 0.5), y * (h + l * 0.5), 0, 1.6], [...end, 1]], { color, to: hair, k: 2, steps: 2 });
            if (knobs)
                body.ball(end, 2.8, { color: hair, wet: 0.5, k: 1 });
        }
    };
    if (shape === "ball") {
        hairy();
        body.ball([0, 0, 0], [19, 17.5, 16], skin);
    } else if (shape === "bean" || shape === "pill") {
        edge = [25, 13];
        hairy();
        body.tube(shape === "bean" ? [[-17, -3, 0, 12], [0, 3, 0, 12.5], [17, -3, 0, 12]] : [[-15, 0, 0, 13], [15, 0, 0, 13]], { color, to, wet, k: 1, steps: shape === "bean" ? 4 : 1 });
        at = [7, 1, 12];
    } else if (shape === "star") {
        body.ball([0, 0, 0], [17, 16, 13], skin);
        // Without hairs the star gets seven arms; with the usual long they reach 25 to 30 from the
        // middle.
        for (let i = 0; i < (hairs || 7); i++) {
            const a = i / (hairs || 7) * Math.PI * 2 + 0.3, far = 20 + long * random.range(0.5, 1);
            body.tube([[Math.cos(a) * 9, Math.sin(a) * 9, 0, 9], [Math.cos(a) * far, Math.sin(a) * far, 0, 3.6]], { color: to, to: color, k: 8, steps: 1, wet });
        }
        at = [0, 1, 13];
    } else if (shape === "drop") {
        edge = [17, 16];
        hairy();
        body.ball([0, -3, 0], [18, 16, 15], skin).tube([[0, 4, 0, 13], [1, 17, 0, 6], [5, 27, 0, 1.6]], { color: to, to: lighter(to, 0.2), k: 7, wet });
        at = [0, -3, 15];
    } else if (shape === "cube") {
        body.block([0, 0, 0], [18, 18, 9], { ...skin, round: 5, yaw: 0.2 });
        at = [0, 1, 11];
    } else if (shape === "chain") {
        [[-30, -6, 9], [-16, 0, 10.5], [0, 1, 12]].forEach(([x, y, size]) => body.ball([x, y, 0], size, { ...skin, k: 2 }));
        body.ball([18, -1, 3], 15, { ...skin, k: 2 });
        at = [19, 0, 17];
    } else if (shape === "pair") {
        body.ball([-14, 2, 0], [15, 15, 14], { ...skin, k: 0 }).ball([13, -1, 2], [17, 16.5, 15], { ...skin, k: 3 });
        at = [14, 0, 16];
    } else if (shape === "comma") {
        body.tube([[-25, 10, 0, 6], [-17, -3, 0, 10], [0, -8, 0, 13], [17, 2, 0, 14]], { color, to, wet });
        body.tube([[-27, 12, 0, 2], [-38, 10, 0, 1.6], [-44, 18, 0, 1.4], [-54, 15, 0, 0.8]], { color, to: hair, k: 1 });
        at = [15, 2, 14];
    } else { // saucer: flat, with a crown of threads
        // A shape name that is not handled above ends up here too.
        edge = [24, 9];
        hairy();
        body.ball([0, 0, 0], [25, 13, 17], skin);
        at = [0, 0, 15];
    }
    if (dots)
        for (let i = 0; i < 10; i++) {
            // Turning 2.4 radians a time while far grows from 9 to 17.1 strews the dots in a
            // spiral.
            const a = i * 2.4 + 0.8, far = 9 + i * 0.9;
            body.paint([Math.cos(a) * far, Math.sin(a) * far, 11], [2.2, 2, 9], { color: dots, k: 0.8, share: 0.75 });
        }
    // The left ball of a pair gets a narrower face of its own; the right one gets its face below,
    // from at.
    if (shape === "pair")
        face(body, -17, 3, 14, { r, apart: apart * 0.9, asleep, cheek });
    return face(body, ...at, { r, apart, asleep, cheek });
}

/** A shoot that unrolls, with smaller ones beside it. */
export function crozier({ color = "#58a848", to = "#c8ec7a", list = [[0, 72, 1.25], [-24, 40, 0.85], [19, 30, 0.7]] } = {}) {
    const body = new Body();
    for (const [x, up, size] of list) {
        // A shoot left of the middle curls to the left, the others to the right.
        const side = x < 0 ? -1 : 1, points = [[x * 0.4, 0, 0, 4 * size], [x * 0.8, up * 0.5, 0, 3.9 * size], [x, up, 0, 3.6 * size]];
        for (let i = 0; i <= 15; i++) {
            // At i 0 the angle is half a turn and far the full 12.5 times size, so the coil starts
            // straight above the stem, at x. It then winds inwards for 9 radians, nearly one and a
            // half turns.
            const a = Math.PI - i * 0.6, far = 12.5 * size * (1 - i / 17);
            points.push([x + side * (12.5 * size + Math.cos(a) * far), up + 3 + Math.sin(a) * far, 0, 3.6 * size * (1 - i / 24)]);
        }
        body.tube(points, { color, to, steps: 3 });
        for (let i = 0; i < 9; i++) { // small leaves that still sleep
            // Leaves follow the coil 4.2 times size further out. Their step of 0.42 is 0.7 of the
            // coil's 0.6, hence the 0.7 in the shrinking: these numbers must change together.
            const a = Math.PI - i * 0.42, far = 12.5 * size * (1 - i * 0.7 / 17) + 4.2 * size;
            body.ball([x + side * (12.5 * size + Math.cos(a) * far), up + 3 + Math.sin(a) * far, 0], [2.5 * size, 2.5 * size, 3 * size], { color: lighter(to, 0.25), to, k: 1 });
        }
    }
    return body;
}
crozier.view = { stands: true, yaw: 0.15 };

/** A sunflower that looks at us. */
export function sunflower({ petal = "#ffc81e", heart = "#7a4228", leaf = "#58ac42", up = 40 } = {}) {
    const body = new Body().tube([[-3, 0, 0, 3], [2, up * 0.5, 0, 2.8], [0, up, 0, 3]], { color: darker(leaf, 0.15), to: leaf });
    for (const side of [-1, 1])
        body.ball([15 * side, up * 0.36 + 4 * side, 2], [14, 6.5, 2.4], { color: lighter(leaf, 0.2), to: leaf, angle: 0.45 * side, k: 1 });
    const y = up + 24;
    for (const [count, far, z, tone] of [[15, 23, 2, darker(petal, 0.08)], [15, 20.5, 4, lighter(petal, 0.2)]])
        for (let i = 0; i < count; i++) {
            // The back row is known by its z of 2 and turned by half a petal, 12 degrees, so that
            // it shows between the front ones. If that z changes above, it must change here too.
            const a = (i + (z === 2 ? 0.5 : 0)) / count * Math.PI * 2;
            body.ball([Math.cos(a) * far, y + Math.sin(a) * far, z], [10, 4.4, 1.8], { color: tone, to: mix(petal, "#ff8a1e", 0.3), angle: a, k: 0.6 });
        }
    body.ball([0, y, 5], [15.5, 15.5, 5.5], { color: lighter(heart, 0.15), to: heart });
    for (let i = 0; i < 60; i++) {
        // The square root spreads the seeds evenly instead of crowding them in the middle, and
        // turns of about 137.5 degrees keep them from forming spokes. The outermost lies at about
        // 13.5, within the heart's 15.5.
        const far = Math.sqrt((i + 0.5) / 60) * 13.6, a = i * 2.39996;
        body.paint([Math.cos(a) * far, y + Math.sin(a) * far, 9], [0.95, 0.95, 5], { color: i > 38 ? "#ffb43a" : darker(heart, 0.35), k: 0.5 });
    }
    return body;
}
sunflower.view = { stands: true, yaw: -0.2, pitch: 0.05 };

/** A willow that lies down: a creeping branch with round leaves and soft catkins. */
export function dwarfWillow({ bark = "#9a6450", leaf = "#6cc06a", catkin = "#fff0c8" } = {}) {
    const body = new Body().tube([[-48, 5, 0, 5], [-22, 10, 4, 5], [6, 7, 8, 4.4], [30, 12, 4, 3.4], [48, 20, 0, 2]], { color: bark, to: lighter(bark, 0.2) }), random = chance(5);
    for (const [x, y, up, lean] of [[-36, 9, 26, -8], [-16, 11, 38, -3], [6, 9, 30, 5], [24, 12, 36, 8], [42, 18, 20, 9]]) {
        body.tube([[x, y, 3, 2.4], [x + lean * 0.5, y + up * 0.6, 5, 1.8], [x + lean, y + up, 5, 1.4]], { color: bark, to: leaf, k: 2 });
        for (let i = 0; i < 5; i++) {
            // Leaves climb the twig from 0.3 to 0.98 of its height, left and right in turn.
            const t = 0.3 + i * 0.17, side = i % 2 ? 1 : -1;
            body.ball([x + lean * t + side * 7, y + up * t + 2, 6 + i], [7.4, 5.2, 2], { color: lighter(leaf, random.range(0.05, 0.3)), to: leaf, angle: 0.5 * side, k: 0.5, wet: 0.3 });
        }
        // Flat balls stacked 3.4 apart form the catkin: 5.04 at the third, the widest, and 3.24 at
        // the tip.
        for (let i = 0; i < 5; i++)
            body.ball([x + lean, y + up + 1 + i * 3.4, 7], [5.4 - Math.abs(i - 1.6) * 0.9, 3, 5], { color: lighter(catkin, 0.5), to: mix(catkin, "#ffc83a", 0.55), k: 1.4 });
    }
    return body;
}
dwarfWillow.view = { stands: true, pitch: 0.1 };

/** A wedge of blue cheese; its point looks to the left. */
export function cheese({ color = "#fff0c4", rind = "#e0a860", mould = "#2f78b8" } = {}) {
    const body = new Body().block([0, 21, 0], [46, 21, 34], { color: lighter(color, 0.25), to: color, round: 4 }), random = chance(8), slope = 0.39;
    body.paint([52, 21, 0], [9, 60, 60], { color: rind, k: 1 });
    for (const side of [-1, 1]) // a ball so large that it cuts straight
        body.cut([-46 - Math.sin(slope) * 900, 21, side * (2 + Math.cos(slope) * 900)], 900, { color, k: 2 });
    // Half the wedge's thickness at x. The cutting balls have a radius of 900 and centres 900 away
    // from the point at x -46, 2 to either side, so their surfaces start there and open by slope.
    // At x 0 this gives about 20.9. Mould and holes use it to lie on the cut face.
    const depth = x => 2 + (x + 46) * Math.tan(slope);
    for (let i = 0; i < 34; i++) {
        // Spots in turn: one on top, at 42 and between the two cuts, then two on the front cut.
        const x = random.range(-34, 36), top = i % 3 === 0, z = depth(x);
        body.paint([x, top ? 42 : random.range(6, 36), top ? random.range(-z, z) : z], [random.range(2, 6.5), random.range(1.6, 3.8), 4], { color: i % 4 ? mould : "#4aa898", k: 1.6, share: 0.85, angle: random.range(-0.6, 0.6) });
    }
    for (const [x, y, r] of [[20, 29, 6], [-8, 15, 4.4], [30, 11, 4]])
        body.cut([x, y, depth(x)], [r, r * 0.9, 4.4], { color: mix(color, mould, 0.6), k: 1 });
    return body;
}
cheese.view = { stands: true, yaw: 0.42, pitch: 0.4 };

/** A bottle, seen through; it lies with its neck to the right. */
export function bottle({ color = "#bff0ff", cap = "#ff5a7a" } = {}) {
    const body = new Body().tube([[-44, 0, 0, 17], [10, 0, 0, 17.5], [26, 0, 0, 12], [36, 0, 0, 7.5], [45, 0, 0, 7.5]], { color: lighter(color, 0.3), to: color, wet: 1 });
    // The rings have to stay on the straight part between -44 and 10, where the bottle's radius is
    // 17 to 17.5.
    for (const x of [-40, -30, 8])
        body.ring([x, 0, 0], 17, 1.4, { color: lighter(color, 0.6), yaw: Math.PI / 2, k: 1 });
    return body.tube([[46, 0, 0, 9], [54, 0, 0, 9]], { color: cap, steps: 1 });
}
bottle.view = { yaw: 0.25, pitch: 0.15 };

/** A pot of yoghurt with its maker's picture. */
export function yoghurt({ color = "#ffffff", band = "#4aa8f0" } = {}) {
    const body = new Body().cone([0, 0, 0], 44, 21, 28, { color: lighter(band, 0.2), to: band, round: 3 });
    body.paint([0, 21, 26], [15, 14, 16], { color: "#ffffff", k: 1 }).ring([0, 44, 0], 27, 2.6, { color: "#ffffff", angle: 0 });
    // The filling is a flat ball centred at the rim's height, so it domes 7 above it.
    body.ball([0, 44, 0], [25, 7, 25], { color, k: 1 });
    return face(body, 0, 22, 24, { r: 3.4, apart: 6 }); // famous at last
}
yoghurt.view = { stands: true, pitch: 0.3 };

/** A bell on a stalk that waves with all its hairs (Vorticella). */
export function bell({ color = "#5ad8c0", to = lighter(color, 0.5), up = 34, lean = 5, hairs = 17 } = {}) {
    const points = [];
    // The stalk sways around a line that drifts by lean. Its end lies about 3.9 from the middle of
    // the cup's foot, whose radius is 4, so a wider sway would bring it outside.
    for (let i = 0; i <= 9; i++)
        points.push([Math.sin(i * 1.25) * 4 + lean * i / 9, up * i / 9, Math.cos(i * 1.25) * 3, 1.9]);
    const body = new Body().tube(points, { color: to, steps: 2 }), y = up + 16;
    for (let i = 0; i < hairs; i++) {
        const a = i / hairs * Math.PI * 2, x = Math.cos(a), z = Math.sin(a);
        // Hairs start at the rim, 18 out, and flare to 33 sideways and 31 in depth; those in front
        // end a little higher.
        body.tube([[lean + x * 18, y + 16, z * 18, 1.7], [lean + x * 25, y + 25, z * 25, 1.3], [lean + x * 33, y + 27 + z * 2, z * 31, 0.8]], { color: to, to: lighter(to, 0.5), steps: 2, k: 1 });
    }
    body.tube([[lean, up - 1, 0, 4], [lean, y - 3, 0, 15], [lean, y + 11, 0, 18]], { color, to, k: 3, wet: 0.4 }).ring([lean, y + 16, 0], 17.5, 3.8, { color: lighter(to, 0.35), k: 2 });
    return face(body, lean, y + 3, 17, { r: 3.2, apart: 6.4 });
}
bell.view = { stands: true, pitch: 0.12 };

/** Fur that has grown over a lump, with a face in it. */
export function fur({ color = "#c8d4ec", tip = "#ffffff", head = "#4a7ac0", hairs = 210 } = {}) {
    const body = new Body().ball([0, 18, 0], [27, 21, 21], { color: lighter(color, 0.15), to: darker(color, 0.15) }), random = chance(4);
    for (let i = 0; i < hairs; i++) {
        // Points run down a unit ball in even steps of y, from almost 1 to about -0.75, so the
        // underside stays bare. Chance is asked before the test below, so a hair left out does not
        // change the length of the others.
        const y = 1 - 1.75 * (i + 0.5) / hairs, r = Math.sqrt(1 - y * y), a = i * 2.39996, x = Math.cos(a) * r, z = Math.sin(a) * r, long = random.range(8, 12);
        // Left out are hairs at the back and, in front, those inside an oval with half axes of
        // 0.62 and 0.45, which keeps the face free.
        if (z < -0.5 || z > 0.5 && (x / 0.62) ** 2 + ((y + 0.05) / 0.45) ** 2 < 1)
            continue;
        // The unit point is stretched to the lump's shape: roots start 2 beneath its surface, and
        // tips stand 7 to 11 above it.
        const end = [x * (26 + long), 18 + y * (20 + long), z * (20 + long)];
        body.tube([[x * 25, 18 + y * 19, z * 19, 1.7], [...end, 1.1]], { color, to: tip, steps: 1 });
        body.ball(end, i % 5 ? 1.7 : 2.7, { color: i % 5 ? tip : head });
    }
    return face(body, 0, 18, 21, { r: 4, apart: 7.4 });
}
fur.view = { stands: true, pitch: 0.1 };

/** Lichens on a boulder: rosettes with a curled edge. */
export function lichen({ stone = "#a8aec8", tones = ["#ff8a1e", "#ffc42e", "#f0602e", "#c8e070"] } = {}) {
    const body = new Body().ball([0, 20, 0], [50, 33, 30], { color: lighter(stone, 0.2), to: darker(stone, 0.25) }).ball([-30, 10, 8], [26, 20, 24], { color: lighter(stone, 0.1), to: darker(stone, 0.3), k: 6 });
    // Entries are x, y, radius and an index into tones from 0 to 3, so a list of other tones needs
    // four. In here the name hides the function spots.
    const spots = [[2, 27, 15, 0], [-30, 22, 10, 1], [31, 30, 9, 1], [27, 10, 9, 2], [-11, 46, 7, 2], [-12, 7, 7, 3], [13, 47, 6, 3], [-44, 11, 5, 0]];
    for (const [x, y, r, tone] of spots) {
        const color = tones[tone];
        for (const [far, count, size] of [[1, 13, 0.27], [0.62, 9, 0.27], [0.25, 5, 0.27]])
            for (let i = 0; i < count; i++) {
                // Adding far to i turns the three circles of a rosette against one another, so
                // their lobes do not line up.
                const a = (i + far) / count * Math.PI * 2, px = x + Math.cos(a) * r * far, py = y + Math.sin(a) * r * far * 0.88, z = body.skin(px, py);
                // Lobes that would miss the stone, or sit where it curves away to the back, are
                // dropped.
                if (z !== null && z > 2)
                    body.ball([px, py, z - 0.5], [r * size, r * size, 2.6], { color: lighter(color, far === 1 ? 0.35 : 0.08), to: far === 1 ? color : darker(color, 0.15), k: 0.8 });
            }
    }
    return body;
}
lichen.view = { stands: true, pitch: 0.1 };

/** Brackets of fungi on a dead trunk. */
export function brackets({ bark = "#7a4a48", color = "#ff9a2a", edge = "#fff2cc" } = {}) {
    const body = new Body().tube([[0, 0, 0, 31], [0, 18, 0, 25], [2, 60, 0, 22], [0, 96, 0, 23]], { color: darker(bark, 0.15), to: lighter(bark, 0.1) });
    // Ridges follow the round trunk: at the foot the middle one stands at z 22 and the outermost
    // at 13.
    for (let i = 0; i < 7; i++)
        body.tube([[-21 + i * 7, 4, 22 - Math.abs(i - 3) * 3, 3.4], [-18 + i * 6, 50, 18 - Math.abs(i - 3) * 3, 2.6], [-19 + i * 6.4, 92, 19 - Math.abs(i - 3) * 3, 3]], { color: bark, to: lighter(bark, 0.14), k: 3, steps: 2 });
    for (const [x, y, z, r] of [[-19, 20, 14, 20], [17, 37, 14, 23], [-15, 57, 13, 19], [14, 77, 11, 15]]) {
        // The pale plate is 1.12 times as wide as the cap laid on it, so it shows as an edge: 22.4
        // against 20 for an r of 20.
        body.ball([x, y, z], [r * 1.12, r * 0.3, r], { color: edge, to: lighter(color, 0.35) });
        body.ball([x, y + r * 0.14, z - 1], [r, r * 0.34, r * 0.88], { color: lighter(color, 0.2), to: color, wet: 0.3, k: 0.6 });
        body.paint([x, y + r * 0.4, z - 3], [r * 0.62, r * 0.5, r * 0.5], { color: darker(color, 0.22), k: 3, share: 0.6 });
    }
    return body;
}
brackets.view = { stands: true, pitch: 0.3 };

/** A house of glass (a radiolarian): a lamp with holes and needles. */
export function lamp({ color = "#ffb44a", glass = "#fff6d8" } = {}) {
    const body = new Body().ball([0, 0, 0], 22, { color: lighter(color, 0.4), to: color, wet: 1, glow: 0.15 });
    for (let i = 0; i < 90; i++) {
        const y = 1 - 2 * (i + 0.5) / 90, r = Math.sqrt(1 - y * y), a = i * 2.39996, at = [Math.cos(a) * r, y, Math.sin(a) * r];
        // No holes where the face will be: an oval on the front, centred a little below the
        // middle.
        if (at[2] > 0.4 && (at[0] / 0.68) ** 2 + ((at[1] + 0.1) / 0.46) ** 2 < 1)
            continue;
        body.paint(at.map(value => value * 22), 2.3, { color: "#c8503a", k: 0.6, share: 0.75 });
    }
    for (let i = 0; i < 26; i++) {
        const y = 1 - 2 * (i + 0.5) / 26, r = Math.sqrt(1 - y * y), a = i * 2.39996 + 0.5, at = [Math.cos(a) * r, y, Math.sin(a) * r];
        // Needles that point towards us or away are skipped; those in front would stand before the
        // face.
        if (Math.abs(at[2]) > 0.62)
            continue;
        // Long and short in turn. Needles start at 20, inside the ball of 22, so they are rooted
        // in it.
        const far = i % 2 ? 40 : 50;
        body.tube([[...at.map(value => value * 20), 2.6], [...at.map(value => value * far), 0.5]], { color: glass, to: "#ffffff", k: 2, steps: 1, wet: 1 });
    }
    return face(body, 0, 0, 22, { r: 4.2, apart: 7.6 });
}

/** A small cloud of gas, for somebody to sit in. */
export function gas({ color = "#f4ffb8", to = "#a4cc4a" } = {}) {
    const body = new Body();
    for (const [x, y, r] of [[-20, -3, 16], [-6, 12, 18], [15, 11, 17], [26, -4, 15], [9, -14, 17], [-9, -14, 15], [-38, -16, 6], [-48, -24, 3.4]])
        body.ball([x, y, -8], r, { color, to, k: 4 });
    return body;
}

/** Somebody who looks up and points at a star; seen from the belt upwards. */
export function stargazer({ skin = "#e8a878", hair = "#4a2a2c", coat = "#c8703a", collar = "#ffe8c0" } = {}) {
    const body = new Body(), lean = 0.5, [c, s] = [Math.cos(lean), Math.sin(lean)];
    // Head parts come in the head's own measures. at leans them by 0.5 radians, enlarges them 1.75
    // times and moves them to 3, 67: the point 14, -2.4, 0 comes out near 26.5, 75.1, 0. round
    // enlarges sizes but turns nothing, so some balls are given angle: lean as well.
    const at = (x, y, z) => [3 + 1.75 * (c * x - s * y), 67 + 1.75 * (s * x + c * y), 1.75 * z], round = (...r) => r.map(value => value * 1.75);
    body.tube([[2, 36, -14, 7], [9, 20, -20, 6.4], [17, 8, -15, 5.6]], { color: darker(coat, 0.15), k: 3 });
    body.tube([[-5, -8, 0, 22], [-4, 16, 0, 19], [-1, 36, 0, 14]], { color: darker(coat, 0.1), to: coat, k: 3 });
    for (let i = 0; i < 14; i++) {
        const a = i / 14 * Math.PI * 2;
        body.ball([Math.cos(a) * 14, 42 + Math.cos(a) * 2, Math.sin(a) * 14], 6, { color: collar, to: mix(collar, coat, 0.3), k: 3 });
    }
    body.ball(at(0, 0, 0), round(12, 12.4, 11.6), { color: skin, k: 1 });
    body.ball(at(-3.4, 3.6, 0), round(12.4, 11.6, 12.6), { color: lighter(hair, 0.1), to: hair, k: 1, angle: lean });
    for (const [x, y, z, r] of [[-10, -6, 5, 6], [-11, -9, -2, 6], [2, 13, 3, 5], [-5, 14, 5, 5], [-13, 4, 6, 5.4], [-7, -4, 10, 4.4]])
        body.ball(at(x, y, z), round(r, r, r), { color: lighter(hair, 0.12), to: hair, k: 5 });
    body.ball(at(4.8, -2.6, 0), round(8.6, 8.6, 9.8), { color: lighter(skin, 0.1), to: skin, k: 1.5, angle: lean });
    body.ball(at(14, -2.4, 0), round(1.7, 1.5, 1.7), { color: skin, k: 2 });
    body.both(side => {
        const [x, y, z] = at(10.4, 0.6, 5.2 * side);
        body.eye([x, y, z], 3.7, { side });
        body.paint(at(9.6, -4.6, 7 * side), round(2.4, 1.7, 3), { color: "#ff7a6a", k: 2, share: 0.6 });
    });
    body.stripe([at(12.4, -6, -2), at(12.8, -7.2, 0.6), at(12, -6.2, 3.4)].map(point => [...point, 1.1]), { color: "#7a2a34", k: 0.6 });
    // Arm and hand use plain measures and not at, so another lean moves the head and leaves them
    // where they are.
    body.tube([[0, 35, 16, 8], [20, 38, 22, 7], [40, 58, 20, 5.8]], { color: lighter(coat, 0.08), k: 3 });
    body.ball([42, 61, 20], 7, { color: collar, k: 2 });
    return body.ball([46, 67, 20], 6, { color: skin, k: 1 }).tube([[48, 70, 20, 2.8], [54, 80, 19, 2.2]], { color: skin, k: 2, steps: 1 });
}
stargazer.view = { yaw: 0.42, pitch: 0.02, stands: false };

/** A chalk maker: many round shields, each with its navel. */
export function chalk({ color = "#a8dcff", shield = "#ffffff", shade = "#b8c8ec", looks = true } = {}) {
    const body = new Body().ball([0, 0, 0], 17, { color: shade });
    for (let i = 0; i < 34; i++) {
        const y = 1 - 2 * (i + 0.5) / 34, r = Math.sqrt(1 - y * y), a = i * 2.39996 + 0.4, x = Math.cos(a) * r, z = Math.sin(a) * r;
        // Shields at the back are left out, and with looks also those in an oval in front. &&
        // binds tighter than ||, so looks has no say about the back.
        if (z < -0.5 || looks && z > 0.3 && (x / 0.58) ** 2 + ((y + 0.06) / 0.5) ** 2 < 1)
            continue;
        body.ball([x * 17, y * 17, z * 17], 6.6, { color: shield, to: lighter(shade, 0.45), k: 0.8 });
        // The shield's top lies 23.6 from the centre and the cut reaches in to 21.6, which leaves
        // a navel 2 deep.
        body.cut([x * 25, y * 25, z * 25], 3.4, { color: shade, k: 1.4 });
    }
    if (!looks)
        return body;
    // Set forward to fill the gap among the shields. It reaches z 20, and the face is laid on its
    // surface.
    body.ball([0, -1, 9], [11.5, 10, 11], { color: lighter(color, 0.3), to: color, k: 1, wet: 0.4 });
    return face(body, 0, 0, 19, { r: 2.9, apart: 5.2 });
}

/** What a nest is made of. */
export function straw({ color = "#c8985a" } = {}) {
    const body = new Body(), random = chance(4);
    for (let i = 0; i < 34; i++) {
        const x = random.range(-40, 40), z = random.range(-4, 12), turn = random.range(-0.35, 0.35), long = random.range(9, 17);
        // The square of x lifts straws at the sides, by 6.4 at 40 from the middle, so together
        // they form a hollow. turn lowers one end of a straw and lifts the other.
        body.tube([[x - long, 6 + random.range(-4, 4) - turn * long + x * x * 0.004, z, 2.6], [x + long, 6 + random.range(-4, 4) + turn * long + x * x * 0.004, z, 1.8]], { color: i % 3 ? color : lighter(color, 0.3), to: i % 2 ? darker(color, 0.14) : lighter(color, 0.16), k: 0.8, steps: 1 });
    }
    return body;
}
