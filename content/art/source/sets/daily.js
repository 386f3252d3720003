// Where the tasks of a day are counted, on an evening in the hills, and the badger's hill, in which each day is a chamber.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, over, put, sheet, thing, together, waves } from "../lib/core.js";
import { light } from "../lib/light.js";
import { flower, roundTree } from "../lib/plants.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";
import { chestBox, chestDome, chestLid } from "../lib/treasures.js";

/** As wide as the interface's column ever is. */
const WIDE = 960, EVENING = 672, HILL = 376, EARTH = 1000, FINE = 1.5;

/**
 * The origin is moved to the middle of the upper edge, so x runs from -480 to 480 and y grows
 * downward. Every x in the scenes below counts from this middle.
 */
function place(height) {
    const s = sheet(WIDE, height, FINE);
    s.translate(WIDE / 2, 0);
    return s;
}
/**
 * The anchor is the same point that `place` made the origin, so coordinates drawn on the sheet
 * still hold once the picture is set down.
 */
const whole = s => thing(s.canvas, WIDE / 2, 0, FINE);

/** A shape from one side to the other along a line, filled down to `foot`. */
function land(s, line, foot, ...stops) {
    // The path starts at the lower left corner, follows the line in steps of 6 and runs one step
    // past the right edge, to 486, so no gap shows there.
    s.beginPath();
    s.moveTo(-WIDE / 2, foot);
    // Since y grows downward, the smallest y is the highest crest. The gradient starts there, so
    // its first colour lies on the tops of the hills whatever the waves do.
    let top = foot;
    for (let x = -WIDE / 2; x <= WIDE / 2 + 6; x += 6) {
        s.lineTo(x, line(x));
        top = Math.min(top, line(x));
    }
    s.lineTo(WIDE / 2 + 6, foot);
    s.closePath();
    s.fillStyle = gradient(s, 0, top, 0, foot, ...stops);
    s.fill();
}
/**
 * Gives a function of x, with `y` as its resting height, `high` as the strength of the waves and a
 * larger `wide` making them longer. Shape, trees, grass and highlights ask the same function,
 * which is why they meet on one edge.
 */
const rolling = (seed, y, high, wide) => {
    const wave = waves(seed, 3);
    return x => y - high * wave(x / wide);
};

