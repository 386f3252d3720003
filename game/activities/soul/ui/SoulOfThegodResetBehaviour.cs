/*
 * Shows a window in which the player can give up the soul's enhancements, after a look at what
 * comes back for them. OnClickOnOff opens and closes it and fills it through Setup. ResetEnhance
 * asks for confirmation, sends the request and, when the answer comes, closes or refills the
 * window and refreshes the popup it belongs to. Whether there is anything to reset is read from
 * the logged-in user's enhances.
 */
namespace Tarvello;

/// <summary>Takes the soul apart again. It says first what will be left of it.</summary>
public sealed class SoulOfThegodResetBehaviour : SwitchBehaviour
{
    private readonly SoulOfTheGodEnhancePopupBehaviour _popup;
    private readonly RewardChips _reward = new(104);
    private readonly ButtonLoader _button;
    private readonly SceneObject _nothing = Look.Translated("SOUL_RESET_NOTHING", Look.Body with { Size = 22, Align = TextAlign.Center, Color = Look.Lilac }, "Nothing");
    private readonly SceneObject _text = Look.Translated("SOUL_RESET_TEXT", Look.Body with { Size = 21, Align = TextAlign.Center }, "Text");
    private readonly SceneObject _window;

    /// <summary>Comes when the window is first wanted: the soul's page has enough to bring.</summary>
    private WindowHost? _host;
    /// <summary>
    /// Set once the player says yes, cleared by the request's callback.
    /// </summary>
    private bool _isRequestSent;

    internal SoulOfThegodResetBehaviour(SoulOfTheGodEnhancePopupBehaviour popup)
    {
        _popup = popup;
        _button = new ButtonLoader("SOUL_RESET_BUTTON", ButtonColor.Red, ResetEnhance);
        _trueObjectCanvasGroup = new CanvasGroup();
        _window = new SceneObject("Window", new Panel(Look.Window))
        {
            new SceneObject("Header") { Look.Translated("SOUL_RESET_HEADER", Look.Title, "Title").Fill(30, 0, 30, 0) },
            new SceneObject("Content")
            {
                _text.FillTop(34), _reward.In("Rest").FillTop(110, 50), _nothing.FillTop(110, 36, 10, 10),
                Look.Answers(new SceneObject("Confirm", _button), new SceneObject("Keep", new ButtonLoader("SOUL_RESET_KEEP", ButtonColor.Green, OnClickOnOff))),
            },
        }.Size(600, 0);
        _trueObject = new SceneObject("Panel", _trueObjectCanvasGroup, new HitArea(), new Button(OnClickOnOff) { PressedScale = 1 })
        {
            Look.Shade(0xA0),
            _window,
        }.Fill().Hidden();
    }

    public void Setup()
    {
        // No user counts as level 0: then the text for nothing replaces the reward, the backend is
        // not asked for one and the button is off.
        var level = GameManager.Backend.LoggedInUser?.Enhances.Count ?? 0;
        _nothing.SetActive(level == 0);
        _text.SetActive(level > 0);
        _reward.SetupReward(level == 0 ? null : GameManager.Backend.SoulOfTheGod.GetRewardForReset(), isRevealed: false);
        _button.IsEnabled = level > 0;
    }

    public void OnClickOnOff()
    {
        if (_host == null)
        {
            _host = WindowHost.Sweeping();
            _host.MoveInto(_window);
            _host.Fit(252);
        }

        Setup();
        SetValue(!Value, animate: true);
    }

    public void ResetEnhance()
    {
        if (_isRequestSent)
            return;
        if (GameManager.Backend.LoggedInUser is not { Enhances.Count: > 0 })
        {
            AlertManager.Show("ALERT_SOUL_LEVEL_0");
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            // Asked again here, because the flag is not yet set while a confirmation is open: with
            // two of them open, the second yes must not send a second request.
            if (!isYes || _isRequestSent)
                return;
            // Set before the call, so that a callback which comes at once can still clear it.
            _isRequestSent = true;
            GameManager.Backend.SoulOfTheGod.ResetSoulOfTheGod(() =>
            {
                // The callback brings no result, so success is judged by the enhances: none left
                // closes the window, otherwise it is filled anew.
                _isRequestSent = false;
                if (IsDestroyed)
                    return;
                // Once it is done there is nothing more to ask.
                if (GameManager.Backend.LoggedInUser is { Enhances.Count: 0 })
                    SetValue(false, animate: IsRunning);
                else
                    Setup();
                if (_popup.IsRunning)
                    _popup.Refresh();
            });
        }, "CONFIRM_GOD_SOUL_DISSASEMBLY") { YesButtonColor = ButtonColor.Red, CreateView = SoulPlace.CreateView });
    }

    internal SceneObject Create() => new("Reset", this) { _trueObject! };

    /// <summary>
    /// Closed without motion, so that the window is not open when the page is next enabled.
    /// </summary>
    protected override void OnDisable() => SetValue(false, animate: false);
}
