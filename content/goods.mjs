// Keeps the plan of all goods true: `node goods.mjs` works out its numbers anew from content/data and writes them into goods.md;
// `node goods.mjs --check` only tells what is wrong. See the head of goods.md.
import { readFileSync, writeFileSync } from "node:fs";

const read = name => JSON.parse(readFileSync(new URL(`data/${name}.json`, import.meta.url), "utf8"));
const texts = JSON.parse(readFileSync(new URL("texts/en.json", import.meta.url), "utf8"));
const planFile = new URL("goods.md", import.meta.url);
const plan = readFileSync(planFile, "utf8");
const faults = [];
/**
 * Faults are gathered and told together at the end, so one run shows them all.
 */
const fault = (where, what) => faults.push(`${where}: ${what}`);

const items = read("items");
const byId = new Map(items.map(item => [item.Id, item]));
/**
 * Keyed by the English name, since that is how the plan names goods. Of two items with the same
 * name the later one wins.
 */
const byName = new Map(items.map(item => [texts[item.NameTag], item.Id]));
const loots = new Map(read("loots").map(loot => [loot.Id, loot.ChanceToReward]));
const crafts = read("crafts");
const ingredients = new Set(read("guild_party_config").GuildPartyIngredientModels.filter(one => one.TierId <= 2).map(one => one.ItemId));
const players = ["evening", "visitor", "daily", "marathon"];

// The tables of the plan, by the heading above them.
const tables = Object.fromEntries(plan.split("\n## ").slice(1).map(part => {
    // The row of dashes begins with "|-" and so falls out by the filter; slice(1) then drops the
    // row of headings. The cells before the first and after the last bar are empty and are cut
    // off.
    const [heading, ...lines] = part.split("\n");
    return [heading, lines.filter(line => line.startsWith("| ")).slice(1).map(row => row.split("|").slice(1, -1).map(cell => cell.trim()))];
}));

/**
 * Changes the map it is given. Ids become numbers here, because keys of JSON objects arrive as
 * text and would otherwise count as other goods.
 */
const add = (to, id, amount) => to.set(Number(id), (to.get(Number(id)) ?? 0) + amount);
const scale = (goods, by) => new Map([...goods].map(([id, amount]) => [id, amount * by]));
const ofMap = map => new Map(Object.entries(map ?? {}).map(([id, amount]) => [Number(id), amount]));
const ofList = list => new Map((list ?? []).map(entry => [entry.TemplateId, entry.Amount]));

function average(all) {
    const sum = new Map();
    // Divided by the number of all rewards, also those that lack the item: 10 pieces in one of 4
    // gifts count as 2.5.
    for (const goods of all) for (const [id, amount] of goods) add(sum, id, amount / all.length);
    return sum;
}

/** What one piece holds, on average. */
function contentOf(item) {
    const content = new Map(ofList(item.PackageReward?.Items));
    // The keys of a loot table are the weights, the values what is won. With weights 3 and 1, two
    // pieces under the 3 count as 2 * 3 / 4 = 1.5. Without a table the loop doesn't run, so
    // nothing is divided by 0.
    const table = Object.entries(loots.get(item.LootId) ?? {});
    const total = table.reduce((sum, [weight]) => sum + Number(weight), 0);
    for (const [weight, won] of table) for (const [id, amount] of ofMap(won)) add(content, id, amount * weight / total);
    return content;
}

