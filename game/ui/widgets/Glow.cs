using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>How the light of a lamp lives.</summary>
internal enum LampLife
{
    Still,

    /// <summary>As a sun or a stone does.</summary>
    Breathes,

    /// <summary>As a fire does.</summary>
    Flickers,

    /// <summary>As what hangs on a string does. It turns around the upper edge of its box.</summary>
    Sways,
}

/// <summary>
/// The light around a page's lamp. It is drawn once; only its size changes, and it comes to rest while nobody touches anything. Lay it
/// below everything that it must not wash out: buttons and words.
/// </summary>
internal sealed class Glow(SKColor color) : Component
{
    /// <param name="radius">Where the light ends.</param>
    /// <param name="flat">Its height beside its width: on the ground a fire lights a flat round.</param>
    public SceneObject Create(float radius, LampLife life = LampLife.Still, float flat = 1, string name = "Glow") =>
        new SceneObject(name, new Drawing((painter, bounds) => painter.Cached((nameof(Glow), color), bounds,
            (canvas, size) => canvas.DrawSoftly(SKRect.Create(size), SoftDrawing.Haze, soft => Paint(soft, size, color)))) { CatchesPointer = false }, this, new LampMotion(life))
            .Size(radius * 2, radius * 2 * flat).PivotAt(0.5f, 0.5f);

    /// <summary>For light that is part of a larger picture.</summary>
    public static void Paint(SKCanvas canvas, SKPoint middle, float radius, SKColor color)
    {
        var place = SKRect.Create(middle.X - radius, middle.Y - radius, radius * 2, radius * 2);
        canvas.DrawSoftly(place, SoftDrawing.Haze, soft =>
        {
            soft.Translate(place.Left, place.Top);
            Paint(soft, place.Size, color);
        });
    }

    /// <summary>Falls off as light does: quickly at first, then so slowly that nobody finds its end.</summary>
    private static void Paint(SKCanvas canvas, SKSize size, SKColor color)
    {
        canvas.Save();
        canvas.Scale(size.Width / 2, size.Height / 2);
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(1, 1), 1,
                [color, Faded(0.62f), Faded(0.3f), Faded(0.1f), Faded(0)], [0, 0.22f, 0.48f, 0.75f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, 2, 2, light);
        canvas.Restore();

        SKColor Faded(float share) => color.WithAlpha((byte)(color.Alpha * share));
    }
}

/// <summary>Lets a lamp, or the light around it, live a little.</summary>
internal sealed class LampMotion(LampLife life) : Component
{
    private const int PicturesPerSecond = 12;
    private const float Share = 0.05f;
    private const float Degrees = 2;

    private Liveliness _pace = new(PicturesPerSecond);
    private double _time;

    /// <summary>Lamps side by side don't keep step.</summary>
    public double Start { get; init; }

    /// <summary>What is lighter than air sways around the lower edge of its box.</summary>
    public bool IsTied { get; init; }

    private double Seconds => life switch { LampLife.Flickers => 0.9, LampLife.Sways => 5, _ => 4 };

    protected override void OnCreate()
    {
        if (life != LampLife.Still)
            SceneObject.PivotAt(0.5f, life != LampLife.Sways ? 0.5f : IsTied ? 0 : 1);
    }

    protected override void OnEnable()
    {
        _time = 0;
        _pace.Begin();
    }

    protected override void OnUpdate()
    {
        if (life == LampLife.Still || !_pace.IsDue(out var strength))
            return;
        _time += 1.0 / PicturesPerSecond;
        var wave = MathF.Sin((float)((_time + Start) / Seconds % 1 * Math.Tau)) * strength;
        if (life == LampLife.Sways)
            Box.Rotation = Degrees * wave;
        else
            Box.Scale = new Vector2(1 + (Share * wave));
    }
}
