/*
 * Numbers the stages of a player's VIP claims, from none upward.
 */
namespace Tarvello;

public enum VipStatusType
{
    None = 0,
    StarterPackClaimed = 1,
    NormalVipFirstClaimed = 2,
}
