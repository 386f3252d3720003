/*
 * Turns the server's own objects into JSON text and back with one shared set of settings: null
 * members are left out, and texts that look like dates stay texts.
 */
using System.IO.Pipelines;
using Newtonsoft.Json;
using Tarvello.Storage;

namespace Tarvello.Server;

internal static class Json
{
    private static readonly JsonSerializerSettings Settings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        MaxDepth = 64,
        ContractResolver = RecordMembers.Shared,
    };

    public static string Write(object value) => JsonConvert.SerializeObject(value, Settings);

    public static void Write(object value, PipeWriter target)
    {
        // Disposing it flushes the text and completes the pipe too, so nothing more can be written
        // to the target afterwards.
        using var text = new StreamWriter(target.AsStream());
        JsonSerializer.Create(Settings).Serialize(text, value);
    }

    public static T Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, Settings)!;
}
