// What grows, lies or stands: plans like those in creatures.js, with their foot at zero.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/** A fir of `tiers` skirts. */
export function conifer({ color = "#3f9a63", trunk = "#6a4a52", tiers = 4, slim = 1 } = {}) {
    const body = new Body().cone([0, 0, 0], 26, 9 * slim, 7 * slim, { color: trunk, round: 2 });
    // Skirts stand 26 apart whatever their number, so more tiers make a higher tree. With four,
    // the widths are 40, 33.25, 26.5 and 19.75. The first goes from 20 to 66 and covers the foot
    // of the second at 46, which hides the trunk.
    for (let i = 0; i < tiers; i++) {
        const t = i / tiers, wide = (40 - 27 * t) * slim, foot = 20 + i * 26;
        body.cone([0, foot, 0], 46 - 6 * t, wide, 3, { color: lighter(color, 0.12 * t), to: darker(color, 0.3 - 0.15 * t), round: 3.4, k: 1.5 });
        // Nine tufts break up the hem of each skirt. Adding i to the angle turns every tier by one
        // radian, so that the tufts don't stand in columns.
        for (let n = 0; n < 9; n++) {
            const a = n / 9 * Math.PI * 2 + i;
            body.ball([Math.cos(a) * wide * 0.9, foot + 2, Math.sin(a) * wide * 0.9], [wide * 0.26, 5, wide * 0.26], { color: darker(color, 0.2), k: 5 });
        }
    }
    return body;
}

/** A leafy tree: a crown of `puffs` balls. */
export function roundTree({ color = "#4fae5e", trunk = "#7a5148", puffs = 9, tall = 1, seed = 1, fruit = null, wide = 1 } = {}) {
    // The same seed gives the same tree as long as the order of the draws is kept. Tall lengthens
    // only the trunk and lifts the crown; wide stretches only the crown.
    const random = chance(seed), up = 52 * tall;
    const body = new Body().tube([[0, 0, 0, 9], [1, up * 0.5, 0, 6.5], [0, up, 0, 7]], { color: trunk }).tube([[0, up * 0.6, 0, 4], [16, up + 6, 4, 3]], { color: trunk, k: 3, steps: 1 });
    body.ball([0, up + 24, 0], [34 * wide, 30, 30], { color, to: darker(color, 0.3), k: 3 });
    // The puffs stand in an oval ring around the middle of the crown, and only from 0 to 20 in
    // depth, on the viewer's side. Each draws radius, depth and brightness in that order.
    for (let i = 0; i < puffs; i++) {
        const a = i / puffs * Math.PI * 2, r = random.range(14, 20);
        body.ball([Math.cos(a) * 28 * wide, up + 24 + Math.sin(a) * 20 + 4, random.range(0, 20)], r, { color: lighter(color, random.range(0, 0.14)), to: darker(color, 0.22), k: 5 });
    }
    if (fruit)
        for (let i = 0; i < 12; i++) {
            // Steps of 2.4 radians, close to the golden angle, and a radius growing with the
            // square root spread the twelve fruits evenly over the crown, from the middle out to
            // about 32.5.
            const a = i * 2.4, r = Math.sqrt(i / 12) * 34, x = Math.cos(a) * r * wide, y = up + 26 + Math.sin(a) * r * 0.75;
            // Asks the body how far forward its surface lies at this spot and sets the fruit 1
            // before it, so this can only come after the puffs. Where there is no surface, 20 is
            // taken.
            body.ball([x, y, (body.skin(x, y) ?? 20) + 1], 3.6, { color: fruit, wet: 0.6 });
        }
    return body;
}

