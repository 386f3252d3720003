// The glutton in parts, so that he can chew, look, wave and pull a face.
import { canvas, darker, lighter, thing, trim } from "./core.js";
import { Body } from "./sculpt.js";

const SKIN = "#2cc2b0", MOUTH = "#6a1038", HORN = "#ffdfa4", BELLY = "#ffcf7e", MILK = "#fffdf4";

/**
 * mouth: "none", "smile", "half", "open", "left" and "right" (chewing in one cheek), "sad"; lids: 0 awake, 1 closed, -1 downcast.
 * Without arms and pupils, which move by themselves.
 */
export function glutton({ mouth = "none", lids = 0 } = {}) {
    // Shapes are added from the ground up, and the mouth has to come after belly and head, because
    // it cuts into them and asks the body where its skin lies. The body goes back unsculpted, so
    // whoever calls this chooses light and scale.
    const body = new Body();
    body.both(side => {
        body.ball([50 * side, 15, 26], [35, 17, 34], { color: SKIN, to: darker(SKIN, 0.22), k: 3 });
        for (const toe of [-1, 0, 1])
            body.ball([50 * side + toe * 19, 9, 55 - Math.abs(toe) * 4], [8.6, 8, 7], { color: "#fff3d2", wet: 0.3, k: 1 });
    });
    body.ball([0, 98, 0], [111, 92, 84], { color: lighter(SKIN, 0.04), to: darker(SKIN, 0.14), k: 10 });
    body.ball([0, 166, 0], [94, 78, 72], { color: lighter(SKIN, 0.08), to: SKIN, k: 46 });
    body.both(side => body.ball([42 * side, 232, 22], [34, 33, 30], { color: lighter(SKIN, 0.06), k: 12 }));
    body.both(side => body.tube([[68 * side, 214, -6, 17], [86 * side, 238, -4, 15], [95 * side, 262, -2, 9], [97 * side, 288, 0, 1.6]], { color: HORN, to: lighter(HORN, 0.3), k: 2.5 }));
    body.ball([0, 50, 42], [84, 43, 53], { color: lighter(BELLY, 0.2), to: BELLY, k: 3 });
    // Three folds, longest near y 46, where the belly is widest: half widths are 55.4 at 25, 66.2
    // at 43 and 59 at 61.
    for (const y of [25, 43, 61])
        body.paint([0, y - 3, 92], [68 - Math.abs(y - 46) * 0.6, 1.9, 40], { color: darker(BELLY, 0.34), k: 2, share: 0.75 });
    // Points come in x and y only; the depth is looked up on the body as it stands at that moment,
    // so a line hugs the face. Where there is no skin to be found, 70 stands in.
    const line = (points, thick = 3.4) => body.stripe(points.map(([x, y]) => [x, y, body.skin(x, y) ?? 70, thick]), { color: "#0a4450", k: 1.4, steps: 5 });
    // The first radius belongs to the lower end: 1.4 below and 7 above make a fang that hangs, 6
    // and 1.4 one that stands. It starts 3 behind the skin, so that its root is sunk in.
    const fang = (x, y, high, down = true) => body.cone([x, y, (body.skin(x, y) ?? 70) - 3], high, down ? 1.4 : 6, down ? 7 : 1.4, { color: MILK, round: 1.2, k: 0.6 });
    if (mouth === "open" || mouth === "half") {
        // Tongue and teeth are placed as shares of these three numbers, so both mouths use the
        // same code. The tongue's middle is at 138 - 52 * 0.72 = 100.6 when open, and at 118.4
        // when half open.
        const [middle, wide, high] = mouth === "open" ? [138, 76, 52] : [140, 62, 30];
        body.cut([0, middle, 92], [wide, high, 66], { color: MOUTH, k: 5 });
        body.ball([0, middle - high * 0.72, 52], [wide * 0.6, high * 0.44, 26], { color: "#ff7d96", to: "#e85a7c", k: 2, wet: 0.5 });
        body.paint([0, middle - high * 0.7, 78], [1.4, high * 0.3, 16], { color: "#c83a62", k: 1.6, share: 0.7 });
        body.both(side => {
            body.cone([wide * 0.64 * side, middle + high * 0.22, 66], high * 0.52, 2, 10, { color: MILK, round: 1.5, k: 0.6 });
            body.cone([wide * 0.42 * side, middle - high * 0.94, 74], high * 0.36, 8.5, 2.4, { color: MILK, round: 1.5, k: 0.6 });
        });
    } else if (mouth === "smile") {
        line([[-64, 146], [-36, 128], [0, 121], [36, 128], [64, 146]]);
        body.both(side => fang(44 * side, 119, 15));
    } else if (mouth === "sad") {
        line([[-46, 116], [-22, 131], [0, 134], [22, 131], [46, 116]]);
    } else if (mouth !== "none") { // lips that work
        // Whatever is no other mouth lands here, and all but "left" counts as right. For right the
        // line runs from 138 at x -42 down to 123 at x 44; for left it tilts the other way, from
        // 124 up to 137.
        const side = mouth === "left" ? -1 : 1;
        line([[-42, 131 + side * 7], [-20, 121 + side * 3], [2, 128], [22, 120 - side * 3], [44, 130 - side * 7]], 4);
    }
    body.both(side => {
        body.ball([42 * side, 234, 40], [25.5, 26, 19], { color: "#ffffff", wet: 0.7, k: 0.6 });
        // A closed lid is a ball of skin slightly larger than the eye (26.4 against 25.5) and one
        // unit further forward, so it swallows the white completely. The stripe on it is the lash
        // line.
        if (lids === 1) {
            body.ball([42 * side, 234, 41], [26.4, 27, 19.4], { color: lighter(SKIN, 0.1), to: SKIN, k: 0.6 });
            body.stripe([[-19, 222, 52], [-10, 230, 58], [0, 233, 60], [10, 230, 58], [19, 222, 52]].map(([x, y, z]) => [42 * side + x, y, z, 3]), { color: "#0a4450", k: 1.4 });
        } else if (lids === -1) {
            body.patch([(42 + 4) * side, 255, 56], [40, 16, 17], { color: lighter(SKIN, 0.08), angle: -0.36 * side, k: 1 });
        }
        for (const [x, y, r] of [[84, 158, 8], [95, 132, 6], [88, 92, 7], [66, 176, 5]])
            body.paint([x * side, y, 44], [r, r, r * 5], { color: darker(SKIN, 0.3), k: 2, share: 0.5 });
    });
    return body;
}
glutton.view = { pitch: 0.03 };

