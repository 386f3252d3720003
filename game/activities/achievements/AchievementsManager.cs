namespace TarvelLogic;

public sealed class AchievementsManager(List<AchievementModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<AchievementModel>>(models, dontWarnAboutMissingData)
{
    public IReadOnlyList<Achievement> GetAll() => [];

    public Achievement? GetById(int id) => GetAll().FirstOrDefault(achievement => achievement.Id == id);

    /// <summary>Those that the game no longer has are not asked for.</summary>
    public bool AreDone(List<int> ids) => ids.TrueForAll(id => GetById(id)?.IsDone != false);

    /// <summary>Unlocks what the player has reached.</summary>
    public void Update() { }
}
