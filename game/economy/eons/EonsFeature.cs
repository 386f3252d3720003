/*
 * Ties the eons into the game: it offers their two popups and the badge, fills GameManager.Ages
 * from the authored data, and on each due beat lets the eon in progress check whether it is
 * finished.
 */
namespace Tarvello;

internal sealed class EonsFeature : Feature
{
    private Beat _evaluation = new(1);

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Age, AgePanelBehaviour.Create),
        new(PopAbleType.NewAgePresentation, NewEonPresentationPanelBehaviour.Create, ListensUnseen: true),
    ];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Age, static () => new EonBadgeBehaviour())];

    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Ages.Refresh(authored.Researches.Ages);

    /// <summary>A new run presents its eons again.</summary>
    public override void Install(GameSave save)
    {
        // A last shown eon of 15 in a run that stands at 1 is set back to 1. A lower one stays, as
        // its successor may still have to be presented.
        if (GameManager.Ages.GetLastShownAgeType() > GameManager.Ages.CurrentAge())
            GameManager.Ages.SaveCurrentAgeAsShown();
    }

    public override void Tick(double now)
    {
        if (_evaluation.IsDue(now))
            GameManager.Ages.EvaluateAges();
    }
}
