namespace Tarvello;

/// <summary>An item on its stand, as every screen shows what one has or gets: a tap explains it. Its tag says how many there are or, for what runs for a while, how long.</summary>
public sealed class ItemIcon : Component
{
    private const int SecondsInHour = 3600;
    private const float TagHeight = 24;

    private readonly ThingStand _stand;
    private readonly Label _amount = new("", Look.BadgeText with { Size = 18 }) { FitsWidth = true };
    private readonly SceneObject _tag;

    private ItemIcon(bool isPrize)
    {
        _stand = new ThingStand { IsPrize = isPrize };
        _tag = new SceneObject("Amount", new Panel(Look.GreenBadge) { CatchesPointer = false },
            new Row { FitsContent = true, Padding = new Padding(8, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _amount),
        };
    }

    public Box IconRect => Box;

    public Item? Item { get; private set; }

    /// <summary>What a tap does; otherwise it opens the item's window.</summary>
    public Action<Item>? OnClick { get; set; }

    /// <summary>Fills its place; the stand is as wide as that is high.</summary>
    public static SceneObject Create() => Create(isPrize: false);

    /// <summary>One that shows the same item for good, under its name.</summary>
    /// <param name="isPrize">It comes on top of what is paid for.</param>
    public static SceneObject Create(Item item, float size, bool isPrize = false)
    {
        var made = Create(isPrize);
        made.Name = item.GetName();
        made.Get<ItemIcon>()!.SetItem(item);
        return made.Size(size, size);
    }

    private static SceneObject Create(bool isPrize)
    {
        var icon = new ItemIcon(isPrize);
        var made = ThingStand.Create("Item", icon._stand, icon.OnClickButton);
        made.Add(icon);
        made.Add(icon._tag.Size(0, TagHeight).At(Anchor.BottomRight, 4, -5));
        return made;
    }

    /// <param name="text">Stands in the place of the amount.</param>
    public void SetItem(Item? item, string? text = null, bool showAmount = true)
    {
        Item = item;
        _stand.Id = item?.Graphic ?? "";
        _amount.Text = text ?? (showAmount && item != null ? AmountOf(item) : "");
        _tag.SetActive(_amount.Text.Length > 0);
    }

    public void SetBlackAndWhite(bool isGrey) => _stand.IsGrey = isGrey;

    public void OnClickButton()
    {
        if (Item == null)
            return;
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
            // Beside a bolt, "10m" would be ten million of them.
            return IconStringGetter.GetIcon(TextIcon.Clock)
                + StringFormatter.TimeWithSymbols((int)Math.Min(int.MaxValue, seconds), rounded: true, forceSymbols: seconds >= SecondsInHour, withoutMinutesAndSeconds: seconds % SecondsInHour == 0);
        return item.Amount > 1 ? "x" + StringFormat.FormatCurrency(item.Amount) : "";
    }
}
