using System.Numerics;
using OrrisKit.Tweens;

/// <summary>The first bird. A tap throws it up, and then it falls.</summary>
public sealed class BirdBehaviour : Component
{
    public const string Tag = "Bird";

    /// <summary>What lies in its way meets nobody else.</summary>
    internal static readonly string[] Group = [Tag];

    internal Vector2 _startPosition = new(-130, 700);

    /// <summary>Units a second that it sinks when it has not beaten its wings for a while.</summary>
    internal float _gravitySpeed = 640;
    internal float _forceMultiplier = 1200;

    /// <summary>Strength of a beat by the seconds since the tap: it fades evenly, so that the bird flies in an arc.</summary>
    internal AnimationCurve _bumpCurve = static seconds => Math.Max(0, 1 - (seconds / 0.8f));

    /// <summary>At least: in a tall window it may fly up to the edge.</summary>
    internal float _upperMapRange = 1300;
    internal float _downMapRange = 250;

    /// <summary>So far above the edge it is gone.</summary>
    private const float OutOfSight = 20;

    private Stage? _stage;
    private Glide _glide;
    private long _lastBumpStep;

    /// <summary>It has just beaten its wings.</summary>
    public event Action? Bumped;

    /// <summary>It has flown into something, or out of sight. A round may also end well.</summary>
    public event Action? Crashed;

    /// <summary>Units a second, upwards.</summary>
    internal float Rise => (_bumpCurve(SecondsSinceBump) * _forceMultiplier) - _gravitySpeed;

    internal float SecondsSinceBump => (float)(_stage?.Since(_lastBumpStep) ?? 0);

    /// <summary>Where it really is, whatever the picture shows.</summary>
    internal Vector2 Place => _glide.Place;

    public void Restart() => _glide.Put(Box, _startPosition);

    public void Bump()
    {
        if (FlappyManager.Instance?.IsGameRunning() != true)
            return;
        _lastBumpStep = _stage?.Step ?? 0;
        Bumped?.Invoke();
    }

    public void Crash()
    {
        if (FlappyManager.Instance?.IsGameRunning() != true)
            return;
        Crashed?.Invoke();
        EventManager.OnFlappyRoundFinished.Invoke();
    }

    protected override void OnEnable()
    {
        _stage = Stage.Of(this);
        Listen(EventManager.OnFlappyRoundReseted, Restart);
        // The beginning of a round is its first beat.
        Listen(EventManager.OnFlappyRoundStarted, Bump);
    }

    protected override void OnStart()
    {
        if (FlappyManager.Instance == null)
            Log.Error("Floppy Minigame manager is null");
        else
            Restart();
    }

    protected override void OnFixedUpdate()
    {
        if (FlappyManager.Instance?.IsGameRunning() != true)
            return;
        _glide.Move(Box, new Vector2(0, Rise * (float)Time.FixedDelta));
        CheckIfLoose();
    }

    protected override void OnLateUpdate()
    {
        if (FlappyManager.Instance?.IsGameRunning() == true)
            _glide.Show(Box, _stage);
    }

    private void CheckIfLoose()
    {
        if (_glide.Place.Y > Math.Max(_upperMapRange, (_stage?.Box.Height ?? 0) + OutOfSight) || _glide.Place.Y < _downMapRange)
            Crash();
    }
}
