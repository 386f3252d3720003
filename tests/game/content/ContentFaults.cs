/*
 * Parses the content files and runs all checks over them, collecting one line of text per fault.
 * Find is the way in: the constructor parses the texts, and if any is broken, Find returns those
 * lines alone; otherwise general checks of ids and members run over each file, followed by one
 * check per subject. The checks share the parsed files, the cached ids and the list of faults, and
 * don't build on each other's results. They read through Entries, Ids, IdsIn and Number, which
 * turn missing data into nothing or a default, and report through Expect and Fault.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using OrrisKit.Tests;

namespace Tarvello.Tests;

/// <summary>
/// Reads what authors wrote in content/data, and into the worlds, and tells what they should mend, by file and entry: ids, texts and pictures that do
/// not exist, and numbers with which the game's formulas go wrong.
/// </summary>
internal sealed partial class ContentFaults
{
    /// <summary>Members that name an entry of another file, by its id. Where a member holds a map, its keys are the ids.</summary>
    private static readonly Dictionary<string, string> References = new()
    {
        ["TemplateId"] = "items",
        ["ItemId"] = "items",
        ["ItemIdsAmount"] = "items",
        ["Slots"] = "items",
        ["RequiredItems"] = "items",
        ["AlwaysUnlockedAvatars"] = "items",
        ["EnhantBoostersItemIds"] = "items",
        ["IdOfitemThatResetsSkillTree"] = "items",
        ["ModifiersList"] = "modifiers",
        ["LootId"] = "loots",
        ["SpecieIdToUnlock"] = "species",
        ["RequiredSpecies"] = "species",
        ["RequiredResearches"] = "researches",
        ["RequiredQuests"] = "quests",
        ["RequiredClaimedQuests"] = "quests",
        ["RequiredAchievements"] = "achievements",
        ["StoryLine"] = "story_line",
        ["IncomeObjectTargetId"] = "income_objects",
        ["RequiredIncomeObjects"] = "income_objects",
    };

    /// <summary>
    /// Parsed files by their names without .json. Only the constructor fills it, which is what lets
    /// Ids keep its sets.
    /// </summary>
    private readonly Dictionary<string, JToken> _files = [];
    private readonly Dictionary<string, HashSet<int>> _ids = [];
    private readonly HashSet<string> _texts = [.. TextKeys.English().Keys];
    private readonly HashSet<string> _pictures;
    private readonly List<string> _faults = [];

    private ContentFaults(Dictionary<string, string> files)
    {
        _pictures = [.. JObject.Parse(System.IO.File.ReadAllText(ContentFolder.File("pictures.json"))).Properties().Select(static picture => picture.Name)];
        foreach (var (name, text) in files)
        {
            try
            {
                // By default Json.NET lets the last of two equal names win without a word; Error
                // turns that into an exception, and so into a fault.
                _files[name] = JToken.Parse(text, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
            }
            catch (JsonException exception)
            {
                _faults.Add($"{name}.json: {exception.Message}");
            }
        }
    }

    /// <summary>By their names below content/data.</summary>
    public static Dictionary<string, string> ReadFiles() =>
        Directory.EnumerateFiles(ContentFolder.File("data"), "*.json", SearchOption.AllDirectories)
            .Concat(Directory.EnumerateFiles(ContentFolder.File("art/worlds"), "world.json", SearchOption.AllDirectories))
            .ToDictionary(static file => Path.ChangeExtension(Path.GetRelativePath(ContentFolder.File("data"), file), null).Replace('\\', '/'), System.IO.File.ReadAllText);

    /// <summary>
    /// Checks the texts it is given, keyed as ReadFiles does; pictures.json and the art folder are
    /// still read from disk.
    /// </summary>
    public static List<string> Find(Dictionary<string, string> files)
    {
        var check = new ContentFaults(files);
        // What such a file should hold is missing everywhere else: that would only hide the one line that helps.
        if (check._faults.Count > 0)
            return check._faults;
        foreach (var (name, file) in check._files)
        {
            check.CheckIds(name);
            // Takes each value at any depth and steps up to its property, so nested members are
            // checked as well.
            foreach (var property in file.SelectTokens("$..*").Select(static token => token.Parent).OfType<JProperty>())
                check.CheckMember(name, property);
        }

        check.CheckItems();
        check.CheckCrafts();
        check.CheckConfig();
        check.CheckEconomy();
        check.CheckEvolution();
        check.CheckShops();
        check.CheckGoals();
        check.CheckStory();
        check.CheckDaily();
        check.CheckEvents();
        check.CheckWorlds();
        check.CheckWithinReach();
        return check._faults;
    }

    private void CheckIds(string file)
    {
        foreach (var entries in Entries(file).GroupBy(static entry => (int?)entry["Id"]).Where(static entries => entries.Key != null && entries.Count() > 1))
            Fault(file, entries.First(), "has the id of another entry");
    }

    private void CheckMember(string file, JProperty member)
    {
        // What nobody has written yet can't be looked up.
        if (References.TryGetValue(member.Name, out var target) && _files.ContainsKey(target))
        {
            // 0 means that nothing is named, so it is not looked up.
            foreach (var id in IdsIn(member.Value).Where(id => id != 0 && !Ids(target).Contains(id)))
                Fault(file, member, $"{member.Name} {id} is not in {target}.json");
        }

        if (member.Value is not JValue { Value: string text })
            return;
        if (member.Name == "Graphic" && !_pictures.Contains(text) && !System.IO.File.Exists(ContentFolder.File($"art/{text}.webp")))
            Fault(file, member, $"\"{text}\" is neither in pictures.json nor in art");
        // Whatever looks like a text key is taken for one, in each member but Code.
        if (member.Name != "Code" && TextKey().IsMatch(text) && !_texts.Contains(text))
            Fault(file, member, $"{text} has no text in en.json");
    }

    private void CheckItems()
    {
        foreach (var item in Entries("items"))
        {
            // An item without a Type is Generic; a Type that ItemType doesn't know throws.
            var type = Enum.Parse<ItemType>((string?)item["Type"] ?? nameof(ItemType.Generic));
            Expect("items", item, item["NameTag"] != null && item["DescriptionTag"] != null && item["Graphic"] != null, "needs NameTag, DescriptionTag and Graphic");
            Expect("items", item, Number(item, "IsTimeValid") == 0 || Number(item, "ValiditySeconds") > 0, "expires at once: set ValiditySeconds");
            Expect("items", item, type != ItemType.Package || item["LootId"] != null || item["PackageReward"] != null, "is an empty package: set LootId or PackageReward");
            Expect("items", item, item["ModifiersList"] == null || type is ItemType.Trophy or ItemType.GuildRune, "has modifiers, which only trophies and guild runes use");
            // Another id, and each claim would start a second multiplier instead of lengthening the first.
            Expect("items", item, type != ItemType.Modyfier || ((int?)item.SelectToken("IncomeModyfier.Id") == (int?)item["Id"] && Number(item["IncomeModyfier"]!, "D") > 0),
                "needs an IncomeModyfier with the item's own id and a duration D");
        }

        // The size counts, not the sign: -0.01 passes and 0.004 is reported.
        foreach (var modifier in Entries("modifiers"))
            Expect("modifiers", modifier, Math.Abs(Number(modifier, "Value")) >= 0.005, "is rounded to nothing: set a Value of 0.005 or more");
        foreach (var loot in Entries("loots"))
        {
            // The keys are the weights, in the order of the file: 70, 20, 10 passes below, while
            // 10 before 70 is reported. A key that is no whole number throws.
            var weights = ((JObject)loot["ChanceToReward"]!).Properties().Select(static entry => int.Parse(entry.Name, null)).ToList();
            Expect("loots", loot, weights.Count > 0 && weights[0] == weights.Max(), "needs its greatest weight first");
            // ChanceToReward can't stand in References, where the keys of a map are ids; here the
            // ids are in the values.
            foreach (var id in loot["ChanceToReward"]!.SelectMany(static entry => IdsIn(((JProperty)entry).Value)).Where(id => !Ids("items").Contains(id)))
                Fault("loots", loot, $"item {id} is not in items.json");
        }
    }

    /// <summary>The game neither takes nor gives what the server keeps: it would be free here, and lost there.</summary>
    private void CheckCrafts()
    {
        var onServer = Entries("items").Where(static item => (bool?)item["IsServerItem"] == true).Select(static item => (int)item["Id"]!).ToHashSet();
        var made = new HashSet<int>();
        foreach (var craft in Entries("crafts"))
        {
            // The first id in the Reward is the main product, and 0 stands for none.
            var main = IdsIn(craft.SelectToken("Reward.ItemIdsAmount") ?? new JArray()).FirstOrDefault();
            Expect("crafts", craft, main != 0, "makes nothing: set Reward");
            Expect("crafts", craft, IdsIn(craft["Slots"] ?? new JArray()).Any(), "takes nothing: set Slots");
            Expect("crafts", craft, (craft["Slots"]?.Count() ?? 0) <= 3, "takes more than 3 kinds of things: the fourth place is for the gems");
            Expect("crafts", craft, !IdsIn(craft["Slots"] ?? new JArray()).Any(onServer.Contains), "takes an item of the server, which the game can't take");
            // The set is only touched for items of the server, so several recipes may make the
            // same item of the game, while a second one for a server item is reported.
            Expect("crafts", craft, !onServer.Contains(main) || made.Add(main), $"makes item {main}, as another recipe does: the server knows its recipes by what they make");
            Expect("crafts", craft, onServer.Contains(main) || !IdsIn(craft.SelectToken("Reward.ItemIdsAmount") ?? new JArray()).Any(onServer.Contains),
                "makes an item of the server, which has to come first");
        }

        foreach (var gift in Entries("gifts"))
            Expect("gifts", gift, !IdsIn(gift.SelectToken("OfferedItems.ItemIdsAmount") ?? new JArray()).Any(onServer.Contains), "gives an item of the server, which would be lost");
    }

    private void CheckConfig()
    {
        if (!_files.TryGetValue("config", out var config))
            return;
        var thresholds = config["LevelThresholds"]?.Values<double>().ToList() ?? [];
        Expect("config", config, thresholds.Count >= 40 && thresholds.All(static threshold => threshold > 0), "LevelThresholds needs 40 entries or more, each above 0");
        var experience = Number(config, "ExperiencePerWatt");
        // Compares the value rounded to float with the one before: 0.01 becomes about 0.0099999998
        // and fails, while 0.125 is exact and passes.
        Expect("config", config, (float)experience >= experience, "ExperiencePerWatt is stored a little too small, which costs a point: try 0.001, 0.125 or 0.25");
        Expect("config", config, config["AlwaysUnlockedAvatars"]?.Count() == 3, "AlwaysUnlockedAvatars needs exactly 3 entries");
        foreach (var list in new[] { "SkillTreeResetGemsCost", "GameShopRefreshGemsCost", "GemsPricesForMultipleCraftsAmount" })
            Expect("config", config, config[list]?.Any() == true, list + " needs a price");
        // Finds the fixed item ids by the ending of the property's name, so a new property of
        // Config that ends this way is checked without a change here.
        foreach (var fixedId in typeof(Config).GetProperties()
            .Where(static member => member.Name.EndsWith("ItemId", StringComparison.Ordinal) || member.Name.EndsWith("ElementId", StringComparison.Ordinal)))
        {
            // What config.json leaves out keeps the default of a new Config, and that must exist
            // in items.json as well.
            var id = (int?)config[fixedId.Name] ?? (int)fixedId.GetValue(new Config())!;
            Expect("config", config, Ids("items").Contains(id), $"{fixedId.Name} {id} is not in items.json");
        }
    }

    private void CheckEconomy()
    {
        foreach (var one in Entries("income_objects"))
        {
            var cycle = Number(one, "TimeForIncome", 1);
            var perSecond = Number(one, "InitialAmountPerSecond");
            var enhanced = one["EnhanceSteps"]?.Values<double>().Sum() ?? 0;
            Expect("income_objects", one, cycle >= 2, "loses income between ticks: set a TimeForIncome of 2 or more");
            // At 0.3 per second, a cycle of 2 earns 0.6 and fails. At 0.5 it earns 1, but steps
            // that add up to 2 give 0.5 * 0.5 * 2 = 0.5 and fail; without steps that half is
            // skipped.
            Expect("income_objects", one, perSecond * cycle >= 1 && (enhanced == 0 || perSecond * 0.5 * enhanced >= 1), "earns less than 1 in a cycle, which is rounded to nothing");
            Expect("income_objects", one, Number(one, "CostModifierPerAmount") >= 1, "gets cheaper: set a CostModifierPerAmount of 1 or more");
        }

        foreach (var research in Entries("researches"))
        {
            Expect("researches", research, Number(research, "IncomeObjectMultiplier") != 1, "multiplies by 1, which is shown as +100 %: leave IncomeObjectMultiplier out");
            Expect("researches", research, (research.SelectToken("Requirements.RequiredResearches")?.Count() ?? 0) <= 1, "requires several researches; only one can be shown");
        }

        // Below 0, so that a first eon without a price passes.
        var cost = -1.0;
        foreach (var age in Entries("ages"))
        {
            // Eons are compared in file order, and each must cost more: 0, 100, 100 fails at the
            // third.
            Expect("ages", age, Number(age, "InventionCost") > cost, "costs less than the eon before it, or that one too much: see InventionCost of both");
            cost = Number(age, "InventionCost");
            var rewards = age.SelectToken("NewReward.Items")?.Select(static item => (int?)item["TemplateId"]).ToList() ?? [];
            Expect("ages", age, rewards.Distinct().Count() == rewards.Count, "gives the same item twice, of which only the last counts");
        }

        var levels = _files.GetValueOrDefault("config")?["LevelThresholds"]?.Count() ?? 0;
        // Skills without a level fall into group 0, which the check for a level from 1 on reports.
        foreach (var level in Entries("skills").GroupBy(static skill => (int?)skill.SelectToken("UnlockRequirement.Level") ?? 0))
        {
            Expect("skills", level.First(), level.Count() >= 2, $"is the only one of level {level.Key} and can't be chosen");
            Expect("skills", level.First(), level.Key > 0 && level.Key <= levels, $"needs a level from 1 to {levels}");
            Expect("skills", level.First(), level.All(static skill => skill["Type"] != null && Number(skill, "Modifier") > 0), "changes nothing, or its neighbour: set Type and Modifier");
        }
    }

    private void CheckWorlds()
    {
        foreach (var (file, things) in _files.Where(static file => file.Key.EndsWith("/world", StringComparison.Ordinal)))
        {
            // World files are keyed by their path relative to data, which climbs out of it, so
            // putting data/ in front leads back to their folder.
            var folder = Path.GetDirectoryName(ContentFolder.File($"data/{file}.json"))!;
            foreach (var picture in things.Select(static thing => (string?)thing["Picture"]).Distinct().Where(picture => !System.IO.File.Exists(Path.Combine(folder, picture + ".webp"))))
                Fault(file, things, $"there is no {picture}.webp beside it");
        }
    }

    /// <summary>
    /// A file is either a plain list or an object around one, of which the first array is taken,
    /// and in it only the objects. A file that isn't there gives no entries, so loops over it find
    /// nothing.
    /// </summary>
    private IEnumerable<JToken> Entries(string file) => _files.GetValueOrDefault(file) switch
    {
        JArray list => list,
        JObject shell => shell.PropertyValues().OfType<JArray>().Take(1).SelectMany(static list => list).Where(static entry => entry is JObject),
        _ => [],
    };

    private HashSet<int> Ids(string file)
    {
        // Built on the first question and then kept. Entries without an Id are put in as 0.
        if (!_ids.TryGetValue(file, out var ids))
            _ids[file] = ids = [.. Entries(file).Select(static entry => (int?)entry["Id"] ?? 0)];
        return ids;
    }

    /// <summary>
    /// A map gives its keys, a list its plain values and a single whole number itself. A key that
    /// is no number becomes 0. A list of objects gives nothing, so the Slots of a shop name no
    /// items here, while those of a recipe do.
    /// </summary>
    private static IEnumerable<int> IdsIn(JToken value) => value switch
    {
        JObject map => map.Properties().Select(static entry => int.TryParse(entry.Name, out var id) ? id : 0),
        JArray list => list.OfType<JValue>().Select(static entry => (int)entry),
        JValue { Type: JTokenType.Integer } id => [(int)id],
        _ => [],
    };

    private static double Number(JToken entry, string member, double missing = 0) => (double?)entry[member] ?? missing;

    /// <summary>
    /// The text of the fault is put together before the call even if all is well, so building it
    /// must not throw for a sound entry.
    /// </summary>
    private void Expect(string file, JToken entry, bool isSound, string fault)
    {
        if (!isSound)
            Fault(file, entry, fault);
    }

    private void Fault(string file, JToken place, string fault)
    {
        // Looks outward from the place to the nearest object with an Id: a fault in a shop's slot
        // carries the id of the slot, not that of the shop.
        var entry = place.AncestorsAndSelf().FirstOrDefault(static token => token is JObject o && o["Id"] != null);
        _faults.Add(entry == null ? $"{file}.json: {fault}" : $"{file}.json, {entry["Id"]}: {fault}");
    }

    /// <summary>
    /// ITEM_7_NAME and GOLD match; VIP is too short for a word without an underscore, and Gold has
    /// small letters.
    /// </summary>
    [GeneratedRegex("^[A-Z][A-Z0-9]*(_[A-Z0-9]+)+$|^[A-Z]{4,}$")]
    private static partial Regex TextKey();
}
