using Tarvello;

/// <summary>Asks for the consent alone, without an age.</summary>
public sealed class PrivacyPolicyPopup : PopableObject
{
    private const int ForcedDepth = 10000;

    private Action? _onHide;

    public PrivacyPolicyPopup() => IsNotAbleToCloseWithBackButton = true;

    public static SceneObject Create()
    {
        var popup = new PrivacyPolicyPopup();
        return Look.Dialog("Consent", popup, "PRIVACY_HEADER", 300,
            Look.Translated("PRIVACY_TERMS", Look.Body with { Size = 22, Align = TextAlign.Center }).Fill(0, 0, 0, 88),
            Look.Answer(new SceneObject("Accept", new ButtonLoader("PRIVACY_ACCEPT", ButtonColor.Green, popup.OnClickAccept))));
    }

    public static void TryDisplay(Action? onFinish)
    {
        if (GameMaster.Settings.IsGDPRAccepted)
            onFinish?.Invoke();
        else
            GameMaster.PopupManager.Show(PopAbleType.PrivacyPolicyPopup, onFinish, ForcedDepth);
    }

    public override void Setup(object? parameter) => _onHide = parameter as Action;

    public void OnClickAccept()
    {
        GameMaster.Settings.IsGDPRAccepted = true;
        _onHide?.Invoke();
        OnClickExitButton();
    }
}
