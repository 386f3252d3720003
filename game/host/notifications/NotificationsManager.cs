/*
 * Plans reminders by the seconds left until something needs the player. SheduleAll adds the
 * storage limit and the call to come back to what ScheduleWhilePlaying plans, which asks the
 * player, the researches, the ages and the server features for their times. All of them go through
 * SendNotification, which drops the kinds that are switched off, looks up the translated texts and
 * passes the time on. The number of a kind is also the id under which it is planned, cancelled and
 * switched off.
 */
namespace Tarvello;

/// <summary>Calls the player back when something waits for him while he is away.</summary>
public sealed class NotificationsManager : OrriskitNotifications
{
    /// <summary>
    /// Two days: 2 * 24 * 3600.
    /// </summary>
    private const int SecondsToReminder = 172800;

    /// <summary>
    /// Each kind but Unknown stands in all three dictionaries. A new kind needs an entry in each,
    /// or planning it or showing its row throws a KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<NotificationType, string> _typeToTitleTag = new()
    {
        [NotificationType.ResearchFinished] = "RESEARCH_FINISHED_NOTIFICATION_TITLE",
        [NotificationType.StorageLimit] = "STORAGE_LIMIT_REACHED_NOTIFICATION_TITLE",
        [NotificationType.RemindAboutGame] = "REMIND_NOTIFICATION_TITLE",
        [NotificationType.EonProcessingFinished] = "EON_PROCESSING_NOTIFICATION_TITLE",
        [NotificationType.DailyTasks] = "DAILY_TASKS_NOTIFICATION_TITLE",
        [NotificationType.ExpBooster] = "EXP_BOOSTER_NOTIFICATION",
        [NotificationType.Donate] = "DONATE_NOTIFICATION",
        [NotificationType.VipExtend] = "VIP_EXTEND_NOTIFICATION",
        [NotificationType.VipFinish] = "VIP_FINISH_NOTIFICATION",
        [NotificationType.StaminaFull] = "STAMINA_FULL_NOTIFICATION",
    };

    private static readonly Dictionary<NotificationType, string> _typeToMessageTag = new()
    {
        [NotificationType.ResearchFinished] = "RESEARCH_FINISHED_NOTIFICATION_MESSAGE",
        [NotificationType.StorageLimit] = "STORAGE_LIMIT_REACHED_NOTIFICATION_MESSAGE",
        [NotificationType.RemindAboutGame] = "REMIND_NOTIFICATION_MESSAGE",
        [NotificationType.EonProcessingFinished] = "EON_PROCESSING_NOTIFICATION_MESSAGE",
        [NotificationType.DailyTasks] = "DAILY_TASKS_NOTIFICATION_MESSAGE",
        [NotificationType.ExpBooster] = "EXP_BOOSTER_NOTIFICATION_MESSAGE",
        [NotificationType.Donate] = "DONATE_NOTIFICATION_MESSAGE",
        [NotificationType.VipExtend] = "VIP_EXTEND_NOTIFICATION_MESSAGE",
        [NotificationType.VipFinish] = "VIP_FINISH_NOTIFICATION_MESSAGE",
        [NotificationType.StaminaFull] = "STAMINA_FULL_NOTIFICATION_MESSAGE",
    };

    private static readonly Dictionary<NotificationType, string> _typeToNameText = new()
    {
        [NotificationType.ResearchFinished] = "RESEARCH_FINISHED_NOTIFICATION_TEXT",
        [NotificationType.StorageLimit] = "STORAGE_LIMIT_REACHED_NOTIFICATION_TEXT",
        [NotificationType.RemindAboutGame] = "REMIND_NOTIFICATION_TEXT",
        [NotificationType.EonProcessingFinished] = "EON_PROCESSING_NOTIFICATION_TEXT",
        [NotificationType.DailyTasks] = "DAILY_TASKS_NOTIFICATION_TEXT",
        [NotificationType.ExpBooster] = "EXP_BOOSTER_NOTIFICATION_TEXT",
        [NotificationType.Donate] = "DONATE_NOTIFICATION_TEXT",
        [NotificationType.VipExtend] = "VIP_EXTEND_NOTIFICATION_TEXT",
        [NotificationType.VipFinish] = "VIP_FINISH_NOTIFICATION_TEXT",
        [NotificationType.StaminaFull] = "STAMINA_FULL_NOTIFICATION_TEXT",
    };

    /// <summary>
    /// These numbers are ids in DisabledNotifications and of the planned notifications. With other
    /// numbers, an id held there would mean another kind.
    /// </summary>
    public enum NotificationType
    {
        Unknown = 1,
        ResearchFinished = 2,
        StorageLimit = 3,
        RemindAboutGame = 4,
        EonProcessingFinished = 5,
        DailyTasks = 6,
        ExpBooster = 7,
        Donate = 8,
        VipExtend = 9,
        VipFinish = 10,
        StaminaFull = 11,
    }

    /// <summary>The starter pack and a package after it are the longest that anybody is a VIP; the reminder comes so long before the end.</summary>
    internal static bool IsVipEverExtended => GameMaster.ScriptableObjectConfigsManager.VipConfig is { } vip && vip.DiscountPossibility < 2 * vip.Validity;

    /// <summary>Plans one notification for everything that will need the player.</summary>
    public void SheduleAll()
    {
        // Nothing fills the stores of somebody who earns nothing yet.
        if (PassiveIncomeInformation.WillEarn)
            SendNotification(NotificationType.StorageLimit, (long)PassiveIncomeInformation.MaxSecondsOfPassiveIncome);
        // Planned whatever the state of the game, unless the player has switched this kind off.
        SendNotification(NotificationType.RemindAboutGame, SecondsToReminder);
        ScheduleWhilePlaying();
    }

