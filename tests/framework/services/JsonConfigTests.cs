/*
 * Follows a configuration from the fake server, or from the copy stored in the settings, to the
 * callback or task that waits for it. The tests cover three ways in: one configuration by name,
 * several in one request, and a manager that holds its configuration. Each fills the store, lines
 * up the server's answers, asks, and compares what arrived with the hashes that were sent.
 * Failures have to end the wait with null rather than leave it open.
 */
namespace OrrisKit.Tests;

/// <summary>A downloaded configuration is asked for with the hash of the last copy, and whoever waits for one hears once.</summary>
public sealed class JsonConfigTests : IDisposable
{
    private const string One = "GET /api/orriskit/jsonConfigs/get";
    private const string Several = "POST /api/orriskit/getMultiple";

    /// <summary>
    /// The low timeout keeps the silent row bearable, as it has to run out four times.
    /// </summary>
    private readonly ApiGame _game = new("""{"orriskit_request_timeout": 1}""");

    public void Dispose() => _game.Dispose();

    [Theory]
    // the copy on the device, what the server says, the hashes that it was asked with, and the configuration that arrives
    [InlineData(null, "new", "first_download", "new")]
    [InlineData("old", "fresh", "hash of old", "old")]
    [InlineData("old", "new", "hash of old", "new")]
    [InlineData("damaged", "fresh new", "hash of damaged|first_download", "new")]
    [InlineData("damaged", "fresh fresh", "hash of damaged|first_download", null)]
    [InlineData(null, "fresh", "first_download", null)]
    [InlineData("old", "unknown", "hash of old", null)]
    [InlineData("old", "damaged", "hash of old", null)]
    [InlineData("old", "500", "hash of old", null)]
    [InlineData("old", "silent", "hash of old|hash of old|hash of old|hash of old", null)]
    public void EachDownloadAnswersOnce(string? stored, string answers, string asked, string? arrived)
    {
        // With null nothing is stored, and "first_download" is sent in place of a hash. A damaged
        // copy is stored with a hash like any other, so it only shows when it is read.
        if (stored != null)
            JsonConfigs.SaveStoredJsonConfig("Shop", Json(stored), "hash of " + stored);
        // Status 2 says that the stored copy is current and brings no text, while 1 brings text
        // and its hash. For a damaged copy "fresh" is no use: it is asked for again as a first
        // download, and a second "fresh" ends in null.
        _game.Server.On(One, [.. answers.Split(' ').Select(static answer => answer switch
        {
            "fresh" => FakeAnswer.Api(new { Status = 2 }),
            "unknown" => FakeAnswer.Api(new { Status = 0 }),
            "silent" => new FakeAnswer("", trouble: Trouble.Silent),
            "500" => new FakeAnswer("", 500),
            _ => FakeAnswer.Api(new { Status = 1, Json = Json(answer), Md5 = "hash of " + answer }),
        })]);
        var heard = new List<string?>();
        var assets = new List<string?>();

        JsonConfigs.GetConfig<Shop>("Shop", config => heard.Add(config?.Name));
        ApiGame.Until(() => heard.Count > 0);
        // One more second in which a second callback would show itself.
        ServicesGame.Run(1);
        Assert.Equal([arrived], heard);
        // One entry for each request, so this checks the number of tries as well as their hashes.
        Assert.Equal(asked.Split('|'), _game.Server.Asked.Select(static call => call.Values["md5"]));

        if (answers == "silent")
            return; // It is asked for in the same way, so once is enough to wait for.
        // Just the number of callbacks is checked here, because the download above may have
        // changed the stored copy.
        JsonConfigs.GetScriptableObjectConfig<Shop>("Shop", config => assets.Add(config?.Name));
        ApiGame.Until(() => assets.Count > 0);
        ServicesGame.Run(1);
        Assert.Single(assets);
    }

