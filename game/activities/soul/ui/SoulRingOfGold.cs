/*
 * Draws a short burst over the enhancing ring, driven wholly by Age. Begin stores the chance, the
 * spark's place and the bowls in use; the caller then moves Age on from 0. Sparks from the bowls
 * and a flare come first, the golden arc closes between 0.1 and 0.38 seconds, and until 0.44 it
 * shrinks and fades.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The ring in the moment of luck: its golden part grows from both ends until it is whole, and falls into the stone.</summary>
internal sealed class SoulRingOfGold : Graphic
{
    private const float Closes = 0.1f;
    private const float IsWhole = 0.38f;
    /// <summary>
    /// Age is capped here, so later values change nothing and Draw returns at once. To show the
    /// burst again, Age must be set back.
    /// </summary>
    private const float IsGone = 0.44f;
    private const float Fall = 30;

    /// <summary>Around it.</summary>
    private const float Glow = 10;

    private const int Sparks = 9;

    private static readonly SKColor Gold = SKColor.Parse("#FFD06A");
    private static readonly SKColor White = SKColor.Parse("#FFFBE6");
    private static readonly SKColor Violet = SKColor.Parse("#C79CFF");

    private float _chance;
    /// <summary>
    /// In whole turns, clockwise from the top: 0.25 puts the flare at the right.
    /// </summary>
    private float _turn;
    private (bool Stone, bool Powder) _bowls;

    /// <summary>In seconds.</summary>
    public float Age
    {
        get;
        set
        {
            // Nothing of it is left.
            if (Math.Min(value, IsGone) != field)
                Set(ref field, Math.Min(value, IsGone));
        }
    }

    public void Begin(float chance, float turn, (bool Stone, bool Powder) bowls) => (_chance, _turn, _bowls) = (chance, turn, bowls);

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (Age >= IsGone)
            return;
        if (_bowls.Stone)
            DrawLastLight(painter, bounds, -1, Gold);
        if (_bowls.Powder)
            DrawLastLight(painter, bounds, 1, Violet);
        if (Age > Closes)
            DrawRing(painter, bounds);
        // The spark flares where it has stopped.
        var flare = MathF.Sin(MathF.PI * Math.Clamp(Age / 0.3f, 0, 1));
        var (sin, cos) = MathF.SinCos(_turn * MathF.Tau);
        var (x, y) = (bounds.MidX + (sin * EnhanceRing.Radius), bounds.MidY - (cos * EnhanceRing.Radius));
        if (flare > 0.02f)
            Sparkle.Star(painter, x, y, 43 + (56 * flare), SKColors.White.WithAlpha((byte)(255 * Math.Min(1, 2 * flare))));
    }

    private void DrawRing(Painter painter, SKRect bounds)
    {
        var closed = Math.Clamp((Age - Closes) / (IsWhole - Closes), 0, 1);
        closed *= closed * (3 - (2 * closed));
        var falling = Math.Clamp((Age - IsWhole) / (IsGone - IsWhole), 0, 1);
        // Grows by the same amount at both ends. With a chance of 0.4 and closed at 0.5 the arc
        // starts at -0.15 and covers 0.7 of the ring, up to 0.55, where it first ran from 0 to
        // 0.4.
        var (from, length) = (-0.5f * (1 - _chance) * closed, _chance + ((1 - _chance) * closed));
        var (canvas, middle, opacity) = (painter.Canvas, new SKPoint(bounds.MidX, bounds.MidY), painter.Opacity);
        painter.Opacity *= Math.Min(1, 3 * closed) * (1 - falling);
        var restore = canvas.Save();
        canvas.Scale(1 - (Fall / EnhanceRing.Radius * falling), 1 - (Fall / EnhanceRing.Radius * falling), middle.X, middle.Y);
        if (length < 0.999f)
        {
            // The whole ring is painted once, and as much of it shown as is closed.
            using var part = new SKPathBuilder();
            part.MoveTo(middle);
            // Angles here count from the right, hence the -90 that sets 0 at the top.
            part.ArcTo(SKRect.Inflate(bounds, Glow, Glow), -90 + (360 * from), 360 * length, forceMoveTo: false);
            part.Close();
            using var shown = part.Detach();
            canvas.ClipPath(shown, antialias: true);
        }

        painter.Cached(nameof(SoulRingOfGold), SKRect.Inflate(bounds, Glow, Glow), DrawWhole);
        // Takes back the scale, and the clip if there was one.
        canvas.RestoreToCount(restore);
        painter.Opacity = opacity;
    }

    private static void DrawWhole(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true };
        // Widest and faintest first, so that the narrow bright strokes lie on top.
        foreach (var (color, width) in (ReadOnlySpan<(SKColor, float)>)[
            (Gold.WithAlpha(0x18), 56), (Gold.WithAlpha(0x28), 44), (Gold.WithAlpha(0x50), 32), (Shades.Mixed(Gold, White, 0.6f), 18), (White, 9)])
        {
            (paint.Color, paint.StrokeWidth) = (color, width);
            canvas.DrawCircle(size.Width / 2, size.Height / 2, EnhanceRing.Radius, paint);
        }
    }

    /// <summary>From a bowl into the stone.</summary>
    private void DrawLastLight(Painter painter, SKRect bounds, int side, SKColor color)
    {
        for (var i = 0; i < Sparks; i++)
        {
            // Each spark starts 0.016 later than the one before and flies for 0.24: at an Age of
            // 0.12 the first is half way and the ninth has yet to start.
            var way = (Age - (i * 0.016f)) / 0.24f;
            if (way is <= 0 or >= 1)
                continue;
            // Up first, then aside.
            var (a, b, c) = ((1 - way) * (1 - way), 2 * way * (1 - way), way * way);
            // A curve from (256, 210) towards (250, 40) and on to (0, 10), measured from the
            // middle and mirrored for the left bowl; half way it is at (189, 75).
            var (x, y) = (side * ((a * 256) + (b * 250)), (a * 210) + (b * 40) + (c * 10));
            Sparkle.Star(painter, bounds.MidX + x, bounds.MidY + y, 20 - (1.4f * i), i % 3 == 0 ? SKColors.White : color);
        }
    }
}
