using System.Collections.Concurrent;

namespace Tarvello.Server;

/// <summary>Calls whose content is still arriving. Each takes its room from the beginning, so nobody may leave many of them half sent.</summary>
internal sealed class Uploads
{
    private const int MostAtOnce = 12;

    private readonly ConcurrentDictionary<string, int> _open = [];

    public Upload Begin(Caller caller)
    {
        var upload = new Upload(_open, caller.Device);
        if (_open.AddOrUpdate(caller.Device, 1, static (_, open) => open + 1) <= MostAtOnce) return upload;
        upload.Dispose();
        throw Refusal.TooOften();
    }

    public readonly struct Upload(ConcurrentDictionary<string, int> open, string device) : IDisposable
    {
        public void Dispose()
        {
            if (open.AddOrUpdate(device, 0, static (_, count) => count - 1) == 0) open.TryRemove(KeyValuePair.Create(device, 0));
        }
    }
}
