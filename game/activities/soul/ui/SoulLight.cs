using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What breaks out of the stone: one ray for two facets in three, each as wide as its facet. It is painted once for each feast, and hides
/// all that is behind it, which need not be drawn meanwhile.
/// </summary>
/// <param name="below">How far the stone's middle lies below its upper edge.</param>
internal sealed class SoulLight(float below) : Graphic
{
    private const float Radius = 640;

    private const float Softness = 7;

    private static readonly SKColor[] Gold =
        [SKColor.Parse("#FFFDEB"), SKColor.Parse("#FFE27A"), SKColor.Parse("#F08E50"), SKColor.Parse("#7C3A6E"), SKColor.Parse("#4A2460"), SKColor.Parse("#170C46")];

    /// <summary>Around a stone that is warm itself.</summary>
    private static readonly SKColor[] Blue =
        [SKColor.Parse("#F4FFFF"), SKColor.Parse("#8AF0F8"), SKColor.Parse("#3C9CF0"), SKColor.Parse("#3A44B8"), SKColor.Parse("#2A2478"), SKColor.Parse("#120C48")];

    private (float From, float To)[] _rays = [];
    private SKColor[] _colors = Gold;
    private int _number;

    /// <summary>Between 0 and 1.</summary>
    public float Strength { get; set => Set(ref field, value); }

    public void Shine(SoulStoneBehaviour stone)
    {
        stone.Light.ToHsl(out var hue, out var saturation, out _);
        (_rays, _colors) = ([.. stone.Facets], saturation > 15 && hue is < 75 or > 315 ? Blue : Gold);
        _number++;
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (Strength <= 0 || _rays.Length == 0)
            return;
        var opacity = painter.Opacity;
        painter.Opacity *= Strength;
        painter.Cached((nameof(SoulLight), _number), bounds, (canvas, size) =>
        {
            canvas.Clear(_colors[^1]);
            canvas.DrawSoftly(SKRect.Create(size), Softness, soft => Paint(soft, new SKPoint(size.Width / 2, below)));
        });
        painter.Opacity = opacity;
    }

    private void Paint(SKCanvas canvas, SKPoint middle)
    {
        using (var glow = SKShader.CreateRadialGradient(middle, Radius,
[_colors[0], _colors[0], _colors[1], _colors[2], _colors[3], _colors[4], _colors[5]], [0, 0.22f, 0.3f, 0.39f, 0.52f, 0.74f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = glow })
            canvas.DrawPaint(paint);

        using var light = SKShader.CreateRadialGradient(middle, Radius,
            [_colors[0], _colors[0], _colors[1].WithAlpha(0xE8), _colors[1].WithAlpha(0xA0), _colors[2].WithAlpha(0x18)], [0, 0.34f, 0.52f, 0.78f, 1], SKShaderTileMode.Clamp);
        using var ray = new SKPaint { IsAntialias = true, Shader = light, MaskFilter = canvas.Blur(Softness) };
        foreach (var (index, (from, to)) in _rays.OrderBy(static ray => ray.From).Index())
        {
            if (index % 3 == 2)
                continue;
            // Facets lie above each other at the stone's edge: narrower rays leave some night between them. Each has a core.
            Draw(float.Lerp(from, to, 0.2f), float.Lerp(from, to, 0.72f), 0x80);
            Draw(float.Lerp(from, to, 0.36f), float.Lerp(from, to, 0.58f), 0xD0);
        }

        void Draw(float from, float to, byte strength)
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([middle, At(from), At((from + to) / 2), At(to)], true);
            using var path = outline.Detach();
            ray.Color = SKColors.White.WithAlpha(strength);
            canvas.DrawPath(path, ray);
        }

        SKPoint At(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle);
            return new SKPoint(middle.X + (cos * Radius * 1.1f), middle.Y + (sin * Radius * 1.1f));
        }
    }
}
