namespace TarvelLogic;

/// <summary>What comes on top of the first purchase.</summary>
public sealed class FirstPurchaseBonusConfig
{
    public RewardModel? rewardToClaim { get; set; }
}
