// Who keeps the game's own stall and its kitchen: a hamster with the next goods in its cheeks, and the fire salamander. Zero is the foot.
import { alpha, darker, gradient, layer, lighter, mix, over } from "./core.js";
import { eye } from "./npcs.js";
import { Body } from "./sculpt.js";

/** Where the middle of a cheek lies beside the nose and above the foot. */
const cheek = full => [46 + 7 * full, 122 - 13 * full];

/** The hamster leans over its counter and looks at us. full 0..1: how round its cheeks are; `stuffed` shows what is in them. */
export function hamster({ full = 0, closed = false, color = "#f6a03a", pale = "#ffe2c4", pink = "#f48a98" } = {}) {
    const body = new Body(), deep = darker(color, 0.12);
    body.ball([0, 34, 0], [80, 74, 56], { color, to: deep, k: 8 });
    body.ball([0, 38, 20], [64, 66, 44], { color: lighter(pale, 0.1), to: mix(pale, color, 0.25), k: 12 });
    for (const side of [-1, 1]) {
        body.tube([[62 * side, 92, 2, 17], [80 * side, 56, 18, 18], [68 * side, 36, 42, 14], [46 * side, 27, 58, 11]], { color: lighter(color, 0.05), to: mix(color, pale, 0.2), k: 7 });
        // The knuckles lie 3 units apart but the tips 7, so the four fingers fan out over the
        // counter: on the right side, finger 1.5 runs from x 47.5 to 48.5 and finger -1.5 from
        // 38.5 to 27.5.
        for (const finger of [-1.5, -0.5, 0.5, 1.5])
            body.tube([[(43 + finger * 3) * side, 23, 62, 6.5], [(38 + finger * 7) * side, 12, 69, 4.6]], { color: lighter(pink, 0.3), to: pink, k: 2.5, steps: 1 });
    }
    for (const side of [-1, 1]) {
        body.ball([50 * side, 205, -10], [24, 25, 11], { color, to: deep, k: 4 });
        body.ball([50 * side, 204, -1], [16, 17, 7], { color: lighter(pink, 0.12), to: pink, k: 2 });
    }
    body.ball([0, 152, 4], [71, 60, 54], { color: lighter(color, 0.05), to: color, k: 12 });
    body.paint([0, 198, 48], [13, 42, 40], { color: pale, k: 9, share: 0.85 });
    // The cheeks grow forwards and down, no wider than the shoulders, and the fur runs on over them: orange outside, cream at the mouth.
    const [x, y] = cheek(full);
    // At full 1 a cheek reaches 53 + 44 = 97 to the side, just within the upper arm at 80 + 18 =
    // 98. Larger factors here or in cheek would push it past the arms.
    for (const side of [-1, 1])
        body.ball([x * side, y, 16 + 16 * full], [32 + 12 * full, 30 + 15 * full, 34 + 10 * full], { color: lighter(color, 0.05), to: mix(color, pale, 0.12), k: 14 - 6 * full });
    body.paint([0, 106, 54], [40 + 3 * full, 26 + 8 * full, 70], { color: lighter(pale, 0.1), k: 36 });
    body.ball([0, 124, 42 + 8 * full], [27 - 4 * full, 20, 20], { color: lighter(pale, 0.22), to: pale, k: 10 });
    body.ball([0, 136, 62 + 8 * full], [9.5, 7.4, 6], { color: lighter(pink, 0.1), to: pink, k: 1.2, wet: 0.6 });
    // The mouth narrows first, by a quarter at full 1 (15 becomes 11.25), and the skin is then
    // looked up at the narrowed x, so the line follows the surface found there. It lies 0.4 above
    // that surface, and where skin finds none, 60 stands in. This has to come after the cheeks and
    // the muzzle, which shape that surface.
    const lip = [[-15, 125], [-11, 118.5], [-5, 118], [0, 124], [5, 118], [11, 118.5], [15, 125]].map(([x, y]) => [x * (1 - 0.25 * full), y]).map(([x, y]) => [x, y, (body.skin(x, y) ?? 60) + 0.4, 1.7]);
    body.stripe(lip, { color: "#7a2430", k: 0.6 });
    // The teeth move forward by 8 * full, just as the muzzle and the nose do; the three shifts
    // must stay equal or the teeth sink in or float.
    for (const side of [-1, 1])
        body.block([4.2 * side, 112.5, 60 + 8 * full], [3.9, 4, 2], { color: "#fffaf0", to: "#ffeec4", round: 1, k: 0.6, wet: 0.4 });
    for (const side of [-1, 1]) {
        const x = 33 * side, y = 158, z = 48;
        if (closed) {
            body.ball([x, y - 1, z - 3], [18, 17, 10], { color: lighter(color, 0.06), to: mix(color, pale, 0.25), k: 5 });
            // The closed lid is a shallow curve that sags in the middle: y is 150 at t 0 and 154.5
            // at both ends. It is laid on the skin, so the ball of the lid above has to be there
            // first.
            const line = [-1, -0.6, -0.2, 0.2, 0.6, 1].map(t => [x + t * 13, y - 8 + 4.5 * t * t, (body.skin(x + t * 13, y - 8 + 4.5 * t * t) ?? z) + 0.5, 1.7]);
            body.stripe(line, { color: "#4a1c30", k: 0.6 });
        } else {
            body.ball([x, y, z], [15.6, 19.5, 10], { color: "#2e1742", to: "#180a28", wet: 1, k: 0.8 });
            // Both glints are shifted by the same x on either eye and not mirrored by side, so the
            // two eyes seem to reflect the same lights.
            body.ball([x - 5.4, y + 8, z + 7.6], [5.6, 6, 2.6], { color: "#ffffff", glow: 1, k: 0.4 });
            body.ball([x + 5.4, y - 9.4, z + 6.4], [2.6, 2.8, 1.6], { color: "#e0c8ff", glow: 0.8, k: 0.4 });
        }
        body.paint([50 * side, 134, 48 + 14 * full], [10, 6, 18], { color: "#ff7a70", k: 5, share: 0.5 });
    }
    // Who counts goods needs a pencil.
    body.tube([[44, 196, 30, 3.6], [90, 184, 34, 3.6]], { color: "#ffc83a", to: "#e8a01c", k: 0.6, steps: 1 });
    // The rubber continues the line of the pencil past its end at 90, 184. ball hands back the
    // body, which is what this plan has to return.
    return body.ball([93, 183.2, 34], [4.6, 4.6, 4.4], { color: "#f07a94", k: 0.6 });
}
hamster.view = { pitch: 0.04 };

