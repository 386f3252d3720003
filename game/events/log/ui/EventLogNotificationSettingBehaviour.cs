namespace Tarvello;

/// <summary>Whether the player hears at once what his guild makes in an event.</summary>
public sealed class EventLogNotificationSettingBehaviour() : SwitchSetting(static () => GameManager.Settings.EventLogNotifications)
{
    public void OnClickOnOff() => Switch();

    internal SceneObject Line() => Line("Event News", "scroll", "SETTINGS_EVENT_LOG");
}
