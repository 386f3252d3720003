/*
 * Serves static calls from the whole game: one-shots play from static sources, while soundtracks
 * and snapshots need the one manager in Instance. OnCreate silences the soundtracks, starts them
 * and enters the loading snapshot; scene changes then fade one in and the others out. Loudness has
 * two layers, each soundtrack's own fade and the mixer's snapshot, which comes from the settings.
 * Open starts a routine that keeps looking for a device and starts soundtracks that are not
 * playing. Hear notes the frame of the last effect, so that a button gets a click only where
 * nothing else was heard.
 */
using System.Collections;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// All sounds of the game: soundtracks that fade as scenes change, one-shots on request, and a mixer that follows the two sound
/// settings. The soundtracks always run; only how loud they are changes.
/// </summary>
public sealed class AudioManagerBehaviour : Component
{
    private const float SettingsFade = 0.25f;
    private const float FadeOutTime = 1.2f;
    private const float FadeInTime = 2;
    private const double SplashStartDelay = 0.5;
    private const double SplashFinishDelay = 2.5;
    private const float SplashFinishFade = 1.5f;
    /// <summary>
    /// Volumes closer than this count as equal, and no fade is started for them.
    /// </summary>
    private const float SameVolume = 0.005f;

    /// <summary>What nobody pressed for.</summary>
    internal const float Aside = 0.33f;

    /// <summary>Purchases that follow each other within it climb.</summary>
    private const double BetweenPurchases = 0.8;

    private const double SecondsOfFanfare = 5;

    private const double SecondsBetweenLooks = 10;

    /// <summary>A message that comes later answers no tap.</summary>
    private const double SecondsToAnswer = 3;

    private static readonly SoundSource Exit = new("exit");
    private static readonly SoundSource Reward = new("reward");
    private static readonly SoundSource Craft = new("craft");
    private static readonly SoundSource NewEon = new("new eon");
    private static readonly SoundSource Species = new("species");
    private static readonly SoundSource SlideIn = new("slide in");
    private static readonly SoundSource SlideOut = new("slide out");
    private static readonly SoundSource SceneTransition = new("page");
    private static readonly SoundSource Splash = new("start") { Patience = 2 };
    /// <summary>
    /// Four sources of the same recording, tuned to steps 0 to 3; PlayBuy picks one by its place in
    /// the row.
    /// </summary>
    private static readonly SoundSource[] Buy = [.. Enumerable.Range(0, 4).Select(static step => new SoundSource("buy") { Pitch = Melody.Climb(step) })];
    private static readonly SoundSource BuyMany = new("buy many");
    private static readonly SoundSource Enhance = new("enhance");
    private static readonly SoundSource Research = new("research");
    private static readonly SoundSource Error = new("error");
    private static readonly SoundSource Refusal = new("error") { Volume = 0.5f };
    private static readonly SoundSource LevelUp = new("level up");
    private static readonly PerGame<(int InARow, double At)> Purchases = new();
    /// <summary>
    /// The upper bound of Next is left out, so a click gets step 0, 1 or 2; water and ground get -2
    /// to 2.
    /// </summary>
    private static readonly Variants Button = new("click", 3, (0.85f, 1), static () => Melody.Climb(Luck.Dice.Next(0, 3)));
    private static readonly Variants Voice = new("voice", 4, (0.8f, 1), static () => 0.9f + (0.2f * Luck.Dice.NextSingle()));
    private static readonly Variants Water = new("water", 3, (0.7f, 1), static () => Melody.Climb(Luck.Dice.Next(-2, 3)));
    private static readonly Variants Ground = new("ground", 3, (0.7f, 1), static () => Melody.Climb(Luck.Dice.Next(-2, 3)));

    private readonly Dictionary<AudioSnapshots, SoundSnapshot> _snapshotSetups = new()
    {
        [AudioSnapshots.Loading] = new SoundSnapshot("loading", Music: 0.6f, Effects: 1),
        [AudioSnapshots.Default] = new SoundSnapshot("default"),
        [AudioSnapshots.Hush] = new SoundSnapshot("hush", Music: 0.33f),
        [AudioSnapshots.DisabledUIAndGameplay] = new SoundSnapshot("music only", Effects: 0),
        [AudioSnapshots.DisabledSoundtrack] = new SoundSnapshot("effects only", Music: 0),
        [AudioSnapshots.DisabledAll] = new SoundSnapshot("silence", Music: 0, Effects: 0),
    };

