namespace TarvelLogic;

public enum ShopOfferOrigin
{
    Events = 0,
    GuildLeaderShop = 1,
    GuildMemberShop = 2,
}

/// <summary>Shop slot id to the number of purchases.</summary>
public sealed class ShopProgressModel
{
    public Dictionary<int, int> ShopSlotToBuyCount { get; set; } = [];
}
