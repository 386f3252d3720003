using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The sun's way across the day: it stands as far along as the day's score has come.</summary>
internal sealed class SunsWay : Graphic
{
    public const float Radius = 276;

    private const float Width = 26;
    private const float SunSize = 68;

    /// <summary>Degrees that the round end of the way takes.</summary>
    private const float BeforeDawn = 5;

    private const float SecondsToRoll = 0.6f;

    private readonly SceneObject _sun = Look.Icon("sun", SunSize, "Sun").At(Anchor.Bottom).PivotAt(0.5f, 0.5f);
    private float _fraction;
    private Tween? _rolling;

    public bool IsEvent
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The sun that has come so far.</summary>
    public Box Sun => _sun.Box;

    /// <summary>A half circle that stands on a line a little above the lower edge of its place; the chests lie on it.</summary>
    public SceneObject Create(string name) => new SceneObject(name, this) { _sun }.Size((Radius + Width) * 2, Radius + (2 * Width));

    /// <summary>Where a share of the way lies, from the middle of the lower edge of its place, upwards.</summary>
    public static Vector2 PlaceAt(float share)
    {
        var (sin, cos) = MathF.SinCos((1 - share) * MathF.PI);
        return new Vector2(cos * Radius, (sin * Radius) + Width);
    }

    /// <param name="isRolling">Otherwise it is there at once.</param>
    public void Show(float fraction, bool isRolling)
    {
        _rolling?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (!isRolling || !IsRunning || fraction == _fraction)
        {
            Place(fraction);
            return;
        }

        _rolling = new TweenFloat(Place, _fraction, fraction) { Creator = this, Time = SecondsToRoll, UnscaledTime = true, AnimationCurve = Curves.EaseInOut };
        _rolling.Play();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Cached(nameof(SunsWay), bounds, static (canvas, size) => DrawNight(canvas, size));
        // The lit way is one picture; so much of it is uncovered.
        using var wedge = new SKPathBuilder();
        var (middle, reach) = (new SKPoint(bounds.MidX, bounds.Bottom - Width), bounds.Width);
        wedge.MoveTo(middle);
        wedge.ArcTo(SKRect.Create(middle.X - reach, middle.Y - reach, reach * 2, reach * 2), 180 - BeforeDawn, (180 * _fraction) + BeforeDawn, false);
        wedge.Close();
        using var lit = wedge.Detach();
        var restore = painter.Canvas.Save();
        painter.Canvas.ClipPath(lit, SKClipOperation.Intersect, true);
        painter.Cached((nameof(SunsWay), IsEvent), bounds, (canvas, size) => DrawDay(canvas, size, IsEvent));
        painter.Canvas.RestoreToCount(restore);
    }

    private static SKRect CircleIn(SKSize size) => SKRect.Create((size.Width / 2) - Radius, size.Height - Width - Radius, Radius * 2, Radius * 2);

    private static void DrawNight(SKCanvas canvas, SKSize size)
    {
        foreach (var (color, width) in (ReadOnlySpan<(SKColor, float)>)[
            (SKColor.Parse("#2A1650").WithAlpha(0x58), Width + 14), (SKColor.Parse("#3A1F4E").WithAlpha(0xC0), Width + 4), (SKColor.Parse("#1D1250"), Width - 2)])
            DrawArc(canvas, size, width, color);
    }

    private static void DrawDay(SKCanvas canvas, SKSize size, bool isEvent)
    {
        var (dawn, noon) = isEvent ? ("#E0459A", "#FFC4F2") : ("#FF8A4A", "#FFE58A");
        using var glow = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = Width + 6, Color = SKColor.Parse(noon).WithAlpha(0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6),
        };
        canvas.DrawArc(CircleIn(size), 180, 180, false, glow);
        using var light = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = Width - 4, StrokeCap = SKStrokeCap.Round,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, size.Height), default, [SKColor.Parse(dawn), SKColor.Parse(noon)], SKShaderTileMode.Clamp),
        };
        canvas.DrawArc(CircleIn(size), 180, 180, false, light);
        DrawArc(canvas, size, 4, SKColors.White.WithAlpha(0x78));
    }

    private static void DrawArc(SKCanvas canvas, SKSize size, float width, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, Color = color };
        canvas.DrawArc(CircleIn(size), 180, 180, false, paint);
    }

    private void Place(float fraction)
    {
        _fraction = fraction;
        _sun.Box.Position = PlaceAt(fraction);
        // It rolls, and does not slide.
        _sun.Box.Rotation = -fraction * Radius * 360 / SunSize;
        MarkDirty();
    }
}
