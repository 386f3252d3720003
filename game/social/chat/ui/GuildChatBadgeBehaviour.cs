/*
 * Keeps the number on the guild's tab up to date. While enabled it is connected to the guild chat;
 * each message only sets a flag, and the next OnUpdate counts once for all of them. Changes of
 * game, user or guild reconnect it, and a changed time of viewing just counts again.
 */
namespace Tarvello;

/// <summary>How many lines of the guild the player hasn't seen yet.</summary>
public sealed class GuildChatBadgeBehaviour : BadgeBehaviour
{
    /// <summary>
    /// Pairs each Connect with one Disconnect, so repeated events neither register Hear twice nor
    /// disconnect what was never connected.
    /// </summary>
    private bool _isConnected;
    private bool _isSpokenTo;

    public override DelegateValues GetDelegates() => new(Counter: BadgeActions.GuildChatCounter);

    protected override void OnEnable()
    {
        base.OnEnable();
        Connect();
        Listen(EventManager.OnGameStarted, Reconnect);
        Listen(EventManager.OnUserRefreshed, Reconnect);
        Listen(EventManager.OnGuildRefreshed, Reconnect);
        Listen(EventManager.OnChaViewTsChanged, Refresh);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Disconnect();
    }

    /// <summary>Many lines may come at once.</summary>
    protected override void OnUpdate()
    {
        if (!_isSpokenTo)
            return;
        _isSpokenTo = false;
        Refresh();
    }

    private void Hear() => _isSpokenTo = true;

    private void Connect()
    {
        // Before the game is played nothing happens; OnGameStarted tries again through Reconnect.
        if (!GameManager.IsPlaying || _isConnected)
            return;
        _isConnected = true;
        GameManager.GuildChat.Connect();
        GameManager.GuildChat.SetOnMsgReceived(Hear);
    }

    private void Disconnect()
    {
        if (!_isConnected)
            return;
        _isConnected = false;
        GameManager.GuildChat.RemoveOnMsgReceived(Hear);
        GameManager.GuildChat.Disconnect();
    }

    /// <summary>Another guild talks elsewhere.</summary>
    private void Reconnect()
    {
        Disconnect();
        Connect();
        Refresh();
    }
}

public static partial class BadgeActions
{
    public static int GuildChatCounter()
    {
        var chat = GameManager.GuildChat;
        if (!GameManager.Backend.IsLoggedIn || !chat.IsAvailable() || chat.Messages.Count == 0)
            return 0;
        var (seen, self) = (GameManager.Settings.GetLastChatViewTimestamp(chat.DisplayName), GameManager.Settings.UserId);
        // Strictly later than the last view, and not his own: seen at 100, lines at 90, 110 and
        // his own at 120 give 1.
        return chat.Messages.Count(message => message.Ts > seen && message.UserId != self);
    }
}
