/*
 * Keeps the lines of one chat channel in step with the live database and sends what the player
 * says. Connect follows three places: lines taken back, the lines themselves and the player's ban.
 * Lines that the server tells of pass OnMessageAdded, which drops keys it knows. Send shows a line
 * at once and then writes it; _own ties the shown line to the server's news of it, and _unsent
 * keeps the key for another try. Lines carry milliseconds, while the ban and the waiting time
 * between lines count in seconds.
 */
using OrrisKit;
using Tarvello.Contract;

namespace Tarvello;

/// <summary>A chat channel of the live database. It goes on over lost connections by itself.</summary>
public sealed class FirebaseChat(string name, int maxNumberOfMsgs) : IChatInterface
{
    /// <summary>
    /// ChatMessageModel tells the tag from the name by exactly this beginning and end, so both must
    /// change together.
    /// </summary>
    public const string TAG_FORMAT = "<color=#006CBC>{0}</color> ";

    /// <summary>
    /// Keys stay here when their lines are taken back, so connecting again can't bring those lines
    /// back.
    /// </summary>
    private readonly HashSet<string> _alreadyExistingMsgs = [];
    private List<ChatMessageModel> _messages = [];

    /// <summary>Until when the lines of these players were taken back.</summary>
    private Dictionary<string, double> _removed = [];

    /// <summary>
    /// In milliseconds, half a second past the newest line heard. Connect asks from there on, and
    /// from 0 the first time.
    /// </summary>
    private double _lastTs;
    private double _banTimestamp;
    private double _lastSendTs;
    private bool _isSending;

    /// <summary>Until the server tells of it like of any other line.</summary>
    private (string Key, ChatMessageModel Line)? _own;
    private (string Msg, ILiveReference Line)? _unsent;
    private ILiveReference? _chatMsgsReference;
    private ILiveReference? _banReference;
    private ILiveReference? _removedReference;
    private ILiveReference? _query;
    /// <summary>
    /// Holds one listener, and setting another replaces it. GuildChat takes this place and passes
    /// the news on to its own listeners.
    /// </summary>
    private Action? _onMsgReceivedAction;

    public string Name => name;

    public string DisplayName => GameManager.Language.Get("GLOBAL_CHAT");

    public List<ChatMessageModel> Messages => _messages;

    public bool IsHeard { get; internal set; }

    public string ChatMsgsPath => "Chats/Messages/" + name;

    public string ChatBanPath => "Chats/Bans/" + UserId;

    public bool IsBanned => Timer.ServerTimestamp() <= _banTimestamp;

    public bool IsLoggedInToChat => GameMaster.Firebase.Database.IsDatabaseAvailable && User != null && GameManager.Settings.CurrentAvatarId > 0;

    private static User? User => GameManager.Backend.LoggedInUser;

    private static string? UserId => User?.UserId;

    public bool IsAvailable() => IsLoggedInToChat;

    public void SetOnMsgReceived(Action action) => _onMsgReceivedAction = action;

    public void RemoveOnMsgReceived(Action action) => _onMsgReceivedAction = null;

    public void Connect()
    {
        if (!IsLoggedInToChat)
        {
            Log.Warning("Can't login to chat");
            return;
        }

        var database = GameMaster.Firebase.Database;
        _chatMsgsReference ??= database.GetReference(ChatMsgsPath)!;
        _banReference ??= database.GetReference(ChatBanPath)!;
        _removedReference ??= database.GetReference("Chats/Removed/" + name)!;
        // Must come before _query is replaced: the handler hangs on the old query and could not be
        // taken off afterwards.
        StopListening();
        _query = _chatMsgsReference.OrderByChild(nameof(ChatMessageModel.Ts)).StartAt(_lastTs).LimitToLast(maxNumberOfMsgs);
        // Followed before the lines, so that OnMessageAdded can check them against _removed; the
        // ban comes last because its answer sets IsHeard.
        _removedReference.ValueChanged += OnRemoved;
        _query.ChildAdded += OnMessageAdded;
        _banReference.ValueChanged += OnBanChanged;
        Log.Info("Connecting chat: " + name);
    }

