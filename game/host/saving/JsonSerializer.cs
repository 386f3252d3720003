using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Tarvello.Storage;

namespace Tarvello;

/// <summary>
/// The one way from records to JSON and back: public members under their own names, enumerations as numbers; on reading,
/// letter case does not matter, unknown members are ignored and missing ones keep what the constructor gave them.
/// </summary>
public sealed class JsonSerializer : IJsonSerializer
{
    private static readonly JsonSerializerSettings Settings = new()
    {
        // Texts that look like dates stay texts.
        DateParseHandling = DateParseHandling.None,
        ContractResolver = new StoredMembers(),
    };

    public T? Deserialize<T>(string? json)
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(json!, Settings);
        }
        catch (Exception exception)
        {
            Log.Exception($"Problem with deserialization: {exception}");
            return default;
        }
    }

    public string Serialize(object? objectToSerialize, bool intended) =>
        JsonConvert.SerializeObject(objectToSerialize, intended ? Formatting.Indented : Formatting.None, Settings);

    public void SerializeAsync(object? objToSerialize, Action<string?>? onSerializationFinished, bool intended) => OnWorker(() =>
    {
        string? text = null;
        try
        {
            text = Serialize(objToSerialize, intended);
        }
        catch (Exception exception)
        {
            Log.Exception($"Problem with serialization: {exception}");
        }

        // Whoever waits hears of a failure too: the text is missing then.
        MainThread.Post(() => onSerializationFinished?.Invoke(text));
        return text;
    });

    public void DeserializeAsync<T>(string? objToDeserialize, Action<T?>? onDeserializationFinished) => OnWorker(() =>
    {
        var result = Deserialize<T>(objToDeserialize);
        MainThread.Post(() => onDeserializationFinished?.Invoke(result));
        return result;
    });

    public Task<string> SerializeAsync(object? objToSerialize, bool intended) => OnWorker(() => Serialize(objToSerialize, intended));

    public Task<T?> DeserializeAsync<T>(string? objToDeserialize) => OnWorker(() => Deserialize<T>(objToDeserialize));

    private static Task<T> OnWorker<T>(Func<T> work)
    {
        var token = OutsideWork.Begin();
        return Task.Run(() =>
        {
            using (token)
                return work();
        });
    }

    /// <summary>What a record works out from its other members is not stored.</summary>
    private sealed class StoredMembers : RecordMembers
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            if (member is PropertyInfo { CanWrite: false })
                property.Ignored = true;
            return property;
        }
    }
}
