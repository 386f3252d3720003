namespace Tarvello;

/// <summary>What a new player has to be asked, and where he can change it.</summary>
internal sealed class PrivacyFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Private, PrivacyTemplates.AgeGate),
        new(PopAbleType.DoNotSellMyData, PrivacyTemplates.DoNotSellMyData),
        new(PopAbleType.PrivacyPolicyPopup, PrivacyTemplates.Consent),
    ];

    public override IEnumerable<SceneObject> SettingLines() => [PrivacyTemplates.SettingSlot(), new PrivacySettingBehaviour().Line()];
}
