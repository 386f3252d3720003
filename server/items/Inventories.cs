namespace Tarvello.Server;

/// <summary>Changes in the server's own item amounts.</summary>
internal static class Inventories
{
    public static double AmountOf(this InventoryModel inventory, int id) => inventory.ItemIdToAmount.GetValueOrDefault(id);

    public static bool Has(this InventoryModel inventory, int id, double amount) => inventory.AmountOf(id) >= amount;

    /// <summary>Items that expire get their time added to what is left of it.</summary>
    public static void Add(this InventoryModel inventory, ItemEntry item, double amount, double now)
    {
        inventory.ItemIdToAmount[item.Id] = inventory.AmountOf(item.Id) + amount;
        if (!item.IsTimeValid)
            return;
        var end = Math.Max(now, inventory.ItemIdToValidityTimestamp.GetValueOrDefault(item.Id));
        inventory.ItemIdToValidityTimestamp[item.Id] = end + item.ValiditySeconds * amount;
    }

    /// <summary>False, and nothing changes, when there is less.</summary>
    public static bool Take(this InventoryModel inventory, int id, double amount)
    {
        var left = inventory.AmountOf(id) - amount;
        if (left < 0)
            return false;
        if (left == 0)
            inventory.ItemIdToAmount.Remove(id);
        else
            inventory.ItemIdToAmount[id] = left;
        return true;
    }
}