    public void Disconnect()
    {
        StopListening();
        Log.Info("Disconnecting chat: " + name);
    }

    /// <summary>
    /// Nobody can await this, so the outcome comes through the callbacks. When a check at the
    /// beginning refuses the line, neither of them runs.
    /// </summary>
    public async void Send(string msg, Action? onSent, Action? onFailed = null)
    {
        if (IsBanned)
        {
            // Rounded up, so 0.4 seconds left are shown as 1.
            AlertManager.Show("SENDING_MESSAGE_IS_BLOCKED_TILL_X", StringFormatter.TimeWithSymbols((int)Math.Ceiling(_banTimestamp - Timer.ServerTimestamp())));
            return;
        }

        if (!IsLoggedInToChat)
        {
            Log.Warning($"Can't send  message IsLoggedInTochat: {IsLoggedInToChat}");
            return;
        }

        if (_chatMsgsReference == null)
        {
            Log.Error("Chat msgs reference is null for chat: " + name);
            return;
        }

        // While the line is lost, the one before may still be on its way.
        if (_isSending || Timer.ServerTimestamp() - _lastSendTs < GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.TIME_BETWEEN_MSGS))
        {
            AlertManager.Show("ALERT_WAIT_BEFORE_SEND");
            return;
        }

        // Counted from the attempt, not from its success, so a failed line makes the player wait
        // as well.
        _lastSendTs = Timer.ServerTimestamp();
        // What seemed to fail may have arrived. Under the same key the server takes it for the same line.
        var line = _unsent is ({ } failed, { } known) && failed == msg ? known : _chatMsgsReference.Push();
        _unsent = (msg, line);
        _isSending = true;
        var said = Compose(msg);
        // What seemed to fail may stand there already.
        if (!_alreadyExistingMsgs.Contains(line.Key))
            Show(line.Key, said);
        try
        {
            await line.WriteAsync(said.ToDict());
            _unsent = null;
            Arrive(said);
        }
        catch (LiveException exception)
        {
            // _unsent is left as it is, so the same words sent again reuse the key.
            Log.Warning("Couldn't send msg: " + exception.Message);
            TakeBack(said);
            AlertManager.Show("ALERT_SENDING_MSG_FAILED");
            onFailed?.Invoke();
            return;
        }
        finally
        {
            // Cleared before onSent runs but after onFailed, so a Send made directly within
            // onFailed is still told to wait.
            _isSending = false;
        }

