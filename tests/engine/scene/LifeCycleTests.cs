/*
 * Checks when components get their calls, from creation to destruction, and what happens when one
 * of them interferes. Each test builds a tree of Probe components, attaches it with Scenes.Keep
 * and drives frames with Runtime.Step. A probe writes each call into the shared list _calls and
 * can then act from inside a chosen call: switch its object off, remove itself or throw. The list
 * is compared with the expected order, and often cleared first so that only the calls under test
 * remain.
 */
using Engine;

namespace Tarvello.Engine.Tests.Scene;

public class LifeCycleTests
{
    private readonly List<string> _calls = [];

    public LifeCycleTests() => Runtime.Start();

    [Fact]
    public void ATreeComesToLifeInsideTheCallThatAttachesIt()
    {
        var tree = new SceneObject("top", new Probe("a", _calls), new Probe("b", _calls)) { new SceneObject("child", new Probe("c", _calls)) };
        Assert.Empty(_calls);
        Scenes.Keep(tree);
        // Each component is created and enabled before the next one's turn, and an object's own
        // components come before its children. Starting waits for the first frame.
        Assert.Equal(["a create", "a enable", "b create", "b enable", "c create", "c enable"], _calls);
        _calls.Clear();
        Runtime.Step(0.1);
        // Frames go by kind of call instead: everybody starts before anybody updates, and
        // everybody updates before the first late update.
        Assert.Equal(["a start", "b start", "c start", "a update", "b update", "c update", "a late", "b late", "c late"], _calls);
    }

    [Theory]
    [InlineData("start")]
    [InlineData("update")]
    public void WhoJoinsInTheMiddleOfAFrameIsStartedBeforeAnyOtherCall(string moment)
    {
        // The hook runs while the runtime is going through its components, so the newcomer joins a
        // round that is already under way.
        Scenes.Keep(new SceneObject("old", new Probe("a", _calls) { When = (moment, _ => Scenes.Keep(new SceneObject("new", new Probe("b", _calls)))) }));
        Runtime.Step(0.1);
        Runtime.Step(0.1);
        // Only the first three count. In the "update" case the hook runs again in the second frame
        // and makes another "b", whose calls would follow.
        Assert.Equal(["b create", "b enable", "b start"], _calls.Where(static call => call[0] == 'b').Take(3));
    }

    [Fact]
    public void AComponentThatRemovesItselfWhileItIsCreatedHoldsNobodyUp()
    {
        Scenes.Keep(new SceneObject("top", new Probe("a", _calls) { When = ("create", static probe => probe.RemoveFromObject()) }, new Probe("b", _calls)));
        // Having left before it was enabled, "a" gets neither "enable" nor "disable", only
        // "destroy". "b" must not be skipped when the list of components shrinks before it.
        Assert.Equal(["a create", "a destroy", "b create", "b enable"], _calls);
    }

    [Fact]
    public void AnObjectThatIsOffIsCreatedWhenItIsFirstSwitchedOn()
    {
        // Attaching a hidden child calls nothing. The first switching on creates it, the second
        // only enables it again.
        var child = new SceneObject("child", new Probe("c", _calls)).Hidden();
        Scenes.Keep(new SceneObject("top") { child });
        Assert.Empty(_calls);
        child.SetActive(true);
        child.SetActive(false);
        child.SetActive(true);
        Assert.Equal(["c create", "c enable", "c disable", "c enable"], _calls);
        Assert.True(child.IsActiveSelf);
        child.Parent!.SetActive(false);
        // IsActiveSelf is the object's own switch and stays on; IsActive also asks the parents.
        Assert.True(child.IsActiveSelf);
        Assert.False(child.IsActive);
    }

    [Fact]
    public void AnObjectMaySwitchItselfOffWhileItIsEnabled()
    {
        var top = new SceneObject("top", new Probe("a", _calls) { When = ("enable", static probe => probe.SceneObject.SetActive(false)) }, new Probe("b", _calls))
        {
            new SceneObject("child", new Probe("c", _calls)),
        };
        Scenes.Keep(top);
        Runtime.Step(0.1);
        // "a" switches the object off before "b" and the child have had their turn, so those are
        // not even created, and the following frame starts nobody.
        Assert.Equal(["a create", "a enable", "a disable"], _calls);
    }

    [Fact]
    public void ADestroyedObjectAnswersSoAtOnceAndLeavesAtTheEndOfTheFrame()
    {
        var child = new SceneObject("child", new Probe("c", _calls));
        var top = Scenes.Keep(new SceneObject("top") { child });
        _calls.Clear();
        top.Destroy();
        // The whole tree counts as destroyed at once, while the calls wait for the frame.
        Assert.True(child.IsDestroyed);
        Assert.True(child.Components[0].IsDestroyed);
        Assert.Empty(_calls);
        var late = new SceneObject("late");
        // Whatever is added to a destroyed object before the frame ends goes with it. "late" has
        // no components and so leaves no calls.
        top.Add(late);
        Runtime.Step(0.1);
        Assert.True(late.IsDestroyed);
        Assert.Equal(["c disable", "c destroy"], _calls);
        Assert.Empty(Scenes.Root.Children);
    }

