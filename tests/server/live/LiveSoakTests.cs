/*
 * Puts fifty listeners on a tree that changes two thousand times while lines are cut and the
 * server restarts once. Each Follower rebuilds its part of the tree from single events and notes
 * those that do not fit what it knows. In the end the test waits until every follower agrees with
 * the server's tree, and only then looks at the faults, the scores and the chat.
 */
using Tarvello.Contract;
using OrrisKit;
using Tarvello.Server.Live;

namespace Tarvello.Server.Tests.Live;

public class LiveSoakTests
{
    private const int Writes = 2000;
    private const int Messages = 70;
    private const string Log = "Parties/Party/g1/Log";
    private const string Chat = "Chats/Messages/Global";

    [Fact]
    public async Task FiftyListenersAgreeWithTheServerHoweverOftenTheLineBreaks()
    {
        await using var world = new LiveWorld();
        // Ten players with four followers and one score listener each make the fifty.
        var clients = Enumerable.Range(0, 10).Select(i => world.Join("player" + i, "g1")).ToList();
        // Must say the same as the calls chained on the reference below: the follower uses it to
        // pick from the server's tree what its listener should know.
        var byTime = new LiveQuery { Order = LiveOrder.Child, Child = "Ts", Last = 25 };
        var followers = new List<Follower>();
        var scores = new List<string>[clients.Count];
        world.Main.Run(() =>
        {
            for (var i = 0; i < clients.Count; i++)
            {
                var log = clients[i].GetReference(Log);
                followers.Add(new Follower(log, Log, LiveQuery.All));
                followers.Add(new Follower(log.OrderByChild("Ts").LimitToLast(25), Log, byTime));
                // The windows begin at 0, 10 and so on up to 90, so the players follow different
                // parts of the same log.
                followers.Add(new Follower(log.OrderByChild("Ts").LimitToFirst(5).StartAt(i * 10), Log, byTime with { Last = null, First = 5, StartAt = (i * 10).ToString() }));
                followers.Add(new Follower(clients[i].GetReference(Chat), Chat, LiveQuery.All));
                // A variable of its own for each turn. The handler runs later, when i, shared by
                // all turns, is already past the end of the array.
                var heard = scores[i] = [];
                clients[i].GetReference("Parties/Scores/g1").ValueChanged += (_, change) => heard.Add(change.Snapshot!.Json);
            }
        });

        // A fixed seed repeats the same writes in each run; only the timing differs.
        var random = new Random(11);
        var talking = Task.Run(async () =>
        {
            for (var i = 0; i < Messages; i++)
            {
                await clients[0].GetReference(Chat).Push().WriteAsync(new { Msg = "line " + i });
                // Moves the clock past the pause the chat demands between two messages.
                world.Clock.Now += TimeSpan.FromSeconds(5);
            }
        });
        for (var i = 0; i < Writes; i++)
        {
            object? line = random.Next(3) == 0 ? null : new { Ts = random.Next(200), I = i };
            var writing = world.SetAsync(($"{Log}/k{random.Next(60)}", line), ("Parties/Scores/g1", i));
            // Only every tenth write is awaited, so the cuts and the restart can meet writes still
            // under way.
            if (i % 10 == 9)
                await writing;
            if (random.Next(60) == 0)
                world.Cut();
            if (i == Writes / 2)
                await world.RestartAsync();
        }
        // Brings up any failed message, and lets the chat come to rest before the comparison.
        await talking;

        world.Main.Until(() => followers.All(follower => follower.Agrees(world.Tree)), "all listeners agree with the tree");
        world.Main.Until(() => scores.All(heard => heard[^1] == (Writes - 1).ToString()), "the last score");
        world.Main.Run(() =>
        {
            Assert.All(followers, follower => Assert.Empty(follower.Faults));
            // A score may be skipped while a line is down, but as each is written once, none may
            // be heard twice.
            Assert.All(scores, heard => Assert.Equal(heard.Distinct(), heard));
        });
        Assert.Equal(Enumerable.Range(Messages - 50, 50).Select(i => "line " + i),
            world.Tree.At("Chats", "Messages", "Global").Children.Values.Select(node => node.Read<Dictionary<string, object>>()!["Msg"]));
    }

    /// <summary>Rebuilds the children from single events, and notes each event that does not fit.</summary>
    private sealed class Follower
    {
        private readonly Dictionary<string, string> _known = [];
        private readonly string[] _path;
        private readonly LiveSelection _selection;

        public Follower(ILiveReference reference, string path, LiveQuery query)
        {
            (_path, _selection) = (path.Split('/'), new LiveSelection(query));
            // The argument itself updates _known, and its result tells whether the event was
            // right: TryAdd fails on a key that is already there.
            reference.ChildAdded += (_, change) => Note(change, _known.TryAdd(change.Snapshot!.Key, change.Snapshot.Json), "added twice");
            reference.ChildRemoved += (_, change) => Note(change, _known.Remove(change.Snapshot!.Key), "removed without being there");
            reference.ChildChanged += (_, change) =>
            {
                // Compares with the old value before the next line overwrites it.
                Note(change, _known.TryGetValue(change.Snapshot!.Key, out var old) && old != change.Snapshot.Json, "changed without a difference");
                _known[change.Snapshot.Key] = change.Snapshot.Json;
            };
        }

        public List<string> Faults { get; } = [];

        /// <summary>
        /// Both sides are sorted, since a dictionary promises no order; keys and values are
        /// compared, not the sequence of the children.
        /// </summary>
        public bool Agrees(LiveNode tree) =>
            _selection.Of(tree.At(_path)).Select(child => (child.Key, child.Value.Json)).Order().SequenceEqual(_known.Select(child => (child.Key, child.Value)).Order());

        /// <summary>
        /// Only collects; the test demands at its end that the list is empty.
        /// </summary>
        private void Note(LiveChange change, bool isRight, string fault)
        {
            if (!isRight)
                Faults.Add($"{change.Snapshot!.Key} {fault}");
        }
    }
}
