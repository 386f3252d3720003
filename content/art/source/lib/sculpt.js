// Bodies modelled from soft shapes in space and lit like clay. All lengths are units; x to the right, y up, z to the viewer;
// 0, 0, 0 is the foot of what stands and the middle of what floats.
import { canvas, rgb, SHARP, thing, trim } from "./core.js";

/**
 * Turns a list of soft shapes into a lit picture. A body gathers its shapes as rows of 24 numbers;
 * the shader follows one ray per pixel to their joined skin, then colours and lights the point it
 * meets. A plan is built, sized and perhaps mirrored first, then looked up in the store under
 * /kept/, and painted when the store has no picture of it. Painting goes tile by tile on one
 * shared WebGL canvas, which is set up at the first call and copied out at the end. The order of
 * the shapes counts: a cut or a colouring acts on what was added before it. Distances are worked
 * out twice, in GLSL for painting and more simply in JavaScript for finding the skin.
 */
const SHADER = `#version 300 es
precision highp float; precision highp int; precision highp sampler2D;
uniform sampler2D prims, chosen, casters;
uniform int count, all;
uniform vec3 corner; uniform float unit, depth, ao, bump, bumpSize, shade, glass, base;
uniform mat3 turn;
uniform vec3 sun, key, sky, ground, rim, low;
uniform vec4 lows; // y where it begins, y where it is full, strength, rim strength
uniform vec2 gloss;
out vec4 result;

float hash(vec3 p) { p = fract(p * .3183099 + .1); p *= 17.; return fract(p.x * p.y * p.z * (p.x + p.y + p.z)); }
float noise(vec3 x) {
  vec3 i = floor(x), f = fract(x); f = f * f * (3. - 2. * f);
  return mix(mix(mix(hash(i), hash(i + vec3(1,0,0)), f.x), mix(hash(i + vec3(0,1,0)), hash(i + vec3(1,1,0)), f.x), f.y),
             mix(mix(hash(i + vec3(0,0,1)), hash(i + vec3(1,0,1)), f.x), mix(hash(i + vec3(0,1,1)), hash(i + vec3(1,1,1)), f.x), f.y), f.z);
}
vec3 spin(vec3 p, vec2 a) {
  float c = cos(a.y), s = sin(a.y); p = vec3(c * p.x - s * p.z, p.y, s * p.x + c * p.z);
  c = cos(a.x); s = sin(a.x); return vec3(c * p.x + s * p.y, -s * p.x + c * p.y, p.z);
}
float one(int i, vec3 p, vec4 head, out float h) {
  vec4 a = texelFetch(prims, ivec2(1, i), 0), b = texelFetch(prims, ivec2(2, i), 0), e = texelFetch(prims, ivec2(5, i), 0);
  int kind = int(head.x);
  if (kind == 0) { // a tube between two balls, flat across the axis e
    vec3 pa = p - a.xyz, ba = b.xyz - a.xyz;
    h = clamp(dot(pa, ba) / max(dot(ba, ba), 1e-5), 0., 1.);
    if (e.w <= 1.) { // exact, so that a row of them has no rings
      float l2 = dot(ba, ba), rr = a.w - b.w, a2 = l2 - rr * rr;
      if (a2 <= 1e-4) return min(length(pa) - a.w, length(p - b.xyz) - b.w);
      float il2 = 1. / l2, y = dot(pa, ba), z = y - l2; vec3 xp = pa * l2 - ba * y;
      float x2 = dot(xp, xp), y2 = y * y * l2, z2 = z * z * l2, k = sign(rr) * rr * rr * x2;
      if (sign(z) * a2 * z2 > k) return sqrt(x2 + z2) * il2 - b.w;
      if (sign(y) * a2 * y2 < k) return sqrt(x2 + y2) * il2 - a.w;
      return (sqrt(x2 * a2 * il2) + y * rr) * il2 - a.w;
    }
    vec3 q = pa - ba * h; float r = mix(a.w, b.w, h);
    vec3 s = q + e.xyz * dot(q, e.xyz) * (e.w - 1.);
    vec3 g = s + e.xyz * dot(s, e.xyz) * (e.w - 1.);
    float l = length(s); return (l - r) * l / max(length(g), 1e-4);
  }
  vec3 q = spin(p - a.xyz, e.xy);
  if (kind == 1) { // an egg
    h = .5 - .5 * clamp(q.y / b.y, -1., 1.);
    float k0 = length(q / b.xyz), k1 = length(q / (b.xyz * b.xyz));
    return k0 * (k0 - 1.) / max(k1, 1e-5);
  }
  if (kind == 2) { // a block with round edges a.w
    h = .5 - .5 * clamp(q.y / b.y, -1., 1.);
    vec3 d = abs(q) - b.xyz + a.w; return length(max(d, 0.)) + min(max(d.x, max(d.y, d.z)), 0.) - a.w;
  }
  if (kind == 3) { // a cone or post: height b.x, radius b.y below, b.z above, round edge a.w
    h = 1. - clamp(q.y / b.x, 0., 1.);
    float r = mix(b.y, b.z, clamp(q.y / b.x, 0., 1.)); float slope = (b.y - b.z) / b.x;
    vec2 d = vec2((length(q.xz) - r) / sqrt(1. + slope * slope), abs(q.y - b.x * .5) - b.x * .5) + a.w;
    return length(max(d, 0.)) + min(max(d.x, d.y), 0.) - a.w;
  }
  // a ring: radius b.x, thickness b.y, flat by b.z
  h = .5; vec3 t = vec3(q.x, q.y, q.z * b.z); return (length(vec2(length(t.xy) - b.x, t.z)) - b.y) / max(1., b.z * .6);
}
float join(float d, float e, float k) { float h = max(k - abs(d - e), 0.) / max(k, 1e-4); return min(d, e) - h * h * k * .25; }
float surface(float d, vec3 p) { return bump > 0. ? d - bump * (noise(p / bumpSize) + .5 * noise(p / bumpSize * 2.1) - .75) : d; }
float map(vec3 p) {
  // The pieces of one tube (the same head.z) are one shape: only the whole grows softly out of the rest.
  float d = 1e5, h, whole = 1e5, soft = 0., id = 0.;
  for (int j = 0; j < count; j++) {
    int i = int(texelFetch(chosen, ivec2(j, 0), 0).r); vec4 head = texelFetch(prims, ivec2(0, i), 0);
    if (head.z > 1.5) continue;
    float e = one(i, p, head, h);
    if (head.z != id) { d = join(d, whole, soft); whole = 1e5; id = head.z; soft = head.y; }
    if (head.z < .5) whole = min(whole, e);
    else d = -join(-d, e, head.y);
  }
  return max(surface(join(d, whole, soft), p), base - p.y);
}
float mapAll(vec3 p) {
  float d = 1e5, h;
  for (int i = 0; i < all; i++) { vec4 c = texelFetch(casters, ivec2(i, 0), 0); d = min(d, length(p - c.xyz) - c.w); }
  return d;
}
// colour, and in w how much it shines by itself
vec4 skin(vec3 p, out float wet) {
  float d = 1e5, h, whole = 1e5, soft = 0., id = 0., shine = 0.; vec4 c = vec4(0.), mine = vec4(0.); wet = 0.;
  for (int j = 0; j <= count; j++) {
    int i = j < count ? int(texelFetch(chosen, ivec2(j, 0), 0).r) : 0; vec4 head = texelFetch(prims, ivec2(0, i), 0);
    if (j == count || head.z != id) {
      float k = max(soft, .35), m = clamp(.5 + .5 * (d - whole) / k, 0., 1.);
      c = mix(c, mine, m); wet = mix(wet, shine, m); d = join(d, whole, soft); whole = 1e5; id = head.z; soft = head.y;
      if (j == count) break;
    }
    float e = one(i, p, head, h);
    vec4 one4 = texelFetch(prims, ivec2(3, i), 0), two = texelFetch(prims, ivec2(4, i), 0);
    vec4 own = vec4(mix(one4.rgb, two.rgb, smoothstep(0., 1., h)), one4.a);
    if (head.z < .5) { if (e < whole) { whole = e; mine = own; shine = head.w; } }
    else if (head.z > 1.5) { float m = smoothstep(head.y * .5 + .01, -head.y * .5 - .01, e) * two.a; c = mix(c, own, m); wet = mix(wet, head.w, m); }
    else { if (e < .6) c = mix(c, own, smoothstep(head.y * .5 + .6, 0., abs(e))); d = -join(-d, e, head.y); }
  }
  return c;
}
void main() {
  vec2 at = corner.xy + gl_FragCoord.xy * unit;
  vec3 o = turn * vec3(at, depth), r = turn * vec3(0., 0., -1.);
  float t = 0., d = 0.; bool hit = false; float eps = unit * .4;
  for (int i = 0; i < 110; i++) { d = map(o + r * t); if (d < eps) { hit = true; break; } t += d * .85; if (t > 2. * depth) break; }
  if (!hit) { result = vec4(0.); return; }
  vec3 p = o + r * t; vec2 e = vec2(1., -1.) * max(unit * .7, .15);
  vec3 n = normalize(e.xyy * map(p + e.xyy) + e.yyx * map(p + e.yyx) + e.yxy * map(p + e.yxy) + e.xxx * map(p + e.xxx));
  float wet; vec4 own = skin(p, wet);
  vec3 v = transpose(turn) * n, at3 = transpose(turn) * p; // as seen
  float open = 0., weight = 1.;
  for (int i = 1; i < 6; i++) { float s = ao * float(i) / 5.; open += (s - min(map(p + n * s), s)) / ao * weight; weight *= .72; }
  open = clamp(1. - 1.05 * open, 0., 1.);
  float lit = 1.;
  if (shade > 0.) { vec3 l = turn * sun; float s = ao * .25; for (int i = 0; i < 10; i++) { float q = mapAll(p + n * eps * 3. + l * s); lit = min(lit, .5 + .5 * q / (.16 * s)); s += clamp(q, ao * .1, ao * .8); if (lit < .02) break; } lit = mix(1., smoothstep(0., 1., max(lit, 0.)), shade); }
  float fall = dot(v, sun), soft = pow(clamp(fall * .6 + .4, 0., 1.), 1.25);
  vec3 c = own.rgb * own.rgb; c = max(mix(vec3(dot(c, vec3(.3, .59, .11))), c, 1.12), 0.);
  vec3 light = key * key * soft * lit * 1.12 + mix(ground * ground, sky * sky, smoothstep(-1., 1., v.y)) * (.3 + .7 * open) * .56;
  vec3 colour = c * light;
  colour += c * c * key * smoothstep(.5, 0., abs(fall - .05)) * .16 * lit; // light that went through the skin
  vec3 half3 = normalize(sun + vec3(0., 0., 1.));
  float spark = pow(max(dot(v, half3), 0.), mix(14., 160., wet)) * mix(gloss.x, gloss.y, wet);
  colour += key * spark * lit * (.4 + .6 * open);
  float edge = pow(1. - clamp(v.z, 0., 1.), 2.3);
  float side = smoothstep(-.35, .75, dot(normalize(v.xy + 1e-4), normalize(sun.xy + 1e-4)));
  colour += rim * rim * edge * side * lows.w * (.35 + .65 * open);
  float deep = smoothstep(lows.x, lows.y, at3.y) * lows.z;
  colour = mix(colour, low * low * (.35 + 1.1 * dot(colour, vec3(.3, .5, .2))), deep);
  colour = mix(colour, c * 1.1, own.a);
  colour = sqrt(max(colour, 0.)); colour = mix(colour, 1. - exp(-colour * 1.6), smoothstep(.75, 1.3, max(colour.r, max(colour.g, colour.b))));
  float a = glass > 0. ? mix(1. - glass, 1., clamp(edge * 1.3 + spark, 0., 1.)) : 1.;
  result = vec4(clamp(colour, 0., 1.) * a, a);
}`;

