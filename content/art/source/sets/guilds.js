// Guilds: the country they live in, the parts of their emblems, the tree of their skills, their door, and the islands of those who look for one.
import { save } from "../lib/core.js";
import * as country from "../lib/country.js";
import * as guild from "../lib/guilds.js";
import { Things } from "../lib/things.js";

/**
 * Turns three tables of looks and a list of named drawings into one set of pictures. The keys of
 * the tables become part of the file names, and their values are spread as arguments into the
 * drawing functions, so the order inside each value matters. A third entry is optional here.
 */
const GROUNDS = {
    dawn: [["#b48cf0", "#f08cc8", "#ffa070"], "#fff0d0"], sea: [["#6ad0ff", "#3a9cec", "#2a5cc0"], "#e0fbff"], meadow: [["#7ce0b0", "#4cc878", "#2a8a5a"], "#f0ffc8"],
    violet: [["#c49cff", "#8a64ec", "#5a38b4"], "#f4e4ff"], amber: [["#ffe08a", "#ffb848", "#e8782c"], "#fff8d8"], night: [["#4a58c0", "#2c3490", "#1c1a5c"], "#a8b8ff", { stars: 26 }],
    lava: [["#ff8a6a", "#d83c4c", "#6a1a48"], "#ffc890"], aurora: [["#2a3a90", "#28a8a0", "#6ce8a0"], "#c8ffe0", { stars: 14 }],
};
const FRAMES = { plain: ["#ffba3c", "rivet"], leaves: ["#9a6440", "leaf"], waves: ["#3c98d8", "wave"], ice: ["#b4c4ec", "crystal"], flames: ["#d4485c", "flame"], stars: ["#7c58dc", "star"], silver: ["#b8bcd8", "rivet"] };
const FRUITS = ["#f0903c", "#ffb62e", "#e078d8", "#f4607c", "#48a4ec", "#8c84c8"];

export default async function (job) {
    const set = new Things("guilds", job);
    // What is laid on each other keeps its sheet whole.
    const whole = async (name, part) => {
        // The entry is listed before the filter is asked, so a run limited to some names still
        // lists every one of these parts while saving only the chosen pictures.
        set.list.push({ Name: name, Width: part.width, Height: part.height, X: part.x, Y: part.y, Scale: part.scale });
        if (!set.only || set.only.includes(name))
            await save(`${set.folder}/${name}.webp`, part.canvas);
    };
    await whole("hills", country.far());
    await whole("meadow", country.near());
    await whole("flowers", country.flowers());
    for (const [name, colours] of Object.entries(GROUNDS))
        await whole(`ground-${name}`, guild.ground(...colours));
    for (const [name, look] of Object.entries(FRAMES))
        await whole(`frame-${name}`, guild.frame(...look));
    // Fruits are named by position from 1, so moving a colour in the list renames its picture.
    for (const [index, colour] of FRUITS.entries())
        await whole(`fruit-${index + 1}`, guild.fruit(colour));
    // Each name is both the function called and the entry's name; one without a function would
    // stop the run.
    for (const name of ["tree", "branch", "stone", "sign", "door", "home", "outlook", "cart", "wheel"])
        await set.add(name, guild[name]());
    await set.finish();
}
