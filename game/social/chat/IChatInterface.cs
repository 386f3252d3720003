namespace Tarvello;

/// <summary>One chat channel, as its screen and its badge see it.</summary>
public interface IChatInterface
{
    /// <summary>Of its place in the live database; none without a channel.</summary>
    string? Name { get; }

    /// <summary>Translated.</summary>
    string DisplayName { get; }

    /// <summary>In the order in which they came. The list only grows; when lines were taken back, another list takes its place.</summary>
    List<ChatMessageModel> Messages { get; }

    /// <summary>What was said before the player came is there, too.</summary>
    bool IsHeard { get; }

    void Connect();

    void Disconnect();

    /// <summary>What may be sent stands in <see cref="Messages"/> from now on, and is taken back when it fails.</summary>
    /// <param name="onSent">Runs once the server has the line.</param>
    /// <param name="onFailed">Runs when it did not get there.</param>
    void Send(string msg, Action? onSent, Action? onFailed = null);

    bool IsAvailable();

    void SetOnMsgReceived(Action action);

    void RemoveOnMsgReceived(Action action);

    /// <summary>The player has seen all that was said so far.</summary>
    void SetViewTs();
}
