namespace Tarvello;

/// <summary>What stands on one of the shop's tabs: its stalls, one below the other.</summary>
internal sealed class MarketPanel(params IShopPanel[] stalls) : Component, IShopPanel
{
    /// <summary>The stall and the bots, as one sees them at once; the smaller stalls follow below.</summary>
    public static SceneObject CreateGoods()
    {
        var goods = GameShopBehaviour.CreateStall(GameShopType.BasicShop, "goods", "GAME_SHOP_RELOAD_STOCK", 2);
        var bots = AutobotShopBehaviour.Create();
        var tickets = GameShopBehaviour.CreateStall(GameShopType.Tickets, "tickets", "GAME_SHOP_RELOAD_TICKETS", 1);
        var gems = GameShopBehaviour.CreateStall(GameShopType.GemsShop, "gems", "GAME_SHOP_RELOAD_GEMS", 1);
        return Create("Street", new SceneObject("Stalls", new Column { FitsContent = true }) { goods, bots, tickets, gems },
            [.. new[] { goods, bots, tickets, gems }.Select(static stall => stall.Get<IShopPanel>()!)]);
    }

    public static SceneObject CreateFaces()
    {
        var mirrors = DressingRoom.Create();
        return Create("Dressing Room", mirrors, mirrors.Get<IShopPanel>()!);
    }

    public void Setup()
    {
        foreach (var stall in stalls)
            stall.Setup();
    }

    private static SceneObject Create(string name, SceneObject content, params IShopPanel[] stalls)
    {
        var list = Look.List(name, content);
        list.Add(new MarketPanel(stalls));
        return list.Fill();
    }
}
