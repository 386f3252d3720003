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

    /// <summary>In bytes, of one device. Games settle what they have saved, and hold a hundredth of it.</summary>
    private const int MostOfEachDevice = 1 << 20;

    /// <summary>Of all devices of one network together. Beyond it each of them keeps only <see cref="AlwaysKept"/>.</summary>
    private const int MostOfEachNetwork = 16 << 20;

    private const int AlwaysKept = 64 << 10;

    /// <summary>What has run out goes a little at a time: nobody waits while thousands are thrown away.</summary>
    private const int ForgottenWithEach = 2;

    private const int ForgottenEachMinute = 100;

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
        // Triggers count the bytes of each device and each network, with what an entry takes beside its text.
        new("kept replies 3", """
            alter table kept_replies rename to old_replies;
            drop index kept_replies_by_age;
            create table kept_replies (
                id integer primary key, device text not null, request text not null, route text not null, network text not null, until real not null, reply text not null);
            create unique index kept_replies_by_request on kept_replies (device, request, route);
            create index kept_replies_by_age on kept_replies (until);
            create table kept_bytes (holder text primary key, bytes integer not null) without rowid;
            create trigger kept_reply_comes after insert on kept_replies begin
                insert into kept_bytes values (new.device, 500 + octet_length(new.reply)), ('network ' || new.network, 500 + octet_length(new.reply))
                    on conflict do update set bytes = bytes + excluded.bytes;
            end;
            create trigger kept_reply_goes after delete on kept_replies begin
                update kept_bytes set bytes = bytes - 500 - octet_length(old.reply) where holder in (old.device, 'network ' || old.network);
                delete from kept_bytes where holder in (old.device, 'network ' || old.network) and bytes <= 0;
            end;
            insert into kept_replies (device, request, route, network, until, reply) select device, request, route, '', until, reply from old_replies order by until;
            drop table old_replies;
            """),
    ];

    /// <summary>Also one that the same player got under another id of his device.</summary>
    public static Reply? Find(SqliteConnection store, Route route, Caller caller) =>
        store.Value<string>("""
            select reply from kept_replies where request = $2 and route = $3 and device in
                (select $1 union all select other.device from devices own join devices other on other.user = own.user where own.device = $1)
            """, caller.Device, caller.RequestId, route.Path) is { } reply
            ? Json.Read<Reply>(reply)
            : null;

    public static void Keep(Call call, Route route, Reply reply)
    {
        var (store, caller) = (call.Connection, call.Caller);
        var until = call.Now + (caller.IsKept ? LongSeconds : ShortSeconds);
        store.Run("insert into kept_replies (device, request, route, network, until, reply) values ($1, $2, $3, $4, $5, $6)",
            caller.Device, caller.RequestId, route.Path, caller.Network, until, Json.Write(reply));
        Forget(call, ForgottenWithEach);
        var room = BytesOf("network " + caller.Network) > MostOfEachNetwork ? AlwaysKept : MostOfEachDevice;
        // The newest stays, however large it is.
        while (BytesOf(caller.Device) > room && store.Run("""
            delete from kept_replies where id = (select id from kept_replies where device = $1 and id < last_insert_rowid() order by id limit 1)
            """, caller.Device) > 0)
        {
        }

        long BytesOf(string holder) => store.Value<long>("select bytes from kept_bytes where holder = $1", holder);
    }

    /// <summary>All of a player's devices.</summary>
    public static void End(Call call, string user) =>
        call.Connection.Run("delete from kept_replies where device in (select device from devices where user = $1)", user);

    public static int Settle(SqliteConnection store, Caller caller) =>
        store.Run("delete from kept_replies where device = $1 and request in (select value from json_each($2))", caller.Device, Json.Write(caller.Settled));

    public static void Forget(Call call) => Forget(call, ForgottenEachMinute);

    private static void Forget(Call call, int most) =>
        call.Connection.Run("delete from kept_replies where id in (select id from kept_replies where until < $1 order by until limit $2)", call.Now, most);
}
