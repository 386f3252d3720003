namespace Tarvello;

/// <summary>Moves the interface down, out of the way of whatever covers the screen's upper edge.</summary>
public sealed class AdjustTopBarPositionSettingBehaviour : Component
{
    private const float Lowest = -100;

    internal float _baseSliderValue;
    internal Slider _slider = null!;

    public void AdjustPosition()
    {
        var position = _slider.Value * Lowest;
        EventManager.OnNotchAdjusted.Invoke(position);
        GameMaster.Settings.TopBarPosition = position;
    }

    public void OnClickReset()
    {
        _slider.SetSilently(_baseSliderValue);
        AdjustPosition();
    }

    protected override void OnEnable() => _slider.SetSilently((float)GameMaster.Settings.TopBarPosition / Lowest);
}
