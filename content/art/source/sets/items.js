// All that the player can own, as one family: things/items/NAME.webp, squares. What was rendered for this game stays larger than what
// the package has in 256 pixels.
import { canvas, gradient, thing } from "../lib/core.js";
import { elements } from "../lib/elements.js";
import { light, painted, signed, stored, weigh } from "../lib/family.js";
import { gift } from "../lib/gift.js";
import { paint } from "../lib/jewels.js";
import { Things } from "../lib/things.js";

/**
 * Each entry of the table below is an async function, so building the table renders nothing; the
 * default export runs the makers one after another and hands each result to the set. The makers
 * differ in their source: a file under things/, a stored code, a painted shape, or several of
 * these laid over each other by signed. The sizes go to weigh: 512 for rewards shown alone, 400
 * for boxes, gifts, elements and marked pictures, 256 for stored ones, arrows and tubes.
 */
const SMALL = 256, LARGE = 400, HERO = 512;

/**
 * There is no call to light here, unlike in from and toy, so a reward that sign lays on a stone or
 * rune comes without it too.
 */
const own = name => async () => weigh(await painted(`things/rewards/${name}`), HERO);
const from = (path, options) => async () => light(weigh(await painted(`things/${path}`), LARGE, options?.weight));
const toy = (code, options) => async () => light(weigh(await stored(code, options), SMALL));
const present = paper => async () => weigh(paint(gift(paper), { size: 600, fine: 2 })[0], LARGE);
/**
 * The name is looked up when the maker runs, not when the table is built, so a wrong name cannot
 * show before its item is rendered.
 */
const element = name => async () => weigh(paint(elements[name], { size: 600, fine: 2 })[0], LARGE);

/** Golden arrows: up for levels, back for what is undone. */
const arrow = {
    up: s => { s.moveTo(50, 8); s.lineTo(92, 50); s.lineTo(70, 50); s.lineTo(70, 92); s.lineTo(30, 92); s.lineTo(30, 50); s.lineTo(8, 50); s.closePath(); },
    // The control points at x 104 and 110 lie outside the 100-unit box, but the curve itself turns
    // at about x 91, since (42 + 3 * 104 + 3 * 110 + 46) / 8 = 91.25 halfway along.
    back: s => { s.moveTo(4, 40); s.lineTo(42, 6); s.lineTo(42, 26); s.bezierCurveTo(104, 24, 110, 92, 46, 94); s.lineTo(46, 74); s.bezierCurveTo(76, 72, 72, 52, 42, 54); s.lineTo(42, 74); s.closePath(); },
};
function drawn(shape) {
    const own = canvas(SMALL, SMALL), s = own.getContext("2d");
    // Shapes are written in a box of 100 units, so one unit becomes 2.56 pixels. The gradient and
    // the line width below count in the same units.
    s.scale(SMALL / 100, SMALL / 100);
    s.beginPath();
    shape(s);
    s.fillStyle = s.strokeStyle = gradient(s, 0, 0, 0, 100, "#fff2b0", "#ffc83a", "#f08a1a");
    // Half of the 8 units falls outside the path and rounds its corners, so a shape needs 4 units
    // of margin: the tip of "back" at x 4 just reaches the edge.
    s.lineWidth = 8;
    s.lineJoin = "round";
    s.stroke();
    s.fill();
    return light(weigh(own, SMALL));
}

/** What something is for: a reward, an arrow or a stored picture. */
const sign = async what => arrow[what] ? drawn(arrow[what]) : await (what.startsWith("~") ? own(what.slice(1)) : toy(what))();
const boost = (earned, weather) => async () => weigh(signed(weigh(await painted(`things/rewards/${earned}`), LARGE, 0.62, 0.9), await toy(weather)()), LARGE);
/**
 * The base is lit before the sign goes on, and sign brings its own finished picture, so light is
 * not run over the pair. Without a place, signed uses its own defaults.
 */
const marked = (code, what, options, place) => async () => weigh(signed(light(weigh(await stored(code, options), LARGE)), await sign(what), place), LARGE);
// In the glass of the stone, above its foot.
const stone = (what, tint, bright) => marked("1f52e", what, { tint, light: bright }, { size: 0.54, x: 0.5, y: 0.41, edge: 0.03 });
const rune = (what, hue) => marked("1f9ff", what, { hue }, { size: 0.6, x: 0.5, y: 0.5, edge: 0.03 });

/** As many tubes as it is strong. */
const tubes = (count, filled) => async () => {
    const one = await stored("1f9ea", { filled }), all = canvas(SMALL * 2, SMALL * 2), s = all.getContext("2d");
    for (let i = 0; i < count; i++) {
        const single = canvas(SMALL * 2, SMALL * 2), t = single.getContext("2d");
        // Tubes step by 0.3 across and 0.16 down, evenly about the middle: three of them start at
        // x 51.2, 128 and 204.8, a single one at 128.
        t.drawImage(one, SMALL * (0.5 + (i - (count - 1) / 2) * 0.3), SMALL * (0.5 + (i - (count - 1) / 2) * 0.16));
        // Each tube goes on as a sign over those already drawn, so a later tube overlaps the
        // earlier ones.
        s.drawImage(signed(all, single, { size: 1, x: 0.5, y: 0.5, edge: 0.014 }), 0, 0);
    }
    return light(weigh(all, SMALL));
};

