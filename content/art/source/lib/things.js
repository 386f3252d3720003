// Pictures for other screens: places, props, characters.
import { save, saveBytes, trim } from "./core.js";

/** A folder of things with its list: `things/NAME/`. Works like World.add, without places and motions. */
export class Things {
    list = [];
    constructor(name, { only = "" } = {}) {
        this.folder = `things/${name}`;
        this.only = only ? only.split(",") : null;
    }
    /** Saves the thing; its zero (the foot, or the middle) becomes the anchor. */
    async add(name, picture, { whole = false } = {}) {
        const cut = whole ? picture : trim(picture), round = value => Math.round(value * 10) / 10;
        this.list.push({ Name: name, Width: cut.width, Height: cut.height, X: round(cut.x), Y: round(cut.y), Scale: cut.scale });
        if (!this.only || this.only.includes(name))
            await save(`${this.folder}/${name}.webp`, cut.canvas);
        return cut;
    }
    async finish() {
        await saveBytes(`${this.folder}/things.json`, "[\n" + this.list.map(entry => "  " + JSON.stringify(entry).replace(/([:,])(?=["\d\-[{])/g, "$1 ")).join(",\n") + "\n]\n");
    }
}