/**
 * Shared by every call of paint: the context, the linked shader and the location of each uniform
 * by name. They stay undefined until the first painting calls start.
 */
let gl, program, places;
function start() {
    const surface = canvas(64, 64);
    // The shader multiplies its colour by its alpha before writing it, so the canvas must be read
    // as premultiplied. Edges are smoothed later by shrinking the picture, not by the context.
    gl = surface.getContext("webgl2", { alpha: true, premultipliedAlpha: true, antialias: false, preserveDrawingBuffer: true });
    if (!gl)
        throw new Error("Chromium gives no WebGL 2");
    program = gl.createProgram();
    // The three corners come from gl_VertexID alone: -1, -1 then 3, -1 then -1, 3. This one large
    // triangle covers the whole viewport, so no vertex buffer is needed.
    for (const [kind, text] of [[gl.VERTEX_SHADER, "#version 300 es\nvoid main() { gl_Position = vec4(gl_VertexID == 1 ? 3. : -1., gl_VertexID == 2 ? 3. : -1., 0., 1.); }"], [gl.FRAGMENT_SHADER, SHADER]]) {
        const part = gl.createShader(kind);
        gl.shaderSource(part, text);
        gl.compileShader(part);
        if (!gl.getShaderParameter(part, gl.COMPILE_STATUS))
            throw new Error(gl.getShaderInfoLog(part));
        gl.attachShader(program, part);
    }
    gl.linkProgram(program);
    if (!gl.getProgramParameter(program, gl.LINK_STATUS))
        throw new Error(gl.getProgramInfoLog(program));
    gl.useProgram(program);
    places = {};
    // Asks the linked program for its uniforms, so a new one in the shader gets its place here
    // without another list to keep. One that the shader does not use is not reported; setting it
    // then does nothing.
    for (let i = 0; i < gl.getProgramParameter(program, gl.ACTIVE_UNIFORMS); i++) {
        const { name } = gl.getActiveUniform(program, i);
        places[name] = gl.getUniformLocation(program, name);
    }
    // One texture stays bound to each unit for good, so paint needs only to activate the unit
    // before it uploads. The filter must be NEAREST: 32-bit float textures cannot be filtered
    // without an extension, and the default filter would also ask for mipmaps.
    for (const unit of [0, 1, 2]) {
        gl.activeTexture(gl.TEXTURE0 + unit);
        gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
        for (const [what, value] of [[gl.TEXTURE_MIN_FILTER, gl.NEAREST], [gl.TEXTURE_MAG_FILTER, gl.NEAREST], [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE], [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE]])
            gl.texParameteri(gl.TEXTURE_2D, what, value);
    }
    gl.uniform1i(places.prims, 0);
    gl.uniform1i(places.chosen, 1);
    gl.uniform1i(places.casters, 2);
}

