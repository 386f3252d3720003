/*
 * Checks that times kept in Greenwich time reach the player in his own zone, also across a change
 * of the clocks. The first test sets zone and clock, hands in one event and reads the dates, the
 * marker and the event's left edge from the calendar screen. The second needs only the text for a
 * time gone by.
 */
using System.Globalization;

namespace Tarvello.Tests;

/// <summary>Events begin at midnight in Greenwich, and the player reads of them in days of his own.</summary>
public sealed class EventCalendarScreenTests
{
    private const int Flight = 5;

    /// <param name="today">The day that shines.</param>
    /// <param name="begin">Of an event on 3 March or, when the clocks change, 30 March: in columns from the chart's left edge.</param>
    [Theory]
    [InlineData("Asia/Tokyo", "2027-03-01 14:30", "1.3", 5 + (9 / 24f))]
    [InlineData("Asia/Tokyo", "2027-03-01 15:30", "2.3", 4 + (9 / 24f))]
    [InlineData("America/Los_Angeles", "2027-03-01 07:30", "28.2", 5 + (16 / 24f))]
    [InlineData("America/Los_Angeles", "2027-03-01 08:30", "1.3", 4 + (16 / 24f))]
    [InlineData("Europe/London", "2027-03-01 00:30", "1.3", 5)]
    [InlineData("Europe/London", "2027-03-27 12:00", "27.3", 6 + (1 / 24f))]
    public void EachDayIsTheOneThatThePlayerHas(string zone, string now, string today, float begin)
    {
        using var game = new MainScreen();
        game.Model.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
        var moment = DateTimeOffset.Parse(now, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
        game.Model.Clock.Set(moment);
        var start = new DateTimeOffset(2027, 3, moment.Day == 27 ? 30 : 3, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        GameManager.Backend.NewEvents.TakeCalendar([new CalendarEventModel { Id = Flight, StartTs = start, EndTs = start + (6 * 86400) }]);
        game.Show(PopAbleType.EventCalendar);

        var screen = GameMaster.PopupManager.GetCurrentPopup<EventCalendarPopupBehaviour>()!;
        var days = screen._daysDates.SceneObject.Children.Select(static day => day.Get<EventCalendarCellBehaviour>()!).ToList();
        Assert.Equal(10, days.Count);
        Assert.Equal(today, days[3]._date.Text);
        Assert.Equal(Enumerable.Range(0, 10).Select(static i => i / 10f), days.Select(static day => day.Box.AnchorMin.X), static (a, b) => Math.Abs(a - b) < 0.0001f);
        Assert.Equal(0.3f, screen._todayMarker.SceneObject.Children.Single().Box.AnchorMin.X, 0.0001f);
        // The chart is ten days wide and anchors run from 0 to 1, so ten times the anchor gives
        // columns.
        Assert.Equal(begin, game.Find("Calendar/Events/Row/First Flight").Box.AnchorMin.X * 10, 0.001f);
    }

    [Fact]
    public void NobodyIsAwayForAnHourMoreWhenTheClocksChange()
    {
        using var game = new MainScreen();
        game.Model.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/London");
        // A quarter of an hour after the clocks went forward, local time reads 02:15, and 30
        // minutes earlier it read 00:45. Subtracting local times would give an hour and a half.
        game.Model.Clock.Set(new DateTimeOffset(2027, 3, 28, 1, 15, 0, TimeSpan.Zero));
        Assert.Equal("30m ago", StringFormat.TimeTillNowShort(Timer.ServerTimestamp() - 1800));
    }
}
