/*
 * Ties the income objects into the running game: Load hands the authored objects to
 * GameManager.IncomeObjects, Install initialises the autobot, and Tick drives the objects that are
 * created automatically.
 */
namespace Tarvello;

/// <summary>The six families of life that earn, and the bot that taps.</summary>
internal sealed class IncomeObjectsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.IncomeObjects, IncomeObjectsPanelBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts => [new(FamilyIconManager.Create, 0)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.IncomeObjects, static () => new IncomeObjectsBadgeBehaviour())];

    public override IEnumerable<Template> Running => [AutobotClickerTimerBehaviour.Create];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.IncomeObjects.Refresh(authored.IncomeObjects.IncomeObjects);

    public override void Install(GameSave save) => GameManager.Autobot.Initialize();

    /// <summary>
    /// The time passed in goes unused here, so automatic creation gets no clock from this call.
    /// </summary>
    public override void Tick(double now) => GameManager.IncomeObjects.TickAutomatickCreation();
}
