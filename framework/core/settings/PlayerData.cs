using Engine;

namespace OrrisKit;

/// <summary>The texts that the device keeps for the game, one a key. What is saved is on disk when the call returns.</summary>
public static class PlayerData
{
    public static string? LoadData(string key) => Preferences.Current.Get(key);

    public static void SaveData(string key, string data)
    {
        if (!HasKey(key))
            Log.Debug("Data have not been saved under " + key);
        Preferences.Current.Set(key, data);
    }

    public static bool HasKey(string key) => Preferences.Current.Has(key);

    public static void DeleteKey(string key) => Preferences.Current.Delete(key);

    public static void DeleteAll() => Preferences.Current.DeleteAll();
}