/** A palm or tree fern; nuts: their colour or null. */
export function palm({ color = "#6fae58", trunk = "#a8766a", tall = 1, lean = 10, leaves = 9, nuts = "#c9735a", seed = 1, droop = 1 } = {}) {
    const random = chance(seed), up = 130 * tall;
    const body = new Body().tube([[0, 0, 0, 13], [lean * 0.2, up * 0.3, 0, 9.5], [lean * 0.6, up * 0.7, 0, 8], [lean, up, 0, 7.5]], { color: trunk, to: lighter(trunk, 0.12) });
    // The rings must follow the bent trunk: a power of 1.4 gives 0.19 of the lean at 0.3 of the
    // height and 0.61 at 0.7, close to the 0.2 and 0.6 of the trunk's own points.
    for (let i = 1; i < 12; i++)
        body.paint([lean * (i / 12) ** 1.4, up * i / 12, 0], [20, 1.3, 20], { color: darker(trunk, 0.35), k: 1.6, share: 0.6 });
    for (let i = 0; i < leaves; i++) {
        const a = i / leaves * Math.PI * 2 + 0.35, x = Math.cos(a), z = Math.sin(a), long = random.range(50, 62), rise = random.range(12, 22);
        // Leaves towards the viewer turn yellowish and those behind bluish and dark, which keeps
        // them apart in the crown.
        const tone = mix(color, z > 0 ? "#c8e070" : "#1f5a58", z > 0 ? 0.16 : 0.25);
        // A leaf rises over the first part of its length and falls at the end. Droop acts on the
        // last two points alone: at 1 the tip hangs 36 below the top of the trunk, at 0 it is
        // level with it.
        const points = [[lean, up, 0, 4], [lean + x * long * 0.4, up + rise, z * long * 0.4, 10], [lean + x * long * 0.8, up + rise * 0.5, z * long * 0.8, 11], [lean + x * long * 1.08, up - 22 * droop, z * long * 1.05, 5], [lean + x * long * 1.12, up - 36 * droop, z * long * 1.08, 1]];
        body.tube(points, { color: darker(tone, 0.15), to: tone, flat: 3, axis: [x * 0.5, 1, z * 0.5], k: 3, steps: 4 });
    }
    if (nuts)
        for (const [x, y, z] of [[-9, -6, 8], [8, -8, 9], [0, -14, 11], [-2, -3, 13]])
            body.ball([lean + x, up + y, z], 7.5, { color: nuts, k: 0.6 });
    return body;
}

/** A monkey puzzle: a bare trunk and an umbrella of scaly arms. */
export function puzzleTree({ color = "#2f8f6a", trunk = "#8a6270", tall = 1, arms = 13, seed = 1 } = {}) {
    const random = chance(seed), up = 190 * tall;
    const body = new Body().tube([[0, 0, 0, 11], [2, up * 0.5, 0, 7], [0, up, 0, 4.5]], { color: trunk });
    // Thirteen rings, the highest at 13/15 of the trunk, below the point where it is hidden by
    // arms.
    for (let i = 1; i < 14; i++)
        body.paint([1, up * i / 15, 0], [16, 1.1, 16], { color: darker(trunk, 0.35), k: 1.4, share: 0.55 });
    // Three storeys make the umbrella: with 13 arms they have 13, 10 and 7, with lengths around
    // 62, 44 and 26, each storey 17 above the last. With six arms or fewer the top storey stays
    // empty.
    for (let ring = 0; ring < 3; ring++)
        for (let i = 0; i < arms - ring * 3; i++) {
            // The 0.4 per storey turns the arms away from those below. Length is the only thing
            // drawn, one draw per arm.
            const a = i / (arms - ring * 3) * Math.PI * 2 + ring * 0.4, x = Math.cos(a), z = Math.sin(a), long = (62 - ring * 18) * random.range(0.88, 1.08), y = up - 34 + ring * 17;
            const tone = mix(color, z > 0 ? "#a8d878" : "#1c4a60", z > 0 ? 0.14 : 0.3);
            // The last two points climb much faster than they go outwards, so the ends of the arms
            // turn up.
            body.tube([[0, y - 8, 0, 3.4], [x * long * 0.55, y + 2, z * long * 0.55, 4.6], [x * long, y + 15, z * long, 7.5], [x * long * 1.04, y + 26, z * long, 5]], { color: darker(tone, 0.12), to: lighter(tone, 0.1), k: 1.6, steps: 3 });
        }
    return body.ball([0, up + 14, 0], [14, 16, 14], { color: lighter(color, 0.08), k: 5 });
}

