namespace Tarvello;

/// <summary>Asks the questions of the first start once more, for who gave a wrong age.</summary>
public sealed class PrivacySettingBehaviour : Component
{
    public void ShowPrivacy2Popup()
    {
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.Private))
            GameMaster.PopupManager.Show(PopAbleType.Private);
    }

    internal SceneObject Line()
    {
        var ask = SettingsRows.Button("Answer Anew", "SETTINGS_ANSWER_ANEW", ShowPrivacy2Popup);
        return SettingsRows.Line("Privacy Answers", "privacy", "SETTINGS_PRIVACY", ask, this);
    }
}
