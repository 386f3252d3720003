using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The run in one picture: the player's own world under glass, ready to burst, and around it the ring of the Watts that it has
/// brought.
/// </summary>
internal sealed class WorldInGlass : Component
{
    public const float Width = 680;
    public const float Height = 470;

    private const float Radius = 200;
    internal const float WorldScale = 0.53f;

    /// <summary>Height in the world that lies in the middle: land above, sea below.</summary>
    private const float MiddleOfWorld = 610;

    private const float RingWidth = 312;
    private const float RingDepth = 74;
    private const float RingTurn = -18;
    private const int Sparks = 30;
    private const float SecondsPerRound = 9;

    private static readonly SKColor Warm = SKColor.Parse("#FFB648");

    private readonly SceneObject _place = new("World", new Mask { Corners = Radius - 4 });
    private readonly SceneObject _ball = new("Ball");
    private readonly CanvasGroup _glow = new();
    private readonly Drawing _behind;
    private readonly Drawing _before;
    private SceneObject? _world;
    private AgeType _eon;
    private bool _isCharged;
    private double _lastFrame;

    public WorldInGlass()
    {
        _behind = new Drawing((painter, bounds) => DrawRing(painter, bounds, isBefore: false)) { CatchesPointer = false };
        _before = new Drawing((painter, bounds) => DrawRing(painter, bounds, isBefore: true)) { CatchesPointer = false };
        _ball.Add(_place.Size(2 * (Radius - 4), 2 * (Radius - 4)).At(Anchor.Center));
        _ball.Add(new SceneObject("Glass", new Drawing(static (painter, bounds) =>
            painter.Cached("World's glass", bounds, DrawGlass)) { CatchesPointer = false }).Fill());
    }

    public SceneObject Create() => new SceneObject("Run", this)
    {
        new SceneObject("Glow", _glow, new Drawing(static (painter, bounds) =>
            painter.Cached("World's glow", bounds, DrawGlow)) { CatchesPointer = false }).Size(660, 660).At(Anchor.Center),
        new SceneObject("Ring Behind", _behind).Size(Width, Height).At(Anchor.Center),
        _ball.Size(2 * Radius, 2 * Radius).At(Anchor.Center),
        new SceneObject("Ring Before", _before).Size(Width, Height).At(Anchor.Center),
    }.Size(Width, Height);

    /// <param name="isCharged">With Watts the ring shines; without them nothing is about to happen.</param>
    public void Show(AgeType eon, bool isCharged)
    {
        _isCharged = isCharged;
        _glow.Alpha = isCharged ? 1 : 0.35f;
        _behind.Redraw();
        _before.Redraw();
        if (_world != null && _eon == eon)
            return;
        _eon = eon;
        _world?.Destroy();
        _world = WorldTemplate.CreateScenery(eon, WorldLife.OfPlayer);
        _world.Size(Screen.DesignSize.X, Screen.DesignSize.Y).At(Anchor.Center, 0, (MiddleOfWorld - (Screen.DesignSize.Y / 2)) * WorldScale);
        _world.Box.Scale = new Vector2(WorldScale);
        _place.Add(_world);
    }

