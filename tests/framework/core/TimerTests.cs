/*
 * Tests the server-corrected clock, date conversions, cron-like reset times and the two countdown
 * behaviours. Time comes from the TestGame's clock, which tests set or advance by hand, while
 * Frame and Wait let the behaviours update their labels. The correction towards the server is
 * static state, so the constructor and Dispose both set it back to none; otherwise one test's
 * offset would shift the times of the next.
 */
using Engine;

namespace OrrisKit.Tests;

public class TimerTests : IDisposable
{
    private readonly TestGame _game = new();

    public TimerTests() => Timer.UpdateServerTimestamp(Timer.CleanTimestamp());

    public void Dispose()
    {
        // The device time is read while the game still exists.
        Timer.UpdateServerTimestamp(Timer.CleanTimestamp());
        _game.Dispose();
    }

    [Fact]
    public void TheServerCorrectsTheDevice()
    {
        Assert.Equal(TestGame.Start.ToUnixTimeSeconds(), Timer.ServerTimestamp());
        Timer.UpdateServerTimestamp(Timer.CleanTimestamp() + 100);
        _game.Clock.Advance(5);
        // The correction of 100 and the 5 seconds passed on the device add up to 105.
        Assert.Equal(TestGame.Start.ToUnixTimeSeconds() + 105, Timer.ServerTimestamp(), 3);
        // Started seconds count in full, so 0.2 gives 1. Past times give 0, and huge ones stop at
        // int.MaxValue instead of overflowing.
        Assert.Equal(1, Timer.GetSecondsLeft(Timer.ServerTimestamp() + 0.2));
        Assert.Equal(0, Timer.GetSecondsLeft(Timer.ServerTimestamp() - 10));
        Assert.Equal(int.MaxValue, Timer.GetSecondsLeft(1e15));
        Assert.Equal(259200, Timer.DaysToTimestamps(3));
    }

    [Fact]
    public void Dates()
    {
        var moment = new DateTime(2031, 5, 14, 12, 0, 0, DateTimeKind.Utc);
        var seconds = Timer.TimestampFromDate(moment);
        Assert.Equal(moment, Timer.DateFromTimestamp(seconds, DateTimeKind.Utc));
        Assert.Equal(moment.ToLocalTime(), Timer.DateFromTimestamp(seconds, DateTimeKind.Unspecified));
        Assert.Equal(moment.ToLocalTime(), Timer.UnixTimeStampToDateTime(seconds));
        // The same moment in milliseconds is recognised by its size and gives the same date.
        Assert.Equal(moment.ToLocalTime(), Timer.UnixTimeStampToDateTime(seconds * 1000));
        Assert.Equal(seconds, Timer.TimestampFromFirestoreTimestamp(new DateTimeOffset(moment)));
        Assert.Equal(0, Timer.TimestampFromFirestoreTimestamp((object?)null));
        Assert.Contains("given firestoreTimestamp is null, returning 0", _game.TakeLog());
    }

    /// <summary>
    /// Both directions leave out the present moment: at exactly midnight the next reset is
    /// tomorrow's and the last one is yesterday's. The day is a Wednesday, so the weekly row finds
    /// the Mondays around it, the 12th and the 19th.
    /// </summary>
    [Theory]
    [InlineData("0 0 * * *", "23:59:30", "2031-05-15 00:00", "2031-05-14 00:00")]
    [InlineData("0 0 * * *", "00:00:00", "2031-05-15 00:00", "2031-05-13 00:00")]
    [InlineData("0 6 * * 1", "12:00:00", "2031-05-19 06:00", "2031-05-12 06:00")]
    [InlineData("30 4 1 1 *", "12:00:00", "2032-01-01 04:30", "2031-01-01 04:30")]
    [InlineData("* * * * *", "12:00:30", "2031-05-14 12:01", "2031-05-14 12:00")]
    public void ResetTimes(string expression, string now, string next, string last)
    {
        _game.Clock.Set(DateTimeOffset.Parse($"2031-05-14 {now}Z"));
        Assert.Equal(DateTimeOffset.Parse(next + "Z").ToUnixTimeSeconds(), Timer.TimeToReset(expression));
        Assert.Equal(DateTimeOffset.Parse(last + "Z").ToUnixTimeSeconds(), Timer.LastOccurenceTimestamp(expression));
    }

