/*
 * Draws the planet of the loading screen and moves its sun after the progress. The owner sets
 * Progress; OnUpdate lets _sun follow it, notes in _wakes when the sun passes each thing, and asks
 * for a new drawing only while something moves or the slow pace is due. Draw then paints
 * everything from _sun and _wakes. Places and progress share one measure, from 0 at the top
 * clockwise to 1, so they can be compared directly.
 */
using Newtonsoft.Json;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A small planet on which the whole game stands, from the first volcano to the city. The sun goes round it as far as the loading has
/// come, and wherever it has been, life is awake.
/// </summary>
internal sealed class LoadingPlanet : Component
{
    private const string Folder = "things/loading/";
    private const float Orbit = 332;
    private const float Ground = 213;

    /// <summary>Of the whole way in a second. The sun hurries after a game that loads fast, but never jumps.</summary>
    private const float Speed = 1 / 3f;

    /// <summary>
    /// The sun's speed is the gap divided by this, but at least Speed. A gap of 0.5 gives 2 ways a
    /// second; below a gap of about 0.083 the steady third takes over.
    /// </summary>
    private const float SecondsToCatchUp = 0.25f;
    private const float SecondsToWake = 0.3f;
    private const float Hop = 8;
    private const float GlowSeconds = 3;

    private static readonly SKColor Night = SKColor.Parse("#2C1A58");
    private static readonly SKColor Warm = SKColor.Parse("#FFD27A");

    private readonly Thing[] _things;
    /// <summary>
    /// Runs parallel to _things: the moment on the unscaled clock at which each woke, or 0 while it
    /// sleeps.
    /// </summary>
    private readonly double[] _wakes;
    private readonly Drawing _drawing;
    private Pace _pace = new(6);
    private float _progress;
    private float _sun;

    public LoadingPlanet()
    {
        // Things are found by name: "planet", "sun" and "asleep" are drawn on their own, and names
        // that begin with "life" wake up. JSON that holds null leaves the list empty.
        _things = JsonConvert.DeserializeObject<Thing[]>(File.ReadAllText(ContentFolder.File("art/" + Folder + "things.json"))) ?? [];
        _wakes = new double[_things.Length];
        _drawing = new Drawing(Draw) { CatchesPointer = false };
    }

    /// <summary>How far the loading has come. Going back begins a new night.</summary>
    public float Progress
    {
        get => _progress;
        set
        {
            // Compared before the new value is stored. After a fall from 1 to 0.3 the sun starts
            // at 0 and travels to 0.3 again.
            if (value < _progress)
                Sleep();
            _progress = value;
        }
    }

    public SceneObject Create() => new SceneObject("Planet", this, _drawing).Size((Orbit + 60) * 2, (Orbit + 60) * 2);

    /// <summary>For a picture that stands still.</summary>
    public void Stand(float progress)
    {
        (_progress, _sun) = (progress, progress);
        // A moment endlessly long ago makes a thing fully awake, with neither fade nor hop left to
        // play.
        for (var i = 0; i < _things.Length; i++)
            _wakes[i] = _things[i].Place < progress ? double.MinValue : 0;
    }

    protected override void OnUpdate()
    {
        // Asked before the step, so the frame in which the sun arrives is drawn too.
        var isMoving = _sun < _progress;
        if (isMoving)
            _sun = Math.Min(_progress, _sun + (Math.Max(Speed, (_progress - _sun) / SecondsToCatchUp) * (float)Time.UnscaledDelta));
        for (var i = 0; i < _things.Length; i++)
        {
            if (_wakes[i] == 0 && _things[i].Place < _sun)
                _wakes[i] = Time.UnscaledNow;
            // The extra 0.1 leaves time for a drawing after the fade has ended, so that nothing
            // stays slightly transparent.
            isMoving |= Time.UnscaledNow - _wakes[i] < SecondsToWake + 0.1;
        }

        // Behind a question only the heart beats, and slowly.
        if (isMoving || _pace.IsDue())
            _drawing.Redraw();
    }

    private void Sleep()
    {
        _sun = 0;
        Array.Clear(_wakes);
    }

    /// <summary>
    /// The order makes the layers: the planet, the shade and sleepers over it, the glow, then
    /// whoever is awake, bright above the shade, and the sun on top.
    /// </summary>
    private void Draw(Painter painter, SKRect bounds)
    {
        var middle = new SKPoint(bounds.MidX, bounds.MidY);
        DrawOrbit(painter, middle);
        foreach (var thing in _things)
        {
            if (thing.Name is "planet")
                Draw(painter, middle, thing);
        }

        DrawNight(painter, middle);
        DrawWarmth(painter, middle);
        for (var i = 0; i < _things.Length; i++)
        {
            if (!_things[i].IsAlive || _wakes[i] == 0)
                continue;
            var awake = (float)Math.Clamp((Time.UnscaledNow - _wakes[i]) / SecondsToWake, 0, 1);
            // The hop leads away from the middle. Place 0.25 gives sin 1 and cos 0, so it goes
            // right; the minus before cos is there because y grows downwards. It is 0 at both ends
            // of the waking and 8 halfway.
            var (sin, cos) = MathF.SinCos(_things[i].Place * MathF.Tau);
            var hop = Hop * MathF.Sin(awake * MathF.PI);
            var opacity = painter.Opacity;
            painter.Opacity *= awake;
            Draw(painter, middle + new SKPoint(sin * hop, -cos * hop), _things[i]);
            painter.Opacity = opacity;
        }

        DrawSun(painter, middle);
    }

