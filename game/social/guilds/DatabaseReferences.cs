using OrrisKit;

namespace TarvelLogic;

/// <summary>Where things of guilds lie in the live database. None while there is no connection to it.</summary>
public static class DatabaseReferences
{
    public static FirebaseDb Db => GameMaster.Firebase.Database;

    public static ILiveReference? GetEmblemReference(string guildId) => Get($"Guilds/{guildId}/GuildEmblem");

    public static ILiveReference? GetTagReference(string guildId) => Get("GuildTags/" + guildId);

    /// <summary>What the guild has bought together, and below what the player has bought for himself.</summary>
    public static ILiveReference? GetGuildShopGuildProgressPath(string guildId) => Get("GuildShop/GuildProgresses/" + guildId);

    public static ILiveReference? GetGuildShopUserProgressPath(string userId) => Get("GuildShop/UsersProgresses/" + userId);

    public static ILiveReference? GetGuildShopTimerPath() => Get("GuildShop/TimeTillLimitReset");

    private static ILiveReference? Get(string path) => Db.IsDatabaseAvailable ? Db.GetReference(path) : null;
}
