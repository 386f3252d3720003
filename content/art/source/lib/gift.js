// The gift with its bow, in any paper.
import { clay, colour } from "./jewels.js";

/** Each giver has a pattern of its own: `print` is how much of the second paper shows at u, in squares of 1. */
export const gift = ({ paper = ["#f08a10", "#ffae22", "#ffe08a"], cover = "#ffc02e", ribbon = ["#c8143c", "#ff4a5e"], print = "length(mod(u + vec2(floor(mod(u.y, 2.)) * .5, 0.), 1.) - .5) < .17 ? .75 : 0." } = {}) => ({
    yaw: -0.55, pitch: 0.32, zoom: 1.14, middle: [0, -0.12],
    source: clay(`
float loop_(vec3 p) {
    p -= vec3(.36, .80, 0.);
    p.xy *= turn(.36);
    float r = length(vec2(p.x / 1.75, p.y * 1.15));
    return most(abs(r - .225) - .04, abs(p.z) - .15 - .20 * clamp(p.x + .36, 0., .7), .05) * .6;
}
float end(vec3 p) { p -= vec3(.30, .56, .30); p.xz *= turn(.5); p.y += .25 * p.x * p.x - .04 * sin(p.x * 8.); return box(p, vec3(.34, .03, .11), .03) * .8; }
float bow(vec3 p) { vec3 q = vec3(abs(p.x), p.yz); return min(min(loop_(q), end(q)), length((p - vec3(0., .76, 0.)) * vec3(1., 1.1, .8)) - .13); }
float body(vec3 p, float over) { return box(p + vec3(0., .42, 0.), vec3(.70 + over, .52, .70 + over), .07); }
float lid(vec3 p, float over) { return box(p - vec3(0., .28, 0.), vec3(.80 + over, .20 + over, .80 + over), .07); }
float ribbon(vec3 p) { return max(min(body(p, .022), lid(p, .022)), min(abs(p.x), abs(p.z)) - .15); }
float map(vec3 p) { p.y += .08; return min(min(min(body(p, 0.), lid(p, 0.)), ribbon(p)), bow(p)); }`, `
    p.y += .08;
    if (bow(p) < .004 || ribbon(p) < .004) return mix(${colour(ribbon[0])}, ${colour(ribbon[1])}, smoothstep(-.6, 1., p.y));
    if (lid(p, 0.) < body(p, 0.)) return ${colour(cover)};
    vec2 u = (abs(n.x) > .6 ? p.zy : p.xy) * 5.2;
    return mix(mix(${colour(paper[0])}, ${colour(paper[1])}, smoothstep(-.9, .1, p.y)), ${colour(paper[2])}, ${print});`),
});
