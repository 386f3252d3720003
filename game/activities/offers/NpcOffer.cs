namespace TarvelLogic;

/// <summary>An offer that a character makes when the player is stuck.</summary>
public sealed class NpcOffer : Gift
{
    public string Name { get; set; } = "";
    public int NpcId { get; set; }
    public string DialogLanguageTag { get; set; } = "";
    public bool IsForRewardedAd { get; set; }
    public string StoreProductId { get; set; } = "";
    public SpecialOfferType Type { get; set; }
}

public enum SpecialOfferType
{
    Unknown = 0,
    UnableToResearch = 1,
}
