// What stands where a very wide world begins again: for each eon a group of the tallest that grows there, and plants of its sea so near that
// they are dark and soft. Zero is the foot; for the sea that is the window's lower edge.
import { chance, layer, put, sheet, thing, together } from "../lib/core.js";
import { leaves, needles } from "../lib/fur.js";
import { light } from "../lib/light.js";
import { jungleTree, leafy, palmFern } from "../lib/mesozoic.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import * as stones from "../lib/stones.js";
import { Things } from "../lib/things.js";

/**
 * Pixels per unit. Land pictures are made and joined at LAND, sea pictures at SEA; a picture and
 * the sheet or group that takes it have to be given the same one.
 */
const LAND = 1.5, SEA = 0.8;

/** The light of each land, [from, key, sky, ground, rim, its strength, low], and the colour of its shadows. */
const LIGHTS = {
    archean: [[0.45, 0.5, 0.62], "#ffd2b0", "#b46aa8", "#b04a38", "#ffb46a", 2.2, "#3a1a3c", "#12061c"], proterozoic: [[-0.5, 0.78, 0.5], "#fff2d0", "#e8d0a8", "#c06a50", "#fff0c0", 1.2, "#7a2c3c", "#4a1628"],
    cambrian: [[-0.35, 0.5, 0.5], "#fff0c8", "#a8dcd8", "#c08a90", "#fff0b0", 2.4, "#6a5a80", "#4a3460"], ordovician: [[-0.4, 0.5, 0.5], "#d8dcff", "#8a98f0", "#5a4a9a", "#ffe0c0", 2.2, "#1c1c54", "#0c0c38"],
    silurian: [[-0.55, 0.62, 0.6], "#fff0dc", "#f2c4dc", "#a07f9c", "#fff2d4", 2.4, "#b07a9c", "#6a3a5a"], devonian: [[-0.42, 0.84, 0.52], "#fff8e0", "#b8dcff", "#86a870", "#fffbd8", 1.7, "#2f7a5c", "#12203a"],
    carboniferous: [[0.25, 0.82, 0.5], "#fff8cc", "#c4ecc0", "#5a8a62", "#fbffc8", 1.9, "#2c6a50", "#12302a"], permian: [[0.2, 0.84, 0.5], "#fff6dc", "#bfe8e8", "#c08a6a", "#fffbe0", 1.8, "#7a4a5a", "#8a4a3a"],
    triassic: [[-0.5, 0.6, 0.62], "#ffeec0", "#b8c4f0", "#c07a5a", "#fff4c8", 1.8, "#5a3450", "#4a1a2a"], jurassic: [[0.32, 0.72, 0.6], "#ffe6c8", "#c8a8f0", "#4f6a80", "#ffe2a0", 3, "#35507a", "#12203a"],
    cretaceous: [[-0.5, 0.76, 0.5], "#fff8e8", "#cce0ff", "#a0b070", "#fffcec", 1.7, "#3a6a8a", "#12203a"], paleogene: [[0.1, 0.86, 0.42], "#b8e4d0", "#5aa0a8", "#245a60", "#f4ffd0", 2.2, "#062838", "#04202c"],
    neogene: [[-0.72, 0.5, 0.55], "#ffeab4", "#93a6d0", "#a8803c", "#ffe690", 3.2, "#6a4a3a", "#3a2418"], pleistocene: [[-0.35, 0.78, 0.55], "#eef2ff", "#9ad8f0", "#7468b4", "#b4ffe4", 3, "#3a3f94", "#1c1c5a"],
    holocene: [[-0.25, 0.5, 0.7], "#f4dcf0", "#8a9af4", "#e0905a", "#ffc89a", 2, "#4a3a8c", "#1c1444"],
};

/**
 * Gives an entry for GROUPS without a fourth value, so finish falls back to 0 and the fern is used
 * just as it was sculpted. The height comes first here but third in the entry: fern(98, a, b)
 * becomes the plan, its parameters with seed 1, then 98.
 */
