/*
 * Shows and schedules nothing: each call writes one line to the log and keeps no state.
 */
namespace OrrisKit;

/// <summary>Writes to the log what would be shown.</summary>
public sealed class EditorNotificationsServiceProvider : INotificationServiceProvider
{
    private const string Tag = "Notifications Service: ";

    /// <summary>
    /// The message text is left out of the line. An icon that was not given is null and prints as
    /// nothing, so the line then ends in "( / )".
    /// </summary>
    public void ScheduleNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null) =>
        Log.Info($"{Tag}Notification({id}) {title} is scheduled to be displayed in {secondsToMsg} seconds ({smallIcon} / {largeIcon})");

    public void CancelNotification(int id) => Log.Info($"{Tag}Cancelling notification {id}");

    public void CancelAllNotifications() => Log.Info(Tag + "Cancelling all notifications!");

    public void RemoveDeliveredNotifications() => Log.Info(Tag + "Removing all delivered notifications!");

    /// <summary>
    /// No earlier schedule is looked up, so an id never seen before logs the same line.
    /// </summary>
    public void UpdateNotification(int id, string title, string msg, int secondsToMsg, string? smallIcon = null, string? largeIcon = null) =>
        Log.Info($"{Tag}Notification({id}) {title} is updated to be displayed in {secondsToMsg} seconds ({smallIcon} / {largeIcon})");

    public Task<bool> RequestPermissions()
    {
        Log.Info(Tag + "Requested a permission for a local and remote notifications!");
        // The task is already complete, so a caller awaiting it goes on at once.
        return Task.FromResult(true);
    }
}
