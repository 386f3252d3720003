/*
 * Offers a login while the player is logged out, and says so in the same line once he is in.
 * Refresh runs on enabling and on each refresh of the user, and reads the state from the backend.
 */
namespace Tarvello;

public sealed class RetryLoginToServerSettingBehaviour : Component
{
    private readonly SceneObject _button;
    /// <summary>
    /// Found in Line, since the text belongs to the finished row; until then Refresh changes the
    /// button alone.
    /// </summary>
    private TranslatorBehaviour? _text;

    public RetryLoginToServerSettingBehaviour() => _button = SettingsRows.Button("Log In", "SETTINGS_LOG_IN", LoginToServer);

    public void LoginToServer()
    {
        if (GameManager.Backend.IsLoggedIn)
            AlertManager.Show("YOU_ARE_LOGGED_IN_ALREADY");
        else
            GameManager.Backend.LogIn(static isLoggedIn => AlertManager.Show(isLoggedIn ? "SUCCESFUL_LOGIN" : "WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN"));
    }

    internal SceneObject Line()
    {
        var line = SettingsRows.Line("Connection", "signal", "SETTINGS_CONNECTION", _button, this);
        _text = line.Find("Text")!.Get<TranslatorBehaviour>();
        return line;
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnUserRefreshed, Refresh);
        Refresh();
    }

    /// <summary>Whoever is logged in has nothing to do here.</summary>
    private void Refresh()
    {
        var isOffered = !GameManager.Backend.IsLoggedIn;
        // The button's own state remembers what was shown last, so button and text change together
        // or not at all.
        if (_button.IsActiveSelf == isOffered)
            return;
        _button.SetActive(isOffered);
        _text?.SetTextTag(isOffered ? "SETTINGS_CONNECTION" : "SUCCESFUL_LOGIN");
    }
}
