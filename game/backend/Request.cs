using System.Globalization;

namespace TarvelLogic;

/// <summary>
/// One call to the backend: where it goes, what it says, and who waits for the answer. What a kind sends is asked for at the
/// moment of sending, so it is the state of that moment.
/// </summary>
public abstract class Request(Action<RequestResponse?>? onFinish)
{
    public const string HEADER_USER_ID = "userId";
    public const string HEADER_DEVICE_ID = "deviceId";
    public const string HEADER_GAME_CENTER_ID = "gamecenterId";
    public const string HEADER_CONTENT_TYPE = "Content-Type";
    public const string HEADER_VALUE_CONTENT_TYPE_JSON = "application/json";
    public const string HEADER_PLATFORM = "platform";
    public const string HEADER_VERSION = "version";
    public const string HEADER_CURRENT_EXP = "exp";
    public const string HEADER_FIREBASE_MSG_TOKEN = "msg_token";
    public const string HEADER_BUNDLE_ID = "app_id";

    private bool _callbackWasCalled;
    private Action? _cleanUp;

    public enum Method
    {
        Get = 1,
        Post = 2,
    }

    public static string DeviceId => GameManager.Device.GetDeviceUniqueIdentifier();

    public virtual Method GetMethod() => Method.Get;

    /// <summary>The player's record is uploaded along with this call, since the server looks at it.</summary>
    public virtual bool IsSaveRequired() => false;

    /// <summary>The answer refreshes the user without telling anybody.</summary>
    public virtual bool IsUserUpdateEventDisabled() => false;

    /// <summary>Somebody can't go on without an answer: he gets none instead of nothing when the server sends only an alert.</summary>
    public virtual bool IsAnswerAwaited() => false;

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

    /// <summary>
    /// Adds what must happen once the call is over, however it ends: with an answer, with none, or with an alert that keeps
    /// the answer back. Locks and blocked input belong here.
    /// </summary>
    public Request Finally(Action cleanUp)
    {
        _cleanUp += cleanUp;
        return this;
    }

    public void Send() => GameManager.NetworkManager.Send(this);

    public void SendOnceDelayed(string id, int seconds) => GameManager.NetworkManager.SendOnceDelayed(id, seconds, this);

    /// <summary>The single way a call ends with an answer, or with none.</summary>
    public void CallOnFinished(RequestResponse? response)
    {
        if (_callbackWasCalled)
        {
            Log.Error("Callback wast tried to be called 2 times!");
            return;
        }

        _callbackWasCalled = true;
        try
        {
            UpdateBeforeFinish(response);
            onFinish?.Invoke(response);
        }
        finally
        {
            CleanUp();
        }
    }

    /// <summary>The player was shown an alert, and nobody else hears of the answer.</summary>
    public void EndWithAlert()
    {
        if (IsAnswerAwaited())
            CallOnFinished(null);
        else
            CleanUp();
    }

    internal static string Text(double value) => value.ToString("G15", CultureInfo.InvariantCulture);

    internal static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    internal static string Text(bool value) => value ? "True" : "False";

    internal static string Json(object? value) => GameMaster.Serializer.Serialize(value, false);

    /// <summary>A screen that fails over the news must not keep the caller waiting, least of all the log-in.</summary>
    private void UpdateBeforeFinish(RequestResponse? response)
    {
        try
        {
            if (response != null)
                ReplyState.Apply(response, IsUserUpdateEventDisabled());
        }
        catch (Exception exception)
        {
            Log.Exception($"What the answer of {Route()} carries was not taken over whole: {exception}");
        }
    }

    private void CleanUp()
    {
        var cleanUp = _cleanUp;
        _cleanUp = null;
        cleanUp?.Invoke();
        GameMaster.Events.OnRequestFinished.Invoke();
    }
}
