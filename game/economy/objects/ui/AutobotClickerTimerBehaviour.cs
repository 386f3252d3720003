/*
 * Shows the time left on one of two helper items for as long as the player owns at least one.
 * _aClickerType decides which item id GetClickerID takes from the config, and the inventory check,
 * the countdown and the help text go by that same id.
 */
namespace Tarvello;

/// <summary>How long an automatic helper still works for the player.</summary>
internal sealed class AutobotClickerTimerBehaviour : PendantLine
{
    internal ItemType _aClickerType = ItemType.AutoClickBot;

    private readonly Label _timer = new("", Writing);
    private int _lastSeconds = -1;

    internal override Help? Told => GameManager.Items.GetItem(GetClickerID()) is { } bot
        ? new(bot.Graphic, bot.GetName(), GameManager.Language.Get("BOOSTS_TAPPING_BOT"), () => GameManager.Player.GetInventory().SecondsLeft(GetClickerID()))
        : null;

    public static SceneObject Create()
    {
        var timer = new AutobotClickerTimerBehaviour();
        return timer.Create("Tapping Bot", "avatar robot", timer._timer);
    }

    public int GetClickerID() => _aClickerType == ItemType.AutoClickBot ? GameManager.Config.AutobotItemId : GameManager.Config.AutoresearchItemId;

    protected override void OnUpdate()
    {
        IsThere = GameManager.IsPlaying && GameManager.Player.GetInventory().IsEnough(GetClickerID(), 1);
        // The part after || runs only while the line is shown, and it binds seconds for the code
        // below. An unchanged number leaves the label alone; the initial -1 lets a first 0 be
        // written too.
        if (!IsThere || GameManager.Player.GetInventory().SecondsLeft(GetClickerID()) is var seconds && seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timer.Text = StringFormat.TimeLeft(seconds);
    }
}
