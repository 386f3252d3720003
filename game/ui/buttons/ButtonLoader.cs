/*
 * Puts a standard button below its own object and passes on to it what a screen sets. Until
 * OnCreate has made the button, setters queue their calls through Later and note in flags what was
 * set. OnCreate then lets Prepare fill in defaults for whatever has no flag, and replays the queue
 * after that. From then on setters go straight to the button, while Translate renews its text on
 * enabling and whenever the translation changes, unless the text was set manually.
 */
using System.Globalization;

namespace Tarvello;

/// <summary>
/// Stands where a screen wants a text button, makes it and speaks for it. A screen may set everything before it was ever
/// shown: what comes before the button exists is kept for it.
/// </summary>
public sealed class ButtonLoader : Component
{
    private const string BUTTON_PATH = "templates/StandardButton";

    /// <summary>
    /// Shared by all loaders: the template is loaded once, and each loader calls it for a button of
    /// its own.
    /// </summary>
    private static Template? _cachedButton;

    internal LetterType _letterType;
    internal ButtonColor _colorToSet;

    /// <summary>A translation key.</summary>
    internal string _textToSet = "";
    internal string _priceToSet = "";
    internal TextIcon _iconToSet = TextIcon.Unknown;

    private ClickEvent _onClick = new();
    private Action? _buttonSpawnedAction;
    private TarvelloButton? _spawnedButton;
    /// <summary>
    /// True until OnCreate has tried to make the button. Later queues only while it is true, so
    /// nothing piles up if no button came out.
    /// </summary>
    private bool _isLoading = true;
    /// <summary>
    /// These flags are raised as soon as a setter is called, even if the call itself is still
    /// queued, so that Prepare leaves those values alone.
    /// </summary>
    private bool _isEnabledSetAlready;
    private bool _isColorUpdatedAlready;
    private bool _isTextUpdatedAlready;
    private bool _isPriceUpdatedAlready;
    private bool _isIconSetAlready;
    /// <summary>
    /// Once true it stays true, because UpdateText only ever adds to it.
    /// </summary>
    private bool _wasTextManuallySet;

    public ButtonLoader()
    {
    }

    /// <param name="textTag">A translation key; empty for a text that the screen sets itself.</param>
    public ButtonLoader(string textTag, ButtonColor color, Action? onClick = null)
    {
        _textToSet = textTag;
        _colorToSet = color;
        if (onClick != null)
            _onClick.AddListener(onClick);
    }

    /// <summary>Puts the price on a line of its own below the text.</summary>
    public bool IsPriceBelow
    {
        get;
        set
        {
            field = value;
            _spawnedButton?.IsPriceBelow = value;
        }
    }

    /// <summary>A second click from habit would buy another one, or do what nobody wants twice.</summary>
    public bool IsMeantOnce { get; init; }

    /// <summary>False as well while there is no button.</summary>
    public new bool IsEnabled
    {
        get => _spawnedButton is { IsInteractable: true };
        set
        {
            _isEnabledSetAlready = true;
            if (_spawnedButton != null)
                _spawnedButton.IsInteractable = value;
            else
                Later(static (loader, enabled) => loader.IsEnabled = enabled, value);
        }
    }

    public Action? OverrideSound
    {
        get => _spawnedButton?.OverrideSoundAction;
        set
        {
            if (_spawnedButton != null)
                _spawnedButton.OverrideSoundAction = value;
            else
                Later(static (loader, sound) => loader.OverrideSound = sound, value);
        }
    }

    /// <summary>Take it to add a listener; set it to have other things done than before.</summary>
    public ClickEvent OnClick
    {
        get => _spawnedButton?.OwnClick ?? _onClick;
        set
        {
            // Before the button exists the whole event is swapped, which drops listeners added to
            // the old one; Prepare hands the current one to the button.
            if (_spawnedButton == null)
            {
                _onClick = value;
                return;
            }

            _spawnedButton.ResetOnClick();
            _spawnedButton.SetAdditionalOnClickAction(value);
        }
    }

    /// <param name="manualy">From now on the text is left alone when the language changes.</param>
    public void UpdateText(string? text, bool manualy)
    {
        _isTextUpdatedAlready = true;
        // Noted here at once, which is why the queued call below can pass false without losing it.
        // A text given with false lasts only until the next Translate puts the translated one in
        // its place.
        _wasTextManuallySet |= manualy;
        if (_spawnedButton != null)
            _spawnedButton.UpdateText(text);
        else
            Later(static (loader, value) => loader.UpdateText(value, false), text);
    }

    public void UpdatePrice(string? price)
    {
        _isPriceUpdatedAlready = true;
        if (_spawnedButton != null)
            _spawnedButton.UpdatePrice(price);
        else
            Later(static (loader, value) => loader.UpdatePrice(value), price);
    }

