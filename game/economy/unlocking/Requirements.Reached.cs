/*
 * Adds up what the player has and what the rule asks, for display. Reached hands each condition to
 * its local Add, which caps the first number at the second and adds both to running totals that
 * end in a ReachedAmount. Unlike in CurrentProgress, levels, big bangs and income objects count
 * here by their number and not as one unit.
 */
namespace TarvelLogic;

/// <summary>
/// What a bar shows of a rule: "412/500" where the rule itself knows only whether all 500 are there. Nothing counts for more than
/// was asked.
/// </summary>
public sealed partial class Requirements
{
    public ReachedAmount Reached()
    {
        var (now, goal) = (0.0, 0.0);
        Add(RequiredWatts > 0 && IsEnoughWatts() ? 1 : 0, RequiredWatts > 0 ? 1 : 0);
        Add(RequiredJulesIncome > 0 && IsRequiredIncomeMet() ? 1 : 0, RequiredJulesIncome > 0 ? 1 : 0);
        // With Unknown the required part is 0, and the cap in Add then makes the reached part 0
        // too.
        Add(IsAgeUnlocked() ? 1 : 0, MinimumAge == AgeType.Unknown ? 0 : 1);
        // Level 7 where 10 is asked adds 7 to now and 10 to goal.
        Add(Player.GetCurrentLevel(), Level);
        Add(Player.NumberOfDoneBigBangs, PrestigesDone);
        Add(Player.UnlockedSpecies?.Count ?? 0, RequiredAmountOfUnlockedSpecies);
        Add(Player.NumberOfClicks, NumberOfClicks);
        Add(Player.NumberOfEnhances, NumberOfEnhances);
        Add(Player.BoughtIncomeObjects, BoughtIncomeObjects);
        Add(Player.FinishedQuests, FinishedQuests);
        Add(NumberOfAvatars == 0 ? 0 : CountAvatars(), NumberOfAvatars);
        Add(NumberOfTrophies == 0 ? 0 : CountTrophies(), NumberOfTrophies);
        Add(Player.NumberOfGiftsSended, NumberOfGiftsSended);
        Add(Player.NumberOfBlessingsGiven, NumberOfBlessingsGiven);
        Add(Player.NumberOfGuildDonations, GuildDonationsNumber);
        Add(Player.NumberOfGuildPartyMilestonesClaimed, GuildPartyMilestonesClaimed);
        // An item that GetItem does not find counts as fully owned, so it can't keep the bar from
        // filling.
        foreach (var (id, amount) in AllItems())
            Add(GameManager.Items.GetItem(id)?.GetOwnedAmount() ?? amount, amount);
        foreach (var (incomeObject, amount) in AllIncomeObjects())
            Add(incomeObject.Amount, amount);
        foreach (var isReached in AllNamed())
            Add(isReached ? 1 : 0, 1);
        return new ReachedAmount(now, goal);

        void Add(double current, double required)
        {
            // 700 taps where 500 are asked add 500, so a surplus in one condition can't hide a
            // lack in another.
            now += Math.Min(current, required);
            goal += required;
        }
    }
}

/// <param name="Goal">0 when nothing was asked for.</param>
public readonly record struct ReachedAmount(double Now, double Goal)
{
    /// <summary>
    /// Without the test, 0 / 0 would give NaN.
    /// </summary>
    public float Share => Goal > 0 ? (float)(Now / Goal) : 0;
}
