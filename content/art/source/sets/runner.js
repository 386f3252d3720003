// The first gallop: the horse, what lies in its way, and the steppe with all the ages below it.
import * as arcade from "../lib/arcade.js";
import { alpha, chance, darker, glow, gradient, high, layer, mix, over, put, save, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import { galloping, horse, leaps, pawing } from "../lib/racers.js";
import * as recent from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

const sunset = light({ from: [-0.5, 0.8, 0.4], key: "#ffe8c8", rim: "#ffd8a8", low: "#8a3c78", lowShare: 0.3 });
const DEPTH = 440;

function sky() {
    const s = sheet(1080, 1280, 1.25), random = chance(8);
    s.fillStyle = gradient(s, 0, 0, 0, 900, [0, "#150e46"], [0.13, "#242884"], [0.25, "#4060c4"], [0.37, "#8e86cc"], [0.5, "#e29ca4"], [0.64, "#ffbc84"], [0.84, "#ffe09c"], [1, "#ffe4a8"]);
    s.fillRect(0, 0, 1080, 1280);
    for (let i = 0; i < 90; i++) {
        s.fillStyle = alpha("#ffffff", random.range(0.15, 0.7));
        // The power keeps the stars thick near the top and thins them out downwards: a half
        // becomes 0.41 and lies at 106, not at 130. None gets below 260.
        s.beginPath(); s.arc(random.range(0, 1080), random() ** 1.3 * 260, random.range(0.6, 1.7), 0, 7); s.fill();
    }
    glow(s, 448, 604, 470, "#fff0bc", 0.62);
    s.fillStyle = gradient(s, 0, 428, 0, 780, "#fffbe4", "#fff0bc", "#ffe49c");
    s.beginPath(); s.arc(448, 604, 176, 0, 7); s.fill();
    // The bare canvas, since the sky is handed to save and not to set.add.
    return s.canvas;
}

async function farLand() {
    const cloud = await stored("2601-fe0f", light({ low: "#a898e0", lowShare: 0.4 }), { size: 140, stands: false, rim: 0, saturate: 0.5 });
    const soft = (what, share) => scene.haze(what, "#f0b48c", share), tree = soft(high(make(plants.roundTree, {}, sunset, {}), 86), 0.55);
    const giraffe = soft(await stored("1f992", sunset, { size: 112, rim: 0 }), 0.42), elephant = soft(high(make(recent.elephant, { color: "#a89ab0" }, sunset, {}), 84), 0.3);
    return arcade.strip(640, s => {
        arcade.wind(s, [[0, 58, 170], [60, 74, 150], [500, 138, 220], [560, 156, 150], [20, 278, 200], [430, 284, 190], [820, 60, 180], [760, 222, 160], [880, 238, 110]]);
        arcade.around(s, cloud, 300, 134);
        arcade.around(s, cloud, 782, 62, 0.7);
        arcade.around(s, cloud, 1030, 176, 0.8);
        const line = arcade.hills(4, 548, 20, [1, 2]);
        // Animals and trees stand 5 below the ridge at their x, and the land painted after them
        // hides their feet. They must come before it for that, and must ask the same `line` that
        // the land is drawn with.
        for (const [what, x, size, mirror] of [[tree, 210, 0.7], [giraffe, 640, 1], [giraffe, 726, 0.7], [elephant, 842, 0.9], [tree, 520, 0.9], [tree, 980, 0.8], [tree, 1050, 0.6], [elephant, 60, 0.6, true]])
            arcade.around(s, what, x, line(x) + 5, size, { mirror });
        arcade.land(s, line, 640, "#cc8488", "#b4706c", { rim: "#ffd0a8" });
    });
}

async function nearLand() {
    const round = high(make(plants.roundTree, {}, sunset, {}), 122), ear = await stored("1f33e", sunset, { size: 72, rim: 0 });
    return arcade.strip(260, s => {
        const line = arcade.hills(6, 152, 12, [1, 3]);
        arcade.around(s, round, 250, line(250) + 18);
        arcade.around(s, round, 768, line(768) + 22, 0.86);
        arcade.around(s, round, 1050, line(1050) + 16, 0.7);
        arcade.land(s, line, 260, "#c87c54", "#a05a48", { rim: "#ffc890", depth: 130 });
        // These come after the land, 30 below its ridge, and so stand on the slope, while the
        // trees stand behind it.
        for (const [x, size] of [[430, 1], [594, 0.84], [870, 0.9], [100, 1]])
            arcade.around(s, ear, x, line(x) + 30, size);
    });
}

/** Grass, and below it one age after another. */
async function ground() {
    const bones = [];
    for (const [code, x, y, size, turn] of [["1f9b4", 92, 136, 80, 0], ["1f9a3", 302, 140, 92, 0], ["1f996", 164, 252, 122, 0.5], ["1f995", 552, 224, 146, 0], ["1f41a", 384, 282, 82, 0.1], ["1f41e", 664, 322, 64, 0.5], ["1f41f", 306, 364, 76, 0.1], ["1f41a", 520, 366, 66, -1], ["1f9b4", 800, 200, 70, 1.2], ["1f422", 930, 256, 92, 0], ["1f40c", 772, 340, 70, 0.3], ["1f43e", 690, 104, 56, 0.2], ["1f980", 1000, 348, 70, -0.3], ["1f98e", 880, 126, 74, 0]]) {
        // Without its own colours and washed with violet, so that things of many kinds look alike.
        // source-atop keeps the wash inside the shape, and the box starts at minus x and y because
        // zero is the thing's own point, not its corner.
        const shape = over(await stored(code, sunset, { size, stands: false, rim: 0, saturate: 0, bright: 1.15 }), (own, what) => {
            own.globalCompositeOperation = "source-atop";
            own.fillStyle = alpha("#b0a4c8", 0.62);
            own.fillRect(-what.x, -what.y, what.width, what.height);
        });
        bones.push([shape, x, y, turn]);
    }
    return arcade.strip(DEPTH, s => {
        const random = chance(3), ages = ["#96603c", "#7c4a46", "#5e3a5c", "#45306c", "#33246a", "#281c5c", "#201650"];
        // Each age reaches down to DEPTH and the next is painted over it, so they have to go from
        // the top to the bottom. The first has a level edge at 24, under the grass; the others
        // begin around 42 + 54 * index, the last at 366 of 440. Math.min lets the last colour mix
        // with itself, as there is none after it.
        for (const [index, colour] of ages.entries())
            arcade.land(s, index ? arcade.hills(20 + index, 42 + index * 54, 7, [1, 2, 5]) : () => 24, DEPTH, colour, mix(colour, ages[Math.min(index + 1, 6)], 0.5), { rim: index ? "#c0a0c0" : null, depth: 80 });
        for (let i = 0; i < 120; i++) {
            const x = random.range(0, arcade.PERIOD), y = random.range(60, DEPTH - 20);
            s.fillStyle = alpha(random() < 0.5 ? "#e0b8a0" : "#1a1040", 0.22);
            for (const turn of [-arcade.PERIOD, 0, arcade.PERIOD]) {
                s.beginPath(); s.ellipse(x + turn, y, random.range(4, 13), 4, 0, 0, 7); s.fill();
            }
        }
        // Deeper bones are fainter: at y 104 the opacity is 0.55, at 366 it is 0.37.
        for (const [shape, x, y, turn] of bones)
            arcade.around(s, shape, x + 180, y, 1, { turn, opacity: 0.62 - y / DEPTH * 0.3 });
        s.fillStyle = gradient(s, 0, 20, 0, 72, "#9ccc40", "#6aa834", "#3c7c30");
        s.beginPath(); s.moveTo(-10, 22); s.lineTo(arcade.PERIOD + 10, 22);
        // The lower edge runs back from right to left, because the upper one ended on the right.
        // Each curve hangs from 62 towards 80 and gets halfway, to 71, just inside the gradient
        // that ends at 72.
        for (let x = arcade.PERIOD + 12; x >= -18; x -= 18)
            s.quadraticCurveTo(x + 9, 80, x, 62);
        s.fill();
        s.fillStyle = alpha("#e8f48c", 0.7);
        s.fillRect(0, 21, arcade.PERIOD + 2, 4);
        s.lineCap = "round";
        for (let i = 0; i < 330; i++) {
            const x = random.range(0, arcade.PERIOD), high = random.range(8, 21), lean = random.range(-9, 9);
            s.strokeStyle = random.pick(["#c4dc50", "#88b838", "#5c9430", "#e0e470"]);
            s.lineWidth = random.range(2, 3.4);
            // Height and lean are drawn before this loop, so the three blades are the same one, a
            // whole PERIOD apart. A blade at x 3 that leans by -9 leaves on the left, and its copy
            // brings the missing tip at the right end, so the blades run on when the strip
            // repeats.
            for (const turn of [-arcade.PERIOD, 0, arcade.PERIOD]) {
                s.beginPath(); s.moveTo(x + turn, 26); s.quadraticCurveTo(x + turn, 26 - high * 0.6, x + turn + lean, 26 - high); s.stroke();
            }
        }
    });
}

async function mangers(set) {
    const back = arcade.manger({ front: false }), front = arcade.manger({}), apple = await stored("1f34e", sunset, { size: 82, stands: false, rim: 1 });
    // Back, heap, front, in this order, so that the apples lie inside. The spread adds nothing
    // when heap is null, which gives the empty manger.
    const full = heap => together([[back, 0, 0], ...heap ? [[heap, 0, 12]] : [], [front, 0, 0]]);
    await set.add("manger-0", full(null));
    // index + 1, as 0 is the empty one. Rows are added one by one, while the width grows less each
    // time, from 230 to 414.
    for (const [index, own] of [{ rows: 1, wide: 230 }, { rows: 2, wide: 340 }, { rows: 3, wide: 400 }, { rows: 4, wide: 410 }, { rows: 5, wide: 414 }].entries())
        await set.add(`manger-${index + 1}`, full(arcade.heap(apple, { ...own, size: 1, step: 36 })));
}

export default async function (job) {
    const set = new Things("runner", job);
    await save("things/runner/sky.webp", sky());
    await set.add("far", await farLand(), { whole: true });
    await set.add("near", await nearLand(), { whole: true });
    await set.add("ground", await ground(), { whole: true });
    const running = pose => make(horse, pose, sunset, { size: 1.04 });
    await set.add("horse", running({}));
    await set.add("horse-asleep", running({ asleep: true }));
    await set.add("horse-pawing", running({ legs: pawing }));
    // i / 8 stops at 7 / 8, so the last picture leads back to the first. hop runs between 0 and
    // 14, and the 0.1 shifts its low point to just before picture 1; picture 5 is near the top, at
    // 13.9.
    for (let i = 0; i < 8; i++) // the middle of a gallop is spent in the air
        await set.add(`gallop-${i}`, running({ legs: galloping(i / 8), lean: 0.7, hop: 7 - 7 * Math.cos((i / 8 - 0.1) * 2 * Math.PI) }));
    for (const [index, legs] of leaps.entries())
        await set.add(`leap-${index}`, running({ legs, lean: 0.8, hop: null }));
    const log = await stored("1fab5", sunset, { size: 128, stands: false, rim: 1 });
    const lying = together([[log, 0, 0, 1, { turn: -Math.PI / 2 }]]);
    // The log gets a new zero after its quarter turn, in the middle of its lower edge, so that it
    // rests on the ground.
    await set.add("log", thing(lying.canvas, lying.width / 2, lying.height));
    await set.add("rock", await stored("1faa8", sunset, { size: 118, rim: 1 }));
    await set.add("snail", await stored("1f40c", sunset, { size: 132, left: true, rim: 1 }));
    await set.add("turtle", await stored("1f422", sunset, { size: 124, rim: 1 }));
    await set.add("cactus", await stored("1f335", sunset, { size: 132, rim: 1 }));
    for (const [name, code] of [["apple", "1f34e"], ["green-apple", "1f34f"], ["pear", "1f350"]])
        await set.add(name, await stored(code, sunset, { size: 98, stands: false, rim: 1 }));
    await set.add("post", arcade.post());
    await set.add("cloth", arcade.cloth());
    // Adds six pictures to the same set, and is awaited so that they are in it before finish.
    await mangers(set);
    await set.finish();
}
