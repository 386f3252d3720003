/*
 * Checks daily limits on a server whose time the test sets through _clock, which the base class
 * supplies together with _http and _server. Each test moves the clock, makes a call and then looks
 * at the reply or straight into the database or the live tree. The clock must be set before the
 * call, since the server judges the day by it.
 */
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>What the server gives and counts once a day, by a clock that may be wrong.</summary>
public sealed class DailyTests : ServerOnAClock
{
    /// <summary>The player comes on the 1st, and at each of these hours (of May, or before) he takes what is offered.</summary>
    [Theory]
    [InlineData("day after day", "01 12, 01 23, 02 00, 02 12, 04 08", "yes, no, yes, no, yes")]
    [InlineData("a clock that is set forward by a day, and right again", "01 12, 02 12, 01 13, 02 12, 03 01", "yes, yes, no, no, yes")]
    [InlineData("a clock that ran years ahead", "01 12, 99 12, 01 13, 02 12, 03 01, 04 01", "yes, yes, no, no, yes, yes")]
    [InlineData("a clock that is set back by days", "04 12, 01 12, 02 12, 04 13, 05 00", "yes, no, no, no, yes")]
    public async Task APresentComesOncePerDay(string clock, string hours, string expected)
    {
        var player = await GameClient.ConnectAsync(() => _http, clock);
        var got = new List<string>();
        foreach (var hour in hours.Split(", "))
        {
            var (day, time) = (int.Parse(hour[..2], null), int.Parse(hour[3..], null));
            // "02 12" is noon on 2 May. Day 99 stands for 5000 days after 1 May, nearly 14 years
            // ahead; a present taken there must not block those of the real days that follow for
            // long.
            _clock.Now = new DateTimeOffset(2030, 5, 1, time, 0, 1, TimeSpan.Zero).AddDays(day == 99 ? 5000 : day - 1);
            // Any call that may change something.
            await player.PostAsync("users/changeAvatar", ("avatar", "37"));
            // The log-in's offer and the claim have to agree, and after the claim nothing may be
            // offered, whether it succeeded or not.
            var isOffered = (await player.LogInAsync()).IsDailyLoginClaimable;
            var reply = await player.GetAsync("/users/claimDailyLogin/");
            Assert.Equal((isOffered, false), (reply.Status == ResponseStatus.Ok, reply.User!.IsDailyLoginClaimable));
            got.Add(isOffered ? "yes" : "no");
        }

        Assert.Equal(expected, string.Join(", ", got));
    }

    [Fact]
    public async Task AMessageWaitsForItsPlayerOverMondayButNotForEver()
    {
        var player = await GameClient.ConnectAsync(() => _http, "away");
        var node = "PushMessages/" + player.UserId;
        // Three minutes before midnight on a Sunday, so one day later the week has changed.
        _clock.Now = new DateTimeOffset(2030, 5, 5, 23, 57, 0, TimeSpan.Zero);
        _server.Database.Write((store, _) => _server.Live.Set(store, ($"{node}/{PushKey.FirstOf(_clock.Now)}", "The server moves tonight.")));
        // The steps add up: the message still waits after one day and is gone after 36.
        foreach (var (days, waiting) in new[] { (1, 1), (35, 0) })
        {
            _clock.Now = _clock.Now.AddDays(days);
            await player.LogInAsync();
            Assert.Equal(waiting, _server.Live.At(node).Children.Count);
        }
    }

    [Fact]
    public async Task AnEventHearsOfEachTaskOncePerDayAndOfNoUnknownChest()
    {
        var player = await GameClient.ConnectAsync(() => _http, "busy");
        for (var i = 0; i < 20; i++)
            Assert.Equal(ResponseStatus.Ok, (await player.GetAsync("/users/eventsProgress/dailyTaskClaimed")).Status);
        // Twenty reports are all answered with Ok, but 14 are counted.
        Assert.Equal(14.0, _server.Database.Read(static store => store.Value<double>("select sum(amount) from event_counters where counter = 'ClaimedDailyTasks'")));
        // Chest 5 may be reported twice without an error; 6 is unknown and gets 404.
        foreach (var (chest, status) in new[] { ("5", ResponseStatus.Ok), ("5", ResponseStatus.Ok), ("6", (ResponseStatus)404) })
        {
            Assert.Equal(status, (await player.GetAsync("/users/eventsProgress/claimDailyTaskMilestone", ("milestoneId", chest))).Status);
        }
    }
}
