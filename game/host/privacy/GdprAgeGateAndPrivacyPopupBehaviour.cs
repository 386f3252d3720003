/*
 * Asks for the player's age, his acceptance of the terms and his consent to data sharing, and
 * holds the game back until the needed answers are there. TryDisplay opens the window or goes
 * straight on, and Setup prepares it for a first answer or for a later change. Field, slider and
 * buttons all lead to Write, the toggles to their own handlers, and both store the answer in
 * Privacy before RefreshState judges it. OnClickContinue confirms the answers, while Hide puts the
 * earlier ones back if there were any.
 */
using System.Globalization;

namespace Tarvello;

/// <summary>Asks for the player's age and consent before the first game.</summary>
public sealed class GdprAgeGateAndPrivacyPopupBehaviour : PopableObject
{
    /// <summary>Nothing may cover the gate.</summary>
    private const int ForcedDepth = 10000;

    private static readonly TextStyle Line = Look.Body with { Size = 19, SmallestSize = 13 };

    internal readonly Slider _ageSlider = Look.NewSlider();
    internal readonly FancyToggle _termsOfServiceAndPrivacyPolicyToggle = new();
    internal readonly FancyToggle _dataConsentToggle = new();
    internal readonly ButtonLoader _continueButton;
    internal readonly TextField _selectedAgeTextInputField = new() { Kind = TextKind.Integer, CharacterLimit = 3, Placeholder = "--" };
    internal readonly Label _fewQuestionsText = new("", Look.Body with { Size = 22, Align = TextAlign.Center });
    internal readonly Label _dataConsentTranslationText = new("", Line);
    internal readonly Label _missing = new("", Look.Body with { Size = 19, Align = TextAlign.Center, SmallestSize = 13, Color = Look.Gold });

    /// <summary>
    /// Kept because Setup moves it when the introduction above it is empty.
    /// </summary>
    internal SceneObject? _ageQuestion;

    /// <summary>
    /// Upper end of the age and the scale of the slider, whose value runs from 0 to 1.
    /// </summary>
    private readonly int _maxAge = 120;
    /// <summary>
    /// Runs from OnClickContinue, in spite of its name: going back through Hide does not call it.
    /// </summary>
    private Action? _onHide;

    /// <summary>While the slider and the field are brought in line with each other, they report nothing.</summary>
    private bool _isShowingAge;

    /// <summary>What was answered before. It stands until the new answers are confirmed.</summary>
    private (int Age, bool Terms, bool Data)? _earlier;

    /// <summary>The game waits for the first answers, so there is no way around them.</summary>
    public GdprAgeGateAndPrivacyPopupBehaviour()
    {
        // Holds for the first time of asking. Setup lifts it when the player comes back to change
        // his answers.
        IsNotAbleToCloseWithBackButton = true;
        _continueButton = new ButtonLoader("PRIVACY_CONTINUE", ButtonColor.Green, OnClickContinue);
        _ageSlider.Changed += OnAgeSliderValueChanged;
        _selectedAgeTextInputField.Changed += OnInputChanged;
        _termsOfServiceAndPrivacyPolicyToggle.OnStateChangedWithBoolValue += OnTermsOfServiceAndPrivacyPolicySliderValueChanged;
        _dataConsentToggle.OnStateChangedWithBoolValue += OnDataConsentSliderValueChanged;
    }

