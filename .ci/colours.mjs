// Counts the different colours of a virtual screen's picture (an X window dump): a blank window has a handful.
import { readFileSync } from "node:fs";

const dump = readFileSync(process.argv[2]);
const word = (index) => dump.readUInt32BE(index * 4);
const [header, height, lineBytes, colours] = [word(0), word(5), word(12), word(19)];
const start = header + colours * 12;
const seen = new Set();
for (let at = start; at + 4 <= start + height * lineBytes; at += 4) seen.add(dump.readUInt32LE(at) & 0xffffff);
console.log(seen.size);
