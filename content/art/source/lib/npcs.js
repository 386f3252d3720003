// The five who speak. They are modelled looking at the viewer and then turned by their own angle, so that a head can look
// elsewhere than its body. Zero is the foot. closed: with their eyes shut.
import { chance, darker, lighter, mix } from "./core.js";
import { Body } from "./sculpt.js";

/** Turns all of a body about its upright axis: by a positive angle it looks further to the right. */
export function faced(body, by) {
    // A point straight ahead, [0, y, 1], goes to [sin, y, cos], to the right for a positive angle.
    // What follows the three coordinates, such as the radius, passes through unchanged.
    const c = Math.cos(by), s = Math.sin(by), around = ([x, y, z, ...rest]) => [c * x + s * z, y, c * z - s * x, ...rest];
    // The parts are changed in place and the same body comes back, so a second call adds its angle
    // to the first.
    for (const prim of body.prims) {
        prim.a = around(prim.a);
        // Kind 0 has a second end and a direction in data 20 to 22, which must turn along. The
        // others keep an angle at 21 that simply grows.
        if (prim.kind === 0) {
            prim.b = around(prim.b);
            prim.data.splice(20, 3, ...around(prim.data.slice(20, 23)));
        } else
            prim.data[21] += by;
        // The data hold their own copies of a and b, which would otherwise stay at the old place.
        // Both need exactly four numbers: fewer or more would shift what follows in the list.
        prim.data.splice(4, 4, ...prim.a);
        prim.data.splice(8, 4, ...prim.b);
    }
    return body;
}
/** Tilts a body that looks at us to its side. */
function tilted(body, by) {
    // Turns in the plane of the picture: x and y change, z stays among the rest. A positive angle
    // moves the top to the left. As turns do not commute, this belongs before faced.
    const c = Math.cos(by), s = Math.sin(by), around = ([x, y, ...rest]) => [c * x - s * y, s * x + c * y, ...rest];
    for (const prim of body.prims) {
        prim.a = around(prim.a);
        if (prim.kind === 0)
            prim.b = around(prim.b);
        else
            prim.data[20] += by;
        // As in faced, the copies in the data are written anew.
        prim.data.splice(4, 4, ...prim.a);
        prim.data.splice(8, 4, ...prim.b);
    }
    return body;
}

/** An eye on its own ball: iris, pupil and two glints; lid 0..1 covers it from above, 1 shuts it. wide: the pupil lies, as an octopus's does. */
export function eye(body, [x, y, z], r, { white = "#fffaf2", iris = "#e8952e", pupil = "#1b1430", size = 0.62, lid = 0, skin = "#888888", look = [0, 0], wide = false } = {}) {
    // A shut eye is only a ball of skin with a line on it. Iris, pupil and look have no effect
    // then.
    if (lid >= 1) {
        body.ball([x, y, z], [r, r, r * 0.8], { color: skin, to: darker(skin, 0.06), k: 2 });
        // Five points along the lashes. The line hangs: with r = 10 its middle lies 4.2 below the
        // centre and its ends 0.8. The depth follows the bulge of the ball, and the floor of 0.05
        // keeps the root from a negative number.
        const line = [-1, -0.55, 0, 0.55, 1].map(t => [x + t * r * 0.86, y - r * (0.42 - 0.34 * t * t), z + r * 0.8 * Math.sqrt(Math.max(0.05, 1 - t * t * 0.74 - 0.18)), r * 0.085]);
        return body.stripe(line, { color: darker(skin, 0.72), k: r * 0.05 });
    }
    body.ball([x, y, z], [r, r, r * 0.8], { color: white, wet: 0.8, k: 0.6 });
    // The look is given in parts of the radius. The ball is flattened to 0.8 in depth, so front is
    // its foremost point.
    const [lx, ly] = look.map(value => value * r), front = z + r * 0.8;
    body.paint([x + lx, y + ly, front], [r * size, r * size, r * 0.7], { color: lighter(iris, 0.12), to: iris, k: r * 0.05, wet: 0.9 });
    // The pupil goes over the iris at the same place and therefore has to follow it.
    body.paint([x + lx, y + ly, front], wide ? [r * size * 0.8, r * size * 0.34, r * 0.7] : [r * size * 0.62, r * size * 0.66, r * 0.7], { color: pupil, k: r * 0.04, wet: 1 });
    if (lid) { // a fold of skin that comes down to its share
        // The fold is a second ball, raised by 0.34 r, and its radius is chosen so that it cuts
        // the eyeball at the height low. With lid = 0.24, low is 0.592 and the radius 0.84 r.
        // Towards lid = 0 it shrinks to 0.66 r and just touches the top, since 0.34 + 0.66 = 1.
        const up = 0.34, low = 1 - 1.7 * lid, round = r * Math.sqrt(1 + up * up - 2 * up * low);
        body.ball([x, y + r * up, z], [round, round, round * 0.82], { color: lighter(skin, 0.05), to: skin, k: 0.3 });
    }
    // The large glint moves down by half the lid, so that the fold does not swallow it.
    body.ball([x + lx - r * size * 0.34, y + ly + r * size * 0.36 - lid * r * 0.5, front - r * 0.06], [r * 0.17, r * 0.17, r * 0.1], { color: "#ffffff", glow: 1 });
    return body.ball([x + lx + r * size * 0.36, y + ly - r * size * 0.38, front - r * 0.08], [r * 0.08, r * 0.08, r * 0.06], { color: "#ffffff", glow: 0.8 });
}

