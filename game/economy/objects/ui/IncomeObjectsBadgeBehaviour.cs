/*
 * Decides when the badge for income objects shows. GetDelegates hands the two static checks of
 * BadgeActions to the base class, and OnEnable listens for changes in researches, income and
 * currency and for the big bang, since each can change what the checks answer. Both checks walk
 * the families of the Basic currency and stop at the first that fits.
 */
namespace Tarvello;

/// <summary>Whether a family is there of which the player has none, or one of which he could buy ten at once.</summary>
public sealed class IncomeObjectsBadgeBehaviour : BadgeBehaviour
{
    public override DelegateValues GetDelegates() => new(Checker: BadgeActions.IncomeObjectsBadge, Exclamation: BadgeActions.ExclamationIncomeObjects);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
    }
}

public static partial class BadgeActions
{
    public static bool IncomeObjectsBadge()
    {
        // A null list counts as empty, so the answer is then false.
        foreach (var family in GameManager.IncomeObjects.GetIncomeObjectsForCurrencyType(CurrencyType.Basic) ?? [])
        {
            if (family.Amount == 0 && family.GetIsAbleToBeDisplayed())
                return true;
        }

        return false;
    }

    public static bool ExclamationIncomeObjects()
    {
        foreach (var family in GameManager.IncomeObjects.GetIncomeObjectsForCurrencyType(CurrencyType.Basic) ?? [])
        {
            if (family.GetIsAbleToBeDisplayed() && family.IsAbleToBuyAtLeastTen())
                return true;
        }

        return false;
    }
}
