/*
 * Read-only view of the short guild record, with texts made fit for a list and the level and
 * member limit worked out by the shared rules. Values are read from Data on access, except the
 * skill list, which is built once and kept.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>A guild in lists, rankings and invitations.</summary>
public class MiniGuild(MiniGuildModel? model) : DataObject<MiniGuildModel>(model)
{
    private const int LongestDescription = 50;

    private List<GuildSkillInfo>? _guildSkills;

    public virtual string GuildId => Data.GuildId;

    public string Name => Data.Name;

    public string Description => GuildTextRule.InOneLine(Data.Description);

    public ulong Experience => Data.Experience;

    public double CreatedTimestamp => Data.CreatedTimestamp;

    public int MembersCount => Data.MembersCount;

    public int EmblBg => Data.EmblBg;

    public int EmblSymb => Data.FlagSymb;

    public int EmblFrame => Data.EmblFrame;

    public bool IsAcceptingAutoInvite => Data.IsAcceptingAutoInvite;

    public SafeUser Leader => new(Data.Leader);

    public GuildSettings Settings => new(Data.Settings);

    /// <summary>
    /// Built on first use and then kept, so skills put into Data later don't show in this object.
    /// </summary>
    public List<GuildSkillInfo> GuildSkills => _guildSkills ??= GuildSkillInfo.GetList(Data.GuildSkills);

    public bool IsAlreadyApplied => Guild.IsAppliedTo(GuildId);

    /// <summary>
    /// Cuts the text after it was put in one line: 51 characters become the first 50, while 50 stay
    /// whole.
    /// </summary>
    public string ShortDescription => Description.Length > LongestDescription ? Description[..LongestDescription] : Description;

    public static List<MiniGuild> GetList(List<MiniGuildModel>? data) => GetList(data, static model => new MiniGuild(model));

    /// <summary>
    /// A record without skills counts as an empty list, which leaves the limit to the
    /// configuration.
    /// </summary>
    public int MaxPlayers(NetworkConfig config) => GuildSkillRule.MostMembers(Data.GuildSkills ?? [], config);

    public bool IsFull(NetworkConfig config) => MembersCount >= MaxPlayers(config);

    public int GetCurrentLevel() => GuildsMath.GetCurrentLevel(Experience);

    public bool IsMaxLevelReached() => GuildsMath.IsMaxLevelReached(Experience);

    public GuildSkillInfo? GetSkillByType(GuildSkillType type) => GuildSkills.Find(skill => skill.Type == type);

    public double GetTotalSkillValue(GuildSkillType type) => GuildSkillInfo.TotalOf(GuildSkills, type);
}
