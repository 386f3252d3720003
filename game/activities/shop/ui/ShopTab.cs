namespace Tarvello;

/// <summary>What a feature shows on one of the shop's tabs: it fills the window below the row of tabs.</summary>
/// <param name="Create">Makes the panel together with the shop. A component of it that is an <see cref="IShopPanel"/> hears of each opening.</param>
internal sealed record ShopTab(ShopScreenBehaviour.Tab Tab, Template Create);

internal interface IShopPanel
{
    /// <summary>The shop opens.</summary>
    void Setup();
}
