/*
 * Builds the account line of the settings, whose red button asks for confirmation in a popup. Only
 * a yes reaches DeleteAccount; any other answer does nothing. The question is worded differently
 * when a named server is set.
 */
namespace Tarvello;

/// <summary>Lets the player have his account deleted.</summary>
public sealed class AccountSettingSlotBehaviour : Component
{
    public void OnClick() =>
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(static isSure =>
        {
            if (isSure)
                GameManager.Backend.Users.DeleteAccount(false);
        }, GameHost.NamedServer == null ? "DELETE_ACC_CONFIRMATION_TEXT" : "DELETE_ACC_HERE_CONFIRMATION_TEXT") { YesButtonColor = ButtonColor.Red });

    internal SceneObject Line()
    {
        var delete = new SceneObject("Delete", new ButtonLoader("DELETE_ACC", ButtonColor.Red, OnClick)).Size(250, 56);
        return SettingsRows.Line("Account", "avatar astronaut", "SETTINGS_ACCOUNT", delete, this);
    }
}
