using System.Collections;
using System.Net.Http.Headers;
using System.Text;

namespace Tarvello;

/// <summary>
/// Sends the game's calls, side by side, and brings the answers back to the main thread. Nothing is repeated here: whoever
/// sent a call decides what a missing answer means.
/// </summary>
public sealed class NetworkManager : INetworkManager
{
    private static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false, PooledConnectionLifetime = TimeSpan.FromMinutes(10) })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly List<DelayedRequest> _networkDelays = [];

    private readonly record struct DelayedRequest(string Id, double SendTimestamp, Request Request);

    private readonly record struct Answer(int Status, string? Body, string? Error);

    /// <summary>After this a silent server counts as unreachable.</summary>
    public TimeSpan TimeLimit { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>Also in a test build, use the address of the real server.</summary>
    public bool IsForcingRemoteServer { get; } = OrrisKit.GameMaster.Device.IsEditor();

    public void Send(Request request) => RoutineInvoker.Run(SendRequest(request));

    public void SendOnceDelayed(string id, int seconds, Request request)
    {
        var earlier = _networkDelays.FindLastIndex(delayed => delayed.Id == id);
        if (earlier >= 0)
            _networkDelays.RemoveAt(earlier);
        _networkDelays.Add(new DelayedRequest(id, Timer.ServerTimestamp() + seconds, request));
    }

    public void Loop()
    {
        if (_networkDelays.Count == 0 || !GameManager.IsPlaying)
            return;
        for (var i = _networkDelays.Count - 1; i >= 0; i--)
        {
            var delayed = _networkDelays[i];
            if (delayed.SendTimestamp > Timer.ServerTimestamp())
                continue;
            _networkDelays.RemoveAt(i);
            delayed.Request.Send();
        }
    }

    /// <summary>The address with what a GET says: plain values first, then lists. Values are escaped, so none can add another.</summary>
    internal static string ModifyRoute(string url, Request request)
    {
        var values = request.GetParams();
        var lists = request.GetParamsList();
        if (values == null && lists == null)
            return url;
        var text = new StringBuilder(url).Append('/');
        var mark = '?';
        foreach (var (name, value) in Pairs(values, lists))
        {
            text.Append(mark).Append(name).Append('=').Append(Uri.EscapeDataString(value));
            mark = '&';
        }

        return text.ToString();
    }

    private static IEnumerable<KeyValuePair<string, string>> Pairs(Params? values, ParamLists? lists)
    {
        foreach (var (name, value) in values ?? [])
            yield return new(name, value ?? "");
        foreach (var (name, list) in lists ?? [])
        {
            foreach (var value in list)
                yield return new(name, value);
        }
    }

    private static HttpRequestMessage CreateRequest(Request request, string url)
    {
        if (request.IsSaveRequired())
            GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(null);
        var isGet = request.GetMethod() == Request.Method.Get;
        var message = new HttpRequestMessage(isGet ? HttpMethod.Get : HttpMethod.Post, isGet ? ModifyRoute(url, request) : url);
        if (!isGet)
            message.Content = new FormUrlEncodedContent(Pairs(request.GetParams(), request.GetParamsList()));
        foreach (var (name, value) in request.GetHeaders())
        {
            if (value == null)
            {
                // Before the device is connected it has no user, and that is no fault.
                if (name != Request.HEADER_USER_ID)
                    LogError(name + " is null. Cannot send Request which null value");
            }
            else if (name == Request.HEADER_CONTENT_TYPE)
            {
                message.Content ??= new ByteArrayContent([]);
                message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
            }
            else
            {
                message.Headers.TryAddWithoutValidation(name, value);
            }
        }

        // When the connection breaks on the way back, the call may be made again: the server knows it by this and acts once.
        message.Headers.TryAddWithoutValidation("requestId", Guid.NewGuid().ToString("N"));
        return message;
    }

    private IEnumerator SendRequest(Request request)
    {
        // The first calls may come before the game's own server listens.
        var server = PlatformServices.Current.Server.GetAddressAsync();
        if (!server.IsCompleted)
            yield return Task.WhenAny(server, Task.Delay(TimeLimit));
        if (server is { IsCompletedSuccessfully: true, Result: { } address })
            BackendAddresses.Use(address);
        var url = request.GetRoute(IsForcingRemoteServer);
        // Parameters name players and codes; like the answers they are for test builds only.
        var logged = GameMaster.Device.IsDevelopment() ? url : url.Split('?')[0];
        Log($"Route {logged}\r\n:");
        var sending = FetchAsync(request, url);
        yield return sending;
        var answer = sending.Result;
        Log($"{request.GetMethod()} {logged} answered {answer.Status} with {answer.Body?.Length ?? 0} characters");
        // Answers hold ids, letters and codes: only a test build shows them, and only locally.
        OrrisKit.Log.Debug($"URL({url}) SERVER RESPONDED WITH: {answer.Body}");
        if (answer.Error != null)
            LogWarning(answer.Error, answer.Status);
        var reading = ReadAsync(answer.Body);
        yield return reading;
        Finish(request, reading.Result);
    }

    private async Task<Answer> FetchAsync(Request request, string url)
    {
        using var work = OutsideWork.Begin();
        try
        {
            using var message = CreateRequest(request, url);
            using var limit = new CancellationTokenSource(TimeLimit);
            using var response = await Http.SendAsync(message, limit.Token).ConfigureAwait(false);
            var body = await response.Content.ReadAsStringAsync(limit.Token).ConfigureAwait(false);
            return new Answer((int)response.StatusCode, body, response.IsSuccessStatusCode ? null : response.ReasonPhrase ?? "");
        }
        catch (OperationCanceledException)
        {
            return new Answer(0, null, $"No answer within {TimeLimit.TotalSeconds:0} seconds");
        }
        catch (Exception exception)
        {
            return new Answer(0, null, exception.Message);
        }
    }

    private static Task<RequestResponse?> ReadAsync(string? body) =>
        string.IsNullOrEmpty(body) ? Task.FromResult<RequestResponse?>(null) : GameMaster.Serializer.DeserializeAsync<RequestResponse>(body);

    private static void Finish(Request request, RequestResponse? reply)
    {
        if (reply == null)
        {
            Log("reponse is empty");
            request.CallOnFinished(null);
            return;
        }

        Timer.UpdateServerTimestamp(reply.Timestamp);
        if (reply.Status != ResponseStatus.Ok && !string.IsNullOrEmpty(reply.Error))
            LogWarning(reply.Error, (int)reply.Status);
        if (string.IsNullOrEmpty(reply.Alert))
        {
            request.CallOnFinished(reply);
            return;
        }

        AlertManager.ShowUntranslated(reply.Alert);
        InputBlocker.Unblock();
        request.EndWithAlert();
    }

    private static void Log(string text) => OrrisKit.Log.Info("Http request: " + text);

    private static void LogWarning(string text, int status) => OrrisKit.Log.Warning($"Http request: {text} status {status}");

    private static void LogError(string text) => OrrisKit.Log.Error("Http request: " + text);
}
