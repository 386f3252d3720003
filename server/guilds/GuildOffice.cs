/*
 * Founds guilds and carries out the decisions of those who run them: name, description, settings,
 * emblem, tag, leader, officers and skills. Most routes hand a small action to Change, which loads
 * the guild for its leader, runs the action and stores the result. Found builds a new guild from
 * the same checked inputs and leaves it to Guilds.Admit to add the founder and store it. Tag and
 * emblem are also published as live data, where everybody can read them.
 */
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>Founding a guild, and all that its leader decides afterwards.</summary>
internal sealed class GuildOffice(Guilds guilds, SharedContent content, ItemCatalogue items, RemoteValues remote) : IFeature
{
    private const int LongestJson = 500;

    /// <summary>
    /// Read when an emblem is first checked, and kept from then on.
    /// </summary>
    private readonly Lazy<GuildEmblemsConfig> _emblems = new(() => content.Record<GuildEmblemsFile>("guild_emblems").Config);

    internal sealed class GuildEmblemsFile
    {
        public GuildEmblemsConfig Config { get; set; } = new();
    }

    public void Map(Api api)
    {
        api.Readable("Guilds/?/GuildEmblem", LiveReaders.Everybody);
        api.Readable("GuildTags/?", LiveReaders.Everybody);
        api.Post("users/guilds/newCreate", Found, eachMinute: 10);
        api.Post("users/guilds/changeName", call => Change(call, guild => guild.Name = Name(call, "chosenName")));
        api.Post("users/guilds/changeDescription", call => Change(call, guild => guild.Description = Description(call)));
        api.Post("users/guilds/changeSettings", call => Change(call, guild => guild.Settings = Settings(call)));
        api.Post("users/guilds/newChangeFlag", call => Change(call, guild => SetEmblem(call, guild)));
        api.Get("users/guilds/changeTag", call => Change(call, guild => SetTag(call, guild)));
        // Member is evaluated first, so the lead passes only to another member of this guild.
        api.Get("users/guilds/assignLeader", call => Change(call, guild => Guilds.Lead(guild, Member(call, guild, "newLeaderId"))));
        api.Get("users/guilds/assignOfficerRole", call => Change(call, guild => Appoint(guild, Member(call, guild, "officerId"))));
        // No membership check is needed: an id that is not among the officers leaves the list as
        // it was, and the guild is stored all the same.
        api.Get("users/guilds/removeOfficerRole", call => Change(call, guild => guild.OfficerIds.Remove(call.Fields.Text("officerId"))));
        api.Get("users/guilds/upgradeSkill", call => Change(call, guild => Raise(call, guild)));
        api.Get("users/guilds/guildChangeAutoInviteSetting", ChangeAutoInvite);
    }

    /// <summary>The game pays for it after a yes.</summary>
    private Reply Found(Call call)
    {
        var user = call.Player.User;
        if (call.Player.IsBanned)
            throw Refusal.Unauthorized("Banned players found no guild.");
        if (user.GuildId != "")
            throw Refusal.Conflict("Who is in a guild founds no other.").With(Carry.User);
        // The record exists only in memory until Admit stores it. MemberIds starts empty although
        // LeaderId is set, and Admit makes the founder the first member.
        var guild = new Guild
        {
            Id = Identity.NewSecret(),
            Name = Name(call, "guildName"),
            Description = Description(call),
            LeaderId = user.UserId,
            CreatedTimestamp = call.Now,
            Settings = Settings(call),
        };
        SetEmblem(call, guild);
        SetTag(call, guild);
        guilds.Admit(call, guild, call.Player);
        return Reply.Of(Guilds.Complete(call, guild), Carry.User);
    }

    /// <summary>
    /// The action runs after the check for the leader and before Store. If it throws, Store is not
    /// reached and the stored record keeps its old state, so an action may refuse at any point
    /// before it is done.
    /// </summary>
    private Reply Change(Call call, Action<Guild> change)
    {
        var guild = guilds.OwnAsLeader(call);
        change(guild);
        guilds.Store(call, guild);
        return new Reply(Carry: Carry.Guild);
    }

    /// <summary>
    /// Officers may switch this too, so it can't go through Change, which admits only the leader.
    /// </summary>
    private Reply ChangeAutoInvite(Call call)
    {
        var guild = guilds.OwnAsOfficer(call);
        guild.IsAcceptingAutoInvite = call.Fields.Flag("value");
        guilds.Store(call, guild);
        return new Reply(Carry: Carry.Guild);
    }

    private static string Name(Call call, string field) =>
        call.Fields.Text(field) is var name && GuildTextRule.CheckName(name, out _) == null ? name : throw Refusal.BadInput("This name can't be taken.");

