/*
 * Decides whether a player has come far enough, by testing each set condition against the live
 * state of the game. IsUnlocked joins the checks with "and"; the same checks and the private
 * counters also serve the text and the progress sums, so a change to one shows there as well.
 * Nothing is cached, so whoever shows the result has to ask again when the state changes, as
 * FeatureLockerSwitch does on its events. Most checks read the player without a null test, so a
 * game must be running.
 */
using Tarvello.Project.Scripts.Logic.DataObjectModels;

namespace TarvelLogic;

/// <summary>
/// What must be reached before something opens; what is not set asks for nothing. Researches, eons, income objects, skills,
/// quests, achievements, offers and screens all carry one.
/// </summary>
public sealed partial class Requirements
{
    /// <summary>Avatars that everybody owns from the start.</summary>
    private const uint FreeAvatars = 3;

    /// <summary>
    /// 0 or less asks for nothing.
    /// </summary>
    public long RequiredWatts { get; set; }

    /// <summary>Per second, without timed multipliers.</summary>
    public long RequiredJulesIncome { get; set; }

    public int Level { get; set; }
    public int PrestigesDone { get; set; }
    /// <summary>
    /// How many species, no matter which; RequiredSpecies names particular ones.
    /// </summary>
    public uint RequiredAmountOfUnlockedSpecies { get; set; }
    /// <summary>
    /// Setting this together with IsNonPayer asks for two opposites, which no player can meet.
    /// </summary>
    public bool IsPayer { get; set; }
    public bool IsNonPayer { get; set; }
    public bool IsInGuild { get; set; }
    public bool IsGuildLeader { get; set; }
    public ulong BoughtIncomeObjects { get; set; }
    public ulong FinishedQuests { get; set; }
    public ulong NumberOfClicks { get; set; }
    public ulong NumberOfEnhances { get; set; }
    public uint NumberOfAvatars { get; set; }
    public uint NumberOfTrophies { get; set; }
    public uint NumberOfGiftsSended { get; set; }
    public uint NumberOfBlessingsGiven { get; set; }
    public uint GuildDonationsNumber { get; set; }
    public uint GuildPartyMilestonesClaimed { get; set; }
    public uint EventId { get; set; }

    /// <summary>Id of a story entry that was shown.</summary>
    public int StoryLine { get; set; }

    /// <summary>Id of an income object to the amount bought in this run.</summary>
    public Dictionary<int, int> RequiredIncomeObjects { get; set; } = [];

    public List<int> RequiredResearches { get; set; } = [];
    public List<int> RequiredQuests { get; set; } = [];
    /// <summary>
    /// Stricter than RequiredQuests in what it asks for: the quests must be claimed, not merely
    /// done.
    /// </summary>
    public List<int> RequiredClaimedQuests { get; set; } = [];
    /// <summary>
    /// Compared by the order of the enum's values, so a later age also meets it. Unknown keeps it
    /// out of the text and the progress sums.
    /// </summary>
    public AgeType MinimumAge { get; set; }
    public List<int> RequiredSpecies { get; set; } = [];
    public List<int> RequiredAchievements { get; set; } = [];
    public Dictionary<int, double> RequiredItems { get; set; } = [];
    /// <summary>
    /// Asked in addition to RequiredItems, not in its place: AreItemsMetRequirement goes through
    /// both.
    /// </summary>
    public List<ItemAmountModel> RequiredItems2 { get; set; } = [];

    /// <summary>Id of a helping hand that was shown.</summary>
    public int CustomStoryHelper { get; set; }

    /// <summary>In place of <see cref="RequiredIncomeObjects"/>, by family.</summary>
    public List<IncomeObjectToAmountModel> RequiredIncomeObjects2 { get; set; } = [];

    private static Player Player => GameManager.Player;

