// The library at a glance: every plan with its name, in look.webp beside the scripts. Not part of the game.
import * as animals from "../lib/creatures.js";
import { put, save, sheet } from "../lib/core.js";
import * as early from "../lib/early.js";
import { light } from "../lib/light.js";
import * as paleozoic from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import * as stones from "../lib/stones.js";

/**
 * Lays out the plans of seven libraries in rows on one large sheet, with a name under each, and
 * saves the used part as a picture. This table is read by the name of the plan's function, so a
 * plan renamed in its library loses its looks here; a plan without an entry is shown once with its
 * defaults. The loop makes each look and collects it in a row, and end paints the row when it is
 * full. The job's only, names with commas between them, limits the sheet to those plans.
 */
const own = { // other faces of the same plan
    biped: [{}, { color: "#48c878", bite: 1.8, teeth: true, arm: 0 }],
    beast: [{}, { trunk: true, tusks: true, hump: 1, bulk: 1.3, color: "#8a5f50" }, { horn: 0.8, head: 1.1, tail: "short", ears: 0.4, color: "#a8a0b0" }, { color: "#f0a04a", stripes: "#5a3020", fangs: 1, tail: "bushy" }, { color: "#e0a050", plates: "#f0605a", tail: "thick", ears: 0, head: 0.72, neck: 0 },
        { color: "#7ab86a", frill: "#f08a5a", horns: 1, horn: 0.5, ears: 0, tail: "thick", head: 1.3, neck: 0 }, { color: "#b8784a", mane: "#4a2a2a", neck: 1, snout: 1.3, tail: "bushy", legs: 1.25, bulk: 0.9 }],
    crawler: [{}, { sail: "#ff8a5a", color: "#c9a04a" }], flyer: [{}, { bat: true, color: "#7a5a6a" }], bird: [{}, { open: 1, color: "#48a8e8" }],
    fish: [{}, { color: "#3f8fe8", bands: ["#ffffff", "#ffb02e"], tall: 1.2 }, { shark: true, long: 2.6, tall: 1.2, color: "#7f8fa8", belly: "#e8f0f8", fin: "#6f7f98", jaw: true }],
    seaReptile: [{}, { neck: 0, color: "#4f9fa8" }], whale: [{}, { snout: 1 }], octopus: [{}, { long: 1, color: "#c84a9a", to: "#a83a8a" }, { shell: "#e8b070", arms: 9, long: 0.4 }],
    insect: ["bee", "dragonfly", "butterfly", "beetle", "ant"].map(kind => ({ kind, ...{ dragonfly: { color: "#f2724a" }, butterfly: { color: "#f04a7a" }, beetle: { color: "#3a9a78" }, ant: { color: "#8a3a3a" } }[kind] })),
    shelled: ["trilobite", "crab", "scorpion"].map(kind => ({ kind, ...(kind === "crab" ? { color: "#f0506a" } : {}) })),
    microbe: ["rod", "whip", "star", "amoeba", "slipper", "spiral"].map(kind => ({ kind })), human: [{}, { long: true, up: 1, shirt: "#f0b040" }],
    ape: [{ banana: true, near: [32, 66] }, { sit: true, near: [24, 50] }, { near: [12, 130], far: [14, 40] }], elephant: [{ fur: 1 }, { color: "#a89ab0", lower: true }],
};

export default async function ({ only }) {
    // A chosen few are drawn at 2 for a close look, the whole library at 0.9. Names stays null
    // when nothing was chosen, which lets all plans pass.
    const size = only ? 2 : 0.9, context = sheet(1600, 2400, 1), names = only ? only.split(",") : null;
    context.fillStyle = "#b8a0c8";
    context.fillRect(0, 0, 1600, 2400);
    context.font = "13px sans-serif";
    const day = light({ low: "#4a5a88" });
    let x = 16, row = [], y = 0;
    // A row can be painted only when it is complete, because its tallest member decides where the
    // common lower edge lies.
    const end = () => {
        const high = Math.max(...row.map(([made]) => made.height));
        for (const [made, at, name] of row) {
            // Adding x and y of the thing turns its upper left corner into the place of its zero.
            // With y = 0 and a tallest of 100, all stand on 114, the names on 130, and the next
            // row starts at 136.
            put(context, made, at + made.x, y + high + 14 - made.height + made.y);
            context.fillStyle = "#2a1a4a";
            context.fillText(name, at, y + high + 30);
        }
        [x, y, row] = [16, y + high + 36, []];
    };
    // From recent and paleozoic only exports with a view are taken; classes are passed over in the
    // next line.
    for (const plan of [...Object.values(animals), ...Object.values(plants), ...Object.values(props), ...Object.values(early), ...Object.values(recent).filter(plan => plan.view), ...Object.values(paleozoic).filter(plan => plan.view), ...Object.values(stones)])
        for (const look of plan.prototype && /^class/.test(String(plan)) ? [] : own[plan.name] ?? [{}]) {
            if (names && !names.includes(plan.name))
                continue;
            // Made before the check, since its width decides whether it still fits in the row.
            const made = make(plan, look, day, { size });
            if (x + made.width > 1590)
                end();
            const name = `${plan.name}${look.kind ? ` ${look.kind}` : ""}`;
            row.push([made, x, name]);
            // The wider of picture and name counts, so long names do not run into each other.
            x += Math.max(made.width, context.measureText(name).width) + 14;
        }
    // The last row has not met the right edge and still waits to be painted.
    end();
    // Only now is y the full height, so the used part is copied to a sheet that fits.
    const cut = sheet(1600, y, 1);
    cut.drawImage(context.canvas, 0, 0);
    await save("source/look.webp", cut.canvas, 0.86);
}
