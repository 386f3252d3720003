// The wheel: the world as a small planet, around it eight skies of eight eons with what lived in each.
import { alpha, chance, glow, gradient, layer, lighter, mix, put, sheet, thing } from "../lib/core.js";
import * as animals from "../lib/creatures.js";
import { light } from "../lib/light.js";
import { tyrant } from "../lib/mesozoic.js";
import * as plants from "../lib/plants.js";
import * as props from "../lib/props.js";
import { horse } from "../lib/racers.js";
import * as recent from "../lib/recent.js";
import { Body, make } from "../lib/sculpt.js";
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
    [212, 32, plants.flower, {}], [228, 80, horse, {}], [246, 29, plants.blades, { color: "#d8a84a" }],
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

/** Land that rises out of the sea, ice at both ends and a few clouds: each a handful of balls [x, y, radius] on the globe. */
function globe() {
    const body = new Body(), on = (list, high, style) => {
        for (const [x, y, r] of list) {
            const z = Math.sqrt(Math.max(0, (PLANET - 2) ** 2 - x * x - y * y)), out = high / PLANET;
            body.ball([x * (1 + out), y * (1 + out), z * (1 + out)], [r, r, r * 0.42 + 3], { ...style, yaw: Math.atan2(x, z), angle: 0 });
        }
    };
    body.ball([0, 0, 0], PLANET - 2, { color: "#3f97f4", to: "#2c6fe0", wet: 0.25 });
    const land = { color: "#6fe08c", to: "#3fbf7a", k: 7.5 };
    on([[-24, 24, 17], [-8, 30, 21], [10, 28, 20], [25, 18, 15], [8, 8, 17], [10, -10, 15], [13, -28, 12], [10, -42, 8]], 0, land);
    on([[-12, 62, 9], [2, 66, 12], [18, 72, 13], [34, 68, 14], [50, 58, 15], [62, 42, 14], [48, 42, 11], [70, 24, 10], [42, 28, 8]], 0, land);
    on([[-64, 50, 12], [-50, 62, 12], [-72, 36, 8], [-74, 2, 12], [-68, -14, 14], [-60, -32, 10], [-54, -46, 7]], 0, land);
    on([[62, -34, 11], [72, -24, 8], [36, -22, 5]], 0, { ...land, color: "#f4d27a", to: "#d8a85a" });
    on([[0, -92, 13], [-18, -88, 11], [18, -88, 11], [4, 95, 9], [-12, 93, 8]], 0, { color: "#ffffff", to: "#dcecff", k: 5 });
    on([[-44, 12, 7], [-34, 14, 9], [-24, 11, 6], [30, -56, 7], [41, -58, 9], [51, -54, 6], [-34, -64, 6], [-25, -66, 8], [22, 48, 6], [31, 50, 8], [39, 47, 5]], 7, { color: "#ffffff", to: "#e4f0ff", k: 4 });
    return body;
}

/** Lit from where we stand, since it turns; a thin air around it. */
function world(own) {
    glow(own, 0, 0, PLANET * 1.34, "#a8e0ff", 0.85);
    put(own, make(globe, {}, light({ from: [0, 0.12, 1], key: "#ffffff", sky: "#c8dcff", ground: "#8a9ae0", rim: "#b8ecff", rimShare: 0.6, low: "#2a50b8", lowShare: 0 }), { ao: 7 }), 0, 0);
    own.beginPath(); own.arc(0, 0, PLANET - 2, 0, ROUND); own.lineWidth = 2.5; own.strokeStyle = alpha("#c8ecff", 0.6); own.stroke();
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
