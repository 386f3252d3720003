using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>The game's backend: one web application and one database file, inside the game's process or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>Beyond this the connection is cut. What is merely too large for a call gets an answer.</summary>
    private const int LargestBody = 64 << 20;

    private const int MostConnections = 10_000;

    /// <summary>The rest waits in the network until its call has been let in.</summary>
    private const int RoomForEachConnection = 64 << 10;

    /// <summary>A full mailbox, emptied at once, names a thousand letters.</summary>
    private const int LongestLine = 32 << 10;

    private static readonly TimeSpan LongestHeaders = TimeSpan.FromSeconds(10);

    private readonly WebApplication _app;
    private readonly CancellationTokenSource _end = new();
    private readonly Task _house;
    private bool _isStopped;

    private GameServer(WebApplication app, Database database, LiveDatabase live, Api api, DailyCopy copy, ServerOptions options, Uri address)
    {
        _app = app;
        Database = database;
        Live = live;
        Address = address;
        _house = Task.WhenAll(
            Task.Run(() => KeepHouseAsync(api, copy)),
            Task.Run(() => DamagedFile.LookThrough(database, options, _end.Token)));
    }

    /// <summary>For example "http://127.0.0.1:40123/".</summary>
    public Uri Address { get; }

    public Database Database { get; }

    public LiveDatabase Live { get; }

    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        options = options with { DataFolder = Path.GetFullPath(options.DataFolder) };
        var content = new SharedContent(options.ContentFolder ?? SharedContent.FindFolder());
        IReadOnlyList<IFeature> features = [.. Features.Create(content), .. options.MoreFeatures];
        var faults = new FaultLog(options.Log);
        var schema = features.SelectMany(feature => feature.Schema).Concat(Api.Schema).Append(LiveDatabase.Schema);
        var database = DamagedFile.Open(Database.FileIn(options.DataFolder), schema, options, error => faults.Report("after a commit", error));
        try
        {
            var live = new LiveDatabase(database, options.Clock);
            var api = new Api(database, live, options, faults);
            foreach (var feature in features)
                feature.Map(api);
            var copy = new DailyCopy(database, faults, options.ReplacesDamagedData);
            copy.EndWithAccounts(api);
            await api.StartAsync();
            var app = Build(options, database, live, content, api);
            await app.StartAsync();
            var addresses = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;
            return new GameServer(app, database, live, api, copy, options, new Uri(addresses.First()));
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
        if (_isStopped)
            return;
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
        await _end.CancelAsync();
        await _house;
        Database.Dispose();
    }

    public async ValueTask DisposeAsync() => await StopAsync();

    /// <summary>What has to be done although nobody calls.</summary>
    private async Task KeepHouseAsync(Api api, DailyCopy copy)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromSeconds(1));
        try
        {
            while (await timer.WaitForNextTickAsync(_end.Token))
            {
                await api.RunRecurringAsync();
                copy.RunIfDue();
            }
        }
        catch (OperationCanceledException)
        {
            // The server ends.
        }
    }

    private static WebApplication Build(ServerOptions options, Database database, LiveDatabase live, SharedContent content, Api api)
    {
        // The empty builder reads no settings files and no environment: inside the game nothing from outside may steer it.
        var patience = new Patience(options.Clock, options.Log);
        var door = new Doorkeeper(options, patience);
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = options.DataFolder });
        builder.WebHost.UseKestrelCore();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = LargestBody;
            kestrel.Limits.MaxRequestBufferSize = RoomForEachConnection;
            kestrel.Limits.MaxRequestLineSize = LongestLine;
            kestrel.Limits.MaxConcurrentConnections = MostConnections;
            kestrel.Limits.RequestHeadersTimeout = LongestHeaders;
            kestrel.ConfigureEndpointDefaults(listen =>
            {
                // One call at a time on each connection: whoever counts connections has counted all.
                listen.Protocols = HttpProtocols.Http1;
                listen.Use(door.Admit);
            });
            kestrel.ConfigureHttpsDefaults(https => (https.ServerCertificate, https.ServerCertificateChain) = (options.Certificate, options.CertificateChain));
        });
        if (options.Certificate != null)
            builder.WebHost.UseKestrelHttpsConfiguration();
        builder.WebHost.UseUrls(options.Url);
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        // Calls are answered in milliseconds; a player who closes his window must not wait for a line that hangs.
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = TimeSpan.FromSeconds(1.5));
        builder.Services.AddSingleton(options.Clock);
        builder.Services.AddSingleton(database);
        builder.Services.AddSingleton(api);
        builder.Services.AddSingleton(patience);
        builder.Services.AddLive(live, content);
        var app = builder.Build();
        door.Watch(app);
        app.Map(Api.Prefix + "/{**call}", api.HandleAsync);
        app.Map("/health", http => http.Response.WriteAsync(database.Read(store => store.Value<string>("select 'ok'"))!));
        app.MapLive();
        app.MapPages(content.Folder);
        app.Map(MailPages.Prefix + "/{code}", new MailPages(api, content.Folder).ShowAsync);
        return app;
    }

    /// <summary>Signals such as Ctrl+C belong to the process that the server is a guest in.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
