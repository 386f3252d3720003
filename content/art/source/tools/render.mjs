/*
 * Paints the named sets, or all of them when none is named, one after the other, each in a browser
 * run of its own, and writes what the page saves into the art folder. All names are checked before
 * the first set is painted.
 */
import { readdirSync } from "node:fs";
import { join } from "node:path";
import { art, run, source, write } from "./browser.mjs";

const all = readdirSync(join(source, "sets")).filter(name => name.endsWith(".js")).map(name => name.slice(0, -3));
const names = process.argv.slice(2).filter(name => !name.startsWith("--"));
// --only=NAME,NAME saves only these things of a set (the list is written as a whole).
const only = process.argv.find(name => name.startsWith("--only="))?.slice(7) ?? "";
for (const name of names)
    if (!all.includes(name)) {
        console.error(`There is no set "${name}". There are: ${all.join(", ")}`);
        process.exit(2);
    }
for (const name of names.length ? names : all) {
    const began = Date.now();
    let files = 0, bytes = 0;
    try {
        await run({ set: name, only }, (path, data) => {
            write(art, path, data);
            files++;
            bytes += data.length;
            if (data.length > 400_000)
                console.log(`${path} has ${Math.round(data.length / 1000)} kB: more than 400`);
        });
        console.log(`${name}: ${files} files, ${Math.round(bytes / 1000)} kB, ${((Date.now() - began) / 1000).toFixed(1)} s`);
    } catch (error) {
        // A set that fails doesn't stop the others; only the exit code remembers it.
        console.error(`${name}: ${error.message}`);
        process.exitCode = 1;
    }
}
