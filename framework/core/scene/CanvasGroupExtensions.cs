/*
 * Switches a canvas group between shown and hidden by its alpha and its two input flags together.
 * A missing group counts as hidden, and switching it does nothing.
 */
using Engine;

namespace OrrisKit;

/// <summary>Shows and hides a part of a screen without switching its objects off.</summary>
public static class CanvasGroupExtensions
{
    private const float Invisible = 0.01f;

    /// <summary>
    /// One of the three is enough: an invisible group that still blocks raycasts counts as active,
    /// so Disable still resets it.
    /// </summary>
    public static bool IsActive(this CanvasGroup? cns) =>
        cns != null && (cns.Alpha > Invisible || cns.BlocksRaycasts || cns.IsInteractable);

    public static void Enable(this CanvasGroup? cns, bool enable)
    {
        if (cns == null)
            return;
        cns.Alpha = enable ? 1 : 0;
        cns.BlocksRaycasts = enable;
        cns.IsInteractable = enable;
    }

    public static void Enable(this CanvasGroup? cns)
    {
        if (!cns.IsActive())
            cns.Enable(true);
    }

    public static void Disable(this CanvasGroup? cns)
    {
        if (cns.IsActive())
            cns.Enable(false);
    }
}
