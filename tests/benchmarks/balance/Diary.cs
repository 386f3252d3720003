namespace Tarvello.Benchmarks;

/// <summary>What a player has seen, in a form that one process hands to another.</summary>
internal sealed class Diary(double start)
{
    private const int DecisionsOfAFullVisit = 3;

    private double _lastNews;

    public double SecondsPlayed { get; set; }

    /// <summary>The day on which each eon was first reached, from 0.</summary>
    public SortedDictionary<int, double> Eons { get; set; } = [];

    public List<BigBang> BigBangs { get; set; } = [];

    public int Visits { get; set; }

    public int FullVisits { get; set; }

    /// <summary>The longest waits for something new or something to buy.</summary>
    public double LongestWaitInTenMinutes { get; set; }

    public double LongestWaitInTwoHours { get; set; }

    public double Today => (Timer.Timestamp() - start) / 86400;

    public void SeeEon()
    {
        if (Eons.TryAdd((int)GameManager.Ages.CurrentAge(), Math.Round(Today, 3)))
            SeeNews();
    }

    public void SeeNews()
    {
        var wait = SecondsPlayed - _lastNews;
        _lastNews = SecondsPlayed;
        if (SecondsPlayed <= 600)
            LongestWaitInTenMinutes = Math.Max(LongestWaitInTenMinutes, wait);
        if (SecondsPlayed <= 7200)
            LongestWaitInTwoHours = Math.Max(LongestWaitInTwoHours, wait);
    }

    public void Visit(int decisions)
    {
        Visits++;
        if (decisions >= DecisionsOfAFullVisit)
            FullVisits++;
    }

    /// <param name="Played">Seconds of play since the first start.</param>
    internal sealed record BigBang(double Day, double Played, int Eon, double Experience, int Level, int ExtraLevel, double Multiplier);
}
