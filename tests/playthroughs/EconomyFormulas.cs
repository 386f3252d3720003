using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json.Linq;
using TarvelLogic;

namespace Tarvello.Playthroughs;

/// <summary>What a row of the world panel has to show, worked out once more from the authors' numbers.</summary>
internal sealed partial class EconomyFormulas
{
    private static readonly double SharePerStep = (double)Read("data/config.json")["ModifierPerEnhanceStep"]!;

    /// <summary>The game looks once a second whether something is done, and the player notes it a little later.</summary>
    private const double Doubt = 4;

    /// <summary>By the power of 1000.</summary>
    private static readonly string[] Suffixes = ["", "k", "m", "g", "t", "p"];

    private readonly JArray _families = Read("data/income_objects.json").Value<JArray>()!;
    private readonly JArray _researches = Read("data/researches.json").Value<JArray>()!;
    private readonly JArray _items = Read("data/items.json").Value<JArray>()!;
    private readonly JArray _species = Read("data/species.json").Value<JArray>()!;
    private readonly JObject _texts = Read("texts/en.json").Value<JObject>()!;
    private readonly List<(string Family, double Multiplier, double Done)> _multipliers = [];
    private readonly List<(double Share, double Done)> _found = [];
    private readonly List<(double Multiplier, double End)> _boosts = [];

    public static double Number(string text)
    {
        var match = Amount().Match(text);
        Assert.True(match.Success, $"'{text}' is no amount.");
        return double.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture) * Math.Pow(1000, Array.IndexOf(Suffixes, match.Groups[2].Value));
    }

    /// <summary>Shown amounts are rounded to two decimals of their power.</summary>
    public static void AssertShows(string what, double expected, string shown) =>
        Assert.True(Shows(expected, shown), $"{what} shows {shown}, the formula says {expected}.");

    /// <summary>The experience with which a level begins.</summary>
    public static double ExperienceOf(int level) => Read("data/config.json")["LevelThresholds"]!.Take(level - 1).Sum(static needed => (double)needed);

    /// <summary>Notes the multiplier or the species of a research that begins, by the name on its row.</summary>
    public void Research(string name, double clock)
    {
        var research = _researches.Single(research => (string?)_texts[(string)research["Name"]!] == name);
        var done = clock + (double)research["InventionTime"]!;
        if ((int?)research["SpecieIdToUnlock"] is { } found)
            _found.Add(((double)_species.Single(species => (int)species["Id"]! == found)["Modifier"]!, done));
        else
            _multipliers.Add((FamilyOf((int)research["IncomeObjectTargetId"]!), Math.Max(1, (double?)research["IncomeObjectMultiplier"] ?? 0), done));
    }

    /// <summary>Notes the boost of an item that is used, by the name on its shelf.</summary>
    public void Use(string name, double clock)
    {
        var boost = _items.Single(item => (string?)_texts[(string)item["NameTag"]!] == name)["IncomeModyfier"]!;
        _boosts.Add(((double)boost["Mul"]!, clock + (double)boost["D"]!));
    }

    /// <param name="read">Gives the text of a part of the family's row.</param>
    public void Check(string family, double clock, Func<string, string> read)
    {
        var model = _families.Single(model => FamilyOf((int)model["Id"]!) == family);
        var owned = int.Parse(read("Amount"), CultureInfo.InvariantCulture);
        // Each enhancement makes the cycle shorter, and leaves what a second brings.
        var cycle = Number(read("Cycle Time").Trim().TrimEnd('s')) / (double)model["TimeForIncome"]!;
        var enhanced = (int)Math.Round((1 - cycle) / SharePerStep);
        var income = (double)model["InitialAmountPerSecond"]! * owned;
        var shown = read("Income");
        if (!Shows(income * Raised(family, clock - Doubt), shown))
            AssertShows($"The income of {owned} {family}", income * Raised(family, clock), shown);

        var button = read("Buy");
        var count = Count().Match(button) is { Success: true } many ? int.Parse(many.Groups[1].Value, CultureInfo.InvariantCulture) : 1;
        var price = Enumerable.Range(owned, count).Sum(number => PriceOf(model, number, enhanced));
        // Rounded up to three digits, so that nobody saves too little.
        Assert.True(
            Number(button.Split(' ')[^1]) - price is > -1 and var more && more <= Math.Max(1, price * 0.011),
            $"The price of {count} {family} after {owned} is {price}, the button says '{button}'.");
    }

    /// <summary>What raises an income by less than a whole Jule still brings one.</summary>
    private static bool Shows(double expected, string shown) => Math.Abs(Number(shown) - expected) <= Math.Max(1, expected * 0.006);

    /// <summary>What researches, species and boosts make of an income.</summary>
    private double Raised(string family, double clock) =>
        _multipliers.Where(one => one.Family == family && one.Done <= clock).Aggregate(1.0, static (all, one) => all * one.Multiplier)
        * (1 + _found.Where(species => species.Done <= clock).Sum(static species => species.Share))
        * (1 + _boosts.Where(boost => boost.End > clock).Sum(static boost => boost.Multiplier));

    private static double PriceOf(JToken model, int number, int enhanced)
    {
        var (first, growth) = ((double)model["InitialObjectCost"]!, (double)(float)model["CostModifierPerAmount"]!);
        var steps = model["EnhanceSteps"]!.Take(enhanced).Select(static step => (int)step).ToArray();
        return steps.Append(number - steps.Sum()).Sum(amount => Math.Floor(Math.Pow(growth, amount) * first));
    }

    private static string FamilyOf(int id) => ((Family)id).ToString();

    private static JToken Read(string file) => JToken.Parse(File.ReadAllText(ContentFolder.File(file)));

    [GeneratedRegex(@"^(-?[\d.]+)\s?([a-z]*)")]
    private static partial Regex Amount();

    [GeneratedRegex(@" x(\d+) ")]
    private static partial Regex Count();
}