/** Maurice, the dodo: polite and in no hurry. */
export function maurice({ closed = false, color = "#8683b4", pale = "#fbeef2", beak = "#ffbe2e", foot = "#ffab2a" } = {}) {
    // Body and head are built apart, since they are turned by different angles. The points of a
    // tube are x, y, z and radius; y goes up and z towards the viewer.
    const body = new Body(), soft = mix(color, pale, 0.45);
    for (const side of [-1, 1]) {
        body.tube([[21 * side, 52, 0, 16], [22 * side, 30, 2, 9], [22 * side, 8, 0, 8]], { color: mix(color, foot, 0.4), to: foot, k: 4 });
        // The toes spread by an angle from straight ahead: sine goes to x and cosine to z. The
        // middle one ends at z = 4 + 27 = 31, the outer ones at about 22.
        for (const [toe, long] of [[-0.62, 22], [0, 27], [0.62, 22]]) {
            const x = 22 * side + Math.sin(toe) * long, z = 4 + Math.cos(toe) * long;
            body.tube([[22 * side, 7, 2, 7.4], [x, 5.4, z, 5.8]], { color: foot, to: lighter(foot, 0.15), k: 2, steps: 1 });
            // The claw sits 5 further along the same angle, so it stays at the tip when a toe gets
            // longer.
            body.ball([x + Math.sin(toe) * 5, 5.6, z + Math.cos(toe) * 5], [3, 2.6, 3], { color: "#7a4a4a", k: 1 });
        }
        body.tube([[22 * side, 6, -2, 6], [22 * side, 5, -16, 4]], { color: foot, k: 2, steps: 1 });
    }
    // The plume: curls that once impressed somebody.
    for (const [x, up, out, r] of [[-17, 126, 90, 13], [17, 128, 88, 13], [-7, 142, 98, 14], [8, 146, 94, 14], [0, 158, 84, 14]])
        body.tube([[x * 0.4, 98, -44, 15], [x * 0.8, up - 8, -60, r], [x * 1.1, up, -out + 8, r], [x * 1.4, up - 15, -out - 7, r * 0.74], [x * 1.4, up - 28, -out + 2, r * 0.3]], { color: mix(color, pale, 0.75), to: lighter(pale, 0.5), k: 4 });
    // The second ball lies further forward and is blended in with a larger k, which makes it the
    // breast.
    body.ball([0, 84, -4], [53, 48, 60], { color, to: soft, k: 8 }).ball([0, 82, 28], [42, 40, 35], { color: lighter(color, 0.08), to: mix(color, pale, 0.75), k: 18 });
    body.paint([0, 66, 56], [34, 40, 40], { color: pale, k: 22, share: 0.75 });
    body.tube([[0, 104, 34, 30], [0, 134, 42, 21], [0, 160, 44, 21]], { color: lighter(color, 0.03), k: 16 });
    for (const side of [-1, 1]) { // wings, as far as they go
        for (const [y, long, r] of [[66, -30, 9], [76, -37, 10], [87, -38, 10], [98, -31, 9]])
            body.tube([[50 * side, y + 6, 0, r + 4], [57 * side, y - 3, long, r * 0.55]], { color: soft, to: lighter(pale, 0.5), k: 3, flat: 1.4, axis: [1, 0, 0], steps: 1 });
        body.ball([48 * side, 91, 6], [13, 25, 27], { color: lighter(color, 0.16), to: mix(color, pale, 0.3), k: 4 });
    }
    // The body is turned before the head is added, so the head does not turn with it.
    faced(body, 0.8);
    const head = new Body();
    // The head is modelled around a zero of its own and is moved into place only at the end.
    head.ball([0, 7, -4], [32, 31, 31], { color: lighter(color, 0.04), to: color, k: 9 });
    head.ball([0, 1, 9], [28, 26, 24], { color: lighter(pale, 0.5), to: pale, k: 1.4 });
    head.tube([[0, -6, 24, 16], [0, -4, 44, 14.5], [0, -7, 60, 14.5], [0, -21, 70, 9.5], [0, -33, 67, 3]], { color: mix(pale, beak, 0.6), to: beak, k: 4, wet: 0.4 });
    head.tube([[0, -17, 22, 11], [0, -22, 44, 8.5], [0, -24, 55, 5.5]], { color: mix(pale, beak, 0.62), to: mix(beak, "#ff7a3a", 0.35), k: 1, wet: 0.3 });
    for (const side of [-1, 1]) {
        head.paint([8 * side, 2, 52], [2.6, 1.5, 6], { color: darker(beak, 0.55), k: 0.8 });
        // Even awake the lid covers a quarter of the eye, which gives him his calm. closed
        // replaces this by a full 1.
        eye(head, [18 * side, 9, 24], 10.4, { iris: "#f09a26", size: 0.74, lid: closed ? 1 : 0.24, skin: mix(pale, color, 0.4), look: [-0.12, 0.02] });
        head.tube([[11 * side, 23, 26, 1.6], [19 * side, 26, 22, 2.4], [27 * side, 22, 15, 1.4]], { color: darker(color, 0.3), k: 1 });
        head.paint([23 * side, -8, 22], [6.5, 4.4, 9], { color: "#ff8aa8", k: 3, share: 0.6 });
    }
    for (const [x, y, z] of [[0, 42, -8], [-6, 38, -14], [6, 38, -15]]) // a tuft that the wind has forgotten
        head.tube([[x * 0.6, 31, z + 3, 6], [x, y, z, 4.6], [x * 1.9, y + 8, z - 9, 1.6]], { color: lighter(color, 0.1), to: soft, k: 4 });
    // Less than the 0.8 of the body, so he stands turned away while his face comes back towards
    // the viewer.
    faced(head, 0.38);
    // The place belongs to the turned body. The neck ends at z = 44, which a turn of 0.8 takes to
    // about x = 31.6 and z = 30.7. Whoever changes that angle has to move the head as well.
    return body.add(head, [31, 174, 30]);
}
maurice.view = { pitch: 0.05 };

