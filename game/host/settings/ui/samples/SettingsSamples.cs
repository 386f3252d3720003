/*
 * Opens the settings screens in a sample game, each under the name in its attribute. Where a
 * callback is given, it puts the settings into the state that the sample is to show.
 */
namespace Tarvello;

internal static class SettingsSamples
{
    [Sample("settings")]
    public static SceneObject New() => SampleGame.Show(PopAbleType.Settings);

    /// <summary>
    /// Sounds, music and research notices go off and the rest goes on, with scientific notation, so
    /// that the lines can be seen in their other state.
    /// </summary>
    [Sample("settings all changed")]
    public static SceneObject Changed() => SampleGame.Show(PopAbleType.Settings, static () =>
    {
        GameMaster.Settings.IsSoundEnabled = GameMaster.Settings.IsMusicEnabled = GameMaster.Settings.AreAutoresearchNotificationsEnabled = false;
        GameMaster.Settings.IsLowBatteryUsageEnabled = true;
        GameManager.Settings.IsStopperEnabled = GameManager.Settings.IsAutoCollectIcomeModifierEnabled = true;
        GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Scientific);
    });

    [Sample("coupon")]
    public static SceneObject Coupon() => SampleGame.Show(PopAbleType.RedeemCouponPopup);

    [Sample("languages")]
    public static SceneObject Languages() => SampleGame.Show(PopAbleType.ChooseLanguagePopup);

    /// <summary>
    /// Disabled notifications are stored as numbers, hence the casts.
    /// </summary>
    [Sample("notification settings")]
    public static SceneObject Notifications() => SampleGame.Show(PopAbleType.NotificationSettings, static () =>
        GameMaster.Settings.DisabledNotifications = [(int)NotificationsManager.NotificationType.DailyTasks, (int)NotificationsManager.NotificationType.VipExtend]);
}
