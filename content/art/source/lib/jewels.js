// Things lit pixel by pixel: crystals with the light inside them, and smooth clay. Each is the distance to its surface, in GLSL.
import { canvas } from "./core.js";

/** A colour for GLSL. */
export const colour = hex => `vec3(${[1, 3, 5].map(i => (parseInt(hex.slice(i, i + 2), 16) / 255).toFixed(4)).join(", ")})`;

// What every shape is put together from. `toThing` turns a direction from the window into the thing's own space, `toWindow` back:
// the light stands still while the thing turns, and its facets flash.
const SHAPES = `#version 300 es
precision highp float;
precision highp int;
#define PI 3.14159265
uniform vec2 size, middle;
uniform float yaw, pitch, roll, zoom;
uniform int fine;
out vec4 pixel;

mat2 turn(float a) { float c = cos(a), s = sin(a); return mat2(c, -s, s, c); }
vec3 toThing(vec3 d) { d.xy *= turn(roll); d.yz *= turn(-pitch); d.xz *= turn(yaw); return d; }
vec3 toWindow(vec3 d) { d.xz *= turn(-yaw); d.yz *= turn(pitch); d.xy *= turn(-roll); return d; }

// The larger and the smaller of two, with a rounding of k where they meet.
float most(float a, float b, float k) { float h = max(k - abs(a - b), 0.) / k; return max(a, b) + h * h * k * .25; }
float least(float a, float b, float k) { return -most(-a, -b, k); }
float box(vec3 p, vec3 half_, float r) { vec3 q = abs(p) - half_ + r; return length(max(q, 0.)) + min(max(q.x, max(q.y, q.z)), 0.) - r; }
float plate(vec2 p, vec2 half_, float r) { vec2 q = abs(p) - half_ + r; return length(max(q, 0.)) + min(max(q.x, q.y), 0.) - r; }
float line(vec2 p, vec2 a, vec2 b) { vec2 to = b - a; return length(p - a - to * clamp(dot(p - a, to) / dot(to, to), 0., 1.)); }
float star(vec2 p, float points, float outer, float inner) {
    float a = PI / points, t = mod(atan(p.x, p.y) + a, 2. * a) - a;
    vec2 q = length(p) * vec2(abs(sin(t)), cos(t)), from = vec2(0., outer), edge = inner * vec2(sin(a), cos(a)) - from, w = q - from;
    return -length(w - edge * clamp(dot(w, edge) / dot(edge, edge), 0., 1.)) * sign(edge.y * w.x - edge.x * w.y);
}
// An outline given thickness: h to each side, its edges rounded by r.
float thick(float outline, float z, float h, float r) { vec2 w = vec2(outline, abs(z) - h) + r; return min(max(w.x, w.y), 0.) + length(max(w, 0.)) - r; }
`;

/**
 * Both functions call `map`, and `meet` needs STEP, so those must stand before this text in a
 * source. `facing` measures the distance at four corners of a tetrahedron around p; their
 * directions add up to zero, so what remains is the slope. A small e gives the facet itself, a
 * large one blends across its edges, and the difference between the two shows where an edge is.
 * `meet` walks the ray by the distance times STEP: at .9 a distance of .5 moves it by .45, which
 * leaves a margin where `map` says too much. After 110 steps or a length of 8 the ray counts as a
 * miss.
 */
const FACING = `
vec3 facing(vec3 p, float e) {
    vec2 k = vec2(1, -1);
    return normalize(k.xyy * map(p + k.xyy * e) + k.yyx * map(p + k.yyx * e) + k.yxy * map(p + k.yxy * e) + k.xxx * map(p + k.xxx * e));
}
bool meet(vec3 from, vec3 way, out vec3 p) {
    float t = 0.;
    for (int i = 0; i < 110 && t < 8.; i++) {
        p = from + way * t;
        float d = map(p);
        if (d < .0008) return true;
        t += d * STEP;
    }
    return false;
}
`;

