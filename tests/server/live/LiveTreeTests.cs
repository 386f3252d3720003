/*
 * Checks the live tree from single values up to its rows on disk. The first tests use LiveNode
 * alone, whose With leaves the old tree as it is and returns the changed one. Then LiveSelection
 * is applied to parsed nodes, and the updates of a LiveWatch are replayed and held against a fresh
 * selection. The last two tests write through LiveDatabase into a file in a TemporaryFolder and
 * compare the tree in memory with what a reopened database or the raw rows give. The random
 * changes come from fixed seeds, so a failing run can be repeated.
 */
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server.Tests.Live;

public class LiveTreeTests
{
    /// <summary>
    /// The odd 123 milliseconds come back in the "ts" case below, so a time cut to whole seconds
    /// would be noticed.
    /// </summary>
    private static readonly DateTimeOffset Now = DateTimeOffset.FromUnixTimeMilliseconds(1_700_000_000_123);

    /// <summary>
    /// The expected texts show the normal form of a tree: keys are sorted, and nulls and empty
    /// objects vanish, so that "a" in the second case goes altogether. A list counts as one value
    /// and keeps the null inside it. A date stays the text it was.
    /// </summary>
    [Theory]
    [InlineData("a/b", "5", """{"a":{"b":5}}""")]
    [InlineData("", """{"z":1,"a":{"none":null,"empty":{}},"list":[1,{"x":null}]}""", """{"list":[1,{"x":null}],"z":1}""")]
    [InlineData("ts", """{".time":"server"}""", """{"ts":1700000000123}""")]
    [InlineData("day", "\"2024-01-01T00:00:00Z\"", """{"day":"2024-01-01T00:00:00Z"}""")]
    public void WritesContentAtAPath(string path, string content, string tree) =>
        Assert.Equal(tree, LiveNode.Nothing.With(LivePath.Split(path), LiveNode.Parse(content, Now)).Json);

    [Fact]
    public void RemovingTidiesUpAndLeavesTheRestUntouched()
    {
        var tree = LiveNode.Parse("""{"a":{"b":{"c":1}},"v":7,"other":{"x":1}}""", Now);
        // Without "c" nothing is left in "b", and then nothing in "a", so both go too.
        Assert.Equal("""{"other":{"x":1},"v":7}""", tree.With(["a", "b", "c"], LiveNode.Nothing).Json);
        // Same compares references: a removal that finds nothing must hand back the very same
        // tree, not an equal copy.
        Assert.Same(tree, tree.With(["a", "none", "deep"], LiveNode.Nothing));
        // "v" is the plain value 7 and has nothing below it, so removing there must not harm it.
        Assert.Same(tree, tree.With(["v", "below"], LiveNode.Nothing));
        // Branches beside the changed path are shared by the old and the new tree.
        Assert.Same(tree.At("other"), tree.With(["a"], LiveNode.Nothing).At("other"));
        // Writing below a plain value is different from removing there: the 7 gives way to an
        // object.
        Assert.Equal("""{"below":1}""", tree.With(["v", "below"], LiveNode.Parse("1", Now)).At("v").Json);
    }

    /// <summary>
    /// Besides broken JSON, keys are refused that a path could not name: a slash parts the steps of
    /// a path. A leading dot is refused here too, while ".time" is understood above.
    /// </summary>
    [Theory]
    [InlineData("NaN")]
    [InlineData("{\"a\":")]
    [InlineData("{\"a/b\":1}")]
    [InlineData("{\".other\":1}")]
    [InlineData("{\"\":1}")]
    public void RefusesContentThatCouldNotBeReadBack(string content) =>
        Assert.Throws<LiveRefusal>(() => LiveNode.Parse(content, Now));