/**
 * Channels from 0..255 become 0..1, as the shader and the shape rows hold them.
 */
const part = colour => rgb(colour).map(value => value / 255);
/**
 * A vector of length 0 is divided by 1 and stays 0, 0, 0 rather than turning into NaN.
 */
const unit3 = v => { const l = Math.hypot(...v) || 1; return v.map(value => value / l); };

/** Smooth points between the given ones ([x, y, z, radius]). */
export function curve(points, steps = 4) {
    // A Catmull-Rom spline: it passes through each given point, and its slope there follows the
    // two neighbours. n points give (n - 1) * steps + 1 points, so 3 points with 4 steps give 9.
    const all = [];
    // Beyond either end the end point is repeated, so the first and last stretch also have four
    // points to work with.
    const at = i => points[Math.max(0, Math.min(points.length - 1, i))];
    for (let i = 0; i < points.length - 1; i++)
        for (let s = 0; s < steps; s++) {
            const t = s / steps, [a, b, c, d] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
            // At t = 0 only b is left, so the given points are kept exactly. The radius runs
            // through the same sum as x, y and z: for 0, 0, 10, 10 the value halfway is 5.
            all.push(b.map((_, n) => 0.5 * (2 * b[n] + (c[n] - a[n]) * t + (2 * a[n] - 5 * b[n] + 4 * c[n] - d[n]) * t * t + (3 * b[n] - a[n] - 3 * c[n] + d[n]) * t ** 3)));
        }
    all.push(at(points.length - 1));
    // The spline can swing past its points: radii 10, 0, 0, 10 give -1.25 halfway between the
    // zeros. The floor of 0.05 keeps such a radius positive.
    return all.map(([x, y, z, r]) => [x, y, z, Math.max(r, 0.05)]);
}

