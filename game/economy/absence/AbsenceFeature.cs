namespace Tarvello;

/// <summary>What the world earns while nobody plays.</summary>
internal sealed class AbsenceFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.PassiveIncomePopup, PassiveIncomePopupBehaviour.Create)];
}
