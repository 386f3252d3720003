/*
 * Plays friendships through a server process: letters are sent, answered, refused and left to
 * expire, blessings are given, and friends part. Each test lets its players join first, then
 * checks both sides, since one player's call must also change what another sees at his next login.
 * The extension methods at the end send the two calls that most steps begin with, and
 * InvitationsAsync reads the letters still waiting for an answer. Waits are tested by restarting
 * the server at a later time, so what was stored has to outlive the restart.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;

namespace Tarvello.Server.Tests.Friends;

public sealed class FriendsTests
{
    [Fact]
    public async Task AFriendshipBeginsWithALetterAndBothAgreeOnItToTheEnd()
    {
        using var server = await ServerProcess.StartAsync("2030-05-01T12:00:00Z");
        var (ann, bob, cid) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"), await server.JoinAsync("Cid"));
        await ann.InviteAsync(bob);
        // The second invitation to the same player must not add another: Ann still has one open
        // invitation, and Bob finds one letter.
        Assert.Equal(bob.UserId, Assert.Single((await ann.InviteAsync(bob)).User!.FriendInvitations).ReciverId);
        var letter = Assert.Single(await InvitationsAsync(bob));
        Assert.Equal((ann.UserId, "Ann"), (letter.FriendIdInvitiation, letter.Sender));
        var answer = await bob.AnswerAsync(ann, true);
        Assert.Equal(("true", ann.UserId), (answer.RawData, Assert.Single(answer.User!.FriendIds)));
        Assert.Empty(await InvitationsAsync(bob));
        // The "is var user" pattern names the login's result inside the expression, so both values
        // come from the same answer. Accepting must also have cleared the invitation on Ann's
        // side.
        Assert.Equal((bob.UserId, 0), (await ann.LogInAsync()) is var user ? (Assert.Single(user.FriendIds), user.FriendInvitations.Count) : default);

        // Who is asked by somebody whom he asks himself has his answer already. Who says no is left in peace until tomorrow.
        await cid.InviteAsync(ann);
        Assert.Contains(cid.UserId, (await ann.InviteAsync(cid)).User!.FriendIds);
        Assert.Empty(await InvitationsAsync(ann));
        await bob.InviteAsync(cid);
        // "true" says that the answer was taken, not that a friendship began; a refusal gets it
        // too.
        Assert.Equal("true", (await cid.AnswerAsync(bob, false)).RawData);
        // Bob is not told that he was refused: he still sees his one invitation, while Cid gets no
        // new letter. So Cid has nothing left to accept, and his late yes yields "false".
        Assert.Single((await bob.InviteAsync(cid)).User!.FriendInvitations);
        Assert.Empty(await InvitationsAsync(cid));
        Assert.Equal("false", (await cid.AnswerAsync(bob, true)).RawData);

        Assert.Equal(bob.UserId, Assert.Single((await ann.GetAsync("users/blessFriend", ("friendId", bob.UserId))).User!.SentBlessings).UserId);
        Assert.Equal(ann.UserId, Assert.Single((await bob.LogInAsync()).ReceivedBlessings).UserId);
        // Ann has two friends, Bob and Cid, and has just blessed Bob. The raw data counts the new
        // blessings, here 1, while the user's list holds both.
        var rest = await ann.GetAsync("users/blessFriends");
        Assert.Equal(("1", 2), (rest.RawData, rest.User!.SentBlessings.Count));

        // Parting and meeting again shortens no wait.
        Assert.Empty((await bob.GetAsync("users/removeFriend", ("friendId", ann.UserId))).User!.FriendIds);
        Assert.Equal([cid.UserId], (await ann.LogInAsync()).FriendIds);
        // The friendship is made anew on the same day, yet Ann's earlier blessing of Bob must
        // still block the next one. Otherwise parting and meeting again would be a way round the
        // wait.
        await bob.InviteAsync(ann);
        await ann.AnswerAsync(bob, true);
        Assert.NotEqual(ResponseStatus.Ok, (await ann.GetAsync("users/blessFriend", ("friendId", bob.UserId))).Status);
        // A day and ten minutes later both friends can be blessed again. The list must still hold
        // 2 entries afterwards, not 4, so the new blessings take the place of the old ones.
        await server.RestartAsync("2030-05-02T12:10:00Z");
        Assert.Equal("2", (await ann.GetAsync("users/blessFriends")).RawData);
        Assert.Equal(2, (await ann.LogInAsync()).SentBlessings.Count);
        // Cid's refusal is a day old by now, so this invitation does reach him.
        await bob.InviteAsync(cid);
        Assert.Single(await InvitationsAsync(cid));

        // Deleting is done with a token from a fresh sign-in. Afterwards Cid must be gone from
        // Ann's list as well, although she did nothing.
        cid.Token = await cid.SignInAsync();
        await cid.PostAsync("users/delete");
        Assert.Equal([bob.UserId], (await ann.LogInAsync()).FriendIds);
    }

    [Fact]
    public async Task WhatIsForbiddenChangesNothing()
    {
        using var server = await ServerProcess.StartAsync();
        var (ann, bob, cid, dee) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"), await server.JoinAsync("Cid"), await server.JoinAsync("Dee"));
        await ann.InviteAsync(bob);
        await bob.AnswerAsync(ann, true);
        await ann.GetAsync("users/blessFriends");
        await cid.InviteAsync(dee);
        // By now Ann and Bob are friends, Ann has blessed him, and a letter from Cid waits for
        // Dee. The calls below are measured against this state; the last one in the table fails
        // because it lacks "isAccepted".
        var before = await StateAsync();
        (GameClient Who, string Route, string Field, string Value)[] forbidden =
        [
            (ann, "users/mailbox/inviteUserToFriends", "receiverId", ann.UserId),
            (ann, "users/mailbox/inviteUserToFriends", "receiverId", bob.UserId),
            (ann, "users/mailbox/inviteUserToFriends", "receiverId", "nobody"),
            (ann, "users/mailbox/inviteUserToFriends", "receiverId", ""),
            (ann, "users/blessFriend", "friendId", bob.UserId),
            (ann, "users/blessFriend", "friendId", cid.UserId),
            (ann, "users/blessFriend", "friendId", ann.UserId),
            (ann, "users/blessFriends", "friendId", cid.UserId),
            (cid, "users/blessFriends", "friendId", dee.UserId),
            (dee, "users/mailbox/acceptOrDeclineFriendInvitation", "friendId", cid.UserId),
        ];
        // A refusal must carry an error text but neither an alert nor a reward. The message names
        // the route and the value, so that a failing row can be found.
        foreach (var (who, route, field, value) in forbidden)
            Assert.True((await who.GetAsync(route, (field, value))) is { Status: not ResponseStatus.Ok, Error.Length: > 0, Alert: null, Reward: null }, $"{route} {value}");
        // Nobody answers what was asked of another one, or parts what isn't his.
        foreach (var (who, from) in new[] { (ann, cid), (cid, dee), (dee, ann) })
            Assert.Equal("false", (await who.AnswerAsync(from, true)).RawData);
        await cid.GetAsync("users/removeFriend", ("friendId", ann.UserId));
        Assert.Equal(before, await StateAsync());

        async Task<string> StateAsync()
        {
            var states = new List<string>();
            foreach (var player in new[] { ann, bob, cid, dee })
            {
                var user = await player.LogInAsync();
                // Written as text, the states of all four can be compared at once, and a
                // difference on any side fails the test.
                states.Add(Json.Write(new { user.FriendIds, user.FriendInvitations, user.SentBlessings, user.ReceivedBlessings, Letters = await InvitationsAsync(player) }));
            }
            return string.Join('\n', states);
        }
    }

    /// <summary>All at once, and with more than anybody can look after.</summary>
    [Fact]
    public async Task NobodyGetsMoreFriendsThanHeCanHaveAndNoFriendshipHasOneSide()
    {
        using var server = await ServerProcess.StartAsync("2030-05-01T12:00:00Z");
        var popular = await server.JoinAsync("Popular");
        var others = new List<GameClient>();
        for (var i = 0; i < 24; i++)
            others.Add(await server.JoinAsync($"Other{i}", $"10.0.0.{i}"));
        await Task.WhenAll(others.Select(other => other.InviteAsync(popular)));
        // Each invitation is accepted twice at the same moment, which makes 48 answers for 24
        // letters. With room for 20 friends, both answers to those 20 say "true", which makes 40,
        // and the 4 letters that found no room stay in the box.
        var answers = await Task.WhenAll(others.SelectMany(other => new[] { popular.AnswerAsync(other, true), popular.AnswerAsync(other, true) }));
        var friends = (await popular.LogInAsync()).FriendIds;
        Assert.Equal((20, 20), (friends.Count, friends.Distinct().Count()));
        Assert.Equal(40, answers.Count(answer => answer.RawData == "true"));
        Assert.Equal(4, (await InvitationsAsync(popular)).Count);
        foreach (var other in others)
            Assert.Equal(friends.Contains(other.UserId) ? [popular.UserId] : [], (await other.LogInAsync()).FriendIds);

        // An invitation ends after three days, and can be sent again.
        var late = others.Find(other => !friends.Contains(other.UserId))!;
        // Parting from one friend frees a place. Without it the last answer below would fail on
        // the full list and prove nothing about the renewed invitation.
        await popular.GetAsync("users/removeFriend", ("friendId", friends[0]));
        await server.RestartAsync("2030-05-04T12:10:00Z");
        Assert.Empty((await late.LogInAsync()).FriendInvitations);
        Assert.Equal("false", (await popular.AnswerAsync(late, true)).RawData);
        Assert.Single((await late.InviteAsync(popular)).User!.FriendInvitations);
        Assert.Equal("true", (await popular.AnswerAsync(late, true)).RawData);
    }

    /// <summary>
    /// The mailbox comes as JSON inside the raw data. Letters without an inviter's id are of
    /// another kind and are left out.
    /// </summary>
    private static async Task<List<MailboxMessage>> InvitationsAsync(GameClient player) =>
        JsonConvert.DeserializeObject<MailboxModel>((await player.GetAsync("users/mailbox/get")).RawData!)!.Messages.FindAll(letter => letter.FriendIdInvitiation != "");
}

file static class Friendship
{
    public static Task<RequestResponse> InviteAsync(this GameClient player, GameClient other) => player.GetAsync("/users/mailbox/inviteUserToFriends/", ("receiverId", other.UserId));

    /// <summary>
    /// The answer travels as the text "True" or "False", and the friend's id names the inviter, not
    /// the one who answers.
    /// </summary>
    public static Task<RequestResponse> AnswerAsync(this GameClient player, GameClient inviter, bool isAccepted) =>
        player.GetAsync("/users/mailbox/acceptOrDeclineFriendInvitation/", ("friendId", inviter.UserId), ("isAccepted", isAccepted ? "True" : "False"));
}