/** The sun has just gone: violet above, peach below, and the hills lie one behind the other. */
function evening() {
    const s = place(EVENING), low = light({ from: [-0.75, 0.35, 0.55], key: "#ffc8a0", sky: "#a88ae0", ground: "#7a4a90", rim: "#ffd8a8", rimShare: 1.6, low: "#5a3a8a", lowShare: 0.3 });
    // The gradient ends at 600 though the fill goes down to 672; below its end a canvas gradient
    // goes on with its last colour, and the hills cover that part.
    s.fillStyle = gradient(s, 0, 0, 0, 600, [0, "#24135f"], [0.2, "#35218a"], [0.42, "#5c3aa6"], [0.6, "#9a58ac"], [0.78, "#d97a9a"], [0.92, "#ff9f82"], [1, "#ffc08a"]);
    s.fillRect(-WIDE / 2, 0, WIDE, EVENING);
    scene.stars(s, { count: 420, until: 350, seed: 12, strength: 0.85 });
    glow(s, -330, 590, 420, "#ffd890", 0.6, 0.55);
    scene.clouds(s, low, [[-330, 452, 0.52, { opacity: 0.75 }], [-190, 478, 0.34, { opacity: 0.6 }], [300, 440, 0.42, { opacity: 0.6, mirror: true }], [410, 474, 0.5, { opacity: 0.7 }], [60, 498, 0.3, { opacity: 0.5 }]],
        { colour: "#ffb8a8", base: "#c878a8", blur: 1.5 });
    scene.streaks(s, { colour: "#ffc8b0", count: 46, top: 330, bottom: 540, seed: 4, strength: 0.32 });

    // The four lines are named from back to front, each resting lower than the one before (530,
    // 566, 598, 626). They must be painted in this order, because each land is filled to the
    // bottom and hides what stands behind it.
    const far = rolling(3, 530, 46, 330), middle = rolling(8, 566, 38, 270), near = rolling(15, 598, 20, 330), front = rolling(22, 626, 14, 260);
    land(s, far, EVENING, "#b56aa6", "#d98098");
    land(s, middle, EVENING, "#8a4f9f", "#9a5aa0");
    // Round trees on the crests, the further the more of the evening's colour.
    const trees = [1, 2, 3].map(seed => make(roundTree, { color: "#8a5ab8", trunk: "#5a3a78", seed, tall: 0.85 + seed * 0.12, puffs: 7 + seed }, low, { size: 0.9 }));
    // One source of chance serves the three woods in turn, so another count in an early wood also
    // moves the trees of the later ones.
    const random = chance(31);
    const green = [1, 2, 3].map(seed => make(roundTree, { color: "#3fa27a", trunk: "#6a4468", seed, tall: 0.85 + seed * 0.12, puffs: 7 + seed }, low, { size: 0.9 }));
    // The width is cut into `count` strips with one possible tree in each, which spreads the trees
    // without a visible grid. With 34 strips each is about 28 wide, and the first tree falls
    // between -478.6 and -453.2.
    const wood = (line, count, size, air, share, from = trees) => {
        // The haze is laid on each kind of tree once, before the loop, and the hazed pictures are
        // then used again for the whole wood.
        const hazed = from.map(tree => scene.haze(tree, air, share));
        for (let i = 0; i < count; i++) {
            const x = -WIDE / 2 + WIDE * (i + random.range(0.05, 0.95)) / count;
            // About four strips in ten stay empty, which makes clearings. The 4 added to the line
            // sinks the foot of the trunk into the hill, so that no tree floats on a slope.
            if (random() < 0.62)
                put(s, random.pick(hazed), x, line(x) + 4, size * random.range(0.75, 1.2), { mirror: random() < 0.5 });
        }
    };
    wood(far, 34, 0.2, "#c070a4", 0.72);
    // The far hill once more, 7 lower and fading to nothing, as a veil over the feet of its trees.
    land(s, x => far(x) + 7, EVENING, alpha("#b56aa6", 0.85), alpha("#d98098", 0));
    // This has to come after the far wood and its veil, as both reach below the middle crest and
    // would otherwise lie in front of it.
    land(s, middle, EVENING, "#8a4f9f", "#8a4f9a");
    wood(middle, 20, 0.36, "#84489c", 0.5);
    scene.mist(s, { y: 590, colour: "#ffb0a0", strength: 0.3, count: 9, seed: 5, size: 190 });

    // The meadow in front still has the colour of the day.
    land(s, near, EVENING, "#4f8f7c", "#2f6a66");
    s.save();
        wood(near, 6, 0.46, "#4a6a90", 0.3, green);
    s.restore();
    land(s, front, EVENING, "#5fb07c", "#2f7a62");
    s.strokeStyle = alpha("#ffe0a8", 0.5);
    s.lineWidth = 2.5;
    // The blur stays on the sheet until it is set back to "none" below; without that the grass
    // would be blurred too.
    s.filter = "blur(0.8px)";
    s.beginPath();
    for (let x = -WIDE / 2; x <= WIDE / 2; x += 6)
        s.lineTo(x, front(x) + 1);
    s.stroke();
    s.filter = "none";
    scene.grass(s, front, { bottom: EVENING, count: 2300, colours: ["#2f7a5e", "#57a878", "#8fd08a"], seed: 6, size: 15, flowers: ["#ffd27a", "#ff9fb8", "#fff0d8"] });
    return whole(s);
}

