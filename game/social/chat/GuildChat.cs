namespace Tarvello;

/// <summary>The channel of the player's own guild, whichever that is. It stays connected, so that a badge can tell of new lines.</summary>
public sealed class GuildChat : IChatInterface
{
    private const int MaxNumberOfMsgs = 25;

    private readonly List<ChatMessageModel> _none = [];
    private Action? _onMsgReceived;
    private FirebaseChat? _firebaseChat;

    public string? GuildId => GameManager.Backend.LoggedInUser?.GuildId;

    public string? Name => GetGuildChat()?.Name;

    public string DisplayName => GameManager.Language.Get("GUILD_CHAT");

    public List<ChatMessageModel> Messages => _firebaseChat?.Messages ?? _none;

    public bool IsHeard => _firebaseChat?.IsHeard == true;

    /// <summary>None without a guild. Who has changed his guild hears nothing more of the old one.</summary>
    public FirebaseChat? GetGuildChat()
    {
        if (_firebaseChat is { } known && known.Name == GuildId)
            return known;
        if (_firebaseChat is { } old)
        {
            old.Disconnect();
            old.RemoveOnMsgReceived(Tell);
            _firebaseChat = null;
        }

        if (string.IsNullOrEmpty(GuildId))
            return null;
        _firebaseChat = new FirebaseChat(GuildId, MaxNumberOfMsgs);
        _firebaseChat.SetOnMsgReceived(Tell);
        _firebaseChat.Connect();
        return _firebaseChat;
    }

    /// <summary>It is connected for as long as the player is in the guild.</summary>
    public void Connect()
    {
    }

    public void Disconnect()
    {
    }

    public void Send(string msg, Action? onSent, Action? onFailed = null)
    {
        if (IsAvailable())
            GetGuildChat()?.Send(msg, onSent, onFailed);
    }

    public bool IsAvailable() => GameManager.Backend.LoggedInUser?.IsInGuild() == true && GameMaster.Firebase.Database.IsDatabaseAvailable;

    public void SetOnMsgReceived(Action action)
    {
        _onMsgReceived += action;
        GetGuildChat();
    }

    public void RemoveOnMsgReceived(Action action)
    {
        _onMsgReceived -= action;
        GetGuildChat();
    }

    public void SetViewTs() => FirebaseChat.SetViewTs(this);

    private void Tell() => _onMsgReceived?.Invoke();
}
