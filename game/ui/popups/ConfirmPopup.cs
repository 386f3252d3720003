namespace Tarvello;

/// <summary>
/// Asks a question that is answered with yes or no. The answer that goes on stands at the right and is green. Where something is lost for
/// good that is the no, and the yes is small and red. Enter gives the green one, the back key says no.
/// </summary>
public sealed class ConfirmPopup : PopableObject
{
    private const float Width = 584;
    private const float TitleBelow = 33;
    private const float TextBelow = 67;
    private const float BelowText = 32;
    private const float Margin = 28;
    private const float TextMargin = 56;

    /// <summary>Where there is no strip, the title stands a little below the window's edge.</summary>
    private const float WithoutView = 13;

    private static readonly TextStyle Words = Look.Body with { Size = 23, Align = TextAlign.Center, Place = TextPlace.Top };

    internal readonly Label _text = new("", Words);
    internal readonly ButtonLoader _noButton;
    internal readonly ButtonLoader _confirmButton;

    private readonly SceneObject _screen;
    private readonly SceneObject _header;
    private readonly Label _headerText;
    private readonly SceneObject _closeButton;
    private readonly HeroStrip _strip = new(Width);

    /// <summary>Over the strip, not within it: one mask would cut both in the middle of a pixel, and the picture would shine through there.</summary>
    private readonly SceneObject _fade = new SceneObject("Fade").FillTop(Look.ViewHeight + 2, 0, 2, 2);
    private readonly SceneObject _picture = new SceneObject("Picture").Size(0, 0);
    private Action? _overridenCloseAction;
    private SetupConfig? _config;

    public ConfirmPopup()
    {
        // A question leaves the screen that asks as it is.
        DontConceal = true;
        _noButton = new ButtonLoader("NO", ButtonColor.Blue, OnClickNo);
        _confirmButton = new ButtonLoader("YES", ButtonColor.Green, OnClickYes);
        _screen = Look.Dialog("Question", this, "CONFIRM_HEADER", 0, new SceneObject("Text", _text), Look.Answers(new SceneObject("No", _noButton), new SceneObject("Yes", _confirmButton)));
        _header = _screen.Find("Header")!;
        _headerText = _header.Find("Title")!.Get<Label>()!;
        _closeButton = _screen.Find("Close")!;
        _window!.Add(_fade);
        _fade.MakeFirstSibling();
        _strip.MoveInto(_window);
        // Before the shade, and behind the window's upper edge.
        _screen.Add(_picture);
        _window.MakeLastSibling();
    }

    public static SceneObject Create() => new ConfirmPopup()._screen;

    public override void Setup(object? parameter)
    {
        if (parameter is not SetupConfig config)
        {
            Log.Warning("confirm popup parameters are null;");
            GameMaster.PopupManager.Hide(PopAbleType.ConfirmPopup);
            return;
        }

        _config = config;
        _overridenCloseAction = config.OverridenCloseAction;
        _text.Text = config.text ?? "##";
        _closeButton.ChangeActive(config.ShowCloseButton);
        // Where there is one answer and no way around it, the game waits for it.
        IsNotAbleToCloseWithBackButton = config.HideNoButton && !config.ShowCloseButton;
        _headerText.Text = TextOr(config.HeaderText, "CONFIRM_HEADER");
        OrderAnswers(config);
        _picture.DestroyChildren();
        _strip.Clear();
        if (config.CreatePicture?.Invoke() is { } picture)
            _picture.Add(picture);
        else if (config.CreateView?.Invoke() is { } view)
            _strip.View.Add(view.Fill());
        else
            _strip.Show();
        Fit(config.CreatePicture == null);
    }

