/*
 * Ties devices to accounts through two tables: sign_ins holds one row for each device with its
 * account and token, and sign_in_ways leads from a provider and name to an account. Map binds the
 * routes, and those that sign somebody in or change his ways end in Enter, which issues a new
 * token and overwrites the device's row. Routes that work on a present account find it by token
 * through Present, and adding or removing a way also needs a recent proof. Codes carries proofs
 * from the games service and from mails, and Guesses limits wrong passwords.
 */
using System.Net.Mail;
using Microsoft.Data.Sqlite;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// The accounts of the kit's sign-in. Each device has a silent one; an e-mail address or the games service can lead to it from other
/// devices too. They prove who speaks; what he plays belongs to his device.
/// </summary>
internal sealed class SignIns(SharedContent content) : IFeature
{
    /// <summary>
    /// Stored in sign_in_ways and compared with the provider that the game sends, so another value
    /// would cut existing rows off from their accounts.
    /// </summary>
    public const string Email = "password";
    public const string GameService = "playGames";

    /// <summary>Who adds or removes a way into an account with others has just shown one of them.</summary>
    private const double RecentSeconds = 300;

    /// <summary>
    /// One text for an unknown address and for a wrong password, so the answer doesn't tell which
    /// it was.
    /// </summary>
    private const string Wrong = "There is no account with this address and password.";

    private readonly Mails _mails = new(content);
    private readonly Guesses _guesses = new();

    /// <summary>
    /// The order matters: Codes.Schema puts indexes on sign_in_codes, which the first step creates.
    /// That step also needs sign_ins to exist already.
    /// </summary>
    public IEnumerable<SchemaStep> Schema =>
    [
        new("sign-in ways 1", """
            create table sign_in_ways (
                provider text, name text, account text not null, secret text not null, is_verified integer not null default 0, primary key (provider, name)) without rowid;
            create index sign_in_ways_by_account on sign_in_ways (account);
            create table sign_in_codes (code text primary key, purpose text not null, name text not null, valid_until real not null) without rowid;
            create index sign_ins_by_token on sign_ins (token);
            alter table sign_ins add column shown real not null default 0;
            """),
        Codes.Schema,
    ];

    public void Map(Api api)
    {
        api.Post("signIn", Renew, Access.Open, eachMinute: 60, eachDay: 1000);
        // The slow fingerprint is made in the first function, which has no Call; only its text
        // reaches Create.
        api.PostSlowly("signIn/create", static (fields, _) => Passwords.Keep(Password(fields)), Create, eachMinute: 10, eachDay: 50);
        api.PostSlowly("signIn/password", static (fields, store) => IsRight(fields, store) ? "right" : "", (call, answer) =>
        {
            // Judged before the answer is looked at, so once the allowance is spent even a right
            // password is refused. A right one gets its guess back.
            _guesses.Judge(call, Address(call.Fields), answer != "");
            return answer == "" ? throw Refusal.Conflict(Wrong) : Enter(call, AccountOf(call.Connection, Email, Address(call.Fields)) ?? throw Refusal.Conflict(Wrong));
        });
        api.PostSlowly("signIn/link", static (fields, _) => fields.Text("provider") == Email ? Passwords.Keep(Password(fields)) : "", Link, eachMinute: 10);
        api.PostSlowly("signIn/prove", static (fields, store) => fields.Text("provider") == Email && IsRight(fields, store) ? "right" : "", Prove);
        api.Post("signIn/credential", EnterByCode, Access.Open, eachMinute: 10);
        api.Post("signIn/unlink", Unlink, Access.Open, eachMinute: 10);
        api.Post("signIn/verify", AskToVerify, Access.Open, eachMinute: 5, eachDay: 50);
        api.Post("signIn/reset", AskToReset, Access.Open, eachMinute: 5, eachDay: 50);
        // The code speaks for the player derived from this device and lasts 300 seconds.
        // EnterByCode, Link and Prove take it as proof for the games service.
        api.Post("gameService/code", static call => new Reply(Codes.New(call, Codes.Game, PlayerOf(call.Caller.Device), 300)), Access.Open, eachMinute: 30);
        api.Each(Period.Minute, "sign-in codes", Codes.Forget);
        api.Each(Period.Day, "mails", Mails.Forget);
    }

