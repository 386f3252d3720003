namespace Tarvello;

/// <summary>Offers the player to have all his data deleted.</summary>
public sealed class DoNotSellMyDataPopupBehaviour : PopableObject
{
    public override void Setup(object? parameter) { }

    public void OnClickDoNotSellMyData() =>
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(static isSure =>
        {
            if (isSure)
                GameManager.Backend.Users.DeleteAccount(true);
        }, "DELETE_ACC_CONFIRMATION_TEXT"));
}
