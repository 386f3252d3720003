// How things move: the formulas of ../../README.md. All follow from the time alone.

const fraction = value => value - Math.floor(value);
const start = x => fraction(0.618 * Math.round(x / 10));
const wave = (t, seconds, from) => Math.sin(2 * Math.PI * (t / seconds + from));

/** How wide a picture is drawn `seconds` from the middle of its turn. */
export const turning = (seconds, width) => Math.max(0.3, Math.abs(seconds) / Math.hypot(seconds, 0.12 + Math.min(width, 80) / 500));

/** The members of an entry that are there: places [x, y, size]. owned: how many of each family (by number). */
export function members(entry, { owned = {}, researched = new Set() }) {
    if (entry.Research && !researched.has(entry.Research))
        return [];
    const has = owned[entry.Family] ?? 0;
    if (entry.Family && !has)
        return [];
    const [least, most] = entry.Count ?? [1, 1];
    const count = Math.min(most, least + (entry.Family ? Math.floor(has / 12) : 0));
    return Array.from({ length: count }, (_, i) => entry.Places?.[i] ?? [0, 0, 1]);
}

/** Where one member is at the time t: its x and y, how wide and high it is drawn (negative: mirrored), its turn, bend and opacity. */
export function pose(entry, place, index, t, window = 720) {
    const x = entry.X + place[0], y = entry.Y + place[1], S = entry.Seconds ?? 4, [rx, ry] = entry.Range ?? [0, 0];
    const size = Math.abs(place[2] ?? 1), at = { x, y, wide: (place[2] ?? 1) < 0 ? -size : size, high: size, turn: 0, bend: 0, opacity: 1 };
    const from = start(x);
    const round = (begin, time) => {
        const a = 2 * Math.PI * (time / S + begin), c = Math.cos(a);
        // Seconds to the nearest end of the round, where it turns.
        const apart = (fraction((a / Math.PI) - 0.5 + 0.5) - 0.5) * S / 2;
        return [rx * Math.sin(a), ry * Math.sin(2 * a), Math.sign(c) * turning(apart, entry.Width * size)];
    };
    if (entry.Motion === "Sway")
        at.bend = 0.035 * entry.Height * size * (wave(t, S, from) + 0.35 * wave(t, 0.43 * S, from));
    else if (entry.Motion === "Breathe")
        at.high *= 1 + 0.015 * wave(t, S, from);
    else if (entry.Motion === "Hover") {
        at.x += rx * wave(t, 1.37 * S, from);
        at.y += ry * wave(t, S, from);
    } else if (entry.Motion === "Turn")
        at.turn = 2 * Math.PI * (t / S + from);
    else if (entry.Motion === "Fall") {
        const since = fraction(t / entry.Every + from) * entry.Every / 1.3;
        at.x += rx * since;
        at.y += ry * since;
        at.opacity = since < 1 ? Math.sin(Math.PI * since) : 0;
    } else if ((entry.Motion === "Swim" || entry.Motion === "Fly") && entry.Path) {
        const part = fraction(t / (2.5 * S) + from) * 2.5, back = part >= 1.25, way = Math.min(1, back ? part - 1.25 : part);
        const along = back ? 1 - way : way, [a, b, c] = entry.Path;
        at.x = (along - 0.5) * (window + 460);
        const u = at.x / window + 0.5;
        at.y = entry.Y + a * (1 - u) * (1 - 2 * u) + 4 * b * u * (1 - u) + c * u * (2 * u - 1);
        at.wide = back ? -size : size;
    } else if (entry.Motion === "Swim" || entry.Motion === "Fly") {
        const [dx, dy, wide] = round(from, t);
        at.x += dx;
        at.y += dy;
        at.wide = wide * size;
    } else if (entry.Motion === "Walk") {
        const part = fraction(t / S + from), legs = [[0.3, 0.5, 1], [0.8, 1, -1]].find(([a, b]) => part >= a && part < b);
        const way = legs ? (part - legs[0]) / 0.2 : 0;
        at.x += legs ? legs[2] * rx * (2 * way - 1) : part < 0.3 ? -rx : rx;
        if (legs)
            at.y -= 2 * Math.abs(Math.sin(2 * Math.PI * t));
        const since = part < 0.3 ? part + 0.2 : part < 0.8 ? part - 0.3 : part - 0.8;
        at.wide = size * (part >= 0.3 && part < 0.8 ? 1 : -1) * turning(since * S - 0.3, entry.Width * size);
    } else if (entry.Motion === "School") {
        const [dx, dy, wide] = round(start(entry.X), t - 0.15 * Math.max(0, -place[0]) / 40);
        at.x += dx;
        at.y += dy + 10 * Math.sin(2 * Math.PI * t / 5 + at.x / 160) + 3 * Math.sin(2 * Math.PI * t / (1.3 + fraction(0.618 * index)));
        at.wide = wide * size;
    }
    return at;
}
