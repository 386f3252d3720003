namespace Tarvello;

public sealed class RetryLoginToServerSettingBehaviour : Component
{
    public void LoginToServer()
    {
        if (GameManager.Backend.IsLoggedIn)
            AlertManager.Show("YOU_ARE_LOGGED_IN_ALREADY");
        else
            GameManager.Backend.LogIn(static isLoggedIn => AlertManager.Show(isLoggedIn ? "SUCCESFUL_LOGIN" : "WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN"));
    }

    internal SceneObject Line() =>
        SettingsRows.Line("Connection", "signal", "SETTINGS_CONNECTION", SettingsRows.Button("Log In", "SETTINGS_LOG_IN", LoginToServer), this);
}
