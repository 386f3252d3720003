using SkiaSharp;

namespace Tarvello;

/// <summary>The small sun behind a thing: its glow, its way over the water, and rays that turn against each other.</summary>
internal sealed class RewardGlow : Component
{
    /// <summary>Of the water's surface, below the light.</summary>
    private const float SeaBelow = 326;

    private const double SecondsToChange = 0.2;
    private const double SecondsOfDip = 0.12;

    private static readonly Light[] Lights =
    [
        new("#FFFBE0", "#FFD968", "#FF9450", "#D0489A"), new("#F4FFFF", "#8AF0F8", "#38A8F8", "#5A40E0"), new("#FFFFFF", "#D8D0FF", "#8A90FF", "#6A3CE0"),
    ];

    private readonly Drawing _glow;
    private readonly SceneObject _slow = CreateRays("Slow Rays", 0xD8, 5);
    private readonly SceneObject _quick = CreateRays("Quick Rays", 0x80, 11);
    private readonly CanvasGroup _rays = new();
    private Hue _color;
    private Hue _before;
    private double _since = double.NegativeInfinity;
    private Pace _turning = new(20);

    public RewardGlow() => _glow = new Drawing(Draw) { CatchesPointer = false };

    /// <summary>The opposite of the thing before it, which stands out all the more.</summary>
    public enum Hue
    {
        Gold,
        Blue,
        Violet,
    }

    /// <summary>By <see cref="Time.UnscaledNow"/>: a light that hangs there for long stands still.</summary>
    public double TurnsUntil { get; set; }

    /// <summary>Between 0 and 1.</summary>
    public float Strength
    {
        get;
        set
        {
            if (field == value)
                return;
            field = _rays.Alpha = value;
            _glow.Redraw();
        }
    } = 1;

    /// <param name="radius">Of the glow; the rays reach a little farther.</param>
    public SceneObject Create(float radius) => new SceneObject("Glow", this)
    {
        new SceneObject("Light", _glow).Size(radius * 2, radius * 2).At(Anchor.Center),
        new SceneObject("Rays", _rays) { _slow.Size(radius * 2.1f, radius * 2.1f).At(Anchor.Center), _quick.Size(radius * 1.8f, radius * 1.8f).At(Anchor.Center) }.Size(10, 10).At(Anchor.Center),
    };

    /// <summary>It dips for a moment where it was another.</summary>
    public void Shine(Hue color)
    {
        (_before, _color, _since) = (_color, color, Time.UnscaledNow);
        _glow.Redraw();
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow - _since < SecondsToChange + 0.05)
            _glow.Redraw();
        if (Time.UnscaledNow > TurnsUntil || !_turning.IsDue())
            return;
        _slow.Box.Rotation = (float)(Time.UnscaledNow / 57 % 1 * 360);
        _quick.Box.Rotation = (float)(Time.UnscaledNow / 40 % 1 * -360);
    }

    private static SceneObject CreateRays(string name, byte strength, int seed) =>
        new(name, new Drawing((painter, bounds) => painter.Cached((nameof(RewardGlow), seed), bounds, (canvas, size) => DrawRays(canvas, size, strength, seed))) { CatchesPointer = false });

    private void Draw(Painter painter, SKRect bounds)
    {
        var share = (float)Math.Clamp((Time.UnscaledNow - _since) / SecondsToChange, 0, 1);
        var dip = _before == _color ? 1 : 1 - (0.55f * (float)Math.Max(0, 1 - (Math.Abs(Time.UnscaledNow - _since - (SecondsOfDip / 2)) / (SecondsOfDip / 2))));
        var opacity = painter.Opacity;
        if (share < 1 && _before != _color)
        {
            painter.Opacity = opacity * Strength * dip * (1 - share);
            DrawLight(painter, bounds, _before);
        }

        painter.Opacity = opacity * Strength * dip * (_before == _color ? 1 : share);
        DrawLight(painter, bounds, _color);
        painter.Opacity = opacity;
    }

    private static void DrawLight(Painter painter, SKRect bounds, Hue color) => painter.Cached((nameof(RewardGlow), color), bounds, (canvas, size) => Lights[(int)color].Draw(canvas, size));

    /// <summary>No two alike, soft on both sides.</summary>
    private static void DrawRays(SKCanvas canvas, SKSize size, byte strength, int seed)
    {
        var chance = new Random(seed);
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        var reach = size.Width / 2;
        using var shader = SKShader.CreateRadialGradient(middle, reach, [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha((byte)(strength * 0.5f)), SKColor.Parse("#FFF4D8").WithAlpha((byte)(strength * 0.3f)), SKColors.White.WithAlpha(0)], [0.12f, 0.3f, 0.6f, 0.98f], SKShaderTileMode.Clamp);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, reach / 62);
        using var light = new SKPaint { IsAntialias = true, Shader = shader, MaskFilter = blur };
        for (var at = 0f; at < 360;)
        {
            var width = 3 + (chance.NextSingle() * 9);
            using var outline = new SKPathBuilder();
            outline.AddPoly([middle, At(at), At(at + width)], true);
            using var ray = outline.Detach();
            canvas.DrawPath(ray, light);
            at += width + 5 + (chance.NextSingle() * 18);
        }

        SKPoint At(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return new SKPoint(middle.X + (cos * reach), middle.Y + (sin * reach));
        }
    }

    private sealed class Light(params string[] colors)
    {
        private readonly SKColor[] _colors = [.. colors.Select(SKColor.Parse)];

        /// <summary>Laid over the dusk: added to it, it would turn beige.</summary>
        public void Draw(SKCanvas canvas, SKSize size)
        {
            var middle = new SKPoint(size.Width / 2, size.Height / 2);
            using (var glow = SKShader.CreateRadialGradient(middle, size.Width / 2,
                [_colors[0].WithAlpha(0xF5), _colors[0].WithAlpha(0xF5), _colors[1].WithAlpha(0xDB), _colors[2].WithAlpha(0x8F), _colors[3].WithAlpha(0x38), _colors[3].WithAlpha(0)], [0, 0.24f, 0.36f, 0.54f, 0.76f, 1], SKShaderTileMode.Clamp))
            using (var paint = new SKPaint { Shader = glow })
                canvas.DrawRect(SKRect.Create(size), paint);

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
