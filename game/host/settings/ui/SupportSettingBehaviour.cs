namespace Tarvello;

/// <summary>Lets the player write to those who run the game.</summary>
public sealed class SupportSettingBehaviour : Component
{
    public void OnClickShowMail()
    {
        if (GameManager.Backend.IsLoggedIn)
            GameManager.Backend.Support.ShowMail();
        else
            AlertManager.Show("YOU_HAVE_TO_BE_LOGGED_IN");
    }

    internal SceneObject Line() => SettingsRows.Line("Support", "mail", "SETTINGS_SUPPORT",
        SettingsRows.Button("Write", "SETTINGS_WRITE", OnClickShowMail), this);
}
