// A wide window looks past the world's right edge, where its sheets go on mirrored: so does what was put on them and stands still.
const EDGE = 1280, FROM = 1000, TO = 1230;

export const beyond = entries => entries.map(entry => {
    if ((entry.Motion ?? "Still") !== "Still" || entry.On || !entry.Places)
        return entry;
    const [least, most] = entry.Count, places = entry.Places.slice(0, most);
    const there = places.filter(([x]) => entry.X + x > FROM && entry.X + x < TO).map(([x, y, size = 1]) => [Math.round(2 * (EDGE - entry.X) - x), y, -size]);
    return there.length ? { ...entry, Count: [entry.Family ? least : least + there.length, most + there.length], Places: [...places, ...there] } : entry;
});
