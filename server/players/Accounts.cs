using System.Net;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>First contact, log-in and the end of an account.</summary>
internal sealed class Accounts : IFeature
{
    private const double SecondsKeptUnused = 7 * OnceADay.Day;

    /// <summary>A whole school may begin to play on one day.</summary>
    private const int MostNewEachDay = 100;

    private readonly DailyAllowance _new = new(MostNewEachDay);

    public IEnumerable<SchemaStep> Schema => [.. Players.Schema, .. Identity.Schema, Presence.Schema];

    public void Map(Api api)
    {
        api.Fill(Carry.User, (call, envelope) => envelope.User = call.Players.Complete(call.Player, call.Now));
        // Whoever plays on this machine stays who he is when one of the two moves.
        api.OnVisit(static call => Identity.AddDevice(call.Connection, call.Caller.DeviceElsewhere, call.Player.Id));
        api.Get("connectDevice", Connect, Access.Open, eachMinute: 60);
        api.Get("users/login", LogIn, Access.OpenReader, eachMinute: 60);
        api.Post("users/delete", call => Delete(call, api), eachMinute: 10);
        api.Each(Period.Day, "unused accounts", RemoveUnused);
    }

    /// <summary>The same device always gets the same user, and no device ever gets that of another.</summary>
    private Reply Connect(Call call)
    {
        var device = call.Caller.Device;
        if (device == "")
            throw Refusal.BadInput("A call needs the header deviceId.");
        if (Identity.UserOf(call.Connection, device) is { } known)
            return new Reply(known);
        if (Identity.UserOf(call.Connection, call.Caller.DeviceElsewhere) is { } visitor && Identity.AddDevice(call.Connection, device, visitor))
            return new Reply(visitor);
        if (!_new.Take(call, 1))
            throw Refusal.TooOften("Too many new players come from this network today.");
        var id = Identity.FirstUserOf(device);
        var isBack = Identity.IsDeleted(call.Connection, device, id);
        if (isBack || call.Players.Find(id) != null)
            id = Identity.NewSecret();
        var player = call.Players.Create(id, call.Now);
        // On a visit his world has outlived his account, and with it what lay in his letter of welcome. In a game of his own he begins anew.
        var isVisit = call.Caller.DeviceElsewhere != "" || !(IPAddress.TryParse(call.Caller.ComesFrom, out var address) && IPAddress.IsLoopback(address));
        if (isBack && isVisit)
            player.LastLetter = 1;
        Presence.Begin(call, id);
        call.Connection.Run("insert into devices values ($1, $2)", device, id);
        return new Reply(id);
    }

    /// <summary>
    /// It only reads, so that a full disk keeps nobody out of the game. But a game connects once and then keeps its user id: when the
    /// server has lost its data, the player goes on under that id and uploads his save again.
    /// </summary>
    private Reply LogIn(Call call)
    {
        var caller = call.Caller;
        if (caller.Device != "" && caller.UserId == Identity.FirstUserOf(caller.Device) && Identity.UserOf(call.Connection, caller.Device) == null &&
            !Identity.IsDeleted(call.Connection, caller.Device, caller.UserId))
        {
            call.BeginWriting();
            Connect(call);
        }
        Identity.Identify(call);
        return new Reply(Carry: Carry.Everything);
    }

    private static Reply Delete(Call call, Api api)
    {
        if (!Identity.IsSignedIn(call))
            throw Refusal.Unauthorized();
        api.EndAccount(call);
        foreach (var account in call.Connection.Rows("select id from sign_ins where device in (select device from devices where user = $1)", static row => row.GetString(0), call.Player.Id))
            SignIns.End(call, account);
        Identity.MarkDeleted(call.Connection, call.Player.Id);
        KeptReplies.End(call, call.Player.Id);
        call.Connection.Run("delete from users where id = $1", call.Player.Id);
        return new Reply { IsAccountDeleted = true };
    }

    /// <summary>Accounts cost nothing, so some are made and never used. Who has done anything at all keeps his for ever.</summary>
    private static void RemoveUnused(Call call)
    {
        var end = call.Now - SecondsKeptUnused;
        call.Connection.Run("""
            delete from users where number = 0 and id in (select user from profiles where last_active < $1) and id not in (select user from saves)
            """, end);
        call.Connection.Run("delete from sign_ins where valid_until < $1 and device not in (select device from devices)", end);
    }
}
