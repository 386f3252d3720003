/*
 * Connects the skills to the game: Take fills the shared skill tree from the content, which the
 * tab and the badge then present.
 */
namespace Tarvello;

internal sealed class SkillsFeature : Feature
{
    public override IEnumerable<CharacterTab> CharacterTabs =>
        [new(CharacterPopupBehaviour.Tab.Skills, "TAB_SKILLS", "skills", PopAbleType.Skills, SkillsPanelBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Skills, static () => new SkillsBadgeBehaviour())];

    public override void Take(GameSave content) => GameManager.Skills.Initialize(content);
}
