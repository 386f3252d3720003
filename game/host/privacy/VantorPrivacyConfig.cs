/*
 * Connects the privacy component to the player's record by handing it a getter and a setter for
 * each answer. GetConfig builds that set of delegates once, and each of them looks up the current
 * player when it is called, so the same config keeps working after another save has been
 * installed.
 */
namespace TarvelloLogic;

/// <summary>Keeps the player's privacy answers in his record, so that they are saved and travel with him.</summary>
public sealed class VantorPrivacyConfig
{
    private PrivacyConfig? _config;

    /// <summary>
    /// Must not be cached, or answers would go to the record of a replaced save. A save has to be
    /// loaded before any getter or setter runs.
    /// </summary>
    private static Player Player => GameManager.Save!.Player;

    /// <summary>
    /// Built at the first call and returned again afterwards. It needs no save yet, as the
    /// delegates are only stored here.
    /// </summary>
    public PrivacyConfig GetConfig() => _config ??= new PrivacyConfig(
        GetIsGDPRAgeGatePrivacyPopupCompleted,
        SetIsGDPRAgeGatePrivacyPopupCompleted,
        GetIsDataConsentAccepted,
        SetIsDataConsentAccepted,
        GetIsSelectedAge,
        SetIsSelectedAge,
        GetIsTermsOfServiceAndPrivacyPolicyAccepted,
        SetIsTermsOfServiceAndPrivacyPolicyAccepted,
        doNotSellMyDataHasBeenChanged: null);

    public bool GetIsGDPRAgeGatePrivacyPopupCompleted() => Player.IsGDPRAgeGatePrivacyPopupCompleted;

    public void SetIsGDPRAgeGatePrivacyPopupCompleted(bool value) => Player.IsGDPRAgeGatePrivacyPopupCompleted = value;

    public bool GetIsDataConsentAccepted() => Player.IsDataConsentAccepted;

    public void SetIsDataConsentAccepted(bool value) => Player.IsDataConsentAccepted = value;

    public int GetIsSelectedAge() => Player.SelectedAge;

    public void SetIsSelectedAge(int value) => Player.SelectedAge = value;

    public bool GetIsTermsOfServiceAndPrivacyPolicyAccepted() => Player.IsTermsOfServiceAndPrivacyPolicyAccepted;

    public void SetIsTermsOfServiceAndPrivacyPolicyAccepted(bool value) => Player.IsTermsOfServiceAndPrivacyPolicyAccepted = value;
}
