namespace Tarvello.Contract;

/// <summary>A player's level follows from his experience alone.</summary>
public static class LevelRule
{
    /// <summary>The level, the experience on it, and what the next one needs: 0 at the top.</summary>
    /// <param name="thresholds">What each level takes, from the first one on.</param>
    public static (int Level, double Left, ulong Needed) Climb(double experience, List<ulong>? thresholds)
    {
        var level = 1;
        foreach (var threshold in thresholds ?? [])
        {
            if (!(experience >= threshold))
                return (level, experience, threshold);
            experience -= threshold;
            level++;
        }

        return (level, 0, 0);
    }
}
