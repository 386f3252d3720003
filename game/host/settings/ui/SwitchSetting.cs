namespace Tarvello;

/// <summary>A line with a switch for one value that the device remembers.</summary>
public class SwitchSetting(Func<Setting<bool>> setting) : Component
{
    internal readonly SwitchBehaviour _isEnabled = new();

    public void Switch() => setting().Value = _isEnabled.Value = !_isEnabled.Value;

    /// <summary>The whole line.</summary>
    internal SceneObject Line(string name, string picture, string tag) =>
        SettingsRows.Line(name, picture, tag, Look.Switch("Switch", _isEnabled, Switch), this);

    protected override void OnEnable() => _isEnabled.Value = setting().Value;
}

/// <summary>Whether a boost works as soon as the player gets it, or waits in his inventory.</summary>
public sealed class AutoCollectIncomeModifierSetting() : SwitchSetting(static () => GameManager.Settings.AutoCollect);

/// <summary>Whether the game tells what the automatic research has done.</summary>
public sealed class AutoresearchNotificationsSettingBehaviour() : SwitchSetting(static () => GameMaster.Settings.AutoresearchNotifications);

/// <summary>Whether the time of the current run is shown over the world.</summary>
public sealed class StopperSwitcherSettingBehaviour() : SwitchSetting(static () => GameManager.Settings.Stopper);

/// <summary>Half as many pictures a second, for players on battery.</summary>
public sealed class BatteryUsageSetting() : SwitchSetting(static () => GameMaster.Settings.LowBatteryUsage);
