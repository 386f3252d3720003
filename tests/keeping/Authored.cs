using Engine;
using Newtonsoft.Json.Linq;

namespace Tarvello.Keeping;

/// <summary>What authors promise the player, read anew from their files: nothing here asks the game.</summary>
internal static class Authored
{
    private const int Watts = 2;
    public const int Gems = 3;

    /// <summary>By how much each species raises all income.</summary>
    public static readonly Dictionary<int, double> Species = Read("species").ToDictionary(Id, static entry => (double)entry["Modifier"]!);

    public static readonly Dictionary<int, Invention> Researches = Read("researches").ToDictionary(Id, static entry => new Invention(entry));

    public static readonly Dictionary<int, Invention> Eons = Read("ages").ToDictionary(Id, static entry => new Invention(entry));

    public static readonly Being[] Beings = [.. Read("income_objects").Select(static entry => new Being(entry))];

    /// <summary>What a boost multiplies by, beside the single income, and for how long.</summary>
    public static readonly Dictionary<int, (double More, double Seconds)> Boosts = Read("items")
        .Where(static item => (string?)item["IncomeModyfier"]?["CurrType"] == "Basic")
        .ToDictionary(Id, static item => ((double)item["IncomeModyfier"]!["Mul"]!, (double)item["IncomeModyfier"]!["D"]!));

    /// <summary>Points of each task of a day.</summary>
    public static readonly Dictionary<int, double> Tasks = Read("daily_tasks").ToDictionary(Id, static task => (double)task["DailyPoints"]!);

    /// <summary>The points that open a daily chest, and what is in it.</summary>
    public static readonly Dictionary<int, (double Points, (int Item, double Amount)[] Things)> Chests = Read("daily_milestones").ToDictionary(Id, static chest => (
        (double)chest["RequiredScore"]!, chest["Reward"]!["Items"]!.Select(static item => ((int)item["TemplateId"]!, (double)item["Amount"]!)).ToArray()));

    /// <summary>One for each day of the calendar.</summary>
    public static readonly (int Item, double Amount)[] Presents = [.. JObject.Parse(Text("daily_login_calendar"))["Days"]!
        .Select(static day => ((JObject)day["Reward"]!["ItemIdsAmount"]!).Properties().Single())
        .Select(static item => (int.Parse(item.Name, null), (double)item.Value))];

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

    private static JArray Read(string file) => JArray.Parse(Text(file));

    private static string Text(string file) => File.ReadAllText(ContentFolder.File($"data/{file}.json"));

    private static int Id(JToken entry) => (int)entry["Id"]!;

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

        private static IEnumerable<(int Item, double Amount)> Rewards(JToken entry) =>
            from item in entry["NewReward"]?["Items"] ?? new JArray()
            select ((int)item["TemplateId"]!, (double)item["Amount"]!);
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
