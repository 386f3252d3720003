/*
 * Throws a handful of little triangles into the air and lets them fall. Fly only notes the time,
 * the count and the force; OnUpdate keeps asking for drawings while they live, and Draw works out
 * each bit from its index and the age, so nothing is stored for a single bit.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Bits of a shell or of coloured paper that fly from a crack and fall.</summary>
internal sealed class Crumbs(params string[] colors) : Graphic
{
    private const float Gravity = 900;
    private const double Life = 1.3;

    private readonly SKColor[] _colors = [.. colors.Select(SKColor.Parse)];
    /// <summary>
    /// There is one start for all bits, so a new Fly replaces those still in the air. At minus
    /// infinity the age is too great and nothing is drawn.
    /// </summary>
    private double _start = double.NegativeInfinity;
    private int _count;
    private float _force;

    /// <param name="force">Units a second; the largest fly farthest.</param>
    public void Fly(int count, float force)
    {
        (_start, _count, _force) = (Time.UnscaledNow, count, force);
        MarkDirty();
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow - _start < Life + 0.1)
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var age = (float)(Time.UnscaledNow - _start);
        if (age is < 0 or > (float)Life)
            return;
        for (var i = 0; i < _count; i++)
        {
            // Upwards and to both sides, each turning in its own time.
            var (sin, cos) = MathF.SinCos((-90 + (150 * (Spread(i, 0.618) - 0.5f))) * MathF.PI / 180);
            var speed = _force * (0.45f + (0.55f * Spread(i, 0.414)));
            var from = bounds.MidX + (bounds.Width * 0.7f * (Spread(i, 0.236) - 0.5f));
            // y grows downwards. A bit thrown straight up at 300 climbs 50 units in a third of a
            // second, then falls.
            var (x, y) = (from + (cos * speed * age), bounds.MidY + (sin * speed * age) + (Gravity * age * age / 2));
            // In the last quarter of a second it shrinks to nothing.
            var size = (4 + (_force / 60 * Spread(i, 0.732))) * Math.Min(1, ((float)Life - age) * 4);
            using var outline = new SKPathBuilder();
            var turn = (i * 1.7f) + (age * (4 + (5 * Spread(i, 0.55))));
            outline.AddPoly([At(turn, 1), At(turn + 2.2f, 0.85f), At(turn + 4, 1.1f)], true);
            using var bit = outline.Detach();
            painter.Path(bit, _colors[i % _colors.Length]);

            SKPoint At(float angle, float reach) => new(x + (MathF.Cos(angle) * size * reach), y + (MathF.Sin(angle) * size * reach));
        }
    }

    /// <summary>
    /// Looks random but is the same each time, which Draw needs to find a bit again: index 3 with
    /// 0.618 gives 0.854.
    /// </summary>
    private static float Spread(int index, double step) => (float)(index * step % 1);
}
