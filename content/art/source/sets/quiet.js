// Where nothing is to be done somebody makes the best of it: a place for each page, and apart from it who moves there.
import { alpha, chance, glow, gradient, layer, load, over, put, sheet, thing, together, trim } from "../lib/core.js";
import { ant as crafter } from "../lib/crafters.js";
import { light } from "../lib/light.js";
import { turtle } from "../lib/mesozoic.js";
import * as npcs from "../lib/npcs.js";
import { palm } from "../lib/plants.js";
import { house } from "../lib/props.js";
import * as quiet from "../lib/quiet.js";
import { otter } from "../lib/recent.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { Things } from "../lib/things.js";
import { balloon } from "../lib/treasures.js";

/**
 * SCALE goes both to sheet and to thing for the wide pictures; the two must agree, or the
 * picture's size and zero no longer fit its canvas.
 */
const { place, SCALE } = quiet;
const dusk = light({ from: [-0.35, 0.72, 0.62], key: "#fff0e0", sky: "#d0c0ff", ground: "#b070a0", rim: "#ffd8b8", rimShare: 1.4, low: "#5a2a86", lowShare: 0.2 });
/**
 * For what stands against the sunset: a stronger rim than in dusk and more of the dark low colour.
 * The palms on the islands use it.
 */
const behind = light({ from: [0.1, 0.55, 0.5], key: "#ffd8b0", sky: "#c8a0e0", ground: "#a05a98", rim: "#ffe0a0", rimShare: 2.2, low: "#4a2078", lowShare: 0.34 });

/** A list on which all is ticked, as long as any page; zero is the middle of its roll. */
function list() {
    const s = sheet(150, 640), random = chance(5);
    s.translate(75, 18);
    s.fillStyle = gradient(s, -58, 0, 58, 0, [0, "#d8a868"], [0.1, "#fff0c8"], [0.8, "#ffecc0"], [1, "#c89658"]);
    // The sides are drawn in slightly halfway down, so the paper doesn't look like a plain bar. It
    // ends at 612, which with the 18 above zero stays within the sheet's 640.
    s.beginPath(); s.moveTo(-56, 0); s.lineTo(56, 0); s.quadraticCurveTo(50, 300, 55, 612); s.lineTo(-58, 612); s.quadraticCurveTo(-52, 300, -56, 0); s.fill();
    // The roll's shadow on the paper. Its upper part disappears under the roll, which is painted
    // last.
    s.fillStyle = gradient(s, 0, 10, 0, 42, alpha("#8a4a2a", 0.5), alpha("#8a4a2a", 0));
    s.fillRect(-56, 8, 112, 36);
    s.lineCap = s.lineJoin = "round";
    // Rows stand 31 apart from 46 to 573, which makes eighteen of them.
    for (let y = 46, i = 0; y < 600; y += 31, i++) {
        s.strokeStyle = alpha("#0f6a3a", 0.35); s.lineWidth = 7;
        // Draws with whatever colour and width are set at the moment, so both have to be set
        // before each call. The first call, moved a little down and wider, serves as the shadow of
        // the second.
        const tick = (dx, dy) => { s.beginPath(); s.moveTo(-41 + dx, y + dy); s.lineTo(-34 + dx, y + 8 + dy); s.lineTo(-20 + dx, y - 8 + dy); s.stroke(); };
        tick(0.6, 1.6);
        s.strokeStyle = "#2cb866"; s.lineWidth = 5.4; tick(0, 0);
        s.strokeStyle = alpha("#9a6238", 0.75); s.lineWidth = 4.2;
        // The line of writing ends at a random place between 22 and 42, so that rows differ in
        // length yet stay on the paper.
        s.beginPath(); s.moveTo(-8, y + 1); s.lineTo(random.range(22, 42), y + 1); s.stroke();
    }
    const roll = gradient(s, 0, -17, 0, 17, [0, "#fff8e0"], [0.35, "#ffe8b8"], [1, "#b87c44"]);
    // The dark shape lies beneath and is a little larger than the light one after it: 1.4 shows at
    // the sides and 2.6 below.
    s.fillStyle = "#8a5230"; s.beginPath(); s.roundRect(-70, -16, 140, 34, 16); s.fill();
    s.fillStyle = roll; s.beginPath(); s.roundRect(-68.6, -16.6, 137.2, 32, 15.6); s.fill();
    s.fillStyle = alpha("#ffffff", 0.7); s.beginPath(); s.roundRect(-56, -11, 112, 4, 2); s.fill();
    return thing(s.canvas, 75, 18);
}

