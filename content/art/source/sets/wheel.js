// The wheel: the world as a small planet, around it eight skies of eight eons with what lived in each.
import { alpha, chance, glow, gradient, layer, lighter, mix, put, sheet, thing } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { light } from "../lib/light.js";
import { tyrant } from "../lib/mesozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import * as recent from "../lib/recent.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

const ROUND = Math.PI * 2, FIELDS = 8, PLANET = 102, SKY = 316, RIM = 346;

/** From the ground up to the upper air, clockwise from the top. */
const SKIES = [
    ["#ffb45a", "#d2452f", "#6a1634", "#2c0b2c"],
    ["#d8f8e0", "#5fc0b8", "#1f6c9c", "#10305e"],
    ["#c8f0a0", "#4fae7c", "#15645c", "#0b3540"],
    ["#ffc08a", "#e0708e", "#7a3aa0", "#37206e"],
    ["#d0d8ff", "#7f92ec", "#3c4fae", "#1e2a70"],
    ["#ffe0a4", "#8cb8d8", "#2f6aa8", "#15396e"],
    ["#f0f8ff", "#94cdea", "#2f78a8", "#123a66"],
    ["#ffb8c8", "#b878d8", "#4a3cb0", "#1e1c66"],
];

/** Who stands where, in degrees clockwise from the top, and how high. */
const LIFE = [
    [-1, 88, plants.volcano, { color: "#6a3a6e", lava: "#ff6a2a" }], [17, 32, plants.rock, { color: "#b0a8c8" }], [-16, 27, plants.rock, { color: "#8a5a7a", seed: 3 }],
    [34, 56, plants.conifer, { color: "#58b86a" }], [47, 66, plants.scaleTree, {}], [61, 41, plants.fern, {}],
    [80, 68, plants.roundTree, { color: "#5cc04a" }], [98, 61, plants.puzzleTree, {}], [111, 32, plants.mushroom, {}],
    [134, 95, animals.longneck, { color: "#35c58a" }], [157, 61, plants.palm, {}],
    [179, 81, tyrant, {}], [199, 39, plants.fern, { color: "#7ac85a", seed: 4 }],
    [212, 32, plants.flower, {}], [228, 76, animals.beast, { color: "#c07a4a", mane: "#4a2a2a", neck: 0.9, snout: 1.4, head: 1.04, tail: "thin", legs: 1.2, ears: 0.2 }], [246, 29, plants.blades, { color: "#d8a84a" }],
    [272, 83, recent.elephant, { fur: 1 }], [291, 34, plants.conifer, { color: "#8ad0c0" }],
    [306, 41, plants.conifer, {}], [321, 61, props.house, {}], [337, 41, animals.human, { up: 1 }],
];

