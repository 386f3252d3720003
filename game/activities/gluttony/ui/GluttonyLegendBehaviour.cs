/*
 * Shows the list of foods with their seconds inside a dream cloud. Create lays the scrolling list
 * over the drawn cloud, and OnStart fills it from the configured items. The list makes its rows
 * with the slot's Create and hands each its food through ScrollCellIndex.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What he dreams of: all that he eats, and how long each piece keeps him busy.</summary>
public sealed class GluttonyLegendBehaviour : Component
{
    /// <summary>One that is cut in two says that there are more.</summary>
    private readonly VirtualList _scroll = new() { Cell = GluttonyLegendSlotBehaviour.Create, CellHeight = 58 };

    internal static SceneObject Create()
    {
        var legend = new GluttonyLegendBehaviour();
        // The cloud is drawn through the painter's cache under a fixed key, so DrawCloud must
        // depend on nothing but its size.
        return new SceneObject("Dream", new Drawing(static (painter, bounds) => painter.Cached("Glutton's dream", bounds, DrawCloud)) { CatchesPointer = false }, legend)
        {
            Look.List("Legend", legend._scroll).Fill(20, 30, 26, 72),
        }.Size(194, 306);
    }

    protected override void OnStart() => _scroll.RefillFromStart(Gluttony.Config.Items);

    private static void DrawCloud(SKCanvas canvas, SKSize size)
    {
        // The circles have fixed places made for 194 by 306, and the size passed in is not used;
        // change the scene's size and they must change too. The last two are the small bubbles
        // trailing off at the lower right.
        using var path = new SKPathBuilder();
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)
                 [
                     (48, 58, 38), (88, 42, 40), (132, 62, 38), (44, 108, 42), (138, 118, 40), (42, 160, 42),
                     (142, 168, 40), (50, 206, 40), (128, 208, 40), (90, 222, 42), (90, 130, 66), (158, 264, 13), (176, 290, 8),
                 ])
            path.AddCircle(x, y, radius);
        // One path for all circles, because the shadow is translucent: drawn circle by circle, it
        // would be darker wherever they overlap.
        using var cloud = path.Detach();
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6))
        using (var shadow = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = SKColor.Parse("#2A1660").WithAlpha(0x60) })
        {
            canvas.Translate(0, 5);
            canvas.DrawPath(cloud, shadow);
            // Undoes the shift, so only the shadow lies 5 lower and the white cloud covers the
            // rest of it.
            canvas.Translate(0, -5);
        }

        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawPath(cloud, white);
    }
}

/// <summary>One food and its seconds.</summary>
public sealed class GluttonyLegendSlotBehaviour : Component, IListCell
{
    private readonly StandingPicture _icon = new() { CatchesPointer = false };
    private readonly Label _text = new("", Look.Heading with { Size = 23, Color = SKColor.Parse("#3A2270") });

    public static SceneObject Create()
    {
        var slot = new GluttonyLegendSlotBehaviour();
        return new SceneObject("Food", slot)
        {
            new SceneObject("Picture", slot._icon).Size(46, 46).At(Anchor.Left, 4, 0),
            new SceneObject("Seconds", slot._text).Fill(58, 0, 0, 0),
        };
    }

    /// <summary>
    /// The data must be one of the items passed to RefillFromStart, or the cast fails. Picture and
    /// text are both set on each call, so nothing of an earlier food remains.
    /// </summary>
    public void ScrollCellIndex(int index, object data)
    {
        var food = (GluttonyItemValueModel)data;
        // An item without a template gets an empty picture id, and its seconds are still shown.
        _icon.Id = GameManager.Items.TryGetTemplateById(food.ItemId)?.Graphic ?? "";
        _text.Text = GameManager.Language.Get("GLUTTONY_LEGEND", food.SecondsToAdd);
    }
}
