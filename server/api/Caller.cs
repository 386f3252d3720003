using System.Globalization;
using System.Net;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Core.Features;

namespace Tarvello.Server;

/// <summary>What a message says of its sender before anybody has read its content.</summary>
internal sealed record Caller
{
    private const int LongestRequestId = 100;
    private const int MostSettled = 50;

    /// <summary>The server itself, when it has something to do.</summary>
    public static readonly Caller Nobody = new();

    /// <summary>Fingerprint of the device id; empty without one.</summary>
    public string Device { get; private init; } = "";

    /// <summary>The same of the id that the device would have from another machine. Games on the server's own say both.</summary>
    public string DeviceElsewhere { get; private init; } = "";

    public string UserId { get; private init; } = "";
    public string Token { get; private init; } = "";

    /// <summary>A repeated message carries the same one. Empty when the game doesn't mean to ask again.</summary>
    public string RequestId { get; private init; } = "";

    /// <summary>The game has written this call down and repeats it until it has saved the answer, even after days.</summary>
    public bool IsKept { get; private init; }

    /// <summary>Request ids whose answers the game has saved.</summary>
    public IReadOnlyList<string> Settled { get; private init; } = [];

    public int? EventId { get; private init; }

    /// <summary>The network that it came from.</summary>
    public string Address { get; private init; } = "";

    /// <summary>
    /// The same as a mark that may be stored. Thousands of networks share each one, so it leads to nobody, but strangers hardly ever have the same.
    /// </summary>
    public string Network => Address == "" ? "" : Identity.KeyOf(Address)[..4];

    /// <summary>The server's own address and port, as the call found them.</summary>
    public string ReachedAt { get; private init; } = "";

    /// <summary>The one that the server has shown him; none where nothing is encrypted.</summary>
    public X509Certificate? Certificate { get; private init; }

    /// <summary>
    /// Where its pages can be opened, such as "http://127.0.0.1:5001". The address that the caller names himself doesn't count, nor what
    /// a proxy says of it: that may be the same.
    /// </summary>
    public string Site { get; private init; } = "";

    /// <summary>The caller's address, whole.</summary>
    public string ComesFrom { get; private init; } = "";

    /// <param name="site">Where the server's owner says that its pages are.</param>
    public static Caller Of(HttpContext http, string? site)
    {
        var requestId = Header("requestId");
        if (requestId.Length > LongestRequestId)
            throw Refusal.BadInput($"The request id is longer than {LongestRequestId} characters.");
        var reachedAt = Doorkeeper.Plain(http.Connection.LocalIpAddress) is { } own ? new IPEndPoint(own, http.Connection.LocalPort).ToString() : "";
        return new Caller
        {
            Device = Identity.KeyOf(Header("deviceId")),
            DeviceElsewhere = Identity.KeyOf(Header("deviceIdElsewhere")),
            UserId = Header("userId"),
            Token = Header("token"),
            RequestId = requestId,
            IsKept = requestId != "" && Header("keep") == "1",
            Settled = Header("settled") is { Length: > 0 and <= MostSettled * (LongestRequestId + 1) } ids
                ? ids.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Take(MostSettled).ToArray()
                : [],
            EventId = int.TryParse(Header("eventId"), NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : null,
            Address = Doorkeeper.NetworkOf(http.Connection.RemoteIpAddress),
            ReachedAt = reachedAt,
            Certificate = http.Features.Get<ISslStreamFeature>()?.SslStream.LocalCertificate,
            Site = site ?? $"{http.Request.Scheme}://{reachedAt}",
            ComesFrom = Doorkeeper.Plain(http.Connection.RemoteIpAddress)?.ToString() ?? "",
        };

        string Header(string name) => http.Request.Headers[name].ToString();
    }
}
