namespace Tarvello;

/// <summary>
/// The moment between two runs: the world falls into one point, and out of the light flies everything that the run has made. It
/// keeps time with the sound "big bang". The run ends under full white, because making the new world takes one long frame.
/// </summary>
public sealed class BigBangAnimator : Component
{
    internal const double Bang = 0.92;
    internal const double White = 2.3;

    private const double SecondsOfDawn = 1.2;

    /// <summary>By then the bars and the screen are gone.</summary>
    private const double Breaking = 0.24;

    /// <summary>The dawn waits for the frame in which the world is made.</summary>
    private const double LongestStep = 0.05;

    private readonly BigBangStage _stage = new() { CatchesPointer = true };
    private readonly SceneObject _stageObject;
    private double _time;
    private bool _isPlaying;
    private bool _hasEnded;
    private bool _isDone;

    public BigBangAnimator() => _stageObject = new SceneObject("Stage", _stage).Hidden();

    public static BigBangAnimator? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    public static SceneObject Create()
    {
        var animator = new BigBangAnimator();
        return new SceneObject("Big Bang Moment", new Canvas(), animator) { animator._stageObject }.Fill();
    }

    public void Animate()
    {
        if (_isPlaying)
            return;
        AudioManagerBehaviour.PlayBigBang();
        BigBangStage.Preload();
        (_time, _isPlaying, _hasEnded, _isDone) = (0, true, false, false);
        Screen.ShowEveryPicture(White + SecondsOfDawn + 1);
    }

    /// <summary>The run ends here, once.</summary>
    public void OnBigBangAnimationFinished()
    {
        _hasEnded = true;
        GameManager.Player.MakeBigBang();
        // Whatever kept the run from ending, the bars have to come back.
        if (!_isDone)
            EventManager.OnBigBangDone.Invoke();
    }

    protected override void OnCreate()
    {
        if (Instance != null)
            SceneObject.Destroy();
        else
            Instance = this;
    }

    protected override void OnEnable() => Listen(EventManager.OnBigBangDone, () => _isDone = true);

    protected override void OnUpdate()
    {
        if (!_isPlaying)
            return;
        _time += _hasEnded ? Math.Min(Time.UnscaledDelta, LongestStep) : Time.UnscaledDelta;
        if (_time >= Breaking && !_stageObject.IsActiveSelf)
            Raise();
        _stage.Show(_time, Math.Clamp((_time - White) / SecondsOfDawn, 0, 1));
        if (_time >= White && !_hasEnded)
            OnBigBangAnimationFinished();
        if (_time < White + SecondsOfDawn)
            return;
        _isPlaying = false;
        _stageObject.SetActive(false);
        _stage.World = null;
    }

    /// <summary>Over the whole window, also where the interface is a column at its side.</summary>
    private void Raise()
    {
        _stage.World = WorldView.Current is { } world ? SceneRenderer.Shot(world.SceneObject, 0) : SceneRenderer.Shot();
        _stageObject.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        _stageObject.Box.Position = (Screen.Size / 2) - Box.WorldCenter;
        _stageObject.SetActive(true);
    }
}
