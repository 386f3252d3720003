using SkiaSharp;

namespace Tarvello;

/// <summary>A wheel's rim seen from near, sharp at any size: violet between two rings of gold, with lamps on it.</summary>
internal static class WheelRim
{
    private static readonly (float Width, SKColor Color)[] Rings =
        [(1.2f, SKColor.Parse("#5A2A1E")), (1.08f, SKColor.Parse("#FFE4A0")), (0.84f, SKColor.Parse("#5A2A1E")), (0.76f, SKColor.Parse("#5A2CA8")), (0.4f, SKColor.Parse("#7A44D0"))];

    private static readonly SKColor Socket = SKColor.Parse("#3A1A5A");
    private static readonly SKColor Dark = SKColor.Parse("#B88A8A");
    private static readonly SKColor Glass = SKColor.Parse("#FFF6DC");
    private static readonly SKColor Light = SKColor.Parse("#FFE9B0");

    /// <param name="bounds">Lamps beyond its sides are left out.</param>
    /// <param name="half">Of its width.</param>
    /// <param name="lamps">On the whole rim; only the upper ones are drawn.</param>
    /// <param name="isOn">By their number from the top, to the right.</param>
    public static void Draw(Painter painter, SKRect bounds, float x, float y, float radius, float half, int lamps, float first, Func<int, bool> isOn)
    {
        foreach (var (width, color) in Rings)
            painter.Circle(x, y, radius, color, 2 * half * width);
        for (var i = -lamps / 4; i <= lamps / 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i + first) * MathF.Tau / lamps);
            var (lampX, lampY) = (x + (sin * radius), y - (cos * radius));
            if (lampX < bounds.Left - half || lampX > bounds.Right + half)
                continue;
            painter.Circle(lampX, lampY, half * 0.36f, Socket);
            painter.Circle(lampX, lampY, half * 0.28f, isOn(i) ? Glass : Dark);
            if (isOn(i))
                painter.Spark(SKRect.Create(lampX - (half * 1.2f), lampY - (half * 1.2f), 2.4f * half, 2.4f * half), Light.WithAlpha(0xB0));
        }
    }
}