/** One of us. kind: ball, bean, tall, comma or pair; hairs: how many. */
export function cell({ closed = false, kind = "ball", color = "#46c88e", to = lighter(color, 0.5), hairs = 15, look = 0, lid = 0, guest = null, seed = 1 } = {}) {
    const body = new Body(), random = chance(seed), skin = { color: to, to: color, wet: 0.35 };
    // An unknown kind finds no measures and fails here. The middle lies 2 above the half height,
    // so the belly of each kind ends at y = 2, just over the ground.
    const [wide, high] = { ball: [33, 31], bean: [39, 27], tall: [27, 37], comma: [32, 29], pair: [30, 28] }[kind], middle = high + 2;
    for (let i = 0; i < hairs; i++) {
        // The angle starts at the top, hence sine for x and cosine for y. The hairs stand evenly
        // and stray by 0.1 at most.
        const a = (i + 0.5) / hairs * Math.PI * 2 + random.range(-0.1, 0.1), x = Math.sin(a), y = Math.cos(a), long = random.range(8, 12);
        // No hairs underneath, where the cell rests. The skip comes after both draws, so it does
        // not change the numbers for the hairs that follow.
        if (y < -0.62)
            continue;
        // The tip is moved sideways by [3y, -3x], at a right angle to the hair, so that they all
        // bend the same way round. It is also thicker than the middle, 2.6 against 2.2, like a
        // small knob.
        body.tube([[x * wide * 0.9, middle + y * high * 0.9, -3, 3.2], [x * (wide + long * 0.6), middle + y * (high + long * 0.6), -3, 2.2], [x * (wide + long) + y * 3, middle + y * (high + long) - x * 3, -3, 2.6]], { color, to: lighter(to, 0.25), k: 2, steps: 2 });
    }
    body.ball([0, middle, 0], [wide, high, 27], { ...skin, k: 3 });
    if (kind === "comma")
        body.tube([[22, middle - 10, -4, 18], [42, 12, -6, 9], [56, 18, -6, 5], [64, 30, -6, 2]], { color, to, k: 8 });
    // The second ball overlaps the first, and the larger k lets the two flow together.
    if (kind === "pair") // on the way to becoming two
        body.ball([33, middle - 6, -3], [22, 21, 20], { ...skin, k: 7 });
    for (const [x, y, r] of [[-0.55, 0.55, 4], [-0.72, 0.16, 2.6], [0.62, 0.58, 3], [0.1, 0.8, 3.4], [0.74, -0.3, 3]])
        body.paint([x * wide, middle + y * high, 18], [r, r * 0.9, 20], { color: lighter(to, 0.45), k: 1, share: 0.7 });
    // The guest is given as a colour. It gets a body, two eyes and a mouth of its own, low on the
    // front of its host.
    if (guest) { // who has moved in
        body.ball([2, middle - 13, 21], [18, 11.5, 9], { color: lighter(guest, 0.25), to: guest, wet: 0.6, k: 0.4 });
        for (const side of [-1, 1])
            eye(body, [2 + 6 * side, middle - 11, 28.4], 3.6, { iris: "#2a1430", size: 0.8, lid: closed ? 1 : 0, skin: guest });
        body.stripe([[-1, middle - 17, 29.4, 0.6], [2, middle - 18.4, 29.6, 0.7], [5, middle - 17, 29.4, 0.6]], { color: darker(guest, 0.6), k: 0.3 });
    }
    // With a guest the eyes move up, from 5 to 12 above the middle, to make room for it.
    const up = middle + (guest ? 12 : 5);
    for (const side of [-1, 1]) {
        // The eyes are placed on the surface found at this point, and 24 serves where none is
        // found. Taking off 3.4 sinks them in a little. The body has to exist before this is
        // asked.
        const x = 11.5 * side + look * 3, z = (body.skin(x, up) ?? 24) - 3.4;
        // A look to the side moves the eyes by 3 and the pupils within them, so the whole face
        // seems to turn.
        eye(body, [x, up, z], 8.6, { iris: "#2c5a6a", size: 0.74, lid: closed ? 1 : lid, skin: mix(color, to, 0.6), look: [look * 0.22, 0] });
        body.paint([(19 * side) + look * 3, up - 10, 22], [4.6, 3, 12], { color: "#ff7a9a", k: 2, share: 0.6 });
    }
    // The guest sits where the mouth would be, so a cell with a guest has none.
    if (guest)
        return body;
    // The three points are laid on the surface one by one, so the smile follows the bulge. The
    // middle is 2.5 lower than the ends.
    const mouth = [[-5, -10.5], [0, -13], [5, -10.5]].map(([x, y]) => [x + look * 3, up + y, body.skin(x + look * 3, up + y) ?? 26, 1.1]);
    return body.stripe(mouth, { color: darker(color, 0.65), k: 0.4 });
}
cell.view = { pitch: 0.05 };

