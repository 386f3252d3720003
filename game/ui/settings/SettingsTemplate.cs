/*
 * Builds the settings page as a scrolling column of cards, one method per setting. Each method
 * creates the behaviour that handles the setting, wires that behaviour's own control to its click
 * handler and passes both to Line, which draws the card and attaches the behaviour to it. Sounds
 * differs in that one behaviour serves two cards and sits on the object around them.
 */
namespace Tarvello;

internal static class SettingsTemplate
{
    private const float LineHeight = 76;
    /// <summary>
    /// Used between the rows of the column and again inside the sound pair, so that all cards stand
    /// equally far apart.
    /// </summary>
    private const float Gap = 8;

    public static SceneObject Create() =>
        Look.Page("Settings", new SettingsPanelBehaviour { IsTopBarVisible = true }, "SETTINGS_HEADER",
            Look.List("Slots", new SceneObject("Rows", new Column { Spacing = Gap, FitsContent = true })
            {
                Sounds(),
                Battery(),
                Notation(),
                Stopwatch(),
                Boosts(),
                Researches(),
                PrivacyTemplates.SettingSlot(),
            }).Fill());

    private static SceneObject Sounds()
    {
        var slot = new SoundsSettingBehaviour();
        // The behaviour is attached here, which is why neither Line call below receives it;
        // passing it there too would attach one component more than once.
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
        // The button needs the behaviour's handler, so the behaviour is made first and gets the
        // button afterwards, before the row is put together.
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

    /// <summary>
    /// Shows the very switch the behaviour holds in its field, so whatever the behaviour sets on it
    /// appears in the row.
    /// </summary>
    private static SceneObject Switch(SwitchBehaviour shown, Action onClick) => Look.Switch("Switch", shown, onClick);

    /// <summary>What is set on the left, and how on the right.</summary>
    private static SceneObject Line(string name, string picture, string tag, SceneObject control, Component? slot = null)
    {
        // The control must already have its size, because the text's right margin is taken from
        // it. For the notation button that is 190 + 32 = 222: 16 to the card's edge and 16 between
        // text and button. On the left the text starts at 82, which is 16 behind the 56 wide
        // picture at 10.
        var line = new SceneObject(name, new Panel(Look.Card))
        {
            Look.Framed(new Picture(picture), 56).At(Anchor.Left, 10),
            Look.Translated(tag, Look.Body with { Size = 22, MaxLines = 2 }).Fill(82, 4, control.Box.Size.X + 32, 4),
            control.At(Anchor.Right, -16),
        }.Size(0, LineHeight);
        // Null means that the behaviour already sits on a surrounding object, as with the sounds.
        if (slot != null)
            line.Add(slot);
        return line;
    }
}
