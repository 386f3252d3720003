/*
 * Turns a rule into two sums, so that one divided by the other tells how far the player is.
 * RequirementsNumber adds up what is asked and CurrentProgress what is reached, and both walk the
 * same sequences from AllItems, AllIncomeObjects and AllNamed. A condition added to one sum has to
 * be added to the other, or Progress shifts. Payer, guild membership and leadership, story, helper
 * and claimed quest conditions are in neither sum, though IsUnlocked tests them.
 */
namespace TarvelLogic;

/// <summary>How much of it is reached, in units that add up: 500 taps count as much as 500 objects.</summary>
public sealed partial class Requirements
{
    public ulong RequirementsNumber()
    {
        // These five weigh 1 however much they ask: Level 5 together with NumberOfClicks 500 makes
        // 501.
        var sum = Unit(RequiredWatts > 0) + Unit(RequiredJulesIncome > 0) + Unit(Level > 0) + Unit(PrestigesDone > 0) + Unit(MinimumAge != AgeType.Unknown);
        sum += RequiredAmountOfUnlockedSpecies + NumberOfClicks + NumberOfEnhances + BoughtIncomeObjects + FinishedQuests;
        sum += NumberOfAvatars + NumberOfTrophies + NumberOfGiftsSended + NumberOfBlessingsGiven + GuildDonationsNumber + GuildPartyMilestonesClaimed;
        // The cast drops fractions, so 2.5 of an item adds 2.
        foreach (var (_, amount) in AllItems())
            sum += (ulong)amount;
        foreach (var _ in AllIncomeObjects())
            sum++;
        foreach (var _ in AllNamed())
            sum++;
        return sum;
    }

    /// <summary>Counters are not capped: who tapped more than was asked stands higher.</summary>
    public ulong CurrentProgress()
    {
        // The checks also hold when nothing is asked. The test before each && keeps an unset field
        // from adding a 1 that RequirementsNumber does not have.
        var sum = Unit(RequiredWatts > 0 && IsEnoughWatts())
            + Unit(RequiredJulesIncome > 0 && IsRequiredIncomeMet())
            + Unit(Level > 0 && IsMeetingMinimumLevelRequirement())
            + Unit(PrestigesDone > 0 && ArePrestigeCountDone())
            + Unit(MinimumAge != AgeType.Unknown && IsAgeUnlocked());
        sum += Counted(NumberOfClicks, Player.NumberOfClicks);
        sum += Counted(NumberOfEnhances, Player.NumberOfEnhances);
        sum += Counted(RequiredAmountOfUnlockedSpecies, (ulong)(Player.UnlockedSpecies?.Count ?? 0));
        sum += Counted(BoughtIncomeObjects, Player.BoughtIncomeObjects);
        sum += Counted(FinishedQuests, Player.FinishedQuests);
        // Not through Counted, whose argument would be worked out first and so count the avatars
        // even when none are asked for.
        sum += NumberOfAvatars == 0 ? 0 : CountAvatars();
        sum += NumberOfTrophies == 0 ? 0 : CountTrophies();
        sum += Counted(NumberOfGiftsSended, Player.NumberOfGiftsSended);
        sum += Counted(NumberOfBlessingsGiven, Player.NumberOfBlessingsGiven);
        sum += Counted(GuildDonationsNumber, Player.NumberOfGuildDonations);
        sum += Counted(GuildPartyMilestonesClaimed, Player.NumberOfGuildPartyMilestonesClaimed);
        foreach (var (id, amount) in AllItems())
        {
            if (GameManager.Items.TryGetTemplateById(id) is not { } template)
                continue;
            var inventory = template.Type == ItemType.Trophy ? Player.GetTrophies() : Player.GetInventory();
            // Items are capped, unlike the counters above: 8 owned where 5 are asked adds 5.
            sum += (ulong)Math.Min(amount, inventory.GetAmount(id));
        }

        // All or nothing: with 10 asked, 9 objects add 0 and 10 add 1.
        foreach (var (incomeObject, amount) in AllIncomeObjects())
            sum += Unit(incomeObject.Amount >= amount);
        foreach (var isReached in AllNamed())
            sum += Unit(isReached);
        return sum;
    }

    /// <summary>
    /// Can pass 1 because counters are not capped: 1000 taps where 500 are asked gives 2. When
    /// nothing countable is asked it logs an error and returns 0 instead of dividing by 0.
    /// </summary>
    public float Progress()
    {
        var number = RequirementsNumber();
        if (number > 0)
            return (float)CurrentProgress() / number;
        Log.Error("Requirements Number is 0");
        return 0;
    }

    private static ulong Unit(bool isCounted) => isCounted ? 1UL : 0;

    private static ulong Counted(ulong required, ulong current) => required == 0 ? 0 : current;

    /// <summary>
    /// Either list may be null. An id that stands in both comes twice, once with each amount.
    /// </summary>
    private IEnumerable<(int Id, double Amount)> AllItems() =>
        (RequiredItems ?? []).Select(static entry => (entry.Key, entry.Value))
        .Concat((RequiredItems2 ?? []).Select(static item => (item.TemplateId, item.Amount)));

    /// <summary>
    /// Ids and families that the game does not know are left out here, so they are missing from
    /// both sums alike.
    /// </summary>
    private IEnumerable<(IncomeObject Object, int Amount)> AllIncomeObjects()
    {
        foreach (var (id, amount) in RequiredIncomeObjects ?? [])
        {
            if (GameManager.IncomeObjects.GetById(id) is { } incomeObject)
                yield return (incomeObject, amount);
        }

        foreach (var entry in RequiredIncomeObjects2 ?? [])
        {
            if (GameManager.IncomeObjects.GetByFamily(entry.Family) is { } incomeObject)
                yield return (incomeObject, entry.Amount);
        }
    }

    /// <summary>Whether each research, species, quest and achievement is reached, of those that the game has.</summary>
    private IEnumerable<bool> AllNamed() =>
        (RequiredResearches ?? []).Select(static id => GameManager.Researches.GetById(id)?.IsCompleted)
        .Concat((RequiredSpecies ?? []).Select(static id => GameManager.Species.GetById(id) == null ? null : (bool?)IsSpecieUnlocked(id)))
        .Concat((RequiredQuests ?? []).Select(static id => GameManager.Quests.GetById(id)?.IsDone))
        .Concat((RequiredAchievements ?? []).Select(static id => GameManager.Achievements.GetById(id)?.IsDone))
        .Where(static isReached => isReached != null)
        .Select(static isReached => isReached!.Value);
}
