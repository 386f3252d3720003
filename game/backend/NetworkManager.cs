using System.Collections;
using System.Net.Http.Headers;
using System.Text;

namespace Tarvello;

/// <summary>
/// Sends the game's calls, side by side, and brings the answers back to the main thread. Only calls that give or take something are
/// repeated; with all others, whoever sent one decides what a missing answer means.
/// </summary>
public sealed class NetworkManager : INetworkManager
{
    private const double FirstPause = 0.5;

    private readonly List<DelayedRequest> _networkDelays = [];

    private readonly record struct DelayedRequest(string Id, double SendTimestamp, Request Request);

    private readonly record struct Answer(int Status, string? Body, RequestResponse? Reply, string? Error);

    /// <summary>After this a silent server counts as unreachable, and nobody waits for the next try.</summary>
    public TimeSpan TimeLimit { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>Also in a test build, use the address of the real server.</summary>
    public bool IsForcingRemoteServer { get; } = OrrisKit.GameMaster.Device.IsEditor();

    public void Send(Request request) => RoutineInvoker.Run(SendToTheEnd(request));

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
    internal static string ModifyRoute(string url, Params? values, ParamLists? lists)
    {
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

    private static HttpRequestMessage CreateRequest(Request request, string url, Params? values, ParamLists? lists, List<string> settled)
    {
        var isGet = request.GetMethod() == Request.Method.Get;
        var message = new HttpRequestMessage(isGet ? HttpMethod.Get : HttpMethod.Post, isGet ? ModifyRoute(url, values, lists) : url);
        if (!isGet)
            message.Content = new FormUrlEncodedContent(Pairs(values, lists));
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

        message.Headers.TryAddWithoutValidation("requestId", request.Id);
        // The server keeps the answer until the game has it in a save.
        if (request.IsKept())
            message.Headers.TryAddWithoutValidation("keep", "1");
        if (settled.Count > 0)
            message.Headers.TryAddWithoutValidation("settled", string.Join(',', settled));
        return message;
    }

    /// <summary>Somebody waits for the answer, whatever fails on the way to it.</summary>
    private IEnumerator SendToTheEnd(Request request)
    {
        var steps = SendRequest(request);
        while (true)
        {
            try
            {
                if (!steps.MoveNext())
                    yield break;
            }
            catch (Exception exception)
            {
                LogError($"{request.GetType().Name} failed: {exception}");
                if (!request.HasEnded)
                    Finish(request, null);
                yield break;
            }

            yield return steps.Current;
        }
    }

    private IEnumerator SendRequest(Request request)
    {
        // The first calls may come before the game's own server listens.
        var server = PlatformServices.Current.Server.GetAddressAsync();
        if (!server.IsCompleted)
            yield return Task.WhenAny(server, Task.Delay(TimeLimit));
        if (server is not { IsCompletedSuccessfully: true, Result: { } address })
        {
            LogWarning("There is no server yet", 0);
            Finish(request, null);
            yield break;
        }

        BackendAddresses.Use(address);
        var calls = GameManager.Backend.OpenCalls;
        if (request.Keeping == Keeping.Wish && !calls.IsPaid(request))
        {
            request.LastWord = "ALERT_STILL_FOLLOWING";
            Finish(request, null);
            yield break;
        }

        var (url, values, lists) = ("", default(Params), default(ParamLists));
        var isReady = TryMake(request, () =>
        {
            url = request.GetRoute(IsForcingRemoteServer);
            // Every try says the same, whatever happens in the game meanwhile.
            (values, lists) = (request.GetParams(), request.GetParamsList());
            if (request.IsKept())
                calls.Begin(request, values, lists);
        });
        if (!isReady)
            yield break;
        if (request.IsSaveRequired())
        {
            // The server judges by the player whom it knows.
            var saving = new TaskCompletionSource();
            GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(_ => saving.SetResult());
            yield return saving.Task;
        }

        var end = Time.UnscaledNow + TimeLimit.TotalSeconds;
        var wasRefused = false;
        for (var pause = FirstPause; ; pause *= 2)
        {
            Log($"Route {url}\r\n:");
            var settled = request.IsPartOfLogIn ? [] : calls.GetSettled();
            HttpRequestMessage? message = null;
            if (!TryMake(request, () => message = CreateRequest(request, url, values, lists, settled)))
                yield break;
            var sending = OutsideWork.During(FetchAsync(message!));
            yield return sending;
            var answer = sending.Result;
            Log($"{request.GetMethod()} {url} answered {answer.Status} with {answer.Body?.Length ?? 0} characters");
            // Answers hold ids, letters and codes: only a test build shows them, and only locally.
            OrrisKit.Log.Debug($"URL({url}) SERVER RESPONDED WITH: {answer.Body}");
            if (answer.Error != null)
                LogWarning(answer.Error, answer.Status);
            if (answer.Reply is { Status: ResponseStatus.Ok })
                calls.ForgetSettled(settled);

            if (answer.Reply is { Status: ResponseStatus.Unauthorized } && !wasRefused && !request.IsPartOfLogIn)
            {
                // The server may have lost its players, or know this one by another id.
                wasRefused = true;
                var login = GameManager.Backend.LogInAnewAsync();
                yield return login;
                if (login is { IsCompletedSuccessfully: true, Result: true })
                    continue;
            }

            if (!request.IsKept() || OpenCalls.IsDecided(answer.Reply) || Time.UnscaledNow + pause > end)
            {
                Finish(request, answer.Reply);
                yield break;
            }

            yield return Wait.RealSeconds(pause);
        }
    }

    /// <summary>Somebody waits for a call that can't even be made: it ends like one that nobody answers.</summary>
    private static bool TryMake(Request request, Action make)
    {
        try
        {
            make();
            return true;
        }
        catch (Exception exception)
        {
            LogError($"{request.GetType().Name} can't be sent: {exception}");
            Finish(request, null);
            return false;
        }
    }

    /// <summary>The answer may be large, so it is read where it arrives, away from the main thread.</summary>
    private async Task<Answer> FetchAsync(HttpRequestMessage message)
    {
        // The game may have ended when the answer comes.
        var serializer = GameMaster.Serializer;
        using var limit = new CancellationTokenSource(TimeLimit);
        try
        {
            using var sent = message;
            // What comes before its first wait takes longest at the game's start, when every frame is counted.
            using var response = await Task.Run(() => ServerHttp.Client.SendAsync(message, limit.Token)).ConfigureAwait(false);
            var body = await response.Content.ReadAsStringAsync(limit.Token).ConfigureAwait(false);
            var reply = string.IsNullOrEmpty(body) ? null : serializer.Deserialize<RequestResponse>(body);
            return new Answer((int)response.StatusCode, body, reply, response.IsSuccessStatusCode ? null : response.ReasonPhrase ?? "");
        }
        catch (OperationCanceledException)
        {
            return new Answer(0, null, null, $"No answer within {TimeLimit.TotalSeconds:0} seconds");
        }
        catch (Exception exception)
        {
            return new Answer(0, null, null, exception.Message);
        }
    }

    private static void Finish(Request request, RequestResponse? reply)
    {
        if (reply == null)
        {
            Log("reponse is empty");
            request.CallOnFinished(null);
            SayLast();
            return;
        }

        Timer.UpdateServerTimestamp(reply.Timestamp);
        if (reply.Status != ResponseStatus.Ok && !string.IsNullOrEmpty(reply.Error))
            LogWarning(reply.Error, (int)reply.Status);
        request.CallOnFinished(reply);
        SayLast();

        // By now whoever asked has said what he could guess. Who knows better speaks last, and his word stands on the screen.
        void SayLast()
        {
            if (!string.IsNullOrEmpty(reply?.Alert))
                AlertManager.ShowUntranslated(reply.Alert);
            else if (request.LastWord is { } word)
                AlertManager.Show(word);
        }
    }

    private static void Log(string text) => OrrisKit.Log.Info("Http request: " + text);

    private static void LogWarning(string text, int status) => OrrisKit.Log.Warning($"Http request: {text} status {status}");

    private static void LogError(string text) => OrrisKit.Log.Error("Http request: " + text);
}
