// The five who speak: whole figures, faces for small round places, and the hill they stand on.
import { alpha, chance, glow, gradient, lighter, put, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import * as npcs from "../lib/npcs.js";
import * as plants from "../lib/plants.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * One light for the figures, the cells and the plants on the hill, so that they fit together when
 * shown at once. A change here alters all of them.
 */
const evening = light({ from: [0.42, 0.72, 0.62], key: "#fff0de", sky: "#c8bcff", ground: "#a070b0", rim: "#ffd0b8", rimShare: 1.3, low: "#5a3a9a", lowShare: 0.16 });

/** Some of us, one row on the shoulders of the other. */
function crowd(rows, cells, size, apart, up) {
    const parts = [], most = rows[0];
    rows.forEach((count, row) => {
        // The index steps by 2 through the cells, so with seven of them a row of seven shows each
        // once: 0, 2, 4, 6, 1, 3, 5. The row term shifts the start, giving 3, 5, 0 for the second
        // row of the small crowd.
        for (let i = 0; i < count; i++)
            parts.push([cells[(i * 2 + row * 3 + (row > 2 ? 1 : 0)) % cells.length], (i - (count - 1) / 2) * apart + (row % 2 ? 2 : 0), -row * up - (i % 2 ? 3 : 0), size * (1 - 0.04 * row) * (count === most && i % 3 === 1 ? 1.05 : 1)]);
    });
    // Reversed so that the upper rows come first and the cells in front cover them.
    return together(parts.reverse());
}

/** The hill that lifts a speaker before the world: as wide as any window, its middle complete in itself. Zero is where they stand. */
async function hill() {
    const wide = 1500, high = 330, s = sheet(wide, high, 1.5), random = chance(12);
    s.translate(wide / 2, 170);
    // The outline is needed twice, for the fill and for the clip. `ridge` is declared further down
    // as a const, which works because hill() runs only after the module has loaded. It gives 0 in
    // the middle and about 20 at x = 250, so the speaker's feet stay at zero.
    const along = () => { s.beginPath(); s.moveTo(-wide / 2, high); for (let x = -wide / 2; x <= wide / 2; x += 6) s.lineTo(x, ridge(x)); s.lineTo(wide / 2, high); s.closePath(); };
    along();
    s.fillStyle = gradient(s, 0, 0, 0, 150, [0, "#4fa57e"], [0.3, "#2f7f70"], [1, "#1a4a66"]);
    s.fill();
    // The clip keeps the tips of the topmost tufts inside the hill. It is lifted again before the
    // plants are set, which have to rise above the ridge.
    s.save(); along(); s.clip();
    glow(s, 0, 10, 300, "#8ae0a0", 0.5, 0.2);
    for (let i = 0; i < 420; i++) {
        // `depth` drives everything about a tuft: at 0 it is small, thin and faint just below the
        // ridge, at 1 it is 20 tall, 3 thick and has an opacity of 0.75, 140 further down.
        const x = random.range(-wide / 2, wide / 2), depth = random(), y = ridge(x) + 4 + depth * 140, size = 7 + 13 * depth;
        s.strokeStyle = alpha(random.pick(["#1f6a5e", "#3f9a74", "#7cc890", "#2a7a74"]), 0.35 + 0.4 * depth);
        s.lineWidth = 1.4 + 1.6 * depth; s.lineCap = "round";
        s.beginPath();
        // The four blades form one path with one stroke, so their half-transparent colour does not
        // add up where they cross.
        for (const lean of [-0.6, -0.2, 0.2, 0.6]) {
            s.moveTo(x + lean * 5, y);
            s.quadraticCurveTo(x + lean * size * 0.5, y - size * 0.7, x + lean * size * 1.1, y - size * random.range(0.7, 1.1));
        }
        s.stroke();
    }
    s.restore();
    s.strokeStyle = "rgba(190,240,190,0.75)"; s.lineWidth = 2.4;
    // No moveTo is needed, since the first lineTo after beginPath starts the line.
    s.beginPath(); for (let x = -wide / 2; x <= wide / 2; x += 6) s.lineTo(x, ridge(x)); s.stroke();
    // Mushrooms and ferns at both sides; the middle belongs to who speaks.
    const grown = [
        [make(plants.mushroom, {}, evening, { size: 1.25 }), 214, 0.94], [make(plants.mushroom, { color: "#ff8a4a" }, evening, { size: 0.8 }), 246, 1], [make(plants.sprout, { color: "#a8dc5a", leaves: 9 }, evening, { size: 1.9 }), 304, 1], [make(plants.fern, { color: "#5fc47c" }, evening, { size: 0.9 }), -318, 1],
        [make(plants.flower, { color: "#ffb0d8" }, evening, { size: 1 }), -268, 0.9], [make(plants.fern, { color: "#4fb48c", seed: 4 }, evening, { size: 1.2 }), 470, 1], [make(plants.sprout, { color: "#7ccc6a", seed: 3 }, evening, { size: 1.5 }), -470, 1], [make(plants.mushroom, { color: "#c88aff" }, evening, { size: 1.2 }), -610, 1], [make(plants.sprout, { seed: 6 }, evening, { size: 1.6 }), 640, 1],
    ];
    for (const [what, x, size] of grown) {
        // A dark patch goes under each plant first, at the same point 8 below the ridge, so that
        // it looks rooted.
        glow(s, x, ridge(x) + 8, 34 * size, "#0e3a4a", 0.5, 0.22);
        put(s, what, x, ridge(x) + 8, size);
    }
    return thing(s.canvas, wide / 2, 170, 1.5);
}
/** A round top in the middle, lower to the sides. */
const ridge = x => 46 - 46 / (1 + (x / 250) ** 4) + 7 * Math.sin(x / 96 + 1) * Math.min(1, Math.abs(x) / 300);

/** A head before a disc of evening. */
function portrait(figure, x, y, size, [high, deep]) {
    const s = sheet(128, 128);
    s.translate(64, 64);
    s.fillStyle = gradient(s, 0, -64, 0, 64, high, deep);
    s.fillRect(-64, -64, 128, 128);
    glow(s, 0, -6, 70, lighter(high, 0.45), 0.7);
    put(s, figure, -x * size, -y * size, size);
    // Must be the last step: destination-in erases everything outside the circle. The radius of 63
    // leaves one unit free at the edge for a smooth rim, and the end angle 7 is simply more than a
    // full turn.
    s.globalCompositeOperation = "destination-in";
    s.beginPath(); s.arc(0, 0, 63, 0, 7); s.fill();
    return thing(s.canvas, 64, 64);
}

/**
 * Draws each figure in up to three forms, whole, blinking and as a round face, then the cells in
 * their various numbers, and the hill. The names ending in -blink repeat the open drawing at the
 * same size, so one can replace the other.
 */
export default async function (job) {
    // Without a list in `only` everything is wanted. A request for "otto-face" makes "otto" wanted
    // as well, because the face is cut from the whole figure.
    const set = new Things("npcs", job), wanted = name => !set.only || set.only.some(one => one === name || one === `${name}-blink` || one === `${name}-face`);
    // x, y: the middle of the face, from the foot
    for (const [name, plan, size, x, y, near, colours] of [
        ["maurice", npcs.maurice, 1.75, 60, -296, 0.64, ["#9a6ae8", "#4a2a9a"]], ["minerva", npcs.minerva, 1.85, 8, -250, 0.45, ["#f0b45a", "#8a4a8a"]],
        ["otto", npcs.otto, 1.75, -14, -206, 0.38, ["#4ac0d8", "#2a4aa8"]], ["edda", npcs.edda, 1.8, 40, -254, 0.46, ["#9adcf0", "#4a6ac0"]],
    ]) {
        if (!wanted(name))
            continue;
        // The result of add is what the portrait is painted from, so it has to be awaited first.
        const open = await set.add(name, make(plan, {}, evening, { size }));
        await set.add(`${name}-blink`, make(plan, { closed: true }, evening, { size }));
        await set.add(`${name}-face`, portrait(open, x, y, near, colours));
    }

    if (wanted("us")) {
        const looks = [{ kind: "ball", color: "#3fc48a" }, { kind: "bean", color: "#7acc4a", look: 1, seed: 2 }, { kind: "tall", color: "#2fb8b0", seed: 3, hairs: 19 }, { kind: "comma", color: "#58d0a0", look: -1, lid: 0.3, seed: 4, hairs: 11 }, { kind: "pair", color: "#a0d050", seed: 5 }, { kind: "ball", color: "#38b0c8", seed: 6, hairs: 0, look: -1 }, { kind: "bean", color: "#4ad07a", seed: 7, hairs: 9 }];
        // Only cells with an even index close their eyes; the odd ones reuse the open drawing. In
        // the crowd of ten that makes six blink while four keep looking.
        const cells = looks.map(look => make(npcs.cell, look, evening, { size: 1.75 })), closed = looks.map((look, i) => i % 2 ? cells[i] : make(npcs.cell, { ...look, closed: true }, evening, { size: 1.75 }));
        const one = { kind: "ball", color: "#3fc48a", hairs: 19 }, ten = crowd([4, 3, 2, 1], cells, 0.92, 104, 76);
        await set.add("us", ten);
        await set.add("us-blink", crowd([4, 3, 2, 1], closed, 0.92, 104, 76));
        await set.add("us-1", make(npcs.cell, one, evening, { size: 3.4 }));
        await set.add("us-1-blink", make(npcs.cell, { ...one, closed: true }, evening, { size: 3.4 }));
        // The two stand at either side of zero with opposite signs of `look`, which differ from
        // their usual values, so each gets a drawing of its own.
        await set.add("us-2", together([[make(npcs.cell, { ...looks[1], look: -1 }, evening, { size: 2.5 }), 94, 0], [make(npcs.cell, { ...one, look: 0.6 }, evening, { size: 2.7 }), -92, 0]]));
        // 7 + 6 + 5 + 4 + 3 cells, drawn smaller and closer together than the ten.
        await set.add("us-25", crowd([7, 6, 5, 4, 3], cells, 0.56, 62, 52));
        await set.add("us-guest", make(npcs.cell, { kind: "ball", color: "#3fc48a", hairs: 19, guest: "#ff8a3a" }, evening, { size: 3.4 }));
        await set.add("us-face", portrait(together([[cells[2], 46, -38, 0.74], [cells[1], -46, -34, 0.76], [cells[0], 0, 10, 1]]), 0, -52, 0.62, ["#ff9ab0", "#a03a8a"]));
    }
    if (wanted("hill"))
        await set.add("hill", await hill());
    await set.finish();
}
