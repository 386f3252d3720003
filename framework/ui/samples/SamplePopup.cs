using Engine;
using OrrisKit.PopupSystem;
using OrrisKit.Tweens;

namespace OrrisKit.Samples;

/// <summary>A popup that fades in and out, as the game's screens do.</summary>
internal class SamplePopup : Popup
{
    private Action? _whenHidden;

    public object? Content { get; private set; }

    /// <summary>Taken by the exit button.</summary>
    public Action<SamplePopup>? Closed { get; init; }

    public override void AnimateShow(Action onEnabled)
    {
        SceneObject.Activate();
        this.Fade(CanvasGroup, isShown: true);
        onEnabled();
    }

    public override void AnimateHide(Action onFinish)
    {
        _whenHidden = onFinish;
        this.Fade(CanvasGroup, isShown: false, then: OnHidden);
    }

    public override void Setup(object? parameter) => Content = parameter;

    public override void OnClickExit() => Closed?.Invoke(this);

    public override void OnClickAndroidBackBtn()
    {
    }

    public override void ResetState()
    {
    }

    protected override Button? InstantiateExitButton(SceneObject? parent)
    {
        var exit = SampleLook.PillButton("Exit", "✕", SampleLook.RedPill, textSize: 30).Size(54, 54);
        parent?.Add(exit);
        return exit.Get<Button>();
    }

    /// <summary>What comes next may show this same popup, so it runs when everything else is done.</summary>
    protected virtual void OnHidden()
    {
        var next = _whenHidden;
        _whenHidden = null;
        SceneObject.Deactivate();
        next?.Invoke();
    }
}
