namespace Tarvello;

/// <summary>Asks for the nickname under which others see the player.</summary>
public sealed class ChooseNamePopupBehaviour : PopableObject
{
    internal TextField _inputField = null!;
    internal SceneObject _closeButton = null!;

    public static SceneObject Create()
    {
        var popup = new ChooseNamePopupBehaviour { _inputField = new TextField { CharacterLimit = 12 } };
        popup._inputField.Submitted += _ => popup.OnClickAccept();
        var screen = Look.Dialog("Nickname", popup, "NICKNAME_HEADER", 400,
            Look.Translated("NICKNAME_QUESTION", Look.Body with { Size = 21, Align = TextAlign.Center }).FillTop(72),
            Look.Field("Name", popup._inputField).FillTop(64, 96, 40, 40),
            new SceneObject("Accept", new ButtonLoader("NICKNAME_ACCEPT", ButtonColor.Green, popup.OnClickAccept)).Size(260, 68).At(Anchor.Bottom));
        popup._closeButton = screen.Find("Close")!;
        return screen;
    }

    /// <summary>Offers the question to a player whom others can see without a name.</summary>
    public static void TryShowPopupIfNickNotChosen()
    {
        if (GameManager.StoryLine.IsBaseStoryCompleted && GameManager.Backend.IsLoggedIn && string.IsNullOrEmpty(GameManager.Settings.CurrentNickname))
            GameMaster.PopupManager.Show(PopAbleType.ChangeNickname, true);
    }

    /// <param name="parameter">False leaves no way out but a name.</param>
    public override void Setup(object? parameter)
    {
        var isClosable = parameter is not false;
        _inputField.Text = "";
        _closeButton.ChangeActive(isClosable);
        IsNotAbleToCloseWithBackButton = !isClosable;
        _inputField.Focus();
    }

    public void OnClickAccept()
    {
        if (GameManager.Backend.Users.ChangeNickName(_inputField.Text))
            OnClickExitButton();
        else
            _inputField.Focus();
    }
}
