using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>Whose account it is decides who can show it, not who knows its name.</summary>
public sealed class SignInTests : ServerOnAClock
{
    [Fact]
    public async Task AnAccountWithAPasswordIsGivenToNobodyWhoOnlyNamesIt()
    {
        var (ann, eve) = (Player("ann"), Player("eve"));
        var silent = await Enter(ann, "signIn");
        Assert.Equal(silent.Id, (await Enter(ann, "signIn")).Id);
        var linked = await Enter(ann, "signIn/link", Mail("Ann@Mail.example ", "secret"));
        Assert.Equal((silent.Id, "ann@mail.example"), (linked.Id, linked.Ways.Single().Name));

        Assert.NotEqual(silent.Id, (await Enter(eve, "signIn", ("account", silent.Id))).Id);
        Assert.Equal(silent.Id, (await Enter(ann, "signIn", ("account", silent.Id))).Id);
        Assert.NotEqual(silent.Id, (await Enter(ann, "signIn")).Id);
        Assert.Equal(409, await Refused(eve, "signIn/password", Mail("ann@mail.example", "wrong!")));
        Assert.Equal(409, await Refused(eve, "signIn/link", Mail("ann@mail.example", "another")));
        Assert.Equal(silent.Id, (await Enter(eve, "signIn/password", Mail("ann@mail.example", "secret"))).Id);

        // Who left his computer open an hour ago shows again that it is he.
        _clock.Now += TimeSpan.FromMinutes(50);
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
        Assert.Equal(2, _server.Database.Read(static store => store.Value<long>("select count(*) from sign_in_codes")));
        Assert.Equal(first.Id, (await Enter(ann, "signIn/credential", ("provider", "playGames"), ("secret", codes[^1]))).Id);
    }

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
    public async Task ADeletedPlayerLeavesNoAddressBehind()
    {
        var ann = await GameClient.ConnectAsync(() => _http, "ann");
        await Enter(ann, "signIn");
        await Enter(ann, "signIn/link", Mail("ann@mail.example", "secret"));
        Assert.True((await ann.PostAsync("users/delete")).IsAccountDeleted);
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

    private static async Task<int> Refused(GameClient who, string route, params (string, string)[] fields) => (int)(await who.PostAsync(route, fields)).Status;

    private GameClient Player(string device) => new(() => _http, device);
}
