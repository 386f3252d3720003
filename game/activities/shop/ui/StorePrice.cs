namespace Tarvello;

/// <summary>What stands on the button of something that the store sells.</summary>
internal static class StorePrice
{
    /// <summary>The price; while it rests, the time until it can be had again; otherwise that it can't be had.</summary>
    /// <param name="isForSale">The store's own rest apart.</param>
    /// <returns>Whether it can be bought now.</returns>
    public static bool ShowPrice(this ButtonLoader button, StoreProduct? product, bool isForSale)
    {
        var isResting = isForSale && product is { SecondsOfRest: > 0 };
        button.IsEnabled = isForSale && product is { IsAvailableToPurchase: true };
        button.UpdateText(isResting ? RestText(product!.SecondsOfRest)
            : button.IsEnabled ? product!.LocalizedPrice : GameManager.Language.Get("BUTTON_NOT_AVAILABLE"), true);
        return button.IsEnabled;
    }

    /// <summary>Days and hours; on the last day the clock.</summary>
    public static string RestText(double seconds) =>
        IconStringGetter.GetIcon(TextIcon.Clock) + " " + StringFormatter.TimeWithSymbols((int)Math.Ceiling(seconds), withoutMinutesAndSeconds: true);
}