/** The hill from outside: sky, meadow and who lives there; below its grass the picture is open. */
async function hill() {
    const s = place(HILL), day = light({ from: [-0.45, 0.75, 0.55], key: "#fff4d8", sky: "#cfe4ff", ground: "#6aa86a", rim: "#fffbe0", rimShare: 1.3, low: "#3a7a6a", lowShare: 0.22 });
    // Everything in the foreground stands on this line: the turf, its grass, the bright edge and
    // whatever `stand` puts down.
    const line = rolling(7, 310, 13, 250);
    s.fillStyle = gradient(s, 0, 0, 0, 330, [0, "#23408a"], [0.36, "#3f69ad"], [0.68, "#84b4cc"], [1, "#dff2d6"]);
    s.fillRect(-WIDE / 2, 0, WIDE, 322);
    glow(s, -300, 300, 380, "#fff6c0", 0.65, 0.7);
    scene.clouds(s, day, [[-270, 252, 0.5], [-395, 270, 0.34], [120, 236, 0.36, { opacity: 0.85 }], [330, 270, 0.5, { mirror: true }], [440, 246, 0.34]], { colour: "#ffffff", base: "#a8cce0", blur: 1.2 });
    const far = rolling(12, 286, 16, 190), next = rolling(19, 298, 12, 230);
    land(s, far, 330, "#8fc4bc", "#a8d8b8");
    land(s, next, 330, "#74b88f", "#8acb8f");
    // One tree does two jobs: hazed and small it makes the distant row, and in its full colours it
    // stands on the hill at 206.
    const tree = make(roundTree, { color: "#57b85a", trunk: "#7a5148", puffs: 13, tall: 1.1, seed: 4, wide: 1.1 }, day, { size: 1.3 }), random = chance(9);
    const distant = scene.haze(tree, "#86c0a8", 0.55);
    // The trees are 54 apart from -470 to 448, and each may stray by 18, so two neighbours keep at
    // least 18 between them.
    for (let i = 0; i < 18; i++) {
        const x = -470 + i * 54 + random.range(-18, 18);
        put(s, distant, x, next(x) + 3, random.range(0.14, 0.25));
    }

    // The grass hangs over the edge. Below it there is no sky.
    s.clearRect(-WIDE / 2, 330, WIDE, HILL);
    // One closed outline for the turf: along the crest from left to right, then back from right to
    // left as hanging tufts.
    s.beginPath();
    s.moveTo(-WIDE / 2, line(-WIDE / 2));
    for (let x = -WIDE / 2; x <= WIDE / 2; x += 4)
        s.lineTo(x, line(x));
    // The step is taken at the end of the body, as each tuft has its own width. From x 480 with a
    // step of 20, the tip hangs at 470, 30 to 43 below the crest, and the tuft ends at 460, 17 to
    // 23 below it. The last one may run past the left edge.
    for (let x = WIDE / 2; x > -WIDE / 2;) {
        const step = random.range(13, 27), deep = line(x - step / 2) + random.range(30, 43);
        s.quadraticCurveTo(x - step * 0.14, deep - 3, x - step / 2, deep);
        s.quadraticCurveTo(x - step * 0.86, deep - 3, x - step, line(x - step) + random.range(17, 23));
        x -= step;
    }
    s.closePath();
    s.save();
    s.shadowColor = "rgba(40,16,30,0.55)";
    // Canvas shadows ignore the scale of the sheet, so blur and offset are multiplied by `FINE` by
    // hand.
    s.shadowBlur = 9 * FINE;
    s.shadowOffsetY = 5 * FINE;
    s.fillStyle = gradient(s, 0, 298, 0, 352, "#7fd46f", "#52b05c", "#2f8a55");
    s.fill();
    s.restore();
    s.save();
    // Save and restore leave the current path alone, so this clips to the turf outline filled
    // above. A new path begun in between would break it. The clip keeps the blades from growing
    // out under the tufts.
    s.clip();
    scene.grass(s, line, { bottom: 350, count: 3000, colours: ["#3f9a55", "#6fc766", "#a4e684"], seed: 8, size: 12, flowers: ["#fff6d0", "#ffb8d0", "#ffe07a"] });
    s.restore();
    s.strokeStyle = alpha("#e4ffb8", 0.8);
    s.lineWidth = 3;
    s.filter = "blur(0.7px)";
    s.beginPath();
    for (let x = -WIDE / 2; x <= WIDE / 2; x += 5)
        s.lineTo(x, line(x) + 1.5);
    s.stroke();
    s.filter = "none";

    // Puts a thing on the crest with a shadow at its foot. `down` sinks it a little below the line
    // and `half` sets the shadow's reach, from 9 for a flower to 42 for the tree.
    const stand = (what, x, size = 1, down = 5, half = 20) => put(s, scene.shadow(what, [[0, half]]), x, line(x) + down, size);
    stand(tree, 206, 0.86, 7, 42);
    stand(make(flower, { color: "#ff7fae", tall: 1.1, size: 1.1 }, day, { size: 0.62 }), 92, 1, 4, 9);
    stand(make(flower, { color: "#fff0c8", heart: "#ffb03a", tall: 0.8 }, day, { size: 0.55 }), 112, 1, 6, 9);
    // Each stored picture is awaited before the next is put down, so what overlaps does so in the
    // order written here.
    stand(await stored("1f33b", day, { size: 56, low: 0.1 }), -202, 1, 4, 15);
    stand(await stored("1f33b", day, { size: 42, low: 0.1, left: true }), -236, 1, 5, 12);
    stand(await stored("1f407", day, { size: 58, low: 0.12 }), -66, 1, 5, 25);
    stand(make(flower, { color: "#b78aff", tall: 0.8 }, day, { size: 0.55 }), -330, 1, 5, 9);
    return whole(s);
}

