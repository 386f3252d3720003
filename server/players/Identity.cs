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

    public static readonly SchemaStep Schema = new("identity 1", """
        create table devices (device text primary key, user text not null references users on delete cascade) without rowid;
        create index devices_by_user on devices (user);
        create table sign_ins (device text primary key, id text not null) without rowid;
        create table tokens (token text primary key, device text not null, valid_until real not null) without rowid;
        """);

    public static string KeyOf(string secret) => secret == "" ? "" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    public static string? UserOf(SqliteConnection store, string deviceKey) =>
        store.Value<string>("select user from devices where device = $1", deviceKey);

    /// <summary>The device that was given this token, while the token is valid.</summary>
    public static string? DeviceOfToken(Call call) =>
        call.Token == "" ? null : call.Connection.Value<string>("select device from tokens where token = $1 and valid_until > $2", KeyOf(call.Token), call.Now);

    public static void Identify(Call call)
    {
        if (call.DeviceKey == "" || UserOf(call.Connection, call.DeviceKey) != call.UserId) throw Refusal.Unauthorized();
        call.Player = call.Players.Find(call.UserId) ?? throw Refusal.Unauthorized();
    }
}
