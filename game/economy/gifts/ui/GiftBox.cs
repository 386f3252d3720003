using SkiaSharp;

namespace Tarvello;

/// <summary>The golden box with its red ribbon: the open box, on whose front the buttons stand, and the lid that flies away.</summary>
internal static class GiftBox
{
    public const float Width = 624;
    public const float Height = 410;

    /// <summary>So far the light reaches down behind the box.</summary>
    public const float LightBelow = 200;

    public static SceneObject Create() => new SceneObject("Front", new Picture("things/gifts/open-box") { CatchesPointer = false }).Size(Width, Height);

    public static SceneObject CreateLid() => new SceneObject("Lid")
    {
        Wings.Create(1, 268).Size(10, 10).At(Anchor.Center, 0, -14),
        new SceneObject("Cover", new Picture("things/gifts/lid") { CatchesPointer = false }).Fill(),
    }.Size(308, 155);

    /// <summary>What shines out of the open box, widening upwards.</summary>
    public static SceneObject CreateLight() =>
        new SceneObject("Beam", new Drawing(static (painter, bounds) => painter.Cached("Gift light", bounds, DrawLight)) { CatchesPointer = false });

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        var (middle, opening) = (size.Width / 2, size.Height - LightBelow);
        using (var soft = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(middle, opening - 170), middle * 1.2f, [SKColor.Parse("#FFF3C4").WithAlpha(0xF4), SKColor.Parse("#FFE094").WithAlpha(0xB4), SKColor.Parse("#FFB878").WithAlpha(0x50), SKColor.Parse("#FF9A80").WithAlpha(0)], [0, 0.42f, 0.74f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawRect(SKRect.Create(size), soft);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var ray = new SKPaint { IsAntialias = true, MaskFilter = blur, Shader = SKShader.CreateLinearGradient(new SKPoint(0, opening), default, [SKColor.Parse("#FFF8DC").WithAlpha(0x90), SKColor.Parse("#FFE8B0").WithAlpha(0)], SKShaderTileMode.Clamp) };
        for (var i = -3; i <= 3; i++)
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([new(middle + (i * 78) - 20, opening), new(middle + (i * 150) - 46, 0), new(middle + (i * 150) + 46, 0), new(middle + (i * 78) + 20, opening)], true);
            using var path = outline.Detach();
            canvas.DrawPath(path, ray);
        }
    }
}
