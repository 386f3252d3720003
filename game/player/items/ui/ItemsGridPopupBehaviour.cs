using System.Numerics;

namespace Tarvello;

/// <summary>Things that somebody else keeps, side by side. A tap tells more about one.</summary>
public sealed class ItemsGridPopupBehaviour : PopableObject
{
    private readonly SceneObject _items = new("Items", new Grid { FitsContent = true, Columns = 4, CellSize = new Vector2(134, 150), Spacing = new Vector2(8, 8) });

    private ItemsGridPopupBehaviour() => DontConceal = true;

    public static SceneObject Create()
    {
        var popup = new ItemsGridPopupBehaviour();
        return Look.Dialog("Items", popup, "GUILD_BAG_HEADER", 620, Look.List("List", popup._items).Fill());
    }

    public override void Setup(object? parameter)
    {
        _items.DestroyChildren();
        foreach (var item in parameter as List<Item> ?? [])
        {
            var icon = ItemIcon.Create();
            icon.Name = item.GetName();
            _items.Add(icon);
            icon.Get<ItemIcon>()!.SetItem(item);
        }
    }
}