    [Fact]
    public void UnreadableResetTimesAreNoTimes()
    {
        Assert.Equal(0, Timer.TimeToReset("every day"));
        Assert.Equal(0, Timer.LastOccurenceTimestamp("every day"));
        Assert.Equal(0, Timer.LastOccurenceTimestamp(null));
        // This expression is well formed but asks for 30 February, which never comes. It gives 0
        // like the others, and the four calls leave three log lines.
        Assert.Equal(0, Timer.TimeToReset("0 0 30 2 *"));
        Assert.Equal(3, _game.Log.Count(line => line.StartsWith("Couldn't parse cron expression: ")));
    }

    [Fact]
    public void ACountdownEndsOnce()
    {
        var label = new Label();
        var owner = _game.Add(new Label());
        var timer = _game.Add(new TimerBehaviour(), label);
        var ends = 0;
        timer.StartTimer(Timer.ServerTimestamp() + 3, () => ends++, owner);
        var shown = new List<string>();
        for (var frame = 0; frame < 300; frame++)
        {
            _game.Frame();
            // Only changes are kept, so the list shows each text once however many frames it
            // stayed.
            if (shown.LastOrDefault() != label.Text)
                shown.Add(label.Text);
        }

        Assert.Equal(["0:03", "0:02", "0:01", ""], shown);
        Assert.Equal(1, ends);

        timer.StartTimer(Timer.ServerTimestamp() + 1, () => ends++, owner);
        // With its owner gone the countdown never calls back, so the count stays at 1, and the
        // label is left empty.
        owner.SceneObject.Destroy();
        _game.Wait(2);
        Assert.Equal((1, ""), (ends, label.Text));
    }

    /// <summary>
    /// Values outside the range of DateTime stop at its first or last year, NaN becomes 1970, and
    /// the last row is read as milliseconds. The year may be off by one because local time can
    /// cross New Year.
    /// </summary>
    [Theory]
    [InlineData(1e300, 9999)]
    [InlineData(-1e300, 1)]
    [InlineData(double.NaN, 1970)]
    [InlineData(1936526400000, 2031)]
    public void NoTimestampIsTooWildForTheClock(double timestamp, int year)
    {
        Assert.InRange(Timer.UnixTimeStampToDateTime(timestamp).Year, year - 1, year + 1);
        // A DateTime's year is never 0, so this line holds whenever the call returns without
        // throwing.
        Assert.NotEqual(0, Timer.DateFromTimestamp(timestamp, DateTimeKind.Utc).Year);
    }

    [Fact]
    public void AnEventCountsDownToItsStartThenToItsEnd()
    {
        // The description takes its words from here, so the texts must be in the game before the
        // timer is set up.
        _game.Add(new Translations());
        var (time, description) = (new Label(), new Label());
        _game.Add(time);
        _game.Add(description);
        var timer = _game.Add(new StartFinishTimerBehaviour { _finishTimer = time, _timerDescription = description, _willStartIn = "EVENT_FINISHED" });
        timer.Setup(Timer.ServerTimestamp() + 90, Timer.ServerTimestamp() + 2 * 86400 + 90);
        _game.Frame();
        Assert.Equal(("1:30", "Finished"), (time.Text, description.Text));
        _game.Clock.Advance(100);
        _game.Frame();
        // Of 172890 seconds 100 have passed, which leaves 172790. No key was given for this phase,
        // so the description shows the mark for a missing text.
        Assert.Equal(("1d 23h 59m 50s", "###"), (time.Text, description.Text));
        _game.Clock.Advance(2 * 86400);
        _game.Frame();
        Assert.Equal("Finished", time.Text);
        Assert.True(timer.IsFinished);
    }
}
