namespace Tarvello;

internal sealed class SettingsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Settings, SettingsTemplate.Create),
        new(PopAbleType.ChooseLanguagePopup, LanguageChooserTemplate.Create),
        new(PopAbleType.RedeemCouponPopup, RedeemCouponPopup.Create),
    ];
}
