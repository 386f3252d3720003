/*
 * Shows how many hits a covered cell still takes and plays the change when that number drops.
 * Setup binds the board's blocker and remembers its count as the one shown; AnimateHPChange later
 * compares the two, swells the number for a moment and ends once the new state can be seen. The
 * animator is driven by two triggers, one for a cover that stands and one for none.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace OrrisKit.MiniGames.Dots;

/// <summary>The cover over a dot, with the hits that it still takes.</summary>
public sealed class DotBlockerBehaviour : Component
{
    /// <summary>The animator's clips for a cover that is there and for one that has just gone.</summary>
    public const string Blocked = "IsBlocked";
    public const string Free = "IsFree";

    private const float Swollen = 1.25f;
    private const double LongestDelay = 0.06;
    private const double SecondsToBreak = 0.2;

    internal ClipPlayer? _animator;
    internal Label? _hpLeft;
    internal SceneObject? _hpWrapper;

    private DotBlocker? _blocker;
    private int _lastHp;
    private Vector2 _initialScale = Vector2.One;

    public bool IsBlocked => _blocker is { IsBlocked: true };

    public int LifesLeft => _blocker?.HPLeft ?? 0;

    public bool IsBlockerStateChanged => LifesLeft != _lastHp;

    public void Setup(int x, int y, Board board)
    {
        _blocker = board.GetBlocker(x, y);
        _lastHp = LifesLeft;
        _animator ??= Get<ClipPlayer>();
        UpdateHP();
        UpdateAnimator();
    }

    public void UpdateHP() => _hpLeft?.Text = LifesLeft.ToString(CultureInfo.InvariantCulture);

    /// <summary>Runs until the cover shows what it has left.</summary>
    public IEnumerator AnimateHPChange()
    {
        if (!IsBlockerStateChanged)
            yield break;
        // Stored before the animation, so a second call meanwhile finds no change and ends at
        // once.
        _lastHp = LifesLeft;
        var isShown = false;
        if (_lastHp > 0)
        {
            Bump(() =>
            {
                UpdateHP();
                isShown = true;
            }, null);
        }
        else
        {
            // At zero the number changes first, and the cover counts as shown only after the
            // animator has been told to let it go.
            Bump(UpdateHP, () =>
            {
                UpdateAnimator();
                isShown = true;
            });
        }

        // Bump starts nothing when the component isn't running, and a routine may be cut off, so
        // the wait also ends then instead of hanging.
        yield return Wait.Until(() => isShown || !IsRunning);
        if (_lastHp <= 0)
            yield return Wait.Seconds(SecondsToBreak);
    }

    public void Bump(Action updateHp, Action? onFinished)
    {
        if (IsRunning)
            StartRoutine(BumpOnce(updateHp, onFinished));
    }

    protected override void OnEnable()
    {
        _initialScale = _hpWrapper?.Box.Scale ?? Vector2.One;
        UpdateAnimator();
    }

    /// <summary>
    /// Undoes a swelling that was cut off; otherwise OnEnable would take the swollen size for the
    /// initial one.
    /// </summary>
    protected override void OnDisable() => _hpWrapper?.Box.Scale = _initialScale;

    private IEnumerator BumpOnce(Action updateHp, Action? onFinished)
    {
        _hpWrapper?.Box.Scale = _initialScale * Swollen;
        // A random wait of up to 0.06 s keeps covers that are hit together from changing in step.
        yield return Wait.Seconds(Luck.Dice.NextDouble() * LongestDelay);
        updateHp();
        _hpWrapper?.Box.Scale = _initialScale;
        onFinished?.Invoke();
    }

    private void UpdateAnimator()
    {
        // The state is read in the next frame, when the lambda runs, and not at the time of this
        // call.
        if (IsRunning && _animator != null)
            RoutineInvoker.RunNextFrame(() => _animator.Trigger(IsBlocked ? Blocked : Free));
    }
}
