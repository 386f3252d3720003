/*
 * Changes the saved progress on behalf of species, achievements, skills, offers, the piggy bank,
 * daily tasks and statistics. The collections of the save may be null: writers create them on
 * first use, and readers take null as empty. Where a change affects cached sums, the cache is
 * cleared before the event is raised. Both skill resets take their payment first and then go
 * through ForgetSkills, which announces the change by the same path as ActivateSkill.
 */
namespace TarvelLogic;

/// <summary>The steps by which features change the player's progress. Id 0 never names anything.</summary>
public sealed partial class Player
{
    private const int UnknownSkillResetCost = 100;

    public void UnlockSpecie(int specieIdToUnlock)
    {
        // Add returns false for a species that is already unlocked, so a repeated call neither
        // clears the cache nor raises the event.
        if (specieIdToUnlock == 0 || !(UnlockedSpecies ??= []).Add(specieIdToUnlock))
            return;
        // Whoever hears of it already finds its share in the incomes.
        GameManager.Species.ClearCachedMod();
        EventManager.OnSpecieUnlocked.Invoke(specieIdToUnlock);
    }

    public void UnlockAchievement(int id)
    {
        if (id != 0 && (UnlockedAchievements ??= []).Add(id))
            EventManager.OnAchievementUnlocked.Invoke(id);
    }

    public void ClaimAchievement(int id)
    {
        if (id != 0)
            (ClaimedAchievements ??= []).Add(id);
    }

    public bool IsAchievementUnlocked(int id) => Has(UnlockedAchievements, id);

    public bool IsAchievementClaimed(int id) => Has(ClaimedAchievements, id);

    /// <summary>Chooses the one skill of a level.</summary>
    public void ActivateSkill(int id, int level)
    {
        // A level allows one choice: once level 3 is in SkillsLevel, a second skill for level 3 is
        // refused until a reset empties both sets.
        if (id == 0 || level == 0 || IsSkillActive(id) || IsSkillChosenOnLevel(level))
            return;
        (ActiveSkills ??= []).Add(id);
        (SkillsLevel ??= []).Add(level);
        TellOfSkills();
    }

    public bool IsSkillActive(int id) => Has(ActiveSkills, id);

    public bool IsSkillChosenOnLevel(int lvl) => Has(SkillsLevel, lvl);

    public void ResetActiveSkills()
    {
        var item = GameManager.Config.IdOfitemThatResetsSkillTree;
        if (!GetInventory().IsEnough(item, 1))
        {
            Log.Warning("Not enough skill tree reset item");
            return;
        }

        GetInventory().Spend(item, 1);
        ForgetSkills();
    }

    /// <summary>Rises with every reset that was paid, up to the last price.</summary>
    public int GemsSkillTreeResetCost()
    {
        // With costs of 10, 20 and 30 the first reset costs 10, and the third and all later ones
        // 30, because the index is clamped to the end of the list. A missing or empty list leads
        // to the fixed cost below.
        if (GameManager.Config.SkillTreeResetGemsCost is { Count: > 0 } costs)
            return costs[Math.Clamp(NumberOfDoneSkillResetsByGems, 0, costs.Count - 1)];
        Log.Warning("Skill Tree reset gems cost array is not specified");
        return UnknownSkillResetCost;
    }

    public void ResetActiveSkillsByGems()
    {
        var price = GemsSkillTreeResetCost();
        if (!GameManager.Pocket.Premium.IsEnoughWithAlert(price))
            return;
        GameManager.Pocket.Premium.Spend(price);
        // Resets paid with the item do not raise this counter, so they leave the gem price
        // unchanged.
        NumberOfDoneSkillResetsByGems++;
        ForgetSkills();
    }

    /// <summary>The offer costs more next time, until its last price is reached.</summary>
    public void RegisterOfferBought(int id, int lastPriceIndex)
    {
        SpecialOfferIdToPurchasesData ??= [];
        if (!SpecialOfferIdToPurchasesData.TryGetValue(id, out var data))
            SpecialOfferIdToPurchasesData[id] = data = new OfferPurchaseData();
        data.PriceIndexChangedTimestamp = Timer.ServerTimestamp();
        // With a last index of 2, an index of 1 moves to 2 and then stays there, while the
        // timestamp above is still renewed by each purchase.
        if (data.PriceIndex < lastPriceIndex)
            data.PriceIndex++;
    }

    public int GetOfferPriceIndex(int id) => SpecialOfferIdToPurchasesData?.GetValueOrDefault(id)?.PriceIndex ?? 0;

    public void MarkSpecialOfferAsDisplayed(int id) => (DisplayedSpecialOffers ??= []).Add(id);

    public bool HadSeenOffer(int id) => DisplayedSpecialOffers?.Contains(id) == true;

