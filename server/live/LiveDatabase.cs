using Microsoft.Data.Sqlite;
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>
/// The realtime database: one tree that the server writes together with its own tables, and that players listen to.
/// The tables hold the truth; the tree in memory is their last committed state.
/// </summary>
public sealed class LiveDatabase
{
    public static readonly SchemaStep Schema = new("live 1", "create table live (path text primary key, json text not null) without rowid");

    /// <summary>Of one player: several devices, and connections whose loss has not been noticed yet.</summary>
    private const int MostSessions = 4;

    /// <summary>Beyond it those who have rested are forgotten.</summary>
    private const int MostPaces = 1000;

    private readonly TimeProvider _clock;
    private readonly Lock _gate = new();
    private readonly HashSet<LiveSession> _sessions = [];
    private readonly LiveAudience _audience = new();

    /// <summary>Of each player, beyond the end of his lines: whoever hangs up has heard it all the same.</summary>
    private readonly Dictionary<string, LivePace> _paces = [];

    private LiveNode _tree = LiveNode.Nothing;

    // Only the database's writer thread touches these two. A step is one change of the tree inside a commit that is
    // still open. Its number also stands in a temporary table, so that a rollback takes back exactly the right steps.
    private readonly Dictionary<long, (LiveNode Tree, string[][] Paths)> _steps = [];
    private long _lastStep;

    public LiveDatabase(Database database, TimeProvider clock)
    {
        _clock = clock;
        _tree = database.Write((connection, _) =>
        {
            connection.Run("create temp table if not exists live_steps (step integer primary key)");
            return connection.Rows("select path, json from live", row => (Path: row.GetString(0), Json: row.GetString(1)))
                .Aggregate(LiveNode.Nothing, (tree, row) => tree.With(row.Path.Split('/'), LiveNode.Stored(row.Json)));
        });
        database.Committed += Publish;
    }

    internal DateTimeOffset Now => _clock.GetUtcNow();

    /// <summary>The committed tree.</summary>
    public LiveNode Tree => Volatile.Read(ref _tree);

    public LiveNode At(string path) => Tree.At(LivePath.Split(path));

    /// <summary>The same inside a write, with all that the open commit has changed so far.</summary>
    public LiveNode At(SqliteConnection writing, string path) => Current(writing).At(LivePath.Split(path));

    /// <summary>
    /// Changes nodes inside <see cref="Database.Write{T}"/>; null empties one. Listeners hear of it after the commit,
    /// and see the changes of one call together.
    /// </summary>
    public void Set(SqliteConnection writing, params ReadOnlySpan<(string Path, object? Content)> changes)
    {
        var before = Current(writing);
        var tree = before;
        var paths = new string[changes.Length][];
        for (var i = 0; i < changes.Length; i++)
        {
            var (text, content) = changes[i];
            var path = LivePath.Split(text);
            if (path.Length == 0)
                throw new ArgumentException("A change names its node: the whole tree is never replaced.");
            var node = LiveNode.From(content, _clock.GetUtcNow());
            var changed = tree.With(path, node);
            if (changed != tree)
                Store(writing, path, tree, changed);
            (tree, paths[i]) = (changed, path);
        }
        if (tree == before)
            return;
        _steps[++_lastStep] = (tree, paths);
        writing.Run("insert into live_steps values ($1)", _lastStep);
    }

    /// <summary>Adds to the end of a list and returns the new key.</summary>
    public string Push(SqliteConnection writing, string path, object content)
    {
        var key = PushKey.Next(_clock.GetUtcNow());
        Set(writing, (path + "/" + key, content));
        return key;
    }

    /// <summary>Players whose games are connected.</summary>
    internal IReadOnlyCollection<string> Listeners
    {
        get
        {
            lock (_gate)
                return _sessions.Select(static session => session.UserId).ToHashSet();
        }
    }

    internal LiveSession Open(string userId, LiveRules rules)
    {
        lock (_gate)
        {
            if (_sessions.Count(open => open.UserId == userId) >= MostSessions)
                throw new LiveRefusal("Too many connections.");
            if (_paces.Count > MostPaces + _sessions.Count)
                foreach (var (user, old) in _paces)
                    if (old.IsRested)
                        _paces.Remove(user);
            if (!_paces.TryGetValue(userId, out var pace))
                _paces[userId] = pace = new LivePace();
            var session = new LiveSession(userId, rules, pace, _clock);
            _sessions.Add(session);
            return session;
        }
    }

    internal void Close(LiveSession session)
    {
        lock (_gate)
        {
            _sessions.Remove(session);
            _audience.Remove(session);
        }
    }

    internal void Listen(LiveSession session, IReadOnlyList<LiveWatch> added, int[] removed)
    {
        lock (_gate)
        {
            foreach (var id in removed)
            {
                session.Unfollow(id);
                _audience.Remove(session, id);
            }
            foreach (var watch in added)
                if (session.Follow(watch))
                    _audience.Add(session, watch.Id, watch.Path);
            session.Offer(_tree);
        }
    }

    private LiveNode Current(SqliteConnection writing) =>
        _steps.Count > 0 && writing.Value<long>("select max(step) from live_steps") is > 0 and var step ? _steps[step].Tree : Tree;

    /// <summary>What lies in one row with the changed node is written anew with it.</summary>
    private static void Store(SqliteConnection writing, string[] path, LiveNode before, LiveNode after)
    {
        var length = 1;
        while (length < path.Length && !IsRow(before) && !IsRow(after))
            length++;
        var text = string.Join('/', path[..length]);
        // "0" follows "/": the range holds all that lies below the path.
        writing.Run("delete from live where path = $1 or (path > $1 || '/' and path < $1 || '0')", text);
        Insert(text, after.At(path[..length]));

        bool IsRow(LiveNode tree) => tree.At(path[..length]) is { Exists: true, IsRow: true };

        void Insert(string at, LiveNode part)
        {
            if (!part.Exists)
                return;
            if (part.IsRow)
                writing.Run("insert into live values ($1, $2)", at, part.Json);
            else
                foreach (var (key, child) in part.Children)
                    Insert(at + "/" + key, child);
        }
    }

    private void Publish(SqliteConnection writing)
    {
        if (_steps.Count == 0)
            return;
        var committed = writing.Rows("select step from live_steps order by step", row => _steps[row.GetInt64(0)]);
        writing.Run("delete from live_steps");
        _steps.Clear();
        lock (_gate)
        {
            foreach (var (tree, paths) in committed)
            {
                Volatile.Write(ref _tree, tree);
                foreach (var session in _audience.Of(paths))
                    session.Offer(tree);
            }
        }
    }
}
