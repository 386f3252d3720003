// Fetches the packages of package-lock.json. Builds may run at the same time: each installs into a folder of its own
// and moves the finished result into place, so nobody ever sees half of it.
import { spawnSync } from "node:child_process";
import { copyFileSync, existsSync, mkdtempSync, renameSync, rmSync, utimesSync } from "node:fs";
import { dirname, join } from "node:path";
import { setTimeout as pause } from "node:timers/promises";
import { fileURLToPath } from "node:url";

const content = dirname(fileURLToPath(import.meta.url));
const installed = join(content, "node_modules");
const work = mkdtempSync(join(content, ".fetch-"));

// On Windows, virus scanners hold files for some seconds that were just written, and their folder can't be moved meanwhile.
async function move(from, to) {
    for (let tries = 50; ; tries--) {
        try {
            return renameSync(from, to);
        } catch (error) {
            if (tries === 0 || existsSync(to) || !["EACCES", "EBUSY", "EPERM"].includes(error.code))
                throw error;
            await pause(200);
        }
    }
}

try {
    for (const file of ["package.json", "package-lock.json", ".npmrc"])
        copyFileSync(join(content, file), join(work, file));
    const npm = spawnSync("npm ci --ignore-scripts --omit=dev", { cwd: work, shell: true, encoding: "utf8" });
    if (npm.status !== 0) {
        console.log((npm.stderr ?? "").split("\n").find(line => line.trim()) ?? "npm did not run");
        process.exitCode = 1;
    } else {
        const fetched = join(work, "node_modules");
        const now = new Date();
        utimesSync(join(fetched, ".package-lock.json"), now, now);
        if (existsSync(installed))
            await move(installed, join(work, "replaced"));
        try {
            await move(fetched, installed);
        } catch (error) {
            // Another build was quicker with the same packages.
            if (!existsSync(installed))
                throw error;
        }
    }
} finally {
    rmSync(work, { recursive: true, force: true, maxRetries: 10 });
}
