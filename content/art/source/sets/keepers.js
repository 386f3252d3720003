// The hamster of the stall with its cheeks at five times of its wait, and the fire salamander of the kitchen; each can close its eyes.
import { canvas, thing } from "../lib/core.js";
import { change } from "../lib/glutton.js";
import { hamster, salamander, stuffed } from "../lib/keepers.js";
import { light } from "../lib/light.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

const STEPS = 5;

/** The counter hides what is below it. */
function behindCounter(what) {
    const own = canvas(what.canvas.width, Math.round((what.y + 1) * what.scale));
    own.getContext("2d").drawImage(what.canvas, 0, 0);
    return thing(own, what.x, what.y, what.scale);
}

export default async function (job) {
    const set = new Things("keepers", job);
    const lamp = light({ from: [-0.25, 0.8, 0.6], key: "#fff4e0", sky: "#ffe8d8", ground: "#a0607a", rim: "#fff0c8", rimShare: 1.1, low: "#5a2450", lowShare: 0.2 });
    const awake = make(hamster, {}, lamp, {});
    for (let i = 0; i < STEPS; i++) {
        const full = (i / (STEPS - 1)) ** 0.75; // The first goods show most.
        await set.add(`hamster-${i}`, behindCounter(i ? stuffed(make(hamster, { full }, lamp, {}), full) : awake));
    }
    await set.add("hamster-lids", change(awake, make(hamster, { closed: true }, lamp, {})));
    const fire = light({ from: [0.5, 0.6, 0.62], key: "#fff0dc", sky: "#c8b0ff", ground: "#4a2a8a", rim: "#ffc890", rimShare: 1.2, low: "#2a1460", lowShare: 0.25 });
    const calm = make(salamander, {}, fire, {});
    await set.add("salamander", calm);
    await set.add("salamander-lids", change(calm, make(salamander, { closed: true }, fire, {})));
    await set.finish();
}
