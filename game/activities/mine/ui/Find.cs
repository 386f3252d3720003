/*
 * Animates one found thing from the ground to its counter and reports its arrival through a
 * callback. Fly stores the route, the start time and the callback; OnUpdate watches the clock, and
 * Draw derives place, size and trail from the age. The stored callback doubles as the running
 * flag: Arrive clears it, after which IsOver is true and nothing more is drawn.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Something that a blow has brought to light: it jumps out of the ground, hangs there for a moment and flies to where it is counted.</summary>
internal sealed class Find : Graphic
{
    private const float Size = 62;
    private const float JumpHeight = 74;
    private const int Pearls = 14;

    private static readonly SKColor Trail = SKColor.Parse("#FFF2D8");

    private double _start = double.NegativeInfinity;
    private string _picture = "";
    private Vector2 _from;
    private Vector2 _to;
    private SKColor _shine;
    private Action? _onArrived;

    public float JumpSeconds { get; init; } = 0.26f;

    public float FlightSeconds { get; init; } = 0.6f;

    /// <summary>
    /// Also true before the first Fly. Wait for it before calling Fly again, which replaces a
    /// waiting callback without invoking it.
    /// </summary>
    public bool IsOver => _onArrived == null;

    /// <param name="from">Both places in the object that holds it, y growing upwards.</param>
    /// <param name="delay">Several things leave one after the other.</param>
    public void Fly(string picture, Vector2 from, Vector2 to, SKColor shine, float delay, Action onArrived)
    {
        (_start, _picture, _from, _to, _shine, _onArrived) = (Time.UnscaledNow + delay, picture, from, to, shine, onArrived);
        // With a delay the start lies in the future, and Draw shows nothing while the age is
        // negative.
        MarkDirty();
    }

    /// <summary>What was still on its way when the screen closed has arrived.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        Arrive();
    }

    protected override void OnUpdate()
    {
        if (_onArrived == null)
            return;
        if (Time.UnscaledNow - _start >= JumpSeconds + FlightSeconds)
            Arrive();
        // Runs after Arrive too, so that one empty picture clears the last one.
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var age = (float)(Time.UnscaledNow - _start);
        if (_onArrived == null || age < 0)
            return;
        var opacity = painter.Opacity;
        var flight = Math.Clamp((age - JumpSeconds) / FlightSeconds, 0, 1);
        for (var i = 0; i < Pearls && flight > 0; i++)
        {
            // Each pearl shows where the find was 0.016 of the flight earlier; the last trails by
            // about an eighth of a second. Once one falls before the start, the later ones would
            // too.
            var before = flight - (i * 0.016f);
            if (before <= 0)
                break;
            var place = On(bounds, before);
            painter.Opacity = opacity * (0.75f - (0.75f * i / Pearls));
            painter.Circle(place.X, place.Y, 13 * (1 - ((float)i / Pearls)), Trail);
        }

        var (now, size) = (On(bounds, flight), SizeAt(age, flight));
        painter.Opacity = opacity * 0.8f;
        painter.Spark(SKRect.Create(now.X - Size, now.Y - Size, Size * 2, Size * 2), _shine.WithAlpha(0x90));
        painter.Opacity = opacity;
        painter.Picture(PictureStore.Current.Get(_picture, Size * painter.Scale), SKRect.Create(now.X - (size / 2), now.Y - (size / 2), size, size));

        SKPoint On(SKRect area, float share)
        {
            var point = PlaceAt(age, share);
            // Places grow upwards but the canvas grows downwards, hence the distance from the
            // bottom edge.
            return new SKPoint(area.Left + point.X, area.Bottom - point.Y);
        }
    }

    private float SizeAt(float age, float flight)
    {
        var grown = Math.Min(1, age / JumpSeconds);
        // Starts at 35 percent, swells slightly past full size late in the jump, settles at 62 and
        // shrinks to about 40 on arrival.
        return Size * (0.35f + (0.65f * grown) + (0.3f * MathF.Sin(grown * MathF.PI))) * (1 - (0.35f * flight * flight));
    }

    /// <summary>Up out of the ground, then in a bow that gets faster.</summary>
    private Vector2 PlaceAt(float age, float flight)
    {
        var jump = Math.Min(1, age / JumpSeconds);
        var top = _from + new Vector2(0, JumpHeight);
        // Slows towards the top: half the jump time already gives three quarters of the height,
        // 55.5 of 74.
        if (flight <= 0)
            return _from + new Vector2(0, JumpHeight * (1 - ((1 - jump) * (1 - jump))));
        // Eases at both ends: a quarter of the time covers about 0.16 of the curve's parameter.
        var at = flight * flight * (3 - (2 * flight));
        // Pull point of the curve, at least 60 above the top of the jump, so the path first rises
        // even towards a lower target.
        var bend = top + new Vector2((_to.X - top.X) * 0.2f, Math.Max(60, (_to.Y - top.Y) * 0.75f));
        // Nested blends make a quadratic curve from top to _to. It begins where the jump ends, so
        // nothing skips.
        return Vector2.Lerp(Vector2.Lerp(top, bend, at), Vector2.Lerp(bend, _to, at), at);
    }

    private void Arrive()
    {
        // Cleared before the call, so the callback runs once, sees IsOver as true, and may start a
        // new Fly without having it wiped.
        var onArrived = _onArrived;
        _onArrived = null;
        onArrived?.Invoke();
    }
}