    private readonly SoundtrackClip[] _soundtrackClips = [new(Soundtrack.Standard, "world", 0.7f), new(Soundtrack.Heaven, "heaven", 0.7f), new(Soundtrack.Mine, "mine", 0.7f)];

    private static readonly PerGame<bool> LooksForDevice = new();

    /// <summary>The opening melody was due before anybody had looked for something to play it on.</summary>
    private static bool _isSplashLate;

    private readonly SoundSystem _system = SoundSystem.Current;
    /// <summary>
    /// The frame of the last effect; -1 stands for none yet, so the first press is not taken for
    /// one already heard.
    /// </summary>
    private long _lastHeard = -1;

    public static AudioManagerBehaviour? Instance { get; private set; }

    /// <summary>Looks for loudspeakers, which takes a moment, and begins to play on them. They may also come later, or go and come back.</summary>
    public static void Open()
    {
        // One search per game is enough, as its routine never ends.
        if (LooksForDevice.Value)
            return;
        LooksForDevice.Value = true;
        Routine.Start(KeepDevice());
    }

    /// <summary>Follows the two sound settings.</summary>
    public static void LoadFromSettings() => SetSnapshot(BySettings(), SettingsFade);

    /// <summary>Silence is a part of great moments, and smaller ones let the music step back.</summary>
    public static void HushMusic(float seconds, bool isSilent = true) => SetSnapshot((BySettings(), isSilent) switch
    {
        (AudioSnapshots.Default, _) => isSilent ? AudioSnapshots.DisabledSoundtrack : AudioSnapshots.Hush,
        (AudioSnapshots.DisabledUIAndGameplay, true) => AudioSnapshots.DisabledAll,
        var (chosen, _) => chosen,
    }, seconds);

    /// <summary>As it was before, slowly.</summary>
    public static void BringMusicBack(float seconds) => SetSnapshot(BySettings(), seconds);

    public static void TrySetLoadingSnapshot()
    {
        // The loading snapshot lets music and effects through, so a player who has turned both off
        // must be kept out of it.
        if (BySettings() == AudioSnapshots.DisabledAll)
            SetSnapshot(AudioSnapshots.DisabledAll, SettingsFade);
        else
            SetSnapshot(AudioSnapshots.Loading, 0);
    }

    public static void SetSnapshot(AudioSnapshots type, float transition)
    {
        // Without a manager, or for a type that has no setup, the mixer stays as it is.
        if (Instance?._snapshotSetups.GetValueOrDefault(type) is { } snapshot)
            SoundSystem.Current.TransitionTo(snapshot, transition);
    }

    public static void SetupCorrectSoundtrack(Soundtrack track, bool instant)
    {
        foreach (var clip in Instance?._soundtrackClips ?? [])
        {
            // At most one clip matches. A track without a clip, as None in OnCreate, fades them
            // all to zero and plays no page sound.
            var isWanted = clip.Type == track;
            if (isWanted && !instant)
                SceneTransition.Play();
            clip.Fade(Instance!, isWanted ? clip.MaxVolume : 0, instant ? 0 : isWanted ? FadeInTime : FadeOutTime);
        }
    }

    public static void PlaySplashScreenJingiel() => RoutineInvoker.RunAfterSeconds(SplashStartDelay, static () =>
    {
        // Late means that nothing can be heard and the search has not begun. Begin then plays the
        // melody once more if the first look finds a device.
        _isSplashLate = !SoundSystem.Current.IsAudible && !LooksForDevice.Value;
        Splash.Play();
        RoutineInvoker.RunAfterSeconds(SplashFinishDelay, static () => SetSnapshot(BySettings(), SplashFinishFade));
    });

    public static void PlayButtonClick() => Button.Play();

    public static void PlayExitClick() => Exit.Play();

