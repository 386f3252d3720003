using System.Numerics;
using Engine;

namespace OrrisKit;

public static class CameraExtensions
{
    /// <summary>Whether a world point lies within the picture.</summary>
    public static bool IsVisible(this WorldCamera cam, Vector2 pos)
    {
        var point = cam.ToPicture(pos);
        return point.X >= 0 && point.Y >= 0 && point.X <= Screen.Size.X && point.Y <= Screen.Size.Y;
    }
}
