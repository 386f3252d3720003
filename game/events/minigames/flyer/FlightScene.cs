using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The evening of the first flight, from the sky to the wood in front. Everything stands on the lower edge and counts from its middle.</summary>
internal static class FlightScene
{
    public const string Name = "First Flight";

    /// <summary>More steps than pictures, so that a tap never waits.</summary>
    public const double StepsPerSecond = 120;

    /// <summary>After so many units the scenery repeats.</summary>
    private const float Period = 1080;

    /// <summary>Wider than any column in which the game is played.</summary>
    private const float LeftEdge = -Period / 2;

    private const int Obstacles = 4;
    private const float VineLength = 950;
    private const string Dream = "dream";

    private static readonly string[] Colors = ["green", "blue", "rose"];

    public static PaintedSet Art { get; } = new("flyer");

    public static SceneObject Create()
    {
        var manager = new FlappyManager();
        var bird = new BirdBehaviour();
        var world = new SceneObject("World")
        {
            Sky(),
            Strip("drift", 1180, 0.05f), Strip("far", 500, 0.15f), Strip("near", 480, 0.3f),
            CreateTakeOff(),
        }.Size(0, 0).At(Anchor.Bottom);
        for (var i = 0; i < Obstacles; i++)
        {
            var obstacle = CreateObstacle(Colors[i % Colors.Length], i);
            manager._flappyObstacles.Add(obstacle.Get<FlappyObstacleBehaviour>()!);
            world.Add(obstacle);
        }

        world.Add(new SceneObject("Bird", bird, new HitShape
        {
            ReportsContacts = true, CatchesPointer = false, Group = BirdBehaviour.Tag, Radius = 42,
        }) { Tag = BirdBehaviour.Tag }.Size(92, 92));
        world.Add(new BirdFigure(bird).Create());
        world.Add(Strip("forest", 330, 1.25f));
        world.Add(new FlightEffects(bird, world.Box).Create());
        return new SceneObject(Name, new Stage { StepsPerSecond = StepsPerSecond }, manager, new RoundPause(manager.IsGameRunning, bird.Bump), new Panel(SKColor.Parse("#191048")))
        {
            world,
        }.Fill();
    }

    public static SceneObject Sky() => new SceneObject("Sky", new Picture("things/flyer/sky") { CatchesPointer = false }).Size(Period, 1280).Stand(0.5f, 0);

    /// <summary>The same land below the moon, with everybody asleep.</summary>
    public static SceneObject CreateNight()
    {
        var night = new SceneObject("Night")
        {
            Art.Create("far", LeftEdge, 500), Art.Create("near", LeftEdge, 480),
            Asleep("blue", -256, 430), Asleep("green", 200, 470),
            Art.Create("forest", LeftEdge, 330),
        }.Size(0, 0).At(Anchor.Bottom);
        foreach (var picture in night.GetInChildren<Picture>())
            picture.Color = picture.SceneObject.Name == Dream ? SKColors.White : SKColor.Parse("#7C86DC");
        return night;
    }

    private static SceneObject Asleep(string color, float x, float y) => new SceneObject("Sleeper")
    {
        Art.Create("neck-" + color), Art.Create("lid-" + color, -42, -33), Art.Create(Dream, 20, 52),
    }.Size(0, 0).Stand(0.5f, 0.5f, x, y);

    /// <summary>A strip of scenery, twice, so that it reaches across the window wherever it is.</summary>
    /// <param name="top">Of its pictures, from the lower edge.</param>
    private static SceneObject Strip(string name, float top, float speed)
    {
        var piece = new FlappyTiledObjectBehaviour(speed)
        {
            _startPosition = new Vector2(LeftEdge, top), _endOfMapPos = LeftEdge - Period, _teleportPosition = new Vector2(LeftEdge, top),
        };
        return new SceneObject(name, piece) { Art.Create(name), Art.Create(name, Period) }.Size(0, 0);
    }

