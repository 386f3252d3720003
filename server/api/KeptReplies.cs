using Microsoft.Data.Sqlite;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// A game whose connection broke doesn't know whether its call arrived, and asks again with the same request id.
/// It gets the first answer again and nothing happens twice. A call that grants or takes something is repeated until the
/// game has saved what came of it, so its answer waits until the game says so.
/// </summary>
internal static class KeptReplies
{
    private const double ShortSeconds = 600;
    private const double LongSeconds = 30 * OnceADay.Day;

    /// <summary>Of one device. A game that never settles anything loses its oldest answers.</summary>
    private const int MostKept = 500;

    public static readonly SchemaStep[] Schema =
    [
        new("kept replies 1", """
            create table kept_replies (
                device text, request text, route text, reply text not null, at real not null, primary key (device, request, route)) without rowid;
            create index kept_replies_by_age on kept_replies (at);
            """),
        new("kept replies 2", """
            drop table kept_replies;
            create table kept_replies (
                device text, request text, route text, reply text not null, until real not null, primary key (device, request, route)) without rowid;
            create index kept_replies_by_age on kept_replies (until);
            """),
    ];

    public static Reply? Find(SqliteConnection store, Route route, Caller caller) =>
        store.Value<string>("select reply from kept_replies where device = $1 and request = $2 and route = $3",
            caller.Device, caller.RequestId, route.Path) is { } reply
            ? Json.Read<Reply>(reply)
            : null;

    public static void Keep(Call call, Route route, Reply reply)
    {
        var caller = call.Caller;
        var until = call.Now + (caller.IsKept ? LongSeconds : ShortSeconds);
        call.Connection.Run("insert into kept_replies values ($1, $2, $3, $4, $5)", caller.Device, caller.RequestId, route.Path, Json.Write(reply), until);
        if (!caller.IsKept)
            return;
        call.Connection.Run("""
            delete from kept_replies where device = $1 and until < (select until from kept_replies where device = $1 order by until desc limit 1 offset $2)
            """, caller.Device, MostKept - 1);
    }

    public static int Settle(SqliteConnection store, Caller caller) =>
        store.Run("delete from kept_replies where device = $1 and request in (select value from json_each($2))", caller.Device, Json.Write(caller.Settled));

    /// <summary>Also when the clock was wrong and has gone back.</summary>
    public static void Forget(Call call) =>
        call.Connection.Run("delete from kept_replies where until < $1 or until > $2", call.Now, call.Now + LongSeconds + ShortSeconds);
}
