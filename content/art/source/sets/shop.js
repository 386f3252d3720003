// The shop's treasures.
import { alpha, chance, darker, gradient, lighter, mix, over, put, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { curtain, planet, podium, valance, washedAshore } from "../lib/stages.js";
import { Things } from "../lib/things.js";
import * as treasures from "../lib/treasures.js";
import { basket, HIGH, PITCH, wide } from "../lib/wicker.js";

/**
 * The one light for nearly all the goods, so that they match side by side. The evening light of
 * the shell is spread from it and replaces just the key, the low colour and its share.
 */
const lamp = light({ from: [-0.4, 0.75, 0.55], key: "#fff4e0", sky: "#d8ccff", ground: "#8a6ab0", rim: "#fff0c8", rimShare: 1.4, low: "#4a2a86", lowShare: 0.2 });

/** Gems upon gems: rows from below, each one shorter. */
async function heap(rows, size, seed) {
    // The gem is fetched once and laid down many times. It is asked for 6 percent larger than
    // `size` while neighbours stand 0.86 of `size` apart, so the gems overlap and no gaps show.
    const random = chance(seed), parts = [], one = await treasures.reward("gem", size * 1.06);
    rows.forEach((count, row) => {
        for (let i = 0; i < count; i++) {
            // Each row is centred on zero: three gems of size 52 stand near -44.7, 0 and 44.7.
            // Rows rise by 0.56 of the size, so the first is at about -20.8 and the next at -49.9;
            // the two units of chance break up the grid.
            const x = (i - (count - 1) / 2) * size * 0.86 + random.range(-2, 2), y = -size * 0.4 - row * size * 0.56;
            parts.push([one, x, y + random.range(-2, 2), random.range(0.94, 1.06), { turn: random.range(-0.24, 0.24) }]);
        }
    });
    // The upper rows lie behind.
    return together(parts.reverse());
}

export default async function (job) {
    const set = new Things("shop", job);
    // Each heap has one more row than the last, for 3, 6, 10 and 15 gems, while the gems shrink
    // from 56 to 44, so the heap grows more slowly than their number.
    await set.add("gems-1", await heap([2, 1], 56, 1));
    await set.add("gems-2", await heap([3, 2, 1], 52, 2));
    await set.add("gems-3", await heap([4, 3, 2, 1], 48, 3));
    await set.add("gems-4", await heap([5, 4, 3, 2, 1], 44, 4));

    // The chest: its lid, the gems, and the box before them.
    const lid = make(treasures.chestLid, {}, lamp, {}), box = make(treasures.chestBox, {}, lamp, { pitch: 0.12 }), big = await treasures.reward("gem", 88), random = chance(8);
    // Places are [x, height over the box's line]; 110 ends at y -276, -8 at y -158. They are
    // sorted from high to low so that lower gems are painted over higher ones. Size and turn are
    // drawn after the sorting, so a new place also changes the look of the gems below it.
    const gems = [[0, 62, 0], [-74, 52], [74, 52], [-36, 108], [38, 110], [-112, 24], [112, 24], [-52, 66], [52, 64], [0, 84], [-96, 12], [96, 14], [-32, 26], [34, 24], [0, 44], [-66, 4], [64, 6], [0, 8], [-120, -8], [122, -8]]
        .sort((one, other) => other[1] - one[1]).map(([x, y]) => [big, x, -166 - y, random.range(0.92, 1.08), { turn: random.range(-0.3, 0.3) }]);
    // With destination-out the filled shape is taken away from the picture, whatever its colour.
    // Here a rounded opening from y -200 to -148 is cut out, and the gems drawn earlier show
    // through it.
    const boxFront = over(box, own => { // open above
        own.globalCompositeOperation = "destination-out";
        own.beginPath(); own.roundRect(-157, -200, 314, 52, 9); own.fill();
    });
    // The order is the depth: lid, gems, then the box, whose front hides the lower gems.
    await set.add("chest", together([[lid, 0, -134], ...gems, [boxFront, 0, 0]]));

    const pink = make(treasures.piggy, {}, lamp, {}), coin = await treasures.reward("gem", 48);
    // The gem goes first so that the pig's back covers its lower part and it seems to be stuck in
    // the slot.
    await set.add("piggy", together([[coin, 10, -143, 1, { turn: 0.16 }], [pink, 0, 0]]));
    const gold = make(treasures.crown, {}, lamp, { size: 1 });
    await set.add("crown", gold);

    // What is washed ashore.
    const evening = light({ ...lamp, key: "#ffe8d0", low: "#8a4a5a", lowShare: 0.28 });
    // Both halves need the same size, or the hinge and the bowl would no longer meet.
    const back = make(treasures.shellBack, {}, evening, { size: 0.92 }), bowl = make(treasures.shellFront, {}, evening, { size: 0.92 });
    // Uses the same large gem and goes on with the same generator as the chest, so adding a gem
    // there gives these other sizes and turns as well.
    const washed = [[-100, 60], [-40, 96], [24, 104], [84, 70], [-120, 22], [-62, 44], [0, 54], [62, 40], [118, 24], [-90, -2], [-30, 8], [32, 6], [92, -4], [0, -18], [-58, -20], [58, -22]]
        .sort((one, other) => other[1] - one[1]).map(([x, y]) => [big, x, -78 - y, random.range(0.84, 1), { turn: random.range(-0.35, 0.35) }]);
    const bowlFront = over(bowl, own => {
        own.globalCompositeOperation = "destination-out";
        // Takes away all above y -60 and also a flat oval that dips to -26 in the middle; what is
        // left is the front wall with a curved upper edge. The end angle 7 is more than a full
        // turn, which the canvas draws as the whole oval.
        own.beginPath(); own.ellipse(0, -60, 158, 34, 0, 0, 7); own.rect(-300, -400, 600, 340); own.fill();
    });
    // The bowl is laid down twice: whole, so that its inside shows behind the gems, and again as
    // the cut front, which covers their lower edges.
    await set.add("shell", together([[back, 0, -26], [bowl, 0, 0], ...washed, [bowlFront, 0, 0]]));

    // Common settings for the stored pictures; `more` is spread last, so a caller can replace any
    // of them or add a hue.
    const small = (code, size, more = {}) => stored(code, lamp, { size, rim: 1.2, low: 0.06, stands: false, ...more });
    const carton = make(treasures.parcel, {}, lamp, {}), [green, rose] = [await small("1f9ea", 86), await small("1f9ea", 86, { hue: 220 })];
    const cartonFront = over(carton, own => {
        own.globalCompositeOperation = "destination-out";
        // Clears from -300 down to -78, which leaves the front wall. The whole carton is drawn
        // first, so its inner side remains visible behind what stands in it.
        own.fillRect(-200, -300, 400, 300 - 78);
    });
    await set.add("parcel", together([[carton, 0, 0], [rose, -28, -112, 1, { turn: -0.5 }], [green, 28, -116, 1, { turn: 0.1 }], [cartonFront, 0, 0]]));

    // A basket with things in it, seen a little from above.
    const filled = async (things, size = 0.72, colour) => {
        // Works out where the rim is on the picture: its height is shortened by the tilt, and both
        // that and the half width follow `size`. Without a colour the spread adds nothing and the
        // basket keeps its own.
        const empty = make(basket, { bow: false, ...colour && { color: colour } }, lamp, { size }), top = HIGH * Math.cos(PITCH) * size, ring = wide(HIGH) * size;
        const front = over(empty, own => {
            own.globalCompositeOperation = "destination-out";
            // Everything above the rim goes, and then the lower half of the opening, since angles
            // from 0 to pi run through the bottom on a canvas. The oval is 5 and 3 smaller than
            // the ring, so a thin strip of the front rim stays and overlaps the contents.
            own.beginPath(); own.rect(-300, -500, 600, 500 - top); own.ellipse(0, -top, ring - 5, ring * Math.sin(PITCH) - 3, 0, 0, Math.PI); own.fill();
        });
        const parts = [];
        // Heights are counted from the rim upwards, so the same list fits another basket size.
        // Things are awaited one by one and keep their order; later ones lie in front.
        for (const [code, x, y, wideness, turn = 0, more = {}] of things)
            parts.push([await small(code, wideness, more), x, -top - y, 1, { turn }]);
        return together([[empty, 0, 0], ...parts, [front, 0, 0]]);
    };
    await set.add("lunch", await filled([["1f347", -36, 26, 62, -0.2], ["1f34c", 34, 28, 66, 0.2], ["1f353", 0, 30, 58], ["1f36f", -22, 6, 62, -0.1], ["1f34e", 26, 6, 56, 0.15]]));
    const [cloud, sun, storm] = [await small("2601-fe0f", 104), await small("1f31e", 84), await small("26c8-fe0f", 92)];
    await set.add("weather", together([[sun, 26, -104], [storm, 36, -40], [cloud, -30, -44]]));
    const [corn, yellow, red] = [await small("1f37f", 108), await small("1f3ab", 78), await small("1f39f-fe0f", 78)];
    await set.add("cinema", together([[yellow, -44, -82, 1, { turn: -0.5 }], [red, 46, -80, 1, { turn: 0.45 }], [corn, 0, -54]]));
    const [pick, lantern, flask] = [await small("26cf-fe0f", 96), await small("1f3ee", 74), await small("1f50b", 62)];
    await set.add("digging", together([[pick, 20, -74, 1, { turn: 0.1 }], [lantern, -36, -42], [flask, 34, -32]]));

    // Balloons and what hangs from them.
    const colours = ["#ffb02e", "#24b8a0", "#f03a52", "#2f8ff0", "#ff6aa8", "#7a4ae8", "#24b8a0", "#ffb02e"];
    const places = [[-86, -330, 1.04], [88, -330, 1.04], [0, -232, 1.2], [-182, -246, 1], [184, -246, 1], [-140, -122, 1], [138, -120, 1], [0, -98, 1.04]];
    // The list of indices swaps the last two colours. The turn grows with the distance from the
    // middle: 184 gives about 0.13, so the outer balloons lean outwards.
    const bunch = places.map(([x, y, size], i) => [treasures.balloon(colours[[0, 1, 2, 3, 4, 5, 7, 6][i]]), x, y, size, { turn: x / 1400 }]);
    const strings = sheet(460, 480);
    strings.translate(230, 460);
    strings.lineWidth = 2.4; strings.strokeStyle = "#f4e2c0"; strings.lineCap = "round";
    // Strings from the left end at -148, those from the right at 148, and those straight above at
    // 0, all at y 14. The bend sits at 0.4 of the height, so they fall nearly straight and swing
    // over near the end.
    for (const [x, y] of places) {
        strings.beginPath(); strings.moveTo(x, y); strings.quadraticCurveTo(x * 0.98, y * 0.4, x < 0 ? -148 : x > 0 ? 148 : 0, 14); strings.stroke();
    }
    // Strings lie behind the balloons, which hide where each one begins.
    await set.add("balloons", together([[thing(strings.canvas, 230, 460), 0, 0], ...bunch]));
    // The tilt of 0.1 and the size of 1.9 return in the rim, the width and the cut below; change
    // one and the front no longer fits over the basket.
    const gondola = make(basket, { bow: false }, lamp, { size: 1.9, pitch: 0.1 }), rim = HIGH * Math.cos(0.1) * 1.9, across = wide(HIGH) * 1.9;
    await set.add("gondola", gondola);
    await set.add("gondola-front", over(gondola, own => { // as large as the whole, so that both lie in one place
        own.globalCompositeOperation = "destination-out";
        own.beginPath(); own.rect(-400, -600, 800, 600 - rim); own.ellipse(0, -rim, across - 12, across * Math.sin(0.1) - 5, 0, 0, Math.PI); own.fill();
    }), { whole: true });

    // Who is dressed for it.
    await set.add("peacock-tail", make(treasures.peacockTail, {}, lamp, { size: 0.94 }));
    // The same size as its tail, which is a picture of its own, so the two fit when laid together.
    await set.add("peacock", make(treasures.peacock, {}, lamp, { size: 0.94 }));
    await set.add("chick", make(treasures.chick, {}, lamp, {}));
    await set.add("kangaroo", make(treasures.kangaroo, {}, lamp, { size: 0.9 }));
    await set.add("kangaroo-waiting", make(treasures.kangaroo, { stands: true }, lamp, { size: 0.8 }));
    await stages(set);
    await set.finish();
}

/** Where it all is shown. */
async function stages(set) {
    // One call yields both ground and foam, which are added separately so that the foam can be
    // placed apart from the beach.
    const beach = await washedAshore();
    await set.add("beach", beach.ground);
    await set.add("foam", beach.foam);
    await set.add("curtain", curtain());
    await set.add("valance", valance());
    await set.add("podium", podium());
    await set.add("planet", await planet(lamp));
}
