namespace Tarvello;

/// <summary>What stands on the shop's tabs for goods and faces.</summary>
internal static class MarketPanels
{
    private const float StallHeight = 729;

    /// <summary>The stall and the bots, as one sees them at once; the smaller stalls follow below.</summary>
    public static SceneObject CreateGoods() => Look.List("Stalls", new SceneObject("Street", new Column { FitsContent = true, Spacing = 10 }, new Top())
    {
        GameShopBehaviour.CreateStall(GameShopType.BasicShop, "goods", "GAME_SHOP_RELOAD_STOCK", StallHeight),
        AutobotShopBehaviour.Create(),
        GameShopBehaviour.CreateStall(GameShopType.Tickets, "tickets", "GAME_SHOP_RELOAD_TICKETS", 500),
        GameShopBehaviour.CreateStall(GameShopType.GemsShop, "gems", "GAME_SHOP_RELOAD_GEMS", 436),
    }).Fill();

    public static SceneObject CreateFaces() => GameShopBehaviour.CreateDressingRoom().Fill();

    /// <summary>Each visit begins where the goods are.</summary>
    private sealed class Top : Component, IShopPanel
    {
        public void Setup() => SceneObject.GetInParents<ScrollView>()?.VerticalPosition = 1;
    }
}
