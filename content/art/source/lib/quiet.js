// Places where nothing is to be done: 800 wide, seen from their lower edge up, as much of the sky as there is room for. Zero is the middle
// of the lower edge; upwards is less.
import { alpha, chance, darker, glow, gradient, layer, lighter, sheet, thing } from "./core.js";
import { Body } from "./sculpt.js";

/**
 * Drawing code relies on these together: the sheet is made with SCALE and the finished thing is
 * given the same SCALE, so both calls have to change as one.
 */
export const WIDE = 800, HIGH = 900, SCALE = 1.5, TOP = "#2e1f68";

/** A canvas for a place; its sky has the sheet's own violet above, `stops` are [distance from the lower edge, colour]... */
export function place(stops, paint, { stars = 0, from = 330 } = {}) {
    const s = sheet(WIDE, HIGH, SCALE), random = chance(7);
    // From here on zero is the middle of the lower edge. Canvas y grows downwards, so a height is
    // written as a negative y.
    s.translate(WIDE / 2, HIGH);
    // The gradient starts at the top, so the stops are sorted from the highest down and turned
    // into shares: 900 up becomes 0, 450 becomes 0.5, the lower edge 1. Distances therefore have
    // to lie between 0 and HIGH. The copy keeps sort from reordering the caller's array.
    s.fillStyle = gradient(s, 0, -HIGH, 0, 0, [0, TOP], ...[...stops].sort((one, other) => other[0] - one[0]).map(([up, colour]) => [1 - up / HIGH, colour]));
    s.fillRect(-WIDE / 2, -HIGH, WIDE, HIGH);
    for (let i = 0; i < stars; i++) {
        // Stars fade towards their lower limit: at `from` the factor is 40 / 160 = 0.25, and it
        // reaches 1 from 120 above it. A larger `from` lifts the whole field.
        const x = random.range(-WIDE / 2, WIDE / 2), up = from + (HIGH - from) * random(), r = random.range(0.5, 1.7), share = Math.min(1, (up - from + 40) / 160) * random.range(0.3, 0.95);
        s.fillStyle = alpha("#fff4ff", share);
        s.beginPath(); s.arc(x, -up, r, 0, 7); s.fill();
        if (r > 1.4)
            glow(s, x, -up, 8, "#d8c8ff", share * 0.5);
    }
    // The caller paints last, over sky and stars, and gets the context with its zero already
    // moved.
    paint(s);
    return thing(s.canvas, WIDE / 2, HIGH, SCALE);
}

/** A row of hills, `up` above the lower edge; returns its line. */
export function hills(s, { up, high = 14, wide = 130, phase = 0, top, bottom = darker(top, 0.3), rim = lighter(top, 0.4), foot = 0 }) {
    // The result is a canvas y, so it is negative above the lower edge. The two waves together
    // swing by at most 1.4 * high: with up 100 and high 14 the line stays between -119.6 and
    // -80.4.
    const line = x => -up - high * (Math.sin(x / wide + phase) + 0.4 * Math.sin(x / wide * 2.3 + phase * 2));
    const along = () => { s.beginPath(); s.moveTo(-WIDE / 2, -foot); for (let x = -WIDE / 2; x <= WIDE / 2; x += 5) s.lineTo(x, line(x)); s.lineTo(WIDE / 2, -foot); s.closePath(); };
    along();
    s.fillStyle = gradient(s, 0, -up - high, 0, -foot, top, bottom);
    s.fill();
    s.strokeStyle = alpha(rim, 0.7);
    s.lineWidth = 2;
    // The ridge is traced again as an open path, since stroking the closed one would also outline
    // the sides and the foot. The + 1 keeps the line, 2 thick, just inside the hill.
    s.beginPath(); for (let x = -WIDE / 2; x <= WIDE / 2; x += 5) s.lineTo(x, line(x) + 1); s.stroke();
    // Callers can use the returned function to set something on the ridge at a given x.
    return line;
}

