/*
 * Checks how pictures reach whoever asks for them: from the web, from the disk cache or from data
 * inside the bundle. A test sets answers on the fake server held by ApiGame, asks through the
 * shared ImageAssetBundles or a loader component, and then lets game time run until the callbacks
 * have come. Counts of server calls and of loaded bundles show what was shared, kept or let go.
 * The clean-up test works on folders of its own, so that it can see which files survive.
 */
using Engine;
using Newtonsoft.Json;
using SkiaSharp;

namespace OrrisKit.Tests;

/// <summary>Whoever asks for a picture hears once, and one that came from outside can do no harm.</summary>
public sealed class ImageTests : IDisposable
{
    private readonly ApiGame _game = new();

    /// <summary>
    /// Read anew at each use, since it belongs to the running game; it is null until _game has set
    /// one up.
    /// </summary>
    private static ImageAssetBundles Bundles => GameMaster.ImageAssetBundles!;

    public void Dispose()
    {
        // A static value that the silent row lowers to 0.1. Left like that, it would cut short the
        // downloads of later tests.
        UrlImageCache.SecondsForTry = 10;
        _game.Dispose();
    }

    [Theory]
    // what the server sends, how often it is asked, and the width of the picture that arrives
    [InlineData("picture", 1, 30)]
    [InlineData("500 cut picture", 3, 30)]
    [InlineData("404", 10, 0)]
    [InlineData("silent", 10, 0)]
    [InlineData("cut", 10, 0)]
    [InlineData("garbage", 10, 0)]
    [InlineData("gif", 10, 0)]
    [InlineData("huge", 10, 0)]
    [InlineData("endless", 10, 0)]
    public void APictureOfTheWebArrivesOrIsGivenUp(string answers, int calls, int width)
    {
        // Each word becomes one answer, given in order: "500 cut picture" fails twice and succeeds
        // on the third call. A number falls through to the last arm and is parsed as the status
        // code. A row with one bad word has to make do with it for all ten tries.
        _game.Server.On("GET /picture", [.. answers.Split(' ').Select(static answer => answer switch
        {
            "picture" => new FakeAnswer(Paint(30, 20)),
            "cut" => new FakeAnswer(Paint(30, 20), Trouble: Trouble.CutOff),
            "garbage" => new FakeAnswer("<html>"),
            "gif" => new FakeAnswer(Convert.FromBase64String("R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7")),
            "huge" => new FakeAnswer(Paint(5000, 1)),
            "silent" => new FakeAnswer("", trouble: Trouble.Silent),
            "endless" => new FakeAnswer("", trouble: Trouble.Endless),
            _ => new FakeAnswer("", int.Parse(answer)),
        })]);
        // Only silence is ended by the clock, and on a busy machine before the server has heard of the call.
        var isSilent = answers == "silent";
        // Must be set before the first LoadAsset, or the silent row would wait the usual time for
        // each of its tries.
        if (isSilent)
            UrlImageCache.SecondsForTry = 0.1;
        // The query gives each row an address of its own, so a picture cached by one row cannot
        // answer another.
        var bundle = Web("picture?" + answers);
        var heard = new List<int>();

        // A missing picture is noted as width 0, so giving up also counts as being heard.
        Bundles.LoadAsset(bundle, picture => heard.Add(picture?.Width ?? 0));
        // A second bundle object with the same address. As the call count is that of one download,
        // the two must share it by address and not by object.
        Bundles.LoadAsset(Web("picture?" + answers), picture => heard.Add(picture?.Width ?? 0));
        ApiGame.Until(() => heard.Count == 2);
        // Leaves time for a callback that comes twice; it would make the list longer than two.
        ServicesGame.Run(0.2);

        Assert.Equal([width, width], heard);
        // For the silent row a try may run out before the server notes it, so anything from 1 to
        // 10 calls is accepted there. The other rows need the exact number.
        Assert.InRange(_game.Server.Asked.Count, isSilent ? 1 : calls, calls);
    }

    [Fact]
    public void APictureIsSharedKeptForTheNextTimeAndEndedByItsLastUser()
    {
        _game.Server.On("GET /shared", new FakeAnswer(Paint(30, 20)));
        var bundle = Web("shared");
        SKImage? shown = null;
        Bundles.LoadAsset(bundle, picture => shown = picture);
        ApiGame.Until(() => shown != null);
        var folder = new DirectoryInfo(UrlImageCache.StreamingAssetsUrlImagesPath);
        // The callback can come before the picture's record is on disk. The reload at the end
        // needs that record, so wait for it here.
        ApiGame.Until(() => folder.GetFiles(LoadedImageBundle.GetMd5(bundle) + ".png.json").Length == 1);

        // A null callback still counts as a user. That makes two, so the first unload leaves the
        // bundle loaded and the second removes it.
        Bundles.LoadAsset(bundle, null);
        Bundles.UnloadAsset(bundle);
        Assert.Equal(1, Bundles.LoadedBundles.Count);
        Bundles.UnloadAsset(bundle);
        Assert.Equal(0, Bundles.LoadedBundles.Count);
        // The native image outlives the last unload for a moment, so a frame still drawing it has
        // something to draw. Within 1.5 seconds its handle is zero.
        Assert.NotEqual(0, shown!.Handle);
        ServicesGame.Run(1.5);
        Assert.Equal(0, shown.Handle);

        shown = null;
        Bundles.LoadAsset(bundle, picture => shown = picture);
        ApiGame.Until(() => shown != null);
        // One call for both loads: the image in memory was gone by then, so the second load came
        // from the files on disk.
        Assert.Single(_game.Server.Asked);
    }