/** Dark bulbs on a string, over the whole width; zero is the middle of its upper edge. */
function garland() {
    const s = sheet(800, 60, SCALE);
    s.translate(400, 6);
    for (let i = 0; i < 5; i++) {
        // Each bow is 160 wide, five make the 800 of the sheet. The string hangs at 0 at both
        // ends, so that the bows meet, and lowest in the middle: for i = 2 and t = 0.5 this gives
        // x = 0 and y = 24.
        const at = t => [-400 + (i + t) * 160, 96 * t * (1 - t)];
        s.strokeStyle = "#6a56b8"; s.lineWidth = 2.2;
        // The steps of 0.05 don't add up to exactly 1, hence the limit of 1.01; without that slack
        // the last point could be missing. On an empty path the first lineTo merely sets the
        // start.
        s.beginPath(); for (let t = 0; t <= 1.01; t += 0.05) s.lineTo(...at(t)); s.stroke();
        for (let b = 0; b < 7; b++) {
            // Seven bulbs in the middles of seven equal parts, so none hangs on the knot between
            // two bows. The lowest ends at about 43, and the sheet goes on to 54 below zero.
            const [x, y] = at((b + 0.5) / 7);
            s.fillStyle = gradient(s, x - 7, y, x + 7, y + 18, "#6c5ac8", "#2e2074");
            // An end angle of 7 is more than a full turn, which a canvas draws as the whole
            // ellipse. The other sets of 0 and 7 here mean the same.
            s.beginPath(); s.ellipse(x, y + 11, 6.6, 8.4, 0, 0, 7); s.fill();
            s.fillStyle = alpha("#c8baff", 0.5); s.beginPath(); s.ellipse(x - 2.2, y + 8, 1.6, 2.6, 0.3, 0, 7); s.fill();
            // The socket comes last and hides where bulb and string meet.
            s.fillStyle = "#241658"; s.beginPath(); s.roundRect(x - 3.2, y - 1.5, 6.4, 6, 1.6); s.fill();
        }
    }
    return thing(s.canvas, 400, 6, SCALE);
}

/**
 * line gives the height of the hill's edge at an x, as quiet.hills returns it; the tufts are
 * spread from that edge down to the foot of the picture.
 */
const grass = (s, line, { count = 900, colours = ["#2a7a66", "#3f9a74", "#78c890"], size = 15, seed = 4 } = {}) => {
    // Each tuft is an x and a depth from 0, far, to 1, near. They are sorted by depth so that near
    // tufts are painted over far ones.
    const random = chance(seed), all = Array.from({ length: count }, () => [random.range(-400, 400), random()]).sort((one, other) => one[1] - other[1]);
    s.lineCap = "round";
    for (const [x, depth] of all) {
        // With the edge at -74, depth 0 starts at -71, depth 0.5 at -31 and depth 1 at 9, just
        // below zero. Height, strength and width of the stroke grow with depth too.
        const y = line(x) + 3 + (-line(x) + 6) * depth, up = size * (0.35 + 0.75 * depth) * random.range(0.6, 1.2);
        s.strokeStyle = alpha(random.pick(colours), 0.35 + 0.45 * depth);
        s.lineWidth = 1 + 1.3 * depth;
        s.beginPath();
        // The four blades are one path with a single stroke, so the half-clear colour doesn't get
        // thicker where they cross.
        for (const lean of [-0.55, -0.15, 0.2, 0.6]) { s.moveTo(x + lean * 4, y); s.quadraticCurveTo(x + lean * up * 0.5, y - up * 0.7, x + lean * up * 1.1, y - up * random.range(0.7, 1.05)); }
        s.stroke();
    }
};

/** With the soft shadow of its foot. */
const standing = (what, half, colour = "#1c0c40") => scene.shadow(what, [[0, half], [0, half * 0.6]], { colour, strength: 0.5 });

/**
 * Each function paints one place and hands over its pictures through add. The names of the
 * pictures come from those calls and not from the keys here. The functions are called on their
 * own, without this object, so they can't use "this".
 */
