// From the long neck that fishes to the first whales: plans like those in creatures.js and plants.js, and the land and sky of their worlds.
import { alpha, canvas, chance, darker, glow, gradient, layer, lighter, mix, over, put, sheet, thing, waves } from "./core.js";
import { coat } from "./fur.js";
import { coral } from "./plants.js";
import { Body } from "./sculpt.js";
/**
 * Passed on so that those who import the plans from here can get Body from here too.
 */
export { Body };

/**
 * The z of a point does two things: its sign chooses the side on which the skin is looked up, and
 * its value is used if no skin is found there. So the points need only a rough z, but the right
 * sign; 0 counts as the near side.
 */
const smile = (body, points, color) => body.stripe(points.map(([x, y, z, r]) => [x, y, body.skin(x, y, z < 0 ? -1 : 1) ?? z, r]), { color, k: 0.5, share: 0.8 });

// ---- animals

/** A reptile with a neck twice as long as itself: it stands on the shore and its head is in the sea, `deep` below its feet. */
export function fisher({ color = "#ffc42e", belly = lighter(color, 0.55), band = "#f0643a", deep = 150 } = {}) {
    // large multiplies positions and thicknesses alike by 1.24. The legs, the trunk and the tail
    // go through it, while the neck and the head are given in final units.
    const body = new Body(), big = 1.24, large = points => points.map(point => point.map(value => value * big));
    for (const side of [-1, 1]) {
        const tone = side < 0 ? darker(color, 0.18) : color;
        // Hind leg and foreleg: where the leg starts, how far the knee is pushed back or forward,
        // and a factor for the thickness. The foot keeps 0.3 of the push of the knee, so the toes
        // have to use the same term to meet it.
        for (const [x, knee, r] of [[-30, -15, 1.15], [26, 11, 1]]) {
            body.tube(large([[x, 46, 12 * side, 17 * r], [x + knee, 26, 20 * side, 10.5 * r], [x + knee * 0.3, 8, 21 * side, 8 * r]]), { color: tone, k: 8 });
            for (const toe of [-1, 0, 1])
                body.tube(large([[x + knee * 0.3, 5, 21 * side, 5], [x + knee * 0.3 + 15, 3, 21 * side + toe * 8, 3]]), { color: tone, k: 2, steps: 1 });
        }
    }
    body.tube(large([[-40, 46, 0, 18], [-8, 52, 0, 25], [22, 58, 0, 22], [38, 74, 0, 16]]), { color, k: 10 });
    body.tube(large([[-40, 48, 0, 17], [-76, 38, 0, 11], [-110, 38, 0, 7], [-134, 62, 0, 4], [-134, 96, 0, 1.6]]), { color, k: 10 });
    // Only the last two points depend on deep. A deeper sea stretches the neck below y = 0 and
    // leaves its arch above the shore as it is. The last point has to stay close to hx, hy below,
    // where the head is set: with deep 150 it lies at 246, -122 and the head at 254, -138.
    const neck = [[40, 78, 0, 23], [62, 130, 0, 17.5], [76, 194, 0, 14], [108, 250, 0, 12.6], [160, 268, 0, 12], [210, 238, 0, 11.4], [234, 168, 0, 10.8], [238, 84, 0, 10.2], [230, 0, 0, 9.8], [230, -deep * 0.45, 0, 9.4], [246, 28 - deep, 0, 9]];
    body.tube(neck, { color, k: 9, steps: 7 });
    body.paint([-4, 30, 0], [84, 20, 50], { color: belly, k: 7, share: 0.85 });
    // Bands from the shoulders to the head, as on a measuring rod.
    for (let i = 1; i < 10; i++)
        for (const t of [0.2, 0.68]) {
            // Each stretch between two points of the neck gets two bands, at 0.2 and 0.68 of its
            // length. On the stretch from 230, 0 down to 230, -67.5 the first one lies at y =
            // -13.5.
            const [ax, ay] = neck[i], [bx, by] = neck[i + 1] ?? neck[i], x = ax + (bx - ax) * t, y = ay + (by - ay) * t;
            // The long side of a band is turned a quarter from the direction of the neck, so that
            // it runs across it. Where the neck goes straight down, -90 and +90 degrees cancel and
            // the band lies level. The bands shrink towards the head as the neck does.
            body.paint([x, y, 0], [24 - i, 5.4 - i * 0.2, 24], { color: band, k: 2, share: 0.85, angle: Math.atan2(by - ay, bx - ax) + Math.PI / 2 });
        }
    for (const [x, y, r] of [[-44, 82, 10], [-16, 92, 12], [14, 92, 10], [-72, 64, 8], [-100, 52, 6], [-130, 47, 5]])
        body.both(side => body.paint([x, y, 8 * side], [r, r * 0.7, r * 1.6], { color: band, k: 3, share: 0.8 }));
    // Everything on the head is measured from this point, so that head, eyes and mouth follow deep
    // together.
    const hx = 254, hy = 12 - deep;
    body.ball([hx, hy, 0], [22, 16, 15], { color, k: 7, angle: -0.6 });
    body.tube([[hx + 8, hy - 7, 0, 11.5], [hx + 30, hy - 24, 0, 7.4], [hx + 40, hy - 30, 0, 5.4]], { color, to: belly, k: 5 });
    body.both(side => {
        body.eye([hx + 3, hy + 4.4, 14 * side], 5, { side, white: "#fffbe8" });
        // The corner of the mouth is given from the tip of the snout backwards; smile lays it on
        // the skin, so the skull and the snout have to be there already.
        smile(body, [[hx + 41, hy - 32, 3 * side, 0.9], [hx + 26, hy - 27, 7 * side, 0.9], [hx + 7, hy - 13, 12 * side, 0.9]], darker(band, 0.5));
    });
    return body;
}

/** One of the first mammals: round, furry, all ears, nose and whiskers. */
export function shrew({ color = "#c08460", belly = "#fff0d8", pink = "#ff9aa0" } = {}) {
    const body = new Body();
    body.tube([[-20, 13, 0, 3], [-38, 7, 4, 2.2], [-54, 14, 8, 1.8], [-62, 28, 8, 1.2]], { color: pink, k: 2 });
    body.both(side => {
        body.ball([-12, 6, 10 * side], [9, 6, 5], { color, k: 3 });
        for (const x of [-8, 15])
            body.ball([x + 3, 2, 10 * side], [6, 2.4, 3.4], { color: pink, k: 1 });
    });
    body.ball([-5, 16, 0], [21, 16, 15], { color, to: belly, k: 2 });
    body.ball([16, 23, 0], [14, 12.5, 12.5], { color, k: 6 });
    body.tube([[22, 20, 0, 8], [35, 16, 0, 3.2]], { color, to: belly, k: 5, steps: 1 });
    body.ball([38, 16.4, 0], [3, 2.7, 2.8], { color: "#ff7a8a", wet: 0.6 });
    body.both(side => {
        // The pink inside of the ear lies 1.6 further out than the ear itself, otherwise the fur
        // would cover it. The yaw changes its sign with the side, so the two ears are turned as
        // mirror images.
        body.ball([9, 36, 8 * side], [7.4, 8.6, 2.6], { color, to: pink, k: 1.5, yaw: 0.3 * side }).ball([9.6, 36, 9.6 * side], [4.8, 5.8, 2], { color: pink, k: 1 });
        body.eye([23, 25, 9 * side], 2.9, { side });
        // Three whiskers leave one spot and spread to the heights 11.2, 17.6 and 24 at their tips.
        for (const lift of [-3, 1, 5])
            body.tube([[32, 16, 3 * side, 0.45], [35 - Math.abs(lift), 16 + lift * 1.6, 15 * side, 0.3]], { color: "#fff6e8", steps: 1 });
        body.tube([[12, 12, 8 * side, 3], [19, 9, 9 * side, 2]], { color, k: 2, steps: 1 });
    });
    return body;
}
shrew.view = { yaw: 0.35, pitch: 0.08, bump: 0.5, bumpSize: 2.6 };

// ---- plants and fungi