    public static SceneObject Create()
    {
        var gate = new GdprAgeGateAndPrivacyPopupBehaviour();
        var age = Look.Field("Age", gate._selectedAgeTextInputField).Size(130, 64).At(Anchor.Top, 0, -44);
        gate._selectedAgeTextInputField.Style = gate._selectedAgeTextInputField.Style with { Align = TextAlign.Center, Size = 30 };
        return Look.PaintedDialog("Privacy", gate, "PRIVACY_HEADER", 890, Look.ViewOf(AgeType.Jura, 210),
            new SceneObject("Introduction", gate._fewQuestionsText).FillTop(64),
            gate._ageQuestion = new SceneObject("Age Question")
            {
                Look.Translated("PRIVACY_AGE", Look.Heading with { Align = TextAlign.Center }, "Question").FillTop(34),
                Look.IconButton("Younger", "minus", gate.OnClickDecrementAge).Size(64, 64).At(Anchor.Top, -120, -44),
                age,
                Look.IconButton("Older", "plus", gate.OnClickIncrementAge).Size(64, 64).At(Anchor.Top, 120, -44),
                Look.Slider("Age Slider", gate._ageSlider).FillTop(44, 128, 24, 24),
            },
            new SceneObject("Terms", new Panel(Look.Card))
            {
                Look.Toggle("Accept", gate._termsOfServiceAndPrivacyPolicyToggle).At(Anchor.TopRight, -18, -22),
                Look.Translated("PRIVACY_TERMS", Line).FillTop(64, 12, 20, 120),
                new SceneObject("Read Terms", new ButtonLoader("PRIVACY_READ_TERMS", ButtonColor.Ocean, gate.OpenTermsOfServiceURLRemote))
                    .Size(240, 56).At(Anchor.BottomLeft, 18, 16),
                new SceneObject("Read Policy", new ButtonLoader("PRIVACY_READ_POLICY", ButtonColor.Ocean, gate.OpenPrivacyPolicyURLRemote))
                    .Size(240, 56).At(Anchor.BottomRight, -18, 16),
            }.FillTop(160, 276),
            new SceneObject("Data", new Panel(Look.Card))
            {
                Look.Toggle("Consent", gate._dataConsentToggle).At(Anchor.TopRight, -18, -22),
                new SceneObject("Text", gate._dataConsentTranslationText).FillTop(116, 12, 20, 120),
                new SceneObject("Read More", new ButtonLoader("PRIVACY_DO_NOT_SELL", ButtonColor.Ocean, gate.OpenDoNotSellMyDataLink))
                    .Size(300, 56).At(Anchor.BottomLeft, 18, 16),
            }.FillTop(212, 452),
            new SceneObject("Missing", gate._missing).FillTop(36, 670),
            Look.Answer(new SceneObject("Continue", gate._continueButton)));
    }

    private static Privacy Privacy => OrrisKit.GameMaster.Privacy!;

    /// <summary>Calls back once the player has answered, at once when he has before.</summary>
    public static void TryDisplay(Action? onFinish)
    {
        // Without a player the pattern does not match either, so the callback runs at once and
        // nothing is asked.
        if (GameManager.PlayerOrNone is { CompletePrivacy: false })
            GameMaster.PopupManager.Show(PopAbleType.Private, onFinish, ForcedDepth);
        else
            onFinish?.Invoke();
    }

    public override void Setup(object? parameter)
    {
        // Anything but an Action becomes null, and continuing then simply closes the window.
        _onHide = parameter as Action;
        // Read once and kept, since RefreshState may change CompletePrivacy further down in this
        // method.
        var isAskedAgain = GameManager.Player.CompletePrivacy;
        IsNotAbleToCloseWithBackButton = !isAskedAgain;
        _window!.Find("Close")!.SetActive(isAskedAgain);
        _window.Find("Title")!.Get<TranslatorBehaviour>()!.SetTextTag(isAskedAgain ? "SETTINGS_PRIVACY" : "PRIVACY_HEADER");
        _fewQuestionsText.Text = isAskedAgain ? "" : GameManager.Language.Get("A_FEW_QUESTIONS_BEFORE_YOU_PLAY");
        // Without the introduction the question moves up from 78 to 40.
        _ageQuestion!.FillTop(172, isAskedAgain ? 40 : 78);
        _dataConsentTranslationText.Text = GameManager.Language.Get("DATA_CONSENT_INFO", Privacy.DataCollectorCompany);
        // Must come before Write, which already stores an age and refreshes: the earlier answers
        // have to be saved untouched, and a first asking has to start from the defaults.
        if (isAskedAgain)
            _earlier = (Privacy.SelectedAge, Privacy.IsTermsOfServiceAndPrivacyPolicyAccepted, Privacy.IsDataSharingConsentAccepted);
        else
            Privacy.SetDefaultState();
        Write(Privacy.SelectedAge);
        _termsOfServiceAndPrivacyPolicyToggle.IsOn = Privacy.IsTermsOfServiceAndPrivacyPolicyAccepted;
        _dataConsentToggle.IsOn = Privacy.IsDataSharingConsentAccepted;
        RefreshState();
    }

    /// <summary>
    /// Write holds the range, so a click at 120 stays at 120, and one on the minus at 0 stays at 0.
    /// </summary>
    public void OnClickIncrementAge() => Write(Privacy.SelectedAge + 1);

    public void OnClickDecrementAge() => Write(Privacy.SelectedAge - 1);

