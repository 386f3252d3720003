namespace Engine;

/// <summary>A call at a moment of a clip.</summary>
public readonly record struct ClipMark(float Seconds, Action Call);

/// <summary>A short animation: a length, what it does with its progress from 0 to 1, and calls at marked moments.</summary>
public sealed record Clip(float Seconds, Action<float>? Play = null)
{
    public IReadOnlyList<ClipMark> Marks { get; init; } = [];

    /// <summary>Always runs once for each start, also when another clip takes over or the object is switched off.</summary>
    public Action? Ended { get; init; }

    public bool Loops { get; init; }

    public bool IsUnscaled { get; init; }
}

/// <summary>
/// Plays one named clip at a time. Marks and ends that are still due when a clip is cut short run at once, since others
/// wait for them; for the same reason a call that fails stops none of the others.
/// </summary>
public sealed class ClipPlayer : Component
{
    private readonly Dictionary<string, Clip> _clips = [];
    private Clip? _playing;
    private float _at;
    private int _nextMark;

    public string Playing { get; private set; } = "";

    /// <summary>The clip that begins by itself whenever the object is switched on.</summary>
    public string First { get; init; } = "";

    public Clip this[string name]
    {
        set => _clips[name] = value;
    }

    /// <summary>Starts a clip from its beginning. On an object that is switched off it ends at once.</summary>
    public void Trigger(string name)
    {
        if (!_clips.TryGetValue(name, out var clip))
        {
            EngineLog.Error($"'{SceneObjectOrNone}' has no clip named '{name}'. Known: {string.Join(", ", _clips.Keys)}.");
            return;
        }

        Finish();
        // The end of the last clip may have started another one, which gives way too.
        Finish();
        _playing = clip;
        Playing = name;
        _at = 0;
        _nextMark = 0;
        Show(clip, 0);
        if (!IsRunning)
            Finish();
    }

    /// <summary>Lets so many seconds of the running clip pass at once.</summary>
    public void Advance(float seconds)
    {
        if (_playing is not { } clip)
            return;
        _at += seconds;
        var progress = clip.Seconds <= 0 ? 1 : _at / clip.Seconds;
        Show(clip, clip.Loops ? progress % 1 : Math.Min(1, progress));
        while (_playing == clip && _nextMark < clip.Marks.Count && clip.Marks[_nextMark].Seconds <= _at)
            Call(clip.Marks[_nextMark++].Call);
        if (_playing != clip || _at < clip.Seconds)
            return;
        if (!clip.Loops)
        {
            Finish();
            return;
        }

        _at %= Math.Max(clip.Seconds, 0.001f);
        _nextMark = 0;
    }

    protected internal override void OnEnable()
    {
        if (First.Length > 0)
            Trigger(First);
    }

    protected internal override void OnUpdate() => Advance(_playing is { IsUnscaled: true } ? Time.UnscaledDelta : Time.Delta);

    protected internal override void OnDisable() => Finish();

    private void Finish()
    {
        if (_playing is not { } clip)
            return;
        var next = _nextMark;
        _playing = null;
        Playing = "";
        if (!clip.Loops)
        {
            Show(clip, 1);
            for (; next < clip.Marks.Count; next++)
                Call(clip.Marks[next].Call);
        }

        Call(clip.Ended);
    }

    private void Show(Clip clip, float progress)
    {
        if (clip.Play is { } play)
            Guard(_ => play(progress));
    }

    private void Call(Action? action)
    {
        if (action != null)
            Guard(_ => action());
    }
}
