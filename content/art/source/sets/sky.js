// Clouds that drift over every world.
import { gradient, over, put } from "../lib/core.js";
import { light } from "../lib/light.js";
import { cloud } from "../lib/plants.js";
import { make } from "../lib/sculpt.js";
import { Things } from "../lib/things.js";

/**
 * Each of the three cloud shapes is stored twice. The first copy has its foot faded away; the
 * second is cut from that copy until little more than the upper edge is left. The uncut picture
 * serves as the eraser for the second, so it has to stay at hand until both are added.
 */
export default async function (job) {
    const set = new Things("sky", job);
    const day = light({ from: [-0.3, 0.8, 0.5], key: "#ffffff", sky: "#ffffff", ground: "#c4c0ee", rim: "#ffffff", rimShare: 1.4, lowShare: 0 });
    const shapes = [{ wide: 1.15, tall: 1.1, puffs: 15 }, { wide: 1.5, tall: 0.8, puffs: 18 }, { wide: 0.9, tall: 1.2, puffs: 13 }];
    for (const [i, shape] of shapes.entries()) {
        const made = make(cloud, { color: "#ffffff", to: "#dcd8fa", seed: i + 3, ...shape }, day, { scale: 2, low: 0 });
        const melted = over(made, own => { // its foot melts into the air
            own.globalCompositeOperation = "destination-out";
            // The fade starts at 40% of the height and ends at the bottom edge. For a cloud 200
            // high, nothing goes above 80, 45% is gone at 152 and everything at 200.
            own.fillStyle = gradient(own, 0, -made.y + made.height * 0.4, 0, -made.y + made.height, [0, "rgba(0,0,0,0)"], [0.6, "rgba(0,0,0,0.45)"], [1, "rgba(0,0,0,1)"]);
            own.fillRect(-made.x, -made.y, made.width, made.height);
        });
        await set.add(`cloud-${i + 1}`, melted);
        // By day and by night: nothing but the light on its upper edge, and a breath of the rest.
        await set.add(`veil-${i + 1}`, over(melted, own => {
            own.globalCompositeOperation = "source-atop";
            own.fillStyle = "#ffffff";
            own.fillRect(-made.x, -made.y, made.width, made.height);
            // The eraser is the cloud itself, blurred and 16 lower, so the top edge mostly escapes
            // it, while the middle keeps about 30%.
            own.globalCompositeOperation = "destination-out";
            own.filter = "blur(22px)";
            put(own, made, 0, 16, 1, { opacity: 0.7 });
        }));
    }
    await set.finish();
}
