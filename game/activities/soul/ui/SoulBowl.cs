/*
 * Draws a bowl in two cached pictures, so that a thing can be put between them. Create stacks the
 * inside, the thing and the front in that order, and the order is what makes the thing stand in
 * the bowl. The two shared bowls differ only in name and colours; both pictures measure from the
 * lower edge and from the middle, so Rim and RimHeight tie them together.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A bowl on a foot. What lies in it stands between its inside and its front.</summary>
/// <param name="light">From its lit side to the shaded one.</param>
internal sealed class SoulBowl(string name, string rim, string inside, params string[] light)
{
    public const float Width = 138;
    public const float Height = 136;

    /// <summary>Of the opening's middle above the foot.</summary>
    private const float Rim = 65;
    /// <summary>
    /// Half the height of the opening, as DrawOval takes radii: the opening reaches from 56 to 86
    /// in a bowl 136 high.
    /// </summary>
    private const float RimHeight = 15;

    /// <summary>
    /// The name is part of the cache key, so a further bowl needs a name of its own, or it would
    /// share the pictures of another.
    /// </summary>
    public static readonly SoulBowl Golden = new("golden", "#FFE9A6", "#5A2C14", "#FFC24A", "#FFDC7E", "#F0982C", "#B4601C");
    public static readonly SoulBowl Violet = new("violet", "#EADBFF", "#241050", "#9A68F4", "#C7A4FF", "#8A5AE8", "#5426A8");

    public SceneObject Create(SceneObject thing) => new SceneObject("Bowl")
    {
        new SceneObject("Inside", new Drawing((painter, bounds) => painter.Cached((nameof(SoulBowl), name, "inside"), bounds, DrawInside)) { CatchesPointer = false }).Fill(),
        thing.Size(84, 84).At(Anchor.Bottom, 0, Rim - 11),
        new SceneObject("Front", new Drawing((painter, bounds) => painter.Cached((nameof(SoulBowl), name, "front"), bounds, DrawFront)) { CatchesPointer = false }).Fill(),
    }.Size(Width, Height);

    private void DrawInside(SKCanvas canvas, SKSize size)
    {
        // The shadow on the ground comes first, so that the foot, which belongs to the front,
        // covers its middle.
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0C0838").WithAlpha(0xB0) };
        canvas.DrawOval(size.Width / 2, size.Height - 10, 40, 8, paint);
        paint.Shader = Shades.Down(size.Height - Rim - RimHeight, size.Height - Rim + RimHeight, inside, "#000000");
        paint.Color = SKColors.White;
        canvas.DrawOval(size.Width / 2, size.Height - Rim, (size.Width / 2) - 3, RimHeight, paint);
        paint.Shader = null;
        paint.Color = SKColor.Parse(inside);
        canvas.DrawOval(size.Width / 2, size.Height - Rim, (size.Width / 2) - 3, RimHeight, paint);
    }

    private void DrawFront(SKCanvas canvas, SKSize size)
    {
        // The 3 left free at each side give room to the lip, whose stroke of 4.5 reaches 2.25 past
        // the outline.
        var (middle, rimY, half) = (size.Width / 2, size.Height - Rim, (size.Width / 2) - 3);
        using var paint = new SKPaint { IsAntialias = true, Shader = Across(middle - 20, middle + 20) };
        using (var foot = new SKPathBuilder())
        {
            // The foot begins 11 above the lowest point of the body, which is drawn over it
            // afterwards and hides the joint.
            foot.MoveTo(middle - 13, size.Height - 30);
            foot.CubicTo(middle - 13, size.Height - 18, middle - 20, size.Height - 16, middle - 20, size.Height - 10);
            foot.CubicTo(middle - 14, size.Height - 5, middle + 14, size.Height - 5, middle + 20, size.Height - 10);
            foot.CubicTo(middle + 20, size.Height - 16, middle + 13, size.Height - 18, middle + 13, size.Height - 30);
            foot.Close();
            using var path = foot.Detach();
            canvas.DrawPath(path, paint);
        }

        using var outline = new SKPathBuilder();
        outline.MoveTo(middle - half, rimY);
        // A curve like this sinks to three quarters of its control points' depth: 0.75 * 1.34 is
        // about 1, so its middle lies RimHeight below the rim and meets the lower edge of the
        // opening.
        outline.CubicTo(middle - half, rimY + (RimHeight * 1.34f), middle + half, rimY + (RimHeight * 1.34f), middle + half, rimY);
        outline.CubicTo(middle + half - 2, rimY + 30, middle + 42, rimY + 46, middle, rimY + 46);
        outline.CubicTo(middle - 42, rimY + 46, middle - half + 2, rimY + 30, middle - half, rimY);
        outline.Close();
        using var body = outline.Detach();
        paint.Shader = Across(middle - half, middle + half);
        canvas.DrawPath(body, paint);
        // A shader would go before the plain colours of the strokes that follow.
        paint.Shader = null;
        (paint.Style, paint.StrokeCap, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, SKStrokeCap.Round, 5, SKColor.Parse(rim).WithAlpha(0x90));
        using var shine = new SKPathBuilder();
        shine.MoveTo(middle - half + 17, rimY + 20);
        shine.CubicTo(middle - half + 24, rimY + 32, middle - half + 34, rimY + 38, middle - half + 48, rimY + 41);
        using var gleam = shine.Detach();
        canvas.DrawPath(gleam, paint);
        (paint.StrokeWidth, paint.Color) = (4.5f, SKColor.Parse(rim));
        using var lip = new SKPathBuilder();
        // The same curve as the upper edge of the body; if one changes, the other must too.
        lip.MoveTo(middle - half, rimY);
        lip.CubicTo(middle - half, rimY + (RimHeight * 1.34f), middle + half, rimY + (RimHeight * 1.34f), middle + half, rimY);
        using var edge = lip.Detach();
        canvas.DrawPath(edge, paint);

        // The colours are spread evenly between the two ends. Foot and body each pass their own
        // width, so that each shows the whole run from light to shade.
        SKShader Across(float from, float to) => SKShader.CreateLinearGradient(new SKPoint(from, 0), new SKPoint(to, 0), [.. light.Select(SKColor.Parse)], SKShaderTileMode.Clamp);
    }
}
