using System.Numerics;

/// <summary>The rounds of the flyer: how fast the world passes, and when the next gap comes.</summary>
public sealed class FlappyManager : Component
{
    private const float WidestGap = 390;
    private const float NarrowestGap = 316;
    private const float SecondsToNarrow = 70;

    /// <summary>Of the way from one gap to the next, what lies between their walls.</summary>
    private const float FreeWay = 175;

    /// <summary>How deep a bird gets that stops beating its wings, by the square of the seconds.</summary>
    private const float Fall = 750;
    private const float EasyDrop = 25;

    /// <summary>In the order in which they are taken.</summary>
    internal readonly List<FlappyObstacleBehaviour> _flappyObstacles = [];

    /// <summary>Units a second, from so many seconds of a round on.</summary>
    internal IReadOnlyList<TimeToSpeedValue> _timeToSpeedLevels = [.. Enumerable.Range(1, 16).Select(static step => new TimeToSpeedValue(step * 6, 250 + (step * 9)))];
    internal float _baseSpeed = 250;
    internal float _spawnPosX = 640;
    internal float _stickRandomYMinRange = 560;
    internal float _stickRandomYMaxRange = 880;
    internal float _objectDestoryPosition = -640;
    internal float _obstacleSpawnDisct = 440;

    private Stage? _stage;
    private Random _chance = new(0);
    private long _roundStartStep;
    private float _speed;
    private bool _isRunning;
    private bool _beenRestarted = true;
    private FlappyObstacleBehaviour? _lastSpawnedObstacle;

    public static FlappyManager? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    /// <summary>Points that end a round.</summary>
    public int GameplayLimit { get; set; } = 100;

    public float GetSpeed() => _speed;

    public bool IsGameRunning() => _isRunning;

    public float GetObjectDestroyPosition() => _objectDestoryPosition;

    public void StartRound()
    {
        if (!_beenRestarted)
            EventManager.OnFlappyRoundReseted.Invoke();
        _lastSpawnedObstacle = null;
        // A round of its own luck: what else throws dice in the game depends on the pictures a second.
        _chance = new Random(Luck.Dice.Next());
        Log.Info("Round Started");
        _isRunning = true;
        _roundStartStep = _stage?.Step ?? 0;
        SetupSpeed();
    }

    public void Restart()
    {
        Log.Info("Restart");
        _isRunning = false;
        _beenRestarted = true;
    }

    public void EndRound()
    {
        Log.Info("Round Ended");
        _isRunning = false;
        _beenRestarted = false;
    }

    protected override void OnCreate()
    {
        Instance = this;
        _stage = Stage.Of(this);
        EventManager.OnFlappySceneLoaded.Invoke(this);
        Listen(EventManager.OnFlappyRoundStarted, StartRound);
        Listen(EventManager.OnFlappyRoundFinished, EndRound);
        Listen(EventManager.OnFlappyRoundReseted, Restart);
        EventManager.OnFlappyRoundReseted.Invoke();
    }

    protected override void OnFixedUpdate()
    {
        if (!_isRunning)
            return;
        SetupSpeed();
        TrySpawnObstacle();
    }

    private double SecondsOfRound => _stage?.Since(_roundStartStep) ?? 0;

    private void SetupSpeed()
    {
        _speed = _baseSpeed;
        foreach (var level in _timeToSpeedLevels)
        {
            if (SecondsOfRound > level.Time)
                _speed = level.Speed;
        }
    }

    private void TrySpawnObstacle()
    {
        if (_lastSpawnedObstacle is { } last && last.Travelled < _obstacleSpawnDisct)
            return;
        if (_flappyObstacles.Find(static obstacle => !obstacle.SceneObject.IsActiveSelf) is not { } next)
            return;
        var height = _stickRandomYMinRange + ((_stickRandomYMaxRange - _stickRandomYMinRange) * _chance.NextSingle());
        // Nobody has to fall faster than a bird can.
        if (_lastSpawnedObstacle != null)
            height = Math.Max(height, _lastSpawnedObstacle.Middle - EasyDrop - (Fall * MathF.Pow(FreeWay / _speed, 2)));
        var gap = WidestGap + ((NarrowestGap - WidestGap) * Math.Min(1, (float)SecondsOfRound / SecondsToNarrow));
        next.Spawn(new Vector2(_spawnPosX, height), gap);
        next.TryToSpawnCoin();
        _lastSpawnedObstacle = next;
    }

    public readonly record struct TimeToSpeedValue(float Time, float Speed);
}