/** Water from `up` above the lower edge down to it: small waves, and the road of a light at x. */
export function water(s, { up, x = 0, stops, road = "#fff0c0", wide = 110, seed = 3, waves = 240 }) {
    const random = chance(seed);
    s.fillStyle = gradient(s, 0, -up, 0, 0, ...stops);
    s.fillRect(-WIDE / 2, -up, WIDE, up);
    s.lineCap = "round";
    for (let i = 0; i < waves; i++) {
        // The power of 1.4 crowds the waves towards the horizon: a draw of 0.5 gives a depth of
        // 0.38. y runs from 3 below the horizon to 1 above the lower edge, and waves grow longer
        // and thicker on the way.
        const deep = random() ** 1.4, y = -up + 3 + deep * (up - 4), long = 8 + 56 * deep * random.range(0.5, 1.2);
        // The last stop goes to alpha here as well as to the gradient, so it has to be a plain
        // colour and not a pair with a position.
        s.strokeStyle = alpha(random() < 0.5 ? "#ffffff" : stops.at(-1), random.range(0.04, 0.16));
        s.lineWidth = 0.8 + 2 * deep;
        const at = random.range(-WIDE / 2, WIDE / 2);
        s.beginPath(); s.moveTo(at - long / 2, y); s.quadraticCurveTo(at, y - 1.6 - deep * 2, at + long / 2, y); s.stroke();
    }
    layer(s, { mode: "screen", blur: 0.7 }, own => {
        for (let i = 0; i < 150; i++) {
            // The road widens towards the viewer: with wide 110 the glints stray up to 28.6 from x
            // at the horizon and up to 83.6 at the near end, where they are also fainter.
            const deep = random(), y = -up + 2 + deep * (up - 2) * 0.96, half = wide * (0.34 + 0.66 * deep) * random.range(0.08, 0.5), off = random.range(-1, 1) * wide * (0.26 + 0.5 * deep);
            own.fillStyle = alpha(road, random.range(0.25, 0.8) * (1 - 0.62 * deep));
            own.beginPath(); own.ellipse(x + off, y, half, 0.9 + 2.2 * deep, 0, 0, 7); own.fill();
        }
    });
    // The bright line comes last, so it covers the seam between the water and what lies behind it.
    s.fillStyle = alpha("#fff4e0", 0.55);
    s.fillRect(-WIDE / 2, -up - 0.8, WIDE, 1.8);
}

/** Rings around who floats at x, y. */
export function rings(s, x, y, wide, { colour = "#ffe8ff", flat = 0.16 } = {}) {
    // Each ring is the lower, nearer half of an ellipse, left open by 0.12 at both ends, so no
    // line crosses behind the floating body. For wide 50 the radii are 50, 61 and 75, each fainter
    // and thinner than the one before.
    for (const [far, share, thick] of [[1, 0.75, 2.4], [1.22, 0.42, 1.9], [1.5, 0.2, 1.5]]) {
        s.strokeStyle = alpha(colour, share);
        s.lineWidth = thick; s.lineCap = "round";
        s.beginPath(); s.ellipse(x, y, wide * far, wide * far * flat, 0, 0.12, Math.PI - 0.12); s.stroke();
    }
}

// ---- who and what is there

/** The sun, gone to bed; its cap is nightCap. Zero is its middle, its radius is 104. */
export function sun() {
    // The margin of 50 is what the glow needs: its radius of r + 50 just reaches the edge of the
    // sheet.
    const r = 104, s = sheet(2 * r + 100, 2 * r + 100);
    s.translate(r + 50, r + 50);
    glow(s, 0, 0, r + 50, "#fff0b0", 0.9);
    // The inner circle sits up and to the left of the middle, so the face looks lit from there.
    const face = s.createRadialGradient(-26, -34, 10, 0, 0, r);
    [[0, "#fffde0"], [0.45, "#ffec90"], [0.82, "#ffc44e"], [1, "#ff9c34"]].forEach(([at, colour]) => face.addColorStop(at, colour));
    s.fillStyle = face; s.beginPath(); s.arc(0, 0, r, 0, 7); s.fill();
    s.lineCap = "round";
    // The arcs run through the lower half of their circles, which makes the eyes look closed. The
    // mouth drawn after the loop reuses the stroke colour and width set in here.
    for (const side of [-1, 1]) {
        glow(s, 66 * side, -6, 25, "#ff6a4a", 0.62, 0.75);
        s.strokeStyle = "#a04a1c"; s.lineWidth = 6.4;
        s.beginPath(); s.arc(38 * side, -32, 18, 0.16 * Math.PI, 0.84 * Math.PI); s.stroke();
    }
    s.beginPath(); s.arc(0, -17, 15, 0.2 * Math.PI, 0.8 * Math.PI); s.stroke();
    return thing(s.canvas, r + 50, r + 50);
}
/**
 * A cap that droops to the right, open below. Measured from the sun's middle its brim suits the
 * head: at height 50 a radius of 104 leaves a half width of about 91, and the tufts run from x -88
 * to 84.
 */
