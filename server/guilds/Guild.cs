using Newtonsoft.Json;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Somebody's wish to get in, or the guild's to have him.</summary>
internal sealed record GuildRequest(string UserId, double At);

/// <summary>A guild as the server keeps it. What its members are like stands in their own records.</summary>
internal sealed class Guild
{
    public string Id { get; init; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string LeaderId { get; set; } = "";

    /// <summary>All of them, the leader included, in the order in which they came.</summary>
    public List<string> MemberIds { get; init; } = [];

    public List<string> OfficerIds { get; init; } = [];
    public ulong Experience { get; set; }
    public double CreatedTimestamp { get; init; }
    public GuildSettingsModel Settings { get; set; } = new();
    public GuildEmblemModel Emblem { get; set; } = new();
    public List<GuildDonateModel> Donations { get; init; } = [];
    public List<GuildSkillInfoModel> Skills { get; init; } = [];
    public List<GuildRequest> Applications { get; init; } = [];
    public List<GuildRequest> Invitations { get; init; } = [];

    /// <summary>Who was kicked, and when. He finds the door closed for a day, unless the guild asks him in.</summary>
    public List<GuildRequest> SentAway { get; init; } = [];

    /// <summary>What belongs to the guild as a whole.</summary>
    public InventoryModel Inventory { get; init; } = new();

    public bool IsAcceptingAutoInvite { get; set; } = true;

    /// <summary>Rises with each change.</summary>
    [JsonIgnore] public long Number { get; set; }

    public bool IsLedBy(string userId) => LeaderId == userId;

    /// <summary>The leader and his officers.</summary>
    public bool IsRunBy(string userId) => IsLedBy(userId) || OfficerIds.Contains(userId);
}
