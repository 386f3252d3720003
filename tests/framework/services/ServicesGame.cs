using Engine;
using OrrisKit.Samples;

namespace OrrisKit.Tests;

/// <summary>The least application that the platform services need, started anew for every test.</summary>
internal sealed class ServicesGame : SampleApplication
{
    private static SynchronizationContext? _frames;

    private readonly bool[] _answers = new bool[3];
    private int _age;

    private ServicesGame()
    {
    }

    public bool IsDoNotSellDemanded { get; private set; }

    /// <summary>How many still keep the player from tapping.</summary>
    public int Blocks { get; private set; }

    public static ManualClock Clock { get; private set; } = new(DateTimeOffset.UnixEpoch);

    public static DataSink Sink => PlatformServices.Current.Sink;

    public static ServicesGame Start(PlatformServices? platform = null, bool keepsData = false)
    {
        Runtime.Start();
        _frames = SynchronizationContext.Current;
        Time.Clock = Clock = new ManualClock(new DateTimeOffset(2026, 3, 1, 12, 0, 0, TimeSpan.Zero));
        if (!keepsData)
            PlayerData.DeleteAll();
        PlatformServices.Current = platform ?? new PlatformServices { CrashReporter = new CrashNotes() };
        OrriskitAdjust.Reset();
        OrriskitPlayGames.Reset();
        Device = new TestDevice { Development = false };
        Firebase = new MobileAndEditorFirebase();
        var game = new ServicesGame();
        Scenes.Keep(new SceneObject("Game", game));
        return game;
    }

    /// <summary>Starts the services as the loading screen does, and gives the seconds that each step took.</summary>
    public static IReadOnlyDictionary<string, double> StartServices(IFirebaseRemoteConfigDefaultsProvider? defaults = null, double frame = 0)
    {
        var taken = new Dictionary<string, double>();
        Step("attribution", done =>
        {
            OrriskitAdjust.Initialize("", new Dictionary<string, string> { ["vip_bought"] = "vip" });
            done();
        });
        Step("dependencies", done => Firebase.CheckDependencies(done));
        Firebase.Firestore.SetupServer("Alpha");
        Step("cloud", done => Firebase.Initialize(defaults, done, initializeMessaging: false));
        Step("sign-in", done => Firebase.Auth.LoginAnonymously(_ => done()));
        Step("messaging", done =>
        {
            _ = Firebase.Messaging.Initialize();
            done();
        });
        Step("social", done => Facebook!.Initialize(done));
        Step("ads", done => MaxSdkAdsManager!.Initialize(done));
        return taken;

        void Step(string name, Action<Action> start)
        {
            var answers = 0;
            var begin = Time.UnscaledNow;
            start(() => answers++);
            RunUntil(() => answers > 0, frame);
            taken[name] = Time.UnscaledNow - begin;
            Run(0.1);
            Assert.True(answers == 1, $"{name} answered {answers} times");
        }
    }

    /// <summary>Lets so many seconds of frames pass.</summary>
    public static void Run(double seconds, double frame = 0.05)
    {
        for (var passed = 0d; passed < seconds - 1e-9; passed += frame)
            Advance(frame);
    }

    /// <param name="frame">0 goes with the real time, for tests that talk to a real server.</param>
    public static void RunUntil(Func<bool> condition, double frame = 0.05, double mostSeconds = 60)
    {
        var end = Time.UnscaledNow + mostSeconds;
        var start = TimeProvider.System.GetTimestamp();
        var last = start;
        while (!condition())
        {
            // Whoever answers on another thread goes by real time, however fast the frames pass here.
            Assert.True(Time.UnscaledNow < end || TimeProvider.System.GetElapsedTime(start) < BusyMachine.Longest, "Nothing happened within the time allowed.");
            if (Time.UnscaledNow >= end)
                Thread.Sleep(1);
            var now = TimeProvider.System.GetTimestamp();
            Advance(frame > 0 ? frame : TimeProvider.System.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }

    public static IReadOnlyList<string> Told(string? receiver = null) =>
        [.. Sink.Entries.Where(entry => receiver == null || entry.Receiver == receiver).Select(static entry => entry.ToString())];

    public event Action<string>? Alerted;

    protected override void ShowAlertInternal(string stringTag) => Alerted?.Invoke(stringTag);

    protected override void ShowAlertUntranslatedInternal(string stringTag) => Alerted?.Invoke(stringTag);

    public override Action BlockInput() => () => Blocks++;

    public override Action<bool> UnblockInput() => _ => Blocks--;

    protected override PrivacyConfig GetPrivacyConfig() => new(
        () => _answers[0], value => _answers[0] = value,
        () => _answers[1], value => _answers[1] = value,
        () => _age, value => _age = value,
        () => _answers[2], value => _answers[2] = value,
        () => IsDoNotSellDemanded = true);

    /// <summary>
    /// What a test starts goes on in the frames that it steps. The test runner would otherwise wait for it after the last one.
    /// Needed before the first frame of a test whose game was made in its class.
    /// </summary>
    public static void Enter() => SynchronizationContext.SetSynchronizationContext(_frames);

    private static void Advance(double seconds)
    {
        Enter();
        Clock.Advance(seconds);
        Runtime.Step(seconds);
    }
}

/// <summary>Keeps crash reports for the test to read.</summary>
internal sealed class CrashNotes : ICrashReporter
{
    public List<string> Lines { get; } = [];

    public List<string> Reports { get; } = [];

    public Dictionary<string, string> Keys { get; } = [];

    public void Log(string line)
    {
        lock (Lines)
            Lines.Add(line);
    }

    public void Report(string message, string? stackTrace)
    {
        lock (Lines)
            Reports.Add(message);
    }

    public void SetUserId(string userId) => Keys["user"] = userId;

    public void SetCustomKey(string key, string value) => Keys[key] = value;
}