/** A palm fern: a stout scaly trunk, stiff fronds and a cone in their middle. */
export function palmFern({ color = "#4fb04a", to = "#c8e45a", trunk = "#a86a4a", cone = "#ff9a3a", tall = 1, fronds = 15, seed = 1 } = {}) {
    const random = chance(seed), up = 44 * tall, body = new Body().tube([[0, 0, 0, 16], [0, up * 0.5, 0, 14.5], [0, up, 0, 12]], { color: darker(trunk, 0.1), to: lighter(trunk, 0.1) });
    // The rows of scales are 7 apart, and every other one is shifted by 3, as y % 14 shows: 5 is
    // shifted, 12 is not, 19 is again. The depth under the root follows the round trunk, 14.1 in
    // the middle and 8 at the sides, so the scales sit on the front alone.
    for (let y = 5; y < up; y += 7)
        for (let i = -2; i <= 2; i++)
            body.ball([i * 6 + (y % 14 < 7 ? 3 : 0), y, Math.sqrt(Math.max(0, 200 - i * i * 34))], [3.4, 2.8, 3], { color: lighter(trunk, 0.18), to: darker(trunk, 0.25), k: 1 });
    for (let i = 0; i < fronds; i++) {
        // Turning by 2.39996 radians, the golden angle, keeps fronds that follow each other from
        // lying in line. rise falls from 44 to nearly 2, so the first ones stand up and the last
        // ones hang over the trunk. Those at the back are darker. Only those at the front draw a
        // number for their tone, so changing the angle also changes the random values of later
        // fronds.
        const a = i * 2.39996, t = i / fronds, x = Math.cos(a), z = Math.sin(a) * 0.85, long = 46 * random.range(0.92, 1.08), rise = 44 - 42 * t, tone = z < 0 ? darker(color, 0.25) : mix(color, to, 0.35 * random());
        body.tube([[0, up, 0, 2.6], [x * long * 0.5, up + rise * 0.8 + 8, z * long * 0.5, 6.2], [x * long * 0.95, up + rise * 0.9 + 4, z * long * 0.95, 5.6], [x * long * 1.25, up + rise * 0.6 - 10, z * long * 1.25, 1]], { color: darker(tone, 0.1), to: lighter(tone, 0.15), flat: 2.4, axis: [x * 0.5, 1, z * 0.5], k: 1, steps: 4 });
    }
    return body.ball([0, up + 16, 4], [9, 16, 9], { color: lighter(cone, 0.2), to: cone, k: 1.5 });
}
palmFern.view = { pitch: 0.12 };

/** Shelves of fungi, one above the other, to lay over a trunk. */
export function shelves({ color = "#ff9a3a", edge = "#fff0c8", count = 5, seed = 1, spread = 15 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < count; i++) {
        // The row is centred on zero: five shelves with spread 15 lie at -30, -15, 0, 15 and 30,
        // give or take 3. Every second one sits 7 higher, which makes them look stacked.
        const r = random.range(8, 13), x = (i - (count - 1) / 2) * spread + random.range(-3, 3), y = random.range(2, 14) + (i % 2) * 7;
        body.ball([x, y, 4], [r * 1.15, r * 0.34, r], { color: edge, to: lighter(color, 0.4) });
        // The cap is narrower than the pale layer below it and a little higher, so that a bright
        // edge shows all around.
        body.ball([x, y + r * 0.13, 3], [r * 1.02, r * 0.36, r * 0.9], { color: lighter(color, 0.12), to: color, wet: 0.25, k: 0.6 });
        body.paint([x, y + r * 0.4, 3], [r * 0.55, r * 0.5, r * 0.5], { color: darker(color, 0.2), k: 2, share: 0.6 });
    }
    return body;
}
shelves.view = { pitch: 0.32 };

// This has to run after both views are set above. Before that there would be nothing to spread,
// and the later assignment would drop `stands` again.
for (const plan of [shrew, palmFern])
    plan.view = { ...plan.view, stands: true };

// ---- sky

/** A rainbow around x, y, with a faint second one; it is lighter within. foot: where it fades into the land; mode: "screen" before dark clouds, "source-over" in a bright sky. */
export function rainbow(context, { x = 0, y = 600, r = 380, wide = 46, strength = 0.8, second = 0.35, foot = 560, mode = "screen", colours = ["#ff5a5a", "#ff9a3a", "#ffe04a", "#5ae07a", "#3ab0ff", "#5a6aff", "#b05aff"] } = {}) {
    // The light inside reaches exactly to the inner edge of the bow, r - wide / 2.
    const glowIn = context.createRadialGradient(x, y, 0, x, y, r - wide / 2);
    glowIn.addColorStop(0, alpha("#fff4d8", 0.4 * strength)); glowIn.addColorStop(0.7, alpha("#fff0e0", 0.22 * strength)); glowIn.addColorStop(1, alpha("#ffffff", 0.13 * strength));
    context.save();
    // The clip ends the inner light at foot, so it doesn't shine on the land below. It is undone
    // before the bow, which fades by other means.
    context.beginPath(); context.rect(x - 2 * r, 0, 4 * r, foot); context.clip();
    context.fillStyle = glowIn;
    context.beginPath(); context.arc(x, y, r - wide / 2, 0, 7); context.fill();
    context.restore();
    // Mixes between neighbouring colours. The index stops at the last but one, so that t = 1 still
    // has a pair: with seven colours at is 6, i is 5, and the share 1 gives the last colour.
    const tone = t => { const at = t * (colours.length - 1), i = Math.min(colours.length - 2, Math.floor(at)); return mix(colours[i], colours[i + 1], at - i); };
    layer(context, { mode, blur: 2.4 }, own => {
        // The second bow is wider and fainter and has its colours turned round, as in nature: the
        // main one has the first colour outside, the second has it inside.
        for (const [radius, thick, share, turned] of [[r, wide, strength, 0], [r * 1.32, wide * 1.25, strength * second, 1]])
            for (let i = 0; i < 46; i++) {
                const t = i / 45;
                // The strength rises from the edges of the bow to its middle. The sine runs from
                // 0.1 to 0.9 of a half turn, so the outermost lines still have about 0.44 of the
                // full strength.
                own.strokeStyle = alpha(tone(turned ? 1 - t : t), 0.85 * share * Math.sin(Math.PI * (0.1 + 0.8 * t)) ** 0.7);
                // Each line is 1.3 times as thick as the distance to the next, so that no gaps
                // show between the 46 arcs.
                own.lineWidth = thick / 45 * 1.3;
                own.beginPath(); own.arc(x, y, radius + thick / 2 - t * thick, Math.PI, 2 * Math.PI); own.stroke();
            }
        // From here on, painting only keeps what is there in proportion to the opacity of the
        // fill, and the gradient ends at zero at foot. It works on the layer alone; on the picture
        // itself it would wipe out the sky.
        own.globalCompositeOperation = "destination-in";
        own.fillStyle = gradient(own, 0, 0, 0, foot, [0, "rgba(0,0,0,0.8)"], [0.7, "rgba(0,0,0,1)"], [0.9, "rgba(0,0,0,0.7)"], [1, "rgba(0,0,0,0)"]);
        own.fillRect(-1280, 0, 2560, 1280);
    });
}
/** Rain far away: curtains [x, top, width] that hang out of the clouds. */
export function curtains(context, list, { colour = "#8fa0c0", bottom = 470, lean = 40, strength = 0.5, seed = 3 } = {}) {
    const random = chance(seed);
    layer(context, { blur: 3 }, own => {
        for (const [x, top, wide] of list)
            for (let i = 0; i < wide / 3; i++) {
                // There is one streak for about 3 units of width. edge thins the curtain towards
                // its sides: of ten streaks the first has 0.16 of the strength and the sixth 0.99.
                const at = x + (i / (wide / 3) - 0.5) * wide + random.range(-4, 4), thick = random.range(3, 9), edge = Math.sin(Math.PI * (i + 0.5) / (wide / 3));
                // The rain begins at nothing in the cloud, is densest a fifth of the way down and
                // has nearly gone at the bottom.
                own.fillStyle = gradient(own, 0, top, 0, bottom, [0, alpha(colour, 0)], [0.2, alpha(colour, strength * edge * random.range(0.2, 0.6))], [1, alpha(colour, strength * edge * 0.16)]);
                // The lower end is moved by lean to the left, and the width stays the same, so all
                // streaks slant alike.
                own.beginPath(); own.moveTo(at, top); own.lineTo(at + thick, top); own.lineTo(at + thick - lean, bottom); own.lineTo(at - lean, bottom); own.fill();
            }
    });
}

// ---- land

