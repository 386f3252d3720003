using System.Collections;

namespace TarvelLogic;

/// <summary>Researches for a VIP player: the cheapest first and, when none can begin, the next eon. He may switch it off.</summary>
public sealed class Autoresearch
{
    private const double UPDATE_INTERVAL = 1;
    private const int MostInOnePass = 10;

    private readonly Listening _listening = new();
    private readonly Setting<bool> _isRunning = new("gs_is_autoresearch_running", true);
    private double _lastUpdateTimestamp;

    public bool IsAutoresearchRunning { get => _isRunning.Value; private set => _isRunning.Value = value; }

    /// <summary>The player has it, switched on or off.</summary>
    public bool IsActive() => GameManager.IsPlaying && GameManager.Player.IsVip();

    /// <summary>The player's researches and eons go on by themselves.</summary>
    public bool IsAbleToUseAutoResearch() => IsActive() && IsAutoresearchRunning;

    public void Initialize()
    {
        _listening.End();
        _listening.Add(EventManager.Loop, Update);
    }

    public void Update()
    {
        var now = Timer.ServerTimestamp();
        if (Math.Abs(now - _lastUpdateTimestamp) <= UPDATE_INTERVAL || !IsAbleToUseAutoResearch())
            return;
        _lastUpdateTimestamp = now;
        TryInvent(ShowNotification);
    }

    /// <summary>Goes once through all that could begin, one research in each frame.</summary>
    public void TryInvent(Action? onFinish) => RoutineInvoker.Run(Pass(onFinish));

    public void SetValue(bool value)
    {
        IsAutoresearchRunning = value;
        AlertManager.Show(value ? "AUTORESEARCH_TOGGLED_ON" : "AUTORESEARCH_TOGGLED_OFF");
    }

    /// <summary>Tells of all that the pass has begun.</summary>
    public void ShowNotification() => EventManager.OnShowNotifications.Invoke();

    private static IEnumerator Pass(Action? onFinish)
    {
        var handled = 0;
        while (handled < MostInOnePass && GameManager.IsPlaying && ProceedCheapest())
        {
            handled++;
            yield return null;
        }

        if (handled == 0 && GameManager.IsPlaying)
            ProceedToNextEon();
        onFinish?.Invoke();
    }

    private static bool ProceedCheapest()
    {
        // The cheapest come first, and what is done or under way can't be chosen again.
        if (GameManager.Researches.GetAbleToBeInvented().Find(static research => !research.IsInProgress) is not { } cheapest)
            return false;
        var isTicketEnough = cheapest.IsAbleToBeSkippedWithTicket();
        if (isTicketEnough)
            cheapest.InstantByTicket();
        else if (!cheapest.Start())
            return false;
        if (!GameMaster.PopupManager.IsAnythingOpened())
            Tell(isTicketEnough ? "NOTIFICATION_ON_RESEARCH_DONE" : "NOTIFICATION_ON_RESEARCH_STARTED", cheapest.Name);
        return true;
    }

    private static void ProceedToNextEon()
    {
        if (GameManager.Ages.GetNextAge() is not { } next || !next.IsAbleToBeResearched())
            return;
        if (next.IsAbleToBeSkippedWithTicket())
        {
            Tell("NOTIFICATION_ON_AGE_DONE", next.Name);
            next.InstantByTicket();
        }
        else if (next.Start())
        {
            Tell("NOTIFICATION_ON_AGE_STARTED", next.Name);
        }
    }

    private static void Tell(string tag, string name)
    {
        if (EventManager.OnAddToQueueNotificationPopup.HasListeners)
            EventManager.OnAddToQueueNotificationPopup.Invoke(GameManager.Language.Get(tag, name));
    }
}
