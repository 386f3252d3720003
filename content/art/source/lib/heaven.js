// The place above the clouds: the soul, the glutton, and who has built there.
import { alpha, chance, darker, glow, gradient, lighter, mix, sheet, thing } from "./core.js";
import { Body } from "./sculpt.js";

/** The soul of the world: a solid of flat facets with a light inside; zero is its middle. */
export function soul({ r = 92, colour = "#ff9a2e", dark = "#c0381e", bright = "#fff0b0", turn = 0.22, sides = 9 } = {}) {
    // The sheet is 1.75 r to each side, 161 for the usual 92, which leaves room for the glow and
    // for stars that stand off the stone. After the shift zero is the middle, and y grows
    // downwards.
    const reach = r * 1.75, s = sheet(2 * reach, 2 * reach), random = chance(5);
    s.translate(reach, reach);
    glow(s, 0, 0, reach, "#ffd070", 0.85);
    // Each pair is height and width as shares of r, with the height negated because y grows
    // downwards. For r = 92 the first ring lies at y = -114 and is 22 wide to each side. Odd rings
    // start half a side later, which is 20 degrees with nine sides.
    const rings = [[1.24, 0.24], [0.98, 0.66], [0.46, 0.96], [-0.14, 1], [-0.72, 0.66], [-1.2, 0.2]].map(([y, wide], ring) => Array.from({ length: sides }, (_, i) => {
        const a = turn + (i + ring % 2 * 0.5) / sides * Math.PI * 2;
        return [Math.sin(a) * wide * r, -y * r, Math.cos(a) * wide * r];
    }));
    const facets = [], top = [0, -1.3 * r, 0], bottom = [0, 1.36 * r, 0];
    for (let i = 0; i < sides; i++) {
        // The last side joins the first again, so the solid closes.
        const n = (i + 1) % sides;
        facets.push([top, rings[0][i], rings[0][n]], [bottom, rings[5][n], rings[5][i]]);
        for (let ring = 0; ring < 5; ring++) {
            const upper = rings[ring], lower = rings[ring + 1], shift = ring % 2; // the rings are turned by half a side against each other
            // Each band is cut into triangles that suit its half turn: the corner of one ring lies
            // between two corners of the other. On an even ring lower[i] stands between upper[i]
            // and upper[n], on an odd one upper[i] stands between lower[i] and lower[n]. With the
            // other cut the triangles would be long and crooked. Their corners do not all run the
            // same way round, which the sign of `out` makes up for below.
            facets.push(shift ? [upper[i], lower[n], upper[n]] : [upper[i], lower[i], upper[n]], shift ? [upper[i], lower[i], lower[n]] : [upper[n], lower[i], lower[n]]);
        }
    }
    // Towards the light: left, up and to the viewer. Its length is about 1, so the product with a
    // normal stays between about -1 and 1.
    const sun = [-0.45, -0.66, 0.6];
    for (const [a, b, c] of facets) {
        const u = b.map((value, i) => value - a[i]), v = c.map((value, i) => value - a[i]);
        let normal = [u[1] * v[2] - u[2] * v[1], u[2] * v[0] - u[0] * v[2], u[0] * v[1] - u[1] * v[0]];
        // The solid lies around zero, so a normal that points against the middle of its facet
        // points inwards and is turned over.
        const middle = [0, 1, 2].map(i => (a[i] + b[i] + c[i]) / 3), l = Math.hypot(...normal), out = normal[0] * middle[0] + normal[1] * middle[1] + normal[2] * middle[2] < 0 ? -1 : 1;
        normal = normal.map(value => value / l * out);
        // Facets are drawn in the order of the list, not by depth, so the far side has to be left
        // out or it would paint over the near one. The random number below is drawn after this
        // test, so another `turn` also deals the shades out differently.
        if (normal[2] <= 0)
            continue;
        // `inside` is 1 at the middle of the picture and fades to 0 about r away from it. `share`
        // is how bright the facet is: with fall = 0.5 and no scatter it is 0.4 + 0.28 = 0.68.
        const fall = normal[0] * sun[0] + normal[1] * sun[1] + normal[2] * sun[2], inside = Math.max(0, 1 - Math.hypot(middle[0], middle[1] * 0.8) / r), share = 0.4 + 0.56 * fall + random.range(-0.17, 0.17);
        // Both halves meet in `colour` at 0.55. A share of 0.68 goes 0.22 of the way to `bright`,
        // and a share of 0.26 goes 0.47 of the way from `dark` to `colour`. The limits catch
        // shares that the scatter pushes below zero.
        const tone = share > 0.55 ? mix(colour, bright, Math.min(1, (share - 0.55) * 1.7)) : mix(dark, colour, Math.max(0, share / 0.55));
        // The gradient runs from the first corner to the middle of the opposite edge.
        s.fillStyle = gradient(s, a[0], a[1], (b[0] + c[0]) / 2, (b[1] + c[1]) / 2, lighter(tone, 0.08 + 0.1 * inside), mix(tone, bright, 0.34 * inside));
        s.strokeStyle = alpha(lighter(colour, 0.65), 0.85);
        s.lineWidth = 1.5; s.lineJoin = "round";
        s.beginPath(); s.moveTo(a[0], a[1]); s.lineTo(b[0], b[1]); s.lineTo(c[0], c[1]); s.closePath(); s.fill(); s.stroke();
    }
    // From here to the return to source-over, paint lands just where something is drawn already
    // and leaves the outline of the glow as it is.
    s.globalCompositeOperation = "source-atop";
    s.fillStyle = gradient(s, -r * 0.9, -r, r * 0.9, r * 1.1, [0, "rgba(255,250,210,0.35)"], [0.4, "rgba(255,180,60,0)"], [1, "rgba(170,20,60,0.5)"]); // round as a whole
    s.save(); s.beginPath(); // only on the stone, not on its glow
    // The outline goes through the same heights and widths as the rings and the two tips, with y
    // turned over, so a change to one needs the same change here. On an empty path the first
    // lineTo acts as a moveTo.
    for (const [x, y] of [[0, -1.3], [0.24, -1.24], [0.66, -0.98], [0.96, -0.46], [1, 0.14], [0.66, 0.72], [0.2, 1.2], [0, 1.36], [-0.2, 1.2], [-0.66, 0.72], [-1, 0.14], [-0.96, -0.46], [-0.66, -0.98], [-0.24, -1.24]])
        s.lineTo(x * r, y * r);
    // The restore lifts the clip again, so the glows and stars that follow are not cut off at the
    // stone.
    s.clip(); s.fillRect(-2 * r, -2 * r, 4 * r, 4 * r); s.restore();
    glow(s, 6, 14, r * 0.72, "#fff4c0", 0.66);
    glow(s, -r * 0.34, -r * 0.64, r * 0.42, "#ffffff", 0.45);
    // Stars stand partly over the thin outer glow, where source-atop would leave them faint.
    s.globalCompositeOperation = "source-over";
    // Places are shares of r, but the sizes are fixed and do not grow with the stone.
    for (const [x, y, size] of [[-0.5, -0.92, 17], [0.72, -0.3, 12], [-0.84, 0.34, 10], [0.4, 0.96, 11], [1.2, -0.96, 10], [-1.24, -0.36, 8], [1.16, 0.7, 8]])
        star(s, x * r, y * r, size);
    return thing(s.canvas, reach, reach);
}
/** A star with four points. */
export function star(s, x, y, r, colour = "#fffbe8") {
    glow(s, x, y, r * 1.2, colour, 0.55);
    s.fillStyle = colour;
    s.beginPath();
    // Eight corners, 45 degrees apart and beginning at the top, take turns between tip and notch:
    // for r = 10 they lie 10 and 1.7 from the middle.
    for (let i = 0; i < 8; i++) {
        const a = i * Math.PI / 4, far = i % 2 ? r * 0.17 : r;
        s.lineTo(x + Math.sin(a) * far, y - Math.cos(a) * far);
    }
    s.fill();
}