    [Fact]
    public void SeveralAreAskedForTogetherAndALostAnswerStillEndsTheWait()
    {
        JsonConfigs.SaveStoredJsonConfig("A", "{}", "old");
        JsonConfigs.SaveStoredJsonConfig("B", "{}", "b");
        JsonConfigs.SaveStoredJsonConfig("A", "{}", "a");
        // Saving A again replaces its entry and puts it at the end, so B now comes first.
        Assert.Equal(["B", "A"], GameMaster.Settings!.JsonConfigs.Select(static config => config.Name));
        // The answers have no names and are matched by position: the first belongs to A, the
        // second to C.
        _game.Server.On(Several, FakeAnswer.Api(new[] { new { Status = 2 }, new { Status = 1 } }), new FakeAnswer("", 500));

        Assert.Equal([GetConfigRequestStatus.Fresh, GetConfigRequestStatus.Downloaded], ApiGame.Wait(JsonConfigs.DownloadConfigsAsync(["A", "C"]))!.Select(static reply => reply.Status));
        // A sends the hash of its latest save. C has no copy and sends a marker, spelled
        // differently from the one in the single request; the comparison is by exact text.
        Assert.Equal(["a", "first_dwonload"], _game.Server.Asked[0].Values.GetValues("md5s")!);
        Assert.Null(ApiGame.Wait(JsonConfigs.DownloadConfigsAsync(["A", "A"])));

        // The first one's failure drops the second, which never hears of it.
        var first = JsonConfigs.DownloadConfigsAsync(["A"]);
        var dropped = JsonConfigs.DownloadConfigsAsync(["B"]);
        Assert.Null(ApiGame.Wait(first));
        // Moves game time on by 121 seconds, after which the dropped request must have given up by
        // itself.
        ServicesGame.Run(121, 1);
        Assert.Null(ApiGame.Wait(dropped));
    }

    [Fact]
    public void AManagerAnswersWhoeverWaitsAlsoAfterItsEnd()
    {
        _game.Server.On(One, FakeAnswer.Api(new { Status = 1, Json = Json("new"), Md5 = "hash" }), new FakeAnswer("", 500));
        var manager = new Shops();
        Assert.Equal("new", ApiGame.Wait(manager.GetConfigAsync(blockInput: true))!.Name);
        Assert.Equal("new", ApiGame.Wait(manager.GetConfigAsync(forceDownload: true))!.Name);
        // The forced download right after the first one did not reach the server, so the 500 was
        // still unused when "new" was returned.
        Assert.Single(_game.Server.Asked);

        var heard = new List<bool>();
        manager.CheckDependencies(heard.Add, forceDownloadConfig: true, showBlockInput: true);
        ApiGame.Until(() => heard.Count > 0);
        Assert.Equal([true], heard);
        // Whatever became of the forced download, the manager keeps the configuration it had and
        // reports success.
        Assert.Equal("new", manager.Config!.Name);

        var late = new Shops();
        // Still waiting when the manager is disposed. Disposal has to complete the task with null,
        // and a request made afterwards ends the same way.
        var waiting = late.GetConfigAsync(blockInput: true);
        late.Dispose();
        Assert.Null(ApiGame.Wait(waiting));
        Assert.Null(ApiGame.Wait(late.GetConfigAsync()));
        // Each block on the input was lifted again, also that of the manager disposed while it
        // waited.
        Assert.Equal(0, _game.Game.Blocks);
        // OnDataRefreshed ran once for this manager: asking again did not hand it the same
        // configuration twice.
        Assert.Equal(["new"], manager.Taken);
    }

    /// <summary>
    /// "damaged" gives JSON that breaks off inside a list. In the other string the two dollar signs
    /// make single braces plain text and double ones a placeholder.
    /// </summary>
    private static string Json(string name) => name == "damaged" ? "{\"Name\": [" : $$"""{"Name": "{{name}}"}""";

    private sealed class Shop
    {
        public string? Name { get; set; }
    }

    private sealed class Shops : JsonConfigDownloadManager<Shop>
    {
        public List<string?> Taken { get; } = [];

        public override string GetJsonConfigName() => "Shop";

        public override void OnDataRefreshed(Shop? config) => Taken.Add(config?.Name);
    }
}
