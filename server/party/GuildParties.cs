/*
 * Lets a guild open a daily party, takes ingredients into it and pays out its milestones. Map
 * hands the turn of day and season to PartyPlan and the players' calls to the methods here. Open
 * writes the guild's Party node, Insert raises the score in it, and Claim asks Reached before it
 * grants anything. Each line thrown in is logged twice: under the player, where Insert measures
 * his own limits, and under the guild, where Reached looks for his help. All of these nodes lie
 * below Parties/Party, which PartyPlan.BeginDay empties at once.
 */
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// Once a day a guild cooks together for an hour. The party, what was thrown in and what was claimed lie in live nodes, so that all
/// members see the same pot; at midnight they are cleared.
/// </summary>
internal sealed class GuildParties(Guilds guilds, ItemCatalogue items, RemoteValues remote, SharedContent content) : IFeature
{
    /// <summary>Clocks and roundings differ by that much.</summary>
    private const double Tolerance = 1;

    private const int Never = 1584835200;

    private readonly PartyPlan _plan = new(content);

    /// <summary>
    /// Worked out at every insert and not stored with the party, so another value also moves the
    /// end of a party that is already open.
    /// </summary>
    private double Length => remote.Get("guild_party_time", 3600);

    public IEnumerable<SchemaStep> Schema => PartySeasons.Schema;

    public void Map(Api api)
    {
        api.Readable(PartyPlan.Plan, LiveReaders.Everybody);
        api.Readable(PartyPlan.Season, LiveReaders.Everybody);
        api.Readable("Parties/Party/*", LiveReaders.OwnerOrGuild);
        api.Readable("Parties/Scores/*", LiveReaders.Guild);
        // BeginDay copies the season's number into the plan. When both fall due together the
        // season has to turn first, or the day's plan would carry the old number.
        api.Each(Period.Month, "guild party season", _plan.BeginSeason);
        api.Each(Period.Day, "guild party", _plan.BeginDay);
        api.Get("users/guilds/openGuildParty", Open);
        api.Get("users/guilds/refreshCurrentParty", Refresh, Access.PlayerReader);
        api.Post("users/guilds/insertIngredient", Insert);
        api.Get("users/guilds/claimMilestone", Claim);
    }

    /// <summary>The milestone, when the caller's guild has reached it with his help. Who claims something else for it asks here, too.</summary>
    public MilestoneModel Reached(Call call, int milestoneId)
    {
        var guild = guilds.Own(call);
        var party = PartyOf(call, guild) ?? throw Refusal.Conflict("The guild has no party today.");
        var milestone = PartyPlan.Today(call).Milestones.Find(one => one.Id == milestoneId) ?? throw Refusal.NotFound("There is no such milestone.");
        // Scores may have fractions, and only whole points count: 99.9 becomes 99 and doesn't
        // reach a milestone of 100.
        if (Math.Floor(party.Sc) < milestone.RequiredScore)
            throw Refusal.Conflict("The guild has not come that far.");
        // Whatever is in the pot is worth a point at least.
        if (!LinesOf(call, guild.Id).Any(line => line.Id == call.Player.Id))
            throw Refusal.Conflict("Who has given nothing gets nothing.");
        return milestone;
    }

    /// <summary>The party that the guild has today; nothing before somebody has opened it.</summary>
    private Reply Refresh(Call call) => PartyOf(call, guilds.Own(call)) is { } party ? Reply.Of(party) : new Reply();

    private Reply Open(Call call)
    {
        var guild = guilds.OwnAsOfficer(call);
        // Closed only strictly between the two times. With neither value set both are the same
        // number, no moment lies after and before it, and parties are open.
        if (call.Now > remote.Get("guild_party_close_ts", Never) && call.Now < remote.Get("guild_party_open_ts", Never))
            throw Refusal.Conflict("There are no parties yet.");
        // The node outlives the party's hour and goes only when the day turns, so it also stops a
        // second party on the same day.
        if (PartyOf(call, guild) != null)
            throw Refusal.Conflict("The guild has had its party today.");
        if (!GuildPartyRule.IsTimeToOpen(call.Now))
            throw Refusal.Conflict("It is too late for a party today.");
        // The guild's old log goes together with the new party, so that nobody counts as a helper
        // through an earlier line. Without a plan, Today throws before anything is written.
        call.Live.Set((Node(guild.Id, "Log"), null), (Node(guild.Id, "Party"), new NewGuildPartySaveModel { Id = PartyPlan.Today(call).Id, Ts = call.Now }));
        return new Reply();
    }

