using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Light that fans out from behind a hero and turns slowly. It is drawn once and then only turned; and because even that is dear on
/// a page that somebody leaves open, it comes to rest while nobody touches anything.
/// </summary>
/// <param name="softness">Of their edges; 0 is as sharp as a comic's.</param>
internal sealed class Rays(SKColor color, int count = 14, float secondsPerTurn = 60, float softness = 1) : Component
{
    /// <summary>More can't be told apart in something so soft.</summary>
    private const int PicturesPerSecond = 12;

    private Liveliness _turning = new(PicturesPerSecond);
    private double _turned;

    /// <summary>Fills a square.</summary>
    public SceneObject Create(string name = "Rays") =>
        new(name, new Drawing((painter, bounds) => painter.Cached((nameof(Rays), color, count, softness), bounds,
            (canvas, size) => Paint(canvas, new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2, color, count, softness),
            Blur(bounds.Width / 2, softness))) { CatchesPointer = false }, this);

    /// <summary>They turn around their middle, wherever they are anchored.</summary>
    protected override void OnCreate() => SceneObject.PivotAt(0.5f, 0.5f);

    protected override void OnEnable() => _turning.Begin();

    protected override void OnUpdate()
    {
        if (!_turning.IsDue(out var speed))
            return;
        _turned += speed / PicturesPerSecond;
        Box.Rotation = (float)(_turned / secondsPerTurn % 1 * -360);
    }

    /// <summary>For light that never turns and is part of a larger picture.</summary>
    public static void Paint(SKCanvas canvas, SKPoint middle, float reach, SKColor color, int count, float softness)
    {
        // No two alike, or it would look like a wheel.
        using var fan = Fan(middle, reach, count, static ray => 0.2f + (0.09f * MathF.Sin(ray * 2.4f)));
        var blur = Blur(reach, softness);
        canvas.DrawSoftly(SKRect.Create(middle.X - reach, middle.Y - reach, reach * 2, reach * 2), blur, soft =>
        {
            using var light = new SKPaint
            {
                IsAntialias = true, MaskFilter = soft.Blur(blur),
                Shader = SKShader.CreateRadialGradient(middle, reach, [color, color.WithAlpha((byte)(color.Alpha * 0.55f)), color.WithAlpha(0)],
                    [0, 0.45f, 0.96f], SKShaderTileMode.Clamp),
            };
            soft.DrawPath(fan, light);
        });
    }

    /// <summary>All rays in one outline: drawn one by one, their light would be reckoned again for each.</summary>
    /// <param name="half">Half the width of a ray, where 0.5 leaves no dark between them.</param>
    public static SKPath Fan(SKPoint middle, float reach, int count, Func<int, float> half, float turn = 0)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < count; i++)
            outline.AddPoly([middle, At(i - half(i)), At(i + half(i))], true);
        return outline.Detach();

        SKPoint At(float number)
        {
            var (sin, cos) = MathF.SinCos((number / count * MathF.Tau) + turn);
            return new SKPoint(middle.X + (cos * reach), middle.Y + (sin * reach));
        }
    }

    private static float Blur(float reach, float softness) => softness * reach / 80;
}
