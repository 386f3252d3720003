/*
 * Carries the delegates through which Privacy reads and writes the player's answers, so that
 * Privacy needs to know nothing of how they are stored. No answer is held here: Privacy calls a
 * getter at each read, also right after a setter, to work out what the services may do. A setter
 * must therefore have made its value visible to the matching getter by the time it returns.
 */
namespace OrrisKit;

/// <summary>Where the game keeps the player's privacy answers, and what it does when the player forbids selling their data.</summary>
public sealed class PrivacyConfig(
    Func<bool> isGdprAgeGatePrivacyPopupCompletedGetter,
    Action<bool> isGdprAgeGatePrivacyPopupCompletedSetter,
    Func<bool> isDataConsentAcceptedGetter,
    Action<bool> isDataConsentAcceptedSetter,
    Func<int> selectedAgeGetter,
    Action<int> selectedAgeSetter,
    Func<bool> isTermsOfServiceAndPrivacyPolicyAcceptedGetter,
    Action<bool> isTermsOfServiceAndPrivacyPolicyAcceptedSetter,
    Action? doNotSellMyDataHasBeenChanged)
{
    public Func<bool> IsGDPRAgeGatePrivacyPopupCompletedGetter { get; } = isGdprAgeGatePrivacyPopupCompletedGetter;
    public Action<bool> IsGDPRAgeGatePrivacyPopupCompletedSetter { get; } = isGdprAgeGatePrivacyPopupCompletedSetter;
    public Func<bool> IsDataConsentAcceptedGetter { get; } = isDataConsentAcceptedGetter;
    public Action<bool> IsDataConsentAcceptedSetter { get; } = isDataConsentAcceptedSetter;
    public Func<int> SelectedAgeGetter { get; } = selectedAgeGetter;
    public Action<int> SelectedAgeSetter { get; } = selectedAgeSetter;
    public Func<bool> IsTermsOfServiceAndPrivacyPolicyAcceptedGetter { get; } = isTermsOfServiceAndPrivacyPolicyAcceptedGetter;
    public Action<bool> IsTermsOfServiceAndPrivacyPolicyAcceptedSetter { get; } = isTermsOfServiceAndPrivacyPolicyAcceptedSetter;
    /// <summary>
    /// May be null. Privacy invokes it at the end of SetDontSellMyData, and only for a demand.
    /// </summary>
    public Action? DoNotSellMyDataHasBeenChanged { get; } = doNotSellMyDataHasBeenChanged;
}
