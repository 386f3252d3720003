/*
 * Brings a game into one of eight states, pauses it as if the player left, and compares the
 * planned notifications with the expected ids and delays. Notes stands in for the platform's
 * service and records what the game sends and cancels. The clock is set after the start and no
 * frame runs between the pause and the comparison, so the delays come out as whole seconds.
 */
using Engine;
using OrrisKit;
using TarvelLogic;

namespace Tarvello.Tests;

public sealed class NotificationsTests
{
    private const double Day = 86400;

    [Theory]
    [InlineData("a new player", "4: 172800, 6: 43200")]
    [InlineData("somebody earns", "3: 3600, 4: 172800, 6: 43200")]
    [InlineData("no word about new tasks", "3: 3600, 4: 172800")]
    [InlineData("wants to be forgotten", "")]
    [InlineData("left at the first questions", "")]
    [InlineData("3 days of VIP", "3: 3600, 4: 172800, 6: 43200, 9: 172800, 10: 259200")]
    [InlineData("2 hours of VIP", "3: 3600, 4: 172800, 6: 43200, 10: 7200")]
    [InlineData("a booster was taken", "3: 3600, 4: 172800, 6: 43200, 7: 21600")]
    public void EverythingThatWillNeedThePlayerIsPlannedWhenHeLeaves(string state, string planned)
    {
        using var game = new PlayedGame().Play();
        var notes = new Notes();
        // Has to be in place before SheduleAll, so that the first plan reaches Notes too.
        PlatformServices.Current = new PlatformServices { Notifications = notes };
        GameManager.Config.MaxSecondsOffPassiveIncome = 3600;
        // The discount is due this long before VIP ends: with three days left, 259200 - 86400 =
        // 172800 for id 9. With two hours left that moment has passed, so only id 10 is planned.
        GameMaster.ScriptableObjectConfigsManager.VipConfig.DiscountPossibility = Day;
        // Starting the game has moved the clock by some frames. From noon exactly, the 43200
        // seconds of id 6 end at midnight UTC.
        game.Clock.Set(new DateTimeOffset(2027, 3, 1, 12, 0, 0, TimeSpan.Zero));
        // Ties the server's time to the clock just set, since the VIP and booster times below are
        // reckoned from it.
        TarvelLogic.Timer.UpdateServerTimestamp(TarvelLogic.Timer.Timestamp());
        var user = GameManager.Backend.LoggedInUser!.Data;
        // With one income object owned, id 3 joins the plan, after the 3600 seconds set above as
        // the limit of passive income.
        if (state != "a new player")
            GameManager.IncomeObjects.GetById(1)!.Amount = 1;
        // As "Reminders" in the settings does, before he chooses otherwise.
        GameMaster.NotificationsManager.SheduleAll();
        // These changes come after a first plan was made, so the pause must not leave standing
        // what no longer holds. The states without a case here need no further change.
        switch (state)
        {
            case "no word about new tasks":
                GameMaster.Settings.DisabledNotifications = [(int)NotificationsManager.NotificationType.DailyTasks];
                break;
            case "wants to be forgotten":
                GameMaster.DontSaveOnAppExit = true;
                break;
            case "left at the first questions":
                GameManager.Player.CompletePrivacy = false;
                break;
            case "3 days of VIP":
                user.VipValidity = TarvelLogic.Timer.ServerTimestamp() + (3 * Day);
                break;
            case "2 hours of VIP":
                user.VipValidity = TarvelLogic.Timer.ServerTimestamp() + 7200;
                break;
            case "a booster was taken":
                GameManager.Player.LastExpBoosterCollectTs = TarvelLogic.Timer.ServerTimestamp();
                break;
        }

        Runtime.SetPaused(true);
        Assert.Equal(planned, string.Join(", ", notes.Planned.OrderBy(static note => note.Key).Select(static note => $"{note.Key}: {note.Value}")));

        // Whoever is back needs no reminder, so nothing may stay planned.
        Runtime.SetPaused(false);
        Assert.Empty(notes.Planned);
    }

    private sealed class Notes : INotificationService
    {
        /// <summary>Id and seconds from now.</summary>
        public Dictionary<int, double> Planned { get; } = [];

        public void RegisterChannel(NotificationChannel channel)
        {
        }

        /// <summary>
        /// A second note with the same id replaces the first, as the dictionary keeps one delay per
        /// id. Rounding hides fractions of a second between the two times.
        /// </summary>
        public void Send(int id, LocalNotification notification, string channelId)
        {
            Assert.DoesNotContain("###", notification.Title + notification.Text);
            Planned[id] = Math.Round((notification.FireTime - Time.UtcNow).TotalSeconds);
        }

        public void Update(int id, LocalNotification notification, string channelId) => Send(id, notification, channelId);

        public NotificationStatus GetStatus(int id) => NotificationStatus.Unknown;

        public void CancelScheduled(int id) => Planned.Remove(id);

        public void CancelAllScheduled() => Planned.Clear();

        public void CancelDisplayed(int id)
        {
        }

        public void CancelAllDisplayed()
        {
        }
    }
}
