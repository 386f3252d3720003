/*
 * Wraps one authored offer model and answers what it costs now, what it contains and whether it
 * may come by. The player's state supplies the price step, the store supplies availability, and
 * GetProductId joins the two. Buy starts a purchase with the shop; GiveOffer does the work that
 * follows once payment is through.
 */
namespace TarvelLogic;

/// <summary>A package that comes by for a while, or waits where it is needed.</summary>
public sealed class SpecialOffer(SpecialOfferModel? model) : DataObject<SpecialOfferModel>(model)
{
    private Reward? _toBuy;

    public int Id => Data.Id;

    public int TemplateGraphicId => Data.TemplateGraphicId;

    public bool IsOneTimeOnly => Data.IsOneTimeOnly;

    public string DevName => Data.DevName;

    public string ProductId => Data.ProductId;

    public bool IsNotAbleToBeDisplayedAutomaticaly => Data.IsNotAbleToBeDisplayedAutomaticaly;

    public bool HasMultiplePrices => Data.HasMultiplePrices;

    public string AdditionalTextTag => Data.AdditionalTextTag;

    public Requirements? ShowRequirement => Data.ShowRequirement;

    public List<string>? ProductIds => Data.ProductIds;

    public List<string>? AdditionalTags => Data.AdditionalTags;

    /// <summary>
    /// Built from the model on first use and then kept. GetThingsToBuy wraps its items in a new
    /// Reward on each call, so callers don't get this cached object.
    /// </summary>
    public Reward? ToBuy => _toBuy ??= Data.RewardModel == null ? null : Reward.FromRewardModel(Data.RewardModel);

    /// <summary>The steps after the last one cost what the last one does.</summary>
    private int LastPriceIndex => HasMultiplePrices && ProductIds is { Count: > 0 } steps ? steps.Count - 1 : 0;

    public Reward? GetThingsToBuy() => ToBuy == null ? null : new Reward { ItemIdsAmount = new(ToBuy.ItemIdsAmount) };

    public int OfferPriceIndex() => GameManager.Player.GetOfferPriceIndex(Id);

    /// <summary>
    /// The player's step is clamped to the list: with three product ids, step 5 gives index 2, the
    /// last price. Null means that there are no ids, and the callers turn that into an empty
    /// string.
    /// </summary>
    public int? GetProductIndex()
    {
        if (ProductIds is { Count: > 0 } steps)
            return Math.Clamp(OfferPriceIndex(), 0, steps.Count - 1);
        Log.Error("Product Id not setup");
        return null;
    }

    public string GetProductId()
    {
        if (!HasMultiplePrices)
            return ProductId;
        return GetProductIndex() is { } index ? ProductIds![index] : "";
    }

    public string GetAdditionalTag()
    {
        if (!HasMultiplePrices)
            return AdditionalTextTag;
        // The tags may be fewer than the prices. A step without a tag, or a missing list, gives an
        // empty text.
        return GetProductIndex() is { } index && index < AdditionalTags?.Count ? AdditionalTags[index] : "";
    }

    /// <summary>
    /// A missing ShowRequirement counts as fulfilled, because null differs from false. The offer
    /// that came last is left out, so the same one doesn't come twice in a row.
    /// </summary>
    public bool IsAbleToBeDisplayed() =>
        !IsNotAbleToBeDisplayedAutomaticaly
        && !(IsOneTimeOnly && GameManager.Player.HadSeenOffer(Id))
        && Id != GameManager.Player.LastSpecialOfferId
        && ShowRequirement?.IsUnlocked() != false
        // What still rests in the store can't be taken.
        && GameMaster.PurchaseProcessing.Store.Find(GetProductId()) is { IsAvailableToPurchase: true };

    public void Buy()
    {
        if (GetThingsToBuy() == null)
            Log.Error("Can't buy product things to buy are null");
        else
            GameManager.Shop.Buy(GetProductId(), Id, OfferType.SpecialOffer);
    }

    /// <summary>The purchase is through.</summary>
    public void GiveOffer()
    {
        GetThingsToBuy()?.Claim(true, 1, false);
        GameManager.Backend.BackendInventoryManager.ClaimSpecialOffer(Id);
        // LastPriceIndex is passed along as the upper end of the steps: 2 for three product ids, 0
        // for an offer with a single price.
        GameManager.Player.RegisterOfferBought(Id, LastPriceIndex);
        if (!IsNotAbleToBeDisplayedAutomaticaly)
        {
            // Set before the event goes out, so a listener that asks for the current offer already
            // finds none. Offers with a fixed place skip this, and buying one leaves the passing
            // offer running.
            GameManager.Player.SpecialOfferIsBought = true;
            EventManager.SpecialOfferEnded.Invoke();
        }

        if (Id == GameManager.Config.GuildPartySpecialOfferId)
            GameMaster.Analytics?.SendEvent("GuildPartyPackageBought");
        GameMaster.Analytics?.SendEvent("BoughtSpecialOffer", new Parameter("OfferId", Id));
        // Raised after the purchase is registered, because the price labels listen to it and read
        // the player's step again.
        EventManager.OnSpecialOfferBougtht.Invoke();
    }

    public int BoughtSpecialOfferId() => Id + 1000000;
}
