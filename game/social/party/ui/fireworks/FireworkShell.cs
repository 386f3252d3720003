using SkiaSharp;

namespace Tarvello;

/// <summary>
/// One firework: a gold thread rises, a flash, stars on long thin trails around a heart in a second colour, and at last every third
/// star falls as gold rain. Places are counted from the middle of its flash, in units.
/// </summary>
internal sealed class FireworkShell
{
    public const float Rise = 0.9f;

    private const float Seconds = 3.6f;
    private const float HeightOfRise = 420;
    private const float SecondsOfThread = 0.35f;
    private const float SecondsOfFlash = 0.3f;
    private const float SecondsOfLight = 1.5f;

    /// <summary>Of the light that it throws on the sky, in its own radiuses.</summary>
    private const float LightReach = 1.15f;

    /// <summary>Lines in a trail, each thinner and fainter than the one before.</summary>
    private const int Steps = 8;

    private static readonly SKColor GoldRain = SKColor.Parse("#FFD27A");
    private static readonly SKColor Thread = SKColor.Parse("#FFD890");
    private static readonly SKColor Warm = SKColor.Parse("#FFF0D0");

    private readonly SKPoint _middle;
    private readonly float _radius;
    private readonly SKColor _light;
    private readonly Swarm[] _swarms;

    /// <summary>Of its rise: 1 comes from the left.</summary>
    private readonly int _side;

    /// <param name="number">No two in a row are alike.</param>
    public FireworkShell(SKPoint middle, float radius, SKColor outer, SKColor inner, int number)
    {
        (_middle, _radius, _light, _side) = (middle, radius, outer, number % 2 == 0 ? 1 : -1);
        var chance = new Random(number);
        var ball = Ball(64, 0, 1);
        _swarms =
        [
            new Swarm([.. ball.Where(static (_, index) => index % 3 != 0)], outer, outer, 2.6f, 9, 0.5f, 0.075f, 1.55f),
            new Swarm([.. Ball(22, 1, 0.46f)], inner, inner, 3.6f, 13, 0.3f, 0.075f, 1.55f),
            new Swarm([.. ball.Where(static (_, index) => index % 3 == 0)], outer, GoldRain, 2.6f, 9, 0.8f, 0.115f, 2.7f),
        ];

        // Evenly over a ball: seen from the side some arms are short, and that makes it round.
        Star[] Ball(int count, float turn, float reach) =>
        [
            .. Enumerable.Range(0, count).Select(index =>
            {
                var height = 1 - (((2 * index) + 1f) / count);
                var (sin, cos) = MathF.SinCos((index * 2.39996f) + turn);
                var way = reach * (0.9f + (0.16f * chance.NextSingle()));
                return new Star(new SKPoint(cos * MathF.Sqrt(1 - (height * height)) * way, height * way), 0.85f + (0.3f * chance.NextSingle()), 40 * chance.NextSingle());
            }),
        ];
    }

    /// <summary>Since it was lit.</summary>
    public float Age { get; set; }

    public bool IsHeard { get; init; }

    public bool IsOver => Age >= Seconds;

    /// <summary>All that there is to see of it now.</summary>
    public SKRect Extent
    {
        get
        {
            if (Age < Rise)
            {
                var (head, end) = (RisenTo(Age), RisenTo(Age - SecondsOfThread));
                return new SKRect(Math.Min(head.X, end.X) - 24, head.Y - 20, Math.Max(head.X, end.X) + 24, end.Y + 26);
            }

            var age = Age - Rise;
            var reach = Math.Max((1.06f * _radius * Opened(age)) + 16, age < SecondsOfLight ? LightReach * _radius : 0);
            return new SKRect(_middle.X - reach, _middle.Y - reach, _middle.X + reach, _middle.Y + reach + (0.115f * _radius * age * age));
        }
    }

