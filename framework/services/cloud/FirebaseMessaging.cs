/*
 * Asks the push service for permission and a device token, gives tokens and messages to static
 * delegates through the main thread, and stores the token in a document named after the signed-in
 * user. Initialize needs the hub's Application to be set and attaches the handlers before it
 * fetches the first token. Fetched tokens and those the service announces later take the same way
 * through OnTokenReceived. Failures end in the log, not at the caller.
 */
using Engine;

namespace OrrisKit;

/// <summary>Registers the device for push messages and hands them to the game on the main thread.</summary>
public sealed class FirebaseMessaging(MobileAndEditorFirebase hub)
{
    private const string Tag = "[FirebaseMessaging] ";

    /// <summary>
    /// Static, so handlers belong to no instance. They are looked up when the posted call runs;
    /// with none attached by then, the token or message is dropped.
    /// </summary>
    public static Action<string>? RemoteNotificationsTokenReceived;
    public static Action<PushMessage>? RemoteNotificationsReceived;

    private bool _isInitialized;
    private IPushService? _service;

    public string? UserId => hub.Auth.User?.UserId;

    public CollectionReference TokensCollectionReference => hub.Firestore.Collection("FCMTokens");

    /// <summary>
    /// For user "u1" the path is "FCMTokens/u1". One document per user means that a newer token
    /// replaces the older one. Null while nobody is signed in.
    /// </summary>
    public DocumentReference? TokenDocumentRef => hub.Auth.IsLoggedIn && UserId is { } userId ? TokensCollectionReference.Document(userId) : null;

    public async Task<bool> Initialize()
    {
        // Written at every call, the first one included.
        Log.Info(Tag + "Started initialization of Firebase Messaging is already initialized returning.");
        if (_isInitialized)
        {
            Log.Info(Tag + "Firebase Messaging is already initialized returning.");
            return true;
        }

        // Set before the first await, so that an overlapping call returns early and can't attach
        // the handlers twice.
        _isInitialized = true;
        try
        {
            _service = hub.Application?.Push ?? throw new InvalidOperationException("There is no push service.");
            Log.Info(Tag + "Initialization of Firebase Messaging , RequestPermissionAsync");
            await _service.RequestPermissionAsync().Within(Patience.Seconds, "The push service");
            _service.IsTokenRegistrationOnInitEnabled = true;
            Log.Info(Tag + "TokenRegistrationOnInitEnabled = true");
            _service.TokenReceived += OnTokenReceived;
            _service.MessageReceived += OnMessageReceived;
            // RefreshToken catches its own failures, so a failed fetch still gives true here, and
            // the attached handler can take a later token.
            await RefreshToken();
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception($"{Tag}FirebaseMessaging, unable to initialize messaging: {exception}");
            return false;
        }
    }

    public async Task RefreshToken()
    {
        try
        {
            Log.Info(Tag + "GetTokenAsync");
            // OnTokenReceived is async void: this method can end before the token is stored.
            OnTokenReceived(await _service!.GetTokenAsync().Within(Patience.Seconds, "The push service"));
        }
        catch (Exception exception)
        {
            Log.Error($"{Tag}FirebaseMessaging, unable to refresh user token: {exception}");
        }
    }

    /// <summary>Keeps the token where senders look for it. The token itself never reaches the log.</summary>
    public async void OnTokenReceived(string? token)
    {
        Log.Info(Tag + "OnTokenReceived");
        // A device without push, such as one with NoPush, gives "" and stops here: no handler is
        // called and nothing is written.
        if (string.IsNullOrEmpty(token))
        {
            Log.Info(Tag + "token is null or empty, returning : ");
            return;
        }

        Log.Info(Tag + "Firebase Messaging, token received: ");
        MainThread.Post(() => RemoteNotificationsTokenReceived?.Invoke(token));
        Log.Info(Tag + "Setting Token to Database : ");
        var record = new FirestoreRemoteNotificationsDocumentModel { UserId = UserId, Token = token };
        // Without a signed-in user the reference is null; SetDoc then logs that and returns false,
        // though the game's handlers still get the token.
        if (await hub.Firestore.SetDoc(TokenDocumentRef, record))
            Log.Info($"{Tag}successfully updated token :  to FCMTokens under doc named by user Id : ${Masked.UserId(UserId)}");
        else
            Log.Error(Tag + "Wasn't able to refresh user token on the server database.");
    }

    public void OnMessageReceived(PushMessage message)
    {
        // The content is logged on development devices only.
        Log.Info(Tag + "Firebase Messaging, message Received: " + (GameMaster.Device.IsDevelopment() ? message.RawData : ""));
        MainThread.Post(() => RemoteNotificationsReceived?.Invoke(message));
    }
}

/// <summary>Where a sender of push messages finds a user's device.</summary>
public sealed record FirestoreRemoteNotificationsDocumentModel
{
    public string? UserId { get; init; }

    /// <summary>Left empty: the database fills in its own time.</summary>
    [ServerTimestamp]
    public DateTimeOffset? Ts { get; init; }

    public string? Token { get; init; }
}