        onSent?.Invoke();
    }

    public void SetViewTs() => SetViewTs(this);

    internal static void SetViewTs(IChatInterface chat)
    {
        // Both cases give milliseconds: the last line's own stamp, or the present time when there
        // is no line.
        GameManager.Settings.SetLastChatViewTimestamp(chat.DisplayName, chat.Messages is [.., var last] ? last.Ts : Timer.ServerTimestamp() * 1000);
        EventManager.OnChaViewTsChanged.Invoke();
    }

    /// <summary>The server takes only the words from it: who speaks, it knows itself.</summary>
    private static ChatMessageModel Compose(string msg)
    {
        // Relies on Send having checked IsLoggedInToChat, which rules out a missing user. The
        // guild may be null, which gives no tag and Unknown.
        var (user, guild) = (User!, GameManager.Backend.Guilds.MyGuild);
        return new ChatMessageModel
        {
            UserId = user.UserId,
            Avatar = user.Avatar,
            Frame = user.GetFrame(),
            Nick = (string.IsNullOrEmpty(guild?.Tag) ? "" : string.Format(System.Globalization.CultureInfo.InvariantCulture, TAG_FORMAT, guild.Tag)) + user.NickName,
            Msg = msg,
            Tp = guild switch
            {
                { IsLeaderOfThisGuild: true } => ChatMessageModel.SenderType.Leader,
                not null when guild.IsUserAnOfficer() => ChatMessageModel.SenderType.Officer,
                _ => ChatMessageModel.SenderType.Unknown,
            },
        };
    }

    private void StopListening()
    {
        _query?.ChildAdded -= OnMessageAdded;
        _banReference?.ValueChanged -= OnBanChanged;
        _removedReference?.ValueChanged -= OnRemoved;
    }

    internal void OnMessageAdded(object? sender, LiveChange change)
    {
        // A key counts as known even if its line turns out unreadable or removed, so it is handled
        // only once.
        if (change.Snapshot is not { } child || !_alreadyExistingMsgs.Add(child.Key))
            return;
        if (Read(child) is not { } message)
        {
            Log.Warning("the msg is null");
            return;
        }

        _lastTs = Math.Max(_lastTs, message.Ts + 500);
        if (_own is ({ } key, { } own) && key == child.Key)
        {
            _own = null;
            // The server's stamp replaces the local guess made in Show.
            own.Ts = message.Ts;
            // Somebody was quicker. All read the same in the same order.
            if (_messages[^1] != own)
                _messages = [.. _messages.Where(line => line != own), own];
            Arrive(own);
            return;
        }

        // Checked after _lastTs has moved on, so removed lines aren't asked for again.
        if (IsRemoved(message))
            return;
        _messages.Add(message);
        EventManager.ChatMsgsRefreshed.Invoke(message);
        _onMsgReceivedAction?.Invoke();
    }

    /// <summary>The player sees at once that he has spoken.</summary>
    private void Show(string key, ChatMessageModel said)
    {
        (said.IsOnItsWay, said.Ts) = (true, Timer.ServerTimestamp() * 1000);
        _own = (key, said);
        _messages.Add(said);
        EventManager.ChatMsgsRefreshed.Invoke(said);
        _onMsgReceivedAction?.Invoke();
    }

    private static void Arrive(ChatMessageModel said)
    {
        // Runs from Send when the write is done and from OnMessageAdded when the server tells of
        // the line, in whichever order they come.
        said.IsOnItsWay = false;
        EventManager.ChatMsgsRefreshed.Invoke(said);
    }

    private void TakeBack(ChatMessageModel said)
    {
        _own = null;
        // Makes a new list instead of changing the old one, so whoever is still walking through
        // the old one isn't disturbed.
        _messages = _messages.FindAll(message => message != said);
        _onMsgReceivedAction?.Invoke();
    }

    /// <summary>It is followed last, so by its first answer all lines have come.</summary>
    private void OnBanChanged(object? sender, LiveChange change)
    {
        IsHeard = true;
        // An error or a missing entry gives 0, which means no ban.
        _banTimestamp = change is { Error: null, Snapshot.Exists: true } ? change.Snapshot.Read<double>() : 0;
        if (_banTimestamp > 0)
            Log.Info($"ban value changed: {_banTimestamp}");
    }

    internal void OnRemoved(object? sender, LiveChange change)
    {
        // The whole table is replaced each time; without a snapshot it becomes empty and hides
        // nothing.
        _removed = change.Snapshot?.Read<Dictionary<string, double>>() ?? [];
        if (!_messages.Exists(IsRemoved))
            return;
        _messages = _messages.FindAll(message => !IsRemoved(message));
        _onMsgReceivedAction?.Invoke();
    }

    /// <summary>
    /// Both are milliseconds, and the limit itself is included: until 5000 hides a line of 5000 and
    /// keeps one of 5001.
    /// </summary>
    private bool IsRemoved(ChatMessageModel message) => _removed.TryGetValue(message.UserId, out var until) && message.Ts <= until;

    private static ChatMessageModel? Read(LiveSnapshot child)
    {
        try
        {
            return child.Read<ChatMessageModel>();
        }
        catch (Newtonsoft.Json.JsonException)
        {
            return null;
        }
    }
}
