using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The small sun behind a thing: its glow, its way over the water, and rays that turn against each other. After a while they rest, and
/// all of it is one picture that costs nothing.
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

    private static readonly Rays[] Fans = [new(0xD8, 5, 2.1f, 57), new(0x80, 11, 1.8f, -40)];

    private Vector2 _place;
    private float _radius = 640;
    private Hue _color;
    private Hue _before;
    private double _since = double.NegativeInfinity;
    private double _now;
    private Pace _turning = new(15);

    public RewardGlow() => CatchesPointer = false;

    /// <summary>The opposite of the thing before it, which stands out all the more.</summary>
    public enum Hue
    {
        Gold,
        Blue,
        Violet,
    }

    /// <summary>By <see cref="Time.UnscaledNow"/>.</summary>
    public double TurnsUntil { get; set; }

    /// <summary>Between 0 and 1.</summary>
    public float Strength { get; set => Set(ref field, value); } = 1;

    private bool IsChanging => Time.UnscaledNow - _since < SecondsToChange;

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
        if (_now > TurnsUntil || !_turning.IsDue())
            return;
        _now = Time.UnscaledNow;
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        painter.Opacity = opacity * Strength;
        if (_now > TurnsUntil && !IsChanging)
        {
            painter.Cached((nameof(RewardGlow), _color, _place, _radius, _now), bounds, (canvas, _) =>
            {
                Lights[(int)_color].Draw(canvas, _place, _radius);
                foreach (var fan in Fans)
                    fan.Draw(canvas, _place, _radius, _now, 1);
            });
        }
        else
        {
            DrawTurning(painter, bounds);
        }

        painter.Opacity = opacity;
    }

    private void DrawTurning(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        if (IsChanging && _before != _color)
        {
            var share = (float)((Time.UnscaledNow - _since) / SecondsToChange);
            var dip = 1 - (0.55f * (float)Math.Max(0, 1 - (Math.Abs(Time.UnscaledNow - _since - (SecondsOfDip / 2)) / (SecondsOfDip / 2))));
            painter.Opacity = opacity * dip * (1 - share);
            DrawLight(painter, bounds, _before);
            painter.Opacity = opacity * dip * share;
        }

        DrawLight(painter, bounds, _color);
        painter.Opacity = opacity;
        foreach (var fan in Fans)
            fan.Draw(painter.Canvas, _place, _radius, _now, opacity);
    }

    private void DrawLight(Painter painter, SKRect bounds, Hue color) =>
        painter.Cached((nameof(RewardGlow), color, _place, _radius), bounds, (canvas, _) => Lights[(int)color].Draw(canvas, _place, _radius));

    /// <summary>Rays of unequal width, soft on both sides. They are so soft that a small picture is enough for every window.</summary>
    /// <param name="reach">As a multiple of the glow's radius.</param>
    /// <param name="seconds">For one turn.</param>
    private sealed class Rays(byte strength, int seed, float reach, double seconds)
    {
        private const int Pixels = 600;

        private SKImage? _picture;

        public void Draw(SKCanvas canvas, Vector2 place, float radius, double now, float opacity)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * opacity)) };
            canvas.Translate(place.X, place.Y);
            canvas.RotateDegrees((float)(now / seconds % 1 * 360));
            var half = radius * reach / 2;
            canvas.DrawImage(_picture ??= Paint(), new SKRect(-half, -half, half, half), new SKSamplingOptions(SKFilterMode.Linear), paint);
        }

        private SKImage Paint()
        {
            using var surface = SKSurface.Create(new SKImageInfo(Pixels, Pixels, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            var chance = new Random(seed);
            const float half = Pixels / 2f;
            var middle = new SKPoint(half, half);
            using var shader = SKShader.CreateRadialGradient(middle, half, [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha((byte)(strength * 0.5f)), SKColor.Parse("#FFF4D8").WithAlpha((byte)(strength * 0.3f)), SKColors.White.WithAlpha(0)], [0.12f, 0.3f, 0.6f, 0.98f], SKShaderTileMode.Clamp);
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
                [_colors[0].WithAlpha(0xF5), _colors[0].WithAlpha(0xF5), _colors[1].WithAlpha(0xDB), _colors[2].WithAlpha(0x8F), _colors[3].WithAlpha(0x38), _colors[3].WithAlpha(0)], [0, 0.24f, 0.36f, 0.54f, 0.76f, 1], SKShaderTileMode.Clamp))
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
                canvas.DrawOval(middle.X + ((chance.NextSingle() - 0.5f) * (240 - (110 * down))), middle.Y + SeaBelow - 36 + (down * 200), width / 2, 2.2f + (2.6f * chance.NextSingle()), streak);
            }
        }
    }
}
