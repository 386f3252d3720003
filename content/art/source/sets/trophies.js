// The trophies in their cabinet, under its lamps.
import { together } from "../lib/core.js";
import * as cabinet from "../lib/cabinet.js";
import * as animals from "../lib/creatures.js";
import { light } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Makes a picture of each trophy to fit one common box, 150 by 140. Each plan is made twice: a
 * rough one shows its proportions, and the second is made at the size worked out from them. Both
 * go under the same lamp, and those listed as bottled are joined with a jar before they enter the
 * set.
 */
const WIDE = 150, HIGH = 140;
const lamp = light({ from: [0.15, 0.9, 0.6], key: "#fff4dc", sky: "#c8b8ff", ground: "#8a70c8", rim: "#fff0c8", low: "#3a2690", lowShare: 0.16 });

const TROPHIES = {
    "mammoth-hair": [recent.elephant, { fur: 1 }], meteorite: [cabinet.meteorite], feather: [cabinet.feather], "moon-rock": [cabinet.moonRock], nautilus: [plants.coil, { color: "#fff0e0", to: "#f0845a" }],
    atom: [cabinet.atom], compass: [cabinet.compass], trilobite: [cabinet.fossil], "shark-tooth": [cabinet.sharkTooth], skull: [cabinet.skull], "cave-painting": [cabinet.cavePainting],
    "star-map": [cabinet.starGlobe], "blue-mushroom": [plants.mushroom, { color: "#2f7af0", dots: "#d8fbff", stem: "#e8f4ff", glow: 0.25 }], coral: [plants.coral, { color: "#ff5f6a", thick: 10 }],
    "ice-core": [cabinet.iceCore], footprints: [cabinet.footprints], amber: [cabinet.amber], "bone-knife": [cabinet.boneKnife], "hand-axe": [cabinet.handAxe],
    "seed-vault": [cabinet.seeds], herbarium: [cabinet.herbarium], spring: [cabinet.springWater], culture: [cabinet.culture], protist: [animals.microbe, { kind: "whip", color: "#f0508a", to: "#ffc0d8" }],
    geode: [cabinet.geode], "ice-lantern": [cabinet.iceLantern], scarab: [cabinet.scarab], "ember-jar": [cabinet.emberJar], goblet: [cabinet.goblet],
    crown: [cabinet.crown], "medal-gold": [cabinet.medal], "medal-silver": [cabinet.medal, { color: "#c8d0e8", ribbon: ["#3a7ad8", "#fff0dc"], place: 2 }], "medal-bronze": [cabinet.medal, { color: "#e08a4a", ribbon: ["#3aa86a", "#fff0dc"], place: 3 }],
    lantern: [cabinet.partyLantern], confetti: [cabinet.confetti],
};
/** What stands behind glass. */
const BOTTLED = { "seed-vault": { high: 76, wide: 33 }, spring: { high: 88, wide: 34, neck: 0.6 } };

export default async function (job) {
    const set = new Things("trophies", job);
    for (const [name, [plan, own = {}]] of Object.entries(TROPHIES)) {
        // The smaller ratio wins, so neither side leaves the box and the proportions stay. A rough
        // 300 wide and 200 high gives 0.5 and 0.7, takes 0.5 and ends at 150 by 100.
        const rough = make(plan, own, lamp, { scale: 0.5 }), size = Math.min(WIDE / rough.width, HIGH / rough.height);
        const made = make(plan, own, lamp, { size });
        // Jar and contents are made at one size, so the jar's measures count in the same units as
        // the contents' plan. That size is fitted to the contents alone; the jar has no say in it.
        await set.add(name, BOTTLED[name] ? together([[made, 0, 0], [make(cabinet.jar, BOTTLED[name], lamp, { size, glass: 0.86 }), 0, 0]]) : made);
    }
    await set.finish();
}
