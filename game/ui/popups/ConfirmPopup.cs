namespace Tarvello;

/// <summary>Asks a question that is answered with yes or no.</summary>
public sealed class ConfirmPopup : PopableObject
{
    private const float WindowHeight = 330;

    internal readonly Label _text = new("", Look.Body with { Size = 23, Align = TextAlign.Center });
    internal readonly ButtonLoader _noButton;
    internal readonly ButtonLoader _confirmButton;

    private readonly SceneObject _screen;
    private readonly Label _headerText;
    private readonly SceneObject _closeButton;
    private readonly SceneObject _picture = new SceneObject("Picture").Size(0, 0).At(Anchor.Center, 0, WindowHeight / 2);
    private Action? _overridenCloseAction;
    private SetupConfig? _config;

    public ConfirmPopup()
    {
        // A question leaves the screen that asks as it is.
        DontConceal = true;
        _noButton = new ButtonLoader("NO", ButtonColor.Red, OnClickNo);
        _confirmButton = new ButtonLoader("YES", ButtonColor.Green, OnClickYes);
        _screen = Look.Dialog("Question", this, "CONFIRM_HEADER", WindowHeight,
            new SceneObject("Text", _text).Fill(0, 0, 0, 92),
            new SceneObject("Answers", new Row { Spacing = 20, Align = Align.Center, CrossAlign = Align.Stretch })
            {
                new SceneObject("No", _noButton).Size(230, 68),
                new SceneObject("Yes", _confirmButton).Size(230, 68),
            }.FillBottom(68));
        _headerText = _screen.Find("Header/Title")!.Get<Label>()!;
        _closeButton = _screen.Find("Close")!;
        // Before the shade, and behind the window's upper edge.
        _screen.Add(_picture);
        _window!.MakeLastSibling();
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
        _noButton.SceneObject.ChangeActive(!config.HideNoButton);
        _closeButton.ChangeActive(config.ShowCloseButton);
        // Where there is one answer and no way around it, the game waits for it.
        IsNotAbleToCloseWithBackButton = config.HideNoButton && !config.ShowCloseButton;
        // All questions share this one screen, so each sets all its texts.
        _confirmButton.UpdateColor(config.YesButtonColor);
        _noButton.UpdateColor(config.NoButtonColor ?? (config.YesButtonColor == ButtonColor.Green ? ButtonColor.Red : ButtonColor.Green));
        _confirmButton.UpdateText(TextOr(config.YesButtonText, "YES"), false);
        _noButton.UpdateText(TextOr(config.NoButtonText, "NO"), false);
        _headerText.Text = TextOr(config.HeaderText, "CONFIRM_HEADER");
        _picture.DestroyChildren();
        if (config.CreatePicture?.Invoke() is { } picture)
            _picture.Add(picture);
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

        /// <summary>Where a yes is better thought over it has another colour: green is what the player will hardly regret.</summary>
        public ButtonColor YesButtonColor { get; init; } = ButtonColor.Green;

        /// <summary>For an answer that refuses nothing.</summary>
        public ButtonColor? NoButtonColor { get; init; }

        /// <summary>Makes a picture that rises from behind the window; it hangs on the middle of its upper edge.</summary>
        public Template? CreatePicture { get; init; }

        /// <summary>Translation keys; empty keeps the usual texts.</summary>
        public string HeaderText { get; init; } = "";

        public string YesButtonText { get; init; } = "";

        public string NoButtonText { get; init; } = "";

        public override bool Equals(object? obj) => obj is SetupConfig other && text == other.text;

        public override int GetHashCode() => text?.GetHashCode(StringComparison.Ordinal) ?? 0;
    }
}
