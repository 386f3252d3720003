// Who makes things for others: a beaver at its bench, and the ants that carry leaves. Zero is the foot.
import { darker, lighter, mix } from "./core.js";
import { eye, faced } from "./npcs.js";
import { Body } from "./sculpt.js";

/** The beaver sits and looks to the right. gnaw 0..1: how far its head is bent over the work. */
export function beaver({ closed = false, gnaw = 0, color = "#a9683f", pale = "#f0c090", tail = "#6a5a86" } = {}) {
    // The parts are modelled facing +z, with left and right along x: the tail runs back to z -140.
    // faced() comes last, over the joined body, so new parts belong in this frame and before that
    // call.
    const body = new Body(), deep = darker(color, 0.22);
    // The tail: flat, with scales, and always in the way.
    body.tube([[0, 26, -36, 15], [0, 21, -66, 17], [0, 25, -104, 31], [0, 28, -140, 25]], { color: tail, to: lighter(tail, 0.16), flat: 2.7, axis: [-0.72, 0.7, 0], k: 6, steps: 4 });
    // Two sets of nine slanting stripes, 15 apart along z, cross into a net of diamonds; lean
    // swaps which end lies further forward.
    for (let i = -4; i <= 4; i++)
        for (const lean of [-1, 1])
            body.stripe([[-33, 8, -108 + i * 15 + lean * 17, 2.6], [17, 57, -108 + i * 15 - lean * 17, 2.6]], { color: darker(tail, 0.3), k: 1, share: 0.5 });
    body.ball([0, 66, -4], [55, 61, 52], { color, to: deep, k: 8 });
    body.ball([0, 56, 18], [42, 46, 38], { color: lighter(mix(color, pale, 0.55), 0.06), to: mix(color, pale, 0.4), k: 14 });
    for (const side of [-1, 1]) {
        body.ball([40 * side, 32, 12], [21, 31, 33], { color, to: deep, k: 6 });
        for (const toe of [-0.5, -0.17, 0.17, 0.5])
            body.tube([[36 * side, 8, 26, 9], [(36 + toe * 44) * side, 5, 62 - Math.abs(toe) * 12, 5.4]], { color: darker(tail, 0.1), to: lighter(tail, 0.08), k: 4, steps: 1 });
        // Both hands hold what it works on.
        body.tube([[44 * side, 94, 12, 15], [49 * side, 72, 36, 12.5], [24 * side, 70, 62, 10]], { color: lighter(color, 0.05), to: color, k: 5 });
        for (const finger of [-6, 0, 6])
            body.tube([[22 * side, 70 + finger, 64, 5.4], [12 * side, 72 + finger, 74, 3.6]], { color: darker(tail, 0.2), k: 2, steps: 1 });
    }
    // The head is a Body around a zero of its own, so that gnaw can move it together with its
    // whole face.
    const head = new Body();
    head.ball([0, 0, 0], [43, 38, 40], { color: lighter(color, 0.05), to: color, k: 8 });
    for (const side of [-1, 1]) {
        head.ball([31 * side, 31, -8], [11, 12, 7], { color: deep, k: 3 }).ball([32 * side, 31, -3], [6.5, 7.5, 5], { color: mix(pale, "#f08a80", 0.5), k: 1 });
        head.ball([20 * side, -13, 26], [19, 16, 17], { color: lighter(pale, 0.2), to: pale, k: 7 });
    }
    head.ball([0, -4, 34], [18, 14, 16], { color: lighter(pale, 0.15), to: pale, k: 8 });
    for (const side of [-1, 1])
        head.block([5.2 * side, -30, 43], [5, 10, 2.6], { color: "#ffffff", to: "#fff0c8", round: 2.2, wet: 0.4, glow: 0.25 });
    head.ball([0, 7, 50], [11.5, 8.5, 7], { color: "#3a2238", to: "#241428", wet: 0.9, k: 0.8 });
    for (const side of [-1, 1]) {
        // The gaze sinks along with the head, from -0.12 at gnaw 0 to -0.26 at gnaw 1.
        eye(head, [18 * side, 13, 30], 9.2, { iris: "#6a3c22", size: 0.8, lid: closed ? 1 : 0, skin: color, look: [0.1, -0.12 - 0.14 * gnaw] });
        head.tube([[13 * side, 30, 29, 1.6], [20 * side, 30.5, 25, 2.2], [27 * side, 26, 19, 1.4]], { color: darker(color, 0.42), k: 1 });
        for (const [x, y] of [[17, -10], [22, -15], [15, -17]])
            head.paint([x * side, y, 44], [1.3, 1.3, 8], { color: darker(color, 0.4), k: 0.5 });
        head.paint([32 * side, -2, 26], [8, 5, 12], { color: "#ff8a78", k: 4, share: 0.5 });
    }
    for (const [x, y, z] of [[-5, 44, -4], [4, 47, -8], [11, 42, -10]])
        head.tube([[x * 0.5, 33, z, 5], [x, y, z, 3.6], [x * 1.7, y + 7, z - 4, 1.1]], { color: deep, k: 4 });
    // Done before the head joins the body, while its coordinates are still its own.
    faced(head, 0.16);
    // Bending lowers the head and pushes it forward: from y 140, z 22 at gnaw 0 to y 114, z 47 at
    // gnaw 1.
    body.add(head, [0, 140 - 26 * gnaw, 22 + 25 * gnaw]);
    return faced(body, 0.92);
}
beaver.view = { pitch: 0.07 };

