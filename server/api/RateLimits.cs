using System.Collections.Concurrent;

namespace Tarvello.Server;

/// <summary>How often one device may make one kind of call in a minute. Nothing of it is worth keeping over a restart.</summary>
internal sealed class RateLimits
{
    private sealed record Minute(long Number, ConcurrentDictionary<(Route, string), int> Calls);

    private Minute _minute = new(0, []);

    public bool Allows(Route route, string device, double now)
    {
        var number = (long)(now / 60);
        var minute = _minute;
        if (minute.Number != number) _minute = minute = new Minute(number, []);
        return minute.Calls.AddOrUpdate((route, device), 1, (_, calls) => calls + 1) <= route.EachMinute;
    }
}