/** The glutton, looking at us with its mouth open. */
export function glutton({ color = "#2fc4b4", belly = "#ffe0a8", horn = "#ffe4b0", mouth = "#7a1440" } = {}) {
    const body = new Body();
    body.both(side => {
        body.ball([24 * side, 7, 14], [22, 10, 21], { color, to: darker(color, 0.2), k: 3 });
        for (const toe of [-1, 0, 1])
            body.ball([24 * side + toe * 11, 5, 33 - Math.abs(toe) * 3], [5.6, 5, 4.4], { color: "#fff4d8", k: 0.8 });
        // The arm goes out and then up from the elbow at y = 56 to 84, where the hand sits on its
        // end.
        body.tube([[44 * side, 60, 4, 12], [72 * side, 56, 10, 10], [84 * side, 84, 14, 9]], { color, k: 7 });
        body.ball([85 * side, 95, 15], [13, 12, 9], { color, k: 4 });
        // The fingers begin at half their sideways offset and end at the full one, so they fan
        // out.
        for (const [x, y] of [[-10, 14], [0, 18], [10, 13]])
            body.tube([[85 * side + x * 0.5, 98, 15, 5.4], [85 * side + x, 96 + y, 16, 4.6]], { color: lighter(color, 0.08), k: 2, steps: 1 });
        body.tube([[36 * side, 126, 0, 13], [52 * side, 146, 0, 8], [55 * side, 166, 0, 1.4]], { color: horn, to: lighter(horn, 0.4), k: 3 });
    });
    body.ball([0, 66, 0], [58, 66, 46], { color: lighter(color, 0.06), to: darker(color, 0.12), k: 6 });
    body.both(side => body.ball([26 * side, 128, 12], [24, 23, 21], { color, k: 8 }));
    // The belly reaches z = 52, six units before the trunk, and so shows as a bulge of its own.
    body.ball([0, 28, 23], [43, 28, 29], { color: lighter(belly, 0.2), to: belly, k: 2.5 });
    for (const y of [14, 25, 36])
        body.paint([0, y, 50], [40 - Math.abs(y - 25) * 0.5, 1, 18], { color: darker(belly, 0.25), k: 1.4, share: 0.6 });
    // The hollow runs from y = 55 to 105 and back to z = 21. The tongue and the teeth come after
    // it and are placed within that space.
    body.cut([0, 80, 48], [43, 25, 27], { color: mouth, k: 4 });
    body.ball([0, 66, 27], [23, 9, 12], { color: "#ff7a94", k: 2, wet: 0.5 });
    body.both(side => {
        // Upper teeth have their narrow end at the bottom, lower ones at the top.
        body.cone([26 * side, 85, 33], 14, 1, 6, { color: "#fffdf4", round: 1 });
        body.cone([15 * side, 60, 42], 9, 5, 1.4, { color: "#fffdf4", round: 1 });
        body.ball([26 * side, 131, 24], [17, 17, 13], { color: "#ffffff", wet: 0.8, k: 0.5 });
        // White, iris and pupil reach z = 37, 39 and 40.4, so each shows before the one under it.
        body.ball([24 * side, 129, 35], [9, 9.6, 4], { color: "#ff9a3a", k: 0.4 }).ball([24 * side, 129, 37.4], [6, 6.6, 3], { color: "#1b1430", wet: 1, k: 0.4 });
        // The glints lie at x = 21 and x = -23, so they are not mirrored as the eyes are.
        body.ball([21 * side + (side < 0 ? -2 : 0), 132.6, 40], 2.2, { color: "#ffffff", glow: 1 });
        // Spots are five times as deep as wide, so that they reach the curved skin from z = 22.
        for (const [x, y, r] of [[47, 108, 4], [52, 94, 3], [45, 40, 4]])
            body.paint([x * side, y, 22], [r, r, r * 5], { color: darker(color, 0.25), k: 1.5, share: 0.55 });
    });
    return body;
}
glutton.view = { pitch: 0.04 };

