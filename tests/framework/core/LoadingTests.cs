/*
 * Tests the order, progress and failure handling of loading systems whose steps are iterators that
 * run over several frames. Each test puts a small subclass into a TestGame, hands it steps, lets
 * game time pass with Wait and compares what the subclass noted. Loading covers startup, reload
 * and plain loads through lists that a test can swap, and OneOff covers one list between two
 * fades. An iterator runs through only once, so a test that loads again must supply new ones.
 */
using System.Collections;

namespace OrrisKit.Tests;

public class LoadingTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The failing step counts as done: 40 steps give 41 bar values, 0/40 to 40/40, and 40
    /// performance entries. The "after" shows that _loadOnStart takes the startup path.
    /// </summary>
    [Fact]
    public void FortyStepsMoveTheBarAndOneMayFail()
    {
        var loading = _game.Add(new Loading
        {
            ToDo = [.. Enumerable.Range(0, 40).Select(i => i == 7 ? Fail() : Pause(1))],
            _loadOnStart = true,
        });
        _game.Wait(1);
        Assert.Equal(Enumerable.Range(0, 41).Select(i => i / 40f), loading.Bar);
        Assert.Equal(["started", "finished", "after"], loading.Calls);
        Assert.Equal((40, nameof(Pause)), (loading.Performance.Count, loading.Performance[0].Name));
        Assert.Contains("Loading: Loading finished in 0:", _game.TakeLog());
    }

    [Fact]
    public void StepsKeepTheirOrderAndNeverOverlap()
    {
        // A step notes its name, waits two frames and notes the name with a dot, so overlapping
        // steps would show as "a", "b" with no "a." between them.
        var calls = new List<string>();
        var loading = _game.Add(new Loading { ToDo = [Note("a"), Note("b")], BeforeReload = [Note("before reload")], AfterAll = [Note("last")], FirstStart = [Note("first")] });
        loading.LoadFirstStartup();
        // Its screen may go: the load goes on.
        loading.SceneObject.SetActive(false);
        _game.Wait(0.5);
        loading.ToDo = [Note("c")];
        loading.AfterAll = [];
        loading.Reload();
        // A Load during the reload adds nothing: "c" and the second "started" come once.
        loading.Load();
        _game.Wait(0.5);
        Assert.Equal(["first", "first.", "a", "a.", "b", "b.", "last", "last.", "before reload", "before reload.", "c", "c."], calls);
        Assert.Equal(["started", "finished", "after", "started", "finished"], loading.Calls);

        IEnumerator Note(string name)
        {
            calls.Add(name);
            yield return null;
            yield return null;
            calls.Add(name + ".");
        }
    }

    /// <summary>
    /// The reload starts no second load. It only drops the startup ending, so "after" is missing.
    /// </summary>
    [Fact]
    public void AReloadDuringALoadOnlyChangesItsEnd()
    {
        var loading = _game.Add(new Loading { ToDo = [Pause(3)] });
        loading.LoadFirstStartup();
        loading.Reload();
        _game.Wait(1);
        Assert.Equal(["started", "finished"], loading.Calls);
    }

    [Fact]
    public void NothingToDoIsDoneAtOnce()
    {
        var loading = _game.Add(new Loading());
        loading.LoadFirstStartup();
        // There is no Wait before this: an empty load ends within the call, and the bar goes
        // straight to 1 although 0 of 0 steps are done.
        Assert.Equal([1f], loading.Bar);
        Assert.Equal(["started", "finished", "after"], loading.Calls);
    }

    [Fact]
    public void AOneOffListRunsBetweenItsFades()
    {
        var loading = _game.Add(new OneOff());
        // One iterator and two actions make three steps. The null action still counts, hence
        // "3/3", and "action" precedes "2/3" because a step is counted after it ran.
        loading.Load([Pause(2)], [() => loading.Calls.Add("action"), null]);
        _game.Wait(0.5);
        Assert.Equal(["fade in", "started", "1/3", "action", "2/3", "3/3", "finished", "fade out"], loading.Calls);
    }

    private static IEnumerator Pause(int frames)
    {
        while (frames-- > 0)
            yield return null;
    }

    /// <summary>
    /// It yields before it throws, so the failure comes on the second move, with the step already
    /// under way.
    /// </summary>
    private static IEnumerator Fail()
    {
        yield return null;
        throw new InvalidOperationException("This step fails.");
    }

    private sealed class Loading : LoadingSystem.LoadingSystem
    {
        public List<IEnumerator> FirstStart { get; set; } = [];

        public List<IEnumerator> ToDo { get; set; } = [];

        public List<IEnumerator> BeforeReload { get; set; } = [];

        public List<IEnumerator> AfterAll { get; set; } = [];

        public List<float> Bar { get; } = [];

        public List<string> Calls { get; } = [];

        protected override List<IEnumerator> GetActionsPerformedOnlyOnFirstStart() => FirstStart;

        protected override List<IEnumerator> GetActionsPerformedAfterLoadingFinishedOnlyOnStartup() => [Add("after")];

        protected override List<IEnumerator> GetToDoActions() => ToDo;

        protected override List<IEnumerator> GetActionsPerformedBeforeReload() => BeforeReload;

        protected override List<IEnumerator> GetActionsPerformedAfterAllAreFinished() => AfterAll;

        protected override List<IEnumerator> GetActionsPerformedAfterLoadingFinished() => [];

        protected override void OnLoadingFinished() => Calls.Add("finished");

        protected override void OnLoadingStarted() => Calls.Add("started");

        protected override void OnProgressChanged() => Bar.Add(Progress);

        /// <summary>
        /// An iterator's body waits for the first move, so the call is noted when the step runs,
        /// not when its list is built.
        /// </summary>
        private IEnumerator Add(string call)
        {
            Calls.Add(call);
            yield break;
        }
    }

    private sealed class OneOff : LoadingSystem.SimpleLoadingSystem
    {
        public List<string> Calls { get; } = [];

        protected override void AnimateFadeIn(Action onFinishedAnimation)
        {
            Calls.Add("fade in");
            // Calling back at once lets the load start without waiting for frames.
            onFinishedAnimation();
        }

        protected override void AnimateFadeOut() => Calls.Add("fade out");

        protected override void OnLoadingStarted() => Calls.Add("started");

        protected override void OnLoadingFinished() => Calls.Add("finished");

        protected override void OnProgressChanged() => Calls.Add($"{DoneActions}/{ToDoActions}");
    }
}
