/*
 * Draws streaks of dust that fall towards the middle and, for each filled bowl, a bent stream with
 * stars running along it. No place is remembered between frames: all follow from the clock and an
 * index. Strength scales how much is seen, and OnUpdate asks for a new drawing at its own pace
 * while it is above 0.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What is drawn into the stone while it is enhanced: dust from everywhere, and light from the bowls.</summary>
/// <param name="bowls">From its own middle.</param>
internal sealed class SoulStreams(params (SKPoint From, SKColor Color)[] bowls) : Graphic
{
    private float _strength;
    private Pace _pace = new(20);

    /// <summary>0 shows nothing, 1 all of it.</summary>
    public float Strength { get => _strength; set => Set(ref _strength, value); }

    public Func<int, bool> IsFilled { get; set; } = static _ => true;

    protected override void OnUpdate()
    {
        if (_strength > 0 && _pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_strength <= 0)
            return;
        var now = Time.UnscaledNow;
        for (var i = 0; i < 44; i++)
        {
            // Runs from 0 to 1 and over again. Speeds lie between 0.9 and 1.4 rounds a second and
            // the starts differ, so the streaks don't move as one.
            var way = (float)(((now * (0.9 + (0.5 * (i * 0.414 % 1)))) + (i * 0.732)) % 1);
            var (sin, cos) = MathF.SinCos((float)(i * 0.618 % 1) * MathF.Tau);
            // It is 510 at first, 315 halfway and 250 at last, so a streak slows down as it comes
            // near. Its alpha is 0 at both ends, which hides the jump back.
            var from = 250 + (260 * (1 - way) * (1 - way));
            painter.Line(bounds.MidX + (sin * from), bounds.MidY - (cos * from), bounds.MidX + (sin * (from + 26)), bounds.MidY - (cos * (from + 26)),
                SKColor.Parse("#CFE0FF").WithAlpha((byte)(190 * _strength * MathF.Sin(way * MathF.PI))), 2.4f);
        }

        for (var i = 0; i < bowls.Length; i++)
        {
            if (IsFilled(i))
                DrawStream(painter, new SKPoint(bounds.MidX + bowls[i].From.X, bounds.MidY + bowls[i].From.Y), new SKPoint(bounds.MidX, bounds.MidY), bowls[i].Color, now);
        }
    }

    private void DrawStream(Painter painter, SKPoint from, SKPoint middle, SKColor color, double now)
    {
        var side = MathF.Sign(from.X - middle.X);
        var (turn, end) = (new SKPoint(from.X, middle.Y + 150), new SKPoint(middle.X + (side * 84), middle.Y + 106));
        using var way = new SKPathBuilder();
        way.MoveTo(from);
        way.QuadTo(turn, end);
        using var line = way.Detach();
        painter.Path(line, color.WithAlpha((byte)(70 * _strength)), 12);
        painter.Path(line, Shades.Mixed(color, SKColors.White, 0.75f).WithAlpha((byte)(230 * _strength)), 4);
        for (var i = 0; i < 6; i++)
        {
            var t = (float)(((now * 1.5) + (i / 6.0)) % 1);
            // These are the weights of the quadratic curve that QuadTo draws, so the stars stay on
            // the line; at 0.5 they are 0.25, 0.5 and 0.25. A change to one needs the other.
            var (a, b, c) = ((1 - t) * (1 - t), 2 * t * (1 - t), t * t);
            Sparkle.Star(painter, (a * from.X) + (b * turn.X) + (c * end.X), (a * from.Y) + (b * turn.Y) + (c * end.Y), 11 * _strength, SKColors.White);
        }
    }
}
