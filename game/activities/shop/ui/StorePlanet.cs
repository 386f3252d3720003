using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The way to the till: a kangaroo with the player's purse on a small planet, for as long as the store needs.</summary>
internal sealed class StorePlanet : Component
{
    private const double SecondsPerHop = 0.7;
    private const double SecondsPerTurn = 9;
    private const float HopHeight = 74;

    private static readonly SoundSource Lands = new("ground 1") { Volume = 0.35f };

    private readonly SceneObject _planet = new SceneObject("Planet", new Picture("things/shop/planet") { CatchesPointer = false }).Size(568, 568).At(Anchor.Center);
    private readonly SceneObject _kangaroo = ShopBoards.Stand("things/shop/kangaroo", 196, 208, "Kangaroo").At(Anchor.Center, 0, 270);
    private Pace _hopping = new(24);
    private Pace _turning = new(12);
    private int _hops;

    private StorePlanet()
    {
    }

    public static SceneObject Create()
    {
        var planet = new StorePlanet();
        return new SceneObject("Way to the Till", planet) { planet._planet, planet._kangaroo }.Size(720, 760);
    }

    /// <summary>It has come to the store, and the store doesn't answer.</summary>
    public static SceneObject CreateWaiting()
    {
        var dots = new ThinkingDots();
        var planet = new SceneObject("Planet", new Picture("things/shop/planet") { CatchesPointer = false }).Size(640, 640).At(Anchor.Center, 0, -62);
        planet.Box.Rotation = 14;
        return new SceneObject("Waiting")
        {
            planet,
            ShopBoards.Stand("things/shop/kangaroo-waiting", 168, 157, "Kangaroo").At(Anchor.Bottom, -92, 112),
            new SceneObject("Cloud", new Drawing(static (painter, bounds) => painter.Cached("Thinking cloud", bounds, DrawCloud)) { CatchesPointer = false }, dots).Size(176, 170).At(Anchor.Bottom, -190, 262),
        }.Size(720, 0).At(Anchor.Center);
    }

    protected override void OnEnable() => _hops = 0;

    protected override void OnUpdate()
    {
        if (_turning.IsDue())
            _planet.Box.Rotation = (float)(Time.UnscaledNow / SecondsPerTurn % 1 * 360);
        if (!_hopping.IsDue())
            return;
        var hops = Time.UnscaledNow / SecondsPerHop;
        var at = (float)(hops % 1);
        _kangaroo.Box.Position = new Vector2(0, 250 + (HopHeight * 4 * at * (1 - at)));
        _kangaroo.Box.Rotation = 9 - (18 * at);
        if ((int)(hops % 100_000) == _hops)
            return;
        _hops = (int)(hops % 100_000);
        Lands.Play();
    }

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
            foreach (var (index, dot) in _dots.Index())
                dot.Alpha = 0.3f + (0.7f * Math.Max(0, MathF.Sin((float)((Time.UnscaledNow / Seconds) - (index / 3.0)) * MathF.Tau)));
        }
    }
}
