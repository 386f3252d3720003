/*
 * Joins the reminders and the notices to the game: it offers the settings window by its kind, the
 * banner as a standing part, and a line in the settings whose button opens that window.
 */
namespace Tarvello;

/// <summary>Reminders of the system while the game is closed, and notices while it is played.</summary>
internal sealed class NotificationsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.NotificationSettings, NotificationSettingsPopupBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts => [new(NotificationPopupBehaviour.Create, 8000)];

    public override IEnumerable<SceneObject> SettingLines()
    {
        var slot = new NotificationSettingBehaviour();
        var manage = SettingsRows.Button("Manage", "SETTINGS_CHOOSE", slot.OnClickManageNotifications);
        // The wording depends on whether reminders still come once the game is closed.
        var text = PlatformServices.Current.Notifications.OutlivesGame ? "SETTINGS_NOTIFICATIONS" : "SETTINGS_NOTIFICATIONS_MINIMISED";
        yield return SettingsRows.Line("Reminders", "bell", text, manage, slot);
    }
}