/** "2 Gems, 0.1 any Avatar", or what a file of content/data gives on average. */
function goodsIn(text, source) {
    // Only a cell that is nothing but a file name, with a tab behind it for crafts, matches.
    // Everything else is read as a list of amounts and names.
    const file = /^(\w+)\.json(?:, (\w+))?$/.exec(text);
    if (file?.[1] === "gifts") return average(read("gifts").map(gift => ofMap(gift.OfferedItems.ItemIdsAmount)));
    if (file?.[1] === "ages") return average(read("ages").filter(age => age.NewReward).map(age => ofList(age.NewReward.Items)));
    if (file?.[1] === "daily_login_calendar") return average(read(file[1]).Days.map(day => ofMap(day.Reward.ItemIdsAmount)));
    if (file?.[1] === "daily_milestones") return average(read(file[1]).map(chest => ofList(chest.Reward.Items)));
    if (file?.[1] === "crafts") return average(crafts.filter(craft => craft.BelongTab === file[2]).map(craft => ofMap(craft.Reward.ItemIdsAmount)));
    const goods = new Map();
    for (const part of text.split(", ")) {
        const [, amount, any, guild, name] = /^([\d.]+) (any )?(guild )?(.+)$/.exec(part) ?? [];
        // "any" spreads the amount evenly over all items of that kind: 0.1 any Avatar with 20
        // avatars gives 0.005 of each. Guild items count only when the text says guild, and are
        // left out when it doesn't.
        const kind = any ? items.filter(item => name === "ingredient" ? ingredients.has(item.Id) : item.Type === name && Boolean(item.IsGuildItem) === Boolean(guild)) : [];
        if (kind.length > 0) for (const item of kind) add(goods, item.Id, amount / kind.length);
        else if (byName.has(name)) add(goods, byName.get(name), Number(amount));
        else fault(`goods.md, ${source}`, `"${part}" names no item of items.json by an amount and its English name`);
    }
    return goods;
}

/**
 * Of each row only the id, the worth and the use are taken; the other cells are worked out anew
 * below.
 */
const planned = new Map(tables["The goods"].map(row => [Number(row[0]), { worth: Number(row[3]), use: row[5] }]));
for (const item of items) if (!planned.has(item.Id)) fault(`items.json, ${item.Id}`, "is not in goods.md: what is it worth, and what is it for?");
for (const id of planned.keys()) if (!byId.has(id)) fault(`goods.md, ${id}`, "is not in items.json");

/**
 * Packages and gifts are worth what they hold, and these two functions call each other for boxes
 * within boxes. A box that held itself would never come to an end. For the rest the worth cell
 * must be a plain number; one that can't be read counts as 0.
 */
const worthOf = id => byId.get(id)?.Type === "Package" || byId.get(id)?.Type === "Gift" ? worthOfAll(contentOf(byId.get(id))) : planned.get(id)?.worth || 0;
const worthOfAll = goods => [...goods].reduce((sum, [id, amount]) => sum + worthOf(id) * amount, 0);

// A recipe that gave more than it takes would make everything from nothing, sooner or later.
for (const craft of crafts) {
    // A recipe may give back between 70 and 100 percent: for 100 gems' worth of slots, anything
    // from 70 to 100 passes.
    const [paid, made] = [worthOfAll(ofMap(craft.Slots)), worthOfAll(ofMap(craft.Reward.ItemIdsAmount))];
    if (made > paid) fault(`crafts.json, ${craft.Id}`, `makes ${made.toFixed(1)} gems' worth of ${paid.toFixed(1)}`);
    if (made < paid * 0.7) fault(`crafts.json, ${craft.Id}`, `makes only ${made.toFixed(1)} gems' worth of ${paid.toFixed(1)}: nobody will want it`);
}

