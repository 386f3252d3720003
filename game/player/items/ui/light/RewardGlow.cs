using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The small sun behind a thing: its glow, its way over the water, and two fans of rays. In each of its colours it is painted once: rays
/// that turn would cost more than everything else in the light together.
/// </summary>
internal sealed class RewardGlow : Graphic
{
    /// <summary>Of the water's surface, below the light.</summary>
    private const float SeaBelow = 326;

    private const double SecondsToChange = 0.2;
    private const double SecondsOfDip = 0.12;

    private static readonly Light[] Lights =
    [
        new("#FFFBE0", "#FFD968", "#FF9450", "#D0489A"), new("#F4FFFF", "#8AF0F8", "#38A8F8", "#5A40E0"), new("#FFFFFF", "#D8D0FF", "#8A90FF", "#6A3CE0"),
    ];

    private static readonly Rays[] Fans = [new(0xD8, 5, 2.1f), new(0x80, 11, 1.8f)];

    private Vector2 _place;
    private float _radius = 640;
    private Hue _color;
    private Hue _before;
    private double _since = double.NegativeInfinity;

    public RewardGlow() => CatchesPointer = false;

    /// <summary>The opposite of the thing before it, which stands out all the more.</summary>
    public enum Hue
    {
        Gold,
        Blue,
        Violet,
    }

    /// <summary>Between 0 and 1.</summary>
    public float Strength { get; set => Set(ref field, value); } = 1;

    /// <param name="place">Of its middle, from the window's upper left corner.</param>
    /// <param name="radius">The rays reach a little farther.</param>
    public void Put(Vector2 place, float radius)
    {
        Set(ref _place, place);
        Set(ref _radius, radius);
    }

    /// <summary>It dips for a moment where it was another.</summary>
    public void Shine(Hue color)
    {
        (_before, _color, _since) = (_color, color, Time.UnscaledNow);
        MarkDirty();
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow - _since < SecondsToChange + 0.05)
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        var share = (float)Math.Clamp((Time.UnscaledNow - _since) / SecondsToChange, 0, 1);
        if (share >= 1 || _before == _color)
        {
            Draw(_color, 1);
            return;
        }

        var dip = 1 - (0.55f * (float)Math.Max(0, 1 - (Math.Abs(Time.UnscaledNow - _since - (SecondsOfDip / 2)) / (SecondsOfDip / 2))));
        Draw(_before, dip * (1 - share));
        Draw(_color, dip * share);

        void Draw(Hue color, float strength)
        {
            painter.Opacity = opacity * Strength * strength;
            painter.Cached((nameof(RewardGlow), color, _place, _radius), bounds, (canvas, _) =>
            {
                Lights[(int)color].Draw(canvas, _place, _radius);
                foreach (var fan in Fans)
                    fan.Draw(canvas, _place, _radius);
            });
            painter.Opacity = opacity;
        }
    }

    /// <summary>Rays of unequal width, soft on both sides. They are so soft that a small picture is enough for every window.</summary>
    /// <param name="reach">As a multiple of the glow's radius.</param>
    private sealed class Rays(byte strength, int seed, float reach)
    {
        private const int Pixels = 600;

        private SKImage? _picture;

        public void Draw(SKCanvas canvas, Vector2 place, float radius)
        {
            var half = radius * reach / 2;
            canvas.DrawImage(_picture ??= Paint(), new SKRect(place.X - half, place.Y - half, place.X + half, place.Y + half), Sampling.Smooth);
        }

        private SKImage Paint()
        {
            using var surface = Surfaces.Create(Pixels, Pixels);
            var chance = new Random(seed);
            const float half = Pixels / 2f;
            var middle = new SKPoint(half, half);
            using var shader = SKShader.CreateRadialGradient(middle, half,
                [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha((byte)(strength * 0.5f)),
                    SKColor.Parse("#FFF4D8").WithAlpha((byte)(strength * 0.3f)), SKColors.White.WithAlpha(0)], [0.12f, 0.3f, 0.6f, 0.98f], SKShaderTileMode.Clamp);
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, half / 62);
            using var light = new SKPaint { IsAntialias = true, Shader = shader, MaskFilter = blur };
            for (var at = 0f; at < 360;)
            {
                var width = 3 + (chance.NextSingle() * 9);
                using var outline = new SKPathBuilder();
                outline.AddPoly([middle, At(at), At(at + width)], true);
                using var ray = outline.Detach();
                surface.Canvas.DrawPath(ray, light);
                at += width + 5 + (chance.NextSingle() * 18);
            }

            return surface.Snapshot();

            static SKPoint At(float degrees)
            {
                var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
                return new SKPoint(half + (cos * half), half + (sin * half));
            }
        }
    }

    private sealed class Light(params string[] colors)
    {
        private readonly SKColor[] _colors = [.. colors.Select(SKColor.Parse)];

        /// <summary>Laid over the dusk: added to it, it would turn beige.</summary>
        public void Draw(SKCanvas canvas, Vector2 place, float radius)
        {
            var middle = new SKPoint(place.X, place.Y);
            using (var glow = SKShader.CreateRadialGradient(middle, radius,
                [_colors[0].WithAlpha(0xF5), _colors[0].WithAlpha(0xF5), _colors[1].WithAlpha(0xDB),
                    _colors[2].WithAlpha(0x8F), _colors[3].WithAlpha(0x38), _colors[3].WithAlpha(0)], [0, 0.24f, 0.36f, 0.54f, 0.76f, 1], SKShaderTileMode.Clamp))
            using (var paint = new SKPaint { Shader = glow })
                canvas.DrawPaint(paint);

            // The water carries it down.
            var chance = new Random(3);
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.2f);
            using var streak = new SKPaint { IsAntialias = true, MaskFilter = blur };
            for (var i = 0; i < 40; i++)
            {
                var down = i / 40f;
                var width = (190 * (1 - down) * (0.35f + (0.65f * chance.NextSingle()))) + 22;
                streak.Color = _colors[i % 3 == 2 ? 1 : 0].WithAlpha((byte)(235 * (1 - (down * 0.85f))));
                canvas.DrawOval(middle.X + ((chance.NextSingle() - 0.5f) * (240 - (110 * down))), middle.Y + SeaBelow - 36 + (down * 200),
                    width / 2, 2.2f + (2.6f * chance.NextSingle()), streak);
            }
        }
    }
}
