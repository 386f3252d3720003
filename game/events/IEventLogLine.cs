namespace Tarvello;

/// <summary>One line of what others did in an event.</summary>
public interface IEventLogLine
{
    int EventId { get; }

    string UserId { get; }

    string NickName { get; }

    int ItemId { get; }

    double Amount { get; }

    /// <summary>Server time.</summary>
    double Timestamp { get; }

    /// <summary>Asks the server who it was, once.</summary>
    void GetUser(Action<SafeUser?>? action);

    /// <summary>The line as it is shown, with markup of the game's own only.</summary>
    string Describe();
}
