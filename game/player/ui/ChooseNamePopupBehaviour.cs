namespace Tarvello;

/// <summary>Asks for the nickname under which others see the player.</summary>
public sealed class ChooseNamePopupBehaviour : PopableObject
{
    /// <summary>Who has closed the question so often plays without a name. His own page still takes one.</summary>
    private const int MostQuestions = 3;

    internal readonly TextField _inputField = new() { CharacterLimit = NicknameRule.Longest };
    internal readonly SceneObject _closeButton;

    private readonly HeroStrip _strip = new(620);
    private readonly SceneObject _screen;

    public ChooseNamePopupBehaviour()
    {
        _inputField.Submitted += _ => OnClickAccept();
        _screen = Look.PaintedDialog("Nickname", this, "NICKNAME_HEADER", 400, _strip.View.Size(0, Look.ViewHeight),
            Look.Translated("NICKNAME_QUESTION", Look.Body with { Size = 21, Align = TextAlign.Center }).FillTop(72),
            Look.Field("Name", _inputField).FillTop(64, 96, 40, 40),
            Look.Answer(new SceneObject("Accept", new ButtonLoader("NICKNAME_ACCEPT", ButtonColor.Green, OnClickAccept))));
        _strip.MoveInto(_window!);
        var face = new TopBarAvatar().Create().At(Anchor.TopLeft, 28, -34);
        face.Box.Scale = new(1.6f);
        _window!.Add(face);
        _closeButton = _screen.Find("Close")!;
    }

    public static SceneObject Create() => new ChooseNamePopupBehaviour()._screen;

    /// <summary>Offers the question to a player whom others can see without a name. Who closes it has peace until tomorrow.</summary>
    public static void TryShowPopupIfNickNotChosen()
    {
        var (settings, today) = (GameManager.Settings, OnceADay.BeginOf(Timer.DayTimestamp()));
        if (!GameManager.StoryLine.IsBaseStoryCompleted || !GameManager.Backend.IsLoggedIn || !string.IsNullOrEmpty(settings.CurrentNickname)
            || settings.NicknameQuestions >= MostQuestions || !OnceADay.IsOpen(settings.NicknameQuestionTs, 0, today))
            return;
        settings.NicknameQuestions++;
        settings.NicknameQuestionTs = OnceADay.NoonOf(today);
        GameMaster.PopupManager.Show(PopAbleType.ChangeNickname, true);
    }

    /// <param name="parameter">False leaves no way out but a name.</param>
    public override void Setup(object? parameter)
    {
        var isClosable = parameter is not false;
        _strip.Show();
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
