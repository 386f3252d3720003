/*
 * Checks that researches, eons and species have their texts, pictures and numbers, and that play
 * can get to them and to the families. CheckEvolution runs both parts. CheckReachable plays
 * evolution through with a set of finished researches and a current eon, which IsOpen compares
 * with the Requirements of an entry; what is still closed when nothing moves any more is reported.
 * IsOpen, AgeOf and Texts also serve the checks of quests.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>Follows evolution from the first cell to see that every step of it can be reached and shown.</summary>
internal sealed partial class ContentFaults
{
    private static readonly string[] Texts = ["Name", "Description"];
    private static readonly string[] ObjectTexts = ["IncomeObjectName", "IncomeObjectDescription"];

    private void CheckEvolution()
    {
        foreach (var research in Entries("researches"))
        {
            // One that finds a species or lets a family grow by itself leaves the family its name.
            var namesObject = research["SpecieIdToUnlock"] == null && research["IncomeTargetWillBeAutomaticalyCreated"] == null;
            CheckShown("researches", research, namesObject ? [.. Texts, .. ObjectTexts] : Texts, "research " + research["GraphicId"]);
            Expect("researches", research, Number(research, "InventionCost") > 0, "needs a price: set InventionCost");
        }

        foreach (var age in Entries("ages"))
            CheckShown("ages", age, Texts, "ages " + (int)AgeOf(age["Type"]));
        CheckSpecies();
        CheckReachable();
    }

    private void CheckSpecies()
    {
        var found = Entries("researches").Select(static research => (int?)research["SpecieIdToUnlock"]).ToHashSet();
        foreach (var specie in Entries("species"))
        {
            // The picture is looked up by its whole name: a GraphicId of 12 needs "research 12".
            CheckShown("species", specie, Texts, "research " + specie["GraphicId"]);
            Expect("species", specie, AgeOf(specie["BelongAge"]) != AgeType.Unknown, "lives in no eon: set BelongAge");
            Expect("species", specie, specie["Rarity"] != null, "needs a Rarity");
            Expect("species", specie, specie["CurrencyTypeModifier"] != null && Number(specie, "Modifier") > 0, "raises nothing: set CurrencyTypeModifier and Modifier");
            Expect("species", specie, found.Contains((int?)specie["Id"]), "is found by no research");
        }
    }

    private void CheckShown(string file, JToken entry, string[] texts, string picture)
    {
        foreach (var text in texts)
            Expect(file, entry, entry[text] != null, $"needs {text}");
        Expect(file, entry, _pictures.Contains(picture), $"needs a picture \"{picture}\" in pictures.json");
    }

    /// <summary>Researches all that is open and moves on to the next eon, until nothing changes any more.</summary>
    private void CheckReachable()
    {
        var researches = Entries("researches").ToList();
        var ages = Entries("ages").OrderBy(static age => AgeOf(age["Type"])).ToList();
        var done = new HashSet<int>();
        var age = AgeType.Archean;
        // The number of finished researches plus that of the eon marks the progress: both only
        // grow, so an unchanged sum means that neither moved. Starting at -1 lets the first pass
        // run.
        for (var before = -1; before != done.Count + (int)age;)
        {
            before = done.Count + (int)age;
            // The query runs while its results are added, so a research listed after the one it
            // needs opens in the same pass; listed before it, it waits for the next.
            done.UnionWith(researches.Where(research => IsOpen(research, done, age)).Select(static research => (int)research["Id"]!));
            if (ages.Find(next => AgeOf(next["Type"]) == age + 1) is { } following && IsOpen(following, done, age))
                age++;
        }

        foreach (var research in researches.Where(research => !done.Contains((int)research["Id"]!)))
            Fault("researches", research, "can never be researched: what its Requirements ask for is out of reach");
        // Eons are entered one at a time, so one that stays closed shuts out the later ones, and
        // all of them are listed.
        foreach (var locked in ages.Where(one => AgeOf(one["Type"]) > age))
            Fault("ages", locked, "can never begin: what its Requirements ask for is out of reach, or an eon before it");
        foreach (var locked in Entries("income_objects").Where(one => !IsOpen(one, done, age)))
            Fault("income_objects", locked, "can never be bought: what its Requirements ask for is out of reach");
    }

    /// <summary>
    /// An entry without Requirements is open. Of a rule, only the eon, the researches and the
    /// impossible pair of payer and non-payer are weighed.
    /// </summary>
    private static bool IsOpen(JToken entry, HashSet<int> done, AgeType age)
    {
        var rule = entry["Requirements"];
        return rule == null
            || (AgeOf(rule["MinimumAge"]) <= age
                && (rule["RequiredResearches"] ?? new JArray()).All(id => done.Contains((int)id))
                && !((bool?)rule["IsPayer"] == true && (bool?)rule["IsNonPayer"] == true));
    }

    /// <summary>
    /// Parse throws on a name that AgeType lacks; only a missing value becomes Unknown.
    /// </summary>
    private static AgeType AgeOf(JToken? value) => value == null ? AgeType.Unknown : Enum.Parse<AgeType>((string)value!);
}
