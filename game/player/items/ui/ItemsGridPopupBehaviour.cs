/*
 * Shows a list of items as a grid of icons, four to a row, inside a bag window. Setup receives the
 * List<Item>, fits the window to the number of rows and replaces the icons. No OnClick is set on
 * them, so a tap opens the item's own window.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>Things that somebody else keeps, side by side. A tap tells more about one.</summary>
public sealed class ItemsGridPopupBehaviour : PopableObject
{
    private const int Columns = 4;
    private const float CellHeight = 150;
    private const float Gap = 8;

    /// <summary>One that is cut in two says that there are more.</summary>
    private const float MostRows = 4.5f;

    private readonly WindowHost _host = WindowHost.Bag();
    private readonly SceneObject _items = new("Items", new Grid { FitsContent = true, Columns = Columns, CellSize = new Vector2(134, CellHeight), Spacing = new Vector2(Gap, Gap) });

    private ItemsGridPopupBehaviour() => DontConceal = true;

    public static SceneObject Create()
    {
        var popup = new ItemsGridPopupBehaviour();
        return Look.Hosted("Items", popup, "GUILD_BAG_HEADER", popup._host, Look.List("List", popup._items).Fill());
    }

    public override void Setup(object? parameter)
    {
        var items = parameter as List<Item> ?? [];
        // Rows are rounded up and each gap but the last is counted: 5 items make 2 rows and 2 *
        // 158 - 8 = 308. From 17 items on the limit of 4.5 rows holds the height at 703.
        _host.Fit((Math.Min((items.Count + Columns - 1) / Columns, MostRows) * (CellHeight + Gap)) - Gap);
        _items.DestroyChildren();
        foreach (var item in items)
        {
            var icon = ItemIcon.Create();
            icon.Name = item.GetName();
            _items.Add(icon);
            icon.Get<ItemIcon>()!.SetItem(item);
        }
    }
}