/** A castle of marble with a golden gate. */
export function castle({ wall = "#fff4f4", shade = "#c8a8e8", roof = "#f0506a", gold = "#ffc84a", light = "#ffe88a" } = {}) {
    // The parts of a tower overlap so that no gap shows: the collar runs from up - 7 to up + 2,
    // and the roof begins at up + 1.
    const body = new Body(), tower = (x, z, up, r, cap, tone = roof) => {
        body.cone([x, 0, z], up, r * 1.06, r, { color: wall, to: shade, round: 1.5 });
        body.cone([x, up - 7, z], 9, r * 1.24, r * 1.24, { color: lighter(wall, 0.4), to: wall, round: 1.5 });
        body.cone([x, up + 1, z], cap, r * 1.42, 0.6, { color: lighter(tone, 0.12), to: tone, round: 1 });
        body.ball([x, up + cap + 3, z], 3, { color: gold, wet: 0.8 }).tube([[x, up + cap, z, 0.9], [x, up + cap + 20, z, 0.6]], { color: gold, steps: 1 });
        body.tube([[x + 2, up + cap + 16, z, 3.6], [x + 16, up + cap + 14, z, 1.2]], { color: gold, flat: 2.6, steps: 1 });
        // Windows go down from 22 below the top in steps of 30 and end above 34: a tower of 92
        // gets them at 70 and 40.
        for (let y = up - 22; y > 34; y -= 30)
            body.patch([x, y, z + r], [2.6, 5.6, 6], { color: light, glow: 0.9, round: 2 });
    };
    tower(0, -34, 168, 19, 52);
    tower(-40, -22, 118, 15, 42, "#a86af0");
    tower(42, -20, 132, 15, 44, "#a86af0");
    body.block([0, 36, 0], [70, 36, 15], { color: wall, to: shade, round: 2 });
    // Eleven merlons, 8 wide and 12.6 apart, leave gaps of 4.6 and sink two units into the wall.
    for (let i = -5; i <= 5; i++)
        body.block([i * 12.6, 76, 4], [4, 6, 10], { color: lighter(wall, 0.3), to: wall, round: 1 });
    tower(-74, 8, 92, 16, 42);
    tower(76, 8, 100, 16, 42);
    // The gate stands open a little, and light comes out.
    body.ball([0, 38, 15], [24, 24, 4], { color: gold, wet: 0.6 }).block([0, 19, 15], [24, 20, 4], { color: gold, round: 1.5, wet: 0.6 });
    // The light is 6 narrower to each side than the gold behind it and stands further forward, so
    // the gold remains as a frame.
    body.ball([0, 37, 17], [18, 18, 4.4], { color: "#fff8d0", glow: 0.9 }).block([0, 18, 17], [18, 19, 4.4], { color: "#fff8d0", glow: 0.9, round: 1 });
    for (const side of [-1, 1])
        body.block([13.6 * side, 19, 21], [4.6, 19, 1.6], { color: gold, round: 1, yaw: 0.5 * side });
    for (let i = 0; i < 3; i++)
        body.block([0, 2 - i * 1.6, 22 + i * 6], [28 + i * 5, 3, 5], { color: lighter(wall, 0.2), to: shade, round: 1 });
    return body;
}
castle.view = { pitch: 0.1, yaw: 0.14, stands: true };

