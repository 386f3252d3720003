using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The planet of the loading screen with everybody awake, behind a window that lets the player in: it rises over the window's upper edge,
/// or the window lies in its heart where there is room beside it.
/// </summary>
/// <param name="turn">Degrees: who stands on top.</param>
/// <param name="hour">Where the sun stands, in degrees from the top.</param>
internal sealed class RisingPlanet(SceneObject window, float turn, float hour) : Component
{
    /// <summary>Of the planet with all that stands on it, and of the sun's way.</summary>
    private const float Reach = 336;
    private const float Orbit = 318;
    private const float Line = 8;

    private const float Scale = 1.07f;
    private const float DegreesPerSecond = 1;
    private const int PicturesPerSecond = 12;
    private const int MostLives = 40;

    /// <summary>Below the window's edge the sun's way is lost in the night.</summary>
    private const float Dusk = 120;

    /// <summary>Below the window's upper edge.</summary>
    private const float BesideWindow = 120;

    /// <summary>Of the greeting.</summary>
    private const float AbovePlanet = 585;
    private const float AboveHeart = 198;

    private static readonly SKColor Gold = SKColor.Parse("#F4BE72");
    private static readonly string[] Pieces = [.. Enumerable.Range(0, MostLives)
        .Select(static number => number == 0 ? "things/loading/planet" : $"things/loading/life-{number:00}")
        .Where(static piece => !PaintedThing.PlaceOf(piece).IsEmpty)];

    private readonly SceneObject _ground = Ground(1);
    private readonly SceneObject _sun = new SceneObject("Sun")
    {
        new Glow(SKColor.Parse("#FFB84A").WithAlpha(0xB0)).Create(170).At(Anchor.Center),
        new SceneObject("Disc", new PaintedThing { Id = "things/loading/sun", CatchesPointer = false }).Size(1, 1).At(Anchor.Center),
    };

    /// <summary>Nobody on the planet's other side looks out from below the window.</summary>
    private readonly SceneObject _above = new("Above", new Mask());

    private SceneObject _orbit = null!;
    private Liveliness _turning = new(PicturesPerSecond);
    private (float, float, float) _room;
    private double _turned;
    private bool _isWide;

    /// <summary>In wide windows.</summary>
    public float ScaleInWide { get; init; } = 1.84f;

    /// <summary>Of the window's middle, below the screen's.</summary>
    public float Lower { get; init; }
    public float LowerInWide { get; init; }

    /// <summary>Stands in the sky, or in the planet.</summary>
    public SceneObject? Greeting { get; init; }

    public SceneObject Create()
    {
        _orbit = new SceneObject("Orbit", new Drawing(DrawOrbit) { CatchesPointer = false });
        _above.Add(_ground);
        var place = new SceneObject("Planet", this) { _orbit, _above, _sun.Size(0, 0) }.Fill();
        if (Greeting != null)
            place.Add(Greeting);
        return place;
    }

    /// <summary>The planet alone.</summary>
    public static SceneObject Ground(float scale) =>
        new SceneObject("Ground", new Drawing(static (painter, bounds) => DrawGround(painter, bounds)) { CatchesPointer = false }).Size(2 * Reach * scale, 2 * Reach * scale);

    protected override void OnEnable() => _turning.Begin();

    protected override void OnUpdate()
    {
        // The window is as high as what it asks.
        if (_room != (Box.Width, Box.Height, window.Box.Height))
            Fit();
        if (!_turning.IsDue(out var speed))
            return;
        _turned += speed * DegreesPerSecond / PicturesPerSecond;
        _ground.Box.Rotation = -turn - (float)_turned;
    }

    private void Fit()
    {
        _room = (Box.Width, Box.Height, window.Box.Height);
        _isWide = Box.Width > Box.Height;
        window.At(Anchor.Center, 0, -(_isWide ? LowerInWide : Lower));
        var (scale, y) = _isWide ? (ScaleInWide, 0) : (Scale, (window.Box.Height / 2) - Lower);
        var below = _isWide ? 0 : (Box.Height / 2) + y - Math.Min(BesideWindow, window.Box.Height);
        _above.Fill(0, 0, 0, below);
        _ground.Size(2 * Reach * scale, 2 * Reach * scale).At(Anchor.Center, 0, y - (below / 2));
        _ground.Box.Rotation = -turn - (float)_turned;
        _orbit.Size((2 * Orbit * scale) + Line, (2 * Orbit * scale) + Line).At(Anchor.Center, 0, y);
        var (sin, cos) = MathF.SinCos(hour * MathF.PI / 180);
        _sun.At(Anchor.Center, sin * Orbit * scale, y + (cos * Orbit * scale));
        _sun.Box.Scale = new(scale);
        Greeting?.At(Anchor.Center, 0, _isWide ? AboveHeart : y + AbovePlanet);
    }

    private void DrawOrbit(Painter painter, SKRect bounds) => painter.Cached((nameof(RisingPlanet), hour, _isWide), bounds, (canvas, size) =>
    {
        var place = SKRect.Inflate(SKRect.Create(size), -Line / 2, -Line / 2);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Line, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x30) };
        if (!_isWide)
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, size.Height / 2), new SKPoint(0, (size.Height / 2) + Dusk),
                [SKColors.White.WithAlpha(0x30), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        canvas.DrawOval(place, paint);
        (paint.Shader, paint.Color) = (null, Gold);
        canvas.DrawArc(place, 180, 90 + hour, useCenter: false, paint);
    });

    /// <summary>The planet, and everybody on it.</summary>
    private static void DrawGround(Painter painter, SKRect bounds)
    {
        var scale = bounds.Width / (2 * Reach);
        if (painter.Again(nameof(DrawGround), bounds))
            return;
        var pictures = Pieces.Select(piece =>
            PictureStore.Current.Get(piece, Math.Max(PaintedThing.PlaceOf(piece).Width, PaintedThing.PlaceOf(piece).Height) * scale * painter.Scale)).ToArray();
        if (pictures.Contains(null))
            return;
        painter.Cached(nameof(DrawGround), bounds, (canvas, size) =>
        {
            canvas.Translate(size.Width / 2, size.Height / 2);
            canvas.Scale(scale);
            for (var i = 0; i < Pieces.Length; i++)
            {
                canvas.DrawImage(pictures[i], PaintedThing.PlaceOf(Pieces[i]), Sampling.Smooth);
                // Its heart is warm.
                if (i == 0)
                    Glow.Paint(canvas, default, 130, SKColor.Parse("#FFE08A"));
            }
        });
    }
}
