using System.Text;
using Microsoft.Data.Sqlite;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// All guilds, and who belongs to them. Every route that changes one gets it here, changes it and stores it:
/// <code>
/// var guild = guilds.Own(call);
/// guild.Inventory.Add(item, 1, call.Now);
/// guilds.Store(call, guild);
/// </code>
/// Whoever concerns it hears of the change at once.
/// </summary>
internal sealed class Guilds(SharedContent content)
{
    public const double SecondsOfInvitation = 259200;
    private const int MostInList = 50;

    /// <summary>The record is one text that only the server reads. What is searched and listed lies beside it.</summary>
    public static readonly SchemaStep[] Schema =
    [
        new("guilds 1", """
            create table guilds (
                id text primary key, record text not null, number integer not null,
                leader text not null, name text not null, experience integer not null, room integer not null, changed real not null, short text not null);
            create index guilds_by_name on guilds (name, experience, id);
            create index guilds_by_experience on guilds (experience, room);
            create index guilds_by_change on guilds (changed, room);
            """),
    ];

    private readonly Lazy<NetworkConfig> _config = new(() => content.Record<NetworkConfig>("network_config"));

    public NetworkConfig Config => _config.Value;

    public static Guild? Find(SqliteConnection store, string id)
    {
        if (id == "")
            return null;
        var rows = store.Rows("select record, number from guilds where id = $1", row => (Record: row.GetString(0), Number: row.GetInt64(1)), id);
        if (rows is not [var row])
            return null;
        var guild = Json.Read<Guild>(row.Record);
        guild.Number = row.Number;
        return guild;
    }

    /// <summary>The caller's guild. Who is in none holds an old record, and gets the new one with the refusal.</summary>
    public Guild Own(Call call) =>
        Find(call.Connection, call.Player.User.GuildId) ?? throw Refusal.Conflict("Only members of a guild can do this.").With(Carry.User);

    /// <summary>The same for what only the leader may do.</summary>
    public Guild OwnAsLeader(Call call) =>
        Own(call) is var guild && guild.IsLedBy(call.Player.Id) ? guild : throw Forbidden("Only the leader of the guild can do this.");

    /// <summary>The same for what the leader and his officers may do.</summary>
    public Guild OwnAsOfficer(Call call) =>
        Own(call) is var guild && guild.IsRunBy(call.Player.Id) ? guild : throw Forbidden("Only the leader and the officers of the guild can do this.");

    public int RoomIn(Guild guild) => Math.Max(0, GuildSkillRule.MostMembers(guild.Skills, Config) - guild.MemberIds.Count);

    /// <summary>Its members hear of it when the call has ended.</summary>
    public void Store(Call call, Guild guild)
    {
        guild.Invitations.RemoveAll(invitation => call.Now - invitation.At > SecondsOfInvitation);
        guild.SentAway.RemoveAll(kicked => call.Now - kicked.At > OnceADay.Day);
        guild.Number = Math.Max(guild.Number + 1, (long)(call.Now * 1000));
        call.Connection.Run("replace into guilds values ($1, $2, $3, $4, $5, $6, $7, $8, $9)", guild.Id, Json.Write(guild), guild.Number, guild.LeaderId,
            KeyOf(guild.Name), (long)Math.Min(guild.Experience, long.MaxValue), RoomIn(guild), call.Now, Json.Write(ShortOf(guild)));
        call.Tell(guild.MemberIds);
    }

    /// <summary>Takes a player in and stores the guild. He leaves nothing open behind him.</summary>
    public void Admit(Call call, Guild guild, Player player)
    {
        if (player.User.GuildId != "")
            throw Refusal.Conflict("This player is in a guild already.").With(Carry.User | Carry.Guild);
        if (RoomIn(guild) == 0)
            throw Refusal.Conflict("The guild is full.").With(Carry.User | Carry.Guild);
        foreach (var other in player.User.GuildApplications.Where(id => id != guild.Id).ToArray())
        {
            if (Find(call.Connection, other) is not { } applied)
                continue;
            applied.Applications.RemoveAll(application => application.UserId == player.Id);
            Store(call, applied);
        }
        player.User.GuildApplications.Clear();
        guild.Applications.RemoveAll(application => application.UserId == player.Id);
        guild.Invitations.RemoveAll(invitation => invitation.UserId == player.Id);
        guild.SentAway.RemoveAll(kicked => kicked.UserId == player.Id);
        Letters.Remove(call, player, guild.Id);
        guild.MemberIds.Add(player.Id);
        (player.User.GuildId, player.User.DonatedExp) = (guild.Id, 0);
        Store(call, guild);
    }

