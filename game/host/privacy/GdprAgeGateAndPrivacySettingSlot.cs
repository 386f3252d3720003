namespace Tarvello;

/// <summary>The player's consent among the settings.</summary>
public sealed class GdprAgeGateAndPrivacySettingSlot : Component
{
    internal FancyToggle _dataConsentToggle = null!;

    private static Privacy Privacy => OrrisKit.GameMaster.Privacy!;

    public void Refresh() => _dataConsentToggle.IsOn = Privacy.IsDataSharingConsentAccepted;

    /// <summary>Off counts at once; on is asked for once more.</summary>
    public void OnDataConsentToggleSwitched(bool isOn)
    {
        if (!isOn)
        {
            Privacy.IsDataSharingConsentAccepted = false;
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            Privacy.IsDataSharingConsentAccepted = isSure;
            Refresh();
        }, "DATA_CONSENT_INFO_EXTENDED", Privacy.DataCollectorCompany)
        { HeaderText = "DO_NOT_SELL_HEADER" });
    }

    public void OnClickDoNotSellMyData() => GameMaster.PopupManager.Show(PopAbleType.DoNotSellMyData);

    public void OpenPrivacyPolicyURLRemote() => Privacy.OpenPrivacyPolicyURLRemote();

    public void OpenTermsOfServiceURLRemote() => Privacy.OpenTermsOfServiceURLRemote();

    public void OpenDoNotSellMyDataLink() => Privacy.OpenDoNotSellMyDataLink();

    protected override void OnEnable() => Refresh();
}
