using Newtonsoft.Json.Linq;

namespace Tarvello.Server;

/// <summary>Values of remote configuration that the server goes by as well.</summary>
internal sealed class RemoteValues(SharedContent content)
{
    private readonly Lazy<JObject> _values = new(() => content.Text("remote_config") is { } text ? JObject.Parse(text) : []);

    /// <param name="fallback">The default that the game has for this key.</param>
    public T Get<T>(string key, T fallback) => _values.Value[key] is { } value ? value.ToObject<T>()! : fallback;
}
