using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Who is who. User ids are public, so a caller also shows a device that belongs to the user. Device ids and tokens
/// open accounts: only their fingerprints are stored, and no answer holds one of another player.
/// </summary>
internal static class Identity
{
    public const double TokenSeconds = 3600;

    private const int MostDevices = 4;

    public static readonly SchemaStep[] Schema =
    [
        new("identity 1", """
            create table devices (device text primary key, user text not null references users on delete cascade) without rowid;
            create index devices_by_user on devices (user);
            create table sign_ins (device text primary key, id text not null) without rowid;
            create table tokens (token text primary key, device text not null, valid_until real not null) without rowid;
            """),
        new("identity 2", """
            drop table tokens;
            alter table sign_ins add column token text not null default '';
            alter table sign_ins add column valid_until real not null default 0;
            """),
        new("identity 3", "create table deleted_devices (device text, user text, primary key (device, user)) without rowid"),
        new("identity 4", """
            create table deleted_accounts (mark text primary key) without rowid;
            insert into deleted_accounts select substr(fingerprint('deleted ' || device || ' ' || user), 1, 32) from deleted_devices;
            drop table deleted_devices;
            drop table deleted_users;
            """),
    ];

    public static string KeyOf(string secret) => Fingerprint.Of(secret);

    public static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    public static string? UserOf(SqliteConnection store, string deviceKey) =>
        store.Value<string>("select user from devices where device = $1", deviceKey);

    /// <summary>Another id of a device that he plays on. One that leads to somebody already goes on doing so.</summary>
    /// <returns>False when nothing was added.</returns>
    public static bool AddDevice(SqliteConnection store, string deviceKey, string user) =>
        deviceKey != "" && store.Run("insert or ignore into devices select $1, $2 where (select count(*) from devices where user = $2) < $3", deviceKey, user, MostDevices) > 0;

    /// <summary>
    /// The id that a device's first user gets. Nobody can work out the device from it, and nobody else's device leads to it: when the
    /// server has lost its data, it still knows by this whose id it is.
    /// </summary>
    public static string FirstUserOf(string deviceKey) => KeyOf("user of " + deviceKey)[..32];

    /// <summary>The caller has signed in on this very device within the hour.</summary>
    public static bool IsSignedIn(Call call) =>
        call.Caller.Token != "" && call.Connection.Value<long>("select count(*) from sign_ins where device = $1 and token = $2 and valid_until > $3",
            call.Caller.Device, KeyOf(call.Caller.Token), call.Now) > 0;

    public static void Identify(Call call)
    {
        var caller = call.Caller;
        if (caller.Device == "" || UserOf(call.Connection, caller.Device) != caller.UserId)
            throw Refuse(call.Connection, caller);
        call.Player = call.Players.Find(caller.UserId) ?? throw Refuse(call.Connection, caller);
    }

    /// <summary>The answer to the deletion may have been lost: its own device hears of it until it calls under another id.</summary>
    public static Refusal Refuse(SqliteConnection store, Caller caller) => IsDeleted(store, caller.Device, caller.UserId) ? Refusal.AccountDeleted() : Refusal.Unauthorized();

    public static bool IsDeleted(SqliteConnection store, string device, string user) =>
        store.Value<long>("select count(*) from deleted_accounts where mark = $1", DeletionOf(device, user)) > 0;

    /// <summary>All that stays of an account: whoever doesn't know device and user finds neither in it.</summary>
    public static void MarkDeleted(SqliteConnection store, string user)
    {
        foreach (var device in store.Rows("select device from devices where user = $1", static row => row.GetString(0), user))
            store.Run("insert or ignore into deleted_accounts values ($1)", DeletionOf(device, user));
    }

    private static string DeletionOf(string device, string user) => KeyOf($"deleted {device} {user}")[..32];
}