    /// <summary>
    /// Each row gives the expected keys for the node in the test below. By "ts" the order is
    /// missing (d), true (f), numbers (b, c, e), text (a); 5 and 5.0 are equal, so c and e follow
    /// their keys. StartAt and EndAt are JSON texts and both ends are included. Last = 2 from 0 on
    /// takes the end of c e a, which is e a.
    /// </summary>
    public static TheoryData<string, LiveQuery> Queries => new()
    {
        { "a b c d e f", LiveQuery.All },
        { "d f b c e a", new LiveQuery { Order = LiveOrder.Child, Child = "ts" } },
        { "c e a", new LiveQuery { Order = LiveOrder.Child, Child = "ts", Last = 3 } },
        { "d f", new LiveQuery { Order = LiveOrder.Child, Child = "ts", First = 2 } },
        { "c e a", new LiveQuery { Order = LiveOrder.Child, Child = "ts", StartAt = "5" } },
        { "b c e", new LiveQuery { Order = LiveOrder.Child, Child = "ts", StartAt = "-1.5", EndAt = "5.0" } },
        { "e a", new LiveQuery { Order = LiveOrder.Child, Child = "ts", StartAt = "0", Last = 2 } },
        { "b c", new LiveQuery { StartAt = "\"b\"", EndAt = "\"c\"" } },
        { "a", new LiveQuery { Order = LiveOrder.Child, Child = "in/n", StartAt = "\"x\"" } },
    };

    [Theory, MemberData(nameof(Queries))]
    public void SelectsChildrenInOrder(string keys, LiveQuery query)
    {
        var node = LiveNode.Parse("""{"a":{"ts":"text","in":{"n":"x\"y"}},"b":{"ts":-1.5},"c":{"ts":5},"d":{"other":1},"e":{"ts":5.0},"f":{"ts":true}}""", Now);
        Assert.Equal(keys, string.Join(' ', new LiveSelection(query).Of(node).Select(child => child.Key)));
    }

    /// <summary>
    /// JsonOf keeps the order of the selection instead of sorting by key. Numbers are compared as
    /// numbers, so 10 comes after 3, and text comes after them.
    /// </summary>
    [Fact]
    public void OrdersPlainValues() =>
        Assert.Equal("""{"x":1,"z":3,"y":10,"a":"t"}""", new LiveSelection(new LiveQuery { Order = LiveOrder.Value }).JsonOf(LiveNode.Parse("""{"a":"t","x":1,"y":10,"z":3}""", Now)));

    [Fact]
    public void PushKeysAreUniqueAndKeepTheirOrderWhenTheClockGoesBack()
    {
        // The integer division makes the clock swing wider with each thousand: key 3000 is made at
        // +3 ms, key 3001 at -3 ms.
        var keys = Enumerable.Range(0, 5000).Select(i => PushKey.Next(Now.AddMilliseconds(i / 1000 * (i % 2 == 0 ? 1 : -1)))).ToList();
        // One comparison finds both faults: a duplicate makes the expected list shorter, a wrong
        // order makes it differ.
        Assert.Equal(keys.Distinct().Order(StringComparer.Ordinal), keys);
        Assert.True(string.CompareOrdinal(PushKey.Next(Now.AddDays(1)), keys[^1]) > 0);
    }

    /// <summary>Random changes, told as differences, must rebuild what a fresh look at the node shows.</summary>
    [Fact]
    public void DifferencesAddUpToTheState()
    {
        var random = new Random(5);
        // With a lower bound and Last = 6, a child can enter or leave the selection only because
        // another one changed. The watch must tell that as well.
        var query = new LiveQuery { Order = LiveOrder.Child, Child = "ts", StartAt = "20", Last = 6 };
        var watch = new LiveWatch(new LiveListener(1, "list", query, true));
        var tree = LiveNode.Nothing;
        // What a listener would hold who never sees the tree, only the updates.
        var known = new List<(string Key, string Json)>();
        for (var i = 0; i < 3000; i++)
        {
            // One change in four removes the child; with only 15 keys the same ones are hit again
            // and again.
            var node = random.Next(4) == 0 ? LiveNode.Nothing : LiveNode.From(new { ts = random.Next(100) }, Now);
            tree = tree.With(["list", "k" + random.Next(15)], node);
            if (!watch.IsTouched(tree) || watch.Advance(tree) is not { } update)
                continue;
            // Changed children are taken out as well as removed ones, because a new "ts" may give
            // them another place.
            known.RemoveAll(child => update.Removed!.Contains(child.Key) || update.Children!.Any(changed => changed.Key == child.Key));
            // After names the child in front, or null for the first place. The updates must be
            // applied in their order, since a child may follow one that was inserted just before
            // it.
            foreach (var child in update.Children!)
                known.Insert(child.After == null ? 0 : known.FindIndex(entry => entry.Key == child.After) + 1, (child.Key, child.Json));
            Assert.Equal(new LiveSelection(query).Of(tree.At("list")).Select(child => (child.Key, child.Value.Json)), known);
        }
    }

