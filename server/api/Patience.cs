using System.Collections.Concurrent;
using System.Net;

namespace Tarvello.Server;

/// <summary>
/// A refusal costs nearly as much as an answer. Whoever is refused again and again wants nothing else, so his network is shut out for a
/// moment. The server's owner reads in the log when and from where.
/// </summary>
internal sealed class Patience(TimeProvider clock, Action<string> log)
{
    /// <summary>Within a second he is shut out, within a minute he is named.</summary>
    private const int Most = 300;

    private const long MillisecondsOutside = 10_000;

    private sealed record Period(long Number, ConcurrentDictionary<string, int> Refused);

    private readonly ConcurrentDictionary<string, long> _shutOut = [];
    private Period _second = new(0, []);
    private Period _minute = new(0, []);

    /// <summary>Whatever becomes of the time of day.</summary>
    private long Milliseconds => (long)clock.GetElapsedTime(0).TotalMilliseconds;

    public bool HasEnoughOf(string network)
    {
        if (!_shutOut.TryGetValue(network, out var end))
            return false;
        if (Milliseconds < end)
            return true;
        _shutOut.TryRemove(network, out _);
        return false;
    }

    /// <summary>False when he has had enough.</summary>
    public bool Refuse(IPAddress? address)
    {
        var network = Doorkeeper.NetworkOf(address);
        var now = Milliseconds;
        if (Count(ref _minute, now / 60_000, network) == Most)
            log($"{Doorkeeper.Plain(address)} was refused {Most} times within a minute.");
        if (Count(ref _second, now / 1000, network) < Most)
            return !HasEnoughOf(network);
        _shutOut[network] = now + MillisecondsOutside;
        return false;
    }

    private static int Count(ref Period current, long number, string network)
    {
        var period = current;
        if (period.Number != number)
            current = period = new Period(number, []);
        return period.Refused.AddOrUpdate(network, 1, static (_, count) => count + 1);
    }
}
