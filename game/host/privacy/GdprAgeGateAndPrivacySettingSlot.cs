/*
 * Builds the settings card on which the player sees and changes his consent to data sharing. The
 * consent itself lives in Privacy, and the toggle only mirrors it: Refresh copies the stored value
 * to the toggle, and OnDataConsentToggleSwitched carries a switch back. Create lays out the card
 * and adds this component to it, so that OnEnable can refresh the toggle whenever the card is
 * enabled.
 */
namespace Tarvello;

/// <summary>The player's consent among the settings.</summary>
public sealed class GdprAgeGateAndPrivacySettingSlot : Component
{
    internal readonly FancyToggle _dataConsentToggle = new();

    public GdprAgeGateAndPrivacySettingSlot() => _dataConsentToggle.OnStateChangedWithBoolValue += OnDataConsentToggleSwitched;

    /// <summary>
    /// Looked up anew at each use and not kept. It must be set before the card is enabled, since
    /// Refresh reads from it at once.
    /// </summary>
    private static Privacy Privacy => OrrisKit.GameMaster.Privacy!;

    internal SceneObject Create() => new SceneObject("Privacy", new Panel(Look.Card), this)
    {
        Look.Translated("PRIVACY_CONSENT", Look.Body).FillTop(56, 8, 20, 120),
        Look.Toggle("Consent", _dataConsentToggle).At(Anchor.TopRight, -18, -14),
        new SceneObject("Links", new Row { Spacing = 10, CrossAlign = Align.Stretch })
        {
            Link("Terms", "PRIVACY_READ_TERMS", ButtonColor.Ocean, OpenTermsOfServiceURLRemote),
            Link("Policy", "PRIVACY_READ_POLICY", ButtonColor.Ocean, OpenPrivacyPolicyURLRemote),
            Link("Do Not Sell", "PRIVACY_DO_NOT_SELL", ButtonColor.Red, OnClickDoNotSellMyData, share: 1.8f),
        }.FillBottom(52, 14, 16, 16),
    }.Size(0, 140);

    public void Refresh() => _dataConsentToggle.IsOn = Privacy.IsDataSharingConsentAccepted;

    /// <summary>Off counts at once; on is asked for once more.</summary>
    public void OnDataConsentToggleSwitched(bool isOn)
    {
        if (!isOn)
        {
            Privacy.IsDataSharingConsentAccepted = false;
            return;
        }

        // Nothing is stored until the popup is answered. A refusal stores false, and Refresh then
        // puts the toggle, which already shows on, back to the stored value.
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

    /// <summary>
    /// The share is relative to the neighbours: with 1, 1 and 1.8 the last link weighs 1.8 of 3.8,
    /// about 47 percent.
    /// </summary>
    private static SceneObject Link(string name, string tag, ButtonColor color, Action onClick, float share = 1) =>
        new(name, new ButtonLoader(tag, color, onClick), new LayoutElement { Flexible = share });
}
