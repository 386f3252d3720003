// The mine: ground in slabs, stones with crystals, and what hangs and stands between them. All of it takes the colours of its mine.
import { alpha, chance, darker, glow, gradient, layer, lighter, mix, sheet, thing, trim } from "./core.js";

/** ground, side: the slabs; pit: what lies under them; cave: the rock around; crystal: [bright, full, deep]; shine: the light of all of it. */
export const mines = {
    fire: { ground: "#c47c68", side: "#552a3c", pit: "#7c3c42", deep: "#33163a", cave: "#2c1234", far: "#150822", crystal: ["#ffc05a", "#f0401c", "#5c0a1e"], shine: "#ff7a2a", rock: "#7b6c9c", wood: "#9c6440", hue: 0 },
    green: { ground: "#93a672", side: "#33442f", pit: "#53693c", deep: "#142a26", cave: "#16302c", far: "#07161a", crystal: ["#c8ff8c", "#22b04e", "#064024"], shine: "#7cf25a", rock: "#6f8486", wood: "#8c6c40", hue: 105 },
    ice: { ground: "#8fb2d6", side: "#31466e", pit: "#48689c", deep: "#172250", cave: "#182550", far: "#080c28", crystal: ["#d4f8ff", "#3490f8", "#12246c"], shine: "#62c4ff", rock: "#7888b8", wood: "#6c6c94", hue: 205 },
    yellow: { ground: "#cfa566", side: "#5c3e26", pit: "#8c6230", deep: "#32200f", cave: "#362414", far: "#170d08", crystal: ["#fff2a0", "#f4a412", "#6c3a04"], shine: "#ffc83a", rock: "#8f7c70", wood: "#a4703a", hue: 38 },
};

/**
 * The first point has the index 0, which is falsy, so it moves the pen and the later ones draw
 * lines. The fill colour stays set on the canvas afterwards.
 */
const polygon = (s, points, fill) => {
    s.fillStyle = fill;
    s.beginPath();
    points.forEach(([x, y], i) => i ? s.lineTo(x, y) : s.moveTo(x, y));
    s.closePath();
    s.fill();
};
/**
 * The place is the middle and w and h are radii, so an oval of 10 by 5 covers 20 by 10. The turn
 * is in radians.
 */
const oval = (s, x, y, w, h, fill, turn = 0) => {
    s.fillStyle = fill;
    s.beginPath();
    s.ellipse(x, y, w, h, turn, 0, Math.PI * 2);
    s.fill();
};
/**
 * Unlike with oval, x and y are the upper left corner here and w and h the full measures.
 */
const round = (s, x, y, w, h, r, fill) => {
    s.fillStyle = fill;
    s.beginPath();
    s.roundRect(x, y, w, h, r);
    s.fill();
};

