using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>The game's backend: one web application and one database file, inside the game's process or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>Beyond this the connection is cut. What is merely too large for a call gets an answer.</summary>
    private const int LargestBody = 64 << 20;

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

    public LiveDatabase Live => _app.Services.GetRequiredService<LiveDatabase>();

    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        options = options with { DataFolder = Path.GetFullPath(options.DataFolder) };
        var content = new SharedContent(options.ContentFolder ?? SharedContent.FindFolder());
        var features = Features.Create(content);
        var schema = features.SelectMany(feature => feature.Schema).Append(LiveDatabase.Schema);
        var database = DamagedFile.Open(Path.Combine(options.DataFolder, "server.db"), schema, options);
        try
        {
            var app = Build(options, database, content, features);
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
        try
        {
            await _app.StopAsync();
        }
        catch (OperationCanceledException)
        {
            // A line that nobody closed in time was cut.
        }

        await _app.DisposeAsync();
        Database.Dispose();
    }

    public async ValueTask DisposeAsync() => await StopAsync();

    private static WebApplication Build(ServerOptions options, Database database, SharedContent content, IEnumerable<IFeature> features)
    {
        // The empty builder reads no settings files and no environment: inside the game nothing from outside may steer it.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = options.DataFolder });
        builder.WebHost.UseKestrelCore();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = LargestBody;
        });
        builder.WebHost.UseUrls(options.Url);
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        // Calls are answered in milliseconds; a player who closes his window must not wait for a line that hangs.
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = TimeSpan.FromSeconds(1.5));
        builder.Services.AddSingleton(options.Clock);
        builder.Services.AddSingleton(database);
        builder.Services.AddLive();
        var app = builder.Build();
        var api = new Api(database, options);
        foreach (var feature in features) feature.Map(api);
        app.Map(Api.Prefix + "/{**call}", api.HandleAsync);
        app.Map("/health", http => http.Response.WriteAsync(database.Read(store => store.Value<string>("select 'ok'"))!));
        app.MapLive();
        app.MapPages(content.Folder);
        return app;
    }

    /// <summary>Signals such as Ctrl+C belong to the process that the server is a guest in.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
