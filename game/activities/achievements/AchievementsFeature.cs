/*
 * Ties the achievements to the game: a tab in the character popup, a badge, the authored list on
 * loading, and a repeated check for goals reached.
 */
namespace Tarvello;

/// <summary>Goals for a whole life.</summary>
internal sealed class AchievementsFeature : Feature
{
    private Beat _update = new(0.2);

    public override IEnumerable<CharacterTab> CharacterTabs =>
        [new(CharacterPopupBehaviour.Tab.Achievements, "TAB_ACHIEVEMENTS", "achievements", PopAbleType.Achievements, AchievementsPanelBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Achievements, static () => new AchievementsBadgeBehaviour())];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Achievements.Refresh(authored.QuestsAndAchievements.Achievements);

    public override void Tick(double now)
    {
        // A goal has to be caught while it is met: once unlocked it counts as reached, even if the
        // player's numbers fall later.
        if (_update.IsDue(now))
            GameManager.Achievements.Update();
    }
}
