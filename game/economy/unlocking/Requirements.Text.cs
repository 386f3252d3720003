/*
 * Writes the rule as text, one line for a condition that is set, with an icon and a colour that
 * tell whether it is met. ToString goes through the fields in a fixed order and asks the same
 * checks that IsUnlocked uses, or the object itself, then Add fetches the translated line and
 * appends it. Conditions on payers, guild membership and leadership, story entries, helpers and
 * claimed quests get no line, so each box can be checked while IsUnlocked still says no.
 */
using System.Text;

namespace TarvelLogic;

/// <summary>The list of conditions that the player reads, each with a box that is checked or empty.</summary>
public sealed partial class Requirements
{
    /// <summary>
    /// Language keys. Their texts get the colour as first argument and then the values, in the
    /// order in which ToString passes them.
    /// </summary>
    private const string RequiredWattsFormat = "REQ_DESC_WATTS";
    private const string RequiredJulesIncomeFormat = "REQ_DESC_INC_JULES";
    private const string RequiredIncomeObjectAmountDesc = "REQ_DESC_INC_OBJ";
    private const string RequiredQuestsDesc = "REQ_DESC_QUEST";
    private const string RequiredResearchesDesc = "REQ_DESC_RESEARCHES";
    private const string RequiredAgeDesc = "REQ_DESC_AGE_TYPE";
    private const string RequiredLevel = "REQ_DESC_LEVEL";
    private const string RequiredPrestigeCount = "REQ_DESC_PRESTIGES";
    private const string RequiredSpecie = "REQ_DESC_SPECIE";
    private const string RequiredAchievementDesc = "REQ_DESC_ACHIEVEMENT";
    private const string RequiredNumberOfClickDesc = "REQ_DESC_NUMBER_OF_CLICKS";
    private const string RequiredNumberOfEnhancesDesc = "REQ_DESC_NUMBER_OF_ENHANCES";
    private const string RequredNumberOfAvatarsDesc = "REQ_DESC_NUMBER_OF_AVATARS";
    private const string RequiredNumberOfTrophiesDesc = "REQ_DESC_NUMBER_OF_TROPHIES";
    private const string RequiredNumberOfGiftsSendedDesc = "REQ_DESC_NUMBER_OF_GIFTS";
    private const string RequiredNumberOfBlessingsGivenDesc = "REQ_DESC_NUMBER_OF_BLESSINGS";
    private const string RequiredGuildDonationsNumberDesc = "REQ_DESC_NUMBER_OF_GUILD_DONATIONS";
    private const string RequiredGuildPartyMilestonesClaimedDesc = "REQ_DESC_NUMBER_OF_GUILD_PARTY_MILESTONES_CLAIMED";
    private const string RequiredFinishedQuestsDesc = "REQ_DESC_FINISHED_QUESTS";
    private const string RequiredBoughtIncomeObjectsDesc = "REQ_DESC_BOUGHT_INCOME_OBJECTS";
    private const string RequiredAmountOfUnlockedSpeciesDesc = "REQ_DESC_AMOUNT_OF_UNLOCKED_SPECIES";
    private const string RequiredItemDesc = "REQ_DESC_ITEM";
    /// <summary>
    /// Handed to the translation, which decides where in the line the colour goes.
    /// </summary>
    internal const string IsMeetingRequirementsColor = "#004D17FF";
    internal const string IsNotMeetingRequirementsColor = "#6C0000FF";

    /// <summary>
    /// Starts with a space and names the sprite by its place in the text_icons sheet: 7 when met, 6
    /// when not. Reordering that sheet would change the boxes.
    /// </summary>
    public string GetIconCorrectIcon(bool isMet) => $" <sprite=\"text_icons\" index={(isMet ? 7 : 6)}>";