/** Minerva, the owl: has just woken up and would like to know. */
export function minerva({ closed = false, color = "#8a5a4c", belly = "#ffd9c0", disc = "#5a3440", iris = "#ffcc1e", beak = "#ff8a3a" } = {}) {
    const body = new Body(), dark = darker(color, 0.2);
    for (const side of [-1, 1])
        for (const toe of [-1, 0, 1])
            body.tube([[19 * side + toe * 3, 8, 16, 7], [19 * side + toe * 9, 5, 35 - Math.abs(toe) * 3, 5.4]], { color: beak, to: lighter(beak, 0.2), k: 2, steps: 1 });
    body.tube([[0, 30, -20, 22], [0, 4, -34, 14]], { color: dark, k: 5, steps: 1 });
    body.ball([0, 68, 0], [57, 62, 46], { color, to: mix(color, belly, 0.2), k: 4 });
    body.ball([0, 60, 14], [42, 52, 37], { color: lighter(belly, 0.3), to: belly, k: 3 });
    for (const [y, count, wide] of [[84, 4, 44], [70, 5, 56], [56, 4, 46], [42, 5, 52], [28, 4, 36]])
        for (let i = 0; i < count; i++) {
            // Spreads the marks evenly over the width: 4 over 44 stand at -22, -7.3, 7.3 and 22. A
            // row needs at least two, as a single one would divide zero by zero. Rows of 4 and 5
            // alternate, which staggers them.
            const x = (i - (count - 1) / 2) * wide / (count - 1);
            body.paint([x, y, 50], [3.6, 2.4, 30], { color: mix(belly, color, 0.62), k: 1.6, share: 0.85 });
        }
    for (const side of [-1, 1]) {
        body.ball([52 * side, 66, 6], [14, 46, 30], { color: lighter(color, 0.06), to: dark, k: 3, angle: 0.12 * side });
        for (const [y, out, z] of [[44, 53, 24], [34, 50, 12], [24, 46, 2]])
            body.tube([[out * side, y + 22, z, 10], [(out - 3) * side, y - 12, z + 3, 5]], { color: mix(color, belly, 0.12), to: dark, k: 3, steps: 1 });
    }
    // Built apart so that only the head can be tilted, about its own middle.
    const head = new Body();
    head.ball([0, 0, 0], [60, 42, 46], { color, to: mix(color, disc, 0.4), k: 10 });
    for (const side of [-1, 1]) {
        head.tube([[34 * side, 26, 8, 17], [52 * side, 42, 6, 10], [64 * side, 58, 2, 3]], { color: lighter(color, 0.06), to: dark, k: 8 });
        head.ball([26 * side, -2, 29], [31, 30, 15], { color: mix(disc, color, 0.2), to: disc, k: 3 });
        for (let i = 0; i < 16; i++) { // the veil: short feathers around each eye
            // Sixteen feathers on a ring just inside the edge of the disc. Each gets its place on
            // the ring as its angle too, and so points away from the eye.
            const a = i / 16 * Math.PI * 2;
            head.paint([26 * side + Math.cos(a) * 27.5, -2 + Math.sin(a) * 26.5, 40], [2.8, 1.3, 20], { color: mix(color, belly, 0.55), k: 0.8, angle: a, share: 0.8 });
        }
        // The ball of the eye takes the colour of the iris and the iris a lighter one, so no white
        // shows. The sign of the look draws both pupils slightly inwards.
        eye(head, [25 * side, -1, 33], 21.5, { white: iris, iris: lighter(iris, 0.2), size: 0.74, pupil: "#1b1430", lid: closed ? 1 : 0, skin: mix(color, belly, 0.3), look: [-0.05 * side, 0.04] });
    }
    head.tube([[0, 2, 44, 8], [0, -10, 54, 7], [0, -22, 52, 2]], { color: lighter(beak, 0.15), to: beak, k: 1.5, wet: 0.4 });
    // The tilt comes first, while the head still looks straight at us and turns about its own
    // zero. After the add it would tip the whole owl.
    tilted(head, -0.16);
    // Here the head is added before the turn, so both turn together and its place is given in the
    // unturned body.
    return faced(body.add(head, [4, 136, 5]), 0.1);
}
minerva.view = { pitch: 0.03 };

