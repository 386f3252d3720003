namespace Tarvello.Server;

/// <summary>First contact, log-in, sign-in tokens and the end of an account.</summary>
internal sealed class Accounts : IFeature
{
    public IEnumerable<SchemaStep> Schema => [.. Players.Schema, Identity.Schema, KeptReplies.Schema];

    public void Map(Api api)
    {
        api.Fill(Carry.User, (call, envelope) => envelope.User = call.Players.Complete(call.Player, call.Now));
        api.Get("connectDevice", Connect, Access.Open, eachMinute: 60);
        api.Get("users/login", LogIn, Access.Open, eachMinute: 60);
        api.Post("signIn", SignIn, Access.Open, eachMinute: 60);
        api.Post("users/delete", Delete, eachMinute: 10);
    }

    /// <summary>
    /// The same device always gets the same user. A new one joins the user of a device whose sign-in token it shows,
    /// and otherwise begins anew.
    /// </summary>
    private static Reply Connect(Call call)
    {
        if (call.DeviceKey == "") throw Refusal.BadInput("A call needs the header deviceId.");
        if (Identity.UserOf(call.Connection, call.DeviceKey) is { } known) return new Reply(known);
        string? user = null;
        if (call.Token != "")
        {
            var friend = Identity.DeviceOfToken(call) ?? throw Refusal.Unauthorized("The token is not valid any more.");
            user = Identity.UserOf(call.Connection, friend);
        }
        user ??= call.Players.Create(Identity.NewSecret(), call.Now).Id;
        call.Connection.Run("insert into devices values ($1, $2)", call.DeviceKey, user);
        return new Reply(user);
    }

    private static Reply LogIn(Call call)
    {
        Readmit(call);
        Identity.Identify(call);
        return new Reply(Carry: Carry.Everything);
    }

    /// <summary>
    /// A game connects once and then keeps its user id for ever. When the server has lost its data, the game
    /// goes on under that id and uploads its save again; an account that was deleted does not come back.
    /// </summary>
    private static void Readmit(Call call)
    {
        var isPlausible = call.DeviceKey != "" && call.UserId.Length == 32 && call.UserId.All(char.IsAsciiHexDigitLower);
        if (!isPlausible || Identity.UserOf(call.Connection, call.DeviceKey) != null || call.Players.Find(call.UserId) != null) return;
        if (call.Connection.Value<long>("select count(*) from deleted_users where id = $1", call.UserId) > 0) return;
        call.Players.Create(call.UserId, call.Now);
        call.Connection.Run("insert into devices values ($1, $2)", call.DeviceKey, call.UserId);
    }

    /// <summary>Gives the device its anonymous id, always the same, and a fresh token.</summary>
    private static Reply SignIn(Call call)
    {
        if (call.DeviceKey == "") throw Refusal.BadInput("A call needs the header deviceId.");
        call.Connection.Run("delete from tokens where valid_until <= $1", call.Now);
        call.Connection.Run("insert into sign_ins values ($1, $2) on conflict do nothing", call.DeviceKey, Identity.NewSecret());
        var answer = new SignInModel
        {
            Id = call.Connection.Value<string>("select id from sign_ins where device = $1", call.DeviceKey)!,
            Token = Identity.NewSecret() + Identity.NewSecret(),
            ValidUntil = call.Now + Identity.TokenSeconds,
        };
        call.Connection.Run("insert into tokens values ($1, $2, $3)", Identity.KeyOf(answer.Token), call.DeviceKey, answer.ValidUntil);
        return Reply.Of(answer);
    }

    private static Reply Delete(Call call)
    {
        if (Identity.DeviceOfToken(call) is not { } device || Identity.UserOf(call.Connection, device) != call.Player.Id) throw Refusal.Unauthorized();
        foreach (var table in new[] { "sign_ins", "tokens" })
            call.Connection.Run($"delete from {table} where device in (select device from devices where user = $1)", call.Player.Id);
        call.Connection.Run("delete from users where id = $1", call.Player.Id);
        call.Connection.Run("insert into deleted_users values ($1)", call.Player.Id);
        return new Reply { IsAccountDeleted = true };
    }
}
