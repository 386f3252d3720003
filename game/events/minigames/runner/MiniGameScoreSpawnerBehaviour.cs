using Tarvello.MiniGames;

namespace Tarvello;

/// <summary>
/// A place on a tile where something to collect hangs now and then. All places together keep the pause between two things, whichever
/// tile comes in first.
/// </summary>
public sealed class MiniGameScoreSpawnerBehaviour(string characterTag, SceneObject[] possibleGos) : Component, IContact, ISlideableItemPositionChangeCallbackReceiver
{
    private static readonly Random _rand = new();

    /// <summary>When the last thing was hung up, in the stage's steps.</summary>
    private static readonly PerGame<long> LastScore = new();

    private Stage? _stage;
    private IMiniGame? _manager;
    private bool _toCollect;

    private double TimeOffset => _manager?.TimeBetweenPossibleScoreItems ?? double.MaxValue;

    public void Setup(IMiniGame manager) => _manager = manager;

    public void Reset()
    {
        LastScore.Value = _stage?.Step ?? 0;
        Show(null);
    }

    public void OnTilePositionChanged() => CheckTheSpawn();

    public void CheckTheSpawn()
    {
        if (_stage == null || _stage.Since(LastScore.Value) < TimeOffset)
            return;
        LastScore.Value = _stage?.Step ?? 0;
        Show(possibleGos[_rand.Next(possibleGos.Length)]);
    }

    public void OnContact(HitShape other)
    {
        if (other.SceneObject.Tag == characterTag)
            Collect();
    }

    public void Collect()
    {
        if (!_toCollect)
            return;
        Show(null);
        _manager?.Scored();
    }

    protected override void OnCreate()
    {
        _stage = Stage.Of(this);
        Reset();
    }

    private void Show(SceneObject? shown)
    {
        _toCollect = shown != null;
        foreach (var one in possibleGos)
            one.ChangeActive(one == shown);
    }
}