export function nightCap({ cap = "#6a48e0", wool = "#fff4dc" } = {}) {
    const body = new Body(), cloth = { color: lighter(cap, 0.2), to: darker(cap, 0.04), k: 8 };
    body.tube([[2, 62, 0, 58], [14, 98, 0, 46], [44, 118, 6, 30], [80, 106, 14, 20], [106, 70, 20, 11], [112, 46, 22, 7]], { ...cloth, steps: 8 });
    // The first point of the tube, with radius 58 at height 62, reaches far down; this takes away
    // what lies below 50 and leaves a level edge.
    body.cut([0, 0, 0], [300, 50, 300], { color: cap });
    // The tufts follow the cut because the middle ones reach down to 43, below its edge at 50.
    for (let i = 0; i < 15; i++) { // the brim, in tufts
        const t = i / 14, x = -88 + t * 172;
        body.ball([x, 60 + t * 10 - 8 * Math.sin(t * Math.PI), 26 + 38 * Math.sin(t * Math.PI)], [13, 14, 12], { color: wool, to: "#f0d4c8", k: 7 });
    }
    return body.ball([113, 38, 24], 16, { color: wool, to: "#f0d0c8", k: 1 });
}
nightCap.view = { bump: 0.5, bumpSize: 5 };

/** A calendar with a strap, as luggage; zero is the middle of its lower edge, it is 100 wide. */
export function calendar() {
    const body = new Body().block([0, 54, 0], [50, 54, 10], { color: "#ffffff", to: "#e4dcf8", round: 9, wet: 0.2 });
    // The head is 0.6 broader and 0.8 deeper than the sheet on each side, so its blue covers the
    // white instead of sharing a surface with it.
    body.block([0, 92, 0], [50.6, 16.6, 10.8], { color: "#4aa4ff", to: "#2a7af0", round: 9, wet: 0.3 });
    for (const side of [-1, 1])
        body.tube([[24 * side, 96, 12, 3.4], [24 * side, 114, 6, 3.4]], { color: "#f4ecff", wet: 0.6, steps: 1 });
    // The days stay clear of the blue head: the top row ends at 67.8 and the head begins at 75.4.
    // The marked day is at x 10, height 44.
    for (let row = 0; row < 3; row++)
        for (let column = 0; column < 4; column++)
            body.patch([-30 + column * 20, 62 - row * 18, 10], [6.4, 5.8, 4], { color: row === 1 && column === 2 ? "#ff5a7a" : "#b0a4d4", round: 2, k: 0.6 });
    return body;
}

/** A beach umbrella that leans; zero is its foot. */
export function umbrella({ colours = ["#ff4a5e", "#fff6ee"] } = {}) {
    const body = new Body().tube([[0, 0, 0, 2.4], [0, 120, 0, 2.2]], { color: "#f0d0a8", to: "#c89070", steps: 1 });
    for (let i = 0; i < 12; i++) { // strips that lie on a dome
        // An even number of strips lets the two colours alternate across the joint between last
        // and first too. Colours after the second are not used.
        const a = (i + 0.5) / 12 * Math.PI * 2, tone = colours[i % 2], axis = [Math.sin(a) * 0.8, 1, Math.cos(a) * 0.8];
        // The strip narrows with the radius. At the rim 60 * 0.285 gives 17.1, more than the 15.5
        // to the border with its neighbour, so no gap shows; near the top the minimum of 2 takes
        // over.
        body.tube([[60, 88], [54, 102], [40, 115], [20, 123], [3, 126]].map(([r, y]) => [Math.sin(a) * r, y, Math.cos(a) * r, Math.max(2, r * 0.285)]), { color: darker(tone, 0.03), to: lighter(tone, 0.1), flat: 4, axis, k: 0.5, steps: 3 });
    }
    return body.ball([0, 129, 0], 5, { color: "#ffc83a", wet: 0.6 });
}
umbrella.view = { pitch: -0.12 };

