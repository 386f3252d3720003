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

    void Connect();

    void Disconnect();

    /// <param name="onSent">Runs once the server has the line.</param>
    void Send(string msg, Action? onSent);

    bool IsAvailable();

    void SetOnMsgReceived(Action action);

    void RemoveOnMsgReceived(Action action);

    /// <summary>The player has seen all that was said so far.</summary>
    void SetViewTs();
}
