/*
 * Signs players in, links and unlinks their ways of signing in, and checks which account each of
 * them ends up with. Every GameClient stands for one device on one network. Enter demands success
 * and keeps the returned token on the client, so the next call speaks for that account; Refused
 * hands back the status and leaves the token alone. The order of calls within a test therefore
 * matters. The server comes from the base class, which also fails a test when the server has
 * complained in its log.
 */
using System.Net;
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>Whose account it is decides who can show it, not who knows its name.</summary>
public sealed class SignInTests : ServerOnAClock
{
    /// <summary>
    /// The network of every player for whom a test names no other.
    /// </summary>
    private const string Home = "192.0.2.2";
    private const string Site = "https://tarvello.example";

    [Fact]
    public async Task AnAccountWithAPasswordIsGivenToNobodyWhoOnlyNamesIt()
    {
        var (ann, eve) = (Player("ann"), Player("eve"));
        var silent = await Enter(ann, "signIn");
        Assert.Equal(silent.Id, (await Enter(ann, "signIn")).Id);
        // The address is given with capitals and a trailing space and comes back trimmed and in
        // small letters, so later calls find it in that form.
        var linked = await Enter(ann, "signIn/link", Mail("Ann@Mail.example ", "secret"));
        Assert.Equal((silent.Id, "ann@mail.example"), (linked.Id, linked.Ways.Single().Name));

        // Eve sends the same account id as Ann does in the next step and gets another account: the
        // id alone opens nothing.
        Assert.NotEqual(silent.Id, (await Enter(eve, "signIn", ("account", silent.Id))).Id);
        Assert.Equal(silent.Id, (await Enter(ann, "signIn", ("account", silent.Id))).Id);
        // Once a password is linked, a sign-in that doesn't name the account leads elsewhere, even
        // on Ann's own device. Her client now holds the token of that other account.
        Assert.NotEqual(silent.Id, (await Enter(ann, "signIn")).Id);
        Assert.Equal(409, await Refused(eve, "signIn/password", Mail("ann@mail.example", "wrong!")));
        Assert.Equal(409, await Refused(eve, "signIn/link", Mail("ann@mail.example", "another")));
        // From here on Eve's client holds a token of Ann's account, which the steps after the
        // clock has moved depend on.
        Assert.Equal(silent.Id, (await Enter(eve, "signIn/password", Mail("ann@mail.example", "secret"))).Id);

        // Who left his computer open an hour ago shows again that it is he.
        _clock.Now += TimeSpan.FromMinutes(50);
        // The token still belongs to the account, but after 50 minutes it isn't enough to remove a
        // way of signing in. The right password given to signIn/prove makes the same call succeed.
        Assert.Equal(401, await Refused(eve, "signIn/unlink", ("provider", "password")));
        Assert.Equal(409, await Refused(eve, "signIn/prove", Mail("ann@mail.example", "wrong!")));
        Assert.Equal(silent.Id, (await Enter(eve, "signIn/prove", Mail("ann@mail.example", "secret"))).Id);
        Assert.Empty((await Enter(eve, "signIn/unlink", ("provider", "password"))).Ways);
    }

    [Fact]
    public async Task ACodeOfTheGamesServiceOpensOneDoorOnce()
    {
        var (ann, eve) = (Player("ann"), Player("eve"));
        var code = (await ann.PostAsync("gameService/code")).RawData!;
        var first = await Enter(ann, "signIn/credential", ("provider", "playGames"), ("secret", code));
        // Ann has used this code already, so it is worth nothing to Eve. A fresh code of Ann's
        // leads to the account of the first one.
        Assert.Equal(409, await Refused(eve, "signIn/credential", ("provider", "playGames"), ("secret", code)));
        code = (await ann.PostAsync("gameService/code")).RawData!;
        Assert.Equal(first.Id, (await Enter(ann, "signIn/credential", ("provider", "playGames"), ("secret", code))).Id);
        code = (await ann.PostAsync("gameService/code")).RawData!;
        _clock.Now += TimeSpan.FromMinutes(6);
        Assert.Equal(409, await Refused(ann, "signIn/credential", ("provider", "playGames"), ("secret", code)));

        // The game fetches the next one while it uses the last. Nobody needs more of them.
        var codes = new List<string>();
        for (var i = 0; i < 10; i++)
            codes.Add((await ann.PostAsync("gameService/code")).RawData!);
        // Ten codes were fetched and two rows remain, the expired one from above not among them.
        // The newest must be one of the two, as the next step uses it.
        Assert.Equal(2, _server.Database.Read(static store => store.Value<long>("select count(*) from sign_in_codes")));
        Assert.Equal(first.Id, (await Enter(ann, "signIn/credential", ("provider", "playGames"), ("secret", codes[^1]))).Id);
    }

    /// <summary>
    /// The password "short" has five characters and is refused, while "secret" with six is accepted
    /// elsewhere. The player is new and holds no token, hence 403 for link and verify. A reset for
    /// an unknown address answers 200, just as for a known one.
    /// </summary>
    [Theory]
    [InlineData("signIn/create", "no address", "secret", 400)]
    [InlineData("signIn/create", "ann@mail.example\nBcc: all@mail.example", "secret", 400)]
    [InlineData("signIn/create", "ann@mail.example", "short", 400)]
    [InlineData("signIn/link", "ann@mail.example", "secret", 403)]
    [InlineData("signIn/verify", "", "", 403)]
    [InlineData("signIn/reset", "nobody@mail.example", "", 200)]
    public async Task WhatCannotBeIsRefused(string route, string address, string password, int status) =>
        Assert.Equal(status, await Refused(Player("ann"), route, Mail(address, password)));