/**
 * The smaller of two distances, lowered where they differ by less than k, which fills the crease
 * between two shapes. With d = e = 1 and k = 4 the result is 0, a quarter of k lower. With k = 0
 * it is the plain minimum. It follows the shader's join, so skin finds nearly the surface that is
 * painted.
 */
const join = (d, e, k) => { const h = k ? Math.max(k - Math.abs(d - e), 0) / k : 0; return Math.min(d, e) - h * h * k * 0.25; };
/**
 * How far a point is from one shape, negative inside, for the search in skin. It is simpler than
 * the shader's version: a tube counts as round whatever its flatness, and the radius runs evenly
 * along it.
 */
function distance({ kind, a, b, data }, [x, y, z]) {
    const p = [x - a[0], y - a[1], z - a[2]];
    if (kind === 0) {
        // h is the share of the way along the tube nearest to the point, held within 0..1 so that
        // the ends are round. The floor of 1e-5 avoids a division by 0 when both ends are the same
        // point.
        const l = b.slice(0, 3).map((value, i) => value - a[i]), h = Math.max(0, Math.min(1, (p[0] * l[0] + p[1] * l[1] + p[2] * l[2]) / Math.max(l[0] ** 2 + l[1] ** 2 + l[2] ** 2, 1e-5)));
        return Math.hypot(p[0] - l[0] * h, p[1] - l[1] * h, p[2] - l[2] * h) - a[3] - (b[3] - a[3]) * h;
    }
    // Blocks, cones and rings count as far away, so skin looks straight past them.
    if (kind !== 1)
        return 1e4;
    // First yaw about the upright axis, then the angle in the picture, in the same order as the
    // shader's spin; the other order would tilt the egg differently from the painted one.
    let [c, s] = [Math.cos(data[21]), Math.sin(data[21])];
    const q = [c * p[0] - s * p[2], p[1], s * p[0] + c * p[2]];
    [c, s] = [Math.cos(data[20]), Math.sin(data[20])];
    const r = [c * q[0] + s * q[1], -s * q[0] + c * q[1], q[2]];
    // 1 on the egg's surface, less inside, more outside. The next line scales it to a length: a
    // ball of radius 10 seen from 20 away gives 2 * 1 / 0.2 = 10. That is exact for a ball and an
    // estimate for a stretched egg.
    const near = Math.hypot(...r.map((value, i) => value / b[i]));
    return near * (near - 1) / Math.max(Math.hypot(...r.map((value, i) => value / b[i] ** 2)), 1e-5);
}

/**
 * A body. Every shape takes { color, to (second colour: towards the end of a tube, the lower side of anything else),
 * k (how softly it grows out of what is there already), glow 0..1 (shines by itself), wet 0..1 }.
 */
