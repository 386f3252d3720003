/*
 * Runs the server from the command line. The arguments are gathered into one ServerOptions record,
 * where a later option replaces an earlier one. Then either a single order, such as a ban, is
 * carried out on the data folder and the process ends, or the content is checked, GameServer
 * starts and the main path waits for a signal. The exit code is 0 after success, 1 when the work
 * failed and 2 when the arguments don't fit.
 */
using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.Data.Sqlite;
using Tarvello;
using Tarvello.Server;

const string Usage = """
    usage: server [--urls http://127.0.0.1:5001] [--data FOLDER] [--content FOLDER] [--time 2030-01-31T23:59:50Z] [--log-calls]
           server --urls https://0.0.0.0:5001 --certificate CERTIFICATE.pem --key KEY.pem
           server --proxy 127.0.0.1 [--site https://tarvello.example]
           server [--data FOLDER] --ban PLAYER, or --unban PLAYER
           server [--data FOLDER] --message PLAYER TEXT
    Others can listen in on a plain http address: use it only on this machine or in a network that you trust.
    Behind a proxy, name the address that it calls from: then each player counts for himself. The site is where players reach it: links in mails lead there.
    To ban a player, name the id that stands in his profile, while the server runs or not.
    A message reaches a player within a minute: in his game, or on his desktop while he can't see it. If he isn't playing, he reads it when he comes back.
    """;

// DoNotVerify returns the path even if the folder doesn't exist yet.
var ownData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
// Log lines go to the error stream, apart from results. Their stamp is the machine's local time,
// even when --time shifts the server's clock.
var options = new ServerOptions
{
    Url = "http://127.0.0.1:5001",
    DataFolder = Path.Combine(ownData, "Tarvello", "server"),
    Log = static line => Console.Error.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}"),
};
string? certificate = null, key = null;
// Kept until all arguments are read. It looks at options only when it runs, so in "--ban PLAYER
// --data FOLDER" the folder still counts. A later order replaces an earlier one.
Func<string>? order = null;
var arguments = new Queue<string>(args);
while (arguments.TryDequeue(out var name))
{
    if (name is "--help" or "-h")
    {
        Console.WriteLine(Usage);
        return 0;
    }
    if (name == "--log-calls")
    {
        options = options with { LogsCalls = true };
        continue;
    }
    if (!arguments.TryDequeue(out var value))
        return Refuse(name);
    // A case whose condition fails ends at default: "--proxy abc" is refused just as an unknown
    // option is.
    switch (name)
    {
        case "--urls": options = options with { Url = value }; break;
        case "--data": options = options with { DataFolder = value }; break;
        case "--content" when Directory.Exists(Path.Combine(value, "data")): options = options with { ContentFolder = value }; break;
        case "--certificate": certificate = value; break;
        case "--key": key = value; break;
        case "--ban" or "--unban": order = () => Bans.Set(options.DataFolder, value, name == "--ban"); break;
        // The only option with two values; the second is taken from the queue only once the name
        // has matched.
        case "--message" when arguments.TryDequeue(out var text): order = () => PushMessages.Send(options.DataFolder, value, text); break;
        case "--proxy" when IPAddress.TryParse(value, out var proxy): options = options with { Proxy = proxy }; break;
        case "--site" when Uri.TryCreate(value, UriKind.Absolute, out var site) && site.Scheme is "http" or "https": options = options with { Site = value.TrimEnd('/') }; break;
        // A time without an offset is taken as UTC. The clock runs on from this moment: with
        // 2030-01-31T23:59:50Z, February begins ten seconds later.
        case "--time" when DateTimeOffset.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time):
            options = options with { Clock = new ShiftedClock(time) };
            break;
        default: return Refuse(name);
    }
}

if (order != null)
{
    try
    {
        Console.WriteLine(order());
        return 0;
    }
    catch (Exception error) when (error is IOException or SqliteException)
    {
        Console.Error.WriteLine(error.Message);
        return 1;
    }
}

// Url may list several addresses, parted by semicolons; a single https one among them is enough to
// need a certificate.
var isEncrypted = options.Url.Split(';').Any(static url => url.Trim().StartsWith("https:", StringComparison.OrdinalIgnoreCase));
if (isEncrypted != (certificate != null))
{
    Console.Error.WriteLine(isEncrypted
        ? "An address that begins with https needs a certificate: name its file with --certificate, and that of its key with --key."
        : "A certificate needs an address that begins with https: name one with --urls, such as https://0.0.0.0:5001.");
    return 2;
}

