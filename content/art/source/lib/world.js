// One world: its two sheets, its things and the list that tells the game about them.
import { beyond } from "./beyond.js";
import { calm } from "./calm.js";
import { canvas, put, save, saveBytes, sheet, thing, trim } from "./core.js";

export const WIDTH = 2560, HEIGHT = 1280, LAND = 575, WATER = 635;
const SCALE = 1.25;
const floats = new Set(["Hover", "Swim", "Fly", "School", "Fall", "Turn"]);

export class World {
    entries = [];
    #pictures = new Map();
    /** only: names of the pictures to save (all, when empty); the list is always whole. */
    constructor(name, { only = "" } = {}) {
        this.folder = `worlds/${name}`;
        this.only = only ? only.split(",") : null;
        // x from -1280 to 1280, y from 0 to 1280.
        this.back = this.#sheet();
        this.front = this.#sheet();
    }
    #sheet() {
        const context = sheet(WIDTH, HEIGHT, SCALE);
        context.translate(WIDTH / 2, 0);
        return context;
    }
    wants(name) {
        return !this.only || this.only.includes(name);
    }
    /**
     * A thing in the world: its name, the picture, and the entry as in world.json, with X and Y where the picture's zero lies
     * (its foot or its middle) and no Width and Height. The same name may come again with another entry.
     */
    add(name, picture, entry) {
        const known = this.#pictures.get(name) ?? trim(picture);
        this.#pictures.set(name, known);
        const { X, Y, ...rest } = entry, round = value => Math.round(value * 10) / 10;
        const lower = floats.has(entry.Motion) ? known.height / 2 : known.height;
        this.entries.push({ Picture: name, X: round(X + known.width / 2 - known.x), Y: round(Y + lower - known.y), Width: known.width, Height: known.height, ...rest });
        return known;
    }
    async finish() {
        if (this.wants("back"))
            await save(`${this.folder}/back.webp`, this.back.canvas, 0.9);
        if (this.wants("front"))
            await save(`${this.folder}/front.webp`, this.front.canvas, 0.88);
        for (const [name, picture] of this.#pictures)
            if (this.wants(name))
                await save(`${this.folder}/${name}.webp`, picture.canvas);
        this.entries = beyond(calm(this.entries.sort((one, other) => one.Depth - other.Depth)));
        await saveBytes(`${this.folder}/world.json`, "[\n" + this.entries.map(entry => "  " + JSON.stringify(entry).replace(/([:,])(?=["\d\-[{])/g, "$1 ")).join(",\n") + "\n]\n");
    }
}

/** Places for a shoal or a herd: `count` members within rx, ry that never touch (apart: least distance), the largest first. */
export function places(random, count, rx, ry, apart, { sizes = [0.8, 1], flat = 1 } = {}) {
    const found = [];
    for (let tries = 0; found.length < count && tries < 9000; tries++) {
        const a = random.range(0, Math.PI * 2), r = Math.sqrt(random()) * Math.min(1, 0.35 + found.length / count), x = Math.cos(a) * r * rx, y = Math.sin(a) * r * ry;
        if (found.every(other => Math.hypot(x - other[0], (y - other[1]) * flat) > apart * (1 - tries / 30000)))
            found.push([Math.round(x), Math.round(y), Math.round(random.range(...sizes) * 100) / 100]);
    }
    return found;
}
