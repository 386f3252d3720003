namespace Tarvello.Benchmarks;

/// <summary>After how many hours of play the first big bang pays, and what it brings in which eon.</summary>
internal sealed class FirstBigBang
{
    /// <summary>It pays when the next run comes as far in less than half the time.</summary>
    private const double Paying = 0.5;

    private const int DaysOfLongRun = 12;

    /// <summary>Hours of the first run, and the part of them after which the second one stands there again.</summary>
    public Dictionary<double, double> Returns { get; set; } = [];

    /// <summary>Experience when an eon begins, in a run that nobody ends.</summary>
    public Dictionary<int, double> Worth { get; set; } = [];

    public double HoursUntilItPays =>
        Returns.Where(static one => one.Value < Paying).Select(static one => one.Key).DefaultIfEmpty(double.PositiveInfinity).Min();

    public static FirstBigBang Play()
    {
        var result = new FirstBigBang();
        foreach (var hours in new[] { 0.5, 1, 1.5, 2, 2.5, 3, 4 })
            result.Returns[hours] = GetReturn(hours * 3600);
        using var game = new SixtyDays(Habit.Evening, Difference.None, Patience.Endless);
        game.Stay(Timer.Timestamp() + DaysOfLongRun * 86400, () =>
        {
            result.Worth.TryAdd((int)GameManager.Ages.CurrentAge(), game.Gamer.WorthOfRun);
            return false;
        });
        return result;
    }

    private static double GetReturn(double seconds)
    {
        using var game = new SixtyDays(Habit.Evening, Difference.None, Patience.Endless);
        game.Stay(Timer.Timestamp() + seconds);
        var (eon, income) = (GameManager.Ages.CurrentAge(), GameManager.Pocket.Jules.GetIncomePerSecond(true));
        game.Gamer.MakeBigBang();
        var start = Timer.Timestamp();
        game.Stay(start + seconds, () => GameManager.Ages.CurrentAge() >= eon && GameManager.Pocket.Jules.GetIncomePerSecond(true) >= income);
        return (Timer.Timestamp() - start) / seconds;
    }
}
