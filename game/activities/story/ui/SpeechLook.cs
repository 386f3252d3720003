/*
 * Builds the scenery of a dialogue: a darkened ground with a warm light, a soft shadow, and a
 * speech cloud with its tail. Dusk, Shadow and Cloud each return a new SceneObject, and their
 * drawing callbacks paint through painter.Cached under a key that names the picture. What such a
 * callback reads besides its size must be constant or stand in that key, which is why the light's
 * key also holds Screen.FreeWidth. None of the panels and drawings catches the pointer.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What surrounds those who speak.</summary>
internal static class SpeechLook
{
    public const float DuskHeight = 740;
    /// <summary>
    /// Counted from the cloud's left edge. The tail's tip and the pivot (326 / 598, about 0.545 of
    /// the width) both come from it, so the cloud keeps growing out of the tip when this changes.
    /// </summary>
    public const float TailX = 326;

    /// <summary>The cloud's lower left corner in a window as narrow as the interface.</summary>
    public const float CloudLeft = 96;
    public const float CloudBottom = 402;

    /// <summary>From the dusk's edge down to the cloud.</summary>
    private const float Ramp = 72;

    private const float Width = 598;
    /// <summary>
    /// With the tail, whose tip hangs 266 - 200 = 66 below the body.
    /// </summary>
    private const float Height = 266;

    /// <summary>Without the tail.</summary>
    private const float Body = 200;
    private const float Round = 40;
    /// <summary>
    /// Margin around the cloud for its soft shadow. Cloud() widens the cached picture by it on each
    /// side, to 646 x 314, and DrawCloud moves its origin by the same amount; the two must stay
    /// equal or the cloud shifts.
    /// </summary>
    private const float Blur = 24;

    /// <summary>
    /// The dusk changes only this colour's alpha: 0 to 0x80 over the ramp, then 0x80 to full below.
    /// The two 0x80 must match, or a line shows where the panels meet.
    /// </summary>
    private static readonly SKColor Deep = SKColor.Parse("#22125E");
    private static readonly SKColor Warm = SKColor.Parse("#C05AC8");
    private static readonly SKColor Shade = SKColor.Parse("#E6DEFC");
    private static readonly SKColor Violet = SKColor.Parse("#7A55E0");

    /// <summary>The lower part of the world grows dark, with a warm light behind who speaks.</summary>
    public static SceneObject Dusk() => new("Ground")
    {
        new SceneObject("Edge", new Panel(new PanelStyle { Fill = Deep.WithAlpha(0), FillBottom = Deep.WithAlpha(0x80) }) { CatchesPointer = false }).FillTop(Ramp),
        new SceneObject("Dark", new Panel(new PanelStyle { Fill = Deep.WithAlpha(0x80), FillBottom = Deep }) { CatchesPointer = false }).Fill(0, Ramp),
        new SceneObject("Light", new Drawing(static (painter, bounds) => painter.Cached((nameof(Dusk), Screen.FreeWidth), bounds, DrawLight)) { CatchesPointer = false }).Fill(),
    };

    /// <summary>Under the feet, wherever they are over the hill.</summary>
    public static SceneObject Shadow() => new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached(nameof(Shadow), bounds, static (canvas, size) =>
    {
        // Squeezes a circle as wide as the picture into an ellipse: at 340 x 44 the radius is 170
        // and the factor 44 / 340, so the centre lands at 22 and the ellipse just fills the
        // height.
        canvas.Scale(1, size.Height / size.Width);
        var middle = new SKPoint(size.Width / 2, size.Width / 2);
        using var shade = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, size.Width / 2, [Look.Night.WithAlpha(0x90), Look.Night.WithAlpha(0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, size.Width / 2, shade);
    })) { CatchesPointer = false }).Size(340, 44).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);

    /// <summary>The cloud in which a line stands, its tail towards who speaks; it grows out of the tail.</summary>
    public static SceneObject Cloud() =>
        new SceneObject("Cloud", new Drawing(static (painter, bounds) => painter.Cached(nameof(Cloud), SKRect.Inflate(bounds, Blur, Blur), DrawCloud)) { CatchesPointer = false })
            .Size(Width, Height).At(Anchor.BottomLeft).PivotAt(TailX / Width, 0);

    /// <summary>
    /// The centre follows the free width but keeps its distance from the bottom. In an area 740
    /// high it lies at 740 - 290 = 450, so the light, 380 in radius, fades out 70 below the top.
    /// </summary>
    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint((Screen.FreeWidth / 2) - 110, size.Height - 290), 380,
                [Warm.WithAlpha(0xB0), Warm.WithAlpha(0x50), Warm.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), light);
    }

    private static void DrawCloud(SKCanvas canvas, SKSize size)
    {
        canvas.Translate(Blur, Blur);
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(new SKRoundRect(new SKRect(0, 0, Width, Body), Round));
        // The tail starts and ends 4 inside the body, so that no seam shows between them. It runs
        // clockwise on the screen like the rectangle; the other way round, the winding rule would
        // leave the overlap empty.
        outline.MoveTo(TailX + 80, Body - 4);
        outline.QuadTo(TailX + 62, Body + 46, TailX, Height);
        outline.QuadTo(TailX + 26, Body + 40, TailX + 22, Body - 4);
        outline.Close();
        using var cloud = outline.Detach();
        using (var shadow = new SKPaint { IsAntialias = true, Color = Look.Night.WithAlpha(0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8) })
        {
            canvas.Save();
            canvas.Translate(0, 6);
            canvas.DrawPath(cloud, shadow);
            canvas.Restore();
        }

        // Pure white down to 200 * 0.4 = 80, since the gradient is clamped above its start, then
        // shaded towards the tail's tip.
        using var white = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, Body * 0.4f), new SKPoint(0, Height), [SKColors.White, Shade], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(cloud, white);

        // It goes on with a tap.
        var button = new SKPoint(Width - 46, Body - 4);
        using var fill = new SKPaint { IsAntialias = true, Color = Violet };
        canvas.DrawCircle(button, 25, fill);
        using var arrow = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 6.5f, StrokeCap = SKStrokeCap.Round };
        // The two strokes meet at the lower point, and their round caps close the corner there.
        canvas.DrawLine(button.X - 11, button.Y - 4, button.X, button.Y + 7, arrow);
        canvas.DrawLine(button.X, button.Y + 7, button.X + 11, button.Y - 4, arrow);
    }
}
