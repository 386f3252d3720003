using System.Collections;
using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>One-off calls to a plain address, for whoever needs a text or a JSON object from the web. Nothing in this game does.</summary>
public static class SimpleEngineWebRequest
{
    public static void SendGet<T>(string address, Action<T?>? callback) => RoutineInvoker.Run(Send(address, text => Read(text, callback)));

    public static void SendPost<T>(string address, Dictionary<string, string> fields, Action<T?>? callback) =>
        RoutineInvoker.Run(SendPostRoutine(address, fields, text => Read(text, callback)));

    /// <summary>Hands over whatever text came, also after a failure.</summary>
    public static IEnumerator Send(string address, Action<string>? callback)
    {
        var call = new WebCall(HttpMethod.Get, address);
        yield return call.SendAsync();
        Report(call);
        callback?.Invoke(call.Text);
    }

    public static IEnumerator SendPostRoutine(string address, Dictionary<string, string> fields, Action<string>? callback)
    {
        var call = new WebCall(HttpMethod.Post, address) { Form = [.. fields] };
        yield return call.SendAsync();
        Log.Debug($"Request response:\n----------------\n{call.Text}\n----------------");
        Report(call);
        callback?.Invoke(call.Text);
    }

    private static void Report(WebCall call)
    {
        if (call.Error != null)
            Log.Error($"{call.Error}, {call.Code}");
    }

    private static void Read<T>(string text, Action<T?>? callback)
    {
        if (callback == null)
            return;
        T? read;
        try
        {
            // The game's own serializer would hide a failure behind an empty result.
            read = JsonConvert.DeserializeObject<T>(text);
        }
        catch (JsonException exception)
        {
            Log.Error(exception.ToString());
            return;
        }

        callback(read);
    }
}
