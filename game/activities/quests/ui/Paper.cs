/*
 * Paints a scroll from a sheet and two equal rolls. Draw works out from the bounds and Open how
 * much of the sheet lies between the rolls, then hands each piece to Painter.Cached as a name, a
 * rectangle and a static drawing method. The sheet goes first, so that the rolls cover its ends.
 * The static methods get only a canvas and a size, so a piece may not depend on the state of the
 * scroll. The colours at the top serve the quest views that write on the paper.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A scroll: a sheet of paper between two rolls, as far open as it says.</summary>
/// <param name="isUpright">It hangs and opens downwards; otherwise it lies and opens to both sides.</param>
internal sealed class Paper(bool isUpright) : Graphic
{
    /// <summary>Thickness of a roll.</summary>
    public const float Roll = 46;

    /// <summary>How far the rolls stand out beyond the sheet on either side.</summary>
    public const float Beyond = 15;

    public static readonly SKColor Ink = SKColor.Parse("#351C4E");
    public static readonly SKColor Faded = SKColor.Parse("#754433");
    public static readonly SKColor Done = SKColor.Parse("#15683A");
    public static readonly SKColor ToDo = SKColor.Parse("#9A3A2E");

    /// <summary>A hollow pressed into the sheet.</summary>

    private float _open = 1;

    /// <summary>From 0, both rolls together, to 1.</summary>
    public float Open
    {
        get => _open;
        set => Set(ref _open, value);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var length = isUpright ? bounds.Height : bounds.Width;
        // What is left for the sheet once both rolls have their place. For a length of 600 it is
        // 508 at Open 1, 254 at 0.5 and 0 at 0, where the rolls touch. The bounds must be at least
        // two rolls long, 92, or this turns negative.
        var between = (length - (2 * Roll)) * _open;
        if (isUpright)
        {
            // The sheet ends at the middle of each roll, half a roll down from the top and one and
            // a half rolls plus the gap further on, so no slit shows between paper and roll.
            painter.Cached("Hanging sheet",
                new SKRect(bounds.Left + Beyond + 12, bounds.Top + (Roll / 2), bounds.Right - Beyond - 12, bounds.Top + (Roll * 1.5f) + between), DrawHanging);
            // The upper roll stays where it is and only the lower one travels.
            foreach (var top in (ReadOnlySpan<float>)[bounds.Top, bounds.Top + Roll + between])
                painter.Cached("Lying roll", new SKRect(bounds.Left, top, bounds.Right, top + Roll), DrawLyingRoll);
            return;
        }

        // The lying scroll opens from its middle. With a width of 600 and a gap of 254 the left
        // roll starts at 127 and the right one at 427, which ends 127 before the right edge.
        var left = bounds.MidX - (between / 2) - Roll;
        // The right end mirrors the left one: in the same example the sheet runs from 150 to 450,
        // the middles of both rolls.
        painter.Cached("Lying sheet", new SKRect(left + (Roll / 2), bounds.Top + Beyond, bounds.Right - left + bounds.Left - (Roll / 2), bounds.Bottom - Beyond), DrawLying);
        foreach (var x in (ReadOnlySpan<float>)[left, left + Roll + between])
            painter.Cached("Upright roll", new SKRect(x, bounds.Top, x + Roll, bounds.Bottom), DrawUprightRoll);
    }

    /// <summary>
    /// The painter passes no direction, so each direction has its own method, and its own name in
    /// Draw.
    /// </summary>
    private static void DrawLying(SKCanvas canvas, SKSize size) => DrawSheet(canvas, size, isUpright: false);

    private static void DrawHanging(SKCanvas canvas, SKSize size) => DrawSheet(canvas, size, isUpright: true);

    /// <summary>It is darker where it disappears into the rolls.</summary>
    private static void DrawSheet(SKCanvas canvas, SKSize size, bool isUpright)
    {
        var place = SKRect.Create(size);
        using (var sheet = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#FFF6E0"), SKColor.Parse("#FDEBC8"), SKColor.Parse("#F6DBAC")], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(place, sheet);
        var end = isUpright ? new SKPoint(0, size.Height) : new SKPoint(size.Width, 0);
        // The shade reaches 46 units inwards, given as a share of the length: about 0.083 for a
        // sheet of 554. The cap of 0.45 keeps the two inner stops of the gradient in order on a
        // nearly closed sheet, and the 1 prevents a division by zero.
        var depth = Math.Min(0.45f, 46 / Math.Max(1, isUpright ? size.Height : size.Width));
        var shade = SKColor.Parse("#8A5A34");
        using (var shadow = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, end,
                [shade.WithAlpha(0x90), shade.WithAlpha(0), shade.WithAlpha(0), shade.WithAlpha(0x90)], [0.02f, depth, 1 - depth, 0.98f], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(place, shadow);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3, Color = SKColor.Parse("#D9B27C") };
        // Half the stroke width of 3 is the inset, so the whole line stays on the sheet. A hanging
        // sheet gets lines at its left and right, a lying one at its bottom and top.
        canvas.DrawLine(isUpright ? 1.5f : 0, isUpright ? 0 : size.Height - 1.5f, isUpright ? 1.5f : size.Width, size.Height - (isUpright ? 0 : 1.5f), edge);
        // Only the upper edge of a lying sheet is light; the two sides of a hanging one stay
        // alike.
        edge.Color = isUpright ? edge.Color : SKColor.Parse("#FFFCF2");
        canvas.DrawLine(isUpright ? size.Width - 1.5f : 0, isUpright ? 0 : 1.5f, isUpright ? size.Width - 1.5f : size.Width, isUpright ? size.Height : 1.5f, edge);
    }

    private static void DrawUprightRoll(SKCanvas canvas, SKSize size) => DrawRoll(canvas, size.Width, size.Height);

    private static void DrawLyingRoll(SKCanvas canvas, SKSize size)
    {
        // DrawRoll knows only an upright roll. Moving the origin to the lower left corner and
        // turning by -90 degrees makes its length run to the right, which is why height and width
        // are swapped in the call.
        canvas.Translate(0, size.Height);
        canvas.RotateDegrees(-90);
        DrawRoll(canvas, size.Height, size.Width);
    }

    /// <summary>The wood shows at both ends.</summary>
    private static void DrawRoll(SKCanvas canvas, float thickness, float length)
    {
        using (var wood = Round(thickness, ["#B9741E", "#FFE08A", "#F3B03C", "#A8621A"]))
            canvas.DrawRoundRect(new SKRect(thickness * 0.2f, 0, thickness * 0.8f, length), 7, 7, wood);
        // The paper stops 11 short of each end, and that is where the narrower wood below stays
        // visible.
        var paper = new SKRect(0, Beyond - 4, thickness, length - Beyond + 4);
        using (var shadow = new SKPaint { IsAntialias = true, Color = new SKColor(0x30, 0x12, 0x20, 0x60), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) })
            canvas.DrawRoundRect(SKRect.Inflate(paper, -2, 0), 9, 9, shadow);
        using var sheet = Round(thickness, ["#CF9C62", "#FFF4DC", "#FBE2B6", "#E2B67C", "#A9713F"]);
        canvas.DrawRoundRect(SKRect.Inflate(paper, -1, 0), 9, 9, sheet);
    }

    /// <summary>
    /// A gradient across the thickness makes the flat shape look round. The caller owns the paint
    /// and has to dispose of it.
    /// </summary>
    private static SKPaint Round(float thickness, string[] colors) => new()
    {
        IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(thickness, 0), [.. colors.Select(SKColor.Parse)], SKShaderTileMode.Clamp),
    };
}
