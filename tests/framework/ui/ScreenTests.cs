/*
 * Tests the ScreenManager, which switches between registered screens, and the badge, which turns
 * counters and checks into a small sign. Place, Cover and News are minimal versions of a screen, a
 * loading cover and a badge that record or supply what the tests need. Screen switches and badge
 * refreshes run over several frames, so checks come after _game has waited, except where the state
 * in between is the point. The order of events in a switch is read from _calls.
 */
using System.Collections;
using Engine;

namespace OrrisKit.Tests;

public sealed class ScreenTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<string> _calls = [];

    /// <summary>
    /// Sky is never registered, which makes it the example of a screen that cannot be found.
    /// </summary>
    private enum Kind
    {
        Home,
        Cave,
        Sky,
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OneScreenIsShownAndWhatItNeedsIsLoadedBehindACover()
    {
        var manager = new ScreenManager<Kind, Place>(Kind.Home);
        var home = Add(Kind.Home);
        var cave = Add(Kind.Cave, Load("light the torches"));
        manager.RegisterScreen(home);
        manager.RegisterScreen(cave);
        manager.RegisterSwitcher(_game.Add(new Cover(_calls)));
        manager.EnableInitialScreen(() => _calls.Add("home"));
        _game.Wait(1);
        // Home is already current, so just the parameter is handed over. No "cover" appears in the
        // calls checked later.
        manager.Show(Kind.Home, "lamp");
        Assert.Equal((home, "lamp", true), (manager.CurrentScreen, home.Parameter, home.SceneObject.IsActive));

        manager.Show(Kind.Cave, null, () => _calls.Add("cave"));
        // The first request is still loading, so this one is turned down with a log entry and Home
        // stays current for now.
        manager.Show(Kind.Cave);
        Assert.Equal(home, manager.CurrentScreen);
        _game.Wait(1);
        // Loading has to happen between cover and uncover, and the caller is told last, when the
        // new screen can be seen.
        Assert.Equal(["home", "cover", "light the torches", "uncover", "cave"], _calls);
        Assert.Equal((cave, false, true), (manager.CurrentScreen, home.SceneObject.IsActive, cave.SceneObject.IsActive));
        Assert.Contains("Cannot load two things", _game.TakeLog());

        // An unknown screen still calls back, and at once, so a caller waiting for it is not left
        // hanging.
        manager.Show(Kind.Sky, null, () => _calls.Add("nowhere"));
        Assert.Equal(("nowhere", cave), (_calls[^1], manager.CurrentScreen));
        manager.GoBack();
        _game.Wait(1);
        // Home names itself as the screen to go back to, so the second step back changes nothing.
        manager.GoBack();
        Assert.Equal((home, false), (manager.CurrentScreen, cave.SceneObject.IsActive));
    }

    [Fact]
    public void ABadgeShowsTheFirstThingThatThereIsToTell()
    {
        var news = new News();
        _game.Add(news, news._canvasGroup, news._check!, news._countText!);
        _game.Wait(0.5);
        // Before the game has started the badge stays invisible, whatever it could tell.
        Assert.Equal(0, news._canvasGroup.Alpha);
        (news.IsStarted, news.Number) = (true, 3);
        _game.Wait(0.5);
        Assert.Equal((1, 1, 0, "3"), (news._canvasGroup.Alpha, news._count!.Alpha, news._check!.Alpha, news._countText!.Text));
        // The check takes precedence: Number is still 3, yet the count gives way to it.
        news.IsDone = true;
        news.RefreshManually();
        Assert.Equal((0, 1), (news._count.Alpha, news._check.Alpha));
        (news.IsDone, news.Number) = (false, 0);
        _game.Frame();
        news.RefreshManually();
        _game.Wait(0.5);
        Assert.Equal(0, news._canvasGroup.Alpha);

        // An answer that was overtaken, and a button that is switched off and on within a frame.
        var late = news.Late = new TaskCompletionSource<int>();
        // This refresh asks for the number and gets a task that is still open. The next one is
        // answered at once with 2.
        news.RefreshManually();
        (news.Late, news.Number) = (null, 2);
        _game.Frame();
        news.RefreshManually();
        news.SceneObject.SetActive(false);
        news.SceneObject.SetActive(true);
        // The older answer arrives last, and its 7 must not replace the newer 2.
        late.SetResult(7);
        _game.Wait(0.5);
        Assert.Equal((1, "2"), (news._canvasGroup.Alpha, news._countText.Text));
        // Empties the badge again, so that the part below cannot pass on what is left over from
        // here.
        news.Number = 0;
        news.RefreshManually();
        _game.Wait(0.5);

        // News that come faster than the answers to them.
        var answers = new Queue<TaskCompletionSource<int>>();
        // In each round a new question goes out before the previous one is answered; the first
        // round answers nothing. After four rounds three answers have arrived and one is open, so
        // the badge must accept answers that are already one refresh old.
        for (var i = 0; i < 4; i++)
        {
            answers.Enqueue(news.Late = new TaskCompletionSource<int>());
            news.RefreshManually();
            _game.Wait(0.3);
            if (i > 0)
                answers.Dequeue().SetResult(5);
        }

        // Read before the last answer comes, since that one would fill the badge in any case and
        // prove nothing.
        var (alpha, text) = (news._canvasGroup.Alpha, news._countText.Text);
        answers.Dequeue().SetResult(5);
        _game.Frame();
        Assert.Equal((1, "5"), (alpha, text));
    }

    [Fact]
    public void ABadgeThatWasAwayBeforeTheGameStartedStillShowsItsNews()
    {
        var news = new News { Number = 1 };
        _game.Add(news, news._canvasGroup, news._check!, news._countText!);
        _game.Wait(0.2);
        // Switching off and on before the start must not stop the badge from noticing it: nobody
        // calls RefreshManually here.
        news.SceneObject.SetActive(false);
        news.SceneObject.SetActive(true);
        news.IsStarted = true;
        _game.Wait(0.5);
        Assert.Equal(1, news._canvasGroup.Alpha);
    }

    /// <summary>
    /// Without further arguments the list is empty, and the screen then reports no load actions at
    /// all.
    /// </summary>
    private Place Add(Kind kind, params List<IEnumerator> toLoad)
    {
        var place = new Place { ScreenType = kind, ToLoad = toLoad };
        return _game.Add(place, new CanvasGroup());
    }

    /// <summary>
    /// As an iterator this runs when the manager steps through it, not when the test calls it. The
    /// note therefore marks the moment of loading.
    /// </summary>
    private IEnumerator Load(string what)
    {
        _calls.Add(what);
        yield return null;
    }

    private sealed class Place : ScreenBehaviour, IScreen<Kind>
    {
        public Kind ScreenType { get; init; }

        public Kind GoBackTo => Kind.Home;

        public List<IEnumerator> ToLoad { get; init; } = [];

        public object? Parameter { get; private set; }

        public override List<IEnumerator>? GetLoadActions() => ToLoad.Count == 0 ? null : ToLoad;

        public override void Setup()
        {
        }

        public override void OnSpawned()
        {
        }

        public override void SetParameter(object? parameter) => Parameter = parameter;
    }

    /// <summary>
    /// Finishes at once in both directions, so the switch waits for the loading and not for an
    /// animation.
    /// </summary>
    private sealed class Cover(List<string> calls) : ScreenSwitchBehaviour
    {
        public override void Show(Action? onFinish)
        {
            calls.Add("cover");
            onFinish?.Invoke();
        }

        public override void Hide(Action? onFinish)
        {
            calls.Add("uncover");
            onFinish?.Invoke();
        }

        public override void OnSpawned()
        {
        }

        protected override void OnLoadingStarted()
        {
        }

        protected override void OnProgressChanged()
        {
        }
    }

    private sealed class News : BadgeBehaviour
    {
        public News()
        {
            (_canvasGroup, _check, _count, _exclamation) = (new CanvasGroup(), new CanvasGroup(), new CanvasGroup(), new CanvasGroup());
            _countText = new Label("", new TextStyle());
        }

        public bool IsStarted { get; set; }

        public bool IsDone { get; set; }

        public int Number { get; set; }

        /// <summary>
        /// While this is set, the counter hands out its task and the test decides when the answer
        /// comes. With null, Number is answered immediately.
        /// </summary>
        public TaskCompletionSource<int>? Late { get; set; }

        public override bool IsGameStarted() => IsStarted;

        public override DelegateValues GetDelegates() => new() { Checker = () => IsDone, AsyncCounter = () => Late?.Task ?? Task.FromResult(Number) };
    }
}
