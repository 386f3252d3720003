// The small planet of the loading screen: the whole game stands on it, from the first volcano to the city.
import { alpha, canvas, chance, darker, glow, gradient, lighter, over, put, sheet, thing, together, waves } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import * as early from "../lib/early.js";
import { light } from "../lib/light.js";
import * as paleozoic from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";
import * as tiny from "../lib/tiny.js";

/**
 * Paints a ball cut open, a sun, and the residents that stand around the ball. Settle turns the
 * limits in LIFE into a size and an angle for each resident, and the export places them on the
 * rim, once in colour as single pictures and once darkened and joined into one. Planet and
 * residents are placed around the same zero, the centre of the ball, and use the same R, so a
 * change of either must reach both. The order of LIFE decides the places on the rim and the
 * numbers in the names.
 */
const ROUND = Math.PI * 2, R = 212;

/** Who stands there, clockwise from the top, how high and at most how wide. */
const LIFE = [
    [96, 100, smoking], [40, 50, props.stromatolite], [50, 52, props.iceberg, { color: "#ffc070" }], [44, 52, early.blob], [84, 74, plants.coral, { color: "#ff8a3c" }],
    [40, 62, early.trilobite], [60, 60, plants.coil, { color: "#e8e2f4" }], [44, 74, paleozoic.seaScorpion, { color: "#18a878" }], [74, 50, plants.sprout], [42, 80, paleozoic.walker, { color: "#f09a3c" }],
    [96, 84, plants.roundTree], [44, 84, animals.crawler], [108, 84, plants.palm], [128, 130, animals.longneck],
    [56, 62, animals.biped], [94, 100, animals.biped, { color: "#2fb868", bite: 1.8, teeth: true, arm: 0 }], [66, 74, animals.beast, { color: "#b8784a", mane: "#4a2a2a", neck: 1, snout: 1.3, tail: "bushy", legs: 1.25, bulk: 0.9 }], [84, 74, plants.roundTree, { color: "#7ab848" }],
    [74, 84, recent.elephant, { color: "#a89ab0", lower: true }], [84, 60, plants.conifer], [80, 90, recent.elephant, { fur: 1 }], [56, 60, props.house], [60, 34, animals.human], [96, 90, city],
];

/** Each has its own piece of ground: nobody stands on another's toes. */
function settle(made) {
    // Made must have the order of LIFE, since limits are looked up by index. The smaller ratio
    // wins, so neither limit is passed: 200 high and 100 wide under limits of 96 and 100 gives
    // 0.48, and a width of 48.
    const all = made.map((thing, i) => { const size = Math.min(LIFE[i][0] / thing.height, LIFE[i][1] / thing.width); return { thing, size, wide: thing.width * size }; });
    // Radians for each unit of width, so that all pieces together fill the circle exactly: at a
    // total of 1570 it is about 0.004, and a width of 50 takes 0.2.
    const share = ROUND / all.reduce((sum, one) => sum + one.wide, 0);
    // At is the left end of the next piece. Starting half a piece back puts the middle of the
    // first one at 0.05, just right of the top.
    let at = 0.05 - all[0].wide * share / 2;
    // The feet need not stand in the middle of the picture.
    return all.map(one => { const a = at + one.thing.x * one.size * share; at += one.wide * share; return { ...one, a }; });
}

/** The city as one thing: tall houses, close together. */
function city(day) {
    const house = (color, size) => make(props.skyscraper, { color }, day, { size });
    return together([[house("#6a5ac0", 0.5), -30, 0], [house("#a06ad0", 0.4), 30, 0], [house("#4a6ac0", 0.44), 4, 0], [house("#c06a9a", 0.28), -14, 2], [house("#6a8ad8", 0.24), 20, 2]]);
}

function smoking(day) {
    return together([[make(plants.smoke, {}, day, { size: 0.9 }), 0, -150], [make(plants.volcano, {}, day, { size: 1 }), 0, 0]]);
}

/** A ring with a soft, uneven edge. */
function layer(own, radius, high, count, colour, seed) {
    const wave = waves(seed, 3);
    own.beginPath();
    for (let i = 0; i <= 720; i++) {
        // The wave is read from cosine and sine, which are equal at both ends of the turn, so the
        // ring closes without a step. Count must be whole for the same reason.
        const a = i / 720 * ROUND, r = radius + high * (0.6 * Math.sin(a * count) + 0.4 * wave(Math.cos(a) * 2 + 3) + 0.4 * wave(Math.sin(a) * 2 + 9));
        own.lineTo(Math.sin(a) * r, -Math.cos(a) * r);
    }
    own.closePath();
    own.fillStyle = colour;
    own.fill();
}

