/*
 * Ties the store into the game: it registers the local store, the popups, the gift mark and the
 * purchase overlay. `Take` passes loaded content to `Shop`, and `Tick` looks for the daily VIP
 * gift at intervals.
 */
namespace Tarvello;

/// <summary>The store.</summary>
internal sealed class ShopFeature : Feature
{
    private Beat _door = new(10);

    public ShopFeature()
    {
        LocalStore.Register();
        // Whatever the answer holds, it ends the wait that `Shop.BecomeVip` began, so VIP offers
        // can be bought again.
        foreach (var route in new[] { "/users/setVip2/", "/users/setVipStarterPack/" })
            OpenCalls.OnAnswer(route, static (_, _) => GameManager.Settings.IsVipWaitingForRegistration = false);
    }

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Shop, ShopScreenBehaviour.Create),
        new(PopAbleType.LimitedOffers, LimitedOffersPanelBehaviour.Create),
        new(PopAbleType.VipOffer, VipOfferPopupBehaviour.CreatePeacock),
        new(PopAbleType.VipOfferStarterPack, VipOfferPopupBehaviour.CreateChick),
    ];

    /// <summary>A gift lies there for the player.</summary>
    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges => [(PopAbleType.Shop, CreateGiftMark)];

    internal static BadgeBehaviour CreateGiftMark() => new PlaceBadge(
        static () => GameManager.Player is { OnePurchaseCompleted: true, FirstPurchaseBonusClaimed: false }, null, EventManager.OnFirstPurchaseBonusStateChanged);

    public override IEnumerable<TemplateToLoad> Parts => [new(ProcessPurchasePopupBehaviour.Create, ProcessPurchasePopupBehaviour.Depth)];

    public override IEnumerable<Template> Marks => [FirstPurchaseBonusBadge.Create];

    public override void Take(GameSave content) => GameManager.Shop.Initialize(content);

    public override void Tick(double now)
    {
        // Repeating this is harmless: `Look` notes the server's day before it sends. While a popup
        // is open it notes nothing, so a later beat tries again.
        if (_door.IsDue(now))
            VipGift.Look();
    }
}
