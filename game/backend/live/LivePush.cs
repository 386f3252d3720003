using OrrisKit;

namespace Tarvello;

/// <summary>Messages that the server's owner sends to a player, over the line that is open anyway. Those that came while the game was closed wait for him.</summary>
internal sealed class LivePush : IPushService
{
    private const string TokenKey = "push_token";
    private const string LastKey = "push_last";

    /// <summary>Among the notes on the desktop; the game's own begin at 0.</summary>
    private const int NoteId = 7000;

    private ILiveReference? _messages;
    private string _userId = "";

    /// <summary>It never changes, so there is never another one to tell.</summary>
    public event Action<string>? TokenReceived
    {
        add { }
        remove { }
    }

    public event Action<PushMessage>? MessageReceived;

    public bool IsTokenRegistrationOnInitEnabled { get; set; }

    public Task RequestPermissionAsync() => Task.CompletedTask;

    public Task<string> GetTokenAsync()
    {
        if (OrrisKit.PlayerData.LoadData(TokenKey) is not { Length: > 0 } token)
            OrrisKit.PlayerData.SaveData(TokenKey, token = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(32)));
        return Task.FromResult(token);
    }

    /// <summary>Keeps to whoever is logged in.</summary>
    public void Follow(string userId)
    {
        var database = GameMaster.Firebase.Database;
        if (userId == _userId || !database.IsDatabaseAvailable)
            return;
        if (_messages is { } old)
            old.ChildAdded -= Take;
        (_userId, _messages) = (userId, userId.Length > 0 ? database.GetReference("PushMessages/" + userId) : null);
        if (_messages is { } current)
            current.ChildAdded += Take;
    }

    /// <summary>Their keys grow. The line begins each time with all that the server still has.</summary>
    private void Take(object? sender, LiveChange change)
    {
        var key = PlatformServices.Current.Server.KeyOf(LastKey);
        if (change.Snapshot is not { Exists: true } message || string.CompareOrdinal(message.Key, OrrisKit.PlayerData.LoadData(key)) <= 0)
            return;
        OrrisKit.PlayerData.SaveData(key, message.Key);
        var text = message.Read<string>() ?? "";
        // Only who can't see the game gets a note on his desktop.
        PlatformServices.Current.Notifications.Send(NoteId, new LocalNotification(nameof(Tarvello), text, Time.UtcNow, null, null), "");
        MessageReceived?.Invoke(new PushMessage(text));
    }
}
