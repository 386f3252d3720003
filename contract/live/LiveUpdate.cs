namespace Tarvello.Contract;

/// <summary>What a game wants to follow: a node's value, or its children one by one.</summary>
public sealed record LiveListener(int Id, string Path, LiveQuery Query, bool IsByChild);

/// <summary>
/// News for one listener. The first after each connection <see cref="IsComplete"/> and replaces what the game
/// knew; every later one tells only what is different.
/// </summary>
public sealed record LiveUpdate(int Id)
{
    public bool IsComplete { get; init; }

    /// <summary>JSON text, "null" for an empty node. Only for listeners to a value.</summary>
    public string? Value { get; init; }

    /// <summary>New and different children in the order of the query.</summary>
    public LiveChild[]? Children { get; init; }

    public string[]? Removed { get; init; }

    /// <summary>Why the listener hears nothing further on this connection.</summary>
    public string? Error { get; init; }
}

/// <param name="After">The key before it in the order of the query; null for the first.</param>
public sealed record LiveChild(string Key, string Json, string? After);