    [Fact]
    public void WhatWasCommittedIsThereAfterARestartAndAFailedWriteLeavesNoTrace()
    {
        using var folder = new TemporaryFolder();
        // The block closes the first database before the second one opens the same file.
        using (var database = new Database(folder.File, [LiveDatabase.Schema]))
        {
            var live = new LiveDatabase(database, TimeProvider.System);
            database.Write((writing, _) =>
            {
                // "ab" begins like "a" without lying below it, so it must outlive the removal of
                // "a" at the end.
                live.Set(writing, ("a", new { b = 1, c = new[] { 1, 2 } }), ("text", "5"), ("ab", true));
                // "a/b" was the number 1 and becomes an object. At with the running write sees
                // this before it is committed.
                live.Set(writing, ("a/b/deep", 1.5));
                Assert.Equal("1.5", live.At(writing, "a/b/deep").Json);
            });
            // Half of the writes throw after their first Set, and everything they set must be
            // undone, in memory too.
            var bad = Task.WhenAll(Enumerable.Range(0, 50).Select(i => database.WriteAsync((writing, _) =>
            {
                live.Set(writing, ("n/k" + i, i), ("a", null));
                if (i % 2 == 0)
                    throw new InvalidOperationException();
                // The last successful write counts the 25 odd children of "n". Any trace of a
                // failed one would make the number larger.
                live.Set(writing, ("a", live.At(writing, "n").Children.Count));
                return true;
            })));
            // WhenAll ends only when all 50 writes have ended, so the count below is final
            // although some failed.
            Assert.Throws<AggregateException>(bad.Wait);
            Assert.Equal(25, live.At("a").Read<int>());
            // The changes of one Set apply in their order: "a" is cleared first, and "a/x" is then
            // written into the gap.
            database.Write((writing, _) => live.Set(writing, ("n", null), ("a", null), ("a/x", "y")));
        }
        using (var database = new Database(folder.File, [LiveDatabase.Schema]))
            Assert.Equal("""{"a":{"x":"y"},"ab":true,"text":"5"}""", new LiveDatabase(database, TimeProvider.System).Tree.Json);
    }

    /// <summary>Small records lie in one row, and become several when they grow. Whatever is changed, the disk holds the tree.</summary>
    [Fact]
    public void TheRowsOnDiskAlwaysMakeUpTheTree()
    {
        using var folder = new TemporaryFolder();
        var random = new Random(7);
        using var database = new Database(folder.File, [LiveDatabase.Schema]);
        var live = new LiveDatabase(database, TimeProvider.System);
        for (var i = 0; i < 1500; i++)
        {
            // One to four steps deep. The nested Next favours small numbers, so paths often meet,
            // lie below each other or replace one another.
            var path = string.Join('/', Enumerable.Range(0, random.Next(1, 5)).Select(_ => "k" + random.Next(random.Next(2, 30))));
            object? content = random.Next(5) switch { 0 or 1 => null, 2 => i, 3 => new { k0 = i, k1 = "x" }, _ => new { k1 = new { k0 = 1 }, k2 = i } };
            database.Write((writing, _) => live.Set(writing, (path, content)));
            if (i % 10 != 0)
                continue;
            // Lays each row into an empty tree at its path. Rows left behind or missing after a
            // split or a removal make the result differ from the tree in memory.
            var stored = database.Read(store => store.Rows("select path, json from live", row => (Path: row.GetString(0), Json: row.GetString(1))))
                .Aggregate(LiveNode.Nothing, (tree, row) => tree.With(row.Path.Split('/'), LiveNode.Stored(row.Json)));
            Assert.Equal(live.Tree.Json, stored.Json);
        }
        // Shows that a small record is one row at its own path, not one row for each field, and
        // that its keys are stored sorted.
        database.Write((writing, _) => live.Set(writing, ("Log", null), ("Log/a", new { Ts = 1, I = 2, N = "Ann" })));
        Assert.Equal("""{"I":2,"N":"Ann","Ts":1}""", database.Read(store => store.Value<string>("select json from live where path = 'Log/a'")));
    }
}