/** A slab of ground, 108 wide and 110 deep, 18 high; its zero is the upper left corner. */
export function slab(mine, seed) {
    // The draws below take their numbers from this one generator in turn, so an extra draw near
    // the top also changes the hollows and the crack.
    const s = sheet(112, 134), random = chance(seed * 31), { ground, side } = mine;
    // A margin of 2 around the slab: 2 + 108 + 2 fills the 112 of the sheet. The same 2, 2 goes to
    // thing at the end as the zero, so the two must change together.
    s.translate(2, 2);
    // The side comes first and reaches down to 14 + 114 = 128. The top then covers it as far as
    // 110, which leaves the 18 that show as its height.
    round(s, 0, 14, 108, 114, 15, gradient(s, 0, 100, 0, 128, mix(side, ground, 0.16), darker(side, 0.35)));
    round(s, 0, 0, 108, 110, 15, gradient(s, 0, 0, 20, 110, lighter(ground, 0.06), mix(ground, side, 0.4)));
    s.save();
    // Stains, grains, hollows and the crack are cut off at the rounded outline. The clip has to
    // end before the rim is drawn, hence the save above and the restore further down.
    s.beginPath(); s.roundRect(0, 0, 108, 110, 15); s.clip();
    layer(s, { blur: 7 }, own => { // no ground is even
        for (let i = 0; i < 9; i++)
            oval(own, random.range(0, 108), random.range(0, 110), random.range(10, 30), random.range(6, 18), random() < 0.5 ? alpha(lighter(ground, 0.3), 0.24) : alpha(side, 0.2));
    });
    for (let i = 0; i < 90; i++) { // grains
        s.fillStyle = random() < 0.5 ? alpha(lighter(ground, 0.5), 0.2) : alpha(side, 0.22);
        s.fillRect(random.range(4, 104), random.range(4, 106), random.range(0.6, 1.6), random.range(0.6, 1.4));
    }
    // The count is 2, 3 or 4 and is drawn once in the head of the loop. Inside the condition it
    // would be drawn anew on each pass.
    for (let i = 0, count = 2 + Math.floor(random() * 3); i < count; i++) { // small hollows
        const x = random.range(16, 92), y = random.range(16, 94), w = random.range(3.5, 8);
        // The light oval lies 1.4 lower and is drawn first. The dark one leaves only its lower
        // edge free, and that lit edge makes the spot look sunken.
        oval(s, x, y + 1.4, w, w * 0.6, alpha(lighter(ground, 0.45), 0.5));
        oval(s, x, y, w, w * 0.58, alpha(mix(ground, side, 0.62), 0.9));
    }
    // Only odd seeds get a crack, so neighbours numbered in a row alternate between cracked and
    // whole.
    if (seed % 2) { // a crack
        // The start leaves room for three steps to the right: x ends between 26 + 30 = 56 and 42 +
        // 51 = 93, well inside the 108 of the slab.
        let x = random.range(26, 42), y = random.range(44, 76);
        const line = [[x, y]];
        // The assignments inside the array move x and y on and store the new values at once. The
        // sign goes down, up, down, which gives the zigzag.
        for (let i = 0; i < 3; i++) line.push([x += random.range(10, 17), y += (i % 2 ? -1 : 1) * random.range(5, 12)]);
        // The same line twice: first light and 1.6 lower, then dark in its place, so that a lit
        // lower edge remains as with the hollows.
        for (const [dy, width, colour] of [[1.6, 3.4, alpha(lighter(ground, 0.45), 0.55)], [0, 3.4, mix(ground, side, 0.78)]]) {
            s.strokeStyle = colour; s.lineWidth = width; s.lineCap = s.lineJoin = "round";
            s.beginPath();
            line.forEach(([px, py], i) => i ? s.lineTo(px, py + dy) : s.moveTo(px, py + dy));
            s.stroke();
        }
    }
    s.restore();
    // Light at the top and nearly the colour of the ground below, as if the light came from above.
    s.strokeStyle = gradient(s, 0, 0, 0, 110, lighter(ground, 0.42), mix(lighter(ground, 0.12), side, 0.15));
    s.lineWidth = 2.4;
    // The line is 2.4 wide, so it is set in by half of that, 1.2. Its outer edge then falls
    // exactly on the slab's: 1.2 + 105.6 + 1.2 = 108.
    s.beginPath(); s.roundRect(1.2, 1.2, 105.6, 107.6, 14); s.stroke();
    return thing(s.canvas, 2, 2);
}

