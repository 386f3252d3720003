/*
 * Builds the scene trees of the privacy dialogs and of a settings card. Each public method creates
 * the behaviour first, because the buttons and toggles are bound to methods of that very instance,
 * and then passes it to the layout together with its children. The class decides on look and
 * wiring alone; what a press or a switch does is left to the behaviour. No built object is kept
 * here, so a second call gives a separate tree.
 */
namespace Tarvello;

internal static class PrivacyTemplates
{
    /// <summary>
    /// Smaller than the other texts and allowed to shrink from 19 to 13, for the long sentences
    /// that share a card with a toggle and buttons.
    /// </summary>
    private static readonly TextStyle Line = Look.Body with { Size = 19, SmallestSize = 13 };

    /// <summary>
    /// The age can be given in three ways, by slider, by typing and by the two step buttons, and
    /// each reports to its own handler of the gate.
    /// </summary>
    public static SceneObject AgeGate()
    {
        // The controls are stored in the gate's fields before anything is wired, since the
        // handlers below and the layout use these same instances. Three characters limit a typed
        // age to 999 at most; no narrower range is set here. The two labels start empty, while the
        // other texts get their translation tag in the layout.
        var gate = new GdprAgeGateAndPrivacyPopupBehaviour
        {
            _ageSlider = Look.NewSlider(),
            _termsOfServiceAndPrivacyPolicyToggle = new FancyToggle(),
            _dataConsentToggle = new FancyToggle(),
            _selectedAgeTextInputField = new TextField { Kind = TextKind.Integer, CharacterLimit = 3, Placeholder = "--" },
            _fewQuestionsText = new Label("", Look.Body with { Size = 22, Align = TextAlign.Center }),
            _dataConsentTranslationText = new Label("", Line),
        };
        // Can't be part of the initializer above, because OnClickContinue is bound to the gate,
        // which has to exist first.
        gate._continueButton = new ButtonLoader("PRIVACY_CONTINUE", ButtonColor.Green, gate.OnClickContinue);
        gate._ageSlider.Changed += gate.OnAgeSliderValueChanged;
        gate._selectedAgeTextInputField.Changed += gate.OnInputChanged;
        gate._termsOfServiceAndPrivacyPolicyToggle.OnStateChangedWithBoolValue += gate.OnTermsOfServiceAndPrivacyPolicySliderValueChanged;
        gate._dataConsentToggle.OnStateChangedWithBoolValue += gate.OnDataConsentSliderValueChanged;

        var age = Look.Field("Age", gate._selectedAgeTextInputField).Size(130, 64).At(Anchor.Top, 0, -122);
        // Changes a copy of the style the field has at this point, so all but alignment and size
        // stay as they were.
        gate._selectedAgeTextInputField.Style = gate._selectedAgeTextInputField.Style with { Align = TextAlign.Center, Size = 30 };
        // The rows are placed by fixed numbers, height first and then the distance from the top.
        // The terms card is 160 high and starts at 276, so it ends at 436, and the data card
        // follows at 452 after a gap of 16. That one ends at 664, which leaves the rest of the 890
        // to the Continue button at the bottom. A row that grows has to push down all those below
        // it.
        return Look.Dialog("Privacy", gate, "PRIVACY_HEADER", 890,
            new SceneObject("Introduction", gate._fewQuestionsText).FillTop(64),
            Look.Translated("PRIVACY_AGE", Look.Heading with { Align = TextAlign.Center }, "Question").FillTop(34, 78),
            Look.IconButton("Younger", "minus", gate.OnClickDecrementAge).Size(64, 64).At(Anchor.Top, -120, -122),
            age,
            Look.IconButton("Older", "plus", gate.OnClickIncrementAge).Size(64, 64).At(Anchor.Top, 120, -122),
            Look.Slider("Age Slider", gate._ageSlider).FillTop(44, 206, 24, 24),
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
            new SceneObject("Continue", gate._continueButton).Size(340, 76).At(Anchor.Bottom));
    }

    public static SceneObject DoNotSellMyData()
    {
        var popup = new DoNotSellMyDataPopupBehaviour();
        // The text stops 88 above the bottom: 68 for the button and 20 of space. A higher button
        // needs a larger inset.
        return Look.Dialog("Do Not Sell", popup, "DO_NOT_SELL_HEADER", 420,
            Look.Translated("DO_NOT_SELL_INFO", Look.Body with { Size = 22, Align = TextAlign.Center }).Fill(0, 0, 0, 88),
            new SceneObject("Delete", new ButtonLoader("DO_NOT_SELL_BUTTON", ButtonColor.Red, popup.OnClickDoNotSellMyData)).Size(380, 68).At(Anchor.Bottom));
    }

    public static SceneObject Consent()
    {
        var popup = new PrivacyPolicyPopup { IsNotAbleToCloseWithBackButton = true };
        // The same inset of 88 as in DoNotSellMyData, for a button of the same height. The window
        // has a fixed height of 420, whatever the length of the translated terms.
        return Look.Dialog("Consent", popup, "PRIVACY_HEADER", 420,
            Look.Translated("PRIVACY_TERMS", Look.Body with { Size = 22, Align = TextAlign.Center }).Fill(0, 0, 0, 88),
            new SceneObject("Accept", new ButtonLoader("PRIVACY_ACCEPT", ButtonColor.Green, popup.OnClickAccept)).Size(300, 68).At(Anchor.Bottom));
    }

    /// <summary>The privacy answers as a part of the settings.</summary>
    public static SceneObject SettingSlot()
    {
        var slot = new GdprAgeGateAndPrivacySettingSlot { _dataConsentToggle = new FancyToggle() };
        slot._dataConsentToggle.OnStateChangedWithBoolValue += slot.OnDataConsentToggleSwitched;
        return new SceneObject("Privacy", new Panel(Look.Card), slot)
        {
            Look.Translated("PRIVACY_CONSENT", Look.Body).FillTop(56, 8, 20, 120),
            Look.Toggle("Consent", slot._dataConsentToggle).At(Anchor.TopRight, -18, -14),
            new SceneObject("Links", new Row { Spacing = 10, CrossAlign = Align.Stretch })
            {
                Link("Terms", "PRIVACY_READ_TERMS", ButtonColor.Ocean, slot.OpenTermsOfServiceURLRemote),
                Link("Policy", "PRIVACY_READ_POLICY", ButtonColor.Ocean, slot.OpenPrivacyPolicyURLRemote),
                Link("Do Not Sell", "PRIVACY_DO_NOT_SELL", ButtonColor.Red, slot.OnClickDoNotSellMyData),
            }.FillBottom(52, 14, 16, 16),
        }.Size(0, 140);
    }

    /// <summary>
    /// Equal shares for the links of a row, however long their texts are.
    /// </summary>
    private static SceneObject Link(string name, string tag, ButtonColor color, Action onClick) =>
        new(name, new ButtonLoader(tag, color, onClick), new LayoutElement { Flexible = 1 });
}
