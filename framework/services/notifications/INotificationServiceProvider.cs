namespace OrrisKit;

/// <summary>Shows messages at their time, each under an id that a later one can take over.</summary>
public interface INotificationServiceProvider
{
    /// <param name="smallIcon">None takes the platform's own.</param>
    void ScheduleNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null);

    void CancelNotification(int id);

    void CancelAllNotifications();

    void RemoveDeliveredNotifications();

    void UpdateNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null);

    Task<bool> RequestPermissions();
}
