namespace TarvelLogic;

/// <summary>One shop. What is on sale and what was bought stands in the player's record, so it holds wherever he goes on.</summary>
public sealed class GameShop(GameShopConfigurationModel? config, bool dontWarnAboutMissingData = false)
    : DataObject<GameShopConfigurationModel>(config, dontWarnAboutMissingData)
{
    private const int UnknownRefreshPrice = 50;
    private const double ShortestTimer = 0.001;

    /// <summary>So far the server's clock may correct the device's.</summary>
    private const double SameMoment = 60;

    private readonly Random _random = new(Luck.Dice.Next());
    private List<GameShopSlot>? _slots;
    private List<GameShopSlot>? _activeSlots;

    public GameShopType ShopType => Data.Type;

    public double RefreshTime => Data.RefreshTime;

    public bool AreSlotsRandomized => Data.AreSlotsRandomized;

    public int NumberOfSlotsToChoose => Data.NumberOfSlotsToChoose;

    public bool IsAbleToBeRefreshedByGems => Data.IsAbleToBeRefreshedByGems;

    /// <summary>The last restock, by the server's clock.</summary>
    public double CreationTimestamp => GameManager.Player.ShopCreationTimestamp?.GetValueOrDefault(ShopType) ?? 0;

    public bool IsWithTimer => RefreshTime > ShortestTimer;

    /// <summary>So often he has paid for a restock today.</summary>
    public int RefreshForGemsCount => GameManager.Player.ShopsGemsRefreshCount?.GetValueOrDefault(ShopType) ?? 0;

    public int TotalChance => AreSlotsRandomized ? Data.Slots.Sum(static slot => slot.Chance) : 0;

    public List<GameShopSlot> Slots => _slots ??= Data.Slots.ConvertAll(slot => new GameShopSlot(slot, this));

    /// <summary>What is on sale. A purchase does not move the others.</summary>
    public List<GameShopSlot> ActiveSlots => _activeSlots ??= FindActiveSlots();

    public bool IsRefreshRequired => IsWithTimer && SecondsLeftToRefresh() <= 0;

    public int SecondsLeftToRefresh() => IsWithTimer ? Timer.GetSecondsLeft(CreationTimestamp + RefreshTime, true) : 1;

    /// <summary>Gems; each restock of a day costs more than the one before.</summary>
    public int GetGemsRefreshPrice()
    {
        if (!IsWithTimer)
            return 0;
        if (GameManager.ConfigOrNone?.GameShopRefreshGemsCost is { Count: > 0 } prices)
            return prices[Math.Clamp(RefreshForGemsCount, 0, prices.Count - 1)];
        Log.Warning("Returned default price of reset because config of shops refresh prices is null");
        return UnknownRefreshPrice;
    }

    public void Refresh(bool forGems)
    {
        if (!IsWithTimer)
            return;
        if (!forGems)
        {
            RefreshInternal();
            return;
        }

        var price = GetGemsRefreshPrice();
        if (!IsAbleToBeRefreshedByGems || !GameManager.Pocket.Premium.IsEnoughWithAlert(price))
            return;
        GameManager.Pocket.Premium.Spend(price);
        // Counted before the news: whoever hears of the new goods shows the next price.
        IncrementGemsRefresh();
        RefreshInternal();
    }

    /// <summary>New goods, and all of them there again.</summary>
    internal void RefreshInternal()
    {
        (GameManager.Player.ShopCreationTimestamp ??= [])[ShopType] = Timer.ServerTimestamp();
        if (AreSlotsRandomized)
            AssignNewSlotsIfRandomized();
        RemoveBoughtShlots();
        _activeSlots = null;
        GameManager.SaveSoon();
        EventManager.OnGameShopRefreshed.Invoke();
    }

    /// <summary>A restock that lies ahead was made by a clock that has been set back since. Waiting for it could take years, so its time begins anew.</summary>
    internal void FollowClock()
    {
        if (IsWithTimer && CreationTimestamp > Timer.ServerTimestamp() + SameMoment)
            GameManager.Player.ShopCreationTimestamp![ShopType] = Timer.ServerTimestamp();
    }

    protected override void OnDataRefreshed()
    {
        _slots = _activeSlots = null;
        base.OnDataRefreshed();
    }

    private List<GameShopSlot> FindActiveSlots()
    {
        var onSale = Slots.Where(static slot => slot.IsAvailable);
        return ShopType == GameShopType.Avatars
            ? [.. onSale.OrderBy(static slot => slot.IsSoldout()).ThenByDescending(static slot => slot.Id)]
            : [.. onSale];
    }

    /// <summary>
    /// Draws as many as there is room for, each once, the heavier the likelier; and where there is enough to choose from, no good
    /// for a second price.
    /// </summary>
    private void AssignNewSlotsIfRandomized()
    {
        var pool = new List<GameShopSlot>(Slots);
        var chosen = new List<int>();
        for (var (draws, total) = (NumberOfSlotsToChoose, TotalChance); draws > 0; draws--)
        {
            var (drawn, sum) = (_random.Next(total + 1), 0);
            for (var i = pool.Count - 1; i >= 0; i--)
            {
                var slot = pool[i];
                if (slot.Chance > 0 && drawn >= sum && drawn <= sum + slot.Chance)
                {
                    chosen.Add(slot.Id);
                    pool.RemoveAt(i);
                    var others = pool.FindAll(other => other.ToBuy is not { } good || good.Id != slot.ToBuy?.Id);
                    if (others.Count >= draws - 1)
                        pool = others;
                    total = pool.Sum(static other => other.Chance);
                    break;
                }

                sum += slot.Chance;
            }
        }

        (GameManager.Player.ChosenShopSlots ??= [])[ShopType] = chosen;
    }

    private void RemoveBoughtShlots() => GameManager.Player.BoughtShopSlots?.Remove(ShopType);

    private void IncrementGemsRefresh() => (GameManager.Player.ShopsGemsRefreshCount ??= [])[ShopType] = RefreshForGemsCount + 1;
}