    /// <summary>A closed screen keeps no world.</summary>
    public void Clear()
    {
        _world?.Destroy();
        _world = null;
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow - _lastFrame < 1 / 31.0)
            return;
        _lastFrame = Time.UnscaledNow;
        // It breathes, in steps that can be seen.
        var breath = MathF.Round(MathF.Sin((float)(_lastFrame * Math.Tau / 3)) * 8) / 8;
        _ball.Box.Scale = new Vector2(1 + (0.0075f * (breath + 1)));
        if (!_isCharged)
            return;
        _behind.Redraw();
        _before.Redraw();
    }

    private void DrawRing(Painter painter, SKRect bounds, bool isBefore)
    {
        painter.Cached(("Ring of Watts", isBefore, _isCharged), bounds, (canvas, size) => DrawBand(canvas, size, isBefore, _isCharged));
        if (!_isCharged)
            return;
        var watts = PictureStore.Current.Get("watts", 40 * painter.Scale);
        var star = PictureStore.Current.Get("experience", 40 * painter.Scale);
        var (sinTurn, cosTurn) = MathF.SinCos(RingTurn * MathF.PI / 180);
        for (var i = 0; i < Sparks; i++)
        {
            var (own, other) = (Spread(i, 0.618f), Spread(i, 0.414f));
            var (sin, cos) = MathF.SinCos((float)(((Time.UnscaledNow / SecondsPerRound) + ((i + (0.7f * own)) / Sparks)) % 1) * MathF.Tau);
            if (sin > 0 != isBefore)
                continue;
            // Towards the viewer everything is larger, and there the first Watts have turned into what they will be.
            var isStar = i % 3 == 0;
            var size = (isStar ? 30 + (16 * other) : 14 + (20 * other)) * (0.8f + (0.4f * sin));
            var reach = 1 + (0.1f * (own - 0.5f));
            var (x, y) = (cos * RingWidth * reach, (sin * RingDepth * reach) + (8 * (other - 0.5f)));
            var place = new SKPoint(bounds.MidX + (x * cosTurn) - (y * sinTurn), bounds.MidY + (x * sinTurn) + (y * cosTurn));
            painter.Picture(isStar && isBefore ? star : watts, SKRect.Create(place.X - (size / 2), place.Y - (size / 2), size, size));
        }
    }

    private static void DrawBand(SKCanvas canvas, SKSize size, bool isBefore, bool isCharged)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.RotateDegrees(RingTurn);
        var from = isBefore ? 0 : 180;
        if (isCharged)
        {
            using var glow = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 20, Color = Warm.WithAlpha(0xA0),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9) };
            canvas.DrawArc(Oval(1), from, 180, false, glow);
        }

        foreach (var (share, width, alpha) in (ReadOnlySpan<(float, float, int)>)[(1.045f, 2, 0x70), (1, isCharged ? 7 : 3, 0xF0), (0.95f, 2, 0x60),
            (0.91f, 1.5f, 0x40)])
        {
            using var band = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width,
                Color = SKColor.Parse(isCharged ? "#FFEFC0" : "#B9A8E8").WithAlpha((byte)(isCharged ? alpha : alpha / 2)) };
            canvas.DrawArc(Oval(share), from, 180, false, band);
        }

        static SKRect Oval(float share) => new(-RingWidth * share, -RingDepth * share, RingWidth * share, RingDepth * share);
    }

    private static void DrawGlow(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        var reach = size.Width / 2;
        using var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, reach,
                [Warm, Warm.WithAlpha(0xF0), SKColor.Parse("#FF9A3C").WithAlpha(0x78), SKColor.Parse("#FF7A3C").WithAlpha(0x1C), SKColor.Parse("#FF7A3C").WithAlpha(0)],
                [0, Radius / reach, (Radius / reach) + 0.12f, (Radius / reach) + 0.26f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, reach, glow);
    }

    private static void DrawGlass(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using (var curve = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new SKPoint(middle.X, middle.Y - 18), Radius + 10,
                [SKColors.Transparent, SKColors.Transparent, SKColor.Parse("#3B1150").WithAlpha(0x50), SKColor.Parse("#FF9A4A").WithAlpha(0xC0)],
                    [0, 0.66f, 0.88f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawCircle(middle, Radius - 3, curve);
        using (var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 7,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, size.Height), [SKColor.Parse("#FFF0BE"), SKColor.Parse("#FFC861")],
                SKShaderTileMode.Clamp) })
            canvas.DrawCircle(middle, Radius - 3.5f, rim);
        canvas.Save();
        canvas.RotateDegrees(-28, middle.X, middle.Y);
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0x66),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7) };
        canvas.DrawOval(middle.X, middle.Y - (Radius * 0.76f), Radius * 0.46f, Radius * 0.11f, shine);
        canvas.Restore();
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 6, StrokeCap = SKStrokeCap.Round,
            Color = SKColors.White.WithAlpha(0x50), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        canvas.DrawArc(SKRect.Create(20, 20, size.Width - 40, size.Height - 40), 18, 58, false, edge);
    }

    private static float Spread(int index, float step) => index * step % 1;
}