    /// <summary>Whose token this is; the kit's own calls show nothing else.</summary>
    public static (string Account, double ValidUntil)? Of(Call call) => call.Caller.Token == "" ? null : call.Connection
        .Rows("select id, valid_until from sign_ins where token = $1 and valid_until > $2", static row => ((string, double)?)(row.GetString(0), row.GetDouble(1)), Identity.KeyOf(call.Caller.Token), call.Now)
        .FirstOrDefault();

    /// <summary>Nothing leads to it any more, from no device.</summary>
    public static void End(Call call, string account)
    {
        // Both deletions are needed: ways left behind would let somebody in again, and rows in
        // sign_ins would keep their tokens working until they run out.
        call.Connection.Run("delete from sign_in_ways where account = $1", account);
        call.Connection.Run("delete from sign_ins where id = $1", account);
    }

    public static string? AccountOf(SqliteConnection store, string provider, string name) =>
        store.Value<string>("select account from sign_in_ways where provider = $1 and name = $2", provider, name);

    private static string PlayerOf(string device) => device == "" ? throw Refusal.BadInput("A call needs the header deviceId.") : Fingerprint.OfPlayer(device);

    /// <summary>Addresses differ neither by case nor by the spaces around them.</summary>
    private static string Address(Fields fields) => fields.Text("name").Trim().ToLowerInvariant();

    /// <summary>
    /// For new passwords only. IsRight doesn't ask for the shortest length, so a password that is
    /// too short simply turns out wrong there.
    /// </summary>
    private static string Password(Fields fields) =>
        fields.Text("secret", Passwords.Longest) is { Length: >= Passwords.Shortest } password ? password : throw Refusal.BadInput($"A password needs {Passwords.Shortest} characters at least.");

    /// <summary>
    /// For an unknown address the stored secret is null, and Passwords.Fits then works through a
    /// made-up one, so the time taken doesn't give the address away.
    /// </summary>
    private static bool IsRight(Fields fields, Database database)
    {
        var name = Address(fields);
        return Passwords.Fits(fields.Text("secret", Passwords.Longest), database.Read(store => store.Value<string>("select secret from sign_in_ways where provider = $1 and name = $2", Email, name)));
    }

    /// <summary>
    /// The device's account with a fresh token; the one before is void. A game that names no account begins as nobody: the silent one is his
    /// again, but one that others can reach is left to who can show it.
    /// </summary>
    private static Reply Renew(Call call)
    {
        var known = call.Connection.Value<string>("select id from sign_ins where device = $1", call.Caller.Device);
        // A device whose account has an e-mail way gets it back only by naming it. Otherwise its
        // row moves to a new account, and the old one stays reachable by that way.
        var isHis = known != null && (known == call.Fields.Text("account") || WaysOf(call, known).Count == 0);
        return Enter(call, isHis ? known! : Identity.NewSecret(), isShown: false);
    }

    private static Reply Enter(Call call, string account) => Enter(call, account, isShown: true);

    /// <summary>
    /// The ways are read here for the answer, so callers change them first. Only the token's
    /// fingerprint is stored; the token itself leaves in this answer and can't be read back later.
    /// </summary>
    private static Reply Enter(Call call, string account, bool isShown)
    {
        if (call.Caller.Device == "")
            throw Refusal.BadInput("A call needs the header deviceId.");
        var answer = new SignInModel { Id = account, Token = Identity.NewSecret() + Identity.NewSecret(), ValidUntil = call.Now + Identity.TokenSeconds, Ways = WaysOf(call, account) };
        // In the update, id and shown are still the old row's, and the comparison yields 1 or 0.
        // With shown at 900, a plain renewal keeps 900 for the same account but gives 0 for
        // another; a proof at 1000 gives 1000. So renewing a token never counts as a proof.
        call.Connection.Run("""
            insert into sign_ins (device, id, token, valid_until, shown) values ($1, $2, $3, $4, $5)
                on conflict do update set id = excluded.id, token = excluded.token, valid_until = excluded.valid_until, shown = max(shown * (id = excluded.id), excluded.shown)
            """, call.Caller.Device, account, Identity.KeyOf(answer.Token), answer.ValidUntil, isShown ? call.Now : 0);
        return Reply.Of(answer);
    }

    private static List<SignInWayModel> WaysOf(Call call, string account) => call.Connection.Rows(
        "select provider, name, is_verified from sign_in_ways where account = $1", static row => new SignInWayModel(row.GetString(0), row.GetString(1), row.GetBoolean(2)), account);

