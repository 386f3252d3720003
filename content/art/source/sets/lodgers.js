// Who sits in the boxes, eggs and nests that the player opens. Their lower half stays below the rim.
import { canvas, thing, together } from "../lib/core.js";
import { hen } from "../lib/collection.js";
import * as animals from "../lib/creatures.js";
import { light } from "../lib/light.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import { chick } from "../lib/treasures.js";

/** Only what looks over the rim: shares of the picture from its upper left corner. Zero is the middle of the lower edge. */
function bust(what, left, right, bottom) {
    const width = (right - left) * what.canvas.width, height = bottom * what.canvas.height, cut = canvas(width, height);
    cut.getContext("2d").drawImage(what.canvas, -left * what.canvas.width, 0);
    return thing(cut, width / 2 / what.scale, height / what.scale, what.scale);
}

/** The bird that nobody has seen for long, with its great beak. */
function dodo() {
    return animals.bird({ color: "#8e9ac0", belly: "#d8dcf0", wing: "#5f6a9c", beak: "#ffc24a", tail: 0.4, neck: 0.3, crest: "#f4f0ff" })
        .tube([[20, 40, 0, 5.4], [29, 39, 0, 5], [36, 34, 0, 2.4]], { color: "#ffb83a", to: "#e8803a", k: 1, steps: 2 });
}

export default async function (job) {
    const set = new Things("lodgers", job);
    const warm = light({ from: [-0.4, 0.75, 0.55], key: "#fff6e4", sky: "#e8dcff", ground: "#8a9a70", rim: "#fff4c8", rimShare: 1.6, low: "#2a6a50", lowShare: 0.12 });
    await set.add("longneck", bust(make(animals.longneck, { neck: 0.62 }, warm, { size: 3, yaw: -0.75 }), 0.56, 1, 0.5));
    await set.add("beetle", bust(make(animals.insect, { kind: "beetle", color: "#3aa0e8" }, warm, { size: 7, yaw: -1.1, pitch: 0.2 }), 0, 1, 0.74));
    await set.add("hen", bust(make(hen, {}, warm, { size: 3.4, yaw: -0.7 }), 0.47, 1, 0.68));
    await set.add("dodo", bust(make(dodo, {}, warm, { size: 6, yaw: -0.7 }), 0.2, 1, 0.6));
    await set.add("octopus", bust(make(animals.octopus, { color: "#ff7a9c", to: "#b04ae0" }, warm, { size: 4.4, yaw: 0.2 }), 0.08, 0.92, 0.8));
    const small = make(chick, {}, warm, { size: 1, yaw: -0.3 });
    await set.add("chicks", together([[small, -small.width * 0.5, 16, 0.84], [small, small.width * 0.5, 16, 0.84, { mirror: true }], [small, 0, 0]]));
    await set.finish();
}
