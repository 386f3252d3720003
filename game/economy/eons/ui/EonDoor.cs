using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A ring of light that opens where sun and sea meet: outside it lies the old world, inside the new one. Both are photos, so that nothing
/// but the ring moves.
/// </summary>
internal sealed class EonDoor : Graphic
{
    /// <summary>Of the ring's light.</summary>
    private const float Inside = 58;
    private const float Outside = 80;

    private const int Sparks = 90;
    public const float SunRadius = 60;

    private static readonly SKColor[] Edge =
    [
        SKColor.Parse("#FFF2C0").WithAlpha(0), SKColor.Parse("#FFF2C0").WithAlpha(0xC0), SKColors.White, SKColors.White,
        SKColor.Parse("#FFB87A").WithAlpha(0xD0), SKColor.Parse("#FF7A7A").WithAlpha(0x74), SKColor.Parse("#FF7A7A").WithAlpha(0),
    ];
    private static readonly SKColor Gold = SKColor.Parse("#FFD878");

    private readonly SKPaint _light = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Inside + Outside };
    private Vector2 _middle;
    private float _scale = 1;
    private float _radius;
    private float _sun;
    private float _aside;

    public EonDoor() => CatchesPointer = false;

    public WorldPhoto? NewWorld { get; set; }

    /// <param name="middle">On the water's edge, from the window's upper left corner.</param>
    /// <param name="aside">How far the new world has to move for its hero to stand there.</param>
    public void Put(Vector2 middle, float scale, float aside)
    {
        (_middle, _scale, _aside) = (middle, scale, aside);
        MarkDirty();
    }

    /// <param name="sun">How far the sun has risen, from 0 to 1.</param>
    /// <param name="radius">Of the ring around the new world.</param>
    public void Show(float sun, float radius)
    {
        _ = Set(ref _sun, sun);
        _ = Set(ref _radius, radius);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_radius <= 0)
        {
            DrawSun(painter, bounds);
            return;
        }

        // The sun that it came from.
        Glow(painter, _middle.Y, _radius + (230 * _scale), Math.Clamp(1.2f - (_radius / (420 * _scale)), 0, 1));
        if (NewWorld is { } world)
        {
            var canvas = painter.Canvas;
            canvas.Save();
            using (var outline = new SKPathBuilder())
            {
                outline.AddCircle(_middle.X, _middle.Y, _radius);
                using var door = outline.Detach();
                canvas.ClipPath(door, SKClipOperation.Intersect, true);
            }

            using (var picture = world.Whole.Show())
                canvas.DrawImage(picture, SKRect.Create(bounds.Left + _aside, bounds.Top, bounds.Width, bounds.Height), Sampling.Smooth);
            canvas.Restore();
        }

        // At first one only sees that it is bright in there.
        var blinding = 1 - ((_radius - (SunRadius * _scale)) / (70 * _scale));
        if (blinding > 0)
            painter.Circle(_middle.X, _middle.Y, _radius, SKColor.Parse("#FFFBE8").WithAlpha((byte)(255 * Math.Min(1, blinding))));
        DrawRing(painter);
    }

    private void DrawSun(Painter painter, SKRect bounds)
    {
        if (_sun <= 0)
            return;
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.ClipRect(new SKRect(bounds.Left, bounds.Top, bounds.Right, _middle.Y));
        var (radius, y) = (SunRadius * _scale, _middle.Y + (SunRadius * _scale * (1 - (1.5f * _sun))));
        Glow(painter, y, radius * (2 + (2.4f * _sun)), 1);
        painter.Circle(_middle.X, y, radius, SKColor.Parse("#FFFBE8"));
        canvas.Restore();
    }

    /// <summary>One painted light, stretched.</summary>
    private void Glow(Painter painter, float y, float radius, float light)
    {
        const float painted = 128;
        if (light <= 0)
            return;
        var (canvas, opacity) = (painter.Canvas, painter.Opacity);
        canvas.Save();
        canvas.Translate(_middle.X, y);
        canvas.Scale(radius / painted);
        painter.Opacity = opacity * light;
        painter.Spark(SKRect.Create(-painted, -painted, 2 * painted, 2 * painted), SKColor.Parse("#FFCE84").WithAlpha(0xC0));
        painter.Opacity = opacity;
        canvas.Restore();
    }

    /// <summary>White hot where it is thinnest, and sparks that it takes along.</summary>
    private void DrawRing(Painter painter)
    {
        var (inner, outer) = (Inside * _scale, Outside * _scale);
        var last = _radius + outer;
        float At(float distance) => Math.Clamp((_radius + (distance * _scale)) / last, 0, 1);
        using (var shader = SKShader.CreateRadialGradient(new SKPoint(_middle.X, _middle.Y), last,
            Edge, [At(-Inside), At(-20), At(-9), At(8), At(22), At(46), 1], SKShaderTileMode.Clamp))
        {
            _light.Shader = shader;
            _light.StrokeWidth = inner + outer;
            painter.Canvas.DrawCircle(_middle.X, _middle.Y, Math.Max(_radius + ((outer - inner) / 2), _light.StrokeWidth / 2), _light);
        }

        // The wider the ring, the more there is room for.
        var sparks = Math.Min(Sparks, (int)(_radius / (4 * _scale)));
        for (var i = 0; i < sparks; i++)
        {
            var (own, other) = (i * 0.618f % 1, i * 0.414f % 1);
            var (sin, cos) = MathF.SinCos((own + (_radius * 0.00012f * (other - 0.5f))) * MathF.Tau);
            var away = _radius + ((other - 0.35f) * 130 * _scale);
            var (x, y) = (_middle.X + (sin * away), _middle.Y - (cos * away));
            if (x < -20 || y < -20 || x > Screen.Size.X + 20 || y > Screen.Size.Y + 20)
                continue;
            var size = (5 + (9 * (i * 0.732f % 1))) * _scale;
            Sparkle.Star(painter, x, y, size, i % 3 == 0 ? SKColors.White : Gold);
        }
    }
}

/// <summary>The world that is left behind, as it was at that moment.</summary>
internal sealed class WorldBehind : Graphic
{
    private WorldPhoto? _photo;

    public WorldBehind() => CatchesPointer = false;

    public WorldPhoto? Photo { set => Set(ref _photo, value); }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_photo is not { } photo)
            return;
        using var picture = photo.Whole.Show();
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * painter.Opacity)) };
        painter.Canvas.DrawImage(picture, bounds, Sampling.Smooth, paint);
    }
}
