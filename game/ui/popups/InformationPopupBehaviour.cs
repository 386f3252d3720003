namespace Tarvello;

/// <summary>Tells something that must be acknowledged; a box may have to be ticked first.</summary>
public sealed class InformationPopupBehaviour : PopableObject
{
    internal Label _text = null!;
    internal ButtonLoader _button = null!;
    internal SceneObject _checkBox = null!;
    internal SwitchBehaviour _isChecked = null!;

    private SetupConfig? _config;

    public static SceneObject Create()
    {
        var popup = new InformationPopupBehaviour { _text = new Label("", Look.Body with { Size = 23, Align = TextAlign.Center }) };
        popup._button = new ButtonLoader("INFORMATION_UNDERSTOOD", ButtonColor.Green, popup.OnClickYes);
        popup._isChecked = new SwitchBehaviour { _trueObject = Look.Icon("check checked", 40, "On"), _falseObject = Look.Icon("check empty", 40, "Off") };
        popup._checkBox = new SceneObject("Agree", new HitArea(), new Button(popup.OnClickSwitch), popup._isChecked)
        {
            popup._isChecked._trueObject.At(Anchor.Left),
            popup._isChecked._falseObject.At(Anchor.Left),
            Look.Translated("INFORMATION_AGREE", Look.Body).Fill(52, 0, 0, 0),
        }.FillBottom(48, 88, 20, 20);
        return Look.Dialog("Acknowledge", popup, "INFORMATION_HEADER", 460,
            new SceneObject("Text", popup._text).Fill(0, 0, 0, 144),
            popup._checkBox,
            new SceneObject("Understood", popup._button).Size(280, 68).At(Anchor.Bottom));
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        if (_config == null)
            return;
        _checkBox.ChangeActive(_config.ReqCheckbox);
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
        _config?.OnResult?.Invoke();
        GameMaster.PopupManager.Hide();
    }

    public void UpdateButton() => _button.IsEnabled = MayGoOn;

    private bool MayGoOn => _config is not { ReqCheckbox: true } || _isChecked.Value;

    /// <param name="ReqCheckbox">The button works only once the box is ticked.</param>
    public sealed record SetupConfig(Action? OnResult, string Tag, object?[]? Parameters = null, bool ReqCheckbox = false);
}