    /// <summary>All questions share this one screen, so each sets all of it.</summary>
    private void OrderAnswers(SetupConfig config)
    {
        var (yes, no) = (_confirmButton.SceneObject, _noButton.SceneObject);
        var isYesOnward = config.YesButtonColor is not (ButtonColor.Blue or ButtonColor.Red);
        Look.Order(isYesOnward ? no : yes, isYesOnward ? yes : no);
        no.ChangeActive(!config.HideNoButton);
        _confirmButton.UpdateColor(config.YesButtonColor);
        _noButton.UpdateColor(isYesOnward ? ButtonColor.Blue : ButtonColor.Green);
        _confirmButton.UpdateText(TextOr(config.YesButtonText, "YES"), false);
        _noButton.UpdateText(TextOr(config.NoButtonText, "NO"), false);
    }

    /// <summary>The window is as high as its question is long.</summary>
    private void Fit(bool hasView)
    {
        var top = hasView ? Look.ViewHeight : WithoutView;
        var text = Math.Min(TextLayout.Get(_text.Text ?? "", Words, Width - (2 * TextMargin)).Height, Screen.Size.Y * 0.45f);
        var height = top + TextBelow + text + BelowText + Look.AnswerHeight + Margin;
        var window = _window!.Size(Width, height);
        _strip.View.SetActive(hasView);
        _fade.SetActive(hasView);
        _fade.DestroyChildren();
        _fade.Add(Look.FadeOf(top / height));
        _header.FillTop(Look.AnswerHeight, top + TitleBelow - (Look.AnswerHeight / 2));
        window.Find("Content")!.Fill(TextMargin / 2, top + TextBelow, TextMargin / 2, Margin);
        _text.SceneObject.FillTop(text, 0, TextMargin / 2, TextMargin / 2);
        _picture.At(Anchor.Center, 0, height / 2);
    }

    public void OnClickYes()
    {
        _config?.OnResult?.Invoke(true);
        GameMaster.PopupManager.Hide(PopAbleType.ConfirmPopup);
    }

    public void OnClickNo()
    {
        _config?.OnResult?.Invoke(false);
        if (_overridenCloseAction != null)
            _overridenCloseAction();
        else
            GameMaster.PopupManager.Hide(PopAbleType.ConfirmPopup);
    }

    public override void OnClickExitButton()
    {
        var config = _config;
        base.OnClickExitButton();
        config?.ExitButtonAction?.Invoke();
    }

    internal override void GoBack()
    {
        if (_config is { ShowCloseButton: true })
            OnClickExitButton();
        else if (_config is { HideNoButton: false })
            OnClickNo();
    }

    private static string TextOr(string tag, string usual) => GameManager.Language.Get(tag.Length > 0 ? tag : usual);

    /// <summary>One question. Two with the same text are the same question, so it is asked once.</summary>
    public sealed class SetupConfig
    {
        public readonly string? text;

        public SetupConfig(Action<bool>? onResult, string tag, params object?[] parameters)
        {
            OnResult = onResult;
            text = GameManager.Language.Get(tag, parameters);
        }

        public Action<bool>? OnResult { get; init; }

        /// <summary>Runs after the cross has closed the question.</summary>
        public Action? ExitButtonAction { get; init; }

        /// <summary>Decides what becomes of the question after a no; otherwise it closes.</summary>
        public Action? OverridenCloseAction { get; init; }

        public bool HideNoButton { get; init; }

        public bool ShowCloseButton { get; init; }

        /// <summary>Green goes on. Where it is blue, the other answer is the one that goes on, and also where it is red: that loses something for good.</summary>
        public ButtonColor YesButtonColor { get; init; } = ButtonColor.Green;

        /// <summary>Makes the strip above the question, which shows what it is about. Without one it is the player's world.</summary>
        public Template? CreateView { get; init; }

        /// <summary>Makes a picture that rises from behind the window in place of the strip; it hangs on the middle of its upper edge.</summary>
        public Template? CreatePicture { get; init; }

        /// <summary>Translation keys; empty keeps the usual texts.</summary>
        public string HeaderText { get; init; } = "";

        public string YesButtonText { get; init; } = "";

        public string NoButtonText { get; init; } = "";

        public override bool Equals(object? obj) => obj is SetupConfig other && text == other.text;

        public override int GetHashCode() => text?.GetHashCode(StringComparison.Ordinal) ?? 0;
    }
}
