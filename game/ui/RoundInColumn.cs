namespace Tarvello;

/// <summary>
/// A sheet that reaches the window's edge has no corners there. In a wide window the interface is a column of its own beside the
/// world, and everything in it is round.
/// </summary>
internal sealed class RoundInColumn : Component
{
    private const float Radius = 30;

    private PanelStyle? _usual;

    protected override void OnEnable()
    {
        Listen(Screen.SizeChanged, Fit);
        Fit();
    }

    private void Fit()
    {
        Get<Mask>()?.Corners = RootCanvasBehaviour.IsColumn ? Radius : 0;
        if (Get<Panel>() is not { } panel)
            return;
        _usual ??= panel.Style;
        panel.Style = RootCanvasBehaviour.IsColumn ? _usual with { Corners = Radius } : _usual;
    }
}
