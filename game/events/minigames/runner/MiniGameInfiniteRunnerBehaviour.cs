using Tarvello.MiniGames;

namespace Tarvello;

/// <summary>The rounds of the runner: the world slides past, faster and faster, until something is in the way or everything is collected.</summary>
public sealed class MiniGameInfiniteRunnerBehaviour(BaseMiniGameInifiteRunnerCharacterBehaviour player) : Component, IMiniGame
{
    internal SlideableTilesBehaviour[] _tiles = [];
    internal MiniGameScoreSpawnerBehaviour[] _scores = [];
    internal float _offsetBetweenSpeedUpdate = 2;
    internal float _speedIncrement = 0.05f;
    internal float _timeBetweenScoreItems = 2.6f;
    internal float StartingSpeed = 2;

    private int _scoreLimit;
    private int _score;
    private float _time;

    public bool IsGameStarted { get; private set; }

    public float GameSpeed
    {
        get;
        set
        {
            field = value;
            foreach (var strip in _tiles)
                strip.UpdateSpeedMul(value);
        }
    }

    public float TimeBetweenPossibleScoreItems => _timeBetweenScoreItems / GameSpeed;

    public int GetScore() => _score;

    public void SetLimit(int limit) => _scoreLimit = limit;

    public void RestartGame()
    {
        Reset();
        StartGame();
    }

    public void Reset()
    {
        GameSpeed = 0;
        (_score, _time, IsGameStarted) = (0, 0, false);
        foreach (var strip in _tiles)
            strip.Reset();
        foreach (var spot in _scores)
            spot.Reset();
        player.Reset();
    }

    public void StartGame()
    {
        // A round of its own luck: what else throws dice in the game depends on the pictures a second.
        var chance = new Random(Luck.Dice.Next());
        foreach (var tile in _tiles.SelectMany(static strip => strip._toSlide))
            tile.Chance = chance;
        player.StartGame();
        IsGameStarted = true;
        GameSpeed = StartingSpeed;
        EventManager.OnMiniGameScored.Invoke(0);
    }

    public void Scored()
    {
        _score++;
        EventManager.OnMiniGameScored.Invoke(_score);
        if (_score >= _scoreLimit)
            GameFinished();
    }

    public void GameFinished()
    {
        if (!IsGameStarted)
            return;
        IsGameStarted = false;
        GameSpeed = 0;
        EventManager.OnMiniGameFinished.Invoke(_score);
    }

    protected override void OnCreate()
    {
        foreach (var spot in _scores)
            spot.Setup(this);
        Reset();
        EventManager.OnMiniGameSceneLoaded.Invoke(this);
        player.Setup(this);
    }

    protected override void OnFixedUpdate()
    {
        if (!IsGameStarted)
            return;
        _time += (float)Time.FixedDelta;
        if (_time <= _offsetBetweenSpeedUpdate)
            return;
        _time -= _offsetBetweenSpeedUpdate;
        GameSpeed += _speedIncrement;
    }
}
