namespace Tarvello;

/// <summary>Whether a boost works as soon as the player gets it, or waits in his inventory.</summary>
public sealed class AutoCollectIncomeModifierSetting : Component
{
    internal SwitchBehaviour _isEnabled = new();

    public void Switch() => GameManager.Settings.IsAutoCollectIcomeModifierEnabled = _isEnabled.Value = !_isEnabled.Value;

    protected override void OnEnable() => _isEnabled.Value = GameManager.Settings.IsAutoCollectIcomeModifierEnabled;
}
