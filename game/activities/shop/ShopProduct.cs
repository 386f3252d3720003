namespace TarvelLogic;

/// <summary>A package of the store.</summary>
public sealed class ShopProduct
{
    public int Id { get; set; }
    public int FlashSaleIconId { get; set; }

    /// <summary>The picture "shop NUMBER".</summary>
    public int GraphicId { get; set; }

    public string ShopProductId { get; set; } = "";
    public string DeveloperProductName { get; set; } = "";
    public bool IsPiggyBank { get; set; }
    public bool IsFeatured { get; set; }
    public int FeatureSlot { get; set; }
    public bool IsLimited { get; set; }
    public int BuyLimit { get; set; }

    /// <summary>Only there from <see cref="StartTimestamp"/> to <see cref="EndTimestamp"/>, on the device's clock.</summary>
    public bool IsLimitedInTime { get; set; }

    public double StartTimestamp { get; set; }
    public double EndTimestamp { get; set; }
    public double Duration { get; set; }

    /// <summary>It comes back after so many seconds, as the tide does; 0 comes once.</summary>
    public double RepeatsAfter { get; set; }

    /// <summary>Until it can be had again; a week unless the content says otherwise.</summary>
    public double RestSeconds { get; set; } = 604800;

    public Requirements? UnlockRequeirements { get; set; }
    public Reward? PaidProducts { get; set; }
    public Reward? BonusProducts { get; set; }

    public static void UpdateReward(ref Reward? target, Reward? source)
    {
        if (target == null || source == null)
            target = source;
        else
            target.ItemIdsAmount = source.ItemIdsAmount;
    }

    public bool IsValidTime()
    {
        var now = InThisRound(Timer.Timestamp());
        return StartTimestamp <= now && now <= EndTimestamp;
    }

    public bool IsAbleToBeShown() => (!IsLimitedInTime || IsValidTime()) && UnlockRequeirements?.IsUnlocked() != false;

    public bool IsAbleToBeBought()
    {
        if (IsPiggyBank && GameManager.Player.GetPiggyBankValue() > 0)
            return true;
        return !(IsLimited && GameManager.Player.CountOfBoughtProducts(Id) >= BuyLimit) && IsAbleToBeShown();
    }

    public int TimeLeft() => IsLimitedInTime ? (int)Math.Min(int.MaxValue, Math.Max(0, EndTimestamp - InThisRound(Timer.Timestamp()))) : 0;

    public void Buy() => Buy(OfferType.ShopOffer);

    public void Buy(OfferType type)
    {
        if (IsAbleToBeBought())
            GameManager.Shop.Buy(ShopProductId, Id, type);
    }

    /// <summary>Counts a purchase, once for each.</summary>
    public void OnPurchaseBought(string productId, int offerId)
    {
        if (productId == ShopProductId)
            GameManager.Player.IncrementBoughtProducts(Id);
    }

    public void Update(ShopProduct model)
    {
        (ShopProductId, IsLimited, IsLimitedInTime, BuyLimit) = (model.ShopProductId, model.IsLimited, model.IsLimitedInTime, model.BuyLimit);
        (StartTimestamp, EndTimestamp, GraphicId, UnlockRequeirements) = (model.StartTimestamp, model.EndTimestamp, model.GraphicId, model.UnlockRequeirements);
        UpdatePaidProducts(model.PaidProducts);
        UpdateBonusProducts(model.BonusProducts);
    }

    public void UpdatePaidProducts(Reward? reward)
    {
        var paid = PaidProducts;
        UpdateReward(ref paid, reward);
        PaidProducts = paid;
    }

    public void UpdateBonusProducts(Reward? reward)
    {
        var bonus = BonusProducts;
        UpdateReward(ref bonus, reward);
        BonusProducts = bonus;
    }

    /// <summary>All that the shop shows: what is paid for, and what comes on top.</summary>
    internal Reward GetGoods()
    {
        var goods = new Reward();
        goods.SumReward(PaidProducts ?? new Reward());
        goods.SumReward(BonusProducts ?? new Reward());
        return goods;
    }

    /// <summary>A featured package that was taken is gone until it comes back: nobody is shown an empty stage.</summary>
    internal bool IsOnStage() => IsFeatured && IsAbleToBeShown() && GameMaster.PurchaseProcessing.Store.Find(ShopProductId) is not { SecondsOfRest: > 0 };

    /// <summary>The same moment of the first round.</summary>
    private double InThisRound(double now) =>
        RepeatsAfter > 0 && now > StartTimestamp ? StartTimestamp + ((now - StartTimestamp) % RepeatsAfter) : now;
}
