namespace Tarvello;

/// <summary>Whether the game tells what the automatic research has done.</summary>
public sealed class AutoresearchNotificationsSettingBehaviour : Component
{
    internal SwitchBehaviour _areEnabled = new();

    public void SwitchNotifications() => GameMaster.Settings.AreAutoresearchNotificationsEnabled = _areEnabled.Value = !_areEnabled.Value;

    protected override void OnEnable() => _areEnabled.Value = GameMaster.Settings.AreAutoresearchNotificationsEnabled;
}
