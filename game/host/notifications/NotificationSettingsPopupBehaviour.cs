using System.Numerics;
using Tarvello;

/// <summary>Which reminders the player wants while he is away.</summary>
public sealed class NotificationSettingsPopupBehaviour : PopableObject
{
    internal readonly VirtualList ScrollRect = new() { Cell = NotificationSlotBehaviour.Create, CellHeight = 64, Spacing = new Vector2(0, 8) };

    public static SceneObject Create()
    {
        var popup = new NotificationSettingsPopupBehaviour();
        return Look.Dialog("Notifications", popup, "NOTIFICATIONS_HEADER", 930,
            Look.List("List", popup.ScrollRect).Fill(0, 0, 0, 92),
            Look.Answer(new SceneObject("Apply", new ButtonLoader("NOTIFICATIONS_APPLY", ButtonColor.Green, popup.OnClickApply))));
    }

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
