/*
 * Setup stores the configs and binds one pooled button to each, while the main button shows the
 * text of the current id. OnClickChangeState starts the folding tween and then binds the buttons
 * again, so that their selected look matches the current id. Choosing an option runs its action,
 * stores its id and folds the list. The tween only changes the height of the buttons; ShowState
 * settles the rest when it ends. Setup has to come first: without configs no id can be resolved,
 * and a refresh only logs an error.
 */
using Engine;
using OrrisKit.PoolingSystem;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>A drop-down chooser: a main button with the current choice, and options that unfold below it.</summary>
public class DropdownToggleButtonBehaviour : Component
{
    internal SceneObject _content = null!;
    internal Template _template = null!;
    internal AnimationCurve _stickerTweenIn = Curves.EaseInOut;
    internal AnimationCurve _stickerTweenOut = Curves.EaseInOut;
    internal float BaseButtonHeight = 55;

    /// <summary>Seconds that the options take to unfold.</summary>
    internal float TweenSpeed = 0.2f;

    internal FoldableToggleButtonBehaviour _mainButton = null!;
    internal SceneObject? _showButtonsButton;
    internal SceneObject? _hideButtonsButton;
    internal SceneObject? _contentHolder;

    private Tween? _buttonsMenuTween;
    /// <summary>
    /// Where the list is heading: set when a tween starts, not when it ends, so that OnDisable can
    /// jump straight to it.
    /// </summary>
    private bool _buttonsState;
    private int _currentSelectedDropdownId;
    private List<DropdownToggleConfig>? _configs;

    /// <param name="TranslatedText">Shown as it is.</param>
    public sealed record DropdownToggleConfig(int DropdownId, string TranslatedText, Action OnClickedButton);

    public PooledList<FoldableToggleButtonBehaviour, DropdownToggleConfig> Buttons { get; } = new();

    /// <summary>
    /// True after an animated change in either direction and false after an instant one, unless
    /// SetupFoldWhenTouchOutside sets it otherwise.
    /// </summary>
    public bool FoldWhenTouchOutside { get; private set; }

    public int CurrentSelectedDropdownId
    {
        get => _currentSelectedDropdownId;
        set
        {
            // Stored before the lookup, so an unknown id becomes current although the main button
            // keeps its old text.
            _currentSelectedDropdownId = value;
            if (FindConfig(value) is { } config)
                _mainButton.SetText(config.TranslatedText);
            else
                Log.Error("Tried to switch current seleceted config id but configs are not setup, or this id is missing.");
        }
    }

    /// <param name="initialId">Chosen at once, with its action, and the list folds.</param>
    public void Setup(List<DropdownToggleConfig> configs, int? initialId = null)
    {
        _configs = configs;
        if (initialId is { } id)
        {
            CurrentSelectedDropdownId = id;
            ChangeDropdownState(open: false, instant: true);
            if (FindConfig(id) is not { } initial)
                return;
            initial.OnClickedButton();
        }

        Buttons.SetupSlots(_template, _content, configs, (button, config) =>
            button.Setup(config.DropdownId == _currentSelectedDropdownId, () => Choose(config), config.TranslatedText));
    }

    public void OnClickChangeState()
    {
        ChangeDropdownState(!_buttonsState, instant: false);
        RefreshButtons();
    }

    public void RefreshButtons()
    {
        if (_configs != null)
            Setup(_configs);
        else
            Log.Error("configs was never setup, Cannot refresh before initial setup");
    }

    public void ChangeDropdownState(bool open, bool instant)
    {
        if (instant)
        {
            // The stopped tween must not finish, or its ShowState would bring back the state of
            // its own direction.
            _buttonsMenuTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
            _buttonsState = open;
            SetButtonsGridCellSizeByProgress(1, open);
            _mainButton.SetupSelecterState(true);
            ShowState(open, foldWhenTouchOutside: false);
            return;
        }

        // The holder has to be active before the options grow. When folding it stays active until
        // ShowState, so that the shrinking can be seen.
        if (open)
            _contentHolder.Activate();
        if (open == _buttonsState)
            return;
        _buttonsState = open;
        // Nobody could stop the one before any more.
        _buttonsMenuTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        // Locked while the tween runs; ShowState unlocks it, at the finish or through an instant
        // change.
        _mainButton.IsInteractable = false;
        SetButtonsGridCellSizeByProgress(0, open);
        _buttonsMenuTween = new Tween
        {
            Creator = this,
            Time = TweenSpeed,
            AnimationCurve = open ? _stickerTweenIn : _stickerTweenOut,
            OnDoProgress = progress => SetButtonsGridCellSizeByProgress(progress, open),
            OnFinished = () => ShowState(open, foldWhenTouchOutside: true),
        };
        _buttonsMenuTween.Play();
    }

    public void SetButtonsGridCellSizeByProgress(float progress, bool open)
    {
        // Folding runs the same scale backwards: with a height of 55, progress 0.25 gives 13.75
        // when opening and 41.25 when folding. The clamp keeps a curve that overshoots from giving
        // a negative height or one above BaseButtonHeight.
        var unfolded = Math.Clamp(open ? progress : 1 - progress, 0, 1);
        var height = unfolded * BaseButtonHeight;
        Log.Info($"progressValue {unfolded}");
        Log.Info($"progressCellY {height}");
        foreach (var button in Buttons.BehavioursObjectsList)
            button.SceneObject.SetUIHeight(height);
    }

    public void SetupShowHideButtonsOnState(bool open)
    {
        _showButtonsButton.ChangeActive(!open);
        _hideButtonsButton.ChangeActive(open);
    }

    public void SetupFoldWhenTouchOutside(bool foldWhenTouchOutside) => FoldWhenTouchOutside = foldWhenTouchOutside;

    /// <summary>A list that is switched off while it folds stays as the player left it, not half open.</summary>
    protected override void OnDisable()
    {
        if (_buttonsMenuTween is { } tween && !tween.IsFinished())
            ChangeDropdownState(_buttonsState, instant: true);
    }

    private void ShowState(bool open, bool foldWhenTouchOutside)
    {
        _mainButton.IsInteractable = true;
        _contentHolder.ChangeActive(open);
        SetupShowHideButtonsOnState(open);
        FoldWhenTouchOutside = foldWhenTouchOutside;
    }

    private void Choose(DropdownToggleConfig config)
    {
        // The action runs before the id changes, so it still reads the previous choice; with an
        // initial id, Setup does it the other way round.
        config.OnClickedButton();
        CurrentSelectedDropdownId = config.DropdownId;
        ChangeDropdownState(open: false, instant: false);
    }

    /// <summary>
    /// Null before Setup and for an unknown id; of duplicate ids the first in the list wins.
    /// </summary>
    private DropdownToggleConfig? FindConfig(int id) => _configs?.Find(config => config.DropdownId == id);
}
