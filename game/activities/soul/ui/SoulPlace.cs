/*
 * Paints a night sky with stars, a coloured light behind the stone and, if wanted, clouds and
 * ground. Create builds the layers around one measure, the distance of the stone's middle from the
 * upper edge; Show then colours them, and can be called as often as the stone changes. Sky and
 * light are cached pictures, and brightness reaches the light by opacity alone, so that only a new
 * colour has it painted again. CreateView joins such a place with a stone of its own.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The night around a soul. Nothing lights it but the stone: sky and clouds take its colour, and grow dark with it.</summary>
internal sealed class SoulPlace : Component
{
    private const float Reach = 640;
    /// <summary>
    /// Distance from the stone's middle down to the ground, which hides the feet of the lowest
    /// clouds: the last one, 198 high with its middle at 436, would reach 535.
    /// </summary>
    private const float CloudsAbove = 480;

    private static readonly SKColor Night = SKColor.Parse("#0C0840");
    private static readonly SKColor Dusk = SKColor.Parse("#181052");
    private static readonly SKColor Air = SKColor.Parse("#3A18A0");

    /// <summary>From the middle, and below the stone's.</summary>
    private static readonly (int Picture, float Width, float X, float Y, byte Strength)[] Clouds =
    [
        (1, 330, -300, 160, 0xD0), (3, 300, 296, 148, 0xD0), (2, 380, -6, 316, 0xD8), (1, 360, -290, 316, 0xF0),
        (2, 350, 300, 312, 0xF0), (3, 440, 60, 402, 0xF4), (2, 330, -220, 430, 0xF4), (1, 330, 290, 436, 0xF4),
    ];

    private readonly float _middle;
    private readonly bool _hasClouds;
    private readonly Drawing _light;
    private readonly LampMotion _breath = new(LampLife.Breathes);
    private readonly CanvasGroup _strength = new() { BlocksRaycasts = false };
    /// <summary>
    /// In the order of Clouds, as Show finds each strength by index. Create must therefore run only
    /// once.
    /// </summary>
    private readonly List<Picture> _clouds = [];
    private SKColor _color;

    /// <param name="middle">Distance of the stone's middle from the upper edge.</param>
    public SoulPlace(float middle, bool hasClouds = true)
    {
        (_middle, _hasClouds) = (middle, hasClouds);
        // The colour is part of the key, so a picture cached for another colour is not taken for
        // this one.
        _light = new Drawing((painter, bounds) => painter.Cached((nameof(SoulPlace), _color), bounds,
            (canvas, size) => Glow.Paint(canvas, new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2, _color))) { CatchesPointer = false };
    }

    /// <summary>It holds its breath where more is to be seen: so large a light is slow to draw in ever new sizes.</summary>
    public bool HoldsBreath
    {
        set
        {
            _breath.IsEnabled = !value;
            _light.Box.Scale = Vector2.One;
        }
    }

    public SceneObject Create()
    {
        var night = new SceneObject("Night", this, new Panel(Night), new Drawing(static (painter, bounds) => painter.Cached(nameof(SoulPlace), bounds, DrawNight)))
        {
            // The offset is that of the box's upper edge: for a middle of 355 it lies 285 above
            // the parent, and 640 further down is the stone's middle.
            new SceneObject("Shine", _strength) { new SceneObject("Light", _light, _breath).Size(Reach * 2, Reach * 2).At(Anchor.Top, 0, Reach - _middle) }.Fill(),
        };
        if (!_hasClouds)
            return night;
        // They change together, and seldom, while much moves before them.
        var clouds = new SceneObject("Clouds", new Layer()).Fill();
        foreach (var (picture, width, x, y, _) in Clouds)
        {
            _clouds.Add(new Picture($"things/sky/cloud-{picture}") { CatchesPointer = false });
            // Width * 0.3 is half the cloud's height. For the first cloud and a middle of 355 this
            // gives 99 - 355 - 160 = -416, so the cloud's middle lies 515 down.
            clouds.Add(new SceneObject("Cloud", _clouds[^1]).Size(width, width * 0.6f).At(Anchor.Top, x, (width * 0.3f) - _middle - y));
        }

        clouds.Add(new SceneObject("Below", new Panel(new PanelStyle { Fill = Dusk.WithAlpha(0), FillBottom = Dusk }) { CatchesPointer = false }).FillTop(130, _middle + CloudsAbove - 130));
        night.Add(clouds);
        // Begins one unit before the fade above it ends, so that no seam shows.
        night.Add(new SceneObject("Ground", new Panel(Dusk) { CatchesPointer = false }).Fill(0, _middle + CloudsAbove - 1));
        return night;
    }

    /// <param name="stone">Its own colour.</param>
    /// <param name="brightness">Of its light: from 0 to 1.2.</param>
    public void Show(SKColor stone, float brightness)
    {
        var color = Shades.Mixed(stone, Air, 0.5f).WithAlpha(0xFF);
        if (_color != color)
        {
            _color = color;
            _light.Redraw();
        }

        _strength.Alpha = Math.Min(1, brightness);
        // The stone's share grows from 0.45 in the dark to 0.95 at full light; brightness over 1
        // adds nothing.
        var shade = Shades.Mixed(Air, Shades.Mixed(stone, SKColors.White, 0.3f), 0.45f + (0.5f * Math.Min(1, brightness)));
        foreach (var (index, cloud) in _clouds.Index())
            cloud.Color = Shades.Mixed(Night, shade, 0.56f + (0.4f * Math.Min(1, brightness))).WithAlpha(Clouds[index].Strength);
    }

    /// <summary>The player's own soul, for the strip above a question.</summary>
    public static SceneObject CreateView()
    {
        var place = new SoulPlace(Look.ViewHeight / 2, hasClouds: false);
        var (view, soul) = (place.Create(), new SoulStoneBehaviour());
        view.Add(soul.Create(142).At(Anchor.Center));
        soul.SetEffect();
        place.Show(soul.Light, 1);
        return view;
    }

    private static void DrawNight(SKCanvas canvas, SKSize size)
    {
        using (var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [Night, SKColor.Parse("#120C4A"), Dusk], SKShaderTileMode.Clamp),
        })
            canvas.DrawAir(size, sky);
        // A fixed seed keeps the stars in place whenever the picture is painted again.
        var chance = new Random(4);
        using var star = new SKPaint { IsAntialias = true };
        // One star for 7000 square units: 720 by 1280 gives 132.
        for (var i = 0; i < size.Width * size.Height / 7000; i++)
        {
            // The power draws the stars upward: 0.5 becomes 0.41 of the height.
            var (x, y, radius) = (chance.NextSingle() * size.Width, MathF.Pow(chance.NextSingle(), 1.3f) * size.Height, 0.7f + (1.5f * chance.NextSingle()));
            if (i % 9 == 0)
                Glow.Paint(canvas, new SKPoint(x, y), 13, SKColor.Parse("#8FA8FF").WithAlpha(0x50));
            star.Color = SKColors.White.WithAlpha((byte)chance.Next(80, 220));
            canvas.DrawCircle(x, y, i % 9 == 0 ? 2.4f : radius, star);
        }
    }
}
