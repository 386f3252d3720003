/*
 * Numbers the kinds of purchase; a value that was never set reads as Unknown.
 */
namespace TarvelLogic;

/// <summary>What a store purchase buys.</summary>
public enum OfferType
{
    Unknown = 0,
    PiggyOffer = 1,
    VipOffer = 2,
    NpcOffer = 3,
    AutobotOffer = 4,
    ShopSlotOffer = 5,
    ShopOffer = 6,
    SpecialOffer = 7,
    VipStarterPackOffer = 8,
}