/**
 * Five tubes side by side, 16 apart with radius 9, so they merge into one mattress; their middles
 * at height 9 let it rest on zero. A thicker tube across the end at positive x is the pillow.
 */
export function airbed({ color = "#ffbe3a" } = {}) {
    const body = new Body();
    for (let i = 0; i < 5; i++)
        body.tube([[-50, 9, -32 + i * 16, 9], [44, 9, -32 + i * 16, 9]], { color: lighter(color, 0.1), to: color, k: 3, steps: 1, wet: 0.4 });
    return body.tube([[42, 15, -32, 13], [42, 15, 32, 13]], { color: lighter(color, 0.25), k: 4, steps: 1, wet: 0.4 });
}
airbed.view = { pitch: 0.42, yaw: 0.35 };

/** A microscope that looks down at what lies to its right; zero is its foot. */
export function microscope({ color = "#d4ccec", dark = "#5a4a8a", blue = "#3aa8ff" } = {}) {
    const body = new Body(), shell = { color: lighter(color, 0.2), to: darker(color, 0.16), wet: 0.5 };
    // Keys after the spread win, so from shell only wet is kept here.
    body.block([-6, 9, 0], [70, 9, 34], { ...shell, color: "#8a7cb8", to: dark, round: 8 });
    body.tube([[-44, 14, 0, 13], [-62, 60, 0, 12], [-52, 112, 0, 12], [-18, 144, 0, 12]], { ...shell, steps: 6, k: 3 });
    body.ball([-54, 52, 14], [13, 13, 8], { color: blue, wet: 0.7 }).ball([-54, 52, 21], [6, 6, 4], { color: lighter(blue, 0.5), wet: 0.7 });
    body.block([14, 50, 0], [38, 4, 26], { color: dark, round: 3 }).tube([[-52, 44, 0, 8], [-10, 49, 0, 6]], { ...shell, k: 2, steps: 1 });
    // Gives the point at share t of the tube's axis, from the lens at (18, 78) up to (-28, 206).
    // The parts below are placed by shares of this line, so changing it moves them together; at
    // 0.5 it passes (-5, 142), where the arm ends close by.
    const at = t => [18 - 46 * t, 78 + 128 * t];
    body.tube([[...at(0), 0, 5], [...at(0.12), 0, 9]], { color: "#9a90c0", steps: 1, wet: 0.7 }).tube([[...at(0.12), 0, 13], [...at(0.34), 0, 14]], { color: dark, steps: 1, wet: 0.5 });
    body.tube([[...at(0.34), 0, 18], [...at(0.78), 0, 18]], { ...shell, steps: 1 }).tube([[...at(0.5), 0, 19], [...at(0.56), 0, 19]], { color: blue, steps: 1, wet: 0.6 });
    // The 2 after the spread is z, as at gives x and y. The tilt of 0.34 matches the lean of the
    // axis, 46 sideways on 128 up.
    return body.tube([[...at(0.78), 0, 13], [...at(0.98), 0, 15]], { color: dark, steps: 1, wet: 0.5 }).ball([...at(1.03), 2], [11, 6, 11], { color: "#8ad8ff", wet: 1, angle: 0.34 });
}
microscope.view = { pitch: 0.16, yaw: -0.12, stands: true };

