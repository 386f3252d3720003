/*
 * Keeps one current tab id and mirrors it in the buttons: the one with that id can't be clicked,
 * the others can. Setup comes first, since it stores the callback and hooks the clicks. A click
 * then sets the id, refreshes the buttons and calls back, while SetCurrentId does the same without
 * the callback.
 */
using Engine;

namespace OrrisKit.TabMenu;

/// <summary>A row of tabs of which the current one can't be clicked.</summary>
public class TabMenu : Component
{
    internal List<TabSetting> _settings = [];

    private int _currentTabId;
    private bool _wasSetup;
    private Action<int>? _onTabChanged;

    public readonly record struct TabSetting(int TabId, Button? Button);

    public void Setup(Action<int>? onTabChanged, int initialTabId)
    {
        _onTabChanged = onTabChanged;
        _currentTabId = initialTabId;
        foreach (var setting in _settings)
        {
            // Without this a second Setup would make one click count twice. It also drops
            // listeners that others have put on the button.
            setting.Button?.RemoveAllListeners();
            if (setting.Button != null)
                setting.Button.Clicked += () => OnClickButton(setting);
        }

        RefreshButtons();
        _wasSetup = true;
    }

    public void OnClickButton(TabSetting setting)
    {
        // The id changes first, so a callback that asks GetId already gets the new tab.
        SetCurrentId(setting.TabId);
        _onTabChanged?.Invoke(setting.TabId);
    }

    public void OnClickButton(int tabId)
    {
        var index = _settings.FindIndex(setting => setting.TabId == tabId);
        if (index < 0)
            Log.Info($"Couldn't find tab setting of id {tabId}");
        else if (tabId == _currentTabId)
            Log.Info("Can't click this button, Its action is opening same tab as already opened one.");
        else
            OnClickButton(_settings[index]);
    }

    /// <summary>Changes the current tab without telling anybody.</summary>
    public void SetCurrentId(int tabId)
    {
        _currentTabId = tabId;
        RefreshButtons();
    }

    public void RefreshButtons()
    {
        foreach (var setting in _settings)
        {
            if (setting.Button == null)
                Log.Error("Button is null in tab setting");
            else
                setting.Button.IsInteractable = setting.TabId != _currentTabId;
        }
    }

    public int GetId() => _currentTabId;

    protected override void OnEnable()
    {
        // Before Setup the id is 0, which could lock the wrong button.
        if (_wasSetup)
            RefreshButtons();
    }
}