/** A scale tree: a very high trunk with a pattern, and a small crown. */
export function scaleTree({ color = "#4c9a68", trunk = "#96705c", tall = 1, seed = 1 } = {}) {
    const random = chance(seed), up = 260 * tall, body = new Body().tube([[0, 0, 0, 21], [0, 34, 0, 14], [0, up, 0, 10]], { color: trunk, to: lighter(trunk, 0.1) });
    // Rows are 11 apart, and every second one is shifted by 3.2, half the distance between two
    // marks: 14 isn't shifted, 25 is, 36 isn't. That makes the scales lie in diamonds. The 11 and
    // the 22 belong together.
    for (let y = 14; y < up - 8; y += 11)
        for (let i = -2; i <= 2; i++)
            body.paint([i * 6.4 + (y % 22 < 11 ? 3.2 : 0), y, 12], [2, 3.4, 9], { color: darker(trunk, 0.4), k: 1, share: 0.55 });
    for (const side of [-1, 1])
        body.tube([[0, up - 8, 0, 8], [20 * side, up + 16, 4 * side, 6], [34 * side, up + 34, 4 * side, 4]], { color: trunk, k: 4 });
    // Fourteen balls are centred on the trunk by the 6.5, from -54.6 to 54.6.
    for (let i = 0; i < 14; i++)
        body.ball([(i - 6.5) * 8.4, up + 38 + Math.sin(i / 11 * Math.PI) * 20 + random.range(-4, 4), random.range(-12, 14)], random.range(13, 18), { color: lighter(color, random.range(0, 0.12)), to: darker(color, 0.32), k: 4 });
    return body;
}

/** A fern or cycad: fronds from one point; trunk: its height. */
export function fern({ color = "#5fb85c", to = lighter(color, 0.25), fronds = 9, long = 1, trunk = 0, seed = 1, fine = 7 } = {}) {
    const random = chance(seed), body = new Body();
    // With a trunk of 0 the fronds spring from the ground.
    if (trunk)
        body.tube([[0, 0, 0, 9], [0, trunk, 0, 7.5]], { color: "#8a6250", steps: 1 });
    for (let i = 0; i < fronds; i++) {
        // Depth is pressed to 0.8, so the fern is a little wider than deep. Reach and rise are
        // drawn apart, which makes some fronds steep and others flat.
        const a = i / fronds * Math.PI * 2 + 0.3, x = Math.cos(a), z = Math.sin(a) * 0.8, reach = 40 * long * random.range(0.8, 1.1), rise = 36 * long * random.range(0.75, 1.15);
        // Only fronds at the front make this draw, so changing their number also changes the later
        // ones in shape.
        const tone = z < 0 ? darker(color, 0.25) : mix(color, to, random.range(0, 0.3));
        // Each frond is highest at three quarters of its reach and then bends down to 0.7 of its
        // rise. Fine sets how many steps the tube gets.
        body.tube([[0, trunk, 0, 2], [x * reach * 0.35, trunk + rise * 0.72, z * reach * 0.35, 5.5 * long], [x * reach * 0.75, trunk + rise, z * reach * 0.75, 6 * long], [x * reach * 1.1, trunk + rise * 0.7, z * reach * 1.1, 1]], { color: darker(tone, 0.15), to: lighter(tone, 0.12), flat: 2.6, axis: [x * 0.7, 1, z * 0.7], k: 1, steps: fine });
    }
    return body;
}

/** A shoot with large leaves. */
export function sprout({ color = "#8fcf4e", stem = "#6a9a48", tall = 1, leaves = 7, lean = 12, seed = 1, flower = null } = {}) {
    // The stem bends more the higher it goes: with a lean of 12 it is 3 aside at half height and
    // 12 at the top. Leaves and flower ask the same function and so stay on the stem.
    const random = chance(seed), up = 70 * tall, at = t => [lean * t * t, up * t, 0];
    const body = new Body().tube([0, 0.35, 0.7, 1].map(t => [...at(t), 2.6 - 1.3 * t]), { color: stem });
    for (let i = 0; i < leaves; i++) {
        // Leaves go from a fifth of the height to the tip, in turn left and right, shorter towards
        // the top. The last one stands nearly upright on the tip. There must be at least two, as
        // one would divide zero by zero.
        const t = 0.2 + 0.8 * i / (leaves - 1), side = i === leaves - 1 ? 0.15 : i % 2 ? 1 : -1, [x, y] = at(t), long = (17 - 5 * t) * random.range(0.9, 1.1);
        // The angle is mirrored for the left side by taking it from PI, so leaves of both sides
        // point upwards.
        body.ball([x + side * long * 0.85, y + long * 0.5, i % 2 ? 3 : -1], [long, long * 0.44, 2.6], { color: lighter(color, 0.1), to: darker(color, 0.12), angle: side > 0 ? 0.6 : side < 0 ? Math.PI - 0.6 : 1.3, k: 0.6 });
    }
    if (flower)
        flowerHead(body, [at(1)[0], up + 8, 4], 8, flower);
    return body;
}
/**
 * Adds a blossom to the body it is given and returns that body. Petals reach from 0.18 to 1.42 of
 * r, and the heart, 0.42 wide and a little in front, covers their inner ends. Each petal is turned
 * by its own angle, so it points outwards.
 */
