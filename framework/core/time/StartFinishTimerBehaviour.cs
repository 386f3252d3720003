/*
 * Shows the time left until a start and, once that is reached, until an end, with a description
 * for each phase. Setup stores both moments and fetches the descriptions; OnUpdate then picks the
 * phase every frame from the seconds that Timer reports.
 */
using Engine;

namespace OrrisKit;

/// <summary>Counts down to the start of something, then to its end, and says which of the two it is.</summary>
public sealed class StartFinishTimerBehaviour : Component
{
    internal Label? _finishTimer;
    internal Label? _timerDescription;

    /// <summary>Translation keys of the two descriptions.</summary>
    internal string _willStartIn = "";
    internal string _willFinishIn = "";

    private int _lastSeconds = int.MaxValue;
    private string _willStartInTranslation = "";
    private string _willFinishInTranslation = "";

    public double StartTs { get; private set; }

    public double EndTs { get; private set; }

    public int SecondsToStart => Timer.GetSecondsLeft(StartTs);

    public int SecondsToEnd => Timer.GetSecondsLeft(EndTs);

    public bool IsStarted => SecondsToStart <= 0;

    public bool IsFinished => SecondsToEnd <= 0;

    public void Setup(double startTs, double endTs)
    {
        StartTs = startTs;
        EndTs = endTs;
        // No real countdown starts at this value, so the next frame writes the label even if the
        // seconds are the same as before.
        _lastSeconds = int.MaxValue;
        _willFinishInTranslation = Translations.Instance?.Get(_willFinishIn) ?? "";
        _willStartInTranslation = Translations.Instance?.Get(_willStartIn) ?? "";
    }

    protected override void OnUpdate()
    {
        var isStarted = IsStarted;
        _timerDescription?.Text = isStarted ? _willFinishInTranslation : _willStartInTranslation;
        var left = isStarted ? SecondsToEnd : SecondsToStart;
        // Frames are far more frequent than seconds, so the text is built only when the number
        // changes.
        if (left == _lastSeconds)
            return;
        _lastSeconds = left;
        _finishTimer?.Text = left <= 0 ? Translations.Instance?.Get("EVENT_FINISHED") ?? "" : Timer.GetSecLeftString(left);
    }
}
