/*
 * Turns a slider's value into an offset of the interface, which AdjustPosition announces to
 * listeners and stores, and which OnEnable turns back into the slider's value.
 */
namespace Tarvello;

/// <summary>Moves the interface down, out of the way of whatever covers the screen's upper edge.</summary>
public sealed class AdjustTopBarPositionSettingBehaviour : Component
{
    private const float Lowest = -100;

    internal readonly Slider _slider = Look.NewSlider();
    internal float _baseSliderValue;

    public AdjustTopBarPositionSettingBehaviour() => _slider.Changed += _ => AdjustPosition();

    public void AdjustPosition()
    {
        // The slider at 0.5 gives 0.5 * -100 = -50, and at 0 the interface stays where it is.
        var position = _slider.Value * Lowest;
        EventManager.OnNotchAdjusted.Invoke(position);
        GameMaster.Settings.TopBarPosition = position;
    }

    public void OnClickReset()
    {
        // Moving the slider silently leaves the announcing and storing to the explicit call below.
        _slider.SetSilently(_baseSliderValue);
        AdjustPosition();
    }

    internal SceneObject Line() => SettingsRows.Line("Top Bar Position", "arrow down", "SETTINGS_TOP_BAR", new SceneObject("Position")
    {
        Look.Slider("Slider", _slider).Fill(12, 6, 84, 6),
        Look.IconButton("Reset", "repeat", OnClickReset, iconSize: 30).Size(56, 56).At(Anchor.Right),
    }.Size(330, 56), this);

    protected override void OnEnable() => _slider.SetSilently((float)GameMaster.Settings.TopBarPosition / Lowest);
}