/** Otto, the octopus: has an offer, and one arm that already counts. */
export function otto({ closed = false, color = "#ff7a55", to = "#e0488e", pale = "#ffd2c4" } = {}) {
    // The arms share one recipe. Those behind pass near: false and get darker colours, which sets
    // them back.
    const body = new Body(), arm = (points, { near = true } = {}) => {
        body.tube(points, { color: mix(color, to, near ? 0.55 : 0.8), to: near ? to : darker(to, 0.2), k: 9, steps: 5 });
    };
    // Suckers are flat little balls that are not tied to an arm. Whoever moves an arm has to move
    // its list of suckers too.
    const suckers = (points) => points.forEach(([x, y, z, r]) => body.ball([x, y, z], [r, r, r * 0.7], { color: lighter(pale, 0.3), to: pale, k: 0.8 }));
    // Two arms behind, four before and the two raised ones make eight.
    arm([[-30, 40, -16, 17], [-66, 22, -26, 13], [-96, 12, -20, 9], [-112, 26, -14, 6], [-102, 38, -12, 3]], { near: false });
    arm([[30, 40, -16, 17], [66, 22, -26, 13], [98, 12, -20, 9], [116, 24, -14, 6], [108, 38, -12, 3]], { near: false });
    body.ball([0, 52, 2], [44, 30, 36], { color: mix(color, to, 0.4), to, k: 10 });
    body.tube([[0, 70, 2, 40], [0, 92, 2, 44]], { color: mix(color, to, 0.4), to: mix(color, to, 0.2), k: 12, steps: 1 });
    // The large k lets the head flow into the neck without an edge, and the angle makes it lean.
    body.ball([-12, 150, -10], [66, 56, 56], { color: lighter(color, 0.1), to: mix(color, to, 0.12), k: 26, angle: 0.3 });
    arm([[-34, 40, 12, 18], [-62, 14, 24, 14], [-90, 9, 34, 10], [-104, 20, 38, 7], [-94, 32, 38, 4], [-85, 26, 38, 2.6]]);
    arm([[34, 40, 12, 18], [60, 14, 24, 14], [84, 9, 38, 10], [98, 18, 42, 7], [90, 30, 42, 4], [81, 25, 42, 2.6]]);
    arm([[-15, 36, 28, 17], [-28, 13, 46, 13], [-44, 8, 62, 9], [-58, 10, 62, 6.5], [-60, 21, 60, 4.4], [-51, 22, 60, 2.6]]);
    arm([[15, 36, 28, 17], [24, 13, 46, 13], [36, 8, 62, 9], [50, 9, 64, 6.5], [54, 20, 62, 4.4], [45, 22, 62, 2.6]]);
    // One arm counts, one holds the goods.
    arm([[-38, 52, 10, 15], [-74, 50, 22, 12.5], [-98, 74, 30, 10], [-96, 106, 32, 7.6], [-84, 122, 34, 5], [-74, 114, 35, 3]]);
    // They follow the arm upwards, a few units nearer to the viewer than its middle line, and
    // shrink with it from 4 to 2.2.
    suckers([[-63, 43, 33, 4], [-78, 49, 36, 4], [-88, 61, 40, 3.8], [-93, 75, 40, 3.6], [-93, 89, 40, 3.2], [-91, 102, 39, 2.8], [-85, 113, 39, 2.2]]);
    // It ends at (104, 92, 36), where the shell has its hinge. The two have to move together.
    arm([[38, 52, 10, 15], [74, 48, 24, 12.5], [100, 66, 34, 10.5], [104, 92, 36, 9]]);
    suckers([[64, 41, 34, 4], [80, 46, 39, 4], [92, 57, 44, 3.8]]);
    // A scallop: the currency.
    for (let i = 0; i < 9; i++) {
        // Nine ribs fan out from -1.2 to 1.2. The middle one is 33 long and the outermost 33 - 4 *
        // 1.3 = 27.8, which rounds the rim.
        const a = (i - 4) * 0.3, far = 33 - Math.abs(i - 4) * 1.3;
        body.tube([[105, 94, 38, 4], [105 + Math.sin(a) * far, 94 + Math.cos(a) * far, 41, 6.6]], { color: "#ffe9b8", to: i % 2 ? "#fff7e2" : "#ffc46a", k: 1.6, steps: 1, wet: 0.5 });
    }
    body.ball([105, 92, 41], [10, 6, 6], { color: "#ffd88a", k: 1.5, wet: 0.5 });
    // The tip of the arm comes round to z = 50, before the shell at 41, so the shell looks held
    // and not just leaned on.
    body.tube([[96, 84, 36, 8], [106, 80, 50, 7], [118, 88, 46, 5], [116, 97, 44, 3]], { color: to, to: lighter(to, 0.1), k: 3 });
    for (const [x, y, r] of [[-44, 172, 9], [-22, 186, 6], [4, 176, 10], [28, 160, 6.4], [-58, 148, 5.4], [36, 140, 4.6], [-28, 162, 4.6]])
        body.paint([x, y, 30], [r * 1.1, r, 40], { color: lighter(color, 0.5), k: 1.6, share: 0.6 });
    for (const side of [-1, 1]) {
        body.ball([27 * side, 88, 36], [23, 22, 16], { color: lighter(color, 0.03), to: mix(color, to, 0.35), k: 7 });
        // The left eye is covered by 0.34 and the right by 0.2, an uneven look that suits a
        // trader. Only closed makes them equal.
        eye(body, [27 * side, 88, 42], 17.5, { iris: "#ffd23a", size: 0.78, wide: true, lid: closed ? 1 : side < 0 ? 0.34 : 0.2, skin: mix(color, to, 0.3), look: [0, -0.02] });
        body.paint([40 * side, 66, 38], [8, 5, 20], { color: "#ff3a6a", k: 4, share: 0.5 });
    }
    // The corners lie at different heights, 63 and 65, for a crooked smile. As the depth is asked
    // from the surface, this has to follow the parts that form the face.
    body.stripe([[-9, 63, body.skin(-9, 63) ?? 44, 1.7], [2, 60, body.skin(2, 60) ?? 45, 1.9], [13, 65, body.skin(13, 65) ?? 44, 1.7]], { color: darker(to, 0.62), k: 0.6 });
    return body;
}
otto.view = { pitch: 0.06 };

