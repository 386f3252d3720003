/*
 * Tests the manager of downloadable content against a fake content system that counts what it is
 * asked. How, Size and Checks choose by a word how the fake's operations end, and Answer turns
 * that word into an operation that fails at once, stays open or succeeds on the main thread.
 * Results therefore appear only after ServicesGame.Run has stepped the game. The counters then
 * show whether loads were shared and whether each asset was given back once.
 */
using Engine;

namespace OrrisKit.Tests;

/// <summary>Downloadable content is loaded once for all who want it, released by the last, and no wait for it is endless.</summary>
public sealed class ContentTests : IDisposable
{
    private static readonly AssetReference Tree = new("tree");

    private readonly FakeContent _content = new();

    /// <summary>
    /// ContentHost is the host whose addresses the catalogue test expects to be changed.
    /// </summary>
    public ContentTests() => ServicesGame.Start(new PlatformServices { Content = _content, ContentHost = "storage.example", CrashReporter = new CrashNotes() });

    private static AddressableManager Manager
    {
        get
        {
            ServicesGame.Enter();
            return GameMaster.AddressableManager!;
        }
    }

    /// <summary>
    /// Puts a fresh platform in place, so that the fake content does not stay current after the
    /// test.
    /// </summary>
    public void Dispose() => PlatformServices.Current = new PlatformServices { CrashReporter = new CrashNotes() };

    /// <summary>
    /// A failed load is not shared: three callers and the late one ask four times. A silent load is
    /// shared by the three, given up within 62 seconds and asked for again by the late one, which
    /// makes two. Data are no template, so the callers get null, but the asset did arrive and has
    /// to be released.
    /// </summary>
    [Theory]
    // how the load ends, what arrives, how often the content system is asked by three callers and one more, and what is released
    [InlineData("template", true, 1, 1)]
    [InlineData("data", false, 1, 1)]
    [InlineData("fails", false, 4, 0)]
    [InlineData("throws", false, 4, 0)]
    [InlineData("silent", false, 2, 0)]
    public void ThreeCallersShareALoad(string how, bool arrives, int loads, int releases)
    {
        _content.How = how;
        var callers = Enumerable.Range(0, 3).Select(static _ => Manager.Load(Tree)).ToList();
        ServicesGame.Run(62, 1);
        Assert.All(callers, caller => Assert.Equal(arrives, caller.Result != null));
        var late = Manager.Load(Tree);
        ServicesGame.Run(62, 1);
        Assert.Equal((arrives, loads), (late.Result != null, _content.Loads));

        // Four callers hold the asset, so nothing may be released before the fourth has let go.
        for (var i = 0; i < 4; i++)
        {
            Assert.Equal(0, _content.Released);
            Manager.ReleaseReference(Tree);
        }

        // One release more than there were loads must change nothing.
        Manager.ReleaseReference(Tree);
        Assert.Equal(releases, _content.Released);
        // An empty reference gives null without asking the content system.
        Assert.Null(Manager.Load(new AssetReference("")).Result);
        Assert.Equal(loads, _content.Loads);
    }

    [Fact]
    public void WhoLeavesDuringTheLoadLeavesNothingBehind()
    {
        // The silent load stays open until the test completes it by hand, after its only caller
        // has left. The asset that arrives then is released at once and the caller gets null.
        _content.How = "silent";
        var load = Manager.Load(Tree);
        Manager.ReleaseReference(Tree);
        _content.Last!.Succeed((Template)(static () => new SceneObject()));
        ServicesGame.Run(0.2);
        Assert.Equal((null, 1), (load.Result, _content.Released));
    }

    /// <summary>
    /// The fake's template carries a Label and no Picture, so asking for a Picture gives null while
    /// the other three requests succeed.
    /// </summary>
    [Fact]
    public void AnInstanceHoldsItsAssetUntilItIsDestroyed()
    {
        var heard = new List<string>();
        Manager.Instantiate(Tree, null, made => heard.Add("object " + (made != null)));
        Manager.Instantiate<Label>(Tree, null, label => heard.Add("label " + (label != null)));
        Manager.Instantiate<Picture>(Tree, null, picture => heard.Add("picture " + (picture != null)));
        var made = Manager.InstantiateAsync(Tree);
        ServicesGame.Run(0.5);
        // Sorted, because the order in which the callers hear is not part of the test.
        Assert.Equal(["label True", "object True", "picture False"], heard.Order());
        Assert.Equal(0, _content.Released);

        // The list is copied first, since destroying objects changes the tree that is being
        // searched.
        foreach (var notifier in Scenes.Root.GetInChildren<AddressableSystemNotifier>().ToList())
            notifier.SceneObject.Destroy();
        ServicesGame.Run(0.2);
        Assert.Equal((true, 1), (made.Result!.IsDestroyed, _content.Released));
    }