    /// <summary>
    /// Stops at the first condition that fails. A new condition has to be added here to have any
    /// effect on what opens. Call it once there is a player, since counters such as NumberOfClicks
    /// are read even when 0 is asked; FeatureLockerSwitch tests PlayerOrNone first for that reason.
    /// </summary>
    public bool IsUnlocked() =>
        IsCustomStoryHelperDisplayed()
        && IsStoryLineComplete()
        && IsEnoughWatts()
        && IsPlayerPayer()
        && IsPlayerNonPayer()
        && IsPlayerInGuild()
        && IsRequiredIncomeMet()
        && IsEnoughClicks()
        && IsEnoughEnhances()
        && IsEnoughAvatars()
        && IsEnoughTrophies()
        && IsEnoughBlessingsGiven()
        && IsEnoguhGuildDonationsSended()
        && IsEnoughGuildPartyMilestonesObtained()
        && IsEnoughGiftsSended()
        && IsPlayerGuildLeader()
        && AreIncomeObjectsCreated()
        && IsRequiredResearchesInvented()
        && AreQuestsDone()
        && AreQuestsClaimed()
        && IsAgeUnlocked()
        && IsMeetingMinimumLevelRequirement()
        && ArePrestigeCountDone()
        && AreSpeciesUnlocked()
        && AreAllRequiredAchievementsUnlocked()
        && AreBoughtIncomeObjectsMetRequirement()
        && AreFinishedQuestsMetRequirement()
        && AreAmountOfSpeciesMetRequairement()
        && AreItemsMetRequirement();

    /// <summary>
    /// Without a list of displayed helpers the comparison with true fails, so a helper that is
    /// asked for counts as not shown.
    /// </summary>
    public bool IsCustomStoryHelperDisplayed() => CustomStoryHelper <= 0 || Player.DisplayedStoryHelpers?.Contains(CustomStoryHelper) == true;

    /// <summary>
    /// An id that the story does not have gives null, which differs from false, so the condition
    /// holds and can't lock anything for good.
    /// </summary>
    public bool IsStoryLineComplete() => StoryLine <= 0 || GameManager.StoryLine.GetById(StoryLine)?.IsDisplayed != false;

    public bool IsEnoughWatts() => RequiredWatts <= 0 || GameManager.Pocket.Watts.Amount >= RequiredWatts;

    public bool IsPlayerPayer() => !IsPayer || Player.IsPayer();

    public bool IsPlayerNonPayer() => !IsNonPayer || !Player.IsPayer();

    /// <summary>
    /// The login is tested first, so a player who is logged out counts as being in no guild.
    /// IsPlayerGuildLeader follows the same rule.
    /// </summary>
    public bool IsPlayerInGuild() => !IsInGuild || (GameManager.Backend.IsLoggedIn && GameManager.Backend.Guilds.IsInGuild);

    public bool IsRequiredIncomeMet() => RequiredJulesIncome <= 0 || GameManager.Pocket.Jules.GetIncomePerSecond(true) >= RequiredJulesIncome;

    /// <summary>
    /// Needs no test for 0: the counter can't be negative, so 0 asked is always met. The other
    /// plain counter checks rely on this too.
    /// </summary>
    public bool IsEnoughClicks() => Player.NumberOfClicks >= NumberOfClicks;

    public bool IsEnoughEnhances() => Player.NumberOfEnhances >= NumberOfEnhances;

    /// <summary>
    /// The test for 0 spares the count, which reads the avatar inventory and may log an error.
    /// </summary>
    public bool IsEnoughAvatars() => NumberOfAvatars == 0 || CountAvatars() >= NumberOfAvatars;

    public bool IsEnoughTrophies() => NumberOfTrophies == 0 || CountTrophies() >= NumberOfTrophies;

    public bool IsEnoughBlessingsGiven() => Player.NumberOfBlessingsGiven >= NumberOfBlessingsGiven;

    public bool IsEnoguhGuildDonationsSended() => Player.NumberOfGuildDonations >= GuildDonationsNumber;

    public bool IsEnoughGuildPartyMilestonesObtained() => Player.NumberOfGuildPartyMilestonesClaimed >= GuildPartyMilestonesClaimed;

    public bool IsEnoughGiftsSended() => Player.NumberOfGiftsSended >= NumberOfGiftsSended;

    public bool IsPlayerGuildLeader() => !IsGuildLeader || (GameManager.Backend.IsLoggedIn && GameManager.Backend.Guilds.IsLeader);

    /// <summary>
    /// As soon as RequiredIncomeObjects2 has an entry it alone decides here, and
    /// RequiredIncomeObjects is not looked at. With both empty or null the condition holds.
    /// </summary>
    public bool AreIncomeObjectsCreated()
    {
        if (RequiredIncomeObjects2 is { Count: > 0 })
            return GameManager.IncomeObjects.AreCreated(RequiredIncomeObjects2);
        return RequiredIncomeObjects is not { Count: > 0 } || GameManager.IncomeObjects.AreCreated(RequiredIncomeObjects);
    }

