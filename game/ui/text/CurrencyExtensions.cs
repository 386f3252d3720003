namespace Tarvello;

public static class CurrencyExtensions
{
    /// <summary>Tells the player what he lacks, and where more gems can be had when there is an offer.</summary>
    public static bool IsEnough(this Currency currency, double value, bool showPopup)
    {
        if (currency.IsEnoughWithAlert(value))
            return true;
        if (showPopup && currency.Type == CurrencyType.Premium && GameManager.Shop.IsAnyFeaturedProductAvailable())
            GameMaster.PopupManager.Show(PopAbleType.LimitedOffers);
        return false;
    }
}
