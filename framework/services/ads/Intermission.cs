using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// What this game shows in place of a rewarded video: a short card of its own, with a hint and a running bar. Whoever stays to
/// the end has earned the reward.
/// </summary>
public sealed class Intermission
{
    public const double Seconds = 5;

    private readonly Action<bool> _onEnded;
    private double _elapsed;

    internal Intermission(int number, Action<bool> onEnded)
    {
        Number = number;
        _onEnded = onEnded;
        Routine.Start(Run());
    }

    /// <summary>Says which hint the card shows.</summary>
    public int Number { get; }

    public bool IsOver { get; private set; }

    /// <summary>0 to 1.</summary>
    public float Progress => (float)Math.Min(1, _elapsed / Seconds);

    public double SecondsLeft => Math.Max(0, Seconds - _elapsed);

    /// <summary>Leaving early gives nothing.</summary>
    public void Close() => End(isWatched: false);

    private IEnumerator Run()
    {
        while (!IsOver)
        {
            yield return null;
            _elapsed += Time.UnscaledDelta;
            if (_elapsed >= Seconds)
                End(isWatched: true);
        }
    }

    private void End(bool isWatched)
    {
        if (IsOver)
            return;
        IsOver = true;
        _onEnded(isWatched);
    }
}
