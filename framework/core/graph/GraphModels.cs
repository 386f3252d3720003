using System.Numerics;

namespace OrrisKit;

/// <summary>The records from which a graph is made.</summary>
public interface IGraph<M, N>
{
    List<M> Nodes { get; }

    List<N> Edges { get; }
}

public interface IUnlockableGraphElement
{
    int Id { get; }

    bool IsUnlocked { get; }
}

public interface IUnlockableGraphNode : IUnlockableGraphElement
{
    Vector3 Position { get; }
}

/// <summary>It leads one way only.</summary>
public interface IUnlockableGraphEdge : IUnlockableGraphElement
{
    int SourceNodeId { get; }

    int TargetNodeId { get; }

    float Distance { get; }
}

public record GraphNodeModel
{
    public int Id;
    public string? Name;
    public SerializableVector3? Position;
}

public record GraphEdgeModel
{
    public int Id;
    public int Source;
    public int Target;
    public float Distance;
}

/// <summary>How far a search has come with one node.</summary>
internal sealed class GraphAStarNodeModel(int id)
{
    public readonly int Id = id;

    /// <summary>Length of the edge that reached it last.</summary>
    public float GScore;

    public float FScore;

    /// <summary>-1 while no edge has reached the node.</summary>
    public int Previous = -1;
}

public sealed record GraphPathModel
{
    public bool IsPathFound;
    public int Source;
    public int Target;

    /// <summary>In the order in which the search came there.</summary>
    public List<int>? Visited;

    /// <summary>The edge into each visited node, also where it led nowhere.</summary>
    public List<int>? Edges;

    /// <summary>Of all these edges together.</summary>
    public float TotalDistance;
}
