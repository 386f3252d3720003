/*
 * Sends a server requests that it has to refuse, and checks that each refusal is well formed and
 * leaves the player as he was. The first test prepares a player, takes down his state, sends him
 * through a table of bad requests and then through false identities, and compares the state at the
 * end. Refuses judges the single answers, while the second test counts how many coupon guesses are
 * answered before the server says no.
 */
using System.Net.Http.Headers;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tarvello.Server.Tests;

/// <summary>
/// The test framework makes a new instance for each test but one SharedServer for the class, so
/// what one test leaves on the server is there for the other. That is why they use devices of
/// different names.
/// </summary>
public sealed class BadInputTests(SharedServer shared) : IClassFixture<SharedServer>
{
    private readonly ServerProcess _server = shared.Process;

    [Fact]
    public async Task BadInputIsRefusedAndChangesNothing()
    {
        var player = await GameClient.ConnectAsync(_server, "good device");
        var victim = await GameClient.ConnectAsync(_server, "victim device");
        // With some experience saved and a coupon redeemed, the player has more to lose than a new
        // one.
        await player.SaveAsync("""{"Experience":5}""");
        await player.GetAsync("users/getCoupon", ("coupon", "TWOBOXES1"));
        // Taken after the preparations and before the first bad request; anything that changes the
        // player later on purpose would break the comparison at the end.
        var before = State(await player.LogInAsync());

        // Well-formed JSON of 200 objects within each other and only 1,201 characters, so its
        // depth is what is wrong with it, not its length.
        var deep = string.Concat(Enumerable.Repeat("""{"a":""", 200)) + "1" + new string('}', 200);
        // The requests go out one after the other as the same player, and the name tells which one
        // failed. Sizes are chosen to hit one limit at a time: 350,000 characters of three bytes
        // are 1,050,000 bytes, just over 1 << 20 = 1,048,576, though far fewer in characters, and
        // their escaped form of about 3.2 million still stays below the 5 << 20 of the body that
        // is too long.
        foreach (var (name, request) in new (string, HttpRequestMessage)[]
        {
            ("unknown route", Get("users/nowhere")),
            ("wrong method", Get("users/saveUser")),
            ("save missing", Post("users/saveUser", "")),
            ("save too large in bytes", Post("users/saveUser", $"save=%7B%22a%22%3A%22{string.Concat(Enumerable.Repeat("%E4%B8%AD", 350_000))}%22%7D")),
            ("statistics too long", Post("users/saveUser", $"save=%7B%7D&stats=%7B%22a%22%3A%22{new string('a', 5000)}%22%7D")),
            ("statistics with words", Post("users/saveUser", "save=%7B%7D&stats=%7B%22a%22%3A%22b%22%7D")),
            ("save broken", Post("users/saveUser", "save=%7B%22a%22%3A")),
            ("save followed by more", Post("users/saveUser", "save=%7B%7D%7B%7D")),
            ("save a list", Post("users/saveUser", "save=%5B%5D")),
            ("save too deep", Post("users/saveUser", "save=" + Uri.EscapeDataString(deep))),
            ("save too long", Post("users/saveUser", $"save=%7B%22a%22%3A%22{new string('a', 1 << 20)}%22%7D")),
            ("body too long", Post("users/saveUser", "save=" + new string('a', 5 << 20))),
            ("save sent twice", Post("users/saveUser", "save=%7B%7D&save=%7B%7D")),
            ("experience negative", Post("users/saveUser", "save=%7B%22Experience%22%3A-1%7D")),
            ("experience endless", Post("users/saveUser", "save=%7B%22Experience%22%3A1e999%7D")),
            ("form of another kind", Post("users/saveUser", """{"save":"{}"}""", "application/json")),
            ("form without a boundary", Post("users/saveUser", "save", "multipart/form-data")),
            ("score negative", Post("users/reportScore", "rankType=experience&score=-5&powder=1&extraExpModifier=0")),
            ("score no number", Post("users/reportScore", "rankType=experience&score=NaN&powder=1&extraExpModifier=0")),
            ("score endless", Post("users/reportScore", "rankType=experience&score=Infinity&powder=1&extraExpModifier=0")),
            ("score out of nothing", Post("users/reportScore", "rankType=experience&score=1e300&powder=1&extraExpModifier=0")),
            ("bonus out of nothing", Post("users/reportScore", "rankType=experience&score=400&powder=1e300&extraExpModifier=0")),
            ("score falls", Post("users/reportScore", "rankType=experience&score=1&powder=1&extraExpModifier=0")),
            ("no packages", Post("users/loots/open", "lootboxId=200&amount=0")),
            ("fewer than no packages", Post("users/loots/open", "lootboxId=200&amount=-1")),
            ("half a package", Post("users/loots/open", "lootboxId=200&amount=0.5")),
            ("too many packages", Post("users/loots/open", "lootboxId=200&amount=99999999999")),
            ("package of the device", Post("users/loots/open", "lootboxId=202&amount=1")),
            ("craft of the device", Post("users/enhance/craft", "stoneId=202&amount=1")),
            ("eleven crafts", Post("users/enhance/craft", "stoneId=201&amount=11")),
            ("nickname with markup", Post("users/changeNick", "nick=%3Cb%3EBob%3C%2Fb%3E")),
            ("nickname with a control character", Post("users/changeNick", "nick=Bob%07%07")),
            ("nickname with a turned direction", Post("users/changeNick", "nick=Bob%E2%80%AE")),
            ("nickname that is no text", Post("users/changeNick", "nick=Bob%FF%FE")),
            ("nickname that can't be seen", Post("users/changeNick", "nick=%E3%85%A4%E3%85%A4%E3%85%A4")),
            ("nickname too long", Post("users/changeNick", "nick=1234567890123")),
            ("avatar that is no avatar", Post("users/changeAvatar", "avatar=200")),
            ("avatar not owned", Post("users/changeAvatar", "avatar=37")),
            ("offer unknown", Post("store/buy", "productId=x&offerType=7&offerId=999")),
            ("unknown configuration", Get("configs/getConfig?configName=../server")),
            ("too many profiles", Get("users/getSafeUsers?" + string.Join("&", Enumerable.Repeat("usersToGet[]=x", 51)))),
        })
            await Refuses(name, player, request);

        // Here the request is a good one and the identity is wrong: a known device with another
        // player's id, a blank device with a real id, and an id that is none.
        await Refuses("somebody else's id", new GameClient(_server, "good device") { UserId = victim.UserId }, Get("users/login"));
        await Refuses("no device", new GameClient(_server, " ") { UserId = player.UserId }, Get("users/login"));
        await Refuses("markup instead of an id", new GameClient(_server, "x") { UserId = "' or 1=1 --" }, Get("users/login"));
        // A refusal that had still changed something shows up here, though not which one it was.
        Assert.Equal(before, State(await player.LogInAsync()));
    }

