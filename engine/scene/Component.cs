using System.Collections;

namespace Engine;

/// <summary>
/// One behaviour of a scene object. The engine calls, in this order: <see cref="OnCreate"/> once when the object first
/// becomes active, <see cref="OnEnable"/> right after it and at every later switch-on, <see cref="OnStart"/> once before the
/// first frame, then <see cref="OnUpdate"/> and <see cref="OnLateUpdate"/> every frame, <see cref="OnDisable"/> and <see cref="OnDestroy"/>.
/// When <see cref="OnCreate"/> fails, no other call follows.
/// </summary>
public abstract class Component
{
    private bool _isEnabled = true;
    private bool _wasCreated;
    private bool _isBroken;
    private bool _ended;
    private List<Routine>? _routines;

    private Listening? _listeningWhileOn;
    private Listening? _listeningForLife;

    /// <summary>The object that carries this component; there is one before any engine call runs.</summary>
    public SceneObject SceneObject => SceneObjectOrNone ?? throw new InvalidOperationException($"{GetType().Name} is on no scene object yet.");

    public Box Box => SceneObject.Box;

    /// <summary>The component's own switch.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value)
                return;
            _isEnabled = value;
            if (value && SceneObjectOrNone is { IsActive: true })
                WakeUp();
            else if (!value)
                FallAsleep();
        }
    }

    /// <summary>Enabled, on an object that is active in the running tree: the component gets its frames.</summary>
    public bool IsRunning { get; private set; }

    public bool IsDestroyed => _ended || SceneObjectOrNone is { IsDestroyed: true };

    internal SceneObject? SceneObjectOrNone { get; set; }

    internal bool WasStarted { get; set; }

    /// <summary>Who gives this component its fixed steps while it runs.</summary>
    internal FixedSteps? StepSource { get; set; }

    public T? Get<T>() where T : class => SceneObject.Get<T>();

    /// <summary>Takes this one component off its object.</summary>
    public void RemoveFromObject()
    {
        if (!IsDestroyed)
            SceneObject.Remove(this);
    }

    /// <summary>Starts a routine that ends without notice when this object is switched off or destroyed. Its first part runs inside the call.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        if (SceneObjectOrNone is not { IsActive: true })
        {
            EngineLog.Warning($"{GetType().Name} on '{SceneObjectOrNone}' is switched off, so its routine does not start.");
            return Routine.Ended;
        }

        _routines ??= [];
        _routines.RemoveAll(routine => routine.IsEnded);
        return Routine.Start(steps, _routines.Add, Stage.Of(this));
    }

    /// <summary>
    /// Hears the news until this component is switched off, when called from <see cref="OnEnable"/> or later; until its end,
    /// when called from <see cref="OnCreate"/>.
    /// </summary>
    protected void Listen(Notice notice, Action listener) => Listening.Add(notice, listener);

    /// <inheritdoc cref="Listen(Notice, Action)"/>
    protected void Listen<T>(Notice<T> notice, Action<T> listener) => Listening.Add(notice, listener);

    /// <inheritdoc cref="Listen(Notice, Action)"/>
    protected void Listen<T1, T2>(Notice<T1, T2> notice, Action<T1, T2> listener) => Listening.Add(notice, listener);

    /// <summary>Hears the news until the component's end, also while it is switched off.</summary>
    protected void ListenAlways(Notice notice, Action listener) => (_listeningForLife ??= new Listening()).Add(notice, listener);

    /// <inheritdoc cref="ListenAlways(Notice, Action)"/>
    protected void ListenAlways<T>(Notice<T> notice, Action<T> listener) => (_listeningForLife ??= new Listening()).Add(notice, listener);

    private Listening Listening => IsRunning ? _listeningWhileOn ??= new Listening() : _listeningForLife ??= new Listening();

    internal void StopListening()
    {
        _listeningWhileOn?.End();
        _listeningForLife?.End();
    }

    internal void StopRoutines()
    {
        if (_routines == null)
            return;
        foreach (var routine in _routines.ToArray())
            routine.Stop();
        _routines.Clear();
    }

    internal void WakeUp()
    {
        if (_ended || _isBroken)
            return;
        if (!_wasCreated)
        {
            _wasCreated = true;
            // What was made by halves would fail again in every frame.
            _isBroken = !Guard(static component => component.OnCreate());
        }

        if (_isBroken || IsRunning || !_isEnabled || _ended || !SceneObject.IsActive)
            return;
        IsRunning = true;
        Runtime.Register(this);
        Guard(static component => component.OnEnable());
    }

    internal void FallAsleep()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        _listeningWhileOn?.End();
        Runtime.Unregister(this);
        Guard(static component => component.OnDisable());
    }

    internal void End()
    {
        if (_ended)
            return;
        StopRoutines();
        StopListening();
        _ended = true;
        if (_wasCreated && !_isBroken)
            Guard(static component => component.OnDestroy());
    }

    /// <summary>Runs one engine call; a failure is reported and ends only that call.</summary>
    internal bool Guard(Action<Component> call)
    {
        try
        {
            call(this);
            return true;
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{GetType().Name} on '{SceneObjectOrNone}' failed: {exception}");
            return false;
        }
    }

    protected internal virtual void OnCreate() { }

    protected internal virtual void OnEnable() { }

    protected internal virtual void OnStart() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    /// <summary>Runs 50 times a second, or as often as the <see cref="Stage"/> above says; <see cref="Time.FixedDelta"/> is the time between.</summary>
    protected internal virtual void OnFixedUpdate() { }

    protected internal virtual void OnDisable() { }

    protected internal virtual void OnDestroy() { }

    /// <summary>The window was minimised (true) or restored (false).</summary>
    protected internal virtual void OnPause(bool isPaused) { }

    protected internal virtual void OnQuit() { }
}
