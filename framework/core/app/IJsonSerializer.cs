namespace OrrisKit;

/// <summary>The one road from objects to JSON and back. The game supplies it; see <see cref="GameMaster.Serializer"/>.</summary>
public interface IJsonSerializer
{
    /// <summary>Never throws: a text that can't be read is logged and gives the type's default.</summary>
    T? Deserialize<T>(string? json);

    /// <param name="intended">True writes indented lines, false compact text.</param>
    string Serialize(object? objectToSerialize, bool intended);

    /// <summary>Writes on a worker thread; the callback runs on the main thread in a later frame.</summary>
    void SerializeAsync(object? objToSerialize, Action<string?>? onSerializationFinished, bool intended);

    /// <summary>Reads on a worker thread; the callback runs on the main thread in a later frame.</summary>
    void DeserializeAsync<T>(string? objToDeserialize, Action<T?>? onDeserializationFinished);

    Task<string> SerializeAsync(object? objToSerialize, bool intended);

    Task<T?> DeserializeAsync<T>(string? objToDeserialize);
}
