namespace Tarvello;

internal sealed class MineFeature : Feature
{
    private static HellMine Mine => GameManager.Backend.HellMine;

    public MineFeature()
    {
        Carried.On<HellMineModel>("hellMine", static mine => Mine.Refresh(mine));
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

    public override void Tick(double now) => Mine.Update();
}
