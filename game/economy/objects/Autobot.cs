/*
 * Turns loop ticks into pocket clicks spaced by server time, and sends each click's result out as
 * an event.
 */
namespace TarvelLogic;

/// <summary>Taps the world by itself while the player holds its item.</summary>
public sealed class Autobot
{
    private const double SECONDS_BETWEEN_CLICKS = 0.1;

    private readonly Listening _listening = new();
    private double _lastAutoClickTimestamp;

    public void Initialize()
    {
        // Ending first keeps a repeated call from running Loop twice per tick.
        _listening.End();
        _listening.Add(EventManager.Loop, Loop);
    }

    public void Loop()
    {
        if (!GameManager.IsPlaying || !GameManager.Player.GetInventory().IsEnough(GameManager.Config.AutobotItemId, 1))
        {
            _lastAutoClickTimestamp = 0;
            return;
        }

        var now = Timer.ServerTimestamp();
        // The absolute difference keeps clicks going when the clock jumps back: from 100 to 95
        // gives 5, not -5.
        if (Math.Abs(now - _lastAutoClickTimestamp) < SECONDS_BETWEEN_CLICKS)
            return;
        _lastAutoClickTimestamp = now;
        EventManager.OnAutoBotClicked.Invoke(GameManager.Pocket.Click(true));
    }
}
