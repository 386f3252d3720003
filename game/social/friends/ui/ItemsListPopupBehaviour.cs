/*
 * Lets the player choose an item for one friend, in a panel whose tip points up at that friend's
 * island. Create builds the tree once; Setup then fills it from a SetupConfig, fits the window to
 * the number of rows and has the spotlight redrawn. The rows call the config's SelectedItem
 * themselves, so the choice doesn't pass through this class. OnItemListRefresh repeats Setup with
 * the kept config, which OnDisable clears.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>What shall it be? The panel hangs below the island of the friend who gets it, and only that island keeps its light.</summary>
public sealed class ItemsListPopupBehaviour : PopableObject
{
    private const float Top = 525;
    private const float Header = 80;
    private const int MostRows = 4;
    private const float TipHeight = 26;
    /// <summary>
    /// Used for the popup's shade and again in DrawShade to undo it around the friend, so the two
    /// must stay equal.
    /// </summary>
    private const byte Shade = 0x50;

    /// <summary>Of the light on the friend's place.</summary>
    private const float Reach = 290;

    internal readonly Label _headerTitle = new("", Look.Title);
    internal readonly SwitchBehaviour _thisListIsEmptyNotice = new();
    internal readonly VirtualList _scroll = new()
    {
        Cell = ItemListSlot.Create, CellHeight = ItemListSlot.Height, Spacing = new Vector2(0, 9), Padding = new Padding(16, 0, 16, 16),
    };

    private readonly Drawing _shade;
    private readonly SceneObject _tip = new SceneObject("Tip", new Drawing(DrawTip) { CatchesPointer = false }).Size(60, TipHeight + 4);
    private SetupConfig? _config;

    public ItemsListPopupBehaviour()
    {
        (DontConceal, IsBottomMenuVisible) = (true, false);
        // Made here because a field initializer can't refer to an instance method.
        _shade = new Drawing(DrawShade);
    }

    public static SceneObject Create()
    {
        var popup = new ItemsListPopupBehaviour();
        // Lies below the header, as high as a row, so an empty list has the window of a list with
        // one item.
        popup._thisListIsEmptyNotice._trueObject = new SceneObject("Empty")
        {
            ItemListSlot.Niche().Size(130, 122).At(Anchor.Left, 12),
            Look.Translated("GIVE_NOTHING", Look.Body with { Size = 21 }).Fill(166, 4, 16, 4),
        }.FillTop(ItemListSlot.Height, Header, 16, 16).Hidden();
        // The height of 640 holds only until Setup works it out from the rows.
        popup._window = new SceneObject("Window", new Panel(Look.Window with { Border = Look.Gold, BorderWidth = 3 }))
        {
            popup._tip,
            new SceneObject("Title", popup._headerTitle).FillTop(50, 16, 70, 70),
            Look.List("Gifts", popup._scroll).Fill(0, Header, 0, 6),
            new SceneObject("States", popup._thisListIsEmptyNotice) { popup._thisListIsEmptyNotice._trueObject }.Fill(),
            Look.CloseButton(popup).At(Anchor.TopRight, 16, 24),
        }.Size(648, 640).At(Anchor.Top, 0, -Top);
        // Negative insets push the spotlight out past the column on all sides. DrawShade adds the
        // same amount to the top of its bounds to get back to the column.
        const float beyond = -Look.BeyondTheColumn;
        return Look.Popup("What to Give", popup, Look.Shade(Shade), new SceneObject("Spotlight", popup._shade).Fill(beyond, beyond, beyond, beyond), popup._window);
    }

    public override void Setup(object? parameter)
    {
        // Anything but a SetupConfig, null included, leaves the popup as it is.
        if (parameter is not SetupConfig config)
            return;
        _config = config;
        _headerTitle.Text = GameManager.Language.Get(config.HeaderTag);
        // 612 and 256 are places in the column of 720. Taking off 36, the window's left edge ((720
        // - 648) / 2), and 30, half the tip, gives 546 or 190. The tip is 4 higher than it is
        // raised, so it overlaps the window's border of 3.
        _tip.At(Anchor.TopLeft, (config.IsOnRight ? 612 : 256) - 36 - 30, TipHeight);
        // The place of the light comes from _config, and the drawing can't notice that it has
        // changed.
        _shade.Redraw();
        if (config.ListOfItems is not { } items)
            return;
        _scroll.Replace(items.Select(item => new ItemListSlot.Config(item, config.User, config.SelectedItem)));
        _thisListIsEmptyNotice.SetValue(items.Count == 0, false);
        // No items still take one row, for the notice, and more than four have to scroll. One row
        // makes the window 80 + 135 + 14 = 229 high, four make it 634.
        var rows = Math.Clamp(items.Count, 1, MostRows);
        _window!.Box.Size = new Vector2(648, Header + (rows * (ItemListSlot.Height + 9)) + 14);
    }

    /// <summary>
    /// After OnDisable the config is null, and Setup turns that away.
    /// </summary>
    public void Refresh() => Setup(_config);

    public override void OnClickExitButton()
    {
        AudioManagerBehaviour.PlayExitClick();
        GameMaster.PopupManager.Hide();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnItemListRefresh, Refresh);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _config = null;
    }

    private static void DrawTip(Painter painter, SKRect bounds) => painter.Cached("Tip of the gifts", bounds, static (canvas, size) =>
    {
        using var outline = new SKPathBuilder();
        // The outline is left open at the bottom: the fill closes it by itself, but the gold
        // stroke draws no line between the tip and the window.
        outline.MoveTo(1, size.Height);
        outline.LineTo(size.Width / 2, 3);
        outline.LineTo(size.Width - 1, size.Height);
        using var path = outline.Detach();
        using var fill = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#3A2878") };
        canvas.DrawPath(path, fill);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3, StrokeJoin = SKStrokeJoin.Round, Color = Look.Gold };
        canvas.DrawPath(path, edge);
    });

    /// <summary>Everything grows still darker, but the friend's place gets back the light that the shade has taken.</summary>
    private void DrawShade(Painter painter, SKRect bounds)
    {
        var right = _config?.IsOnRight == true;
        // The two centres lie 178 to either side of the column's middle. The right one is 22
        // lower, as the islands in the right column are, so the numbers must follow the list's
        // layout.
        var middle = new SKPoint(bounds.MidX - 360 + (right ? 538 : 182), bounds.Top + Look.BeyondTheColumn + (right ? 362 : 340));
        var (dark, taken) = (Look.Night.WithAlpha(0xB4), new SKColor(Shade, Shade, Shade));
        // Colour dodge divides what is on the canvas by 1 - 80 / 255, so a 137 that was 200 before
        // a black shade of that strength becomes 200 again. Black at the rim changes nothing,
        // which lets the light fade out. It works on what lies below, so it is painted straight
        // onto the canvas and not cached.
        using var light = new SKPaint
        {
            BlendMode = SKBlendMode.ColorDodge, Shader = SKShader.CreateRadialGradient(middle, Reach, [taken, taken, SKColors.Black], [0, 0.7f, 1], SKShaderTileMode.Clamp),
        };
        painter.Canvas.DrawCircle(middle, Reach, light);
        // Clear up to 0.6 of the reach, 174, then darker up to 290. Clamp carries the full
        // darkness on over the rest of the bounds.
        using var shade = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, Reach, [dark.WithAlpha(0), dark.WithAlpha(0), dark], [0, 0.6f, 1], SKShaderTileMode.Clamp) };
        painter.Canvas.DrawRect(bounds, shade);
    }

    /// <param name="SelectedItem">Hears what was chosen, and for whom.</param>
    public sealed record SetupConfig(SafeUser User, Action<Item, SafeUser> SelectedItem, List<Item>? ListOfItems, string HeaderTag)
    {
        /// <summary>The friend's island is in the right column.</summary>
        public bool IsOnRight { get; init; }
    }
}
