/*
 * Turns delays in seconds into notifications with a fixed time and passes them to the platform's
 * current service. The constructor registers the channel, and its id goes along with each message
 * sent or updated. Updating looks at the message's status first, since one still waiting is
 * changed in place while others are sent anew.
 */
using Engine;

namespace OrrisKit;

/// <summary>Hands the game's notifications to the platform's service, on the game's own channel.</summary>
public sealed class AndroidNotificationsServiceProvider : INotificationServiceProvider
{
    private readonly NotificationChannel _channel;

    public AndroidNotificationsServiceProvider(NotificationChannel channel)
    {
        _channel = channel;
        Service.RegisterChannel(channel);
    }

    private static INotificationService Service => PlatformServices.Current.Notifications;

    public void ScheduleNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null) =>
        Service.Send(id, Create(title, msg, secondsToMsg, smallIcon, largeIcon), _channel.Id);

    public void CancelNotification(int id) => Service.CancelScheduled(id);

    public void CancelAllNotifications() => Service.CancelAllScheduled();

    public void RemoveDeliveredNotifications() => Service.CancelAllDisplayed();

    public void UpdateNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null)
    {
        var notification = Create(title, msg, secondsToMsg, smallIcon, largeIcon);
        switch (Service.GetStatus(id))
        {
            case NotificationStatus.Scheduled:
                Service.Update(id, notification, _channel.Id);
                return;
            // One already on the screen is taken away first, so the old text does not stay beside
            // the new one while that waits for its time.
            case NotificationStatus.Delivered:
                Service.CancelDisplayed(id);
                break;
            case NotificationStatus.Unavailable:
                Service.CancelScheduled(id);
                break;
        }

        // Reached for each status but Scheduled; an unknown id is simply sent, so updating also
        // works for a message that was never scheduled.
        Service.Send(id, notification, _channel.Id);
    }

    public Task<bool> RequestPermissions() => Task.FromResult(true);

    /// <summary>
    /// The delay counts from this call: 3600 gives an hour from now, and zero or less a time
    /// already reached.
    /// </summary>
    private static LocalNotification Create(string title, string msg, int secondsToMsg, string? smallIcon, string? largeIcon) =>
        new(title, msg, Time.UtcNow.AddSeconds(secondsToMsg), smallIcon, largeIcon);
}
