using System.Numerics;

namespace Tarvello;

/// <summary>Keeps facing a node, or the main camera.</summary>
public sealed class CameraLookAt
{
    internal bool _lookAtMainCamera;
    internal Node? _target;

    private readonly Node _node;
    private readonly Node? _camera;

    public CameraLookAt(Node node, Node? mainCamera, Node? target = null, bool lookAtMainCamera = false)
    {
        (_node, _camera, _target, _lookAtMainCamera) = (node, mainCamera, target, lookAtMainCamera);
        if (_lookAtMainCamera && _camera != null)
            _target = _camera;
    }

    public void LateUpdate()
    {
        if (_target != null)
            _node.LookAt(_target.Position);
    }
}

/// <summary>Comes after the mouse, at a fixed distance before the camera.</summary>
public sealed class FollowMouse(Node node)
{
    internal float speed = 2;
    internal float distanceFromCam = 5;

    public void Update(float seconds, Eye camera, Vector2 mouse) =>
        node.MoveTowards(camera.ToSpace(mouse, distanceFromCam), 1 - MathF.Exp(-speed * seconds));
}

/// <summary>Looks at a point under the mouse, half-way to the camera.</summary>
public sealed class LookAtMouse(Node node)
{
    public void Update(Eye camera, Vector2 mouse)
    {
        var way = Vector3.Normalize(camera.ToSpace(mouse, 1) - camera.Node.Position);
        node.LookAt(camera.Node.Position + (way * Vector3.Distance(node.Position, camera.Node.Position) / 2));
    }
}

/// <summary>Turns about its own axis.</summary>
public sealed class Rotate(Node node)
{
    /// <summary>Degrees a second.</summary>
    internal float rotationSpeed = 1;

    public void Update(float seconds) => node.Rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, rotationSpeed * seconds * MathF.PI / 180);
}

/// <summary>Lies flat and turns with the mouse.</summary>
public sealed class RotateToMouse(Node node)
{
    public void Update(Eye camera, Vector2 mouse)
    {
        var seen = camera.ToScreen(node.Position);
        node.Rotation = Quaternion.CreateFromYawPitchRoll(MathF.PI / 2, MathF.PI / 2, MathF.Atan2(seen.X - mouse.X, seen.Z));
    }
}
