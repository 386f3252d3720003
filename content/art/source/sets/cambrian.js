// The Cambrian: sunrise over bare tidal flats, and the first hunter with eyes to see it.
import { alpha, chance, glow, gradient, layer, put, rgb, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import * as early from "../lib/early.js";
import { light, seaLight } from "../lib/light.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as tiny from "../lib/tiny.js";
import { World } from "../lib/world.js";

/**
 * Blend mixes two colours part by part, as many parts as the first one has, so the second must not
 * be shorter. Halfway between 255, 246, 214 and 246, 142, 116 lies 250.5, 194, 165. It doesn't
 * check t: a share outside 0 to 1 would overshoot both colours, which is why doubtful ones go
 * through limit first.
 */
const blend = (one, other, t) => one.map((part, i) => part + (other[i] - part) * t), limit = t => Math.max(0, Math.min(1, t));

/**
 * The back sheet is painted from far to near, and later strokes cover earlier ones, so the order
 * of the blocks is the order of depth. Things that move or come in numbers are not painted into it
 * but handed to the world, which is finished last. The random numbers come from fixed seeds.
 */
export default async function (job) {
    const world = new World("cambrian", job), { back, front } = world;
    // These two tie the morning together: sun, glow, the path of light and the mirror use sunX,
    // while the flats, the path and the fleece of clouds hang on the horizon. Moving the sun means
    // changing them here and nowhere else.
    const sunX = -84, horizon = 486;
    // There are three lights for three places: land for what lies on the flats, sea for what swims
    // freely, reefLight for what stands or walks on the bottom. All come from the left, and the
    // two under water fall more steeply. A thing made with the wrong one will look pasted in.
    const land = light({ from: [-0.35, 0.5, 0.5], key: "#fff0c8", sky: "#a8dcd8", ground: "#c08a90", rim: "#fff0b0", rimShare: 2.4, low: "#6a5a80", lowShare: 0.28 });
    const sea = seaLight("#2f6a98", { from: [-0.35, 0.88, 0.45], key: "#fffae0", sky: "#b8ecec", ground: "#9a88b0", rim: "#fff6c8" });
    const reefLight = seaLight("#6a6aa0", { from: [-0.4, 0.85, 0.45], key: "#fff6dc", sky: "#c8f0f0", ground: "#b090a8", rim: "#fffadc", lowShare: 0.2 });

    // ---- the back sheet: a high morning sky
    scene.sky(back, [[0, "#2f86a8"], [0.2, "#5cb2bc"], [0.42, "#a4d8c4"], [0.6, "#ecebb0"], [0.74, "#ffd68a"], [0.85, "#ffb070"], [1, "#ff9a70"]]);
    scene.stars(back, { count: 70, until: 190, seed: 5, strength: 0.8 });
    scene.moon(back, { x: 236, y: 172, r: 25, colour: "#fffdf0", dark: "#e8f0e0", halo: "#e0fff0", craters: 0, phase: 0.2 });
    scene.sun(back, { x: sunX, y: horizon - 14, r: 84, colour: "#fffbe0", halo: "#ffd27a", reach: 640, rays: 17, strength: 0.6, seed: 6 });
    const puffs = scene.field(7, 4);
    scene.plain(back, { // a fleece of small clouds, lit from below
        horizon: horizon - 40, to: 90, reach: 6, shade: (u, v, t) => {
            // Noise below 0.49 stays clear sky, and from about 0.72 the cloud is full. A value of
            // 0.6 gives about 0.34, and an opacity of 0.27 where fade is 1. The second sample,
            // taken a little to the side, pulls the colour towards the redder tone when the cloud
            // goes on there, which gives the puffs a lit and a shaded side.
            const at = [u * 2.6 + 40, v * 3.1 + u * 0.4], cloud = limit((puffs(...at) - 0.49) * 4.4) ** 1.5, fade = limit((t - 0.1) * 4) * limit((1 - t) * 2.6), bright = limit((puffs(at[0] + 0.06, at[1] + 0.2) - 0.47) * 3.6);
            return [...blend([255, 246, 214], [246, 142, 116], limit(bright * 1.1)), cloud * fade * 0.8];
        },
    });
    const clouds = light({ from: [-0.2, 0.2, 0.6], key: "#fff4dc", sky: "#f4c4c4", ground: "#ffc8a4", rim: "#fff4d0", rimShare: 1.5, lowShare: 0 });
    scene.clouds(back, clouds, [[262, 462, 0.8, { shape: 2 }], [-330, 452, 0.7, { shape: 2, mirror: true }], [-640, 456, 1, { shape: 0 }], [-930, 450, 0.9, { shape: 2 }], [-1190, 458, 1.2, { shape: 3 }], [560, 456, 0.9, { shape: 1 }], [860, 460, 1.3, { shape: 0, mirror: true }], [1170, 454, 1, { shape: 2 }]], { colour: "#ffe0cc", base: "#ffbc90" });

    // ---- flats without end: wet sand, pools that hold the sky, and channels
    scene.range(back, { y: 482, high: 7, seed: 12, wide: 420, colour: "#c898a0", mist: "#ffc090", rim: "#fff0c0" });
    // Both colour pairs are mixed by blend: near holds the two tones of the wet sand, water the
    // tone of the pools far away and then close by.
    const pools = scene.field(3, 4), ripples = scene.field(11, 3), near = [rgb("#b08296"), rgb("#f6c8a0")], water = [rgb("#fff2c0"), rgb("#7accc8")];
    scene.plain(back, {
        horizon, reach: 4.5, shade: (u, v, t) => {
            // A channel runs wherever the sine comes near zero, below about 0.29, and is strongest
            // at zero itself. The bend depends on v alone, so each channel winds on its way into
            // the distance while all of them keep in step.
            const bend = Math.sin(v * 1.3 + 0.6) * 0.9 + Math.sin(v * 2.9) * 0.3, channel = limit(1 - Math.abs(Math.sin((u + bend) * 0.62 + 0.5)) * 3.4);
            // Water begins at a wetness of 0.54 and is complete at 0.59. In the middle of a
            // channel the added 0.34 lets a noise of about 0.22 suffice, where open sand needs
            // 0.6. Edge is a narrow band around 0.535 that is gone 0.03 to either side, so the
            // constants have to move together.
            const wet = pools(u * 0.85 + 3, v * 2.2) * 0.9 + 0.34 * channel, deep = limit((wet - 0.54) * 20), edge = limit(1 - Math.abs(wet - 0.535) * 34);
            // The furrows get their full contrast only from t of about 0.42 and vanish towards the
            // horizon, where such fine lines would flicker. The parts of the sum can exceed 1, so
            // limit is needed before the blend.
            const furrow = 0.5 + 0.5 * Math.sin(v * 74 + ripples(u * 2, v * 6) * 15), sand = blend(near[0], near[1], limit(0.3 + 0.4 * furrow * limit(t * 2.4) + 0.5 * ripples(u * 1.2 + 9, v * 3)));
            const far = 1 - limit(t * 2.4), ground = blend(blend(sand, [255, 200, 142], far * 0.75), [86, 54, 100], edge * 0.36 * (1 - deep)), sky = blend(water[0], water[1], limit(t * 1.3 - 0.1));
            // One edge band serves both sides of the shore: on the sand it darkens, on the water
            // it lifts the reflected sky almost to white, and deep decides which of the two is
            // seen. The fourth number is the opacity, here full.
            return [...blend(ground, blend(sky, [255, 255, 244], edge * 0.7), deep), 1];
        },
    });
    layer(back, { mode: "screen", blur: 3 }, own => { // the sun's way over the wet sand
        const r = chance(4);
        for (let i = 0; i < 150; i++) {
            const t = r(), y = horizon + 2 + t * 88;
            // The sum of two random numbers less one lies between -1 and 1 and is mostly near 0,
            // so the light gathers under the sun and thins out to the sides. The path widens from
            // 60 on either side at the horizon to 150 in front, and its spots grow as well.
            glow(own, sunX + (r() + r() - 1) * (60 + 90 * t), y, r.range(14, 60) * (0.5 + t), "#ffd88a", 0.26, 0.07);
        }
    });
    glow(back, sunX, horizon - 2, 260, "#fff0b0", 0.6, 0.12);
    const slab = [make(plants.rock, { color: "#a8889c", moss: "#c8a878", wide: 1.5, tall: 0.8 }, land, {}), make(plants.rock, { color: "#987a94", wide: 1.1, seed: 4 }, land, {})];
    // Two rocks are made once and set down many times. Those at 524 to 540 are no larger than
    // 0.36, those from 566 on at least 0.5: higher up means farther away and so smaller. A new
    // rock should keep to that.
    for (const [which, x, y, size] of [[0, 296, 570, 1.2], [1, 356, 574, 1.1], [0, -330, 572, 1], [1, -262, 568, 0.5], [1, 150, 540, 0.34], [0, -190, 524, 0.26], [0, -600, 572, 1.3], [1, -680, 570, 0.9], [0, 620, 572, 1.2], [1, 540, 566, 0.7], [0, 900, 568, 1], [1, 1100, 574, 1.5], [0, 1180, 574, 1.4], [1, -960, 572, 1.2], [0, -1180, 574, 1.6], [0, 460, 532, 0.3], [1, -480, 536, 0.34], [0, 1000, 536, 0.36]])
        put(back, scene.shadow(slab[which], [[0, 56]], { colour: "#4a3460" }), x, y, size);
    // The mirror is given no picture but the sheet itself, so the sky, the flats and the rocks
    // must be on it by now.
    scene.mirror(back, { tint: "#c8a894", share: 0.16, sunX, glitter: "#fff8d0", seed: 8, from: 300 });

    // ---- the sea: the light comes from the side, far into it
    scene.sea(back, { stops: [[0, "#ffecc0"], [0.06, "#cdeccb"], [0.22, "#74c8c4"], [0.5, "#419ab6"], [0.8, "#4a80ac"], [1, "#6a7cac"]], beams: 10, beam: "#fff2c0", strength: 0.62, lean: 0.62, dim: "#2a6a9a", bright: "#ffe8b0", motes: 320, seed: 21 });
    const cups = [make(plants.tubes, { color: "#e8b8a0", seed: 3, tall: 0.6, dark: "#6a4a6a" }, reefLight, {}), make(plants.tubes, { color: "#d0b0c8", seed: 7, tall: 0.5, count: 4, dark: "#6a4a6a" }, reefLight, {})];
    const pebble = [make(plants.rock, { color: "#a89ab8" }, reefLight, {}), make(plants.rock, { color: "#b8a0a8", wide: 1.4, seed: 5 }, reefLight, {})];
    const leaf = make(early.frond, {}, reefLight, {}), leaf2 = make(early.frond, { color: "#b89af0", tall: 0.8, lean: -6, ribs: 11 }, reefLight, {});
    // The sea bed is painted and also returns its height for a given x, which lets the growth
    // below follow its waves. The random source deep serves this loop and the next two, so another
    // number of plants here also shifts everything strewn later.
    const deep = chance(31), ridge = scene.seabed(back, { y: 1014, high: 15, seed: 8, top: "#86b8c4", bottom: "#6c9ab8", light: "#fff8d8", strength: 0.5, grains: 120 });
    for (let i = 0; i < 46; i++) {
        const x = -1270 + i * 56 + deep.range(-24, 24), what = deep.pick([...cups, ...pebble, leaf2]);
        // Haze pushes these plants back into the distance. They are planted before the nearer sand
        // is painted, so that the sand can cover whatever reaches down to it.
        put(back, scene.haze(what, "#5a9cba", 0.56), x, ridge(x) + deep.range(6, 20), deep.range(0.35, 0.66));
    }
    const sand = scene.seabed(back, { y: 1070, high: 12, seed: 15, wide: 300, top: "#fbe6c6", bottom: "#b89ab8", light: "#ffffff", strength: 0.75, size: 150, ripples: 1.6 });
    for (let i = 0; i < 76; i++) {
        // Lower is the distance below the crest of the sand, and so the nearness to the viewer.
        // Beyond 380 to either side it may reach 180, in the middle only 88.
        const x = -1270 + i * 34 + deep.range(-15, 15), wide = Math.abs(x) > 380, lower = deep.range(10, wide ? 180 : 88);
        // The centre is kept clear for the animals: within 170 of the middle only things at least
        // 60 below the crest remain. A skipped turn has already used two random numbers, but not
        // those for the choice and the size.
        if (!wide && Math.abs(x) < 170 && lower < 60)
            continue;
        // What lies lower is nearer and gets larger: 10 adds about 0.02 to the size and 180 about
        // 0.43. The pebbles are in the list twice, so two in three picks are stones.
        put(back, scene.shadow(deep.pick([...cups, ...pebble, ...pebble]), [[0, 44]], { colour: "#5a3a70", strength: 0.4 }), x, sand(x) + lower, deep.range(0.26, 0.5) + lower / 420);
    }

    for (let i = 0; i < 36; i++) { // beside the portrait window one sees further down
        // Even and odd turns go to the left and the right, moving outwards from about 408 to 1266.
        // The remainder is taken of i * 13 before 104 is added, so lower stays between 104 and
        // 187; for i = 7 it is 111. It jumps about instead of forming a slope.
        const x = (i % 2 ? 1 : -1) * (408 + i * 24.5 + deep.range(-12, 12)), lower = 104 + i * 13 % 84;
        put(back, scene.shadow(deep.pick([...cups, ...pebble, i % 5 ? cups[0] : leaf2]), [[0, 44]], { colour: "#5a3a70", strength: 0.45 }), x, sand(x) + lower, deep.range(0.7, 1.1));
    }

    // ---- the front sheet
    const red = [make(plants.kelp, { color: "#c8284a", to: "#ff7a6a", wide: 1.3, seed: 2 }, reefLight, {}), make(plants.kelp, { color: "#a8205a", to: "#f0607a", wide: 1.2, tall: 0.75, seed: 5 }, reefLight, {})];
    scene.edge(front, { colour: "#fffdf0", below: "#fff0c0" });
    const weed = make(plants.kelp, { color: "#4f8aa0", to: "#8ac0b0", seed: 8 }, reefLight, {});
    // One weed is used for all close-ups. None stands nearer than 354 to the middle, so the
    // blurred front frames the view without hiding the animals.
    scene.closeUp(front, [[weed, -354, 1292, 0.9], [weed, 358, 1292, 1], [weed, 374, 1292, 0.74], [weed, -650, 1292, 1.4], [weed, -674, 1292, 1.1], [weed, 654, 1292, 1.4], [weed, 676, 1292, 1.2]], { blur: 3.4, colour: "#2f4f80", share: 0.55 });

    // ---- who is here already
    world.add("frond", scene.shadow(leaf, [[0, 26]], { colour: "#5a3a70" }), { X: 0, Y: 1120, Depth: 5, Motion: "Sway", Seconds: 8, Count: [5, 5], Places: [[-292, 12, 1.05], [-226, -14, 0.72], [286, 0, -0.92], [850, 10, 1.35], [-850, 20, 1.62]] });
    // Places are offsets from X and Y, with a size as the third number; where X and Y are 0, as
    // for the bells, they are plain positions on the sheet. In each entry with places, the second
    // number of Count equals how many there are, so adding or removing a place means changing it
    // too.
    world.add("frond-lilac", scene.shadow(leaf2, [[0, 24]], { colour: "#5a3a70" }), { X: 0, Y: 1126, Depth: 5, Motion: "Sway", Seconds: 9, Count: [4, 4], Places: [[338, 12, 0.95], [-338, 34, 0.8], [680, 20, 1.62], [-1060, 20, 1.49]] });
    const mat = scene.shadow(together([[make(props.stromatolite, { color: "#a8808c", top: "#8ab07a", tall: 0.8 }, land, { size: 0.6 }), -34, 0], [make(props.stromatolite, { color: "#b88a8c", top: "#a0b86a" }, land, { size: 0.72 }), 4, 2], [make(props.stromatolite, { color: "#a8808c", top: "#8ab07a", tall: 0.7 }, land, { size: 0.5 }), 40, 0]]), [[0, 62]], { colour: "#4a3460" });
    world.add("living-stones", mat, { X: 0, Y: 572, Depth: 3, Family: 2, Count: [2, 8], Places: [[-214, 0, 0.9], [218, -8, 0.7], [-420, 0, 1.1], [460, 0, 1.1], [770, 0, 1], [-820, 0, 1], [1030, 0, 1], [-1080, 0, 1]] });
    const lettuce = scene.shadow(make(plants.blades, { color: "#5ab86a", to: "#d0f090", wide: 1.2, tall: 0.9 }, reefLight, {}), [[0, 28]], { colour: "#5a3a70" });
    world.add("green-algae", lettuce, { X: 0, Y: 1150, Depth: 6, Family: 4, Count: [3, 11], Places: [[-160, 8, 1], [196, 0, 1], [-346, 20, 1], [60, 22, 0.8], [-430, 0, 1.3], [440, 10, 1.3], [630, 10, 1.3], [-700, 10, 1.3], [930, 10, 1.3], [-960, 10, 1.3], [1200, 10, 1.3]] });

    // Bells with eight glowing combs drift through the middle of the sea.
    const bell = make(animals.jellyBell, { color: "#ff9ac0" }, sea, { glass: 0.35, size: 1.15 }), arms = make(animals.jellyArms, { color: "#ffd0b0", long: 1.1 }, sea, { size: 1.1 });
    // The glow is painted last, yet destination-over lays it behind the animal. In the ordinary
    // mode it would veil the bell. The arms come first in the list so that the bell covers the
    // place where they begin.
    world.add("bell", scene.over(together([[arms, 0, 0], [bell, 0, 0]]), own => { own.globalCompositeOperation = "destination-over"; glow(own, 0, -8, 60, "#ffe0c0", 0.55); }, { grow: 30 }), { X: 0, Y: 0, Depth: 5, Motion: "Hover", Range: [14, 20], Seconds: 13, Count: [4, 4], Places: [[-64, 930, 1], [-30, 690, 0.5], [-900, 850, 1.3], [840, 800, 1.3]] });

    // ---- 105: black smokers
    const chimney = make(props.smoker, { color: "#6a5480", glow: "#ffb040", tall: 1.15 }, reefLight, {}), up = 126;
    // The origin is moved to 140, 440 and the same point is given to the finished thing, so the
    // chimney's foot is what stands at its place. The two pairs must stay equal. The mouth is
    // taken to be 126 above the foot, which suits the chimney's tall of 1.15.
    const smoking = (() => {
        const s = sheet(280, 460), own = chance(9);
        s.translate(140, 440);
        // The smoke is painted before the chimney, so that it seems to rise from behind the rim.
        // Each puff is 11 higher, wider and fainter than the last, from an opacity of 0.5 down to
        // about 0.02, so the plume fades out instead of stopping short.
        for (let i = 0; i < 26; i++)
            glow(s, Math.sin(i * 0.42) * i * 1.3 + own.range(-5, 5), -up - i * 11, 18 + i * 2.2, "#2c2c50", 0.5 * (1 - i / 26), 1.1);
        glow(s, 0, -up, 84, "#ff9a3a", 0.7);
        put(s, scene.shadow(chimney, [[0, 46]], { colour: "#4a3060", strength: 0.6 }), 0, 0);
        // This second glow comes after the chimney and lies in front of its mouth, while the
        // larger one before it shines only around the edges.
        glow(s, 0, -up - 2, 30, "#fff0a8", 0.9);
        return thing(s.canvas, 140, 440);
    })();
    world.add("black-smoker", smoking, { X: 0, Y: 1092, Depth: 4, Research: 105, Count: [7, 7], Places: [[226, 0, 1], [164, -22, -0.62], [-560, 10, 1.1], [-640, -16, 0.7], [760, 10, 1.15], [980, -10, 0.8], [-1150, 10, 1.1]] });
    const dweller = tiny.shining(make(animals.microbe, { kind: "amoeba", color: "#ff7a2e", to: "#ffd060" }, sea, { size: 0.66, low: 0.05 }), "#ffb040", 36, 0.6);
    // These are positions on the sheet, set by hand to suit the smokers. The first, at 262, 944,
    // hovers just over the chimney at 226, whose mouth is at 1092 - 126 = 966. Moving a chimney
    // doesn't take its dwellers along.
    world.add("smoker-dweller", dweller, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [8, 7], Seconds: 6, Research: 105, Family: 1, Count: [2, 6], Places: [[262, 944, 0.9], [186, 922, 0.75], [565, 930, 1.49], [-575, 930, 1.49], [-1110, 940, 1.49], [970, 940, 1.49]] });

    // ---- 402: red ribbons, 301: sponges
    world.add("red-ribbon", scene.shadow(red[0], [[0, 26]], { colour: "#5a3a70" }), { X: 0, Y: 1128, Depth: 5, Motion: "Sway", Seconds: 7, Research: 402, Family: 4, Count: [3, 7], Places: [[-330, 26, 1.1], [-306, 18, -0.9], [350, 30, 1.05], [-520, 20, 1.62], [590, 26, -1.35], [-900, 20, 1.62], [1180, 20, 1.62]] });
    world.add("red-bush", scene.shadow(red[1], [[0, 26]], { colour: "#5a3a70" }), { X: 0, Y: 1140, Depth: 6, Motion: "Sway", Seconds: 6, Research: 402, Family: 4, Count: [1, 4], Places: [[322, 30, 0.72], [-352, 40, 0.8], [880, 20, 1.35], [-980, 20, 1.35]] });
    const sponge = [["#ffb72e", 2, 5, 1], ["#ff6aa4", 9, 4, 0.8], ["#9a7af0", 5, 3, 0.9]].map(([color, seed, count, tall]) => make(plants.tubes, { color, seed, count, tall, dark: "#6a2a4e" }, reefLight, {}));
    // The sponges are listed from back to front, from -10 to 6, so that the nearer ones overlap
    // those behind. The indexes refer to the order of the list above.
    const garden = scene.shadow(together([[sponge[2], 38, -10, 0.8], [sponge[0], -26, -4, 0.95], [sponge[1], 26, 6, 0.66]]), [[0, 86, 2]], { colour: "#5a3a70", strength: 0.5 });
    world.add("sponges", garden, { X: 0, Y: 1146, Depth: 6, Research: 301, Family: 3, Count: [2, 8], Places: [[-226, 0, 0.95], [274, 18, -0.85], [440, 0, 1.1], [-480, 10, -1.1], [820, 10, 1.1], [-800, 10, 1.1], [1080, 10, -1.1], [-1120, 10, 1.1]] });

    // ---- 302: eyes open
    const hero = make(early.hunter, { color: "#f0402e", belly: "#ff9a6a" }, sea, { size: 1.7, low: 0.16 });
    world.add("hunter", hero, { X: -6, Y: 830, Depth: 7, Motion: "Hover", Range: [22, 13], Seconds: 9, Research: 302 });
    const trilobites = ["#f08a4a", "#3fa8c0", "#b86ad8"].map(color => scene.shadow(make(early.trilobite, { color }, reefLight, { size: 1.08 }), [[0, 34]], { colour: "#5a3a70" }));
    // Three lists run side by side here: the colours, the places and the names are matched by i,
    // so a new trilobite needs an entry in each. The pace differs too, 19, 23 and 27 seconds,
    // which keeps the three from walking in step.
    for (const [i, places] of [[[-60, 0, 1.1], [540, 10, 1.3], [-640, 10, 1.3], [1000, 10, 1.2]], [[96, -28, 0.82], [-420, 20, 1.2], [720, 20, 1.2], [-1020, 10, 1.2]], [[156, 2, 0.7], [-160, -36, 0.62], [880, 20, 1.1], [-820, 30, 1.1]]].entries())
        world.add(`trilobite-${["orange", "blue", "violet"][i]}`, trilobites[i], { X: 0, Y: 1160, Depth: 7, Motion: "Walk", Range: [16, 0], Seconds: 19 + 4 * i, Research: 302, Family: 3, Count: [1, 4], Places: places });
    world.add("spined", scene.shadow(make(early.spined, {}, reefLight, { size: 0.95 }), [[0, 44]], { colour: "#5a3a70" }), { X: 20, Y: 1106, Depth: 6, Motion: "Walk", Range: [18, 0], Seconds: 27, Research: 302, Family: 3, Count: [1, 4], Places: [[0, 0, 0.85], [620, 20, 1.1], [-740, 20, 1.1], [1130, 30, 1.1]] });
    world.add("scaled", scene.shadow(make(early.scaled, {}, reefLight, { size: 0.9 }), [[0, 38]], { colour: "#5a3a70" }), { X: -120, Y: 1112, Depth: 6, Motion: "Walk", Range: [9, 0], Seconds: 31, Research: 302, Family: 3, Count: [1, 4], Places: [[0, 0, 0.85], [530, 30, 1.1], [-430, 20, 1.1], [1100, 30, 1.1]] });

    // ---- 604: houses of glass, 206: an outboard motor
    const lamp = tiny.shining(make(animals.microbe, { kind: "star", color: "#ffb85a", to: "#fff0c0" }, sea, { size: 1.1, low: 0, glass: 0.2 }), "#ffe08a", 62, 0.75);
    world.add("glass-house", lamp, { X: 0, Y: 0, Depth: 6, Motion: "Hover", Range: [10, 14], Seconds: 10, Research: 604, Family: 6, Count: [3, 8], Places: [[-262, 724, 1], [206, 700, 0.85], [300, 826, 0.7], [-302, 876, 0.62], [-655, 700, 1.62], [655, 730, 1.35], [-1060, 800, 1.62], [1240, 710, 1.62]] });
    const motor = (() => {
        // The sheet is 190 wide with the origin at 140, which leaves room on the left for the
        // longest streak. That one reaches from -38 to -118, well inside the edge at -140.
        const made = make(early.screw, {}, sea, { size: 0.92, low: 0.05 }), s = sheet(190, 50);
        s.translate(140, 25);
        for (const [y, long, share] of [[-9, 60, 0.5], [0, 80, 0.7], [9, 54, 0.5]]) {
            // Each streak is clear at its far end and whitest next to the screw, so it reads as
            // speed towards the right. The screw is put on afterwards and covers the ends.
            s.fillStyle = gradient(s, -40 - long, 0, -36, 0, alpha("#ffffff", 0), alpha("#ffffff", share));
            s.beginPath(); s.ellipse(-38 - long / 2, y, long / 2, 1.3, 0, 0, 7); s.fill();
        }
        put(s, made, 0, 0);
        return thing(s.canvas, 140, 25);
    })();
    world.add("speedy", motor, { X: 0, Y: 0, Depth: 7, Motion: "Swim", Range: [100, 18], Seconds: 24, Research: 206, Family: 2, Count: [2, 6], Places: [[-120, 690, 0.9], [150, 968, 0.9], [435, 700, 1.49], [-445, 780, 1.49], [-1130, 700, 1.35], [930, 700, 1.49]] });

    // ---- 503: a fluffy coat for whatever lies around
    const fur = [make(early.mould, {}, land, { size: 0.8, low: 0.1 }), make(early.mould, { color: "#d8e0c8", head: "#6a9a78", size: 0.7, seed: 3 }, land, { size: 0.8, low: 0.1 })];
    // Several of these places belong to rocks painted into the back sheet: 300 to the one at 296,
    // -326 to that at -330, 900 to that at 900. If a rock is moved, its mould has to be moved by
    // hand.
    world.add("mould", scene.shadow(together([[fur[1], 28, -2], [fur[0], 0, 0], [fur[1], -30, 3, 0.8]]), [[0, 62]], { colour: "#4a3460" }), { X: 0, Y: 569, Depth: 4, Research: 503, Family: 5, Count: [3, 10], Places: [[300, -8, 1.15], [-326, -6, 1.1], [70, 2, 0.85], [-110, 3, 0.75], [560, 0, 1.1], [-590, -8, 1.1], [900, -6, 1.1], [-950, -8, 1.1], [1150, -8, 1.2], [-1190, -8, 1.2]] });

    // ---- guests from before, and sparks
    const slipper = make(animals.microbe, { kind: "slipper", color: "#3a8ad8", to: "#a8e4ff" }, sea, { size: 0.8, low: 0.05 });
    world.add("slipper", slipper, { X: 0, Y: 0, Depth: 6, Motion: "Swim", Range: [40, 10], Seconds: 24, Family: 6, Count: [2, 5], Places: [[-210, 960, 0.9], [112, 666, 0.75], [-425, 990, 1.35], [535, 700, 1.35], [1070, 700, 1.35]] });
    for (const [name, colour, family, seed, y0, y1] of [["archeans", "#ffc04a", 1, 31, 1010, 1080], ["bacteria", "#ff9ab8", 2, 32, 900, 980], ["animals", "#ffe8a0", 3, 33, 990, 1040], ["plants", "#b0f890", 4, 34, 1040, 1100], ["fungi", "#e8f0ff", 5, 35, 1100, 1150], ["protists", "#a0f8ff", 6, 36, 720, 880]]) {
        const own = chance(seed);
        // The first spark always lands near the middle, between 110 and 250 to one side or the
        // other, the side being drawn by the seed; the others belong to the wide sheet. That draw
        // comes before those for the positions, so changing the order would scatter the sparks
        // anew.
        world.add(name, tiny.sparks(colour, seed), { X: 0, Y: 0, Depth: 8, Motion: "Hover", Range: [10, 12], Seconds: 12, Family: family, Count: [1, 4], Places: [own.sign() * 180, -640, 680, 1060].map(x => [x + Math.round(own.range(-70, 70)), Math.round(own.range(y0, y1)), 1]) });
    }
    // Everything has to be added before this call, the only one in the function that is waited
    // for.
    await world.finish();
}