const PLACES = {
    /** The branch, the moon and the sleeper are those of the quests (things/quests, things/npcs). */
    async quests(add) {
        await add("night", place([[380, "#2c2272"], [250, "#4a2f92"], [130, "#8a55b8"], [50, "#d884b4"], [0, "#e890b0"]], s => {
            // The farther hill stands higher and is painted first; the nearer one then covers its
            // foot. The other landscapes follow the same order.
            quiet.hills(s, { up: 44, high: 9, wide: 150, phase: 1, top: "#7a4aa8", bottom: "#5a3a98", rim: "#f0a0c8" });
            quiet.hills(s, { up: 20, high: 8, wide: 120, phase: 3, top: "#4a3090", bottom: "#2e1f68", rim: "#a878d0" });
        }, { stars: 150, from: 170 }));
        await add("list", list());
    },
    async events(add) {
        await add("meadow", place([[400, "#33216e"], [290, "#5a2f8e"], [200, "#9a4a9a"], [140, "#e88090"], [100, "#ffb090"], [0, "#ffb090"]], s => {
            // The light comes before the hills so that they cover its lower half and it seems to
            // rise behind them.
            glow(s, 40, -104, 330, "#ffc890", 0.5, 0.4);
            quiet.hills(s, { up: 104, high: 10, wide: 150, phase: 0.6, top: "#8a52a0", bottom: "#6a3f92", rim: "#ffb8a8" });
            // The nearer hill's edge is kept, since the grass has to follow it.
            const line = quiet.hills(s, { up: 74, high: 7, wide: 190, phase: 2.4, top: "#3f9a80", bottom: "#1f5a66", rim: "#b8e8b0" });
            grass(s, line);
            // A sequence of its own, so changing the number of tufts doesn't move the confetti.
            const random = chance(8); // what is left of the last one
            for (let i = 0; i < 70; i++) {
                // The second random factor, between 0.4 and 1, draws the pieces towards the
                // middle. Squeezing after turning makes each look tilted. Save and restore keep
                // one piece's turn from reaching the next.
                s.save(); s.translate(random.range(-250, 250) * (0.4 + 0.6 * random()), -random.range(14, 62)); s.rotate(random.range(0, 3)); s.scale(1, random.range(0.4, 0.8));
                s.fillStyle = random.pick(["#ff7ab0", "#ffd04a", "#5ad8e8", "#9aea8a", "#fff0ff"]); s.beginPath(); s.roundRect(-4, -2.6, 8, 5.2, 1.2); s.fill(); s.restore();
            }
        }, { stars: 130, from: 250 }));
        await add("garland", garland());
        const hat = make(quiet.partyHat, {}, dusk, { size: 0.94 });
        // Both pictures are built alike except for the eyes, with hat and shadow in the same
        // place, so changing between them reads as a blink.
        for (const closed of [false, true])
            await add(closed ? "guest-blink" : "guest", standing(over(make(npcs.maurice, { closed }, dusk, {}), own => put(own, hat, 44, -206, 1, { turn: -0.14 }), { grow: 110 }), 74));
        // Zero is the upper end of the string, where the balloon is set on.
        const string = sheet(24, 60);
        string.translate(12, 0); string.lineWidth = 2.6; string.lineCap = "round";
        string.strokeStyle = gradient(string, 0, 0, 0, 56, "#8ad0ff", "#3a8af0"); string.beginPath(); string.moveTo(0, 0); string.bezierCurveTo(11, 18, -11, 34, 2, 56); string.stroke();
        await add("balloon", together([[thing(string.canvas, 12, 0), 0, 0], [balloon("#f02a5a", { size: 34 }), 0, 2]]));
        const cake = await stored("1f370", dusk, { size: 104, rim: 1.2, low: 0.06 }), finder = make(crafter, { step: 0.6 }, dusk, { size: 0.5 });
        // Cake and finder get their shadows separately before they are joined, as each stands on
        // its own foot.
        await add("cake", together([[standing(cake, 52), 0, 0], [standing(finder, 26), -84, 3]]));
    },
    async mail(add) {
        // A cooler light than dusk, used for the houses, which are far away.
        const homes = light({ from: [-0.3, 0.7, 0.6], key: "#c8b8ff", sky: "#9a90e0", ground: "#6a4a98", rim: "#ffd8c0", low: "#3a2a80", lowShare: 0.4 });
        await add("road", place([[420, "#2e2070"], [300, "#3f2e8c"], [210, "#6444a0"], [150, "#9a62a8"], [118, "#cc88ac"], [0, "#cc88ac"]], s => {
            glow(s, -120, -120, 330, "#ffc8b8", 0.4, 0.36);
            quiet.hills(s, { up: 122, high: 12, wide: 160, phase: 1.8, top: "#5a48a0", bottom: "#44368c", rim: "#e0a8c8" });
            // Each row holds x, height above zero, size and width of a house. The heights of 110
            // to 114 set them on the far hill, which is drawn at 122.
            for (const [x, up, size, wide] of [[196, 112, 0.34, 1], [236, 114, 0.4, 1.2], [282, 110, 0.32, 1]]) { // where the letter should have been long ago
                // The glow goes behind its house, so the lit air shows around the walls and not on
                // them.
                glow(s, x, -up - 12, 46, "#ffce7a", 0.5, 0.8);
                put(s, make(house, { wall: "#8a78c8", roof: "#6a4aa8", wide }, homes, { size }), x, -up);
            }
            const line = quiet.hills(s, { up: 92, high: 7, wide: 200, phase: 3.1, top: "#35788c", bottom: "#1f4a70", rim: "#a8d0d8" });
            grass(s, line, { colours: ["#24607a", "#358a90", "#6ab4a8"], seed: 7 });
            s.fillStyle = gradient(s, 0, -50, 0, -12, "#c89ab0", "#94709c", "#6e5690"); // the road is as broad as a snail
            // Painted after the grass, which it covers, so the road stays bare. It spans the whole
            // width from -400 to 400.
            s.beginPath(); s.moveTo(-400, -46); s.bezierCurveTo(-200, -52, 120, -38, 400, -48); s.lineTo(400, -14); s.bezierCurveTo(140, -6, -180, -20, -400, -12); s.fill();
            const random = chance(12);
            // Pebbles lie between 18 and 44 above zero, which keeps them within the road's two
            // edges.
            for (let i = 0; i < 90; i++) { s.fillStyle = alpha(random() < 0.5 ? "#f0d0d8" : "#4a3478", random.range(0.15, 0.4)); s.beginPath(); s.ellipse(random.range(-400, 400), -random.range(18, 44), random.range(1.5, 5), random.range(1, 2.4), 0, 0, 7); s.fill(); }
        }, { stars: 150, from: 250 }));
    },
    async daily(add) {
        // Sky and sea are separate pictures, and both take the horizon from here. If only one of
        // them changed, a gap or a step would appear where they meet.
        const horizon = 184;
        await add("sunset", place([[430, "#33206c"], [350, "#5c2f90"], [290, "#a8489a"], [236, "#f07a7a"], [horizon + 12, "#ffc070"], [horizon, "#ffe0a0"], [0, "#ffe0a0"]], s => {
            glow(s, 0, -horizon - 10, 460, "#ffe28c", 0.55, 0.8);
            glow(s, 0, -horizon - 10, 300, "#fff0b0", 0.7, 0.8);
        }, { stars: 70, from: 380 }));
        await add("sun", together([[quiet.sun(), 0, 0], [make(quiet.nightCap, {}, dusk, { size: 1.04 }), 0, 0]]));
        // Zero lies on the lower edge of this sheet. The 180 above the horizon are room for the
        // palms: the left one stands at 152, which leaves 212 above its foot.
        const sea = sheet(quiet.WIDE, horizon + 180, SCALE);
        sea.translate(400, horizon + 180);
        quiet.water(sea, { up: horizon, stops: ["#ff9a84", "#c0609a", "#6a3a9c", "#2e1f68"], road: "#ffe8b0" });
        // Each row holds x, height, half the width, the palm's seed and whether it is mirrored.
        // Both islands run past the picture's sides, the left one to -502, so the edge cuts them.
        for (const [x, up, half, seed, mirror] of [[-352, 138, 150, 2, false], [356, 132, 158, 7, true]]) {
            // An upper half 24 high and a lower half 7 high form one mound with a nearly flat
            // foot. The clip trims the plain rectangle of colour to it and is lifted before the
            // lines are drawn.
            sea.save(); sea.beginPath(); sea.ellipse(x, -up, half, 24, 0, Math.PI, 0); sea.ellipse(x, -up, half, 7, 0, 0, Math.PI); sea.clip();
            sea.fillStyle = gradient(sea, 0, -up - 24, 0, -up + 7, "#d8906a", "#7a4080", "#4a2878"); sea.fillRect(x - half, -up - 26, half * 2, 40); sea.restore();
            sea.strokeStyle = alpha("#ffd8b0", 0.8); sea.lineWidth = 2; sea.beginPath(); sea.ellipse(x, -up, half, 24, 0, Math.PI * 1.04, Math.PI * 1.96); sea.stroke();
            // The foam is 5 wider than the island on each side and a little lower, so it lies on
            // the water in front.
            sea.strokeStyle = alpha("#ffffff", 0.4); sea.lineWidth = 1.6; sea.beginPath(); sea.ellipse(x, -up + 2, half + 5, 9, 0, 0.1, Math.PI - 0.1); sea.stroke();
            // The foot is 14 above the island's middle and the ridge 24, so the palm grows out of
            // the sand and not from its upper line. Mirroring makes the two lean opposite ways.
            put(sea, make(palm, { seed, lean: 16, tall: 0.94 }, behind, { size: 1.22 }), x, -up - 14, 1, { mirror });
        }
        await add("sea", thing(sea.canvas, 400, horizon + 180, SCALE), { whole: true });
        // Shadow and rings take their size from the finished otter's width, so they follow if its
        // size is changed.
        const swimmer = make(otter, {}, dusk, { size: 2.2 }), half = swimmer.width / 2, s = sheet(440, 190);
        s.translate(220, 120);
        glow(s, 0, 10, half * 1.05, "#1c0c50", 0.6, 0.16);
        put(s, swimmer, 0, 0);
        // Rings come after the otter, so the water passes in front of it.
        quiet.rings(s, 0, 20, half * 1.02);
        await add("otter", thing(s.canvas, 220, 120));
    },
    async research(add) {
        await add("lab", place([[420, "#2e2072"], [240, "#352680"], [110, "#4034a0"], [64, "#4a44b8"], [0, "#3a2e94"]], s => {
            layer(s, { blur: 34, mode: "screen" }, own => { // the lamp
                // The beam starts at -700, but its colour begins from nothing at -640, so no upper
                // edge shows. Blur softens the sides, and the screen mode can only brighten what
                // lies behind.
                own.fillStyle = gradient(own, 0, -640, 0, -70, alpha("#b8b0ff", 0), alpha("#b8b4ff", 0.14), alpha("#d8dcff", 0.36));
                own.beginPath(); own.moveTo(-40, -700); own.lineTo(40, -700); own.lineTo(230, -70); own.lineTo(-230, -70); own.fill();
            });
            glow(s, 0, -80, 330, "#b8c4ff", 0.42, 0.5);
            glow(s, 0, -16, 420, "#160a48", 0.55, 0.1);
            // The slide: glass, seen a little from above.
            s.fillStyle = gradient(s, -360, 0, 360, 0, alpha("#b8e4ff", 0.75), alpha("#e8f8ff", 0.92), alpha("#a8d8ff", 0.7));
            // The far edge is 318 to each side and the near one 376; this difference gives the
            // view from above. The strip after it is the thickness of the glass.
            s.beginPath(); s.moveTo(-318, -80); s.lineTo(318, -80); s.lineTo(376, -30); s.lineTo(-376, -30); s.closePath(); s.fill();
            s.fillStyle = gradient(s, -376, 0, 376, 0, "#7ab8f0", "#ffffff", "#7ab8f0"); s.fillRect(-376, -30, 752, 7);
            s.strokeStyle = alpha("#ffffff", 0.8); s.lineWidth = 1.6; s.beginPath(); s.moveTo(-318, -80); s.lineTo(318, -80); s.stroke();
            // A drop, large enough to swim in.
            const pool = (grow, fill) => { s.beginPath(); for (let i = 0; i <= 60; i++) { const a = i / 60 * Math.PI * 2, r = 1 + 0.04 * Math.sin(a * 3 + 1) + 0.02 * Math.sin(a * 5); s.lineTo(6 + Math.cos(a) * (216 + grow) * r, -56 + Math.sin(a) * (23 + grow * 0.35) * r); } s.closePath(); s.fillStyle = fill; s.fill(); };
            // From large to small: a shadow, a bright border and the water. Their outline wavers
            // in the same way, so the border stays even along the shape: about 3 at the sides and,
            // as the growth is cut to 0.35 there, about 1 above and below.
            pool(9, alpha("#1a4aa8", 0.35)); pool(3, "#d8f8ff");
            pool(0, gradient(s, 0, -80, 0, -32, "#1f7ae0", "#38b4f8", "#8aeaff"));
            s.strokeStyle = alpha("#ffffff", 0.75); s.lineCap = "round"; s.lineWidth = 3;
            s.beginPath(); s.ellipse(6, -56, 196, 17, 0, Math.PI * 1.12, Math.PI * 1.36); s.stroke();
            const bed = make(quiet.airbed, {}, dusk, { size: 0.92 }), shade = make(quiet.umbrella, {}, dusk, { size: 1.06 });
            put(s, standing(bed, 70, "#1a3a8a"), 262, -66);
            // Painted after the airbed, so the umbrella stands in front of it.
            put(s, shade, 292, -58, 1, { turn: -0.42 });
            put(s, standing(make(quiet.microscope, {}, dusk, { size: 0.94 }), 76, "#160a48"), -268, -24);
        }));
        // Each row holds the picture's name, the cell's own settings and its size. The fourth
        // entry is given for the middle bather alone; for the others it is undefined, and they get
        // no glasses.
        for (const [name, own, size, glasses] of [["bather", { kind: "ball", color: "#3fc48a", hairs: 19, closed: true }, 1.34, true], ["bather-left", { kind: "bean", color: "#7acc4a", look: 1, seed: 2 }, 0.92], ["bather-right", { kind: "ball", color: "#2fb8b0", seed: 3, look: -1, hairs: 17 }, 0.9]]) {
            const who = over(make(npcs.cell, own, dusk, { size }), s => {
                if (glasses) {
                    // The cell is already built at its size, but this drawing isn't, so the scale
                    // lets the glasses be given in the cell's own measure.
                    s.scale(size, size);
                    s.strokeStyle = "#1c1244"; s.lineWidth = 3; s.beginPath(); s.moveTo(-27, -41); s.lineTo(27, -41); s.stroke();
                    // Lenses are 22 wide around -12 and 12, which leaves a bridge of 2 between
                    // them.
                    for (const x of [-12, 12]) {
                        s.fillStyle = gradient(s, 0, -48, 0, -28, "#3a2a78", "#120a30"); s.beginPath(); s.roundRect(x - 11, -45, 22, 16, [4, 4, 9, 9]); s.fill();
                        s.fillStyle = alpha("#9ad8ff", 0.75); s.beginPath(); s.ellipse(x - 4, -40, 4.4, 2, -0.5, 0, 7); s.fill();
                    }
                }
            });
            // In the water up to the belly: zero is the water's line.
            const line = 17 * size, wide = 33 * size;
            const wet = over(who, s => {
                // The tint stays on the body, from the water's line downwards. It has to come
                // before the erasing, which works on the result.
                s.globalCompositeOperation = "source-atop";
                s.fillStyle = gradient(s, 0, -line, 0, 4, alpha("#4ac4f8", 0.55), alpha("#4ac4f8", 0.9)); s.fillRect(-200, -line, 400, 100);
                s.globalCompositeOperation = "destination-out";
                // Erasing starts at 0.3 on the water's line and is complete 17 * size below it. As
                // line is the same product, that is exactly the old zero, so the foot is gone and
                // the belly fades into the water.
                s.fillStyle = gradient(s, 0, -line, 0, -line + 17 * size, alpha("#000000", 0.3), alpha("#000000", 1)); s.fillRect(-200, -line, 400, 100);
            }, { grow: 12 });
            // Taking line off the y moves zero from the foot up to the water. The rings are added
            // afterwards, around the new zero, so the erasing doesn't touch them; they are wider
            // than the cell and need the extra room.
            await add(name, over(thing(wet.canvas, wet.x, wet.y - line, wet.scale), s => quiet.rings(s, 0, 1, wide, { colour: "#f0ffff", flat: 0.14 }), { grow: 22 }));
        }
    },
    async calendar(add) {
        // Both pictures are awaited here because the painter given to place isn't async and needs
        // them at hand.
        const shore = 222, horizon = 380, moonX = 176, box = await load("/art/things/mailbox/mailbox.webp"), shell = await stored("1f41a", dusk, { size: 46, rim: 1.2 });
        await add("beach", place([[760, "#2c2478"], [620, "#3f3aa0"], [520, "#7a50b0"], [450, "#d07cb0"], [horizon + 6, "#ffb4a0"], [0, "#ffb4a0"]], s => {
            scene.moon(s, { x: moonX, y: -492, r: 62, colour: "#ffe8b0", dark: "#e8a868", halo: "#ffd890" });
            // The water's foot is moved up to 198, which is 24 below the shore, so the sand
            // painted later covers its edge. Its own height is then 380 - 222 + 24 = 182, and 198
            // + 182 is again the horizon at 380.
            s.save(); s.translate(0, -shore + 24);
            // The road of light takes the moon's x, so it lies straight beneath it.
            quiet.water(s, { up: horizon - shore + 24, x: moonX, stops: ["#ff9aa8", "#a878d8", "#5a6ad0", "#4a7ad0"], road: "#fff0c8", wide: 84 });
            s.restore();
            const line = quiet.hills(s, { up: shore, high: 6, wide: 170, phase: 1.2, top: "#ffd898", bottom: "#a8607c", rim: "#fffbe8" }), random = chance(6);
            // The foam follows the sand's edge, with a small wave of its own of 1.4 up and down.
            s.strokeStyle = alpha("#ffffff", 0.85); s.lineWidth = 4.6; s.beginPath(); for (let x = -400; x <= 400; x += 5) s.lineTo(x, line(x) - 1 + Math.sin(x / 23) * 1.4); s.stroke();
            for (let i = 0; i < 1500; i++) { // sand
                // Grains begin 6 below the edge; where that is at -222 they are spread from -216
                // to -2.
                const x = random.range(-400, 400), y = line(x) + 6 + random() * (shore - 8);
                s.fillStyle = alpha(random() < 0.5 ? "#fff0c8" : "#a05a50", random.range(0.1, 0.35)); s.beginPath(); s.arc(x, y, random.range(0.5, 1.4), 0, 7); s.fill();
            }
            for (let i = 0; i < 9; i++) { // dunes of wind
                // The ripples are 21 apart, from -182 to -14, and dark and light take turns,
                // starting with dark.
                const y = -shore + 40 + i * 21, x = random.range(-260, 260); glow(s, x, y, random.range(90, 170), i % 2 ? "#fff0c0" : "#b06a68", 0.22, 0.07);
            }
            for (let i = 0; i < 15; i++) { // it has come a long way
                // The track goes from x -392 to -112 in steps of 20 and sways by 16 around a
                // height of 132.
                const x = -392 + i * 20, y = -132 - 16 * Math.sin(i * 0.42 + 0.4);
                // One print on either side of the track, each a dark dent with a pale rim just
                // below it.
                for (const side of [-1, 1]) { s.fillStyle = alpha("#8a4a58", 0.45); s.beginPath(); s.ellipse(x + side * 4, y + side * 12, 7, 3.4, 0.3 * side, 0, 7); s.fill(); s.fillStyle = alpha("#fff0c8", 0.4); s.beginPath(); s.ellipse(x + side * 4, y + side * 12 + 3, 6, 1.2, 0.3 * side, 0, 7); s.fill(); }
            }
            put(s, standing(make(palm, { seed: 2, lean: 18 }, dusk, { size: 1.5 }), 66, "#7a3a58"), -314, -shore + 30);
            const letters = thing(box, 130, 252, 2);
            put(s, standing(trim(over(letters, () => { })), 40, "#7a3a58"), 290, -156, 0.52);
            put(s, standing(shell, 26, "#7a3a58"), 180, -94);
        }, { stars: 190, from: 520 }));
        // Two phases of one walk. In the second, turtle, luggage and strap all sit 2 lower, and
        // the luggage tilts from -0.08 to -0.03, so the load sways but stays tied on.
        for (const [name, step] of [["turtle-0", 0], ["turtle-1", 1]]) {
            const walker = make(turtle, { step }, dusk, { size: 1.72, pitch: 0.1, yaw: 0.12 }), luggage = make(quiet.calendar, {}, dusk, { size: 1.14, yaw: 0.16, pitch: 0.06 });
            const strap = sheet(220, 90); strap.translate(110, 30); strap.lineCap = "round";
            // Wide and dark first, then narrow and bright, which leaves an edge of 1.3 on both
            // sides.
            for (const [colour, wide] of [["#8a1c4a", 8], ["#ff4a7a", 5.4]]) { strap.strokeStyle = colour; strap.lineWidth = wide; strap.beginPath(); strap.moveTo(-62, 0); strap.quadraticCurveTo(0, 34, 60, -4); strap.stroke(); }
            // The strap comes last, so it lies over both luggage and turtle. The shadow is made
            // for the joined figure and doesn't move with the step.
            await add(name, standing(together([[luggage, -14, -82 + step * 2, 1, { turn: -0.08 + step * 0.05 }], [walker, 0, -44 + step * 2], [thing(strap.canvas, 110, 30), -12, -68 + step * 2]]), 130, "#7a3a58"));
        }
    },
    async glutton(add) {
        const s = sheet(700, 190);
        s.translate(350, 150);
        // Columns that run together, rows that grow.
        const at = (u, v) => { const w = 262 + 78 * v; return [(u * 2 - 1) * w, -146 + 146 * v]; }, rows = [0, 0.1, 0.22, 0.36, 0.54, 0.76, 1];
        for (let row = 0; row < 6; row++)
            for (let column = 0; column < 14; column++) {
                // at turns a place on the cloth, 0 to 1 across and 0 to 1 from back to front, into
                // the picture: the half width grows from 262 to 340. The rows grow likewise, from
                // 14.6 to 35 high, and so the cloth seems to lie flat.
                const [a, b] = [rows[row], rows[row + 1]], pale = (row + column) % 2;
                s.fillStyle = gradient(s, 0, -146, 0, 0, pale ? "#e8d8ec" : "#c83a6a", pale ? "#ffffff" : "#ff5a80");
                s.beginPath(); [[column / 14, a], [(column + 1) / 14, a], [(column + 1) / 14, b], [column / 14, b]].forEach(point => s.lineTo(...at(...point))); s.closePath(); s.fill();
            }
        for (let column = 0; column < 14; column++) { // its border hangs down
            // Uses the cloth's front edge, so the columns meet. The first piece is red below a
            // pale square, so the check goes on around the edge.
            const [x0] = at(column / 14, 1), [x1] = at((column + 1) / 14, 1), pale = column % 2;
            s.fillStyle = gradient(s, 0, 0, 0, 26, pale ? "#f4e8f4" : "#e8466e", pale ? "#a890c8" : "#8a2058");
            // Starting half a unit above the edge closes the seam with the cloth. The curve's
            // lowest point is at 23.5, within the 40 the sheet has below zero.
            s.beginPath(); s.moveTo(x0, -0.5); s.lineTo(x1, -0.5); s.lineTo(x1, 15); s.quadraticCurveTo((x0 + x1) / 2, 32, x0, 15); s.fill();
        }
        glow(s, 0, -74, 300, "#fff0e0", 0.3, 0.3);
        const cold = light({ from: [-0.3, 0.85, 0.5], key: "#fffaf4", sky: "#e0d8ff", ground: "#d890b0", rim: "#ffffff", rimShare: 0.8, low: "#7a4aa8", lowShare: 0.14 });
        // The plate's shadow, moved slightly to the right, has to be on the cloth before the
        // plate.
        glow(s, 6, -58, 170, "#4a1048", 0.6, 0.34);
        put(s, quiet.plate(), 0, -74);
        for (const [plan, x, turn] of [[quiet.fork, -178, 0.1], [quiet.knife, 172, -0.1]]) {
            const piece = make(plan, {}, cold, { size: 1.04 });
            // Squeezed to 0.86 in height, so that fork and knife lie on the table instead of
            // standing upright.
            s.save(); s.translate(x, -26); s.scale(1, 0.86);
            // The piece's shape is filled with one colour, then set down blurred, half clear and 5
            // aside as its shadow. Filter and alpha are put back at once, or the piece itself
            // would come out blurred and pale.
            s.filter = "blur(3px)"; s.globalAlpha = 0.5; const dark = over(piece, own => { own.globalCompositeOperation = "source-in"; own.fillStyle = "#4a1048"; own.fillRect(-80, -200, 160, 300); }); put(s, dark, 5, 5, 1, { turn }); s.filter = "none"; s.globalAlpha = 1;
            put(s, piece, 0, 0, 1, { turn }); s.restore();
        }
        await add("table", thing(s.canvas, 350, 150));
        const biscuit = await stored("1f36a", cold, { size: 56, rim: 1, stands: false }), thief = make(crafter, { step: 0.8 }, cold, { size: 0.58 });
        // The biscuit is carried 62 above the thief's foot. The shadow is added after joining, so
        // the two cast one and it lies at the foot.
        await add("thief", standing(together([[thief, 0, 0], [biscuit, 0, -62, 1, { turn: 0.2 }]]), 34, "#4a1048"));
    },
};

export default async function (job) {
    const set = new Things("quiet", job);
    // One place after another: each is awaited before the next begins, and finish runs when the
    // last has handed over its pictures.
    for (const paint of Object.values(PLACES))
        await paint((name, what, how) => set.add(name, what, how));
    await set.finish();
}
