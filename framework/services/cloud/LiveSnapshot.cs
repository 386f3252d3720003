using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>What a node held at one moment.</summary>
/// <param name="Key">The node's name, the last part of its path.</param>
/// <param name="Json">JSON text; "null" for a node without content.</param>
public sealed record LiveSnapshot(string Key, string Json)
{
    private static readonly JsonSerializerSettings Reading = new() { DateParseHandling = DateParseHandling.None };

    public bool Exists => Json != "null";

    /// <summary>A number, text, truth value, JSON list or JSON object; null when there is nothing.</summary>
    public object? Value => Read<object>();

    public T? Read<T>() => JsonConvert.DeserializeObject<T>(Json, Reading);
}

/// <summary>News for a listener: either a snapshot, or the reason why there will be none.</summary>
public sealed class LiveChange(LiveSnapshot? snapshot, string? error = null) : EventArgs
{
    public LiveSnapshot? Snapshot => snapshot;

    public string? Error => error;
}

public sealed class LiveException(string message, Exception? cause = null) : Exception(message, cause);