// Light goes in, is thrown back from within up to three times, and comes out in the colour of its strength.
const CRYSTAL = `
float surroundings(vec3 d) {
    d = toWindow(d);
    return .18 + .42 * smoothstep(-.8, .9, d.y)
        + .75 * smoothstep(.80, .93, dot(d, normalize(vec3(-.55, .72, .5))))
        + .30 * smoothstep(.72, .9, dot(d, normalize(vec3(.8, .25, .5))))
        + .34 * smoothstep(.75, .95, dot(d, normalize(vec3(-.2, -.75, -.5))))
        + .13 * sin(d.x * 9. + d.y * 5.) * cos(d.z * 6. + d.y * 3.)
        - .22 * smoothstep(.5, .95, dot(d, normalize(vec3(.5, -.5, .5))));
}
vec3 ramp(float v) {
    vec3 c = mix(DEEP, BODY, smoothstep(0., .28, v));
    c = mix(c, LIGHT, smoothstep(.24, .55, v));
    c = mix(c, PALE, smoothstep(.5, .85, v));
    return mix(c, vec3(1), smoothstep(.85, 1.2, v));
}
vec4 shade(vec3 from, vec3 way) {
    vec3 p;
    if (!meet(from, way, p)) return vec4(0);
    vec3 n = facing(p, .0015);
    float edge = clamp((1. - dot(n, facing(p, .02))) * 9., 0., 1.), rim = pow(1. - max(0., dot(n, -way)), 4.), mirrored = surroundings(reflect(way, n));
    float v = 0., left = 1., path = 0., near = 1e3;
    vec3 q = p - n * .006, dir = refract(way, n, 1. / 1.5);
    for (int bounce = 0; bounce < 3; bounce++) {
        float s = .01;
        for (int i = 0; i < 48 && s < 3.; i++) { float e = -map(q + dir * s); if (e < .0008) break; s += max(e * STEP, .002); }
        near = min(near, length(q + dir * clamp(dot(HEART - q, dir), 0., s) - HEART) + .10 * float(bounce));
        path += s;
        q += dir * s;
        vec3 wall = -facing(q, .002), leaving = refract(dir, wall, 1.5);
        bool isCaught = length(leaving) < .1;
        float back = isCaught ? 1. : .12 + .88 * pow(1. - abs(dot(dir, wall)), 5.);
        if (!isCaught) v += left * (1. - back) * surroundings(leaving);
        left *= back;
        dir = reflect(dir, wall);
        q += wall * .006;
    }
    vec3 seen = toWindow(n);
    v = (v + left * surroundings(dir)) * exp(-path * MURK) * GAIN + LIFT + .08 * seen.y
        + UNEVEN * sin(seen.x * 8. + seen.y * 5. + seen.z * 3. + SEED) + FACET * surroundings(normalize(n + toThing(vec3(-.1, .1, .2))));
    vec3 c = ramp(v);
#ifdef SPARK
    float off = length(cross(HEART - from, way));
    c = mix(c, SPARK, exp(-off * off * 30.) * .62);
    c = mix(c, vec3(1., .93, .62), exp(-off * off * 170.) * .95);
    c = mix(c, vec3(1), exp(-off * off * 700.));
#else
    c += GLOW * (exp(-near * near * TIGHT) + .9 * exp(-near * near * TIGHT * 9.)) * WARMTH;
#endif
    c = mix(c, ramp(mirrored * 1.15 + .1), clamp(.10 + rim * .8, 0., 1.) * MIRROR) + smoothstep(.85, 1.3, mirrored) * SHINE;
    return vec4(mix(c, ramp(.95 + .1 * (1. + seen.y)), edge * .55), 1);
}
`;

/**
 * `shadow` walks towards the sun and keeps the smallest ratio of distance to way gone, so a near
 * miss darkens softly. `air` looks at five places along the normal, up to .225 out, and darkens
 * where the surface is nearer than it would be on open ground. In `shade` the sun is turned into
 * the thing's space, so it stays fixed in the window as the thing turns. An edge is brightened
 * where the narrow and the wide normal differ, but the step keeps this out of hollows, where a
 * point slightly outside has other surface close by. A miss gives a clear pixel.
 */
