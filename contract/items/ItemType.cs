/*
 * Tells kinds of item apart by fixed numbers, in which 2 is not used, and describes one item;
 * where no type is set it counts as Generic.
 */
namespace TarvelLogic;

public enum ItemType
{
    Generic = 0,
    Trophy = 1,
    Package = 3,
    Gift = 4,
    Avatar = 5,
    AutoClickBot = 6,
    GuildRune = 7,
    GuildPartyBooster = 8,
    AutoResearchBot = 9,
    Modyfier = 10,
    GuildShopItem = 11,
    EmblemBg = 12,
    EmblemSymbol = 13,
    EmblemFrame = 14,
}

public sealed class ClientItemModel
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public bool IsGuildItem { get; set; }
    public ItemType Type { get; set; }
}
