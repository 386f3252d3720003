using System.Diagnostics;
using Engine;

namespace OrrisKit;

/// <summary>
/// The texts that the device keeps for the game, one a key. What is saved is on disk when the call returns. When the disk
/// takes nothing, as when it is full, the game goes on and the player is told.
/// </summary>
public static class PlayerData
{
    private static readonly TimeSpan BetweenAlerts = TimeSpan.FromMinutes(1);

    private static long? _toldAt;

    public static string? LoadData(string key) => Preferences.Current.Get(key);

    public static void SaveData(string key, string data)
    {
        try
        {
            if (!HasKey(key))
                Log.Debug("Data have not been saved under " + key);
            Preferences.Current.Set(key, data);
        }
        catch (IOException fault)
        {
            Log.Error(fault.Message);
            if (_toldAt is { } told && Stopwatch.GetElapsedTime(told) < BetweenAlerts)
                return;
            _toldAt = Stopwatch.GetTimestamp();
            GameMaster.ShowAlert("CANT_SAVE");
        }
    }

    public static bool HasKey(string key) => Preferences.Current.Has(key);

    public static void DeleteKey(string key) => Preferences.Current.Delete(key);

    public static void DeleteAll() => Preferences.Current.DeleteAll();
}