/** A prism with its foot at x, y. */
export function crystal(s, { crystal: [bright, full, deep] }, x, y, width, height, lean = 0) {
    // Callers draw several crystals in a row on one canvas. Without save and restore the shift and
    // the lean of one would carry over to the next.
    s.save();
    s.translate(x, y);
    s.rotate(lean);
    // The corners that the faces share. With a width of 26 and a height of 62, h is 13, the
    // shoulder lies at -45.9, the outer corners at -43.3, and the two front edges begin at about
    // (-3.9, -37) and (5.5, -38).
    const h = width / 2, shoulder = -height * 0.74, left = shoulder + width * 0.1, edge = [-h * 0.3, shoulder + width * 0.34], ridge = [h * 0.42, shoulder + width * 0.3];
    // Three upright faces from left to right: full, bright, deep. Their outer corners draw in to
    // 0.8 of h at the foot, so the prism narrows downwards.
    polygon(s, [[-h, left], edge, [edge[0], 0], [-h * 0.8, 0]], gradient(s, 0, shoulder, 0, 0, lighter(full, 0.08), mix(full, deep, 0.3)));
    polygon(s, [edge, ridge, [ridge[0], 0], [edge[0], 0]], gradient(s, 0, shoulder, 0, 0, bright, mix(bright, full, 0.6)));
    polygon(s, [ridge, [h, left], [h * 0.8, 0], [ridge[0], 0]], gradient(s, 0, shoulder, 0, 0, mix(deep, full, 0.24), deep));
    // The three faces of the point meet in [0, -height] and use the same corners as the faces
    // below, so a changed corner moves both and no gap opens.
    polygon(s, [[0, -height], [-h, left], edge], mix(full, bright, 0.35));
    polygon(s, [[0, -height], edge, ridge], gradient(s, 0, -height, 0, shoulder, "#fffbe8", mix(bright, "#ffffff", 0.45)));
    polygon(s, [[0, -height], ridge, [h, left]], mix(full, bright, 0.6));
    s.strokeStyle = alpha("#ffffff", 0.75);
    // Small crystals keep a visible glint: a width of 13 would give 0.7 and is raised to 0.8,
    // while 26 gives 1.43.
    s.lineWidth = Math.max(0.8, width * 0.055);
    s.beginPath(); s.moveTo(edge[0] + width * 0.12, edge[1] + 3); s.lineTo(edge[0] + width * 0.12, -height * 0.16); s.stroke();
    s.restore();
}

/** A stone of the size 1 to 3 with its crystals; its zero is the middle of its foot. An empty one is dull. */
export function stone(mine, size, crystals) {
    // The size has to be 1, 2 or 3, because it picks the scale by size - 1; 2 gives 0.94. Without
    // crystals the rock is mixed nearly half with grey.
    const s = sheet(190, 210), big = [0.78, 0.94, 1.12][size - 1], rock = crystals ? mine.rock : mix(mine.rock, "#4c4a5c", 0.45);
    s.translate(95, 190);
    // Shadow and glow come before s.scale and therefore multiply by big themselves. Moved below
    // it, they would be scaled twice.
    layer(s, { blur: 5 }, own => oval(own, 0, -5, 50 * big, 12 * big, alpha(mine.deep, 0.75)));
    if (crystals)
        glow(s, 0, -64 * big, 64 * big, mine.shine, 0.34);
    s.scale(big, big);
    // The number of crystals, 0 to 3, is the index, and a higher one would find no list to loop
    // over. Each entry holds x, y, width, height and lean. With three, the upright one in the
    // middle comes last and stands before the others.
    const stands = [[], [[2, -50, 26, 62, 0.05]], [[-26, -48, 25, 62, -0.17], [24, -46, 27, 74, 0.2]], [[-30, -44, 25, 64, -0.32], [30, -42, 25, 62, 0.34], [0, -50, 28, 80, 0.02]]][crystals];
    for (const [x, y, w, h, lean] of stands)
        crystal(s, mine, x, y, w, h, lean);
    // The feet of the crystals lie between -42 and -50, below the upper edge of this outline at
    // about -62. The rock is drawn after them and hides the feet, so they seem to grow out of it.
    const body = [[-44, -34], [-26, -61], [20, -63], [30, -42], [46, -34], [34, -4], [26, 0], [-22, 0], [-34, -10]];
    polygon(s, body, gradient(s, -40, -60, 30, 0, lighter(rock, 0.1), mix(rock, mine.deep, 0.38)));
    // The facets lie over the outline and share its corners. The front face in the middle has no
    // polygon of its own: there the gradient of the body stays visible.
    polygon(s, [[-26, -61], [0, -62], [8, -44], [-10, -30], [-44, -34]], lighter(rock, 0.17));
    polygon(s, [[0, -62], [20, -63], [30, -42], [8, -44]], lighter(rock, 0.06));
    polygon(s, [[30, -42], [46, -34], [34, -4], [26, -16]], lighter(rock, 0.13));
    polygon(s, [[-44, -34], [-10, -30], [-18, -10], [-34, -10]], mix(rock, mine.deep, 0.1));
    polygon(s, [[-34, -10], [-18, -10], [26, -16], [34, -4], [26, 0], [-22, 0]], mix(rock, mine.deep, 0.42));
    s.strokeStyle = alpha("#ffffff", 0.35);
    s.lineWidth = 1.4;
    s.beginPath(); s.moveTo(-44, -34); s.lineTo(-26, -61); s.lineTo(20, -63); s.stroke();
    if (crystals) {
        // A small crystal drawn after the rock, so this one sits on its front instead of behind
        // it.
        crystal(s, mine, -18, -18, 13, 25, -0.2);
        for (const [x, y, r] of [[14, -26, 1.6], [2, -36, 1.2], [-32, -28, 1.2]]) oval(s, x, y, r, r, alpha(mine.crystal[0], 0.9));
    } else {
        // An empty stone gets a crack in place of the small crystal and the sparks.
        s.strokeStyle = mix(rock, mine.deep, 0.6); s.lineWidth = 2; s.lineJoin = s.lineCap = "round";
        s.beginPath(); s.moveTo(-6, -60); s.lineTo(-1, -46); s.lineTo(-9, -36); s.lineTo(-3, -24); s.stroke();
    }
    return trim(thing(s.canvas, 95, 190));
}

