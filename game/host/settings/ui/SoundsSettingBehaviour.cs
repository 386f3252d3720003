/*
 * Joins the switches for sound and music in one block, since one component looks after both. A tap
 * flips the switch and writes the same value to the settings; enabling reads both back.
 */
namespace Tarvello;

public sealed class SoundsSettingBehaviour : Component
{
    internal readonly SwitchBehaviour _soundSwitch = new();
    internal readonly SwitchBehaviour _musicSwitch = new();

    public void OnClickSoundSwitch() => GameMaster.Settings.IsSoundEnabled = _soundSwitch.Value = !_soundSwitch.Value;

    public void OnClickMusicSwitch() => GameMaster.Settings.IsMusicEnabled = _musicSwitch.Value = !_musicSwitch.Value;

    /// <summary>
    /// The height, 2 * 76 + 8 = 160, leaves one gap between the upper and the lower line.
    /// </summary>
    internal SceneObject Lines() => new SceneObject("Sounds", this)
    {
        SettingsRows.Line("Sound", "sound on", "SETTINGS_SOUND", Look.Switch("Switch", _soundSwitch, OnClickSoundSwitch)).FillTop(SettingsRows.Height),
        SettingsRows.Line("Music", "music", "SETTINGS_MUSIC", Look.Switch("Switch", _musicSwitch, OnClickMusicSwitch)).FillBottom(SettingsRows.Height),
    }.Size(0, (2 * SettingsRows.Height) + SettingsRows.Gap);

    protected override void OnEnable()
    {
        _soundSwitch.Value = GameMaster.Settings.IsSoundEnabled;
        _musicSwitch.Value = GameMaster.Settings.IsMusicEnabled;
    }
}
