using Microsoft.Data.Sqlite;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>One call in work. All that it reads and changes belongs to one moment and is stored together.</summary>
internal sealed class Call(SqliteConnection connection, CallLive live, Caller caller, Fields fields, double now, Random luck)
{
    private Player? _player;

    public SqliteConnection Connection { get; } = connection;
    public Caller Caller { get; } = caller;
    public Fields Fields { get; } = fields;

    /// <summary>Server time in seconds since 1970.</summary>
    public double Now { get; } = now;

    /// <summary>Whatever the server draws or throws.</summary>
    public Random Luck { get; } = luck;

    public Players Players { get; } = new(connection);

    /// <summary>The nodes that connected games listen to.</summary>
    public CallLive Live { get; } = live;

    /// <summary>Who calls, proved by his device.</summary>
    public Player Player
    {
        get => _player ?? throw new InvalidOperationException("This call is open to everybody: nobody was identified.");
        set => _player = value;
    }

    public bool IsIdentified => _player != null;

    /// <summary>The event that a call under "users/newEvents" is about.</summary>
    public int EventId => Caller.EventId ?? throw Refusal.BadInput("The call needs the header eventId.");

    /// <summary>Records that the answer brings along, whatever the route itself says.</summary>
    public Carry Carried { get; private set; }

    public void Carry(Carry records) => Carried |= records;

    /// <summary>
    /// Others whom this call concerns: those who play get their own record and their guild's at once. Who calls has them in his answer.
    /// </summary>
    public void Tell(params IEnumerable<string> users) =>
        Live.Set([.. users.Where(user => user != Caller.UserId).Select(static user => ($"{LiveRules.Records}/{user}", (object?)Guid.NewGuid().ToString("N")))]);

    /// <summary>Something that the quests of events ask for. Whether an event runs is no business of the route; the player sees how far he has come.</summary>
    public void Count(EventCounter counter, double amount = 1)
    {
        EventCounters.Add(this, counter, amount);
        Carry(Server.Carry.EventsProgress);
    }

    /// <summary>For a route that mostly reads: from here on it changes something. If need be, the call begins anew with its turn to write.</summary>
    public void BeginWriting()
    {
        if (!Live.IsWriting)
            throw new MustWrite();
    }

    internal sealed class MustWrite : Exception;
}