// Registered before the start, so a signal that comes during it is remembered and the server stops
// in order once it is up. GameServer itself ignores signals.
var stop = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

GameServer server;
try
{
    if (certificate != null)
        options = options with { Certificate = ReadCertificate(certificate, key), CertificateChain = ReadOthers(certificate) };
    // Done before StartAsync, so broken content ends the program while no port is taken and no
    // database is open. GameServer reads the folder again through its own SharedContent, without
    // OnUnknown.
    Features.Check(new SharedContent(options.ContentFolder ?? SharedContent.FindFolder()) { OnUnknown = options.Log });
    server = await GameServer.StartAsync(options);
}
catch (Exception error) when (error is SocketException or ArgumentOutOfRangeException { ParamName: "port" })
{
    // A port such as 70000 ends up here, as an ArgumentOutOfRangeException. The message loses its
    // full stop because the sentence goes on.
    Console.Error.WriteLine($"{options.Url} can't be taken: {error.Message.TrimEnd('.')}. Name a port from 1024 to 65535, and 0.0.0.0 for all addresses of this machine.");
    return 1;
}
catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException or FormatException or InvalidOperationException or CryptographicException or SqliteException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
// Counted from the start of the process, so loading the runtime is included.
var started = DateTime.Now - Process.GetCurrentProcess().StartTime;
var data = Path.GetFullPath(options.DataFolder);
Console.WriteLine($"Listening on {server.Address} with the data in {data}, ready after {started.TotalMilliseconds:0} ms. Ctrl+C stops it.");
// Only a server that listens on all addresses can be reached under the machine's others. The port
// comes from the running server, so with port 0 the one really taken is shown.
if (!isEncrypted && server.Address.Host is "0.0.0.0" or "[::]")
    foreach (var number in OwnNumbers())
        Console.WriteLine($"Games in your network reach it with --server http://{number}:{server.Address.Port}");
await stop.Task;
await server.StopAsync();
return 0;

void Stop(PosixSignalContext signal)
{
    // Without this the runtime would end the process at once, and StopAsync could neither answer
    // open calls nor close the database. TrySetResult lets a second signal pass without an
    // exception.
    signal.Cancel = true;
    stop.TrySetResult();
}

// Those of the networks that lead further, if any does: a machine has others for itself.
static IPAddress[] OwnNumbers()
{
    try
    {
        var networks = NetworkInterface.GetAllNetworkInterfaces()
            .Where(static device => device is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback })
            .Select(static device => device.GetIPProperties()).ToLookup(static network => network.GatewayAddresses.Count > 0);
        // Contains(true) is itself the key. With one network that has a gateway and a virtual one
        // that has none, only the first is listed; if none has a gateway, the key is false and all
        // are.
        return
        [
            .. from network in networks[networks.Contains(true)]
               from own in network.UnicastAddresses
               where own.Address.AddressFamily == AddressFamily.InterNetwork
               select own.Address,
        ];
    }
    catch (NetworkInformationException)
    {
        // The addresses are only a hint on the console, so a failure here costs no more than those
        // lines.
        return [];
    }
}

// Some systems only serve with a key that was packed together with its certificate.
static X509Certificate2 ReadCertificate(string file, string? key)
{
    // Without a key file, the key is looked for in the certificate's own file. The first
    // certificate in it is the one that is read.
    using var read = X509Certificate2.CreateFromPemFile(file, key);
    return X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pfx), null);
}

// After its own certificate the file holds those that signed it.
static X509Certificate2Collection ReadOthers(string file)
{
    var all = new X509Certificate2Collection();
    all.ImportFromPemFile(file);
    // Drops the server's own certificate, which must stand first. ReadCertificate has run before
    // and throws if the file holds none, so there is one to remove; if it was the only one, the
    // chain is empty.
    all.RemoveAt(0);
    return all;
}

// Returns the exit code instead of ending the process, so callers have to return it themselves.
static int Refuse(string argument)
{
    Console.Error.WriteLine($"Unknown or incomplete: {argument}\n{Usage}");
    return 2;
}
