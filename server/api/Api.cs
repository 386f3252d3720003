using System.Buffers;
using System.Diagnostics;
using System.IO.Pipelines;
using System.Text;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using TarvelLogic;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// Turns requests into calls and replies into envelopes. A call runs alone, in one write: its changes, its answer and the
/// records that the answer carries are made together or not at all, so a lost answer can be asked for again.
/// </summary>
internal sealed class Api
{
    private const int CallsEachMinute = 240;
    private const ResponseStatus TooOften = (ResponseStatus)429;

    /// <summary>Answers are made and sent in pieces that are used again: a large one would leave as much behind each time.</summary>
    private static readonly PipeOptions Pieces = new(minimumSegmentSize: 32 << 10, pauseWriterThreshold: 0, useSynchronizationContext: false);

    private readonly Database _database;
    private readonly LiveDatabase _live;
    private readonly ServerOptions _options;
    private readonly FaultLog _faults;
    private readonly Recurring _recurring;
    private readonly Dictionary<string, Route> _routes = [];
    private readonly List<(Carry Record, Action<Call, RequestResponse> Fill)> _records = [];
    private readonly Dictionary<string, Func<Call, object?>> _named = [];
    private readonly List<Action<Call>> _visits = [];
    private readonly List<Action<Call>> _partings = [];
    private readonly RateLimits _limits = new();
    private readonly RateLimits _repeats = new();
    private readonly Rooms _rooms = new();
    private readonly Presence _presence;

    public Api(Database database, LiveDatabase live, ServerOptions options, FaultLog faults)
    {
        (_database, _live, _options, _faults) = (database, live, options, faults);
        _recurring = new Recurring(database, faults, options.Clock);
        _presence = new Presence(live);
        Each(Period.Minute, "kept replies", KeptReplies.Forget);
        Each(Period.Minute, "presence", _presence.Store);
        Readable(LiveRules.Records + "/*", LiveReaders.Owner);
    }

    /// <summary>Address prefix of all calls.</summary>
    public const string Prefix = "/api";

    /// <summary>Tables of the calls themselves.</summary>
    public static IEnumerable<SchemaStep> Schema => [.. KeptReplies.Schema, .. Recurring.Schema];

    public void Get(string path, Func<Call, Reply> answer, Access access = Access.Player, int eachMinute = CallsEachMinute, int eachDay = int.MaxValue) =>
        Add(new Route(HttpMethods.Get, Normalise(path), answer, access) { EachMinute = eachMinute, EachDay = eachDay });

    public void Post(string path, Func<Call, Reply> answer, Access access = Access.Player, int eachMinute = CallsEachMinute, int eachDay = int.MaxValue) =>
        Add(new Route(HttpMethods.Post, Normalise(path), answer, access) { EachMinute = eachMinute, EachDay = eachDay });

    /// <summary>For large parameters: <paramref name="read"/> looks through them beside other calls, before this one has its turn to write.</summary>
    public void Post<T>(string path, Func<Fields, T> read, Func<Call, T, Reply> answer, int largestBody, int eachMinute = CallsEachMinute) where T : class =>
        Add(new Route(HttpMethods.Post, Normalise(path), call => answer(call, (T)call.Fields.Read!), Access.Player)
        {
            EachMinute = eachMinute,
            LargestBody = largestBody,
            Read = (fields, _) => read(fields),
        });

    /// <summary>For what takes long on purpose, such as a look at a password: <paramref name="work"/> does it beside other calls. Open to everybody.</summary>
    public void PostSlowly(string path, Func<Fields, Database, string> work, Func<Call, string, Reply> answer, int eachMinute = 20, int eachDay = 1000) =>
        Add(new Route(HttpMethods.Post, Normalise(path), call => answer(call, (string)call.Fields.Read!), Access.Open)
        {
            EachMinute = eachMinute,
            EachDay = eachDay,
            IsSharedByNetwork = true,
            Read = work,
        });

    /// <summary>A call of the kit's own, which reads no envelope of the game.</summary>
    public void Bare(string method, string path, Func<Call, Reply> answer, Access access, int eachMinute = CallsEachMinute) =>
        Add(new Route(method, Normalise(path), answer, access) { EachMinute = eachMinute, IsBare = true, IsSharedByNetwork = true });

