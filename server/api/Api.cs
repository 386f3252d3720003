using System.Diagnostics;
using System.Text;
using Microsoft.Data.Sqlite;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>
/// Turns requests into calls and replies into envelopes. A call runs alone, in one write: its changes and its
/// answer are stored together or not at all, so a lost answer can be asked for again.
/// </summary>
internal sealed class Api(Database database, ServerOptions options)
{
    private const int CallsEachMinute = 240;

    private readonly Dictionary<string, Route> _routes = [];
    private readonly List<(Carry Record, Action<Call, RequestResponse> Fill)> _records = [];
    private readonly RateLimits _limits = new();

    /// <summary>Address prefix of all calls.</summary>
    public const string Prefix = "/api";

    public void Get(string path, Func<Call, Reply> answer, Access access = Access.Player, int eachMinute = CallsEachMinute) =>
        Add(HttpMethods.Get, path, answer, access, eachMinute);

    public void Post(string path, Func<Call, Reply> answer, Access access = Access.Player, int eachMinute = CallsEachMinute) =>
        Add(HttpMethods.Post, path, answer, access, eachMinute);

    /// <summary>For large parameters: <paramref name="read"/> looks through them beside other calls, before this one has its turn to write.</summary>
    public void Post<T>(string path, Func<Fields, T> read, Func<Call, T, Reply> answer, int eachMinute = CallsEachMinute) where T : class =>
        Add(HttpMethods.Post, path, call => answer(call, (T)call.Fields.Read!), Access.Player, eachMinute, read);

    /// <summary>Says how one of the records that answers carry is filled. A log-in carries them all.</summary>
    public void Fill(Carry record, Action<Call, RequestResponse> fill) => _records.Add((record, fill));

    public async Task HandleAsync(HttpContext http)
    {
        var start = Stopwatch.GetTimestamp();
        Route? route = null;
        RequestResponse envelope;
        try
        {
            route = Find(http.Request.Method, http.Request.Path.Value!);
            if (!_limits.Allows(route, Identity.KeyOf(http.Request.Headers["deviceId"].ToString()), Now())) throw Refusal.TooOften();
            var fields = await Fields.ReadAsync(http);
            fields.Read = route.Read?.Invoke(fields);
            envelope = await AnswerAsync(route, fields, http.Request.Headers);
        }
        catch (Refusal refusal)
        {
            envelope = Envelope(refusal.Reply);
        }
        catch (BadHttpRequestException error)
        {
            envelope = Envelope(new Refusal(error.StatusCode, error.StatusCode == 413 ? "The call is too large." : "The call can't be read.").Reply);
        }
        catch (Exception) when (http.RequestAborted.IsCancellationRequested)
        {
            return;
        }
        catch (Exception error)
        {
            options.Log($"{route?.Path}: {Describe(error)}");
            envelope = Envelope(new Refusal((int)ResponseStatus.Error, "Error").Reply);
        }
        await SendAsync(http, envelope);
        if (options.LogsCalls) options.Log($"{http.Request.Method} {route?.Path ?? "(unknown)"} {(int)envelope.Status} {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");
    }

    private void Add(string method, string path, Func<Call, Reply> answer, Access access, int eachMinute, Func<Fields, object>? read = null)
    {
        var route = new Route(method, Normalise(path), answer, access, eachMinute, read);
        _routes.Add(route.Path, route);
    }

    private Route Find(string method, string path)
    {
        if (!_routes.TryGetValue(Normalise(path[Prefix.Length..]), out var route)) throw Refusal.NotFound("This server has no such call.");
        return route.Method == method ? route : throw new Refusal(405, $"This call is a {route.Method}.");
    }

    /// <summary>Games write a route with or without its outer slashes.</summary>
    private static string Normalise(string path) => "/" + path.Trim('/');

    private async Task<RequestResponse> AnswerAsync(Route route, Fields fields, IHeaderDictionary headers)
    {
        if (route.Access is Access.OpenReader or Access.PlayerReader)
        {
            return Envelope(database.Read(store =>
            {
                var call = new Call(store, fields, headers, Now());
                if (route.Access == Access.PlayerReader) Identity.Identify(call);
                return route.Answer(call);
            }));
        }
        var requestId = headers["requestId"].ToString();
        var reply = await database.WriteAsync((store, transaction) =>
        {
            var call = new Call(store, fields, headers, Now());
            // What is open to everybody has the same effect when it is repeated.
            if (requestId == "" || route.Access == Access.Open) return Run(route, call, transaction);
            if (KeptReplies.Find(call, route, requestId) is { } kept) return kept;
            var fresh = Run(route, call, transaction);
            if (fresh.Status == ResponseStatus.Ok) KeptReplies.Keep(call, route, requestId, fresh);
            return fresh;
        });
        var envelope = Envelope(reply);
        if (reply.Carry == Carry.Nothing) return envelope;
        return database.Read(store =>
        {
            var call = new Call(store, fields, headers, Now());
            Identity.Identify(call);
            foreach (var (record, fill) in _records)
                if (reply.Carry.HasFlag(record)) fill(call, envelope);
            return envelope;
        });
    }

    private static Reply Run(Route route, Call call, SqliteTransaction transaction)
    {
        transaction.Save("call");
        try
        {
            if (route.Access == Access.Player) Identity.Identify(call);
            var reply = route.Answer(call);
            if (call.IsIdentified) call.Players.Touch(call.Player, call.Now);
            call.Players.Store();
            return reply;
        }
        catch (Refusal refusal)
        {
            transaction.Rollback("call");
            return refusal.Reply;
        }
        finally
        {
            transaction.Release("call");
        }
    }

    private RequestResponse Envelope(Reply reply) => new()
    {
        Status = reply.Status,
        RawData = reply.Data,
        Error = reply.Error,
        Timestamp = Now(),
        Reward = reply.Reward,
        IsAccountDeleted = reply.IsAccountDeleted,
    };

    private static async Task SendAsync(HttpContext http, RequestResponse envelope)
    {
        var body = Encoding.UTF8.GetBytes(Json.Write(envelope));
        http.Response.StatusCode = (int)envelope.Status;
        http.Response.ContentType = "application/json; charset=utf-8";
        http.Response.ContentLength = body.Length;
        http.Response.Headers.CacheControl = "no-store";
        try
        {
            await http.Response.Body.WriteAsync(body, http.RequestAborted);
        }
        catch (OperationCanceledException)
        {
            // He left before the answer; if it matters to him, he asks again with the same request id.
        }
    }

    private double Now() => options.Clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000d;

    /// <summary>Messages of errors may quote what a player sent, so only those of the storage are written down.</summary>
    private static string Describe(Exception error) =>
        $"{error.GetType().Name}{(error is SqliteException or IOException or InvalidDataException ? " " + error.Message : "")}\n{error.StackTrace}";
}
