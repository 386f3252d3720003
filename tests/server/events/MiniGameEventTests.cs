/*
 * Reports scores of the flight to a running server and checks the feathers spent and the coins
 * earned. The tests move the clock by hand: into a run, on by seconds for a flood of reports, or
 * past the end for late ones. They cover repeated, made-up, bundled and late rounds, and close
 * with calls that must leave the player's progress as it was.
 */
using TarvelLogic;

namespace Tarvello.Server.Tests.Events;

/// <summary>What rounds of the games of skill cost and bring, also to those who only claim to have played.</summary>
public sealed class MiniGameEventTests : EventWorld
{
    private const int Flight = 5;
    private const int Feather = 605;
    private const int Coin = 610;

    /// <summary>
    /// Taken from the game's content, so the tests follow when the limit there is changed.
    /// </summary>
    private static int Limit => Config(Flight).MiniGameConfig!.PointsLimit;

    [Fact]
    public async Task ARoundIsPaidWithItsScoreAndTheSameOneOnlyOnce()
    {
        var player = await JoinAsync("flyer", (Feather, 3));
        BeginRun(Flight);
        // Three numbers tell the story of a round: status, feathers left and coins owned. Here one
        // of three feathers is spent and 37 points bring 37 coins.
        Assert.Equal((200, 2, 37), await PlayAsync(37));
        (player.RequestId, player.IsKept) = ("lost answer", true);
        // Doubled, 20 points bring 40 coins: 37 + 40 = 77. The second call has the same id and
        // changes neither feathers nor coins.
        Assert.Equal((200, 1, 77), await PlayAsync(20, isDoubled: true));
        Assert.Equal((200, 1, 77), await PlayAsync(20, isDoubled: true));
        (player.RequestId, player.IsKept) = (null, false);
        // Who fell at once has lost nothing.
        Assert.Equal((200, 1, 77), await PlayAsync(0));
        Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal((200, 0, 87), await PlayAsync(10));
        // The last feather went with the round before, so this one is refused, and the reply still
        // shows the 87 coins.
        Assert.Equal((409, 0, 87), await PlayAsync(10));

        async Task<(int, double, double)> PlayAsync(int score, bool isDoubled = false)
        {
            var reply = await ReportAsync(player, $"{score}", $"{isDoubled}");
            return ((int)reply.Status, Owned(reply, Feather), Owned(reply, Coin));
        }
    }

    [Fact]
    public async Task ForgedScoresEarnNoMoreThanVeryGoodFlights()
    {
        var (honest, liar) = (await JoinAsync("honest", (Feather, 1000)), await JoinAsync("liar", (Feather, 1000)));
        BeginRun(Flight);
        // A score above the limit isn't refused but cut down to it. Text that is no whole number,
        // or one below zero, gets 400 instead.
        Assert.Equal(Limit, Owned(await ReportAsync(liar, "2000000000"), Coin));
        foreach (var nonsense in new[] { "-5", "1e9", "12.5", "", "many" })
            Assert.Equal(400, (int)(await ReportAsync(liar, nonsense)).Status);

        // A quarter of an hour of full scores, one each four seconds, against as long of the best flights there are.
        for (var second = 0; second < 900; second++)
        {
            Clock.Now += TimeSpan.FromSeconds(1);
            if (second % 4 == 0)
                await ReportAsync(liar, $"{Limit}");
            if (second % 90 == 89)
                await ReportAsync(honest, $"{Limit}");
        }

        var (earned, forged) = ((await honest.LogInAsync()).Inventory.ItemIdToAmount[Coin], (await liar.LogInAsync()).Inventory.ItemIdToAmount[Coin]);
        Assert.Equal(10 * Limit, earned);
        // Coins for each feather spent, with the first report included. Paid in full, each would
        // bring the limit, so staying below a third shows that quick reports in a row earn much
        // less.
        var perFeather = forged / (1000 - (await liar.LogInAsync()).Inventory.ItemIdToAmount[Feather]);
        Assert.True(perFeather < Limit / 3.0, $"A forged flight brought {perFeather} coins.");
    }

    /// <summary>A device that had no connection reports all its rounds at once.</summary>
    [Fact]
    public async Task RoundsThatArriveTogetherCountInFull()
    {
        var player = await JoinAsync("offline", (Feather, 10));
        BeginRun(Flight);
        // The clock stands still between the reports. The scores add up to 60 + 85 + 100 + 7 * 80
        // = 805, so not one of them may be cut.
        foreach (var score in new[] { 60, 85, 100, 80, 80, 80, 80, 80, 80, 80 })
            await ReportAsync(player, $"{score}");
        Assert.Equal(805, (await player.LogInAsync()).Inventory.ItemIdToAmount[Coin]);
    }

    /// <summary>A result may stay open over midnight, and a device may find its connection days later.</summary>
    [Fact]
    public async Task ARoundThatWasFlownInTimeCountsDaysAfterTheEnd()
    {
        var player = await JoinAsync("last flight", (Feather, 5));
        var run = BeginRun(Flight);
        await ActAsync(player, Flight, "minigameRetry");
        // Days after the end of the run: at the end itself and after 6.9 days a round still
        // counts, and after 7.1 it doesn't. A change of the seven days has to keep to both sides.
        foreach (var (days, status) in new[] { (0, 200), (6.9, 200), (7.1, 409) })
        {
            Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.EndTs).AddDays(days);
            Assert.Equal(status, (int)(await ReportAsync(player, "10")).Status);
        }

        var user = await player.GetAsync("users/login");
        // Two rounds of 10 were accepted, so two of five feathers are gone and 20 coins are there.
        // The retry bought during the run is still counted.
        Assert.Equal((3, 20, 1), (Owned(user, Feather), Owned(user, Coin), user.EventProgress!.Progress[Flight].MiniGameProgress!.GemsRetryCount));
    }

    [Fact]
    public async Task ForbiddenCallsChangeNothing()
    {
        var player = await JoinAsync("late", (Feather, 5));
        var run = BeginRun(Flight);
        Assert.Equal(1, (await ActAsync(player, Flight, "minigameRetry")).EventProgress!.Progress[Flight].MiniGameProgress!.GemsRetryCount);
        // Exactly at the end a retry is already refused, while a score reported at that moment
        // still counts, as the test above shows.
        Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.EndTs);
        // Event 1 exists but is no game of skill, and 77 doesn't exist. Both get 404, whereas the
        // flight itself is merely closed and gets 409.
        foreach (var (id, status) in new[] { (Flight, 409), (1, 404), (77, 404) })
            Assert.Equal(status, (int)(await ActAsync(player, id, "minigameRetry")).Status);
        foreach (var id in new[] { 1, 77 })
            Assert.Equal(404, (int)(await ActAsync(player, id, "reportScore", ("score", "10"), ("double", "False"))).Status);

        var user = await player.GetAsync("users/login");
        // Feathers and coins are as they were given, and the one retry from the run is still the
        // only one.
        Assert.Equal((5, 0, 1), (Owned(user, Feather), Owned(user, Coin), user.EventProgress!.Progress[Flight].MiniGameProgress!.GemsRetryCount));
        // The next run begins anew.
        BeginRun(Flight);
        Assert.Equal(0, (await player.GetAsync("users/login")).EventProgress!.Progress[Flight].MiniGameProgress!.GemsRetryCount);
    }

    /// <summary>
    /// Scores are passed as text, so tests can also send what isn't a number.
    /// </summary>
    private static Task<RequestResponse> ReportAsync(GameClient player, string score, string isDoubled = "False") =>
        ActAsync(player, Flight, "reportScore", ("score", score), ("double", isDoubled));
}
