using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Live;

namespace Tarvello.Server.Tests;

/// <summary>Talks to the server as the game does: its headers, its forms, its envelope.</summary>
internal sealed class GameClient(Func<HttpClient> http, string deviceId)
{
    public GameClient(ServerProcess server, string deviceId) : this(() => server.Http, deviceId)
    {
    }

    public string DeviceId => deviceId;
    public string UserId { get; set; } = "";
    public string? Token { get; set; }
    public string? RequestId { get; set; }

    /// <summary>Where he plays; otherwise on this machine, as all the others.</summary>
    public string? Network { get; set; }

    /// <summary>His device's other id, which he names on a visit to a server of his own machine.</summary>
    public string? Elsewhere { get; set; }

    /// <summary>The event that a call under "users/newEvents" is about.</summary>
    public int? EventId { get; set; }

    /// <summary>The game has written this call down, and repeats it until it has saved the answer.</summary>
    public bool IsKept { get; set; }

    /// <summary>Request ids whose answers the game has saved.</summary>
    public string? Settled { get; set; }

    public static Task<GameClient> ConnectAsync(ServerProcess server, string deviceId, string? network = null, string? elsewhere = null) =>
        ConnectAsync(() => server.Http, deviceId, network, elsewhere);

    public static async Task<GameClient> ConnectAsync(Func<HttpClient> http, string deviceId, string? network = null, string? elsewhere = null)
    {
        var client = new GameClient(http, deviceId) { Network = network, Elsewhere = elsewhere };
        client.UserId = (await client.GetAsync("connectDevice")).RawData!;
        return client;
    }

    /// <summary>His line to the live database, which outlives restarts.</summary>
    /// <param name="post">Where his handlers run; none calls them at once.</param>
    public LiveClient Listen(ServerProcess server, Action<Action>? post = null) => Listen(() => server.Address, post);

    public LiveClient Listen(Func<Uri> server, Action<Action>? post = null)
    {
        var line = new LiveClient(new LiveClientOptions
        {
            Server = server,
            Headers = () => new Dictionary<string, string> { ["deviceId"] = deviceId, ["userId"] = UserId, ["X-Forwarded-For"] = Network ?? "" },
            Post = post ?? (static action => action()),
            // However busy the machine is.
            LongestCall = TimeSpan.FromMinutes(2),
        });
        line.Start();
        return line;
    }

    public async Task<UserModel> LogInAsync() => (await GetAsync("users/login")).User!;

    public async Task<string> SignInAsync() => JsonConvert.DeserializeObject<SignInModel>((await PostAsync("signIn")).RawData!)!.Token;

    public Task<RequestResponse> SaveAsync(string save) => PostAsync("users/saveUser", ("save", save), ("stats", "{}"), ("yesStats", "{}"));

    public Task<RequestResponse> GetAsync(string route, params (string Name, string Value)[] fields)
    {
        var query = string.Join("&", fields.Select(field => $"{field.Name}={Uri.EscapeDataString(field.Value)}"));
        return SendAsync(new HttpRequestMessage(HttpMethod.Get, query == "" ? route.Trim('/') : $"{route.Trim('/')}/?{query}"));
    }

    public Task<RequestResponse> PostAsync(string route, params (string Name, string Value)[] fields) =>
        SendAsync(new HttpRequestMessage(HttpMethod.Post, route.Trim('/'))
        {
            Content = new FormUrlEncodedContent(fields.Select(field => KeyValuePair.Create(field.Name, field.Value))),
        });

    public async Task<RequestResponse> SendAsync(HttpRequestMessage request) =>
        JsonConvert.DeserializeObject<RequestResponse>(await TextAsync(request))!;

    public async Task<string> TextAsync(HttpRequestMessage request)
    {
        request.Headers.Add("deviceId", deviceId);
        if (UserId != "")
            request.Headers.Add("userId", UserId);
        if (Network != null)
            request.Headers.Add("X-Forwarded-For", Network);
        if (Elsewhere != null)
            request.Headers.Add("deviceIdElsewhere", Elsewhere);
        if (Token != null)
            request.Headers.Add("token", Token);
        if (EventId is { } eventId)
            request.Headers.Add("eventId", eventId.ToString(System.Globalization.CultureInfo.InvariantCulture));
        if (RequestId != null)
            request.Headers.Add("requestId", RequestId);
        if (IsKept)
            request.Headers.Add("keep", "1");
        if (Settled != null)
            request.Headers.Add("settled", Settled);
        using var response = await http().SendAsync(request);
        return await response.Content.ReadAsStringAsync();
    }
}
