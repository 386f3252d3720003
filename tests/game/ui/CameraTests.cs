/*
 * Drives the camera and pointer behaviours by hand on bare nodes, with time step, pointer and axes
 * given as arguments. The movement camera sets a static goal in Update and its node approaches
 * that goal in LateUpdate, so the order of calls matters. Results are compared by distance in
 * Near, because they are rounded floats.
 */
using System.Numerics;

namespace Tarvello.Tests;

public sealed class CameraTests
{
    private static readonly Vector2 Window = new(720, 1280);

    [Fact]
    public void ADraggedCameraStaysWithinItsBoundsAndLetsPopupsHaveTheFinger()
    {
        var node = new Node { Position = new(0, 5, 0) };
        var camera = new CameraMovementBehaviour(node, new(0, 5, 0)) { _transformToLookAt = new Node { Position = new(10, 0, 0) }, _minValues = new(-3, 2, -3), _maxValues = new(3, 8, 3) };
        camera.Update(0.1f, new(100, 100), 0, isMouse: false, isPopupOpen: false);
        camera.Update(0.1f, new(98, 101), 0, isMouse: false, isPopupOpen: false);
        // The pointer moved by (-2, 1): its y step moves the goal along x, its x step moves it
        // against z, so (0, 5, 0) becomes (1, 5, 2).
        Assert.Equal(new Vector3(1, 5, 2), CameraMovementBehaviour.Goal);
        // A step of -998 would carry z far out; it stops at the maximum of 3.
        camera.Update(0.1f, new(-900, 101), 0, isMouse: false, isPopupOpen: false);
        for (var i = 0; i < 200; i++)
            camera.LateUpdate(0.1f);
        Near(new(1, 5, 3), node.Position);
        Near(Vector3.Normalize(new(9, -5, -3)), node.Forward);

        // A finger that stays down while a popup comes and goes begins anew where it is then.
        camera.Update(0.1f, new(500, 500), 0, isMouse: false, isPopupOpen: true);
        camera.Update(0.1f, new(300, 300), 0, isMouse: false, isPopupOpen: false);
        Near(node.Position, CameraMovementBehaviour.Goal);
        for (var i = 0; i < 10; i++)
            camera.Update(0.1f, null, 1, isMouse: true, isPopupOpen: false);
        Assert.Equal(node.Position.Y + 1.6f, CameraMovementBehaviour.Goal.Y, 0.001f);
    }

    /// <summary>
    /// The expected values are speeds per second, halved for the step of 0.5 s. With a fire axis
    /// pressed the camera moves along z only, and fire1 wins over fire2.
    /// </summary>
    [Theory]
    [InlineData(1, -0.5f, 0, 0, 4, 0, -2)]
    [InlineData(1, 1, 1, 1, 0, 0, 3)]
    [InlineData(1, 1, 0, 1, 0, 0, -3)]
    public void AFreeCameraFliesWhereItIsSent(float horizontal, float vertical, float fire1, float fire2, float x, float y, float z)
    {
        var node = new Node();
        new CameraController(node) { moveSpeed = 4, zoomSpeed = 3 }.FixedUpdate(0.5f, horizontal, vertical, fire1, fire2);
        Near(new Vector3(x, y, z) / 2, node.Position);
    }

    [Fact]
    public void WhoLooksFindsWhatHeLooksAt()
    {
        var eye = new Eye(new Node { Position = new(1, 2, -10) }, Window);
        eye.Node.LookAt(new(3, 1, 4));
        Near(new(360, 640, Vector3.Distance(eye.Node.Position, new(3, 1, 4))), eye.ToScreen(new(3, 1, 4)), 0.01f);
        Near(new(100, 900, 7), eye.ToScreen(eye.ToSpace(new(100, 900), 7)), 0.01f);

        var follower = new Node();
        var follow = new FollowMouse(follower);
        // After ln 2 / 2 seconds e^(-2t) is 1/2, so from the origin it has come half the way.
        follow.Update(MathF.Log(2) / 2, eye, new(100, 900));
        Near(eye.ToSpace(new(100, 900), 5) / 2, follower.Position);

        var facing = new Node { Position = new(5, 5, 5) };
        new CameraLookAt(facing, eye.Node, lookAtMainCamera: true).LateUpdate();
        Near(Vector3.Normalize(eye.Node.Position - facing.Position), facing.Forward);
        new LookAtMouse(facing).Update(eye, new(360, 640));
        // The pointer is in the middle of the window, so the aim lies straight ahead of the eye,
        // at half the distance between the two nodes.
        Near(Vector3.Normalize(eye.Node.Position + (eye.Node.Forward * Vector3.Distance(facing.Position, eye.Node.Position) / 2) - facing.Position), facing.Forward);

        var spinning = new Node();
        new Rotate(spinning) { rotationSpeed = 90 }.Update(1);
        Near(Vector3.UnitX, spinning.Forward);
        new RotateToMouse(spinning).Update(new Eye(new Node { Position = new(0, 0, -5) }, Window), new(360, 640));
        Near(-Vector3.UnitY, spinning.Forward);
    }

    private static void Near(Vector3 expected, Vector3 actual, float by = 0.001f) => Assert.True(Vector3.Distance(expected, actual) < by, $"{actual} instead of {expected}");
}
