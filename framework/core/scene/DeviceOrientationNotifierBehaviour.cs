/*
 * Compares the shape of the picture with the orientation last seen, at intervals, and raises
 * OnDeviceOrientationChanged when they differ. OnStart takes the first orientation without raising
 * the event, so listeners must ask for it with GetCurrentOrientation.
 */
using Engine;

namespace OrrisKit;

/// <summary>Watches whether the picture stands upright or lies on its side.</summary>
public sealed class DeviceOrientationNotifierBehaviour : Component
{
    /// <summary>
    /// In seconds, as summed from Time.Delta; a change can go unnoticed for about this long.
    /// </summary>
    internal float _refreshTime = 0.25f;
    internal bool _debugMode;
    private ScreenOrientation _orientation;
    private float _currentTime;

    /// <summary>A window has no sensor: its shape tells.</summary>
    private static ScreenOrientation Current =>
        Screen.PixelWidth > Screen.PixelHeight ? ScreenOrientation.LandscapeLeft : ScreenOrientation.Portrait;

    public ScreenOrientation GetCurrentOrientation() => _orientation;

    /// <summary>
    /// Only raises the event, as does SetLandscapeRight. The orientation kept here stays as it was.
    /// </summary>
    public void SetLandscapeLeft() => EventManager.OnDeviceOrientationChanged.Invoke(ScreenOrientation.LandscapeLeft);

    public void SetLandscapeRight() => EventManager.OnDeviceOrientationChanged.Invoke(ScreenOrientation.LandscapeRight);

    public void PrintOrientation() => EngineLog.Info(_orientation.ToString());

    protected override void OnStart() => _orientation = Current;

    protected override void OnUpdate()
    {
        _currentTime += Time.Delta;
        if (_currentTime <= _refreshTime)
            return;
        _currentTime = 0;
        if (_debugMode)
            Log.Info($"Orientation: {Current}");
        if (Current == _orientation)
            return;
        // Stored before the event, so a listener that calls GetCurrentOrientation gets the new
        // value.
        _orientation = Current;
        EventManager.OnDeviceOrientationChanged.Invoke(_orientation);
    }
}
