/*
 * Checks the words of the command line, names the pictures a world still lacks, and has the page
 * paint its proof, which it writes to the path given, seen from the folder in the first word.
 */
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join, resolve } from "node:path";
import { art, run } from "./browser.mjs";

const [from, ...words] = process.argv.slice(2);
const [eon, out = `${eon}.png`] = words.filter(word => !word.startsWith("--"));
/**
 * A flag without a value gets "1": --wide becomes wide=1, while --at=3 keeps its 3 because only
 * the first two parts count.
 */
const flags = Object.fromEntries(words.filter(word => word.startsWith("--")).map(word => [...word.slice(2).split("="), "1"].slice(0, 2)));
if (!eon || !existsSync(join(art, "worlds", eon, "world.json"))) {
    console.error("proof.sh EON [OUT.png] [--wide] [--young] [--owned=N] [--at=SECONDS] [--bare] [--crop=X,Y,W,H]");
    process.exit(2);
}
const list = JSON.parse(readFileSync(join(art, "worlds", eon, "world.json"), "utf8"));
const missing = new Set(list.map(entry => entry.Picture).filter(name => !existsSync(join(art, "worlds", eon, `${name}.webp`))));
for (const name of missing)
    console.error(`${name}.webp is missing`);
const file = resolve(from, out);
await run({ proof: eon, ...flags }, (path, bytes) => writeFileSync(file, bytes));
console.log(file);
