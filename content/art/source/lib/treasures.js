// What lies in the shop: gems, a chest, a piggy bank, a crown, a shell, parcels, balloons, and who is dressed for it.
import { alpha, chance, darker, glow, gradient, lighter, load, mix, sheet, thing } from "./core.js";
import { Body } from "./sculpt.js";

/** One of the finished things of the set "rewards" in a dark edge, `size` units wide; zero is its middle. */
export async function reward(name, size) {
    // The edge grows with the picture but never gets thinner than 0.7: a size of 100 gives 2 px,
    // and below 35 the floor takes over.
    const own = sheet(size, size), dark = Math.max(0.7, size * 0.02);
    // The filter has to be set before the drawing, since a canvas applies it only to what is drawn
    // afterwards. The first shadow has no offset and makes the rim all round; the second takes
    // picture and rim together and falls below them.
    own.filter = `drop-shadow(0 0 ${dark}px #1d3f92) drop-shadow(0 ${dark}px ${dark}px rgba(20, 30, 90, 0.7))`;
    // A margin of 4% on each side (0.04 + 0.92 + 0.04 = 1) leaves the shadows room within the
    // sheet. The picture is fitted to a square, so one that is not square would be stretched.
    own.drawImage(await load(`/art/things/rewards/${name}.webp`), size * 0.04, size * 0.04, size * 0.92, size * 0.92);
    return thing(own.canvas, size / 2, size / 2);
}

/**
 * The four chest plans share these defaults, so that box, lid and dome match when no colours are
 * given. Whoever passes a colour to one part must pass it to the others too. The kangaroo's purse
 * takes its clasp from GOLD as well.
 */
const WOOD = "#a8582e", GOLD = "#ffc23e";

/** The chest's box with its bands and lock; the lid is chestLid, and what it holds lies between the two. */
export function chestBox({ wood = WOOD, gold = GOLD } = {}) {
    // Blocks are given by their middle and half their size: 66 up with a half height of 66 puts
    // the foot at zero and the top at 132.
    const body = new Body().block([0, 66, 0], [158, 66, 84], { color: lighter(wood, 0.1), to: darker(wood, 0.28), round: 12 });
    for (const y of [44, 90])
        body.stripe([[-160, y, 84, 1.6], [160, y, 84, 1.6]], { color: darker(wood, 0.5), k: 1.5 });
    for (const x of [-100, 100]) {
        // The bands are a little larger than the box (68 against 66 in height, 88 against 84 in
        // depth), so they stand out from the boards instead of sharing a surface with them. The
        // studs below sit at z 88, right on their front.
        body.block([x, 66, 0], [17, 68, 88], { color: lighter(gold, 0.15), to: darker(gold, 0.16), round: 5, wet: 0.5 });
        for (const y of [24, 108])
            body.ball([x, y, 88], [5, 5, 3], { color: "#fff2c8", wet: 1 });
    }
    body.both(side => body.block([158 * side, 14, 60], [12, 16, 30], { color: gold, to: darker(gold, 0.2), round: 5, wet: 0.5 }));
    // The rim reaches from 127 to 153 and so covers the box's upper edge at 132.
    body.block([0, 140, 0], [170, 13, 94], { color: gold, to: darker(gold, 0.22), round: 10, wet: 0.4 });
    body.block([0, 108, 92], [34, 36, 12], { color: lighter(gold, 0.2), to: darker(gold, 0.12), round: 9, wet: 0.7 });
    // Both halves of the keyhole lie at z 104, which is the front of the lock plate (92 + 12). If
    // the plate moves, they have to move with it.
    body.paint([0, 116, 104], [11, 11, 6], { color: "#3a1520", k: 0.6 }).patch([0, 100, 104], [5, 15, 6], { color: "#3a1520", round: 2 });
    return body;
}
/**
 * The open lid seen from its inner side: dark wood at z -20, framed by a golden arch at z 0. It is
 * a plan of its own so that the contents can be set between it and the box.
 */
