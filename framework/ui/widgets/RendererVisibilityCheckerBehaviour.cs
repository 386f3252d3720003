using Engine;

namespace OrrisKit;

/// <summary>Tells whether the graphic on the same object is in the picture, so that what nobody sees can rest.</summary>
public sealed class RendererVisibilityCheckerBehaviour : Component
{
    private Graphic? _renderer;

    public bool IsVisible => IsRunning && (_renderer ??= Get<Graphic>()) is { IsOnScreen: true };
}
