using SkiaSharp;

namespace Tarvello;

/// <summary>The place above the clouds where the soul of the god rests.</summary>
internal static class HeavenTemplate
{
    private static readonly PanelStyle Sky = new() { Fill = SKColor.Parse("#6A4FD8"), FillBottom = SKColor.Parse("#F3B6D6") };

    public static SceneObject Create() => new SceneObject("Heaven", new Canvas { OverridesSorting = true, Order = -1000 }, new Panel(Sky)).Fill();
}
