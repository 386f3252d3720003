/*
 * Wraps the list of achievement models as a data object; GetAll gives an empty list and Update
 * changes nothing.
 */
namespace TarvelLogic;

public sealed class AchievementsManager(List<AchievementModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<AchievementModel>>(models, dontWarnAboutMissingData)
{
    public IReadOnlyList<Achievement> GetAll() => [];

    /// <summary>Unlocks what the player has reached.</summary>
    public void Update() { }
}
