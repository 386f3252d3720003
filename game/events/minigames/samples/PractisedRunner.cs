namespace Tarvello;

/// <summary>Runs as people do: it jumps when the middle of the jump will lie over what is in the way, a little too early or too late.</summary>
/// <param name="error">Seconds by which it usually misses the moment; 0 never does.</param>
internal sealed class PractisedRunner(MiniGameInfiniteRunnerBehaviour game, float error, int seed) : Component
{
    private readonly Random _hand = new(seed);
    private SceneObject? _next;
    private float _miss;

    protected override void OnEnable() => Listen(EventManager.OnMiniGameFinished, _ => _next = null);

    protected override void OnFixedUpdate()
    {
        if (!game.IsGameStarted)
            return;
        var pace = game._tiles[0].Speed;
        var (next, way) = (default(SceneObject), float.MaxValue);
        foreach (var tile in game._tiles[0]._toSlide)
        {
            foreach (var thing in tile._possibleSceneObjects)
            {
                var ahead = tile.Box.Position.X + thing.Box.Position.X - GallopScene.HorseX;
                if (thing.IsActiveSelf && ahead > 0 && ahead < way)
                    (next, way) = (thing, ahead);
            }
        }

        if (next != _next)
            (_next, _miss) = (next, error * Bell());
        if (next != null && way / pace <= (GallopScene.JumpLength / 2 / pace) + _miss)
            MiniGameOneTapController.OnClick();
    }

    private float Bell() => (_hand.NextSingle() + _hand.NextSingle() + _hand.NextSingle() + _hand.NextSingle() - 2) * 1.73f;
}
