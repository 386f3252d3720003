using Engine;

namespace OrrisKit;

public static class CanvasExtension
{
    /// <summary>The one way a canvas gets its place in depth. Refused while the canvas is switched off.</summary>
    public static void SetDepth(this Canvas canvas, int depth)
    {
        if (!canvas.SceneObject.IsActive || !canvas.IsEnabled)
        {
            Log.Error("Can't set depth the popup is disabled");
            return;
        }

        canvas.OverridesSorting = true;
        canvas.Order = depth;
    }
}
