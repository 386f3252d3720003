// The light of a world. All things of a world are painted in one light; those in the sea in its sea light.

/**
 * from: towards the sun, as seen (x right, y up, z to the viewer); key: its colour; sky, ground: what comes from above and
 * below; rim: the bright edge on the sun's side; low: colour of the surroundings on the lower half, lowShare: how much.
 */
export function light(own = {}) {
    return {
        from: [0.45, 0.8, 0.55], key: "#fff1d8", sky: "#b9c8ff", ground: "#7f8a78", rim: "#fff0cf", rimShare: 1,
        low: "#3b5a6e", lowShare: 0.3, ...own,
    };
}

/** The same world under water: light from above, blue from everywhere. */
export function seaLight(water = "#1a5fae", own = {}) {
    return light({ from: [0.15, 0.95, 0.45], key: "#f2fdff", sky: "#a4d8ff", ground: "#4470c0", rim: "#d8fbff", rimShare: 0.9, low: water, lowShare: 0.42, ...own });
}