/** Tilted layers of rock: a long slope, then a sudden wall. list: [x of the edge, foot, length of the slope, height]. */
export function ledges(context, list, { colour = "#c8583c", bands = ["#f0a070", "#8a3040", "#e07a4a", "#6a2a44"], light = "#ffd8a0", shade = "#5a2a4a", mist = null, green = null, seed = 1 } = {}) {
    const random = chance(seed);
    for (const [x, y, long, high] of list) {
        // slope runs from the low end at t = 0 to the edge at t = 1, where it is `high` above the
        // foot. wall holds pairs: how far out, in parts of 1.7 times the height, and how high, in
        // parts of the height. With a height of 100 the pair 0.5, 0.1 lies 85 beyond the edge and
        // 10 above the foot.
        const wave = waves(random() * 100 | 0, 3), slope = t => [x - long * (1 - t), y - high * (t ** 1.15) + wave(t * 9) * high * 0.035], wall = [[0.03, 0.98], [0.07, 0.7], [0.12, 0.66], [0.15, 0.4], [0.26, 0.3], [0.5, 0.1], [0.8, 0]];
        // The 31 points are kept because the outline, the layers of rock, the green and the bright
        // edge all follow the same uneven line.
        const top = Array.from({ length: 31 }, (_, i) => slope(i / 30));
        // The outline below becomes a clip, so that fills and strokes may run far over the rock.
        // The restore at the end of the round lifts it; without that, the next ledge would be cut
        // to the shape of this one.
        context.save();
        context.beginPath();
        context.moveTo(x - long, y + 60);
        for (const [px, py] of top)
            context.lineTo(px, py);
        for (const [dx, up] of wall)
            context.lineTo(x + dx * high * 1.7, y - high * up);
        context.lineTo(x + high * 1.7, y + 60);
        context.clip();
        context.fillStyle = gradient(context, 0, y - high, 0, y + 20, lighter(colour, 0.12), colour);
        context.fillRect(x - long - 10, y - high - 20, long + high * 2 + 20, high + 90);
        // Layers go down to 1.7 times the height, since the slope carries them upwards to the
        // right and the foot of the wall needs rock as well. deep grows by more than 4 in each
        // round, so the loop ends.
        for (let deep = 5, i = 0; deep < high * 1.7; i++) { // the layers lie as the slope lies
            const thick = random.range(0.03, 0.09) * high + 2;
            context.strokeStyle = alpha(bands[i % bands.length], 0.75);
            context.lineWidth = thick;
            context.beginPath();
            for (const [px, py] of top)
                context.lineTo(px, py + deep);
            // Past the edge a layer runs straight on with the mean slope of the last fifth of the
            // top, points 24 to 30. Two single neighbours would pass their wobble on to the whole
            // line.
            const [ax, ay] = top[24], [bx, by] = top[30];
            context.lineTo(bx + high * 2, by + deep + (by - ay) / (bx - ax) * high * 2);
            context.stroke();
            deep += thick + random.range(0.03, 0.1) * high + 2;
        }
        // The blur softens the shadow of the wall only. It has to be switched off before the edges
        // are drawn, which should be crisp.
        context.filter = "blur(2px)";
        context.fillStyle = gradient(context, x, 0, x + high * 1.3, 0, alpha(shade, 0.72), alpha(shade, 0.25));
        context.beginPath();
        context.moveTo(x - 3, y - high - 10);
        // The border of the shadow goes down in twelve uneven steps while it drifts a tenth of the
        // height to the right, so the wall looks broken and not ruled.
        for (let t = 0; t < 12; t++)
            context.lineTo(x + random.range(-0.03, 0.05) * high + t / 11 * high * 0.1, y - high + t / 11 * high * 1.3);
        context.lineTo(x + high * 2.4, y + 60); context.lineTo(x + high * 2.4, y - high - 10);
        context.fill();
        context.filter = "none";
        // The green is a broad line along the top. It comes before the thin bright one, which
        // would otherwise vanish under it.
        if (green) {
            context.lineWidth = high * 0.09 + 3;
            context.strokeStyle = green;
            context.beginPath();
            top.forEach(([px, py]) => context.lineTo(px, py + 1));
            context.stroke();
        }
        context.strokeStyle = alpha(light, 0.85);
        context.lineWidth = 2.4;
        context.beginPath();
        top.forEach(([px, py]) => context.lineTo(px, py + 1));
        context.stroke();
        // Mist is laid over everything, the edges included: hardly any at the top, 0.85 at the
        // foot, where the rock melts into the land.
        if (mist) {
            context.fillStyle = gradient(context, 0, y - high, 0, y + 10, alpha(mist, 0.12), alpha(mist, 0.85));
            context.fillRect(x - long - 10, y - high - 20, long + high * 3, high + 90);
        }
        context.restore();
    }
}
/** Puddles that hold the sky: [x, y, half width]. */
export function puddles(context, list, { sky = ["#6a80a8", "#ffe8b8"], edge = "#fff4d0", mud = "#5a2a34" } = {}) {
    for (const [x, y, half] of list) {
        // Puddles are flat: a half width of 40 gives a half height of 6.4. The seed comes from the
        // place, so a puddle keeps its glints when others are added to the list, and two at the
        // same distance from the middle get the same sequence.
        const high = half * 0.13 + 1.2, random = chance(Math.abs(x) + 7);
        const shape = grow => {
            context.beginPath();
            for (let i = 0; i <= 40; i++) {
                // The wobble goes round three and five whole times, so the outline closes without
                // a step; x and y shift it, which gives puddles in different places different
                // shapes.
                const a = i / 40 * Math.PI * 2, r = 1 + 0.13 * Math.sin(a * 3 + x) + 0.07 * Math.sin(a * 5 + y);
                context.lineTo(x + Math.cos(a) * (half + grow) * r, y + Math.sin(a) * (high + grow * 0.4) * r);
            }
        };
        // The mud is the same shape grown by 5 and has to come first, so that just its rim is left
        // around the water.
        context.fillStyle = alpha(mud, 0.55); shape(5); context.fill();
        context.fillStyle = gradient(context, 0, y - high, 0, y + high, ...sky); shape(0); context.fill();
        context.strokeStyle = alpha(edge, 0.7); context.lineWidth = 1.1; shape(0); context.stroke();
        for (let i = 0; i < 3; i++) {
            context.fillStyle = alpha("#ffffff", 0.6);
            context.beginPath(); context.ellipse(x + random.range(-0.5, 0.5) * half, y + random.range(-0.4, 0.4) * high, half * 0.16, 0.7, 0, 0, 7); context.fill();
        }
    }
}

// ---- the time of chalk and flowers

/** A hunter of the sea as long as a bus: all jaw and tail. */
export function mosasaur({ color = "#4a5ad0", belly = "#ffe8e0", stripe = darker(color, 0.35), fin = mix(color, "#2a8ad0", 0.4) } = {}) {
    const body = new Body();
    body.tube([[70, 4, 0, 15], [36, 3, 0, 24], [-8, 0, 0, 25], [-56, 0, 0, 17], [-104, 8, 0, 10], [-146, 4, 0, 6], [-176, -8, 0, 2.5]], { color, k: 6 });
    // Both lobes of the tail lie in the plane z = 0 and spread up and down, so the tail stands
    // upright, unlike that of the whale further on.
    body.tube([[-128, 6, 0, 5], [-152, 26, 0, 8], [-166, 42, 0, 2]], { color: fin, flat: 3, k: 5 }).tube([[-136, 2, 0, 5], [-166, -18, 0, 7], [-186, -28, 0, 2]], { color: fin, flat: 3, k: 5 });
    body.ball([84, 6, 0], [23, 14, 14], { color, k: 9 });
    body.tube([[94, 7, 0, 11], [124, 5, 0, 7.5], [142, 4, 0, 4.6]], { color, k: 6 });
    body.tube([[84, -7, 0, 8], [112, -13, 0, 5.4], [134, -13, 0, 3.6]], { color, to: belly, k: 5 });
    body.paint([0, -24, 0], [150, 19, 60], { color: belly, k: 8, share: 0.95 });
    // Twelve stripes run from x = 60 back to -127 and become shorter and lower along the way, as
    // the body does.
    for (let i = 0; i < 12; i++)
        body.paint([60 - i * 17, 20 - i * 0.7, 0], [3.6, 17 - i * 0.8, 40], { color: stripe, k: 2, share: 0.6, angle: 0.2 });
    body.both(side => {
        // The hind paddles are the front ones at 0.74 of the size: the factor shortens the reach
        // backwards and downwards, but not the spread to the side.
        for (const [x, long] of [[44, 1], [-42, 0.74]])
            body.tube([[x, -10, 15 * side, 10], [x - 16 * long, -28 * long, 32 * side, 9 * long], [x - 44 * long, -44 * long, 44 * side, 2.4]], { color: side < 0 ? darker(fin, 0.15) : fin, flat: 2.2, axis: [0.4, 1, 0.4], k: 5 });
        // The thin end of the cone is the lower one, so the teeth point down. They move inwards
        // from 8.4 to 3.6, because the snout narrows towards its tip.
        for (let i = 0; i < 7; i++)
            body.cone([100 + i * 5.6, -5 + i * 0.6, (8.4 - i * 0.8) * side], 5, 0.4, 1.6, { color: "#fffaf0", round: 0.2 });
        body.eye([84, 12, 12 * side], 4.2, { side, white: "#fff4d8" });
    });
    return body;
}

