// What the big bang throws at the viewer: an island for each eon, with its hero, what grows there and one small joke.
import * as animals from "../lib/creatures.js";
import { alpha, chance, glow, high, over, put, together, trim } from "../lib/core.js";
import * as early from "../lib/early.js";
import { leaves, needles } from "../lib/fur.js";
import { above, blank, island, SCALE, tall } from "../lib/islands.js";
import * as mesozoic from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { Body, make } from "../lib/sculpt.js";
import * as stones from "../lib/stones.js";
import { Things } from "../lib/things.js";
import * as tiny from "../lib/tiny.js";
import { germ } from "../lib/windows.js";

/** Anything finished, so many units high. */
const fit = (what, units) => high(trim(what), units);
/** Up to its middle in the water of a spring. */
const bathing = (pool, who, x, y) => over(pool, own => {
    // The clip has to be undone before the ring is drawn, hence the save here and the restore
    // below. A canvas clip can't be widened again by other means, and the ring lies under the line
    // at which the bather is cut off.
    own.save();
    // The rectangle starts at -300 and is 300 + y high, so its lower edge is exactly the waterline
    // y. For the bather at y = -32 it is 268 high and ends at -32; whatever part of the figure
    // lies lower is not drawn.
    own.beginPath(); own.rect(-200, -300, 400, 300 + y); own.clip();
    // Lifting the figure by 0.24 of its height settles how much of it stays above the cut. A
    // bather 66 high at y = -32 is put at about -47.8.
    put(own, who, x, y - who.height * 0.24);
    own.restore();
    own.strokeStyle = alpha("#f0ffff", 0.85);
    own.lineWidth = 1.6;
    // With y growing downwards, the arc from 0 to PI is the lower half of the ellipse, so the ring
    // passes only in front of the body. Its radius of 0.56 widths makes it a little wider than the
    // figure on both sides.
    own.beginPath(); own.ellipse(x, y - 1, who.width * 0.56, who.width * 0.13, 0, 0, Math.PI); own.stroke();
}, { grow: 30 });
/**
 * The number for the leaves is taken from the height, about 2.3 for a tree of 88 and 1.7 for one
 * of 66, so the foliage keeps its proportion to the tree.
 */
const leafyTree = (units, own = {}) => leaves(tall(plants.roundTree, own, units), units / 38);
/**
 * The caller's settings are spread last and win over tiers and slim. The snow in pleistocene
 * counts on the six tiers set here, so a change to them has to be made there too.
 */
const fir = (units, own = {}) => needles(tall(plants.conifer, { tiers: 6, slim: 0.74, ...own }, units), units / 17);

/** A bat as it likes to be: its feet at zero, all else below. */
function sleeper({ color = "#9a5a5a", wing = "#5a2f58" } = {}) {
    // Heights run downwards from the feet as negative numbers: the trunk is centred at -21, the
    // head at -42, and the ears end at -58.
    const body = new Body().ball([0, -21, 0], [10.5, 15, 9], { color, k: 2 }).ball([0, -42, 1], [10, 9.4, 9], { color: "#b87060", k: 4 });
    // Legs, wings, ears and eyes are built once for each side. Multiplying x by side mirrors the
    // position, and the wing's angle has to change its sign as well, or both wings would tilt the
    // same way.
    for (const side of [-1, 1]) {
        body.tube([[4 * side, 0, 0, 1.6], [4 * side, -9, 0, 2.2]], { color: wing, k: 1, steps: 1 });
        body.ball([9 * side, -21, 4], [6.4, 17, 7], { color: wing, to: "#8a4a78", k: 1, angle: -0.14 * side });
        body.tube([[6 * side, -48, 0, 4.6], [9.4 * side, -58, 0, 1.2]], { color: "#b87060", to: "#ffa0a8", k: 2, steps: 1, flat: 1.8 });
        body.eye([4 * side, -43, 9], 2.6, { white: "#fff4d8" });
    }
    // The mouth sits between eyes and feet, because the chin of a hanging head points up. Its ends
    // at -37 are nearer to the ears than its middle at -36: a smile for the bat, and turned over
    // for us.
    return body.stripe([[-2.4, -37, 10, 0.7], [0, -36, 10.4, 0.7], [2.4, -37, 10, 0.7]], { color: "#4a1a2a", k: 0.4 });
}

