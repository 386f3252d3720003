/*
 * Settings for VIP, with defaults that hold until others are set: Validity is then 30 days, and
 * EverydayReward is null, so check it first.
 */
namespace TarvelLogic;

public sealed class VIPConfig
{
    public string VipStarterPackPackageId { get; set; } = "vip_starter_pack";
    public string VipPackageId { get; set; } = "vip_package";
    public float DonateBoost { get; set; } = 0.2f;

    /// <summary>Seconds that one VIP package lasts.</summary>
    public double Validity { get; set; } = 2592000;

    public double DiscountPossibility { get; set; } = 259200;
    public RewardModel? EverydayReward { get; set; }
}