    public void UpdatePrice2(string? price)
    {
        // No flag is needed here, since Prepare gives no default for the second price; the same
        // holds for the second icon.
        if (_spawnedButton != null)
            _spawnedButton.UpdatePrice2(price);
        else
            Later(static (loader, value) => loader.UpdatePrice2(value), price);
    }

    public void UpdateIcon(TextIcon icon)
    {
        _isIconSetAlready = true;
        if (_spawnedButton != null)
            _spawnedButton.UpdateIcon(icon);
        else
            Later(static (loader, value) => loader.UpdateIcon(value), icon);
    }

    public void UpdateIcon2(TextIcon icon)
    {
        if (_spawnedButton != null)
            _spawnedButton.UpdateIcon2(icon);
        else
            Later(static (loader, value) => loader.UpdateIcon2(value), icon);
    }

    public void UpdateColor(ButtonColor color)
    {
        _isColorUpdatedAlready = true;
        if (_spawnedButton != null)
            _spawnedButton.UpdateColor(color);
        else
            Later(static (loader, value) => loader.UpdateColor(value), color);
    }

    public void SetTextTag(string key)
    {
        _textToSet = key;
        // Reaches this loader's Translate through the listener added in OnEnable, but also
        // everything else that listens to the event. Before the button exists the stored key is
        // enough, as Prepare reads it. After a manual text the new key is stored but not shown.
        OrrisKit.EventManager.OnTranslationChanged.Invoke();
    }

    public void ResetAll()
    {
        UpdateColor(ButtonColor.Blue);
        UpdateIcon(TextIcon.Unknown);
        UpdateIcon2(TextIcon.Unknown);
        UpdatePrice(null);
        UpdatePrice2(null);
        // Passing false does not hand a manually set text back to translation.
        UpdateText(null, false);
    }

    protected override void OnCreate()
    {
        _cachedButton ??= ResourceLoader.Load<Template>(BUTTON_PATH);
        if (_cachedButton == null)
        {
            Log.Warning("Button to spawn is null");
        }
        else
        {
            var made = _cachedButton();
            SceneObject.Add(made);
            made.MakeFirstSibling();
            made.SetActive(true);
            _spawnedButton = made.Get<TarvelloButton>();
            if (_spawnedButton == null)
                Log.Warning("Spawned button is null");
        }

        // Defaults come before the queued calls, so that what the screen asked for is applied
        // last.
        if (_spawnedButton != null)
            Prepare(_spawnedButton);
        var waiting = _buttonSpawnedAction;
        // The queue is emptied and loading ended before the replay: the replayed setters now reach
        // the button directly, and without a button they do nothing instead of queuing themselves
        // again.
        _buttonSpawnedAction = null;
        _isLoading = false;
        waiting?.Invoke();
    }

    protected override void OnEnable()
    {
        Listen(OrrisKit.EventManager.OnTranslationChanged, Translate);
        // Also brings the text up to date if the key or the language changed before this listener
        // was there.
        Translate();
    }

    /// <summary>Gives the button what no screen has set yet.</summary>
    private void Prepare(TarvelloButton button)
    {
        if (IsPriceBelow)
            button.IsPriceBelow = true;
        button.IsMeantOnce = IsMeantOnce;
        if (!_isEnabledSetAlready)
            button.IsInteractable = true;
        if (!_isTextUpdatedAlready)
            button.UpdateText(TranslatedText());
        if (!_isColorUpdatedAlready)
            button.UpdateColor(_colorToSet);
        if (!_isIconSetAlready)
            button.UpdateIcon(_iconToSet);
        if (!_isPriceUpdatedAlready)
            button.UpdatePrice(_priceToSet);
        button.SetOnClick(_onClick);
    }

    private void Later<T>(Action<ButtonLoader, T> set, T value)
    {
        // The value is kept as it was at the call, and calls run in the order they were made.
        // UpdateColor with Red and then Gold is replayed as both, and ends in Gold.
        if (_isLoading)
            _buttonSpawnedAction += () => set(this, value);
    }

    private void Translate()
    {
        if (!_wasTextManuallySet)
            _spawnedButton?.UpdateText(TranslatedText());
    }

    private string TranslatedText()
    {
        // An empty key is not looked up and gives an empty text.
        if (_textToSet.Length == 0)
            return "";
        // Case is changed after translation and by the rules of the translation's culture: "Play"
        // becomes "PLAY" with Uppercase, "play" with Lowercase, and stays as it is with None.
        var text = GameManager.Language.Get(_textToSet);
        return _letterType switch
        {
            LetterType.Uppercase => text.ToUpper(Translations.Culture),
            LetterType.Lowercase => text.ToLower(Translations.Culture),
            _ => text,
        };
    }
}