/** A sea turtle, large enough to ride on; step: how far its flippers have moved. */
export function turtle({ color = "#ffb06a", shell = "#2f9a78", plate = "#8ae0a0", belly = "#fff0c8", step = 0 } = {}) {
    const body = new Body();
    body.both(side => {
        // step is multiplied by side, so the flippers swing against each other: at step 1 the near
        // tip lies at x = 18 and the far one at -34. At 0 they are mirror images.
        body.tube([[22, -2, 20 * side, 9], [18 + 12 * step * side, -14, 46 * side, 10], [-8 + 26 * step * side, -28, 66 * side, 3]], { color: side < 0 ? darker(color, 0.18) : color, flat: 2.4, axis: [0.2, 1, 0.4], k: 4 });
        body.tube([[-32, -4, 16 * side, 7], [-52, -10, 28 * side, 6], [-64, -14, 32 * side, 2]], { color, flat: 2.2, axis: [0.2, 1, 0.3], k: 3 });
    });
    body.ball([-4, -4, 0], [43, 12, 32], { color: belly });
    body.ball([-4, 3, 0], [47, 22, 36], { color: lighter(shell, 0.1), to: darker(shell, 0.2), k: 2, wet: 0.3 });
    for (const [x, y, r] of [[-4, 22, 10], [17, 17, 9], [-26, 17, 9], [6, 10, 8], [-15, 10, 8], [28, 7, 7], [-37, 7, 7]])
        body.paint([x, y, 22], [r, r * 0.8, 26], { color: plate, k: 2, share: 0.7 });
    // Neck and head are chained on one body, as tube gives it back.
    body.tube([[34, 0, 0, 10], [50, 8, 0, 9]], { color, k: 5, steps: 1 }).ball([58, 11, 0], [14, 11, 11], { color, k: 5 });
    body.tube([[66, 9, 0, 6], [74, 5, 0, 3]], { color: lighter(color, 0.2), k: 4, steps: 1 });
    body.both(side => {
        body.eye([62, 14, 9 * side], 3, { side });
        smile(body, [[73, 3, 2 * side, 0.7], [66, 4, 7 * side, 0.7], [59, 7, 10 * side, 0.7]], darker(color, 0.5));
    });
    return body;
}
turtle.view = { pitch: 0.18, yaw: 0.12 };

/** A chalk maker: a ball in armour of small shields. */
export function chalkMaker({ color = "#bfe8ff", shield = "#ffffff", face = true } = {}) {
    const body = new Body().ball([0, 0, 0], 15, { color });
    for (let i = 0; i < 30; i++) {
        // The shields are spread evenly over the ball: equal steps in height, from 0.967 to
        // -0.967, cut a sphere into rings of equal area, and the golden angle turns each one away
        // from the last.
        const y = 1 - (i + 0.5) / 15, r = Math.sqrt(1 - y * y), a = i * 2.39996, x = Math.cos(a) * r, z = Math.sin(a) * r;
        // The front is left free for the face: a shield there would lie over the eyes and the
        // mouth.
        if (face && z > 0.72)
            continue;
        // The shields sit 2 outside the ball of radius 15, and the yaw turns their flat side
        // outwards around the upright axis. The spot that follows is placed 2.4 further out still,
        // on the face of the shield.
        body.ball([x * 17, y * 17, z * 17], [5.2, 5.2, 2.2], { color: shield, to: "#d8d8f0", k: 0.4, yaw: Math.atan2(x, z), angle: 0 });
        body.paint([x * 19.4, y * 19.4, z * 19.4], 2.1, { color: "#9ab0d8", k: 0.8 });
    }
    if (face) {
        // The face reaches 16.5 to the front, 1.5 beyond the ball, so it shows as a pale disc. The
        // mouth is laid on this surface and therefore has to come later.
        body.ball([0, 0, 6], [10.5, 9.5, 10.5], { color: lighter(color, 0.4), k: 1 });
        for (const side of [-1, 1])
            body.eye([4 * side, 1.6, 16], 1.9, {}).paint([6.6 * side, -2.4, 14], 1.8, { color: "#ff9ab0", k: 1, share: 0.7 });
        smile(body, [[-2, -2.6, 16, 0.5], [0, -3.6, 16, 0.5], [2, -2.6, 16, 0.5]], "#3a4a7a");
    }
    return body;
}

/** White cliffs with an arch to the sea and a needle before it. */
export function chalkArch({ color = "#fffaf0", shade = "#7f92dc", grass = "#7cc85a", seed = 1 } = {}) {
    // top is the height of the cliff at x: a slope that falls to the right, a wave, and two terms
    // that set in beyond -12 and -158 and round off the ends. The buttresses and the turf both use
    // it, so grass and rock stay together when it is changed.
    const random = chance(seed), body = new Body(), top = x => 132 - x * 0.3 + 15 * Math.sin(x / 27 + 1) - Math.max(0, x + 12) ** 2 * 0.012 - Math.max(0, -158 - x) ** 2 * 0.04;
    // A plain core from -184 to 0 and 100 high fills the gaps between the buttresses, which stand
    // before it.
    body.block([-92, 50, -16], [92, 50, 16], { color: mix(color, shade, 0.3), to: shade, round: 8 });
    for (let x = -212, i = 0; x < 12; x += random.range(13, 19), i++) { // buttresses between gullies that the rain has cut
        // Every third buttress, beginning with the first, is set back by 6 to 12 and keeps a
        // darker tone: these are the gullies. The others stand out by 4 to 10.
        const r = random.range(11, 15), out = i % 3 ? random.range(4, 10) : random.range(-12, -6), up = top(x);
        body.tube([[x - 4, 0, out + 12, r * 1.2], [x, up * 0.4, out + 2, r], [x + 2, up - 6, out - 8, r * 0.8]], { color: mix(color, shade, i % 3 ? 0.3 : 0.6), to: i % 3 ? color : mix(color, shade, 0.25), k: 3.4, steps: 3 });
    }
    // The arch is one bent tube that leaves the cliff near its top and comes down at x = 94. The
    // needle at 148 is a body of its own, with open water between the two.
    body.tube([[-16, 104, -3, 24], [28, 122, -2, 17], [66, 100, 0, 15], [84, 50, 0, 16], [94, 0, 2, 24]], { color, to: mix(color, shade, 0.45), k: 8 });
    body.tube([[148, 0, 0, 27], [150, 44, 0, 17], [146, 92, 0, 11], [148, 126, 0, 3]], { color: mix(color, shade, 0.45), to: color, k: 4 });
    for (let i = 0; i < 14; i++) { // what has fallen lies at the foot
        const x = random.range(-190, 112), r = random.range(4, 9);
        body.ball([x, r * 0.3, random.range(26, 34)], [r * 1.3, r, r], { color, to: shade, k: 2 });
    }
    const turf = [];
    // Up to x = 0 the turf follows the cliff, 2 above it, and from there the back of the arch,
    // which has a curve of its own. The last point, at 34, gets 4 instead of 10, so the grass runs
    // out thinly.
    for (let x = -222; x <= 40; x += 8)
        turf.push([x, (x < 0 ? top(x) : 119 + x * 0.5 - Math.max(0, x - 18) ** 2 * 0.02) + 2, -1, x > 30 ? 4 : 10]);
    return body.tube(turf, { color: lighter(grass, 0.08), to: lighter(grass, 0.16), k: 2, steps: 1 });
}
chalkArch.view = { bump: 1.4, bumpSize: 16, pitch: 0.05, stands: true, yaw: -0.12 };

/** The cliffs with grass that hangs over their edge, rows of flint, and the streaks of the rain. */
export function weathered(cliffs, { flint = "#6f74a4", seed = 1 } = {}) {
    // x and y tell where the zero of the picture lies within it. The picture thus spans -x to
    // width - x sideways and starts at -y at the top, and the loops below use these limits.
    const random = chance(seed), { x, y, width, height } = cliffs;
    const lined = over(cliffs, own => {
        // Flint and streaks stay on the pixels of the cliffs; without this they would be drawn
        // across the open arch and the sky.
        own.globalCompositeOperation = "source-atop";
        for (let row = 20; row < height; row += random.range(17, 25))
            for (let at = -x; at < width - x; at += 5) {
                // Each stone draws its own opacity between 0.04 and 0.34, so a row looks broken
                // although the stones are evenly spaced.
                own.fillStyle = alpha(flint, random.range(0.04, 0.34));
                // A row climbs from right to left by 0.06 per unit, and the stones are tilted by
                // the same 0.06. The row number shifts the wave, so that the rows don't run quite
                // parallel.
                own.beginPath(); own.ellipse(at, -row + at * 0.06 + 2.4 * Math.sin(at / 19 + row), random.range(3, 7), random.range(0.5, 1), 0.06, 0, 7); own.fill();
            }
        for (let i = 0; i < 90; i++) {
            const at = random.range(-x, width - x), from = random.range(-y, -20), long = random.range(20, 70);
            own.fillStyle = gradient(own, 0, from, 0, from + long, alpha("#ffffff", 0), alpha(i % 2 ? "#ffffff" : "#98a0d0", 0.3), alpha("#ffffff", 0));
            own.fillRect(at, from, random.range(1, 3.4), long);
        }
    });
    // Grass grows where the finished picture is clearly green. The default turf, 124, 200, 90,
    // passes both tests and gets 11, while chalk at 255, 250, 240 gets 0. Because lit colours are
    // tested, a duller grass or a strongly tinted lamp can bring the green below the margin of 24
    // and leave the edge bare.
    return coat(lined, (_1, _2, [r, g, b]) => g > r + 24 && g > b + 24 ? 11 : 0, { locks: 1300, lean: 0, wide: 1.5, light: 0.3, seed });
}

