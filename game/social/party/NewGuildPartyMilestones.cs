namespace Tarvello;

/// <summary>The marks on the string of lights: how far a guild can come, and the best that waits there for each of its members.</summary>
public sealed class NewGuildPartyMilestones(NewGuildPartyMilestonesModel? model, bool dontWarnAboutMissingData)
    : DataObject<NewGuildPartyMilestonesModel>(model, dontWarnAboutMissingData)
{
    private double? _maxScore;
    private List<GuildMilestone>? _milestones;

    public double MaxScore => _maxScore ??= (Data?.GuildMilestones ?? []).Select(static milestone => milestone.RequiredScore).DefaultIfEmpty().Max();

    public float Progress => MaxScore > 0 ? (float)GameManager.Backend.GuildParty.GuildPartyScore / (float)MaxScore : 0;

    public List<GuildMilestone> GetAll() => _milestones ??= (Data?.GuildMilestones ?? []).ConvertAll(static milestone => new GuildMilestone(milestone));

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        (_maxScore, _milestones) = (null, null);
    }
}

public sealed class GuildMilestone(MilestoneModel? model) : DataObject<MilestoneModel>(model)
{
    private Item? _item;

    public double RequiredScore => Data.RequiredScore;

    public Item? Item => _item ??= Data.Reward?.Items is [var first, ..] ? Item.Create(first.Amount, first.TemplateId) : null;

    /// <summary>The guild has come this far.</summary>
    public bool IsClaimed => GameManager.Backend is { Guilds.IsInGuild: true } backend && backend.GuildParty.GuildPartyScore >= RequiredScore;
}

public sealed class NewGuildPartyMilestonesModel
{
    public List<MilestoneModel> GuildMilestones { get; set; } = [];

    /// <summary>The same list as JSON, the default of the remote configuration.</summary>
    public string Serialized { get; set; } = "";
}
