/*
 * Passes the game's notification calls on to a platform provider that Initialize creates from the
 * subclass's channel. Until then GetProvider logs the problem and returns null, and the call is
 * dropped. Remote messages take another way: they reach the subclass through the handler that
 * Initialize subscribes.
 */
namespace OrrisKit;

/// <summary>The base of the game's notifications: the game says what to show, after how many seconds and under which id.</summary>
public abstract class OrriskitNotifications : INotificationServiceProvider
{
    private INotificationServiceProvider? _platformService;

    public void Initialize()
    {
        _platformService = new AndroidNotificationsServiceProvider(GetAndroidChannelConfiguration());
        // Needs the provider set just above; without it this would only log.
        RemoveDeliveredNotifications();
        // Each run adds the handler once more, so a second Initialize would have every remote
        // message handled twice.
        FirebaseMessaging.RemoteNotificationsReceived += OnRemoteNotificationsReceived;
    }

    public virtual void ScheduleNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null) =>
        GetProvider()?.ScheduleNotification(id, title, msg, secondsToMsg, smallIcon, largeIcon);

    public virtual void CancelNotification(int id) => GetProvider()?.CancelNotification(id);

    public virtual void CancelAllNotifications() => GetProvider()?.CancelAllNotifications();

    public virtual void RemoveDeliveredNotifications() => GetProvider()?.RemoveDeliveredNotifications();

    public virtual void UpdateNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null) =>
        GetProvider()?.UpdateNotification(id, title, msg, secondsToMsg, smallIcon, largeIcon);

    public virtual async Task<bool> RequestPermissions()
    {
        try
        {
            // The platform is asked only when Firebase answers false. Its provider answers true,
            // so the result is false only before Initialize or after an exception.
            return await GameMaster.Firebase.Messaging.Initialize() || _platformService != null && await _platformService.RequestPermissions();
        }
        catch (Exception exception)
        {
            // A failure counts as a refusal, so callers get false and need no catch of their own.
            Log.Exception($"Wasn't able to request for remote notification permission, because of error: {exception}");
            return false;
        }
    }

    protected abstract NotificationChannel GetAndroidChannelConfiguration();

    protected abstract void OnRemoteNotificationsReceived(PushMessage obj);

    private INotificationServiceProvider? GetProvider()
    {
        if (_platformService == null)
            Log.Exception("Notifications are not configured but are tried to be used!");
        return _platformService;
    }
}
