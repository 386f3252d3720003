namespace Tarvello.Benchmarks;

/// <summary>
/// A player who never looks at a quest, only takes its reward. In his first hours there must always be one that comes on by itself,
/// and one that asks for something new.
/// </summary>
internal sealed class QuestBook
{
    private const double FirstHours = 10 * 3600;

    /// <summary>Afterwards he only takes rewards, now and then.</summary>
    private const double SecondsBetweenLooks = 120;

    private readonly Dictionary<int, double> _reached = [];
    private double _lastAdvance;
    private double _lastLook;

    public int Claimed { get; set; }

    /// <summary>The longest stretch of play in which no open quest came on.</summary>
    public double LongestStandstill { get; set; }

    /// <summary>Seconds of play in which no open quest asked for a research or an eon that this run has not seen. In the last eon all may be found out.</summary>
    public double SecondsWithoutNews { get; set; }

    /// <returns>True when he took a reward.</returns>
    public bool Look(double secondsPlayed)
    {
        if (secondsPlayed > FirstHours && secondsPlayed - _lastLook < SecondsBetweenLooks)
            return false;
        var quests = GameManager.Quests.GetAll();
        var claimed = quests.Count(static quest => quest.Claim());
        Claimed += claimed;
        if (secondsPlayed > FirstHours)
        {
            _lastLook = secondsPlayed;
            return claimed > 0;
        }

        var open = quests.FindAll(static quest => !quest.IsGolden && quest.IsAbleToBeDisplayed);
        if (open.Exists(HasAdvanced))
            _lastAdvance = secondsPlayed;
        LongestStandstill = Math.Max(LongestStandstill, secondsPlayed - _lastAdvance);
        if (!open.Exists(AsksForNews) && GameManager.Ages.GetNextAge() != null)
            SecondsWithoutNews += secondsPlayed - _lastLook;
        _lastLook = secondsPlayed;
        return claimed > 0;
    }

    private bool HasAdvanced(Quest quest)
    {
        var now = quest.QuestRequirement.Reached().Now;
        var hasAdvanced = _reached.TryGetValue(quest.Id, out var before) && now > before;
        _reached[quest.Id] = now;
        return hasAdvanced;
    }

    private static bool AsksForNews(Quest quest) =>
        quest.QuestRequirement is { RequiredResearches.Count: > 0 } or { MinimumAge: not AgeType.Unknown };
}
