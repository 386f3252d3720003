/*
 * Tests path search and upkeep of a graph whose nodes and edges are data objects made from plain
 * records. Create turns a short text into a World of records, builds Roads from it and refreshes
 * it once, since construction alone leaves the graph without nodes. Roads makes a Place or a Road
 * for each record, and these tell the search about position, length and locks. The search test
 * folds each outcome, be it a path, a log line or an exception, into one string to compare.
 */
using System.Numerics;
using Engine;
using OrrisKit.Networking;

namespace OrrisKit.Tests;

public sealed class GraphTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>Edges as "from-to:length", all places in one line, one unit apart; an exclamation mark locks what it follows.</summary>
    [Theory]
    [InlineData("1 2 3", "1-2:2 2-3:3", 1, 3, "1 2 3 by 0 1, 5")]
    [InlineData("1 2 3", "1-2:2 2-3:3 2-1:1", 1, 3, "Unvisited target is undefined")]
    [InlineData("1 2 3!", "1-2:2 2-3:3", 1, 3, "target node is not unlocked")]
    [InlineData("1 2! 3", "1-2:2 2-3:3", 1, 3, "Path target is undefined")]
    [InlineData("1 2 3", "1-2:2! 2-3:3!", 1, 3, "No available nodes or edges")]
    [InlineData("1 2 3", "1-2:2 2-3:3!", 1, 3, "Previous node is null")]
    [InlineData("1 2 3", "1-2:2 2-3:3", 1, 7, "End node not found")]
    [InlineData("1 2 3", "1-2:2 2-3:3", 7, 1, "Start node not found")]
    [InlineData("1 2 3 4", "1-2:1", 4, 4, "found at once")]
    // Two that look equally good: the later one goes first. A dead branch counts too.
    [InlineData("1 2 2.5 4", "1-2:1 1-2.5:1.5 2-4:9", 1, 4, "1 2.5 2 4 by 1 0 2, 11.5")]
    public void ASearchFeelsItsWayTowardsTheEnd(string nodes, string edges, int start, int end, string expected)
    {
        // In the last case edges 0 and 1 tie: 1 plus 2 units still to go, and 1.5 plus 1.5, both
        // make 3. The search visits 2.5 first, finds no way on, then takes 2 and 4. The edges read
        // 1 0 2, and the total 1.5 + 1 + 9 = 11.5 includes the dead branch.
        var graph = Create(nodes, edges);
        string found;
        try
        {
            var path = graph.FindPath(start, end);
            // A failed search gives its reason in the last log line; a path without visited nodes
            // means that start and end are the same.
            found = !path.IsPathFound ? _game.TakeLog().Split('\n')[^1].Replace("Warning: ", "")
                : path.Visited == null ? "found at once"
                : $"{string.Join(' ', path.Visited.Select(id => graph.GetNode(id)!.Position.X))} by {string.Join(' ', path.Edges!)}, {path.TotalDistance}";
        }
        catch (InvalidOperationException exception)
        {
            found = exception.Message;
        }

        Assert.Equal(expected, found);
    }

    [Fact]
    public void AGraphKeepsInStepWithItsRecords()
    {
        var graph = Create("1 2 3", "1-2:1 2-3:1 3-2:1 1-3:1");
        var (changes, middle) = (0, graph.GetNode(2)!);
        graph.OnGraphChanged += () => changes++;
        // Ids are unique among nodes and among edges; a duplicate throws and raises no change, as
        // the count of 1 below shows.
        Assert.Throws<InvalidOperationException>(() => graph.AddNode(new GraphNodeModel { Id = 2 }));
        Assert.Throws<InvalidOperationException>(() => graph.AddEdge(new GraphEdgeModel { Id = 0 }));
        graph.AddNode(new GraphNodeModel { Id = 4, Position = new Vector3(4, 0, 0) });
        Assert.Equal((1, 4, middle), (changes, graph.Data.Nodes.Count, graph.GetNode(2)));
        graph.DeleteNode(middle);
        // Node 2 takes its three edges with it, leaving just 1-3. Each removed edge and the node
        // itself raise a change, so 1 becomes 5.
        Assert.Equal((5, 3, 1, true), (changes, graph.Data.Nodes.Count, graph.Data.Edges.Count, middle.IsDisposed));
        Assert.Null(graph.GetNode(2));
        Assert.EndsWith("Node with id 2 not found", _game.TakeLog());
        // An empty world clears all nodes and edges but raises a single change.
        graph.Refresh(new World());
        Assert.Equal((6, 0, 0), (changes, graph.Nodes.Count, graph.Edges.Count));
        graph.Dispose();
        _game.TakeLog();
        // A disposed graph ignores reads and additions without a log line or an event.
        Assert.Null(graph.GetNode(1));
        graph.AddNode(new GraphNodeModel());
        Assert.Equal((6, ""), (changes, _game.TakeLog()));
    }

    private static Roads Create(string nodes, string edges)
    {
        var world = new World();
        foreach (var node in nodes.Split(' '))
            world.Nodes.Add(new GraphNodeModel { Id = IdOf(node), Name = node, Position = new Vector3(float.Parse(node.TrimEnd('!')), 0, 0) });
        foreach (var edge in edges.Split(' '))
        {
            var parts = edge.Split('-', ':');
            // Edge ids count up from 0 in the order of the text, which is how the expected results
            // name them. A lock is stored as a negative length.
            world.Edges.Add(new GraphEdgeModel
            {
                Id = world.Edges.Count, Source = IdOf(parts[0]), Target = IdOf(parts[1]), Distance = float.Parse(parts[2].TrimEnd('!')) * (edge.EndsWith('!') ? -1 : 1),
            });
        }

        var graph = new Roads(world);
        Assert.Equal(0, graph.Nodes.Count);
        graph.Refresh(world);
        return graph;

        // Ids are whole numbers, so the place at 2.5 gets id 5 while its position stays 2.5.
        static int IdOf(string place) => place.StartsWith("2.5") ? 5 : int.Parse(place.TrimEnd('!'));
    }

    private sealed class World : IGraph<GraphNodeModel, GraphEdgeModel>
    {
        public List<GraphNodeModel> Nodes { get; } = [];

        public List<GraphEdgeModel> Edges { get; } = [];
    }

    private sealed class Roads(World world) : Graph<World, Place, Road, GraphNodeModel, GraphEdgeModel>(world)
    {
        protected override Place CreateNode(GraphNodeModel model) => new(model);

        protected override Road CreateEdge(GraphEdgeModel model) => new(model);
    }

    private sealed class Place(GraphNodeModel model) : DataObject<GraphNodeModel>(model), IUnlockableGraphNode
    {
        /// <summary>
        /// Copied once from the model, so it can still be read after disposal, when Data is null;
        /// the other properties read the current Data.
        /// </summary>
        public int Id { get; } = model.Id;

        /// <summary>
        /// A node without a name counts as unlocked.
        /// </summary>
        public bool IsUnlocked => Data.Name?.EndsWith('!') != true;

        public Vector3 Position => Data.Position!.GetEngineVector3();
    }

    /// <summary>A length below 0 is a closed road.</summary>
    private sealed class Road(GraphEdgeModel model) : DataObject<GraphEdgeModel>(model), IUnlockableGraphEdge
    {
        public int Id { get; } = model.Id;

        public bool IsUnlocked => Data.Distance >= 0;

        public int SourceNodeId => Data.Source;

        public int TargetNodeId => Data.Target;

        public float Distance => Data.Distance;
    }
}
