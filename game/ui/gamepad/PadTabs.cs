/*
 * Clicks the tab that lies a signed number of places from the current one, in the first menu with
 * a tab button within reach.
 */
namespace Tarvello;

/// <summary>The shoulder buttons turn to the next tab of the screen in front.</summary>
internal static class PadTabs
{
    public static void Turn(int by)
    {
        foreach (var menu in Scenes.Root.GetInChildren<TabMenu>(includeInactive: false))
        {
            var tabs = menu._settings.FindAll(static tab => tab.Button is { IsRunning: true });
            if (!tabs.Exists(static tab => Visibility.Reaches(tab.Button!.SceneObject)))
                continue;
            // It doesn't wrap: index 2 of three tabs plus 1 is 3, and nothing turns.
            var next = tabs.FindIndex(tab => tab.TabId == menu.GetId) + by;
            if (next >= 0 && next < tabs.Count)
            {
                AudioManagerBehaviour.PlayButtonClick();
                menu.OnClickButton(tabs[next]);
            }

            return;
        }
    }
}
