namespace Tarvello;

/// <summary>What screens ask and do with items.</summary>
public static partial class ItemExtensions
{
    public static double OwnedAmount(this Item item) => item.GetOwnedAmount();

    /// <summary>Amounts that the server keeps are looked up in silence.</summary>
    public static bool IsEnough(Item? item, double amount, bool showAlert)
    {
        if (item == null)
            return false;
        if (item.IsServerItem)
        {
            var backend = GameManager.Backend;
            return backend.LoggedInUser?.Inventory.IsEnough(item.Id, amount) == true
                || (item.IsGuildItem && backend.Guilds.MyGuild?.Inventory.IsEnough(item.Id, amount) == true);
        }

        if (GameManager.Items.GetCurrencyOfItem(item.Id) is { } currency)
            return showAlert ? currency.IsEnoughWithAlert(amount) : currency.IsEnough(amount);
        if (item.GetInventory()?.IsEnough(item.Id, item.IsAvatar() ? 1 : amount) == true)
            return true;
        if (showAlert)
            new Alert("NOT_ENOUGH_ITEM_ALERT", item.GetName(), StringFormat.FormatCurrency(amount)).Raise();
        return false;
    }
}
