using SkiaSharp;

namespace Tarvello;

/// <summary>An offer on one of the stall's shelves. What is sold out stands in the shade.</summary>
public sealed class EventShopSlot : ShopSlot
{
    public const float ShelfWidth = 210;
    public const float ShelfHeight = 290;

    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#170C42"), Corners = 14 };

    private readonly Bounce _hop = new();
    private int _bought;

    private protected override float GoodsTop => 14;

    internal override SceneObject Create()
    {
        _button.IsPriceBelow = true;
        _goods.Add(_hop);
        return new SceneObject("Offer", this)
        {
            _goods,
            new SceneObject("Limit", new Panel(Plate) { CatchesPointer = false }) { new SceneObject("Text", _limit).Fill(6, 0, 6, 0) }.Size(128, 30).At(Anchor.Top, 0, -140),
            new SceneObject("Buy", _button).Size(188, 70).At(Anchor.Top, 0, -177),
        }.Size(ShelfWidth, ShelfHeight);
    }

    public override void Setup(ShopOffer? offer)
    {
        var (isSame, bought) = (Offer == offer, _bought);
        base.Setup(offer);
        // The moneys of events have no sign of their own in texts: their picture stands for it.
        if (offer?.PriceItem is { } price && price.GetIcon().Length == 0)
            _button.UpdatePrice($"<sprite name=\"{price.Graphic}\"> {StringFormat.FormatCurrency(price.Amount)}");
        if (offer is EventShopOffer { Event.IsActive: false })
            _button.UpdateColor(ButtonColor.Grey);
        _thing.Color = offer?.IsLimitReached == true ? SKColor.Parse("#8878A8") : SKColors.White;
        _bought = offer?.BoughtCount ?? 0;
        if (isSame && _bought > bought)
            _hop.Play(0.2f);
    }
}