function disc(day) {
    const own = sheet(RIM * 2 + 8, RIM * 2 + 8, 1.5), random = chance(5);
    own.translate(RIM + 4, RIM + 4);
    const ring = (r, wide, fill) => { own.beginPath(); own.arc(0, 0, r, 0, ROUND); own.lineWidth = wide; own.strokeStyle = fill; own.stroke(); };
    SKIES.forEach((colours, i) => {
        own.save();
        own.rotate(i / FIELDS * ROUND);
        own.beginPath(); own.moveTo(0, 0); own.arc(0, 0, SKY, -Math.PI / 2 - Math.PI / FIELDS - 0.004, -Math.PI / 2 + Math.PI / FIELDS + 0.004); own.closePath(); own.clip();
        const air = own.createRadialGradient(0, 0, PLANET - 10, 0, 0, SKY);
        [0, 0.3, 0.68, 1].forEach((at, k) => air.addColorStop(at, colours[k]));
        own.fillStyle = air; own.fillRect(-SKY, -SKY, SKY * 2, SKY * 2);
        glow(own, 0, -PLANET - 10, 92, lighter(colours[0], 0.4), 0.5, 0.7);
        for (let k = 0; k < 34; k++) { // stars, more of them farther up
            const a = random.range(-0.38, 0.38), r = SKY - 138 * random() ** 1.6;
            own.fillStyle = alpha("#ffffff", random.range(0.25, 0.95)); own.beginPath(); own.arc(Math.sin(a) * r, -Math.cos(a) * r, random.range(0.5, 1.6), 0, 7); own.fill();
        }
        for (let k = 0; k < 5; k++) { // thin clouds that follow the ground's curve
            const a = random.range(-0.34, 0.2), r = PLANET + random.range(44, 96);
            own.strokeStyle = alpha(lighter(colours[0], 0.55), random.range(0.14, 0.3)); own.lineWidth = random.range(2, 5); own.lineCap = "round";
            own.beginPath(); own.arc(0, 0, r, -Math.PI / 2 + a, -Math.PI / 2 + a + random.range(0.08, 0.2)); own.stroke();
        }
        own.restore();
    });
    layer(own, { mode: "multiply" }, shade => { // each sky is a little deeper at its borders
        for (let i = 0; i < FIELDS; i++) {
            shade.save(); shade.rotate((i + 0.5) / FIELDS * ROUND);
            shade.fillStyle = gradient(shade, -16, 0, 16, 0, [0, "rgba(40,20,80,0)"], [0.5, "rgba(40,20,80,0.5)"], [1, "rgba(40,20,80,0)"]);
            shade.fillRect(-16, -SKY, 32, SKY); shade.restore();
        }
    });
    // Hills behind those who live here.
    SKIES.forEach((colours, i) => {
        const tone = mix(colours[2], "#3a7a6a", 0.35);
        for (let k = -1; k <= 1; k++) {
            const a = (i + k * 0.3) / FIELDS * ROUND;
            own.fillStyle = alpha(tone, 0.75); own.beginPath(); own.arc(Math.sin(a) * (PLANET - 6), -Math.cos(a) * (PLANET - 6), random.range(19, 30), 0, 7); own.fill();
        }
    });
    // Spokes of gold.
    for (let i = 0; i < FIELDS; i++) {
        own.save(); own.rotate((i + 0.5) / FIELDS * ROUND);
        own.fillStyle = "#5a2a1e"; own.fillRect(-3.6, -SKY, 7.2, SKY - PLANET - 4);
        own.fillStyle = gradient(own, -2.4, 0, 2.4, 0, "#ffe08a", "#ffb43c", "#d8801e"); own.fillRect(-2.4, -SKY, 4.8, SKY - PLANET - 4);
        own.restore();
    }
    for (const [at, high, plan, options] of LIFE) {
        const who = make(plan, options, day, {}), a = at / 360 * ROUND, size = high / who.height;
        own.save(); own.rotate(a); own.translate(0, -PLANET + 3);
        put(own, who, who.x * size - who.width * size / 2, 0, size);
        own.restore();
    }
    world(own);
    // The rim: violet between two rings of gold.
    const violet = own.createRadialGradient(0, 0, SKY, 0, 0, RIM);
    [[0, "#3f1f86"], [0.5, "#7a3fc8"], [1, "#44208e"]].forEach(([at, colour]) => violet.addColorStop(at, colour));
    ring((SKY + RIM) / 2, RIM - SKY, violet);
    for (const r of [SKY, RIM - 3]) {
        ring(r, 8.4, "#5a2a1e");
        ring(r, 5.6, gradient(own, 0, -r, 0, r, "#ffe49a", "#ffb84a", "#f09a2e"));
    }
    return thing(own.canvas, RIM + 4, RIM + 4, 1.5);
}

