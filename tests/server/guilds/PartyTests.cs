/*
 * Plays guild parties from the players' side, against a server process whose clock the tests set
 * by restarting it. One test follows a guild through its party, claims, shop, new day and new
 * week, one tries what must be refused, and one checks that each throw reaches twenty games. All
 * of them join players first, seat them in a PartyWorld, and then act by request. Since the
 * effects arrive later over the live lines, they wait with Until or Agree before they go on.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server.Tests.Guilds;

public sealed class PartyTests
{
    [Fact]
    public async Task AGuildCooksClaimsBuysAndBeginsANewDayAndAllAgree()
    {
        // A Friday and the last day of May: the later restart at midnight crosses a day and a
        // month together, and June 3 is the Monday.
        using var server = await ServerProcess.StartAsync("2030-05-31T12:00:00Z");
        await using var world = new PartyWorld(server);
        var leader = await server.JoinAsync("Leader");
        var id = (await leader.FoundAsync("Good cooks")).Guild().GuildId;
        var players = new[] { leader, await server.JoinAsync("Bob"), await server.JoinAsync("Cid") };
        foreach (var player in players[1..])
            await player.AskAsync("join", "guildId", id);
        // Bob needs the role, because a plain member may not open a party. Without it the race
        // below would have only one runner.
        await leader.AskAsync("assignOfficerRole", "officerId", players[1].UserId);
        var (ann, bob, cid) = (world.Seat(players[0], id), world.Seat(players[1], id), world.Seat(players[2], id));
        world.Agree("party", "null");

        // Two open it at once: there is one.
        var opened = await Task.WhenAll(ann.Player.AskAsync("openGuildParty"), bob.Player.AskAsync("openGuildParty"));
        Assert.Single(opened, static reply => reply.Status == ResponseStatus.Ok);
        // Score is -1 until the party is heard of, so 0 shows that the news has arrived.
        world.Until(() => world.Guests.All(static guest => guest.Score == 0), "everybody hears of the party");

        // Thrown in at once, by all of them and twice by one: each counts, the second try of the same thing doesn't.
        var thrown = await Task.WhenAll(ann.ThrowAsync(30, isBoosted: true), bob.ThrowAsync(50), bob.ThrowAsync(50), ann.ThrowAsync(500_001, 36));
        // Bob repeats one item, while Ann's two throws are of different items. Item 3 gives a
        // point for each unit, so Bob's single 50 leaves 61 of the 111 points to Ann's boosted 30
        // and her 500001 of item 36.
        Assert.Equal(3, thrown.Count(static reply => reply.Status == ResponseStatus.Ok));
        world.Agree("season", "111.0");
        world.Until(() => world.Guests.All(static guest => guest.Score == 111), "everybody sees the same score");
        Assert.Equal(111, Json.Read<NewGuildPartySaveModel>((await cid.Player.AskAsync("refreshCurrentParty")).RawData!).Sc);

        // Killed without a chance to tidy up, so whatever the claims below rely on must have
        // outlived the process.
        server.Kill();
        await server.RestartAsync("2030-05-31T13:30:00Z");
        // At 13:30 the party takes nothing more, but claims are still open. Cid has no point of
        // his own and gets nothing; Bob has, but the second milestone is not even reached at 150
        // points, as the other test shows, and here there are 111.
        Assert.NotEqual(ResponseStatus.Ok, (await cid.ThrowAsync(10)).Status);
        Assert.NotEqual(ResponseStatus.Ok, (await cid.ClaimAsync(1)).Status);
        Assert.NotEqual(ResponseStatus.Ok, (await bob.ClaimAsync(2)).Status);
        var claims = await Task.WhenAll(bob.ClaimAsync(1), bob.ClaimAsync(1), ann.ClaimAsync(1));
        Assert.Equal(2, claims.Count(static reply => reply.Reward != null));
        // WhenAll keeps the order of its arguments, so the first rewarded reply is Bob's,
        // whichever of his two claims won.
        Assert.Equal(2, claims.First(static reply => reply.Reward != null).User!.Inventory.ItemIdToAmount[201]);
        world.Until(() => (ann.Seen["claims"], bob.Seen["claims"], cid.Seen["claims"]) == ("[1]", "[1]", "null"), "the claims arrive");

        // The guild's last piece, and a member's own last one from two of his devices.
        var bought = await Task.WhenAll(ann.BuyAsync(11), bob.BuyAsync(11), cid.BuyAsync(11), cid.BuyAsync(1), cid.BuyAsync(1), cid.BuyAsync(1));
        // The first three calls want the guild's offer 11, and one gets it; Cid is a plain member
        // and may not buy it at all. The last three want Cid's own offer 1, which ends after two.
        Assert.Equal((1, 2), (bought[..3].Count(static reply => reply.Reward != null), bought[3..].Count(static reply => reply.Reward != null)));
        world.Agree("shop", """{"11":1}""");
        world.Until(() => cid.Seen["bought"] == """{"1":2}""", "what he bought arrives");
        Assert.Equal(1, (await cid.Player.GuildAsync())!.Inventory!.ItemIdToAmount[502]);

        // A new day, which begins a month and a season: the pot is empty, the winners have a letter.
        var plan = Json.Read<GuildPartyModel>(ann.Seen["plan"]);
        await server.RestartAsync("2030-06-01T00:00:00Z");
        // The shop and the members' purchases are not in this list: they are looked at on Monday,
        // below.
        foreach (var node in new[] { "party", "log", "season", "own", "claims" })
            world.Agree(node, "null");
        world.Until(
            () => world.Guests.All(guest => Json.Read<GuildPartyModel>(guest.Seen["plan"]) is var next && next.Id == plan.Id + 1 && next.Season == plan.Season + 1),
            "everybody has the new plan");
        Assert.True((await cid.Player.LogInAsync()).IsMailReceived);
        var mail = (await cid.Player.GetAsync("users/mailbox/get/")).RawData!;
        var letter = Json.Read<MailboxModel>(mail).Messages[0];
        Assert.Equal(["LETTER_SEASON", "Good cooks", "1"], letter.MessageParts!);
        // Older games would show this text with its gaps, take the words for keys, or fail at a list that is named and missing.
        Assert.Equal(("Good cooks: place 1", null), (letter.Message, letter.MessageTag));
        // Searched in the raw text, because a model would not tell a field that is missing from
        // one that is null.
        Assert.DoesNotContain("TextValues", mail);
        Assert.Equal(ResponseStatus.Ok, (await bob.Player.AskAsync("openGuildParty")).Status);
        Assert.Equal(ResponseStatus.Ok, (await bob.ThrowAsync(200)).Status);
        // The new season begins at nothing: had the old points stayed, this would be 311. And 200
        // is the largest throw allowed, as 201 is refused in the other test.
        world.Agree("season", "200.0");

        // On Monday the shelves are full again.
        await server.RestartAsync("2030-06-03T00:00:01Z");
        world.Agree("shop", "null");
        world.Agree("bought", "null");
    }

    /// <summary>
    /// Each group of forbidden calls runs between two pictures of the state, which must be equal.
    /// The allowed steps in between set the scene, so that a call has one reason to fail: a second
    /// claim, for example, needs a first that worked.
    /// </summary>
    [Fact]
    public async Task WhatIsForbiddenChangesNothing()
    {
        using var server = await ServerProcess.StartAsync();
        await using var world = new PartyWorld(server);
        var leader = await server.JoinAsync("Leader");
        var id = (await leader.FoundAsync("The guild")).Guild().GuildId;
        var (member, stranger, neighbour) = (await server.JoinAsync("Member"), await server.JoinAsync("Stranger"), await server.JoinAsync("Neighbour"));
        await member.AskAsync("join", "guildId", id);
        await neighbour.FoundAsync("Next door");
        var (ann, bob) = (world.Seat(leader, id), world.Seat(member, id));
        // These two only send requests and borrow Ann's line to fill the record. They are not
        // seated, so the world neither waits for them nor stops that line again.
        var (eve, ned) = (new Guest(stranger, ann.Line), new Guest(neighbour, ann.Line));
        // Who listens at another guild's door hears nothing.
        var spy = world.Seat(stranger, id);
        world.Until(() => spy.Seen.GetValueOrDefault("log") is { } heard && heard.Contains("access", StringComparison.OrdinalIgnoreCase), "the stranger is sent away");
        await CheckAsync(
            ("a member opens", () => member.AskAsync("openGuildParty")), ("a stranger opens", () => stranger.AskAsync("openGuildParty")),
            ("before the party", () => ann.ThrowAsync(10)), ("a claim without a party", () => ann.ClaimAsync(1)));

        Assert.Equal(ResponseStatus.Ok, (await leader.AskAsync("openGuildParty")).Status);
        Assert.Equal(ResponseStatus.Ok, (await ann.ThrowAsync(150)).Status);
        Assert.Equal(ResponseStatus.Ok, (await ann.ClaimAsync(1)).Status);
        Assert.Equal(ResponseStatus.Ok, (await bob.BuyAsync(1)).Status);
        // Waits until the allowed changes have arrived; one that came late could fall between the
        // two pictures and look like the work of a forbidden call.
        world.Until(() => ann.Score == 150 && bob.Score == 150 && ann.Seen["claims"] == "[1]" && bob.Seen["bought"].Contains('1'), "what was allowed has happened");
        await CheckAsync(
        [
            ("a second party", () => leader.AskAsync("openGuildParty")), ("a stranger cooks", () => eve.ThrowAsync(10)), ("a neighbour without a party cooks", () => ned.ThrowAsync(10)),
            ("still resting", () => ann.ThrowAsync(1)), ("more than allowed", () => bob.ThrowAsync(201)),
            ("no ingredient", () => bob.ThrowAsync(1, 201)), ("nothing that can be tasted", () => bob.ThrowAsync(499_999, 36)),
            .. new[] { 0, -5, 2.5, 1e300, 1e308, double.NaN, double.PositiveInfinity }.Select(amount => ($"throws {amount}", (Func<Task<RequestResponse>>)(() => bob.ThrowAsync(amount)))),
            ("a claim without a point", () => bob.ClaimAsync(1)), ("a second claim", () => ann.ClaimAsync(1)),
            ("too early a claim", () => ann.ClaimAsync(2)), ("an unknown claim", () => ann.ClaimAsync(99)),
            ("a stranger claims", () => eve.ClaimAsync(1)), ("a neighbour claims", () => ned.ClaimAsync(1)),
            ("a member buys for the guild", () => bob.BuyAsync(11)), ("a stranger buys", () => eve.BuyAsync(1)),
            ("an unknown offer", () => ann.BuyAsync(99)), ("a broken offer", () => ann.BuyAsync(-1)),
        ]);

        await server.RestartAsync("2030-05-01T13:10:00Z");
        // Nothing of Bob's has counted so far and 10 is an allowed amount, so only the late hour
        // can be the reason.
        await CheckAsync(("the hour is over", () => bob.ThrowAsync(10)));
        // A day later, so that yesterday's party is not what prevents a new one.
        await server.RestartAsync("2030-05-02T23:00:00Z");
        await CheckAsync(("an hour before midnight", () => leader.AskAsync("openGuildParty")));

        async Task CheckAsync(params (string What, Func<Task<RequestResponse>> Call)[] forbidden)
        {
            // The calls run one after another and the state is compared once for the group. A
            // wrong reply names its call, a changed state does not.
            var before = await StateAsync();
            foreach (var (what, call) in forbidden)
            {
                var reply = await call();
                Assert.True(reply is { Status: not ResponseStatus.Ok, Error.Length: > 0, Alert: null, Reward: null }, $"{what}: {reply.Status}");
            }
            Assert.Equal(before, await StateAsync());
        }

        async Task<string> StateAsync()
        {
            var guild = await leader.GuildAsync();
            // Three inventories and seven nodes for each of two guests make 17 lines of text. The
            // nodes are read afresh, since Seen may lag behind.
            var seen = new List<string> { Json.Write(guild!.Inventory!), Json.Write((await leader.LogInAsync()).Inventory), Json.Write((await member.LogInAsync()).Inventory) };
            foreach (var guest in new[] { ann, bob })
                foreach (var path in new[]
                         {
                             $"Parties/Party/{id}/Party", $"Parties/Party/{id}/Log", $"Parties/Party/{guest.Player.UserId}/Claims", $"Parties/Party/{guest.Player.UserId}/Log",
                             "Parties/Scores/" + id, "GuildShop/GuildProgresses/" + id, "GuildShop/UsersProgresses/" + guest.Player.UserId,
                         })
                    seen.Add((await guest.Line.GetReference(path).ReadAsync()).Json);
            return string.Join('\n', seen);
        }
    }

    [Fact]
    public async Task WhatOneThrowsInReachesTwentyGames()
    {
        using var server = await ServerProcess.StartAsync();
        await using var world = new PartyWorld(server);
        var leader = await server.JoinAsync("Leader");
        var id = (await leader.FoundAsync("Crowd")).Guild().GuildId;
        // The donation comes before the upgrade, and both before the others join.
        await leader.DonateAsync();
        await leader.AskAsync("upgradeSkill", "type", "1");
        // Twenty games: five members, each with as many devices as may listen.
        var members = new List<GameClient> { leader };
        for (var i = 1; i < 5; i++)
        {
            members.Add(await server.JoinAsync("Member" + i));
            await members[i].AskAsync("join", "guildId", id);
        }
        foreach (var member in members)
            for (var device = 0; device < 4; device++)
                world.Seat(member, id);
        await leader.AskAsync("openGuildParty");
        world.Until(() => world.Guests is { Count: 20 } && world.Guests.All(static guest => guest.Score == 0), "all games listen");
        for (var round = 1; round <= 12; round++)
        {
            // Takes the first device of each member in turn: round 1 gives guest 4, round 5 gives
            // guest 0, the leader. A throw is worth one point, so the score equals the round.
            Assert.Equal(ResponseStatus.Ok, (await world.Guests[round % 5 * 4].ThrowAsync(1, 202)).Status);
            var score = round;
            // Asks for the exact score and throws again only when all have it, so no throw can
            // hide behind the next.
            world.Until(() => world.Guests.All(guest => guest.Score == score), $"all see throw {score}");
        }
    }
}
