using System.Numerics;

namespace Engine;

/// <summary>
/// Looks at the world that hangs below its object. World points count from the object's middle, y upwards. Switching the
/// camera off hides the world while its creatures live on.
/// </summary>
public sealed class WorldCamera : Component
{
    private Vector2 _position;
    private float _zoom = 1;

    /// <summary>The world point in the middle of the view.</summary>
    public Vector2 Position
    {
        get => _position;
        set
        {
            _position = value;
            Aim();
        }
    }

    /// <summary>2 shows everything twice as large.</summary>
    public float Zoom
    {
        get => _zoom;
        set
        {
            _zoom = Math.Clamp(value, 0.01f, 100);
            Aim();
        }
    }

    /// <summary>Where a world point lies on the whole picture.</summary>
    public Vector2 ToPicture(Vector2 worldPoint) => Vector2.Transform(worldPoint + (Box.ActualSize / 2), Box.ToWorld);

    protected internal override void OnEnable()
    {
        Aim();
        Screen.MarkDirty();
    }

    protected internal override void OnDisable() => Screen.MarkDirty();

    private void Aim()
    {
        if (SceneObjectOrNone == null)
            return;
        Box.Pivot = new Vector2(0.5f);
        Box.Scale = new Vector2(_zoom);
        Box.Position = -_position * _zoom;
    }
}
