using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Goes up and down, like what swims.</summary>
internal sealed class Bob(float reach, double seconds) : Component
{
    private Pace _pace = new(12);
    private Vector2? _home;

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        var home = _home ??= Box.Position;
        Box.Position = home with { Y = home.Y + (reach * MathF.Sin((float)(Time.UnscaledNow / seconds % 1 * Math.Tau))) };
    }
}

/// <summary>Breathes from the feet up.</summary>
internal sealed class Breath(float share, double seconds) : Component
{
    private Pace _pace = new(12);
    private Vector2? _size;

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        var size = _size ??= Box.Scale;
        Box.Scale = size with { Y = size.Y * (1 + (share * MathF.Sin((float)(Time.UnscaledNow / seconds % 1 * Math.Tau)))) };
    }
}

/// <summary>Shuts the eyes now and then: its second picture.</summary>
internal sealed class Blinking(string awake, string asleep) : Component
{
    private Pace _pace = new(12);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            Get<PaintedThing>()!.Id = Time.UnscaledNow % 4.3 < 0.17 ? asleep : awake;
    }
}

/// <summary>Sinks a little way while somebody is there, and stays.</summary>
internal sealed class Sinking(float way, double seconds) : Component
{
    private Pace _pace = new(4);
    private Vector2? _home;
    private double _since;

    protected override void OnEnable() => _since = Time.UnscaledNow;

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        var home = _home ??= Box.Position;
        Box.Position = home with { Y = home.Y - (way * (float)Math.Min(1, (Time.UnscaledNow - _since) / seconds)) };
    }
}

/// <summary>Small things that rise one after the other and fade: what a sleeper says, or bubbles.</summary>
/// <param name="draw">One of them around a point, in a size that grows on its way from 0 to 1.</param>
internal sealed class Rising(double secondsBetween, float drift, Action<Painter, SKPoint, float, float> draw) : Graphic
{
    private const int AtOnce = 3;

    private Pace _pace = new(12);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        for (var i = 0; i < AtOnce; i++)
        {
            var way = (float)(((Time.UnscaledNow / (secondsBetween * AtOnce)) + ((double)i / AtOnce)) % 1);
            var opacity = Math.Min(1, Math.Min(way * 8, (1 - way) * 3));
            draw(painter, new SKPoint(bounds.MidX + (drift * (way - 0.5f)), bounds.Bottom - (way * bounds.Height)), way, opacity);
        }
    }
}
