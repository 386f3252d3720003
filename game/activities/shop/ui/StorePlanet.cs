/*
 * Draws the shop's two scenes for the way to the store. Create returns the moving one: its
 * component owns the planet and the kangaroo, and OnUpdate turns the one and lets the other hop,
 * both worked out from the same unscaled clock, so they stay in step. CreateWaiting returns a
 * scene without that component: its planet keeps a fixed tilt behind a mask, and only the dots in
 * the cloud change, driven by their own ThinkingDots component. Both scenes lay the same painted
 * light over the planet, scaled to its size.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The way to the till: a kangaroo with the player's purse on a small planet, for as long as the store needs.</summary>
internal sealed class StorePlanet : Component
{
    /// <summary>
    /// The turn is derived from this, so a new value changes both together. At 0.7 a turn takes 8.4
    /// seconds and each hop covers 30 degrees of the planet.
    /// </summary>
    private const double SecondsPerHop = 0.7;

    /// <summary>Twelve hops: it comes down between the things that stand there.</summary>
    private const double SecondsPerTurn = 12 * SecondsPerHop;
    private const float HopHeight = 134;

    /// <summary>Of the round ground, as a share of its picture, on which things stand out.</summary>
    private const float Globe = 336f / 568;

    private static readonly SoundSource Lands = new("ground 1") { Volume = 0.35f };

    private readonly SceneObject _planet = new SceneObject("Planet", new Picture("things/shop/planet") { CatchesPointer = false }).Size(568, 568).At(Anchor.Center);
    private readonly SceneObject _kangaroo = ShopBoards.Stand("things/shop/kangaroo", 196, 208, "Kangaroo").At(Anchor.Center, 0, 270);
    private Pace _hopping = new(20);
    private Pace _turning = new(10);
    /// <summary>
    /// The hop whose landing was last heard, so that a landing sounds once and not at each update.
    /// </summary>
    private int _hops;

    private StorePlanet()
    {
    }

    public static SceneObject Create()
    {
        var planet = new StorePlanet();
        return new SceneObject("Way to the Till", planet) { planet._planet, CreateLight(568), planet._kangaroo }.Size(720, 760);
    }

    /// <summary>It has come to the store, and the store doesn't answer.</summary>
    public static SceneObject CreateWaiting()
    {
        // Shares the cloud's object below, so the dots that it adds in OnCreate become children of
        // the cloud and are placed from its corner.
        var dots = new ThinkingDots();
        var planet = new SceneObject("Planet", new Picture("things/shop/planet") { CatchesPointer = false }).Size(640, 640).At(Anchor.Center, 0, -228);
        planet.Box.Rotation = 20;
        return new SceneObject("Waiting")
        {
            // Otherwise it would look out below the question, too.
            new SceneObject("Horizon", new Mask()) { planet, CreateLight(640).At(Anchor.Center, 0, -228) }.Size(720, 320).At(Anchor.Bottom, 0, -30),
            ShopBoards.Stand("things/shop/kangaroo-waiting", 168, 157, "Kangaroo").At(Anchor.Bottom, -92, 74),
            new SceneObject("Cloud", new Drawing(static (painter, bounds) => painter.Cached("Thinking cloud", bounds, DrawCloud)) { CatchesPointer = false }, dots)
                .Size(176, 170).At(Anchor.Bottom, -196, 200),
        }.Size(720, 0).At(Anchor.Center);
    }

    /// <summary>The sun stands still while the planet turns.</summary>
    private static SceneObject CreateLight(float planet) =>
        new SceneObject("Light", new Drawing(static (painter, bounds) => painter.Cached("Planet's light", bounds, DrawLight)) { CatchesPointer = false })
            .Size(planet * Globe, planet * Globe).At(Anchor.Center);

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        // The whole size is the disc. Both gradients have their centre up and to the left of the
        // middle, so the shade gathers at the lower right.
        var (middle, radius) = (new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2);
        using var night = SKShader.CreateRadialGradient(new SKPoint(radius * 0.62f, radius * 0.5f), radius * 1.6f,
            [SKColor.Parse("#2A0F5E").WithAlpha(0), SKColor.Parse("#2A0F5E").WithAlpha(0x18), SKColor.Parse("#1C0A50").WithAlpha(0xB4)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var day = SKShader.CreateRadialGradient(new SKPoint(radius * 0.56f, radius * 0.44f), radius * 0.8f,
            [SKColor.Parse("#FFF6D8").WithAlpha(0x6A), SKColor.Parse("#FFF6D8").WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true };
        // The shade goes on first and the warm shine over it. One paint serves both, only its
        // shader changes.
        foreach (var light in (ReadOnlySpan<SKShader>)[night, day])
        {
            paint.Shader = light;
            canvas.DrawCircle(middle, radius, paint);
        }
    }

    protected override void OnEnable() => _hops = 0;

    protected override void OnUpdate()
    {
        // The angle comes from the clock and isn't added up, so updates that are skipped here lose
        // nothing: 2.1 seconds into a turn it is 90 degrees.
        if (_turning.IsDue())
            _planet.Box.Rotation = (float)(Time.UnscaledNow / SecondsPerTurn % 1 * 360);
        if (!_hopping.IsDue())
            return;
        var hops = Time.UnscaledNow / SecondsPerHop;
        // The share of the hop that is over, from 0 up to just under 1. 4 * at * (1 - at) makes a
        // parabola of it: height 250 at 0, 384 at 0.5, 250 again at the landing, while the body
        // tips from 9 to -9 degrees.
        var at = (float)(hops % 1);
        _kangaroo.Box.Position = new Vector2(0, 250 + (HopHeight * 4 * at * (1 - at)));
        _kangaroo.Box.Rotation = 9 - (18 * at);
        // The whole number changes just when the share falls back to 0, which is the landing. The
        // remainder keeps it within an int however long the clock has run.
        if ((int)(hops % 100_000) == _hops)
            return;
        _hops = (int)(hops % 100_000);
        Lands.Play();
    }

    /// <summary>
    /// The places are fixed numbers for the cloud's size of 176 by 170 and don't follow the size
    /// given, so both must change together. The two smallest circles lead down to the kangaroo.
    /// </summary>
    private static void DrawCloud(SKCanvas canvas, SKSize size)
    {
        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White };
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(36, 62, 32), (72, 42, 40), (112, 48, 36), (138, 68, 30), (86, 68, 34), (122, 130, 12), (142, 154, 7)])
            canvas.DrawCircle(x, y, radius, white);
        canvas.DrawRoundRect(new SKRect(8, 50, 166, 97), 24, 24, white);
    }

    /// <summary>Light up one after the other.</summary>
    private sealed class ThinkingDots : Component
    {
        private const double Seconds = 1.2;

        private readonly List<CanvasGroup> _dots = [];
        private Pace _pace = new(12);

        protected override void OnCreate()
        {
            for (var i = 0; i < 3; i++)
            {
                var dot = new CanvasGroup { BlocksRaycasts = false };
                _dots.Add(dot);
                SceneObject.Add(new SceneObject("Dot", dot, new Panel(SKColor.Parse("#6B4CD4"), 8) { CatchesPointer = false }).Size(16, 16).At(Anchor.TopLeft, 46 + (i * 32), -58));
            }
        }

        protected override void OnUpdate()
        {
            if (!_pace.IsDue())
                return;
            // Each dot runs a third of a cycle, 0.4 seconds, behind the one before. The lower half
            // of the sine is cut to 0, so a dot rests at 0.3: a quarter into the cycle the first
            // is at 1 and the other two at 0.3.
            foreach (var (index, dot) in _dots.Index())
                dot.Alpha = 0.3f + (0.7f * Math.Max(0, MathF.Sin((float)((Time.UnscaledNow / Seconds) - (index / 3.0)) * MathF.Tau)));
        }
    }
}