/** What lies under all slabs, 560 by 744: pebbles, hollows, and veins that glow. */
export function pit(mine, seed) {
    // The colour pit is called ground in here. The colour of the slabs is still needed for the
    // pebbles and is read there as mine.ground.
    const s = sheet(560, 744, 1.25), random = chance(seed), { pit: ground, deep, shine, crystal: [bright] } = mine;
    s.fillStyle = gradient(s, 0, 0, 0, 744, mix(ground, deep, 0.35), mix(ground, deep, 0.78));
    s.fillRect(0, 0, 560, 744);
    glow(s, 280, 330, 360, ground, 0.9, 1.1);
    glow(s, 280, 330, 230, shine, 0.16, 1.1);
    layer(s, { blur: 3 }, own => {
        for (let i = 0; i < 46; i++)
            oval(own, random.range(0, 560), random.range(0, 744), random.range(14, 36), random.range(8, 18), alpha(deep, random.range(0.2, 0.5)));
    });
    // The courses are worked out once and kept, because they are drawn four times and the passes
    // have to lie on top of each other.
    const veins = [];
    for (const [x, y, turn, steps] of [[60, 190, 0.1, 9], [300, 80, 1.5, 10], [90, 430, -0.2, 10], [420, 380, 1.9, 9], [210, 560, 0.5, 8]]) {
        const line = [[x, y]];
        let [px, py, angle] = [x, y, turn];
        for (let i = 0; i < steps; i++) {
            // The new angle strays from the first direction, not from the last angle. A vein with
            // the turn 0.1 stays between -0.8 and 1.0, so it wiggles but never curls back.
            angle = turn + random.range(-0.9, 0.9);
            line.push([px += Math.cos(angle) * random.range(18, 44), py += Math.sin(angle) * random.range(18, 44)]);
        }
        veins.push(line);
    }
    const draw = (own, width, colour) => {
        own.strokeStyle = colour; own.lineWidth = width; own.lineCap = own.lineJoin = "round";
        for (const line of veins) {
            own.beginPath();
            line.forEach(([x, y], i) => i ? own.lineTo(x, y) : own.moveTo(x, y));
            own.stroke();
        }
    };
    // From wide and soft to narrow and bright: two blurred halos, then the vein of 4.6 and its
    // core of 1.8. In another order the halos would dull the core.
    layer(s, { blur: 12, mode: "screen" }, own => draw(own, 22, alpha(shine, 0.75)));
    layer(s, { blur: 3 }, own => draw(own, 9, alpha(shine, 0.9)));
    draw(s, 4.6, mix(shine, bright, 0.7));
    draw(s, 1.8, lighter(bright, 0.5));
    for (let i = 0; i < 120; i++) {
        const x = random.range(6, 554), y = random.range(6, 738), r = random.range(2.5, 8);
        // The shadow goes first, lower by 0.4 of the radius and a little wider, so that it shows
        // beneath the pebble.
        oval(s, x, y + r * 0.4, r * 1.1, r * 0.8, alpha(deep, 0.6));
        oval(s, x, y, r, r * 0.78, gradient(s, x, y - r, x, y + r, mix(mine.ground, "#ffffff", 0.08), mix(mine.ground, deep, 0.5)));
    }
    return thing(s.canvas, 0, 0, 1.25);
}

