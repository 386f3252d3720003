/*
 * Puts an exclamation on the badge when a big bang would bring a level, and looks again after a
 * big bang, a user refresh or a change of Watts.
 */
namespace Tarvello;

/// <summary>Whether a big bang would bring a level.</summary>
internal sealed class BigBangBadgeBehaviour : BadgeBehaviour
{
    /// <summary>
    /// NaN equals nothing, itself included, so the first currency event gets through to Refresh
    /// whatever the amount is.
    /// </summary>
    private double _watts = double.NaN;

    public override DelegateValues GetDelegates() => new(Exclamation: BadgeActions.IsBigBangDue);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnCurrencyChanged, FollowWatts);
    }

    /// <summary>Jules come all the time, and change nothing here.</summary>
    private void FollowWatts()
    {
        if (_watts == GameManager.Pocket.Watts.Amount)
            return;
        _watts = GameManager.Pocket.Watts.Amount;
        Refresh();
    }
}

public static partial class BadgeActions
{
    public static bool IsBigBangDue() => LevelGain.OfBigBang(GameManager.Player.GetExpToAddAfterBigBang()).IsNewLevel;
}