    public static void PlayRewardClip() => Reward.Play();

    /// <summary>The same again would tire: one after the other they are a little tune.</summary>
    public static void PlayBuy()
    {
        var (inARow, at) = Purchases.Value;
        // After a pause, purchases at 10.0, 10.5 and 11.2 seconds count 0, 1 and 2, as each gap is
        // below 0.8; a longer gap starts again at 0. The fifth in a row has count 4 and wraps
        // round to the first pitch.
        inARow = Time.UnscaledNow - at < BetweenPurchases ? inARow + 1 : 0;
        Purchases.Value = (inARow, Time.UnscaledNow);
        Buy[inARow % Buy.Length].Play();
    }

    public static void PlayBuyMany() => BuyMany.Play();

    public static void PlayEnhance() => Enhance.Play();

    /// <summary>A research is done.</summary>
    public static void PlayResearch()
    {
        // The source is shared, so its volume is set before each play: 0.33 while automatic
        // research can be used, else 1.
        Research.Volume = VolumeOfResearches();
        Research.Play();
    }

    /// <summary>Something is not possible.</summary>
    public static void PlayError() => Error.Play();

    public static void PlayLevelUp() => LevelUp.Play();

    public static void PlayCraft() => Craft.Play();

    /// <summary>The music steps back for the fanfare.</summary>
    public static void PlayNewEon()
    {
        NewEon.Play();
        // With both settings on, the music sinks to 0.33. With either off, the player's own
        // snapshot stays, since only a silent hush would change it.
        HushMusic(0.3f, isSilent: false);
        RoutineInvoker.RunAfterSeconds(SecondsOfFanfare, static () => BringMusicBack(1.5f));
    }

    public static void PlaySpecieUnlock() => PlaySpecies(1);

    /// <summary>A research has brought somebody new.</summary>
    public static void PlayDiscovery() => PlaySpecies(VolumeOfResearches());

    public static void PlaySlideIn() => SlideIn.Play();

    public static void PlayPage() => SceneTransition.Play();

    public static void PlaySlideOut() => SlideOut.Play();

    public static void PlayNpcCloudSwitch() => Voice.Play();

    public static void PlayWaterSplash() => Water.Play();

    public static void PlayGroundSound() => Ground.Play();

