using Engine;
using Newtonsoft.Json.Linq;

namespace Tarvello.Playthroughs;

/// <summary>The files of somebody who has answered the first questions.</summary>
internal static class GrownUp
{
    /// <param name="change">Gives the saved player whatever a story needs.</param>
    public static void MoveInto(string folder, Action<JToken> change)
    {
        var save = JObject.Parse(GameContent.DefaultGameData);
        var player = save["Player"]!;
        foreach (var answer in new[] { "IsGDPRAgeGatePrivacyPopupCompleted", "IsTermsOfServiceAndPrivacyPolicyAccepted", "CompletePrivacy" })
            player[answer] = true;
        player["SelectedAge"] = 30;
        change(player);
        using var preferences = new Preferences(folder);
        preferences.Set("new_player_game_save", save.ToString(Newtonsoft.Json.Formatting.None));
    }
}
