/*
 * Shows the bird's figure, which follows the bird's box but has its own pose, tilt and size.
 * OnLateUpdate derives from the moment of take-off how far the figure is on its way from perch to
 * flight, and everything else follows from that share. The start of a round sets that moment and a
 * reset clears it. A crash shows the hurt pose, which stays because poses are left alone once the
 * round has stopped.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>How the bird looks: on its two feet before a round, in the air during it, and out of shape at its end.</summary>
internal sealed class BirdFigure(BirdBehaviour bird) : Component
{
    private const float InTheAir = 0.86f;
    private const float OnItsFeet = 1.03f;
    private const float SecondsToTakeOff = 0.45f;
    private const float SecondsOfBeat = 0.26f;
    private const float Up = 14;
    private const float Down = -40;

    /// <summary>Its wings from high to low. A beat goes down fast, and up again.</summary>
    private const int High = 0;
    private const int Open = 1;
    private const int Hurt = 5;

    /// <summary>
    /// Indices into the poses above, each shown for an equal part of the beat. The doubled 4 holds
    /// the wings down longer.
    /// </summary>
    private static readonly int[] Beat = [0, 2, 4, 4, 3, 2, 1];
    private static readonly Vector2 Perch = new(50, 706);

    private readonly Poses _poses = new(FlightScene.Art, "bird-0", "bird-1", "bird-2", "bird-3", "bird-4", "bird-asleep");
    private readonly SceneObject _legs = FlightScene.Art.Create("legs", 0, -106);
    private readonly SceneObject _glow = new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFE4F0").WithAlpha(0x58))) { CatchesPointer = false }).Size(400, 400);
    private readonly SceneObject _wake = new SceneObject("Wake", new Drawing(static (painter, bounds) => painter.Cached(nameof(_wake), bounds, DrawWake)) { CatchesPointer = false }).Size(190, 110).Stand(1, 0.9f, -84, -34);

    /// <summary>Light needs no turning, and costs as much as the whole sky when it is turned.</summary>
    private readonly SceneObject _pose = new SceneObject("Pose").Size(0, 0);
    private Pace _calm = new(12);
    /// <summary>
    /// Infinity means that it has not taken off: the share of the way is then clamped to exactly 0.
    /// </summary>
    private double _takeOff = double.PositiveInfinity;
    private readonly CanvasGroup _group = new();
    /// <summary>
    /// Kept between frames, because each frame covers only a part of the way to the wanted tilt,
    /// and at most all of it, so that a long frame cannot overshoot.
    /// </summary>
    private float _turn;

    public SceneObject Create() => new SceneObject("Figure", this, _group, new GoneAtResult(_group)) { _glow, _pose }.Size(0, 0);

    protected override void OnCreate() => _pose.Add([_wake, _legs, _poses.Figure]);

    protected override void OnEnable()
    {
        Listen(EventManager.OnFlappyRoundStarted, () => _takeOff = Time.Now);
        bird.Crashed += Suffer;
        Listen(EventManager.OnFlappyRoundReseted, () => _takeOff = double.PositiveInfinity);
    }

    /// <summary>
    /// Enabling subscribes again, so without this a crash would be answered twice.
    /// </summary>
    protected override void OnDisable() => bird.Crashed -= Suffer;

    protected override void OnLateUpdate()
    {
        var way = Math.Clamp((float)(Time.Now - _takeOff) / SecondsToTakeOff, 0, 1);
        // Eases both ends: a quarter of the time gives 0.16 of the way, half gives 0.5. It yields
        // exactly 0 and 1 at the ends, on which the comparisons below rely.
        way = way * way * (3 - (2 * way));
        // On the perch a slower pace is enough. From take-off on, each frame counts.
        if (way == 0 && !_calm.IsDue())
            return;
        _legs.SetActive(way == 0);
        _wake.SetActive(way == 1);
        var size = OnItsFeet + ((InTheAir - OnItsFeet) * way);
        // The goal is the bird's present place and not where it took off, so the figure joins it
        // without a jump.
        Box.Position = Vector2.Lerp(Perch, bird.Box.Position, way);
        if (way == 0)
        {
            // From one foot to the other.
            var sway = MathF.Sin((float)(Time.Now % 4 / 4 * Math.Tau));
            (_pose.Box.Scale, _pose.Box.Rotation, _turn) = (new Vector2(size), 1.6f * sway, 0);
            _poses.Show(Time.Now % 2.8 is < 0.14 or (> 0.28 and < 0.42) ? Open : High);
            return;
        }

        // After a crash the figure keeps its place at the bird, but tilt and pose freeze here.
        // Otherwise the next frame would replace the hurt pose.
        if (FlappyManager.Instance?.IsGameRunning() != true)
            return;
        var since = bird.SecondsSinceBump;
        // The nose stays up for 0.3 seconds after a beat and then sinks evenly until 0.8, when the
        // beat's lift is also used up. At 0.55 seconds the goal is -13.
        var goal = since < 0.3f ? Up : Up + ((Down - Up) * Math.Clamp((since - 0.3f) / 0.5f, 0, 1));
        // Up at once, down in its own time.
        _turn += (goal - _turn) * Math.Min(1, Time.Delta * (goal > _turn ? 26 : 9));
        var beat = since < SecondsOfBeat ? MathF.Sin(since / SecondsOfBeat * MathF.PI) : 0;
        // In the middle of a beat, at 0.13 seconds, the body is 5% wider and 12% flatter.
        _pose.Box.Scale = new Vector2(size * (1 + (0.05f * beat)), size * (1 - (0.12f * beat)));
        _pose.Box.Rotation = _turn * way;
        // Seven entries share 0.26 seconds: at 0.13 the index is 3, which is pose 4. The condition
        // keeps the index below 7.
        _poses.Show(since < SecondsOfBeat ? Beat[(int)(since / SecondsOfBeat * Beat.Length)] : since < 0.55f ? Open : High);
    }

    /// <summary>It shuts its eyes.</summary>
    private void Suffer() => _poses.Show(Hurt);

    /// <summary>Three lines of air behind its tail.</summary>
    private static void DrawWake(SKCanvas canvas, SKSize size)
    {
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4.5f, StrokeCap = SKStrokeCap.Round };
        line.Shader = SKShader.CreateLinearGradient(default, new SKPoint(size.Width, 0), [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(0xB0)], SKShaderTileMode.Clamp);
        for (var i = 0; i < 3; i++)
        {
            using var way = new SKPathBuilder();
            way.MoveTo(size.Width - 4 - (i * 10), 6 + (i * 18));
            way.QuadTo(new SKPoint(size.Width * 0.6f, (size.Height * 0.62f) + (i * 12)), new SKPoint(4 + (i * 14), (size.Height * 0.7f) + (i * 14)));
            using var path = way.Detach();
            canvas.DrawPath(path, line);
        }
    }
}
