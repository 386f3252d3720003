namespace Tarvello;

internal static class SettingsTemplate
{
    private const float LineHeight = 76;
    private const float Gap = 8;

    public static SceneObject Create() =>
        Look.Page("Settings", new SettingsPanelBehaviour { IsTopBarVisible = true }, "SETTINGS_HEADER",
            Look.List("Slots", new SceneObject("Rows", new Column { Spacing = Gap, FitsContent = true })
            {
                Sounds(),
                Battery(),
                Notation(),
                Language(),
                Notifications(),
                Researches(),
                Boosts(),
                Stopwatch(),
                TopBarPosition(),
                CloudSave(),
                Connection(),
                PrivacyTemplates.SettingSlot(),
            }).Fill());

    private static SceneObject Sounds()
    {
        var slot = new SoundsSettingBehaviour();
        return new SceneObject("Sounds", slot)
        {
            Line("Sound", "sound on", "SETTINGS_SOUND", Switch(slot._soundSwitch, slot.OnClickSoundSwitch)).FillTop(LineHeight),
            Line("Music", "music", "SETTINGS_MUSIC", Switch(slot._musicSwitch, slot.OnClickMusicSwitch)).FillBottom(LineHeight),
        }.Size(0, 2 * LineHeight + Gap);
    }

    private static SceneObject Battery()
    {
        var slot = new BatteryUsageSetting();
        return Line("Battery", "battery", "SETTINGS_BATTERY", Switch(slot._isBatteryUsageLow, slot.SwitchNotifications), slot);
    }

    private static SceneObject Notation()
    {
        var slot = new CurrencyNotationSettingBehaviour();
        slot._button = new ButtonLoader("", ButtonColor.Blue, slot.OnClick);
        return Line("Numbers", "hundred", "SETTINGS_NOTATION", new SceneObject("Notation", slot._button).Size(190, 56), slot);
    }

    private static SceneObject Stopwatch()
    {
        var slot = new StopperSwitcherSettingBehaviour();
        return Line("Show Stopwatch", "clock", "SETTINGS_STOPWATCH", Switch(slot._isEnabled, slot.Switch), slot);
    }

    private static SceneObject Boosts()
    {
        var slot = new AutoCollectIncomeModifierSetting();
        return Line("Use Boosts", "income boost", "SETTINGS_BOOSTS", Switch(slot._isEnabled, slot.Switch), slot);
    }

    private static SceneObject Researches()
    {
        var slot = new AutoresearchNotificationsSettingBehaviour();
        return Line("Research News", "auto research", "SETTINGS_RESEARCH_NEWS", Switch(slot._areEnabled, slot.SwitchNotifications), slot);
    }

    private static SceneObject Language()
    {
        var slot = new LanguageSettingBehaviour();
        return Line("Language", "language", "SETTINGS_LANGUAGE", Button("Choose", "SETTINGS_CHOOSE", slot.ShowChooseLanguagePopup), slot);
    }

    private static SceneObject Notifications()
    {
        var slot = new NotificationSettingBehaviour();
        return Line("Reminders", "bell", "SETTINGS_NOTIFICATIONS", Button("Manage", "SETTINGS_CHOOSE", slot.OnClickManageNotifications), slot);
    }

    private static SceneObject TopBarPosition()
    {
        var slot = new AdjustTopBarPositionSettingBehaviour { _slider = Look.NewSlider() };
        slot._slider.Changed += _ => slot.AdjustPosition();
        return Line("Top Bar Position", "arrow down", "SETTINGS_TOP_BAR", new SceneObject("Position")
        {
            Look.Slider("Slider", slot._slider).Fill(12, 6, 84, 6),
            Look.IconButton("Reset", "repeat", slot.OnClickReset, iconSize: 30).Size(56, 56).At(Anchor.Right),
        }.Size(330, 56), slot);
    }

    private static SceneObject CloudSave()
    {
        var slot = new CloudSaveSettingBehaviour();
        return Line("Cloud", "cloud save", "SETTINGS_CLOUD", new SceneObject("Choices", new Row { Spacing = 10, CrossAlign = Align.Stretch })
        {
            Button("Save", "SETTINGS_SAVE", slot.OnClickSave, 160),
            Button("Load", "SETTINGS_LOAD", slot.OnClickLoad, 160),
        }.Size(330, 56), slot);
    }

    private static SceneObject Connection()
    {
        var slot = new RetryLoginToServerSettingBehaviour();
        return Line("Connection", "signal", "SETTINGS_CONNECTION", Button("Log In", "SETTINGS_LOG_IN", slot.LoginToServer), slot);
    }

    private static SceneObject Button(string name, string tag, Action onClick, float width = 190) =>
        new SceneObject(name, new ButtonLoader(tag, ButtonColor.Blue, onClick)).Size(width, 56);

    private static SceneObject Switch(SwitchBehaviour shown, Action onClick) => Look.Switch("Switch", shown, onClick);

    /// <summary>What is set on the left, and how on the right.</summary>
    private static SceneObject Line(string name, string picture, string tag, SceneObject control, Component? slot = null)
    {
        var line = new SceneObject(name, new Panel(Look.Card))
        {
            Look.Framed(new Picture(picture), 56).At(Anchor.Left, 10),
            Look.Translated(tag, Look.Body with { Size = 22, MaxLines = 2 }).Fill(82, 4, control.Box.Size.X + 32, 4),
            control.At(Anchor.Right, -16),
        }.Size(0, LineHeight);
        if (slot != null)
            line.Add(slot);
        return line;
    }
}
