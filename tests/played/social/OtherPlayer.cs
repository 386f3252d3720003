/*
 * Lets a test act as a second player by speaking HTTP to the server that the game itself uses.
 * Join makes the player, fetches his Id and names him; from then on Get and Post build requests
 * and Send marks them with device and Id. Connect opens a live line with the same two marks. Join
 * takes the address from PlatformServices, so the platform must be set up before it is called.
 */
using Newtonsoft.Json;
using Tarvello.Live;

namespace Tarvello.Tests;

/// <summary>Somebody else on the server that a game plays on. He speaks to it as games do.</summary>
internal sealed class OtherPlayer
{
    private readonly HttpClient _http = new();
    private readonly Uri _server;
    private readonly string _device;

    private OtherPlayer(Uri server, string device) => (_server, _device) = (server, device);

    public string Id { get; private set; } = "";

    /// <param name="device">By this he can be met again.</param>
    public static OtherPlayer Join(string name, string? device = null)
    {
        var player = new OtherPlayer(PlatformServices.Current.Server.GetAddressAsync().GetAwaiter().GetResult()!, device ?? Guid.NewGuid().ToString());
        // Id is still empty here, so the server can know him only by his device. RawData of the
        // answer becomes his Id, which the request after this one already carries.
        player.Id = player.Get("connectDevice").RawData!;
        player.Post("users/changeNick", ("nick", name));
        return player;
    }

    public RequestResponse Get(string route, params (string Name, string Value)[] fields) =>
        Send(new HttpRequestMessage(HttpMethod.Get, new Uri(_server, $"api/{route}?" + string.Join('&', fields.Select(static field => $"{field.Name}={Uri.EscapeDataString(field.Value)}")))));

    public RequestResponse Post(string route, params (string Name, string Value)[] fields) => Send(new HttpRequestMessage(HttpMethod.Post, new Uri(_server, "api/" + route))
    {
        Content = new FormUrlEncodedContent(fields.Select(static field => KeyValuePair.Create(field.Name, field.Value))),
    });

    /// <summary>His line to the live database.</summary>
    public LiveClient Connect()
    {
        // Headers reads Id whenever it is called, and Post runs each action at once on the calling
        // thread.
        var line = new LiveClient(new LiveClientOptions
        {
            Server = () => _server, Headers = () => new Dictionary<string, string> { ["deviceId"] = _device, ["userId"] = Id }, Post = static action => action(),
        });
        line.Start();
        return line;
    }

    private RequestResponse Send(HttpRequestMessage message)
    {
        message.Headers.Add("deviceId", _device);
        message.Headers.Add("userId", Id);
        using var answer = _http.Send(message);
        using var reader = new StreamReader(answer.Content.ReadAsStream());
        return JsonConvert.DeserializeObject<RequestResponse>(reader.ReadToEnd())!;
    }
}