    private static void Draw(Painter painter, SKPoint middle, Thing thing)
    {
        var place = SKRect.Create(middle.X - thing.X, middle.Y - thing.Y, thing.Width, thing.Height);
        // Asks for the picture at its longer side in scaled size, so that it suits the screen it
        // is drawn on.
        painter.Picture(PictureStore.Current.Get(Folder + thing.Name, Math.Max(place.Width, place.Height) * painter.Scale), place);
    }

    private void DrawOrbit(Painter painter, SKPoint middle)
    {
        painter.Circle(middle.X, middle.Y, Orbit, SKColors.White.WithAlpha(0x24), 8);
        if (_sun <= 0)
            return;
        // A sweep starts at the right, so it is turned back by 90 degrees to start at the top. The
        // floor of 0.01 keeps the two stops apart when the sun has hardly moved.
        using var light = SKShader.CreateSweepGradient(middle, [Warm.WithAlpha(0x90), Warm], [0, Math.Max(0.01f, _sun)], SKMatrix.CreateRotationDegrees(-90, middle.X, middle.Y));
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round, Shader = light };
        painter.Canvas.DrawArc(SKRect.Create(middle.X - Orbit, middle.Y - Orbit, Orbit * 2, Orbit * 2), -90, _sun * 360, useCenter: false, paint);
    }

    private void DrawSun(Painter painter, SKPoint middle)
    {
        var (sin, cos) = MathF.SinCos(_sun * MathF.Tau);
        var place = middle + new SKPoint(sin * Orbit, -cos * Orbit);
        painter.Spark(SKRect.Create(place.X - 150, place.Y - 150, 300, 300), SKColor.Parse("#FFB84A").WithAlpha(0x70));
        if (Array.Find(_things, static thing => thing.Name == "sun") is { } sun)
            Draw(painter, place, sun);
    }

    /// <summary>The heart of the planet beats slowly.</summary>
    private static void DrawWarmth(Painter painter, SKPoint middle)
    {
        // Swings between 86 and 106 in three seconds. The remainder is taken in double before the
        // cast, so the beat stays smooth however large the clock has grown.
        var reach = 96 + (10 * MathF.Sin((float)(Time.UnscaledNow / GlowSeconds % 1) * MathF.Tau));
        var opacity = painter.Opacity;
        painter.Opacity *= 0.8f;
        painter.Spark(SKRect.Create(middle.X - reach, middle.Y - reach, reach * 2, reach * 2), SKColor.Parse("#FFB050"));
        painter.Opacity = opacity;
    }

    /// <summary>What the sun hasn't reached: the planet in shade, and everybody on it asleep.</summary>
    private void DrawNight(Painter painter, SKPoint middle)
    {
        if (_sun >= 1)
            return;
        var canvas = painter.Canvas;
        var dusk = Math.Min(1, _sun + 0.09f);
        // Clear up to the sun, dark from dusk to 0.96, clear again at the top. With the sun at
        // 0.25 the stops are 0, 0.25, 0.34, 0.96 and 1. At 0.95 dusk is capped at 1, and Math.Max
        // keeps the stops in ascending order.
        using var shade = SKShader.CreateSweepGradient(middle, [Night.WithAlpha(0), Night.WithAlpha(0), Night.WithAlpha(0xB8), Night.WithAlpha(0xB8), Night.WithAlpha(0)],
            [0, _sun, dusk, Math.Max(dusk, 0.96f), 1],
            SKMatrix.CreateRotationDegrees(-90, middle.X, middle.Y));
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        canvas.DrawCircle(middle, Ground, paint);

        if (Array.Find(_things, static thing => thing.Name == "asleep") is not { } sleepers)
            return;
        var whole = SKRect.Create(middle.X - Orbit, middle.Y - Orbit, Orbit * 2, Orbit * 2);
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle);
        // The slice that the sun has yet to cross: at 0.25 it starts at the right and runs 270
        // degrees to the top. The 0.01 keeps it short of a full circle when the sun stands at 0,
        // as ArcTo takes angles modulo 360.
        outline.ArcTo(whole, (_sun * 360) - 90, (1 - _sun) * 360 - 0.01f, forceMoveTo: false);
        outline.Close();
        using var rest = outline.Detach();
        // The clip must end here, or the glow, the creatures and the sun drawn later would be cut
        // to the same slice.
        var restore = canvas.Save();
        canvas.ClipPath(rest, antialias: true);
        Draw(painter, middle, sleepers);
        canvas.RestoreToCount(restore);
    }

    /// <summary>An entry of things.json. X and Y lead from the picture's corner to the planet's middle.</summary>
    private sealed record Thing(string Name, float Width, float Height, float X, float Y)
    {
        public bool IsAlive { get; } = Name.StartsWith("life", StringComparison.Ordinal);

        /// <summary>On the planet: 0 at the top, then clockwise to 1.</summary>
        public float Place { get; } = ((MathF.Atan2((Width / 2) - X, Y - (Height / 2)) / MathF.Tau) + 1) % 1;
    }
}
