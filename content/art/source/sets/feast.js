// The glass under which a new trophy comes up out of the sea: its foot, then the trophy, then the dome over both.
import { alpha, glow, gradient, layer, over, put, sheet, thing, together } from "../lib/core.js";
import { light } from "../lib/light.js";
import { Body, make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

const HALF = 144, HIGH = 350, FLAT = 0.17;
const dawn = light({ from: [-0.35, 0.72, 0.6], key: "#fff2dc", sky: "#ffd8c8", ground: "#a04a9a", rim: "#fff0b0", rimShare: 1.6, low: "#3a1a78", lowShare: 0.26 });

/** Velvet between two rings of gold; zero is where the trophy stands. */
function foot() {
    const body = new Body(), ring = (y, radius, thick, color) => body.tube(Array.from({ length: 41 }, (_, i) => [Math.cos(i / 20 * Math.PI) * radius, y, Math.sin(i / 20 * Math.PI) * radius, thick]), { color, to: color, wet: 0.6, steps: 1 });
    body.cone([0, -42, 0], 26, 168, 164, { color: "#6a42d8", to: "#3c1f92", round: 9, wet: 0.35 });
    ring(-15, 158, 7, "#ffc23e");
    body.cone([0, -18, 0], 16, 152, 149, { color: "#5f36c8", to: "#43249c", round: 5 });
    for (let i = 0; i < 24; i++) { // studs
        const a = i / 24 * Math.PI * 2;
        body.ball([Math.cos(a) * 167, -30, Math.sin(a) * 167], 4, { color: "#ffd86a", wet: 0.8 });
    }
    return body;
}
foot.view = { pitch: 0.19, bump: 0.25, bumpSize: 3 };

/** Clear in the middle, bright at its edge; zero is the middle of its lower rim. */
function dome() {
    const s = sheet(HALF * 2 + 40, HIGH + 90), top = -HIGH + HALF, rim = HALF * FLAT;
    s.translate(HALF + 20, HIGH + 40);
    const along = () => { s.beginPath(); s.moveTo(-HALF, 0); s.lineTo(-HALF, top); s.arc(0, top, HALF, Math.PI, 0); s.lineTo(HALF, 0); s.ellipse(0, 0, HALF, rim, 0, 0, Math.PI); s.closePath(); };
    along();
    s.fillStyle = gradient(s, -HALF, 0, HALF, 0, [0, alpha("#e8f4ff", 0.5)], [0.07, alpha("#d8ecff", 0.2)], [0.3, alpha("#ffffff", 0.05)], [0.7, alpha("#ffffff", 0.04)], [0.93, alpha("#d8d8ff", 0.2)], [1, alpha("#f0f0ff", 0.5)]);
    s.fill();
    s.save(); along(); s.clip();
    layer(s, { blur: 7 }, own => { // what the glass holds of the sky
        own.fillStyle = gradient(own, 0, -HIGH, 0, top, alpha("#ffffff", 0.55), alpha("#ffffff", 0));
        own.beginPath(); own.ellipse(0, top - 46, HALF * 0.84, HALF * 0.62, 0, 0, 7); own.fill();
        own.strokeStyle = alpha("#ffffff", 0.5); own.lineWidth = 15;
        own.beginPath(); own.moveTo(HALF - 22, top + 6); own.lineTo(HALF - 22, -34); own.stroke();
    });
    s.lineCap = "round";
    s.strokeStyle = alpha("#ffffff", 0.92); s.lineWidth = 13;
    s.beginPath(); s.arc(0, top, HALF - 27, Math.PI * 1.06, Math.PI * 1.3); s.stroke();
    s.lineWidth = 8; s.beginPath(); s.arc(0, top, HALF - 27, Math.PI * 1.36, Math.PI * 1.39); s.stroke();
    s.restore();
    for (const [colour, wide] of [[alpha("#6a5ad0", 0.45), 7], ["#f4fbff", 3.6]]) {
        s.strokeStyle = colour; s.lineWidth = wide; along(); s.stroke();
    }
    s.strokeStyle = alpha("#ffffff", 0.45); s.lineWidth = 2.4; s.beginPath(); s.ellipse(0, 0, HALF, rim, 0, Math.PI, 0); s.stroke(); // the rim behind
    const knob = make(() => new Body().cone([0, 0, 0], 8, 13, 8, { color: "#ffc23e", round: 2, wet: 0.7 }).ball([0, 19, 0], 14, { color: "#ffdc7a", to: "#f0a02c", wet: 0.8 }), {}, dawn, {});
    glow(s, 0, -HIGH - 16, 26, "#ffe8a0", 0.6);
    put(s, knob, 0, -HIGH + 3);
    return thing(s.canvas, HALF + 20, HIGH + 40);
}

export default async function (job) {
    const set = new Things("feast", job), stand = make(foot, {}, dawn, { rim: 0.2 });
    await set.add("foot", over(together([[stand, 0, 0]]), own => { // the glass keeps some light on the velvet
        own.globalCompositeOperation = "source-atop";
        glow(own, -30, -8, 110, "#c8a0ff", 0.24, 0.2);
    }));
    await set.add("dome", dome());
    await set.finish();
}
