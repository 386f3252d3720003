using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Tarvello.Server;

const string Usage = """
    usage: server [--urls http://127.0.0.1:5001] [--data FOLDER] [--content FOLDER] [--time 2030-01-31T23:59:50Z] [--log-calls]
    """;

var options = new ServerOptions
{
    Url = "http://127.0.0.1:5001",
    DataFolder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tarvello", "server"),
    Log = Console.Error.WriteLine,
};
var arguments = new Queue<string>(args);
while (arguments.TryDequeue(out var name))
{
    if (name == "--log-calls")
    {
        options = options with { LogsCalls = true };
        continue;
    }
    if (!arguments.TryDequeue(out var value)) return Refuse(name);
    switch (name)
    {
        case "--urls": options = options with { Url = value }; break;
        case "--data": options = options with { DataFolder = value }; break;
        case "--content": options = options with { ContentFolder = value }; break;
        case "--time" when DateTimeOffset.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time):
            options = options with { Clock = new ShiftedClock(time) };
            break;
        default: return Refuse(name);
    }
}

var stop = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

GameServer server;
try
{
    server = await GameServer.StartAsync(options);
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or InvalidOperationException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
var started = DateTime.Now - Process.GetCurrentProcess().StartTime;
Console.WriteLine($"Listening on {server.Address} with the data in {Path.GetFullPath(options.DataFolder)}, ready after {started.TotalMilliseconds:0} ms. Ctrl+C stops it.");
await stop.Task;
await server.StopAsync();
return 0;

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.TrySetResult();
}

static int Refuse(string argument)
{
    Console.Error.WriteLine($"Unknown or incomplete: {argument}\n{Usage}");
    return 2;
}