    /// <summary>Ends a membership and stores what is left. A leader's place goes to his first officer, or else to whoever has been there longest.</summary>
    public void Dismiss(Call call, Guild guild, Player player)
    {
        guild.MemberIds.Remove(player.Id);
        guild.OfficerIds.Remove(player.Id);
        (player.User.GuildId, player.User.DonatedExp) = ("", 0);
        ChatWriter.Leave(call.Connection, player.Id, guild.Id);
        call.Tell(player.Id);
        if (guild.MemberIds.Count == 0)
        {
            End(call, guild);
            return;
        }
        if (guild.IsLedBy(player.Id))
            Lead(guild, guild.OfficerIds.FirstOrDefault() ?? guild.MemberIds[0]);
        Store(call, guild);
    }

    /// <summary>The old leader becomes a plain member.</summary>
    public static void Lead(Guild guild, string userId)
    {
        guild.LeaderId = userId;
        guild.OfficerIds.Remove(userId);
    }

    /// <summary>The whole record, as games get it.</summary>
    public static GuildModel Complete(Call call, Guild guild)
    {
        // What the call has changed in its members belongs to it.
        if (call.Live.IsWriting)
            call.Players.Store(call.Now);
        var people = call.Players.Profiles([.. guild.MemberIds, .. guild.Applications.Select(entry => entry.UserId), .. guild.Invitations.Select(entry => entry.UserId)])
            .ToDictionary(person => person.UserId);
        return new GuildModel
        {
            GuildId = guild.Id,
            Number = guild.Number,
            Leader = people.GetValueOrDefault(guild.LeaderId) is { } leader ? Briefly(leader) : null,
            Name = guild.Name,
            Description = guild.Description,
            Experience = guild.Experience,
            CreatedTimestamp = guild.CreatedTimestamp,
            Members = Known(guild.MemberIds),
            GuildOfficerIds = guild.OfficerIds,
            Settings = guild.Settings,
            PendingApplications = Known(guild.Applications.Select(entry => entry.UserId)),
            Donations = guild.Donations,
            GuildSkills = guild.Skills,
            GuildInvitations =
            [
                .. guild.Invitations.Where(entry => people.ContainsKey(entry.UserId))
                    .Select(entry => new GuildInvitationModel { Timestamp = entry.At, ReciverId = entry.UserId, SafeUser = Briefly(people[entry.UserId]) }),
            ],
            EmblBg = guild.Emblem.B,
            EmblSymb = guild.Emblem.S,
            Inventory = guild.Inventory,
            IsAcceptingAutoInvite = guild.IsAcceptingAutoInvite,
        };

        List<SafeUserModel> Known(IEnumerable<string> ids) => [.. ids.Where(people.ContainsKey).Select(id => people[id])];
    }

    /// <summary>Guilds in short, the most lively first. An index holds each order.</summary>
    public static List<MiniGuildModel> List(Call call, bool withFull, bool mostExperiencedFirst) =>
        Best<MiniGuildModel>(call, MostInList, $"{(withFull ? "" : "where room > 0")} order by {(mostExperiencedFirst ? "experience" : "changed")} desc");

    /// <summary>Whoever is called exactly so comes first. The text is taken literally.</summary>
    public static List<MiniGuildModel> Search(Call call, string name) =>
        Best<MiniGuildModel>(call, MostInList, "where instr(name, $1) > 0 order by name = $1 desc, instr(name, $1) = 1 desc, experience desc", KeyOf(name));

    /// <summary>The first of them in their order, with room for everybody: a guild stands for the network of its leader.</summary>
    public static List<T> Best<T>(Call call, int places, string which, params object?[] values) where T : MiniGuildModel =>
        BestOf<T>(call, places, $"select id from guilds {which} limit {FairShares.MostLookedThrough}", values);

