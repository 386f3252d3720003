namespace Engine;

/// <summary>
/// The frame loop. Each frame: input, fixed steps, posted work, updates, routines, late updates, layout;
/// then whoever owns the picture draws, and <see cref="EndFrame"/> closes the frame.
/// </summary>
public static class Runtime
{
    private static readonly PerGame<State> Current = new(static () => new State());

    /// <summary>The steps of everything that stands on no <see cref="Stage"/>.</summary>
    internal static FixedSteps Steps => Current.Value.Steps;

    public static bool IsPaused => Current.Value.IsPaused;

    internal static bool IsHurried => Time.UnscaledNow < Current.Value.HurriedUntil;

    /// <summary>Someone asked for the end; the window loop closes after this frame.</summary>
    public static bool IsQuitting => Current.Value.IsQuitting;

    /// <summary>Begins a game: ends what an earlier one of this process left, see <see cref="PerGame{T}"/>, and makes the calling thread the main one.</summary>
    public static void Start()
    {
        // First of all: what an earlier game still does at its end may wait for something, and must not do so anywhere else.
        MainThread.Claim();
        Routine.StopAll();
        Scenes.Reset();
        PerGame.BeginAllAnew();
    }

    /// <summary>A frame without a picture: what tests and the play tool step.</summary>
    public static void Step(double seconds)
    {
        BeginFrame(seconds);
        EndFrame();
    }

    public static void BeginFrame(double seconds)
    {
        Time.Advance(seconds);
        Input.BeginFrame();
        Pointers.Dispatch();
        Steps.Run();
        Stage.RunAll();
        MainThread.Drain();
        Run(Current.Value.Updates);
        Routine.Resume(Moment.Frame);
        Run(Current.Value.LateUpdates);
        Steps.Contacts.Find();
        RemoveLeaving();
        Layout.Run();
    }

    public static void EndFrame()
    {
        Routine.Resume(Moment.EndOfFrame);
        RemoveLeaving();
    }

    /// <summary>The window was minimised or restored.</summary>
    public static void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;
        Current.Value.IsPaused = isPaused;
        SoundSystem.Pause(isPaused);
        foreach (var component in Scenes.Root.GetInChildren<Component>(includeInactive: false).ToArray())
            component.Guard(isPaused ? static c => c.OnPause(true) : static c => c.OnPause(false));
    }

    /// <summary>For so long frames follow each other without a rest: while the game loads, many short steps wait for the next one.</summary>
    public static void Hurry(double seconds) => Current.Value.HurriedUntil = Time.UnscaledNow + seconds;

    /// <summary>Asks the window loop to end the game after this frame.</summary>
    public static void Quit() => Current.Value.IsQuitting = true;

    /// <summary>Asked when the player closes the window, but not when the system ends the game. No means that there is something to tell him first.</summary>
    public static Func<bool> MayClose { get => Current.Value.MayClose; set => Current.Value.MayClose = value; }

    /// <summary>The player closes the window.</summary>
    public static void Close()
    {
        if (IsQuitting)
            return;
        var isOver = true;
        // Whatever fails there, nobody is kept in the game.
        EngineLog.Shield("Nobody was asked before the end", () => isOver = MayClose());
        if (isOver)
            Quit();
    }

    /// <summary>The last calls before the process ends.</summary>
    public static void Shutdown()
    {
        foreach (var component in Scenes.Root.GetInChildren<Component>(includeInactive: false).ToArray())
            component.Guard(static c => c.OnQuit());
        Routine.StopAll();
        Scenes.Reset();
        Notices.Clear();
    }

    internal static void Register(Component component)
    {
        var state = Current.Value;
        if (!component.WasStarted)
            state.NotStarted.Add(component);
        state.Updates.Add(component);
        state.LateUpdates.Add(component);
        if (Steps.IsWantedBy(component))
            (component.StepSource = Stage.Of(component)?.Steps ?? Steps).Add(component);
    }

    internal static void Unregister(Component component)
    {
        Current.Value.Updates.Remove(component);
        Current.Value.LateUpdates.Remove(component);
        component.StepSource?.Remove(component);
    }

    internal static void RemoveAtEndOfFrame(SceneObject sceneObject) => Current.Value.Leaving.Add(sceneObject);

    /// <summary>Whoever joined since the last calls is started before he gets any of them.</summary>
    internal static void Run(FrameCalls calls)
    {
        var waiting = Current.Value.NotStarted;
        for (var i = 0; i < waiting.Count; i++)
        {
            var component = waiting[i];
            if (component.WasStarted || !component.IsRunning || component.IsDestroyed)
                continue;
            component.WasStarted = true;
            component.Guard(static c => c.OnStart());
        }

        waiting.Clear();
        calls.Run();
    }

    private static void RemoveLeaving()
    {
        var leaving = Current.Value.Leaving;
        for (var i = 0; i < leaving.Count; i++)
            leaving[i].Leave();
        leaving.Clear();
    }

    private sealed class State
    {
        public readonly FrameCalls Updates = new(nameof(Component.OnUpdate), static component => component.OnUpdate());
        public readonly FrameCalls LateUpdates = new(nameof(Component.OnLateUpdate), static component => component.OnLateUpdate());
        public readonly FixedSteps Steps = new(50);
        public readonly List<Component> NotStarted = [];
        public readonly List<SceneObject> Leaving = [];
        public double HurriedUntil;
        public Func<bool> MayClose = static () => true;
        public bool IsPaused;
        public bool IsQuitting;
    }
}
