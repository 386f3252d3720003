// Those whom the big bang throws so close that the window's edge cuts them. Their worlds show them small; here they are the same, large,
// and all look to the right. Named WORLD-PICTURE.
import { alpha, glow, gradient, over, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import * as early from "../lib/early.js";
import { light } from "../lib/light.js";
import * as mesozoic from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import { coil } from "../lib/plants.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * The length in pixels that the longer side of a picture from "drawn" is brought to, whichever
 * side that is.
 */
const WIDE = 300;
const near = light({ from: [-0.2, 0.86, 0.56], key: "#fffaf0", sky: "#dcd0ff", ground: "#b088c0", rim: "#fff4d8", rimShare: 1, low: "#8a4a8a", lowShare: 0.14 });
/**
 * A small trial picture gives the width and height, and the longer of them sets the size: a trial
 * of 200 by 150 leads to 300 / 200 = 1.5. The pose in "how" goes into both calls, since another
 * pitch or yaw would change the outline that was measured. In the second call the size comes last,
 * so it wins over one in "how".
 */
const drawn = (plan, own, how) => make(plan, own, near, { ...how, size: WIDE / Math.max(...(({ width, height }) => [width, height])(make(plan, own, near, { scale: 0.4, ...how }))) });
/**
 * Arms and shell are two pictures laid on each other. The arms come first in the list, so the
 * shell covers the place where they begin. Their offset and turn are matched to these two fixed
 * sizes; whoever changes one size has to move the arms too.
 */
const ammonite = (color, to, arm, armTo) => {
    const arms = make(animals.octopus, { color: arm, to: armTo, arms: 7 }, near, { size: 2.3, pitch: 0 });
    return together([[arms, 62, -42, 1, { turn: -1.5 }], [make(coil, { color, to }, near, { size: 4.1 }), 0, 0]]);
};

// The hero of most first runs, and the only one whom its sea shows pale: with a heart of light, and arms behind it.
const jelly = () => {
    const bell = make(animals.jellyBell, { color: "#e05ce8" }, near, { size: 5.4, glass: 0.12 }), arms = make(animals.jellyArms, { color: "#ff9ad8", long: 1.05 }, near, { size: 5.2 });
    const lit = over(bell, own => {
        // From here on colour lands just where the bell already has some, so the rectangle below
        // can be larger than the bell without showing around it.
        own.globalCompositeOperation = "source-atop";
        own.fillStyle = gradient(own, 0, -168, 0, -30, alpha("#ff9ad0", 0.9), alpha("#ff6ac0", 0.7), alpha("#a45cff", 0.62));
        own.fillRect(-130, -170, 260, 150);
        glow(own, 0, -112, 120, "#fff2c0", 1, 0.8);
        glow(own, 0, -116, 70, "#fffbe6", 1, 0.8);
    });
    // The face is drawn on the joined picture, last of all, so neither the arms nor the tint of
    // the bell can reach it.
    return over(together([[arms, 0, 0], [lit, 0, 0]]), own => {
        // The eyes and cheeks mirror each other through "side", but the glints are shifted by the
        // same -4 and +5 in both eyes, as one lamp would leave them.
        for (const side of [-1, 1]) {
            disc(own, side * 37, -88, 15, 18, "#2a1240");
            disc(own, side * 37 - 4, -95, 5, 6, "#ffffff");
            disc(own, side * 37 + 5, -81, 2.4, 2.8, "#ffffffb0");
            disc(own, side * 64, -68, 11, 7, "#ff5a9a90");
        }
        own.lineWidth = 5, own.lineCap = "round", own.strokeStyle = "#5a1a5a";
        // On a canvas y grows downwards, so this arc runs from the right corner through its lowest
        // point at -69 to the left corner: a smile.
        own.beginPath(), own.arc(0, -80, 11, 0.35, Math.PI - 0.35), own.stroke();
    });
};
/**
 * It stands below its user, which works because jelly is first called when the export runs, and by
 * then the whole module has been set up. The end angle 7 is more than a full turn of about 6.28,
 * so the ellipse closes.
 */
const disc = (context, x, y, wide, high, colour) => {
    context.fillStyle = colour;
    context.beginPath(), context.ellipse(x, y, wide, high, 0, 0, 7), context.fill();
};

/**
 * There are two kinds of rows. One that starts with a function goes on with its options and, if
 * needed, a pose. One that starts with a colour is an ammonite: the two colours of the shell, then
 * the two of the arms.
 */
const THROWN = {
    "archean-rod": [animals.microbe, { kind: "rod", color: "#3ac07a", to: "#a8f08a", hair: 9 }], "archean-heat-lover": [animals.microbe, { kind: "amoeba", color: "#ff8a2e", to: "#ffd060" }],
    "proterozoic-flagellate": [early.flagellate, {}], "proterozoic-slipper": [animals.microbe, { kind: "slipper", color: "#3a9ae8", to: "#a8ecff" }],
    "cambrian-trilobite-orange": [early.trilobite, { color: "#f08a4a" }], "cambrian-spined": [early.spined, {}],
    "ordovician-jawless": [early.jawless, {}], "ordovician-trilobite": [early.trilobite, { color: "#f0905a" }],
    "silurian-trilobite": [animals.shelled, { kind: "trilobite", color: "#c88ad8", dark: "#6a4aa0" }, { pitch: 0.75, yaw: 0.6 }], "silurian-fish": [old.shieldFish, { color: "#2fb0a8", shield: "#6ae0c8", fin: "#1f7f98" }],
    "devonian-follower": [old.walker, { color: "#e8a84a", belly: "#fff0b8", fin: "#d8705a" }], "devonian-ammonite": ["#fff0d0", "#d8704a", "#ffd08a", "#f08a6a"],
    "carboniferous-salamander": [animals.crawler, { color: "#f0a83a", spot: "#c8503a" }], "carboniferous-goldfish": [animals.fish, { color: "#ffc83a", fin: "#ff8a3a", long: 1.3, tall: 0.85 }],
    "permian-tusker": [animals.beast, { color: "#b86a8a", belly: "#ffd8c8", tail: "short", ears: 0, neck: 0, head: 1.25, snout: 0.8, bulk: 1.1, legs: 0.66, fangs: 0.9 }], "permian-ammonite": ["#fff4e0", "#8a4ab8", "#ffb0b8", "#f0708a"],
    "triassic-runner": [animals.biped, { color: "#3a9ad0", belly: "#fff0c0", spot: "#1f5aa0", bite: 0.6, crest: "#ff7a4a" }], "triassic-first-mammal": [mesozoic.shrew, { color: "#8a5a4a" }],
    "jurassic-hunter": [animals.biped, { color: "#4a9af0", crest: "#ffb070" }], "jurassic-octopus": [animals.octopus, { color: "#ffb04a", to: "#f0568a" }],
    "cretaceous-three-horns": [animals.beast, { color: "#f0905a", belly: "#ffe0b0", frill: "#ff5f6a", horns: 1, horn: 0.5, ears: 0, tail: "thick", head: 1.3, neck: 0 }], "cretaceous-turtle": [mesozoic.turtle, {}],
    "paleogene-little-horse": [animals.beast, { color: "#b07a5c", belly: "#f8dcb8", dark: "#4a2c34", mane: "#5a3438", neck: 0.85, snout: 1.3, head: 1.06, legs: 0.96, bulk: 0.92, ears: 0.1, tail: "thin", stripes: "#f4d8ac" }],
    "paleogene-turtle": [mesozoic.turtle, { color: "#ffb880", shell: "#3a7a98", plate: "#8ae8e0" }],
    "neogene-horse": [animals.beast, { color: "#fff0dc", belly: "#ffffff", dark: "#4a3848", mane: "#5a4658", neck: 0.9, snout: 1.4, head: 1.04, tail: "thin", legs: 1.2, ears: 0.2, stripes: "#6a5464" }], "neogene-otter": [recent.otter, {}],
    "pleistocene-sabre-tooth": [animals.beast, { color: "#f0a04a", belly: "#fff0d8", stripes: "#8a4a3a", fangs: 1.2, tail: "short", head: 1.1, legs: 0.85 }], "pleistocene-seal": [recent.seal, { color: "#b0bcdc", up: 0 }],
};

/**
 * Adds the table row by row, then the jellyfish, which has its own function because it is put
 * together from parts and painted over by hand. The type of a row's first entry decides the way: a
 * string goes to ammonite along with the other three colours, anything else to drawn.
 */
export default async function (job) {
    const set = new Things("thrown", job);
    for (const [name, [plan, ...own]] of Object.entries(THROWN))
        await set.add(name, typeof plan === "string" ? ammonite(plan, ...own) : drawn(plan, ...own));
    await set.add("cambrian-bell", jelly());
    await set.finish();
}
