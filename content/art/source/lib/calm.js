// A world rests the eye and the processor: no more may move at once than this.
const MIDDLE = 40, ALL = 80, HALF = 360;

/** A shoal needs its members most; a plant that stops swaying is hardly missed. */
const worth = { School: 2.6, Sway: 0.6 };

const moves = entry => entry.On || (entry.Motion ?? "Still") !== "Still";
const isNear = (entry, [x, , size = 1]) => !!entry.Path || Math.abs(entry.X + x) - entry.Width * Math.abs(size) / 2 - (entry.Range?.[0] ?? 0) < HALF;

/**
 * Leaves out the last members of the largest groups until at most 40 pieces move in the portrait window and 80 in the whole world.
 * Plants stay, but stop swaying. Whatever is calm enough comes back as it was.
 */
export function calm(entries) {
    const list = entries.map(entry => ({ ...entry })), still = new Map();
    const members = entry => (entry.Places ?? [[0, 0, 1]]).slice(0, entry.Count?.[entry.Family ? 1 : 0] ?? 1);
    const count = (entry, near) => !moves(entry) ? 0 : members(entry).filter(place => near === undefined || isNear(entry, place) === near).length;
    const sum = near => list.reduce((all, entry) => all + count(entry, near), 0);
    const leaveOut = near => {
        const excess = entry => (count(entry, near) - 1) / (worth[entry.Motion] ?? 1);
        const entry = list.filter(one => one.Places && count(one, near)).reduce((one, other) => excess(other) >= excess(one) ? other : one);
        const at = members(entry).findLastIndex(place => isNear(entry, place) === near), [place] = entry.Places.slice(at, at + 1);
        entry.Places = entry.Places.filter((_, i) => i !== at);
        entry.Count = entry.Count.map(value => Math.min(value, entry.Places.length));
        if (entry.Motion === "Sway")
            still.set(entry, [place, ...still.get(entry) ?? []]);
    };
    while (sum(true) > MIDDLE)
        leaveOut(true);
    while (sum() > ALL)
        leaveOut(false);
    return list.flatMap(entry => {
        const Places = still.get(entry);
        if (!Places)
            return [entry];
        const { Motion, Seconds, ...rest } = entry;
        return [entry, { ...rest, Count: [entry.Family ? 0 : Places.length, Places.length], Places }];
    });
}