    private Reply Insert(Call call)
    {
        var id = call.Fields.Whole("itemId");
        var amount = call.Fields.Amount("itemAmount");
        var isBoosted = call.Fields.Flag("isBoosted");
        if (amount != Math.Floor(amount))
            throw Refusal.BadInput("Only whole pieces go into the pot.");
        var guild = guilds.Own(call);
        var user = call.Player.User;
        if (call.Player.IsBanned)
            throw Refusal.Unauthorized("Banned players cook alone.");
        if (PartyOf(call, guild) is not { } party)
            throw Refusal.Conflict("The guild has no party today.");
        // With the default of 3600, a party opened at 1000 takes its last ingredient just before
        // 4600. Milestones can still be claimed after that, since Claim doesn't look at the time.
        if (call.Now >= party.Ts + Length)
            throw Refusal.Conflict("The party is over.");
        var ingredient = PartyPlan.Today(call).Ingredients.Find(one => one.ItemId == id) ?? throw Refusal.BadInput("This does not go into the soup today.");
        // Read from the player's own log, not the guild's, so what he has used up today follows
        // him into another guild. Limit and rest count for each ingredient by itself.
        var own = LinesOf(call, user.UserId).Where(line => line.I == id).ToList();
        if (amount > GuildPartyRule.Left(ingredient, own))
            throw Refusal.Conflict("Nobody may throw in that much of it.");
        // With a rest that ends at 500, a call at 499.5 passes, because 499 is not later than
        // that; one at 498 is refused.
        if (own.Exists(line => GuildPartyRule.EndOfRest(ingredient, line) - Tolerance > call.Now))
            throw Refusal.Conflict("This still rests.");
        var points = GuildPartyRule.Points(ingredient, amount, isBoosted);
        // Refused before the line is logged, because Reached takes any line in the guild's log as
        // proof of help.
        if (points < 1)
            throw Refusal.Conflict("So little can't be tasted.");

        var line = new GuildPartyLogLineModel { Id = user.UserId, I = id, A = amount, Ts = call.Now, B = isBoosted };
        call.Live.Push(Node(user.UserId, "Log"), line);
        call.Live.Push(Node(guild.Id, "Log"), line);
        party.Sc += points;
        // The Party node holds today's score. The Scores node shows the season's total, which Add
        // returns from the table.
        call.Live.Set((Node(guild.Id, "Party"), party), ($"Parties/Scores/{guild.Id}", PartySeasons.Add(call, guild.Id, points)));
        call.Count(EventCounter.CollectedPartyPoints, points);
        return new Reply();
    }

    private Reply Claim(Call call)
    {
        var milestone = Reached(call, call.Fields.Whole("milestoneId"));
        // Kept under the player's id, so a change of guild doesn't let him claim the same
        // milestone twice in a day.
        var node = Node(call.Player.Id, "Claims");
        var claims = call.Live.At(node).Read<List<int>>() ?? [];
        if (claims.Contains(milestone.Id))
            throw Refusal.Conflict("This has been claimed today.");
        call.Live.Set((node, claims.Append(milestone.Id)));
        call.Count(EventCounter.ClaimedPartyMilestones);
        // A milestone without a reward gives an empty list, and is marked as claimed all the same.
        var goods = (milestone.Reward?.Items ?? []).Select(static item => KeyValuePair.Create(item.TemplateId, item.Amount));
        return new Reply(Carry: Carry.User, Reward: items.Grant(call.Player, goods, call.Now));
    }

    private static NewGuildPartySaveModel? PartyOf(Call call, Guild guild) => call.Live.At(Node(guild.Id, "Party")).Read<NewGuildPartySaveModel>();

    /// <param name="id">Of a player or a guild.</param>
    private static IEnumerable<GuildPartyLogLineModel> LinesOf(Call call, string id) =>
        call.Live.At(Node(id, "Log")).Children.Values.Select(static node => node.Read<GuildPartyLogLineModel>()!);

    /// <summary>
    /// Players and guilds share this one level.
    /// </summary>
    private static string Node(string id, string part) => $"Parties/Party/{id}/{part}";
}
