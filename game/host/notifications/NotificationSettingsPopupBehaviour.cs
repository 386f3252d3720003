using Tarvello;

/// <summary>Which reminders the player wants while he is away.</summary>
public sealed class NotificationSettingsPopupBehaviour : PopableObject
{
    internal VirtualList ScrollRect = null!;

    public override void Setup(object? parameter) => ScrollRect.RefillFromStart(
        Enum.GetValues<NotificationsManager.NotificationType>()
            .Where(static type => type != NotificationsManager.NotificationType.Unknown)
            .Select(static type => new NotificationSlotBehaviour.Config((int)type)));

    /// <summary>What is planned already was planned with the old choice.</summary>
    public void OnClickApply()
    {
        GameMaster.NotificationsManager.CancelAllNotifications();
        GameMaster.NotificationsManager.SheduleAll();
        OnClickExitButton();
    }
}
