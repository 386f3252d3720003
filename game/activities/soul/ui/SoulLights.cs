/*
 * Draws the moving lights around the soul's stone: stars, bolts and an orbiting ring. Stars and
 * ring keep no picture between frames; each draw works out their places from the unscaled clock,
 * and OnUpdate merely asks for a new draw when the pace says it is due. Bolts are random, so they
 * are made once per strike, kept as paths and disposed when the flash ends. Count sets how many
 * stars or bolts there are, and zero starts none.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Stars that come and go around the stone.</summary>
internal sealed class SoulSparks : Graphic
{
    private Pace _pace = new(12);
    private int _count;

    public int Count { get => _count; set => Set(ref _count, value); }

    protected override void OnUpdate()
    {
        if (_count > 0 && _pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        for (var i = 0; i < _count; i++)
        {
            // Each star has its own length of life, from 1.6 to 2.6 seconds, and its own start.
            // Star 1 lives 2.218 seconds and is 0.414 of a life ahead of star 0.
            var life = (Time.UnscaledNow / (1.6 + (i * 0.618 % 1))) + (i * 0.414 % 1);
            // Numbers the star's lives, so that each new one gets another angle and reach; the
            // remainder keeps the number small enough for an int.
            var round = (int)(life % 100_000);
            // Zero at birth and at death, which hides the jump to the next place.
            var light = MathF.Sin((float)(life % 1) * MathF.PI);
            var (sin, cos) = MathF.SinCos((float)(((i * 0.618) + (round * 0.382)) % 1) * MathF.Tau);
            var reach = 0.56f + (0.42f * (float)(((i * 0.732) + (round * 0.271)) % 1));
            Sparkle.Star(painter, bounds.MidX + (cos * reach * bounds.Width / 2), bounds.MidY + (sin * reach * bounds.Height / 2), (5 + (12 * (i * 0.236f % 1))) * light, Color);
        }
    }
}

/// <summary>Bolts that leave the stone: for a moment, again and again, never in the same places.</summary>
internal sealed class SoulLightning : Graphic
{
    private const double Flash = 0.12;

    private static readonly Random Chance = new(3);

    private readonly List<SKPath> _bolts = [];
    private double _next;
    private int _count;

    public int Count { get => _count; set => Set(ref _count, value); }

    protected override void OnUpdate()
    {
        var now = Time.UnscaledNow;
        // While bolts are there, _next is the end of their flash; otherwise it is the time of the
        // next strike, 0.7 to 1.6 seconds after the last flash.
        if (_bolts.Count > 0 && now > _next)
        {
            Clear();
            _next = now + 0.7 + (0.9 * Chance.NextDouble());
        }
        else if (_bolts.Count == 0 && _count > 0 && (now > _next || now < _next - 5))
        {
            Strike();
            _next = now + Flash;
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        foreach (var bolt in _bolts)
        {
            painter.Path(bolt, Color.WithAlpha(0x38), 11);
            painter.Path(bolt, Color.WithAlpha(0x80), 5);
            painter.Path(bolt, SKColors.White, 2.2f);
        }
    }

    private void Strike()
    {
        var size = Box.ActualSize;
        var start = Chance.NextSingle();
        for (var i = 0; i < _count; i++)
        {
            // Each bolt keeps to the first half of its own sector, so two never meet: of four, the
            // second starts 90 to 135 degrees after the random start.
            var (sin, cos) = MathF.SinCos((start + ((i + (0.5f * Chance.NextSingle())) / _count)) * MathF.Tau);
            using var way = new SKPathBuilder();
            const int steps = 9;
            for (var step = 0; step <= steps; step++)
            {
                var reach = 0.56f + (0.44f * step / steps);
                // The root stays on the ray; later points move sideways by up to 11.
                var off = step == 0 ? 0 : 22 * (Chance.NextSingle() - 0.5f);
                var point = new SKPoint((size.X / 2 * (1 + (cos * reach))) - (sin * off), (size.Y / 2 * (1 + (sin * reach))) + (cos * off));
                if (step == 0)
                    way.MoveTo(point);
                else
                    way.LineTo(point);
            }

            // The list owns the path from here until Clear disposes it.
            _bolts.Add(way.Detach());
        }

        MarkDirty();
    }

    private void Clear()
    {
        _bolts.ForEach(static bolt => bolt.Dispose());
        _bolts.Clear();
        MarkDirty();
    }
}

/// <summary>A ring of light around the stone. One half of it lies behind.</summary>
internal sealed class SoulOrbit(bool isFront) : Graphic
{
    private const double SecondsPerTurn = 5;

    private Pace _pace = new(12);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(bounds.MidX, bounds.MidY);
        canvas.RotateDegrees(-15);
        var (wide, high) = (bounds.Width / 2 - 8, bounds.Height * 0.2f);
        const int pieces = 22;
        var head = (float)(Time.UnscaledNow / SecondsPerTurn % 1);
        for (var i = 0; i < pieces; i++)
        {
            // The front half runs from 0 to 180 degrees, below the middle.
            var from = (isFront ? 0 : 0.5f) + (i * 0.5f / pieces);
            // Share of a turn by which the head has passed this piece; adding 1 keeps it from
            // going negative. Head 0.1 and piece 0.6 give 0.5, and so a light of about 0.22.
            var behind = (head - from + 1) % 1;
            var light = MathF.Pow(1 - behind, 2.2f);
            var (sin, cos) = MathF.SinCos(from * MathF.Tau);
            // A little longer than the spacing of 0.5 / pieces, so that neighbours overlap without
            // a gap.
            var (nextSin, nextCos) = MathF.SinCos((from + (0.53f / pieces)) * MathF.Tau);
            painter.Line(cos * wide, sin * high, nextCos * wide, nextSin * high, Color.WithAlpha((byte)((isFront ? 70 : 40) + (185 * light))), 2.5f + (3 * light));
        }

        canvas.Restore();
    }
}