/** Earth cut open, so that the roots show with the pink rooms of their helpers. */
export function rootWorkshop({ earth = "#8a5444", root = "#ffe4b8", knot = "#ff7a9a", leaf = "#5cc04a", flower = "#c86af0", seed = 1 } = {}) {
    const random = chance(seed), body = new Body().ball([0, 4, 0], [56, 35, 15], { color: lighter(earth, 0.12), to: darker(earth, 0.15) });
    // The turf bends down with the mound: its middle ball lies at 38 and the outermost ones at
    // about 16.
    for (let i = 0; i < 9; i++)
        body.ball([-46 + i * 11.5, 38 - ((i - 4) * 0.24) ** 2 * 24, random.range(-2, 8)], [9.5, 5, 9], { color: lighter(leaf, 0.1), to: leaf, k: 3 });
    for (const x of [-22, 18]) {
        for (const [dx, low] of [[-15, 10], [-5, 3], [6, 5], [15, 12]]) {
            // The roots run at a depth of about 14, close to the front of the mound at 15. Much
            // deeper, the earth would hide them.
            const points = [[x, 39, 14, 2.2], [x + dx * 0.45, 28, 14.4, 1.8], [x + dx * 0.9, low + 8, 14, 1.4], [x + dx * 1.1, low, 13.4, 0.8]];
            body.tube(points, { color: root, steps: 3 });
            // The rooms hang on the two inner points of a root, a little to the left or the right
            // of it and slightly nearer to the viewer than the root itself.
            for (const t of [1, 2])
                body.ball([points[t][0] + random.sign() * 2.6, points[t][1] - 3, 15.5], random.range(3.2, 4.6), { color: lighter(knot, 0.25), to: knot, wet: 0.5, k: 0.6 });
        }
        body.tube([[x, 39, 4, 1.8], [x + 4, 60, 4, 1.5], [x - 1, 78, 4, 1]], { color: leaf });
        for (const [dx, y, side] of [[3, 52, 1], [3, 56, -1], [4, 66, 1], [2, 70, -1]])
            body.ball([x + dx + side * 8, y, 4], [8, 4.4, 2], { color: lighter(leaf, 0.2), to: leaf, angle: side * 0.5, k: 0.6 });
        for (const [dx, y] of [[-2, 80], [4, 75], [-6, 74]])
            body.ball([x + dx, y, 7], [4.6, 5.4, 3.6], { color: lighter(flower, 0.4), to: flower, k: 0.6 });
    }
    return body;
}
rootWorkshop.view = { pitch: 0.1, stands: true };

/** A hollow trunk; what glows in it is painted into its door (zero: the foot). */
export function hollow({ color = "#7a5a58", dark = "#160f2a", moss = "#6ab84e" } = {}) {
    const body = new Body().tube([[0, 0, 0, 48], [0, 22, 0, 37], [2, 66, 0, 33], [-2, 96, 0, 35]], { color: darker(color, 0.2), to: color });
    // Eight roots, 0.8 apart, make 6.4 radians, just over a full turn, so they surround the trunk
    // almost evenly.
    for (let i = 0; i < 8; i++)
        body.tube([[Math.cos(i * 0.8) * 30, 18, Math.sin(i * 0.8) * 26, 11], [Math.cos(i * 0.8) * 62, 1, Math.sin(i * 0.8) * 44, 6]], { color: darker(color, 0.12), k: 8, steps: 1 });
    // The second number is the height of the tip; the cone starts at 84 inside the trunk and gets
    // the rest as its length, so the torn rim grows out of the wood.
    for (const [x, up] of [[-26, 116], [20, 128], [-4, 108]])
        body.cone([x, 84, -4], up - 84, 12, 2, { color, k: 9, round: 1 });
    body.paint([-14, 92, 6], [34, 9, 40], { color: moss, k: 6 }).paint([38, 14, 10], [20, 8, 34], { color: moss, k: 5 });
    // The door is cut last, so that it also goes through the roots and the moss before it. It
    // reaches back to z = 10 and leaves the rear wall standing.
    return body.cut([0, 36, 44], [24, 35, 34], { color: dark, k: 3 });
}
hollow.view = { bump: 2, bumpSize: 9, stands: true, pitch: 0.06 };

/** Steep mountains with their bright and their dark sides: [x, height, half width]. */
export function alps(context, list, { y = 478, lit = "#9cc4f4", shade = "#4f7fd0", snow = "#ffffff", mist = "#e8f0f8", sun = -1, seed = 1, snowline = 0.42 } = {}) {
    const random = chance(seed);
    for (const [x, high, half] of list) {
        // The first and the last point get no random shift. So the left edge, the right edge and
        // the ridge meet exactly at the peak, and the feet stay where they are asked for.
        const top = y - high, rough = (n, from, to, wild) => Array.from({ length: n + 1 }, (_, i) => { const t = i / n; return [from[0] + (to[0] - from[0]) * t + (i && i < n ? random.range(-wild, wild) * half : 0), from[1] + (to[1] - from[1]) * t ** 1.1]; });
        // The ridge leans away from the sun by 0.16 of the half width: with sun -1 its foot lies
        // to the right, and the lit side is the broader one.
        const left = rough(9, [x, top], [x - half, y + 12], 0.035), right = rough(9, [x, top], [x + half, y + 12], 0.035), ridge = rough(7, [x, top], [x + half * 0.16 * -sun, y + 12], 0.07);
        // Goes down one line and back up the other, so both have to be given from the peak to the
        // foot.
        const area = (one, other, fill) => { context.fillStyle = fill; context.beginPath(); [...one, ...[...other].reverse()].forEach(([px, py]) => context.lineTo(px, py)); context.fill(); };
        const tone = colour => gradient(context, 0, top, 0, y + 12, [0, colour], [0.6, mix(colour, mist, 0.4)], [1, mist]);
        area(left, right, tone(lit));
        const dark = sun < 0 ? right : left, bright = sun < 0 ? left : right;
        area(ridge, dark, tone(shade));
        context.save();
        // The clip keeps the ribs and the snow inside the mountain, since both are drawn wider
        // than it is.
        context.beginPath(); [...left, ...[...right].reverse()].forEach(([px, py]) => context.lineTo(px, py)); context.clip();
        for (let i = 0; i < 9; i++) { // ribs that run down from the ridge
            // The six points below the peak take turns as the start of a rib; the peak and the
            // foot are left out. Odd ribs run to the right and even ones to the left.
            const at = ridge[1 + i % 6], side = i % 2 ? 1 : -1, long = high * random.range(0.25, 0.5), lean = half * random.range(0.2, 0.5) * side;
            // A rib has the colour of the opposite side, bright on the dark flank and dark on the
            // bright one; in its own colour it wouldn't show.
            context.fillStyle = gradient(context, 0, at[1], 0, at[1] + long, alpha(side === -sun ? lit : shade, 0.55), alpha(mist, 0));
            context.beginPath(); context.moveTo(at[0], at[1]); context.lineTo(at[0] + lean, at[1] + long); context.lineTo(at[0] + lean * 0.45, at[1] + long * 1.05); context.fill();
        }
        const white = (edge, colour) => {
            context.fillStyle = colour;
            context.beginPath(); context.moveTo(x, top - 3);
            // The snow ends in a zigzag from the outer edge to the middle: even points hang low,
            // odd ones are drawn up. For a mountain 200 high at snowline 0.42 the tongues end 80
            // to 113 below the peak and the notches 42 to 71.
            const end = snowline * high, count = 7, wide = half * snowline;
            for (let i = 0; i <= count; i++)
                context.lineTo(x + edge * wide * 1.15 * (1 - (i + random.range(-0.25, 0.25)) / count), top + end * (i % 2 ? random.range(0.5, 0.85) : random.range(0.95, 1.35)));
            context.fill();
        };
        white(sun, snow); white(-sun, mix(snow, shade, 0.32));
        context.restore();
        context.strokeStyle = alpha("#ffffff", 0.75); context.lineWidth = 1.5;
        // The bright line follows the sunlit edge over two thirds of the way down. It is drawn
        // after the clip is lifted, which would otherwise cut off its outer half.
        context.beginPath(); bright.slice(0, 7).forEach(([px, py]) => context.lineTo(px, py)); context.stroke();
    }
}

