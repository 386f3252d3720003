using Tarvello.Server;

namespace Tarvello;

/// <summary>The server inside the game's process, with its data beside the preferences. It starts while the first picture is drawn.</summary>
internal sealed class OwnServer : ICloudServer
{
    private static readonly TimeSpan BetweenTries = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan LongestStop = TimeSpan.FromSeconds(5);

    private readonly CancellationTokenSource _stop = new();
    private readonly Task<GameServer> _started;

    /// <summary>The one that is under way, or the next one.</summary>
    private volatile Try _try = new();

    public OwnServer()
    {
        var options = new ServerOptions
        {
            DataFolder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "server")).FullName,
            Clock = Time.Clock,
            Luck = new Random(Luck.Dice.Next()),
            ReplacesDamagedData = true,
            Log = static line => EngineLog.Error("Server: " + line),
        };
        // From here on, not only once a thread has taken it up: on a clock of its own the game may play seconds until then.
        var work = OutsideWork.Begin();
        _started = Task.Run(() => StartAsync(options, work));
    }

    /// <summary>Its files belong to a newer game. This one can neither read nor harm them.</summary>
    public bool IsOutdated { get; private set; }

    /// <summary>It reads the same file, and no start has to wait for it.</summary>
    public string? RemoteValues => GameContent.Text("remote_config");

    /// <summary>
    /// Comes once the server can be asked. None while something keeps it from starting, such as a full disk: it goes on trying, and at once
    /// when somebody asks, since the player may just have made room.
    /// </summary>
    public async Task<Uri?> GetAddressAsync()
    {
        var next = _try;
        next.Wanted.TrySetResult();
        await Task.WhenAny(_started, next.Failed.Task).ConfigureAwait(false);
        return _started.IsCompletedSuccessfully ? _started.Result.Address : null;
    }

    /// <summary>Waits for what has arrived to be answered, also when the server is only just starting.</summary>
    public void Stop()
    {
        _stop.Cancel();
        Task.Run(StopAsync).Wait(LongestStop);
    }

    private async Task StopAsync()
    {
        try
        {
            await (await _started).StopAsync();
        }
        catch (OperationCanceledException)
        {
            // It never came to start.
        }
    }

    /// <summary>What keeps it from starting, such as a full disk, may pass.</summary>
    private async Task<GameServer> StartAsync(ServerOptions options, OutsideWork.Token work)
    {
        while (true)
        {
            using (work)
            {
                try
                {
                    return await GameServer.StartAsync(options).ConfigureAwait(false);
                }
                catch (Exception exception) when (!_stop.IsCancellationRequested)
                {
                    EngineLog.Error($"The game's own server does not start yet: {exception}");
                    IsOutdated = exception is NewerDataException;
                }
            }

            var failed = _try;
            var next = _try = new Try();
            failed.Failed.SetResult();
            await Task.WhenAny(next.Wanted.Task, Task.Delay(BetweenTries, _stop.Token)).ConfigureAwait(false);
            _stop.Token.ThrowIfCancellationRequested();
            work = OutsideWork.Begin();
        }
    }

    private sealed class Try
    {
        public TaskCompletionSource Wanted { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public TaskCompletionSource Failed { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
