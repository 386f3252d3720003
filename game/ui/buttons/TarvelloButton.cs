using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarvello;

/// <summary>The one text button of the game. Screens place a <see cref="ButtonLoader"/>, which makes it and speaks for it.</summary>
public sealed partial class TarvelloButton : Button
{
    private const string TAG_BUTTON_WITH_PRICE_AND_ICON = "{0} {1} {2}";
    private const string TAG_BUTTON_WITH_TWO_PRICES = "{0} {1} {2} {3} {4}";
    private const string TAG_BUTTON_WITH_PRICE = "{0} {1}";
    private const string TAG_BUTTON_STANDARD = "{0}";

    /// <summary>One tap must not reach two buttons, as when a screen changes under the finger.</summary>
    private const int FramesBetweenClicks = 2;

    private static readonly PerGame<long> LastClickFrame = new(static () => long.MinValue);

    internal readonly IReadOnlyList<Config> _configs = Tarvello.Look.Buttons;
    internal readonly Label _buttonText = new("", Tarvello.Look.ButtonText);

    private Config? _currentConfig;
    private bool _isPriceBelow;
    private float _fittedHeight = -1;
    private bool _isDear;
    private double _pricedSince;

    public ButtonColor? CurrentColor => _currentConfig?.Color;

    public string? CurrentText { get; private set; }

    public string? CurrentPrice { get; private set; }

    public string? CurrentPrice2 { get; private set; }

    public TextIcon CurrentIcon { get; private set; } = TextIcon.Unknown;

    public TextIcon CurrentIcon2 { get; private set; } = TextIcon.Unknown;

    /// <summary>The price may bring its picture along, or stand among the words.</summary>
    public bool CostsGems => (CurrentPrice != null && CurrentIcon == TextIcon.Premium) || ShowsGems(CurrentPrice) || ShowsGems(CurrentText);

    /// <summary>What it does says its loader's name. Its words count, but not their numbers, which change with each tap.</summary>
    public override ClickMeaning? Meaning =>
        new(SceneObject.Parent?.Name ?? "", (CurrentColor, CurrentIcon), WithoutNumbers(CurrentText), CostsGems ? GemsOf(CurrentPrice ?? CurrentText) : CurrentIcon == TextIcon.VideoTicket ? 1 : 0)
        {
            IsMeantOnce = IsMeantOnce, PricedSince = _pricedSince,
        };

    /// <summary>Takes the place of the click's usual sound.</summary>
    public Action? OverrideSoundAction { get; set; }

    /// <summary>What the loader's screen wants done.</summary>
    public ClickEvent? ButtonAction { get; private set; }

    public ClickEvent? AdditionalButtonAction { get; private set; }

    /// <summary>The button's own listeners, which hear every click.</summary>
    public ClickEvent OwnClick { get; } = new();

    /// <summary>The price stands on a line of its own.</summary>
    public bool IsPriceBelow
    {
        get => _isPriceBelow;
        set
        {
            _isPriceBelow = value;
            _fittedHeight = -1;
            SetupButtonText();
        }
    }

    public static SceneObject Create()
    {
        var button = new TarvelloButton();
        return new SceneObject("Button", new Panel(Tarvello.Look.Purple.Normal), button)
        {
            new SceneObject("Text", button._buttonText).Fill(7, 2, 7, 6),
        }.Fill().Hidden();
    }

    public void UpdateText(string? text)
    {
        if (CurrentText == text)
            return;
        CurrentText = text;
        SetupButtonText();
    }

    public void UpdatePrice(string? price)
    {
        if (CurrentPrice == price)
            return;
        CurrentPrice = price;
        SetupButtonText();
    }

    public void UpdatePrice2(string? price)
    {
        if (CurrentPrice2 == price)
            return;
        CurrentPrice2 = price;
        SetupButtonText();
    }

    public void UpdateIcon(TextIcon icon)
    {
        if (CurrentIcon == icon)
            return;
        CurrentIcon = icon;
        SetupButtonText();
    }

    public void UpdateIcon2(TextIcon icon)
    {
        if (CurrentIcon2 == icon)
            return;
        CurrentIcon2 = icon;
        SetupButtonText();
    }

    /// <summary>A colour that nobody has drawn keeps the one before.</summary>
    public void UpdateColor(ButtonColor color)
    {
        if (_currentConfig?.Color == color)
            return;
        _currentConfig = _configs.LastOrDefault(config => config.Color == color) ?? _currentConfig;
        if (_currentConfig != null)
            Look = _currentConfig.Look;
        SetupButtonText();
    }

