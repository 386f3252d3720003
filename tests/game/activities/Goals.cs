namespace Tarvello.Tests;

/// <summary>Small lists of quests and achievements. What they ask for are taps, which a test gives at once.</summary>
internal static class Goals
{
    public const int Gems = 3;
    public const int Fossil = 24;

    /// <summary>Key of a real name, for the screens.</summary>
    private static string NameOf(int id) => id switch { 1 => "QUEST_WATERPROOF", 2 => "QUEST_NO_STAIRS", 9 => "QUEST_ROLL_CALL", _ => "QUEST_INTRODUCTIONS" };

    /// <param name="taps">To be done.</param>
    /// <param name="shownFrom">So many taps before it is listed.</param>
    public static QuestModel Quest(int id, ulong taps, ulong shownFrom = 0, bool isGolden = false) => new()
    {
        Id = id, Name = NameOf(id), QuestRequirement = new() { NumberOfClicks = taps }, UnlockInfo = new() { NumberOfClicks = shownFrom }, IsGolden = isGolden, NpcId = 3, NewReward = Fossils(id),
    };

    /// <param name="stars">0 stands alone.</param>
    public static AchievementModel Achievement(int id, ulong taps, int stars = 0, params List<int> after) => new()
    {
        Id = id, Name = NameOf(id), QuestRequirement = new() { NumberOfClicks = taps }, UnlockInfo = new() { RequiredAchievements = after },
        IsChained = stars > 0, StarsNumber = stars, NewReward = Fossils(id),
    };

    public static List<int> Ids(IEnumerable<Quest> quests) => [.. quests.Select(static quest => quest.Id)];

    private static RewardModel Fossils(int amount) => new() { Items = [new ItemAmountModel { TemplateId = Fossil, Amount = amount + 0.9 }] };
}
