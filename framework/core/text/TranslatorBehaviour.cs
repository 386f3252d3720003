using Engine;

namespace OrrisKit;

/// <summary>Keeps a label, or the hint in a field, in the player's language. It sits on the same object.</summary>
public sealed class TranslatorBehaviour : Component
{
    /// <summary>Goes before the other key where it is set.</summary>
    internal string _androidTextTag = "";
    internal string _textTag = "";

    /// <summary>A second label that shows the same text in the world.</summary>
    internal Label? _worldText;
    private Label? _text;

    private SystemLanguage? _lastLang;
    private string? _lastIso;
    private string? _lastTag;

    public TranslatorBehaviour()
    {
    }

    public TranslatorBehaviour(string textTag) => _textTag = textTag;

    public void SetTextTag(string textTag)
    {
        _textTag = textTag;
        EventManager.OnTranslationChanged.Invoke();
    }

    public void Translate()
    {
        if (Translations.Instance is not { } translations)
        {
            Show("");
            _lastTag = null;
            return;
        }

        var tag = string.IsNullOrEmpty(_androidTextTag) ? _textTag : _androidTextTag;
        var lang = GameMaster.Settings?.ChosenLanguage;
        var iso = GameMaster.Settings?.TwoLetterIsoCode;
        if (_lastTag == tag && _lastLang == lang && _lastIso == iso)
            return;
        (_lastTag, _lastLang, _lastIso) = (tag, lang, iso);
        Show(translations.Get(tag));
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnTranslationChanged, Translate);
        Translate();
    }

    private void Show(string text)
    {
        _text ??= Get<Label>();
        _text?.Text = text;
        if (_text == null)
            Get<TextField>()?.Placeholder = text;
        _worldText?.Text = text;
    }
}
