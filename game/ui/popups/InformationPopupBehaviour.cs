/*
 * Shows a translated text that is left through a green button, which can stay disabled until a box
 * is ticked. Create builds the dialog, and Setup fills it from a SetupConfig and clears the tick.
 * Both taps depend on MayGoOn: the box's tap refreshes the button from it, and the button's tap
 * asks it again before the callback runs and the popup hides.
 */
namespace Tarvello;

/// <summary>Tells something that must be acknowledged; a box may have to be ticked first.</summary>
public sealed class InformationPopupBehaviour : PopableObject
{
    internal readonly Label _text = new("", Look.Body with { Size = 23, Align = TextAlign.Center });
    internal readonly ButtonLoader _button;
    internal readonly SceneObject _checkBox;
    internal readonly SwitchBehaviour _isChecked = new()
    {
        _trueObject = Look.Icon("check checked", 40, "On").At(Anchor.Left), _falseObject = Look.Icon("check empty", 40, "Off").At(Anchor.Left),
    };

    private SetupConfig? _config;

    public InformationPopupBehaviour()
    {
        _button = new ButtonLoader("INFORMATION_UNDERSTOOD", ButtonColor.Green, OnClickYes);
        _checkBox = new SceneObject("Agree", new HitArea(), new Button(OnClickSwitch) { IsMeantOnce = true }, _isChecked)
        {
            _isChecked._trueObject!,
            _isChecked._falseObject!,
            Look.Translated("INFORMATION_AGREE", Look.Body).Fill(52, 0, 0, 0),
        }.FillBottom(48, 88, 20, 20);
    }

    public static SceneObject Create()
    {
        var popup = new InformationPopupBehaviour();
        return Look.Dialog("Acknowledge", popup, "INFORMATION_HEADER", 460,
            new SceneObject("Text", popup._text).Fill(0, 0, 0, 144),
            popup._checkBox,
            Look.Answer(new SceneObject("Understood", popup._button)));
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        if (_config == null)
            return;
        _checkBox.ChangeActive(_config.ReqCheckbox);
        // A tick from an earlier showing must not count for this one. It has to be cleared before
        // UpdateButton, which reads it.
        _isChecked.SetValue(false, false);
        _text.Text = GameManager.Language.Get(_config.Tag, _config.Parameters ?? []);
        UpdateButton();
    }

    public void OnClickSwitch()
    {
        _isChecked.SetValue(!_isChecked.Value, false);
        UpdateButton();
    }

    public void OnClickYes()
    {
        if (!MayGoOn)
            return;
        // Runs while the popup is not yet hidden. Without a callback the tap only closes it.
        _config?.OnResult?.Invoke();
        GameMaster.PopupManager.Hide();
    }

    public void UpdateButton() => _button.IsEnabled = MayGoOn;

    /// <summary>
    /// False only when a box is required and not ticked. Without a config the pattern doesn't
    /// match, so the button is free then too.
    /// </summary>
    private bool MayGoOn => _config is not { ReqCheckbox: true } || _isChecked.Value;

    /// <param name="ReqCheckbox">The button works only once the box is ticked.</param>
    public sealed record SetupConfig(Action? OnResult, string Tag, object?[]? Parameters = null, bool ReqCheckbox = false);
}