    /// <summary>
    /// Up to twice the permitted length is read, because the limit applies to the text that
    /// InOneLine returns and not to what was sent.
    /// </summary>
    private static string Description(Call call) =>
        GuildTextRule.InOneLine(call.Fields.Text("description", 2 * GuildTextRule.LongestDescription)) is var text && GuildTextRule.CheckDescription(text, out _) == null
            ? text
            : throw Refusal.BadInput($"A description has {GuildTextRule.ShortestDescription} to {GuildTextRule.LongestDescription} characters.");

    /// <summary>
    /// The pattern refuses null as well as a negative level. A MinLevel of 0 is allowed.
    /// </summary>
    private static GuildSettingsModel Settings(Call call) =>
        call.Fields.Json<GuildSettingsModel>("settings", LongestJson) is { MinLevel: >= 0 } settings ? settings : throw Refusal.BadInput("A level is not negative.");

    private void SetTag(Call call, Guild guild)
    {
        var tag = call.Fields.Text("tag");
        if (GuildTextRule.CheckTag(tag, remote.Get("max_guild_tag_chars", 6), out _) != null)
            throw Refusal.BadInput("This tag can't be taken.");
        // The tag is not part of the Guild record and lives only under this node, which Guilds
        // clears when the guild ends.
        call.Live.Set(($"GuildTags/{guild.Id}", tag));
    }

    private void SetEmblem(Call call, Guild guild)
    {
        var emblem = call.Fields.Json<GuildEmblemModel>("emblem", LongestJson);
        // All three parts are checked before anything is assigned, so a bad frame can't leave half
        // an emblem behind.
        Check(emblem.B, ItemType.EmblemBg);
        Check(emblem.S, ItemType.EmblemSymbol);
        Check(emblem.F, ItemType.EmblemFrame);
        guild.Emblem = emblem;
        // The emblem is kept twice, in the record and in live data. Both must be set together, or
        // the two would show different emblems.
        call.Live.Set(($"Guilds/{guild.Id}/GuildEmblem", emblem));

        void Check(int id, ItemType type)
        {
            // An unknown id yields null, which equals no type, and is refused. A known one must
            // fit its slot, so a frame can't serve as a background, and must be either a base
            // emblem or in the guild's inventory.
            if (items.Find(id)?.Type != type || !(_emblems.Value.BaseEmblems.Contains(id) || guild.Inventory.Has(id, 1)))
                throw Refusal.BadInput("The guild has no such part for its emblem.");
        }
    }

    /// <summary>
    /// Gives the id back only if it belongs to a member other than the caller. The routes that use
    /// it run inside Change, so the caller is the leader, and this keeps him from becoming his own
    /// officer or successor.
    /// </summary>
    private static string Member(Call call, Guild guild, string field)
    {
        var id = call.Fields.Text(field);
        if (!guild.MemberIds.Contains(id))
            throw Refusal.Conflict("This player is no member of the guild.").With(Carry.Guild);
        return id != call.Player.Id ? id : throw Refusal.Conflict("The leader has this place already.").With(Carry.Guild);
    }

    private void Appoint(Guild guild, string userId)
    {
        // Naming an officer again changes nothing. The test comes before the count, so it raises
        // no refusal even when all places are taken.
        if (guild.OfficerIds.Contains(userId))
            return;
        if (guild.OfficerIds.Count >= guilds.Config.GuildMaximumOfficersCount)
            throw Refusal.Conflict("The guild has all its officers.").With(Carry.Guild);
        guild.OfficerIds.Add(userId);
    }

    private void Raise(Call call, Guild guild)
    {
        // The cast accepts any number, also one that names no skill, so IsSkill has to check it
        // before it is used.
        var type = (GuildSkillType)call.Fields.Whole("type");
        if (!GuildSkillRule.IsSkill(type))
            throw Refusal.BadInput("There is no such skill.");
        // Nothing is deducted anywhere. PointsLeft is worked out from the experience and the
        // skills, so the level raised below is itself the record of the point spent.
        if (GuildSkillRule.PointsLeft(guild.Experience, guild.Skills, guilds.Config) <= 0)
            throw Refusal.Conflict("No point is left.").With(Carry.Guild);
        if (GuildSkillRule.LevelOf(guild.Skills, type) >= guilds.Config.GuildSkillMaxLevel)
            throw Refusal.Conflict("This skill is at its end.").With(Carry.Guild);
        // A skill has no entry until it is first raised. The first call adds it at level 1, the
        // next one makes it 2.
        if (guild.Skills.Find(skill => skill.Type == type) is { } known)
            known.CurrentLevel++;
        else
            guild.Skills.Add(new GuildSkillInfoModel { Type = type, CurrentLevel = 1 });
    }
}