/** Cut open like a stone: grass, earth, rock with what it remembers, and the warm middle. */
function planet(day) {
    // Leaves 6 around the ball on each side; the translation puts zero in its centre, which the
    // last line hands on.
    const own = sheet(R * 2 + 12, R * 2 + 12);
    own.translate(R + 6, R + 6);
    const round = (radius, fill) => { own.beginPath(); own.arc(0, 0, radius, 0, ROUND); own.fillStyle = fill; own.fill(); };
    // From here discs and rings go from large to small, as each covers the middle of the one
    // before.
    round(R, gradient(own, -R, -R, R, R, [0, "#7fdc8e"], [0.5, "#3fa868"], [1, "#2a8058"]));
    round(R - 3, gradient(own, 0, -R, 0, R, [0, "#4fb86e"], [1, "#2c8a5c"]));
    // Rings come in pairs with the same wave and seed: the two edges run side by side, and the
    // larger one, here by 3, stays visible as a dark line.
    layer(own, R - 16, 4, 42, "#5a3a4e", 1);
    layer(own, R - 19, 4, 42, "#cf8450", 1);
    layer(own, 172, 5, 17, "#b96a52", 2);
    layer(own, 164, 5, 17, "#a2566a", 2);
    layer(own, 134, 6, 13, "#7a3a86", 3);
    layer(own, 128, 6, 13, "#66358e", 3);
    layer(own, 92, 7, 9, "#b0458c", 4);
    layer(own, 88, 7, 9, "#c44e90", 4);
    // What lived here once.
    const old = [[18, 148, early.trilobite, 26], [62, 112, plants.coil, 30], [98, 150, paleozoic.newt, 22], [128, 114, plants.starfish, 24], [156, 152, animals.crawler, 22], [190, 144, animals.longneck, 58], [226, 112, early.lily, 34], [252, 150, animals.biped, 40], [286, 112, early.scaled, 24], [312, 150, early.straightShell, 24], [342, 118, plants.fern, 24]];
    // Each entry holds degrees clockwise from the top, distance from the centre, plan and height.
    // 62 and 112 give x = 99 and y = -53, to the upper right.
    for (const [at, radius, plan, high] of old) {
        const made = make(plan, {}, day), a = at / 360 * ROUND, pale = over(made, top => {
            // Keeps the new colour only where the animal is, so a plain silhouette remains.
            top.globalCompositeOperation = "source-in";
            top.fillStyle = "#ffd8d0";
            top.fillRect(-900, -900, 1800, 1800);
        });
        put(own, pale, Math.sin(a) * radius, -Math.cos(a) * radius, high / made.height, { turn: a + 0.3, opacity: 0.34 });
    }
    glow(own, 0, 0, 150, "#ff9a5a", 0.6);
    layer(own, 58, 6, 8, "#ff9a3c", 5);
    layer(own, 52, 6, 8, "#ffb850", 5);
    glow(own, 0, 0, 52, "#fff6c8", 1);
    // Source-atop touches only what is painted already, so the rectangle shades the ball and
    // leaves the corners clear. It has to follow all the layers.
    own.globalCompositeOperation = "source-atop"; // light from above, the dark of a ball below
    own.fillStyle = gradient(own, 0, -R, 0, R, [0, "rgba(255,250,220,0.16)"], [0.4, "rgba(255,250,220,0)"], [0.7, "rgba(30,10,60,0)"], [1, "rgba(30,10,60,0.26)"]);
    own.fillRect(-R - 6, -R - 6, R * 2 + 12, R * 2 + 12);
    return thing(own.canvas, R + 6, R + 6);
}

/** Round and friendly, with sixteen soft rays. */
function sun() {
    const own = sheet(104, 104);
    own.translate(52, 52);
    const flower = (r, high, fill) => {
        own.beginPath();
        for (let i = 0; i <= 360; i++) {
            // Each half wave gives one petal, 13 in a full turn, reaching from 38 to 46. The value
            // is zero at both ends, so the outline closes.
            const a = i / 360 * ROUND, at = r + high * Math.abs(Math.sin(a * 6.5));
            own.lineTo(Math.cos(a) * at, Math.sin(a) * at);
        }
        own.closePath();
        own.fillStyle = fill;
        own.fill();
    };
    flower(38, 8, gradient(own, 0, -46, 0, 46, [0, "#ff9a2e"], [1, "#f0641e"]));
    own.beginPath(); own.arc(0, 0, 35, 0, ROUND);
    own.fillStyle = gradient(own, -14, -34, 14, 34, [0, "#fff08a"], [0.5, "#ffcc38"], [1, "#ffa21e"]);
    own.fill();
    glow(own, -11, -14, 20, "#ffffff", 0.5);
    return thing(own.canvas, 52, 52);
}

export default async function (job) {
    const set = new Things("loading", job);
    const day = light({ from: [-0.35, 0.75, 0.6], key: "#fff2dc", sky: "#c8b8ff", ground: "#8a5a90", rim: "#ffe8b0", rimShare: 1.6, low: "#3a2a6a", lowShare: 0.22 });
    await set.add("planet", planet(day));
    await set.add("sun", sun());
    const asleep = [];
    // City and smoking are no plans for make: they take the light and return a finished thing.
    const settled = settle(LIFE.map(([, , plan, own = {}]) => plan === city || plan === smoking ? plan(day) : make(plan, own, day, { size: 1 })));
    for (const [index, { thing: made, size, a }] of settled.entries()) {
        // The feet sink 3 into the grass, and the turn by the same angle makes the resident stand
        // straight up from the ground.
        const stood = together([[made, Math.sin(a) * (R - 3), -Math.cos(a) * (R - 3), size, { turn: a }]]);
        // Two digits keep the names in order when sorted as text.
        await set.add(`life-${String(index + 1).padStart(2, "0")}`, stood);
        asleep.push([over(stood, top => { // one dark violet; its shape can still be felt
            top.globalCompositeOperation = "saturation";
            top.fillStyle = "#808080";
            top.fillRect(-400, -400, 800, 800);
            top.globalCompositeOperation = "multiply";
            top.fillStyle = "#8a78c8";
            top.fillRect(-400, -400, 800, 800);
            top.globalCompositeOperation = "source-over";
            top.fillStyle = "rgba(58, 38, 106, 0.72)";
            top.fillRect(-400, -400, 800, 800);
            // The three fills above also colour the empty space around the figure; this cuts the
            // result back to its shape.
            top.globalCompositeOperation = "destination-in";
            put(top, stood, 0, 0);
        }), 0, 0]);
    }
    // Each picture already holds its place around the centre, so all are joined at zero.
    await set.add("asleep", together(asleep));
    await set.finish();
}
