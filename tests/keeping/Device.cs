using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tarvello.Keeping;

/// <summary>One of the player's computers: its files, and what may be on it while no game runs.</summary>
internal sealed class Device : IDisposable
{
    private const string Save = "new_player_game_save";

    private static readonly string[] Answers = ["IsGDPRAgeGatePrivacyPopupCompleted", "IsTermsOfServiceAndPrivacyPolicyAccepted", "CompletePrivacy"];

    public string Folder { get; } = Directory.CreateTempSubdirectory("tarvello-keeping-").FullName;

    private Preferences Files
    {
        get
        {
            DataFolder.Path = Folder;
            return Preferences.Current;
        }
    }

    public Ledger Ledger { get; } = new();

    /// <summary>What may be there when it is switched on.</summary>
    public Moment[] Possible { get; set; } = [];

    public bool IsNewerSaveKept { get; set; }

    public int BrokenSaves { get; set; }

    /// <summary>Someone who has answered the questions of the first start, and has come so far.</summary>
    /// <param name="researches">In the order of the authors.</param>
    public void Prepare(Random chance, int researches, double now)
    {
        var save = JObject.Parse(GameContent.DefaultGameData);
        var player = (JObject)save["Player"]!;
        foreach (var answer in Answers)
            player[answer] = true;
        player["SelectedAge"] = 30;
        // Before the story is told, life stands still while he is away, and nothing costs gems.
        player["IsTutorialFinished"] = true;
        player["Timestamp"] = now;
        // The calendar is for who has found his feet.
        player["BoughtIncomeObjects"] = 100;
        var things = new Belongings { ["gems"] = chance.Next(60) };
        // On another computer he begins with nothing.
        if (researches > 0)
            (things["experience"], things["watts"]) = (chance.Next(3) * 100_000, chance.Next(3) * 1_000_000);
        player["Premium"] = (int)things["gems"];
        player["Experience"] = things["experience"];
        var bag = new[] { Authored.Gifts.Keys, Authored.Foods.Keys, Authored.Boosts.Keys.AsEnumerable() }
            .SelectMany(static items => items).Except(Authored.LiesElsewhere).Distinct()
                .Where(_ => researches > 0 && chance.Next(3) == 0).ToDictionary(static item => item, _ => (double)chance.Next(1, 20));
        foreach (var (item, amount) in bag)
            things[$"item {item}"] = amount;
        player["SaveAbleInventory"] = new JObject { ["ItemIdToAmount"] = JObject.FromObject(bag) };

        var done = Authored.Researches.Values.Take(researches).ToArray();
        var eon = Authored.Eons.Values.TakeWhile(eon => eon.Needs.All(need => done.Any(research => research.Id == need))).Last().Id;
        things["eon"] = chance.Next(1, eon + 1);
        foreach (var research in done)
            Ripening.Complete(things, research, now);
        foreach (var being in done.Select(static research => research.Being).Where(static being => being > 0).Distinct())
            things[$"being {being}"] = chance.Next(1, 100);
        var jules = Math.Pow(10, chance.Next(2, 5 + (researches / 3)));
        player["UnlockedSpecies"] = new JArray(done.Select(static research => research.Species).Where(static species => species > 0));
        var creating = done.Where(static research => research.IsCreating).Select(static research => research.Being).ToArray();
        player["IterationData"] = new JObject
        {
            ["AutomaticalyCreated"] = new JArray(creating),
            ["LastCreationTimestamp"] = new JObject(creating.Select(being => new JProperty($"{being}", now))),
            ["JulesNew"] = jules,
            ["WattsNew"] = things["watts"],
            ["CurrentAgeType"] = (int)things["eon"],
            ["CompletedResearches"] = new JArray(done.Select(static research => research.Id)),
            ["BoughtObjects"] = ByBeing(being => (int)things[$"being {being}"]),
            ["CurrentIncomeModifier"] = ByBeing(being => things.Multiplier(being)),
            ["LastResearchForIncomeObjects"] = ByBeing(being => done.LastOrDefault(research => research.Being == being && !research.IsCreating)?.Id ?? 0),
        };
        Files.Set(Save, save.ToString(Formatting.None));
        Files.Set("gs_current_nickname", "\"Ada\"");
        Files.Set("gs_is_autocollect_enabled", chance.Next(2) == 0 ? "true" : "false");
        Possible = [new Moment(things, jules, 0, now)];
    }

    /// <summary>The player goes on here as who he is there.</summary>
    public void TakeIdentity(Device other, Uri server)
    {
        File.Copy(Path.Combine(other.Folder, "device"), Path.Combine(Folder, "device"));
        var key = $"ffuid@{server.Authority}";
        var player = other.Files.Get(key)!;
        Files.Set(key, player);
    }

    /// <summary>Nobody has played here, or he is forgotten.</summary>
    public bool IsEmpty => Files.Get(Save) == null;

    public void BreakIdentity() => File.WriteAllText(Path.Combine(Folder, "device"), "");

    public string? Get(string key) => Files.Get(key);

    /// <summary>Another version of the game, or a fault, has been at the save.</summary>
    public void Change(Func<string, string> change) => Files.Set(Save, change(Files.Get(Save)!));

    private static JObject ByBeing(Func<int, JToken> value) => new(Authored.Beings.Select(being => new JProperty($"{being.Id}", value(being.Id))));

    public void Dispose()
    {
        Files.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
