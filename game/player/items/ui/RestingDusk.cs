namespace Tarvello;

/// <summary>
/// Dusk behind a window that stays for a while. As soon as the window is fully there the world behind it stands still, and costs nothing.
/// </summary>
/// <param name="window">Everything that lies before the dusk, which is hidden for the moment in which the world's picture is taken.</param>
internal sealed class RestingDusk(CanvasGroup window) : Component
{
    private const double SecondsToRest = 0.6;

    private readonly DuskOverWorld _dusk = new();
    private double _since;

    /// <param name="onClick">For a window that a tap beside it closes.</param>
    public SceneObject Create(Action? onClick = null)
    {
        var dusk = new SceneObject("Dusk", _dusk, this).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn);
        if (onClick != null)
            dusk.Add(new Button(onClick) { PressedScale = 1 });
        return dusk;
    }

    protected override void OnEnable()
    {
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Wake);
        Wake();
    }

    protected override void OnUpdate()
    {
        if (_dusk.IsStill || Time.UnscaledNow - _since < SecondsToRest || AlertManager.IsShowing || window.Alpha < 1)
            return;
        window.Alpha = 0;
        _dusk.StandStill(SceneObject.Parent!.Box);
        window.Alpha = 1;
    }

    private void Wake()
    {
        _since = Time.UnscaledNow;
        _dusk.Wake();
    }
}