/** Pillars in a half circle under a ring of gold. */
export function temple({ stone = "#fff6f0", shade = "#c8a8e8", gold = "#ffc84a", pillars = 7 } = {}) {
    const body = new Body();
    for (let i = 0; i < 3; i++)
        body.cone([0, i * 6, 0], 7, 82 - i * 9, 80 - i * 9, { color: lighter(stone, 0.2), to: shade, round: 2 });
    for (let i = 0; i < pillars; i++) {
        // The angle runs from half a turn to a full one, so the row bends away from the viewer: of
        // seven pillars the ends stand at z = 14 and the middle one at z = -26. It takes at least
        // two pillars, as the angle divides by pillars - 1.
        const a = Math.PI * (1 + i / (pillars - 1)), x = Math.cos(a) * 52, z = Math.sin(a) * 40 + 14;
        body.tube([[x, 18, z, 6], [x, 84, z, 5]], { color: stone, to: lighter(stone, 0.4), steps: 1 }).block([x, 89, z], [8, 3.4, 8], { color: gold, round: 1 }).block([x, 20, z], [8, 3, 8], { color: gold, round: 1 });
        const b = Math.PI * (1 + (i + 1) / (pillars - 1));
        // The last pillar has no next one, so the ring stays open at the front.
        if (i < pillars - 1)
            body.tube([[x, 97, z, 6], [Math.cos(b) * 52, 97, Math.sin(b) * 40 + 14, 6]], { color: lighter(stone, 0.2), to: stone, steps: 1 });
    }
    return body.cone([0, 18, 10], 20, 13, 10, { color: stone, to: shade }).ball([0, 48, 10], 13, { color: "#fff4b0", to: gold, glow: 0.7 });
}
temple.view = { pitch: 0.16, stands: true };

