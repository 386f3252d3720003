using System.Numerics;

namespace Tarvello;

/// <summary>Keeps a part of the interface, which counts from its parent's middle, over something that moves in a world.</summary>
public sealed class UIWorldPositionFollowableBehaviour(SceneObject toFollow, WorldCamera camera) : Component
{
    private Vector2 _calculatedAnchoredPosition;

    protected override void OnUpdate()
    {
        if (toFollow.IsDestroyed || SceneObject.Parent is not { } parent)
            return;
        // What hangs below the world's camera has its place on the picture already.
        var place = parent.Box.FromWorld(toFollow.Box.WorldCenter) - (parent.Box.ActualSize / 2);
        if (camera.IsRunning && float.IsFinite(place.X) && float.IsFinite(place.Y))
            _calculatedAnchoredPosition = place;
        else
            Log.Info("Problem with calculating anchored position of the button");
    }

    /// <summary>After everything has moved.</summary>
    protected override void OnLateUpdate() => Box.Position = _calculatedAnchoredPosition;
}