function flowerHead(body, [x, y, z], r, color, heart = "#ffd24a", petals = 6) {
    for (let i = 0; i < petals; i++) {
        const a = i / petals * Math.PI * 2;
        body.ball([x + Math.cos(a) * r * 0.8, y + Math.sin(a) * r * 0.8, z], [r * 0.62, r * 0.42, r * 0.22], { color: lighter(color, 0.2), to: color, angle: a, k: 0.6 });
    }
    return body.ball([x, y, z + r * 0.2], [r * 0.42, r * 0.42, r * 0.34], { color: heart });
}
/**
 * Tall changes the stem and the height of the leaf and blossom; size changes the blossom alone.
 */
export function flower({ color = "#ff7fae", tall = 1, size = 1, heart = "#ffd24a", petals = 6 } = {}) {
    const body = new Body().tube([[0, 0, 0, 1.2], [2, 12 * tall, 0, 1.1], [0, 24 * tall, 0, 1]], { color: "#5a9a4a" });
    body.ball([6, 9 * tall, 0], [7, 2.6, 1.6], { color: "#6fb352", angle: 0.5 });
    return flowerHead(body, [0, 26 * tall, 2], 10 * size, color, heart, petals);
}

/** A mushroom with a hat; several: see together() in core.js. */
export function mushroom({ color = "#f0503e", stem = "#fff1de", dots = "#fff6ea", tall = 1, wide = 1, glow = 0 } = {}) {
    const up = 24 * tall, body = new Body();
    // The cut takes off the underside of the hat and gives it the colour of the gills: with a
    // height of 24 the hat spans 13 to 45, and all that lies below 26 in the middle is removed.
    body.ball([0, up + 5, 0], [23 * wide, 16, 23 * wide], { color: lighter(color, 0.08), to: darker(color, 0.12), glow, wet: 0.35 }).cut([0, up - 9, 0], [20 * wide, 11, 20 * wide], { color: mix(stem, "#c08878", 0.35), k: 1 });
    // Each dot has an angle around the hat, a height and a radius; angle 0 faces the viewer. They
    // are fixed, so all mushrooms carry the same pattern.
    if (dots)
        for (const [a, h, r] of [[0, 12, 4.6], [-0.75, 9, 3.8], [0.8, 7.5, 4], [-0.1, 19, 3.4], [0.42, 16, 2.6], [-1.15, 4, 3], [1.25, 2.5, 3], [-0.4, 3.6, 3.2], [0.36, 3, 2.7]])
            body.paint([Math.sin(a) * 21 * wide, up + h, Math.cos(a) * 20 * wide], [r, r, r * 2.4], { color: dots, k: 0.8 });
    // The stem comes after the cut, which would otherwise have taken its upper end. It reaches 1
    // into the hat, so the two are joined.
    return body.tube([[0, 0, 0, 8.5], [0, up * 0.5, 0, 6.5], [0, up + 3, 0, 7]], { color: darker(stem, 0.06), to: stem, k: 1 });
}
/** A tower fungus: a blunt column. */
export function tower({ color = "#c9a890", tall = 1, lean = 4 } = {}) {
    const up = 130 * tall, body = new Body().tube([[0, 0, 0, 15], [0, up * 0.3, 0, 12], [lean * 0.6, up * 0.75, 0, 11], [lean, up, 0, 8.5]], { color, to: lighter(color, 0.18) });
    // Seven rings; at 22 they are wider than the column, so they go all around it even where it
    // bends.
    for (let i = 1; i < 8; i++)
        body.paint([lean * i / 8, up * i / 8, 0], [22, 1.6, 22], { color: darker(color, 0.28), k: 2.4, share: 0.5 });
    return body;
}