    [Fact]
    public async Task GuessingCouponsIsSlow()
    {
        var player = await GameClient.ConnectAsync(_server, "guesser");
        var heard = new List<int>();
        // Ten a minute are answered. A minute may end in between, so it takes one more than two minutes allow.
        for (var i = 0; i < 21; i++)
            heard.Add((int)(await player.GetAsync("users/getCoupon", ("coupon", $"GUESS{i:0000}"))).Status);
        // A wrong coupon is still answered with 200. Where the 429 comes depends on when the
        // minute ends: after seven guesses in the first, ten more are answered and the eighteenth
        // is refused.
        Assert.Equal(Enumerable.Repeat(200, 10), heard.Take(10));
        Assert.Contains(429, heard);
    }

    /// <summary>
    /// Judges by the status within the JSON, not by that of HTTP, so even an unknown route has to
    /// answer with an envelope.
    /// </summary>
    private static async Task Refuses(string name, GameClient client, HttpRequestMessage request)
    {
        var text = await client.TextAsync(request);
        var envelope = JObject.Parse(text);
        Assert.True((int)envelope["status"]! != 200, name);
        Assert.True((string?)envelope["error"] is { Length: > 0 }, name);
        Assert.True((double)envelope["serverTimestamp"]! > 1.8e9, name);
        Assert.True(envelope["alert"] == null && envelope["user"] == null && envelope["reward"] == null, name);
        // Neither a field whose name ends in "device" nor a line of a .NET stack trace may get
        // out.
        Assert.False(text.Contains("device\"") || text.Contains("   at "), name);
    }

    /// <summary>
    /// As text, two states are compared by all that is serialized, not by reference.
    /// </summary>
    private static string State(UserModel user) => JsonConvert.SerializeObject(user);

    private static HttpRequestMessage Get(string route) => new(HttpMethod.Get, route);

    /// <summary>
    /// The body is sent as it stands, so callers escape it themselves and can write bytes that are
    /// no valid text, such as %FF. The type goes out bare too, which leaves multipart without its
    /// boundary.
    /// </summary>
    private static HttpRequestMessage Post(string route, string body, string type = "application/x-www-form-urlencoded") =>
        new(HttpMethod.Post, route) { Content = new StringContent(body, Encoding.UTF8, new MediaTypeHeaderValue(type)) };
}
