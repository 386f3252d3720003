/*
 * Plain data for authored quests and achievements; lists start empty and texts start as "", so a
 * new object holds no nulls.
 */
namespace Tarvello;

public sealed class QuestsAndAchievements
{
    public List<QuestModel> Quests { get; set; } = [];
    public List<AchievementModel> Achievements { get; set; } = [];
}

public sealed class QuestModel
{
    public int Id { get; set; }
}

public sealed class AchievementModel
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string AchievementID { get; set; } = "";
}