    /// <summary>Says how one of the records that answers carry is read. A log-in carries them all.</summary>
    public void Fill(Carry record, Action<Call, RequestResponse> fill) => _records.Add((record, fill));

    /// <summary>A record that only its feature knows, on both sides. It comes with every log-in, and with replies that name it.</summary>
    public void Fill(string name, Func<Call, object?> record) => _named[name] = record;

    /// <summary>A part of the live tree that games may listen to. "*" is the user or guild that it belongs to, "?" any other key. The first that fits counts.</summary>
    public void Readable(string path, LiveReaders readers) => ReadableNodes.Add((path.Split('/'), readers));

    internal List<(string[] Path, LiveReaders Readers)> ReadableNodes { get; } = [];

    /// <summary>
    /// Looks at a player before each of his calls that can change something: a new mine or the day's letter comes with whatever he does next.
    /// It stays when the call itself is refused.
    /// </summary>
    public void OnVisit(Action<Call> look) => _visits.Add(look);

    /// <summary>Takes a player out of what he shares with others, before his account and all that refers to it is deleted.</summary>
    public void OnAccountEnd(Action<Call> part) => _partings.Add(part);

    internal void EndAccount(Call call)
    {
        foreach (var part in _partings)
            part(call);
    }

    /// <summary>Work that the server does by itself, once in each period. The name is its mark in the database: it never changes.</summary>
    public void Each(Period period, string name, Action<Call> work) => _recurring.Add(name, period, work);

    /// <summary>Makes up for what was due while the server was off.</summary>
    public Task StartAsync()
    {
        _recurring.Load();
        return RunRecurringAsync();
    }

    /// <summary>Does what is due by now, also when nobody calls.</summary>
    public Task RunRecurringAsync() => _recurring.RunAsync(store => Begin(store, Caller.Nobody, Fields.None, isWriting: true));

    /// <summary>For the pages that change something: they have no caller that could show who he is.</summary>
    public Task<T> ChangeAsync<T>(Func<Call, T> change) => _database.WriteAsync((store, _) => change(Begin(store, Caller.Nobody, Fields.None, isWriting: true)));

    public async Task HandleAsync(HttpContext http)
    {
        var start = Stopwatch.GetTimestamp();
        using var answer = await AnswerAsync(http);
        if (answer == null)
            return;
        await SendAsync(http, answer);
        if (!_options.LogsCalls)
            return;
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        _options.Log($"{http.Request.Method} {answer.Route} {answer.Status} {time:0.0} ms");
    }

    /// <summary>While it is sent only its bytes are kept: the records that it was made of take several times as much.</summary>
    private async Task<Packet?> AnswerAsync(HttpContext http)
    {
        Route? route = null;
        Refusal refused;
        try
        {
            route = Find(http.Request.Method, http.Request.Path.Value!);
            var caller = Caller.Of(http, _options.Site);
            Admit(route, caller);
            if (_recurring.IsNewDay(Now()))
                await RunRecurringAsync();
            // What has arrived lies in memory until it is stored.
            using var room = _rooms.Take(caller, Math.Min(http.Request.ContentLength ?? 0, route.LargestBody));
            return Pack(route, await AnswerAsync(route, caller, await ReadAsync(route, http)), caller);
        }
        catch (Refusal refusal)
        {
            refused = refusal;
        }
        catch (BadHttpRequestException error)
        {
            refused = new Refusal(error.StatusCode, error.StatusCode == 413 ? "The call is too large." : "The call can't be read.");
        }
        catch (Exception error) when (error is ConnectionResetException || http.RequestAborted.IsCancellationRequested)
        {
            // He left in the middle of it.
            return null;
        }
        catch (Exception error)
        {
            _faults.Report(route?.Path ?? "(unknown)", error);
            refused = new Refusal((int)ResponseStatus.Error, "Error");
        }
        return Pack(route, Envelope(refused.Reply), Caller.Nobody);
    }

