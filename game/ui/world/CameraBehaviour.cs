namespace Tarvello;

/// <summary>Spares the drawing of a world that a screen covers. It stands on the world's camera.</summary>
public sealed class CameraBehaviour : Component
{
    private WorldCamera? _camera;
    private CameraCullingMode _mode = CameraCullingMode.Normal;

    public void SetupCullingMask(CameraCullingMode mode)
    {
        _mode = mode;
        Refresh();
    }

    protected override void OnCreate()
    {
        _camera = Get<WorldCamera>();
        Listen(EventManager.OnCameraCullingModeSwitched, SetupCullingMask);
        Listen(Screen.SizeChanged, Refresh);
    }

    /// <summary>Beside a screen that doesn't reach the window's edges the world goes on.</summary>
    private void Refresh() => _camera?.IsEnabled = _mode != CameraCullingMode.Nothing || Screen.SafeArea.Width < Screen.Size.X;
}