/** The cave behind it all, 720 by 1280: rock in layers, and the light of the pit on it. */
export function cave(mine, seed) {
    const s = sheet(720, 1280, 1), random = chance(seed), { cave: rock, far, shine } = mine;
    // Each stop is a pair of place and colour. The rock is lightest at 0.16, about 205 from the
    // top, and fades to the far colour at both ends.
    s.fillStyle = gradient(s, 0, 0, 0, 1280, [0, far], [0.16, rock], [0.5, mix(rock, far, 0.2)], [1, far]);
    s.fillRect(0, 0, 720, 1280);
    // Three ridges from back to front, each lower and a little closer to the light. A point strays
    // by half of high at most: the first ridge runs between 30 and 90.
    for (const [y, high, colour] of [[60, 60, mix(rock, far, 0.5)], [120, 56, mix(rock, shine, 0.03)], [176, 50, mix(rock, shine, 0.07)]]) {
        const line = [[-10, -10]];
        for (let x = -10; x <= 740; x += random.range(34, 76)) line.push([x, y + random.range(-high, high) * 0.5]);
        line.push([740, -10]);
        s.save(); s.translate(0, 0); s.globalAlpha = 0.5;
        // The two end points of the line are dropped, and the shape is closed below the lower edge
        // instead. Each ridge thus covers the whole wall beneath it, at half opacity, and the
        // layers add up.
        polygon(s, [[-10, 1300], ...line.slice(1, -1), [740, 1300]], colour);
        s.restore();
    }
    layer(s, { blur: 16 }, own => {
        for (let i = 0; i < 40; i++)
            oval(own, random.range(-20, 740), random.range(150, 1280), random.range(30, 110), random.range(14, 50), alpha(random() < 0.5 ? far : mix(rock, shine, 0.14), 0.32), random.range(-0.3, 0.3));
    });
    glow(s, 400, 600, 520, shine, 0.13, 1.2);
    for (let i = 0; i < 26; i++) { // crystals far in the walls
        // Only the outer 110 on either side get crystals, 0 to 110 or 610 to 720, so the middle
        // stays free of them.
        const x = random() < 0.5 ? random.range(0, 110) : random.range(610, 720), y = random.range(200, 1000);
        glow(s, x, y, random.range(8, 22), shine, 0.22);
        oval(s, x, y, 1.2, 1.2, alpha(mine.crystal[0], 0.7));
    }
    return thing(s.canvas, 0, 0, 1);
}

/** A group of crystals that grows out of a ledge; its zero is its foot. */
export function cluster(mine) {
    const s = sheet(220, 190);
    s.translate(110, 170);
    glow(s, 0, -50, 96, mine.shine, 0.5);
    // All stand on the height 0 and overlap by their order: the outer ones first, the tallest with
    // 126 fifth, and the three short ones last, before the feet of the others.
    for (const [x, w, h, lean] of [[-50, 19, 62, -0.42], [52, 20, 72, 0.36], [-30, 25, 108, -0.2], [28, 23, 92, 0.14], [-4, 28, 126, -0.04], [8, 20, 46, 0.06], [-20, 15, 36, -0.3], [40, 14, 34, 0.42]])
        crystal(s, mine, x, 0, w, h, lean);
    return trim(thing(s.canvas, 110, 170));
}

/** The way down: a ladder in a hole full of light. Its zero is the middle of the cell. */
export function ladder() {
    const s = sheet(190, 210), wood = "#a86a42";
    s.translate(95, 120);
    glow(s, 0, 6, 92, "#ffc84a", 0.75);
    round(s, -47, -34, 94, 88, 20, "#c07a1e");
    round(s, -44, -30, 88, 80, 17, gradient(s, 0, -30, 0, 50, "#ffe78a", "#ffb02e"));
    layer(s, { blur: 5 }, own => round(own, -34, -24, 68, 52, 14, alpha("#fff8d0", 0.9)));
    // From here on x is shifted by -0.2 of y: the top of a pole at -84 moves 16.8 to the right, so
    // the ladder leans. The hole is drawn before this and stays upright.
    s.transform(1, 0, -0.2, 1, 0, 0);
    const pole = (x, colour) => {
        // The dark copy is 3 wider, and the lighter pole covers all but its right edge, which is
        // left as shade.
        round(s, x - 6, -84, 13, 118, 5, darker(colour, 0.4));
        round(s, x - 6, -85, 10, 116, 5, gradient(s, x - 6, 0, x + 6, 0, lighter(colour, 0.25), colour));
    };
    // The rungs reach from -28 to 34 and the poles are drawn after them, which hides the ends of
    // the rungs.
    for (const y of [-70, -46, -22, 2]) {
        round(s, -28, y + 3, 62, 11, 4, darker(wood, 0.5));
        round(s, -28, y, 62, 10, 4, gradient(s, 0, y, 0, y + 10, lighter(wood, 0.3), wood));
    }
    pole(-26, wood);
    pole(32, wood);
    return trim(thing(s.canvas, 95, 120));
}