const items = {
    "bolt": own("bolt"), "watts": own("watts"), "gem": own("gem"), "star": own("experience"),
    "speed": own("speed"), "video": own("video"), "potion": own("potion"), "gift": own("gift"),
    // A cloth for the picnic, wind for who is in a hurry, stars for a birthday.
    "gift-green": present({ paper: ["#1f9a4a", "#3cc462", "#f4ffe8"], cover: "#58d878", ribbon: ["#e05a10", "#ffa030"], print: ".42 * (step(.5, fract(u.x * .55)) + step(.5, fract(u.y * .55)))" }),
    "gift-blue": present({ paper: ["#1a62d0", "#3a98f4", "#e0f6ff"], cover: "#62b8ff", ribbon: ["#d8b010", "#fff08a"], print: "smoothstep(.30, .22, abs(fract(u.y * .62 + .2 * sin(u.x * 1.9)) - .5) * 1.6) * .8" }),
    "gift-violet": present({ paper: ["#6a2ac0", "#9a58ec", "#ffe27a"], cover: "#b884ff", ribbon: ["#d0207c", "#ff6ab4"], print: "smoothstep(.05, -.05, star(mod(u * .8 + vec2(floor(mod(u.y * .8, 2.)) * .5, 0.), 1.) - .5, 5., .40, .19)) * .95" }),
    "small-box": from("gifts/small-box"), "big-box": from("gifts/big-box"), "golden-box": from("gifts/golden-box"),
    "treasure-chest": from("gifts/treasure-chest"), "memory-box": from("gifts/memory-box"), "spotted-egg": from("gifts/spotted-egg"), "nest": from("gifts/nest"),
    "berries": toy("1fad0"), "mushroom": toy("1f344"), "honey": toy("1f36f"), "root": toy("1f955"), "herb": toy("1f33f"), "egg": toy("1f95a"),
    "grapes": toy("1f347"), "banana": toy("1f34c"), "shrimp": toy("1f990"), "oyster": toy("1f9aa"), "apple": toy("1f34e"), "grain": toy("1f33e"),
    "cookie": toy("1f36a"), "cake": toy("1f382"), "candy": toy("1f36c"),
    "bone": toy("1f9b4"), "dna": toy("1f9ec"), "catalyst": toy("2697-fe0f"),
    "essence": element("essence"), "element-fire": element("fire"), "element-green": element("green"), "element-yellow": element("yellow"), "element-ice": element("ice"),
    "robot": toy("1f916"), "research-robot": marked("1f916", "1f52c"), "second-thoughts": marked("1f9e0", "back"),
    "ray": boost("bolt", "1f305"), "sun": boost("bolt", "1f31e"), "summer": boost("bolt", "1f3d6-fe0f"), "storm": boost("watts", "26c8-fe0f"),
    "mine-potion": toy("1f9c9", { hue: 150 }), "powder-red": tubes(1, "#ff3a4e"), "powder-blue": tubes(2, "#2a8cff"), "powder-violet": tubes(3, "#a050ff"),
    "blessing": toy("1f64f"), "guild-coin": toy("1fa99", { hue: 220 }), "second-helping": toy("1f973"),
    "stone-hive": stone("1f3f0", "#b98aff", 2.2), "stone-ages": stone("1f4a5", "#ffd24a", 2.4), "stone-breath": stone("1f50b", "#4df08a", 2.2),
    "stone-rest": stone("23f1-fe0f", "#e8f0ff", 2.4), "stone-sunlight": stone("~bolt", "#ff9a3d", 2.3), "stone-lightning": stone("~watts", "#4db8ff", 2.2),
    "stone-fortune": stone("2697-fe0f", "#ff8ad8", 2.2), "stone-memory": stone("~experience", "#ff6b6b", 2.2), "stone-patience": stone("up", "#5a63d8", 1.7),
    "rune-summer": rune("~bolt", 150), "rune-thunder": rune("~watts", 0), "rune-plenty": rune("~gift", 270), "rune-haste": rune("23f1-fe0f", 60),
    "comet": toy("2604-fe0f"), "bow": toy("1f3f9"), "pickaxe": toy("26cf-fe0f"), "shell": toy("1f41a"), "feather": toy("1fab6"),
    "wood": toy("1fab5"), "leaf": toy("1f343"), "rock": toy("1faa8"), "leaf-coin": from("flyer/coin"),
};

export default async function (job) {
    const set = new Things("items", job);
    for (const [name, make] of Object.entries(items)) {
        // A name left out of set.only still gets an entry, with a blank of 2 by 2 pixels, so its
        // maker is not run.
        const picture = set.only && !set.only.includes(name) ? canvas(2, 2) : await make();
        await set.add(name, thing(picture, picture.width / 4, picture.height / 4), { whole: true });
    }
    await set.finish();
}
