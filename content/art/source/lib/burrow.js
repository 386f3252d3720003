// Who lives below the ground and comes up now and then: the mole, and the ants' queen, who doesn't. Zero is the foot.
import { chance, darker, lighter, mix } from "./core.js";
import { eye, faced } from "./npcs.js";
import { Body } from "./sculpt.js";

/** The mole looks out of its heap, with the lamp on its helmet. closed: its eyes are shut; asleep: its head lies on its paws, too. */
export function mole({ closed = false, asleep = false, color = "#7460a8", pale = "#c4b0e4", pink = "#ff93a4", earth = "#9a5c48", helmet = "#ffc43a", seed = 4 } = {}) {
    // `closed` shuts the eyes and changes nothing else; `asleep` also flattens the body, draws the
    // hands together and lowers the head.
    const body = new Body(), random = chance(seed), deep = darker(color, 0.2), claw = "#fff0d4";
    body.ball([0, 46, -16], [62, asleep ? 54 : 66, 46], { color, to: deep, k: 8 });
    // The heap: clods of every size, the largest below.
    body.ball([0, 4, -8], [112, 30, 52], { color: earth, to: darker(earth, 0.3), k: 4 });
    for (let i = 0; i < 46; i++) {
        // The angle stays within 1.5 to either side of the front, so no clods lie behind the mole.
        // They can reach a height of 39 in the middle but about 14 at the ends, and those farther
        // out are a little smaller.
        const a = random.range(-1.5, 1.5), far = random.range(0.72, 1.04), r = random.range(7, 17) * (1.25 - far * 0.4);
        body.ball([Math.sin(a) * 106 * far, random.range(4, 30) * (1.3 - Math.abs(a) * 0.55), Math.cos(a) * 46 * far], [r * 1.15, r * 0.85, r], { color: lighter(earth, random.range(0, 0.16)), to: darker(earth, 0.22), k: 3 });
    }
    for (const side of [-1, 1]) { // hands like shovels
        // Asleep, the hands move in from 56 to 30 and down by 4, to lie under the head. Arms,
        // fingers and claws are all placed from this x and y, so they follow.
        const x = (asleep ? 30 : 56) * side, y = asleep ? 36 : 40;
        body.tube([[50 * side, 66, 2, 19], [62 * side, 50, 30, 17], [x + 4 * side, y + 2, 50, 15]], { color: lighter(color, 0.04), to: color, k: 7 });
        body.ball([x, y, 60], [20, 12, 14], { color: lighter(pink, 0.22), to: pink, k: 4, angle: -0.15 * side });
        // Four fingers without a middle one: they spread from 10 to 12 units apart, and the inner
        // two reach 2 units farther down. The claws begin around the fingertips and end 24 below
        // the hand's middle.
        for (const finger of [-1.5, -0.5, 0.5, 1.5])
            body.tube([[x + finger * 10, y - 4, 68, 6.4], [x + finger * 12, y - 12 - (1.5 - Math.abs(finger)) * 2, 78, 4.4]], { color: lighter(pink, 0.25), to: pink, k: 2, steps: 1 })
                .tube([[x + finger * 12, y - 14, 79, 3.6], [x + finger * 12.6, y - 24, 83, 1.4]], { color: claw, k: 0.8, steps: 1, wet: 0.4 });
    }
    // The head is a body of its own, measured from its middle, so that it can be tilted and set in
    // place as one piece for both poses.
    const head = new Body(), skin = lighter(color, 0.06);
    head.ball([0, 0, 0], [49, 43, 42], { color: skin, to: color, k: 8 });
    for (const side of [-1, 1])
        head.ball([24 * side, -15, 22], [21, 17, 20], { color: mix(skin, pale, 0.55), to: mix(color, pale, 0.35), k: 10 });
    head.tube([[0, -6, 30, 22], [0, -6, 50, 15.5], [0, -3, 62, 11]], { color: mix(skin, pale, 0.6), to: lighter(pale, 0.1), k: 10 });
    head.ball([0, 0, 71], [12.5, 10, 9], { color: lighter(pink, 0.12), to: pink, k: 2, wet: 0.7 });
    for (const side of [-1, 1]) {
        eye(head, [21 * side, 9, 34], 8.4, { white: "#2a1844", iris: "#2a1844", size: 0.9, lid: closed || asleep ? 1 : 0, skin: mix(skin, pale, 0.2) });
        head.paint([33 * side, -9, 30], [8.4, 5.4, 14], { color: "#ff7a9a", k: 4, share: 0.6 });
        for (const [x, y] of [[13, -9], [17, -14], [10, -16]])
            head.paint([x * side, y, 48], [1.4, 1.4, 12], { color: deep, k: 0.5 });
    }
    // The mouth takes its depth from the finished snout and lies 0.3 in front of it. Where skin()
    // finds nothing, 46 stands in.
    const lip = [[-8, -20], [-4, -23], [0, -21], [4, -23], [8, -20]].map(([x, y]) => [x, y, (head.skin(x, y) ?? 46) + 0.3, 1.3]);
    head.stripe(lip, { color: darker(color, 0.6), k: 0.5 });
    // The helmet has slipped back a little; its lamp is on.
    head.ball([0, 27, -6], [48, 30, 43], { color: lighter(helmet, 0.2), to: mix(helmet, "#f08a1c", 0.45), k: 0.8, wet: 0.6 });
    head.ball([0, 23, 2], [55, 5.6, 48], { color: lighter(helmet, 0.3), to: mix(helmet, "#f08a1c", 0.35), k: 1.4, wet: 0.6 });
    head.tube([[0, 56, -24, 5], [0, 58, 2, 5], [0, 50, 24, 5]], { color: lighter(helmet, 0.3), to: helmet, k: 2, wet: 0.5 });
    head.ball([0, 41, 34], [15, 15, 9], { color: "#6a5a94", to: "#3c2c66", k: 0.8, wet: 0.5 }).ball([0, 41, 40], [11, 11, 6], { color: "#fffbe0", to: "#ffe88a", glow: 0.9, k: 0.5 });
    faced(head, asleep ? 0.34 : -0.14);
    // The sleeping head sits 44 units lower and 26 farther forward than the waking one, over the
    // hands. It is added last, when all its parts are in place.
    return body.add(head, asleep ? [4, 74, 34] : [0, 118, 8]);
}
mole.view = { pitch: 0.1, stands: true };

