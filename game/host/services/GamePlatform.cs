using Tarvello.Live;

namespace Tarvello;

/// <summary>Joins the platform services to this game: to its server, to the line for live data, and to the pictures of what they show.</summary>
public static class GamePlatform
{
    private static Uri? _server;

    /// <summary>Call it before the application object is made.</summary>
    /// <param name="server">Completes when the game's server can be asked.</param>
    public static void Start(Task<Uri> server)
    {
        _server = null;
        PlatformServices.Current = new PlatformServices { Server = new Server(server), Connect = Connect };
    }

    /// <summary>Draws the breaks and hints that stand in for advertising. They belong to no scene.</summary>
    public static void ShowAds()
    {
        if (PlatformServices.Current.Ads is not LocalAds ads)
            return;
        ads.IntermissionStarted += static intermission => Scenes.Keep(IntermissionCard.Create(intermission));
        Scenes.Keep(HintStrip.Create(ads));
    }

    /// <summary>A page that the publisher named, else the one that the game's server shows; empty while no server is known.</summary>
    internal static string PageAddress(string configured, string page) =>
        configured.Length > 0 ? configured : _server == null ? "" : new Uri(_server, "pages/" + page).AbsoluteUri;

    private static LiveClient Connect(Uri address)
    {
        var client = new LiveClient(new LiveClientOptions { Server = address, Headers = GetIdentity, Post = MainThread.Post, Clock = Time.Clock });
        client.Start();
        return client;
    }

    /// <summary>Asked on a thread of the connection; none while nobody is logged in.</summary>
    private static Dictionary<string, string>? GetIdentity() =>
        GameManager.Backend.LoggedInUser?.Data is { UserId: { Length: > 0 } userId }
            ? new Dictionary<string, string> { ["deviceId"] = GameMaster.Device.GetDeviceUniqueIdentifier(), ["userId"] = userId }
            : null;

    private sealed class Server(Task<Uri> server) : ICloudServer
    {
        public async Task<Uri?> GetAddressAsync() => _server = await server;
    }
}
