using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>First contact, log-in, sign-in tokens and the end of an account.</summary>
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
        api.Get("connectDevice", Connect, Access.Open, eachMinute: 60);
        api.Get("users/login", LogIn, Access.OpenReader, eachMinute: 60);
        api.Post("signIn", SignIn, Access.Open, eachMinute: 60, eachDay: 1000);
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
        if (!_new.Take(call, 1))
            throw Refusal.TooOften("Too many new players come from this network today.");
        var id = Identity.FirstUserOf(device);
        if (Identity.IsDeleted(call.Connection, device, id) || call.Players.Find(id) != null)
            id = Identity.NewSecret();
        call.Players.Create(id, call.Now);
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

    /// <summary>Gives the device its anonymous id, always the same, and a fresh token. The one before is void.</summary>
    private static Reply SignIn(Call call)
    {
        if (call.Caller.Device == "")
            throw Refusal.BadInput("A call needs the header deviceId.");
        var answer = new SignInModel { Token = Identity.NewSecret() + Identity.NewSecret(), ValidUntil = call.Now + Identity.TokenSeconds };
        answer.Id = call.Connection.Value<string>("""
            insert into sign_ins values ($1, $2, $3, $4) on conflict do update set token = excluded.token, valid_until = excluded.valid_until returning id
            """, call.Caller.Device, Identity.NewSecret(), Identity.KeyOf(answer.Token), answer.ValidUntil)!;
        return Reply.Of(answer);
    }

    private static Reply Delete(Call call, Api api)
    {
        if (!Identity.IsSignedIn(call))
            throw Refusal.Unauthorized();
        api.EndAccount(call);
        call.Connection.Run("delete from sign_ins where device in (select device from devices where user = $1)", call.Player.Id);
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
