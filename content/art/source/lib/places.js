// What stands on the clouds of heaven: the ways to the other places of the game.
import { darker, lighter } from "./core.js";
import { Body } from "./sculpt.js";

const WOOD = "#c9854e", STONE = "#6e5a8c", GOLD = "#ffc84a";

/** A market stall with a striped awning; its goods are put on the board by others. */
export function stall({ red = "#f0567a", white = "#fff2e0" } = {}) {
    const body = new Body();
    body.block([0, 20, 0], [84, 20, 34], { color: WOOD, to: darker(WOOD, 0.2), round: 4 });
    body.block([0, 44, 2], [92, 5, 40], { color: lighter(WOOD, 0.3), to: WOOD, round: 3 });
    body.block([0, 84, -28], [80, 40, 4], { color: darker(WOOD, 0.42), round: 2 });
    body.both(side => body.cone([80 * side, 44, 26], 92, 5, 5, { color: lighter(WOOD, 0.16), round: 2 }));
    // Seven strips with half widths of 13.5 stand 27 apart and so touch without a gap. In
    // JavaScript -3 % 2 is -1, which counts as true, so both outer strips are red, as are those
    // next to the middle.
    for (let i = -3; i <= 3; i++) {
        const color = i % 2 ? red : white;
        body.block([i * 27, 142, 0], [13.5, 17, 44], { color: lighter(color, 0.12), to: color, round: 3 });
        // A rounded end for each strip, hanging down to 109 at the front edge.
        body.ball([i * 27, 124, 38], [13.5, 15, 9], { color, to: darker(color, 0.12) });
    }
    return body.block([0, 160, 0], [97, 4, 42], { color: lighter(red, 0.3), round: 3 });
}
stall.view = { pitch: 0.16, stands: true };

/** A cauldron over hot stones, full to the rim. */
export function cauldron({ pot = "#4a36a0", soup = "#ffc070" } = {}) {
    const body = new Body();
    for (const [x, z, r] of [[-44, 10, 17], [0, 30, 19], [44, 10, 17], [-22, -16, 15], [22, -16, 15]])
        body.ball([x, 12, z], [r, r * 0.9, r], { color: "#ffb24a", to: "#e85a2a", glow: 0.25 });
    body.ball([0, 66, 0], [78, 56, 66], { color: lighter(pot, 0.12), to: darker(pot, 0.3), wet: 0.45, k: 3 });
    // Opens the top: the hollow reaches from above down to 94, and the soup, from 91 to 105, is
    // then put into it.
    body.cut([0, 128, 0], [70, 34, 58], { color: darker(pot, 0.4), k: 2 });
    body.ball([0, 98, 0], [66, 7, 54], { color: lighter(soup, 0.3), to: soup, k: 1 });
    // The rim is a full disc and would close the opening, so it is hollowed once more, down to 98,
    // and the soup is laid in again. The order matters: a cut made after the last ball would take
    // the soup away.
    return body.cone([0, 98, 0], 10, 75, 77, { color: GOLD, wet: 0.5, round: 4 }).cut([0, 112, 0], [66, 14, 56], { color: soup, k: 1 }).ball([0, 98, 0], [67, 6, 56], { color: lighter(soup, 0.35), to: soup, k: 1 });
}
cauldron.view = { pitch: 0.3, stands: true };

/** The way down: a mouth of rock with a glow inside, and crystals around it. */
export function pit({ rock = STONE, heat = "#ff9a3a" } = {}) {
    const body = new Body();
    // Two balls on each side and one on top join into an arch; each is 32 deep, so the rock ends
    // 24 to 32 in front of zero.
    for (const [x, y, z, r, h] of [[-58, 34, 0, 40, 46], [58, 32, 0, 42, 44], [-30, 84, -6, 46, 44], [32, 86, -6, 44, 46], [0, 108, -8, 38, 36]])
        body.ball([x, y, z], [r, h, 32], { color: lighter(rock, 0.16), to: darker(rock, 0.25), k: 5 });
    // The hollow goes back to -8 and no farther, so there is still rock behind it.
    body.cut([0, 34, 34], [37, 54, 42], { color: "#3a1430", k: 2 });
    // Has to follow the cut, or it would be carved away. It covers the depth from -8 to 12 and so
    // lies at the back of the hole.
    body.ball([0, 20, 2], [36, 44, 10], { color: "#ffe09a", to: heat, glow: 0.75, k: 1 });
    for (const [x, y, z, h, lean] of [[-82, 0, 30, 46, 0.2], [-64, 0, 42, 30, -0.1], [80, 0, 32, 50, -0.2], [60, 0, 44, 30, 0.12]])
        body.cone([x, y, z], h, 10, 1.5, { color: "#ffb066", to: "#e8502e", wet: 0.8, glow: 0.14, angle: lean, round: 1 });
    body.tube([[-20, 14, 48, 3.4], [18, 64, 48, 3.4]], { color: "#c98a52", steps: 1 });
    return body.tube([[-2, 74, 48, 2], [16, 66, 50, 6], [36, 44, 48, 1.6]], { color: "#d8def0", wet: 0.8 });
}
pit.view = { pitch: 0.1, stands: true };

/** The foot of the glass in which new species grow, and what grows there. */
export function bed({ metal = "#8a62e0" } = {}) {
    const body = new Body();
    body.cone([0, 0, 0], 22, 88, 82, { color: lighter(metal, 0.1), to: darker(metal, 0.2), wet: 0.4, round: 6 });
    // Begins at 20, while the foot below ends at 22; the overlap leaves no gap between the two.
    body.cone([0, 20, 0], 8, 80, 78, { color: "#7af0d0", to: "#38b8a8", round: 3, wet: 0.5 });
    body.ball([14, 62, 0], [28, 36, 26], { color: "#b4f06a", to: "#4fb84a", k: 2, wet: 0.2 });
    // Stems begin at 26, just under the surface at 28. The sign of lean moves the leaf to its side
    // and tilts it the same way.
    for (const [x, y, lean] of [[-34, 66, -1], [-48, 48, -1], [-30, 46, 1], [54, 44, 1]])
        body.tube([[x * 0.86, 26, 4, 2.4], [x, y, 6, 2]], { color: "#4fa04a", steps: 1 }).ball([x + lean * 8, y + 4, 6], [10, 5.4, 4], { color: "#8ae070", to: "#4fb060", angle: lean * 0.5 });
    // At this height the foot is 85 wide, so lamps with their middle at 86 are about half sunk
    // into it.
    for (const [x, color] of [[-20, "#ffd24a"], [0, "#ff8ab0"], [20, "#7ad0ff"]])
        body.ball([x, 11, 86], 5, { color, glow: 0.4 });
    return body;
}
bed.view = { pitch: 0.2, stands: true };
