/*
 * Carries no members; it serves as the data type of GuildShop.
 */
namespace Tarvello;

public sealed class GuildShopModel;
