using System.Net;
using System.Net.NetworkInformation;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Tarvello;

/// <summary>
/// A server that the player has named. It shows who it is before it learns anything of him: so he stays who he is when it moves to
/// another address, and whoever answers at its old one can't play as him.
/// </summary>
internal sealed class VisitedServer(Uri address) : ICloudServer
{
    private const string Key = "known_servers";

    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(10);

    /// <summary>Connections that are made at once ask once.</summary>
    private const long MillisecondsSure = 100;

    /// <summary>By then no call is under way that was meant for the server before.</summary>
    private const long MillisecondsStrange = 60_000;

    /// <summary>Each network has its own machines at these addresses. All others lead to the same one from everywhere.</summary>
    private static readonly IPNetwork[] HomeNetworks =
        [.. new[] { "10.0.0.0/8", "172.16.0.0/12", "192.168.0.0/16", "100.64.0.0/10", "169.254.0.0/16", "fc00::/7", "fe80::/10" }.Select(static home => IPNetwork.Parse(home))];

    private readonly Lock _gate = new();
    private Task<Uri?>? _meeting;
    private string _id = address.Authority;
    private long _met;
    private long _strangeUntil;

    /// <summary>He has played there at home before, and now calls this very machine by its number in the network.</summary>
    private bool _knowsDevice;

    public string Id => _id;

    /// <summary>Another one for each server, from which the device's own identifier can't be found again. A server on this very machine is the player's own.</summary>
    public string DeviceId => DeviceIdAt(_id, GameMaster.Device.GetDeviceUniqueIdentifier());

    /// <summary>Each address has its own, and the server takes the other one only for whoever is new there: earlier games made two accounts of them.</summary>
    public string? DeviceIdElsewhere => address.IsLoopback ? Masked(_id, GameMaster.Device.GetDeviceUniqueIdentifier())
        : _knowsDevice ? GameMaster.Device.GetDeviceUniqueIdentifier() : null;

    /// <summary>Comes once it is clear who answers there. None while nobody does; whoever asks next tries again.</summary>
    public Task<Uri?> GetAddressAsync()
    {
        lock (_gate)
            return _meeting is { } meeting && (!meeting.IsCompleted || meeting.Result != null) ? meeting : _meeting = MeetAsync();
    }

    /// <summary>On this machine nobody gets an address from outside.</summary>
    public async Task<bool> IsStillThereAsync()
    {
        if (address.IsLoopback)
            return true;
        var isMet = Environment.TickCount64 - _met < MillisecondsSure || await MeetAsync().ConfigureAwait(false) != null;
        return isMet && Environment.TickCount64 >= _strangeUntil;
    }

    public string KeyOf(string key) => $"{key}@{address.Authority}";

    internal string DeviceIdAt(string id, string device) =>
        address.IsLoopback ? device : Masked(id, device);

    /// <summary>
    /// The id of the server that has this key and answers at this address. The first one at an address is known by that for ever,
    /// others by their key too.
    /// </summary>
    /// <param name="known">Takes note of it.</param>
    /// <param name="key">None when it can't show any, as older servers.</param>
    /// <param name="isItself">It stands at this very address, and does not only pass on what another one has signed.</param>
    internal static string Recognise(List<Known> known, string address, string? key, bool isItself)
    {
        // Whoever gets the old address of a server that was itself there can only pass on what it signs.
        var here = known.Find(one => one.Address == address && one.Key == key && (isItself || !one.IsItself)) ?? known.Find(one => one.Address == address && one.Key == null);
        if (here != null)
        {
            here.Key = key;
            here.IsItself |= isItself;
            return here.Id;
        }

        // What somebody between has heard must open nothing at the server itself.
        var moved = isItself && key != null ? known.Find(one => one.Key == key && one.IsItself) : null;
        var id = moved?.Id ?? address;
        while (moved == null && known.Exists(one => one.Id == id))
            id += " " + key;
        known.Add(new Known { Address = address, Key = key, IsItself = isItself, Id = id });
        return id;
    }

