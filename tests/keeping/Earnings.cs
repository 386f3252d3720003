namespace Tarvello.Keeping;

/// <summary>What beings earn in a time, by the authors' numbers.</summary>
internal static class Earnings
{
    /// <summary>The first frame may pay a cycle that was under way.</summary>
    public static bool IsJustEarned(Moment moment, double jules, bool isAnew)
    {
        var (earned, slack) = (jules - moment.Jules, 1 + (1e-9 * moment.Jules));
        return earned >= -slack && earned <= slack + (isAnew ? 0 : Cycle(moment.Things, moment.End));
    }

    public static bool IsOfAbsence(Moment moment, double unclaimed, double now)
    {
        var saved = Math.Abs(moment.End - moment.Begin) + 2;
        // What species add to a cycle is rounded up to a whole Jule.
        var rounded = moment.Things.PerSecond.Sum(being => Math.Clamp(now - moment.End, 0, Authored.LongestAbsence) / being.Cycle);
        var slack = (4 * Cycle(moment.Things, moment.Begin)) + Income(moment.Things, saved, moment.Begin, isBoosted: true) + rounded + 1;
        return Math.Abs(unclaimed - moment.Unclaimed - Absence(moment, now)) <= slack + (1e-6 * unclaimed);
    }

    /// <summary>What the world earned since, with each boost for as long as it ran.</summary>
    public static double Absence(Moment moment, double now)
    {
        var away = Math.Clamp(now - moment.End, 0, Authored.LongestAbsence);
        var boosted = Authored.Boosts.Sum(boost => boost.Value.More * Math.Clamp(moment.Things[$"boost {boost.Key} until"] - moment.End, 0, away));
        return moment.Things.PerSecond.Sum(static being => being.Jules) * (away + boosted);
    }

    public static double Income(Belongings things, double seconds, double at, bool isBoosted) =>
        things.PerSecond.Sum(static being => being.Jules) * seconds * (isBoosted ? Boost(things, at) : 1);

    /// <summary>What one cycle of all beings brings.</summary>
    public static double Cycle(Belongings things, double at) => things.PerSecond.Sum(static being => being.Jules * being.Cycle) * Boost(things, at);

    private static double Boost(Belongings things, double at) =>
        1 + Authored.Boosts.Where(boost => things[$"boost {boost.Key} until"] >= at - 1).Sum(static boost => boost.Value.More);
}