/** Layers of earth, each older and darker than the one above, with what has stayed in them. */
async function earth() {
    const s = place(EARTH), random = chance(44);
    const layers = [["#b06c42", "#9a5a40"], ["#92504a", "#7f444a"], ["#76405a", "#653858"], ["#5c3468", "#4e2c62"], ["#452766", "#331d55"]];
    // The first line is flat and 20 above the sheet, so the topmost layer has no edge of its own
    // in the picture; the others wave around their `top`.
    const top = [0, 205, 382, 558, 736], lines = top.map((y, i) => i === 0 ? () => -20 : rolling(50 + i, y, 13, 210));
    layers.forEach(([upper, lower], i) => {
        // The last layer has no line below it and gets one 20 under the sheet instead.
        const end = lines[i + 1] ?? (() => EARTH + 20);
        // The darker colour is reached about 190 below the layer's upper edge, not at the foot of
        // the sheet. For the first layer that is 0.19 of the way, for the last 190 / 264, or 0.72.
        // The cap at 1 keeps the stop valid if a layer starts lower still.
        land(s, lines[i], EARTH, [0, upper], [Math.min(1, 190 / (EARTH - top[i])), lower], [1, lower]);
        // Patches, grains and stones are strewn roughly around the layer and cut to its two wavy
        // edges here. Without the clip they would spill over the layer above, which is already
        // painted.
        s.save();
        s.beginPath();
        for (let x = -WIDE / 2; x <= WIDE / 2; x += 6)
            s.lineTo(x, lines[i](x));
        for (let x = WIDE / 2; x >= -WIDE / 2; x -= 6)
            s.lineTo(x, end(x));
        s.clip();
        for (let n = 0; n < 46; n++) { // soft patches and veins
            const x = random.range(-480, 480), y = top[i] + random.range(0, 200);
            glow(s, x, y, random.range(40, 130), random() < 0.5 ? lighter(upper, 0.2) : darker(lower, 0.35), 0.26, random.range(0.1, 0.3));
        }
        for (let n = 0; n < 330; n++) { // grains
            s.fillStyle = alpha(random() < 0.45 ? lighter(upper, 0.35) : darker(lower, 0.4), random.range(0.12, 0.4));
            s.beginPath();
            // An end angle of 7 is more than a full turn of about 6.28, so the ellipse closes.
            s.ellipse(random.range(-480, 480), top[i] + random.range(-5, 205), random.range(0.8, 2.6), random.range(0.6, 1.7), random.range(0, 3), 0, 7);
            s.fill();
        }
        for (let n = 0; n < 34; n++)
            stone(random.range(-480, 480), top[i] + random.range(8, 196), random.range(3.5, 11), mix(random.pick(["#d0a090", "#a888a8", "#c8b0a0"]), lower, 0.45 + 0.08 * i));
        if (i > 0) { // the layer above throws a little shadow on it
            // The clip is still in force, so the half of this broad blurred line above the edge is
            // cut off and the shadow falls on the lower layer alone.
            s.strokeStyle = alpha(darker(upper, 0.6), 0.5);
            s.lineWidth = 15;
            s.filter = "blur(7px)";
            s.beginPath();
            for (let x = -WIDE / 2; x <= WIDE / 2; x += 6)
                s.lineTo(x, lines[i](x) - 2);
            s.stroke();
            s.filter = "none";
        }
        s.restore();
        if (i > 0) {
            // Drawn after the clip is lifted, so the bright seam keeps its full width on both
            // sides of the edge.
            s.strokeStyle = alpha(lighter(upper, 0.42), 0.5);
            s.lineWidth = 1.8;
            s.beginPath();
            for (let x = -WIDE / 2; x <= WIDE / 2; x += 6)
                s.lineTo(x, lines[i](x));
            s.stroke();
        }
    });
    // Being a function declaration, it can already be called in the loop above. It also draws from
    // `random`, so each stone shifts all chance that follows.
    function stone(x, y, r, colour) {
        const flat = random.range(0.55, 0.8), turn = random.range(-0.4, 0.4);
        s.fillStyle = "rgba(20,8,30,0.28)";
        s.beginPath(); s.ellipse(x + 0.8, y + 2, r * 1.05, r * flat * 1.05, turn, 0, 7); s.fill();
        s.fillStyle = gradient(s, 0, y - r * flat, 0, y + r * flat, lighter(colour, 0.28), colour, darker(colour, 0.25));
        s.beginPath(); s.ellipse(x, y, r, r * flat, turn, 0, 7); s.fill();
    }
    // Roots of the tree above.
    s.lineCap = "round";
    // Each root draws one piece and splits into two thinner, shorter ones until the width falls
    // below 0.9. From 8.5, the thicker side goes 5.95, 4.17, 2.92, 2.04, 1.43, 1.0 and then stops
    // after seven pieces. Factors closer to 1 would make the number of pieces grow very fast.
    const root = (x, y, a, wide, long) => {
        if (wide < 0.9) return;
        const ex = x + Math.cos(a) * long, ey = y + Math.sin(a) * long, bend = random.range(-0.35, 0.35);
        // Three strokes on one curve: a dark rim 2.2 wider, the wood, and a light streak of 45
        // percent of the width, moved up. `bend` is drawn once beforehand so that all three run
        // together.
        for (const [colour, grow, shift] of [["#4a2430", 2.2, 1], ["#8a5442", 0, 0], ["#b07a58", -wide * 0.55, -wide * 0.15]]) {
            s.strokeStyle = alpha(colour, 0.75);
            s.lineWidth = Math.max(0.7, wide + grow);
            s.beginPath(); s.moveTo(x, y + shift); s.quadraticCurveTo((x + ex) / 2 + Math.sin(a) * long * bend, (y + ey) / 2 - Math.cos(a) * long * bend, ex, ey + shift); s.stroke();
        }
        root(ex, ey, a + random.range(0.1, 0.5), wide * 0.7, long * 0.85);
        root(ex, ey, a - random.range(0.1, 0.6), wide * 0.6, long * 0.8);
    };
    // The roots start around 206, where the tree stands in `hill`; both sheets count x from their
    // middle. Angles grow clockwise from the right, so 1.55 points almost straight down.
    for (const [x, a, wide] of [[186, 2.3, 7], [206, 1.55, 8.5], [230, 0.8, 7]])
        root(x, 12, a, wide, 25);
    // What has lain here for longer than anybody remembers.
    const deep = light({ from: [-0.4, 0.8, 0.4], key: "#e8c8b0", rim: "#ffe0c0", low: "#3a1c4a" });
    // The deeper a find lies, the larger its share of tint, from 0.45 at 190 to 0.62 at 906, so it
    // sinks into the colour of its layer.
    for (const [code, x, y, size, turn, share, colour] of [["1f9b4", 92, 190, 40, 0.5, 0.45, "#8a4a48"], ["1f41a", -150, 372, 36, -0.5, 0.5, "#70405a"], ["1f9b7", 236, 545, 38, 0.3, 0.55, "#5a3466"], ["1f9b4", -258, 728, 40, -0.7, 0.6, "#4a2a66"], ["1f41a", 70, 906, 34, 0.9, 0.62, "#3c2260"]]) {
        const found = await stored(code, deep, { size, tint: colour, share, stands: false, saturate: 0.5 });
        put(s, found, x, y, 1, { turn, opacity: 0.85 });
    }
    return whole(s);
}

