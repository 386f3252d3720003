// The Permian: noon in the desert of the one continent, white salt, and a sail full of sun.
import { alpha, chance, glow, gradient, lighter, mix, put, sheet, thing, together } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { needles } from "../lib/fur.js";
import { light, seaLight } from "../lib/light.js";
import * as old from "../lib/paleozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { places, World } from "../lib/world.js";

export default async function (job) {
    const world = new World("permian", job), { back, front } = world;
    // The sun, its inner glow, the first mountain range and the glitter on the water all take
    // sunX, so moving the sun here moves them together. The air colour is what distant dunes and
    // hazed things are blended towards.
    const sunX = 128, sunY = 176, air = "#f8e0b8";
    const land = light({ from: [0.22, 0.95, 0.4], key: "#fffaec", sky: "#c8f0ee", ground: "#f0b888", rim: "#fffce8", rimShare: 1.8, low: "#b8603a", lowShare: 0.2 });
    const sea = seaLight("#2a94b0", { from: [0.1, 0.98, 0.4], key: "#ffffff", sky: "#d8fffa", ground: "#8ad0d8", rim: "#ffffff", lowShare: 0.26 });
    const reefLight = seaLight("#5aa8b8", { from: [0.1, 0.98, 0.4], key: "#ffffff", sky: "#e8fffa", ground: "#b8d8d8", rim: "#ffffff", lowShare: 0.14 });

    // ---- the back sheet: a sky bleached by the sun
    scene.sky(back, [[0, "#0f86a8"], [0.2, "#36b0c0"], [0.42, "#84d8d0"], [0.62, "#ccf0d8"], [0.8, "#fff4cc"], [1, "#ffe8b4"]]);
    scene.sun(back, { x: sunX, y: sunY, r: 42, colour: "#ffffff", halo: "#fffce0", reach: 820, rays: 25, strength: 0.75 });
    glow(back, sunX, sunY, 240, "#ffffff", 0.75);
    scene.streaks(back, { colour: "#ffffff", top: 250, bottom: 400, strength: 0.3, count: 16 });

    // ---- land: mountains of rust in the heat, then dune behind dune
    scene.range(back, { y: 446, high: 34, seed: 31, peaks: 0.55, wide: 210, colour: "#d8a0a0", mist: "#ffe4bc", sunX, rim: "#fff4dc" });
    scene.range(back, { y: 462, high: 16, seed: 18, wide: 300, colour: "#eab088", mist: "#ffe8c0", rim: "#fff8e0" });
    // Paints one dune on the back sheet: body, ripples, shaded side, then the bright crest. x is
    // the middle and half the reach to either side; lean shifts the peak by a part of half, and
    // share fades both colours towards the air. The first far dune (x -330, y 474, half 240, high
    // 44, lean 0.1) runs from -570 to -90, peaks at x -306 and y 430, and has its foot at 504.
    const dune = (x, y, half, high, { lit = "#ffd07a", shade = "#d8743c", share = 0, bend = 0.2, lean = 0.1, foot = 30 } = {}) => {
        const bright = mix(lit, air, share), dark = mix(shade, air, share), peak = x + lean * half, low = y + foot;
        // The windward slope from the foot to the peak. It is traced twice, once as the start of
        // the closed outline and once alone for the crest line, so both follow exactly the same
        // curve. It opens with moveTo, so each use must come straight after beginPath.
        const left = () => { back.moveTo(x - half, low); back.bezierCurveTo(x - half * 0.62, y - high * 0.02, x - half * 0.36, y - high * 0.86, peak, y - high); };
        back.beginPath();
        left();
        back.bezierCurveTo(peak + half * 0.26, y - high * 0.7, x + half * 0.6, y - high * 0.06, x + half, low);
        back.closePath();
        back.fillStyle = gradient(back, 0, y - high, 0, low, [0, lighter(bright, 0.28)], [0.5, bright], [1, mix(bright, dark, 0.16)]);
        back.fill();
        back.save();
        // The clip keeps the ripples and the shaded side inside the dune, since both are drawn
        // past its edges. The restore further down lifts it before the crest is stroked; otherwise
        // the outer half of that line would be cut away.
        back.clip();
        back.lineWidth = 1.1;
        for (let i = 0; i < 15; i++) { // ripples of the wind
            // Ripples are spread evenly from 0.78 of the height down towards the foot. With y 474,
            // high 44 and foot 30 the first is at about 439.7 and the step is about 4.3; t stops
            // at 14/15, so none lies on the foot itself.
            const t = i / 15, ry = y - high * 0.78 + t * (high * 0.78 + foot);
            back.strokeStyle = alpha(dark, 0.16);
            back.beginPath(); back.moveTo(x - half, ry + 20); back.quadraticCurveTo(x - half * 0.4, ry - 8, peak + bend * half * t, ry + 9); back.stroke();
        }
        // The side away from the wind: its edge winds down to us.
        back.beginPath();
        // The shaded side starts one unit above the peak and reaches 1.1 halves to the right,
        // leaving no sliver of lit colour along the outline; the clip trims the excess. bend sets
        // how far the dividing edge swings right, then left, then right again: with half 240 and
        // bend 0.2 it meets the foot 28.8 right of the peak.
        back.moveTo(peak, y - high - 1);
        back.bezierCurveTo(peak + half * bend * 0.9, y - high * 0.66, peak - half * bend * 0.8, y - high * 0.3, peak + half * bend * 0.6, low);
        back.lineTo(x + half * 1.1, low);
        back.bezierCurveTo(x + half * 0.6, y - high * 0.06, peak + half * 0.26, y - high * 0.7, peak, y - high - 1);
        back.fillStyle = gradient(back, 0, y - high, 0, low, [0, dark], [0.55, mix(dark, bright, 0.3)], [1, mix(dark, bright, 0.66)]);
        back.fill();
        back.restore();
        // Faded dunes get a fainter crest: share 0.5 gives 0.75 * 0.75, about 0.56, while share 0
        // gives the full 0.75.
        back.strokeStyle = alpha("#fffbe8", 0.75 * (1 - share * 0.5));
        back.lineWidth = 1.8;
        back.beginPath(); left(); back.stroke();
    };
    // The far dunes, faded by about half, must be painted before the mist and before the nearer
    // row with its share of 0.12 to 0.14, because each later layer covers what is behind it.
    for (const [x, y, half, high, share, lean] of [[-330, 474, 240, 44, 0.5, 0.1], [330, 476, 260, 58, 0.46, -0.16], [-620, 474, 260, 66, 0.48, 0.1], [690, 474, 280, 50, 0.5, 0.2], [-960, 476, 300, 54, 0.5, -0.1], [1040, 476, 300, 70, 0.46, 0], [-1240, 476, 260, 66, 0.5, 0.1], [20, 480, 230, 22, 0.56, 0.2]])
        dune(x, y, half, high, { share, lean });
    scene.mist(back, { y: 492, colour: "#fff6d8", strength: 0.5, count: 18, flat: 0.08 });
    for (const [x, y, half, high, share, lean] of [[-320, 508, 250, 74, 0.14, 0.16], [372, 510, 250, 60, 0.12, -0.1], [-720, 508, 310, 84, 0.14, 0.1], [790, 508, 320, 92, 0.12, 0.12], [-1120, 510, 300, 66, 0.14, 0], [1190, 510, 300, 64, 0.14, -0.1]])
        dune(x, y, half, high, { share, lean });
    glow(back, 20, 508, 300, "#fffbe0", 0.75, 0.16);

    // A dry lake: a crust of salt in plates.
    scene.hill(back, { y: 529, high: 3, seed: 9, wide: 400, top: "#fffdf4", bottom: "#e4dce4", rim: "#ffffff", patches: 12 });
    // at gives the height of a row of plates. The power above 1 packs the rows together in the
    // distance: row 0 is at 530, row 4 at about 542 and row 8 at 570. It also works past the last
    // row, which the spacing of row 8 needs.
    const crack = chance(14), rows = 8, at = row => 530 + 40 * (row / rows) ** 1.7;
    back.save();
    back.lineCap = back.lineJoin = "round";
    let joints = [];
    for (let row = 0; row <= rows; row++) { // six-sided plates, larger towards us
        // Plate points are 17 apart in the first row and 67 in the last. rise is about a third of
        // the gap to the next row and sets how deep the zigzag goes.
        const wide = 17 + 50 * (row / rows) ** 1.3, rise = (at(row + 1) - at(row)) * 0.34, points = [];
        // Even points go up and odd ones down, making the zigzag top of a row of plates. The third
        // value remembers which is which; for negative odd i it is -1, so it must be tested as
        // true or false and not compared with 1.
        for (let i = -Math.ceil(1300 / wide); i <= 1300 / wide; i++)
            points.push([i * wide + crack.range(-0.16, 0.16) * wide, at(row) + (i % 2 ? rise : -rise) + crack.range(-0.3, 0.3) * rise, i % 2]);
        const ups = points.filter(point => !point[2]), strokes = [points];
        for (const [x, y] of joints) {
            // Each downward point of the row behind is joined to the nearest upward point of this
            // one. The rows have different spacing, so the points can't be paired by index. In the
            // first row joints is empty and only the zigzag is drawn.
            const near = ups.reduce((one, other) => Math.abs(other[0] - x) < Math.abs(one[0] - x) ? other : one);
            strokes.push([[x, y], near]);
        }
        // This must come after the uprights are built, since they still need the joints of the
        // previous row.
        joints = points.filter(point => point[2]);
        // Every line is drawn twice: white and 1.1 lower first, then the violet crack on top,
        // which leaves a lit lip below it. From the first row to the last the crack grows from 0.6
        // to 1.7 wide and from 0.32 to 0.62 in opacity.
        for (const [shift, colour, width] of [[1.1, "#ffffff", 1.6], [0, alpha("#b49ab4", 0.32 + 0.3 * row / rows), 0.6 + 1.1 * row / rows]]) {
            back.strokeStyle = colour;
            back.lineWidth = width;
            for (const line of strokes) {
                back.beginPath();
                // After beginPath the first lineTo only sets the starting point, so no moveTo is
                // needed.
                line.forEach(([x, y]) => back.lineTo(x, y + shift));
                back.stroke();
            }
        }
    }
    for (const [x, y, half] of [[-236, 549, 56], [236, 545, 50], [-560, 551, 90], [560, 549, 80], [900, 551, 100], [-980, 549, 90]]) { // pools, pink with life
        // The largest ellipse is painted first, so each smaller one leaves a rim of the colour
        // before it. For half 56 the white reaches 61 by about 7.2 and the pink water 56 by about
        // 4.8. The sweep of 7 is more than a full turn, which closes the ellipse.
        for (const [grow, colour] of [[5, "#ffffff"], [2.4, "#ffd0d8"], [0, "#ff9ab8"]]) {
            back.fillStyle = colour;
            back.beginPath(); back.ellipse(x, y, half + grow, (half + grow) * 0.085 + grow * 0.4, 0, 0, 7); back.fill();
        }
        back.fillStyle = alpha("#ffffff", 0.75);
        back.beginPath(); back.ellipse(x + half * 0.2, y - 1, half * 0.4, 1, 0, 0, 7); back.fill();
    }
    back.restore();
    const crystal = [make(old.salt, { color: "#ffffff", to: "#ffd4e0" }, land, {}), make(old.salt, { color: "#ffffff", to: "#c8ecf4", seed: 5, count: 5, tall: 1.4 }, land, {})], stone = make(plants.rock, { color: "#d88a60" }, land, {});
    for (const [what, x, y, size] of [[crystal[0], -320, 566, 0.8], [crystal[1], 316, 564, 0.85], [crystal[0], 170, 553, 0.34], [crystal[1], -176, 552, 0.36], [stone, 352, 556, 0.7], [crystal[1], -520, 566, 1], [crystal[0], 480, 566, 1], [stone, -660, 560, 1.1], [stone, 700, 560, 1.2], [crystal[0], 840, 566, 1.1], [crystal[1], -860, 566, 1.2], [crystal[1], 1080, 566, 1], [crystal[0], -1140, 566, 1.1], [stone, 1220, 562, 1]])
        put(back, scene.shadow(what, [[0, 44]], { colour: "#a05a6a" }), x, y, size, { mirror: x > 0 });
    scene.shore(back, { sand: "#fff8ec", wet: "#d8c4c8", high: 9 });
    scene.mirror(back, { tint: "#8ae0d4", share: 0.2, sunX, glitter: "#ffffff" });

    // ---- the sea: clear as glass over a floor of salt
    scene.sea(back, { stops: [[0, "#c4fff0"], [0.1, "#90f0e0"], [0.34, "#54d4d0"], [0.7, "#36b4c4"], [1, "#3a9cb8"]], beam: "#ffffff", strength: 0.42, lean: 0.04, beams: 13 });
    // Eight pillars fan out from one foot. The middle ones keep about 0.94 of their random height
    // and the outer ones about 0.55, and the lean grows by 0.15 per step from the centre.
    // Everything comes from chance(seed), so an extra random call inside the loop would change the
    // rest of the cluster.
    const spire = seed => make(() => { // pillars of salt
        const random = chance(seed), body = new old.Body();
        for (let i = 0; i < 8; i++) {
            const up = random.range(80, 165) * (1 - Math.abs(i - 3.5) * 0.13), a = (i - 3.5) * 0.15 + random.range(-0.07, 0.07), x = (i - 3.5) * 9, z = random.range(-10, 14), r = random.range(8, 13);
            // The block's centre lies half its height along the leaning direction and it is turned
            // by -a, so its lower end stays near the floor however far it leans. The second block
            // caps the pillar at the full length along the same line.
            body.block([x + Math.sin(a) * up / 2, Math.cos(a) * up / 2, z], [r, up / 2, r], { color: "#ffffff", to: i % 2 ? "#ff9ab8" : "#9ad4ec", round: 1.4, angle: -a, yaw: random.range(0.4, 1.1), k: 0.6, wet: 0.35 });
            body.block([x + Math.sin(a) * up, Math.cos(a) * up, z], [r * 0.7, r * 0.7, r * 0.7], { color: "#ffffff", to: "#ffe4ee", round: 1, angle: 0.78 - a, yaw: 0.3, k: 0.6, wet: 0.35 });
        }
        return body;
    }, {}, reefLight, { stands: true, pitch: 0.12 });
    const spires = [spire(3), spire(9)];
    const reef = [make(plants.coral, { color: "#d83a5a", to: "#ff9a8a", seed: 3, thick: 9 }, reefLight, {}), make(plants.coral, { color: "#fff0e4", to: "#ffffff", seed: 8, thick: 9 }, reefLight, {}), make(plants.coral, { color: "#8a3a8a", to: "#e090d0", seed: 12 }, reefLight, {})];
    const sponge = [make(plants.tubes, { color: "#ff8a5a", seed: 2, tall: 1.1 }, reefLight, {}), make(plants.tubes, { color: "#c0408a", seed: 5, count: 3 }, reefLight, {})], comb = [make(plants.brain, { color: "#ff9ab0" }, reefLight, {}), make(plants.brain, { color: "#f4d080" }, reefLight, {})];
    const flower = [make(plants.anemone, { color: "#ff5a7a", base: "#a8305a", arms: 34 }, reefLight, {}), make(plants.anemone, { color: "#ffffff", base: "#e890a8", tip: "#ff8ab0", arms: 34, long: 0.85 }, reefLight, {})];
    const blush = [make(plants.coral, { color: "#ff6a4a", to: "#ffd08a", seed: 5, thick: 9 }, reefLight, {}), make(plants.coral, { color: "#ff5a9a", to: "#ffc0d8", seed: 15, thick: 9 }, reefLight, {}), make(plants.tubes, { color: "#ffb03a", seed: 8, tall: 1.2 }, reefLight, {})], deep = chance(21);
    // The gap test is true for x between -100 and 40.
    scene.forest(back, [blush[0], spires[1], reef[2], blush[1]], () => 1014, [[0.76, 0.9, 8, 30], [0.56, 0.8, 26, 24]], { air: "#5cc4cc", seed: 3, gap: x => Math.abs(x + 30) < 70 });
    // What seabed returns is called with an x to get the height of the bed there, so each piece
    // stands on the uneven floor instead of on a fixed line. The later sand bed is used in the
    // same way.
    const floor = scene.seabed(back, { y: 1034, high: 12, seed: 4, top: "#c4f0e8", bottom: "#7cc4cc", light: "#ffffff", strength: 0.5, grains: 150 });
    for (const [what, x, size] of [[spires[0], -330, 0.9], [blush[0], -262, 0.8], [blush[2], -176, 0.62], [comb[0], -64, 0.7], [sponge[0], 92, 0.72], [blush[1], 196, 0.78], [reef[2], 286, 0.9], [spires[1], 350, 0.9], [blush[1], -500, 1], [reef[2], -620, 0.9], [blush[2], -740, 0.9], [spires[1], -880, 1.2], [blush[0], -1010, 1], [sponge[1], -1180, 1], [reef[2], 450, 0.9], [blush[0], 580, 1.1], [sponge[0], 720, 0.9], [blush[1], 840, 0.9], [spires[1], 980, 1.1], [blush[2], 1110, 0.9], [reef[0], 1230, 1]])
        put(back, scene.shadow(scene.haze(what, "#6cd8dc", 0.1, 0.2), [[0, 46]], { colour: "#1a6a8a" }), x, floor(x) + 14, size, { mirror: deep() < 0.5 });
    const sand = scene.seabed(back, { y: 1088, high: 9, seed: 7, top: "#ffffff", bottom: "#e0b8c8", light: "#ffffff", strength: 0.5, size: 150, edge: "#ffffff" });
    // Each entry is picture, x, size and distance below the sand line. These eight are set by hand
    // for the middle; the loops below add to the same list so that one sort can order them all.
    const near = [[reef[0], -318, 1.05, 60], [sponge[1], -238, 0.9, 76], [flower[1], -160, 0.95, 90], [comb[1], 152, 0.9, 84], [flower[0], 226, 0.98, 90], [spires[1], 332, 0.8, 62], [reef[1], 300, 0.7, 96], [spires[0], -344, 0.6, 92]];
    // The order matters to the loops below, which step through these eleven by 7 and by 3. Neither
    // shares a factor with 11, so every kind turns up before one repeats: steps of 7 give 0, 7, 3,
    // 10 and so on. With another number of kinds, the 11 in both loops has to change too.
    const kinds = [spires[0], reef[0], flower[0], sponge[0], reef[1], comb[0], spires[1], reef[2], flower[1], sponge[1], comb[1]];
    // Even i go left and odd i right, in pairs 60 further out each time: i 0 and 1 stand near -424
    // and 424, i 29 near 1264. The shift of at most 14 keeps them out of the middle, where the
    // pieces placed by hand are. deep is shared with the loops before and after, so changing the
    // number of draws here reshuffles what follows.
    for (let i = 0; i < 30; i++)
        near.push([kinds[i * 7 % 11], (i % 2 ? 1 : -1) * (424 + Math.floor(i / 2) * 60) + deep.range(-14, 14), deep.range(0.85, 1.15), deep.range(56, 130)]);
    // The first cube cluster is listed twice, which gives it two of the five entries that pick
    // chooses from.
    const cubes = [make(old.salt, { color: "#ffffff", to: "#ffb8cc" }, reefLight, {}), make(old.salt, { color: "#ffffff", to: "#a8e0ec", seed: 5, count: 5 }, reefLight, {})], small = [...cubes, cubes[0], make(plants.coral, { color: "#ff8a7a", levels: 5, seed: 5, size: 0.6 }, reefLight, {}), make(plants.blades, { color: "#b8406a", to: "#ffa0b0", tall: 0.6 }, reefLight, {})];
    // Small pieces stand every 35 units from -1270 to 1285. Every third one goes far down, 130 to
    // 180 below the sand line; the others stay within 12 to 74.
    for (let i = 0; i < 74; i++)
        near.push([deep.pick(small), -1270 + i * 35 + deep.range(-14, 14), deep.range(0.36, 0.7), i % 3 ? deep.range(12, 74) : deep.range(130, 180)]);
    for (let i = 0; i < 26; i++) { // below the portrait window's menu
        const x = -1260 + i * 100 + deep.range(-30, 30);
        // Within 390 of the middle only brain corals and the second cube cluster are used here;
        // further out all the kinds take part.
        near.push([Math.abs(x) < 390 ? [comb[0], cubes[1], comb[1]][i % 3] : kinds[i * 3 % 11], x, deep.range(0.7, 1), deep.range(160, 190)]);
    }
    // Sorting by distance below the sand line paints the higher, farther pieces first, so nearer
    // ones overlap them. Without it the order of the loops would decide what covers what.
    for (const [what, x, size, lower] of near.sort((one, other) => one[3] - other[3]))
        put(back, scene.shadow(what, [[0, 52]], { colour: "#8a4a7a", strength: 0.45 }), x, sand(x) + lower, size);

    // ---- the front sheet
    scene.edge(front, { below: "#e8fff8" });
    const ribbon = [make(plants.kelp, { color: "#a8305a", to: "#ff8a8a", wide: 1.3, seed: 1, leaves: 13 }, reefLight, {}), make(plants.kelp, { color: "#8a3a7a", to: "#e88ab8", wide: 1.3, seed: 4, tall: 0.75, leaves: 10 }, reefLight, {})];
    // Nothing here stands closer than 340 to the middle, which leaves the centre of the view open.
    scene.closeUp(front, [[reef[0], -372, 1290, 1.1], [ribbon[1], -340, 1290, 1.1], [ribbon[0], 358, 1290, 1], [ribbon[1], 376, 1290, 1.3], [ribbon[0], -660, 1290, 1.4], [ribbon[1], -684, 1290, 1.4], [ribbon[0], 664, 1290, 1.4], [reef[2], 690, 1290, 1.2], [ribbon[1], -1262, 1290, 1.6], [ribbon[0], 1262, 1290, 1.5], [ribbon[0], -960, 1290, 1.3], [reef[0], 980, 1290, 1.3]], { blur: 3.8, colour: "#5a4a9a", share: 0.36, opacity: 0.9 });

    // Beside the portrait window they live in groups, with open salt between them.
    const grouped = (Places, least) => {
        const there = Places.filter(([x]) => Math.abs(x) < 380 || [-1130, -650, 630, 1110].some(middle => Math.abs(x - middle) < 120));
        return { Count: [least, there.length], Places: there };
    };

    // ---- the great heat: volcanoes behind the dunes, and those who like it
    const fire = scene.haze(make(plants.volcano, { color: "#8a4048", lava: "#ff5a2a" }, land, {}), air, 0.14, 0.5), fume = scene.smoke({ lit: "#fff0e0", color: "#c8a8a4", to: "#6f5264", lean: 150, high: 120, wide: 0.62, seed: 4 });
    const burning = (() => {
        const s = sheet(420, 480);
        // The origin is moved to the foot of the volcano. The same 170 and 460 go to thing at the
        // end, so the three must change together. Glow and smoke are drawn before the mountain,
        // which therefore covers their lower parts.
        s.translate(170, 460);
        glow(s, 0, -166, 120, "#ff8a3a", 0.65);
        put(s, fume, 0, -148);
        put(s, fire, 0, 0);
        // From here on painting erases: nothing is removed at 46 above the foot and everything at
        // the foot, so the volcano melts into the haze. The rectangle runs to 24 below the foot,
        // past the sheet's edge at 20. It has to stay the last step, because anything drawn
        // afterwards would erase as well.
        s.globalCompositeOperation = "destination-out"; // the heat takes its foot
        s.fillStyle = gradient(s, 0, -46, 0, 0, "rgba(0,0,0,0)", "rgba(0,0,0,1)");
        s.fillRect(-170, -46, 420, 70);
        return thing(s.canvas, 170, 460);
    })();
    // In each world.add here that gives a Count, its second number equals the number of Places.
    // Adding or dropping a place by hand means changing the count too; grouped does this by
    // itself.
    world.add("volcano", burning, { X: 0, Y: 478, Depth: 1, Research: 109, Count: [3, 3], Places: [[-212, 0, 0.82], [730, 0, 0.56], [-900, 0, 1]] });
    const ash = make(() => {
        const random = chance(3), body = new old.Body().ball([0, 0, 0], [42, 20, 26], { color: "#6a5464", to: "#3a2a3a" });
        // Every third ball is a glowing ember, which makes five of the fourteen; the other nine
        // are grey with no glow.
        for (let i = 0; i < 14; i++)
            body.ball([random.range(-38, 38), random.range(2, 14), random.range(6, 22)], random.range(3, 7), { color: i % 3 ? "#7a6272" : "#ff7a2a", glow: i % 3 ? 0 : 0.9, k: 2 });
        return body;
    }, {}, land, { stands: true, bump: 1.6, bumpSize: 4 });
    const eater = make(animals.microbe, { kind: "rod", color: "#ff7a2a", to: "#ffe06a", hair: 7 }, land, { size: 0.64, low: 0 });
    // The heap comes first and the three microbes after it, so they sit on top. Joining them
    // before the glow and the shadow lets one warm light and one shadow serve the whole group.
    world.add("ash-eaters", scene.shadow(scene.over(together([[ash, 0, 0], [eater, -17, -19, 1, { turn: -0.2 }], [eater, 17, -17, 0.9, { turn: 0.3 }], [eater, 1, -29, 0.8]]), own => glow(own, 0, -16, 52, "#ffa04a", 0.3), { grow: 8 }), [[0, 50]], { colour: "#7a3a3a" }), { X: 0, Y: 565, Depth: 5, Research: 109, Family: 1, ...grouped([[-254, 1, 0.94], [420, 0, 1.1], [-440, 0, 1.1], [760, 0, 1.2], [-780, 0, 1.2], [1130, 0, 1.2]], 1) });

    // ---- plants: a little green at the water, then trees that pack a lunch
    const fern = scene.shadow(make(plants.fern, { color: "#5a9a5a", to: "#c8d878" }, land, {}), [[0, 30]], { colour: "#a05a5a" }), stalk = make(old.horsetail, { color: "#5aa878", stem: "#a8a060", tall: 0.62, rings: 6 }, land, {});
    world.add("fern", fern, { X: 0, Y: 566, Depth: 5, Family: 4, ...grouped([[-338, 2, 1.05], [342, 2, 1.1], [256, 0, 0.66], [-280, 0, 0.7], [540, 0, 1.1], [-560, 0, 1.1], [800, 0, 1], [-700, 0, 1.1], [980, 0, 1.1], [-1000, 0, 1], [1180, 0, 1.2], [-1200, 0, 1.1]], 3) });
    world.add("horsetail", scene.shadow(stalk, [[0, 18]], { colour: "#a05a5a" }), { X: 0, Y: 562, Depth: 4, Motion: "Sway", Seconds: 11, Family: 4, ...grouped([[-310, 0, 1], [300, 0, 1.05], [-354, 2, 0.8], [500, 0, 1.1], [-500, 0, 1.1], [740, 0, 1.1], [-820, 0, 1.1], [1050, 0, 1.1]], 2) });
    const fir = [needles(make(plants.conifer, { color: "#1f8a70", trunk: "#a8604a", tiers: 6, slim: 0.74 }, land, { size: 1.05 }), 9), needles(make(plants.conifer, { color: "#3a9a6a", trunk: "#a8604a", tiers: 5, slim: 0.8 }, land, { size: 0.9 }), 8)];
    const cone = make(() => {
        const body = new old.Body().ball([0, 9, 0], [7, 9.5, 7], { color: "#c8784a", to: "#8a4a38" });
        for (let i = 0; i < 22; i++) {
            // Each scale is turned 2.4 radians from the last, close to the golden angle, so the
            // scales spiral without lining up in columns. The radius follows the round body: 7.4
            // at height 9, about 5.3 at the lowest scale. The floor of 0.08 isn't reached at these
            // heights; it keeps the square root from going negative if the scales are carried
            // further up.
            const a = i * 2.4, y = 2 + i * 0.66, r = 7.4 * Math.sqrt(Math.max(0.08, 1 - ((y - 9) / 10) ** 2));
            body.ball([Math.cos(a) * r, y, Math.sin(a) * r], [2.4, 1.8, 2.4], { color: "#f0a870", to: "#a8603e", k: 0.8 });
        }
        return body;
    }, {}, land, { size: 0.95 });
    // The two smaller firs come first so that the tall one stands before them, and the cones lie
    // in front of all three.
    const grove = together([[fir[1], -34, -5, 0.8], [fir[1], 33, -4, 0.94, { mirror: true }], [fir[0], 0, 0], [cone, 25, 5], [cone, 37, 6, 0.8, { turn: 0.9 }], [cone, -26, 5, 0.9]]);
    world.add("conifers", scene.shadow(grove, [[0, 50], [-34, 34], [33, 34]], { colour: "#8a4a3a", strength: 0.5 }), { X: 0, Y: 552, Depth: 3, Research: 408, Family: 4, ...grouped([[-306, 0, 0.92], [306, 0, 1], [-600, 0, 1.1], [620, 0, 1.15], [-880, 0, 1.15], [900, 0, 1.1], [1160, 0, 1.15], [-1140, 0, 1.1], [440, -8, 0.7]], 2) });

    // ---- fungi: in the shade of old wood
    const cap = make(plants.mushroom, { color: "#e8604a", dots: "#fff0dc", wide: 0.8 }, land, { size: 0.62 }), wood = make(props.log, { color: "#c8a08a", wood: "#ffe0b8" }, land, { size: 0.72 });
    world.add("drift-wood", scene.shadow(together([[wood, 0, 0], [cap, -10, -18, 0.9], [cap, 4, -19, 0.66], [cap, 36, 3], [cap, 48, 4, 0.66]]), [[6, 46]], { colour: "#a05a5a" }), { X: 0, Y: 569, Depth: 6, Family: 5, ...grouped([[284, 2, 0.86], [-318, 4, 0.8], [-460, 0, 1.1], [460, 0, 1.1], [700, 0, 1.1], [-760, 0, 1.1], [1010, 0, 1.1], [-1060, 0, 1.1]], 1) });

    // ---- spores that sleep through it all
    const sleeper = make(old.sleeper, {}, land, { size: 0.94 }), other = make(old.sleeper, { color: "#ff9ac0", shell: "#fff0dc" }, land, { size: 0.8 });
    const asleep = (() => {
        const s = sheet(130, 120), three = together([[other, -26, -3], [other, 28, -4, 0.9], [sleeper, 0, 2]]);
        s.translate(62, 108);
        put(s, three, 0, 0);
        s.lineCap = s.lineJoin = "round";
        // All three letters are outlined in violet before any is filled in white, so an outline
        // can't cover a neighbour's white. The widths 7 and 3.2 leave a border of 1.9 on each
        // side. r is half the letter's width and grows as the letters rise.
        for (const [colour, width] of [["#6a52c8", 7], ["#ffffff", 3.2]])
            for (const [x, y, r] of [[14, -44, 4.4], [27, -60, 5.8], [43, -80, 7.4]]) {
                s.strokeStyle = colour;
                s.lineWidth = width;
                s.beginPath(); s.moveTo(x - r, y - r); s.lineTo(x + r, y - r); s.lineTo(x - r, y + r); s.lineTo(x + r, y + r); s.stroke();
            }
        return thing(s.canvas, 62, 108);
    })();
    world.add("sleepers", scene.shadow(asleep, [[0, 48]], { colour: "#a05a7a" }), { X: 0, Y: 568, Depth: 6, Research: 209, Family: 2, ...grouped([[214, 2, 0.84], [-420, 0, 1], [580, 0, 1.1], [-640, 0, 1.1], [880, 0, 1.1], [-920, 0, 1.1], [1090, 0, 1.1]], 1) });

    // ---- the hero, its nest and its neighbours
    const hero = make(old.sailback, { color: "#2f8fa0", belly: "#fff0c0", sail: "#ff3e4e", stripe: "#ffd23e", spot: "#1a4a78", high: 1.24 }, land, { size: 1.4 });
    // source-atop paints only where the animal already is, so the warm glow stays on its sail and
    // body and leaves no disc in the air around it.
    const lit = scene.over(hero, own => { // the sun shines through the sail
        own.globalCompositeOperation = "source-atop";
        glow(own, 20, -206, 120, "#fff0a0", 0.62);
    });
    world.add("sailback", scene.shadow(lit, [[56, 54, -2], [-50, 54, -2], [0, 110, -3]], { colour: "#7a3a5a", strength: 0.55 }), { X: 6, Y: 567, Depth: 5, Motion: "Breathe", Seconds: 5, Research: 308 });
    // The reflection is made from the plain hero, without the glow or the shadow. It shares X,
    // Depth and Research with the sailback, so a change to one of these belongs in both.
    world.add("sailback-mirror", scene.reflection(hero, { strength: 0.7, share: 0.25, tint: "#8ae0d4" }), { X: 6, Y: 578, Depth: 5, Research: 308 });
    // The young one is the same sculpture as the hero with other colours, a lower sail (0.8
    // against 1.24) and a size of 0.42 against 1.4.
    const young = make(old.sailback, { color: "#e88a5a", belly: "#fff0c0", sail: "#8a5ae0", stripe: "#ffb0d0", spot: "#a84a3a", high: 0.8 }, land, { size: 0.42 });
    world.add("young-sail", scene.shadow(young, [[16, 22], [-16, 22]], { colour: "#8a4a5a" }), { X: 0, Y: 571, Depth: 6, Motion: "Walk", Range: [14, 0], Seconds: 24, Research: 308, Family: 3, ...grouped([[136, 1, 0.96], [-680, 0, 1.4], [540, 0, 1.4], [-540, 0, 1.4], [940, 0, 1.4], [-960, 0, 1.4]], 1) });
    world.add("nest", scene.shadow(make(props.nest, { color: "#d8a070", egg: "#fff4d8" }, land, { size: 0.74 }), [[0, 34]], { colour: "#a05a5a" }), { X: 0, Y: 573, Depth: 7, Research: 308, Count: [3, 3], Places: [[64, 1, 0.9], [640, 0, 1.3], [-700, 0, 1.3]] });
    const tusker = make(animals.beast, { color: "#b86a8a", belly: "#ffd8c8", tail: "short", ears: 0, neck: 0, head: 1.25, snout: 0.8, bulk: 1.1, legs: 0.66, fangs: 0.9 }, land, { size: 0.56 });
    world.add("tusker", scene.shadow(tusker, [[-14, 18], [14, 18]], { colour: "#a05a5a" }), { X: 0, Y: 546, Depth: 3, Motion: "Walk", Range: [20, 0], Seconds: 27, Family: 3, ...grouped([[-206, -2, 0.84], [560, -2, 1.2], [-640, -4, 1.2], [500, 0, 1.3], [-470, 0, 1.3], [820, 0, 1.3], [-820, 0, 1.3]], 1) });
    const glider = scene.haze(old.dragonfly(land, { size: 0.42, color: "#f05a3a", dark: "#8a2a4a" }), air, 0.1);
    // Y is 0 here, so the second number of each place carries the whole height, 300 to 340.
    world.add("dragonfly", glider, { X: 0, Y: 0, Depth: 4, Motion: "Fly", Range: [60, 18], Seconds: 24, Count: [4, 4], Places: [[-206, 300, 1], [244, 340, 0.8], [680, 300, 1.3], [-700, 320, 1.3]] });

    // ---- the sea
    world.add("wheel-shark", make(old.wheelShark, { color: "#3f58b8" }, sea, { size: 1.34 }), { X: 0, Y: 824, Depth: 7, Motion: "Swim", Path: [-20, 12, -24], Seconds: 52 });
    // Half hazed towards the colour of the water and much smaller than the other shark, so the
    // same animal reads as far away.
    world.add("far-shark", scene.haze(make(old.wheelShark, { color: "#4f78c8" }, sea, { size: 0.56 }), "#54ccd0", 0.5), { X: 30, Y: 890, Depth: 3, Motion: "Swim", Range: [110, 14], Seconds: 74, Count: [2, 2], Places: [[0, 0, 1], [-560, -60, 1.2]] });
    const red = make(animals.fish, { color: "#ff4a4a", fin: "#ffb03a", belly: "#fff0d8", long: 1.1 }, sea, { size: 0.82 });
    world.add("redfish", red, { X: 130, Y: 706, Depth: 6, Motion: "School", Range: [80, 18], Seconds: 42, Family: 3, Count: [3, 12], Places: places(chance(3), 12, 160, 44, 46, { sizes: [0.72, 1] }) });
    const dark = make(animals.fish, { color: "#5a3a9a", bands: ["#ffffff", "#ff8ab0"], fin: "#ff8ab0", tall: 1.2 }, sea, { size: 0.74 });
    world.add("banded", dark, { X: -180, Y: 960, Depth: 7, Motion: "School", Range: [56, 16], Seconds: 36, Family: 3, Count: [2, 6], Places: places(chance(9), 6, 100, 40, 44, { sizes: [0.8, 1] }) });
    // The same fish are added again under the same name, one school on each side. Adding 900 gives
    // each its own positive seed, 120 and 1660, so the two schools are scattered differently.
    for (const X of [-780, 760])
        world.add("redfish", red, { X, Y: 800, Depth: 7, Motion: "School", Range: [140, 30], Seconds: 50, Family: 3, Count: [3, 9], Places: places(chance(X + 900), 9, 150, 70, 48, { sizes: [0.9, 1.2] }) });
    const tentacles = make(animals.octopus, { color: "#ffb0b8", to: "#f0708a", arms: 7 }, sea, { size: 0.62, pitch: 0 });
    // The arms are turned by almost a quarter circle to point sideways, and come before the shell
    // so that it covers where they begin.
    world.add("ammonite", together([[tentacles, 16, -11, 1, { turn: -1.5 }], [make(plants.coil, { color: "#fff4e0", to: "#8a4ab8" }, sea, { size: 1.15 }), 0, 0]]), { X: 286, Y: 964, Depth: 6, Motion: "Swim", Range: [26, 14], Seconds: 30, Count: [4, 4], Places: [[0, 0, 0.86], [-540, -230, 0.66], [380, -60, 1.1], [-980, 10, 1.1]] });
    const bell = make(animals.jellyBell, { color: "#ff9ac8" }, sea, { glass: 0.35 }), arms = make(animals.jellyArms, { color: "#ffb8d8" }, sea, {});
    // The arms go first so that the bell, made with glass 0.35, lies over their upper ends.
    world.add("jelly", together([[arms, 0, 0], [bell, 0, 0]]), { X: -300, Y: 846, Depth: 6, Motion: "Hover", Range: [8, 18], Seconds: 9, Count: [3, 3], Places: [[0, 0, 0.86], [860, -40, 1], [-560, -60, 1]] });
    const grain = make(old.riceShell, {}, sea, { size: 0.72, low: 0.1 }), plain = make(old.riceShell, { face: false, color: "#ffd8c8" }, sea, { size: 0.6, low: 0.1 });
    // The two shells without a face come first and the one with a face last, in front of them.
    world.add("rice-shells", scene.shadow(together([[plain, -30, -8, 1, { turn: -0.4 }], [plain, 26, -9, 1, { turn: 0.4 }], [grain, 0, -2, 1, { turn: 0.1 }]]), [[0, 40]], { colour: "#8a4a7a" }), { X: 0, Y: 1162, Depth: 8, Family: 6, Count: [1, 7], Places: [[20, 0, 1], [104, -40, 0.66], [-90, -42, 0.62], [560, 0, 1.2], [-560, 0, 1.2], [900, 0, 1.2], [-900, 0, 1.2]] });
    world.add("bug", scene.shadow(make(animals.shelled, { kind: "trilobite", color: "#f0905a", dark: "#a8404a" }, sea, { size: 0.9, pitch: 0.75, yaw: 0.6 }), [[0, 26]], { colour: "#8a4a7a" }), { X: 0, Y: 1146, Depth: 8, Motion: "Walk", Range: [16, 0], Seconds: 23, Count: [3, 3], Places: [[-40, 0, 1], [640, 0, 1.2], [-660, 0, 1.2]] }); // the last of their kind
    old.drift(world, { archeans: ["#ffa050", 1070, 1120], bacteria: ["#ff7ab0", 1000, 1050], protists: ["#ffffff", 760, 960] });
    // This has to stay last, once everything has been painted on both sheets and added to the
    // world.
    await world.finish();
}
