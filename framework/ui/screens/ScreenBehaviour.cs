/*
 * Shows and hides a screen by fading its canvas group and switching its scene object on and off.
 * Setup runs on every Show, before the object is switched on. Both directions go through
 * Fades.Fade, so a later call takes the place of a fade still under way.
 */
using System.Collections;
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>A screen that fades in and out.</summary>
public abstract class ScreenBehaviour : Component, ISpawnCallbackReceiver
{
    private const float FadeTime = 0.33f;

    internal bool _isBackButtonBlocked;

    public bool IsBackButtonBlocked => _isBackButtonBlocked;

    public CanvasGroup? CanvasGroup => field is { IsDestroyed: false } ? field : field = Get<CanvasGroup>();

    public Canvas? Canvas => field is { IsDestroyed: false } ? field : field = Get<Canvas>();

    public virtual List<IEnumerator>? GetLoadActions() => null;

    public virtual List<IEnumerator>? GetUnloadActions() => null;

    public abstract void Setup();

    public abstract void OnSpawned();

    public abstract void SetParameter(object? parameter);

    public void Show(Action? onEnabled)
    {
        Setup();
        SceneObject.SetActive(true);
        // Runs before the fade in begins, not after it.
        onEnabled?.Invoke();
        this.Fade(CanvasGroup, true, FadeTime);
    }

    /// <summary>
    /// The object is switched off only at the end of the fade; a Show before then drops this
    /// callback.
    /// </summary>
    public void Hide(Action? onFinish) => this.Fade(CanvasGroup, false, FadeTime, () =>
    {
        SceneObject.SetActive(false);
        onFinish?.Invoke();
    });

    public void SetDepth(int depth)
    {
        if (Canvas is { } canvas)
            canvas.SetDepth(depth);
        else
            Log.Error("Popup doesn't have canvas");
    }
}
