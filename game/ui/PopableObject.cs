/*
 * Base for popups that come and go without animation: the scene object is switched at once and the
 * callback runs before the method returns.
 */
using OrrisKit.PopupSystem;

namespace Tarvello;

/// <summary>The base of every screen.</summary>
public abstract class PopableObject : Popup, ISpawnCallbackReceiver
{
    internal bool IsTopBarVisible { get; set; }

    internal bool HideTopBarAvatarAndSettings { get; set; }

    internal bool IsBottomMenuVisible { get; set; } = true;

    internal CameraCullingMode CameraCullingMode { get; set; } = CameraCullingMode.Normal;

    /// <summary>
    /// Falls back to the enum's zero value as long as no PopAbleType is set, so zero does not prove
    /// that a type was given.
    /// </summary>
    public PopAbleType PopupType => _popupType is PopAbleType type ? type : 0;

    public virtual void OnSpawned() { }

    public override void AnimateShow(Action onEnabled)
    {
        // Switched on first, so that the callback finds an active object.
        SceneObject.SetActive(true);
        onEnabled();
    }

    public override void AnimateHide(Action onFinish)
    {
        SceneObject.SetActive(false);
        onFinish();
    }

    public override void OnClickExit() => throw new NotImplementedException("Dont use this method");

    public override void OnClickAndroidBackBtn() { }

    public override void ResetState() { }

    protected override Button? InstantiateExitButton(SceneObject? parent) => throw new NotImplementedException("Dont use this method");
}
