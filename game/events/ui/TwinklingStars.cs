using SkiaSharp;

namespace Tarvello;

/// <summary>A few large stars around something that was won. Each shines in its own time.</summary>
/// <param name="stars">Their places from the middle, downwards.</param>
internal sealed class TwinklingStars(params (float X, float Y, float Size)[] stars) : Graphic
{
    private Pace _pace = new(12);

    public static void Draw(Painter painter, float x, float y, ReadOnlySpan<(float X, float Y, float Size)> stars)
    {
        foreach (var star in stars)
        {
            var light = 0.55f + (0.45f * MathF.Sin((float)(((Time.UnscaledNow * 0.7) + (star.X * 0.013)) % 1 * Math.Tau)));
            Sparkle.Star(painter, x + star.X, y + star.Y, star.Size * light, SKColors.White);
        }
    }

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds) => Draw(painter, bounds.MidX, bounds.MidY, stars);
}