export function chestLid({ wood = WOOD, gold = GOLD } = {}) {
    const body = new Body().block([0, 80, -20], [156, 90, 14], { color: darker(wood, 0.5), to: darker(wood, 0.7), round: 13 });
    // A narrower piece fills the space under the top of the arch: it reaches up to 186, where the
    // wider block ends at 170 and the arch runs at 190.
    body.block([0, 150, -20], [126, 36, 14], { color: darker(wood, 0.45), to: darker(wood, 0.6), round: 13, k: 30 });
    body.tube([[-158, 0, 0, 16], [-160, 90, 0, 17], [-128, 166, 0, 18], [-40, 190, 0, 18], [40, 190, 0, 18], [128, 166, 0, 18], [160, 90, 0, 17], [158, 0, 0, 16]], { color: lighter(gold, 0.2), steps: 8, wet: 0.55 });
    return body;
}
/** The closed lid; it stands behind the box's front. */
export function chestDome({ wood = WOOD, gold = GOLD } = {}) {
    // The large rounding turns a plain block into a dome. It reaches down to -40, below its own
    // zero, and that part is what the box's front hides.
    const body = new Body().block([0, 34, 0], [158, 74, 84], { color: lighter(wood, 0.16), to: darker(wood, 0.12), round: 62, wet: 0.35 });
    // The bands have the same places (100 to each side) and half width (17) as those of chestBox,
    // so they run on from box to lid. Change them in both.
    for (const x of [-100, 100])
        body.block([x, 34, 0], [17, 77, 88], { color: lighter(gold, 0.2), to: gold, round: 16, wet: 0.5 });
    return body.block([0, 6, 0], [164, 11, 92], { color: lighter(gold, 0.12), to: darker(gold, 0.1), round: 8, wet: 0.5 });
}

/** The same chest, closed: a barrel of boards over the box. */
export function chest({ wood = WOOD, gold = GOLD } = {}) {
    const body = new Body(), lies = { angle: Math.PI / 2 };
    // A cone grows from its foot along its axis. Turned by a quarter it lies along x, so it starts
    // at 158 and its length of 316 brings it to -158. Equal radii make it a barrel.
    body.cone([158, 140, 0], 316, 77, 77, { ...lies, color: lighter(wood, 0.16), to: darker(wood, 0.2), round: 8 });
    // The seams between the boards, as angles around the barrel's axis: 0 is the front and a
    // quarter turn the top. For 0.5 the height is 140 + 37 = 177 and z is 68, just on the surface
    // of radius 77.
    for (const a of [0.5, 0.95, 1.4])
        body.stripe([[-160, 140 + Math.sin(a) * 77, Math.cos(a) * 77, 1.8], [160, 140 + Math.sin(a) * 77, Math.cos(a) * 77, 1.8]], { color: darker(wood, 0.5), k: 1.5 });
    for (const [x, half] of [[-100, 17], [100, 17], [-145, 12], [145, 12]]) {
        // Starting at x + half with a length of twice that centres the band on x: for 100 and 17
        // it runs from 117 to 83. Its radius of 82 stands 5 above the boards, and the studs at 83
        // stand just above the band.
        body.cone([x + half, 140, 0], half * 2, 82, 82, { ...lies, color: lighter(gold, 0.2), to: darker(gold, 0.12), round: 5, wet: 0.55 });
        for (const a of [0.42, 1.1])
            body.ball([x, 140 + Math.sin(a) * 83, Math.cos(a) * 83], 5, { color: "#fff2c8", wet: 1 });
    }
    // Barrel and box are measured from the same floor, so no offset is needed. The barrel's lower
    // half sinks into the box and does not show.
    return body.add(chestBox({ wood, gold }));
}
// The view belongs to the plan itself and not to the body it returns, so it is the same whatever
// colours are asked for.
chest.view = { pitch: 0.26, yaw: 0.42 };

/** Two loops and two ends; zero is the lid on which it lies. */
export function bow({ ribbon = "#e8365c" } = {}) {
    const body = new Body(), silk = { color: lighter(ribbon, 0.12), to: darker(ribbon, 0.16), wet: 0.35, k: 2 };
    body.both(side => {
        // The loop leaves the middle, turns at 70 and comes back to nearly the same place. Its two
        // open ends lie inside the knot that is added last.
        body.tube([[side * 6, 8, 4, 9], [side * 30, 30, 12, 13], [side * 60, 36, 10, 14], [side * 70, 20, 8, 12], [side * 44, 8, 6, 11], [side * 8, 6, 4, 8]], { ...silk, flat: 0.55, axis: [0, 0.2, 1] });
        // The loose ends run towards the viewer and sink to -1, so that they touch the lid; their
        // flattening is turned upwards, which lays them down like a band.
        body.tube([[side * 4, 4, 12, 9], [side * 26, 3, 36, 11], [side * 40, -1, 62, 12]], { ...silk, flat: 2.6, axis: [0, 1, 0.1] });
    });
    return body.ball([0, 10, 10], [17, 15, 16], { color: lighter(ribbon, 0.24), to: ribbon, wet: 0.5 });
}

