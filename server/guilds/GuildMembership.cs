/*
 * Serves the routes for looking up guilds, joining, applying, deciding on applications, kicking
 * and leaving. Join and Apply first pass through Entered, which checks the player against the
 * guild's door; Accept, Decline and Kick start from the caller's own guild and his rank in it. The
 * membership itself changes only in Guilds.Admit and Guilds.Dismiss, which also store the guild.
 * An application stands in two places, the guild's record and the player's own, and the code that
 * adds or removes one must touch both.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Finding a guild, getting in and out of it.</summary>
internal sealed class GuildMembership(Guilds guilds, PlayerLevels levels) : IFeature
{
    /// <summary>Of one player, and at one guild: everybody in the guild loads them.</summary>
    private const int MostApplications = 20;

    public IEnumerable<SchemaStep> Schema => Guilds.Schema;

    public void Map(Api api)
    {
        // Replies that carry Carry.Guild get the caller's guild from here. It is looked up by the
        // GuildId he has when this runs, and is null if he is in none.
        api.Fill(Carry.Guild, static (call, envelope) =>
            envelope.Guild = Guilds.Find(call.Connection, call.Player.User.GuildId) is { } guild ? Guilds.Complete(call, guild) : null);
        api.Get("users/guilds/get", Get, Access.PlayerReader);
        api.Get("users/guilds/getGuilds", List, Access.PlayerReader, eachMinute: 60);
        api.Get("users/guilds/getGuildsByName", Search, Access.PlayerReader, eachMinute: 60);
        api.Get("users/guilds/join", Join, eachMinute: 20);
        api.Get("users/guilds/apply", Apply, eachMinute: 20);
        api.Get("users/guilds/acceptMember", Accept);
        api.Get("users/guilds/dismissMember", Decline);
        api.Get("users/guilds/kick", Kick);
        api.Get("users/guilds/leave", Leave);
        api.OnAccountEnd(Forget);
    }

    private static Reply Get(Call call) =>
        Guilds.Find(call.Connection, call.Fields.Text("guildId")) is { } guild
            ? Reply.Of(Guilds.Complete(call, guild))
            : throw Refusal.NotFound("There is no such guild.").With(Carry.User);

    private static Reply List(Call call) => Reply.Of(Guilds.List(call, call.Fields.Flag("withFull"), call.Fields.Flag("mostExperiencedFirst")));

    private static Reply Search(Call call) => Reply.Of(Guilds.Search(call, call.Fields.Text("guildName", GuildTextRule.LongestName)));

    private Reply Join(Call call)
    {
        var guild = Entered(call);
        if (!guild.Settings.IsFreeToJoin)
            throw Stale("This guild asks for an application.");
        // Room is not checked here because Admit refuses a full guild. It also withdraws the
        // player's applications elsewhere and stores the guild.
        guilds.Admit(call, guild, call.Player);
        return Reply.Of(Guilds.Complete(call, guild), Carry.User);
    }

    private Reply Apply(Call call)
    {
        var guild = Entered(call);
        var user = call.Player.User;
        // Asking twice counts as done. This comes before the other checks, so a repeated call
        // succeeds even if the guild has filled up or become free to join since.
        if (guild.Applications.Exists(application => application.UserId == user.UserId))
            return new Reply(Carry: Carry.User);
        if (guild.Settings.IsFreeToJoin)
            throw Stale("This guild can be joined at once.");
        if (guilds.RoomIn(guild) == 0)
            throw Stale("The guild is full.");
        if (guild.Applications.Count >= MostApplications)
            throw Stale("Too many players wait at this guild.");
        if (user.GuildApplications.Count >= MostApplications)
            throw Stale($"Nobody waits at more than {MostApplications} guilds.");
        guild.Applications.Add(new GuildRequest(user.UserId, call.Now));
        // The player's list is the way back to the guilds he waits at. Admit and Forget go through
        // it to clear his applications, so an entry missing here would leave one behind in a
        // guild.
        user.GuildApplications.Add(guild.Id);
        guilds.Store(call, guild);
        return new Reply(Carry: Carry.User);
    }

    private Reply Accept(Call call)
    {
        var guild = guilds.OwnAsOfficer(call);
        var applicant = Applicant(call, guild, "userIdToAccept") ?? throw Stale("This application is gone.");
        guilds.Admit(call, guild, applicant);
        call.Tell(applicant.Id);
        return Reply.Of(Guilds.Complete(call, guild), Carry.User);
    }

    private Reply Decline(Call call)
    {
        var guild = guilds.OwnAsOfficer(call);
        // An application that is already gone is no error: the caller just gets the present state
        // of the guild.
        if (Applicant(call, guild, "dismissId") is not { } applicant)
            return new Reply(Carry: Carry.Guild);
        guild.Applications.RemoveAll(application => application.UserId == applicant.Id);
        applicant.User.GuildApplications.Remove(guild.Id);
        // Store tells only the members, and the applicant is not one, so he has to be told here.
        call.Tell(applicant.Id);
        guilds.Store(call, guild);
        return new Reply(Carry: Carry.Guild);
    }

    /// <summary>
    /// The leader may kick anyone but himself, and an officer only plain members. If officer A
    /// names officer B the call is refused; if the leader names B it goes through.
    /// </summary>
    private Reply Kick(Call call)
    {
        var guild = guilds.OwnAsOfficer(call);
        var id = call.Fields.Text("kickId");
        if (!guild.MemberIds.Contains(id))
            throw Stale("This player is no member of the guild.");
        if (guild.IsLedBy(id))
            throw Stale("Nobody kicks the leader.");
        if (id == call.Player.Id)
            throw Stale("Who wants to go leaves by himself.");
        if (guild.OfficerIds.Contains(id) && !guild.IsLedBy(call.Player.Id))
            throw Stale("Only the leader kicks an officer.");
        ChatLines.Remove(call, id, guild.Id);
        // This has to stand before Dismiss, which writes the record. Added afterwards, the entry
        // would not be stored and the player could come straight back.
        guild.SentAway.Add(new GuildRequest(id, call.Now));
        guilds.Dismiss(call, guild, call.Players.Find(id)!);
        return Reply.Of(Guilds.Complete(call, guild), Carry.User);
    }

    /// <summary>Who is out already has what he wanted.</summary>
    private Reply Leave(Call call)
    {
        // An empty GuildId finds no guild, so a player who is in none falls through to the plain
        // reply.
        if (Guilds.Find(call.Connection, call.Player.User.GuildId) is { } guild)
            guilds.Dismiss(call, guild, call.Player);
        return new Reply(Carry: Carry.User);
    }

    /// <summary>The guild whose door the caller stands at.</summary>
    private Guild Entered(Call call)
    {
        if (call.Player.IsBanned)
            throw Refusal.Unauthorized("Banned players join no guild.");
        if (call.Player.User.GuildId != "")
            throw Stale("Who is in a guild joins no other.");
        var guild = Guilds.Find(call.Connection, call.Fields.Text("guildId")) ?? throw Refusal.NotFound("There is no such guild.").With(Carry.User);
        // Only Join and Apply come by here. An accepted invitation goes straight to Admit, which
        // also strikes the player from SentAway, and so opens the door before the day is over.
        if (guild.SentAway.Exists(kicked => kicked.UserId == call.Player.Id && call.Now - kicked.At < OnceADay.Day))
            throw Stale("Whoever was kicked waits for a day.");
        // A level equal to MinLevel is enough.
        return levels.Of(call.Player) >= guild.Settings.MinLevel ? guild : throw Refusal.LevelRequired(guild.Settings.MinLevel);
    }

    /// <summary>
    /// Gives null both when no such application stands in the guild and when the player can't be
    /// found. The id comes from the request, so it is held against the applications first: without
    /// that, an officer could take in players who never applied.
    /// </summary>
    private static Player? Applicant(Call call, Guild guild, string field)
    {
        var id = call.Fields.Text(field);
        return guild.Applications.Exists(application => application.UserId == id) ? call.Players.Find(id) : null;
    }

    /// <summary>
    /// Runs when an account ends, and takes the player out of the guilds he waits at and the one he
    /// is in. Guilds that no longer exist are skipped.
    /// </summary>
    private void Forget(Call call)
    {
        var player = call.Player;
        foreach (var id in player.User.GuildApplications)
        {
            if (Guilds.Find(call.Connection, id) is not { } guild)
                continue;
            // Only the guild's list is changed. The player's own list is being walked by this loop
            // and must stay as it is until the end.
            guild.Applications.RemoveAll(application => application.UserId == player.Id);
            guilds.Store(call, guild);
        }
        // Dismiss hands on the lead if the player had it, and ends the guild if he was the last
        // one in it.
        if (Guilds.Find(call.Connection, player.User.GuildId) is { } own)
            guilds.Dismiss(call, own, player);
    }

    /// <summary>The game asked for what its old records still allowed.</summary>
    private static Refusal Stale(string reason) => Refusal.Conflict(reason).With(Carry.User | Carry.Guild);
}