    private static string Masked(string id, string device) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{device} {id}")));

    private async Task<Uri?> MeetAsync()
    {
        using var work = OutsideWork.Begin();
        using var limit = new CancellationTokenSource(LongestWait);
        try
        {
            var question = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
            var (text, certificate) = await Task.Run(() => ServerHttp.AskAloneAsync(new Uri(address, "api/server?question=" + question), limit.Token)).ConfigureAwait(false);
            // Too many questions, or a server in trouble: it may answer the next one.
            if (JsonConvert.DeserializeObject<RequestResponse>(text) is not { Status: ResponseStatus.Ok or (ResponseStatus)404 } answer)
                return null;
            var proof = string.IsNullOrEmpty(answer.RawData) ? null : JsonConvert.DeserializeObject<ServerProofModel>(answer.RawData);
            var key = proof != null && IsSigned(proof, proof.Signed(question), proof.Signature) ? Convert.ToHexStringLower(SHA256.HashData(proof.Key)) : null;
            var known = GameplaySettings.Load(Key, new List<Known>()) ?? [];
            var isItself = key != null && IsNobodyBetween(proof!, question, certificate);
            _knowsDevice = isItself && known.Exists(one => one.Key == key && IsLoopback(one.Address)) && OwnAddresses().Contains(address.IdnHost);
            var id = Recognise(known, address.Authority, key, isItself);
            if (_met == 0 || id != _id)
                GameplaySettings.Save(known, Key);
            if (_met != 0 && id != _id)
                _strangeUntil = Environment.TickCount64 + MillisecondsStrange;
            (_id, _met) = (id, Environment.TickCount64);
            return address;
        }
        catch (Exception exception)
        {
            // Whatever it is that answers there, the player reads that it is no server, and may try again.
            Log.Info($"Nobody can be met at {address}: {exception.Message}");
            return null;
        }
    }

    /// <summary>
    /// The server has signed the very certificate that this line shows, or was reached at the very address that was asked. A name may lead to
    /// another machine at the next call, so without a certificate only a number counts. On this machine it is the player's own in any case.
    /// </summary>
    internal bool IsNobodyBetween(ServerProofModel proof, string question, string? certificate) =>
        address.IsLoopback || (certificate != null && IsSigned(proof, ServerProofModel.SignedCertificate(question, certificate), proof.CertificateSignature))
        || (IPEndPoint.TryParse($"{address.Host}:{address.Port}", out var asked) && asked.ToString() == proof.Address && (!IsAtHome(asked.Address) || IsNear(proof.Asker)));

    /// <summary>
    /// Another network may have a stranger at the same address, who can call the server only from outside. The player may sit behind a router
    /// of his own, or come home through a tunnel.
    /// </summary>
    private static bool IsNear(string asker) => (IPAddress.TryParse(asker, out var from) && IsAtHome(from)) || OwnAddresses().Contains(asker);

    private static bool IsLoopback(string authority) => Uri.TryCreate("http://" + authority, UriKind.Absolute, out var met) && met.IsLoopback;

    private static bool IsAtHome(IPAddress address) => Array.Exists(HomeNetworks, home => home.Contains(address));

    private static IEnumerable<string> OwnAddresses()
    {
        try
        {
            return [.. NetworkInterface.GetAllNetworkInterfaces().SelectMany(static device => device.GetIPProperties().UnicastAddresses).Select(static own => own.Address.ToString())];
        }
        catch (NetworkInformationException)
        {
            return [];
        }
    }

    private static bool IsSigned(ServerProofModel proof, byte[] text, byte[] signature)
    {
        try
        {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(proof.Key, out _);
            return key.VerifyData(text, signature, HashAlgorithmName.SHA256);
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    internal sealed class Known
    {
        public string Address { get; set; } = "";

        /// <summary>The fingerprint of its public key.</summary>
        public string? Key { get; set; }

        /// <summary>Nobody stood between when it showed the key.</summary>
        public bool IsItself { get; set; }

        public string Id { get; set; } = "";
    }
}
