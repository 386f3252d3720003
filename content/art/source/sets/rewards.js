// What the player gets most: gem, bolt, Watts, star, tickets, potion and gift; and the first four turning, for the moment in which they appear.
import { canvas, save, thing } from "../lib/core.js";
import { gift } from "../lib/gift.js";
import { clay, colour, crystal, own, paint } from "../lib/jewels.js";
import { Things } from "../lib/things.js";

/**
 * The grid of the turning sheets: six squares of 400 in a row, 2400 wide. Twelve pictures fill two
 * rows, sixteen take three and leave two squares empty at the end. Whoever shows such a sheet must
 * count with these same numbers.
 */
const COLUMNS = 6, FRAME = 400;

// Cut with eight sides, the first spark of life in its heart.
const gem = {
    yaw: 0.2, pitch: 0.3, zoom: 1.07, middle: [0, -0.07],
    source: crystal(`
float map(vec3 p) {
    p.y -= .12;
    float side = PI / 4., a = mod(atan(p.z, p.x) + side * .5, side) - side * .5;
    vec2 q = length(p.xz) * vec2(cos(a), abs(sin(a)));
    float between = dot(q, vec2(cos(side * .5), sin(side * .5))), d = p.y - .46;
    d = most(d, dot(vec2(q.x, p.y), normalize(vec2(.40, .42))) - .787, .02);
    d = most(d, dot(vec2(between, p.y), normalize(vec2(.62, .42))) - .927, .02);
    d = most(d, q.x - 1., .02);
    d = most(d, dot(vec2(q.x, -p.y), normalize(vec2(1., .92))) - .715, .02);
    return most(d, dot(vec2(between, -p.y), normalize(vec2(1., .62))) - .845, .02);
}`, ["#0a1f9c", "#0f5ce6", "#28aaff", "#9cecff"], { HEART: "vec3(0., -.20, 0.)", SPARK: "vec3(1., .80, .30)", FACET: ".50", MURK: ".34", LIFT: "-.05", GAIN: "1.3", MIRROR: ".75", UNEVEN: ".17", SEED: "1.2", SHINE: ".16" }),
};

// Amber, still warm.
const bolt = {
    yaw: -0.34, pitch: 0.12, zoom: 1.1,
    source: crystal(`
float outline(vec2 p) {
    vec2 v[6] = vec2[6](vec2(.34, 1.02), vec2(-.66, -.16), vec2(-.10, -.16), vec2(-.34, -1.02), vec2(.66, .20), vec2(.12, .20));
    float d = dot(p - v[0], p - v[0]), s = 1.;
    for (int i = 0, j = 5; i < 6; j = i, i++) {
        vec2 e = v[j] - v[i], w = p - v[i], b = w - e * clamp(dot(w, e) / dot(e, e), 0., 1.);
        d = min(d, dot(b, b));
        bvec3 c = bvec3(p.y >= v[i].y, p.y < v[j].y, e.x * w.y > e.y * w.x);
        if (all(c) || all(not(c))) s = -s;
    }
    return s * sqrt(d);
}
float map(vec3 p) { return most((outline(p.xy) - .05) * .62 + abs(p.z) * .785 - .03, abs(p.z) - .22, .03); }`,
    ["#c42c08", "#ff6a10", "#ffa01c", "#ffe680"], { HEART: "vec3(0., .03, 0.)", GLOW: "vec3(1., .72, .25)", WARMTH: ".26", FACET: ".52", LIFT: "-.10", MURK: ".35" }),
};

// Rose quartz with two small ones around it.
const watts = {
    yaw: -0.28, pitch: 0.14, zoom: 1.08,
    source: crystal(`
float one(vec3 p, float size) { p /= size; return size * most((star(p.xy, 4., 1.02, .47) - .035) * .55 + abs(p.z) * .835 - .03, abs(p.z) - .34, .03); }
float map(vec3 p) { return min(one(p - vec3(.14, -.12, 0.), .88), min(one(p - vec3(-.70, .62, 0.), .32), one(p - vec3(-.72, -.70, 0.), .24))); }`,
    ["#b01c6c", "#f4506c", "#ffa24e", "#ffe6a0"], { HEART: "vec3(.14, -.12, 0.)", GLOW: "vec3(1., .8, .4)", TIGHT: "14.", WARMTH: ".42", FACET: ".52", LIFT: "-.10", MURK: ".4" }),
};

// Thick honey.
const experience = {
    yaw: -0.26, pitch: 0.12, zoom: 1.06,
    source: crystal(`
float map(vec3 p) { p.y += .07; return most((star(p.xy, 5., .96, .52) - .09) * .60 + abs(p.z) * .80 - .05, abs(p.z) - .36, .05); }`,
    ["#c86400", "#ff9c0a", "#ffcb24", "#fff09a"], { HEART: "vec3(0., -.07, 0.)", GLOW: "vec3(1., .85, .4)", TIGHT: "10.", WARMTH: ".22", FACET: ".50", LIFT: "-.08", MURK: ".35" }),
};