const CLAY = `
float shadow(vec3 p, vec3 sun) {
    float lit = 1., t = .03;
    for (int i = 0; i < 22 && lit > 0. && t < 1.6; i++) { float h = map(p + sun * t); lit = min(lit, 10. * h / t); t += clamp(h, .02, .15); }
    return clamp(lit, 0., 1.);
}
float air(vec3 p, vec3 n) {
    float closed = 0., w = 1.;
    for (int i = 1; i < 6; i++) { float h = .045 * float(i); closed += (h - map(p + n * h)) * w; w *= .7; }
    return clamp(1. - 2.2 * closed, 0., 1.);
}
vec4 shade(vec3 from, vec3 way) {
    vec3 p;
    if (!meet(from, way, p)) return vec4(0);
    vec3 n = facing(p, .002), wide = facing(p, .025), sun = toThing(normalize(vec3(-.42, .66, .85))), back = reflect(way, n), own = paint(p, n);
    float edge = clamp((1. - dot(n, wide)) * 5., 0., 1.) * step(0., map(p + wide * .03) - .02), up = toWindow(n).y;
    vec3 c = own * (.74 + .62 * max(0., dot(n, sun)) * mix(.35, 1., shadow(p, sun))) * mix(vec3(.58, .42, .72), vec3(1), air(p, n));
    c *= mix(vec3(.80, .66, .95), vec3(1.05, 1.03, 1.), smoothstep(-.7, .5, up));
    c += .30 * pow(max(0., dot(back, sun)), 18.) + .28 * smoothstep(.90, .96, dot(toWindow(back), normalize(vec3(-.5, .65, .6))));
    c += pow(1. - max(0., dot(n, -way)), 3.) * vec3(1., .85, .65) * .35 * smoothstep(-.2, .7, up);
    return vec4(c + edge * own * .35, 1);
}
`;

/**
 * Each pixel is split into fine x fine places: for 3 they lie a third of a pixel before, on and
 * after its middle. `u` runs from -zoom to zoom around `middle`. The rays start at z = 4.2 and
 * spread slightly: at .9 u when they set out, at 1.026 u by z = 0. Colours are limited before they
 * are added, so one very bright ray cannot outweigh its neighbours, and multiplied by their alpha,
 * so rays that miss do not tint the outline. `shade` comes from the source and must return alpha
 * as its fourth value.
 */
const MAIN = `
void main() {
    vec4 sum = vec4(0);
    for (int j = 0; j < fine; j++)
        for (int i = 0; i < fine; i++) {
            vec2 u = ((gl_FragCoord.xy + (vec2(i, j) + .5) / float(fine) - .5 - .5 * size) / size.y * 2.) * zoom + middle;
            vec4 c = shade(toThing(vec3(u * .9, 4.2)), toThing(normalize(vec3(u * .03, -1.))));
            sum += vec4(clamp(c.rgb, 0., 1.) * c.a, c.a);
        }
    pixel = sum / float(fine * fine);
}`;

/** `map` is the distance to the surface; `colours` go from the deepest to the palest. */
export const crystal = (map, colours, look = {}) => [
    "#define STEP .9",
    ...["DEEP", "BODY", "LIGHT", "PALE"].map((name, i) => `#define ${name} ${colour(colours[i])}`),
    ...Object.entries({ HEART: "vec3(0)", GLOW: "vec3(1., .8, .5)", TIGHT: "9.", WARMTH: ".35", MURK: ".12", GAIN: "1.", LIFT: "0.", FACET: ".25", UNEVEN: ".05", SEED: "0.", MIRROR: "1.", SHINE: ".5", ...look })
        .map(([name, value]) => `#define ${name} ${value}`),
    map, FACING, CRYSTAL].join("\n");

/** `paint` is the colour of a place of the surface with the direction that it faces. */
export const clay = (map, paint) => ["#define STEP .85", map, `vec3 paint(vec3 p, vec3 n) {${paint}}`, FACING, CLAY].join("\n");

/** For what is neither: `shade` gives the colour that a ray meets. */
export const own = (map, shade) => ["#define STEP .85", map, FACING, shade].join("\n");

