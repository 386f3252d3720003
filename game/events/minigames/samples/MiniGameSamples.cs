namespace Tarvello;

/// <summary>The two games of skill before, during and after a round.</summary>
internal static class MiniGameSamples
{
    private const int Flight = 5;
    private const int Gallop = 6;
    private const int Feather = 605;
    private const int Apple = 606;
    private const int Coin = 610;
    private const int Carrot = 611;

    [Sample("flyer start", After = 1)]
    public static SceneObject FlyerStart() => Show(Flight);

    [Sample("flyer", After = 11.4)]
    public static SceneObject Flyer() => Show(Flight, then: static host =>
    {
        EventManager.OnFlappyRoundStarted.Invoke();
        EventManager.OnFlappyUiUpdated.Invoke();
        EventManager.OnFlappyScoreRegistered.Invoke(33);
        var bird = host.SceneObject.GetInChildren<BirdBehaviour>().First();
        bird.SceneObject.Add(new PractisedFlyer(bird, 0, 1));
    });

    [Sample("flyer bump", After = 1.15)]
    public static SceneObject FlyerBump() => Show(Flight, then: static host =>
    {
        EventManager.OnFlappyRoundStarted.Invoke();
        EventManager.OnFlappyScoreRegistered.Invoke(2);
        SampleGame.After(0.6, host.SceneObject.GetInChildren<BirdBehaviour>().First().Crash);
    });

    [Sample("flyer result", After = 3)]
    public static SceneObject FlyerResult() => Result(Flight, 37);

    [Sample("flyer result none", After = 3)]
    public static SceneObject FlyerNothing() => Result(Flight, 0);

    [Sample("flyer result won", After = 3)]
    public static SceneObject FlyerWon() => Result(Flight, 100);

    [Sample("flyer autopilot", After = 1.6)]
    public static SceneObject FlyerAutopilot() => Show(Flight, then: static host => host._autoplayAnimationBehaviour.ShowAnimation(static () => { }));

    [Sample("runner start", After = 1)]
    public static SceneObject RunnerStart() => Show(Gallop);

    [Sample("runner start without anything", After = 1)]
    public static SceneObject RunnerBeginner() => EventSamples.Show(Gallop, prepare: MiniGameHost.RegisterScenes);

    [Sample("runner", After = 11.2)]
    public static SceneObject Runner() => Show(Gallop, then: static host =>
    {
        var game = host.SceneObject.GetInChildren<MiniGameInfiniteRunnerBehaviour>().First();
        host.SceneObject.Find("Before")!.Deactivate();
        game.StartGame();
        game.SceneObject.Add(new PractisedRunner(game, 0, 1));
    });

    [Sample("runner paused", After = 3)]
    public static SceneObject RunnerPaused() => Show(Gallop, then: static host =>
    {
        host.SceneObject.Find("Before")!.Deactivate();
        host.SceneObject.GetInChildren<MiniGameInfiniteRunnerBehaviour>().First().StartGame();
        SampleGame.After(0.5, static () => Screen.FocusChanged.Invoke(false));
    });

    [Sample("runner result", After = 3)]
    public static SceneObject RunnerResult() => Result(Gallop, 23);

    [Sample("runner result none", After = 3)]
    public static SceneObject RunnerNothing() => Result(Gallop, 0);

    [Sample("runner result after a retry", After = 3)]
    public static SceneObject RunnerRetried() => Result(Gallop, 23, 4);

    [Sample("runner autopilot", After = 1.6)]
    public static SceneObject RunnerAutopilot() => Show(Gallop, then: static host => host._autoplayAnimationBehaviour.ShowAnimation(static () => { }));

    private static SceneObject Result(int id, params int[] scores) => Show(id, then: host =>
    {
        host.SceneObject.Find("Before")!.Deactivate();
        foreach (var score in scores)
            host._resultPopupBehaviour.Setup(score, static () => { }, static () => { });
    });

    /// <param name="then">Once the game's scene is there.</param>
    private static SceneObject Show(int id, Action<MiniGameHost>? then = null) => EventSamples.Show(id, new() { [Feather] = 12, [Coin] = 386, [Apple] = 148, [Carrot] = 9 }, prepare: () =>
    {
        MiniGameHost.RegisterScenes();
        GameManager.Pocket.Premium.Initialize(1250);
        if (then != null)
            SampleGame.After(0.3, () => then(Scenes.Root.GetInChildren<MiniGameHost>().First()));
    });
}
