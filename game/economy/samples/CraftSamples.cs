/*
 * Shows the crafts popup in three states. Each sample hands SampleGame.Show a preparation that
 * starts from a run in SampleRuns and then adds items, the amount to craft and cooldowns on top.
 */
namespace Tarvello;

/// <summary>The recipe book: with nothing to put in, with some of it, and with more than ever fits.</summary>
internal static class CraftSamples
{
    [Sample("crafts new")]
    public static SceneObject CraftsNew() => SampleGame.Show(PopAbleType.Crafts, SampleRuns.New);

    [Sample("crafts")]
    public static SceneObject Crafts() => SampleGame.Show(PopAbleType.Crafts, static () =>
    {
        SampleRuns.Typical();
        foreach (var (id, amount) in (ReadOnlySpan<(int, int)>)[(24, 48), (12, 14), (16, 9), (13, 31), (15, 4), (23, 9), (17, 7), (22, 8), (14, 26), (34, 2)])
            GameManager.Player.GetInventory().AddItem(id, amount, 0);
        GameManager.Crafts.AmountToCraft = 2;
        // Craft 102 gets a time 170 seconds back and a count of one for today.
        GameManager.Player.CraftsCooldowns = new() { [102] = Timer.Timestamp() - 170 };
        GameManager.Player.CraftsToday = new() { [102] = 1 };
    });

    [Sample("crafts full")]
    public static SceneObject CraftsFull() => SampleGame.Show(PopAbleType.Crafts, static () =>
    {
        SampleRuns.Full();
        // Recipes share ingredients, and Distinct gives each one its 1e153 a single time.
        foreach (var id in GameManager.Crafts.GetCrafts(CraftTab.Materials).SelectMany(static craft => craft.GetRequiredItems().ItemIdsAmount.Keys).Distinct())
            GameManager.Player.GetInventory().AddItem(id, 1e153, 0);
        GameManager.Crafts.AmountToCraft = 10;
    });
}
