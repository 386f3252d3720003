using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>
/// Who is who. User ids are public, so a caller also shows a device that belongs to the user. Device ids and tokens
/// open accounts: only their fingerprints are stored, and no answer holds one of another player.
/// </summary>
internal static class Identity
{
    public const double TokenSeconds = 3600;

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
    ];

    public static string KeyOf(string secret) => secret == "" ? "" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    public static string? UserOf(SqliteConnection store, string deviceKey) =>
        store.Value<string>("select user from devices where device = $1", deviceKey);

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
    public static Refusal Refuse(SqliteConnection store, Caller caller) => IsDeleted(store, caller) ? Refusal.AccountDeleted() : Refusal.Unauthorized();

    public static bool IsDeleted(SqliteConnection store, Caller caller) =>
        store.Value<long>("select count(*) from deleted_devices where device = $1 and user = $2", caller.Device, caller.UserId) > 0;
}
