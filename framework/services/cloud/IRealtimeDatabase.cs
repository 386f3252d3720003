namespace OrrisKit;

/// <summary>A tree of JSON values that the game's server holds and whose changes it sends at once.</summary>
public interface IRealtimeDatabase
{
    IDatabaseReference? Root { get; }

    /// <summary>True writes every detail of the connection to the log.</summary>
    void SetVerboseLogging(bool isVerbose);
}

/// <summary>One node of the tree, or a selection of its children. Handlers run on the main thread.</summary>
public interface IDatabaseReference
{
    /// <summary>The last part of the path; none for the root.</summary>
    string? Key { get; }

    /// <param name="path">Names separated by "/".</param>
    IDatabaseReference Child(string path);

    /// <summary>A new child whose key sorts after all earlier ones.</summary>
    IDatabaseReference Push();

    IDatabaseReference OrderByChild(string path);

    IDatabaseReference StartAt(double value);

    IDatabaseReference LimitToLast(int count);

    /// <summary>Told the present value first, also that of a missing node, then every change.</summary>
    event Action<DatabaseSnapshot>? ValueChanged;

    /// <summary>Told the present children first, in their order.</summary>
    event Action<DatabaseSnapshot>? ChildAdded;

    event Action<DatabaseSnapshot>? ChildChanged;

    event Action<DatabaseSnapshot>? ChildRemoved;

    Task<DatabaseSnapshot> GetValueAsync();

    Task UpdateChildrenAsync(IReadOnlyDictionary<string, object?> values);
}

/// <param name="Json">The value as JSON text; "null" for a missing node.</param>
public sealed record DatabaseSnapshot(string? Key, string Json)
{
    public bool Exists => Json != "null";
}
