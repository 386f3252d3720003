/*
 * Tells where an offer belongs; one left unset reads as Events.
 */
namespace TarvelLogic;

public enum ShopOfferOrigin
{
    Events = 0,
    GuildLeaderShop = 1,
    GuildMemberShop = 2,
}
