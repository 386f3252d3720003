using OrrisKit.InventoryModule;

namespace TarvelLogic;

/// <summary>An item that the server keeps, as the framework's inventory wants to see it.</summary>
public sealed class ServerItem(Item item) : IItem
{
    public Item Item { get; } = item;

    public int Id => Item.Id;

    public double Amount => Item.Amount;

    public bool IsTimeValid => Item.IsTimeValid;

    public double ValiditySeconds => Item.ValiditySeconds;

    public string Name => Item.Name;

    public string? InventoryOrigin { get; set; }

    public bool IgnoreAnalytics
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }
}
