namespace Tarvello;

/// <summary>The store.</summary>
internal sealed class ShopFeature : Feature
{
    public ShopFeature()
    {
        foreach (var route in new[] { "/users/setVip2/", "/users/setVipStarterPack/" })
            OpenCalls.OnAnswer(route, static (_, _) => GameManager.Settings.IsVipWaitingForRegistration = false);
    }

    public override void Take(GameSave content) => GameManager.Shop.Initialize(content);
}
