namespace Tarvello;

/// <summary>Lets the player store his record with the server now, and take it back from there when it is ahead of this device's.</summary>
public sealed class CloudSaveSettingBehaviour : Component
{
    public void OnClickSave() => TrySaveGame(login: true);

    public void OnClickLoad() => Load(login: true);

    public void RetrySave() => TrySaveGame(login: false);

    public void RetryLoad() => Load(login: false);

    internal SceneObject Line() => SettingsRows.Line("Cloud", "cloud save", "SETTINGS_CLOUD", new SceneObject(
        "Choices", new Row { Spacing = 10, CrossAlign = Align.Stretch })
    {
        SettingsRows.Button("Save", "SETTINGS_SAVE", OnClickSave, 160),
        SettingsRows.Button("Load", "SETTINGS_LOAD", OnClickLoad, 160),
    }.Size(330, 56), this);

    private static void TrySaveGame(bool login) => WhenLoggedIn(login, static () =>
        GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(static isStored =>
            AlertManager.Show(isStored ? "SUCCESFUL_SAVE_TO_CLOUD" : "COULDNT_SAVE_TO_CLOUD")));

    private static void Load(bool login) => WhenLoggedIn(login, static () =>
    {
        if (GameManager.Backend.GetLoggedInUserSave() is { } stored && stored.Experience > GameManager.Player.Experience)
            GameManager.TryOverridePlayer(stored, true);
        else
            AlertManager.Show("ALERT_CURRENT_CHARACTER_HIGHER_EXP");
    });

    private static async void WhenLoggedIn(bool login, Action work)
    {
        if (login)
        {
            using (InputBlocker.While())
                await GameManager.Backend.LogInAsync();
        }

        if (GameManager.Backend.IsLoggedIn)
            work();
        else
            AlertManager.Show("CANT_LOGIN_TO_OUR_NETWORK_ALERT");
    }
}
