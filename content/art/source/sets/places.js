// The clouds of heaven and what stands on them.
import { gradient, over as onto, put, together } from "../lib/core.js";
import { castle, platform } from "../lib/heaven.js";
import { light } from "../lib/light.js";
import { bed, cauldron, pit, stall } from "../lib/places.js";
import * as scene from "../lib/scene.js";
import { make } from "../lib/sculpt.js";
import { stored } from "../lib/stored.js";
import { reward } from "../lib/treasures.js";
import { Things } from "../lib/things.js";

export default async function (job) {
    const set = new Things("places", job);
    const day = light({ from: [-0.2, 0.84, 0.52], key: "#fff4dc", sky: "#dccaff", ground: "#d890d8", rim: "#ffeeb0", rimShare: 2, low: "#9a60d8", lowShare: 0.14 });
    const shine = light({ from: [0, 0.9, 0.36], key: "#fff8e8", sky: "#f4e4ff", ground: "#e08ad8", rim: "#fff4c0", rimShare: 2.2, lowShare: 0 });
    // The overlay fill covers the picture's whole rectangle, empty corners included, so
    // destination-in then keeps only what lies within made's own shape. The rectangle starts at
    // -made.x and -made.y because the origin is the picture's anchor and not its corner.
    const bright = made => scene.over(made, own => { // white above, violet in its folds
        own.globalCompositeOperation = "overlay";
        own.fillStyle = gradient(own, 0, -made.y, 0, made.height - made.y, [0, "rgba(255,255,255,0.75)"], [0.5, "rgba(255,214,240,0.4)"], [1, "rgba(150,80,220,0.45)"]);
        own.fillRect(-made.x, -made.y, made.width, made.height);
        own.globalCompositeOperation = "destination-in";
        put(own, made, 0, 0);
    });
    const [base, fringe] = [false, true].map(front => bright(make(platform, { seed: 3, front }, shine, { scale: 2, low: 0 })));
    // Both parts share seed 3 and differ in front. The fringe comes last, 9 lower and slightly
    // larger, so it overlaps the base.
    await set.add("cloud", together([[base, 0, 0, 1.2], [fringe, 0, 9, 1.24]]));
    const thing = async (code, size) => stored(code, day, { size, stands: false, low: 0 });
    const goods = [[await reward("gem", 48), -46, -62], [await reward("potion", 52), 2, -66], [await reward("speed", 50), 48, -60]];
    // The goods follow the stall in the list so that they lie over it; the meal and the cauldron
    // work the same way.
    await set.add("shop", together([[make(stall, {}, day, {}), 0, 0], ...goods]));
    const meal = [[await thing("1f347", 44), -34, -122], [await thing("1f344", 42), 36, -120], [await thing("1f370", 48), 2, -128]];
    await set.add("party", together([[make(cauldron, {}, day, {}), 0, 0], ...meal]));
    await set.add("mine", make(pit, {}, day, { size: 1.06 }));
    await set.add("guild", make(castle, {}, day, { size: 0.84 }));
    const garden = make(bed, {}, day, {});
    await set.add("species", onto(garden, own => { // the glass
        own.beginPath();
        // Two paths share the lower corners: the sagging front rim, then the sides and dome.
        // Filling closes each along the straight line between the corners, so together they cover
        // the whole glass, while the stroke leaves that line out. The dome tops out at about
        // -154.5.
        own.moveTo(-74, -24); own.quadraticCurveTo(0, -8, 74, -24); own.moveTo(-74, -24); own.lineTo(-74, -78); own.bezierCurveTo(-74, -180, 74, -180, 74, -78); own.lineTo(74, -24);
        own.fillStyle = gradient(own, -74, 0, 74, 0, [0, "rgba(200,255,250,0.42)"], [0.3, "rgba(200,240,255,0.12)"], [0.8, "rgba(160,220,255,0.1)"], [1, "rgba(210,250,255,0.4)"]);
        own.fill();
        own.strokeStyle = "rgba(235,255,255,0.9)"; own.lineWidth = 3; own.stroke();
        own.strokeStyle = "rgba(255,255,255,0.8)"; own.lineWidth = 6; own.lineCap = "round";
        own.beginPath(); own.moveTo(-56, -74); own.bezierCurveTo(-56, -110, -44, -128, -28, -138); own.stroke();
        // The knob is centred at -158 with radius 8, so it overlaps the top of the dome, and it is
        // drawn last to hide the outline there.
        own.fillStyle = "#ffc84a"; own.beginPath(); own.arc(0, -158, 8, 0, 7); own.fill();
    }, { grow: 90 }));
    await set.finish();
}
