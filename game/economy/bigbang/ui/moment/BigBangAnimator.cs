using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The moment between two runs: the world breaks out of its glass and falls into one point; silence; then the light throws out all that
/// the run has made. The run ends under full white, because making the new world takes one long frame.
/// </summary>
public sealed class BigBangAnimator : Component
{
    /// <summary>Seconds from the press of the button.</summary>
    internal const double Falling = 0.3;
    internal const double Silence = 1.4;
    internal const double Plop = 1.86;
    internal const double Flash = 1.94;
    internal const double Bang = 2.02;
    internal const double Passing = 3.12;
    internal const double White = 3.72;

    /// <summary>The white has gone, and nothing that still moves is in anybody's way.</summary>
    internal const double Playing = 4.72;

    internal const int Depth = 7000;

    /// <summary>Whoever has seen it twice may hurry.</summary>
    private const uint BangsToWatch = 2;

    /// <summary>Without a tap, before anything else comes up.</summary>
    private const double SecondsOfQuiet = 2.5;

    /// <summary>The dawn waits for the frame in which the world is made.</summary>
    private const double LongestStep = 0.05;

    private static readonly (double At, SoundSource Sound)[] Sounds =
    [
        (0, new("glass breaks")), (Falling, new("fall") { Patience = 0.1 }), (Plop, new("plop")), (Bang, new("big bang") { Patience = 1 }),
    ];

    private SceneObject? _stageObject;
    private BigBangStage? _stage;
    private Task<WorldFall>? _fall;
    private Task<LightBurst>? _burst;
    private Task<WorldPhoto>? _youngWorld;
    private RunLanding? _landing;
    private Action? _whenCovered;
    private Action? _whenOver;
    private double _quietSince;
    private double _time;
    private int _sounds;
    private bool _hasEnded;
    private bool _isDone;

    public static BigBangAnimator? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    /// <summary>A run ends, or the next one has not quite begun: nothing else may come up by itself.</summary>
    public static bool HasAttention => Instance is { } animator && (animator._stage != null || FirstTapHint.IsShown);

    /// <summary>What would come up by itself waits for the new run to begin; at any other time it comes at once.</summary>
    public static void WhenOver(Action then)
    {
        if (HasAttention)
            Instance!._whenOver += then;
        else
            then();
    }

    public static SceneObject Create() => new SceneObject("Big Bang Moment", new BigBangAnimator()).Fill();

    /// <summary>What the last run has brought is still being counted over the new world.</summary>
    public static bool IsCounting => Instance?._landing is { HasBar: true };

    public void Animate() => Animate(null, null);

    /// <param name="glass">The page's ball and its world, which breaks out of it; without one it breaks out of the air.</param>
    /// <param name="whenCovered">Runs when the world has grown over everything.</param>
    internal void Animate((BallOfGlass Ball, Task<WorldPhoto> World)? glass, Action? whenCovered)
    {
        if (_stage != null && !_hasEnded)
            return;
        End();
        var eon = GameManager.Ages.CurrentAge();
        _whenCovered = whenCovered;
        var (ball, world) = glass ?? (new BallOfGlass(WorldPhoto.PointIn(Screen.Size), 172), WorldPhoto.TakeAsync(eon, WorldLife.OfPlayer, Time.Now));
        (_time, _sounds, _hasEnded, _isDone) = (0, 0, false, false);
        _stage = new BigBangStage { Ball = ball, Latecomer = Thrown.LatecomerTo(eon, WorldLife.OfPlayer, GameManager.Player.NumberOfDoneBigBangs) };
        _fall = PrepareFallAsync(_stage, world);
        _burst = LightBurst.PrepareAsync(eon, WorldLife.OfPlayer);
        // Read ahead: the first world is wanted when there is no time for it.
        _ = Task.Run(static () => PaintedWorlds.ThingsOf(PaintedWorlds.NameOf(AgeType.Archean)));
        // Beside the interface, which has to go meanwhile, and over the whole window.
        _stageObject = new SceneObject("Big Bang Stage", new Canvas { OverridesSorting = true, Order = Depth }, _stage, new Button(Hurry) { PressedScale = 1, TakesEveryTap = true })
            .Fill(-BigBangStage.Beyond, -BigBangStage.Beyond, -BigBangStage.Beyond, -BigBangStage.Beyond);
        Scenes.Keep(_stageObject);
        AudioManagerBehaviour.HushMusic((float)Falling);
        Screen.ShowEveryPicture(White + YoungWorld.Seconds);
    }

