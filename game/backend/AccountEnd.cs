namespace Tarvello;

/// <summary>
/// The server has deleted the player. Its own server knows all that the game is, so nothing of it stays; on a visit only the account
/// there ends, and what was played on this device is still its player's.
/// </summary>
internal static class AccountEnd
{
    /// <summary>He reads it, and then the game ends. Who hears of it at a start wanted to play: for him it begins anew.</summary>
    public static void Forget()
    {
        var (isVisit, isStarting) = (GameHost.NamedServer != null, !GameManager.IsPlaying);
        InputBlocker.Unblock();
        if (isVisit && !isStarting)
            GameManager.SaveImmediate();
        GameManager.Stop();
        GameMaster.DontSaveOnAppExit = true;
        GameManager.Backend.LoggedInUser = null;
        GameMaster.Firebase.Auth.SignOut();
        ForgetWhatIsKept();
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(_ =>
        {
            // Whatever was still noted beneath the message.
            ForgetWhatIsKept();
            if (isStarting)
                GameHost.BeginAnew();
            else
                OrriskitApplication.Quit();
        }, isVisit ? "ACCOUNT_DELETED_HERE" : "ACCOUNT_DELETED")
        {
            HideNoButton = true, HeaderText = "DO_NOT_SELL_HEADER", YesButtonText = isStarting ? "BUTTON_CONTINUE" : "QUIT_LEAVE",
        }, StartScene.AboveLoading);

        void ForgetWhatIsKept()
        {
            if (isVisit)
                GameManager.Settings.ForgetAccount();
            else
                GameMaster.Settings.DeleteAll();
        }
    }
}
