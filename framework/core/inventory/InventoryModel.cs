namespace OrrisKit.DataModels;

/// <summary>Amounts by item id, and for items that expire the server time (Unix seconds) at which they do.</summary>
public class InventoryModel
{
    public Dictionary<int, double>? ItemIdToAmount { get; set; }

    public Dictionary<int, double>? ItemIdToValidityTimestamp { get; set; }
}