    /// <param name="ids">Of guilds, the best first.</param>
    public static List<T> BestOf<T>(Call call, int places, string ids, params object?[] values) where T : MiniGuildModel =>
        [.. FairShares.Of(call, call.Connection.Stream(Shortly(ids) + " where leader not in (select user from bans)", ReadShort, values), static guild => guild.Sharer)
            .Take(places).Select(static guild => guild.As<T>())];

    /// <summary>Of the given ones, in their order.</summary>
    public static List<T> Short<T>(SqliteConnection store, string ids, params ReadOnlySpan<object?> values) where T : MiniGuildModel =>
        store.Rows(Shortly(ids), ReadShort, values).ConvertAll(static guild => guild.As<T>());

    private static string Shortly(string ids) => $"""
        select short, profile, last_active, leader, guilds.id, network from ({ids}) found cross join guilds on guilds.id = found.id
            left join profiles on profiles.user = leader left join presence on presence.user = leader
        """;

    private static ShortGuild ReadShort(SqliteDataReader row) => new(row.GetString(0), row.IsDBNull(1) ? null : row.GetString(1), row.IsDBNull(2) ? 0 : row.GetDouble(2),
        new Sharer(row.GetString(3), row.GetString(4), row.IsDBNull(5) ? "" : row.GetString(5)));

    /// <summary>As it is stored: most of those that are looked through are never read.</summary>
    private readonly record struct ShortGuild(string Record, string? Leader, double LastActive, Sharer Sharer)
    {
        public T As<T>() where T : MiniGuildModel
        {
            var guild = Json.Read<T>(Record);
            if (Leader == null)
                return guild;
            guild.Leader = Json.Read<SafeUserModel>(Leader);
            guild.Leader.LastActive = LastActive;
            return guild;
        }
    }

    /// <summary>0 member, 1 officer, 2 leader.</summary>
    public static int RankOf(SqliteConnection store, UserModel user) =>
        Find(store, user.GuildId) is not { } guild ? 0 : guild.IsLedBy(user.UserId) ? 2 : guild.OfficerIds.Contains(user.UserId) ? 1 : 0;

    private static Refusal Forbidden(string reason) => Refusal.Conflict(reason).With(Carry.User | Carry.Guild);

    /// <summary>The last one has turned off the light: nobody waits for a guild that is no more.</summary>
    private static void End(Call call, Guild guild)
    {
        foreach (var (user, _) in guild.Applications)
        {
            if (call.Players.Find(user) is not { } applicant)
                continue;
            applicant.User.GuildApplications.Remove(guild.Id);
            call.Tell(user);
        }
        foreach (var (user, _) in guild.Invitations)
        {
            if (call.Players.Find(user) is { } guest)
                Letters.Remove(call, guest, guild.Id);
        }
        call.Connection.Run("delete from guilds where id = $1", guild.Id);
        foreach (var node in new[] { "Guilds", "GuildTags", "Parties/Party", "Parties/Scores", "GuildShop/GuildProgresses", "Chats/Messages", ChatLines.Removed })
            call.Live.Set(($"{node}/{guild.Id}", null));
        foreach (var log in call.Live.At("CraftLogs").Children.Keys)
            call.Live.Set(($"CraftLogs/{log}/{guild.Id}", null));
    }

    /// <summary>Large and small letters are one, and so are the many ways to write the same sign.</summary>
    private static string KeyOf(string name) => name.Normalize(NormalizationForm.FormKC).ToLowerInvariant();

    private static SafeUserModel Briefly(SafeUserModel user) => new() { UserId = user.UserId, NickName = user.NickName, Avatar = user.Avatar, GuildId = user.GuildId };

    private static MiniGuildModel ShortOf(Guild guild) => new()
    {
        GuildId = guild.Id,
        Name = guild.Name,
        Description = guild.Description,
        Experience = guild.Experience,
        CreatedTimestamp = guild.CreatedTimestamp,
        MembersCount = guild.MemberIds.Count,
        EmblBg = guild.Emblem.B,
        FlagSymb = guild.Emblem.S,
        EmblFrame = guild.Emblem.F,
        Settings = guild.Settings,
        GuildSkills = guild.Skills,
        IsAcceptingAutoInvite = guild.IsAcceptingAutoInvite,
    };
}
