/*
 * Checks when a reminder is shown on the desktop, when it is dropped and when it is handed to the
 * operating system. The provider is the side that the game calls, LocalNotifications keeps what is
 * due, and the fake Desktop notes what it is told to show or schedule. Time stands still until
 * Pass moves the clock and asks for what is due. One test goes through the real DesktopNotifier
 * with a script in place of the system's tool.
 */
using System.Diagnostics;
using Engine;

namespace OrrisKit.Tests;

public sealed class NotificationsTests
{
    private readonly Desktop _desktop = new();
    private readonly LocalNotifications _service;
    private readonly AndroidNotificationsServiceProvider _provider;

    public NotificationsTests()
    {
        // The same service goes to the platform and stays here, so that Pass can drive what the
        // provider schedules. It has to be in place before the provider is used.
        _service = new LocalNotifications(_desktop);
        ServicesGame.Start(new PlatformServices { Notifications = _service, CrashReporter = new CrashNotes() });
        _provider = new AndroidNotificationsServiceProvider(new NotificationChannel { Id = "vantor", Name = "Vantor" });
    }

    [Fact]
    public void WhileMinimisedEachIsShownAtItsTimeAndClearedOnReturn()
    {
        // Comes first, because reminders that fall due in front of the player are not shown.
        Runtime.SetPaused(true);
        _provider.ScheduleNotification(6, "Tasks", "old", 30);
        // The same Id again replaces the reminder at 30 seconds. At 35 nothing is shown, at 45
        // number 7, and at 65 number 6 with its new text, while the cancelled number 8 stays away.
        _provider.ScheduleNotification(6, "Tasks", "new", 60);
        _provider.ScheduleNotification(7, "Booster", "ready", 40);
        _provider.ScheduleNotification(8, "Guild", "donate", 40);
        _provider.CancelNotification(8);

        Pass(35);
        Assert.Empty(_desktop.Shown);
        Pass(10);
        Assert.Equal(["7 ready"], _desktop.Shown);
        Pass(20);
        Assert.Equal(["7 ready", "6 new"], _desktop.Shown);

        // An update takes the reminder already on screen away at once and waits anew for its 10
        // seconds.
        _provider.UpdateNotification(6, "Tasks", "again", 10);
        Assert.Equal(["7 ready"], _desktop.Shown);
        // Two separate steps: this one drops "again", which is still waiting, and the next clears
        // number 7 from the screen.
        _provider.CancelAllNotifications();
        _provider.RemoveDeliveredNotifications();
        Pass(1000);
        Assert.Empty(_desktop.Shown);
    }

    [Fact]
    public void WhoeverLooksAtTheGameIsNotReminded()
    {
        _provider.ScheduleNotification(6, "Tasks", "new", 30);
        // Falls due while the game is in view and is used up there, so minimising afterwards does
        // not bring it back.
        Pass(31);
        Runtime.SetPaused(true);
        Pass(31);
        Assert.Empty(_desktop.Shown);
    }

    /// <summary>The system takes over what is still to come, until the next start.</summary>
    [Fact]
    public void Who_has_closed_the_game_is_reminded_by_the_system()
    {
        _provider.ScheduleNotification(6, "Tasks", "new", 30);
        // Due at once, so there is nothing left for the system to wait for, and only number 6 is
        // handed over.
        _provider.ScheduleNotification(7, "Booster", "ready", 0);
        _service.LeaveToSystem();
        Assert.Equal([6], _desktop.Scheduled);
        // A new service on the same desktop plays the part of the next start.
        new LocalNotifications(_desktop).TakeBack();
        Assert.Empty(_desktop.Scheduled);
    }

    /// <summary>Until then the window stays open. A busy machine may take its time once, but not each time.</summary>
    [Fact]
    public void Closing_lasts_no_longer_than_the_system_needs_to_take_the_reminders()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var tools = Directory.CreateTempSubdirectory("tools");
        var path = Environment.GetEnvironmentVariable("PATH");
        try
        {
            var tool = Path.Combine(tools.FullName, "systemd-run");
            // The script writes a line to a log beside itself, so the test can see that it was run
            // without touching the real scheduler.
            File.WriteAllText(tool, "#!/bin/sh\necho taken >> \"$0.log\"\n");
            File.SetUnixFileMode(tool, UnixFileMode.UserRead | UnixFileMode.UserExecute);
            // The folder goes in front, so the script is found before an installed tool of the
            // same name.
            Environment.SetEnvironmentVariable("PATH", $"{tools.FullName}:{path}");
            var reminder = KeyValuePair.Create(6, new LocalNotification("Tasks", "new", Time.UtcNow.AddHours(1), null, null));
            // The fastest of four rounds counts, so a single slow moment of the machine does not
            // fail the test, but a fixed wait in each round does.
            var shortest = Enumerable.Range(0, 4).Min(_ =>
            {
                var start = Stopwatch.GetTimestamp();
                DesktopNotifier.Find("Closing").Schedule([reminder]);
                return Stopwatch.GetElapsedTime(start).TotalSeconds;
            });
            Assert.Equal("taken", File.ReadLines(tool + ".log").First());
            Assert.InRange(shortest, 0, 1.9);
        }
        finally
        {
            // The variable belongs to the whole process, so it is put back even when an assertion
            // fails.
            Environment.SetEnvironmentVariable("PATH", path);
            tools.Delete(true);
        }
    }

    [Fact]
    public void A_game_behind_other_windows_reminds_its_player()
    {
        // The game is not paused here; being covered is enough to count as out of sight.
        Screen.SetCovered(true);
        _provider.ScheduleNotification(6, "Tasks", "new", 30);
        Pass(31);
        Assert.Equal(["6 new"], _desktop.Shown);
    }

    private void Pass(double seconds)
    {
        // The clock jumps first and is checked once afterwards, so reminders due within one step
        // come out together.
        ServicesGame.Clock.Advance(seconds);
        _service.ShowDue();
    }

    private sealed class Desktop : IDesktopNotifier
    {
        private readonly List<(int Id, string Text)> _shown = [];

        /// <summary>
        /// Number and text in one string; the title is not kept, so no test here can check it.
        /// </summary>
        public IEnumerable<string> Shown => _shown.Select(static shown => $"{shown.Id} {shown.Text}");

        public Task<bool> Show(int id, string title, string text)
        {
            _shown.Add((id, text));
            return Task.FromResult(true);
        }

        public void Remove(int id) => _shown.RemoveAll(shown => shown.Id == id);

        public List<int> Scheduled { get; } = [];

        public bool HasSchedule => true;

        /// <summary>
        /// Keeps the numbers alone, which is enough to see what was handed over.
        /// </summary>
        public void Schedule(IReadOnlyCollection<KeyValuePair<int, LocalNotification>> notifications) => Scheduled.AddRange(notifications.Select(static entry => entry.Key));

        public void ClearSchedule() => Scheduled.Clear();
    }
}
