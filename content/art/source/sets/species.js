// Whoever can be collected, as large as its place in the collection allows: see SpecieSlotBehaviour.
import * as collection from "../lib/collection.js";
import * as animals from "../lib/creatures.js";
import * as early from "../lib/early.js";
import { light, seaLight } from "../lib/light.js";
import { maurice } from "../lib/npcs.js";
import * as old from "../lib/paleozoic.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import * as tiny from "../lib/tiny.js";
import { germ } from "../lib/windows.js";

/**
 * The largest width and height a picture may have, one box for each rank. The loop at the end fits
 * a creature into its box without stretching it, so one of the two sides is usually left with room
 * to spare.
 */
const COMMON = [118, 112], RARE = [168, 158], LEGENDARY = [290, 224];
const land = light({ from: [0.4, 0.8, 0.6], key: "#fff4e0", low: "#5a4a80", lowShare: 0.16, rimShare: 1.1 });
const sea = seaLight("#2a5aa8", { lowShare: 0.2 });

/**
 * A row holds the picture's name, the function that shapes the body, the options for that
 * function, the box and the light. One function can serve several rows: the same shark is a RARE
 * one with a board and a LEGENDARY one with more bulk and jaws.
 */
const SPECIES = [
    ["sulphur-nibbler", germ, { shape: "star", color: "#f0a018", to: "#fff27a", hairs: 5, r: 4 }, COMMON, sea],
    ["virus", collection.virus, {}, RARE, sea], ["red-threads", collection.redThreads, {}, COMMON, sea], ["quilt", collection.quilt, {}, RARE, sea],
    ["spined", early.spined, {}, COMMON, sea], ["five-eyes", collection.fiveEyes, {}, RARE, sea],
    ["tooth-eel", collection.toothEel, {}, COMMON, sea], ["jawless", early.jawless, {}, RARE, sea], ["straight-shell", early.straightShell, {}, LEGENDARY, sea],
    ["kite-carrier", collection.kiteCarrier, {}, COMMON, sea], ["shield-fish", old.shieldFish, {}, RARE, sea], ["ghost-fish", collection.ghostFish, {}, RARE, sea],
    ["balloon-lily", collection.balloonLily, {}, LEGENDARY, sea],
    ["springtail", collection.springtail, {}, COMMON, land], ["board-shark", collection.shark, { board: "#ff9a5a" }, RARE, sea],
    ["cockroach", collection.cockroach, {}, COMMON, land], ["tully-monster", collection.tullyMonster, {}, RARE, sea],
    ["boomerang", collection.boomerang, {}, COMMON, land], ["tadpole-shrimp", collection.tadpoleShrimp, {}, COMMON, sea],
    ["barrel", collection.barrel, {}, LEGENDARY, land], ["three-horns", collection.threeHorns, {}, RARE, land],
    ["little-horse", animals.beast, { color: "#c08a64", belly: "#f8dcb8", dark: "#4a2c34", mane: "#5a3438", neck: 0.85, snout: 1.3, head: 1.06, legs: 0.96, bulk: 0.92, ears: 0.1, stripes: "#f4d8ac" }, RARE, land],
    ["swimmer", collection.swimmer, {}, COMMON, land], ["plated", collection.plated, {}, RARE, land], ["great-fish", collection.greatFish, {}, LEGENDARY, sea],
    ["bee", animals.insect, { kind: "bee" }, COMMON, land], ["tall-flyer", collection.tallFlyer, {}, LEGENDARY, land],
    ["first-bat", collection.firstBat, {}, COMMON, land], ["great-snake", collection.greatSnake, {}, LEGENDARY, land],
    ["digger", collection.digger, {}, COMMON, land], ["great-bird", collection.greatBird, {}, RARE, land],
    ["great-shark", collection.shark, { color: "#5a7a98", bulk: 1.2, jaws: 1 }, LEGENDARY, sea],
    ["saiga", collection.saiga, {}, COMMON, land], ["ground-sloth", collection.groundSloth, {}, RARE, land],
    ["sabre-tooth", collection.cat, { color: "#f0984a", fangs: 1, bob: true, spotted: true, iris: "#ffe07a" }, LEGENDARY, land],
    ["house-cat", collection.cat, { color: "#f4a25a", mark: "#c8602e" }, COMMON, land], ["hen", collection.hen, {}, RARE, land], ["dodo", maurice, {}, LEGENDARY, land],
];

/**
 * Every row is made twice: first roughly, just to learn its width and height, then at the size
 * that fills its box. Both calls must get the same plan, options and light, or the measurement
 * would belong to another picture.
 */
export default async function (job) {
    const set = new Things("species", job);
    for (const [name, plan, own, [wide, high], where] of SPECIES) {
        const rough = make(plan, own, where, { scale: 0.5 });
        // The smaller ratio wins, so neither side leaves the box. A rough picture of 100 by 50 in
        // the COMMON box gives 1.18 and 2.24; size 1.18 makes it 118 wide and 59 high, whereas
        // 2.24 would make it far too wide.
        await set.add(name, make(plan, own, where, { size: Math.min(wide / rough.width, high / rough.height) }));
    }
    // This one stands outside the table because its size comes from a fixed radius and not from a
    // box.
    await set.add("first-cell", tiny.cell(sea, { r: 96, halo: 108 }));
    await set.finish();
}
