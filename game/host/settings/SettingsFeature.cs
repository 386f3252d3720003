/*
 * Lists the popups that belong to the settings, pairing each popup type with the method that
 * creates it.
 */
using Tarvello.LanguageChooser;

namespace Tarvello;

internal sealed class SettingsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Settings, SettingsPanelBehaviour.Create),
        new(PopAbleType.ChooseLanguagePopup, LanguageChoosePopupBehaviour.Create),
        new(PopAbleType.RedeemCouponPopup, RedeemCouponPopup.Create),
    ];
}
