namespace Tarvello;

public sealed class LanguageSettingBehaviour : Component
{
    public void ShowChooseLanguagePopup()
    {
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.ChooseLanguagePopup))
            GameMaster.PopupManager.Show(PopAbleType.ChooseLanguagePopup);
    }
}
