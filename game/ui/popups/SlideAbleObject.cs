/*
 * Slides a panel between two positions while the object around it stays active, where the base
 * would switch the whole object off. The base's AnimateShow and AnimateHide lead to Show and Hide
 * here, which move _panel through Tween. After sliding out, OnHideAnimationFinished switches the
 * panel off and runs the callback that AnimateHide stored. ToShowAndHide and both positions get no
 * value here and must be set before the panel is used.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>A panel that slides in from the screen's edge. Its object stays switched on, so that its handle can always be tapped.</summary>
public abstract class SlideAbleObject : PopableObject
{
    internal PopAbleType ToShowAndHide;
    internal Vector2 HiddenRectPosition;
    internal Vector2 ShownRectPosition;

    /// <summary>On while the player's level is too low for the panel.</summary>
    internal SwitchBehaviour? _lock;

    internal readonly CanvasGroup _windowCanvas = new();
    internal readonly Box _panel;

    private Tween? _tween;

    protected SlideAbleObject() => _panel = new SceneObject("Panel", _windowCanvas).Box;

    public override void OnSpawned()
    {
        // The base is not called, for it would deactivate the object and the handle with it. Only
        // the panel is switched off.
        SceneObject.Activate();
        _canvasGroup2 ??= CanvasGroup;
        Canvas?.OverridesSorting = true;
        Canvas?.Order = GameMaster.BaseSortingOrder;
        _windowCanvas.SceneObject.Deactivate();
    }

    public override void Show()
    {
        TweenIn();
        _windowCanvas.SceneObject.Activate();
        AudioManagerBehaviour.PlaySlideIn();
    }

    public override void Hide()
    {
        TweenOut();
        AudioManagerBehaviour.PlaySlideOut();
    }

    public override void OnHideAnimationFinished()
    {
        var next = onHideAnimationFinished;
        onHideAnimationFinished = null;
        _canvasGroup2?.BlocksRaycasts = true;
        _windowCanvas.SceneObject.Deactivate();
        SetDepth(GameMaster.PopupManager.InitialDepth);
        next?.Invoke();
    }

    public virtual void TweenIn()
    {
        _canvasGroup2?.BlocksRaycasts = true;
        Tween(HiddenRectPosition, ShownRectPosition, null);
    }

    public virtual void TweenOut() => Tween(ShownRectPosition, HiddenRectPosition, OnHideAnimationFinished);

    public virtual void Tween(Vector2 from, Vector2 to, Action? onFinish)
    {
        // The finish of a cut-off slide is dropped; otherwise a panel reopened while sliding out
        // would be switched off again.
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _tween = _panel.TweenPosition(this, from, to, TIME_TO_SHOW_HIDE, () =>
        {
            if (!IsDestroyed && _canvasGroup2 != null)
                onFinish?.Invoke();
        });
    }

    public virtual void ShowHide()
    {
        if (GameMaster.PopupManager.IsOpened(ToShowAndHide))
            GameMaster.PopupManager.Hide();
        else
            GameMaster.PopupManager.Show(ToShowAndHide);
    }

    /// <summary>
    /// Locked only below the required level: with 5 required, 4 locks and 5 doesn't. Without a
    /// player the lock is off.
    /// </summary>
    public void SetupLock() => _lock?.Value = GameManager.PlayerOrNone is { } player && player.GetCurrentLevel() < GameMaster.SceneManager.GetRequiredLevel(ToShowAndHide);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGameStarted, SetupLock);
        Listen(EventManager.OnBigBangDone, SetupLock);
        // This fade also ends in OnHideAnimationFinished, so an open panel is switched off as
        // well.
        Listen(EventManager.OnBigBangStarted, TweenFadeOut);
        Listen(EventManager.OnBigBangDone, TweenFadeIn);
        _windowCanvas.SceneObject.Deactivate();
        SetupLock();
    }}