    private Packet Pack(Route? route, RequestResponse envelope, Caller caller)
    {
        var body = new Pipe(Pieces);
        if (route is { IsBare: true })
            body.Writer.Write(Encoding.UTF8.GetBytes(envelope.RawData is { Length: > 0 } data ? data : envelope.Error ?? ""));
        else
            Json.Write(envelope, body.Writer);
        body.Writer.Complete();
        body.Reader.TryRead(out var all);
        try
        {
            return new Packet(route?.Path ?? "(unknown)", (int)envelope.Status, all.Buffer, body.Reader, _rooms.Take(caller, all.Buffer.Length));
        }
        catch
        {
            body.Reader.Complete();
            throw;
        }
    }

    /// <param name="Owner">Of the memory in which the body lies.</param>
    /// <param name="Room">Held until he has taken it.</param>
    private sealed record Packet(string Route, int Status, ReadOnlySequence<byte> Body, PipeReader Owner, IDisposable Room) : IDisposable
    {
        public void Dispose()
        {
            Owner.Complete();
            Room.Dispose();
        }
    }

    /// <summary>The player's own record and his guild's, as an answer would carry them; empty for somebody who has left.</summary>
    internal string RecordsOf(string userId) => _database.Read(store =>
    {
        var call = Begin(store, Caller.Nobody, Fields.None, isWriting: false);
        if (call.Players.Find(userId) is not { } player)
            return "null";
        call.Player = player;
        return Json.Write(Complete(call, new Reply(Carry: Carry.User | Carry.Guild)));
    });

    private void Add(Route route) => _routes.Add(route.Path, route);

    private Route Find(string method, string path)
    {
        if (!_routes.TryGetValue(Normalise(path[Prefix.Length..]), out var route))
            throw Refusal.NotFound("This server has no such call.");
        return route.Method == method ? route : throw new Refusal(405, $"This call is a {route.Method}.");
    }

    /// <summary>Games write a route with or without its outer slashes.</summary>
    private static string Normalise(string path) => "/" + path.Trim('/');

    /// <summary>
    /// Before a byte of the content is read, it is clear who calls and how often he has called. Strangers count by the network they
    /// come from.
    /// </summary>
    private void Admit(Route route, Caller caller)
    {
        var user = caller.Device == "" ? null : _database.Read(store => Identity.UserOf(store, caller.Device));
        var isPlayer = user != null && user == caller.UserId;
        var who = route.IsSharedByNetwork ? caller.Address : user ?? caller.Address;
        var isTooOften = !_limits.Allows(route, who, Now());
        if (isTooOften && !_repeats.Allows(route, who, Now()))
            throw Refusal.TooOften();
        if (isTooOften || (route.IsForPlayers && !isPlayer))
        {
            // Whoever asks again for an answer that is ready gets it: also when he has asked often, or deleted the account meanwhile.
            _database.Read(store => KeptReplies.Find(store, route, caller) ?? throw (isTooOften ? Refusal.TooOften() : Identity.Refuse(store, caller)));
        }
        if (!isPlayer)
            return;
        _presence.Note(caller, Now());
        // Written beside the call: an answer that stays a little longer harms nobody.
        if (caller.Settled.Count > 0)
            _ = _database.WriteAsync((store, _) => KeptReplies.Settle(store, caller));
    }

    private async Task<Fields> ReadAsync(Route route, HttpContext http)
    {
        var fields = await Fields.ReadAsync(http, route.LargestBody);
        fields.Read = route.Read?.Invoke(fields, _database);
        return fields;
    }

    private Task<RequestResponse> AnswerAsync(Route route, Caller caller, Fields fields)
    {
        if (route.IsReader)
        {
            try
            {
                return Task.FromResult(_database.Read(store => Look(route, Begin(store, caller, fields, isWriting: false))));
            }
            catch (Call.MustWrite)
            {
                // It found something to change, which is rare.
            }
        }
        return _database.WriteAsync((store, transaction) => Perform(route, transaction, () => Begin(store, caller, fields, isWriting: true)));
    }

    private Call Begin(SqliteConnection store, Caller caller, Fields fields, bool isWriting) =>
        new(store, new CallLive(_live, store, isWriting), caller, fields, Now(), _options.Luck);

    private RequestResponse Look(Route route, Call call)
    {
        if (route.IsForPlayers)
            Identity.Identify(call);
        var reply = route.Answer(call);
        if (call.Players.AreChanged)
            throw new InvalidOperationException("This route only reads, but it changed a player: give it Access.Player.");
        return Complete(call, reply);
    }

