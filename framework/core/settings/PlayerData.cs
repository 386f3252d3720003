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

    private static readonly PerGame<long?> ToldAt = new();
    private static bool _isTogether;

    /// <summary>Whether the disk has taken what was saved last.</summary>
    public static bool IsKept { get; private set; } = true;

    /// <exception cref="IOException">The disk gives nothing. A save taken for missing would be written over.</exception>
    public static string? LoadData(string key) => Preferences.Current.Get(key);

    public static void SaveData(string key, string data) => Change(() =>
    {
        if (!HasKey(key))
            Log.Debug("Data have not been saved under " + key);
        Preferences.Current.Set(key, data);
    });

    /// <summary>What is saved and deleted inside the call costs one write, and is on disk as a whole or not at all.</summary>
    public static void SaveTogether(Action changes) => Change(() =>
    {
        _isTogether = true;
        try
        {
            Preferences.Current.Together(changes);
        }
        finally
        {
            _isTogether = false;
        }
    });

    public static bool HasKey(string key) => Preferences.Current.Has(key);

    public static void DeleteKey(string key) => Change(() => Preferences.Current.Delete(key));

    public static void DeleteAll() => Change(static () => Preferences.Current.DeleteAll());

    private static void Change(Action change)
    {
        try
        {
            change();
            IsKept = true;
        }
        catch (IOException fault)
        {
            // It is the whole that fails then, or the rest of it would go to the disk alone.
            if (_isTogether)
                throw;
            Log.Error(fault.Message);
            IsKept = false;
            // While the game loads nobody would see it: the next failure tells him.
            if (!GameMaster.CanShowAlerts || (ToldAt.Value is { } told && Stopwatch.GetElapsedTime(told) < BetweenAlerts))
                return;
            ToldAt.Value = Stopwatch.GetTimestamp();
            GameMaster.ShowAlert("CANT_SAVE");
        }
    }
}
