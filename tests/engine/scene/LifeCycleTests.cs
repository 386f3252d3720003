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
        Assert.Equal(["a create", "a enable", "b create", "b enable", "c create", "c enable"], _calls);
        _calls.Clear();
        Runtime.Step(0.1);
        Assert.Equal(["a start", "b start", "c start", "a update", "b update", "c update", "a late", "b late", "c late"], _calls);
    }

    [Fact]
    public void AnObjectThatIsOffIsCreatedWhenItIsFirstSwitchedOn()
    {
        var child = new SceneObject("child", new Probe("c", _calls)).Hidden();
        Scenes.Keep(new SceneObject("top") { child });
        Assert.Empty(_calls);
        child.SetActive(true);
        child.SetActive(false);
        child.SetActive(true);
        Assert.Equal(["c create", "c enable", "c disable", "c enable"], _calls);
        Assert.True(child.IsActiveSelf);
        child.Parent!.SetActive(false);
        Assert.True(child.IsActiveSelf);
        Assert.False(child.IsActive);
    }

    [Fact]
    public void AnObjectMaySwitchItselfOffWhileItIsEnabled()
    {
        var top = new SceneObject("top", new Probe("a", _calls) { Enabled = probe => probe.SceneObject.SetActive(false) }, new Probe("b", _calls))
        {
            new SceneObject("child", new Probe("c", _calls)),
        };
        Scenes.Keep(top);
        Runtime.Step(0.1);
        Assert.Equal(["a create", "a enable", "a disable"], _calls);
    }

    [Fact]
    public void ADestroyedObjectAnswersSoAtOnceAndLeavesAtTheEndOfTheFrame()
    {
        var child = new SceneObject("child", new Probe("c", _calls));
        var top = Scenes.Keep(new SceneObject("top") { child });
        _calls.Clear();
        top.Destroy();
        Assert.True(child.IsDestroyed);
        Assert.True(child.Components[0].IsDestroyed);
        Assert.Empty(_calls);
        Runtime.Step(0.1);
        Assert.Equal(["c disable", "c destroy"], _calls);
        Assert.Empty(Scenes.Root.Children);
    }

    [Fact]
    public void AFailingCallStopsNobodyElse()
    {
        Scenes.Keep(new SceneObject("top", new Probe("a", _calls) { Enabled = _ => throw new InvalidOperationException("meant") }, new Probe("b", _calls)));
        Runtime.Step(0.1);
        Assert.Contains("b update", _calls);
        Assert.Contains("a update", _calls);
    }

    [Fact]
    public void ScenesLoadBesideEachOtherAndKeptObjectsOutliveThem()
    {
        Scenes.Register("world", () => new SceneObject("World", new Probe("w", _calls)));
        Scenes.Register("heaven", () => new SceneObject("Heaven"));
        var kept = Scenes.Keep(new SceneObject("Interface"));
        var load = Scenes.Load("world");
        Scenes.Load("heaven");
        Assert.False(load.IsDone);
        Runtime.Step(0.1);
        Assert.True(load.IsDone && Scenes.IsLoaded("heaven"));
        Scenes.Unload("world");
        Runtime.Step(0.1);
        Assert.False(Scenes.IsLoaded("world"));
        Assert.True(kept.IsActive);
        Assert.Contains("w destroy", _calls);
    }

    private sealed class Probe(string name, List<string> calls) : Component
    {
        public Action<Probe>? Enabled { get; init; }

        protected internal override void OnCreate() => calls.Add($"{name} create");

        protected internal override void OnEnable()
        {
            calls.Add($"{name} enable");
            Enabled?.Invoke(this);
        }

        protected internal override void OnStart() => calls.Add($"{name} start");

        protected internal override void OnUpdate() => calls.Add($"{name} update");

        protected internal override void OnLateUpdate() => calls.Add($"{name} late");

        protected internal override void OnDisable() => calls.Add($"{name} disable");

        protected internal override void OnDestroy() => calls.Add($"{name} destroy");
    }
}
