/*
 * Keeps live node and edge objects matched to the records in Data and searches for a way between
 * two nodes. Additions go into the records and then through Refresh, so that OnDataRefreshed
 * brings the two storages into line, while deletions take the record and the object out directly.
 * FindPath collects the unlocked elements and hands them to its longer overload, which moves nodes
 * from an open to a closed list. Expand scores the neighbours of each closed node, and Describe
 * turns the closed list into the result. An unknown id gives an unfound path with a warning, but a
 * locked end or a blocked way throws.
 */
using System.Numerics;
using OrrisKit.Networking;

namespace OrrisKit;

/// <summary>
/// Places and one-way connections that can each be locked, kept in step with their records. The search feels its way towards
/// the end by the length of the next edge alone: it finds no shortest path, and fails where an edge leads back to a place where
/// it has been. It suits trees that only grow in one direction.
/// </summary>
public abstract class Graph<T, U, L, M, N>(T? model) : DataObject<T>(model, dontWarnAboutMissingData: true)
    where T : class, IGraph<M, N>
    where U : DataObject<M>, IUnlockableGraphNode
    where L : DataObject<N>, IUnlockableGraphEdge
    where M : GraphNodeModel
    where N : GraphEdgeModel
{
    /// <summary>
    /// Score of a node that no edge has reached, so high that reached nodes are taken first.
    /// </summary>
    private const float Unreached = 2147483648;

    public event Action? OnGraphChanged;

    public UniqueObjectsStorage<int, U> Nodes { get; } = new();

    public UniqueObjectsStorage<int, L> Edges { get; } = new();

    protected abstract U CreateNode(M model);

    protected abstract L CreateEdge(N model);

    /// <summary>
    /// Without Data the call does nothing and gives no sign of it. The id is checked against the
    /// live objects, before the record is touched, so a duplicate leaves the graph as it was.
    /// </summary>
    public void AddNode(M node)
    {
        if (Data is not { } model)
            return;
        if (Nodes.ContainsKey(node.Id))
            throw new InvalidOperationException("Node with this id already exists");
        model.Nodes.Add(node);
        Refresh(model);
    }

    public void AddEdge(N edge)
    {
        if (Data is not { } model)
            return;
        if (Edges.ContainsKey(edge.Id))
            throw new InvalidOperationException("Edge with this id already exists");
        model.Edges.Add(edge);
        Refresh(model);
    }

    /// <summary>Its edges go first, each with news of its own.</summary>
    public void DeleteNode(U node)
    {
        if (IsDisposed)
            return;
        // An unlocked edge left without its target would make Expand throw as soon as a search
        // came to its source.
        foreach (var edge in Edges.GetAsList()!.Where(edge => edge.SourceNodeId == node.Id || edge.TargetNodeId == node.Id))
            DeleteEdge(edge);
        Data?.Nodes.Remove(node.Data);
        Nodes.Remove(node.Id, dispose: true);
        OnGraphChanged?.Invoke();
    }

    public void DeleteEdge(L edge)
    {
        if (IsDisposed)
            return;
        // Records compare by value, so the first equal one is removed. This comes before the
        // storage disposes the edge, which callers must not use afterwards.
        Data?.Edges.Remove(edge.Data);
        Edges.Remove(edge.Id, dispose: true);
        OnGraphChanged?.Invoke();
    }

    public U? GetNode(int id) => Find(Nodes, id, "Node");

    public L? GetEdge(int id) => Find(Edges, id, "Edge");

    /// <summary>Searches what is unlocked.</summary>
    public GraphPathModel FindPath(int start, int end)
    {
        var path = new GraphPathModel();
        if (!Nodes.ContainsKey(start))
            Log.Warning("Start node not found");
        else if (!Nodes.ContainsKey(end))
            Log.Warning("End node not found");
        else
            FindPath(start, end, Nodes.GetAsList()!.FindAll(static node => node.IsUnlocked), Edges.GetAsList()!.FindAll(static edge => edge.IsUnlocked), path);
        return path;
    }

    /// <summary>
    /// Writes its result into the given path and leaves both lists unchanged. Equal ids succeed at
    /// once with distance 0, before the lists are looked at, and leave the other fields of the path
    /// alone.
    /// </summary>
    public void FindPath(int start, int end, List<U> availableNodes, List<L> availableEdges, GraphPathModel path)
    {
        path.IsPathFound = start == end;
        path.TotalDistance = 0;
        if (path.IsPathFound)
            return;
        if (availableNodes.Count == 0 || availableEdges.Count == 0)
            throw new InvalidOperationException("No available nodes or edges");
        var target = availableNodes.Find(node => node.Id == end);
        var source = availableNodes.Find(node => node.Id == start);
        // A locked start ends here too, since both are looked up among the available nodes only.
        if (target == null || source == null)
            throw new InvalidOperationException("target node is not unlocked");
        path.Source = start;
        path.Target = end;
        // Only the start gets a real score, so it is taken first.
        var open = availableNodes.ConvertAll(node => node == source
            ? new GraphAStarNodeModel(node.Id) { FScore = HeuristicDistanceFunction(target, source) }
            : new GraphAStarNodeModel(node.Id) { GScore = Unreached, FScore = Unreached });
        var closed = new List<GraphAStarNodeModel>();
        // Each round closes one node, so the loop ends. If only unreached nodes are open, one of
        // them is taken all the same, and Describe then throws because its Previous is still -1.
        // No node may therefore have the id -1.
        while (!path.IsPathFound && open.Count > 0)
        {
            // Among equals the last.
            var current = open.Aggregate(static (best, node) => node.FScore <= best.FScore ? node : best);
            open.Remove(current);
            closed.Add(current);
            // Tested before expanding, so edges that leave the end are not followed.
            path.IsPathFound = current.Id == end;
            if (!path.IsPathFound)
                Expand(current);
        }

        Describe(closed, availableEdges, path);

        void Expand(GraphAStarNodeModel current)
        {
            foreach (var edge in availableEdges.Where(edge => edge.SourceNodeId == current.Id))
            {
                // Throws when an unlocked edge leads to a locked node.
                var next = availableNodes.Find(node => node.Id == edge.TargetNodeId) ?? throw new InvalidOperationException("Path target is undefined");
                // Closed nodes are no longer in the open list, so an edge back to one throws here.
                var reached = open.Find(node => node.Id == next.Id) ?? throw new InvalidOperationException("Unvisited target is undefined");
                reached.GScore = edge.Distance;
                // An edge of 3 to a node 4 away from the end scores 7, whatever was travelled
                // before it.
                reached.FScore = reached.GScore + HeuristicDistanceFunction(target, next);
                reached.Previous = current.Id;
            }
        }
    }

    /// <summary>As the crow flies.</summary>
    public float HeuristicDistanceFunction(U source, U target) => Vector3.Distance(source.Position, target.Position);

    protected override void OnDataRefreshed()
    {
        if (IsDisposed)
            return;
        base.OnDataRefreshed();
        if (Data is { } model)
        {
            // Nodes come before edges, so CreateEdge can already look up both ends. Listeners hear
            // of the change once, after both storages are in step.
            DataObject<M>.RefreshStorage(model.Nodes!, Nodes, static node => node.Id, CreateNode);
            DataObject<N>.RefreshStorage(model.Edges!, Edges, static edge => edge.Id, CreateEdge);
        }
        else
        {
            Nodes.Clear(disposeOnClear: true);
            Edges.Clear(disposeOnClear: true);
        }

        OnGraphChanged?.Invoke();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Nodes.Dispose();
            Edges.Dispose();
        }

        base.Dispose(disposing);
    }

    protected override void ReleaseUnmanagedResources()
    {
        // Lets go of the subscribers, so a later Invoke reaches nobody.
        OnGraphChanged = null;
        base.ReleaseUnmanagedResources();
    }

    /// <summary>
    /// Returns null quietly once the graph is disposed, but logs an error for an unknown id.
    /// </summary>
    private V? Find<V>(UniqueObjectsStorage<int, V> elements, int id, string name)
        where V : class, IDisposable
    {
        if (IsDisposed)
            return null;
        if (!elements.TryGetValue(id, out var found))
            Log.Error($"{name} with id {id} not found");
        return found;
    }

    private static void Describe(List<GraphAStarNodeModel> closed, List<L> edges, GraphPathModel path)
    {
        path.Visited = closed.ConvertAll(static node => node.Id);
        path.Edges = [];
        foreach (var node in closed.Where(node => node.Id != path.Source))
        {
            if (!path.Visited.Contains(node.Previous))
                throw new InvalidOperationException("Previous node is null");
            // Of several edges between the same two nodes, the first in the list is reported.
            var edge = edges.Find(edge => edge.SourceNodeId == node.Previous && edge.TargetNodeId == node.Id) ?? throw new InvalidOperationException("Edge is null");
            path.Edges.Add(edge.Id);
            // Dead ends count too: if the search closes 2 over an edge of 2 and then reaches the
            // end 3 from the start over an edge of 5, the total is 7.
            path.TotalDistance += edge.Distance;
        }
    }
}
