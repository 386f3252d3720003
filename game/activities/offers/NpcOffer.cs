namespace TarvelLogic;

/// <summary>An offer that a character makes when the player is stuck.</summary>
public sealed class NpcOffer : Gift
{
    public string Name { get; set; } = "";
    public int NpcId { get; set; }
    public string DialogLanguageTag { get; set; } = "";
    public bool IsForRewardedAd { get; set; }
    public string StoreProductId { get; set; } = "";
    public SpecialOfferType Type { get; set; }

    public void UpdateModel(NpcOffer? model)
    {
        if (model == null)
            return;
        (Id, NpcId, DialogLanguageTag, IsForRewardedAd, StoreProductId, Type, Requirement) =
            (model.Id, model.NpcId, model.DialogLanguageTag, model.IsForRewardedAd, model.StoreProductId, model.Type, model.Requirement);
        var offered = OfferedItems;
        ShopProduct.UpdateReward(ref offered, model.OfferedItems);
        OfferedItems = offered;
    }

    /// <summary>Only what the player was shown can be claimed, and once.</summary>
    public override void Claim()
    {
        if (CachedReward is not { } prepared)
        {
            Log.Error("Gift reward is null");
            return;
        }

        CachedReward = null;
        prepared.Claim(true, 1, false);
        EventManager.OnIncomeModifiersChanged.Invoke();
        EventManager.OnCurrencyChanged.Invoke();
    }

    public void DeclineSpecialOffer() => CachedReward = null;

    /// <summary>A purchase may settle long after the offer was shown.</summary>
    internal void ClaimBought()
    {
        GetPreparedItems();
        Claim();
    }
}

public enum SpecialOfferType
{
    Unknown = 0,
    UnableToResearch = 1,
}
