namespace TarvelLogic;

/// <summary>How far the price of a special offer has climbed for this player.</summary>
public sealed class OfferPurchaseData
{
    public double PriceIndexChangedTimestamp { get; set; }
    public int PriceIndex { get; set; }
}
