/*
 * Ties researches into the game: offers their popup, badge and notification setting, fills them
 * from the authored configs on load, sets up autoresearch on install and looks for finished ones
 * as time goes on.
 */
namespace Tarvello;

internal sealed class ResearchesFeature : Feature
{
    private Beat _evaluation = new(1);

    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Researches, ResearchesPanelBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Researches, static () => new ResearchesBadgeBehaviour())];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Researches.Refresh(authored.Researches.Researches);

    public override void Install(GameSave save) => GameManager.Autoresearch.Initialize();

    public override IEnumerable<SceneObject> SettingLines() =>
        [new AutoresearchNotificationsSettingBehaviour().Line("Research News", "auto research", "SETTINGS_RESEARCH_NEWS")];

    public override void Tick(double now)
    {
        // What has ended is marked here at the next beat, not at its exact moment.
        if (_evaluation.IsDue(now))
            GameManager.Researches.EvaluateFinished();
    }
}
