using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Tarvello.Server;

public sealed record ServerOptions
{
    /// <summary>Where it listens. Port 0 takes a free one.</summary>
    public string Url { get; init; } = "http://127.0.0.1:0";

    /// <summary>For an address that begins with https. Whoever listens in on any other one can play as those who pass by.</summary>
    public X509Certificate2? Certificate { get; init; }

    /// <summary>Those that signed it, one after another. Games that don't know them can't trust it.</summary>
    public X509Certificate2Collection CertificateChain { get; init; } = [];

    /// <summary>
    /// The address from which a proxy passes on what players send. It says for whom it speaks; without this all of them would share what
    /// one network may do.
    /// </summary>
    public IPAddress? Proxy { get; init; }

    /// <summary>
    /// Where players open its pages, such as "https://tarvello.example". Without it, links lead to where the server itself was reached, and
    /// behind a proxy nobody else gets there.
    /// </summary>
    public string? Site { get; init; }

    /// <summary>Holds the database. The game puts it beside its preferences.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Put a damaged database aside and begin a new one, instead of refusing to start.</summary>
    public bool ReplacesDamagedData { get; init; }

    /// <summary>What authors write: items, balance and configuration documents, the same files that the game reads.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The only clock that the server asks.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>The only one that it throws dice with. Only the thread that writes does.</summary>
    public Random Luck { get; init; } = Random.Shared;

    /// <summary>Receives faults of the server. No line names a player or what he sent.</summary>
    public Action<string> Log { get; init; } = static _ => { };

    /// <summary>Also log each call, with its result and time.</summary>
    public bool LogsCalls { get; init; }

    /// <summary>Beside those of <see cref="Features"/>.</summary>
    internal IReadOnlyList<IFeature> MoreFeatures { get; init; } = [];
}
