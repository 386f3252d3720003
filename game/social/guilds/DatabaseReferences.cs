using OrrisKit;

namespace TarvelLogic;

/// <summary>Where things of guilds lie in the live database. None while there is no connection to it.</summary>
public static class DatabaseReferences
{
    public static FirebaseDb Db => GameMaster.Firebase.Database;

    public static ILiveReference? GetEmblemReference(string guildId) => Get($"Guilds/{guildId}/GuildEmblem");

    public static ILiveReference? GetTagReference(string guildId) => Get("GuildTags/" + guildId);

    private static ILiveReference? Get(string path) => Db.IsDatabaseAvailable ? Db.GetReference(path) : null;
}