/** The pickaxe as it strikes: its point is the zero, the handle goes to the lower right. */
export function pickaxe() {
    const s = sheet(260, 250);
    s.translate(60, 140);
    s.save();
    // The handle is drawn lying flat in its own turned axes: x runs along it, and its end at 133
    // comes out near (165, 21), to the lower right of the point.
    s.translate(54, -52);
    s.rotate(0.58);
    round(s, -8, -8, 142, 17, 8, "#3e2230");
    round(s, -8, -9, 141, 14, 7, gradient(s, 0, -9, 0, 6, "#b87a56", "#6e4238"));
    round(s, 96, -9, 37, 14, 7, gradient(s, 0, -9, 0, 6, "#d9534f", "#8c2436"));
    for (const x of [18, 44, 70]) { s.fillStyle = alpha("#4c2a2c", 0.5); s.fillRect(x, -4, 16, 1.6); }
    s.restore();
    // The outline starts and ends at 0 0, the very point that strikes. Shifting the path would
    // shift the blow away from the zero.
    const head = new Path2D("M0 0 C-8 -42 16 -92 74 -122 C88 -129 98 -128 96 -118 C80 -92 62 -64 50 -40 C36 -20 18 -8 0 0 Z");
    s.save(); s.translate(2, 3); s.fillStyle = "#2c2440"; s.fill(head); s.restore();
    s.fillStyle = gradient(s, 0, -60, 66, -40, [0, "#f4f6ff"], [0.42, "#aab2d4"], [0.75, "#7078a0"], [1, "#4c5076"]);
    s.fill(head);
    s.strokeStyle = alpha("#ffffff", 0.9); s.lineWidth = 2.4; s.lineCap = "round";
    s.stroke(new Path2D("M1 -6 C-4 -44 20 -88 74 -118"));
    // The collar repeats the angle 0.58 of the handle and comes last, to cover the place where
    // handle and head cross.
    s.save(); s.translate(54, -54); s.rotate(0.58); round(s, -15, -17, 30, 33, 8, "#38304e"); round(s, -14, -18, 27, 31, 7, gradient(s, 0, -18, 0, 13, "#aeb6da", "#5c6088")); s.restore();
    return trim(thing(s.canvas, 60, 140));
}

/** A paper lantern on its string; its zero is the upper end of the string. */
export function lantern(mine) {
    const s = sheet(220, 300), [bright, full, deep] = mine.crystal;
    s.translate(110, 4);
    glow(s, 0, 168, 104, mine.shine, 0.55);
    round(s, -2, 0, 4, 134, 1, mix(mine.wood, "#ffe0b0", 0.2));
    s.save();
    s.beginPath(); s.ellipse(0, 168, 24, 31, 0, 0, Math.PI * 2); s.clip();
    s.fillStyle = gradient(s, -24, 0, 24, 0, [0, mix(full, deep, 0.35)], [0.4, mix(full, bright, 0.35)], [1, mix(full, deep, 0.5)]);
    s.fillRect(-30, 130, 60, 80);
    // The ribs are half ellipses, open at the top, with a radius of 27 against the 24 of the
    // paper. The clip cuts them off, so they run right up to its edge.
    for (const y of [144, 156, 168, 180, 192]) { s.strokeStyle = alpha(bright, 0.85); s.lineWidth = 3; s.beginPath(); s.ellipse(0, y - 5, 27, 6, 0, 0, Math.PI); s.stroke(); }
    glow(s, 0, 170, 26, "#fff4c8", 0.85);
    s.restore();
    // The paper spans 137 to 199. The caps at 133 and 196 are 8 high and cover both ends, which is
    // possible only after the clip is lifted.
    for (const y of [133, 196]) round(s, -11, y, 22, 8, 3, gradient(s, -11, 0, 11, 0, "#5c6aa4", "#9cacdc"));
    return trim(thing(s.canvas, 110, 4));
}