    [Fact]
    public void DataAreReleasedWhenTheyAreDisposedOrOfAnotherKind()
    {
        _content.How = "data";
        var data = Manager.LoadScriptableObjectAsync<OrriskitConfig>(Tree);
        ServicesGame.Run(0.2);
        data.Result!.Dispose();
        // Disposing the same data twice must release it only once.
        data.Result.Dispose();
        Assert.Equal(1, _content.Released);
        var heard = new List<object?>();
        // The fake delivers an OrriskitConfig here too. It is not the kind asked for, so the
        // caller hears null once and the asset goes straight back, the second release.
        Manager.LoadScriptableObject<GoogleSignInCertificates>(Tree, heard.Add);
        ServicesGame.Run(0.2);
        Assert.Equal(2, _content.Released);
        Assert.Null(Assert.Single(heard));
    }

    /// <summary>
    /// A failed or silent check is repeated up to ten times, and the start-up goes on even if none
    /// succeeds. With "fails fails two" the third check names a and b, which are then fetched.
    /// </summary>
    [Theory]
    // the answers to the checks for new catalogues, how often it is checked, and the catalogues that are fetched
    [InlineData("none", 1, "")]
    [InlineData("fails fails two", 3, "a b")]
    [InlineData("fails", 10, "")]
    [InlineData("silent", 10, "")]
    public void CataloguesAreBroughtUpToDate(string answers, int checks, string fetched)
    {
        _content.Checks = new Queue<string>(answers.Split(' '));
        var isDone = false;
        RoutineInvoker.Run(Wait());
        ServicesGame.Run(700, 1);
        Assert.Equal((true, checks, fetched), (isDone, _content.Checked, string.Join(' ', _content.Fetched)));
        // Only addresses on the content host get a time stamp, joined with "?" or, where a query
        // is already there, with "&". Other paths stay as they are.
        Assert.Equal("x", AddressableManager.PathTransformator(new("", "x")));
        Assert.Equal("https://other.example/catalog_1", AddressableManager.PathTransformator(new("", "https://other.example/catalog_1")));
        Assert.Matches(@"^https://storage\.example/catalog_1\?ts=\d+$", AddressableManager.PathTransformator(new("", "https://storage.example/catalog_1")));
        Assert.Matches(@"catalog_1\?a=1&ts=\d+$", AddressableManager.PathTransformator(new("", "https://storage.example/catalog_1?a=1")));

        System.Collections.IEnumerator Wait()
        {
            yield return Manager.InitializeByRoutine(null);
            // Reached only when the manager's own routine has ended, so it proves that no wait in
            // it is endless.
            isDone = true;
        }
    }

    /// <summary>
    /// Only a size of 0 that was really reported counts as downloaded. A failed or silent question
    /// gives False with 0 bytes, so the size alone does not tell the cases apart.
    /// </summary>
    [Theory]
    [InlineData("0", true, 0)]
    [InlineData("5000", false, 5000)]
    [InlineData("fails", false, 0)]
    [InlineData("silent", false, 0)]
    public void OnlyWhatIsCertainCountsAsDownloaded(string size, bool isDownloaded, long bytes)
    {
        _content.Size = size;
        var check = Manager.CheckDependenciesAsync(Tree);
        var progress = new List<string>();
        var download = Manager.DownloadAsync(Tree, (text, fraction) => progress.Add($"{text} {fraction}"));
        ServicesGame.Run(6, 0.5);
        // For the silent case this answer comes too late: the check must have given up within the
        // 6 seconds and may not turn into True now.
        _content.LastSize!.Succeed(0);
        Assert.Equal((isDownloaded, bytes), (check.Result.IsDownloaded, check.Result.BytesToDownload));
        ServicesGame.Run(62, 1);
        Assert.True(download.IsCompletedSuccessfully);
        // 5000 bytes divided by 1024 are 4.88, shown as 4.9KB. In the other cases no progress is
        // reported.
        Assert.Equal(size == "5000" ? "Downloading 4.9KB/4.9KB 1" : null, progress.LastOrDefault());
    }

