using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>Tells the dimmed background when it is wanted, behind what, and what a tap on it does.</summary>
public abstract class PopupBackgroundSetter : Component
{
    public abstract int TargetDepth { get; }

    public abstract bool IsBackgroundRequired { get; }

    public abstract void OnClick();
}

/// <summary>The dimmed background that fades in behind popups which ask for it.</summary>
public class PopupBackgroundBehaviour : Component, ISpawnCallbackReceiver
{
    private const float FadeTime = 0.2f;

    internal PopupBackgroundSetter? _setter;
    internal CanvasGroup _cnvsGroup = null!;
    internal Canvas _cnvs = null!;

    private bool _isEnabled;

    /// <summary>It listens while it is switched off too, so that it can come back.</summary>
    public virtual void OnSpawned()
    {
        ListenAlways(EventManager.OnPopupsStateChanged, OnPopupsStateChanged);
        Disable(isInstant: true);
    }

    public void OnClick() => _setter?.OnClick();

    private void OnPopupsStateChanged()
    {
        if (_setter is { IsBackgroundRequired: true })
            Enable();
        else
            Disable(isInstant: false);
    }

    private void Enable()
    {
        if (!_isEnabled)
        {
            _isEnabled = true;
            SceneObject.Activate();
            this.Fade(_cnvsGroup, isShown: true);
        }

        _cnvs.SetDepth(_setter!.TargetDepth - 1);
    }

    private void Disable(bool isInstant)
    {
        if (!_isEnabled && !isInstant)
            return;
        _isEnabled = false;
        this.Fade(_cnvsGroup, isShown: false, isInstant ? 0 : FadeTime, then: SceneObject.Deactivate);
    }
}