/** A party hat; zero is the middle of its brim. */
export function partyHat({ colours = ["#ff4a86", "#ffd04a"] } = {}) {
    const body = new Body().cone([0, 0, 0], 74, 27, 2, { color: colours[0], round: 1.5, wet: 0.2 });
    for (let i = 0; i < 4; i++)
        body.paint([0, 8 + i * 18, 0], [50, 4.6, 50], { color: colours[1], k: 1, angle: 0.22 });
    // Sixteen tufts on a radius of 26 are about 10.2 apart and 11.2 thick, so the trimming closes
    // without gaps.
    for (let i = 0; i < 16; i++) {
        const a = i / 16 * Math.PI * 2;
        body.ball([Math.cos(a) * 26, 1, Math.sin(a) * 26], 5.6, { color: "#fff4e0", to: "#f0c8d8", k: 2 });
    }
    return body.ball([0, 76, 0], 10, { color: "#fff4dc", to: "#f0d0c0" });
}
partyHat.view = { pitch: 0.16 };

/** A plate with a few crumbs; zero is its middle. */
export function plate() {
    const s = sheet(300, 130), oval = (y, half, deep, fill) => { s.fillStyle = fill; s.beginPath(); s.ellipse(0, y, half, deep, 0, 0, 7); s.fill(); };
    s.translate(150, 62);
    // The underside is drawn first and 7 lower, so that after the upper oval only a crescent of it
    // is left as the thickness of the plate.
    oval(7, 129, 47, gradient(s, -129, 0, 129, 0, "#8a78c0", "#d8ccf0", "#8a78c0"));
    oval(0, 132, 47, gradient(s, 0, -47, 0, 47, "#e4daf8", "#ffffff", "#f4eeff"));
    s.strokeStyle = "#8a74ee"; s.lineWidth = 3; s.beginPath(); s.ellipse(0, 0, 121, 41.6, 0, 0, 7); s.stroke();
    oval(1, 90, 28, gradient(s, 0, -27, 0, 29, "#b8a8dc", "#e8defa"));
    oval(3.6, 88, 26, gradient(s, 0, -24, 0, 30, "#ece4fc", "#ffffff"));
    s.strokeStyle = alpha("#ffffff", 0.95); s.lineWidth = 5; s.lineCap = "round"; s.beginPath(); s.ellipse(0, 0, 107, 35.4, 0, Math.PI * 1.08, Math.PI * 1.34); s.stroke();
    // Each crumb's shadow is drawn before the crumb and shifted right and down, so it shows only
    // at that side.
    for (const [x, y, r] of [[-18, 2, 5.4], [12, -4, 3.8], [24, 9, 3], [-4, 13, 2.4]]) {
        s.fillStyle = alpha("#6a4a8a", 0.35); s.beginPath(); s.ellipse(x + 1.5, y + r * 0.7, r * 1.3, r * 0.6, 0, 0, 7); s.fill();
        s.fillStyle = gradient(s, 0, y - r, 0, y + r, "#f8b868", "#b0602c"); s.beginPath(); s.ellipse(x, y, r * 1.15, r * 0.9, 0.4, 0, 7); s.fill();
    }
    return thing(s.canvas, 150, 62);
}
/**
 * Fork and knife copy this with a spread and add their own keys, so the shared object itself is
 * not changed.
 */
const metal = { color: "#ffffff", to: "#b4a8dc", wet: 0.8 };
export function fork() {
    const body = new Body().tube([[0, 0, 0, 5], [0, 52, 0, 3], [0, 62, 0, 6]], { ...metal, flat: 1.8, steps: 4 });
    for (const x of [-8, -2.7, 2.7, 8])
        body.tube([[x * 0.9, 64, 0, 2.2], [x, 92, 0, 1.5]], { ...metal, steps: 1, k: 3 });
    // The bar at height 66 joins the four tines, which start at 64, to the neck that ends at 62.
    return body.tube([[-8, 66, 0, 3], [8, 66, 0, 3]], { ...metal, steps: 1, k: 2 });
}
export const knife = () => new Body().tube([[0, 0, 0, 5.4], [0, 42, 0, 4]], { ...metal, steps: 1 }).tube([[0, 44, 0, 6], [1, 72, 0, 7], [-2, 96, 0, 2]], { ...metal, flat: 3, k: 2 });

