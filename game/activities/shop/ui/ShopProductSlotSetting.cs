namespace Tarvello;

/// <summary>Says which package stands at a place of a screen.</summary>
public sealed class ShopProductSlotSetting
{
    /// <summary>0 or less leaves it to <see cref="SlotNumber"/>.</summary>
    public int FixedProductId { get; set; } = -1;

    public bool IsFeatured { get; set; }

    public int SlotNumber { get; set; }

    public bool DoNotLoadImage { get; set; }

    /// <summary>The place has a picture of its own for the first featured package.</summary>
    internal string? OwnImage { get; set; }

    public required ShopProductSlotBehaviour Behaviour { get; init; }

    public void Setup()
    {
        var product = FixedProductId <= 0 ? GameManager.Shop.GetFeatured(SlotNumber) : GameManager.Shop.GetById(FixedProductId);
        if (product == null)
            Log.Error("Can't find product for given setup:" + this);
        var isOwn = OwnImage != null && product?.FeatureSlot == 1;
        Behaviour.Setup(product, DoNotLoadImage || isOwn);
        if (isOwn)
            Behaviour._image.Id = OwnImage!;
    }

    public override string ToString() => $" -- Slot Setup -- \r\nFixed Product ID: {FixedProductId}\r\nIs featured: {IsFeatured}\r\nSlot Number: {SlotNumber}";
}
