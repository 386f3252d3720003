using System.Diagnostics;

namespace Tarvello.Server.Tests;

/// <summary>The real server in a process of its own. Players reach it from many networks, as behind a proxy. It can be killed in the middle of its work and started again on the same data.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tarvello-server-");
    private Process? _process;
    private string[] _more = [];

    private ServerProcess()
    {
    }

    /// <summary>Speaks to the server's calls.</summary>
    public HttpClient Http { get; private set; } = null!;

    public Uri Address { get; private set; } = null!;

    /// <summary>What it holds of the machine's memory, in megabytes.</summary>
    public double Memory
    {
        get
        {
            _process!.Refresh();
            return _process.WorkingSet64 / 1e6;
        }
    }

    /// <summary>What its data take of the disk, in megabytes, without their daily copy.</summary>
    public double Stored => _folder.EnumerateFiles("server.db*").Where(static file => !file.Name.Contains("copy")).Sum(static file => file.Length) / 1e6;

    /// <param name="prepare">Fills the data folder before the server first sees it.</param>
    /// <param name="more">Further arguments.</param>
    public static async Task<ServerProcess> StartAsync(
        string time = "2030-05-01T12:00:00Z", Func<string, Task>? prepare = null, string url = "http://127.0.0.1:0", params string[] more)
    {
        var server = new ServerProcess { _more = more };
        if (prepare != null)
            await prepare(server._folder.FullName);
        await server.RestartAsync(time, url);
        return server;
    }

    /// <param name="url">Where games find it again; otherwise at a free port.</param>
    public async Task RestartAsync(string time, string url = "http://127.0.0.1:0")
    {
        Kill();
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true };
        string[] arguments =
        [
            Path.Combine(AppContext.BaseDirectory, "Tarvello.Server.dll"), "--urls", url, "--data", _folder.FullName, "--time", time, "--proxy", "127.0.0.1", .. _more,
        ];
        foreach (var argument in arguments)
            start.ArgumentList.Add(argument);
        if (Path.Combine(AppContext.BaseDirectory, "sample") is var sample && Directory.Exists(sample))
        {
            start.ArgumentList.Add("--content");
            start.ArgumentList.Add(sample);
        }

        _process = Process.Start(start)!;
        var line = await _process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server ended before it listened.");
        Address = new Uri(line.Split(' ')[2]);
        Http?.Dispose();
        Http = new HttpClient { BaseAddress = new Uri(Address, "api/") };
    }

    /// <summary>How many rows a table has.</summary>
    public long Count(string table)
    {
        using var store = Database.Connect(Database.FileIn(_folder.FullName));
        return store.Value<long>($"select count(*) from {table}");
    }

    /// <summary>As if everybody had played on some days.</summary>
    public void MakeAllKnown()
    {
        using var store = Database.Connect(Database.FileIn(_folder.FullName));
        store.Run("update presence set days = $1", Presence.DaysOfNewcomers);
    }

    /// <summary>Ends the process without a warning, as a power cut would. Whoever is still talking to it gets no answer any more.</summary>
    public void Kill()
    {
        if (_process == null)
            return;
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        _process = null;
    }

    public void Dispose()
    {
        Kill();
        Http.Dispose();
        _folder.Delete(recursive: true);
    }
}
