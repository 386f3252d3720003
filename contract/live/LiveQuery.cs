namespace Tarvello.Contract;

public enum LiveOrder
{
    Key,
    Value,
    Child,
}

/// <summary>Which children of a node are meant, and in which order. Without limits: all of them, by key.</summary>
public sealed record LiveQuery
{
    public static readonly LiveQuery All = new();

    public LiveOrder Order { get; init; }

    /// <summary>Path below each child, when ordered by a child.</summary>
    public string? Child { get; init; }

    /// <summary>JSON text of the first value wanted; the value itself belongs to the result.</summary>
    public string? StartAt { get; init; }

    /// <summary>JSON text of the last value wanted; the value itself belongs to the result.</summary>
    public string? EndAt { get; init; }

    public int? First { get; init; }

    public int? Last { get; init; }
}