/** Land and sea, lit from above; a thin air around them. */
function world(own) {
    glow(own, 0, 0, PLANET * 1.34, "#a8e0ff", 0.75);
    own.save();
    own.beginPath(); own.arc(0, 0, PLANET, 0, ROUND); own.fillStyle = "#1c2f7a"; own.fill();
    own.beginPath(); own.arc(0, 0, PLANET - 2, 0, ROUND); own.clip();
    const sea = own.createRadialGradient(-26, -36, 8, 0, 0, PLANET);
    [[0, "#6ab8ff"], [0.5, "#3a86ee"], [0.85, "#2460cc"], [1, "#1a3f9c"]].forEach(([at, colour]) => sea.addColorStop(at, colour));
    own.fillStyle = sea; own.fillRect(-PLANET, -PLANET, PLANET * 2, PLANET * 2);
    const lands = [
        [[-62, -20], [-44, -46], [-18, -54], [4, -44], [0, -26], [14, -16], [8, 2], [-8, 12], [-12, 34], [-26, 56], [-36, 40], [-38, 14], [-60, 6]],
        [[8, -72], [34, -76], [62, -58], [78, -30], [80, 2], [62, 14], [50, -2], [34, -6], [30, -26], [14, -38], [22, -54]],
        [[34, 44], [50, 36], [64, 44], [58, 60], [40, 62]], [[-34, -78], [-16, -86], [-8, -74], [-22, -66]], [[-6, 74], [18, 70], [30, 82], [6, 92], [-12, 86]],
    ];
    const draw = (points, push) => {
        own.beginPath();
        points.forEach(([x, y], i) => {
            const [nx, ny] = points[(i + 1) % points.length], mx = (x + nx) / 2, my = (y + ny) / 2 + push;
            if (i === 0) { const [px, py] = points.at(-1); own.moveTo((px + x) / 2, (py + y) / 2 + push); }
            own.quadraticCurveTo(x, y + push, mx, my);
        });
        own.closePath();
    };
    for (const land of lands) {
        draw(land, 3); own.fillStyle = "#1c7a6a"; own.fill();
        draw(land, 0); own.fillStyle = gradient(own, -70, -80, 60, 70, "#8cf0a8", "#48cc88", "#2a9c74"); own.fill();
    }
    own.fillStyle = gradient(own, 0, -PLANET, 0, PLANET, [0, "rgba(255,255,255,0.3)"], [0.35, "rgba(255,255,255,0)"], [0.6, "rgba(20,10,70,0)"], [1, "rgba(20,10,70,0.5)"]);
    own.fillRect(-PLANET, -PLANET, PLANET * 2, PLANET * 2);
    own.restore();
    own.beginPath(); own.arc(0, 0, PLANET - 2, 0, ROUND); own.lineWidth = 2; own.strokeStyle = alpha("#c8ecff", 0.5); own.stroke();
}

/** A pin in the map; its zero is where it hangs, its point shows down. */
function pointer() {
    const own = sheet(90, 130);
    own.translate(45, 38);
    const drop = new Path2D("M0 78 C-6 50 -33 26 -33 0 A33 33 0 0 1 33 0 C33 26 6 50 0 78 Z");
    own.fillStyle = alpha("#2a0a30", 0.4); own.save(); own.translate(2, 6); own.filter = "blur(5px)"; own.fill(drop); own.restore();
    own.lineWidth = 7; own.lineJoin = "round"; own.strokeStyle = "#6a1430"; own.stroke(drop);
    own.fillStyle = gradient(own, -28, -30, 26, 60, "#ff8a9a", "#f0465e", "#b81e46"); own.fill(drop);
    own.save(); own.clip(drop); own.lineWidth = 5; own.strokeStyle = alpha("#ffd0d8", 0.7); own.translate(2.5, 3); own.stroke(drop); own.restore();
    own.beginPath(); own.arc(0, 0, 14, 0, 7); own.fillStyle = "#9a5a10"; own.fill();
    own.beginPath(); own.arc(0, 0, 11.5, 0, 7); own.fillStyle = gradient(own, -8, -10, 8, 10, "#fff4b8", "#ffcf5a"); own.fill();
    own.beginPath(); own.ellipse(-15, -16, 8, 4.5, -0.7, 0, 7); own.fillStyle = alpha("#ffffff", 0.75); own.fill();
    return thing(own.canvas, 45, 38);
}

export default async function (job) {
    const set = new Things("wheel", job);
    const day = light({ from: [-0.3, 0.8, 0.55], key: "#fff2dc", sky: "#d0c8ff", ground: "#8a5a90", rim: "#fff0c0", rimShare: 1.5, low: "#3a2a6a", lowShare: 0.2 });
    await set.add("disc", disc(day), { whole: true });
    await set.add("pointer", pointer());
    await set.finish();
}
