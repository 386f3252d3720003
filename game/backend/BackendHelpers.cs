namespace TarvelLogic;

public static class BackendHelpers
{
    /// <summary>Reads a record out of a text once. Whoever holds the text drops the cache when it changes.</summary>
    public static T? Get<T>(ref T? cache, string? save) where T : class
    {
        if (cache == null && !string.IsNullOrEmpty(save))
            cache = GameMaster.Serializer.Deserialize<T>(save);
        return cache;
    }
}
