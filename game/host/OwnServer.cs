using Tarvello.Server;

namespace Tarvello;

/// <summary>The server inside the game's process, with its data beside the preferences. It starts while the first picture is drawn.</summary>
internal sealed class OwnServer
{
    private static readonly TimeSpan BetweenTries = TimeSpan.FromSeconds(3);

    private readonly CancellationTokenSource _stop = new();
    private readonly Task<GameServer> _started;

    public OwnServer()
    {
        var options = new ServerOptions
        {
            DataFolder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "server")).FullName,
            Clock = Time.Clock,
            Log = static line => EngineLog.Error("Server: " + line),
        };
        _started = Task.Run(() => StartAsync(options));
        Address = GetAddressAsync();
    }

    /// <summary>Completes once the server can be asked.</summary>
    public Task<Uri> Address { get; }

    public void Stop()
    {
        _stop.Cancel();
        if (_started.IsCompletedSuccessfully)
            Task.Run(_started.Result.StopAsync).Wait(TimeSpan.FromSeconds(5));
    }

    private async Task<Uri> GetAddressAsync() => (await _started.ConfigureAwait(false)).Address;

    /// <summary>What keeps it from starting, such as a full disk, may pass.</summary>
    private async Task<GameServer> StartAsync(ServerOptions options)
    {
        while (true)
        {
            try
            {
                using var work = OutsideWork.Begin();
                return await GameServer.StartAsync(options).ConfigureAwait(false);
            }
            catch (Exception exception) when (!_stop.IsCancellationRequested)
            {
                EngineLog.Error($"The game's own server does not start yet: {exception}");
            }

            await Task.Delay(BetweenTries, _stop.Token).ConfigureAwait(false);
        }
    }
}