    public void OnInputChanged(string text)
    {
        // Text that is no whole number is passed over. A number out of range is pulled in and
        // written back to the field: 150 becomes 120, and -5 becomes 0 and thus an empty field.
        if (!_isShowingAge && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var age))
            Write(age);
    }

    public void OnAgeSliderValueChanged(float value)
    {
        // A value of 0.29 gives 34.8 and so 35. Write then sets the slider to 35 / 120, which
        // makes it snap to whole years.
        if (!_isShowingAge)
            Write((int)MathF.Round(value * _maxAge));
    }

    public void OnTermsOfServiceAndPrivacyPolicySliderValueChanged(bool isOn)
    {
        // Stored first, because RefreshState reads the answers from Privacy and not from the
        // toggles.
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
        // Guards the method itself too, whatever state the button shows.
        if (!Privacy.AreNecessaryApprovalsGranted)
            return;
        // Forgotten before the window is hidden, or Hide would take the new answers for abandoned
        // and put the old ones back.
        _earlier = null;
        GameMaster.PopupManager.Hide(PopAbleType.Private);
        GameManager.Player.CompletePrivacy = true;
        // Taken out of the field before the call. If the callback opens this window again, the new
        // callback set by Setup is not wiped out afterwards.
        var next = _onHide;
        _onHide = null;
        next?.Invoke();
    }

    /// <summary>Whoever goes back has changed nothing.</summary>
    public override void Hide()
    {
        // There is something to restore just when the player was asked again and did not continue.
        // On a first asking the answers stay as they are.
        if (_earlier is { } earlier)
        {
            (Privacy.SelectedAge, Privacy.IsTermsOfServiceAndPrivacyPolicyAccepted, Privacy.IsDataSharingConsentAccepted) = earlier;
            // RefreshState may have set this to false while an answer was missing. With the old
            // answers back, it holds again.
            GameManager.Player.CompletePrivacy = true;
        }

        _earlier = null;
        base.Hide();
    }

    /// <summary>
    /// Has to run after each change of an answer, as the button, the hint and CompletePrivacy do
    /// not follow Privacy by themselves.
    /// </summary>
    public void RefreshState()
    {
        _continueButton.IsEnabled = Privacy.AreNecessaryApprovalsGranted;
        // Whoever ends the game while an answer is missing is asked at the next start.
        if (_earlier != null)
            GameManager.Player.CompletePrivacy = Privacy.AreNecessaryApprovalsGranted;
        // One hint at a time, the age first: at age 0 the age is asked for even if the terms are
        // open too. Any other gap is shown as missing terms.
        _missing.Text = Privacy.AreNecessaryApprovalsGranted ? "" : GameManager.Language.Get(Privacy.SelectedAge == 0 ? "PRIVACY_AGE_MISSING" : "PRIVACY_TERMS_MISSING");
    }

    public void OpenPrivacyPolicyURLRemote() => Privacy.OpenPrivacyPolicyURLRemote();

    public void OpenTermsOfServiceURLRemote() => Privacy.OpenTermsOfServiceURLRemote();

    public void OpenDoNotSellMyDataLink() => Privacy.OpenDoNotSellMyDataLink();

    protected override void OnEnable()
    {
        base.OnEnable();
        // Center shifts the window from the middle of the safe area to that of the screen. With a
        // screen 2000 wide and a safe area of 1900 from 100 on, that is 1000 - 100 - 950 = -50. A
        // new screen size changes these numbers, so it is worked out again.
        Listen(Screen.SizeChanged, Center);
        Center();
    }

    /// <summary>There is no interface yet, so that the window's own middle is the place for it.</summary>
    private void Center() => _window!.Box.Position = new((Screen.Size.X / 2) - Screen.SafeArea.Left - (Screen.SafeArea.Width / 2), 0);

    /// <summary>
    /// The one way to set the age, which keeps slider, field and Privacy on the same number.
    /// </summary>
    private void Write(int age)
    {
        age = Math.Clamp(age, 0, _maxAge);
        // Setting the slider and the field may raise their Changed events, whose handlers would
        // call Write again in the middle of this one.
        _isShowingAge = true;
        // The cast matters: as whole numbers, each age below 120 would give 0.
        _ageSlider.Value = age / (float)_maxAge;
        // Without an age the field is empty and shows its dashes.
        _selectedAgeTextInputField.Text = age == 0 ? "" : age.ToString(CultureInfo.InvariantCulture);
        _isShowingAge = false;
        // Before RefreshState, which would otherwise judge the age from before this change.
        Privacy.SelectedAge = age;
        RefreshState();
    }
}
