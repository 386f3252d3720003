namespace Tarvello;

/// <summary>The store, and the shops that sell for the game's own currencies.</summary>
internal sealed class ShopFeature : Feature
{
    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Shops.Refresh(authored.InGameShopConfig);

    public override void Take(GameSave content) => GameManager.Shop.Initialize(content);
}
