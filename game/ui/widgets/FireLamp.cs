/*
 * Puts together two fires, one on coals and one in a clay pot, from a glow, a flickering flame and
 * what holds it. Both take their flame from Burning and derive every measure from the given size,
 * so a fire grows as a whole; only the light has a reach of its own. The pot is drawn by DrawPot
 * through the painter's cache under one fixed key, so its picture must depend on nothing but the
 * size it is given.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>An open fire, and the light around it.</summary>
internal static class FireLamp
{
    private const string Flame = "1f525";

    /// <param name="size">Of its flame.</param>
    /// <param name="reach">Of its light on the ground.</param>
    public static SceneObject Camp(float size, float reach, string light = "#FFB450")
    {
        // The box stays 1 by 1 and the scale alone sizes the coals: a fire of 100 gives 0.58.
        var coals = new SceneObject("Coals", new PaintedThing { Id = "things/party/coals", CatchesPointer = false }).Size(1, 1).At(Anchor.Bottom, 0, size * 0.06f);
        coals.Box.Scale = new(size * 0.0058f);
        // The glow is named first and so lies beneath. Taking away half its height, reach * 0.62,
        // puts its middle at 0.3 of the fire's size: for 100 and a reach of 200 its lower edge is
        // at 30 - 124 = -94.
        return new SceneObject("Fire")
        {
            new Glow(SKColor.Parse(light).WithAlpha(0xD8)).Create(reach, LampLife.Flickers, 0.62f).At(Anchor.Bottom, 0, (size * 0.3f) - (reach * 0.62f)),
            coals, Burning(size).At(Anchor.Bottom, 0, size * 0.04f),
        }.Size(size, size);
    }

    /// <summary>In a pot of clay.</summary>
    public static SceneObject Pot(float size, float reach, double start) => new SceneObject("Fire Pot")
    {
        new Glow(SKColor.Parse("#FFAA50").WithAlpha(0xD8)).Create(reach, LampLife.Flickers).At(Anchor.Bottom, 0, size - reach),
        Burning(size * 0.72f, start).At(Anchor.Bottom, 0, size * 0.62f),
        new SceneObject("Pot", new Drawing(static (painter, bounds) => painter.Cached("Fire pot", bounds, DrawPot)) { CatchesPointer = false })
            .Size(size * 0.78f, size * 0.86f).At(Anchor.Bottom),
    }.Size(size, size * 1.3f);

    /// <summary>
    /// The start shifts only the flame, not the glow around it. One flicker lasts 0.9 seconds, so a
    /// start of 0.45 moves a flame opposite to one that starts at 0.
    /// </summary>
    private static SceneObject Burning(float size, double start = 0) => new SceneObject("Flame", new LampMotion(LampLife.Flickers) { Start = start })
    {
        Look.Icon(Flame, size, "Fire").At(Anchor.Center),
    }.Size(size, size);

    private static void DrawPot(SKCanvas canvas, SKSize size)
    {
        var (wide, high) = (size.Width, size.Height);
        using var outline = new SKPathBuilder();
        // The right side mirrors the left, x against 1 - x: a change to one needs its twin in the
        // other.
        outline.MoveTo(wide * 0.2f, high * 0.06f);
        outline.CubicTo(wide * 0.24f, high * 0.2f, wide * 0.02f, high * 0.28f, wide * 0.05f, high * 0.5f);
        outline.CubicTo(wide * 0.08f, high * 0.74f, wide * 0.26f, high * 0.82f, wide * 0.26f, high);
        outline.LineTo(wide * 0.74f, high);
        outline.CubicTo(wide * 0.74f, high * 0.82f, wide * 0.92f, high * 0.74f, wide * 0.95f, high * 0.5f);
        outline.CubicTo(wide * 0.98f, high * 0.28f, wide * 0.76f, high * 0.2f, wide * 0.8f, high * 0.06f);
        outline.Close();
        using var pot = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, high, "#F09A5C", "#C4603A", "#7A3428") };
        canvas.DrawPath(pot, paint);
        // A shader would win over the plain colours that follow.
        paint.Shader = null;
        canvas.Save();
        // The bands run across the full width, and the clip cuts them to the pot's curved sides.
        canvas.ClipPath(pot, SKClipOperation.Intersect, true);
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, high * 0.045f, SKColor.Parse("#FFE2B4").WithAlpha(0xB8));
        using var zigzag = new SKPathBuilder();
        zigzag.MoveTo(0, high * 0.46f);
        for (var i = 1; i <= 8; i++)
            zigzag.LineTo(i * wide / 8, high * (i % 2 == 1 ? 0.57f : 0.46f));
        using var line = zigzag.Detach();
        canvas.DrawPath(line, paint);
        canvas.DrawLine(0, high * 0.66f, wide, high * 0.66f, paint);
        // The mouth is wider than the neck and rises above the outline, so the clip has to go
        // first.
        canvas.Restore();
        paint.Style = SKPaintStyle.Fill;
        paint.Color = SKColor.Parse("#FFC46C");
        canvas.DrawOval(wide / 2, high * 0.065f, wide * 0.32f, high * 0.055f, paint);
    }
}
