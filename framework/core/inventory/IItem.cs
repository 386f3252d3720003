namespace OrrisKit.InventoryModule;

/// <summary>What an inventory needs to know of an item.</summary>
public interface IItem
{
    int Id { get; }

    double Amount { get; }

    bool IsTimeValid { get; }

    double ValiditySeconds { get; }

    string Name { get; }

    /// <summary>Name of the inventory that made the object.</summary>
    string? InventoryOrigin { get; set; }

    bool IgnoreAnalytics { get; set; }
}
