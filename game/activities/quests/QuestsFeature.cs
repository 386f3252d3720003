namespace Tarvello;

/// <summary>What there is to do in a run, and what others ask for.</summary>
internal sealed class QuestsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Quests, QuestsPanelBehaviour.Create), new(PopAbleType.Quest, QuestPopupBehaviour.Create)];

    public override IEnumerable<Template> Marks => [GoldenQuestsIndicators.Create];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Quests, static () => new QuestsBadgeBehaviour())];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Quests.Refresh(authored.QuestsAndAchievements.Quests);
}
