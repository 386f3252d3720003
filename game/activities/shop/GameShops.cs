namespace TarvelLogic;

/// <summary>The shops that sell for the game's own currencies.</summary>
public sealed class GameShops(GameShopConfigurations? config, bool dontWarnAboutMissingData)
    : DataObject<GameShopConfigurations>(config, dontWarnAboutMissingData);

public sealed class GameShopConfigurations;

public enum GameShopType
{
    Unknown = 0,
    BasicShop = 1,
    GemsShop = 2,
    Avatars = 3,
    Guild = 4,
    AutoBot = 5,
    Tickets = 6,
}