/** Edda, the mammoth: one can walk behind her. */
export function edda({ closed = false, color = "#a05e46", light = "#e29a62", tusk = "#fff2d8", seed = 5 } = {}) {
    const random = chance(seed), body = new Body(), dark = darker(color, 0.22);
    for (const [x, z] of [[-38, -58], [38, -58], [-38, 6], [38, 6]]) {
        // The hind legs at z = -58 are darker than the front ones at 6, which keeps the pairs
        // apart.
        body.tube([[x, 70, z, 26], [x, 34, z, 21], [x, 10, z + 1, 20]], { color: z < -30 ? dark : mix(color, dark, 0.5), to: dark, k: 8 });
        for (const toe of [-0.7, 0, 0.7])
            body.ball([x + Math.sin(toe) * 18, 6, z + Math.cos(toe) * 18], [5.6, 5.6, 4.4], { color: "#f6dfc4", k: 1 });
    }
    body.ball([0, 98, -26], [68, 56, 70], { color: lighter(color, 0.05), to: color, k: 10 }).ball([0, 134, -14], [48, 36, 46], { color: lighter(color, 0.1), to: color, k: 20 });
    // Her coat: a row of locks over the legs, a shorter one above it.
    for (const [row, y, wide, deep, long, count] of [[0, 78, 67, 69, 50, 22], [1, 112, 66, 68, 36, 19]])
        for (let i = 0; i < count; i++) {
            // The locks stand on a ring around z = -26, the middle of the trunk of the body. The
            // second row starts half a step further, and the length strays by 14 percent: 43 to 57
            // in the lower row.
            const a = (i + row * 0.5) / count * Math.PI * 2, x = Math.cos(a), z = Math.sin(a), drop = long * random.range(0.86, 1.14);
            // The root sits 11 inside the ring and the tip almost on it, so the lock comes out of
            // the body and hangs down. The tip is also shifted along the ring by 4, the same way
            // round for all.
            body.tube([[x * (wide - 11), y + 8, z * (deep - 11) - 26, 12], [x * (wide - 3), y - drop * 0.5, z * (deep - 3) - 26, 10.5], [x * (wide - 1) - z * 4, y - drop, z * (deep - 1) - 26 + x * 4, 1.5]],
                { color: lighter(color, 0.04 + row * 0.05), to: mix(color, light, random.range(0.55, 0.85)), k: 3, steps: 3 });
        }
    // Turned before the head is added, as with the dodo, so the head can keep an angle of its own.
    faced(body, 0.56);
    const head = new Body();
    head.ball([0, 0, 0], [49, 46, 40], { color: lighter(color, 0.12), to: color, k: 10 }).ball([0, 36, -4], [37, 30, 30], { color: lighter(color, 0.14), k: 16 });
    for (const side of [-1, 1]) {
        head.tube([[40 * side, 18, -8, 10], [56 * side, 8, -10, 12], [59 * side, -12, -8, 7]], { color: lighter(color, 0.12), to: mix(color, "#f0a090", 0.4), k: 5, flat: 2, axis: [0, 0, 1] });
        for (const [x, y, drop] of [[42, -16, 44], [32, -26, 40], [48, 2, 40]]) // her beard
            head.tube([[x * side, y, 10, 11], [(x + 3) * side, y - drop * 0.5, 12, 9], [(x + 1) * side, y - drop, 14, 1.5]], { color: lighter(color, 0.08), to: mix(color, light, 0.7), k: 4, steps: 3 });
        // The tusks go down and outwards first, to y = -66, and then forwards and up again to -6,
        // growing thinner up to the tip.
        head.tube([[21 * side, -20, 28, 10], [32 * side, -46, 46, 11], [52 * side, -66, 60, 10.6], [74 * side, -62, 72, 9], [86 * side, -40, 78, 6.6], [86 * side, -18, 78, 3.6], [82 * side, -6, 76, 1.2]], { color: darker(tusk, 0.06), to: tusk, k: 1.5, wet: 0.5 });
        eye(head, [25 * side, 5, 33], 10.4, { white: "#fff4e6", iris: "#8a5030", size: 0.84, lid: closed ? 1 : 0.2, skin: lighter(color, 0.16) });
        head.tube([[15 * side, 25, 37, 3], [25 * side, 24, 37, 4], [35 * side, 16, 29, 2]], { color: light, k: 2 });
        head.paint([31 * side, -11, 32], [9, 6, 12], { color: "#ff8a7a", k: 4, share: 0.6 });
    }
    // The trunk hangs to y = -110 and curls up to the side at its end. With the head at 142 its
    // lowest point stays about 32 above the ground, less its own thickness.
    head.tube([[0, -4, 32, 23], [0, -34, 48, 17.5], [2, -66, 55, 14], [5, -92, 58, 12], [16, -110, 66, 10.4], [32, -108, 74, 9], [40, -95, 76, 7.4]], { color: lighter(color, 0.12), to: lighter(color, 0.2), k: 7 });
    for (let i = 0; i < 7; i++)
        head.paint([i * 0.7, -30 - i * 10, 70], [26, 1.3, 17], { color: dark, k: 1.8, share: 0.4 });
    for (const [x, y, lean] of [[-20, 58, -22], [-9, 64, -12], [9, 64, 10], [20, 58, 21], [0, 69, 1]]) // a fringe
        head.tube([[x * 0.6, y - 4, 0, 10], [x + lean * 0.4, y - 9, 17, 9], [x + lean, y - 29, 28, 1.6]], { color: lighter(color, 0.12), to: light, k: 4, steps: 4 });
    // The head turns by 0.16 against 0.56 for the body, so she looks almost at the viewer. Its
    // place is given in the axes of the turned body.
    return body.add(faced(head, 0.16), [20, 142, 42]);
}
edda.view = { pitch: 0.04 };
