using TarvelLogic;

namespace Tarvello;

/// <summary>One item for another, in the guild shop or the shop of an event.</summary>
public sealed class ShopOfferModel
{
    public int Id { get; set; }
    public ItemAmountModel? Item { get; set; }
    public ItemAmountModel? Price { get; set; }
    public int Limit { get; set; }
    public ShopOfferOrigin Origin { get; set; }
}
