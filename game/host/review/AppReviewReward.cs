namespace Tarvello;

/// <summary>What the player gets for a review.</summary>
public sealed class AppReviewReward
{
    public RewardModel? Reward { get; set; }

    /// <summary>The same reward as JSON, the default of the remote configuration.</summary>
    public string Serialized { get; set; } = "";
}
