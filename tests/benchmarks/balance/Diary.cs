namespace Tarvello.Benchmarks;

/// <summary>What a player has seen in his sixty days, in a form that one process hands to another.</summary>
internal sealed class Diary
{
    public const int Days = 60;

    private const int DecisionsOfAFullVisit = 3;

    private double _start;
    private double _lastNews;

    public double SecondsPlayed { get; set; }

    /// <summary>The day on which each eon was first reached, from 0.</summary>
    public Dictionary<int, double> Eons { get; set; } = [];

    public int BigBangs { get; set; }

    public int Visits { get; set; }

    public int FullVisits { get; set; }

    /// <summary>No new life could be paid when he came.</summary>
    public int VisitsWithoutLifeToBuy { get; set; }

    /// <summary>The longest stretch without anything new or anything done.</summary>
    public double LongestWaitInTenMinutes { get; set; }

    public double LongestWaitInTwoHours { get; set; }

    public QuestBook Quests { get; set; } = new();

    private bool IsOver => Today() >= Days;

    public void Begin() => _start = Timer.Timestamp();

    public double Today() => (Timer.Timestamp() - _start) / 86400;

    public void SeeEon() => Eons.TryAdd((int)GameManager.Ages.CurrentAge(), Today());

    public void SeeNews()
    {
        var wait = SecondsPlayed - _lastNews;
        _lastNews = SecondsPlayed;
        if (SecondsPlayed <= 600)
            LongestWaitInTenMinutes = Math.Max(LongestWaitInTenMinutes, wait);
        if (SecondsPlayed <= 7200)
            LongestWaitInTwoHours = Math.Max(LongestWaitInTwoHours, wait);
    }

    public void SeeBigBang() => BigBangs += IsOver ? 0 : 1;

    public void Visit(int decisions, bool hasLifeToBuy)
    {
        if (IsOver)
            return;
        Visits++;
        FullVisits += decisions >= DecisionsOfAFullVisit ? 1 : 0;
        VisitsWithoutLifeToBuy += hasLifeToBuy ? 0 : 1;
    }
}