    /// <summary>
    /// The pattern fails for null as well as for an empty list, so either asks for nothing. The
    /// quest and achievement checks use the same form.
    /// </summary>
    public bool IsRequiredResearchesInvented() => RequiredResearches is not { Count: > 0 } || GameManager.Researches.AreInvented(RequiredResearches);

    public bool AreQuestsDone() => RequiredQuests is not { Count: > 0 } || GameManager.Quests.AreDone(RequiredQuests);

    public bool AreQuestsClaimed() => RequiredClaimedQuests is not { Count: > 0 } || GameManager.Quests.AreClaimed(RequiredClaimedQuests);

    public bool IsAgeUnlocked() => GameManager.Ages.CurrentAge() >= MinimumAge;

    public bool IsMeetingMinimumLevelRequirement() => Level <= 0 || Player.GetCurrentLevel() >= Level;

    public bool ArePrestigeCountDone() => PrestigesDone == 0 || Player.NumberOfDoneBigBangs >= PrestigesDone;

    /// <summary>
    /// An unknown id is logged and passed over: with one unknown and one locked species the answer
    /// is false because of the locked one, and with the unknown alone it is true.
    /// </summary>
    public bool AreSpeciesUnlocked()
    {
        foreach (var id in RequiredSpecies ?? [])
        {
            if (GameManager.Species.GetById(id) == null)
                Log.Error("Can't find specie with id:" + id);
            else if (!IsSpecieUnlocked(id))
                return false;
        }

        return true;
    }

    public bool AreAllRequiredAchievementsUnlocked() => RequiredAchievements is not { Count: > 0 } || GameManager.Achievements.AreDone(RequiredAchievements);

    public bool AreBoughtIncomeObjectsMetRequirement() => Player.BoughtIncomeObjects >= BoughtIncomeObjects;

    public bool AreFinishedQuestsMetRequirement() => Player.FinishedQuests >= FinishedQuests;

    /// <summary>
    /// If UnlockedSpecies is null the comparison is false, so any amount above 0 is not met.
    /// </summary>
    public bool AreAmountOfSpeciesMetRequairement() =>
        RequiredAmountOfUnlockedSpecies == 0 || Player.UnlockedSpecies?.Count >= RequiredAmountOfUnlockedSpecies;

    /// <summary>
    /// True when both lists are empty or null. Amounts below 1 are raised to 1 by
    /// ItemIsMeetingRequirements, so an entry with 0 still asks for one item.
    /// </summary>
    public bool AreItemsMetRequirement()
    {
        foreach (var (id, amount) in RequiredItems ?? [])
        {
            if (!ItemIsMeetingRequirements(id, amount))
                return false;
        }

        foreach (var item in RequiredItems2 ?? [])
        {
            if (!ItemIsMeetingRequirements(item.TemplateId, item.Amount))
                return false;
        }

        return true;
    }

    /// <summary>What the game no longer has can't be asked for.</summary>
    public bool ItemIsMeetingRequirements(int id, double amount) =>
        GameManager.Items.TryGetTemplateById(id) == null || GameManager.Items.GetItem(id)?.IsEnough(false, Math.Max(1, amount)) != false;

    /// <summary>
    /// Without a list of unlocked species, none counts as unlocked.
    /// </summary>
    private static bool IsSpecieUnlocked(int id) => Player.UnlockedSpecies?.Contains(id) == true;

    /// <summary>
    /// Counts different trophies and not their amounts: three of the same kind are one entry. No
    /// dictionary gives 0.
    /// </summary>
    private static uint CountTrophies() => (uint)(Player.GetTrophies().ItemIdToAmount?.Count ?? 0);

    /// <summary>
    /// The free avatars are added to those in the inventory: with 2 items there the count is 5,
    /// which meets a NumberOfAvatars of 5. Asking for 3 or fewer is therefore met from the start.
    /// </summary>
    private static uint CountAvatars()
    {
        if (Player.GetAvatars().GetItems() is { } items)
            return (uint)items.Count + FreeAvatars;
        // A missing list is logged but does not stop the check; the free avatars still count.
        Log.Error("Items is null");
        return FreeAvatars;
    }
}
