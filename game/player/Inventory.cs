/*
 * Keeps item amounts by id in a dictionary that AddItem creates on first use; AddItem and Spend
 * write the new amount before they raise InventoryStateChanged, so listeners read the changed
 * balance.
 */
namespace TarvelLogic;

/// <summary>Item amounts that live in the save, with the end of those that expire.</summary>
public sealed class Inventory
{
    public Dictionary<int, double>? ItemIdToAmount { get; set; }
    public Dictionary<int, double>? ItemIdToValidityTimestamp { get; set; }

    public void Initialize() { }

    public void RegisterEvents() { }

    public List<Item> GetItems() => [];

    public void AddItem(int id, double amount, double validityTimeSec)
    {
        ItemIdToAmount ??= [];
        ItemIdToAmount[id] = ItemIdToAmount.GetValueOrDefault(id) + amount;
        EventManager.InventoryStateChanged?.Invoke();
    }

    public void Spend(int id, double amount)
    {
        // With no dictionary there is nothing to take from, so it leaves without raising the
        // event.
        if (ItemIdToAmount == null)
            return;
        ItemIdToAmount[id] = ItemIdToAmount.GetValueOrDefault(id) - amount;
        EventManager.InventoryStateChanged?.Invoke();
    }
}