/**
 * Each key becomes part of a picture's name, island- and then the key, and the order of the keys
 * is the order in which the islands are added. The methods are called on their own, without their
 * object, so none of them may use this. An entry in an island's list is the thing, its x and y
 * and, where needed, options.
 */
const ISLANDS = {
    /** A volcano, and somebody who has found the hot tub. */
    archean() {
        const cone = tall(plants.volcano, { color: "#6a3490", lava: "#ff6a2a", wide: 0.94 }, 290), pool = tall(props.spring, { color: "#d8a498", water: "#4ff0dc", ring: "#ffa02e" }, 112);
        const bather = fit(make(germ, { color: "#ff6a9a", to: "#ffc0d0", hairs: 9, long: 6 }, above, { low: 0 }), 66), pillow = (units, top) => tall(props.stromatolite, { color: "#c89a80", top }, units);
        // The glow and the smoke are painted over the finished cone. The smoke starts at -268, a
        // little under the top of the 290 high cone, and rises 124 to about -392. That is some 100
        // beyond the cone, which is why grow is so much larger here than for the pool.
        const smoking = over(cone, own => {
            glow(own, 0, -280, 120, "#ff8a3a", 0.7, 0.7);
            put(own, scene.smoke({ lit: "#fff0dc", color: "#d8a8c0", to: "#7a4a84", high: 124, wide: 1.1, scale: SCALE }), 0, -268);
        }, { grow: 190 });
        return island({ ground: "#6a3f72", hot: "#ff8a2a", drip: 17, bump: 1.6, seed: 7, shade: "#14061e" }, [
            [smoking, -24, -6], [pillow(60, "#7ac08a"), 206, -2], [pillow(44, "#a8c86a"), 166, 16], [pillow(38, "#7ac08a"), -222, 8], [bathing(pool, bather, 2, -32), 66, 38],
        ]);
    },
    /** A table mountain; on the warm stones bread is rising. */
    proterozoic() {
        const pink = tall(props.spring, { color: "#f0b8a0", water: "#ff8ab8", shallow: "#ffd0d8", deep: "#d84a9a", ring: "#fff0e0" }, 70), bun = (units, own = {}) => fit(make(early.yeast, own, above, { low: 0.1 }), units);
        // The buns' heights of -44 and -40 are set by hand to suit a stone 42 high. If the stone
        // gets another height, they have to move with it, or they float or sink in.
        const baking = together([[tall(plants.rock, { color: "#c87058", wide: 2, tall: 0.8 }, 42), 0, 0], [bun(52), -26, -44], [bun(40, { color: "#ffe49a", to: "#e88a3a" }), 26, -40]], SCALE);
        return island({ ground: "#e0683e", edge: "#a83a34", drip: 9, bump: 1.4, bumpSize: 9, seed: 12, shade: "#5a1a28" }, [
            [tall(stones.mesa, { seed: 3, wide: 0.8 }, 316), -36, -14], [tall(stones.needles, { count: 3 }, 176), 190, -12], [tall(props.stromatolite, { color: "#d8a088", top: "#58c070" }, 50), -226, 12],
            [tall(props.stromatolite, { color: "#d8a088", top: "#7ad060" }, 36), -184, 28], [pink, -56, 48], [baking, 120, 46],
        ]);
    },
    /** A reef, and a family out for a walk. */
    cambrian() {
        // Without a colour the bug hands over an empty object, so the trilobite keeps its own. The
        // walkers on the island shrink from 104 to 22 towards the left, and the gaps between them
        // shrink along with them, from 128 to 62 to 40.
        const bug = (units, color) => tall(early.trilobite, color ? { color } : {}, units), tree = (seed, color, units) => tall(plants.coral, { color, seed, thick: 9 }, units);
        return island({ ground: "#ffc8a0", edge: "#e88a80", drip: 16, bump: 0.8, seed: 4, shade: "#8a3a6a" }, [
            [tree(3, "#ff5a86", 272), 132, -14], [tree(9, "#e87ac8", 226), -168, -16], [tall(early.frond, {}, 236), 22, -26], [tall(plants.tubes, { seed: 2 }, 150), -60, -18], [tall(plants.brain, { color: "#3fc0a0" }, 70), -204, 12],
            [tall(plants.anemone, { color: "#c85ae0" }, 92), 226, 14], [bug(104), 40, 36], [bug(50, "#5a9af0"), -88, 44], [bug(34, "#ff7ab0"), -150, 42], [bug(22, "#ffc04a"), -190, 36],
        ]);
    },
    /** Sea lilies before a shell as long as a boat; a star has climbed to its tip. */
    ordovician() {
        // The shell gets its size from make, through SCALE and 1.7, and not from a height in units
        // as the lilies do. The star is a separate thing placed by hand at -206, 0, so another
        // size, turn or place for the shell means finding its tip again for the star.
        const lily = (units, own) => tall(early.lily, own, units), shell = make(early.straightShell, {}, above, { scale: SCALE, size: 1.7, low: 0.14 }), star = fit(make(plants.starfish, { color: "#ff8a3a" }, above, { low: 0 }), 46);
        return island({ ground: "#9a8af0", edge: "#5a58c8", drip: 14, bump: 1.1, bumpSize: 6, seed: 15, shade: "#1c1460" }, [
            [lily(330, { color: "#ff8ab8" }), -176, -20], [lily(268, { color: "#ffc04a", to: "#fff0c0", seed: 4 }), -96, -28], [lily(300, { color: "#5ab8ff", to: "#e0f8ff", seed: 6 }), 168, -24], [lily(190, { color: "#ff8ab8", seed: 9 }), 226, -4],
            [tall(plants.brain, { color: "#ff9a7a" }, 56), -226, 12], [shell, 6, 4, { turn: -0.12 }], [star, -206, 0, { floats: true, near: 90, turn: 0.2 }], [tall(early.moss, {}, 44), 176, 42], [tall(plants.anemone, { color: "#4fe0c0" }, 60), -128, 46],
        ]);
    },
    /** Towers of fungus, taller than any tree; slime goes sightseeing. */
    silurian() {
        // The seed does more than vary the look: odd seeds lean by 9 and even ones by -7, so a new
        // seed can tip a tower to the other side. The roof garden follows by itself.
        const tower = (units, seed, color) => { // each with a garden on its roof
            // The local high hides the imported function inside this helper. Dividing by 150 *
            // high brings the lean to the scale of the finished tower. For 430 units and seed 1,
            // high is about 2.55, the moss 42.4 units high and x about 10, so the garden sits over
            // the leaning top and not over the foot.
            const high = 0.9 + units / 260, lean = seed % 2 ? 9 : -7, roof = tall(old.moss, { seed }, units * 0.08 + 8), x = lean * units / (150 * high);
            // The moss is sunk by 0.62 of its height so that it grips the top: for the tower of
            // 430 it stands at about -404. Its last number is a scale that makes it 0.17 of the
            // tower's height wide, plus a tenth of its own width.
            return together([[tall(old.towerFungus, { tall: high, lean, seed, color, dark: "#8a4a52" }, units), 0, 0], [roof, x, -units + roof.height * 0.62, units * 0.17 / roof.width + 0.1]], SCALE);
        };
        return island({ ground: "#8ac06a", edge: "#c07a8a", drip: 14, grass: 9, seed: 18, shade: "#4a2a4a" }, [
            [tower(430, 1, "#f0a070"), 30, -22], [tower(336, 4, "#e88478"), -62, -26], [tower(262, 3, "#f4b478"), 112, -14], [tower(190, 8, "#d8708a"), -132, -8], [tower(132, 5, "#f09a80"), 176, -2], [tower(84, 2, "#f4b478"), 224, 8], [tall(old.stems, {}, 100), -190, 2], [tall(old.stems, { seed: 4 }, 70), 182, 36],
            [tall(old.moss, {}, 30), -196, 26], [tall(old.slime, {}, 66), -46, 44], [tall(old.moss, { seed: 4 }, 26), 80, 48],
        ]);
    },
    /** The first on land, and someone who does it after him. */
    devonian() {
        // The from of the needles is given in units and not as a share, about three fifths of the
        // height in both trees (200 of 330, 150 of 250). It has to be changed together with the
        // height.
        return island({ ground: "#f4d08a", edge: "#d8925a", drip: 11, bump: 0.9, bumpSize: 7, seed: 21, shade: "#6a3a1a" }, [
            [needles(tall(old.brushTree, {}, 330), 12, { from: 200 }), 196, -16], [needles(tall(old.brushTree, { seed: 4 }, 250), 10, { from: 150 }), -196, -18], [tall(old.horsetail, {}, 190), 136, -24], [tall(plants.fern, {}, 84), -230, 4],
            [tall(plants.fern, { seed: 4 }, 72), 236, 10], [tall(old.walker, { color: "#52c458" }, 186), 10, 18], [tall(old.walker, { color: "#e8a84a", belly: "#fff0b8", fin: "#d8705a" }, 56), -176, 42],
        ]);
    },
    /** A dragonfly as wide as the wood; whoever has this many feet is late for everything. */
    carboniferous() {
        // Needle size and starting height both follow from the units: 440 gives about 18.3 and
        // 334, 350 gives about 14.6 and 266. As own is spread last, the second tree can change its
        // seed and still keep the colours.
        const tree = (units, own) => needles(tall(plants.scaleTree, { color: "#3f9a5c", trunk: "#a0705a", ...own }, units), units / 24, { from: units * 0.76, wide: 1.6 }), hat = (units, color = "#f0503e") => tall(plants.mushroom, { color }, units);
        // The mushrooms stand at -54 and -50 on a stump 66 high, so their feet are a little below
        // its upper outline. These numbers belong to that height.
        const stump = together([[tall(props.log, { stump: true, color: "#96684e", wood: "#f0c88c" }, 66), 0, 0], [hat(36), -8, -54], [hat(26), 14, -50]], SCALE);
        return island({ ground: "#3fa858", edge: "#1f6a4a", drip: 17, grass: 11, seed: 24, shade: "#12302a" }, [
            [tree(440), -182, -18], [tree(350, { seed: 4 }), 194, -16], [tall(old.horsetail, {}, 150), 128, -24], [stump, 214, 14], [tall(plants.fern, {}, 84), -232, 8], [tall(plants.fern, { seed: 4 }, 64), -122, -20],
            [fit(old.dragonfly(above, { size: 1.6 }), 300), 20, -216, { floats: true, near: 0 }], [tall(old.millipede, { color: "#e8704a", parts: 18 }, 74), -10, 42],
        ]);
    },
    /** The great sail, and a very small one. */
    permian() {
        // Both sailbacks are brought to their height by tall, 290 and 64, so the values of high
        // change the proportions of the animal and not its size on the island.
        const sail = tall(old.sailback, { color: "#2f8fa0", belly: "#fff0c0", sail: "#ff3e4e", stripe: "#ffd23e", spot: "#1a4a78", high: 1.24 }, 290);
        return island({ ground: "#ffb45e", edge: "#d86a3a", drip: 10, bump: 1, bumpSize: 9, seed: 27, shade: "#7a3a3a" }, [
            [fir(300, { color: "#1f8a70", trunk: "#a8604a" }), 206, -20], [fir(220, { color: "#3a9a6a", trunk: "#a8604a" }), -214, -16], [tall(old.horsetail, { color: "#5aa878", stem: "#a8a060" }, 110), 238, 6], [tall(old.salt, { color: "#ffffff", to: "#ffb8cc" }, 44), -228, 18],
            [sail, -8, 10], [tall(old.sailback, { color: "#e88a5a", belly: "#fff0c0", sail: "#8a5ae0", stripe: "#ffb0d0", spot: "#a84a3a", high: 0.8 }, 64), 158, 42],
        ]);
    },
    /** It fishes wherever there is water below. */
    triassic() {
        const drop = tiny.lens([[make(animals.fish, { color: "#ff7a6a", fin: "#ffc04a" }, above, { low: 0, size: 0.72 }), 0, 0]], { r: 30, colour: "#8ae0ff" });
        // The drop with the fish is placed at y = 226. Positive y points down, so it hangs far
        // below the ground line, and floats marks it as a thing that doesn't stand on the island.
        return island({ ground: "#e07a52", edge: "#a8443e", drip: 10, bump: 1.3, bumpSize: 8, seed: 30, shade: "#4a1a2a" }, [
            [tall(mesozoic.palmFern, {}, 150), -196, -18], [tall(mesozoic.palmFern, { seed: 4, cone: "#ff6a4a", color: "#3fa860" }, 116), 108, -26], [needles(tall(plants.conifer, { color: "#4a9a5a", trunk: "#7a4a44", tiers: 6, slim: 0.62 }, 270), 14), -110, -26],
            [tall(plants.fern, { color: "#58b84a", to: "#c8e85a" }, 60), 40, -18], [tall(mesozoic.shrew, { color: "#8a5a4a" }, 44), 100, 40], [make(mesozoic.fisher, { deep: 130 }, above, { scale: SCALE, size: 1.04, low: 0.1 }), -62, 24], [drop, 214, 226, { floats: true }],
        ]);
    },
    /** The long neck under its palm, and someone who waits for a nut. */
    jurassic() {
        return island({ ground: "#5ccc4e", edge: "#2f9a3e", drip: 15, grass: 10, seed: 1, shade: "#123a2a" }, [
            [tall(plants.puzzleTree, {}, 216), -206, -22], [tall(animals.longneck, { color: "#2fbf86", belly: "#a8e8b0" }, 372), -52, 6], [tall(plants.palm, { tall: 0.95 }, 240), 164, -14], [tall(animals.biped, { color: "#ff8a3a", belly: "#fff0c0" }, 94), 124, 16],
            [tall(plants.fern, {}, 64), -172, 34], [tall(plants.fern, { seed: 4 }, 56), 46, 36], [tall(plants.flower, {}, 46), 208, 16], [tall(plants.flower, { color: "#ffc04a" }, 36), -230, 10],
        ]);
    },
    /** The king has found a flower, and a bee his nose. */
    cretaceous() {
        // The colour given here tints only the tree underneath. The dabs have two fixed colours,
        // about seven in ten nearly white and the others pink, so trees of different colours still
        // look related.
        const blossom = (units, color, seed) => { // every blossom is a dab
            const tree = tall(plants.roundTree, { color, trunk: "#9a6a62", seed, wide: 1.1 }, units), random = chance(seed);
            return over(tree, own => {
                // With source-atop, paint sticks only where the tree already has pixels. The dabs
                // are strewn over a plain rectangle, and without this mode many would hang in the
                // air around the crown.
                own.globalCompositeOperation = "source-atop";
                for (let i = 0; i < 420; i++) {
                    own.fillStyle = alpha(random() < 0.7 ? "#fff4f8" : "#f0609a", random.range(0.5, 0.95));
                    // Dabs cover 0.9 of the width and start at 0.42 of the height, for a tree of
                    // 226 from about 95 up to the top, which leaves the lower trunk bare. An end
                    // angle of 7 is more than a full turn, so each ellipse is closed. One more
                    // random call in this line would shift all later dabs of the tree.
                    own.beginPath(); own.ellipse(random.range(-0.45, 0.45) * tree.width, -random.range(0.42, 1) * units, random.range(2, 4.4), random.range(1.6, 3.2), random.range(0, 3), 0, 7); own.fill();
                }
            });
        };
        const bloom = (color, units) => tall(plants.flower, { color }, units);
        // The bee is placed by hand at 196, -336, which is 44 below the full height of the tyrant
        // at 380. If the tyrant is resized or moved, the bee has to be moved to its nose again.
        return island({ ground: "#7ad05a", edge: "#3a9a58", drip: 13, grass: 9, seed: 33, shade: "#1a3a3a" }, [
            [blossom(226, "#ff9cc4", 3), -206, -18], [blossom(170, "#ffc0d8", 5), 206, -18], [tall(mesozoic.tyrant, {}, 380), -26, 12], [fit(make(animals.insect, { kind: "bee" }, above, { low: 0 }), 50), 196, -336, { floats: true }],
            [bloom("#ff6aa0", 56), 128, 38], [bloom("#ffffff", 44), 158, 32], [bloom("#ffb03a", 40), -148, 40], [bloom("#a86af0", 50), -178, 32], [bloom("#ff5a5a", 36), 226, 18], [bloom("#ffd0e4", 36), -232, 14],
        ]);
    },
    /** A jungle of one tree; those who hang in it think that we are upside down. */
    paleogene() {
        // The foliage is given a starting height of 318 for a tree of 440. The bats are placed at
        // 342 to 348, just above that, and hang down from there, so a change to the tree's height
        // affects from and the bats alike.
        const tree = mesozoic.leafy(tall(mesozoic.jungleTree, { color: "#2f9a74", trunk: "#8a7a78", tall: 0.72, puffs: 21, seed: 3 }, 440), { tones: ["#1f7a5c", "#4ac888", "#b0f8b0"], from: 318, count: 1700, size: 5 });
        // The reach of the light is the mushroom's own height, so the small lamp also shines less
        // far. The dots are null and not left out, because a default value would step in only for
        // undefined.
        const bat = units => tall(sleeper, {}, units), lamp = units => tiny.shining(tall(plants.mushroom, { color: "#6ad8ff", stem: "#d8f8ff", dots: null, glow: 0.5, wide: 0.8 }, units), "#5ac8ff", units, 0.5);
        const horse = tall(animals.beast, { color: "#c88a62", belly: "#f8dcb8", dark: "#4a2c34", mane: "#5a3438", neck: 0.85, snout: 1.3, head: 1.06, legs: 0.96, bulk: 0.92, ears: 0.1, tail: "thin", stripes: "#f4d8ac" }, 100);
        const bird = tall(animals.bird, { color: "#4a7ae0", belly: "#ffe0c0", wing: "#2a4ab0", beak: "#ffb03a", legs: 2.6, neck: 0.8, crest: "#ff6a6a" }, 168);
        return island({ ground: "#2fa878", edge: "#176a5c", drip: 19, grass: 11, seed: 36, shade: "#06282c" }, [
            [tree, 0, -14], [bat(78), -152, -344, { floats: true, near: 0 }], [bat(66), -108, -348, { floats: true, near: 0 }], [bat(74), 152, -342, { floats: true, near: 0 }], [bird, 168, 18], [horse, -128, 28], [tall(plants.fern, { color: "#2f9a70", to: "#98f0a0", fronds: 11 }, 78), -226, 8],
            [tall(plants.sprout, { color: "#4ac88a", stem: "#2a7a5a" }, 84), 232, 6], [lamp(40), 62, 42], [lamp(28), 88, 44],
        ]);
    },
    /** The giant in the grass, and who has come down from the tree with his lunch. */
    neogene() {
        // The leaves are set to 5, where the rule of leafyTree would give about 8.5 for this
        // height, and their count is given to suit: a broad crown of finer leaves.
        const umbrella = leaves(tall(recent.umbrellaTree, {}, 322), 5, { count: 3600 }), ape = units => tall(recent.ape, { color: "#b0603a", banana: true, near: [43, 56], far: [13, 40] }, units);
        return island({ ground: "#f4b83a", edge: "#c07a28", drip: 15, grass: 15, seed: 39, shade: "#5a3418" }, [
            [umbrella, 52, -20], [tall(recent.elephant, { color: "#a09ab4", lower: true }, 204), -124, 14], [ape(124), 120, 30], [tall(plants.fern, { color: "#a8a83c", to: "#e8d868", fronds: 11 }, 60), 220, 10], [tall(plants.fern, { color: "#a8a83c", to: "#e8d868", seed: 4 }, 48), -234, 14],
        ]);
    },
    /** Warm feet on top of the mammoth. */
    pleistocene() {
        // The same size goes to the body and to the coat, since the coat is laid over a body of
        // just that size; change it only in this one constant. An auk keeps its wing at 0.2 unless
        // told otherwise, and only the one on the mammoth gets 1.
        const size = 2.05, mammoth = recent.mammothCoat(make(recent.elephant, { color: "#b0603e", fur: 1, locks: 0 }, above, { scale: SCALE, size }), size), auk = (units, wing = 0.2) => tall(recent.auk, { wing }, units);
        const white = (units, seed) => over(fir(units, { color: "#4aa898", trunk: "#7a5a6a" }), own => { // snow lies on every tier
            own.globalCompositeOperation = "source-atop";
            const random = chance(seed);
            for (let i = 0; i < 90; i++) {
                // The remainder sends the dabs round the six tiers in turn, 15 to each. On a fir
                // of 300 the lowest row is at 78 and up to 60 wide to either side, the highest at
                // 258 and 20 wide, so the snow narrows with the tree. The 6 must match the tiers
                // in fir.
                const t = (i % 6) / 6, wide = units * 0.2 * (1 - t * 0.8);
                own.fillStyle = alpha("#f4fbff", 0.85);
                own.beginPath(); own.ellipse(random.range(-wide, wide), -units * (0.26 + t * 0.72) + random.range(-3, 3), random.range(4, 10), random.range(2, 4.4), 0, 0, 7); own.fill();
            }
        });
        return island({ ground: "#eef6ff", edge: "#8ab8f0", drip: 20, bump: 0.5, bumpSize: 8, seed: 2, shade: "#3a4aa0" }, [
            [white(300, 3), -206, -20], [white(210, 5), -140, -26], [white(250, 7), 222, -18], [mammoth, -12, 14], [auk(64, 1), -74, -198, { floats: true, near: 90 }], [auk(58), 178, 40], [auk(44), 212, 30],
        ]);
    },
    /** A city in the evening. Two have seen us, and wave. */
    holocene() {
        // The height in units and the tower's own tall rise together, 250 with 0.8 and 442 with
        // 1.4, roughly 300 units for each whole tall. That keeps the towers near one scale, so a
        // high one is not just a small one enlarged.
        const tower = (units, own) => tall(props.skyscraper, { lit: 0.72, light: "#ffd268", ...own }, units), house = (units, wall, roof) => tall(props.house, { wall, roof }, units);
        const person = own => tall(animals.human, { up: 1, ...own }, 62);
        return island({ ground: "#6ccc5a", edge: "#2f9a58", drip: 14, grass: 8, seed: 3, shade: "#1c2a5a" }, [
            [tower(250, { color: "#5a6ad8", seed: 2, tall: 0.8 }), -192, -22], [tower(352, { color: "#4a70d8", seed: 3, tall: 1.15, wide: 1.25 }), -112, -20], [tower(442, { color: "#7048c0", seed: 4, tall: 1.4 }), -18, -26], [tower(300, { color: "#4a90e0", seed: 5 }), 42, -10],
            [tower(368, { color: "#8a4ac0", seed: 6, tall: 1.2 }), 104, -24], [tower(262, { color: "#d84a90", seed: 7, tall: 0.9, wide: 1.25, mast: false }), 178, -16],
            [leafyTree(88, { fruit: "#ff5a5a" }), -214, 6], [house(92, "#ffe0b8", "#f0604e"), -130, 26], [leafyTree(66, { seed: 3 }), -46, 24], [house(82, "#f4ecff", "#4a6ae0"), 108, 32], [leafyTree(76, { seed: 5 }), 212, 14],
            [person({ shirt: "#3a9af0", trousers: "#3a3a88" }), 2, 40], [person({ shirt: "#ff6a5a", trousers: "#7a4ab0", hair: "#2a2038", skin: "#a86a4a", long: true }), 38, 42],
        ]);
    },
};

export default async function (job) {
    const set = new Things("bigbang", job);
    // The islands are painted and added one after the other. When only is set, an eon that isn't
    // in it still gets its entry, but with a blank in place of the picture; its method isn't
    // called, which saves the painting. Without only, all are painted.
    for (const [eon, paint] of Object.entries(ISLANDS))
        await set.add(`island-${eon}`, set.only && !set.only.includes(`island-${eon}`) ? blank() : paint(), { whole: true });
    await set.finish();
}
