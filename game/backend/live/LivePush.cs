using OrrisKit;

namespace Tarvello;

/// <summary>
/// Messages that the server's owner sends to a player, over the line that is open anyway. Who can't see the game gets them on his
/// desktop, anybody else reads them in it. Those that nobody was shown wait, and come again at the next start.
/// </summary>
internal sealed class LivePush : IPushService
{
    private const string TokenKey = "push_token";
    private const string LastKey = "push_last";

    private readonly Queue<(string Key, string Text)> _unread = new();
    private readonly OwnNode _messages;
    private bool _isOnItsWay;
    private bool _hasNoDesktop;

    public LivePush() => _messages = new OwnNode("PushMessages", Listen, Leave);

    /// <summary>It never changes, so there is never another one to tell.</summary>
    public event Action<string>? TokenReceived
    {
        add { }
        remove { }
    }

    public event Action<PushMessage>? MessageReceived;

    /// <summary>The server may move to another address, and others on this machine know the player by the same id.</summary>
    private static string LastShown => $"{LastKey} {OpenCalls.Account}";

    public bool IsTokenRegistrationOnInitEnabled { get; set; }

    public Task RequestPermissionAsync() => Task.CompletedTask;

    public Task<string> GetTokenAsync()
    {
        if (OrrisKit.PlayerData.LoadData(TokenKey) is not { Length: > 0 } token)
            OrrisKit.PlayerData.SaveData(TokenKey, token = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(32)));
        return Task.FromResult(token);
    }

    /// <summary>Keeps to whoever is logged in, and shows him what waits. Once a second while he plays.</summary>
    public void Follow(string userId)
    {
        _messages.Follow(userId);
        Tell();
    }

    private void Listen(ILiveReference messages)
    {
        // Earlier games noted it for each address. The first one that a server had is its id.
        var server = PlatformServices.Current.Server;
        foreach (var earlier in new[] { server.KeyOf(LastKey), $"{LastKey}@{server.Id}" })
        {
            if (OrrisKit.PlayerData.LoadData(earlier) is { } shown && string.CompareOrdinal(shown, OrrisKit.PlayerData.LoadData(LastShown)) > 0)
                OrrisKit.PlayerData.SaveData(LastShown, shown);
        }

        messages.ChildAdded += Take;
    }

    private void Leave(ILiveReference messages)
    {
        messages.ChildAdded -= Take;
        _unread.Clear();
    }

    /// <summary>Their keys grow. The line begins each time with all that the server still has.</summary>
    private void Take(object? sender, LiveChange change)
    {
        if (change.Snapshot is not { Exists: true } message || string.CompareOrdinal(message.Key, OrrisKit.PlayerData.LoadData(LastShown)) <= 0)
            return;
        if (_unread.All(known => known.Key != message.Key))
            _unread.Enqueue((message.Key, message.Read<string>() ?? ""));
        // A minimised game plays no second in which it could tell them.
        if (LocalNotifications.IsPlayerAway)
            Tell();
    }

    private void Tell()
    {
        if (_isOnItsWay || !_unread.TryPeek(out var message))
            return;
        if (LocalNotifications.IsPlayerAway && !_hasNoDesktop)
            PutOnDesktop(message);
        else if (!AlertManager.IsShowing)
            AlertManager.ShowUntilRead(message.Text, () => Confirm(message));
    }

    private async void PutOnDesktop((string Key, string Text) message)
    {
        _isOnItsWay = true;
        _hasNoDesktop = !await PlatformServices.Current.Notifications.Deliver(nameof(Tarvello), message.Text);
        _isOnItsWay = false;
        if (!_hasNoDesktop)
            Confirm(message);
        Tell();
    }

    private void Confirm((string Key, string Text) message)
    {
        if (!_unread.TryPeek(out var first) || first != message)
            return;
        _unread.Dequeue();
        OrrisKit.PlayerData.SaveData(LastShown, message.Key);
        MessageReceived?.Invoke(new PushMessage(message.Text));
    }
}