/** The tyrant: teeth like bananas, arms like jokes. */
export function tyrant({ color = "#34c46c", belly = "#f4f8b0", stripe = "#0f7a5c", brow = "#ff8a3c", mouth = "#a82450" } = {}) {
    const body = new Body();
    body.tube([[-14, 51, 0, 20], [6, 55, 0, 22.5], [17, 70, 0, 18], [22, 87, 0, 14.5]], { color, k: 8 });
    body.tube([[-16, 53, 0, 18], [-40, 50, 0, 12], [-66, 56, 0, 7], [-84, 72, 0, 2.4]], { color, k: 10 });
    body.paint([25, 46, 0], [18, 30, 30], { color: belly, k: 8, share: 0.8, angle: -0.35 });
    for (const side of [-1, 1]) {
        // The near leg is 6 forward and the far one 6 back, so the animal strides. Knee, foot,
        // toes and claws all carry step, or the foot would come off the leg; the hip does not.
        const tone = side < 0 ? darker(color, 0.16) : color, step = side * 6;
        body.tube([[-4, 46, 13 * side, 17], [8 + step, 27, 15 * side, 10.5], [-3 + step, 13, 15 * side, 7], [1 + step, 6, 15 * side, 6.4]], { color: tone, k: 6 });
        for (const toe of [-1, 0, 1]) {
            body.tube([[step, 5, 15 * side, 5], [14 + step - Math.abs(toe) * 2, 3.4, 15 * side + toe * 6, 3.6]], { color: tone, k: 2, steps: 1 });
            body.ball([18.5 + step - Math.abs(toe) * 2, 2.8, 15 * side + toe * 6.6], [3, 2, 1.8], { color: "#fff4dc", k: 0.5 });
        }
        body.tube([[24, 60, 12 * side, 4.4], [33, 53, 15 * side, 3], [39, 56, 14 * side, 2.2]], { color: tone, k: 3 });
        for (const claw of [-1, 1])
            body.tube([[39, 56, 14 * side, 1.8], [43, 56 + claw * 2.6, 14 * side, 0.7]], { color: "#fff4dc", k: 0.6, steps: 1 });
    }
    // An open mouth between a heavy skull and its jaw.
    body.ball([29, 102, 0], [19, 14.5, 14], { color, k: 8 });
    body.tube([[36, 101, 0, 12.5], [56, 100, 0, 10.4], [68, 99, 0, 8]], { color, k: 6 });
    body.tube([[26, 89, 0, 11], [46, 77.5, 0, 7.4], [60, 74.5, 0, 5]], { color, to: mix(color, belly, 0.6), k: 6 });
    // The mouth fills the space between the skull and the jaw, so one looks into red flesh and not
    // through the head. The tongue lies within it.
    body.ball([45, 87, 0], [17, 7.6, 8.2], { color: mouth, to: darker(mouth, 0.2), k: 1.5, angle: -0.25 });
    body.ball([52, 82.6, 0], [10, 2.8, 5], { color: "#ff8aa0", k: 1, angle: -0.22, wet: 0.5 });
    body.both(side => {
        for (let i = 0; i < 7; i++) {
            // Long and short teeth alternate, 7.4 and 5.6. The length is taken off the starting
            // height, so the roots stay in one line near 92.4 and only the tips differ.
            const x = 41 + i * 4.6, high = i % 2 ? 7.4 : 5.6;
            body.cone([x + 1, 92.4 - high + i * 0.12, (9.4 - i * 0.62) * side], high, 0.4, 1.9, { color: "#fffcf0", round: 0.2, k: 0.3 });
        }
        // The lower teeth have their thick end below and therefore point upwards; they follow the
        // slope of the jaw, 0.7 down for each tooth.
        for (let i = 0; i < 5; i++)
            body.cone([44 + i * 4.2, 82.6 - i * 0.7, (6.6 - i * 0.6) * side], 4.8, 1.5, 0.3, { color: "#fffcf0", round: 0.2, k: 0.3 });
        body.tube([[22, 113, 9 * side, 3.2], [35, 114, 11 * side, 4], [46, 109, 8 * side, 2.4]], { color: brow, to: lighter(brow, 0.2), k: 2.4 });
        body.eye([35, 105.5, 13 * side], 4, { side, white: "#fff8d8" });
        body.ball([70, 103, 4 * side], [2, 1.5, 1.4], { color: darker(color, 0.5) });
    });
    for (const [x, y, long] of [[14, 111, 12], [9, 105, 12], [6, 98, 10], [4, 90, 9]])
        body.tube([[x + 5, y - 1, 0, 3.4], [x - long * 0.5, y + 4, 0, 3], [x - long, y + 3, 0, 0.8]], { color: brow, to: lighter(brow, 0.4), k: 2, flat: 1.4 });
    // Stripes from the neck to the tail: the place, the lean and the half length, which turn and
    // shrink with the curve of the back. They reach 40 to either side and so mark both flanks at
    // once.
    for (const [x, y, lean, r] of [[8, 83, 0.9, 11], [2, 76, 0.6, 12], [-10, 71, 0.2, 12], [-24, 66, 0.1, 11], [-38, 62, 0, 9], [-51, 62, -0.2, 7.5], [-63, 64, -0.4, 6], [-73, 68, -0.6, 5]])
        body.paint([x, y, 0], [2.7, r, 40], { color: stripe, k: 2, share: 0.7, angle: lean });
    return body;
}
tyrant.view = { yaw: 0.22, stands: true };

// ---- the night of the little ones

/** One of the first whales: as long as a train, and it still has its little hind legs. */
export function firstWhale({ color = "#a4b4f4", belly = "#fff4e4", spot = lighter(color, 0.5), fin = darker(color, 0.12) } = {}) {
    const body = new Body();
    body.tube([[104, 2, 0, 22], [66, 6, 0, 31], [18, 2, 0, 34], [-36, -6, 0, 28], [-88, -2, 0, 20], [-134, 14, 0, 13], [-170, 30, 0, 7]], { color, k: 6 });
    body.ball([116, 4, 0], [30, 20, 20], { color, k: 12 });
    body.tube([[128, 4, 0, 15], [156, -1, 0, 9.6], [172, -3, 0, 6.4]], { color, k: 8 });
    body.tube([[112, -11, 0, 11], [146, -15, 0, 6.6], [166, -13, 0, 4.4]], { color, to: belly, k: 6 });
    body.paint([10, -36, 0], [190, 27, 80], { color: belly, k: 9, share: 0.95, angle: 0.02 });
    body.both(side => {
        // The flukes spread sideways to 46 on either side at nearly one height, so the tail lies
        // flat, as whales have it.
        body.tube([[-164, 28, 0, 7], [-184, 36, 22 * side, 8], [-204, 36, 46 * side, 2.4]], { color: side < 0 ? darker(fin, 0.15) : fin, flat: 2.4, axis: [-0.3, 1, 0], k: 6 });
        body.ball([38, -37, 36 * side], [33, 10, 5], { color: side < 0 ? darker(fin, 0.15) : fin, angle: 0.72, k: 9 });
        body.tube([[-80, -16, 12 * side, 6], [-90, -30, 18 * side, 4.6], [-102, -34, 20 * side, 2.4]], { color: fin, k: 4 });
        body.eye([112, 8, 19 * side], 4.8, { side });
        // Four points from the tip of the snout to the cheek. Their z grows with the width of the
        // head, which matters only where the skin is not found.
        smile(body, [[171, -8, 4 * side, 1], [146, -9.5, 8 * side, 1], [122, -7, 18 * side, 1], [112, -2, 20 * side, 1]], darker(color, 0.5));
        body.paint([104, -2, 20 * side], [7, 4.4, 8], { color: "#ff9ac0", k: 3, share: 0.5 });
    });
    // Each spot is painted on both flanks; its depth of twice the radius lets it reach the skin
    // from a point well inside the body.
    for (const [x, y, r] of [[80, 32, 5], [58, 35, 7], [30, 34, 6], [4, 32, 8], [-24, 24, 6], [-52, 20, 7], [-80, 17, 5], [-106, 19, 4.6], [44, 26, 4], [-10, 25, 4], [-66, 14, 4]])
        body.both(side => body.paint([x, y, 9 * side], [r, r * 0.7, r * 2], { color: spot, k: 2.4, share: 0.8 }));
    return body.tube([[-108, 20, 0, 5], [-122, 34, 0, 3], [-130, 38, 0, 1]], { color: fin, flat: 2, k: 5 });
}

