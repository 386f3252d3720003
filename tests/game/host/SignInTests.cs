/*
 * Signs in twice from one device against a GameServer that runs on temporary folders, then uses
 * the resulting token in plain HTTP calls. SignIn drives the Firebase client by stepping frames,
 * while Call talks to the server's API directly. PlatformServices.Current and GameMaster.Firebase
 * are static and are replaced by each SignIn, so the two sign-ins have to run one after the other.
 */
using Engine;
using Newtonsoft.Json.Linq;
using OrrisKit;
using Tarvello.Server;

namespace Tarvello.Tests;

/// <summary>The cloud services of the game against its real server.</summary>
public sealed class SignInTests
{
    /// <summary>
    /// A static constructor runs before the first instance is made, so the data path is set before
    /// a test touches the game's services.
    /// </summary>
    static SignInTests() => DataFolder.Path = Directory.CreateTempSubdirectory("tarvello").FullName;

    [Fact]
    public async Task TheDeviceStaysTheSameUserAndHisTokenOpensHisAccountOnly()
    {
        using var content = new Folder();
        Directory.CreateDirectory(Path.Combine(content.Path, "data"));
        // The 7 differs from the 151 in Defaults, so reading 7 after sign-in proves that the value
        // came from the server.
        await File.WriteAllTextAsync(Path.Combine(content.Path, "data", "remote_config.json"), """{"video_ticket_item_id": 7}""");
        using var data = new Folder();
        // Locals are disposed in reverse order: the server stops before the two folders it was
        // given are deleted.
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = data.Path, ContentFolder = content.Path });

        var first = SignIn(server.Address);
        var second = SignIn(server.Address);

        Assert.Equal(first.UserId, second.UserId);
        Assert.Equal(7, second.Value);
        using var http = new HttpClient { DefaultRequestHeaders = { { "deviceId", OrrisKit.GameMaster.Device.GetDeviceUniqueIdentifier() } } };
        // The empty token is enough here, as the device id header identifies the caller. The
        // returned user id becomes a header for the calls that follow.
        var user = await Call(http, HttpMethod.Get, server.Address, "connectDevice", "");
        http.DefaultRequestHeaders.Add("userId", (string)user["data"]!);
        // The invented token has to be tried first, since the real one deletes the account.
        Assert.NotEqual(200, (int)(await Call(http, HttpMethod.Post, server.Address, "users/delete", "invented"))["status"]!);
        Assert.True((bool)(await Call(http, HttpMethod.Post, server.Address, "users/delete", second.Token))["isAccountDeleted"]!);
    }

    /// <summary>
    /// Parses the body whatever the HTTP status is, so callers judge the outcome by fields of the
    /// JSON.
    /// </summary>
    private static async Task<JObject> Call(HttpClient http, HttpMethod method, Uri server, string route, string token)
    {
        using var request = new HttpRequestMessage(method, new Uri(server, "api/" + route)) { Headers = { { "token", token } } };
        using var answer = await http.SendAsync(request);
        return JObject.Parse(await answer.Content.ReadAsStringAsync());
    }

    private static (string UserId, string Token, long Value) SignIn(Uri address) => Task.Run(() =>
    {
        // The frame loop has this thread for itself.
        Runtime.Start();
        PlatformServices.Current = new PlatformServices { Server = new Server(address) };
        var firebase = OrrisKit.GameMaster.Firebase = new MobileAndEditorFirebase();
        var isReady = false;
        firebase.CheckDependencies(() => firebase.Initialize(new Defaults(), () => firebase.Auth.LoginAnonymously(_ => isReady = true), false));
        // Gives up after 20 seconds, so a server that does not answer fails the assertion below
        // instead of hanging the test.
        var end = Environment.TickCount64 + 20_000;
        // Waits for the login callback and for the token, since the callback alone does not show
        // that a token is there.
        while (!(isReady && firebase.Auth.Token != null) && Environment.TickCount64 < end)
            Runtime.Step(0.0001);
        Assert.True(firebase.Auth.IsLoggedIn);
        return (firebase.Auth.User!.UserId!, firebase.Auth.Token!, firebase.Config.GetLongValue("video_ticket_item_id"));
    }).GetAwaiter().GetResult();

    private sealed class Server(Uri address) : ICloudServer
    {
        public Task<Uri?> GetAddressAsync() => Task.FromResult<Uri?>(address);
    }

    private sealed class Defaults : IFirebaseRemoteConfigDefaultsProvider
    {
        public IReadOnlyDictionary<string, object> GetDefaults() => new Dictionary<string, object> { ["video_ticket_item_id"] = 151 };
    }

    private sealed class Folder : IDisposable
    {
        public string Path { get; } = Directory.CreateTempSubdirectory("tarvello").FullName;

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }
}