/** The gift as a window: a wide box that is open and full of light, with room for buttons on its front. */
export function openBox({ color = "#ffc43a", ribbon = "#ec3560", glow = "#fff4cc" } = {}) {
    const body = new Body(), edge = { color: lighter(color, 0.22), to: darker(color, 0.06), round: 9, wet: 0.35 }, silk = { color: lighter(ribbon, 0.1), to: darker(ribbon, 0.14), round: 2, wet: 0.35 };
    body.block([0, 170, 0], [282, 176, 56], { color: lighter(color, 0.04), to: darker(color, 0.2), round: 16, wet: 0.2 });
    // The ribbon is 2.5 deeper than the box on each side and thus lies visibly over it.
    body.block([0, 170, 0], [62, 175, 58.5], silk);
    // The light ends at 370 and the rim around it at 381, so it seems to come from inside the box.
    // Its sides reach 2 units under the side rims (290 against 288), which leaves no gap there.
    body.block([0, 352, 0], [290, 18, 50], { color: glow, glow: 1, round: 2 });
    for (const z of [-62, 62])
        body.block([0, 350, z], [310, 31, 11], edge);
    // The side rims end at 299 + 11 = 310, the half length of the front and back rims, so the
    // corners close.
    body.both(side => body.block([side * 299, 350, 0], [11, 31, 66], edge));
    return body.block([0, 350, 62], [67, 32, 13], silk).block([0, 350, -62], [67, 32, 13], silk);
}
openBox.view = { pitch: 0.3 };

/** Its lid, with the bow. */
export function lid({ color = "#ffc43a", ribbon = "#ec3560" } = {}) {
    const body = new Body().block([0, 34, 0], [150, 34, 70], { color: lighter(color, 0.22), to: darker(color, 0.08), round: 12, wet: 0.35 });
    // Slightly higher and deeper than the lid (35.5 against 34, 72 against 70), so that the ribbon
    // wraps it on top and in front.
    body.block([0, 34, 0], [32, 35.5, 72], { color: lighter(ribbon, 0.1), to: darker(ribbon, 0.14), round: 3, wet: 0.35 });
    // The bow is sized around its own zero before it is placed, so it still rests at 68, the lid's
    // upper side (34 + 34). The lid keeps a scale of its own: 150 to each side, where the rim of
    // openBox has 310.
    return body.add(bow({ ribbon }).sized(1.45), [0, 68, 0]);
}
lid.view = { pitch: 0.16 };

/** A box with a lid, tied with a ribbon. */
export function tied({ color = "#c88a52", ribbon = "#e8365c", high = 104 } = {}) {
    const body = new Body(), half = high / 2, silk = { color: lighter(ribbon, 0.12), to: darker(ribbon, 0.16), round: 1, wet: 0.35 };
    // Using `half` both as the middle and as the half height keeps the foot at zero for any
    // `high`.
    body.block([0, half, 0], [66, half, 66], { color: lighter(color, 0.06), to: darker(color, 0.24), round: 5, wet: 0.2 });
    body.block([0, half, 0], [15, half, 67.5], silk).block([0, half, 0], [67.5, half, 15], silk);
    // The lid and all on it are measured from `high`. With 104 the lid spans 95 to 129, its ribbon
    // ends at 130.6, and the bow at 130 rests in the ribbon without a gap.
    body.block([0, high + 8, 0], [74, 17, 74], { color: lighter(color, 0.2), to: darker(color, 0.04), round: 7, wet: 0.3 });
    body.block([0, high + 8, 0], [15.5, 18.6, 75.6], silk).block([0, high + 8, 0], [75.6, 18.6, 15.5], silk);
    return body.add(bow({ ribbon }), [0, high + 26, 0]);
}
tied.view = { pitch: 0.36, yaw: 0.5 };

