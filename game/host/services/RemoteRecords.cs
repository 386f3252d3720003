using Newtonsoft.Json;

namespace Tarvello;

/// <summary>Records that remote configuration holds as text.</summary>
internal static class RemoteRecords
{
    /// <summary>What the text lacks, or all when it can't be read, keeps its default.</summary>
    public static T Read<T>(string key) where T : new()
    {
        var record = new T();
        var text = GameMaster.Firebase.Config.GetStringValue(key);
        if (text.Length == 0)
            return record;
        try
        {
            JsonConvert.PopulateObject(text, record);
        }
        catch (JsonException exception)
        {
            Log.Error($"The remote configuration {key} can't be read: {exception.Message}");
        }

        return record;
    }
}