    [Fact]
    public void AFailingCallStopsNobodyElse()
    {
        Scenes.Keep(new SceneObject("top", new Probe("a", _calls) { When = ("enable", static _ => throw new InvalidOperationException("meant")) }, new Probe("b", _calls)));
        Runtime.Step(0.1);
        Assert.Contains("b update", _calls);
        // An exception in "enable" costs a component nothing further: "a" is updated like "b".
        Assert.Contains("a update", _calls);
    }

    [Fact]
    public void AComponentThatCouldNotBeCreatedGetsNoOtherCall()
    {
        Scenes.Keep(new SceneObject("top", new Probe("a", _calls) { When = ("create", static _ => throw new InvalidOperationException("meant")) }, new Probe("b", _calls)));
        Runtime.Step(0.1);
        // Destroying everything gives "a" the chance of a wrong "disable" or "destroy". That "b"
        // gets its "destroy" proves that the clearing took place.
        Scenes.Root.DestroyChildren();
        Runtime.Step(0.1);
        // "a create" is there because the probe notes a call before its hook throws.
        Assert.Equal(["a create"], _calls.Where(static call => call[0] == 'a'));
        Assert.Contains("b destroy", _calls);
    }

    [Fact]
    public void AnObjectSwitchedOnAgainWhileItGoesOffComesBackAsAWhole()
    {
        var top = new SceneObject("top", new Probe("a", _calls) { When = ("disable", static probe => probe.SceneObject.SetActive(true)) }, new Probe("b", _calls))
        {
            new SceneObject("child", new Probe("c", _calls)),
        };
        Scenes.Keep(top);
        _calls.Clear();
        top.SetActive(false);
        // The new wish waits until all three have gone off, and only then do all come on again.
        // Carried out at once, it would enable "a" while "b" and the child were still to be
        // disabled.
        Assert.Equal(["a disable", "b disable", "c disable", "a enable", "b enable", "c enable"], _calls);
        Assert.True(top.IsActive && top.Children[0].IsActive);
    }

    [Theory]
    [InlineData("disable")]
    [InlineData("destroy")]
    public void TheLastCallsStillFindTheirNeighbours(string call)
    {
        Probe? found = null;
        var top = Scenes.Keep(new SceneObject("top", new Probe("a", _calls))
        {
            new SceneObject("child", new Probe("b", _calls)
            {
                When = (call, probe => found = probe.SceneObject.GetInParents<Canvas>() == null ? probe.SceneObject.Parent!.Get<Probe>() : null),
            }),
        });
        top.Destroy();
        // Asked from outside, a destroyed object no longer gives its component away. During the
        // last calls the child must find it all the same.
        Assert.Null(top.Get<Probe>());
        Runtime.Step(0.1);
        Assert.Equal(top.Components[0], found);
    }

    [Fact]
    public void ScenesLoadBesideEachOtherAndKeptObjectsOutliveThem()
    {
        Scenes.Register("world", () => new SceneObject("World", new Probe("w", _calls)));
        Scenes.Register("heaven", () => new SceneObject("Heaven"));
        var kept = Scenes.Keep(new SceneObject("Interface"));
        var load = Scenes.Load("world");
        Scenes.Load("heaven");
        // Loading only puts the scene in line. Both scenes are there after the next step, neither
        // replacing the other, and unloading waits for a step in the same way.
        Assert.False(load.IsDone);
        Runtime.Step(0.1);
        Assert.True(load.IsDone && Scenes.IsLoaded("heaven"));
        Scenes.Unload("world");
        Runtime.Step(0.1);
        Assert.False(Scenes.IsLoaded("world"));
        Assert.True(kept.IsActive);
        Assert.Contains("w destroy", _calls);
    }

    /// <summary>
    /// Notes each call as name and kind, then runs its hook if that is the chosen call.
    /// </summary>
    private sealed class Probe(string name, List<string> calls) : Component
    {
        /// <summary>What the probe does inside one of its calls.</summary>
        public (string Call, Action<Probe> Do) When { get; init; }

        protected internal override void OnCreate() => Note("create");

        protected internal override void OnEnable() => Note("enable");

        protected internal override void OnStart() => Note("start");

        protected internal override void OnUpdate() => Note("update");

        protected internal override void OnLateUpdate() => Note("late");

        protected internal override void OnDisable() => Note("disable");

        protected internal override void OnDestroy() => Note("destroy");

        private void Note(string call)
        {
            // Noted before the hook runs, so the entry stands even if the hook throws, and calls
            // the hook causes come after it.
            calls.Add($"{name} {call}");
            if (When.Call == call)
                When.Do(this);
        }
    }
}
