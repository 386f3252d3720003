// A guild's party: the pot over its fire, the guests, and the string of lights that shows how far they have come.
import { light } from "../lib/light.js";
import * as party from "../lib/party.js";
import { Things } from "../lib/things.js";

const GUESTS = [["dinosaur", "1f995", { size: 196, hue: -15 }], ["mammoth", "1f9a3", { size: 176 }], ["penguin", "1f427", { size: 92 }], ["otter", "1f9a6", { size: 84 }],
    ["flamingo", "1f9a9", { size: 112 }], ["hedgehog", "1f994", { size: 72 }]];

export default async function (job) {
    const set = new Things("party", job);
    const soup = light({ from: [0, 0.9, 0.4], key: "#ffe0a0", rim: "#fff0c0", low: "#d84a60" });
    await set.add("soup", await party.soup(soup));
    await set.add("pot", party.pot());
    await set.add("blaze", party.blaze());
    await set.add("embers", party.embers());
    await set.add("lights-on", party.lights(true));
    await set.add("lights-off", party.lights(false));
    for (const [index, [name, code, own]] of GUESTS.entries()) {
        const side = index % 2 === 0 && name !== "flamingo" || name === "otter" ? 1 : -1;
        await set.add(name, await party.guest(code, light({ from: [side, 0.35, 0.5], key: "#ffd8a0", rim: "#ffc070", low: "#3a2470" }), own));
    }
    await set.finish();
}
