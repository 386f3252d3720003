namespace OrrisKit.PopupSystem;

/// <summary>What the popup manager shows and hides.</summary>
public interface IPopup
{
    /// <summary>The manager's mark that the popup is shown; it falls as soon as the popup begins to hide.</summary>
    bool IsVisible { get; set; }

    bool IsBackgroundRequired();

    /// <summary>The popup in front stays visible under this one.</summary>
    bool GetDontConceal();

    /// <summary>The popup already shows this parameter.</summary>
    bool IsSameParameter(object? parameter);

    void SetParameter(object? parameter);

    /// <summary>Every open popup is hidden before this one is shown.</summary>
    bool GetHideAll();

    /// <summary>Begins to show and calls back once the popup is active.</summary>
    void AnimateShow(Action onEnabled);

    /// <summary>
    /// Begins to hide. The callback may show this same popup again, so it runs last: after the popup has forgotten the
    /// callback and switched itself off.
    /// </summary>
    void AnimateHide(Action onFinish);

    void Setup(object? parameter);

    void OnClickExit();

    void SetDepth(int depth);

    /// <summary>Runs once, at registration.</summary>
    void ResetState();

    void SetPopupType(object popupType);

    bool IsAbleToCloseWithBackBtn();
}
