/*
 * Builds an icon button that keeps one language tag and, on a tap, opens the information popup
 * with that tag alone, so the popup shows plain text without painting, title or parameters.
 */
using Tarvello;

/// <summary>The small button beside what needs an explanation.</summary>
public sealed class InformationButton(string languageTag) : Component
{
    internal string _languageTag = languageTag;

    public static SceneObject Create(string languageTag, string name = "Information")
    {
        var button = new InformationButton(languageTag);
        var made = Look.IconButton(name, "information", button.OnClick);
        made.Add(button);
        return made.Size(52, 52);
    }

    public void OnClick() => GameMaster.PopupManager.Show(PopAbleType.InformationPopup, new InformationPopup.SetupConfig(_languageTag));
}
