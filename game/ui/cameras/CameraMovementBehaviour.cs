using System.Numerics;

namespace Tarvello;

/// <summary>A camera that the player drags over a scene. It follows softly, stays within its bounds and keeps looking at one node.</summary>
public sealed class CameraMovementBehaviour
{
    /// <summary>All such cameras share one goal, so that the next scene goes on where the last one was.</summary>
    private static Vector3 _position;

    internal Node? _transformToLookAt;
    internal Vector3 _minValues;
    internal Vector3 _maxValues;
    internal Vector3 _initialPosition;
    internal float _mouseScrollSpeed = 1.6f;
    internal float _cameraMovementSpeed = 1.6f;

    private readonly Node _camera;
    private bool _isMouseHandled;
    private bool _isTouchHandled;
    private Vector2 _initialTouchPosition;
    private Vector3 _initialCameraPosition;
    private Vector3 _deltaXY;

    public CameraMovementBehaviour(Node camera, Vector3 initialPosition)
    {
        _camera = camera;
        _position = _initialPosition = initialPosition;
    }

    internal static Vector3 Goal => _position;

    /// <param name="touch">Where the finger lies, or the pressed mouse; none when there is none.</param>
    /// <param name="wheel">Notches that the mouse wheel turned in this frame; only with a mouse.</param>
    /// <param name="isPopupOpen">Then the finger belongs to that.</param>
    public void Update(float seconds, Vector2? touch, float wheel, bool isMouse, bool isPopupOpen)
    {
        if (isPopupOpen)
        {
            _isMouseHandled = _isTouchHandled = false;
            return;
        }

        Drag(touch, ref isMouse ? ref _isMouseHandled : ref _isTouchHandled);
        if (isMouse && wheel != 0)
            _position.Y += MathF.Sign(wheel) * seconds * _mouseScrollSpeed;
    }

    /// <summary>After all others have moved.</summary>
    public void LateUpdate(float seconds)
    {
        if (_transformToLookAt is not { } target)
            return;
        _position = Vector3.Clamp(_position, _minValues, _maxValues);
        _camera.MoveTowards(_position, seconds * _cameraMovementSpeed);
        _camera.LookAt(target.Position);
    }

    private void Drag(Vector2? touch, ref bool isHandled)
    {
        if (touch is not { } finger)
        {
            isHandled = false;
            return;
        }

        if (!isHandled)
        {
            isHandled = true;
            (_initialTouchPosition, _initialCameraPosition) = (finger, _camera.Position);
        }

        _deltaXY.Z = _initialTouchPosition.X - finger.X;
        _deltaXY.X = finger.Y - _initialTouchPosition.Y;
        _position = _initialCameraPosition + _deltaXY;
    }
}