    private static string Present(Call call) => Of(call)?.Account ?? throw Refusal.Unauthorized("Nobody is signed in.");

    private static void Add(Call call, string provider, string name, string account, string secret)
    {
        // The parser also accepts a display name around an address; the comparison lets only the
        // bare address through.
        if (provider == Email && !(MailAddress.TryCreate(name, out var address) && address.Address == name))
            throw Refusal.BadInput("This is no e-mail address.");
        // Provider and name are the primary key, so a taken pair inserts no row. That holds even
        // if the caller's own account has it.
        if (call.Connection.Run("insert or ignore into sign_in_ways (provider, name, account, secret) values ($1, $2, $3, $4)", provider, name, account, secret) == 0)
            throw Refusal.Conflict("Somebody else has an account with this already.");
    }

    private static Reply Create(Call call, string secret)
    {
        // A new account each time: the device leaves the one it had, which isn't merged into this
        // one.
        var account = Identity.NewSecret();
        Add(call, Email, Address(call.Fields), account, secret);
        return Enter(call, account);
    }

    private static Reply EnterByCode(Call call)
    {
        var name = Codes.Use(call, Codes.Game, call.Fields.Text("secret")) ?? throw Refusal.Conflict("This code has been used, or has run out.");
        var account = AccountOf(call.Connection, GameService, name);
        // The first visit of a player from the games service makes his account; later ones find it
        // by the same name.
        if (account == null)
            Add(call, GameService, name, account = Identity.NewSecret(), "");
        return Enter(call, account);
    }

    /// <summary>A further way into the account of whoever is signed in.</summary>
    private static Reply Link(Call call, string secret)
    {
        var account = Present(call);
        // Checked before a game code is used up below.
        RequireRecent(call, account);
        var provider = call.Fields.Text("provider");
        var name = provider == Email ? Address(call.Fields)
            : provider == GameService ? Codes.Use(call, Codes.Game, call.Fields.Text("secret")) ?? throw Refusal.Conflict("This code has been used, or has run out.")
            : throw Refusal.BadInput("Nobody signs in that way here.");
        Add(call, provider, name, account, secret);
        return Enter(call, account);
    }

    private static Reply Unlink(Call call)
    {
        var account = Present(call);
        RequireRecent(call, account);
        // Removes each way of that provider, even the last. An account without ways is silent
        // again, and Renew gives it back to this device without being told its name.
        call.Connection.Run("delete from sign_in_ways where account = $1 and provider = $2", account, call.Fields.Text("provider"));
        return Enter(call, account);
    }

    /// <summary>Somebody may have left his computer open.</summary>
    private static void RequireRecent(Call call, string account)
    {
        // A silent account has nothing to show and passes. Otherwise, at 1000 a proof from 700 is
        // still good and one from 699 is not.
        if (WaysOf(call, account).Count > 0 && call.Connection.Value<double>("select shown from sign_ins where device = $1 and id = $2", call.Caller.Device, account) < call.Now - RecentSeconds)
            throw new Refusal(401, "Sign in again to change this.");
    }

    /// <summary>Whoever is signed in shows again that the account is his.</summary>
    private static Reply Prove(Call call, string answer)
    {
        var account = Present(call);
        var shown = answer == "right" ? AccountOf(call.Connection, Email, Address(call.Fields))
            : call.Fields.Text("provider") == GameService && Codes.Use(call, Codes.Game, call.Fields.Text("secret")) is { } player ? AccountOf(call.Connection, GameService, player)
            : null;
        // The proof must lead to the very account that is signed in; a right password for another
        // one is refused, as is no proof at all.
        return shown == account ? Enter(call, account) : throw Refusal.Conflict(Wrong);
    }

    private Reply AskToVerify(Call call)
    {
        var address = WaysOf(call, Present(call)).Find(static way => way.Provider == Email)?.Name ?? throw Refusal.Conflict("This account has no address.");
        _mails.Send(call, address, Codes.Verify);
        return new Reply("sent");
    }

    /// <summary>The answer tells nobody who has an account.</summary>
    private Reply AskToReset(Call call)
    {
        // The link leads to MailPages, where a new password also ends the account's sign-ins on
        // all devices.
        if (Address(call.Fields) is var address && AccountOf(call.Connection, Email, address) != null)
            _mails.Send(call, address, Codes.Reset);
        return new Reply("sent");
    }
}
