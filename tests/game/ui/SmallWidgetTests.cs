/*
 * Tries small components that sit on objects made here, with a MainScreen running around them.
 * EachDoesItsPart turns what a case caused into one string: clicks, opened pages and which of two
 * objects is active. WebLinks.Opener is static, so it's swapped for one that only notes the page
 * and put back in Dispose. Over lifts a thing above the interface, so that taps can reach it; the
 * other tests set up a store, a camera on a spline and a mark that follows a creature.
 */
using System.Numerics;
using Tarvello.Scriptables;

namespace Tarvello.Tests;

/// <summary>Pieces for screens that this game doesn't show, each by what it does to the things around it.</summary>
public sealed class SmallWidgetTests : IDisposable
{
    private readonly MainScreen _game = new();
    /// <summary>
    /// Field initializers run before the constructor's body, so this still gets the opener from
    /// before the swap.
    /// </summary>
    private readonly Func<string, bool> _opener = WebLinks.Opener;
    private readonly List<string> _pages = [];

    public SmallWidgetTests() => WebLinks.Opener = page =>
    {
        _pages.Add(page);
        return true;
    };

    public void Dispose()
    {
        WebLinks.Opener = _opener;
        _game.Dispose();
    }

    [Theory]
    [InlineData("the tappers hide while none works", "")]
    [InlineData("one tapper shows them", "second")]
    [InlineData("a button changes places", "first")]
    [InlineData("a button leads to a page", "https://a.example/page")]
    [InlineData("a link in a text leads there", "https://b.example/link")]
    [InlineData("a tap beside the link does nothing", "")]
    [InlineData("a short tap on a thing", "clicked")]
    [InlineData("a long press on a thing", "")]
    [InlineData("a tap on a thing under a screen", "")]
    public void EachDoesItsPart(string what, string seen)
    {
        // Made for each case, but they count in the result only once a case has given them a
        // parent.
        var (first, second) = (new SceneObject("First"), new SceneObject("Second"));
        var heard = "";
        switch (what)
        {
            case "the tappers hide while none works" or "one tapper shows them":
                first.SetActive(false);
                var tappers = new AutobotDeactivator(second);
                var works = new SwitchBehaviour();
                // One switch stays untouched and the other is set by the case: one that works is
                // enough to show second, and with none it's hidden.
                tappers._botSlots.AddRange([new SwitchBehaviour(), works]);
                Scenes.Keep(new SceneObject("Tappers", tappers) { first, second, new SceneObject("Works", works) });
                works.SetValue(what == "one tapper shows them", false);
                _game.Wait(0.1);
                break;
            case "a button changes places":
                // Starts with second alone, so one call must leave first alone.
                first.SetActive(false);
                var button = new OnOffObject(first, second);
                Scenes.Keep(new SceneObject("Places", button) { first, second });
                button.OnOffObjectMethod();
                break;
            case "a button leads to a page":
                new URLButton("https://a.example/page").OnClick();
                break;
            case "a link in a text leads there" or "a tap beside the link does nothing":
                Over(new SceneObject("Linked", new Label("<link=\"https://b.example/link\">HERE</link>", Look.Title) { CatchesPointer = true }, new OpenHyperlinks()).Size(400, 60));
                // The label is 60 high and is tapped at its center: 26 higher is still inside it,
                // below the edge at 30, but off the word.
                _game.Tap("Linked", higher: what.StartsWith("a tap", StringComparison.Ordinal) ? 26 : 0);
                break;
            default:
                var thing = new OnClick3dSceneObject();
                thing.OnClick += () => heard = "clicked";
                Over(new SceneObject("Mill", thing, new HitArea()).Size(100, 100));
                if (what.EndsWith("screen", StringComparison.Ordinal))
                    _game.Show(PopAbleType.Settings);
                Input.ReportPointer(_game.Find("Mill").Box.WorldCenter);
                Input.ReportButton(true);
                // 0.3 seconds are too long for a click, 0.05 are short enough.
                _game.Wait(what.StartsWith("a long", StringComparison.Ordinal) ? 0.3 : 0.05);
                Input.ReportButton(false);
                _game.Wait(0.1);
                break;
        }

        heard += string.Join(' ', _pages);
        if (first.Parent != null)
            heard += (first.IsActive ? "first" : "") + (second.IsActive ? "second" : "");
        Assert.Equal(seen, heard);
    }

