using Engine;
using Newtonsoft.Json.Linq;

namespace Tarvello.Keeping;

/// <summary>What authors promise the player, read anew from their files: nothing here asks the game.</summary>
internal static class Authored
{
    public const int Jules = 1;
    public const int Watts = 2;
    public const int Gems = 3;

    /// <summary>By how much each species raises all income.</summary>
    public static readonly Dictionary<int, double> Species = Read("species").ToDictionary(Id, static entry => (double)entry["Modifier"]!);

    public static readonly Dictionary<int, Invention> Researches = Read("researches").ToDictionary(Id, static entry => new Invention(entry));

    public static readonly Dictionary<int, Invention> Eons = Read("ages").ToDictionary(Id, static entry => new Invention(entry));

    /// <summary>What each quest brings.</summary>
    public static readonly Dictionary<int, (int Item, double Amount)[]> Quests = Read("quests").ToDictionary(Id, static entry => Rewards(entry).ToArray());

    public static readonly Being[] Beings = [.. Read("income_objects").Select(static entry => new Being(entry))];

    /// <summary>Items that the server keeps.</summary>
    public static readonly HashSet<int> LiesElsewhere = [.. Read("items").Where(static item => (bool?)item["IsServerItem"] == true).Select(Id)];

    /// <summary>By how much each piece of a trophy raises all income.</summary>
    public static readonly Dictionary<int, double> Trophies = ReadTrophies();

    /// <summary>What one box brings: any one of these.</summary>
    public static readonly Dictionary<int, (int Item, double Amount)[][]> Boxes = ReadBoxes();

    /// <summary>What can be given to others, with what is in it.</summary>
    public static readonly Dictionary<int, (int Item, double Amount)[]> Gifts = Read("items").Where(static item => (string?)item["Type"] == "Gift")
        .ToDictionary(Id, static item => Amounts(item["PackageReward"]!).ToArray());

    /// <summary>What flies by now and then: its things, and the seconds of income that it is worth.</summary>
    public static readonly ((int Item, double Amount)[] Things, double Seconds)[] FlyingGifts = [.. Read("gifts")
        .Select(static gift => (ById(gift["OfferedItems"]!["ItemIdsAmount"]!).ToArray(), (double?)gift["SecondsOfIncomeToAdd"] ?? 0))];

    /// <summary>What every guild may show.</summary>
    public static readonly string Emblem = JObject.Parse(Text("guild_emblems"))["Config"]!["BaseEmblemModel"]!.ToString();

    /// <summary>As much of each as one blow in the mine can bring to light.</summary>
    public static readonly Dictionary<int, double> Ores = ReadOres();

    /// <summary>Experience that each level takes.</summary>
    private static readonly double[] Levels = [.. JObject.Parse(Text("config"))["LevelThresholds"]!.Select(static level => (double)level)];

    /// <summary>Seconds for which each food keeps the glutton busy.</summary>
    public static readonly Dictionary<int, double> Foods = JObject.Parse(Text("gluttony"))["Items"]!.ToDictionary(static food => (int)food["ItemId"]!, static food => (double)food["SecondsToAdd"]!);

    /// <summary>What a boost multiplies Jules by, beside the single income, and for how long.</summary>
    public static readonly Dictionary<int, (double More, double Seconds)> Boosts = ReadBoosts("Basic");

    /// <summary>The same for Watts.</summary>
    public static readonly Dictionary<int, (double More, double Seconds)> WattBoosts = ReadBoosts("Watts");

    /// <summary>Taps the world for who has it, until its time is up.</summary>
    public const int Bot = 50;

    public static readonly double SecondsOfBot = (double)Read("items").Single(static item => Id(item) == Bot)["ValiditySeconds"]!;

    /// <summary>Points of each task of a day.</summary>
    public static readonly Dictionary<int, double> Tasks = Read("daily_tasks").ToDictionary(Id, static task => (double)task["DailyPoints"]!);

    /// <summary>The points that open a daily chest, and what is in it.</summary>
    public static readonly Dictionary<int, (double Points, (int Item, double Amount)[] Things)> Chests = Read("daily_milestones").ToDictionary(Id, static chest => (
        (double)chest["RequiredScore"]!, Amounts(chest["Reward"]!).ToArray()));

    /// <summary>One for each day of the calendar.</summary>
    public static readonly (int Item, double Amount)[] Presents = [.. JObject.Parse(Text("daily_login_calendar"))["Days"]!
        .Select(static day => ById(day["Reward"]!["ItemIdsAmount"]!).Single())];

    public static readonly double LongestAbsence = (double)JObject.Parse(Text("config"))["MaxSecondsOffPassiveIncome"]!;

    /// <summary>What a Watt becomes in a big bang.</summary>
    public static readonly double Experience = (double)JObject.Parse(Text("config"))["ExperiencePerWatt"]!;

    /// <summary>Gems for the rest of a wait.</summary>
    public static double PriceOfTime(double seconds) => Math.Floor(seconds) switch
    {
        <= 1800 and var rest => Math.Max(1, Math.Floor(rest / 60)),
        <= 3600 and var rest => Math.Floor(rest / 120) + 15,
        var rest => Math.Floor(rest / 180) + 25,
    };

    /// <summary>Watts that the glutton makes of a meal.</summary>
    public static double Meal(double experience, double seconds)
    {
        var glutton = JObject.Parse(Text("gluttony"));
        var level = 0;
        for (; level < Levels.Length - 1 && experience >= Levels[level]; level++)
            experience -= Levels[level];
        var shares = glutton["GluttonyExpPowderPercentage"]!;
        var share = (double)shares[Math.Clamp(level + 1 - (int)glutton["MinimumLevel"]!, 0, shares.Count() - 1)]!;
        return Math.Floor(share * Experience * Levels[level] * seconds / (double)glutton["MaxSecondsToWork"]!);
    }

