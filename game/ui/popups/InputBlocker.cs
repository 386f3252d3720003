using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Keeps the player from tapping, in two layers that don't know each other: one while the server is asked, which one
/// <see cref="Unblock"/> ends however often it was begun, and a counted one for sequences that may overlap.
/// </summary>
public sealed class InputBlocker : Component
{
    private const float PlateSize = 124;

    private static readonly PanelStyle Plate = new() { Fill = Look.Night.WithAlpha(0xE8), Corners = PlateSize / 2, Border = SKColor.Parse("#6A54BC"), BorderWidth = 3 };

    internal readonly SwitchBehaviour _isBlocking = Waiting();
    internal readonly SceneObject _blockerV1 = Cover("Waiting Shield");
    internal readonly SwitchBehaviour _isBlockingV2 = Waiting();
    internal readonly SceneObject _blockerV2 = Cover("Busy Shield");

    private static InputBlocker? _instance;

    /// <summary>Goes on counting while no blocker exists.</summary>
    private static readonly PerGame<int> Waits = new();

    private static InputBlocker? Instance => _instance is { IsDestroyed: false } blocker ? blocker : null;

    public static SceneObject Create()
    {
        var blocker = new InputBlocker();
        return new SceneObject("Blocker", new Canvas(), blocker)
        {
            blocker._blockerV1, new SceneObject("Waiting", blocker._isBlocking) { blocker._isBlocking._trueObject! }.Fill(),
            blocker._blockerV2, new SceneObject("Busy", blocker._isBlockingV2) { blocker._isBlockingV2._trueObject! }.Fill(),
        }.Fill();
    }

    public static void Block()
    {
        Log.Info("Input blocker: Started blocking");
        Instance?._isBlocking.SetValue(true, true);
        Instance?._blockerV1.Activate();
    }

    public static void Unblock()
    {
        Log.Info("Input blocker: Ended blocking");
        Instance?._isBlocking.SetValue(false, false);
        Instance?._blockerV1.Deactivate();
    }

    /// <summary>
    /// Keeps the player from tapping until the result is disposed of, on the counted layer: <c>using (InputBlocker.While())</c> around
    /// an await. When that takes too long the taps come back by themselves, and he can at least leave.
    /// </summary>
    public static IDisposable While() => new Shield();

    public static void StartBlocking()
    {
        Waits.Value++;
        Log.Info($"Input blockerv2: {Waits.Value}");
        Log.Info("Input blockerv2: Started blocking");
        Instance?._isBlockingV2.SetValue(true, true);
        Instance?._blockerV2.Activate();
    }

    public static void StartUnblocking()
    {
        Waits.Value--;
        if (Waits.Value < 0)
        {
            Log.Warning($"Input Blockerv2: REF COUNTER is smaller than 0 ( {Waits.Value}");
            Waits.Value = 0;
        }

        Log.Info($"Input blockerv2: {Waits.Value}");
        if (Waits.Value > 0)
            return;
        Log.Info("Input blockerv2: Ended blocking");
        Instance?._isBlockingV2.SetValue(false, false);
        Instance?._blockerV2.Deactivate();
    }

    protected override void OnCreate()
    {
        if (Instance is { } other && other != this)
            SceneObject.Destroy();
        else
            _instance = this;
    }

    protected override void OnEnable()
    {
        _isBlocking.SetValue(false, false);
        _isBlockingV2.SetValue(false, false);
        _blockerV1.Deactivate();
        _blockerV2.Deactivate();
    }

    /// <summary>The cover works at once; the hourglass appears only when the wait is long enough to be noticed.</summary>
    private static SwitchBehaviour Waiting()
    {
        var group = new CanvasGroup { Alpha = 0, BlocksRaycasts = false };
        // A plate of its own, so that it can be seen over anything.
        var sign = new SceneObject("Sign", group, new Panel(Plate) { CatchesPointer = false }) { WaitingGlass.Create(72, "Glass").At(Anchor.Center) };
        return new SwitchBehaviour { _trueObject = sign.Size(PlateSize, PlateSize).At(Anchor.Center).Hidden(), _trueObjectCanvasGroup = group, _fadeTime = 0.8f };
    }

    private static SceneObject Cover(string name) => new SceneObject(name, new HitArea())
        .Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn).Hidden();

    private sealed class Shield : IDisposable
    {
        private const double LongestSeconds = 10;

        private bool _isOver;

        public Shield()
        {
            StartBlocking();
            RoutineInvoker.RunAfterSeconds(LongestSeconds, Dispose);
        }

        public void Dispose()
        {
            if (_isOver)
                return;
            _isOver = true;
            StartUnblocking();
        }
    }
}
