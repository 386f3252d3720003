using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>The game's backend: one web application and one database file, inside the game's process or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly WebApplication _app;
    private bool _isStopped;

    private GameServer(WebApplication app, Database database, Uri address)
    {
        _app = app;
        Database = database;
        Address = address;
    }

    /// <summary>For example "http://127.0.0.1:40123/".</summary>
    public Uri Address { get; }

    public Database Database { get; }

    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        var database = new Database(Path.Combine(options.DataFolder, "server.db"), LiveEndpoints.Schema);
        try
        {
            var app = Build(options, database);
            await app.StartAsync();
            var addresses = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;
            return new GameServer(app, database, new Uri(addresses.First()));
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>Answers what has arrived, then closes the database.</summary>
    public async Task StopAsync()
    {
        if (_isStopped) return;
        _isStopped = true;
        await _app.StopAsync();
        await _app.DisposeAsync();
        Database.Dispose();
    }

    public async ValueTask DisposeAsync() => await StopAsync();

    private static WebApplication Build(ServerOptions options, Database database)
    {
        // The empty builder reads no settings files and no environment: inside the game nothing from outside may steer it.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = options.DataFolder });
        builder.WebHost.UseKestrelCore();
        builder.WebHost.UseUrls(options.Url);
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        builder.Services.AddSingleton(options);
        builder.Services.AddSingleton(options.Clock);
        builder.Services.AddSingleton(database);
        builder.Services.AddLive();
        var app = builder.Build();
        app.MapGet("/health", () => "ok");
        app.MapLive();
        return app;
    }

    /// <summary>Signals such as Ctrl+C belong to the process that the server is a guest in.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
