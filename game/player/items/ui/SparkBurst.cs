/*
 * Draws a burst of sparks purely from its age. Emit notes the time and the count, OnUpdate asks
 * for new pictures while the burst lasts, and Draw works out each spark from its index and that
 * age, so none has a state of its own. A new Emit replaces the burst before it.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Coloured stars and dots that fly out of the middle and hang in the air for a while.</summary>
internal sealed class SparkBurst : Graphic
{
    private const double Flight = 0.7;
    private const double Life = 5;

    private static readonly SKColor[] Colors =
        [SKColors.White, SKColor.Parse("#FFD46B"), SKColor.Parse("#FFB84A"), SKColor.Parse("#FF8FBF"), SKColor.Parse("#7BE8B0"), SKColor.Parse("#FFF3B8")];

    /// <summary>
    /// Makes the age endless until the first Emit, so nothing is drawn before it.
    /// </summary>
    private double _start = double.NegativeInfinity;
    private int _count;
    private Pace _sinking = new(12);

    public void Emit(int count)
    {
        (_start, _count) = (Time.UnscaledNow, count);
        MarkDirty();
    }

    protected override void OnUpdate()
    {
        var age = Time.UnscaledNow - _start;
        // Once they only sink, fewer pictures do.
        if (age > Life + 0.2 || (age > Flight && !_sinking.IsDue()))
            return;
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var age = Time.UnscaledNow - _start;
        if (age >= Life)
            return;
        // Fast at first, then slowing: after 0.35 seconds, half of Flight, 1 - 0.5 * 0.5 * 0.5 =
        // 0.875 of the way is done.
        var flown = 1 - MathF.Pow(1 - (float)Math.Min(1, age / Flight), 3);
        // Full size until 3 seconds, half at 4, nothing at 5.
        var rest = (float)Math.Clamp((Life - age) / 2, 0, 1);
        for (var i = 0; i < _count; i++)
        {
            // Each strays by less than 0.6 of its own slice of the circle, so the sparks stay in
            // order.
            var (sin, cos) = MathF.SinCos((i + (0.6f * Spread(i, 0.414))) / _count * MathF.Tau);
            var reach = flown * (0.44f + (0.56f * Spread(i, 0.618)));
            var x = bounds.MidX + (cos * reach * bounds.Width / 2);
            var y = bounds.MidY + (sin * reach * bounds.Height / 2) + (float)(age * age * 2.5);
            var size = (5 + (17 * Spread(i, 0.732))) * rest * (0.75f + (0.25f * MathF.Sin((float)(age * 5) + i)));
            var color = Colors[i % Colors.Length];
            if (i % 3 == 2)
                painter.Circle(x, y, size * 0.42f, color);
            else
                Sparkle.Star(painter, x, y, size, color);
        }
    }

    private static float Spread(int index, double step) => (float)(index * step % 1);
}
