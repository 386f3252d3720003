/*
 * Finds the sessions to wake when nodes change, without looking at each listener. Add enters a
 * listener under its own path in one index and under each path above it in another; Of then needs
 * only a few lookups for each changed path. The removals undo this from the remembered paths.
 * Nothing here locks: LiveDatabase calls in while holding its gate.
 */
namespace Tarvello.Server.Live;

/// <summary>Who listens where. A change wakes only the games that it concerns, however many are connected.</summary>
internal sealed class LiveAudience
{
    private readonly Dictionary<LiveSession, Dictionary<int, string[]>> _places = [];
    private readonly Dictionary<string, HashSet<(LiveSession, int)>> _at = [];
    /// <summary>
    /// A listener at a/b stands in _at under "a/b", and here under "" and "a".
    /// </summary>
    private readonly Dictionary<string, HashSet<(LiveSession, int)>> _below = [];

    public void Add(LiveSession session, int id, string[] path)
    {
        // An id used again would otherwise leave its old path in the indexes, with nothing left to
        // find it by.
        Remove(session, id);
        if (!_places.TryGetValue(session, out var places))
            _places[session] = places = [];
        places[id] = path;
        foreach (var (index, place) in Entries(path))
        {
            if (!index.TryGetValue(place, out var listeners))
                index[place] = listeners = [];
            listeners.Add((session, id));
        }
    }

    public void Remove(LiveSession session, int id)
    {
        if (!_places.TryGetValue(session, out var places) || !places.Remove(id, out var path))
            return;
        // Yields the same places as in Add, so each lookup finds its set as long as the path array
        // is unchanged.
        foreach (var (index, place) in Entries(path))
            if (index[place].Remove((session, id)) && index[place].Count == 0)
                index.Remove(place);
    }

    public void Remove(LiveSession session)
    {
        if (!_places.TryGetValue(session, out var places))
            return;
        foreach (var id in places.Keys.ToArray())
            Remove(session, id);
        // Removing single ids leaves an empty dictionary behind; it goes here.
        _places.Remove(session);
    }

    /// <summary>Everybody who listens to one of the changed nodes, to something around it or to something in it.</summary>
    public HashSet<LiveSession> Of(string[][] changed)
    {
        var audience = new HashSet<LiveSession>();
        foreach (var path in changed)
        {
            // For a/b this asks "", "a" and "a/b"; _below then adds listeners deeper down, such as
            // a/b/c.
            for (var length = 0; length <= path.Length; length++)
                Take(_at, Place(path, length));
            Take(_below, Place(path, path.Length));
        }
        return audience;

        void Take(Dictionary<string, HashSet<(LiveSession Session, int)>> index, string place)
        {
            foreach (var listener in index.GetValueOrDefault(place) ?? [])
                audience.Add(listener.Session);
        }
    }

    private IEnumerable<(Dictionary<string, HashSet<(LiveSession, int)>> Index, string Place)> Entries(string[] path)
    {
        yield return (_at, Place(path, path.Length));
        for (var length = 0; length < path.Length; length++)
            yield return (_below, Place(path, length));
    }

    private static string Place(string[] path, int length) => string.Join('/', path, 0, length);
}
