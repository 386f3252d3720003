using Tarvello;

/// <summary>How the player wants the game to be. Every line looks after one thing, shows it when it appears and stores each change at once.</summary>
public sealed class SettingsPanelBehaviour : PopableObject
{
    /// <summary>There only while codes are given out.</summary>
    internal readonly SceneObject _redeemCouponSettings = new RedeemCouponSettingPopup().Line();

    private readonly SceneObject _topBarPosition = new AdjustTopBarPositionSettingBehaviour().Line();

    public SettingsPanelBehaviour() => IsTopBarVisible = true;

    public static SceneObject Create()
    {
        var panel = new SettingsPanelBehaviour();
        return GuildPieces.Page("Settings", panel, "SETTINGS_HEADER",
            new SettingsPlace().Create(),
            new SceneObject("Sheet", new Panel(Look.Sheet)).Fill(0, SettingsPlace.Height, 0, 0),
            Look.List("Slots", new SceneObject("Rows", new Column { Spacing = SettingsRows.Gap, FitsContent = true })
            {
                new SoundsSettingBehaviour().Lines(),
                new BatteryUsageSetting().Line("Battery", "battery", "SETTINGS_BATTERY"),
                new CurrencyNotationSettingBehaviour().Line(),
                new LanguageSettingBehaviour().Line(),
                panel._topBarPosition,
                new CloudSaveSettingBehaviour().Line(),
                new RetryLoginToServerSettingBehaviour().Line(),
                panel._redeemCouponSettings,
                Features.All.SelectMany(static feature => feature.SettingLines()),
            }).Fill(16, SettingsPlace.Height + 16, 16, 0));
    }

    public override void Setup(object? parameter)
    {
        _redeemCouponSettings.SetActive(GameMaster.Firebase.Config.GetBoolValue(FirebaseRemoteDefaultConfig.ARE_REEDEEM_CODES_ENABLED));
        // Nothing covers the upper edge of a window on a desk.
        _topBarPosition.SetActive(!RootCanvasBehaviour.IsColumn);
    }
}