    private static JArray Read(string file) => JArray.Parse(Text(file));

    private static string Text(string file) => File.ReadAllText(ContentFolder.File($"data/{file}.json"));

    private static int Id(JToken entry) => (int)entry["Id"]!;

    private static IEnumerable<(int Item, double Amount)> Rewards(JToken entry) => entry["NewReward"] is JObject reward ? Amounts(reward) : [];

    private static IEnumerable<(int Item, double Amount)> Amounts(JToken reward) => reward["Items"]!.Select(static item => ((int)item["TemplateId"]!, (double)item["Amount"]!));

    private static IEnumerable<(int Item, double Amount)> ById(JToken amounts) => ((JObject)amounts).Properties().Select(static item => (int.Parse(item.Name, null), (double)item.Value));

    private static Dictionary<int, (double More, double Seconds)> ReadBoosts(string of) => Read("items")
        .Where(item => (string?)item["IncomeModyfier"]?["CurrType"] == of)
        .ToDictionary(Id, static item => ((double)item["IncomeModyfier"]!["Mul"]!, (double)item["IncomeModyfier"]!["D"]!));

    private static Dictionary<int, double> ReadTrophies()
    {
        var raised = Read("modifiers").Where(static one => (string?)one["CurrencyType"] == "Basic" && one["FamilyTarget"] == null).ToDictionary(Id, static one => (double)one["Value"]!);
        return Read("items").Where(static item => (string?)item["Type"] == "Trophy")
            .ToDictionary(Id, item => (item["ModifiersList"] ?? new JArray()).Sum(one => raised.GetValueOrDefault((int)one)));
    }

    private static Dictionary<int, (int Item, double Amount)[][]> ReadBoxes()
    {
        var loots = Read("loots").ToDictionary(Id, static loot => ((JObject)loot["ChanceToReward"]!).Properties().Select(static draw => ById(draw.Value).ToArray()).ToArray());
        return Read("items").Where(static item => (string?)item["Type"] == "Package").ToDictionary(Id, item => loots[(int)item["LootId"]!]);
    }

    private static Dictionary<int, double> ReadOres()
    {
        var (mine, soul) = (JObject.Parse(Text("hell_mine_config")), JObject.Parse(Text("soul_config")));
        var ores = mine["ListOfTierRewardConfigs"]!.SelectMany(static tier => tier["PossibleRewards"]!).SelectMany(Amounts)
            .GroupBy(static found => found.Item).ToDictionary(static same => same.Key, static same => same.Max(static found => found.Amount));
        foreach (var element in new[] { 120, 121, 122, 123 })
            ores[element] = (double)mine["MaxNumberOfElementsPerStone"]!;
        foreach (var seldom in new[] { "CatalystId", "EssenceId" })
            ores[(int)soul[seldom]!] = ores.GetValueOrDefault((int)soul[seldom]!) + 1;
        return ores;
    }

    /// <summary>A research or an eon.</summary>
    internal sealed class Invention(JToken entry)
    {
        public int Id { get; } = Authored.Id(entry);

        public double Price { get; } = (double)entry["InventionCost"]!;

        public double Seconds { get; } = Math.Max(2, (double)entry["InventionTime"]!);

        public int Being { get; } = (int?)entry["IncomeObjectTargetId"] ?? 0;

        /// <summary>0 for none.</summary>
        public int Species { get; } = (int?)entry["SpecieIdToUnlock"] ?? 0;

        /// <summary>From then on its beings also come by themselves.</summary>
        public bool IsCreating { get; } = (bool?)entry["IncomeTargetWillBeAutomaticalyCreated"] ?? false;

        public int[] Needs { get; } = [.. (entry["Requirements"]?["RequiredResearches"] ?? new JArray()).Select(static id => (int)id)];

        public double Multiplier { get; } = Math.Max(1, (double?)entry["IncomeObjectMultiplier"] ?? 1);

        public double Gems { get; } = Amount(entry, Authored.Gems);

        public double Watts { get; } = Amount(entry, Authored.Watts);

        public (int Item, double Amount)[] Items { get; } = [.. Rewards(entry).Where(static reward => reward.Item is not (Authored.Gems or Authored.Watts))];

        private static double Amount(JToken entry, int item) => Rewards(entry).Where(reward => reward.Item == item).Sum(static reward => reward.Amount);
    }

    internal sealed class Being(JToken entry)
    {
        private readonly double _price = (double)entry["InitialObjectCost"]!;
        private readonly double _growth = (float)entry["CostModifierPerAmount"]!;

        public int Id { get; } = Authored.Id(entry);

        public double PerSecond { get; } = (double)entry["InitialAmountPerSecond"]!;

        public double Cycle { get; } = (double)entry["TimeForIncome"]!;

        public double Watts { get; } = (double)entry["WattsPerObject"]!;

        /// <summary>After so many seconds the next one comes, if they come by themselves.</summary>
        public double SecondsUntilNext { get; } = (double)entry["SecondsBetweenOneCreation"]!;

        public double PriceOf(double owned, double more)
        {
            var sum = 0.0;
            for (var number = owned; number < owned + more; number++)
                sum += Math.Floor(Math.Pow(_growth, number) * _price);
            return sum;
        }
    }
}