/** What it has nearly cut through. */
export function gnawed({ bark = "#8a5540", wood = "#ffd9a0" } = {}) {
    const body = new Body();
    // Five cones are stacked upwards, each starting 2 units inside the one below so that no gap
    // shows: 0 to 34, 32 to 59, 57 to 82, 80 to 136 and 134 to 138. The waist, radius 12, is where
    // the second and third meet. A changed height means moving whatever stands above it.
    body.cone([0, 0, 0], 34, 34, 30, { color: lighter(bark, 0.05), to: darker(bark, 0.2), round: 3 });
    body.cone([0, 32, 0], 27, 28, 12, { color: lighter(wood, 0.1), to: wood, round: 2, k: 1 });
    body.cone([0, 57, 0], 25, 12, 27, { color: wood, to: darker(wood, 0.1), round: 2, k: 2 });
    body.cone([0, 80, 0], 56, 30, 27, { color: lighter(bark, 0.1), to: bark, round: 2, k: 1 });
    body.cone([0, 134, 0], 4, 24, 23, { color: lighter(wood, 0.2), round: 1, k: 0.6 });
    for (let i = 0; i < 9; i++) {
        // Nine angles from -1.4 to 1.4 radians cover only the side towards +z. One direction
        // serves the upper bark, the lower bark and the cut, where the line runs in from radius 24
        // to 15 as the wood narrows.
        const a = -1.4 + i * 0.35, x = Math.sin(a) * 30, z = Math.cos(a) * 30;
        body.stripe([[x, 84, z, 1.3], [x * 0.98, 102 + (i % 3) * 12, z * 0.98, 1.1]], { color: darker(bark, 0.36), k: 0.7, share: 0.8 });
        body.stripe([[x * 1.1, 4, z * 1.1, 1.3], [x, 15 + (i % 2) * 9, z, 1.1]], { color: darker(bark, 0.36), k: 0.7, share: 0.8 });
        body.stripe([[x * 0.8, 36, z * 0.8, 1.5], [x * 0.5, 53, z * 0.5, 0.8]], { color: darker(wood, 0.2), k: 0.8, share: 0.8 });
    }
    body.tube([[25, 108, 6, 8], [42, 122, 8, 6.6]], { color: bark, to: lighter(bark, 0.1), k: 4, steps: 1 });
    return body.ball([43.5, 123.5, 8.4], [5.4, 5.4, 4.8], { color: wood, k: 0.8 });
}
gnawed.view = { pitch: 0.2 };

/** An ant on its way to the right; step -1..1: where its legs are. */
export function ant({ step = 0, color = "#ff8a50", leg = "#a02c34", closed = false } = {}) {
    const body = new Body(), ball = { color: lighter(color, 0.18), to: mix(color, "#d8304a", 0.32), wet: 0.35 };
    for (const side of [-1, 1])
        for (const [i, x] of [-13, 0, 13].entries()) {
            // At step 1 the outer legs of the +z side and the middle leg of the other side reach 8
            // forward, while the remaining three reach 8 back. Step -1 swaps the two groups, and 0
            // lets all six stand. Legs that reach forward are also lifted, by at most 2 units.
            const reach = step * (i % 2 ? -1 : 1) * side * 8, tone = side < 0 ? darker(leg, 0.25) : leg;
            body.tube([[x * 0.7, 31, 7 * side, 3.6], [x * 1.5 + reach * 0.4 + (i - 1) * 3, 23, 17 * side, 3], [x * 1.9 + reach, 2.5 + Math.max(0, reach * 0.25), 19 * side, 2.6]], { color: tone, to: darker(tone, 0.12), steps: 3 });
        }
    body.ball([-37, 38, 0], [27, 20, 20], { ...ball, angle: 0.2 });
    body.ball([-1, 34, 0], [13, 11, 11], { ...ball, k: 3 });
    body.ball([33, 43, 0], [22, 20.5, 19.5], { ...ball, k: 2 });
    // The far feeler bends to an end 3 units lower, so from the side it does not vanish behind the
    // near one.
    for (const side of [-1, 1])
        body.tube([[38, 60, 8 * side, 2.1], [42, 77, 12 * side, 1.6], [57, 84 - (side < 0 ? 3 : 0), 14 * side, 1.4]], { color: side < 0 ? darker(leg, 0.25) : leg, steps: 4 }).ball([58, 84 - (side < 0 ? 3 : 0), 14 * side], 3.4, { color: lighter(leg, 0.1), wet: 0.6 });
    // Only the +z side gets an eye, or the curve of a closed lid in its place.
    if (closed)
        body.stripe([[36, 47, 20, 1.3], [41, 44.5, 20, 1.4], [46, 47, 18, 1.2]], { color: "#3a1024", k: 0.5 });
    else
        body.eye([41, 48, 16], 5.6);
    // skin() is asked for the depth at each point, so the head must already be there; where it
    // gives nothing, 18 is used.
    const mouth = [[36, 36], [42, 33], [48, 36.5]].map(([x, y]) => [x, y, body.skin(x, y) ?? 18, 1.5]);
    body.stripe(mouth, { color: "#7a1c30", k: 0.5 });
    return body.paint([32, 37, 19], [5, 3.4, 7], { color: "#ff4a5a", k: 3, share: 0.55 });
}
ant.view = { yaw: -0.28, pitch: 0.05 };
