using System.Globalization;

namespace TarvelLogic;

/// <summary>What becomes of a call without an answer.</summary>
public enum Keeping
{
    /// <summary>Whoever sent it decides.</summary>
    No,

    /// <summary>It tells of something that has happened, so each one counts and is sent until it is answered.</summary>
    Report,

    /// <summary>
    /// The player has tapped for it, and mostly pays for it. It says what with, and the server takes nothing else. Without an answer he
    /// hears that it will follow; until then the same tap is the same call.
    /// </summary>
    Wish,

    /// <summary>The same for what is worth nothing later: only another tap sends it once more.</summary>
    WhileWaited,
}

/// <summary>
/// One call to the backend: where it goes, what it says, and who waits for the answer. What a kind sends is asked for at the
/// moment of sending, so it is the state of that moment.
/// <code>if (await new GetGuildRequest(id).AskAsync&lt;GuildModel&gt;() is { } guild)</code>
/// </summary>
public abstract class Request(Action<RequestResponse?>? onFinish)
{
    public const string HEADER_USER_ID = "userId";
    public const string HEADER_DEVICE_ID = "deviceId";
    internal const string HEADER_DEVICE_ID_ELSEWHERE = "deviceIdElsewhere";
    public const string HEADER_GAME_CENTER_ID = "gamecenterId";
    public const string HEADER_CONTENT_TYPE = "Content-Type";
    public const string HEADER_VALUE_CONTENT_TYPE_JSON = "application/json";
    public const string HEADER_PLATFORM = "platform";
    public const string HEADER_VERSION = "version";
    public const string HEADER_CURRENT_EXP = "exp";
    public const string HEADER_FIREBASE_MSG_TOKEN = "msg_token";
    public const string HEADER_BUNDLE_ID = "app_id";
    internal const string HEADER_EVENT_ID = "eventId";

    private readonly TaskCompletionSource<RequestResponse?> _end = new();
    private bool _callbackWasCalled;

    public enum Method
    {
        Get = 1,
        Post = 2,
    }

    /// <summary>By this the server knows the device. Another server gets another one.</summary>
    public static string DeviceId => PlatformServices.Current.Server.DeviceId;

    /// <summary>The server acts once on calls with the same id, however often they arrive.</summary>
    public string Id { get; private protected set; } = Guid.NewGuid().ToString("N");

    internal bool HasEnded => _end.Task.IsCompleted;

    /// <summary>A refusal of any other call makes the game log in anew.</summary>
    internal bool IsPartOfLogIn { get; init; }

    public virtual Method GetMethod() => Method.Get;

    /// <summary>The player's record is uploaded along with this call, since the server looks at it.</summary>
    public virtual bool IsSaveRequired() => false;

    /// <summary>What gives or takes something must neither be lost nor count twice: <see cref="OpenCalls"/> sees to it.</summary>
    public virtual Keeping Keeping => Keeping.No;

    public bool IsKept() => Keeping != Keeping.No;

    /// <summary>What the server will take out of the player's things there: from the tap on it is spoken for.</summary>
    internal virtual (int Item, double Amount) Price { get; init; }

    /// <summary>Said to the player after the call has ended, and after whoever sent it has said what he makes of it.</summary>
    internal string? LastWord { get; set; }

    /// <summary>The answer refreshes the user without telling anybody.</summary>
    public virtual bool IsUserUpdateEventDisabled() => false;

    /// <summary>Who asks. A header without a value is not sent.</summary>
    public virtual Params GetHeaders()
    {
        var headers = new Params
        {
            [HEADER_USER_ID] = GameManager.Settings.UserId,
            [HEADER_DEVICE_ID] = DeviceId,
            [HEADER_PLATFORM] = GameMaster.Device.PlatformString,
            [HEADER_VERSION] = ApplicationInfo.Version,
            [HEADER_BUNDLE_ID] = ApplicationInfo.BundleId,
        };
        if (PlatformServices.Current.Server.DeviceIdElsewhere is { } elsewhere)
            headers[HEADER_DEVICE_ID_ELSEWHERE] = elsewhere;
        if (GameMaster.Settings.MessagingToken is { } token)
            headers[HEADER_FIREBASE_MSG_TOKEN] = token;
        if (GameManager.PlayerOrNone is { } player)
            headers[HEADER_CURRENT_EXP] = Text(player.Experience);
        if (GameManager.Social is { } social && social.IsLoggedIn())
            headers[HEADER_GAME_CENTER_ID] = social.GetGameCenterId();
        return headers;
    }

    public virtual Params? GetParams() => null;

    /// <summary>Names that come once for each of their values.</summary>
    public virtual ParamLists? GetParamsList() => null;

    public abstract string Route();

    /// <summary>The whole address but for the query.</summary>
    public string GetRoute(bool forceRemote)
    {
        var route = Route();
        if (!route.StartsWith('/'))
            route = "/" + route;
        if (route.EndsWith('/'))
            route = route[..^1];
        return (forceRemote || GameManager.Device.IsDevelopment() ? BackendAddresses.Development : BackendAddresses.Production) + route;
    }

    public void Send() => GameManager.NetworkManager.Send(this);

    /// <summary>It asks for the same as an earlier one that has had no answer: from now on they are one.</summary>
    internal void JoinCall(string id) => Id = id;

    /// <summary>For a kept call that is sent later: at the latest the next start of the game does it.</summary>
    internal void WriteDown() => GameManager.Backend.OpenCalls.WriteDown(this, GetParams(), GetParamsList());

    public void SendOnceDelayed(string id, int seconds) => GameManager.NetworkManager.SendOnceDelayed(id, seconds, this);

    /// <summary>Sends the call. None comes back when nobody answered, and when all that the server had was an alert for the player.</summary>
    public Task<RequestResponse?> AskAsync()
    {
        Send();
        return _end.Task;
    }

    /// <summary>The same for what the player waits for: no tap counts until the answer is there.</summary>
    public async Task<RequestResponse?> AskAloneAsync()
    {
        using (InputBlocker.While())
            return await AskAsync();
    }

    /// <summary>Sends the call. Whatever went wrong, the type's default comes back instead of the result.</summary>
    public async Task<T?> AskAsync<T>() => await AskAsync() is { Status: ResponseStatus.Ok } reply ? reply.GetData<T>() : default;

    /// <summary>The single way a call ends. What the answer carries is in place before anybody sees it.</summary>
    public void CallOnFinished(RequestResponse? response)
    {
        if (_callbackWasCalled)
        {
            Log.Error("Callback wast tried to be called 2 times!");
            return;
        }

        _callbackWasCalled = true;
        // The player was shown an alert: that is the whole answer.
        var isAlert = !string.IsNullOrEmpty(response?.Alert);
        try
        {
            UpdateBeforeFinish(response);
            if (!isAlert)
                onFinish?.Invoke(response);
        }
        finally
        {
            _end.SetResult(isAlert ? null : response);
            GameMaster.Events.OnRequestFinished.Invoke();
        }
    }

    internal static string Text(double value) => value.ToString("G15", CultureInfo.InvariantCulture);

    internal static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    internal static string Text(bool value) => value ? "True" : "False";

    internal static string Json(object? value) => GameMaster.Serializer.Serialize(value, false);

    private void UpdateBeforeFinish(RequestResponse? response)
    {
        if (IsKept())
            GameManager.Backend.OpenCalls.TakeOver(this, response);
        else
            Carried.Apply(this, response);
    }
}
