/*
 * Stages the level and trophy moments as samples, each in a game that SampleGame.Create makes from
 * the typical run. The methods marked as samples choose the case; the callback given to Create
 * raises the moment, mostly through the two Show helpers, one for trophy pictures and one for
 * levels.
 */
namespace Tarvello;

internal static class MomentSamples
{
    [Sample("new level", After = 1.5)]
    public static SceneObject Level() => Show(7, 5);

    [Sample("new level that opens nothing", After = 1.5)]
    public static SceneObject PlainLevel() => Show(9, 8);

    [Sample("new level that opens much", After = 1.5)]
    public static SceneObject GreatLevel() => Show(5, 1);

    [Sample("new level far up", After = 1.5)]
    public static SceneObject HighLevel() => Show(21, 11);

    [Sample("new trophy", After = 1.6)]
    public static SceneObject Trophy() => Show("trophy amber");

    [Sample("new trophies", After = 1.6)]
    public static SceneObject MoreTrophies() => Show("trophy amber", "trophy meteorite", "trophy feather");

    /// <summary>It belongs to the world, whatever page covers that.</summary>
    [Sample("new trophy over a page", After = 1.8)]
    public static SceneObject TrophyOverPage() => SampleGame.Create(SampleRuns.Typical, static screens =>
    {
        Screens.Make(Screens.Popups.First(static page => page.Type == PopAbleType.Species), screens);
        GameMaster.PopupManager.Show(PopAbleType.Species);
        NewTrophy.Show(GameManager.Items.GetTrophies()[0]);
    });

    private static SceneObject Show(params string[] pictures) => SampleGame.Create(SampleRuns.Typical, _ =>
    {
        // First throws when no trophy has this picture, so each name must match a Graphic exactly.
        foreach (var picture in pictures)
            NewTrophy.Show(GameManager.Items.GetTrophies().First(trophy => trophy.Graphic == picture));
    });

    /// <summary>
    /// The new level comes first, the old one second: Show(7, 5) is a rise from 5 to 7, two levels
    /// at once.
    /// </summary>
    private static SceneObject Show(int level, int before) => SampleGame.Create(SampleRuns.Typical, _ =>
    {
        TopBarAvatar.HoldLevel(before);
        Sunrise.Show(new NewLevel(level, LevelPlace.Opened(before, level)));
    });
}