    private RequestResponse Perform(Route route, SqliteTransaction transaction, Func<Call> begin)
    {
        var call = begin();
        // What is open to everybody has the same effect when it is repeated, and who only looks may look again.
        var isRepeatable = call.Caller.RequestId != "" && route.Access == Access.Player;
        if (isRepeatable && KeptReplies.Find(call.Connection, route, call.Caller) is { } kept)
            return Complete(call, kept);

        if (route.IsForPlayers)
            Visit(transaction, begin, ref call);
        var reply = Answer(route, transaction, begin, ref call);
        var envelope = Complete(call, reply);
        // Who came too soon asks again for a better answer.
        if (isRepeatable && !reply.IsAccountDeleted && (reply.Status == ResponseStatus.Ok || (call.Caller.IsKept && reply.Status != TooOften)))
            KeptReplies.Keep(call, route, reply);
        return envelope;
    }

    /// <summary>A fault in one of the looks costs the player neither his call nor the other looks.</summary>
    private void Visit(SqliteTransaction transaction, Func<Call> begin, ref Call call)
    {
        Identity.Identify(call);
        foreach (var look in _visits)
        {
            transaction.Save("visit");
            try
            {
                look(call);
                call.Players.Store(call.Now);
            }
            catch (Exception error)
            {
                transaction.Rollback("visit");
                _faults.Report("visit", error);
                call = Again(begin, call);
            }
            transaction.Release("visit");
        }
    }

    private static Reply Answer(Route route, SqliteTransaction transaction, Func<Call> begin, ref Call call)
    {
        transaction.Save("call");
        try
        {
            var reply = route.Answer(call);
            call.Players.Store(call.Now);
            return reply;
        }
        catch (Refusal refusal)
        {
            transaction.Rollback("call");
            call = Again(begin, call);
            return refusal.Reply;
        }
        finally
        {
            transaction.Release("call");
        }
    }

    /// <summary>After something was taken back, the players that the call has read are no longer what is stored.</summary>
    private static Call Again(Func<Call> begin, Call call)
    {
        var fresh = begin();
        fresh.Carry(call.Carried);
        if (call.IsIdentified)
            Identity.Identify(fresh);
        return fresh;
    }

    /// <summary>
    /// The envelope with the records that it carries. When one that the route promised can't be read, the call fails as a whole:
    /// the game would miss what it has changed. At a log-in, and for those that merely come along, the others are worth more.
    /// </summary>
    private RequestResponse Complete(Call call, Reply reply)
    {
        var envelope = Envelope(reply);
        var carried = reply.Carry | call.Carried;
        if (carried == Carry.Nothing && reply.Also.Count == 0)
            return envelope;
        var promised = reply.Carry == Carry.Everything ? Carry.User | Carry.Save : reply.Carry;
        if (!call.IsIdentified)
            Identity.Identify(call);
        foreach (var (record, fill) in _records)
        {
            if (!carried.HasFlag(record))
                continue;
            try
            {
                fill(call, envelope);
            }
            catch (Exception error) when (!promised.HasFlag(record))
            {
                _faults.Report($"answer without {record}", error);
            }
        }
        foreach (var name in carried.HasFlag(Carry.Save) ? [.. _named.Keys] : reply.Also)
        {
            if (_named[name](call) is { } record)
                (envelope.Others ??= new Dictionary<string, JToken>())[name] = JToken.Parse(Json.Write(record));
        }
        return envelope;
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

    private static async Task SendAsync(HttpContext http, Packet answer)
    {
        http.Response.StatusCode = answer.Status;
        http.Response.ContentType = "application/json; charset=utf-8";
        http.Response.ContentLength = answer.Body.Length;
        http.Response.Headers.CacheControl = "no-store";
        using var end = CancellationTokenSource.CreateLinkedTokenSource(http.RequestAborted);
        end.CancelAfter(Fields.LongestWait);
        try
        {
            // Piece by piece: what waits to be taken would lie in memory twice.
            foreach (var piece in answer.Body)
                await http.Response.Body.WriteAsync(piece, end.Token);
        }
        catch (OperationCanceledException)
        {
            // He left before the answer, or lets it lie; if it matters to him, he asks again with the same request id.
            http.Abort();
        }
    }

    private double Now() => _options.Clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000d;
}
