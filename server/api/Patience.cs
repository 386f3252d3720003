using System.Collections.Concurrent;

namespace Tarvello.Server;

/// <summary>
/// A refusal costs nearly as much as an answer. Whoever is refused again and again wants nothing else, so his network is shut out for a
/// moment. The server's owner reads in the log when and from where.
/// </summary>
internal sealed class Patience(Action<string> log)
{
    private const int MostEachSecond = 300;
    private const int ManyEachMinute = 600;
    private const long ShutOut = 10_000;

    private sealed record Period(long Number, ConcurrentDictionary<string, int> Refused);

    private readonly ConcurrentDictionary<string, long> _shutOut = [];
    private Period _second = new(0, []);
    private Period _minute = new(0, []);

    public bool HasEnoughOf(string network)
    {
        if (!_shutOut.TryGetValue(network, out var end))
            return false;
        if (Environment.TickCount64 < end)
            return true;
        _shutOut.TryRemove(network, out _);
        return false;
    }

    /// <param name="address">As its owner would write it.</param>
    public void Refuse(string network, object? address)
    {
        var now = Environment.TickCount64;
        if (Count(ref _minute, now / 60_000, network) == ManyEachMinute)
            log($"{address} is refused more than {ManyEachMinute} times a minute.");
        if (Count(ref _second, now / 1000, network) >= MostEachSecond)
            _shutOut[network] = now + ShutOut;
    }

    private static int Count(ref Period current, long number, string network)
    {
        var period = current;
        if (period.Number != number)
            current = period = new Period(number, []);
        return period.Refused.AddOrUpdate(network, 1, static (_, count) => count + 1);
    }
}