/** The ants' queen lies on her cushion. All the others are her children. */
export function queen({ closed = false, color = "#ff8a50", leg = "#a02c34", silk = "#6a48d8", gold = "#ffc43a" } = {}) {
    // Colours shared by the three large parts of her body. They are spread into new options, so an
    // extra angle for one part doesn't reach the others.
    const body = new Body(), deep = mix(color, "#d8304a", 0.32), ball = { color: lighter(color, 0.18), to: deep, wet: 0.35 };
    // A cushion with a tassel at each end.
    body.ball([-26, 14, 0], [112, 19, 50], { color: lighter(silk, 0.16), to: darker(silk, 0.25), k: 2 });
    // Fifteen points along half an ellipse, from x -137 to 85 with z at zero or above: the cord
    // runs along the front of the cushion alone.
    body.tube(Array.from({ length: 15 }, (_, i) => [-26 - Math.cos(i / 14 * Math.PI) * 111, 14, Math.sin(i / 14 * Math.PI) * 49, 3]), { color: gold, k: 1, steps: 1 });
    for (const side of [-1, 1])
        body.ball([-26 + 114 * side, 15, 6], 8, { color: lighter(gold, 0.3), to: gold, k: 2, wet: 0.6 }).tube([[-26 + 118 * side, 12, 8, 5], [-26 + 126 * side, 2, 10, 7]], { color: gold, to: darker(gold, 0.15), k: 2, steps: 1 });
    body.ball([-62, 64, -4], [66, 46, 44], { ...ball, angle: 0.16 });
    for (const [x, wide] of [[-104, 3.6], [-82, 4.4], [-58, 4.6], [-34, 4]]) { // she has grown
        // Each band bends by 9 * t * t and takes its depth from the hind body, which must be there
        // already. Points beside the body get 0 and are dropped along with those close to its
        // outline; a band with fewer than three points left isn't drawn.
        const line = [-0.66, -0.3, 0.1, 0.5, 0.86].map(t => [x + 9 * t * t, 66 + 46 * t, body.skin(x + 9 * t * t, 66 + 46 * t) ?? 0, wide]).filter(([, , z]) => z > 2);
        if (line.length > 2)
            body.stripe(line, { color: "#ffe0a8", k: 1.4, share: 0.85 });
    }
    // She lies sideways, so the two sides differ in z here, not in x. The far legs are darker,
    // which sets them off from the near ones.
    for (const side of [-1, 1]) {
        const tone = side < 0 ? darker(leg, 0.25) : leg;
        for (const [x, to] of [[4, -14], [18, 30]])
            body.tube([[x, 50, 14 * side, 5.4], [x + to * 0.5, 40, 32 * side, 4.6], [x + to, 32, 36 * side, 4]], { color: tone, to: darker(tone, 0.12), steps: 3 });
        // What is left of her wings.
        body.tube([[2, 72, 9 * side, 5], [-22, 98, 15 * side, 11], [-38, 104, 17 * side, 5]], { color: "#fff4e4", to: "#d8c4ff", flat: 4, axis: [0.3, 0.3, 1], k: 1.5, wet: 0.7 });
    }
    body.ball([13, 60, 0], [24, 20, 20], { ...ball, k: 3 });
    const head = new Body();
    head.ball([0, 0, 0], [35, 32, 31], { ...ball });
    for (const side of [-1, 1]) {
        const tone = side < 0 ? darker(leg, 0.25) : leg;
        head.tube([[22 * side, 22, 6, 3.4], [36 * side, 46, 6, 2.8], [58 * side, 50, 10, 2.4]], { color: tone, steps: 4 }).ball([60 * side, 50, 10], 5.4, { color: lighter(leg, 0.12), wet: 0.6 });
        eye(head, [13.5 * side, 3, 23], 9.6, { iris: "#5a2a86", size: 0.8, lid: closed ? 1 : 0, skin: mix(color, deep, 0.3), look: [0, 0.02] });
        head.paint([22 * side, -10, 24], [7, 4.6, 10], { color: "#ff4a5a", k: 3, share: 0.55 });
        for (const [x, y] of [[23, 10], [24.6, 5.6]]) // lashes
            head.tube([[x * side * 0.92, y, 28, 1.2], [(x + 6) * side, y + 3.4, 27, 0.7]], { color: "#3a1024", steps: 1 });
    }
    const mouth = [[-7, -12.5], [0, -16], [7, -12.5]].map(([x, y]) => [x, y, (head.skin(x, y) ?? 28) + 0.2, 1.7]);
    head.stripe(mouth, { color: "#7a1c30", k: 0.5 });
    head.cone([0, 27, 0], 13, 17, 19, { color: lighter(gold, 0.2), to: darker(gold, 0.1), round: 2, wet: 0.7 });
    for (let i = 0; i < 7; i++) {
        // The added quarter turn puts the first of the seven points right at the front, above the
        // red stone.
        const a = i / 7 * Math.PI * 2 + Math.PI / 2, [x, z] = [Math.cos(a), Math.sin(a)];
        head.tube([[x * 18, 38, z * 18, 6], [x * 22, 52, z * 22, 1.4]], { color: gold, to: lighter(gold, 0.3), k: 1.5, steps: 1, wet: 0.6 }).ball([x * 22.4, 54, z * 22.4], 3.4, { color: lighter(gold, 0.35), to: gold, wet: 0.9 });
    }
    head.ball([0, 33, 19], [5, 5, 3], { color: "#ff7a9c", to: "#e8204e", wet: 1 });
    faced(head, 0.24);
    return body.add(head, [46, 86, 6]);
}
queen.view = { yaw: -0.12, pitch: 0.1 };
