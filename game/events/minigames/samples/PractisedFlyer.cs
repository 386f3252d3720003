namespace Tarvello;

/// <summary>
/// Flies as people do: it aims for the middle of the next gap and misses it by a little, the more the faster everything comes. It looks and
/// taps in the stage's steps, so a flight is the same at any rate of pictures.
/// </summary>
/// <param name="error">Units by which it usually misses; 0 never does.</param>
internal sealed class PractisedFlyer(BirdBehaviour bird, float error, int seed) : Component
{
    private const float Dip = 46;
    private const float HalfBody = 90;
    private const float UsualSpeed = 250;
    private const float FastestFinger = 0.12f;

    private readonly Random _hand = new(seed);
    private FlappyObstacleBehaviour? _next;
    private float _miss;

    protected override void OnEnable() => Listen(EventManager.OnFlappyRoundStarted, () => _next = null);

    protected override void OnFixedUpdate()
    {
        if (FlappyManager.Instance is not { } manager || !manager.IsGameRunning())
            return;
        var next = manager._flappyObstacles.Where(obstacle => obstacle.IsRunning && obstacle.X > bird.Place.X - HalfBody).MinBy(static obstacle => obstacle.X);
        if (next != _next)
            (_next, _miss) = (next, error * Bell() * manager.GetSpeed() / UsualSpeed);
        var goal = next?.Middle ?? 700;
        if (bird.SecondsSinceBump > FastestFinger && bird.Place.Y + (bird.Rise * 0.02f) < goal + _miss - Dip)
            bird.Bump();
    }

    /// <summary>Mostly near 0, seldom beyond 2.</summary>
    private float Bell() => (_hand.NextSingle() + _hand.NextSingle() + _hand.NextSingle() + _hand.NextSingle() - 2) * 1.73f;
}
