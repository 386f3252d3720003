namespace Tarvello;

/// <summary>Half as many pictures a second, for players on battery.</summary>
public sealed class BatteryUsageSetting : Component
{
    internal SwitchBehaviour _isBatteryUsageLow = new();

    public void SwitchNotifications()
    {
        GameMaster.SwitchBatteryUsage();
        Refresh();
    }

    protected override void OnEnable() => Refresh();

    private void Refresh() => _isBatteryUsageLow.Value = GameMaster.Settings.IsLowBatteryUsageEnabled;
}
