namespace Tarvello;

/// <summary>What screens ask and do with items.</summary>
public static partial class ItemExtensions
{
    public static double OwnedAmount(this Item item) => item.GetOwnedAmount();

    public static bool IsEnough(Item? item, double amount, bool showAlert)
    {
        if (item == null)
            return false;
        if (!item.IsServerItem && GameManager.Items.GetCurrencyOfItem(item.Id) is { } currency)
            return showAlert ? currency.IsEnoughWithAlert(amount) : currency.IsEnough(amount);
        if (item.IsServerItem ? IsKept(item, amount) : item.GetInventory()?.IsEnough(item.Id, item.IsAvatar() ? 1 : amount) == true)
            return true;
        if (showAlert)
            item.TellLack(amount);
        return false;
    }

    /// <summary>Also where more of it can be found, as far as that can be said.</summary>
    public static void TellLack(this Item item, double amount)
    {
        var (name, needed, owned) = (item.GetName(), StringFormat.FormatCurrency(amount), StringFormat.FormatCurrency(item.GetOwnedAmount()));
        (item.Data.SourceTag is { Length: > 0 } source
            ? new Alert("NOT_ENOUGH_ITEM_FROM_ALERT", name, needed, GameManager.Language.Get(source), owned)
            : new Alert("NOT_ENOUGH_ITEM_ALERT", name, needed, owned)).Raise();
    }

    /// <summary>By the server, for the player or for his guild.</summary>
    private static bool IsKept(Item item, double amount)
    {
        var backend = GameManager.Backend;
        return backend.LoggedInUser?.Inventory.IsEnough(item.Id, amount) == true
            || (item.IsGuildItem && backend.Guilds.MyGuild?.Inventory.IsEnough(item.Id, amount) == true);
    }
}
