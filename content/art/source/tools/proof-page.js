import { canvas, load } from "../lib/core.js";
import { members, pose } from "../lib/motion.js";

/** young: none of the eon's own researches, 5 of each family; else all of them and 130 of each. */
export async function proof({ proof: eon, wide, young, owned, at = 11, bare, crop }) {
    const folder = `/art/worlds/${eon}`, list = await (await fetch(`${folder}/world.json`)).json();
    const ages = await (await fetch("/data/ages.json")).json(), researches = await (await fetch("/data/researches.json")).json();
    const order = ages.map(age => age.Type);
    const own = ["archean", "proterozoic", "cambrian", "ordovician", "silurian", "devonian", "carboniferous", "permian", "triassic", "jurassic", "cretaceous", "paleogene", "neogene", "pleistocene", "holocene"].indexOf(eon);
    const before = researches.filter(research => order.indexOf(research.Requirements?.MinimumAge ?? order[0]) < own);
    const researched = new Set((young ? before : researches).map(research => research.Id));
    const number = Number(owned ?? (young ? 5 : 130)), state = { researched, owned: Object.fromEntries([1, 2, 3, 4, 5, 6].map(family => [family, number])) };
    const width = wide ? 2276 : 720, scale = wide ? 0.84375 : 1, context = canvas(width * scale, 1280 * scale).getContext("2d");
    context.imageSmoothingQuality = "high";
    context.scale(scale, scale);
    context.translate(width / 2, 0);
    const [back, front] = await Promise.all(["back", "front"].map(name => load(`${folder}/${name}.webp`)));
    context.drawImage(back, -1280, 0, 2560, 1280);
    const pictures = new Map();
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
            const now = pose(entry, place, index, t, width), w = entry.Width * now.wide, h = entry.Height * now.high;
            const host = list.find(other => other.Picture === entry.On);
            if (host)
                now.y = host.Y - (host.Y - now.y) * pose(host, [0, 0, 1], 0, t, width).high;
            if (Math.abs(now.x) < width / 2 && entry.Motion && entry.Motion !== "Still")
                moving += entry.Motion === "Walk" ? 0.4 : 1; // who walks rests most of the time
            const stands = entry.On || ["Still", "Sway", "Breathe", "Walk", undefined].includes(entry.Motion);
            context.save();
            context.globalAlpha = now.opacity;
            context.translate(now.x, now.y);
            context.rotate(now.turn);
            context.transform(1, 0, stands ? -now.bend / h : 0, 1, 0, 0);
            context.scale(Math.sign(w) || 1, 1);
            context.drawImage(picture, -Math.abs(w) / 2, stands ? -h : -h / 2, Math.abs(w), h);
            context.restore();
        });
    context.drawImage(front, -1280, 0, 2560, 1280);
    if (!bare) {
        const left = wide ? width / 2 - 780 / scale - 20 : -width / 2 + 8, right = width / 2 - 8;
        context.fillStyle = "rgba(36,22,84,0.86)";
        context.beginPath();
        context.roundRect(left, 14, right - left, 92, 18);
        context.fill();
        context.fillRect(wide ? left : -width / 2, 1184, wide ? right - left : width, 96);
    }
    log(`${Math.round(moving)} pieces move`);
    let out = context.canvas;
    if (crop) {
        const [x, y, w, h] = crop.split(",").map(Number);
        out = canvas(w * 2, h * 2);
        const cut = out.getContext("2d");
        cut.imageSmoothingQuality = "high";
        cut.drawImage(context.canvas, x, y, w, h, 0, 0, w * 2, h * 2);
    }
    await fetch("/save?path=proof", { method: "POST", body: await new Promise(done => out.toBlob(done, "image/png")) });
}
