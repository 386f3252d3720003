/*
 * Shows the terms with a single button and runs a callback once they are accepted. TryDisplay is
 * the way in: it skips the popup when the acceptance is already stored, and otherwise passes the
 * callback along as the popup's parameter, which Setup keeps until OnClickAccept.
 */
using Tarvello;

/// <summary>Asks for the consent alone, without an age.</summary>
public sealed class PrivacyPolicyPopup : PopableObject
{
    private const int ForcedDepth = 10000;

    private const float BetweenWordsAndAnswer = 26;

    private static readonly TextStyle Words = Look.Body with { Size = 22, Align = TextAlign.Center, Place = TextPlace.Top };

    private readonly WindowHost _host = WindowHost.Consent();
    private Action? _onHide;

    public PrivacyPolicyPopup() => IsNotAbleToCloseWithBackButton = true;

    public static SceneObject Create()
    {
        var popup = new PrivacyPolicyPopup();
        return Look.Hosted("Consent", popup, "PRIVACY_HEADER", popup._host,
            Look.Translated("PRIVACY_TERMS", Words).Fill(0, 0, 0, Look.AnswerHeight + BetweenWordsAndAnswer),
            Look.Answer(new SceneObject("Accept", new ButtonLoader("PRIVACY_ACCEPT", ButtonColor.Green, popup.OnClickAccept))));
    }

    public static void TryDisplay(Action? onFinish)
    {
        // Either way the caller goes on through onFinish: at once here, or only after the button
        // is pressed.
        if (GameMaster.Settings.IsGDPRAccepted)
            onFinish?.Invoke();
        else
            GameMaster.PopupManager.Show(PopAbleType.PrivacyPolicyPopup, onFinish, ForcedDepth);
    }

    public override void Setup(object? parameter)
    {
        // Anything but an Action becomes null, and accepting then only stores the answer and
        // closes.
        _onHide = parameter as Action;
        // The height follows the translated text, measured at a width of 564. The sum holds the
        // same gap and answer height that Create keeps free below the text, so both must change
        // together.
        _host.Fit(TextLayout.Get(GameManager.Language.Get("PRIVACY_TERMS"), Words, 564).Height + BetweenWordsAndAnswer + Look.AnswerHeight);
    }

    public void OnClickAccept()
    {
        // Stored before the callback runs, so that a callback which asks TryDisplay again passes
        // straight through.
        GameMaster.Settings.IsGDPRAccepted = true;
        _onHide?.Invoke();
        OnClickExitButton();
    }
}