/** The right one as we see it, raised; zero is the shoulder. */
export function arm() {
    const body = new Body().tube([[-8, 0, 0, 19], [24, -6, 6, 16], [40, 18, 8, 14], [43, 42, 10, 13]], { color: SKIN, to: lighter(SKIN, 0.06), k: 4 });
    body.ball([44, 56, 11], [19, 17, 12], { color: lighter(SKIN, 0.05), k: 6 });
    // Fingers start at half their sideways offset and end at the whole of it, so they spread: the
    // outer one goes from x 51.5 to 59.
    for (const [x, y] of [[-15, 17], [0, 24], [15, 16]])
        body.tube([[44 + x * 0.5, 62, 11, 8], [44 + x, 60 + y, 12, 6.6]], { color: lighter(SKIN, 0.1), k: 2.5, steps: 1 });
    return body;
}

export function pupil() {
    return new Body().ball([0, 0, 0], [14.5, 15, 5], { color: "#ffa23c", to: "#e8741e", wet: 0.5 }).ball([0, 0, 3], [10.5, 11, 4.4], { color: "#1d1238", wet: 1, k: 0.3 })
        .ball([-4.4, 5, 7], [4, 4, 2], { color: "#ffffff", glow: 1 }).ball([4.4, -4.6, 7], [2, 2, 1], { color: "#d8c8ff", glow: 1 });
}

/** Only what is different in the other picture; both have the same zero. */
export function change(base, other) {
    // The shift that lays zero on zero, in pixels of the other picture. The base is then drawn
    // without resizing, so both must have the same scale. Whole pixels keep it from being
    // smoothed, which would show up as a difference everywhere.
    const width = other.canvas.width, height = other.canvas.height, dx = Math.round((other.x - base.x) * other.scale), dy = Math.round((other.y - base.y) * other.scale);
    const under = canvas(width, height).getContext("2d"), own = other.canvas.getContext("2d").getImageData(0, 0, width, height);
    under.drawImage(base.canvas, dx, dy);
    const old = under.getImageData(0, 0, width, height), mask = canvas(width, height).getContext("2d"), drawn = mask.createImageData(width, height);
    for (let i = 0; i < own.data.length; i += 4) {
        // The channel that differs most decides, alpha included, so a part that vanished counts
        // too. A difference of 10 is still taken as equal, 11 is not. The mask stays black, since
        // only its alpha is used.
        const apart = Math.max(...[0, 1, 2, 3].map(c => Math.abs(own.data[i + c] - old.data[i + c])));
        drawn.data[i + 3] = apart > 10 ? 255 : 0;
    }
    mask.putImageData(drawn, 0, 0);
    // A soft seam, a little beyond the difference.
    const made = canvas(width, height).getContext("2d");
    made.filter = "blur(3px)";
    // Each pass adds to the blurred alpha: 0.2 becomes 1 - 0.8 ** 5 = 0.67 after five. That pushes
    // the seam outwards and keeps the difference itself opaque.
    for (let i = 0; i < 5; i++)
        made.drawImage(mask.canvas, 0, 0);
    // Without this the picture drawn next would be blurred as well. "source-in" then keeps it only
    // where the mask has alpha.
    made.filter = "none";
    made.globalCompositeOperation = "source-in";
    made.drawImage(other.canvas, 0, 0);
    return trim(thing(made.canvas, other.x, other.y, other.scale));
}
