namespace Tarvello.Benchmarks;

/// <summary>Never saves for anything: every few seconds he researches what he can pay, and puts the rest into as many objects as it buys.</summary>
internal sealed class SpendthriftPlayer
{
    private const double SecondsBetweenLooks = 5;

    private double _nextLook;

    public void Play(double second, double seconds)
    {
        if (second < _nextLook)
            return;
        _nextLook = second + SecondsBetweenLooks;
        for (var taps = TapsPerLook(second); taps > 0; taps--)
            GameManager.Pocket.Click(false);
        GreedyPlayer.StartWhatIsNew();
        GameManager.IncomeObjects.BuyingMode = BuyingMode.Max;
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll().AsEnumerable().Reverse())
        {
            if (incomeObject.GetIsAbleToBeDisplayed())
                incomeObject.Buy();
        }
    }

    private static int TapsPerLook(double second) => second switch
    {
        < 300 => 10,
        < 1800 => 3,
        _ => 0,
    };
}
