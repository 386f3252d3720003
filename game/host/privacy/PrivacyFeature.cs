namespace Tarvello;

/// <summary>What a new player has to be asked, and where he can change it.</summary>
internal sealed class PrivacyFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Private, GdprAgeGateAndPrivacyPopupBehaviour.Create),
        new(PopAbleType.DoNotSellMyData, DoNotSellMyDataPopupBehaviour.Create),
        new(PopAbleType.PrivacyPolicyPopup, PrivacyPolicyPopup.Create),
    ];

    public override IEnumerable<SceneObject> SettingLines() => [new GdprAgeGateAndPrivacySettingSlot().Create(), new PrivacySettingBehaviour().Line()];
}
