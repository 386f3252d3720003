namespace Tarvello;

/// <summary>One thing for another, a few times: in the guild's shop and those of events. Each kind counts and buys in its own way.</summary>
public abstract class ShopOffer(ShopOfferModel? model, bool dontWarnAboutMissingData = false) : DataObject<ShopOfferModel>(model, dontWarnAboutMissingData)
{
    private Item? _craftItem;
    private Item? _priceItem;

    public int OfferId => Data.Id;

    public ItemAmountModel? ItemId => Data.Item;

    public ItemAmountModel? Price => Data.Price;

    public Item? ProductItem => _craftItem ??= Make(Data.Item);

    public Item? PriceItem => _priceItem ??= Make(Data.Price);

    public int Limit => Data.Limit;

    public bool IsLimitReached => BoughtCount >= Limit;

    public ShopOfferOrigin Origin => Data.Origin;

    public abstract int BoughtCount { get; }

    /// <summary>Others may buy it for him.</summary>
    public virtual bool IsForPlayer => true;

    /// <param name="onFinish">Called once: when it is bought, refused or has failed.</param>
    public abstract void Buy(Action? onFinish);

    /// <param name="onFinish">Called when it can't be bought, which ends the purchase.</param>
    public bool IsAbleToBuy(Action? onFinish, bool showAlertIfNotEnough)
    {
        if (PriceItem?.IsEnough(showAlertIfNotEnough) != true)
        {
            onFinish?.Invoke();
            return false;
        }

        if (!IsLimitReached)
            return true;
        AlertManager.Show("ALERT_LIMIT_REACHED", Limit);
        onFinish?.Invoke();
        return false;
    }

    private static Item? Make(ItemAmountModel? model) => model == null ? null : Item.Create(model.Amount, model.TemplateId);
}
