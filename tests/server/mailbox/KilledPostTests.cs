/*
 * Checks that repeated requests under one id take effect once, even when the server dies in
 * between. Eight players befriend each other, then each has one task that sends a gift to every
 * friend and another that claims what arrives. Meanwhile the server process is killed and
 * restarted three times. Both kinds of task call through UntilAnsweredAsync, and isSent tells the
 * claiming ones when no more gifts can come.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Guilds;

namespace Tarvello.Server.Tests.Mailbox;

/// <summary>Eight friends give and claim at once, on lines that break, while the server is killed and started again.</summary>
public sealed class KilledPostTests
{
    private const int Friends = 8;

    [Fact]
    public async Task NoGiftIsLostOrDoubled()
    {
        using var server = await ServerProcess.StartAsync();
        var players = new List<GameClient>();
        for (var i = 0; i < Friends; i++) players.Add(await server.JoinAsync("Player" + i));
        foreach (var one in players)
        {
            // Only the players before this one, so each pair is befriended once: 8 * 7 / 2 = 28
            // friendships.
            foreach (var other in players.TakeWhile(other => other != one))
            {
                await one.GetAsync("users/mailbox/inviteUserToFriends", ("receiverId", other.UserId));
                await other.GetAsync("users/mailbox/acceptOrDeclineFriendInvitation", ("friendId", one.UserId), ("isAccepted", "True"));
            }
        }

        var claimed = new int[Friends];
        var isSent = false;
        var sending = players.Select((player, index) => Task.Run(async () =>
        {
            foreach (var friend in players.Where(friend => friend != player))
            {
                // The id names sender and receiver, so each repeat of this gift carries the same
                // id and no other gift does.
                var reply = await UntilAnsweredAsync(player, $"gift {index} {friend.UserId}", client => client.PostAsync("users/mailbox/sendGift", ("receiverId", friend.UserId), ("itemIDs", "[201]"), ("itemAmounts", "[1]")));
                Assert.Equal(ResponseStatus.Ok, reply.Status);
            }
        })).ToArray();
        var claiming = players.Select((player, index) => Task.Run(async () =>
        {
            // His second device line: the same player, other requests.
            var reader = new GameClient(() => server.Http, player.DeviceId) { UserId = player.UserId };
            for (var isLast = false; !isLast;)
            {
                // Read before the letters are fetched. The other way round, a gift arriving
                // between the two steps would be left unclaimed by the last round.
                isLast = Volatile.Read(ref isSent);
                var letters = JsonConvert.DeserializeObject<MailboxModel>((await UntilAnsweredAsync(reader, "", static client => client.GetAsync("users/mailbox/get"))).RawData!)!.Messages;
                // The welcome letter is a DevMessage and would spoil the count of gifts.
                foreach (var letter in letters.Where(static letter => !letter.DevMessage))
                {
                    var reply = await UntilAnsweredAsync(reader, $"claim {index} {letter.Number}", client => client.GetAsync("users/mailbox/claimMessage", ("number", letter.Number.ToString())));
                    // Each task writes only its own place in the array, so no lock is needed.
                    if (reply.Status == ResponseStatus.Ok) claimed[index]++;
                }
            }
        })).ToArray();
        // The tasks go on during the kills. Each start gets a time one minute later than the one
        // before: 12:01, 12:02, 12:03.
        for (var minute = 1; minute <= 3; minute++)
        {
            await Task.Delay(150);
            server.Kill();
            await server.RestartAsync($"2030-05-01T12:0{minute}:00Z");
        }
        await Task.WhenAll(sending);
        // Set only when all gifts are sent, and before waiting for the claiming tasks, which would
        // otherwise not end.
        Volatile.Write(ref isSent, true);
        await Task.WhenAll(claiming);

        // One gift from each of the seven friends: fewer means one was lost, more means one was
        // doubled.
        Assert.All(claimed, static count => Assert.Equal(Friends - 1, count));
        foreach (var player in players)
        {
            var user = await player.LogInAsync();
            // The same seven must show in what the server stored, as friends, as gifts sent and as
            // pieces of item 201 in the bag.
            Assert.Equal((Friends - 1, Friends - 1, Friends - 1), (user.FriendIds.Count, user.SentGifts.Count, (int)user.Inventory.ItemIdToAmount[201]));
        }
    }

    /// <summary>As the game does it: the same call again, under the same id, until somebody answers. Each answer that came is asked for once more.</summary>
    private static async Task<RequestResponse> UntilAnsweredAsync(GameClient player, string id, Func<GameClient, Task<RequestResponse>> call)
    {
        RequestResponse? answer = null;
        for (var tries = 0; ; tries++)
        {
            // Ends a test that would go on forever. When every try fails by an exception, the
            // pauses alone add up to 20 seconds.
            Assert.True(tries < 1000, "The server never answers.");
            try
            {
                (player.RequestId, player.IsKept) = id == "" ? (null, false) : (id, true);
                var reply = await call(player);
                // Being told to wait, or an error of the server, is no answer, and the call is
                // repeated.
                if ((int)reply.Status is 429 or >= 500) continue;
                // A call without an id returns its first answer. One with an id is made again
                // after its first answer, and the second is returned, so callers judge the
                // repeated reply.
                if (answer != null || id == "") return reply;
                answer = reply;
            }
            catch (Exception error) when (error is HttpRequestException or OperationCanceledException or ObjectDisposedException or InvalidOperationException)
            {
                // Gives the killed server time to come back.
                await Task.Delay(20);
            }
        }
    }
}
