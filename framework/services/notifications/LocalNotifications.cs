using Engine;

namespace OrrisKit;

/// <summary>
/// Keeps what is due in the running program and shows it on the desktop while nobody can see the game. When the program ends, the
/// system's own schedule takes over, where it has one.
/// </summary>
public sealed class LocalNotifications : INotificationService
{
    private const string LeftKey = "reminders_left_to_system";

    /// <summary>Letters have numbers of their own, far from those of the game's reminders.</summary>
    private const int FirstLetter = 7000;

    private static readonly TimeSpan LongestWait = TimeSpan.FromDays(1);

    private readonly IDesktopNotifier _desktop;
    private readonly Dictionary<int, LocalNotification> _scheduled = [];
    private readonly HashSet<int> _displayed = [];
    private readonly System.Threading.Timer _timer;
    private int _letters;

    public LocalNotifications(IDesktopNotifier desktop)
    {
        _desktop = desktop;
        // The frames may rest while the window is minimised, so the waiting is done beside them.
        _timer = new System.Threading.Timer(_ => ShowDue());
    }

    public bool OutlivesGame => _desktop.HasSchedule;

    /// <summary>He can't see the game.</summary>
    public static bool IsPlayerAway => Runtime.IsPaused || Screen.IsCovered;

    public Task<bool> Deliver(string title, string text) => _desktop.Show(FirstLetter + _letters++, title, text);

    public void LeaveToSystem()
    {
        KeyValuePair<int, LocalNotification>[] planned;
        lock (_scheduled)
        {
            planned = [.. _scheduled.Where(static entry => entry.Value.FireTime > Time.UtcNow)];
            _scheduled.Clear();
            Wait();
        }

        if (planned.Length == 0 || !OutlivesGame)
            return;
        PlayerData.SaveData(LeftKey, "true");
        _desktop.Schedule(planned);
    }

    public void TakeBack()
    {
        // Asking the system takes longer than the game's first picture, so only who has left something there does.
        if (!PlayerData.HasKey(LeftKey))
            return;
        _desktop.ClearSchedule();
        PlayerData.DeleteKey(LeftKey);
    }

    public void RegisterChannel(NotificationChannel channel)
    {
    }

    public void Send(int id, LocalNotification notification, string channelId)
    {
        lock (_scheduled)
        {
            _scheduled[id] = notification;
            Wait();
        }
    }

    public void Update(int id, LocalNotification notification, string channelId) => Send(id, notification, channelId);

    public NotificationStatus GetStatus(int id)
    {
        lock (_scheduled)
            return _scheduled.ContainsKey(id) ? NotificationStatus.Scheduled : _displayed.Contains(id) ? NotificationStatus.Delivered : NotificationStatus.Unknown;
    }

    public void CancelScheduled(int id)
    {
        lock (_scheduled)
        {
            _scheduled.Remove(id);
            Wait();
        }
    }

    public void CancelAllScheduled()
    {
        lock (_scheduled)
        {
            _scheduled.Clear();
            Wait();
        }
    }

    public void CancelDisplayed(int id)
    {
        lock (_scheduled)
            if (!_displayed.Remove(id))
                return;
        _desktop.Remove(id);
    }

    public void CancelAllDisplayed()
    {
        int[] displayed;
        lock (_scheduled)
        {
            displayed = [.. _displayed];
            _displayed.Clear();
        }

        foreach (var id in displayed)
            _desktop.Remove(id);
    }

    /// <summary>Shows what has become due; the timer calls it at the right moment.</summary>
    internal void ShowDue()
    {
        KeyValuePair<int, LocalNotification>[] due;
        lock (_scheduled)
        {
            due = [.. _scheduled.Where(static entry => entry.Value.FireTime <= Time.UtcNow).OrderBy(static entry => entry.Value.FireTime)];
            foreach (var (id, _) in due)
            {
                _scheduled.Remove(id);
                if (IsPlayerAway)
                    _displayed.Add(id);
            }

            Wait();
        }

        if (!IsPlayerAway)
            return;
        foreach (var (id, notification) in due)
            _ = _desktop.Show(id, notification.Title, notification.Text);
    }

    private void Wait()
    {
        if (_scheduled.Count == 0)
        {
            _timer.Change(Timeout.Infinite, Timeout.Infinite);
            return;
        }

        var wait = _scheduled.Values.Min(static notification => notification.FireTime) - Time.UtcNow;
        // A little late rather than a moment too early, which would mean waiting again.
        _timer.Change(wait < TimeSpan.Zero ? TimeSpan.Zero : wait > LongestWait ? LongestWait : wait + TimeSpan.FromMilliseconds(20), Timeout.InfiniteTimeSpan);
    }
}
