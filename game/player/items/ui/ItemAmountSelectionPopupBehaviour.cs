/*
 * Lets the player choose a whole number with a slider and hands it to the caller. Setup takes a
 * Config and turns it into name, picture and slider limits; each move of the slider calls
 * ShowAmount, and OnClickAccept passes the number to OnSelected and hides the popup. All three
 * read _config, which stays until the next Setup.
 */
namespace Dazadozer;

/// <summary>Asks how many pieces of an item the player wants to part with.</summary>
public sealed class ItemAmountSelectionPopupBehaviour : PopableObject
{
    private readonly WindowHost _host;
    private readonly StandingPicture _itemIcon;
    private readonly Label _itemName = new("", Look.Heading with { Align = TextAlign.Center });
    private readonly Label _amountToTransfer = new("", Look.Title with { Size = 38, Color = Look.Gold, Outline = 0 });
    private readonly Label _effect = new("", Look.Body with { Size = 21, Align = TextAlign.Center, MaxLines = 1 });
    private readonly Slider _slider = Look.NewSlider();
    private Config? _config;

    private ItemAmountSelectionPopupBehaviour()
    {
        DontConceal = true;
        _host = WindowHost.Meal(out _itemIcon);
        _slider.IsWhole = true;
        _slider.Changed += _ => ShowAmount();
    }

    public static SceneObject Create()
    {
        var popup = new ItemAmountSelectionPopupBehaviour();
        return Look.Hosted("How Many", popup, "ITEM_AMOUNT_HEADER", popup._host,
            new SceneObject("Name", popup._itemName).FillTop(34),
            new SceneObject("Amount", popup._amountToTransfer).FillTop(46, 38),
            new SceneObject("Effect", popup._effect).FillTop(30, 86),
            Look.Slider("Slider", popup._slider).FillTop(44, 126, 20, 20),
            Look.Answer(new SceneObject("Accept", new ButtonLoader("ITEM_AMOUNT_ACCEPT", ButtonColor.Green, popup.OnClickAccept))));
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as Config;
        // Null or a parameter of another type closes the popup at once, before a text or limit is
        // touched.
        if (_config == null)
        {
            GameMaster.PopupManager.Hide(PopAbleType.ItemAmountSelection);
            return;
        }

        _host.Fit(268);
        _itemIcon.Id = _config.Item.Graphic;
        _itemName.Text = _config.Item.GetName();
        var least = _config.Min ?? 0;
        // Without a Max the owned amount is the upper end: 250 owned and no Min give 0 to 250. The
        // outer Math.Max keeps the range from turning over: Min 1 with Max 0 gives 1 to 1.
        _slider.SetRange(least, Math.Max(least, _config.Max ?? (float)_config.Item.GetOwnedAmount()));
        _slider.SetSilently(least);
        // The value was set silently, so the Changed handler doesn't write the texts for it.
        ShowAmount();
    }

    public void OnClickAccept()
    {
        // The callback runs while the popup is still open; with no OnSelected the button merely
        // closes it.
        _config?.OnSelected?.Invoke(MathF.Round(_slider.Value));
        GameMaster.PopupManager.Hide(PopAbleType.ItemAmountSelection);
    }

    private void ShowAmount()
    {
        _amountToTransfer.Text = $"{StringFormat.FormatCurrency(_slider.Value)}/{StringFormat.FormatCurrency(_slider.Max)}";
        // Without Describe the line is emptied, or the words of an earlier Config would remain.
        _effect.Text = _config?.Describe?.Invoke(_slider.Value) ?? "";
    }

    public sealed record Config(Item Item, Action<double>? OnSelected, float? Min = null, float? Max = null)
    {
        /// <summary>Says what so many bring.</summary>
        public Func<double, string>? Describe { get; init; }
    }
}
