/*
 * Checks contacts between hit shapes, the fixed steps of a Stage and scenes loaded into a place of
 * their own. Shapes are put into the scene, frames are run, and Listener components write whom
 * they met into _met. Flyer moves in fixed steps and counts them, which shows how a stage divides
 * the time of a frame. The last test loads a scene into a scaled object and taps it through the
 * screen.
 */
using System.Numerics;
using Engine;
using static Tarvello.Engine.Tests.Player;

namespace Tarvello.Engine.Tests.Scene;

public class StageTests
{
    /// <summary>
    /// Corners as fractions of the box. On the bar of 400 by 20 this covers the half below the line
    /// from the upper left to the lower right corner.
    /// </summary>
    private static readonly Vector2[] Triangle = [new(0, 0), new(1, 0), new(0, 1)];

    private readonly List<string> _met = [];

    public StageTests() => Runtime.Start();

    [Theory]
    // A bar on its end reaches what lies above its middle, and no longer what lies beside it.
    [InlineData(0, 0, false, 100, 0, true)]
    [InlineData(90, 0, false, 100, 0, false)]
    [InlineData(90, 0, false, 0, 100, true)]
    [InlineData(45, 0, false, 120, 120, true)]
    [InlineData(45, 0, false, 120, -120, false)]
    [InlineData(0, 60, false, 80, 0, true)]
    [InlineData(0, 60, false, 62, 62, false)]
    [InlineData(0, 0, true, -150, 4, true)]
    [InlineData(0, 0, true, 150, 14, false)]
    [InlineData(0, 60, false, 10, 10, true)]
    public void ShapesMeetWhereTheyAreSeenToMeet(float turn, float radius, bool isTriangle, float x, float y, bool meets)
    {
        // With radius 60 a stone at 80, 0 just touches, as its edge lies at 60. At 62, 62 its
        // nearest corner is 42, 57, about 71 away. The triangle misses the stone at 150, 14, which
        // the full box would still touch, since the stone's lower edge lies at 9.
        var bar = new SceneObject("bar", new HitShape { ReportsContacts = true, Radius = radius, Polygon = isTriangle ? Triangle : [] }, new Listener(_met)).Size(400, 20).At(Anchor.Center);
        bar.Box.Rotation = turn;
        Scenes.Keep(bar);
        Scenes.Keep(new SceneObject("stone", new HitShape { ReportsContacts = true }, new Listener(_met)).Size(40, 10).At(Anchor.Center, x, y));
        Frames(3);
        // Three frames run, but each side hears of the lasting contact once.
        Assert.Equal(meets ? ["bar meets stone", "stone meets bar"] : [], _met);
    }

    [Fact]
    public void OnlyGroupsThatAllowEachOtherMeetAndNeverThoseOfAnotherStage()
    {
        // Null for meets allows every group. Passed alone it stands for the whole params array,
        // not for an array holding a null.
        SceneObject Shape(string name, params string[]? meets) => new(name, new HitShape { ReportsContacts = true, Group = name, Meets = meets }, new Listener(_met));
        Scenes.Keep(new SceneObject("game", new Stage()) { Shape("bird", null), Shape("coin", "bird"), Shape("coin", "bird"), Shape("wall", null) });
        Scenes.Keep(new SceneObject("other game", new Stage()) { Shape("fish", null) });
        Scenes.Keep(new SceneObject("view", new OffscreenView()) { Shape("stone", null) });
        Scenes.Keep(Shape("cloud", null));
        Frames(2);
        // Both sides must agree: the wall would take anybody, but coins allow only the bird, so
        // they meet neither the wall nor each other. Fish, stone and cloud lie in the same place
        // and meet nobody. Sorting leaves the order of reports open.
        Assert.Equal(["bird meets coin", "bird meets coin", "bird meets wall", "coin meets bird", "coin meets bird", "wall meets bird"], _met.Order());
    }

    [Theory]
    [InlineData(30, 30)]
    [InlineData(60, 60)]
    [InlineData(120, 120)]
    public void AStageStepsAtItsOwnRateAndNothingFliesThroughAWallInASlowFrame(double rate, int steps)
    {
        var bird = new Flyer();
        var game = Scenes.Keep(new SceneObject("game", new Stage { StepsPerSecond = rate })
        {
            new SceneObject("bird", bird, new HitShape { ReportsContacts = true }, new Listener(_met)).Size(20, 20).At(Anchor.BottomLeft),
            new SceneObject("wall", new HitShape { ReportsContacts = true }).Size(10, 100).At(Anchor.BottomLeft, 25),
        }.Fill());
        // Fifteen frames make one second, so at rate 30 each frame holds two steps. The bird's
        // left edge goes from 0 to 20 to 40, and the wall covers 25 to 35. Looking only once a
        // frame would miss it; after the first step they overlap.
        for (var i = 0; i < 15; i++)
            Runtime.Step(1 / 15.0);
        Assert.Equal(steps, bird.Steps);
        Assert.Equal(["bird meets wall"], _met);
        Assert.Equal(1, bird.Seconds, 0.001);
        // Without its stage, the bird gets no more fixed steps, though frames go on.
        game.Get<Stage>()!.IsEnabled = false;
        Frames(10);
        Assert.Equal(steps, bird.Steps);
    }

    [Fact]
    public void ASceneInASmallPlaceHasItsPointerAndEndsWithThePlace()
    {
        var clicks = 0;
        Scenes.Register("game", () => new SceneObject("game") { new SceneObject("button", new Button(() => clicks++), new HitArea()).Size(100, 100).At(Anchor.TopRight) }.Fill());
        var place = new SceneObject("place").Size(1000, 500).At(Anchor.Center);
        place.Box.Scale = new Vector2(0.5f);
        var window = Scenes.Keep(new SceneObject("window") { place }.Size(500, 400).At(Anchor.BottomLeft));
        Scenes.Load("game", place);
        Frames(1);
        // At half size the place covers x 0 to 500 and y 75 to 325, so the button lies at 450 to
        // 500 and 275 to 325. The first tap hits its middle, the second passes above it.
        Tap(475, 300);
        Tap(475, 350);
        Assert.Equal(1, clicks);
        // The scene hangs below the window and must be unloaded with it, without a call to
        // Scenes.Unload.
        window.Destroy();
        Frames(1);
        Assert.False(Scenes.IsLoaded("game"));
    }

    private sealed class Listener(List<string> met) : Component, IContact
    {
        public void OnContact(HitShape other) => met.Add($"{SceneObject.Name} meets {other.SceneObject.Name}");
    }

    private sealed class Flyer : Component
    {
        public int Steps { get; private set; }

        public double Seconds { get; private set; }

        protected internal override void OnFixedUpdate()
        {
            Steps++;
            Seconds += Time.FixedDelta;
            // Moves by 600 units a second whatever the rate: 20 a step at 30 steps, 5 at 120.
            Box.Position += new Vector2((float)(600 * Time.FixedDelta), 0);
        }
    }
}