/** A boulder; paint it with bump: 7, bumpSize: 18. */
export function rock({ color = "#9a94ae", wide = 1, tall = 1, moss = null, seed = 1 } = {}) {
    // The seed decides only the tilt of this large block; the second one is the same for every
    // seed.
    const random = chance(seed), body = new Body().block([0, 13 * tall, 0], [24 * wide, 15 * tall, 16], { color: lighter(color, 0.1), to: darker(color, 0.2), round: 8, angle: random.range(-0.2, 0.2), yaw: 0.5 });
    body.block([-16 * wide, 8 * tall, 6], [14 * wide, 10 * tall, 12], { color, to: darker(color, 0.25), round: 6, angle: 0.3, yaw: -0.4, k: 3 });
    // Centred 2 above the top of the large block, for a height of 1, so that it colours the top
    // and a narrow strip down the sides.
    if (moss)
        body.paint([4, 30 * tall, 0], [26 * wide, 9, 30], { color: moss, k: 6 });
    return body;
}
rock.view = { bump: 3, bumpSize: 16, pitch: 0.15 };

/** A branching coral. */
export function coral({ color = "#ff7fb0", to = lighter(color, 0.35), size = 1, seed = 1, spread = 0.52, levels = 7, thick = 8.5 } = {}) {
    const random = chance(seed), body = new Body();
    // Draws one branch and then calls itself for two more from its end, each shorter and thinner.
    // Seven levels give 127 tubes, and one more level would double that.
    const grow = (x, y, z, angle, long, r, level) => {
        const ex = x + Math.sin(angle) * long, ey = y + Math.cos(angle) * long, ez = z + random.range(-0.3, 0.3) * long, t = level / levels;
        // A branch ends in the colour with which the next level begins, so no seam shows; the last
        // level ends exactly at the second colour, since 6/7 + 1/7 is 1.
        body.tube([[x, y, z, r], [ex, ey, ez, r * 0.8]], { color: mix(color, to, t), to: mix(color, to, t + 1 / levels), k: r * 0.5, steps: 1 });
        // Tested after the tube is drawn, so even one level gives a stump.
        if (level + 1 >= levels)
            return;
        // Times 0.92 draws the branches back towards upright. The left branch is grown to its very
        // tips before the right one starts, which fixes the order of the draws.
        const turn = random.range(0.75, 1.2) * spread;
        grow(ex, ey, ez, angle * 0.92 - turn, long * random.range(0.7, 0.86), r * 0.76, level + 1);
        grow(ex, ey, ez, angle * 0.92 + turn * random.range(0.7, 1.1), long * random.range(0.7, 0.86), r * 0.76, level + 1);
    };
    grow(0, 0, 0, random.range(-0.08, 0.08), 40 * size, thick * size, 0);
    return body;
}

/** Tube sponges. */
export function tubes({ color = "#f2b03e", to = lighter(color, 0.25), count = 5, tall = 1, seed = 1, dark = "#5a2a3e" } = {}) {
    const random = chance(seed), body = new Body(), holes = [];
    for (let i = 0; i < count; i++) {
        // The tubes stand in a row centred on zero, for five from -33 to 33, and in turn in front
        // and behind. The last two values are the middle of the slanted upper end.
        const x = (i - (count - 1) / 2) * 16.5, up = random.range(42, 88) * tall, lean = (x / count) * 0.012 + random.range(-0.07, 0.07), z = i % 2 ? 9 : -7, r = random.range(8.5, 11), tx = x + up * Math.sin(lean), ty = up * Math.cos(lean);
        body.tube([[x, 0, z, r * 0.86], [tx, ty, z, r]], { color: darker(color, 0.14), to, k: 2, steps: 1 });
        holes.push([[tx + Math.sin(lean) * r * 0.75, ty + r * 0.7, z], [r * 0.72, r * 0.95, r * 0.72], lean]);
    }
    // The holes are cut only when all tubes stand, because a tube added later could fill the hole
    // of its neighbour. The angle is negative since a lean to the right is a clockwise turn, while
    // angles here count the other way.
    for (const [at, size, lean] of holes)
        body.cut(at, size, { color: dark, k: 1.6, angle: -lean });
    return body;
}
tubes.view = { pitch: 0.34 };