/** Straw upon straw around three speckled eggs. */
export function warmNest({ color = "#b88450", egg = "#a8e8e4", seed = 5 } = {}) {
    // One seeded source serves the straws and then the speckles, so a seed gives the same nest
    // each time. The order of the draws counts: one more or one fewer among the straws changes all
    // that come after it.
    const random = chance(seed), body = new Body().cone([0, 2, 0], 50, 62, 84, { color: darker(color, 0.45), round: 12 });
    body.cut([0, 74, 0], [72, 56, 72], { color: "#3c2018", k: 1 }).paint([0, 62, 0], [74, 40, 74], { color: "#4a2a1e", k: 4 });
    for (let ring = 0; ring < 7; ring++)
        for (let i = 0; i < 15; i++) {
            // A straw covers 0.5 to 0.8 of a radian while they start 0.42 apart, so neighbours
            // overlap; the shift of 0.27 per ring keeps the starts from standing in a column.
            // Rings widen by 4, but the last is drawn in by 5: its radius is 83 after 84.
            const a = i / 15 * Math.PI * 2 + ring * 0.27, along = random.range(0.5, 0.8), r = 64 + ring * 4 - (ring > 5 ? 5 : 0), y = 6 + ring * 7.6;
            // Straws at the far side (a negative sine is a negative z) are left out in the four
            // lower rings, where the nest itself hides them. The length has been drawn by then, so
            // a skipped straw still uses up one random number.
            if (Math.sin(a + along / 2) < -0.5 && ring < 4)
                continue;
            const tone = mix(color, random() < 0.5 ? "#f0c884" : "#7a4a34", random.range(0, 0.5));
            // Three points follow the ring, thinning from 4.6 to 3. Only the last is pushed
            // outwards, which gives the frayed look; the height factor is zero in the middle, so a
            // straw tilts around that point.
            body.tube([0, 0.5, 1].map(at => [Math.cos(a + at * along) * (r + (at === 1 ? random.range(2, 9) : 0)), y + (at - 0.5) * random.range(-9, 9), Math.sin(a + at * along) * (r + (at === 1 ? 4 : 0)), 4.6 - at * 1.6]), { color: tone, to: lighter(tone, 0.1), k: 0.8, steps: 2 });
        }
    for (const [x, z, lean, tone] of [[-32, -8, 0.24, egg], [32, -10, -0.26, mix(egg, "#ffe0c0", 0.5)], [0, 24, 0.04, lighter(egg, 0.3)]]) {
        body.ball([x, 64, z], [27, 35, 27], { color: lighter(tone, 0.25), to: mix(tone, "#5a78b0", 0.25), angle: lean, wet: 0.6 });
        for (let i = 0; i < 9; i++) {
            // An angle around and an angle up give a place on the egg's surface, with the egg's
            // own radii 27, 35 and 27. Zero for both is the point nearest the viewer, z + 27; the
            // ranges keep the speckles on the side that is seen.
            const a = random.range(-1.1, 1.1), b = random.range(-0.2, 1.2);
            body.paint([x + Math.sin(a) * Math.cos(b) * 27, 64 + Math.sin(b) * 35, z + Math.cos(a) * Math.cos(b) * 27], random.range(2, 4.4), { color: "#8a6a5a", k: 0.8 });
        }
    }
    return body;
}
warmNest.view = { pitch: 0.36 };

/** The bank, looking to the left; there is a slot on its back. */
export function piggy({ color = "#ff8fab" } = {}) {
    const body = new Body(), deep = darker(color, 0.14);
    // The legs begin at 44, well inside the belly, whose lowest point is 78 - 54 = 24, so they
    // join it without a seam.
    for (const [x, z] of [[-34, 26], [36, 26], [-38, -22], [32, -22]])
        body.tube([[x, 44, z, 15], [x - 1, 8, z, 12], [x - 1, 4, z, 12]], { color: deep, to: darker(color, 0.3), k: 8, steps: 1 });
    body.ball([4, 78, 0], [78, 54, 52], { color: lighter(color, 0.12), to: deep, k: 8, wet: 0.45 });
    body.ball([-52, 88, 0], [40, 38, 38], { color: lighter(color, 0.1), to: color, k: 16, wet: 0.45 });
    body.tube([[-78, 78, 8, 21], [-98, 76, 10, 19]], { color: lighter(color, 0.08), to: "#ff6f94", k: 5, steps: 1, wet: 0.4 });
    // The snout ends near -98 - 19 = -117, and the nostrils are painted just there, to both sides
    // of its middle at z 10.
    for (const z of [2, 17])
        body.paint([-115, 78, z], [6, 5.5, 3.6], { color: "#a82650", k: 0.8 });
    for (const z of [30, -24])
        body.tube([[-42, 116, z, 11], [-50, 142, z + 5, 3]], { color: deep, to: color, flat: 1.7, axis: [0.8, 0, 0.5], k: 5, steps: 1 });
    body.eye([-66, 96, 34], 6.4);
    body.tube([[80, 88, 0, 5], [94, 98, 4, 4.6], [98, 112, 0, 4.2], [88, 114, -4, 3.8], [86, 102, 0, 3]], { color: deep, k: 3, steps: 5 });
    // The slot is colour only, laid on the top of the back (78 + 54 = 132); nothing is cut out.
    return body.paint([12, 134, 4], [22, 8, 6], { color: "#8a1f48", k: 1 }).paint([-58, 74, 40], [11, 8, 12], { color: "#ff5f8e", k: 8, share: 0.5 });
}
piggy.view = { pitch: 0.16, yaw: -0.16 };

/**
 * The band is hollowed first, and the teeth, gems and foot ring are added afterwards, so that the
 * hollow does not bite into them.
 */
