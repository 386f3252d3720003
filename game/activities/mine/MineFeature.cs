/*
 * Connects the mine to the running game. It refreshes HellMine with the mine data that answers
 * carry, books the results of blows, descents and potions by the route that was answered, and
 * drives HellMine.Update through Tick.
 */
namespace Tarvello;

internal sealed class MineFeature : Feature
{
    private static HellMine Mine => GameManager.Backend.HellMine;

    public MineFeature()
    {
        Carried.On<HellMineModel>("hellMine", static mine => Mine.Refresh(mine));
        // Booking hangs on the route and not on the caller's callback, so it needs no open popup.
        // An answer without a readable result books nothing.
        OpenCalls.OnAnswer("/users/hellMineAction/", static (reply, _) =>
        {
            if (reply.GetData<FieldSlotPerformedActionResultModel>() is { } result)
                Mine.BookDig(result);
        });
        OpenCalls.OnAnswer("/users/hellMineGoDown/", static (_, _) => HellMine.BookDescent());
        OpenCalls.OnAnswer("/users/useStaminaPotion/", static (_, _) => HellMine.BookPot());
    }

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.HellMinePopup, HellMinePopupBehaviour.Create), new(PopAbleType.MineCrafts, MineCraftsPanelBehaviour.Create),
    ];

    /// <summary>From now on stamina is lost.</summary>
    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges =>
        [(PopAbleType.HellMinePopup, static () => new PlaceBadge(null, static () => Mine is { IsOpened: true, IsMaxStaminaReached: true }))];

    public override void Tick(double now) => Mine.Update();
}