/** A brain coral: paint it with bump. */
export function brain({ color = "#4fc8a0", wide = 1 } = {}) {
    // The cut reaches up to -2 and takes away the lower half of the ball, which leaves a dome with
    // a flat base.
    return new Body().ball([0, 2, 0], [44 * wide, 36, 36], { color: lighter(color, 0.2), to: darker(color, 0.2) }).cut([0, -40, 0], [90, 38, 90], { color });
}
brain.view = { bump: 3.4, bumpSize: 7.5, pitch: 0.15 };

/** An anemone: a vase with waving arms. */
export function anemone({ color = "#ff8ac0", base = darker(color, 0.15), tip = lighter(color, 0.6), arms = 46, long = 1 } = {}) {
    const body = new Body().tube([[0, 4, 0, 20], [0, 18, 0, 22], [0, 32, 0, 20]], { color: darker(base, 0.15), to: base });
    for (let i = 0; i < arms; i++) {
        // The golden angle and the square root spread the arms evenly over the mouth. The farther
        // out, the more they lean: from about 0.13 radians in the middle to 1.27 at the edge.
        // Lengths vary in a cycle of five, without chance, so no seed is needed.
        const t = Math.sqrt((i + 0.5) / arms), a = i * 2.39996, out = t * 1.28, x = Math.cos(a), z = Math.sin(a), l = 50 * long * (0.85 + (i * 7 % 5) * 0.06);
        // The tip of the arm, used twice: as the end of the tube and as the middle of the ball on
        // it.
        const e = [x * (16 * t + Math.sin(out) * l), 34 + Math.cos(out) * l * 0.95, z * (16 * t + Math.sin(out) * l)];
        body.tube([[x * 16 * t, 32, z * 16 * t, 3.4], [(x * 16 * t + e[0]) / 2 * 1.04, 36 + (e[1] - 32) * 0.6, (z * 16 * t + e[2]) / 2, 2.7], [...e, 2]], { color, to: lighter(color, 0.35), k: 1, steps: 2 });
        body.ball(e, 3.7, { color: tip, k: 1 });
    }
    return body;
}
anemone.view = { pitch: 0.14 };

/** A ribbon of kelp with leaves and floats. */
export function kelp({ color = "#5a9a58", to = lighter(color, 0.25), tall = 1, seed = 1, leaves = 16, wide = 1 } = {}) {
    // The wave has its value at the foot taken off, so the kelp starts at zero whatever the phase.
    // The phase is the only draw: a seed moves the wave and nothing else.
    const random = chance(seed), up = 230 * tall, phase = random.range(0, 6), at = t => [Math.sin(t * 4.4 + phase) * 8 - Math.sin(phase) * 8, up * t, 0];
    const body = new Body().tube([0, 0.2, 0.4, 0.6, 0.8, 1].map(t => [...at(t), 2.8 - 1.6 * t]), { color: darker(color, 0.2), to });
    // Starts at 1 and includes the last, so no leaf sits on the ground and one grows from the very
    // tip. Leaves shrink from about 22 to 14.
    for (let i = 1; i <= leaves; i++) {
        const t = i / leaves, [x, y] = at(t), side = i % 2 ? 1 : -1, long = (23 - 9 * t) * wide;
        body.tube([[x, y, 0, 1.6], [x + side * long * 0.55, y + long * 0.45, 2, 4.4], [x + side * long * 0.95, y + long * 1.15, 0, 1]], { color, to, flat: 1.8, steps: 3, k: 0.6 });
    }
    return body;
}

/** Sea grass, reeds or a tuft of tall grass. */
export function blades({ color = "#58b890", to = lighter(color, 0.3), count = 13, tall = 1, wide = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < count; i++) {
        // Blades lean outwards by half their distance from the middle, plus some chance, so the
        // tuft opens like a fan.
        const x = (i - (count - 1) / 2) * 3.4 * wide, up = random.range(34, 66) * tall, lean = x * 0.5 + random.range(-9, 9);
        body.tube([[x, 0, random.range(-5, 5), 2.3], [x + lean * 0.4, up * 0.6, 0, 1.9], [x + lean, up, 0, 0.4]], { color: i % 3 ? color : darker(color, 0.15), to, steps: 3 });
    }
    return body;
}

