/*
 * Shows an Item to the framework as an IItem by passing its values through. IsEnough compares the
 * amount with the inventory of the logged-in user, which is looked up anew on each use.
 */
using OrrisKit.InventoryModule;

namespace TarvelLogic;

/// <summary>An item that the server keeps, as the framework's inventory wants to see it.</summary>
public sealed class ServerItem(Item item) : IItem
{
    private static Inventory<ServerItem>? Inventory => GameManager.Backend.LoggedInUser?.Inventory;

    public int Id => item.Id;

    public double Amount => item.Amount;

    public bool IsTimeValid => item.IsTimeValid;

    public double ValiditySeconds => item.SecondsOfTimeToAdd;

    public string Name => item.GetName();

    public string? InventoryOrigin { get; set; }

    public bool IgnoreAnalytics
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Item GetItem() => item;

    public bool IsEnough(bool showAlert)
    {
        // Without a login there is no inventory, which counts as not enough and can raise the same
        // alert.
        if (Inventory?.IsEnough(Id, Amount) == true)
            return true;
        if (showAlert)
            item.TellLack(Amount);
        return false;
    }
}
