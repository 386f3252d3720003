using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>Follows evolution from the first cell to see that every step of it can be reached and shown.</summary>
internal sealed partial class ContentFaults
{
    private static readonly string[] ResearchTexts = ["Name", "Description", "IncomeObjectName", "IncomeObjectDescription"];

    private void CheckEvolution()
    {
        foreach (var research in Entries("researches"))
        {
            CheckShown("researches", research, ResearchTexts, "research " + research["GraphicId"]);
            Expect("researches", research, Number(research, "InventionCost") > 0, "needs a price: set InventionCost");
        }

        foreach (var age in Entries("ages"))
            CheckShown("ages", age, ResearchTexts[..2], "ages " + (int)AgeOf(age["Type"]));
        CheckReachable();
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
        for (var before = -1; before != done.Count + (int)age;)
        {
            before = done.Count + (int)age;
            done.UnionWith(researches.Where(research => IsOpen(research, done, age)).Select(static research => (int)research["Id"]!));
            if (ages.Find(next => AgeOf(next["Type"]) == age + 1) is { } following && IsOpen(following, done, age))
                age++;
        }

        foreach (var research in researches.Where(research => !done.Contains((int)research["Id"]!)))
            Fault("researches", research, "can never be researched: what its Requirements ask for is out of reach");
        foreach (var locked in ages.Where(one => AgeOf(one["Type"]) > age))
            Fault("ages", locked, "can never begin: what its Requirements ask for is out of reach, or an eon before it");
        foreach (var locked in Entries("income_objects").Where(one => !IsOpen(one, done, age)))
            Fault("income_objects", locked, "can never be bought: what its Requirements ask for is out of reach");
    }

    private static bool IsOpen(JToken entry, HashSet<int> done, AgeType age)
    {
        var rule = entry["Requirements"];
        return rule == null
            || (AgeOf(rule["MinimumAge"]) <= age
                && (rule["RequiredResearches"] ?? new JArray()).All(id => done.Contains((int)id))
                && !((bool?)rule["IsPayer"] == true && (bool?)rule["IsNonPayer"] == true));
    }

    private static AgeType AgeOf(JToken? value) => value == null ? AgeType.Unknown : Enum.Parse<AgeType>((string)value!);
}