    /// <summary>
    /// Returns an empty string when no condition with a line is set; otherwise the text ends with a
    /// line break. It needs a player even for an empty rule, because the arguments of AddCount are
    /// worked out before it sees that the amount is 0, and checks such as IsEnoughClicks read
    /// Player directly.
    /// </summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        if (RequiredWatts > 0)
            Add(text, IsEnoughWatts(), RequiredWattsFormat, RequiredWatts);
        // The amount is formatted as Jules first, while the watts above go to the translation as a
        // plain number.
        if (RequiredJulesIncome > 0)
            Add(text, IsRequiredIncomeMet(), RequiredJulesIncomeFormat, StringFormat.FormatJulesCurrency(RequiredJulesIncome));
        AddCount(text, RequiredAmountOfUnlockedSpecies, AreAmountOfSpeciesMetRequairement(), RequiredAmountOfUnlockedSpeciesDesc);
        AddCount(text, BoughtIncomeObjects, AreBoughtIncomeObjectsMetRequirement(), RequiredBoughtIncomeObjectsDesc);
        AddCount(text, FinishedQuests, AreFinishedQuestsMetRequirement(), RequiredFinishedQuestsDesc);
        AddCount(text, NumberOfClicks, IsEnoughClicks(), RequiredNumberOfClickDesc);
        AddCount(text, NumberOfEnhances, IsEnoughEnhances(), RequiredNumberOfEnhancesDesc);
        AddCount(text, NumberOfAvatars, IsEnoughAvatars(), RequredNumberOfAvatarsDesc);
        AddCount(text, NumberOfTrophies, IsEnoughTrophies(), RequiredNumberOfTrophiesDesc);
        AddCount(text, NumberOfBlessingsGiven, IsEnoughBlessingsGiven(), RequiredNumberOfBlessingsGivenDesc);
        AddCount(text, NumberOfGiftsSended, IsEnoughGiftsSended(), RequiredNumberOfGiftsSendedDesc);
        AddCount(text, GuildDonationsNumber, IsEnoguhGuildDonationsSended(), RequiredGuildDonationsNumberDesc);
        AddCount(text, GuildPartyMilestonesClaimed, IsEnoughGuildPartyMilestonesObtained(), RequiredGuildPartyMilestonesClaimedDesc);
        // Covers RequiredItems and RequiredItems2 in one go, so an item in both gets two lines.
        foreach (var (id, amount) in AllItems())
        {
            // The template is looked up first because ItemIsMeetingRequirements calls an unknown
            // item met, which would put a checked line for something the game does not have. An
            // amount of 1 or less is passed as empty text, so a single item shows no number; 5 is
            // passed formatted.
            if (Player != null && GameManager.Items.TryGetTemplateById(id) != null && GameManager.Items.GetItem(id) is { } item)
                Add(text, ItemIsMeetingRequirements(id, amount), RequiredItemDesc, item.GetName(), amount > 1 ? StringFormat.FormatCurrency(amount) : "");
        }

        // Here the amount comes before the name, the other way round than for items. The
        // translations depend on that order.
        foreach (var (incomeObject, amount) in AllIncomeObjects())
            Add(text, incomeObject.Amount >= amount, RequiredIncomeObjectAmountDesc, amount, incomeObject.GetKnownName());
        foreach (var id in RequiredResearches ?? [])
        {
            // A research that is not found gets no line and no warning; achievements and quests
            // below do the same.
            if (GameManager.Researches.GetById(id) is { } research)
                Add(text, research.IsCompleted, RequiredResearchesDesc, research.NameWithWay());
        }

        foreach (var id in RequiredAchievements ?? [])
        {
            if (GameManager.Achievements.GetById(id) is { } achievement)
                Add(text, achievement.IsDone, RequiredAchievementDesc, achievement.GetTranslatedName());
        }

        foreach (var id in RequiredQuests ?? [])
        {
            // The quest's name is itself a language key, so it is translated before it goes into
            // the line.
            if (GameManager.Quests.GetById(id) is { } quest)
                Add(text, quest.IsDone, RequiredQuestsDesc, GameManager.Language.Get(quest.Name));
        }

        // Unknown species get no line either, but are logged. AreSpeciesUnlocked passes over them
        // too, so they don't block the rule.
        foreach (var id in RequiredSpecies ?? [])
        {
            if (GameManager.Species.GetById(id) is { } specie)
                Add(text, IsSpecieUnlocked(id), RequiredSpecie, GameManager.Language.Get(specie.Name));
            else
                Log.Warning("Can't find specie by id:" + id);
        }

        // The age gets no line when none is asked or when the game has no entry for it.
        if (MinimumAge != AgeType.Unknown && GameManager.Ages.GetByType(MinimumAge) is { } age)
            Add(text, IsAgeUnlocked(), RequiredAgeDesc, age.Name);
        if (Level > 0)
            Add(text, IsMeetingMinimumLevelRequirement(), RequiredLevel, Level);
        if (PrestigesDone > 0)
            Add(text, ArePrestigeCountDone(), RequiredPrestigeCount, PrestigesDone);
        return text.ToString();
    }

    /// <summary>
    /// For the counters, where 0 means that nothing is asked. The uint fields widen to ulong
    /// without loss.
    /// </summary>
    private void AddCount(StringBuilder text, ulong required, bool isMet, string key)
    {
        if (required > 0)
            Add(text, isMet, key, required);
    }

    /// <summary>
    /// The colour is put in front of the parameters, so a call with one value gives the translation
    /// two arguments: the colour, then the value. A new condition has to keep to that order.
    /// </summary>
    private void Add(StringBuilder text, bool isMet, string key, params object?[] parameters) => text
        .Append(GetIconCorrectIcon(isMet))
        .Append(' ')
        .Append(GameManager.Language.Get(key, [isMet ? IsMeetingRequirementsColor : IsNotMeetingRequirementsColor, .. parameters]))
        .Append('\n');
}
