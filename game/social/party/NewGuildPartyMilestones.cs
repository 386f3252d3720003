namespace Tarvello;

public sealed class NewGuildPartyMilestones(NewGuildPartyMilestonesModel? model, bool dontWarnAboutMissingData)
    : DataObject<NewGuildPartyMilestonesModel>(model, dontWarnAboutMissingData);

public sealed class NewGuildPartyMilestonesModel
{
    public List<MilestoneModel> Milestones { get; set; } = [];

    /// <summary>The same list as JSON, the default of the remote configuration.</summary>
    public string Serialized { get; set; } = "";
}
