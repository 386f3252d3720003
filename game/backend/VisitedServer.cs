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

    private readonly Lock _gate = new();
    private Task<Uri?>? _meeting;
    private string _id = address.Authority;

    public string Id => _id;

    /// <summary>Another one for each server, from which the device's own identifier can't be found again. A server on this very machine is the player's own.</summary>
    public string DeviceId => DeviceIdAt(_id, GameMaster.Device.GetDeviceUniqueIdentifier());

    /// <summary>Comes once it is clear who answers there. None while nobody does; whoever asks next tries again.</summary>
    public Task<Uri?> GetAddressAsync()
    {
        lock (_gate)
            return _meeting is { } meeting && (!meeting.IsCompleted || meeting.Result != null) ? meeting : _meeting = MeetAsync();
    }

    public string KeyOf(string key) => $"{key}@{address.Authority}";

    internal string DeviceIdAt(string id, string device) =>
        address.IsLoopback ? device : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{device} {id}")));

    /// <summary>
    /// The id of the server that has this key and answers at this address. The first one at an address is known by that for ever,
    /// others by their key too.
    /// </summary>
    /// <param name="known">Takes note of it.</param>
    /// <param name="key">None when it can't show any, as older servers.</param>
    /// <param name="isItself">It stands at this very address, and does not only pass on what another one has signed.</param>
    internal static string Recognise(List<Known> known, string address, string? key, bool isItself)
    {
        var here = known.Find(one => one.Address == address && one.Key == key) ?? known.Find(one => one.Address == address && one.Key == null);
        if (here != null)
        {
            if (here.Key == null)
                (here.Key, here.IsItself) = (key, isItself);
            return here.Id;
        }

        // What somebody between has heard must open nothing at the server itself.
        var moved = isItself && key != null ? known.Find(one => one.Key == key && one.IsItself) : null;
        var id = moved?.Id ?? (known.Exists(one => one.Id == address) ? $"{address} {key}" : address);
        known.Add(new Known { Address = address, Key = key, IsItself = isItself, Id = id });
        return id;
    }

    private async Task<Uri?> MeetAsync()
    {
        using var work = OutsideWork.Begin();
        using var limit = new CancellationTokenSource(LongestWait);
        try
        {
            var question = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
            using var response = await Task.Run(() => ServerHttp.Client.GetAsync(new Uri(address, "api/server?question=" + question), limit.Token)).ConfigureAwait(false);
            var text = await response.Content.ReadAsStringAsync(limit.Token).ConfigureAwait(false);
            // Too many questions, or a server in trouble: it may answer the next one.
            if (JsonConvert.DeserializeObject<RequestResponse>(text) is not { Status: ResponseStatus.Ok or (ResponseStatus)404 } answer)
                return null;
            var proof = string.IsNullOrEmpty(answer.RawData) ? null : JsonConvert.DeserializeObject<ServerProofModel>(answer.RawData);
            var key = proof != null && IsRight(proof, question) ? Convert.ToHexStringLower(SHA256.HashData(proof.Key)) : null;
            var known = GameplaySettings.Load(Key, new List<Known>());
            _id = Recognise(known, address.Authority, key, key != null && IsNobodyBetween(proof!));
            GameplaySettings.Save(known, Key);
            return address;
        }
        catch (Exception exception) when (exception is HttpRequestException or JsonException or OperationCanceledException)
        {
            Log.Info($"Nobody can be met at {address}: {exception.Message}");
            return null;
        }
    }

    /// <summary>Both ends of the line are as the server sees them. A name may lead to another machine at the next call, so only a number counts.</summary>
    private bool IsNobodyBetween(ServerProofModel proof) =>
        IPEndPoint.TryParse($"{address.Host}:{address.Port}", out var asked) && asked.ToString() == proof.Address && OwnAddresses().Contains(proof.Asker);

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

    private static bool IsRight(ServerProofModel proof, string question)
    {
        try
        {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(proof.Key, out _);
            return key.VerifyData(proof.Signed(question), proof.Signature, HashAlgorithmName.SHA256);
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