export function crown({ gold = "#ffb63a" } = {}) {
    const body = new Body(), up = 54, teeth = 8;
    // The hollow is centred above the wall and reaches down to 54 + 24 - 60 = 18, which leaves a
    // floor in the band.
    body.cone([0, 0, 0], up, 66, 73, { color: lighter(gold, 0.06), to: darker(gold, 0.2), round: 5, wet: 0.6 }).cut([0, up + 24, 0], [66, 60, 66], { color: darker(gold, 0.42), k: 3 });
    for (let i = 0; i < teeth; i++) { // broad at the foot, so that they meet
        // The added quarter turn puts tooth 0 exactly in front. Height falls off from there: 114
        // in front, 110 for its neighbours, and 100 at the sides and behind.
        const a = i / teeth * Math.PI * 2 + Math.PI / 2, x = Math.cos(a), z = Math.sin(a), high = 100 + 14 * Math.max(0, z);
        body.tube([[x * 69, up + 2, z * 69, 27], [x * 80, high, z * 80, 4]], { color: darker(gold, 0.1), to: lighter(gold, 0.25), flat: 3.6, axis: [x, 0.1, z], k: 5, steps: 1, wet: 0.6 });
        body.ball([x * 82, high + 8, z * 82], 10.5, { color: lighter(gold, 0.2), to: gold, wet: 0.9 });
    }
    // Here the angle counts from the front, not from the side as for the teeth: 0 gives x 0 and z
    // 73. The same angle goes in as yaw, so that the flat side of a gem faces outwards. None lies
    // behind, where it would not be seen.
    for (const [a, colour, r] of [[-1.16, "#2f8cf4", 9], [-0.6, "#f0305a", 10], [0, "#2f8cf4", 14], [0.6, "#f0305a", 10], [1.16, "#2f8cf4", 9]])
        body.ball([Math.sin(a) * 73, 31, Math.cos(a) * 73], [r, r, r * 0.8], { color: lighter(colour, 0.2), to: colour, wet: 1, yaw: a });
    return body.cone([0, -3, 0], 14, 71, 72, { color: lighter(gold, 0.24), to: gold, round: 6, wet: 0.8 });
}
crown.view = { pitch: 0.22 };

/** The wheel of feathers, seen from the front; zero is its middle below. */
export function peacockTail({ green = "#34cf78", eye = "#ffd83e", blue = "#2a8cf0" } = {}) {
    const body = new Body(), count = 13;
    body.ball([0, 70, -14], [92, 92, 7], { color: "#c8ee4a", to: "#7ad85a" });
    // Outer and inner row; the inner one is shorter, lies further forward and has one feather
    // fewer.
    for (const [row, long, r, z] of [[0, 222, 31, -10], [1, 158, 25, -4]])
        for (let i = 0; i < count - row; i++) {
            // Zero points straight up, and the fan opens 111.6 degrees to each side in steps of
            // 18.6. Half a step is added for the inner row, so its feathers stand in the gaps of
            // the outer: feather 6 outside is upright, while 5 and 6 inside lie 9.3 degrees to its
            // left and right.
            const a = (i + row / 2) / (count - 1) * Math.PI * 1.24 - Math.PI * 0.62, x = Math.sin(a), y = Math.cos(a);
            body.tube([[x * 34, 60 + y * 34, z, 12], [x * long, 60 + y * long, z, r]], { color: darker(green, 0.1), to: lighter(green, 0.1), flat: 3.2, axis: [0, 0, 1], k: 1, steps: 1 });
            body.paint([x * (long + 1), 60 + y * (long + 1), z + 8], [r * 0.64, r * 0.64, 14], { color: eye, k: 1 });
            // The blue has to come after the yellow to lie on it. It sits 5 further in, so the
            // yellow border is broader towards the feather's tip.
            body.paint([x * (long - 4), 60 + y * (long - 4), z + 8], [r * 0.4, r * 0.4, 14], { color: blue, k: 1 });
        }
    return body;
}

