/*
 * Puts the settings page together as one scrolling column. Each helper creates the component that
 * looks after a setting, ties its controls to it, and returns a row that holds both. The component
 * is part of its row, so it is enabled with it and can then show the stored value. Features add
 * their own lines at the end.
 */
namespace Tarvello;

internal static class SettingsTemplate
{
    private const float Gap = 8;

    public static SceneObject Create()
    {
        // The panel is created first because it owns the coupon's row, which its Setup shows or
        // hides.
        var panel = new SettingsPanelBehaviour { IsTopBarVisible = true };
        return Look.Page("Settings", panel, "SETTINGS_HEADER",
            Look.List("Slots", new SceneObject("Rows", new Column { Spacing = Gap, FitsContent = true })
            {
                Sounds(),
                new BatteryUsageSetting().Line("Battery", "battery", "SETTINGS_BATTERY"),
                Notation(),
                Language(),
                TopBarPosition(),
                CloudSave(),
                Connection(),
                panel._redeemCouponSettings,
                Features.All.SelectMany(static feature => feature.SettingLines()),
            }).Fill());
    }

    private static SceneObject Sounds()
    {
        var slot = new SoundsSettingBehaviour();
        // Two lines of 76 and a gap of 8 make 160. One line is tied to the top and the other to
        // the bottom, which leaves the gap between them.
        return new SceneObject("Sounds", slot)
        {
            SettingsRows.Line("Sound", "sound on", "SETTINGS_SOUND", Look.Switch("Switch", slot._soundSwitch, slot.OnClickSoundSwitch))
                .FillTop(SettingsRows.Height),
            SettingsRows.Line("Music", "music", "SETTINGS_MUSIC", Look.Switch("Switch", slot._musicSwitch, slot.OnClickMusicSwitch))
                .FillBottom(SettingsRows.Height),
        }.Size(0, 2 * SettingsRows.Height + Gap);
    }

    private static SceneObject Notation()
    {
        var slot = new CurrencyNotationSettingBehaviour();
        // The button needs the slot's OnClick, so the slot comes first; its text stays empty until
        // the slot is enabled and calls SetupButton.
        slot._button = new ButtonLoader("", ButtonColor.Blue, slot.OnClick);
        return SettingsRows.Line("Numbers", "hundred", "SETTINGS_NOTATION", new SceneObject("Notation", slot._button).Size(190, 56), slot);
    }

    private static SceneObject Language()
    {
        var slot = new LanguageSettingBehaviour();
        var choose = SettingsRows.Button("Choose", "SETTINGS_CHOOSE", slot.ShowChooseLanguagePopup);
        return SettingsRows.Line("Language", "language", "SETTINGS_LANGUAGE", choose, slot);
    }

    private static SceneObject TopBarPosition()
    {
        var slot = new AdjustTopBarPositionSettingBehaviour { _slider = Look.NewSlider() };
        // The new value is dropped here, as AdjustPosition takes no argument.
        slot._slider.Changed += _ => slot.AdjustPosition();
        return SettingsRows.Line("Top Bar Position", "arrow down", "SETTINGS_TOP_BAR", new SceneObject("Position")
        {
            Look.Slider("Slider", slot._slider).Fill(12, 6, 84, 6),
            Look.IconButton("Reset", "repeat", slot.OnClickReset, iconSize: 30).Size(56, 56).At(Anchor.Right),
        }.Size(330, 56), slot);
    }

    private static SceneObject CloudSave()
    {
        var slot = new CloudSaveSettingBehaviour();
        // The width of 330 is exactly two buttons of 160 and the spacing of 10; change them
        // together.
        return SettingsRows.Line("Cloud", "cloud save", "SETTINGS_CLOUD", new SceneObject("Choices", new Row { Spacing = 10, CrossAlign = Align.Stretch })
        {
            SettingsRows.Button("Save", "SETTINGS_SAVE", slot.OnClickSave, 160),
            SettingsRows.Button("Load", "SETTINGS_LOAD", slot.OnClickLoad, 160),
        }.Size(330, 56), slot);
    }

    private static SceneObject Connection()
    {
        var slot = new RetryLoginToServerSettingBehaviour();
        return SettingsRows.Line("Connection", "signal", "SETTINGS_CONNECTION", SettingsRows.Button("Log In", "SETTINGS_LOG_IN", slot.LoginToServer), slot);
    }
}
