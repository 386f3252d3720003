namespace TarvelLogic;

/// <summary>All items that authors made.</summary>
public sealed class ItemTemplates
{
    public List<ItemModel> Items { get; set; } = [];

    /// <summary>Id of the item's picture.</summary>
    public string? GetGraphic(int itemId) => Items.Find(item => item.Id == itemId)?.Graphic;
}
