/*
 * Paints one still of a world as the game would show it at a given second, and posts it as a PNG.
 * It first builds a state of researches and owned numbers; members() turns each entry of
 * world.json into places for that state, and pose() tells how each place stands at that time. The
 * back goes on first, then the pieces by depth, the front and last the panels of the interface.
 * All drawing until the crop uses world units with x 0 in the middle of the free part.
 */
import { canvas, load } from "../lib/core.js";
import { members, pose } from "../lib/motion.js";

/** young: none of the eon's own researches, 5 of each family; else all of them and 130 of each. */
export async function proof({ proof: eon, wide, young, owned, at = 11, bare, crop }) {
    const folder = `/art/worlds/${eon}`, list = await (await fetch(`${folder}/world.json`)).json();
    const ages = await (await fetch("/data/ages.json")).json(), researches = await (await fetch("/data/researches.json")).json();
    const order = ages.map(age => age.Type);
    // This position is compared with positions in ages.json, so both lists must run in the same
    // order. For jurassic it is 9, and young keeps the researches of ages 0 to 8. A research
    // without a minimum age counts as one of the first age.
    const own = ["archean", "proterozoic", "cambrian", "ordovician", "silurian", "devonian", "carboniferous", "permian", "triassic", "jurassic", "cretaceous", "paleogene", "neogene", "pleistocene", "holocene"].indexOf(eon);
    const before = researches.filter(research => order.indexOf(research.Requirements?.MinimumAge ?? order[0]) < own);
    const researched = new Set((young ? before : researches).map(research => research.Id));
    const number = Number(owned ?? (young ? 5 : 130)), state = { researched, owned: Object.fromEntries([1, 2, 3, 4, 5, 6].map(family => [family, number])) };
    // In a wide window the interface is a column at the right; the world's middle is that of the free part.
    const column = wide ? 948 : 0, width = wide ? 2276 : 720, free = width - column, scale = wide ? 0.84375 : 1, context = canvas(width * scale, 1280 * scale).getContext("2d");
    context.imageSmoothingQuality = "high";
    context.scale(scale, scale);
    // Zero moves to 360 in the narrow picture and to 664 in the wide one, half of the 1328 that
    // the column leaves free.
    context.translate(free / 2, 0);
    const [back, front] = await Promise.all(["back", "front"].map(name => load(`${folder}/${name}.webp`)));
    const sheet = picture => {
        // The picture ends at 1280, but the wide view reaches 1612 to the right, so there the
        // mirrored copy is needed.
        context.drawImage(picture, -1280, 0, 2560, 1280);
        if (wide) { // beyond its edge it goes on mirrored
            context.save();
            context.translate(2559, 0); // one unit over the edge, or a line of nothing shows
            context.scale(-1, 1);
            context.drawImage(picture, -1280, 0, 2560, 1280);
            context.restore();
        }
    };
    sheet(back);
    const pictures = new Map();
    // Entries may share a picture, so each is loaded once. One that can't be loaded becomes null,
    // and its pieces are skipped below.
    for (const entry of list)
        if (!pictures.has(entry.Picture))
            pictures.set(entry.Picture, await load(`${folder}/${entry.Picture}.webp`).catch(() => null));
    const t = Number(at);
    let moving = 0;
    for (const entry of [...list].sort((one, other) => one.Depth - other.Depth))
        members(entry, state).forEach((place, index) => {
            const picture = pictures.get(entry.Picture);
            if (!picture)
                return;
            const now = pose(entry, place, index, t, free), w = entry.Width * now.wide, h = entry.Height * now.high;
            // What stands on another piece must rise and sink with it, so its height above the
            // host's foot is stretched alike. With the host at 1000, the piece at 900 and a
            // stretch of 1.02, it moves to 898.
            const host = list.find(other => other.Picture === entry.On);
            if (host)
                now.y = host.Y - (host.Y - now.y) * pose(host, [0, 0, 1], 0, t, free).high;
            if (Math.abs(now.x) < free / 2 && entry.Motion && entry.Motion !== "Still")
                moving += entry.Motion === "Walk" ? 0.4 : 1; // who walks rests most of the time
            // These turn and bend about their foot, and their y is the ground; all others hang on
            // their middle.
            const stands = entry.On || ["Still", "Sway", "Breathe", "Walk", undefined].includes(entry.Motion);
            context.save();
            context.globalAlpha = now.opacity;
            context.translate(now.x, now.y);
            context.rotate(now.turn);
            // The shear leaves the foot in place and moves the top by exactly the bend: with h 200
            // and bend 10 the factor is -0.05, and the top at -200 shifts by 10.
            context.transform(1, 0, stands ? -now.bend / h : 0, 1, 0, 0);
            // A negative width means the piece is mirrored. The sign goes into the scale and
            // drawImage gets the plain size; a width of 0 must not make the scale 0.
            context.scale(Math.sign(w) || 1, 1);
            context.drawImage(picture, -Math.abs(w) / 2, stands ? -h : -h / 2, Math.abs(w), h);
            context.restore();
        });
    sheet(front);
    if (!bare) {
        const left = wide ? free / 2 : -width / 2 + 8, right = wide ? free / 2 + 924 : width / 2 - 8;
        context.fillStyle = "rgba(36,22,84,0.86)";
        context.beginPath();
        context.roundRect(left, 14, right - left, 92, 18);
        context.fill();
        context.fillRect(wide ? left : -width / 2, 1184, wide ? right - left : width, 96);
    }
    log(`${Math.round(moving)} pieces move`);
    let out = context.canvas;
    if (crop) {
        // The crop is in pixels of the finished picture, not in world units, and comes out at
        // twice its size: 300 by 150 gives 600 by 300.
        const [x, y, w, h] = crop.split(",").map(Number);
        out = canvas(w * 2, h * 2);
        const cut = out.getContext("2d");
        cut.imageSmoothingQuality = "high";
        cut.drawImage(context.canvas, x, y, w, h, 0, 0, w * 2, h * 2);
    }
    await fetch("/save?path=proof", { method: "POST", body: await new Promise(done => out.toBlob(done, "image/png")) });
}
