/*
 * Shows a badge while the next eon can be started, and asks again after each event that can change
 * the answer, such as a new age, a big bang or a change of currency.
 */
namespace Tarvello;

/// <summary>Whether the next eon can begin, and be paid.</summary>
public sealed class EonBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.EonBadge);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnQuestsStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, Refresh);
    }
}

public static partial class BadgeActions
{
    /// <summary>
    /// False after the last eon, when there is no next one, and for an eon that is only announced.
    /// </summary>
    public static bool EonBadge() => GameManager.Ages.GetNextAge() is { } next && next.InventCanBeStarted();
}