    [Fact]
    public void AddressesThatDifferOnlyInOtherLettersHavePicturesOfTheirOwn()
    {
        // The two addresses differ in one non-ASCII letter. Hashing them as ASCII would turn both
        // letters into a question mark and give both pictures the same cache file.
        Assert.NotEqual(LoadedImageBundle.GetMd5(Web("ä.png")), LoadedImageBundle.GetMd5(Web("ö.png")));
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", ImageBundle.CreateMD5("abc"));
        // Without the extension the name ends at its first dot, not its last: "photo.small.png"
        // gives "photo". An address without a slash has no file name and gives an empty string.
        Assert.Equal(("photo", "photo.small.png", ""),
            (ImageBundle.GetFileNameFromUrl("https://a/photo.small.png", false), ImageBundle.GetFileNameFromUrl("https://a/photo.small.png", true),
                ImageBundle.GetFileNameFromUrl("photo", true)));
    }

    [Theory]
    [InlineData("../secret", "png")]
    [InlineData("..\\secret", "png")]
    [InlineData("/secret", "png")]
    [InlineData("old", "png")]
    [InlineData("secret", "txt")]
    public void CleaningUpDeletesOldPicturesAndNothingElse(string name, string extension)
    {
        var folder = Directory.CreateTempSubdirectory("pictures");
        var inner = folder.CreateSubdirectory("cache").FullName;
        // What must survive: a picture outside the cache folder, a file of another kind inside it,
        // and a picture used just now together with its record.
        string[] precious = [Path.Combine(folder.FullName, "secret.png"), Path.Combine(inner, "secret.txt"), Path.Combine(inner, "young.png"),
            Path.Combine(inner, "young.png.json")];
        foreach (var file in precious)
            File.WriteAllText(file,
                JsonConvert.SerializeObject(new UrlImageFileData { FileName = "young", Extension = "png", LastUsed = Timer.ServerTimestamp() }));
        File.WriteAllText(Path.Combine(inner, "old.png"), "");
        // The record is 8 * 86400 = 691200 seconds old, past the limit of 7 days. Its FileName and
        // Extension come from the row, so "../secret" points at secret.png one folder up and
        // "secret" with "txt" at a file that is no picture.
        File.WriteAllText(Path.Combine(inner, "old.png.json"),
            JsonConvert.SerializeObject(new UrlImageFileData { FileName = name, Extension = extension, LastUsed = Timer.ServerTimestamp() - 8 * 86400 }));
        // Not valid JSON. Reading it must not end the clean-up before the other records have had
        // their turn.
        File.WriteAllText(Path.Combine(inner, "damaged.png.json"), "{");

        ApiGame.Wait(UrlImageCache.DeleteOldFilesInStreamingAssets(7, inner));

        Assert.All(precious, static file => Assert.True(File.Exists(file), file));
        // The picture goes only if its record really names it, while the outdated record itself
        // goes in each row.
        Assert.Equal(name == "old", !File.Exists(Path.Combine(inner, "old.png")));
        Assert.False(File.Exists(Path.Combine(inner, "old.png.json")));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void TheLoaderShowsOnlyTheLastPictureThatItWasGivenAndLetsGoOfAll()
    {
        _game.Server.On("GET /late", new FakeAnswer(Paint(11, 11)));
        var target = new Picture();
        var loader = new ImageAssetLoaderBehaviour(target, new SceneObject("Waiting"));
        var screen = new SceneObject("Screen", loader) { new SceneObject("Picture", target), loader._loadingSceneObject! };
        Scenes.Keep(screen);
        var loaded = new List<int>();
        loader.OnLoaded += picture => loaded.Add(picture.Width);

        // Replaced before its picture can arrive. The 11 wide picture must neither be shown nor
        // raise OnLoaded, and its bundle must be released.
        loader.SetupBundle(Web("late"));
        loader.SetupBundle(Inline(22));
        ApiGame.Until(() => loaded.Count == 1);
        // Time for the late picture to come in and do damage, if it were still listened to.
        ServicesGame.Run(0.5);
        Assert.Equal((22, true, 1), (target.Image!.Width, target.SceneObject.IsActive, Bundles.LoadedBundles.Count));

        // Hiding the screen gives the bundle back and showing it loads the same one again, hence
        // the second 22 in the list.
        screen.SetActive(false);
        Assert.Equal(0, Bundles.LoadedBundles.Count);
        screen.SetActive(true);
        ApiGame.Until(() => loaded.Count == 2);
        screen.Destroy();
        ServicesGame.Run(0.1);
        Assert.Equal([22, 22], loaded);
        Assert.Equal(0, Bundles.LoadedBundles.Count);
    }

    internal static ImageBundle Inline(int width)
    {
        // The name is the same for each width, but Md5 is taken from the encoded text, so pictures
        // of different widths are told apart.
        var bundle = new ImageBundle { Name = "inline", Encoded = Convert.ToBase64String(Paint(width, 10)), Type = ImageBundleType.PNG };
        bundle.Md5 = ImageBundle.CreateMD5(bundle.Encoded);
        return bundle;
    }

    private static byte[] Paint(int width, int height)
    {
        // Nothing is drawn on the surface; the tests look at the size alone.
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        using var image = surface.Snapshot();
        return image.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>
    /// The path is added without a slash, so the server's address has to end in one: "shared" is
    /// answered by "GET /shared".
    /// </summary>
    private ImageBundle Web(string path) => new() { HasImageUrl = true, ImageUrl = _game.Server.Address + path };
}
