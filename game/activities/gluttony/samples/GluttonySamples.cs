/*
 * Builds scenes that show the glutton's popup in set states. Each sample hands Show a model, a
 * larder and, where something has to happen on screen, an action for the open popup. Show passes
 * two steps to SampleGame.Create: the first prepares player, inventory and glutton, the second
 * makes the popups, opens his and runs the action.
 */
namespace Tarvello;

/// <summary>The glutton hungry, full, fed, digesting and done.</summary>
internal static class GluttonySamples
{
    private static readonly (int Id, double Amount)[] Larder = [(61, 4), (60, 9), (62, 2), (14, 26), (18, 41), (19, 38), (20, 17), (21, 12), (17, 55), (13, 63), (22, 8), (12, 120)];

    [Sample("glutton hungry")]
    public static SceneObject Hungry() => Show(new GluttonyModel(), Larder);

    [Sample("glutton")]
    public static SceneObject Typical() => Show(new GluttonyModel { InsertedSeconds = 13200 }, Larder);

    [Sample("glutton being fed", After = 0.55)]
    public static SceneObject Fed() => Show(new GluttonyModel { InsertedSeconds = 11400 }, Larder, static popup =>
    {
        // The model goes from 11400 to 13200 before Feed is called, so the new total is already in
        // place when the food flies.
        GameManager.Backend.Gluttony.Refresh(new GluttonyModel { InsertedSeconds = 13200 });
        popup.Feed(GameManager.Items.GetItem(61)!, 3);
    });

    [Sample("glutton refused", After = 0.8)]
    public static SceneObject Refused() => Show(new GluttonyModel { InsertedSeconds = 11400 }, Larder, static popup => popup.Refuse());

    [Sample("glutton asks how many")]
    public static SceneObject HowMany() => Show(new GluttonyModel { InsertedSeconds = 20000 }, Larder, static popup => popup.OnItemSelected(Item.Create(26, 14)));

    [Sample("glutton digesting", After = 3)]
    public static SceneObject Digesting() => Show(new GluttonyModel { InsertedSeconds = 13200, IsStarted = true, FinishTs = Timer.ServerTimestamp() + 9_850 }, Larder);

    /// <summary>
    /// The finish lies 5 behind the server's clock and so has already passed; the digesting sample
    /// puts it 9850 ahead.
    /// </summary>
    [Sample("glutton done")]
    public static SceneObject Done() => Show(new GluttonyModel { InsertedSeconds = 21600, IsStarted = true, FinishTs = Timer.ServerTimestamp() - 5 }, Larder);

    [Sample("glutton without food")]
    public static SceneObject NoFood() => Show(new GluttonyModel { InsertedSeconds = 120 }, []);

    [Sample("glutton full")]
    public static SceneObject Full() => Show(new GluttonyModel { InsertedSeconds = 21600 }, null);

    /// <param name="food">None is more than enough of everything.</param>
    private static SceneObject Show(GluttonyModel state, (int Id, double Amount)[]? food, Action<GluttonyPopupBehaviour>? then = null) => SampleGame.Create(() =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(GameManager.Ages.CurrentAge(), level: 22);
        SampleRuns.LogIn();
        // Null becomes 1e153 of each configured food, while an empty array adds nothing. NoFood
        // and Full depend on that difference.
        foreach (var (id, amount) in food ?? [.. Gluttony.Config.Items.Select(static one => (one.ItemId, 1e153))])
        {
            // Server items stay out of this inventory, just as TakeFood does not spend them from
            // it.
            if (!Item.Create(amount, id)!.IsServerItem)
                GameManager.Player.GetInventory().AddItem(id, amount, 0);
        }

        GameManager.Backend.Gluttony.Refresh(state);
    }, screens =>
    {
        foreach (var popup in Screens.Popups.Where(static popup => popup.Type is PopAbleType.Gluttony or PopAbleType.ItemAmountSelection or PopAbleType.ConfirmPopup))
            Screens.Make(popup, screens);
        GameMaster.PopupManager.Show(PopAbleType.Gluttony);
        // Has to come after Show, because it asks for the popup that is current by then.
        then?.Invoke(GameMaster.PopupManager.GetCurrentPopup<GluttonyPopupBehaviour>()!);
    });
}
