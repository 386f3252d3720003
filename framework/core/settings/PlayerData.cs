using Engine;

namespace OrrisKit;

/// <summary>The texts that the device keeps for the game, one a key. What is saved is on disk when the call returns.</summary>
public static class PlayerData
{
    public static string? LoadData(string key) => Preferences.Get(key);

    public static void SaveData(string key, string data)
    {
        if (!HasKey(key))
            Log.Debug("Data have not been saved under " + key);
        Preferences.Set(key, data);
    }

    public static bool HasKey(string key) => Preferences.Has(key);

    public static void DeleteKey(string key) => Preferences.Delete(key);

    public static void DeleteAll() => Preferences.DeleteAll();
}