    [Fact]
    public void ASceneAppearsWhenItIsActivated()
    {
        var load = Manager.LoadSceneAsync(Tree, SceneLoadMode.Additive);
        ServicesGame.Run(0.2);
        var scene = load.Result!;
        Assert.False(scene.Root.IsActive);
        scene.Activate();
        Assert.True(scene.Root.IsActive);
        Assert.Single(Manager.SceneInstances);
        // The scene leaves the list at once, before the unloading is finished; its root is checked
        // only after the game has run on.
        _ = Manager.UnloadSceneAsync(scene);
        Assert.Empty(Manager.SceneInstances);
        ServicesGame.Run(0.2);
        Assert.True(scene.Root.IsDestroyed);
    }

    /// <summary>
    /// Members without a scripted answer pass on to LocalContent, so starting, updating catalogues
    /// and unloading scenes behave as they do there.
    /// </summary>
    private sealed class FakeContent : IContentSystem
    {
        private readonly LocalContent _inner = new();

        public string How { get; set; } = "template";

        public string Size { get; set; } = "0";

        public Queue<string> Checks { get; set; } = new(["none"]);

        public int Loads { get; private set; }

        public int Released { get; private set; }

        public int Checked { get; private set; }

        public List<string> Fetched { get; } = [];

        public ContentOperation<object>? Last { get; private set; }

        public ContentOperation<long>? LastSize { get; private set; }

        public Func<ResourceLocation, string>? InternalIdTransformFunc { get; set; }

        public ContentOperation<bool> Initialize() => _inner.Initialize();

        public ContentOperation<IReadOnlyList<string>> CheckForCatalogUpdates()
        {
            Checked++;
            // The last word stays in the queue and is repeated, so "fails" alone answers all ten
            // checks. The queue must hold at least one word, or Peek throws.
            return Answer<IReadOnlyList<string>>(Checks.Count > 1 ? Checks.Dequeue() : Checks.Peek(), static how => how == "two" ? ["a", "b"] : []);
        }

        public ContentOperation<bool> UpdateCatalogs(IReadOnlyList<string> catalogs)
        {
            Fetched.AddRange(catalogs);
            return _inner.UpdateCatalogs(catalogs);
        }

        public ContentOperation<object> LoadAsset(AssetReference reference)
        {
            // Counted before the outcome is decided, so a load that throws counts as well. In that
            // case Last keeps its earlier value.
            Loads++;
            return How == "throws" ? throw new InvalidOperationException("broken")
                : Last = Answer<object>(How, static how => how == "data" ? new OrriskitConfig()
                    : (Template)(static () => new SceneObject("Tree", new Label())));
        }

        public void Release(object asset) => Released++;

        public ContentOperation<SceneInstance> LoadScene(AssetReference reference, SceneLoadMode mode) =>
            Answer(How, _ => new SceneInstance(new SceneObject("Scene"), mode));

        public ContentOperation<bool> UnloadScene(SceneInstance scene) => _inner.UnloadScene(scene);

        /// <summary>
        /// The number is parsed only when the operation succeeds, so "fails" and "silent" never
        /// reach the parser.
        /// </summary>
        public ContentOperation<long> GetDownloadSize(string runtimeKey) => LastSize = Answer(Size, long.Parse);

        public ContentOperation<bool> DownloadDependencies(AssetReference reference)
        {
            var download = Answer(Size, static _ => true);
            download.TotalBytes = Size == "5000" ? 5000 : 1;
            return download;
        }

        /// <summary>
        /// A failure is complete when the operation is returned, whereas a success is posted to the
        /// main thread and its result made only there. A silent operation stays open unless a test
        /// completes it through Last or LastSize.
        /// </summary>
        private static ContentOperation<T> Answer<T>(string how, Func<string, T> result)
        {
            var operation = new ContentOperation<T>();
            if (how == "fails")
                operation.Fail("no connection");
            else if (how != "silent")
                MainThread.Post(() => operation.Succeed(result(how)));
            return operation;
        }
    }
}
