// The first flight: the bird, the necks and vines that it flies between, and the evening behind them.
import * as arcade from "../lib/arcade.js";
import { alpha, chance, darker, glow, gradient, high, layer, mix, over, put, save, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import { dove } from "../lib/racers.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";

/**
 * Paints the parts of one scene on 2D canvases and adds them under fixed names to a Things set;
 * the sky alone is saved straight to its own path. The helpers build their pictures and hand them
 * back, except nests, which is given the set and adds its entries itself. The default function
 * runs them one after another, awaits each add and calls finish once the last entry is in. The
 * lights are shared: evening falls on the distant things and the nests' sprigs, soft on the necks,
 * wood on the trees of the forest.
 */
const evening = light({ from: [-0.2, 0.9, 0.4], key: "#fff4e6", rim: "#ffffff", low: "#b49ae0", lowShare: 0.22 });
const soft = light({ from: [-0.35, 0.75, 0.55], key: "#fff6e4", sky: "#d8e0ff", ground: "#a88ac0", rim: "#ffffff", low: "#4a3a90", lowShare: 0.3 });
const wood = light({ from: [-0.3, 0.9, 0.4], key: "#fff0cc", sky: "#d8e8ff", rim: "#e8ffc8", low: "#1c4a60", lowShare: 0.28 });

/** From the first stars to the last light. It is wider than any window that shows it. */
function sky() {
    const s = sheet(1080, 1280, 1.25), random = chance(5);
    // The colours end at y 1000, and canvas carries the last one on down to the foot of the sheet
    // at 1280.
    s.fillStyle = gradient(s, 0, 0, 0, 1000, [0, "#191048"], [0.16, "#37248c"], [0.3, "#5a37a8"], [0.44, "#a4559c"], [0.58, "#e87c80"], [0.72, "#ffa574"], [0.86, "#ffd68c"], [1, "#ffe2a0"]);
    s.fillRect(0, 0, 1080, 1280);
    for (let i = 0; i < 190; i++) {
        s.fillStyle = alpha("#ffffff", random.range(0.2, 0.8));
        // The power crowds the stars towards the top: a draw of 0.5 lands at about y 178, where an
        // even spread would give 235. An end angle of 7 is more than a full turn, so the arc
        // closes into a whole circle.
        s.beginPath(); s.arc(random.range(0, 1080), random() ** 1.4 * 470, random.range(0.6, 1.8), 0, 7); s.fill();
    }
    // The glow goes down before the disc, so that the disc keeps its clear edge. Both share the
    // centre 435, 872, and the disc's gradient runs from 788 to 956, which is that centre less and
    // plus the radius 84.
    glow(s, 435, 872, 420, "#ffeeb0", 0.75);
    s.fillStyle = gradient(s, 0, 788, 0, 956, "#fff9de", "#ffeebc");
    s.beginPath(); s.arc(435, 872, 84, 0, 7); s.fill();
    return s.canvas;
}

async function drifting() {
    const planet = await stored("1fa90", evening, { size: 100, stands: false, rim: 0 });
    return arcade.strip(460, s => {
        arcade.wind(s, [[40, 140, 210], [120, 155, 130], [470, 224, 230], [560, 242, 150], [790, 90, 190], [880, 106, 140], [10, 396, 170], [70, 412, 110], [700, 430, 220], [640, 446, 140]]);
        arcade.around(s, planet, 800, 214);
    });
}

async function farHills() {
    const beast = over(await stored("1f995", evening, { size: 92, rim: 0 }), (own, what) => {
        // With source-in the fill stays only where the beast already has pixels and replaces their
        // colours, which leaves a flat shape in one tone. The rectangle starts at minus the
        // piece's own zero, so it covers the whole sheet.
        own.globalCompositeOperation = "source-in";
        own.fillStyle = "#9a6cb0";
        own.fillRect(-what.x, -what.y, what.width, what.height);
    });
    return arcade.strip(330, s => {
        // The same curve sets the feet and the land. The beasts are placed 4 or 5 units below it
        // and the land is painted afterwards, so their feet sink behind the ridge instead of
        // hovering over it.
        const line = arcade.hills(2, 112, 40, [1, 2]);
        arcade.around(s, beast, 435, line(435) + 5, 1, { mirror: true });
        arcade.around(s, beast, 520, line(520) + 4, 0.62, { mirror: true });
        arcade.around(s, beast, 960, line(960) + 4, 0.5);
        arcade.land(s, line, 330, "#c47cb0", "#a468ac", { rim: "#ffc8c0" });
    });
}

async function nearHills() {
    const volcano = high(make(plants.volcano, { color: "#6a3a6e", lava: "#ff6a2a" }, evening, {}), 150);
    return arcade.strip(310, s => {
        const line = arcade.hills(7, 178, 26, [1, 2, 3]);
        arcade.around(s, volcano, 760, line(760) + 10);
        arcade.land(s, line, 310, "#8a58ac", "#5a3c94", { rim: "#e0a0d0" });
    });
}

async function forest() {
    const tree = (plan, own, size) => high(make(plan, own, wood, {}), size), round = tree(plants.roundTree, {}, 138), fir = tree(plants.conifer, {}, 122), palm = tree(plants.palm, { color: "#7ab84a" }, 160), sprig = await stored("1f33f", wood, { size: 120, rim: 1 });
    // The second share is 0.3 stronger than the first and stops at 1: the 0.42 used below becomes
    // 0.42 and 0.72.
    const dark = (what, share) => scene.haze(what, "#141a48", share, Math.min(1, share + 0.3));
    return arcade.strip(330, s => {
        // Two ridges: the first carries the back row of trees and the meadow, the second carries
        // the darkened front row.
        const line = arcade.hills(5, 122, 8, [1, 2, 4]), near = arcade.hills(9, 212, 10, [1, 3]);
        for (const [what, x, size] of [[round, 30, 1], [palm, 150, 0.9], [fir, 250, 0.82], [round, 350, 0.86], [palm, 430, 0.68], [round, 592, 1.02], [fir, 684, 1], [palm, 800, 0.94], [round, 900, 0.9], [fir, 985, 0.9]])
            arcade.around(s, what, x, line(x) + 44, size);
        // The meadow begins behind the feet of the trees.
        layer(s, { mode: "destination-over" }, own => arcade.land(own, line, 330, "#3c9a70", "#1d5a60", { depth: 130 }));
        // This row comes after the meadow and in the normal mode, so it covers both the meadow and
        // the trees behind. Only the sprigs are turned.
        for (const [what, x, size] of [[sprig, 60, 0.9], [round, 210, 1.16], [sprig, 330, 1], [palm, 470, 1.1], [sprig, 585, 1], [round, 690, 1.16], [sprig, 800, 0.9], [palm, 930, 1.04]])
            arcade.around(s, dark(what, 0.42), x, near(x) + 80, size, { turn: what === sprig ? 0.5 : 0 });
        // The dusk at the foot is painted only on what is already there, so the gaps between the
        // treetops stay clear. It starts at nothing at y 170 and is full at 330.
        s.globalCompositeOperation = "source-atop";
        s.fillStyle = gradient(s, 0, 170, 0, 330, alpha("#170f44", 0), "#170f44");
        s.fillRect(0, 0, arcade.PERIOD + 2, 330);
    });
}

/** What a nest holds, in five sizes. */
async function nests(set) {
    const back = arcade.bowl({ front: false }), front = arcade.bowl({}), piece = arcade.coin(72), sprig = await stored("1f33f", evening, { size: 84, rim: 0.8 });
    // The list runs from back to front: the heap lies between the two halves of the bowl, and the
    // front half hides its lower edge. Without a heap the spread adds nothing, which gives the
    // empty nest.
    const nest = heap => together([[back, 0, 0], ...heap ? [[heap, 0, 6]] : [], [front, 0, 0], [sprig, -214, 74, 0.9], [sprig, 200, 68, 0.9, { mirror: true }]]);
    await set.add("nest-0", nest(null));
    // The position gives the name, so one row of coins becomes nest-1 and five rows nest-5; nest-0
    // is the empty one above.
    for (const [index, own] of [{ rows: 1, wide: 250 }, { rows: 2, wide: 380 }, { rows: 3, wide: 440 }, { rows: 4, wide: 450 }, { rows: 5, wide: 452 }].entries())
        await set.add(`nest-${index + 1}`, nest(arcade.heap(piece, { ...own, size: 1, step: 31 })));
}

function legs() {
    const context = sheet(100, 76);
    context.lineCap = "round";
    // Each leg is stroked twice on the same path, 9 wide in the dark colour and then 6 wide in the
    // light one, which leaves a dark edge of 1.5 on both sides. The left leg's paint ends at about
    // 50.5 and the right one's begins at 51.5, so they do not touch.
    for (const x of [30, 70])
        for (const [colour, wide] of [["#d07a10", 9], ["#f5a52c", 6]]) {
            context.strokeStyle = colour;
            context.lineWidth = wide;
            context.beginPath();
            context.moveTo(x - 4, 6); context.lineTo(x, 56);
            for (const toe of [-14, 4, 16]) {
                // The middle toe reaches down to 67 and the outer two to 62, as if seen a little
                // from above.
                context.moveTo(x, 56); context.lineTo(x + toe, 62 + (toe === 4 ? 5 : 0));
            }
            context.stroke();
        }
    // Zero lies between the feet at y 66, close to the tip of the middle toes, so the legs are
    // placed by where they stand.
    return thing(context.canvas, 50, 66);
}

function moon() {
    const context = sheet(480, 480, 1.5);
    context.translate(240, 240);
    scene.moon(context, { x: 0, y: 0, r: 236, colour: "#ffd27c", dark: "#f0a468", halo: "#000000", craters: 0 });
    // This keeps only what lies inside the circle and cuts away anything that the moon's painting
    // left around it.
    context.globalCompositeOperation = "destination-in";
    context.beginPath(); context.arc(0, 0, 236, 0, 7); context.fill();
    // The mode must go back before the craters; otherwise the first of them would erase everything
    // outside itself.
    context.globalCompositeOperation = "source-over";
    // Nothing clips the craters, so each has to fit in the radius of 236 by its own numbers. The
    // one at 150, 60 with radius 74 reaches about 235.6 and has no room to grow.
    for (const [x, y, r] of [[-120, -92, 54], [36, -192, 22], [128, -136, 34], [150, 60, 74], [-58, 148, 56], [70, 176, 28], [-170, 50, 24]]) {
        context.fillStyle = alpha("#d89450", 0.6);
        context.beginPath(); context.arc(x, y, r, 0, 7); context.fill();
        context.fillStyle = "#f8c67c";
        // The lighter disc is a tenth smaller and moved right and down, so the darker one shows as
        // a crescent at the upper left.
        context.beginPath(); context.arc(x + r * 0.07, y + r * 0.09, r * 0.9, 0, 7); context.fill();
    }
    return thing(context.canvas, 240, 240, 1.5);
}

export default async function (job) {
    const set = new Things("flyer", job);
    await save("things/flyer/sky.webp", sky());
    await set.add("drift", await drifting(), { whole: true });
    await set.add("far", await farHills(), { whole: true });
    await set.add("near", await nearHills(), { whole: true });
    await set.add("forest", await forest(), { whole: true });
    for (const [name, colour, mouth] of [["green", "#4fd390", "#1d6a54"], ["blue", "#4cc0e6", "#1c5c8a"], ["rose", "#f08cb4", "#8a2c64"]]) {
        // Both necks come from the same plan, light and options and differ only in asleep. That
        // lets the lid, a piece of the sleeping neck, match the waking one of its colour.
        const [awake, asleep] = [false, true].map(asleep => make(arcade.neck, { color: colour, mouth, asleep }, soft, { ao: 26 }));
        await set.add(`neck-${name}`, awake, { whole: true });
        await set.add(`lid-${name}`, arcade.piece(asleep, -42, 33, 46), { whole: true });
    }
    await set.add("vine", arcade.vine(), { whole: true });
    await set.add("coin", arcade.coin());
    // Every picture of the bird goes through this one helper, so light, size and shade stay equal
    // and only the pose changes.
    const pale = light({ from: [-0.4, 0.8, 0.5], key: "#fff8ee", sky: "#f4ecff", ground: "#c8a8d8", rim: "#ffffff", low: "#a884d8", lowShare: 0.2 }), bird = pose => make(dove, pose, pale, { size: 1.3, shade: 0.3 });
    await set.add("bird", bird({ wing: 0.8 }));
    await set.add("bird-asleep", bird({ wing: 0.8, asleep: true }));
    // Five wing positions from 1 down to -0.9, named bird-0 to bird-4 in that order.
    for (const [index, wing] of [1, 0.55, 0.05, -0.45, -0.9].entries())
        await set.add(`bird-${index}`, bird({ wing }));
    await set.add("legs", legs());
    // The colour is taken out and the rest made brighter, so the plume comes out pale.
    await set.add("plume", await stored("1fab6", light({ low: "#c8b8f0" }), { size: 44, stands: false, saturate: 0, bright: 1.7, rim: 0 }));
    await nests(set);
    await set.add("key", arcade.key());
    await set.add("dream", await stored("1f4a4", evening, { size: 70, stands: false, rim: 0 }));
    await set.add("moon", moon());
    await set.finish();
}
