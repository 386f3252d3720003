// What grows in the mine, raw: only money is cut. And the drop of essence.
import { crystal } from "./jewels.js";

// Crystals with six sides that grow from one foot; `slope`: how long their tips are.
const GROWN = `
float grown(vec3 p, vec2 foot, float lean, float back, float r, float high, float slope) {
    p.xy -= foot;
    p.xy *= turn(lean);
    p.yz *= turn(back);
    p.xz *= turn(lean * 3. + .3);
    float side = PI / 3., a = mod(atan(p.z, p.x) + side * .5, side) - side * .5, q = length(p.xz) * cos(a);
    float d = most(q - r, dot(vec2(q, p.y - high), normalize(vec2(slope, 1.))), .015);
    return most(d, dot(vec2(q, -p.y), normalize(vec2(1.7, 1.))), .015);
}`;
/**
 * Moving to `at` before the turns makes a cube spin about its own centre, and the three turns
 * don't commute, so swapping them tilts it another way. The last term shaves the four edges that
 * run along the cube's own z; `abs(p)` lets one plane serve all four. A square's corner lies 1.414
 * times `half_` from that axis and the plane at 1.375 times, so for .47 the corner at .665 is cut
 * back to .646. A factor of 1.414 or more would leave no cut.
 */
const cubes = `
float cube(vec3 p, vec3 at, float half_, float a, float b, float c) {
    p -= at;
    p.xy *= turn(a);
    p.yz *= turn(b);
    p.xz *= turn(c);
    return most(box(p, vec3(half_), .004), dot(abs(p), vec3(.7071, .7071, 0.)) - half_ * 1.375, .01);
}`;

/**
 * Each `source` pastes its helper ahead of `map`, since GLSL needs a function declared before its
 * call, and `map` joins the pieces by taking the smallest distance. In `grown` the angle is folded
 * into one sixth of a turn, so a single face stands for six. `high` is where the tip's planes meet
 * on the axis, and the tip is `slope * r` long: the first needle of `ice` has 3.4 * .23 = .78, so
 * its straight sides end at 2.04 - .78 = 1.26 above the foot. Raising `slope` alone therefore
 * shortens the sides, not the crystal.
 */
export const elements = {
    // Leaning prisms with short tips.
    fire: {
        yaw: 0.1, pitch: 0.16, zoom: 1.12,
        source: crystal(`${GROWN}
float map(vec3 p) {
    float d = grown(p, vec2(-.06, -.98), .09, 0., .31, 1.94, 1.);
    d = min(d, grown(p, vec2(.14, -.98), -.38, .08, .24, 1.66, 1.));
    d = min(d, grown(p, vec2(-.20, -.94), .74, -.1, .19, 1.30, 1.));
    return min(d, grown(p, vec2(.22, -.94), -.96, -.14, .17, 1.16, 1.));
}`, ["#b42204", "#f4560c", "#ff9a24", "#ffe09a"], { HEART: "vec3(.04, -.25, 0.)", GLOW: "vec3(1., .72, .2)", WARMTH: ".42", TIGHT: "12.", FACET: ".5", LIFT: "-.06", MURK: ".3" }),
    },
    // One stout crystal with a long tip between its children.
    green: {
        yaw: 0.05, pitch: 0.14, zoom: 1.1,
        source: crystal(`${GROWN}
float map(vec3 p) {
    float d = grown(p, vec2(0., -1.), 0., 0., .38, 2.02, 1.9);
    d = min(d, grown(p, vec2(-.16, -.98), .66, -.1, .24, 1.52, 1.9));
    return min(d, grown(p, vec2(.16, -.98), -.64, -.1, .24, 1.40, 1.9));
}`, ["#04683a", "#12b04a", "#4be47a", "#d0ffd8"], { HEART: "vec3(0., -.2, 0.)", GLOW: "vec3(.6, 1., .5)", WARMTH: ".36", TIGHT: "12.", FACET: ".5", LIFT: "-.06", MURK: ".3" }),
    },
    // Cubes, as sulphur's neighbours grow.
    yellow: {
        yaw: -0.5, pitch: 0.42, zoom: 1.3,
        source: crystal(`${cubes}
float map(vec3 p) {
    float d = cube(p, vec3(.18, .46, -.1), .47, .18, .1, .0);
    d = min(d, cube(p, vec3(-.46, -.42, .12), .38, -.34, .2, .3));
    return min(d, cube(p, vec3(.44, -.50, .20), .33, .06, -.1, -.2));
}`, ["#d08800", "#f8b810", "#ffd840", "#fff4b0"], { HEART: "vec3(.14, .3, 0.)", GLOW: "vec3(1., .85, .3)", WARMTH: ".3", TIGHT: "12.", FACET: ".62", LIFT: "-.14", MURK: ".34", MIRROR: ".7", UNEVEN: ".12" }),
    },
    // Needles.
    ice: {
        yaw: 0.08, pitch: 0.12, zoom: 1.1,
        source: crystal(`${GROWN}
float map(vec3 p) {
    float d = grown(p, vec2(0., -1.), 0., 0., .23, 2.04, 3.4);
    d = min(d, grown(p, vec2(-.04, -.98), .42, 0., .18, 1.70, 3.4));
    d = min(d, grown(p, vec2(.04, -.98), -.44, 0., .18, 1.62, 3.4));
    d = min(d, grown(p, vec2(-.08, -.94), .92, -.12, .15, 1.18, 3.2));
    return min(d, grown(p, vec2(.08, -.94), -.94, -.12, .15, 1.12, 3.2));
}`, ["#1c78d0", "#52b8f4", "#a0e4ff", "#f0fdff"], { HEART: "vec3(0., -.3, 0.)", GLOW: "vec3(.7, .95, 1.)", WARMTH: ".3", TIGHT: "12.", FACET: ".5", LIFT: ".04", MURK: ".2" }),
    },
    essence: {
        yaw: 0.2, pitch: 0.1, zoom: 1.08,
        source: crystal(`
float map(vec3 p) {
    p.y += .30;
    float r = length(p.xz), ball = length(vec3(p.x, p.y, p.z)) - .70;
    // A cone that touches the ball, its sides drawn in a little.
    float cone = max(dot(vec2(r, p.y - 1.32), normalize(vec2(1.32, .70))) + .05 * sin(clamp((p.y - .2) / 1.1, 0., 1.) * PI), .32 - p.y);
    return least(ball, cone, .30) * .8;
}`, ["#a4107c", "#f03aa8", "#ff7ccc", "#ffd4f0"], { HEART: "vec3(0., -.34, 0.)", GLOW: "vec3(1., .8, .95)", WARMTH: ".5", TIGHT: "7.", FACET: ".0", LIFT: "0.", MURK: ".3", UNEVEN: ".0" }),
    },
};
