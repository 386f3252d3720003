/*
 * Lets the player choose which shortcuts hang on the main screen. Line builds a settings row whose
 * button opens a selection popup over a fixed list, and the popup is given IsChosen and
 * OnElementSelected to look up an entry and to switch it. The choice itself lives in the settings
 * as numbers, from which QuickAccessMenuBehaviour decides which lanterns to show.
 */
using QuickAccessButton = Tarvello.QuickAccessMenuBehaviour.QuickAccessButton;

namespace Tarvello;

/// <summary>The line of the settings from which the player chooses his shortcuts.</summary>
public sealed class QuickAccessMenuSetup : Component
{
    /// <summary>
    /// Data must hold a QuickAccessButton: both callbacks test for that type and pass over anything
    /// else.
    /// </summary>
    private static readonly ElementToSelect[] _elementsToShow =
    [
        new() { Data = QuickAccessButton.Chat, ToDisplay = "MENU_CHAT", Icon = "chat" },
        new() { Data = QuickAccessButton.Inventory, ToDisplay = "TAB_INVENTORY", Icon = "inventory" },
        new() { Data = QuickAccessButton.Trophies, ToDisplay = "TAB_TROPHIES", Icon = "trophies" },
        new() { Data = QuickAccessButton.Guild, ToDisplay = "SHORTCUT_GUILD", Icon = "guild" },
        new() { Data = QuickAccessButton.Events, ToDisplay = "MENU_EVENTS", Icon = "events" },
        new() { Data = QuickAccessButton.Achievements, ToDisplay = "TAB_ACHIEVEMENTS", Icon = "achievements" },
        new() { Data = QuickAccessButton.Species, ToDisplay = "MENU_SPECIES", Icon = "species" },
        new() { Data = QuickAccessButton.Skills, ToDisplay = "TAB_SKILLS", Icon = "skills" },
    ];

    public void OnClickSetup() => GameMaster.PopupManager.Show(PopAbleType.SelectionPopup,
        new SelectablePopupBehaviour.Config(_elementsToShow, OnElementSelected, IsChosen));

    internal SceneObject Line() => SettingsRows.Line("Shortcuts", "lantern", "SETTINGS_SHORTCUTS",
        SettingsRows.Button("Choose", "SETTINGS_CHOOSE", OnClickSetup), this);

    /// <summary>
    /// The settings keep plain numbers, hence the cast: Guild counts as chosen when the list
    /// contains 3.
    /// </summary>
    private static bool IsChosen(ElementToSelect element) => element.Data is QuickAccessButton button
        && GameManager.Settings.QuickAccessMenu.Contains((int)button);

    private static void OnElementSelected(ElementToSelect element)
    {
        if (element.Data is QuickAccessButton button)
            GameManager.Settings.SwitchQuickAccessMenuBtn(button);
    }
}