    [Fact]
    public async Task WhoeverNamedAnAddressThatIsNotHisIsOutOnceItsOwnerHasAPassword()
    {
        var (ann, eve) = (Player("ann"), Player("eve"));
        var taken = await Enter(eve, "signIn/create", Mail("ann@mail.example", "invented"));
        var code = (await eve.PostAsync("gameService/code")).RawData!;
        // Eve adds a second way in, so that the test can see whether it outlives the reset.
        Assert.Equal(2, (await Enter(eve, "signIn/link", ("provider", "playGames"), ("secret", code))).Ways.Count);

        Assert.Equal(200, await Refused(ann, "signIn/reset", Mail("ann@mail.example", "")));
        // The mails lie in a folder beside the database. Both calls of Single demand one mail with
        // one line that holds the link.
        var mails = Path.Combine(Path.GetDirectoryName(_server.Database.Read(static store => store.DataSource))!, "mails");
        var link = File.ReadAllLines(Directory.GetFiles(mails).Single()).Single(static line => line.Contains("/mail/", StringComparison.Ordinal));
        using var form = new FormUrlEncodedContent([KeyValuePair.Create("password", "her own")]);
        Assert.StartsWith(Site + "/mail/", link, StringComparison.Ordinal);
        // The site is cut off and the rest begins with a slash, so it replaces the "api/" of the
        // base address and reaches the test's own server.
        using var answer = await _http.PostAsync(link[Site.Length..], form);
        var hers = await Enter(ann, "signIn/password", Mail("ann@mail.example", "her own"));
        // The account is the same, but of its two ways one is left: the game service that Eve had
        // linked is gone.
        Assert.Equal((taken.Id, 1), (hers.Id, hers.Ways.Count));
        code = (await eve.PostAsync("gameService/code")).RawData!;
        Assert.NotEqual(taken.Id, (await Enter(eve, "signIn/credential", ("provider", "playGames"), ("secret", code))).Id);
    }

    [Fact]
    public async Task ManyNetworksHaveHardlyMoreGuessesThanOneAndTheOwnerStillGetsIn()
    {
        await Enter(Player("ann"), "signIn/create", Mail("ann@mail.example", "secret"));
        var wrong = Mail("ann@mail.example", "wrong!");
        var first = await Task.WhenAll(Enumerable.Range(0, 30).Select(number => Refused(Player("eve", $"203.0.113.{number}"), "signIn/password", wrong)));
        Assert.All(first, static status => Assert.Equal(409, status));

        var eve = Player("eve", "198.51.100.1");
        for (var left = 5; left > 0; left--)
            Assert.Equal(409, await Refused(eve, "signIn/password", wrong));
        Assert.Equal(429, await Refused(eve, "signIn/password", wrong));
        // The right password is turned away like a wrong one, so a guesser at the limit learns
        // nothing from the answer.
        Assert.Equal(429, await Refused(eve, "signIn/password", Mail("ann@mail.example", "secret")));
        await Enter(Player("ann's other computer", "192.0.2.1"), "signIn/password", Mail("ann@mail.example", "secret"));
    }

    [Fact]
    public async Task ADeletedPlayerLeavesNoAddressBehind()
    {
        var ann = await GameClient.ConnectAsync(() => _http, "ann", Home);
        await Enter(ann, "signIn");
        await Enter(ann, "signIn/link", Mail("ann@mail.example", "secret"));
        Assert.True((await ann.PostAsync("users/delete")).IsAccountDeleted);
        // The sum is zero only if both tables are empty, and Ann is the one player this database
        // has seen.
        Assert.Equal(0, _server.Database.Read(static store => store.Value<long>("select count(*) from sign_in_ways") + store.Value<long>("select count(*) from sign_ins")));
    }

    private static (string, string)[] Mail(string address, string password) => [("provider", "password"), ("name", address), ("secret", password)];

    private static async Task<SignInModel> Enter(GameClient who, string route, params (string, string)[] fields)
    {
        var reply = await who.PostAsync(route, fields);
        Assert.True(reply.Status == ResponseStatus.Ok, $"{route}: {reply.Error}");
        var entered = JsonConvert.DeserializeObject<SignInModel>(reply.RawData!)!;
        who.Token = entered.Token;
        return entered;
    }

    /// <summary>
    /// Returns whatever status came, 200 included, and asserts nothing itself.
    /// </summary>
    private static async Task<int> Refused(GameClient who, string route, params (string, string)[] fields) => (int)(await who.PostAsync(route, fields)).Status;

    private GameClient Player(string device, string network = Home) => new(() => _http, device) { Network = network };

    /// <summary>
    /// The test's calls all come from this machine. Naming it as the proxy lets the server go by
    /// the network that each player states.
    /// </summary>
    private protected override ServerOptions Prepare(ServerOptions options) => options with { Proxy = IPAddress.Loopback, Site = Site };
}