const fern = (high, color, to, seed = 1) => [plants.fern, { color, to, seed, fronds: 11 }, high];
/** Each [plan, its parameters, height, finish]; the first three stand behind, the others are the low green at their feet. */
const GROUPS = {
    archean: [[plants.cliff, { color: "#5e3a60", grass: "#7a4a6a", seed: 4 }, 300], [plants.rock, { color: "#644062", wide: 0.9, tall: 4.4, seed: 6 }, 390], [plants.rock, { color: "#6a4068", wide: 0.8, tall: 3.4, seed: 3 }, 260], [plants.rock, { color: "#58365e", wide: 1.6, seed: 4 }, 66], [props.stromatolite, { color: "#c89a80", top: "#7ac08a" }, 62], [plants.rock, { color: "#6a4068", seed: 8 }, 54]],
    proterozoic: [[stones.needles, { count: 3, seed: 2 }, 330], [stones.mesa, { wide: 0.5, seed: 5 }, 300], [stones.needles, { count: 2, seed: 4 }, 250], [props.stromatolite, { color: "#d8a088", top: "#58c070" }, 70], [plants.rock, { color: "#c0583c", wide: 1.5, seed: 3 }, 58], [props.stromatolite, { color: "#d8a088", top: "#7ad060" }, 48]],
    cambrian: [[plants.rock, { color: "#b89aa0", moss: "#8ac0a0", wide: 0.8, tall: 4, seed: 5 }, 330], [plants.rock, { color: "#a88a98", moss: "#8ac0a0", wide: 0.9, tall: 5, seed: 2 }, 400], [plants.rock, { color: "#b89aa0", moss: "#8ac0a0", wide: 0.8, tall: 3, seed: 7 }, 230], [props.stromatolite, { color: "#c8a898", top: "#7ac0a0" }, 74], [plants.rock, { color: "#a88a98", wide: 1.6, seed: 4 }, 56], [props.stromatolite, { color: "#c8a898", top: "#a8c88a" }, 50]],
    ordovician: [[stones.domes, { tall: 2.4, wide: 0.6, seed: 2 }, 300], [stones.domes, { tall: 3.4, wide: 0.5, seed: 5 }, 400], [stones.domes, { tall: 2, wide: 0.6, seed: 4 }, 230], [old.moss, { color: "#5ac08a" }, 44], [plants.rock, { color: "#5a58a0", moss: "#5ac08a", wide: 1.5 }, 60], [old.moss, { color: "#8ad07a", seed: 4 }, 38]],
    silurian: [[old.towerFungus, { tall: 2, seed: 3 }, 330], [old.towerFungus, { tall: 2.4, lean: 9, seed: 1 }, 430], [old.towerFungus, { tall: 1.6, lean: -7, seed: 4 }, 250], [old.stems, {}, 96], [old.moss, {}, 40], [old.stems, { seed: 4 }, 78]],
    devonian: [[plants.conifer, { color: "#3aa060", trunk: "#7a5a50", tiers: 6, slim: 0.74 }, 330, 15], [old.brushTree, {}, 430, 13], [old.brushTree, { seed: 4 }, 320, 11], fern(98, "#58b05a", "#a8dc70"), fern(84, "#4fa85a", "#a8dc70", 4), fern(90, "#68b85a", "#b8e070", 7)],
    carboniferous: [[plants.scaleTree, { color: "#54a862", trunk: "#9a7a64", seed: 4 }, 360, 15], [plants.scaleTree, { color: "#3f9a5c", trunk: "#a0705a" }, 480, 19], [old.horsetail, { color: "#5ab868", stem: "#7a9a50", rings: 12 }, 260], fern(104, "#4fa852", "#a8dc60"), fern(86, "#3f9a52", "#90d060", 4), fern(94, "#5ab04a", "#b8e060", 7)],
    permian: [[plants.conifer, { color: "#1f8a70", trunk: "#a8604a", tiers: 6, slim: 0.74 }, 330, 17], [plants.conifer, { color: "#2a9068", trunk: "#a8604a", tiers: 7, slim: 0.66 }, 430, 20], [plants.conifer, { color: "#3a9a6a", trunk: "#a8604a", tiers: 5, slim: 0.8 }, 250, 14], fern(84, "#5a9a5a", "#c8d878"), [old.horsetail, { color: "#5aa878", stem: "#a8a060", tall: 0.62, rings: 6 }, 110], fern(74, "#6aa05a", "#d8e080", 4)],
    triassic: [[plants.conifer, { color: "#4a9a5a", trunk: "#7a4a44", tiers: 6, slim: 0.62 }, 340, 15], [plants.conifer, { color: "#3f8a58", trunk: "#7a4a44", tiers: 7, slim: 0.55 }, 430, 18], [palmFern, { tall: 2 }, 220], [palmFern, { tall: 0.6, seed: 4, cone: "#ff6a4a" }, 120], fern(80, "#58b84a", "#c8e85a"), fern(86, "#4aa84a", "#c8e85a", 4)],
    jurassic: [[plants.puzzleTree, { seed: 3 }, 330], [plants.puzzleTree, { tall: 1.3, arms: 15 }, 430], [plants.palm, { tall: 1.1, seed: 2 }, 290], fern(90, "#4fae5a", "#a8dc70"), fern(80, "#3f9a5a", "#9ccf7a", 4), [plants.sprout, { tall: 1.2 }, 120]],
    cretaceous: [[plants.roundTree, { color: "#5ab868", seed: 3, tall: 1.3 }, 330, -6], [plants.roundTree, { color: "#4aa868", seed: 6, tall: 1.8, puffs: 11 }, 420, -7], [plants.conifer, { color: "#3f9a78", slim: 0.8, tiers: 5 }, 300, 15], fern(84, "#5ab85a", "#b8e870"), [plants.flower, { color: "#ff6aa0" }, 62], fern(80, "#4aa85a", "#b8e870", 4)],
    paleogene: [[jungleTree, { color: "#348a62", tall: 0.8, wide: 0.7, seed: 4 }, 340, 0, 200], [jungleTree, { color: "#2a7a68", tall: 1.1, wide: 0.8 }, 450, 0, 330], [jungleTree, { color: "#257068", tall: 0.7, wide: 0.6, seed: 7 }, 270, 0, 160], fern(96, "#2f9a70", "#98f0a0"), [plants.sprout, { color: "#4ac88a", stem: "#2a7a5a" }, 110], fern(88, "#2a8a68", "#88e098", 4)],
    neogene: [[recent.umbrellaTree, { seed: 3 }, 300, -5], [recent.umbrellaTree, {}, 390, -6], [plants.roundTree, { color: "#8a9a3a", seed: 5, wide: 1.2 }, 220, -5], fern(80, "#a8a83c", "#e8d868"), fern(72, "#b8a83c", "#f0d868", 4), fern(76, "#a89a3c", "#e8d868", 7)],
    pleistocene: [[plants.conifer, { color: "#8ab8d0", trunk: "#5a4a7a", tiers: 6, slim: 0.74 }, 330, 13], [plants.conifer, { color: "#7aa8c8", trunk: "#5a4a7a", tiers: 7, slim: 0.7 }, 430, 16], [plants.conifer, { color: "#9ac0dc", trunk: "#5a4a7a", tiers: 5, slim: 0.8 }, 240, 12], [plants.rock, { color: "#c8d4f8", moss: "#ffffff", wide: 1.5 }, 60], [plants.conifer, { color: "#a8cce8", trunk: "#5a4a7a", tiers: 3 }, 96, 7], [plants.rock, { color: "#b8c4f0", moss: "#ffffff", seed: 4 }, 50]],
    holocene: [[props.skyscraper, { color: "#4452b4", tall: 1.1, lit: 0.7, light: "#ffc440", seed: 2 }, 350], [props.skyscraper, { color: "#8a4088", tall: 1.4, wide: 1.25, lit: 0.7, light: "#ffc440", seed: 3 }, 450], [props.skyscraper, { color: "#2f68a8", tall: 0.85, lit: 0.7, light: "#ffc440", seed: 4 }, 270], [plants.roundTree, { color: "#3f8a78", seed: 3 }, 110, -4], [plants.roundTree, { color: "#4a987a", seed: 5, tall: 0.8 }, 92, -4], [plants.roundTree, { color: "#3f8a78", seed: 7 }, 100, -4]],
};

