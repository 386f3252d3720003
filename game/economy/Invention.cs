namespace TarvelLogic;

/// <summary>The time that researches and eons take. Both run by the same rules.</summary>
internal static class Invention
{
    private const double ShortestTime = 2;
    private const double LongestTimeForTicket = 5;
    private const double AlmostDone = 0.001;

    public static double GetTime(double inventionTime)
    {
        var seconds = inventionTime;
        GameManager.Skills.AddModifier(ref seconds, SkillType.ResearchTimeModifier);
        return Math.Max(seconds, ShortestTime);
    }

    /// <param name="time">The whole time.</param>
    /// <param name="started">Id and start time of what is in progress.</param>
    public static double GetSecondsLeft(double time, Pair<int, double>? started) =>
        started == null ? time : Timer.GetSecondsLeft(started.Value + time, false);

    /// <summary>After the clock was set back it would go on for as long as that, and an eon can't be cancelled. So it begins anew.</summary>
    /// <param name="started">Id and start time of what is in progress.</param>
    public static void KeepFromFuture(Pair<int, double>? started)
    {
        if (started?.Value > Timer.Timestamp())
            started.Value = Timer.Timestamp();
    }

    public static float GetProgress(double time, double secondsLeft)
    {
        var elapsed = time - secondsLeft;
        return secondsLeft < AlmostDone ? 1 : (float)(elapsed / time);
    }

    /// <summary>Tickets finish only what is quickly done anyway.</summary>
    public static bool IsShortEnoughForTicket(double time) =>
        time < LongestTimeForTicket && GameManager.Player.GetInventory().IsEnough(GameManager.Config.TicketItemId, 1);

    public static void SpendTicket() => GameManager.Player.GetInventory().Spend(GameManager.Config.TicketItemId, 1);

    /// <summary>While the first story runs, nothing that takes time costs gems.</summary>
    public static bool IsFree => !GameManager.StoryLine.IsBaseStoryCompleted;
}