/** The goods under the skin of the cheeks: a parcel's bow and two points of a star, guessed by light and shadow alone, so that the cheeks stay round. */
export function stuffed(what, full) {
    // The shapes only add to the path. draw begins it, fills it and strokes it, so that one shape
    // can serve both as paint and as eraser.
    const bow = own => {
        for (const side of [-1, 1]) {
            own.moveTo(5 * side, -1);
            own.quadraticCurveTo(14 * side, -14, 25 * side, -14);
            own.quadraticCurveTo(30 * side, 0, 25 * side, 13);
            own.quadraticCurveTo(14 * side, 12, 5 * side, 1);
            own.closePath();
        }
    };
    // The end angle 7 is more than a full turn, which canvas draws as a closed ellipse.
    const knot = own => own.ellipse(0, 0, 3, 4, 0, 0, 7);
    const star = own => {
        // Ten corners, 36 degrees apart, take turns between radius 26 and 13, which gives five
        // points. The 0.08 tilts the star by 14.4 degrees. No moveTo is needed, since the first
        // lineTo after beginPath sets the start.
        for (let i = 0; i < 10; i++) {
            const turn = (i / 5 + 0.08) * Math.PI, far = i % 2 ? 13 : 26;
            own.lineTo(Math.sin(turn) * far, -Math.cos(turn) * far);
        }
        own.closePath();
    };
    const [x, y] = cheek(full), size = 0.62 + 0.38 * full;
    return over(what, context => {
        // The bow and its knot share a side, a lean and a gradient line, so that they stay
        // together on the left cheek; the star goes on the right. Each shape is painted twice,
        // once pale and once dark, and source-atop keeps both within what is already painted.
        for (const [shape, side, lean, deep] of [[bow, -1, 0.2, [0, 10, 0, 40]], [knot, -1, 0.2, [0, 10, 0, 40]], [star, 1, 0, [4, -4, -14, 18]]])
            for (const [color, toLight, opacity] of [["#fff4cc", 1, 0.65], ["#a8480c", -1, 0.65]])
                layer(context, { blur: 1.5 * size, opacity, mode: "source-atop" }, own => {
                    const draw = () => {
                        own.beginPath();
                        shape(own);
                        own.fill();
                        own.stroke();
                    };
                    // Canvas y runs downwards, hence the minus: at full 1 the goods sit at 56
                    // beside the nose and 104 above the foot, 5 below the middle of the cheek.
                    own.translate((x + 3 * full) * side, 5 - y);
                    own.rotate(lean);
                    own.scale(size * 0.95, size);
                    own.lineWidth = shape === star ? 9 : 5;
                    own.lineJoin = "round";
                    own.fillStyle = own.strokeStyle = gradient(own, ...deep, color, alpha(color, 0.12));
                    draw();
                    // Only the slope that looks to the lamp, or away from it, remains.
                    own.globalCompositeOperation = "destination-out";
                    // The eraser needs the full colour. With the gradient, which fades to 0.12, it
                    // would take away only part of the shape.
                    own.fillStyle = own.strokeStyle = color;
                    own.filter = `blur(${5 * size}px)`;
                    // The pale pass rubs out a copy moved down and keeps its upper edge; the dark
                    // pass moves it up and keeps the lower one.
                    own.translate(1.6 * toLight, 4 * toLight);
                    draw();
                });
    });
}

