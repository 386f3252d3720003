/*
 * Lets random players loose on a server that is killed in the middle of their calls, and then
 * counts whether anything was lost or doubled. Every round starts one PlayAsync per player, kills
 * the server and starts it again at a later hour. DoAsync gives a deed one request id and may send
 * it twice, and HearAsync repeats it until the server has answered. Since each deed thus ends with
 * a known outcome, the gifts counted while playing can be compared with those in inventories and
 * mailboxes at the end.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;

namespace Tarvello.Server.Tests.Friends;

/// <summary>
/// Eight players invite, accept, decline, bless, give, claim and part all at once. Answers get lost, and again and again the server is killed.
/// Like the game, each player repeats a call under its id until he has heard what became of it.
/// </summary>
public sealed class TogetherTests
{
    /// <summary>
    /// Eight players with 40 deeds in each of 3 rounds make 960 deeds.
    /// </summary>
    private const int Players = 8;
    private const int Kills = 3;
    private const int Deeds = 40;

    /// <summary>The server keeps it, so it can be counted there.</summary>
    private const int Given = 201;

    [Fact]
    public async Task NoFriendAndNoGiftIsLostOrDoubled()
    {
        using var server = await ServerProcess.StartAsync("2030-05-01T08:00:00Z");
        var players = new List<GameClient>();
        for (var i = 0; i < Players; i++)
            players.Add(await server.JoinAsync($"Player{i}"));
        var sent = 0;
        for (var kill = 0; kill < Kills; kill++)
        {
            // A for loop has one variable for all its rounds, so the lambdas get a copy. The seeds
            // run from 0 to 7, then 8 to 15, then 16 to 23, so no two tasks draw the same numbers.
            var round = kill;
            var playing = players.Select((player, i) => Task.Run(() => PlayAsync(player, players, new Random((round * Players) + i)))).ToArray();
            // The kill comes after 150, 300 and 450 milliseconds, so it meets the players at
            // different points of their work.
            await Task.Delay(150 + (150 * kill));
            server.Kill();
            await server.RestartAsync($"2030-05-01T{11 + (3 * kill)}:00:00Z");
            // The players can be awaited only after the restart: HearAsync doesn't give up, so
            // whoever still has deeds to do would wait forever for a dead server.
            sent += (await Task.WhenAll(playing)).Sum();
        }

        var users = new Dictionary<string, UserModel>();
        var letters = new Dictionary<string, List<MailboxMessage>>();
        foreach (var player in players)
        {
            letters[player.UserId] = await LettersAsync(player);
            users[player.UserId] = await player.LogInAsync();
        }

        // Without this the checks below could pass on players who did next to nothing.
        Assert.True(sent > Players && users.Values.Any(user => user.FriendIds.Count > 0), "Too little has happened.");
        // Each gift holds one piece, so it is either one letter not yet claimed or one item in an
        // inventory. A larger sum means a doubled gift, a smaller one a lost gift.
        Assert.Equal(sent, users.Values.Sum(user => user.Inventory.ItemIdToAmount.GetValueOrDefault(Given)) + letters.Values.Sum(box => box.Count(IsGift)));
        foreach (var (id, user) in users)
        {
            Assert.Equal(user.FriendIds.Distinct(), user.FriendIds);
            Assert.All(user.FriendIds, friend => Assert.Contains(id, users[friend].FriendIds));
            Assert.DoesNotContain(user.FriendInvitations, invitation => user.FriendIds.Contains(invitation.ReciverId));
            // Who was refused remembers his invitation too.
            Assert.All(letters[id].Where(letter => letter.FriendIdInvitiation != ""),
                letter => Assert.Single(users[letter.FriendIdInvitiation].FriendInvitations, invitation => invitation.ReciverId == id));
            // Both sides of a blessing must carry the same timestamp. A killed server must not
            // leave the receiver with a blessing that the sender knows nothing of.
            Assert.All(user.ReceivedBlessings, blessing => Assert.Contains(users[blessing.UserId].SentBlessings, other => (other.UserId, other.Timestamp) == (id, blessing.Timestamp)));
        }
    }

    /// <returns>How many gifts he has sent.</returns>
    private static async Task<int> PlayAsync(GameClient player, List<GameClient> all, Random chance)
    {
        var sent = 0;
        for (var deed = 0; deed < Deeds; deed++)
        {
            // The draw may hit the player himself. The server refuses what can't be done, and a
            // refusal is an outcome like any other.
            var other = all[chance.Next(all.Count)].UserId;
            switch (chance.Next(8))
            {
                case 0 or 1:
                    await DoAsync(player, chance, () => player.GetAsync("users/mailbox/inviteUserToFriends", ("receiverId", other)));
                    break;
                case 2 or 3:
                    // The letter's number decides the answer: 8 is refused, 9, 10 and 11 are
                    // accepted. A repeated call therefore says the same as the first.
                    foreach (var letter in (await LettersAsync(player)).Where(letter => letter.FriendIdInvitiation != ""))
                        await DoAsync(player, chance, () => player.GetAsync("users/mailbox/acceptOrDeclineFriendInvitation",
                            ("friendId", letter.FriendIdInvitiation), ("isAccepted", letter.Number % 4 > 0 ? "True" : "False")));
                    break;
                case 4:
                    await DoAsync(player, chance, () => player.GetAsync("users/blessFriends"));
                    break;
                case 5:
                    // Only a gift the server has confirmed is counted, and DoAsync returns no
                    // sooner than that is known.
                    if (await DoAsync(player, chance, () => player.PostAsync("users/mailbox/sendGift", ("receiverId", other), ("itemIDs", $"[{Given}]"), ("itemAmounts", "[1]"))))
                        sent++;
                    break;
                case 6:
                    foreach (var letter in (await LettersAsync(player)).Where(IsGift).Take(1))
                        await DoAsync(player, chance, () => player.GetAsync("users/mailbox/claimMessage", ("number", letter.Number.ToString())));
                    break;
                // Parting needs a second draw, so it happens in about 1 of 32 deeds and
                // friendships have time to form.
                case 7 when chance.Next(4) == 0:
                    await DoAsync(player, chance, () => player.GetAsync("users/removeFriend", ("friendId", other)));
                    break;
            }
        }

        return sent;
    }

    /// <summary>One in three answers gets lost on the way, so the call comes twice.</summary>
    private static async Task<bool> DoAsync(GameClient player, Random chance, Func<Task<RequestResponse>> call)
    {
        (player.RequestId, player.IsKept) = (Guid.NewGuid().ToString("N"), true);
        // The first call isn't awaited, so both copies may reach the server together. Reading the
        // exception marks it as observed.
        if (chance.Next(3) == 0)
            _ = call().ContinueWith(static lost => lost.Exception, TaskScheduler.Default);
        var answer = await HearAsync(call);
        (player.RequestId, player.IsKept) = (null, false);
        return answer.Status == ResponseStatus.Ok;
    }

    private static async Task<RequestResponse> HearAsync(Func<Task<RequestResponse>> call)
    {
        while (true)
        {
            try
            {
                // Refusals are answers too and end the loop; only a status from Error upwards is
                // tried again.
                if (await call() is { Status: < ResponseStatus.Error } answer)
                    return answer;
            }
            catch (Exception error) when (error is HttpRequestException or OperationCanceledException or ObjectDisposedException)
            {
                // Nobody there, or gone before he could answer.
            }
            await Task.Delay(50);
        }
    }

    private static async Task<List<MailboxMessage>> LettersAsync(GameClient player) =>
        JsonConvert.DeserializeObject<MailboxModel>((await HearAsync(() => player.GetAsync("users/mailbox/get"))).RawData!)!.Messages;

    /// <summary>
    /// Messages from the developers may hold the same item, but no player sent them, so they must
    /// not enter the count.
    /// </summary>
    private static bool IsGift(MailboxMessage letter) => !letter.DevMessage && letter.ItemIds.Contains(Given);
}
