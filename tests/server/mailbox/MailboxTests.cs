/*
 * Tests the mailbox from outside, by requests to a real server process. The first test follows
 * gifts from sending to claiming, with repeated calls under a kept id, the second looks at the
 * welcome letter, and the third sends requests that must be refused and compares the state before
 * and after. BefriendAsync, ClaimAsync and LettersAsync hold the requests they share. LettersAsync
 * is not a mere look: it also clears the mark for new mail.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;

namespace Tarvello.Server.Tests.Mailbox;

public sealed class MailboxTests
{
    /// <summary>
    /// Three of item 14 and five of item 12; the two lists belong together by position. The amounts
    /// are sent as decimals and read back as whole numbers.
    /// </summary>
    private static readonly (string, string)[] Picnic = [("itemIDs", "[14,12]"), ("itemAmounts", "[3.0,5.0]")];

    [Fact]
    public async Task WhatIsSentArrivesOnceAndIsClaimedOnce()
    {
        using var server = await ServerProcess.StartAsync();
        var (ann, bob, cid) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"), await server.JoinAsync("Cid"));
        await BefriendAsync(ann, bob);
        var id = (await ann.FoundAsync("The guild")).Guild().GuildId;
        // Cid is no friend of Ann's but a member of her guild, which is enough for the gift she
        // sends him below.
        await cid.AskAsync("join", "guildId", id);

        // Nobody's first look finds it empty, and the mark is gone when he has looked.
        Assert.True((await bob.LogInAsync()).IsMailReceived);
        var welcome = Assert.Single(await LettersAsync(bob));
        Assert.Equal((true, "THE_POSTMAN", "The postman", 7), (welcome.DevMessage, welcome.SenderTag, welcome.Sender, welcome.ItemAmounts[0]));
        // The mark is gone because the letters were fetched, not because of the first login: both
        // logins are alike.
        Assert.False((await bob.LogInAsync()).IsMailReceived);

        // The answer got lost twice: all the same one gift.
        (ann.RequestId, ann.IsKept) = ("picnic", true);
        for (var i = 0; i < 3; i++)
            Assert.Equal(ResponseStatus.Ok, (await ann.PostAsync("users/mailbox/sendGift", [("receiverId", bob.UserId), .. Picnic])).Status);
        (ann.RequestId, ann.IsKept) = (null, false);
        // Without the kept id this is a new gift, and so soon after the first it is refused with
        // 409.
        Assert.Equal(409, (int)(await ann.PostAsync("users/mailbox/sendGift", [("receiverId", bob.UserId), .. Picnic])).Status);
        var sent = await ann.PostAsync("users/mailbox/sendGifts", [("receivers", $"[\"{cid.UserId}\"]"), ("itemIDs", "[201]"), ("itemAmounts", "[1]")]);
        // Bob is listed once, although his gift was posted three times under one id and once more
        // without it.
        Assert.Equal([bob.UserId, cid.UserId], sent.User!.SentGifts.Select(static gift => gift.ReceiverId));

        // The newest letter comes first: the gift at 0, the welcome at 1.
        var letters = await LettersAsync(bob);
        Assert.Equal((2, "Ann", ann.UserId, 5L), (letters.Count, letters[0].Sender, letters[0].SenderId, letters[0].ItemAmounts[1]));
        (bob.RequestId, bob.IsKept) = ("claim", true);
        // Under one kept id the second claim repeats the first answer, although the letter has
        // already been claimed.
        var claims = new[] { await ClaimAsync(bob, letters[0].Number), await ClaimAsync(bob, letters[0].Number) };
        Assert.Equal(claims[0].RawData, claims[1].RawData);
        Assert.Equal(letters[0].ItemIds, Assert.Single(JsonConvert.DeserializeObject<List<MailboxMessage>>(claims[1].RawData!)!).ItemIds);
        (bob.RequestId, bob.IsKept) = (null, false);
        // Without the id it is a new claim, and the letter is no longer there.
        Assert.Equal(404, (int)(await ClaimAsync(bob, letters[0].Number)).Status);
        Assert.Equal(ResponseStatus.Ok, (await ClaimAsync(bob, letters[1].Number)).Status);
        Assert.Empty(await LettersAsync(bob));

        // What the server keeps is in the bag when the letter is open.
        var gift = (await LettersAsync(cid))[0];
        // This route takes a list, so the field is named "messages[]" and may be given several
        // times.
        var opened = await cid.GetAsync("users/mailbox/claimMultipleMessages", ("messages[]", gift.Number.ToString()));
        Assert.Equal(1, opened.User!.Inventory.ItemIdToAmount[201]);

        // After two hours less what the guild has learned.
        await server.RestartAsync("2030-05-01T14:05:00Z");
        Assert.Equal(ResponseStatus.Ok, (await ann.PostAsync("users/mailbox/sendGift", [("receiverId", bob.UserId), .. Picnic])).Status);
    }

    /// <summary>On a visit his world outlives his account, so he has had it. At home he begins anew.</summary>
    [Theory]
    [InlineData(null, null, 1)]
    [InlineData("9.9.9.9", null, 0)]
    // He visits a server of this very machine.
    [InlineData(null, "ann seen from outside", 0)]
    public async Task EachWorldIsWelcomedOnce(string? network, string? elsewhere, int letters)
    {
        using var server = await ServerProcess.StartAsync();
        // Network and elsewhere decide whether ann counts as at home or on a visit. The same
        // values are used again below, so only the deleted account differs.
        var ann = await GameClient.ConnectAsync(server, "ann", network, elsewhere);
        Assert.Single(await LettersAsync(ann));
        ann.Token = await ann.SignInAsync();
        Assert.True((await ann.PostAsync("users/delete")).IsAccountDeleted);
        // The same device gets a new account. At home it finds one welcome letter again, on a
        // visit none.
        Assert.Equal(letters, (await LettersAsync(await GameClient.ConnectAsync(server, "ann", network, elsewhere))).Count);
    }

    [Fact]
    public async Task WhatIsForbiddenChangesNothing()
    {
        using var server = await ServerProcess.StartAsync();
        var (ann, bob, cid, dee) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"), await server.JoinAsync("Cid"), await server.JoinAsync("Dee"));
        // Ann has two friends: Bob, who has just had a gift, and Cid, who has had none. Dee is a
        // stranger to her.
        await BefriendAsync(ann, bob);
        await BefriendAsync(ann, cid);
        await ann.PostAsync("users/mailbox/sendGift", [("receiverId", bob.UserId), .. Picnic]);
        await dee.GetAsync("users/mailbox/inviteUserToFriends", ("receiverId", bob.UserId));
        var letters = await LettersAsync(bob);
        // Newest first: Dee's invitation, Ann's gift, the welcome. Accepting an invitation is a
        // route of its own, so claiming one must fail.
        var (invitation, gift, welcome) = (letters[0].Number.ToString(), letters[1].Number.ToString(), letters[2].Number.ToString());
        // Taken after everything is prepared, so that only the forbidden calls could make a
        // difference.
        var before = await StateAsync();

        (GameClient Who, string Route, (string, string)[] Fields)[] forbidden =
        [
            (ann, "sendGift", [("receiverId", dee.UserId), .. Picnic]),
            (ann, "sendGift", [("receiverId", ann.UserId), .. Picnic]),
            (ann, "sendGift", [("receiverId", bob.UserId), .. Picnic]),
            (ann, "sendGift", [("receiverId", bob.UserId), ("cooldownMod", "1E+300"), .. Picnic]),
            (ann, "sendGift", [("receiverId", "nobody"), .. Picnic]),
            (ann, "sendGift", [("receiverId", cid.UserId), ("itemIDs", "[12,14]"), ("itemAmounts", "[500,3]")]),
            (ann, "sendGift", [("receiverId", cid.UserId), ("itemIDs", "[3]"), ("itemAmounts", "[1000]")]),
            (ann, "sendGift", [("receiverId", cid.UserId), ("itemIDs", "[12]"), ("itemAmounts", "[5]")]),
            (ann, "sendGift", [("receiverId", cid.UserId), ("itemIDs", "[12,14,12]"), ("itemAmounts", "[5,3,5]")]),
            (ann, "sendGift", [("receiverId", cid.UserId), ("itemIDs", "[]"), ("itemAmounts", "[]")]),
            (ann, "sendGift", [("receiverId", cid.UserId), ("itemIDs", "null"), ("itemAmounts", "[5,3]")]),
            (ann, "sendGifts", [("receivers", $"[\"{cid.UserId}\",\"{cid.UserId}\"]"), .. Picnic]),
            (ann, "sendGifts", [("receivers", $"[\"{cid.UserId}\",\"{bob.UserId}\"]"), .. Picnic]),
            (ann, "sendGifts", [("receivers", "[]"), .. Picnic]),
            (bob, "claimMessage", [("number", invitation)]),
            (bob, "claimMessage", [("number", "99")]),
            (cid, "claimMessage", [("number", gift)]),
            (bob, "claimMultipleMessages", [("messages[]", gift), ("messages[]", welcome)]),
            (bob, "claimMultipleMessages", [("messages[]", gift), ("messages[]", gift)]),
            (bob, "claimMultipleMessages", [("messages[]", gift), ("messages[]", invitation)]),
            (bob, "claimMultipleMessages", []),
        ];
        // Cid could receive a proper gift, and Bob could claim his. A list that pairs them with
        // something forbidden must therefore fail as a whole: the gift to Cid and Bob, who is
        // still waiting, must not reach Cid, and a claim of gift and invitation must leave the
        // gift unclaimed. The cooldownMod case shows that the sender cannot change the waiting
        // time to get a gift through.
        foreach (var (who, route, fields) in forbidden)
        {
            // Sending is a POST and claiming a GET, so the beginning of the route decides.
            var reply = await (route.StartsWith("send") ? who.PostAsync("users/mailbox/" + route, fields) : who.GetAsync("users/mailbox/" + route, fields));
            // A refusal must carry an error text, and neither an alert nor a reward.
            Assert.True(reply is { Status: not ResponseStatus.Ok, Error.Length: > 0, Alert: null, Reward: null }, $"{route} {string.Join(' ', fields)}: {reply.Status}");
        }
        // One comparison after all cases: it proves that none had an effect, but does not tell
        // which one did.
        Assert.Equal(before, await StateAsync());

        // Puts letters and sent gifts of all four players into one text, so that a change on
        // either side of a gift is seen.
        async Task<string> StateAsync()
        {
            var states = new List<string>();
            foreach (var player in new[] { ann, bob, cid, dee })
                states.Add(Json.Write(new { Letters = await LettersAsync(player), (await player.LogInAsync()).SentGifts }));
            return string.Join('\n', states);
        }
    }

    /// <summary>
    /// Takes both sides: one invites, and the other accepts, naming the inviter as friendId.
    /// </summary>
    private static async Task BefriendAsync(GameClient one, GameClient other)
    {
        await one.GetAsync("users/mailbox/inviteUserToFriends", ("receiverId", other.UserId));
        await other.GetAsync("users/mailbox/acceptOrDeclineFriendInvitation", ("friendId", one.UserId), ("isAccepted", "True"));
    }

    private static Task<RequestResponse> ClaimAsync(GameClient player, int number) => player.GetAsync("users/mailbox/claimMessage/", ("number", number.ToString()));

    /// <summary>
    /// The mailbox comes as JSON text within the answer, so it is read in a second step.
    /// </summary>
    private static async Task<List<MailboxMessage>> LettersAsync(GameClient player) =>
        JsonConvert.DeserializeObject<MailboxModel>((await player.GetAsync("users/mailbox/get/")).RawData!)!.Messages;
}
