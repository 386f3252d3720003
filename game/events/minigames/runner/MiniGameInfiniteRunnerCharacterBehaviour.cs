using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.MiniGames;

namespace Tarvello;

/// <summary>Seen from the side: it runs by itself, and a tap lets it jump. A jump covers the same ground at any speed.</summary>
public sealed class MiniGameInfiniteRunnerCharacterBehaviour : BaseMiniGameInifiteRunnerCharacterBehaviour, IObstacleCallbackReceiver
{
    public const string Tag = "Runner";

    /// <summary>A tap so shortly before the ground counts there: nobody sees the difference, but everybody feels it.</summary>
    private const double Early = 0.12;

    internal float _jumpMaxPosition = 235;

    /// <summary>Seconds, at a speed of 1.</summary>
    internal float _jumpTime = 1.9f;

    /// <summary>Height by the way of the jump: up, and back to the ground.</summary>
    internal AnimationCurve _jumpCurve = static way => 4 * way * (1 - way);

    private Stage? _stage;
    private Glide _glide;
    private long _jumpStart;
    private double _jumpSeconds = 1;
    private long? _lastTap;

    /// <summary>It ran into something. A round may also end well.</summary>
    public event Action? Fell;

    public enum State
    {
        Idle = 0,
        Running = 1,
        Jumping = 2,
    }

    public State AnimationState { get; private set; }

    /// <summary>From 0 at the start of a jump to 1 at its end.</summary>
    internal float JumpProgress => AnimationState == State.Jumping ? (float)Math.Clamp((_stage?.Since(_jumpStart) ?? 0) / _jumpSeconds, 0, 1) : 0;

    public override void StartGame()
    {
        base.StartGame();
        AnimationState = State.Running;
    }

    public override void Reset()
    {
        (AnimationState, _lastTap) = (State.Idle, null);
        _glide.Put(Box, Vector2.Zero);
    }

    public void Jump()
    {
        _lastTap = _stage?.Step;
        if (AnimationState != State.Running)
            return;
        AnimationState = State.Jumping;
        (_jumpStart, _jumpSeconds) = (_stage?.Step ?? 0, _jumpTime / (_manager?.GameSpeed is > 0 and var speed ? speed : 1));
        _lastTap = null;
    }

    public void OnObstacleHit()
    {
        if (_manager == null)
        {
            Reset();
        }
        else if (_manager.GameSpeed > 0)
        {
            // It stays where it fell until the next round.
            Fell?.Invoke();
            _manager.GameFinished();
        }
    }

    protected override void OnCreate()
    {
        _stage = Stage.Of(this);
        Listen(MiniGameOneTapController.OnTap, Jump);
    }

    protected override void OnFixedUpdate()
    {
        if (AnimationState != State.Jumping || _manager?.GameSpeed == 0)
            return;
        var way = JumpProgress;
        _glide.Move(Box, new Vector2(0, (_jumpCurve(way) * _jumpMaxPosition) - _glide.Place.Y));
        if (way < 1)
            return;
        AnimationState = State.Running;
        _glide.Put(Box, Vector2.Zero);
        if (_lastTap is { } tap && _stage!.Since(tap) <= Early)
            Jump();
    }

    protected override void OnLateUpdate()
    {
        if (AnimationState == State.Jumping && _manager?.GameSpeed != 0)
            _glide.Show(Box, _stage);
    }
}
