using System.Collections.Concurrent;

namespace Tarvello.Server;

/// <summary>When each player was here. Others see it to a minute, so it is written down once a minute and no call waits for that.</summary>
internal sealed class LastSeen
{
    private ConcurrentDictionary<string, double> _players = [];

    public void Note(string user, double now) => _players[user] = now;

    public void Store(Call call)
    {
        foreach (var (user, time) in Interlocked.Exchange(ref _players, []))
            call.Connection.Run("update profiles set last_active = $2 where user = $1", user, time);
    }
}