/** The fire salamander lies on its ledge, looks to the right and blows. */
export function salamander({ closed = false, color = "#6a44c4", spot = "#ffb52e", lip = "#ff8a5a" } = {}) {
    const body = new Body(), deep = darker(color, 0.16), own = { color: lighter(color, 0.05), to: deep };
    body.tube([[-112, 50, -14, 4.5], [-106, 36, -12, 8], [-92, 24, -8, 12], [-68, 23, -3, 17], [-34, 29, 0, 23], [2, 33, 0, 25], [34, 36, 0, 24]], { ...own, steps: 5 });
    // Each row is where the leg starts, its side and how far the foot is set forward or back. The
    // two legs with z -1 are on the far side and get a darker tone, which parts them from the near
    // ones.
    for (const [x, z, fore] of [[-46, -1, -8], [18, -1, 10], [-54, 1, -10], [8, 1, 16]]) {
        const tone = z < 0 ? darker(color, 0.2) : color;
        body.tube([[x, 26, 17 * z, 11], [x + fore, 14, 32 * z, 8.4], [x + fore * 1.6 + 6, 5, 36 * z, 6.6]], { color: lighter(tone, 0.04), to: darker(tone, 0.1), k: 5 });
        for (const toe of [-1.2, -0.4, 0.4, 1.2])
            body.tube([[x + fore * 1.6 + 8, 4.6, 37 * z, 5], [x + fore * 1.6 + 20 - Math.abs(toe) * 3, 3.4, 37 * z + toe * 6.5, 3.6]], { color: lighter(spot, 0.1), to: spot, k: 2, steps: 1 });
    }
    body.ball([58, 60, 0], [42, 35, 38], { ...own, k: 14 });
    body.ball([80, 50, 0], [29, 25, 30], { ...own, k: 16 });
    body.ball([108, 49, 0], [12, 17, 17], { color: lighter(lip, 0.08), to: lip, k: 5 });
    body.ball([118, 49, 0], [4.6, 10.4, 10.4], { color: "#ffe27a", glow: 0.7, k: 0.8 });
    for (const side of [-1, 1]) {
        body.ball([46, 88, 21 * side], [17, 17, 16], { ...own, k: 5 });
        // The bulge exists on both sides, but only the near eye is painted, as the animal is seen
        // from its side.
        if (side > 0)
            eye(body, [51, 88, 28], 12.4, { iris: "#f08a1e", size: 0.72, lid: closed ? 1 : 0, skin: color, look: [0.3, 0] });
    }
    for (const [x, y, z, r] of [[-98, 30, 8, 6], [-78, 30, 14, 8], [-52, 44, 16, 12], [-34, 30, 22, 9], [-18, 52, 12, 13], [2, 34, 25, 10], [20, 56, 10, 11], [26, 30, 24, 8], [-64, 18, 16, 6], [28, 66, 24, 10], [72, 88, 8, 9], [18, 24, 26, 5]])
        body.paint([x, y, z], [r, r * 0.95, r * 1.1], { color: spot, to: darker(spot, 0.08), k: 1.4 });
    return body.paint([70, 46, 34], [9, 7, 14], { color: "#ff6a8a", k: 5, share: 0.6 });
}
salamander.view = { yaw: 0.38, pitch: 0.08 };