// What comes in a day, and what the recipes take of it.
const income = players.map(() => new Map());
const taken = players.map(() => new Map());
const sourcesOf = new Map();
for (const [name, ...cells] of tables["Where they come from"]) {
    const source = name.replaceAll("*", "");
    // After the name come four cells, how often a day each player gets this, in the order of
    // players, and then what it gives once.
    const gives = goodsIn(cells[4], source);
    const spread = new Map(gives);
    // Boxes are opened and their content is added, while the box itself stays in the list. The
    // loop runs over gives, not over spread, so only boxes given directly are opened: 2 boxes with
    // 3 gems each add 6 gems.
    for (const [id, amount] of gives) if (byId.get(id)?.Type === "Package") for (const [inside, count] of contentOf(byId.get(id))) add(spread, inside, amount * count);
    const tab = /^crafts\.json, (\w+)$/.exec(cells[4])?.[1];
    const takes = tab ? average(crafts.filter(craft => craft.BelongTab === tab).map(craft => ofMap(craft.Slots))) : new Map();
    // What comes only out of a box is listed under "boxes", not under the source that gave the
    // box.
    for (const id of spread.keys()) sourcesOf.set(id, [...sourcesOf.get(id) ?? [], gives.has(id) ? source : "boxes"]);
    players.forEach((_, player) => {
        for (const [id, amount] of scale(spread, Number(cells[player]))) add(income[player], id, amount);
        for (const [id, amount] of scale(takes, Number(cells[player]))) add(taken[player], id, amount);
    });
}
// This must wait until the whole table is summed, since one source may bring what the crafts of
// another take.
players.forEach((player, index) => {
    for (const [id, amount] of taken[index]) {
        const there = income[index].get(id) ?? 0;
        if (amount > there) fault(`goods.md, ${id} ${texts[byId.get(id)?.NameTag]}`, `the crafts of the ${player} player take ${amount.toFixed(2)} a day, but only ${there.toFixed(2)} come in`);
    }
});

/**
 * Two significant digits: 1234 becomes 1200, 1234567 becomes 1.2m, and 0 leaves the cell empty.
 */
const short = amount => amount === 0 ? "" : amount >= 1e6 ? `${Number((amount / 1e6).toPrecision(2))}m` : String(Number(amount.toPrecision(2)));
const usedInCrafts = new Set(crafts.flatMap(craft => Object.keys(craft.Slots).map(Number)));
const rows = tables["The goods"].map(([id, , , worth, , use]) => {
    const item = byId.get(Number(id));
    if (!item) return null;
    const from = [...new Set(sourcesOf.get(item.Id))];
    // The word "crafts" is dropped from the plan and set again only if a recipe takes the item, so
    // it follows crafts.json and not the old text.
    const uses = [...new Set([...use.split(", ").filter(one => one && one !== "crafts"), ...usedInCrafts.has(item.Id) ? ["crafts"] : []])];
    if (uses.length === 0) fault(`goods.md, ${id}`, "is good for nothing: say what it is for, or craft something of it");
    // "never given out" excuses an item only when it is the first of its uses.
    if (from.length === 0 && uses[0] !== "never given out") fault(`goods.md, ${id}`, "can't be had: name it where goods come from");
    // A worth set by hand is copied as it stands; that of packages and gifts is replaced by the
    // computed one.
    const value = ["Package", "Gift"].includes(item.Type) ? short(worthOf(item.Id)) : worth;
    return `| ${[id, texts[item.NameTag], item.Type ?? "Generic", value, from.join(", "), uses.join(", "), ...income.map(goods => short(goods.get(item.Id) ?? 0))].join(" | ")} |`;
});
/**
 * Packages are left out here because their content is already in the income and would count twice.
 * What the crafts take is subtracted.
 */
const days = income.map((goods, index) => short(worthOfAll(new Map([...goods].filter(([id]) => byId.get(id)?.Type !== "Package"))) - worthOfAll(taken[index])));
const total = `A day brings goods worth ${days.map((worth, index) => `${worth} gems to the ${players[index]} player`).join(", ")}.`;

/**
 * Everything from the first "| id |" on is written anew, so the goods table must stay the last
 * thing in goods.md: text below it would be lost.
 */
const head = plan.slice(0, plan.indexOf("| id |"));
const written = head.replace(/^A day brings goods worth .*$/m, total) + ["| id | name | kind | worth | comes from | is for | evening | visitor | daily | marathon |",
    "|---|---|---|---|---|---|---|---|---|---|", ...rows.filter(row => row !== null)].join("\n") + "\n";
// The check writes nothing, and it mentions an outdated plan only when there is no other fault.
// Without it the plan is written even if faults were found.
if (process.argv.includes("--check")) {
    if (written !== plan && faults.length === 0) fault("goods.md", "is out of date: run node content/goods.mjs and look at what has changed");
} else {
    writeFileSync(planFile, written);
}
if (faults.length > 0) {
    console.log(faults.join("\n"));
    process.exitCode = 1;
}