/**
 * Paints a square picture of a thing: { source, yaw, pitch, roll, zoom: half the window in the thing's units, middle: its middle there }.
 * `turned` is added to its yaw, and each pixel is the average of fine x fine rays.
 */
export function paint({ source, yaw = 0, pitch = 0, roll = 0, zoom = 1.1, middle = [0, 0] }, { size = 800, fine = 3, turned = [0] } = {}) {
    // MAIN writes colours already multiplied by alpha, which is what premultipliedAlpha tells the
    // browser to expect. The drawing buffer is kept, because a picture is built up from many draws
    // before it is copied.
    const sheet = new OffscreenCanvas(size, size), gl = sheet.getContext("webgl2", { premultipliedAlpha: true, preserveDrawingBuffer: true });
    const program = gl.createProgram();
    // The order of the three texts matters: #version has to be the very first line, the source
    // uses the helpers from SHAPES, and MAIN calls the `shade` that the source defines.
    for (const [kind, text] of [[gl.VERTEX_SHADER, "#version 300 es\nin vec2 corner;\nvoid main() { gl_Position = vec4(corner, 0, 1); }"], [gl.FRAGMENT_SHADER, SHAPES + source + MAIN]]) {
        const shader = gl.createShader(kind);
        gl.shaderSource(shader, text);
        gl.compileShader(shader);
        // A mistake in a `map` or `paint` text shows up here; the error carries the message of the
        // GLSL compiler.
        if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS))
            throw new Error(gl.getShaderInfoLog(shader));
        gl.attachShader(program, shader);
    }
    gl.linkProgram(program);
    gl.useProgram(program);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    // One triangle with corners at (-1, -1), (3, -1) and (-1, 3) covers the whole square, as its
    // long side passes through (1, 1). What sticks out is cut off.
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW);
    const corner = gl.getAttribLocation(program, "corner");
    gl.enableVertexAttribArray(corner);
    gl.vertexAttribPointer(corner, 2, gl.FLOAT, false, 0, 0);
    const place = name => gl.getUniformLocation(program, name);
    gl.uniform2f(place("size"), size, size);
    gl.uniform2f(place("middle"), ...middle);
    // `fine` is an int in the shader and needs uniform1i; the float setter would be refused.
    gl.uniform1i(place("fine"), fine);
    // Yaw is missing here because it changes from picture to picture and is set in the loop below.
    for (const [name, value] of Object.entries({ pitch, roll, zoom }))
        gl.uniform1f(place(name), value);
    // The program is built once and used for all turns; the result is an array with one picture
    // for each entry of `turned`, even if there is just one.
    const pictures = turned.map(by => {
        gl.uniform1f(place("yaw"), yaw + by);
        // Clearing obeys the scissor too. With the test left on, a second turn would clear just
        // the last piece of the turn before.
        gl.disable(gl.SCISSOR_TEST);
        gl.clear(gl.COLOR_BUFFER_BIT);
        gl.enable(gl.SCISSOR_TEST);
        // In small pieces: a machine without a graphics card gives up on a long one.
        for (let y = 0; y < size; y += 100)
            for (let x = 0; x < size; x += 100) {
                // The full triangle is drawn each time, and the scissor lets one piece of 100 x
                // 100 through: 64 pieces for a size of 800. If the size is no multiple of 100, the
                // last pieces simply hang over the edge.
                gl.scissor(x, y, 100, 100);
                gl.drawArrays(gl.TRIANGLES, 0, 3);
                // Waits until the piece is done, so that the pieces do not pile up into one long
                // job after all.
                gl.finish();
            }
        // The next turn paints over the same sheet, so each picture needs a canvas of its own.
        const picture = canvas(size, size);
        picture.getContext("2d").drawImage(sheet, 0, 0);
        return picture;
    });
    // Browsers keep just a limited number of WebGL contexts alive, so this one is given back at
    // once instead of waiting for the garbage collector. The pictures are copies and outlast it.
    // Where the extension is not offered, nothing happens.
    gl.getExtension("WEBGL_lose_context")?.loseContext();
    return pictures;
}
