/*
 * Turns the player's age and consent into settings for the ad, attribution, social and analytics
 * services. The answers themselves are read and written through the delegates of PrivacyConfig;
 * only a guard against nested changes is kept here. Setting the age or the consent stores it and
 * then calls OnPrivacyChanged, which works out the result from the stored answers and passes it on
 * through SetSharingConsent. SetDontSellMyData goes to the services directly, without asking age
 * or consent.
 */
namespace OrrisKit;

/// <summary>The player's privacy answers, and the consent that follows from them for every service that collects data.</summary>
public sealed class Privacy(PrivacyConfig privacyConfig)
{
    /// <summary>
    /// True while a new consent is being stored and passed on; a consent set meanwhile is dropped.
    /// </summary>
    private bool _isChangingDataSharingConsent;

    public bool IsGdprAgeGatePrivacyPopupCompleted
    {
        get => privacyConfig.IsGDPRAgeGatePrivacyPopupCompletedGetter();
        set => privacyConfig.IsGDPRAgeGatePrivacyPopupCompletedSetter(value);
    }

    public bool IsTermsOfServiceAndPrivacyPolicyAccepted
    {
        get => privacyConfig.IsTermsOfServiceAndPrivacyPolicyAcceptedGetter();
        set => privacyConfig.IsTermsOfServiceAndPrivacyPolicyAcceptedSetter(value);
    }

    public int SelectedAge
    {
        get => privacyConfig.SelectedAgeGetter();
        set
        {
            // Stored first, because OnPrivacyChanged reads the age back through the getter.
            privacyConfig.SelectedAgeSetter(value);
            OnPrivacyChanged();
        }
    }

    public bool IsDataSharingConsentAccepted
    {
        get => privacyConfig.IsDataConsentAcceptedGetter();
        set
        {
            // A switch on the screen that follows the answer must not answer again.
            if (_isChangingDataSharingConsent)
                return;
            _isChangingDataSharingConsent = true;
            try
            {
                privacyConfig.IsDataConsentAcceptedSetter(value);
                OnPrivacyChanged();
            }
            finally
            {
                // Reset after an exception too, or no later answer would get through.
                _isChangingDataSharingConsent = false;
            }
        }
    }

    /// <summary>
    /// Looked up at each use. The cast cuts off a fraction: 13.9 becomes 13.
    /// </summary>
    public int MinAge => (int)Config.GetNumber(FirebaseConfig.TAG_CCPA_MIN_AGE);

    /// <summary>
    /// The limit itself is enough: where it is 16, an age of 16 passes and 15 doesn't.
    /// </summary>
    public bool IsMinimumAgeReached => SelectedAge >= MinAge;

    public bool IsPersonalizedAdsEnabled => IsMinimumAgeReached && IsDataSharingConsentAccepted;

    /// <summary>
    /// An age of 0 counts as not chosen yet, which is how SetDefaultState leaves it.
    /// </summary>
    public bool AreNecessaryApprovalsGranted => IsTermsOfServiceAndPrivacyPolicyAccepted && SelectedAge > 0;

    public string DataCollectorCompany => Config.GetStringValue(FirebaseConfig.TAG_DATA_COLLECTOR_COMPANY_NAME);

    private static FirebaseConfig Config => GameMaster.Firebase.Config;

    private static PlatformServices Platform => PlatformServices.Current;

    public void OpenDoNotSellMyDataLink() => Open(FirebaseConfig.TAG_DO_NOT_SELL_MY_DATA_LINK);

    public void OpenPrivacyPolicyURLRemote() => Open(FirebaseConfig.TAG_PRIVACY_POLICY_LINK);

    public void OpenTermsOfServiceURLRemote() => Open(FirebaseConfig.TAG_TERMS_OF_SERVICE_LINK);

    public void OnPrivacyChanged()
    {
        GameMaster.MaxSdkAdsManager?.SetAgeIsRestriced(!IsMinimumAgeReached);
        SetSharingConsent(IsPersonalizedAdsEnabled);
    }

    public void SetSharingConsent(bool state)
    {
        // Facebook is told only once it is initialized. Attribution is told in any case, and a
        // manager that doesn't exist is passed over.
        if (GameMaster.Facebook is { IsInitialized: true })
            Platform.Social.SetAdvertiserTrackingEnabled(state);
        Platform.Attribution.SetMeasurementConsent(state);
        GameMaster.MaxSdkAdsManager?.SetMaxDataSharingConsent(state);
        GameMaster.Analytics?.ChangeAdPersonaizationSetting(state);
    }

    public void SetDefaultState()
    {
        // The setters for consent and age each end in OnPrivacyChanged, so the services are told
        // twice. With the consent withdrawn before the age is cleared, sharing is already off the
        // first time.
        IsTermsOfServiceAndPrivacyPolicyAccepted = false;
        IsDataSharingConsentAccepted = false;
        SelectedAge = 0;
    }

    /// <summary>Only a demand does something; it can't be taken back here.</summary>
    public void SetDontSellMyData(bool state)
    {
        if (!state)
            return;
        SetFacebookLimitedDataPorcessingOptions(true);
        Platform.Attribution.ForgetMe();
        Platform.Attribution.SetMeasurementConsent(false);
        Platform.Attribution.DisableThirdPartySharing();
        GameMaster.MaxSdkAdsManager?.SetMaxDataSharingConsent(false);
        GameMaster.MaxSdkAdsManager?.SetDoNotSell(true);
        GameMaster.Analytics?.ResetAnalytics();
        GameMaster.Analytics?.ChangeAdPersonaizationSetting(false);
        // Comes last, when the services have been told; null when the game has nothing to add.
        privacyConfig.DoNotSellMyDataHasBeenChanged?.Invoke();
    }

    /// <summary>The network names its option, the country and the state of the players whom it protects.</summary>
    public void SetFacebookLimitedDataPorcessingOptions(bool state)
    {
        if (state)
            Platform.Social.SetDataProcessingOptions(["LDU"], 1, 1000);
        else
            Platform.Social.SetDataProcessingOptions([], 0, 0);
    }

    public void ProcessIfUserRequestedToOptOutFromSellingHisData(bool value) => SetDontSellMyData(true);

    /// <summary>
    /// Returns before the page is open. An address that is no web page leaves only a warning in the
    /// log.
    /// </summary>
    private static void Open(string key) => Platform.Browser.OpenPage(Config.GetStringValue(key));
}
