/*
 * Opens the achievements tab of the character popup for three differently prepared players. Each
 * sample hands Show an action that fills the player's state.
 */
namespace Tarvello;

/// <summary>The stars of a new player, of one on his way, and of one who has them all.</summary>
internal static class AchievementSamples
{
    [Sample("achievements new")]
    public static SceneObject New() => Show(SampleRuns.New);

    [Sample("achievements")]
    public static SceneObject Achievements() => Show(static () =>
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
        // These numbers come after the sample run, so they replace whatever it set for them.
        var player = GameManager.Player;
        (player.NumberOfClicks, player.BoughtIncomeObjects, player.FinishedQuests, player.NumberOfDoneBigBangs) = (10_400, 6200, 61, 5);
        // Written straight into the player, the claims give no rewards and send no events.
        player.ClaimedAchievements = [11, 21, 31, 41, 81, 91, 201, 204, 208, 209];
    });

    [Sample("achievements all")]
    public static SceneObject All() => Show(static () =>
    {
        SampleRuns.Full();
        var player = GameManager.Player;
        (player.NumberOfClicks, player.BoughtIncomeObjects, player.FinishedQuests, player.NumberOfDoneBigBangs) = (1_234_567, 9_876_543, 12_345, 210);
        (player.NumberOfEnhances, player.NumberOfBlessingsGiven) = (4321, 640);
        // Takes the ids from the loaded achievements, so one that authors add later is claimed
        // here too.
        GameManager.Player.ClaimedAchievements = [.. GameManager.Achievements.GetAll().Select(static achievement => achievement.Id)];
    });

    private static SceneObject Show(Action prepare) => SampleGame.Show(PopAbleType.Character, prepare, static () => CharacterPopupBehaviour.Tab.Achievements);
}
