using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>Tests with a server of their own, in this process and on a clock that they move.</summary>
public abstract class ServerOnAClock : IAsyncLifetime
{
    private readonly TemporaryFolder _folder = new();
    private protected readonly Clock _clock = new();
    private protected readonly List<string> _log = [];
    private protected GameServer _server = null!;
    private protected HttpClient _http = null!;

    /// <summary>For tests that make mistakes on purpose.</summary>
    private protected virtual bool MayComplain => false;

    public async Task InitializeAsync()
    {
        _server = await GameServer.StartAsync(Prepare(new ServerOptions { DataFolder = _folder.Path, Clock = _clock, Log = _log.Add }));
        _http = new HttpClient { BaseAddress = new Uri(_server.Address, "api/") };
    }

    public async Task DisposeAsync()
    {
        _http.Dispose();
        await _server.StopAsync();
        _folder.Dispose();
        // That its clock was set back it says once a second has ended meanwhile, which a quick test doesn't take.
        Assert.True(MayComplain || _log.TrueForAll(line => _clock.WasSetBack && line.StartsWith("The clock says ", StringComparison.Ordinal)), string.Join('\n', _log));
    }

    /// <summary>What else it needs.</summary>
    private protected virtual ServerOptions Prepare(ServerOptions options) => options;
}