/**
 * The one outline for both halves of the jar: jarInside clips with it and jarGlass strokes it, so
 * they fit only while they share the same zero. It is symmetric about x = 180.
 */
const flask = new Path2D("M72 4 L72 18 C14 46 6 76 6 120 L6 478 Q6 512 40 512 L320 512 Q354 512 354 478 L354 120 C354 76 346 46 288 18 L288 4 Z");

/** The jar from behind, 360 wide: the dusk in it, a branch, moss. Its zero is the upper left corner of the glass. */
export function jarInside() {
    const s = sheet(360, 520, 1.5), random = chance(5);
    s.save();
    s.clip(flask);
    // The colours are not opaque, so what lies behind the jar still shows through.
    s.fillStyle = gradient(s, 0, 0, 0, 512, [0, "rgba(96,96,50,0.72)"], [0.6, "rgba(66,74,62,0.66)"], [1, "rgba(34,72,70,0.86)"]);
    s.fillRect(0, 0, 360, 520);
    glow(s, 180, 180, 240, "#e6ee62", 0.5);
    glow(s, 180, 170, 170, "#f4f67a", 0.42);
    glow(s, 180, 400, 200, "#a8d860", 0.3); // down to the moss
    // The points are one flat list: the start, then four numbers for each curve, its bend and its
    // end. A list therefore has 2 + 4n numbers, 14 for the long branch.
    const branch = (points, width) => {
        // A dark edge below, the wood, and a light streak above: at the width 15 the streak is 5.1
        // wide and lies 3.3 higher.
        for (const [dy, colour, w] of [[2, "#3c2226", width + 2], [0, "#86543f", width], [-width * 0.22, "#b0795a", width * 0.34]]) {
            s.strokeStyle = colour; s.lineWidth = w; s.lineCap = s.lineJoin = "round";
            s.beginPath(); s.moveTo(points[0], points[1] + dy);
            for (let i = 2; i < points.length; i += 4) s.quadraticCurveTo(points[i], points[i + 1] + dy, points[i + 2], points[i + 3] + dy);
            s.stroke();
        }
    };
    branch([0, 372, 60, 350, 130, 342, 230, 336, 290, 352, 330, 350, 360, 328], 15);
    branch([146, 342, 168, 300, 154, 240], 9);
    for (const [x, y, turn] of [[158, 246, -0.6], [148, 240, 0.7], [262, 336, -0.4]]) oval(s, x, y, 5, 11, gradient(s, x, y - 10, x, y + 10, "#8cc068", "#4a8046"), turn);
    const hill = (top, colour) => {
        s.fillStyle = colour;
        s.beginPath(); s.moveTo(0, 520); s.lineTo(0, top + 10); s.bezierCurveTo(90, top - 16, 180, top + 22, 360, top); s.lineTo(360, 520); s.fill();
    };
    hill(462, gradient(s, 0, 450, 0, 512, "#4e9a62", "#2f6a50"));
    hill(478, gradient(s, 0, 470, 0, 512, "#3c8456", "#225044"));
    for (let i = 0; i < 70; i++) {
        const x = random.range(4, 356), y = random.range(468, 506);
        s.strokeStyle = alpha(random() < 0.5 ? "#8cd080" : "#2c6448", 0.8); s.lineWidth = 2; s.lineCap = "round";
        s.beginPath(); s.moveTo(x, y); s.lineTo(x + random.range(-4, 4), y - random.range(4, 9)); s.stroke();
    }
    s.restore();
    return thing(s.canvas, 0, 0, 1.5);
}

