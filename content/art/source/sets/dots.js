// The puzzle of the first cells: the cells with their faces, what lies between them, and what blows them up.
import * as puzzle from "../lib/cells.js";
import { put, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * Makes the pictures for a puzzle and adds them to one set, one after another, each finished
 * before the next begins. The cells come first, one picture for every pairing of cell and mood,
 * then a group of three, the ice in three stages and the single objects. Some of those are stored
 * drawings that are recoloured, turned or given a shine on the way in. Finishing the set comes
 * last.
 */
export default async function (job) {
    const set = new Things("dots", job), deep = light({ from: [-0.3, 0.9, 0.4], key: "#f4f0ff", rim: "#ffffff", low: "#3a2470" });
    for (const name of Object.keys(puzzle.cells))
        for (const mood of puzzle.moods)
            await set.add(`${name}-${mood}`, puzzle.cell(name, mood));
    await set.add("soup", together([[puzzle.cell("blue", "awake"), -27, -4, 0.9, { turn: -0.12 }], [puzzle.cell("yellow", "laugh"), 28, -4, 0.9, { turn: 0.12 }], [puzzle.cell("pink", "laugh"), 0, 22]]));
    for (const left of [1, 2, 3])
        await set.add(`ice-${left}`, puzzle.ice(left));
    await set.add("clam", puzzle.clam());
    await set.add("egg", await stored("1f95a", deep, { size: 74, hue: 146, saturate: 3.2, bright: 1, stands: false, rim: 1 }));
    await set.add("rock", await stored("1faa8", deep, { size: 84, tint: "#5a4a9a", share: 0.4, stands: false }));
    // The stored rocket flies up to the right.
    for (const [name, turn] of [["across", Math.PI / 4], ["up", -Math.PI / 4]])
        await set.add(name, puzzle.shining(turned(await stored("1f680", deep, { size: 88, stands: false, rim: 0 }), turn), "#ffe9a0"));
    await set.add("bomb", puzzle.shining(await stored("1f4a3", deep, { size: 74, bright: 1.5, stands: false, rim: 1.5 }), "#ffb070"));
    await set.add("scissors", await stored("2702-fe0f", deep, { size: 78, stands: false, rim: 0 }));
    await set.finish();
}

function turned(what, by) {
    // The diagonal is the longest line in the picture, so a square of that side has room at any
    // angle: 60 by 80 needs 100.
    const room = Math.hypot(what.width, what.height), context = sheet(room, room);
    context.translate(room / 2, room / 2);
    put(context, what, 0, 0, 1, { turn: by });
    return thing(context.canvas, room / 2, room / 2, what.scale);
}
