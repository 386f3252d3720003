using System.Diagnostics;
using System.Runtime.InteropServices;
using Tarvello.Server;

// dotnet run --project server -- --urls http://127.0.0.1:5001 --data DIR
var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tarvello", "server");
var options = new ServerOptions { Url = "http://127.0.0.1:5001", DataFolder = data, Log = Console.WriteLine };
for (var i = 0; i < args.Length; i += 2)
{
    if (args[i] == "--log-calls")
    {
        options = options with { LogsCalls = true };
        i--;
        continue;
    }
    var value = i + 1 < args.Length ? args[i + 1] : "";
    options = (args[i], value) switch
    {
        ("--urls", not "") => options with { Url = value },
        ("--data", not "") => options with { DataFolder = value },
        ("--content", not "") => options with { ContentFolder = value },
        _ => Refuse(args[i]),
    };
}

var stop = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

await using var server = await GameServer.StartAsync(options);
var started = DateTime.Now - Process.GetCurrentProcess().StartTime;
Console.WriteLine($"Listening on {server.Address} with the data in {Path.GetFullPath(options.DataFolder)}, ready after {started.TotalMilliseconds:0} ms. Ctrl+C stops it.");
await stop.Task;

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.TrySetResult();
}

static ServerOptions Refuse(string argument)
{
    Console.Error.WriteLine($"Unknown or incomplete: {argument}\nusage: server [--urls http://127.0.0.1:5001] [--data FOLDER] [--content FOLDER] [--log-calls]");
    Environment.Exit(2);
    return null!;
}
