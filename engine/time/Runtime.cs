namespace Engine;

/// <summary>
/// The frame loop. Each frame: input, fixed steps, posted work, updates, routines, late updates, layout;
/// then whoever owns the picture draws, and <see cref="EndFrame"/> closes the frame.
/// </summary>
public static class Runtime
{
    private static readonly FrameCalls Updates = new(nameof(Component.OnUpdate), static component => component.OnUpdate());
    private static readonly FrameCalls LateUpdates = new(nameof(Component.OnLateUpdate), static component => component.OnLateUpdate());
    private static readonly List<Component> NotStarted = [];
    private static readonly List<SceneObject> Leaving = [];
    private static double _hurriedUntil;

    /// <summary>The steps of everything that stands on no <see cref="Stage"/>.</summary>
    internal static FixedSteps Steps { get; } = new(50);

    public static bool IsPaused { get; private set; }

    internal static bool IsHurried => Time.UnscaledNow < _hurriedUntil;

    /// <summary>Someone asked for the end; the window loop closes after this frame.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>Clears what an earlier game of this process left, and makes the calling thread the main one.</summary>
    public static void Start()
    {
        // First of all: what an earlier game still does at its end may wait for something, and must not do so anywhere else.
        MainThread.Claim();
        Routine.StopAll();
        Scenes.Reset();
        Updates.Clear();
        LateUpdates.Clear();
        Steps.Clear();
        Stage.Reset();
        NotStarted.Clear();
        Leaving.Clear();
        MainThread.Clear();
        Time.Reset();
        Screen.Reset();
        Input.Reset();
        Pointers.Reset();
        IsPaused = IsQuitting = false;
        _hurriedUntil = 0;
        Faults.Forget();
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
        Run(Updates);
        Routine.Resume(Moment.Frame);
        Run(LateUpdates);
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
        IsPaused = isPaused;
        SoundSystem.Pause(isPaused);
        foreach (var component in Scenes.Root.GetInChildren<Component>(includeInactive: false).ToArray())
            component.Guard(isPaused ? static c => c.OnPause(true) : static c => c.OnPause(false));
    }

    /// <summary>For so long frames follow each other without a rest: while the game loads, many short steps wait for the next one.</summary>
    public static void Hurry(double seconds) => _hurriedUntil = Time.UnscaledNow + seconds;

    /// <summary>Asks the window loop to end the game after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>The last calls before the process ends.</summary>
    public static void Shutdown()
    {
        foreach (var component in Scenes.Root.GetInChildren<Component>(includeInactive: false).ToArray())
            component.Guard(static c => c.OnQuit());
        Routine.StopAll();
        Scenes.Reset();
        Notices.Clear();
        Faults.Forget();
    }

    internal static void Register(Component component)
    {
        if (!component.WasStarted)
            NotStarted.Add(component);
        Updates.Add(component);
        LateUpdates.Add(component);
        if (Steps.IsWantedBy(component))
            (component.StepSource = Stage.Of(component)?.Steps ?? Steps).Add(component);
    }

    internal static void Unregister(Component component)
    {
        Updates.Remove(component);
        LateUpdates.Remove(component);
        component.StepSource?.Remove(component);
    }

    internal static void RemoveAtEndOfFrame(SceneObject sceneObject) => Leaving.Add(sceneObject);

    /// <summary>Whoever joined since the last calls is started before he gets any of them.</summary>
    internal static void Run(FrameCalls calls)
    {
        for (var i = 0; i < NotStarted.Count; i++)
        {
            var component = NotStarted[i];
            if (component.WasStarted || !component.IsRunning || component.IsDestroyed)
                continue;
            component.WasStarted = true;
            component.Guard(static c => c.OnStart());
        }

        NotStarted.Clear();
        calls.Run();
    }

    private static void RemoveLeaving()
    {
        for (var i = 0; i < Leaving.Count; i++)
            Leaving[i].Leave();
        Leaving.Clear();
    }
}