/** Thick, bent and stamped with a sign: the distance to its outline. */
const ticket = (sign, light, dark, raised) => ({
    yaw: -0.34, pitch: 0.22, roll: -0.16, zoom: 1.03, middle: [0.05, 0.035],
    source: clay(`
vec3 bend(vec3 p) { p.z += .16 * p.x * p.x - .05 * sin(p.x * 3.); return p; }
float sign_(vec2 p) { p.x += .18; ${sign} }
float frame(vec2 p) { return abs(plate(p + vec2(.18, 0.), vec2(.60, .43), .07)); }
float map(vec3 p) {
    p = bend(p);
    float paper = most(plate(p.xy, vec2(1., .60), .11), .17 - length(vec2(abs(p.x) - 1., p.y)), .04);
    float d = most(thick(paper, p.z, .10, .045), -max(frame(p.xy) - .018, .07 - p.z), .015);
    d = least(d, thick(sign_(p.xy), p.z - .10, .055, .035), .015);
    return most(d, .035 - length(vec2(p.x - .62, mod(p.y + .09, .18) - .09)), .02) * .9;
}`, `
    p = bend(p);
    if (sign_(p.xy) < .012 && p.z > .105) return ${colour(raised)};
    vec3 c = mix(${colour(light)}, ${colour(dark)}, smoothstep(.5, -.5, p.y));
    if (p.x > .62) c = mix(c, ${colour(raised)}, .22);
    return frame(p.xy) < .03 ? c * .72 : c;`),
});
/**
 * The sign is GLSL and becomes the rest of sign_, after p.x has been moved by .18, so it must
 * return a distance that is negative inside. Two slanted sides and a straight one make a triangle
 * that points right; the last .06 pushes them all outwards, so on the middle line it runs from
 * -.21 to .34. The colours are the top of the ticket, its bottom, and the raised sign, which also
 * tints the strip beyond the holes by .22.
 */
const video = ticket("return max(abs(p.y) * .866 + p.x * .5 - .11, -p.x - .15) - .06;", "#ff5a78", "#d81e58", "#fff0c8");
/**
 * Two arrowheads side by side. abs folds the lower half onto the upper, so that one line from the
 * point to the end of an arm draws both arms; the second head is the first moved right by .28. The
 * lesser distance joins them, and .075 is half the thickness of a stroke. Several statements will
 * do, as long as the last returns: the text is pasted whole into the body of sign_, where p is its
 * own copy.
 */
const speed = ticket(`
    p = vec2(p.x + .12, abs(p.y));
    return min(line(p, vec2(.06, 0.), vec2(-.16, .22)), line(p, vec2(.34, 0.), vec2(.12, .22))) - .075;`, "#38dcc0", "#0a96a8", "#fff0b8");

