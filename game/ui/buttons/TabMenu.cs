/*
 * Keeps one tab id as the current one, and works out from it and the player's level which buttons
 * are enabled and which locks are set. Setup comes first, for it stores the callback and connects
 * the buttons. A tap then goes through OnClickButton, which checks the level, moves the current id
 * and only afterwards tells the screen.
 */
namespace Tarvello;

/// <summary>A row of tabs of which the current one can't be tapped. Some open only at a player's level.</summary>
public sealed class TabMenu : Component
{
    internal readonly List<TabSetting> _settings = [];

    private int _currentTabId;
    private bool _wasSetup;
    private Action<int>? _onTabChanged;

    /// <summary>The tab that is shown.</summary>
    public int GetId => _currentTabId;

    /// <summary>Screens call it each time they are shown.</summary>
    public void Setup(Action<int>? onTabChanged, int initialTabId)
    {
        _onTabChanged = onTabChanged;
        _currentTabId = initialTabId;
        foreach (var setting in _settings)
        {
            if (setting.Button is not { } button)
                continue;
            button.UpdateText(GameManager.Language.Get(setting.LanguageTag), true);
            button.UpdateColor(ButtonColor.Tab);
            // Listeners add up, so connecting again at the next Setup would handle one tap twice.
            // The callback is read from its field at the tap, so a newer one still takes effect.
            if (!_wasSetup)
                button.OnClick.AddListener(() => OnClickButton(setting));
        }

        RefreshButtons();
        _wasSetup = true;
    }

    /// <summary>
    /// Doesn't invoke the callback; only a tap does.
    /// </summary>
    public void SetCurrentId(int id)
    {
        _currentTabId = id;
        RefreshButtons();
    }

    public void OnClickButton(TabSetting setting)
    {
        // With a minimum of 5, level 4 gets the alert and keeps its tab, while level 5 goes on.
        if (setting.MinimumLevel > 0 && GameManager.Player.GetCurrentLevel() < setting.MinimumLevel)
        {
            AlertManager.Show("REQUAIRED_LEVEL", setting.MinimumLevel);
            return;
        }

        SetCurrentId(setting.TabId);
        _onTabChanged?.Invoke(setting.TabId);
    }

    public void RefreshButtons()
    {
        foreach (var setting in _settings)
        {
            if (setting.Button == null)
                Log.Error("Button is null in tab setting");
            else
                setting.Button.IsEnabled = setting.TabId != _currentTabId;
            // The lock doesn't disable the button, so a tap on a locked tab can still bring the
            // alert.
            setting.Lock?.SetValue(setting.MinimumLevel > 0 && GameManager.Player.GetCurrentLevel() < setting.MinimumLevel, false);
        }
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnBigBangDone, RefreshButtons);
        // Until Setup has run, the current id is merely the default 0.
        if (_wasSetup)
            RefreshButtons();
    }

    /// <param name="MinimumLevel">0 is open to everybody.</param>
    public sealed record TabSetting(int TabId, string LanguageTag, int MinimumLevel, SwitchBehaviour? Lock, ButtonLoader? Button);
}
