using Engine;
using OrrisKit.InventoryModule;

namespace OrrisKit;

public sealed class DailyLoginSaveModel
{
    /// <summary>Server time of the last claim.</summary>
    public double ClaimTs { get; set; }

    public int NumberOfClaimedDays { get; set; }
}

public sealed class DailyLoginRewardsConfig
{
    public List<DailyLoginRewardModel> DayRewards { get; set; } = [];
}

public sealed class DailyLoginRewardsModel
{
    public List<DailyLoginRewardModel> DailyRewards { get; set; } = [];
}

public sealed class DailyLoginRewardModel
{
    /// <summary>The day has a look of its own.</summary>
    public bool IsUsingTemplate { get; set; }

    public Template? Template { get; set; }

    public List<ItemAmountModel> Items { get; set; } = [];
}