    /// <summary>A long neck on which the bird has climbed. It stays behind like everything else.</summary>
    private static SceneObject CreateTakeOff()
    {
        var large = new SceneObject("Springboard", new Springboard())
        {
            Art.Create("neck-green", 0, 0, 2.1f, isMirrored: true), Blinking("green", -3.2f, 2.1f, isMirrored: true),
        }.Size(0, 0);
        large.Stand(0.5f, 0.5f, -184, 612);
        return new SceneObject("Take-off", new FlappyTiledObjectBehaviour(1)) { large, CreateNeck("blue", 1).Stand(0.5f, 0.5f, 280, 480) }.Size(0, 0);
    }

    private static SceneObject CreateNeck(string color, int number) => new SceneObject("Neck") { Art.Create("neck-" + color), Blinking(color, number, 1) }.Size(0, 0);

    /// <summary>Eyes close for a moment, each at its own time.</summary>
    private static SceneObject Blinking(string color, float number, float size, bool isMirrored = false)
    {
        var lid = Art.Create("lid-" + color, (isMirrored ? 42 : -42) * size, -33 * size, size, isMirrored);
        return new SceneObject("Eye", new Blink(lid, number)) { lid }.Size(0, 0);
    }

    private static SceneObject CreateObstacle(string color, int number)
    {
        var neck = CreateNeck(color, number);
        // Only what looks hard is hard: the head without its round edge, and the neck.
        neck.Add(new SceneObject("Hard Neck", new FlappyObstacleComponent(), new HitShape
        {
            ReportsContacts = true, CatchesPointer = false, Meets = BirdBehaviour.Group,
            Polygon =
            [
                new(0.52f, 0), new(0.95f, 0), new(0.95f, 0.95f), new(0.88f, 0.985f), new(0.2f, 0.985f),
                new(0.06f, 0.96f), new(0.06f, 0.925f), new(0.2f, 0.9f), new(0.52f, 0.89f),
            ],
        }).Size(182, 800).Stand(132.5f / 182, 1));
        var vine = new SceneObject("Vine")
        {
            // One above another, so that they come from beyond the upper edge of a tall window, too.
            Art.Create("vine"), Art.Create("vine", 0, VineLength), Art.Create("vine", 0, 2 * VineLength),
            new SceneObject("Hard Vine", new FlappyObstacleComponent(),
                new HitShape { ReportsContacts = true, CatchesPointer = false, Meets = BirdBehaviour.Group }).Size(60, 3 * VineLength).Stand(0.5f, -26 / (3 * VineLength)),
        }.Size(0, 0);
        var coin = CreateCoin();
        return new SceneObject("Gap", new FlappyObstacleBehaviour(neck, vine, coin)) { vine, neck, coin }.Size(0, 0).Hidden();
    }

    private static SceneObject CreateCoin() => new SceneObject("Coin",
        new FlappyCoinBehaviour(), new HitShape { ReportsContacts = true, CatchesPointer = false, Radius = 50, Meets = BirdBehaviour.Group })
    {
        new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFD070").WithAlpha(0x70))) { CatchesPointer = false }).Size(190, 190),
        new SceneObject("Disc", new TurningCoin()) { Art.Create("coin") }.Size(0, 0),
    }.Size(92, 92);

    /// <summary>Turns once in a little more than a second, as coins in the air do.</summary>
    private sealed class TurningCoin : Component
    {
        protected override void OnUpdate() => Box.Scale = new Vector2(MathF.Max(0.12f, MathF.Abs(MathF.Cos((float)(Time.Now / 2.4 % 1 * Math.Tau)))), 1);
    }

    private sealed class Blink(SceneObject lid, float number) : Component
    {
        protected override void OnUpdate() => lid.SetActive((Time.Now + (number * 0.83)) % (2.6 + (number % 3 * 0.7)) < 0.14);
    }

    /// <summary>The snout dips as the bird takes off, and springs back.</summary>
    private sealed class Springboard : Component
    {
        private const float Seconds = 0.5f;

        private Vector2 _rest;
        private double _start = double.NegativeInfinity;

        protected override void OnCreate()
        {
            _rest = Box.Position;
            Listen(EventManager.OnFlappyRoundStarted, () => _start = Time.Now);
        }

        protected override void OnUpdate()
        {
            var at = (float)(Time.Now - _start) / Seconds;
            Box.Position = _rest + (at < 1 ? new Vector2(0, -14 * MathF.Cos(at * 9) * (1 - at)) : Vector2.Zero);
        }
    }
}
