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

    private static async void TrySaveGame(bool login)
    {
        switch (await CompareAsync(login))
        {
            case CloudSaveResult.HeldIsFurther:
                GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(static isYes =>
                {
                    if (isYes)
                        TakeOver();
                }, "CLOUD_IS_FURTHER"));
                break;
            case CloudSaveResult.Stored:
                // The server inside the game keeps its files beside the player's own.
                AlertManager.Show(GameHost.NamedServer == null ? "SAVED_ON_THIS_COMPUTER" : "SUCCESFUL_SAVE_TO_CLOUD");
                break;
            case CloudSaveResult.Failed:
                AlertManager.Show("COULDNT_SAVE_TO_CLOUD");
                break;
        }
    }

    private static async void Load(bool login)
    {
        switch (await CompareAsync(login))
        {
            case CloudSaveResult.HeldIsFurther:
                TakeOver();
                break;
            case CloudSaveResult.Stored:
                AlertManager.Show("ALERT_CURRENT_CHARACTER_HIGHER_EXP");
                break;
            case CloudSaveResult.Failed:
                AlertManager.Show("COULDNT_LOAD_FROM_CLOUD");
                break;
        }
    }

    private static void TakeOver() => GameManager.TryOverridePlayer(GameManager.Backend.GetLoggedInUserSave(), true);

    /// <summary>
    /// Another computer may have played meanwhile, so the server is asked anew: it takes what has come further, and brings what has
    /// come further there. None when the player is told already that nobody lets him in.
    /// </summary>
    private static async Task<CloudSaveResult?> CompareAsync(bool login)
    {
        using var taps = InputBlocker.While();
        if (login)
            await GameManager.Backend.LogInAsync();
        if (GameManager.Backend.IsLoggedIn)
            return await GameManager.Backend.UserSaveAsyncSender.UploadAsync();
        AlertManager.Show("CANT_LOGIN_TO_OUR_NETWORK_ALERT");
        return null;
    }
}
