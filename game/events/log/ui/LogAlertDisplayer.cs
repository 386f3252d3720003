using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>
/// Tells over any screen what others have just made: a leaf crosses the game on the backs of ants, one after another. It takes no taps.
/// </summary>
public sealed class LogAlertDisplayer : Component
{
    private const float Seconds = 4;

    /// <summary>In which the leaf rises, and lies down again.</summary>
    private const float Rising = 0.25f;

    private const float Height = 176;

    internal readonly EventLogBehaviour _log = new(true, 26);

    /// <summary>They walk only while there is something to carry.</summary>
    private readonly SceneObject _ants = new("Ants");

    private readonly Queue<IEventLogLine> _logs = new();
    private IEventLogLine? _currentLog;
    private double _startTs;
    private Tween? _tween;

    public static SceneObject Create()
    {
        var displayer = new LogAlertDisplayer();
        var toast = new SceneObject("Event News", new Canvas(), new CanvasGroup { BlocksRaycasts = false }, displayer) { displayer._log.Create().Size(600, 106).At(Anchor.Top) };
        for (var i = 0; i < 4; i++)
            displayer._ants.Add(Ant.Create(112, i * 0.13, isWalking: true).At(Anchor.BottomLeft, 60 + (i * 128), -4));
        toast.Add(displayer._ants.Fill().Hidden());
        return toast.Size(600, Height).At(Anchor.Bottom).PivotAt(0.5f, 0);
    }

    /// <summary>Flat, full, flat.</summary>
    internal static float HeightAt(float share)
    {
        var seconds = share * Seconds;
        return Math.Clamp(Math.Min(seconds, Seconds - seconds) / Rising, 0, 1);
    }

    protected override void OnCreate() => _startTs = Timer.ServerTimestamp();

    protected override void OnEnable()
    {
        Box.Scale = new Vector2(1, 0);
        _ants.SetActive(false);
        Listen(EventManager.OnEventLogReceived, OnLine);
        Listen(EventManager.OnGameStarted, ShowNext);
    }

    protected override void OnDisable()
    {
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        (_tween, _currentLog) = (null, null);
    }

    private void OnLine(IEventLogLine line)
    {
        if (line.Timestamp < _startTs || !GameManager.Settings.AreEventLogNotificationsEnabled)
            return;
        _logs.Enqueue(line);
        ShowNext();
    }

    private void ShowNext()
    {
        if (!GameManager.IsPlaying)
            return;
        if (!GameManager.Settings.AreEventLogNotificationsEnabled)
            _logs.Clear();
        if (_currentLog != null || !_logs.TryDequeue(out var next))
            return;
        _currentLog = next;
        _log.Setup(next);
        _ants.SetActive(true);
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _tween = new TweenFloat(share =>
        {
            Box.Scale = new Vector2(1, HeightAt(share));
            Box.Position = RootCanvasBehaviour.IsColumn ? BesideColumn : new Vector2(0, Ground());
        }, 0, 1)
        {
            Creator = this, Time = Seconds, UnscaledTime = true, OnFinished = () =>
            {
                (_tween, _currentLog) = (null, null);
                _ants.SetActive(false);
                ShowNext();
            },
        };
        _tween.Play();
    }

    /// <summary>A wide window has room for it in the world.</summary>
    private static Vector2 BesideColumn => new(-Screen.Size.X / 2, 0);

    /// <summary>The upper edge of what is open below: a sheet, or else the menu.</summary>
    private static float Ground() => GameMaster.PopupManager.GetCurrentPopup<PopableObject>() switch
    {
        MinimizablePopup { _wrapperRect: { } sheet } => sheet.OffsetMax.Y - 6,
        { IsBottomMenuVisible: false } => 0,
        _ => Look.MenuHeight - 6,
    };
}
