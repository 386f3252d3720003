/*
 * Builds rewards from pairs of item and amount, which milestones and compensations then carry.
 */
namespace TarvelLogic;

public sealed class ItemAmountModel
{
    public int TemplateId { get; set; }
    public double Amount { get; set; }
}

public sealed class RewardModel
{
    /// <summary>
    /// Starts empty, not null. The same item may stand in it twice: GiftRule.Holds adds such
    /// amounts up before it compares.
    /// </summary>
    public List<ItemAmountModel> Items { get; set; } = [];
}

/// <summary>What a score earns once it is reached: of daily tasks, guild parties and events.</summary>
public sealed class MilestoneModel
{
    public int Id { get; set; }
    public double RequiredScore { get; set; }
    public RewardModel? Reward { get; set; }
}

public sealed class NestedMilestoneModel
{
    /// <summary>
    /// One group; GuildPartyConfigModel keeps a list of these groups.
    /// </summary>
    public List<MilestoneModel> Milestones { get; set; } = [];
}

public sealed class CompensationModel
{
    public int Id { get; set; }
    public string Msg { get; set; } = "";
    public RewardModel? Reward { get; set; }
    public string MinVersion { get; set; } = "";
    public double VipSeconds { get; set; }
    public string Platform { get; set; } = "";
}
