namespace Tarvello;

/// <summary>Whether the time of the current run is shown over the world.</summary>
public sealed class StopperSwitcherSettingBehaviour : Component
{
    internal SwitchBehaviour _isEnabled = new();

    public void Switch() => GameManager.Settings.IsStopperEnabled = _isEnabled.Value = !_isEnabled.Value;

    protected override void OnEnable() => _isEnabled.Value = GameManager.Settings.IsStopperEnabled;
}
