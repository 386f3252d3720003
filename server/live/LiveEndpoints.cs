using Microsoft.AspNetCore.Http.Connections;

namespace Tarvello.Server.Live;

/// <summary>Where the realtime database joins the server: its services and its address.</summary>
internal static class LiveEndpoints
{
    public static void AddLive(this IServiceCollection services)
    {
        services.AddSingleton<LiveDatabase>();
        services.AddSingleton<LivePlayers>();
        services.AddSingleton<ChatWriter>();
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
        // Loads the tree now: the first write that changes it must find it ready.
        app.Services.GetRequiredService<LiveDatabase>();
        app.MapHub<LiveHub>("/live", connection => connection.Transports = HttpTransportType.WebSockets);
    }
}
