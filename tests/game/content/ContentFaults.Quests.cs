/*
 * Checks quests and achievements, which share CheckGoal for texts, rules and rewards. Quests then
 * part ways: CheckGolden looks at who asks and at what UnlockInfo must demand first, while
 * CheckOrdinary works out through Assume what a player surely has once UnlockInfo holds, and
 * faults a request that is not open by then. Assume fills a set of researches and raises an eon,
 * both owned by its caller, and IsOpen judges by these two. WaitsFor finds quests that wait for
 * themselves.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>Quests and achievements: whether each can ever be done, and be done at all when it is asked for.</summary>
internal sealed partial class ContentFaults
{
    /// <summary>What a run begins anew. Everything else would stand done already in the next one.</summary>
    private static readonly string[] OfTheRun = ["RequiredResearches", "RequiredIncomeObjects", "RequiredIncomeObjects2", "MinimumAge"];

    private void CheckGoals()
    {
        foreach (var quest in Entries("quests"))
        {
            CheckGoal("quests", quest, Texts);
            Expect("quests", quest, !WaitsFor((int?)quest["Id"] ?? 0, quest, []), "can never be asked: its UnlockInfo waits for this very quest");
            if ((bool?)quest["IsGolden"] == true)
                CheckGolden(quest);
            else
                CheckOrdinary(quest);
        }

        foreach (var achievement in Entries("achievements"))
        {
            CheckGoal("achievements", achievement, ["Name", "AchievementID"]);
            Expect("achievements", achievement, (int?)achievement["Id"] != 0, "can't be kept with the id 0");
        }

        // Steps are compared in file order: 1, 2, 3 passes, while 1, 3, 2 or a lone 1 is reported,
        // once, at the first entry of the chain.
        foreach (var chain in Entries("achievements").Where(static one => (bool?)one["IsChained"] == true).GroupBy(static one => (string?)one["Name"]))
            Expect("achievements", chain.First(), chain.Select(static one => (int?)one["StarsNumber"]).SequenceEqual([1, 2, 3]),
                "is a chain without exactly three steps, with 1, 2 and 3 in StarsNumber");
        foreach (var same in Entries("achievements").GroupBy(static one => (string?)one["AchievementID"]).Where(static same => same.Count() > 1))
            Expect("achievements", same.Last(), false, "has the AchievementID of another one");
    }

    /// <summary>
    /// Follows the required quests backwards. If 5 waits for 7 and 7 for 5, both are found; quest
    /// 8, which merely waits for 5, is not, as its own id never turns up and seen ends the walk.
    /// </summary>
    private bool WaitsFor(int id, JToken quest, HashSet<int> seen) => new[] { "RequiredQuests", "RequiredClaimedQuests" }
        .SelectMany(member => IdsIn(quest.SelectToken("UnlockInfo." + member) ?? new JArray()))
        .Any(before => before == id || (seen.Add(before) && Entries("quests").FirstOrDefault(one => (int?)one["Id"] == before) is { } earlier && WaitsFor(id, earlier, seen)));

    private void CheckGoal(string file, JToken goal, string[] texts)
    {
        foreach (var text in texts)
            Expect(file, goal, !string.IsNullOrEmpty((string?)goal[text]), $"needs {text}");
        Expect(file, goal, goal["QuestRequirement"] is JObject { Count: > 0 }, "asks for nothing: set QuestRequirement");
        // Both rules are tried, since a quest that can't be unlocked is as lost as one that can't
        // be done. A missing rule counts as an empty one.
        foreach (var rule in new[] { "QuestRequirement", "UnlockInfo" })
        {
            foreach (var fault in FaultsOfRule(goal[rule] ?? new JObject()))
                Fault(file, goal, $"{rule} can never pass: {fault}");
        }

        var items = goal.SelectToken("NewReward.Items")?.ToList() ?? [];
        Expect(file, goal, items.Count > 0, "brings nothing: set NewReward");
        Expect(file, goal, items.DistinctBy(static item => (int?)item["TemplateId"]).Count() == items.Count, "gives the same item twice, of which only the last counts");
        // A missing Amount reads as 0 and fails; 2.5 leaves a rest of 0.5 and fails too.
        Expect(file, goal, items.TrueForAll(static item => Number(item, "Amount") >= 1 && Number(item, "Amount") % 1 == 0), "gives an amount that is not whole");
        var onServer = Entries("items").Where(static item => (bool?)item["IsServerItem"] == true).Select(static item => (int?)item["Id"]).ToHashSet();
        Expect(file, goal, !items.Exists(item => onServer.Contains((int?)item["TemplateId"])), "gives an item of the server, which would be lost");
    }

    private IEnumerable<string> FaultsOfRule(JToken rule)
    {
        // Each threshold leads to one more level beyond the first, so 40 thresholds make 41
        // levels.
        var levels = (_files.GetValueOrDefault("config")?["LevelThresholds"]?.Count() ?? 0) + 1;
        foreach (var (member, most, what) in new[]
        {
            ("Level", levels, "levels"),
            ("RequiredAmountOfUnlockedSpecies", Entries("species").Count(), "species"),
            ("NumberOfAvatars", CountItems(ItemType.Avatar), "avatars"),
            ("NumberOfTrophies", CountItems(ItemType.Trophy), "trophies"),
        })
        {
            if (Number(rule, member) > most)
                yield return $"there are only {most} {what}";
        }

        if (AgeOf(rule["MinimumAge"]) is not AgeType.Unknown and var eon && !Entries("ages").Any(age => AgeOf(age["Type"]) == eon))
            yield return $"there is no {eon}";
        if ((bool?)rule["IsPayer"] == true && (bool?)rule["IsNonPayer"] == true)
            yield return "nobody has both bought something and not";

        int CountItems(ItemType type) => Entries("items").Count(item => (string?)item["Type"] == type.ToString());
    }

    private void CheckGolden(JToken quest)
    {
        Expect("quests", quest, Number(quest, "NpcId") is >= 1 and <= 5, "is asked for by nobody: set NpcId");
        var (asked, shown) = (quest["QuestRequirement"] ?? new JObject(), quest["UnlockInfo"] ?? new JObject());
        Expect("quests", quest, Number(asked, "NumberOfGiftsSended") == 0 || Number(shown, "NumberOfGiftsSended") > 0, "asks for gifts before the first one: set NumberOfGiftsSended in UnlockInfo");
        Expect("quests", quest, Number(asked, "GuildDonationsNumber") + Number(asked, "GuildPartyMilestonesClaimed") == 0 || (bool?)shown["IsInGuild"] == true,
            "asks players without a guild: set IsInGuild in UnlockInfo");
    }

    private void CheckOrdinary(JToken quest)
    {
        // The presence of the member counts here, not its amount: even one written as 0 is
        // reported.
        foreach (var member in ((JObject?)quest["QuestRequirement"])?.Properties().Select(static member => member.Name).Except(OfTheRun) ?? [])
            Fault("quests", quest, $"asks for {member}, which outlives a run: make it golden, or ask for a research, an eon or beings");
        // What the player has for certain when he is asked.
        var done = new HashSet<int>();
        var eon = AgeType.Archean;
        // Fills done and raises eon with what UnlockInfo implies, so it has to run before the
        // checks below.
        Assume(quest["UnlockInfo"], done, ref eon);
        // An id that researches.json lacks passes here, as that is for CheckMember to report.
        foreach (var id in IdsIn(quest.SelectToken("QuestRequirement.RequiredResearches") ?? new JArray()))
            Expect("quests", quest, Entries("researches").FirstOrDefault(one => (int?)one["Id"] == id) is not { } research || IsOpen(research, done, eon),
                $"asks for research {id} before it is open: let UnlockInfo wait for what it needs");
        foreach (var id in IdsIn(quest.SelectToken("QuestRequirement.RequiredIncomeObjects") ?? new JArray()))
            Expect("quests", quest, Entries("income_objects").FirstOrDefault(one => (int?)one["Id"] == id) is not { } family || IsOpen(family, done, eon),
                $"asks for family {id} before it is there: let UnlockInfo wait for its research");
        // The quest may have the player enter the eon right after the assured one, but no later
        // one.
        Expect("quests", quest, AgeOf(quest.SelectToken("QuestRequirement.MinimumAge")) <= eon + 1, "asks for more than the next eon: set MinimumAge in UnlockInfo");
    }

    /// <summary>Everything that must have been done for a rule to hold.</summary>
    private void Assume(JToken? rule, HashSet<int> done, ref AgeType eon)
    {
        if (rule == null)
            return;
        // Each eon passed on the way brings its own Requirements. These may raise eon further in
        // the nested call, so the condition reads it anew each time.
        for (var reached = AgeOf(rule["MinimumAge"]); eon < reached;)
        {
            eon++;
            // The copy is needed because a lambda can't capture a ref parameter. As eon is raised
            // before the nested call, an age that asks for itself doesn't loop.
            var next = eon;
            Assume(Entries("ages").FirstOrDefault(age => AgeOf(age["Type"]) == next)?["Requirements"], done, ref eon);
        }

        foreach (var id in IdsIn(rule["RequiredResearches"] ?? new JArray()))
        {
            // Add is false for a research that was followed already, which keeps a ring of
            // researches from running forever.
            if (done.Add(id))
                Assume(Entries("researches").FirstOrDefault(one => (int?)one["Id"] == id)?["Requirements"], done, ref eon);
        }

        // Families are not put into done, which holds the ids of researches; only what they
        // require is followed.
        foreach (var id in IdsIn(rule["RequiredIncomeObjects"] ?? new JArray()))
            Assume(Entries("income_objects").FirstOrDefault(one => (int?)one["Id"] == id)?["Requirements"], done, ref eon);
    }
}
