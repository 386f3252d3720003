using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>A gift that flies over the world now and then.</summary>
public class Gift
{
    private Action? _onClaim;
    private bool _isClaimed;

    /// <summary>Prepared when it is first shown and paid at that value. It never enters the save.</summary>
    [JsonIgnore]
    public Reward? CachedReward { get; set; }

    public int Id { get; set; }
    public Reward? OfferedItems { get; set; }

    /// <summary>It brings Jules, too: <see cref="SecondsOfIncomeToAdd"/> of the player's income.</summary>
    public bool IsContainingBasicCurrency { get; set; }

    public int SecondsOfIncomeToAdd { get; set; }

    /// <summary>It opens first, and may be taken five times.</summary>
    public bool IsAvailableX5 { get; set; }

    public Requirements? Requirement { get; set; }

    public virtual bool IsAbleToBeOffered() => Requirement?.IsUnlocked() ?? true;

    /// <summary>What is in it. The Jules stay what they are when it is first looked into.</summary>
    public Reward GetPreparedItems()
    {
        if (CachedReward != null)
            return CachedReward;
        var reward = new Reward { ItemIdsAmount = new(OfferedItems?.ItemIdsAmount ?? []) };
        if (IsContainingBasicCurrency)
            reward.AddJules(GameManager.Pocket.GetIncomePerSecondForCurrencyType(CurrencyType.Basic, false) * SecondsOfIncomeToAdd);
        return CachedReward = reward;
    }

    public virtual void Claim() => Claim(1);

    public virtual void ClaimX5() => Claim(5);

    /// <param name="onClaim">Called once, after the next claim.</param>
    public void SetOnClaim(Action? onClaim) => _onClaim = onClaim;

    /// <summary>One to give away: it can be claimed once, however often the player taps while it leaves the screen.</summary>
    internal Gift Wrap()
    {
        var gift = (Gift)MemberwiseClone();
        (gift.CachedReward, gift._onClaim, gift._isClaimed) = (null, null, false);
        return gift;
    }

    private void Claim(int times)
    {
        if (_isClaimed)
            return;
        _isClaimed = true;
        GetPreparedItems().Claim(times > 1, times, false);
        CachedReward = null;
        GameManager.SaveSoon();
        EventManager.OnIncomeModifiersChanged.Invoke();
        EventManager.OnCurrencyChanged.Invoke();
        var onClaim = _onClaim;
        _onClaim = null;
        onClaim?.Invoke();
    }
}
