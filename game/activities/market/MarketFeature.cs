namespace Tarvello;

/// <summary>The shops that sell for the game's own currencies, and the one for bots.</summary>
internal sealed class MarketFeature : Feature
{
    public override IEnumerable<ShopTab> ShopTabs =>
    [
        new(ShopScreenBehaviour.Tab.Basic, MarketPanel.CreateGoods),
        new(ShopScreenBehaviour.Tab.Avatars, MarketPanel.CreateFaces),
    ];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Shops.Refresh(authored.InGameShopConfig);

    /// <summary>Another save may have other goods on sale.</summary>
    public override void Install(GameSave save) => GameManager.Shops.Refresh(GameManager.Shops.Data);
}