/** A giant of the jungle: walls for roots, lianas, an umbrella of leaves. */
export function jungleTree({ color = "#2f8a6a", trunk = "#6a6a72", tall = 1, wide = 1, seed = 1, puffs = 17, lianas = 4 } = {}) {
    const random = chance(seed), up = 270 * tall, body = new Body().tube([[0, 0, 0, 30], [0, 46, 0, 18], [5, up * 0.6, 0, 14.5], [0, up, 0, 15]], { color: darker(trunk, 0.12), to: trunk });
    for (let i = 0; i < 7; i++) {
        const a = i / 7 * Math.PI * 2 + 0.4, x = Math.cos(a), z = Math.sin(a);
        // The axis is level and at right angles to the direction of the root, as -z * x + x * z is
        // 0. So the flattened root stands on edge like a wall that runs out from the trunk.
        body.tube([[x * 8, 84, z * 8, 7], [x * 26, 34, z * 22, 7], [x * 58, 2, z * 38, 6]], { color: darker(trunk, z < 0 ? 0.25 : 0.04), flat: 1.5, axis: [-z, 0, x], k: 7 });
    }
    for (const [x, rise] of [[-78, 18], [-40, 34], [44, 30], [82, 14]])
        body.tube([[0, up - 46, 0, 9], [x * 0.6 * wide, up - 8, 6, 7], [x * wide, up + rise, 4, 5]], { color: trunk, k: 5, steps: 3 });
    for (let i = 0; i < lianas; i++) {
        // A liana starts within the crown, 10 above the top of the trunk, and ends between 0.3 and
        // 0.7 of its height: for tall 1, between 81 and 189 above the ground.
        const x = random.range(-92, 92) * wide, low = up * random.range(0.3, 0.7);
        body.tube([[x, up + 10, 16, 2], [x + random.range(-8, 8), (up + low) / 2, 18, 1.8], [x + random.range(-6, 6), low, 18, 1.4]], { color: darker(color, 0.2), to: lighter(color, 0.15) });
    }
    for (let i = 0; i < puffs; i++) {
        // t runs across the crown from about -0.94 to 0.94 with 17 puffs. Its square makes the
        // outer puffs up to a quarter smaller and takes away their extra height, which gives the
        // umbrella its shape.
        const t = (i + 0.5) / puffs * 2 - 1, r = random.range(21, 32) * (1 - 0.3 * t * t);
        body.ball([t * 112 * wide, up + 30 + (1 - t * t) * random.range(6, 34), random.range(-22, 22)], [r * 1.15, r * 0.8, r], { color: lighter(color, random.range(0, 0.14)), to: darker(color, 0.32), k: 5 });
    }
    return body;
}
jungleTree.view = { stands: true };

/** Leaves, dabbed over a thing above `from` (units over its zero). */
export function leafy(what, { tones = ["#1f6a5a", "#3fa87a", "#8ae0a0"], from = 0, count = 900, size = 4, seed = 1 } = {}) {
    // The thing is painted into a new sheet of the same size, scale and zero. So the given one
    // stays unchanged and the result can be put in its place.
    const random = chance(seed), context = sheet(what.width, what.height, what.scale);
    context.translate(what.x, what.y);
    put(context, what, 0, 0);
    // The leaves land only on what is already painted; the outline of the thing stays as it was.
    context.globalCompositeOperation = "source-atop";
    for (let i = 0; i < count; i++) {
        // y goes from the top of the sheet down to `from` above the zero: with a zero 300 below
        // the top and from 100, that is -300 to -100. Higher leaves tend to the later, brighter
        // tones. The product can go past the end of the list, as 3 * 1.15 shows, so the index is
        // held at the last tone.
        const x = random.range(-what.x, what.width - what.x), t = random(), y = -what.y + t * (what.y - from), r = size * random.range(0.6, 1.2), tone = tones[Math.min(tones.length - 1, Math.floor((1 - t) * tones.length * random.range(0.5, 1.15)))];
        context.fillStyle = alpha(tone, random.range(0.4, 0.85));
        context.beginPath(); context.ellipse(x, y, r, r * 0.42, random.range(-0.9, 0.9), 0, 7); context.fill();
    }
    return thing(context.canvas, what.x, what.y, what.scale);
}

