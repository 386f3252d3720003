/*
 * Carries one obstacle with its gap through the round, and lets its coin count a point.
 * FlappyManager takes an inactive obstacle, calls Spawn and then TryToSpawnCoin. Each fixed step
 * moves it to the left until it passes the destroy position, where it turns inactive and can be
 * taken again. A reset does the same at once.
 */
using System.Numerics;

/// <summary>A neck from below, a vine from above, and a coin in the gap between them.</summary>
public sealed class FlappyObstacleBehaviour(SceneObject neck, SceneObject vine, SceneObject? coin) : Component
{
    internal readonly SceneObject? _coin = coin;

    private Stage? _stage;
    private Glide _glide;
    private float _start;

    /// <summary>Units since it came.</summary>
    internal float Travelled => Math.Abs(_glide.Place.X - _start);

    internal float X => _glide.Place.X;

    /// <summary>Height of the gap's middle.</summary>
    internal float Middle => _glide.Place.Y;

    /// <param name="place">Middle of the gap.</param>
    public void Spawn(Vector2 place, float gap)
    {
        // Travelled counts from here, and the manager spawns the next obstacle by that distance.
        _start = place.X;
        // The box stands in the middle of the gap, so both walls keep half of it away: a gap of
        // 390 gives -195 and 195.
        neck.Box.Position = new Vector2(0, -gap / 2);
        vine.Box.Position = new Vector2(0, gap / 2);
        _glide.Put(Box, place);
        SceneObject.Activate();
    }

    /// <summary>
    /// A collected coin has switched itself off, so it needs this at each new use of the obstacle.
    /// </summary>
    public void TryToSpawnCoin() => _coin.Activate();

    public void Restart() => SceneObject.Deactivate();

    protected override void OnEnable()
    {
        _stage = Stage.Of(this);
        Listen(EventManager.OnFlappyRoundReseted, Restart);
    }

    protected override void OnFixedUpdate()
    {
        if (FlappyManager.Instance is not { } manager || !manager.IsGameRunning())
            return;
        _glide.Move(Box, new Vector2(-manager.GetSpeed() * (float)Time.FixedDelta, 0));
        if (_glide.Place.X < manager.GetObjectDestroyPosition())
            SceneObject.Deactivate();
    }

    protected override void OnLateUpdate()
    {
        if (FlappyManager.Instance?.IsGameRunning() == true)
            _glide.Show(Box, _stage);
    }
}

/// <summary>In the gap. It counts once.</summary>
public sealed class FlappyCoinBehaviour : Component, IContact
{
    public void OnContact(HitShape other)
    {
        if (other.SceneObject.Tag != BirdBehaviour.Tag || FlappyManager.Instance?.IsGameRunning() != true)
            return;
        // This may end the round within the call, when the point reaches the limit.
        EventManager.OnFlappyScoreRegistered.Invoke(1);
        SceneObject.Deactivate();
    }
}
