namespace TarvelLogic;

/// <summary>Shop slot id to the number of purchases.</summary>
public sealed class ShopProgressModel
{
    public Dictionary<int, int> ShopSlotToBuyCount { get; set; } = [];
}
