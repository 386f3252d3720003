namespace Tarvello.Benchmarks;

/// <summary>
/// Taps while he is awake, researches whatever he can pay, moves on to the next eon as soon as it opens, and spends the rest on
/// the objects that pay off first, as long as they pay off before he could have something new. Otherwise he saves for that.
/// </summary>
internal sealed class GreedyPlayer
{
    private double _taps;

    public void Play(double second, double seconds)
    {
        for (_taps += seconds * TapsPerSecond(second); _taps >= 1; _taps--)
            GameManager.Pocket.Click(false);
        StartWhatIsNew();
        while (FindBestObject() is { } best && best.Buy())
        {
        }
    }

    /// <summary>The next eon and the cheapest research, as far as the Jules go.</summary>
    public static void StartWhatIsNew()
    {
        GameManager.Ages.GetNextAge()?.Start();
        foreach (var research in GameManager.Researches.GetAbleToBeInvented())
        {
            if (research.Start())
                break;
        }
    }

    private static double TapsPerSecond(double second) => second switch
    {
        < 300 => 4,
        < 1800 => 2,
        _ => 0,
    };

    private static IncomeObject? FindBestObject()
    {
        var income = GameManager.Pocket.Jules.GetIncomePerSecond(false);
        var wait = (PriceOfNextNews() - GameManager.Pocket.Jules.Amount) / Math.Max(1, income);
        IncomeObject? best = null;
        var shortest = double.MaxValue;
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
        {
            if (!incomeObject.GetIsAbleToBeDisplayed())
                continue;
            var payback = incomeObject.GetCurrentCost(BuyingMode.Single) / (incomeObject.InitialAmountPerSecond * incomeObject.CurrentIncomeModifier);
            if (payback < shortest)
                (best, shortest) = (incomeObject, payback);
        }

        return shortest < wait ? best : null;
    }

    private static double PriceOfNextNews()
    {
        var price = GameManager.Ages is var ages && ages.GetAgeInProgress() == null && ages.GetNextAge() is { } next && next.IsAbleToBeResearched()
            ? next.GetInventionCost()
            : double.PositiveInfinity;
        if (!GameManager.Researches.IsInventing && GameManager.Researches.GetAbleToBeInvented() is [var cheapest, ..])
            price = Math.Min(price, cheapest.InventionCost);
        return price;
    }
}
