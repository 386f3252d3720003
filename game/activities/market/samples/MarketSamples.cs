/*
 * Puts the shop popup into chosen states for samples. Each one hands Show a step that first sets
 * up a run, directly or through Typical, then overwrites stock, purchases or belongings in the
 * player's record. Stock replaces random goods with fixed slot ids, so that the pictures repeat.
 */
namespace Tarvello;

/// <summary>The stalls and the dressing room: with everything to be had, with nothing to pay with, and sold out.</summary>
internal static class MarketSamples
{
    [Sample("goods", After = 0.5)]
    public static SceneObject Goods() => Show(TargetPlace.GameShopBasic, Typical);

    [Sample("goods new", After = 0.5)]
    public static SceneObject GoodsNew() => Show(TargetPlace.GameShopBasic, static () =>
    {
        SampleRuns.New();
        // A shop with no restock on record counts from 0, so one with a timer is due and draws its
        // goods here.
        GameManager.Shops.RefreshShopsIfNeeded();
    });

    [Sample("goods sold out", After = 0.5)]
    public static SceneObject GoodsSoldOut() => Show(TargetPlace.GameShopBasic, static () =>
    {
        Typical();
        // Purchases only count in shops with randomized slots, hence the filter. Unlimited slots
        // stay on sale even so.
        foreach (var shop in GameManager.Shops.Shops.Where(static shop => shop.AreSlotsRandomized))
            (GameManager.Player.BoughtShopSlots ??= [])[shop.ShopType] = shop.ActiveSlots.ConvertAll(static slot => slot.Id);
    });

    [Sample("goods full", After = 0.5)]
    public static SceneObject GoodsFull() => Show(TargetPlace.GameShopBasic, static () =>
    {
        SampleRuns.Full();
        Stock(GameShopType.BasicShop, 21, 15, 25, 12, 22, 18);
        Stock(GameShopType.Tickets, 108, 109, 107);
        Stock(GameShopType.GemsShop, 201, 202, 203);
        // This follows the stocking, since it reads the prices of what is on sale; slots without a
        // price item drop out.
        foreach (var price in GameManager.Shops.Shops.SelectMany(static shop => shop.ActiveSlots).Select(static slot => slot.Price).OfType<Item>().Where(static price => price.Id > 3))
            GameManager.Player.GetInventory().AddItem(price.Id, 1e153, 0);
    });

    [Sample("faces", After = 1)]
    public static SceneObject Faces() => Show(TargetPlace.GameShopAvatars, static () =>
    {
        Typical();
        // In the Avatars shop a face he has counts as sold out and is sorted to the end.
        foreach (var face in (ReadOnlySpan<int>)[232, 219, 200])
            GameManager.Player.GetAvatars().AddItem(face, 1, 0);
    });

    private static SceneObject Show(TargetPlace tab, Action prepare) => SampleGame.Show(PopAbleType.Shop, prepare, () => tab);

    /// <summary>An hour and a half before the next goods; something is sold, something is too dear.</summary>
    private static void Typical()
    {
        SampleRuns.Typical();
        SampleRuns.LogIn(isVip: false);
        GameManager.Player.NumberOfDoneBigBangs = 1;
        GameManager.Pocket.Premium.Initialize(1250);
        GameManager.Player.GetInventory().AddItem(66, 7, 0);
        GameManager.Player.GetInventory().AddItem(24, 48, 0);
        GameManager.Player.GetInventory().AddItem(147, 12, 0);
        Stock(GameShopType.BasicShop, 1, 5, 14, 10, 11, 17);
        Stock(GameShopType.Tickets, 102, 106, 107);
        Stock(GameShopType.GemsShop, 211, 201, 202);
        // Leaves 5049 seconds, which is 1:24:09, until the next restock.
        GameManager.Player.ShopCreationTimestamp![GameShopType.BasicShop] = Timer.ServerTimestamp() - GameManager.Shops.GetShopOfType(GameShopType.BasicShop)!.RefreshTime + 5049;
        // Set after stocking, because a restock removes the shop's purchases. Slot 10 is one of
        // the six put on sale above.
        GameManager.Player.BoughtShopSlots = new() { [GameShopType.BasicShop] = [10] };
    }

    private static void Stock(GameShopType type, params List<int> slots)
    {
        // Restocks that are due must happen first, or a later one would replace the chosen slots.
        GameManager.Shops.RefreshShopsIfNeeded();
        GameManager.Player.ChosenShopSlots![type] = slots;
        // The same data again, only to drop the cached shops and their lists of active slots.
        GameManager.Shops.Refresh(GameManager.Shops.Data);
    }
}
