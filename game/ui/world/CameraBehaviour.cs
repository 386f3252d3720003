namespace Tarvello;

/// <summary>Spares the drawing of a world that a screen covers. It stands on the world's camera.</summary>
public sealed class CameraBehaviour : Component
{
    private WorldCamera? _camera;

    public void SetupCullingMask(CameraCullingMode mode) => _camera?.IsEnabled = mode != CameraCullingMode.Nothing;

    protected override void OnCreate()
    {
        _camera = Get<WorldCamera>();
        Listen(EventManager.OnCameraCullingModeSwitched, SetupCullingMask);
    }
}
