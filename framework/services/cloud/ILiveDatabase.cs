namespace OrrisKit;

/// <summary>A tree of JSON values that a server holds and whose changes reach the game at once.</summary>
public interface ILiveDatabase
{
    /// <summary>For example "Guilds/g1/GuildEmblem".</summary>
    ILiveReference GetReference(string path);

    /// <summary>Whether the log hears of each step, or only of what matters.</summary>
    void SetDebugLog(bool isEnabled)
    {
    }
}

/// <summary>
/// A place in the realtime database, or some of its children in an order. Asking for one costs nothing; following
/// starts with the first handler and ends with the last.
/// </summary>
/// <remarks>
/// A new handler hears the present state first: one value, also when the node is empty, or one added child after
/// another in the order of the query. Handlers are added, removed and called on the game's main thread.
/// </remarks>
public interface ILiveReference
{
    event EventHandler<LiveChange> ValueChanged;

    event EventHandler<LiveChange> ChildAdded;

    event EventHandler<LiveChange> ChildChanged;

    /// <summary>Also for a child that leaves the query's limits. Tells what it held last.</summary>
    event EventHandler<LiveChange> ChildRemoved;

    string Path { get; }

    /// <summary>The last part of the path.</summary>
    string Key { get; }

    ILiveReference Child(string path);

    /// <summary>A new child whose key sorts behind all earlier ones.</summary>
    ILiveReference Push();

    ILiveReference OrderByChild(string path);

    ILiveReference OrderByValue();

    /// <summary>Leaves out what comes before the value in the order.</summary>
    ILiveReference StartAt(object value);

    /// <summary>Leaves out what comes after the value in the order.</summary>
    ILiveReference EndAt(object value);

    ILiveReference LimitToFirst(int count);

    ILiveReference LimitToLast(int count);

    /// <summary>Reads once. Waits a while for a lost connection, then fails with a <see cref="LiveException"/>.</summary>
    Task<LiveSnapshot> ReadAsync();

    /// <summary>Done when the server has stored it.</summary>
    Task WriteAsync(object? content);
}
