/*
 * Lets the player choose which kinds of reminders he gets. Setup fills the list with one row for
 * each kind on offer, and each row writes its switch to the settings at once. The Apply button
 * then plans the reminders anew from those settings and closes the window.
 */
using System.Numerics;
using Tarvello;

/// <summary>Which reminders the player wants while he is away.</summary>
public sealed class NotificationSettingsPopupBehaviour : PopableObject
{
    private const float RowHeight = 62;
    private const float Gap = 6;
    private const float AboveAnswer = 20;

    internal readonly VirtualList ScrollRect = new() { Cell = NotificationSlotBehaviour.Create, CellHeight = RowHeight, Spacing = new Vector2(0, Gap) };

    private readonly WindowHost _host = WindowHost.Reminders();

    public static SceneObject Create()
    {
        var popup = new NotificationSettingsPopupBehaviour();
        return Look.Hosted("Notifications", popup, "NOTIFICATIONS_HEADER", popup._host,
            Look.List("List", popup.ScrollRect).Fill(0, 0, 0, Look.AnswerHeight + AboveAnswer),
            Look.Answer(new SceneObject("Apply", new ButtonLoader("NOTIFICATIONS_APPLY", ButtonColor.Green, popup.OnClickApply))));
    }

    public override void Setup(object? parameter)
    {
        // Unknown has no name text, so a row for it would fail in GetNotificationTextName.
        var kinds = Enum.GetValues<NotificationsManager.NotificationType>().Where(static type => type != NotificationsManager.NotificationType.Unknown
            && (type != NotificationsManager.NotificationType.VipExtend || NotificationsManager.IsVipEverExtended)).ToArray();
        // The last row has no gap below it, hence the one taken off: ten kinds need 10 * 68 - 6 +
        // 20 = 694 and the height of the answer, nine need 626 and the same.
        _host.Fit((kinds.Length * (RowHeight + Gap)) - Gap + AboveAnswer + Look.AnswerHeight);
        ScrollRect.RefillFromStart(kinds.Select(static type => new NotificationSlotBehaviour.Config((int)type)));
    }

    /// <summary>What is planned already was planned with the old choice.</summary>
    public void OnClickApply()
    {
        GameMaster.NotificationsManager.CancelAllNotifications();
        GameMaster.NotificationsManager.SheduleAll();
        OnClickExitButton();
    }
}