/** Its owner, looking to the left. */
export function peacock({ color = "#2f7ff0", wing = "#4a5a8c", beak = "#3a3048", leg = "#f6a83a" } = {}) {
    const body = new Body();
    for (const [x, z] of [[12, 14], [44, -10]]) {
        body.tube([[x, 84, z, 7], [x, 8, z, 6]], { color: leg, k: 2, steps: 1 });
        // Two toes point forwards, to the left, and one back. The second is moved 16 towards the
        // viewer, or it would merge with the first.
        for (const toe of [-34, -26, 10])
            body.tube([[x, 7, z, 6.5], [x + toe, 5, z + (toe === -26 ? 16 : 0), 5]], { color: leg, to: darker(leg, 0.1), k: 2, steps: 1 });
    }
    body.tube([[-8, 118, 0, 34], [40, 116, 0, 42], [96, 106, -4, 22], [138, 92, -8, 8]], { color, to: mix(color, wing, 0.5), k: 10 });
    body.tube([[-6, 130, 4, 40], [-22, 190, 6, 26], [-20, 250, 8, 21], [-22, 286, 8, 22]], { color: lighter(color, 0.1), to: color, k: 14 });
    body.ball([-26, 292, 8], [29, 26, 25], { color: lighter(color, 0.12), to: color, k: 8 });
    body.tube([[-46, 292, 10, 13], [-84, 296, 12, 1.6]], { color: lighter(beak, 0.1), to: beak, k: 2, steps: 1, wet: 0.4 });
    body.ball([66, 124, 34], [56, 32, 12], { color: lighter(wing, 0.12), to: darker(wing, 0.1), angle: 0.42, k: 3 });
    for (const i of [0, 1, 2])
        body.stripe([[40 + i * 20, 140 - i * 10, 48, 1.6], [88 + i * 16, 108 - i * 10, 46, 1.4]], { color: darker(wing, 0.35), k: 1.5 });
    // The pale patch comes before the eye, which is set almost on its middle.
    body.paint([-30, 290, 34], [13, 11, 8], { color: "#f4f8ff", k: 2 });
    return body.eye([-32, 292, 32], 6.6);
}

/** Just hatched; the crown is still to come. */
export function chick({ color = "#ffcf3a", shell = "#f4f0ff", beak = "#ff8a3a" } = {}) {
    const body = new Body();
    body.ball([0, 84, 0], [106, 88, 96], { color: shell, to: mix(shell, "#a894e0", 0.5), wet: 0.4 });
    for (let i = 0; i < 13; i++) { // the broken edge
        // With 13 points, high and low ones alternate (143 and 134), except where the circle
        // closes: points 0 and 12 are both low.
        const a = i / 13 * Math.PI * 2 + 0.12, x = Math.cos(a), z = Math.sin(a);
        body.tube([[x * 100, 92, z * 91, 25], [x * 98, 134 + 9 * (i % 2), z * 89, 2]], { color: mix(shell, "#a894e0", 0.08), to: shell, flat: 5, axis: [x, 0, z], k: 3, steps: 1, wet: 0.3 });
    }
    // The hollow has to be cut before the chick is added, since the chick sits in the very space
    // that is cleared here. The shell's points come earlier, so that their inner sides are trimmed
    // too.
    body.cut([0, 176, 0], [97, 96, 87], { color: mix(shell, "#a894e0", 0.35), k: 2 });
    body.both(side => body.tube([[62 * side, 146, 20, 24], [112 * side, 168, 22, 16], [126 * side, 174, 22, 11]], { color: darker(color, 0.04), to: lighter(color, 0.1), flat: 1.5, k: 6 }));
    body.ball([0, 158, 0], [82, 86, 74], { color: lighter(color, 0.18), to: darker(color, 0.06), k: 8 });
    for (const x of [-7, 2, 10])
        body.tube([[x, 238, 0, 6], [x * 2.4, 258, 2, 2.4]], { color, k: 4, steps: 1 });
    body.both(side => body.eye([33 * side, 182, 62], 9)).both(side => body.paint([52 * side, 160, 56], [14, 9, 20], { color: "#ff9a5a", k: 7, share: 0.55 }));
    return body.tube([[0, 166, 70, 14], [0, 162, 94, 2.4]], { color: lighter(beak, 0.1), to: beak, flat: 1.25, axis: [0, 1, 0], k: 2, steps: 1, wet: 0.4 });
}
chick.view = { pitch: 0.06 };

