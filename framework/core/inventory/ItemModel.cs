namespace OrrisKit.DataModels;

/// <summary>What every item template has; the game adds its own fields.</summary>
public class ItemModel
{
    public int Id { get; set; }

    public int SortingOrder { get; set; }

    /// <summary>The item expires.</summary>
    public bool IsTimeValid { get; set; }

    public double ValiditySeconds { get; set; }

    public bool IgnoreAnalitycs { get; set; }
}
