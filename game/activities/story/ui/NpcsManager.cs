namespace Tarvello;

/// <summary>Hands what is to be said to the panel, as soon as the player can listen.</summary>
public sealed class NpcsManager : Component
{
    /// <summary>What has just happened may be celebrated in a moment.</summary>
    private const double Breath = 0.6;

    internal readonly NpcPanelBehaviour _panel = new();

    private readonly Queue<SingleDialog?> _arrived = new();
    private Action? _whenQuiet;
    private double _busyUntil;

    private static NpcsManager? Instance { get => field is { IsDestroyed: false } ? field : null; set; }

    /// <summary>Somebody speaks, or is about to.</summary>
    public static bool IsAnybodySpeaking => Instance is { } manager && (manager._panel.IsVisible || manager._arrived.Count > 0);

    public static SceneObject Create()
    {
        var manager = new NpcsManager();
        var panel = manager._panel.Create();
        panel.Add(manager);
        return panel;
    }

    /// <summary>Runs at once when nobody speaks.</summary>
    public static void WhenQuiet(Action then)
    {
        if (IsAnybodySpeaking)
            Instance!._whenQuiet += then;
        else
            then();
    }

    /// <summary>The back key is a tap to who speaks. False when nobody does.</summary>
    public static bool TryListenOn()
    {
        if (Instance is not { _panel.IsVisible: true } manager)
            return false;
        manager._panel.OnClick();
        return true;
    }

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable() => Listen(EventManager.OnDialogReceived, _arrived.Enqueue);

    protected override void OnUpdate()
    {
        if (_arrived.Count == 0 || !CanListen())
            _busyUntil = Time.UnscaledNow + Breath;
        else if (_panel.IsVisible || Time.UnscaledNow >= _busyUntil)
            _panel.Setup(_arrived.Dequeue());
        if (_whenQuiet == null || IsAnybodySpeaking)
            return;
        var then = _whenQuiet;
        _whenQuiet = null;
        then();
    }

    /// <summary>Questions, celebrations, gifts and the day's present have the player's whole attention.</summary>
    private static bool CanListen() =>
        GameManager.IsPlaying
        && !RewardPopupBehaviour.IsShowing && !Sunrise.IsShowing
        && !GameMaster.PopupManager.IsOpened(PopAbleType.DailyCalendar)
        && GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is not { IsBottomMenuVisible: false };
}
