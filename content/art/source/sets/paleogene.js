// The Paleogene: the moon over a jungle full of little ones, and a whale above the sea grass.
import { alpha, chance, glow, gradient, layer, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { light, seaLight } from "../lib/light.js";
import * as own from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { places, World } from "../lib/world.js";

/**
 * Everything painted on `back` and `front` is fixed in call order, a later call covering an
 * earlier one, while `world.add` hands over separate things with their own Depth, Motion and
 * Places. Coordinates run left and right of x = 0 with y growing downward: the land fills the
 * upper part, the water begins near y 635 and the sand lies near y 1118. The stretch within about
 * 370 of the middle is mostly placed by hand, and the sides reach out to about 1270.
 */
export default async function (job) {
    const world = new World("paleogene", job), { back, front } = world;
    // The sky glow, the gaps in the forest, the glitter on the water, the moonbeams and the bats
    // all take moonX, so moving the moon sideways moves them along. The height is less well tied:
    // the bats repeat 268 as a plain number.
    const moonX = 30, moonY = 268;
    const land = light({ from: [0.1, 0.86, 0.42], key: "#b8e4d0", sky: "#5aa0a8", ground: "#245a60", rim: "#f4ffd0", rimShare: 2.2, low: "#062838", lowShare: 0.42 });
    // Whatever `land` holds carries over through the spread, and the keys written after it win.
    // The order inside the braces therefore matters: with `...land` last, the paler colours would
    // be overwritten again.
    const warm = light({ ...land, key: "#f0fbe0", sky: "#88c4c0", ground: "#3f7a78", lowShare: 0.25 }); // who lives here is lit a little more
    // For the animals, the coins and the ice under water. It shares its first colour and its
    // direction with `reefLight`, so both must change together or creatures and seabed will seem
    // lit from different places.
    const sea = seaLight("#0a5068", { from: [0.1, 0.96, 0.4], key: "#f0fff0", sky: "#90e8d8", ground: "#2a7a98", rim: "#f0ffe0", rimShare: 1.6, lowShare: 0.34 });
    // The same direction as `sea` but with dimmer colours and no rimShare of its own, for rocks,
    // corals and blades, so that the animals stand out against them.
    const reefLight = seaLight("#0a5068", { from: [0.1, 0.96, 0.4], key: "#d0fff0", sky: "#6ac8c0", ground: "#1f6880", rim: "#d8ffe0", lowShare: 0.3 });

    // ---- the back sheet: a green night, and the moon as large as a promise
    scene.sky(back, [[0, "#031824"], [0.2, "#06303c"], [0.42, "#0e5258"], [0.62, "#23807a"], [0.8, "#5cb49a"], [1, "#a8dcae"]]);
    scene.stars(back, { count: 300, until: 330, seed: 14, colour: "#e8fff0" });
    glow(back, moonX, moonY, 620, "#a8f0c0", 0.42, 0.8);
    // Painted after the stars and the wide glow, so that no star can land on its disc.
    scene.moon(back, { x: moonX, y: moonY, r: 92, colour: "#fff6d0", dark: "#e8c88a", halo: "#f0ffc8", craters: 15, seed: 5 });
    // Inside this callback `sheet` is the layer being painted and hides the imported `sheet`
    // function, which can't be called here.
    layer(back, { blur: 3 }, sheet => { for (const [x, y, half, share] of [[-420, 260, 240, 0.4], [560, 300, 260, 0.4], [-900, 230, 260, 0.35], [1000, 240, 240, 0.35]]) glow(sheet, x, y, half, "#0f5058", share, 0.07); });

    // ---- the jungle, wall behind wall
    const tones = { tones: ["#0f4a4a", "#2a8068", "#7ad8a0"], size: 4.4 };
    // Three trees that the rows and the side giants reuse, the latter by index, so their order
    // matters. The height at which the leaves begin scales with the tree: 200 for the first, which
    // has no `tall`, 200 * 0.8 = 160 for the second and 200 * 1.15 = 230 for the third.
    const giants = [[1, { color: "#2a7a68" }], [4, { color: "#348a62", tall: 0.8, wide: 0.9 }], [7, { color: "#257068", tall: 1.15, wide: 1.1 }]].map(([seed, look]) => own.leafy(make(own.jungleTree, { trunk: "#6a8080", seed, ...look }, land, {}), { ...tones, from: 200 * (look.tall ?? 1), seed }));
    // Only the first palm joins the second row of forest; the nearest row gets both.
    const fronds = [make(plants.palm, { color: "#3a9a70", trunk: "#6a7a78", nuts: null, seed: 3, leaves: 11 }, land, {}), make(plants.palm, { color: "#2f8a6a", trunk: "#6a7a78", nuts: null, seed: 8, tall: 0.75, lean: -16 }, land, {})];
    const low = scene.hill(back, { y: 462, high: 14, seed: 3, top: "#6ac0a0", bottom: "#3a9088" });
    // The rows go from far to near, each on its own hill and with a darker air colour than the one
    // before. The gap test widens with them: true for x from -10 to 70 here, then from -80 to 140,
    // then from -170 to 230, which keeps the view under the moon open.
    scene.forest(back, giants, low, [[0.74, 0.3, 6, 70]], { air: "#74c4a4", gap: x => Math.abs(x - moonX) < 40 });
    scene.mist(back, { y: 456, colour: "#c8f8c8", strength: 0.5 });
    const second = scene.hill(back, { y: 490, high: 12, seed: 8, top: "#3a9484", bottom: "#1f6a6c" });
    scene.forest(back, [...giants, fronds[0]], second, [[0.5, 0.46, 8, 44]], { air: "#328a80", seed: 9, gap: x => Math.abs(x - moonX) < 110 });
    scene.mist(back, { y: 494, colour: "#9ce8c0", strength: 0.4 });
    const third = scene.hill(back, { y: 520, high: 8, seed: 12, top: "#1f6e68", bottom: "#0f4a54", rim: "#a8f0b8" });
    scene.forest(back, [...giants, ...fronds], third, [[0.26, 0.78, 10, 24]], { air: "#155a60", seed: 4, gap: x => Math.abs(x - moonX) < 200 });
    scene.mist(back, { y: 526, colour: "#7ad8b8", strength: 0.3 });
    // This last strip of land has to follow the three rows of trees, since it covers the foot of
    // the nearest one.
    const ground = scene.hill(back, { y: 544, high: 5, seed: 9, top: "#2a7a5c", bottom: "#0c3e44", rim: "#b8f8b0" });
    scene.grass(back, ground, { colours: ["#124e4c", "#227058", "#48a070", "#80d08c"], count: 3200, size: 13 });
    glow(back, moonX, 552, 330, "#c8ffc0", 0.34, 0.12);
    // The giants at both sides, and their roof over us.
    for (const [which, x, y, size, mirror] of [[2, -356, 566, 1.34, false], [0, 372, 566, 1.42, true], [0, -610, 564, 1.3, true], [2, 660, 566, 1.36, false], [0, -900, 566, 1.4, false], [2, 930, 564, 1.34, true], [2, -1180, 566, 1.4, true], [0, 1200, 566, 1.36, false]])
        put(back, scene.shadow(giants[which], [[0, 70]], { colour: "#04202c" }), x, y, size, { mirror });
    // One leafy cloud is built and hazed once, then put down many times below; building it with
    // 1300 leaves for every spot would repeat the costly part.
    const roof = scene.haze(own.leafy(make(plants.cloud, { color: "#2a7a62", to: "#0a3c44", wide: 1.5, tall: 0.6, puffs: 19, seed: 5 }, land, { scale: 2 }), { ...tones, from: -30, count: 1300, size: 5 }), "#05303a", 0.4);
    // The heights form an arch: y 84 near the middle, down to 168 and 172 at x -380 and 390, so
    // the moon stays in the opening. The later entries, around y 120 to 136, sit between the lower
    // ones and close the roof. Those right of the middle are mirrored, which hides that it is one
    // picture.
    for (const [x, y, size] of [[-380, 168, 1.5], [-210, 118, 1.1], [-20, 84, 1.2], [200, 110, 1.2], [390, 172, 1.5], [-610, 236, 1.3], [-900, 226, 1.3], [-1180, 206, 1.3], [660, 206, 1.3], [930, 206, 1.3], [1200, 232, 1.3], [-760, 130, 1.6], [-1040, 136, 1.6], [-500, 120, 1.4], [530, 126, 1.4], [800, 130, 1.6], [1070, 136, 1.6]])
        put(back, roof, x, y, size, { mirror: x > 0 });
    // This stays set on `back` after the vines are done, so later strokes there inherit it unless
    // they choose their own cap.
    back.lineCap = "round";
    // Seeded, so the same vines grow on each run. The draws are taken in sequence: one more draw,
    // or a vine added in the middle of the list, changes the vines after it.
    const vine = chance(17);
    for (const [x, y, long] of [[-296, 170, 130], [-262, 150, 84], [-150, 120, 60], [268, 140, 100], [306, 170, 160], [170, 116, 50], [-560, 150, 150], [-470, 160, 100], [520, 150, 140], [-800, 150, 120], [800, 150, 150], [-1060, 150, 140], [1070, 150, 110]]) { // lianas
        const bend = vine.range(-16, 16);
        back.strokeStyle = "#1a5c54"; back.lineWidth = 3;
        // The line starts 20 above the listed point so that its upper end is lost in the roof
        // instead of hanging free.
        back.beginPath(); back.moveTo(x, y - 20); back.quadraticCurveTo(x + bend, y + long * 0.6, x + bend * 0.4, y + long); back.stroke();
        // Dividing by the length keeps the leaves 9 apart on short and long vines alike. A vine of
        // 84 steps by about 0.107 from 0.1 and gets nine leaves; the uppermost tenth stays bare.
        for (let t = 0.1; t < 1; t += 9 / long) {
            // The x follows the same quadratic curve as the stroke, so its factors 1 and 0.4 must
            // match the control and end points above. With bend 10 and t 0.5 that is 5 + 1, so 6
            // right of x. The y simply runs evenly down the length.
            const side = vine.sign(), px = x + bend * 2 * t * (1 - t) + bend * 0.4 * t * t, py = y + long * t;
            back.fillStyle = vine.pick(["#2a8066", "#4aa878", "#8ae0a0"]);
            // An end angle of 7 is more than a full turn (about 6.28), which canvas draws as a
            // closed ellipse; the same shorthand is used for eyes and leaves further down. `side`
            // moves and tilts the leaf together, so it points away from the vine.
            back.beginPath(); back.ellipse(px + side * 5, py, 5.4, 2.6, side * 0.6, 0, 7); back.fill();
        }
    }
    const stone = make(plants.rock, { color: "#6a8a90", moss: "#4aa070" }, land, {});
    // None stands between x -240 and 226, which leaves the clearing free for the animals.
    for (const [x, size] of [[-240, 0.5], [226, 0.45], [-500, 0.9], [505, 0.8], [-760, 0.9], [800, 1], [1080, 0.9], [-1060, 0.9]])
        put(back, scene.shadow(stone, [[0, 40]], { colour: "#04202c" }), x, 568, size);
    scene.shore(back, { sand: "#7aa89a", wet: "#1f5058" });
    // The option is called sunX, but the moon's place goes in, so the glitter lies beneath the
    // moon.
    scene.mirror(back, { tint: "#1f7a80", share: 0.2, sunX: moonX, glitter: "#fff8d0" });
    glow(back, moonX, 606, 210, "#fff8c8", 0.5, 0.13);

    // ---- the sea: moonlight that falls down to the meadow
    scene.sea(back, { stops: [[0, "#a0f0cc"], [0.08, "#48b8a8"], [0.3, "#157a88"], [0.65, "#0a4e6c"], [1, "#083656"]], beam: "#c8ffe0", strength: 0.26, lean: 0.04, dim: "#052c4c", bright: "#2a9c9c" });
    // In screen mode the beams can only brighten the water already painted, so they must come
    // after `scene.sea`. The blur softens the straight edges of the shapes.
    layer(back, { mode: "screen", blur: 14 }, sheet => {
        // Each row is half the width at the top, half the width at the bottom, and the strength.
        // The first beam opens from 140 wide to 660; the narrower two lie within it, so the light
        // adds up towards the middle.
        for (const [top, bottom, share] of [[70, 330, 0.34], [44, 190, 0.3], [20, 90, 0.3]]) {
            // The fade runs over nearly the same heights as the shape below, 635 to 1120. The
            // first beam goes from 0.34 to 0.34 * 0.55 = 0.187 halfway and ends at 0.04.
            sheet.fillStyle = gradient(sheet, 0, 635, 0, 1120, [0, alpha("#f4ffd0", share)], [0.5, alpha("#a8f8d0", share * 0.55)], [1, alpha("#60d8c0", 0.04)]);
            sheet.beginPath(); sheet.moveTo(moonX - top, 636); sheet.lineTo(moonX + top, 636); sheet.lineTo(moonX + bottom, 1130); sheet.lineTo(moonX - bottom, 1130); sheet.fill();
        }
    });
    // `seabed` paints the floor and returns its height as a function of x, which the grass then
    // grows on. Each floor gets its grass before the next, nearer floor is painted, so that floor
    // covers the roots behind it.
    const far = scene.seabed(back, { y: 1010, high: 16, seed: 4, wide: 520, top: "#1a6e80", bottom: "#0c4864", light: "#b8ffe0", strength: 0.3, grains: 60, edge: "#1f7c88" });
    own.seaGrass(back, far, [[4, 46, 900, "#0f5468", "#3a9c98"], [20, 56, 900, "#0c4c60", "#4ab0a0"]], { seed: 3 });
    const middle = scene.seabed(back, { y: 1062, high: 12, seed: 9, wide: 430, top: "#1c6a70", bottom: "#0a4052", light: "#b8ffe0", strength: 0.3, grains: 60, edge: "#2a8a88" });
    own.seaGrass(back, middle, [[8, 66, 800, "#0a4858", "#4cc0a0"], [28, 76, 800, "#084252", "#68d8ac"], [54, 60, 800, "#063a4a", "#54c4a0"]], { seed: 5 });
    const sand = scene.seabed(back, { y: 1118, high: 9, seed: 13, top: "#8ac4a8", bottom: "#1f5868", light: "#e0ffe0", strength: 0.7, size: 140, edge: "#a8e0b8" });
    // `near` below picks the first few of these by index, so a new kind belongs at the end. `deep`
    // is the seeded source for the rest.
    const bits = [make(plants.rock, { color: "#7a9aa8", moss: "#3f9a7a" }, reefLight, {}), make(plants.anemone, { color: "#f08ac0" }, reefLight, {}), make(plants.starfish, { color: "#ffa860" }, reefLight, {}), make(plants.brain, { color: "#5ac0b0" }, reefLight, {}), make(plants.tubes, { color: "#f0a070", seed: 3 }, reefLight, {})], deep = chance(51);
    // Each entry is the thing, its x, its size and how far below the sand's edge it stands. These
    // are set by hand for the middle; the loop below fills only the sides.
    const near = [[bits[0], -300, 0.9, 30], [bits[3], -226, 0.62, 40], [bits[1], 316, 0.8, 40], [bits[4], 252, 0.6, 34], [bits[2], -96, 0.8, 56], [bits[2], 140, 0.7, 52], [bits[0], 70, 0.4, 40]];
    for (let i = 0; i < 40; i++) {
        // Steps of 64 with a shift of up to 18 never swap neighbours. Those within 370 of the
        // middle are dropped: i = 20 gives about x 10 and is skipped, though it still uses up one
        // draw.
        const x = -1270 + i * 64 + deep.range(-18, 18);
        if (Math.abs(x) > 370)
            near.push([deep.pick(bits), x, deep.range(0.6, 0.95), deep.range(20, 130)]);
    }
    // Whatever stands lower in the picture is nearer, so it must be painted later to overlap what
    // is behind it. The sort puts the smallest `lower` first.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 46]], { colour: "#04283c" }), x, sand(x) + lower, size);
    // A flat floor at y 1200 in place of a seabed's curve. Painted after the stones, so this grass
    // stands in front of them.
    own.seaGrass(back, () => 1200, [[26, 84, 700, "#06384a", "#4cc8a0"], [84, 110, 700, "#042c3e", "#38a890"]], { seed: 8 });

    // ---- the front sheet
    scene.edge(front, { colour: "#f4ffe8", below: "#7ae8c0" });
    const tall = make(plants.blades, { color: "#2a9a88", tall: 2.6, wide: 1.3, count: 13 }, reefLight, {});
    // The blades are planted from 350 outwards on both sides, which leaves the middle of the sea
    // clear. They are dark and blurred because they stand right before the viewer.
    scene.closeUp(front, [[tall, -350, 1290, 1.5], [tall, 350, 1290, 1.4, { mirror: true }], [tall, -640, 1290, 1.8], [tall, 650, 1290, 1.8], [tall, -960, 1290, 1.7], [tall, 980, 1290, 1.8], [tall, -1270, 1290, 1.8], [tall, 1270, 1290, 1.8]], { blur: 3.6, colour: "#032a3c", share: 0.66, opacity: 0.92 });

    // ---- on land: eyes in the dark, little horses, bats before the moon
    const eyes = (() => {
        const s = sheet(40, 24);
        s.translate(20, 12);
        for (const x of [-6, 6]) {
            glow(s, x, 0, 9, "#ffe85a", 0.7);
            s.fillStyle = "#fff6a0"; s.beginPath(); s.ellipse(x, 0, 4, 4.4, 0, 0, 7); s.fill();
            // Both pupils are shifted by the same 0.6 to the right, not mirrored, so the two eyes
            // look the same way.
            s.fillStyle = "#1a2a20"; s.beginPath(); s.ellipse(x + 0.6, 0.4, 1.5, 3, 0, 0, 7); s.fill();
        }
        return thing(s.canvas, 20, 12);
    })();
    // Places hold x, y and size counted from X and Y; with both at 0, as here, they are positions
    // on the sheet itself. Wherever Count and Places are given, Count's second number equals the
    // number of places, 12 here, so a place added or removed must change both.
    world.add("eyes", eyes, { X: 0, Y: 0, Depth: 3, Family: 3, Count: [3, 12], Places: [[-300, 470, 0.9], [306, 446, 0.9], [-196, 505, 0.6], [216, 500, 0.7], [-560, 470, 1], [580, 460, 1], [-860, 480, 1], [860, 480, 1], [-1100, 470, 1], [1130, 470, 1], [-700, 440, 0.8], [740, 430, 0.8]] });
    const bat = make(animals.flyer, { color: "#5a3a5a", wing: "#a85a70", bat: true, flap: 0.7 }, warm, { size: 0.66 });
    // The Y repeats moonY. The second bat, at -70 and 46, is about 84 from the moon's centre and
    // so starts inside its radius of 92; the third, at 96 and -60, starts about 113 away, just
    // outside it.
    world.add("bat", bat, { X: moonX, Y: 268, Depth: 2, Motion: "Fly", Range: [88, 26], Seconds: 26, Family: 3, Count: [2, 8], Places: [[0, -10, 1], [-70, 46, 0.62], [96, -60, 0.7], [-620, 0, 1], [560, 20, 1], [-900, 30, 1], [900, -20, 1], [700, -60, 0.7]] });
    // Two shadow spots, 16 to either side of the middle, because a four-legged body touches the
    // ground in front and behind; the bird gets by with one.
    const horse = scene.shadow(make(animals.beast, { color: "#b07a5c", belly: "#f8dcb8", dark: "#4a2c34", mane: "#5a3438", neck: 0.85, snout: 1.3, head: 1.06, legs: 0.96, bulk: 0.92, ears: 0.1, tail: "thin", stripes: "#f4d8ac" }, warm, { size: 0.66 }), [[-16, 20], [16, 20]], { colour: "#04202c" });
    world.add("little-horse", horse, { X: 0, Y: 562, Depth: 5, Motion: "Breathe", Seconds: 5, Family: 3, Count: [2, 9], Places: [[-132, 0, 1], [-62, -5, -0.76], [500, 0, 1.1], [-470, 0, 1.1], [570, -5, -0.8], [-540, -5, 0.8], [840, 0, 1.1], [-820, 0, 1.1], [1060, 0, 1.1]] });
    const stork = scene.shadow(make(animals.bird, { color: "#4a7ae0", belly: "#ffe0c0", wing: "#2a4ab0", beak: "#ffb03a", legs: 2.6, neck: 0.8, crest: "#ff6a6a" }, warm, { size: 1.3 }), [[0, 24]], { colour: "#04202c" });
    world.add("great-bird", stork, { X: 196, Y: 564, Depth: 5, Motion: "Walk", Range: [16, 0], Seconds: 22, Count: [4, 4], Places: [[0, 0, 0.84], [520, 0, 1], [-880, 0, 1], [-1240, 0, 0.9]] });
    world.add("fireflies", tiny.sparks("#e0ff5a", 7, { count: 8, wide: 190, high: 110, size: 0.66 }), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [14, 12], Seconds: 10, Count: [8, 8], Places: [[-220, 470, 1], [190, 450, 1], [10, 512, 0.8], [-560, 460, 1], [560, 470, 1], [-860, 460, 1], [880, 450, 1], [1130, 470, 1]] });
    const leaf = scene.shadow(make(plants.fern, { color: "#2f9a70", to: "#98f0a0", fronds: 11, long: 1.2 }, warm, {}), [[0, 34]], { colour: "#04202c" }), big = scene.shadow(make(plants.sprout, { color: "#4ac88a", stem: "#2a7a5a", leaves: 6 }, warm, {}), [[0, 18]], { colour: "#04202c" });
    world.add("fern", leaf, { X: 0, Y: 568, Depth: 6, Family: 4, Count: [3, 14], Places: [[-316, 0, 1], [322, 2, 1], [-206, 2, 0.55], [262, 2, 0.6], [96, 2, 0.4], [560, 2, 1.1], [-520, 0, 1], [820, 0, 1.1], [-780, 4, 1.1], [1020, 0, 1], [-1000, 0, 1], [1180, 2, 1.2], [-1190, 2, 1.1], [680, 2, 0.8]] });
    world.add("broad-leaf", big, { X: 0, Y: 570, Depth: 6, Family: 4, Count: [2, 8], Places: [[-276, 0, 0.9], [288, 0, -0.9], [-590, 0, 1.1], [440, 0, 1.1], [-880, 0, 1.1], [760, 0, -1.1], [980, 0, 1.1], [-1120, 0, 1.1]] });

    const fruit = scene.shadow(own.leafy(make(plants.roundTree, { color: "#3aa870", trunk: "#7a6a6a", seed: 3, wide: 1.15 }, warm, { size: 1.2 }), { from: 60, count: 300, size: 3.6, tones: ["#1f7a5c", "#4ac888", "#b0f8b0"] }), [[0, 36]], { colour: "#04202c" }), pick = chance(9);
    // A single berry whose shape is built on the spot. The stalk starts at height 6, just inside
    // the ball's radius of 6.4, so no gap shows between them.
    const berries = make(() => new own.Body().ball([0, 0, 0], [6, 6.4, 6], { color: "#ffb04a", to: "#ff4a5a", wet: 0.7 }).tube([[0, 6, 0, 0.9], [1.4, 9, 0, 0.7]], { color: "#5a8a4a", steps: 1 }), {}, warm, { low: 0 });
    // The berries are painted onto the finished tree, so each fruit tree in the world carries the
    // same ones.
    const laden = scene.over(fruit, context => {
        for (const [x, y] of [[-38, -78], [-20, -104], [-2, -70], [8, -118], [24, -92], [42, -74], [-46, -100], [16, -66], [40, -108]]) // in twos and threes, under their leaves
            for (let i = 0, few = pick() < 0.4 ? 3 : 2; i < few; i++) {
                // Centres the group on its spot: two berries sit at -4.75 and 4.75, three at -9.5,
                // 0 and 9.5. The one with odd i hangs 5 lower, and small random shifts break the
                // row.
                const px = x + (i - few / 2 + 0.5) * 9.5 + pick.range(-1, 1), py = y + (i % 2 ? 5 : 0) + pick.range(-1, 2);
                // A dark spot goes under the berry first, to set it off from the bright leaves.
                glow(context, px, py, 9, "#0a4a40", 0.6);
                put(context, berries, px, py, pick.range(0.66, 0.9));
                // Painted after the berry, so the leaf lies over its top.
                context.fillStyle = pick() < 0.5 ? "#58cc90" : "#2f9468";
                context.beginPath(); context.ellipse(px + pick.range(-4, 4), py - 6, 7, 2.7, pick.range(-0.7, 0.7), 0, 7); context.fill();
            }
    });
    world.add("fruit-tree", laden, { X: 0, Y: 558, Depth: 4, Research: 412, Count: [7, 7], Places: [[-212, 0, 1.02], [268, -4, 0.86], [-660, 0, 1.2], [480, 0, 1.2], [760, 0, 1.2], [-980, 0, 1.2], [1120, 0, 1.2]] });
    const garden = scene.shadow(make(own.antGarden, {}, warm, { size: 0.86 }), [[0, 56]], { colour: "#04202c" }), ant = make(own.leafAnt, {}, warm, { size: 0.62 });
    world.add("ant-garden", garden, { X: 0, Y: 571, Depth: 7, Research: 511, Family: 5, Count: [1, 5], Places: [[108, 0, 0.92], [610, 0, 1.1], [-400, 0, 1.1], [920, 0, 1.1], [-860, 0, 1.1]] });
    world.add("leaf-ant", ant, { X: 0, Y: 573, Depth: 8, Motion: "Walk", Range: [20, 0], Seconds: 19, Research: 511, Count: [7, 7], Places: [[34, 0, 1], [-8, 1, 0.86], [176, 0, 0.9], [540, 0, 1], [-470, 0, 1], [860, 0, 1], [-930, 0, 1]] });
    const lamp = tiny.shining(make(plants.mushroom, { color: "#6ad8ff", stem: "#d8f8ff", dots: null, glow: 0.5, wide: 0.8 }, warm, { size: 0.56, low: 0 }), "#5ac8ff", 26, 0.4);
    // Two caps joined into one thing, the second smaller and to the right, so every place shows a
    // pair.
    world.add("cap", together([[lamp, 0, 0], [lamp, 15, 2, 0.7]]), { X: 0, Y: 570, Depth: 7, Family: 5, Count: [2, 12], Places: [[-244, 0, 0.9], [232, 0, 0.9], [-160, 2, 0.7], [-30, 3, 0.6], [-420, 0, 1], [440, 0, 1], [700, 0, 1], [-600, 0, 1], [-780, 0, 1], [1000, 0, 1], [1160, 0, 1], [-1080, 0, 1]] });

    // ---- in the sea
    const whale = make(own.firstWhale, {}, sea, { size: 1.12, yaw: 0.12 });
    // One whale at one spot: the only thing added without Count and Places.
    world.add("whale", whale, { X: 8, Y: 812, Depth: 7, Motion: "Hover", Range: [16, 15], Seconds: 13, Research: 313 });
    // The same shape and turn as the big whale at 0.44 against 1.12, about two fifths of its size.
    world.add("whale-calf", make(own.firstWhale, { color: "#c4b0f8" }, sea, { size: 0.44, yaw: 0.12 }), { X: -70, Y: 930, Depth: 7, Motion: "Hover", Range: [22, 12], Seconds: 12, Research: 313, Family: 3, Count: [1, 4], Places: [[0, 0, 1], [-560, -60, 1.2], [820, -50, 1.2], [930, 10, 1]] });
    // Hazed with a sea colour and given a low Depth, so it reads as distant.
    world.add("far-whale", scene.haze(make(own.firstWhale, { color: "#6a90c8" }, sea, { size: 0.5 }), "#14708a", 0.6), { X: 0, Y: 760, Depth: 3, Motion: "Swim", Range: [90, 12], Seconds: 70, Research: 313, Count: [2, 2], Places: [[-760, 0, 1], [700, 20, 1]] });
    world.add("turtle", make(own.turtle, { color: "#ffb880", shell: "#3a7a98", plate: "#8ae8e0" }, sea, { size: 0.7 }), { X: -226, Y: 716, Depth: 6, Motion: "Swim", Range: [60, 14], Seconds: 46, Count: [3, 3], Places: [[0, 0, 1], [-560, 60, 1.3], [860, 40, 1.3]] });
    const silver = make(animals.fish, { color: "#ffd06a", fin: "#ff8a5a", belly: "#fff8e0", bands: ["#ffffff"] }, sea, { size: 0.74 });
    // The 9 passed to `places` must agree with Count's upper number.
    world.add("fish", silver, { X: 190, Y: 980, Depth: 6, Motion: "School", Range: [56, 16], Seconds: 42, Family: 3, Count: [4, 9], Places: places(chance(3), 9, 150, 50, 46, { sizes: [0.72, 1] }) });
    // Two more shoals from the same fish under the same name. The seed comes from X, 160 on the
    // left and 1600 on the right, so they are arranged differently; adding 900 keeps both seeds
    // positive.
    for (const X of [-740, 700])
        world.add("fish", silver, { X, Y: 900, Depth: 6, Motion: "School", Range: [130, 30], Seconds: 50, Family: 3, Count: [3, 8], Places: places(chance(X + 900), 8, 140, 70, 44, { sizes: [0.8, 1.1] }) });
    const grass = make(plants.blades, { color: "#1f9a88", to: "#a8ffc0", tall: 1.5, count: 15 }, reefLight, {});
    world.add("sea-grass", grass, { X: 0, Y: 0, Depth: 8, Motion: "Sway", Seconds: 6, Family: 4, Count: [4, 12], Places: [[-336, 1180, 1.2], [330, 1186, 1.2], [-262, 1194, 0.9], [210, 1190, 0.8], [-150, 1190, 0.7], [-560, 1190, 1.3], [560, 1190, 1.3], [-800, 1190, 1.3], [820, 1190, 1.3], [-1040, 1190, 1.3], [1060, 1190, 1.3], [20, 1194, 0.66]] });
    // Inside the callback `own` is the drawing context and hides the imported module, so no shape
    // from that module can be made here. The call to `own.diatom` further down is outside it and
    // still means the module.
    const alive = jewel => scene.over(jewel, own => { // somebody lives in it
        // A pale glow first, so that the dark face can be read on a jewel of any colour.
        glow(own, 0, 0, 13, "#ffffff", 0.8, 0.7);
        own.fillStyle = own.strokeStyle = "#1b2248";
        for (const side of [-1, 1]) {
            own.beginPath(); own.ellipse(side * 6, -1.5, 2.3, 2.9, 0, 0, 7); own.fill();
        }
        own.lineWidth = 1.3; own.lineCap = "round";
        // With y pointing down, the arc from 0.5 to 2.64 passes through the lowest point and so
        // curves into a smile. The two angles add up to about pi, which keeps it level.
        own.beginPath(); own.arc(0, 1.2, 3, 0.5, 2.64); own.stroke();
        own.fillStyle = "#ffffff";
        // The glints come after the eyes and in white. Both sit 0.8 to the left of their eye, as
        // if from one light.
        for (const side of [-1, 1]) {
            own.beginPath(); own.arc(side * 6 - 0.8, -2.7, 0.9, 0, 7); own.fill();
        }
    });
    for (const [name, kind, colour, Places] of [["jewel-round", "round", "#a98cff", [[-276, 850, 1], [246, 722, 0.95], [-560, 720, 1], [620, 730, 1], [-980, 800, 1]]], ["jewel-boat", "boat", "#6af0d0", [[256, 892, 0.9], [-110, 694, 0.8], [500, 860, 0.9], [-700, 820, 0.9], [980, 760, 0.9]]], ["jewel-three", "triangle", "#ff9ac8", [[-296, 956, 0.84], [306, 806, 0.8], [820, 700, 0.9], [-840, 700, 0.9], [1130, 860, 0.9]]]])
        world.add(name, alive(own.diatom(kind, { colour })), { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [12, 14], Seconds: 9, Research: 612, Family: 6, Count: [2, 5], Places });
    const hoard = scene.shadow(make(own.coins, {}, sea, { size: 1.05, low: 0.1 }), [[0, 56]], { colour: "#04283c" });
    world.add("coin-stones", hoard, { X: 0, Y: 0, Depth: 8, Research: 613, Family: 6, Count: [2, 8], Places: [[38, 1170, 1], [-196, 1164, 0.74], [470, 1180, 1.2], [-480, 1180, 1.2], [760, 1180, 1.2], [-720, 1180, 1.2], [1000, 1180, 1.2], [-980, 1180, 1.2]] });
    // Ice that could burn: a warm heart in cold lumps, and bubbles over it.
    const ice = make(props.iceberg, { color: "#f0ffff", to: "#7ad0f8", tall: 0.62, wide: 0.6, seed: 4 }, sea, { size: 1, low: 0 });
    const burning = scene.over(ice, context => {
        // Paints only where the ice already has pixels, so the warm heart can't spill past its
        // edge.
        context.globalCompositeOperation = "source-atop";
        glow(context, 0, -10, 30, "#ff8a3a", 0.85, 0.8);
        glow(context, 0, -7, 15, "#fff08a", 0.9, 0.8);
        // Now paints behind what is there, so the halo shows around the ice without covering it.
        // Its radius of 74 reaches past the lump, which is why `grow` asks for more room.
        context.globalCompositeOperation = "destination-over";
        glow(context, 0, -16, 74, "#ff9a4a", 0.36, 0.8);
    }, { grow: 60 });
    world.add("burning-ice", scene.shadow(burning, [[0, 56]], { colour: "#04283c", strength: 0.7 }), { X: 0, Y: 0, Depth: 8, Research: 111, Family: 1, Count: [2, 6], Places: [[146, 1146, 1], [-282, 1130, 0.84], [600, 1150, 1.2], [-620, 1150, 1.2], [900, 1150, 1.2], [-1120, 1150, 1.2]] });
    // The x values repeat the first five of the burning ice, and the y values lie 120 to 150
    // higher, so the bubbles rise from those lumps. Move a lump and its bubbles must move too.
    world.add("ice-bubbles", tiny.bubbles({ high: 210, wide: 26, colour: "#ffe8c0" }), { X: 0, Y: 0, Depth: 6, Research: 111, Count: [5, 5], Places: [[146, 1014, 1], [-282, 1010, 0.8], [600, 1000, 1.1], [-620, 1000, 1.1], [900, 1000, 1.1]] });
    // The two numbers bound a band of depth for each kind. The bands don't overlap: the protists
    // have the open water, the archeans the sand.
    old.drift(world, { archeans: ["#ffb04a", 1060, 1120], bacteria: ["#b8ff6a", 980, 1040], protists: ["#7afff0", 730, 960] });
    // Has to stay last, after all the painting and adding. It is awaited, so the caller's promise
    // settles only once the world is finished, and a failure there reaches the caller.
    await world.finish();
}
