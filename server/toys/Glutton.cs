/*
 * Takes each player's glutton through feeding, digesting and claiming. Insert adds seconds for the
 * food, Start fixes the moment when they will have passed, and Claim answers with their sum and
 * empties the record. Each of these calls reads the player's whole record, refuses what its state
 * doesn't allow, and writes it back through Store.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Keeps what each player's glutton has eaten and how long he digests it. What comes of it the game works out, from the seconds that
/// the claim names.
/// </summary>
internal sealed class Glutton(SharedContent content, ItemCatalogue items, PlayerLevels levels) : IFeature
{
    /// <summary>The game's clock may be a moment ahead.</summary>
    private const double Early = 1;

    private readonly Lazy<GluttonyConfigModel> _config = new(() => content.Record<GluttonyConfigModel>("gluttony"));

    public IEnumerable<SchemaStep> Schema =>
    [
        new("glutton 1", "create table gluttons (user text primary key references users on delete cascade, record text not null) without rowid;"),
    ];

    public void Map(Api api)
    {
        api.Fill(Carry.Gluttony, static (call, envelope) => envelope.Gluttony = Read(call));
        api.Post("users/gluttony/insert", Insert);
        api.Post("users/gluttony/startWorking", Start);
        api.Post("users/gluttony/claim", Claim);
    }

    private Reply Insert(Call call)
    {
        var (glutton, config) = (Read(call), _config.Value);
        var id = call.Fields.Whole("itemId");
        var amount = call.Fields.Whole("amount", 1);
        if (levels.Of(call.Player) < config.MinimumLevel)
            throw Refuse("The player's level is too low.");
        if (config.GetByItemId(id) is not { SecondsToAdd: > 0 } food)
            throw Refusal.BadInput("He doesn't eat this.");
        // Claim reckons back to the start from FinishTs and InsertedSeconds, so the seconds must
        // not change once Start has set the finish.
        if (glutton.IsStarted)
            throw Refuse("He is digesting.");
        // Dividing, not multiplying, keeps a huge amount from overflowing. With room for 100
        // seconds, 40 inserted and 25 for each item, 2 fit and 3 are refused.
        if (amount > (config.MaxSecondsToWork - glutton.InsertedSeconds) / food.SecondsToAdd)
            throw Refuse("So much doesn't fit into him.");
        var isServerItem = items.Find(id) is { IsServerItem: true };
        if (isServerItem && !call.Player.User.Inventory.Take(id, amount))
            throw Refusal.Conflict("There is not that much of it.").With(Carry.Gluttony | Carry.User);

        // Must come before the log is merged, which raises amount by what the old line held: with
        // 2 fed now and 3 logged, 2 count here and the new line says 5.
        glutton.InsertedSeconds += amount * food.SecondsToAdd;
        // One line for each food is enough to remember a meal by.
        glutton.Log.RemoveAll(line => line.I == id && (amount += line.A) > 0);
        glutton.Log.Add(new GluttonyLogLineModel { I = id, A = amount, Ts = call.Now });
        return Store(call, glutton, new Reply(Carry: isServerItem ? Carry.Gluttony | Carry.User : Carry.Gluttony));
    }

    private Reply Start(Call call)
    {
        var glutton = Read(call);
        if (glutton.IsStarted)
            throw Refuse("He is digesting already.");
        if (glutton.InsertedSeconds < _config.Value.MinSecondsToWork)
            throw Refuse("He is still hungry.");
        (glutton.IsStarted, glutton.FinishTs) = (true, call.Now + glutton.InsertedSeconds);
        return Store(call, glutton, new Reply(Carry: Carry.Gluttony));
    }

    private static Reply Claim(Call call)
    {
        var glutton = Read(call);
        // The subtraction gives back the start: 600 seconds begun at 1000 finish at 1600, and 1600
        // - 600 is 1000. Exactly 1 second left still passes.
        if (!glutton.IsStarted || RestRule.SecondsLeft(glutton.FinishTs - glutton.InsertedSeconds, glutton.InsertedSeconds, call.Now) > Early)
            throw Refuse("He is not done yet.");
        return Store(call, new GluttonyModel(), Reply.Of(new { glutton.InsertedSeconds }, Carry.Gluttony));
    }

    private static Refusal Refuse(string reason) => Refusal.Conflict(reason).With(Carry.Gluttony);

    /// <summary>
    /// A player without a row gets an empty record, so nothing has to be set up before his first
    /// meal.
    /// </summary>
    private static GluttonyModel Read(Call call) =>
        call.Connection.Value<string>("select record from gluttons where user = $1", call.Player.Id) is { } record ? Json.Read<GluttonyModel>(record) : new GluttonyModel();

    private static Reply Store(Call call, GluttonyModel glutton, Reply reply)
    {
        call.Connection.Run("replace into gluttons values ($1, $2)", call.Player.Id, Json.Write(glutton));
        return reply;
    }
}
