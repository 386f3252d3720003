using System.Globalization;

namespace Tarvello;

/// <summary>Asks for the player's age and consent before the first game.</summary>
public sealed class GdprAgeGateAndPrivacyPopupBehaviour : PopableObject
{
    /// <summary>Nothing may cover the gate.</summary>
    private const int ForcedDepth = 10000;

    internal Slider _ageSlider = null!;
    internal FancyToggle _termsOfServiceAndPrivacyPolicyToggle = null!;
    internal FancyToggle _dataConsentToggle = null!;
    internal ButtonLoader _continueButton = null!;
    internal TextField _selectedAgeTextInputField = null!;
    internal Label _fewQuestionsText = null!;
    internal Label _dataConsentTranslationText = null!;

    private readonly int _maxAge = 120;
    private Action? _onHide;

    /// <summary>While the slider and the field are brought in line with each other, they report nothing.</summary>
    private bool _isShowingAge;

    /// <summary>The game waits for the answers, so there is no way around them.</summary>
    public GdprAgeGateAndPrivacyPopupBehaviour() => IsNotAbleToCloseWithBackButton = true;

    private static Privacy Privacy => OrrisKit.GameMaster.Privacy!;

    /// <summary>Calls back once the player has answered, at once when he has before.</summary>
    public static void TryDisplay(Action? onFinish)
    {
        if (GameManager.PlayerOrNone is { CompletePrivacy: false })
            GameMaster.PopupManager.Show(PopAbleType.Private, onFinish, ForcedDepth);
        else
            onFinish?.Invoke();
    }

    public override void Setup(object? parameter)
    {
        _onHide = parameter as Action;
        _fewQuestionsText.Text = GameManager.Language.Get("A_FEW_QUESTIONS_BEFORE_YOU_PLAY");
        _dataConsentTranslationText.Text = GameManager.Language.Get("DATA_CONSENT_INFO", Privacy.DataCollectorCompany);
        Privacy.SetDefaultState();
        Write(0);
        _termsOfServiceAndPrivacyPolicyToggle.IsOn = Privacy.IsTermsOfServiceAndPrivacyPolicyAccepted;
        _dataConsentToggle.IsOn = Privacy.IsDataSharingConsentAccepted;
        RefreshState();
    }

    public void OnClickIncrementAge() => Write(Privacy.SelectedAge + 1);

    public void OnClickDecrementAge() => Write(Privacy.SelectedAge - 1);

    public void OnInputChanged(string text)
    {
        if (!_isShowingAge && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var age))
            Write(age);
    }

    public void OnAgeSliderValueChanged(float value)
    {
        if (!_isShowingAge)
            Write((int)MathF.Round(value * _maxAge));
    }

    public void OnTermsOfServiceAndPrivacyPolicySliderValueChanged(bool isOn)
    {
        Privacy.IsTermsOfServiceAndPrivacyPolicyAccepted = isOn;
        RefreshState();
    }

    public void OnDataConsentSliderValueChanged(bool isOn)
    {
        Privacy.IsDataSharingConsentAccepted = isOn;
        RefreshState();
    }

    public void OnClickContinue()
    {
        if (!Privacy.AreNecessaryApprovalsGranted)
            return;
        GameMaster.PopupManager.Hide(PopAbleType.Private);
        GameManager.Player.CompletePrivacy = true;
        var next = _onHide;
        _onHide = null;
        next?.Invoke();
    }

    public void RefreshState() => _continueButton.IsEnabled = Privacy.AreNecessaryApprovalsGranted;

    public void OpenPrivacyPolicyURLRemote() => Privacy.OpenPrivacyPolicyURLRemote();

    public void OpenTermsOfServiceURLRemote() => Privacy.OpenTermsOfServiceURLRemote();

    public void OpenDoNotSellMyDataLink() => Privacy.OpenDoNotSellMyDataLink();

    private void Write(int age)
    {
        age = Math.Clamp(age, 0, _maxAge);
        _isShowingAge = true;
        _ageSlider.Value = age / (float)_maxAge;
        // Without an age the field is empty and shows its dashes.
        _selectedAgeTextInputField.Text = age == 0 ? "" : age.ToString(CultureInfo.InvariantCulture);
        _isShowingAge = false;
        Privacy.SelectedAge = age;
        RefreshState();
    }
}