    [Fact]
    public void TheStoreKnowsHowToMakeAThingAndSaysWhenItDoesNot()
    {
        // The same type stands here twice: the entry without a template mustn't hide the one that
        // has it.
        var store = new TemplatesStore { Templates = [new(TemplateType.SpinEventFlower, null), new(TemplateType.SpinEventFlower, static () => new SceneObject("Flower"), 3)] };
        Assert.Equal("Flower", store.Get(TemplateType.SpinEventFlower)!().Name);
        Assert.Null(store.Get((TemplateType)5));
        Assert.Single(_game.Model.Log, static line => line.Contains('5'));
    }

    [Fact]
    public void TheCameraOfHeavenGoesWithTheListAndRemembersItsPlace()
    {
        var list = new SceneObject("List").Size(100, 1000);
        var scroll = new ScrollView { Content = list };
        Scenes.Keep(new SceneObject("View", scroll) { list }.Size(100, 200));
        _game.Wait(0.1);
        var (up, camera) = (Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1), new Node());
        // Two stretches, 10 along Z and then 10 along Y, so 0.5 is the middle point (0, 0, 10) and
        // 1 the end (0, 10, 10).
        var way = new Spline(new(Vector3.Zero, default, new(0, 0, 5), Quaternion.Identity), new(new(0, 0, 10), new(0, 0, -5), new(0, 5, 0), up), new(new(0, 10, 10), new(0, -5, 0), default, up));
        // So high that the rotation can be compared right away, without waiting for it to turn.
        var walker = new CameraBezierWalker(camera, way, scroll) { _rotationLerpModifier = 1000 };

        scroll.VerticalPosition = 0.5f;
        Assert.Equal((0.5f, new Vector3(0, 0, 10)), (walker.NormalizedT, camera.Position));
        walker.NormalizedT = 1;
        Assert.Equal((1f, new Vector3(0, 10, 10)), (scroll.VerticalPosition, camera.Position));
        var memory = new CameraBezierRememberer(4, walker);
        // Remembers the place at the end of the way; the list then goes to its start, and OnEnable
        // must bring the camera back.
        memory.OnDisable();
        scroll.VerticalPosition = 0;
        Assert.Equal(Vector3.Zero, camera.Position);
        memory.OnEnable();
        Assert.Equal(new Vector3(0, 10, 10), camera.Position);

        walker.lookAt = LookAtMode.SplineExtraData;
        walker.NormalizedT = 0.75f;
        // Both ends of the second stretch hold the rotation up, so it holds between them too. A
        // quaternion and its negative are the same rotation, hence Math.Abs.
        Assert.True(Math.Abs(Quaternion.Dot(up, camera.Rotation)) > 0.999f);
        walker.lookAt = LookAtMode.SplineTangent;
        walker.NormalizedT = 0.25f;
        Assert.True(Vector3.Distance(Vector3.UnitZ, camera.Forward) < 0.001f, $"{camera.Forward}");
    }

    [Fact]
    public void AMarkStaysOverWhatMovesInTheWorld()
    {
        var (camera, creature) = (new WorldCamera(), new SceneObject("Creature").Size(20, 20).At(Anchor.Center, 30, 40));
        var mark = new SceneObject("Mark", new UIWorldPositionFollowableBehaviour(creature, camera)).Size(10, 10).At(Anchor.Center);
        _game.Find("Interface").Add(new SceneObject("Land", camera) { creature }.Fill());
        // The margins give the mark another parent box than the creature's, so a copied local
        // position would be wrong.
        _game.Find("Interface").Add(new SceneObject("Marks") { mark }.Fill(10, 100, 50, 20));
        foreach (var zoom in new[] { 1, 2.5f })
        {
            camera.Zoom = zoom;
            creature.Box.Position += new Vector2(12, -7);
            _game.Wait(0.1);
            Assert.True(Vector2.Distance(creature.Box.WorldCenter, mark.Box.WorldCenter) < 0.01f, $"{creature.Box.WorldCenter} {mark.Box.WorldCenter}");
        }

        creature.Destroy();
        // No assertion: the frame must merely run without an exception when the creature is gone.
        _game.Wait(0.1);
    }

    /// <summary>Above everything else on the screen.</summary>
    private void Over(SceneObject thing)
    {
        _game.Find("Interface").Add(new SceneObject("Over", new Canvas { OverridesSorting = true, Order = 90 }) { thing.At(Anchor.Center) }.Fill());
        _game.Wait(0.1);
    }
}