/** Two pillars and an arch: the way in. */
export function gate({ stone = "#fff6f0", shade = "#c8a8e8", gold = "#ffc84a" } = {}) {
    const body = new Body();
    body.both(side => {
        body.block([52 * side, 6, 0], [20, 7, 18], { color: stone, to: shade, round: 2 });
        body.cone([52 * side, 12, 0], 104, 14, 12, { color: stone, to: shade, round: 2 });
        body.block([52 * side, 118, 0], [18, 5, 16], { color: gold, round: 2, wet: 0.5 });
        body.ball([52 * side, 134, 0], 12, { color: lighter(gold, 0.3), to: gold, wet: 0.7 });
        // From bar to bar the wing comes inwards by 5.4 and forwards by 5, while its top rises by
        // 5.
        for (let i = 0; i < 5; i++) // bars of the open wings
            body.tube([[(36 - i * 5.4) * side, 10, 8 + i * 5, 1.6], [(36 - i * 5.4) * side, 84 + i * 5, 8 + i * 5, 1.6]], { color: gold, wet: 0.5, steps: 1 });
        for (const y of [16, 48, 80])
            body.tube([[38 * side, y, 8, 2], [13 * side, y + 2, 30, 2]], { color: gold, wet: 0.5, steps: 1 });
    });
    // The arch begins at y = 122, inside the gold blocks on the pillars, which end at 123.
    body.tube([[-52, 122, 0, 7], [-34, 150, 0, 7], [0, 162, 0, 8], [34, 150, 0, 7], [52, 122, 0, 7]], { color: lighter(gold, 0.15), to: gold, wet: 0.5 });
    return body.ball([0, 174, 0], [11, 13, 9], { color: "#fff4b0", to: "#ff9a3a", glow: 0.5 });
}
gate.view = { pitch: 0.08, stands: true };

/** A cloud to stand on: its top is flat and lies at zero, below it hangs in round heaps. front: only the puffs before one's feet. */
export function platform({ color = "#ffffff", to = "#d8b0f8", wide = 1, front = false, seed = 1 } = {}) {
    // `wide` stretches the cloud sideways and leaves the size of its puffs and its depth alone.
    const random = chance(seed), body = new Body(), half = 104 * wide;
    // The lower a puff lies, the more it takes the colour `to`: half at y = -17, all of it from
    // -34 down, and at least 0.15.
    const puff = (x, y, z, r) => body.ball([x, y, z], [r * 1.16, r * 0.94, r], { color, to: mix(color, to, Math.min(1, Math.max(0.15, -y / 34))), k: 5 });
    if (front) {
        for (let i = 0; i < 11; i++) {
            const t = (i + 0.5) / 11 * 2 - 1;
            // t goes from -0.91 to 0.91; towards the ends the puffs get smaller, higher and
            // further back.
            puff(t * half * 0.9 + random.range(-5, 5), -17 + Math.abs(t) * 9 + random.range(-4, 4), 44 * (1 - t * t) + 8, random.range(15, 23) * (1 - 0.25 * t * t));
        }
        return body;
    }
    body.ball([0, -16, 0], [half * 0.96, 17, 46], { color, to: mix(color, to, 0.4) });
    for (let i = 0; i < 17; i++) {
        const a = i / 17 * Math.PI * 2, r = random.range(17, 27);
        // A puff with r = 20 has its middle at -12.4 and its top at 6.4, so the rim stands a
        // little above the ground.
        puff(Math.cos(a) * half, -r * 0.62, Math.sin(a) * 42, r);
    }
    for (let i = 0; i < 12; i++) {
        const t = (i + 0.5) / 12 * 2 - 1;
        // The heaps hang lowest in the middle, at -56 and below, against about -37 at the ends.
        // All of them lie under -34 and so have the full colour `to`.
        puff(t * half * 0.72, -34 - 22 * (1 - t * t) - random.range(0, 9), random.range(-8, 20), random.range(18, 27) * (1 - 0.3 * t * t));
    }
    return body;
}
platform.view = { pitch: 0.2, shade: 0.25, gloss: 0 };
