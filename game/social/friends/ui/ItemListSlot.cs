/*
 * Shows one item as a row of a list that reuses its rows, and reports the choice. ScrollCellIndex
 * takes a Config and Setup writes the item's name, description and icon from it. A press on the
 * row or on the icon ends in OnClickChoose, which hides the popup and passes the item and the user
 * to the Config's callback.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Something that one could give, in its niche. The whole row is the button.</summary>
public sealed class ItemListSlot : Component, IListCell
{
    internal const float Height = 126;

    internal readonly Label _name = new("", Look.Heading with { Size = 27 });
    internal readonly Label _description = new("", Look.Body with { Size = 18, MaxLines = 2, Place = TextPlace.Top });

    private readonly SceneObject _iconParent = Niche();
    private ItemIcon? _itemIcon;
    private Config? _config;

    public static SceneObject Create()
    {
        var slot = new ItemListSlot();
        return new SceneObject("Gift", slot, new Panel(Look.Card), new Button(slot.OnClickChoose))
        {
            slot._iconParent.Size(130, 116).At(Anchor.Left, 12),
            new SceneObject("Name", slot._name).FillTop(36, 20, 166, 16),
            new SceneObject("Description", slot._description).FillTop(54, 60, 166, 16),
        };
    }

    /// <summary>An arch full of light with a board below.</summary>
    internal static SceneObject Niche() => new("Niche", new Drawing(static (painter, bounds) => painter.Cached("Niche of a gift", bounds, DrawNiche)) { CatchesPointer = false });

    public void ScrollCellIndex(int index, object data)
    {
        // Data of another kind becomes null, and Setup then empties the row.
        _config = data as Config;
        Setup();
    }

    public void Setup()
    {
        var item = _config?.Item;
        SceneObject.Name = _name.Text = item?.GetName() ?? "";
        _description.Text = item?.GetDescription() ?? "";
        // The icon is made on the first Setup and kept for later items. Its click is passed on to
        // the row, and the handler reads _config when pressed, so it needn't be renewed when the
        // item changes.
        if (_itemIcon == null)
        {
            var icon = ItemIcon.Create();
            _iconParent.Add(icon.Fill(14, 2, 14, 0));
            _itemIcon = icon.Get<ItemIcon>()!;
            _itemIcon.OnClick = _ => OnClickChoose();
        }

        _itemIcon.SetItem(item);
    }

    public void OnClickChoose()
    {
        // The local keeps the choice even if hiding the popup changes this row. Hiding comes
        // before the callback, so that a popup opened there isn't the one that gets hidden.
        if (_config is not { } config)
            return;
        GameMaster.PopupManager.Hide();
        config.OnItemSelected(config.Item, config.User);
    }

    private static void DrawNiche(SKCanvas canvas, SKSize size)
    {
        var arch = new SKRoundRect();
        // At a width of 130 the arch is 110 wide, twice the radius of 55, so the upper corners
        // meet in a half circle.
        arch.SetRectRadii(new SKRect(10, 0, size.Width - 10, size.Height - 12), [new SKPoint(55, 55), new SKPoint(55, 55), default, default]);
        canvas.Save();
        canvas.ClipRoundRect(arch, SKClipOperation.Intersect, true);
        using (var ground = new SKPaint { Shader = Shades.Down(0, size.Height, "#FFE7A0", "#F0A040") })
            canvas.DrawRect(SKRect.Create(size), ground);
        Glow.Paint(canvas, new SKPoint(size.Width / 2, size.Height * 0.6f), size.Width * 0.5f, SKColor.Parse("#FFFBE0").WithAlpha(0xB0));
        // The board reaches beyond the arch on both sides, so the clip must be gone before it is
        // painted.
        canvas.Restore();
        using var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#5B3EBE") };
        canvas.DrawRoundRect(new SKRect(2, size.Height - 14, size.Width - 2, size.Height), 5, 5, edge);
        using var board = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#9A7CF0") };
        // Covers the upper 8 of the 14 below it; the 6 left over are the board's darker front
        // edge.
        canvas.DrawRoundRect(new SKRect(2, size.Height - 14, size.Width - 2, size.Height - 6), 4, 4, board);
    }

    public sealed record Config(Item Item, SafeUser User, Action<Item, SafeUser> OnItemSelected);
}
