/*
 * Lets players craft from an event's recipes and logs the products for their guild. Craft checks
 * the recipe and its limit, takes the ingredients, counts the craft and calls Tell, then puts the
 * products into the guild's inventory or grants them to the player. The log lies in the live data
 * under event and guild; BeginLogs empties it when a run starts, and Tell keeps it short.
 */
using TarvelLogic;
using Tarvello.Server.Live;
using TarvelloLogic;

namespace Tarvello.Server;

/// <summary>Workshops, of which some also work for the player's guild. What its members make, all of them can read.</summary>
internal sealed class CraftEvents(Events events, Guilds guilds, ItemCatalogue items) : IFeature
{
    private const int MostLines = 100;

    public void Map(Api api)
    {
        api.Readable("CraftLogs/?/*", LiveReaders.Guild);
        api.Each(Period.Day, "craft logs", BeginLogs);
        api.Post("users/newEvents/craft", events.Action(EventModelType.CraftEvent, Craft));
    }

    /// <summary>Each run of a workshop has a log of its own.</summary>
    private void BeginLogs(Call call)
    {
        foreach (var one in events.All)
            if (EventCalendar.Last(one, call.Now)?.StartTs >= Recurring.StartOf(Period.Day, call.Now))
                call.Live.Set(($"CraftLogs/{one.Config!.EventId}", null));
    }

    private Reply Craft(EventVisit visit)
    {
        var (call, id) = (visit.Call, visit.Call.Fields.Whole("craftId"));
        if (visit.Config.CraftConfig!.Crafts.Find(one => one.Id == id) is not { } recipe)
            throw Refusal.NotFound("The workshop has no such recipe.");
        var made = visit.Progress.CraftProgress!.CraftAmounts;
        var count = made.GetValueOrDefault(id);
        // A limit of 0 means none. With a limit of 3, counts 0 to 2 pass and the fourth attempt is
        // refused.
        if (recipe.Limit != 0 && count >= recipe.Limit)
            throw Refusal.Conflict("You have made this as often as you may.").With(Carry.User | Carry.EventsProgress);
        // Only the last choice may yield null: a recipe for the player himself works without a
        // guild and is then not logged. The guild's inventory further down relies on the other
        // two.
        var guild = recipe.IsLeaderOnlyCraft ? guilds.OwnAsLeader(call) : recipe.ToGuildInventory ? guilds.Own(call) : Guilds.Find(call.Connection, call.Player.User.GuildId);
        foreach (var ingredient in recipe.Ingredients)
            visit.Take(ingredient);
        made[id] = count + 1;
        if (guild != null)
            Tell(visit, guild.Id, recipe);
        if (!recipe.ToGuildInventory)
            return new Reply(Reward: visit.Grant(recipe.Rewards));
        // Products that the catalogue doesn't know are left out. The guild is stored once, after
        // all have been added.
        foreach (var product in recipe.Rewards)
            if (items.Find(product.TemplateId) is { } item)
                guild!.Inventory.Add(item, product.Amount, call.Now);
        guilds.Store(call, guild!);
        return new Reply(Carry: Carry.Guild);
    }

    /// <summary>Also when the server was off on the run's first day, nothing of an earlier run stays.</summary>
    private static void Tell(EventVisit visit, string guild, EventCraftModel recipe)
    {
        var (call, path) = (visit.Call, $"CraftLogs/{visit.Config.EventId}/{guild}");
        var lines = call.Live.At(path).Children;
        // How many of the oldest lines must go to make room. With 99 lines and 3 products it is 2:
        // the loop removes two, stops at the third if that belongs to this run, and 100 remain. At
        // zero or below, only lines from before the run's start go.
        var outdated = lines.Count + recipe.Rewards.Count - MostLines;
        foreach (var (key, line) in lines)
        {
            // They lie in the order of their time.
            if (outdated-- <= 0 && line.Read<GuildCraftEventLogLineModel>()!.Ts >= visit.Run.StartTs)
                break;
            call.Live.Set(($"{path}/{key}", null));
        }
        foreach (var product in recipe.Rewards)
            call.Live.Push(path, new GuildCraftEventLogLineModel { I = product.TemplateId, Id = call.Player.Id, A = product.Amount, Ts = call.Now, N = call.Player.User.NickName });
    }
}