/** One for each score of the day: pale and shut, in its colours with light under its lid, and open and empty. */
async function chests(set) {
    // The measures of the chest below are written at full size and multiplied by `size`, so the
    // parts still fit together when it changes.
    const size = 0.36, lamp = light({ from: [-0.4, 0.75, 0.55], key: "#fff4e0", sky: "#d8ccff", ground: "#8a6ab0", rim: "#fff0c8", rimShare: 1.4, low: "#4a2a86", lowShare: 0.2 });
    const part = (plan, colours, more = {}) => make(plan, colours, lamp, { size, ...more });
    const front = colours => over(part(chestBox, colours, { pitch: 0.12 }), own => { // open above
        // This mode erases instead of painting. It takes away the strip from -200 to -148, and
        // -148 is also where the dome of the shut chest is set.
        own.globalCompositeOperation = "destination-out";
        own.beginPath(); own.roundRect(-157 * size, -200 * size, 314 * size, 52 * size, 9 * size); own.fill();
    });
    const pale = { wood: "#8468d8", gold: "#b8a4f0" };
    await set.add("chest-shut", together([[part(chestDome, pale), 0, -148 * size], [front(pale), 0, 0]]));
    for (const [name, wood] of [["brown", "#a8582e"], ["blue", "#2f8ad0"], ["red", "#f04a70"], ["green", "#2fb878"], ["violet", "#9a5cf0"], ["event", "#f060c0"]]) {
        const lid = over(part(chestDome, { wood }), own => { // flat below
            own.globalCompositeOperation = "destination-out";
            own.fillRect(-200 * size, 6 * size, 400 * size, 100 * size);
        });
        // The light is a plain bright panel behind lid and box. Its foot is at -134, below the rim
        // of the box at -148, so its lower end stays hidden.
        const box = front({ wood }), shine = sheet(320 * size, 70 * size);
        shine.fillStyle = gradient(shine, 0, 0, 0, 70 * size, "#fff0a8", "#fffef0");
        shine.beginPath(); shine.roundRect(8 * size, 0, 304 * size, 70 * size, 10 * size); shine.fill();
        // The lid sits at -176 and is cut flat 6 below its origin, at -170, while the box begins
        // at -148. That leaves a gap of 22, about 8 at this size, through which the panel shines;
        // the small turn makes it uneven.
        await set.add(`chest-${name}-ajar`, together([[thing(shine.canvas, 160 * size, 70 * size), 0, -134 * size], [lid, 0, -176 * size, 1, { turn: -0.045 }], [box, 0, 0]]));
        await set.add(`chest-${name}-open`, together([[part(chestLid, { wood }), 0, -134 * size], [box, 0, 0]]));
    }
}

export default async function (job) {
    // The badger has a light of its own, coming from the right, while the pictures and chests are
    // lit from the left.
    const set = new Things("daily", job), warm = light({ from: [0.65, 0.6, 0.5], key: "#fff0c8", rim: "#fff4d0", low: "#8a4a3a", lowShare: 0.18 });
    await set.add("evening", evening());
    await set.add("hill", await hill());
    await set.add("earth", await earth());
    await set.add("badger", await stored("1f9a1", warm, { size: 118, left: true, rim: 1.8, bright: 1.08 }));
    await chests(set);
    // Comes last, when every picture has been added and awaited.
    await set.finish();
}
