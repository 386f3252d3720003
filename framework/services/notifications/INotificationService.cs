namespace OrrisKit;

public enum NotificationImportance
{
    None = 0,
    Low = 2,
    Default = 3,
    High = 4,
}

public enum LockScreenVisibility
{
    Secret = -1,
    Private = 0,
    Public = 1,
}

/// <summary>How the platform treats the game's messages.</summary>
public sealed record NotificationChannel
{
    public required string Id { get; init; }

    public required string Name { get; init; }

    public string Description { get; init; } = "";

    public NotificationImportance Importance { get; init; } = NotificationImportance.Default;

    public bool CanBypassDnd { get; init; }

    public bool CanShowBadge { get; init; }

    public bool EnableLights { get; init; }

    public bool EnableVibration { get; init; }

    public IReadOnlyList<long>? VibrationPattern { get; init; }

    public LockScreenVisibility LockScreenVisibility { get; init; }
}

public sealed record LocalNotification(string Title, string Text, DateTimeOffset FireTime, string? SmallIcon, string? LargeIcon);

public enum NotificationStatus
{
    Unknown,
    Unavailable,
    Scheduled,
    Delivered,
}

/// <summary>The platform's service for messages that appear while the player is elsewhere.</summary>
public interface INotificationService
{
    void RegisterChannel(NotificationChannel channel);

    /// <summary>Takes the place of an earlier one with the same id.</summary>
    void Send(int id, LocalNotification notification, string channelId);

    void Update(int id, LocalNotification notification, string channelId);

    NotificationStatus GetStatus(int id);

    void CancelScheduled(int id);

    void CancelAllScheduled();

    void CancelDisplayed(int id);

    void CancelAllDisplayed();

    /// <summary>Shows at once what somebody has written to the player. It stays until he puts it away.</summary>
    /// <returns>False when it could not be shown.</returns>
    Task<bool> Deliver(string title, string text) => Task.FromResult(false);

    /// <summary>Messages come also after the game was closed.</summary>
    bool OutlivesGame => true;

    /// <summary>The program ends: what is still planned is the system's from now on.</summary>
    void LeaveToSystem()
    {
    }

    /// <summary>The program is back: who plays needs no reminder.</summary>
    void TakeBack()
    {
    }
}
