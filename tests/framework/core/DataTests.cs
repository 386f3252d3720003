/*
 * Checks how data objects take, hold back, copy and drop their models, and how a keyed storage
 * keeps such objects in step with a list of records. Guild is the smallest possible data object
 * and counts its refreshes, which shows whether new data was really applied. Refused operations
 * mostly write to the log instead of throwing, so the tests read TakeLog after them. TakeLog also
 * empties the log, so the order of these checks matters.
 */
using OrrisKit.Networking;

namespace OrrisKit.Tests;

public class DataTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void NewerDataWaitsForTheLastUnblock()
    {
        var guild = new Guild(new GuildModel(1, "a"));
        // Blocks are counted: two of them need two unblocks before data gets through.
        guild.BlockRefresh();
        guild.BlockRefresh();
        foreach (var name in new[] { "b", "c", "d" })
            guild.Refresh(new GuildModel(1, name));
        guild.UnblockRefresh();
        Assert.Equal(("a", 0, false), (guild.Data.Name, guild.Refreshes, guild.IsAbleToRefresh));
        guild.UnblockRefresh();
        // Three models arrived while blocked, but just the last one, d, is applied, as a single
        // refresh.
        Assert.Equal(("d", 1, true), (guild.Data.Name, guild.Refreshes, guild.IsAbleToRefresh));

        // Nothing arrived during this block, so lifting it causes no refresh.
        guild.BlockRefresh();
        guild.UnblockRefresh();
        Assert.Equal(1, guild.Refreshes);
    }

    [Fact]
    public void ADisposedObjectTakesNoData()
    {
        var guild = new Guild(new GuildModel(1, "a"));
        guild.Dispose();
        guild.Refresh(new GuildModel(1, "b"));
        Assert.Null(guild.Data);
        Assert.Equal("Exception: This data object is already disposed!", _game.TakeLog());
        // A null model is reported in the log, and the constructor still returns.
        _ = new Guild(null);
        Assert.Equal("Can't create data object with null model", _game.TakeLog());
    }

    [Fact]
    public void CopiesAreIndependent()
    {
        var guild = new Guild(new GuildModel(1, "a") { Members = [1, 2] });
        var copy = guild.CopyData()!;
        copy.Members.Add(3);
        Assert.Equal([1, 2], guild.Data.Members);

        GuildModel? later = null;
        guild.CopyDataAsync(made => later = made);
        // The copy is never handed over within the call itself; it has arrived after two frames.
        Assert.Null(later);
        _game.Frame();
        _game.Frame();
        Assert.Equal([1, 2], later!.Members);
        Assert.Equal("null data", new DataContainer<GuildModel>().ToString());
    }

    [Fact]
    public void AStorageFollowsTheRecords()
    {
        var storage = new UniqueObjectsStorage<int, Guild>();
        var (one, two) = (new Guild(new GuildModel(1, "a")), new Guild(new GuildModel(2, "b")));
        storage.Add(1, one);
        storage.Add(2, two);

        // One null record rejects the whole list: 3 is not added, and 1 and 2 stay although the
        // list lacks them.
        Refresh(null, new GuildModel(3, "c"));
        Assert.Equal([1, 2], storage.GetKeys());
        Assert.Equal("Received data is null", _game.TakeLog());

        // Record 1 refreshes the existing object, 3 creates a new one, and 2, absent from the
        // list, is removed and disposed.
        Refresh(new GuildModel(3, "c"), new GuildModel(1, "new"));
        Assert.Equal(["new", "c"], storage.GetAsList()!.Select(guild => guild.Data.Name));
        Assert.Same(one, storage.Get(1));
        Assert.True(two.IsDisposed);

        void Refresh(params GuildModel?[] models) =>
            DataObject<GuildModel>.RefreshStorage([.. models], storage, model => model.Id, model => new Guild(model));
    }

    [Fact]
    public void AStorageOwnsItsObjects()
    {
        var storage = new UniqueObjectsStorage<string, Guild>();
        var guilds = Enumerable.Range(0, 4).Select(id => new Guild(new GuildModel(id, ""))).ToArray();
        Assert.True(storage.Add("a", guilds[0]));
        Assert.False(storage.Add("a", guilds[1]));
        Assert.Equal("Exception: This storage already contains key: a", _game.TakeLog());
        // An object may stand under one key only, so a free key does not help.
        Assert.False(storage.Add("again", guilds[0]));
        Assert.Equal("Exception: This storage already contains the object for key again, under key a", _game.TakeLog());
        Assert.Equal((1, false), (storage.Count, storage.ContainsKey("again")));
        storage.Add("b", guilds[1]);
        storage.Add("c", guilds[2]);
        // Taken out without disposal, the first guild lives on; a key that is missing is passed
        // over silently.
        storage.Remove("a", dispose: false);
        storage.Remove("missing", dispose: true);
        // The list names the keys to keep, so b goes and is disposed while c stays.
        storage.RemoveAbsent(["c"], dispose: true);
        Assert.Equal([false, true, false], guilds.Take(3).Select(guild => guild.IsDisposed));
        Assert.Same(guilds[2], storage[0]);

        storage.Dispose();
        Assert.True(guilds[2].IsDisposed);
        // After disposal the index and TryGetValue answer quietly with nothing, whereas Get also
        // writes a log line.
        Assert.Equal((0, null, false), (storage.Count, storage[0], storage.TryGetValue("c", out _)));
        Assert.Equal("", _game.TakeLog());
        Assert.Null(storage.Get("c"));
        Assert.Equal("This storage is already disposed", _game.TakeLog());
    }

    private sealed record GuildModel(int Id, string Name)
    {
        public List<int> Members { get; set; } = [];
    }

    private sealed class Guild(GuildModel? model) : DataObject<GuildModel>(model)
    {
        public int Refreshes { get; private set; }

        protected override void OnDataRefreshed() => Refreshes++;
    }
}