    /// <summary>The run ends here, once.</summary>
    public void OnBigBangAnimationFinished()
    {
        if (_hasEnded)
            return;
        _hasEnded = true;
        AudioManagerBehaviour.BringMusicBack((float)(Playing - White));
        var (experience, bangs) = (GameManager.Player.Experience, GameManager.Player.NumberOfDoneBigBangs);
        var extra = LevelGain.OfExtra();
        GameManager.Player.MakeBigBang();
        var player = GameManager.Player;
        if (player.NumberOfDoneBigBangs > bangs)
        {
            var gain = LevelGain.Of(experience, player.Experience - experience);
            _landing = RunLanding.Begin(gain.IsTop ? extra : gain, player.NumberOfDoneBigBangs, _youngWorld ??= PhotographYoungWorld());
        }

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

    protected override void OnDestroy() => End();

    /// <summary>Nobody looks any more: what was begun is done.</summary>
    protected override void OnPause(bool isPaused)
    {
        if (!isPaused || _stage == null || _hasEnded)
            return;
        _time = White;
        OnBigBangAnimationFinished();
    }

    protected override void OnUpdate()
    {
        if (_whenOver != null)
            TryGoOn();
        if (_stage is not { } stage)
            return;
        _time += _hasEnded ? Math.Min(Time.UnscaledDelta, LongestStep) : Time.UnscaledDelta;
        WaitForPictures(stage);
        for (; _sounds < Sounds.Length && _time > Sounds[_sounds].At; _sounds++)
            Sounds[_sounds].Sound.Play();
        if (_time >= Falling && _whenCovered != null)
        {
            _whenCovered();
            _whenCovered = null;
        }

        // In the silence there is time for it.
        if (_time >= Silence)
            _youngWorld ??= PhotographYoungWorld();
        if (_time is > Passing and < White)
            PaintedWorlds.Keep(AgeType.Archean);
        if (_time >= White)
            OnBigBangAnimationFinished();
        stage.Show(_time);
        _landing?.Show((float)(_time - White));
        if (_time >= Playing)
            _stageObject!.SetActive(false);
        if (_landing?.IsOver ?? _time >= Playing)
            End();
    }

    /// <summary>As it will stand when it has come to rest.</summary>
    private Task<WorldPhoto> PhotographYoungWorld()
    {
        // The world itself needs its pictures in the first frame after the white.
        _ = PaintedWorlds.PreloadAsync(AgeType.Archean);
        return WorldPhoto.TakeAsync(AgeType.Archean, WorldLife.Empty, Time.Now + Math.Max(0, White + YoungWorld.Rest - _time), Screen.FreeWidth);
    }

    private void End()
    {
        _landing?.End();
        _stageObject?.Destroy();
        (_stage, _stageObject, _landing, _youngWorld) = (null, null, null, null);
    }

    /// <summary>Whoever has just begun to tap is left alone for a moment.</summary>
    private void TryGoOn()
    {
        if (HasAttention || NpcsManager.IsAnybodySpeaking || Input.IsPointerDown)
            _quietSince = Time.UnscaledNow;
        if (Time.UnscaledNow - _quietSince < SecondsOfQuiet)
            return;
        var then = _whenOver;
        _whenOver = null;
        then?.Invoke();
    }

    private static async Task<WorldFall> PrepareFallAsync(BigBangStage stage, Task<WorldPhoto> world) => await WorldFall.PrepareAsync(stage.World = await world);

    /// <summary>On a busy machine the moment waits for what is still being painted; what can't be painted is left out.</summary>
    private void WaitForPictures(BigBangStage stage)
    {
        if (_time >= Falling && stage.Fall == null && !_hasEnded)
            Take(_fall!, Falling, fall => stage.Fall = fall);
        if (_time >= Flash && stage.Burst == null && !_hasEnded)
            Take(_burst!, Flash, burst => stage.Burst = burst);

        void Take<T>(Task<T> picture, double since, Action<T> show)
        {
            if (picture.IsCompletedSuccessfully)
                show(picture.Result);
            else if (!picture.IsCompleted)
                _time = since;
            else
                _time = Math.Max(_time, White);
        }
    }

    /// <summary>To the next part, and never past the end of the run.</summary>
    private void Hurry()
    {
        if (GameManager.Player.NumberOfDoneBigBangs >= BangsToWatch && !_hasEnded)
            _time = _time < Bang ? Bang : White;
    }
}