// The star of experience in solution.
const potion = {
    pitch: 0.1, roll: -0.22, zoom: 1, middle: [0.06, 0.055],
    source: own(`
float glass(vec3 p) { return least(length(p + vec3(0., .30, 0.)) - .66, max(length(p.xz) - .235, abs(p.y - .42) - .36), .22); }
float lip(vec3 p) { return length(vec2(length(p.xz) - .25, p.y - .76)) - .065; }
float cork(vec3 p) { return thick(length(p.xz) - .20 - .04 * (p.y - .9), p.y - .90, .16, .06); }
float liquid(vec3 p) { return most(glass(p) + .075, p.y + .10 - .04 * sin(p.x * 6. + .5) - .06 * p.x, .03); }
float map(vec3 p) { return min(min(glass(p), lip(p)), cork(p)); }`, `
vec3 surface(vec3 p) {
    vec2 k = vec2(1, -1) * .002;
    return normalize(k.xyy * liquid(p + k.xyy) + k.yyx * liquid(p + k.yyx) + k.yxy * liquid(p + k.yxy) + k.xxx * liquid(p + k.xxx));
}
vec3 filled(vec3 q, vec3 sun) {
    vec3 n = surface(q);
    bool isTop = n.y > .6;
    float off = length(q.xy + vec2(0., .38));
    vec3 c = mix(mix(${colour("#04883c")}, ${colour("#46e45a")}, smoothstep(-.98, 0., q.y)), ${colour("#e8ff9a")}, exp(-off * off * 9.) * .45);
    if (isTop && q.y > -.3) c = mix(${colour("#b4ff8a")}, ${colour("#6cf07a")}, .3);
    c *= .8 + .32 * max(0., dot(n, sun));
    vec2 s = (q.xy + vec2(0., .36)) * turn(.2);
    float d = star(s, 5., .27, .145) - .03;
    if (!isTop) c = mix(c, ${colour("#fffbe0")}, smoothstep(.012, -.012, d)) + vec3(.6, .6, .1) * exp(-max(d, 0.) * 16.) * .3;
    for (float i = 0.; i < 6.; i++) {
        float bubble = length(q.xy - vec2(sin(i * 2.4 + 1.) * .42, -.62 + .10 * i + .05 * sin(i * 5.))) - .03 - .018 * sin(i * 3.);
        c = mix(c, ${colour("#d8ffb0")}, smoothstep(.01, -.01, abs(bubble) - .008) * .8);
    }
    return c;
}
vec4 shade(vec3 from, vec3 way) {
    vec3 p, sun = toThing(normalize(vec3(-.45, .8, .6)));
    if (!meet(from, way, p)) return vec4(0);
    vec3 n = facing(p, .002), back = toWindow(reflect(way, n));
    if (cork(p) < .003) {
        float grain = .94 + .08 * step(.6, sin(p.x * 23. + p.y * 7.) * sin(p.y * 31. + p.x * 5.));
        return vec4(mix(${colour("#b06a38")}, ${colour("#e8a868")}, smoothstep(.75, 1.05, p.y)) * grain * (.5 + .6 * max(0., dot(n, sun))), 1);
    }
    // Dark glass: whatever shines behind it must not shine through.
    vec3 c = mix(${colour("#2a1c63")}, ${colour("#a8d8f0")}, .16), q = p;
    float solid = .76, steep = 1. - max(0., dot(n, -way)), rim = pow(steep, 1.7);
    for (float t = 0.; t < 3.;) {
        float e = liquid(q = p + way * t);
        if (e < .0008) { c = filled(q, sun) + pow(steep, 3.) * vec3(.5, 1., .5) * .45; solid = 1.; break; }
        t += e * STEP;
    }
    if (lip(p) < .004) { solid = .95; c = mix(c, ${colour("#d8fbff")}, .84); }
    float shine = smoothstep(.945, .965, dot(back, normalize(vec3(-.6, .55, .6)))) * .9 + smoothstep(.955, .97, dot(back, normalize(vec3(.75, -.1, .65)))) * .35;
    return vec4(mix(c, ${colour("#e6fdff")}, rim * .7) + shine, clamp(max(solid, min(1., rim * 1.3)) + shine, 0., 1.));
}`),
};

/** Several pictures of the thing on one sheet, from left to right and from above, while it turns by `span`. */
async function saveTurn(set, name, what, count, span) {
    // With a list in set.only, a sheet is made just when its own name with -turn is on it: gem
    // alone brings no turning gem. Leaving here spares painting up to sixteen pictures.
    if (set.only && !set.only.includes(`${name}-turn`))
        return;
    // The last angle stops one step short of the span, since the span itself looks like the start
    // and would show the same picture twice when the turning repeats. For the gem that is 45
    // degrees in 12 steps of 3.75, from 0 to 41.25.
    const turned = Array.from({ length: count }, (_, i) => span * i / count);
    const sheet = canvas(COLUMNS * FRAME, Math.ceil(count / COLUMNS) * FRAME), context = sheet.getContext("2d");
    // The place follows from the index alone, so paint has to give the pictures back in the order
    // of the angles. Picture 7 lands in column 1 of row 1, at 400, 400.
    paint(what, { size: FRAME, fine: 2, turned }).forEach((picture, i) => context.drawImage(picture, i % COLUMNS * FRAME, Math.floor(i / COLUMNS) * FRAME));
    // This goes straight to the folder and not through set.add, so set.only has to be asked above,
    // by hand.
    await save(`${set.folder}/${name}-turn.webp`, sheet);
}

export default async function (job) {
    const set = new Things("rewards", job);
    // All eight go through set.add, whatever set.only says. One that is not wanted comes as an
    // empty canvas of 800 instead of a painting, which saves the work of paint; paint gives a list
    // even for a single picture, hence the [0]. The keys are the names of the pictures, so
    // renaming a constant here renames its picture.
    for (const [name, what] of Object.entries({ gem, bolt, watts, experience, video, speed, potion, gift: gift() }))
        await set.add(name, set.only && !set.only.includes(name) ? thing(canvas(800, 800), 200, 200) : thing(paint(what)[0], 200, 200), { whole: true });
    // A gem looks the same after an eighth of a turn, a star after half of one.
    await saveTurn(set, "gem", gem, 12, Math.PI / 4);
    // Seen from behind, the bolt's outline has left and right exchanged, so it needs the whole
    // circle: 16 steps of 22.5 degrees.
    await saveTurn(set, "bolt", bolt, 16, Math.PI * 2);
    // The two small stars both sit to the left, at -.70 and -.72, and half a turn would show them
    // on the right.
    await saveTurn(set, "watts", watts, 16, Math.PI * 2);
    // Twelve steps of 15 degrees. Half a turn is enough as long as the star stays the same from
    // left to right and from front to back.
    await saveTurn(set, "experience", experience, 12, Math.PI);
    await set.finish();
}
