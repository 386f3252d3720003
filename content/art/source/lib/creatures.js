// Body plans. Each gives a Body that looks to the right, with its foot (or, afloat, its middle) at zero; many species come out
// of one plan through its parameters. `view` below says how each is best turned before the viewer.
import { darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";
/**
 * Passed on, so that whoever imports the plans can take Body from the same place.
 */
export { Body };

/** A mouth: a line on the skin through [x, y, side, width]. */
const smile = (body, points, color) => body.stripe(points.map(([x, y, z, width]) => [x, y, body.skin(x, y, z < 0 ? -1 : 1) ?? z, width]), { color, k: 0.5, share: 0.75 });
/** Spots along a line on both sides. */
function spots(body, points, color, share = 0.75) {
    // Each spot is x, y, z and r, painted at z and again at -z. It is longer than tall and deepest
    // across, 7.5 by 6 by 9.6 for r 6, which gives room when z only roughly matches the skin.
    for (const [x, y, z, r] of points)
        body.both(side => body.paint([x, y, z * side], [r * 1.25, r, r * 1.6], { color, k: r * 0.5, share }));
    return body;
}

/** A long-necked giant. neck: how high it carries its head. */
export function longneck({ color = "#35c58a", belly = lighter(color, 0.45), spot = darker(color, 0.28), neck = 1, tail = 1, walk = 0 } = {}) {
    // x runs forward, y up and z across, with the near side positive. Most plans here keep to
    // these axes and darken limbs on the negative side; the octopus and the crab face +z instead,
    // with their two sides along x.
    const body = new Body();
    const far = darker(color, 0.16);
    body.ball([-2, 96, 0], [66, 38, 35], { color, to: belly, k: 12 });
    // tail changes only the height of the last two points: at 0.5 they lie at 62 and 79 instead of
    // 124 and 158. The length along x stays the same.
    body.tube([[-48, 100, 0, 28], [-86, 88, 0, 17], [-122, 96, 0, 10.5], [-146, 124 * tail, 0, 6.5], [-150, 158 * tail, 0, 3]], { color, k: 16 });
    // Height of the neck's end: 224 for neck 1, 160 for 0.5. Skull, eyes, cheeks, nostrils and
    // mouth are measured from it, so a shorter neck brings the whole face down with it.
    const top = 96 + 128 * neck;
    body.tube([[40, 106, 0, 29], [70, 136, 0, 19], [82, 96 + 78 * neck, 0, 14], [88, top, 0, 13]], { color, k: 18 });
    body.ball([101, top + 5, 0], [24, 15.5, 15.5], { color, k: 9, angle: -0.12 });
    body.ball([114, top + 1, 0], [14, 11, 12.5], { color, to: belly, k: 8 });
    body.paint([10, 60, 0], [70, 22, 60], { color: belly, k: 14, share: 0.55 });
    for (const side of [-1, 1]) {
        // walk swings the legs in diagonal pairs. At 1 the near hind foot moves 16 forward and the
        // near front foot 16 back, while the far side does the reverse. The knee goes half as far
        // and the hip stays where it is.
        const tone = side < 0 ? far : color, step = side * walk * 8;
        body.tube([[-44, 78, 19 * side, 25], [-50 + step, 44, 22 * side, 17], [-48 + step * 2, 12, 23 * side, 14.5]], { color: tone, k: 9 });
        body.tube([[40, 78, 19 * side, 23], [42 - step, 44, 21 * side, 16], [42 - step * 2, 12, 22 * side, 14]], { color: tone, k: 9 });
        // These two x values repeat where the legs end, so both places must change together or the
        // toes are left behind. The 9 in z is added the same way on both sides, not mirrored.
        for (const x of [-48 + step * 2, 42 - step * 2])
            for (const toe of [-7, 1, 9])
                body.ball([x + toe + 3, 4.5, 23 * side + 9 - Math.abs(toe)], [4, 3.6, 4], { color: lighter(color, 0.62), k: 1.5 });
    }
    spots(body, [[-40, 122, 17, 6], [-20, 128, 16, 8], [4, 130, 14, 6.5], [24, 127, 17, 7.5], [-58, 110, 20, 5], [-4, 116, 28, 5], [48, 132, 18, 5.5], [64, 142, 14, 4.5], [72, 164, 12, 4], [-86, 98, 12, 4]], spot, 0.55);
    body.both(side => {
        body.eye([99, top + 10, 13.2 * side], 4.6, { side });
        body.paint([108, top - 1, 13 * side], [5, 3.4, 5], { color: "#ff9a9a", k: 3, share: 0.6 });
        body.paint([124, top + 6, 6 * side], 1.5, { color: darker(color, 0.5), k: 0.6 });
        smile(body, [[126, top - 3, 8 * side, 0.9], [118, top - 5.5, 12 * side, 0.9], [110, top - 3, 14 * side, 0.9]], darker(color, 0.5));
    });
    return body;
}

/** A dinosaur on two feet: head and jaw grow with `bite`, the arms with `arm`; crest is a colour or null. */
export function biped({ color = "#4aa8ee", belly = lighter(color, 0.5), spot = darker(color, 0.3), bite = 1, arm = 1, crest = null, teeth = false, stride = 0.4 } = {}) {
    // Skull, jaw, teeth and eyes scale with h, which follows bite only in part: 0.8 at bite 0, 1
    // at 1 and 1.2 at 2.
    const body = new Body(), h = 0.8 + 0.2 * bite;
    body.tube([[-14, 50, 0, 19], [6, 54, 0, 21], [19, 68, 0, 16], [25, 84, 0, 12.5]], { color, k: 8 });
    body.tube([[-16, 52, 0, 17], [-40, 48, 0, 11], [-64, 56, 0, 6.5], [-80, 74, 0, 2.6]], { color, k: 10 });
    body.ball([31, 95, 0], [18 * h, 14.5 * h, 13.5 * h], { color, k: 7 });
    // Besides growing with h, the snout is pushed 5 units forward for each 1 of bite, so a strong
    // bite also makes the head longer. The jaw follows by 4 and the mouth line below by up to 5.
    body.ball([45 + 5 * bite, 91, 0], [15 * h, 9.5 * h, 10.5 * h], { color, k: 7 });
    body.ball([42 + 4 * bite, 84.5, 0], [13 * h, 5.5 * h, 9 * h], { color, to: belly, k: 3 });
    body.paint([24, 46, 0], [17, 27, 30], { color: belly, k: 8, share: 0.75, angle: -0.35 });
    for (const side of [-1, 1]) {
        // The near foot goes forward and the far one back, by 4.8 units at the default stride of
        // 0.4. Knee, ankle, foot and claws all add step, while the hip keeps its place in the
        // body.
        const tone = side < 0 ? darker(color, 0.16) : color, step = side * stride * 12;
        body.tube([[-4, 46, 13 * side, 16], [8 + step, 26, 15 * side, 9.5], [-2 + step, 12, 15 * side, 6.5], [2 + step, 5, 15 * side, 5.5]], { color: tone, k: 6 });
        body.tube([[0 + step, 4.5, 15 * side, 5], [14 + step, 3.6, 16 * side, 3.8]], { color: tone, k: 2, steps: 1 });
        for (const toe of [-4, 0, 4])
            body.ball([17 + step - Math.abs(toe) * 0.4, 3, 16 * side + toe], [2.6, 2, 1.8], { color: "#f4ead8", k: 0.6 });
        // arm reaches only the last point, 2 units along x for each 1; shoulder and elbow stay.
        body.tube([[20, 58, 11 * side, 5], [30, 50, 14 * side, 3.6], [35 + arm * 2, 55, 14 * side, 3]], { color: tone, k: 3 });
    }
    if (crest)
        for (let i = 0; i < 9; i++) {
            // Nine scales run from the head, x 30 and y 108, back to x -70. The sine takes them
            // down steeply behind the neck, to about 66 halfway. The last two get 8 more, because
            // the tail rises there.
            const t = i / 8, x = 30 - 100 * t, y = 108 - 52 * Math.sin(t * 1.9) + (t > 0.8 ? 8 : 0);
            body.ball([x, y, 0], [5, 6.5 - 3 * t, 1.8], { color: crest, k: 1.2, angle: 0.5 });
        }
    spots(body, [[-10, 66, 12, 4], [4, 70, 12, 3.5], [-26, 58, 10, 3.4], [-42, 55, 7, 2.6], [14, 82, 9, 2.8]], spot, 0.5);
    // Five teeth a side point downwards. Each sits 4.6 h further forward than the last and 0.9 h
    // closer to the middle, as the muzzle narrows.
    if (teeth)
        body.both(side => [0, 1, 2, 3, 4].forEach(i => body.cone([42 + i * 4.6 * h, 88, (9.6 - i * 0.9) * h * side], 4.6, 0.4, 1.7, { color: "#fffaf0", round: 0.2, angle: 0 })));
    body.both(side => {
        body.eye([33 + 2 * h, 99.5, 12.4 * h * side], 3.7 * h, { side });
        smile(body, [[60 + 5 * bite, 88.5, 5 * side, 0.8], [50 + 4 * bite, 86.4, 9.6 * h * side, 0.8], [36, 89, 12.6 * h * side, 0.8]], darker(color, 0.55));
    });
    return body;
}

/**
 * A four-legged mammal, or anything built like one. bulk, legs, head: sizes; ears, trunk, tusks, horn, horns, mane, fur, hump,
 * tail ("thin", "bushy", "short"), stripes (colour), frill (colour), sail (colour), plates (colour).
 */
export function beast({ color = "#b98a5e", belly = lighter(color, 0.35), dark = darker(color, 0.35), bulk = 1, legs = 1, head = 1, neck = 0.4, snout = 1, ears = 0.6, trunk = false, tusks = false,
    horn = 0, horns = 0, hump = 0, tail = "thin", stripes = null, frill = null, sail = null, plates = null, mane = null, fangs = 0 } = {}) {
    // up is the length of the legs, and the heights of trunk and head build on it. Girth grows
    // more slowly than length: bulk 2 takes the trunk's half length from 40 to 80, but thick is
    // then only 1.6, and a leg measures 12 instead of 7.5.
    const body = new Body(), up = 30 * legs, thick = 1 + (bulk - 1) * 0.6, leg = 7.5 * thick;
    for (const side of [-1, 1]) {
        const tone = side < 0 ? darker(color, 0.18) : color;
        // The steps have opposite signs on the two sides. With bulk 1 the near feet stand at x -29
        // and 28.5 and the far ones at -23 and 19.5, so the far legs show between the near ones.
        for (const [x, step] of [[-26 * bulk, -2 * side], [24 * bulk, 3 * side]]) {
            body.tube([[x, up + 10, 9 * thick * side, leg * 1.5], [x + step, up * 0.5, 11 * thick * side, leg], [x + step * 1.5, leg * 0.8, 11 * thick * side, leg * 0.92]], { color: tone, k: 5 });
            body.ball([x + step * 1.5 + 2.5, 3.4, 11 * thick * side], [leg * 1.02, 3.4, leg * 0.95], { color: dark, k: 2 });
        }
    }
    // A level inside the trunk, not its top: with the defaults back is 52 while the trunk reaches
    // 69. Hump, sail and plates start from here, so their lower parts are sunk in the flesh and
    // leave no gap.
    const back = up + 22 * thick;
    body.ball([0, up + 18 * thick, 0], [40 * bulk, 21 * thick, 19 * thick], { color, to: belly, k: 8 });
    if (hump)
        body.ball([16 * bulk, back + 8 * hump, 0], [20 * bulk, 16, 15 * thick], { color, k: 12 });
    // Centre and size of the head. Most of the face is placed in multiples of r, so it follows
    // head as a whole; neck moves the centre 10 forward and 26 up for each 1.
    const hx = 42 * bulk + 10 * neck, hy = back + 6 + 26 * neck, r = 14 * head;
    body.tube([[26 * bulk, up + 22 * thick, 0, 15 * thick], [hx - 5, hy - 4, 0, 10.5 * head]], { color, k: 8, steps: 1 });
    body.ball([hx, hy, 0], [r * 1.1, r, r * 0.95], { color, k: 6 });
    // A trunk takes the place of snout and nose. Fangs and the single horn still find their place
    // through snout, even then.
    if (trunk)
        body.tube([[hx + r * 0.8, hy - 2, 0, r * 0.55], [hx + r * 1.5, hy - r * 1.2, 0, r * 0.4], [hx + r * 1.4, hy - r * 2.3, 0, r * 0.3], [hx + r * 2, hy - r * 2.9, 0, r * 0.26]], { color, k: 4 });
    else {
        body.ball([hx + r * 0.9 * snout, hy - r * 0.25, 0], [r * 0.75 * snout, r * 0.6, r * 0.62], { color, to: belly, k: 6 });
        body.ball([hx + r * 1.6 * snout, hy - r * 0.02, 0], [r * 0.17, r * 0.16, r * 0.24], { color: dark, k: 1, wet: 0.6 });
    }
    // Thin along x and 1.5 r in both other directions: a shield that stands across the neck, a
    // little behind and above the head's centre.
    if (frill)
        body.ball([hx - r * 0.8, hy + r * 0.65, 0], [r * 0.4, r * 1.5, r * 1.5], { color: frill, k: 3, angle: 0.5 });
    body.both(side => {
        // With a trunk the ears are broad thin flaps at the sides, and the number only switches
        // them on. Without one they stand upright and grow with it: 0.6 gives an upright radius of
        // 0.6 r.
        if (ears)
            body.ball([hx - r * 0.45, hy + r * (trunk ? 0.1 : 0.95), r * (trunk ? 1 : 0.6) * side], trunk ? [r * 0.62, r * 0.85, r * 0.2] : [r * 0.24, r * 0.5 * (0.6 + ears), r * 0.3], { color, to: trunk ? color : "#f0a8a0", k: 2, angle: 0.25 });
        if (tusks)
            body.tube([[hx + r * 0.8, hy - r * 0.7, r * 0.5 * side, r * 0.2], [hx + r * 1.7, hy - r * 1.5, r * 0.75 * side, r * 0.17], [hx + r * 2.5, hy - r * 0.9, r * 0.6 * side, r * 0.07]], { color: "#fff4da", k: 0.6, wet: 0.5 });
        if (horns)
            body.tube([[hx + r * 0.1, hy + r * 0.7, r * 0.5 * side, r * 0.2], [hx + r * 0.5, hy + r * (1 + horns), r * 0.7 * side, r * 0.05]], { color: "#f5e8cc", k: 1, steps: 1 });
        // The lower end sinks as the fang gets longer, so it grows downwards and its root stays in
        // the jaw. At 1 it spans 1.25 r to 0.55 r below the head's centre, at 2 from 1.85 r to
        // 0.45 r.
        if (fangs)
            body.cone([hx + r * 1.15 * snout, hy - r * (0.65 + 0.6 * fangs), r * 0.38 * side], r * 0.7 * fangs, 0.4, r * 0.13, { color: "#fffaf0", round: 0.2 });
        body.eye([hx + r * 0.42, hy + r * 0.3, r * 0.84 * side], r * 0.2 + 0.6, { side });
    });
    // horn is a single one on the nose and horns a pair on the brow. They are independent of each
    // other, and both are lengths in r.
    if (horn)
        body.tube([[hx + r * 1.4 * snout, hy + r * 0.2, 0, r * 0.3], [hx + r * 1.9 * snout, hy + r * (0.6 + horn), 0, r * 0.06]], { color: "#f5e8cc", k: 1.5, steps: 1 });
    // Seven tufts, 5 units apart, step down from the crown towards back; the drop is worked out
    // from both ends, so the row fits any neck.
    if (mane)
        for (let i = 0; i < 7; i++)
            body.ball([hx - 4 - i * 5, hy + r * 0.95 - i * (hy + r - back - 4) / 7, 0], [5.5, 7, 4.5], { color: mane, k: 3 });
    if (sail)
        for (let i = 0; i < 11; i++) {
            // t runs from -1 at the hind end to 1 at the front. The factor 0.94 keeps the
            // outermost ribs from shrinking to nothing: 40 units in the middle, still about 10 at
            // the ends. The tops spread wider than the roots, 38 against 34.
            const t = i / 10 * 2 - 1;
            body.tube([[t * 34 * bulk, back - 4, 0, 4], [t * 38 * bulk, back + 40 * Math.sqrt(1 - t * t * 0.94), 0, 3]], { color: dark, to: sail, flat: 2.4, k: 3.5, steps: 1 });
        }
    if (plates)
        for (let i = 0; i < 8; i++) {
            // s is near 1 over the middle and 0.3 at both ends, so the plates shrink towards neck
            // and tail. Odd and even ones stand 3 units to either side of the spine, which makes
            // two staggered rows.
            const t = i / 7 * 2 - 1, s = 1 - t * t * 0.7;
            body.ball([t * 42 * bulk, back + 3 + 5 * s, i % 2 ? 3 : -3], [6 + 4 * s, 8 + 7 * s, 2.4], { color: plates, to: dark, k: 1.5 });
        }
    // Besides the tails named above there is "thick". Any value that is neither that nor "bushy"
    // ends in the last branch, where "short" only brings the tip nearer.
    const tx = -38 * bulk, ty = up + 24 * thick;
    if (tail === "bushy")
        body.tube([[tx, ty, 0, 6], [tx - 14, ty + 4, 0, 7], [tx - 26, ty + 18, 0, 6], [tx - 27, ty + 30, 0, 2]], { color, to: mane ?? dark, k: 5 });
    else if (tail === "thick")
        body.tube([[tx + 6, ty, 0, 13 * thick], [tx - 18, ty - 8, 0, 8], [tx - 42, ty - 10, 0, 2.6]], { color, k: 8 });
    else
        body.tube([[tx, ty, 0, 3.4], [tx - 9, ty - 8, 0, 2.2], [tx - 10, ty - (tail === "short" ? 11 : 24), 0, tail === "short" ? 2 : 3]], { color, to: dark, k: 3 });
    // A depth of 40 is far more than the trunk's 19 at bulk 1, so one call colours both flanks and
    // both() is not needed.
    if (stripes)
        for (let i = 0; i < 6; i++)
            body.paint([-30 * bulk + i * 12 * bulk, back + 2, 0], [2.2, 15, 40], { color: stripes, k: 1, angle: 0.12 });
    return body;
}

/** A lizard, salamander or first walker, low on its belly; sail: a colour or null. */
export function crawler({ color = "#5fbf6a", belly = lighter(color, 0.5), spot = darker(color, 0.3), sail = null, tail = 1, snout = 1, fin = false, thick = 1 } = {}) {
    const body = new Body();
    for (const side of [-1, 1])
        for (const [x, reach] of [[24, 9], [-20, -7]]) {
            // The front feet reach 9 units forward and the hind feet 7 back. thick moves the roots
            // of the legs outwards with the trunk, but the feet stay at 22, so the stance keeps
            // its width.
            body.tube([[x, 15, 9 * thick * side, 6.5], [x + reach * 0.4, 12, 20 * side, 4.6], [x + reach, 4, 22 * side, 3.8]], { color: side < 0 ? darker(color, 0.15) : color, k: 4 });
            for (const toe of [-1, 0, 1])
                body.tube([[x + reach, 3, 22 * side, 2.6], [x + reach + 7, 2, 22 * side + toe * 4.5, 1.7]], { color, k: 1, steps: 1 });
        }
    // One tube makes trunk and tail. thick swells only the second and third points, and tail moves
    // only the tip: from x -72 at 0 to -92 at 1.
    body.tube([[34, 21, 0, 10], [12, 18, 0, 13 * thick], [-14, 17, 0, 12.5 * thick], [-42, 13, 0, 7.5], [-66, 9, 0, 4.6], [-72 - 20 * tail, 10, 0, 1.4]], { color, k: 6 });
    if (fin)
        body.tube([[-48, 18, 0, 5], [-72, 17, 0, 7], [-90, 12, 0, 2]], { color, to: spot, flat: 3.4, k: 2 });
    body.ball([46, 25, 0], [14, 9.5, 11.5], { color, k: 7 });
    // Centre and radius grow together, so the snout lengthens forwards: its end lies at 70 for
    // snout 1 and at 83 for 2.
    body.ball([57 + 3 * snout, 22.5, 0], [10 * snout, 6, 8.5], { color, to: belly, k: 5 });
    body.paint([10, 4, 0], [60, 10, 16], { color: belly, k: 5, share: 0.8 });
    spots(body, [[10, 29, 6, 3], [-4, 30, 5, 3.6], [-18, 28, 6, 3], [24, 30, 5, 2.6], [-34, 21, 4, 2.4], [2, 22, 12, 2.6], [-26, 20, 9, 2.4]], spot, 0.7);
    if (sail)
        for (let i = 0; i < 10; i++) {
            // With ten ribs none stands exactly in the middle. The two beside it rise to about 66,
            // and the outermost, kept from vanishing by the factor 0.92, still reach 40.
            const t = i / 9 * 2 - 1;
            body.tube([[t * 27 + 2, 25, 0, 3.4], [t * 31 + 2, 30 + 36 * Math.sqrt(1 - t * t * 0.92), 0, 2.8]], { color: darker(sail, 0.25), to: sail, flat: 2.2, k: 3.4, steps: 1 });
        }
    body.both(side => {
        // A bump on top of the skull for each eye, which is set 3 units further out and 1 higher
        // than the bump's centre.
        body.ball([47, 32, 7.5 * side], [5, 5, 4.5], { color, k: 2.5 });
        body.eye([48.5, 33, 10.5 * side], 3, { side });
        smile(body, [[66, 21, 5 * side, 0.7], [58, 19.4, 9 * side, 0.7], [46, 22, 12 * side, 0.7]], darker(color, 0.55));
    });
    return body;
}

/** A flying reptile or a bat: wings up (1) to down (-1). */
export function flyer({ color = "#9a6a9c", wing = mix(color, "#f5b0a0", 0.4), beak = "#f2b36a", crest = true, flap = 0.5, bat = false } = {}) {
    const body = new Body();
    for (const side of [-1, 1]) {
        // flap moves heights only: at 1 the tip is at y 42 and the elbow at 21, at -1 they are at
        // -26 and -13. The tip stays 66 units out, whatever the beat.
        const tip = [-4, 8 + 34 * flap, 66 * side], elbow = [6, 4 + 17 * flap, 32 * side];
        body.tube([[5, 2, 5 * side, 3.4], [...elbow, 2.6], [...tip, 1]], { color, k: 2 });
        // The arm once more, as a path: shoulder at 0, elbow at 0.5, tip at 1. It repeats the
        // numbers of elbow and tip, so a change there must be made here too, or the skin leaves
        // the bone.
        const along = t => t < 0.5 ? [5 + 2 * t, 2 + (2 + 17 * flap) * 2 * t, side * (5 + 54 * t)] : [6 - 10 * (2 * t - 1), 4 + 17 * flap + (4 + 17 * flap) * (2 * t - 1), side * (32 + 34 * (2 * t - 1))];
        for (let i = 0; i < 9; i++) {
            // deep is how far the skin reaches back from the arm. It gets smaller outwards, and
            // taking 4 off one strip in three scallops the rear edge: strips 0, 1, 2 and 8 reach
            // 26, 19.8, 21.6 and 8.2.
            const [x, y, z] = along(i / 9), deep = (1 - i / 9) * 20 + 6 - (i % 3 === 1 ? 4 : 0);
            body.tube([[x - 3, y, z, 6], [x - deep, y - 2, z * 0.97, 5]], { color: wing, to: mix(wing, color, 0.6), flat: 6, axis: [0, 1, -0.52 * flap * side], k: 1.5, steps: 1 });
        }
    }
    body.tube([[-18, -1, 0, 2.5], [-4, 0, 0, 7.5], [10, 3, 0, 6], [19, 8, 0, 4.6]], { color, k: 3 });
    body.ball([24, 11, 0], [8, 6.6, 6], { color, k: 3 });
    // A bat has ears where the flying reptile has its beak. It also goes without a crest, although
    // crest is true by default.
    if (bat)
        body.both(side => body.ball([21, 18, 4 * side], [2.4, 5.5, 2.6], { color, to: "#f2a5a0", k: 1 }));
    else
        body.tube([[28, 10, 0, 4], [48, 6.5, 0, 0.9]], { color: beak, to: darker(beak, 0.2), k: 1.5, steps: 1 });
    if (crest && !bat)
        body.tube([[20, 14, 0, 4], [6, 21, 0, 1.2]], { color: beak, k: 2, flat: 1.8, steps: 1 });
    body.both(side => body.eye([26, 13, 5.2 * side], 1.9, { side }));
    return body;
}

/** A bird that sits; open: 0..1 spreads its wings. */
export function bird({ color = "#8a63e8", belly = "#f2a7c8", wing = "#2fae8f", beak = "#ffb347", tail = 1, open = 0, legs = 1, crest = null, neck = 0 } = {}) {
    // up lifts everything but the feet, which stay on the ground. At legs 2 the body sits 10 units
    // higher and the legs are stretched to meet it.
    const body = new Body(), up = 10 * legs;
    body.both(side => body.tube([[0, up + 4, 4 * side, 1.6], [1, 1.2, 4 * side, 1.3], [6, 1, 4.5 * side, 1.1]], { color: beak, steps: 1 }));
    body.ball([0, up + 11, 0], [14, 11.5, 10.5], { color, to: belly, k: 4, angle: 0.45 });
    body.tube([[6, up + 15, 0, 8], [10 + neck * 4, up + 25 + neck * 18, 0, 6.5]], { color, k: 5, steps: 1 });
    // The head goes along with the upper end of the neck: for each 1 of neck both rise 18, and the
    // head moves 5 forward to the neck's 4. Eyes, beak and crest are placed from here.
    const hx = 11 + neck * 5, hy = up + 27 + neck * 18;
    body.ball([hx, hy, 0], [8.8, 8.4, 8], { color, k: 4 });
    body.paint([9, up + 8, 0], [9, 11, 14], { color: belly, k: 4, share: 0.9 });
    body.tube([[-8, up + 9, 0, 5], [-20 - 8 * tail, up + 1, 0, 4.4]], { color: wing, to: mix(wing, color, 0.4), flat: 2, axis: [0.4, 1, 0], k: 2, steps: 1 });
    body.both(side => {
        // At 0 the wing is folded, a single ball. Anything above spreads five feathers to their
        // full width at once, and open then sets only how high they go: at 1 the tips rise by 26,
        // 21, 16, 11 and 6.
        if (open)
            for (let i = 0; i < 5; i++)
                body.tube([[2 - i * 2, up + 15, 8 * side, 4], [-4 - i * 7, up + 20 + open * (26 - i * 5), (20 + i * 2) * side, 2.4]], { color: wing, to: lighter(wing, 0.3), flat: 2.2, axis: [0.3, 0.2, 1], k: 2.2, steps: 1 });
        else
            body.ball([-3, up + 11, 8.2 * side], [12, 7.4, 3.6], { color: lighter(wing, 0.18), to: wing, k: 1.4, angle: 0.5 });
        body.eye([hx + 3.2, hy + 1.8, 6.9 * side], 1.9, { side, white: "#fff8ef" });
    });
    body.tube([[hx + 7, hy - 0.5, 0, 3], [hx + 14, hy - 3, 0, 0.8]], { color: beak, k: 0.6, steps: 1 });
    // Three feathers side by side along the crown, each with its tip further back and lower than
    // the one before.
    if (crest)
        for (const i of [0, 1, 2])
            body.tube([[hx - 1 - i * 2, hy + 6, 0, 2], [hx - 6 - i * 4, hy + 14 - i * 3, 0, 1]], { color: crest, k: 1, steps: 1 });
    return body;
}

/** A fish: long, tall and thick; bands: colours of upright bands from the head. shark: fins and tail of one. */
export function fish({ color = "#ffb02e", belly = lighter(color, 0.45), fin = mix(color, "#ff6a3c", 0.45), long = 1, tall = 1, bands = [], shark = false, jaw = false, eye = 1 } = {}) {
    // Half the length and half the height. Most parts are placed in fractions of these two, so
    // long and tall stretch the fish with its fins and face.
    const body = new Body(), l = 20 * long, h = 13 * tall;
    // Just inside the body, which ends at -l for an ordinary fish, so that the tail fin grows out
    // of it without a gap.
    const tailAt = -l * 0.92;
    if (shark) {
        // The shark is a tube that tapers to both ends instead of an ellipsoid. Its tail is
        // uneven: the upper lobe rises 1.25 h and the lower one goes down only 0.8 h.
        body.tube([[l, 0, 0, 3], [l * 0.5, 0, 0, h * 0.8], [-l * 0.2, 0, 0, h * 0.75], [tailAt - 4, 1, 0, 2.6]], { color, k: 4 });
        body.tube([[tailAt, 1, 0, 2.6], [tailAt - 13, h * 1.25, 0, 1.2]], { color: fin, flat: 2.4, k: 2, steps: 1 });
        body.tube([[tailAt, 1, 0, 2.4], [tailAt - 8, -h * 0.8, 0, 1]], { color: fin, flat: 2.4, k: 2, steps: 1 });
        body.tube([[2, h * 0.55, 0, 5], [-6, h * 1.55, 0, 1.2]], { color: fin, flat: 2.6, k: 3, steps: 1 });
    } else {
        // Thickness follows the square root of tall: a fish four times as tall is only twice as
        // thick, so tall kinds stay flat.
        body.ball([0, 0, 0], [l, h, 8.5 * Math.sqrt(tall)], { color, to: belly, k: 0 });
        body.tube([[tailAt, 0, 0, 3.4], [tailAt - 9, h * 0.7, 0, 3.2]], { color: fin, to: lighter(fin, 0.3), flat: 2.2, k: 3, steps: 1 });
        body.tube([[tailAt, 0, 0, 3.4], [tailAt - 9, -h * 0.7, 0, 3.2]], { color: fin, to: lighter(fin, 0.3), flat: 2.2, k: 3, steps: 1 });
        body.tube([[l * 0.3, h * 0.8, 0, 3.6], [-l * 0.15, h * 1.12, 0, 4.2], [-l * 0.55, h * 0.8, 0, 2.4]], { color: fin, to: lighter(fin, 0.25), flat: 2.2, k: 2 });
        body.tube([[0, -h * 0.85, 0, 3], [-l * 0.3, -h * 1.12, 0, 2]], { color: fin, flat: 2.2, k: 2, steps: 1 });
    }
    // Colours the underside up to about -0.3 h. The high share gives the shark an almost pure pale
    // belly, where other fish get an even blend.
    body.paint([0, -h * 1.05, 0], [l * 1.3, h * 0.75, 30], { color: belly, k: 4, share: shark ? 0.95 : 0.5 });
    // Bands follow each other at half of l: 0.34, -0.16 and -0.66. A fourth would come to -1.16,
    // behind the body, where only the tail fin is left to colour. They are painted after the belly
    // and so run across it.
    bands.forEach((tone, i) => body.paint([l * (0.34 - i * 0.5), 0, 0], [l * 0.11, h * 1.2, 30], { color: tone, k: 1 }));
    body.both(side => {
        body.tube([[l * 0.12, -h * 0.25, 7 * side, 2.6], [-l * 0.25, -h * (shark ? 1 : 0.6), (shark ? 15 : 12) * side, 2]], { color: fin, to: lighter(fin, 0.25), flat: 1.8, k: 1.5, steps: 1 });
        body.eye([l * (shark ? 0.66 : 0.58), h * 0.2, (shark ? h * 0.62 : 6.6) * side], 2.7 * eye, { side, white: shark ? null : "#ffffff" });
        smile(body, [[l * 0.99, -h * 0.18, 1.5 * side, 0.7], [l * 0.84, -h * 0.32, 5 * side, 0.7], [l * 0.7, -h * 0.28, 7.4 * side, 0.6]], darker(color, 0.6));
        // Three teeth a side, points down. Each is further back than the last and further out,
        // because the head widens there.
        if (jaw)
            for (const i of [0, 1, 2])
                body.cone([l * (0.92 - i * 0.1), -h * 0.42, (3 + i * 1.6) * side], 2.6, 0.3, 1, { color: "#ffffff", round: 0.1 });
    });
    return body;
}

/** A fish in armour: plates over the front half, blades for teeth. */
export function armoured({ color = "#3f9fb8", plate = "#e0a878", belly = lighter(color, 0.4) } = {}) {
    const body = new Body();
    body.tube([[36, 0, 0, 26], [0, 2, 0, 27], [-44, 3, 0, 15], [-86, 8, 0, 5]], { color, k: 0 });
    body.paint([-20, -30, 0], [90, 20, 50], { color: belly, k: 10, share: 0.8 });
    body.ball([34, 3, 0], [42, 33, 30], { color: plate, to: darker(plate, 0.15), k: 2 });
    // The gape, from y -22 to -6, is cut once the plated head stands. The lower jaw and the blades
    // are added afterwards.
    body.cut([76, -14, 0], [26, 8, 40], { color: "#5a1c34", k: 3, angle: 0.18 });
    body.tube([[38, -27, 0, 9], [66, -25, 0, 6]], { color: plate, k: 5, steps: 1 });
    body.both(side => {
        // up 1 makes a blade that points upwards, -1 one that points down. The latter start 7
        // lower, so both kinds stand in the gape: -19 to -11 and -17 to -9. Their x values
        // alternate, so they interlock, and beyond x 60, where the head is narrower, z falls from
        // 17 to 11.
        for (const [x, y, up] of [[66, -10, -1], [57, -10, -1], [62, -19, 1], [52, -19, 1]])
            body.cone([x, up > 0 ? y : y - 7, (x > 60 ? 11 : 17) * side], 8, up > 0 ? 3 : 0.4, up > 0 ? 0.4 : 3, { color: "#fff8ea", round: 0.3, k: 0.5 });
        // Seams of the armour. Unlike smile(), they take their depth from these numbers and not
        // from skin(), so a plated head of another size needs them set anew.
        for (const line of [[[36, 34, 4 * side, 0.9], [30, 14, 29 * side, 0.9], [34, -8, 31 * side, 0.9], [30, -28, 14 * side, 0.9]], [[32, 14, 29 * side, 0.8], [50, 17, 22 * side, 0.8], [66, 12, 14 * side, 0.8]], [[8, 30, 12 * side, 0.9], [2, 8, 29 * side, 0.9], [6, -18, 24 * side, 0.9]], [[34, -8, 31 * side, 0.8], [18, -6, 32 * side, 0.8], [4, -4, 30 * side, 0.8]]])
            body.stripe(line, { color: darker(plate, 0.42), k: 0.8 });
        body.eye([53, 9, 22 * side], 5.4, { side, white: "#fff6e4" });
        body.tube([[6, -18, 20 * side, 9], [-14, -44, 36 * side, 4]], { color, to: darker(color, 0.2), flat: 2, k: 4, steps: 1 });
    });
    body.tube([[-14, 22, 0, 11], [-34, 42, 0, 4]], { color, to: darker(color, 0.15), flat: 2.4, k: 6, steps: 1 });
    body.tube([[-80, 8, 0, 6], [-106, 40, 0, 3]], { color, to: darker(color, 0.15), flat: 2.2, k: 4, steps: 1 });
    body.tube([[-80, 8, 0, 5], [-98, -18, 0, 2.4]], { color, flat: 2.2, k: 4, steps: 1 });
    return body;
}

/** A reptile of the sea. neck 1: long and slender; 0: a fish-lizard with snout, back fin and upright tail. */
export function seaReptile({ color = "#8a6ae6", belly = lighter(color, 0.5), spot = lighter(color, 0.55), neck = 1, beat = 0.3 } = {}) {
    const body = new Body(), dark = darker(color, 0.14);
    body.both(side => {
        // The hind flippers have 0.8 of the front ones' length. beat counts with opposite signs on
        // the two sides, so one flipper sinks as the other rises: at 0.3 the front tips lie at y
        // -48.2 and -39.8.
        for (const [x, long] of [[26, 1], [-30, 0.8]])
            body.tube([[x, -10, 16 * side, 10], [x - 8, -24 - 8 * beat * side, 34 * side, 11 * long], [x - 26, -44 * long - 14 * beat * side, 50 * side, 3]], { color: side < 0 ? dark : color, to: darker(color, 0.2), flat: 2.2, axis: [0.35, 0.35, 0.85 * side], k: 6 });
    });
    body.tube([[44, 4, 0, 15], [16, 0, 0, 25], [-20, 0, 0, 24], [-52, 6, 0, 13], [-82, 16, 0, 6], [-104, 32, 0, 2]], { color, k: 6 });
    // neck is a switch as well as a length. Above 0.3 the head moves with it, to x 104 and y 70 at
    // 1. At 0.3 and below the fish-lizard is built, and its shape no longer depends on the number.
    if (neck > 0.3) {
        const hx = 60 + 44 * neck, hy = 24 + 46 * neck;
        body.tube([[36, 4, 0, 17], [58, 14, 0, 12], [64 + 10 * neck, 22 + 18 * neck, 0, 9.5], [hx - 8, hy - 2, 0, 9]], { color, k: 12 });
        body.ball([hx + 4, hy + 1, 0], [17, 10.5, 10.5], { color, k: 7, angle: -0.1 });
        body.ball([hx + 15, hy - 3, 0], [11, 6.5, 7.6], { color, to: belly, k: 5 });
        body.both(side => {
            body.eye([hx + 5, hy + 4, 9 * side], 3.4, { side });
            smile(body, [[hx + 25, hy - 3.5, 3 * side, 0.7], [hx + 17, hy - 6, 7 * side, 0.7], [hx + 7, hy - 4, 9.6 * side, 0.7]], darker(color, 0.5));
        });
    } else {
        body.ball([52, 4, 0], [22, 15, 14], { color, k: 8 });
        body.tube([[62, 1, 0, 9], [96, -2, 0, 2.6]], { color, to: belly, k: 6, steps: 1 });
        body.tube([[-6, 20, 0, 9], [-20, 42, 0, 3]], { color, flat: 2.4, k: 6, steps: 1 });
        // The two lobes spread up and down, not sideways, so this tail stands upright like that of
        // a fish.
        body.tube([[-98, 28, 0, 4], [-112, 56, 0, 2]], { color, flat: 2, k: 3, steps: 1 });
        body.tube([[-98, 28, 0, 4], [-118, 8, 0, 2]], { color, flat: 2, k: 3, steps: 1 });
        body.both(side => body.eye([56, 8, 12.6 * side], 4.4, { side, white: "#fff7e8" }));
    }
    // Belly and spots lie on the trunk, which both forms share, so they are painted once, after
    // either head.
    body.paint([-6, -26, 0], [76, 17, 40], { color: belly, k: 10, share: 0.8 });
    spots(body, [[30, 20, 12, 3.6], [16, 23, 13, 4.4], [0, 24, 13, 4], [-16, 23, 12, 4.4], [-32, 19, 11, 3.4], [-48, 16, 8, 2.8], [44, 17, 10, 2.8]], spot, 0.9);
    return body;
}

/** A whale (snout 0) or a dolphin (snout 1). */
export function whale({ color = "#4f9fe8", belly = "#dff0ff", snout = 0, long = 1, song = 0.3 } = {}) {
    const body = new Body(), l = long;
    // snout counts only as zero or not: any other value gives the slimmer trunk, the beak and the
    // back fin. long stretches the trunk along x and leaves its girth alone.
    body.tube([[50 * l, -2, 0, snout ? 15 : 25], [22 * l, 0, 0, snout ? 22 : 33], [-16 * l, 0, 0, snout ? 18 : 27], [-56 * l, 8, 0, 11], [-84 * l, 26 + 20 * song, 0, 5]], { color, k: 0 });
    if (snout)
        body.tube([[58 * l, -4, 0, 9], [80 * l, -8, 0, 4]], { color, k: 7, steps: 1 });
    body.paint([30 * l, snout ? -20 : -30, 0], [64 * l, snout ? 14 : 24, 50], { color: belly, k: 4 });
    // Folds of the throat, for the whale only. Each starts 3 units further back and lower than the
    // one before, and all end at 8 * l.
    if (!snout)
        for (let i = 0; i < 5; i++)
            body.both(side => body.stripe([[64 * l - i * 3, -14 - i * 3, (20 - i) * side, 0.7], [8 * l, -21 - i * 2.4, (21 - i * 3) * side, 0.7]], { color: mix(belly, color, 0.5), k: 0.6 }));
    // Height of the flukes. The trunk's tip lies at 26 + 20 * song, 2 units lower; both must
    // follow song alike, or the flukes come off the tail.
    const ty = 28 + 20 * song;
    body.both(side => {
        // The flukes spread out in z, so the tail lies flat, where the fish has one that stands
        // upright.
        body.tube([[-84 * l, ty, 2 * side, 6], [-96 * l, ty + 12, 24 * side, 3]], { color, to: darker(color, 0.12), flat: 1.8, axis: [0.5, 1, 0], k: 4, steps: 1 });
        body.tube([[24 * l, -14, (snout ? 17 : 27) * side, 8], [2 * l, -38, 42 * side, 4]], { color: darker(color, 0.06), flat: 1.8, axis: [0.5, 0.6, 0.4 * side], k: 4, steps: 1 });
        body.eye([(snout ? 54 : 52) * l, snout ? 2 : 0, (snout ? 13.6 : 23) * side], snout ? 2.8 : 3.6, { side });
        smile(body, [[(snout ? 82 : 76) * l, -9, 2 * side, 0.8], [62 * l, -10, (snout ? 11 : 20) * side, 0.8], [50 * l, -6, (snout ? 15 : 25) * side, 0.8]], darker(color, 0.45));
    });
    if (snout)
        body.tube([[-2, 18, 0, 7], [-16, 32, 0, 2]], { color, flat: 2.2, k: 6, steps: 1 });
    return body;
}

/** Head upwards, arms below: octopus (round) or squid (long: with fins); shell: a colour makes a straight squid of it. */
export function octopus({ color = "#ff8a5c", to = "#e85a9a", long = 0, arms = 8, curl = 1, shell = null } = {}) {
    const body = new Body();
    for (let i = 0; i < arms; i++) {
        // The half step turns the ring of arms: with eight, they stand at 22.5, 67.5, 112.5
        // degrees and so on. The face looks out at 90, between two of them.
        const a = (i + 0.5) / arms * Math.PI * 2, x = Math.cos(a), z = Math.sin(a), out = (long ? 12 : 24);
        // long draws the arms together and down. From 0 to 1 the tips sink from y -9 to -49, and
        // with curl 1 their reach in x goes from 38 to 20. curl works on x alone and leaves z as
        // it is.
        body.tube([[x * 8, 4, z * 8, 6.5], [x * out, -8 - long * 12, z * out, 4.8], [x * (out + 8 - long * 8), -14 - long * 30, z * (out + 6), 3.6], [x * (out + 14 * curl - long * 6), -9 - long * 40, z * (out + 8), 1.8]], { color: to, k: 5 });
    }
    // shell is asked first, so it decides the upper body whatever long says. The arms and the size
    // of the eyes still go by long.
    if (shell)
        body.tube([[0, 14, 0, 15], [0, 100, 0, 1.6]], { color: shell, to: lighter(shell, 0.35), k: 2, steps: 1 });
    else if (long) {
        body.tube([[0, 6, 0, 13], [0, 26, 0, 14], [0, 52, 0, 8], [0, 68, 0, 1.5]], { color, k: 5 });
        body.both(side => body.tube([[5 * side, 56, 0, 5], [18 * side, 44, 0, 3]], { color: lighter(color, 0.12), flat: 2.4, k: 4, steps: 1 }));
    } else {
        body.ball([0, 30, 0], [25, 24, 23], { color, to, k: 8 });
        body.ball([0, 10, 0], [17, 12, 16], { color: to, k: 8 });
    }
    // Six bands up the shell. They move inwards by about 2 units a step, because the shell tapers
    // to a point.
    if (shell)
        for (let i = 0; i < 6; i++)
            body.stripe([[-16 + i * 2, 26 + i * 12, 12 - i * 1.9, 1.3], [0, 24 + i * 12, 16 - i * 2.3, 1.3], [16 - i * 2, 26 + i * 12, 12 - i * 1.9, 1.3]], { color: darker(shell, 0.3), k: 1 });
    // Place of the face. The slender bodies of squid and shell need the eyes lower and closer
    // together than the round head does, and less far forward.
    const y = long || shell ? 8 : 20, w = long || shell ? 9 : 12, z = long || shell ? 11 : 18;
    for (const side of [-1, 1]) {
        body.eye([w * side, y, z], long ? 2.8 : 3.8, { white: "#fff8ef" });
        body.paint([(w + 3) * side, y - 8, z - 1], [3.6, 2.4, 5], { color: "#ff6f8a", k: 2, share: 0.5 });
    }
    smile(body, [[-4, y - 6, z + 3, 0.8], [0, y - 8, z + 4, 0.8], [4, y - 6, z + 3, 0.8]], darker(to, 0.5));
    return body;
}

/** The bell of a jellyfish and its arms; paint the bell with glass (see `jelly` in things.js). */
export function jellyBell({ color = "#7fb4ff" } = {}) {
    // The cut is 24 wide against the bell's 22 and reaches up to y 11. It therefore opens the
    // whole underside out to the rim and leaves a dome.
    return new Body().ball([0, 12, 0], [22, 19, 22], { color: lighter(color, 0.3), to: color }).cut([0, -2, 0], [24, 13, 30], { color, k: 3 });
}
export function jellyArms({ color = "#c79aff", long = 1 } = {}) {
    const body = new Body();
    for (let i = 0; i < 7; i++) {
        // The arms hang alternately in front and behind. They start at y 10, up in the hollow of
        // the bell, whatever long is; at long 1 their tips lie at -32, -38 or -44 in turn.
        const x = (i - 3) * 5, z = i % 2 ? 6 : -5;
        body.tube([[x * 0.8, 10, z, 2.6], [x + 2, -8 * long, z, 2], [x - 2, -22 * long, z, 1.6], [x + 2, (-32 - (i % 3) * 6) * long, z, 0.7]], { color, to: lighter(color, 0.4), k: 1 });
    }
    return body;
}

/** Six legs and wings: bee, dragonfly, butterfly, beetle, ant, by `kind`. */
export function insect({ kind = "bee", color = "#ffc02e", dark = "#3a2440", wing = "#dff4ff" } = {}) {
    const body = new Body();
    // Three pairs of legs whose feet end 10 below y. It is called only after the two early
    // returns, so dragonfly and butterfly have none.
    const legs = y => body.both(side => [-5, 1, 7].forEach(x => body.tube([[x, y, 3 * side, 1], [x + 2, y - 5, 7 * side, 0.8], [x + 1, y - 10, 8 * side, 0.6]], { color: dark, steps: 1 })));
    // Dragonfly and butterfly are finished inside their own branches and returned there. The eyes
    // and feelers at the end of the function are not for them.
    if (kind === "dragonfly") {
        body.tube([[4, 0, 0, 5.5], [-10, 1, 0, 3], [-46, -4, 0, 1.8]], { color, to: dark, k: 2 });
        body.ball([13, 1, 0], [6, 5.4, 6], { color, k: 2 });
        body.both(side => {
            body.ball([15, 3, 4.6 * side], [4.2, 4.2, 3.4], { color: "#1f7f78", wet: 1 });
            // Two wings a side: the front one leans 6 units forward at its tip, the rear one 10
            // back.
            for (const [x, lean] of [[4, 6], [-4, -10]])
                body.tube([[x, 4, 2 * side, 2], [x + lean * 0.7, 18, 24 * side, 5], [x + lean, 26, 46 * side, 3]], { color: wing, to: lighter(wing, 0.4), flat: 5, axis: [0, 1, -0.8 * side], k: 0.6, wet: 0.8 });
        });
        for (let i = 0; i < 6; i++)
            body.paint([-12 - i * 6, 0, 0], [1, 8, 8], { color: dark, k: 0.6, share: 0.6 });
        return body;
    }
    if (kind === "butterfly") {
        body.tube([[8, 0, 0, 2.4], [-9, -2, 0, 1.4]], { color: dark, steps: 1 });
        body.both(side => {
            // yaw changes sign with side, so the two wings open as mirror images.
            body.ball([4, 9, 11 * side], [11, 13, 1.6], { color, to: lighter(color, 0.3), yaw: 0.9 * side, angle: -0.3, k: 0.5 });
            body.ball([-7, 4, 9 * side], [8, 9, 1.5], { color: mix(color, "#ffd23e", 0.4), yaw: 0.9 * side, angle: 0.4, k: 0.5 });
            body.paint([5, 11, 13 * side], [4, 5, 4], { color: lighter(color, 0.7), k: 1 });
            body.tube([[8, 1, side, 0.6], [14, 8, 4 * side, 0.8]], { color: dark, steps: 1 });
        });
        return body;
    }
    legs(-4);
    if (kind === "ant") {
        for (const [x, r] of [[-11, 7], [0, 4], [9, 5]])
            body.ball([x, 0, 0], [r, r * 0.85, r * 0.85], { color, k: 1.5, wet: 0.3 });
    } else {
        // Beetle, bee and any kind without a branch of its own share this body. Only "beetle"
        // makes it shine, and only "bee" gets bands and wings.
        body.ball([-5, 0, 0], [13, 9, 9], { color, k: 1, wet: kind === "beetle" ? 0.9 : 0 });
        if (kind === "bee")
            for (const x of [-13, -6, 1])
                body.paint([x, 0, 0], [1.7, 14, 14], { color: dark, k: 0.8 });
        body.ball([9, 1, 0], [6, 6, 6], { color: kind === "bee" ? color : dark, k: 2 });
        if (kind === "bee")
            body.both(side => body.ball([-3, 13, 8 * side], [5.5, 9, 1.6], { color: wing, angle: 0.5, yaw: 0.5 * side, wet: 0.8 }));
    }
    // Fits ant, bee and beetle alike, because all their heads are centred at x 9. A kind with its
    // head elsewhere would need its own.
    body.both(side => {
        body.eye([12, 2.5, 3.6 * side], 1.7, { side });
        body.tube([[12, 5, 1.5 * side, 0.6], [17, 11, 4 * side, 0.9]], { color: dark, steps: 1 });
    });
    return body;
}

/** Many legs under a shield: trilobite, crab or sea scorpion. */
export function shelled({ kind = "trilobite", color = "#c98a5a", dark = darker(color, 0.35) } = {}) {
    const body = new Body();
    // The crab is built facing +z, with its sides along x, and returned here; what follows is for
    // the long-bodied kinds, which look along x.
    if (kind === "crab") {
        body.both(side => {
            for (const i of [0, 1, 2])
                body.tube([[-8 * side, 9, 3, 2.4], [(-20 - i * 2) * side, 13 - i * 3, 3 + i * 3, 2], [(-25 - i) * side, 1.2, 5 + i * 4, 1]], { color, k: 1 });
            body.tube([[-10 * side, 12, 6, 3], [-22 * side, 17, 9, 3], [-22 * side, 25, 9, 3]], { color, k: 1.4 });
            // The claw's ball ends at y 36. The notch runs from 30 upwards and is deeper in z than
            // the ball, so it goes right through and leaves two pincers.
            body.ball([-22 * side, 29, 9], [6, 7, 4.4], { color: lighter(color, 0.12), k: 1.5 }).cut([-21 * side, 37, 9], [1.8, 7, 8], { color: dark, k: 1 });
            body.tube([[-4.5 * side, 15, 7, 1.5], [-5 * side, 22, 8, 1.7]], { color, steps: 1, k: 1 });
            body.eye([-5 * side, 23.6, 9], 2.1, { white: "#fff8ef" });
        });
        return body.ball([0, 11, 2], [15, 9, 10], { color: lighter(color, 0.12), to: color, k: 2 });
    }
    const n = kind === "scorpion" ? 11 : 9;
    for (let i = 0; i < n; i++) {
        // t goes from 0 at the head to 1 at the last segment. The scorpion's eleven segments, 7
        // apart, narrow from 15 to 3.75 and rise by 10 at the end. The trilobite's nine, 5 apart,
        // go from 16 to 6.4 and stay level. The alternating tone sets them off from each other.
        const t = i / (n - 1), w = kind === "scorpion" ? 15 * (1 - t * 0.75) : 16 * (1 - t * 0.6);
        body.ball([6 - i * (kind === "scorpion" ? 7 : 5), 6 + (kind === "scorpion" ? t * t * 10 : 0), 0], [4.4, 7 * (1 - t * 0.5), w], { color: i % 2 ? color : lighter(color, 0.14), to: dark, k: 1 });
    }
    body.ball([15, 6, 0], [13, 8.5, 19], { color: lighter(color, 0.08), to: dark, k: 2 });
    body.both(side => {
        body.eye([17, 12.5, 9 * side], 2.6, { side, white: "#fff3d8" });
        for (let i = 0; i < 4; i++)
            body.tube([[8 - i * 8, 4, 13 * side, 1.8], [10 - i * 9, 1.2, 24 * side, 1]], { color: dark, steps: 1 });
        // The scorpion's front limbs reach forward and bend back towards the middle. Any other
        // kind gets a pair of thin feelers.
        if (kind === "scorpion")
            body.tube([[22, 6, 12 * side, 3], [40, 9, 20 * side, 3], [50, 9, 12 * side, 4], [60, 8, 8 * side, 1.2]], { color, k: 1.5 });
        else
            body.tube([[24, 7, 5 * side, 1.1], [38, 13, 12 * side, 0.6]], { color: dark, steps: 1 });
    });
    return body;
}

/** Microbes: rod, whip (an armoured top with two whips), star (glass needles), amoeba, slipper, spiral. With a friendly face if wanted. */
export function microbe({ kind = "rod", color = "#4fd6a8", to = lighter(color, 0.4), face = true, hair = 8 } = {}) {
    const body = new Body();
    // Centre of the face. Each kind overwrites only what differs: a rod keeps all three values, a
    // star keeps fy.
    let fx = 6, fy = 2, fz = 9;
    if (kind === "rod") {
        body.tube([[-13, -3, 0, 10], [12, 3, 0, 10]], { color, to, steps: 1 });
        // Hairs stand evenly around the edge, their roots inside the body. Only the rod heeds
        // hair, and 0 leaves it bare.
        for (let i = 0; i < hair; i++) {
            const a = i / hair * Math.PI * 2;
            body.tube([[Math.cos(a) * 16, Math.sin(a) * 9, 0, 1.4], [Math.cos(a) * 27, Math.sin(a) * 17, 0, 0.8]], { color: to, k: 1.5, steps: 1 });
        }
    } else if (kind === "whip") {
        body.ball([0, 5, 0], [14, 13, 14], { color: to, to: color }).cone([0, 14, 0], 12, 7, 1, { color: to, k: 3 }).ball([0, -6, 0], [12, 9, 12], { color, k: 2 }).cone([0, -22, 0], 12, 0.8, 6, { color, k: 3 });
        body.ring([0, 0, 0], 13.5, 2.2, { color: lighter(to, 0.5), k: 0.4, yaw: 0, angle: 0 });
        for (const [x, y] of [[-8, 10], [6, 12], [-2, 16], [-9, -8], [8, -7]])
            body.stripe([[x - 3, y, 12, 0.6], [x, y + 3, 13, 0.6], [x + 4, y, 12, 0.6]], { color: darker(color, 0.35), k: 0.5, share: 0.6 });
        body.tube([[12, -2, 0, 1.8], [26, -10, 4, 1.5], [32, -24, 0, 1.3], [42, -30, 0, 0.7]], { color: lighter(to, 0.4), k: 1 });
        body.tube([[-12, 0, 0, 1.6], [-24, 5, 4, 1.3], [-32, -2, 0, 0.7]], { color: lighter(to, 0.4), k: 1 });
        fx = 0; fy = 5; fz = 12.5;
    } else if (kind === "star") {
        body.ball([0, 0, 0], 10, { color: to, to: color, wet: 1 });
        for (let i = 0; i < 18; i++) {
            // Equal steps in y and a turn of 2.4 radians, about 137.5 degrees, spread the needles
            // over the whole ball without any chance. The half step keeps them off the poles: the
            // first has y 0.944 and r 0.33.
            const y = 1 - 2 * (i + 0.5) / 18, r = Math.sqrt(1 - y * y), a = i * 2.4;
            body.tube([[r * Math.cos(a) * 9, y * 9, r * Math.sin(a) * 9, 1.6], [r * Math.cos(a) * 25, y * 25, r * Math.sin(a) * 25, 0.5]], { color: lighter(to, 0.5), k: 1.5, steps: 1, wet: 1 });
        }
        fx = 0; fz = 9;
    } else if (kind === "amoeba") {
        body.ball([0, 0, 0], [16, 13, 9], { color, to });
        for (let i = 0; i < 7; i++) {
            // The remainder gives uneven lobes that are the same each time: r is 21, 25, 29, 22,
            // 26, 30 and 23.
            const a = i * 0.95, r = 21 + (i * 37 % 11);
            body.tube([[Math.cos(a) * 8, Math.sin(a) * 8, 0, 6], [Math.cos(a) * r, Math.sin(a) * r * 0.8, 0, 3.4]], { color, to, k: 7, steps: 1 });
        }
        fx = 2;
    } else if (kind === "slipper") {
        body.tube([[-20, 0, 0, 6], [-4, 0, 0, 10], [16, 0, 0, 8]], { color, to });
        for (let i = 0; i < 22; i++) {
            const a = i / 22 * Math.PI * 2;
            // The tips are shifted 2 units further back than the roots, so the hairs sweep
            // backwards all round.
            body.tube([[Math.cos(a) * 22 - 1, Math.sin(a) * 9, 0, 0.8], [Math.cos(a) * 28 - 3, Math.sin(a) * 15, 0, 0.5]], { color: to, steps: 1 });
        }
        fx = 12; fz = 8;
    } else
        body.tube([[-26, 4, 0, 2.4], [-16, -5, 0, 4], [-4, 5, 0, 4.6], [8, -5, 0, 4.6], [18, 4, 0, 5.4]], { color, to }), fx = 19, fy = 4, fz = 4.6;
    // The last branch above also catches unlisted kinds, but only the name "spiral" gets the
    // smaller eyes set closer together, to suit its thin body.
    if (face) {
        const w = kind === "spiral" ? 2.2 : 4;
        for (const side of [-1, 1])
            body.eye([fx + w * side, fy + 1, fz], kind === "spiral" ? 1.3 : 2.2);
        smile(body, [[fx - 2, fy - 3.5, fz + 1, 0.6], [fx, fy - 4.6, fz + 1, 0.6], [fx + 2, fy - 3.5, fz + 1, 0.6]], darker(color, 0.6));
    }
    return body;
}

/** A person who stands and looks to the right; wear: colours of shirt, trousers, hair and skin; up: 0..1 raises the near arm. */
export function human({ skin = "#e8b088", hair = "#5a3524", shirt = "#e8604c", trousers = "#3f5aa8", shoes = "#3a2a3a", up = 0, stride = 0.5, long = false } = {}) {
    const body = new Body();
    for (const side of [-1, 1]) {
        // Arm and leg of one side swing against each other: the leg adds step and the arm takes it
        // away. At the default stride of 0.5 the near foot is 4.5 forward and the near hand 4.5
        // back from its rest.
        const step = side * stride * 9;
        body.tube([[0, 36, 5 * side, 5.6], [step * 0.5 + 1, 20, 5 * side, 4.8], [step, 6, 5 * side, 4]], { color: trousers, k: 2 });
        body.ball([step + 2.5, 3, 5 * side], [6.4, 3.4, 3.8], { color: shoes, k: 0.6 });
        // Only the near arm can be raised. At up 1 the arm ends at 82 instead of 40 and the hand
        // sits at 85 instead of 37, so the hand stays on the arm.
        const raised = side > 0 ? up : 0;
        body.tube([[0, 58, 9 * side, 4], [-step * 0.6 + 2, 48 + 16 * raised, 12 * side, 3.4], [-step + 5, 40 + 42 * raised, 12 * side, 3]], { color: shirt, k: 2 });
        body.ball([-step + 5.5, 37 + 48 * raised, 12 * side], 3.5, { color: skin, k: 0.6 });
    }
    body.tube([[0, 38, 0, 8.5], [0, 56, 0, 9]], { color: shirt, k: 2, steps: 1 });
    body.ball([1, 76, 0], [12, 12.5, 11.5], { color: skin, k: 2 });
    // In front the hair ends at x 10.6, while the ball of the face, added further down, reaches
    // 13.9. That lets the face come out from under it.
    body.ball([-2, 80, 0], [12.6, 11, 12.4], { color: hair, k: 1 });
    if (long)
        body.tube([[-8, 76, 0, 8], [-9, 58, 0, 5]], { color: hair, k: 3, steps: 1 });
    body.ball([5.5, 73.5, 0], [8.4, 8.4, 9.6], { color: skin, k: 1 });
    body.both(side => {
        body.eye([11, 75, 5.2 * side], 1.6, { side });
        body.paint([10, 70.5, 7 * side], [2.4, 1.6, 3], { color: "#ff8a7a", k: 1.4, share: 0.6 });
    });
    // The mouth runs across the front of the face, from z -2.4 to 2.4, and not along one side.
    // smile() hands on what stripe() returns, the body, which every plan has to give back.
    return smile(body, [[13, 69.5, -2.4, 0.6], [13.4, 68.6, 0, 0.6], [13, 69.5, 2.4, 0.6]], "#8a3a3a");
}

/** How each plan is best turned before the viewer. */
for (const [plan, yaw, pitch] of [[longneck, 0.42, 0.05], [biped, 0.5, 0.06], [beast, 0.5, 0.08], [crawler, 0.5, 0.28], [flyer, 0.9, -0.55], [bird, 0.5, 0.06],
    [fish, 0.35, 0.06], [armoured, 0.45, 0.08], [seaReptile, 0.4, 0.14], [whale, 0.4, 0.1], [octopus, 0, 0.12], [insect, 0.5, 0.3], [shelled, 0.4, 0.4],
    [microbe, 0.1, 0.12], [human, 0.65, 0.04]])
    plan.view = { yaw, pitch };