export class Body {
    /**
     * In the order of adding, which the shader keeps. Each entry holds its a, b and k twice, as
     * fields for the sums here and inside data for the GPU; whoever changes one must change the
     * other.
     */
    prims = [];
    /**
     * The number of shapes that add material so far. Each gets its own number, and all the pieces
     * of one tube share one.
     */
    #chains = 0;
    /**
     * Stores one shape. op is 0 for material, 1 for a cut and 2 for colour on the skin. Material
     * carries its chain number as a negative in the same slot, so the sign tells them apart: a
     * ball and then a tube in a new body carry -1 and -2, the latter on each of its pieces. Cuts
     * and colours use up no number.
     */
    #add(kind, a, b, e, { color = "#ffffff", to = color, k = 0, glow = 0, wet = 0, share = 1, chain = 0 }, op = 0) {
        // Six groups of four, one texel each: kind, k, op or chain, wet; then a; then b; then
        // colour and glow; then second colour and share; then e. a, b and e must have exactly four
        // numbers, or everything behind them slips. Places 20, 21 and 23 are read elsewhere by
        // number.
        this.prims.push({ data: [kind, k, op || -(chain || ++this.#chains), wet, ...a, ...b, ...part(color), glow, ...part(to), share, ...e], kind, a, b, k, op });
        return this;
    }
    /** Through points [x, y, z, radius]; `flat` times thinner along `axis`. */
    tube(points, { steps = 6, flat = 1, axis = [0, 0, 1], color = "#ffffff", to = color, ...style } = {}) {
        // Two points stay one straight piece. Three points with 6 steps become 13 points and so 12
        // pieces; a single point gives none.
        const all = points.length > 2 && steps > 1 ? curve(points, steps) : points;
        // The colour at share t of the whole tube, as hex text because #add takes colours in that
        // form. From black to white, t = 0.5 gives 127.5, rounded to 128, so #808080.
        const mixed = t => "#" + part(color).map((value, i) => Math.round(255 * (value + (part(to)[i] - value) * t)).toString(16).padStart(2, "0")).join("");
        // One number for all pieces, so the shader takes their plain minimum and applies k once,
        // to the whole tube. Numbered singly, they would swell where they meet.
        const chain = ++this.#chains;
        // Each piece ends in the colour in which the next begins, so the change runs along the
        // whole tube without steps.
        for (let i = 0; i + 1 < all.length; i++)
            this.#add(0, all[i], all[i + 1], [...unit3(axis), flat], { ...style, chain, color: mixed(i / (all.length - 1)), to: mixed((i + 1) / (all.length - 1)) });
        return this;
    }
    /** An egg: middle, radius or [rx, ry, rz], turned by `angle` (in the picture) and `yaw`. */
    ball(middle, radius, { angle = 0, yaw = 0, ...style } = {}) {
        // A single number makes a ball; three are half the width, height and depth before turning.
        const r = Array.isArray(radius) ? radius : [radius, radius, radius];
        return this.#add(1, [...middle, 0], [...r, 0], [angle, yaw, 0, 0], style);
    }
    /** A block: middle, half its size. */
    block(middle, half, { round = 2, angle = 0, yaw = 0, ...style } = {}) {
        // The rounding lies within the given size: with half 10 and round 2 the flat core ends at
        // 8 and the edge adds 2.
        return this.#add(2, [...middle, round], [...half, 0], [angle, yaw, 0, 0], style);
    }
    /** A post or cone that stands on `foot`. */
    cone(foot, height, below, above = 0.1, { round = 1, angle = 0, yaw = 0, ...style } = {}) {
        // a is the foot and not the middle, so the height runs up from there and both turns swing
        // the post about its foot.
        return this.#add(3, [...foot, round], [height, below, above, 0], [angle, yaw, 0, 0], style);
    }
    /**
     * A ring lying in the picture plane until it is turned. radius runs to the middle of its
     * thickness: 10 with thick 2 reaches 12. A larger flat makes it thinner from front to back.
     */
    ring(middle, radius, thick, { angle = 0, yaw = 0, flat = 1, ...style } = {}) {
        return this.#add(4, [...middle, 0], [radius, thick, flat, 0], [angle, yaw, 0, 0], style);
    }
    /** Takes an egg away; its wall has this colour. */
    cut(middle, radius, { angle = 0, yaw = 0, ...style } = {}) {
        const r = Array.isArray(radius) ? radius : [radius, radius, radius];
        // Material added after the cut fills the hole again where it overlaps. k rounds the rim.
        return this.#add(1, [...middle, 0], [...r, 0], [angle, yaw, 0, 0], style, 1);
    }
    /** Colours the skin inside an egg; `k` softens the border, `share` is the strength. */
    paint(middle, radius, { angle = 0, yaw = 0, ...style } = {}) {
        const r = Array.isArray(radius) ? radius : [radius, radius, radius];
        // The shape of the body is left alone, since the shader skips this kind when it measures
        // distance. Material added later covers the colour.
        return this.#add(1, [...middle, 0], [...r, 0], [angle, yaw, 0, 0], style, 2);
    }
    /** Colours the skin inside a block: windows, boards. */
    patch(middle, half, { round = 0.5, angle = 0, yaw = 0, ...style } = {}) {
        return this.#add(2, [...middle, round], [...half, 0], [angle, yaw, 0, 0], style, 2);
    }
    /** Colours the skin along a line. */
    stripe(points, { steps = 4, ...style } = {}) {
        const all = points.length > 2 ? curve(points, steps) : points;
        // Each piece is a round tube of colour, so the radius in the points sets half the width of
        // the line.
        for (let i = 0; i + 1 < all.length; i++)
            this.#add(0, all[i], all[i + 1], [0, 0, 1, 1], style, 2);
        return this;
    }
    /** All that another body has, moved by [x, y, z]. */
    add(other, [x, y, z] = [0, 0, 0]) {
        // Taken before the loop, because the counter grows while the shapes come in and they must
        // all be shifted by the same amount.
        const first = this.#chains;
        for (const prim of other.prims) {
            // A deep copy, so the other body keeps its place and can be added again elsewhere.
            const moved = structuredClone(prim);
            [x, y, z].forEach((by, i) => {
                moved.data[4 + i] = moved.a[i] += by;
                // For a tube b is its second end and must move too; for the other kinds it holds
                // sizes.
                if (prim.kind === 0)
                    moved.data[8 + i] = moved.b[i] += by;
            });
            // Chain numbers move past those in use: after 3 chains, -1 and -2 become -4 and -5,
            // and the counter 5. Equal numbers side by side would be taken for one shape. Cuts and
            // colours keep their 1 or 2.
            if (!prim.op) {
                moved.data[2] -= first;
                this.#chains = Math.max(this.#chains, -moved.data[2]);
            }
            this.prims.push(moved);
        }
        return this;
    }
    /** The body `by` times as large. */
    sized(by) {
        // Changes this body itself. Angles, axes and the flatness of a tube stay as they are,
        // since they do not depend on size.
        for (const prim of this.prims) {
            prim.a = prim.a.map(value => value * by);
            // The third value of a ring is its flatness, a ratio, so it is not scaled.
            prim.b = prim.b.map((value, i) => prim.kind === 4 && i === 2 ? value : value * by);
            prim.k *= by;
            prim.data[1] = prim.k;
            prim.data.splice(4, 4, ...prim.a);
            prim.data.splice(8, 4, ...prim.b);
        }
        return this;
    }
    /** The body looking the other way, but lit from the same side. */
    turned() {
        // Mirrors the body itself at x = 0, so a second call brings it back.
        for (const prim of this.prims) {
            prim.data[4] = prim.a[0] *= -1;
            if (prim.kind === 0)
                prim.data[8] = prim.b[0] *= -1;
            // Place 20 is the angle in the picture or, for a tube, the x of its flat axis; a
            // mirror turns the sign of both.
            prim.data[20] *= -1;
            // Place 21 is the yaw, which turns round as well. For a tube it is the y of the axis,
            // which a mirror in x leaves alone.
            if (prim.kind)
                prim.data[21] *= -1;
        }
        return this;
    }
    /** The same on both sides: `make(side)` with side 1 (near) and -1 (far). */
    both(make) {
        // The far side comes first, so a cut or colour made in the near call can also reach far
        // shapes, but not the other way round.
        make(-1);
        make(1);
        return this;
    }
    /** Where the skin lies at x, y: its z on the near side (1) or the far side (-1); null beside the body. */
    skin(x, y, side = 1) {
        // Walks along z from 400 units out towards the body, each step a little shorter than the
        // distance to the skin. For a ball of radius 10 at zero, z goes 400, 49, 13.9, 10.39,
        // 10.039 and stops there, within 0.05.
        let z = 400 * side;
        for (let i = 0; i < 90; i++) {
            let d = 1e5, whole = 1e5, soft = 0, id = 0;
            for (const prim of this.prims) {
                const own = prim.data[2];
                // Cuts and colours are passed over, so the answer is the skin as it was before
                // anything was taken away.
                if (own > 0)
                    continue;
                // A new chain begins: the finished one is joined to the rest with its own softness
                // before the next is gathered. The last chain has no successor and is joined after
                // the loop.
                if (own !== id) {
                    d = join(d, whole, soft);
                    [whole, id, soft] = [1e5, own, prim.k];
                }
                whole = Math.min(whole, distance(prim, [x, y, z]));
            }
            d = join(d, whole, soft);
            if (d < 0.05)
                return z;
            // Nine tenths of the distance, because for stretched eggs it is an estimate and a full
            // step could pass through the skin.
            z -= d * 0.9 * side;
            if (z * side < -400)
                break;
        }
        return null;
    }
    /** An eye with its glint, looking at us; it sits on the skin at x, y. */
    eye([x, y, z], radius, { color = "#1b1430", white = null, side = 1, look = 0 } = {}) {
        // The z of the point counts only where skin finds nothing. The eye is then sunk by 0.28 of
        // its radius, so that it sits in the body.
        z = (this.skin(x, y, side) ?? z) - radius * 0.28 * side;
        if (white)
            this.ball([x, y, z], [radius * 1.5, radius * 1.6, radius], { color: white, wet: 1 });
        // With a white, the dark ball moves out by 0.62 of the radius. Its front then lies at 0.62
        // + 0.75 = 1.37 radii, ahead of the white's 1, so it is not swallowed.
        const front = z + (white ? side * radius * 0.62 : 0);
        this.ball([x + look * radius, y, front], [radius, radius * 1.12, radius * 0.75], { color, wet: 1 });
        // Full glow lets the shader show the glint in its own colour, whatever the light. It moves
        // along with look.
        this.ball([x + look * radius - radius * 0.3, y + radius * 0.42, front + side * radius * 0.62], radius * 0.3, { color: "#ffffff", glow: 1 });
        return this;
    }
}

/**
 * A ball that holds the whole shape, as middle and radius in the body's own space. A ball looks
 * the same from everywhere, so the turns of the shape can be left out.
 */
function reach(prim) {
    const { kind, a, b } = prim;
    // For ends 10 apart with radii 2 and 4, the ball lies halfway and has the radius 5 + 4 = 9.
    if (kind === 0)
        return [[(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, (a[2] + b[2]) / 2], Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]) / 2 + Math.max(a[3], b[3])];
    if (kind === 1)
        return [a, Math.max(b[0], b[1], b[2])];
    if (kind === 2)
        return [a, Math.hypot(b[0], b[1], b[2])];
    // Measured from the foot, where a lies: height 40 and widest radius 30 give 50, enough for any
    // tilt.
    if (kind === 3)
        return [a, Math.hypot(b[0], Math.max(b[1], b[2]))];
    return [a, b[0] + b[1]];
}

/**
 * The body as a picture. light: see light.js. yaw turns it, pitch shows it from above (radians); bump and bumpSize roughen
 * it; glass 0..1 lets its middle through; stands cuts off what lies below its foot; low: share of the surroundings' colour on the lower half.
 */
export function sculpt(body, light, how = {}) {
    // The name is made from all that goes in, with the shader and the source text of paint among
    // it. A change to either, to a shape, the light or an option gives another name, so the old
    // picture is not found.
    const key = name(JSON.stringify([SHADER, String(paint), body.prims.map(prim => prim.data), light, how]));
    const known = recall(key);
    if (known)
        return known;
    const made = paint(body, light, how);
    // Not waited for: the picture is returned while it is still being sent.
    keep(key, made);
    return made;
}

/** A short name for a long text. */
function name(text) {
    // Two 32-bit sums run over the same text and are mixed at the end into 16 hex digits.
    // Math.imul keeps each product within 32 bits, where a plain product would lose its low
    // digits.
    let [a, b] = [0xdeadbeef, 0x41c6ce57];
    for (let i = 0; i < text.length; i++) {
        a = Math.imul(a ^ text.charCodeAt(i), 2654435761);
        b = Math.imul(b ^ text.charCodeAt(i), 1597334677);
    }
    // >>> 0 reads a negative number as unsigned, so no minus sign gets into the name, and padStart
    // keeps its length fixed.
    return [a ^ (b >>> 15), b ^ (a >>> 13)].map(value => (value >>> 0).toString(16).padStart(8, "0")).join("");
}
// A kept body: a line of 64 letters with its measures, then its pixels.
function recall(key) {
    const request = new XMLHttpRequest();
    // The request is synchronous so that sculpt can return a picture and not a promise.
    request.open("GET", `/kept/${key}`, false);
    // This charset passes each byte on as one character whose low eight bits are the byte. Read as
    // UTF-8, pixel values from 128 up would be spoilt.
    request.overrideMimeType("text/plain; charset=x-user-defined");
    request.send();
    // Any other answer counts as not kept, and the body is painted.
    if (request.status !== 200)
        return null;
    // JSON.parse ignores the blanks that fill the measures up to 64. The pixels begin right
    // behind, hence i + 64 below.
    const text = request.responseText, [width, height, x, y, scale] = JSON.parse(text.slice(0, 64));
    const context = canvas(width, height).getContext("2d"), image = context.createImageData(width, height);
    for (let i = 0; i < image.data.length; i++)
        image.data[i] = text.charCodeAt(i + 64) & 255;
    context.putImageData(image, 0, 0);
    return thing(context.canvas, x, y, scale);
}
function keep(key, made) {
    // padEnd fills up but never shortens, so the text must fit into 64 characters; rounding x and
    // y to four decimals keeps it short.
    const { width, height } = made.canvas, measures = JSON.stringify([width, height, Number(made.x.toFixed(4)), Number(made.y.toFixed(4)), made.scale]).padEnd(64);
    fetch(`/kept/${key}`, { method: "POST", body: new Blob([measures, made.canvas.getContext("2d").getImageData(0, 0, width, height).data]) });
}

/**
 * Measures the body as seen, loads shapes, light and shadow balls into the shader, draws the tiles
 * that hold something and shrinks the result. scale is pixels per unit, fine the extra samples
 * along each pixel, ao how far the darkening of hollows reaches, shade the strength of cast
 * shadows and gloss the shine of dry skin.
 */
function paint(body, light, { scale = SHARP, yaw = 0, pitch = 0, bump = 0, bumpSize = 6, glass = 0, stands = false, fine = null, ao = null, shade = 0.6, low = light.lowShare ?? 0.35, rim = 1, gloss = 0.12 } = {}) {
    if (!gl)
        start();
    const [cy, sy, cp, sp] = [Math.cos(yaw), Math.sin(yaw), Math.cos(pitch), Math.sin(pitch)];
    // Columns: where the viewer's x, y and z lie in the body.
    const turn = [cy, 0, -sy, -sy * sp, cp, -cy * sp, sy * cp, sp, cy * cp];
    // From the body's space to the viewer's, the opposite way to the shader's use of turn. With
    // yaw at a quarter turn and no pitch, the point 5, 0, 0 is seen at 0, 0, 5, nearest to us.
    const seen = ([x, y, z]) => [0, 1, 2].map(i => turn[3 * i] * x + turn[3 * i + 1] * y + turn[3 * i + 2] * z);
    let left = 1e9, bottom = 1e9, right = -1e9, top = -1e9, depth = 1;
    const bounds = body.prims.map(prim => {
        const [middle, radius] = reach(prim);
        const at = seen(middle);
        // Cuts and colours add no material, so they do not widen the picture. They still get an
        // entry in bounds, whose index must match the row in prims.
        if (!prim.op) {
            left = Math.min(left, at[0] - radius);
            right = Math.max(right, at[0] + radius);
            bottom = Math.min(bottom, at[1] - radius);
            top = Math.max(top, at[1] + radius);
            depth = Math.max(depth, Math.abs(at[2]) + radius);
        }
        return [...at, radius + prim.k];
    });
    const size = Math.max(right - left, top - bottom);
    // Unless given, 7 hundredths of the body's size: 14 for a size of 200, but never below 2, so
    // small bodies get some shading too.
    const far = ao ?? Math.max(2, size * 0.07);
    // Room for the roughness, which can push the skin out by up to 0.75 of bump, and a unit to
    // spare.
    const grow = bump + 1;
    left -= grow; bottom -= grow; right += grow; top += grow;
    // Small pictures get 2 samples along each side of a pixel, larger ones 1.5 to save work: size
    // 100 at scale 2 is 200 and gets 2, size 200 is 400 and gets 1.5.
    fine ??= size * scale > 300 ? 1.5 : 2;
    // unit is the side of one drawn pixel: at scale 2 and fine 2 it is 0.25, so 100 units take 400
    // pixels.
    const unit = 1 / (scale * fine), width = Math.ceil((right - left) / unit), height = Math.ceil((top - bottom) / unit);
    if (width > 8000 || height > 8000)
        throw new Error("a body too large to paint at once");
    gl.canvas.width = width;
    gl.canvas.height = height;
    gl.clearColor(0, 0, 0, 0);
    gl.clear(gl.COLOR_BUFFER_BIT);
    gl.activeTexture(gl.TEXTURE0);
    // One row of six texels per shape. The row number is the index in prims, which is what the
    // tiles list below.
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA32F, 6, body.prims.length, 0, gl.RGBA, gl.FLOAT, new Float32Array(body.prims.flatMap(prim => prim.data)));
    gl.uniformMatrix3fv(places.turn, false, turn);
    const sun = unit3(light.from);
    // The keys must be the names of float uniforms. depth puts the start of each ray in front of
    // the whole body. base cuts off what lies below y = 0 if the body stands; otherwise it is too
    // low to touch anything.
    const set = { unit, depth: depth + grow, ao: far, bump, bumpSize, shade, glass, base: stands ? 0 : -1e4 };
    for (const [name, value] of Object.entries(set))
        gl.uniform1f(places[name], value);
    gl.uniform3fv(places.sun, sun);
    for (const name of ["key", "sky", "ground", "rim", "low"])
        gl.uniform3fv(places[name], part(light[name]));
    // The colour of the surroundings begins at 62 hundredths of the height and is full at the
    // bottom: with bottom 0 and top 100, from 62 down to 0.
    gl.uniform4f(places.lows, bottom + (top - bottom) * 0.62, bottom, low, rim * (light.rimShare ?? 1));
    gl.uniform2f(places.gloss, gloss, 0.9);
    // Shadows are soft: balls in place of the larger shapes are enough to throw them.
    const balls = body.prims.filter(prim => !prim.op && prim.kind < 2).map(prim => {
        // A ball as thick as the egg's thinnest half, or as the tube's mean radius divided by its
        // flatness, so it does not bulge out of a flat shape. The middle stays in the body's own
        // space, where the shader looks for it. The largest 28 are kept, and of them those above 3
        // hundredths of the size.
        const [middle] = reach(prim), thick = prim.kind ? Math.min(...prim.b.slice(0, 3)) : (prim.a[3] + prim.b[3]) / 2 / prim.data[23];
        return [...middle, thick * 0.96];
    }).sort((one, other) => other[3] - one[3]).slice(0, 28).filter(([, , , radius]) => radius > size * 0.03);
    gl.activeTexture(gl.TEXTURE2);
    // A texture needs at least one texel, so without balls a row of zeros goes in. The count of 0
    // sent next keeps the shader from reading it.
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA32F, Math.max(1, balls.length), 1, 0, gl.RGBA, gl.FLOAT, new Float32Array(balls.length ? balls.flat() : [0, 0, 0, 0]));
    gl.uniform1i(places.all, balls.length);
    // The viewport spans the whole picture and the scissor limits each draw to its tile, so
    // gl_FragCoord counts from the same corner in every tile.
    gl.enable(gl.SCISSOR_TEST);
    gl.viewport(0, 0, width, height);
    gl.uniform3f(places.corner, left, bottom, 0);
    // Has to come after the balls are loaded and stay for the whole loop: each tile uploads its
    // list to the active unit, and on unit 2 it would overwrite the balls.
    gl.activeTexture(gl.TEXTURE1);
    const tile = 64;
    for (let y = 0; y < height; y += tile)
        for (let x = 0; x < width; x += tile) {
            const x0 = left + x * unit, y0 = bottom + y * unit, x1 = x0 + tile * unit, y1 = y0 + tile * unit;
            const chosen = [];
            let solid = false;
            // Depth plays no part, because the rays run straight along it. For a tile from 0 to 16
            // and a middle at 20, dx is 4; within the tile it is 0.
            bounds.forEach(([bx, by, , radius], i) => {
                const dx = Math.max(x0 - bx, 0, bx - x1), dy = Math.max(y0 - by, 0, by - y1), apart = Math.hypot(dx, dy);
                // The extra share of far also takes in shapes just outside the tile, which can
                // still darken the skin in it.
                if (apart > radius + grow + far * 0.45)
                    return;
                chosen.push(i);
                // A tile is worth drawing when material reaches it; a cut or colour alone shows
                // nothing.
                solid ||= !body.prims[i].op && apart <= radius + grow;
            });
            if (!solid)
                continue;
            // The list rises in the order of adding. The shader relies on this: the pieces of a
            // tube must stay side by side, and a cut must follow what it cuts.
            gl.texImage2D(gl.TEXTURE_2D, 0, gl.R32F, chosen.length, 1, 0, gl.RED, gl.FLOAT, new Float32Array(chosen));
            gl.uniform1i(places.count, chosen.length);
            gl.scissor(x, y, tile, tile);
            gl.drawArrays(gl.TRIANGLES, 0, 3);
        }
    // Shrinking by fine blends neighbouring samples, which smooths the edges. The copy also frees
    // the shared canvas for the next body.
    const out = canvas(width / fine, height / fine).getContext("2d");
    out.imageSmoothingQuality = "high";
    out.drawImage(gl.canvas, 0, 0, width / fine, height / fine);
    // Zero of the body measured from the upper left corner: -left to the right and top downwards,
    // as y turns round between body and picture.
    return trim(thing(out.canvas, -left, top, scale));
}

/**
 * Any plan of this library as a picture: make(longneck, { color }, light, { size, left, ...how sculpt paints it }).
 * Plans look to the right; left turns them round, still lit from the same side.
 */
export function make(plan, own, light, { size = 1, left = false, ...how } = {}) {
    // sized and turned change the body they are called on, so a plan must build a new one at each
    // call; a body handed out twice would be scaled twice.
    const began = performance.now(), body = plan(own).sized(size), view = plan.view ?? {};
    // Options of the call win over the plan's own view. A mirrored body needs the opposite yaw to
    // show the same side of itself.
    const made = left ? sculpt(body.turned(), light, { ...view, ...how, yaw: -(how.yaw ?? view.yaw ?? 0) }) : sculpt(body, light, { ...view, ...how });
    if (performance.now() - began > 2500)
        log(`${plan.name}: ${((performance.now() - began) / 1000).toFixed(1)} s, ${body.prims.length} shapes, ${made.canvas.width} x ${made.canvas.height}`);
    return made;
}