/** What lies before the fireflies: glass, lid and string. The same zero. */
export function jarGlass() {
    // The string starts at -240 and the sheet ends at -236, so the string runs off its upper edge
    // without a visible end.
    const s = sheet(372, 760, 1.5);
    s.translate(6, 236);
    s.strokeStyle = "rgba(214,236,230,0.3)"; s.lineWidth = 12; s.stroke(flask);
    s.strokeStyle = gradient(s, 0, 0, 360, 500, "#e8fbf4", "#b8d4d6"); s.lineWidth = 4.5; s.stroke(flask);
    const shine = (x, y, w, h, a) => round(s, x, y, w, h, w / 2, `rgba(255,255,255,${a})`);
    shine(24, 124, 13, 292, 0.72); shine(24, 430, 13, 26, 0.72); shine(328, 138, 8, 124, 0.4);
    for (const [width, colour] of [[12, "#8a5428"], [8, "#d89448"], [2.5, "#ffce84"]]) {
        s.strokeStyle = colour; s.lineWidth = width; s.lineCap = "round";
        s.beginPath(); s.moveTo(180, -240); s.lineTo(180, -130); s.stroke();
        // The ends of the loop at -44 lie behind the lid, which is drawn later and begins at -53.
        s.beginPath(); s.moveTo(92, -44); s.quadraticCurveTo(128, -118, 180, -122); s.quadraticCurveTo(232, -118, 268, -44); s.stroke();
    }
    // 7 is more than a full turn of about 6.28, so the ring closes.
    s.strokeStyle = "#a86a20"; s.lineWidth = 9; s.beginPath(); s.arc(180, -124, 13, 0, 7); s.stroke();
    s.strokeStyle = "#ffc860"; s.lineWidth = 5; s.beginPath(); s.arc(180, -124, 13, 0, 7); s.stroke();
    round(s, 50, -50, 260, 56, 16, "#8c5018");
    round(s, 50, -53, 260, 52, 16, gradient(s, 0, -53, 0, 0, [0, "#ffc66c"], [0.45, "#ee9c38"], [1, "#b8701e"]));
    round(s, 62, -47, 236, 6, 3, "rgba(255,244,200,0.75)");
    for (const x of [110, 156, 204, 250]) { oval(s, x, -20, 10, 5.5, "#5a3014"); oval(s, x, -18.5, 8, 3.5, "#3a1c10"); }
    return thing(s.canvas, 6, 236, 1.5);
}

/** One point of stamina; awake it shines and looks to the left. */
export function firefly(isAwake) {
    const s = sheet(110, 110);
    s.translate(55, 55);
    if (isAwake) {
        glow(s, 6, 0, 50, "#e8ff5a", 0.75);
        // The wings come first, so that the body covers their roots.
        for (const [x, y, turn] of [[0, -13, -0.5], [9, -12, 0.35]]) oval(s, x, y, 5.5, 11, "rgba(240,250,232,0.66)", turn);
        oval(s, -15, 1, 6.5, 6, gradient(s, 0, -6, 0, 7, "#ff8a5a", "#d64a38"));
        oval(s, -5, 0, 8, 7.2, gradient(s, 0, -7, 0, 7, "#5c4a6c", "#2a1c3a"));
        oval(s, 9, 0.5, 12, 9.5, gradient(s, 0, -9, 0, 10, "#fffff0", "#d8f23a"));
        oval(s, 8, -2, 6, 4.6, "#ffffff");
        oval(s, -17.5, -0.5, 1.5, 1.8, "#2a1420");
    } else {
        oval(s, 0, 8, 17, 4, "rgba(20,16,40,0.45)");
        oval(s, -12, 2, 6, 5.5, gradient(s, 0, -4, 0, 8, "#8c7896", "#5c4a72"));
        oval(s, 3, 1, 14, 8.4, gradient(s, 0, -8, 0, 9, "#a596c4", "#6a5a94"), 0.06);
        oval(s, 2, -2, 9, 3.4, "rgba(226,216,246,0.5)", 0.06);
        s.strokeStyle = "#3c2c54"; s.lineWidth = 1.6; s.lineCap = "round";
        // The arc from 0.2 to 2.6 is the lower part of a circle, as y grows downwards: a lid that
        // hangs shut.
        s.beginPath(); s.arc(-14, 1, 2.2, 0.2, 2.6); s.stroke();
    }
    return trim(thing(s.canvas, 55, 55));
}