    protected override void OnCreate()
    {
        // A second manager removes itself before it subscribes to anything; one that is already
        // destroyed is replaced.
        if (Instance is { IsDestroyed: false })
        {
            SceneObject.Destroy();
            return;
        }

        // Must come before the soundtrack and snapshot calls below, which reach the clips through
        // Instance and would otherwise do nothing.
        Instance = this;
        Listen(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
        Listen(EventManager.OnAlert, Answer);
        // These two subscriptions are taken back by hand in OnDestroy; a new one of this kind
        // needs its counterpart there.
        _system.Played += Hear;
        Engine.Button.AnyClicked += Answer;
        SetupCorrectSoundtrack(Soundtrack.None, true);
        foreach (var clip in _soundtrackClips)
            clip.Source.Play();
        TrySetLoadingSnapshot();
    }

    protected override void OnDestroy()
    {
        // The second manager that removed itself in OnCreate must not clear the Instance of the
        // one in use.
        if (Instance != this)
            return;
        Instance = null;
        _system.Played -= Hear;
        Engine.Button.AnyClicked -= Answer;
        foreach (var clip in _soundtrackClips)
            clip.Source.Stop();
    }

    private static IEnumerator KeepDevice()
    {
        while (true)
        {
            if (SoundSystem.Current.Open())
                Begin();
            // Cleared after the first look, found or not, so that the opening melody does not
            // burst in when loudspeakers are plugged in later.
            _isSplashLate = false;
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    private static void Begin()
    {
        if (_isSplashLate)
            Splash.Play();
        foreach (var clip in Instance?._soundtrackClips ?? [])
        {
            // Clips that still run are left alone, as starting them again could throw them back to
            // the beginning. Volumes are not touched, so the wanted one stays the one that is
            // heard.
            if (!clip.Source.IsPlaying)
                clip.Source.Play();
        }
    }

    private static void OnGameSceneChanged(SceneManager.GameScene? scene) => SetupCorrectSoundtrack(scene?.Soundtrack ?? Soundtrack.Standard, false);

    private static void PlaySpecies(float volume)
    {
        Species.Volume = volume;
        Species.Play();
    }

    /// <summary>Those that go on by themselves ring from afar.</summary>
    private static float VolumeOfResearches() => GameManager.Autoresearch.IsAbleToUseAutoResearch() ? Aside : 1;

    /// <summary>Who has tapped for something that can't be hears it, too.</summary>
    private static void Answer(Alert alert)
    {
        // The alert must be a refusal and come within three seconds of the last tap; others pass
        // without this sound.
        if (alert.IsRefusal && Time.UnscaledNow - Input.LastTap < SecondsToAnswer)
            Refusal.Play();
    }

    private void Hear(SoundSource sound)
    {
        // Music does not count, or a soundtrack that starts could swallow a click.
        if (sound.Group == SoundGroup.Effects)
            _lastHeard = Time.Frame;
    }

    /// <summary>Whatever is pressed is heard: a click, where it has no sound of its own. Who taps anywhere has pressed nothing.</summary>
    private void Answer(Button button)
    {
        // A button that covers half the screen or more counts as background: on a screen of 1080
        // by 1920 the limit is an area of 1036800.
        if (_lastHeard != Time.Frame && button.Box.Width * button.Box.Height < Screen.Size.X * Screen.Size.Y / 2)
            PlayButtonClick();
    }

    /// <summary>
    /// Music comes first in the pair and sound second, so (false, true) silences only the
    /// soundtrack.
    /// </summary>
    private static AudioSnapshots BySettings() => (GameMaster.Settings.IsMusicEnabled, GameMaster.Settings.IsSoundEnabled) switch
    {
        (false, false) => AudioSnapshots.DisabledAll,
        (false, true) => AudioSnapshots.DisabledSoundtrack,
        (true, false) => AudioSnapshots.DisabledUIAndGameplay,
        _ => AudioSnapshots.Default,
    };

    private sealed class SoundtrackClip(Soundtrack type, string clip, float maxVolume)
    {
        private Tween? _fadeTween;

        public Soundtrack Type => type;

        public float MaxVolume => maxVolume;

        public SoundSource Source { get; } = new(clip, SoundGroup.Music) { IsLooping = true, Volume = 0 };

        public void Fade(AudioManagerBehaviour owner, float volume, float seconds)
        {
            // Two fades must not write the same volume. The old one ends without its finishing
            // step, which would jump to the target that no longer holds.
            _fadeTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
            _fadeTween = null;
            if (seconds <= 0)
            {
                // Set directly, so the volume is right before the caller goes on, as OnCreate
                // needs before it starts the clips.
                Source.Volume = volume;
                return;
            }

            if (Math.Abs(Source.Volume - volume) <= SameVolume)
                return;
            // Runs on unscaled time, so a change of the game's time scale does not alter the fade,
            // and ends on the exact target.
            _fadeTween = new TweenFloat(value => Source.Volume = value, Source.Volume, volume)
            {
                Creator = owner, Time = seconds, UnscaledTime = true, OnFinished = () => Source.Volume = volume,
            };
            _fadeTween.Play();
        }
    }

    /// <summary>One sound in several recordings, each time a little different, so that it does not tire.</summary>
    private sealed class Variants(string name, int count, (float Min, float Max) volume, Func<float> pitch)
    {
        /// <summary>
        /// The number is part of the clip's name, counted from 1: "click" with three recordings
        /// needs "click 1" to "click 3".
        /// </summary>
        private readonly SoundSource[] _sources = [.. Enumerable.Range(1, count).Select(number => new SoundSource($"{name} {number}"))];

        public void Play()
        {
            var source = _sources[Luck.Dice.Next(_sources.Length)];
            // A draw of 0.5 puts a click halfway between 0.85 and 1, at 0.925.
            source.Volume = volume.Min + ((volume.Max - volume.Min) * Luck.Dice.NextSingle());
            source.Pitch = pitch();
            source.Play();
        }
    }
}
