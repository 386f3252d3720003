using System.Numerics;

namespace Tarvello;

/// <summary>A free camera: it flies with the directions, and with two buttons ahead and back.</summary>
public sealed class CameraController(Node camera)
{
    internal float moveSpeed;
    internal float zoomSpeed;

    /// <summary>Units a second; the body keeps it until the next step.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>One physics step.</summary>
    public void FixedUpdate(float seconds, float horizontal, float vertical, float fire1, float fire2)
    {
        Velocity = new Vector3(horizontal * moveSpeed, 0, vertical * moveSpeed);
        if (fire1 != 0)
            Velocity = camera.Forward * zoomSpeed;
        else if (fire2 != 0)
            Velocity = -camera.Forward * zoomSpeed;
        camera.Position += Velocity * seconds;
    }
}

/// <summary>Names what a camera is to look at.</summary>
public sealed class CameraSetupHelper
{
    internal Node? _transformToLookAt;
}