    /// <summary>The same for a game that goes on: no store of it fills up, and nobody has left it.</summary>
    public void ScheduleWhilePlaying()
    {
        // The kinds below depend on something that runs at this moment, so a new call is needed to
        // take in what starts later.
        SendNotification(NotificationType.DailyTasks, Timer.DailyResetSecondsLeft(true));
        ScheduleVip();
        // There is something to wait for just while the booster cools down. One that can be
        // claimed now needs no reminder, and at the highest level none is planned.
        if (!GameManager.Player.IsAbleToClaimExpBooster() && !GameManager.Player.IsMaxLevelReached())
            SendNotification(NotificationType.ExpBooster, GameManager.Player.GetSecondsLeftOfExpBoostCooldown());
        ScheduleServerFeatures();
        if (GameManager.Researches.GetCurrentlyInvented() is { } research)
            SendNotification(NotificationType.ResearchFinished, (long)research.SecondsLeft());
        if (GameManager.Ages.GetAgeInProgress() is { } age)
            SendNotification(NotificationType.EonProcessingFinished, (long)age.SecondsLeft());
    }

    /// <summary>
    /// Takes seconds from now, not a point in time. Unknown has no texts and would throw at the
    /// lookup, unless it is among the disabled kinds.
    /// </summary>
    public void SendNotification(NotificationType type, long seconds)
    {
        if (!IsNotificationEnabled(type))
            return;
        var (title, message) = (GameManager.Language.Get(_typeToTitleTag[type]), GameManager.Language.Get(_typeToMessageTag[type]));
        // A time that has run out, such as -5, becomes 0, and one beyond 2147483647 is held there,
        // so that the cast to int cannot wrap round to a wrong time.
        ScheduleNotification((int)type, title, message, (int)Math.Clamp(seconds, 0, int.MaxValue));
    }

    /// <summary>
    /// The settings list what is off, so a kind that was not touched counts as on.
    /// </summary>
    public bool IsNotificationEnabled(NotificationType notificationType) =>
        !GameMaster.Settings.DisabledNotifications.Contains((int)notificationType);

    /// <summary>
    /// The cast picks the inherited method that takes the id, the same number SendNotification
    /// planned with.
    /// </summary>
    public void CancelNotification(NotificationType type) => CancelNotification((int)type);

    public void ClearAllReceivedNotifications() => RemoveDeliveredNotifications();

    /// <summary>What the settings call this kind.</summary>
    public string GetNotificationTextName(int configNotifiactionId) => _typeToNameText[(NotificationType)configNotifiactionId];

    /// <summary>
    /// Plans nine kinds ten seconds apart, from 10 to 90 seconds, without looking at the state of
    /// the game. Kinds that are switched off are left out here too, and leave a hole in the row.
    /// </summary>
    public void TestNotifications()
    {
        NotificationType[] types =
        [
            NotificationType.StorageLimit, NotificationType.RemindAboutGame, NotificationType.DailyTasks, NotificationType.VipFinish, NotificationType.VipExtend,
            NotificationType.ExpBooster, NotificationType.Donate, NotificationType.ResearchFinished, NotificationType.EonProcessingFinished,
        ];
        for (var i = 0; i < types.Length; i++)
            SendNotification(types[i], 10 * (i + 1));
    }

    public void TestCancelNotification()
    {
        CancelNotification(NotificationType.DailyTasks);
        CancelNotification(NotificationType.VipFinish);
        CancelNotification(NotificationType.VipExtend);
    }

    public void TestCancelAllNotifications() => CancelAllNotifications();

    public void TestClearNotifications() => RemoveDeliveredNotifications();

    protected override NotificationChannel GetAndroidChannelConfiguration() => new()
    {
        Id = "vantor",
        Name = "Vantor",
        Description = "Local notifications channel with messages from the the game.",
        CanShowBadge = true,
        EnableVibration = true,
    };

    /// <summary>
    /// Messages from outside are written to the log and change nothing in the game.
    /// </summary>
    protected override void OnRemoteNotificationsReceived(PushMessage obj) => EngineLog.Info("Remote Notification: " + obj);

    private void ScheduleVip()
    {
        if (!GameManager.Player.IsVip())
            return;
        var left = GameManager.Player.GetVipValiditySecondsLeft();
        SendNotification(NotificationType.VipFinish, left);
        // With 259200 seconds left and a DiscountPossibility of 86400, the offer to extend comes
        // after 172800 seconds and the end after 259200. Once no more than 86400 are left, the
        // moment for the offer has passed and just the end is planned.
        if (GameMaster.ScriptableObjectConfigsManager.VipConfig is { } vip && vip.DiscountPossibility < left)
            SendNotification(NotificationType.VipExtend, (long)(left - vip.DiscountPossibility));
    }

    private void ScheduleServerFeatures()
    {
        var backend = GameManager.Backend;
        // Guild and mine belong to the logged-in user. Without one, neither is asked.
        if (backend.LoggedInUser is not { } user)
            return;
        // Needs a loaded guild and a donation that is still barred. Who can donate now has nothing
        // to wait for.
        if (user.IsInGuild() && backend.Guilds is { MyGuild: not null, IsAbleToDonate: false } guilds)
            SendNotification(NotificationType.Donate, guilds.SecondsLeftToNextDonate);
        // Full stamina is worth a call when the mine is open to the player and the stamina is
        // still filling up.
        if (backend.HellMine is { IsMinLevelMet: true, IsOpened: true, IsMaxStaminaReached: false } mine)
            SendNotification(NotificationType.StaminaFull, (long)mine.SecondsForFullStamina);
    }
}
