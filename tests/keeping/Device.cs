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

    /// <summary>Someone who has answered the questions of the first start, with something to begin with.</summary>
    public void Prepare(double jules, int gems, bool usesBoosts, double now)
    {
        var save = JObject.Parse(GameContent.DefaultGameData);
        var player = (JObject)save["Player"]!;
        foreach (var answer in Answers)
            player[answer] = true;
        player["SelectedAge"] = 30;
        player["Premium"] = gems;
        player["Timestamp"] = now;
        player["IterationData"]!["JulesNew"] = jules;
        Files.Set(Save, save.ToString(Formatting.None));
        Files.Set("gs_current_nickname", "\"Ada\"");
        Files.Set("gs_is_autocollect_enabled", usesBoosts ? "true" : "false");
        Possible = [new Moment(new Belongings { ["gems"] = gems, ["eon"] = 1 }, jules, 0, now)];
    }

    /// <summary>The player goes on here as who he is there.</summary>
    public void TakeIdentity(Device other)
    {
        File.Copy(Path.Combine(other.Folder, "device"), Path.Combine(Folder, "device"));
        var player = other.Files.Get("ffuid")!;
        Files.Set("ffuid", player);
    }

    public string? Get(string key) => Files.Get(key);

    /// <summary>Another version of the game, or a fault, has been at the save.</summary>
    public void Change(Func<string, string> change) => Files.Set(Save, change(Files.Get(Save)!));

    public void Dispose()
    {
        Files.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
