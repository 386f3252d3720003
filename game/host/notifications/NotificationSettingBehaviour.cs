/*
 * Opens the window of reminder settings when its button is clicked.
 */
namespace Tarvello;

public sealed class NotificationSettingBehaviour : Component
{
    public void OnClickManageNotifications() => GameMaster.PopupManager.Show(PopAbleType.NotificationSettings);
}
