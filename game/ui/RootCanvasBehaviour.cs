namespace Tarvello;

/// <summary>Fits the interface to the screen, below the banner.</summary>
public sealed class RootCanvasBehaviour : Component
{
    private static RootCanvasBehaviour? _instance;

    public static RootCanvasBehaviour? Instance => _instance is { IsDestroyed: false } canvas ? canvas : null;

    public void SetTopMargin(float value) { }

    protected override void OnCreate() => _instance = this;
}
