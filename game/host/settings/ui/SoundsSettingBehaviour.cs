namespace Tarvello;

public sealed class SoundsSettingBehaviour : Component
{
    internal SwitchBehaviour _soundSwitch = new();
    internal SwitchBehaviour _musicSwitch = new();

    public void OnClickSoundSwitch() => GameMaster.Settings.IsSoundEnabled = _soundSwitch.Value = !_soundSwitch.Value;

    public void OnClickMusicSwitch() => GameMaster.Settings.IsMusicEnabled = _musicSwitch.Value = !_musicSwitch.Value;

    protected override void OnEnable()
    {
        _soundSwitch.Value = GameMaster.Settings.IsSoundEnabled;
        _musicSwitch.Value = GameMaster.Settings.IsMusicEnabled;
    }
}
