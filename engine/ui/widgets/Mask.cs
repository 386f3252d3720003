using System.Numerics;

namespace Engine;

/// <summary>Shows and lets touch what lies below its object only inside the object's rectangle. Overriding canvases below are free of it.</summary>
public sealed class Mask : Component, IMask
{
    private Corners _corners;

    public Corners Corners
    {
        get => _corners;
        set
        {
            _corners = value;
            Screen.MarkDirty();
        }
    }

    public bool Shows(Vector2 worldPoint) => !IsRunning || Box.Contains(worldPoint);
}
