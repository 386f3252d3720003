// The Holocene: a city by the water at the blue hour; every light has its streak, and old columns lie below.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, over, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { leaves } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import { drift } from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { Body, make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Paints in strict back-to-front order on the back sheet: sky, city, quay, water, sea and reef.
 * The front sheet gets only its edge and blurred close-ups. Whatever moves, and some standing
 * things too, is handed to world.add with its place, depth and motion instead of being painted.
 * Coordinates are shared throughout: x is 0 in the middle and runs to 1280 on either side, y grows
 * downwards, the quay lies at 563 to 577 and the streaked water ends at 636.
 */
export default async function (job) {
    // The clouds, the city, the lights and their streaks take numbers in turn from this one
    // generator. An extra draw anywhere, even one more window, therefore changes what is drawn
    // after it.
    const world = new World("holocene", job), { back, front } = world, random = chance(15);
    const gold = "#ffd070", night = "#1a1648";
    // Three lights divide the picture: land serves what is above the water, sea the swimming
    // things, and reefLight the corals, columns and jars. A new object needs the one that belongs
    // to its surroundings to match its neighbours.
    const land = light({ from: [-0.25, 0.5, 0.7], key: "#f4dcf0", sky: "#8a9af4", ground: "#e0905a", rim: "#ffc89a", rimShare: 2, low: "#4a3a8c", lowShare: 0.2 });
    const sea = seaLight("#2a2c94", { key: "#f0f0ff", sky: "#b4b8ff", ground: "#5a50c0", rim: "#ffe0b8", lowShare: 0.34 });
    const reefLight = seaLight("#3a2c94", { key: "#fff0e4", sky: "#b8b4ff", ground: "#7a58c0", rim: "#ffd8b0", rimShare: 1.3, lowShare: 0.24 });
    // The towers, the bridge, the houses and the lamps fill this list while they are painted, so
    // it must be complete before the streaks are drawn. Strength also selects: an entry above 1
    // gets a long beam under water as well, and only the lamps, with 1.5, reach that.
    const lights = []; // [x, colour, strength]: each has its streak in the water

    // ---- the back sheet: the sun has just gone
    scene.sky(back, [[0, "#10144e"], [0.2, "#1d2a7c"], [0.42, "#3450ac"], [0.6, "#6a74c8"], [0.72, "#b08cc8"], [0.82, "#f4a0a0"], [0.9, "#ffc07a"], [1, "#ffdc90"]]);
    scene.stars(back, { count: 240, until: 260, seed: 9, strength: 0.9 });
    glow(back, -60, 500, 900, "#ffb070", 0.55, 0.16);
    // The y of from is negative here and positive in the land light, which brings the key light
    // from beneath the clouds.
    const clouds = light({ from: [0, -0.5, 0.6], key: "#ff9aa0", sky: "#5a64b8", ground: "#ffb48a", rim: "#ffd0a0", rimShare: 1.4, lowShare: 0 });
    layer(back, { blur: 3 }, own => { // long clouds, lit from below
        for (let i = 0; i < 46; i++) {
            // The offsets keep warm inside 0 to 1 for the whole range of y: 236 gives about 0.08
            // and 424 about 0.97. Lower clouds thus take more of the warm colour.
            const x = random.range(-1280, 1280), y = random.range(236, 424), half = random.range(70, 210), warm = (y - 220) / 210;
            glow(own, x, y - 3, half, mix("#3a4494", "#a070b4", warm), 0.7, 0.05);
            glow(own, x + 6, y + 3, half * 0.86, mix("#c878b0", "#ffb080", warm), 0.7, 0.026);
        }
    });
    scene.clouds(back, clouds, [[-1050, 380, 1.3, { shape: 2 }], [-520, 352, 1, { shape: 2 }], [-250, 312, 0.74, { shape: 2, opacity: 0.85 }], [300, 330, 0.9, { shape: 2, mirror: true }], [720, 372, 1.3, { shape: 0 }], [1120, 340, 1.1, { shape: 2 }]], { colour: "#9a80cc", base: "#f4a0a4", foot: 0.85 });

    // ---- the city, row behind row
    scene.range(back, { y: 462, high: 24, seed: 7, wide: 340, colour: "#6a5cac", mist: "#e098a8", rim: "#ffc8a0" });
    /** A house far away: a box with its windows. */
    const box = (x, half, top, foot, tone, lit, { cell = 7, roof = 0 } = {}) => {
        back.fillStyle = gradient(back, x - half, 0, x + half, 0, lighter(tone, 0.1), darker(tone, 0.12));
        // The wall goes 4 below foot, so that no gap opens between the house and what is painted
        // in front of it.
        back.beginPath(); back.roundRect(x - half, top, half * 2, foot - top + 4, [3, 3, 0, 0]); back.fill();
        back.fillStyle = alpha("#ffc8a0", 0.5); back.fillRect(x - half + 1, top, half * 2 - 2, 1.3);
        // Roof 1 is a smaller block on top and roof 2 a mast with a red lamp. Any other number
        // leaves the roof flat.
        if (roof === 1) { back.fillStyle = tone; back.fillRect(x - half * 0.55, top - 9, half * 1.1, 10); }
        if (roof === 2) { back.strokeStyle = tone; back.lineWidth = 1.6; back.beginPath(); back.moveTo(x, top); back.lineTo(x, top - 24); back.stroke(); glow(back, x, top - 25, 6, "#ff5a6a", 1); }
        // The columns are counted first and the gap is then stretched to fill the wall, so the
        // windows end evenly at both sides. With half 17 and cell 5.6, 30 / 5.6 gives 5 columns
        // with a gap of 6. Very narrow houses still get two.
        const columns = Math.max(2, Math.floor((half * 2 - 4) / cell)), gap = (half * 2 - 4) / columns;
        for (let y = top + 6; y < foot - 5; y += cell * 1.25)
            for (let i = 0; i < columns; i++) {
                // A dark window takes one number from the generator and a lit one takes two, so
                // changing lit, the cell or the size of a house also reshuffles the houses after
                // it.
                const on = random() < lit;
                back.fillStyle = on ? mix("#ffc45a", "#fff4c0", random()) : alpha(darker(tone, 0.35), 0.6);
                back.fillRect(x - half + 2 + i * gap + gap * 0.2, y, gap * 0.6, cell * 0.7);
            }
    };
    // The three rows go from far to near. Each has a lower foot, wider houses and larger windows
    // than the one before and is painted over it, so their order must stay.
    for (const [count, tone, foot, low, high, half, cell, lit] of [[120, "#a080b8", 506, 26, 82, 13, 4.4, 0.5], [84, "#7464ac", 520, 34, 124, 17, 5.6, 0.6], [58, "#54489a", 540, 30, 112, 21, 7, 0.62]]) {
        for (let i = 0; i < count; i++) {
            // The street is cut into count equal slots, and the shift of 0.1 to 0.9 keeps a
            // house's middle inside its own slot. Centre adds three bell curves that raise the
            // skyline: about 1 at x 130, 0.8 at x -640 and 0.6 at x 1080, and almost nothing far
            // from them.
            const x = -1290 + 2580 * (i + random.range(0.1, 0.9)) / count, centre = Math.exp(-(((x - 130) / 260) ** 2)) + 0.8 * Math.exp(-(((x + 640) / 200) ** 2)) + 0.6 * Math.exp(-(((x - 1080) / 160) ** 2));
            // In the first row a house at x 130 with a draw of 0.5 gets the share 0.14 + 0.5 =
            // 0.64, so it is 26 + 56 * 0.64, about 62 high. The cap at 1 holds the tallest to 82.
            // Floor gives the roof numbers 0 to 3, with 3 rare, and both 0 and 3 stay flat.
            box(x, half * random.range(0.7, 1.15), foot - low - (high - low) * Math.min(1, 0.14 + centre * random.range(0.5, 1)), foot, mix(tone, random() < 0.5 ? "#5a70c8" : "#b8609a", random.range(0, 0.3)), lit, { cell, roof: Math.floor(random.range(0, 3.2)) });
        }
        // This glow and the mist come after a row and before the next, so a far row ends up under
        // three veils and the nearest under one. That is what separates the rows.
        glow(back, 0, foot, 1300, "#ffa070", 0.3, 0.035);
        scene.mist(back, { y: foot - 6, colour: "#ffb090", strength: 0.2, count: 16, seed: count });
    }
    // Four towers are modelled once and then placed many times by their index, so a change here
    // shows at several places in the skyline.
    const high = [["#4452b4", 1.42, 1, 1], ["#8a4088", 1.05, 1.25, 2], ["#2f68a8", 0.85, 1, 3], ["#6240a4", 1.2, 0.75, 4]].map(([color, tall, wide, seed]) => make(props.skyscraper, { color, tall, wide, seed, lit: 0.7, light: "#ffc440" }, land, { scale: 1.8 }));
    // Each entry is the index of a tower, then x, y and size. Later entries cover earlier ones
    // where they overlap.
    for (const [i, x, y, size] of [[3, 8, 556, 0.78], [1, 262, 556, 0.86], [0, 148, 560, 0.96], [2, 322, 560, 0.82], [2, 72, 562, 0.8], [1, 208, 563, 0.62],
        [3, -560, 558, 1], [0, -640, 560, 1.05], [1, -730, 560, 0.9], [2, -490, 562, 0.86], [0, 1090, 560, 0.92], [1, 1010, 560, 0.86], [2, 1170, 562, 1], [3, 1240, 560, 0.8]]) {
        glow(back, x, y - 50, 120 * size, "#ffb870", 0.36, 1);
        put(back, high[i], x, y, size);
        // Three lights per tower, spread with its size, give the water a broad broken reflection
        // instead of a single line. Their strength stays below 1, so they send no beam into the
        // sea.
        for (const shift of [-14, 0, 14])
            lights.push([x + shift * size, random() < 0.7 ? "#ffd27a" : "#ffe8b8", random.range(0.4, 0.8)]);
    }
    const cable = (from, to) => { // a bridge of lights in the distance, to the right of the city
        // The posts stand at 24 and 76 percent of the length: for 430 to 940 that is x 552.4 and
        // 817.6.
        const top = 326, deck = 522, posts = [from + (to - from) * 0.24, from + (to - from) * 0.76];
        back.fillStyle = gradient(back, 0, deck, 0, deck + 9, "#8a74c8", "#40347c"); back.fillRect(from, deck, to - from, 11);
        // The posts are 236 high and so reach from 326 down to 562, past the deck and just to the
        // upper edge of the quay.
        for (const x of posts) { back.fillStyle = gradient(back, x - 7, 0, x + 7, 0, "#c890c0", "#5a4898"); back.fillRect(x - 9, top, 6, 236); back.fillRect(x + 3, top, 6, 236); for (const y of [338, 392, 450]) back.fillRect(x - 9, y, 18, 6); glow(back, x, top, 12, "#ff6a7a", 1); }
        // Gives the height of the cable at x. Outside the posts it climbs from the deck to the top
        // along a power of 1.6; between them it hangs as a parabola. At a post the parabola's term
        // is 0, so the pieces meet at 326, and in the middle it is 1, which gives 326 + 184 = 510,
        // still 12 above the deck.
        const line = x => x < posts[0] ? deck - (deck - top) * ((x - from) / (posts[0] - from)) ** 1.6 : x > posts[1] ? deck - (deck - top) * ((to - x) / (to - posts[1])) ** 1.6 : top + (deck - top - 12) * (1 - (2 * (x - posts[0]) / (posts[1] - posts[0]) - 1) ** 2);
        for (let x = from; x <= to; x += 11) {
            back.strokeStyle = alpha("#c8a0e0", 0.6); back.lineWidth = 0.9; back.beginPath(); back.moveTo(x, line(x)); back.lineTo(x, deck); back.stroke();
            glow(back, x, line(x), 10, gold, 1); glow(back, x, line(x), 3.6, "#fffbe0", 1);
            // With steps of 11 the remainder by 33 takes three values in turn, so one hanger in
            // three gets a deck lamp: 430 leaves 1 and is lit, 441 leaves 12 and 452 leaves 23,
            // and 463 is lit again. Another step would break this rhythm.
            if (x % 33 < 11) { glow(back, x, deck - 3, 10, "#ffe0a0", 0.9); lights.push([x, "#ffdc90", 0.6]); }
        }
    };
    cable(430, 940);
    // The quay: gardens, houses, lamps.
    const green = [leaves(make(plants.roundTree, { color: "#3f8a78", seed: 3 }, land, { scale: 1.8 })), leaves(make(plants.roundTree, { color: "#4a987a", seed: 5, tall: 0.8, wide: 1.1 }, land, { scale: 1.8 }))];
    const lawn = scene.hill(back, { y: 549, high: 3, seed: 5, top: "#3f7a80", bottom: "#2a4a6c", rim: "#ffc890", patches: 60 });
    scene.grass(back, lawn, { bottom: 566, colours: ["#2f6a70", "#4a9080", "#7ab088"], count: 1500, size: 7 });
    const homes = [["#ffe0b8", "#f0604e"], ["#c8dcff", "#4a6ae0"], ["#ffd0c8", "#a8509a"], ["#fff0d0", "#2f9a98"]].map(([wall, roof], i) => make(props.house, { wall, roof, wide: i % 2 ? 0.9 : 1.1 }, land, {}));
    for (const [i, x, size] of [[1, -118, 0.66], [0, -44, 0.8], [3, -334, 0.7], [2, -262, 0.62], [2, -420, 0.9], [0, -860, 0.9], [1, -940, 0.8], [3, -1020, 0.95], [2, -1110, 0.85], [0, -1200, 0.9], [1, 420, 0.85], [3, 500, 0.9], [2, 900, 0.9], [0, 960, 0.8]]) {
        // The halo is painted before the house, so it shines around the walls and not over them.
        glow(back, x, 545, 66 * size, "#ffb860", 0.6, 0.7);
        put(back, scene.shadow(homes[i], [[0, 44]], { colour: night }), x, 564, size);
        // Two lights sit to the right of the house's middle and move out with its size. At 1 and
        // 0.9 they stay just under what counts for a beam in the sea.
        lights.push([x + 9 * size, "#ffcf6a", 1], [x + 22 * size, "#ffcf6a", 0.9]);
    }
    for (const [i, x, size] of [[0, -194, 0.74], [1, 34, 0.56], [0, 344, 0.86], [1, -376, 0.8], [0, -470, 0.9], [1, -800, 0.9], [0, -1150, 0.9], [1, 860, 0.6], [0, 1060, 0.7], [1, 1270, 0.9], [1, -1262, 0.8]])
        put(back, scene.shadow(green[i], [[0, 34]], { colour: night }), x, 566, size);
    // The quay is painted after the bridge, the houses and the trees, so it covers what reaches
    // below 563 and gives them a common ground line. Its lower edge at 577 is where the streaks
    // begin.
    back.fillStyle = gradient(back, 0, 563, 0, 577, "#a890d0", "#6a5aa8", "#352c74"); back.fillRect(-1280, 563, 2560, 14);
    back.fillStyle = alpha("#ffd8b0", 0.85); back.fillRect(-1280, 563, 2560, 1.6);
    for (let x = -1280; x < 1280; x += 24) { back.fillStyle = alpha("#2a2260", 0.5); back.fillRect(x, 566, 1.2, 9); }
    // Fourteen steps of 89 make 1246, so one lamp stands exactly at x 0 and the 29 lamps are
    // symmetrical about it. Changing only the start or only the step loses that.
    for (let x = -1246; x < 1280; x += 89) { // lamps
        back.strokeStyle = "#2c2560"; back.lineWidth = 2.6; back.beginPath(); back.moveTo(x, 565); back.lineTo(x, 519); back.stroke();
        back.fillStyle = "#2c2560"; back.fillRect(x - 4, 562, 8, 3); back.fillRect(x - 4, 519, 8, 2);
        glow(back, x, 512, 46, "#ffc060", 0.75); glow(back, x, 512, 16, "#fff0b8", 1);
        // The end angle 7 is more than a full turn of about 6.28, and canvas then draws the whole
        // circle. The other arcs and ellipses here rely on the same thing.
        back.fillStyle = "#fffbe4"; back.beginPath(); back.arc(x, 513, 5, 0, 7); back.fill();
        glow(back, x, 565, 42, "#ffc870", 0.7, 0.14);
        lights.push([x, "#ffe09a", 1.5]);
    }
    // The mirror comes after the city and before the streaks, which are laid over the water it
    // makes.
    scene.mirror(back, { tint: "#4a4cb0", share: 0.24, sunX: 0, glitter: "#ffc890", strength: 0.7 });
    /** The streaks: short strokes below each other, wider towards us. */
    const streak = (own, x, colour, strength, r) => {
        // The strokes go down from the quay at 577 to 636 in uneven steps, which makes 20 to 35 of
        // them per light. The uneven steps keep neighbouring streaks from lining up.
        for (let y = 577; y < 636; y += r.range(1.7, 3)) {
            // Here t runs from 0 at the quay to 1 at the near end. For strength 1 and a middle
            // draw of 1, half grows from 2.1 to about 8.9, so the reflection widens towards the
            // viewer.
            const t = (y - 577) / 59, half = (2 + 6.5 * t) * r.range(0.5, 1.35) * (0.6 + strength * 0.45);
            // The cap is needed for the lamps: 1.5 * 0.85 is 1.275, which is more than a full
            // alpha. The last factor takes away up to 35 percent towards the near end.
            own.fillStyle = alpha(r() < 0.3 ? lighter(colour, 0.5) : colour, Math.min(1, strength * r.range(0.5, 1) * (1 - 0.35 * t)));
            own.beginPath(); own.ellipse(x + r.range(-1, 1) * (1 + 4 * t), y, half, 0.7 + 0.7 * t, 0, 0, 7); own.fill();
        }
        glow(own, x, 606, 34, colour, 0.2 * strength, 1);
    };
    // Screen mode can only brighten, so crossing streaks add up without darkening the water.
    layer(back, { blur: 0.5, mode: "screen" }, own => lights.forEach(([x, colour, strength]) => streak(own, x, colour, strength * 0.85, random)));

    // ---- the sea: the city's lights reach down into it
    scene.sea(back, { stops: [[0, "#a89af0"], [0.07, "#6a70e0"], [0.26, "#3c48c0"], [0.6, "#2a2c90"], [1, "#2a2074"]], beam: "#c8c4ff", strength: 0.26, beams: 8, lean: 0.1, dim: "#16125c", bright: "#5a70f0" });
    layer(back, { blur: 8, mode: "screen" }, own => {
        // Only the lamps pass this test. A beam for each of the many window lights would melt into
        // one even haze.
        for (const [x, colour, strength] of lights.filter(([, , share]) => share > 1)) {
            const long = random.range(170, 420), wide = random.range(7, 15);
            // The gradient starts at 634 but the shape at 630. Canvas carries the first colour
            // upwards, so the beam has no gap under the surface, and it has faded to nothing
            // before its lower edge could show.
            own.fillStyle = gradient(own, 0, 634, 0, 634 + long, alpha(colour, 0.5 * strength), alpha("#ff9a70", 0.14 * strength), alpha("#ff80a0", 0));
            // The beam opens downwards and leans to the right. With wide 10 and long 300 it is 20
            // across at the top and reaches from x - 8 to x + 44 at the bottom.
            own.beginPath(); own.moveTo(x - wide, 630); own.lineTo(x + wide, 630); own.lineTo(x + wide * 3.2 + long * 0.04, 634 + long); own.lineTo(x - wide * 2 + long * 0.04, 634 + long); own.fill();
        }
    });
    // Builds one column. With a cap it is whole; without one it ends ragged. The seed sets the
    // ragged ends and the coloured patches.
    const column = (tall, cap = true, seed = 1) => make(() => {
        const body = new Body().block([0, 5, 0], [24, 5, 24], { color: "#e8d8e0", to: "#b0a0c4", round: 2 }).cone([0, 9, 0], tall, 16, 14, { color: "#f0e0e4", to: "#c0acc8", round: 1 }), r = chance(seed);
        // Fourteen thin rods around the shaft make its ribs and follow its taper from 16 to 14.
        // Under a cap they run 8 past the shaft into the capital; on a broken column each ends by
        // chance between 10 below and 6 above. Only a broken column takes numbers for this.
        for (let i = 0; i < 14; i++) { const a = i / 14 * Math.PI * 2; body.tube([[Math.cos(a) * 16, 12, Math.sin(a) * 16, 2.6], [Math.cos(a) * 14, tall + (cap ? 8 : r.range(-10, 6)), Math.sin(a) * 14, 2.3]], { color: "#f8ece8", to: "#f8ece8", k: 0.8, steps: 1 }); }
        if (cap) body.cone([0, tall + 7, 0], 9, 15, 22, { color: "#f4e4e4", round: 2 }).block([0, tall + 20, 0], [25, 5, 25], { color: "#f8ecec", to: "#c8b4cc", round: 2 });
        // The patches stay on the lower 60 percent of the shaft, for a column of 150 between 0 and
        // 90, and towards the viewer.
        for (let i = 0; i < 5; i++) body.paint([r.range(-20, 20), r.range(0, tall * 0.6), 14], [r.range(6, 12), r.range(6, 14), 14], { color: r.pick(["#6ab8a0", "#b078d0", "#f090a8"]), k: 5, share: 0.7 });
        return body;
    }, {}, reefLight, { stands: true, pitch: 0.08, scale: 1.7 });
    const whole = column(150), broken = column(86, false, 4), beam = make(() => new Body().block([0, 12, 0], [104, 11, 22], { color: "#f4e4e4", to: "#b8a4c4", round: 3 }).block([0, 26, 0], [110, 5, 25], { color: "#fff0ec", to: "#c8b4cc", round: 2 }), {}, reefLight, { stands: true, pitch: 0.08, bump: 1, bumpSize: 9, scale: 1.7 });
    // The beam's height of -172 belongs to columns 150 high, whose top slab is centred at 170. If
    // one number changes, the other must follow, or the beam floats or sinks in.
    const temple = together([[whole, -78, 0], [whole, 0, 0], [whole, 78, 0], [beam, 0, -172]]), pair = together([[whole, -40, 0], [broken, 44, 0]]);
    const reef = [make(plants.coral, { color: "#ff5a9a", seed: 3 }, reefLight, {}), make(plants.coral, { color: "#a070ff", seed: 8 }, reefLight, {}), make(plants.coral, { color: "#ff9a5a", seed: 12 }, reefLight, {})];
    const sponge = [make(plants.tubes, { color: "#ffb84a", seed: 2 }, reefLight, {}), make(plants.tubes, { color: "#5ac8d8", seed: 9 }, reefLight, {})];
    const flowers = [make(plants.anemone, { color: "#8a9aff", tip: "#fff0ff" }, reefLight, {}), make(plants.anemone, { color: "#4fe0c8" }, reefLight, {}), make(plants.anemone, { color: "#ff7ab0", arms: 36 }, reefLight, {})];
    const brains = [make(plants.brain, { color: "#ff9a8a" }, reefLight, {}), make(plants.brain, { color: "#4fc0a8" }, reefLight, {})], tuft = make(plants.blades, { color: "#4a9ab0", to: "#a0f0d8" }, reefLight, {}), star = make(plants.starfish, {}, reefLight, {});
    // The growth on the sea floor has its own generator, so its layout does not depend on how many
    // numbers the city has used.
    const deep = chance(21);
    scene.forest(back, [reef[0], reef[1], sponge[1]], () => 1020, [[0.84, 0.5, 10, 34]], { air: "#2c2c94", seed: 3 });
    // Haze marks the distance under water: about 0.6 for these three temples, and only 0.26 for
    // the ruins and corals on the nearer floor.
    put(back, scene.haze(temple, "#3436a4", 0.62, 0.74), -640, 1050, 0.9);
    put(back, scene.haze(temple, "#3436a4", 0.6, 0.72), 190, 1046, 0.8);
    put(back, scene.haze(temple, "#3436a4", 0.62, 0.74), 1040, 1050, 0.9);
    // The seabed returns its height as a function of x. The ruins are set by floor(x) + 16, so
    // they stay sunk into the ground if its shape changes.
    const floor = scene.seabed(back, { y: 1034, high: 11, seed: 6, top: "#5450b4", bottom: "#3c3490", light: "#ffd8c0", strength: 0.36, grains: 200 });
    for (const [what, x, size] of [[pair, -262, 0.86], [reef[1], -336, 0.7], [reef[2], 320, 0.7], [sponge[1], 246, 0.7], [brains[1], -150, 0.7], [temple, -900, 0.9], [pair, 620, 1], [reef[0], 480, 0.8], [reef[1], -500, 0.9], [sponge[0], -700, 0.9], [reef[2], -1120, 0.9], [reef[0], 800, 0.9], [sponge[1], 920, 0.9], [reef[1], 1160, 0.9]])
        put(back, scene.shadow(scene.haze(what, "#3c38a4", 0.26, 0.4), [[0, 50]], { colour: "#140e50" }), x, floor(x) + 16, size);
    const sand = scene.seabed(back, { y: 1092, high: 9, seed: 7, top: "#d8a8c4", bottom: "#6c549c", light: "#fff0e0", strength: 0.7, size: 140 });
    // Each entry is the thing, its x, its size and how far below the sand line it stands. These
    // nine are placed by hand across the middle, which the scattered growth further out leaves to
    // them.
    const near = [[reef[0], -326, 1, 56], [sponge[0], -236, 0.78, 70], [flowers[0], -160, 0.86, 82], [brains[0], -82, 0.74, 78], [brains[1], 108, 0.76, 80], [flowers[1], 186, 0.88, 84], [reef[1], 316, 1.02, 56], [sponge[1], 262, 0.72, 78], [star, 30, 0.7, 84]];
    // Multiplying by 5 modulo 11 visits the eleven things in a mixed order without repeating one
    // in eleven steps. The sides alternate, and the distance grows from 410 to 1265 in steps of
    // 45; with the shift of 14 nothing comes nearer to the middle than 396.
    for (let i = 0; i < 40; i++)
        near.push([[reef[0], flowers[0], sponge[0], reef[1], brains[0], flowers[1], reef[2], broken, sponge[1], flowers[2], brains[1]][i * 5 % 11], (i % 2 ? 1 : -1) * (410 + Math.floor(i / 2) * 45) + deep.range(-14, 14), deep.range(0.8, 1.15), deep.range(46, 150)]);
    // Fifty small things in steps of 51 cover the whole width. One in three stands at 140 to 180,
    // in front of the large growth, and the rest at 10 to 60, mostly behind it.
    for (let i = 0; i < 50; i++)
        near.push([[tuft, star, tuft, brains[i % 2]][i % 4], -1260 + i * 51 + deep.range(-16, 16), deep.range(0.34, 0.56), i % 3 ? deep.range(10, 60) : deep.range(140, 180)]);
    // The smallest distance below the sand line is drawn first, because lower on the sheet means
    // nearer. Without the sort the pieces would overlap in the order they were added.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 46]], { colour: "#2a1a60", strength: 0.5 }), x, sand(x) + lower, size);
    const jar = await stored("1f3fa", reefLight, { size: 62 });
    // The jars are put down after the sorted growth and so lie in front of it, whatever their
    // height.
    for (const [x, size, turn] of [[-24, 0.9, 1.1], [-600, 1.1, 0.3], [740, 1.2, -0.9]])
        put(back, scene.shadow(jar, [[0, 26]], { colour: "#2a1a60" }), x, sand(x) + 66, size, { turn });

    // ---- the front sheet
    scene.edge(front, { below: "#ffd8c0" });
    scene.closeUp(front, [[reef[1], -360, 1296, 1.5], [reef[0], 362, 1296, 1.4], [reef[0], -660, 1300, 1.8], [reef[1], 664, 1300, 1.8], [reef[2], -1264, 1300, 2], [reef[0], 1262, 1300, 2]], { blur: 3.8, colour: "#1a1260", share: 0.66, opacity: 0.9 });

    // Beside the portrait window the quay has its busy corners and its quiet stretches.
    const grouped = (Places, least) => {
        // Keeps a place if it is within 380 of the middle or within 135 of one of four corners. Of
        // the twelve sunflower places seven remain: 430 is 130 from 560 and stays, while -420 is
        // 140 from -560 and goes. Only the place's own x is tested, which fits callers that leave
        // X at 0.
        const there = Places.filter(([x]) => Math.abs(x) < 380 || [-1060, -560, 560, 1040].some(middle => Math.abs(x - middle) < 135));
        // The upper count is taken from what is left, so it cannot ask for more copies than there
        // are places. Callers spread this object into their options.
        return { Count: [least, there.length], Places: there };
    };

    // ---- the sky
    const satellite = await stored("1f6f0-fe0f", land, { size: 36, stands: false });
    world.add("satellite", satellite, { X: -40, Y: 162, Depth: 0, Motion: "Fly", Path: [20, -8, 24], Seconds: 80, Research: 114 });
    const ship = (() => {
        const body = make(props.rocket, {}, land, { size: 1.02 }), pilot = make(animals.microbe, { kind: "rod", color: "#ffa03a", to: "#ffd88a", hair: 0 }, land, { size: 0.34, low: 0 });
        const s = sheet(300, 460);
        // The origin is moved to the rocket's middle, and the thing returned below names the same
        // point as its anchor. The two pairs of numbers must stay equal, or the rocket shifts from
        // its place. The other sheets drawn by hand follow the same rule.
        s.translate(210, 130);
        s.save();
        // The blur is meant for the flame alone. Without the restore after the loop the rocket and
        // its pilot would be blurred too.
        s.filter = "blur(3px)";
        // Three flames lie inside each other, from wide and faint to narrow and white, so the tail
        // glows from its core. They bend to the lower left because the rocket is turned by 0.5.
        for (const [half, colour, share] of [[17, "#ffb0a0", 0.5], [10, "#ffe0b8", 0.85], [5, "#ffffff", 1]]) { // its way
            s.fillStyle = gradient(s, 0, 0, 0, 310, alpha(colour, share), alpha(colour, share * 0.6), alpha(colour, 0));
            s.beginPath(); s.moveTo(-6 - half * 0.4, 12); s.quadraticCurveTo(-78 - half, 130, -92 - half * 1.4, 316); s.lineTo(-92 + half * 1.4, 316); s.quadraticCurveTo(-72 + half, 130, -6 + half * 0.4, 18); s.fill();
        }
        s.restore();
        glow(s, -10, 22, 44, "#ffb060", 0.9); glow(s, -8, 18, 18, "#fffbe0", 1);
        put(s, body, 0, 0, 1, { turn: 0.5 });
        put(s, pilot, 28, -50, 0.9);
        return thing(s.canvas, 210, 130);
    })();
    world.add("rocket", ship, { X: 202, Y: 280, Depth: 1, Motion: "Hover", Range: [5, 9], Seconds: 17, Research: 114, Count: [1, 1], Places: [[0, 0, 0.9]] });
    world.add("rocket", ship, { X: 0, Y: 0, Depth: 1, Motion: "Fall", Range: [34, -120], Every: 37, Research: 114, Count: [2, 2], Places: [[-70, 330, 0.26], [-660, 330, 0.34]] }); // another one starts, far away
    const capsule = tiny.lens([[make(animals.microbe, { kind: "rod", color: "#ffa03a", to: "#ffe08a", hair: 7 }, land, { size: 0.7, low: 0 }), 0, 0]], { r: 24, colour: "#c8e8ff" });
    world.add("traveller", capsule, { X: 0, Y: 0, Depth: 1, Motion: "Hover", Range: [9, 8], Seconds: 11, Research: 114, Family: 1, Count: [1, 6], Places: [[196, 196, 0.8], [330, 340, 0.7], [-560, 220, 1], [560, 240, 1], [900, 210, 1], [-900, 240, 1]] });
    // Draws one firework on its own sheet; the seed changes only the size of the sparks.
    const burst = (colour, second, seed) => {
        const s = sheet(190, 190), r = chance(seed);
        s.translate(95, 95);
        s.lineCap = "round";
        glow(s, 0, 0, 90, colour, 0.4);
        for (let i = 0; i < 34; i++) {
            // A turn of 2.4 between rays is close to the golden angle, and the square root spaces
            // the distances, so 34 sparks fill the ring from 34 to about 83 evenly without visible
            // arms. The extra 0.08 lets the sparks sag, a far one by more than 6.
            const a = i * 2.4, far = 34 + 50 * Math.sqrt(i / 34), x = Math.cos(a) * far, y = Math.sin(a) * far + far * 0.08, tone = i % 3 ? colour : second;
            // The ray starts transparent at 30 percent of its way and is brightest at the spark,
            // which leaves the heart of the burst open.
            s.strokeStyle = gradient(s, x * 0.3, y * 0.3, x, y, alpha(tone, 0), alpha(tone, 0.9)); s.lineWidth = 2;
            s.beginPath(); s.moveTo(x * 0.3, y * 0.3); s.lineTo(x, y); s.stroke();
            glow(s, x, y, r.range(5, 9), tone, 1); glow(s, x, y, 2.4, "#ffffff", 1);
        }
        return thing(s.canvas, 95, 95);
    };
    world.add("firework-gold", burst("#ffc850", "#ff7a9a", 3), { X: -56, Y: 232, Depth: 1, Motion: "Fall", Range: [0, 9], Every: 19, Research: 316, Count: [3, 3], Places: [[0, 0, 0.9], [-620, 30, 1.2], [700, 20, 1.2]] });
    world.add("firework-blue", burst("#6ae0ff", "#d890ff", 5), { X: 56, Y: 194, Depth: 1, Motion: "Fall", Range: [0, 8], Every: 23, Research: 316, Count: [3, 3], Places: [[0, 0, 0.7], [-760, -10, 1], [840, -10, 1]] });

    // ---- the wheel: its twelve cabins hang still, the lights run round them
    const wheel = (() => {
        const r = 88, s = sheet(226, 226);
        s.translate(113, 113);
        glow(s, 0, 0, 112, "#ff9ad0", 0.35);
        for (let i = 0; i < 24; i++) {
            // The 24 spokes are 15 degrees apart. The cabins sit at 15, 45, 75 degrees and so on,
            // which are the odd, thin spokes.
            const a = i / 24 * Math.PI * 2;
            s.strokeStyle = i % 2 ? alpha("#c8b0ff", 0.7) : "#ffd8f0"; s.lineWidth = i % 2 ? 1 : 1.8;
            s.beginPath(); s.moveTo(Math.cos(a) * 9, Math.sin(a) * 9); s.lineTo(Math.cos(a) * r, Math.sin(a) * r); s.stroke();
        }
        for (const [radius, wide, tone] of [[r, 4.6, "#7a58d0"], [r, 2, "#e8c8ff"], [r - 13, 2, "#a884f0"], [42, 1.6, "#c8a8ff"]]) { s.strokeStyle = tone; s.lineWidth = wide; s.beginPath(); s.arc(0, 0, radius, 0, 7); s.stroke(); }
        for (let i = 0; i < 12; i++) {
            // Six colours go round twelve cabins twice, so opposite cabins match.
            const a = (i + 0.5) / 12 * Math.PI * 2, tone = ["#ff5a7a", "#ffb83a", "#4ad0b0", "#5a9aff", "#c070ff", "#ff8a4a"][i % 6], x = Math.cos(a) * r, y = Math.sin(a) * r;
            glow(s, x, y + 11, 19, "#ffe0a0", 0.5);
            // The cabins are put on without a turn, so they hang upright all around the rim. This
            // holds only while the wheel itself stands still.
            put(s, make(() => new Body().tube([[0, 0, 0, 1.3], [0, -6, 0, 1.3]], { color: "#e8d8ff", steps: 1 }).block([0, -13, 0], [9.5, 7.5, 7], { color: tone, to: darker(tone, 0.15), round: 4 }).block([0, -10.5, 4], [7, 3.4, 4], { color: "#fff0b0", glow: 0.9, round: 2, k: 0.5 }).ball([0, -5.4, 0], [11, 2.8, 8], { color: lighter(tone, 0.35), k: 0.6 }), {}, light({ from: [0, 0.5, 1], rimShare: 0.6, lowShare: 0 }), {}), x, y);
        }
        glow(s, 0, 0, 30, "#ffd070", 0.9);
        put(s, make(() => new Body().ball([0, 0, 0], 11, { color: "#ffc84a" }), {}, light({ from: [0, 0, 1], lowShare: 0 }), {}), 0, 0);
        return thing(s.canvas, 113, 113);
    })();
    const running = (() => {
        // The radius 81.5 lies midway between the wheel's rims at 75 and 88. The lights have their
        // own sheet because they turn and the cabins must not.
        const r = 81.5, s = sheet(190, 190);
        s.translate(95, 95);
        // The colours repeat after eight lights: two blue, two gold, four pink. Since 48 is six
        // times eight, the ring closes without a seam; another number of lights should be a
        // multiple of eight.
        for (let i = 0; i < 48; i++) { const a = i / 48 * Math.PI * 2, x = Math.cos(a) * r, y = Math.sin(a) * r, tone = ["#ffd85a", "#ff7ab8", "#7ae8ff"][i >> 2 & 1 ? 1 : i % 8 < 2 ? 2 : 0]; glow(s, x, y, 6, tone, 1); glow(s, x, y, 2, "#ffffff", 1); }
        return thing(s.canvas, 95, 95);
    })();
    const stand = make(() => new Body().tube([[-46, 0, 0, 5.5], [0, 128, 0, 4.5]], { color: "#8a6ae0", steps: 1 }).tube([[46, 0, 0, 5.5], [0, 128, 0, 4.5]], { color: "#8a6ae0", steps: 1 }).tube([[-27, 52, 0, 3], [27, 52, 0, 3]], { color: "#a88af0", steps: 1, k: 2 }).block([0, 4, 0], [62, 5, 12], { color: "#6a50b8" }), {}, land, {});
    for (const [X, size] of [[-246, 1], [-980, 1.1]]) {
        world.add("wheel-stand", scene.shadow(stand, [[0, 60]], { colour: night }), { X: 0, Y: 564, Depth: 3, Research: 316, Count: [1, 1], Places: [[X, 0, size]] });
        // The legs meet 128 above the ground, so the hub must be lifted by 128 times the size: 564
        // - 128 = 436 for size 1, and 423.2 for 1.1. The stand is added before the wheel and the
        // lights, which use the same depth.
        const hub = { X: 0, Y: 0, Depth: 3, Research: 316, Count: [1, 1], Places: [[X, 564 - 128 * size, size]] };
        world.add("wheel", wheel, hub);
        world.add("wheel-lights", running, { ...hub, Motion: "Turn", Seconds: 90 });
    }
    const shine = sheet(250, 64), wet = chance(6);
    // The streaks are drawn at the picture's own heights, from 577, so the sheet is moved up by
    // 576 to catch them. Placing the thing at Y 576 brings them back to the water.
    shine.translate(125, -576);
    // Fifteen streaks, 14 apart, mirror the wheel's colours, strongest in the middle at 1.1 and
    // down to 0.68 at the ends. They use their own generator and leave the shared one alone.
    for (let i = 0; i < 15; i++) streak(shine, (i - 7) * 14, ["#ff7ab8", "#ffd85a", "#7ae8ff", "#c890ff"][i % 4], 1.1 - Math.abs(i - 7) * 0.06, wet);
    world.add("wheel-shine", thing(shine.canvas, 125, 0), { X: -246, Y: 576, Depth: 3, Research: 316 });

    // ---- the first garden, and what was made of it
    const sun = make(plants.flower, { color: "#ffc020", heart: "#7a4020", petals: 13, tall: 1.7, size: 1.15 }, land, {});
    // The two outer flowers come first and so stand behind the middle one. One is mirrored, so the
    // three do not look like copies.
    const row = scene.shadow(together([[sun, -13, -2, 0.9], [sun, 14, -1, 0.84, { mirror: true }], [sun, 0, 0, 1]]), [[0, 24]], { colour: night });
    world.add("sunflower", row, { X: 0, Y: 565, Depth: 5, Motion: "Sway", Seconds: 6, Research: 415, Family: 4, ...grouped([[-150, 0, 0.86], [330, 0, 0.86], [-336, 0, 0.8], [-420, 0, 1], [430, 0, 1], [-520, 0, 1], [560, 0, 1], [-700, 0, 1], [700, 0, 1], [-860, 0, 1], [860, 0, 1], [1120, 0, 1]], 2) });
    const hedge = make(plants.fern, { color: "#4a9a7a", to: "#9ae0a0", fronds: 11, long: 0.55, seed: 4 }, land, {});
    world.add("garden", scene.shadow(hedge, [[0, 18]], { colour: night }), { X: 0, Y: 566, Depth: 4, Family: 4, ...grouped([[-214, 0, 1], [224, 0, 1], [-560, 0, 1.2], [620, 0, 1.2], [-900, 0, 1.2], [1000, 0, 1.2]], 2) });
    const cheese = over(await stored("1f9c0", land, { size: 50, low: 0.12 }), own => {
        // With this mode the spots colour only pixels that are already there, so none spills past
        // the edge of the cheese.
        own.globalCompositeOperation = "source-atop";
        const r = chance(4);
        for (let i = 0; i < 17; i++) { own.fillStyle = alpha(r.pick(["#3a78d0", "#4a9ac8", "#2a5ab0"]), 0.75); own.beginPath(); own.ellipse(r.range(-22, 20), r.range(-30, -4), r.range(1.2, 3.4), r.range(1, 2.2), r.range(0, 3), 0, 7); own.fill(); }
    });
    const bread = await stored("1f35e", land, { size: 42, low: 0.12 }), table = make(() => new Body().block([0, 17, 0], [37, 3, 15], { color: "#d88a5a", round: 1.5 }).block([-28, 7, 8], [3, 8, 3], { color: "#a8603f" }).block([28, 7, 8], [3, 8, 3], { color: "#a8603f" }).block([0, 12, 14], [37, 4, 1.6], { color: "#fff0e0", to: "#f0607a", round: 1 }), {}, land, { pitch: 0.2, stands: true });
    // Bread and cheese are raised by 17, the height at which the table top is centred. Of the five
    // places three pass the grouping, which gives a count of 1 to 3.
    world.add("cheese", scene.shadow(together([[table, 0, 0], [bread, 20, -17, 0.76], [cheese, -13, -17, 0.9]]), [[0, 38]], { colour: night }), { X: 0, Y: 569, Depth: 6, Research: 514, Family: 5, ...grouped([[44, 0, 0.86], [480, 0, 1], [-480, 0, 1], [900, 0, 1], [-820, 0, 1]], 1) });
    const hat = make(plants.mushroom, { color: "#f06a5a", tall: 0.8 }, land, { size: 0.44 });
    world.add("mushroom", scene.shadow(together([[hat, 0, 0], [hat, 12, 1, 0.7]]), [[4, 15]], { colour: night }), { X: 0, Y: 567, Depth: 5, Family: 5, ...grouped([[-226, 0, 1], [-440, 0, 1.2], [600, 0, 1.2], [-620, 0, 1.2], [1060, 0, 1.2]], 1) });
    const pot = make(() => {
        const body = new Body().cone([0, 0, 0], 26, 12, 16, { color: "#ffffff", to: "#d8e4ff", round: 2.5 }).paint([0, 13, 0], [22, 5, 22], { color: "#4a8af0", k: 0.8 });
        return body.ball([0, 27, 0], [14.5, 6, 14.5], { color: "#fffaf0", k: 2 }).ball([2, 33, 0], [8, 5, 8], { color: "#fffaf0", k: 3 }).ball([4, 38, 0], [3, 3, 3], { color: "#fffaf0", k: 3 });
    }, {}, land, { pitch: 0.2 });
    const cook = make(animals.microbe, { kind: "rod", color: "#ff8ab0", to: "#ffd0dc", hair: 0 }, land, { size: 0.5, low: 0 });
    world.add("yoghurt", scene.shadow(together([[pot, 0, 0], [cook, -10, -35, 1, { turn: -0.3 }], [cook, 13, -31, 0.84, { turn: 0.4 }]]), [[0, 20]], { colour: night }), { X: 0, Y: 571, Depth: 7, Research: 212, Family: 2, ...grouped([[112, 0, 0.8], [540, 0, 1], [-540, 0, 1], [760, 0, 1], [-760, 0, 1]], 1) });
    const scope = await stored("1f52c", land, { size: 62, low: 0.12 }), seen = tiny.lens([[make(animals.microbe, { kind: "star", color: "#6ac8ff", to: "#e0fbff" }, land, { size: 0.8, low: 0 }), 0, 0]], { r: 25, colour: "#b0f0ff" });
    world.add("microscope", scene.shadow(scope, [[0, 26]], { colour: night }), { X: 0, Y: 571, Depth: 6, Research: 615, Count: [3, 3], Places: [[184, 0, 0.9], [-660, 0, 1.1], [660, 0, 1.1]] });
    // The first three lenses hang 24 to the right of the three microscopes: 208 by 184, -636 by
    // -660 and 684 by 660. If a microscope moves, its lens has to move with it. The last two float
    // on their own.
    world.add("microscope-star", seen, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [5, 5], Seconds: 7, Research: 615, Family: 6, Count: [1, 5], Places: [[208, 490, 0.95], [-636, 480, 1.1], [684, 480, 1.1], [560, 440, 0.9], [-560, 440, 0.9]] });

    // ---- people, who look up and ask
    const people = [{ shirt: "#ff6a5a", trousers: "#4a6ad0", up: 1 }, { shirt: "#ffc04a", trousers: "#7a4ab0", hair: "#2a2038", skin: "#a86a4a", long: true }, { shirt: "#4ad0b8", trousers: "#3a3a88", hair: "#e89a4a", up: 0.5 }].map(look => scene.shadow(make(animals.human, look, land, { size: 0.6 }), [[0, 15]], { colour: night }));
    // Range, seconds and places are looked up by the person's index, so a fourth person needs a
    // fourth entry in each of these lists. Different times keep the three from walking in step.
    people.forEach((one, i) => world.add(`person-${i + 1}`, one, { X: 0, Y: 570, Depth: 6, Motion: "Walk", Range: [[12, 0], [22, 0], [16, 0]][i], Seconds: [31, 25, 28][i], Research: 316, Family: 3, Count: [1, 4], Places: [[[-30, 0, 1], [-440, 0, 1.1], [460, 0, 1.1], [-1060, 0, 1.1], [960, 0, 1.1]], [[262, 0, 1], [-600, 0, 1.1], [620, 0, 1.1], [1160, 0, 1.1]], [[-204, 0, 0.96], [520, 0, 1.1], [-720, 0, 1.1], [800, 0, 1.1], [-900, 0, 1.1]]][i] }));
    const glass = await stored("1f52d", land, { size: 50, low: 0.12 });
    world.add("telescope", scene.shadow(glass, [[0, 22]], { colour: night }), { X: 0, Y: 570, Depth: 6, Research: 316, Count: [3, 3], Places: [[4, 0, 0.9], [-420, 0, 1], [500, 0, 1]] });
    const dog = make(animals.beast, { color: "#e8a05a", belly: "#fff0dc", tail: "bushy", legs: 0.8, snout: 1.2, ears: 0.8, head: 1.15 }, land, { size: 0.34 });
    world.add("dog", scene.shadow(dog, [[0, 18]], { colour: night }), { X: 0, Y: 571, Depth: 6, Motion: "Walk", Range: [16, 0], Seconds: 15, Family: 3, Count: [1, 4], Places: [[296, 0, 1], [-400, 0, 1.2], [400, 0, 1.2], [-860, 0, 1.2]] });
    const sail = make(props.boat, { hull: "#f0586a", sail: "#ffe4b0" }, land, { size: 0.9 });
    // The wide glow goes behind the boat. The mode is then set back, so the small lantern lies in
    // front of it. The extra margin gives the glow room beyond the boat's own outline.
    const boat = over(sail, own => { own.globalCompositeOperation = "destination-over"; glow(own, 0, -36, 46, "#ffc870", 0.6); own.globalCompositeOperation = "source-over"; glow(own, -22, -20, 13, "#ffd070", 1); glow(own, -22, -20, 5, "#fffbe0", 1); }, { grow: 14 });
    world.add("boat", boat, { X: 0, Y: 622, Depth: 6, Motion: "Hover", Range: [16, 1.6], Seconds: 12, Count: [3, 3], Places: [[-106, 0, 0.9], [-760, 0, 1.1], [820, 0, 1.1]] });

    // ---- the sea
    const mother = make(animals.whale, { color: "#4a78f0", belly: "#e0e4ff", song: 0.6 }, sea, { size: 1.36 }), child = make(animals.whale, { color: "#6a98ff", belly: "#f0f0ff", song: 0.4 }, sea, { size: 0.56 });
    // Mother and child are joined into one picture, so they keep their distance while swimming.
    world.add("whales", together([[mother, 0, 0], [child, 92, 92]]), { X: 22, Y: 872, Depth: 5, Motion: "Swim", Path: [-16, 10, -30], Seconds: 60 });
    const dolphin = make(animals.whale, { snout: 1, color: "#6ab0ff", belly: "#f4f4ff", song: 0.6 }, sea, { size: 0.62 });
    // This joins a single dolphin only to tilt it by -0.2.
    world.add("dolphin", together([[dolphin, 0, 0, 1, { turn: -0.2 }]]), { X: 0, Y: 736, Depth: 6, Motion: "Swim", Range: [80, 22], Seconds: 32, Family: 3, Count: [2, 6], Places: [[170, 0, 1], [236, 46, 0.72], [-620, 0, 1.2], [-540, 50, 0.9], [720, 0, 1.2], [800, 50, 0.9]] });
    const submarine = (() => {
        const body = make(() => {
            const own = new Body().tube([[-50, 0, 0, 13], [-26, 0, 0, 23], [22, 0, 0, 24], [46, 0, 0, 16]], { color: "#ffc62e", to: "#ffd850" }).block([-4, 27, 0], [16, 12, 9], { color: "#ffb020", round: 5, k: 3 }).tube([[0, 38, 0, 2.4], [0, 52, 0, 2.4], [9, 53, 0, 2.4]], { color: "#f0604a", steps: 1 });
            own.paint([0, -24, 0], [70, 10, 40], { color: "#f0604a", k: 1 }).tube([[-46, 12, 0, 5], [-66, 24, 0, 3]], { color: "#f0604a", flat: 2, steps: 1, k: 2 }).tube([[-46, -10, 0, 5], [-66, -22, 0, 3]], { color: "#f0604a", flat: 2, steps: 1, k: 2 }).ball([-64, 0, 0], [4, 15, 5], { color: "#a8b0e0" });
            // The portholes are set on the hull's surface as found at that x, with 22 as a
            // stand-by if none is found. The red ring lies 1 behind that depth and the smaller
            // shining pane 1 before it, so the ring frames the light.
            for (const x of [-20, 2, 24]) { const z = own.skin(x, 2) ?? 22; own.ball([x, 2, z - 1], [8, 8, 3], { color: "#f0604a" }).ball([x, 2, z + 1], [5.6, 5.6, 2.6], { color: "#fff0a8", glow: 0.9 }); }
            return own;
        }, {}, sea, { yaw: 0.25, pitch: 0.05, size: 1 }), s = sheet(330, 150);
        s.translate(90, 70);
        // The beam is painted before the hull, so the bow covers its beginning, and the blur ends
        // with the restore.
        s.save(); s.filter = "blur(3px)";
        s.fillStyle = gradient(s, 50, 0, 234, 0, alpha("#fff0b0", 0.6), alpha("#fff0b0", 0));
        s.beginPath(); s.moveTo(52, -3); s.lineTo(234, -34); s.lineTo(234, 66); s.lineTo(52, 10); s.fill();
        s.restore();
        put(s, body, 0, 0);
        glow(s, 54, 3, 22, "#fff4c0", 1);
        return thing(s.canvas, 90, 70);
    })();
    world.add("submarine", submarine, { X: 0, Y: 0, Depth: 7, Motion: "Swim", Range: [50, 12], Seconds: 52, Research: 316, Count: [2, 2], Places: [[-196, 752, 0.86], [-900, 740, 1.1]] });
    const eaten = (() => { // a bottle, and somebody tries a bite
        // Bottle, band and cap are made apart because glass applies to a whole model: only the
        // bottle should be see-through.
        const body = make(() => new Body().tube([[0, -30, 0, 12], [0, 8, 0, 12.5], [0, 20, 0, 6], [0, 28, 0, 5]], { color: "#c0f4ff", to: "#f0ffff" }), {}, sea, { glass: 0.5 }), cap = make(() => new Body().cone([0, 26, 0], 9, 7, 7, { color: "#ff5a7a" }), {}, sea, {}), band = make(() => new Body().cone([0, -16, 0], 17, 13.4, 13.4, { color: "#5ad0ff", to: "#2a90f0" }), {}, sea, {});
        const bug = make(animals.microbe, { kind: "rod", color: "#8ae04a", to: "#e0ff9a", hair: 7 }, sea, { size: 0.56, low: 0 });
        // The inner group turns bottle, band and cap together by 1.1. The two bugs stay outside it
        // and keep their own angles.
        return together([[together([[body, 0, 0], [band, 0, 0], [cap, 0, 0]]), 0, 0, 1, { turn: 1.1 }], [bug, -20, -15, 1, { turn: -0.4 }], [bug, 16, 13, 0.9, { turn: 0.5 }]]);
    })();
    world.add("bottle", eaten, { X: 0, Y: 0, Depth: 7, Motion: "Hover", Range: [8, 8], Seconds: 9, Research: 213, Family: 2, Count: [1, 6], Places: [[-306, 694, 0.9], [30, 856, 0.84], [500, 740, 1.1], [-560, 780, 1.1], [960, 760, 1.1], [-1080, 760, 1.1]] });
    const banded = make(animals.fish, { color: "#3f8fff", bands: ["#fff4e0", "#ffb43a"], tall: 1.25, fin: "#ffb43a" }, sea, { size: 0.74 });
    world.add("fish", banded, { X: 120, Y: 980, Depth: 7, Motion: "School", Range: [70, 20], Seconds: 40, Family: 3, Count: [3, 9], Places: places(chance(3), 9, 170, 44, 52, { sizes: [0.75, 1] }) });
    // The seed comes from X, 120 on the left and 1660 on the right, so the two schools are
    // arranged differently but the same on each run.
    for (const X of [-780, 760])
        world.add("fish", banded, { X, Y: 930, Depth: 7, Motion: "School", Range: [110, 30], Seconds: 50, Family: 3, Count: [3, 9], Places: places(chance(X + 900), 9, 170, 70, 54, { sizes: [0.8, 1.1] }) });
    // The arms lie under the bell, and as the bell is partly glass they show through it.
    const bell = make(animals.jellyBell, { color: "#ff9ae0" }, sea, { glass: 0.35 }), arms = make(animals.jellyArms, { color: "#ffc0f0", long: 1.2 }, sea, {}), lamp = together([[arms, 0, 0], [bell, 0, 0]]);
    world.add("jelly", over(lamp, own => { own.globalCompositeOperation = "destination-over"; glow(own, 0, -8, 46, "#ff90e0", 0.5); }, { grow: 26 }), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [8, 18], Seconds: 10, Count: [4, 4], Places: [[318, 876, 0.9], [-130, 970, 0.6], [-1000, 860, 1.2], [1040, 880, 1.2]] });
    drift(world, { archeans: ["#ffc060", 1060, 1110], bacteria: ["#ff9ad8", 1000, 1050], protists: ["#8ad8ff", 740, 980] });
    // This has to stay the last step, after everything has been painted and added. Awaiting it
    // lets a failure reach the caller.
    await world.finish();
}