/**
 * These give [plan, parameters] without a height, since the three heights of a strand are set
 * further down and are the same for each eon. What stands in `own` comes last and so wins over the
 * colour and width given here. Kelp and blades carry no seed unless one is passed in; the strand
 * then counts from 1.
 */
const kelp = (color, to, own = {}) => [plants.kelp, { color, to, wide: 1.3, ...own }], blades = color => [plants.blades, { color, tall: 2.4, count: 8, wide: 3 }], coral = (color, to, seed) => [plants.coral, { color, to, seed, levels: 6, thick: 9 }];
/** In the sea: who, and the colour of deep water over it. */
const WEEDS = {
    archean: [[props.smoker, { color: "#74506a", tall: 1.6, glow: "#7a4a4a" }], "#141c30"], proterozoic: [kelp("#5f9a4a", "#a8c860"), "#2c4a50"], cambrian: [kelp("#4f8aa0", "#8ac0b0"), "#2f4f80"], ordovician: [coral("#4fb8d8", "#a8e8ff", 4), "#14124a"],
    silurian: [kelp("#b8405a", "#f08a7a"), "#5a2a6a"], devonian: [kelp("#7a8a3a", "#c8b84a"), "#0d4a66"], carboniferous: [kelp("#5a9a48", "#b8dc6a"), "#123c34"], permian: [kelp("#a8305a", "#ff8a8a"), "#5a4a9a"], triassic: [blades("#2a8a6a"), "#06484e"],
    jurassic: [kelp("#4a9a78", "#8ac88a"), "#0d3f66"], cretaceous: [kelp("#3aa898", "#8ae0c8"), "#2a70b8"], paleogene: [blades("#2a9a88"), "#032a3c"], neogene: [[recent.greatKelp, {}], "#0c3a40"], pleistocene: [coral("#f08ad0", "#ffe0f4", 3), "#16308c"], holocene: [coral("#a070ff", "#e0c8ff", 8), "#1a1260"],
};

