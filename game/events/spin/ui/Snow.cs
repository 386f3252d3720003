using SkiaSharp;

namespace Tarvello;

/// <summary>Few and quiet flakes.</summary>
internal sealed class Snow : Graphic
{
    private const int Flakes = 34;

    private Pace _pace = new(20);

    protected override void OnEnable()
    {
        base.OnEnable();
        CatchesPointer = false;
    }

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        for (var i = 0; i < Flakes; i++)
        {
            var size = 2 + (4 * Spread(i, 0.732));
            var fallen = (float)(((Time.UnscaledNow * (0.022 + (0.008 * size))) + Spread(i, 0.618)) % 1);
            var x = (bounds.Width * Spread(i, 0.414)) + (16 * MathF.Sin((float)((Time.UnscaledNow / 3 % 1) + Spread(i, 0.236)) * MathF.Tau));
            painter.Circle(bounds.Left + x, bounds.Top + (fallen * bounds.Height), size, SKColors.White.WithAlpha(0xA8));
        }
    }

    private static float Spread(int index, double step) => (float)(index * step % 1);
}
