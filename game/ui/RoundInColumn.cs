using System.Numerics;

namespace Tarvello;

/// <summary>
/// A sheet that reaches the window's edge has no corners there. In a wide window the interface is a column of its own beside the
/// world, and everything in it is round.
/// </summary>
internal sealed class RoundInColumn : Component
{
    private const float Radius = 30;

    private PanelStyle? _usual;

    /// <summary>A painting that fills it and reaches up behind the top bar. In a column it ends where the bar does.</summary>
    internal SceneObject? BehindTopBar { get; init; }

    protected override void OnEnable()
    {
        Listen(Screen.SizeChanged, Fit);
        Fit();
    }

    private void Fit()
    {
        Get<Mask>()?.Corners = RootCanvasBehaviour.IsColumn ? Radius : 0;
        if (BehindTopBar != null)
        {
            // The painting itself stays where it is.
            var over = new Vector2(0, RootCanvasBehaviour.IsColumn ? RootCanvasBehaviour.MarginOfTopBar : 0);
            (Box.OffsetMax, BehindTopBar.Box.OffsetMax) = (-over, over);
        }

        if (Get<Panel>() is not { } panel)
            return;
        _usual ??= panel.Style;
        panel.Style = RootCanvasBehaviour.IsColumn ? _usual with { Corners = Radius } : _usual;
    }
}
