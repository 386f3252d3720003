/*
 * Describes a guild in two sizes, as plain data without checks. GuildModel is the full record that
 * an answer carries and that replaces the one held; MiniGuildModel has a count in place of the
 * members and is the base of GuildRankModel. Lists start empty, while nullable parts may be
 * absent.
 */
using Tarvello;
using TarvelloLogic;

namespace TarvelLogic;

public sealed class GuildModel
{
    public string GuildId { get; set; } = "";

    /// <summary>Rises with each change of the record. Answers can overtake each other: a lower number is an older record.</summary>
    public long Number { get; set; }

    public SafeUserModel? Leader { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    /// <summary>
    /// Unsigned: taking a larger number from it wraps round by default instead of going below zero,
    /// so compare first.
    /// </summary>
    public ulong Experience { get; set; }
    public double CreatedTimestamp { get; set; }

    /// <summary>All of them, the leader included.</summary>
    public List<SafeUserModel> Members { get; set; } = [];

    /// <summary>
    /// Ids only, where Members holds whole user records; nothing here keeps the two lists in step.
    /// </summary>
    public List<string> GuildOfficerIds { get; set; } = [];
    public GuildSettingsModel? Settings { get; set; }
    public List<SafeUserModel> PendingApplications { get; set; } = [];
    public List<GuildDonateModel> Donations { get; set; } = [];
    public List<GuildSkillInfoModel> GuildSkills { get; set; } = [];
    public List<GuildInvitationModel> GuildInvitations { get; set; } = [];
    public int EmblBg { get; set; }
    public int EmblSymb { get; set; }
    public GuildCraftEventSaveModel? GuildCraftEventSave { get; set; }
    public InventoryModel? Inventory { get; set; }
    /// <summary>
    /// Starts as true, so a record that lacks the entry counts as accepting.
    /// </summary>
    public bool IsAcceptingAutoInvite { get; set; } = true;
    public ShopProgressModel? ShopProgress { get; set; }
}

/// <summary>A guild in lists, rankings and invitations.</summary>
public class MiniGuildModel
{
    /// <summary>
    /// GuildRankModel inherits this beside its own Guild; setting one doesn't fill the other.
    /// </summary>
    public string GuildId { get; set; } = "";
    public SafeUserModel? Leader { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public ulong Experience { get; set; }
    public double CreatedTimestamp { get; set; }
    /// <summary>
    /// Not computed here: whoever builds the short record has to fill it in.
    /// </summary>
    public int MembersCount { get; set; }
    public int EmblBg { get; set; }
    /// <summary>
    /// GuildModel calls its symbol EmblSymb, so copying by equal names would leave this at 0.
    /// </summary>
    public int FlagSymb { get; set; }
    public int EmblFrame { get; set; }
    public GuildSettingsModel? Settings { get; set; }
    public List<GuildSkillInfoModel> GuildSkills { get; set; } = [];
    public bool IsAcceptingAutoInvite { get; set; } = true;
}

public sealed class GuildSettingsModel
{
    public bool IsFreeToJoin { get; set; }
    public int MinLevel { get; set; }
}

public sealed class GuildDonateModel
{
    public string MemberId { get; set; } = "";
    public double DonationTimestamp { get; set; }
    public double Exp { get; set; }
    public bool IsBoosted { get; set; }
}

public sealed class GuildInvitationModel
{
    public double Timestamp { get; set; }
    /// <summary>
    /// The name also serves as the JSON key, so renaming it would leave the id empty when reading
    /// existing records.
    /// </summary>
    public string ReciverId { get; set; } = "";
    public SafeUserModel? SafeUser { get; set; }
}

/// <summary>
/// Json.NET writes enums as numbers by default, so a number once used has to keep its meaning.
/// </summary>
public enum GuildSkillType
{
    Unknown = 0,
    MoreMembers = 1,
    EnergyIncome = 2,
    PowderIncome = 3,
    DonateModifier = 4,
    DonateCooldownModifier = 5,
    GiftsCooldownModifier = 6,
}

public sealed class GuildSkillInfoModel
{
    public GuildSkillType Type { get; set; }
    public int CurrentLevel { get; set; }
}
