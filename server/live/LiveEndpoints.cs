using Microsoft.AspNetCore.Http.Connections;
using TarvelLogic;

namespace Tarvello.Server.Live;

/// <summary>Where the realtime database joins the server: its services and its address.</summary>
internal static class LiveEndpoints
{
    public const string Path = "/live";

    public static void AddLive(this IServiceCollection services, LiveDatabase live, SharedContent content)
    {
        services.AddSingleton(live);
        services.AddSingleton<LivePlayers>();
        services.AddSingleton(_ => new ChatWriter(live, content.Record<NetworkConfig>("network_config")));
        services.AddSingleton<LiveRules>();
        services.AddSignalR(hub =>
        {
            hub.MaximumReceiveMessageSize = 64 * 1024;
            hub.KeepAliveInterval = TimeSpan.FromSeconds(5);
            hub.ClientTimeoutInterval = TimeSpan.FromSeconds(20);
        });
    }

    public static void MapLive(this WebApplication app)
    {
        app.MapHub<LiveHub>(Path, connection => connection.Transports = HttpTransportType.WebSockets);
        // Games come straight to the line. What is agreed upon before one would wait in memory for whoever never comes.
        app.Map(Path + "/negotiate", static http =>
        {
            http.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }).WithOrder(-1);
    }
}
