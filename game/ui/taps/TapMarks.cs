using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>What a tap leaves in the world: rings that run over the water, or puffs of dust from the ground.</summary>
internal sealed class TapMarks : Graphic
{
    private const float Seconds = 0.4f;
    private const int Parts = 3;
    private const float SmallestRing = 10;
    private const float LargestRing = 64;

    /// <summary>Of the first taps of all.</summary>
    private const float LargestFirstRing = 150;

    /// <summary>Each ring begins a little after the one before; all are gone at the same time.</summary>
    private const float Apart = 0.22f;

    private static readonly SKColor Foam = SKColor.Parse("#E9FBFF");
    private static readonly SKColor Dust = SKColor.Parse("#F3DFB8");

    private readonly List<(Vector2 Place, bool IsWater, float Size, double Since)> _marks = [];

    public void Add(Vector2 worldPoint, bool isWater)
    {
        _marks.Add((worldPoint, isWater, GuidingLight.IsOnWorld ? LargestFirstRing : LargestRing, Time.UnscaledNow));
        MarkDirty();
    }

    protected override void OnUpdate()
    {
        if (_marks.Count == 0)
            return;
        _marks.RemoveAll(static mark => Time.UnscaledNow - mark.Since >= Seconds);
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        foreach (var (place, isWater, size, since) in _marks)
        {
            var at = Box.FromWorld(place);
            var (x, y) = (bounds.Left + at.X, bounds.Bottom - at.Y);
            var age = (float)(Time.UnscaledNow - since) / Seconds;
            for (var i = 0; i < Parts; i++)
            {
                if (isWater)
                    DrawRing(painter, x, y, size, (age - (i * Apart)) / (1 - (i * Apart)));
                else
                    DrawPuff(painter, x, y, age, i - 1);
            }
        }
    }

    private static void DrawRing(Painter painter, float x, float y, float size, float age)
    {
        if (age is >= 0 and < 1)
            painter.Circle(x, y, SmallestRing + ((size - SmallestRing) * Slowing(age)), Foam.WithAlpha((byte)(255 * (1 - (age * age)))), 5 - (3 * age));
    }

    /// <param name="side">-1 flies to the left, 1 to the right, 0 straight up.</param>
    private static void DrawPuff(Painter painter, float x, float y, float age, int side)
    {
        var way = Slowing(age);
        if (age < 1)
            painter.Circle(x + (side * 34 * way), y - ((side == 0 ? 30 : 14) * way), 9 + (11 * way), Dust.WithAlpha((byte)(190 * (1 - age))));
    }

    private static float Slowing(float age) => 1 - ((1 - age) * (1 - age));
}
