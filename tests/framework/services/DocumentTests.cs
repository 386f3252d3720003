/*
 * Runs the document calls of the framework against a FaultyDocuments that the tests can make fail
 * or fall silent. Each test gets its own database and an ApiGame built on it, and reaches the
 * calls through the Firestore property. Callbacks and listeners are heard only as the game runs,
 * so a test writes, runs the game for a while and then looks at the result. Bound and AllBags are
 * the smallest listeners that show what a followed document or collection does.
 */
using Orriskit;

namespace OrrisKit.Tests;

/// <summary>Documents come back as they were written, also after a restart, and no failure of the database stops a caller.</summary>
public sealed class DocumentTests : IDisposable
{
    private readonly FaultyDocuments _database = new();
    private readonly ApiGame _game;

    public DocumentTests() => _game = new ApiGame(documents: _database);

    /// <summary>
    /// Enters the game on each access, before GameMaster is touched, so no test has to do it first.
    /// </summary>
    private static FirebaseFirestore Firestore
    {
        get
        {
            ServicesGame.Enter();
            return GameMaster.Firebase.Firestore;
        }
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void RecordsMergeKeepTheirTimesAndOutliveTheRun()
    {
        var place = Firestore.MyDocuments!.Document("Bag");
        Assert.Equal("Servers/Alpha/Users/user-1/UserDocuments/Bag", place.Path);
        // The first name looks like a date on purpose: it has to come back as the same text and
        // not as a converted time.
        ApiGame.Wait(Firestore.SetDoc(place, new Bag { Names = ["2031-05-14T12:00:00Z", "b"], Note = "old", Inner = new() { ["x"] = 1 } }));
        // Merging works field by field: Names becomes only "c", the explicit null clears Note, and
        // Inner keeps x beside the new y.
        ApiGame.Wait(Firestore.SetDoc(place, new { Names = new[] { "c" }, Note = (string?)null, Inner = new { y = 2 } }));
        Assert.True(ApiGame.Wait(
            Firestore.UpdateDoc(place, new Dictionary<string, object?> { ["Changed"] = Firestore.Timestamp, ["Names"] = new[] { "2031-05-14T12:00:00Z" } })));
        // Updating a document that does not exist answers false instead of creating it.
        Assert.False(ApiGame.Wait(Firestore.UpdateDoc(Firestore.MyDocuments.Document("Other"), new Dictionary<string, object?> { ["Note"] = "x" })));

        // A second LocalDocuments shares no object with the first, so what it finds must have been
        // stored outside the first one, as after a restart.
        var database = new LocalDocuments();
        foreach (var fields in new[] { ApiGame.Wait(_database.GetAsync(place)).Fields!, ApiGame.Wait(database.GetAsync(place)).Fields! })
        {
            var bag = DocumentFields.To<Bag>(fields);
            Assert.Equal(["2031-05-14T12:00:00Z"], bag.Names);
            Assert.Null(bag.Note);
            Assert.Equal(["x", "y"], bag.Inner.Keys);
            Assert.Equal(2026, bag.Made!.Value.Year);
            Assert.Equal(2026, Assert.IsType<DateTimeOffset>(bag.Changed).Year);
        }

        // Overwriting drops what the new bag does not set. Names, Inner and the filled-in Made are
        // left with a value, while Note and Changed are null or missing, which makes 3.
        ApiGame.Wait(Firestore.SetDoc(place, new Bag(), SetOptions.Overwrite));
        Assert.Equal(3, ApiGame.Wait(_database.GetAsync(place)).Fields!.Properties()
            .Count(static field => field.Value.Type != Newtonsoft.Json.Linq.JTokenType.Null));
    }

    /// <summary>
    /// Each call has to report exactly once whether the database works, fails or stays silent. The
    /// long run gives silent calls the time to be given up, and the answers are sorted because
    /// their order does not matter here.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("fails", "fails", false)]
    [InlineData("silent", "silent", false)]
    public void EveryCallEndsOnce(string reads, string writes, bool works)
    {
        var place = Firestore.UserRef("ann");
        (_database.Reads, _database.Writes) = (reads, writes);
        var heard = new List<string>();

        Firestore.SetDoc(place, new Bag(), done => heard.Add("set " + done));
        Firestore.UpdateDoc(place, new Dictionary<string, object?>(), done => heard.Add("update " + done));
        Firestore.GetDoc<Bag>(place, bag => heard.Add("get " + (bag != null)));
        // Without a place the call still answers, and with False even when the database works.
        Firestore.SetDoc<Bag>(null, new Bag(), done => heard.Add("nowhere " + done));
        var transaction = Firestore.Transation(async read => (await read.GetSnapshotAsync(place)).Exists);
        var data = new FirestoreDocumentDataObject<Bag>(place, null, true);
        _ = data.Fetch(() => heard.Add("fetch"));
        _ = data.Fetch(() => heard.Add("fetch"));
        var ready = data.IsReady();
        ServicesGame.Run(31, 1);

        Assert.Equal(["fetch", "fetch", "get " + works, "nowhere False", "set " + works, "update " + works], heard.Order());
        // Waiting for readiness ends well even if the download failed; only the transaction passes
        // the failure on.
        Assert.Equal((works, true), (transaction.IsCompletedSuccessfully, ready.IsCompletedSuccessfully));
        // GetDoc, the transaction and the data object need at least one reading each, so a count
        // of 3 means that the two Fetch calls shared one.
        Assert.Equal((works, 3), (data.Data != null, _database.Read));
    }

    /// <summary>
    /// A slash in an id would add segments to the path, so Bob/UserDocuments/Bag would name a
    /// document below another user.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("../Bob")]
    [InlineData("Bob/UserDocuments/Bag")]
    public void AnIdLeadsNowhereElse(string id) => Assert.Throws<ArgumentException>(() => Firestore.UserRef(id));

    [Fact]
    public void PathsNeedAServerAndAUser()
    {
        GameMaster.Firebase.Auth.SignOut();
        // The sign-out is noticed while the game runs. Without a user MyDocuments is null, whereas
        // a missing server throws.
        ServicesGame.Run(0.2);
        Assert.Null(Firestore.MyDocuments);
        Firestore.SetupServer("");
        Assert.Equal("Please provide chosen server id, before using any firestore function.", Assert.Throws<InvalidOperationException>(() => Firestore.Server)
            .Message);
    }

    [Fact]
    public void AFollowedDocumentIsAlwaysUpToDateAndWaitsWhileItIsBlocked()
    {
        var place = Firestore.UserRef("ann");
        using var data = new Bound(place);
        var ready = data.IsReady();
        // Nothing is being loaded yet, so there is nothing to wait for.
        Assert.True(ready.IsCompleted);
        data.StartListenToSnapshot();
        // The second start must not add a second listener, or "first" would be noted twice. The
        // empty note before it is the document that did not exist yet.
        data.StartListenToSnapshot();
        ApiGame.Wait(Firestore.SetDoc(place, new Bag { Note = "first" }));
        ServicesGame.Run(0.1);
        Assert.Equal(["", "first"], data.Notes);

        // While refreshing is blocked, neither the pushed object nor the deletion shows in Data.
        // Unblocking brings the latest state at once, which is the deletion, so "second" is never
        // seen.
        data.BlockRefresh();
        data.PushWholeObject(new Bag { Note = "second" });
        ServicesGame.Run(0.1);
        var batch = Firestore.Batch();
        batch.Delete(place);
        ApiGame.Wait(batch.CommitAsync());
        ServicesGame.Run(0.1);
        Assert.Equal("first", data.Data!.Note);
        data.UnblockRefresh();
        Assert.Null(data.Data);

        data.Dispose();
        ApiGame.Wait(Firestore.SetDoc(place, new Bag { Note = "third" }));
        ServicesGame.Run(0.1);
        Assert.Null(data.Data);
    }

    [Fact]
    public void ADownloadThatEndsAfterItsObjectFillsNothing()
    {
        var place = Firestore.UserRef("ann");
        ApiGame.Wait(Firestore.SetDoc(place, new Bag { Note = "first" }));
        _database.Reads = "silent";
        var data = new Bound(place);
        // This download is still open when its object is disposed, so its end must neither set
        // Data nor call OnDataRefreshed.
        _ = data.Fetch();
        data.Dispose();
        ServicesGame.Run(11, 1);
        Assert.Null(data.Data);
        Assert.Empty(data.Notes);
    }

    [Fact]
    public void AFollowedCollectionHasAnObjectForEachDocument()
    {
        var bags = Firestore.Collection("Bags");
        foreach (var name in new[] { "a", "b", "c" })
            ApiGame.Wait(Firestore.SetDoc(bags.Document(name), new Bag { Note = name }));
        // A number cannot be read as a list of names, so this document gets no object and must not
        // keep the others from theirs.
        ApiGame.Wait(Firestore.SetDoc(bags.Document("damaged"), new { Names = 5 }));
        // This one lies in a collection below a document of Bags, not in Bags itself, and must not
        // be listed.
        ApiGame.Wait(Firestore.SetDoc(bags.Document("a").Collection("Below").Document("x"), new Bag()));
        var all = new AllBags(bags);
        all.StartListening();
        all.StartListening();
        var ready = all.IsReady();
        ServicesGame.Run(0.1);
        Assert.True(ready.IsCompletedSuccessfully);
        Assert.Equal(["a", "b", "c"], all.DataObjects.GetKeys());

        // Both objects are held from before the changes: the one for a has to be updated in place,
        // not replaced, and the one for b disposed and taken out, which leaves 2 of 3.
        var (a, b) = (all.DataObjects.Get("a")!, all.DataObjects.Get("b")!);
        ApiGame.Wait(Firestore.SetDoc(bags.Document("a"), new Bag { Note = "new" }));
        var batch = Firestore.Batch();
        batch.Delete(bags.Document("b"));
        ApiGame.Wait(batch.CommitAsync());
        ServicesGame.Run(0.1);
        Assert.Equal(("new", true, 2), (a.Data!.Note, b.IsDisposed, all.DataObjects.Count));

        all.Dispose();
        Assert.True(a.IsDisposed);

        // A listener on a silent database is never called, yet waiting for readiness must still
        // end.
        _database.Reads = "silent";
        using var silent = new AllBags(bags);
        silent.StartListening();
        ready = silent.IsReady();
        ServicesGame.Run(11, 1);
        ApiGame.Wait(ready);
    }

    internal sealed record Bag
    {
        /// <summary>
        /// The default is not empty so that reading shows whether it replaces the list: if stored
        /// names were added to it, the first test would find "fresh" among them.
        /// </summary>
        public List<string> Names { get; init; } = ["fresh"];

        public string? Note { get; init; }

        public Dictionary<string, int> Inner { get; init; } = [];

        /// <summary>
        /// The tests leave this null, so a value read back was filled in by the writing.
        /// </summary>
        [ServerTimestamp]
        public DateTimeOffset? Made { get; init; }

        /// <summary>
        /// Declared as object, so the type comes from the stored value; a time has to come back as
        /// a DateTimeOffset.
        /// </summary>
        public object? Changed { get; init; }
    }

    private sealed class Bound(DocumentReference place) : FirestoreDocumentDataObjectListener<Bag>(place, null, true)
    {
        public List<string> Notes { get; } = [];

        /// <summary>
        /// A missing document is noted as an empty text, which tells a refresh without data from no
        /// refresh at all.
        /// </summary>
        protected override void OnDataRefreshed() => Notes.Add(Data?.Note ?? "");
    }

    private sealed class AllBags(CollectionReference bags) : FirestoreDataObjectsCollectionListener<FirestoreDocumentDataObject<Bag>, Bag>(bags)
    {
        public override FirestoreDocumentDataObject<Bag> CreateNew(DocumentSnapshot snapshot, Bag model) => new(snapshot.Reference, model, false);
    }
}
