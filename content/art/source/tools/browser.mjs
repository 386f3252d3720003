// Opens a page of this folder in headless Chromium and takes from it what it paints.
import { spawn, spawnSync } from "node:child_process";
import { createServer } from "node:http";
import { existsSync, mkdirSync, mkdtempSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join, normalize, resolve, sep } from "node:path";
import { fileURLToPath } from "node:url";

/**
 * Paths hang on the place of this module, not on the folder it is called from. The server hands
 * out the whole content folder, since pages also ask for /data.
 */
export const source = resolve(dirname(fileURLToPath(import.meta.url)), "..");
export const art = resolve(source, "..");
const content = resolve(art, "..");
// Sculpted bodies are kept from run to run: a changed world then paints only what changed.
const kept = join(tmpdir(), "tarvello-art");
const types = { html: "text/html", js: "text/javascript", json: "application/json", webp: "image/webp", ttf: "font/ttf", png: "image/png" };

/**
 * Null for a path that leads out of the folder. The separator belongs to the test: without it
 * "../artist/x" would pass for a folder named "art", because the names begin alike.
 */
function inside(folder, path) {
    const full = normalize(join(folder, path));
    return full.startsWith(folder + sep) ? full : null;
}

function browser() {
    for (const name of ["chromium", "chromium-browser", "google-chrome"])
        if (spawnSync("sh", ["-c", `command -v ${name}`]).status === 0)
            return name;
    throw new Error("Chromium is not on the PATH (Debian: apt-get install chromium)");
}

/** Runs page.html?JOB; files that the page saves go through `save(path, bytes)`. */
export async function run(job, save, seconds = 1200) {
    // Whoever calls finish first decides how the run ends: the page's /done, a failed save, the
    // exit of Chromium or the timer. Later calls change nothing. A text is the problem and is
    // thrown at the end; an empty one means success.
    let finish;
    const finished = new Promise(done => finish = done);
    const server = createServer((request, response) => {
        const url = new URL(request.url, "http://x");
        const path = decodeURIComponent(url.pathname);
        if (request.method === "POST") {
            const parts = [];
            request.on("data", part => parts.push(part));
            request.on("end", () => {
                const bytes = Buffer.concat(parts);
                let failed = null;
                if (path.startsWith("/kept/")) {
                    // Written aside first: several painters may run at once.
                    const file = inside(kept, path.slice(6));
                    writeFileSync(`${file}.${process.pid}`, bytes);
                    renameSync(`${file}.${process.pid}`, file);
                } else if (path === "/log") console.log(bytes.toString());
                else if (path === "/done") finish(bytes.toString());
                else if (path === "/save")
                    try { save(url.searchParams.get("path"), bytes); } catch (error) { failed = error; finish(String(error)); }
                response.writeHead(failed ? 500 : 200).end();
            });
            return;
        }
        const file = path.startsWith("/kept/") ? inside(kept, path.slice(6)) : inside(content, path);
        if (!file || !existsSync(file) || !statSync(file).isFile()) {
            response.writeHead(404).end();
            return;
        }
        // With no-store each request reads the file as it is now, also after a change between two
        // runs.
        response.writeHead(200, { "Content-Type": types[file.split(".").pop()] ?? "application/octet-stream", "Cache-Control": "no-store" });
        response.end(readFileSync(file));
    });
    mkdirSync(kept, { recursive: true });
    // Port 0 lets the system choose a free one, so several runs can go side by side. The number is
    // known only once the server listens, hence the wait.
    await new Promise(done => server.listen(0, "127.0.0.1", done));
    const profile = mkdtempSync(join(tmpdir(), "art-"));
    const flags = ["--headless", "--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--no-first-run", "--disable-extensions",
        "--disable-background-networking", "--force-color-profile=srgb", `--user-data-dir=${profile}`, "--remote-debugging-port=0"];
    // Chromium refuses to start as root with its sandbox on. Windows has no getuid, and the flag
    // is then left out.
    if (process.getuid?.() === 0)
        flags.push("--no-sandbox");
    const page = `http://127.0.0.1:${server.address().port}/art/source/page.html?${new URLSearchParams(job)}`;
    // Detached makes Chromium the head of a process group of its own, and the kill with the
    // negative pid below reaches its child processes too.
    const chromium = spawn(browser(), [...flags, page], { stdio: "ignore", detached: true });
    const ended = new Promise(done => chromium.on("exit", done));
    chromium.on("exit", code => finish(`Chromium ended early (${code})`));
    const timer = setTimeout(() => finish("took too long"), seconds * 1000);
    const problem = await finished;
    clearTimeout(timer);
    try { process.kill(-chromium.pid, "SIGTERM"); } catch { /* it has ended */ }
    // The profile can be deleted only when Chromium has let go of it. It gets up to 3 seconds, and
    // rmSync tries again after that.
    await Promise.race([ended, new Promise(done => setTimeout(done, 3000))]);
    // Connections kept alive would hold the server open, and with it the whole process.
    server.closeAllConnections();
    server.close();
    rmSync(profile, { recursive: true, force: true, maxRetries: 10, retryDelay: 200 });
    if (problem)
        throw new Error(problem);
}

export function write(folder, path, bytes) {
    const file = inside(folder, path);
    if (!file)
        throw new Error(`${path} lies outside the art`);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, bytes);
}