    public void MarkCustomHelperAsDisplayed(int id) => (DisplayedStoryHelpers ??= []).Add(id);

    public void IncrementBoughtProducts(int id) => Count(BoughtShopProducts ??= [], id);

    public int CountOfBoughtProducts(int id) => BoughtShopProducts?.GetValueOrDefault(id) ?? 0;

    public bool IsPayer() => BoughtShopProducts is { Count: > 0 };

    /// <param name="dontChangeAmount">Adds as much as was spent, whatever share the configuration sets.</param>
    public void AddToPiggyBank(long spendedGems, bool dontChangeAmount) =>
        PiggyBank += dontChangeAmount ? spendedGems : spendedGems * GameManager.Config.PiggyBankModifier;

    /// <summary>
    /// Rounds down: 12.9 counts as 12 gems. The fraction stays in PiggyBank and keeps adding up
    /// until the bank is broken.
    /// </summary>
    public int GetPiggyBankValue() => (int)Math.Floor(PiggyBank);

    public void BreakPiggyBank(Action<bool>? result)
    {
        if (GameManager.Shop.GetPiggyBankProduct() is { } product)
        {
            product.Buy(OfferType.PiggyOffer);
            return;
        }

        Log.Error("Can't break piggy bank because");
        result?.Invoke(false);
    }

    /// <summary>The purchase is through: the gems come home.</summary>
    public void BreakPiggyBankSuccess()
    {
        // The value must be read before PiggyBank is set to 0, or the player would be paid
        // nothing.
        GameManager.Pocket.Premium.AddSingle(GetPiggyBankValue(), true, false, Family.Unknown);
        PiggyBank = 0;
        EventManager.OnPiggyBankBroken.Invoke();
    }

    public void IncrementDailyTaskProgress(TaskType type, double amount)
    {
        DailyTasksProgress ??= [];
        // A type without an entry starts from 0. The event follows the write, so listeners read
        // the new total.
        DailyTasksProgress[type] = DailyTasksProgress.GetValueOrDefault(type) + amount;
        EventManager.DailyTaskStateChanged.Invoke(type);
    }

    public void IncrementTaskProgress(TaskType type, double amount) => IncrementDailyTaskProgress(type, amount);

    /// <summary>
    /// Hands out the saved set itself, so whatever a caller adds or removes changes the save.
    /// </summary>
    public HashSet<int> GetPinnedDailyTasks() => PinnedDailyTasks ??= [];

    public HashSet<int> GetClaimedDailyMilestones() => ClaimedDailyMilestones ??= [];

    /// <summary>
    /// The total is unsigned and must not fall here: an amount of -3 adds 0.
    /// </summary>
    public void IncomeObjectBought(int amount) => BoughtIncomeObjects += (ulong)Math.Max(0, amount);

    public uint NumberOfQuests() => FinishedQuests;

    public void QuestFinished()
    {
        FinishedQuests++;
        IncrementDailyTaskProgress(TaskType.Quest, 1);
        EventManager.OnQuestsStateChanged.Invoke();
    }

    public void IncrementSendedBlessStatiscitcsCount() => NumberOfBlessingsGiven++;

    public void IncrementClaimedGuildPartyMilestonesStatistics() => NumberOfGuildPartyMilestonesClaimed++;

    public void IncrementGuildDonationStatisticsValue() => NumberOfGuildDonations++;

    public void IncrementSendGiftsStatisticsCount(uint amount) => NumberOfGiftsSended += amount;

    /// <summary>The run has reached its goal; the shortest way there is kept.</summary>
    public void StopStopper()
    {
        if (IterationData is not { } run)
            return;
        run.FinishTs = Timer.Timestamp();
        var duration = run.FinishTs - run.StartTs;
        // A record below 1 counts as none, so the first finished run is kept. From 0, a run of 500
        // sets 500, a later one of 620 changes nothing, and one of 450 replaces it.
        if (duration < StopperRecord || StopperRecord < 1)
            StopperRecord = duration;
    }

    /// <summary>
    /// Takes a null set as empty, and answers false for id 0 even if a save contains it.
    /// </summary>
    private static bool Has(HashSet<int>? ids, int id) => id != 0 && ids?.Contains(id) == true;

    private static void Count(Dictionary<int, int> counts, int id) => counts[id] = counts.GetValueOrDefault(id) + 1;

    private void ForgetSkills()
    {
        // Both sets must go together: a level left behind in SkillsLevel would block a new choice
        // on it.
        ActiveSkills = SkillsLevel = null;
        TellOfSkills();
    }

    private static void TellOfSkills()
    {
        // Whoever hears of it already finds their share in the incomes.
        GameManager.Skills.ClearCached();
        GameManager.SaveSoon();
        EventManager.OnSkillsStateChanged.Invoke();
    }
}
