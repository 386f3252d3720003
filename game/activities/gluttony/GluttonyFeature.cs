namespace Tarvello;

internal sealed class GluttonyFeature : Feature
{
    public GluttonyFeature()
    {
        Carried.On<GluttonyModel>("gluttony", static gluttony => GameManager.Backend.Gluttony.Refresh(gluttony));
        OpenCalls.OnAnswer("/users/gluttony/insert/", TakeFood);
        OpenCalls.OnAnswer("/users/gluttony/claim/", GivePowder);
    }

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Gluttony, GluttonyPopupBehaviour.Create),
        new(PopAbleType.ItemAmountSelection, Dazadozer.ItemAmountSelectionPopupBehaviour.Create),
    ];

    /// <summary>He has something for the player, or the player has something for him.</summary>
    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges =>
    [
        (PopAbleType.Gluttony, static () => new PlaceBadge(static () => Glutton is { IsStarted: true, IsFinished: true },
            static () => Glutton is { IsMinimumLevelReached: true, IsStarted: false } && (Glutton.InsertedSeconds > 0 || Glutton.GetInventoryOfItemsAbleToBeInsert().Count > 0), EventManager.OnGluttonyRefreshed)),
    ];

    private static Gluttony Glutton => GameManager.Backend.Gluttony;

    private static void TakeFood(RequestResponse reply, OpenCall call)
    {
        // The server takes what is its own, and it may answer late: then a part may have gone into something else.
        if (Item.Create(call.Whole("amount"), call.Whole("itemId")) is { IsServerItem: false } food && food.GetOwnedAmount() is > 0 and var owned)
            food.GetInventory()?.Spend(food.Id, Math.Min(food.Amount, owned));
    }

    private static void GivePowder(RequestResponse reply, OpenCall call) => Reward.ClaimItem(GameManager.Backend.Gluttony.PowderOf(reply), 1, silent: true);
}
