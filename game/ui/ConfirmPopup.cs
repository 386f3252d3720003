/*
 * Create builds the hidden window, and Setup fills it with the question and callback for one
 * showing. Both buttons lead to Answer, which closes the popup and reports the choice. The pending
 * SetupConfig is kept in _config only from Setup until the answer.
 */
namespace Tarvello;

/// <summary>Asks a question that is answered with yes or no.</summary>
public sealed class ConfirmPopup : PopableObject
{
    internal Label _text = null!;
    internal SceneObject _no = null!;

    private SetupConfig? _config;

    public static SceneObject Create()
    {
        var popup = new ConfirmPopup { _text = new Label("", Look.Body with { Align = TextAlign.Center }) };
        popup._no = Look.PillButton("No", "NO", Look.Red, () => popup.Answer(false)).Size(200, 64);
        return new SceneObject("Question", new Canvas(), new CanvasGroup(), popup)
        {
            new SceneObject("Window", new Panel(Look.Window))
            {
                new SceneObject("Text", popup._text).Fill(30, 30, 30, 120),
                new SceneObject("Answers", new Row { Spacing = 20, FitsContent = true })
                {
                    popup._no,
                    Look.PillButton("Yes", "YES", Look.Green, () => popup.Answer(true)).Size(200, 64),
                }.Size(0, 64).At(Anchor.Bottom, 0, 30),
            }.Size(560, 340).At(Anchor.Center),
        }.Fill().Hidden();
    }

    /// <summary>
    /// Null or a parameter of another type gives an empty question with both buttons, and answering
    /// it only closes the popup.
    /// </summary>
    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        _text.Text = _config?.Text ?? "";
        _no.SetActive(_config is not { HideNoButton: true });
    }

    private void Answer(bool isYes)
    {
        var config = _config;
        // Cleared before the callback runs, so a second tap finds null and reports nothing. Hiding
        // also comes first, so a question that the callback opens isn't closed here.
        _config = null;
        GameMaster.PopupManager.Hide(PopupType);
        config?.OnResult(isYes);
    }

    public sealed class SetupConfig(Action<bool> onResult, string tag, params object?[] parameters)
    {
        /// <summary>Called once with the answer.</summary>
        public Action<bool> OnResult => onResult;

        /// <summary>
        /// Translated at construction, so a later change of language doesn't alter it.
        /// </summary>
        public string Text { get; } = GameManager.Language.Get(tag, parameters);

        public bool HideNoButton { get; init; }
    }
}
