using Engine;

namespace OrrisKit.PopupSystem;

/// <summary>Hears of every change in the set of open popups while it is switched on.</summary>
public abstract class PopupManagerListenerBehaviour : Component
{
    protected override void OnEnable() => Listen(EventManager.OnPopupsStateChanged, OnPopupsStateChanged);

    protected abstract void OnPopupsStateChanged();
}