/** On its way to the till, looking to the right, with a purse in its pouch. */
export function kangaroo({ color = "#f0a868", belly = "#ffe0b8", purse = "#f0306a", stands = false } = {}) {
    // In the jump the body is raised by 26, and parts that belong to it add `foot` to their
    // height. Shins and feet have heights of their own for both poses, because they must reach the
    // ground or hang towards it.
    const body = new Body(), foot = stands ? 0 : 26;
    // The middle of the tail takes only 0.6 of the lift, 16 instead of 26, so it sags in the jump.
    body.tube([[-22, 66 + foot, 0, 20], [-62, 44 + foot, 0, 13], [-96, 34 + foot * 0.6, 0, 9], [-116, 52 + foot, 0, 6]], { color, to: darker(color, 0.12), k: 8 });
    body.both(side => {
        body.ball([-2, 56 + foot, 20 * side], [30, 27, 13], { color: lighter(color, 0.04), to: darker(color, 0.1), angle: 0.5, k: 7 });
        body.tube([[-12, 44 + foot, 24 * side, 11], stands ? [-22, 12, 26 * side, 8] : [-26, 30, 26 * side, 8]], { color, k: 4, steps: 1 });
        // The foot begins where the shin above ends, in both poses. Change the two together, or
        // the ankle comes apart.
        body.tube([stands ? [-24, 9, 26 * side, 8] : [-26, 28, 26 * side, 8], stands ? [28, 7, 28 * side, 7] : [14, 4, 28 * side, 7]], { color: darker(color, 0.1), to: darker(color, 0.2), k: 3, steps: 1 });
    });
    body.tube([[-8, 74 + foot, 0, 41], [13, 102 + foot, 0, 34], [34, 130 + foot, 0, 19], [44, 146 + foot, 0, 14]], { color: lighter(color, 0.06), to: color, k: 10 });
    body.both(side => body.tube([[34, 112 + foot, 14 * side, 8], [52, 96 + foot, 18 * side, 6], [60, 104 + foot, 18 * side, 5]], { color, k: 4 }));
    body.tube([[44, 154 + foot, 0, 20], [70, 146 + foot, 0, 11], [76, 145 + foot, 0, 8]], { color: lighter(color, 0.08), k: 5, steps: 2 });
    body.ball([81, 147 + foot, 0], [5, 4.6, 6], { color: "#3a2430", wet: 0.8 });
    body.both(side => body.tube([[36, 166 + foot, 9 * side, 9], [26, 188 + foot, 16 * side, 7]], { color, to: darker(color, 0.15), flat: 1.8, axis: [0.5, 0, 1], k: 4, steps: 1 }));
    body.eye([52, 159 + foot, 16], 4.6);
    body.ball([27, 80 + foot, 22], [23, 23, 18], { color: belly, to: darker(belly, 0.12), k: 6, angle: -0.3 });
    // The pouch ends at 103 and the purse spans 87 to 115, so its lower part is hidden and the
    // clasp at its top stays in sight.
    body.ball([29, 101 + foot, 33], [19, 14, 11], { color: lighter(purse, 0.15), to: purse, wet: 0.5 });
    body.tube([[11, 109 + foot, 35, 3], [29, 114 + foot, 39, 3.2], [47, 108 + foot, 35, 3]], { color: GOLD, wet: 0.8 });
    return body.ball([26, 119 + foot, 38], 3.6, { color: GOLD, wet: 0.9 }).ball([32, 119 + foot, 38], 3.6, { color: GOLD, wet: 0.9 });
}

/** An open shell: its inner side is a bowl, its other half stands behind. */
export function shellBack({ color = "#d8c8f0", rim = "#8a5848" } = {}) {
    const body = new Body(), count = 11;
    for (let i = 0; i < count; i++) {
        // The ribs fan out 1.175 radians to each side of upright. The square shortens them towards
        // the edges, from 232 in the middle to about 207, which rounds the outline.
        const a = (i / (count - 1) - 0.5) * 2.35, x = Math.sin(a), y = Math.cos(a), long = 232 - 18 * Math.abs(a) ** 2;
        body.tube([[x * 20, 40 + y * 20, -30, 24], [x * long, 40 + y * long, 6, 38]], { color: mix(rim, color, 0.4), to: rim, flat: 1.7, axis: [0, 0, 1], k: 4, steps: 1 });
        // The inner colour stops short of the rib's end: in the middle it reaches about 265, while
        // the rib goes on to 310. What is left of the darker colour forms the rim.
        body.paint([x * long * 0.46, 40 + y * long * 0.5, 12], [long * 0.2, long * 0.47, 60], { color: i % 2 ? color : lighter(color, 0.28), angle: -a, k: 10 });
    }
    return body;
}
/**
 * The ball is the outer side and the cut makes the bowl, with a lip of about 10 at the sides. The
 * ribs are added after the cut and stay whole; their angles keep z positive, so they cover just
 * the front.
 */
export function shellFront({ color = "#e8d8f8", rim = "#9a6450" } = {}) {
    const body = new Body().ball([0, 40, 0], [186, 66, 112], { color: lighter(rim, 0.08), to: darker(rim, 0.25) }).cut([0, 98, 0], [176, 70, 104], { color, k: 4 });
    for (let i = 0; i < 11; i++) {
        const a = (i / 10 - 0.5) * 2.5, x = Math.sin(a), z = Math.cos(a);
        body.tube([[x * 60, -14, z * 40, 17], [x * 150, 10, z * 94, 20], [x * 184, 52, z * 112, 19]], { color: darker(rim, 0.18), to: lighter(rim, 0.2), k: 9 });
    }
    return body;
}
shellFront.view = { pitch: 0.3 };