/**
 * Walks through LIGHTS and adds two pictures for each eon, land-<eon> and sea-<eon>. GROUPS and
 * WEEDS are looked up by the same key, so a new eon has to be entered in all three tables; with a
 * key lacking in either of the others the run stops with an error.
 */
export default async function (job) {
    // One generator serves the whole run. It is drawn from three times for each eon, for the feet
    // of the sea plants, so an eon put in between others, or a fourth stalk, shifts the plants of
    // those that follow.
    const set = new Things("seams", job), random = chance(3);
    // Plans come out at heights of their own, so each is made twice: first small and cheap, just
    // to read its height, then with the size that brings it to `high`. A trial 200 high that
    // should be 330 gets size 1.65. The size is written after `how` and cannot be overridden from
    // there, and `how` does not reach the trial, so nothing in it may change the height.
    const grown = (plan, own, high, shine, how) => make(plan, own, shine, { ...how, size: high / make(plan, own, shine, { scale: 0.4 }).height });
    // The eight values are taken by position. The seventh, `low`, goes into the light; the eighth,
    // `shade`, is used solely for the shadows at the feet.
    for (const [eon, [from, key, sky, ground, rim, rimShare, low, shade]] of Object.entries(LIGHTS)) {
        // The share of the low colour is the same for all lands; what sets one eon apart is the
        // direction, the colours and the strength of the rim.
        const shine = light({ from, key, sky, ground, rim, rimShare, low, lowShare: 0.28 });
        // Entries may stop after the height: finish and bare are then 0 and the sculpted body is
        // left without leaves or needles. The index is needed too, because it decides where the
        // plant stands.
        const group = GROUPS[eon].map(([plan, own, high, finish = 0, bare = 0], i) => {
            // The sign of finish picks the cover: above zero needles of that length, below zero
            // leaves of that size with the sign dropped. A bare value is asked first and overrules
            // both, which is why the jungle trees write 0 as a place holder before it. `from` is
            // the height where the cover begins: a scale tree of 480 is bare up to 364.8, a brush
            // tree of 430 up to 258, a conifer not at all, and a round tree of 330 up to 99.
            const made = grown(plan, own, high, shine, { scale: LAND }), leafed = bare ? leafy(made, { tones: ["#14584c", "#2f9a70", "#7ae0a0"], from: bare, count: 1300, size: 5 })
                : finish > 0 ? needles(made, finish, { from: high * (plan === plants.scaleTree ? 0.76 : plan === old.brushTree ? 0.6 : 0), locks: 3200, wide: 1.5 }) : finish < 0 ? leaves(made, -finish, { from: high * 0.3 }) : made;
            // One place for each of the six entries, by index, so a seventh entry would find no
            // place and fail. The first three have negative y and stand a little higher, further
            // back; the last three come down to 9 below zero and are laid over their feet.
            const [x, y] = [[-104, -10], [6, -16], [112, -8], [-76, 4], [64, 6], [-8, 9]][i];
            // The shadow reaches 0.4 of the plant's width to either side, but no more than 90: a
            // plant 150 wide gets 60, and from 225 on the limit holds. Without it the broad crowns
            // would throw a shadow far wider than their trunks call for.
            return [scene.shadow(leafed, [[0, Math.min(90, made.width * 0.4)]], { colour: shade, strength: 0.5 }), x, y];
        });
        // The group is joined at the scale its members were made at.
        await set.add(`land-${eon}`, together(group, LAND));

        // The deep colour works twice: as the low tone in this light and as the haze laid over the
        // plants below, so both follow from one entry in WEEDS. The rest of the light, coming
        // nearly from straight above, is shared by all eons.
        const [[plan, own], deep] = WEEDS[eon], water = light({ from: [0.1, 0.95, 0.45], key: "#f0fbff", sky: "#b0dcff", ground: "#5070b0", rim: "#d8fbff", rimShare: 0.8, low: deep, lowShare: 0.4 });
        // One plan gives three different plants, because the seed goes up by 3 each time: coral
        // with seed 4 is made with 4, 7 and 10, kelp without a seed with 1, 4 and 7. Smokers and
        // coral are held to 0.66 of the height, so 625 becomes 412.5; the other plans take it
        // whole.
        const strand = [[510, -44], [625, 22], [400, 78]].map(([high, x], i) => [grown(plan, { ...own, seed: (own.seed ?? 1) + i * 3 }, plan === props.smoker || plan === plants.coral ? high * 0.66 : high, water, { scale: SEA, fine: 1 }), x]);
        // Room for the tallest: 625 high with its foot at least 14 below zero, its tip is about 69
        // under the upper edge, which leaves space for the blur to fade out.
        const s = sheet(620, 720, SEA);
        // Moves zero to the foot line, 40 above the sheet's lower edge. The same 310 and 680 are
        // handed to `thing` below and must change together with these.
        s.translate(310, 680);
        // The three are drawn into one layer and blurred together. Their feet are 14 to 22 below
        // zero, so the cut ends lie under the window's lower edge and stay out of sight. The
        // middle one is mirrored to keep the row from looking repeated.
        layer(s, { blur: 4.5, opacity: 0.92 }, context => strand.forEach(([who, x], i) => put(context, scene.haze(who, deep, 0.56), x, 14 + random.range(0, 8), 1, { mirror: i === 1 })));
        // Names 310, 680 as the zero point, so whoever places this picture sets the window's edge
        // and not the corner of the sheet.
        await set.add(`sea-${eon}`, thing(s.canvas, 310, 680, SEA));
    }
    // Comes after the loop, when both pictures of each eon have been awaited and added.
    await set.finish();
}
