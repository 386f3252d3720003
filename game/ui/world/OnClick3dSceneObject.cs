/*
 * Raises OnClick when a press that began on this object is released soon enough, wherever the
 * pointer is by then.
 */
namespace Tarvello;

/// <summary>A thing of the world that answers a short tap while no screen is open.</summary>
public sealed class OnClick3dSceneObject : Component
{
    private const int _maxClickFrames = 7;

    private bool _isClicked;
    private long _clickFrame;

    public event Action? OnClick;

    protected override void OnUpdate()
    {
        if (GameMaster.PopupManager.IsAnythingOpened())
            return;
        if (Input.WasPointerPressed && !_isClicked)
        {
            if (Pointers.Target != SceneObject)
                return;
            _isClicked = true;
            _clickFrame = Time.Frame;
        }
        else if (Input.WasPointerReleased && _isClicked)
        {
            _isClicked = false;
            // Counted in frames, not seconds: a difference of 7 still counts, about 117
            // milliseconds at 60 frames a second.
            if (Time.Frame - _clickFrame <= _maxClickFrames)
                OnClick?.Invoke();
        }
    }
}