/** An open parcel. */
export function parcel({ color = "#c88a52" } = {}) {
    const body = new Body().block([0, 48, 0], [64, 48, 52], { color: lighter(color, 0.1), to: darker(color, 0.14), round: 4 });
    body.patch([0, 50, 52], [12, 60, 4], { color: darker(color, 0.3) }).patch([38, 26, 52], [14, 11, 4], { color: "#f4ecff", round: 2 });
    // The hollow reaches down to 74, so it is 22 deep below the upper edge at 96, and it leaves
    // walls of 8 and 7.
    body.cut([0, 108, 0], [56, 34, 45], { color: darker(color, 0.5), k: 1 });
    body.both(side => body.block([82 * side, 96, 0], [24, 3, 50], { color: lighter(color, 0.16), to: color, angle: 0.5 * side, round: 2 }));
    return body;
}
parcel.view = { pitch: 0.3, yaw: 0.34 };

/** A balloon with its knot; zero is the knot's end. */
export function balloon(colour, { size = 62 } = {}) {
    const s = sheet(size * 2.3, size * 2.9), dark = darker(colour, 0.42);
    // Zero moves to the knot's end, and from here up is negative. The balloon is 1 `size` wide to
    // each side and 2.6 high, so a margin of 0.15 remains all round. The last line must name the
    // same point as the anchor.
    s.translate(size * 1.15, size * 2.75);
    // A function, because the outline is needed twice, to fill and to clip, and a new path
    // replaces the old one in between.
    const outline = () => {
        s.beginPath();
        s.moveTo(0, -size * 0.2);
        s.bezierCurveTo(-size * 0.3, -size * 0.32, -size, -size * 0.95, -size, -size * 1.6);
        s.bezierCurveTo(-size, -size * 2.18, -size * 0.56, -size * 2.6, 0, -size * 2.6);
        s.bezierCurveTo(size * 0.56, -size * 2.6, size, -size * 2.18, size, -size * 1.6);
        s.bezierCurveTo(size, -size * 0.95, size * 0.3, -size * 0.32, 0, -size * 0.2);
        s.closePath();
    };
    s.fillStyle = dark;
    // The knot is drawn first and starts at -0.26, above the balloon's lower end at -0.2, so that
    // the balloon covers the joint.
    s.beginPath(); s.moveTo(0, -size * 0.26); s.lineTo(-size * 0.15, 0); s.quadraticCurveTo(0, -size * 0.07, size * 0.15, 0); s.closePath(); s.fill();
    outline();
    const ball = s.createRadialGradient(-size * 0.34, -size * 1.95, size * 0.08, 0, -size * 1.5, size * 1.35);
    for (const [at, tone] of [[0, lighter(colour, 0.5)], [0.3, lighter(colour, 0.12)], [0.66, colour], [0.88, mix(colour, dark, 0.55)], [1, mix(colour, dark, 0.85)]])
        ball.addColorStop(at, tone);
    s.fillStyle = ball; s.fill();
    // The clip keeps the stroke of light inside the balloon, as its arc is not centred on it. A
    // clip can be lifted only by restoring, hence the save before it.
    s.save(); outline(); s.clip();
    s.strokeStyle = alpha(lighter(colour, 0.7), 0.55); s.lineWidth = size * 0.07; s.lineCap = "round"; // light from behind
    s.beginPath(); s.arc(-size * 0.1, -size * 1.55, size * 0.93, 0.1, 1.05); s.stroke();
    s.restore();
    s.save(); s.translate(-size * 0.42, -size * 2.02); s.rotate(0.5);
    // An end angle of 7 is more than a full turn (6.28), so the ellipse closes.
    s.fillStyle = "rgba(255,255,255,0.92)"; s.beginPath(); s.ellipse(0, 0, size * 0.14, size * 0.25, 0, 0, 7); s.fill(); s.restore();
    return thing(s.canvas, size * 1.15, size * 2.75);
}

/** A small light with four points. */
export function twinkle(s, x, y, r, colour = "#ffffff") {
    glow(s, x, y, r * 1.1, colour, 0.5);
    s.fillStyle = colour;
    s.beginPath();
    // Eight corners, the even ones at r and the odd ones at a fifth of it: corner 0 is straight up
    // at y - r, corner 1 is close to the middle on the diagonal. The first lineTo of an empty path
    // acts as a moveTo. The fill colour stays set on the caller's context.
    for (let i = 0; i < 8; i++) {
        const a = i * Math.PI / 4, far = i % 2 ? r * 0.2 : r;
        s.lineTo(x + Math.sin(a) * far, y - Math.cos(a) * far);
    }
    s.fill();
}
