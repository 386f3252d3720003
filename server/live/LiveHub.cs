using Microsoft.AspNetCore.SignalR;
using Newtonsoft.Json.Linq;
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>What a connected game may ask of the live database.</summary>
internal sealed class LiveHub(Database database, LiveDatabase live, LiveRules rules, LivePlayers players, Patience patience, IHostApplicationLifetime server) : Hub
{
    private LiveSession Session => (LiveSession)Context.Items[nameof(LiveSession)]!;

    public override Task OnConnectedAsync()
    {
        // The others have been told to leave by now; one that still slips in would keep the server from ending.
        if (server.ApplicationStopping.IsCancellationRequested)
            throw new LiveRefusal("The server is closing.");
        var userId = players.Identify(Context.GetHttpContext()!) ?? throw new LiveRefusal("Unauthorized");
        Context.Items[nameof(LiveSession)] = live.Open(userId, rules);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        if (Context.Items.ContainsKey(nameof(LiveSession)))
            live.Close(Session);
        return Task.CompletedTask;
    }

    /// <summary>All news for all listeners of this connection, in one order.</summary>
    public IAsyncEnumerable<LiveUpdate[]> Updates(CancellationToken cancellation) => Session.Updates(cancellation);

    /// <summary>What is asked for is looked at here: whoever changes the tree waits while listeners are entered.</summary>
    public void Listen(LiveListener[] added, int[] removed)
    {
        Session.Count();
        if (Math.Max(added.Length, removed.Length) > LiveSession.MostListeners)
            throw new LiveRefusal("Too many listeners.");
        live.Listen(Session, Session.Check(added), removed);
    }

    public async Task<string> Read(string path, LiveQuery query)
    {
        Session.Count();
        var parts = LivePath.Split(path);
        if (!rules.MayRead(Session.UserId, parts))
            throw new LiveRefusal("No access.");
        await Session.Pace.RestAsync(Context.ConnectionAborted);
        var json = new LiveSelection(query).JsonOf(live.Tree.At(parts));
        Session.Pace.Add(1, json.Length);
        return json;
    }

    /// <summary>Returns once the change is on disk.</summary>
    public async Task Write(string path, string json)
    {
        Session.Count();
        var (parts, content, userId) = (LivePath.Split(path), LiveNode.ParseToken(json), Session.UserId);
        try
        {
            await database.WriteAsync((connection, _) =>
            {
                rules.Write(connection, userId, parts, content);
                return true;
            });
        }
        catch (LiveRefusal)
        {
            if (!patience.Refuse(Context.GetHttpContext()?.Connection.RemoteIpAddress))
                Context.Abort();
            throw;
        }
    }
}
