namespace OrrisKit;

/// <summary>The base of every settings store: each value lies under its key as compact JSON.</summary>
public class GameplaySettings : IDisposable
{
    public bool IsDisposed { get; private set; }

    /// <summary>The default stands for a missing or empty text only; an unreadable one gives the type's own default.</summary>
    public static T Load<T>(string tag, T defaultValue)
    {
        var text = PlayerData.LoadData(tag);
        return string.IsNullOrEmpty(text) ? defaultValue : GameMaster.Serializer.Deserialize<T>(text)!;
    }

    /// <summary>Saving none leaves what was saved before.</summary>
    public static void Save<T>(T? toSave, string tag)
    {
        if (toSave != null)
            PlayerData.SaveData(tag, GameMaster.Serializer.Serialize(toSave, false));
    }

    public static string? LoadRawJson(string tag) => PlayerData.LoadData(tag);

    public static void SaveRawJson(string? toSaveSerialized, string tag)
    {
        if (!string.IsNullOrEmpty(toSaveSerialized))
            PlayerData.SaveData(tag, toSaveSerialized);
    }

    public static bool HasKey(string key) => PlayerData.HasKey(key);

    public static void DeleteKey(string key)
    {
        if (PlayerData.HasKey(key))
            PlayerData.DeleteKey(key);
    }

    public void DeleteAll() => PlayerData.DeleteAll();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void ReleaseUnmanagedResources()
    {
    }

    protected virtual void Dispose(bool disposing)
    {
        ReleaseUnmanagedResources();
        IsDisposed = true;
    }
}