export function starfish({ color = "#ffa24e" } = {}) {
    const body = new Body();
    for (let i = 0; i < 5; i++) {
        // The first arm points straight up and the others follow every 72 degrees. With the middle
        // at 15, the two lower arms end about at the ground.
        const a = Math.PI / 2 + i * Math.PI * 0.4;
        body.tube([[0, 15, 0, 7], [Math.cos(a) * 16, 15 + Math.sin(a) * 16, 0, 2.8]], { color, to: lighter(color, 0.25), k: 5, steps: 1 });
        // The depth falls along the arm as its thickness does, which keeps the dots half sunk in
        // the skin: 5.4 at the first, 3.1 at the last.
        for (const t of [0.3, 0.6, 0.9])
            body.ball([Math.cos(a) * 16 * t, 15 + Math.sin(a) * 16 * t, 6.5 - 3.8 * t], 0.9, { color: lighter(color, 0.6) });
    }
    return body;
}
/** A coiled shell (ammonite, snail, nautilus); its mouth is below and opens to the right. */
export function coil({ color = "#e8a878", to = "#b86a78", turns = 2.4, size = 1 } = {}) {
    const points = [];
    // Starts at the mouth, straight below the middle, and winds inwards clockwise, while both the
    // distance from the middle and the thickness shrink. At size 1 the distance goes from 23 to 1
    // and the thickness from 10.7 to 1.1.
    for (let i = 0; i <= 46; i++) {
        const t = i / 46, a = -t * turns * Math.PI * 2 - Math.PI / 2, r = 22 * size * (1 - t) ** 1.25 + 1;
        points.push([Math.cos(a) * r, 31 * size + Math.sin(a) * r, 0, 9.6 * size * (1 - t) ** 1.1 + 1.1]);
    }
    const body = new Body().tube(points, { color, to, steps: 1 });
    // Only the first 26 of 47 points get a rib, about the outer 1.3 of 2.4 turns. The angle is
    // that from the middle of the shell, so a rib runs across the tube and not along it.
    for (let i = 0; i < 26; i++) {
        const [x, y, , r] = points[i];
        const a = Math.atan2(y - 31 * size, x);
        body.paint([x, y, r], [r * 1.1, 0.8, r * 2], { color: darker(to, 0.1), k: 0.8, angle: a, share: 0.65 });
    }
    return body;
}

/** A cliff with a green top, in steps. */
export function cliff({ color = "#a07a86", grass = "#5aa868", wide = 1, tall = 1, seed = 1 } = {}) {
    const random = chance(seed), body = new Body();
    for (let i = 0; i < 7; i++) {
        // The middle column is 150 high and each farther out 27 less, so 69 at the ends, give or
        // take 12. Columns are 30 apart and 46 wide, and so overlap.
        const x = (i - 3) * 30 * wide, up = (150 - Math.abs(i - 3) * 27 + random.range(-12, 12)) * tall, z = random.range(-8, 8);
        body.block([x, up / 2, z], [23 * wide, up / 2, 24], { color: lighter(color, 0.12), to: darker(color, 0.25), round: 9, yaw: random.range(-0.5, 0.5), k: 5 });
        // Wider than the column by 4 on each side, so the grass hangs over its edge.
        body.ball([x, up, z], [27 * wide, 9, 28], { color: lighter(grass, 0.1), to: darker(grass, 0.15), k: 3 });
    }
    return body;
}
cliff.view = { pitch: 0.12, bump: 3, bumpSize: 13 };

/** Smoke over a volcano. */
export function smoke({ color = "#d8c4e4", to = "#8a74a8" } = {}) {
    const body = new Body();
    // Darkest at the bottom: at a height of 8 a puff takes 0.87 of the second colour, from 60 on
    // none. Larger puffs also come farther forward.
    for (const [x, y, r] of [[0, 8, 9], [-3, 20, 14], [10, 30, 17], [-17, 34, 19], [26, 42, 16], [-40, 44, 15], [4, 48, 23], [-22, 56, 17], [44, 50, 11], [24, 60, 15], [2, 70, 15]])
        body.ball([x, y, r * 0.3], r, { color, to: mix(color, to, Math.max(0, 1 - y / 60)), k: 3.5 });
    return body;
}
smoke.view = { shade: 0.25, gloss: 0 };

