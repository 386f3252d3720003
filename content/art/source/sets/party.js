// A guild's party: the pot over its fire, the guests, and the string of lights that shows how far they have come.
import { longneck } from "../lib/creatures.js";
import { light } from "../lib/light.js";
import * as party from "../lib/party.js";
import { elephant } from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Each entry holds the name used in the set, the code handed to party.guest and that guest's own
 * options. The name also picks the side of the light below, so renaming the penguin or the otter
 * here alone would flip its light.
 */
const GUESTS = [["penguin", "1f427", { size: 92 }], ["otter", "1f9a6", { size: 84 }], ["flamingo", "1f9a9", { size: 112 }], ["hedgehog", "1f994", { size: 72 }]];

export default async function (job) {
    const set = new Things("party", job);
    const soup = light({ from: [0, 0.9, 0.4], key: "#ffe0a0", rim: "#fff0c0", low: "#d84a60" });
    const full = await set.add("soup", await party.soup(soup));
    await set.add("water", await party.soup(soup, { water: true }));
    // The sign is built from what set.add gave back for the soup and for the pot. The inner await
    // runs first, so the pot is in the set before the sign is made.
    await set.add("sign", party.sign(full, await set.add("pot", party.pot())));
    // Each name is both the entry in the set and the function called on party, so the two must
    // stay spelled alike.
    for (const name of ["blaze", "embers", "coals"])
        await set.add(name, await party[name]());
    await set.add("lights-on", party.lights(true));
    await set.add("lights-off", party.lights(false));
    // The fire is on the side that they look to.
    const fire = side => light({ from: [side, 0.35, 0.5], key: "#ffd8a0", rim: "#ffc070", low: "#3a2470" });
    await set.add("dinosaur", make(longneck, { color: "#35c58a", belly: "#c8f0a8" }, fire(1), { size: 1.15 }));
    await set.add("mammoth", make(elephant, { color: "#b0684a", fur: 1, up: 1 }, fire(-1), { size: 1.1, left: true }));
    // Penguin and otter are lit from side 1 like the dinosaur, the others from side -1 like the
    // mammoth.
    for (const [name, code, own] of GUESTS)
        await set.add(name, await party.guest(code, fire(["penguin", "otter"].includes(name) ? 1 : -1), own));
    const evening = light({ from: [-0.35, 0.75, 0.55], key: "#fff0e0", sky: "#c8b8ff", ground: "#8a68b8", rim: "#ffd8b0", rimShare: 1.3, low: "#2e1f68", lowShare: 0.2 });
    for (const [name, closed] of [["dryer", false], ["dryer-blink", true]])
        await set.add(name, scene.shadow(make(party.dryer, { closed }, evening, {}), [[0, 70], [0, 44]], { colour: "#10103c", strength: 0.5 }));
    await set.finish();
}
