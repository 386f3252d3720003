// All body plans side by side: a look at the library, not part of the game.
import { save, sheet, put } from "../lib/core.js";
import { light } from "../lib/light.js";
import { make } from "../lib/sculpt.js";
import * as p from "../lib/plants.js";
import * as c from "../lib/creatures.js";
/**
 * Lays the plans out from left to right on one sheet, starts a new row when the right edge is
 * reached, and saves a single picture. With a comma-separated list of function names in "only",
 * just those plans appear, enlarged and in taller rows.
 */
export default async function ({ only }) {
    const s = sheet(1500, 1000, 1); s.fillStyle = "#b8a0c8"; s.fillRect(0, 0, 1500, 1000);
    const l = light({ from: [0.35, 0.75, 0.6], key: "#ffe8d0", sky: "#c9b4f0", ground: "#55708a", rim: "#ffe9b8" });
    const list = [[c.longneck, {}, .8], [c.biped, { crest: "#ffb060" }], [c.biped, { color: "#48c878", bite: 1.8, teeth: true, arm: 0 }], [c.beast, { trunk: true, tusks: true, hump: 1, bulk: 1.3 }], [c.beast, { horn: .8, head: 1.1, tail: "short", ears: .4 }], [c.beast, {color:"#f0a04a", stripes: "#5a3020", fangs: 1, tail: "bushy"}], [c.beast, {color:"#6fb86a",plates:"#ff9a5a",tail:"thick",ears:0,head:.7}], [c.crawler, {}], [c.crawler, { sail: "#ff8a5a", color: "#c9a04a" }],
        [c.flyer, {}], [c.flyer, {bat:true,color:"#7a5a6a",flap:.2}], [c.bird, {}, 1.3], [c.bird, {open:1,color:"#48a8e8"}, 1.3], [c.fish, {}, 1.5], [c.fish, { color: "#3f8fe8", bands: ["#ffffff", "#ffb02e"], tall: 1.2 }, 1.5], [c.fish, { shark: true, long: 2.6, tall: 1.2, color: "#7f8fa8", belly:"#e8f0f8",fin:"#6f7f98", jaw: true }], [c.armoured, {}, .8], [c.seaReptile, {}, .8], [c.seaReptile, { neck: 0, color: "#4f9fa8" }, .8], [c.whale, {}, .8], [c.whale, { snout: 1 }, .8],
        [c.octopus, {}], [c.octopus, { long: 1, color: "#c84a9a", to: "#a83a8a" }], [c.octopus, { shell: "#e8b070", arms: 9 ,long:.4}], [c.insect, {}, 1.6], [c.insect, { kind: "dragonfly", color: "#f2724a" }, 1.3], [c.insect, { kind: "butterfly", color: "#f04a7a" }, 1.6], [c.shelled, {}], [c.shelled, { kind: "crab", color: "#f0506a" }], [c.shelled, { kind: "scorpion" }],
        ...["rod", "whip", "star", "amoeba", "slipper", "spiral"].map(kind => [c.microbe, { kind }]), [c.human, {}], ...Object.values(p).map(plan => [plan, {}, .7])];
    // The names must match exactly, with no spaces around the commas, and a name brings in every
    // row of that plan. A row without a size counts as 1 and becomes 2.4; one of 0.7 becomes 1.68.
    if (only) list.splice(0, list.length, ...list.filter(([plan]) => only.split(",").includes(plan.name)).map(([a, b, n = 1]) => [a, b, n * 2.4]));
    let x = 10, y = only ? 480 : 260, row = 250;
    for (const [plan, species, size = 1] of list) {
        const t = performance.now(), made = make(plan, species, l, { size });
        if (x + made.width > 1490) { x = 10; y += row = only ? 400 : 175; }
        // Adding made.x puts the left edge at x. A picture whose origin lies well inside it is
        // lifted to rest its bottom on the row line: with y 260, height 100 and origin at 50, it
        // is put at 210. With the origin at 90 it stays at 260, and its last 10 hang below the
        // line.
        put(s, made, x + made.x, plan === c.fish || y - (made.height - made.y) > 0 && made.y < made.height * .8 ? y - made.height + made.y : y);
        x += made.width + 12;
    }
    await save("source/look.webp", s.canvas, 0.9);
}