/** A volcano with lava over its lip. */
export function volcano({ color = "#7a4a80", lava = "#ff6a4a", wide = 1 } = {}) {
    const body = new Body().cone([0, 0, 0], 150, 96 * wide, 30 * wide, { color: mix(color, lava, 0.2), to: color, round: 6 });
    // Eight ridges run from the foot to just under the lip, thick below and thin above, to break
    // the smooth cone.
    for (let i = 0; i < 8; i++) {
        const a = i / 8 * Math.PI * 2 + 0.3;
        body.tube([[Math.cos(a) * 94 * wide, 3, Math.sin(a) * 94 * wide, 16], [Math.cos(a) * 34 * wide, 130, Math.sin(a) * 34 * wide, 6]], { color: darker(color, 0.06), to: mix(color, lava, 0.2), k: 16, steps: 1 });
    }
    // The crater goes 10 deep into the top at 150, and its floor takes the bright colour of the
    // cut.
    body.cut([0, 158, 0], [25 * wide, 18, 25 * wide], { color: "#ffc24e", k: 4 });
    // The 0.44 is the slope of the cone at a width of 1, (96 - 30) / 150, so the streams stay on
    // its surface: one of 92 ends at 58 high and 70.5 forward, just where the cone is. A change of
    // the cone needs a new factor.
    for (const [x, long, r] of [[-20, 60, 8], [-6, 92, 9], [9, 50, 8], [22, 74, 7], [0, 20, 26]])
        body.stripe([[x * wide, 152, 30, r], [x * wide * 1.5, 150 - long, 30 + long * 0.44, r * 0.8]], { color: lava, k: 1.5, glow: 0.75 });
    return body;
}
volcano.view = { pitch: 0.13, bump: 2.5, bumpSize: 16 };

/** A cloud; wide: length, tall: height of its towers. */
export function cloud({ color = "#ffffff", to = color, wide = 1, tall = 1, seed = 1, puffs = 15 } = {}) {
    // Two towers on opposite sides: a main one near the middle and a second 0.5 to 0.8 away from
    // it, towards the other side, so the cloud is lopsided.
    const random = chance(seed), body = new Body(), half = 92 * wide, peak = random.range(-0.3, 0.3), second = peak + random.range(0.5, 0.8) * (peak > 0 ? -1 : 1);
    for (let i = 0; i < puffs; i++) {
        // The height at this place, from both towers together. The main one fades out at 0.53 from
        // its top and the second at 0.42; beyond both it is 0.
        const t = (i + 0.5) / puffs * 2 - 1, hill = (Math.max(0, 1 - Math.abs(t - peak) * 1.9) * 62 + Math.max(0, 1 - Math.abs(t - second) * 2.4) * 34) * tall;
        // Balls are piled 15 apart up to that height, five where it is 62. The first is laid even
        // where it is 0, so the base has no gaps. Height decides the number of draws, so another
        // tall gives another shape.
        for (let y = 0; y <= hill + 1; y += 15) {
            // Balls shrink to about 0.6 at both ends and somewhat towards the tops.
            const r = random.range(14, 25) * (1 - 0.4 * t * t) * (1 - 0.2 * y / (hill + 20));
            body.ball([t * half + random.range(-7, 7), y + random.range(0, 9), random.range(-12, 12)], [r * 1.12, r, r], { color, to: mix(color, to, Math.max(0, 1 - y / 34)), k: 9 });
        }
    }
    return body;
}
cloud.view = { shade: 0.25, gloss: 0, fine: 1 };

// Runs once on loading and has to stay below the views set above, which it keeps and extends.
// Plans without a view get one here, since spreading undefined adds nothing. A new plan that
// stands has to be entered in this list.
for (const plan of [conifer, roundTree, palm, puzzleTree, scaleTree, fern, sprout, flower, mushroom, tower, rock, coral, tubes, anemone, kelp, blades, volcano, cliff])
    plan.view = { ...plan.view, stands: true };
