namespace Tarvello;

/// <summary>Remembers whether the game may tell of finished automatic researches.</summary>
public sealed class InGameNotificationsManager
{
    private bool? _areEnabled;

    public bool AreEnabled => _areEnabled ??= GameMaster.Settings.AreAutoresearchNotificationsEnabled;

    public void SetNotifications(bool value) => _areEnabled = value;
}
