namespace Tarvello;

internal sealed class SkillsFeature : Feature
{
    public override void Take(GameSave content) => GameManager.Skills.Initialize(content);
}
