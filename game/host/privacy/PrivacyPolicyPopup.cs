using Tarvello;

/// <summary>Asks for the consent alone, without an age.</summary>
public sealed class PrivacyPolicyPopup : PopableObject
{
    private const int ForcedDepth = 10000;

    private Action? _onHide;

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