    public void Draw(Painter painter)
    {
        // Light should be added to the sky, but before a dark one nobody sees the difference, and it takes a processor five times as long.
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true };
        if (Age < Rise)
            DrawThread(painter, paint);
        else
            DrawStars(painter, paint, Age - Rise);
    }

    private static float Opened(float age) => 1 - MathF.Exp(-3.4f * age);

    private SKPoint RisenTo(float age)
    {
        var left = MathF.Pow(1 - Math.Clamp(age / Rise, 0, 1), 2);
        return new SKPoint(_middle.X + (3 * left * MathF.Sin(age * 16)) - (left * 40 * _side), _middle.Y + (HeightOfRise * left));
    }

    private void DrawThread(Painter painter, SKPaint paint)
    {
        const int parts = 16;
        for (var i = 0; i < parts; i++)
        {
            (paint.Color, paint.StrokeWidth) = (Faded(painter, Thread, 0.85f * MathF.Pow(1 - (i / (float)parts), 1.6f)), 3.2f * (1 - (i / 18f)));
            painter.Canvas.DrawLine(RisenTo(Age - (i * SecondsOfThread / parts)), RisenTo(Age - ((i + 1) * SecondsOfThread / parts)), paint);
        }

        DrawGlow(painter, paint, RisenTo(Age), 16, Warm, 0.9f);
    }

    private void DrawStars(Painter painter, SKPaint paint, float age)
    {
        if (age < SecondsOfLight)
            DrawGlow(painter, paint, _middle, LightReach * _radius, _light, 0.34f * (1 - (age / SecondsOfLight)), isSoft: true);
        if (age < SecondsOfFlash)
            DrawGlow(painter, paint, _middle, 0.7f * _radius * (0.5f + (2 * age)), Warm, 0.9f * MathF.Pow(1 - (age / SecondsOfFlash), 1.5f));
        var size = MathF.Sqrt(_radius / 180);
        foreach (var swarm in _swarms)
        {
            var light = 1 - MathF.Pow(age / swarm.Life, 2.2f);
            if (light <= 0.02f)
                continue;
            // In steps, so that few glows have to be painted.
            var color = Shades.Mixed(swarm.Color, swarm.LastColor, MathF.Round(6 * Math.Clamp((age - 0.7f) / 0.8f, 0, 1)) / 6);
            for (var i = 0; i < Steps && age > i * swarm.Length / Steps; i++)
            {
                paint.Color = Faded(painter, i == 0 ? Shades.Mixed(color, SKColors.White, 0.3f) : color, 0.95f * light * MathF.Pow(1 - (i / (float)Steps), 1.35f));
                paint.StrokeWidth = swarm.Width * size * (1 - (0.75f * i / Steps));
                swarm.FillLines(_middle, _radius, age, age - (i * swarm.Length / Steps), Math.Max(0, age - ((i + 1) * swarm.Length / Steps)));
                painter.Canvas.DrawPoints(SKPointMode.Lines, swarm.Lines, paint);
            }

            foreach (var star in swarm.Stars)
            {
                if (age > swarm.Life * star.Life)
                    continue;
                var isDim = age > 0.9f && MathF.Sin((age * 34) + star.Twinkle) < -0.1f;
                DrawGlow(painter, paint, swarm.At(star, _middle, _radius, age), swarm.Glow * size, color, isDim ? light * 0.35f : light);
            }
        }
    }

    private static SKColor Faded(Painter painter, SKColor color, float light) => color.WithAlpha((byte)(255 * Math.Clamp(light * painter.Opacity, 0, 1)));

    /// <param name="isSoft">Light on the sky; otherwise its middle is white.</param>
    private static void DrawGlow(Painter painter, SKPaint paint, SKPoint middle, float radius, SKColor color, float light, bool isSoft = false)
    {
        var size = radius > 40 ? 128 : 32;
        var glow = painter.Cache.Get((nameof(FireworkShell), color, size, isSoft), size, size, canvas =>
        {
            var white = Shades.Mixed(color, SKColors.White, 0.85f);
            using var shine = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(new SKPoint(size / 2f, size / 2f), size / 2f,
                    isSoft
                        ? [color, color.WithAlpha(0xA0), color.WithAlpha(0x40), color.WithAlpha(0)]
                        : [white, white, color.WithAlpha(0x80), color.WithAlpha(0)],
                    [0, 0.2f, 0.45f, 1], SKShaderTileMode.Clamp),
            };
            canvas.DrawPaint(shine);
        });
        paint.Color = Faded(painter, SKColors.White, light);
        painter.Canvas.DrawImage(glow, new SKRect(middle.X - radius, middle.Y - radius, middle.X + radius, middle.Y + radius), Sampling.Smooth, paint);
    }

    /// <param name="Way">In radiuses.</param>
    /// <param name="Life">A share of the usual one.</param>
    private readonly record struct Star(SKPoint Way, float Life, float Twinkle);

    /// <summary>Stars of one kind.</summary>
    /// <param name="Width">Of a trail at its head, and <paramref name="Length"/> in seconds of its way.</param>
    /// <param name="Fall">In radiuses, after a second.</param>
    private sealed record Swarm(Star[] Stars, SKColor Color, SKColor LastColor, float Width, float Glow, float Length, float Fall, float Life)
    {
        public SKPoint[] Lines { get; } = new SKPoint[2 * Stars.Length];

        public SKPoint At(in Star star, SKPoint middle, float radius, float age)
        {
            var open = radius * Opened(age);
            return new SKPoint(middle.X + (star.Way.X * open), middle.Y + (star.Way.Y * open) + (Fall * radius * age * age));
        }

        /// <summary>The same part of all trails. Of stars that have gone out nothing is left.</summary>
        public void FillLines(SKPoint middle, float radius, float age, float from, float to)
        {
            for (var i = 0; i < Stars.Length; i++)
                (Lines[2 * i], Lines[(2 * i) + 1]) = age > Life * Stars[i].Life ? (default, default) : (At(Stars[i], middle, radius, from), At(Stars[i], middle, radius, to));
        }
    }
}
