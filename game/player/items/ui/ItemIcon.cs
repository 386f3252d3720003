namespace Tarvello;

/// <summary>An item as it stands on a shelf: its picture, and below it a tag with the amount or, for what runs for a while, the time.</summary>
public sealed class ItemIcon : Component
{
    private const int SecondsInHour = 3600;

    private readonly StandingPicture _icon = new() { CatchesPointer = false };
    private readonly CanvasGroup _canvasGroup = new();
    private readonly Bounce _hop = new();
    private readonly Label _amount = new("", Look.BadgeText with { Size = 18 }) { FitsWidth = true };
    private readonly SceneObject _tag;

    public ItemIcon() => _tag = new SceneObject("Amount", new Panel(Look.GreenBadge) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(11, 0), CrossAlign = Align.Stretch })
    {
        new SceneObject("Text", _amount),
    };

    public Box IconRect => Box;

    public Item? Item { get; private set; }

    /// <summary>What a tap does; otherwise it opens the item's window.</summary>
    public Action<Item>? OnClick { get; set; }

    public static SceneObject Create()
    {
        var icon = new ItemIcon();
        return new SceneObject("Item", new HitArea(), new Button(icon.OnClickButton), icon._canvasGroup, icon)
        {
            new SceneObject("Thing", icon._icon, icon._hop).Fill(8, 4, 8, 22),
            icon._tag.Size(0, 24).At(Anchor.Bottom),
        };
    }

    /// <param name="text">Stands in the place of the amount.</param>
    public void SetItem(Item? item, string? text = null, bool showAmount = true)
    {
        Item = item;
        _icon.Id = item?.Graphic ?? "";
        _amount.Text = text ?? (showAmount && item != null ? AmountOf(item) : "");
        _tag.SetActive(_amount.Text.Length > 0);
    }

    public void SetBlackAndWhite(bool isGrey) => _icon.IsGrey = isGrey;

    public void OnClickButton()
    {
        if (Item == null)
            return;
        _hop.Play(0.1f);
        if (OnClick != null)
            OnClick(Item);
        else
            Item.ShowPopup();
    }

    /// <summary>A single piece needs no number.</summary>
    internal static string AmountOf(Item item)
    {
        var seconds = item.Type switch
        {
            ItemType.Modyfier => (item.IncomeModyfier?.D ?? 0) * item.Amount,
            ItemType.AutoClickBot or ItemType.AutoResearchBot => item.SecondsOfTimeToAdd * item.Amount,
            _ => 0,
        };
        if (seconds > 0)
            return IconStringGetter.GetIcon(TextIcon.Clock) + StringFormatter.TimeWithSymbols((int)Math.Min(int.MaxValue, seconds), forceSymbols: true, withoutMinutesAndSeconds: seconds >= SecondsInHour);
        return item.Amount > 1 ? "x" + StringFormat.FormatCurrency(item.Amount) : "";
    }
}
