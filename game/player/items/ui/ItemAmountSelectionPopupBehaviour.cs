namespace Dazadozer;

/// <summary>Asks how many pieces of an item the player wants to part with.</summary>
public sealed class ItemAmountSelectionPopupBehaviour : PopableObject
{
    private readonly StandingPicture _itemIcon = new() { CatchesPointer = false };
    private readonly Label _itemName = new("", Look.Heading with { Align = TextAlign.Center });
    private readonly Label _amountToTransfer = new("", Look.Title with { Size = 38, Color = Look.Gold, Outline = 0 });
    private readonly Slider _slider = Look.NewSlider();
    private Config? _config;

    private ItemAmountSelectionPopupBehaviour()
    {
        DontConceal = true;
        _slider.IsWhole = true;
        _slider.Changed += _ => ShowAmount();
    }

    public static SceneObject Create()
    {
        var popup = new ItemAmountSelectionPopupBehaviour();
        return Look.Dialog("How Many", popup, "ITEM_AMOUNT_HEADER", 470,
            new SceneObject("Picture", popup._itemIcon).Size(120, 110).At(Anchor.Top),
            new SceneObject("Name", popup._itemName).FillTop(34, 116),
            new SceneObject("Amount", popup._amountToTransfer).FillTop(46, 154),
            Look.Slider("Slider", popup._slider).FillTop(44, 214, 20, 20),
            Look.Answer(new SceneObject("Accept", new ButtonLoader("ITEM_AMOUNT_ACCEPT", ButtonColor.Green, popup.OnClickAccept))));
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as Config;
        if (_config == null)
        {
            GameMaster.PopupManager.Hide(PopAbleType.ItemAmountSelection);
            return;
        }

        _itemIcon.Id = _config.Item.Graphic;
        _itemName.Text = _config.Item.GetName();
        var least = _config.Min ?? 0;
        _slider.SetRange(least, Math.Max(least, _config.Max ?? (float)_config.Item.GetOwnedAmount()));
        _slider.SetSilently(least);
        ShowAmount();
    }

    public void OnClickAccept()
    {
        _config?.OnSelected?.Invoke(MathF.Round(_slider.Value));
        GameMaster.PopupManager.Hide(PopAbleType.ItemAmountSelection);
    }

    private void ShowAmount() => _amountToTransfer.Text = $"{StringFormat.FormatCurrency(_slider.Value)}/{StringFormat.FormatCurrency(_slider.Max)}";

    public sealed record Config(Item Item, Action<double>? OnSelected, float? Min = null, float? Max = null);
}
