/*
 * Scrolls a piece of scenery to the left in fixed steps while a round runs, and puts it back to
 * its start at a reset.
 */
using System.Numerics;

/// <summary>A piece of the scenery that passes at its own share of the round's speed, and begins again without a jump.</summary>
public sealed class FlappyTiledObjectBehaviour(float speedModifier) : Component
{
    internal Vector2 _startPosition;
    internal Vector2 _teleportPosition;
    /// <summary>
    /// Until it is set, no place lies beyond it and the piece never wraps.
    /// </summary>
    internal float _endOfMapPos = float.NegativeInfinity;

    private Stage? _stage;
    private Glide _glide;

    public float Speed => (FlappyManager.Instance?.GetSpeed() ?? 0) * speedModifier;

    public void Restart() => _glide.Put(Box, _startPosition);

    protected override void OnCreate()
    {
        _stage = Stage.Of(this);
        // Uses the start position as it is now, so one that is set later takes effect only at the
        // next reset.
        Restart();
    }

    protected override void OnEnable() => Listen(EventManager.OnFlappyRoundReseted, Restart);

    protected override void OnFixedUpdate()
    {
        if (FlappyManager.Instance?.IsGameRunning() != true)
            return;
        var way = new Vector2(-Speed * (float)Time.FixedDelta, 0);
        // Keeps the distance to the end, so that no seam opens. With the end at -720 and the
        // teleport at 720, a piece at -718 goes to 722 and then takes its step.
        if (_glide.Place.X + way.X < _endOfMapPos)
            _glide.Put(Box, _glide.Place + _teleportPosition - new Vector2(_endOfMapPos, _startPosition.Y));
        _glide.Move(Box, way);
    }

    protected override void OnLateUpdate()
    {
        if (FlappyManager.Instance?.IsGameRunning() == true)
            _glide.Show(Box, _stage);
    }
}
