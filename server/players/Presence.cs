using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// What the server has seen of each player with its own eyes: when he was here, from which network, and on how many days he has played.
/// A save may say anything, and an account costs nothing; days can't be made up. It is written down once a minute and no call waits for that.
/// </summary>
internal sealed class Presence(LiveDatabase live)
{
    /// <summary>From then on he is no newcomer any more: see <see cref="FairShares"/>.</summary>
    public const int DaysOfNewcomers = 3;

    /// <summary>Whoever only calls has not played.</summary>
    private const int MinutesOfPlay = 10;

    public static readonly SchemaStep Schema = new("presence 1", """
        create table presence (
            user text primary key references users on delete cascade, network text not null, days integer not null, last_day real not null) without rowid;
        create index presence_by_network on presence (network);
        insert into presence select id, '', 3, 0 from users;
        """);

    private readonly Dictionary<string, int> _minutes = [];
    private ConcurrentDictionary<string, (double Time, string Network)> _callers = [];
    private double _day;

    public static void Begin(Call call, string user) => call.Connection.Run("insert into presence values ($1, $2, 0, 0)", user, call.Caller.Network);

    public static bool IsNewcomer(SqliteConnection store, string user) => 
        store.Value<long>("select count(*) from presence where user = $1 and days < $2", user, DaysOfNewcomers) > 0;

    public void Note(Caller caller, double now) => _callers[caller.UserId] = (now, caller.Network);

    public void Store(Call call)
    {
        var callers = Interlocked.Exchange(ref _callers, []);
        foreach (var (user, (time, network)) in callers)
        {
            call.Connection.Run("update profiles set last_active = $2 where user = $1", user, time);
            call.Connection.Run("update presence set network = $2 where user = $1 and network <> $2", user, network);
        }
        if (Recurring.StartOf(Period.Day, call.Now) is var today && today != _day)
        {
            _minutes.Clear();
            _day = today;
        }
        // Who only watches his world calls rarely, but his game listens.
        foreach (var user in callers.Keys.Union(live.Listeners))
        {
            _minutes[user] = _minutes.GetValueOrDefault(user) + 1;
            if (_minutes[user] == MinutesOfPlay)
                call.Connection.Run("update presence set days = days + 1, last_day = $2 where user = $1 and last_day <> $2", user, today);
        }
    }
}
