namespace Tarvello;

/// <summary>The soul of the god: one stone for the whole life of a player, which grows or fails at each try.</summary>
internal sealed class SoulFeature : Feature
{
    public SoulFeature() => OpenCalls.OnAnswer("/users/enhance/enhance", SpendBooster);

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.SoulOfTheGodEnhancePanel, SoulOfTheGodEnhancePopupBehaviour.Create),
        new(PopAbleType.SoulOfTheGodStatistics, Dazadozer.SoulOfTheGodStatisticsPopupBehaviour.Create),
    ];

    /// <summary>There is a stone to try.</summary>
    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges =>
    [
        (PopAbleType.SoulOfTheGodEnhancePanel, static () => new PlaceBadge(null,
            static () => GameManager.Backend.SoulOfTheGod is { } soul && soul.IsSoulOfTheGodUnlocked() && soul.HasStone, EventManager.InventoryStateChanged)),
    ];

    /// <summary>The stone lay on the server, the powder lies here. It is gone whatever came of it.</summary>
    private static void SpendBooster(RequestResponse reply, OpenCall call)
    {
        var (inventory, booster) = (GameManager.Player.GetInventory(), call.Whole("boosterId"));
        if (booster > 0 && reply.GetData<SoulOfTheGodEnhanceResultModel>() != null && inventory.IsEnough(booster, 1))
            inventory.Spend(booster, 1);
    }
}
