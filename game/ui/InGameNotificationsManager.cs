namespace Tarvello;

/// <summary>Remembers whether the game may tell of finished automatic researches.</summary>
public sealed class InGameNotificationsManager
{
    public bool AreEnabled { get; private set; } = true;

    public void SetNotifications(bool value) => AreEnabled = value;
}
