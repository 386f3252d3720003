namespace Tarvello;

/// <summary>
/// A sheet that reaches the window's edge has no corners there. In a wide window the interface is a column of its own beside the
/// world, and everything in it is round.
/// </summary>
internal sealed class RoundInColumn : Component
{
    private PanelStyle? _usual;

    protected override void OnEnable()
    {
        Listen(Screen.SizeChanged, Fit);
        Fit();
    }

    private void Fit()
    {
        var panel = Get<Panel>()!;
        _usual ??= panel.Style;
        panel.Style = RootCanvasBehaviour.IsColumn ? _usual with { Corners = 30 } : _usual;
    }
}
