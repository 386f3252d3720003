using OrrisKit.PopupSystem;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The base of every screen: it fades in and out, and says how the rest of the interface behaves around it.</summary>
public abstract class PopableObject : Popup, ISpawnCallbackReceiver
{
    public const float TIME_FOR_FADE = 0.2f;
    public const float TIME_TO_SHOW_HIDE = 0.2f;

    internal CanvasGroup? _canvasGroup2;

    /// <summary>A dialog's frame, which comes towards the player. A sheet rises; every other screen only fades in.</summary>
    internal SceneObject? _window;
    internal bool _isSheet;

    private Pace _everySecond = new(1);
    private int? _shownMoment;

    /// <summary>Runs when the fade-out that is under way has ended.</summary>
    protected Action? onHideAnimationFinished;

    /// <summary>The top bar lies above this screen.</summary>
    internal bool IsTopBarVisible { get; set; }

    internal bool HideTopBarAvatarAndSettings { get; set; }

    /// <summary>The bottom menu lies above this screen; otherwise it fades away.</summary>
    internal bool IsBottomMenuVisible { get; set; } = true;

    /// <summary>Nothing that hangs over the world may hang over this screen. Always so for one that closes all others.</summary>
    internal bool TakesPlaceOfWorld
    {
        get => field || HideAll;
        set;
    }

    /// <summary>What is drawn of the world once this screen is fully there.</summary>
    internal CameraCullingMode CameraCullingMode { get; set; } = CameraCullingMode.Normal;

    public PopAbleType PopupType => _popupType is PopAbleType type ? type : 0;

    /// <summary>
    /// What this screen shows of the present moment and nobody tells it of, such as the day or the events that run. A few values, for they
    /// are compared once a second; none while the player must not be disturbed.
    /// </summary>
    private protected virtual int? Moment => null;

    public virtual void OnSpawned()
    {
        if (SceneObject.IsActiveSelf)
            Log.Warning("Popup is enabled by default!!! (" + SceneObject.Name);
        SceneObject.Deactivate();
        _canvasGroup2 ??= CanvasGroup;
        // So that the first show fades in like every later one.
        _canvasGroup2.Enable(false);
    }

    public override void AnimateShow(Action onEnabled)
    {
        Show();
        onEnabled?.Invoke();
        _shownMoment = Moment;
    }

    public override void AnimateHide(Action onFinish)
    {
        // First, since a screen that was only just opened has nothing to fade and is gone at once.
        onHideAnimationFinished = onFinish;
        Hide();
    }

    public virtual void Show()
    {
        SceneObject.Activate();
        TweenFadeIn();
        if (_window != null)
            this.GrowIn(_window.Box);
        else if (_isSheet)
            this.RiseIn(Box);
    }

    public virtual void Hide()
    {
        EventManager.OnCameraCullingModeSwitched.Invoke(CameraCullingMode.Normal);
        TweenFadeOut();
    }

    public void TweenFadeOut() => Fade(false, OnHideAnimationFinished);

    public virtual void TweenFadeIn()
    {
        Fade(true, () =>
        {
            _canvasGroup2?.IsInteractable = true;
            OnShowAnimationFinished();
        });
        // What still comes can't be used yet.
        _canvasGroup2?.IsInteractable = _canvasGroup2.Alpha == 1;
    }

    public virtual void OnShowAnimationFinished() => EventManager.OnCameraCullingModeSwitched.Invoke(CameraCullingMode);

    /// <summary>The waiting step may show this very screen again, so it runs when everything else is done.</summary>
    public virtual void OnHideAnimationFinished()
    {
        var next = onHideAnimationFinished;
        onHideAnimationFinished = null;
        SceneObject.Deactivate();
        next?.Invoke();
    }

    public virtual void OnClickExitButton()
    {
        AudioManagerBehaviour.PlayExitClick();
        GameMaster.PopupManager.Hide(PopupType);
    }

    public override void OnClickExit() => throw new NotImplementedException("Dont use this method");

    /// <summary>The game looks after the back key for all screens together; see <see cref="GoBack"/>.</summary>
    public override void OnClickAndroidBackBtn() { }

    /// <summary>What Enter presses while nothing is chosen: the green button, where there is only one. Gems are not spent by a habit.</summary>
    internal virtual TarvelloButton? Onward =>
        SceneObject.GetInChildren<TarvelloButton>(includeInactive: false).Where(static button => button is { CurrentColor: ButtonColor.Green, CanInteract: true }).Take(2).ToArray()
            is [{ CostsGems: false } onward] ? onward : null;

    /// <summary>What the back key does while this screen is in front. Some need an answer: the game waits for it.</summary>
    internal virtual void GoBack()
    {
        if (!IsNotAbleToCloseWithBackButton)
            GameMaster.PopupManager.Hide(PopupType);
    }

    public override void ResetState() { }

    /// <summary>Shows the moment that has come. All else stays: where the player is, what moves, and what the server was asked for.</summary>
    private protected virtual void FollowMoment() { }

    /// <summary>Nothing changes under a finger.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!_everySecond.IsDue() || !IsVisible || Input.IsPointerDown || Moment is not { } moment || moment == _shownMoment)
            return;
        _shownMoment = moment;
        FollowMoment();
    }

    public virtual void ListenEvents() { }

    public virtual void RemoveEventListeners() { }

    protected override Button? InstantiateExitButton(SceneObject? parent) => throw new NotImplementedException("Dont use this method");

    private void Fade(bool isShown, Action then)
    {
        _canvasGroup2 ??= CanvasGroup;
        this.Fade(_canvasGroup2, isShown, TIME_FOR_FADE, then);
    }
}
