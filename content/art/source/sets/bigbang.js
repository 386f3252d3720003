// What the big bang throws at the viewer: pieces of the eons, torn out of the earth, and whoever flies by himself. The light comes
// from below, where it bangs.
import * as animals from "../lib/creatures.js";
import { chance, darker, lighter, mix, put, sheet, thing } from "../lib/core.js";
import * as early from "../lib/early.js";
import { light } from "../lib/light.js";
import * as mesozoic from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import { Body, make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import { germ } from "../lib/windows.js";

const bang = light({ from: [0.25, 0.85, 0.6], key: "#fff2dc", sky: "#e8b8ff", ground: "#ff9a5a", rim: "#fff0c0", rimShare: 1.3, low: "#ff9a3a", lowShare: 0.34 });
const fire = light({ from: [0, -0.75, 0.7], key: "#e87a4a", sky: "#4a2a6a", ground: "#c8583a", rim: "#ffd080", rimShare: 0.9, low: "#ffb040", lowShare: 0.3 });

/** The torn underside of a piece of land, 100 wide to each side, its surface at zero. */
function torn({ earth = "#8a4a52", seed = 1 } = {}) {
    const body = new Body(), random = chance(seed);
    body.ball([0, -14, 0], [97, 20, 56], { color: earth });
    for (let i = 0; i < 15; i++) {
        const x = -80 + i * 11.4, deep = 16 + 54 * (1 - (x / 92) ** 2) * random.range(0.7, 1.15), z = random.range(-26, 30) * (1 - Math.abs(x) / 120);
        body.tube([[x, -16, z, 17], [x * 0.86, -16 - deep * 0.55, z * 0.8, 12], [x * 0.62, -18 - deep, z * 0.4, 2.6]], { color: mix(earth, "#3a1a3a", 0.4 + 0.5 * random()), to: "#ff9a3a", k: 4, steps: 1 });
    }
    return body;
}
torn.view = { pitch: 0.3 };

/** What grows on it, and hangs over its edge. */
function turf({ ground = "#4cb85a", seed = 1 } = {}) {
    const body = new Body(), random = chance(seed);
    body.ball([0, -5, 0], [100, 8, 60], { color: darker(ground, 0.12), to: darker(ground, 0.3), k: 2 });
    for (let i = 0; i < 19; i++) {
        const a = i / 18 * Math.PI, x = Math.cos(a) * 96, z = Math.sin(a) * 56;
        body.tube([[x, -6, z, 7], [x * 1.01, -13 - random.range(2, 13), z * 1.01, 3.6]], { color: ground, to: darker(ground, 0.14), k: 4, steps: 1 });
    }
    return body;
}
turf.view = { pitch: 0.3 };

/** As high as wanted, standing at x; z towards the viewer. */
const stand = (plan, own, high, x, z = 0, how = {}) => {
    const rough = make(plan, own, bang, { scale: 0.5 });
    return [z, make(plan, own, bang, { size: high / rough.y, ...how }), x, z * 0.3];
};

const ISLANDS = {
    jurassic: [300, { ground: "#4cb85a", seed: 1 }, () => [stand(animals.longneck, {}, 196, -34, 0), stand(plants.palm, { tall: 0.9 }, 128, 92, -30), stand(plants.fern, {}, 40, -112, 10), stand(plants.fern, {}, 34, 62, 40), stand(plants.flower, {}, 24, 100, 30)]],
    pleistocene: [210, { ground: "#f0f8ff", earth: "#6a6aa8", seed: 2 }, () => [stand(recent.elephant, { fur: 1 }, 104, -14, 6), stand(plants.conifer, { color: "#5ab0a0" }, 92, 64, -22), stand(plants.conifer, { color: "#5ab0a0" }, 58, -78, -20)]],
    holocene: [210, { ground: "#6cc85a", seed: 3 }, () => [stand(props.house, {}, 84, -30, -8), stand(plants.roundTree, { fruit: "#ff5a5a" }, 88, 52, -16), stand(animals.human, { up: 1 }, 46, 14, 40), stand(plants.flower, {}, 24, -76, 36)]],
    cambrian: [200, { ground: "#ffc8b0", earth: "#9a5a8a", seed: 4 }, () => [stand(plants.coral, {}, 84, 48, -20), stand(plants.tubes, {}, 50, -64, -16), stand(early.trilobite, {}, 24, -10, 34), stand(plants.anemone, {}, 34, 70, 26)]],
    neogene: [290, { ground: "#f0b840", earth: "#a8603a", seed: 5 }, () => [stand(recent.umbrellaTree, {}, 118, 58, -26), stand(recent.elephant, {}, 92, -62, 0), stand(recent.ape, {}, 56, 36, 38), stand(plants.sprout, {}, 32, -116, 20)]],
    permian: [210, { ground: "#f0a060", earth: "#a84a3a", seed: 6 }, () => [stand(old.sailback, {}, 92, -10, 10), stand(old.horsetail, {}, 74, 66, -18), stand(plants.rock, {}, 24, -74, 24)]],
    archean: [210, { ground: "#7a4a6a", earth: "#4a2a4a", seed: 7 }, () => [stand(plants.volcano, {}, 118, 0, -8), stand(props.stromatolite, {}, 30, 66, 30), stand(props.stromatolite, {}, 22, -68, 34)]],
};

const FLYERS = {
    bird: [animals.bird, { open: 1, color: "#3a8af0", belly: "#fff0d0", wing: "#ff7a5a" }, 120], butterfly: [animals.insect, { kind: "butterfly", color: "#ff4a7a" }, 90], auk: [recent.auk, { wing: 1 }, 90], dolphin: [animals.whale, { snout: 1, color: "#4aa8f0" }, 130],
    turtle: [mesozoic.turtle, {}, 100], otter: [recent.otter, {}, 110], fish: [animals.fish, { color: "#3f8fe8", bands: ["#ffffff", "#ffb02e"], tall: 1.2 }, 80], microbe: [germ, { shape: "pill", color: "#28b08a", to: "#a8f8d0", hairs: 9 }, 90],
    whale: [animals.whale, { color: "#3f9cf0", song: 1.1 }, 340], tyrant: [mesozoic.tyrant, {}, 340, { left: true }],
    "stone-1": [plants.rock, { color: "#8a4a5a", seed: 2 }, 44], "stone-2": [plants.rock, { color: "#a85a4a", seed: 5, tall: 1.5 }, 40],
};

export default async function (job) {
    const set = new Things("bigbang", job);
    for (const [name, [wide, ground, living]] of Object.entries(ISLANDS)) {
        // All have one shape, so that the game knows where the surface is: 1.1 times as wide as the island, with 0.8 above it.
        const s = sheet(wide * 1.1, wide * 1.3, 1.8);
        s.translate(wide * 0.55, wide * 0.8);
        put(s, make(torn, ground, fire, { size: wide / 200 }), 0, 0);
        put(s, make(turf, ground, bang, { size: wide / 200, low: 0.1 }), 0, 0);
        for (const [, who, x, y] of living().sort((one, other) => one[0] - other[0]))
            put(s, who, x, y);
        await set.add(name, thing(s.canvas, wide * 0.55, wide * 0.8, 1.8), { whole: true });
    }
    for (const [name, [plan, own, size, how]] of Object.entries(FLYERS)) {
        const rough = make(plan, own, bang, { scale: 0.5 });
        await set.add(name, make(plan, own, bang, { size: size / Math.max(rough.width, rough.height), ...how }));
    }
    await set.finish();
}
