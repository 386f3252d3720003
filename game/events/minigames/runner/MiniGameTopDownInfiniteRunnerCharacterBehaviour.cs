using System.Numerics;

/// <summary>Seen from above: it steps aside, to the left or to the right.</summary>
public sealed class MiniGameTopDownInfiniteRunnerCharacterBehaviour : BaseMiniGameInifiteRunnerCharacterBehaviour, IObstacleCallbackReceiver
{
    internal Vector2 _moveSideDistnce = new(160, 0);
    internal float _leftBorderBound = -160;
    internal float _righBorderBound = 160;

    public override void Reset() => Box.Position = Vector2.Zero;

    public void GoLeft() => Step(-_moveSideDistnce);

    public void GoRight() => Step(_moveSideDistnce);

    public void OnObstacleHit()
    {
        _manager?.GameFinished();
        Reset();
    }

    protected override void OnCreate()
    {
        Listen(MiniGameTapLeftRightController.OnTapLeft, GoLeft);
        Listen(MiniGameTapLeftRightController.OnTapRight, GoRight);
    }

    private void Step(Vector2 way)
    {
        var place = Box.Position + way;
        Box.Position = place with { X = Math.Clamp(place.X, _leftBorderBound, _righBorderBound) };
    }
}
