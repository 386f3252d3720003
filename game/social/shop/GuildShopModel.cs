/*
 * Carries the cart's offers as one list, empty until filled.
 */
namespace Tarvello;

public sealed class GuildShopModel
{
    public List<ShopOfferModel> Offers { get; set; } = [];
}
