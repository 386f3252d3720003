namespace TarvelLogic;

/// <summary>All items that authors made.</summary>
public sealed class ItemTemplates
{
    public List<ItemModel> Items { get; set; } = [];
}
