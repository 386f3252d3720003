/*
 * Checks which value the remote configuration gives for a key, and how it is turned into a number,
 * a truth value or a text. Most tests put defaults in through StartServices, some with a
 * FakeServer that sends values of its own, and then read through GameMaster.Firebase.Config. With
 * a FakeServer the frames follow real time, as its answers do not go by the game's clock.
 */
using Newtonsoft.Json;

namespace OrrisKit.Tests;

/// <summary>A remote value is the server's, else the last one known, else the default; an unreadable one falls back by type.</summary>
public sealed class RemoteValuesTests
{
    /// <summary>
    /// Has to match the wording of the log line, as does the text below.
    /// </summary>
    private const string NotSet = "Defaults were not set yet";
    private const string Unreadable = "Couldn't get value from remote config, returning default";

    [Theory]
    // default, sent by the server, read as a number, as a truth value, as a text
    [InlineData("1.05", null, 1.05, false, "1.05")]
    [InlineData("10", null, 10, false, "10")]
    [InlineData("10", "12", 12, false, "12")]
    [InlineData("10", "2.5", 2.5, false, "2.5")]
    [InlineData("10", "\"17\"", 17, false, "17")]
    [InlineData("10", "\"many\"", 0, false, "many")]
    [InlineData("1.05", "\"many\"", 1.05, false, "many")]
    [InlineData("false", "true", 0, true, "True")]
    [InlineData("false", "\"true\"", 0, true, "true")]
    [InlineData("true", "\"perhaps\"", 0, true, "perhaps")]
    [InlineData("\"Guide\"", null, 0, false, "Guide")]
    [InlineData("10", "null", 10, false, "10")]
    [InlineData("\"soon\"", "\"2031-05-14T12:00:00Z\"", 0, false, "2031-05-14T12:00:00Z")]
    [InlineData("\"{}\"", "{\"Levels\": [1, 2]}", 0, false, "{\"Levels\":[1,2]}")]
    public void AValueIsReadByTheTypeThatIsAskedFor(string standard, string? sent, double number, bool truth, string text)
    {
        // A sent value of null means that the server knows no such key, while the text "null"
        // sends a JSON null; both lead to the default. The key "unknown" is sent without having a
        // default, and reads as 0 below.
        using var server = new FakeServer { RemoteConfig = sent == null ? "{}" : $$"""{"key": {{sent}}, "unknown": 5}""" };
        ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() });
        // The type of the default decides what an unreadable number becomes: for "many", the whole
        // number 10 gives 0, but the fraction 1.05 gives 1.05 back.
        ServicesGame.StartServices(new Defaults { ["key"] = Typed(standard) });
        var config = GameMaster.Firebase.Config;

        Assert.Equal(number, config.GetNumber("key"));
        Assert.Equal(truth, config.GetBoolValue("key"));
        Assert.Equal(text, config.GetStringValue("key"));
        Assert.Equal(0, config.GetNumber("unknown"));
    }

    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(3.5, 4)]
    [InlineData(-2.5, -2)]
    public void HalvesAreRoundedToTheEvenNeighbour(double value, long rounded)
    {
        ServicesGame.Start();
        ServicesGame.StartServices(new Defaults { ["key"] = value });
        Assert.Equal(rounded, GameMaster.Firebase.Config.GetLongValue("key"));
    }

    /// <summary>Much is read only once, by the steps that follow.</summary>
    [Fact]
    public void A_changed_value_is_there_before_the_start_goes_on()
    {
        using var server = new FakeServer();
        // The second round keeps the player's data, so 13 is the last value known when the server
        // already sends 18.
        foreach (var value in new[] { 13, 18 })
        {
            server.RemoteConfig = $$"""{"key": {{value}}}""";
            ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() }, keepsData: value == 18);
            var isReady = false;
            GameMaster.Firebase.CheckDependencies(() => isReady = true);
            ServicesGame.RunUntil(() => isReady, frame: 0);
            double? seen = null;
            // The value is read inside the callback, not after it, so one that arrives a frame
            // later is caught. The number tells its source: 10 is the default, 13 the old value
            // and 18 the new one.
            GameMaster.Firebase.Initialize(new Defaults { ["key"] = 10 }, () => seen = GameMaster.Firebase.Config.GetNumber("key"), false);
            ServicesGame.RunUntil(() => seen != null, frame: 0);
            Assert.Equal(value, seen);
        }
    }

    [Fact]
    public void BeforeTheStartEveryValueIsEmptyAndTheLogSaysWhy()
    {
        var crashes = new CrashNotes();
        ServicesGame.Start(new PlatformServices { CrashReporter = crashes });
        // Read before any defaults are there, so the answer is 0 and not an exception.
        Assert.Equal(0, GameMaster.Firebase.Config.GetNumber("ccpa_min_age"));

        ServicesGame.StartServices(new Defaults { ["max_sdk_key"] = "the game's", ["number"] = 10 });

        Assert.Equal("the game's", GameMaster.Firebase.Config.GetStringValue("max_sdk_key"));
        // A number is no truth value: 10 gives false and must leave the Unreadable text in the
        // log.
        Assert.False(GameMaster.Firebase.Config.GetBoolValue("number"));
        Assert.DoesNotContain(crashes.Lines, static line => line.Contains(NotSet));
        Assert.Contains(crashes.Lines, static line => line.Contains(Unreadable));
    }

    /// <summary>Whole numbers of game settings are 32-bit integers, as in the real tables.</summary>
    private static object Typed(string json) => JsonConvert.DeserializeObject(json) is long whole ? (int)whole : JsonConvert.DeserializeObject(json)!;

    /// <summary>
    /// Is its own provider, so a test can write its defaults as a plain dictionary initializer.
    /// </summary>
    private sealed class Defaults : Dictionary<string, object>, IFirebaseRemoteConfigDefaultsProvider
    {
        public IReadOnlyDictionary<string, object>? GetDefaults() => this;
    }
}
