/*
 * Explains the player's right over his data and offers a red button to delete it. The button
 * deletes nothing itself: it opens a confirmation, and the account is deleted in that window's
 * callback.
 */
namespace Tarvello;

/// <summary>Offers the player to have all his data deleted.</summary>
public sealed class DoNotSellMyDataPopupBehaviour : PopableObject
{
    private readonly WindowHost _host = WindowHost.Private();

    public static SceneObject Create()
    {
        var popup = new DoNotSellMyDataPopupBehaviour();
        return Look.Hosted("Do Not Sell", popup, "DO_NOT_SELL_HEADER", popup._host,
            Look.Translated("DO_NOT_SELL_INFO", Look.Body with { Size = 22, Align = TextAlign.Center }).Fill(0, 0, 0, 88),
            new SceneObject("Delete", new ButtonLoader("DO_NOT_SELL_BUTTON", ButtonColor.Red, popup.OnClickDoNotSellMyData)).Size(380, 68).At(Anchor.Bottom));
    }

    public override void Setup(object? parameter) => _host.Fit(224);

    /// <summary>
    /// The question names another consequence when the game runs against a named server. The
    /// callback also runs for a no, so the answer must be checked before DeleteAccount.
    /// </summary>
    public void OnClickDoNotSellMyData() =>
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(static isSure =>
        {
            if (isSure)
                GameManager.Backend.Users.DeleteAccount(true);
        }, GameHost.NamedServer == null ? "DELETE_ACC_CONFIRMATION_TEXT" : "DELETE_ACC_HERE_CONFIRMATION_TEXT") { YesButtonColor = ButtonColor.Red });
}