    public void SetOnClick(ClickEvent action)
    {
        ButtonAction = action;
        action.AddListener(PlaySound);
    }

    public void SetAdditionalOnClickAction(ClickEvent action) => AdditionalButtonAction = action;

    public void ResetOnClick()
    {
        OwnClick.RemoveAllListeners();
        OwnClick.AddListener(OnClick);
    }

    public void OnClick()
    {
        if (LastClickFrame.Value >= Time.Frame - FramesBetweenClicks)
        {
            Log.Debug("Skipping button click because other was already clicked in last 2 frames!!!");
            return;
        }

        LastClickFrame.Value = Time.Frame;
        ButtonAction?.Invoke();
        AdditionalButtonAction?.Invoke();
    }

    public void PlaySound()
    {
        if (OverrideSoundAction is { } sound)
            sound();
        else
            AudioManagerBehaviour.PlayButtonClick();
    }

    /// <summary>The price comes a little towards the player, who hasn't read it yet.</summary>
    public override void OnPriceHeldBack() => (_buttonText.Get<Bounce>() ?? _buttonText.SceneObject.AddComponent<Bounce>()).Play(0.125f);

    public void SetupButtonText()
    {
        var icon = IconStringGetter.GetIcon(CurrentIcon);
        var hasPrice = !string.IsNullOrEmpty(CurrentPrice);
        var hasIcon = CurrentIcon != TextIcon.Unknown;
        var text = !string.IsNullOrEmpty(CurrentPrice2) && CurrentIcon2 != TextIcon.Unknown
                ? Write(TAG_BUTTON_WITH_TWO_PRICES, icon, CurrentPrice, IconStringGetter.GetIcon(CurrentIcon2), CurrentPrice2)
            : hasPrice && hasIcon ? Write(TAG_BUTTON_WITH_PRICE_AND_ICON, icon, CurrentPrice)
            : hasIcon ? Write(TAG_BUTTON_WITH_PRICE, icon)
            : hasPrice ? Write(TAG_BUTTON_WITH_PRICE, CurrentPrice)
            : Write(TAG_BUTTON_STANDARD);
        _buttonText.Text = text;
        var isDear = CostsGems || CurrentIcon == TextIcon.VideoTicket;
        if (isDear != _isDear)
            (_isDear, _pricedSince) = (isDear, Time.UnscaledNow);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _pricedSince = Time.UnscaledNow;
    }

    /// <summary>Large buttons speak louder.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Box.Height == _fittedHeight)
            return;
        _fittedHeight = Box.Height;
        _buttonText.Style = _isPriceBelow
            ? Tarvello.Look.ButtonText with { Size = Math.Clamp(_fittedHeight * 0.24f, 19, 26), MaxLines = 2 }
            : Tarvello.Look.ButtonText with { Size = Math.Clamp(_fittedHeight * 0.3f, 21, 30) };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        RemoveAllListeners();
        Clicked += OwnClick.Invoke;
        ResetOnClick();
    }

    private static string WithoutNumbers(string? text) =>
        text == null ? "" : string.Join(' ', text.Split(' ').Where(static word => !word.Any(char.IsAsciiDigit)));

    /// <summary>Before it may stand how many the player has. Gems that can't be read cost more than nothing.</summary>
    private static double GemsOf(string? price)
    {
        var digits = string.Concat(Markup().Replace(price ?? "", "").Split('/')[^1].Where(char.IsAsciiDigit));
        return double.TryParse(digits, CultureInfo.InvariantCulture, out var gems) && gems > 0 ? gems : 1;
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();

    private static bool ShowsGems(string? text) => text?.Contains(IconStringGetter.GetIcon(TextIcon.Premium), StringComparison.Ordinal) == true;

    private string Write(string format, params ReadOnlySpan<object?> parts)
    {
        if (_isPriceBelow && !string.IsNullOrEmpty(CurrentText) && parts.Length > 0)
            format = format.Replace("{0} ", "{0}\n", StringComparison.Ordinal);
        // All tabs speak like this, whatever else their words are used for.
        var words = CurrentText ?? "";
        if (CurrentColor == ButtonColor.Tab && !words.Contains('<', StringComparison.Ordinal))
            words = words.ToUpper(Translations.Culture);
        return string.Format(CultureInfo.InvariantCulture, format, [words, .. parts]);
    }

    /// <summary>What the button looks like in one colour.</summary>
    public sealed record Config(ButtonColor Color, ControlLook Look);
}