/** A wall that corals have built: pillars grown together, knobs and plates on them, and the youngest branches on top. */
export function reefWall({ color = "#7ab89a", tones = ["#f08a9a", "#f0c070", "#b08ae0", "#8ad0a0"], high = 1, wide = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body(), tops = [];
    for (let i = -3; i <= 3; i++) {
        // The wall is highest in the middle: 205 there and about 98 for the outermost pillars,
        // before the random factor.
        const x = i * 27 * wide + random.range(-5, 5), up = high * (205 - 17 * i * i * 0.7) * random.range(0.72, 1.08), r = random.range(17, 25);
        body.tube([[x * 1.12, -4, 0, r * 1.3], [x + random.range(-7, 7), up * 0.5, random.range(-8, 8), r], [x + random.range(-9, 9), up - r * 0.7, 0, r * 0.72]], { color: darker(color, 0.22), to: lighter(color, 0.1), k: 11, steps: 3 });
        // The tops are remembered for two uses: the knobs choose a pillar from them, and the
        // branches at the end are set on them.
        tops.push([x, up]);
    }
    for (let i = 0; i < 62; i++) {
        // A knob takes a random spot near a pillar and asks the body for the depth there, so the
        // pillars have to be complete by now.
        const [px, up] = random.pick(tops), x = px + random.range(-22, 22), y = random.range(0.08, 0.96) * up, z = body.skin(x, y), r = random.range(5, 12), tone = mix(color, random.pick(tones), random.range(0.2, 0.7));
        // Beside or between the pillars there may be no skin; such a knob is left out, as it would
        // float. The wall can therefore have fewer than 62.
        if (z === null)
            continue;
        if (i % 3)
            body.ball([x, y, z], [r * 1.2, r, r * 0.9], { color: lighter(tone, 0.12), to: darker(tone, 0.16), k: 4 });
        else // a plate that reaches into the light
            body.ball([x, y, z + 4], [r * 2.2, r * 0.36, r * 1.4], { color: lighter(tone, 0.2), to: darker(tone, 0.28), k: 2.5, angle: random.range(-0.16, 0.16) });
    }
    // Every pillar gets a coral with its own seed, sunk 6 into the top so that no gap shows. They
    // come after the knobs, which would otherwise settle on the thin branches too.
    for (const [i, [x, up]] of tops.entries())
        body.add(coral({ color: random.pick(tones), seed: seed + i, levels: 5, thick: 12 }).sized(random.range(0.26, 0.42)), [x, up - 6, 2]);
    return body;
}
reefWall.view = { bump: 2.2, bumpSize: 8, pitch: 0.06 };

/** A mound of earth with the garden of the ants in it. */
export function antGarden({ earth = "#a8645a", dark = "#3a1838", garden = "#ffe0f0", leaf = "#7ae05a" } = {}) {
    const body = new Body().ball([0, 6, 0], [54, 50, 34], { color: lighter(earth, 0.12), to: darker(earth, 0.2) });
    // A chimney and its opening are made in one go. The hole reaches from above down to 0.2 r over
    // the end point of the tube, so it is a shallow bowl and doesn't pierce the mound.
    for (const [x, up, r] of [[-22, 60, 9], [10, 68, 10], [32, 48, 8]])
        body.tube([[x * 0.8, 26, 0, 15], [x, up, 0, r]], { color: earth, k: 8, steps: 1 }).cut([x, up + r, 0], [r * 0.55, r * 0.8, r * 0.55], { color: dark, k: 1 });
    // The room has to be cut before the garden and the leaves are added, for these lie inside the
    // space that is taken away.
    body.cut([0, 24, 36], [30, 20, 22], { color: dark, k: 3 });
    for (let i = 0; i < 16; i++) {
        // The golden angle with a radius that grows as a root fills a disc evenly; growing in step
        // with i, the balls would crowd in the middle. The height is pressed to 0.42, so the disc
        // lies like a floor seen from the front.
        const a = i * 2.39996, r = Math.sqrt(i / 16) * 22;
        body.ball([Math.cos(a) * r, 17 + Math.sin(a) * r * 0.42, 22 + (i % 3)], 5.6 + i % 3, { color: lighter(garden, 0.3), to: garden, k: 1.2, glow: 0.25 });
    }
    for (const [x, y] of [[-14, 24], [9, 26], [18, 16], [-4, 13]])
        body.ball([x, y, 30], [5, 2.6, 1.6], { color: leaf, angle: x * 0.06, k: 0.4 });
    return body;
}
antGarden.view = { bump: 1.3, bumpSize: 6, pitch: 0.12, stands: true };

/** An ant that carries a piece of leaf like a sail. */
export function leafAnt({ color = "#d8583a", leaf = "#8af05a" } = {}) {
    const body = new Body();
    for (const [x, r] of [[-14, 8], [0, 5], [12, 6.4]])
        body.ball([x, 13, 0], [r, r * 0.85, r * 0.85], { color, k: 2, wet: 0.4 });
    body.both(side => {
        // Three legs on each side go up to a knee at 14, above the body's middle at 13, and then
        // down to 1.
        [-5, 1, 7].forEach(x => body.tube([[x, 12, 3 * side, 1.3], [x + 3, 14, 9 * side, 1.1], [x + 5, 1, 12 * side, 0.9]], { color: darker(color, 0.3), steps: 1 }));
        body.eye([15, 15, 5 * side], 2, { side }).tube([[16, 18, 2 * side, 0.8], [23, 24, 5 * side, 1]], { color: darker(color, 0.3), steps: 1 });
    });
    body.tube([[17, 13, 0, 1.2], [14, 26, 0, 1]], { color: darker(color, 0.3), steps: 1 });
    // The leaf is just 1.8 thick and stands on edge above the ant, where the jaw's tube ends. Its
    // vein lies at z = 2, barely in front, so that it stays visible.
    return body.ball([4, 35, 0], [21, 12, 1.8], { color: lighter(leaf, 0.25), to: leaf, angle: 0.35 }).stripe([[-14, 28, 2, 0.8], [22, 42, 2, 0.8]], { color: lighter(leaf, 0.6), k: 0.5 });
}

/** A heap of coin stones: flat cells as large as coins, some of them on edge. */
export function coins({ color = "#ffbe4a", count = 8, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    // The lying coins are centred on zero and take turns between the heights 4 and 9, so that
    // neighbours overlap like a heap.
    for (let i = 0; i < count; i++) // those that lie
        body.ball([(i - (count - 1) / 2) * 12, 4 + (i % 2) * 5, random.range(-8, 10)], [15, 3.6, 15], { color: lighter(color, 0.2), to: darker(color, 0.3), angle: random.range(-0.2, 0.2), k: 0.4 });
    for (const [x, y, r, lean] of [[-27, 21, 15, 0.2], [3, 25, 19, 0], [33, 19, 14, -0.2]]) {
        const z = 14;
        body.ball([x, y, z], [r, r, 4.6], { color: lighter(color, 0.25), to: color, k: 0.4, angle: lean, wet: 0.2 });
        for (let n = 0; n < 34; n++) { // the rooms wind outwards
            // The chambers make 3.2 turns while they move out from 0.1 to about 0.86 of the
            // radius, so they stay inside the rim. The lean also turns the start of the spiral, or
            // all three coins would show the same one.
            const t = n / 34, a = t * Math.PI * 6.4 + lean * 4, far = r * (0.1 + 0.78 * t);
            body.paint([x + Math.cos(a) * far, y + Math.sin(a) * far, z + 4], [1.25, 1.25, 5], { color: darker(color, 0.38), k: 0.7, share: 0.8 });
        }
    }
    return body;
}
coins.view = { pitch: 0.3 };

/** Glass boxes with a lid: round, triangular or shaped like a boat. */
export function diatom(kind = "round", { colour = "#ffd070", glass = "#c8fff0", r = 24 } = {}) {
    // Only the triangle and the star have corners. For the boat and for an unknown kind the table
    // gives undefined, which counts as none below, so an unknown kind is drawn round.
    const s = sheet(r * 4.4, r * 4.4), corners = { round: 0, triangle: 3, star: 5 }[kind];
    s.translate(r * 2.2, r * 2.2);
    glow(s, 0, 0, r * 2.1, colour, 0.55);
    const path = size => {
        s.beginPath();
        for (let i = 0; i <= 60; i++) {
            const a = i / 60 * Math.PI * 2 - Math.PI / 2;
            // The radius swings between 0.8 r and 1.2 r, once for each corner. The added quarter
            // turns bring the cosine to 1 at the start, which is the top, so one corner always
            // points up. The boat is a long ellipse that the eighth power narrows near its ends
            // only.
            const [x, y] = kind === "boat" ? [Math.cos(a) * r * 1.7, Math.sin(a) * r * 0.56 * (1 - 0.42 * Math.cos(a) ** 8)] : [Math.cos(a) * r * (1 + (corners ? 0.2 * Math.cos(a * corners + corners * Math.PI / 2) : 0)), Math.sin(a) * r * (1 + (corners ? 0.2 * Math.cos(a * corners + corners * Math.PI / 2) : 0))];
            s.lineTo(x * size, y * size);
        }
        s.closePath();
    };
    const fill = s.createRadialGradient(-r * 0.3, -r * 0.4, 0, 0, 0, r * 1.5);
    fill.addColorStop(0, alpha("#ffffff", 0.9)); fill.addColorStop(0.35, alpha(mix(glass, colour, 0.4), 0.85)); fill.addColorStop(1, alpha(mix(colour, "#ff8a5a", 0.12), 0.95));
    s.fillStyle = fill; path(1); s.fill();
    // The pattern is held within 0.9 of the outline. This matters for the corners: between them
    // the glass is just 0.72 r wide there, while the outermost ring of dots lies at 0.8 r.
    s.save(); path(0.9); s.clip();
    s.strokeStyle = alpha(darker(colour, 0.3), 0.55); s.lineWidth = 1.2;
    if (kind === "boat")
        for (let x = -r * 1.6; x <= r * 1.6; x += r * 0.17) { s.beginPath(); s.moveTo(x, -r); s.quadraticCurveTo(x + r * 0.1, 0, x, r); s.stroke(); }
    else
        for (let ring = 1; ring < 5; ring++)
            for (let i = 0; i < ring * 6; i++) { const a = i / (ring * 6) * Math.PI * 2; s.fillStyle = alpha(ring % 2 ? "#ffffff" : darker(colour, 0.35), 0.75); s.beginPath(); s.arc(Math.cos(a) * r * ring * 0.2, Math.sin(a) * r * ring * 0.2, r * 0.062, 0, 7); s.fill(); }
    s.restore();
    s.strokeStyle = alpha("#ffffff", 0.95); s.lineWidth = 2.2; path(1); s.stroke();
    s.strokeStyle = alpha(colour, 0.9); s.lineWidth = 1.6; path(0.84); s.stroke();
    if (kind === "boat") { s.strokeStyle = alpha("#ffffff", 0.9); s.lineWidth = 2; s.beginPath(); s.moveTo(-r * 1.5, 0); s.lineTo(r * 1.5, 0); s.stroke(); }
    // The shine is an arc from 3.6 to 4.4 radians, which on a canvas with y downwards lies at the
    // upper left.
    s.lineCap = "round"; s.strokeStyle = alpha("#ffffff", 0.9); s.lineWidth = 3; s.beginPath(); s.arc(0, 0, r * (kind === "boat" ? 0.4 : 0.68), 3.6, 4.4); s.stroke();
    return thing(s.canvas, r * 2.2, r * 2.2);
}

/** A meadow of sea grass along a line; rows: [lower by, height, how many, colour below, colour of the tips]. */
export function seaGrass(context, line, rows, { seed = 1, wind = 0.3 } = {}) {
    const random = chance(seed), wave = waves(seed, 3);
    context.save();
    context.lineCap = "round";
    // The rows are painted in the order of the list, so those that are nearer have to come later.
    for (const [lower, high, count, foot, tip] of rows)
        for (let i = 0; i < count; i++) {
            // One blade falls into each of count equal cells, at a random place within it, which
            // avoids both bare patches and a visible grid. The slow waves make neighbours rise and
            // bend together, and as lean is a share of the height, long blades bend further.
            const x = -1290 + 2580 * (i + random()) / count, y = line(x) + lower + random.range(-5, 5), up = high * random.range(0.55, 1.1) * (1 + 0.35 * wave(x / 170 + lower)), lean = up * (wind * wave(x / 240) + random.range(-0.16, 0.16));
            // One number serves both the middle and the tip, so a blade is brighter as a whole and
            // not in parts.
            const share = random();
            context.strokeStyle = gradient(context, 0, y, 0, y - up, [0, foot], [0.5, mix(foot, tip, 0.35 + 0.3 * share)], [1, mix(tip, "#ffffff", 0.25 * share)]);
            context.lineWidth = high * random.range(0.028, 0.05) + 0.7;
            // The control point lies at 0.6 of the height but only 0.1 of the lean, so a blade
            // leaves the ground nearly upright and bends towards its tip.
            context.beginPath(); context.moveTo(x, y); context.quadraticCurveTo(x + lean * 0.1, y - up * 0.6, x + lean, y - up); context.stroke();
        }
    context.restore();
}
